/*
 * Builds the mesh of a hand on a skeleton from a frame and a pose. A frame holds the wrist and
 * three directions: handBasis makes one from two directions, graspFrame works one out from the
 * thing held, and moved carries one through a matrix. buildHand measures offsets along those
 * directions, scaled by k, lofts the palm and runs fingers and thumb through tubeAlong. Poses are
 * tables of angles and weights that handBlend mixes and keeps in a map shared between calls.
 */
import { clamp } from '../rules/core.ts';
import type { Triple3 } from '../rules/records.ts';
import { M4, type Matrix, vec } from './m4.ts';
import { material } from './materials.ts';
import { type SkinBuilder, tubeAlong } from './skin.ts';

/** Bends of four fingers from the knuckle outward, the thumb's way, and how far the fingers stand apart. */
export interface HandPose {
  /**
   * Stands for the pose inside the cache of handBlend, so two different poses must not share one.
   */
  key: string;
  /**
   * One row for each finger, in radians. A bend counts from the piece before it, and buildHand
   * needs four rows.
   */
  f: readonly (readonly [number, number, number])[];
  s: number;
  /**
   * buildHand reads the first row. Being a list of rows, it can be mixed by the same function as
   * the fingers.
   */
  th: readonly (readonly [number, number, number])[];
}
const pose = (key: string, f: HandPose['f'], th: HandPose['th'][number], s = 0.05): HandPose => ({
  key,
  f,
  s,
  th: [th],
});
const all = (a: number, b: number, c: number): HandPose['f'] => [
  [a, b, c],
  [a, b, c],
  [a, b, c],
  [a, b, c],
];

/** The thumb's way: towards its own side, towards the palm, and its bend. */
export const HAND_POSES = {
  relax: pose(
    'relax',
    [
      [0.25, 0.35, 0.25],
      [0.32, 0.42, 0.3],
      [0.38, 0.48, 0.32],
      [0.42, 0.5, 0.34],
    ],
    [0.5, 0.3, 0.3],
  ),
  fist: pose('fist', all(1.45, 1.6, 1.1), [0.1, 0.9, 0.9], 0),
  grip: pose(
    'grip',
    [
      [1.05, 1.2, 0.75],
      [1.1, 1.25, 0.8],
      [1.15, 1.3, 0.8],
      [1.2, 1.3, 0.85],
    ],
    [0.2, 0.85, 0.6],
    0.01,
  ),
  trigger: pose(
    'trigger',
    [
      [0.35, 0.75, 0.45],
      [1.1, 1.25, 0.8],
      [1.15, 1.3, 0.8],
      [1.2, 1.3, 0.85],
    ],
    [0.25, 0.8, 0.5],
    0.02,
  ),
  fore: pose('fore', all(0.72, 0.9, 0.55), [0.55, 0.6, 0.35], 0.02),
  open: pose('open', all(0.08, 0.1, 0.08), [0.8, 0.1, 0.1], 0.1),
} satisfies Record<string, HandPose>;

/** How far the wrist lies behind a grip's middle, and how far from its skin. */
export const HAND_GRASP: readonly [number, number] = [0.082, 0.012];

export interface HandFrame {
  side: number;
  /** From the wrist to the knuckles. */
  D: Triple3;
  /** Out of the palm, towards what it holds. */
  P: Triple3;
  /** Where the thumb lies. */
  T: Triple3;
  wrist: Triple3;
  k: number;
}
/**
 * T follows from the other two, and side (1 or -1) turns it over for the opposite hand. D and P
 * must not be parallel, or no direction is left to normalise.
 */
export function handBasis(side: number, D: Triple3, P: Triple3, wrist: Triple3, k = 1): HandFrame {
  return { side, D, P, T: vec.norm(vec.mul(vec.cross(D, P), side)), wrist, k };
}

/**
 * Finds the wrist from the middle C of a grip with radius R. T and P must be perpendicular and of
 * length 1, because D is their bare cross product; handBasis then arrives at the same T again.
 */
