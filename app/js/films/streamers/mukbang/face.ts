/*
 * Paints a face on a canvas from a key of four words: eyes, brows, mouth and gaze. `drawFace`
 * splits the key and lays skin, beard, brows, eyes, nostrils and mouth over each other in that
 * order, so later parts hide earlier ones. All of them are drawn in yaw and pitch, with pitch
 * upwards, after one transform has fitted the range of `FACE` to the canvas. cast.ts maps its mask
 * with the same range, so the two move together.
 */
import { soft } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

/** Yaws and pitches that the painted face covers. */
export const FACE = { Y0: -1.25, Y1: 1.25, P0: -1.15, P1: 0.85 } as const;

type Pen = CanvasRenderingContext2D;
export type Eyes = 'open' | 'half' | 'shut' | 'happy' | 'wide' | 'squint' | 'wet';
export type Brows = 'plain' | 'up' | 'furrow' | 'tilt';
export type Mouth =
  'shut' | 'smile' | 'sad' | 'small' | 'open' | 'wide' | 'round' | 'left' | 'right' | 'grin' | 'press';
export type Gaze = 'front' | 'left' | 'right' | 'up' | 'down';

/** Names a face. The same one always has the same key, so that it is painted once. */
export const faceKey = (eyes: Eyes, brows: Brows, mouth: Mouth, gaze: Gaze): string =>
  [eyes, brows, mouth, gaze].join('|');

/**
 * The same colours as `skin` and `brow` of `LOOK` in cast.ts; change them together, or the mask
 * stands out from the head and the beard around it.
 */
const skin = '#e2ac88';
const hair = '#33241a';

/** Pitches of a brow's inner and outer end, and how far it is arched; −1 is the one on the left of the picture. */
export function browHeights(brows: string, eyes: string, side: -1 | 1): [inner: number, outer: number, arch: number] {
  // A furrow puts the inner end below the outer one, and a tilt raises only the brow on the left.
  // Any other word gets the plain heights. Wide eyes then lift both ends, so plain becomes 0.285
  // and 0.28, with the arch unchanged.
  const [inner, outer, arch] =
    brows === 'up'
      ? [0.31, 0.295, 0.04]
      : brows === 'furrow'
        ? [0.23, 0.275, 0.012]
        : brows === 'tilt'
          ? side < 0
            ? [0.31, 0.3, 0.03]
            : [0.26, 0.255, 0.03]
          : [0.265, 0.26, 0.03];
  const more = eyes === 'wide' ? 0.02 : 0;
  return [inner + more, outer + more, arch];
}

const ellipse = (pen: Pen, x: number, y: number, rx: number, ry: number, colour: string, turn = 0) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
  pen.fill();
};

function paintSkin(pen: Pen): void {
  const { Y0, Y1, P0, P1 } = FACE;
  pen.fillStyle = skin;
  pen.fillRect(Y0, P0, Y1 - Y0, P1 - P0);
  const dark = '120,62,40';
  // In the order in which `soft` takes them after the pen. Colours are bare red, green and blue,
  // as the alpha goes separately.
  const spots: readonly (readonly [x: number, y: number, rx: number, ry: number, colour: string, alpha: number])[] = [
    [-0.36, 0.11, 0.2, 0.09, dark, 0.28],
    [0.36, 0.11, 0.2, 0.09, dark, 0.28],
    [0, -0.36, 0.14, 0.05, dark, 0.35],
    [-0.11, -0.18, 0.05, 0.14, dark, 0.18],
    [-0.95, -0.2, 0.3, 0.5, dark, 0.22],
    [0.95, -0.2, 0.3, 0.5, dark, 0.22],
    [-0.5, -0.2, 0.17, 0.12, '214,104,84', 0.26],
    [0.5, -0.2, 0.17, 0.12, '214,104,84', 0.26],
    [0, 0.45, 0.42, 0.1, '240,190,160', 0.18],
    [0.05, -0.2, 0.04, 0.1, '246,200,170', 0.3],
  ];
  for (const spot of spots) soft(pen, ...spot);
}

