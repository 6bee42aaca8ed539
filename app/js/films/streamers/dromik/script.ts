// What he does, what the cameras see of it, and what disappears meanwhile.
import { feelingAt } from '#kits/films/acting/actor.ts';
import { ease, lerp, rise, within } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { motionAt, ZevvoMotion } from '#kits/films/motion.ts';
import type { FaceName } from '#kits/films/person/moods.ts';
import type { Acting, Grip } from '#kits/films/person/person.ts';
import { applyMotion, type Pose } from '#kits/films/rig.ts';
import { hash, type Key, pulse, span, swing, takeOf } from '#kits/films/tracks.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Worn } from '../kit/blogger/dromik.ts';
import { TOP } from '../kit/blogger/room.ts';
import type { GooseState } from './goose.ts';
import { DURATION, VOICE } from './lines.ts';

/**
 * Passed on, so that whoever draws the film finds the length beside stage.
 */
export { DURATION };

// ── His body ──

export interface Body extends Pose, Worn {
  /**
   * Without a grip faceAt falls back to 'relax'.
   */
  gL?: Grip;
  gR?: Grip;
}
/**
 * Each turns the even share of the way between two keys, 0 to 1, into the share that blend uses.
 */
const easings = {
  ease,
  // Stays 0 until k is 1, so the earlier pose holds right up to the key. At t = 4, between the
  // keys 3.2 and 4.9, k is about 0.47 and gives 0.
  cut: (k: number) => Math.floor(k),
  even: (k: number) => k,
  /** Takes a run, and goes a little too far. */
  swing: (k: number) => swing(k, 0, 1),
};
/**
 * The easing belongs to the key he arrives at, not the one he leaves: keyedAt reads it from the
 * later of the two.
 */
interface TrackKey {
  t: number;
  /** How he comes to this key. */
  e: keyof typeof easings;
  /**
   * Already merged by key, so it is a whole pose and not a change to the key before.
   */
  o: Body;
}

/**
 * Pieces of a pose, to be laid over a posture in key. His left side has positive x, and the right
 * side mirrors it.
 */
const rest = { hL: [0.43, -0.2, 0.14], hR: [-0.43, -0.2, 0.14] };
const open = { hL: [0.42, 0.02, 0.4], hR: [-0.42, 0.02, 0.4], eL: [0.8, -0.6, -0.3], eR: [-0.8, -0.6, -0.3] };
/**
 * Touches the right arm only, so the left one needs rest or another piece before it.
 */
const point = { hR: [-0.34, 0.36, 0.28], eR: [-0.9, -0.5, 0], gR: 'point' as const };
/**
 * Every posture with a place of its own includes this. Elbows are thus known at both ends of a
 * blend and can glide; an elbow only the later key had would jump there at once.
 */
const relaxed = { eL: [0.6, -0.3, -0.7], eR: [-0.6, -0.3, -0.7], gL: 'relax' as const, gR: 'relax' as const };

/**
 * Feet are given in the same space as p, so they have to be moved along with x and z.
 */
const feet = (x: number, z: number) => ({ fLw: [x + 0.16, 0.09, z + 0.02], fRw: [x - 0.16, 0.09, z + 0.02] });
/**
 * With yaw 0 he looks along positive z, towards the cameras. Yaw turns fwd alone, for 0.75 to
 * about [0.68, 0, 0.73]; the feet stay unturned, and kneel puts in its own.
 */
const stand = (x: number, z: number, yaw = 0): Body => ({
  p: [x, 0.925, z],
  fwd: [Math.sin(yaw), 0, Math.cos(yaw)],
  up: [0, 1, 0],
  sp: [0, 0, 0],
  nk: [0, 0, 0],
  ...feet(x, z),
  kL: [0.25, 0, 1],
  kR: [-0.25, 0, 1],
  ...relaxed,
});
/** Legs crossed, in the middle of his bed. */
const sit: Body = {
  p: [0, TOP + 0.17, 0.42],
  fwd: [0, 0, 1],
  up: [0, 1, 0],
  sp: [0.05, 0, 0],
  nk: [0, 0, 0],
  fLw: [-0.14, TOP + 0.06, 0.82],
  fRw: [0.16, TOP + 0.07, 0.9],
  kL: [1, 0.35, 0.5],
  kR: [-1, 0.35, 0.5],
  ...relaxed,
};
/** On his back, head to the left. */
const lie: Body = {
  p: [0, TOP + 0.25, 0.52],
  fwd: [0, 1, 0],
  up: [-1, 0, 0],
  sp: [0, 0, 0],
  nk: [0.25, 0, 0],
  fLw: [0.79, TOP + 0.1, 0.37],
  fRw: [0.79, TOP + 0.1, 0.67],
  kL: [0.2, 0, 1],
  kR: [-0.2, 0, 1],
  hL: [0.36, -0.26, 0.02],
  hR: [-0.36, -0.26, 0.02],
  ...relaxed,
};
/** The edge of the blanket in both fists, under his chin. */
const tucked: Body = {
  wear: 'tee',
  sp: [0.1, 0, 0],
  hL: [0.13, 0.12, 0.3],
  hR: [-0.13, 0.12, 0.3],
  eL: [1, -0.7, -0.2],
  eR: [-1, -0.7, -0.2],
  gL: 'fist',
  gR: 'fist',
};
/** Up at the thermometer, on his knees. */
const kneel: Body = {
  ...stand(0.86, 0.62, 0.75),
  p: [0.84, TOP + 0.5, 0.52],
  fLw: [0.62, TOP + 0.07, 0.28],
  fRw: [0.42, TOP + 0.07, 0.5],
  kL: [0.2, -0.6, 1],
  kR: [-0.2, -0.6, 1],
};

