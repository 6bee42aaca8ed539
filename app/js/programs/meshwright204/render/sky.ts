/*
 * Computes the world's gradient and its mist. `applyMist` rebuilds each pixel's position from its
 * depth, lets `mistFactor` turn distance and height into a share, and mixes that much horizon
 * colour into the picture in place. Without a world the background is black and there is no mist.
 */
import { clamp } from '#lib/numbers.ts';
import type { World } from '../data/types.ts';
import { applyTurn, type Mat4, normalize, type Vec3 } from '../math.ts';

/** The colour behind everything. `wx` and `wy` are the place in the picture, 0 to 1. */
export function skyColor(world: World | null, view: Vec3, _wx: number, wy: number, viewinv: Mat4): Vec3 {
  if (!world) return [0, 0, 0];
  const { horr, horg, horb, zenr, zeng, zenb, skytype } = world;
  const exposure = world.exposure ?? 1;
  if (!skytype.blend) return [horr * exposure, horg * exposure, horb * exposure];
  let t = wy;
  if (!skytype.paper) {
    const [, , z] = normalize(applyTurn(viewinv, view));
    // With `real` a level view gives 0 and both straight up and straight down give 1; otherwise
    // down is 0, level 0.5 and up 1.
    t = skytype.real ? Math.abs(z) : z * 0.5 + 0.5;
  }
  t = clamp(t, 0, 1);
  const part = (low: number, high: number) => (low * (1 - t) + high * t) * exposure;
  return [part(horr, zenr), part(horg, zeng), part(horb, zenb)];
}

/** How much of what lies at this distance and height the mist hides. */
export function mistFactor(world: World | null, distance: number, height: number): number {
  const mist = world?.mist;
  if (!mist?.on) return 0;
  // With `sta` 5 and `dist` 20, a distance of 15 gives 0.5, which `quad` makes 0.25. A `dist` of 0
  // would divide by zero, so the mist then starts at full strength just beyond `sta`.
  let f = mist.dist > 0 ? (distance - mist.sta) / mist.dist : Number(distance > mist.sta);
  f = clamp(f, 0, 1);
  if (mist.type === 'quad') f *= f;
  else if (mist.type === 'sqr') f = Math.sqrt(f);
  // Mist thins upwards from height 0: with `mist.height` 10, a point at 4 keeps 0.6 of it.
  if (mist.height > 0 && height > 0) f *= Math.max(0, 1 - height / mist.height);
  // Intensity is a lower bound: 0.2 lifts 0.5 to 0.6. Coming last, it also holds before `sta` and
  // above the mist's height.
  if (mist.intensity) f = mist.intensity + (1 - mist.intensity) * f;
  return clamp(f, 0, 1);
}

/** Lays the mist over a finished picture. What a material keeps clear of it stands in `database.clear`. */
export function applyMist(
  world: World | null,
  img: Float32Array,
  zimg: Float32Array,
  W: number,
  H: number,
  database: { clear?: Uint8Array | null } | null,
  hx: number,
  hy: number,
  viewinv: Mat4,
): void {
  if (!world?.mist.on) return;
  const clear = database?.clear;
  for (let y = 0; y < H; y++) {
    for (let x = 0; x < W; x++) {
      const at = y * W + x;
      const z = zimg[at]!;
      // Pixels without a finite depth have no position to compute from and keep their colour.
      if (!Number.isFinite(z) || clear?.[at]) continue;
      // Depth is measured along the view axis, so the sideways offsets grow with it.
      const vx = ((x / W) * 2 - 1) * hx * z;
      const vy = ((y / H) * 2 - 1) * hy * z;
      const height = viewinv[2]! * vx + viewinv[6]! * vy - viewinv[10]! * z + viewinv[14]!;
      const f = mistFactor(world, Math.hypot(vx, vy, z), height);
      const pixel = at * 4;
      img[pixel] = img[pixel]! * (1 - f) + world.horr * f;
      img[pixel + 1] = img[pixel + 1]! * (1 - f) + world.horg * f;
      img[pixel + 2] = img[pixel + 2]! * (1 - f) + world.horb * f;
    }
  }
}
