import { whereIs } from '../data/data.ts';
import type { Main } from '../data/main.ts';
import type { Id, SceneObject } from '../data/types.ts';
import { apply, fromEuler, invert, type Mat4, multiply, placeOf, translation, type Vec3 } from '../math.ts';

export interface Limb {
  len: number;
  /** Its angle to the limb before it. */
  alpha: number;
}

/** A chain of limbs in the xy plane of its object that reaches for a target. */
export interface Ika extends Id {
  limbs: Limb[];
  iter: number;
  mem: number;
  /** Where the chain ends. */
  eff: Vec3;
  /** The plane of the chain may turn towards a target that lies beside it, by at most `xyconstraint`. */
  lockXY: boolean;
  xyconstraint: number;
  /** By how much it has turned. */
  tilt: number;
  /** The object that the chain reaches for. */
  target: SceneObject | null;
  stamp: number;
}

declare module '../data/types.ts' {
  interface Blocks {
    IK: Ika;
  }
  interface SceneObject {
    /** The limb of its parent chain that the object hangs on. */
    parlimb?: number;
  }
}

export function newIka(main: Main, name: string): Ika {
  const ika = main.add('IK', name, {
    limbs: [
      { len: 1, alpha: 1.1 },
      { len: 1, alpha: -0.6 },
      { len: 1, alpha: -0.6 },
    ],
    iter: 6,
    mem: 0.3,
    eff: [0, 0, 0],
    lockXY: false,
    xyconstraint: 0.5,
    tilt: 0,
    target: null,
    stamp: 0,
  });
  ika.eff = ikaJoints(ika).at(-1)!;
  return ika;
}

/** The points between the limbs, the first at the origin. */
export function ikaJoints({ limbs }: Pick<Ika, 'limbs'>): Vec3[] {
  const joints: Vec3[] = [[0, 0, 0]];
  let angle = 0;
  for (const { len, alpha } of limbs) {
    angle += alpha;
    const [x, y] = joints.at(-1)!;
    joints.push([x + len * Math.cos(angle), y + len * Math.sin(angle), 0]);
  }
  return joints;
}

/** Bends the chain towards a target in its plane: each limb in turn points the end at it. */
export function solveIka(ika: Ika, target: readonly number[]): void {
  const { limbs } = ika;
  for (let pass = Math.max(1, ika.iter) * 4; pass > 0; pass--) {
    for (let at = limbs.length - 1; at >= 0; at--) {
      const joints = ikaJoints(ika);
      const [x, y] = joints[at]!;
      const end = joints.at(-1)!;
      const turn = Math.atan2(target[1]! - y, target[0]! - x) - Math.atan2(end[1] - y, end[0] - x);
      limbs[at]!.alpha += (turn - 2 * Math.PI * Math.round(turn / (2 * Math.PI))) * (1 - ika.mem * 0.5);
    }
  }
  ika.eff = ikaJoints(ika).at(-1)!;
}

/** Where a limb begins, and how it is turned. */
export function limbMatrix(ika: Pick<Ika, 'limbs'>, limb: number): Mat4 {
  const angle = ika.limbs.slice(0, limb + 1).reduce((sum, { alpha }) => sum + alpha, 0);
  return multiply(translation(ikaJoints(ika)[limb]!), fromEuler([0, 0, angle]));
}

const reached = new WeakMap<Ika, string>();

/** Lets the chain reach for its target object, and gives the turn of its plane. */
export function poseIka(object: SceneObject): Mat4 {
  const ika = object.data as unknown as Ika;
  if (ika.target && ika.target !== object && ika.target.parent !== object) {
    const local = apply(invert(object.obmat), placeOf(whereIs(ika.target)));
    const key = [...local, ika.iter, ika.mem, ika.lockXY, ika.xyconstraint, ika.stamp].join();
    if (reached.get(ika) !== key) {
      reached.set(ika, key);
      reachFor(ika, local);
    }
  }
  return fromEuler([ika.tilt, 0, 0]);
}

function reachFor(ika: Ika, [x, y, z]: Vec3): void {
  const wanted = Math.atan(z / (Math.abs(y) < 1e-9 ? 1e-9 : y));
  ika.tilt = ika.lockXY ? Math.max(-ika.xyconstraint, Math.min(ika.xyconstraint, wanted)) : 0;
  solveIka(ika, apply(fromEuler([-ika.tilt, 0, 0]), [x, y, z]));
}
