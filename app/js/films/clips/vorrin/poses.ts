import { type Joint, type Pose, restPose } from '#kits/films/figure/bones.ts';
import { ease, lerp } from '#kits/films/frame.ts';
import { clamp } from '#lib/numbers.ts';

const { abs, cos, max, PI, sin } = Math;

export const base = (x: number, z: number, yaw = 0): Pose => Object.assign(restPose(), { x, z, ry: yaw });

function both(p: Pose, joint: 'sh' | 'el' | 'hip' | 'kn', angles: Joint): void {
  p[`${joint}L`] = [...angles];
  p[`${joint}R`] = [...angles];
}
/** Knees that bend without the body leaning: the hips follow by half. */
function knees(p: Pose, bend: number): void {
  both(p, 'kn', [bend, 0, 0]);
  both(p, 'hip', [bend / 2, 0, 0.05]);
}

const legLength = 0.88;
/** Hips that have gone aside leave the feet where they stand, so far to the left of his middle. */
function plant(p: Pose, hips: number, left = 0, right = 0): void {
  p.hipL = [p.hipL[0], p.hipL[1], p.hipL[2] + (left - hips) / legLength];
  p.hipR = [p.hipR[0], p.hipR[1], p.hipR[2] - (right - hips) / legLength];
}
/** Where a foot stands that goes to the left from one beat on, and back to the right from another one. */
function footAt(b: number, goes: number, comes: number): number {
  const since = (from: number) => (((b - from) % 2) + 2) % 2;
  return since(goes) < since(comes) ? lerp(-1, 1, ease(since(goes) * 2)) : lerp(1, -1, ease(since(comes) * 2));
}

/** All of them count in beats. */
export const poses = {
  /** One hand on the microphone, the other one tells what the song is about. */
  croon(p: Pose, b: number, amp = 1): Pose {
    const bounce = 0.5 + 0.5 * cos(2 * PI * b);
    const swing = sin((PI * b) / 2);
    knees(p, 0.1 + 0.14 * bounce * amp);
    p.shR = [1, 0.45, 0.15];
    p.elR = [1.85, 0, 0];
    p.shL = [0.45 + 0.4 * swing * amp, 0.1, 0.28 + 0.12 * swing];
    p.elL = [1 - 0.35 * swing, 0, 0];
    p.spine = [0.03, 0.07 * swing * amp, 0.05 * swing * amp];
    p.neck = [0.04 - 0.06 * bounce, 0.1 * swing, 0.07 * sin((PI * b) / 4)];
    p.x += 0.03 * swing * amp * cos(p.ry);
    return p;
  },
  groove(p: Pose, b: number, amp = 1): Pose {
    const s = sin(PI * b) * amp;
    p.x += 0.1 * s * cos(p.ry);
    p.z -= 0.1 * s * sin(p.ry);
    p.knL = [0.2 + 0.3 * max(0, s), 0, 0];
    p.knR = [0.2 + 0.3 * max(0, -s), 0, 0];
    p.hipL = [0.1 + 0.17 * max(0, s), 0, 0.08];
    p.hipR = [0.1 + 0.17 * max(0, -s), 0, 0.08];
    plant(p, 0.1 * s);
    p.shL = [0.35 + 0.42 * s, 0.2, 0.18];
    p.shR = [0.35 - 0.42 * s, 0.2, 0.18];
    both(p, 'el', [1.55 + 0.25 * sin(2 * PI * b), 0, 0]);
    p.spine = [0.06, 0.16 * s, 0.07 * s];
    p.neck = [0.05 + 0.06 * cos(2 * PI * b), -0.1 * s, -0.05 * s];
    p.skirtSwing = 0.08 * s;
    return p;
  },
  walk(p: Pose, b: number): Pose {
    const [s, c] = [sin(PI * b), cos(PI * b)];
    p.hipL = [0.4 * s, 0, 0.04];
    p.hipR = [-0.4 * s, 0, 0.04];
    p.knL = [0.12 + 0.55 * max(0, c), 0, 0];
    p.knR = [0.12 + 0.55 * max(0, -c), 0, 0];
    p.shL = [-0.4 * s, 0, 0.12];
    p.shR = [0.4 * s, 0, 0.12];
    both(p, 'el', [0.5, 0, 0]);
    p.spine = [0.05, -0.1 * s, 0];
    p.skirtSwing = 0.12 * s;
    return p;
  },
  stepTouch(p: Pose, b: number, mirror = false): Pose {
    const s = sin(PI * b) * (mirror ? -1 : 1);
    const [left, right] = [max(0, s), max(0, -s)];
    p.x += 0.2 * s * cos(p.ry);
    p.z -= 0.2 * s * sin(p.ry);
    p.shL = [1 + 1.6 * left, 0.1, 0.3];
    p.shR = [1 + 1.6 * right, 0.1, 0.3];
    p.elL = [1.5 - 1.1 * left, 0, 0];
    p.elR = [1.5 - 1.1 * right, 0, 0];
    p.hipL = [0.12 + 0.2 * right, 0, 0.08];
    p.hipR = [0.12 + 0.2 * left, 0, 0.08];
    // One foot goes, the other one follows; meanwhile each of them stands.
    const at = mirror ? b + 1 : b;
    plant(p, 0.2 * s, 0.2 * footAt(at, -0.5, 1), 0.2 * footAt(at, 0, 0.5));
    p.knL = [0.2 + 0.45 * right, 0, 0];
    p.knR = [0.2 + 0.45 * left, 0, 0];
    p.spine = [0.04, 0.14 * s, 0.09 * s];
    p.neck = [0, 0.1 * s, 0.08 * s];
    return p;
  },
  hipSway(p: Pose, b: number): Pose {
    const s = sin(PI * b);
    p.x += 0.06 * s * cos(p.ry);
    p.z -= 0.06 * s * sin(p.ry);
    p.rz = 0.07 * s;
    p.spine = [-0.04, 0.08 * s, -0.16 * s];
    p.neck = [0.02, 0.22 * sin((PI * b) / 2), 0.12 * s];
    p.knL = [0.15 + 0.25 * max(0, s), 0, 0];
    p.knR = [0.15 + 0.25 * max(0, -s), 0, 0];
    p.hipL = [0.07 + 0.13 * max(0, s), 0, 0.06];
    p.hipR = [0.07 + 0.13 * max(0, -s), 0, 0.06];
    plant(p, 0.06 * s);
    p.shL = [2.5 + 0.35 * s, 0.2, 0.25];
    p.elL = [0.75 - 0.2 * s, 0, 0];
    p.shR = [-0.2, 0.4, 0.75];
    p.elR = [1.7, 0, 0];
    return p;
  },
  lunge(p: Pose, b: number): Pose {
    const s = sin((PI * b) / 2);
    const [left, right] = [max(0, s), max(0, -s)];
    p.hipL = [0.95 * left - 0.35 * right, 0, 0.12];
    p.hipR = [0.95 * right - 0.35 * left, 0, 0.12];
    p.knL = [1.2 * left + 0.15, 0, 0];
    p.knR = [1.2 * right + 0.15, 0, 0];
    p.shR = [0.4 + 2.2 * left, 0, 0.2];
    p.shL = [0.4 + 2.2 * right, 0, 0.2];
    both(p, 'el', [0.5, 0, 0]);
    p.spine = [0.12 * abs(s), 0.25 * s, 0];
    p.neck = [-0.08, -0.2 * s, 0];
    return p;
  },
  /** Small circles with the cloth; whoever rubs has laid his arms on the glass before. */
  polish(p: Pose, b: number): Pose {
    p.shR = [p.shR[0] + 0.12 * sin(4 * PI * b), p.shR[1], p.shR[2] + 0.08 * cos(4 * PI * b)];
    return p;
  },
  /** Two beats: down, up with the knees at the chest, and down again. */
  jumpTuck(p: Pose, b: number): Pose {
    const q = (((b % 2) + 2) % 2) / 2;
    const air = clamp((q - 0.25) / 0.55);
    const up = sin(PI * air);
    const crouch = q < 0.25 ? ease(q / 0.25) : q > 0.8 ? 1 - ease((q - 0.8) / 0.2) : 1 - ease(air * 5);
    p.lift += 0.75 * up;
    both(p, 'hip', [max(0.8 * crouch, 1.6 * up), 0, 0.14]);
    both(p, 'kn', [max(1.35 * crouch, 2.1 * up), 0, 0]);
    both(p, 'sh', [lerp(0.4, 2.3, up), 0, 0.3 + 0.5 * up]);
    both(p, 'el', [0.5, 0, 0]);
    p.spine = [0.35 * crouch + 0.2 * up, 0, 0];
    return p;
  },
  /** Eight beats: he gathers himself, goes over backwards, lands, and shows that it was nothing. */
  flip(p: Pose, b: number): Pose {
    const at = (((b + 3) % 8) + 8) % 8;
    if (at < 3 || at >= 6) {
      poses.groove(p, b, 1.4);
      return p;
    }
    const since = at - 3;
    poses.jumpTuck(p, (since / 3) * 2);
    const air = clamp((since / 3 - 0.25) / 0.55);
    p.rx = -2 * PI * ease(air);
    p.pivot = 0.95;
    if (air > 0 && air < 1) {
      // Turned in the air he has no lowest foot that could stand.
      p.ground = false;
      p.y = 0;
    }
    return p;
  },
};