function drawBeard(pen: Pen): void {
  const { Y0, Y1, P0 } = FACE;
  pen.fillStyle = hair;
  // Along the upper edge from left to right, then round by the lower corners; `fill` closes the
  // shape. It also covers the place of the mouth, which therefore has to be painted later.
  pen.beginPath();
  pen.moveTo(Y0, 0.06);
  pen.bezierCurveTo(-1.05, -0.2, -0.85, -0.42, -0.52, -0.44);
  pen.bezierCurveTo(-0.3, -0.44, -0.2, -0.4, 0, -0.42);
  pen.bezierCurveTo(0.2, -0.4, 0.3, -0.44, 0.52, -0.44);
  pen.bezierCurveTo(0.85, -0.42, 1.05, -0.2, Y1, 0.06);
  pen.lineTo(Y1, P0);
  pen.lineTo(Y0, P0);
  pen.fill();
  // Started afresh for each painting, so the hairs lie the same in every face and do not jump when
  // the expression changes.
  const g = rand(23);
  pen.lineCap = 'round';
  for (let at = 0; at < 360; at++) {
    const x = Y0 + g() * (Y1 - Y0);
    // Follows the painted edge: -0.43 in the middle, and at x = 1 about -0.19. The `max` keeps the
    // base from going negative, since a fractional power of that is NaN.
    const edge = -0.43 + Math.max(0, Math.abs(x) - 0.5) ** 1.6 * 0.72;
    // The first 200 hairs are dark and stay within 0.1 of the edge to break up its line; the other
    // 160 are pale and spread over 0.7.
    const y = edge + 0.03 - g() * (at < 200 ? 0.1 : 0.7);
    pen.strokeStyle = at < 200 ? 'rgba(46,32,22,0.8)' : `rgba(${98 + g() * 40},${72 + g() * 22},50,0.3)`;
    pen.lineWidth = 0.009 + 0.008 * g();
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + x * 0.05 + (g() - 0.5) * 0.03, y - 0.05 - g() * 0.06);
    pen.stroke();
  }
}

function drawBrows(pen: Pen, brows: string, eyes: string): void {
  pen.strokeStyle = hair;
  pen.lineCap = 'round';
  for (const s of [-1, 1] as const) {
    const x = 0.34 * s;
    const [inner, outer, arch] = browHeights(brows, eyes, s);
    // Wider than the steps between the lifts, which are 0.018 at most, so the strokes merge into
    // one thick brow.
    pen.lineWidth = 0.032;
    // Two strokes beside each other: a brow that one sees from the other end of a long table.
    for (const lift of [0, 0.018, 0.036, 0.05]) {
      pen.beginPath();
      pen.moveTo(x - 0.15 * s, inner + lift);
      pen.quadraticCurveTo(x + 0.02 * s, Math.max(inner, outer) + arch + lift, x + 0.17 * s, outer - 0.02 + lift);
      pen.stroke();
    }
  }
}

/** Half the height of the opening, and the size of the iris. */
const openings: Partial<Record<Eyes, readonly [open: number, iris: number]>> = {
  open: [0.112, 0.088],
  half: [0.058, 0.088],
  wide: [0.145, 0.074],
  squint: [0.046, 0.084],
  wet: [0.112, 0.098],
};
/**
 * Shifts of the iris; left is the left of the picture. `front` has no entry and falls back to no
 * shift.
 */
const looks: Record<string, readonly [number, number]> = {
  left: [-0.08, 0],
  right: [0.08, 0],
  up: [0, 0.045],
  down: [0, -0.045],
};

