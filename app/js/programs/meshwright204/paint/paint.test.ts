/*
 * Checks painting and face selection on the whole suite, through MW204.Paint as other modules use
 * it. The blend modes are tested on plain numbers; the other tests get a new App and work on the
 * mesh of the first object in its starting scene.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { Mesh } from '../data/types.ts';
import type { Vec3 } from '../math.ts';
import { App, MW204 } from '../suite.ts';
import type { BlendMode } from './blend.ts';

const Paint = MW204.Paint!;
/**
 * Mode, alpha and result for colour 0.5 and paint 0.8. Mix at half alpha is 0.25 + 0.4 = 0.65; add
 * would reach 1.3 and stops at 1, sub would fall to -0.3 and stops at 0.
 */
const blends: [BlendMode, number, number][] = [
  ['mix', 1, 0.8],
  ['mix', 0.5, 0.65],
  ['add', 1, 1],
  ['sub', 1, 0],
  ['mul', 0.5, 0.45],
  ['filter', 0.5, 0.45],
];
for (const [mode, alpha, expected] of blends) {
  test(`${mode} with alpha ${alpha}`, () => {
    expect(Paint.blendCol(mode, [0.5, 0.5, 0.5], [0.8, 0.8, 0.8], alpha)[0]).toBeCloseTo(expected);
  });
}

let ctx: App;
let mesh: Mesh;
beforeEach(() => {
  const root = document.createElement('div');
  // A fixed size, so the windows and the projected points don't depend on the page around them.
  root.style.cssText = 'position:fixed;left:0;top:0;width:900px;height:650px';
  document.body.append(root);
  ctx = new App(root, { noSplash: true });
  mesh = ctx.scene.bases[0]!.object.data as unknown as Mesh;
});
afterEach(() => {
  ctx.destroy();
  ctx.root.remove();
});

test('painting and face selection exclude each other and edit mode, which is saved', () => {
  MW204.Edit.toggle(ctx);
  // Moves a point in the edit mesh alone; the -2 expected in the mesh below shows that entering
  // paint mode saved it.
  ctx.G.editMesh!.verts[0]!.co = [-2, -2, -2];
  Paint.toggleVertexPaint(ctx);
  expect([ctx.G.obedit, mesh.verts[0]!.co[0], mesh.vcols!.length]).toEqual([null, -2, 8]);
  Paint.toggleFaceSelect(ctx);
  expect([ctx.G.f.vertexpaint, ctx.G.f.faceselect, mesh.actface]).toEqual([false, true, 0]);
  expect(mesh.faces[0]!.uv).toEqual([
    [0, 0],
    [1, 0],
    [1, 1],
    [0, 1],
  ]);
  // Face select is on at this point, and the refused switch must leave vertex paint off.
  mesh.smesh = true;
  Paint.toggleVertexPaint(ctx);
  expect(ctx.G.f.vertexpaint).toBe(false);
});

test('a stroke paints the vertices that are seen, and "Set" all of them', () => {
  Paint.toggleVertexPaint(ctx);
  const area = ctx.screen.areas.find(({ type }) => type === 'view3d')!;
  ctx.draw();
  const view = MW204.View3D.setMatrices(ctx, area);
  // Aims at one corner of the cube. The small brush should reach that corner and no other, and red
  // at full opacity takes its green to 0.
  const [x, y] = MW204.View3D.project(view, [1, -1, 1])!;
  Object.assign(ctx.G.vpaint!, { r: 1, g: 0, b: 0, a: 1, size: 10 });
  Paint.stroke(ctx, area, { type: 'down', x, y, button: 0, shift: false, ctrl: false, alt: false });
  expect(mesh.vcols!.filter(([, green]) => green < 0.1)).toHaveLength(1);
  // Doubling turns 0.8 into 1.6, which is held at 1, and 0.25 into 0.5.
  Object.assign(ctx.G.vpaint!, { r: 0.8, g: 0.25, b: 0, mul: 2, gamma: 0 });
  Paint.setAll(ctx);
  expect(mesh.vcols).toEqual(Array(8).fill([1, 0.5, 0] satisfies Vec3));
});

test('coordinates go from a quad to a triangle corner by corner', () => {
  // Has three corners against the four of face 0, so the fourth pair must be dropped.
  mesh.faces.push({ v: [0, 1, 2], mat: 0, smooth: false });
  Paint.toggleFaceSelect(ctx);
  const triangle = mesh.faces.at(-1)!;
  mesh.faces[0]!.uv = [
    [0.1, 0],
    [0.2, 0],
    [0.3, 0],
    [0.4, 0],
  ];
  triangle.sel = true;
  Paint.copyToSelected(ctx, 'uv');
  expect(triangle.uv).toEqual([
    [0.1, 0],
    [0.2, 0],
    [0.3, 0],
  ]);
});