const mixed = (joint: Joint, to: Joint, k: number): Joint => [
  lerp(joint[0], to[0], k),
  lerp(joint[1], to[1], k),
  lerp(joint[2], to[2], k),
];
export type Sleep = 'nod' | 'sit' | 'lie';

/** Sleep comes over somebody: the head first, then the knees, and the floor is not far. */
export function drowse(p: Pose, k: number, side = 1, how: Sleep = 'nod'): Pose {
  if (k <= 0) return p;
  const to = (joint: 'neck' | 'spine' | `${'sh' | 'el' | 'hip' | 'kn'}${'L' | 'R'}`, angles: Joint) => {
    p[joint] = mixed(p[joint], angles, k);
  };
  const isDown = how !== 'nod';
  to('neck', how === 'lie' ? [-0.1, 0.5 * side, 0] : [0.75, 0.12 * side, 0.36 * side]);
  to('spine', how === 'lie' ? [0, 0, 0] : [isDown ? 0.5 : 0.42, 0.08 * side, 0.14 * side]);
  for (const leg of ['L', 'R'] as const) {
    to(`sh${leg}`, how === 'lie' ? [0.1, 0, 1.1] : isDown ? [0.35, 0, 0.2] : [0.5, 0, 0.04]);
    to(`el${leg}`, [0.18, 0, 0]);
    to(`hip${leg}`, how === 'sit' ? [1.5, 0, 0.2] : how === 'lie' ? [0.05, 0, 0.28] : [0.3, 0, 0.05]);
    to(`kn${leg}`, how === 'sit' ? [0.06, 0, 0] : [isDown ? 0.1 : 0.6, 0, 0]);
  }
  if (!isDown) return p;
  // Pelvises sink to the floor.
  const stands = 0.905;
  p.ground = false;
  p.y = lerp(0, 0.13 - stands, k * k);
  p.pivot = how === 'lie' ? stands : 0;
  p.rx = how === 'lie' ? (-PI / 2) * k : p.rx * (1 - k);
  return p;
}
