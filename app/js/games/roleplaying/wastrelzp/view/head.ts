/*
 * Shapes a head and paints the picture that lies on it. headPoint turns an angle and a height into
 * a place in space: headLevel gives the outline at that height, and faceBump, with noseAt inside
 * it, pushes the front outwards. faceCanvas paints the same features through FacePainter, whose
 * places go through faceUV, so sculpted and painted features meet only while their numbers agree.
 * Angle 0 is the middle of the face, and heights count from HC, upwards positive.
 */
import { clamp, type Rng, rng, smooth } from '../rules/core.ts';
import type { Triple3 } from '../rules/records.ts';
import { vec } from './m4.ts';
import { type Colour, noiseFill, type Pen, rgba } from './painting.ts';

/**
 * The middle of the head; headPoint adds it, while the tables below count from it.
 */
export const HC: Triple3 = [0, 1.668, -0.014];
/** Half the width, the depth before and behind the middle, from the crown down. */
const HEAD_LV: readonly (readonly [number, number, number, number])[] = [
  [0.122, 0, 0, 0],
  [0.117, 0.03, 0.034, 0.042],
  [0.103, 0.053, 0.06, 0.071],
  [0.082, 0.068, 0.077, 0.09],
  [0.055, 0.0755, 0.087, 0.1],
  [0.028, 0.0765, 0.0905, 0.102],
  [0, 0.0745, 0.0895, 0.098],
  [-0.026, 0.0715, 0.0885, 0.09],
  [-0.05, 0.0665, 0.088, 0.077],
  [-0.072, 0.0595, 0.087, 0.063],
  [-0.092, 0.0495, 0.084, 0.052],
  [-0.108, 0.036, 0.074, 0.044],
  [-0.118, 0.018, 0.05, 0.036],
];
/**
 * Height, how far the nose stands out, and half its width, from the top down; noseAt needs that
 * order.
 */
const NOSE: readonly (readonly [number, number, number])[] = [
  [0.024, 0.001, 0.008],
  [0.006, 0.0065, 0.009],
  [-0.014, 0.0145, 0.0115],
  [-0.031, 0.022, 0.0145],
  [-0.039, 0.0195, 0.0155],
  [-0.047, 0, 0.013],
];
/**
 * Exponent of the head's outline: 2 would be an ellipse, and a little more makes the corners
 * fuller.
 */
const SE = 2.2;

/**
 * Half width, front depth and back depth at a height, on a smooth curve through the rows of
 * HEAD_LV. Heights beyond the table take its first or last row.
 */
export function headLevel(dy: number, fem: boolean): { w: number; f: number; b: number } {
  let i = 0;
  // Stops at the last pair of rows, so row i + 1 exists for any height.
  while (i < HEAD_LV.length - 2 && dy < HEAD_LV[i + 1]![0]) i++;
  // The curve wants a neighbour on both sides, and at the ends of the table the end row stands in
  // for it.
  const row = (at: number) => HEAD_LV[clamp(at, 0, HEAD_LV.length - 1)]!;
  const t = clamp((row(i)[0] - dy) / (row(i)[0] - row(i + 1)[0]), 0, 1);
  const at = (k: 1 | 2 | 3) => {
    const [p0, p1, p2, p3] = [row(i - 1)[k], row(i)[k], row(i + 1)[k], row(i + 2)[k]];
    // A Catmull-Rom curve, which passes through the rows themselves. At 0.014, halfway between
    // 0.028 and 0, the width comes from 0.0755, 0.0765, 0.0745 and 0.0715 and is about 0.0758. The
    // floor of 0 stops an overshoot from turning the head inside out.
    return Math.max(0, p1 + 0.5 * t * (p2 - p0 + t * (2 * p0 - 5 * p1 + 4 * p2 - p3 + t * (3 * (p1 - p2) + p3 - p0))));
  };
  // Narrows a woman's jaw from -0.04 down: 0.965 at -0.075, and 0.93 from -0.11 on. The men's
  // branch does not use it.
  const jaw = dy < -0.04 ? 1 - Math.min(1, (-0.04 - dy) / 0.07) * 0.07 : 1;
  return fem ? { w: at(1) * 0.95 * jaw, f: at(2) * 0.965, b: at(3) * 0.97 } : { w: at(1), f: at(2), b: at(3) };
}

