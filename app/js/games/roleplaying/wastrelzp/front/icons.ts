/*
 * Paints small pictures of items in two tones and hands them out as canvas elements. iconOf looks
 * in a cache by item id; on a miss it picks the tones by the item's category, wraps the canvas in
 * an IconPainter and lets paint choose the drawing. paint prefers an entry of ICONS, then a
 * borrowed entry, then a general form chosen from the item's properties. The painters build on a
 * few shared forms (bottle, can, book, garment, long gun) and on the marks in GLYPH. Later shapes
 * cover earlier ones, so the order of calls inside a painter is part of the picture.
 */
import { item } from '../tables/items.ts';

/**
 * The letter says how the numbers after it are read. 'r' takes x, y, width, height and a corner
 * radius; 'p' takes corner points in pairs; 'q' takes a start point and then groups of four, a
 * control point and an end point; 'e' takes a centre and two radii, where a missing second radius
 * makes a circle.
 */
type Shape =
  | readonly ['r', number, number, number, number, number?]
  | readonly ['p', ...number[]]
  | readonly ['q', number, number, ...number[]]
  | readonly ['e', number, number, number, number?];

/**
 * Side of the canvas in pixels. The painters write their coordinates as plain numbers for a grid
 * of this size, and nothing scales them, so changing it alone would crop the pictures or leave a
 * margin.
 */
const size = 64;

/** Takes drawing orders on a grid of 64 by 64, in one tone, a second one and lines. */
class IconPainter {
  private readonly g: CanvasRenderingContext2D;
  private readonly tones: readonly [string, string];
  constructor(g: CanvasRenderingContext2D, tones: readonly [string, string]) {
    this.g = g;
    this.tones = tones;
  }
  /**
   * Replaces the current path of the canvas with one closed shape and leaves the painting to the
   * caller. The numbers are not checked: 'p' needs an even count, and 'q' needs two plus a
   * multiple of four, or undefined reaches the canvas calls.
   */
  private path([kind, ...n]: Shape): void {
    const { g } = this;
    const at = n as number[];
    // Without this the former shape would still be in the path and be filled again with the next
    // one. It also lets the 'p' branch begin with lineTo, since the first lineTo of an empty path
    // just sets the starting point.
    g.beginPath();
    if (kind === 'r') g.roundRect(at[0]!, at[1]!, at[2]!, at[3]!, at[4] ?? 0);
    else if (kind === 'e') g.ellipse(at[0]!, at[1]!, at[2]!, at[3] ?? at[2]!, 0, 0, 7);
    else if (kind === 'p') for (let i = 0; i < at.length; i += 2) g.lineTo(at[i]!, at[i + 1]!);
    else {
      g.moveTo(at[0]!, at[1]!);
      // Steps by four because a curve uses a control point and an end point, and starts where the
      // last one ended. Eighteen numbers, for example, give a start and four curves.
      for (let i = 2; i < at.length; i += 4) g.quadraticCurveTo(at[i]!, at[i + 1]!, at[i + 2]!, at[i + 3]!);
    }
    g.closePath();
  }
  /**
   * Fills shape by shape instead of gathering them in one path. Overlapping parts therefore simply
   * cover one another, whichever way round their points run, whereas in a common path opposite
   * directions could cancel out and leave a gap.
   */
  private fill(tone: string, shapes: readonly Shape[]): void {
    this.g.fillStyle = tone;
    for (const shape of shapes) {
      this.path(shape);
      this.g.fill();
    }
  }
  /**
   * Body shapes, in the first tone. Several shapes in one call are painted from left to right.
   */
  F(...shapes: Shape[]): void {
    this.fill(this.tones[0], shapes);
  }
  /**
   * Details in the second tone. This lays colour over what is there and doesn't cut it away, so an
   * opening made with it has to come after the body it lies in.
   */
  X(...shapes: Shape[]): void {
    this.fill(this.tones[1], shapes);
  }
  /**
   * Draws a line through points given in pairs. It stays open unless isClosed is set, which adds
   * the last edge back to the start and joins the corner there. Width is in grid units, like the
   * coordinates.
   */
  private stroke(tone: string, points: readonly number[], width: number, isClosed = false): void {
    const { g } = this;
    g.strokeStyle = tone;
    g.lineWidth = width;
    g.beginPath();
    for (let i = 0; i < points.length; i += 2) g.lineTo(points[i]!, points[i + 1]!);
    if (isClosed) g.closePath();
    g.stroke();
  }
  K(points: readonly number[], width: number, isClosed = false): void {
    this.stroke(this.tones[1], points, width, isClosed);
  }
  KE(x: number, y: number, rx: number, ry: number, width: number): void {
    const { g } = this;
    g.strokeStyle = this.tones[1];
    g.lineWidth = width;
    g.beginPath();
    // The end angle of 7 radians is a little more than a full turn (about 6.283), which the canvas
    // treats as the whole ellipse, so no gap is left.
    g.ellipse(x, y, rx, ry, 0, 0, 7);
    g.stroke();
  }
  /**
   * A pale gleam, partly transparent, so what lies below shows through. It belongs after the
   * shapes it lights up, because a later fill would cover it.
   */
  H(points: readonly number[], width: number): void {
    this.stroke('rgba(255,240,210,0.75)', points, width);
  }
}
type P = IconPainter;

