import { type Arm, armTo, blendArms, handAt, limits, setArm } from '#kits/films/figure/arm.ts';
import { DIM, type Pose, solve } from '#kits/films/figure/bones.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { reach } from '#lib/gpu/reach.ts';
import { invRigid } from '../kit/cast/solve.ts';
import { LOOKS } from './cast.ts';

/** Where things are on a chest; all in the frame of the torso. */
export const mounts = {
  guitar: { at: [-0.06, 0.05, 0.15], rot: [0, 0, 0.34] },
  bass: { at: [-0.06, 0.03, 0.2], rot: [0, 0, 0.3] },
  mic: { at: [0, 0.53, 0.24], rot: [-0.95, 0, 0] },
  clapper: { at: [0, 0.34, 0.3], rot: [0, 0, 0] },
} as const;
const necks = { guitar: [0.36, 0.62], bass: [0.4, 0.78] } as const;

const sizeOf = (who: string) => DIM[LOOKS[who]!.size ?? 'm']!;
const side = (k: number) => (k > 0 ? 'L' : 'R');

/** The elbow is out at the side, so that the forearm lies over the body of the guitar and does not go through it. */
const strumming: Arm = { shoulder: [-0.15, 1.5, 0.67], elbow: [1.13, 0, 0] };
/** Places along the neck for which an arm is solved; between them it is blended. */
const FRETS = 8;

/** Both hands on the strings: one strums on the beat, the other wanders along the neck. */
export function playStrings(pose: Pose, who: string, what: 'guitar' | 'bass', b: number, speed = 2): Pose {
  const d = sizeOf(who);
  const { at, rot } = mounts[what];
  const frame = M4.chain(M4.translate(at[0], at[1], at[2]), M4.rotZ(rot[2]));
  const on = (x: number, y: number, z: number) => M4.point(frame, [x, y, z]);
  const down = armTo(d, 'R', on(0.1, -0.07, 0.1), strumming);
  const up = armTo(d, 'R', on(0.1, 0.06, 0.1), down);
  setArm(pose, 'R', blendArms(down, up, 0.5 + 0.5 * Math.sin(Math.PI * b * speed)));
  const [near, far] = necks[what];
  const first = armTo(d, 'L', on(near, -0.012, 0.045));
  const fret = (at: number) => armTo(d, 'L', on(near + ((far - near) * at) / FRETS, -0.012, 0.045), first);
  const wander = 0.5 + 0.5 * Math.sin(Math.floor(b) * 2.1);
  const next = 0.5 + 0.5 * Math.sin(Math.floor(b + 1) * 2.1);
  const slide = Math.max(0, ((b % 1) - 0.8) * 5);
  const place = (wander + (next - wander) * slide) * FRETS;
  const lower = Math.min(FRETS - 1, Math.floor(place));
  setArm(pose, 'L', blendArms(fret(lower), fret(lower + 1), place - lower));
  return pose;
}

const holds = {
  mic: { R: [-0.01, 0.44, 0.31] },
  camera: { R: [-0.03, 0.53, 0.34], L: [0.07, 0.52, 0.42] },
  clapper: { R: [-0.22, 0.29, 0.3], L: [0.22, 0.29, 0.3] },
  wheel: { R: [-0.18, 0.24, 0.42], L: [0.18, 0.24, 0.42] },
} as const;

/** Puts the hands where something is held. */
export function hold(pose: Pose, who: string, what: keyof typeof holds): Pose {
  for (const [hand, target] of Object.entries(holds[what]))
    setArm(pose, hand as 'L' | 'R', armTo(sizeOf(who), hand as 'L' | 'R', target));
  return pose;
}

/** Both hands on places of the world that move. The body must already be where it will be. */
export function grasp(pose: Pose, who: string, places: Readonly<Record<'L' | 'R', readonly number[]>>): Pose {
  const { size = 'm', scale = 1 } = LOOKS[who]!;
  const d = DIM[size]!;
  const toChest = invRigid(solve({ d, scale }, pose).torso);
  for (const hand of ['L', 'R'] as const) {
    const target = M4.point(toChest, places[hand]);
    const [pitch, yaw, roll, elbow] = reach((angles) => handAt(d, hand, angles), target, [1.9, 0.2, 0.3, 0.9], {
      limits,
    });
    setArm(pose, hand, { shoulder: [pitch!, yaw!, roll!], elbow: [elbow!, 0, 0] });
  }
  return pose;
}

/** Sticks come down by turns, the right one twice as often. */
export function drum(pose: Pose, who: string, b: number): Pose {
  const d = sizeOf(who);
  for (const [k, speed, late] of [
    [1, 1, 0.5],
    [-1, 2, 0],
  ] as const) {
    const low = armTo(d, side(k), [0.16 * k, 0.14, 0.4]);
    const high = armTo(d, side(k), [0.22 * k, 0.34, 0.34], low);
    const lifted = Math.abs(Math.sin(Math.PI * (b * speed + late)));
    setArm(pose, side(k), blendArms(low, high, lifted ** 0.7));
  }
  return pose;
}

/** Fingers that walk over the keys before the hips. */
export function playKeys(pose: Pose, who: string, b: number): Pose {
  const d = sizeOf(who);
  for (const k of [1, -1] as const) {
    const near = armTo(d, side(k), [0.07 * k, 0.03, 0.36]);
    const far = armTo(d, side(k), [0.27 * k, 0.03, 0.36], near);
    const up = armTo(d, side(k), [0.17 * k, 0.1, 0.35], near);
    const walk = blendArms(near, far, 0.5 + 0.5 * Math.sin(Math.PI * b * 0.5 + k));
    setArm(pose, side(k), blendArms(walk, up, Math.abs(Math.sin(Math.PI * (2 * b + k * 0.25))) * 0.6));
  }
  return pose;
}
