/*
 * Works out what is seen at a given second: camera, light, people, things and effects, gathered in
 * a Frame. A shot reads its key tracks at t, lets talk work on the keys of whoever speaks, changes
 * what the moment needs, and has body make a pose of them. The coin, the dictionary and the guitar
 * have matrices of their own. Nothing is remembered between calls, so times may be asked for in
 * any order. Many moments are written in more than one place and have to be moved together.
 */
import { beforeLens, type Placed } from '#kits/films/cameras.ts';
import { lerp, rise } from '#kits/films/frame.ts';
import { curve } from '#kits/films/tracks.ts';
import { axesOf } from '#lib/gpu/camera.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { byField } from '#lib/key-tracks.ts';
import { clamp } from '#lib/numbers.ts';
import { blink, body, type Keys, talk } from './body.ts';
import type { Acted, Held, Who } from './cast.ts';
import { SLOT, TABLES } from './diner.ts';
import type { LightRequest } from './light.ts';

type Point = readonly number[];

/** All that a shot says about one picture. */
export interface Frame {
  camera: Placed;
  light?: LightRequest;
  cast: readonly Acted[];
  props?: readonly { kind: string; m: Matrix }[];
  glows?: readonly { p: Point; s: number; a: number; col: Point }[];
  /** Direction, length and strength of a smear. */
  smear?: Point;
  roomTint?: Point;
  windowTint?: Point;
  jukeLit?: number;
  soft?: number;
  dust?: { a: number; depth: number };
}

/** A camera through keys of a time, an eye, a place to look at, and how wide it sees. */
export function cameraTrack(
  keys: readonly (readonly [t: number, eye: Point, at: Point, fov: number, roll?: number])[],
) {
  // Each key is flattened to its time and eight numbers, so eye, aim, width and roll run on one
  // curve. The order here must be the one in which they are taken apart below.
  const path = curve(keys.map(([t, eye, at, fov, roll = 0]) => [t, ...eye, ...at, fov, roll]));
  return (t: number): Placed => {
    const [ex, ey, ez, ax, ay, az, fov, roll] = path(t) as [
      number,
      number,
      number,
      number,
      number,
      number,
      number,
      number,
    ];
    // A roll of 0 is left out of the result altogether.
    return { eye: [ex, ey, ez], at: [ax, ay, az], fov, ...(roll && { roll }) };
  };
}

// ── 1: the two of them ──

const onStool = { x: 0.12, z: -2.2, h: 0.86, fLw: [0.34, 0.078, -1.78], fRw: [-0.1, 0.24, -2.02], aR: 0.2 };

/** He waits behind the counter, and looks at whoever sits before it. */
export const DROVIK_IDLE: Keys = {
  x: 0.95,
  z: -3.8,
  yaw: -0.35,
  sp: [0.1, 0, 0],
  nk: [0, -0.2, 0],
  mouth: 'flat',
  // On the counter, where his hands have been for thirty years.
  hLw: [1.2, 1.04, -3.36],
  hRw: [0.72, 1.04, -3.34],
  eL: [0.8, -0.3, -0.4],
  eR: [-0.8, -0.3, -0.4],
  handL: 'fist',
  handR: 'open',
};

const S1_CAM = cameraTrack([
  [0, [1.35, 1.62, 1.1], [0.2, 1.36, -2.9], 43],
  [2.03, [1.0, 1.55, 0.35], [0.36, 1.4, -2.9], 42],
]);
/**
 * The first key gives the full pose; later ones name only what changes at their time. Mouth and
 * yaw, for one, stand in the first key alone.
 */
const S1_ODDRICK = byField<Keys>([
  [
    0,
    {
      ...onStool,
      yaw: 0.1,
      sp: [0.1, 0, 0],
      nk: [0.06, 0.2, 0],
      eyes: 'open',
      mouth: 'flat',
      hR: [-0.2, -0.1, 0.3],
      hL: [0.2, -0.1, 0.3],
      eR: [-0.8, -0.5, -0.2],
      eL: [0.8, -0.5, -0.2],
      handR: 'relax',
      handL: 'relax',
    },
  ],
  [0.25, { sp: [0.16, 0, 0], hR: [-0.16, 0, 0.3], hL: [0.16, 0, 0.3], eyes: 'open' }],
  [
    0.75,
    {
      sp: [-0.2, 0.1, 0.06],
      nk: [-0.2, 0.1, 0],
      hR: [-0.48, 0.5, 0.2],
      hL: [0.5, 0.56, 0.16],
      handR: 'spread',
      handL: 'spread',
      eyes: 'joy',
    },
  ],
  [
    1.4,
    { sp: [-0.18, 0.12, 0.04], nk: [-0.16, 0.16, 0.05], hR: [-0.5, 0.52, 0.2], hL: [0.52, 0.58, 0.16], eyes: 'joy' },
  ],
  [
    2.03,
    { sp: [-0.06, 0.2, 0], nk: [-0.02, 0.5, 0.08], hR: [-0.34, 0.34, 0.24], hL: [0.36, 0.4, 0.2], eyes: 'open-right' },
  ],
]);

