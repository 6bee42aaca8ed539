/*
 * Turns a beast's movement and mood into placed body parts, frame by frame. Eased weights between
 * 0 and 1, a gait and a stride phase are kept in the beast's own `anim`; from these a pose of
 * plain angles is worked out, and the pose is then hung part by part from the trunk into a flat
 * array of frames. A dead beast's pose has the same shape but comes from a seed instead of from
 * movement, so the same layout code can place it.
 */
import { clamp, mix } from '#lib/numbers.ts';
import { easeTo, rng } from '../core.ts';
import { SPECIES, type Species } from '../tables/beasts.ts';
import type { Anim, Beast, BeastKit, Place } from '../types.ts';
import { FRAME, type Frames, hang } from './frames.ts';
import { state } from './pose.ts';

export { state };

/** Head, neck, trunk, four upper and four lower legs, tail; a bird's wings are its first legs. */
export const NP = 12;
export const HEAD = 0;
export const NECK = 1;
export const TRUNK = 2;
export const UPPER = 3;
export const LOWER = 7;
export const TAIL = 11;

export interface BeastPose {
  /** Fore left, fore right, hind left, hind right: how far each swings, bends and spreads. */
  legs: [number, number, number][];
  neck: number;
  head: number;
  tail: number;
  wag: number;
  back: number;
  lift: number;
  rest: number;
  lying: number;
  roll: number;
  pitch: number;
  wings?: [number, number];
}

/**
 * A leg counts only while both its halves are there: losing the shin alone already takes it out.
 */
export const legsLeft = ({ cut }: BeastKit): number =>
  [0, 1, 2, 3].filter((leg) => !cut[UPPER + leg] && !cut[LOWER + leg]).length;

/**
 * Changes `anim` in place and returns that same object. Speed is eased first, because the gait,
 * the phase and the sleeping and eating checks all read the eased value.
 */
export function beastUpdate(anim: Anim, beast: Beast, dt: number): Anim {
  const species = SPECIES[beast.beast]!;
  const { fly, speed, stride } = species;
  anim.t += dt;
  anim.speed = easeTo(anim.speed, beast.mv.speed || 0, 8, dt);
  anim.gait = fly ? 'run' : anim.speed < 1.3 * speed[0] ? 'walk' : anim.speed < 1.35 * speed[1] ? 'trot' : 'run';
  const step = fly ? 1.2 : stride[anim.gait === 'walk' ? 0 : anim.gait === 'trot' ? 1 : 2];
  // Phase is the share of the stride done, wrapped to stay below 1. At speed 3 with a stride of
  // 1.5 it gains 2 per second, so the feet keep up with the ground; a flyer beats at 3.2 per
  // second whatever its speed.
  anim.phase = (anim.phase + (fly ? 3.2 * dt : (anim.speed / step) * dt)) % 1;
  const nears = (name: 'rest' | 'eat' | 'lying' | 'act', to: boolean, rate: number) => {
    anim[name] = easeTo(anim[name], to ? 1 : 0, rate, dt);
  };
  nears('rest', beast.brain.pose === 'sleep' && anim.speed < 0.2, 2);
  nears('eat', beast.brain.pose === 'eat' && anim.speed < 0.3, 3);
  nears('lying', legsLeft(beast.kit) <= 2, 3);
  nears('act', beast.fight.act !== null, 12);
  return anim;
}

/**
 * The generator is made anew from the seed on each call, so one carcass keeps one pose. `lying: 1`
 * matters to `layOut`, which lowers the trunk to its side only above 0.9.
 */
export function beastDead(species: Species, seed: number): BeastPose {
  const draw = rng(seed * 17 + 5);
  const bend = () => (draw() - 0.5) * 0.5;
  const legs: BeastPose['legs'] = [
    [0.4 + bend(), 0.1, 0],
    [0.2 + bend(), 0.2, 0],
    [-0.2 + bend(), -0.2, 0],
    [0.1 + bend(), -0.3, 0],
  ];
  return {
    legs,
    neck: 0.4 + bend(),
    head: -0.3,
    tail: 0.6,
    wag: 0,
    back: 0,
    lift: 0,
    rest: 0,
    lying: 1,
    roll: Math.PI / 2,
    pitch: 0,
    ...(species.bird && { wings: [0.3, 0] as [number, number] }),
  };
}

/** When each leg is put down, in shares of the stride. */
const gaits = { walk: [0, 0.5, 0.75, 0.25], trot: [0, 0.5, 0.5, 0], run: [0, 0.12, 0.5, 0.62] } as const;

