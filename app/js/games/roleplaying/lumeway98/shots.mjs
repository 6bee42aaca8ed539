// Moments of the game for the store, one for each caption of its entry.
const start = (party, more) => `
  const ui = window.lumeway98;
  const run = (seconds) => { for (let time = 0; time < seconds; time += 0.033) ui.frame(0.033); };
  const quiet = () => { while (ui.journey.talk) ui.journey.answer(); };
  const { MAPS } = await import('/js/games/roleplaying/lumeway98/rules/maps.ts');
  const go = (map, x, y) => {
    quiet();
    ui.journey.enter(map, MAPS[map].entities.find(({ type }) => type === 'exit').mark);
    quiet();
    Object.assign(ui.game.state, { x, y });
  };
  const fight = (id) => { quiet(); ui.journey.do('fight ' + id); run(2.6); };
  ui.begin(5);
  quiet();
  const party = ${JSON.stringify(party)};
  for (const id of party) ui.game.join(id, 24);
  ui.game.state.roster.trail.lvl = 24;
  ui.game.state.party = party;
  ui.noticed = [];
  ${more}`;

export const size = [640, 480];
/**
 * Each `do` is script text that `start` puts after its own set-up, so it can use `go`, `fight`,
 * `run` and `quiet`, and the `await` in it needs an async setting. A renamed game method shows up
 * only when the text runs. `run(1.36)` makes 42 frames of 0.033 seconds, so the number picks the
 * instant that is seen. Both shots with `ult(0)` fill every hero's energy first, once `fight` has
 * opened the battle. The last one plays five whole rounds, takes a perk if the phase asks for one,
 * then plays once more without `endRound`, which leaves that round open.
 */
export const shots = [
  {
    do: start(
      ['swiftan', 'trail', 'ilyena', 'pellin'],
      `go('platform', 20, 6); fight('clerk_b');
       for (const hero of ui.battleView.battle.heroes) hero.energy = hero.energyMax;
       ui.battleView.ult(0); run(1.36);`,
    ),
    at: 0.05,
  },
  { do: start(['sabrel', 'trail'], `go('whit', 22, 5); run(4.5);`), at: 0.2 },
  { do: start(['trail'], `ui.journey.openTalk('cherry'); run(6);`), at: 0.3 },
  {
    do: start(
      ['sabrel', 'dorrin', 'ilyena', 'trail'],
      `go('palace', 16, 8); fight('forty');
       for (const hero of ui.battleView.battle.heroes) hero.energy = hero.energyMax;
       ui.battleView.ult(0); run(0.5);`,
    ),
    at: 0.05,
  },
  {
    do: start(
      ['ilyena', 'galdo', 'dravick', 'quillane'],
      `go('diner', 18, 4); ui.journey.do('fight samovar'); run(1.8);`,
    ),
    at: 0.3,
  },
  {
    do: start(
      ['trail', 'ilyena', 'pellin', 'haldor'],
      `ui.netJoinTable('BR98', 'rubezh'); run(0.5);
       const hub = ui.screens.at(-1);
       hub.begin('normal'); run(0.4);
       const { game } = ui.screens.at(-1);
       const { playFor } = await import('/js/games/roleplaying/lumeway98/rules/board.ts');
       for (let round = 0; round < 5; round++) { playFor(game, game.me); game.endRound(); }
       if (game.phase === 'perk') game.choosePerk(game.perkChoice[0]);
       playFor(game, game.me); ui.noticed = []; run(0.5);`,
    ),
    at: 0.2,
  },
];
