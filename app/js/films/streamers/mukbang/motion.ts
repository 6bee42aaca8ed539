/*
 * Turns keys, walks and blends into poses of a body. `spline` gives soft curves of two values, and
 * `Way` uses it to lay a path, place footfalls along it and pose the body over them at a given
 * time. Keyed poses go through `worldify`, which swaps limb targets for solved places in the
 * world, because `blendPose` mixes just those. A pose from `Way.pose` still has its hands relative
 * to the chest and needs the same treatment before it can be blended.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import type { Pose } from '#kits/films/rig.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { D, solve } from './cast.ts';

/** How somebody is moved: by keys, on walks, by what was recorded. Whatever it comes from, it is mixed in the world. */
type Point = readonly number[];
type Side = 'L' | 'R';

/**
 * Yaw 0 looks along +z, and π/2 along +x.
 */
export const fwdOf = (yaw: number): V => [Math.sin(yaw), 0, Math.cos(yaw)];

// ── Tracks of two values ──

export type SplineKey = readonly [t: number, a: number, b: number];
/** A soft curve through all keys; it starts and ends with half its speed. */
export function spline(keys: readonly SplineKey[], t: number): [number, number] {
  // Keys must be in rising order of time. Outside their span the nearest end value holds.
  const last = keys.length - 1;
  if (t <= keys[0]![0]) return [keys[0]![1], keys[0]![2]];
  if (t >= keys[last]![0]) return [keys[last]![1], keys[last]![2]];
  // A time that falls exactly on a key belongs to the stretch before it.
  const found = keys.findIndex((_, at) => at < last && t <= keys[at + 1]![0]);
  const i = Math.min(found, last - 1);
  const [a, b] = [keys[i]!, keys[i + 1]!];
  // At either end the missing neighbour is replaced by the end key itself, so the slope there
  // comes from one stretch.
  const [pa, pb] = [keys[Math.max(0, i - 1)]!, keys[Math.min(last, i + 2)]!];
  const h = b[0] - a[0];
  const u = (t - a[0]) / h;
  const [u2, u3] = [u * u, u * u * u];
  const value = (at: 1 | 2) => {
    // Slopes are taken across both neighbours and scaled by this stretch's duration, which keeps
    // the speed continuous at keys that are unevenly spaced. For two keys from 0 to 1 in one
    // second both slopes are 0.5, and u = 0.1 gives 0.064.
    const m0 = ((b[at] - pa[at]) / (b[0] - pa[0])) * h * (i === 0 ? 0.5 : 1);
    const m1 = ((pb[at] - a[at]) / (pb[0] - a[0])) * h * (i === last - 1 ? 0.5 : 1);
    return (2 * u3 - 3 * u2 + 1) * a[at] + (u3 - 2 * u2 + u) * m0 + (-2 * u3 + 3 * u2) * b[at] + (u3 - u2) * m1;
  };
  return [value(1), value(2)];
}

// ── Poses in the world ──

/** Hands, elbows, feet and knees are places of the world. */
export function worldify(pose: Pose): Pose {
  const { pts } = solve(pose);
  // The chest-relative hands and elbows are dropped, so that they don't remain beside the solved
  // places.
  const { hL: _hL, hR: _hR, eL: _eL, eR: _eR, ...rest } = pose;
  return {
    ...rest,
    hLw: pts.wristL,
    hRw: pts.wristR,
    eLw: pts.elbowL,
    eRw: pts.elbowR,
    fLw: pts.ankleL,
    fRw: pts.ankleR,
    kLw: pts.kneeL,
    kRw: pts.kneeR,
  };
}

export interface KeySource {
  t: number;
  yaw: number;
  p: Point;
  sp?: Point;
  nk?: Point;
  fLw: Point;
  fRw: Point;
  /** Either in the world or seen from the chest. */
  hL?: Point;
  hR?: Point;
  hLw?: Point;
  hRw?: Point;
}
export interface KeyPose {
  t: number;
  yaw: number;
  pose: Pose;
}

export function keyedPose({ yaw, p, sp = [0, 0, 0], nk = [0, 0, 0], fLw, fRw, ...hands }: KeySource): Pose {
  const fwd = fwdOf(yaw);
  // The knee is first aimed at a point 0.6 ahead of the foot, which makes it bend forwards;
  // `worldify` then replaces it by the solved knee.
  const knee = ([x, , z]: Point): V => [x! + 0.6 * fwd[0], 0.55, z! + 0.6 * fwd[2]];
  const pose: Pose = {
    p: [...p],
    sp: [...sp],
    nk: [...nk],
    fLw: [...fLw],
    fRw: [...fRw],
    up: [0, 1, 0],
    fwd,
    kLw: knee(fLw),
    kRw: knee(fRw),
    eL: [0.6, -0.2, -0.6],
    eR: [-0.6, -0.2, -0.6],
  };
  // Copies are stored, so changing a pose leaves its source as it was.
  for (const key of ['hL', 'hR', 'hLw', 'hRw'] as const) if (hands[key]) pose[key] = [...hands[key]];
  return worldify(pose);
}

/**
 * Both poses must have all of these. `fwd` is left out because it has to be normalised after
 * mixing.
 */
