/*
 * Turns held keys into speed for the steered object, in directions taken from the camera. The
 * world calls it before the physics of a tick, so grounded still tells of the tick before.
 */
import { add, axisOf, normalize, scale, type Vec3 } from '../math.ts';
import { type Entity, TICK, type World } from './world.ts';

const ways: Record<string, [side: number, ahead: number]> = {
  LEFTARROW: [-1, 0],
  RIGHTARROW: [1, 0],
  UPARROW: [0, 1],
  DOWNARROW: [0, -1],
  A: [-1, 0],
  D: [1, 0],
  W: [0, 1],
  S: [0, -1],
};

/** Arrow keys push an actor over the ground as the camera sees it, Space lets it jump. */
export function steer(world: World, { mover }: Entity): void {
  if (!mover) return;
  const { keys } = world.input;
  const flat = ([x, y]: Vec3): Vec3 => normalize([x, y, 0]);
  const eye = world.camera?.obmat;
  const side: Vec3 = eye ? flat(axisOf(eye, 0)) : [1, 0, 0];
  // A quarter turn to the left of side: [1, 0, 0] gives [0, 1, 0].
  const ahead: Vec3 = [-side[1], side[0], 0];
  for (const [key, [toSide, toFront]] of Object.entries(ways)) {
    if (!keys.has(key)) continue;
    // Adds 11 units per second for each second held; opposite keys cancel out.
    mover.speed = add(mover.speed, scale(add(scale(side, toSide), scale(ahead, toFront)), 11 * TICK));
  }
  // Replaces the vertical speed. At gravity 9.8 without damping, 5.5 lifts it about 1.5 units.
  if (keys.has('SPACE') && mover.grounded) mover.speed[2] = 5.5;
}
