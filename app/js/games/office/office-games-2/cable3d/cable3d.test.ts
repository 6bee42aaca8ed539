/*
 * Checks the cable game's rules and the arithmetic of its 3D view without a canvas. A simple
 * player steers a seeded game to its end, while shorter tests set up the cable by hand and compare
 * exact steps. The last two tests cover clipping at the near plane and the mixing of colours.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { directions, Og2Cable3dEngine } from './engine.ts';
import { clipToNear, FOG_COLOR, NEAR, rgb } from './view3d.ts';

const newGame = () => new Og2Cable3dEngine(mulberry32(7));

/** Turns towards the letter, or else wherever there is room. */
function steerWell(game: Og2Cable3dEngine): void {
  const [head] = game.snake as [{ x: number; z: number }];
  const ways = ([0, -1, 1] as const).map((side) => {
    // The added 4 keeps the index from going negative when direction 0 turns left.
    const [dx, dz] = directions[(game.direction + side + 4) % 4]!;
    const [x, z] = [head.x + dx, head.z + dz];
    const room = [0, 1, 2, 3].filter((way) => !game.isBlocked(x + directions[way]![0], z + directions[way]![1])).length;
    const distance = Math.abs(game.letter.x - x) + Math.abs(game.letter.z - z);
    // A blocked cell costs more than a dead end, and a dead end more than any distance on the
    // floor, which is at most 30.
    return { side, cost: game.isBlocked(x, z) ? 1000 : distance + (room === 0 ? 500 : 0) };
  });
  // Equal costs keep the earlier way, and straight ahead comes first.
  const best = ways.reduce((one, other) => (other.cost < one.cost ? other : one));
  if (best.side) game.turn(best.side);
}

test('a seeded game picks up letters and coffee, grows, and ends in a crash', () => {
  const game = newGame();
  const counts = { letter: 0, coffee: 0, crash: 0 };
  let steps = 0;
  for (; steps < 20_000 && game.state === 'playing'; steps++) {
    steerWell(game);
    const { kind } = game.step();
    if (kind) counts[kind]++;
    // Two pieces of cable in one cell would make the set smaller than the cable.
    const cells = new Set(game.snake.map(({ x, z }) => `${x} ${z}`));
    expect(cells.size).toBe(game.snake.length);
  }
  expect([counts.crash, game.letters, game.level]).toEqual([1, counts.letter, 1 + Math.floor(counts.letter / 5)]);
  expect(game.level).toBeGreaterThan(2);
  // Four pieces at the start and two more with each new level.
  expect(game.furniture.length).toBe(4 + 2 * (game.level - 1));
  // Once the game is over, a step changes nothing and reports no turn.
  expect([game.step(), game.tickMs < 290]).toEqual([{ turned: 0 }, true]);
});

test('two quick turns are made one after the other', () => {
  const game = newGame();
  game.turn(1);
  game.turn(1);
  game.turn(-1);
  // The queue holds two turns, so the third is dropped and the third step goes straight on.
  expect([game.step(), game.step(), game.step()].map(({ turned }) => turned)).toEqual([1, 1, 0]);
  // From 8, 4 the head goes to 9, 4, then 9, 3, then 9, 2.
  expect([game.direction, game.snake[0]]).toEqual([2, { x: 9, z: 2 }]);
});

test('the wall ends the game, coffee winds cable up', () => {
  const game = newGame();
  game.snake = [8, 7, 6, 5, 4, 3, 2, 1].map((z) => ({ x: 8, z }));
  game.coffee = { x: 8, z: 9, stepsLeft: 9 };
  // Out of the way in a corner, so that no letter changes the length or the score.
  game.letter = { x: 0, z: 0 };
  // Eight cells less three are five, still above the shortest length of four.
  expect([game.step().kind, game.snake.length, game.score]).toEqual(['coffee', 5, 25]);
  const results = Array.from({ length: 9 }, () => game.step().kind);
  // Six steps lead from z 9 to the last row at 15, the seventh only startles, the eighth crashes,
  // and the ninth comes after the end.
  expect(results).toEqual([...Array(7).fill(undefined), 'crash', undefined]);
});

const point = (x: number, y: number, z: number) => ({ x, y, z });
test('faces are cut where they pass behind the eye', () => {
  const ahead = [point(0, 0, 2), point(1, 0, 2), point(0, 1, 3)];
  expect(clipToNear(ahead)).toEqual(ahead);
  expect(clipToNear(ahead.map(({ x, y }) => point(x, y, NEAR - 1)))).toEqual([]);
  // One corner is as far behind the near plane as the others are ahead of it, so both cut edges
  // are halved: 4 becomes 2.
  const cut = clipToNear([point(0, 0, NEAR - 1), point(4, 0, NEAR + 1), point(0, 4, NEAR + 1)]);
  expect(cut).toEqual([point(2, 0, NEAR), point(4, 0, NEAR + 1), point(0, 4, NEAR + 1), point(0, 2, NEAR)]);
});

test('colours are shaded, then fogged', () => {
  // Shading may go above 255 and isn't capped here: 255 × 1.5 is 382.5, rounded to 383. With full
  // fog nothing of the original colour is left.
  expect([rgb([100, 200, 255], 1.5, 0), rgb([1, 2, 3], 1, 1)]).toEqual([
    'rgb(150,300,383)',
    `rgb(${FOG_COLOR.join(',')})`,
  ]);
});
