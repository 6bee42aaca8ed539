import type { Material, MeshData, SceneObject } from '../data/types.ts';
import { apply, cross, distance, isMirrored, length, mean, normalize, scale, sub, type Vec3 } from '../math.ts';

/** A piece of a surface that sends out and receives light. */
export interface Patch {
  pts: Vec3[];
  n: Vec3;
  area: number;
  col: Vec3;
  /** How much of the light it sends back. */
  ref: number;
  emit: number;
  center: Vec3;
  rad: Vec3;
  /** Light that has not been sent on yet. */
  unshot: Vec3;
  ob: SceneObject;
  face: number;
}

const triangleArea = (a: Vec3, b: Vec3, c: Vec3) => length(cross(sub(b, a), sub(c, a))) / 2;

function shapeOf(pts: Vec3[]): Pick<Patch, 'pts' | 'n' | 'area' | 'center'> {
  const [a, b, c, d] = pts as [Vec3, Vec3, Vec3, Vec3?];
  const n = normalize(d ? cross(sub(c, a), sub(d, b)) : cross(sub(b, a), sub(c, a)));
  const area = triangleArea(a, b, c) + (d ? triangleArea(a, c, d) : 0);
  return { pts, n, area, center: mean(pts) };
}

/** The faces of an object as patches in the world; without a material they are grey. */
export function patchesOf(ob: SceneObject, mesh: MeshData, materialOf: (slot: number) => Material | null): Patch[] {
  const mirrored = isMirrored(ob.obmat);
  return mesh.faces.flatMap((face, index) => {
    if (face.v.length < 3) return [];
    const material = materialOf(face.mat);
    const col: Vec3 = material ? [material.r, material.g, material.b] : [0.8, 0.8, 0.8];
    const { ref, emit } = material ?? { ref: 0.8, emit: 0 };
    const corners = face.v.map((at) => apply(ob.obmat, mesh.verts[at]!.co));
    const shape = shapeOf(mirrored ? corners.reverse() : corners);
    const rad = scale(col, emit);
    return [{ ...shape, col, ref, emit, rad, unshot: scale(rad, shape.area), ob, face: index }];
  });
}

const longestSide = ({ pts }: Patch) =>
  Math.max(...pts.map((point, at) => distance(point, pts[(at + 1) % pts.length]!)));

/** Cuts a patch in four; what it has and what it still has to send is shared out. */
function split(patch: Patch): Patch[] {
  const { pts, area, unshot } = patch;
  const middles = pts.map((point, at) => mean([point, pts[(at + 1) % pts.length]!]));
  const corners = pts.map((point, at) => {
    const [after, before] = [middles[at]!, middles[(at + pts.length - 1) % pts.length]!];
    return pts.length === 4 ? [point, after, mean(pts), before] : [point, after, before];
  });
  if (pts.length === 3) corners.push(middles);
  return corners.map((some) => {
    const shape = shapeOf(some);
    return { ...patch, ...shape, rad: [...patch.rad], unshot: scale(unshot, shape.area / (area || 1)) };
  });
}

/** Cuts patches until no side is longer than `size`, the largest first, as long as there are no more than `most`. */
export function subdivide(patches: readonly Patch[], size: number, most: number): Patch[] {
  const waiting = patches.map((patch) => ({ patch, long: longestSide(patch) })).filter(({ long }) => long > size);
  const done = patches.filter((patch) => longestSide(patch) <= size);
  let count = patches.length;
  while (waiting.length > 0) {
    // Each round halves the sides, so that the pieces stay of one size.
    waiting.sort((a, b) => b.long - a.long);
    const limit = waiting[0]!.long * 0.75;
    const round = waiting.splice(0, Math.max(1, waiting.filter(({ long }) => long >= limit).length));
    for (const { patch } of round) {
      if (count + 3 > most) {
        done.push(patch);
        continue;
      }
      count += 3;
      for (const piece of split(patch)) {
        const long = longestSide(piece);
        if (long > size) waiting.push({ patch: piece, long });
        else done.push(piece);
      }
    }
    if (count + 3 > most) return [...done, ...waiting.map(({ patch }) => patch)];
  }
  return done;
}
