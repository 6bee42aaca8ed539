import type { Surface } from '#kits/films/person/surface.ts';
import { type LoftOptions, loft, type Ring } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { HeadShape, Point } from './types.ts';

/** A place on a head: yaw 0 is the nose, positive towards +x; above an inflation of 1 it lies outside the skin. */
export function headPt(h: HeadShape, yaw: number, pitch: number, inflation = 1): V {
  const cx = Math.sin(yaw) * Math.cos(pitch);
  const cy = Math.sin(pitch);
  const cz = Math.cos(yaw) * Math.cos(pitch);
  let [x, y, z] = [cx * h.rx, cy * h.ry, cz * h.rz];
  if (cy < 0) {
    const q = -cy;
    x *= 1 - h.jaw * q * q;
    z *= z > 0 ? 1 - h.chinIn * q * q * (1 - 0.6 * Math.abs(Math.sin(yaw))) : 1 - 0.3 * q * q;
    y *= 1 + h.chinDrop * q;
  } else if (h.crown !== 1) {
    x *= 1 - (1 - h.crown) * cy * cy;
    z *= 1 - (1 - h.crown) * 0.6 * cy * cy;
  }
  if (z < 0) z *= h.back;
  if (z > 0) {
    z += h.brow * Math.max(0, 1 - Math.abs(cy - 0.26) / 0.15) * Math.max(0, 1 - Math.abs(cx) / 0.7);
    const cheek = Math.max(0, 1 - Math.abs(cy + 0.08) / 0.26) * Math.max(0, 1 - Math.abs(Math.abs(cx) - 0.74) / 0.24);
    x *= 1 + cheek * h.cheek;
  }
  return [x * inflation, y * inflation, z * inflation];
}

/** The same place with the direction in which the skin faces there. */
export function headVert(h: HeadShape, yaw: number, pitch: number, inflation = 1): { point: V; normal: V } {
  const e = 0.002;
  const at = (y: number, p: number) => headPt(h, y, p, inflation);
  const point = at(yaw, pitch);
  const across = V3.sub(at(yaw + e, pitch), at(yaw - e, pitch));
  const up = V3.sub(at(yaw, Math.min(pitch + e, Math.PI / 2)), at(yaw, Math.max(pitch - e, -Math.PI / 2)));
  const normal = V3.cross(across, up);
  return { point, normal: V3.norm(V3.len(normal) > 1e-9 ? normal : point) };
}

/** The head as a surface that skins, hoods and masks are laid over. */
export const skullOf =
  (h: HeadShape): Surface =>
  (yaw, pitch) =>
    headPt(h, yaw, pitch);

/** The upper half of an ellipsoid. */
export function dome(b: Builder, rx: number, ry: number, rz: number, seg: number, rings: number, colour: Colour): void {
  const paint = readColour(colour);
  b.grid(seg, rings, (u, v) => {
    const [theta, phi] = [(1 - v) * (Math.PI / 2), u * 2 * Math.PI];
    const n: V = [Math.sin(theta) * Math.sin(phi), Math.cos(theta), Math.sin(theta) * Math.cos(phi)];
    return b.vertex([n[0] * rx, n[1] * ry, n[2] * rz], [n[0] / rx, n[1] / ry, n[2] / rz], paint, u, v);
  });
}

/** One column of rows [y, rx, rz, cz] at a height between them, on a smooth curve. */
export function catmull(keys: readonly Point[], y: number, column: number): number {
  const last = keys.length - 1;
  if (y <= keys[0]![0]!) return keys[0]![column]!;
  if (y >= keys[last]![0]!) return keys[last]![column]!;
  const i = keys.findIndex((_, at) => y < keys[at + 1]![0]!);
  const [a, c] = [keys[i]!, keys[i + 1]!];
  const t = (y - a[0]!) / (c[0]! - a[0]!);
  const [p0, p1, p2, p3] = [keys[Math.max(0, i - 1)]!, a, c, keys[Math.min(last, i + 2)]!].map(
    (key) => key[column]!,
  ) as [number, number, number, number];
  return (
    0.5 * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * t * t + (3 * p1 - p0 - 3 * p2 + p3) * t * t * t)
  );
}

/** A body through rows [y, rx, rz, cz]; with `uv` its seam lies at the back. */
export function profile(
  b: Builder,
  keys: readonly Point[],
  n: number,
  sides: number,
  colour: Colour | ((y: number) => Colour),
  options: LoftOptions = {},
): void {
  const [low, high] = [keys[0]![0]!, keys.at(-1)![0]!];
  const rings = Array.from({ length: n + 1 }, (_, i): Ring => {
    const y = low + ((high - low) * i) / n;
    const [rx, rz, cz] = [1, 2, 3].map((column) => catmull(keys, y, column)) as V;
    return { y, rx, rz, cx: 0, cz, col: typeof colour === 'function' ? colour(y) : colour };
  });
  loft(b, rings, sides, { phase: options.uv ? Math.PI : 0, ...options });
}
