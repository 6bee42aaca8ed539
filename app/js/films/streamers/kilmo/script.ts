// From a time to what is seen: what all shots share, and those at the stove and on the telephone.
import { hold, type Placed } from '#kits/films/cameras.ts';
import { ease, lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { between, type Key } from '#kits/films/tracks.ts';
import { axesOf, type Camera, project as projectOn } from '#lib/gpu/camera.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import {
  type ArmLook,
  cupPlace,
  type HandGrip,
  type HandOptions,
  type HandRig,
  handFromScreen,
  type ScreenSample,
  type Side,
} from './hands.ts';
import { jarKinds } from './props.ts';
import {
  ASPECT,
  type Chunk,
  type HeldProp,
  type Layer,
  PORTRAIT,
  type Puff,
  type SetName,
  type Stage,
  type StageCamera,
  type Vessel,
} from './stage.ts';
import { Track } from './track.ts';

type Point = readonly number[];
/**
 * A shot gets the moment and nothing else, and gives back the whole stage for it. The shots below
 * work out their poses from t, from keys and from tracks, and keep no count of frames, so a new
 * one should not lean on the call before it.
 */
export type Shot = (t: number) => Stage;

// ── Light and cameras ──

export const ENVS = {
  stove: {
    sunDir: [-0.35, -0.8, -0.45],
    sunColor: [0.62, 0.58, 0.52],
    ambTop: [0.62, 0.64, 0.68],
    ambBottom: [0.42, 0.4, 0.4],
    clear: [0.1, 0.1, 0.12],
  },
  table: {
    sunDir: [0.35, -0.85, -0.35],
    sunColor: [0.66, 0.56, 0.42],
    ambTop: [0.62, 0.57, 0.52],
    ambBottom: [0.44, 0.4, 0.4],
    clear: [0.12, 0.1, 0.1],
  },
  phone: {
    sunDir: [0.5, -0.7, -0.5],
    sunColor: [0.7, 0.64, 0.52],
    ambTop: [0.6, 0.57, 0.52],
    ambBottom: [0.46, 0.42, 0.38],
    clear: [0.14, 0.12, 0.1],
  },
  micro: {
    sunDir: [0.1, -0.75, -0.65],
    sunColor: [0.5, 0.46, 0.36],
    ambTop: [0.6, 0.58, 0.5],
    ambBottom: [0.46, 0.42, 0.36],
    clear: [0.1, 0.1, 0.1],
  },
  /** His room, in the light of his tree. */
  room: {
    sunDir: [0.3, -0.55, -0.78],
    sunColor: [0.46, 0.42, 0.42],
    ambTop: [0.5, 0.53, 0.66],
    ambBottom: [0.36, 0.34, 0.42],
    points: [
      { pos: [-1.0, 1.1, 1.2], color: [0.3, 0.5, 1], fall: 0.9 },
      { pos: [0.6, 1.7, 2.6], color: [0.62, 0.5, 0.4], fall: 0.6 },
    ],
    clear: [0.08, 0.08, 0.12],
  },
  /** The same room on the other side of the wall. */
  home: {
    sunDir: [-0.3, -0.75, -0.58],
    sunColor: [0.58, 0.48, 0.36],
    ambTop: [0.58, 0.53, 0.48],
    ambBottom: [0.4, 0.36, 0.36],
    points: [{ pos: [-0.4, 1.8, 0.2], color: [0.5, 0.38, 0.24], fall: 0.5 }],
    clear: [0.1, 0.08, 0.08],
  },
} satisfies Record<string, Lighting>;

/**
 * Both places share x = 0.12, so the look runs straight in depth without a turn to the side.
 */
export const STOVE_CAM: Placed = hold([0.12, 0.76, 0.58], [0.12, 0, -0.035], 27.5);
/**
 * These carry their own aspect, which shake hands on; without it the portrait picture would lose
 * its shape on the way to the stage.
 */
