import type { Builder } from '#lib/gpu/builder.ts';
import { ray } from '#lib/gpu/camera.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { ease } from './frame.ts';

type Point = readonly number[];

/** A round tube along a line of points, with a radius for each of them. Its ends are closed. */
function tube(b: Builder, points: readonly Point[], radii: readonly number[], sides: number, colour: Colour): void {
  const paint = readColour(colour);
  const last = points.length - 1;
  const ways = points.map((_, at) => V3.norm(V3.sub(points[Math.min(last, at + 1)]!, points[Math.max(0, at - 1)]!)));
  let across = V3.cross(ways[0]!, Math.abs(ways[0]![1]) > 0.9 ? [1, 0, 0] : [0, 1, 0]);
  const rings = points.map((point, at) => {
    const way = ways[at]!;
    // The frame is carried along from ring to ring: a frame made anew at each would twist the tube.
    across = V3.norm(V3.sub(across, V3.mul(way, V3.dot(across, way))));
    const other = V3.cross(way, across);
    const first = b.vertexCount;
    for (let side = 0; side <= sides; side++) {
      const angle = (side / sides) * 2 * Math.PI;
      const out = V3.add(V3.mul(across, Math.cos(angle)), V3.mul(other, Math.sin(angle)));
      b.vertex(V3.add(point, V3.mul(out, radii[at]!)), out, paint, side / sides, at / last);
    }
    return first;
  });
  for (let at = 0; at < last; at++) {
    for (let side = 0; side < sides; side++) {
      const [a, d] = [rings[at]! + side, rings[at + 1]! + side];
      b.triangle(a, a + 1, d + 1);
      b.triangle(a, d + 1, d);
    }
  }
  for (const [at, facing] of [
    [0, -1],
    [last, 1],
  ] as const) {
    if (radii[at]! < 1e-5) continue;
    const normal = V3.mul(ways[at]!, facing);
    const centre = b.vertex(points[at]!, normal, paint, 0.5, 0.5);
    for (let side = 0; side < sides; side++) {
      const [one, next] = [rings[at]! + side, rings[at]! + side + 1];
      if (facing > 0) b.triangle(centre, one, next);
      else b.triangle(centre, next, one);
    }
  }
}

/** Seen from +z. */
function discXY(b: Builder, x: number, y: number, z: number, radius: number, segments: number, colour: Colour): void {
  const paint = readColour(colour);
  const centre = b.vertex([x, y, z], [0, 0, 1], paint, 0.5, 0.5);
  for (let at = 0; at <= segments; at++) {
    const angle = (at / segments) * 2 * Math.PI;
    const [c, s] = [Math.cos(angle), Math.sin(angle)];
    b.vertex([x + c * radius, y + s * radius, z], [0, 0, 1], paint, 0.5 + c / 2, 0.5 + s / 2);
  }
  for (let at = 1; at <= segments; at++) b.triangle(centre, centre + at, centre + at + 1);
}

/** A part of an ellipsoid between two longitudes (0 at the front, rising to +x) and two latitudes. */
function spherePatch(
  b: Builder,
  rx: number,
  ry: number,
  rz: number,
  yaw0: number,
  yaw1: number,
  pitch0: number,
  pitch1: number,
  around: number,
  up: number,
  colour: Colour,
  [su, sv]: Point = [1, 1],
): void {
  const paint = readColour(colour);
  b.grid(around, up, (u, v) => {
    const [yaw, pitch] = [yaw0 + (yaw1 - yaw0) * u, pitch0 + (pitch1 - pitch0) * v];
    const [x, y, z] = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
    return b.vertex([x * rx, y * ry, z * rz], [x / rx, y / ry, z / rz], paint, u * su!, v * sv!);
  });
}

const mesh = (r: Renderer, fill: (builder: Builder) => unknown): Mesh => r.build(fill);

/** A drift without a rhythm that one would notice, as of a camera in a hand. */
function wobble(time: number, amplitude: number, seed: number): V {
  const axis = (at: number) => {
    const own = seed * 12.9898 + at * 4.1414;
    return (
      (Math.sin(time * 1.07 + own) +
        0.6 * Math.sin(time * 2.39 + own * 1.7) +
        0.3 * Math.sin(time * 5.13 + own * 2.3)) *
      (amplitude / 1.9)
    );
  };
  return [axis(0), axis(1), axis(2)];
}

function lerp(a: number, b: number, k: number): number;
function lerp(a: Point, b: Point, k: number): number[];
function lerp(a: number | Point, b: number | Point, k: number): number | number[] {
  if (typeof a === 'number') return a + ((b as number) - a) * k;
  return a.map((part, at) => part + ((b as Point)[at]! - part) * k);
}

/** A drawing made for one size, as a painter for textures of any other. */
const textCanvas =
  (width: number, height: number, paint: TexturePainter): TexturePainter =>
  (pen, w, h) => {
    pen.save();
    pen.scale(w / width, h / height);
    paint(pen, width, height);
    pen.restore();
  };

/** What the videos of the site build with, beside the kit of all films. */
export const K = {
  tube,
  discXY,
  spherePatch,
  mesh,
  wobble,
  ease,
  clamp,
  frac: (x: number): number => x - Math.floor(x),
  lerp,
  textCanvas,
  ray,
};
