import { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Area, Camera, DrawOptions, Lighting, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';

/** A part of a film's timeline. Films add fields of their own. */
export interface Shot {
  scene: string;
  cam: string;
  start: number;
  end: number;
  grade?: readonly number[];
}

/** The shot whose time has come; after the end the last one stays. Shots stand in order. */
export function shotIn<T extends Shot>(shots: readonly T[], time: number): T {
  let from = 0;
  let to = shots.length - 1;
  while (from < to) {
    const middle = (from + to) >> 1;
    if (time < shots[middle]!.end) to = middle;
    else from = middle + 1;
  }
  return shots[from]!;
}

/** How far a shot has gone, 0 to 1; also one that lasts no time. */
export const progressOf = ({ start, end }: Shot, time: number): number =>
  clamp((time - start) / Math.max(0.01, end - start));

export const clamp = (value: number, low = 0, high = 1): number => Math.max(low, Math.min(high, value));
export const lerp = (a: number, b: number, k: number): number => a + (b - a) * k;
/** From 0 to 1 with soft ends; values outside stay at the ends. */
export function ease(k: number): number {
  const x = clamp(k);
  return x * x * (3 - 2 * x);
}
/** Rises from `from` to `to` and stays. */
export const rise = (time: number, from: number, to: number): number => ease((time - from) / (to - from));
/** 1 between two times, with soft ends that last so many seconds. */
export const within = (time: number, from: number, to: number, soft: number): number =>
  Math.min(rise(time, from, from + soft), 1 - rise(time, to - soft, to));

const identity = M4.ident();

export interface Bloom {
  /** 0.02 or less shows none. */
  strength: number;
  /** What shines: colours are multiplied by `gain`, then `add` is added, so that only bright parts are left. */
  gain?: number;
  add?: number;
}

/**
 * The canvas of a film with its picture in the middle, and what is laid over the picture: bloom, cards, flashes,
 * cross-fades. Counts the polygons of all passes of a frame.
 */
export class FilmFrame {
  readonly r: Renderer;
  /** The picture between its black bars. */
  readonly main: Area;
  readonly full: Texture;
  readonly half: Texture;
  readonly small: Texture;
  readonly tiny: Texture;
  readonly mix: Texture;
  /** A square from 0 to 1 on both axes. */
  readonly square: Mesh;
  private tally = 0;

  /** `aspect`: width by height of the picture; wider than the canvas, it gets bars above and below. */
  constructor(r: Renderer, aspect = 0) {
    this.r = r;
    const { width, height } = r.canvas;
    const h = aspect > width / height ? Math.round(width / aspect / 2) * 2 : height;
    this.main = { x: 0, y: Math.round((height - h) / 2), w: width, h };
    this.full = r.frameTexture();
    this.half = r.frameTexture();
    this.small = r.frameTexture();
    this.tiny = r.frameTexture();
    this.mix = r.frameTexture();
    this.square = r.mesh(new Builder().quad([0, 0, 0], [1, 0, 0], [1, 1, 0], [0, 1, 0], [1, 1, 1, 1]));
  }

  /** A new frame: black, and nothing counted. */
  clear(): void {
    this.tally = 0;
    this.r.polys = 0;
    this.r.clear();
  }

  get polys(): number {
    return Math.round(this.tally + this.r.polys);
  }

  begin(env: Lighting | null, camera: Camera, area: Area = this.main, keep = false): void {
    this.tally += this.r.polys;
    this.r.begin(env, camera, area, keep);
  }

  /**
   * Begins drawing over the picture, in a frame of `width` by `height` units with its origin at the top left and y
   * downwards. What is drawn later covers what was drawn before.
   */
  overlay(width = 1, height = 1, area: Area = this.main, camera: Camera = {}): void {
    const proj = M4.chain(M4.translate(-1, 1, 0), M4.scale(2 / width, -2 / height, 0));
    this.begin(null, { ...camera, proj, view: identity }, area, true);
  }

  /** A rectangle of the overlay, its texture upright. */
  rect(x: number, y: number, w: number, h: number, options: DrawOptions): void {
    this.r.draw(this.square, M4.chain(M4.translate(x, y + h, 0), M4.scale(w, -h, 1)), options);
  }

  /** Light spills out of the bright parts of the picture. */
  bloom({ strength, gain = 2, add = -1.1 }: Bloom): void {
    if (strength <= 0.02) return;
    const { r, main, full, half, small, tiny } = this;
    const wide = main.w / main.h > 2;
    const [smallSize, tinySize] = [
      { x: main.x, y: main.y, w: 128, h: wide ? 54 : 72 },
      { x: main.x, y: main.y, w: 32, h: wide ? 14 : 18 },
    ];
    r.grab(full, main.x, main.y, main.w, main.h);
    // Halves first: one step from the whole picture to the small one would pass over most of its points, and flicker.
    const halfSize = { ...main, w: Math.round(main.w / 3), h: Math.round(main.h / 3) };
    this.overlay(1, 1, halfSize, { colorM: [gain, 0, 0, 0, gain, 0, 0, 0, gain], colorAdd: [add, add, add] });
    this.rect(0, 0, 1, 1, { texture: full });
    r.grab(half, halfSize.x, halfSize.y, halfSize.w, halfSize.h);
    this.overlay(1, 1, smallSize);
    this.rect(0, 0, 1, 1, { texture: half });
    r.grab(small, smallSize.x, smallSize.y, smallSize.w, smallSize.h);
    this.overlay(1, 1, tinySize);
    this.rect(0, 0, 1, 1, { texture: small });
    r.grab(tiny, tinySize.x, tinySize.y, tinySize.w, tinySize.h);
    // Near and far light are put together while they are small: the large picture is gone over only once.
    this.overlay(1, 1, smallSize);
    this.rect(0, 0, 1, 1, { texture: small, tint: [0.6, 0.6, 0.6] });
    this.rect(0, 0, 1, 1, { texture: tiny, additive: true });
    r.grab(small, smallSize.x, smallSize.y, smallSize.w, smallSize.h);
    this.overlay();
    const { gl } = r;
    // The corner in which all this was done; on a very small canvas the small picture is the larger one.
    gl.scissor(main.x, main.y, Math.max(halfSize.w, smallSize.w), Math.max(halfSize.h, smallSize.h));
    this.rect(0, 0, 1, 1, { texture: full });
    gl.scissor(main.x, main.y, main.w, main.h);
    this.rect(0, 0, 1, 1, { texture: small, additive: true, alpha: Math.min(1, strength) });
  }

  /** A flash of white over the whole picture. */
  flash(share: number, colour: readonly number[] = [1, 0.99, 0.95]): void {
    if (share <= 0.001) return;
    this.overlay();
    this.rect(0, 0, 1, 1, { flat: [...colour, clamp(share)], blend: true });
  }

  /**
   * Between two pictures: `before` draws the old one, which is kept, then `after` the new one; `k` is how far the new one
   * has come.
   */
  crossFade(k: number, before: () => void, after: () => void): void {
    if (k < 1) {
      before();
      this.r.grab(this.mix, this.main.x, this.main.y, this.main.w, this.main.h);
    }
    after();
    if (k >= 1) return;
    this.overlay();
    this.rect(0, 0, 1, 1, { texture: this.mix, blend: true, alpha: 1 - k });
  }
}
