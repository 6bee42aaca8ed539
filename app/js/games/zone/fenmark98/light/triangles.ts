/*
 * Rasterises the textured triangles of the structures into the same depth, surface-kind and albedo
 * buffers that the pictures use. `drawStructures` picks the squares of the map within reach and
 * view and walks their triangles from near to far. `drawTriangle` drops those that face away,
 * moves corners into the camera's space, cuts them at the near plane and works out the sun's
 * share. `fill` then paints row by row with a depth test. The two scratch arrays are shared and
 * overwritten from triangle to triangle, so a triangle must be finished before the next begins.
 */
import { FLAG, perTriangle } from '../land/builder.ts';
import type { Texture } from '../land/surfaces.ts';
import { BIN, type Bins, BN } from '../land/world.ts';
import { clipNear, type Renderer, SHOWS } from './renderer.ts';

/**
 * Corners nearer than this are cut off, since `fill` divides by depth, which must stay above 0.
 */
const near = 0.08;
const corners = new Float64Array(15);
/**
 * Room for eight corners of five numbers; cutting a triangle at one plane leaves at most four.
 */
const clipped = new Float64Array(40);

/** All structures that can be seen, the nearest squares of the map first. `sun` points at the sun. */
export function drawStructures(r: Renderer, bins: Bins, sun: readonly [number, number, number]): void {
  const reach = Math.min(r.far * 1.05, 480);
  const order: { bin: number; away: number }[] = [];
  const radius = BIN * 0.95;
  for (let row = 0; row < BN; row++) {
    for (let column = 0; column < BN; column++) {
      const bin = row * BN + column;
      // `start` holds where a square's triangles begin, and the next entry where they end, so it
      // needs one entry more than there are squares. Equal entries mean an empty square.
      if (bins.start[bin] === bins.start[bin + 1]) continue;
      const dx = (column + 0.5) * BIN - r.cx;
      const dy = (row + 0.5) * BIN - r.cy;
      const away = Math.hypot(dx, dy);
      if (away > reach + radius) continue;
      // Squares around the camera skip this test, as parts of them may be in view though their
      // middle is not.
      if (away > radius + 12 && r.isBeside(dx, dy, radius + 12)) continue;
      order.push({ bin, away });
    }
  }
  order.sort((one, other) => one.away - other.away);
  for (const { bin } of order) {
    for (let tri = bins.start[bin]!; tri < bins.start[bin + 1]!; tri++) drawTriangle(r, bins, tri, sun);
  }
}

function drawTriangle(r: Renderer, bins: Bins, tri: number, sun: readonly [number, number, number]): void {
  const { data, normals } = bins;
  // A record holds three corners of x, y, z, u, v, then the texture at 15, the flags at 16 and the
  // light at 17.
  const at = tri * perTriangle;
  const { cx, cy, cz, fx, fy, rx, ry, sinP, cosP } = r;
  let nx = normals[tri * 3]!;
  let ny = normals[tri * 3 + 1]!;
  let nz = normals[tri * 3 + 2]!;
  const flags = data[at + 16]!;
  if (flags & FLAG.NIGHT && !r.isDark) return;
  // Positive when the eye is on the side that the normal points to. Two-sided triangles seen from
  // behind get their normal turned, so that the sun is reckoned for the visible side.
  const facing = (cx - data[at]!) * nx + (cy - data[at + 1]!) * ny + (cz - data[at + 2]!) * nz;
  if (facing <= 0) {
    if (!(flags & FLAG.TWO_SIDED)) return;
    nx = -nx;
    ny = -ny;
    nz = -nz;
  }
  let isCut = false;
  let isSeen = false;
  for (let k = 0; k < 3; k++) {
    const from = at + k * 5;
    const dx = data[from]! - cx;
    const dy = data[from + 1]! - cy;
    const dz = data[from + 2]! - cz;
    const ahead = dx * fx + dy * fy;
    const depth = ahead * cosP + dz * sinP;
    corners[k * 5] = dx * rx + dy * ry;
    corners[k * 5 + 1] = dz * cosP - ahead * sinP;
    corners[k * 5 + 2] = depth;
    corners[k * 5 + 3] = data[from + 3]!;
    corners[k * 5 + 4] = data[from + 4]!;
    if (depth < near) isCut = true;
    else isSeen = true;
  }
  if (!isSeen) return;
  const isShining = flags & FLAG.EMISSIVE;
  const isIndoor = flags & FLAG.INDOOR;
  const meets = Math.max(0, nx * sun[0] + ny * sun[1] + nz * sun[2]);
  const shows = isShining ? SHOWS.shining : isIndoor ? SHOWS.indoor : SHOWS.solid;
  const texture = r.textures[data[at + 15]!]!;
  // Indoors the sun's share is 0. Elsewhere it is 0 to 255, and the shift in `fill` cuts off the
  // fraction.
  const code = isIndoor ? 0 : Math.min(255, meets * 255);
  if (!isCut) fill(r, corners, 0, 1, 2, texture, data[at + 17]!, code, shows);
  else {
    const count = clipNear(corners, 3, clipped, near);
    // The cut shape is painted as a fan from corner 0: four corners give 0, 1, 2 and 0, 2, 3.
    for (let k = 2; k < count; k++) fill(r, clipped, 0, k - 1, k, texture, data[at + 17]!, code, shows);
  }
}

