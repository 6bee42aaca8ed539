/*
 * Checks the film's geometry and timing without drawing a frame. Some tests feed small made-up
 * rows or boxes into the script's functions, where the result can be worked out by hand. Others
 * walk through the real timeline and look for collisions, lost feet or a camera that looks
 * elsewhere. Those sample moments, so their step decides what they can notice.
 */
import { describe, expect, test } from 'vitest';
import type { Pose } from '#kits/films/rig.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { gagMatrix, memeText } from './gags.ts';
import {
  CUTS,
  cameraAt,
  DURATION,
  GAGS,
  legs,
  pushOut,
  SOLIDS,
  solveYaw,
  stage,
  trafficAt,
  walkersAt,
} from './script.ts';
import { BLOCKS, facade, groundQuad, textures } from './world.ts';

/**
 * Allows for rounding: each number may be off by less than 0.00005.
 */
const close = (numbers: readonly number[]) => numbers.map((part) => expect.closeTo(part, 4));

describe('the ground and the walls', () => {
  test('forty metres are cut into three pieces whose textures meet', () => {
    const b = new Builder();
    groundQuad(b, 0, 0, 40, 8, 0);
    // A vertex takes twelve numbers; x is the first and the texture's u is at index 10.
    const row = (at: number) => b.vertexData.slice(at * 12, at * 12 + 12);
    // Three pieces of two triangles each, cut at 16 and 32.
    expect(b.indexCount).toBe(18);
    const edges = Array.from({ length: b.vertexCount }, (_, at) => row(at)).map((v) => [v[0]!, v[10]!]);
    expect([...new Set(edges.map(([x]) => x))].sort((p, q) => p! - q!)).toEqual([0, 16, 32, 40]);
    // One repeat every four metres, counted on across the cuts: u is 4 at 16 and 10 at 40.
    for (const [x, u] of edges) expect(u).toBeCloseTo(x! / 4);
  });
  test('a short wall still shows a whole window', () => {
    const b = new Builder();
    facade(b, 0, 0, 1, 1, 0, 3, 3, 3);
    expect(Math.max(...Array.from({ length: b.vertexCount }, (_, at) => b.vertexData[at * 12 + 10]!))).toBe(1);
  });
});

// Comparing the leftover kinds with an empty list makes a failure name the missing ones.
test('every wall has its painter', () =>
  expect(BLOCKS.map(({ kind }) => kind).filter((kind) => !(kind in textures))).toEqual([]));

test('cars are there for 160 metres on either side, eleven metres a second unless they are told otherwise', () => {
  const rows = [[10, 'small', 0, 1, 5]] as const;
  // Two seconds after passing 5 at 10 s it has gone 22 metres, hence 27. The opposite direction
  // below uses the other lane and its own speed: 5 - 2 * 2 = 1.
  expect(trafficAt(12, rows)).toMatchObject([{ x: 27, z: 0.9, ry: 0 }]);
  expect(trafficAt(10 + 160 / 11 + 0.01, rows)).toEqual([]);
  expect(trafficAt(12, [[10, 'small', 0, -1, 5, 2]])).toMatchObject([{ x: 1, z: -2.8 }]);
});
test('people are there from the first to the last moment of their way', () => {
  const rows = [[2, 4, 'man', [0, 0], [0, 2]]] as const;
  expect([1.99, 2, 4, 4.01].map((t) => walkersAt(t, rows).length)).toEqual([0, 1, 1, 0]);
  // Ways are given as x and z; the position comes back with a height of 0 between them.
  expect(walkersAt(3, rows)[0]!.pos).toEqual([0, 0, 1]);
});

// The last column is the move, not the new place. For the low roof, both boxes end at 1, so rising
// by 0.05 from 0.95 clears them together.
test.each([
  ['out of two boxes by the shortest way', [0.9, 0.5, 0.5], [0.1, 0, 0]],
  ['over a low roof', [0.5, 0.95, 0.5], [0, 0.05, 0]],
  ['not at all above it', [0.5, 1.2, 0.5], [0, 0, 0]],
] as const)('a camera is moved %s', (_, point, move) =>
  expect(
    pushOut(point as unknown as V, [
      [0, 0, 1, 1, 1],
      [0, 0, 3, 3, 1],
    ]),
  ).toEqual(close(move)),
);
test('no camera stands in a car or a house', () => {
  for (const cut of CUTS)
    for (const after of [0.1, 1, 2]) {
      const [x, y, z] = cameraAt(Math.min(DURATION, cut + after)).eye;
      // Two centimetres of tolerance on each side, so a camera pushed exactly onto a wall or roof
      // counts as outside.
      expect(
        SOLIDS.filter(
          ([x0, z0, x1, z1, top]) => x > x0 + 0.02 && x < x1 - 0.02 && z > z0 + 0.02 && z < z1 - 0.02 && y < top - 0.02,
        ),
      ).toEqual([]);
    }
});

