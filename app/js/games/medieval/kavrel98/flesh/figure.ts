/*
 * Treats a body in two ways, as eleven parts with a frame each and as sixteen loose points, and
 * converts between them. `figure` prepares the part origins and the distances the points keep; for
 * that `build` stands the body upright and measures it with `particles`. `particles` goes from
 * frames to points, and `framesFrom` goes back from points to frames. `capsules` lays a rounded
 * solid along the parts for hit tests. The tables are joined by index alone, so part and point
 * numbers must agree in all of them.
 */
import type { Link } from '../../kit/links.ts';
import type { BodyFigure, Kit, PartName, Place } from '../types.ts';
import { FRAME, type Frames, point, pointOf, setFrame } from './frames.ts';

/**
 * The index here is the part number that the other tables and the frames use, so a new order must
 * be carried through all of them.
 */
export const PARTS: readonly PartName[] = [
  'head',
  'chest',
  'belly',
  'lArm',
  'rArm',
  'lFore',
  'rFore',
  'lThigh',
  'rThigh',
  'lShin',
  'rShin',
];
/**
 * The part each part hangs from: 5, a forearm, hangs from 3, its upper arm. Minus 1 marks the
 * belly as the root.
 */
export const PARENT = [1, 2, -1, 1, 1, 3, 4, 2, 2, 7, 8];
/** How many points a falling body has. */
export const NP = 16;
/** Neighbours share the point of their joint. */
export const OWNED: readonly (readonly number[])[] = [
  [0, 1, 15],
  [1, 2, 3],
  [8, 9, 10],
  [2, 4],
  [3, 5],
  [4, 6],
  [5, 7],
  [9, 11],
  [10, 12],
  [11, 13],
  [12, 14],
];
/**
 * The point at each part's origin. The chest has none of its own and takes 8, the belly's; the
 * belly, as root, has -1.
 */
export const ORIGIN_PT = [1, 8, -1, 2, 3, 4, 5, 9, 10, 11, 12];
/** In which part each point lies, and where: for a figure of the usual size. */
const places: readonly (readonly [part: number, x: number, y: number, z: number])[] = [
  [0, 0, 0.27, 0],
  [0, 0, 0, 0],
  [3, 0, 0, 0],
  [4, 0, 0, 0],
  [5, 0, 0, 0],
  [6, 0, 0, 0],
  [5, 0, -0.36, 0],
  [6, 0, -0.36, 0],
  [2, 0, 0, 0],
  [7, 0, 0, 0],
  [8, 0, 0, 0],
  [9, 0, 0, 0],
  [10, 0, 0, 0],
  [9, 0, -0.43, 0],
  [10, 0, -0.43, 0],
  [0, 0, 0.17, -0.11],
];
/** How thick the body is around each point. */
export const THICK = [0.07, 0.06, 0.08, 0.08, 0.05, 0.05, 0.04, 0.04, 0.12, 0.11, 0.11, 0.07, 0.07, 0.05, 0.05, 0.05];

/** Upper arm, forearm to the fist, thigh, shin to the ankle. */
export const BONES = { arm: 0.3, fore: 0.355, thigh: 0.43, shin: 0.43 };

/**
 * Factors for width and height; depth goes with the width. A shoulder at 0.205 lies at 0.1845 for
 * `f`.
 */
const sizes: Readonly<Record<string, readonly [sx: number, sy: number]>> = {
  m: [1, 1],
  f: [0.9, 0.95],
  b: [1.16, 1.02],
  t: [0.92, 1.06],
};

const figures = new Map<string, BodyFigure>();
export const figKey = ({ fig }: Kit): string => fig;

/**
 * Each `fig` is built once and the same object is handed out afterwards, so callers must not
 * change it. An unknown `fig` gets the sizes of `m`.
 */
export function figure(kit: Kit): BodyFigure {
  let made = figures.get(kit.fig);
  if (!made) figures.set(kit.fig, (made = build(...(sizes[kit.fig] ?? sizes.m!))));
  return made;
}