/**
 * Marks that can be set anywhere: x and y are the middle, s is the reach from there, and isSecond
 * picks the tone. The method is taken off the painter before it is called, so call(p, …) has to
 * give it back its object; a bare call would lose `this`.
 */
export const GLYPH: Readonly<Record<string, (p: P, x: number, y: number, s: number, isSecond: boolean) => void>> = {
  // Two crossed bars a third as thick as they are long. With s = 9 they measure 6 by 18 and 18 by
  // 6 around the same middle.
  cross: (p, x, y, s, isSecond) =>
    (isSecond ? p.X : p.F).call(
      p,
      ['r', x - s / 3, y - s, (2 * s) / 3, 2 * s],
      ['r', x - s, y - s / 3, 2 * s, (2 * s) / 3],
    ),
  // A disc of 0.7 s with two thin bars through it. The bars reach out to s, so their ends stand
  // 0.3 s beyond the disc as four teeth.
  gear: (p, x, y, s, isSecond) =>
    (isSecond ? p.X : p.F).call(
      p,
      ['e', x, y, s * 0.7],
      ['r', x - s * 0.16, y - s, s * 0.32, 2 * s],
      ['r', x - s, y - s * 0.16, 2 * s, s * 0.32],
    ),
  // The control point lies 2 s above y, but a quadratic curve climbs just halfway to it, so the
  // tip ends at y - s. With the block below, the mark runs from y - s to y + s.
  bullet: (p, x, y, s, isSecond) =>
    (isSecond ? p.X : p.F).call(
      p,
      ['q', x - s * 0.4, y, x, y - s * 2, x + s * 0.4, y],
      ['r', x - s * 0.4, y, s * 0.8, s],
    ),
  coin: (p, x, y, s, isSecond) => (isSecond ? p.X : p.F).call(p, ['e', x, y, s * 0.8]),
  leaf: (p, x, y, s, isSecond) =>
    (isSecond ? p.X : p.F).call(p, ['q', x, y - s, x + s, y, x, y + s, x - s, y, x, y - s]),
  // Three upright slots set 0.6 s apart. Their width of 2.4 is fixed and doesn't grow with s, so a
  // very small s would make them run together. The `as const` keeps the tuples typed as shapes
  // when they are spread.
  hole: (p, x, y, s, isSecond) =>
    (isSecond ? p.X : p.F).call(p, ...[-1, 0, 1].map((n) => ['r', x + n * s * 0.6 - 1, y - s, 2.4, s * 0.7] as const)),
};

/**
 * Sets count cartridges side by side, w wide with a gap of 4, standing on y = 56 and h high. The
 * caller centres the row through from: four of width 8 take 32 + 12 = 44, so starting at 10 they
 * end at 54, with 10 left on both sides.
 */
function cartridges(p: P, count: number, w: number, h: number, hasNeck: boolean, from: number): void {
  const top = 56 - h;
  for (let n = 0; n < count; n++) {
    const x = from + n * (w + 4);
    // The case takes the lower 66 hundredths of the height. For h = 38 the top is 18 and the case
    // runs from 30.92 down to 56.
    p.F(['r', x, top + 0.34 * h, w, 0.66 * h, 1]);
    if (hasNeck)
      p.F(['p', x, top + 0.36 * h, x + 0.22 * w, top + 0.22 * h, x + 0.78 * w, top + 0.22 * h, x + w, top + 0.36 * h]);
    // Left edge, right edge and base line of the bullet. With a neck it is 0.56 w wide and sits on
    // the shoulder; without one it has the full width. Both base lines lie slightly inside the
    // metal below, so no seam of background shows.
    const [a, b, y] = hasNeck ? [x + 0.22 * w, x + 0.78 * w, top + 0.24 * h] : [x, x + w, top + 0.36 * h];
    // The control point is above top, yet the tip stays below it, since the curve goes halfway.
    // With a neck it reaches top + 0.09 h, without one top + 0.15 h.
    p.F(['q', a, y, x + 0.5 * w, top - 0.06 * h, b, y]);
    p.K([a, y, b, y], 1.2);
    p.K([x + 1, 52, x + w - 1, 52], 1.1);
    p.H([x + 1.6, top + 0.42 * h, x + 1.6, 54], 1);
  }
}
/**
 * A bottle centred on x = 32 with its foot at y = 58. top is where the body begins, not the
 * highest point: neck and cap rise 16 above it, so top must be at least 16 to stay on the grid.
 * The default of 22 puts the cap at 6.
 */
function bottle(p: P, { w = 16, top = 22, neck = 6, label = true, labelH = 14 } = {}): void {
  const x = 32 - w / 2;
  p.F(
    ['r', x, top, w, 58 - top, 4],
    ['r', 32 - neck / 2, top - 14, neck, 16, 1.5],
    ['r', 32 - neck / 2 - 1, top - 16, neck + 2, 4, 1],
  );
  if (label) p.X(['r', x + 2, top + 10, w - 4, labelH, 1]);
  p.H([x + 2.5, top + 3, x + 2.5, 54], 1.4);
}
/**
 * A tin centred on x = 32. The body ends at 54, and the lower ellipse adds 4.5 for the rounded
 * foot. A label is 8 narrower and 17 lower than the body, so a tin that carries one needs w above
 * 8 and h above 17.
 */
