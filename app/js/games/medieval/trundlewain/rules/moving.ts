/*
 * Moves bodies through the world, either with collisions or, in driftBody, by wish alone. moveBody
 * eases the velocity towards want and shifts the body, then neighbours, walls, trees and wagons
 * correct the position, and at last the ground decides whether the step stands, is taken back or
 * turns into a fall. The helpers write straight into the actor's x and z, so each one starts from
 * what the one before it left.
 */
import { clamp } from '#lib/numbers.ts';
import { WATER_Y } from '../places/map.ts';
import type { Collider } from '../places/records.ts';
import type { Game } from './game.ts';
import type { Actor } from './records.ts';
import { damagePart } from './wounds.ts';

const walls: number[] = [];
const trees: number[] = [];
const crowd: Actor[] = [];
const stepHeight = 0.65;
const border = 584;

/** Wagons push whoever stands in them to the nearer side. */
export function pushWagons(g: Game, a: Actor, r: number): void {
  for (const wagon of g.wagons) {
    if (wagon.gone || (a.x - wagon.x) ** 2 + (a.z - wagon.z) ** 2 > 16) continue;
    const [c, s] = [Math.cos(wagon.yaw), Math.sin(wagon.yaw)];
    const [dx, dz] = [a.x - wagon.x, a.z - wagon.z];
    let [lx, lz] = [dx * c + dz * s, dz * c - dx * s];
    const [px, pz] = [1.1 + r - Math.abs(lx), 2.1 + r - Math.abs(lz)];
    if (px <= 0 || pz <= 0) continue;
    // The smaller overlap wins. With r 0.34, a body at lx 1.2 and lz 0.5 overlaps by 0.24 and
    // 1.94, so it leaves sideways at lx 1.44.
    if (px < pz) lx = (lx < 0 ? -1 : 1) * (1.1 + r);
    else lz = (lz < 0 ? -1 : 1) * (2.1 + r);
    a.x = wagon.x + lx * c - lz * s;
    a.z = wagon.z + lx * s + lz * c;
  }
}

function pushOut(a: Actor, c: Collider, r: number): void {
  const [dx, dz] = [a.x - c.x, a.z - c.z];
  if (c.t === 'cyl') {
    const away = Math.hypot(dx, dz) || 0.01;
    if (away >= c.r + r) return;
    a.x = c.x + (dx / away) * (c.r + r);
    a.z = c.z + (dz / away) * (c.r + r);
    return;
  }
  let [lx, lz] = [dx * c.c + dz * c.s, dz * c.c - dx * c.s];
  const [nx, nz] = [clamp(lx, -c.hw, c.hw), clamp(lz, -c.hd, c.hd)];
  const isInside = nx === lx && nz === lz;
  // A ramp is a wall only where it stands higher than a step.
  if (c.t === 'ramp' && c.y0 + ((c.y1 - c.y0) * (nz + c.hd)) / (2 * c.hd) <= a.y + stepHeight) return;
  // Inside the box the nearest point is the body itself, which gives no direction and a distance
  // of 0 to divide by, so the body leaves by the nearer side instead.
  if (isInside) {
    const [px, pz] = [c.hw - Math.abs(lx), c.hd - Math.abs(lz)];
    if (px < pz) lx = (lx < 0 ? -1 : 1) * (c.hw + r);
    else lz = (lz < 0 ? -1 : 1) * (c.hd + r);
  } else {
    const away = Math.hypot(lx - nx, lz - nz);
    if (away >= r) return;
    lx = nx + ((lx - nx) / away) * r;
    lz = nz + ((lz - nz) / away) * r;
  }
  a.x = c.x + lx * c.c - lz * c.s;
  a.z = c.z + lx * c.s + lz * c.c;
}

function meetWalls(g: Game, a: Actor, r: number): void {
  const { world } = g;
  for (const index of world.nearColliders(a.x, a.z, r + 0.3, walls)) {
    const c = world.colliders[index]!;
    if (c.y1 <= a.y + stepHeight || c.y0 >= a.y + 1.7 || !world.colliderOn(c)) continue;
    pushOut(a, c, r);
  }
  for (const tree of world.nearTrees(a.x, a.z, r + 0.7, trees)) {
    const [dx, dz] = [a.x - world.tx[tree]!, a.z - world.tz[tree]!];
    const [away, least] = [Math.hypot(dx, dz) || 0.01, world.tr[tree]! + r];
    if (away >= least) continue;
    a.x += (dx / away) * (least - away);
    a.z += (dz / away) * (least - away);
  }
}

