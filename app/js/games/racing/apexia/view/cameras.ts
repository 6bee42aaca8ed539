/*
 * Works out where the camera stands and looks for each view, how a turned look comes back, and how
 * much of the sun is seen. Follower.place either fixes the eye to the pose of the car or swings an
 * offset round it, shortened by camRay where a building is in the way. Yaw, height and field of
 * view are smoothed from picture to picture, and an empty camPos makes the next outside view start
 * afresh behind the car. The sun asks the same camRay whether it is hidden.
 */
import { BY_ID } from '../cars/catalogue.ts';
import { buildCockpit } from '../cars/cockpit.ts';
import { clamp, inPoly, lerp, smooth, wrap } from '../core/math.ts';
import { M4 } from '../core/matrices.ts';
import type { Vehicle } from '../drive/vehicle.ts';
import type { Collider } from '../world/records.ts';
import type { World } from '../world/world.ts';
import type { Environment } from './light.ts';
import type { CameraInput, CameraMatrices } from './renderer.ts';

export const VIEWS = ['chase', 'far', 'hood', 'bumper', 'cockpit'] as const;
export type View = (typeof VIEWS)[number];

/** How a turned head comes back, by the setting: seconds of rest before it, and how briskly. */
export const LOOK_RETURN: Readonly<Record<string, { delay: number; w: number }>> = {
  fast: { delay: 0.5, w: 7 },
  slow: { delay: 1.6, w: 2.6 },
};
/**
 * Drag is null while nobody turns the head, idle counts the seconds since then, and vy and vp are
 * the speeds of yaw and pitch on the way back.
 */
export interface Look {
  drag: number | null;
  idle: number;
  yaw: number;
  pitch: number;
  vy: number;
  vp: number;
}
export const straight = (): Look => ({ drag: null, idle: 0, yaw: 0, pitch: 0, vy: 0, vp: 0 });

/** Back to the front, like something heavy on a spring that does not swing. */
export function lookSettle(look: Look, way: string, dt: number): void {
  const back = LOOK_RETURN[way];
  // A setting that is not in the table has no return, so the look stays where it was left.
  if (look.drag !== null || !back || (look.yaw === 0 && look.pitch === 0)) {
    look.idle = 0;
    return;
  }
  look.idle += dt;
  if (look.idle < back.delay) return;
  // The short way home: a head turned by 350 degrees comes back over 10.
  look.yaw = wrap(look.yaw);
  const { w } = back;
  // Steps of at most a sixtieth keep the spring steady when a picture takes long, and more than a
  // quarter of a second is not caught up.
  for (let left = Math.min(dt, 0.25); left > 1e-9; ) {
    const h = Math.min(left, 1 / 60);
    // Damping of 2 * w is just enough that it does not swing past the front.
    look.vy += (-w * w * look.yaw - 2 * w * look.vy) * h;
    look.yaw += look.vy * h;
    look.vp += (-w * w * look.pitch - 2 * w * look.vp) * h;
    look.pitch += look.vp * h;
    left -= h;
  }
  // Put to exactly zero, so that the check at the top ends the work.
  if (Math.abs(look.yaw) + Math.abs(look.pitch) < 2e-4 && Math.abs(look.vy) + Math.abs(look.vp) < 2e-3)
    Object.assign(look, { yaw: 0, pitch: 0, vy: 0, vp: 0, idle: 0 });
}

/** A head turns about its neck, and looking over a shoulder the whole driver leans. */
export function headOffset(yaw: number, pitch: number): [x: number, y: number, z: number] {
  // The eye sits 0.09 above and 0.085 before the point it turns about. Both are taken off again at
  // the end, so looking straight ahead gives no offset at all.
  const [cp, sp] = [Math.cos(pitch), Math.sin(pitch)];
  const y1 = 0.09 * cp + 0.085 * sp;
  const z1 = 0.09 * sp - 0.085 * cp;
  // The lean begins at 1 radian and is complete at 2.3.
  const turn = smooth(1, 2.3, Math.abs(yaw));
  const side = Math.sign(yaw) * turn;
  return [
    -z1 * Math.sin(yaw) + 0.07 * side,
    y1 - 0.09 + 0.025 * turn,
    z1 * Math.cos(yaw) + 0.085 - 0.04 * turn - 0.05 * Math.max(0, -pitch),
  ];
}

/**
 * Turns the offset about the focus and then tilts it at the same distance. An offset 6 m back and
 * 1.5 m up with pitch -0.3 becomes about 5.3 back and 3.2 up.
 */
export function orbitOffset(
  ox: number,
  oy: number,
  oz: number,
  yaw: number,
  pitch: number,
): [x: number, y: number, z: number] {
  const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
  const [rx, rz] = [ox * c - oz * s, oz * c + ox * s];
  const flat = Math.hypot(rx, rz);
  if (!pitch || flat < 1e-6) return [rx, oy, rz];
  const r = Math.hypot(flat, oy);
  // Limits the tilt to a little below level and not quite overhead, where the direction would
  // flip.
  const up = clamp(Math.atan2(oy, flat) - pitch, -0.12, 1.35);
  const k = (r * Math.cos(up)) / flat;
  return [rx * k, r * Math.sin(up), rz * k];
}

