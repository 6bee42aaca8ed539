/*
 * Describes one moment of the film as plain data and works out the poses in it from the time
 * alone. The functions keep nothing between calls, so moments may be asked for in any order.
 * Standing, running, leaping and fighting build a pose from defaults and lay `extra`, where there
 * is one, over it last. Dancing takes another way: poseAt mixes neighbouring rows of a key table,
 * and the tables are spaced by the same 0.7579 seconds as the throws.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import type { Pose } from '#kits/films/rig.ts';
import { hash } from '#kits/films/tracks.ts';
import type { Camera } from '#lib/gpu/camera.ts';
import { clamp } from '#lib/numbers.ts';
import { jumpPose, runPose } from './poses.ts';

export { clamp, ease, lerp };

type Point = readonly number[];
export type Eyes = 'open' | 'happy' | 'shut' | 'wide' | 'half' | 'down';
export type Mouth = 'grin' | 'smile' | 'wide' | 'laugh' | 'talk' | 'open' | 'shut' | 'worry';

export interface FizzoraPose extends Pose {
  eyes?: Eyes;
  mouth?: Mouth;
  /** Seconds since she has let go of a bomb; below 0 it is still in her hand. */
  throws?: number;
  /** What she holds before her: the book with its label to us, or her alarm clock with its time in minutes. */
  holds?: { book: number } | { clock: number };
}
export interface TarvessaPose extends Pose {
  /**
   * Where the feet stand when the body is moved away from them; without it they follow `pos`.
   */
  base?: Point;
  footL?: Point;
  footR?: Point;
  eyes?: Eyes;
  mouth?: Mouth;
}
export interface Bust {
  pos: Point;
  yaw?: number;
  headYaw?: number;
  pitch?: number;
  tilt?: number;
  eyes?: Eyes;
  mouth?: Mouth;
  scale?: number;
}
/** The tall woman from head to foot; `reads` from 0 to 1 lifts the book before her. */
export interface Standing extends Bust {
  reads?: number;
  stamps?: number;
}
export type Variant = 'dark' | 'red' | 'brown';
export interface Gobbrel {
  pos: Point;
  yaw: number;
  variant: Variant;
  t?: number;
  run?: number;
  raise?: number;
  tumble?: number;
  /** Sits on the ground; bows his head. */
  sits?: boolean;
  bows?: number;
}
export interface Slime {
  pos: Point;
  t?: number;
  yaw?: number;
  scale?: number;
  tint?: Point;
  seed?: number;
  spiky?: boolean;
}
export interface Poffel {
  pos: Point;
  scale?: number;
  yaw?: number;
  roll?: number;
}
export interface Book extends Poffel {
  flap?: number;
}
export interface Golem {
  pos: Point;
  scale?: number;
  yaw?: number;
  glow?: number;
}
export interface Blast {
  pos: Point;
  size: number;
  k: number;
}
export type Daytime = 'day' | 'purple' | 'night' | 'sunset';
export type Light = Daytime | 'white' | 'hall';
export type FilmCamera = Camera & { eye: Point; at: Point; fov: number };

