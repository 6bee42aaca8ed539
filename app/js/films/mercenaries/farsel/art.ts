/*
 * Paints the flat pictures that the film's objects and backgrounds wear, from sand and boards to
 * signs, photographs and the view through a scope. Small helpers for discs, lines and words carry
 * larger ones such as planks, portrait and glyphs, and the painters handed to artOf at the end
 * combine them. Most positions are fractions of width and height, while many line widths and
 * specks are in pixels and do not grow with the canvas. Chance comes from generators with fixed
 * seeds whose numbers are used up in order, so one more call shifts all that follows in that
 * painter. The pen keeps its colour, font, line ends and clip between calls, and later strokes
 * cover earlier ones, so the order of steps is part of the picture.
 */
import { gradient, type Pen, soft } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { artOf, in1280 } from '../kit/art.ts';
import { plumtinBox, retailBox, speckle, ZippetArt } from '../kit/zippet-art.ts';

/**
 * The browser takes the first family it has, so letter widths can differ between machines; text
 * set in it needs some room at the sides.
 */
export const SLAB = '"Rockwell", "Roboto Slab", "DejaVu Serif", "Liberation Serif", Georgia, serif';
const SANS = 'Arial, "Liberation Sans", sans-serif';

// ── Pieces ──

const disc = (pen: Pen, x: number, y: number, r: number, colour: string, ry = r) => {
  pen.fillStyle = colour;
  pen.beginPath();
  // Without `ry` the shape is a circle of radius `r`.
  pen.ellipse(x, y, r, ry, 0, 0, 2 * Math.PI);
  pen.fill();
};
const line = (pen: Pen, colour: string, width: number, ...points: readonly (readonly [number, number])[]) => {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.beginPath();
  // On an empty path the first lineTo acts as a moveTo, so the first point needs no special case.
  // Line ends are whatever `lineCap` was last set to; callers that want round ones set it
  // themselves.
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.stroke();
};
const word = (pen: Pen, text: string, x: number, y: number, font: string, colour: string, align: CanvasTextAlign) => {
  pen.font = font;
  pen.textAlign = align;
  // `y` is the line the letters stand on, not their middle. It is set here each time because
  // phoneBox leaves the pen on 'middle'.
  pen.textBaseline = 'alphabetic';
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
};

/** Boards in three colours with seams between them. */
export function planks(
  pen: Pen,
  w: number,
  h: number,
  colours: readonly [string, string, string],
  seed: number,
  vertical: boolean,
  seam: string,
): void {
  const g = rand(seed);
  const count = 8;
  // Boards are laid side by side along `across` and run along `along`. Through `fill` the loop
  // below can ignore the direction: upright boards use x for `at`, lying ones y.
  const [across, along] = vertical ? [w, h] : [h, w];
  const fill = (at: number, from: number, thick: number, long: number) =>
    vertical ? pen.fillRect(at, from, thick, long) : pen.fillRect(from, at, long, thick);
  for (let board = 0; board < count; board++) {
    const at = (board * across) / count;
    pen.fillStyle = colours[Math.floor(g() * 3)]!;
    // The extra pixel reaches under the next board, so that rounding leaves no gap. On a canvas
    // 256 wide with upright boards, board 2 starts at 64 and is 33 wide.
    fill(at, 0, across / count + 1, along);
    for (let grain = 0; grain < 7; grain++) {
      pen.fillStyle = `rgba(30, 20, 12, ${(0.04 + 0.07 * g()).toFixed(3)})`;
      // A streak near the edge may stick out by up to two pixels; the next board, painted later,
      // covers that. Seams come after the grain for the same reason: they stay on top.
      fill(at + (g() * across) / count, 0, 1 + g(), along);
    }
    pen.fillStyle = seam;
    fill(at, 0, Math.max(1.5, 0.008 * across), along);
    fill(at, g() * along, across / count, Math.max(1.5, 0.006 * along)); // Where one board ends.
  }
}

/** Cold tea; `level` from 0 to 1. */
export function jar(pen: Pen, x: number, y: number, w: number, h: number, level: number): void {
  pen.fillStyle = 'rgba(232, 230, 214, 0.55)';
  pen.fillRect(x, y, w, h);
  // At 0 the liquid is skipped altogether. Otherwise it grows from the bottom: with h = 100 and
  // level 0.25 it starts 75 below `y` and is 25 high. Nothing clamps the level, so a value above 1
  // would rise out of the jar.
  if (level > 0) {
    const fill = pen.createLinearGradient(x + 0.05 * w, 0, x + 0.95 * w, 0);
    fill.addColorStop(0, 'rgba(250, 236, 170, 0.9)');
    fill.addColorStop(0.3, '#f0d26a');
    fill.addColorStop(0.7, '#d9b23e');
    fill.addColorStop(1, '#a8862a');
    pen.fillStyle = fill;
    pen.fillRect(x + 0.05 * w, y + h * (1 - level), 0.9 * w, h * level);
  }
  pen.fillStyle = 'rgba(255, 255, 255, 0.55)';
  pen.fillRect(x + 0.14 * w, y + 0.12 * h, 0.12 * w, 0.75 * h);
  pen.fillStyle = '#e8e2d6';
  // The top reaches 0.14 h above `y` and 0.04 w past both sides, so the jar takes up more room
  // than the box passed in.
  pen.fillRect(x - 0.04 * w, y - 0.14 * h, 1.08 * w, 0.16 * h);
  pen.fillStyle = '#b8b2a6';
  pen.fillRect(x - 0.04 * w, y - 0.02 * h, 1.08 * w, 0.03 * h);
}

/**
 * `x` and `y` are its middle, `angle` is in radians and `s` scales the whole: at 1 the body is 22
 * by 8 pixels, with the rim at its left end.
 */
