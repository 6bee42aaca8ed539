/*
 * Checks the renderer through the suite's public `Render` object, from single formulas up to whole
 * pictures. The early tests call helpers with small inputs whose results can be worked out by
 * hand. The later ones change the scene a new `App` starts with and compare the pixels and
 * distances of finished renders. They rely on the order of the objects in that scene, and on each
 * test getting its own `App`, because they alter objects and settings freely.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Mesh, SceneObject, World } from '../data/types.ts';
import { identity } from '../math.ts';
import { App, MW204 } from '../suite.ts';

const Render = MW204.Render!;
let ctx: App;
beforeEach(() => {
  const root = document.createElement('div');
  root.style.cssText = 'width:800px;height:600px';
  document.body.append(root);
  ctx = new App(root, { noSplash: true });
});
// Without this, the page element and the app would outlive their test.
afterEach(() => {
  ctx.root.remove();
  ctx.destroy();
});

test('the samples of a pixel are the same every time', () => {
  expect(Render.osaOffsets(1)).toEqual([[0.5, 0.5]]);
  // Eight samples make a grid of 3 by 3, so the first cell's middle half runs from 0.083 to 0.25
  // both ways. The exact digits depend on the seed and on x being drawn before y.
  expect(Render.osaOffsets(8)[0]!.map((value) => value.toFixed(6))).toEqual(['0.096342', '0.221060']);
  expect(Render.osaOffsets(8)).toHaveLength(8);
});

test('a point on an edge is inside a triangle, one beside it is not', () => {
  const inside = (x: number, y: number) => Render.baryAt([0, 0], [10, 0], [0, 10], x, y);
  // The three weights belong to the corners in order: half way along the first edge the third
  // corner counts for nothing.
  expect(inside(5, 0)).toEqual([0.5, 0.5, 0]);
  expect(inside(5, -0.01)).toBe(null);
  // Corners on one line enclose no area, so there are no weights to give.
  expect(Render.baryAt([0, 0], [1, 1], [2, 2], 1, 1)).toBe(null);
});

test('sky and mist', () => {
  const world = MW204.Data.newWorld(ctx.main, 'World') as World;
  const sky = (z: number) => Render.skyColor(world, [0, 0, z], 0.5, 0.25, identity())[0];
  expect(Render.skyColor(null, [0, 0, 1], 0, 0, identity())).toEqual([0, 0, 0]);
  expect(sky(1)).toBe(sky(-1));
  world.skytype.blend = true;
  expect([sky(1), sky(-1)]).toEqual([0.1, 0.05]);
  world.skytype.paper = true;
  // With `paper` the blend follows the place in the picture instead of the direction: a quarter of
  // the way from 0.05 to 0.1 is 0.0625.
  expect(sky(1)).toBeCloseTo(0.0625);
  world.mist = { on: true, type: 'quad', sta: 2, dist: 0, height: 0, intensity: 0 };
  // A mist with no depth is a step at its start: clear at 1.9, full at 2.1.
  expect([1.9, 2.1].map((far) => Render.mistFactor(world, far, 0))).toEqual([0, 1]);
  Object.assign(world.mist, { dist: 4, height: 10 });
  // Distance 4 is half way through a mist from 2 to 6, which squares to 0.25; height 5 of 10
  // halves that to 0.125.
  expect(Render.mistFactor(world, 4, 5)).toBeCloseTo(0.125);
});

test('a lamp lights what it sees, and a hidden wire is not drawn', () => {
  const z = new Float32Array(4).fill(5);
  const buffer = { pm: [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 1, 0, 0, 0, 0], size: 2, bias: 0.5, soft: 0, samp: 1, z };
  const lit = (depth: number, x = 0) => Render.shadowFactor({ buffer }, [x, 0, depth]);
  // The buffer holds depth 5 and the bias is 0.5, so 5.4 is still lit and 5.6 is not. Points
  // behind the lamp, outside its map or without a buffer count as lit.
  expect([lit(5.4), lit(5.6), lit(-1), lit(5.6, 9), Render.shadowFactor({ buffer: null }, [0, 0, 9])]).toEqual([
    1, 0, 1, 1, 1,
  ]);
  const img = new Float32Array(12);
  const wires = [{ a: 0, b: 1, material: { r: 1, g: 1, b: 1 } }];
  const ends = [
    [0, 0, 2],
    [2.9, 0, 2],
  ] as const;
  // The wire lies at depth 2. A surface at 1.995 is close enough to let it through, one at 1.9
  // hides it.
  Render.drawWires({ wires }, ends, img, Float32Array.from([2, 1.995, 1.9]), 3, 1);
  expect([img[0], img[4], img[8]]).toEqual([1, 1, 0]);
});

test('a cube throws its shadow on the floor, and the job stops when it is told', async () => {
  const { scene } = ctx;
  Object.assign(scene.r, { xsch: 64, ysch: 48 });
  const [cube, lamp] = scene.bases.map(({ object }) => object) as [SceneObject, SceneObject];
  lamp.loc = [-4, 0, 6];
  lamp.track = cube;
  const floor = MW204.ObjectOps.duplicateObject(ctx, cube, false);
  // Flattens the copy into a slab just under the cube: a corner at height 1 lands at -1.01, one at
  // -1 at -1.03.
  for (const { co } of (floor.data as unknown as Mesh).verts) co[2] = co[2]! * 0.01 - 1.02;
  floor.size = [6, 6, 1];
  const picture = () => Render.runSync(Render.renderJob(ctx, scene));
  const lit = picture();
  scene.r.mode.shadow = false;
  const flat = picture();
  // Counts colour values, three to a pixel, hence the division.
  const darker = flat.img.filter((value, at) => value > lit.img[at]! + 0.1).length / 3;
  const brighter = flat.img.filter((value, at) => value < lit.img[at]! - 0.01).length;
  expect(darker).toBeGreaterThan(20);
  // Shadows may take light away but must not add any.
  expect(brighter).toBe(0);
  expect([lit.W, lit.H, Number.isFinite(lit.zimg[64 * 24 + 32])]).toEqual([64, 48, true]);

  // Large enough that the job is still running when it is told to stop.
  Object.assign(scene.r, { xsch: 1200, ysch: 1000 });
  const rendering = Render.render(ctx);
  await vi.waitFor(() => expect(Render.job).not.toBeNull());
  Render.job!.cancel = true;
  await rendering;
  expect([Render.job, ctx.G.rendered]).toEqual([null, null]);
});

test('whoever renders anew while an animation runs finds the scene at its own frame', async () => {
  Object.assign(ctx.scene.r, { xsch: 64, ysch: 48, sfra: 20, efra: 6000 }); // Too many to be over before anybody looks.
  const film = Render.renderAnimation(ctx);
  await vi.waitFor(() => expect(ctx.scene.cfra).toBeGreaterThan(1));
  await Render.render(ctx);
  await film;
  // The film has moved the frame on, yet the scene ends at frame 1 again and the picture is there.
  expect([ctx.scene.cfra, ctx.G.rendered?.w, Render.job]).toEqual([1, 64, null]);
});

test('an object with one side shows its outside, also when it is mirrored', () => {
  const { object } = ctx.scene.bases[0]!;
  (object.data as unknown as Mesh).twoSided = false;
  Object.assign(ctx.scene.r, { xsch: 40, ysch: 32 });
  // If the inside were drawn instead of the outside, the nearest distance would be that of the far
  // walls.
  const nearest = () => Math.min(...Render.runSync(Render.renderJob(ctx, ctx.scene)).zimg);
  const before = nearest();
  object.size = [-1, 1, 1];
  expect(nearest()).toBeCloseTo(before, 1);
});

test('what is offset shows in front of what it lies behind, and a picture stands behind everything', () => {
  const [cube, , camera] = ctx.scene.bases.map(({ object }) => object);
  const colour = (object: SceneObject, r: number, g: number, zoffs = 0) => {
    const material = MW204.Data.newMaterial(ctx.main, 'Plain');
    Object.assign(material, { r, g, b: 0, zoffs }).mode.shadeless = true;
    (object.data as unknown as Mesh).mats = [material];
  };
  const twin = MW204.ObjectOps.duplicateObject(ctx, cube!, false);
  cube!.loc = twin.loc = [0, 0, 0];
  // The twin sits inside the cube. If that reaches from -1 to 1, its front is 7 from the camera
  // and the twin's 7.1, which the offset of 0.5 brings to 6.6.
  twin.size = [0.9, 0.9, 0.9];
  colour(cube!, 1, 0);
  colour(twin, 0, 1, 0.5);
  Object.assign(camera!, { loc: [0, 0, 8], rot: [0, 0, 0], track: null });
  Object.assign(ctx.scene.r, { xsch: 32, ysch: 32, backbuf: 'back' }).mode.backbuf = true;
  // The highest colour byte is blue, so this single pixel is blue, as the corner expects.
  const pix = { w: 1, h: 1, buf: new Uint32Array([0xffff0000]), flipY: false };
  ctx.main.add('IM', 'Back', { path: 'back', src: null, w: 1, h: 1, pix });
  const { img } = Render.runSync(Render.renderJob(ctx, ctx.scene));
  const at = (x: number, y: number) => [...img.subarray((y * 32 + x) * 4, (y * 32 + x) * 4 + 3)].map(Math.round);
  expect([at(16, 16), at(0, 0)]).toEqual([
    [0, 1, 0],
    [0, 0, 1],
  ]);
});
