import { type V, V3 } from '#lib/gpu/matrices.ts';
import { ease, lerp } from '../frame.ts';

/**
 * Feet for films that lead their people by hand: by the time of a path, by written treads, or by the distance that a
 * recorded movement has covered. Whoever only walks from mark to mark has `Walk`.
 */
type Point = readonly number[];
type Side = 'L' | 'R';
const signOf = (side: Side) => (side === 'L' ? 1 : -1);

// ── By time: one step takes so long, wherever the path leads ──

export interface Gait {
  /** When the walk begins, and how long one step takes. */
  t0: number;
  T: number;
  /** How far each foot is from the path, and how high it swings. */
  width: number;
  lift: number;
  /** A heading that stays; without it, that of the path. */
  yaw?: number;
  /** Height of an ankle that stands. */
  ankle?: number;
}
export interface Stepped {
  /** The ankle. */
  p: V;
  /** 0 standing, 1 in the middle of its swing. */
  lift: number;
  yaw: number;
}

/** Where a path leads at a time; `yaw` holds where it does not lead anywhere. */
export function headingAt(path: (t: number) => Point, t: number, yaw = 0): number {
  const [a, b] = [path(t - 0.05), path(t + 0.05)];
  const [dx, dz] = [b[0]! - a[0]!, b[1]! - a[1]!];
  return Math.hypot(dx, dz) < 1e-4 ? yaw : Math.atan2(dx, dz);
}

/** One foot on a floor path `t → [x, z]`: half of its time it stands, half it swings to its next foothold. */
export function stepFoot(path: (t: number) => Point, t: number, gait: Gait, side: Side): Stepped {
  const { t0, T, width, lift, yaw, ankle = 0.07 } = gait;
  const late = side === 'L' ? 0 : 0.5;
  const u = (t - t0) / (2 * T) + late;
  const cycle = Math.floor(u);
  const hold = (n: number) => {
    const plant = t0 + (n - late + 0.25) * 2 * T;
    const heading = yaw ?? headingAt(path, plant);
    const [x, z] = path(plant) as [number, number];
    const aside = width * signOf(side);
    return { x: x + Math.cos(heading) * aside, z: z - Math.sin(heading) * aside, yaw: heading };
  };
  const from = hold(cycle);
  if (u - cycle < 0.5) return { p: [from.x, ankle, from.z], lift: 0, yaw: from.yaw };
  const to = hold(cycle + 1);
  const k = ease((u - cycle - 0.5) / 0.5);
  const high = Math.sin(k * Math.PI);
  return {
    p: [lerp(from.x, to.x, k), ankle + high * lift, lerp(from.z, to.z, k)],
    lift: high,
    yaw: lerp(from.yaw, to.yaw, k),
  };
}

// ── By treads: a foot rests on one from a time to a time ──

export type FootPlan = readonly (readonly [from: number, to: number, tread: number])[];

/** `treadAt` gives the place of an ankle that stands on a tread. */
export function footOn(t: number, plan: FootPlan, treadAt: (tread: number) => V, lift = 0.16): V {
  const found = plan.findIndex(([, to]) => t <= to);
  const at = found < 0 ? plan.length - 1 : found;
  const [from, , tread] = plan[at]!;
  const last = plan[at - 1];
  if (t >= from || !last) return treadAt(tread);
  const [start, end] = [treadAt(last[2]), treadAt(tread)];
  const k = ease((t - last[1]) / (from - last[1]));
  const [x, , z] = V3.lerp(start, end, k);
  return [x, Math.max(start[1], end[1]) + lift * Math.sin(Math.PI * k), z];
}

// ── By distance ──

export interface Walked {
  t: number;
  /** Metres since the first row. */
  s: number;
  p: readonly [x: number, z: number];
  h: readonly [x: number, z: number];
}

/**
 * How far somebody has gone at each time. `sample` answers where he is and where he faces, or nothing. Whoever only
 * trembles goes nowhere: `still` metres of each sample do not count.
 */
export function walkedTable(
  sample: (t: number) => { p: readonly [number, number]; h: readonly [number, number] } | undefined,
  from: number,
  to: number,
  step = 1 / 30,
  still = 0.003,
): Walked[] {
  const table: Walked[] = [];
  const count = Math.floor((to - from) / step + 1e-6);
  for (let at = 0; at <= count; at++) {
    const t = from + at * step;
    const now = sample(t);
    if (!now) continue;
    const last = table.at(-1);
    const far = last ? Math.hypot(now.p[0] - last.p[0], now.p[1] - last.p[1]) : 0;
    const length = Math.hypot(...now.h) || 1;
    table.push({
      t,
      s: (last?.s ?? 0) + Math.max(0, far - still),
      p: now.p,
      h: [now.h[0] / length, now.h[1] / length],
    });
  }
  return table;
}

/** The row of a time or a distance; where the distance stands still, its earliest row. */
export function walkedAt(table: readonly Walked[], field: 't' | 's', value: number): Walked | undefined {
  const next = table.findIndex((row) => row[field] >= value);
  if (next <= 0) return next === 0 ? table[0] : table.at(-1);
  const [a, b] = [table[next - 1]!, table[next]!];
  const k = (value - a[field]) / Math.max(1e-6, b[field] - a[field]);
  const mixed = (one: readonly [number, number], other: readonly [number, number]) =>
    [lerp(one[0], other[0], k), lerp(one[1], other[1], k)] as const;
  return { t: lerp(a.t, b.t, k), s: lerp(a.s, b.s, k), p: mixed(a.p, b.p), h: mixed(a.h, b.h) };
}
