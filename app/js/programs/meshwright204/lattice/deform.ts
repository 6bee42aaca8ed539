import { clamp } from '#lib/numbers.ts';
import { whereIs } from '../data/data.ts';
import type { MeshData, SceneObject, Vert } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { add, apply, invert, multiply, type Vec3 } from '../math.ts';
import { type Interpolation, type Lattice, type LatticePoint, restPlace } from './lattice-data.ts';

/** How much each of a row's points counts at `t`, which runs from −0.5 at the first to 0.5 at the last. */
export function weights(count: number, t: number, type: Interpolation): number[] {
  if (count === 1) return [1];
  const at = (t + 0.5) * (count - 1);
  const index = clamp(Math.floor(at), 0, count - 2);
  let share = at - index;
  // Beyond the ends the soft curve would run away: there the way goes straight on.
  if (type !== 'lin' && share >= 0 && share <= 1) share = share * share * (3 - 2 * share);
  const row = new Array<number>(count).fill(0);
  row[index] = 1 - share;
  row[index + 1] = share;
  return row;
}

export type Counts = readonly [u: number, v: number, w: number];
export type Types = readonly [u: Interpolation, v: Interpolation, w: Interpolation];

/** Where a point of the lattice's space goes. */
export function sample(
  points: readonly LatticePoint[],
  counts: Counts,
  position: Vec3,
  types: Types,
  outside: boolean,
): Vec3 {
  const held = outside ? position : (position.map((value) => clamp(value, -0.5, 0.5)) as Vec3);
  const [us, vs, ws] = counts.map((count, axis) => weights(count, held[axis]!, types[axis]!)) as [
    number[],
    number[],
    number[],
  ];
  let moved: Vec3 = [0, 0, 0];
  ws.forEach((forW, w) => {
    if (forW === 0) return;
    vs.forEach((forV, v) => {
      if (forV === 0) return;
      us.forEach((forU, u) => {
        const weight = forU * forV * forW;
        if (weight === 0) return;
        const { co } = points[(w * counts[1] + v) * counts[0] + u]!;
        const regular = [restPlace(u, counts[0]), restPlace(v, counts[1]), restPlace(w, counts[2])];
        moved = add(moved, co.map((value, axis) => weight * (value - regular[axis]!)) as Vec3);
      });
    });
  });
  return add(position, moved);
}

let stamps = 0;

/** The points of a lattice; while it is edited, those of the working copy. */
export const pointsOf = (parent: SceneObject, ctx?: Ctx): LatticePoint[] =>
  (ctx?.G.obedit?.data === parent.data && ctx?.G.editLattice?.def) || (parent.data as unknown as Lattice).def;

/** A copy of a mesh as its parent lattice bends it. */
export function deformMesh(child: SceneObject, mesh: MeshData, parent: SceneObject, ctx?: Ctx): MeshData {
  if (child.type !== 'mesh') return mesh;
  const lattice = parent.data as unknown as Lattice;
  const to = multiply(invert(whereIs(parent)), whereIs(child));
  const back = invert(to);
  const counts: Counts = [lattice.pntsu, lattice.pntsv, lattice.pntsw];
  const points = pointsOf(parent, ctx);
  const types: Types = [lattice.typeu, lattice.typev, lattice.typew];
  const verts = mesh.verts.map(({ co, sel, hide }): Vert => {
    const bent = sample(points, counts, apply(to, co), types, lattice.outside);
    return { co: apply(back, bent), sel, hide };
  });
  return { ...mesh, verts, stamp: --stamps };
}
