/*
 * Registers meta objects with the suite: adding, display, conversion to a mesh, buttons, editing
 * and drawing. The display path goes through dispMesh, which takes the edited elements if there
 * are any, else the stored ones, and asks polygonize for a surface only when its key has changed.
 * Conversion uses the same path with the finer or coarser cells meant for pictures.
 */
import { whereIs } from '../data/data.ts';
import { idUser, newMesh } from '../data/defaults.ts';
import type { MeshData, ObjectData, SceneObject } from '../data/types.ts';
import { enterEdit, exitEdit } from '../edit/mode.ts';
import type { Ctx } from '../hooks.ts';
import { apply, copy, invert } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { addObject } from '../object/duplicate.ts';
import { metaButtons } from './buttons.ts';
import { drawMeta, EditMeta } from './edit-meta.ts';
import { field } from './field.ts';
import { type MetaBall, newData, newElem } from './meta-data.ts';
import { polygonize } from './polygonize.ts';

/**
 * Applies to wiresize alone: 0.25 with fast gives cells of 0.75.
 */
const coarseness = { half: 2, fast: 3, always: 1 } as const;

/** The surface of a meta object, made anew only when something about it has changed. */
export function dispMesh(object: SceneObject, ctx: Ctx, render = false): MeshData {
  const meta = object.data as unknown as MetaBall;
  // The data is compared, not the object, so other objects sharing it show the edits too.
  const edited = ctx.G.obedit?.data === object.data ? ctx.G.editMball : null;
  const { threshold, wiresize, rendersize, update } = meta;
  const elems = edited?.elems ?? meta.elems;
  const cell = render ? rendersize : wiresize * coarseness[update];
  // JSON leaves out undefined values, so selecting an element doesn't cause a rebuild. Anything
  // else that shapes the surface must be part of this key, or the old mesh would stay.
  const key = JSON.stringify([elems.map((elem) => ({ ...elem, sel: undefined })), threshold, cell]);
  // Screen and pictures have separate caches, so that switching between them doesn't throw either
  // mesh away.
  const [cache, cacheKey] = render ? (['_rdisp', '_rdispKey'] as const) : (['disp', 'dispKey'] as const);
  const before = meta[cache];
  if (before && meta[cacheKey] === key) return before;
  const mesh = polygonize({ elems, threshold }, cell);
  // polygonize gives stamp 0 each time; a random one tells the new mesh from the last.
  Object.assign(mesh, { mats: meta.mats, twoSided: false, stamp: Math.random() });
  meta[cache] = mesh;
  meta[cacheKey] = key;
  return mesh;
}

/** One more element for the object being edited, else a new object with one. */
function add(ctx: Ctx): void {
  const { editMball, obedit } = ctx.G;
  if (editMball && obedit) {
    for (const elem of editMball.elems) elem.sel = false;
    // The cursor is in world space; the inverse matrix brings it into the object's own.
    editMball.elems.push(newElem(apply(invert(whereIs(obedit)), ctx.scene.cursor)));
    ctx.changed();
    return;
  }
  exitEdit(ctx);
  const meta = newData(ctx.main, 'Meta');
  // The element has to be there before edit mode starts, since entering copies the list.
  meta.elems.push(newElem([0, 0, 0]));
  const object = addObject(ctx, 'mball', 'Meta', meta as unknown as ObjectData);
  whereIs(object);
  enterEdit(ctx, object);
  MW204.Buts.activeChanged(ctx);
  ctx.changed();
}

/** A mesh of the surface in a new object at the same place; the meta object stays. */
function convert(ctx: Ctx, object: SceneObject): void {
  exitEdit(ctx);
  const meta = object.data as unknown as MetaBall;
  const shown = dispMesh(object, ctx, true);
  const mesh = newMesh(ctx.main, meta.name);
  // The shown mesh is the cache, so its vertices and faces are copied rather than handed over.
  mesh.verts = shown.verts.map(({ co }) => ({ co: copy(co), sel: false, hide: false }));
  mesh.faces = shown.faces.map(({ v }) => ({ v: [...v], mat: 0, smooth: true }));
  mesh.mats = meta.mats.map((material) => idUser(material));
  mesh.stamp++;
  const made = addObject(ctx, 'mesh', object.name, mesh as unknown as ObjectData);
  for (const place of ['loc', 'rot', 'size'] as const) made[place] = copy(object[place]);
  whereIs(made);
}

MW204.ObTypes.mball = {
  add,
  dispMesh,
  convertMenu: 'Convert Metaball to%t|Mesh (keep original)%x1',
  convert,
  editButtons: metaButtons,
  applyMat(data, matrix) {
    // An element has a single radius, so an uneven matrix is evened out by volume: a stretch of 8
    // along one axis has determinant 8 and scales the radius by 2. The absolute value lets
    // mirrored matrices through.
    const size = Math.cbrt(Math.abs(determinant(matrix)));
    for (const elem of (data as ObjectData & MetaBall).elems) {
      elem.co = apply(matrix, elem.co);
      elem.rad *= size;
      elem.len *= size;
    }
  },
};
MW204.EditExtra.mball = EditMeta;
MW204.DrawExtra.mball = drawMeta;

/**
 * Defined after applyMat, which works because applyMat is called only after this module has
 * loaded.
 */
const determinant = (m: readonly number[]): number =>
  m[0]! * (m[5]! * m[10]! - m[6]! * m[9]!) -
  m[4]! * (m[1]! * m[10]! - m[2]! * m[9]!) +
  m[8]! * (m[1]! * m[6]! - m[2]! * m[5]!);

/** Meta objects, as other modules call them. */
export const MetaBalls = { field, polygonize, dispMesh, add, newData, newElem };
MW204.MetaBalls = MetaBalls;

declare module '../mw204.ts' {
  interface Suite {
    MetaBalls?: typeof MetaBalls;
  }
}
