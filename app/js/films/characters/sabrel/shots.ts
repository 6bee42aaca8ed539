/*
 * Supplies the parts from which a shot is put together: a complete `Scene` record with neutral
 * values, a camera, poses for the heroine and the guards, flashes and laser lines. A shot starts
 * from `blank`, overrides what it needs, and fills the lists with what the builders below return.
 * The builders work from the time and place passed to them and keep nothing between calls, so a
 * moment can be asked for in any order. `walking` and `running` both end in `sabrel`, and `guard`
 * draws on the table of stances.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Acting } from '#kits/films/person/person.ts';
import type { Pose } from '#kits/films/rig.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { type Box, type Cone, type Line, laserGrid, type Petal, type Shard, type Sprite } from './fx.ts';
import type { EnvironmentName } from './light.ts';
import { originals } from './lines.ts';
import {
  type GuardPose,
  type Point,
  restSabrel,
  runPose,
  type SabrelPose,
  type Stance,
  turned,
  walkPose,
} from './poses.ts';

export { clamp, ease, K, lerp, V3 };
export const { sin: S, cos: C, PI } = Math;
export const { frac } = K;

export interface View {
  eye: Point;
  at: Point;
  fov: number;
  /**
   * Optional
   */
  up?: Point;
}
/** A picture over the frame, or behind its world. */
export interface Layer {
  tex: string;
  scale?: number;
  /** Shares of the frame. */
  w?: number;
  h?: number;
  x?: number;
  y?: number;
  rot?: number;
  tint?: Point;
  alpha?: number;
  additive?: boolean;
}
export type SetName =
  'none' | 'hall' | 'corridor' | 'lift' | 'ruins' | 'warehouse' | 'theater' | 'stage' | 'clock' | 'cloakroom';

/** All that a moment of the film shows. */
export interface Scene {
  /**
   * `World.draw` returns at once for a card, so `set` has no effect on one.
   */
  kind: 'scene' | 'card';
  set: SetName;
  env: EnvironmentName;
  camera: View;
  sabrel: SabrelPose | null;
  ghosts: SabrelPose[];
  guards: GuardPose[];
  /** Guards before everything else. */
  fg: GuardPose[];
  lines: Line[];
  sprites: Sprite[];
  petals: Petal[];
  shards: Shard[];
  cones: Cone[];
  smokes: Sprite[];
  coin: { p: Point; rx: number; ry: number; rz: number; s: number } | null;
  casings: { p: Point; r: number }[];
  katana: { p: Point; dir: Point; up: Point; sheath?: { p: Point; dir: Point } } | null;
  /** Umbrellas held by no hand; `open` 0 to 1. */
  umbrellas: { p: Point; turn: Point; open: number; s?: number }[];
  backdrop: Layer[];
  front: Layer[];
  flash: number;
  flashColor: Point;
  bw: boolean;
  chroma: number;
  zoomBlur: number;
  kaleido: number;
  invert: boolean;
  streaks: number;
  fade: number;
  bg: Point | null;

  /**
   * The optional fields from here on are left out by `blank`, and whoever draws them supplies the
   * usual value. In `World` a missing `lamps` counts as 1, and a missing `doorOpen` or `needle` as
   * 0.
   */
  lamps?: number;
  lampTint?: Point;
  chandelier?: Point;
  floorTint?: Point;
  windowGlow?: Point;
  screenTint?: Point;
  noCeiling?: boolean;
  /**
   * From 0, shut, to 1, where each leaf has moved by its own width.
   */
  doorOpen?: number;
  needle?: number;
  liftLight?: Point;
  /**
   * Turns the dial and the rim only; the two hands have angles of their own.
   */
  clockRot?: number;
  handAngle?: number;
  minuteAngle?: number;
  vignette?: number;
  grade?: Point;
  petalFlat?: Point;
  /** Of the lamp beside the camera, 1 as usual. */
  faceLight?: number;
  /** The man at the counter. */
  keeper?: { pose: Pose; acting: Acting };
}

/**
 * A function and not a shared constant, so each call gives fresh lists and pushing into one scene
 * cannot change another.
 */
export const blank = (set: SetName = 'none', env: EnvironmentName = 'hallBlue'): Scene => ({
  kind: 'scene',
  set,
  env,
  camera: look([0, 1.5, 4], [0, 1.4, 0], 40),
  sabrel: null,
  ghosts: [],
  guards: [],
  fg: [],
  lines: [],
  sprites: [],
  petals: [],
  shards: [],
  cones: [],
  smokes: [],
  coin: null,
  casings: [],
  katana: null,
  umbrellas: [],
  backdrop: [],
  front: [],
  flash: 0,
  flashColor: [1, 1, 1],
  bw: false,
  chroma: 0,
  zoomBlur: 0,
  kaleido: 0,
  invert: false,
  streaks: 0,
  fade: 1,
  bg: null,
});

/** A record of which only colour, layers and what lies over the frame are seen. */
export const card = (colour: Point): Scene => ({ ...blank(), kind: 'card', bg: colour });