export const PHONE_CAMS = {
  b: { ...hold([0.02, 0.42, 0.3], [0.0, 0.05, -0.03], 46), aspect: PORTRAIT },
  c: { ...hold([0.01, 0.46, 0.55], [-0.01, 0.08, -0.03], 35), aspect: PORTRAIT },
};
/** Where the lamp mirrors itself in the glass. */
const REFL = [
  [0.16, -0.18, 0.3, 0.2, 0.4],
  [0.16, 0.2, 0.22, 0.12, 0.5],
] as const;

/** A camera that somebody holds. */
export function shake(cam: StageCamera, t: number, amp: number, seed = 1): StageCamera {
  // The first value sways sideways, the second up and down. The eye takes a fifth of the sideways
  // part and the target all of it, so the view swings more than it slides: 0.006 at the target is
  // 0.0012 at the eye. Up and down, just the target moves.
  const w = K.wobble(t, amp, seed);
  const { right, up } = axesOf(cam);
  return {
    eye: V3.add(cam.eye, V3.mul(right, 0.2 * w[0])),
    at: V3.add(cam.at, V3.add(V3.mul(right, w[0]), V3.mul(up, w[1]))),
    fov: cam.fov,
    ...(cam.up && { up: cam.up }),
    ...(cam.aspect && { aspect: cam.aspect }),
  };
}
/** Where a place of the world is seen. */
export const project = (cam: Camera, p: Point): readonly [number, number] => {
  // The picture is measured with the film's ASPECT here, whatever aspect the camera carries.
  const [x, y] = projectOn(cam, p, ASPECT);
  return [x, y];
};

/** Between keys; words change half way, and what only one side knows holds at once. */
export function keyed<T extends object>(list: readonly Key<T>[]): (t: number) => T {
  const track = between(list, { missing: 'own', wordsAt: 0.5 });
  // The spread makes a new object for each call, so a caller may change its top level without
  // touching what the track gave back.
  return (t) => ({ ...track(t) });
}

// ── Hands ──

const skin = 0xe6ac8a;
/** He comes better protected to each dish, and gives up before the last one. */
export function armLook(set: SetName, t: number): ArmLook {
  // The set is asked before the time, so on the telephone the arm stays bare at any t.
  if (set === 'phone') return { sleeve: 'none', tint: 0xedbca8, tattoo: true };
  // The first test that holds wins, so the limits must keep rising. At t = 130 the tests for 88
  // and 125 fail and the one for 160 gives the mitten; from 160 the gloves are back until 402, and
  // then the jumper.
  const sleeve = t < 88 ? 'jumper' : t < 125 ? 'gloves' : t < 160 ? 'mitten' : t < 402 ? 'gloves' : 'jumper';
  return { sleeve, tint: skin };
}

/**
 * box and sp are for tracked alone, which takes them out before the rest goes on to
 * handFromScreen.
 */
export interface TrackedOptions extends HandOptions {
  /** Left, top, right and bottom: only a hand in here is meant. */
  box?: readonly [number, number, number, number];
  /**
   * Fields that win over the tracked ones, for a grip or depth the track has wrong or lacks.
   */
  sp?: Partial<ScreenSample>;
}
/**
 * off takes the hand away. track borrows the tip from the recorded hand, while the other fields
 * still come from the keys.
 */
type Keys = (t: number) => Partial<ScreenSample> & { off?: boolean; track?: boolean };

/**
 * Gives null where there is no recorded hand at t, where its tip lies below gone, or where it lies
 * outside the box. Callers must be ready for that, mostly by way of present. As gone is declared
 * further down, this must not be called while the module is still loading.
 */
export function tracked(
  shot: string,
  side: Side,
  t: number,
  cam: StageCamera,
  o: TrackedOptions,
  look: ArmLook,
): HandRig | null {
  const sample = Track.hand(shot, side, t);
  if (!sample || sample.tip[1] > gone) return null;
  const { box, sp, ...options } = o;
  const [x, y] = sample.tip;
  // A tip exactly on the edge still counts as inside. The second number grows downwards, which is
  // why the top is the smaller one.
  if (box && (x < box[0] || x > box[2] || y < box[1] || y > box[3])) return null;
  return handFromScreen(cam, side, { ...sample, ...sp }, options, look);
}

