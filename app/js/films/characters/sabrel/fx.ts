// Effects as lists: a shot says what is there, the compositor puts each list down in one draw. The same seed and time always
// give the same list.

import { lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { basisM } from '#kits/films/rig.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';

export type Point = readonly number[];
/**
 * Each of the three is a pair, the low and the high end along that axis, as `laserGrid` unpacks
 * them.
 */
export type Box = readonly [x: Point, y: Point, z: Point];

export interface Line {
  a: Point;
  b: Point;
  /** In metres. */
  w: number;
  color: Point;
  alpha?: number;
}
export interface Sprite {
  p: Point;
  size: number;
  kind: 'halo' | 'star' | 'smoke' | 'spider';
  color?: Point;
  alpha?: number;
  roll?: number;
}
export interface Cone {
  /** The middle of its base. */
  p: Point;
  h: number;
  r: number;
  yaw?: number;
  tilt?: number;
  color?: Point;
  alpha?: number;
  flat?: Point;
}
export interface Petal {
  p: Point;
  rx: number;
  ry: number;
  rz: number;
  s: number;
  tint?: Point;
}
/**
 * `dir` may have any length except zero, since `shardPlace` brings it to 1; the size comes from
 * `len` and `w`.
 */
export interface Shard {
  p: Point;
  dir: Point;
  len: number;
  w?: number;
  flat?: Point;
}

const { sin, cos, PI, min } = Math;

/** Petals that drift down through a box for ever. */
export function petalField(
  seed: number,
  n: number,
  center: Point,
  size: Point,
  t: number,
  { fall = 0.35, drift = [0, 0, 0], scale = 0.05 }: { fall?: number; drift?: Point; scale?: number } = {},
): Petal[] {
  // The dice are thrown in the same order whatever `t` is, so each petal keeps its place, pace and
  // phase from frame to frame. An extra throw in the middle would reshuffle the whole field.
  const g = rand(seed);
  return Array.from({ length: n }, () => {
    const [bx, by, bz] = [(g() - 0.5) * size[0]!, g() * size[1]!, (g() - 0.5) * size[2]!];
    const sp = 0.6 + 0.8 * g();
    const ph = 2 * PI * g();
    // Height wraps around within the box: in one 4 high, a petal that began at 1 and has fallen
    // 1.5 comes back in at 3.5. Sideways drift is not wrapped, so over a long time the field
    // wanders off.
    const y = size[1]! * K.frac((by - fall * sp * t) / size[1]! + 1);
    return {
      p: [
        center[0]! + bx + 0.15 * sin(t * sp + ph) + drift[0]! * t,
        center[1]! + y,
        center[2]! + bz + 0.12 * cos(0.8 * t * sp + ph) + drift[2]! * t,
      ],
      rx: 2.1 * t * sp + ph,
      ry: 2 * ph,
      rz: 1.3 * t + ph,
      s: scale * (0.7 + 0.6 * g()),
    };
  });
}

/** Petals flung from a point. */
export function burst(
  seed: number,
  n: number,
  center: Point,
  radius: number,
  t: number,
  { speed = 1.5, scale = 0.05 }: { speed?: number; scale?: number } = {},
): Petal[] {
  const g = rand(seed);
  return Array.from({ length: n }, () => {
    const a = 2 * PI * g();
    // Between -0.36 and 0.84, so more petals fly up than down.
    const e = 1.2 * (g() - 0.3);
    const sp = 0.5 + g();
    // A petal flies out evenly and stops at `radius`: at a pace of 1 and the default speed it
    // arrives after two thirds of a second. The fall of 0.4 · t² goes on after that.
    const d = radius * min(1, t * sp * speed);
    return {
      p: [center[0]! + cos(a) * cos(e) * d, center[1]! + sin(e) * d - 0.4 * t * t, center[2]! + sin(a) * cos(e) * d],
      rx: 5 * t * sp + a,
      ry: a,
      rz: 3 * t + e,
      s: scale * (0.7 + 0.6 * g()),
    };
  });
}

/** A spider's web in the plane of `u` and `v`; `grow` is how far it has been spun. */
export function web(
  center: Point,
  u: Point,
  v: Point,
  radius: number,
  spokes: number,
  rings: number,
  width: number,
  color: Point,
  grow = 1,
): Line[] {
  const at = (angle: number, far: number) =>
    V3.add(center, V3.add(V3.mul(u, cos(angle) * far), V3.mul(v, sin(angle) * far)));
  // Rings and spokes share these angles, so the threads are tied to the spokes. `u` and `v` should
  // be unit vectors at right angles, or the web comes out oval.
  const angleOf = (spoke: number) => (2 * PI * spoke) / spokes + 0.2;
  const lines: Line[] = [];
  for (let spoke = 0; spoke < spokes; spoke++)
    lines.push({ a: center, b: at(angleOf(spoke), radius * grow), w: width, color });
  // Shares are compared, not metres: those would lose the last ring by rounding.
  for (let ring = 1; ring <= rings && ring / rings <= grow; ring++) {
    const far = (radius * ring) / rings;
    for (let spoke = 0; spoke < spokes; spoke++)
      lines.push({ a: at(angleOf(spoke), far), b: at(angleOf(spoke + 1), 0.97 * far), w: 0.8 * width, color });
  }
  return lines;
}

export function lightning(
  seed: number,
  a: Point,
  b: Point,
  segs: number,
  jitter: number,
  width: number,
  color: Point,
): Line[] {
  const g = rand(seed);
  const points: Point[] = [a];
  // Both ends stay exactly where they were asked for and only the points between are shaken, each
  // axis by up to half of `jitter`. Nine segments have eight such points.
  for (let at = 1; at < segs; at++) {
    const shift = [0, 1, 2].map(() => (g() - 0.5) * jitter);
    points.push(V3.add(V3.lerp(a, b, at / segs), shift));
  }
  points.push(b);
  return points.slice(1).map((point, at) => ({ a: points[at]!, b: point, w: width, color }));
}

/** Straight beams across a box that sway. */
export function laserGrid(seed: number, n: number, box: Box, t: number, color: Point, width: number): Line[] {
  const g = rand(seed);
  const [[x0, x1], [y0, y1], [z0, z1]] = box as unknown as readonly [V, V, V];
  return Array.from({ length: n }, () => {
    const [from, to] = [y0 + g() * (y1 - y0), y0 + g() * (y1 - y0)];
    // One end moves by plus this and the other by minus, so a beam swings about its middle instead
    // of sliding as a whole.
    const sway = 0.6 * sin(t * (0.3 + 0.5 * g()) + 6 * g());
    const isAcross = g() < 0.5;
    const place = (low: number, high: number) => lerp(low, high, g());
    return isAcross
      ? { a: [x0, from, place(z0, z1) + sway], b: [x1, to, place(z0, z1) - sway], w: width, color }
      : { a: [place(x0, x1) + sway, from, z0], b: [place(x0, x1) - sway, to, z1], w: width, color };
  });
}

export function crystalBurst(
  seed: number,
  n: number,
  center: Point,
  radius: number,
  grow: number,
  spread = 1.6,
): Shard[] {
  const g = rand(seed);
  return Array.from({ length: n }, (_, index) => {
    // Crystals go left and right in turn, so both sides are equally full whatever the seed.
    const side = index % 2 ? 1 : -1;
    const a = (g() - 0.5) * spread;
    const e = 1.2 * (g() - 0.4);
    const dir = [side * cos(a) * cos(e), sin(e) + 0.1, 0.4 * sin(a)];
    // Only the length follows `grow`; place, direction and width are settled from the start, so
    // the crystals shoot out of fixed spots.
    const len = radius * (0.35 + 0.75 * g()) * grow;
    const off = 0.1 + 0.3 * g();
    const w = 0.8 + 1.6 * g();
    return {
      p: V3.add(center, V3.mul(dir, off)),
      dir,
      len,
      w,
      flat: g() < 0.5 ? [1, 0.3, 0.62, 1] : [0.78, 0.1, 0.38, 1],
    };
  });
}

/** The ten strokes of a blade's way; thin at both ends. */
export function slashArc(center: Point, r0: number, a0: number, a1: number, color: Point, width: number): Line[] {
  const at = (step: number) => {
    const angle = a0 + ((a1 - a0) * step) / 10;
    return V3.add(center, [cos(angle) * r0, sin(angle) * r0, 0]);
  };
  // Each stroke is as wide as the sine at its middle says: the first and last have about 0.49 of
  // `width`, the two in the middle about 0.99.
  return Array.from({ length: 10 }, (_, step) => ({
    a: at(step),
    b: at(step + 1),
    w: width * (0.4 + 0.6 * sin((PI * (step + 0.5)) / 10)),
    color,
    alpha: 1,
  }));
}

// ── Where things of the lists stand ──

/** The half sides of a petal's square. */
export function petalSides({ rx, ry, rz, s }: Petal): readonly [V, V] {
  // Half of `s` each way makes the square `s` wide. The two sides are all that the sprite list
  // needs to lay a petal at any angle.
  const turn = M4.chain(M4.rotY(ry), M4.rotX(rx), M4.rotZ(rz));
  return [M4.dir(turn, [s / 2, 0, 0]), M4.dir(turn, [0, s / 2, 0])];
}

export function shardPlace({ p, dir: way, len, w = 1 }: Shard): Float32Array {
  const dir = V3.norm(way);
  const across = V3.cross(dir, [0, 0, 1]);
  // A crystal that points along z has no cross product with z, so the x axis serves as its side.
  const x = V3.len(across) < 1e-4 ? ([1, 0, 0] as V) : V3.norm(across);
  return basisM(p, V3.mul(x, w), V3.mul(dir, len), V3.mul(V3.cross(x, dir), w));
}

/**
 * The cone is scaled first, then tilted, then turned, all about the middle of its base, which
 * therefore stays at `p`.
 */
export const conePlace = ({ p, h, r, yaw = 0, tilt = 0 }: Cone): Float32Array =>
  M4.chain(M4.translate(p[0]!, p[1]!, p[2]!), M4.rotY(yaw), M4.rotZ(tilt), M4.scale(r, h, r));