export function shotWide(t: number): Frame {
  const oddrick = talk(S1_ODDRICK(t), 'oddrick', t);
  // His line starts at 0.2; after 1.9 this overrules whatever mouth talk has given him, so the
  // shot ends on a closed smile.
  if (t > 1.9) Object.assign(oddrick, { mouth: 'smile', open: 0 });
  // Only nk and eyes differ from the idle pose, and a blink wins over the look to the left.
  const drovik = { ...DROVIK_IDLE, nk: [-0.05, -0.35, 0], eyes: blink(t, 1) ? 'closed' : 'left' };
  return {
    camera: S1_CAM(t),
    light: { base: 'day' },
    cast: [
      { who: 'oddrick', pose: body('oddrick', oddrick) },
      { who: 'drovik', pose: body('drovik', drovik) },
    ],
  };
}

// ── 2: the change ──

const S2_CAM = cameraTrack([
  [2.03, [0.5, 1.5, -2.25], [0.95, 1.42, -3.8], 39],
  [2.88, [0.52, 1.49, -2.3], [0.95, 1.4, -3.8], 38],
  [3, [0.56, 1.42, -2.42], [0.93, 1.3, -3.75], 38],
  [3.47, [0.57, 1.42, -2.42], [0.93, 1.3, -3.75], 38],
  [3.54, [0.54, 1.46, -2.36], [0.95, 1.36, -3.8], 38],
  [4.1, [0.52, 1.48, -2.3], [0.95, 1.4, -3.8], 37],
]);
/** He shows the coin, puts it down, and pushes it over. */
const S2_DROVIK = byField<Keys>([
  [
    2.03,
    {
      ...DROVIK_IDLE,
      hRw: [0.62, 1.36, -3.34],
      handR: 'pinch',
      nk: [0.02, -0.1, 0.06],
      eyes: 'half-left',
      mouth: 'flat',
    },
  ],
  [2.6, { hRw: [0.6, 1.42, -3.3], nk: [-0.04, -0.2, 0.02] }],
  [2.86, { hRw: [0.6, 1.46, -3.3], eyes: 'half-left' }],
  [2.96, { hRw: [0.62, 1.04, -3.2], nk: [0.16, -0.16, 0] }],
  [3.46, { hRw: [0.62, 1.04, -3.2], handR: 'open', eyes: 'half-left', mouth: 'flat' }],
  [3.54, { hRw: [0.5, 1.04, -2.98], nk: [0.04, -0.24, 0], mouth: 'grin', eyes: 'left' }],
  [4.1, { hRw: [0.52, 1.04, -3], nk: [-0.08, -0.3, 0.06], mouth: 'grin' }],
]);

/** A picture that tears where something moves too fast for it. */
export function smearOfDrovik(t: number): Point | undefined {
  // The strength falls from 0.85 at 2.033 to nothing at 2.17; at 2.1 it is 0.85 * (1 - 0.067 /
  // 0.14), about 0.443. There is no lower bound, so times before the shot would give more than
  // 0.85.
  if (t < 2.17) return [0.02, 0.05, 0.85 * (1 - (t - 2.033) / 0.14)];
  // These two spans go with the quick moves in the tracks above: the hand coming down between 2.86
  // and 2.96, and the push between 3.46 and 3.54. If those keys move, the spans must too.
  if ((t > 2.867 && t < 3) || (t > 3.467 && t < 3.54)) return [0.04, 0.02, 0.5];
  return undefined;
}

