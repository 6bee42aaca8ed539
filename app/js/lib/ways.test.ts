/*
 * Runs the searches, the heap and the cell geometry on grids small enough to check by eye. Most
 * grids are drawn as rows of text, which `read` turns into the size and the `allowed` test that
 * both `GridWays` and the cell functions take. The expected numbers are counted by hand; only the
 * random halls compare several searches with one another instead. Each test builds its own
 * searches, so their order does not matter.
 */
import { describe, expect, test } from 'vitest';
import { corridor, distance, flood, line, nearest, type Place, sees, touched } from './cells.ts';
import { type GridRules, GridWays, straightened } from './grid-ways.ts';
import { mulberry32 } from './random.ts';
import { Heap, Ways } from './ways.ts';

/**
 * The first row sets the width, so there must be at least one row and all must be equally long.
 */
const read = (...rows: string[]) => ({
  width: rows[0]!.length,
  height: rows.length,
  // Whatever lies outside the drawing reads as `#`, so the edge is closed like a wall.
  allowed: (x: number, y: number) => (rows[y]?.[x] ?? '#') !== '#',
});
/**
 * A way leaves out the cell where it begins, so the first step is measured from `from`.
 */
const lengthOf = (from: Place, way: readonly Place[]) =>
  way.reduce((sum, place, at) => sum + distance(at ? way[at - 1]! : from, place), 0);

describe('ways', () => {
  // A diagonal from (0, 0) to (1, 1) passes the closed cell (1, 0) and the open one (0, 1), which
  // tells the corner rules apart: four straight steps or two diagonal ones.
  const corner = read('.#.', '...', '.#.');
  // The only gap is at the right: 4 steps there, 2 down and 4 back make 10.
  const wall = read('.....', '####.', '.....');
  const shut = read('..#..', '..#..', '..#..');
  const cases: [string, GridRules, Place, number | undefined][] = [
    ['squeezes past no corner', corner, { x: 2, y: 2 }, 4],
    ['may cut one corner', { ...corner, corners: 'one' }, { x: 2, y: 2 }, 2 * Math.SQRT2],
    ['goes straight only', { ...corner, corners: 'none' }, { x: 2, y: 2 }, 4],
    ['walks around a wall', wall, { x: 0, y: 2 }, 10],
    ['finds none through a closed one', shut, { x: 4, y: 0 }, undefined],
    ['is refused a goal outside', corner, { x: 9, y: 0 }, undefined],
  ];
  for (const [name, rules, goal, length] of cases) {
    test(`one ${name}`, () => {
      const way = new GridWays(rules).find({ x: 0, y: 0 }, goal);
      // Where no way is expected both sides stay undefined; `closeTo` allows for the rounding of
      // diagonal lengths.
      expect(way && lengthOf({ x: 0, y: 0 }, way)).toEqual(length && expect.closeTo(length));
    });
  }

  test('the dear ground is walked around, the edge between two cells may be closed', () => {
    const open = read('...', '...', '...');
    // Straight on costs 9 + 1 = 10 in two steps, through the cheap bottom row 6 in six.
    const swamp = new GridWays({ ...open, corners: 'none', cost: (x, y) => (x === 1 && y < 2 ? 9 : 1) });
    expect(swamp.find({ x: 0, y: 0 }, { x: 2, y: 0 })).toHaveLength(6);
    // The sum is 1 just for steps between columns 0 and 1, so they are open from row 2 alone: down
    // two, across, up two.
    const fence = new GridWays({ ...open, step: (fromX, fromY, x) => fromY === 2 || fromX + x !== 1 });
    expect(fence.find({ x: 0, y: 0 }, { x: 1, y: 0 })).toHaveLength(5);
  });

  test('partial ways end nearest to the goal; a budget and people in the way end a search', () => {
    const ways = new GridWays(shut);
    const [from, goal] = [
      { x: 0, y: 2 },
      { x: 4, y: 0 },
    ];
    expect(ways.find(from, goal, { partial: true })?.at(-1)).toEqual({ x: 1, y: 0 });
    const hall = new GridWays(read('......', '......'));
    expect(hall.find({ x: 0, y: 0 }, { x: 5, y: 0 }, { budget: 3 })).toBeUndefined();
    // Both rows are closed at column 3, so nothing gets past, yet a goal in that column can still
    // be entered.
    const isBlocked = (x: number) => x === 3;
    expect(hall.find({ x: 0, y: 0 }, { x: 5, y: 0 }, { isBlocked })).toBeUndefined();
    expect(hall.find({ x: 0, y: 0 }, { x: 3, y: 0 }, { isBlocked })).toHaveLength(3);
  });

  test('in many halls the estimate, the search without it and the field agree', () => {
    // A fixed seed gives the same halls on every run.
    const random = mulberry32(5);
    for (let hall = 0; hall < 20; hall++) {
      const grid = Array.from({ length: 400 }, () => random() < 0.7);
      const weight = Array.from({ length: 400 }, () => 0.6 + random() * 3);
      const ways = new GridWays({
        width: 20,
        height: 20,
        allowed: (x, y) => grid[y * 20 + x]!,
        cost: (x, y) => weight[y * 20 + x]!,
      });
      grid[0] = grid[399] = true;
      // No cell costs less than 0.6, so this never exceeds the true cost. A larger factor could
      // make the search settle for a dearer way.
      const estimate = (cell: number) => ways.distance(cell, 399) * 0.6;
      const quick = ways.ways.find(0, 399, { estimate });
      expect(quick?.cost).toBe(ways.ways.find(0, (cell) => cell === 399)?.cost);
      const field = ways.field([{ x: 0, y: 0 }], { leastCost: 0.6 });
      // Walked backwards, one pays for the beginning instead of the end.
      const back = quick ? quick.cost : Number.POSITIVE_INFINITY;
      // A field holds 32-bit floats while `find` adds in 64 bits, so only closeness can be asked.
      // Infinity on both sides means no way.
      expect(field[399]).toBeCloseTo(back, 3);
    }
  });

  test('a field leads everybody to the nearest goal', () => {
    const ways = new GridWays(wall);
    const field = ways.field([{ x: 0, y: 2 }]);
    let place: Place = { x: 0, y: 0 };
    // The way around the wall has exactly ten steps, so one wrong step would miss the goal.
    for (let step = 0; step < 10; step++) place = ways.next(field, place);
    expect(place).toEqual({ x: 0, y: 2 });
    expect(ways.next(field, place)).toEqual(place);
  });

  test('a graph of any kind has ways', () => {
    const roads: Record<number, [number, number][]> = {
      0: [
        [1, 5],
        [2, 1],
      ],
      2: [[1, 1]],
      1: [[3, 1]],
    };
    // Roads lead one way, and place 3 has none. Place 1 is first reached for 5, then for 2 by way
    // of place 2, so 0 to 3 costs 3 instead of 6.
    const ways = new Ways(4, (cell, visit) => roads[cell]?.forEach(([next, cost]) => void visit(next, cost)));
    expect(ways.find(0, 3)).toEqual({ cells: [2, 1, 3], cost: 3, arrives: true });
    expect(ways.find(3, 0)).toBeUndefined();
  });

  test('a heap gives equal keys back in the order in which they came', () => {
    const heap = new Heap();
    [5, 3, 3, 1, 3].forEach((key, item) => void heap.push(item, key));
    // Items are the positions of their keys: 1, 2 and 4 share key 3 and keep their order. The
    // sixth pop finds the heap empty.
    expect(Array.from({ length: 6 }, () => heap.pop())).toEqual([3, 1, 2, 4, 0, undefined]);
  });

  test('a way over open ground has no turns left', () => {
    const way = [1, 2, 3, 4].map((x) => ({ x, y: 0 }));
    // From x = 0 one sees as far as x = 3, so that place stays as a turn, and the end stays too.
    expect(straightened(way, { x: 0, y: 0 }, (_, to) => to.x < 4)).toEqual([way[2], way[3]]);
  });
});