function drawEye(pen: Pen, s: -1 | 1, kind: Eyes, gaze: string): void {
  const [x, y, wide] = [0.35 * s, 0.085, 0.19];
  const opening = openings[kind];
  pen.lineCap = 'round';
  pen.strokeStyle = '#2a1810';
  // `shut` and `happy` have no opening and become a single line. With pitch upwards, the positive
  // bow arches a happy eye and the negative one lets a shut eye sag.
  if (!opening) {
    const bow = kind === 'happy' ? 0.1 : -0.05;
    pen.lineWidth = 0.036;
    pen.beginPath();
    pen.moveTo(x - wide * 0.9, y - bow * 0.3);
    pen.quadraticCurveTo(x, y + bow, x + wide * 0.9, y - bow * 0.3);
    pen.stroke();
    return;
  }
  const [open, iris] = opening;
  const [dx, dy] = looks[gaze] ?? [0, 0];
  // Continues from wherever the pen is: 1 goes over the top from the right corner to the left, -1
  // comes back underneath, so both together close the outline. The curve rises to 0.975 of `open`,
  // for its control points lie at 1.3.
  const lid = (sign: 1 | -1) =>
    pen.bezierCurveTo(
      x + wide * 0.6 * sign,
      y + open * 1.3 * sign,
      x - wide * 0.6 * sign,
      y + open * 1.3 * sign,
      x - wide * sign,
      y,
    );
  pen.save();
  pen.beginPath();
  pen.moveTo(x + wide, y);
  lid(1);
  lid(-1);
  pen.fillStyle = '#f8f5ee';
  pen.fill();
  // An iris is often taller than the opening, 0.088 against 0.058 in a half-shut eye, and the lids
  // have to cut it. The clip must be gone before the lash line is stroked, or half its width would
  // be lost.
  pen.clip();
  ellipse(pen, x + dx, y + dy, iris, iris, '#2c3a2a');
  ellipse(pen, x + dx, y + dy, iris * 0.82, iris * 0.82, '#5a7a4e');
  ellipse(pen, x + dx, y + dy, iris * 0.45, iris * 0.45, '#0c0a08');
  ellipse(pen, x + dx - iris * 0.34, y + dy + iris * 0.38, iris * 0.24, iris * 0.2, 'rgba(255,255,255,0.95)');
  pen.fillStyle = 'rgba(50,24,20,0.26)';
  pen.fillRect(x - wide, y + open * 0.5, wide * 2, open);
  if (kind === 'wet') ellipse(pen, x, y - open * 0.95, wide, 0.03, 'rgba(190,225,250,0.9)');
  pen.restore();
  pen.lineWidth = 0.032;
  pen.beginPath();
  pen.moveTo(x + wide, y);
  lid(1);
  pen.stroke();
  if (kind === 'squint') {
    pen.lineWidth = 0.012;
    for (const lift of [-0.02, 0.02]) {
      pen.beginPath();
      pen.moveTo(x + s * (wide + 0.03), y + lift);
      pen.lineTo(x + s * (wide + 0.1), y + lift * 3);
      pen.stroke();
    }
  }
  if (kind === 'wet') ellipse(pen, x + s * 0.07, y - 0.16, 0.022, 0.045, 'rgba(190,225,250,0.9)');
}

