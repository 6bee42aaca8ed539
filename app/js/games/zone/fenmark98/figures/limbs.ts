import { hash01, valueNoise } from '../land/maths.ts';

export type Vec = readonly [x: number, y: number, z: number];

/**
 * A picture that any light can fall on. The highest byte of a word says which way the surface looks, across and up in
 * fifteen steps each, plus one; 0 is a hole, 255 shines by itself.
 */
export interface Figure {
  w: number;
  h: number;
  data: Uint32Array;
  /** Pixels of a metre. */
  ppm: number;
  /** The pixel that stands on the ground. */
  ax: number;
  ay: number;
  /** Half as large, for afar. */
  half?: Figure;
}

export const steps = 15;
export const shining = 255;
export const directionCode = (across: number, up: number): number =>
  1 + ((((across * 0.5 + 0.5) * (steps - 1) + 0.5) | 0) * steps + (((up * 0.5 + 0.5) * (steps - 1) + 0.5) | 0));

export type Skin = 'plain' | 'cloth' | 'camo' | 'fur' | 'hide' | 'wet' | 'glow' | 'bark';

/** A round limb between two points, which may grow thinner. Bodies are made of nothing else. */
export interface Limb {
  a: Vec;
  b: Vec;
  ra: number;
  rb: number;
  /** 0xrrggbb. */
  color: number;
  skin: Skin;
  /** For spots and stripes. */
  ink: number;
}

export const limb = (a: Vec, b: Vec, ra: number, rb: number, color: number, skin: Skin = 'plain', ink = 0): Limb => ({
  a,
  b,
  ra,
  rb,
  color,
  skin,
  ink,
});

/** Brightness of a spot, and the share of the second colour. Both ways are in metres. */
function pattern(skin: Skin, along: number, across: number, seed: number): [k: number, ink: number] {
  const x = along + seed * 3.7;
  const spots = (size: number, salt: number) => valueNoise(x / size, across / size, salt);
  switch (skin) {
    case 'cloth':
      return [0.84 + 0.26 * spots(0.06, 2), 0];
    case 'camo':
      return [0.92, spots(0.075, 5) > 0.54 ? 1 : 0];
    case 'fur':
      return [0.68 + 0.56 * valueNoise(x / 0.05, across / 0.016, 3), spots(0.11, 8) > 0.62 ? 0.6 : 0];
    case 'hide':
      return [0.76 + 0.42 * spots(0.04, 4), spots(0.085, 9) > 0.64 ? 0.7 : 0];
    case 'wet':
      return [0.85 + 0.36 * spots(0.05, 6), spots(0.08, 7) > 0.6 ? 0.6 : 0];
    case 'bark':
      return [0.6 + 0.6 * valueNoise(x / 0.33, across / 0.04, 6), 0];
    default:
      return [0.94 + 0.1 * spots(0.035, 1), 0];
  }
}

