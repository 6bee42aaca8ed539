/*
 * Carries out the object commands: duplicating, parenting, tracking, clearing, linking, joining,
 * converting and deleting. Those that ask first leave the objects as they are when the question is
 * given up. Afterwards they edit the selected or active objects and finish with `update`, which
 * places the scene's objects anew, or with `ctx.changed` alone. Data, materials and curves are
 * shared by user count, so a reference that is swapped here lets go of the old block with
 * `idUnlink` and takes the new one with `idUser`.
 */
import { parentEffect, whereIs } from '../data/data.ts';
import { idUnlink, idUser, newCamera, newLamp } from '../data/defaults.ts';
import type { Material, Mesh, ObjectData, SceneObject } from '../data/types.ts';
import { turnRound } from '../edit/mesh-normals.ts';
import { exitEdit } from '../edit/mode.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { add, apply, fromEuler, identity, invert, isMirrored, multiply, scaling, sub } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { decompose } from '../transform/items.ts';
import { startTransform } from '../transform/tool.ts';
import { error, okee } from '../ui/messages.ts';
import { popupMenu } from '../ui/popup-menu.ts';
import { addObject, copyData, duplicateObject, rememberObjects, removeBase } from './duplicate.ts';
import { reparentKeep, standAt } from './parent.ts';
import { selectAll, selectedBases } from './select.ts';

/** Copies what is selected and hands the copies to the pointer; given up, there are none. */
export function duplicate(ctx: Ctx, area: Area, linked = false): void {
  const { scene } = ctx;
  const chosen = selectedBases(ctx);
  if (chosen.length === 0) return;
  // Must come before the first copy, or the copies would be part of the state that is put back.
  const putBack = rememberObjects(ctx);
  const copies = new Map(chosen.map(({ object }) => [object, duplicateObject(ctx, object, linked)]));
  for (const made of copies.values()) {
    // Copies still point at the originals' parents and targets. If parent and child are both
    // selected, the new child hangs on the new parent; if only the child is, it stays with the old
    // one.
    made.parent = (made.parent && copies.get(made.parent)) ?? made.parent;
    made.track = (made.track && copies.get(made.track)) ?? made.track;
  }
  const ours = new Set(copies.values());
  for (const base of scene.bases) base.sel = ours.has(base.object);
  // New bases are pushed at the end of the list, so the last selected one is the last copy made.
  scene.basact = scene.bases.findLast(({ sel }) => sel) ?? null;
  MW204.Buts.activeChanged(ctx);
  const onCancel = () => {
    putBack();
    MW204.Buts.activeChanged(ctx);
  };
  // A transform that doesn't start is treated like one given up, so no copies are left lying on
  // their originals.
  if (!startTransform(ctx, area, 'grab', { mouse: [...ctx.mouse], onCancel })) onCancel();
}

/**
 * Goes over all bases, not just the selected ones, since children and trackers depend on objects
 * that were changed.
 */
const update = (ctx: Ctx) => {
  for (const { object } of ctx.scene.bases) whereIs(object);
  ctx.changed();
};
const chosenObjects = (ctx: Ctx): SceneObject[] => selectedBases(ctx).map(({ object }) => object);

/**
 * Choice 1 lets the object fall back to its own location, rotation and size. Choice 2 keeps its
 * place in the world and drops the track as well. Choice 3 keeps the parent and only resets the
 * inverse, which the `else` does for choice 1, too.
 */
export async function clearParent(ctx: Ctx): Promise<void> {
  const menu = 'OK? %t|Clear Parent %x1| ... and keep transform (clr track) %x2|Clear parent inverse %x3';
  const choice = await popupMenu(ctx, menu);
  if (choice === null) return;
  for (const object of chosenObjects(ctx)) {
    if (choice === 1) object.parent = null;
    if (choice === 2) {
      reparentKeep(object, null);
      object.track = null;
    } else object.parentInv = identity();
  }
  update(ctx);
}

