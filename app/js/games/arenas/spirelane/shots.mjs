// Moments of the game for the store.
const start = (more) => `
  const ui = window.spirelane;
  while (!ui.assetsReady()) await pause(100);
  ui.setOptions({ names: false, edge: false });
  ${more}`;
const match = (cid, skin, others, more) =>
  start(`
  ui.coll.owned.add('${cid}.${skin}');
  ui.coll.worn['${cid}'] = '${cid}.${skin}';
  ui.pick = { ...ui.pick, cid: '${cid}', lane: 'mid', diff: 2 };
  ui.startMatch();
  while (ui.screen !== 'game') await pause(100);
  const { g, player } = ui;
  g.time = 742;
  g.nextWave = 760;
  for (const one of g.champs) { one.ranks = [4, 3, 3, 1]; one.mp = one.maxMp; g.giveXp(one, 6000); one.spellCds = [60, 60]; }
  const put = (unit, x, y) => Object.assign(unit, { x, y, px: x, py: y, order: undefined, path: undefined });
  const [mates, foes] = [0, 1].map((team) => g.champs.filter((one) => one.team === team && one !== player));
  for (const one of g.champs) if (one.brain) one.brain.next = g.time + 0.3;
  Object.assign(g.teamStats[0], { kills: 14, towers: 2 });
  Object.assign(g.teamStats[1], { kills: 11, towers: 1 });
  ${others}
  ${more}`);

export const size = [800, 600];
export const shots = [
  {
    do: match(
      'tessany',
      'base',
      `put(player, 6700, 7300);
       mates.forEach((one, at) => put(one, 6350 + at * 190, 7650 - at * 60));
       foes.forEach((one, at) => put(one, 7250 + at * 130, 6500 + at * 190));`,
      `await pause(1500); g.cast(player, 1, { x: 7500, y: 6800 });`,
    ),
    at: 0.25,
  },
  {
    do: match(
      'mirabo',
      'king',
      `put(player, 8600, 10200);
       mates.forEach((one, at) => put(one, 8650 + at * 170, 10480 - at * 50));
       for (const one of g.champs) if (one.brain) one.brain.next = g.time + 9;`,
      `await pause(1200);
       const dragon = g.camps.find(({ def }) => def.key === 'dragon').alive[0];
       for (const one of [player, ...mates]) g.order(one, { type: 'attack', unit: dragon });
       await pause(1700);
       g.cast(player, 0, { x: dragon.x, y: dragon.y });`,
    ),
    at: 0.2,
  },
  { do: start(`ui.go('select'); ui.pick.cid = 'gulbarra'; ui.pick.lane = 'mid'; ui.pick.since = ui.t - 26;`), at: 0.8 },
  {
    do: start(`for (const id of ['kelvor.carousel', 'kelvor.night']) ui.coll.owned.add(id);
      ui.collSel = { champ: 'kelvor', skin: 'kelvor.carousel' }; ui.go('collection'); await pause(1500);`),
    at: 0.8,
  },
  {
    do: match(
      'kelvor',
      'base',
      `put(player, 6900, 7100);
       mates.slice(0, 2).forEach((one, at) => put(one, 6500 + at * 200, 7500));
       foes.slice(0, 3).forEach((one, at) => put(one, 7400 + at * 120, 6700 + at * 190));`,
      `player.ranks[3] = 3; player.cds = [0, 0, 0, 0]; await pause(600); g.cast(player, 3, {}); await pause(900);`,
    ),
    at: 0.3,
  },
];
