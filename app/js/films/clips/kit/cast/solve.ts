/*
 * Turns a pose of joint angles into one world matrix for each part of a body, and inverts such
 * matrices. `solvePose` works from the hips outwards, each part building on its parent, notes the
 * lowest point and at last shifts a grounded figure so that this point rests at the height `lift`.
 */
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { type CastPose, type Dimensions, type Form, partNames, type Solved, type Triple } from './types.ts';

const her: Dimensions = {
  torso: 0.43,
  chest: 0.122,
  waist: 0.096,
  depth: 0.092,
  shoulder: 0.148,
  upper: 0.245,
  fore: 0.225,
  hipX: 0.075,
  hips: 0.9,
  thigh: 0.41,
  shin: 0.41,
};
const him: Dimensions = {
  ...her,
  torso: 0.46,
  chest: 0.145,
  waist: 0.112,
  depth: 0.1,
  shoulder: 0.176,
  upper: 0.26,
  fore: 0.24,
  hipX: 0.08,
  hips: 0.94,
  thigh: 0.43,
  shin: 0.43,
};

export const dimensionsOf = ({ body }: Pick<Form, 'body'>): Dimensions => (body === 'him' ? him : her);

const none: Triple = [0, 0, 0];
/** How arms hang when nobody says otherwise. */
const hanging: Triple = [0.04, 0, 0.09];
const sides = [
  ['L', 1],
  ['R', -1],
] as const;

/** The matrices of all parts. The chain of the arms is the one that `arm.ts` solves. */
export function solvePose(d: Dimensions, pose: CastPose): Solved {
  const { x = 0, y = 0, z = 0, ry = 0, rx = 0, rz = 0, pivot = 0 } = pose;
  const { ground = true, lift = 0, spine = none, neck = none } = pose;
  const m = {} as Solved;
  const place = M4.translate(x, (ground ? 0 : y) + lift + pivot, z);
  // Rises to the pivot, turns there, then goes on to the hips: pivot 0 tips the body about the
  // floor, a pivot equal to `d.hips` about the hips.
  m.hips = M4.chain(place, M4.rotY(ry), M4.rotX(rx), M4.rotZ(rz), M4.translate(0, d.hips - pivot, 0));
  m.torso = M4.chain(m.hips, M4.translate(0, 0.06, 0), M4.rotY(spine[1]!), M4.rotX(spine[0]!), M4.rotZ(spine[2]!));
  m.head = M4.chain(
    m.torso,
    M4.translate(0, d.torso + 0.03, -0.008),
    M4.rotY(neck[1]!),
    M4.rotX(neck[0]!),
    M4.rotZ(neck[2]!),
    M4.translate(0, 0.125, 0.018),
  );
  let lowest = Number.POSITIVE_INFINITY;
  // `k` mirrors the sideways offsets and the y and z turns but not x, so equal angles on both
  // sides give a symmetrical pose.
  for (const [side, k] of sides) {
    const shoulder = pose[`sh${side}`] ?? hanging;
    const elbow = pose[`el${side}`] ?? [0.12, 0, 0];
    const hip = pose[`hip${side}`] ?? none;
    const knee = pose[`kn${side}`] ?? none;
    m[`upper${side}`] = M4.chain(
      m.torso,
      M4.translate(k * d.shoulder, 0.86 * d.torso, 0),
      M4.rotY(k * shoulder[1]!),
      M4.rotZ(k * shoulder[2]!),
      M4.rotX(-shoulder[0]!),
    );
    m[`fore${side}`] = M4.chain(m[`upper${side}`], M4.translate(0, -d.upper, 0), M4.rotX(-elbow[0]!));
    const thigh = M4.chain(
      m.hips,
      M4.translate(k * d.hipX, -0.02, 0),
      M4.rotY(k * hip[1]!),
      M4.rotZ(k * hip[2]!),
      M4.rotX(-hip[0]!),
    );
    m[`thigh${side}`] = thigh;
    const shin = M4.chain(thigh, M4.translate(0, -d.thigh, 0), M4.rotX(knee[0]!));
    m[`shin${side}`] = shin;
    // Knee less hip is the pitch of the shin against the hips, which the foot undoes within
    // limits: hip 0.5 and knee 0.9 give 0.4, a level foot; hip 0.2 and knee 1.5 stop at 0.7 and
    // leave 0.6 of tilt.
    const level = Math.max(-0.45, Math.min(0.7, knee[0]! - hip[0]!));
    const foot = M4.chain(shin, M4.translate(0, -d.shin + 0.028, 0), M4.rotX(-level));
    m[`foot${side}`] = foot;
    // Heel and toe are both tested, since either may be the lower.
    for (const depth of [-0.05, 0.14]) lowest = Math.min(lowest, M4.point(foot, [0, -0.078, depth])[1]);
  }
  // Whoever lies does so on back, hips and head.
  if (rx || rz)
    for (const [part, thick] of [
      [m.hips, 0.1],
      [m.torso, 0.1],
      [m.head, 0.12],
    ] as const)
      lowest = Math.min(lowest, part[13]! - thick);
  // Upright, her sole comes out at 0.9 − 0.02 − 0.82 + 0.028 − 0.078 = 0.01, so everything sinks
  // by 0.01. The shift must wait until all parts are measured.
  if (ground) for (const part of [...partNames, 'footL', 'footR'] as const) m[part]![13]! += lift - lowest;
  return m;
}

/** The inverse of a matrix that turns, moves and sizes evenly. */
export function invRigid(m: ArrayLike<number>): Float32Array {
  // The inverse of an evenly scaled turn is its transpose over the squared scale: at scale 2 an
  // entry of 2 becomes 0.5.
  const q = 1 / (m[0]! * m[0]! + m[1]! * m[1]! + m[2]! * m[2]!);
  const r = new Float32Array(16);
  for (let row = 0; row < 3; row++)
    for (let column = 0; column < 3; column++) r[column * 4 + row] = m[row * 4 + column]! * q;
  const t = [m[12]!, m[13]!, m[14]!];
  // Reads the block filled above, so it has to follow that loop.
  for (let row = 0; row < 3; row++) r[12 + row] = -V3.dot([r[row]!, r[4 + row]!, r[8 + row]!], t);
  r[15] = 1;
  return r;
}
