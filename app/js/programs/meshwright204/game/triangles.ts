/*
 * Supplies the fixed surroundings of the game as triangles in world space, and the distance test
 * for them. staticTris is run once when a world is built, so later moves of those objects do not
 * reach the triangles. The physics asks nearestOn how close a ball's centre comes, and the shadows
 * search the same list for ground.
 */
import { whereIs } from '../data/data.ts';
import type { Material, SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { apply, cross, dot, length, normalize, sub, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';

/** A piece of what does not move. */
export interface StaticTri {
  a: Vec3;
  b: Vec3;
  c: Vec3;
  n: Vec3;
  ob: SceneObject;
  ma: Material | null;
}

export const isDynamic = ({ gameflag }: SceneObject): boolean => Boolean(gameflag.actor && gameflag.dynamic);

/** Everything in the visible layers that moving objects can run into. */
export function staticTris(ctx: Ctx): StaticTri[] {
  // The layers are bits, so an object counts if it shares at least one with the scene.
  return ctx.scene.bases.flatMap(({ object }) => {
    if (object.type !== 'mesh' || !(object.lay & ctx.scene.lay) || isDynamic(object)) return [];
    const mesh = MW204.displayMesh(object, ctx);
    const place = whereIs(object);
    const points = mesh?.verts.map(({ co }) => apply(place, co)) ?? [];
    return (mesh?.faces ?? []).flatMap((face): StaticTri[] => {
      if (face.v.length < 3 || face.tf?.mode.collision === false) return [];
      const ma = MW204.View3D.obMaterial(object, face.mat);
      const corners = face.v.map((at) => points[at]!);
      // Cuts a face into a fan around its first corner: four corners give 0, 1, 2 and 0, 2, 3.
      // This expects a convex face.
      return corners.slice(2).flatMap((c, at): StaticTri[] => {
        const [a, b] = [corners[0]!, corners[at + 1]!];
        const n = normalize(cross(sub(b, a), sub(c, a)));
        // A triangle without area has no usable normal and is left out, as the physics relies on
        // normals of length 1.
        return length(n) > 0.5 ? [{ a, b, c, n, ob: object, ma }] : [];
      });
    });
  });
}

/** The point of a triangle that lies nearest to another point. */
export function nearestOn({ a, b, c }: Pick<StaticTri, 'a' | 'b' | 'c'>, p: Vec3): Vec3 {
  const [ab, ac, ap] = [sub(b, a), sub(c, a), sub(p, a)];
  const [d1, d2] = [dot(ab, ap), dot(ac, ap)];
  if (d1 <= 0 && d2 <= 0) return a;
  const bp = sub(p, b);
  const [d3, d4] = [dot(ab, bp), dot(ac, bp)];
  if (d3 >= 0 && d4 <= d3) return b;
  const along = (from: Vec3, way: Vec3, t: number): Vec3 => [
    from[0] + way[0] * t,
    from[1] + way[1] * t,
    from[2] + way[2] * t,
  ];
  const vc = d1 * d4 - d3 * d2;
  // For a at the origin, b [2, 0, 0], c [0, 2, 0] and p [1, -1, 0], d1 is 2, d3 is -2 and vc is
  // -8, so the nearest point is halfway along the edge, [1, 0, 0].
  if (vc <= 0 && d1 >= 0 && d3 <= 0) return along(a, ab, d1 / (d1 - d3));
  const cp = sub(p, c);
  const [d5, d6] = [dot(ab, cp), dot(ac, cp)];
  if (d6 >= 0 && d5 <= d6) return c;
  const vb = d5 * d2 - d1 * d6;
  if (vb <= 0 && d2 >= 0 && d6 <= 0) return along(a, ac, d2 / (d2 - d6));
  const va = d3 * d6 - d5 * d4;
  if (va <= 0 && d4 - d3 >= 0 && d5 - d6 >= 0) return along(b, sub(c, b), (d4 - d3) / (d4 - d3 + d5 - d6));
  // The three values are the weights of the corners. With that triangle and p [0.5, 0.5, 1] they
  // are 8, 4 and 4, which gives [0.5, 0.5, 0].
  const inside = 1 / (va + vb + vc);
  return along(along(a, ab, vb * inside), ac, vc * inside);
}
