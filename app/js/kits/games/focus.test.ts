/*
 * Walks through small menus key by key and compares the ids that `nextTowards` visits with the
 * expected path.
 */
import { expect, test } from 'vitest';
import { nextTowards } from './focus.ts';

const box = (id: string, x: number, y: number, width: number, height = 28) => ({ id, x, y, width, height });
/**
 * The rows are 34 apart. `nitro` and `back` span the full width of 350, while `red` and `blue`
 * share the row between them with a gap of 10.
 */
const garage = [box('nitro', 0, 0, 350), box('red', 0, 34, 170), box('blue', 180, 34, 170), box('back', 0, 68, 350)];
/** Each card has a small button in its lower right corner. */
const cards = [1, 2].flatMap((row) => [
  box(`card${row}`, 0, row * 110, 300, 100),
  box(`x${row}`, 270, row * 110 + 75, 20, 20),
]);
/**
 * y grows downwards, as on a screen.
 */
const ways = { up: [0, -1], down: [0, 1], left: [-1, 0], right: [1, 0] } as const;

test.each([
  ['a row of small buttons is not jumped over', garage, 'nitro', 'down right down up up', 'red blue back red nitro'],
  ['nothing lies beside a wide button', garage, 'nitro', 'right left', 'nitro nitro'],
  ['the last one leads on to the first', garage, 'back', 'down up', 'nitro back'],
  ['a card leads to the next one before its own button', cards, 'card1', 'down right left', 'card2 x2 card2'],
])('%s', (_, boxes, first, keys, expected) => {
  let now = boxes.find(({ id }) => id === first);
  const visited = keys.split(' ').map((key) => {
    // Without an answer the focus stays, and the same id is noted again.
    now = nextTowards(boxes, now, ...ways[key as 'up']) ?? now;
    return now?.id;
  });
  expect(visited.join(' ')).toBe(expected);
});