export function shotDrovik(t: number): Frame {
  const keys = talk(S2_DROVIK(t), 'drovik', t);
  // A grin stays a grin while he hardly opens his mouth; above 0.35 it gives way to the open one.
  // A missing open counts as 0.
  if (keys.mouth === 'grin' && (keys.open ?? 0) > 0.35) keys.mouth = 'open';
  const smear = smearOfDrovik(t);
  // At 2.9, while the hand is coming down, the coin passes from his fingers to the counter. From
  // then on only x and z follow hRw and the height stays 0.972: a hand at [0.62, 1.04, -3.2] has
  // the coin at [0.57, 0.972, -3.08]. One test serves both, so there is never a second coin.
  const isShown = t < 2.9;
  return {
    camera: S2_CAM(t),
    light: { base: 'day', points: [{ pos: [1.4, 2, -2], color: [0.35, 0.32, 0.3] }] },
    cast: [
      {
        who: 'drovik',
        pose: body('drovik', keys),
        ...(isShown && { held: [{ kind: 'coin', off: [0.012, -0.15, 0.03], ry: 2.1 }] }),
      },
    ],
    // On the counter it goes with his fingers.
    ...(!isShown && {
      props: [
        {
          kind: 'coin',
          m: M4.chain(
            M4.translate(keys.hRw![0]! - 0.05, 0.972, keys.hRw![2]! + 0.12),
            M4.rotX(-Math.PI / 2),
            M4.scale(1.6),
          ),
        },
      ],
    }),
    ...(smear && { smear }),
  };
}

// ── 3: on the stool ──

/** Two of them, then nearer to the one who dreams: while it jumps, Drovik takes his thumb down. */
const bothOfThem = cameraTrack([
  [4.1, [0.86, 1.5, 0.3], [0.56, 1.36, -2.7], 40],
  [5, [0.8, 1.49, 0.2], [0.55, 1.37, -2.7], 40],
]);
const theDreamer = cameraTrack([
  [5, [0.5, 1.5, -0.72], [0.36, 1.44, -2.7], 40],
  [6.3, [0.48, 1.48, -0.8], [0.34, 1.45, -2.7], 39],
  [6.74, [0.46, 1.4, -0.8], [0.3, 1.58, -2.7], 41],
]);
/**
 * The cut falls at 5 exactly, which already belongs to the nearer camera. The thumb in shotStool
 * changes on the same t < 5; were the two to differ, the hand would be seen to jump.
 */
const S3_CAM = (t: number): Placed => (t < 5 ? bothOfThem(t) : theDreamer(t));
/**
 * The hand sinks from 6.3 to 6.52 and is up again at 6.64, the moment from which shotStool counts
 * the coin's flight.
 */
const S3_ODDRICK = byField<Keys>([
  [
    4.1,
    {
      ...onStool,
      yaw: 0,
      sp: [0.04, -0.1, 0],
      nk: [0, -0.1, 0],
      hR: [-0.16, 0.2, 0.36],
      eR: [-0.8, -0.7, 0],
      handR: 'pinch',
      hL: [0.16, -0.08, 0.26],
      eL: [0.9, -0.5, -0.2],
      eyes: 'open-left',
      mouth: 'smile',
    },
  ],
  [4.8, { hR: [-0.16, 0.36, 0.38], nk: [-0.1, -0.14, 0.04], eyes: 'dream-left' }],
  [5.5, { hR: [-0.14, 0.34, 0.38], nk: [-0.08, -0.1, -0.04], eyes: 'dream-left' }],
  [6.3, { hR: [-0.12, 0.2, 0.36], sp: [0.1, -0.06, 0], nk: [0.1, -0.06, 0], eyes: 'squint' }],
  [6.52, { hR: [-0.12, 0.12, 0.36], sp: [0.14, -0.06, 0], handR: 'fist' }],
  [6.64, { hR: [-0.12, 0.46, 0.42], sp: [-0.06, -0.06, 0], nk: [-0.3, -0.06, 0], handR: 'thumb', eyes: 'wide-up' }],
  [6.74, { hR: [-0.12, 0.48, 0.42], nk: [-0.42, -0.06, 0], mouth: 'o' }],
]);

