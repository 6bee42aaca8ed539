import { whereIs } from '../data/data.ts';
import { idUser } from '../data/defaults.ts';
import type { Ipo, IpoCurve, Mesh, SceneObject, World } from '../data/types.ts';
import { hasShape, shapeOf } from '../edit/mesh-basics.ts';
import type { Ctx } from '../hooks.ts';
import { copy, mix, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { pictureAt } from '../textures/movie.ts';
import { channels, type IpoType } from './channels.ts';
import { evalCurve } from './curves.ts';

export interface IpoOwner {
  name?: string;
  ipo: Ipo | null;
}

/** The owner's curves, made when it has none. */
export function ensureIpo(ctx: Ctx, owner: IpoOwner, type: IpoType): Ipo {
  owner.ipo ??= idUser(ctx.main.add('IP', `${owner.name ?? type}Ipo`, { curves: [] }));
  return owner.ipo;
}

export function curveOf(ipo: Ipo | null | undefined, name: string, create: true): IpoCurve;
export function curveOf(ipo: Ipo | null | undefined, name: string, create?: boolean): IpoCurve | undefined;
export function curveOf(ipo: Ipo | null | undefined, name: string, create = false): IpoCurve | undefined {
  const there = ipo?.curves.find((curve) => curve.name === name);
  if (there || !create || !ipo) return there;
  const made: IpoCurve = { name, bezt: [], sel: false, hide: false, ipo: 'bezier' };
  ipo.curves.push(made);
  return made;
}

/** The object's own frame: its Time curve may slow it down, stop it or run it backwards. */
export function obTime(object: SceneObject, frame: number): number {
  const time = curveOf(object.ipo, 'Time');
  return time && time.bezt.length > 0 ? evalCurve(time, frame) : frame;
}

/** Writes what the curves say at a frame into their owner. */
export function evalIpoFor(
  owner: object,
  ipo: Ipo | null | undefined,
  type: IpoType,
  cfra: number,
  object?: SceneObject | null,
): void {
  if (!ipo) return;
  const time = object ? obTime(object, cfra) : cfra;
  for (const curve of ipo.curves)
    if (curve.bezt.length > 0) channels[type][curve.name]?.set(owner, evalCurve(curve, time));
}

/** The shape of a mesh between its key blocks. */
function evalMeshKey(mesh: Mesh, frame: number): void {
  const { key, verts } = mesh;
  if (!key || key.blocks.length === 0 || key.blocks.some(({ data }) => data.length !== verts.length)) return;
  evalIpoFor(key, key.ipo, 'KE', frame);
  const speed = curveOf(key.ipo, 'Speed');
  const now = speed && speed.bezt.length > 0 ? (key.ctime ?? frame) : frame;
  const shapeAt = (vert: number): Vec3 => {
    const time = now - (key.slurph * vert) / verts.length;
    const next = key.blocks.findIndex(({ pos }) => pos >= time);
    if (next <= 0) return key.blocks.at(next)!.data[vert]!;
    const [a, b] = [key.blocks[next - 1]!, key.blocks[next]!];
    const share = (time - a.pos) / (b.pos - a.pos);
    return mix(a.data[vert]!, b.data[vert]!, share * share * (3 - 2 * share));
  };
  verts.forEach((vert, at) => {
    vert.co = [...shapeAt(at)];
  });
  mesh.stamp++;
}

/** A mesh that is being edited shows its shape keys too, until it is changed: then it stays as it is. */
function evalShapes({ main, G }: Ctx, frame: number): void {
  const edited = G.editMesh && (G.obedit!.data as unknown as Mesh);
  const isChanged = edited?.key && !hasShape(G.editMesh!, G.keyedShape);
  for (const mesh of main.list('ME')) if (mesh !== edited || !isChanged) evalMeshKey(mesh, frame);
  if (!edited?.key || isChanged) return;
  G.keyedShape = shapeOf(edited);
  for (const mesh of [G.editMesh!, G.editOrig!]) {
    if (mesh.verts.length !== edited.verts.length) continue;
    for (const [at, vert] of mesh.verts.entries()) vert.co = copy(edited.verts[at]!.co);
    mesh.stamp++;
  }
}

/** Brings everything to where it is at a frame, which may lie between two whole ones. */
export function evaluate(ctx: Ctx, frame: number): void {
  const { main, scene } = ctx;
  for (const { object } of scene.bases) evalIpoFor(object, object.ipo, 'OB', frame, object);
  for (const type of ['MA', 'LA', 'CA', 'WO'] as const)
    for (const owner of main.list(type)) evalIpoFor(owner, (owner as World).ipo, type, frame);
  evalShapes(ctx, frame);
  for (const texture of main.list('TE')) texture._shown = pictureAt(texture, frame, main.list('IM'));
  MW204.Curves.setPathFrame(frame);
  for (const { object } of scene.bases) whereIs(object);
}

export function setFrame(ctx: Ctx, frame: number, initial = false): void {
  ctx.scene.cfra = Math.max(1, Math.round(frame));
  evaluate(ctx, ctx.scene.cfra);
  if (!initial) ctx.redrawAll();
}

/** The scene's current frame has changed. */
export const frameChanged = (ctx: Ctx): void => setFrame(ctx, ctx.scene.cfra);