/**
 * How far the nose stands out at a place, scaled by k; 0 above, below and beside it.
 */
export function noseAt(x: number, dy: number, k: number): number {
  if (dy > NOSE[0]![0] || dy < NOSE.at(-1)![0]) return 0;
  let i = 0;
  while (i < NOSE.length - 2 && dy < NOSE[i + 1]![0]) i++;
  const [a, b] = [NOSE[i]!, NOSE[i + 1]!];
  const t = clamp((a[0] - dy) / (a[0] - b[0]), 0, 1);
  // 0 on the ridge and 1 at the nose's edge, where the height has run out to 0 and joins the cheek
  // without a step.
  const q = Math.abs(x) / (a[2] + (b[2] - a[2]) * t);
  return q >= 1 ? 0 : (a[1] + (b[1] - a[1]) * t) * k * (1 - q * q) ** 1.4;
}

/** 1 in its middle, falling softly both ways. */
export const G2 = (x: number, y: number, cx: number, cy: number, sx: number, sy: number): number =>
  Math.exp(-(((x - cx) / sx) ** 2) - ((y - cy) / sy) ** 2);

/** Men's height, women's, the middle and the width of each bump. */
const bumps: readonly (readonly [number, number, number, number, number, number])[] = [
  [0.0055, 0.0044, 0.0125, -0.037, 0.0055, 0.0055],
  [0.0045, 0.002475, 0, 0.024, 0.05, 0.0065],
  [-0.0065, -0.0065, 0.033, 0.006, 0.016, 0.011],
  [0.0034, 0.0034, 0.033, 0.004, 0.009, 0.006],
  [0.004, 0.004, 0.049, -0.02, 0.016, 0.014],
  [0.0036, 0.0048, 0, -0.054, 0.021, 0.0042],
  [0.0042, 0.0055, 0, -0.067, 0.018, 0.005],
  [-0.0022, -0.0022, 0, -0.0605, 0.023, 0.0017],
  [-0.002, -0.002, 0, -0.078, 0.02, 0.0055],
  [0.0062, 0.0035, 0, -0.101, 0.019, 0.012],
];
/**
 * Adds the nose and the bumps, some of which are dents with negative heights. Several share their
 * places with the paint: the eyes at 0.033 sideways, the lips near -0.054 and -0.067. Move one and
 * the other must follow.
 */
export function faceBump(x: number, dy: number, front: number, fem: boolean): number {
  let d = noseAt(x, dy, fem ? 0.8 : 1);
  // The distance from the middle line is used, so one row shapes both halves of the face.
  for (const [man, woman, cx, cy, sx, sy] of bumps) d += (fem ? woman : man) * G2(Math.abs(x), dy, cx, cy, sx, sy);
  // Front is the cosine of the angle. Bumps have full height from about 0.71 upwards and fade to
  // nothing at the sides, which avoids an edge where the back of the head begins.
  return d * Math.min(1, Math.max(0, front) * 1.4);
}

