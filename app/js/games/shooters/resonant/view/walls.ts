import type { Level, Room, Sign } from '../rules/level.ts';
import { type Colour, Geometry, geometrySize } from './geometry.ts';
import type { Light, LightMap } from './light.ts';
import { glow } from './models.ts';
import { signPart } from './signs.ts';
import { looks, material, surfaceCount } from './surfaces.ts';

type Point = readonly [x: number, y: number, z: number];

/** What a vertex brings to the graphics card: place, colour, light, and where in which picture. */
export const inputs = [
  { name: 'position', size: 3 },
  { name: 'colour', size: 3 },
  { name: 'light', size: 4 },
  { name: 'picture', size: 3 },
] as const;
const size = 13;
/** A surface's picture covers so many metres. */
const span = 3;
/** Corners of a picture that is shown once, as `Geometry.quad` makes its triangles. */
const whole = [
  [0, 1],
  [1, 1],
  [1, 0],
  [0, 1],
  [1, 0],
  [0, 0],
] as const;

/** Light below 0 says that a vertex shines by itself. */
const shining: Light = [0, 0, 0, -1];
const unlit: Light = [0, 0, 0, 0];

/** Makes geometry into what the shader reads: with the light of each vertex, and how much of a picture is shown. */
export function pack(
  { vertices, count }: Geometry,
  lightOf?: (vertex: number) => Light,
  partOf?: (vertex: number) => readonly [number, number],
): Float32Array<ArrayBuffer> {
  const numbers = new Float32Array(count * size);
  for (let vertex = 0; vertex < count; vertex++) {
    const from = vertex * geometrySize;
    const [x, y, z] = [vertices[from]!, vertices[from + 1]!, vertices[from + 2]!];
    const [own, face] = [vertices[from + 6]!, vertices[from + 7]!];
    const isShining = own >= glow;
    const light = isShining ? shining : (lightOf?.(vertex) ?? unlit);
    let [u, v] = face === 2 ? [x / span, z / span] : [(face ? z : x) / span, -y / span];
    if (face === 3)
      [u, v] = whole[vertex % 6]!.map((edge, at) => edge * (partOf?.(vertex)[at] ?? 1)) as [number, number];
    numbers.set([x, y, z, vertices[from + 3]!, vertices[from + 4]!, vertices[from + 5]!], vertex * size);
    numbers.set([...light, u, v, isShining ? own - glow : own], vertex * size + 6);
  }
  return numbers;
}

const sides = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
] as const;
const doorway: Pick<Room, 'look' | 'height'> = { look: 'concrete', height: 2.35 };
const shades = { across: 0.92, along: 0.84 };

/** Floors, ceilings, walls and signs of a level, in their light. */
export function wallsOf(level: Level, lights: LightMap, signs: readonly string[]): Float32Array<ArrayBuffer> {
  const geometry = new Geometry();
  const lit: Light[] = [];
  /** `inner` lies in the open: there the light of a corner is measured. */
  const add = (
    corners: readonly [Point, Point, Point, Point],
    normal: Point,
    inner: Point,
    paint: Colour,
    own: number,
    face: 0 | 1 | 2 | 3,
  ) => {
    const light = corners.map(([x, y, z]) => {
      const part = 0.1;
      return lights.at(x + (inner[0] - x) * part, y, z + (inner[2] - z) * part, normal);
    });
    geometry.quad(...corners, paint, own, face);
    lit.push(light[0]!, light[1]!, light[2]!, light[0]!, light[2]!, light[3]!);
  };
  for (let z = 0; z < level.depth; z++) {
    for (let x = 0; x < level.width; x++) {
      if (level.cellAt(x, z) === 0) continue;
      const { look, height } = level.roomAt(x, z) ?? doorway;
      const { wall, floor, ceiling, tint } = looks[look];
      const middle: Point = [x + 0.5, 1, z + 0.5];
      const flat = (y: number) =>
        [
          [x, y, z],
          [x + 1, y, z],
          [x + 1, y, z + 1],
          [x, y, z + 1],
        ] as const;
      add(flat(0), [0, 1, 0], middle, tint, material(floor), 2);
      add(flat(height), [0, -1, 0], middle, tint, material(ceiling), 2);
      for (const [dx, dz] of sides) {
        const from = level.heightAt(x + dx, z + dz);
        if (from >= height) continue;
        const [ax, az] = [x + (dx > 0 ? 1 : 0), z + (dz > 0 ? 1 : 0)];
        const [bx, bz] = [ax + (dx === 0 ? 1 : 0), az + (dz === 0 ? 1 : 0)];
        const shade = dx === 0 ? shades.across : shades.along;
        const paint: Colour = [tint[0] * shade, tint[1] * shade, tint[2] * shade];
        const pieces = Math.max(1, Math.round((height - from) / 1.05));
        for (let piece = 0; piece < pieces; piece++) {
          const [low, high] = [piece, piece + 1].map((at) => from + ((height - from) * at) / pieces) as [
            number,
            number,
          ];
          const corners = [
            [ax, low, az],
            [bx, low, bz],
            [bx, high, bz],
            [ax, high, az],
          ] as const;
          add(corners, [-dx, 0, -dz], middle, paint, material(wall), dx === 0 ? 0 : 1);
        }
      }
    }
  }
  const first = geometry.count;
  for (const sign of level.signs) {
    const { corners, normal, inner } = cornersOf(sign);
    add(corners, normal, inner, [1, 1, 1], surfaceCount + signs.indexOf(sign.picture), 3);
  }
  const partOf = (vertex: number) => {
    const { w, h } = level.signs[Math.floor((vertex - first) / 6)]!;
    return signPart(w / h);
  };
  return pack(geometry, (vertex) => lit[vertex]!, partOf);
}

/** A little before its wall, and the right way round for whoever stands before it. */
function cornersOf({ x, y, z, w, h, faces }: Sign): {
  corners: [Point, Point, Point, Point];
  normal: Point;
  inner: Point;
} {
  if (faces === 'down') {
    const [l, r, n, f] = [x - w / 2, x + w / 2, z - h / 2, z + h / 2];
    return {
      corners: [
        [l, y, f],
        [r, y, f],
        [r, y, n],
        [l, y, n],
      ],
      normal: [0, -1, 0],
      inner: [x, y, z],
    };
  }
  const [nx, nz] = { north: [0, -1], south: [0, 1], east: [1, 0], west: [-1, 0] }[faces] as [number, number];
  // To the right of whoever looks at it.
  const [rx, rz] = [nz * (w / 2), -nx * (w / 2)];
  const [px, pz] = [x + nx * 0.025, z + nz * 0.025];
  const at = (side: number, up: number): Point => [px + rx * side, y + (up * h) / 2, pz + rz * side];
  return { corners: [at(-1, -1), at(1, -1), at(1, 1), at(-1, 1)], normal: [nx, 0, nz], inner: [x + nx, y, z + nz] };
}
