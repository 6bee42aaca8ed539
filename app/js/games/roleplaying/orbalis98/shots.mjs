// Moments of the game for the store.
const start = (cls, area, mark) => `
  const ui = window.orbalis98;
  ui.stage.show({ quality: 1 });
  ui.startNewGame(ui.sub.defaultSpec('${cls}'));
  ui.sub.finish();
  const { game } = ui;
  const rules = '/js/games/roleplaying/orbalis98/rules/';
  const [{ loadArea }, { interact }, { addItem }, minigames, { choose, closeDialog, runAct, startDialog }] =
    await Promise.all(['area', 'commands', 'goods', 'minigames', 'story'].map((name) => import(rules + name + '.ts')));
  closeDialog(game);
  game.settings.autoPause = false;
  const stand = (x, z) => Object.assign(game.leader, { x, z });
  const beside = (id, dx = 0.3, dz = 1.5) => {
    const c = game.npc(id);
    stand(c.x + dx, c.z + dz);
    return c;
  };
  loadArea(game, '${area}', '${mark}');
`;
export const size = [960, 640];

/**
 * Each `do` is the text of a script that opens with what `start` returns, so it can use the names
 * declared there, such as `ui`, `game`, `stand` and `beside`. It awaits at its top level and calls
 * `pause`, which `start` does not declare: whoever runs it must provide both. Party places are
 * picked by index, so the scrapyard lists three for the leader and the two who join. The card
 * match sets `game.rng.state` before it begins, so that draws from that generator repeat. The race
 * is played for 330 steps of 0.05, steering onto boosts and 0.4 to the side of other hurdles.
 */
export const shots = [
  {
    do: `${start('sentinel', 'quay', 'a')} beside('priliv_npc', -1.6, 0.6); ui.handleEvents(); ui.overlay.tell('');`,
    at: 3.2,
  },
  {
    do: `${start('broker', 'quay', 'p')} runAct(game, 'join dessa');
      const thug = beside('quay_thug', -1.2, 1.1);
      startDialog(game, 'warehouse', thug); choose(game, 0); ui.handleEvents();`,
    at: 2.6,
  },
  {
    do: `${start('wayfarer', 'scrapyard', 'a')}
      for (const pid of ['dessa', 'hugg']) runAct(game, 'join ' + pid);
      stand(19, 4.5);
      game.partyCreatures().forEach((c, at) => Object.assign(c, { x: [19.6, 17.6, 22.6][at], z: [5.2, 4.6, 5][at], hp: 60, maxHp: 60 }));
      game.creatures.filter((c) => c.npcId === 'scrap_crab').forEach((c, at) => Object.assign(c, { x: 17 + at * 2.2, z: 2.9, hp: 50, maxHp: 60 }));
      ui.handleEvents(); await pause(1500);`,
    at: 0.9,
  },
  {
    do: `${start('broker', 'upper_cantina', 'l')} addItem(game, 'card_f1', 1); addItem(game, 'card_f3', 1);
      game.rng.state = 7; minigames.startTwentic(game, 'lena'); ui.handleEvents(); ui.sub.play({ do: 'end' });`,
    at: 0.4,
  },
  {
    do: `${start('wayfarer', 'arc', 'a')} minigames.startSkimrace(game, '2'); ui.handleEvents(); await pause(300);
      const race = game.skimrace;
      for (let step = 0; step < 330; step++) {
        const next = race.hurdles.find(({ at, isUsed }) => !isUsed && at > race.at && at < race.at + 50);
        const off = (!next ? 0 : next.kind === 'boost' ? next.x : next.x + (next.x > race.x ? -0.4 : 0.4)) - race.x;
        race.step(0.05, Math.abs(off) < 0.05 ? 0 : Math.sign(off));
        if (race.revs > 0.84) race.shift();
      }`,
    at: 0.1,
  },
  {
    do: `${start('sentinel', 'velt_hall', 'a')} for (const pid of ['priliv', 'dessa']) runAct(game, 'join ' + pid);
      interact(game, beside('velt', 0.9, 1.6)); await pause(300); choose(game, 0); ui.handleEvents();`,
    at: 3.6,
  },
];
