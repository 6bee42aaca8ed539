/*
 * Plays the engine without a window, from random numbers with a fixed seed, so each run sees the
 * same pieces. Most tests set the board or the piece directly and then check the events, points
 * and positions that follow. One plays a longer game with a simple search for good places.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { KICKS, Og2StackEngine, type Piece, type StackEvent } from './engine.ts';

const newGame = (seed = 7) => new Og2StackEngine(mulberry32(seed));

/** Fills the lowest rows, leaving the marked cells free. */
function lay(game: Og2StackEngine, ...rows: string[]): void {
  game.board = game.board.map((row, r) => {
    // The last string belongs to the bottom row: with one string and 20 rows, only row 19 finds a
    // text. Rows without one become empty.
    const text = rows[r - game.rows + rows.length];
    return row.map((_, c) => (text ? Number(text[c] === '#') : 0));
  });
}

/** The place where a piece leaves the fewest holes and the lowest heap. */
function place(game: Og2StackEngine): StackEvent[] {
  let best: { piece: Piece; cost: number } | undefined;
  for (let rotation = 0; rotation < 4; rotation++) {
    for (let x = -2; x < game.cols; x++) {
      const piece = { ...game.piece, rotation, x };
      if (game.collides(piece)) continue;
      // Lets the copy sink until the next row would collide, as a real drop does.
      while (!game.collides({ ...piece, y: piece.y + 1 })) piece.y++;
      const cells = game.cellsOf(piece);
      // Below the floor the lookup gives undefined, which is not 0, so the floor counts as support
      // and not as a hole.
      const isTaken = (r: number, c: number) =>
        game.board[r]?.[c] !== 0 || cells.some((at) => at.r === r && at.c === c);
      const holes = cells.filter(({ r, c }) => !isTaken(r + 1, c)).length;
      // Row numbers grow downwards, so deeper cells lower the cost. One hole weighs as much as ten
      // rows of depth for a single cell.
      const cost = 10 * holes - cells.reduce((sum, { r }) => sum + r, 0);
      if (!best || cost < best.cost) best = { piece, cost };
    }
  }
  // Column and rotation are taken over but not the height, so that hardDrop does the falling
  // itself.
  if (best) game.piece = { ...best.piece, y: game.piece.y };
  return game.hardDrop();
}

test('a seeded game: rows are cleared, levels rise, then the heap reaches the top', () => {
  const game = newGame();
  const counts: Partial<Record<StackEvent, number>> = {};
  const count = (events: StackEvent[]) => {
    for (const event of events) counts[event] = (counts[event] ?? 0) + 1;
  };
  while (game.level < 3 && game.state === 'playing') count(place(game));
  expect([game.level, counts.levelUp, game.lines >= 20]).toEqual([3, 2, true]);
  // From here nobody steers, so pieces pile up in the middle; the limit of ten minutes of play
  // keeps a failure from looping forever.
  for (let frame = 0; frame < 60 * 600 && game.state === 'playing'; frame++) count(game.update(1 / 60));
  expect([game.state, counts.over, game.update(1), game.hardDrop()]).toEqual(['over', 1, [], []]);
  game.restart();
  expect([game.state, game.score, game.lines, game.level, game.queue.length]).toEqual(['playing', 0, 0, 1, 5]);
});

test('each bag of seven holds every shape once, and each begins in the middle of the top row', () => {
  const game = newGame();
  const drawn: Piece[] = [];
  while (drawn.length < 14) {
    drawn.push(game.piece);
    expect(Math.min(...game.cellsOf(game.piece).map(({ r }) => r))).toBe(0);
    // Calls for the next piece without locking this one, so the board stays empty.
    game.spawn();
  }
  // Sorting drops the order within a bag, which is random, and keeps shape and starting column.
  const bagOf = (from: number) => drawn.slice(from, from + 7).map(({ type, x }) => `${type}:${x}`);
  const every = ['0:3', '1:4', '2:3', '3:3', '4:3', '5:3', '6:3'];
  expect([bagOf(0).sort(), bagOf(7).sort()]).toEqual([every, every]);
});

test('four rows at once count most, and more when nothing is left', () => {
  const game = newGame();
  lay(game, ...Array<string>(4).fill('#########.'));
  game.piece = { type: 0, rotation: 1, x: 7, y: 0 };
  expect(game.hardDrop()).toEqual(['lock', 'clear']);
  expect(game.clearInfo).toMatchObject({ rows: [16, 17, 18, 19], points: 1800, combo: 0, isEmpty: true });
  // The bar falls from rows 0 to 3 down to 16 to 19, which adds two points for each of the 16
  // rows.
  expect(game.score).toBe(1800 + 2 * 16);
});

test('a piece on the ground waits, and waits anew after leaving its ledge', () => {
  const game = newGame();
  lay(game, '####......');
  game.piece = { type: 1, rotation: 0, x: 3, y: 17 };
  game.update(0.4);
  expect(game.move(1)).toBe(true);
  game.update(0.01);
  expect([game.lockClock, game.grounded]).toEqual([0, false]);
  game.softDrop();
  // Had the earlier 0.4 seconds been kept, 0.45 more would already have locked the piece; starting
  // from zero, it takes 0.55.
  expect([game.update(0.45), game.update(0.1)]).toEqual([[], ['lock']]);
});

test('a piece is put aside once for each that falls', () => {
  const game = newGame();
  const [first, second] = [game.piece.type, game.queue[0]];
  expect([game.swapHold(), game.hold, game.piece.type]).toEqual([true, first, second]);
  const before = structuredClone({ ...game.piece });
  expect([game.swapHold(), game.hold, game.piece]).toEqual([false, first, before]);
  game.hardDrop();
  const third = game.piece.type;
  expect([game.swapHold(), game.hold, game.piece.type]).toEqual([true, third, first]);
});

test('turning gives way to a wall; without any room nothing changes', () => {
  const game = newGame();
  game.piece = { type: 0, rotation: 1, x: -2, y: 5 };
  // The upright bar stands in column 0 with its matrix two columns outside; lying flat it needs
  // all four, so it is pushed to x 0.
  expect([game.rotate(), game.piece.x]).toEqual([true, 0]);
  game.piece = { type: 0, rotation: 1, x: 3, y: 14 };
  // A shaft one cell wide around the bar leaves no room for any kick.
  game.board = game.board.map((row, r) => row.map((_, c) => Number(r > 11 && c !== 5)));
  const before = { ...game.piece };
  expect([game.rotate(), game.piece, KICKS[0]]).toEqual([false, before, [0, 0]]);
});
