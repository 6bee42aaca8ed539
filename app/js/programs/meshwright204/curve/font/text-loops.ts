/*
 * Sets a text in the built-in stroke font and returns its outlines as loops. `glyphOf` makes each
 * character once, for a font size of 1; `layText` uses the advances to place characters line by
 * line, and `textGlyphs` scales, slants and moves the loops there, bending them along a carrying
 * curve if there is one.
 */
import type { Vec3 } from '../../math.ts';
import type { Curve } from '../curve-data.ts';
import type { Point2 } from '../polygon.ts';
import { pathPoint } from '../sweep.ts';
import { strokes } from './glyph-strokes.ts';
import { outlines } from './pen.ts';

export interface Glyph {
  /** Its outlines for a font size of 1, from the pen's place on the baseline. */
  loops: Point2[][];
  advance: number;
}

/**
 * Room beside a glyph, in hundredths of the font size. The first character of a stroke text picks
 * the left gap, the second the right one.
 */
const GAP: Record<string, number> = { '|': 8, '(': 5, '/': 2.5 };
/**
 * Glyphs are shared by all texts, so their loops must be copied and not changed in place.
 */
const known = new Map<string, Glyph>();

/** A character of the built-in vector font; curves are cut into `steps` pieces for each quarter round. */
export function glyphOf(char: string, steps: number): Glyph {
  const name = `${char}${steps}`;
  let glyph = known.get(name);
  if (glyph) return glyph;
  // Blanks have to leave here: without points, the smallest and largest x below would be infinite.
  if (/\s/.test(char)) glyph = { loops: [], advance: char === '\t' ? 1.2 : 0.3 };
  else {
    const text = strokes[char] ?? strokes['?']!;
    const loops = outlines(text.slice(3), steps);
    const xs = loops.flat().map(([x]) => x);
    const [left, right] = [Math.min(...xs), Math.max(...xs)];
    // With ink from 10 to 60 and '|' on both sides, `start` is -2: the ink then runs from 8 to 58
    // and the advance is 0.66.
    const start = GAP[text.charAt(0)]! - left;
    const place = ([x, y]: Point2): Point2 => [(x + start) / 100, y / 100];
    glyph = { loops: loops.map((loop) => loop.map(place)), advance: (right + start + GAP[text.charAt(1)]!) / 100 };
  }
  known.set(name, glyph);
  return glyph;
}

/** Where each character of a text stands. A line break stands at the end of its line. */
export interface Placed {
  char: string;
  x: number;
  y: number;
}

const LINE = 1;

export function layText(text: Curve): Placed[] {
  const { str, fsize, linedist, spacing, spacemode, xof, yof } = text;
  const lines = str.split('\n').map((line) => {
    const advances = [...line].map((char) => glyphOf(char, text.resolu).advance * fsize * spacing);
    return { line, advances, width: advances.reduce((sum, advance) => sum + advance, 0) };
  });
  const widest = Math.max(...lines.map(({ width }) => width));
  return lines.flatMap(({ line, advances, width }, row) => {
    const gaps = line.split(' ').length - 1;
    const isLast = row === lines.length - 1;
    // Only the spaces stretch. If the widest line is 10, a line of 8 with 4 spaces gets 0.5 more
    // at each; the last line and lines without spaces stay as they are.
    const stretch = spacemode === 'flush' && gaps > 0 && !isLast ? (widest - width) / gaps : 0;
    let x = xof - (spacemode === 'middle' ? width / 2 : 0);
    const y = yof - row * linedist * LINE * fsize;
    const placed = [...line].map((char, at): Placed => {
      const here = { char, x, y };
      x += advances[at]! + (char === ' ' ? stretch : 0);
      return here;
    });
    // By now `x` has passed the last character, so the break stands at the end of its line.
    return isLast ? placed : [...placed, { char: '\n', x, y }];
  });
}

/** Bends a point of a line of text around the curve that carries it. */
function carrier({ textoncurve }: Curve): ((x: number, y: number, middle: number) => Point2) | null {
  const curve = textoncurve?.data as unknown as Curve | undefined;
  if (!curve?.nurbs?.length) return null;
  // The length is measured in x and y only, as the sum of 64 chords.
  const ends = Array.from({ length: 65 }, (_, at) => pathPoint(curve, at / 64)?.co ?? ([0, 0, 0] as Vec3));
  const long = ends
    .slice(1)
    .reduce((sum, end, at) => sum + Math.hypot(end[0] - ends[at]![0], end[1] - ends[at]![1]), 0);
  return (x, y, middle) => {
    const place = pathPoint(curve, middle / (long || 1));
    if (!place) return [x, y];
    const [dx, dy] = place.dir;
    // All points of a glyph use the place and direction at its middle, so the letter is turned as
    // a whole and not bent.
    return [place.co[0] + (x - middle) * dx - y * dy, place.co[1] + (x - middle) * dy + y * dx];
  };
}

/** The outlines of a text, glyph by glyph. */
export function textGlyphs(text: Curve): Point2[][][] {
  const { fsize, shear, resolu } = text;
  const carry = carrier(text);
  return layText(text).flatMap(({ char, x, y }) => {
    const { loops, advance } = glyphOf(char, resolu);
    if (loops.length === 0 || char === '\n') return [];
    const middle = x + (advance * fsize) / 2;
    const place = ([px, py]: Point2): Point2 => {
      // The slant grows with the height above the baseline and comes before the turn along the
      // curve.
      const at: Point2 = [x + (px + py * shear) * fsize, y + py * fsize];
      return carry ? carry(...at, middle) : at;
    };
    return [loops.map((loop) => loop.map(place))];
  });
}

export const textLoops = (text: Curve): Point2[][] => textGlyphs(text).flat();