/** Nobody stands in somebody else. The hero goes first, and whoever sits or pulls stays where he is. */
function keepApart(g: Game, a: Actor): void {
  if (a.player) return;
  for (const one of g.near(a.x, a.z, 1.4, crowd)) {
    if (one === a || one.dead || Math.abs(one.y - a.y) > 1.5) continue;
    const least = 0.31 * ((a.quad ? 1.3 : 1) + (one.quad ? 1.3 : 1));
    const [dx, dz] = [a.x - one.x, a.z - one.z];
    const away = Math.hypot(dx, dz);
    if (away >= least) continue;
    // Two on the very same spot part by their numbers.
    const [ux, uz] = away > 0.01 ? [dx / away, dz / away] : [Math.cos(a.id), Math.sin(a.id)];
    // Only about a third of the overlap goes per call: two people 0.42 apart overlap by 0.2, and
    // this one yields 0.07, which parts them without a jump.
    a.x += ux * (least - away) * 0.35;
    a.z += uz * (least - away) * 0.35;
  }
}

/** Moves somebody by what he wants: walls, trees, wagons, water and steep slopes are in his way. */
export function moveBody(g: Game, a: Actor, dt: number): void {
  const { world } = g;
  const [x0, z0] = [a.x, a.z];
  const grip = Math.min(1, dt * 11);
  a.vx += (a.want.x - a.vx) * grip;
  a.vz += (a.want.z - a.vz) * grip;
  a.x = clamp(a.x + a.vx * dt, -border, border);
  a.z = clamp(a.z + a.vz * dt, -border, border);
  // People come before walls and wagons, so that a push from the crowd is still corrected when it
  // drives somebody into a wall.
  keepApart(g, a);
  meetWalls(g, a, a.quad ? 0.42 : 0.34);
  pushWagons(g, a, 0.34);
  const land = world.height(a.x, a.z);
  const floor = world.floorAt(a.x, a.z, a.y);
  const way = Math.hypot(a.x - x0, a.z - z0);
  // Rising land counts as a wall beyond 1.25 times the way made plus 0.12: after a way of 0.05
  // that is about 0.18. Floors other than the land are exempt, and downhill stays open.
  const isWall = floor === land && land - a.y > way * 1.25 + 0.12 && land > world.height(x0, z0);
  // Deep water stops only steps that do not lead upwards, so whoever is already in it can still
  // climb out.
  if (isWall || (floor < WATER_Y - 1.05 && floor <= world.height(x0, z0))) [a.x, a.z] = [x0, z0];
  else if (a.y > floor + 0.02 && (a.vy > 0 || a.y - floor > 0.45)) fallOn(g, a, floor, dt);
  else [a.y, a.vy] = [floor, 0];
  // Measured from the way really made, not from want, so the legs slow down for somebody who
  // pushes against a wall.
  const speed = Math.hypot(a.x - x0, a.z - z0) / Math.max(dt, 0.001);
  a.anim.speed += (speed - a.anim.speed) * Math.min(1, dt * 10);
  a.anim.phase += speed * dt * (a.quad ? 2.6 : speed > 3 ? 1.95 : 2.5);
}

function fallOn(g: Game, a: Actor, floor: number, dt: number): void {
  a.vy -= 9.8 * dt;
  a.y += a.vy * dt;
  if (a.y > floor) return;
  // Must be read before vy is cleared. Landing at a speed of 10 leaves 1.5 above the free 8.5, and
  // damagePart gets 13.5.
  const hard = -a.vy - 8.5;
  a.y = floor;
  a.vy = 0;
  if (hard > 0) damagePart(g, a, undefined, g.R() < 0.5 ? 'legL' : 'legR', true, hard * 9);
}

/** Whom nobody sees goes without looking at walls: his way leads past them. */
export function driftBody(g: Game, a: Actor, dt: number): void {
  a.x = clamp(a.x + a.want.x * dt, -border, border);
  a.z = clamp(a.z + a.want.z * dt, -border, border);
  // The post's own height holds only while he stands still; on his way he follows the ground.
  a.y = a.ai.post?.y !== undefined && a.want.x === 0 && a.want.z === 0 ? a.ai.post.y : g.world.groundAt(a.x, a.z);
}