/**
 * Where he stands from 4.9 on. The opening uses z = 2.3 instead, close to the first camera at
 * 3.25.
 */
const S = stand(0, 1.7);
/**
 * Later pieces win, and a list is replaced whole, not number by number. In key(9.8, 'swing', S,
 * rest, point) the legs come from S, the left hand from rest and the right one from point. The
 * merge goes into a new object, so the shared postures stay as they are.
 */
const key = (t: number, e: TrackKey['e'], ...o: Body[]): TrackKey => ({ t, e, o: Object.assign({}, ...o) });
/**
 * Times must ascend, because keyedAt searches by halves. Each 'cut' stands at the very second a
 * shot begins, so the jump of the body hides in the change of camera; move one and the other has
 * to follow.
 */
export const TRACK: readonly TrackKey[] = [
  // Before the lens.
  key(0, 'cut', stand(0.02, 2.3), { sp: [0.3, 0, 0], nk: [-0.15, 0, 0] }, rest),
  key(2.5, 'ease', stand(0.02, 2.3), { sp: [0.34, 0.05, 0], nk: [-0.2, 0, 0.05] }, rest),
  key(3.2, 'ease', stand(0.02, 2.3), { sp: [0.36, 0.1, 0], nk: [-0.2, 0, 0.08] }, rest),
  key(4.9, 'cut', S, rest),
  key(5.9, 'swing', S, open, { nk: [0, 0.06, 0.05] }),
  key(7.4, 'ease', S, open, { sp: [0, 0.12, 0] }),
  key(8.2, 'ease', S, rest, { nk: [0.05, 0, -0.05] }),
  key(9.2, 'ease', S, rest),
  key(9.8, 'swing', S, rest, point),
  key(11.1, 'ease', S, rest, point, { nk: [0.08, 0, 0.06] }),
  key(11.8, 'swing', S, { hL: [0.44, 0.12, 0.34], hR: [-0.3, 0.14, 0.4] }, { nk: [-0.05, 0.1, 0.1] }),
  key(12.8, 'cut', kneel, rest),
  key(13.6, 'ease', kneel, rest, { nk: [0.02, 0.3, 0] }),
  key(15.4, 'swing', kneel, {
    hL: [0.4, -0.1, 0.3],
    hR: [-0.12, 0.3, 0.42],
    eR: [-0.8, -0.5, 0.2],
    gR: 'point',
    nk: [0, -0.55, 0.08],
  }),
  key(17.4, 'cut', S, rest),
  key(18, 'swing', S, rest, { hR: [-0.34, 0.34, 0.3], eR: [-0.9, -0.5, 0], gR: 'spread' }),
  key(19.6, 'ease', S, rest, point),
  key(20.8, 'swing', S, { hL: [0.66, 0.16, 0.1], hR: [-0.66, 0.16, 0.1], eL: [0.6, 0.3, -0.8], eR: [-0.6, 0.3, -0.8] }),
  key(21.3, 'ease', S, {
    hL: [0.62, -0.04, 0.1],
    hR: [-0.62, -0.04, 0.1],
    eL: [0.6, 0.3, -0.8],
    eR: [-0.6, 0.3, -0.8],
  }),
  key(22.4, 'swing', S, open, { sp: [0.16, 0, 0], nk: [-0.05, 0, 0.1] }),
  key(24.8, 'ease', S, open, { sp: [0.1, 0, 0] }),
  key(25.6, 'ease', S, rest, { nk: [0.1, 0, 0], sp: [-0.04, 0, 0] }),
  key(26.6, 'cut', S, rest),
  key(27.4, 'swing', S, rest, { hR: [-0.36, 0.34, 0.28], eR: [-0.9, -0.5, 0], gR: 'victory' }),
  key(29.2, 'ease', S, open),
  key(30.6, 'ease', S, rest),
  key(34.8, 'ease', S, rest, { nk: [-0.03, 0, 0] }),
  key(36.4, 'ease', S, rest, { nk: [0.06, 0, 0] }),
  key(38.9, 'ease', S, { hL: [0.42, -0.08, 0.24], hR: [-0.42, -0.08, 0.24], gL: 'fist', gR: 'fist' }),
  key(39.7, 'swing', S, {
    hL: [0.56, 0.5, 0.1],
    hR: [-0.56, 0.5, 0.1],
    eL: [1, 0, -0.3],
    eR: [-1, 0, -0.3],
    gL: 'fist',
    gR: 'fist',
    nk: [-0.15, 0, 0],
  }),
  key(41.2, 'ease', S, rest, { nk: [0.12, 0.1, 0] }),
  key(42.2, 'cut', kneel, rest, { nk: [0, 0.3, 0] }),
  key(43.4, 'ease', kneel, { hLw: [1.16, 1.3, 0.42], hR: [-0.26, 0.02, 0.42], nk: [0.06, 0.4, -0.1] }),
  key(44, 'ease', kneel, { hLw: [1.26, 1.4, 0.12], hR: [-0.3, 0, 0.4], gL: 'hold', nk: [0, 0.3, 0] }),
  key(45, 'ease', kneel, { hLw: [1.32, 1.42, 0.12], hR: [-0.3, 0, 0.4], gL: 'hold', nk: [0, 0.3, 0.25] }),
  key(46, 'swing', kneel, rest, { nk: [0, -0.5, 0.06] }),
  key(47.8, 'cut', sit, { hL: [0.4, -0.16, 0.3], hR: [-0.4, -0.16, 0.3] }),
  key(48.6, 'swing', sit, { hL: [0.4, -0.16, 0.3] }, { hR: [-0.34, 0.36, 0.28], eR: [-0.9, -0.5, 0], gR: 'spread' }),
  key(49.8, 'ease', sit, {
    hL: [0.17, 0.12, 0.38],
    hR: [-0.17, 0.12, 0.38],
    gL: 'pinch',
    gR: 'pinch',
    eL: [0.9, -0.4, 0],
    eR: [-0.9, -0.4, 0],
  }),
  key(52.2, 'ease', sit, {
    hL: [0.15, 0.16, 0.37],
    hR: [-0.15, 0.16, 0.37],
    gL: 'pinch',
    gR: 'pinch',
    nk: [0.45, 0, 0],
  }),
  key(52.6, 'cut', sit, {
    hL: [0.15, 0.16, 0.37],
    hR: [-0.15, 0.16, 0.37],
    gL: 'fist',
    gR: 'fist',
    eL: [0.9, -0.4, 0],
    eR: [-0.9, -0.4, 0],
    wear: 'hoodie',
  }),
  // Here he fights with it; the take knows how.
  key(55.6, 'ease', sit, { hL: [0.12, 0.2, 0.5], hR: [-0.3, 0.26, 0.5], gL: 'fist', gR: 'fist', wear: 'tee' }),
  key(56, 'swing', sit, {
    hL: [-0.1, 0.16, 0.55],
    hR: [-0.62, 0.22, 0.36],
    sp: [0.1, -0.4, 0],
    wear: 'tee',
    gL: 'open',
    gR: 'open',
  }),
  key(57.2, 'ease', sit, open, { wear: 'tee' }),
  key(58.8, 'ease', sit, { hL: [0.4, -0.16, 0.3], hR: [-0.4, -0.16, 0.3], wear: 'tee' }),
  key(59.6, 'ease', sit, { hL: [0.4, -0.16, 0.3], hR: [-0.42, -0.16, 0.28], nk: [0.2, -0.7, 0], wear: 'tee' }),
  key(60.05, 'ease', sit, {
    hL: [0.4, -0.16, 0.3],
    hRw: [-0.36, TOP + 0.14, 0.42],
    nk: [0.2, -0.7, 0],
    sp: [0.12, -0.3, 0.1],
    wear: 'tee',
  }),
  key(60.5, 'ease', sit, {
    hL: [0.4, -0.16, 0.3],
    hRw: [-0.6, TOP + 0.16, 0.3],
    nk: [0.2, -0.8, 0],
    sp: [0.16, -0.5, 0.2],
    wear: 'tee',
  }),
  key(61.3, 'ease', sit, { hL: [0.36, -0.1, 0.3], hRw: [-0.42, 0.84, 0.66], nk: [0.05, -0.5, 0], wear: 'tee' }),
  key(61.4, 'cut', sit, {
    hL: [-0.11, 0.15, 0.36],
    hR: [0.1, 0.05, 0.39],
    eL: [0.9, -0.5, 0.3],
    eR: [-0.9, -0.5, 0.3],
    wear: 'tee',
    sp: [0.1, 0, 0],
  }),
  key(66.9, 'ease', sit, {
    hL: [-0.13, 0.19, 0.35],
    hR: [0.12, 0.09, 0.38],
    eL: [0.9, -0.5, 0.3],
    eR: [-0.9, -0.5, 0.3],
    wear: 'tee',
    sp: [0.22, 0, 0],
    nk: [0.1, 0, 0],
  }),
  key(66.97, 'cut', lie, { wear: 'tee' }),
  key(71.2, 'ease', lie, { wear: 'tee', nk: [0.3, -0.2, 0] }),
  key(72.4, 'ease', lie, { wear: 'tee', nk: [0.35, -1, 0] }),
  key(75.2, 'ease', lie, { wear: 'tee', nk: [0.2, -0.9, 0] }),
  key(76.77, 'cut', lie, tucked, { nk: [0.4, -1, 0] }),
  key(81.4, 'ease', lie, tucked, { nk: [0.4, -0.95, 0.05] }),
  key(82, 'swing', lie, tucked, { nk: [-0.1, -0.9, 0.2] }),
  key(85.4, 'cut', lie, tucked, { nk: [0.2, -0.95, 0.1] }),
  key(89.2, 'cut', lie, tucked, { nk: [0.1, -0.9, 0.2] }),
  key(90.4, 'ease', lie, tucked, { nk: [0.4, -1, 0] }),
  key(92.2, 'cut', lie, tucked, { nk: [0.5, -0.5, 0] }),
  key(96, 'ease', lie, tucked, { nk: [0.55, -0.3, 0] }),
];

