/*
 * Checks animation from single curves up to whole objects and meshes, mostly through a real App
 * built in the page. Keys are set at chosen frames, the frame is moved, and the values written
 * back into the scene are compared. Each test gets its own App, so scenes and keys do not carry
 * over.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { IpoCurve, Mesh } from '../data/types.ts';
import type { SuiteEvent } from '../hooks.ts';
import { App, MW204 } from '../suite.ts';
import { calcHandles, evalCurve, insertKey } from './curves.ts';

const Anim = MW204.Anim!;
let ctx: App;
beforeEach(() => {
  const root = document.createElement('div');
  root.style.cssText = 'width:800px;height:600px';
  document.body.append(root);
  ctx = new App(root, { noSplash: true });
});
afterEach(() => {
  ctx.root.remove();
  ctx.destroy();
});
const cube = () => ctx.scene.bases[0]!.object;
const newCurve = (fields: Partial<IpoCurve> = {}): IpoCurve => ({
  name: 'LocX',
  bezt: [],
  sel: false,
  hide: false,
  ipo: 'bezier',
  ...fields,
});

test('a key that is set twice moves with its handles', () => {
  const curve = newCurve();
  insertKey(curve, 5, 1);
  // The frames differ by 0.00005, less than the tolerance of 0.0001, so no second key appears. The
  // rise of 2 is added to the key and both handles, and the frame stays 5.
  insertKey(curve, 5.00005, 3);
  expect(curve.bezt.map(({ vec }) => vec)).toEqual([
    [
      [4, 3],
      [5, 3],
      [6, 3],
    ],
  ]);
});

test('curves pass through their keys, and never beyond them', () => {
  const curve = newCurve();
  // The keys come out of order on purpose of the check: insertKey has to sort them by frame.
  for (const [frame, value] of [
    [20, 4],
    [1, 0],
    [10, 4],
  ] as const)
    insertKey(curve, frame, value);
  calcHandles(curve);
  const values = Array.from({ length: 30 }, (_, frame) => evalCurve(curve, frame));
  expect([values[0], values[1], values[10], values[20], values[29]].map((value) => Number(value?.toFixed(6)))).toEqual([
    0, 0, 4, 4, 4,
  ]);
  expect(Math.max(...values)).toBeLessThan(4.000001);
  // Equal to its own sorted copy means the curve never dips between frames 1 and 10.
  expect(values.slice(1, 11)).toEqual(values.slice(1, 11).sort((a, b) => a - b));
  const at = (fields: Partial<IpoCurve>, frame: number) => evalCurve({ ...curve, ...fields }, frame);
  expect(at({ ipo: 'constant' }, 9)).toBe(0);
  expect(at({ ipo: 'linear' }, 5.5)).toBeCloseTo(2);
  // The keys span 19 frames, so 24.5 falls back to 5.5, halfway from 0 to 4. With an offset, one
  // round adds the whole rise of 4 and gives 6.
  expect(at({ ipo: 'linear', extrap: 'cyclic' }, 24.5)).toBeCloseTo(2);
  expect(at({ ipo: 'linear', extrap: 'cyclicOffset' }, 24.5)).toBeCloseTo(6);
});

test('what is keyed comes back at its frame; a right angle is 9', () => {
  cube().rot[2] = Math.PI / 2;
  cube().loc = [1, 2, 3];
  Anim.insertObKeys(ctx, cube(), 9);
  expect(cube().ipo!.curves).toEqual([]);
  Anim.insertObKeys(ctx, cube(), 3);
  // Curves count in tens of degrees: π/2 times 18/π is 9.
  expect(Anim.curveOf(cube().ipo, 'RotZ')!.bezt[0]!.vec[1]).toEqual([1, 9]);
  Anim.setFrame(ctx, 11);
  // The pose must change after setFrame, which writes the curves' values into the cube and would
  // overwrite it.
  Object.assign(cube(), { loc: [5, 2, 3], rot: [0, 0, 0] });
  Anim.insertObKeys(ctx, cube(), 3);
  Anim.setFrame(ctx, 1);
  expect([...cube().loc, cube().rot[2]]).toEqual([1, 2, 3, expect.closeTo(Math.PI / 2)]);
  Anim.setFrame(ctx, 6);
  // Frame 6 is midway between the keys at 1 and 11, so the eased curve passes through the middle
  // of 1 and 5.
  expect(cube().loc[0]).toBeCloseTo(3);
});

test('while a mesh is edited its keys are set, seen and kept apart', () => {
  const mesh = cube().data as unknown as Mesh;
  const heights = () => mesh.key!.blocks.map(({ data }) => data[0]![2]);
  MW204.Edit.enter(ctx, cube());
  Anim.insertMeshKey(ctx, cube());
  Anim.setFrame(ctx, 21);
  ctx.G.editMesh!.verts[0]!.co[2] = -3;
  Object.assign(ctx.scene.r, { xsch: 32, ysch: 24 });
  MW204.Render!.runSync(MW204.Render!.renderJob(ctx, ctx.scene));
  // Rendering in the middle of an edit must not carry the moved vertex into the stored key.
  expect(heights()).toEqual([-1]);
  Anim.insertMeshKey(ctx, cube());
  Anim.setFrame(ctx, 11);
  // Frame 11 is halfway from 1 to 21, where the easing gives exactly one half: between -1 and -3
  // that is -2.
  expect(ctx.G.editMesh!.verts[0]!.co[2]).toBeCloseTo(-2);
  MW204.Edit.exit(ctx);
  expect(heights()).toEqual([-1, -3]);
});

test('shape keys follow an edit: the nearest one alone, or all when vertices were added', () => {
  const mesh = cube().data as unknown as Mesh;
  const heights = () => mesh.key!.blocks.map(({ pos, data }) => [pos, data.length, data[0]![2]]);
  Anim.insertMeshKey(ctx, cube());
  Anim.setFrame(ctx, 20);
  Anim.insertMeshKey(ctx, cube());
  MW204.Edit.enter(ctx, cube());
  ctx.G.editMesh!.verts[0]!.co[2] = -3;
  MW204.Edit.exit(ctx);
  expect(heights()).toEqual([
    [1, 8, -1],
    [20, 8, -3],
  ]);
  // setFrame rounds this to 11, between the keys at 1 and 20, so the vertex has not reached -3.
  Anim.setFrame(ctx, 10.5);
  expect(mesh.verts[0]!.co[2]).toBeGreaterThan(-3);
  mesh.verts.push({ co: [0, 0, 0], sel: false, hide: false });
  // Set directly, without evaluating the scene; inserting the key must then bring the older blocks
  // to nine vertices as well.
  ctx.scene.cfra = 30;
  Anim.insertMeshKey(ctx, cube());
  expect(heights().map(([pos, count]) => [pos, count])).toEqual([
    [1, 9],
    [20, 9],
    [30, 9],
  ]);
});

test('other shapes that cannot follow an edit go only after a question', () => {
  const mesh = cube().data as unknown as Mesh;
  Anim.insertMeshKey(ctx, cube());
  ctx.scene.cfra = 20;
  mesh.verts[0]!.co = [0, 0, -3];
  Anim.insertMeshKey(ctx, cube());
  MW204.Edit.enter(ctx, cube());
  MW204.Edit.selectAllEdit(ctx);
  // Subdividing adds vertices, so the stored block of eight no longer matches the mesh.
  MW204.MeshOps.subdivide(ctx.G.editMesh!);
  for (const end of [MW204.Edit.toggle, MW204.FileOps!.save]) {
    end(ctx);
    expect([ctx.overlays.length, mesh.key!.blocks[0]!.data.length]).toEqual([1, 8]);
    // Escape has to close the question and leave the edit open; otherwise the second round would
    // not find exactly one overlay.
    ctx.overlays[0]!.key!({ key: 'ESC' } as SuiteEvent);
  }
});

test('a copy moves along with its original until it gets curves of its own', () => {
  Anim.insertObKeys(ctx, cube(), 0);
  const copy = MW204.ObjectOps.duplicateObject(ctx, cube(), true);
  expect(copy.ipo).toBe(cube().ipo);
  // The curve window works on the active object, so the copy is made active before its header is
  // drawn.
  ctx.scene.basact = ctx.scene.bases.find(({ object }) => object === copy)!;
  const area = ctx.screen.areas.find(({ type }) => type === 'view3d')!;
  ctx.setSpaceType(area, 'ipo');
  // The header's buttons are looked up after drawing, once the area has changed its type.
  ctx.draw();
  area.hdrBlock!.buttons.find(({ tip }) => tip?.startsWith('Number of users'))!.func!();
  expect(copy.ipo!.curves).toEqual(cube().ipo!.curves);
  expect([copy.ipo === cube().ipo, copy.ipo!.us, cube().ipo!.us]).toEqual([false, 1, 1]);
});
