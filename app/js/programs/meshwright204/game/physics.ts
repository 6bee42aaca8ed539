/*
 * Moves the game's dynamic objects by one tick, treating a mesh as a few balls that run into fixed
 * triangles and into one another. ballsOf chooses the balls when a mover is made. stepPhysics then
 * applies gravity and damping, moves a mover in small steps, pushes it out of nearby triangles and
 * turns it, and lets the movers push one another once all have moved. The results stay on the
 * mover: contacts and grounded hold until the next tick clears them, and the world copies place
 * and turn to the object.
 */
import type { Material, MeshData, SceneObject } from '../data/types.ts';
import {
  add,
  cross,
  dot,
  fromTurn,
  length,
  type Mat4,
  multiply,
  normalize,
  scale,
  sub,
  turn,
  type Vec3,
} from '../math.ts';
import { boundBox, boxCentre } from '../view3d/geometry.ts';
import type { Body } from './bricks.ts';
import { nearestOn, type StaticTri } from './triangles.ts';

/** A ball of a moving object, from the object's own place. */
interface Ball {
  /**
   * Measured before turning but with the object's size already applied; ballPlace turns it into
   * the world.
   */
  at: Vec3;
  radius: number;
}

export interface Contact {
  with: SceneObject;
  material: Material | null;
}

/** A moving object: several balls that keep its outline. */
export interface Mover {
  object: SceneObject;
  body: Body;
  place: Vec3;
  speed: Vec3;
  /** Turn and turning speed, about the world's axes. */
  turned: Mat4;
  spin: Vec3;
  balls: Ball[];
  /** Rolls over the ground instead of sliding on it. */
  rolls: boolean;
  contacts: Contact[];
  grounded: boolean;
}

/** Fits balls into the box around a mesh: one for a ball or a cube, rows of them for what is longer or flatter. */
export function ballsOf(mesh: MeshData | null, size: Vec3): { balls: Ball[]; round: boolean } {
  // Without a mesh or points there is nothing to measure, so one rolling ball of radius 0.5 stands
  // in.
  if (!mesh || mesh.verts.length === 0) return { balls: [{ at: [0, 0, 0], radius: 0.5 }], round: true };
  const points = mesh.verts.map(({ co }) => co.map((value, axis) => value * size[axis]!) as Vec3);
  const box = boundBox(points);
  const centre = boxCentre(box);
  const half = sub(box.max, centre);
  const reach = points.reduce((most, point) => Math.max(most, length(sub(point, centre))), 0);
  const least = Math.min(...half);
  // Nearly equal sides are not enough: a cube's corners reach 1.73 times its half side, over the
  // 1.12 allowed, so it gets one ball but slides.
  const round = Math.max(...half) < least * 1.1 && reach < least * 1.12;
  // A thin plate gets balls thicker than itself, a quarter of its longest half side, which keeps
  // their number small.
  const radius = Math.max(least, 0.25 * Math.max(...half), 0.01);
  const rows = half.map((value) => {
    const room = value - radius;
    if (room < radius * 0.15) return [0];
    // At most four balls in a row. Half sides of 2, 0.5 and 0.5 give radius 0.5 and room 1.5, so
    // three steps put balls at -1.5, -0.5, 0.5 and 1.5 along the first axis.
    const steps = Math.min(3, Math.ceil(room / radius));
    return Array.from({ length: steps + 1 }, (_, at) => -room + (2 * room * at) / steps);
  });
  const balls = rows[0]!.flatMap((x) =>
    rows[1]!.flatMap((y) => rows[2]!.map((z): Ball => ({ at: add(centre, [x, y, z]), radius }))),
  );
  return { balls, round };
}

/**
 * The matrix keeps its axes in columns, so x, y and z weigh elements 0 to 2, 4 to 6 and 8 to 10.
 */
const ballPlace = (mover: Mover, { at }: Ball): Vec3 => {
  const m = mover.turned;
  const [x, y, z] = at;
  return add(mover.place, [
    m[0]! * x + m[4]! * y + m[8]! * z,
    m[1]! * x + m[5]! * y + m[9]! * z,
    m[2]! * x + m[6]! * y + m[10]! * z,
  ]);
};

/** Stops a mover at something: it leaves by what it bounces, and loses speed by rubbing along. */
function hit(mover: Mover, normal: Vec3, depth: number, radius: number): void {
  // The normal must have length 1 and point from the obstacle to the mover, or this would push it
  // further in.
  mover.place = add(mover.place, scale(normal, depth));
  const into = dot(mover.speed, normal);
  const { bounce, friction } = mover.body;
  // Any surface tilted less than 60 degrees from level counts as ground.
  if (normal[2] > 0.5) mover.grounded = true;
  if (into < 0) {
    const back = into < -0.6 ? bounce : 0; // What only leans on something does not tremble.
    // Only the part of the speed along the normal changes. Coming in at -4 with a bounce of 0.5
    // adds 6, so it leaves at 2.
    mover.speed = sub(mover.speed, scale(normal, into * (1 + back)));
  }
  if (!mover.rolls) {
    const along = sub(mover.speed, scale(normal, dot(mover.speed, normal)));
    const size = length(along);
    // Rubbing grows with the force of the impact, with a small minimum for resting contact, and is
    // capped at the sliding speed so that it can stop a mover but not reverse it.
    const lost = Math.min(size, friction * Math.max(0.02, -into));
    if (size > 0) mover.speed = sub(mover.speed, scale(along, lost / size));
  } else mover.spin = scale(cross(normal, mover.speed), 1 / radius);
}