/** All that one picture shows. */
export interface Scene {
  kind: 'scene' | 'black' | 'cards' | 'logo';
  set: 'field' | 'plaza' | 'hall' | 'none';
  tod: Daytime;
  /**
   * blank fills in 'day' here independently of `tod`, so a night scene that sets only `tod` keeps
   * 'day' in this field.
   */
  env?: Light | undefined;
  camera: FilmCamera;
  fizzora: FizzoraPose | null;
  tarvessa: TarvessaPose | null;
  harlune: Bust | null;
  harluneLegs: { pos: Point; yaw: number; scale: number } | null;
  gobbrels: readonly Gobbrel[];
  slimes: readonly Slime[];
  poffels: readonly Poffel[];
  books: readonly Book[];
  golem: Golem | null;
  /** x, y, z, size, seed. */
  flames: readonly Point[];
  blasts: readonly Blast[];
  glints: readonly Point[];
  clovers: readonly Point[];
  /** x, y, z, length, angle. */
  beams: readonly Point[];
  flash: number;
  flashColor: Point;
  overlay: 'wipe' | 'title' | 'stamp' | 'hush' | null;
  /** Which stamp is shown in the corner, −1 none. */
  sigil: number;
  k?: number;
  comic?: 'text' | 'picture';
  whiteK?: number;
  iris?: number;
  skySpin?: number;
  river?: boolean;
  lake?: boolean;
  dry?: boolean;
  arch?: boolean;
  column?: boolean;
  path?: boolean;
  lattice?: boolean;
  hex?: boolean;
  card?: number;
  cardK?: number;
  logoK?: number;
  /** The tall woman in full, her desk, and what the goblins have written. */
  librarian?: Standing;
  desk?: Point;
  banner?: { pos: Point; yaw: number };
  t: number;
  voice: number;
}

/** A fresh picture with nothing in it but what is given. */
export const blank = (fields: Partial<Scene> = {}): Scene => ({
  kind: 'scene',
  set: 'field',
  tod: 'day',
  env: 'day',
  camera: { eye: [0, 1, 3], at: [0, 0.8, 0], fov: 42 },
  fizzora: null,
  tarvessa: null,
  harlune: null,
  harluneLegs: null,
  gobbrels: [],
  slimes: [],
  poffels: [],
  books: [],
  golem: null,
  flames: [],
  blasts: [],
  glints: [],
  clovers: [],
  beams: [],
  flash: 0,
  flashColor: [1, 1, 1],
  overlay: null,
  sigil: -1,
  t: 0,
  voice: 0,
  ...fields,
});

export const { sin: S, cos: C, PI, abs } = Math;
/**
 * Also runs upwards below zero, where % would not: −0.25 gives 0.75. The fighter needs that in the
 * first moments, before her offset of 0.024 seconds has passed.
 */
export const frac = (x: number): number => x - Math.floor(x);
/** Straight progress from a to b, 0 to 1. */
export const seg = (t: number, a: number, b: number): number => clamp((t - a) / (b - a));
/**
 * The result is as long as `a`, so `b` must have at least as many parts.
 */
export const mix3 = (a: Point, b: Point, u: number): number[] => a.map((part, at) => lerp(part, b[at]!, u));
/**
 * A roll of 0 leaves the key out altogether, as spreading 0 adds nothing.
 */
export const look = (eye: Point, at: Point, fov: number, roll = 0): FilmCamera => ({
  eye,
  at,
  fov,
  ...(roll && { roll }),
});

// ── The child ──

/** Feet that stay on the ground while she leans and sways over them. */
const planted = (x: number, z: number, yaw: number, [side = 0, ahead = 0]: Point): number[] => [
  x + C(yaw) * side + S(yaw) * ahead,
  0.075,
  z - S(yaw) * side + C(yaw) * ahead,
];

/**
 * The feet are fixed in the world from x, z and yaw as given. A `pos` or `yaw` in `extra`
 * therefore moves the body over them without taking them along.
 */
export function standing(t: number, x: number, z: number, yaw: number, extra: FizzoraPose = {}): FizzoraPose {
  const breath = S(t * 2.6);
  return {
    pos: [x, 0.475, z],
    yaw,
    fLw: planted(x, z, yaw, [0.065, 0.025]),
    fRw: planted(x, z, yaw, [-0.065, -0.015]),
    sp: [0.02 * breath, 0, 0],
    nk: [0, 0.04 * S(t * 0.9), 0.03 * S(t * 1.3)],
    hL: [0.15, -0.12 + 0.005 * breath, 0.05],
    hR: [-0.15, -0.12 + 0.005 * breath, 0.05],
    eyes: blink(t, 'open'),
    mouth: 'smile',
    ...extra,
  };
}

