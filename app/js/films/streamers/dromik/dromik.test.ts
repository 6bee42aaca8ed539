/*
 * Checks the timeline of the film at chosen moments, and the shapes of blanket, heap and room as
 * numbers, without drawing anything. The times and places are those of the script, so moving a
 * scene there means changing them here.
 */
import { describe, expect, test } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { DromikCast } from '../kit/blogger/dromik.ts';
import { type Ball, bodyTop, buildRoom, heapHeight, surfaces, TOP } from '../kit/blogger/room.ts';
import { buildBlanket } from './blanket.ts';
import { blanketAt, blend, cameraAt, hoodieAt, keyedAt, SHOTS, stage, TRACK } from './script.ts';

const close = (numbers: readonly number[]) => numbers.map((part) => expect.closeTo(part, 4));

test('words wait for the end of a change, and what only the later key knows holds at once', () => {
  // Half way, numbers are mixed, the word keeps its earlier value, and wear comes from the later
  // key because the earlier one has none.
  const mixed = blend({ gL: 'fist', sp: [0, 0, 0] }, { gL: 'open', sp: [1, 0, 2], wear: 'tee' }, 0.5);
  expect(mixed).toEqual({ gL: 'fist', sp: [0.5, 0, 1], wear: 'tee' });
  expect(blend({ gL: 'fist' }, { gL: 'open' }, 1).gL).toBe('open');
});
test('a key holds at its own time, the last one for ever', () => {
  expect(keyedAt(TRACK[5]!.t)).toEqual(TRACK[5]!.o);
  expect(keyedAt(500)).toEqual(TRACK.at(-1)!.o);
});

describe('the hoodie', () => {
  // A null state passes through the && untouched, so the same line also checks that there is no
  // hoodie.
  test.each([
    [55.6, null],
    [57, { p: [-0.5, TOP + 0.02, 0.3], ry: 2.5, rz: 0 }],
    [66.97, null],
  ])('at %s s', (t, state) => expect(hoodieAt(t)).toEqual(state && { ...state, p: close(state.p) }));
  test('is half way when it is pushed', () => {
    const { p, ry } = hoodieAt(60.275)!;
    expect([p[0], ry]).toEqual(close([-0.64, 3.25]));
  });
});

test('hoodie and blanket change places in one picture, and the blanket wraps him from 76.77 s on', () => {
  const at = (t: number) => [hoodieAt(t) !== null, blanketAt(t)?.mode];
  // The times stand in pairs 0.01 s apart, one on either side of a change, so no frame shows both
  // things or neither.
  expect([66.96, 66.97, 76.76, 76.77].map(at)).toEqual([
    [true, undefined],
    [false, 'throw'],
    [false, 'throw'],
    [false, 'wrap'],
  ]);
});
test('nothing of his trunk comes through the blanket', () => {
  for (const t of [69, 73, 80]) {
    const { pose, blanket } = stage(t);
    const m = DromikCast.solve(pose);
    const b = new Builder();
    buildBlanket(b, blanket!, m, t);
    // A vertex takes twelve numbers, and its height is the second of them.
    const heights = Array.from({ length: b.vertexCount }, (_, at) => b.vertexData[at * 12 + 1]!);
    expect(Math.max(...heights)).toBeGreaterThan(m.pts.pelvis[1] + 0.2);
  }
});

test('a heap ends where its ridges do, and a blanket lies flat beside him', () => {
  const heap = { ridges: [[0, 0, 0, 1, 0.4, 0.2]], seed: 0 } as const;
  expect(heapHeight({ ridges: [], seed: 1 }, 0, 0)).toBe(0);
  expect([heapHeight(heap, 0, 0), heapHeight(heap, 0.581, 0)]).toEqual(close([0.4, 0]));
  const ball: Ball[] = [[[0, 0.5, 0], 0.2]];
  // Above the middle of the ball the top is 0.5 + 0.2 + 0.1 = 0.8; out of its reach the answer is
  // -1.
  expect([bodyTop(ball, 0, 0, 0.1), bodyTop(ball, 0.57, 0, 0.1)]).toEqual(close([0.8, -1]));
});

test('every surface has a painter, and a camera on legs stands still', () => {
  const keys = new Set<string>();
  // Each call gets a builder that is thrown away, as only the keys matter here.
  buildRoom((key) => {
    if (key) keys.add(key);
    return new Builder();
  });
  expect([...keys].filter((key) => !(key in surfaces))).toEqual([]);
  const still = SHOTS.find(({ o }) => !o.shake)!;
  expect(cameraAt(still.t).eye).toEqual(close(still.o.eye));
  expect(SHOTS.length).toBeGreaterThanOrEqual(12);
});
