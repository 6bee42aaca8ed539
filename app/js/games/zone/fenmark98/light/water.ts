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

/** Water and puddles, after all else is painted: they mirror what the picture holds, and the sky. */
export function drawMirrors(
  r: Renderer,
  world: World,
  lighting: Lighting,
  seconds: number,
  rain: number,
  wind: number,
): void {
  const {
    W,
    H,
    fb,
    zb,
    shows,
    rayLen,
    fogTab,
    halfW,
    halfH,
    focal,
    sinP,
    cosP,
    cx,
    cy,
    cz,
    rx,
    ry,
    fx,
    fy,
    ripples,
    rings,
    left,
    whole,
  } = r;
  const { light, sky, mirrors } = lighting;
  const { height } = world.terrain;
  const { pixels, shares, count } = mirrors;
  const { mirrored, haze } = sky;
  const { sun, direct, ambient } = light;
  const frame = (Math.floor(seconds * 9) % 8) * 4096;
  const drift = seconds * (2 + wind * 7);
  const bodyR = 34 * ambient[0] + 16 * direct[0];
  const bodyG = 42 * ambient[1] + 18 * direct[1];
  const bodyB = 34 * ambient[2] + 12 * direct[2];
  const rough = 0.055 + 0.11 * wind + 0.05 * rain;
  let heldR = 0;
  let heldG = 0;
  let heldB = 0;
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
    let red: number;
    let green: number;
    let blue: number;
    const up = Math.abs(dz) + 0.012 + tiltY * 0.5;
    const mx = dx + tiltX;
    const my = dy + tiltY;
    const mz = up < 0.012 ? 0.012 : up;
    if (k - heldFor === 1 && pixels[k - 1] === at - 1 && (x & 1) === 1) {
      red = heldR;
      green = heldG;
      blue = heldB;
    } else {
      let found = -1;
      let passed = z * 1.02;
      let metres = 1.5 + away * 0.06;
      for (let step = 0; step < 11; step++, metres *= 1.62) {
        const ox = px + mx * metres - cx;
        const oy = py + my * metres - cy;
        const oz = pz + mz * metres - cz;
        const ahead = ox * fx + oy * fy;
        const depth = ahead * cosP + oz * sinP;
        if (depth < 0.1) break;
        let sx = (halfW + ((ox * rx + oy * ry) / depth) * focal) | 0;
        const sy = (halfH - ((oz * cosP - ahead * sinP) / depth) * focal) | 0;
        // Where others draw on, the last column here looks much like theirs.
        if (sx < 0 && left > 0) sx = 0;
        else if (sx >= W && left + W < whole) sx = W - 1;
        if (sx < 0 || sx >= W || sy < 0 || sy >= H) break;
        const pixel = sy * W + sx;
        const there = zb[pixel]!;
        // Only what lies between this step and the last: else one post would be mirrored at every step.
        if (there < depth && there > passed && shows[pixel] !== SHOWS.water) {
          found = pixel;
          break;
        }
        passed = depth * 0.97;
      }
      if (found >= 0) {
        const word = fb[found]!;
        red = word & 255;
        green = (word >>> 8) & 255;
        blue = (word >>> 16) & 255;
      } else {
        const length = 1 / Math.sqrt(mx * mx + my * my + mz * mz);
        sky.mirror(mx * length, my * length, mz * length);
        red = mirrored[0]!;
        green = mirrored[1]!;
        blue = mirrored[2]!;
        const shine = (mx * sun[0] + my * sun[1] + mz * sun[2]) * length;
        if (shine > 0.95 && direct[0] > 0.02) {
          const spark = ((shine - 0.95) * 20) ** 6 * 520;
          red += spark * direct[0];
          green += spark * direct[1];
          blue += spark * direct[2];
        }
      }
      heldR = red;
      heldG = green;
      heldB = blue;
      heldFor = k;
    }

    // Steeply from above one looks into the water, flatly along it one sees the mirror.
    const steep = 1 - Math.min(1, Math.abs(dz) + tiltY * 0.4);
    const steep2 = steep * steep;
    let shine = 0.06 + 0.86 * steep2 * steep2 * steep;
    let underR = bodyR;
    let underG = bodyG;
    let underB = bodyB;
    if (puddle > 0) {
      const word = fb[at]!;
      underR = (word & 255) * 0.62;
      underG = ((word >>> 8) & 255) * 0.62;
      underB = ((word >>> 16) & 255) * 0.62;
      shine = Math.min(0.9, shine + 0.22) * puddle;
      const keep = 1 - puddle;
      underR += (word & 255) * 0.38 * keep;
      underG += ((word >>> 8) & 255) * 0.38 * keep;
      underB += ((word >>> 16) & 255) * 0.38 * keep;
    } else {
      let ix = px | 0;
      let iy = py | 0;
      ix = ix < 0 ? 0 : ix > last ? last : ix;
      iy = iy < 0 ? 0 : iy > last ? last : iy;
      const cell = iy * 1024 + ix;
      const u = Math.min(1, Math.max(0, px - ix));
      const v = Math.min(1, Math.max(0, py - iy));
      const h0 = height[cell]!;
      const deep = -(h0 + (height[cell + 1]! - h0) * u + (height[cell + 1024]! - h0) * v);
      if (deep < 1.2) {
        const clear = Math.max(0, 1 - deep / 1.2) ** 2;
        const lit = 0.75 + 0.4 * (wave0 - 0.9);
        underR += (98 * (ambient[0] + direct[0] * 0.5) * lit - underR) * clear;
        underG += (90 * (ambient[1] + direct[1] * 0.5) * lit - underG) * clear;
        underB += (64 * (ambient[2] + direct[2] * 0.5) * lit - underB) * clear;
        shine *= Math.min(1, 0.35 + deep * 2.4);
      }
    }
    red = underR + (red - underR) * shine + ring * 90 * ambient[0];
    green = underG + (green - underG) * shine + ring * 92 * ambient[1];
    blue = underB + (blue - underB) * shine + ring * 96 * ambient[2];
    if (puddle === 0) {
      let step = (away * 4) | 0;
      if (step > 2047) step = 2047;
      let fog = fogTab[step]!;
      fog += (1 - fog) * light.mist * (away > 90 ? 1 : away / 90);
      red += (haze[x * 3]! - red) * fog;
      green += (haze[x * 3 + 1]! - green) * fog;
      blue += (haze[x * 3 + 2]! - blue) * fog;
    }
    fb[at] =
      (0xff000000 |
        ((blue > 255 ? 255 : blue < 0 ? 0 : blue) << 16) |
        ((green > 255 ? 255 : green < 0 ? 0 : green) << 8) |
        (red > 255 ? 255 : red < 0 ? 0 : red)) >>>
      0;
  }
}
