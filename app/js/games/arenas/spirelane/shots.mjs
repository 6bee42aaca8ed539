// Moments of the game for the store. A match is led to its moment step by step and then stands still.
const start = (more) => `
  const ui = window.spirelane;
  while (!ui.assetsReady()) await pause(100);
  ui.setOptions({ names: false, edge: false });
  ${more}`;
const match = (cid, skin, places, deeds) =>
  start(`
  ui.coll.owned.add('${cid}.${skin}');
  ui.coll.worn['${cid}'] = '${cid}.${skin}';
  ui.pick = { ...ui.pick, cid: '${cid}', lane: 'mid', diff: 2 };
  (await import('/js/games/arenas/spirelane/front/match.ts')).startMatch(ui);
  while (ui.screen !== 'game') await pause(100);
  ui.speed = 0;
  const { g, player } = ui;
  const rules = '/js/games/arenas/spirelane/rules/';
  const [{ cast }, { giveXp }, { buy }] = await Promise.all(
    ['casting', 'fights', 'shop'].map((name) => import(rules + name + '.ts')),
  );
  const live = (seconds) => { for (let step = 0; step < seconds * 30; step++) g.step(); };
  g.time = 742;
  g.nextWave = 744;
  for (const one of g.champs) {
    one.ranks = [4, 3, 3, 1];
    giveXp(g, one, 6000);
    one.gold = 4200;
    one.spellCds = [90, 90];
  }
  live(2);
  for (const id of player.def.build.slice(0, 5)) buy(g, player, id);
  const put = (unit, x, y) => Object.assign(unit, { x, y, px: x, py: y, order: undefined, path: undefined, hp: unit.maxHp, mp: unit.maxMp, gold: 60 });
  const [mates, foes] = [0, 1].map((team) => g.champs.filter((one) => one.team === team && one !== player));
  Object.assign(g.teamStats[0], { kills: 14, towers: 2 });
  Object.assign(g.teamStats[1], { kills: 11, towers: 1 });
  ${places}
  player.cds = [0, 0, 0, 0];
  g.events = [];
  ${deeds}
  await pause(400);`);

export const size = [800, 600];
export const shots = [
  {
    do: match(
      'tessany',
      'base',
      `live(22);
       put(player, 6700, 7300);
       mates.forEach((one, at) => put(one, 6450 + at * 190, 7500 - at * 90));
       foes.forEach((one, at) => put(one, 7150 + at * 110, 6600 + at * 150));`,
      `live(1.1); g.events = []; cast(g, player, 1, { x: 7500, y: 6800 }); live(0.3);`,
    ),
    at: 0.1,
  },
  {
    do: match(
      'mirabo',
      'king',
      `put(player, 8600, 10250);
       mates.forEach((one, at) => put(one, 8700 + at * 150, 10450 - at * 40));
       for (const one of g.champs) if (one.brain) one.brain.next = g.time + 9;`,
      `const [dragon] = g.camps.find(({ def }) => def.key === 'dragon').alive;
       for (const one of [player, ...mates]) g.order(one, { type: 'attack', unit: dragon });
       live(1.6); g.events = [];
       cast(g, player, 0, { x: dragon.x, y: dragon.y }); live(0.25);`,
    ),
    at: 0.1,
  },
  {
    do: start(
      `ui.go('select'); ui.pick.cid = 'gulbarra'; ui.pick.lane = 'mid'; for (const line of ui.pick.quarrel) line.at -= 26;`,
    ),
    at: 0.8,
  },
  {
    do: start(`for (const id of ['kelvor.carousel', 'kelvor.night']) ui.coll.owned.add(id);
      ui.go('collection'); ui.chests.choose('kelvor', 'kelvor.carousel'); await pause(1500);`),
    at: 0.8,
  },
  {
    do: match(
      'kelvor',
      'base',
      `put(player, 6800, 7200);
       mates.slice(0, 2).forEach((one, at) => put(one, 6500 + at * 160, 7500));
       foes.slice(0, 3).forEach((one, at) => put(one, 7150 + at * 130, 6850 + at * 150));`,
      `player.ranks[3] = 3; cast(g, player, 3, {}); live(0.9); g.events = []; live(0.3);`,
    ),
    at: 0.1,
  },
];
