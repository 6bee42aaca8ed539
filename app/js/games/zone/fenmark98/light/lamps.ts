import type { World } from '../land/world.ts';
import type { Daylight } from './daylight.ts';
import { type Renderer, SHOWS } from './renderer.ts';

/** A light that falls on what is around it. */
export interface Lamp {
  x: number;
  y: number;
  z: number;
  color: readonly [number, number, number];
  /** Metres. */
  reach: number;
  power: number;
  /** It stays within walls. */
  indoor: boolean;
}

const most = 12;

/** The lamps of the land that burn now and can be seen to. */
export function lampsAround(r: Renderer, world: World, light: Daylight, seconds: number): Lamp[] {
  const dark = Math.min(1, light.night * 1.3 + (light.ambient[1] < 0.34 ? 0.3 : 0));
  const lamps: (Lamp & { away: number })[] = [];
  for (const [index, each] of world.lights.entries()) {
    if (each.beacon) continue;
    const isFire = each.flicker;
    if (!each.indoor && !isFire && dark < 0.1) continue;
    const away = Math.hypot(each.x - r.cx, each.y - r.cy);
    const reach = each.indoor ? 9 : isFire ? 11 : 16;
    if (away > 75 || (away > reach && (each.x - r.cx) * r.fx + (each.y - r.cy) * r.fy < -reach)) continue;
    const flicker = isFire
      ? 0.78 + 0.16 * Math.sin(seconds * 11 + index) + 0.1 * Math.sin(seconds * 23.7 + index * 3)
      : 1;
    const power = (each.indoor ? 1.15 : isFire ? 0.35 + 1.1 * dark : 2 * dark) * flicker;
    lamps.push({ x: each.x, y: each.y, z: each.z, color: each.color, reach, power, indoor: each.indoor, away });
  }
  return lamps.sort((one, other) => one.away - other.away).slice(0, most);
}

/** Adds lamplight to what is painted already, each surface by its own colour. */
export function shineLamps(r: Renderer, lamps: readonly Lamp[]): void {
  for (const lamp of lamps) shine(r, lamp);
}

function shine(r: Renderer, { x, y, z, color, reach, power, indoor }: Lamp): void {
  const { W, H, fb, zb, shows, albedo, rayLen, fogTab, halfW, halfH, focal, sinP, cosP, cx, cy, cz, rx, ry, fx, fy } =
    r;
  const [dx, dy, dz] = [x - cx, y - cy, z - cz];
  const ahead = dx * fx + dy * fy;
  const depth = ahead * cosP + dz * sinP;
  if (depth < -reach) return;
  let [x0, x1, y0, y1] = [0, W, 0, H];
  if (depth > reach * 1.2) {
    const near = focal / (depth - reach);
    const sx = halfW + ((dx * rx + dy * ry) / depth) * focal;
    const sy = halfH - ((dz * cosP - ahead * sinP) / depth) * focal;
    x0 = Math.max(0, Math.floor(sx - reach * near));
    x1 = Math.min(W, Math.ceil(sx + reach * near));
    y0 = Math.max(0, Math.floor(sy - reach * near));
    y1 = Math.min(H, Math.ceil(sy + reach * near));
  }
  const square = reach * reach;
  const one = 1 / square;
  const [lr, lg, lb] = [color[0] * power, color[1] * power, color[2] * power];
  const near = depth - reach;
  const far = depth + reach;
  for (let py = y0; py < y1; py++) {
    const b = (halfH - py - 0.5) / focal;
    const forward = cosP - b * sinP;
    const rowZ = sinP + b * cosP;
    for (let px = x0, at = py * W + x0; px < x1; px++, at++) {
      const t = zb[at]!;
      if (t < near || t > far) continue;
      const show = shows[at]!;
      if (show === SHOWS.sky || show === SHOWS.shining || show === SHOWS.water) continue;
      if (indoor ? show !== SHOWS.indoor && show !== SHOWS.figure : show === SHOWS.indoor) continue;
      const a = (px + 0.5 - halfW) / focal;
      const ox = cx + t * (fx * forward + a * rx) - x;
      const oy = cy + t * (fy * forward + a * ry) - y;
      const oz = cz + t * rowZ - z;
      const away = ox * ox + oy * oy + oz * oz;
      if (away >= square) continue;
      const fall = 1 - away * one;
      let k = (fall * fall) / (1 + away * 0.05);
      const step = (t * rayLen[at]! * 4) | 0;
      k *= 1 - fogTab[step > 2047 ? 2047 : step]!;
      const own = albedo[at]!;
      const word = fb[at]!;
      const red = (word & 255) + (own & 255) * lr * k;
      const green = ((word >>> 8) & 255) + ((own >>> 8) & 255) * lg * k;
      const blue = ((word >>> 16) & 255) + ((own >>> 16) & 255) * lb * k;
      fb[at] =
        (0xff000000 |
          ((blue > 255 ? 255 : blue) << 16) |
          ((green > 255 ? 255 : green) << 8) |
          (red > 255 ? 255 : red)) >>>
        0;
    }
  }
}

/** The lamps themselves, and the light in the air around them; red ones blink on masts. */
export function glowLamps(r: Renderer, world: World, light: Daylight, seconds: number, haze: number): void {
  const dark = Math.min(1, light.night * 1.2);
  for (const [index, each] of world.lights.entries()) {
    if (each.indoor || (each.flicker && each.size > 0.8)) continue;
    if (!each.beacon && dark < 0.1) continue;
    const at = r.project(each.x, each.y, each.z);
    if (!at || at.z > (each.beacon ? 900 : r.far)) continue;
    const blink = each.beacon ? Math.max(0, Math.sin(seconds * 2.1 + index)) ** 2 : 1;
    const strength = each.beacon ? blink * (0.35 + 0.75 * dark) : dark;
    if (strength < 0.05) continue;
    const [red, green, blue] = each.color.map((part) => Math.min(255, part * 255)) as [number, number, number];
    const color = (0xff000000 | (blue << 16) | (green << 8) | red) >>> 0;
    const size = (r.focal / at.z) * each.size;
    r.glow(at.sx, at.sy, at.z - 0.6, Math.max(1.6, size * 1.4), 0xffe8f0ff, 0.9 * strength);
    r.glow(at.sx, at.sy, at.z - 0.6, Math.max(5, size * (7 + 9 * haze)), color, (0.42 + 0.3 * haze) * strength);
  }
}
