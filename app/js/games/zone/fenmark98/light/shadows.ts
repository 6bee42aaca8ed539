import { hash01 } from '../land/maths.ts';
import { N } from '../land/terrain.ts';
import type { World } from '../land/world.ts';
import type { Vec } from '../types.ts';

/** Up to which height each cell of the map lies in shadow. The sun moves slowly, so the map is renewed row by row. */
export class Shadows {
  readonly top = new Float32Array(N * N);
  private readonly next = new Float32Array(N * N);
  private readonly tall: Float32Array;
  private sun: Vec = [0, 0, 1];
  private row = N;

  /** `tall` says how high each cell reaches with whatever stands on it: see `tallest`. */
  constructor(tall: Float32Array) {
    this.tall = tall;
    this.top.set(tall);
  }

  /** Renews so many rows; all at once when the sun has jumped. */
  follow(sun: Vec, rows = 48): void {
    const turned = 1 - (sun[0] * this.sun[0] + sun[1] * this.sun[1] + sun[2] * this.sun[2]);
    if (this.row >= N) {
      if (turned < 2e-6) return;
      this.sun = sun;
      this.row = 0;
    }
    const isJump = turned > 0.003;
    if (isJump) {
      this.sun = sun;
      this.row = 0;
    }
    const end = isJump ? N : Math.min(N, this.row + rows);
    for (; this.row < end; this.row++) this.sweep(this.row);
    if (this.row >= N) this.top.set(this.next);
  }

  /** How much of the sun reaches a point, from 0 to 1. */
  isLit(x: number, y: number, z: number): number {
    const at = Math.min(N - 1, Math.max(0, Math.round(y))) * N + Math.min(N - 1, Math.max(0, Math.round(x)));
    return Math.min(1, Math.max(0, z - this.top[at]! + 0.6));
  }

  /** The sun's rays slope down from row to row (or column to column), beginning on its side of the map. */
  private sweep(step: number): void {
    const { next, tall } = this;
    const [sx, sy, sz] = this.sun;
    const isByRow = Math.abs(sy) >= Math.abs(sx);
    const [main, other] = isByRow ? [sy, sx] : [sx, sy];
    const major = main > 0 ? N - 1 - step : step;
    const towards = main > 0 ? 1 : -1;
    const shift = (other / Math.max(1e-6, Math.abs(main))) * 1;
    const drop = (Math.max(0.02, sz) / Math.max(1e-6, Math.abs(main))) * 1;
    const [majorStride, minorStride] = isByRow ? [N, 1] : [1, N];
    const line = major * majorStride;
    if (step === 0) {
      for (let k = 0; k < N; k++) next[line + k * minorStride] = -100;
      return;
    }
    const whole = Math.floor(shift);
    const share = shift - whole;
    const from = line + towards * majorStride;
    for (let k = 0; k < N; k++) {
      let a = k + whole;
      let b = a + 1;
      a = a < 0 ? 0 : a >= N ? N - 1 : a;
      b = b < 0 ? 0 : b >= N ? N - 1 : b;
      const atA = from + a * minorStride;
      const atB = from + b * minorStride;
      const highA = next[atA]! > tall[atA]! ? next[atA]! : tall[atA]!;
      const highB = next[atB]! > tall[atB]! ? next[atB]! : tall[atB]!;
      next[line + k * minorStride] = highA + (highB - highA) * share - drop;
    }
  }
}

export function tallest({ terrain, colliders, zones, trees }: World): Float32Array {
  const tall = terrain.height.slice();
  const raise = (x: number, y: number, z: number) => {
    if (x < 0 || y < 0 || x >= N || y >= N) return;
    const at = Math.round(y) * N + Math.round(x);
    if (at < tall.length && z > tall[at]!) tall[at] = z;
  };
  const cover = (each: { x: number; y: number; hx: number; hy: number; c: number; s: number }, z: number) => {
    const [nx, ny] = [Math.max(1, Math.ceil(each.hx * 2)), Math.max(1, Math.ceil(each.hy * 2))];
    for (let i = 0; i <= nx; i++) {
      for (let j = 0; j <= ny; j++) {
        const [a, b] = [((i / nx) * 2 - 1) * each.hx, ((j / ny) * 2 - 1) * each.hy];
        raise(each.x + a * each.c - b * each.s, each.y + a * each.s + b * each.c, z);
      }
    }
  };
  for (const each of colliders) {
    if (each.z1 > terrain.heightAt(each.x, each.y) + 0.8 && each.r > 0.5)
      cover(each, Math.max(each.z1, each.z2 ?? 0) - 0.2);
  }
  for (const zone of zones) cover(zone, zone.z1);
  for (const tree of trees) {
    if (tree.h < 3) continue;
    const r = Math.min(3.2, tree.h * 0.17);
    for (let dy = -Math.ceil(r); dy <= r; dy++) {
      for (let dx = -Math.ceil(r); dx <= r; dx++) {
        const away = Math.hypot(dx, dy) / r;
        const [x, y] = [Math.round(tree.x + dx), Math.round(tree.y + dy)];
        if (away < 1 && hash01(x, y, 55) > 0.22) raise(x, y, tree.z + tree.h * (0.92 - 0.3 * away));
      }
    }
  }
  return tall;
}
