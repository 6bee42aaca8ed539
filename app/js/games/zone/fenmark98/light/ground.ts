import type { Terrain } from '../land/terrain.ts';
import { type Renderer, SHOWS } from './renderer.ts';

/**
 * Notes where the ground and the water are seen. The picture is cut into lines that meet straight under (or over) the
 * eye: all rays of one go in one direction of the compass, so that one walk over the heights, from near to far, serves it.
 */
export function drawGround(r: Renderer, terrain: Terrain): void {
  const { W, H, left, whole, halfW, halfH, focal, sinP, cosP } = r;
  const vx = halfW;
  const vy = halfH - (focal * cosP) / sinP;
  // Lines that are steeper than diagonal step over rows, the others over columns. Each sector is as dense as pixels are
  // at its far edge.
  if (vy > 0) sector(r, terrain, true, vx, vy, 0, W, Math.min(H, vy));
  if (vy < H) sector(r, terrain, true, vx, vy, H, W, Math.max(0, vy));
  const reach = whole / 2; // Beyond it above or below, no line is flatter than diagonal.
  if (vy > -reach && vy < H + reach) {
    if (vx > 0) sector(r, terrain, false, vy, vx, -left, H, Math.min(W, vx));
    if (vx < W) sector(r, terrain, false, vy, vx, whole - left, H, Math.max(0, vx));
  }
}

/**
 * The lines between their meeting point and one edge of the picture. `vMin` and `vMaj` are the meeting point across and
 * along the lines; `edge` is the edge along them, `size` the screen's size across them, `inner` where they begin.
 */
function sector(
  r: Renderer,
  terrain: Terrain,
  isVertical: boolean,
  vMin: number,
  vMaj: number,
  edge: number,
  size: number,
  inner: number,
): void {
  const length = Math.abs(vMaj - edge);
  if (length < 0.5) return;
  const nearest = Math.max(0.5, Math.abs(vMaj - inner));
  // Of the lines, those that cross the screen somewhere between `inner` and the edge.
  const widen = length / nearest;
  let from = Math.max(vMin - length, Math.min(0, vMin + (0 - vMin) * widen));
  let to = Math.min(vMin + length, Math.max(size, vMin + (size - vMin) * widen));
  from = Math.floor(from);
  to = Math.ceil(to);
  for (let at = from; at < to; at++) {
    const slope = (at + 0.5 - vMin) / (edge - vMaj);
    if (Math.abs(slope) > 1.01) continue;
    line(r, terrain, isVertical, vMaj, vMin, slope, edge, inner, size);
  }
}

const last = 1023;
const waterDepth = 0.03;

function line(
  r: Renderer,
  terrain: Terrain,
  isVertical: boolean,
  orgMaj: number,
  orgMin: number,
  slope: number,
  edge: number,
  inner: number,
  size: number,
): void {
  const { W, zb, shows, sinP, cosP, halfW, halfH, focal, cx, cy, cz, far } = r;
  const { height } = terrain;
  // Along the line from the ray that looks down most to the one that looks up most.
  let low = Math.min(edge, inner);
  let high = Math.max(edge, inner);
  if (slope !== 0) {
    const a = orgMaj + (0 - orgMin) / slope;
    const b = orgMaj + (size - orgMin) / slope;
    low = Math.max(low, Math.min(a, b));
    high = Math.min(high, Math.max(a, b));
  }
  const first = Math.max(0, Math.floor(low));
  const end = Math.min(isVertical ? r.H : W, Math.ceil(high));
  if (first >= end) return;
  const isOutward = sinP < 0; // Under the eye the lines begin below.
  const step = isOutward === edge > orgMaj ? 1 : -1;
  let p = step > 0 ? first : end - 1;
  let left = end - first;
  // Direction of the compass, from a pixel in the middle of the line.
  const middle = (first + end) / 2;
  const minor = orgMin + (middle - orgMaj) * slope;
  const a = ((isVertical ? minor : middle) - halfW) / focal;
  const b = (halfH - (isVertical ? middle : minor)) / focal;
  const forward = cosP - b * sinP;
  const flat = Math.hypot(forward, a) || 1;
  const ahead = forward / flat;
  const ux = (r.fx * forward + r.rx * a) / flat;
  const uy = (r.fy * forward + r.ry * a) / flat;

  let ray = r.lineSlopeAt(p, isVertical, orgMaj, orgMin, slope);
  let before = 0;
  let rawBefore = sampleHeight(height, cx, cy);
  const most = far * 1.02;
  const ceiling = 60 - cz;
  let distance = 0.15;
  while (distance < most) {
    let x = cx + ux * distance;
    let y = cy + uy * distance;
    if (x < 0) x = -x;
    if (y < 0) y = -y;
    if (x > last) x = 2 * last - x;
    if (y > last) y = 2 * last - y;
    const ix = x | 0;
    const iy = y | 0;
    const u = x - ix;
    const v = y - iy;
    const at = iy * 1024 + ix;
    const h0 = height[at]!;
    const h1 = height[at + 1]!;
    const h2 = height[at + 1024]!;
    const raw = h0 + (h1 - h0) * u + (h2 - h0) * v + (h0 - h1 - h2 + height[at + 1025]!) * u * v;
    const over = (raw < 0 ? 0 : raw) - cz;
    if (over >= ray * distance) {
      const overBefore = (rawBefore < 0 ? 0 : rawBefore) - cz;
      do {
        const g0 = overBefore - ray * before;
        const g1 = over - ray * distance;
        const t = g0 >= 0 ? 0 : g0 / (g0 - g1);
        const metres = before + (distance - before) * t;
        const depth = metres * (ahead * cosP + ray * sinP);
        const minorAt = (orgMin + (p + 0.5 - orgMaj) * slope) | 0;
        if (minorAt >= 0 && minorAt < size) {
          const pixel = isVertical ? p * W + minorAt : minorAt * W + p;
          if (depth < zb[pixel]! && depth > 0) {
            zb[pixel] = depth;
            shows[pixel] = rawBefore + (raw - rawBefore) * t < -waterDepth ? SHOWS.water : SHOWS.ground;
          }
        }
        if (--left === 0) return;
        p += step;
        ray = r.lineSlopeAt(p, isVertical, orgMaj, orgMin, slope);
      } while (over >= ray * distance);
    }
    if (ray * distance > ceiling && ray > 0) break; // Higher than any hill.
    before = distance;
    rawBefore = raw;
    distance += 0.36 + distance * 0.014;
  }
}

function sampleHeight(height: Float32Array, x: number, y: number): number {
  const ix = Math.min(last - 1, Math.max(0, x | 0));
  const iy = Math.min(last - 1, Math.max(0, y | 0));
  return height[iy * 1024 + ix]!;
}
