// The picture of a film: time and shots, and what happens to a frame after its worlds were drawn.
//   const frame = new FilmFrame(r, { width: 512, height: 216 });   // or an aspect: bars come by themselves
//   frame.clear(); frame.begin(light, camera); …draw…; frame.hands(light, camera, () => …arms and weapon…);
//   frame.bloom({ strength: 0.7 }); frame.blur(0.5); frame.flash(k);
//   frame.overlay(); frame.rect(x, y, w, h, { texture, blend: true });

import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Area, Camera, DrawOptions, Lighting, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { createOverlay, flatProjection, type Overlay } from './overlay.ts';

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
  /** 0.02 or less shows none; above 1 the light spreads further than it is bright. */
  strength: number;
  /** What shines: colours are multiplied by `gain`, then `add` is added, so that only bright parts are left. */
  gain?: number;
  add?: number;
  /** How much of the light stays close, and how much goes far. */
  near?: number;
  far?: number;
}

export interface FrameSize {
  /** Width by height of the picture; with `width` and `height` it follows from them. */
  aspect?: number;
  /** Units of the overlay, from the upper left corner. 1 by 1 when left out. */
  width?: number;
  height?: number;
}

/** A picture over the whole frame. */
export interface Card {
  texture: Texture;
  /** 1 fills the frame. */
  zoom?: number;
  /** In radians, clockwise. */
  turn?: number;
  /** Moves its middle, in shares of the frame. */
  x?: number;
  y?: number;
  alpha?: number;
  additive?: boolean;
  tint?: readonly number[];
}

/** Nine numbers by columns that turn all colours around the grey axis, and strengthen or pale them; for `colorM`. */
export function hueMatrix(degrees: number, saturation = 1): number[] {
  const angle = (degrees * Math.PI) / 180;
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  const grey = [0.299, 0.587, 0.114];
  // What each channel takes from red, green and blue when the hue is turned; a row sums up to 1, so that grey stays grey.
  const cosine = [
    [0.701, -0.587, -0.114],
    [-0.299, 0.413, -0.114],
    [-0.3, -0.588, 0.886],
  ];
  const sine = [
    [0.168, 0.33, -0.497],
    [-0.328, 0.035, 0.292],
    [1.25, -1.05, -0.203],
  ];
  return [0, 1, 2].flatMap((column) =>
    [0, 1, 2].map((row) => {
      const turned = grey[column]! + c * cosine[row]![column]! + s * sine[row]![column]!;
      return grey[column]! + (turned - grey[column]!) * saturation;
    }),
  );
}

/** Eight places around the middle and the middle itself, for `blur`. */
const ringOfTaps = [
  [0, 0],
  ...Array.from({ length: 8 }, (_, at) => {
    const far = at % 2 ? 1 : 0.55;
    return [Math.cos((at * Math.PI) / 4) * far, Math.sin((at * Math.PI) / 4) * far];
  }),
];

/**
 * The canvas of a film with its picture in the middle, and what is laid over the picture: bloom, blur, cards, flashes,
 * cross-fades. Counts the polygons of all passes of a frame.
 */
export class FilmFrame {
  readonly r: Renderer;
  /** The picture between its black bars. */
  readonly main: Area;
  /** Units of the overlay. */
  readonly width: number;
  readonly height: number;
  readonly full: Texture;
  readonly half: Texture;
  readonly small: Texture;
  readonly tiny: Texture;
  readonly mix: Texture;
  /** A square from 0 to 1 on both axes. */
  readonly square: Mesh;
  private readonly flat: Overlay;
  private tally = 0;