/**
 * Without keys this is tracked. With keys tracked is not called, so neither gone nor the box
 * removes a hand there; off does.
 */
export function hand(
  shot: string,
  side: Side,
  t: number,
  cam: StageCamera,
  o: TrackedOptions,
  look: ArmLook,
  keys?: Keys,
): HandRig | null {
  if (!keys) return tracked(shot, side, t, cam, o, look);
  const { off, track, ...own } = keys(t);
  if (off) return null;
  const sample = track ? Track.hand(shot, side, t) : null;
  // The order of the spreads matters: the keys win over the recorded sample, and the recorded tip
  // wins over both.
  if (sample) return handFromScreen(cam, side, { ...sample, ...own, tip: sample.tip }, o, look);
  // Also reached when track was asked for but nothing is recorded at t. Then the keys must bring
  // both tip and ent, or there is no hand.
  return own.tip && own.ent ? handFromScreen(cam, side, own as ScreenSample, o, look) : null;
}
/**
 * Takes null and false, so that a shot can write its conditions straight into the list; the order
 * of the others stays.
 */
export const present = (...hands: readonly (HandRig | null | false)[]): HandRig[] =>
  hands.filter((each): each is HandRig => !!each);
/** So far below the picture nothing of a hand is seen. */
const gone = 1.3;

// ── The stove ──

const oil: Layer = { tex: 'oil', y: 0.0052, r: 0.1, alpha: 0.5 };
/** Eight pieces, each from its forkful on. */
const falls = [47.7, 49.6, 51.5, 53.4, 55.3, 57, 57.2, 57.4];

/** What lies in the frying pan: pieces, then sauce, then both, and they go round while somebody stirs. */
export function fryState(t: number): Vessel {
  // A sum of stirring that grows during three spells and rests in between, so the pieces stop
  // where they are and do not turn back. The spells from 61.6 and 68 count half. After 81.5 it
  // stays at 1.1 × (4.4 + 1.4 + 2.5) = 9.13.
  const stirred = 1.1 * (clamp(t - 77.1, 0, 4.4) + 0.5 * clamp(t - 61.6, 0, 2.8) + 0.5 * clamp(t - 68, 0, 5));
  const chunks = falls.flatMap((at, i): Chunk[] => {
    if (t < at) return [];
    // The factor is 0.8, 0.9 or 1 by the number of the piece, so they drift apart and do not turn
    // like one plate.
    const a = i * 2.4 + stirred * (0.8 + 0.1 * (i % 3));
    // A fixed distance for each piece, from 0.026 to below 0.078, which keeps it well inside the
    // oil of radius 0.1. Piece 1 lies at 0.026 + 0.052 × 0.37 = 0.045.
    const far = 0.026 + 0.052 * ((i * 0.37) % 1);
    // It comes down five centimetres in 0.22 seconds. The trembling after that uses the absolute
    // value, so it lifts a piece and does not press it into the pan.
    const drop = 0.05 * (1 - ease((t - at) / 0.22)) + 0.0012 * Math.abs(Math.sin(t * 11 + i));
    return [{ i, p: [far * Math.sin(a), 0.012 + drop, far * Math.cos(a)], yaw: a * 1.3, s: 1.1 }];
  });
  const sauce = ease((t - 59.8) / 14);
  const layers: Layer[] = [oil];
  // The test is needed because the radius starts at 0.028, not at nothing: without it a spot of
  // sauce would lie there before 59.8. The power 0.6 lets it run out fast at first and slower
  // later.
  if (sauce > 0)
    layers.push({
      tex: 'sauce',
      y: 0.0075 + 0.004 * sauce,
      r: 0.028 + 0.07 * sauce ** 0.6,
      alpha: 0.96,
      scroll: [0.01 * Math.sin(t * 2 + stirred), 0.02 * stirred],
    });
  // The bubbles lie at 0.0125, above the sauce even at its highest, 0.0075 + 0.004 = 0.0115.
  if (t > 46.5)
    layers.push({
      tex: 'bubbles',
      y: 0.0125,
      r: 0.096,
      alpha: 0.12 + 0.1 * sauce,
      add: true,
      scroll: [0.13 * t, 0.09 * t],
    });
  return { layers, chunks };
}