export function shotStool(t: number): Frame {
  const { hRw: _, ...oddrick } = talk(S3_ODDRICK(t), 'oddrick', t);
  const drovik: Keys = {
    ...DROVIK_IDLE,
    x: 1.15,
    yaw: -0.5,
    nk: [-0.05, -0.3, 0.05],
    mouth: 'grin',
    eyes: blink(t, 2) ? 'closed' : 'left',
  };
  if (t < 5) {
    // The idle hRw keeps his right hand on the counter, so it goes before the thumb is placed
    // through hR. Only the copy made above loses it; DROVIK_IDLE stays whole.
    delete drovik.hRw;
    Object.assign(drovik, { hR: [-0.36, 0.28, 0.36], eR: [-0.6, -0.9, 0], handR: 'thumb' });
  }
  // Seconds since the flick. The coin leaves his hand at 6.62, and a glow stands for it strictly
  // between 6.64 and 6.74: at 6.7 this is 0.06, which puts the glow at [-0.24, 1.99, -1.75].
  const flies = t - 6.64;
  return {
    camera: S3_CAM(t),
    light: { base: 'day' },
    cast: [
      {
        who: 'oddrick',
        pose: body('oddrick', oddrick),
        ...(t < 6.62 && { held: [{ kind: 'coin', off: [0.012, -0.14, 0.03], ry: 2.1 }] }),
      },
      { who: 'drovik', pose: body('drovik', drovik) },
    ],
    ...(t > 6.64 &&
      t < 6.74 && { glows: [{ p: [-4 * flies, 1.45 + 9 * flies, -1.75], s: 0.16, a: 0.9, col: [1, 1, 1] }] }),
  };
}

// ── 4: the coin ──

/** First over the heads of all who want it, then before the slot. */
const inTheAir = cameraTrack([
  [6.74, [0.3, 1.48, -3.98], [-0.1, 1.62, -1.6], 60],
  [8.2, [0.1, 1.5, -3.72], [-0.1, 1.62, -1.6], 58],
]);
const atTheSlot = cameraTrack([
  [8.2, [-2.62, 1.16, -4.08], [-2.84, 1.02, -4.79], 40],
  [8.85, [-2.66, 1.13, -4.16], [-2.88, 1.01, -4.79], 38],
]);
export const S4_CAM = (t: number): Placed => (t < 8.2 ? inTheAir(t) : atTheSlot(t));
/**
 * An angle in radians, counted from the start of this shot at 6.74; coinM uses it only until the
 * coin comes to the slot at 8.33.
 */
const COIN_FLIP = (t: number): number => (t - 6.74) * 5.2;
/**
 * The coin belongs to the lens before at, flies to the slot until in, and slips inside after that.
 * The gap of 0.14 is written out again in coinAt, so it has to change with these two times.
 */
const coinLands = { from: [-2.6, 0.98, -4.76], at: 8.33, in: 8.47 } as const;

/**
 * Before 8.33 the coin is placed by the camera, not by the set: 0.55 in front of the eye, and
 * aside by a share of that distance, so it keeps its place in the picture while the camera moves.
 * After that it has a path in the set, and no longer depends on the lens.
 */
export function coinAt(t: number): V {
  const { from, at, in: enters } = coinLands;
  if (t < at) {
    const { eye, at: aim } = S4_CAM(t);
    const { forward } = axesOf({ eye, at: aim });
    // The camera must not look straight up or down here, or this cross product has no length to
    // normalise.
    const right = V3.norm(V3.cross(forward, [0, 1, 0]));
    const up = V3.cross(right, forward);
    // Runs from 0 at 7 to 1 at 8.2, the moment of the cut. At 7.6 it is 0.5, so sx is 0.27 and sy
    // 0.34, which makes about 0.149 to the right and 0.187 up.
    const drift = clamp((t - 7) / 1.2);
    const [sx, sy, d] = [lerp(0.42, 0.12, drift), lerp(0.32, 0.36, drift), 0.55];
    return V3.add(eye, V3.add(V3.mul(forward, d), V3.add(V3.mul(right, sx * d), V3.mul(up, sy * d))));
  }
  if (t < enters) return V3.lerp(from, V3.add(SLOT, [0, 0.04, 0.02]), (t - at) / 0.14);
  // Starts at 0 where the flight ended, so there is no jump, and stays at 1 from 8.6 on, with the
  // coin a little below and behind SLOT.
  const k = clamp((t - enters) / 0.13);
  return V3.add(SLOT, [0, 0.04 - 0.05 * k, 0.02 - 0.04 * k]);
}

export function coinM(t: number): Matrix {
  const flies = t < coinLands.at;
  // Close to the lens it is drawn at twice its final size, then smaller in two steps. The steps
  // fall on the same times as those of coinAt.
  const size = flies ? 3.2 : t < coinLands.in ? 2.2 : 1.6;
  const [yaw, roll, flip] = flies ? [0.6, 0, COIN_FLIP(t)] : [0, -0.48, Math.PI / 2];
  return M4.chain(M4.translate(...coinAt(t)), M4.rotY(yaw), M4.rotZ(roll), M4.rotY(flip), M4.scale(size));
}

