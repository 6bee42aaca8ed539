import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { Camera } from '#lib/gpu/renderer.ts';

/** Where the light of a studio travels: over the shoulder of whoever films, or from behind into the lens. */
export function keyDir({ eye = [0, 0, 1], at = [0, 0, 0] }: Camera, isBack = false): V {
  const forward = V3.norm(V3.sub(at, eye));
  const across = V3.cross(forward, [0, 1, 0]);
  const right = V3.len(across) < 1e-3 ? ([1, 0, 0] as V) : V3.norm(across);
  const [along, aside, down] = isBack ? [-0.75, 0.35, -0.45] : [0.55, 0.5, -0.66];
  return V3.norm(V3.add(V3.add(V3.mul(forward, along), V3.mul(right, aside)), [0, down, 0]));
}
