/*
 * Turns poses into solved skeletons for the child and the tall woman, and makes the moving limbs
 * for running and jumping. The two solvers lay the given pose over resting values, then set
 * position and directions themselves, and hand all of it to the rig with the measures of the body.
 * The scene functions add the `bob` of the moving poses to the height of the pelvis. Only types
 * come from scene.ts, which itself imports functions from here; a value import would close a
 * circle.
 */
import { type Dimensions, type Solved, solve, tilt } from '#kits/films/rig.ts';
import type { FizzoraPose, TarvessaPose } from './scene.ts';

const { sin: S, cos: C, abs, max } = Math;

/** A child of a metre, a quarter of it head. */
export const D: Dimensions = {
  upper: 0.116,
  fore: 0.11,
  thigh: 0.205,
  shin: 0.2,
  hipX: 0.055,
  hipY: -0.02,
  chestY: 0.09,
  shX: 0.085,
  shY: 0.07,
  neckY: 0.1,
  headY: 0.145,
};
export const TARVESSA: Dimensions = {
  upper: 0.21,
  fore: 0.2,
  thigh: 0.36,
  shin: 0.36,
  hipX: 0.075,
  hipY: -0.02,
  chestY: 0.14,
  shX: 0.12,
  shY: 0.15,
  neckY: 0.21,
  headY: 0.15,
};

/**
 * With yaw alone this stays at a right angle to the forward direction, and its length is 1. A roll
 * of 0 gives straight up.
 */
const upOf = (yaw: number, roll: number) => [S(roll) * C(yaw), C(roll), -S(roll) * S(yaw)];

export function solveFizzora(pose: FizzoraPose): Solved {
  const { yaw = 0, lean = 0, roll = 0 } = pose;
  // The rig follows `up`, so a lean must reach it, too.
  return solve(
    tilt({
      hL: [0.13, -0.13, 0.03],
      hR: [-0.13, -0.13, 0.03],
      eL: [0.5, -0.2, -0.7],
      eR: [-0.5, -0.2, -0.7],
      fL: [0.06, -0.405, 0.02],
      fR: [-0.06, -0.405, 0.02],
      kL: [0.04, 0, 1],
      kR: [-0.04, 0, 1],
      ...pose,
      p: pose.pos ?? [0, 0.48, 0],
      fwd: [S(yaw), -lean, C(yaw)],
      up: upOf(yaw, roll),
    }),
    D,
  );
}

export function solveTarvessa(pose: TarvessaPose): Solved {
  const { yaw = 0, roll = 0, pos = [0, 0.79, 0], footL = [0.1, 0, 0.02], footR = [-0.1, 0, 0.02] } = pose;
  // The feet stand around `base`, or under the body if none is given, so the body can shift while
  // they stay.
  const [bx = 0, , bz = 0] = pose.base ?? [pos[0]!, 0, pos[2]!];
  const onFloor = ([x = 0, , z = 0]: readonly number[]) => [
    bx + C(yaw) * x + S(yaw) * z,
    0.07,
    bz - S(yaw) * x + C(yaw) * z,
  ];
  return solve(
    {
      hL: [0.19, -0.3, 0.04],
      hR: [-0.19, -0.3, 0.04],
      eL: [0.5, -0.2, -0.7],
      eR: [-0.5, -0.2, -0.7],
      kL: [0.05, 0, 1],
      kR: [-0.05, 0, 1],
      ...pose,
      p: pos,
      fwd: [S(yaw), 0, C(yaw)],
      up: upOf(yaw, roll),
      fLw: onFloor(footL),
      fRw: onFloor(footR),
    },
    TARVESSA,
  );
}

/** Each foot lifts during its half of the stride, and the hands swing against the feet. */
export function runPose(t: number, rate: number, m = 1) {
  // A foot lifts while it travels forwards, when the cosine has its sign, and the body is highest
  // as the feet pass each other.
  const a = S(t * rate);
  const c = C(t * rate);
  return {
    fL: [0.06, -0.405 + 0.1 * m * max(0, c), 0.16 * m * a + 0.02],
    fR: [-0.06, -0.405 + 0.1 * m * max(0, -c), -0.16 * m * a + 0.02],
    kL: [0.04, 0, 1],
    kR: [-0.04, 0, 1],
    hL: [0.15, -0.1, -0.08 * m * a + 0.04],
    hR: [-0.15, -0.1, 0.08 * m * a + 0.04],
    eL: [0.6, -0.3, -0.7],
    eR: [-0.6, -0.3, -0.7],
    bob: 0.025 * m * abs(c),
  };
}

export function jumpPose(t: number) {
  const flail = 0.03 * S(6 * t);
  return {
    hL: [0.3, 0.1 + flail, 0.02],
    hR: [-0.3, 0.1 - flail, 0.02],
    eL: [0.7, 0.4, -0.3],
    eR: [-0.7, 0.4, -0.3],
    fL: [0.07, -0.3, -0.1],
    fR: [-0.07, -0.3, 0.12],
    kL: [0.06, -0.3, 1],
    kR: [-0.06, -0.3, 1],
    bob: 0,
  };
}
