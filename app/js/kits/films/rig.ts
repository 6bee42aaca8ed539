import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { originOf } from './figure/bones.ts';
import { ease } from './frame.ts';

type Point = readonly number[];

/** Lengths of a body in metres. */
export interface Dimensions {
  upper: number;
  fore: number;
  thigh: number;
  shin: number;
  /** The hips, seen from the middle of the pelvis. */
  hipX: number;
  hipY?: number;
  /** The chest above the pelvis; shoulders and neck above the chest. */
  chestY: number;
  shX: number;
  shY?: number;
  neckY: number;
  /** The middle of the head above the neck. */
  headY: number;
  /** Height of the head. */
  head?: number;
  /** How far the trunk reaches forward, and how much further a belly does. */
  depth?: number;
  belly?: number;
}

/** How a body stands. Letters L and R are its own left (+x) and right. */
export interface Pose {
  /** The pelvis. */
  p?: Point;
  pos?: Point;
  /** Where it faces and where its head is; or, in place of them, turns around y, x and z. */
  fwd?: Point;
  up?: Point;
  yaw?: number;
  lean?: number;
  roll?: number;
  /** Bends of spine and neck around x (forward), y and z. */
  sp?: Point;
  nk?: Point;
  /** Hands: places seen from the chest, or in the world. */
  hL?: Point;
  hR?: Point;
  hLw?: Point;
  hRw?: Point;
  /** Where the elbows point: directions of the body, or places in the world. */
  eL?: Point;
  eR?: Point;
  eLw?: Point;
  eRw?: Point;
  /** Further turns of the wrists. */
  wL?: Point;
  wR?: Point;
  /** Ankles: places seen from the pelvis, or in the world. */
  fL?: Point;
  fR?: Point;
  fLw?: Point;
  fRw?: Point;
  /** Where the knees point. */
  kL?: Point;
  kR?: Point;
  kLw?: Point;
  kRw?: Point;
  /** Toes down. */
  aL?: number;
  aR?: number;
}

type Side = 'L' | 'R';
export type Bone =
  'pelvis' | 'chest' | 'neck' | 'head' | `${'upper' | 'fore' | 'hand' | 'thigh' | 'shin' | 'foot'}${Side}`;
export type Joint = 'pelvis' | 'chest' | 'head' | `${'shoulder' | 'elbow' | 'wrist' | 'hip' | 'knee' | 'ankle'}${Side}`;
export type Solved = Record<Bone, Matrix> & { pts: Record<Joint, V> };

/** The matrix with these columns; long axes make things larger. */
export function basisM(origin: Point, x: Point, y: Point, z: Point): Matrix {
  return new Float32Array([
    x[0]!,
    x[1]!,
    x[2]!,
    0,
    y[0]!,
    y[1]!,
    y[2]!,
    0,
    z[0]!,
    z[1]!,
    z[2]!,
    0,
    origin[0]!,
    origin[1]!,
    origin[2]!,
    1,
  ]);
}

/** A bone hangs down from its joint: −y leads to the next one, z towards the hint. */
export function boneM(from: Point, to: Point, hint: Point): Matrix {
  const y = V3.norm(V3.sub(from, to));
  let x = V3.cross(y, hint);
  if (V3.len(x) < 1e-4) x = V3.cross(y, Math.abs(y[0]) < 0.9 ? [1, 0, 0] : [0, 0, 1]);
  x = V3.norm(x);
  return basisM(from, x, y, V3.cross(x, y));
}

/** Two bones that reach for a place, as far as they can; the joint between them points towards the pole. */
export function ik(from: Point, target: Point, upper: number, fore: number, pole: Point): { mid: V; end: V } {
  const way = V3.sub(target, from);
  const asked = V3.len(way);
  const along = asked > 1e-6 ? V3.mul(way, 1 / asked) : ([0, -1, 0] as V);
  const far = Math.max(Math.abs(upper - fore) + 1e-3, Math.min(upper + fore - 1e-4, asked));
  const share = (upper * upper - fore * fore + far * far) / (2 * far);
  let out = V3.sub(pole, V3.mul(along, V3.dot(pole, along)));
  if (V3.len(out) < 1e-4) out = V3.cross(along, Math.abs(along[0]) < 0.9 ? [1, 0, 0] : [0, 0, 1]);
  const aside = V3.mul(V3.norm(out), Math.sqrt(Math.max(0, upper * upper - share * share)));
  return { mid: V3.add(V3.add(from, V3.mul(along, share)), aside), end: V3.add(from, V3.mul(along, far)) };
}

/** First the roll, then the nod, then the turn. */
export const turnM = ([x = 0, y = 0, z = 0]: Point): Matrix => M4.chain(M4.rotY(y), M4.rotX(x), M4.rotZ(z));

export interface Posture {
  yaw?: number;
  /** Positive tips the chest forward and down; π/2 lays the body on its face. */
  lean?: number;
  roll?: number;
}

/**
 * Where a body faces and where its head is, from three angles. Some films tilt only `fwd` and leave `up` upright, which
 * `solve` does not see: `tilt` makes `up` follow.
 */