/** From weights and stride to angles. */
export function poseOf(anim: Anim, species: Species): BeastPose {
  const { gait, phase, speed, rest, eat, lying, act, t } = anim;
  // Reaches full at 70% of walking speed, and at a standstill brings swing, lift and nod to
  // nothing.
  const pace = clamp(speed / (species.speed[0] * 0.7));
  const swing = (gait === 'walk' ? 0.36 : gait === 'trot' ? 0.5 : 0.78) * pace;
  const legs = gaits[gait].map((off, leg): [number, number, number] => {
    const turn = (phase + off) * 2 * Math.PI;
    // The cosine is positive just while the sine in the swing is growing, so a leg bends on one
    // half of its stride and is straight on the other.
    const lifted = Math.max(0, Math.cos(turn));
    const folded = Math.max(rest, lying * 0.7);
    const hind = leg > 1;
    return [
      mix(Math.sin(turn) * swing + (act > 0.1 && !hind ? 0.6 * act : 0), hind ? 0.9 : -0.7, folded),
      mix(lifted * (0.5 + 0.5 * swing) * pace * (hind ? 1 : -1), hind ? -1.6 : 1.9, folded),
      0,
    ];
  });
  // One bound in each stride, whereas the nod below runs at double the rate, twice in each stride.
  const bound = gait === 'run' ? Math.sin(phase * 2 * Math.PI) : 0;
  // Short necks are carried ahead, long ones high.
  const carried = species.bird ? 0.12 : -0.95 + 1.25 * clamp(species.body.neck / 0.6);
  const nod = Math.sin(phase * 4 * Math.PI) * 0.05 * pace;
  return {
    legs,
    // Grazing, the neck goes down to the grass.
    neck: mix(carried + nod, -1.5, eat) - 0.8 * rest + 0.35 * act,
    head: mix(-0.1 - 0.75 * carried, 0.55, eat) + 0.06 * Math.sin(t * 1.3) * (1 - eat) - 0.3 * act,
    tail: 0.5 - 0.5 * pace,
    wag: 0.35 * Math.sin(t * 2.3) * (1 - pace),
    back: 0.1 * bound * pace,
    lift: gait === 'run' ? 0.06 * Math.abs(bound) * pace : 0.012 * Math.abs(Math.sin(phase * 4 * Math.PI)) * pace,
    rest,
    lying,
    roll: lying * 1.2,
    pitch: 0.12 * bound * pace,
    ...(species.fly && {
      wings: [Math.sin(phase * 2 * Math.PI) * 0.8, Math.sin(phase * 2 * Math.PI - 0.7) * 0.5] as [number, number],
    }),
  };
}

/** Puts the parts of a beast where its pose has them. */
export function layOut(
  species: Species,
  pose: BeastPose,
  at: ArrayLike<number>,
  yaw: number,
  size = 1,
  frames: Frames = new Float32Array(NP * FRAME),
): Frames {
  const { body } = species;
  const [s, c] = [Math.sin(yaw), Math.cos(yaw)];
  // Length of an upper leg, which is also where `LOWER` hangs from `UPPER`.
  const upper = (body.high - body.ry * 0.6) * 0.52 * size;
  // Lying counts for three quarters: at `lying` 0.8 and no rest, the trunk has gone 60% of the way
  // down.
  const high = mix(body.high * size, body.ry * 1.05 * size, Math.max(pose.rest, pose.lying * 0.75)) + pose.lift * size;
  const low = pose.lying > 0.9 ? body.rx * size : high;
  const up = species.fly ? (pose.lying > 0.9 ? body.rx : 0) : low;
  // The trunk has no parent, so its turn and place are written first and it is then hung on
  // itself. Every other part reads its parent's frame, so parents must be hung before children.
  frames.set([c, 0, s, 0, 1, 0, -s, 0, c, at[0]!, at[1]!, at[2]!], TRUNK * FRAME);
  hang(frames, TRUNK, TRUNK, [0, up, 0], pose.pitch + pose.back, 0, pose.roll);
  const z = (share: number) => body.long * size * share;
  const hung = (part: number, parent: number, place: Place, rx: number, ry = 0, rz = 0) =>
    hang(frames, part, parent, place, rx, ry, rz);
  hung(NECK, TRUNK, [0, body.ry * 0.45 * size, z(-0.44)], pose.neck);
  hung(HEAD, NECK, [0, body.neck * size * 0.92, -body.neck * size * 0.55], pose.head);
  hung(TAIL, TRUNK, [0, body.ry * 0.5 * size, z(0.48)], pose.tail, pose.wag);
  pose.legs.forEach(([swing, bend, spread], leg) => {
    const side = leg % 2 === 0 ? -1 : 1;
    const isFore = leg < 2;
    // A flyer's first two legs take the wing angles and ignore swing and bend; `side` mirrors them
    // left and right.
    if (species.fly && isFore) {
      const [flap, tip] = pose.wings ?? [0, 0];
      hung(UPPER + leg, TRUNK, [side * body.rx * 0.8 * size, body.ry * 0.5 * size, z(-0.1)], 0, 0, side * (flap + 0.1));
      hung(LOWER + leg, UPPER + leg, [side * body.long * 1.05 * size, 0, 0], 0, 0, side * tip);
      return;
    }
    const place: Place = [side * body.rx * 0.62 * size, -body.ry * 0.4 * size, z(isFore ? -0.36 : 0.38)];
    hung(UPPER + leg, TRUNK, place, swing, 0, side * spread);
    hung(LOWER + leg, UPPER + leg, [0, -upper, 0], bend);
  });
  return frames;
}

/**
 * Last step's frames are handed back in as the buffer to fill, so a new array is made only when
 * there is none yet.
 */
export function poseBeast(beast: Beast, dt: number): void {
  const anim = beastUpdate((beast.anim ??= state()), beast, dt);
  const species = SPECIES[beast.beast]!;
  beast.frames = layOut(species, poseOf(anim, species), beast.mv.pos, beast.mv.yaw, beast.kit.size, beast.frames);
}
