// Woven and embroidered things: robes, runners and frames are made of them.
import { createSurface } from '#lib/canvas.ts';
import { channelsOf, hexOf } from '#lib/colour.ts';
import { mulberry32, type Random } from '#lib/random.ts';

export type Pen = CanvasRenderingContext2D;
export const TAU = Math.PI * 2;
export const INK = '#2a1408';
export const COBALT = '#2d5fb8';
export const TURQ = '#2fa7a8';
export const GOLD = '#e8b13a';
/** Canvases are made so much finer than the picture's units. */
export const FINE = 2;

export const rng = (seed: number): Random => mulberry32(seed, 1);
/**
 * Folds the text into a signed 32-bit number, so the result may be negative: "a" gives 17 * 31 +
 * 97 = 624, and an empty text gives 17.
 */
export const hash = (text: string): number =>
  [...text].reduce((sum, letter) => (Math.imul(sum, 31) + letter.charCodeAt(0)) | 0, 17);

export const PALETTES = {
  chapan: ['#7a1f2e', '#e8b64a', '#1f4f8f', '#f3e6c8', '#2a6a3a', '#7a1f2e'],
  madder: ['#9c1f2a', '#c8432a', '#e8b64a', '#f3e6c8', '#274e7a'],
} as const;

/** Darker below 0, lighter above it. */
export function shade(colour: string, amount: number): string {
  // The amount is the share of the way to black or white: a channel of 100 becomes 50 at -0.5 and
  // 139 at 0.25. Within -1 to 1 the result stays between 0 and 255.
  const to = amount < 0 ? 0 : 255;
  return hexOf(channelsOf(colour).map((channel) => Math.round(channel + (to - channel) * Math.abs(amount))));
}

export function canvas(width: number, height: number): { c: HTMLCanvasElement; pen: Pen } {
  // Sizes are rounded up and are at least 1, because a canvas without width or height cannot be
  // drawn from.
  const { canvas: c, context: pen } = createSurface(Math.max(1, Math.ceil(width)), Math.max(1, Math.ceil(height)));
  return { c, pen };
}

export function patternOf(pen: Pen, tile: HTMLCanvasElement, scale = 1): CanvasPattern {
  const pattern = pen.createPattern(tile, 'repeat')!;
  pattern.setTransform(new DOMMatrix().scale(scale));
  return pattern;
}

/**
 * Lays the path only, unlike pakhta, which paints at once and leaves the pen's fill white.
 */
export function star8(pen: Pen, x: number, y: number, r: number): void {
  pen.beginPath();
  for (let corner = 0; corner < 16; corner++) {
    const far = corner % 2 ? r * 0.62 : r;
    const angle = (corner / 16) * TAU - Math.PI / 2;
    pen.lineTo(x + Math.cos(angle) * far, y + Math.sin(angle) * far);
  }
  pen.closePath();
}

export function pakhta(pen: Pen, x: number, y: number, s: number, colour = COBALT): void {
  pen.fillStyle = colour;
  for (let petal = 0; petal < 4; petal++) {
    const angle = Math.PI / 4 + (petal * Math.PI) / 2;
    pen.beginPath();
    pen.ellipse(x + Math.cos(angle) * s * 0.34, y + Math.sin(angle) * s * 0.34, s * 0.3, s * 0.22, angle, 0, TAU);
    pen.fill();
  }
  pen.fillStyle = '#fff';
  pen.beginPath();
  pen.arc(x, y, s * 0.16, 0, TAU);
  pen.fill();
}

interface IkatOptions {
  kind?: 'flame' | 'stripe' | 'amulet';
  /** How far the dyed edges run, as a share of the tile. */
  feather?: number;
  tileW?: number;
  tileH?: number;
  bg?: string;
}
/** How deep a colour lies at a place of the tile, 0 at its edge to 1 in its heart. */
const depths: Readonly<Record<NonNullable<IkatOptions['kind']>, (u: number, v: number) => number>> = {
  // A result below 0 means bare ground. The middle of the tile gives 1, the middle of its left
  // edge 0.05 and the top left corner -0.65.
  flame: (u, v) => 1 - Math.abs(u * 2 - 1) * (1.1 - v * 0.3) - Math.abs(v * 2 - 1) ** 1.7 * 0.55,
  // Ignores v, so the stripes run straight down and feather has no effect on them.
  stripe: (u) => u,
  amulet: (u, v) => 1 - (Math.abs(u * 2 - 1) * 0.95 + Math.abs(v * 2 - 1) * 0.95) * 0.92,
};

