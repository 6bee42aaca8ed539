import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { ease } from './frame.ts';
import { K } from './kit.ts';

/** What makes one head another one. */
export interface HeadShape {
  rx: number;
  ry: number;
  rz: number;
  /** How much the lower face narrows, how far the angle of the jaw stands out. */
  jaw: number;
  gonion: number;
  chinIn: number;
  chinDrop: number;
  /** Depth of the back of the head. */
  back: number;
  brow: number;
  cheek: number;
}

const bump = (value: number, middle: number, width: number) => Math.max(0, 1 - Math.abs(value - middle) / width);

/** A place on a head: yaw 0 is the nose, positive towards +x; `inflation` above 1 lies outside the skin. */
export function headPt(h: HeadShape, yaw: number, pitch: number, inflation = 1): V {
  const cx = Math.sin(yaw) * Math.cos(pitch);
  const cy = Math.sin(pitch);
  const cz = Math.cos(yaw) * Math.cos(pitch);
  let [x, y, z] = [cx * h.rx, cy * h.ry, cz * h.rz];
  if (cy < 0) {
    const q = -cy;
    x *= 1 - h.jaw * q * q + h.gonion * bump(q, 0.55, 0.3) * Math.max(0, Math.abs(cx) - 0.3);
    z *= z > 0 ? 1 - h.chinIn * q * q * (1 - 0.6 * Math.abs(Math.sin(yaw))) : 1 - 0.35 * q * q;
    y *= 1 + h.chinDrop * q;
  }
  if (z < 0) z *= h.back;
  if (z > 0) {
    z += h.brow * bump(cy, 0.27, 0.16) * Math.max(0, 1 - Math.abs(cx) / 0.62);
    x *= 1 + h.cheek * bump(cy, -0.06, 0.26) * bump(Math.abs(cx), 0.74, 0.24);
  }
  return [x * inflation, y * inflation, z * inflation];
}

/** The same place with the direction in which the skin faces there. */
export function headVertex(h: HeadShape, yaw: number, pitch: number, inflation = 1): { point: V; normal: V } {
  const point = headPt(h, yaw, pitch, inflation);
  const step = 0.01;
  const up = Math.min(Math.PI / 2, pitch + step);
  const down = Math.max(-Math.PI / 2, pitch - step);
  const aside = V3.sub(headPt(h, yaw + step, pitch), headPt(h, yaw - step, pitch));
  const normal = V3.cross(aside, V3.sub(headPt(h, yaw, up), headPt(h, yaw, down)));
  return { point, normal: V3.len(normal) > 1e-9 ? V3.norm(normal) : V3.norm(point) };
}

/** Yaw and pitch of the place on the face that is seen at `x` and `y` from the front. */
export function angOf(h: HeadShape, x: number, y: number): [yaw: number, pitch: number] {
  let yaw = Math.asin(clamp(x / h.rx, -0.98, 0.98));
  let pitch = Math.asin(clamp(y / h.ry, -0.98, 0.98));
  const step = 1e-4;
  for (let round = 0; round < 10; round++) {
    const [px, py] = headPt(h, yaw, pitch);
    const [ex, ey] = [x - px, y - py];
    if (Math.abs(ex) + Math.abs(ey) < 1e-8) break;
    const aside = headPt(h, yaw + step, pitch);
    const above = headPt(h, yaw, pitch + step);
    const [a, b] = [(aside[0] - px) / step, (above[0] - px) / step];
    const [c, d] = [(aside[1] - py) / step, (above[1] - py) / step];
    const det = a * d - b * c;
    if (Math.abs(det) < 1e-12) break;
    yaw += (d * ex - b * ey) / det;
    pitch += (-c * ex + a * ey) / det;
  }
  return [yaw, pitch];
}

/** A part of the head's surface; `colour` may depend on yaw and pitch. */
export function headPatch(
  b: Builder,
  h: HeadShape,
  inflation: number,
  yaw0: number,
  yaw1: number,
  pitch0: number,
  pitch1: number,
  columns: number,
  rows: number,
  colour: Colour | ((yaw: number, pitch: number) => Colour),
  uvs?: readonly [number, number],
): void {
  const corner = (column: number, row: number) => {
    const [u, v] = [column / columns, row / rows];
    const [yaw, pitch] = [yaw0 + (yaw1 - yaw0) * u, pitch0 + (pitch1 - pitch0) * v];
    const paint = typeof colour === 'function' ? colour(yaw, pitch) : colour;
    return { ...headVertex(h, yaw, pitch, inflation), paint, uv: [u * (uvs?.[0] ?? 0), v * (uvs?.[1] ?? 0)] };
  };
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const [p, q, r, s] = [
        corner(column, row),
        corner(column + 1, row),
        corner(column + 1, row + 1),
        corner(column, row + 1),
      ];
      b.quad(
        p.point,
        q.point,
        r.point,
        s.point,
        [p.paint, q.paint, r.paint, s.paint],
        [p.uv, q.uv, r.uv, s.uv],
        [p.normal, q.normal, r.normal, s.normal],
      );
    }
  }
}

