/*
 * Builds and changes the figures' poses as sets of joint angles. A pose starts in base with its
 * arms at rest; the other functions write into that same object and return it, so calls can be
 * nested. The dances and walk replace whole joints, while arms, singHead and bounce start from the
 * values they find, so they have to come after the step that sets those joints. The beat count b
 * drives the dances.
 */
import type { Pose } from '#kits/films/figure/bones.ts';
import { restPose } from '#kits/films/figure/bones.ts';
import { lerp } from '#kits/films/frame.ts';
import { armAngles } from '#kits/films/person/hold.ts';
import { bodyOf, DIMS, type Kind, legLen } from './cast.ts';
import { song } from './shots.ts';

const { abs, cos, floor, max, PI, sin } = Math;
const S = sin;
const frac = (x: number) => x - floor(x);
const plus = (x: number) => max(0, x);

/** Shoulder x, y, z and the bend of the elbow. */
export type ArmValue = readonly [number, number, number, number];
/**
 * Solved once, at load, for the agent's proportions; any other figure that takes one of these
 * poses gets the same angles.
 */
const reached = (side: 'L' | 'R', place: readonly number[]) =>
  armAngles(bodyOf('agent'), side, place) as unknown as ArmValue;
export const ARM = {
  rest: [0.04, 0, 0.12, 0.2],
  present: [0.7, -0.25, 0.4, 0.95],
  wave: [2.5, 0, 0.5, 0.5],
  wide: [1.35, -0.45, 0.95, 0.25],
  pray: reached('L', [0.025, 0.2, 0.27]),
  fist: [2.35, 0.1, 0.35, 0.9],
  foldL: reached('L', [-0.13, 0.13, 0.21]),
  foldR: reached('R', [0.1, 0.07, 0.24]),
} as const satisfies Record<string, ArmValue>;
export type Arm = ArmValue | keyof typeof ARM;
const armOf = (arm: Arm): ArmValue => (typeof arm === 'string' ? ARM[arm] : arm);

export function setArms(p: Pose, left: Arm, right: Arm): Pose {
  for (const [side, arm] of [
    ['L', left],
    ['R', right],
  ] as const) {
    const [x, y, z, el] = armOf(arm);
    p[`sh${side}`] = [x, y, z];
    p[`el${side}`] = [el, 0, 0];
  }
  return p;
}
/** From where the arms are now. */
export function arms(p: Pose, left: Arm, right: Arm, k = 1): Pose {
  const between = (side: 'L' | 'R', arm: Arm): ArmValue => {
    const to = armOf(arm);
    // Both sides are read before setArms writes, so p is its own starting point. At k = 0.7 a
    // resting shoulder goes from 0.04 towards the 2.5 of wave and stops at 0.04 + 0.7 * 2.46 =
    // 1.762; a second call blends on from there.
    const from = [...p[`sh${side}`], p[`el${side}`][0]];
    return to.map((part, at) => lerp(from[at]!, part, k)) as unknown as ArmValue;
  };
  return setArms(p, between('L', left), between('R', right));
}

export const base = (x: number, z: number, ry = 0): Pose =>
  setArms(Object.assign(restPose(), { x, z, ry }), 'rest', 'rest');
export const mood = (p: Pose, name: string): Pose => Object.assign(p, { mood: name });

export function sway(p: Pose, b: number, amt = 1): Pose {
  // A full sway takes two beats. At b = 0.5 s is 1: the left hip opens to 0.12, the right knee
  // bends to 0.26, and the neck leans back against the spine.
  const s = S(PI * b);
  p.hipL = [0.04, 0, 0.04 + 0.08 * plus(s) * amt];
  p.hipR = [0.04, 0, 0.04 + 0.08 * plus(-s) * amt];
  p.knL = [0.06 + 0.2 * plus(-s) * amt, 0, 0];
  p.knR = [0.06 + 0.2 * plus(s) * amt, 0, 0];
  p.spine = [0.02, 0.05 * s * amt, 0.09 * s * amt];
  p.neck = [0, -0.06 * s * amt, -0.08 * s * amt];
  return p;
}

export function swing(p: Pose, b: number, _t = 0): Pose {
  const [k, s] = [song.bang(b), S(PI * b)];
  // Both knees hold one and the same array, so replace a knee as a whole; writing into one element
  // would bend both.
  p.knL = p.knR = [0.4 + 0.4 * k, 0, 0];
  p.hipL = [0.32 + 0.28 * k, 0, 0.14 + 0.12 * plus(s)];
  p.hipR = [0.32 + 0.28 * k, 0, 0.14 + 0.12 * plus(-s)];
  p.spine = [0.2, 0.2 * s, 0];
  setArms(p, [0.65 + 0.45 * s, 0.3, 0, 1.95], [0.65 - 0.45 * s, 0.3, 0, 1.95]);
  p.neck = [-0.08, -0.18 * s, 0];
  return p;
}