export async function clearTrack(ctx: Ctx): Promise<void> {
  const choice = await popupMenu(ctx, 'OK? %t|Clear Track %x1| ... and keep transform %x2');
  if (choice === null) return;
  for (const object of chosenObjects(ctx)) {
    // Read while the track still turns the object; afterwards that rotation could no longer be
    // found.
    const world = [...whereIs(object)];
    object.track = null;
    // The world matrix is taken out of the parent's effect to get a rotation of the object's own.
    // `drot` is added to `rot` when an object is placed, so it is subtracted here: a wanted 90
    // degrees with a `drot` of 10 stores 80.
    if (choice === 2) object.rot = sub(decompose(multiply(invert(parentEffect(object)), world)).rot, object.drot);
  }
  update(ctx);
}

export async function clearXform(ctx: Ctx, what: 'location' | 'rotation' | 'size' | 'origin'): Promise<void> {
  if (!(await okee(ctx, `Clear ${what}`))) return;
  for (const object of chosenObjects(ctx)) {
    if (what === 'location') object.loc = [0, 0, 0];
    if (what === 'rotation') object.rot = [0, 0, 0];
    if (what === 'size') object.size = [1, 1, 1];
    // Replaces the last four numbers of the parent inverse, which hold its translation; its turn
    // and scale in the first twelve remain. Objects without a parent are passed over.
    if (what === 'origin' && object.parent) object.parentInv = [...object.parentInv.slice(0, 12), 0, 0, 0, 1];
  }
  update(ctx);
}

/** Bakes size and rotation into the data, shape keys included. */
export async function applySizeRot(ctx: Ctx): Promise<void> {
  if (!(await okee(ctx, 'Apply size/rot'))) return;
  for (const object of chosenObjects(ctx)) {
    const { data, type } = object;
    const applyMat = MW204.ObTypes[type]?.applyMat;
    if (!data || (type !== 'mesh' && !applyMat)) continue;
    // Baking would change the shape of every other object with the same data, so shared data is
    // refused and the loop goes on with the next object.
    if (data.us > 1) {
      error(ctx, "Can't do multi user mesh");
      continue;
    }
    // Scales first, then rotates. Location is left out, so the object's centre stays where it is.
    const matrix = multiply(fromEuler(add(object.rot, object.drot)), scaling(add(object.size, object.dsize)));
    if (type === 'mesh') {
      const mesh = data as unknown as Mesh;
      for (const vert of mesh.verts) vert.co = apply(matrix, vert.co);
      // A mirroring matrix, as from a size of -1 on one axis, turns faces inside out; reversing
      // their order makes up for it.
      if (isMirrored(matrix)) for (const face of mesh.faces) turnRound(face);
      for (const block of mesh.key?.blocks ?? []) block.data = block.data.map((co) => apply(matrix, co));
    } else applyMat?.(data, matrix);
    // Marks the data as changed; data without a stamp yet starts from 0 and gets 1.
    data.stamp = (data.stamp ?? 0) + 1;
    // The matrix is in the data now, offsets included, so all four go back to neutral; otherwise
    // it would count twice. Sizes are sums, hence 1 for `size` but 0 for `dsize`.
    object.rot = [0, 0, 0];
    object.size = [1, 1, 1];
    object.drot = [0, 0, 0];
    object.dsize = [0, 0, 0];
  }
  update(ctx);
}

function singleMaterials(ctx: Ctx, data: ObjectData): void {
  const { mats } = data as { mats?: (Material | null)[] };
  mats?.forEach((material, at) => {
    // The count is looked at slot by slot. A material with two users, both in this list, is copied
    // for the first slot and then has one user left, so the second slot keeps it.
    const made = material && material.us > 1 ? MW204.Shading?.copyMaterial(ctx, material) : null;
    if (!made) return;
    idUnlink(material);
    mats[at] = idUser(made);
  });
}

/**
 * Works from the outside in: the object, then its data, then the materials, each only where it has
 * more than one user. Choices 1 to 3 reach one level deeper each, and 4 does the materials alone.
 */