export function headPoint(ph: number, dy: number, fem: boolean): Triple3 {
  const { w, f, b } = headLevel(dy, fem);
  const [s, c, e] = [Math.sin(ph), Math.cos(ph), 2 / SE];
  // The sign is taken apart because a negative number to a broken power gives NaN.
  const x = Math.sign(s) * Math.abs(s) ** e * w;
  const zf = Math.sign(c) * Math.abs(c) ** e * (c >= 0 ? f : b);
  const r = Math.hypot(x, zf);
  // Moves the place outwards from the axis by the bump. At the crown the radius is 0, so the
  // division is left out there.
  const factor = r <= 1e-6 ? 1 : (r + (c > 0 ? faceBump(x, dy, c, fem) : 0)) / r;
  // The face looks along negative z, hence the turned sign.
  return vec.add(HC, [x * factor, dy, -zf * factor]);
}
type Line = readonly (readonly [number, number])[];
const longLine: Line = [
  [0, 0.072],
  [0.5, 0.062],
  [0.9, 0.034],
  [1.2, 0],
  [1.45, -0.02],
  [1.8, -0.05],
  [2.4, -0.075],
  [3.15, -0.085],
];
const shortLine: Line = [
  ...([
    [0, 0.064],
    [0.45, 0.058],
    [0.78, 0.042],
    [1.18, -0.016],
    [1.3, 0.012],
  ] as const),
  ...([
    [1.45, 0.03],
    [1.75, 0.026],
    [2, -0.03],
    [2.5, -0.055],
    [3.15, -0.064],
  ] as const),
];
/** How low the hair comes at each angle. */
export function hairline(kind: string): (ph: number) => number {
  // Long hair and a bun share a line that falls steadily backwards; the short one dips to -0.016
  // at 1.18 and rises again behind it.
  const line = kind === 'long' || kind === 'bun' ? longLine : shortLine;
  return (ph) => {
    const a = Math.abs(ph);
    // Skipping the first entry guarantees a point before the one found. The tables end at 3.15,
    // just past half a turn, so the fallback serves larger angles.
    const i = line.findIndex(([at], k) => k > 0 && a <= at);
    if (i < 0) return line.at(-1)![1];
    const [[a0, h0], [a1, h1]] = [line[i - 1]!, line[i]!];
    return h0 + (h1 - h0) * smooth(0, 1, (a - a0) / (a1 - a0));
  };
}

// ── The painted face ──

const S = 256;
/**
 * Radians across the whole width of the picture. Angles beyond about 1.91 to either side are held
 * at its edge, so the back of the head repeats the outermost column.
 */
const reach = 3.9;
/** Where a place of the head lies on its picture. */
export const faceUV = (ph: number, dy: number): [number, number] => [
  clamp(0.5 + ph / reach, 0.01, 0.99),
  clamp((0.125 - dy) / 0.25, 0.01, 0.99),
];

/** Paints one face; places are metres from the middle of the head. */
class FacePainter {
  readonly pen: Pen;
  constructor(pen: Pen) {
    this.pen = pen;
  }
  at(x: number, dy: number): [number, number] {
    // Turns a sideways distance into an angle as if the head were 0.0765 wide at any height; the
    // clamp keeps asin from giving NaN.
    const [u, v] = faceUV(Math.asin(clamp(x / 0.0765, -1, 1)), dy);
    return [u * S, v * S];
  }
  /**
   * A spot that fades to nothing at its rim, with radii in metres; rx must be above 0, since the
   * scale divides by it.
   */
  soft(x: number, dy: number, rx: number, ry: number, col: Colour, al: number): void {
    const { pen } = this;
    const [cx, cy] = this.at(x, dy);
    const [sx, sy] = [((rx / 0.0765) * S) / reach, (ry / 0.25) * S];
    pen.save();
    pen.translate(cx, cy);
    // The gradient is round, so the pen is squeezed to make an oval of it. Save and restore keep
    // that from what is painted next.
    pen.scale(1, sy / sx);
    const spot = pen.createRadialGradient(0, 0, 0, 0, 0, sx);
    spot.addColorStop(0, rgba(col, al));
    spot.addColorStop(1, rgba(col, 0));
    pen.fillStyle = spot;
    pen.beginPath();
    // 7 is more than a full turn, which closes the circle.
    pen.arc(0, 0, sx, 0, 7);
    pen.fill();
    pen.restore();
  }
  /**
   * Draws a smooth stroke that starts and ends exactly at the outer places but only bends towards
   * the inner ones. It needs at least one place.
   */
  line(places: readonly (readonly [number, number])[], width: number, colour: string): void {
    const { pen } = this;
    pen.strokeStyle = colour;
    pen.lineWidth = width;
    pen.lineCap = 'round';
    pen.beginPath();
    const way = places.map(([x, dy]) => this.at(x, dy));
    pen.moveTo(...way[0]!);
    for (let i = 1; i < way.length - 1; i++) {
      const [[x, y], [nx, ny]] = [way[i]!, way[i + 1]!];
      // Each curve ends halfway to the next place, so neighbouring curves meet in the same
      // direction.
      pen.quadraticCurveTo(x, y, (x + nx) / 2, (y + ny) / 2);
    }
    pen.lineTo(...way.at(-1)!);
    pen.stroke();
  }
}

