/*
 * Holds the drawing helpers that the cards, places and signs share, from plain rectangles and
 * discs to words built out of slabs. The helpers set the fill, font or alignment they need and
 * leave it set on the pen, so a caller must not count on its earlier style after a call. Lettering
 * goes two ways: centered uses a font, while slabWord looks each letter up in GLYPHS and sends its
 * outlines through shape.
 */
import { type Pen, specks } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';

export const SANS = 'Arial, "Liberation Sans", sans-serif';
export const THIN = '"Segoe UI Light", "Helvetica Neue", "Liberation Sans", Arial, sans-serif';
/** Of cards with a syringe on them. */
export const CARD = '#8e2c24';

/**
 * Red, green and blue, as handed on to specks.
 */
type Shade = readonly [number, number, number];
/** Small marks, half of them light and half of them dark. */
export function speckle(
  pen: Pen,
  w: number,
  h: number,
  seed: number,
  count: number,
  bright: Shade,
  dark: Shade,
  size: number,
) {
  specks(pen, w, h, rand(seed), { count, bright, dark, size, alpha: 0.3 });
}

/**
 * Takes a gradient as well as a colour; the gradient's coordinates are those of the pen, not of
 * the rectangle.
 */
export const fill = (pen: Pen, colour: string | CanvasGradient, x: number, y: number, w: number, h: number): void => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
};
export function disc(pen: Pen, x: number, y: number, r: number, colour: string | CanvasGradient): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, r, 0, 2 * Math.PI);
  pen.fill();
}
export function shape(pen: Pen, points: readonly (readonly [number, number])[], colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  // After beginPath the first lineTo only sets the starting point, so no moveTo is needed.
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  pen.fill();
}
export function centered(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  font: string,
  colour: string,
  width?: number,
): void {
  pen.font = font;
  pen.textAlign = 'center';
  pen.textBaseline = 'alphabetic';
  pen.fillStyle = colour;
  // With a width, a longer text is squeezed to fit; without one it runs as wide as it likes.
  pen.fillText(text, x, y, width);
}

// ── A letter cutter's alphabet: just what stands above a bakery ──

type Polygon = readonly (readonly [number, number])[];
/**
 * Outlines stand in a box 100 high with y pointing down; w is the width that the next letter is
 * set off by.
 */
type Glyph = { w: number; polygons?: readonly Polygon[]; draw?(pen: Pen): void };
/**
 * An upright rectangle given by two opposite corners, listed around its edge as shape needs them.
 */
const bar = (x0: number, y0: number, x1: number, y1: number): Polygon => [
  [x0, y0],
  [x1, y0],
  [x1, y1],
  [x0, y1],
];
/**
 * Shared by two keys below, which look alike but are different characters.
 */
const E: Glyph = { w: 62, polygons: [bar(0, 0, 18, 100), bar(0, 0, 62, 18), bar(0, 41, 52, 59), bar(0, 82, 62, 100)] };
export const GLYPHS: Readonly<Record<string, Glyph>> = {
  Х: {
    w: 80,
    polygons: [
      [
        [0, 0],
        [24, 0],
        [80, 100],
        [56, 100],
      ],
      [
        [56, 0],
        [80, 0],
        [24, 100],
        [0, 100],
      ],
    ],
  },
  Л: {
    w: 78,
    polygons: [
      [
        [0, 100],
        [22, 0],
        [78, 0],
        [78, 100],
        [58, 100],
        [58, 18],
        [38, 18],
        [20, 100],
      ],
    ],
  },
  Е: E,
  E,
  Б: {
    w: 68,
    polygons: [bar(0, 0, 18, 100), bar(0, 0, 62, 18), bar(0, 42, 62, 58), bar(50, 50, 68, 92), bar(0, 82, 62, 100)],
  },
  B: {
    w: 66,
    polygons: [
      bar(0, 0, 18, 100),
      bar(0, 0, 56, 18),
      bar(0, 41, 58, 59),
      bar(0, 82, 58, 100),
      bar(44, 10, 60, 48),
      bar(48, 52, 66, 92),
    ],
  },
  R: {
    w: 70,
    polygons: [
      bar(0, 0, 18, 100),
      bar(0, 0, 56, 18),
      bar(46, 10, 63, 50),
      bar(0, 42, 56, 58),
      [
        [28, 58],
        [48, 58],
        [70, 100],
        [48, 100],
      ],
    ],
  },
  A: {
    w: 80,
    polygons: [
      [
        [0, 100],
        [28, 0],
        [48, 0],
        [20, 100],
      ],
      [
        [32, 0],
        [52, 0],
        [80, 100],
        [60, 100],
      ],
      bar(18, 60, 62, 76),
    ],
  },
  D: { w: 68, polygons: [bar(0, 0, 18, 100), bar(0, 0, 56, 18), bar(0, 82, 56, 100), bar(50, 8, 68, 92)] },
};

/** Sets a word in slabs and answers how far it reaches. */
export function slabWord(
  pen: Pen,
  word: string,
  x: number,
  y: number,
  h: number,
  gap: number,
  colour: string,
  stretch = 1,
): number {
  // Glyph units to pixels: at h = 56 a stem of 18 units is 10.08 px wide. Only the horizontal
  // scale takes the stretch.
  const k = h / 100;
  const kx = k * stretch;
  let cx = x;
  for (const letter of word) {
    const glyph = GLYPHS[letter];
    // A letter without a glyph, a space included, is left out and takes up no room.
    if (!glyph) continue;
    for (const polygon of glyph.polygons ?? [])
      shape(
        pen,
        polygon.map(([px, py]) => [cx + px * kx, y + py * k] as const),
        colour,
      );
    // Polygons are scaled point by point above; a draw function gets a moved and scaled pen
    // instead, and restore undoes that before the next letter.
    if (glyph.draw) {
      pen.save();
      pen.translate(cx, y);
      pen.scale(kx, k);
      glyph.draw(pen);
      pen.restore();
    }
    cx += (glyph.w + gap) * kx;
  }
  // The reach includes the gap after the last letter. BREAD at h = 100 and gap 16 gives 346 + 5 ×
  // 16 = 426.
  return cx - x;
}
