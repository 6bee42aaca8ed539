import { clamp } from '#lib/numbers.ts';
import type { Joint, Pose } from '../figure/bones.ts';
import { ease, lerp } from '../frame.ts';

/**
 * Blows and falls for bodies that are posed by their joints. `since` counts the seconds from the moment of the blow, and is
 * below 0 before it: whoever strikes takes a run for it.
 */
type Side = 'L' | 'R';
const signOf = (side: Side) => (side === 'L' ? 1 : -1);
const toward = (joint: Joint, goal: Joint, k: number): Joint => [
  lerp(joint[0], goal[0], k),
  lerp(joint[1], goal[1], k),
  lerp(joint[2], goal[2], k),
];
const ahead = (pose: Pose, far: number) => {
  pose.x += Math.sin(pose.ry) * far;
  pose.z += Math.cos(pose.ry) * far;
};
/** Winding up, and being there, 0 to 1 each. */
function phases(since: number, back = 0.4): [wind: number, blow: number] {
  const arrives = ease((since + 0.1) / 0.1);
  return [ease((since + 0.5) / 0.3) * (1 - arrives), arrives * (1 - ease((since - 0.18) / back))];
}

/** The whole body goes behind the fist. */
export function punch(pose: Pose, since: number, side: Side = 'R', lunge = 0.3): Pose {
  const [wind, blow] = phases(since);
  const sign = signOf(side);
  const other = side === 'L' ? 'R' : 'L';
  ahead(pose, lunge * blow - 0.12 * wind);
  pose.spine = [pose.spine[0] + 0.22 * blow - 0.12 * wind, sign * (0.55 * wind - 0.6 * blow), 0];
  pose.neck = [pose.neck[0], sign * (0.5 * blow - 0.45 * wind), 0];
  pose[`sh${side}`] = toward(toward(pose[`sh${side}`], [-0.35, 0.1, 0.45], wind), [1.62, 0.15, 0.02], blow);
  pose[`el${side}`] = [lerp(lerp(pose[`el${side}`][0], 2.3, wind), 0.04, blow), 0, 0];
  pose[`sh${other}`] = toward(pose[`sh${other}`], [0.9, 0.5, 0.1], Math.max(wind, blow));
  pose[`el${other}`] = [lerp(pose[`el${other}`][0], 2.1, Math.max(wind, blow)), 0, 0];
  pose.hipL = [pose.hipL[0] + 0.3 * blow, 0, 0.14];
  pose.hipR = [pose.hipR[0] - 0.3 * blow, 0, 0.14];
  pose.knL = [pose.knL[0] + 0.35 * blow + 0.25 * wind, 0, 0];
  return pose;
}

/** A foot as high as a chest. */
export function kickOut(pose: Pose, since: number, side: Side = 'R', lunge = 0.25): Pose {
  const [wind, blow] = phases(since);
  const other = side === 'L' ? 'R' : 'L';
  ahead(pose, lunge * blow - 0.1 * wind);
  pose[`hip${side}`] = toward(toward(pose[`hip${side}`], [1.2, 0, 0.1], wind), [1.75, 0, 0.08], blow);
  pose[`kn${side}`] = [lerp(lerp(pose[`kn${side}`][0], 2, wind), 0.05, blow), 0, 0];
  pose[`kn${other}`] = [pose[`kn${other}`][0] + 0.3 * wind + 0.12 * blow, 0, 0];
  pose.spine = [pose.spine[0] + 0.15 * wind - 0.55 * blow, 0, 0];
  pose.neck = [pose.neck[0] + 0.35 * blow, 0, 0];
  pose.shL = toward(pose.shL, [0.5, -0.3, 0.95], Math.max(wind * 0.5, blow));
  pose.shR = toward(pose.shR, [0.5, -0.3, 0.95], Math.max(wind * 0.5, blow));
  return pose;
}

