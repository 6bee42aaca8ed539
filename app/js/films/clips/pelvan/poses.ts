import { type Joint, type Pose, restPose } from '#kits/films/figure/bones.ts';
import { lerp } from '#kits/films/frame.ts';

const { abs, cos, max, min, PI, sin } = Math;
const S = sin;

export const base = (x: number, z: number, yaw = 0): Pose => Object.assign(restPose(), { x, z, ry: yaw });
export const mood = (p: Pose, name: string): Pose => Object.assign(p, { mood: name });

export const both = (p: Pose, joint: 'sh' | 'el' | 'hip' | 'kn', angles: Joint): Pose => {
  p[`${joint}L`] = [...angles];
  p[`${joint}R`] = [...angles];
  return p;
};
/** Leads an arm to other angles. */
export function arm(p: Pose, side: 'L' | 'R', shoulder: Joint, elbow: number, k = 1): Pose {
  const from = p[`sh${side}`];
  p[`sh${side}`] = [lerp(from[0], shoulder[0], k), lerp(from[1], shoulder[1], k), lerp(from[2], shoulder[2], k)];
  p[`el${side}`] = [lerp(p[`el${side}`][0], elbow, k), 0, 0];
  return p;
}

export function bendOver(p: Pose, k: number): Pose {
  p.spine = [1.1 * k, 0, 0];
  p.neck = [-0.8 * k, 0, 0];
  both(p, 'kn', [0.35 * k, 0, 0]);
  return both(p, 'sh', [0.9 * k, 0, 0]);
}

export function flex(p: Pose, b: number): Pose {
  const k = 0.5 + 0.5 * S(2 * PI * b);
  both(p, 'sh', [PI / 2, PI / 2, 0]);
  return both(p, 'el', [1.7 + 0.3 * k, 0, 0]);
}

/** On his back, and he cannot any more. */
export function writhe(p: Pose, t: number): Pose {
  Object.assign(p, { ground: false, pivot: 0.93, rx: -PI / 2 + 0.2 * S(7 * t), rz: 0.5 * S(5 * t), y: -0.75 });
  p.hipL = [0.9 + 0.6 * S(9 * t), 0, 0.1];
  p.hipR = [0.9 - 0.6 * S(9 * t), 0, 0.1];
  return both(p, 'kn', [1.2, 0, 0]);
}

export function flyAway(p: Pose, f: number, dir = 1): Pose {
  Object.assign(p, { ground: false, pivot: 0.6, rx: -5 * dir * f, mouth: 1 });
  p.y = 3 * S(PI * min(1, 1.3 * f));
  p.z -= 6 * dir * f;
  return p;
}

/** Steps on the beat, one foot each. */
export function walk(p: Pose, b: number, amount = 1): Pose {
  const [s, c] = [sin(PI * b) * amount, cos(PI * b)];
  p.hipL = [0.1 + 0.5 * s, 0, 0.04];
  p.hipR = [0.1 - 0.5 * s, 0, 0.04];
  p.knL = [0.12 + 0.6 * max(0, c) * amount, 0, 0];
  p.knR = [0.12 + 0.6 * max(0, -c) * amount, 0, 0];
  p.shL = [-0.5 * s, 0, 0.12];
  p.shR = [0.5 * s, 0, 0.12];
  both(p, 'el', [0.6, 0, 0]);
  p.spine = [0.04, -0.12 * s, 0.03 * s];
  p.neck = [-0.04, 0.1 * s, -0.04 * s];
  return p;
}

/** The step of this music: knees up in turn, arms as if one ran on the spot. */
export function skank(p: Pose, b: number, amount = 1): Pose {
  const s = sin(PI * b);
  const [left, right] = [max(0, s) ** 0.7 * amount, max(0, -s) ** 0.7 * amount];
  p.hipL = [0.15 + 1.15 * left, 0, 0.12];
  p.hipR = [0.15 + 1.15 * right, 0, 0.12];
  p.knL = [0.3 + 1.3 * left, 0, 0];
  p.knR = [0.3 + 1.3 * right, 0, 0];
  p.shL = [0.55 - 0.9 * left + 0.9 * right, 0.1, 0.3];
  p.shR = [0.55 + 0.9 * left - 0.9 * right, 0.1, 0.3];
  both(p, 'el', [1.6, 0, 0]);
  p.spine = [0.14, 0.16 * s * amount, -0.06 * s];
  p.neck = [-0.05 + 0.08 * abs(s), -0.1 * s, 0.05 * s];
  p.lift += 0.05 * abs(s) * amount;
  return p;
}

/** Whoever is held from behind leans on nothing: the whole body goes forward over its feet. */
export function pulled(p: Pose, k: number): Pose {
  p.rx = 0.85 * k;
  p.neck = [p.neck[0] - 0.6 * k, p.neck[1], p.neck[2]];
  p.spine = [p.spine[0] - 0.12 * k, p.spine[1], p.spine[2]];
  return p;
}

/** Arms thrown up, and a little jump on each beat. */
export function cheer(p: Pose, b: number, amount = 1): Pose {
  const k = abs(sin(PI * b));
  p.lift += 0.1 * k * amount;
  both(p, 'sh', [2.7 - 0.25 * k, 0, 0.35]);
  both(p, 'el', [0.35 + 0.3 * k, 0, 0]);
  both(p, 'kn', [0.3 - 0.2 * k, 0, 0]);
  both(p, 'hip', [0.15 - 0.1 * k, 0, 0.1]);
  p.neck = [-0.2, 0.1 * sin(PI * b), 0];
  return p;
}

/** Sits on something so high. `standing` is the height of his pelvis when he stands. */
export function seated(p: Pose, seat: number, standing = 0.87): Pose {
  Object.assign(p, { ground: false, y: seat + 0.1 - standing });
  both(p, 'hip', [1.45, 0, 0.1]);
  both(p, 'kn', [1.5, 0, 0]);
  return p;
}

/** Hands in the pockets, one knee loose, and the head says yes. */
export function cool(p: Pose, b: number): Pose {
  const k = 0.5 + 0.5 * cos(2 * PI * b);
  both(p, 'sh', [-0.25, 0.3, 0.42]);
  both(p, 'el', [0.95, 0, 0]);
  p.hipL = [0.08, 0, 0.2];
  p.hipR = [0.05, 0, 0.05];
  p.knL = [0.2 + 0.12 * k, 0, 0];
  p.spine = [-0.08, 0.2, -0.04];
  p.neck = [0.1 * k, -0.15, 0.08];
  return p;
}
