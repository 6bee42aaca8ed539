/*
 * Checks the worker's bones, the fallback face, the colour grid of the backdrop and the staging,
 * without a real renderer. Poses go through solve and are compared with a rest pose, while drawing
 * goes to a stub that records its calls. The last test steps through the whole film in quarter
 * seconds, so a change to the time tables can fail it as well as a change to the rig.
 */
import { expect, test } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { type Cast, D, draw, solve, type WorkerPose } from './cast.ts';
import { duration, neckAt, workerAt } from './script.ts';
import { BG_GRID, buildStructures, DECODED, GH, GW, SLABS, sampleGrid } from './world.ts';

/**
 * Matrices are column-major: 12 to 14 hold the position, so 13 is the height.
 */
const heightOf = (m: ArrayLike<number>) => m[13]!;
/**
 * Length of the y axis, which is the scale that solve puts on the unit-high neck.
 */
const lengthOf = (m: ArrayLike<number>) => Math.hypot(m[4]!, m[5]!, m[6]!);

test('a neck takes the head along and leaves the hat', () => {
  const rest = solve({});
  const cases: readonly [WorkerPose, head: number, hat: number, neck: number][] = [
    [{ neckStretch: 0.1 }, 0.1, 0, D.headY + 0.13],
    [{ neckStretch: 0.1, hatLift: 0.1 }, 0.1, 0.1, D.headY + 0.13],
    // A neck has an end; the head goes on down.
    [{ neckStretch: -0.3 }, -0.3, 0, 0.08],
  ];
  for (const [pose, head, hat, neck] of cases) {
    const s = solve(pose);
    expect(heightOf(s.head) - heightOf(rest.head)).toBeCloseTo(head, 5);
    expect(heightOf(s.hat) - heightOf(rest.hat)).toBeCloseTo(hat, 5);
    expect(lengthOf(s.neckCyl)).toBeCloseTo(neck, 5);
    expect(s.pts.hat).toEqual(M4.point(s.hat, [0, 0.14, 0]));
  }
});

test('a face that nobody has painted is the one with shut eyes', () => {
  const drawn: unknown[][] = [];
  const r = { draw: (mesh: Mesh, _: unknown, options: { texture?: Texture }) => drawn.push([mesh, options?.texture]) };
  const cast = { V: { face: 'face' }, T: { face_shut: 'shut', face_calm: 'calm' } } as unknown as Cast;
  // There is a texture for calm and none for sneezes, so the second has to fall back to face_shut.
  for (const face of ['calm', 'sneezes']) draw(r as unknown as Renderer, cast, solve({}), { face });
  expect(drawn.filter(([mesh]) => mesh === 'face').map(([, texture]) => texture)).toEqual(['calm', 'shut']);
});

test('the evening is read back as it was written', () => {
  const cell = (x: number, y: number) => [...DECODED.data.slice((y * GW + x) * 3, (y * GW + x) * 3 + 3)];
  expect(BG_GRID.map((row) => row.length)).toEqual(Array.from({ length: GH }, () => 192));
  expect(sampleGrid(0, 0)).toEqual([0, 2, 4].map((at) => Number.parseInt(BG_GRID[0]!.slice(at, at + 2), 16)));
  expect(sampleGrid(-3, 7)).toEqual(sampleGrid(0, 1));
  expect(sampleGrid(1, 1)).toEqual(cell(GW - 1, GH - 1));
  const [one, next] = [cell(8, 0), cell(9, 0)];
  // In a grid 32 cells wide, 8.5 / 31 lies halfway between columns 8 and 9, so each channel is
  // their rounded mean.
  expect(sampleGrid(8.5 / 31, 0)).toEqual(one.map((part, at) => Math.round((part + next[at]!) / 2)));
});

test('eight slabs stand far from him, and his boots stand on the ground', () => {
  const b = new Builder();
  buildStructures(b);
  expect(b.indexCount).toBe(SLABS.length * 36);
  for (let t = 0; t <= duration; t += 0.25) {
    const { pts } = workerAt(t);
    // The hips sway and sink, but the ankles must stay at their height above the sole.
    for (const foot of [pts.ankleL, pts.ankleR]) expect(foot[1]).toBeCloseTo(0.078, 2);
    // However high the head is, the hat has stayed.
    expect(pts.head[1] - pts.hat[1]).toBeGreaterThan(neckAt(t) * 0.95 - 0.35);
    expect(pts.hat[1]).toBeLessThan(1.9);
  }
});