const mixed = ['p', 'up', 'sp', 'nk', 'hLw', 'hRw', 'eLw', 'eRw', 'fLw', 'fRw', 'kLw', 'kRw'] as const;
export function blendPose(a: Pose, b: Pose, k: number): Pose {
  const pose: Pose = {
    fwd: V3.norm(V3.lerp(a.fwd!, b.fwd!, k)),
    aL: lerp(a.aL ?? 0, b.aL ?? 0, k),
    aR: lerp(a.aR ?? 0, b.aR ?? 0, k),
  };
  for (const key of mixed) pose[key] = V3.lerp(a[key]!, b[key]!, k);
  return pose;
}

export function keyedAt(keys: readonly KeyPose[], t: number): Pose {
  // Before the first key there is no match, and -1 becomes 0. After the last key the pose simply
  // holds.
  const i = Math.max(
    0,
    keys.findLastIndex((key) => key.t <= t),
  );
  const [a, b] = [keys[i]!, keys[i + 1] ?? keys[i]!];
  if (b === a || t <= a.t) return { ...a.pose };
  // Yaws 0 and 2π give the same `fwd`, so mixing vectors would show no turn; mixing the numbers
  // passes through π.
  const k = ease((t - a.t) / (b.t - a.t));
  // A turn follows the numbers: 2π is once around.
  return { ...blendPose(a.pose, b.pose, k), fwd: fwdOf(lerp(a.yaw, b.yaw, k)) };
}

// ── Walks ──

export interface Fall {
  side: Side;
  /** How far he has gone when the foot lands. */
  d: number;
  x: number;
  z: number;
  yaw: number;
}
/**
 * For each foot `falls` must be in rising order of `d`, since `footOf` searches for the last one
 * reached.
 */
export interface Track {
  w: { t0: number; t1: number };
  falls: readonly Fall[];
  stepLen: number;
}
export interface Foot {
  x: number;
  z: number;
  y: number;
  yaw: number;
}

export function footOf({ falls, stepLen: sl }: Pick<Track, 'falls' | 'stepLen'>, dist: number, side: Side): Foot {
  const own = falls.filter((fall) => fall.side === side);
  // A foot stands from 0.6 of a step before its `d` until 0.6 after it. The next fall therefore
  // takes over at the moment of landing, without a jump.
  const at = Math.max(
    0,
    own.findLastIndex(({ d }) => d <= dist + 0.6 * sl),
  );
  const [cur, next] = [own[at]!, own[at + 1] ?? own[at]!];
  // Falls of one foot are usually two steps apart. With steps of 0.5 and falls at 0.5 and 1.5, the
  // foot swings between 0.8 and 1.2. If the falls are too close, no swing is left and it stays
  // down.
  const [swing0, swing1] = [cur.d + 0.6 * sl, next.d - 0.6 * sl];
  if (next === cur || dist <= swing0 || swing1 <= swing0) return { x: cur.x, z: cur.z, y: 0.08, yaw: cur.yaw };
  const u = Math.min(1, (dist - swing0) / (swing1 - swing0));
  const e = ease(u);
  return {
    x: lerp(cur.x, next.x, e),
    z: lerp(cur.z, next.z, e),
    yaw: lerp(cur.yaw, next.yaw, e),
    y: 0.08 + 0.09 * Math.sin(Math.PI * u),
  };
}

/** A walk along places that are reached at their times, from one heading to another. */
export class Way implements Track {
  readonly w: Track['w'];
  readonly falls: Fall[] = [];
  readonly stepLen: number;
  readonly length: number;
  private readonly keys: readonly SplineKey[];
  /**
   * Distance gone at 401 evenly spaced times. It never decreases, so it can be read both ways:
   * `goneAt` from time to distance, `timeOf` back.
   */
  private readonly table: number[] = [0];
  private readonly yaws: readonly [number, number];
  private readonly carries: boolean;

  constructor(keys: readonly SplineKey[], yaws: readonly [start: number, end: number], carries = false) {
    this.keys = keys;
    this.yaws = yaws;
    this.carries = carries;
    this.w = { t0: keys[0]![0], t1: keys.at(-1)![0] };
    const steps = 400;
    let before = spline(keys, this.w.t0);
    for (let at = 1; at <= steps; at++) {
      const now = spline(keys, lerp(this.w.t0, this.w.t1, at / steps));
      this.table.push(this.table.at(-1)! + Math.hypot(now[0] - before[0], now[1] - before[1]));
      before = now;
    }
    this.length = this.table.at(-1)!;
    // Steps are about 0.5 long, fitted to end exactly at the goal: 2.3 gives five steps of 0.46.
    // Table and length must be ready before any `fall`, which reads both.
    const count = Math.max(2, Math.round(this.length / 0.5));
    this.stepLen = this.length / count;
    // Both feet stand at the start; the right one goes first, and at the end one of them comes alongside.
    this.fall('L', 0, 0);
    // Half a step behind the left foot in `d` though level with it in place, so the right foot
    // lifts first.
    this.fall('R', -0.5 * this.stepLen, 0);
    for (let step = 1; step <= count; step++) this.fall(step % 2 ? 'R' : 'L', step * this.stepLen, step * this.stepLen);
    this.fall(count % 2 ? 'L' : 'R', (count + 0.5) * this.stepLen, this.length);
  }