export function posture({ yaw = 0, lean = 0, roll = 0 }: Posture): { fwd: V; up: V } {
  const [sy, cy, sl, cl, sr, cr] = [yaw, lean, roll].flatMap((angle) => [Math.sin(angle), Math.cos(angle)]) as number[];
  return {
    fwd: [sy! * cl!, -sl!, cy! * cl!],
    up: [sr! * cy! + sl! * sy! * cr!, cr! * cl!, -sr! * sy! + sl! * cy! * cr!],
  };
}
/** A pose whose `fwd` wins: `up` is turned until both are square. */
export function tilt<P extends Pose>(pose: P): P {
  const { fwd, up = [0, 1, 0] } = pose;
  if (!fwd) return pose;
  const ahead = V3.norm(fwd);
  const square = V3.sub(up, V3.mul(ahead, V3.dot(up, ahead)));
  return V3.len(square) < 1e-4 ? pose : { ...pose, up: V3.norm(square) };
}

const half = (angles: Point = [0, 0, 0]): V => V3.mul(angles, 0.5);
const sides = [
  ['L', 1],
  ['R', -1],
] as const;

function pelvisOf(pose: Pose): Matrix {
  const at = pose.p ?? pose.pos ?? [0, 1, 0];
  if (!pose.fwd) {
    const turned = M4.chain(M4.rotY(pose.yaw ?? 0), M4.rotX(pose.lean ?? 0), M4.rotZ(pose.roll ?? 0));
    return M4.mul(M4.translate(at[0]!, at[1]!, at[2]!), turned);
  }
  const up = V3.norm(pose.up ?? [0, 1, 0]);
  let x = V3.cross(up, pose.fwd);
  if (V3.len(x) < 1e-4) x = V3.cross(up, [0, 0, 1]);
  x = V3.norm(x);
  return basisM(at, x, up, V3.cross(x, up));
}

/** Finds every bone of a body from its pose. */
export function solve(pose: Pose, d: Dimensions): Solved {
  const pelvis = pelvisOf(pose);
  const bend = turnM(half(pose.sp));
  const chest = M4.chain(pelvis, bend, M4.translate(0, d.chestY, 0), bend);
  const nod = turnM(half(pose.nk));
  const neck = M4.chain(chest, M4.translate(0, d.neckY, 0), nod);
  const head = M4.chain(neck, M4.translate(0, d.headY, 0), nod);
  const bones = { pelvis, chest, neck, head } as Solved;
  const pts = { pelvis: originOf(pelvis), chest: originOf(chest), head: originOf(head) } as Solved['pts'];
  bones.pts = pts;
  for (const [side, sign] of sides) {
    solveArm(bones, pose, d, side, sign);
    solveLeg(bones, pose, d, side, sign);
  }
  return bones;
}

function solveArm(bones: Solved, pose: Pose, d: Dimensions, side: Side, sign: 1 | -1): void {
  const { chest, pts } = bones;
  const joint: V = [sign * d.shX, d.shY ?? d.neckY * 0.74, 0];
  const local = pose[`h${side}`] ?? [sign * (d.shX + 0.06), -0.24, 0.06];
  const target = pose[`h${side}w`] ?? M4.point(chest, local);
  // A shoulder goes forward with its arm; else it would stand out of the back.
  const ahead: V = [chest[8]!, chest[9]!, chest[10]!];
  joint[2] = 0.07 * Math.max(0, V3.dot(V3.norm(V3.sub(target, M4.point(chest, joint))), ahead));
  const shoulder = M4.point(chest, joint);
  const world = pose[`e${side}w`];
  const pole = world ? V3.sub(world, shoulder) : M4.dir(chest, pose[`e${side}`] ?? [sign * 0.5, -0.3, -0.8]);
  const { mid, end } = ik(shoulder, target, d.upper, d.fore, pole);
  pts[`shoulder${side}`] = shoulder;
  pts[`elbow${side}`] = mid;
  pts[`wrist${side}`] = end;
  // The inside of the elbow is what the thumb sees.
  const front = V3.mul(V3.sub(mid, V3.lerp(shoulder, end, 0.5)), -1);
  const inside = V3.len(front) > 1e-3 ? front : V3.mul(pole, -1);
  bones[`upper${side}`] = boneM(shoulder, mid, inside);
  const fore = boneM(mid, end, inside);
  bones[`fore${side}`] = fore;
  const hand = new Float32Array(fore);
  hand.set(end, 12);
  const wrist = pose[`w${side}`];
  bones[`hand${side}`] = wrist ? M4.mul(hand, turnM(wrist)) : hand;
}