export function casing(pen: Pen, x: number, y: number, angle: number, s: number): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate(angle);
  // Made after the rotation, so the shine turns with the casing and always runs across it.
  const fill = pen.createLinearGradient(0, -4 * s, 0, 4 * s);
  fill.addColorStop(0, '#f2d696');
  fill.addColorStop(0.5, '#c8963c');
  fill.addColorStop(1, '#7a5420');
  pen.fillStyle = fill;
  pen.fillRect(-11 * s, -4 * s, 22 * s, 8 * s);
  pen.fillStyle = '#6a4818';
  pen.fillRect(-12 * s, -4.5 * s, 3 * s, 9 * s);
  pen.restore();
}

/**
 * `R` is the outer ring, but the arms go on to 1.25 R, so that much room is needed. They begin at
 * 0.18 R and leave the middle open: with R = 100 they run from 18 to 125.
 */
export function crosshair(pen: Pen, x: number, y: number, R: number, colour: string): void {
  pen.strokeStyle = colour;
  for (const [radius, width] of [
    [R, 3],
    [0.55 * R, 2],
  ] as const) {
    pen.lineWidth = width;
    pen.beginPath();
    pen.arc(x, y, radius, 0, 2 * Math.PI);
    pen.stroke();
  }
  for (const [dx, dy] of [
    [-1, 0],
    [1, 0],
    [0, -1],
    [0, 1],
  ] as const)
    line(pen, colour, 3, [x + 0.18 * R * dx, y + 0.18 * R * dy], [x + 1.25 * R * dx, y + 1.25 * R * dy]);
}

// ── Photographs ──

export function portrait(pen: Pen, w: number, h: number, paint: TexturePainter, crossed = false): void {
  pen.fillStyle = '#e9e6df';
  pen.fillRect(0, 0, w, h);
  // The border is `m` wide on three sides and 2.2 m at the bottom. At 192 by 224, m is 13.44, the
  // window is about 165 by 181 and the lower border nearly 30 high.
  const m = 0.07 * w;
  pen.save();
  pen.beginPath();
  pen.rect(m, m, w - 2 * m, h - 3.2 * m);
  pen.clip();
  const fill = pen.createLinearGradient(0, m, 0, h);
  fill.addColorStop(0, '#5e6266');
  fill.addColorStop(1, '#2a2c30');
  pen.fillStyle = fill;
  pen.fillRect(m, m, w - 2 * m, h - 3.2 * m);
  // The painter gets the size of the whole photograph, not of the window, so its fractions count
  // from the outer corner. The clip cuts off what would run over the border, which is why the
  // restore has to follow directly after.
  paint(pen, w, h);
  pen.restore();
  if (crossed) {
    pen.lineCap = 'round';
    line(pen, 'rgba(176, 28, 30, 0.88)', 0.06 * w, [0.18 * w, 0.2 * h], [0.84 * w, 0.74 * h]);
    line(pen, 'rgba(176, 28, 30, 0.88)', 0.06 * w, [0.82 * w, 0.18 * h], [0.2 * w, 0.76 * h]);
  }
  // Comes last so that the grain lies on the border and the cross as well. The amount goes with
  // the area, which keeps it equally dense at other sizes.
  speckle(pen, w, h, 33, Math.round(0.02 * w * h), '255,255,255', '0,0,0', 2);
}

/**
 * Works from back to front: shoulders, neck, collar. The portraits call it before faceBlob so that
 * the chin covers the top of the neck. The big disc is centred at 0.98 h, so little more than its
 * upper half is seen.
 */
export function tarqShoulders(pen: Pen, w: number, h: number): void {
  disc(pen, 0.5 * w, 0.98 * h, 0.42 * w, '#3f6a8e', 0.26 * h);
  pen.fillStyle = '#b8805c';
  pen.fillRect(0.42 * w, 0.6 * h, 0.16 * w, 0.16 * h);
  disc(pen, 0.5 * w, 0.8 * h, 0.12 * w, '#2c4a66', 0.05 * h);
}
export function faceBlob(pen: Pen, cx: number, cy: number, rx: number, ry: number): void {
  disc(pen, cx, cy, rx, '#d09a74', ry);
  // Light from the upper left, shade at the lower right; the portraits share this by sharing the
  // function.
  soft(pen, cx - 0.3 * rx, cy - 0.3 * ry, 0.7 * rx, 0.7 * ry, '#f4cca4', 0.5);
  soft(pen, cx + 0.5 * rx, cy + 0.4 * ry, 0.6 * rx, 0.7 * ry, '#6a3c28', 0.4);
}
/** The upper half of an ellipse: hats are made of it. */
const dome = (pen: Pen, x: number, y: number, rx: number, ry: number, colour: string) => {
  pen.fillStyle = colour;
  pen.beginPath();
  // Canvas y points down, so the way from π to 2π goes over the top. `y` is therefore the flat
  // lower edge, and fill closes the shape with a straight line along it.
  pen.ellipse(x, y, rx, ry, 0, Math.PI, 2 * Math.PI);
  pen.fill();
};
/**
 * The edges are fractions of the picture, in the order x0, x1, y0, y1; `rect` further down takes
 * x0, y0, x1, y1.
 */
const bar = (pen: Pen, w: number, h: number, x0: number, x1: number, y0: number, y1: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(x0 * w, y0 * h, (x1 - x0) * w, (y1 - y0) * h);
};
const lips = '#7a3a2a';