export async function singleUser(ctx: Ctx): Promise<void> {
  const menu = 'Make Single User%t|Object%x1|Object & ObData%x2|Object & ObData & Materials+Tex%x3|Materials+Tex%x4';
  const choice = await popupMenu(ctx, menu);
  if (choice === null) return;
  for (const base of selectedBases(ctx)) {
    if (choice <= 3 && base.object.us > 1) singleObject(ctx, base);
    // Read only after `singleObject`, which may have put another object into the base.
    const { object } = base;
    if ((choice === 2 || choice === 3) && object.data && object.data.us > 1) {
      // `copyData` returns a block with no users; `idUser` below counts this object as its first.
      const made = copyData(ctx, object);
      idUnlink(object.data);
      object.data = idUser(made);
    }
    if (choice >= 3 && object.data) singleMaterials(ctx, object.data);
  }
  ctx.changed();
}

/** An object that other scenes show, too, becomes one of this scene alone. */
function singleObject(ctx: Ctx, base: { object: SceneObject }): void {
  const { scene } = ctx;
  const old = base.object;
  const made = duplicateObject(ctx, old, true);
  // `duplicateObject` has pushed a base of its own for the copy. It is taken off again, and the
  // existing base shows the copy instead, keeping its position and selection. The user counted for
  // the pushed base now stands for this one.
  scene.bases.pop();
  base.object = made;
  idUnlink(old);
  if (scene.camera === old) scene.camera = made;
  for (const { object } of scene.bases) {
    if (object.parent === old) object.parent = made;
    if (object.track === old) object.track = made;
  }
}

export async function convertMenu(ctx: Ctx): Promise<void> {
  const object = ctx.scene.basact?.object;
  const type = object && MW204.ObTypes[object.type];
  // Both the conversion and its menu must be there, as either is of no use alone.
  if (!object || !type?.convert || !type.convertMenu) return error(ctx, "Can't convert this object");
  const choice = await popupMenu(ctx, type.convertMenu);
  if (choice !== null && choice >= 0) type.convert(ctx, object, choice);
  ctx.changed();
}

export async function deleteSelected(ctx: Ctx): Promise<void> {
  const chosen = selectedBases(ctx);
  if (chosen.length === 0 || !(await okee(ctx, 'Erase selected'))) return;
  // `removeBase` clears the active base and the scene camera if they go, and frees an object only
  // when no other scene shows it.
  for (const base of chosen) removeBase(ctx, base);
  MW204.Buts.activeChanged(ctx);
  ctx.changed();
}

/**
 * Walks up the parents and counts the object itself as hanging on itself. It ends only because
 * parents form no loop, which `makeParent` keeps so.
 */
const hangsOn = (object: SceneObject | null, above: SceneObject): boolean =>
  object !== null && (object === above || hangsOn(object.parent, above));

/** Whether an object, or what it hangs on, turns towards another one. */
const looksAt = (object: SceneObject | null, other: SceneObject): boolean =>
  object !== null && (hangsOn(object.track, other) || looksAt(object.parent, other));

/** Hangs the other selected objects on the active one. */
export async function makeParent(ctx: Ctx): Promise<void> {
  const parent = ctx.scene.basact?.object;
  const others = chosenObjects(ctx).filter((object) => object !== parent);
  if (!parent || others.length === 0) return error(ctx, 'Select the children first, then their parent');
  if (!(await okee(ctx, 'Make parent'))) return;
  // Tested for all children before the first is hung, so a refusal changes nothing. If A tracks B
  // and B hangs on C, then C can't become a child of A: A's turn would depend on B, B on C and C
  // on A.
  if (others.some((object) => hangsOn(parent, object) || looksAt(parent, object))) return error(ctx, 'Loop in parents');
  for (const object of others) {
    // The parent's type may prepare for the child before the parent is set and adjust its place
    // afterwards; types without these hooks are skipped.
    MW204.ObTypes[parent.type]?.takeChild?.(parent, object);
    reparentKeep(object, parent);
    MW204.ObTypes[parent.type]?.placeChild?.(parent, object);
  }
  update(ctx);
}

