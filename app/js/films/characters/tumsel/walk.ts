/**
 * He walks twice for fourteen seconds: four up to a cut, and ten that end where the first four began. The second time everybody
 * gets an answer, and has his trouble back before it ends. Everything is written in the time of the round, which runs from −10 to
 * 4 and is 0 where the film begins: so nothing can jump there.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import type { Pose } from '#kits/films/rig.ts';
import { blinkAt as lidAt } from '#kits/films/song.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { type CameraShot, castAt, type ExtraEntry } from './extras.ts';

export const ROUND = 14;
export const DURATION = 2 * ROUND;
export const CUT = 4;
export const WIDE = 16 / 9;
export const P_Y = 0.965;
const BEAT_TIME = 0.5;
const SPEED = 1.15;
/** How long this round has lasted. */
const since = (t: number): number => (t < ROUND ? t : t - ROUND);
/** Time of the round. */
export const roundOf = (t: number): number => (since(t) < CUT ? since(t) : since(t) - ROUND);

type Rows = readonly (readonly number[])[];
/** Soft from row to row: a time, and values. */
export function track(rows: Rows, t: number): number[] {
  const next = rows.findIndex(([time]) => time! >= t);
  if (next === 0) return rows[0]!.slice(1);
  if (next < 0) return rows.at(-1)!.slice(1);
  const [a, b] = [rows[next - 1]!, rows[next]!];
  const u = ease((t - a[0]!) / (b[0]! - a[0]!));
  return a.slice(1).map((value, at) => lerp(value, b[at + 1]!, u));
}
/** Straight from row to row, and on beyond both ends. */
export function pathLinear(rows: Rows, t: number): [number, number] {
  const next = clamp(
    rows.findIndex(([time]) => time! > t),
    -1,
    rows.length - 1,
  );
  const at = next < 0 ? rows.length - 1 : Math.max(1, next);
  const [[ta, xa, za], [tb, xb, zb]] = [rows[at - 1]!, rows[at]!] as [number[], number[]];
  const k = (t - ta!) / (tb! - ta!);
  return [lerp(xa!, xb!, k), lerp(za!, zb!, k)];
}

// ── His way ──

export interface Path {
  t0: number;
  dt: number;
  pts: readonly (readonly [x: number, z: number])[];
}
export const headAt = (keys: Rows, t: number): number => track(keys, t)[0]!;
export function integrate(
  keys: Rows,
  speed: number,
  t0: number,
  t1: number,
  anchorT: number,
  anchor: readonly number[],
): Path {
  const dt = 0.01;
  const count = Math.round((t1 - t0) / dt);
  const pts: [number, number][] = [[0, 0]];
  for (let at = 1; at <= count; at++) {
    const h = headAt(keys, t0 + (at - 0.5) * dt);
    const [x, z] = pts[at - 1]!;
    pts.push([x + speed * dt * Math.sin(h), z + speed * dt * Math.cos(h)]);
  }
  const [x, z] = pts[Math.round((anchorT - t0) / dt)]!;
  return { t0, dt, pts: pts.map((point) => [point[0] + anchor[0]! - x, point[1] + anchor[1]! - z] as const) };
}
export function tableAt({ t0, dt, pts }: Path, t: number): readonly [number, number] {
  const place = clamp((t - t0) / dt, 0, pts.length - 1.001);
  const at = Math.floor(place);
  const [a, b] = [pts[at]!, pts[at + 1]!];
  return [lerp(a[0], b[0], place - at), lerp(a[1], b[1], place - at)];
}

/** The walkway is not quite straight; he does not notice. */
const headings: Rows = [
  [-10, 0.03],
  [-8, -0.03],
  [-5.5, 0.035],
  [-3, -0.02],
  [0, 0.02],
  [2, -0.02],
  [4, 0.03],
];
const later = headings.map(([time, h]) => [time! + ROUND, h!]);
const HERE = [0.06, 2.9] as const;
export const PATH1_TABLE = integrate(headings, SPEED, -2, CUT + 2, 0, HERE);
export const PATH2_TABLE = integrate(later, SPEED, CUT - 2, ROUND + 2, ROUND, HERE);
const tables = [PATH1_TABLE, PATH2_TABLE];

const strikes = (from: number, to: number) =>
  Array.from({ length: Math.round((to - from) / BEAT_TIME) + 1 }, (_, at) => from + at * BEAT_TIME);
/** A foot on each beat; the left one on whole seconds. */
export const STRIKES = [strikes(-2, CUT + 2), strikes(CUT - 2, ROUND + 2)] as const;
export const FIRST_LEFT = [true, true] as const;

