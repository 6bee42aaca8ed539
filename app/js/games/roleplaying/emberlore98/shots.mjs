// Moments of the game for the store.
const begin = (area, spot, people, flags = '{}') => `
  const ui = window.emberlore98, { Game } = window.Emberlore98;
  const { hearEvents } = await import('/js/games/roleplaying/emberlore98/front/events.ts');
  const g = new Game({ seed: 7, autoPause: false });
  g.newGame({ origin: 'hn', cls: 'warrior', race: 'human', sex: 'f', name: 'Веда', alloc: { str: 2, con: 2 }, skills: { speech: 1 }, abilities: ['shieldwall', 'secondwind'], autoLevel: true });
  const calm = () => Object.assign(g, { dialog: null, mode: 'play', coros: [], soon: [], chat: null, cutDepth: 0, slides: null, pendingGoto: null });
  calm();
  Object.assign(g.pc.equip, { main: 'longsword_grey', off: 'shield_karn', chest: 'karn_chain' });
  Object.assign(g.flags, { kh_done: 1, origin_done: 1, first_ever: 0, has_paused: 1 }, ${flags});
  g.questLog = [];
  g.quests = { main: 12 };
  g.giveXp(3000, true);
  for (const key of ${JSON.stringify(people)}) g.join(key);
  g.enterArea('${area}', '${spot}');
  calm();
  g.events = [];
  ui.startGame(g);
  const stand = (x, z, yaw, zoom = 0.3) => {
    const off = [[0, 0], [-1.4, 0.8], [1.3, 1], [0.2, 2]];
    g.party.forEach((c, at) => { g.placeEnt(c, x + off[at][0], z + off[at][1]); c.face = yaw; });
    ui.cam.look(yaw, zoom);
  };
  const alone = () => { g.ents = g.ents.filter(({ faction }) => faction !== 'hostile'); };
  while (!ui.loading.isOver(g)) await pause(100);
  // Seconds pass without being drawn.
  const rest = (seconds) => {
    const { R } = ui;
    R.render = () => {};
    for (let t = 0; t < seconds; t += 0.05) ui.frame(0.05);
    delete R.render;
  };
`;
/**
 * One size goes for the whole list, since the entries below hold just `do` and `at`. A shot of
 * another shape would need a field of its own, and whoever reads the list would have to look for
 * it.
 */
export const size = [1000, 660];

/**
 * Each `do` is source text: `begin` pastes in a fresh game and the helpers `stand`, `rest` and
 * `alone`, and what follows stages the scene with them. The text awaits, so it has to run as async
 * code in the game's page, with `pause` in scope. Flags given to `begin` are assigned last and
 * win: karnhold passes kh_done: 0 over the default 1. `stand` knows four places, so a shot can
 * hold the hero and at most three companions. `rest(5)` steps about 100 undrawn frames of 0.05
 * each.
 */
export const shots = [
  {
    do: `${begin('tanglerow', 'start', ['soroka', 'ilda', 'rogned'])} stand(30, 32, 3.3, 0.45); rest(5); g.chatter('ce_chat');`,
    at: 2.2,
  },
  {
    do: `${begin('karnhold', 'start', ['ilda'], '{ kh_done: 0, kh_free: 0 }')} g.quests.main = 4; stand(30, 32, 0.5, 0.12); g.spawnNpc('kh_dog', 31.6, 34.2, 3.6); rest(5);
      g.startDialog('kh_dog', g.npcEnt('kh_dog')); g.advance(); hearEvents(ui); rest(3);`,
    at: 2,
  },
  {
    do: `${begin('brevarth', 'square', ['soroka', 'ilda', 'rogned'])} stand(33, 30, 3.14, 0.32);
      for (const [key, x, z] of [['mute', 31, 25], ['mute', 35, 24.5], ['mute_bow', 38, 22], ['whisperer', 33, 21], ['mute_knight', 33, 25.5]]) g.spawn(key, x, z, { group: 'shot', lvl: 5 });
      rest(2.5); g.fightGroup('shot'); rest(2.6); g.paused = true;`,
    at: 0.8,
  },
  {
    do: `${begin('saltcorner', 'start', ['rogned', 'pen', 'dog'])} stand(36.6, 21.6, 2.75, 0.06); rest(5);
      g.startDialog('sc_whale', null); hearEvents(ui); rest(3);`,
    at: 2,
  },
  {
    do: `${begin('library', 'start', ['soroka', 'ilda'])} stand(33.5, 26.2, 0, 0.12);
      g.placeEnt(g.party[1], 31.7, 26.9); g.placeEnt(g.party[2], 35.4, 26.8); g.party[1].face = 1; g.party[2].face = 5.4; alone(); await pause(2500);
      g.quests.tower = 3; g.startDialog('l_door', null, g.objs.find(({ id }) => id === 'reading')); hearEvents(ui);`,
    at: 2,
  },
  {
    do: `${begin('wyrmhall', 'hall', ['soroka', 'ilda', 'dog'], '{ knows_velm: 1 }')} stand(67, 23.6, 1.57, 0.2); rest(5);`,
    at: 2,
  },
];