const mouthY = -0.62;
function drawMouth(pen: Pen, kind: Mouth): void {
  const lip = '#a85a4a';
  pen.lineCap = 'round';
  const hole = (x: number, rx: number, ry: number, teeth: boolean, tongue: boolean) => {
    // Sinks as it opens, so that the jaw drops more than the lip rises. For `wide` the centre is
    // at -0.674 and the lip ends at -0.839, just above the beard relief of cast.ts, which begins
    // at -0.84.
    const y = mouthY - ry * 0.4;
    ellipse(pen, x, y, rx + 0.03, ry + 0.03, lip);
    pen.save();
    pen.beginPath();
    pen.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI);
    pen.fillStyle = '#3c1012';
    pen.fill();
    pen.clip();
    if (tongue) ellipse(pen, x, y - ry * 0.8, rx * 0.7, ry * 0.6, '#c45c58');
    pen.fillStyle = '#f6f1e6';
    if (teeth) pen.fillRect(x - rx, y + ry * 0.45, rx * 2, ry);
    pen.restore();
  };
  const curve = (points: readonly [number, number, number, number, number, number], width = 0.05) => {
    const [x0, y0, x1, y1, x2, y2] = points;
    // The broad lip first, then the thin dark seam on top of it.
    for (const [colour, line] of [
      [lip, width],
      ['#4a201a', 0.014],
    ] as const) {
      pen.strokeStyle = colour;
      pen.lineWidth = line;
      pen.beginPath();
      pen.moveTo(x0, mouthY + y0);
      pen.quadraticCurveTo(x1, mouthY + y1, x2, mouthY + y2);
      pen.stroke();
    }
  };
  if (kind === 'small') hole(0, 0.115, 0.036, true, false);
  else if (kind === 'open') hole(0, 0.145, 0.08, true, true);
  else if (kind === 'wide') hole(0, 0.165, 0.135, true, true);
  else if (kind === 'round') hole(0, 0.08, 0.092, false, false);
  else if (kind === 'grin') {
    ellipse(pen, 0, mouthY - 0.01, 0.225, 0.098, lip);
    pen.save();
    pen.beginPath();
    pen.ellipse(0, mouthY - 0.01, 0.195, 0.07, 0, 0, 2 * Math.PI);
    pen.fillStyle = '#f6f1e6';
    pen.fill();
    pen.clip();
    pen.strokeStyle = 'rgba(90,50,46,0.5)';
    pen.lineWidth = 0.009;
    pen.beginPath();
    // The limit lies a little beyond the last gap at 0.165, so that rounding in the sum cannot
    // drop it.
    for (let x = -0.165; x < 0.17; x += 0.055) {
      pen.moveTo(x, mouthY - 0.1);
      pen.lineTo(x, mouthY + 0.08);
    }
    pen.moveTo(-0.2, mouthY - 0.01);
    pen.lineTo(0.2, mouthY - 0.01);
    pen.stroke();
    pen.restore();
  } else if (kind === 'smile') curve([-0.21, 0.055, 0, -0.12, 0.21, 0.055]);
  else if (kind === 'sad') curve([-0.17, -0.065, 0, 0.065, 0.17, -0.065]);
  else if (kind === 'press') curve([-0.12, 0, 0, 0.004, 0.12, 0], 0.036);
  // Full cheeks: something is being chewed on that side.
  else if (kind === 'left' || kind === 'right') {
    const s = kind === 'left' ? -1 : 1;
    soft(pen, s * 0.5, -0.42, 0.2, 0.16, '240,180,150', 0.75);
    curve([-0.13 + s * 0.04, 0.012, s * 0.06, 0.035, 0.13 + s * 0.04, -0.012], 0.065);
  } else curve([-0.16, 0.005, 0, -0.018, 0.16, 0.005]);
  // The moustache hangs over the lip, and rises with it.
  pen.strokeStyle = hair;
  pen.lineWidth = 0.062;
  const lifted = kind === 'wide' || kind === 'grin' ? 0.02 : 0;
  for (const s of [-1, 1]) {
    pen.beginPath();
    pen.moveTo(s * 0.02, mouthY + 0.14 + lifted);
    pen.quadraticCurveTo(s * 0.17, mouthY + 0.16 + lifted, s * 0.3, mouthY + 0.02 + lifted);
    pen.stroke();
  }
}

/** In yaws and pitches: a unit is as long across as it is up. */
export const drawFace =
  (key: string): TexturePainter =>
  (pen, w, h) => {
    // The order is that of `faceKey`. Defaults stand in only for absent parts, and the words are
    // not checked: an unknown mouth is drawn as shut, an unknown gaze as front.
    const [eyes = 'open', brows = 'plain', mouth = 'shut', gaze = 'front'] = key.split('|');
    const { Y0, Y1, P0, P1 } = FACE;
    pen.save();
    // The negative height turns pitch upwards, and the shift then puts yaw `Y0` and pitch `P1` in
    // the top left corner. On 360 by 288 both scales are 144, so yaw 0 and pitch 0 land at 180 and
    // 122.4.
    pen.scale(w / (Y1 - Y0), -h / (P1 - P0));
    pen.translate(-Y0, -P1);
    paintSkin(pen);
    drawBeard(pen);
    drawBrows(pen, brows, eyes);
    for (const side of [-1, 1] as const) drawEye(pen, side, eyes as Eyes, gaze);
    for (const side of [-1, 1]) ellipse(pen, side * 0.075, -0.37, 0.032, 0.017, 'rgba(110,52,36,0.55)');
    drawMouth(pen, mouth as Mouth);
    pen.restore();
  };