export async function makeTrack(ctx: Ctx): Promise<void> {
  const target = ctx.scene.basact?.object;
  const others = chosenObjects(ctx).filter((object) => object !== target);
  if (!target || others.length === 0) return error(ctx, 'Select who looks first, then what is looked at');
  if (!(await okee(ctx, 'Make Track'))) return;
  // Whoever turns towards what it carries turns that away again.
  if (others.some((object) => hangsOn(target, object))) return error(ctx, 'Loop in parents');
  for (const object of others) object.track = target;
  update(ctx);
}

/**
 * The position in this list is the number the menu returns, so the order must match the choices
 * tested in `linkMenu`.
 */
const links = ['Object Ipo', 'Mesh data', 'Materials'];

/** The other selected objects share what the active one has. */
export async function linkMenu(ctx: Ctx): Promise<void> {
  const active = ctx.scene.basact?.object;
  if (!active) return;
  const choice = await popupMenu(ctx, `MAKE LINKS %t|${links.join('|')}`);
  for (const object of chosenObjects(ctx)) {
    if (object === active || choice === null) continue;
    if (choice === 0) {
      idUnlink(object.ipo);
      object.ipo = idUser(active.ipo);
    } else if (choice === 1 && object.type === active.type) {
      idUnlink(object.data);
      object.data = idUser(active.data);
    } else if (choice === 2 && object.data?.mats && active.data?.mats) {
      // The list of materials belongs to the data, so every object that shares this data changes
      // with it.
      for (const material of object.data.mats as Material[]) idUnlink(material);
      object.data.mats = (active.data.mats as Material[]).map((material) => idUser(material));
    }
  }
  ctx.changed();
}

/**
 * Words for the confirmation, by object type.
 */
const joined: Record<string, string> = { mesh: 'meshes', curve: 'curves', surf: 'surfaces' };

/** All selected objects of the active one's type become part of it. */
export async function joinObjects(ctx: Ctx): Promise<void> {
  const active = ctx.scene.basact;
  const type = active?.object.type ?? '';
  const join = MW204.ObTypes[type]?.join;
  // The active object takes the others in and so isn't one of them; it need not be selected
  // itself.
  const others = selectedBases(ctx).filter((base) => base !== active && base.object.type === type);
  if (!active || !join || others.length === 0) return error(ctx, 'Select several meshes, curves or surfaces');
  if (!(await okee(ctx, `Join selected ${joined[type]}`))) return;
  join(
    active.object,
    others.map(({ object }) => object),
  );
  // Comes after the join, which still needs the others' data and places.
  for (const base of others) removeBase(ctx, base);
  update(ctx);
}

/** Adds a lamp, a camera or an empty at the 3D cursor. */
export function addSimple(ctx: Ctx, type: 'lamp' | 'camera' | 'empty'): SceneObject {
  exitEdit(ctx);
  const { main, scene } = ctx;
  let data: ObjectData | null = null;
  if (type === 'lamp') data = newLamp(main, 'Lamp') as unknown as ObjectData;
  if (type === 'camera') data = newCamera(main, 'Camera') as unknown as ObjectData;
  const object = addObject(ctx, type, { lamp: 'Lamp', camera: 'Camera', empty: 'Empty' }[type], data);
  // The first camera becomes the scene's camera; later ones leave the choice alone.
  if (type === 'camera') scene.camera ??= object;
  whereIs(object);
  MW204.Buts.activeChanged(ctx);
  ctx.changed();
  return object;
}

/**
 * Gathers the commands under one name on `MW204`, so that other modules can call them without
 * importing from here.
 */
export const ObjectOps = {
  copyData,
  duplicate,
  duplicateObject,
  addObject,
  addSimple,
  removeBase,
  selectedBases,
  selectAll,
  reparentKeep,
  standAt,
  clearParent,
  clearTrack,
  clearXform,
  applySizeRot,
  singleUser,
  convertMenu,
  deleteSelected,
  makeParent,
  makeTrack,
  linkMenu,
  joinObjects,
};
MW204.ObjectOps = ObjectOps;

/**
 * Not optional, so callers use `MW204.ObjectOps` without `?.`.
 */
declare module '../mw204.ts' {
  interface Suite {
    ObjectOps: typeof ObjectOps;
  }
}