export interface Gait {
  t: number;
  strikes: readonly number[];
  firstLeft: boolean;
  posAt(t: number): readonly [number, number];
  height: number;
  bob: number;
  sway: number;
  hipYaw: number;
  roll: number;
  lean: number;
  stepOut: number;
  footFwd: number;
}
export type Gaited = Required<
  Pick<Pose, 'p' | 'up' | 'fwd' | 'sp' | 'nk' | 'fLw' | 'fRw' | 'kLw' | 'kRw' | 'aL' | 'aR'>
> & { swing: number };

/** Ankles stand so high. */
const ANKLE = 0.085;
/** A walk between foot strikes: heel first, flat, up on the toes, and past the other leg. */
export function gait(o: Gait): Gaited {
  const { t, posAt } = o;
  const now = Math.max(
    0,
    o.strikes.findLastIndex((at) => at <= t + 1e-9),
  );
  const isLeft = (at: number) => (at % 2 === 0) === o.firstLeft;
  const [from, to] = [o.strikes[now]!, o.strikes[now + 1] ?? o.strikes[now]! + BEAT_TIME];
  const u = clamp((t - from) / (to - from));
  const side = isLeft(now) ? 1 : -1;
  const swing = -side * Math.cos(Math.PI * u);
  const headingAt = (time: number) => {
    const [a, b] = [posAt(time - 0.05), posAt(time + 0.05)];
    return Math.atan2(b[0] - a[0], b[1] - a[1]);
  };
  const h = headingAt(t);
  const aside = o.sway * side * Math.sin(Math.PI * u);
  const [x, z] = posAt(t);
  const p: V = [x + Math.cos(h) * aside, o.height - o.bob * Math.cos(2 * Math.PI * u), z - Math.sin(h) * aside];
  const yaw = h + o.hipYaw * swing;
  const tip = o.roll * side * Math.sin(Math.PI * u);
  const up = V3.norm([Math.sin(h) * o.lean + Math.cos(h) * tip, 1, Math.cos(h) * o.lean - Math.sin(h) * tip]);

  const hold = (at: number, k: 1 | -1): V => {
    const time = o.strikes[at] ?? o.strikes.at(-1)! + (at - o.strikes.length + 1) * BEAT_TIME;
    const [px, pz] = posAt(time);
    const heading = headingAt(time);
    const [s, c] = [Math.sin(heading), Math.cos(heading)];
    return [px + s * o.footFwd + c * o.stepOut * k, ANKLE, pz + c * o.footFwd - s * o.stepOut * k];
  };
  const foot = (k: 1 | -1): { place: V; pitch: number } => {
    const last = isLeft(now) === k > 0 ? now : now - 1;
    const struck = o.strikes[last] ?? o.strikes[0]! - BEAT_TIME;
    const since = (t - struck) / BEAT_TIME;
    const stands = hold(last, k);
    const ahead: V = [Math.sin(h), 0, Math.cos(h)];
    // The heel leaves the floor while the toes stay where they are.
    const heel = ease((since - 0.78) / 0.45);
    const raised = V3.add(V3.add(stands, V3.mul(ahead, 0.05 * heel)), [0, 0.085 * heel, 0]);
    if (since < 1.23) return { place: raised, pitch: 0.62 * heel - 0.3 * (1 - ease(since / 0.22)) };
    const k2 = ease((since - 1.23) / 0.77);
    const swung = V3.lerp(raised, hold(last + 2, k), k2);
    return { place: V3.add(swung, [0, 0.045 * Math.sin(Math.PI * k2), 0]), pitch: lerp(0.62, -0.3, ease(k2 * 1.15)) };
  };
  const [left, right] = [foot(1), foot(-1)];
  const knee = (place: V, k: number): V => V3.add(place, [Math.sin(h) * 0.9 + 0.05 * k, 0.5, Math.cos(h) * 0.9]);
  return {
    p,
    up,
    fwd: [Math.sin(yaw), 0, Math.cos(yaw)],
    sp: [0.02, -1.9 * o.hipYaw * swing, -tip],
    nk: [0.02, 0.9 * o.hipYaw * swing, 0],
    fLw: left.place,
    fRw: right.place,
    kLw: knee(left.place, 1),
    kRw: knee(right.place, -1),
    aL: left.pitch,
    aR: right.pitch,
    swing,
  };
}