/** Numbers and lists of one length go over; a word waits until the end, and what only the later key has holds at once. */
export function blend(a: Body, b: Body, k: number): Body {
  // Seen as plain records, because the names are only known while running.
  const one = a as Record<string, unknown>;
  const other = b as Record<string, unknown>;
  const mixed: Record<string, unknown> = {};
  // Names from both sides, so nothing that only one of the keys has gets lost.
  for (const name of Object.keys({ ...a, ...b })) {
    const [from, to] = [one[name], other[name]];
    // The share is not clamped here: a swing that passes 1 carries the limb beyond its key, which
    // is the point of it.
    if (typeof from === 'number' && typeof to === 'number') mixed[name] = lerp(from, to, k);
    else if (Array.isArray(from) && Array.isArray(to) && from.length === to.length)
      mixed[name] = from.map((part: number, at) => lerp(part, to[at] as number, k));
    else {
      // From 36.4 to 38.9 gL stays 'relax' and becomes 'fist' on arrival. The same rule covers hL
      // against hLw: after 42.2 the later key's hLw counts at once and unblended, while hL remains
      // beside it until 43.4.
      const value = from === undefined || k >= 1 ? to : from;
      // Leaves the name out altogether instead of storing undefined.
      if (value !== undefined) mixed[name] = value;
    }
  }
  return mixed as Body;
}