function build(sx: number, sy: number): BodyFigure {
  const at = (x: number, y: number, z = 0): Place => [x * sx, y * sy, z * sx];
  const origin: Place[] = [
    at(0, 0.35),
    at(0, 0.18),
    at(0, 0.96),
    at(-0.205, 0.29),
    at(0.205, 0.29),
    at(0, -BONES.arm),
    at(0, -BONES.arm),
    at(-0.1, -0.03),
    at(0.1, -0.03),
    at(0, -BONES.thigh),
    at(0, -BONES.thigh),
  ];
  // Upright, with hanging arms: from that the distances between points follow.
  const frames = new Float32Array(11 * FRAME);
  // Parents come before their children, because each origin is added to one already written; a
  // child placed too early would start from zeros.
  const order = [2, 1, 0, 3, 4, 5, 6, 7, 8, 9, 10];
  for (const part of order) {
    const parent = PARENT[part]!;
    const from = parent < 0 ? [0, 0, 0] : [...frames.subarray(parent * FRAME + 9, parent * FRAME + 12)];
    // The axes stay those of the world, so origins simply add up: for `m` the head ends at 0.96 +
    // 0.18 + 0.35 = 1.49.
    frames.set([1, 0, 0, 0, 1, 0, 0, 0, 1, ...origin[part]!.map((value, axis) => value + from[axis]!)], part * FRAME);
  }
  // `particles` needs only the sizes, so the lists can stay empty until they are measured.
  // `inverse` is one array shared by all figures.
  const plain: BodyFigure = { sx, sy, origin, pairs: [], ranges: [], inv: inverse };
  const pts = particles(plain, frames);
  const apart = (a: number, b: number) =>
    Math.hypot(pts[a * 3]! - pts[b * 3]!, pts[a * 3 + 1]! - pts[b * 3 + 1]!, pts[a * 3 + 2]! - pts[b * 3 + 2]!);
  // Least and most are equal here, so these distances leave no play.
  const pairs = rigid.map(([a, b]): Link => [a, b, apart(a, b), apart(a, b)]);
  // For `m`, shoulder and fist (2 and 6) are 0.3 + 0.36 = 0.66 apart, which gives 0.198 to 0.66:
  // the elbow may fold but the arm cannot grow longer than straight.
  const ranges = loose.map(([a, b, least, most]): Link => [a, b, apart(a, b) * least, apart(a, b) * most]);
  return { ...plain, pairs, ranges };
}

const inverse = [1, 0.7, 0.7, 0.7, 1, 1, 1.3, 1.3, 0.4, 0.5, 0.5, 0.9, 0.9, 1.1, 1.1, 1.2];
const rigid: readonly (readonly [number, number])[] = [
  [1, 2],
  [1, 3],
  [2, 3],
  [8, 9],
  [8, 10],
  [9, 10],
  [0, 1],
  [0, 15],
  [1, 15],
  [2, 4],
  [3, 5],
  [4, 6],
  [5, 7],
  [9, 11],
  [10, 12],
  [11, 13],
  [12, 14],
];
/** How far joints give way, in shares of the distance of somebody upright. */
const loose: readonly (readonly [number, number, least: number, most: number])[] = [
  [1, 8, 0.88, 1.02],
  [2, 8, 0.86, 1.06],
  [3, 8, 0.86, 1.06],
  [2, 9, 0.8, 1.1],
  [3, 10, 0.8, 1.1],
  [2, 10, 0.8, 1.12],
  [3, 9, 0.8, 1.12],
  [0, 2, 0.78, 1.25],
  [0, 3, 0.78, 1.25],
  [15, 8, 0.86, 1.12],
  [2, 6, 0.3, 1],
  [3, 7, 0.3, 1],
  [9, 13, 0.34, 1],
  [10, 14, 0.34, 1],
  [11, 12, 0.7, 5],
  [13, 14, 0.5, 9],
  [8, 11, 0.62, 1.1],
  [8, 12, 0.62, 1.1],
  [4, 8, 0.55, 4],
  [5, 8, 0.55, 4],
];

/** Places the points of a body where its parts are. */
export function particles(
  { sx, sy }: Pick<BodyFigure, 'sx' | 'sy'>,
  frames: ArrayLike<number>,
  out: Float64Array = new Float64Array(NP * 3),
): Float64Array {
  for (let at = 0; at < NP; at++) {
    const [part, x, y, z] = places[at]!;
    point(frames, part, [x * sx, y * sy, z * sx], out, at * 3);
  }
  return out;
}

const unit = (x: number, y: number, z: number): [number, number, number] => {
  // Two points in the same place give a zero vector instead of a division by zero.
  const long = Math.hypot(x, y, z) || 1;
  return [x / long, y / long, z / long];
};