const irises: readonly Colour[] = [
  [70, 96, 116],
  [84, 66, 40],
  [76, 104, 64],
  [50, 38, 26],
  [110, 128, 134],
];

function eye(
  face: FacePainter,
  side: number,
  { fem, tired, iris }: { fem: boolean; tired: number; iris: Colour },
): void {
  const x = 0.033 * side;
  const { pen } = face;
  face.soft(x, 0.006, 0.019, 0.013, [66, 50, 58], 0.34 + tired * 0.25);
  const corners = [
    [x - 0.0135 * side, 0.0015],
    [x - 0.004 * side, 0.0082],
    [x + 0.006 * side, 0.0078],
    [x + 0.0142 * side, 0.0028],
  ] as const;
  // Runs back from the outer corner to the inner, starting and ending on the corners of the upper
  // lid, so both together close the outline.
  const low = [
    [x + 0.0142 * side, 0.0028],
    [x + 0.005 * side, -0.0032],
    [x - 0.005 * side, -0.0034],
    [x - 0.0135 * side, 0.0015],
  ] as const;
  pen.beginPath();
  const [a, b, c, d] = corners.map(([px, py]) => face.at(px, py)) as [
    [number, number],
    [number, number],
    [number, number],
    [number, number],
  ];
  const [, e, f] = low.map(([px, py]) => face.at(px, py)) as [[number, number], [number, number], [number, number]];
  pen.moveTo(...a);
  pen.bezierCurveTo(...b, ...c, ...d);
  pen.bezierCurveTo(...e, ...f, ...a);
  pen.save();
  // Keeps eyeball, iris, shade and glint inside the lids. The restore further down must come
  // before the lid lines, or they would be cut in half.
  pen.clip();
  pen.fillStyle = 'rgb(140,172,200)';
  pen.fillRect(0, 0, S, S);
  const [ix, iy] = face.at(x, 0.0028);
  for (const [r, col] of [
    [5.4, rgba(iris, 0.6)],
    [4.6, rgba(iris, 1)],
    [2.2, 'rgb(12,10,12)'],
  ] as const) {
    pen.fillStyle = col;
    pen.beginPath();
    pen.ellipse(ix, iy, r * 0.92, r * 1.12, 0, 0, 7);
    pen.fill();
  }
  pen.fillStyle = 'rgba(40,30,36,0.45)';
  // The shade of the upper lid, which ends 4.4 pixels above the iris's middle.
  pen.fillRect(0, iy - 14, S, 9.6);
  pen.fillStyle = 'rgba(255,255,255,0.95)';
  // Not mirrored by side: both eyes catch the light on the same side, as from one lamp.
  pen.fillRect(ix + 1, iy - 2.6, 1.7, 1.7);
  pen.restore();
  face.line(corners, fem ? 2.5 : 1.7, 'rgba(34,24,26,0.95)');
  face.line(low, 0.9, 'rgba(70,44,44,0.6)');
  face.line(
    corners.map(([px, py]) => [px, py + 0.0042] as const),
    1,
    'rgba(66,44,44,0.4)',
  );
  if (tired > 0.3)
    face.line(
      low.map(([px, py]) => [px, py - 0.006] as const),
      1.2,
      `rgba(70,48,56,${0.3 * tired})`,
    );
}

/** Freckles, or a scar. */
function marks(face: FacePainter, draw: Rng): void {
  // One draw decides between 30 freckles and none.
  for (let n = draw() < 0.22 ? 30 : 0; n > 0; n--)
    face.soft(draw.range(-0.05, 0.05), draw.range(-0.035, 0.0), 0.0022, 0.0018, [120, 66, 44], 0.5);
  if (draw() < 0.16) {
    const x = draw.range(-0.05, 0.04);
    face.line(
      [
        [x, 0.03],
        [x + 0.008, 0.004],
        [x + 0.006, -0.03],
      ],
      2,
      'rgba(186,116,108,0.75)',
    );
  }
}

