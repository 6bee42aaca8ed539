/*
 * Moves bodies through the world: on foot, swimming, on ladders and in wheelchairs. walk turns a
 * Steering into a velocity, slides the body out of boxes and trunks, and then settles its height
 * on the ground or in the water. A Movement holds the whole state and is changed in place, so each
 * body should be stepped once per frame. separate works on pairs of bodies afterwards or before,
 * and leaves them a trace of speed so that walk does not take them for resting.
 */
import { clamp, mix } from '#lib/numbers.ts';
import { easeTo, METRICS, SIZE, turnTo } from '../core.ts';
import type { Box, Chair, Movement, Place, Steering } from '../types.ts';
import type { World } from './world.ts';

export { resolveBox, World, world } from './world.ts';
export { METRICS };

export const CHAIR = { eye: 1.22, speed: 1.9, turn: 1.7, reach: 1.6 };

/** How fast somebody may go. */
export interface Pace {
  /** Below 1 for whoever limps. */
  share: number;
  mayRun: boolean;
  /** Without legs that carry: crawling, or hopping on one. */
  way: 'walk' | 'crutch' | 'hop' | 'crawl';
}
const whole: Pace = { share: 1, mayRun: true, way: 'walk' };

/** Somebody who stands on the ground. */
export function body(W: World, x: number, z: number, yaw = 0): Movement {
  const near = W.terrain.meshHeightAt(x, z) + 0.75;
  return {
    pos: [x, W.groundAt(x, z, near), z],
    vel: [0, 0, 0],
    yaw,
    speed: 0,
    onGround: true,
    crouch: false,
    walk: false,
    stamina: 100,
    tired: false,
    eye: METRICS.eyeStand,
    chair: null,
    pushing: null,
    ladder: null,
  };
}

const speeds = { walk: 1.55, jog: 3.3, sprint: 5.3, crouch: 1.25, swim: 1.1, crawl: 0.62, hop: 1.2, crutch: 1.5 };

function speedOf(mv: Movement, input: Steering, { share, mayRun, way }: Pace): number {
  // The order decides: swimming overrides everything, and crawling, hopping or a crutch ignores
  // load, crouching and sprinting.
  if (mv.swim) return speeds.swim;
  if (way !== 'walk') return speeds[way];
  const loaded = mv.load === 'drag' ? 0.4 : mv.load ? 0.62 : 1;
  if (mv.crouch) return speeds.crouch * share;
  // The added 0.1 makes a limp weigh less at a stroll: a share of 0.8 without load gives 0.9, and
  // the cap keeps a healthy walker at 1.55.
  if (mv.walk) return speeds.walk * Math.min(1, share * loaded + 0.1);
  return (input.sprint && mayRun && !mv.tired && !mv.load ? speeds.sprint : speeds.jog) * share * loaded;
}

/** Most people stand most of the time, and nothing happens to them. */
const isAtRest = (mv: Movement, { fwd, side, jump }: Steering): boolean =>
  fwd === 0 &&
  side === 0 &&
  !jump &&
  mv.onGround &&
  mv.speed < 0.004 &&
  !mv.swim &&
  !mv.crawl &&
  Math.abs(mv.eye - (mv.kneel ? 1 : mv.crouch ? METRICS.eyeCrouch : METRICS.eyeStand)) < 0.002;