/**
 * Finds the last key at or before t and blends from it towards the next one.
 */
export function keyedAt(t: number): Body {
  // The answer always lies between from and to. For a time before the first key, from stays 0.
  let [from, to] = [0, TRACK.length - 1];
  while (from < to) {
    // Rounds up. With two keys left, rounding down would choose from again and the loop would
    // never end.
    const middle = (from + to + 1) >> 1;
    if (TRACK[middle]!.t <= t) from = middle;
    else to = middle - 1;
  }
  const [a, b] = [TRACK[from]!, TRACK[from + 1]];
  // On a key, before the first or after the last there is nothing to blend. The copy matters,
  // since poseAt lets applyMotion work on the result; it is shallow, though, and the lists inside
  // still belong to TRACK.
  if (!b || t <= a.t) return { ...a.o };
  return blend(a.o, b.o, easings[b.e](clamp((t - a.t) / (b.t - a.t))));
}

/** The hoodie does not want to go: over his ears, stuck, and off. */
const FIGHT = [52.9, 55.6] as const;
/**
 * Pose for one moment of the struggle. The sways multiplied by sin(πk) are zero at both ends and
 * widest in the middle, while the others run on with t.
 */
function fight(t: number): Pose {
  const k = span(t, ...FIGHT);
  // Brings the sine into 0 to 1. One tug lasts about 0.57 seconds, and the same value moves back
  // and hands, so they pull together.
  const pull = 0.5 + 0.5 * Math.sin(t * 11);
  // The argument reaches 1 at k = 0.625, which is about t = 54.59. That is close to 54.5, where
  // poseAt changes hoodie for tee, so the two should be moved together.
  const up = ease(k * 1.6);
  return {
    ...sit,
    p: [0.03 * Math.sin(t * 9), TOP + 0.17 + 0.015 * Math.sin(t * 17), 0.42],
    sp: [
      lerp(0.15, 0.32, pull) * Math.sin(Math.PI * k) + 0.05,
      0.3 * Math.sin(t * 7) * Math.sin(Math.PI * k),
      0.12 * Math.sin(t * 9),
    ],
    nk: [0.35 * Math.sin(Math.PI * k), 0.2 * Math.sin(t * 8), 0.2 * Math.sin(t * 6)],
    hL: [lerp(0.16, 0.26, pull), lerp(0.12, 0.62 - 0.1 * pull, up), lerp(0.38, 0.24, up)],
    hR: [lerp(-0.16, -0.26, pull), lerp(0.12, 0.58 + 0.08 * pull, up), lerp(0.38, 0.24, up)],
    eL: [1, 0.1, 0.2],
    eR: [-1, 0.1, 0.2],
  };
}
// Stored while the module loads, before anyone can call poseAt, which therefore reads it with an
// exclamation mark.
ZevvoMotion.DromikHoodie = takeOf(fight, ...FIGHT, 24);

/**
 * What the take may overrule. Its poses contain all of sit, but feet, knees and direction are left
 * to the keys.
 */
const posed = new Set(['p', 'sp', 'nk', 'hL', 'hR', 'eL', 'eR']);
/**
 * The keyed pose, except where the take has a frame: then the take moves the body and the clothes
 * follow the clock.
 */
function poseAt(t: number): Body {
  const pose = keyedAt(t);
  const frame = motionAt(ZevvoMotion.DromikHoodie!, t);
  if (!frame) return pose;
  // Works on pose itself; no result is taken from it.
  applyMotion(pose, frame, (name) => posed.has(name));
  // Set after the take because the keys can't say it: between 52.6 and 55.6 blend holds 'hoodie'
  // to the end, while the hoodie is to leave him at 54.5. For the 0.9 seconds before that his
  // belly shows.
  return {
    ...pose,
    cape: t > 54.5,
    wear: t > 54.5 ? 'tee' : 'hoodie',
    belly: t > 53.6 && t < 54.5,
    gL: 'fist',
    gR: 'fist',
  };
}