/** How much of the way to its place the camera may go before it would stand in a house. */
export function camRay(
  world: Pick<World, 'colliders'>,
  [x0, y0, z0]: readonly [number, number, number],
  [x1, y1, z1]: readonly [number, number, number],
): number {
  let least = 1;
  const near = world.colliders(Math.min(x0, x1) - 2, Math.min(z0, z1) - 2, Math.max(x0, x1) + 2, Math.max(z0, z1) + 2);
  for (const c of near) {
    // Whatever ends below both points cannot hide anything; without a y1 it counts as endlessly
    // high.
    if ((c.k !== 'box' && c.k !== 'poly') || (c.y1 ?? 1e9) < Math.min(y0, y1)) continue;
    for (let k = 1; k <= 8; k++) {
      if (!isIn(c, lerp(x0, x1, k / 8), lerp(z0, z1, k / 8))) continue;
      // Back to the last free eighth: a first hit at k = 5 gives 0.5.
      least = Math.min(least, (k - 1) / 8);
      break;
    }
  }
  // Never quite to the focus, or the camera would end up in the car.
  return Math.max(0.15, least);
}
function isIn(c: Collider, x: number, z: number): boolean {
  if (c.k === 'poly') return inPoly(x, z, c.pts!);
  // Turned into the axes of the box, with 0.3 m of margin on its sides.
  const [dx, dz] = [x - c.x, z - c.z];
  return Math.abs(dx * c.c! + dz * c.s!) < c.hx! + 0.3 && Math.abs(-dx * c.s! + dz * c.c!) < c.hz! + 0.3;
}

/** The sun's place on the picture, and how much of it is seen. */
export class Sun {
  vis = 0;
  private asked = 0;
  private isClear = true;

  onScreen(
    world: Pick<World, 'colliders'>,
    { sunDir, cover, isMoon }: Environment,
    { vp }: CameraMatrices,
    cam: CameraInput,
    dt: number,
  ): { x: number; y: number; seen: number } {
    const [x, y, , w] = M4.apply(vp, cam.x + sunDir[0] * 1000, cam.y + sunDir[1] * 1000, cam.z + sunDir[2] * 1000);
    // Behind the camera, where dividing by w would mirror it into the picture.
    if (w <= 0) {
      this.vis = 0;
      return { x: 0, y: 0, seen: 0 };
    }
    // Asked at one call in three, as it is costly; isClear holds the answer in between.
    if (this.asked++ % 3 === 0) {
      const reach = 90;
      const to = [cam.x + sunDir[0] * reach, cam.y + sunDir[1] * reach, cam.z + sunDir[2] * reach] as const;
      // A hit leaves at most 7/8, so more than 0.9 means that all eight places were free.
      this.isClear = camRay(world, [cam.x, to[1] * 0.4, cam.z], to) > 0.9;
    }
    const wanted = this.isClear && !isMoon ? Math.max(0, 1 - cover * 1.1) : 0;
    this.vis = lerp(this.vis, wanted, Math.min(1, 5 * Math.min(dt, 0.1)));
    const place = { x: x * 0.5 + 0.5, y: y * 0.5 + 0.5 };
    // Some way past the border it still counts, so its glare does not break off at the edge. vis
    // goes on changing outside, only seen is zero.
    const isNear = place.x > -0.4 && place.x < 1.4 && place.y > -0.4 && place.y < 1.4;
    return { ...place, seen: isNear ? this.vis : 0 };
  }
}

interface Wish {
  view: View;
  look: Look;
  isBack: boolean;
  fov: number;
  shake: number;
}

/** Follows a car: near it, far behind, on its bonnet, at its bumper, or from the driver's seat. */
export class Follower {
  private camPos: [x: number, y: number, z: number] | null = null;
  private yaw = 0;
  private fov = 60;
  private high = 0;

  /** The next picture begins behind the car, wherever the last one was. */
  cut(): void {
    this.camPos = null;
  }