/** The parts of a body, as its points lie. */
export function framesFrom(
  pts: ArrayLike<number>,
  frames: Frames = new Float32Array(11 * FRAME),
  { sy }: Pick<BodyFigure, 'sy'> = { sy: 1 },
): Frames {
  const p = (at: number): Place => [pts[at * 3]!, pts[at * 3 + 1]!, pts[at * 3 + 2]!];
  const way = (from: number, to: number) =>
    unit(pts[to * 3]! - pts[from * 3]!, pts[to * 3 + 1]! - pts[from * 3 + 1]!, pts[to * 3 + 2]! - pts[from * 3 + 2]!);
  // The cross product of right and up: (1, 0, 0) and (0, 1, 0) give (0, 0, 1), which is backwards,
  // since a figure looks along −z.
  const backOf = (up: Place, right: Place): Place => [
    right[1] * up[2] - right[2] * up[1],
    right[2] * up[0] - right[0] * up[2],
    right[0] * up[1] - right[1] * up[0],
  ];
  const spine = way(8, 1);
  const [hips, shoulders] = [way(9, 10), way(2, 3)];
  const [back, chestBack] = [backOf(spine, hips), backOf(spine, shoulders)];
  const pelvis = p(8);
  setFrame(frames, 2 * FRAME, spine, back, pelvis);
  // No point marks the chest's origin, so it is measured up the spine from the pelvis, by the same
  // 0.18 that `build` uses.
  setFrame(frames, FRAME, spine, chestBack, [
    pelvis[0] + spine[0] * 0.18 * sy,
    pelvis[1] + spine[1] * 0.18 * sy,
    pelvis[2] + spine[2] * 0.18 * sy,
  ]);
  const face = way(15, 0);
  const neck = way(1, 0);
  // The face lies before the middle between neck and crown.
  const away: Place = [
    pts[0]! * 0.63 + pts[3]! * 0.37 - pts[45]!,
    pts[1]! * 0.63 + pts[4]! * 0.37 - pts[46]!,
    pts[2]! * 0.63 + pts[5]! * 0.37 - pts[47]!,
  ];
  // Upright, `away` is close to (0, 0, 0.11), straight back, as 0.63 of the crown's 0.27 is the
  // face's height of 0.17. If it shrinks to almost nothing it has no usable direction, and the
  // line from face to crown stands in.
  setFrame(frames, 0, neck, Math.hypot(...away) > 0.01 ? away : face, p(1));
  // Limbs hang along −y, so the y axis runs from the lower point back to the upper one. Two points
  // say nothing about twist; `behind` settles that.
  const limb = (part: number, from: number, to: number, behind: Place) =>
    setFrame(frames, part * FRAME, way(to, from), behind, p(from));
  limb(3, 2, 4, chestBack);
  limb(4, 3, 5, chestBack);
  limb(5, 4, 6, chestBack);
  limb(6, 5, 7, chestBack);
  limb(7, 9, 11, back);
  limb(8, 10, 12, back);
  limb(9, 11, 13, back);
  limb(10, 12, 14, back);
  return frames;
}

export type Capsule = { part: number; a: Place; b: Place; r: number };
/**
 * In the order of `PARTS` and in each part's own space: both ends of the stick, then its radius.
 */
const solid: readonly (readonly [ax: number, ay: number, az: number, bx: number, by: number, bz: number, r: number])[] =
  [
    [0, 0.1, -0.01, 0, 0.2, 0, 0.1],
    [-0.07, 0.22, 0, 0.07, 0.22, 0, 0.14],
    [0, -0.02, 0, 0, 0.14, 0, 0.14],
    [0, 0, 0, 0, -0.28, 0, 0.055],
    [0, 0, 0, 0, -0.28, 0, 0.055],
    [0, -0.02, 0, 0, -0.36, 0, 0.045],
    [0, -0.02, 0, 0, -0.36, 0, 0.045],
    [0, -0.04, 0, 0, -0.42, 0, 0.08],
    [0, -0.04, 0, 0, -0.42, 0, 0.08],
    [0, -0.02, 0, 0, -0.42, 0, 0.06],
    [0, -0.02, 0, 0, -0.42, 0, 0.06],
  ];

/** One rounded stick for each part that is there; a prosthesis stands for its part. */
export function capsules(kit: Kit, frames: ArrayLike<number>): Capsule[] {
  const { sx, sy } = figure(kit);
  const list: Capsule[] = [];
  for (let part = 0; part < 11; part++) {
    const name = PARTS[part]!;
    // The key alone counts, whatever its value. With parts skipped, the place in the list no
    // longer tells the part, so each capsule carries its number.
    if (name in kit.cut) continue;
    const [ax, ay, az, bx, by, bz, r] = solid[part]!;
    list.push({
      part,
      a: pointOf(frames, part, ax * sx, ay * sy, az * sx),
      b: pointOf(frames, part, bx * sx, by * sy, bz * sx),
      r: r * sx,
    });
  }
  return list;
}