export const paintTinkrel: TexturePainter = (pen, w, h) => {
  tarqShoulders(pen, w, h);
  faceBlob(pen, 0.5 * w, 0.5 * h, 0.22 * w, 0.2 * h);
  dome(pen, 0.5 * w, 0.36 * h, 0.26 * w, 0.15 * h, '#d9a63a');
  // The brim starts above the lower edge of the dome at 0.36 h and overlaps it, so no face shows
  // between them. The dark band has to be painted before the two discs that sit on it.
  bar(pen, w, h, 0.2, 0.8, 0.34, 0.38, '#d9a63a');
  bar(pen, w, h, 0.27, 0.73, 0.42, 0.49, '#26221e');
  for (const x of [0.38, 0.62]) disc(pen, x * w, 0.455 * h, 0.07 * w, '#4a4a4a');
  bar(pen, w, h, 0.42, 0.58, 0.6, 0.62, lips);
};
export const paintZippet: TexturePainter = (pen, w, h) => {
  tarqShoulders(pen, w, h);
  faceBlob(pen, 0.5 * w, 0.5 * h, 0.2 * w, 0.21 * h);
  dome(pen, 0.5 * w, 0.38 * h, 0.22 * w, 0.12 * h, '#4a5f78');
  // The brim runs from 0.46 to 0.82 of the width and so sticks out to one side only. The disc
  // below it sits on the right edge of the face, which ends at 0.7.
  bar(pen, w, h, 0.46, 0.82, 0.36, 0.4, '#4a5f78');
  disc(pen, 0.72 * w, 0.5 * h, 0.05 * w, '#d27a36', 0.07 * h);
  for (const x of [0.43, 0.57]) disc(pen, x * w, 0.47 * h, 0.02 * w, '#3a2a1e');
  bar(pen, w, h, 0.43, 0.57, 0.6, 0.62, lips);
};
export const paintKorvash: TexturePainter = (pen, w, h) => {
  tarqShoulders(pen, w, h);
  faceBlob(pen, 0.5 * w, 0.56 * h, 0.21 * w, 0.19 * h);
  // The hat goes over the face: that begins at 0.37 h, and dome and brim cover it down to 0.5 h.
  // That is why no eyes are painted, just a mouth at 0.66 h.
  dome(pen, 0.5 * w, 0.48 * h, 0.3 * w, 0.2 * h, '#5a5639');
  bar(pen, w, h, 0.18, 0.82, 0.46, 0.5, '#5a5639');
  bar(pen, w, h, 0.4, 0.6, 0.66, 0.685, lips);
};

// ── Letters of old signs, in a box 100 units high ──

type Polygon = readonly (readonly [number, number])[];
const rect = (x0: number, y0: number, x1: number, y1: number): Polygon => [
  [x0, y0],
  [x1, y0],
  [x1, y1],
  [x0, y1],
];
/**
 * An upright 28 wide in the middle of two bars 56 wide, all in units of the 100-unit box. Placed
 * at 0 and at 66 it ends at 66 + 56 = 122, the width that H and N declare.
 */
const stem = (x: number): Polygon[] => [rect(x + 14, 0, x + 42, 100), rect(x, 0, x + 56, 15), rect(x, 85, x + 56, 100)];
const ovalHole = (pen: Pen, cx: number, rx: number, ry: number) => {
  // Jumps to the point where the ellipse starts. Without it the second oval of a letter would be
  // joined to the first by a line.
  pen.moveTo(cx + rx, 50);
  pen.ellipse(cx, 50, rx, ry, 0, 0, 2 * Math.PI);
};
/**
 * A shape is either a list of polygons, filled one after another, or a function that traces a
 * single path, which letters with a hole need. Letters that are not in the table are passed over
 * by glyphs.
 */
export const GLYPHS: Readonly<
  Record<string, readonly [width: number, shape: readonly Polygon[] | ((pen: Pen) => void)]>
> = {
  P: [
    106,
    (pen) => {
      pen.moveTo(0, 0);
      pen.lineTo(68, 0);
      // The right half of an ellipse, from its top to its bottom. It reaches 68 + 38 = 106, the
      // declared width.
      pen.ellipse(68, 30, 38, 30, 0, -Math.PI / 2, Math.PI / 2);
      for (const [x, y] of [
        [42, 60],
        [42, 85],
        [60, 85],
        [60, 100],
        [0, 100],
        [0, 85],
        [14, 85],
        [14, 15],
        [0, 15],
      ] as const)
        pen.lineTo(x, y);
      pen.closePath();
      // A second outline within the first; the even-odd fill in glyphs turns it into the hole.
      pen.moveTo(42, 15);
      pen.lineTo(64, 15);
      pen.ellipse(64, 30, 17, 15, 0, -Math.PI / 2, Math.PI / 2);
      pen.lineTo(42, 45);
      pen.closePath();
    },
  ],
  H: [122, [...stem(0), ...stem(66), rect(42, 42, 80, 58)]],
  O: [
    106,
    (pen) => {
      // The outer oval goes from -1 to 101, one unit past the box above and below. With the hole
      // the stroke is 28 wide at the sides, like the uprights, and 16 at top and bottom.
      ovalHole(pen, 53, 53, 51);
      ovalHole(pen, 53, 25, 35);
    },
  ],
  N: [
    122,
    [
      ...stem(0),
      ...stem(66),
      [
        [14, 0],
        [42, 0],
        [108, 100],
        [80, 100],
      ],
    ],
  ],
  E: [
    92,
    [
      ...stem(0),
      rect(30, 0, 92, 15),
      rect(76, 0, 92, 32),
      rect(30, 42, 72, 57),
      rect(30, 85, 92, 100),
      rect(76, 68, 92, 100),
    ],
  ],
};
/** A word of them from its upper left corner; answers how wide it is. */
export function glyphs(pen: Pen, text: string, x: number, y: number, high: number, colour: string): number {
  const s = high / 100;
  let at = x;
  pen.fillStyle = colour;
  for (const letter of text) {
    const glyph = GLYPHS[letter];
    // An unknown character, a space included, paints nothing and does not move the position on.
    if (!glyph) continue;
    const [width, shape] = glyph;
    pen.save();
    pen.translate(at, y);
    pen.scale(s, s);
    if (typeof shape === 'function') {
      pen.beginPath();
      shape(pen);
      // Even-odd leaves the inner outline empty whichever way round it was traced.
      pen.fill('evenodd');
    } else
      for (const polygon of shape) {
        // The polygons of a letter overlap, so each gets its own path; in a single even-odd path
        // the overlaps would become holes. A translucent colour would show them darker.
        pen.beginPath();
        for (const [px, py] of polygon) pen.lineTo(px, py);
        pen.fill();
      }
    pen.restore();
    at += (width + 12) * s;
  }
  // The gap of 12 units after the last letter is counted in. PHONE at a height of 100 gives 548
  // for the letters and 60 for five gaps, 608 together.
  return at - x;
}