export function running(
  t: number,
  x: number,
  z: number,
  yaw: number,
  extra: FizzoraPose = {},
  rate = 14,
  amplitude = 1,
): FizzoraPose {
  const { bob, fL, fR, ...limbs } = runPose(t, rate, amplitude);
  // The pelvis rises, the foot below it stays on the ground.
  const down = ([side = 0, high = 0, ahead = 0]: Point) => [side, high - bob, ahead];
  // With amplitude 1 at t = 0 the body is up by 0.025, at 0.505, and the right foot hangs 0.43
  // below it: 0.075 above the ground, the same height as when she stands. Without the correction
  // she would hover with every step.
  return {
    pos: [x, 0.48 + bob, z],
    yaw,
    lean: 0.16 * amplitude,
    sp: [0.08, 0.14 * S(t * rate) * amplitude, 0],
    nk: [-0.12, 0, 0],
    eyes: 'open',
    mouth: 'smile',
    ...limbs,
    fL: down(fL),
    fR: down(fR),
    ...extra,
  };
}

export function leaping(
  t: number,
  x: number,
  lift: number,
  z: number,
  yaw: number,
  extra: FizzoraPose = {},
): FizzoraPose {
  // `bob` goes into the height and must not reach the pose; `lift` is how far she is off the
  // ground.
  const { bob, ...limbs } = jumpPose(t);
  return { pos: [x, 0.48 + lift + bob, z], yaw, eyes: 'open', mouth: 'wide', ...limbs, ...extra };
}

const throwEvery = 0.7579; // Two beats.
export function fighter(t: number, x: number, z: number, yaw: number, amplitude: number): FizzoraPose {
  // One throw from 0 to 1: she winds up until 0.42, swings until 0.58, holds until 0.7 and comes
  // back by 1. There both weights below are 0 again, so the next throw joins without a jerk.
  const k = frac((t - 0.024) / throwEvery);
  // During the swing `back` falls just as `out` rises, and the two add up to 1.
  const back = ease(seg(k, 0, 0.42)) * (1 - ease(seg(k, 0.42, 0.58)));
  const out = ease(seg(k, 0.42, 0.58)) * (1 - ease(seg(k, 0.7, 1)));
  // An amplitude of 0.6 gives the angles as they are written below.
  const m = amplitude / 0.6;
  return {
    pos: [x, 0.45 - 0.02 * out, z],
    yaw,
    lean: 0.12 * out * m - 0.08 * back * m,
    fLw: planted(x, z, yaw, [0.1, 0.1]),
    fRw: planted(x, z, yaw, [-0.12, -0.09]),
    kL: [0.12, 0, 1],
    kR: [-0.2, 0, 1],
    sp: [0.12 * out * m, (0.5 * out - 0.55 * back) * m, 0],
    nk: [-0.05, (0.35 * back - 0.3 * out) * m, 0],
    hR: mix3(mix3([-0.17, 0, 0.1], [-0.2, 0.2, -0.12], back), [-0.05, 0.07, 0.25], out),
    eR: [-0.7, 0.2, -0.5],
    hL: mix3([0.17, 0.02, 0.12], [0.16, 0.1, 0.2], back),
    eL: [0.7, -0.1, -0.5],
    eyes: back > 0.5 ? 'half' : blink(t, 'open'),
    mouth: out > 0.4 ? 'wide' : 'grin',
    throws: (k - 0.5) * throwEvery,
  };
}

// ── The others ──

export const gobbrel = (
  t: number,
  x: number,
  z: number,
  yaw: number,
  variant: Variant,
  extra: Partial<Gobbrel> = {},
): Gobbrel => ({ pos: [x, 0, z], yaw, variant, t, run: 0, raise: 0, ...extra });

