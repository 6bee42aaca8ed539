import { clamp } from '#lib/numbers.ts';
import { METRICS } from '../rules/core.ts';
import { ELEVATION, toViewer } from '../rules/house.ts';

/** Half of a tile's width on the screen, at the nearest step and farther and farther away. */
const TILES = [84, 44, 22, 9] as const;
const FARTHEST = TILES.length - 1;
/** Depths from −RANGE to RANGE around the middle of the view fit into the card's depth. */
export const RANGE = 420;
const [SIN, COS] = [Math.sin(ELEVATION), Math.cos(ELEVATION)];

/** Looks aslant from above, in four turns and four steps. */
export class Camera {
  x = 190;
  z = 190;
  zoom = 1;
  rot = 0;
  /** Pixels of a tile across its corners, now and where it is going. */
  tile = 44;
  /** The size of the picture, and how many of its pixels a unit of the screen has. */
  w = 800;
  h = 600;
  scale = 1;
  /** A picture's shift upwards, since panels cover its foot. */
  lift = 0;

  get wanted(): number {
    return TILES[this.zoom]! * this.scale;
  }
  /** Pixels for a unit of length. */
  get unit(): number {
    return this.tile / Math.SQRT2;
  }
  resize(w: number, h: number, scale: number): void {
    Object.assign(this, { w, h, scale });
    this.tile = this.wanted;
  }
  /** Glides to the chosen step; answers whether it moves. */
  step(seconds: number): boolean {
    const away = this.wanted - this.tile;
    if (Math.abs(away) < 0.05) {
      this.tile = this.wanted;
      return false;
    }
    this.tile += away * (1 - Math.exp(-seconds * 11));
    return true;
  }

  toScreen(x: number, y: number, z: number): { x: number; y: number } {
    const [vx, vz] = toViewer(this.rot);
    const [dx, dz] = [x - this.x, z - this.z];
    return {
      x: this.w / 2 + (dx * vz - dz * vx) * this.unit,
      y: this.h / 2 - this.lift + ((dx * vx + dz * vz) * SIN - y * COS) * this.unit,
    };
  }
  /** The smaller, the nearer to the viewer. */
  depthAt(x: number, y: number, z: number): number {
    const [vx, vz] = toViewer(this.rot);
    return -((x - this.x) * vx + (z - this.z) * vz) * COS - y * SIN;
  }
  /** The place of a height that lies under a point of the screen. */
  ground(px: number, py: number, y = 0): { x: number; z: number } {
    const [vx, vz] = toViewer(this.rot);
    const right = (px - this.w / 2) / this.unit;
    const near = ((py - this.h / 2 + this.lift) / this.unit + y * COS) / SIN;
    return { x: this.x + vz * right + vx * near, z: this.z - vx * right + vz * near };
  }

  pan(dx: number, dy: number): void {
    const [vx, vz] = toViewer(this.rot);
    const [right, near] = [dx / this.unit, dy / this.unit / SIN];
    this.x = clamp(this.x + vz * right + vx * near, 4, METRICS.town - 4);
    this.z = clamp(this.z - vx * right + vz * near, 4, METRICS.town - 4);
  }
  setView(view: Partial<Pick<Camera, 'x' | 'z' | 'zoom' | 'rot'>>): void {
    Object.assign(this, view);
    this.zoom = clamp(this.zoom, 0, FARTHEST);
    this.rot &= 3;
  }

  /** From the world to what the card draws, in column order. */
  get matrix(): Float32Array {
    const [vx, vz] = toViewer(this.rot);
    const [a, b] = [(2 * this.unit) / this.w, (2 * this.unit) / this.h];
    const c = 1 / RANGE;
    const { x, z } = this;
    const up = (2 * this.lift) / this.h;
    return new Float32Array([
      vz * a,
      -vx * SIN * b,
      -vx * COS * c,
      0,
      0,
      COS * b,
      -SIN * c,
      0,
      -vx * a,
      -vz * SIN * b,
      -vz * COS * c,
      0,
      -(x * vz - z * vx) * a,
      (x * vx + z * vz) * SIN * b + up,
      (x * vx + z * vz) * COS * c,
      1,
    ]);
  }

  /** Whether a box is on the screen. */
  sees(x0: number, z0: number, x1: number, z1: number, low: number, high: number): boolean {
    let [left, top, right, bottom] = [1e9, 1e9, -1e9, -1e9];
    for (const x of [x0, x1])
      for (const z of [z0, z1]) {
        const foot = this.toScreen(x, low, z);
        const head = this.toScreen(x, high, z);
        left = Math.min(left, foot.x);
        right = Math.max(right, foot.x);
        top = Math.min(top, head.y);
        bottom = Math.max(bottom, foot.y);
      }
    return right >= 0 && bottom >= 0 && left <= this.w && top <= this.h;
  }
}
