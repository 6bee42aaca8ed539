import { M4, type V } from '#lib/gpu/matrices.ts';
import { reach } from '#lib/gpu/reach.ts';
import { type Joint, type Pose, type Size, shoulderAt } from './bones.ts';

export interface Arm {
  shoulder: Joint;
  elbow: Joint;
}
/** Of pitch, yaw, roll and elbow. */
export const limits = [
  [-0.9, 3.1],
  [-1, 1.5],
  [-0.5, 1.7],
  [0.02, 2.5],
] as const;

/** Where the palm is, in the frame of the torso. */
export function handAt(d: Size, side: 'L' | 'R', [pitch, yaw, roll, elbow]: readonly number[]): V {
  const k = side === 'L' ? 1 : -1;
  const upper = M4.chain(
    M4.translate(k * d.shoulder, shoulderAt * d.torso, 0),
    M4.rotY(-k * yaw!),
    M4.rotX(-pitch!),
    M4.rotZ(k * roll!),
    M4.translate(0, -d.upper, 0),
    M4.rotX(-elbow!),
  );
  return M4.point(upper, [0, -d.fore - 0.06, 0.02]);
}

const solved = new Map<string, Arm>();

/** The arm whose hand lies on a point of the torso's frame. Solved once for each body and point. */
export function armTo(d: Size, side: 'L' | 'R', target: readonly number[], near?: Arm): Arm {
  const key = `${side} ${d.shoulder} ${target.map((part) => part.toFixed(3)).join(' ')}`;
  let arm = solved.get(key);
  if (!arm) {
    const start = near ? [...near.shoulder, near.elbow[0]] : [0.7, 0.3, 0.2, 1.2];
    const [pitch, yaw, roll, elbow] = reach((angles) => handAt(d, side, angles), target, start, { limits });
    arm = { shoulder: [pitch!, yaw!, roll!], elbow: [elbow!, 0, 0] };
    solved.set(key, arm);
  }
  return arm;
}

export function setArm(pose: Pose, side: 'L' | 'R', { shoulder, elbow }: Arm): void {
  pose[`sh${side}`] = [...shoulder];
  pose[`el${side}`] = [...elbow];
}

/** Between two arms that bend the same way. */
export function blendArms(a: Arm, b: Arm, k: number): Arm {
  const mix = (from: Joint, to: Joint): Joint => [
    from[0] + (to[0] - from[0]) * k,
    from[1] + (to[1] - from[1]) * k,
    from[2] + (to[2] - from[2]) * k,
  ];
  return { shoulder: mix(a.shoulder, b.shoulder), elbow: mix(a.elbow, b.elbow) };
}