function can(p: P, { w = 34, h = 30, label = false } = {}): void {
  const [x, y] = [32 - w / 2, 54 - h];
  p.F(['r', x, y, w, h, 2], ['e', 32, y, w / 2, 4.5], ['e', 32, y + h, w / 2, 4.5]);
  p.KE(32, y, w / 2 - 1.5, 3.2, 1.2);
  p.K([x, y + 6, x + w, y + 6], 1);
  p.K([x, y + h - 5, x + w, y + h - 5], 1);
  if (label) p.X(['r', x + 4, y + 9, w - 8, h - 17, 1]);
}
/**
 * Draws either a slanted thin sheet or an upright thick volume, with a mark from GLYPH in the
 * second tone. A glyph name that isn't in the table leaves the cover without a mark and raises no
 * error.
 */
function book(p: P, glyph: string, isThin = false): void {
  if (isThin) {
    p.F(['p', 14, 10, 48, 8, 52, 56, 18, 58]);
    p.X(['p', 18, 14, 46, 12.5, 47, 20, 19, 21.5]);
    p.K([20, 50, 48, 48.5], 1.2);
    GLYPH[glyph]?.(p, 33, 36, 9, true);
    return;
  }
  p.F(['r', 12, 8, 40, 50, 2], ['r', 14, 54, 38, 6, 1]);
  p.K([18, 8, 18, 58], 1.8);
  p.K([20, 56, 50, 56], 1);
  p.X(['r', 24, 14, 24, 8]);
  GLYPH[glyph]?.(p, 36, 38, 10, true);
}
/**
 * The common cut of clothes. hem is the y of the lower edge, sleeveEnd that of the cuffs, and the
 * right sleeve mirrors the left about x = 32 (20 becomes 44, 8 becomes 56). Painters that add
 * belts or buttons call this first, since it would cover them otherwise.
 */
function garment(p: P, { hem = 56, sleeve = true, sleeveEnd = 46, collar = false } = {}): void {
  p.F(['p', 20, 12, 27, 9, 37, 9, 44, 12, 46, hem, 18, hem]);
  if (sleeve)
    p.F(
      ['p', 20, 12, 8, 20, 6, sleeveEnd, 13, sleeveEnd + 1, 19, 26],
      ['p', 44, 12, 56, 20, 58, sleeveEnd, 51, sleeveEnd + 1, 45, 26],
    );
  p.X(['p', 27, 9, 32, 17, 37, 9]);
  if (collar) p.K([25, 10, 32, 19, 39, 10], 1.6);
}
const hat = (p: P, wide: number, high: number, brim: boolean): void => {
  // Two curves meet at the crown, where the line passes exactly through 44 - 1.6 high. With high =
  // 18 that is y = 15.2, so high is less than the true height.
  p.F(['q', 32 - wide, 44, 32 - wide, 44 - high * 1.6, 32, 44 - high * 1.6, 32 + wide, 44 - high * 1.6, 32 + wide, 44]);
  if (brim) p.F(['e', 32, 45, wide + 8, 4]);
  p.K([32 - wide, 41, 32 + wide, 41], 2);
};
/** A long gun, muzzle to the right: how long the barrel is, what stands on it, what hangs below. */
const longGun = (p: P, { end = 60, scope = false, mag = 0, twin = false } = {}): void => {
  // Stock, receiver and barrel. The barrel begins at x = 38 and takes end - 38 as its width, so
  // end must be greater than 38; 52 gives a barrel of 14 and 62 one of 24.
  p.F(
    ['p', 2, 30, 18, 26, 26, 26, 26, 33, 16, 36, 4, 42],
    ['r', 24, 25, 16, 8, 1],
    ['r', 38, 26, end - 38, 3.4],
    ['r', 38, 29, 12, 4, 1],
  );
  // The second barrel lies above the first, across the height where the scope's foot would stand.
  // No caller here asks for both.
  if (twin) p.F(['r', 38, 22, end - 38, 3.4]);
  if (scope) p.F(['r', 24, 17, 20, 4.4, 2], ['r', 30, 21, 3, 4]);
  // mag is the length downwards, and a quarter of it is the forward slant. For 18 the lower edge
  // lies near y = 51 and is moved 4.5 to the right. Zero means no magazine.
  if (mag) p.F(['p', 29, 33, 36, 33, 38 + mag / 4, 33 + mag, 31 + mag / 4, 34 + mag]);
  p.KE(24, 36, 3.4, 3, 1.6);
  p.K([26, 29, 38, 29], 1);
  p.H([39, 26.6, end - 1, 26.6], 0.9);
};
/**
 * Paints the head first and the haft over it in the second tone. The gleam runs along the first
 * two points, so a list of points has to begin with the edge that should shine.
 */
const blade = (p: P, points: readonly number[], haft: readonly number[]): void => {
  p.F(['p', ...points]);
  p.X(['p', ...haft]);
  p.H(points.slice(0, 4), 1);
};

/**
 * Painters by item id. paint also reaches some of them under other ids through its table of loans,
 * so changing or renaming an entry can alter the picture of more than one item.
 */
