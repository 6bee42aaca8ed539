// Moments of the game for the store.
const start = (chapter, party, level) => `
  const ui = window.ciriel98;
  const game = window.Ciriel98;
  ui.leaveTitle();
  const state = game.newState();
  state.chapter = '${chapter}';
  state.party = ${JSON.stringify(party)}.map((id) => game.Party.member(id, ${level}));
  ui.vn.load(state);
  const run = (seconds) => { for (let at = 0; at < seconds; at += 1 / 60) ui.update(1 / 60); };
  const read = (count) => {
    for (let at = 0; at < count; at++) (ui.overlay ?? ui.vn).key('Enter'), ui.vn.line && run(0.02);
    if (ui.vn.line) ui.vn.line.shown = ui.vn.line.total;
  };
`;
/** Reads on until somebody says this. */
const until = (words) => `
  for (let at = 0; at < 200 && !ui.vn.line?.text.includes('${words}'); at++) {
    if (ui.vn.choice) ui.vn.pick(0);
    else read(1);
  }
  ui.vn.line.shown = ui.vn.line.total;
`;
/** Scenes melt into each other; the photograph waits until that is over. */
const settle = ' ui.draw(false); ui.state.time += 1;';
/**
 * One size for the whole set; the entries below carry only `do` and `at`.
 */
export const size = [640, 480];

/**
 * Each `do` is source text for a page that has `window.ciriel98` and `window.Ciriel98`. The piece
 * from `start` must come first, since it declares `ui`, `state`, `run` and `read` for what
 * follows; `run(1)` makes about 60 updates of 1/60 second. `until` needs words exactly as the
 * story has them, takes the first answer at choices on the way, and gives up after 200 rounds. In
 * the last entry the `mem_` flags are set before the palace is opened, then five ids move from the
 * tray to slots 0 to 4.
 */
export const shots = [
  {
    do: `${start('pro', ['ciriel'], 1)} ui.vn.runLabel('pro_box'); ${until('Двойная подмётка')} ${settle}`,
    at: 0.6,
  },
  {
    do: `${start('ch1', ['ciriel'], 3)} ui.vn.runLabel('ch1_vorrak'); ${until('Яблоко ты мне')} read(1); ui.vn.pick(1); ui.vn.choice.index = 2; ${settle}`,
    at: 1.2,
  },
  {
    do: `${start('ch2', ['ciriel', 'kestor', 'haldi'], 7)} ui.bouts.startBattle({ group: 'roof_raiders', script: true });
      ui.battle.key('Enter'); run(6);`,
    at: 0.3,
  },
  { do: `${start('pro', ['ciriel'], 1)} ui.openField('velkar_market', 152, 124, 'right'); run(1); ${settle}`, at: 0.6 },
  {
    do: `${start('ch1', ['ciriel'], 4)} ui.bouts.startFlight('gorge'); ui.flight.key('Enter');
      run(1); ui.flight.f.bossIn(2); ui.flight.f.wave('kite', 4, 'line'); ui.controls.keys.add('Space'); run(3.6); ui.controls.keys.clear(); Object.assign(ui.flight.f.ship, { x: 146, y: 168, inv: 0 });`,
    at: 0.1,
  },
  {
    do: `${start('ch5', ['ciriel'], 3)}
      for (const id of ['bark', 'bridge', 'apple', 'boots', 'rain', 'rope', 'hand', 'spoon', 'mint', 'tea', 'blade', 'lamp', 'parcel', 'cell', 'dance', 'hut']) state.flags['mem_' + id] = true;
      ui.perform({ op: 'palace' });
      const { overlay } = ui;
      for (const id of ['bark', 'bridge', 'apple', 'boots', 'rain']) {
        overlay.slots[['bark', 'bridge', 'apple', 'boots', 'rain'].indexOf(id)] = id;
        overlay.tray.splice(overlay.tray.indexOf(id), 1);
      }
      overlay.sel = 3;`,
    at: 0.3,
  },
];