  /** A picture wider than the canvas gets bars above and below, a narrower one beside it; 0 fills the canvas. */
  constructor(r: Renderer, size: number | FrameSize = 0) {
    this.r = r;
    const given = typeof size === 'number' ? { aspect: size } : size;
    this.width = given.width ?? 1;
    this.height = given.height ?? 1;
    const aspect = given.aspect ?? (given.width && given.height ? given.width / given.height : 0);
    const { width, height } = r.canvas;
    const even = (side: number) => Math.round(side / 2) * 2;
    const isSame = !aspect || Math.abs(aspect * height - width) < 3;
    const h = !isSame && aspect > width / height ? even(width / aspect) : height;
    const w = !isSame && aspect < width / height ? even(height * aspect) : width;
    this.main = { x: Math.round((width - w) / 2), y: Math.round((height - h) / 2), w, h };
    this.full = r.frameTexture();
    this.half = r.frameTexture();
    this.small = r.frameTexture();
    this.tiny = r.frameTexture();
    this.mix = r.frameTexture();
    this.flat = createOverlay(r);
    this.square = this.flat.quad;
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
  get aspect(): number {
    return this.main.w / this.main.h;
  }

  begin(env: Lighting | null, camera: Camera, area: Area = this.main, keep = false): void {
    this.tally += this.r.polys;
    this.r.begin(env, camera, area, keep);
  }

  // ── Other pictures within the picture ──

  /**
   * Draws a picture of its own in a corner and keeps it as a texture: what a television, a mirror or a telephone shows. Comes
   * before the frame's own picture, which covers the corner. `share` of the frame's size, in its shape unless `aspect` is given.
   */
  feed(into: Texture, share: number, draw: (area: Area) => void, aspect = this.aspect): Texture {
    const { main } = this;
    const h = Math.max(9, Math.round(Math.min(main.h, main.w / aspect) * share));
    const area = { x: main.x, y: main.y, w: Math.max(16, Math.round(h * aspect)), h };
    draw(area);
    this.r.grab(into, area.x, area.y, area.w, area.h);
    return into;
  }

  /**
   * A pass over the world for one's own arms and what they hold. The sun shines as in the world, lamps do not; the hands
   * stand before the lens of a camera at the origin that looks along -z, and nothing of the world can cover them.
   */
  hands(light: Lighting, camera: Camera, draw: () => void, lens: Camera = {}, area: Area = this.main): void {
    const { eye = [0, 0, 0], at = [0, 0, -1], up } = camera;
    const view = camera.view ?? M4.lookAt(eye, at, up);
    const { ambTop = [0, 0, 0], ambBottom = ambTop, fogColor } = light;
    const own: Lighting = {
      sunDir: V3.norm(M4.dir(view, light.sunDir ?? [0, -1, 0])),
      ambTop: V3.mul(ambTop, 0.85),
      ambBottom: V3.mul(ambBottom, 0.8),
      ...(light.sunColor && { sunColor: light.sunColor }),
      ...(fogColor && { fogColor, fogNear: 50, fogFar: 100 }),
    };
    const { grade, colorM, colorAdd, fx, vignette } = camera;
    const tone = Object.fromEntries(
      Object.entries({ grade, colorM, colorAdd, fx, vignette }).filter(([, value]) => value !== undefined),
    );
    this.begin(own, { ...tone, fov: 55, near: 0.01, far: 20, eye: [0, 0, 0], at: [0, 0, -1], ...lens }, area, true);
    draw();
  }

  // ── Over the picture ──

  /**
   * Begins drawing over the picture, in a frame of `width` by `height` units with its origin at the top left and y
   * downwards. What is drawn later covers what was drawn before.
   */
  overlay(width = this.width, height = this.height, area: Area = this.main, camera: Camera = {}): void {
    this.begin(null, { ...camera, proj: flatProjection(width, height), view: identity }, area, true);
  }

  /** A rectangle of the overlay, its texture upright. */
  rect(x: number, y: number, w: number, h: number, options: DrawOptions): void {
    this.flat.rect(x, y, w, h, options);
  }

  /** Pictures over the whole frame, each over the one before; `fade` pales all of them together. */
  cards(cards: readonly Card[], fade = 1): void {
    // In units of the frame's height, so that what is turned keeps its shape.
    const { aspect } = this;
    this.overlay(aspect, 1);
    for (const { texture, zoom = 1, turn = 0, x = 0, y = 0, alpha = 1, additive = false, tint } of cards) {
      if (alpha * fade <= 0.002) continue;
      const place = M4.chain(
        M4.translate(aspect * (0.5 + x), 0.5 + y, 0),
        M4.rotZ(turn),
        M4.scale(aspect * zoom, -zoom, 1),
        M4.translate(-0.5, -0.5, 0),
      );
      const options = { texture, alpha: alpha * fade, blend: !additive, additive, ...(tint && { tint }) };
      this.r.draw(this.square, place, options);
    }
  }

  /** Light spills out of the bright parts of the picture. */
  bloom({ strength, gain = 2, add = -1.1, near = 0.6, far = 1 }: Bloom): void {
    if (strength <= 0.02) return;
    const { r, main, full, half, small, tiny } = this;
    const [smallSize, tinySize] = [128, 32].map((w) => ({
      x: main.x,
      y: main.y,
      w,
      h: Math.max(2, Math.round(w / this.aspect / 2) * 2),
    })) as [Area, Area];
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
    const room = Math.max(1, strength); // Strong light is kept weak until the end, or it would be cut off here.
    const grey = (k: number) => [k / room, k / room, k / room];
    this.overlay(1, 1, smallSize);
    this.rect(0, 0, 1, 1, { texture: small, tint: grey(near) });
    this.rect(0, 0, 1, 1, { texture: tiny, tint: grey(far), additive: true });
    r.grab(small, smallSize.x, smallSize.y, smallSize.w, smallSize.h);
    this.restore(Math.max(halfSize.w, smallSize.w), Math.max(halfSize.h, smallSize.h));
    const all = strength * room;
    this.rect(0, 0, 1, 1, { texture: small, additive: true, tint: [all, all, all] });
  }

  /** Puts the picture kept in `full` back over the corner in which something was reckoned, and begins an overlay. */
  private restore(w: number, h: number): void {
    const { main, full } = this;
    const { gl } = this.r;
    this.overlay(1, 1);
    gl.scissor(main.x, main.y, Math.min(w, main.w), Math.min(h, main.h));
    this.rect(0, 0, 1, 1, { texture: full });
    gl.scissor(main.x, main.y, main.w, main.h);
  }

  /**
   * Softens the picture. It is made smaller first, by `share`, then spread over the frame once for each tap, `strength` times
   * a hundredth of the height apart. With a share of 0.2 and a single tap it is coarse and soft; `zoom` enlarges it.
   */
  blur(
    strength: number,
    {
      share = 0.5,
      taps = ringOfTaps,
      zoom = 1,
    }: { share?: number; taps?: readonly (readonly number[])[]; zoom?: number } = {},
  ): void {
    if (strength <= 0.01) return;
    const { r, main, full, half } = this;
    r.grab(full, main.x, main.y, main.w, main.h);
    const area = { ...main, w: Math.max(2, Math.round(main.w * share)), h: Math.max(2, Math.round(main.h * share)) };
    this.overlay(1, 1, area);
    this.rect((1 - zoom) / 2, (1 - zoom) / 2, zoom, zoom, { texture: full });
    r.grab(half, area.x, area.y, area.w, area.h);
    this.spread(half, strength, taps);
  }

  /** Fills the frame with the even mixture of shifted copies of a picture, as of a `feed` at half size. */
  spread(texture: Texture, strength: number, taps: readonly (readonly number[])[] = ringOfTaps): void {
    const reach = strength / 100;
    const across = reach / this.aspect;
    this.overlay(1, 1);
    taps.forEach(([dx, dy], at) => {
      // Larger by the farthest shift, so that no edge comes into the picture.
      const [x, y] = [(dx! - 1) * across, (dy! - 1) * reach];
      const options = at === 0 ? { texture } : { texture, blend: true, alpha: 1 / (at + 1) };
      this.rect(x, y, 1 + 2 * across, 1 + 2 * reach, options);
    });
  }

  /** Draws the picture anew through other colours: `frame.recolour({ colorM: hueMatrix(40, 0.6) })`. */
  recolour(tone: Camera): void {
    const { r, main, full } = this;
    r.grab(full, main.x, main.y, main.w, main.h);
    this.overlay(1, 1, main, tone);
    this.rect(0, 0, 1, 1, { texture: full });
  }

  /** A flash of white over the whole picture. */
  flash(share: number, colour: readonly number[] = [1, 0.99, 0.95]): void {
    if (share <= 0.001) return;
    this.overlay(1, 1);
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
    this.overlay(1, 1);
    this.rect(0, 0, 1, 1, { texture: this.mix, blend: true, alpha: 1 - k });
  }
}