function solveLeg(bones: Solved, pose: Pose, d: Dimensions, side: Side, sign: 1 | -1): void {
  const { pelvis, pts } = bones;
  const hip = M4.point(pelvis, [sign * d.hipX, d.hipY ?? 0, 0]);
  const local = pose[`f${side}`] ?? [sign * (d.hipX + 0.02), -(d.thigh + d.shin) * 0.985, 0.02];
  const target = pose[`f${side}w`] ?? M4.point(pelvis, local);
  const world = pose[`k${side}w`];
  const pole = world ? V3.sub(world, hip) : M4.dir(pelvis, pose[`k${side}`] ?? [sign * 0.1, 0, 1]);
  const { mid, end } = ik(hip, target, d.thigh, d.shin, pole);
  pts[`hip${side}`] = hip;
  pts[`knee${side}`] = mid;
  pts[`ankle${side}`] = end;
  bones[`thigh${side}`] = boneM(hip, mid, pole);
  const shin = boneM(mid, end, pole);
  bones[`shin${side}`] = shin;
  // A foot under an upright shin stands flat on the ground; of a lying figure it goes with the leg.
  const legUp: V = [shin[4]!, shin[5]!, shin[6]!];
  const up = V3.norm(V3.lerp(legUp, [0, 1, 0], ease((legUp[1] - 0.25) / 0.4)));
  const ahead: V = [shin[8]!, shin[9]!, shin[10]!];
  const foot = boneM(end, V3.sub(end, up), ahead);
  const pitch = pose[`a${side}`];
  bones[`foot${side}`] = pitch ? M4.mul(foot, M4.rotX(pitch)) : foot;
}

export interface Ring {
  y: number;
  /** Half the width across and from front to back. */
  rx: number;
  rz: number;
  cx?: number;
  cz?: number;
  col: Colour;
}
export interface LoftOptions {
  capTop?: boolean;
  capBottom?: boolean;
  /** Texture coordinates around and along, 0 to 1 or to these numbers. */
  uv?: boolean | readonly number[];
  /** Where the seam lies: 0 at the front, π at the back. */
  phase?: number;
  /** Each band keeps the colour of its lower ring. */
  hard?: boolean;
}

/** A skin through elliptical rings, from the lowest up. */
export function loft(b: Builder, rings: readonly Ring[], count: number, options: LoftOptions = {}): void {
  const { capTop, capBottom, uv, phase = 0, hard } = options;
  const [su, sv] = Array.isArray(uv) ? (uv as number[]) : [1, 1];
  const last = rings.length - 1;
  const height = rings[last]!.y - rings[0]!.y || 1;
  const addRing = (at: number, paint: Colour): number => {
    const { y, rx, rz, cx = 0, cz = 0 } = rings[at]!;
    const [low, high] = [rings[Math.max(0, at - 1)]!, rings[Math.min(last, at + 1)]!];
    const rise = Math.max(1e-4, Math.abs(high.y - low.y));
    const slope = (low.rx + low.rz - high.rx - high.rz) / 2 / rise;
    const first = b.vertexCount;
    for (let side = 0; side <= count; side++) {
      const angle = phase + (side / count) * 2 * Math.PI;
      const [s, c] = [Math.sin(angle), Math.cos(angle)];
      const flat = V3.norm([s / Math.max(1e-4, rx), 0, c / Math.max(1e-4, rz)]);
      const v = ((y - rings[0]!.y) / height) * sv!;
      b.vertex([cx + rx * s, y, cz + rz * c], [flat[0], slope, flat[2]], readColour(paint), (side / count) * su!, v);
    }
    return first;
  };
  const join = (low: number, high: number) => {
    for (let side = 0; side < count; side++) {
      b.triangle(low + side, low + side + 1, high + side + 1);
      b.triangle(low + side, high + side + 1, high + side);
    }
  };
  if (hard) {
    for (let at = 0; at < last; at++) join(addRing(at, rings[at]!.col), addRing(at + 1, rings[at]!.col));
  } else {
    const firsts = rings.map((ring, at) => addRing(at, ring.col));
    for (let at = 0; at < last; at++) join(firsts[at]!, firsts[at + 1]!);
  }
  const cap = ({ y, rx, rz, cx = 0, cz = 0, col }: Ring, facing: 1 | -1) => {
    const paint = readColour(col);
    const centre = b.vertex([cx, y, cz], [0, facing, 0], paint, 0.5, 0.5);
    for (let side = 0; side <= count; side++) {
      const angle = phase + (side / count) * 2 * Math.PI;
      b.vertex([cx + rx * Math.sin(angle), y, cz + rz * Math.cos(angle)], [0, facing, 0], paint, 0.5, 0.5);
    }
    for (let side = 1; side <= count; side++) {
      if (facing > 0) b.triangle(centre, centre + side, centre + side + 1);
      else b.triangle(centre, centre + side + 1, centre + side);
    }
  };
  if (capBottom) cap(rings[0]!, -1);
  if (capTop) cap(rings[last]!, 1);
}

/** What a frame of a recorded movement holds, three numbers each. */
export const motionKeys = 'p fwd up sp nk hL hR eL eR fLw fRw kL kR'.split(' ') as (keyof Pose)[];

/** Writes a recorded frame into a pose; `takes` decides key by key. */
export function applyMotion(pose: Pose, frame: readonly number[], takes: (key: string) => boolean = () => true): Pose {
  motionKeys.forEach((key, at) => {
    if (at * 3 + 2 < frame.length && takes(key)) Object.assign(pose, { [key]: frame.slice(at * 3, at * 3 + 3) });
  });
  return pose;
}

export const ZevvoRig = { solve, loft, boneM, basisM, ik, applyMotion };
