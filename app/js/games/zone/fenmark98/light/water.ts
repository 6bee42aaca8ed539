import type { World } from '../land/world.ts';
import type { Lighting } from './compose.ts';
import { type Renderer, SHOWS } from './renderer.ts';

const last = 1022;

/** Rings of rain; close to the eye they are round, farther away nobody can tell. */
function ringAt(rings: Float32Array, frame: number, x: number, y: number, isNear: boolean): number {
  const ix = Math.floor(x);
  const iy = Math.floor(y);
  const row = frame + (iy & 63) * 64;
  const a = rings[row + (ix & 63)]!;
  if (!isNear) return a;
  const u = x - ix;
  const v = y - iy;
  const below = frame + ((iy + 1) & 63) * 64;
  const b = rings[row + ((ix + 1) & 63)]!;
  const c = rings[below + (ix & 63)]!;
  const d = rings[below + ((ix + 1) & 63)]!;
  return a + (b - a) * u + (c - a) * v + (a - b - c + d) * u * v;
}

/** A mirrored ray: where it begins and where it goes. */
const ray = new Float64Array(6);

/** The pixel of the picture that a mirrored ray meets, or −1 when it goes on into the sky. */
function met(r: Renderer, near: number, away: number): number {
  const { W, H, zb, shows, halfW, halfH, focal, sinP, cosP, cx, cy, cz, rx, ry, fx, fy, left, whole } = r;
  const px = ray[0]!;
  const py = ray[1]!;
  const pz = ray[2]!;
  const mx = ray[3]!;
  const my = ray[4]!;
  const mz = ray[5]!;
  let passed = near;
  let metres = 1.5 + away * 0.06;
  for (let step = 0; step < 11; step++, metres *= 1.62) {
    const ox = px + mx * metres - cx;
    const oy = py + my * metres - cy;
    const oz = pz + mz * metres - cz;
    const ahead = ox * fx + oy * fy;
    const depth = ahead * cosP + oz * sinP;
    if (depth < 0.1) return -1;
    let sx = (halfW + ((ox * rx + oy * ry) / depth) * focal) | 0;
    const sy = (halfH - ((oz * cosP - ahead * sinP) / depth) * focal) | 0;
    // Where others draw on, the last column here looks much like theirs.
    if (sx < 0 && left > 0) sx = 0;
    else if (sx >= W && left + W < whole) sx = W - 1;
    if (sx < 0 || sx >= W || sy < 0 || sy >= H) return -1;
    const pixel = sy * W + sx;
    const there = zb[pixel]!;
    // Only what lies between this step and the last: else one post would be mirrored at every step.
    if (there < depth && there > passed && shows[pixel] !== SHOWS.water) return pixel;
    passed = depth * 0.97;
  }
  return -1;
}

/** Metres of water over the ground. */
function depthAt(height: Float32Array, px: number, py: number): number {
  let ix = px | 0;
  let iy = py | 0;
  ix = ix < 0 ? 0 : ix > last ? last : ix;
  iy = iy < 0 ? 0 : iy > last ? last : iy;
  const cell = iy * 1024 + ix;
  const u = Math.min(1, Math.max(0, px - ix));
  const v = Math.min(1, Math.max(0, py - iy));
  const h0 = height[cell]!;
  return -(h0 + (height[cell + 1]! - h0) * u + (height[cell + 1024]! - h0) * v);
}

const byte = (part: number): number => (part > 255 ? 255 : part < 0 ? 0 : part);

/** The colour under the surface. */
const under = new Float64Array(3);

/** A puddle darkens the ground that it covers. */
function seeThrough(word: number, puddle: number): void {
  const keep = 1 - puddle;
  for (let part = 0; part < 3; part++) {
    const ground = (word >>> (8 * part)) & 255;
    under[part] = ground * 0.62 + ground * 0.38 * keep;
  }
}

const bed = [98, 90, 64];

/** Where the water is shallow, its bed shines through. */
function seeGround({ ambient, direct }: Lighting['light'], deep: number, lit: number): void {
  const clear = Math.max(0, 1 - deep / 1.2) ** 2;
  for (let part = 0; part < 3; part++)
    under[part]! += (bed[part]! * (ambient[part]! + direct[part]! * 0.5) * lit - under[part]!) * clear;
}

/** What is mirrored last, for the pixel beside it. */
const held = new Float64Array(3);

/** Fills `held` with what the ray shows: the picture, else the sky with the sun's sparks. */
function mirror(r: Renderer, { light, sky }: Lighting, near: number, away: number): void {
  const found = met(r, near, away);
  if (found >= 0) {
    const word = r.fb[found]!;
    held[0] = word & 255;
    held[1] = (word >>> 8) & 255;
    held[2] = (word >>> 16) & 255;
    return;
  }
  const { sun, direct } = light;
  const mx = ray[3]!;
  const my = ray[4]!;
  const mz = ray[5]!;
  const length = 1 / Math.sqrt(mx * mx + my * my + mz * mz);
  sky.mirror(mx * length, my * length, mz * length);
  const shine = (mx * sun[0] + my * sun[1] + mz * sun[2]) * length;
  const spark = shine > 0.95 && direct[0] > 0.02 ? ((shine - 0.95) * 20) ** 6 * 520 : 0;
  for (let part = 0; part < 3; part++) held[part] = sky.mirrored[part]! + spark * direct[part]!;
}

