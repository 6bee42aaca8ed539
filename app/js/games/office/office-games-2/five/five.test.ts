/*
 * Checks the engine's rules without a screen. Random games come from seeded generators, so each
 * run repeats the last; special positions are laid by hand and judged by the steps that `move`
 * returns and by the score, the free cells and the next balls.
 */
import { expect, test } from 'vitest';
import { mulberry32, pick } from '#lib/random.ts';
import { type Cell, type FiveBall, Og2FiveEngine, pointsFor } from './engine.ts';

const newGame = () => new Og2FiveEngine(mulberry32(11));

/** A board from nine rows: digits are colours, `g` is golden, `.` is free; what is missing is free, too. */
function lay(game: Og2FiveEngine, ...rows: string[]): void {
  const ballOf = (mark: string | undefined): FiveBall | null => {
    if (!mark || mark === '.') return null;
    return mark === 'g' ? { colour: 0, golden: true } : { colour: Number(mark) };
  };
  // Only the board is replaced. Score, chain and coming balls stay as they were, and the test of
  // consecutive lines depends on that.
  game.board = Array.from({ length: 9 }, (_, r) => Array.from({ length: 9 }, (_, c) => ballOf(rows[r]?.[c])));
}

test('a seeded game is played until the board is full', () => {
  const game = newGame();
  const random = mulberry32(2);
  const balls = () => game.board.flatMap((row, r) => row.flatMap((ball, c) => (ball ? [{ r, c }] : [])));
  // The limit keeps the test from running forever if the board should never fill.
  for (let tries = 0; tries < 5000 && game.state === 'play'; tries++) {
    const before = balls().length;
    const steps = game.move(pick(random, balls()), pick(random, game.emptyCells()));
    // Spawned balls count up and cleared ones down, while a rolling ball changes nothing. The sum
    // has to match the board after each try, including refused moves, whose sum is 0.
    const change = steps.reduce((sum, step) => {
      if (step.kind === 'spawn') return sum + step.phase.balls.length;
      return step.kind === 'clear' ? sum - step.phase.cells.length : sum;
    }, 0);
    expect(balls().length).toBe(before + change);
  }
  expect([game.state, game.emptyCells(), game.move({ r: 0, c: 0 }, { r: 0, c: 1 })]).toEqual(['over', [], []]);
  game.restart();
  // A new game begins with five balls: 81 - 5 = 76.
  expect([game.state, game.score, game.turns, game.emptyCells().length]).toEqual(['play', 0, 0, 76]);
});

const at = (r: number, c: number): Cell => ({ r, c });
// Each row names only the results that matter to it. With two lines at once, four balls in the
// row, four in the column and the moved one at the corner make 9: the shared ball is counted once.
test.each<[string, string[], Cell, Cell, Partial<Record<'kinds' | 'points' | 'free', unknown>>]>([
  ['five in a row', ['1111....1'], at(0, 8), at(0, 4), { kinds: 'move clear', points: 10, free: 81 }],
  [
    'across, with gold',
    ['2', '.2', '..g', '...2', '....2', '2'],
    at(5, 0),
    at(5, 5),
    { points: pointsFor(6), free: 81 },
  ],
  [
    'two lines at once',
    ['3333.', '....3', '....3', '....3', '....3', '3'],
    at(5, 0),
    at(0, 4),
    { points: pointsFor(9) },
  ],
  ['four only', ['444....4', '4'], at(0, 7), at(0, 3), { kinds: 'move spawn', free: 81 - 5 - 3 }],
  ['a way that is closed', ['.1.1', '1.1'], at(0, 3), at(0, 0), { kinds: '', free: 77 }],
])('%s', (_, rows, from, to, expected) => {
  const game = newGame();
  lay(game, ...rows);
  const kinds = game.move(from, to).map(({ kind }) => kind);
  expect({ kinds: kinds.join(' '), points: game.score, free: game.emptyCells().length }).toMatchObject(expected);
});

test('lines one after the other are worth more, and a long one brings gold', () => {
  const game = newGame();
  lay(game, '11111.1', '2222..2');
  game.move(at(0, 6), at(0, 5));
  // The second clearing in a row counts double: five balls are worth 10, so this adds 2 * 10.
  game.move(at(1, 6), at(1, 4));
  lay(game, '1');
  // This move clears nothing; the golden ball earned by the line of six is looked for after it.
  game.move(at(0, 0), at(0, 1));
  expect([game.score, game.next.some(({ ball }) => ball.golden)]).toEqual([pointsFor(6) + 2 * 10, true]);
});

test('a board without balls gets new ones', () => {
  const game = newGame();
  expect(game.refill()).toEqual([]);
  lay(game);
  // One step brings three balls: 81 - 3 = 78.
  expect([game.refill().length, game.emptyCells().length]).toEqual([1, 78]);
});