/**
 * Without a roll the result carries no `up`. A field of view of 0 counts as missing and becomes
 * 40.
 */
export function look(eye: Point, at: Point, fov = 40, roll = 0): View {
  const view = { eye, at, fov: fov || 40 };
  if (!roll) return view;
  const f = V3.norm(V3.sub(at, eye));
  const across = V3.cross(f, [0, 1, 0]);
  // Looking straight up or down makes the cross product vanish, and normalising it would divide by
  // zero, so the x axis stands in as the right-hand side.
  const r: V = V3.len(across) < 1e-5 ? [1, 0, 0] : V3.norm(across);
  const u = V3.cross(r, f);
  // Tilts the upright direction towards the right-hand one. From [0, 0, 4] towards the origin,
  // right is [1, 0, 0] and up is [0, 1, 0]; a roll of PI / 2 gives an `up` of [1, 0, 0].
  return { ...view, up: V3.add(V3.mul(u, C(roll)), V3.mul(r, S(roll))) };
}

/**
 * How far `t` has come from `a` to `b`: for 3 between 2 and 6 the quotient is 0.25. `a` and `b`
 * must differ, or it divides by zero.
 */
export const seg = (t: number, a: number, b: number): number => clamp((t - a) / (b - a));
export const mix3 = (p: Point, q: Point, k: number): V => V3.lerp(p, q, k);
export const at = (point: Point, x: number, y: number, z: number): V => V3.add(point, [x, y, z]);

// ── People ──

export const sabrel = (x: number, z: number, yaw = 0, extra: Partial<SabrelPose> = {}): SabrelPose => ({
  ...(restSabrel as SabrelPose),
  pos: [x, 1, z],
  yaw,
  eyes: 'open',
  mouth: 'flat',
  ...extra,
});

/**
 * `x` and `z` are the place at `t` = 0, so `t` counts from the start of the walk. Yaw 0 leads
 * towards +z and PI / 2 towards +x: at speed 1.5, two seconds of the latter add 3 to `x`. `rate`
 * is not derived from `speed`, so change them together if the steps are to fit the distance.
 */
export function walking(
  t: number,
  x: number,
  z: number,
  yaw: number,
  speed: number,
  extra: Partial<SabrelPose> = {},
  rate = 7.2,
): SabrelPose {
  const d = t * speed;
  const steps = walkPose(t, rate, 0.2, 0.07);
  // `extra` is spread last, here and again in `sabrel`, so it can replace a leg, the face or even
  // the position.
  return sabrel(x + S(yaw) * d, z + C(yaw) * d, yaw, { ...steps, sp: [0.04, 0, 0], ...extra });
}

export function running(
  t: number,
  x: number,
  z: number,
  yaw: number,
  speed: number,
  extra: Partial<SabrelPose> = {},
): SabrelPose {
  const d = t * speed;
  return sabrel(x + S(yaw) * d, z + C(yaw) * d, yaw, { ...runPose(t, 11), sp: [0.2, 0, 0], ...extra });
}

/** Hands on the rifle, seen from the chest, and where it points. */
const stances: Readonly<Record<Stance, { hL: Point; hR: Point; dir: Point; lean?: Point }>> = {
  port: { hR: [-0.16, -0.22, 0.16], hL: [0.17, 0.08, 0.3], dir: [0.7, 0.64, 0.3] },
  low: { hR: [-0.2, -0.14, 0.2], hL: [0.05, -0.1, 0.42], dir: [0.74, 0.1, 0.66] },
  aim: { hR: [-0.12, 0.13, 0.16], hL: [-0.05, 0.11, 0.43], dir: [0.05, 0, 1], lean: [0.06, -0.12, 0] },
  walk: { hR: [-0.2, -0.16, 0.18], hL: [0.06, -0.06, 0.4], dir: [0.7, 0.2, 0.66] },
};

/**
 * Places one guard. `x` and `z` also shift the phases of breath, sway and visor, so guards at
 * different places do not move in unison. The visor shuts for 0.04 of every 3.1 seconds, about an
 * eighth of a second. `aimDir` is worked out from the `yaw` argument, so a `yaw` given in `extra`
 * turns the body but leaves the rifle's direction.
 */
export function guard(
  x: number,
  z: number,
  yaw: number,
  stance: Stance,
  t: number,
  extra: Partial<GuardPose> = {},
): GuardPose {
  const { hL, hR, dir, lean = [0, 0, 0] } = stances[stance];
  const breath = S(t * 1.9 + x * 3);
  const sway = S(t * 0.8 + z * 2);
  const breathed = (hand: Point) => at(hand, 0.006 * sway, 0.007 * breath, 0);
  // Other stances get no foot fields at all from here.
  const steps = stance === 'walk' ? walkPose(t, 6, 0.2, 0.07) : undefined;
  return {
    pos: [x, 1.02, z],
    yaw,
    ground: 0.08,
    stance,
    time: t,
    hL: breathed(hL),
    hR: breathed(hR),
    eL: [0.8, -0.8, 0.1],
    eR: [-0.9, -0.5, -0.2],
    sp: V3.add(lean, [0.015 * breath, 0.03 * sway, 0]),
    nk: [0.03 * breath, 0.12 * S(t * 0.55 + x), 0],
    ...(steps && {
      footL: [0.12, 0, steps.footL[2], steps.footL[3] - 0.02],
      footR: [-0.12, 0, steps.footR[2], steps.footR[3] - 0.02],
    }),
    aimDir: turned(dir, yaw),
    visor: frac(t / 3.1 + x * 0.37) < 0.04 ? 'shut' : 'open',
    ...extra,
  } as GuardPose;
}

