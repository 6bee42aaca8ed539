/*
 * Paints the flat pictures that a film's scene uses as textures: walls, floors, signs, a map, and
 * see-through marks such as blood and sparks. A painter gets a canvas pen and the size in pixels,
 * and covers that area with the small helpers for fills, discs, outlines and centred text. DRAW
 * holds the painters by texture name, SIZES gives the pixels for the same names, and artOf joins
 * both with the repeating names and ZippetArt. Words on notices are chosen while painting, so a
 * picture keeps the language it was painted in. Random detail comes from constant seeds, which
 * ties the look to the order in which numbers are drawn.
 */
import type { Pen } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import type { Random } from '#lib/random.ts';
import { inLanguage } from '#shell/texts.ts';
import { artOf, COND, in1280 } from '../kit/art.ts';
import { retailBox, speckle, ZippetArt } from '../kit/zippet-art.ts';
import { photo } from './photos.ts';

/**
 * The family name with spaces is quoted inside the string, because the whole list is pasted into a
 * canvas font value after the size.
 */
const SANS = 'Arial, "Liberation Sans", sans-serif';
export const STENCIL = COND;

/**
 * Leaves the colour set on the pen, and works inside whatever transform is active.
 */
const fill = (pen: Pen, w: number, h: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
};
/**
 * Starts a new path each time; without that, discs drawn before would be filled again in the new
 * colour.
 */
function disc(pen: Pen, x: number, y: number, radius: number, colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, radius, 0, 2 * Math.PI);
  pen.fill();
}
/**
 * The first lineTo on an empty path only sets the starting point, so no moveTo is needed. The
 * closed path stays current after the fill, and continents relies on that to stroke the same
 * outline.
 */
function shape(pen: Pen, points: readonly (readonly [number, number])[], colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const point of points) pen.lineTo(...(point as [number, number]));
  pen.closePath();
  pen.fill();
}
/**
 * Sets font, alignment and baseline on every call, so it does not depend on what earlier text left
 * on the pen. Here x is the middle of the text, while y is the baseline, or the middle of the
 * letters when the last argument is true.
 */
function centred(pen: Pen, text: string, x: number, y: number, font: string, colour: string, middle = false): void {
  pen.font = font;
  pen.fillStyle = colour;
  pen.textAlign = 'center';
  pen.textBaseline = middle ? 'middle' : 'alphabetic';
  pen.fillText(text, x, y);
}

// ── Notices ──

export interface NoticeLine {
  /** In Russian and English. */
  t: string | readonly [string, string];
  /** Its share of the line height, 0.8 when left out. */
  s?: number;
}
/**
 * The pair is Russian first, English second. It is copied because the readonly tuple cannot be
 * passed where a mutable array is expected.
 */
const wordsOf = (t: NoticeLine['t']) => (typeof t === 'string' ? t : inLanguage([...t]));

/** A printed notice; a line that is too long becomes smaller, and only that one. */
export const noticeSign =
  (lines: readonly NoticeLine[], background: string, colour: string, border: string, font = STENCIL): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, background);
    pen.strokeStyle = border;
    pen.lineWidth = 0.03 * w;
    pen.strokeRect(0.04 * w, 0.04 * h, 0.92 * w, 0.92 * h);
    // The lines share 0.8 of the height equally and leave a tenth free above and below. With three
    // lines on a sign 420 high each row gets 112 pixels, and the default share of 0.8 makes
    // 90-pixel letters.
    const high = (0.8 * h) / lines.length;
    lines.forEach(({ t, s = 0.8 }, at) => {
      const text = wordsOf(t);
      let size = Math.round(high * s);
      pen.font = `${size}px ${font}`;
      const wide = pen.measureText(text).width;
      // Text width grows in step with font size, so one division is enough. On a sign 640 wide the
      // limit is 537.6; a 90-pixel line that measures 600 becomes 80 pixels. Rounding down keeps
      // it inside the border.
      if (wide > 0.84 * w) size = Math.floor((size * 0.84 * w) / wide);
      // The middle of the letters sits slightly below the middle of the row, at 0.55 of it. In the
      // example above, the first line is centred at 42 + 61.6 = 103.6.
      centred(pen, text, w / 2, 0.1 * h + high * (at + 0.55), `${size}px ${font}`, colour, true);
    });
    // Comes last so that the specks also lie on the letters and the border. The amount follows the
    // area, which keeps the density alike on signs of different sizes.
    speckle(pen, w, h, 31, 0.02 * w * h, '255,255,255', '60,50,40');
  };

