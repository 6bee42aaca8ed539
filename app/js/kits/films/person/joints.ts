/*
 * Turns a pose into the bone matrices and joint places of a body. Poses by angles are chained here
 * from the pelvis outwards, each bone starting from its parent's matrix, while poses by places go
 * to `solve`. The order at the end matters: `stand` moves the finished bones to the floor, and
 * only then does `withPoints` read the joints from them, or the places would keep the old height.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { type Pose as JointPose, originOf } from '../figure/bones.ts';
import { basisM, type Pose, type Solved, solve } from '../rig.ts';
import { type Size, standing } from './sizes.ts';

/** How a body stands: by places that its hands and feet reach for, or by the angles of its joints. */
export type AnyPose = Pose | Partial<JointPose>;

const jointWords = [
  'spine',
  'neck',
  'shL',
  'shR',
  'elL',
  'elR',
  'hipL',
  'hipR',
  'knL',
  'knR',
  'ry',
  'rx',
  'rz',
  'x',
  'z',
];
/**
 * One of these keys is enough, even if its value is undefined. An empty pose has none and goes to
 * `solve`.
 */
const isJointed = (pose: AnyPose): pose is Partial<JointPose> => jointWords.some((word) => word in pose);

/** All bones of a body in a pose of either kind. */
export const solvePose = (pose: AnyPose, size: Size): Solved =>
  isJointed(pose) ? solveJoints(pose, size) : solve({ p: [0, standing(size), 0], ...pose }, size);

const none = [0, 0, 0] as const;
const sides = [
  ['L', 1],
  ['R', -1],
] as const;
/**
 * The rightmost matrix acts first: roll, then pitch, then yaw.
 */
const turned = ([pitch, yaw, roll]: readonly number[]): Matrix =>
  M4.chain(M4.rotY(yaw!), M4.rotX(pitch!), M4.rotZ(roll!));

/** Angles as the figure kit has them: [pitch, yaw, roll], limbs forward and outwards. Feet find the floor. */
function solveJoints(pose: Partial<JointPose>, d: Size): Solved {
  const { x = 0, y = 0, z = 0, ry = 0, rx = 0, rz = 0, ground = true, lift = 0, pivot = 0 } = pose;
  const { spine = none, neck = none } = pose;
  // `pivot` is the height about which `rx` and `rz` tip the body: 0 topples it about the floor,
  // `standing(d)` turns it about the pelvis. With `ground`, `y` is ignored.
  const root = M4.chain(
    M4.translate(x, (ground ? 0 : y) + lift, z),
    M4.rotY(ry),
    M4.translate(0, pivot, 0),
    M4.rotX(rx),
    M4.rotZ(rz),
    M4.translate(0, standing(d) - pivot, 0),
  );
  // The bend is shared by two joints: a spine pitch of 0.6 turns 0.3 at the pelvis and 0.3 at the
  // chest. Neck and head share theirs likewise.
  const half = spine.map((angle) => angle / 2);
  const bend = turned(half);
  const chest = M4.chain(root, bend, M4.translate(0, d.chestY, 0), bend);
  const nod = turned(neck.map((angle) => angle / 2));
  const neckBone = M4.chain(chest, M4.translate(0, d.neckY, 0), nod);
  const m = {
    pelvis: root,
    chest,
    neck: neckBone,
    head: M4.chain(neckBone, M4.translate(0, d.headY, 0), nod),
  } as Solved;
  for (const [side, k] of sides) {
    const shoulder = pose[`sh${side}`] ?? [0.05, 0, 0.12];
    const elbow = pose[`el${side}`] ?? [0.2, 0, 0];
    const hip = pose[`hip${side}`] ?? [0, 0, 0.04];
    const knee = pose[`kn${side}`] ?? [0.04, 0, 0];
    // Limbs hang along -y, so a negative turn about x swings them forward. The knee alone takes a
    // positive one, since shins fold backwards.
    const upper = M4.chain(
      chest,
      M4.translate(k * d.shX, d.shY, 0),
      M4.rotY(-k * shoulder[1]!),
      M4.rotX(-shoulder[0]!),
      M4.rotZ(k * shoulder[2]!),
    );
    const fore = M4.chain(upper, M4.translate(0, -d.upper, 0), M4.rotX(-elbow[0]!));
    const thigh = M4.chain(
      root,
      M4.translate(k * d.hipX, d.hipY, 0),
      M4.rotY(k * hip[1]!),
      M4.rotX(-hip[0]!),
      M4.rotZ(k * hip[2]!),
    );
    const shin = M4.chain(thigh, M4.translate(0, -d.thigh, 0), M4.rotX(knee[0]!));
    // Undoes the pitch of hip and knee to keep the foot level: hip 0.3 and knee 0.8 give 0.5.
    // Beyond the limits the foot tips along: 1.3 is cut to 0.7 and 0.6 remains.
    const tilt = Math.max(-0.5, Math.min(0.7, knee[0]! - hip[0]!));
    m[`upper${side}`] = upper;
    m[`fore${side}`] = fore;
    m[`hand${side}`] = M4.chain(fore, M4.translate(0, -d.fore, 0), M4.rotY(-k * (elbow[1] ?? 0)));
    m[`thigh${side}`] = thigh;
    m[`shin${side}`] = shin;
    m[`foot${side}`] = M4.chain(shin, M4.translate(0, -d.shin, 0), M4.rotX(-tilt));
  }
  if (ground) stand(m, lift);
  return withPoints(m);
}

/** Moves the whole body until its lowest sole is on the floor. */
function stand(m: Solved, floor: number): void {
  let lowest = Number.POSITIVE_INFINITY;
  // Measures the sole, 0.078 below the ankle, at heel and toe. Elements 5 and 9 are the heights of
  // the foot's own y and z axes.
  for (const foot of [m.footL, m.footR])
    for (const z of [-0.06, 0.17]) lowest = Math.min(lowest, foot[13]! - foot[5]! * 0.078 + foot[9]! * z);
  // Treats every value of `m` as a matrix, so `pts` must not be there yet, and no two bones may
  // share an array or it would move twice.
  for (const bone of Object.values(m) as Matrix[]) bone[13]! += floor - lowest;
}

/** Adds the places of the joints. */
export function withPoints(m: Omit<Solved, 'pts'>): Solved {
  const solved = m as Solved;
  solved.pts = { pelvis: originOf(m.pelvis), chest: originOf(m.chest), head: originOf(m.head) } as Solved['pts'];
  for (const [side] of sides) {
    solved.pts[`shoulder${side}`] = originOf(m[`upper${side}`]);
    solved.pts[`elbow${side}`] = originOf(m[`fore${side}`]);
    solved.pts[`wrist${side}`] = originOf(m[`hand${side}`]);
    solved.pts[`hip${side}`] = originOf(m[`thigh${side}`]);
    solved.pts[`knee${side}`] = originOf(m[`shin${side}`]);
    solved.pts[`ankle${side}`] = originOf(m[`foot${side}`]);
  }
  return solved;
}

/** The same bone without its size, so that bodies of other kits can be dressed, too. */
export function rigid(m: ArrayLike<number>): Matrix {
  // The length of the first axis stands for all three, so the scale must be uniform. A zero axis
  // divides by 1 instead of giving NaN.
  const size = Math.hypot(m[0]!, m[1]!, m[2]!) || 1;
  const axis = (at: number) => [m[at]! / size, m[at + 1]! / size, m[at + 2]! / size];
  return basisM([m[12]!, m[13]!, m[14]!], axis(0), axis(4), axis(8));
}