/** Water and puddles, after all else is painted: they mirror what the picture holds, and the sky. */
export function drawMirrors(
  r: Renderer,
  world: World,
  lighting: Lighting,
  seconds: number,
  rain: number,
  wind: number,
): void {
  const { W, fb, zb, rayLen, fogTab, halfW, halfH, focal, sinP, cosP, cx, cy, cz, rx, ry, fx, fy } = r;
  const { ripples, rings } = r;
  const { light, sky, mirrors } = lighting;
  const { height } = world.terrain;
  const { pixels, shares, count } = mirrors;
  const { haze } = sky;
  const { direct, ambient } = light;
  const frame = (Math.floor(seconds * 9) % 8) * 4096;
  const drift = seconds * (2 + wind * 7);
  const bodyR = 34 * ambient[0] + 16 * direct[0];
  const bodyG = 42 * ambient[1] + 18 * direct[1];
  const bodyB = 34 * ambient[2] + 12 * direct[2];
  const rough = 0.055 + 0.11 * wind + 0.05 * rain;
  let heldFor = -9;
  for (let k = 0; k < count; k++) {
    const at = pixels[k]!;
    const puddle = shares[k]!;
    const y = (at / W) | 0;
    const x = at - y * W;
    const z = zb[at]!;
    const a = (x + 0.5 - halfW) / focal;
    const b = (halfH - y - 0.5) / focal;
    const forward = cosP - b * sinP;
    const long = 1 / rayLen[at]!;
    const dx = (fx * forward + rx * a) * long;
    const dy = (fy * forward + ry * a) * long;
    const dz = (sinP + b * cosP) * long;
    const away = z / long;
    const px = cx + dx * away;
    const py = cy + dy * away;
    const pz = cz + dz * away;

    // Waves tilt the mirror: less where it is far, or a puddle.
    const calm = puddle > 0 ? 0.2 : 1;
    const wave0 = ripples[((py * 5 + drift * 0.7) & 63) * 64 + ((px * 5 + drift) & 63)]!;
    const wave1 = ripples[((px * 3.1 - drift * 0.6) & 63) * 64 + ((py * 3.1 + drift * 0.4) & 63)]!;
    let tiltX = (wave0 - wave1) * rough * calm * 2.4;
    let tiltY = (wave0 + wave1 - 1.8) * rough * calm * 2;
    let ring = 0;
    if (rain > 0.02 && away < 46) {
      ring = ringAt(rings, frame, px * 14, py * 14, away < 9) * rain * (1 - away / 46);
      tiltX += ring * 0.12;
      tiltY += ring * 0.12;
    }
    const flatten = away > 60 ? 60 / away : 1;
    tiltX *= flatten;
    tiltY *= flatten;

    // What the mirrored ray meets in the picture.
    const up = Math.abs(dz) + 0.012 + tiltY * 0.5;
    if (k - heldFor !== 1 || pixels[k - 1] !== at - 1 || (x & 1) !== 1) {
      ray[0] = px;
      ray[1] = py;
      ray[2] = pz;
      ray[3] = dx + tiltX;
      ray[4] = dy + tiltY;
      ray[5] = up < 0.012 ? 0.012 : up;
      mirror(r, lighting, z * 1.02, away);
      heldFor = k;
    }
    let red = held[0]!;
    let green = held[1]!;
    let blue = held[2]!;

    // Steeply from above one looks into the water, flatly along it one sees the mirror.
    const steep = 1 - Math.min(1, Math.abs(dz) + tiltY * 0.4);
    const steep2 = steep * steep;
    let shine = 0.06 + 0.86 * steep2 * steep2 * steep;
    if (puddle > 0) {
      seeThrough(fb[at]!, puddle);
      shine = Math.min(0.9, shine + 0.22) * puddle;
    } else {
      under[0] = bodyR;
      under[1] = bodyG;
      under[2] = bodyB;
      const deep = depthAt(height, px, py);
      if (deep < 1.2) {
        seeGround(light, deep, 0.75 + 0.4 * (wave0 - 0.9));
        shine *= Math.min(1, 0.35 + deep * 2.4);
      }
    }
    red = under[0]! + (red - under[0]!) * shine + ring * 90 * ambient[0];
    green = under[1]! + (green - under[1]!) * shine + ring * 92 * ambient[1];
    blue = under[2]! + (blue - under[2]!) * shine + ring * 96 * ambient[2];
    if (puddle === 0) {
      let step = (away * 4) | 0;
      if (step > 2047) step = 2047;
      let fog = fogTab[step]!;
      fog += (1 - fog) * light.mist * (away > 90 ? 1 : away / 90);
      red += (haze[x * 3]! - red) * fog;
      green += (haze[x * 3 + 1]! - green) * fog;
      blue += (haze[x * 3 + 2]! - blue) * fog;
    }
    fb[at] = (0xff000000 | (byte(blue) << 16) | (byte(green) << 8) | byte(red)) >>> 0;
  }
}
