/*
 * Holds the rules of a photograph apart from the screen that uses them: how large to render, what
 * blocks a line of sight, which landmarks count and what they pay. The geometry functions read the
 * world and change nothing, while award() writes to the profile and saves the game. Targets come
 * from targets() once, are filtered by sight in the photo mode, and the survivors are handed to
 * award().
 */
import { clamp, inPoly, polyEdgeDist } from '../core/math.ts';
import type { Game } from '../drive/game.ts';
import { addXp } from '../festival/progress.ts';
import { inst, speciesOf } from '../scene/skeleton.ts';
import type { Collider, Tree } from '../world/records.ts';
import type { World } from '../world/world.ts';

type Place = readonly [x: number, y: number, z: number];
export interface CaptureSize {
  rw: number;
  rh: number;
  ow: number;
  oh: number;
}

/** What is rendered, in the shape of the view, and what is cut out of it. */
export function captureSize(W: number, H: number, a = W / H, rows = 0, limit = 4096): CaptureSize {
  const A = W / H;
  let oh = rows || (a >= A ? W / a : H);
  let ow = Math.round(oh * a);
  oh = Math.round(oh);
  if (ow > limit) [ow, oh] = [limit, Math.round(limit / a)];
  const [rw, rh] = a >= A ? [ow, Math.round(ow / A)] : [Math.round(oh * A), oh];
  // The render may pass the limit even when the cut does not. Both are scaled by one factor, so
  // the cut still fits the render.
  const k = Math.min(1, limit / rw, limit / rh);
  if (k === 1) return { rw, rh, ow, oh };
  return { rw: Math.floor(rw * k), rh: Math.floor(rh * k), ow: Math.floor(ow * k), oh: Math.floor(oh * k) };
}

function isInside(it: Collider, x: number, z: number): boolean {
  if (it.k === 'poly') return inPoly(x, z, it.pts!) || polyEdgeDist(x, z, it.pts!) < 0.2;
  const [dx, dz] = [x - it.x, z - it.z];
  // Turns the offset into the box's own axes by its cosine c and sine s, then compares with the
  // half sizes. Walls count as 0.2 m thicker all round.
  return Math.abs(dx * it.c! + dz * it.s!) < it.hx! + 0.2 && Math.abs(dz * it.c! - dx * it.s!) < it.hz! + 0.2;
}
/** The share of a line of sight that is clear of walls. */
export function rayHit(world: Pick<World, 'colliders'>, a: Place, b: Place): number {
  const [dx, dy, dz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
  const length = Math.hypot(dx, dy, dz);
  if (length < 0.01) return 1;
  const n = Math.max(2, Math.ceil(length / 0.5));
  let best = 1;
  const [x0, x1] = [Math.min(a[0], b[0]) - 1, Math.max(a[0], b[0]) + 1];
  const [z0, z1] = [Math.min(a[2], b[2]) - 1, Math.max(a[2], b[2]) + 1];
  const flat = dx * dx + dz * dz || 1;
  for (const it of world.colliders(x0, z0, x1, z1)) {
    if (it.k !== 'box' && it.k !== 'poly') continue;
    const reach = (it.k === 'box' ? Math.hypot(it.hx!, it.hz!) : it.r!) + 1;
    // Nearest point of the line to the collider's centre, seen from above; colliders out of reach
    // there are skipped without stepping.
    const t = clamp(((it.x - a[0]) * dx + (it.z - a[2]) * dz) / flat, 0, 1);
    if (Math.hypot(a[0] + dx * t - it.x, a[2] + dz * t - it.z) > reach) continue;
    // Stops at the nearest hit so far, so a later collider can only shorten the result.
    for (let k = 1; k <= n && k / n < best; k++) {
      const y = a[1] + (dy * k) / n;
      // A collider without y0 or y1 has no lower or upper end.
      if (y < (it.y0 ?? -1e9) || y > (it.y1 ?? 1e9) || !isInside(it, a[0] + (dx * k) / n, a[2] + (dz * k) / n))
        continue;
      best = k / n;
    }
  }
  return best;
}

/** Whether the crown of a tree hides one place from another. */
export const isBehindTree = (trees: readonly Tree[], a: Place, b: Place): boolean => {
  const [dx, dy, dz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
  const flat = dx * dx + dz * dz || 1;
  return trees.some(({ x, y, z, s, kind }) => {
    const t = ((x - a[0]) * dx + (z - a[2]) * dz) / flat;
    // Skips trees beyond either end of the line or over 8 m aside before the tree's measures are
    // worked out.
    if (t <= 0 || t >= 1 || Math.hypot(a[0] + dx * t - x, a[2] + dz * t - z) > 8) return false;
    const { H, Wd } = inst(x, z, s, speciesOf(kind));
    const up = (a[1] + dy * t - y) / H;
    // The crown is taken as the part from 35% to 90% of the tree's height, with a radius of 0.35
    // of Wd; a line past the bare trunk stays open.
    return up > 0.35 && up < 0.9 && Math.hypot(a[0] + dx * t - x, a[2] + dz * t - z) < Wd * 0.35;
  });
};

export interface Target {
  key: string;
  name: string;
  x: number;
  y: number;
  z: number;
  h: number;
  r: number;
}
/**
 * Metres by landmark type, used for the size test and the aiming point in scan(); a type not
 * listed counts as 30.
 */
const heights: Readonly<Record<string, number>> = {
  tvtower: 300,
  peter: 118,
  academy: 100,
  dom: 88,
  jacob: 78,
  press: 74,
  latvija: 90,
  monument: 42,
  crane: 40,
  nativity: 44,
  riflemen: 12,
  saldra: 5,
  containers: 12,
  bandstand: 14,
};
export function targets({ landmarks }: Pick<World, 'landmarks'>): Target[] {
  const first = new Map<string, Target>();
  for (const { type, name, x, y, z, def } of landmarks)
    if (name && !first.has(type)) {
      const r = def.box ? Math.hypot(...def.box) / 2 : (def.r ?? 10);
      first.set(type, { key: type, name, x, y, z, h: heights[type] ?? 30, r });
    }
  return [...first.values()];
}

export interface Award {
  found: readonly Target[];
  xp: number;
  cr: number;
  bonus: number;
}
const EACH = { xp: 600, cr: 400 };
const ALL = 15000;
/** Each place pays once, and all of them together once more. */
export function award(game: Game, found: readonly Target[], total = 0): Award | null {
  const { profile } = game;
  const fresh = found.filter(({ key }) => !profile.photoLm.includes(key));
  if (!fresh.length) return null;
  profile.photoLm.push(...fresh.map(({ key }) => key));
  // With total left at 0 there is no bonus, and photoAll keeps it from being paid twice. A last
  // place found alone brings 400 + 15000 credits and 600 experience.
  const isAll = total > 0 && profile.photoLm.length >= total && !profile.photoAll;
  if (isAll) profile.photoAll = true;
  const result = { found: fresh, xp: EACH.xp * fresh.length, cr: EACH.cr * fresh.length, bonus: isAll ? ALL : 0 };
  profile.credits += result.cr + result.bonus;
  addXp(game, result.xp);
  game.save();
  return result;
}
