import { sizeOf } from '#kits/films/person/sizes.ts';
import { type Dimensions, type Pose, posture, type Solved, solve } from '#kits/films/rig.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';

export type Point = readonly number[];
/** A foot on the floor: to its side, nothing, forward, and how high. */
type FloorFoot = readonly [number, number, number, number?];

export interface FigurePose extends Omit<Pose, 'p' | 'pos'> {
  /** The pelvis. */
  pos: Point;
  /** The floor under the figure, and how high its ankles are on it. */
  base?: Point;
  ground?: number;
  footL?: FloorFoot;
  footR?: FloorFoot;
  bob?: number;
}
export type HandKind = 'open' | 'grip' | 'point' | 'relax';
export type Prop = 'smg' | 'katana' | 'umbrella' | 'coin';
export interface SabrelPose extends FigurePose {
  handL?: HandKind;
  handR?: HandKind;
  propL?: Prop;
  propR?: Prop;
  /** Where the right hand's prop points, seen from the body. */
  dirR?: Point;
  eyes?: 'open' | 'half' | 'shut' | 'wide';
  /** Pink light of the eyes, 0 to 1. */
  glow?: number;
  mouth?: string;
  /** Left at the door. */
  isUnarmed?: boolean;
  /** For small print. */
  glasses?: boolean;
  /** How far an umbrella in the hand has opened. */
  canopy?: number;
}
export type Stance = 'low' | 'port' | 'aim' | 'walk';
/** What a guard's visor shows. */
export type Visor = 'open' | 'shut' | 'wide' | 'happy' | 'clock';
export interface GuardPose extends FigurePose {
  stance?: Stance;
  time?: number;
  rifle?: boolean;
  aimDir: V;
  visor?: Visor;
  /** A hand that does not hold the rifle. */
  free?: HandKind;
}

export const sabrelSize = sizeOf({
  base: 'woman',
  upper: 0.25,
  fore: 0.235,
  thigh: 0.45,
  shin: 0.45,
  chestY: 0.27,
  shX: 0.132,
  shY: 0.16,
  neckY: 0.235,
  headY: 0.155,
  headScale: 1.2,
  hips: 0.122,
  waist: 0.096,
  depth: 0.08,
});
export const guardSize = sizeOf({
  base: 'strong',
  thigh: 0.46,
  shin: 0.46,
  chestY: 0.27,
  shX: 0.19,
  shY: 0.17,
  neckY: 0.25,
  headY: 0.16,
  headScale: 1.12,
  arms: 1.15,
  legs: 1.1,
});

export const keeperSize = sizeOf({ base: 'man', belly: 0.03 });

export const restSabrel: Partial<SabrelPose> = {
  footL: [0.09, 0, 0.02],
  footR: [-0.09, 0, -0.02],
  hL: [0.2, -0.3, 0.05],
  hR: [-0.2, -0.3, 0.05],
};
export const restGuard: Partial<GuardPose> = { footL: [0.14, 0, 0.04], footR: [-0.14, 0, -0.05] };

/** Where a body faces and where its head is. */
export const frameOf = (pose: Pick<Pose, 'yaw' | 'lean' | 'roll'>): { fwd: V; up: V } => posture(pose);

/** Pelvis, feet on the floor or wherever the pose says, and all the bones between them. */
export function solveWith<P extends FigurePose>(pose: P, d: Dimensions, defaults: Partial<P>): Solved {
  const all = { ...defaults, ...pose };
  const { pos, yaw = 0, bob = 0 } = pose;
  const base = pose.base ?? [pos[0]!, 0, pos[2]!];
  const ground = pose.ground ?? 0.1;
  const [s, c] = [Math.sin(yaw), Math.cos(yaw)];
  const onFloor = ([x, , z, high = ground]: FloorFoot): V => [base[0]! + c * x + s * z, high, base[2]! - s * x + c * z];
  const frame = frameOf(pose);
  const record: Pose = { ...all, ...frame };
  let height = pos[1]! + bob;
  for (const side of ['L', 'R'] as const) {
    const foot = all[`foot${side}`];
    if (pose[`f${side}w`] || pose[`f${side}`] || !foot) continue;
    const place = onFloor(foot);
    record[`f${side}w`] = place;
    // A stride wider than the legs are long brings the hips down; else the foot would leave the floor.
    const isDown = place[1] <= ground + 0.02;
    if (isDown) height = Math.min(height, place[1] + reach(pos, place, d, frame, side === 'L' ? 1 : -1));
  }
  return solve({ ...record, p: [pos[0]!, height, pos[2]!] }, d);
}

/** How high the pelvis may be for a leg to reach its foot. */
function reach(pelvis: Point, foot: Point, d: Dimensions, { fwd, up }: { fwd: V; up: V }, sign: number): number {
  const side = V3.norm(V3.cross(up, fwd));
  const hip = V3.add(V3.mul(side, sign * d.hipX), V3.mul(up, d.hipY ?? 0));
  const aside = Math.hypot(foot[0]! - pelvis[0]! - hip[0], foot[2]! - pelvis[2]! - hip[2]);
  return Math.sqrt(Math.max(0.01, (d.thigh + d.shin - 0.003) ** 2 - aside * aside)) - hip[1];
}

const solved = new WeakMap<FigurePose, Solved>();
function once<P extends FigurePose>(pose: P, make: () => Solved): Solved {
  const known = solved.get(pose) ?? make();
  solved.set(pose, known);
  return known;
}
/** The same record is solved once: cameras, effects and painters ask for it. */
export const solveSabrel = (pose: SabrelPose): Solved =>
  once(pose, () => solveWith(pose, sabrelSize, restSabrel as Partial<SabrelPose>));
export const solveGuard = (pose: GuardPose): Solved =>
  once(pose, () => solveWith(pose, guardSize, restGuard as Partial<GuardPose>));

export function walkPose(t: number, rate: number, stride = 0.22, lift = 0.08) {
  const [a, c] = [Math.sin(t * rate), Math.cos(t * rate)];
  return {
    footL: [0.09, 0, a * stride, 0.1 + Math.max(0, c) * lift],
    footR: [-0.09, 0, -a * stride, 0.1 + Math.max(0, -c) * lift],
    hL: [0.2, -0.3, 0.05 - a * 0.1],
    hR: [-0.2, -0.3, 0.05 + a * 0.1],
    bob: Math.abs(c) * 0.02,
  } as const;
}

export function runPose(t: number, rate: number) {
  const [a, c] = [Math.sin(t * rate), Math.cos(t * rate)];
  return {
    footL: [0.09, 0, a * 0.38, 0.1 + Math.max(0, c) * 0.22],
    footR: [-0.09, 0, -a * 0.38, 0.1 + Math.max(0, -c) * 0.22],
    hL: [0.18, -0.12, 0.1 - a * 0.18],
    hR: [-0.18, -0.12, 0.1 + a * 0.18],
    eL: [0.6, -0.3, -0.6],
    eR: [-0.6, -0.3, -0.6],
    bob: Math.abs(c) * 0.05,
  } as const;
}

/** From a direction of the body, seen from above, to the world. */
export const turned = ([x, y, z]: Point, yaw: number): V =>
  V3.norm([Math.cos(yaw) * x! + Math.sin(yaw) * z!, y!, -Math.sin(yaw) * x! + Math.cos(yaw) * z!]);
