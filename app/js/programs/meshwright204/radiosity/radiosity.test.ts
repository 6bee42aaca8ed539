/*
 * Checks the radiosity calculation without opening a window, on squares of side 2 that lie above
 * one another. Faces become patches, patches are cut, and the solver moves light between them,
 * with the uncut faces as obstacles. The expected numbers follow from the areas and from the share
 * of light that two such squares exchange.
 */
import { expect, test } from 'vitest';
import type { MeshData, Scene, SceneObject } from '../data/types.ts';
import type { Vec3 } from '../math.ts';
import '../suite.ts';
import { settingsOf } from './hook.ts';
import { patchesOf, subdivide } from './patches.ts';
import { solve } from './solve.ts';

/** A square of side 2 at a height, looking up or down; it shines when `emit` says so. */
function square(z: number, up: boolean, emit = 0) {
  // Seen from above the corners run anticlockwise, which gives a normal that points up; the
  // reversed face below points down.
  const corners: Vec3[] = [
    [-1, -1, z],
    [1, -1, z],
    [1, 1, z],
    [-1, 1, z],
  ];
  const object = { obmat: [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1] } as SceneObject;
  const mesh = { verts: corners.map((co) => ({ co })), faces: [{ v: up ? [0, 1, 2, 3] : [3, 2, 1, 0], mat: 0 }] };
  // Red is 1, so the red part follows the light without being weakened by the colour.
  const material = { r: 1, g: 0.5, b: 0.5, ref: 0.8, emit };
  return patchesOf(object, mesh as unknown as MeshData, () => material as never);
}

test('what buttons have set stays set when the panel is drawn anew', () => {
  const scene = { radio: {} } as Scene;
  const settings = settingsOf(scene);
  // A second call stands for a redrawn panel: it must fill the same record, or `settings` would no
  // longer reach the scene.
  settingsOf(scene);
  settings.radfac = 200;
  expect(settingsOf(scene).radfac).toBe(200);
});

test('cut patches are small enough, no more than allowed, and keep area and light', () => {
  const lamp = square(2, false, 1);
  const fine = subdivide(lamp, 0.5, 1000);
  // The area of 4 times an emission of 1 leaves 4 to send. Sides go from 2 to 1 to 0.5, which
  // makes 4 and then 16 pieces.
  expect([lamp[0]!.area, lamp[0]!.unshot[0], fine.length]).toEqual([4, 4, 16]);
  expect(fine.reduce((sum, { area }) => sum + area, 0)).toBeCloseTo(4);
  expect(fine.reduce((sum, { unshot }) => sum + unshot[0], 0)).toBeCloseTo(4);
  expect(fine.every(({ n }) => n[2] === -1)).toBe(true);
  // Each cut adds three patches, so the count climbs from 1 to 49 and stops, as 52 would exceed
  // 50.
  expect(subdivide(lamp, 0.01, 50).length).toBeLessThanOrEqual(50);
});

test('light reaches what faces it, coloured and weakened, and nothing behind a screen', () => {
  const lit = (screen: boolean) => {
    const solids = [...square(2, false, 1), ...square(0, true), ...(screen ? square(1, true) : [])];
    const patches = subdivide(solids, 0.5, 1000);
    // The solver is a generator, so this loop is what makes it run.
    for (const left of solve(patches, solids, { rest: 0.001, steps: 500 })) expect(left).toBeLessThanOrEqual(1);
    return patches.filter(({ center }) => center[2] === 0).reduce((sum, { rad }) => sum + rad[0], 0) / 16;
  };
  // Two squares as far apart as they are wide exchange a fifth of their light; eight tenths of it are sent back.
  expect(lit(false)).toBeCloseTo(0.16, 2);
  // Exactly 0 is right here: blocked light is never added, and the screen faces up, so it sends
  // nothing down to the floor.
  expect(lit(true)).toBe(0);
});