/** One step of somebody on his feet, in the water or on a ladder. */
export function walk(mv: Movement, input: Steering, dt: number, W: World, pace: Pace = whole): void {
  mv.yaw = input.yaw;
  if (mv.ladder) {
    climb(mv, input, dt);
    return;
  }
  const { terrain } = W;
  const water = terrain.waterAt(mv.pos[0], mv.pos[2]);
  const depth = water - terrain.meshHeightAt(mv.pos[0], mv.pos[2]);
  // Deep water alone is not enough; the feet must also be well below the surface, so somebody on a
  // bridge above it does not swim.
  mv.swim = depth > 1.25 && mv.pos[1] < water - 0.9;
  mv.crawl = pace.way === 'crawl';
  // Must come after swim and crawl are set, since the test reads both. Only stamina still changes
  // for whoever rests; collision and ground are skipped.
  if (isAtRest(mv, input)) {
    tire(mv, input, false, dt);
    return;
  }
  const long = Math.hypot(input.fwd, input.side);
  const isMoving = long > 0.01 && !mv.hold && !mv.kneel;
  // Dividing by the length only above 1 keeps diagonals from being faster, while a half-pressed
  // input still moves slowly.
  const by = isMoving ? speedOf(mv, input, pace) / Math.max(1, long) : 0;
  const [s, c] = [Math.sin(mv.yaw), Math.cos(mv.yaw)];
  const back = input.fwd < 0 ? 0.62 : 1;
  const wade = depth > 0.3 && mv.pos[1] < water - 0.3 ? 0.6 : 1;
  const [wx, wz] = [
    (input.fwd * back * s + input.side * 0.85 * c) * by * wade,
    (-input.fwd * back * c + input.side * 0.85 * s) * by * wade,
  ];
  // In the air the velocity follows the wish far more weakly, so a jump mostly keeps its course.
  const grip = mv.onGround || mv.swim ? 11 : 1.2;
  mv.vel[0] = easeTo(mv.vel[0], wx, grip, dt);
  mv.vel[2] = easeTo(mv.vel[2], wz, grip, dt);
  tire(mv, input, isMoving && pace.mayRun, dt);
  if (input.jump && mv.onGround && pace.way === 'walk' && !mv.load && mv.stamina > 8) {
    // Against a gravity of 9.81 this lifts the feet by about 0.78.
    mv.vel[1] = 3.9;
    mv.onGround = false;
    mv.stamina -= 6;
  }
  slide(mv, dt, W);
  // Runs after slide, so that the ground is looked up where the body has ended up.
  settle(mv, dt, W, water);
  mv.speed = Math.hypot(mv.vel[0], mv.vel[2]);
  const eye = mv.crawl ? 0.42 : mv.kneel ? 1 : mv.crouch ? METRICS.eyeCrouch : METRICS.eyeStand;
  mv.eye = easeTo(mv.eye, eye, 9, dt);
}

function tire(mv: Movement, input: Steering, isMoving: boolean, dt: number): void {
  const isRunning = isMoving && input.sprint === true && !mv.tired && !mv.crouch && !mv.walk;
  // A full 100 lasts about 11 seconds of sprinting. Once at 0, tired stays until stamina is above
  // 30, which prevents a stutter between sprint and jog.
  mv.stamina = clamp(mv.stamina + (isRunning ? -9 : mv.speed > 2 ? 5 : 11) * dt, 0, 100);
  if (mv.stamina <= 0) mv.tired = true;
  else if (mv.stamina > 30) mv.tired = false;
}

/** Moves and slips along whatever is in the way. */
function slide(mv: Movement, dt: number, W: World): void {
  const far = Math.hypot(mv.vel[0], mv.vel[2]) * dt;
  // No part is longer than 0.2, so a fast body or a long frame does not jump through thin walls:
  // 0.53 in one frame is done in three parts, each with its own push out.
  const parts = Math.max(1, Math.ceil(far / 0.2));
  for (let part = 0; part < parts; part++) {
    mv.pos[0] = clamp(mv.pos[0] + (mv.vel[0] * dt) / parts, 2, SIZE - 2);
    mv.pos[2] = clamp(mv.pos[2] + (mv.vel[2] * dt) / parts, 2, SIZE - 2);
    pushOut(mv, W);
  }
}

const r = METRICS.radius;
function pushOut(mv: Movement, W: World): void {
  const { pos } = mv;
  const height = mv.crouch || mv.crawl ? 1.1 : METRICS.height - 0.15;
  W.each(pos[0], pos[2], r, (box) => {
    // Boxes no higher than a step are left for settle to climb, and those that begin above the
    // head are walked under. Crouching lowers that limit to 1.1.
    if (box.y1 <= pos[1] + METRICS.step || box.y0 >= pos[1] + height) return;
    outOf(box, pos);
  });
  const { trees, elder } = W.flora;
  W.flora.trunksNear(pos[0], pos[2], 0.9, (at) =>
    outOfTrunk(pos, trees.X[at]!, trees.Z[at]!, trees.RAD[at]! + r * 0.8),
  );
  outOfTrunk(pos, elder.x, elder.z, elder.r + r);
}