/** Water, which boils, and broth, which it becomes. */
export function sauceState(t: number, set: SetName): Vessel {
  // No layers means an empty pot, not a missing one; it is still drawn.
  if (set !== 'stove' || t < 89.1) return { layers: [] };
  const layers: Layer[] = [];
  if (t < 115) {
    layers.push(
      { tex: 'water', y: 0.05, r: 0.094, alpha: 1, scroll: [0.02 * Math.sin(0.7 * t), 0.03 * t] },
      { tex: 'bubbles', y: 0.0505, r: 0.094, alpha: 0.3, add: true, scroll: [0.11 * t, -0.07 * t] },
    );
  }
  // Broth comes in from 113 to 118, two seconds before the water goes, and lies a little higher so
  // that it covers water and bubbles. At 114 its alpha is 0.2.
  const alpha = clamp((t - 113) / 5);
  if (alpha > 0) layers.push({ tex: 'broth', y: 0.052, r: 0.095, alpha, scroll: [0.01 * t, 0] });
  return { layers };
}

/** Puffs that rise a quarter of a metre, grow and fade. */
export function steamOver(center: Point, t: number, n: number, k = 0.25): Puff[] {
  return Array.from({ length: n }, (_, i) => {
    // Puffs start evenly spaced in one round of about 2.9 seconds: with five of them, each is a
    // fifth of a round ahead of the one before.
    const ph = K.frac(0.35 * t + i / n);
    const away: V = [0.05 * Math.sin(2.1 * i + 0.6 * t), 0.25 * ph, 0.05 * Math.cos(1.7 * i)];
    // The sine is zero at both ends of the round, so nobody sees a puff jump from the top back to
    // the bottom. With k = 0.25 a puff half way up has the size 0.23 and the alpha 0.055. The
    // argument k is a strength, the field k a size.
    return { p: V3.add(center, away), k: 0.12 + 0.22 * ph, a: k * 0.22 * Math.sin(Math.PI * ph) };
  });
}

/**
 * extra comes last and replaces whole fields, it does not merge into them: a fry given here takes
 * the place of all of fryState.
 */
export function stoveBase(t: number, extra: Partial<Stage> = {}): Stage {
  return {
    t,
    set: 'stove',
    env: ENVS.stove,
    camera: STOVE_CAM,
    refl: REFL,
    fry: fryState(t),
    sauce: sauceState(t, 'stove'),
    hands: [],
    gain: [1.0, 1.0, 1.04],
    grain: 0.03,
    ...extra,
  };
}

export const shotH1: Shot = (t) => {
  const base = stoveBase(t, { overlay: t < 26.133 ? null : 'store' });
  if (t < 27.75 || t >= 31.6) return base;
  // Two ramps multiplied: in from 27.75 to 28.15, full until 31.2, out by 31.6. At both ends the
  // tip is at 1.1, past the right edge, so the hand can come and go unseen.
  const k = ease((t - 27.75) / 0.4) * (1 - ease((t - 31.2) / 0.4));
  const sample: ScreenSample = {
    tip: [lerp(1.1, 0.8, k), lerp(0.95, 0.42, k)],
    ent: [0.98, 1.2],
    depth: 0.36,
    grip: 'cup',
    pitch: 0.15,
    yaw: -0.25,
    roll: 1.5,
    shows: true,
    props: [{ kind: 'can', label: 'canNatural', turn: 0.3 * Math.sin(t * 1.6) }],
  };
  return { ...base, hands: [handFromScreen(base.camera, 'R', sample, { y: 0.1 }, armLook('stove', t))] };
};

/** The can as it is when its lid has gone. */
export const OPEN_CAN: HeldProp & { pieces: readonly Chunk[] } = {
  kind: 'can',
  label: 'canNatural',
  open: true,
  pieces: [
    { i: 0, p: [-0.014, 0.001, -0.004], s: 0.9 },
    { i: 1, p: [0.008, 0.003, 0.014], yaw: 0.3, s: 1.15 },
    { i: 3, p: [0.004, 0.002, -0.02], yaw: 2, s: 0.8 },
  ],
};