// ── Pictures ──

const ribs = (pen: Pen, w: number, h: number, count: number, odd: string, even: string) => {
  for (let at = 0; at < count; at++) {
    pen.fillStyle = at % 2 ? odd : even;
    // A stripe fills half of its share of the width and the ground shows through in the other
    // half. With 24 stripes on 240 pixels, one begins every 10 and is 5 wide.
    pen.fillRect((at * w) / count, 0, w / count / 2, h);
  }
};
const whole = (pen: Pen, w: number, h: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
};

/** The gate's sign has two sides: the office, and what the office does at one. */
const officeSign =
  (russian: string, english: string, ground: string, ink: string): TexturePainter =>
  (pen, w, h) => {
    // The outer call fixes words and colours, the inner function is the painter itself. Letter
    // sizes follow the height alone: at 224 high about 94 and 43 pixels, so a longer word needs a
    // wider canvas.
    whole(pen, w, h, ground);
    pen.strokeStyle = ink;
    pen.lineWidth = 0.03 * h;
    pen.strokeRect(0.03 * w, 0.06 * h, 0.94 * w, 0.88 * h);
    word(pen, russian, 0.5 * w, 0.56 * h, `bold ${0.42 * h}px ${SLAB}`, ink, 'center');
    word(pen, english, 0.5 * w, 0.82 * h, `bold ${0.19 * h}px ${SANS}`, ink, 'center');
    speckle(pen, w, h, 87, 0.05 * w * h, '255,255,255', '60,40,20', 2);
  };

/** A bird out of the lid of a box that was sold as "complete". */
const birdFromBox = (pen: Pen) => {
  // These are fixed places in a 1280 by 720 picture, so this belongs inside an in1280 painter.
  const [x, y] = [417, 232];
  pen.lineCap = 'round';
  // A step of 1.57 is almost a quarter turn, so the sine goes 0, 1, 0, -1 and the points zigzag
  // like a spring. The 29 points climb from y 246 to about 117 and drift 31 to the right, which
  // ends them under the body at (452, 92) that is painted next.
  const turns = Array.from({ length: 29 }, (_, at): readonly [number, number] => [
    x + 13 * Math.sin(at * 1.57) + at * 1.1,
    y + 14 - at * 4.6,
  ]);
  line(pen, '#8a8e92', 4, ...turns);
  disc(pen, 452, 92, 34, '#3a6a90', 28);
  disc(pen, 456, 102, 22, '#f0e0bc', 16);
  disc(pen, 482, 68, 23, '#3a6a90');
  pen.fillStyle = '#f0a02c';
  pen.beginPath();
  for (const [px, py] of [
    [502, 58],
    [546, 50],
    [506, 70],
  ] as const)
    pen.lineTo(px, py);
  pen.fill();
  pen.beginPath();
  for (const [px, py] of [
    [504, 72],
    [538, 84],
    [496, 82],
  ] as const)
    pen.lineTo(px, py);
  pen.fill();
  disc(pen, 488, 60, 6.5, '#ffffff');
  disc(pen, 490, 60, 3, '#101010');
  line(pen, '#1e3448', 4, [478, 47], [496, 53]);
};
const threeBoxes = (pen: Pen) => {
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, 1280, 720);
  // The boxes overlap, and a later one covers the earlier, so the order of these calls decides
  // which stands in front.
  plumtinBox(pen, 137, 160, 245, 380, null);
  plumtinBox(pen, 240, 190, 236, 362, '#5ab03a');
  plumtinBox(pen, 327, 240, 232, 320, '#f4f4f4');
};

/**
 * artOf receives the painters, sizes by name, a list of names and ZippetArt. A painter that gets
 * another name has to be renamed in the size table and in the list too, if it stands there.
 */
