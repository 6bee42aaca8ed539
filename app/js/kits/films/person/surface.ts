/**
 * Skins over any surface that a film names as a function (yaw, pitch) → point: skulls, caps, beards, masks, bands. Heads of
 * people are such surfaces, too: `(yaw, pitch) => headPt(shape, yaw, pitch)`.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { lerp } from '../frame.ts';
import { openingAngle, type Row, rowAt, shellPoint } from './cloth.ts';

export type Surface = (yaw: number, pitch: number) => readonly number[];
type Rule<T> = T | ((yaw: number, pitch: number) => T);

export interface SkinPart {
  yaw: readonly [from: number, to: number];
  /** Either edge may follow the yaw. */
  pitch: readonly [low: number | ((yaw: number) => number), high: number | ((yaw: number) => number)];
  cells: readonly [around: number, up: number];
  /** 1 lies on the surface. A cell with a corner of scale 0 is left out. */
  scale?: Rule<number>;
  colour: Rule<Colour>;
  uv?: (yaw: number, pitch: number) => readonly [number, number];
}

const read = <T>(rule: Rule<T>, yaw: number, pitch: number): T =>
  typeof rule === 'function' ? (rule as (yaw: number, pitch: number) => T)(yaw, pitch) : rule;

/** The way out of a surface at a place. */
export function normalOf(surface: Surface, yaw: number, pitch: number): V {
  const step = 0.012;
  const [low, high] = [Math.max(-1.57, pitch - step), Math.min(1.57, pitch + step)];
  const across = V3.sub(surface(yaw + step, pitch), surface(yaw - step, pitch));
  const normal = V3.cross(across, V3.sub(surface(yaw, high), surface(yaw, low)));
  return V3.norm(V3.len(normal) > 1e-12 ? normal : surface(yaw, pitch));
}

/** A part of a surface between two yaws and two pitches. */
export function skinOver(b: Builder, surface: Surface, part: SkinPart): void {
  const { yaw: yaws, pitch: pitches, cells, scale = 1, colour, uv } = part;
  const [columns, rows] = cells;
  const scaled: Surface = (yaw, pitch) => V3.mul(surface(yaw, pitch), read(scale, yaw, pitch));
  const edge = (limit: number | ((yaw: number) => number), yaw: number) =>
    typeof limit === 'number' ? limit : limit(yaw);
  const vertices: (number | undefined)[] = [];
  for (let row = 0; row <= rows; row++) {
    for (let column = 0; column <= columns; column++) {
      const yaw = lerp(yaws[0], yaws[1], column / columns);
      const pitch = lerp(edge(pitches[0], yaw), edge(pitches[1], yaw), row / rows);
      if (!read(scale, yaw, pitch)) {
        vertices.push(undefined);
        continue;
      }
      const [u, v] = uv?.(yaw, pitch) ?? [column / columns, row / rows];
      vertices.push(
        b.vertex(scaled(yaw, pitch), normalOf(scaled, yaw, pitch), readColour(read(colour, yaw, pitch)), u, v),
      );
    }
  }
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const at = row * (columns + 1) + column;
      const [p, q, r, s] = [vertices[at], vertices[at + 1], vertices[at + columns + 2], vertices[at + columns + 1]];
      if (p === undefined || q === undefined || r === undefined || s === undefined) continue;
      b.triangle(p, q, r);
      b.triangle(p, r, s);
    }
  }
}

export interface HairStrand {
  yaw: number;
  /** Pitches of its root and its tip. */
  top: number;
  tip: number;
  /** Half its width, in yaw. */
  width: number;
  /** Scales at the root and at the tip. */
  scale?: readonly [number, number];
  /** How far its middle stands out. */
  bulge?: number;
  /** Yaw gained on the way. */
  curl?: number;
  taper?: number;
  colour: Colour;
  tipColour?: Colour;
  rows?: number;
}

/** One strand of hair on a surface, round across, pointed at its end. */
export function strandOver(b: Builder, surface: Surface, strand: HairStrand): void {
  const { yaw, top, tip, width, scale = [1.06, 1.1], bulge = 0.04, curl = 0, taper = 0.8, colour, rows = 6 } = strand;
  const [from, to] = [readColour(colour), readColour(strand.tipColour ?? colour)];
  const place = (u: number, v: number): V => {
    const half = width * (1 - v) ** taper + 0.004;
    const across = u * 2 - 1;
    const k = lerp(scale[0], scale[1], v) + bulge * (1 - across * across) * Math.min(1, (1 - v) * 2);
    return V3.mul(surface(yaw + curl * v * v + across * half, lerp(top, tip, v)), k);
  };
  b.grid(4, rows, (u, v) => {
    const along = V3.sub(place(u, Math.min(1, v + 0.05)), place(u, Math.max(0, v - 0.05)));
    const around = V3.sub(place(u + 0.1, v), place(u - 0.1, v));
    const normal = V3.cross(along, around);
    const centre = surface(yaw, lerp(top, tip, v));
    const out = V3.dot(normal, centre) < 0 ? V3.mul(normal, -1) : normal;
    return b.vertex(
      place(u, v),
      V3.len(out) > 1e-12 ? out : centre,
      from.map((part, at) => lerp(part, to[at]!, v)),
      u,
      v,
    );
  });
}

/** A flat strap that follows a body through points [x, y] of its front or its back. */
export function strapOver(
  b: Builder,
  rows: readonly Row[],
  path: readonly (readonly [x: number, y: number])[],
  { width, layer = 0.008, colour, back = false }: { width: number; layer?: number; colour: Colour; back?: boolean },
): void {
  const paint = readColour(colour);
  const steps = (path.length - 1) * 4;
  b.grid(1, steps, (u, v) => {
    const at = Math.min(path.length - 2, Math.floor(v * (path.length - 1)));
    const k = v * (path.length - 1) - at;
    const [p, q] = [path[at]!, path[at + 1]!];
    const way = V3.norm([q[0] - p[0], q[1] - p[1], 0]);
    const aside = (u - 0.5) * 2 * width;
    const [x, y] = [lerp(p[0], q[0], k) - way[1] * aside, lerp(p[1], q[1], k) + way[0] * aside];
    const row = rowAt(rows, y);
    const near = openingAngle(row, clamp(x, -row[1], row[1]), layer);
    const angle = back ? Math.PI - near : near;
    return b.vertex(shellPoint(row, angle, layer), [Math.sin(angle), 0.1, Math.cos(angle)], paint, u, v);
  });
}