/** On the floor, the head towards `yaw`, fast asleep. */
export function lyingGuard(
  x: number,
  z: number,
  yaw: number,
  faceUp: boolean,
  extra: Partial<GuardPose> = {},
): GuardPose {
  // `head` and `side` are level unit vectors at right angles: for yaw 0 they are [0, 0, 1] and [1,
  // 0, 0].
  const head = [S(yaw), 0, C(yaw)];
  const side = [C(yaw), 0, -S(yaw)];
  const pelvis = [x, 0.2, z];
  // On its back a body has its left where `side` is not.
  const foot = (k: number): V => {
    // The feet lie 0.92 from the pelvis, away from the head. At yaw 0, `foot(1)` lands at x + 0.16
    // face down and at x - 0.16 face up, both at z - 0.92.
    const place = V3.add(pelvis, V3.add(V3.mul(head, -0.92), V3.mul(side, k * (faceUp ? -0.16 : 0.16))));
    return [place[0], 0.08, place[2]];
  };
  // Face up, the body first turns its back to `yaw` and then tips backwards; face down, it faces
  // `yaw` and tips forwards. Either way the head ends up towards `yaw`.
  return {
    pos: pelvis,
    yaw: faceUp ? yaw + PI : yaw,
    lean: faceUp ? -PI / 2 : PI / 2,
    fLw: foot(1),
    fRw: foot(-1),
    kL: [0.1, 0.6, 0.6],
    kR: [-0.1, 0.6, 0.6],
    hL: [0.4, -0.1, 0.1],
    hR: [-0.4, 0.1, 0.1],
    rifle: false,
    aimDir: [head[0]!, 0, head[2]!],
    visor: 'shut',
    ...extra,
  };
}

/**
 * Two rhythms of 2.3 and 5.1 seconds overlap, so the blinks do not come evenly. Each lasts about a
 * tenth of a second, and one falls at `t` = 0.
 */
export const blink = (t: number, base: SabrelPose['eyes'] = 'open'): SabrelPose['eyes'] =>
  frac(t / 2.3 + 0.31) < 0.05 || frac(t / 5.1) < 0.02 ? 'shut' : base;

/** What her mouth does while she speaks; the translator comes later. */
export function VOICE_MOUTH(t: number): string {
  const { open, wide } = mouthOf(originals, 'sabrel', t);
  // The order of the tests matters: a nearly closed mouth is flat whatever its width, and a narrow
  // one is round however far it opens.
  if (open < 0.1) return 'flat';
  if (wide < -0.25) return 'o';
  return open > 0.5 ? 'talk' : 'e';
}

// ── Light ──

export function muzzle(p: Point, t: number, rate: number, size: number, colour: Point = [1, 0.78, 0.4]): Sprite[] {
  // `rate` is flashes per second. Each is lit for the first 0.6 of its turn, fading as it goes,
  // and the rest gives an empty list.
  const phase = frac(t * rate);
  if (phase > 0.6) return [];
  // The whole part of `t * rate` numbers the flash, so size and roll hold still within one and
  // jump at the next. Flash 1 is 1.309 times `size`, flash 2 is 1.118 times.
  const big = size * (1 + 0.5 * frac(Math.floor(t * rate) * 0.618));
  return [
    { p, size: big, kind: 'star', color: colour, alpha: 1 - phase, roll: Math.floor(t * rate) * 1.7 },
    { p, size: big * 1.8, kind: 'halo', color: colour, alpha: 0.6 * (1 - phase) },
  ];
}

export const pink = [1, 0.25, 0.65] as const;
export const pinkLasers = (seed: number, n: number, t: number, box: Box, width: number, alpha = 1): Line[] =>
  laserGrid(seed, n, box, t, pink, width).map((line) => ({ ...line, alpha }));
/**
 * Takes the time before the count, the other way round from `pinkLasers`. Both are numbers, so the
 * type checker does not notice a swap.
 */
export const blueLasers = (seed: number, t: number, n: number): Line[] =>
  laserGrid(
    seed,
    n,
    [
      [-3, 3],
      [0.3, 2.6],
      [-6, -2.4],
    ],
    t,
    [0.3, 0.6, 1],
    0.018,
  ).map((line) => ({ ...line, alpha: 0.7 }));

/** The middle of the corridor. */
export const CORR_Z = -2;
