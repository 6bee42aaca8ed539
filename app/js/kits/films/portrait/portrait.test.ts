import { expect, test } from 'vitest';
import { Builder, vertexSize } from '#lib/gpu/builder.ts';
import { frame } from './details.ts';
import { BEARD, buildHeadMesh, headGrid, noseRelief, type PortraitHead, vertexAt } from './shape.ts';

const nose = { top: 0.1, tip: -0.25, base: -0.33, root: 0.006, len: 0.024, bw: 0.08, w: 0.17, wing: 0.004 };
const head: PortraitHead = { size: 2048, rx: 0.08, ry: 0.117, eyeX: 0.4, eyeY: 0.08, mouth: -0.51, corner: 0.33, nose };

test('a fine head has 80 columns and 62 rows, beside the lines of its mouth', () => {
  const lines = ({ yaws, pitches }: ReturnType<typeof headGrid>) => [yaws.length, pitches.length];
  const own = (size: number) => lines(headGrid({ ...head, size, mouth: 9, corner: 9 }));
  // The mouth and its corners lie outside, and 0 is added.
  expect(own(2048).map((count, at) => count - [3, 1][at]!)).toEqual([80, 62]);
  expect(own(1024).map((count, at) => count - [3, 1][at]!)).toEqual([54, 42]);
  const { yaws, pitches } = headGrid(head);
  const near = (list: number[], line: number) => list.some((each) => Math.abs(each - line) <= 0.004);
  expect([near(yaws, head.corner), near(yaws, -head.corner), near(pitches, head.mouth)]).toEqual([true, true, true]);
});

test('reliefs end where they should', () => {
  expect([0.17, -0.41].map((pitch) => noseRelief(nose, 0, pitch))).toEqual([0, 0]);
  expect(noseRelief(nose, 0, nose.tip)).toBeCloseTo(nose.len, 5);
  for (let yaw = 0; yaw < 0.7; yaw += 0.02)
    for (let pitch = -1.4; pitch < 0; pitch += 0.02) expect(BEARD.goatee(head, yaw, pitch)).toBeLessThanOrEqual(0.0026);
});

test('a jaw opens the lips, holds their corners, and a shut one changes nothing', () => {
  const gap = (yaw: number, jaw: number) =>
    vertexAt(head, yaw, head.mouth, false, jaw)[1] - vertexAt(head, yaw, head.mouth, true, jaw)[1];
  expect([gap(0, 0), gap(head.corner, 1)].map((value) => Math.abs(value))).toEqual([0, 0]);
  expect(gap(0, 1)).toBeGreaterThan(0.02);
  const heights = (jaw: number) => {
    const b = new Builder();
    buildHeadMesh(b, head, jaw);
    return b.vertexData.filter((_, at) => at % vertexSize === 1);
  };
  const [shut, open] = [heights(0), heights(1)];
  expect(open.length).toBe(shut.length);
  expect(open.filter((y, at) => y !== shut[at]).length).toBeGreaterThan(500);
});

test('millimetres of a face lie on its texture, and can be moved aside', () => {
  const M = frame(head, 1024);
  const transforms: number[][] = [];
  const pen = {
    setTransform: (...numbers: number[]) => transforms.push(numbers),
  } as unknown as CanvasRenderingContext2D;
  M.apply(pen, 30);
  const [sx, , , sy, x, y] = transforms[0] as [number, number, number, number, number, number];
  expect(x).toBeCloseTo(542, 6);
  expect(x + sx * M.backX).toBeCloseTo(1054, 6);
  expect(y + sy * M.topY).toBeCloseTo(0, 6);
});