describe('cells', () => {
  const hall = read('.....', '.###.', '.###.', '.###.', '.....');

  test('the nearest free cell lies in the first ring that has one', () => {
    // The middle lies two rings from the open rim. At x = 2.6 the right side is nearer; at 2.5
    // four cells tie and the top one wins. In the last case two cells sideways weigh 4, but two up
    // 8.8.
    const cases = [
      [{ x: 2.6, y: 2.5 }, { rings: 5 }, { x: 4, y: 2 }],
      [{ x: 2.5, y: 2.5 }, { rings: 5 }, { x: 2, y: 0 }],
      [
        { x: 2.5, y: 2.5 },
        { rings: 5, by: 'row' },
        { x: 0, y: 0 },
      ],
      [{ x: 2.5, y: 2.5 }, { rings: 1 }, undefined],
      [{ x: 0.5, y: 0.5 }, { rings: 3 }, { x: 0, y: 0 }],
      [
        { x: 0.5, y: 0.5 },
        { rings: 3, first: 1 },
        { x: 1, y: 0 },
      ],
      [
        { x: 2.5, y: 2.5 },
        { rings: 5, by: (dx: number, dy: number) => dx * dx + 2.2 * dy * dy },
        { x: 0, y: 2 },
      ],
    ] as const;
    for (const [point, options, expected] of cases) expect(nearest(point, hall.allowed, options)).toEqual(expected);
  });

  test('lines of sight, thin lines and broad corridors', () => {
    const at = (x: number, y: number) => ({ x, y });
    expect(sees(at(0, 0), at(4, 0), hall.allowed)).toBe(true);
    expect(sees(at(0, 0), at(4, 4), hall.allowed)).toBe(false);
    expect(line(at(0, 0), at(4, 1), () => true)).toBe(true);
    const cells: string[] = [];
    // `push` returns the new length, so the answer is true each time and the walk goes on to its
    // end.
    touched(at(0.5, 0.5), at(2.5, 1.5), (x, y) => cells.push(`${x},${y}`) > 0);
    expect(cells).toHaveLength(4);
    const wide = (margin: number) =>
      corridor(at(0.5, 0.5), at(4.5, 0.5), margin, (x, y) => hall.allowed(Math.floor(x), Math.floor(y)));
    // Around y = 0.5 a margin of 0.4 stays inside row 0, while 0.7 reaches y = 1.2 in the closed
    // row below.
    expect([wide(0.4), wide(0.7)]).toEqual([true, false]);
  });

  test('a flood tells steps, and stops at walls', () => {
    const steps = flood([{ x: 0, y: 0 }], hall.allowed, hall);
    // Cells are numbered row by row, `y * 5 + x`: 4 and 24 are corners on the right, 12 is the
    // closed middle.
    expect([steps[4], steps[24], steps[12]]).toEqual([4, 8, -1]);
  });
});
