import { whereIs } from '../data/data.ts';
import { idUnlink, idUser, newObject } from '../data/defaults.ts';
import { LISTS, type Main } from '../data/main.ts';
import type { Base, Id, MTex, ObjectData, SceneObject } from '../data/types.ts';
import { copyRecord } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { copy, identity } from '../math.ts';
import { standAt } from './parent.ts';

const notCopied = ['code', 'uid', 'name', 'us', 'lib', '_edgeCache', 'disp', 'mats', 'mtex', 'ipo', 'key'];

/** A copy of an object's data with users of its own yet to come; materials, textures and curves are shared. */
export function copyData(ctx: Ctx, object: SceneObject): ObjectData | null {
  const { data } = object;
  if (!data) return null;
  const own = Object.entries(data).filter(([field]) => !notCopied.includes(field) && !field.startsWith('_'));
  const fields = Object.fromEntries(own.map(([field, value]) => [field, copyRecord(value)]));
  const made = ctx.main.add(data.code, data.name, { ...fields, us: 0 }) as ObjectData;
  if (data.mats) made.mats = (data.mats as (Id | null)[]).map((material) => idUser(material));
  if (data.mtex) made.mtex = (data.mtex as (MTex | null)[]).map(copyChannel);
  if ('ipo' in data) made.ipo = idUser(data.ipo as Id | null);
  if ('key' in data) made.key = null;
  if (data.code === 'ME') for (const vert of made.verts as { sel: boolean }[]) vert.sel = false;
  return made;
}

export function copyChannel(channel: MTex | null): MTex | null {
  if (!channel) return null;
  return { ...(copyRecord(channel) as MTex), tex: idUser(channel.tex), object: channel.object };
}

/** Everything that adding objects changes, to be put back by a call. */
export function rememberObjects({ main, scene }: Ctx): () => void {
  const lists = Object.keys(LISTS).map((code) => [main.list(code) as Id[], [...(main.list(code) as Id[])]] as const);
  const users = new Map(lists.flatMap(([, blocks]) => blocks.map((block) => [block, block.us])));
  const { bases, basact } = scene;
  const chosen = bases.map((base) => [base, base.sel] as const);
  return () => {
    for (const [list, blocks] of lists) list.splice(0, list.length, ...blocks);
    for (const [block, us] of users) block.us = us;
    for (const [base, sel] of chosen) base.sel = sel;
    Object.assign(scene, { bases: chosen.map(([base]) => base), basact });
  };
}

function putInScene(ctx: Ctx, object: SceneObject): Base {
  const base: Base = { object: idUser(object), sel: false };
  ctx.scene.bases.push(base);
  return base;
}

/** A new object like another one, in the scene: with the same data when linked, else with a copy. */
export function duplicateObject(ctx: Ctx, object: SceneObject, linked: boolean): SceneObject {
  const data = linked ? object.data : copyData(ctx, object);
  const made = newObject(ctx.main, object.type, object.name, data);
  const { code, uid, name, us } = made;
  Object.assign(made, { ...object, code, uid, name, us, data });
  for (const field of ['loc', 'rot', 'size', 'dloc', 'drot', 'dsize'] as const) made[field] = copy(object[field]);
  made.obmat = [...object.obmat];
  made.parentInv = [...object.parentInv];
  made.dtx = { ...object.dtx };
  made.gameflag = { ...object.gameflag };
  for (const field of ['logic', 'body'] as const)
    if (object[field]) Object.assign(made, { [field]: copyRecord(object[field]) });
  made.mats = object.mats.map((material) => idUser(material));
  made.ipo = idUser(object.ipo);
  putInScene(ctx, made);
  return made;
}

/** A new object at the 3D cursor, selected and active. */
export function addObject(ctx: Ctx, type: string, name: string, data: ObjectData | null = null): SceneObject {
  const { scene } = ctx;
  const object = newObject(ctx.main, type, name, data);
  object.lay = scene.layact || 1;
  object.loc = copy(scene.cursor);
  for (const base of scene.bases) base.sel = false;
  const base = putInScene(ctx, object);
  base.sel = true;
  scene.basact = base;
  return object;
}

/** Takes an object out of the scene; what nobody uses any more stays in the file with no users. */
export function removeBase(ctx: Ctx, base: Base): void {
  const { scene } = ctx;
  const { object } = base;
  scene.bases = scene.bases.filter((other) => other !== base);
  if (scene.basact === base) scene.basact = null;
  if (scene.camera === object) scene.camera = null;
  releaseObject(ctx.main, object);
}

/** Nothing points at an object that goes; what hung on it or looked at it stays as it is. */
function forget(main: Main, gone: SceneObject): void {
  for (const other of main.list('OB')) {
    if (other.parent !== gone && other.track !== gone) continue;
    const world = [...whereIs(other)];
    if (other.track === gone) other.track = null;
    if (other.parent === gone) Object.assign(other, { parent: null, parentInv: identity() });
    standAt(other, world);
  }
  for (const scene of main.list('SC')) if (scene.camera === gone) scene.camera = null;
  for (const ika of main.list('IK')) if (ika.target === gone) ika.target = null;
  for (const curve of main.list('CU')) {
    if (curve.bevobj === gone) curve.bevobj = null;
    if (curve.textoncurve === gone) curve.textoncurve = null;
  }
  for (const code of ['MA', 'LA', 'WO'] as const)
    for (const { mtex } of main.list(code))
      for (const channel of mtex) if (channel?.object === gone) channel.object = null;
}

/** One scene less shows the object; the last one takes it out of the file, and it lets go of everything it used. */
export function releaseObject(main: Main, object: SceneObject): void {
  idUnlink(object);
  if (object.us > 0) return;
  forget(main, object);
  idUnlink(object.data);
  idUnlink(object.ipo);
  for (const material of object.mats) idUnlink(material);
  main.remove(object);
}