/**
 * Between 41.3 and 42.6 the tip rests at 1.25, below the picture. That gap hides the change from
 * the left hand to the right one, so keys that are moved must keep it around 42.6.
 */
const showsCan = keyed<Pick<ScreenSample, 'tip' | 'ent' | 'depth'>>([
  [37.97, { tip: [0.4, 0.72], ent: [0.2, 1.15], depth: 0.5 }],
  [39.4, { tip: [0.34, 0.62], ent: [0.15, 1.15], depth: 0.56 }],
  [40.6, { tip: [0.3, 0.82], ent: [0.1, 1.15], depth: 0.62 }],
  [41.3, { tip: [0.2, 1.25], ent: [0.1, 1.4], depth: 0.7 }],
  [42.6, { tip: [0.25, 1.25], ent: [0.3, 1.4], depth: 0.7 }],
  [43.3, { tip: [0.42, 0.66], ent: [0.4, 1.15], depth: 0.5 }],
  [44.5, { tip: [0.4, 0.62], ent: [0.4, 1.15], depth: 0.5 }],
  [45.2, { tip: [0.35, 1.3], ent: [0.35, 1.45], depth: 0.7 }],
]);
export const shotH2: Shot = (t) => {
  const base = stoveBase(t);
  const at = showsCan(t);
  // Below this height the hand is left out altogether.
  if (at.tip[1]! >= 1.15) return base;
  const sample: ScreenSample = { ...at, grip: 'cup', pitch: 0.2, roll: 1.25, props: [OPEN_CAN] };
  const side = t < 42.6 ? 'L' : 'R';
  return { ...base, hands: [handFromScreen(base.camera, side, sample, { y: 0.1 }, armLook('stove', t))] };
};

/** Whether a piece hangs on the fork: from the can until it falls. */
const forked = (t: number) => falls.slice(0, 6).some((at) => t > at - 0.75 && t < at);
export const shotH3: Shot = (t) => {
  const base = stoveBase(t);
  const look = armLook('stove', t);
  const { pieces } = OPEN_CAN;
  // The level sinks by 0.06 a second from 0.78 at 46.5 and stops at 0.2 shortly after 56.
  const can: HeldProp = {
    ...OPEN_CAN,
    fill: Math.max(0.2, 0.78 - 0.06 * (t - 46.5)),
    pieces: t < 55 ? pieces.slice(0, 2) : [],
  };
  // The fork is loaded for 0.75 seconds before each of the first six falls, from 46.95 to 47.7 for
  // the first. The last two pieces drop without it.
  const fork: HeldProp = { kind: 'fork', ...(forked(t) && { load: 'chunk' as const }) };
  return {
    ...base,
    hands: present(
      tracked('h3', 'L', t, base.camera, { y: 0.1, grip: 'cup', pitch: 0.15, roll: 1.35, props: [can] }, look),
      tracked('h3', 'R', t, base.camera, { y: 0.085, grip: 'pinch', pitch: 0.2, toolEnd: 0.04, props: [fork] }, look),
    ),
  };
};

