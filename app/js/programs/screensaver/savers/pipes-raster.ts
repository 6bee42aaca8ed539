import { channelsOf } from '#lib/colour.ts';
import type { Projected } from './pipes-space.ts';

export interface Material {
  light: string;
  base: string;
  shadow: string;
}

type Colour = readonly [red: number, green: number, blue: number];

/** The highlight of a ball of radius 1 lies here, 0.05 wide. */
const light = { x: -0.32, y: -0.35, radius: 0.05 };

/**
 * How far the shading has come at a point of a ball of radius 1: 0 in the highlight, 1 at the rim. It is the larger
 * solution of |point − centre(t)| = radius(t), with both going from the highlight to the ball.
 */
export function shadeAt(x: number, y: number): number {
  const [px, py] = [x - light.x, y - light.y];
  const grow = 1 - light.radius;
  const a = light.x * light.x + light.y * light.y - grow * grow;
  const b = -px * light.x - py * light.y + light.radius * grow;
  const c = px * px + py * py - light.radius * light.radius;
  const root = (Math.sqrt(Math.max(0, b * b - a * c)) - b) / -a; // The ball holds the highlight, so a is below 0.
  return Math.min(1, Math.max(0, root));
}

const steps = 256;

/** The colours from the highlight to the rim. */
export function rampOf({ light: bright, base, shadow }: Material): Uint32Array {
  const stops: [number, Colour][] = [
    [0, [255, 255, 255]],
    [0.18, channelsOf(bright)],
    [0.55, channelsOf(base)],
    [0.9, channelsOf(shadow)],
    [1, [10, 10, 10]],
  ];
  return Uint32Array.from({ length: steps }, (_, index) => {
    const at = index / (steps - 1);
    const next = Math.max(
      1,
      stops.findIndex(([stop]) => stop >= at),
    );
    const [[from, low], [to, high]] = [stops[next - 1]!, stops[next]!];
    const share = (at - from) / (to - from);
    const [red, green, blue] = low.map((part, channel) => Math.round(part + (high[channel]! - part) * share));
    return (255 << 24) | (blue! << 16) | (green! << 8) | red!;
  });
}

/** A picture whose pixels know how far away they are, so that a nearer pipe hides what is behind it. */
export class DepthPicture {
  readonly width: number;
  readonly height: number;
  private readonly image: ImageData;
  private readonly pixels: Uint32Array;
  private readonly depths: Float32Array;
  private dirty = { left: 0, top: 0, right: 0, bottom: 0 };

  constructor(width: number, height: number) {
    this.width = width;
    this.height = height;
    this.image = new ImageData(width, height);
    this.pixels = new Uint32Array(this.image.data.buffer);
    this.depths = new Float32Array(width * height);
    this.clear();
  }

  clear(): void {
    this.pixels.fill(0xff000000);
    this.depths.fill(Number.POSITIVE_INFINITY);
    this.dirty = { left: 0, top: 0, right: this.width, bottom: this.height };
  }

  /** Blackens a square; they are counted row by row. */
  wipe(square: number, size: number): void {
    const columns = Math.ceil(this.width / size);
    const [left, top] = [(square % columns) * size, Math.floor(square / columns) * size];
    this.within(left, top, left + size - 1, top + size - 1, (_x, _y, index) => {
      this.pixels[index] = 0xff000000;
    });
  }

  show(context: CanvasRenderingContext2D): void {
    const { left, top, right, bottom } = this.dirty;
    if (right > left && bottom > top) context.putImageData(this.image, 0, 0, left, top, right - left, bottom - top);
    this.dirty = { left: this.width, top: this.height, right: 0, bottom: 0 };
  }

  /** Calls `plot` for each pixel of a box, as far as it is on the picture. */
  private within(
    left: number,
    top: number,
    right: number,
    bottom: number,
    plot: (x: number, y: number, index: number) => void,
  ): void {
    const box = {
      left: Math.max(0, Math.floor(left)),
      top: Math.max(0, Math.floor(top)),
      right: Math.min(this.width, Math.ceil(right) + 1),
      bottom: Math.min(this.height, Math.ceil(bottom) + 1),
    };
    if (box.right <= box.left || box.bottom <= box.top) return;
    for (let y = box.top; y < box.bottom; y++) {
      for (let x = box.left; x < box.right; x++) plot(x, y, y * this.width + x);
    }
    const { dirty } = this;
    dirty.left = Math.min(dirty.left, box.left);
    dirty.top = Math.min(dirty.top, box.top);
    dirty.right = Math.max(dirty.right, box.right);
    dirty.bottom = Math.max(dirty.bottom, box.bottom);
  }

  private plot(index: number, depth: number, colour: number): void {
    if (depth >= this.depths[index]!) return;
    this.depths[index] = depth;
    this.pixels[index] = colour;
  }

  /** `size` is the ball's radius in radii of the pipe: larger at a joint than at an end. */
  ball({ x, y, zs, scale, radius }: Projected, size: number, ramp: Uint32Array): void {
    const r = radius * size;
    this.within(x - r, y - r, x + r, y + r, (px, py, index) => {
      const [nx, ny] = [(px - x) / r, (py - y) / r];
      const outside = nx * nx + ny * ny;
      if (outside > 1) return;
      const bulge = (Math.sqrt(1 - outside) * r) / scale;
      this.plot(index, zs - bulge, ramp[Math.floor(shadeAt(nx, ny) * (steps - 1))]!);
    });
  }

  /** A straight piece of pipe between two points. */
  tube(from: Projected, to: Projected, ramp: Uint32Array): void {
    const [dx, dy] = [to.x - from.x, to.y - from.y];
    const length = Math.hypot(dx, dy);
    if (length < 0.01) return;
    const thick = Math.max(from.radius, to.radius);
    const [left, right] = [Math.min(from.x, to.x) - thick, Math.max(from.x, to.x) + thick];
    const [top, bottom] = [Math.min(from.y, to.y) - thick, Math.max(from.y, to.y) + thick];
    this.within(left, top, right, bottom, (px, py, index) => {
      const [x, y] = [px - from.x, py - from.y];
      const along = (x * dx + y * dy) / (length * length);
      if (along < 0 || along > 1) return;
      const radius = from.radius + (to.radius - from.radius) * along;
      const across = (y * dx - x * dy) / length / radius; // From −1 to 1 over the pipe's breadth.
      if (across < -1 || across > 1) return;
      const scale = from.scale + (to.scale - from.scale) * along;
      const bulge = (Math.sqrt(1 - across * across) * radius) / scale;
      const depth = from.zs + (to.zs - from.zs) * along - bulge;
      const shade = shadeAt((-dy / length) * across, (dx / length) * across);
      this.plot(index, depth, ramp[Math.floor(shade * (steps - 1))]!);
    });
  }
}