test('no car drives through her', () => {
  // At the usual eleven metres a second a car moves 1.1 between two looks, far less than the 6.8
  // metres in which it would be noticed, so it can't slip through.
  for (let t = 0; t < DURATION; t += 0.1) {
    const [x, y, z] = cameraAt(t).eye;
    const hits = trafficAt(t).filter((car) => y < 3 && Math.abs(car.x - x) < 3.4 && Math.abs(car.z - z) < 1.1);
    expect(hits, `at ${t} s`).toEqual([]);
  }
});

test('whoever stands still keeps his feet below him', () => {
  const pose: Pose = {};
  // `legs` also writes the feet into the pose it is given, so the next check depends on this call.
  expect(legs(pose, 50, 0)).toEqual({ bob: expect.closeTo(0), sway: expect.closeTo(0), swing: expect.closeTo(0) });
  expect([pose.fL, pose.fR]).toEqual([close([0.15, -0.9, 0.04]), close([-0.15, -0.9, 0.04])]);
});
// Backwards means half a turn from the yaw handed in: 1 - 3.1416 = -2.1416.
test('a span without a take heads backwards', () => expect(solveYaw(1, 22.5, 27)).toBeCloseTo(1 - Math.PI));
test('feet are on the ground, wherever he walks', () => {
  for (let t = 0; t < DURATION; t += 3.1) {
    const { pts } = stage(t).m;
    // One foot may be in the air, so only the lower ankle has to be near the ground.
    const low = Math.min(pts.ankleL[1], pts.ankleR[1]);
    expect(low, `at ${t} s`).toBeGreaterThan(0.075);
    expect(low, `at ${t} s`).toBeLessThan(0.14);
  }
});

test('a picture obeys only when he exaggerates', () => {
  const plain = { pose: { p: [1, 1, 2] }, world: { x: 1, z: 2, yaw: 0.5 } };
  const gag = (body: V, spin = 0, lift = 0) => gagMatrix({ ...plain, gag: { body, spin, lift } });
  // A lift of 0.0005 is under the threshold of 0.001 and yields no matrix at all.
  expect(gag([1, 1, 1], 0, 0.0005)).toBeUndefined();
  const flat = gag([1, 0.5, 1], 0, 0.2)!;
  expect(M4.point(flat, [1, 1, 2])).toEqual(close([1, 0.7, 2]));
  expect(stage(GAGS[1]!.from + 3).gag.body[1]).toBeLessThan(0.7);
});
test('long captions become smaller, step by step', () => {
  const sizeOf = (letters: number) => {
    let font = '';
    // Stands in for a canvas: every letter is as wide as the font is high, and all other calls do
    // nothing. The setter must return true, or assigning a property would throw in a module.
    const pen = new Proxy({} as Record<string, unknown>, {
      get: (_, name) =>
        name === 'measureText' ? () => ({ width: letters * Number(/(\d+)px/.exec(font)![1]) }) : () => {},
      set: (_, name, value) => {
        if (name === 'font') font = value as string;
        return true;
      },
    });
    memeText('…')(pen as unknown as CanvasRenderingContext2D, 1024, 192);
    return Number(/(\d+)px/.exec(font)![1]);
  };
  // The limit is 1024 - 40 = 984. Eight letters need 1008 at 126 but 960 at 120, so they stop
  // there; 900 letters never fit and end at 36.
  expect([1, 8, 900].map(sizeOf)).toEqual([150, 120, 36]);
});
test('the camera does not lose him', () => {
  for (const t of [1, 8, 15, 19, 24, 31, 46, 52, 60, 68, 73, 82, 89, 93, 99, 106, 113, 119]) {
    const { m, camera } = stage(t);
    const way = V3.norm(V3.sub(camera.at, camera.eye));
    const to = V3.norm(V3.sub(m.pts.chest, camera.eye));
    // Both directions have length 1, so 0.8 is the cosine of about 37 degrees: his chest must stay
    // within that angle of the camera's line of sight.
    expect(V3.dot(way, to), `at ${t} s`).toBeGreaterThan(0.8);
  }
});
