/*
 * Plays the lift engine without a canvas: a seeded generator makes the floors repeatable, the
 * cases write controls and player fields by hand, and time passes in frames of a sixtieth of a
 * second. One helper steps the clock and gathers the events, another steers a runner from what it
 * sees ahead. Most rules are tried on a stripped floor, so that nothing but the things a case puts
 * there can touch the player. Heights in `player.y` are negative above the ground.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { type LiftEvent, Og2LiftEngine } from './engine.ts';

const newGame = (seed = 11) => new Og2LiftEngine(mulberry32(seed));
const frame = 1 / 60;

/** An empty floor, on which a case puts what it needs. */
function emptyFloor(): Og2LiftEngine {
  const game = newGame();
  game.boxes = [];
  game.shelves = [];
  game.puddles = [];
  game.chairs = [];
  game.coffees = [];
  return game;
}

/** Runs right, and jumps before whatever stands in the way. */
function run(game: Og2LiftEngine): void {
  const { player, controls } = game;
  const isAhead = (x: number, distance: number) => x > player.x && x - player.x < distance;
  // A box counts while the feet are below its top: with `h` 40 a player at `y` 0 must jump, but
  // one standing on it at -40 need not.
  const isBlocked =
    game.boxes.some(({ x, h }) => isAhead(x, 63) && player.y > -h) ||
    game.chairs.some(({ x, alive }) => alive && isAhead(x, 90) && player.y > -40) ||
    game.puddles.some(({ x }) => isAhead(x, 25) && player.y > -5);
  controls.right = true;
  // On the ground the key goes down only if it was up in the previous frame, as a held key does
  // not jump again; in the air it is held as long as he rises.
  controls.jump = player.onGround ? isBlocked && !game.previousJump : player.vy < 0;
}

function wait(game: Og2LiftEngine, seconds: number, each?: () => void): LiftEvent[] {
  const events: LiftEvent[] = [];
  // Half a frame is taken off so that rounding in the sum cannot add a step: `wait(game, frame)`
  // makes exactly one update.
  for (let passed = 0; passed < seconds - frame / 2; passed += frame) {
    each?.();
    events.push(...game.update(frame));
  }
  return events;
}

test('a seeded game: a runner reaches the lift floor after floor, then stands until the day is over', () => {
  const game = newGame();
  for (let level = 1; level <= 5; level++) {
    // The runner goes on steering for the rest of the minute, so `finish` as the last event also
    // shows that a finished floor reports nothing more.
    expect(wait(game, 60, () => run(game)).at(-1)).toBe('finish');
    expect([game.level, game.state, game.update(1)]).toEqual([level, 'finished', []]);
    game.nextLevel();
  }
  const { score } = game;
  expect(wait(game, 60)).toEqual(['timeUp']);
  expect([game.state, game.remaining, score >= 1500, game.score]).toEqual(['lost', 0, true, score]);
  game.restart();
  expect([game.state, game.level, game.score]).toEqual(['playing', 1, 0]);
});

// Length grows by 350 a floor, so floor 7 has 2400 + 6 × 350 = 4500, and stops at 6200. The pace
// drops by 0.04 a floor from 1.5 and stops at 1.25, which floor 8 would otherwise undercut with
// 1.22.
test.each([
  [1, 2400, 1.5],
  [2, 2750, 1.46],
  [7, 4500, 1.26],
  [8, 4850, 1.25],
  [11, 5900, 1.25],
  [12, 6200, 1.25],
  [30, 6200, 1.25],
])('floor %i is %i long', (level, length, pace) => {
  const game = newGame();
  game.startLevel(level);
  expect(game.length).toBe(length);
  expect(game.timeLimit).toBeCloseTo(((length - game.startX) / game.maxSpeed) * pace + 3);
});

test('a jump is allowed just after an edge and remembered just before landing, but not repeated', () => {
  const walkOff = (late: number) => {
    const game = emptyFloor();
    game.shelves = [{ x: 100, w: 100, top: 60 }];
    Object.assign(game.player, { x: 195, y: -60 });
    game.controls.right = true;
    // The player reaches 11 to each side of `x`, so he leaves the shelf, which ends at 200, when
    // his rear edge passes it.
    while (game.player.x - 11 < 200) game.update(frame);
    game.controls.right = false;
    wait(game, late);
    game.controls.jump = true;
    return wait(game, frame);
  };
  expect([walkOff(0.05), walkOff(0.1)]).toEqual([['jump'], []]);

  const fall = (early: number) => {
    const game = emptyFloor();
    game.player.y = -100;
    game.player.onGround = false;
    // A fall from 100 takes the root of 2 × 100 / gravity; the key goes down `early` seconds
    // before that.
    wait(game, Math.sqrt(200 / game.gravity) - early);
    game.controls.jump = true;
    return wait(game, 2).filter((event) => event === 'jump').length; // The key stays down.
  };
  expect([fall(0.07), fall(0.15)]).toEqual([1, 0]);
});

test('a box stops who runs against it and carries who lands on it; a shelf lets pass from below', () => {
  const game = emptyFloor();
  game.boxes = [{ x: 120, w: 40, h: 40 }];
  game.shelves = [{ x: 200, w: 100, top: 80 }];
  game.controls.right = true;
  wait(game, 1);
  // 109 is the box's left side at 120 less the player's half width of 11.
  expect([game.player.x, game.player.vx]).toEqual([109, 0]);
  game.controls = { left: false, right: false, jump: false };
  Object.assign(game.player, { x: 140, y: -90, onGround: false });
  wait(game, 0.5);
  expect([game.player.y, game.player.onGround]).toEqual([-40, true]);
  Object.assign(game.player, { x: 250, y: 0 });
  game.update(frame);
  game.controls.jump = true;
  wait(game, 1);
  expect(game.player.y).toBe(-80);
});

test('puddles cost their time once, chairs until one is safe, and coffee gives it back', () => {
  const game = emptyFloor();
  const timeFor = (seconds: number) => {
    const before = game.timeLeft;
    const events = wait(game, seconds);
    // The clock itself takes `seconds` away, so adding them back leaves what the things cost or
    // gave. The final `+ 0` turns -0 into 0, which `toEqual` tells apart.
    return [events, Math.round((game.timeLeft - before + seconds) * 10) / 10 + 0];
  };
  game.puddles = [{ x: 40, w: 60, hit: false }];
  expect([timeFor(0.1), timeFor(0.1), game.player.slip]).toEqual([[['puddle'], -2], [[], 0], 1.2]);
  game.puddles = [];
  const chair = () => ({ x: game.player.x, w: 30, h: 36, vx: 0, alive: true });
  // Both chairs stand on the player, yet one hit costs 3 seconds and the other chair stays alive.
  game.chairs = [chair(), chair()];
  expect(timeFor(0.1)).toEqual([['chairHit'], -3]);
  expect(game.chairs.map(({ alive }) => alive)).toEqual([false, true]);
  game.chairs = [chair()];
  // `invulnerable` is cleared because the hit before would still count; falling from above is what
  // makes this a stomp.
  Object.assign(game.player, { y: -60, vx: 0, vy: 100, invulnerable: 0, onGround: false });
  expect(timeFor(0.15)).toEqual([['stomp'], 0]);
  game.coffees = [{ x: game.player.x, y: game.player.y - 20, taken: false }];
  expect([timeFor(frame), game.score, game.coffeesTaken]).toEqual([[['coffee'], 1.5], 100, 1]);
});
