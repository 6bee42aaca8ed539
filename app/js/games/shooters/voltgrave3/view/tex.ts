import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import { rng } from '../rules/core.ts';

export type Rgb = readonly [r: number, g: number, b: number];
export type Paint = string | Rgb;
export type Field = Float32Array;

const readPaint = (paint: Paint): Rgb => {
  if (typeof paint !== 'string') return paint;
  const value = Number.parseInt(paint.slice(1), 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
};

/** A lattice of chance. */
export const noiseGrid = (cells: number, rnd: Random): Field =>
  Float32Array.from({ length: cells * cells }, () => rnd());

/** Soft noise that goes on over its edges. */
export function valueNoise(size: number, cells: number, rnd: Random): Field {
  const grid = noiseGrid(cells, rnd);
  const field = new Float32Array(size * size);
  const soft = (t: number) => t * t * (3 - 2 * t);
  for (let y = 0; y < size; y++) {
    const fy = (y / size) * cells;
    const y0 = Math.floor(fy);
    const sy = soft(fy - y0);
    const [row, next] = [(y0 % cells) * cells, ((y0 + 1) % cells) * cells];
    for (let x = 0; x < size; x++) {
      const fx = (x / size) * cells;
      const x0 = Math.floor(fx);
      const sx = soft(fx - x0);
      const [left, right] = [x0 % cells, (x0 + 1) % cells];
      const a = grid[row + left]!;
      const b = grid[row + right]!;
      const c = grid[next + left]!;
      const d = grid[next + right]!;
      field[y * size + x] = a + (b - a) * sx + (c - a) * sy + (a - b - c + d) * sx * sy;
    }
  }
  return field;
}

const fields = new Map<string, Field>();

/** Noise over noise, each finer and weaker by half. Painters share what they have in common. */
export function fbm(size: number, base: number, octaves: number, seed: number): Field {
  const key = `${size} ${base} ${octaves} ${seed}`;
  const known = fields.get(key);
  if (known) return known;
  const rnd = rng(seed);
  const sum = new Float32Array(size * size);
  let total = 0;
  for (let octave = 0; octave < octaves; octave++) {
    const weight = 0.5 ** octave;
    const field = valueNoise(size, base * 2 ** octave, rnd);
    for (let at = 0; at < sum.length; at++) sum[at]! += field[at]! * weight;
    total += weight;
  }
  for (let at = 0; at < sum.length; at++) sum[at]! /= total;
  fields.set(key, sum);
  return sum;
}

/** A picture of bytes: red, green, blue and alpha of each pixel. */
export class Tex {
  readonly w: number;
  readonly h: number;
  readonly d: Uint8ClampedArray;

  constructor(w: number, h = w) {
    this.w = w;
    this.h = h;
    this.d = new Uint8ClampedArray(w * h * 4);
  }

  idx(x: number, y: number): number {
    return (y * this.w + x) * 4;
  }

  fill(paint: Paint): this {
    const [r, g, b] = readPaint(paint);
    for (let at = 0; at < this.d.length; at += 4) this.d.set([r, g, b, 255], at);
    return this;
  }

  /** Lays a colour over a pixel; what lies beyond an edge comes in at the other one. */
  set(x: number, y: number, paint: Paint, alpha = 1): void {
    const [r, g, b] = readPaint(paint);
    const wrapped = this.idx(((x % this.w) + this.w) % this.w, ((y % this.h) + this.h) % this.h);
    const { d } = this;
    d[wrapped]! += (r - d[wrapped]!) * alpha;
    d[wrapped + 1]! += (g - d[wrapped + 1]!) * alpha;
    d[wrapped + 2]! += (b - d[wrapped + 2]!) * alpha;
    d[wrapped + 3] = Math.max(d[wrapped + 3]!, alpha * 255);
  }

  mul(x: number, y: number, factor: number): void {
    const at = this.idx(x, y);
    for (let part = 0; part < 3; part++) this.d[at + part]! *= factor;
  }

  mulRow(y: number, factor: number): void {
    for (let x = 0; x < this.w; x++) this.mul(x, y, factor);
  }

  private each(field: Field, act: (x: number, y: number, value: number) => void): this {
    const size = Math.round(Math.sqrt(field.length));
    for (let y = 0; y < this.h; y++) for (let x = 0; x < this.w; x++) act(x, y, field[(y % size) * size + (x % size)]!);
    return this;
  }

  noise(field: Field, amount: number): this {
    return this.each(field, (x, y, value) => this.mul(x, y, 1 + (value - 0.5) * 2 * amount));
  }

  tint(field: Field, paint: Paint, amount: number): this {
    const colour = readPaint(paint);
    return this.each(field, (x, y, value) => this.set(x, y, colour, clamp((value - 0.42) * 4) * amount));
  }

  crack(rnd: Random, x: number, y: number, length: number, paint: Paint): void {
    let angle = rnd() * 6.28;
    for (let step = 0; step < length; step++) {
      angle += (rnd() - 0.5) * 0.9;
      x += Math.cos(angle);
      y += Math.sin(angle);
      this.set(Math.round(x), Math.round(y), paint, 0.75);
      this.set(Math.round(x) + 1, Math.round(y) + 1, [255, 240, 220], 0.08);
    }
  }

  /** A disc; one that is given as rounded is light above and dark below. */
  circle(cx: number, cy: number, r: number, paint: Paint, alpha = 1, rounded = 0): void {
    const colour = readPaint(paint);
    for (let y = Math.floor(cy - r); y <= cy + r; y++)
      for (let x = Math.floor(cx - r); x <= cx + r; x++) {
        const d = Math.hypot(x - cx, y - cy);
        if (d > r) continue;
        const shade = rounded ? 1 - ((y - cy) / r) * 0.22 - (d / r) ** 4 * 0.25 : 1;
        this.set(x, y, colour.map((part) => part * shade) as unknown as Rgb, alpha * clamp(r - d + 0.5));
      }
  }

  rect(x: number, y: number, w: number, h: number, paint: Paint, alpha = 1): void {
    for (let v = 0; v < h; v++) for (let u = 0; u < w; u++) this.set(x + u, y + v, paint, alpha);
  }

  line(x0: number, y0: number, x1: number, y1: number, paint: Paint, alpha = 1): void {
    const steps = Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0), 1);
    for (let step = 0; step <= steps; step++)
      this.set(Math.round(x0 + ((x1 - x0) * step) / steps), Math.round(y0 + ((y1 - y0) * step) / steps), paint, alpha);
  }

  /** Stones or plates: so many across and down, every other row moved, with joints, differences and bevelled edges. */
  blocks(
    rnd: Random,
    across: number,
    down: number,
    isMoved: boolean,
    joint: number,
    paint: Paint,
    vary: number,
    bevel: number,
  ): this {
    const colour = readPaint(paint);
    const [w, h] = [this.w / across, this.h / down];
    for (let row = 0; row < down; row++)
      for (let column = 0; column < across; column++) {
        const x0 = Math.round((column + (isMoved && row % 2 ? 0.5 : 0)) * w);
        const y0 = Math.round(row * h);
        const shade = 1 + (rnd() - 0.5) * 2 * vary;
        const own = colour.map((part) => part * shade) as unknown as Rgb;
        for (let y = 0; y < Math.round(h); y++)
          for (let x = 0; x < Math.round(w); x++) {
            const edge = Math.min(x, y, Math.round(w) - 1 - x, Math.round(h) - 1 - y);
            const isLit = Math.min(x, y) < Math.min(Math.round(w) - 1 - x, Math.round(h) - 1 - y);
            let light = 1;
            if (edge < joint / 2) light = 0.42;
            else if (edge < joint / 2 + bevel) light = isLit ? 1.22 : 0.76;
            this.set(x0 + x, y0 + y, own.map((part) => part * light) as unknown as Rgb);
          }
      }
    return this;
  }
}
