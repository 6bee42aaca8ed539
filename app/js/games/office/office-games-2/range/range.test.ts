/*
 * Checks the rules of the shooting engine without any drawing. Random numbers come from fixed
 * seeds, so each run plays the same game. Most tests put one target in a known place, shoot at it
 * and then let time pass, because a second shot straight after the first is refused.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { cover, type Layer, Og2RangeEngine, type RangeEvent, SCALE, type TargetType } from './engine.ts';

const newGame = (seed = 4) => new Og2RangeEngine(mulberry32(seed));

/** Puts a target where the next shot goes. */
function put(game: Og2RangeEngine, type: TargetType, layer: Layer = 1, y = 200) {
  // Only the place is set by hand; all else is as the engine creates it.
  const target = { ...game.create(type, layer), x: 300, y };
  game.entities = [target];
  return target;
}

/** Time for the next shot, without anything new to shoot at. */
function rest(game: Og2RangeEngine, seconds = 0.13): void {
  // Goes in steps of 0.05, so the usual 0.13 seconds become three updates, 0.15 in all. Targets
  // that appear meanwhile are removed afterwards.
  for (let passed = 0; passed < seconds; passed += 0.05) game.update(0.05);
  game.entities = [];
}

test('a seeded game: a steady hand wins time and points, and the day still ends', () => {
  const game = newGame();
  const random = mulberry32(9);
  const counts: Partial<Record<RangeEvent, number>> = {};
  const kinds = new Set<TargetType>();
  let seconds = 0;
  // The limit of 900 seconds ends the loop even if the day would not.
  while (game.state === 'playing' && seconds < 900) {
    for (const { type } of game.entities) kinds.add(type);
    const target = game.entities.find(({ type, alive, layer, y }) => alive && type !== 'boss' && y < cover[layer]);
    // Fires in about one frame of twenty, some three times a second, and up to 25 pixels to either
    // side, so that hits and misses both occur.
    if (game.ammo === 0) game.reload();
    else if (target && random() < 0.05) game.shoot(target.x + 50 * (random() - 0.5), target.y);
    for (const event of game.update(1 / 60)) counts[event] = (counts[event] ?? 0) + 1;
    seconds += 1 / 60;
  }
  expect([game.state, game.timeLeft, counts.over, kinds.size]).toEqual(['over', 0, 1, 4]);
  expect([seconds > 55, seconds < 600, game.score > 1000, game.accuracy > 40, game.accuracy < 100]).toEqual(
    Array(5).fill(true),
  );
  expect([game.shoot(1, 1), game.update(1), game.reload()]).toEqual([['locked'], [], false]);
});

test('points rise with the distance and with hits in a row, until one misses', () => {
  const game = newGame();
  // Twenty points a layer, counted from 1: layer 2 gives 60. The fifth hit in a row already counts
  // double, so layer 0 gives 40 there.
  const points = [0, 1, 2, 0, 0, 0].map((layer) => {
    put(game, 'plane', layer as Layer);
    expect(game.shoot(300, 200)).toEqual(['hit']);
    rest(game);
    return game.lastHit!.points;
  });
  expect(points).toEqual([20, 40, 60, 20, 40, 40]);
  // Six hits in seven shots are 85.7%, rounded to 86.
  expect([game.shoot(300, 200), game.multiplier, game.accuracy]).toEqual([['miss'], 1, 86]);
});

test('a clock gives four seconds, the boss takes three and 50 points', () => {
  const game = newGame();
  game.score = 100;
  put(game, 'clock');
  // The game starts with 50 seconds, so 4 more make 54.
  expect([game.shoot(300, 200), game.timeLeft, game.score]).toEqual([['clock'], 54, 120]);
  rest(game);
  const before = game.timeLeft;
  put(game, 'boss');
  // His `y` is near his foot, so the shot goes higher, by a distance scaled for his layer.
  expect([game.shoot(300, 200 - 30 * SCALE[1]), before - game.timeLeft, game.score]).toEqual([['bossHit'], 3, 70]);
});

test('desks stop shots at what hides behind them', () => {
  const game = newGame();
  const shots = [2, 1, 0].map((layer) => {
    put(game, 'pigeon', layer as Layer, 365);
    const [outcome] = game.shoot(300, 365);
    rest(game);
    return outcome;
  });
  expect(shots).toEqual(['miss', 'miss', 'hit']);
});

test('an empty gun only clicks, and cannot fire while it is loaded', () => {
  const game = newGame();
  expect(game.reload()).toBe(false);
  expect([game.shoot(0, 0), game.shoot(0, 0)]).toEqual([['miss'], ['locked']]);
  // Starts at 1, as one shot is already spent above.
  for (let shot = 1; shot < game.magazine; shot++) {
    rest(game);
    game.shoot(0, 0);
  }
  rest(game);
  expect([game.shoot(0, 0), game.reload(), game.shoot(0, 0), game.reload()]).toEqual([
    ['empty'],
    true,
    ['locked'],
    false,
  ]);
  rest(game, game.reloadTime);
  // Locked and empty attempts do not count as shots.
  expect([game.ammo, game.shots]).toEqual([game.magazine, game.magazine]);
});
