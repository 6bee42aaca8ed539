import { pick, type Random, shuffled } from '#lib/random.ts';

/** A maze on a board of blocks: 0 is open, everything else a wall and the number of its picture. */
export interface Maze {
  size: number;
  blocks: Uint8Array;
  start: [number, number];
  goal: [number, number];
}

const ways: readonly [number, number][] = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
];

/** Digs corridors from one corner until every room can be reached; `rooms` is their number in a row. */
export function digMaze(rooms: number, pictures: number, random: Random): Maze {
  const size = rooms * 2 + 1;
  const blocks = new Uint8Array(size * size).map(() => (random() < 0.1 ? 2 + Math.floor(random() * pictures) : 1));
  const stack: [number, number][] = [[1, 1]];
  blocks[size + 1] = 0;
  let deepest = 0;
  let goal: [number, number] = [1, 1];
  while (stack.length > 0) {
    const [x, y] = stack.at(-1)!;
    const way = shuffled(random, ways).find(([dx, dy]) => {
      const [nx, ny] = [x + dx * 2, y + dy * 2];
      return nx > 0 && ny > 0 && nx < size - 1 && ny < size - 1 && blocks[ny * size + nx] !== 0;
    });
    if (!way) {
      stack.pop();
      continue;
    }
    const [dx, dy] = way;
    blocks[(y + dy) * size + x + dx] = 0;
    blocks[(y + dy * 2) * size + x + dx * 2] = 0;
    stack.push([x + dx * 2, y + dy * 2]);
    if (stack.length > deepest) [deepest, goal] = [stack.length, [x + dx * 2, y + dy * 2]];
  }
  for (let door = 0; door < rooms; door++) {
    // A few more openings, or one would walk only dead ends.
    const [x, y] = [1 + 2 * Math.floor(random() * rooms), 2 + 2 * Math.floor(random() * (rooms - 1))];
    const [bx, by] = pick(random, [
      [x, y],
      [y, x],
    ] as const);
    if (bx < size - 1 && by < size - 1) blocks[by * size + bx] = 0;
  }
  return { size, blocks, start: [1, 1], goal };
}

/** The way from one room to another, as blocks; it does not contain the first one. */
export function findWay({ size, blocks }: Maze, from: [number, number], to: [number, number]): [number, number][] {
  const before = new Map<number, number>();
  const keyOf = ([x, y]: [number, number]) => y * size + x;
  const queue = [from];
  before.set(keyOf(from), -1);
  for (let place = queue.shift(); place; place = queue.shift()) {
    if (keyOf(place) === keyOf(to)) break;
    for (const [dx, dy] of ways) {
      const next: [number, number] = [place[0] + dx, place[1] + dy];
      if (blocks[keyOf(next)] !== 0 || before.has(keyOf(next))) continue;
      before.set(keyOf(next), keyOf(place));
      queue.push(next);
    }
  }
  const way: [number, number][] = [];
  for (let at = keyOf(to); at !== keyOf(from) && before.has(at); at = before.get(at)!) {
    way.unshift([at % size, Math.floor(at / size)]);
  }
  return way;
}