/** Pay day was tomorrow, and tomorrow, and tomorrow. */
const wages: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f2ecd8');
  pen.strokeStyle = '#2f5a74';
  pen.lineWidth = 0.03 * w;
  pen.strokeRect(0.04 * w, 0.04 * h, 0.92 * w, 0.92 * h);
  centred(pen, wordsOf(['ЗАРПЛАТА ЗА МАРТ', 'MARCH WAGES']), w / 2, 0.24 * h, `${0.15 * h}px ${STENCIL}`, '#2a2a2a');
  const word = wordsOf(['завтра', 'tomorrow']);
  const hand = `italic bold ${0.105 * h}px ${SANS}`;
  // The pairs are the positions of the words as shares of width and height, and the index of each
  // sets its tilt.
  for (const [at, [x, y]] of (
    [
      [0.27, 0.43],
      [0.7, 0.47],
      [0.3, 0.61],
      [0.71, 0.66],
      [0.32, 0.8],
    ] as const
  ).entries()) {
    // The word and its strike are placed around a local origin, so both tilt together. The restore
    // is needed before the next round, or the shifts and turns would add up.
    pen.save();
    pen.translate(x * w, y * h);
    // The tilt goes from -0.05 radians for the first word to 0.03 for the fifth.
    pen.rotate(-0.05 + 0.02 * at);
    centred(pen, word, 0, 0, hand, '#2a4a9a');
    pen.fillStyle = '#c0281e';
    // Measured from the baseline, with negative values upwards: the bar runs from 0.045 to 0.031
    // of the height above it, through the letters, and must follow the text to lie on top.
    pen.fillRect(-0.17 * w, -0.045 * h, 0.34 * w, 0.014 * h);
    pen.restore();
  }
  // The last word has no strike through it.
  centred(pen, wordsOf(['завтра!', 'tomorrow!']), 0.72 * w, 0.87 * h, hand, '#2a4a9a');
};
/** The number hangs on a nail: somebody has to change it often. */
const days: TexturePainter = (pen, w, h) => {
  // The blank middle line keeps a row free for the number. On a sign 420 high that row is centred
  // at 215.6, and the card below is placed around 218.4. Changing the number of lines moves the
  // row but not the card.
  noticeSign(
    [
      { t: ['БЕЗ ШПИОНОВ', 'WITHOUT A SPY'], s: 0.7 },
      { t: ' ', s: 1 },
      { t: ['ДНЕЙ. РЕКОРД: 1', 'DAYS. RECORD: 1'], s: 0.5 },
    ],
    '#2f6f4a',
    '#f2ecd8',
    '#f2ecd8',
  )(pen, w, h);
  pen.save();
  // Card, nail and digit are all given relative to this point, so the small turn tilts them as
  // one.
  pen.translate(w / 2, 0.52 * h);
  pen.rotate(0.05);
  pen.fillStyle = '#f6f2e6';
  pen.fillRect(-0.11 * w, -0.15 * h, 0.22 * w, 0.31 * h);
  disc(pen, 0, -0.12 * h, 0.01 * w, '#3a3a3a');
  centred(pen, '0', 0, 0.02 * h, `${0.28 * h}px ${STENCIL}`, '#c0281e', true);
  pen.restore();
};

// ── The map ──