  place(veh: Vehicle, world: World, { view, look, isBack, fov, shake }: Wish, dt: number, time: number): CameraInput {
    const speed = veh.speed;
    // Squared, so that half the shake gives a quarter of the wobble.
    const wobble = shake * shake;
    const [jx, jy] = [Math.sin(time * 47) * wobble * 0.09, Math.sin(time * 61 + 1) * wobble * 0.07];
    this.fov = lerp(this.fov, 58 + fov + clamp(speed / 60, 0, 1) * (view === 'cockpit' ? 6 : 13), Math.min(1, dt * 3));
    if (view === 'cockpit' || view === 'hood' || view === 'bumper')
      return this.inside(veh, view, look, isBack, [jx, jy]);

    const { sh } = BY_ID[veh.spec.id]!;
    if (!this.camPos) {
      this.yaw = veh.yaw;
      this.high = veh.y;
    }
    // Where the car goes counts more than where it points, so that one sees into a slide.
    const going = speed > 4 && veh.u > 0 ? Math.atan2(veh.vx, -veh.vz) : veh.yaw;
    // A little more than half of the slip: a car sliding 0.4 radians off its nose turns the camera
    // by 0.22.
    const wanted = veh.yaw + wrap(going - veh.yaw) * 0.55;
    // The exponential makes the share fit the length of the picture, so the camera follows alike
    // at any frame rate.
    this.yaw = wrap(this.yaw + wrap(wanted - this.yaw) * (1 - Math.exp(-dt * (3.2 + speed * 0.05))));
    this.high = lerp(this.high, veh.y, 1 - Math.exp(-dt * 9));
    const isFar = view === 'far';
    const back = (isFar ? 3.6 : 2.2) + sh.len * (isFar ? 0.92 : 0.72) + speed * 0.012;
    const [ox, oy, oz] = orbitOffset(
      0,
      (isFar ? 1.5 : 0.85) + sh.h * 0.5,
      back,
      look.yaw + (isBack ? Math.PI : 0),
      look.pitch,
    );
    const [c, s] = [Math.cos(this.yaw), Math.sin(this.yaw)];
    const focus = [veh.x, this.high + sh.h * 0.62 + 0.25, veh.z] as const;
    const target = [focus[0] + ox * c - oz * s, focus[1] + oy, focus[2] + ox * s + oz * c] as const;
    const share = camRay(world, focus, target);
    const at = focus.map((value, k) => value + (target[k]! - value) * share) as [number, number, number];
    // After the shortening, since the new place may lie over higher ground than the old one.
    at[1] = Math.max(at[1], world.ground(at[0], at[2], at[1] + 1) + 0.45, 0.4);
    this.camPos = at;
    const ahead = 2 + speed * 0.03;
    // The same turn as in the offset, so the camera still looks across the car when it is swung
    // round.
    const turn = look.yaw + (isBack ? Math.PI : 0);
    const [fx, fz] = [Math.sin(this.yaw + turn), -Math.cos(this.yaw + turn)];
    return {
      x: at[0] + jx,
      y: at[1] + jy,
      z: at[2],
      tx: focus[0] + fx * ahead,
      ty: focus[1] + 0.08,
      tz: focus[2] + fz * ahead,
      fov: this.fov,
    };
  }

  private inside(
    veh: Vehicle,
    view: View,
    look: Look,
    isBack: boolean,
    [jx, jy]: readonly [number, number],
  ): CameraInput {
    const { sh } = BY_ID[veh.spec.id]!;
    // Otherwise the next outside view would swing in from an outdated yaw and height.
    this.camPos = null;
    // About 155 degrees instead of a half circle: one looks back over a shoulder.
    const yaw = look.yaw + (isBack ? Math.PI * 0.86 : 0);
    const pose = M4.pose([veh.x, veh.y, veh.z], veh.yaw, veh.pitch, veh.roll);
    let eye: [number, number, number];
    if (view === 'cockpit') {
      const base = eyes(veh.spec.id);
      const [hx, hy, hz] = headOffset(yaw, look.pitch);
      // The head follows a curve and a brake a little later than the car.
      eye = [
        base[0] + hx - clamp(veh.ayL * 0.006, -0.06, 0.06),
        base[1] + hy,
        base[2] + hz - clamp(veh.axL * 0.006, -0.06, 0.05),
      ];
    } else if (view === 'hood') eye = [0, sh.hood[1] + 0.26, (sh.ws - 0.5) * sh.len - 0.25];
    else eye = [0, sh.gc + 0.42, -0.5 * sh.len - 0.12];
    const pitch = look.pitch - (view === 'cockpit' ? 0.105 : 0.02);
    const dir = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), -Math.cos(yaw) * Math.cos(pitch)] as const;
    // The shake moves the eye but not the point looked at, so it also tilts the view slightly.
    const [x, y, z] = M4.apply(pose, eye[0] + jx * 0.5, eye[1] + jy * 0.5, eye[2]);
    const [tx, ty, tz] = M4.apply(pose, eye[0] + dir[0], eye[1] + dir[1], eye[2] + dir[2]);
    // Up is taken from the pose, so the horizon leans with the car. The cockpit needs a closer
    // near plane, or the parts next to the eye would be cut away.
    return {
      x,
      y,
      z,
      tx,
      ty,
      tz,
      ux: pose[4]!,
      uy: pose[5]!,
      uz: pose[6]!,
      fov: this.fov + (view === 'cockpit' ? 9 : 6),
      near: view === 'cockpit' ? 0.06 : 0.15,
    };
  }
}

/**
 * Building a cockpit just to learn its eye is costly, so it is done once for each car.
 */
const known = new Map<string, readonly [number, number, number]>();
function eyes(id: string): readonly [number, number, number] {
  let eye = known.get(id);
  if (!eye) known.set(id, (eye = buildCockpit(BY_ID[id]!).eye));
  return eye;
}
