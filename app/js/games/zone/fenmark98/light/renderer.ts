import type { Texture } from '../land/surfaces.ts';
import type { Camera, Environment } from '../types.ts';
import { Lens } from './lens.ts';
import { grainMap, ringAnimation, rippleMap } from './maps.ts';

/** What a pixel shows; it decides how it is lit. */
export const SHOWS = { sky: 0, ground: 1, solid: 2, indoor: 3, shining: 4, water: 5, figure: 6 } as const;

const far = 1e9;

/** A colour word holds red in its lowest byte, as the pixels of a canvas do. */
export const red = (word: number): number => word & 255;
export const green = (word: number): number => (word >>> 8) & 255;
export const blue = (word: number): number => (word >>> 16) & 255;

/**
 * The buffers of one picture and the camera that looks into them. Surfaces are first noted with their own colour
 * (`albedo`, whose highest byte says how squarely the sun meets them); light, shadow and fog come once for each pixel.
 */
export class Renderer extends Lens {
  fb = new Uint32Array(0);
  /** Depth of the nearest surface; less is nearer. */
  zb = new Float32Array(0);
  rayLen = new Float32Array(0);
  rayLenFocal = 0;
  albedo = new Uint32Array(0);
  shows = new Uint8Array(0);
  readonly fogTab = new Float32Array(2048);
  readonly grain = grainMap(64, 7);
  readonly ripples = rippleMap(64, 9);
  readonly rings = ringAnimation(64, 8, 21);
  dither = true;
  textures: readonly Texture[] = [];
  /** Windows are lit. */
  isDark = false;

  /** Half the horizontal angle that may be seen, and the direction in its middle. */
  hHalf = Math.PI;
  private sightX = 1;
  private sightY = 0;
  private sinSight = 0;
  private cosSight = -1;

  env!: Environment;
  far = 1;
  fogR = 0;
  fogG = 0;
  fogB = 0;
  lr = 1;
  lg = 1;
  lb = 1;
  wetK = 1;

  constructor(W: number, H: number) {
    super();
    this.setSize(W, H);
  }

  override setSize(W: number, H: number, left = 0, whole = W): void {
    super.setSize(W, H, left, whole);
    this.fb = new Uint32Array(W * H);
    this.zb = new Float32Array(W * H);
    this.rayLen = new Float32Array(W * H);
    this.albedo = new Uint32Array(W * H);
    this.shows = new Uint8Array(W * H);
    this.rayLenFocal = 0;
  }

  override setupCamera(cam: Camera): void {
    super.setupCamera(cam);
    this.findSight(-this.halfW, this.W - this.halfW);
    if (this.rayLenFocal !== this.focal) this.measureRays();
  }

  /** Which directions of the compass lie between two columns, counted from the middle of the whole picture. */
  private findSight(first: number, end: number): void {
    const { focal, cosP, fx, fy, rx, ry } = this;
    const tilt = (Math.abs(this.sinP) * this.halfH) / focal;
    const [least, most] = [cosP - tilt, cosP + tilt];
    const from = Math.atan(first / focal / (first < 0 ? least : most));
    const to = Math.atan(end / focal / (end > 0 ? least : most));
    this.hHalf = least > 0.02 ? (to - from) / 2 : Math.PI;
    const [c, s] = [Math.cos((from + to) / 2), Math.sin((from + to) / 2)];
    this.sightX = fx * c + rx * s;
    this.sightY = fy * c + ry * s;
    this.sinSight = Math.sin(this.hHalf);
    this.cosSight = Math.cos(this.hHalf);
  }

  /** Whether something so large, so far from the eye, lies wholly beside the picture. */
  isBeside(dx: number, dy: number, radius: number): boolean {
    if (this.hHalf >= 3) return false;
    const across = Math.abs(dx * this.sightY - dy * this.sightX);
    return across * this.cosSight - (dx * this.sightX + dy * this.sightY) * this.sinSight > radius;
  }