const LAND: readonly (readonly (readonly [number, number])[])[] = [
  [
    [0.06, 0.2],
    [0.16, 0.12],
    [0.29, 0.15],
    [0.33, 0.27],
    [0.25, 0.36],
    [0.27, 0.47],
    [0.19, 0.52],
    [0.13, 0.41],
    [0.05, 0.33],
  ],
  [
    [0.22, 0.58],
    [0.31, 0.56],
    [0.35, 0.67],
    [0.29, 0.82],
    [0.24, 0.9],
    [0.2, 0.74],
  ],
  [
    [0.43, 0.21],
    [0.52, 0.14],
    [0.6, 0.19],
    [0.58, 0.31],
    [0.49, 0.36],
    [0.42, 0.31],
  ],
  [
    [0.44, 0.44],
    [0.55, 0.41],
    [0.62, 0.5],
    [0.58, 0.66],
    [0.51, 0.8],
    [0.46, 0.63],
  ],
  [
    [0.62, 0.14],
    [0.78, 0.08],
    [0.94, 0.16],
    [0.95, 0.3],
    [0.86, 0.4],
    [0.8, 0.52],
    [0.72, 0.42],
    [0.64, 0.33],
  ],
  [
    [0.79, 0.66],
    [0.9, 0.62],
    [0.95, 0.74],
    [0.86, 0.83],
    [0.78, 0.77],
  ],
];
/** An outline in units of the picture becomes a jagged one in pixels. */
export function coast(outline: readonly (readonly [number, number])[], w: number, h: number, g: Random) {
  // Each edge adds its starting corner and the points between, but not its end: the next edge adds
  // that. The modulo joins the last corner back to the first. Neighbouring corners must differ,
  // because the edge length is a divisor.
  const points: [number, number][] = [];
  outline.forEach(([u0, v0], at) => {
    const [u1, v1] = outline[(at + 1) % outline.length]!;
    const [dx, dy] = [(u1 - u0) * w, (v1 - v0) * h];
    const long = Math.hypot(dx, dy);
    // About one point for every 7 pixels, and at least one. The first edge of the first land, on a
    // 1024 by 512 map, is about 110 pixels long and is cut into 16 steps.
    const count = Math.max(1, Math.ceil(long / 7));
    for (let step = 0; step < count; step++) {
      const k = step / count;
      // Corners stay where they are; only the points between move, by at most half the limit
      // either way. For that 110-pixel edge the limit is 6, so up to 3 pixels. Short edges get
      // less, 0.12 of their length, which keeps small lands from being torn up.
      const aside = step === 0 ? 0 : (g() - 0.5) * Math.min(6, 0.12 * long);
      // The point moves at right angles to the edge: (-dy, dx) divided by the length is the unit
      // vector across it.
      points.push([u0 * w + dx * k - (dy / long) * aside, v0 * h + dy * k + (dx / long) * aside]);
    }
  });
  return points;
}
export function continents(pen: Pen, w: number, h: number, colour: string, edge = 'rgba(150,160,166,0.55)'): void {
  // One generator serves all the lands in turn. An added corner, or another picture size, changes
  // how many numbers are used and so the jags of every land after it.
  const g = rand(71);
  for (const land of LAND) {
    shape(pen, coast(land, w, h, g), colour);
    pen.strokeStyle = edge;
    // Never thinner than one pixel; at 1024 wide it is about 1.14.
    pen.lineWidth = Math.max(1, w / 900);
    // Strokes the path that shape has just filled.
    pen.stroke();
  }
}

// ── Small things seen from above ──

/** A butterfly knife that lies flat. */
export function balisong(pen: Pen, x: number, y: number, L: number, angle: number, colour: string): void {
  // The given point is the rear end of the handle, not the middle of the knife. Handle and blade
  // together reach L from there along the angle, and the thickness follows from L.
  const h = 0.09 * L;
  pen.save();
  pen.translate(x, y);
  pen.rotate(angle);
  shape(
    pen,
    [
      [0, -h / 2],
      [0.5 * L, -h / 2],
      [0.52 * L, h / 2],
      [0, h / 2],
    ],
    colour,
  );
  pen.fillStyle = 'rgba(0,0,0,0.35)';
  pen.fillRect(0.04 * L, -0.08 * h, 0.42 * L, 0.16 * h);
  // The two end discs are wider than the handle, with a radius of 0.62 of its thickness. The blade
  // is drawn after them and covers part of the front one.
  for (const at of [0, 0.5 * L]) disc(pen, at, 0, 0.62 * h, colour);
  shape(
    pen,
    [
      [0.52 * L, -0.4 * h],
      [0.95 * L, -0.25 * h],
      [L, 0],
      [0.52 * L, 0.4 * h],
    ],
    '#c8ccd0',
  );
  pen.restore();
}
export function cigCase(pen: Pen, x: number, y: number, w: number, h: number, open: boolean): void {
  pen.fillStyle = '#8c8a86';
  pen.fillRect(x, y, w, h);
  pen.fillStyle = '#c8c6c0';
  pen.fillRect(x + 0.04 * w, y + 0.05 * h, 0.92 * w, 0.9 * h);
  // A closed case is only the rim and the lighter lid.
  if (!open) return;
  // Seven rows with a pitch of 0.11 start at 0.12 of the height; the last ends at 0.85, inside the
  // lid area that ends at 0.95.
  for (let at = 0; at < 7; at++) {
    const top = y + (0.12 + 0.11 * at) * h;
    pen.fillStyle = '#f4f2ec';
    pen.fillRect(x + 0.08 * w, top, 0.84 * w, 0.07 * h);
    pen.fillStyle = '#d29a52';
    pen.fillRect(x + 0.08 * w, top, 0.2 * w, 0.07 * h);
  }
  // Goes over the finished rows, and its 0.6 opacity lets them show through.
  pen.fillStyle = 'rgba(80,80,80,0.6)';
  pen.fillRect(x + 0.45 * w, y + 0.05 * h, 0.12 * w, 0.9 * h);
}
/** What makes a man somebody else: a screen and three buttons. */
export function kitScreen(pen: Pen, x: number, y: number, w: number, h: number): void {
  pen.fillStyle = '#6e6c68';
  pen.fillRect(x, y, w, h);
  pen.fillStyle = '#121414';
  pen.fillRect(x + 0.06 * w, y + 0.08 * h, 0.6 * w, 0.84 * h);
  for (const [top, colour] of [
    [0.2, '#e8b830'],
    [0.48, '#e8b830'],
    [0.74, '#c83a3a'],
  ] as const) {
    pen.fillStyle = colour;
    pen.fillRect(x + 0.72 * w, y + top * h, 0.22 * w, 0.2 * h);
  }
}
/** What to look out for, pinned up for everybody. */
const lookOut: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#efe6cc');
  pen.strokeStyle = '#a83a2a';
  pen.lineWidth = 0.02 * w;
  pen.strokeRect(0.03 * w, 0.04 * h, 0.94 * w, 0.92 * h);
  centred(
    pen,
    wordsOf(['НАШЁЛ? ПОЛОЖИ НА МЕСТО', 'FOUND IT? PUT IT BACK']),
    w / 2,
    0.19 * h,
    `${0.1 * h}px ${STENCIL}`,
    '#2a2a2a',
  );
  // The knife starts at a tenth of the width and points down to the right. At 640 by 360 its tip
  // comes to about x 268 and y 226, above the label.
  balisong(pen, 0.1 * w, 0.42 * h, 0.34 * w, 0.35, '#7a3a34');
  cigCase(pen, 0.53 * w, 0.3 * h, 0.17 * w, 0.36 * h, true);
  kitScreen(pen, 0.75 * w, 0.3 * h, 0.17 * w, 0.36 * h);
  // Here x is a share of the width, not pixels. The labels at 0.615 and 0.835 are the middles of
  // the case and the screen: 0.53 and 0.75, each plus half of 0.17.
  const label = (text: readonly [string, string], x: number) =>
    centred(pen, wordsOf(text), x * w, 0.83 * h, `bold ${0.075 * h}px ${SANS}`, '#2a2a2a');
  label(['нож', 'knife'], 0.25);
  label(['не трогать', 'not yours'], 0.615);
  label(['это ты', 'that’s you'], 0.835);
};

