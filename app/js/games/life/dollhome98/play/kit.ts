/*
 * Pixel lettering, plates, bubbles and progress bars are drawn here on a 2D canvas. Text goes
 * through one table of faces, so measuring, wrapping, shortening and printing agree on widths, the
 * extra pixel of bold letters included. Plates and bubbles are computed pixel by pixel by a
 * painter function, kept as small canvases in a shared map and copied from there on later calls.
 * Their colours come from a table of named looks, blended from top to bottom and then dithered.
 * Bars are plain filled rectangles and use neither map nor looks.
 */
import { wrapText } from '#lib/canvas.ts';
import { Lettering } from '#lib/lettering.ts';
import { fonts } from '#lib/pixel-font.ts';

export type Pen = CanvasRenderingContext2D;
type Rgb = readonly [red: number, green: number, blue: number];
/** A pixel's colour, with how much it covers; nothing where one sees through. */
type Pixel = readonly [red: number, green: number, blue: number, cover?: number] | null;

export const INK = '#102a66';
export const LIGHT = '#f2f6ff';
export const SOFT = '#7c88a8';
export const MOOD = '#58b848';

// Letters.

const small = new Lettering(fonts.small);
const tiny = new Lettering(fonts.tiny);
const big = new Lettering(fonts.big);
/**
 * `bold` and `title` use the same letters as `small`; their weight comes from `measure` and
 * `write`, which both ask `isBold`.
 */
const faces = { small, tiny, big, bold: small, title: small } as const;
type Face = keyof typeof faces;

const isBold = (face: Face): boolean => face === 'bold' || face === 'title';
/** Bold letters are a pixel wider, and stand a pixel farther apart. */
export const measure = (text: string, face: Face = 'small'): number =>
  faces[face].font.measure(text) + (isBold(face) ? text.length : 0);
export const wrap = (text: string, width: number, face: Face = 'small'): string[] =>
  wrapText(text, width, (part) => measure(part, face));

/** `y` is the first row of a capital. Bold letters are printed twice. */
export function write(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  ink = INK,
  {
    face = 'small',
    align = 'left',
    shadow,
  }: { face?: Face; align?: 'left' | 'center' | 'right'; shadow?: string } = {},
): void {
  const letters = faces[face];
  if (!isBold(face)) {
    // The face's own `draw` does the aligning here, so `x` goes in unchanged. An unset or empty
    // shadow is left out of the options altogether.
    letters.draw(pen, text, x, y, ink, { align, ...(shadow && { shadow }) });
    return;
  }
  // Bold text is spelled letter by letter from its left edge, so the alignment has to be worked
  // out here. Centred on x 100 with a width of 31, it starts at 84.5, rounded to 85, because pixel
  // letters must begin on a whole pixel.
  const width = measure(text, face);
  const left = Math.round(align === 'left' ? x : align === 'center' ? x - width / 2 : x - width);
  // The shadow goes first, one pixel right and down, so that the ink covers it where they overlap.
  if (shadow) spell(pen, letters, text, left + 1, y + 1, shadow);
  spell(pen, letters, text, left, y, ink);
}
/**
 * Prints each letter at `left + 1` and again at `left`, which thickens its strokes by a pixel. The
 * next letter starts from what the second, unshifted `draw` returns, plus one; that is the extra
 * pixel per letter that `measure` counts.
 */
function spell(pen: Pen, letters: Lettering, text: string, x: number, y: number, ink: string): void {
  let left = x;
  for (const letter of text) {
    letters.draw(pen, letter, left + 1, y, ink);
    left = letters.draw(pen, letter, left, y, ink) + 1;
  }
}
/** The text as far as it fits. */
export function fit(text: string, width: number, face: Face = 'small'): string {
  if (measure(text, face) <= width) return text;
  // The whole text is already known to be too wide, so at least one character goes. The ellipsis
  // is measured together with what is left. The loop stops at one character, so in a very narrow
  // space the result may still exceed `width`.
  let end = text.length - 1;
  while (end > 1 && measure(`${text.slice(0, end)}…`, face) > width) end--;
  return `${text.slice(0, end)}…`;
}

// Shapes that are painted pixel by pixel, once.

const pictures = new Map<string, HTMLCanvasElement>();

/**
 * Returns the picture stored under `key`, or paints and stores it. On a hit the size and the
 * painter are ignored, so the key must name everything that changes the look; otherwise two
 * different shapes would share one picture.
 */