export const ICONS: Readonly<Record<string, (p: P) => void>> = {
  pm(p) {
    p.F(['r', 10, 18, 42, 11, 1], ['p', 12, 28, 26, 28, 22, 50, 8, 48], ['r', 47, 15, 3, 4]);
    p.X(['e', 30, 33, 4, 3.6]);
    p.K([11, 25, 51, 25], 1);
    for (let n = 0; n < 4; n++) p.K([14 + n * 2.4, 19, 14 + n * 2.4, 24], 0.9);
    for (let n = 0; n < 3; n++) p.K([12, 36 + n * 4, 22, 37 + n * 4], 0.9);
    p.H([12, 19, 50, 19], 1);
  },
  revolver(p) {
    p.F(
      ['r', 26, 21, 32, 6, 1],
      ['r', 18, 19, 12, 12, 2],
      ['q', 10, 22, 20, 20, 20, 30, 14, 40, 18, 52, 10, 54, 8, 50, 12, 34, 10, 22],
      ['r', 54, 17, 2.4, 5],
    );
    p.K([21, 20, 21, 30], 1.2);
    p.K([26, 20, 26, 30], 1.2);
    p.KE(22, 37, 4, 3.4, 1.6);
    p.K([11, 40, 17, 39], 1);
    p.K([10, 46, 17, 45], 1);
    p.H([30, 22, 57, 22], 1);
  },
  limonka(p) {
    p.F(['e', 30, 38, 15, 18], ['r', 25, 14, 11, 7, 1], ['p', 36, 15, 42, 18, 47, 40, 44, 41]);
    // Two level and three upright lines cross over the body and divide it into fields.
    for (const y of [32, 43]) p.K([16, y, 44, y], 1.2);
    for (const x of [22, 30, 38]) p.K([x, 24, x, 54], 1.2);
    p.KE(21, 15, 5, 5, 1.6);
    p.H([19, 30, 18, 40], 1.6);
  },
  rgd(p) {
    p.F(['q', 20, 40, 18, 22, 32, 22, 46, 22, 44, 40, 44, 58, 32, 58, 20, 58, 20, 40], ['r', 27, 14, 10, 9, 1]);
    p.K([20, 40, 44, 40], 1.2);
    p.KE(23, 15, 4.6, 4.6, 1.5);
  },
  mina(p) {
    p.F(['e', 32, 44, 24, 9], ['r', 8, 36, 48, 9], ['e', 32, 36, 24, 8]);
    p.X(['e', 32, 34, 9, 3.6]);
  },
  kokteil(p) {
    bottle(p, { w: 17, top: 26 });
    p.X(['q', 32, 12, 38, 6, 33, 1, 27, 6, 32, 12]);
  },
  shashka(p) {
    p.F(['r', 12, 32, 34, 12, 2]);
    p.K([46, 36, 54, 28, 52, 18], 2);
    p.X(['e', 52, 16, 3], ['r', 18, 32, 3, 12], ['r', 38, 32, 3, 12]);
  },
  knife: (p) => blade(p, [26, 34, 56, 12, 52, 22, 32, 40], [8, 50, 24, 34, 30, 40, 14, 56]),
  lopatka: (p) => blade(p, [34, 30, 44, 10, 56, 10, 58, 22, 40, 34], [8, 54, 34, 28, 37, 31, 11, 57]),
  lom: (p) => p.F(['p', 8, 54, 44, 16, 54, 10, 56, 14, 48, 20, 12, 58]),
  armatura(p) {
    p.F(['p', 8, 54, 42, 20, 45, 23, 11, 57], ['e', 47, 17, 11, 9]);
    // Six short strokes along the bar. Each step goes 5 right and 5 up, in keeping with the slope
    // of the bar, from 12, 48 to 37, 23.
    for (let n = 0; n < 6; n++) p.K([12 + n * 5, 48 - n * 5, 16 + n * 5, 52 - n * 5], 1);
  },
  axe: (p) => blade(p, [36, 14, 52, 8, 58, 26, 42, 26], [10, 56, 42, 18, 46, 21, 14, 59]),
  sabre(p) {
    p.F(['q', 16, 46, 44, 36, 58, 8, 50, 40, 20, 50, 18, 48, 16, 46]);
    p.X(['r', 6, 48, 13, 5, 2]);
    p.KE(13, 52, 6, 4, 1.5);
  },
  kuvalda: (p) => blade(p, [28, 8, 52, 22, 46, 34, 22, 20], [10, 56, 34, 22, 38, 24, 14, 59]),
  kastet(p) {
    for (let n = 0; n < 4; n++) p.KE(16 + n * 10.6, 26, 4.6, 5.6, 3.4);
    p.F(['r', 12, 32, 40, 6, 2], ['r', 20, 40, 24, 8, 3]);
  },
  rukavica(p) {
    p.F(['q', 14, 56, 8, 30, 22, 18, 44, 8, 50, 24, 54, 40, 44, 56]);
    // The distance from 1.5 is 1.5, 0.5, 0.5, 1.5, which gives heights of 25, 23, 23, 25. The four
    // dots follow a shallow arch instead of a straight line.
    for (let n = 0; n < 4; n++) p.X(['e', 22 + n * 7, 22 + Math.abs(n - 1.5) * 2, 2.6]);
  },
  remen(p) {
    p.K([8, 20, 30, 14, 52, 24, 44, 40, 20, 44, 14, 54], 6);
    p.F(['r', 8, 48, 14, 10, 2]);
  },
  raketnica(p) {
    p.F(['r', 20, 16, 36, 13, 3], ['p', 12, 20, 28, 22, 22, 52, 8, 50]);
    p.KE(28, 34, 4, 3.6, 1.6);
    p.X(['e', 55, 22, 2.4, 5]);
  },
  obrez: (p) => longGun(p, { end: 52, twin: true }),
  dvustvolka: (p) => longGun(p, { end: 62, twin: true }),
  trehlineika: (p) => longGun(p, { end: 63 }),
  snaiper: (p) => longGun(p, { end: 63, scope: true }),
  karabin: (p) => longGun(p, { end: 58, mag: 7 }),
  pp: (p) => longGun(p, { end: 50, mag: 18 }),
  avtomat: (p) => longGun(p, { end: 60, mag: 15 }),
  gvozdomet(p) {
    p.F(
      ['r', 8, 16, 36, 16, 3],
      ['r', 42, 22, 16, 5],
      ['p', 12, 30, 24, 30, 26, 52, 14, 52],
      ['p', 34, 31, 42, 29, 34, 48, 27, 44],
    );
    p.K([8, 24, 44, 24], 1.2);
  },
  dugovik(p) {
    p.F(['r', 6, 20, 26, 18, 3], ['p', 14, 37, 24, 37, 26, 54, 16, 54]);
    // Five bars 3 wide at a spacing of 4.4, which leaves gaps of 1.4. The last one ends at 53.6,
    // just where the line drawn next begins.
    for (let n = 0; n < 5; n++) p.F(['r', 33 + n * 4.4, 21, 3, 14, 1]);
    p.K([54, 24, 61, 28, 54, 33], 2);
  },
  raspylitel(p) {
    p.F(['r', 8, 20, 36, 16, 7], ['p', 43, 24, 58, 26, 58, 30, 43, 32], ['p', 20, 35, 30, 35, 28, 54, 18, 52]);
    p.K([14, 36, 10, 50, 18, 58], 2.6);
  },
  p9: (p) => cartridges(p, 3, 11, 26, false, 11),
  r5: (p) => cartridges(p, 4, 8, 38, true, 10),
  r7: (p) => cartridges(p, 3, 10, 46, true, 13),
  shell: (p) => cartridges(p, 2, 16, 34, false, 14),
  flare: (p) => cartridges(p, 2, 15, 38, false, 15),
  nail(p) {
    // Heads are 9 wide over shafts of 3, so they stand out by 3 on both sides: 13 to 22 above 16
    // to 19.
    for (const n of [0, 1, 2]) p.F(['r', 16 + n * 12, 14, 3, 40], ['r', 13 + n * 12, 12, 9, 3, 1]);
  },
  cell(p) {
    can(p, { w: 26, h: 34, label: true });
    // The tin is 34 high here, so its body starts at y = 20 and its upper ellipse reaches 15.5.
    // The stud from 12 to 18 overlaps that and looks attached.
    p.F(['r', 26, 12, 12, 6, 1]);
  },
  fuel(p) {
    p.F(['r', 14, 20, 36, 36, 3], ['r', 18, 12, 10, 9], ['r', 34, 14, 14, 4]);
    p.K([18, 26, 46, 50], 2);
    p.K([46, 26, 18, 50], 2);
  },
  shinel(p) {
    garment(p, { hem: 60, sleeveEnd: 46 });
    p.K([27, 10, 30, 22, 32, 26], 2);
    p.K([37, 10, 34, 22, 32, 26], 2);
    p.K([18, 33, 46, 33], 2);
    // Two columns of buttons at equal distances from the middle line, at y = 22, 28, 34 and 40.
    for (let n = 0; n < 4; n++) p.X(['e', 27, 22 + n * 6, 1.2], ['e', 37, 22 + n * 6, 1.2]);
    p.K([32, 33, 32, 60], 1.2);
  },
  zhupan(p) {
    garment(p, { hem: 60, sleeveEnd: 46 });
    p.X(['r', 18, 30, 28, 5], ['p', 38, 34, 43, 34, 44, 48, 39, 47]);
    p.K([32, 17, 32, 30], 1.2);
    p.K([32, 35, 32, 60], 1.2);
  },
  ozk(p) {
    p.F(
      ['e', 32, 15, 10],
      ['p', 18, 24, 46, 24, 46, 60, 35, 60, 32, 44, 29, 60, 18, 60],
      ['p', 18, 24, 8, 32, 8, 48, 14, 48, 19, 34],
      ['p', 46, 24, 56, 32, 56, 48, 50, 48, 45, 34],
    );
    p.X(['e', 28, 15, 2.8], ['e', 36, 15, 2.8], ['e', 32, 21, 2.6]);
    p.K([18, 40, 46, 40], 1.6);
  },
  labcoat(p) {
    garment(p, { hem: 60 });
    // Covers the short neck opening of garment, which ends at y = 17, with a deeper one down to
    // 30. The front seam starts at that point.
    p.X(['p', 27, 9, 32, 30, 37, 9]);
    p.K([32, 30, 32, 60], 1.2);
    // The closing flag turns four corners into a full pocket outline; without it the left side
    // would be missing.
    p.K([20, 42, 28, 42, 28, 50, 20, 50], 1, true);
    p.K([37, 20, 43, 20, 43, 26, 37, 26], 1, true);
    GLYPH.cross!(p, 22, 16, 2.6, true);
  },
  gasmask(p) {
    p.F(['e', 32, 26, 18, 20], ['r', 26, 44, 12, 8, 2], ['r', 24, 50, 16, 10, 3]);
    for (const x of [24, 40]) {
      p.X(['e', x, 24, 6]);
      p.KE(x, 24, 6.2, 6.2, 1.6);
    }
    for (const y of [53, 55.6, 58.2]) p.K([24, y, 40, y], 0.9);
    p.K([14, 30, 8, 36], 2);
    p.K([50, 30, 56, 36], 2);
  },
  samovar(p) {
    p.F(
      ['q', 14, 44, 10, 18, 32, 16, 54, 18, 50, 44],
      ['r', 20, 50, 24, 5, 1],
      ['p', 24, 44, 40, 44, 44, 51, 20, 51],
      ['r', 28, 8, 8, 9, 1],
      ['e', 32, 7, 3],
    );
    p.K([13, 28, 7, 26, 7, 34, 13, 34], 2.2);
    p.K([51, 28, 57, 26, 57, 34, 51, 34], 2.2);
    p.X(['r', 30, 38, 4, 6]);
    p.K([13, 30, 51, 30], 1.4);
    p.H([20, 24, 18, 38], 1.6);
  },
  ochki(p) {
    for (const x of [20, 44]) p.KE(x, 34, 10, 9, 3);
    p.K([30, 32, 34, 32], 3);
    p.K([10, 32, 4, 24], 2.4);
    p.K([54, 32, 60, 24], 2.4);
  },
  kepka(p) {
    // The brim is left out because a peak to one side follows, painted as a separate curve.
    hat(p, 20, 14, false);
    p.F(['q', 14, 44, 10, 54, 44, 50, 30, 46, 14, 44]);
  },
  shlem: (p) => hat(p, 22, 18, true),
  papaha: (p) => p.F(['r', 12, 18, 40, 30, 10]),
  bint(p) {
    p.F(['e', 30, 32, 18], ['r', 30, 44, 26, 7, 1]);
    p.KE(30, 32, 11, 11, 1.2);
    p.KE(30, 32, 5, 5, 1.2);
    GLYPH.cross!(p, 30, 32, 4, true);
  },
  aptechka(p) {
    p.F(['r', 8, 18, 48, 34, 4], ['r', 24, 10, 16, 9, 3]);
    GLYPH.cross!(p, 32, 35, 10, true);
  },
  stimul(p) {
    p.F(['p', 12, 44, 36, 20, 44, 28, 20, 52], ['p', 40, 18, 46, 12, 52, 18, 46, 24]);
    p.K([12, 52, 4, 60], 2);
    p.K([22, 38, 28, 44], 1.4);
  },
  borsch(p) {
    p.F(['q', 8, 32, 12, 56, 32, 56, 52, 56, 56, 32], ['e', 32, 32, 24, 7]);
    p.X(['e', 32, 32, 20, 5]);
    for (const x of [24, 32, 40]) p.H([x, 22, x + 2, 16, x, 10], 1.6);
  },
  hleb(p) {
    p.F(['q', 8, 46, 6, 18, 32, 18, 58, 18, 56, 46]);
    for (const x of [22, 32, 42]) p.K([x - 3, 24, x + 3, 36], 2);
  },
  taranka(p) {
    p.F(['q', 8, 32, 28, 14, 46, 32, 28, 50, 8, 32], ['p', 44, 32, 58, 20, 54, 32, 58, 44]);
    p.X(['e', 17, 30, 1.8]);
    for (const x of [26, 31, 36]) p.K([x, 24, x + 2, 32, x, 40], 1);
  },
  kavun(p) {
    p.F(['e', 32, 34, 23, 20]);
    // Stripes share their ends at the top and bottom of the ellipse and differ in the middle
    // point, which makes the flat shape look round.
    for (const x of [18, 27, 37, 46]) p.K([32, 14, x, 34, 32, 54], 2);
  },
  abrikos(p) {
    p.F(['e', 24, 40, 13], ['e', 42, 38, 12]);
    GLYPH.leaf!(p, 34, 18, 8, false);
  },
  talon(p) {
    p.F(['p', 6, 22, 52, 16, 56, 42, 10, 48]);
    p.KE(44, 28, 5, 5, 1.6);
    p.K([14, 30, 34, 27], 1.6);
    p.K([15, 37, 35, 34], 1.6);
  },
  lampa(p) {
    p.F(['e', 32, 26, 17], ['r', 25, 40, 14, 10]);
    p.X(['r', 25, 50, 14, 3], ['r', 27, 55, 10, 3]);
    p.K([26, 40, 28, 26, 32, 32, 36, 26, 38, 40], 1.6);
  },
  provod(p) {
    // Goes from the largest ring to the smallest. Each round paints a disc and then a second one 2
    // smaller in the other tone, which leaves a thin ring; in the opposite order the large discs
    // would bury the small ones.
    for (const r of [22, 17, 12]) {
      p.F(['e', 32, 32, r]);
      p.X(['e', 32, 32, r - 2]);
    }
    p.F(['p', 50, 40, 62, 52, 59, 55, 48, 45]);
  },
  podshipnik(p) {
    p.F(['e', 32, 32, 24]);
    p.X(['e', 32, 32, 18]);
    // 0.785 is about an eighth of a turn, so eight balls close the circle. At distance 14 with
    // radius 4 they span 10 to 18, filling the dark band up to its outer edge and leaving 1 free
    // around the hub of radius 9.
    for (let n = 0; n < 8; n++) p.F(['e', 32 + 14 * Math.cos(n * 0.785), 32 + 14 * Math.sin(n * 0.785), 4]);
    p.F(['e', 32, 32, 9]);
    p.X(['e', 32, 32, 5]);
  },
  budilnik(p) {
    p.F(
      ['e', 18, 14, 8],
      ['e', 46, 14, 8],
      ['e', 32, 35, 21],
      ['p', 14, 58, 20, 48, 24, 52],
      ['p', 50, 58, 44, 48, 40, 52],
    );
    p.KE(32, 35, 15, 15, 2);
    p.K([32, 25, 32, 35, 40, 39], 2.4);
  },
  domino(p) {
    p.F(['r', 8, 18, 48, 26, 4]);
    p.K([32, 20, 32, 42], 2);
    p.X(['e', 15, 25, 2.6], ['e', 25, 37, 2.6], ['e', 20, 31, 2.6], ['e', 39, 25, 2.6], ['e', 49, 37, 2.6]);
  },
  ikra(p) {
    p.F(['e', 32, 22, 22, 8], ['r', 10, 22, 44, 20], ['e', 32, 42, 22, 8]);
    p.KE(32, 22, 17, 5, 2);
    p.X(['e', 22, 38, 2.4], ['e', 29, 41, 2.4], ['e', 36, 38, 2.4], ['e', 43, 41, 2.4]);
  },
  shkatulka(p) {
    p.F(['q', 8, 28, 12, 10, 32, 10, 52, 10, 56, 28], ['r', 8, 30, 48, 24, 2]);
    for (const x of [16, 24, 32, 40, 48]) p.K([32, 28, x, 14], 1.6);
    p.X(['r', 28, 27, 8, 10, 2]);
  },
  chasy(p) {
    p.F(['p', 32, 4, 56, 22, 50, 22, 50, 44, 14, 44, 14, 22, 8, 22]);
    p.X(['e', 32, 31, 9], ['r', 29, 12, 6, 6]);
    p.F(['e', 24, 58, 4], ['e', 40, 54, 4]);
    p.K([24, 44, 24, 55], 1.4);
    p.K([40, 44, 40, 51], 1.4);
  },
  znachok(p) {
    p.F(['p', 32, 4, 40, 20, 58, 22, 45, 35, 49, 54, 32, 45, 15, 54, 19, 35, 6, 22, 24, 20]);
    p.KE(32, 31, 9, 9, 2.4);
  },
  plastinka(p) {
    p.F(['e', 32, 32, 26]);
    for (const r of [21, 17, 13]) p.KE(32, 32, r, r, 1.2);
    p.X(['e', 32, 32, 8]);
    p.F(['e', 32, 32, 2]);
  },
  klei(p) {
    p.F(['p', 26, 16, 38, 16, 46, 52, 18, 52], ['r', 16, 52, 32, 6], ['r', 28, 6, 8, 10, 2]);
    p.X(['r', 23, 30, 18, 12]);
  },
  pechat(p) {
    p.F(['e', 32, 13, 9], ['p', 28, 18, 36, 18, 40, 38, 24, 38], ['r', 14, 38, 36, 10, 3]);
    p.X(['r', 16, 52, 32, 4]);
  },
  bulava(p) {
    p.F(['e', 42, 20, 15], ['p', 30, 28, 36, 34, 14, 58, 8, 52]);
    for (const [x, y] of [
      [36, 14],
      [46, 12],
      [50, 22],
      [38, 25],
    ] as const)
      p.X(['e', x, y, 2.4]);
  },
  filtr(p) {
    p.F(['r', 16, 12, 32, 42, 4], ['r', 26, 4, 12, 8]);
    for (let n = 0; n < 6; n++) p.K([20, 18 + n * 6, 44, 18 + n * 6], 2);
  },
  trubka(p) {
    p.F(['p', 8, 28, 26, 28, 28, 50, 14, 52], ['p', 24, 42, 58, 14, 61, 18, 28, 50]);
    p.X(['e', 17, 28, 8, 3]);
  },
  pismo(p) {
    p.F(['r', 6, 16, 52, 34, 2]);
    p.K([7, 17, 32, 37, 57, 17], 2);
    p.X(['e', 32, 37, 5]);
  },
  lenta(p) {
    p.F(['e', 32, 32, 25]);
    // 2.09 is about a third of a turn. The holes reach 13 + 6 = 19 from the middle and so stay
    // inside the disc of 25.
    for (let n = 0; n < 3; n++) p.X(['e', 32 + 13 * Math.cos(n * 2.09), 32 + 13 * Math.sin(n * 2.09), 6]);
    p.X(['e', 32, 32, 3]);
  },
  koza_kolokol(p) {
    p.F(['q', 12, 48, 20, 40, 20, 26, 20, 10, 32, 10, 44, 10, 44, 26, 44, 40, 52, 48], ['e', 32, 53, 5]);
    p.KE(32, 8, 4, 4, 2.4);
    p.K([16, 44, 48, 44], 2);
  },
  kluch_mashzal(p) {
    p.F(['e', 18, 32, 13], ['r', 28, 29, 32, 6], ['r', 48, 34, 5, 10], ['r', 55, 34, 5, 7]);
    p.X(['e', 17, 32, 6]);
  },
  perfokarta(p) {
    p.F(['p', 6, 16, 54, 16, 58, 20, 58, 50, 6, 50]);
    // Scatters 26 holes without chance, so the card looks the same whenever it is painted. n % 9
    // gives the column and (n * 7) % 4 the row: n = 0, 1, 2, 3 land in rows 0, 3, 2, 1.
    for (let n = 0; n < 26; n++) p.X(['r', 10 + (n % 9) * 5.2, 22 + ((n * 7) % 4) * 7, 2.4, 4.4]);
  },
  note(p) {
    p.F(['p', 14, 8, 46, 8, 52, 14, 50, 56, 14, 56]);
    // Line ends repeat as 45, 40, 35, which gives the ragged right edge of writing.
    for (let n = 0; n < 6; n++) p.K([19, 18 + n * 6, 45 - (n % 3) * 5, 18 + n * 6], 1.4);
  },
};