export const shotH4: Shot = (t) => {
  const base = stoveBase(t);
  const look = armLook('stove', t);
  // Rises from 59 to 60.5, holds, and goes back from 74.3 to 75.1. It tilts the jar through roll
  // and decides about the stream.
  const pour = clamp((t - 59) / 1.5) * (1 - clamp((t - 74.3) / 0.8));
  // The jar goes from full at 59 to its floor of 0.15 at 59 + 0.85 × 18 = 74.3, just when the
  // pouring begins to end.
  const jar: HeldProp = {
    kind: 'jar',
    label: 'jarSauce',
    lid: false,
    fill: Math.max(0.15, 1 - (t - 59) / 18),
    turn: 0.4,
    grab: 0.35,
  };
  const left = tracked(
    'h4',
    'L',
    t,
    base.camera,
    { y: 0.16, grip: 'cup', pitch: 0.1, roll: 1.4 - 1.15 * pour, props: [jar] },
    look,
  );
  const fork: HeldProp = { kind: 'fork' };
  const right = tracked(
    'h4',
    'R',
    t,
    base.camera,
    { y: 0.085, grip: 'pinch', pitch: 0.2, toolEnd: 0.012, props: [fork] },
    look,
  );
  // The stream runs from about 59.9 to 74.6, while the jar leans far enough. It needs the hand as
  // well, since it starts at the jar in it.
  const things = left && pour > 0.6 ? [pouring(left, jar, 0.012)] : [];
  return { ...base, hands: present(left, right), things };
};
/** What runs out of a jar in a hand down to a height. */
function pouring(rig: HandRig, { turn = 0, grab }: HeldProp, down: number): NonNullable<Stage['things']>[number] {
  const [radius, height] = jarKinds.jar;
  // The same radius, height, turn and grab as when the jar is drawn, or the stream would start
  // beside its rim.
  const jar = cupPlace(rig, radius, height, turn, grab);
  const [low, high] = [0, height].map((y) => M4.point(jar, [0, y, 0])) as [V, V];
  // Over the lowest point of the rim.
  const lean = V3.norm([high[0] - low[0], 0, high[2] - low[2]]);
  const from = V3.add(high, V3.mul(lean, radius * 0.45));
  // The stream mesh is one unit long and hangs down from its origin, so the scale is its length.
  // The lower limit of 0.01 keeps it from turning over when the rim sinks below the target height.
  return {
    mesh: 'stream',
    M: M4.chain(M4.translate(...from), M4.scale(1, Math.max(0.01, from[1] - down), 1)),
    tint: [0.6, 0.16, 0.08],
  };
}

/** A tip that circles. */
const stirKeys =
  (centre: Point, radii: Point, rate: number, start: number) =>
  (t: number): [number, number] => {
    // Turns a second are rate × 0.62: for 1.6 that is 0.992, nearly one.
    const a = 2 * Math.PI * rate * 0.62 * (t - start);
    return [centre[0]! + radii[0]! * Math.cos(a), centre[1]! + radii[1]! * Math.sin(a)];
  };
/**
 * Starts at 77.1, when fryState begins to count stirring in full, so spatula and pieces set off
 * together.
 */
const stirs = stirKeys([0.42, 0.86], [0.05, 0.05], 1.6, 77.1);
export const shotH5: Shot = (t) => {
  const base = stoveBase(t);
  // A recorded hand of either side lends its tip, which is mixed half and half with the circle;
  // the arm drawn is the right one in both cases.
  const seen = Track.hand('h5', 'R', t) ?? Track.hand('h5', 'L', t);
  const tip = stirs(t);
  const sample: ScreenSample = {
    tip: seen ? K.lerp(tip, seen.tip, 0.5) : tip,
    ent: [0.56, 1.15],
    grip: 'hold',
    props: [{ kind: 'spatula' }],
  };
  const rig = handFromScreen(base.camera, 'R', sample, { y: 0.09, toolEnd: 0.012 }, armLook('stove', t));
  return { ...base, hands: [rig], steam: steamOver([0, 0.06, 0], t, 5, 0.22) };
};

export const shotSpoonStove =
  (shot: string, kind: 'spoon' | 'fork', grip: HandGrip): Shot =>
  (t) => {
    const base = stoveBase(t);
    const look = armLook('stove', t);
    const props = [{ kind }] as const;
    const options = { y: 0.13, grip, pitch: 0.12, props, toolEnd: 0.05 };
    // Used where the track has no hand, so that the pot is stirred without a gap. One round takes
    // about 2.1 seconds.
    const circling: ScreenSample = {
      tip: [0.35 + 0.05 * Math.sin(3 * t), 0.78 + 0.04 * Math.cos(3 * t)],
      ent: [0.45, 1.15],
    };
    return {
      ...base,
      hands: [
        tracked(shot, 'R', t, base.camera, options, look) ??
          handFromScreen(base.camera, 'R', circling, { ...options, toolEnd: 0.015 }, look),
      ],
      steam: steamOver([0.32, 0.12, 0.01], t, 5, 0.18),
    };
  };