/** Breath, nods of somebody who talks, and once a shiver. */
export function layer(t: number, pose: Body): Body {
  // A pose without these lists counts as straight.
  const [sx = 0, sy = 0, sz = 0] = pose.sp ?? [];
  const [nx = 0, ny = 0, nz = 0] = pose.nk ?? [];
  // Nods grow with the voice and vanish in silence. Three different rates keep the axes from
  // falling into one visible rhythm.
  const v = VOICE(t);
  // The exclamation mark relies on every key starting from a posture that has p. Tucked has none
  // and must be laid over lie.
  const [x = 0, y = 0, z = 0] = pose.p!;
  // The same 0.9 seconds as the drill in sound.ts and the first bout in tremble.
  const shiver = t >= 38 && t < 38.9 ? 0.01 * Math.sin(40 * t) : 0;
  return {
    ...pose,
    p: [x, y + shiver, z],
    sp: [sx + 0.012 * Math.sin(1.6 * t), sy, sz],
    nk: [nx + v * 0.06 * Math.sin(13 * t), ny + v * 0.04 * Math.sin(7.3 * t), nz + v * 0.03 * Math.sin(5.1 * t)],
  };
}
/** After he has won against his hoodie, his arms have an opinion as well. */
function tremble(t: number, pose: Body): Body {
  // A full bout at 38 and a weaker one, three quarters as strong, that lasts until the blanket
  // comes at 66.97.
  const much = Math.max(within(t, 38, 38.9, 0.05), 0.75 * within(t, 60.8, 66.97, 1.5));
  // Most of the film ends here, with the pose handed back untouched.
  if (much === 0) return pose;
  // A hand placed by hRw has no hR, so it gives undefined and stays steady. The axes run at 41, 47
  // and 53, and the seed puts the two hands out of step.
  const shake = (hand: readonly number[] | undefined, seed: number) =>
    hand && hand.map((part, at) => part + much * 0.007 * Math.sin(t * (41 + at * 6) + seed));
  const [hL, hR] = [shake(pose.hL, 0), shake(pose.hR, 2)];
  // Only hands that exist are written, so no empty hL or hR gets in beside an hLw or hRw.
  return { ...pose, ...(hL && { hL }), ...(hR && { hR }) };
}

// ── His face ──

const moods: readonly Key<FaceName>[] = [
  [0, 'thinking'],
  [2.9, 'surprised'],
  [4.9, 'proud'],
  [9.2, 'smug'],
  [12.8, 'suspicious'],
  [15.2, 'smug'],
  [17.4, 'proud'],
  [21.4, 'thinking'],
  [25, 'smug'],
  [26.6, 'proud'],
  [30.8, 'calm'],
  [35.8, 'determined'],
  [39.3, 'happy'],
  [42.2, 'surprised'],
  [45, 'smug'],
  [47.8, 'suspicious'],
  [52.6, 'angry'],
  [56.4, 'proud'],
  [59.4, 'suspicious'],
  [61.4, 'calm'],
  [62.4, 'proud'],
  [71, 'calm'],
  [74.2, 'smug'],
  [76.77, 'proud'],
  [81.2, 'suspicious'],
  [85.4, 'surprised'],
  [87, 'sad'],
  [92, 'shy'],
];
/**
 * Time is divided into slots of about 0.71 seconds, and the hash of the slot number decides
 * whether he blinks in it, between 0.07 and 0.2 seconds after its start. Nothing is remembered, so
 * a frame looks the same however one gets to it.
 */
const blinks = (t: number) => (hash(Math.floor(t * 1.4), 3) > 0.5 ? pulse((t * 1.4) % 1, 0.1, 0.28) : 0);
/**
 * Needs the pose for the grips alone. The eyes are forced shut from 74.9 until the cut at 76.77;
 * otherwise blinks decides.
 */
function faceAt(t: number, pose: Body): Acting {
  // Slowly reddens him: blush goes from 0.25 at 36 seconds to 0.85 at 62.
  const cold = rise(t, 36, 62);
  // Teeth rattle only while he is silent, so the line at 62.5 gets its normal mouth. The rattle
  // flips between 0.02 and 0.22 open.
  const chatter = t > 61.6 && t < 66.97 && VOICE(t) < 0.05;
  return {
    ...feelingAt(moods, t),
    open: chatter ? 0.12 + 0.1 * Math.sign(Math.sin(t * 50)) : VOICE(t),
    ...(chatter && { teeth: 1 }),
    blush: 0.25 + 0.6 * cold,
    blink: t > 74.9 && t < 76.77 ? 1 : blinks(t),
    grips: { L: pose.gL ?? 'relax', R: pose.gR ?? 'relax' },
  };
}

// ── What lies about ──

export interface HoodieState {
  p: V;
  ry: number;
  rz: number;
}
/**
 * Null while he still has it on, and again once the blanket shot begins. In between it flies,
 * lies, is pushed away and lies again.
 */