export const FarselArt = artOf(
  {
    mug(pen, w, h) {
      whole(pen, w, h, '#ece9e2');
      pen.fillStyle = '#c8c4bb';
      pen.fillRect(0, 0, w, 0.06 * h);
      // The words are centred at 0.38 of the width, not at the middle of the picture.
      word(pen, '#1', 0.38 * w, 0.62 * h, `bold ${0.5 * h}px ${SLAB}`, '#7e1f1c', 'center');
      word(pen, 'FARSEL', 0.38 * w, 0.84 * h, `bold ${0.15 * h}px ${SANS}`, '#7e1f1c', 'center');
      const g = rand(71);
      for (let stain = 0; stain < 60; stain++) {
        pen.fillStyle = `rgba(110, 90, 70, ${0.18 * g()})`;
        pen.fillRect(g() * w, g() * h, 2 + 4 * g(), 1 + 2 * g());
      }
    },
    road(pen, w, h) {
      whole(pen, w, h, '#8a8884');
      speckle(pen, w, h, 51, 0.12 * w * h, '255,255,255', '0,0,0', 1);
      pen.fillStyle = '#d8b032';
      // The yellow pair covers 0.463 to 0.537 and so lies evenly around the middle. All stripes
      // run from top to bottom, so they meet again when the picture is repeated along the road.
      for (const x of [0.463, 0.521]) pen.fillRect(x * w, 0, 0.016 * w, h);
      pen.fillStyle = 'rgba(232, 226, 214, 0.8)';
      for (const x of [0.02, 0.966]) pen.fillRect(x * w, 0, 0.012 * w, h);
    },
    sand(pen, w, h) {
      whole(pen, w, h, '#c99a72');
      speckle(pen, w, h, 61, 0.4 * w * h, '255,236,210', '90,50,30', 2);
      const g = rand(63);
      for (let pebble = 0; pebble < 60; pebble++) {
        const colour = g() < 0.5 ? '110, 70, 50' : '230, 190, 150';
        const alpha = 0.15 + 0.2 * g();
        // Colour and alpha are drawn before place and size. Changing the order of these calls
        // would rearrange all the pebbles.
        disc(pen, g() * w, g() * h, 2 + 5 * g(), `rgba(${colour}, ${alpha})`, 1 + 3 * g());
      }
    },
    crate(pen, w, h) {
      whole(pen, w, h, '#8c6c4a');
      planks(pen, w, h, ['#8c6c4a', '#826446', '#967450'], 87, false, 'rgba(40, 26, 16, 0.6)');
      pen.fillStyle = '#6e5236';
      for (const [x, y, wide, high] of [
        [0, 0, 1, 0.1],
        [0, 0.9, 1, 0.1],
        [0, 0, 0.1, 1],
        [0.9, 0, 0.1, 1],
      ] as const)
        pen.fillRect(x * w, y * h, wide * w, high * h);
      pen.save();
      pen.beginPath();
      pen.rect(0, 0, w, h);
      pen.clip();
      pen.translate(w / 2, h / 2);
      // About 45 degrees, rising to the right. Half the brace, 0.62 w, ends 0.44 w from the middle
      // on a square canvas, which is inside the frame of 0.1 w; the colour is the same, so the
      // ends merge with it.
      pen.rotate(-0.78);
      pen.fillRect(-0.62 * w, -0.05 * h, 1.24 * w, 0.1 * h);
      pen.restore();
      pen.fillStyle = 'rgba(30, 20, 12, 0.5)';
      for (const x of [0.05, 0.95]) for (const y of [0.05, 0.95]) pen.fillRect(x * w - 2, y * h - 2, 4, 4);
    },
    phoneBox(pen, w, h) {
      planks(pen, w, h, ['#d6d0c2', '#ccc6b6', '#dcd6c8'], 91, true, 'rgba(80, 74, 64, 0.55)');
      pen.font = `bold ${0.22 * h}px ${SLAB}`;
      pen.textAlign = 'center';
      pen.textBaseline = 'middle';
      pen.fillStyle = '#56524c';
      // The last argument is a maximum width: a broader fallback font gets squeezed to 0.94 w
      // instead of running off the box.
      pen.fillText('PHONE', 0.5 * w, 0.17 * h, 0.94 * w);
      pen.fillStyle = 'rgba(70, 64, 56, 0.6)';
      pen.fillRect(0, 0.3 * h, w, 3);
      speckle(pen, w, h, 93, 0.05 * w * h, '255,255,255', '40,30,20', 3);
    },
    clock(pen, w, h) {
      whole(pen, w, h, '#d9c8c6');
      const [x, y] = [w / 2, h / 2];
      disc(pen, x, y, 0.42 * w, '#ece0dc');
      for (let hour = 0; hour < 12; hour++) {
        // With sine for x and cosine for y, mark 0 lies at the bottom and the count goes
        // anticlockwise. For twelve equal marks that makes no difference, but numerals placed this
        // way would come out wrong.
        const [s, c] = [Math.sin((hour * Math.PI) / 6), Math.cos((hour * Math.PI) / 6)];
        line(pen, '#6a5a58', 3, [x + 0.32 * w * s, y + 0.32 * h * c], [x + 0.4 * w * s, y + 0.4 * h * c]);
      }
      // On a square face the short hand stands about 56 degrees past the top and the long one
      // about 8 degrees before it: a little before two.
      line(pen, '#3a2a28', 5, [x, y], [x + 0.18 * w, y - 0.12 * h]);
      line(pen, '#3a2a28', 5, [x, y], [x - 0.04 * w, y - 0.3 * h]);
    },
    bobbleBase(pen, w, h) {
      whole(pen, w, h, '#1e1c1a');
      for (let sector = 0; sector < 3; sector++) {
        const a = (sector * 2 * Math.PI) / 3;
        pen.fillStyle = '#e2b42a';
        pen.beginPath();
        pen.moveTo(w / 2, h / 2);
        // Each sector is 0.9 radians wide, about 52 degrees, with dark gaps of 68 between them.
        // The path starts in the middle, and fill draws the closing side.
        pen.arc(w / 2, h / 2, 0.4 * w, a - 0.45, a + 0.45);
        pen.fill();
      }
      disc(pen, w / 2, h / 2, 0.1 * w, '#1e1c1a');
    },
    /** Around a head: its middle looks ahead. He agrees with everything. */
    bobbleFace(pen, w, h) {
      whole(pen, w, h, '#e8b48c');
      // `s` mirrors the features about the middle. As the picture is twice as wide as high, the
      // white of an eye, 0.03 w by 0.06 h, comes out round at 512 by 256: about 15 pixels both
      // ways.
      for (const s of [-1, 1]) {
        soft(pen, w / 2 + s * 0.085 * w, 0.57 * h, 0.05 * w, 0.07 * h, '#d86a50', 0.6);
        disc(pen, w / 2 + s * 0.052 * w, 0.42 * h, 0.03 * w, '#ffffff', 0.06 * h);
        disc(pen, w / 2 + s * 0.05 * w, 0.425 * h, 0.0135 * w, '#2a3a4a', 0.03 * h);
        disc(pen, w / 2 + s * 0.046 * w, 0.41 * h, 0.005 * w, '#ffffff', 0.011 * h);
        pen.lineCap = 'round';
        line(pen, '#4a3424', 0.02 * h, [w / 2 + s * 0.03 * w, 0.275 * h], [w / 2 + s * 0.08 * w, 0.31 * h]);
      }
      pen.fillStyle = '#7a2a20';
      pen.beginPath();
      // From 0 to π is the lower half here, so the flat side is on top and the teeth hang from it.
      pen.ellipse(w / 2, 0.645 * h, 0.058 * w, 0.075 * h, 0, 0, Math.PI);
      pen.fill();
      pen.fillStyle = '#ffffff';
      pen.fillRect(w / 2 - 0.05 * w, 0.645 * h, 0.1 * w, 0.025 * h);
    },
    van(pen, w, h) {
      whole(pen, w, h, '#c9b08a');
      pen.fillStyle = 'rgba(80, 60, 40, 0.35)';
      for (let i = 0; i < 4; i++) pen.fillRect(0, (0.1 + 0.24 * i) * h, w, 2);
      const g = rand(97);
      for (let run = 0; run < 20; run++) {
        const [x, width, alpha] = [g() * w, 3 + 12 * g(), 0.12 + 0.2 * g()];
        const fill = pen.createLinearGradient(0, 0, 0, h);
        // The streak starts invisible at the top and is strongest at the bottom edge, with its own
        // strength from 0.12 to 0.32.
        fill.addColorStop(0, 'rgba(120, 80, 50, 0)');
        fill.addColorStop(1, `rgba(120, 80, 50, ${alpha})`);
        pen.fillStyle = fill;
        pen.fillRect(x, 0, width, h);
      }
      speckle(pen, w, h, 99, 0.08 * w * h, '255,255,240', '60,40,20', 3);
    },
    siding(pen, w, h) {
      whole(pen, w, h, '#8fa2b0');
      for (let i = 0; i < 16; i++) {
        pen.fillStyle = 'rgba(40, 56, 70, 0.35)';
        pen.fillRect(0, (i * h) / 16, w, 2);
        // A light strip right below the dark line makes the line read as a step between two
        // boards.
        pen.fillStyle = 'rgba(255, 255, 255, 0.08)';
        pen.fillRect(0, (i * h) / 16 + 2, w, 3);
      }
      speckle(pen, w, h, 101, 0.05 * w * h, '255,255,255', '20,30,40', 2);
    },
    rust(pen, w, h) {
      whole(pen, w, h, '#ad6a42');
      ribs(pen, w, h, 24, 'rgba(60, 24, 10, 0.25)', 'rgba(255, 200, 160, 0.1)');
      speckle(pen, w, h, 103, 0.1 * w * h, '255,210,170', '60,24,10', 3);
    },
    adobe(pen, w, h) {
      whole(pen, w, h, '#d6bc8e');
      speckle(pen, w, h, 107, 0.2 * w * h, '255,240,210', '100,70,40', 3);
      const g = rand(109);
      for (let crack = 0; crack < 8; crack++) {
        let [x, y] = [g() * w, g() * h];
        const points: [number, number][] = [[x, y]];
        for (let step = 0; step < 5; step++) {
          // A crack wanders up to 15 pixels to either side in a step but never upwards, because
          // only x can get a negative change. Five steps take it down by less than 100 pixels.
          x += 30 * (g() - 0.5);
          y += 20 * g();
          points.push([x, y]);
        }
        line(pen, 'rgba(110, 80, 50, 0.4)', 1.5, ...points);
      }
    },
    tank(pen, w, h) {
      whole(pen, w, h, '#8e9090');
      ribs(pen, w, h, 32, 'rgba(30, 30, 30, 0.18)', 'rgba(255, 255, 255, 0.1)');
      pen.fillStyle = 'rgba(40, 40, 40, 0.4)';
      for (let i = 0; i < 4; i++) pen.fillRect(0, (i * h) / 4, w, 3);
      speckle(pen, w, h, 117, 0.06 * w * h, '255,255,255', '60,40,30', 3);
    },
    barrel(pen, w, h) {
      whole(pen, w, h, '#d8b030');
      pen.fillStyle = '#2a2622';
      for (const y of [0.22, 0.72]) pen.fillRect(0, y * h, w, 0.06 * h);
      pen.fillStyle = '#222222';
      // Eight slim triangles, each 0.03 w wide at the top and moved on by 0.02 w. Neighbours touch
      // at the top and part further down; together they span 0.4 to 0.57 of the width.
      for (let i = 0; i < 8; i++) {
        pen.beginPath();
        for (const [x, y] of [
          [0.4, 0.4],
          [0.43, 0.4],
          [0.4, 0.6],
        ] as const)
          pen.lineTo((x + 0.02 * i) * w, y * h);
        pen.fill();
      }
      speckle(pen, w, h, 119, 0.08 * w * h, '255,255,200', '60,40,10', 2);
    },
    grass(pen, w, h) {
      // No ground is painted, so the canvas stays as it was between the blades.
      const g = rand(171);
      for (let blade = 0; blade < 40; blade++) {
        const x = (0.3 + 0.4 * g()) * w;
        pen.strokeStyle = g() < 0.5 ? '#d8bc7a' : '#b89a5a';
        pen.lineWidth = 2 + 2 * g();
        pen.beginPath();
        pen.moveTo(x, h);
        // Roots lie between 0.3 and 0.7 of the width and a tip strays at most 0.25 from its root,
        // so tips stay between 0.05 and 0.95 and no blade is cut off at the sides.
        pen.quadraticCurveTo(x + 0.2 * w * (g() - 0.5), 0.5 * h, x + 0.5 * w * (g() - 0.5), (0.05 + 0.3 * g()) * h);
        pen.stroke();
      }
    },
    patch(pen, w, h) {
      const [x, y] = [w / 2, h / 2];
      whole(pen, w, h, '#b8393b');
      disc(pen, x, y, 0.46 * w, '#e8a446');
      pen.strokeStyle = '#a8302c';
      pen.lineWidth = 0.07 * w;
      pen.beginPath();
      pen.arc(x, y, 0.28 * w, 0, 2 * Math.PI);
      pen.stroke();
      // The arms are measured with `w` in both directions, so the cross and its ring keep their
      // form even if the canvas is not square.
      for (const [dx, dy] of [
        [-1, 0],
        [1, 0],
        [0, -1],
        [0, 1],
      ] as const)
        line(pen, '#a8302c', 0.06 * w, [x + 0.06 * w * dx, y + 0.06 * w * dy], [x + 0.4 * w * dx, y + 0.4 * w * dy]);
    },
    sun(pen, w, h) {
      // The colours have no alpha: the glow falls to solid black at half the width, and the
      // corners beyond keep that black. The picture therefore relies on being blended so that
      // black disappears.
      const fill = pen.createRadialGradient(w / 2, h / 2, 0, w / 2, h / 2, 0.5 * w);
      fill.addColorStop(0, 'rgb(255, 255, 240)');
      fill.addColorStop(0.18, 'rgb(255, 246, 214)');
      fill.addColorStop(0.4, 'rgb(150, 120, 80)');
      fill.addColorStop(1, 'rgb(0, 0, 0)');
      pen.fillStyle = fill;
      pen.fillRect(0, 0, w, h);
    },
    mirror(pen, w, h) {
      const fill = pen.createLinearGradient(0, 0, w, h);
      fill.addColorStop(0, 'rgb(40, 44, 46)');
      fill.addColorStop(0.4, 'rgb(10, 12, 12)');
      fill.addColorStop(0.55, 'rgb(34, 36, 38)');
      fill.addColorStop(1, 'rgb(6, 6, 6)');
      pen.fillStyle = fill;
      pen.fillRect(0, 0, w, h);
    },
    // Only this photograph passes `true` and gets the red cross.
    photoTinkrel: (pen, w, h) => portrait(pen, w, h, paintTinkrel, true),
    photoZippet: (pen, w, h) => portrait(pen, w, h, paintZippet),
    photoKorvash: (pen, w, h) => portrait(pen, w, h, paintKorvash),
    /** The whole sky from its lowest row; the horizon lies at 0.18. */
    sky(pen, w, h) {
      gradient(pen, w, h, [
        [0, '#3f74a8'],
        [0.45, '#7fa8c4'],
        [0.7, '#d0cdb8'],
        [0.82, '#f4d6a4'],
        [1, '#d8a878'],
      ]);
      const g = rand(211);
      for (let cloud = 0; cloud < 26; cloud++) {
        // The horizon is 0.18 from the bottom, which is 0.82 h from the top. Cloud middles lie
        // between 0.32 h and 0.74 h, so they keep above it.
        const [x, y, long] = [g() * w, (0.32 + 0.42 * g()) * h, (0.03 + 0.09 * g()) * w];
        // Painted again one width to the left and to the right, so a cloud that runs over one side
        // edge appears at the other.
        for (const dx of [-w, 0, w]) soft(pen, x + dx, y, long, 0.012 * h * (0.6 + g()), '#fff4e0', 0.6);
      }
    },
    mesas(pen, w, h) {
      const g = rand(223);
      // The far layer comes first and is taller, 0.42 h to 0.78 h, so it shows behind the near
      // one, which is 0.2 h to 0.56 h high.
      for (let layer = 0; layer < 2; layer++) {
        const colour = layer ? '#a8644a' : '#c08a74';
        let x = -0.05 * w;
        while (x < w * 1.02) {
          const [wide, high] = [(0.05 + 0.12 * g()) * w, (layer ? 0.2 : 0.42) * h + 0.36 * h * g()];
          // Noted before `x` moves on: the mesa that crosses the right edge is still painted, then
          // the layer ends.
          const last = x + wide > w;
          pen.fillStyle = colour;
          pen.beginPath();
          for (const [px, py] of [
            [x - 0.03 * w, h],
            [x, h - 0.55 * high],
            [x + 0.1 * wide, h - high],
            [x + 0.9 * wide, h - high * 0.97],
            [x + wide, h - 0.5 * high],
            [x + wide + 0.03 * w, h],
          ] as const)
            pen.lineTo(px, py);
          pen.fill();
          pen.fillStyle = 'rgba(90, 40, 30, 0.16)';
          for (let band = 1; band < 4; band++)
            pen.fillRect(x + 0.08 * wide, h - high * (1 - 0.17 * band), 0.84 * wide, 0.03 * h);
          // The next one starts 0.8 to 1.6 widths further, so mesas may overlap or leave a gap.
          // The step is at least 0.04 w, so the loop always comes to an end.
          x += wide * (0.8 + 0.8 * g());
          if (last) break;
        }
      }
      // The strip of ground is painted last and hides the feet of both layers.
      pen.fillStyle = '#c4946c';
      pen.fillRect(0, 0.93 * h, w, 0.07 * h);
    },
    cliff(pen, w, h) {
      const g = rand(227);
      for (let band = 0; band < 14; band++) {
        pen.fillStyle = ['#b06a48', '#c07c56', '#a05c40', '#cc9068'][Math.floor(4 * g())]!;
        // One pixel more than its share, so that no line shows between two bands when the height
        // does not divide by 14.
        pen.fillRect(0, (band * h) / 14, w, h / 14 + 1);
      }
      for (let crack = 0; crack < 40; crack++) {
        pen.fillStyle = `rgba(60, 26, 18, ${0.08 + 0.14 * g()})`;
        pen.fillRect(g() * w, g() * h, 1 + 3 * g(), (0.1 + 0.3 * g()) * h);
      }
      speckle(pen, w, h, 229, 0.1 * w * h, '255,220,190', '60,24,16', 2);
    },
    tiles(pen, w, h) {
      whole(pen, w, h, '#9a9a88');
      for (let row = 0; row < 6; row++)
        for (let column = 0; column < 6; column++) {
          // A fixed pattern without chance: the remainder is 0 to 4, so the tone goes from 176 to
          // 200. Row 0, column 1 gives 13 % 5 = 3 and thus 194.
          const tone = 176 + ((row * 7 + column * 13) % 5) * 6;
          pen.fillStyle = `rgb(${tone}, ${tone + 8}, ${tone - 12})`;
          // Two pixels stay free on all sides, so joints are four wide, also where the picture is
          // put beside itself.
          pen.fillRect((column * w) / 6 + 2, (row * h) / 6 + 2, w / 6 - 4, h / 6 - 4);
        }
      speckle(pen, w, h, 231, 0.06 * w * h, '255,255,240', '50,50,30', 2);
    },
    floor: (pen, w, h) => planks(pen, w, h, ['#8a6a48', '#7c5e40', '#967454'], 233, true, 'rgba(30, 18, 10, 0.7)'),
    billboard(pen, w, h) {
      whole(pen, w, h, '#d8ccb8');
      glyphs(pen, 'PHONE', 0.07 * w, 0.14 * h, 0.4 * h, '#8a2c22');
      word(pen, 'ТЕЛЕФОН · 5 км', 0.5 * w, 0.82 * h, `bold ${0.2 * h}px ${SLAB}`, '#4a4038', 'center');
      speckle(pen, w, h, 237, 0.1 * w * h, '255,255,255', '90,60,40', 3);
      // The holes come last, over letters and specks, and keep at least a tenth of the board away
      // from its edges.
      const g = rand(239);
      for (let hole = 0; hole < 7; hole++)
        disc(pen, (0.1 + 0.8 * g()) * w, (0.1 + 0.8 * g()) * h, 0.007 * w, '#2a2018');
    },
    signOpen: officeSign('ВОЗВРАТ', 'RETURNS', '#e8e2cc', '#2a5a80'),
    signLunch: officeSign('ОБЕД', 'LUNCH', '#f0c840', '#5a2a18'),
    /** A round look into somebody else's day. */
    scope(pen, w, h) {
      const [x, y, R] = [w / 2, h / 2, 0.485 * h];
      // Clear up to 0.8 R, then darker; past R the last colour goes on, so everything outside the
      // circle is black.
      const fill = pen.createRadialGradient(x, y, 0.8 * R, x, y, R);
      fill.addColorStop(0, 'rgba(0, 0, 0, 0)');
      fill.addColorStop(0.72, 'rgba(10, 12, 8, 0.35)');
      fill.addColorStop(0.95, 'rgba(4, 4, 3, 1)');
      fill.addColorStop(1, 'rgba(4, 4, 3, 1)');
      pen.fillStyle = fill;
      pen.fillRect(0, 0, w, h);
      soft(pen, x - 0.5 * R, y - 0.6 * R, 0.35 * R, 0.2 * R, '#ffffff', 0.1);
      pen.beginPath();
      pen.arc(x, y, 0.93 * R, 0, 2 * Math.PI);
      // From here on nothing shows beyond 0.93 R. The dark surround must be painted before this,
      // and the lines that go on to R are cut off at the circle.
      pen.clip();
      crosshair(pen, x, y, 0.3 * R, 'rgba(16, 14, 10, 0.85)');
      // The cross reaches 1.25 × 0.3 R = 0.375 R, so the thick lines from 0.42 R leave a small
      // gap. They come from left, right and below; nothing comes from above.
      line(pen, 'rgba(16, 14, 10, 0.9)', 7, [x - R, y], [x - 0.42 * R, y]);
      line(pen, 'rgba(16, 14, 10, 0.9)', 7, [x + 0.42 * R, y], [x + R, y]);
      line(pen, 'rgba(16, 14, 10, 0.9)', 7, [x, y + 0.42 * R], [x, y + R]);
      disc(pen, x, y, 3.5, '#d8241c');
    },
    retail: in1280((pen) => {
      // Places are in 1280 by 720, the size listed for this picture in the table below, and the
      // same holds for the two after it.
      pen.fillStyle = '#ffffff';
      pen.fillRect(0, 0, 1280, 720);
      retailBox(pen, 251, 131, 268, 440);
      word(pen, 'Available Now for PC.', 703, 357, `25px ${SANS}`, '#2e2e2e', 'left');
    }),
    boxes: in1280((pen) => {
      threeBoxes(pen);
      word(pen, 'Also Available in Plumtin.', 653, 357, `25px ${SANS}`, '#2e2e2e', 'left');
    }),
    /** The same, a moment later. */
    boxesBird: in1280((pen) => {
      // Starts with the very call that `boxes` uses, so the boxes stay in place between the two
      // pictures and just the bird is new. It comes after them because its spring crosses the
      // boxes.
      threeBoxes(pen);
      birdFromBox(pen);
      word(pen, 'Also Available in Plumtin.', 653, 357, `25px ${SANS}`, '#2e2e2e', 'left');
    }),
  },
  {
    mug: [512, 256],
    road: [512, 512],
    sand: [512, 512],
    phoneBox: [256, 288],
    photoTinkrel: [192, 224],
    photoZippet: [192, 224],
    photoKorvash: [192, 224],
    bobbleFace: [512, 256],
    sky: [1024, 512],
    mesas: [1024, 128],
    billboard: [512, 224],
    signOpen: [512, 224],
    signLunch: [512, 224],
    scope: [1024, 576],
    retail: [1280, 720],
    boxes: [1280, 720],
    boxesBird: [1280, 720],
    van: [256, 256],
  },
  ['road', 'sand', 'crate', 'siding', 'rust', 'adobe', 'tank', 'barrel', 'cliff', 'tiles', 'floor', 'mesas', 'sky'],
  ZippetArt,
);
