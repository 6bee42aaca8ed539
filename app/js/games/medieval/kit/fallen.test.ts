import { expect, test } from 'vitest';
import { fall, type KeepOut, nudge, simulate } from './fallen.ts';
import { chain, cut, type Figure, type Link } from './links.ts';
import { packPoints, unpackPoints } from './saved-fallen.ts';

const onGround: KeepOut = (pts, at) => {
  const isBelow = pts[at + 1]! <= 0;
  if (isBelow) pts[at + 1] = 0;
  return isBelow;
};
const onIce: KeepOut = (pts, at) => {
  onGround(pts, at);
  return false;
};
const frame = 1 / 60;

/** Seconds until it rests. */
function restsAfter(body: ReturnType<typeof fall>, build = chain(body.pts), ground = onGround): number {
  for (let frames = 1; frames < 1000; frames++) if (simulate(body, frame, build, ground)) return frames * frame;
  return Number.POSITIVE_INFINITY;
}

const lying = [0, 0, 0, 0.5, 0, 0, 1, 0, 0];

test('what lies rests soon, what keeps sliding is stopped, and neither moves on', () => {
  const body = fall(lying);
  expect(restsAfter(body)).toBeCloseTo(1.5, 1);
  expect(simulate(body, frame, chain(body.pts), onGround)).toBe(false);
  expect(restsAfter(fall(lying, [2, 0, 0]), chain(lying), onIce)).toBeCloseTo(5, 1);
});

test('a push wakes what rests, there and in its direction, for four seconds at most', () => {
  const body = fall(lying);
  restsAfter(body);
  nudge(body, [0, 0, 0], [0, 0, -1], 3);
  const build = chain(body.pts);
  expect(restsAfter(body, build, onIce)).toBeLessThan(4.1);
  expect(body.pts[2]).toBeLessThan(-0.2);
});

/** Head, trunk and arm; the head hangs from point 1, the arm from point 2. */
const standing = [0, 1.7, 0, 0, 1.5, 0, 0.2, 1.4, 0, -0.1, 0, 0, 0.1, 0, 0, 0.4, 1.1, 0, 0.5, 0.8, 0];
const linked = (a: number, b: number): Link => {
  const apart = Math.hypot(...[0, 1, 2].map((axis) => standing[a * 3 + axis]! - standing[b * 3 + axis]!));
  return [a, b, apart, apart];
};
const figure: Figure = {
  owned: [
    [0, 1],
    [2, 3, 4],
    [5, 6],
  ],
  parent: [1, -1, 1],
  origin: [1, -1, 2],
  links: ['01', '12', '13', '14', '23', '24', '34', '25', '56'].map(([a, b]) => linked(Number(a), Number(b))),
};

test('whoever falls lies flat and whole in the end', () => {
  const body = fall(standing, [0, 0, 2]);
  const build = cut(figure, () => true);
  expect(restsAfter(body, build)).toBeLessThan(5);
  const apart = ([a, b]: Link) =>
    Math.hypot(...[0, 1, 2].map((axis) => body.pts[a * 3 + axis]! - body.pts[b * 3 + axis]!));
  for (const link of build.links) expect(Math.abs(apart(link) - link[2])).toBeLessThan(0.02);
  for (let point = 0; point < 7; point++) expect(body.pts[point * 3 + 1]).toBeLessThan(0.3);
});

test.each([
  ['a body without its head keeps the neck', [1, 2], [1, 2, 3, 4, 5, 6]],
  ['a body without its arm keeps the shoulder', [0, 1], [0, 1, 2, 3, 4]],
  ['an arm alone is an arm', [2], [5, 6]],
])('%s', (_, parts, points) => {
  const build = cut(figure, (part) => parts.includes(part));
  expect(build.points.toSorted()).toEqual(points);
  expect(build.links.every(([a, b]) => points.includes(a) && points.includes(b))).toBe(true);
});

const keep = (body: ReturnType<typeof fall>) => unpackPoints(JSON.parse(JSON.stringify(packPoints(body, 1))))!;

test('a saved body falls on as it did', () => {
  const body = fall(standing, [1, 2, 3]);
  expect(keep(body)).toEqual(body);
});

test.each([
  [1, 'pts'],
  [9, 'wide'],
])('a saved body of %i metres lies as it did', (long, field) => {
  const body = { ...fall([700.123 - long, 5, -3.006, 700.123, 5.5, -3]), prev: null, frozen: true };
  expect(packPoints(body, 1)).toHaveProperty(field);
  const kept = keep(body);
  expect(kept).toMatchObject({ frozen: true, prev: null });
  for (const [at, value] of kept.pts.entries()) expect(Math.abs(value - body.pts[at]!)).toBeLessThan(0.0051);
});
