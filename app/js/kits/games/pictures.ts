import { createSurface } from '#lib/canvas.ts';
import { channelsOf } from '#lib/colour.ts';

/** What goes when there is no more room: what was painted first, what was not used for longest, or everything. */
export type WhenFull = 'oldest' | 'unused' | 'all';

/** Keeps what took long to make, pictures above all, by a key that says how it looks. */
export class Pictures<Made = HTMLCanvasElement> {
  private readonly most: number;
  private readonly full: WhenFull;
  private readonly kept = new Map<string, Made>();

  constructor(most = Number.POSITIVE_INFINITY, full: WhenFull = 'unused') {
    this.most = most;
    this.full = full;
  }

  get size(): number {
    return this.kept.size;
  }

  has(key: string): boolean {
    return this.kept.has(key);
  }

  get(key: string, make: () => Made): Made {
    const known = this.kept.get(key);
    if (known !== undefined) {
      if (this.full === 'unused' && this.kept.size >= this.most) {
        this.kept.delete(key);
        this.kept.set(key, known); // The last in line is the last to go.
      }
      return known;
    }
    const made = make();
    if (this.kept.size >= this.most) {
      if (this.full === 'all') this.kept.clear();
      else this.kept.delete(this.kept.keys().next().value!);
    }
    this.kept.set(key, made);
    return made;
  }

  clear(): void {
    this.kept.clear();
  }
}

/** Paints on a canvas of its own. */
export function paint(width: number, height: number, draw: (pen: CanvasRenderingContext2D) => void): HTMLCanvasElement {
  const { canvas, context } = createSurface(Math.max(1, Math.ceil(width)), Math.max(1, Math.ceil(height)));
  draw(context);
  return canvas;
}

export interface Glow {
  x: number;
  y: number;
  radius: number;
  colour: string;
  strength?: number;
}

export interface CrispOptions {
  /** Pixels more opaque than this, of 255, become whole, the others vanish. */
  from?: number;
  /** `#rrggbb` of the line around what is left. */
  outline?: string;
  /** Lights that stay soft, laid over the finished picture. */
  glows?: readonly Glow[];
}

/** Turns smooth shapes into whole pixels with a line around them, as painted by hand. Changes the picture itself. */
export function crisp(
  picture: HTMLCanvasElement,
  { from = 110, outline, glows = [] }: CrispOptions = {},
): HTMLCanvasElement {
  const { width, height } = picture;
  const pen = picture.getContext('2d')!;
  const image = pen.getImageData(0, 0, width, height);
  harden(image.data, width, height, from, outline ? channelsOf(outline) : undefined);
  pen.putImageData(image, 0, 0);
  pen.save();
  pen.globalCompositeOperation = 'lighter';
  for (const { x, y, radius, colour, strength = 1 } of glows) {
    const light = pen.createRadialGradient(x, y, 0, x, y, radius);
    light.addColorStop(0, colour);
    light.addColorStop(1, 'transparent');
    pen.globalAlpha = strength;
    pen.fillStyle = light;
    pen.fillRect(x - radius, y - radius, radius * 2, radius * 2);
  }
  pen.restore();
  return picture;
}

/** The same on plain bytes, red first. */
export function harden(
  bytes: Uint8ClampedArray,
  width: number,
  height: number,
  from: number,
  outline?: readonly number[],
): void {
  const isSolid = new Uint8Array(width * height);
  for (let at = 0; at < isSolid.length; at++) {
    isSolid[at] = bytes[at * 4 + 3]! > from ? 1 : 0;
    bytes[at * 4 + 3] = isSolid[at]! * 255;
  }
  if (!outline) return;
  for (let at = 0; at < isSolid.length; at++) {
    const x = at % width;
    const isBeside =
      (x > 0 && isSolid[at - 1]) || (x < width - 1 && isSolid[at + 1]) || isSolid[at - width] || isSolid[at + width];
    if (isSolid[at] || !isBeside) continue;
    bytes.set(outline, at * 4);
    bytes[at * 4 + 3] = 255;
  }
}

const besides = [
  [0, 1],
  [2, 1],
  [1, 0],
  [1, 2],
] as const;

/** A copy with a line around it, one pixel larger on each side: for what the pointer rests on. */
export function outlined(picture: HTMLCanvasElement, colour: string, thick = 1): HTMLCanvasElement {
  const [width, height] = [picture.width + thick * 2, picture.height + thick * 2];
  return paint(width, height, (pen) => {
    for (const [x, y] of besides) pen.drawImage(picture, x * thick, y * thick);
    pen.globalCompositeOperation = 'source-in';
    pen.fillStyle = colour;
    pen.fillRect(0, 0, width, height);
    pen.globalCompositeOperation = 'source-over';
    pen.drawImage(picture, thick, thick);
  });
}
