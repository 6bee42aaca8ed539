// Moments of the game for the store.
const fight = (id, rounds) => `
  const ui = window.realmhold98, { TRIALS, BattleAI } = window.Realmhold98;
  ui.showTrials();
  ui.view.fight(TRIALS.find((one) => one.id === '${id}'));
  const view = ui.view;
  view.hints = view.show.hints = [];
  view.hint = null;
  if (view.deploying) view.beginFight();
  view.stage.beats.skip();
  for (let deeds = 0; view.battle.round <= ${rounds} && view.battle.winner === -1 && deeds < 300; deeds++) { view.act(BattleAI.choose(view.battle)); view.stage.beats.skip(); }
  view.stage.clear();
  view.stage.sync();
  await pause(6000);
`;
/**
 * Builds script text, not a running game: id and faction are pasted between single quotes, so
 * neither may contain one. The caller's lines are appended to the same text and rely on its map,
 * state and show, while pause must come from whatever runs it. Scenes and events are emptied
 * before play starts, and slot 0 is the human, who gets the given faction. The bounds of show are
 * inclusive, so show(3, 18, 30, 35) marks 28 columns by 18 rows as seen.
 */
const begin = (id, faction) => `
  const ui = window.realmhold98;
  const { LIST, loadFiles, docOf, play } = await import('/js/games/strategy/realmhold98/maps/list.ts');
  await loadFiles();
  const doc = docOf(LIST.find((one) => one.id === '${id}'));
  const factions = ['${faction}', 'barrows', 'forge', 'tide', 'throne', 'thicket', 'league'];
  doc.scenes = ''; doc.events = [];
  ui.startGame(play(doc, { seed: 5, difficulty: 'normal', slots: doc.players.map((_, at) => ({ human: at === 0, faction: factions[at] })) }));
  const map = ui.game;
  await pause(3000);
  const { state } = map;
  const show = (left, top, right, bottom) => {
    for (let r = top; r <= bottom; r++) for (let c = left; c <= right; c++) state.players[0].seen[0][r * state.map.w + c] = 1;
    state.ver++;
  };
`;
export const size = [800, 600];

/**
 * Each begin entry starts its own game, then stages it by editing live state, so tags, owners and
 * coordinates must match the map named. The vault scene takes index 2, so its map needs three
 * vaults. With fight('outside', 2) play stops once round 3 begins, a winner appears or 300 deeds
 * pass.
 */
export const shots = [
  {
    do: `${begin('ford', 'league')}
      show(3, 18, 30, 35);
      map.lookAt(18, 26);
      const mill = state.map.objs.find((one) => one.tag === 'mill');
      map.plan = { ...map.aim(mill.c + 1, mill.r + 1) };
      await pause(1500);`,
    at: 0.4,
  },
  {
    do: `${begin('ford', 'league')}
      const town = state.map.objs.find((one) => one.owner === 0 && one.t === 'town');
      town.built = ['hall3', 'fort3', 'guild3', 'tavern', 'market', 'smithy', 'caravan', 'altar', 'dwell1', 'dwell2u', 'dwell3', 'dwell4', 'dwell5', 'dwell6u', 'dwell7', 'exchange', 'beacon'];
      map.openTown(town);
      await pause(1500);`,
    at: 0.4,
  },
  { do: fight('outside', 2), at: 1.2 },
  {
    do: `${begin('heart', 'thicket')}
      show(0, 0, state.map.w - 1, state.map.h - 1);
      map.vis = new Uint8Array(state.map.w * state.map.h).fill(1);
      const vault = state.map.objs.filter((one) => one.t === 'vault')[2];
      map.lookAt(vault.c, vault.r);
      await pause(5000);`,
    at: 0.4,
  },
  { do: fight('decks', 1), at: 0.4 },
];
