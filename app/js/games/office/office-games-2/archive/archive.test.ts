/*
 * Plays the engine without a screen, with a seeded random source so that each run is the same. One
 * test plays whole racks through launch, update and nextLevel; the others put a ball or a bonus in
 * an exact place, make a single short update and look at the events and the new direction. They
 * write straight into the engine's public fields, so they depend on its measures: a tray 74 wide,
 * a ball of radius 5, folders of 44 by 18.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { type ArchiveEvent, type Ball, Og2ArchiveEngine } from './engine.ts';

const newGame = (seed = 5) => new Og2ArchiveEngine(mulberry32(seed));
const flying = (x: number, y: number, dx: number, dy: number): Ball => ({ x, y, dx, dy, stuck: false, lost: false });

test('a seeded game: two racks are cleared with a tray that follows the ball, then it is left alone', () => {
  const game = newGame();
  const counts: Partial<Record<ArchiveEvent, number>> = {};
  const play = (until: () => boolean, follow: boolean) => {
    for (let frame = 0; frame < 60 * 900 && !until(); frame++) {
      const lowest = game.balls.reduce((low, ball) => (ball.y > low.y ? ball : low), game.balls[0]!);
      // The swaying offset changes the angle of each return, so the ball doesn't repeat one path.
      // At 26 pixels it stays within the tray's half width of 37.
      if (follow) game.setPaddleX(lowest.x + 26 * Math.sin(frame / 50));
      game.launch();
      for (const event of game.update(1 / 60)) counts[event] = (counts[event] ?? 0) + 1;
      if (game.state === 'cleared') game.nextLevel();
    }
  };
  play(() => game.level === 3, true);
  // The second rack has two full rows of two-hit folders, which give the 20 'hit' events.
  expect(counts).toMatchObject({ levelClear: 2, broken: 40 + 35, hit: 20 });
  play(() => game.state === 'over', false);
  expect([game.state, game.lives, counts.gameOver, game.update(1)]).toEqual(['over', 0, 1, []]);
  // Each of the 75 folders gives at least 10 points, and the two cleared racks give 100 and 200.
  expect(game.score).toBeGreaterThan(75 * 10 + 300);
});

test('from the fifth rack on, the two top rows need two hits', () => {
  const game = newGame();
  const rackOf = (level: number) => {
    game.level = level;
    game.buildLevel();
    const tight = game.bricks.filter(({ maxHp }) => maxHp === 2).map(({ row }) => row);
    return [game.bricks.length, tight.length, [...new Set(tight)]];
  };
  // The racks repeat after four, so level 5 has the first one again and level 6 the second, whose
  // bottom row needs two hits anyway.
  expect([1, 2, 5, 6].map(rackOf)).toEqual([
    [40, 0, []],
    [35, 20, [0, 4]],
    [40, 20, [0, 1]],
    [35, 25, [0, 1, 4]],
  ]);
});

test.each([
  ['the centre', 0, 1, 0],
  ['an end', 37, 1, 1.05],
  ['beyond an end', 41, 1, 1.05],
  ['from below', 0, -1, 0],
])('a ball that meets the tray at %s', (_, offset, dy, angle) => {
  const game = newGame();
  const { x, y } = game.paddle;
  // Four pixels above the tray a ball of radius 5 already overlaps it, so the tiny update is
  // enough for contact.
  const ball = flying(x + offset, y - 4, 0, dy);
  game.balls = [ball];
  const events = game.update(1 / 1000);
  expect(events).toEqual(dy > 0 ? ['paddle'] : []);
  expect(Math.atan2(ball.dx, -ball.dy)).toBeCloseTo(angle);
});

test('no speed takes a ball through a folder, and each side turns it its own way', () => {
  const game = newGame();
  const [first] = game.bricks;
  const shoot = (x: number, y: number, dx: number, dy: number) => {
    // With 9 hits left the folder outlasts the shot, and 0.3 seconds carry the ball over 76 pixels
    // in one update.
    game.bricks = [{ ...first!, x: 200, y: 200, hp: 9, maxHp: 2 }];
    const ball = flying(x, y, dx, dy);
    game.balls = [ball];
    return [game.update(0.3), Math.sign(ball.dx), Math.sign(ball.dy)];
  };
  expect([shoot(222, 240, 0, -1), shoot(170, 209, 1, 0), shoot(200, 236, 0.6, -0.8)]).toEqual([
    [['hit'], 0, 1],
    [['hit'], -1, 0],
    [['hit'], 1, 1],
  ]);
});

test('bonuses end with the try, and count their points when nothing is left to split', () => {
  const game = newGame();
  game.lives = 5;
  for (const type of ['life', 'wide', 'slow', 'multi'] as const) game.applyBonus(type);
  // A fifth life is the limit, and the one ball still rests on the tray, so 'life' and 'multi'
  // give just their 25 points.
  expect([game.lives, game.score, game.paddle.w, game.balls.length]).toEqual([5, 100, game.wideWidth, 1]);
  game.bonuses = [{ x: game.paddle.x, y: game.paddle.y, type: 'multi' }];
  game.balls = [flying(10, game.height + 5, 0, 1)];
  // The ball is lost before the bonus is caught, so 'multi' finds nothing to split.
  expect(game.update(0.01)).toEqual(['bonus', 'lifeLost']);
  expect([game.lives, game.score, game.paddle.w, game.slowTimer]).toEqual([4, 125, game.baseWidth, 0]);
});

test('a ball that flies level comes down all the same', () => {
  const game = newGame();
  // The ball touches the right wall at x 475, so the first step takes it over the limit.
  const ball = flying(475, 350, 1, 0.001);
  game.balls = [ball];
  game.update(1 / 60);
  expect([Math.sign(ball.dx), ball.dy > 0.1]).toEqual([-1, true]);
});