type Tones = readonly [string, string];
/**
 * Body tone and detail tone by the category of the item. iconOf has a pair of its own for items
 * whose category is absent here, or which have no definition.
 */
const tones: Readonly<Record<string, Tones>> = {
  weapon: ['#e0b070', '#4a3012'],
  apparel: ['#c99a5c', '#3e2810'],
  aid: ['#f0c07a', '#6a2a14'],
  ammo: ['#e8b850', '#4a3008'],
};
/** Who paints an item that has no painter of its own. */
function paint(p: P, id: string): void {
  const def = item(id);
  // First the item's own painter, then one lent by a similar item. The name 'x' is no key of
  // ICONS, so it leaves own undefined just as an unlisted id does, and the tests below decide.
  const own =
    ICONS[id] ??
    ICONS[
      {
        antirad: 'x',
        doktor: 'labcoat',
        chernye: 'ochki',
        monokl: 'ochki',
        plavat: 'ochki',
        respirator: 'gasmask',
        svarka: 'gasmask',
        rybak: 'ozk',
        konvoi: 'shinel',
        plashpalatka: 'shinel',
        kaska: 'shlem',
        panama: 'shlem',
        ushanka: 'papaha',
        bersirka: 'kepka',
        kosynka: 'kepka',
        konservy: 'x',
      }[id] ?? ''
    ];
  // The first matching test wins, so the order matters: something worn on the body is drawn as a
  // garment even if it also teaches, and a thing that is both drink and food becomes a bottle.
  // What fits nowhere gets a plain box with a gear.
  if (own) own(p);
  else if (def?.slot === 'body') garment(p, { collar: (def.dt ?? 0) > 1, sleeve: id !== 'zhilet' && id !== 'bronik' });
  else if (def?.teaches)
    book(
      p,
      { medicine: 'cross', repair: 'gear', guns: 'bullet', barter: 'coin', science: 'hole' }[def.teaches] ?? 'leaf',
    );
  else if (def?.drink || def?.cleanse) bottle(p, { w: id === 'gazirovka' ? 22 : 16 });
  else if (def?.food) can(p, { label: true });
  else if (def?.quest) book(p, 'hole', true);
  else {
    p.F(['r', 12, 20, 40, 32, 3]);
    p.K([12, 30, 52, 30], 1.6);
    GLYPH.gear!(p, 32, 41, 7, true);
  }
}