  private fall(side: Side, d: number, at: number): void {
    const t = this.timeOf(at);
    const [x, z] = spline(this.keys, t);
    const yaw = this.yawAt(at);
    const out = (side === 'L' ? 1 : -1) * D.hipX * 1.25;
    this.falls.push({ side, d, x: x + Math.cos(yaw) * out, z: z - Math.sin(yaw) * out, yaw });
  }

  /**
   * Gives the first of the stored times at which the distance is reached, so the answer is up to
   * 1/400 of the walk late.
   */
  private timeOf(far: number): number {
    const at = this.table.findIndex((each) => each >= far);
    const { t0, t1 } = this.w;
    return at < 0 ? t1 : lerp(t0, t1, at / (this.table.length - 1));
  }

  goneAt(t: number): number {
    const { t0, t1 } = this.w;
    const place = Math.max(0, Math.min(1, (t - t0) / (t1 - t0))) * (this.table.length - 1);
    const at = Math.floor(place);
    return lerp(this.table[at]!, this.table[at + 1] ?? this.table[at]!, place - at);
  }

  private yawAt(far: number): number {
    const place = (d: number) => spline(this.keys, this.timeOf(Math.max(0, Math.min(this.length, d))));
    const [[x0, z0], [x1, z1]] = [place(far - 0.25), place(far + 0.25)];
    const heading = Math.atan2(x1 - x0, z1 - z0);
    // Shifts `to` by whole turns until it is nearest to `from`, so that blending takes the short
    // way round.
    const near = (from: number, to: number) => from + Math.atan2(Math.sin(to - from), Math.cos(to - from));
    const [start, end] = this.yaws;
    // Over the first 0.6 the body turns from the start yaw into the path, over the last 0.6 into
    // the end yaw. This relies on `ease` holding still outside 0 to 1.
    const leaving = lerp(start, near(start, heading), ease(far / 0.6));
    return lerp(leaving, near(leaving, end), ease((far - this.length + 0.6) / 0.6));
  }

  /** When a foot comes down. */
  get footfalls(): number[] {
    return this.falls
      .filter(({ d }) => d > 0)
      .map(({ d }) => this.timeOf(Math.min(this.length, d - 0.5 * this.stepLen)));
  }

  /** A body over its feet: hips as high as both legs allow, arms that swing, or that carry something. */
  pose(t: number): Pose {
    const gone = this.goneAt(t);
    const [x, z] = spline(this.keys, t);
    const yaw = this.yawAt(gone);
    const fwd = fwdOf(yaw);
    const left: V = [fwd[2], 0, -fwd[0]];
    const feet = { L: footOf(this, gone, 'L'), R: footOf(this, gone, 'R') };
    const reach = (D.thigh + D.shin) * 0.99;
    // The height at which a nearly straight leg just spans from ankle to hip. The floor of 0.2
    // keeps the root real when a foot is too far away.
    const over = ({ x: fx, z: fz, y }: Foot, sign: number) => {
      const hip = V3.add([x, 0, z], V3.mul(left, sign * D.hipX));
      return y + Math.sqrt(Math.max(0.2, reach * reach - (fx - hip[0]) ** 2 - (fz - hip[2]) ** 2)) - D.hipY;
    };
    const [one, other] = [over(feet.L, 1), over(feet.R, -1)];
    const soft = 0.03;
    // A smooth minimum of both heights. If they differ by 0.03 or more the lower one wins
    // outright; if equal, the result lies 0.0075 below them, which avoids a jerk when the legs
    // swap.
    const k = Math.max(0, Math.min(1, 0.5 + (other - one) / (2 * soft)));
    const height = lerp(other, one, k) - soft * k * (1 - k);
    // How far the left foot is ahead of the right. Spine and neck turn in opposite senses by it.
    const apart = (feet.L.x - feet.R.x) * fwd[0] + (feet.L.z - feet.R.z) * fwd[2];
    const pose: Pose = { p: [x, height, z], up: [0, 1, 0], fwd, sp: [0.05, -apart * 0.14, 0], nk: [0, apart * 0.1, 0] };
    for (const [side, sign] of [
      ['L', 1],
      ['R', -1],
    ] as const) {
      const { x: fx, y, z: fz } = feet[side];
      pose[`f${side}w`] = [fx, y, fz];
      pose[`k${side}w`] = [fx + 0.6 * fwd[0], 0.55, fz + 0.6 * fwd[2]];
      // Arms swing against their legs: with the left foot 0.4 ahead, the left hand is at -0.076
      // and the right at 0.196.
      pose[`h${side}`] = this.carries
        ? [sign * 0.155, 0.0, 0.36]
        : [sign * (D.shX + 0.075), D.shY - 0.47, 0.06 - sign * apart * 0.34];
      pose[`e${side}`] = this.carries ? [sign * 0.8, -0.7, -0.3] : [sign * 0.6, -0.2, -0.6];
    }
    return pose;
  }
}