function shapeOf(
  key: string,
  width: number,
  height: number,
  painter: (x: number, y: number) => Pixel,
): HTMLCanvasElement {
  let picture = pictures.get(key);
  if (picture) return picture;
  picture = Object.assign(document.createElement('canvas'), { width, height });
  const pen = picture.getContext('2d')!;
  // New image data is fully transparent, so pixels for which the painter returns null need no
  // writing.
  const image = pen.createImageData(width, height);
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) {
      const pixel = painter(x, y);
      // Four bytes per pixel, row by row: x 2, y 1 in a picture 10 wide starts at byte 48. A
      // missing cover means opaque; 0.95 becomes 242.25, which the clamped array stores as 242.
      if (pixel) image.data.set([pixel[0], pixel[1], pixel[2], (pixel[3] ?? 1) * 255], 4 * (x + y * width));
    }
  pen.putImageData(image, 0, 0);
  pictures.set(key, picture);
  return picture;
}

/**
 * Needs `#` and six hex digits: '#102a66' gives 16, 42, 102. The short three-digit form would land
 * in the wrong channels.
 */
const rgb = (colour: string): Rgb => {
  const bits = Number.parseInt(colour.slice(1), 16);
  return [bits >> 16, (bits >> 8) & 255, bits & 255];
};
/**
 * Share 0 gives `a` and share 1 gives `b`. Nothing is clamped here, so callers keep the share
 * within that range.
 */
const mix = (a: Rgb, b: Rgb, share: number): Rgb => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
  a[2] + (b[2] - a[2]) * share,
];
/**
 * A 4 by 4 ordered-dither matrix, row by row, holding each value from 0 to 15 once.
 */
const order = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5];
/** Steps of eight, broken up by a pattern, as on a screen of few colours. */
const dither = (colour: Rgb, x: number, y: number): Rgb => {
  // The position within the repeating 4 by 4 tile picks an addition from 0 to 7.5. A channel of
  // 100 then becomes 96 on half of the pixels and 104 on the other half, which reads as 100 from
  // afar.
  const by = order[(x & 3) + 4 * (y & 3)]! / 2;
  // Rounding up can reach 256, as with 250 plus 6, hence the limit of 255.
  const step = (part: number) => Math.max(0, Math.min(255, Math.floor((part + by) / 8) * 8));
  return [step(colour[0]), step(colour[1]), step(colour[2])];
};

interface BubbleLook {
  rim: string;
  ring: string;
  top: string;
  bottom: string;
  /**
   * Share of white at the brightest point; 0 leaves the surface matt.
   */
  gloss: number;
}

/**
 * Returns a painter for a disc filling a square of `size`. With size 24 the radius is 12:
 * distances above 11 are rim, above 9.9 ring, and the rest is the shaded inside. It returns no
 * cover, so bubbles are opaque even in looks that carry one.
 */
function bubblePaint(size: number, { rim, ring, top, bottom, gloss }: BubbleLook): (x: number, y: number) => Pixel {
  const r = size / 2;
  const [edge, band, high, low] = [rgb(rim), rgb(ring), rgb(top), rgb(bottom)];
  return (x, y) => {
    // Half a pixel is added to measure from pixel centres, which keeps the disc symmetrical for
    // odd and even sizes.
    const [px, py] = [x + 0.5 - r, y + 0.5 - r];
    const d = Math.hypot(px, py);
    if (d > r) return null;
    if (d > r - 1) return edge;
    if (d > r - 2.1) return band;
    let colour = mix(high, low, Math.max(0, Math.min(1, (py + r) / (2 * r))));
    // The highlight is an ellipse centred above the middle; `e` is 0 at its centre and 1 at its
    // border. White falls from `gloss` to 0.4 of it, so a gloss of 0.5 ends at 0.2 and the
    // highlight keeps a visible edge.
    const e = Math.hypot(px / (0.66 * r), (py + 0.46 * r) / (0.4 * r));
    if (e < 1) colour = mix(colour, [255, 255, 255], gloss * (1 - 0.6 * e));
    return dither(colour, x, y);
  };
}

