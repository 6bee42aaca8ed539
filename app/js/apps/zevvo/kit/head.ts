import type { Builder } from '../../../lib/film/builder.ts';
import type { Colour } from '../../../lib/film/colours.ts';
import { clamp } from '../../../lib/film/frame.ts';
import { type V, V3 } from '../../../lib/film/matrices.ts';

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

/** A cap of hair between its lower edge and the crown. Below the jaw it hangs straight down. */
export function hairShell(
  b: Builder,
  h: HeadShape,
  lower: (yaw: number) => number,
  thickness: (yaw: number, pitch: number, low: number) => number,
  colour: readonly number[],
  columns = 44,
  rows = 12,
): void {
  const hang = -0.75;
  const place = (u: number, v: number): V => {
    const yaw = (u * 2 - 1) * Math.PI;
    const low = lower(yaw);
    const pitch = low + (Math.PI / 2 - low) * v;
    const { point, normal } = headVertex(h, yaw, Math.max(hang, pitch));
    const out = V3.add(point, V3.mul(normal, thickness(yaw, pitch, low)));
    return pitch < hang ? [out[0] * 1.02, out[1] - (hang - pitch) * h.ry * 1.15, out[2]] : out;
  };
  b.grid(columns, rows, (u, v) => {
    const [du, dv] = [0.4 / columns, 0.4 / rows];
    const aside = V3.sub(place(u + du, v), place(u - du, v));
    const normal = V3.cross(aside, V3.sub(place(u, Math.min(1, v + dv)), place(u, Math.max(0, v - dv))));
    const yaw = (u * 2 - 1) * Math.PI;
    const strand = 0.86 + 0.1 * Math.sin(yaw * 31 + v * 3) + 0.08 * Math.sin(yaw * 57 + 1);
    const paint = [colour[0]! * strand, colour[1]! * strand, colour[2]! * strand, 0];
    return b.vertex(place(u, v), V3.len(normal) > 1e-9 ? normal : [0, 1, 0], paint, u, v);
  });
}
