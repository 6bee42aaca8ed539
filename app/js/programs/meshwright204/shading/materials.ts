import { idUnlink, idUser, newMaterial } from '../data/defaults.ts';
import type { Face, Id, Material, MTex, SceneObject } from '../data/types.ts';
import { copyRecord } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { copyChannel } from '../object/duplicate.ts';
import { okee } from '../ui/messages.ts';
import { obMaterial } from '../view3d/solid.ts';

type Slots = (Material | null)[];

/** The materials linked to an object's data; lamps, cameras and empties have none. */
export const slotsOf = (object: SceneObject | null): Slots | null => (object?.data?.mats as Slots | undefined) ?? null;

const fromObject = ({ colbits, actcol }: SceneObject): boolean => ((colbits >> actcol) & 1) === 1;

export function activeMaterial(ctx: Ctx): Material | null {
  const object = MW204.Buts.activeOb(ctx);
  return object && slotsOf(object) ? obMaterial(object, object.actcol) : null;
}

/** A copy with textures of its own mapping; the textures themselves and the curves are shared. */
export function copyMaterial(ctx: Ctx, material: Material): Material {
  const { mtex, ipo, code, uid, name, us, ...fields } = material;
  const copy = ctx.main.add('MA', name, { ...(copyRecord(fields) as Partial<Material>), us: 0 });
  copy.mtex = mtex.map(copyChannel) as (MTex | null)[];
  copy.ipo = idUser(ipo);
  return copy;
}

function put(slots: Slots, slot: number, material: Material | null): void {
  while (slots.length <= slot) slots.push(null);
  idUnlink(slots[slot] as Id | null);
  slots[slot] = idUser(material);
}

/** Links a material to the active slot of the active object. */
export function setActiveMaterial(ctx: Ctx, material: Material | null): void {
  const object = MW204.Buts.activeOb(ctx);
  const slots = slotsOf(object);
  if (!object || !slots) return;
  if (fromObject(object)) put(object.mats, object.actcol, material);
  else {
    if (slots.length === 0) object.actcol = 0;
    put(slots, Math.min(object.actcol, Math.max(0, slots.length - 1)), material);
  }
  ctx.redrawAll();
}

/** Whether the active slot is the object's own, so that others with the same data may look different. */
export const isOwnSlot = (object: SceneObject): boolean => fromObject(object);

/** Takes the active slot from the object, or from its data again; an empty one begins with what was seen before. */
export function setOwnSlot(ctx: Ctx, object: SceneObject, own: boolean): void {
  const { actcol, mats } = object;
  const shown = obMaterial(object, actcol);
  if (own && !mats[actcol]) put(mats, actcol, shown);
  object.colbits = own ? object.colbits | (1 << actcol) : object.colbits & ~(1 << actcol);
  ctx.changed();
}

/** A new material in the active slot. */
export function newMaterialFor(ctx: Ctx): Material {
  const material = newMaterial(ctx.main, 'Material');
  setActiveMaterial(ctx, material);
  return material;
}

/** One more slot, with a copy of what the last one has. */
export function addSlot(ctx: Ctx, object: SceneObject): void {
  const slots = slotsOf(object);
  if (!slots || slots.length >= 16) return;
  const last = slots.at(-1);
  slots.push(idUser(last ? copyMaterial(ctx, last) : newMaterial(ctx.main, 'Material')));
  object.actcol = slots.length - 1;
  ctx.changed();
}

/** Whatever has a slot: the faces of a mesh or the splines of a curve, and those of its working copies. */
function usersOf({ G }: Ctx, object: SceneObject): { mat: number }[] {
  const copies = G.obedit === object ? [G.editMesh, G.editOrig, G.editCurve] : [];
  return [object.data, ...copies].flatMap((data) => {
    const { faces, nurbs } = (data ?? {}) as { faces?: Face[]; nurbs?: { mat: number }[] };
    return faces ?? nurbs ?? [];
  });
}

/** For buttons: nothing brings a slot back. */
export async function removeSlot(ctx: Ctx, object: SceneObject): Promise<void> {
  if (slotsOf(object)?.length && (await okee(ctx, 'Remove this material slot'))) delMatIndex(ctx, object);
}
/** Removes the active slot; its faces take the first one. */
export function delMatIndex(ctx: Ctx, object: SceneObject): void {
  const slots = slotsOf(object);
  if (!slots || slots.length === 0) return;
  const gone = Math.min(object.actcol, slots.length - 1);
  idUnlink(slots[gone]);
  slots.splice(gone, 1);
  if ((object.colbits >> gone) & 1) idUnlink(object.mats[gone]);
  object.mats.splice(gone, 1);
  const low = object.colbits & ((1 << gone) - 1);
  object.colbits = low | ((object.colbits >> (gone + 1)) << gone);
  for (const user of usersOf(ctx, object)) {
    if (user.mat === gone) user.mat = 0;
    else if (user.mat > gone) user.mat--;
  }
  object.actcol = Math.max(0, Math.min(gone, slots.length - 1));
  if (object.data) object.data.stamp = (object.data.stamp ?? 0) + 1;
  ctx.changed();
}

/** The selected faces take the active slot. */
export function assignMaterial(ctx: Ctx): void {
  const { obedit, editMesh } = ctx.G;
  if (!obedit || !editMesh) return;
  for (const face of editMesh.faces) if (MW204.MeshOps.isSelected(editMesh, face)) face.mat = obedit.actcol;
  MW204.Edit.changed(ctx);
}

/** Selects, or deselects, the faces that have the active slot. */
export function selectByMaterial(ctx: Ctx, on: boolean): void {
  const { obedit, editMesh } = ctx.G;
  if (!obedit || !editMesh) return;
  for (const { mat, v } of editMesh.faces) {
    if (mat !== obedit.actcol) continue;
    for (const at of v) if (!editMesh.verts[at]!.hide) editMesh.verts[at]!.sel = on;
  }
  ctx.redrawAll();
}
