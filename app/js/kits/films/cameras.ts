import { axesOf, type Camera } from '#lib/gpu/camera.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { ease, lerp } from './frame.ts';
import { K } from './kit.ts';
import type { Joint } from './rig.ts';
import { ring } from './tracks.ts';

type Point = readonly number[];

/** A camera on its place. */
export type Placed = Camera & { eye: V; at: V; fov: number };

const tangentOf = (fov = 45) => Math.tan((fov * Math.PI) / 360);

// ── Still, in a hand, rolled ──

/** A camera on legs. */
export const hold = (eye: Point, at: Point, fov = 40, roll = 0): Placed => ({
  eye: [...eye] as V,
  at: [...at] as V,
  fov,
  ...(roll && { roll }),
});

/** A camera in the hands of somebody who breathes; `shake` 1 is a calm hand, 3 somebody who runs. */
export function handHeld(eye: Point, at: Point, fov: number, t: number, shake = 1, roll = 0): Placed {
  const sway: V = [
    (0.02 * Math.sin(1.3 * t) + 0.01 * Math.sin(2.9 * t)) * shake,
    0.015 * Math.sin(1.7 * t + 1) * shake,
    0.01 * Math.sin(1.1 * t + 2) * shake,
  ];
  return hold(V3.add(eye, sway), V3.add(at, V3.mul(sway, 0.6)), fov, roll);
}

/** Takes any camera into a hand. */
export const inHand = (camera: Placed, t: number, shake = 1): Placed => ({
  ...camera,
  ...handHeld(camera.eye, camera.at, camera.fov, t, shake, camera.roll),
});

/** A blow goes through the ground: the camera is thrown and comes to rest. */
export function jolted(camera: Placed, t: number, blows: readonly number[], strength = 0.05): Placed {
  const blow = blows.findLast((at) => at <= t);
  if (blow === undefined || t - blow > 1) return camera;
  const away: V = [ring(t, blow, 9, 7) * strength * 0.6, ring(t, blow, 7, 6) * strength, 0];
  return { ...camera, eye: V3.add(camera.eye, away), at: V3.sub(camera.at, V3.mul(away, 0.5)) };
}

// ── Moving between two places ──

export const mixCameras = (a: Placed, b: Placed, k: number): Placed => ({
  ...b,
  eye: V3.lerp(a.eye, b.eye, k),
  at: V3.lerp(a.at, b.at, k),
  fov: lerp(a.fov, b.fov, k),
  roll: lerp(a.roll ?? 0, b.roll ?? 0, k),
});

/** A slow move during a shot. */
export const glide = (a: Placed, b: Placed, share: number): Placed => mixCameras(a, b, ease(share));

/** Turns so fast from one thing to another that one laughs; it goes a little too far. */
export function snap(a: Placed, b: Placed, t: number, at: number, seconds = 0.18): Placed {
  const k = clamp((t - at) / seconds);
  if (k < 1) return mixCameras(a, b, k * k * k);
  return mixCameras(a, b, 1 + 0.07 * Math.sin((t - at - seconds) * 22) * Math.exp(-(t - at - seconds) * 9));
}

// ── People in the picture ──

/** Puts a place beside the middle of the picture: `sx` half widths to the right, `sy` half heights up. */
export function aimCamera(eye: Point, target: Point, sx = 0, sy = 0, roll = 0, fov = 40, aspect = 4 / 3): Placed {
  const way = V3.norm(V3.sub(target, eye));
  const tangent = tangentOf(fov);
  const yaw = Math.atan2(way[0], way[2]) + Math.atan(sx * tangent * aspect);
  const pitch = Math.asin(clamp(way[1], -1, 1)) - Math.atan(sy * tangent);
  const look = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
  return { eye: [...eye] as V, at: V3.add(eye, look), fov, roll };
}

export interface HeadFraming {
  /** The share of the picture's height that the head takes. */
  f: number;
  fov?: number;
  /** From how high and how far aside the camera looks, in radians; 0 is in front of whoever faces +z. */
  el?: number;
  az?: number;
  /** Where the head is, from the upper left corner. */
  x?: number;
  y?: number;
  roll?: number;
  shake?: number;
  seed?: number;
}

/** Goes as near to a head as it is to be large in the picture. */
export function frameHead(head: Point, framing: HeadFraming, t?: number, aspect = 16 / 9): Placed {
  const { f, fov = 32, el = 0, az = 0, x = 0.5, y = 0.5, roll = 0, shake, seed = 0 } = framing;
  const tangent = tangentOf(fov);
  const far = 0.24 / (f * 2 * tangent);
  const way: V = [Math.sin(az) * Math.cos(el), Math.sin(el), Math.cos(az) * Math.cos(el)];
  const { right, up: high } = axesOf({ eye: way, at: [0, 0, 0] });
  const aside = V3.add(V3.mul(right, (2 * x - 1) * far * tangent * aspect), V3.mul(high, (1 - 2 * y) * far * tangent));
  const camera: Placed = { eye: V3.add(head, V3.mul(way, far)), at: V3.sub(head, aside), fov, roll };
  if (!shake || t === undefined) return camera;
  const sway = K.wobble(t * 1.3, shake, seed);
  return { ...camera, eye: V3.add(camera.eye, sway), at: V3.add(camera.at, V3.mul(sway, 0.6)) };
}

