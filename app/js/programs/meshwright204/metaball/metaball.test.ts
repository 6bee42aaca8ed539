/*
 * Checks the field at points whose values can be worked out by hand, then the surface built from
 * three overlapping elements, one of them negative. The modules are reached through the suite, so
 * their registration is needed as well.
 */
import { expect, test } from 'vitest';
import { MW204 } from '../suite.ts';
import { type MetaElem, newElem } from './meta-data.ts';

const { field, polygonize } = MW204.MetaBalls!;
const elem = (fields: Partial<MetaElem>): MetaElem => ({ ...newElem([0, 0, 0]), ...fields });

/**
 * Name, elements, point and expected value. At half the radius the value is (1 - 0.25)³ =
 * 0.421875.
 */
const cases: [string, Partial<MetaElem>[], [number, number, number], number][] = [
  ['its strength in the middle', [{ s: 0.7 }], [0, 0, 0], 0.7],
  ['less farther out', [{ rad: 2, s: 1 }], [1, 0, 0], 0.421875],
  ['nothing beyond its reach', [{}], [0, 2, 0], 0],
  ['the same along a tube', [{ type: 'tubex', len: 3 }], [3, 1, 0], 0.421875],
  ['nothing beside its opposite', [{}, { negative: true }], [0.5, 0.3, 0], 0],
];
for (const [name, elems, [x, y, z], expected] of cases) {
  test(`an element gives ${name}`, () => expect(field(elems.map(elem), x, y, z)).toBeCloseTo(expected, 9));
}

test('the surface is closed, looks outwards, and lies where the field has the threshold', () => {
  const elems = [elem({}), elem({ co: [1.5, 0, 0] }), elem({ co: [0.7, 0.8, 0], rad: 1, negative: true })];
  const { verts, faces } = polygonize({ elems, threshold: 0.4 }, 0.2);
  // Each side of a face is noted with its direction. On a closed surface the neighbouring face
  // runs along it the other way, so every reverse must be found.
  const runs = new Set(faces.flatMap(({ v }) => v.map((at, i) => `${at} ${v[(i + 1) % v.length]}`)));
  expect([...runs].every((run) => runs.has(run.split(' ').reverse().join(' ')))).toBe(true);
  for (const { co } of verts) expect(field(elems, ...co)).toBeCloseTo(0.4, 1);
  // Adds up signed tetrahedra from the origin, two for each quad; faces turned inwards would make
  // the sum negative.
  const volume = faces.reduce((sum, { v }) => {
    const [a, b, c, d] = v.map((at) => verts[at]!.co);
    const six = (p: number[], q: number[], r: number[]) =>
      p[0]! * (q[1]! * r[2]! - q[2]! * r[1]!) +
      p[1]! * (q[2]! * r[0]! - q[0]! * r[2]!) +
      p[2]! * (q[0]! * r[1]! - q[1]! * r[0]!);
    return sum + (six(a!, b!, c!) + six(a!, c!, d!)) / 6;
  }, 0);
  expect(volume).toBeGreaterThan(4);
});