/** One triangle of corners in the camera's space: across, up, depth, u, v. */
function fill(
  r: Renderer,
  p: Float64Array,
  i: number,
  j: number,
  k: number,
  texture: Texture,
  light: number,
  code: number,
  show: number,
): void {
  const { W, H, halfW, halfH, focal, zb, albedo, shows } = r;
  let a = i * 5;
  let b = j * 5;
  let c = k * 5;
  let ya = halfH - (p[a + 1]! / p[a + 2]!) * focal;
  let yb = halfH - (p[b + 1]! / p[b + 2]!) * focal;
  let yc = halfH - (p[c + 1]! / p[c + 2]!) * focal;
  // Sorts the corners from top to bottom, so that a to c is the long edge and b lies between.
  if (yb < ya) {
    [a, b] = [b, a];
    [ya, yb] = [yb, ya];
  }
  if (yc < ya) {
    [a, c] = [c, a];
    [ya, yc] = [yc, ya];
  }
  if (yc < yb) {
    [b, c] = [c, b];
    [yb, yc] = [yc, yb];
  }
  if (yc < 0.5 || ya > H - 0.5) return;
  // Depth, u and v do not run evenly across the screen, but 1 / depth, u / depth and v / depth do.
  // These are stepped from pixel to pixel and divided back in the loop.
  const wa = 1 / p[a + 2]!;
  const wb = 1 / p[b + 2]!;
  const wc = 1 / p[c + 2]!;
  const xa = halfW + p[a]! * wa * focal;
  const xb = halfW + p[b]! * wb * focal;
  const xc = halfW + p[c]! * wc * focal;
  if ((xa < 0 && xb < 0 && xc < 0) || (xa > W && xb > W && xc > W)) return;
  // Twice the area, with a sign that tells on which side b lies. The steps below are divided by
  // it, so they hold for both signs, and slivers are dropped before that division.
  const area = (xb - xa) * (yc - ya) - (xc - xa) * (yb - ya);
  if (Math.abs(area) < 0.01) return;
  const one = 1 / area;
  const side = texture.s;
  const ua = p[a + 3]! * side * wa;
  const ub = p[b + 3]! * side * wb;
  const uc = p[c + 3]! * side * wc;
  const va = p[a + 4]! * side * wa;
  const vb = p[b + 4]! * side * wb;
  const vc = p[c + 4]! * side * wc;
  const dwx = ((wb - wa) * (yc - ya) - (wc - wa) * (yb - ya)) * one;
  const dwy = ((wc - wa) * (xb - xa) - (wb - wa) * (xc - xa)) * one;
  const dux = ((ub - ua) * (yc - ya) - (uc - ua) * (yb - ya)) * one;
  const duy = ((uc - ua) * (xb - xa) - (ub - ua) * (xc - xa)) * one;
  const dvx = ((vb - va) * (yc - ya) - (vc - va) * (yb - ya)) * one;
  const dvy = ((vc - va) * (xb - xa) - (vb - va) * (xc - xa)) * one;

  // How many texels one pixel covers, from the middle of the triangle.
  const w0 = (wa + wb + wc) / 3;
  const u0 = (ua + ub + uc) / 3 / w0;
  const v0 = (va + vb + vc) / 3 / w0;
  // The quotient rule for u / w and v / w; the division by `w0` follows in `dense`.
  const tx = Math.abs(dux - u0 * dwx) + Math.abs(dvx - v0 * dwx);
  const ty = Math.abs(duy - u0 * dwy) + Math.abs(dvy - v0 * dwy);
  const dense = Math.sqrt(tx * tx * 0.5 + ty * ty * 0.5) / w0;
  let level = 0;
  // Limits double from level to level: 1.5, 3, 6. At 4 texels per pixel this stops at level 2.
  while (level < texture.levels.length - 1 && dense > 1.5 * (1 << level)) level++;
  const texels = texture.levels[level]!;
  const s = side >> level;
  // Wrapping by mask needs a side that is a power of two: 128 at level 2 gives 32 and the mask 31.
  const mask = s - 1;
  const shrink = 1 / (1 << level);
  const { hasHoles } = texture;
  const bright = (light * 256) | 0;
  const top = code << 24;

  const firstY = Math.max(0, Math.ceil(ya - 0.5));
  // A row counts if its middle lies from `ya` up to but not including `yc`; columns follow the
  // same rule. Triangles that share an edge therefore neither leave a gap nor paint a pixel twice.
  const lastY = Math.min(H - 1, Math.ceil(yc - 0.5) - 1);
  for (let y = firstY; y <= lastY; y++) {
    const py = y + 0.5;
    const longX = xa + ((xc - xa) * (py - ya)) / (yc - ya);
    // No row divides by zero here: `py` is at least `ya`, so `py < yb` means that `yb` is greater
    // than `ya`.
    const shortX =
      py < yb ? xa + ((xb - xa) * (py - ya)) / (yb - ya) : yc > yb ? xb + ((xc - xb) * (py - yb)) / (yc - yb) : xb;
    const leftX = longX < shortX ? longX : shortX;
    const rightX = longX < shortX ? shortX : longX;
    const firstX = Math.max(0, Math.ceil(leftX - 0.5));
    const lastX = Math.min(W - 1, Math.ceil(rightX - 0.5) - 1);
    if (lastX < firstX) continue;
    const dx = firstX + 0.5 - xa;
    const dy = py - ya;
    let w = wa + dwx * dx + dwy * dy;
    let u = ua + dux * dx + duy * dy;
    let v = va + dvx * dx + dvy * dy;
    let at = y * W + firstX;
    for (let x = firstX; x <= lastX; x++, at++, w += dwx, u += dux, v += dvx) {
      const z = 1 / w;
      if (z >= zb[at]!) continue;
      const k = z * shrink;
      // Rounding down before the mask keeps tiling even below zero: -0.5 becomes -1, which wraps
      // to the last texel.
      const texel = texels[(Math.floor(v * k) & mask) * s + (Math.floor(u * k) & mask)]!;
      // Holes are skipped before the depth is written, so that what lies behind them can still be
      // seen.
      if (hasHoles && texel >>> 24 < 128) continue;
      zb[at] = z;
      shows[at] = show;
      albedo[at] =
        (top |
          (((((texel >>> 16) & 255) * bright) >> 8) << 16) |
          (((((texel >>> 8) & 255) * bright) >> 8) << 8) |
          (((texel & 255) * bright) >> 8)) >>>
        0;
    }
  }
}
