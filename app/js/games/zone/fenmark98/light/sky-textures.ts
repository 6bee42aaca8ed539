import { hash01, makeRandom } from '../land/maths.ts';

/** A square of brightnesses that repeats; its side is a power of two. */
export interface Level {
  s: number;
  d: Float32Array;
}

let stars: Float32Array | undefined;

/** 2600 stars of the upper sky: a direction and a brightness each, most of them faint. */
export function starTable(): Float32Array {
  if (stars) return stars;
  const random = makeRandom(1986);
  stars = new Float32Array(2600 * 4);
  for (let at = 0; at < stars.length; at += 4) {
    const z = 0.03 + 0.97 * random();
    const a = 2 * Math.PI * random();
    const flat = Math.sqrt(1 - z * z);
    stars.set([Math.cos(a) * flat, Math.sin(a) * flat, z, random() ** 3.2], at);
  }
  return stars;
}

/** Noise whose lattice wraps, so that it goes on over every edge. Unequal cells stretch it. */
export function periodicNoise(
  size: number,
  seed: number,
  cellsX: number,
  cellsY: number,
  octaves: number,
  gain: number,
): Float32Array {
  const out = new Float32Array(size * size);
  let amplitude = 1;
  for (let octave = 0; octave < octaves; octave++) {
    const [px, py, s] = [cellsX * 2 ** octave, cellsY * 2 ** octave, seed + 17 * octave];
    const lattice = new Float32Array(px * py);
    for (let at = 0; at < lattice.length; at++) lattice[at] = hash01(at % px, Math.floor(at / px), s);
    for (let y = 0; y < size; y++) {
      const fy = (y * py) / size;
      const iy = Math.floor(fy);
      const ty = fy - iy;
      const vy = ty * ty * (3 - 2 * ty);
      const [row, below] = [(iy % py) * px, ((iy + 1) % py) * px];
      for (let x = 0; x < size; x++) {
        const fx = (x * px) / size;
        const ix = Math.floor(fx);
        const tx = fx - ix;
        const vx = tx * tx * (3 - 2 * tx);
        const [left, right] = [ix % px, (ix + 1) % px];
        const [a, b, c, d] = [
          lattice[row + left]!,
          lattice[row + right]!,
          lattice[below + left]!,
          lattice[below + right]!,
        ];
        out[y * size + x]! += amplitude * (a + (b - a) * vx + (c - a) * vy + (a - b - c + d) * vx * vy);
      }
    }
    amplitude *= gain;
  }
  return out;
}

/** Makes all values equally frequent: a threshold is then a share of the sky. */
export function equalise(values: Float32Array): Float32Array {
  let [low, high] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
  for (const value of values) {
    if (value < low) low = value;
    if (value > high) high = value;
  }
  const span = high - low || 1;
  const counts = new Uint32Array(4097);
  const binOf = (value: number) => Math.floor(((value - low) * 4096) / span);
  for (const value of values) counts[binOf(value)]!++;
  for (let bin = 1; bin <= 4096; bin++) counts[bin]! += counts[bin - 1]!;
  return values.map((value) => counts[binOf(value)]! / values.length);
}

export function mipChain(data: Float32Array, size: number): Level[] {
  const chain: Level[] = [{ s: size, d: data }];
  for (let { s, d } = chain[0]!; s > 8; { s, d } = chain.at(-1)!) {
    const half = s >> 1;
    const next = new Float32Array(half * half);
    for (let y = 0; y < half; y++) {
      for (let x = 0; x < half; x++) {
        const at = y * 2 * s + x * 2;
        next[y * half + x] = (d[at]! + d[at + 1]! + d[at + s]! + d[at + s + 1]!) / 4;
      }
    }
    chain.push({ s: half, d: next });
  }
  return chain;
}

export function streakMap(n: number, seed: number): Float32Array {
  const map = new Float32Array(n * n);
  const random = makeRandom(seed);
  for (let streak = 0; streak < 460; streak++) {
    const x = Math.floor(n * random());
    const y0 = Math.floor(n * random());
    const length = 6 + Math.floor(20 * random());
    const brightness = 0.35 + 0.65 * random();
    for (let j = 0; j < length; j++)
      map[((y0 + j) % n) * n + x]! += brightness * Math.sin(((j + 0.5) / length) * Math.PI);
  }
  return map;
}

export interface SkyTextures {
  cum: Level[];
  cir: Level[];
  streaks: Float32Array;
  wisp: Level;
}

let built: SkyTextures | undefined;

export function skyTextures(): SkyTextures {
  if (built) return built;
  const wisp = periodicNoise(64, 404, 3, 3, 3, 0.55);
  const [low, high] = [Math.min(...wisp), Math.max(...wisp)];
  built = {
    wisp: { s: 64, d: wisp.map((value) => (value - low) / (high - low)) },
    cum: mipChain(equalise(periodicNoise(256, 101, 4, 4, 6, 0.52)), 256),
    cir: mipChain(equalise(periodicNoise(256, 202, 2, 12, 4, 0.55)), 256),
    streaks: streakMap(128, 303),
  };
  return built;
}

export function sample({ s, d }: Level, u: number, v: number): number {
  const iu = Math.floor(u);
  const iv = Math.floor(v);
  const fu = u - iu;
  const fv = v - iv;
  const mask = s - 1;
  const x = iu & mask;
  const y = (iv & mask) * s;
  const nextX = (iu + 1) & mask;
  const nextY = ((iv + 1) & mask) * s;
  const a = d[y + x]!;
  const b = d[y + nextX]!;
  const c = d[nextY + x]!;
  const e = d[nextY + nextX]!;
  return a + (b - a) * fu + (c - a) * fv + (a - b - c + e) * fu * fv;
}

/** `u` and `v` in texels of level 0; `lod` counts levels. */
export function sampleLod(chain: readonly Level[], u: number, v: number, lod: number): number {
  if (lod <= 0) return sample(chain[0]!, u, v);
  const last = chain.length - 1;
  if (lod >= last) return sample(chain[last]!, u / 2 ** last, v / 2 ** last);
  const level = Math.floor(lod);
  const share = lod - level;
  const near = sample(chain[level]!, u / 2 ** level, v / 2 ** level);
  if (share < 0.03) return near;
  return near + (sample(chain[level + 1]!, u / 2 ** (level + 1), v / 2 ** (level + 1)) - near) * share;
}