export function graspFrame(
  side: number,
  C: Triple3,
  T: Triple3,
  P: Triple3,
  R: number,
  k = 1,
  tOff: number = -0.006,
): HandFrame {
  const D = vec.mul(vec.cross(P, T), side);
  // With R 0.02 and k 1 the wrist ends 0.082 behind C along D, 0.032 behind along P and 0.006
  // ahead along T.
  const away = vec.add(vec.mul(D, HAND_GRASP[0] * k), vec.add(vec.mul(P, HAND_GRASP[1] * k + R), vec.mul(T, tOff * k)));
  return handBasis(side, D, P, vec.sub(C, away), k);
}

const blends = new Map<string, HandPose>();
export function handBlend(a: HandPose, b: HandPose, t: number): HandPose {
  // Tenths keep the cache small: 0.34 becomes 0.3, and an ordered pair of poses has nine mixes at
  // most. The ends return the given poses themselves.
  const q = Math.round(clamp(t, 0, 1) * 10) / 10;
  if (q === 0 || a === b) return a;
  if (q === 1) return b;
  const key = `${a.key}>${b.key}@${q}`;
  const known = blends.get(key);
  if (known) return known;
  type Row = readonly [number, number, number];
  const mix = (from: readonly Row[], to: readonly Row[]): Row[] =>
    from.map((row, i) => row.map((value, k) => value + (to[i]![k]! - value) * q) as unknown as Row);
  const made: HandPose = { key, f: mix(a.f, b.f), th: mix(a.th, b.th), s: a.s + (b.s - a.s) * q };
  // A mix can be mixed again under a longer key, so the map could grow without end. Emptying it
  // costs new mixing, while poses already handed out stay usable.
  if (blends.size > 4000) blends.clear();
  blends.set(key, made);
  return made;
}

/** Which way a thumb points: mixed of its own side, the palm and the fingers' way. */
export function thumbWay(
  { D, P, T }: HandFrame,
  [aside, inward, bend]: readonly [number, number, number],
): [Triple3, Triple3] {
  const first = vec.norm(vec.add(vec.mul(T, 0.35 + aside), vec.add(vec.mul(P, inward * 0.8), vec.mul(D, 0.8))));
  // The outer piece leans further to the palm and back from the thumb's own side; a bend of 0
  // leaves it straight.
  const second = vec.norm(vec.add(first, vec.add(vec.mul(P, bend * 0.8), vec.mul(T, -bend * 0.4))));
  return [first, second];
}

export interface HandOptions {
  frame: HandFrame;
  sides: number;
  pose?: HandPose;
  /** Paints the builder: skin, or a glove. */
  skin(): void;
  bones?: { hand: string; farm: string; fing: string; tip: string; thumb: string };
}

