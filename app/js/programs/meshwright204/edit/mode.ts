/*
 * Moves an object into and out of edit mode. Entering a mesh makes two copies of its data, a
 * working one and an original, and notes its shape; storing writes the working copy back, and
 * leaving stores unless told not to. Other types are handed to their entry in MW204.EditExtra. The
 * state is shared through ctx.G, where obedit tells whether something is being edited.
 */
import type { Mesh, SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { copy } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { error, okee } from '../ui/messages.ts';
import { copyMesh, hasShape, shapeOf } from './mesh-basics.ts';

export const editable = ({ type, data }: SceneObject): boolean =>
  data !== null && (type === 'mesh' || MW204.EditExtra[type] !== undefined);

/** Begins to edit an object; answers whether it could. */
export function enterEdit(ctx: Ctx, object: SceneObject): boolean {
  const { G } = ctx;
  if (!editable(object)) return false;
  if (object.data?.lib) {
    error(ctx, "Can't edit libdata");
    return false;
  }
  // Stores and closes what was being edited before the copies below are made, so that entering the
  // same object again starts from its latest data.
  exitEdit(ctx);
  if (object.type === 'mesh') {
    const mesh = object.data as unknown as Mesh;
    G.editMesh = copyMesh(mesh);
    G.editOrig = copyMesh(mesh);
    G.keyedShape = shapeOf(mesh);
    G.f.vertexpaint = G.f.faceselect = false;
  } else {
    MW204.EditExtra[object.type]!.enter(ctx, object);
  }
  G.obedit = object;
  G.activeVert = null;
  markBase(ctx, object, true);
  ctx.redrawAll();
  return true;
}

function markBase(ctx: Ctx, object: SceneObject, edit: boolean): void {
  const base = ctx.scene.bases.find((one) => one.object === object);
  if (base) base.edit = edit;
}

/** Writes the working copy into the object's data, and into its shape keys if they shall have it; editing may go on. */
export function storeEdit(ctx: Ctx, intoKeys = true): void {
  const { obedit, editMesh } = ctx.G;
  if (obedit && !editMesh) MW204.EditExtra[obedit.type]?.store?.(ctx);
  if (!obedit || !editMesh) return;
  const mesh = obedit.data as unknown as Mesh;
  const { verts, faces, vcols, sticky } = editMesh;
  mesh.verts = verts.map(({ co, sel, hide }) => ({ co: copy(co), sel: Boolean(sel), hide: Boolean(hide) }));
  mesh.faces = faces.map((face) => ({ ...face, v: [...face.v] }));
  if (vcols) mesh.vcols = vcols.map(copy);
  if (sticky) mesh.sticky = sticky.map(([u, v]) => [u, v]);
  // A cache that compares stamps, as smoothSurface does, builds its result anew after this.
  mesh.stamp++;
  if (!mesh.key || !intoKeys || hasShape(editMesh, ctx.G.keyedShape)) return;
  MW204.Anim?.updateKeyFromEdit(ctx, obedit);
  // Remembers the shape just written, so that storing again without a change leaves the keys
  // alone.
  ctx.G.keyedShape = shapeOf(editMesh);
}

export function exitEdit(ctx: Ctx, save = true): void {
  const { G } = ctx;
  const { obedit } = G;
  if (!obedit) return;
  if (obedit.type !== 'mesh') MW204.EditExtra[obedit.type]?.exit(ctx, save);
  else if (save) storeEdit(ctx);
  // Comes after storing, which still reads obedit and editMesh.
  G.obedit = G.editMesh = G.editOrig = null;
  G.activeVert = null;
  markBase(ctx, obedit, false);
  ctx.redrawAll();
}

/** Whether storing the edited mesh loses its other shapes: points were added or removed, so that they cannot follow. */
export function losesShapes({ G }: Ctx): boolean {
  const { blocks = [] } = (G.editMesh && (G.obedit!.data as unknown as Mesh).key) ?? {};
  const [first, ...others] = blocks.map(({ data }) => data);
  // With 8 points in the first shape and 9 in the working copy, the answer is true only if another
  // shape differs from the first; equal shapes hold nothing to lose.
  return first?.length !== G.editMesh?.verts.length && others.some((data) => String(data) !== String(first));
}

/** Begins to edit the active object, or ends it. */
export async function toggleEdit(ctx: Ctx): Promise<void> {
  const active = ctx.scene.basact?.object;
  if (ctx.G.obedit) {
    if (!losesShapes(ctx) || (await okee(ctx, 'Lose the other shapes'))) exitEdit(ctx);
  } else if (active) enterEdit(ctx, active);
}