/** Takes it standing: the head first, then the rest, and a step along the blow. */
export function recoil(pose: Pose, since: number, way: readonly [x: number, z: number], power = 1): Pose {
  if (since < 0) return pose;
  const snap = Math.exp(-since * 4.5) * ease(since / 0.05) * power;
  const goes = ease(since / 0.3) * (1 - ease((since - 0.9) / 0.8)) * 0.35 * power;
  const front = way[0] * Math.sin(pose.ry) + way[1] * Math.cos(pose.ry);
  pose.x += way[0] * goes;
  pose.z += way[1] * goes;
  pose.spine = [pose.spine[0] + front * 0.65 * snap, pose.spine[1] + 0.35 * snap, pose.spine[2] + 0.15 * snap];
  pose.neck = [pose.neck[0] + front * 0.75 * snap, pose.neck[1] + 0.6 * snap, 0];
  pose.shL = toward(pose.shL, [0.7, -0.2, 1.1], clamp(snap));
  pose.shR = toward(pose.shR, [0.7, -0.2, 1.1], clamp(snap));
  pose.knL = [pose.knL[0] + 0.3 * snap, 0, 0];
  return pose;
}

export interface Knock {
  far?: number;
  high?: number;
  /** Lies so long, then sits up and rises. */
  lies?: number;
}
/** Flies along the blow, lands on his back, bounces, and stays there for a while. */
export function knockOver(
  pose: Pose,
  since: number,
  way: readonly [x: number, z: number],
  { far = 1.5, high = 0.4, lies = Number.POSITIVE_INFINITY }: Knock = {},
): Pose {
  if (since < 0) return pose;
  const flight = 0.36 + high * 0.45;
  const k = clamp(since / flight);
  const lying = since - flight;
  const slide = lying > 0 ? 1 - Math.exp(-lying * 6) : 0;
  const up = ease((since - flight - lies) / 0.9);
  const down = ease(k * 1.2) * (1 - up);
  pose.ry = Math.atan2(-way[0], -way[1]);
  pose.x += way[0] * far * (0.8 * k + 0.2 * slide);
  pose.z += way[1] * far * (0.8 * k + 0.2 * slide);
  const bounce = lying > 0 ? Math.abs(Math.sin(lying * 9)) * Math.exp(-lying * 6) * 0.14 : 0;
  if (down > 0.01) Object.assign(pose, { ground: false, pivot: 1 });
  pose.rx = -1.5 * down;
  pose.y = -0.86 * down + 4 * k * (1 - k) * high + bounce;
  const wild = (1 - slide) * Math.sin(since * 15) * 0.25;
  const much = Math.max(down, Math.sin(Math.PI * up) * 0.5);
  for (const side of ['L', 'R'] as const) {
    const sign = signOf(side);
    pose[`sh${side}`] = toward(
      pose[`sh${side}`],
      [lerp(1.3 + wild * sign, 0.05, slide), 0, lerp(0.7, 1.15, slide)],
      much,
    );
    pose[`el${side}`] = [lerp(pose[`el${side}`][0], 0.4, much), 0, 0];
    pose[`hip${side}`] = toward(pose[`hip${side}`], [lerp(0.95 + wild * sign, 0.08, slide), 0, 0.22], much);
    pose[`kn${side}`] = [lerp(pose[`kn${side}`][0], lerp(0.5, 0.12, slide), much), 0, 0];
  }
  pose.spine = toward(pose.spine, [0.9 * Math.sin(Math.PI * up), 0, 0], much);
  pose.neck = [lerp(pose.neck[0], lerp(0.6, 0, slide), much), 0, 0];
  return pose;
}

/** Shrinks, shoots up with raised hands, and comes back to himself. */
export function startle(pose: Pose, since: number, strength = 1): Pose {
  if (since < 0) return pose;
  const down = Math.sin(Math.PI * clamp(since / 0.2)) * strength;
  const up = ease((since - 0.1) / 0.14) * (1 - ease((since - 0.8) / 0.5)) * strength;
  pose.spine = [pose.spine[0] + 0.25 * down - 0.2 * up, pose.spine[1], pose.spine[2]];
  pose.neck = [pose.neck[0] - 0.15 * up, pose.neck[1], 0];
  pose.knL = [pose.knL[0] + 0.4 * down, 0, 0];
  pose.knR = [pose.knR[0] + 0.4 * down, 0, 0];
  for (const side of ['L', 'R'] as const) {
    pose[`sh${side}`] = toward(pose[`sh${side}`], [1.1, -0.1, 0.55], up);
    pose[`el${side}`] = [lerp(pose[`el${side}`][0], 1.9, up), 0, 0];
  }
  return pose;
}