/** Palm, four fingers of three joints, a thumb and the end of the arm. */
export function buildHand(
  mb: SkinBuilder,
  { frame, sides, pose: bent = HAND_POSES.relax, skin, bones }: HandOptions,
): void {
  const { D, P, T, wrist, k } = frame;
  const at = (d: number, t: number, p: number): Triple3 =>
    vec.add(wrist, vec.add(vec.mul(D, d * k), vec.add(vec.mul(T, t * k), vec.mul(P, p * k))));
  const bone = bones ?? { hand: 'root', farm: 'root', fing: 'root', tip: 'root', thumb: 'root' };
  skin();
  // A ring hangs on the hand bone; a share above 0 adds a second bone, so the first two rings
  // follow the forearm by 0.7 and 0.3 and the wrist bends softly.
  const ring = (d: number, w: number, thick: number, t = 0, p = 0.008, b = bone.hand, share = 0) => ({
    c: at(d, t, p),
    rx: w * k,
    rz: thick * k,
    b: bone.hand,
    ...(share > 0 && { b2: b, w: share }),
  });
  mb.loft(
    [
      ring(-0.03, 0.029, 0.022, 0, 0, bone.farm, 0.7),
      ring(-0.005, 0.03, 0.022, 0, 0.002, bone.farm, 0.3),
      ring(0.02, 0.039, 0.021, 0.002),
      ring(0.055, 0.046, 0.019, 0.002),
      ring(0.085, 0.046, 0.0165, 0),
      ring(0.1, 0.042, 0.011, 0, 0.007),
    ],
    { U: T, V: vec.mul(P, -1), sides: Math.max(8, sides + 2), capB: true, capA: true, uv: 2 },
  );
  const lengths = [0.045, 0.05, 0.046, 0.036];
  for (let i = 0; i < 4; i++) {
    // Runs from 1.5 to -1.5 times s, so the fingers fan out evenly about the middle of the hand.
    const spread = (1.5 - i) * bent.s;
    const base = at(0.094 - 0.004 * Math.abs(i - 1), 0.0335 - 0.0225 * i, 0.007);
    const way = (a: number): Triple3 =>
      vec.norm(vec.add(vec.mul(D, Math.cos(a)), vec.add(vec.mul(P, Math.sin(a)), vec.mul(T, spread))));
    const places = [base];
    let turn = 0;
    for (const [joint, bend] of bent.f[i]!.entries()) {
      // Bends add up: the fist's 1.45, 1.6 and 1.1 point its pieces 1.45, 3.05 and 4.15 radians
      // away from D, which curls the last one back.
      turn += bend;
      const length = lengths[i]! * [1, 0.66, 0.52][joint]! * k;
      places.push(vec.add(places.at(-1)!, vec.mul(way(turn), length)));
    }
    const r = (i === 3 ? 0.0088 : 0.0102) * k;
    // The last piece is a tube of its own because it follows another bone. Both tubes share the
    // joint's place and the radius r * 0.94, so they meet without a step.
    const tip = places.pop()!;
    tubeAlong(mb, places, [r * 1.06, r, r * 0.94], { b: bone.fing, sides, capA: false, capB: false, uv: 2 });
    tubeAlong(mb, [places.at(-1)!, vec.lerp(places.at(-1)!, tip, 0.75), tip], [r * 0.94, r * 0.86, r * 0.45], {
      b: bone.tip,
      sides,
      capA: false,
      uv: 2,
    });
  }
  const [first, second] = thumbWay(frame, bent.th[0]!);
  const root = at(0.022, 0.03, 0.012);
  const joint = vec.add(root, vec.mul(first, 0.046 * k));
  tubeAlong(
    mb,
    [
      at(0.008, 0.016, 0.01),
      root,
      joint,
      vec.add(joint, vec.mul(second, 0.022 * k)),
      vec.add(joint, vec.mul(second, 0.034 * k)),
    ],
    [0.015 * k, 0.0155 * k, 0.0118 * k, 0.0112 * k, 0.005 * k],
    {
      b: bone.thumb,
      sides,
      capA: false,
      uv: 2,
    },
  );
}

/** Where a frame lies, as a matrix: x across the palm, y up the arm. */
export function frameMat({ side, D, P, wrist }: HandFrame): Matrix {
  // For either side z comes out as -T, so the matrix turns without mirroring. The size k is not in
  // it.
  const [x, y] = [vec.mul(P, -side), vec.mul(D, -1)];
  const z = vec.cross(x, y);
  return new Float32Array([...x, 0, ...y, 0, ...z, 0, ...wrist, 1]);
}
/**
 * Normalising drops any scale of the matrix from the directions, and k stays as it was.
 */
export const moved = (frame: HandFrame, m: Matrix): HandFrame =>
  handBasis(
    frame.side,
    vec.norm(M4.dir(m, frame.D)),
    vec.norm(M4.dir(m, frame.P)),
    M4.transform(m, frame.wrist),
    frame.k,
  );
export const paintSkin = (mb: SkinBuilder, tint: Triple3, name = 'skin'): void => {
  mb.setMat(material(name));
  mb.setTint(...tint);
};