/** Seen from a direction of the compass, a little from above. `yaw` is how far the body is turned from the eye's own direction. */
export function paintLimbs(limbs: readonly Limb[], yaw: number, ppm: number, lean = 0.1): Figure {
  const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
  const [cl, sl] = [Math.cos(lean), Math.sin(lean)];
  // The body looks along +x; at yaw 0 it looks away from the eye.
  const place = ([x, y, z]: Vec) => {
    const ahead = x * c - y * s;
    return [-(x * s + y * c), z * cl + ahead * sl, ahead * cl - z * sl] as const;
  };
  const all = limbs.map((each) => ({ ...each, p: place(each.a), q: place(each.b) }));
  let [left, right, low, high] = [0, 0, 0, 0.1];
  for (const { p, q, ra, rb } of all) {
    left = Math.min(left, p[0] - ra, q[0] - rb);
    right = Math.max(right, p[0] + ra, q[0] + rb);
    low = Math.min(low, p[1] - ra, q[1] - rb);
    high = Math.max(high, p[1] + ra, q[1] + rb);
  }
  const w = Math.ceil((right - left) * ppm) + 2;
  const h = Math.ceil((high - low) * ppm) + 2;
  const data = new Uint32Array(w * h);
  const near = new Float32Array(w * h).fill(1e9);
  all.forEach(({ p, q, ra, rb, color, skin, ink }, index) => {
    const [px, py, pz] = [(p[0] - left) * ppm + 1, (high - p[1]) * ppm + 1, p[2]];
    const [qx, qy, qz] = [(q[0] - left) * ppm + 1, (high - q[1]) * ppm + 1, q[2]];
    const [dx, dy] = [qx - px, qy - py];
    const square = dx * dx + dy * dy;
    const one = 1 / Math.sqrt(square || 1);
    const reach = Math.max(ra, rb) * ppm + 1;
    const length = Math.hypot(p[0] - q[0], p[1] - q[1], pz - qz);
    const [top, bottom] = [
      Math.max(0, Math.floor(Math.min(py, qy) - reach)),
      Math.min(h - 1, Math.ceil(Math.max(py, qy) + reach)),
    ];
    const [first, last] = [
      Math.max(0, Math.floor(Math.min(px, qx) - reach)),
      Math.min(w - 1, Math.ceil(Math.max(px, qx) + reach)),
    ];
    for (let y = top; y <= bottom; y++) {
      for (let x = first; x <= last; x++) {
        let t = square > 0.01 ? ((x + 0.5 - px) * dx + (y + 0.5 - py) * dy) / square : 0;
        t = t < 0 ? 0 : t > 1 ? 1 : t;
        const r = (ra + (rb - ra) * t) * ppm;
        const ox = x + 0.5 - px - dx * t;
        const oy = y + 0.5 - py - dy * t;
        const away = (ox * ox + oy * oy) / (r * r);
        if (away > 1) continue;
        const bulge = Math.sqrt(1 - away);
        const depth = pz + (qz - pz) * t - (r / ppm) * bulge;
        const at = y * w + x;
        if (depth >= near[at]!) continue;
        near[at] = depth;
        const [across, up] = [ox / r, -oy / r];
        const [tone, inked] = pattern(skin, t * length, (square > 0.01 ? (ox * dy - oy * dx) * one : ox) / ppm, index);
        const k = tone * (0.74 + 0.26 * bulge) * (0.94 + 0.1 * up);
        const part = (shift: number) => {
          const own = (color >>> shift) & 255;
          return Math.min(255, (own + (((ink >>> shift) & 255) - own) * inked) * k) | 0;
        };
        const code = skin === 'glow' ? shining : directionCode(across, up);
        data[at] = ((code << 24) | (part(0) << 16) | (part(8) << 8) | part(16)) >>> 0;
      }
    }
  });
  return { w, h, data, ppm, ax: 1 - left * ppm, ay: 1 + high * ppm };
}

/** Adds smaller copies, so that what is far away does not flicker. */
export function withHalves(figure: Figure, most = 3): Figure {
  const { w, h, data, ppm, ax, ay } = figure;
  if (most === 0 || w < 6 || h < 6) return figure;
  const [nw, nh] = [w >> 1, h >> 1];
  const next = new Uint32Array(nw * nh);
  for (let y = 0; y < nh; y++) {
    for (let x = 0; x < nw; x++) {
      const at = y * 2 * w + x * 2;
      let count = 0;
      let code = 0;
      let high = 0;
      let middle = 0;
      let low = 0;
      for (let k = 0; k < 4; k++) {
        const word = data[at + (k & 1) + (k >> 1) * w]!;
        if (word >>> 24 === 0) continue;
        if (count++ === 0) code = word & 0xff000000;
        high += (word >>> 16) & 255;
        middle += (word >>> 8) & 255;
        low += word & 255;
      }
      // Half covered spots stay or go by chance: leaves neither close up nor vanish.
      if (count < 2 && !(count === 1 && hash01(x, y, most) > 0.6)) continue;
      next[y * nw + x] = (code | ((high / count) << 16) | ((middle / count) << 8) | (low / count)) >>> 0;
    }
  }
  figure.half = withHalves({ w: nw, h: nh, data: next, ppm: ppm / 2, ax: ax / 2, ay: ay / 2 }, most - 1);
  return figure;
}