/** In front of somebody: so far away, aside (to the camera's right of the face) and higher. `facing` is a yaw. */
export function before(head: Point, facing: number, far = 1.5, aside = 0.35, higher = 0, fov = 34): Placed {
  const angle = facing + Math.atan2(aside, far);
  const eye = V3.add(head, [Math.sin(angle) * far, higher, Math.cos(angle) * far]);
  return aimCamera(eye, head, 0, 0.34, 0, fov);
}

export interface TwoFraming {
  fov?: number;
  aspect?: number;
  /** The side of their line on which the camera stands: it never changes within a talk, or they swap places. */
  side?: 1 | -1;
  /** Air beside the two, as a share of the distance between them. */
  air?: number;
  /** Where their heads are, half heights above the middle. */
  sy?: number;
  higher?: number;
}

/** Both of them in one picture, however far apart they are. */
export function twoShot(one: Point, other: Point, framing: TwoFraming = {}): Placed {
  const { fov = 38, aspect = 4 / 3, side = 1, air = 0.55, sy = 0.25, higher = 0 } = framing;
  const between = V3.sub(other, one);
  const wide = Math.hypot(between[0], between[2]);
  const across: V = wide < 1e-3 ? [0, 0, 1] : [(-between[2] / wide) * side, 0, (between[0] / wide) * side];
  const middle = V3.lerp(one, other, 0.5);
  const far = (Math.max(0.9, wide + Math.abs(between[1])) * (1 + air)) / (2 * tangentOf(fov) * aspect);
  return aimCamera(V3.add(middle, V3.add(V3.mul(across, far), [0, higher, 0])), middle, 0, sy, 0, fov, aspect);
}

/** Past the shoulder of one, who stays large and dark at the edge, to the face of the other. */
export function overShoulder(near: Point, face: Point, framing: TwoFraming & { back?: number } = {}): Placed {
  const { fov = 34, aspect = 4 / 3, side = 1, sy = 0.14, higher = 0.06, back = 0.95 } = framing;
  const way = V3.norm([face[0]! - near[0]!, 0, face[2]! - near[2]!]);
  const aside: V = [-way[2] * side, 0, way[0] * side];
  const eye = V3.add(near, V3.add(V3.add(V3.mul(way, -back), V3.mul(aside, 0.46)), [0, higher, 0]));
  return aimCamera(eye, face, 0.22 * side, sy, 0, fov, aspect);
}

export interface Following {
  /** When the shot begins. */
  from: number;
  /** The eye, seen from the place that is followed. */
  eye: Point;
  fov?: number;
  sx?: number;
  sy?: number;
  /** So long the camera waits where somebody will come to: one sees the entrance. */
  waits?: number;
  /** How late it follows, in seconds. */
  late?: number;
}

/** Follows somebody without hanging on to him: it waits for him, is late, and stops after him. */
export function follow(where: (t: number) => Point, t: number, following: Following): Placed {
  const { from, eye, fov = 38, sx = 0, sy = 0.2, waits = 1.2, late = 0.35 } = following;
  const start = from + waits;
  const looks = 5;
  let place: V = [0, 0, 0];
  for (let at = 0; at < looks; at++) {
    const then = Math.max(start, t - (late * 2 * at) / (looks - 1));
    place = V3.add(place, V3.mul(where(then), 1 / looks));
  }
  return aimCamera(V3.add(place, eye), place, sx, sy, 0, fov);
}

/** A camera never stands inside somebody. */
export function pushOut(eye: Point, bodies: readonly Pick<Record<Joint, V>, 'pelvis' | 'chest' | 'head'>[]): V {
  let out = [...eye] as V;
  for (const { pelvis, chest, head } of bodies) {
    for (const [a, b, radius] of [
      [pelvis, chest, 0.21],
      [chest, head, 0.15],
    ] as const) {
      const bone = V3.sub(b, a);
      const share = clamp(V3.dot(V3.sub(out, a), bone) / Math.max(1e-6, V3.dot(bone, bone)));
      const near = V3.add(a, V3.mul(bone, share));
      const away = V3.sub(out, near);
      const far = V3.len(away);
      if (far >= radius) continue;
      out = V3.add(near, far < 1e-4 ? [0, 0, radius] : V3.mul(away, radius / far));
    }
  }
  return out;
}

// ── Between the picture and the world: `project` and `ray` stand in lib/gpu/camera.ts ──

/** Keeps a coin, a fist or a telephone at a place of the picture, so deep before the lens: its place and its axes. */
export function beforeLens(camera: Camera, u: number, v: number, depth: number, aspect = 16 / 9) {
  const { forward, right, up: high } = axesOf(camera);
  const tangent = tangentOf(camera.fov) * depth;
  const aside = V3.add(V3.mul(right, (2 * u - 1) * tangent * aspect), V3.mul(high, (1 - 2 * v) * tangent));
  const at = V3.add(V3.add(camera.eye ?? [0, 0, 0], V3.mul(forward, depth)), aside);
  const back = V3.mul(forward, -1);
  const matrix = new Float32Array([...right, 0, ...high, 0, ...back, 0, ...at, 1]);
  return { at, right, up: high, back, matrix };
}