/** A face of the row: the first half are men, the second women. */
export function faceCanvas(pen: Pen, seed: number, fem: boolean): void {
  noiseFill(pen, S, [129, 126, 124], 0.07, 6, 500 + seed);
  // All chances come from this one generator in a fixed order, so a draw added or removed changes
  // what follows it for the same seed.
  const draw = rng(seed * 77 + (fem ? 5000 : 1));
  const face = new FacePainter(pen);
  // The row grows old from its beginning to its end.
  const age = (seed % 20) / 19;
  // Age raises the ceiling: the youngest reach 0.4 at most, the oldest 1.
  const tired = draw() * (0.4 + age * 0.6);
  const brow: Colour = draw.pick(
    age > 0.65
      ? [
          [96, 94, 92],
          [120, 118, 116],
        ]
      : [
          [34, 26, 24],
          [58, 42, 30],
          [84, 66, 46],
        ],
  );
  const iris = draw.pick(irises);
  for (const side of [-1, 1]) {
    face.soft(side * 0.045, -0.026, 0.026, 0.02, [176, 96, 84], fem ? 0.36 : 0.24);
    face.soft(side * 0.062, -0.05, 0.018, 0.04, [74, 58, 56], 0.24);
    face.soft(side * 0.017, -0.034, 0.008, 0.011, [80, 52, 48], 0.42);
    face.soft(side * 0.0075, -0.0425, 0.0045, 0.003, [34, 20, 20], 0.9);
    eye(face, side, { fem, tired, iris });
    const lift = draw.range(-0.001, 0.003);
    const thick = fem ? 2.3 : draw.range(3.2, 5);
    // Three strokes lie over each other, each thinner than the last (1, 0.74 and 0.48 of the
    // width), so the brow is dense within and soft at its edge.
    for (let stroke = 0; stroke < 3; stroke++)
      face.line(
        [
          [side * 0.0145, 0.0195 + lift],
          [side * 0.027, 0.0245 + lift + stroke * 0.0006],
          [side * 0.039, 0.0235 + lift],
          [side * 0.05, 0.0165],
        ],
        thick * (1 - stroke * 0.26),
        rgba(brow, 0.62),
      );
    if (age > 0.45) {
      face.line(
        [
          [side * 0.021, -0.036],
          [side * 0.029, -0.05],
          [side * 0.03, -0.066],
        ],
        1.6,
        `rgba(80,50,48,${0.5 * age})`,
      );
      for (let n = 0; n < 3; n++)
        face.line(
          [
            [side * 0.051, 0.006 - n * 0.004],
            [side * 0.06, 0.009 - n * 0.007],
          ],
          0.8,
          `rgba(80,50,48,${0.4 * age})`,
        );
    }
  }
  face.soft(0, -0.03, 0.011, 0.012, [172, 104, 92], 0.3);
  face.soft(0, 0.002, 0.006, 0.022, [150, 146, 142], 0.3);
  if (age > 0.55)
    for (const dy of [0.043, 0.052, 0.061])
      face.line(
        [
          [-0.034, dy],
          [0, dy + 0.002],
          [0.034, dy],
        ],
        1,
        `rgba(84,56,52,${0.4 * age})`,
      );
  const lip: Colour = fem ? [170, 74, 76] : [138, 84, 78];
  face.soft(0, -0.0545, 0.0235, 0.0048, lip, fem ? 0.95 : 0.7);
  face.soft(0, -0.0665, 0.0205, 0.0062, lip, fem ? 0.9 : 0.66);
  face.line(
    [
      [-0.0235, -0.0602],
      [-0.009, -0.0592],
      [0, -0.0606],
      [0.009, -0.0592],
      [0.0235, -0.0602],
    ],
    1.7,
    'rgba(52,24,26,0.9)',
  );
  face.soft(0, -0.078, 0.018, 0.005, [70, 50, 48], 0.3);
  if (!fem) {
    // One strength for all four patches, so the beard is even around the mouth.
    const stubble = draw() * 0.42;
    for (const [x, dy, rx, ry] of [
      [0, -0.094, 0.05, 0.028],
      [-0.046, -0.076, 0.026, 0.036],
      [0.046, -0.076, 0.026, 0.036],
      [0, -0.0495, 0.026, 0.006],
    ] as const)
      face.soft(x, dy, rx, ry, [58, 54, 58], stubble);
  }
  // Comes last because it takes a varying number of draws, which would otherwise shift the
  // features after it.
  marks(face, draw);
}