/**
 * Turns a share of the area into the amount that speckle expects, so the grain keeps its density
 * when a size changes. Called after the base coat, since a later fill would hide it.
 */
const rays = (pen: Pen, w: number, h: number, seed: number, light: string, dark: string, share: number, size = 2) =>
  speckle(pen, w, h, seed, share * w * h, light, dark, size);

/**
 * The keys are the texture names that the film asks for. A new key gets 256 by 256 pixels unless
 * SIZES says otherwise, and has to be listed in REPEAT as well if it belongs with the repeating
 * surfaces.
 */
const DRAW: Record<string, TexturePainter> = {
  bellPlate(pen, w, h) {
    fill(pen, w, h, '#e2c43a');
    centred(pen, 'ALARM-O-TRON', w / 2, 0.4 * h, `bold ${0.14 * h}px ${SANS}`, '#2a2a2a');
    centred(pen, '5000', w / 2, 0.6 * h, `${0.1 * h}px ${SANS}`, '#2a2a2a');
  },
  console(pen, w, h) {
    fill(pen, w, h, '#2a2c2e');
    const g = rand(61);
    const lamps = ['#e8b830', '#d83a2a', '#3ad84a', '#e8e0c8'];
    for (let lamp = 0; lamp < 90; lamp++) {
      // Colour, x and y take their random numbers in this order; another order gives other lamps.
      // A draw of 0.6 becomes index 2, the green one.
      pen.fillStyle = lamps[Math.floor(g() * 4)]!;
      // The lamps start between 0.2 and 0.8 of the height, below the row of keys, which ends at
      // 0.14.
      pen.fillRect(g() * w, (0.2 + 0.6 * g()) * h, 4, 4);
    }
    pen.fillStyle = '#3a3e42';
    for (let key = 0; key < 8; key++) pen.fillRect((0.04 + 0.12 * key) * w, 0.08 * h, 0.08 * w, 0.06 * h);
  },
  concrete(pen, w, h) {
    fill(pen, w, h, '#8a8c88');
    rays(pen, w, h, 3, '255,255,250', '40,40,36', 0.3);
    pen.fillStyle = 'rgba(40,40,40,0.25)';
    // Five lines make four slabs. The last line moves up by its own thickness, as it would
    // otherwise start just outside the picture: at 256 high they lie at 0, 64, 128, 192 and 254.
    for (let seam = 0; seam <= 4; seam++) pen.fillRect(0, (seam * h) / 4 - (seam === 4 ? 2 : 0), w, 2);
  },
  tarqWall(pen, w, h) {
    fill(pen, w, h, '#c9bfa8');
    rays(pen, w, h, 7, '255,250,240', '80,70,50', 0.15);
    pen.fillStyle = '#4f87a8';
    pen.fillRect(0, 0.78 * h, w, 0.22 * h);
    pen.fillStyle = '#2f5a74';
    // The darker stripe begins above the blue field and ends a little below its edge, so it covers
    // the join.
    pen.fillRect(0, 0.76 * h, w, 0.025 * h);
    pen.fillStyle = 'rgba(0,0,0,0.25)';
    pen.fillRect(0, 0.97 * h, w, 0.03 * h);
  },
  darkWall(pen, w, h) {
    fill(pen, w, h, '#3a3e42');
    rays(pen, w, h, 9, '200,210,220', '0,0,0', 0.2);
    pen.fillStyle = 'rgba(0,0,0,0.35)';
    for (let seam = 0; seam <= 4; seam++) pen.fillRect((seam * w) / 4, 0, 3, h);
  },
  tiles(pen, w, h) {
    fill(pen, w, h, '#5c5e5a');
    pen.fillStyle = 'rgba(20,20,20,0.5)';
    for (let line = 0; line <= 4; line++) {
      pen.fillRect((line * w) / 4, 0, 2, h);
      pen.fillRect(0, (line * h) / 4, w, 2);
    }
    // Specks come after the joints, so the joints are worn as well.
    rays(pen, w, h, 11, '220,220,210', '0,0,0', 0.2);
  },
  stairs(pen, w, h) {
    fill(pen, w, h, '#6e706c');
    pen.fillStyle = '#d8b03a';
    pen.fillRect(0, 0, w, 0.12 * h);
    pen.fillStyle = 'rgba(0,0,0,0.3)';
    // Marks 3 pixels wide every 8 pixels, kept within the yellow edge strip, which is 0.12 of the
    // height.
    for (let x = 0; x < w; x += 8) pen.fillRect(x, 0.02 * h, 3, 0.08 * h);
    rays(pen, w, h, 13, '255,255,250', '0,0,0', 0.2);
  },
  hazard(pen, w, h) {
    fill(pen, w, h, '#e0b42a');
    for (let at = -4; at < 12; at++) {
      // Dark stripe and gap are each a twelfth of the width, so the pattern steps by a sixth. A
      // stripe moves sideways by h while it rises by h, which makes it lean at 45 degrees at any
      // size.
      const x = (at * w) / 6;
      shape(
        pen,
        [
          [x, h],
          [x + w / 12, h],
          [x + w / 12 + h, 0],
          [x + h, 0],
        ],
        '#1e1c1a',
      );
    }
  },
  metal(pen, w, h) {
    fill(pen, w, h, '#6a7076');
    pen.strokeStyle = 'rgba(20,24,28,0.5)';
    pen.lineWidth = 2;
    // The stroke is centred on its line, so 2 pixels of width at an inset of 2 cover the pixels
    // from 1 to 3.
    pen.strokeRect(2, 2, w - 4, h - 4);
    for (const x of [0.1, 0.9]) for (const y of [0.1, 0.9]) disc(pen, x * w, y * h, 3, '#9aa0a6');
    rays(pen, w, h, 17, '255,255,255', '0,0,0', 0.15);
  },
  planks(pen, w, h) {
    fill(pen, w, h, '#7a5434');
    const g = rand(19);
    for (let board = 0; board < 8; board++) {
      const tone = g() < 0.5 ? '40,20,10' : '200,150,100';
      // Each board gets a dark or a light film of 0.08 to 0.2 opacity over the common brown, then
      // a dark line along its upper edge.
      pen.fillStyle = `rgba(${tone},${0.08 + 0.12 * g()})`;
      pen.fillRect(0, (board * h) / 8, w, h / 8);
      pen.fillStyle = 'rgba(20,10,4,0.6)';
      pen.fillRect(0, (board * h) / 8, w, 2);
    }
    pen.lineWidth = 1;
    for (let grain = 0; grain < 200; grain++) {
      // All five numbers are taken first, in a fixed order, so the strokes can be restyled without
      // moving the grain.
      const alpha = g();
      const y = g();
      const x0 = g();
      const x1 = g();
      const slope = g();
      pen.strokeStyle = `rgba(40,20,8,${0.2 * alpha})`;
      pen.beginPath();
      pen.moveTo(x0 * w, y * h);
      // The slope shifts the far end by at most 1.5 pixels, so the grain stays nearly level.
      pen.lineTo(x1 * w, y * h + 3 * (slope - 0.5));
      pen.stroke();
    }
  },
  map(pen, w, h) {
    fill(pen, w, h, '#1a1e21');
    continents(pen, w, h, '#4c555b');
    pen.strokeStyle = 'rgba(160,170,180,0.1)';
    pen.lineWidth = 2;
    // Each x gives one falling and one rising diagonal, both h wide. Starting at -h brings in the
    // lines that enter from the left; without them that side would have gaps in its mesh.
    for (let x = -h; x <= w + h; x += w / 14) {
      pen.beginPath();
      pen.moveTo(x, 0);
      pen.lineTo(x + h, h);
      pen.moveTo(x + h, 0);
      pen.lineTo(x, h);
      pen.stroke();
    }
    const g = rand(23);
    // A cluster in rows of six, with only x slightly shifted by chance. Dot 25 falls in column 1
    // of row 4, at 0.42 of the height, so the last row holds two dots.
    for (let dot = 0; dot < 26; dot++)
      disc(
        pen,
        (0.66 + 0.025 * (dot % 6) + 0.01 * g()) * w,
        (0.18 + 0.06 * Math.floor(dot / 6)) * h,
        0.006 * w,
        '#e8c45a',
      );
    // These twelve go anywhere in the middle of the map, on land or not. They continue the same
    // generator, so the cluster's size affects where they land.
    for (let dot = 0; dot < 12; dot++) disc(pen, (0.1 + 0.8 * g()) * w, (0.2 + 0.6 * g()) * h, 0.004 * w, '#e8c45a');
    rays(pen, w, h, 29, '255,255,255', '0,0,0', 0.05);
  },
  paper(pen, w, h) {
    fill(pen, w, h, '#efece4');
    pen.fillStyle = 'rgba(60,60,70,0.55)';
    for (let line = 0; line < 14; line++)
      pen.fillRect(0.1 * w, (0.12 + 0.055 * line) * h, (0.5 + ((37 * line) % 30) / 100) * w, 0.012 * h);
    disc(pen, 0.15 * w, 0.9 * h, 0.04 * w, '#3a6a9a');
  },
  doorSign(pen, w, h) {
    const shine = pen.createLinearGradient(0, 0, w, h);
    shine.addColorStop(0, '#e6e8e6');
    shine.addColorStop(1, '#c8ccca');
    pen.fillStyle = shine;
    pen.fillRect(0, 0, w, h);
    pen.strokeStyle = '#3a3a3a';
    pen.lineWidth = 0.02 * w;
    pen.strokeRect(0.05 * w, 0.08 * h, 0.9 * w, 0.84 * h);
    // Mirrored: it hangs on the side of the door that looks backwards.
    pen.save();
    // Together with the negative scale this sends x to w - x. The flip alone would put the words
    // left of the picture. The plate and its border are drawn before it, unmirrored.
    pen.translate(w, 0);
    pen.scale(-1, 1);
    centred(pen, 'BRIEFCASE', w / 2, 0.36 * h, `${0.24 * h}px ${STENCIL}`, '#2a2a2a', true);
    centred(pen, 'ROOM', w / 2, 0.66 * h, `${0.24 * h}px ${STENCIL}`, '#2a2a2a', true);
    pen.restore();
  },
  keypad(pen, w, h) {
    fill(pen, w, h, '#2a2a2c');
    [...'123456789*0#'].forEach((key, at) => {
      // Three columns, filled row by row. The 0 has index 10, so it goes to column 1 of row 3.
      const [x, y] = [(0.12 + 0.27 * (at % 3)) * w, (0.08 + 0.22 * Math.floor(at / 3)) * h];
      pen.fillStyle = '#e8a43a';
      pen.fillRect(x, y, 0.22 * w, 0.18 * h);
      pen.fillStyle = 'rgba(255,255,255,0.3)';
      pen.fillRect(x, y, 0.22 * w, 0.03 * h);
      centred(pen, key, x + 0.11 * w, y + 0.1 * h, `bold ${0.11 * h}px ${SANS}`, '#4a2a10', true);
    });
  },
  intel(pen, w, h) {
    fill(pen, w, h, '#2f6f9a');
    shape(
      pen,
      [
        [0.05 * w, 0.5 * h],
        [0.18 * w, 0.2 * h],
        [0.18 * w, 0.8 * h],
      ],
      '#f2ecd6',
    );
    pen.font = `bold ${0.42 * h}px ${SANS}`;
    pen.fillStyle = '#f2ecd6';
    pen.textAlign = 'left';
    pen.textBaseline = 'middle';
    // The last argument is a width limit: the canvas squeezes the word if it would pass 0.74 of
    // the width, so it ends by 0.96 at the latest.
    pen.fillText('INTELLIGENCE', 0.22 * w, 0.52 * h, 0.74 * w);
  },
  poster(pen, w, h) {
    fill(pen, w, h, '#e6dcc4');
    pen.fillStyle = '#3c6c90';
    pen.fillRect(0.08 * w, 0.06 * h, 0.84 * w, 0.5 * h);
    disc(pen, 0.5 * w, 0.31 * h, 0.2 * w, '#e6dcc4');
    disc(pen, 0.5 * w, 0.31 * h, 0.08 * w, '#3c6c90');
    centred(pen, 'LOOSE LIPS', w / 2, 0.7 * h, `bold ${0.08 * h}px ${STENCIL}`, '#2a2a2a');
    centred(pen, 'SINK SHIPS', w / 2, 0.82 * h, `bold ${0.08 * h}px ${STENCIL}`, '#2a2a2a');
  },
  notice(pen, w, h) {
    fill(pen, w, h, '#f0ece0');
    centred(pen, 'WANTED', w / 2, 0.16 * h, `bold ${0.1 * h}px ${SANS}`, '#2a2a2a');
    pen.fillStyle = '#7a6a5a';
    pen.fillRect(0.25 * w, 0.22 * h, 0.5 * w, 0.4 * h);
    pen.fillStyle = '#2a2a2a';
    for (let line = 0; line < 5; line++) pen.fillRect(0.15 * w, (0.7 + 0.05 * line) * h, 0.7 * w, 0.015 * h);
  },
  cabinet(pen, w, h) {
    fill(pen, w, h, '#d8d4c8');
    for (let drawer = 0; drawer < 4; drawer++) {
      // Drawers are 0.22 high with a pitch of 0.245, which leaves a thin gap; the fourth ends at
      // 0.985.
      const y = (0.03 + 0.245 * drawer) * h;
      pen.fillStyle = '#c4beae';
      pen.fillRect(0.05 * w, y, 0.9 * w, 0.22 * h);
      pen.fillStyle = '#8a867a';
      pen.fillRect(0.38 * w, y + 0.08 * h, 0.24 * w, 0.03 * h);
      pen.fillStyle = '#f2eee2';
      pen.fillRect(0.42 * w, y + 0.03 * h, 0.16 * w, 0.04 * h);
    }
  },
  crate(pen, w, h) {
    fill(pen, w, h, '#9a7a4a');
    pen.strokeStyle = '#5a4026';
    pen.lineWidth = 0.06 * w;
    // The thick stroke is centred 0.03 inside the edge and so fills the outer 0.06 of the width.
    // The diagonal starts where the frame ends.
    pen.strokeRect(0.03 * w, 0.03 * h, 0.94 * w, 0.94 * h);
    pen.beginPath();
    pen.moveTo(0.06 * w, 0.06 * h);
    pen.lineTo(0.94 * w, 0.94 * h);
    pen.stroke();
    rays(pen, w, h, 37, '255,230,190', '40,20,0', 0.1);
  },
  blood(pen, w, h) {
    // Clears instead of filling: the picture is blended over a scene, and what is left unpainted
    // has to stay transparent.
    pen.clearRect(0, 0, w, h);
    const g = rand(41);
    const [x, y] = [w / 2, h / 2];
    disc(pen, x, y, 0.16 * w, '#8a0c0c');
    pen.lineCap = 'round';
    for (let run = 0; run < 16; run++) {
      const angle = 2 * Math.PI * g();
      // Runs reach from 0.2 to just under 0.48 of the width, measured from the centre.
      const long = (0.2 + 0.28 * g()) * w;
      pen.strokeStyle = '#8a0c0c';
      pen.lineWidth = (0.02 + 0.03 * g()) * w;
      const end = [x + long * Math.cos(angle), y + long * Math.sin(angle)] as const;
      pen.beginPath();
      pen.moveTo(x, y);
      // The control point lies half as far out and 0.3 radians to the side, so the runs all bend
      // the same way. The end point is used again for the drop.
      pen.quadraticCurveTo(x + 0.5 * long * Math.cos(angle + 0.3), y + 0.5 * long * Math.sin(angle + 0.3), ...end);
      pen.stroke();
      disc(pen, ...end, 0.025 * w, '#8a0c0c');
    }
  },
  spark(pen, w, h) {
    pen.clearRect(0, 0, w, h);
    const light = pen.createRadialGradient(w / 2, h / 2, 0, w / 2, h / 2, w / 2);
    light.addColorStop(0, 'rgba(230,245,255,1)');
    light.addColorStop(0.3, 'rgba(90,170,255,0.8)');
    // Fully transparent at half the width. Beyond the last stop the colour stays the same, so the
    // corners and edges of the square do not show.
    light.addColorStop(1, 'rgba(20,60,200,0)');
    pen.fillStyle = light;
    pen.fillRect(0, 0, w, h);
  },
  whiteTiles(pen, w, h) {
    fill(pen, w, h, '#e8ecea');
    pen.fillStyle = 'rgba(90,110,110,0.45)';
    // Stops before the far edge: when the picture repeats, the line at 0 of the next copy closes
    // the last tile.
    for (let line = 0; line < 4; line++) {
      pen.fillRect((line * w) / 4, 0, 3, h);
      pen.fillRect(0, (line * h) / 4, w, 3);
    }
    rays(pen, w, h, 43, '255,255,255', '60,80,80', 0.05);
  },
  retail: in1280((pen) => {
    // Everything in this picture is in fixed pixels of a 1280 by 720 frame, not in shares.
    fill(pen, 1280, 720, '#f2f2f2');
    retailBox(pen, 420, 180, 236, 370);
    pen.font = `19px ${SANS}`;
    pen.fillStyle = '#2a2a2a';
    pen.textAlign = 'left';
    pen.textBaseline = 'alphabetic';
    pen.fillText('Available Now for PC.', 880, 372);
  }),
  photo1: photo('dinner'),
  photo2: photo('sea'),
  photo3: photo('safe'),

  signPass: noticeSign(
    [
      { t: ['ШПИОНАМ ВХОД', 'SPIES ENTER'] },
      { t: ['ТОЛЬКО ПО ПРОПУСКУ', 'BY PASS ONLY'] },
      { t: ['пропуск взять у шпиона', 'passes issued by the spy'], s: 0.45 },
    ],
    '#e8b830',
    '#1e1c1a',
    '#1e1c1a',
  ),
  signWages: wages,
  signDays: days,
  signLight: noticeSign(
    [{ t: ['УХОДЯ,', 'WHEN LEAVING'], s: 0.7 }, { t: ['ЗАБЕРИ СВОЮ ТЕНЬ', 'TAKE YOUR SHADOW'] }],
    '#f0ece0',
    '#2a2a2a',
    '#2f5a74',
  ),
  signAlarm: noticeSign(
    [
      { t: ['ТРЕВОГА', 'ALARM'], s: 1 },
      { t: ['включает тот, кто увидел', 'by whoever saw him'], s: 0.5 },
      { t: ['или тот, кого не увидели', 'or whom nobody saw'], s: 0.5 },
    ],
    '#a83024',
    '#f6ecd8',
    '#f6ecd8',
  ),
  signThings: lookOut,
  signDraught: noticeSign(
    [{ t: ['НЕ ДУТЬ', 'NO DRAUGHTS'] }, { t: ['идёт охота', 'hunting in progress'], s: 0.55 }],
    '#d8caa0',
    '#3a2a1a',
    '#5a4026',
  ),
  signTicket: noticeSign(
    [{ t: ['БЕЗ ТАЛОНА', 'NO TICKET'] }, { t: ['НЕ УМИРАТЬ', 'NO DYING'] }],
    '#f4f2ec',
    '#a83024',
    '#a83024',
  ),
};

