import { clamp } from '../core/math.ts';

/** Grip over combined slip, both as shares of their best. */
const curve = (rho: number): number => (rho < 1 ? rho * (1.5 - 0.5 * rho * rho) : 0.8 + 0.2 / rho ** 1.5);

/** One tyre, the spring above it and the ground below. */
export class Wheel {
  /** How far before the middle of the car it stands, and how far to its right. */
  readonly lx: number;
  readonly lz: number;
  w = 0;
  contact = false;
  x = 0;
  xv = 0;
  load = 0;
  absK = 1;
  fx = 0;
  fy = 0;
  init = false;
  gy = 0;
  /** How fast the ground rises below it. */
  gv = 0;
  vl = 0;
  vt = 0;
  mu = 1;
  kp = 0.11;
  ap = 0.14;
  kappa = 0;
  alpha = 0;
  rho = 0;
  surf = 2;

  constructor(lx: number, lz: number) {
    this.lx = lx;
    this.lz = lz;
  }

  /** On the spot, wherever the car has been put. */
  rest(): void {
    Object.assign(this, { w: 0, x: 0, xv: 0, load: 0, fx: 0, fy: 0, contact: false, init: false, absK: 1 });
    Object.assign(this, { kappa: 0, alpha: 0, rho: 0 });
  }

  /** What the tyre gives along and across: its grip is shared. */
  push(radius: number): void {
    if (!this.contact || this.load <= 0) {
      Object.assign(this, { fx: 0, fy: 0, kappa: 0, alpha: 0, rho: 0 });
      return;
    }
    this.kappa = (this.w * radius - this.vl) / Math.max(Math.abs(this.vl), 3);
    this.alpha = Math.atan2(this.vt, Math.max(Math.abs(this.vl), 2));
    const sx = this.kappa / this.kp;
    const sy = Math.tan(clamp(this.alpha, -1.4, 1.4)) / Math.tan(this.ap);
    this.rho = Math.hypot(sx, sy);
    if (this.rho < 1e-6) {
      this.fx = 0;
      this.fy = 0;
      return;
    }
    const f = (this.mu * this.load * curve(this.rho)) / this.rho;
    this.fx = f * sx * 1.05;
    this.fy = -f * sy;
  }
}
