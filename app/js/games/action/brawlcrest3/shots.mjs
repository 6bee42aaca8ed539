// Two who fight, up to a moment in which something happens.
const fight = (one, other, stage, until, seed = 5) => `
  const game = window.brawlcrest3;
  game.stage.show({ quality: 1 });
  const { ROSTER } = window.Bcr3;
  const by = (id) => ROSTER.find((def) => def.id === id);
  game.go('fight', {
    mode: 'vs', stage: '${stage}', skipIntro: true, rounds: 2, seed: ${seed}, onEnd() {},
    p: [{ def: by('${one}'), costume: 0, human: false, level: 4 }, { def: by('${other}'), costume: 0, human: false, level: 4 }],
  });
  game.work.run({});
  const { match } = game.screen;
  const [a, d] = match.fs;
  for (let step = 0; step < 3000 && !(step > 200 && (${until})); step++) game.screen.step();
  for (let step = 0; step < 3; step++) game.screen.step();
  game.screen.msgs = [];
  game.screen.step = () => {};`;
/**
 * Text of a condition that fight puts into its loop, so it may use the names a, d and match from
 * there. It waits for a victim high in the air while the attacker still stands on the ground in
 * his move.
 */
const flies = "d.state === 'air' && d.pos.y > 0.6 && a.state === 'move' && a.pos.y === 0";
/**
 * The single frame d.t of 4 catches a heavy blow at the same point of the reaction, and moves that
 * merely continue a chain don't count.
 */
const reels =
  "!a.move?.chainOnly && d.state === 'hit' && d.react?.heavy && d.t === 4 && a.state === 'move' && a.pos.y === 0";
// The librarian has his way of asking for quiet.
const lifts = `(() => {
  if (!match.throwS) match.startThrow(d, a, { ...d.ms.byId.get('2+4'), brk: 0 }, false);
  return match.throwS.t >= 42;
})()`;

// Half way round.
const whirls = `(() => {
  if (!match.throwS) match.startThrow(a, d, { ...a.ms.list.find(({ throw: key }) => key === 'swing'), brk: 0 }, false);
  return match.throwS.t >= 23;
})()`;
/** Dinner time on the second floor. */
const buffet = `
  const game = window.brawlcrest3;
  let seed = 7;
  Math.random = () => (seed = (seed * 16807) % 2147483647) / 2147483647; // The same picture each time.
  game.stage.show({ quality: 1 });
  game.go('force', { p: { def: window.Bcr3.ROSTER.find(({ id }) => id === 'lukerya'), costume: 0 }, onEnd() {} });
  const { screen } = game;
  const { force } = screen;
  force.climb();
  for (const enemy of force.alive) enemy.f.hp = enemy.group ? enemy.f.hp : 0;
  screen.step(); // The new floor is noticed, and made.
  game.work.run({});
  const brain = new window.Bcr3.Brain(5, 4);
  const turned = (bits) => (bits & ~12) | (bits & 8 ? 4 : 0) | (bits & 4 ? 8 : 0);
  game.bitsFor = () => {
    const { player, match } = force;
    if (!player.opp) return 8;
    const bits = brain.think(match, player);
    return player.opp.pos.x < player.pos.x ? turned(bits) : bits;
  };
  const near = (f, most) => Math.abs(f.pos.x - force.player.pos.x) < most;
  const isGood = () =>
    force.alive.some(({ f }) => f.pos.y > 0.45 && near(f, 1.8)) &&
    force.alive.some(({ f }) => f.hp > 0 && f.pos.y === 0 && near(f, 2.4));
  for (let step = 0; step < 6000 && !(step > 300 && isGood()); step++) screen.step();
  screen.step = () => {};`;

export const size = [800, 600];
/**
 * The do of each entry is program text for the page, not a function, so it can't see anything of
 * this module except what is written into it. The condition is first asked after 200 steps; if it
 * has not come true by step 3000, the picture is taken of whatever is there then. The last
 * argument of fight is the seed, and with the rules it decides which moment is found, so a changed
 * rule can give another picture.
 */
export const shots = [
  { do: fight('zinaida', 'bruno', 'post', flies), at: 3 },
  { do: fight('ernest', 'lukerya', 'park', reels, 8), at: 3 },
  { do: fight('agnia', 'bruno', 'quay', whirls, 11), at: 3 },
  { do: fight('strazh', 'khariton', 'gate', lifts, 3), at: 3 },
  { do: buffet, at: 3 },
];