// ── The dictionary ──

export const WISTEL_T = TABLES.wistel.p;
const thrownAt = 35.62;

export function dictM(t: number): Matrix {
  // WISTEL_T holds x and z only, so its second number goes into the third place here.
  const b: V = [WISTEL_T[0] - 0.24, 0.83, WISTEL_T[1] - 0.02];
  // The clamp keeps the dictionary still before the throw and leaves it hanging where it is after
  // 0.2 seconds. Halfway, at 35.72, it has moved by [-0.025, 0.175, 0.35]; meanwhile its turn goes
  // from 0.25 to 0 and its tilt from -0.35 to -1.35.
  const k = clamp((t - thrownAt) / 0.2);
  return M4.chain(
    M4.translate(...V3.add(b, [-0.05 * k, 0.35 * k, 0.7 * k])),
    M4.rotY(0.25 * (1 - k)),
    M4.rotX(-0.35 - k),
  );
}

// ── 13: what he always said ──

const beat = 60 / 128;
/** When the record begins to play, and when it ends. */
export const record = { from: 40, to: 55, beat };
/**
 * Beats since the record began, below 0 before that. From 40 to 55 there are 15 / 0.46875 = 32 of
 * them. The 128 in beat is also the bpm of own in music.ts; if only one is changed, he plays out
 * of time.
 */
const beatsAt = (t: number): number => (t - record.from) / beat;

export const guitarM = M4.chain(M4.translate(2.62, 1.48, -3.1), M4.rotY(0.6), M4.rotZ(0.62));
/**
 * Takes a point in the guitar's own measure to its place in the set, so both hands go along if
 * guitarM is changed.
 */
const onGuitar = (x: number, y: number, z = 0.05) => M4.point(guitarM, [x, y, z]);

/**
 * Here free says where his right hand is: 0 on the neck, 1 up at the ceiling. The key at 49.4
 * repeats the 0 so that the arm waits until then and goes up within half a second.
 */
const S13_FACE = byField<{ nk: Point; sp: Point; eyes: string; mouth: string; free: number; x: number }>([
  [44, { nk: [0.75, 0, 0], sp: [0.4, 0.1, 0], eyes: 'closed', mouth: 'flat', free: 0, x: 2.24 }],
  [45.5, { nk: [0.7, 0.1, 0.1], sp: [0.4, 0.1, 0], eyes: 'closed' }],
  [46, { nk: [0.6, -0.1, 0.14], sp: [0.34, 0, 0.04], eyes: 'dream', mouth: 'smile' }],
  [47.5, { nk: [0.72, -0.1, 0.2], eyes: 'dream', x: 2.18 }],
  [48, { nk: [0.42, 0.1, -0.2], sp: [0.2, 0.06, -0.1], eyes: 'joy', mouth: 'grin' }],
  [49.4, { nk: [0.5, 0.16, -0.24], eyes: 'joy', free: 0, x: 2.26 }],
  [49.9, { nk: [0.66, -0.16, 0.1], sp: [0.4, -0.1, 0], free: 1, eyes: 'half', mouth: 'smirk' }],
  [51.5, { nk: [0.76, -0.24, 0.12], free: 1, eyes: 'half', mouth: 'smirk' }],
  [52, { nk: [0.7, 0, 0], sp: [0.44, 0.06, 0], free: 0, eyes: 'squint', mouth: 'teeth' }],
  [53.6, { nk: [0.84, 0.06, -0.12], sp: [0.5, 0.06, 0], eyes: 'squint', mouth: 'teeth' }],
  [54.1, { nk: [0.5, -0.06, 0], sp: [0.22, 0, 0], free: 1, eyes: 'joy', mouth: 'grin' }],
  [55, { nk: [0.56, -0.06, 0], free: 1, eyes: 'joy', mouth: 'grin', x: 2.24 }],
]);