function outOf({ x, z, w, d, cos, sin }: Box, pos: Place): void {
  const [dx, dz] = [pos[0] - x, pos[2] - z];
  // Turns the offset into the box's own axes, where the nearest point of the box is a plain clamp.
  let u = dx * cos + dz * sin;
  let v = -dx * sin + dz * cos;
  const [hw, hd] = [w / 2, d / 2];
  const [cu, cv] = [clamp(u, -hw, hw), clamp(v, -hd, hd)];
  const far = Math.hypot(u - cu, v - cv);
  if (far >= r) return;
  // With the centre outside, it is pushed straight away from the nearest point until r is reached,
  // which also rounds the corners. With the centre inside there is no such direction, so it leaves
  // through the nearer pair of sides; the 1 replaces a sign of 0 in the very middle.
  if (far > 1e-6) {
    u = cu + ((u - cu) / far) * r;
    v = cv + ((v - cv) / far) * r;
  } else if (hw - Math.abs(u) < hd - Math.abs(v)) u = Math.sign(u || 1) * (hw + r);
  else v = Math.sign(v || 1) * (hd + r);
  pos[0] = x + u * cos - v * sin;
  pos[2] = z + u * sin + v * cos;
}

function outOfTrunk(pos: Place, x: number, z: number, room: number): void {
  const [dx, dz] = [pos[0] - x, pos[2] - z];
  const far = Math.hypot(dx, dz);
  // Exactly in the middle no direction exists, and dividing by far would spoil the position with
  // NaN.
  if (far >= room || far < 1e-6) return;
  pos[0] = x + (dx / far) * room;
  pos[2] = z + (dz / far) * room;
}

function settle(mv: Movement, dt: number, W: World, water: number): void {
  const { pos, vel } = mv;
  if (mv.swim) {
    vel[1] = 0;
    // Swimmers float with their feet drawn to 1.32 below the surface, and gravity does not build
    // up.
    pos[1] = easeTo(pos[1], water - 1.32, 4, dt);
    mv.onGround = false;
    return;
  }
  const ground = W.groundAt(pos[0], pos[2], pos[1]);
  // Whoever stands and has less than 0.5 below him follows the ground down, so stairs and slopes
  // do not count as falls. Rising from a jump is kept out by the test on vel[1].
  if (mv.onGround && pos[1] - ground < 0.5 && vel[1] <= 0) {
    // Steps are climbed smoothly, so that the eye does not jump.
    pos[1] = Math.abs(ground - pos[1]) < 0.02 ? ground : mix(pos[1], ground, Math.min(1, 16 * dt));
    // However steep the step, the feet lag at most 0.3 below the ground.
    if (ground - pos[1] > 0.3) pos[1] = ground - 0.3;
    vel[1] = 0;
    return;
  }
  vel[1] -= 9.81 * dt;
  pos[1] += vel[1] * dt;
  mv.onGround = pos[1] <= ground;
  if (!mv.onGround) return;
  // Stores the speed of impact as a positive number, and has to read it before vel[1] is cleared.
  mv.landed = -vel[1];
  pos[1] = ground;
  vel[1] = 0;
}

/** On a ladder, up and down; a jump lets it go backwards. */
export function climb(mv: Movement, input: Steering, dt: number): void {
  const ladder = mv.ladder!;
  mv.vel = [0, 0, 0];
  mv.speed = 0;
  if (input.jump) {
    mv.ladder = null;
    // Pushes off against the ladder's fx and fz with a small hop; the fall is then left to settle
    // in later steps.
    mv.vel = [-2.5 * ladder.fx, 2, -2.5 * ladder.fz];
    mv.onGround = false;
    return;
  }
  mv.pos[0] = ladder.x;
  mv.pos[2] = ladder.z;
  const y = mv.pos[1] + 1.4 * input.fwd * dt;
  const leave = (x: number, height: number, z: number) => {
    mv.pos = [x, height, z];
    mv.onGround = true;
    mv.ladder = null;
  };
  // The top is left a little early, 0.05 below y1, and lands on the ladder's own top point; the
  // foot is left only while moving down.
  if (input.fwd > 0 && y >= ladder.y1 - 0.05) leave(ladder.topX, ladder.y1, ladder.topZ);
  else if (input.fwd < 0 && y <= ladder.y0) leave(ladder.x, ladder.y0, ladder.z);
  else mv.pos[1] = clamp(y, ladder.y0, ladder.y1);
}

