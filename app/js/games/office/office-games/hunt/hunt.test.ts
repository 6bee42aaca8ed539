/*
 * Plays rounds of the hunt by calling advance with made-up times, with seeded random numbers so
 * that a round repeats itself. A shared helper starts the game; the tests then shoot at the
 * targets that come or put their own in place.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { AppOgHunt } from './hunt.ts';
import { deskTop } from './targets.ts';

function start(seed: number): AppOgHunt {
  const game = new AppOgHunt();
  game.random = mulberry32(seed);
  game.initGame();
  game.triggerAction();
  // triggerAction has just written performance.now() here, while the tests count their time from
  // 0.
  game.lastSecondTime = 0;
  return game;
}

test('a round ends with its last second, later for those who hit clocks', () => {
  const game = start(8);
  let now = 0;
  let shots = 0;
  for (; game.gameState === 'playing' && now < 600_000; now += 1000 / 60) {
    game.advance(now);
    const target = game.targets.find(({ type, x, y }) => type !== 'colleague' && x > 0 && x < 460 && y < deskTop - 10);
    if (!target || Math.floor(now) % 40 > 16) continue;
    if (game.ammo > 0) shots++;
    game.onCanvasClick(target);
  }
  expect([game.gameState, game.timeLeft]).toEqual(['gameover', 0]);
  // The round gives 90 seconds, so lasting beyond 95 takes at least one clock, worth 6.
  expect(now).toBeGreaterThan(95_000);
  expect(now).toBeLessThan(400_000);
  expect(shots).toBeGreaterThan(40);
  expect(game.highScore).toBe(game.score);
});

test('a rest takes no time, an empty magazine no target', () => {
  const game = start(1);
  game.advance(1000);
  game.advance(60_000);
  // The first call takes 90 to 89; the gap of 59 seconds after it costs just one more.
  expect(game.timeLeft).toBe(88);
  game.targets = [];
  for (let shot = 0; shot < 7; shot++) game.onCanvasClick({ x: 1, y: 1 });
  expect([game.ammo, game.reloadTimer > 0]).toEqual([0, true]);
  for (let frame = 0; frame < 40; frame++) game.advance(60_000);
  expect(game.ammo).toBe(6);
});

test('Simon takes three hits, then he hits back', () => {
  const game = start(1);
  for (let hit = 0; hit < 3; hit++) {
    game.targets = [{ type: 'colleague', x: 200, y: 200, vx: 0, vy: 0, age: 20, level: 0 }];
    game.onCanvasClick({ x: 200, y: 200 });
  }
  expect([game.isSimonArmed, game.ammo]).toEqual([true, 3]);
  // The third hit sent a new colleague of age 0, who reaches aimTime in the fiftieth frame.
  for (let frame = 0; frame < 50; frame++) game.advance(0);
  expect([game.isSimonArmed, game.ammo, game.sting > 0]).toEqual([false, 0, true]);
});