/** She has put her name down for the book, too, and waits with her arms crossed. */
export function tarvessaAt(t: number): TarvessaPose {
  // Once in two beats: 2π / 8.29 is 0.758 seconds. Only the upper half of the wave counts, so the
  // foot rests in between. The tap goes into the part ahead, because the solver puts her feet at a
  // fixed height and ignores the middle number.
  const taps = 0.05 * Math.max(0, S((t - 20.8) * 8.29));
  // Her right hand leaves the crossed arms from 22 to 22.25 and is back by 23.8. The knocking is
  // weighted with this, so it fades in and out with the hand.
  const knocks = ease(seg(t, 22, 22.25)) * (1 - ease(seg(t, 23.5, 23.8)));
  const knock = 0.03 * Math.max(0, S(t * 16)) * knocks;
  return {
    pos: [0.42, 0.79, -1.3],
    yaw: 0.1,
    roll: 0.05 * S(t * 1.4),
    footL: [0.11, 0, 0.05 + taps * 0.3],
    footR: [-0.1, 0, 0],
    hL: mix3([-0.02, 0.05, 0.17], [0.09, 0.1, 0.26], knocks),
    hR: mix3([0.02, 0.02, 0.2], [0.01, 0.13 + knock, 0.28], knocks),
    eL: [0.7, -0.7, 0],
    eR: [-0.7, -0.7, 0],
    sp: [0, 0.1 * S(t), 0],
    nk: [0.18, 0.1, 0.08 * S(t * 1.9)],
    eyes: blink(t + 1, 'half'),
    mouth: t > 21 && t < 21.7 ? 'talk' : 'shut',
  };
}

export const blink = (t: number, eyes: Eyes): Eyes => {
  // Time is cut into stretches of about 1.8 seconds with one blink in each, at a place drawn from
  // the number of the stretch. With a hash between 0 and 1 it starts by 0.7 and lasts 0.07, about
  // 0.13 seconds, so it is over before the next stretch.
  const beat = Math.floor(t * 0.55);
  const since = t * 0.55 - beat - 0.7 * hash(beat, 3);
  return since > 0 && since < 0.07 ? 'shut' : eyes;
};
/**
 * The louder the voice, the wider the mouth. The loudest step has to be asked first, and at 0.2 or
 * below the given mouth stays.
 */
export const mouthFor = (voice: number, mouth: Mouth): Mouth =>
  voice > 0.7 ? 'wide' : voice > 0.5 ? 'open' : voice > 0.2 ? 'talk' : mouth;

// ── Key poses ──

export interface KeyPose {
  x: number;
  z: number;
  yaw: number;
  roll: number;
  sp: Point;
  nk: Point;
  hL: Point;
  hR: Point;
  eL: Point;
  eR: Point;
  eyes: Eyes;
  mouth: Mouth;
}
/**
 * Times must rise from row to row, and there must be at least one row: poseAt looks for the first
 * later key and falls back on the last.
 */
export type KeyTable = readonly (readonly [at: number, pose: KeyPose])[];

/** Between two keys she is quick first and then dwells, as one who dances on the beat. */
export function poseAt(t: number, table: KeyTable): KeyPose {
  const next = table.findIndex(([at]) => at > t);
  if (next === 0) return table[0]![1];
  if (next < 0) return table.at(-1)![1];
  // Since `from` is not after t and `to` is later, the division below cannot meet a gap of 0.
  const [[from, a], [to, b]] = [table[next - 1]!, table[next]!];
  // The move takes three quarters of the gap and the pose is held for the rest: of 0.7579 seconds
  // she moves for 0.57 and dwells for 0.19.
  const u = ease(Math.min(1, (t - from) / (to - from) / 0.75));
  const mixed = Object.entries(a).map(([name, value]) => {
    const other = b[name as keyof KeyPose];
    // Eyes and mouth cannot be mixed, so they switch halfway.
    if (typeof value === 'string') return [name, u < 0.5 ? value : other];
    return [name, typeof value === 'number' ? lerp(value, other as number, u) : mix3(value, other as Point, u)];
  });
  return Object.fromEntries(mixed) as KeyPose;
}

