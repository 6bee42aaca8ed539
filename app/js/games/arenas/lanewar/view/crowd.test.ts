import { expect, test } from 'vitest';
import { type Asides, type Figure, partCrowd } from './crowd.ts';

const room = 48;
const creep = (id: number, x: number, y: number): Figure => ({ id, x, y, room, gives: 1 });
const settle = (figures: readonly Figure[], frames: number, seconds: number, asides: Asides = new Map()) => {
  for (let frame = 0; frame < frames; frame++) asides = partCrowd(figures, asides, seconds);
  return asides;
};

test('a melee comes apart, and then nobody trembles; who never gives way stands where he is', () => {
  const own = { id: 0, x: 1000, y: 1000, room: 60, gives: 0 };
  const crowd = [own, ...Array.from({ length: 9 }, (_, at) => creep(at + 1, 1000 + (at % 3) * 12, 1000))];
  for (const rate of [20, 60]) {
    const asides = settle(crowd, rate * 4, 1 / rate);
    const seen = crowd.map(({ id, x, y }) => [x + (asides.get(id)?.[0] ?? 0), y + (asides.get(id)?.[1] ?? 0)] as const);
    const gaps = seen.flatMap((one, at) =>
      seen.slice(at + 1).map((other) => Math.hypot(one[0] - other[0], one[1] - other[1])),
    );
    expect(Math.min(...gaps)).toBeGreaterThan(room);
    expect(asides.has(0)).toBe(false);
    const next = partCrowd(crowd, asides, 1 / rate);
    for (const [id, [x, y]] of next)
      expect(Math.hypot(x - asides.get(id)![0], y - asides.get(id)![1])).toBeLessThan(0.3);
  }
});

test('no frame moves anybody with a jerk, and who is alone again goes back to his true place', () => {
  const pair = [creep(1, 500, 500), creep(2, 500, 500)];
  const first = partCrowd(pair, new Map(), 1 / 60);
  expect(Math.hypot(...first.get(1)!)).toBeLessThan(10);
  const apart = settle(pair, 120, 1 / 60);
  expect(Math.hypot(...apart.get(1)!)).toBeGreaterThan(room * 0.7);
  expect(settle([pair[0]!], 90, 1 / 60, apart).size).toBe(0);
});