/** Threads are dyed before they are woven: each column of the pattern has slipped a little. */
export function ikat(
  seed: number,
  width: number,
  height: number,
  colours: readonly string[],
  { kind = 'flame', feather = 0.08, tileW = width, tileH = height, bg = colours[0]! }: IkatOptions = {},
): HTMLCanvasElement {
  const { c, pen } = canvas(width, height);
  const slip = rng(seed);
  const depth = depths[kind];
  pen.fillStyle = bg;
  pen.fillRect(0, 0, width, height);
  for (let x = 0; x < width; x++) {
    // Drawn once for each column, so a whole thread shifts together. A feather of 0.08 on a tile
    // 100 high moves it by up to 8 pixels either way.
    const slipped = (slip() - 0.5) * 2 * feather;
    const u = (x % tileW) / tileW;
    for (let y = 0; y < height; y++) {
      // The remainder of a negative number is negative in JavaScript, so 1 is added and the
      // remainder taken again: -0.03 becomes 0.97 and wraps to the other end of the tile.
      const v = ((((y % tileH) / tileH + slipped) % 1) + 1) % 1;
      const deep = depth(u, v);
      if (deep < 0) continue;
      // Colours run from the edge to the heart. Of five, a depth of 0.5 takes number 2; a depth of
      // exactly 1 would give 5, so it is held at 4.
      pen.fillStyle = colours[Math.min(colours.length - 1, Math.floor(deep * colours.length))]!;
      pen.fillRect(x, y, 1, 1);
    }
  }
  // The weft shows as a fine rib.
  pen.fillStyle = 'rgba(0,0,0,0.07)';
  for (let y = 0; y < height; y += 2) pen.fillRect(0, y, width, 1);
  return c;
}

/** An embroidered rosette: rings of petals round a heart. */
export function suzani(pen: Pen, x: number, y: number, r: number, seed: number, palette: readonly string[]): void {
  const random = rng(seed);
  const colour = () => palette[Math.floor(random() * palette.length)]!;
  pen.save();
  pen.translate(x, y);
  for (const [share, count] of [
    [1, 14],
    [0.7, 10],
    [0.42, 7],
  ] as const) {
    const fill = colour();
    for (let petal = 0; petal < count; petal++) {
      pen.save();
      // Adding share turns each ring by a different angle, so the petals do not line up. Rings go
      // from the outermost inward, and each covers the roots of the one before.
      pen.rotate((petal / count) * TAU + share);
      pen.fillStyle = fill;
      pen.beginPath();
      pen.ellipse(r * share * 0.78, 0, r * 0.22, (r * share * 2.6) / count, 0, 0, TAU);
      pen.fill();
      pen.strokeStyle = shade(fill, -0.3);
      pen.lineWidth = r * 0.03;
      pen.stroke();
      pen.restore();
    }
  }
  pen.fillStyle = colour();
  pen.beginPath();
  pen.arc(0, 0, r * 0.2, 0, TAU);
  pen.fill();
  pen.restore();
}

/** The tree outside the window, on the floor. */
export function leafShadows(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  seed: number,
  strength: number,
): void {
  const random = rng(seed);
  pen.save();
  pen.beginPath();
  pen.rect(x, y, w, h);
  pen.clip();
  // One cluster for every 900 square units: an area of 300 by 150 gets 50, and one under 450 gets
  // none.
  for (let cluster = Math.round((w * h) / 900); cluster > 0; cluster--) {
    // The power pushes f towards 0, so clusters gather near the top, and alpha below fades with f
    // to a fifth at the bottom.
    const f = random() ** 1.6;
    const atX = x + random() * w;
    const size = 6 + random() * 12;
    const alpha = strength * (1 - 0.8 * f) * (0.5 + random() * 0.5);
    const turn = random() * TAU;
    pen.fillStyle = `rgba(40,24,10,${alpha})`;
    pen.beginPath();
    for (let leaf = 0; leaf < 5; leaf++) {
      const angle = turn + (leaf / 5) * TAU;
      const [leafX, leafY] = [atX + Math.cos(angle) * size * 0.35, y + f * h + Math.sin(angle) * size * 0.35];
      // Starts each leaf at the point where its ellipse begins. Without it a straight line would
      // join the leaves and be filled as well. All five share one path, so overlaps do not darken
      // twice.
      pen.moveTo(leafX + Math.cos(angle) * size * 0.42, leafY + Math.sin(angle) * size * 0.42);
      pen.ellipse(leafX, leafY, size * 0.42, size * 0.3, angle, 0, TAU);
    }
    pen.fill();
  }
  pen.restore();
}