export function hoodieAt(t: number): HoodieState | null {
  const land: V = [-0.5, TOP + 0.02, 0.3];
  const far: V = [-0.78, TOP + 0.05, 0.16];
  // The arc is zero at k = 0 and k = 1, so each flight ends exactly where the resting state
  // begins.
  const flown = (from: V, to: V, k: number, arc: number): V =>
    V3.add(V3.lerp(from, to, k), [0, arc * Math.sin(k * Math.PI), 0]);
  if (t < 55.62 || t >= 66.97) return null;
  if (t < 56.45) {
    // 0.83 is 56.45 less 55.62. Halfway, at 56.035, the hoodie is the full 0.35 above the straight
    // line. Change a limit and the divisor must change too, or it jumps on landing.
    const k = (t - 55.62) / 0.83;
    return { p: flown([0, 1, 0.45], land, k, 0.35), ry: 2.5 * k, rz: 0.8 * Math.sin(k * Math.PI) };
  }
  if (t < 60.05) return { p: land, ry: 2.5, rz: 0 };
  if (t < 60.5) {
    // The push takes the 0.45 seconds in which the keys move his right hand from 60.05 to 60.5.
    // The turn goes on from 2.5 and ends at the 4 used below.
    const k = (t - 60.05) / 0.45;
    return { p: flown(land, far, k, 0.22), ry: 2.5 + 1.5 * k, rz: 0.6 * Math.sin(k * Math.PI) };
  }
  return { p: far, ry: 4, rz: 0 };
}

export interface Blanket {
  /**
   * Thrown over him until 76.77, wrapped from then on.
   */
  mode: 'throw' | 'wrap';
  /**
   * Progress of the throw, 0 to 1; it is complete at 68.47.
   */
  k: number;
  /**
   * One hump between 69.2 and 70.7, highest at 69.95 with 0.11.
   */
  lift: number;
  /**
   * The edge on the side of his head, at negative x. His feet lie at 0.79, and x1 ends beyond them
   * at 1.06.
   */
  x0: number;
  x1: number;
  armsUnder: boolean;
  bunch?: number;
  reach: number;
}
/**
 * Begins in the same instant as lie and the shot from above, and hoodieAt gives null from there.
 */
export function blanketAt(t: number): Blanket | null {
  if (t < 66.97) return null;
  if (t >= 76.77) return { mode: 'wrap', k: 1, lift: 0, x0: -0.32, x1: 1.06, armsUnder: false, bunch: 1, reach: 0.12 };
  const k = clamp((t - 66.97) / 1.5);
  // One ramp opens from 70.7 to 71.2, the other closes from 75.3 to 75.8; they don't overlap, so
  // their product is a plateau with soft sides. While it is 1 the edge is at -0.62 instead of -1,
  // in time for the line at 71.4, which is no longer spoken in the 'below' voice.
  const fold = ease(clamp((t - 70.7) / 0.5) * clamp((75.8 - t) / 0.5));
  return {
    mode: 'throw',
    k,
    lift: t > 69.2 && t < 70.7 ? 0.11 * Math.sin((Math.PI * (t - 69.2)) / 1.5) : 0,
    x0: lerp(-1, -0.62, fold),
    x1: lerp(0.05, 1.06, ease(k)),
    armsUnder: true,
    reach: 0.24,
  };
}

// ── Cameras ──

export interface Props {
  /** How many things the heap has by now. */
  heap?: number;
  /**
   * Nothing carries over from the shot before: the one at 12.8 names no curtains, though its
   * neighbours have 2.
   */
  curtains?: 0 | 1 | 2;
  rug?: boolean;
  /**
   * Agrees with what he reads out: 9 for the line at 13.2, 4 for the one at 42.5.
   */
  degrees?: number;
  /**
   * Gets the time of the film, not the time since the cut.
   */
  goose?(t: number): GooseState;
}
export interface ShotLook {
  eye: V;
  at: V;
  fov: number;
  /**
   * Limits are seconds of the film as well. A part left out stays where the shot has it.
   */
  move?: { t0: number; t1: number; eye?: V; at?: V; fov?: number };
  shake?: number;
  roll?: number;
  props?: Props;
}
export interface Shot {
  t: number;
  /**
   * Place in the list; cameraAt uses it to give every shot its own wobble.
   */
  index: number;
  o: ShotLook;
}

/**
 * Only x and z count, as peeking sets the height itself.
 */
const burrow: V = [-1.62, 0, 0.55];
/**
 * With rises at 0 it is at y = -0.5, with 1 at the given height.
 */
const peeking = (rises: number, height: number, lean: number, turn: number, nod = 0): GooseState => ({
  m: M4.chain(M4.translate(burrow[0], lerp(-0.5, height, rises), burrow[2]), M4.rotY(0.6)),
  lean,
  turn,
  nod,
  hides: true,
});
/** He takes the curtain by its lower end. */
const pulling = (t: number): GooseState =>
  peeking(
    rise(t, 24, 24.5) * (1 - rise(t, 25.9, 26.3)),
    0.42,
    -0.5 * rise(t, 24.5, 24.8) + 0.9 * rise(t, 25.2, 25.6),
    -0.6,
    -0.2,
  );
/**
 * Runs with the jerk in pulling, whose lean turns round from 25.2 to 25.6, and with the tear heard
 * at 25.25.
 */
export const curtainFalls = [25.25, 25.75] as const;

/**
 * A shot lasts until the next begins, so the order must ascend. The heap never shrinks along the
 * list, from 1 to 7.
 */
