/*
 * Runs the whole application in a page element of fixed size and checks it through its state:
 * render presets, the layout of the button panels, material slots and copied animation curves.
 * Every test starts from a fresh `App`, calls the operations registered on `MW204`, and then reads
 * the scene, the edit data or the open overlays that `ctx` holds. Nothing is passed on from one
 * test to the next by `ctx`, since it is replaced before each of them.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { Mesh } from '../data/types.ts';
import { ipoCopyBuf } from '../ipo/space.ts';
import { App, MW204 } from '../suite.ts';
import { presets } from './display.ts';

let ctx: App;
beforeEach(() => {
  const root = document.createElement('div');
  root.style.cssText = 'width:1000px;height:700px';
  document.body.append(root);
  ctx = new App(root, { noSplash: true });
});
afterEach(() => {
  ctx.root.remove();
  ctx.destroy();
});
/**
 * Finds the first area of a type; a type that no area has gives undefined in spite of the `!`, and
 * the test fails where it is used.
 */
const area = (type: string) => ctx.screen.areas.find((one) => one.type === type)!;

test('a panorama leaves nothing behind', () => {
  const { r } = ctx.scene;
  presets(r, 'full');
  presets(r, 'pano');
  // Sixteen parts of 36 pixels make a picture 576 wide. The default preset must put back the part
  // count and the panorama flag as well as the size.
  expect([r.xsch, r.ysch, r.xparts, r.mode.panorama]).toEqual([36, 176, 16, true]);
  presets(r, 'def');
  expect([r.xsch, r.xparts, r.mode.panorama]).toEqual([320, 1, false]);
});

test('every panel draws, for every kind of object, and no button lies on another', () => {
  MW204.Shading!.addTexture(ctx, MW204.Shading!.activeMaterial(ctx)!).type = 'clouds';
  for (const base of ctx.scene.bases) {
    ctx.scene.basact = base;
    for (const context of Object.keys(MW204.Buts.contexts)) {
      ctx.setButsContext(context);
      ctx.draw();
      const { buttons } = area('buts').winBlock!;
      // Labels are left out, so a text may lie over a button without counting as a clash.
      const boxes = buttons.filter(({ type }) => type !== 'LABEL').map(({ rect, label }) => ({ ...rect, label }));
      // Each pair is compared once, as `slice(at + 1)` skips earlier partners. An overlap of up to
      // 2 units passes: boxes from 0 to 100 and from 98 to 198 do not clash, but from 97 they
      // would.
      const clashes = boxes.flatMap((one, at) =>
        boxes
          .slice(at + 1)
          .filter(
            (other) => one.x1 + 2 < other.x2 && other.x1 + 2 < one.x2 && one.y1 + 2 < other.y2 && other.y1 + 2 < one.y2,
          )
          .map((other) => `${context} of ${base.object.name}: ${one.label} and ${other.label}`),
      );
      // Comparing with an empty list makes a failure print the names of the clashing buttons.
      expect(clashes).toEqual([]);
    }
  }
});

test('without a slot its faces take the first one', () => {
  const { object } = ctx.scene.bases[0]!;
  const mesh = object.data as unknown as Mesh;
  MW204.Shading!.addSlot(ctx, object);
  MW204.Shading!.addSlot(ctx, object);
  mesh.faces.forEach((face, at) => {
    face.mat = at % 3;
  });
  object.actcol = 1;
  // The material is fetched before its slot goes, because its user count is checked afterwards.
  const gone = mesh.mats[1]!;
  MW204.Shading!.delMatIndex(ctx, object);
  // Slots count from 0. Faces of the removed slot 1 fall to 0 and those of slot 2 move down to 1,
  // so 0, 1, 2 becomes 0, 0, 1.
  expect([mesh.faces.map(({ mat }) => mat), mesh.mats.length, gone.us]).toEqual([[0, 0, 1, 0, 0, 1], 2, 0]);
});

test('splines have materials of their own, while they are edited too', () => {
  MW204.ObTypes.curve!.add!(ctx, 'bezierCircle');
  const { object } = ctx.scene.basact!;
  for (let count = 0; count < 3; count++) MW204.Shading!.addSlot(ctx, object);
  // The new curve is still being edited, so the slot number is set on the edit data, and deleting
  // slot 0 must lower it there from 2 to 1.
  ctx.G.editCurve!.nurbs[0]!.mat = 2;
  object.actcol = 0;
  MW204.Shading!.delMatIndex(ctx, object);
  expect(ctx.G.editCurve!.nurbs[0]!.mat).toBe(1);
  MW204.Edit.exit(ctx);
  // Leaving edit mode must carry the lowered number over to the curve, from which the displayed
  // faces take theirs.
  expect(new Set(MW204.displayMesh(object, ctx)!.faces.map(({ mat }) => mat))).toEqual(new Set([1]));
});

test('two objects of one mesh look different when one has a material of its own', () => {
  const { object } = ctx.scene.bases[0]!;
  const twin = MW204.ObjectOps.duplicateObject(ctx, object, true);
  const { setOwnSlot, copyMaterial, setActiveMaterial, activeMaterial } = MW204.Shading!;
  const shared = activeMaterial(ctx)!;
  setOwnSlot(ctx, object, true);
  // The object's own slot begins with the material of the mesh, which thereby gains a second user.
  expect([activeMaterial(ctx), shared.us]).toEqual([shared, 2]);
  setActiveMaterial(ctx, copyMaterial(ctx, shared));
  expect(MW204.View3D.obMaterial(twin, 0)).toBe(shared);
  expect(MW204.View3D.obMaterial(object, 0)).not.toBe(shared);
  // Without its own slot the object falls back to the material of the mesh, which the copy never
  // replaced.
  setOwnSlot(ctx, object, false);
  expect(activeMaterial(ctx)).toBe(shared);
});

test('curves are copied only onto their own kind, and all of them fit into the window', () => {
  const shown = area('buts');
  ctx.setSpaceType(shown, 'ipo');
  const { object } = ctx.scene.bases[0]!;
  MW204.Anim!.insertObKeys(ctx, object, 0);
  for (const curve of object.ipo!.curves) curve.sel = true;
  MW204.IpoEdit.viewAll(ctx, shown);
  const { x1, x2 } = shown.space;
  expect(x2 - x1).toBeCloseTo(12 * 1.16);
  MW204.IpoEdit.copyCurves(ctx, shown);
  expect(ipoCopyBuf.curves).toHaveLength(3);
  ctx.scene.basact = ctx.scene.bases[1]!;
  MW204.IpoEdit.pasteCurves(ctx, shown);
  expect(ctx.scene.bases[1]!.object.loc).toEqual([0, 0, 0]);
  shown.space.blocktype = 'LA';
  MW204.IpoEdit.pasteCurves(ctx, shown);
  // Object curves do not fit the `LA` block: one overlay opens and the data stays without curves.
  expect([ctx.overlays.length, ctx.scene.bases[1]!.object.data!.ipo]).toEqual([1, null]);
});