export function cossack(p: Pose, b: number): Pose {
  const [beat, k] = [floor(b), frac(b)];
  // The leg shoots out and returns within the first half of a beat, then both squat. At b = 3.25
  // out is 1 and the odd beat picks the right leg: hip 1.15, knee 0.15.
  const out = k < 0.5 ? S(2 * PI * k) : 0;
  const kicks = beat % 2 === 0 ? 'L' : 'R';
  for (const side of ['L', 'R'] as const) {
    const own = side === kicks ? out : 0;
    p[`hip${side}`] = [lerp(1.75, 1.15, own), 0, 0.35];
    p[`kn${side}`] = [lerp(2.3, 0.15, own), 0, 0];
  }
  p.spine = [-0.1, 0, 0];
  p.neck = [0.05, 0, 0];
  return setArms(p, 'foldL', 'foldR');
}

export function kickStep(p: Pose, b: number, height = 1): Pose {
  const up = S(PI * frac(b)) * height;
  const [kicks, stands] = floor(b) % 2 === 0 ? (['L', 'R'] as const) : (['R', 'L'] as const);
  p[`hip${kicks}`] = [1.5 * up, 0, 0.08];
  p[`kn${kicks}`] = [0.25 * up, 0, 0];
  p[`hip${stands}`] = [0.05, 0, 0.06];
  p[`kn${stands}`] = [0.12 + 0.15 * up, 0, 0];
  p.spine = [-0.12 * up, 0, 0];
  return p;
}

/** One stride for each whole number of `ph`. */
export function walk(p: Pose, ph: number, amt = 1): Pose {
  const [s, c] = [S(2 * PI * ph), cos(2 * PI * ph)];
  p.hipL = [0.45 * s * amt, 0, 0.04];
  p.hipR = [-0.45 * s * amt, 0, 0.04];
  p.knL = [0.1 + 0.5 * plus(-c) * amt, 0, 0];
  p.knR = [0.1 + 0.5 * plus(c) * amt, 0, 0];
  setArms(p, [-0.45 * s * amt + 0.05, 0, 0.1, 0.3], [0.45 * s * amt + 0.05, 0, 0.1, 0.3]);
  p.spine = [0.05, 0.08 * s * amt, 0];
  // The body is highest as the legs pass each other, twice in a stride.
  p.lift = 0.02 * abs(c) * amt;
  return p;
}

/** On his back, on a surface of height `h`. */
export function lying(
  kind: Kind,
  p: Pose,
  {
    rx = -PI / 2,
    rz = 0,
    h = 0,
    thick = DIMS[kind].depth + 0.02,
  }: { rx?: number; rz?: number; h?: number; thick?: number } = {},
): Pose {
  const pivot = legLen(kind) + 0.1 + 0.45 * DIMS[kind].torso;
  // The pivot ends up at y + pivot = h + thick, so the body rests on the surface and not inside
  // it.
  return Object.assign(p, { ground: false, pivot, rx, rz, y: h - pivot + thick });
}

/** On a seat so high, with the feet on the floor. */
export function seated(kind: Kind, p: Pose, seat: number): Pose {
  const { thigh, shin, depth } = bodyOf(kind);
  Object.assign(p, { ground: false, y: seat + depth * 0.9 - legLen(kind) });
  // A ratio above 1 would make acos return NaN; capped, a high seat gives down = 0 and the knees
  // stay at 1.42.
  const down = Math.acos(Math.min(1, (seat + 0.02) / (shin + 0.078)));
  p.hipL = p.hipR = [1.42, 0, 0.12];
  p.knL = p.knR = [1.42 + (Number.isNaN(down) ? 0 : down * 0.4), 0, 0];
  void thigh;
  return p;
}

/** What the head of somebody who sings does. */
export function singHead(p: Pose, t: number, k = 1): Pose {
  // Added to the neck as it is; setting the neck afterwards discards the singing.
  p.neck = [
    p.neck[0] - 0.09 * k * (0.5 + 0.5 * S(t * 1.7)),
    p.neck[1] + 0.12 * k * S(t * 1.1),
    p.neck[2] + 0.08 * k * S(t * 1.45 + 1),
  ];
  return p;
}
export function bounce(p: Pose, b: number, k = 1): Pose {
  // Deepest on the whole beat, gone at the half.
  const down = 0.5 + 0.5 * cos(2 * PI * b);
  p.knL = [p.knL[0] + 0.3 * k * down, 0, 0];
  p.knR = [p.knR[0] + 0.3 * k * down, 0, 0];
  p.hipL = [p.hipL[0] + 0.15 * k * down, p.hipL[1], p.hipL[2]];
  p.hipR = [p.hipR[0] + 0.15 * k * down, p.hipR[1], p.hipR[2]];
  return p;
}