/** He plays with the wrong hand, and nobody minds: the jukebox does not either. */
function S13_ODDRICK(t: number): Keys {
  const { nk, sp, free, x, ...face } = S13_FACE(t);
  const beats = beatsAt(t);
  // Is 0 on every beat and 1 halfway between two; the power below 1 makes it leave 0 faster and
  // stay high longer. At its height it lowers him by 0.035.
  const nod = Math.abs(Math.sin(beats * Math.PI)) ** 0.7;
  const strum = Math.sin(beats * 2 * Math.PI);
  // The floor holds the hand at one fret for two beats and then moves it at once: 0.66 along the
  // neck at first, about 0.729 for the next two.
  const neck = onGuitar(-0.02, 0.66 + 0.08 * Math.sin(Math.floor(beats / 2) * 2.1), -0.02);
  // One arm up to the ceiling, where the stars are.
  const up = [x - 0.42, 2.98 + 0.03 * nod, -2.86];
  return {
    x,
    z: -3.02,
    yaw: 0.05,
    h: 1.84 - 0.035 * nod,
    sp: V3.add(sp, [0.06 * nod, 0, 0.03 * Math.sin((beats * Math.PI) / 2)]),
    nk: V3.add(nk, [0.16 * nod, 0, 0]),
    ...face,
    hRw: V3.lerp(neck, up, free),
    eR: [-1, -0.1, 0.35],
    handR: free > 0.5 ? 'point' : 'hold',
    hLw: V3.add(onGuitar(0.03, 0.26 + 0.05 * strum, 0.07), [0.02, 0.05, 0]),
    eL: [0.9, -0.1, -0.2],
    handL: 'pinch',
  };
}

/**
 * This camera stands still. The fans' hands are laid out through it, so shotGuitar must use the
 * same one, or they leave their places in the picture.
 */
const stage: Placed = { eye: [2.32, 1.08, -2.2], at: [2.02, 2.25, -2.95], fov: 52, roll: -0.1 };

/** Hands at the edge of the stage, each at its place of the picture. One of them has no lighter, and waves what it has. */
function fan(t: number, who: Who, [u, v]: readonly [number, number], late: number, held?: Held): Acted {
  // Until comes grows, the hands are pushed out of the picture by up to 0.7 of v. With a late of
  // 0.7 they rise between 46.3 and 47.5, and late also shifts the wave by as many beats, so two
  // fans do not move as one.
  const comes = rise(t, 45.6 + late, 46.8 + late);
  const wave = Math.sin(((beatsAt(t) + late) * Math.PI) / 2);
  const place = (aside: number, lower: number) =>
    beforeLens(stage, u + aside + 0.025 * wave, v + lower + 0.7 * (1 - comes) - 0.02 * Math.abs(wave), 0.92).at;
  const [left, right] = [place(-0.06, 0.05), place(0.06, 0)];
  // The body is built from the hands, not the other way round: it stands midway between them, and
  // its height is taken from the left one.
  const [x, z] = [(left[0] + right[0]) / 2, (left[2] + right[2]) / 2];
  const pose = body(who, {
    x,
    z: z + 0.1,
    yaw: Math.PI,
    h: left[1] - 0.9,
    hLw: left,
    hRw: right,
    eL: [1, -0.6, 0],
    eR: [-1, -0.6, 0],
    handL: 'spread',
    handR: held ? 'hold' : 'spread',
  });
  return { who, pose, ...(held && { held: [held] }) };
}

export function shotGuitar(t: number): Frame {
  const keys = S13_ODDRICK(t);
  const { x, z } = keys;
  // The four points come after body, so they replace whatever it worked out for them. They move
  // with his x and z but not with h, which leaves the feet at 1.04 while he nods.
  const pose = {
    ...body('oddrick', keys),
    fLw: [x + 0.08, 1.04, z + 0.02],
    fRw: [x - 0.1, 1.04, z - 0.02],
    kLw: [x + 0.2, 1.6, z + 1],
    kRw: [x - 0.2, 1.6, z + 1],
  };
  return {
    camera: stage,
    light: { base: 'haze', points: [{ pos: [2.4, 2.8, -1.8], color: [0.8, 0.7, 0.45] }] },
    cast: [
      { who: 'oddrick', pose },
      fan(t, 'vesmi', [0.13, 0.84], 0),
      fan(t, 'fandro', [0.33, 0.9], 0.7, { kind: 'tube', off: [0, -0.12, 0.02], rx: Math.PI }),
    ],
    props: [{ kind: 'guitar', m: guitarM }],
    glows: [{ p: [1.4, 2.9, -2.4], s: 2.5, a: 0.2, col: [0.95, 0.85, 0.5] }],
    roomTint: [0.6, 0.58, 0.5],
    jukeLit: 1,
    soft: 0.5,
    dust: { a: 0.55, depth: 2 },
  };
}
