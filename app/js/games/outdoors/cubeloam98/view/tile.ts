/*
 * Paints pictures of 16 by 16 pixels in code, as RGBA bytes in one array that the drawing methods
 * share. Shapes, sprites and grain come down to set, which drops what lies outside and overwrites
 * without blending, so later calls cover earlier ones. Colours are plain lists that may hold
 * fractions or pass 255 until the clamped array takes them. finish reads the alpha left by the
 * calls before it, so it belongs at the end of a painter.
 */
import { speck, tilingClouds } from '#lib/noise.ts';

export const T = 16;
export type Colour = readonly number[];

export const rgb = (r: number, g: number, b: number): Colour => [r, g, b];
/**
 * Drops a fourth part, so set makes the result opaque unless it is given an opacity.
 */
export const scale = (colour: Colour, k: number): Colour => colour.slice(0, 3).map((part) => part * k);
export const mix = (one: Colour, other: Colour, share: number): Colour =>
  one.slice(0, 3).map((part, at) => part + (other[at]! - part) * share);

export const C = {
  leaf: rgb(62, 112, 38),
  birch: rgb(104, 138, 58),
  needle: rgb(42, 84, 60),
  grass: rgb(98, 148, 60),
  dirt: rgb(124, 90, 62),
  stone: rgb(128, 128, 132),
  sand: rgb(222, 208, 156),
  wood: rgb(168, 126, 74),
  bark: rgb(98, 74, 48),
  brick: rgb(158, 76, 60),
  cactus: rgb(74, 130, 48),
  diamond: rgb(100, 222, 216),
  snow: rgb(238, 244, 250),
  iron: rgb(200, 200, 206),
  copper: rgb(206, 118, 74),
  gold: rgb(246, 208, 72),
  coal: rgb(38, 38, 42),
  glass: rgb(206, 232, 240),
  black: rgb(16, 16, 18),
  white: rgb(244, 242, 236),
  skin: rgb(222, 176, 136),
};

/** A small picture of 16 by 16 pixels, painted the same on every start. */
export class Tile {
  readonly pixels = new Uint8ClampedArray(T * T * 4);
  readonly seed: number;

  constructor(seed: number) {
    this.seed = seed;
  }

  n(x: number, y: number, salt: number): number {
    return speck(x, y, salt);
  }
  alphaAt(x: number, y: number): number {
    return x < 0 || y < 0 || x >= T || y >= T ? 0 : this.pixels[(y * T + x) * 4 + 3]!;
  }
  at(x: number, y: number): Colour {
    // A live view of three bytes, not a copy: a later set on this pixel changes it. x and y must
    // lie inside the picture.
    return this.pixels.subarray((y * T + x) * 4, (y * T + x) * 4 + 3) as unknown as Colour;
  }

  set(x: number, y: number, colour: Colour, opacity = colour[3] ?? 255): void {
    if (x < 0 || y < 0 || x >= T || y >= T) return;
    this.pixels.set([colour[0]!, colour[1]!, colour[2]!, opacity], (y * T + x) * 4);
  }
  rect(x: number, y: number, w: number, h: number, colour: Colour, opacity?: number): void {
    for (let py = y; py < y + h; py++) for (let px = x; px < x + w; px++) this.set(px, py, colour, opacity);
  }
  fill(colour: Colour, opacity?: number): void {
    this.rect(0, 0, T, T, colour, opacity);
  }
  noise(colour: Colour, amount: number, salt: number): void {
    this.each((x, y) => {
      // One shift for all parts changes the brightness: a speck of 0.75 with an amount of 20 adds
      // 5.
      const shift = (this.n(x, y, salt) - 0.5) * amount;
      return colour.map((part) => part + shift);
    });
  }
  line(x0: number, y0: number, x1: number, y1: number, colour: Colour): void {
    // At least 1, so that a line from a point to itself does not divide by zero. From (4, 12) to
    // (7, 13) there are 3 steps, and y goes 12, 12, 13, 13.
    const steps = Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0), 1);
    for (let step = 0; step <= steps; step++)
      this.set(Math.round(x0 + ((x1 - x0) * step) / steps), Math.round(y0 + ((y1 - y0) * step) / steps), colour);
  }
  sprite(rows: readonly string[], palette: Readonly<Record<string, Colour>>): void {
    for (const [y, row] of rows.slice(0, T).entries())
      for (const [x, letter] of [...row].entries()) if (palette[letter]) this.set(x, y, palette[letter]);
  }

  // ── What the painters here add to it ──

  each(colourAt: (x: number, y: number) => Colour | undefined): void {
    for (let y = 0; y < T; y++)
      for (let x = 0; x < T; x++) {
        const colour = colourAt(x, y);
        if (colour) this.set(x, y, colour);
      }
  }
  /** Fine grain over soft spots that go on over the edges. */
  mottle(colour: Colour, fine: number, coarse: number, salt: number, cells = 4): void {
    const spots = tilingClouds(salt * 77 + 5, cells, T);
    this.each((x, y) => {
      const shift = (this.n(x, y, salt) - 0.5) * fine + (spots(x, y) - 0.5) * coarse;
      return colour.map((part) => part + shift);
    });
  }
  disc(cx: number, cy: number, radius: number, colour: Colour, squeeze = 1): void {
    // The squeeze stretches the vertical distance before the test, so a value above 1 makes the
    // disc flatter.
    this.each((x, y) => (Math.hypot(x - cx, (y - cy) * squeeze) <= radius ? colour : undefined));
  }
  /** Light from the upper left, and a dark rim: a thing is known by its outline. */
  finish(strength = 0.5): void {
    const before = this.pixels.slice();
    const isFull = (x: number, y: number) => x >= 0 && y >= 0 && x < T && y < T && before[(y * T + x) * 4 + 3]! > 0;
    for (let y = 0; y < T; y++)
      for (let x = 0; x < T; x++) {
        if (!isFull(x, y)) continue;
        const isLow = !isFull(x + 1, y) || !isFull(x, y + 1);
        const isHigh = !isFull(x - 1, y) || !isFull(x, y - 1);
        // Low wins over high, so a line one pixel thick turns dark. A strength of 0.4 gives 0.6
        // and 1.14.
        const k = isLow ? 1 - strength : isHigh ? 1 + strength * 0.35 : 1;
        this.set(x, y, scale(this.at(x, y).slice(), k), before[(y * T + x) * 4 + 3]);
      }
  }
}

export type Painter = (t: Tile) => void;