/** Looks by their state, and glass by its name. */
const looks: Readonly<Record<string, BubbleLook & { cover?: number }>> = {
  normal: { rim: '#14306e', ring: '#8fb4ee', top: '#6d97dc', bottom: '#2f58a8', gloss: 0.5 },
  hover: { rim: '#14306e', ring: '#c8dcff', top: '#93b8f4', bottom: '#4a78cc', gloss: 0.65 },
  down: { rim: '#0c1f4c', ring: '#3a5a9a', top: '#28488a', bottom: '#4468b4', gloss: 0.15 },
  on: { rim: '#5a3a08', ring: '#ffe9a0', top: '#ffc94a', bottom: '#d8861a', gloss: 0.55 },
  /** On for a wish: gold around, and dark enough for golden icons. */
  wish: { rim: '#5a3a08', ring: '#ffd84a', top: '#4f78c4', bottom: '#1b3a7c', gloss: 0.45 },
  off: { rim: '#4a5470', ring: '#a8b2c8', top: '#9aa5be', bottom: '#7b86a2', gloss: 0.25 },
  good: { rim: '#1a4a1a', ring: '#b8ecA8', top: '#7cd06a', bottom: '#3a9038', gloss: 0.5 },
  red: { rim: '#5a1410', ring: '#ffb8a8', top: '#ee6a54', bottom: '#b02a22', gloss: 0.45 },
  deep: { rim: '#0c2252', ring: '#6d90d0', top: '#3a62ae', bottom: '#1b3a7c', gloss: 0.16, cover: 0.95 },
  pale: { rim: '#4a68a4', ring: '#ffffff', top: '#eef4ff', bottom: '#bed2f2', gloss: 0.5 },
  slate: { rim: '#14284e', ring: '#7f96c2', top: '#4b6493', bottom: '#30456f', gloss: 0.14, cover: 0.97 },
  white: { rim: '#4a68a4', ring: '#ffffff', top: '#ffffff', bottom: '#dfe9fa', gloss: 0.4 },
  night: { rim: '#060d20', ring: '#3a4c74', top: '#1c2a4a', bottom: '#101a34', gloss: 0.08, cover: 0.92 },
  well: { rim: '#7d97c4', ring: '#a9bfe2', top: '#b3c7e8', bottom: '#dde8fa', gloss: 0 },
  wellDark: { rim: '#0c1c40', ring: '#1b3058', top: '#1a2c52', bottom: '#2c4474', gloss: 0 },
};

/** A plate with round corners and light on its upper half. */
export function plate(pen: Pen, x: number, y: number, w: number, h: number, name = 'normal', radius = 6): void {
  // `name` must be a key of `looks`; an unknown one throws on the next line.
  const look = looks[name]!;
  const [edge, band, high, low] = [rgb(look.rim), rgb(look.ring), rgb(look.top), rgb(look.bottom)];
  // Half the shorter side is the largest radius that fits; a bigger one turns the ends into half
  // circles.
  const r = Math.min(radius, w / 2, h / 2);
  // The position is not in the key, since the picture is painted from its own origin and one copy
  // serves everywhere.
  const picture = shapeOf(`plate${name}${w}x${h}r${radius}`, w, h, (px, py) => {
    // Both distances are positive only inside a corner square, where `inset` is measured from the
    // arc instead of the nearest side. On a 45 by 28 plate with radius 7, pixel (0, 0) gives 6.5
    // twice and an inset of about -2.2, so it stays clear; pixel (2, 2) gives about 0.6 and
    // becomes rim.
    const [dx, dy] = [Math.max(r - px - 0.5, px + 0.5 - (w - r), 0), Math.max(r - py - 0.5, py + 0.5 - (h - r), 0)];
    const inset = dx > 0 && dy > 0 ? r - Math.hypot(dx, dy) : Math.min(px + 0.5, py + 0.5, w - px - 0.5, h - py - 0.5);
    const { cover = 1 } = look;
    if (inset < 0) return null;
    if (inset < 1) return [...edge, cover];
    if (inset < 2) return [...band, cover];
    let colour = mix(high, low, py / h);
    // The shine fades to nothing at 42% of the height but never lower than 14 pixels: a plate 28
    // high has 11.76, one 138 high has 14.
    const shine = Math.min(14, h * 0.42);
    if (py < shine && look.gloss > 0) colour = mix(colour, [255, 255, 255], look.gloss * 0.7 * (1 - py / shine));
    return [...dither(colour, px, py), cover];
  });
  pen.drawImage(picture, x, y);
}
/**
 * The same function under a second name, default look and cache keys included.
 */
export const glass = plate;

/**
 * The position is rounded so that the picture is copied pixel for pixel, without smoothing between
 * pixels.
 */
export const bubble = (pen: Pen, x: number, y: number, size: number, name = 'normal'): void => {
  pen.drawImage(
    shapeOf(`bubble${name}${size}`, size, size, bubblePaint(size, looks[name]!)),
    Math.round(x),
    Math.round(y),
  );
};

export function bar(pen: Pen, x: number, y: number, w: number, h: number, share: number, colour = MOOD): void {
  pen.fillStyle = '#0c1c40';
  pen.fillRect(x, y, w, h);
  pen.fillStyle = '#27406e';
  pen.fillRect(x + 1, y + 1, w - 2, h - 2);
  // The share is limited to 0 through 1, so the filling stays inside the one-pixel frame. With `w`
  // 102, a share of 0.5 fills 50 pixels and 1.3 fills 100.
  const filled = Math.round((w - 2) * Math.max(0, Math.min(1, share)));
  pen.fillStyle = colour;
  pen.fillRect(x + 1, y + 1, filled, h - 2);
  // A bar under five pixels high has at most two rows inside, so the light row on top is left out.
  if (h < 5) return;
  pen.fillStyle = 'rgba(255,255,255,0.35)';
  pen.fillRect(x + 1, y + 1, filled, 1);
}