/** Rolls a wheelchair: by the hands of whoever sits in it, or by who pushes. */
export function rollChair(
  chair: Chair,
  input: Pick<Steering, 'fwd' | 'side'>,
  dt: number,
  W: World,
  push?: { yaw: number; speed: number },
): void {
  const { terrain } = W;
  const [s, c] = [Math.sin(chair.yaw), Math.cos(chair.yaw)];
  // Height one unit ahead minus one unit behind, so uphill is positive.
  const slope =
    terrain.heightAt(chair.pos[0] + s, chair.pos[2] - c) - terrain.heightAt(chair.pos[0] - s, chair.pos[2] + c);
  if (push) {
    chair.yaw = turnTo(chair.yaw, push.yaw, 2.4 * dt);
    chair.speed = easeTo(chair.speed, Math.min(2.2, push.speed), 6, dt);
  } else {
    chair.yaw = turnTo(chair.yaw, chair.yaw + input.side * CHAIR.turn, Math.abs(input.side) * CHAIR.turn * dt);
    // Slopes up to 0.12 are ignored, so the chair stands still on nearly level ground. A slope of
    // 0.5 takes 0.8 off the wish and rolls a chair without input backwards.
    const wish = input.fwd * CHAIR.speed - (Math.abs(slope) > 0.12 ? slope * 1.6 : 0);
    chair.speed = easeTo(chair.speed, wish, 2.4, dt);
  }
  const before: Place = [...chair.pos];
  const step: Place = [
    chair.pos[0] + Math.sin(chair.yaw) * chair.speed * dt,
    chair.pos[1],
    chair.pos[2] - Math.cos(chair.yaw) * chair.speed * dt,
  ];
  const ground = W.groundAt(step[0], step[2], chair.pos[1] - METRICS.step + 0.18);
  const isWater = terrain.waterAt(step[0], step[2]) > ground + 0.35;
  // Water, a rise of more than 0.2 or an obstacle stops the chair where it was. The new yaw stays,
  // so it can still be turned away.
  if (isWater || ground - before[1] > 0.2 || !W.isFree(step[0], step[2], ground - 0.25, 0.42)) {
    chair.speed = 0;
    return;
  }
  chair.pos = [step[0], ground, step[2]];
}

/** Keeps those who stand from standing in each other. */
export function separate(list: readonly Movement[]): void {
  for (let i = 0; i < list.length; i++) {
    const a = list[i]!;
    for (let j = i + 1; j < list.length; j++) {
      const b = list[j]!;
      const dx = b.pos[0] - a.pos[0];
      if (dx > 0.62 || dx < -0.62) continue;
      const dz = b.pos[2] - a.pos[2];
      const d = Math.hypot(dx, dz);
      if (d < 1e-6 || d >= 0.62 || Math.abs(a.pos[1] - b.pos[1]) > 1.5) continue;
      // Each of the two takes half of the overlap: at 0.5 apart k is 0.12, and both move 0.06.
      const k = (0.62 - d) / d / 2;
      a.pos[0] -= dx * k;
      a.pos[2] -= dz * k;
      b.pos[0] += dx * k;
      b.pos[2] += dz * k;
      // Whoever is pushed may be pushed against a wall.
      a.speed = Math.max(a.speed, 0.02);
      // 0.02 lies above the 0.004 that counts as rest, so the next walk runs its collision and
      // ground steps again.
      b.speed = Math.max(b.speed, 0.02);
    }
  }
}