const step = 0.7579;
/**
 * Puts one pose on each step and fills its gaps from `base`, not from the pose before. Angles are
 * mixed as plain numbers, which is why the dance keeps 2π in its yaw after the turn: a plain 0.6
 * would spin her all the way back.
 */
const beats = (from: number, poses: readonly Partial<KeyPose>[], base: KeyPose): KeyTable =>
  poses.map((pose, at) => [from + at * step, { ...base, ...pose }]);

/**
 * Has to be complete, as every key takes from it what its own pose leaves out.
 */
const rest: KeyPose = {
  x: 0.1,
  z: -0.02,
  yaw: 0.4,
  roll: 0,
  sp: [0, 0, 0],
  nk: [0, 0, 0],
  hL: [0.2, 0.06, 0.12],
  hR: [-0.2, 0.06, 0.12],
  eL: [0.7, -0.3, -0.3],
  eR: [-0.7, -0.3, -0.3],
  eyes: 'open',
  mouth: 'smile',
};
/**
 * Mirrors `right` around the resting place: x is 0.14 against 0.06 with 0.1 between them, and yaw
 * 0.65 against 0.15 around 0.4. Change one and the other should follow, or the sway becomes
 * lopsided.
 */
const left: Partial<KeyPose> = {
  x: 0.14,
  yaw: 0.65,
  roll: -0.14,
  sp: [0, 0.1, 0.1],
  nk: [0, -0.1, 0.16],
  hL: [0.24, 0.18, 0.08],
  hR: [-0.12, -0.03, 0.16],
};
const right: Partial<KeyPose> = {
  x: 0.06,
  yaw: 0.15,
  roll: 0.14,
  sp: [0, -0.1, -0.1],
  nk: [0, 0.1, -0.16],
  hL: [0.12, -0.03, 0.16],
  hR: [-0.24, 0.18, 0.08],
};
/**
 * Sets no place and no yaw. Without a yaw added in the table she would turn to the resting one,
 * even in the middle of going around.
 */
const up: Partial<KeyPose> = { hL: [0.15, 0.26, 0.06], hR: [-0.15, 0.26, 0.06], eyes: 'happy', mouth: 'wide' };

/** To the right, to the left, up with both hands, once around. */
export const DANCE: KeyTable = beats(
  14.42,
  [
    { ...left, mouth: 'talk' },
    { ...right, mouth: 'talk' },
    left,
    { ...up, yaw: 0.4 },
    { ...right, yaw: 0.4 + PI, eyes: 'happy' },
    { ...up, yaw: 0.4 + 2 * PI },
    { ...left, yaw: 0.6 + 2 * PI, mouth: 'talk' },
    { ...right, yaw: 0.2 + 2 * PI, mouth: 'talk' },
    { yaw: 0.4 + 2 * PI, hL: [0.05, 0.05, 0.2], hR: [-0.05, 0.05, 0.2], eyes: 'happy', mouth: 'grin' },
  ],
  rest,
);

/** She hears that somebody waits for her book, and goes on with smaller steps. */
export const LATTICE: KeyTable = beats(
  20.8,
  [
    { ...right, x: 0, z: 0, yaw: 0.35 },
    { ...left, x: 0.02, z: 0, yaw: 0.5, mouth: 'smile' },
    { x: 0, z: 0, yaw: 0.1, hL: [0.06, 0.02, 0.19], hR: [-0.06, 0.02, 0.19], nk: [0.05, -0.25, 0.1], mouth: 'talk' },
    {
      x: 0,
      z: 0,
      yaw: 0.2,
      hL: [0.2, 0.04, 0.1],
      hR: [-0.2, 0.04, 0.1],
      nk: [0, 0, -0.12],
      eyes: 'happy',
      mouth: 'grin',
    },
    { ...up, x: 0, z: 0, yaw: 0.2 },
  ],
  { ...rest, x: 0, z: 0 },
);
