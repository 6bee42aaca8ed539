import { M4, type Matrix, type V } from '#lib/gpu/matrices.ts';
import type { Grip } from '../hands.ts';

/** Lengths of a body in metres. */
export interface Size {
  headR: number;
  /** The whole head is drawn larger than life, so that its face can be read from afar. */
  headScale: number;
  /** From the neck joint to the middle of the head. */
  neck: number;
  torso: number;
  chest: number;
  /** Half the width and half the depth at the waist. */
  waist: number;
  depth: number;
  /** Half the width between the shoulder joints. */
  shoulder: number;
  upper: number;
  fore: number;
  hipX: number;
  hips: number;
  thigh: number;
  shin: number;
}

const medium: Size = {
  headR: 0.1,
  headScale: 1.5,
  neck: 0.17,
  torso: 0.47,
  chest: 0.165,
  waist: 0.125,
  depth: 0.088,
  shoulder: 0.176,
  upper: 0.265,
  fore: 0.25,
  hipX: 0.082,
  hips: 0.925,
  thigh: 0.42,
  shin: 0.45,
};

/** Bodies by size. */
export const DIM: Readonly<Record<string, Size>> = {
  s: { ...medium, headScale: 1.52, chest: 0.142, waist: 0.104, depth: 0.078, shoulder: 0.146, hipX: 0.078 },
  m: medium,
  l: { ...medium, chest: 0.2, waist: 0.17, depth: 0.13, shoulder: 0.215, hipX: 0.1 },
};

export type Joint = [pitch: number, yaw: number, roll: number];
export type Mood = 'calm' | 'happy' | 'angry' | 'scared' | 'cool' | 'sad';
/** A mood, or any other face that people have. */
export type AnyMood = Mood | (string & {});

/** Joints in radians. Left is the body's own left, +x for whoever faces +z. */
export interface Pose {
  x: number;
  y: number;
  z: number;
  /** Where the figure faces; 0 is +z. */
  ry: number;
  rx: number;
  rz: number;
  /** The lowest foot stands on the floor; otherwise the figure hangs at its height `y`. */
  ground: boolean;
  /** Height of the floor under it. */
  lift: number;
  /** Height of the point around which `rx` and `rz` turn the whole body. */
  pivot: number;
  spine: Joint;
  neck: Joint;
  shL: Joint;
  shR: Joint;
  elL: Joint;
  elR: Joint;
  hipL: Joint;
  hipR: Joint;
  knL: Joint;
  knR: Joint;
  /** How far the mouth is open, 0 to 1, and how wide: −1 is round. */
  mouth: number;
  wide: number;
  blink: number;
  mood: AnyMood;
  skirtSwing: number;
  /** What the hands do. */
  grips?: Grip | Partial<Record<'L' | 'R', Grip>>;
}

export const restPose = (): Pose => ({
  x: 0,
  y: 0,
  z: 0,
  ry: 0,
  rx: 0,
  rz: 0,
  ground: true,
  lift: 0,
  pivot: 0,
  spine: [0, 0, 0],
  neck: [0, 0, 0],
  shL: [0.05, 0, 0.12],
  shR: [0.05, 0, 0.12],
  elL: [0.2, 0, 0],
  elR: [0.2, 0, 0],
  hipL: [0, 0, 0.04],
  hipR: [0, 0, 0.04],
  knL: [0.04, 0, 0],
  knR: [0.04, 0, 0],
  mouth: 0,
  wide: 0,
  blink: 0,
  mood: 'calm',
  skirtSwing: 0,
});

export const boneNames = [
  'hips',
  'torso',
  'head',
  'upperL',
  'upperR',
  'foreL',
  'foreR',
  'thighL',
  'thighR',
  'shinL',
  'shinR',
  'footL',
  'footR',
] as const;
export type Bone = (typeof boneNames)[number];
export type Bones = Record<Bone, Matrix>;

/** Height of the shoulders, as a share of the torso. */
export const shoulderAt = 0.87;
/** Where the sole touches the floor, seen from the ankle. */
export const sole = { down: 0.075, heel: -0.06, toe: 0.15 };

const sides = [
  ['L', 1],
  ['R', -1],
] as const;

/** The matrices of all bones. Needs no meshes. */
export function solve({ d, scale = 1 }: { d: Size; scale?: number }, pose: Pose): Bones {
  const bones = {} as Bones;
  const turned = M4.chain(
    M4.rotY(pose.ry),
    M4.translate(0, pose.pivot * scale, 0),
    M4.rotX(pose.rx),
    M4.rotZ(pose.rz),
    M4.translate(0, -pose.pivot * scale, 0),
    M4.scale(scale),
  );
  const height = pose.ground ? 0 : pose.y;
  const root = M4.mul(M4.translate(pose.x, height + pose.lift, pose.z), turned);
  bones.hips = M4.mul(root, M4.translate(0, d.hips, 0));
  bones.torso = M4.chain(
    bones.hips,
    M4.translate(0, 0.08, 0),
    M4.rotY(pose.spine[1]),
    M4.rotX(pose.spine[0]),
    M4.rotZ(pose.spine[2]),
  );
  bones.head = M4.chain(
    bones.torso,
    M4.translate(0, d.torso, -0.01),
    M4.rotY(pose.neck[1]),
    M4.rotX(pose.neck[0]),
    M4.rotZ(pose.neck[2]),
    M4.translate(0, d.neck, 0.015),
    M4.scale(d.headScale),
  );
  for (const [side, k] of sides) {
    const [shoulder, elbow, hip, knee] = [pose[`sh${side}`], pose[`el${side}`], pose[`hip${side}`], pose[`kn${side}`]];
    const upper = M4.chain(
      bones.torso,
      M4.translate(k * d.shoulder, shoulderAt * d.torso, 0),
      M4.rotY(-k * shoulder[1]), // A positive turn brings the hands together.
      M4.rotX(-shoulder[0]),
      M4.rotZ(k * shoulder[2]), // Outwards, also of an arm that is raised.
    );
    bones[`upper${side}`] = upper;
    bones[`fore${side}`] = M4.chain(upper, M4.translate(0, -d.upper, 0), M4.rotX(-elbow[0]));
    const thigh = M4.chain(
      bones.hips,
      M4.translate(k * d.hipX, -0.02, 0),
      M4.rotY(k * hip[1]),
      M4.rotX(-hip[0]),
      M4.rotZ(k * hip[2]),
    );
    bones[`thigh${side}`] = thigh;
    const shin = M4.chain(thigh, M4.translate(0, -d.thigh, 0), M4.rotX(knee[0]));
    bones[`shin${side}`] = shin;
    // Feet stay as level as an ankle allows.
    const tilt = Math.max(-0.5, Math.min(0.7, knee[0] - hip[0]));
    bones[`foot${side}`] = M4.chain(shin, M4.translate(0, -d.shin + 0.04, 0), M4.rotX(-tilt));
  }
  if (pose.ground) stand(bones, pose.lift);
  return bones;
}

/** Moves the whole figure until its lowest point of a sole is on the floor. */
function stand(bones: Bones, floor: number): void {
  let lowest = Number.POSITIVE_INFINITY;
  for (const foot of [bones.footL, bones.footR]) {
    for (const z of [sole.heel, sole.toe]) lowest = Math.min(lowest, foot[13]! - foot[5]! * sole.down + foot[9]! * z);
  }
  for (const name of boneNames) bones[name][13]! += floor - lowest;
}

/** Where a bone begins. */
export const originOf = (bone: Matrix): V => [bone[12]!, bone[13]!, bone[14]!];