const shots: readonly (readonly [t: number, o: ShotLook])[] = [
  [
    0,
    { eye: [0.04, 1.6, 3.25], at: [0, 1.62, 2.3], fov: 50, shake: 0.004, props: { heap: 1, curtains: 2, rug: true } },
  ],
  [
    4.9,
    {
      eye: [-0.25, 1.5, 4.7],
      at: [-0.2, 1.08, 0.6],
      fov: 44,
      shake: 0.006,
      props: { heap: 1, curtains: 2, rug: true },
    },
  ],
  [
    9,
    {
      eye: [0.55, 1.62, 3.6],
      at: [0.03, 1.44, 1.7],
      fov: 36,
      move: { t0: 9, t1: 12.8, eye: [0.45, 1.6, 3.2] },
      shake: 0.006,
      props: { heap: 1, curtains: 2, rug: true },
    },
  ],
  [12.8, { eye: [1.55, 1.66, 1.95], at: [1.06, 1.5, 0.2], fov: 38, shake: 0.005, props: { heap: 2, degrees: 9 } }],
  [
    17.4,
    {
      eye: [-0.75, 1.6, 3.7],
      at: [-0.12, 1.35, 1.6],
      fov: 40,
      shake: 0.008,
      props: { heap: 2, curtains: 2, rug: true },
    },
  ],
  [
    21.3,
    {
      eye: [0.1, 1.66, 2.95],
      at: [0.02, 1.6, 1.7],
      fov: 38,
      move: { t0: 21.3, t1: 23.8, fov: 32 },
      shake: 0.004,
      props: { heap: 2, curtains: 2 },
    },
  ],
  [
    23.8,
    {
      eye: [-0.1, 1.5, 4.05],
      at: [-0.78, 1.12, 0.6],
      fov: 40,
      shake: 0.006,
      props: { heap: 3, curtains: 2, rug: true, goose: pulling },
    },
  ],
  [
    26.6,
    { eye: [0.5, 1.7, 3.5], at: [0, 1.38, 1.7], fov: 38, roll: 0.03, shake: 0.007, props: { heap: 4, curtains: 1 } },
  ],
  [
    31,
    {
      eye: [-0.1, 0.8, 4.1],
      at: [0, 1.2, 1.6],
      fov: 42,
      move: { t0: 31.4, t1: 34.8, eye: [-0.06, 0.95, 3.6], at: [0, 1.28, 1.6], fov: 40 },
      props: { heap: 4, curtains: 1 },
    },
  ],
  [
    35.2,
    {
      eye: [0.25, 1.6, 3.1],
      at: [0, 1.5, 1.7],
      fov: 40,
      move: { t0: 35.6, t1: 38, fov: 30 },
      shake: 0.003,
      props: { heap: 4, curtains: 1 },
    },
  ],
  [39.1, { eye: [-0.3, 1.4, 4.75], at: [-0.22, 1.1, 0.6], fov: 45, shake: 0.008, props: { heap: 5 } }],
  [42.2, { eye: [1.6, 1.62, 1.85], at: [1.08, 1.5, 0.2], fov: 38, shake: 0.005, props: { heap: 5, degrees: 4 } }],
  [
    47.8,
    {
      eye: [0.4, 1.22, 2.9],
      at: [0.02, 0.99, 0.42],
      fov: 38,
      move: { t0: 48, t1: 52.4, eye: [0.3, 1.2, 2.6] },
      shake: 0.005,
      props: { heap: 5 },
    },
  ],
  [52.6, { eye: [0.25, 1.4, 3.35], at: [-0.22, 0.98, 0.4], fov: 42, shake: 0.012, props: { heap: 5 } }],
  [
    58.6,
    {
      eye: [0.3, 1.35, 2.95],
      at: [-0.62, 0.96, 0.35],
      fov: 42,
      shake: 0.005,
      props: {
        heap: 5,
        // Comes up behind him and leans further from 60.4, just as the pushed hoodie reaches its
        // far place at 60.5.
        goose: (t) =>
          peeking(rise(t, 58.7, 59.3), 0.5, 0.25 + 0.2 * rise(t, 60.4, 60.8), 0.6, 0.15 + 0.1 * Math.sin(t * 3)),
      },
    },
  ],
  [
    61.4,
    {
      eye: [0.1, 1.36, 1.95],
      at: [0, 1.28, 0.42],
      fov: 38,
      move: { t0: 61.4, t1: 66.9, fov: 31 },
      shake: 0.004,
      props: { heap: 5 },
    },
  ],
  [
    66.97,
    {
      eye: [0.25, 2.05, 3.05],
      at: [0.02, 0.6, 0.45],
      fov: 38,
      move: { t0: 70.5, t1: 71.6, eye: [-0.55, 1.75, 2.1], at: [-0.6, 0.7, 0.5] },
      shake: 0.005,
      props: { heap: 6 },
    },
  ],
  [
    76.77,
    {
      eye: [-0.2, 1.3, 2.35],
      at: [-0.5, 0.74, 0.5],
      fov: 38,
      move: { t0: 77, t1: 81, eye: [-0.3, 1.25, 2.1] },
      shake: 0.004,
      props: { heap: 6 },
    },
  ],
  [
    82.4,
    {
      eye: [-0.75, 1.25, 2.75],
      at: [-1.55, 1, 0.5],
      fov: 38,
      move: { t0: 83, t1: 85, fov: 31, at: [-1.6, 1.12, 0.55] },
      shake: 0.004,
      props: {
        heap: 7,
        // Not built with peeking, so hides is absent. The nod at 84.4 goes with the quack at
        // 84.45.
        goose: (t) => ({
          m: M4.chain(M4.translate(-1.62, lerp(0.1, 0.72, swing(t, 82.8, 83.7, 0.05, 0.08)), 0.55), M4.rotY(0.5)),
          lean: -0.1,
          turn: 0.35 * rise(t, 84, 84.3),
          nod: 0.1 + 0.25 * pulse(t, 84.4, 84.75),
          dressed: true,
        }),
      },
    },
  ],
  [85.4, { eye: [-0.62, 1.2, 1.75], at: [-0.72, 0.8, 0.52], fov: 32, shake: 0.003, props: { heap: 7 } }],
  [
    89.2,
    {
      eye: [-0.62, 1.35, 3.35],
      at: [-0.86, 0.86, 0.5],
      fov: 40,
      shake: 0.005,
      props: {
        heap: 7,
        // Already up when the shot opens, at the height of 0.72 it reached before the cut.
        goose: (t) => ({
          m: M4.chain(M4.translate(-1.62, 0.72, 0.55), M4.rotY(0.75)),
          turn: 0.3 * rise(t, 90.8, 91.2),
          nod: 0.05 + 0.15 * pulse(t, 91.3, 91.8),
          dressed: true,
        }),
      },
    },
  ],
  [
    92.2,
    {
      eye: [-0.1, 1.4, 2.9],
      at: [-0.34, 1.02, 0.5],
      fov: 38,
      move: { t0: 92.6, t1: 96, eye: [0, 1.55, 3.7], at: [-0.3, 0.98, 0.5], fov: 41 },
      shake: 0.003,
      props: {
        heap: 7,
        // The height follows the same sine as the breath in layer, so it rises and sinks with his
        // chest. Change one rate and the other has to follow.
        goose: (t) => ({
          m: M4.chain(M4.translate(-0.02, TOP + 0.5 + 0.012 * Math.sin(1.6 * t), 0.52), M4.rotY(-1.25)),
          lean: 0.25 + 0.5 * rise(t, 94, 94.7),
          turn: -0.2,
          nod: 0.1 + 0.2 * rise(t, 94, 94.7),
          dressed: true,
        }),
      },
    },
  ],
];
export const SHOTS: readonly Shot[] = shots.map(([t, o], index) => ({ t, index, o }));
/**
 * Searches from the end for the last shot that has begun; a time before all of them gets the
 * first.
 */