export interface WalkerPose extends Pose {
  gL: 'relax';
  gR: 'fist';
  case: 'R';
  caseSwing: number;
  eyes: 'open' | 'shut';
}
const walkShot = (t: number): 0 | 1 => (since(t) < CUT ? 0 : 1);
export function skerrowGait(t: number): Gaited {
  const shot = walkShot(t);
  const amounts = {
    height: P_Y,
    bob: 0.021,
    sway: 0.024,
    hipYaw: 0.07,
    roll: 0.02,
    lean: 0.03,
    stepOut: 0.1,
    footFwd: 0.3,
  };
  return gait({
    t: since(t),
    strikes: STRIKES[shot],
    firstLeft: FIRST_LEFT[shot],
    posAt: (time) => tableAt(tables[shot]!, time),
    ...amounts,
  });
}
export function skerrowPose(t: number): WalkerPose {
  const { swing: sw, ...walk } = skerrowGait(t);
  return {
    ...walk,
    hL: [0.215, -0.27, 0.02 + 0.1 * sw],
    eL: [0.6, -0.1, -0.7],
    hR: [-0.225, -0.285, 0.02 - 0.05 * sw],
    eR: [-0.6, -0.1, -0.6],
    gL: 'relax',
    gR: 'fist',
    case: 'R',
    caseSwing: 0.06 * sw,
    eyes: 'open',
  };
}
/** Blinks go round with the film, too. */
export const blinkAt = (t: number, seed: number): WalkerPose['eyes'] =>
  lidAt(roundOf(t) + 40, seed) > 0.45 ? 'shut' : 'open';

// ── The picture ──

/** 1 on the beat, and gone before the next one. */
export const BEAT = (t: number): number => (1 - (((t % BEAT_TIME) + BEAT_TIME) % BEAT_TIME) / BEAT_TIME) ** 3;

/** Before him: how far, how far aside, how high; what it looks at over the floor, how far aside; its angle. */
const views: Rows = [
  [-10, 3.1, 0.35, 1.25, 1.12, 0.12, 46],
  [-8, 2.7, -0.4, 1.5, 1.2, -0.1, 46],
  [-6, 2.5, 0.45, 1.35, 1.25, 0.2, 47],
  [-4, 2.9, -0.5, 1.05, 1.15, 0.12, 46],
  [-2.2, 2.3, 0.4, 1.5, 1.28, 0.1, 44],
  [0, 2.75, -0.3, 1.3, 1.16, 0.14, 46],
  [2, 2.5, 0.3, 1.35, 1.22, 0.16, 45],
  // From here one sees what holds him.
  [3.1, 2.5, -0.36, 1.3, 1.1, 0.02, 46],
  [4, 2.3, -0.44, 1.2, 1.02, 0, 46],
];
/** Nearer, from one time of the film to another: his face, which is sure of itself, and what his briefcase takes along. */
const [face, caught] = [
  [0.95, 0.1, 1.6, 1.56, 0, 36],
  [1.25, -0.62, 0.42, 0.5, -0.24, 42],
] as const;
const closeUps: Rows = [
  [1.7, 2.8, ...face],
  [3.3, CUT, 1.15, -0.75, 0.75, 0.62, -0.3, 44],
  [8.65, 9.8, ...caught],
  [15.5, 16.7, ...face],
  // Candles on eleven reams of paper.
  [21.7, 22.65, 1.5, 0.1, 1.62, 1.6, 0.55, 42],
  [22.65, 23.8, ...caught],
];
export interface StageCamera {
  eye: V;
  at: V;
  up: V;
  fov: number;
  wide: number;
}
export function cameraAt(t: number): StageCamera & { shot: CameraShot } {
  const walk = walkShot(t);
  const shot = (walk + (t < ROUND ? 0 : 2)) as CameraShot;
  const [x, z] = tableAt(tables[walk]!, since(t));
  const near = closeUps.find(([from, to]) => t >= from! && t < to!);
  const [far, aside, high, look, lookAside, fov] = (near?.slice(2) ?? track(views, roundOf(t))) as [
    number,
    number,
    number,
    number,
    number,
    number,
  ];
  return { shot, eye: [x * 0.6 + aside, high, z + far], at: [x + lookAside, look, z], up: [0, 1, 0], fov, wide: WIDE };
}

export interface Stage {
  t: number;
  shot: CameraShot;
  camera: StageCamera;
  skerrow: WalkerPose;
  beat: number;
  cast: ExtraEntry[];
  skerrowTint: V;
  wallShadow: number;
  stripes: number;
}
export function stage(t: number): Stage {
  const tt = clamp(t, 0, DURATION);
  const { shot, ...camera } = cameraAt(tt);
  const isFirst = tt < CUT;
  const shade = isFirst ? lerp(1, 0.58, clamp((tt - 3.05) / 0.5)) : 1;
  const tent = (at: number, half: number) => clamp(1 - Math.abs(tt - at) / half);
  return {
    t: tt,
    shot,
    camera,
    skerrow: { ...skerrowPose(tt), eyes: blinkAt(tt, 0.61) },
    beat: BEAT(tt),
    cast: castAt(tt, shot),
    skerrowTint: [shade, 0.99 * shade, 0.98 * shade],
    wallShadow: isFirst ? 0 : clamp((tt - 10.7) / 0.4) * clamp((12.3 - tt) / 0.5),
    stripes: isFirst ? 0 : Math.max(tent(6.55, 0.45), tent(8.8, 0.55)),
  };
}