export interface Hair {
  /** How far down it reaches at a yaw, as a pitch. */
  lower(yaw: number): number;
  thickness(yaw: number, pitch: number, low: number): number;
  colour: readonly number[];
}

/** The outside of the hair. Below the jaw it hangs straight down. */
export function hairPoint(h: HeadShape, { lower, thickness }: Hair, yaw: number, pitch: number, lift = 0): V {
  const hang = -0.75;
  const low = lower(yaw);
  const { point, normal } = headVertex(h, yaw, Math.max(hang, pitch));
  // At the crown all meridians meet, so they must agree on a height.
  const crown = ease((pitch - 0.75) / 0.75);
  const thick = thickness(yaw, pitch, low) * (1 - crown) + thickness(0, 1.2, lower(0)) * crown + lift;
  const out = V3.add(point, [normal[0] * thick, normal[1] * thick * 0.6, normal[2] * thick]);
  return pitch < hang ? [out[0] * 1.02, out[1] - (hang - pitch) * h.ry * 1.15, out[2]] : out;
}

/** A cap of hair from its lower edge to the crown. */
export function hairShell(b: Builder, h: HeadShape, hair: Hair, columns = 44, rows = 12): void {
  const place = (u: number, v: number): V => {
    const yaw = (u * 2 - 1) * Math.PI;
    const low = hair.lower(yaw);
    return hairPoint(h, hair, yaw, low + (Math.PI / 2 - low) * v);
  };
  const [r, g, bl] = hair.colour as [number, number, number];
  b.grid(columns, rows, (u, v) => {
    const [du, dv] = [0.4 / columns, 0.4 / rows];
    const aside = V3.sub(place(u + du, v), place(u - du, v));
    const normal = V3.cross(aside, V3.sub(place(u, Math.min(1, v + dv)), place(u, Math.max(0, v - dv))));
    const yaw = (u * 2 - 1) * Math.PI;
    const strand = 0.84 + (1 - v) * (0.1 * Math.sin(yaw * 31 + v * 3) + 0.08 * Math.sin(yaw * 57 + 1));
    const isCrown = v > 0.97 || V3.len(normal) < 1e-9;
    return b.vertex(
      place(u, v),
      isCrown ? [0, 1, 0] : normal,
      [r * strand, g * strand, bl * strand, hair.colour[3] ?? 0],
      u,
      v,
    );
  });
}

export interface Locks {
  count: number;
  /** How much they leave their way. */
  wild?: number;
  /** How far they wind to both sides. */
  curl?: number;
  width?: number;
}

/** Single locks over a cap of hair: without them it would be a helmet. */
export function hairLocks(
  b: Builder,
  h: HeadShape,
  hair: Hair,
  { count, wild = 1, curl = 0, width = 0.009 }: Locks,
): void {
  const g = rand(count);
  const steps = curl ? 11 : 5;
  for (let lock = 0; lock < count; lock++) {
    const yaw = ((lock + g() * 0.8) / count) * 2 * Math.PI - Math.PI;
    const top = 1.1 + g() * 0.4;
    const low = hair.lower(yaw) - (0.02 + g() * 0.16) * wild;
    const bend = (g() - 0.5) * 0.5 * wild;
    const lift = 0.002 + g() * 0.005 * wild;
    const phase = g() * 6;
    const tone = 0.82 + g() * 0.42;
    const wide = width * (0.85 + g() * 0.6);
    const points: V[] = [];
    const radii: number[] = [];
    for (let step = 0; step < steps; step++) {
      const u = step / (steps - 1);
      const pitch = top + (low - top) * u;
      const turned = yaw + bend * u * u + Math.sin(u * 21 + phase) * curl * u;
      points.push(
        hairPoint(h, hair, turned, pitch, lift * Math.sin(u * 3) + Math.cos(u * 21 + phase) * curl * 0.06 * u),
      );
      radii.push(wide * Math.min(1, 0.45 + u * 3, (1 - u) * 4 + 0.08));
    }
    K.tube(b, points, radii, 5, [hair.colour[0]! * tone, hair.colour[1]! * tone, hair.colour[2]! * tone, 0]);
  }
}
