import { expect, test } from 'vitest';
import { World } from '../land/world.ts';
import type { Scene } from '../types.ts';
import { mixPaints, reliefOf, View } from '../view.ts';
import { detectorPose, elbow, FOREARM, STOCK_CUT, trimStock, UPPER_ARM } from './arms.ts';
import { clipNear, Renderer } from './renderer.ts';
import { equalise, mipChain, sampleLod, starTable } from './sky-textures.ts';

const camera = { x: 0, y: 0, z: 0, yaw: 0, pitch: 0, fov: 1 };

test('the camera is never level, nor does it look past the zenith', () => {
  const r = new Renderer(48, 30);
  r.setupCamera(camera);
  expect(r.sinP).toBeCloseTo(-0.0001, 8);
  r.setupCamera({ ...camera, pitch: 2 });
  expect(r.sinP).toBe(Math.sin(1.5));
  r.setupCamera(camera);
  expect([r.project(0.04, 0, 0), r.project(0.0501, 0, 0)?.sx]).toEqual([undefined, 24]);
  expect(r.project(10, -1, 0)!.sx).toBeGreaterThan(24);
});

test('fog begins, thickens, and never ends in nothing', () => {
  const r = new Renderer(8, 8);
  const env = { fogStart: 10, fogEnd: 50, fogMax: 0.8, fogColor: 0, light: [1, 1, 1] } as const;
  r.setupEnv(env);
  expect([40, 120, 200].map((at) => Number(r.fogTab[at]!.toFixed(3)))).toEqual([0, 0.4, 0.8]);
  r.setupEnv({ ...env, fogStart: 50 });
  expect([r.fogTab[199], r.fogTab[200]!.toFixed(1)]).toEqual([0, '0.8']);
});

test('a glow only adds, and only to what is behind it', () => {
  const r = new Renderer(8, 8);
  r.zb.fill(5);
  r.zb[0] = 1;
  r.glow(4, 4, 2, 8, 0xff0000ff, 1);
  expect([r.fb[0], r.fb[36]! & 255, r.zb[36]]).toEqual([0, expect.any(Number), 5]);
  expect(r.fb[36]! & 255).toBeGreaterThan(180);
});

test('what is too near is cut off', () => {
  const corner = (depth: number) => [0, 0, depth, 0, 0];
  const out = new Float64Array(40);
  expect(clipNear([...corner(1), ...corner(1), ...corner(0)], 3, out, 0.5)).toBe(4);
  expect(clipNear([...corner(0), ...corner(0), ...corner(0)], 3, out, 0.5)).toBe(0);
});

test('stars and clouds', () => {
  expect([...starTable().slice(0, 3)].map((part) => part.toFixed(4))).toEqual(['0.2373', '-0.7633', '0.6009']);
  expect([...equalise(new Float32Array([4, 4, 4]))]).toEqual([1, 1, 1]);
  const chain = mipChain(new Float32Array(256 * 256).fill(0.5), 256);
  expect([chain.length, sampleLod(chain, 3, 3, 99), sampleLod(chain, 3, 3, -1)]).toEqual([6, 0.5, 0.5]);
});

test('arms bend, stocks are cut, a detector is raised unless told otherwise', () => {
  const far = elbow([5, 0, 0], [0, 0, 0], [0, 0, -1]);
  expect(Math.hypot(far[0] - 5, far[1], far[2])).toBeCloseTo(FOREARM, 5);
  expect(elbow([0, 0, 0], [0, 0, 0], [0, 0, -1]).every(Number.isFinite)).toBe(true);
  expect(UPPER_ARM).toBeGreaterThan(0);
  expect(trimStock('box', [0.05, 0.01, 0.01], [-0.4, 0, 0])).toEqual([undefined, undefined]);
  const [size, at] = trimStock('box', [0.1, 0.01, 0.01], [-0.2, 0, 0]);
  expect(at![0] - size![0]).toBeCloseTo(STOCK_CUT, 9);
  expect(detectorPose({})).toEqual(detectorPose({ detK: 1 }));
});

test('threads that were given the land draw together what one would draw alone', () => {
  const world = new World({ isSliced: true });
  for (const _ of world.build(false));
  const steps = mixPaints();
  let step = steps.next();
  while (!step.done) step = steps.next();
  const { value: paints } = step;
  const relief = reliefOf(world);
  const { x, y } = world.places.tavrovsk!;
  const scene: Scene = {
    camera: { x: x + 34, y: y + 52, z: 10, yaw: 4, pitch: -0.1, fov: 1.15 },
    time: 1440 + 17.5 * 60,
    seconds: 3.3,
    sky: {
      cloud: 0.5,
      dark: 0.2,
      cirrus: 0.5,
      rain: 0.6,
      fogK: 0,
      wind: 0.4,
      windDir: 1,
      wet: 1,
      cloudX: 9,
      cloudY: 4,
    },
    actors: [],
    things: [],
    anomalies: [],
    particles: [],
    tracers: [],
    flashes: [],
  };
  const whole = new View(world, paints, relief).draw(scene);
  const given = structuredClone({ land: world.pack(), paints, relief });
  const columns = (words: Uint32Array, width: number, from: number, count: number) =>
    Array.from({ length: 300 }, (_, row) => words.subarray(row * width + from, row * width + from + count));
  // Each draws 16 columns more than are shown, for what the water mirrors.
  for (const [left, width, from] of [
    [0, 256, 0],
    [224, 256, 16],
  ] as const) {
    const part = new View(new World({ built: given.land }), given.paints, given.relief);
    part.resize(width, 300, left, 480);
    expect(columns(part.draw(scene), width, from, 240)).toEqual(columns(whole, 480, left + from, 240));
  }
});