export const shotH10: Shot = (t) => {
  const a = 4.2 * (t - 120.37);
  // The frying pan is hidden, and the saucepan stays with its state for t.
  const base = stoveBase(t, { fry: { hide: true } });
  const sample: ScreenSample = {
    tip: [0.95 + 0.02 * Math.cos(a), 0.6 + 0.04 * Math.sin(a)],
    ent: [1.12, 0.95],
    grip: 'hold',
    roll: 0.4,
    elbow: [0.85, 0.3, 0.3],
    props: [{ kind: 'spatula' }],
  };
  const rig = handFromScreen(base.camera, 'R', sample, { y: 0.17, toolEnd: 0.045 }, armLook('stove', t));
  return { ...base, hands: [rig], steam: steamOver([0.32, 0.12, 0.01], t, 6, 0.25) };
};

// ── His instructions, taken with a telephone ──

export function phoneBase(t: number, cam: StageCamera, layers: readonly Layer[]): Stage {
  const stands = (x: number, z: number) => ({
    kind: 'jarDromik' as const,
    label: 'jarSauce' as const,
    M: M4.translate(x, 0, z),
  });
  // The camera in the stage is the shaken one. Hands must be placed with that camera and not with
  // cam, or they would slide against the picture.
  return {
    t,
    set: 'phone',
    env: ENVS.phone,
    portrait: true,
    camera: shake(cam, t, 0.006, 4),
    potM: M4.ident(),
    potLayers: layers,
    jars: [stands(-0.12, -0.22), stands(-0.03, -0.24)],
    mug: M4.translate(0.07, 0, -0.23),
    hands: [],
    gain: [1.04, 1.0, 0.96],
  };
}
const potBroth = (t: number): Layer[] => [{ tex: 'broth', y: 0.08, r: 0.096, alpha: 1, scroll: [0.01 * t, 0] }];
const potSpoon = (cam: StageCamera, t: number, tip: readonly [number, number]): HandRig =>
  handFromScreen(
    cam,
    'R',
    { tip, ent: [0.9, 1.15], grip: 'pinch', pitch: 0.2, props: [{ kind: 'spoon' }] },
    { y: 0.16, toolEnd: 0.075 },
    { ...armLook('phone', t) },
  );

export const shotPhoneB: Shot = (t) => {
  const a = 3.0 * (t - 83.8);
  const base = phoneBase(t, PHONE_CAMS.b, potBroth(t));
  const spoon = potSpoon(base.camera, t, [0.62 + 0.05 * Math.cos(a), 0.6 + 0.04 * Math.sin(a)]);
  return { ...base, hands: [spoon], steam: steamOver([0, 0.1, 0], t, 5, 0.25) };
};
export const shotPhoneC: Shot = (t) => {
  const base = phoneBase(t, PHONE_CAMS.c, potBroth(t));
  const steam = steamOver([0, 0.1, 0], t, 5, 0.25);
  // The latest span is tested first: stirring from 344.7, steam alone from 341.65, and before that
  // something held up to the lens.
  if (t >= 344.7) {
    const a = 3.2 * (t - 344.7);
    return { ...base, steam, hands: [potSpoon(base.camera, t, [0.6 + 0.05 * Math.cos(a), 0.62 + 0.04 * Math.sin(a)])] };
  }
  if (t >= 341.65) return { ...base, steam };
  // For half a second something else is in this hand. Nobody has seen it, and everybody wants one.
  const isHidden = t >= 339.7 && t < 340.2;
  // Only the thing changes; the pose below is shared, so the hand does not jump at the swap.
  const held: HeldProp = isHidden
    ? { kind: 'can', label: 'canDromik' }
    : { kind: 'jar', jarKind: 'pickles', label: 'jarPickles' };
  const sample: ScreenSample = {
    tip: [0.6, 0.38 + 0.03 * Math.sin(18 * t)],
    ent: [0.85, 1.1],
    grip: 'cup',
    depth: 0.55,
    pitch: -0.1,
    roll: 1.5,
    shows: true,
    props: [held],
  };
  return { ...base, hands: [handFromScreen(base.camera, 'R', sample, { y: 0.15 }, armLook('phone', t))] };
};
