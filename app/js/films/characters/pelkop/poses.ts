import { type Solved, solve as solveRig } from '#kits/films/rig.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { dims, type FigureName } from './cast.ts';
import type { Figure, FigurePose, Point } from './stage.ts';

const { sin, cos, abs, max, PI } = Math;
/** Ankles are so far above the soles. */
const ankle = 0.078;

/** How high the hips are when the legs reach so much of their length. */
export function standY(who: FigureName, share = 0.985): number {
  const { thigh, shin } = dims(who);
  return (thigh + shin) * share + ankle;
}

const solved = new WeakMap<FigurePose, Solved>();
/** The bones of somebody; asked twice for one record, it answers the same bones, and nothing is reckoned again. */
export function solve(who: FigureName, pose: FigurePose): Solved {
  let bones = solved.get(pose);
  if (bones) return bones;
  const { yaw = 0, lean = 0, roll = 0, dy = 0, pos = [0, standY(who), 0] } = pose;
  const [s, c] = [sin(yaw), cos(yaw)];
  const up = pose.up ?? V3.norm([sin(roll) * c + s * lean, cos(roll), -sin(roll) * s + c * lean]);
  const place = [pos[0]!, pos[1]! + dy, pos[2]!];
  bones = solveRig({ ...pose, p: place, fwd: pose.fwd ?? [s, 0, c], up }, dims(who));
  solved.set(pose, bones);
  return bones;
}

/** A place on the ground, so far ahead of somebody and to his left. */
export const groundPoint = (x: number, z: number, yaw: number, ahead: number, side: number, y = 0.07): Point => [
  x + sin(yaw) * ahead + cos(yaw) * side,
  y,
  z + cos(yaw) * ahead - sin(yaw) * side,
];

/** Stands; the feet stay on the ground however the body leans. */
export function at(who: FigureName, x: number, z: number, options: FigurePose = {}): Figure {
  const { yaw = 0, dy = 0 } = options;
  const foot = (side: number) => groundPoint(x, z, yaw, 0.02 * side, 0.095 * side, ankle + dy);
  const hasFeet = options.fL ?? options.fLw ?? options.fR ?? options.fRw;
  return {
    who,
    pose: { pos: [x, standY(who), z], ...(!hasFeet && { fLw: foot(1), fRw: foot(-1) }), ...options },
  };
}

/** Each foot lifts while it comes forward, and the hands swing against the feet. */
export function walkLegs(who: FigureName, phase: number, stride = 0.2, lift = 0.07): FigurePose {
  const { thigh, shin, hipY = 0 } = dims(who);
  const low = hipY - (thigh + shin) * 0.985;
  const [s, c] = [sin(phase), cos(phase)];
  const [far, high] = [stride || 0.2, lift || 0.07];
  return {
    fL: [0.07, low + max(0, c) * high, s * far],
    fR: [-0.07, low + max(0, -c) * high, -s * far],
    kL: [0.03, 0, 1],
    kR: [-0.03, 0, 1],
    hL: [0.18, -0.24, -0.12 * s],
    hR: [-0.18, -0.24, 0.12 * s],
    eL: [0.2, 0, -1],
    eR: [-0.2, 0, -1],
  };
}

export const walker = (
  who: FigureName,
  x: number,
  z: number,
  yaw: number,
  phase: number,
  options: FigurePose = {},
): Figure => ({
  who,
  // Legs hang from hips that lie lower than the middle of the body.
  pose: {
    pos: [x, standY(who) - (dims(who).hipY ?? 0) - 0.012 * abs(sin(phase)), z],
    yaw,
    ...walkLegs(who, phase),
    ...options,
  },
});

export function runner(
  who: FigureName,
  x: number,
  z: number,
  yaw: number,
  phase: number,
  options: FigurePose = {},
): Figure {
  const { thigh, shin, hipY = 0 } = dims(who);
  const low = hipY - 0.93 * (thigh + shin);
  const [s, c] = [sin(phase), cos(phase)];
  return {
    who,
    pose: {
      pos: [x, standY(who, 0.93) + 0.05 * abs(s), z],
      yaw,
      lean: 0.3,
      sp: [0.1, 0, 0],
      fL: [0.07, low + 0.22 * max(0, c), 0.38 * s],
      fR: [-0.07, low + 0.22 * max(0, -c), -0.38 * s],
      kL: [0.03, 0.3, 1],
      kR: [-0.03, 0.3, 1],
      hL: [0.2, -0.1, -0.22 * s],
      hR: [-0.2, -0.1, 0.22 * s],
      eL: [0.3, -0.2, -1],
      eR: [-0.3, -0.2, -1],
      eyes: 'open',
      mouth: 'open',
      ...options,
    },
  };
}

/** The head lies towards `heading`. */
export function lieDown(
  who: FigureName,
  x: number,
  z: number,
  heading: number,
  { faceUp = false, ...options }: FigurePose & { faceUp?: boolean } = {},
): Figure {
  const { thigh, shin } = dims(who);
  const [s, c] = [sin(heading), cos(heading)];
  const hip = [x, 0.14, z];
  const face = [0, faceUp ? 1 : -1, 0];
  // On its back a body has its left where it had its right.
  const aside = faceUp ? -0.1 : 0.1;
  const foot = (side: number) =>
    V3.add(hip, [-s * 0.95 * (thigh + shin) + c * aside * side, -0.05, -c * 0.95 * (thigh + shin) - s * aside * side]);
  return {
    who,
    pose: {
      pos: hip,
      up: [s, 0, c],
      fwd: face,
      fLw: foot(1),
      fRw: foot(-1),
      kLw: V3.add(hip, face),
      kRw: V3.add(hip, face),
      eyes: 'shut',
      mouth: 'flat',
      ...options,
    },
  };
}

/** Backs to the camera, and whoever looks over the shoulder. */
export const away = PI;
