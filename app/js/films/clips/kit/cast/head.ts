import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';

/** The head is an ellipsoid of this radius, stretched by `HX`, `HY` and `HZ`. */
export const R = 0.115;
export const HX = 0.88;
export const HY = 1.12;
export const HZ = 1;

/** A point on the head: yaw 0 faces ahead, pitch π/2 is the crown, `k` 1 lies on the skin. */
export function headPoint(yaw: number, pitch: number, k = 1): V {
  const [sp, cp, sy, cy] = [Math.sin(pitch), Math.cos(pitch), Math.sin(yaw), Math.cos(yaw)];
  const low = sp < 0 ? -sp : 0;
  const chin = sp < -0.25 && cy > 0 ? 0.06 * (low - 0.25) * cy * cy : 0;
  return [
    sy * cp * (1 - 0.34 * low * low) * R * HX * k,
    (sp - chin) * R * HY * k,
    cy * cp * (1 - 0.1 * low * low) * R * HZ * k,
  ];
}

export function headNormal(yaw: number, pitch: number): V {
  const step = 0.01;
  const p = Math.max(-1.55, Math.min(1.55, pitch));
  const across = V3.sub(headPoint(yaw + step, p), headPoint(yaw - step, p));
  const up = V3.sub(headPoint(yaw, p + step), headPoint(yaw, p - step));
  const normal = V3.cross(across, up);
  return V3.len(normal) > 1e-12 ? V3.norm(normal) : [0, Math.sign(pitch), 0];
}

/** A patch of an ellipsoid around the head. */
export function headPatch(
  b: Builder,
  rx: number,
  ry: number,
  rz: number,
  yaw0: number,
  yaw1: number,
  pitch0: number,
  pitch1: number,
  columns: number,
  rows: number,
  colour: Colour,
): void {
  const tone = readColour(colour);
  b.grid(columns, rows, (u, v) => {
    const [yaw, pitch] = [yaw0 + (yaw1 - yaw0) * u, pitch0 + (pitch1 - pitch0) * v];
    const [s, c] = [Math.sin(yaw) * Math.cos(pitch), Math.cos(yaw) * Math.cos(pitch)];
    return b.vertex([rx * s, ry * Math.sin(pitch), rz * c], [s / rx, Math.sin(pitch) / ry, c / rz], tone, u, v);
  });
}

/** The skin between two angles, `k` times its size; `edge` may bend its lower border. */
export function skinPatch(
  b: Builder,
  k: number,
  [yaw0, yaw1]: readonly [number, number],
  [low, high]: readonly [number | ((yaw: number) => number), number],
  [columns, rows]: readonly [number, number],
  colour: Colour,
): void {
  const tone = readColour(colour);
  b.grid(columns, rows, (u, v) => {
    const yaw = yaw0 + (yaw1 - yaw0) * u;
    const from = typeof low === 'number' ? low : low(yaw);
    const pitch = from + (high - from) * v;
    return b.vertex(headPoint(yaw, pitch, k), headNormal(yaw, pitch), tone, u, v);
  });
}

/** A colour that shines by itself. */
export function glow(colour: Colour, strength = 1): number[] {
  const [r, g, b] = readColour(colour);
  return [r, g, b, strength];
}

/** A colour on which a highlight of this strength moves with light and camera. */
export function shine(colour: Colour, strength: number): number[] {
  const [r, g, b] = readColour(colour);
  return [r, g, b, -strength];
}
