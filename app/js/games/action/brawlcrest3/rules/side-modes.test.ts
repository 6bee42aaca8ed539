/*
 * Plays the two side modes, the floor-climbing Force and the two-player BallGame, frame by frame
 * without picture or sound, and checks how they come out. Fighters are taken from the roster by
 * id, and the games get fixed seeds. Some tests let Brain or the game's own think press the
 * buttons; others write hp, things or the ball directly and then step, so that one rule shows by
 * itself.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { Brain } from '../minds/brain.ts';
import { ROSTER } from '../roster/roster.ts';
import { BallGame } from './ball.ts';
import { B, F } from './core.ts';
import { Force } from './force.ts';

const by = (id: string) => ROSTER.find((def) => def.id === id)!;

test('a good fighter climbs three floors, and never more than three colleagues attack him', () => {
  const force = new Force(by('khariton'), mulberry32(5));
  const brain = new Brain(5, 4);
  let most = 0;
  // The bound of 36,000 on the clock makes a climb that gets stuck fail in the expectations below
  // instead of running on.
  while (!force.over && !force.win && force.floor < 3 && force.t < 60 * 600) {
    const { player, match } = force;
    const bits = player.opp ? brain.think(match, player) : F;
    const isLeft = player.opp !== undefined && player.opp.pos.x < player.pos.x;
    // With the opponent at the smaller x, forward and back change places and the other bits stay:
    // F with a punch becomes B with the same punch.
    force.step(isLeft ? (bits & ~(F | B)) | (bits & F ? B : 0) | (bits & B ? F : 0) : bits);
    most = Math.max(most, force.alive.filter(({ active, f }) => active && f.hp > 0).length);
  }
  expect([force.over, force.floor, force.score > 5000]).toEqual([false, 3, true]);
  expect(most).toBeLessThanOrEqual(3);
});

test('what lies on the floor is picked up by walking over it', () => {
  const force = new Force(by('magda'), mulberry32(2));
  const { player } = force;
  force.things = [
    { x: -2, z: 0, k: 'bun' },
    { x: -2, z: 0, k: 'clock' },
    { x: 5, z: 0, k: 'medal' },
  ];
  player.hp = 50;
  force.step(0);
  // One step takes both things at x −2: hp goes from 50 to 80 and the enemies freeze. The medal at
  // x 5 is out of reach and is the one left.
  expect([player.hp, force.frozen > 0, force.things.length]).toEqual([80, true, 1]);
  expect(force.alive.map((enemy) => force.enemyThink(enemy)).every((bits) => bits === 0)).toBe(true);
});

test('whoever falls may try the same floor again, for half of his points', () => {
  const force = new Force(by('magda'), mulberry32(2));
  force.climb();
  force.score = 901;
  force.player.hp = 0;
  for (let frame = 0; frame < 600 && !force.over; frame++) force.step(0);
  expect(force.over).toBe(true);
  force.again();
  // Half of 901 is 450 because the fraction is dropped, and the floor reached by the one climb is
  // kept.
  expect([force.over, force.floor, force.score, force.player.hp]).toEqual([false, 1, 450, force.player.maxHp]);
});

test('two machines play ball until somebody has five points', () => {
  const game = new BallGame([by('lukerya'), by('baltazar')], 3);
  for (let frame = 0; frame < 60 * 900 && !game.over; frame++) game.step(game.match.fs.map((f) => game.think(f)));
  expect(Math.max(...game.points)).toBe(5);
  const [, loser] = game.match.fs;
  const before = loser!.hp;
  game.hurt(loser!, 10, false); // The round is over: nothing hurts any more.
  expect(loser!.hp).toBe(before);
});

test('the ball hurts whoever did not strike it last', () => {
  for (const [last, isHurt] of [
    [1, true],
    [0, false],
  ] as const) {
    const game = new BallGame([by('lukerya'), by('baltazar')], 3);
    while (game.wait > 0) game.step([0, 0]);
    game.last = last;
    const [f] = game.match.fs;
    Object.assign(game.ball, { x: f!.pos.x + 0.3, y: 1.2, vx: -5, vy: 0 });
    game.step([0, 0]);
    expect(f!.hp < f!.maxHp).toBe(isHurt);
  }
});