function meetStatic(mover: Mover, tris: readonly StaticTri[]): void {
  for (const ball of mover.balls) {
    for (const tri of tris) {
      // Worked out anew for each triangle, because an earlier hit may have moved the mover.
      const centre = ballPlace(mover, ball);
      const { radius } = ball;
      const above = dot(sub(centre, tri.a), tri.n);
      // The distance to the plane is a cheap first test before the nearest point is sought. Both
      // sides of a triangle are solid.
      if (Math.abs(above) > radius) continue;
      const near = nearestOn(tri, centre);
      const way = sub(centre, near);
      const far = length(way);
      if (far >= radius) continue;
      // The push goes from the nearest point to the ball's centre, which also suits edges and
      // corners. A centre lying on the triangle gives no direction, so its own normal is used.
      const normal = far > 1e-6 ? scale(way, 1 / far) : tri.n;
      hit(mover, normal, radius - far, radius);
      // An object is listed once per material touched, however many balls and triangles meet.
      if (!mover.contacts.some((contact) => contact.with === tri.ob && contact.material === tri.ma))
        mover.contacts.push({ with: tri.ob, material: tri.ma });
    }
  }
}

/** Two movers push one another aside by their masses. */
function meet(one: Mover, other: Mover): void {
  for (const a of one.balls) {
    for (const b of other.balls) {
      const way = sub(ballPlace(one, a), ballPlace(other, b));
      const far = length(way);
      const depth = a.radius + b.radius - far;
      if (depth <= 0) continue;
      const normal: Vec3 = far > 1e-6 ? scale(way, 1 / far) : [0, 0, 1];
      // The lighter one gives way more: masses 1 and 3 give a share of 0.75, so the first moves
      // three quarters of the depth. With two zero masses the divisor becomes 1 and the second
      // takes it all.
      const share = other.body.mass / (one.body.mass + other.body.mass || 1);
      one.place = add(one.place, scale(normal, depth * share));
      other.place = sub(other.place, scale(normal, depth * (1 - share)));
      if (normal[2] > 0.5) one.grounded = true;
      if (normal[2] < -0.5) other.grounded = true;
      const into = dot(sub(one.speed, other.speed), normal);
      if (into < 0) {
        // The livelier bounce of the two counts, and the shares by mass keep the total momentum.
        const push = scale(normal, -into * (1 + Math.max(one.body.bounce, other.body.bounce)));
        one.speed = add(one.speed, scale(push, share));
        other.speed = sub(other.speed, scale(push, 1 - share));
      }
      touch(one, other);
      touch(other, one);
    }
  }
}

/**
 * Unlike a fixed triangle, a mover is listed once per object and with its first material,
 * whichever part was hit.
 */
function touch(mover: Mover, other: Mover): void {
  if (mover.contacts.some((contact) => contact.with === other.object)) return;
  mover.contacts.push({ with: other.object, material: (other.object.data?.mats?.[0] as Material | null) ?? null });
}

/** One tick for everything that moves. Fast objects take several steps, so that they pass through nothing. */
export function stepPhysics(
  movers: readonly Mover[],
  tris: readonly StaticTri[],
  seconds: number,
  gravity: number,
): void {
  for (const mover of movers) {
    mover.contacts = [];
    mover.grounded = false;
    mover.speed[2] -= gravity * seconds;
    // Damping is the part of the speed lost in a second, so the power makes it independent of the
    // tick's length.
    mover.speed = scale(mover.speed, (1 - mover.body.damp) ** seconds);
    const least = Math.min(...mover.balls.map(({ radius }) => radius));
    // A step covers about half the smallest radius: at speed 60 with radius 0.5, a tick of 1/60
    // covers 1 unit and takes 4 steps. The limit of 20 bounds the work, and a resting mover still
    // takes one step so that its contacts are found.
    const steps = Math.min(20, Math.ceil((length(mover.speed) * seconds) / (least * 0.5)) || 1);
    for (let step = 0; step < steps; step++) {
      mover.place = add(mover.place, scale(mover.speed, seconds / steps));
      meetStatic(mover, nearTris(mover, tris));
    }
    const angle = length(mover.spin) * seconds;
    // The new turn is multiplied in front because spin is about the world's axes, not the object's
    // own.
    if (angle > 1e-6) mover.turned = multiply(fromTurn(turn(normalize(mover.spin), angle)), mover.turned);
    // A ball rolling on the ground takes its spin from its speed in hit, so damping is left to the
    // others.
    if (!(mover.rolls && mover.grounded)) mover.spin = scale(mover.spin, (1 - mover.body.rotdamp) ** seconds);
  }
  // Starting behind the current mover handles each pair once and keeps a mover from meeting
  // itself.
  movers.forEach((one, at) => {
    for (const other of movers.slice(at + 1)) meet(one, other);
  });
}

/**
 * Uses one sphere around the place that holds all balls however they are turned, then drops
 * triangles whose plane or bounding box lies outside it.
 */
function nearTris({ place, balls }: Mover, tris: readonly StaticTri[]): StaticTri[] {
  const reach = Math.max(...balls.map(({ at, radius }) => length(at) + radius));
  return tris.filter(({ a, b, c, n }) => {
    if (Math.abs(dot(sub(place, a), n)) > reach) return false;
    for (let axis = 0; axis < 3; axis++) {
      const at = place[axis]!;
      if (Math.min(a[axis]!, b[axis]!, c[axis]!) > at + reach || Math.max(a[axis]!, b[axis]!, c[axis]!) < at - reach)
        return false;
    }
    return true;
  });
}