  private measureRays(): void {
    const { W, H, halfW, focal, rayLen } = this;
    this.rayLenFocal = focal;
    for (let y = 0; y < H; y++) {
      const b = (H / 2 - y - 0.5) / focal;
      for (let x = 0; x < W; x++) {
        const a = (x + 0.5 - halfW) / focal;
        rayLen[y * W + x] = Math.sqrt(1 + a * a + b * b);
      }
    }
  }

  setupEnv(env: Environment): void {
    this.env = env;
    this.far = env.fogEnd;
    const span = env.fogEnd - env.fogStart;
    for (let i = 0; i < 2048; i++) {
      const distance = i * 0.25;
      const ahead = span > 0 ? (distance - env.fogStart) / span : distance < env.fogEnd ? 0 : 1;
      const t = Math.min(1, Math.max(0, ahead));
      this.fogTab[i] = t * t * (3 - 2 * t) * env.fogMax;
    }
    this.fogR = red(env.fogColor);
    this.fogG = green(env.fogColor);
    this.fogB = blue(env.fogColor);
    [this.lr, this.lg, this.lb] = env.light;
    this.wetK = 1 - 0.22 * (env.wet ?? 0);
  }

  clear(): void {
    this.zb.fill(far);
    this.shows.fill(SHOWS.sky);
  }

  /** A round light, added to what is there. */
  glow(sx: number, sy: number, z: number, radius: number, color: number, strength: number): void {
    const { W, H, fb, zb } = this;
    const r0 = red(color);
    const g0 = green(color);
    const b0 = blue(color);
    const left = Math.max(0, Math.floor(sx - radius));
    const right = Math.min(W - 1, Math.ceil(sx + radius));
    const top = Math.max(0, Math.floor(sy - radius));
    const bottom = Math.min(H - 1, Math.ceil(sy + radius));
    for (let y = top; y <= bottom; y++) {
      for (let x = left; x <= right; x++) {
        const at = y * W + x;
        if (zb[at]! < z) continue;
        const dx = x + 0.5 - sx;
        const dy = y + 0.5 - sy;
        const d = Math.sqrt(dx * dx + dy * dy) / radius;
        if (d >= 1) continue;
        const k = (1 - d) * (1 - d) * strength;
        const word = fb[at]!;
        const r = Math.min(255, (word & 255) + r0 * k) | 0;
        const g = Math.min(255, ((word >>> 8) & 255) + g0 * k) | 0;
        const b = Math.min(255, ((word >>> 16) & 255) + b0 * k) | 0;
        fb[at] = (0xff000000 | (b << 16) | (g << 8) | r) >>> 0;
      }
    }
  }

  /** How much the view ray through a pixel of a screen line rises for each metre over the ground. */
  lineSlopeAt(p: number, vert: boolean, orgMaj: number, orgMin: number, slope: number): number {
    const minor = orgMin + (p + 0.5 - orgMaj) * slope;
    const x = vert ? minor : p + 0.5;
    const y = vert ? p + 0.5 : minor;
    const a = (x - this.halfW) / this.focal;
    const b = (this.halfH - y) / this.focal;
    const forward = this.cosP - b * this.sinP;
    return (this.sinP + b * this.cosP) / Math.sqrt(forward * forward + a * a);
  }
}

/** Cuts off what is nearer than `near`. A corner has five numbers, its depth is the third. */
export function clipNear(
  inp: ArrayLike<number>,
  n: number,
  out: Float64Array | Float32Array | number[],
  near: number,
): number {
  let count = 0;
  for (let k = 0; k < n; k++) {
    const a = k * 5;
    const b = ((k + 1) % n) * 5;
    const [za, zb] = [inp[a + 2]!, inp[b + 2]!];
    if (za >= near) {
      for (let i = 0; i < 5; i++) out[count * 5 + i] = inp[a + i]!;
      count++;
    }
    if (za >= near !== zb >= near) {
      const t = (near - za) / (zb - za);
      for (let i = 0; i < 5; i++) out[count * 5 + i] = inp[a + i]! + (inp[b + i]! - inp[a + i]!) * t;
      count++;
    }
  }
  return count;
}
