import { expect, test } from 'vitest';
import type { V } from '#lib/gpu/matrices.ts';
import type { Mesh } from '#lib/gpu/renderer.ts';
import { castAt, cordAt, EXTRAS } from './extras.ts';
import { hairLower, headPt, segment } from './tailor.ts';
import { CUT, DURATION, integrate, pathLinear, skerrowPose, stage, tableAt, track } from './walk.ts';

test('the end is the beginning: he, the camera and everybody stand where they stood', () => {
  const numbers = (t: number) => {
    const { camera, skerrow, cast } = stage(t);
    return JSON.stringify({ camera, skerrow, cast }, (_, value) =>
      typeof value === 'number' ? Math.round(value * 500) / 500 + 0 : value,
    );
  };
  expect(numbers(DURATION)).toBe(numbers(0));
});

test('light and shade come at their times', () => {
  const at = (t: number) => stage(t);
  expect([6.325, 6.55, 7.5, 8.8].map((t) => at(t).stripes)).toEqual([expect.closeTo(0.5, 6), 1, 0, 1]);
  expect([10.7, 11.1, 11.5, 11.8, 12.3].map((t) => at(t).wallShadow)).toEqual([0, expect.closeTo(1, 6), 1, 1, 0]);
  expect([at(3.9).skerrowTint[0], at(CUT).skerrowTint[0]]).toEqual([expect.closeTo(0.58, 6), 1]);
});

test('a foot that stands does not slide, and none is in the floor', () => {
  for (let t = 0; t < DURATION; t += 1 / 30) {
    const { fLw, fRw } = skerrowPose(t);
    for (const foot of [fLw!, fRw!]) expect(foot[1]).toBeGreaterThan(0.08);
  }
  expect(skerrowPose(6.1).fLw!.slice(0, 3)).toEqual(
    skerrowPose(6.3)
      .fLw!.slice(0, 3)
      .map((part) => expect.closeTo(part, 3)),
  );
});

test('paths pass their anchor, and go on straight beyond their ends', () => {
  const path = integrate([[0, 0.4]], 2, 0, 3, 1.5, [5, 6]);
  expect(tableAt(path, 1.5)).toEqual([expect.closeTo(5, 6), expect.closeTo(6, 6)]);
  const rows = [
    [1, 0, 0],
    [2, 1, 2],
  ];
  expect([0, 1.5, 4].map((t) => pathLinear(rows, t))).toEqual([
    [-1, -2],
    [0.5, 1],
    [3, 6],
  ]);
  expect([-9, 9].map((t) => track([[3, 7]], t))).toEqual([[7], [7]]);
});

test('whoever hurries past is there once, and only on the way', () => {
  const cakes = (t: number) => castAt(t, 1).filter(({ who }) => who === 'cake');
  expect([6.39, 7, 8.79, 8.81].map((t) => cakes(t).length)).toEqual([0, 1, 1, 0]);
  expect(new Set(EXTRAS.map(({ who }) => who)).size).toBeGreaterThan(8);
});

test('a cord catches the briefcase, unwinds its owner, and has brought both back after the cut', () => {
  const handle: V = [0, 0.7, 9];
  const holds = (t: number) =>
    cordAt(t, handle)
      .at(-1)!
      .every((part, at) => Math.abs(part - handle[at]!) < 1e-6);
  expect([-9, -5.3, -4.9, 0, 3.99, -10].map(holds)).toEqual([false, false, true, true, true, true]);
  const coils = (t: number) =>
    castAt(t, t < CUT ? 0 : 1)
      .find(({ who }) => who === 'cord')!
      .pose.things!.filter(([name]) => name === 'coil').length;
  expect([8, 14, 0, 3.9].map(coils)).toEqual([5, 3, 3, 0]);
});

test('heads and hair have their measures', () => {
  const head = { rx: 0.07, ry: 0.11, rz: 0.09, jaw: 0.2, chinIn: 0.1, chinDrop: 0.1, back: 1, brow: 0.01, cheek: 0.1 };
  expect(headPt(head, 0, 0, 2)).toEqual([0, 0, 0.18]);
  expect((['bob', 'slick', 'part', 'short'] as const).map((style) => hairLower(style, 0))).toEqual([
    0.58, 0.74, 0.64, 0.64,
  ]);
  const drawn: unknown[] = [];
  const r = { draw: (...all: unknown[]) => void drawn.push(all) };
  segment(r, {} as Mesh, [1, 2, 3], [1, 2, 3], 0.1);
  expect(drawn).toEqual([]);
});