const shotAt = (t: number): Shot => SHOTS.findLast((shot) => shot.t <= t) ?? SHOTS[0]!;

/**
 * Looks up the shot, carries it along its move, then adds the unrest of a hand-held camera.
 */
export function cameraAt(t: number) {
  const shot = shotAt(t);
  const { index, o } = shot;
  const { shake = 0, move } = o;
  // Waits before t0 and stays at the end after t1: in the shot from 31 the camera rests until 31.4
  // and again from 34.8.
  const k = move ? ease(clamp((t - move.t0) / (move.t1 - move.t0))) : 0;
  const eye = V3.lerp(o.eye, move?.eye ?? o.eye, k);
  const at = V3.lerp(o.at, move?.at ?? o.at, k);
  // A slow sway and, below, a faster one about a third as strong. The target takes less of it than
  // the eye, so the view also turns a little.
  const w = K.wobble(1.3 * t, shake, 3.1 + index);
  const w2 = K.wobble(3.7 * t, 0.35 * shake, 7.7 + index);
  // Scaled by shake, so a shot without it, like the one at 31, stands perfectly still.
  const roll = (o.roll ?? 0) + Math.sin(0.9 * t + index) * shake * 0.6;
  return {
    eye: [eye[0] + w[0] + w2[0], eye[1] + w[1] + w2[1], eye[2] + 0.5 * w[2]] as V,
    at: [at[0] + 0.3 * w[0], at[1] + 0.3 * w[1], at[2]] as V,
    up: [Math.sin(roll), Math.cos(roll), 0] as V,
    fov: lerp(o.fov, move?.fov ?? o.fov, k),
    shot,
  };
}

/** 0 shows everything, 1 nothing. */
const fadeAt = (t: number) => Math.max(1 - rise(t, 0, 0.35), rise(t, 95.2, 95.95));
/** How the thermometer hangs: he has mended it. */
export const gaugeTurn = (t: number): number => Math.PI * swing(t, 44.1, 44.9, 0.06, 0.08);

/**
 * Everything for one frame, worked out from the time alone, so frames may be asked for in any
 * order. Tremble comes after layer, and the face gets the finished pose.
 */
export function stage(time: number) {
  // Times outside the film show its first or last moment, and both are fully faded.
  const t = clamp(time, 0, DURATION);
  const pose = tremble(t, layer(t, poseAt(t)));
  const camera = cameraAt(t);
  return {
    t,
    pose,
    acting: faceAt(t, pose),
    camera,
    shot: camera.shot,
    props: camera.shot.o.props ?? {},
    hoodie: hoodieAt(t),
    blanket: blanketAt(t),
    fade: fadeAt(t),
  };
}
/**
 * Follows the result of stage, so a new field there appears here by itself.
 */
export type Stage = ReturnType<typeof stage>;
