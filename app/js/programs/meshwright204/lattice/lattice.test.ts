/*
 * Checks the arithmetic of lattices and chains on plain data, then their effect on objects in a
 * running App. The later tests each get a new App in a page element of fixed size, which is
 * removed afterwards, so no scene carries over.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { Vec3 } from '../math.ts';
import { App, MW204 } from '../suite.ts';
import type { Ika } from './ika.ts';
import type { Lattice as LatticeData } from './lattice-data.ts';

const { regularPoints, weights, sample, solveIka, ikaJoints } = MW204.Lattice!;
const lin = ['lin', 'lin', 'lin'] as const;

test('weights of a row of points', () => {
  expect(weights(1, 0.3, 'lin')).toEqual([1]);
  // (0.25 + 0.5) · 2 is 1.5, halfway between the points 1 and 2.
  expect(weights(3, 0.25, 'lin')).toEqual([0, 0.5, 0.5]);
  // The share of 0.25 softens to 0.0625 · 2.5, which is 0.15625.
  expect(weights(2, -0.25, 'card')).toEqual([0.84375, 0.15625]);
  // Soft ones go on straight beyond the ends.
  expect(weights(2, 1, 'bspline')).toEqual([-0.5, 1.5]);
});

test('a lattice at rest moves nothing; what lies outside moves with the nearest point or goes on', () => {
  const points = regularPoints({ pntsu: 2, pntsv: 2, pntsw: 2 });
  const place: Vec3 = [0.2, -0.4, 3];
  expect(sample(points, [2, 2, 2], place, lin, true)).toEqual(place);
  for (const point of points) if (point.co[0] > 0) point.co[0] += 1;
  const x = (outside: boolean) => sample(points, [2, 2, 2], [1.5, 0, 0], lin, outside)[0];
  // Held at the box, the place moves by 1 like the points on its right side; going on, their
  // weight is 2 and it moves by 2.
  expect([x(false), x(true)]).toEqual([2.5, 3.5]);
});

test('a chain reaches its target, also one beyond its length', () => {
  const ika = { limbs: [1, 1, 1].map((len) => ({ len, alpha: 0.3 })), iter: 20, mem: 0.3 } as Ika;
  solveIka(ika, [1, 1.5]);
  expect(Math.hypot(ika.eff[0] - 1, ika.eff[1] - 1.5)).toBeLessThan(0.01);
  // Three limbs of length 1 cannot get to −9, so the chain stretches straight down to about −3.
  solveIka(ika, [0, -9]);
  expect(ikaJoints(ika).at(-1)![1]).toBeCloseTo(-3, 1);
});

let ctx: App;
beforeEach(() => {
  const root = document.createElement('div');
  root.style.cssText = 'position:fixed;left:0;top:0;width:900px;height:650px';
  document.body.append(root);
  ctx = new App(root, { noSplash: true });
});
afterEach(() => {
  ctx.destroy();
  ctx.root.remove();
});

test('a mesh that keeps its bent shape leaves the lattice, and looks as before', async () => {
  const cube = ctx.scene.bases[0]!;
  cube.object.loc = [0.5, 0, 0];
  MW204.ObTypes.lattice!.add!(ctx);
  const lattice = ctx.scene.basact!.object;
  MW204.ObjectOps.reparentKeep(cube.object, lattice);
  for (const point of (lattice.data as unknown as LatticeData).def) if (point.co[2] > 0) point.co[0] += 0.5;
  const seen = () => {
    const place = MW204.Data.whereIs(cube.object);
    // Adding only the translation is enough while the cube is neither turned nor scaled.
    return MW204.displayMesh(cube.object, ctx)!.verts.map(({ co }) => co.map((part, i) => part + place[12 + i]!));
  };
  const before = seen();
  // The corner at x 1, plus 0.5 for the cube's place, plus 0.5 in a lattice of size 2, which makes
  // 1.
  expect(before[6]![0]).toBeCloseTo(2.5);
  cube.sel = true;
  // Not awaited yet, since it waits for the answer that the key press on the next line gives.
  const applied = MW204.Lattice!.applyDeform(ctx);
  ctx.overlays.at(-1)!.key!({ type: 'key', key: 'RET' } as never);
  await applied;
  expect(cube.object.parent).toBe(null);
  expect(seen().flat()).toEqual(before.flat().map((part) => expect.closeTo(part)));
});

test('what hangs on a limb goes along with it', () => {
  MW204.ObTypes.ika!.add!(ctx);
  // Adding a chain enters edit mode, which has to end first.
  MW204.Edit.exit(ctx);
  const chain = ctx.scene.basact!.object;
  // Without a turn the chain's plane is the xy plane of the scene, so its joints can serve as
  // places for the cube.
  chain.rot = [0, 0, 0];
  const cube = ctx.scene.bases[0]!.object;
  const joints = ikaJoints(chain.data as unknown as Ika);
  cube.loc = [...joints.at(-1)!];
  // The limb is chosen while the cube lies at the end of the chain, so it is the last one, and the
  // cube must follow that end.
  MW204.ObTypes.ika!.takeChild!(chain, cube);
  MW204.ObjectOps.reparentKeep(cube, chain);
  solveIka(chain.data as unknown as Ika, [-1, 1]);
  const place = MW204.Data.whereIs(cube).slice(12, 14);
  expect(place).toEqual((chain.data as unknown as Ika).eff.slice(0, 2).map((part) => expect.closeTo(part)));
});
