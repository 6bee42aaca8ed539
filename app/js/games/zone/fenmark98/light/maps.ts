import { fbm, hash01, valueNoise } from '../land/maths.ts';
import type { Terrain } from '../land/terrain.ts';

export function grainMap(size: number, seed: number): Float32Array {
  const map = new Float32Array(size * size);
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      map[y * size + x] = 0.8 + 0.3 * fbm(x / 3.3, y / 3.3, seed, 3) + 0.14 * (hash01(x, y, seed + 5) - 0.5);
    }
  }
  const mask = size - 1;
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      const at = y * size + x;
      map[at] = (2 * map[at]! + map[y * size + ((x + 1) & mask)]! + map[((y + 1) & mask) * size + x]!) / 4;
    }
  }
  return map;
}

export function rippleMap(size: number, seed: number): Float32Array {
  const map = new Float32Array(size * size);
  const wave = (phase: number) => 0.5 + 0.5 * Math.sin(phase);
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      const a = wave((2 * Math.PI * 3 * x) / size + 6 * fbm(x / 8, y / 8, seed, 2));
      const b = wave((2 * Math.PI * 2 * y) / size + 5 * fbm(x / 6 + 9, y / 6, seed + 1, 2));
      map[y * size + x] = 0.82 + 0.32 * a * b;
    }
  }
  return map;
}

/** Rings of raindrops: one in each square of 8 texels, frame after frame. */
export function ringAnimation(size: number, frames: number, seed: number): Float32Array {
  const out = new Float32Array(size * size * frames);
  for (let frame = 0; frame < frames; frame++) {
    for (let y = 0; y < size; y++) {
      for (let x = 0; x < size; x++) {
        const [cx, cy] = [x >> 3, y >> 3];
        const age = (frame / frames + hash01(cx, cy, seed)) % 1;
        const [mx, my] = [2 + 4 * hash01(cx, cy, seed + 1), 2 + 4 * hash01(cx, cy, seed + 2)];
        const away = Math.hypot((x & 7) + 0.5 - mx, (y & 7) + 0.5 - my);
        const band = 1 - Math.abs(away - (0.4 + 3.6 * age)) / 0.9;
        if (band > 0) out[(frame * size + y) * size + x] = band * (1 - age) ** 2;
      }
    }
  }
  return out;
}

/** How readily water stands on each ground, by its code. Yards take 0.55. */
const puddles: readonly number[] = [0.34, 0.22, 0.1, 1, 0.9, 0.3, 0, 0.4, 0.5, 1, 0, 0.8, 0.4, 0.55, 0.7];

export function puddleMap({ size, height, mat }: Terrain): Uint8Array {
  const map = new Uint8Array(size * size);
  for (let y = 1; y < size - 1; y++) {
    for (let x = 1; x < size - 1; x++) {
      const at = y * size + x;
      if (height[at]! < 0.05) continue;
      const code = mat[at]!;
      const factor = code >= 100 ? 0.55 : (puddles[code] ?? 0);
      if (!factor) continue;
      const rise = Math.abs(height[at + 1]! - height[at - 1]!) + Math.abs(height[at + size]! - height[at - size]!);
      const flatness = 1 - rise / 0.16;
      if (flatness <= 0) continue;
      const n = 0.7 * valueNoise(x / 5.5, y / 5.5, 612) + 0.3 * valueNoise(x / 1.7, y / 1.7, 613);
      if (n > 0.38) map[at] = Math.min(255, ((flatness * factor * (n - 0.38)) / 0.62) * 420);
    }
  }
  return map;
}