/**
 * The default for every painter must come first, because later entries replace earlier ones: blood
 * keeps 256 by 256, map becomes 1024 by 512.
 */
const SIZES: Record<string, readonly [number, number]> = {
  ...Object.fromEntries(Object.keys(DRAW).map((key) => [key, [256, 256] as const])),
  map: [1024, 512],
  console: [512, 256],
  doorSign: [512, 256],
  intel: [512, 96],
  keypad: [192, 256],
  poster: [384, 512],
  retail: [1280, 720],
  photo1: [1024, 576],
  photo2: [1024, 576],
  photo3: [1024, 576],
  signPass: [640, 420],
  signWages: [640, 420],
  signDays: [640, 420],
  signLight: [512, 256],
  signAlarm: [512, 320],
  signThings: [640, 360],
  signDraught: [384, 224],
  signTicket: [384, 256],
};
/**
 * Plain strings, so the compiler does not notice a name that is not a key of DRAW.
 */
const REPEAT = [
  'concrete',
  'tarqWall',
  'darkWall',
  'tiles',
  'stairs',
  'hazard',
  'metal',
  'planks',
  'crate',
  'whiteTiles',
];

/**
 * The film's scene draws its textures from this by name, and the film goes through the keys of
 * SIZES to prepare them ahead of time.
 */
export const SlinqueArt = artOf(DRAW, SIZES, REPEAT, ZippetArt);
