/*
 * Checks the film's geometry and timetable by numbers, without drawing a frame. Shapes are built
 * into a plain `Builder` and judged by their vertices and indices; scenes are asked for their
 * state at chosen times. Many expected values are exact figures from the sets and figures, so a
 * change of shape there has to be carried over here.
 */
import { expect, test } from 'vitest';
import { Batches } from '#kits/films/textures.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { chestAt, hairline, outfits } from './dromik.ts';
import { passes, thanksAt, wedgeAt } from './reveal.ts';
import { moments, peopleOf, scenes, stage } from './script.ts';
import { buildTree, flatY, places, wire } from './sets.ts';
import { surfaces } from './textures.ts';

const built = (build: (b: Builder) => void) => {
  const b = new Builder();
  build(b);
  return b;
};
/**
 * A point is inside a triangle when it lies on the same side of all three edges, whichever way
 * round the corners go. The tiny tolerance counts points on an edge as inside.
 */
const isInside = (k: number, x: number, y: number) =>
  wedgeAt(k).some((corners) => {
    const sides = corners.map(([ax, ay], at) => {
      const [bx, by] = corners[(at + 1) % 3]!;
      return (bx - ax) * (y - ay) - (by - ay) * (x - ax);
    });
    return sides.every((side) => side >= -1e-9) || sides.every((side) => side <= 1e-9);
  });

// `on` is wrapped to note the keys that the places ask for, and still does its work. Outfits are
// added by hand, except the parka; empty keys are passed over.
test('every surface has a painter', () => {
  const asked = new Set<string>(Object.keys(outfits).filter((name) => name !== 'parka'));
  const B = new Batches();
  const { on } = B;
  B.on = (key) => {
    asked.add(key);
    return on.call(B, key);
  };
  for (const build of Object.values(places)) build(B);
  for (const key of asked) if (key) expect(surfaces).toHaveProperty(key);
});

test('a picture opens from a sliver at the top to the whole frame', () => {
  expect([isInside(0, 0.5, 0.001), isInside(0, 0.2, 0.2), isInside(0, 0.5, 0.5)]).toEqual([true, false, false]);
  const corners = [0, 1].flatMap((x) => [0, 1].map((y) => [x, y] as const));
  for (const k of [0.8, 0.9, 1]) for (const [x, y] of corners) expect(isInside(k, x, y), `${k}: ${x}, ${y}`).toBe(true);
  expect(passes.map(([ahead]) => ahead)).toEqual([0.03, 0.015, 0]);
});

// Width is 0.6 * 0.5 = 0.3 and height 0.3 / 4 * 4 / 3 = 0.1. The middles move towards each other
// by 0.025, from 0.462 to 0.487 and from 0.628 to 0.603.
test('the thanks stand a third of the frame wide at half their size', () => {
  const [first, second] = thanksAt({ alpha: 1, scale: 0.5, shade: 1 }, 4 / 3);
  expect(first![2]).toBeCloseTo(0.3);
  expect(first![3]).toBeCloseTo(0.1);
  expect([first![1] + first![3] / 2, second![1] + second![3] / 2].map((y) => y.toFixed(3))).toEqual(['0.487', '0.603']);
  expect(stage(50).thanks.alpha).toBe(0);
});

// Looks 0.1 after each opening, when a picture must already be there.
test('six pictures open, each over whoever speaks of it', () => {
  const shown = moments.opens.map((at) => stage(at + 0.1).picture!.scene);
  expect(new Set(shown).size).toBe(6);
  expect(shown.every((name) => 'girl' in scenes[name])).toBe(true);
});

// Heights of -9 and 9 lie far beyond any trunk and pin down what comes back past its ends.
// `closeTo` compares to two decimals here.
test.each([
  [-9, 1, [0.185, 0.15, 0.012]],
  [9, 2, [0.08, 0.076, -0.01]],
  [0, 2, [0.208 * 1.6, 0.182 * 2, 0.032 * 2]],
  [0.21, 2, [0.2, 0.138, 0.004]],
])('his trunk at %s with a belly of %s', (y, belly, expected) => {
  const { rx, rz, cz } = chestAt(y, belly);
  expect([rx, rz, cz]).toEqual(expected.map((part) => expect.closeTo(part)));
});

test('hair ends over the forehead, the ears and the nape', () =>
  expect([0, 1.2, 3].map((yaw) => hairline(yaw).toFixed(2))).toEqual(['0.54', '0.32', '-0.30']));

// Six indices are one quad, so the strip of 9 by 3 must come out as three pieces. A vertex takes
// 12 numbers, and the second is its height.
test('ground is cut into pieces, trees grow where they grew, wires hang', () => {
  expect(built((b) => flatY(b, 0, 0, 3, 3, 0, 0)).indexCount).toBe(6);
  expect(built((b) => flatY(b, 0, 0, 9, 3, 0, 0)).indexCount).toBe(18);
  const tree = (x: number) => [...built((b) => buildTree(b, x, 1, 1, 3, 0x448844)).vertexData];
  expect(tree(2)).toEqual(tree(2));
  expect(tree(2)).not.toEqual(tree(3));
  const heights = (sag: number) => {
    const { vertexData } = built((b) => wire(b, [0, 5, 0], [6, 5, 0], sag, 0.02));
    return Math.min(...vertexData.filter((_, at) => at % 12 === 1));
  };
  expect([heights(0), heights(1)]).toEqual([5, 4]);
});

test('he stands on the heap, and on the ground', () => {
  const feet = (name: 'summit' | 'tree', t: number) => peopleOf(name, t).dromik!.m.pts.ankleL[1];
  expect(feet('summit', 13)).toBeGreaterThan(0.85);
  expect(feet('tree', 46)).toBeCloseTo(0.078, 2);
});