/**
 * Finished pictures by item id. These canvases stay out of the page and serve as sources for the
 * copies; an entry remains as long as the module does, so a change in an item's looks would not
 * show up later.
 */
const drawn = new Map<string, HTMLCanvasElement>();
/** The picture of an item, drawn once and copied. */
export function iconOf(id: string): HTMLCanvasElement {
  let source = drawn.get(id);
  if (!source) {
    source = Object.assign(document.createElement('canvas'), { width: size, height: size });
    const g = source.getContext('2d')!;
    // Round ends and joints apply to every stroke the painter makes on this canvas. The setting is
    // kept by the context, so once before painting is enough.
    g.lineJoin = g.lineCap = 'round';
    paint(new IconPainter(g, tones[item(id)?.cat ?? ''] ?? ['#d2a465', '#44300f']), id);
    // Stored after painting, so a painter that throws leaves no half-finished picture in the
    // cache.
    drawn.set(id, source);
  }
  // An element can stand in just one place of the page, so handing out the source itself would
  // move it from its former place whenever an item is shown twice. Copying the pixels is also
  // cheaper than painting the shapes again.
  const copy = Object.assign(document.createElement('canvas'), { width: size, height: size, className: 'zp-icon' });
  copy.getContext('2d')!.drawImage(source, 0, 0);
  return copy;
}
