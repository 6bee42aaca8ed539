import type { Point } from '../../kit/geo.ts';

/** Pixels of a tile at each step, for a view 600 high; the last one is the map. */
const scales = [104, 66, 40, 6.2];
const depth = 320;

export const dot = (a: Point, b: Point): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];

/** The view's axes: forward, right, up. */
export function basis(yaw: number, pitch: number): { F: Point; R: Point; U: Point } {
  const F: Point = [-Math.cos(pitch) * Math.cos(yaw), -Math.cos(pitch) * Math.sin(yaw), -Math.sin(pitch)];
  const length = Math.hypot(F[0], F[1]) || 1;
  const R: Point = [-F[1] / length, F[0] / length, 0];
  let U: Point = [F[1] * R[2] - F[2] * R[1], F[2] * R[0] - F[0] * R[2], F[0] * R[1] - F[1] * R[0]];
  if (U[2] < 0) U = [-U[0], -U[1], -U[2]];
  return { F, R, U };
}

/** From the world to the clip space of a picture w by h; s is pixels for a unit. */
export function ortho(
  center: Point,
  F: Point,
  R: Point,
  U: Point,
  s: number,
  w: number,
  h: number,
  range = 60,
): Float32Array {
  const [a, b, c] = [(2 * s) / w, (2 * s) / h, 1 / range];
  return new Float32Array([
    R[0] * a,
    U[0] * b,
    F[0] * c,
    0,
    R[1] * a,
    U[1] * b,
    F[1] * c,
    0,
    R[2] * a,
    U[2] * b,
    F[2] * c,
    0,
    -dot(R, center) * a,
    -dot(U, center) * b,
    -dot(F, center) * c,
    1,
  ]);
}

/** A part of the town, from corner to corner. */
interface Box {
  x0: number;
  y0: number;
  x1: number;
  y1: number;
  low: number;
  high: number;
}

/** Looks at a place from aslant above, turned by quarters. */
export class Camera {
  tx = 0;
  ty = 0;
  tz = 0;
  zoom = 1;
  /** Pixels of a tile. */
  s = 60;
  w = 800;
  h = 600;
  yaw = Math.PI / 4;
  pitch = 0.62;
  F: Point = [0, 0, -1];
  R: Point = [1, 0, 0];
  U: Point = [0, 0, 1];
  /** Where it is turning to. */
  wantedYaw = Math.PI / 4;
  private wantedS = 60;

  constructor() {
    this.update();
  }

  resize(w: number, h: number): void {
    if (this.w === w && this.h === h) return;
    this.w = w;
    this.h = h;
    this.setZoom(this.zoom, true);
  }

  setZoom(step: number, isSudden = false): void {
    this.zoom = step;
    this.wantedS = (scales[step]! * this.h) / 600;
    if (isSudden) this.s = this.wantedS;
    this.update();
  }

  turn(quarters: number): void {
    this.wantedYaw += (quarters * Math.PI) / 2;
  }

  /** Glides to where it is sent. */
  step(seconds: number): void {
    const share = 1 - Math.exp(-seconds * 9);
    this.s += (this.wantedS - this.s) * share;
    this.yaw += (this.wantedYaw - this.yaw) * share;
    if (Math.abs(this.yaw - this.wantedYaw) < 0.002) this.yaw = this.wantedYaw;
    this.pitch += ((this.zoom === 3 ? 0.95 : 0.62) - this.pitch) * share;
    this.update();
  }

  update(): void {
    Object.assign(this, basis(this.yaw, this.pitch));
  }

  get matrix(): Float32Array {
    return ortho([this.tx, this.ty, this.tz], this.F, this.R, this.U, this.s, this.w, this.h, depth);
  }

  toScreen(x: number, y: number, z = 0): { x: number; y: number } {
    const p: Point = [x - this.tx, y - this.ty, z - this.tz];
    return { x: this.w / 2 + dot(this.R, p) * this.s, y: this.h / 2 - dot(this.U, p) * this.s };
  }

  /** Whether a box can be on the screen, or as many pixels beside it. */
  sees({ x0, y0, x1, y1, low, high }: Box, margin: number): boolean {
    let [left, top, right, bottom] = [1e9, 1e9, -1e9, -1e9];
    for (const x of [x0, x1])
      for (const y of [y0, y1])
        for (const z of [low, high]) {
          const p = this.toScreen(x, y, z);
          left = Math.min(left, p.x);
          right = Math.max(right, p.x);
          top = Math.min(top, p.y);
          bottom = Math.max(bottom, p.y);
        }
    return right >= -margin && bottom >= -margin && left <= this.w + margin && top <= this.h + margin;
  }

  /** Where a pixel's ray begins, far before everything; it runs along `F`. */
  ray(px: number, py: number): Point {
    const [a, b] = [(px - this.w / 2) / this.s, (this.h / 2 - py) / this.s];
    const { R, U, F } = this;
    return [
      this.tx + R[0] * a + U[0] * b - F[0] * 100,
      this.ty + R[1] * a + U[1] * b - F[1] * 100,
      this.tz + R[2] * a + U[2] * b - F[2] * 100,
    ];
  }

  /** The place at height z under a pixel. */
  ground(px: number, py: number, z = 0): { x: number; y: number } {
    const from = this.ray(px, py);
    const away = (z - from[2]) / this.F[2];
    return { x: from[0] + this.F[0] * away, y: from[1] + this.F[1] * away };
  }
}
