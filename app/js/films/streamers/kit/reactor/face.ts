/*
 * Paints a face onto a flat canvas, in units of 256, from nothing but a string key. `faceKey`
 * joins the five parts, `drawFace` splits them once and returns the painter that puts them on the
 * canvas. The painter works from back to front: nose, beard, brows, eyes, then the mouth with its
 * moustache, and at the end it wipes the side edges to transparent. The helpers share one context
 * and leave their colours and line widths behind, so the order of calls matters and a new helper
 * has to set its own.
 */
import { soft } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

/**
 * The face of the man with the headset: painted, not built. A key names it: eyes, brows, mouth, gaze and spread, joined by
 * "|". The same face always has the same key.
 */
type Pen = CanvasRenderingContext2D;
/**
 * Multiplies offsets from the middle at x = 128, so that one drawing serves both halves; -1 is the
 * half with the smaller x.
 */
type Side = -1 | 1;

/**
 * 'shut' and 'happy' have no entry in `eyeKinds`; `drawEye` takes that absence as a closed eye.
 */
export type Eyes = 'open' | 'wide' | 'half' | 'shut' | 'squint' | 'happy' | 'wet' | 'up' | 'down' | 'aside';
/**
 * A pair such as 'up/furrow' gives the brows different shapes. The type lets any two words
 * through, and a word that `browKinds` lacks is drawn as 'plain'.
 */
export type Brows = 'plain' | 'up' | 'furrow' | 'lift' | 'high' | `${string}/${string}`;
export type Mouth = 'shut' | 'a1' | 'a2' | 'a3' | 'round' | 'teeth' | 'smirk' | 'pout';

/** In a square of 256. */
const EYE_DX = 47;
/**
 * Heights count downwards from the top, so a negative offset to them raises a feature.
 */
const BROW_Y = 40;
const EYE_Y = 76;
const MOUTH_Y = 152;
const hair = '#1c130e';
const lip = '#a4594c';

/**
 * The order must agree with the destructuring in `drawFace`. The parts are plain strings here, so
 * the compiler does not notice two that are swapped.
 */
export const faceKey = (eyes: string, brows: string, mouth: string, gaze: number, spread: number): string =>
  [eyes, brows, mouth, gaze, spread].join('|');

export function drawFace(key: string): TexturePainter {
  // Parts missing at the end take these defaults: 'wide|up' has a shut mouth and a gaze of 0.
  const [eyes = 'open', brows = 'plain', mouth = 'shut', gaze = '0', spread = '0'] = key.split('|');
  // A single name serves both brows; 'up/furrow' puts 'up' at the smaller x and 'furrow' at the
  // larger.
  const [left = 'plain', right = left] = brows.split('/');
  return (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    pen.save();
    pen.scale(w / 256, h / 256);
    oval(pen, 128, 94, 15, 26, 'rgba(120,80,70,0.2)');
    for (const x of [116, 140]) oval(pen, x, 112, 5, 3, 'rgba(60,34,30,0.8)');
    // The beard goes first because it fills everything below its edge and would cover the mouth.
    drawBeard(pen);
    drawBrow(pen, -1, left);
    drawBrow(pen, 1, right);
    for (const side of [-1, 1] as const) drawEye(pen, side, eyes, Number(gaze));
    drawMouth(pen, mouth, Number(spread));
    // Towards the ears the painted beard passes into the grown one.
    pen.globalCompositeOperation = 'destination-out';
    // Under 'destination-out' the alpha of the fill is what gets erased. Each strip is 26 wide:
    // the outer 30 percent, about 8 units, vanishes entirely, and from there the erasing weakens
    // to nothing at the inner end.
    for (const [from, to] of [
      [0, 26],
      [256, 230],
    ] as const) {
      const fade = pen.createLinearGradient(from, 0, to, 0);
      fade.addColorStop(0.3, 'rgba(0,0,0,1)');
      fade.addColorStop(1, 'rgba(0,0,0,0)');
      pen.fillStyle = fade;
      pen.fillRect(Math.min(from, to), 0, 26, 256);
    }
    // Takes back the scale and 'destination-out' together; otherwise the next painting on this
    // context would erase.
    pen.restore();
  };
}

function oval(pen: Pen, x: number, y: number, rx: number, ry: number, colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI);
  pen.fill();
}

/**
 * Offsets from `BROW_Y`, negative being up; `arch` counts from the higher end. 'up' begins at 40 -
 * 6 + 5 = 39, bends towards 32 - 10 = 22 and ends at 32.
 */
const browKinds: Record<string, readonly [inner: number, outer: number, arch: number]> = {
  up: [-6, -8, -10],
  furrow: [-8, 10, -3],
  lift: [-4, -10, -11],
  high: [-11, -15, -15],
};

function drawBrow(pen: Pen, s: Side, kind: string): void {
  const [a, b, arch] = browKinds[kind] ?? [0, 0, -6];
  const [hA, hB] = [BROW_Y + a, BROW_Y + b];
  const x = 128 + s * EYE_DX;
  pen.strokeStyle = '#17110e';
  pen.lineWidth = 15;
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
  pen.beginPath();
  pen.moveTo(x - 40 * s, hA + 5);
  pen.quadraticCurveTo(x - 4 * s, Math.min(hA, hB) + arch, x + 36 * s, hB);
  pen.stroke();
}

/** Half the height of the opening, the lower lid's share of it, and how far the look goes up. */
const eyeKinds: Record<string, { open: number; iris?: number; low?: number; look?: number; aside?: number }> = {
  open: { open: 15 },
  wide: { open: 20, iris: 10.5 },
  half: { open: 8.5, look: 1 },
  squint: { open: 7, low: 0.5 },
  wet: { open: 15, iris: 14, low: 0.8 },
  up: { open: 16, look: -6 },
  down: { open: 11, look: 5 },
  aside: { open: 14, aside: 11 },
};

/**
 * An open eye is built in layers: white, iris and lights inside a clip, then the lid lines over
 * its rim. A closed one is a single curve.
 */
function drawEye(pen: Pen, s: Side, kind: string, gaze: number): void {
  const [x, y, wide] = [128 + s * EYE_DX, EYE_Y, 25];
  soft(pen, x, y, 34, 26, '90,48,40', 0.34);
  const shape = eyeKinds[kind];
  pen.lineCap = 'round';
  pen.strokeStyle = '#22140f';
  if (!shape) {
    // Shut, or shut with pleasure.
    const bow = kind === 'happy' ? -15 : 9;
    // The curve reaches half of the way to its control point: 'shut' sags 4.5 below its ends,
    // 'happy' rises 10 above them.
    pen.lineWidth = 5.5;
    pen.beginPath();
    pen.moveTo(x - wide, y + (bow < 0 ? 5 : 0));
    pen.quadraticCurveTo(x, y + bow, x + wide, y + (bow < 0 ? 5 : 0));
    pen.stroke();
    return;
  }
  // `low` scales the lower lid against the upper. The factor 1.25 in the outline makes up for a
  // Bézier reaching three quarters of its control height: with `open` at 15 the upper lid peaks
  // about 13.6 above `y`.
  const { open, iris = 12.5, low = 0.85, look = 0, aside = 0 } = shape;
  const outline = () => {
    pen.beginPath();
    pen.moveTo(x - wide, y + 2);
    pen.bezierCurveTo(x - wide * 0.6, y - open * 1.25, x + wide * 0.6, y - open * 1.25, x + wide, y + 2);
    pen.bezierCurveTo(x + wide * 0.6, y + open * 1.25 * low, x - wide * 0.6, y + open * 1.25 * low, x - wide, y + 2);
  };
  // The clip lets the iris be larger than the opening, as in 'half', where the lids cut it off. It
  // has to be gone before the lid lines, which lie half outside.
  pen.save();
  outline();
  pen.fillStyle = '#f7f4ee';
  pen.fill();
  pen.clip();
  // Gaze and `aside` are not multiplied by `s`, so both eyes turn the same way. A positive `look`
  // lowers the iris.
  const [ix, iy] = [x + gaze * 9 + aside, y + look];
  oval(pen, ix, iy, iris, iris, '#3a2415');
  oval(pen, ix, iy, iris * 0.82, iris * 0.82, '#6d4524');
  oval(pen, ix, iy, iris * 0.46, iris * 0.46, '#0c0808');
  // The screen that he looks at.
  pen.fillStyle = 'rgba(255,255,255,0.95)';
  pen.fillRect(ix - iris * 0.62, iy - iris * 0.62, iris * 0.55, iris * 0.42);
  oval(pen, ix + iris * 0.36, iy + iris * 0.4, iris * 0.15, iris * 0.15, 'rgba(255,255,255,0.7)');
  pen.fillStyle = 'rgba(40,20,24,0.28)'; // The shade of the lid.
  pen.fillRect(x - wide, y - open * 1.3, wide * 2, open * 0.55);
  // Centred below the lower lid, so that the clip leaves just a thin wet rim of it.
  if (kind === 'wet') oval(pen, x, y + open * 0.95, wide, 5, 'rgba(190,225,250,0.85)');
  pen.restore();
  // The upper lid alone gets the thick line, still in the dark colour set before the clip; the
  // thin outline then goes round the whole eye.
  pen.lineWidth = 5;
  pen.beginPath();
  pen.moveTo(x - wide, y + 2);
  pen.bezierCurveTo(x - wide * 0.6, y - open * 1.25, x + wide * 0.6, y - open * 1.25, x + wide, y + 2);
  pen.stroke();
  pen.lineWidth = 1.6;
  pen.strokeStyle = 'rgba(70,36,30,0.7)';
  outline();
  pen.stroke();
  // The tear runs down the cheek, outside the opening, and so must come after the clip is lifted.
  if (kind === 'wet') {
    pen.fillStyle = 'rgba(190,225,250,0.9)';
    pen.beginPath();
    pen.moveTo(x + s * 12, y + 14);
    pen.bezierCurveTo(x + s * 20, y + 30, x + s * 17, y + 38, x + s * 12, y + 38);
    pen.bezierCurveTo(x + s * 7, y + 38, x + s * 5, y + 30, x + s * 12, y + 14);
    pen.fill();
  }
}

function drawBeard(pen: Pen): void {
  pen.fillStyle = hair;
  pen.beginPath();
  pen.moveTo(0, 66);
  pen.bezierCurveTo(26, 104, 44, 132, 76, 132);
  pen.bezierCurveTo(96, 132, 104, 124, 128, 125);
  pen.bezierCurveTo(152, 124, 160, 132, 180, 132);
  pen.bezierCurveTo(212, 132, 230, 104, 256, 66);
  pen.lineTo(256, 256);
  pen.lineTo(0, 256);
  pen.fill();
  // Single hairs: over the edge, so that it does not look cut out, and lighter ones within.
  const g = rand(31);
  pen.lineCap = 'round';
  // The generator starts from the same seed at each painting, which keeps the hairs in place when
  // the expression changes. Adding or dropping a call of `g` shifts all hairs after it.
  for (let at = 0; at < 420; at++) {
    const x = g() * 256;
    // Follows the outline above roughly: level at 128 within 62 units of the middle, then rising
    // to about 68 at x = 0, where the outline starts at 66.
    const edge = 128 - Math.max(0, Math.abs(x - 128) - 62) ** 1.25 * 0.32;
    // The first 220 hairs begin from 5 above the edge to 7 below it; the other 200 spread down
    // through the beard.
    const y = edge - 5 + g() * (at < 220 ? 12 : 120);
    const lean = (x - 128) * 0.05;
    pen.strokeStyle = at < 220 ? 'rgba(30,20,15,0.8)' : `rgba(${96 + g() * 40},${66 + g() * 20},44,0.32)`;
    pen.lineWidth = 1.1 + g();
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + lean + (g() - 0.5) * 5, y + 8 + g() * 9);
    pen.stroke();
  }
}

/** Half the width and half the height of what opens. */
const openings: Record<string, readonly [rx: number, ry: number]> = {
  a1: [21, 5],
  a2: [24, 11],
  a3: [27, 19],
  round: [13, 14],
};

function drawMouth(pen: Pen, kind: string, spread: number): void {
  const y = MOUTH_Y;
  pen.lineCap = 'round';
  const opening = openings[kind];
  if (opening) {
    const [rx, ry] = opening;
    // Sets the opening lower as it grows, like a falling jaw: 'a3' reaches from about 143 to 181,
    // while `y` is 152.
    const middle = y + ry * 0.55;
    oval(pen, 128, middle, rx + 5, ry + 5, lip);
    pen.save();
    pen.beginPath();
    pen.ellipse(128, middle, rx, ry, 0, 0, 2 * Math.PI);
    pen.fillStyle = '#3a0f12';
    pen.fill();
    pen.clip();
    // The tongue needs room, so 'a1' with its half height of 5 goes without.
    if (ry > 8) oval(pen, 128, middle + ry * 0.85, rx * 0.7, ry * 0.55, '#c25a58');
    if (kind !== 'round') {
      pen.fillStyle = '#f4efe4';
      pen.fillRect(128 - rx, middle - ry, rx * 2, Math.min(7, ry * 0.7));
    }
    pen.restore();
  } else if (kind === 'teeth') {
    const [rx, ry] = spread ? [34, 12] : [26, 8];
    pen.fillStyle = lip;
    pen.beginPath();
    pen.roundRect(128 - rx - 4, y - ry * 0.5 - 4, rx * 2 + 8, ry * 2 + 8, ry + 3);
    pen.fill();
    pen.save();
    pen.beginPath();
    pen.roundRect(128 - rx, y - ry * 0.5, rx * 2, ry * 2, ry);
    pen.fillStyle = '#f6f1e6';
    pen.fill();
    pen.clip();
    pen.strokeStyle = 'rgba(90,50,46,0.55)';
    pen.lineWidth = 1.6;
    pen.beginPath();
    pen.moveTo(128 - rx, y + ry * 0.5);
    pen.lineTo(128 + rx, y + ry * 0.5);
    // The gaps between the teeth start 8 from the left end and follow every 9 units: five lines in
    // the narrow mouth, seven in the spread one. The clip trims them.
    for (let x = -rx + 8; x < rx; x += 9) {
      pen.moveTo(128 + x, y - ry);
      pen.lineTo(128 + x, y + ry * 2);
    }
    pen.stroke();
    pen.restore();
  } else {
    pen.strokeStyle = lip;
    pen.lineWidth = 10;
    const curve = (width: number) => {
      pen.lineWidth = width;
      pen.beginPath();
      if (kind === 'smirk') {
        pen.moveTo(106, y + 5);
        pen.quadraticCurveTo(134, y + 9, 160, y - 9);
      } else if (kind === 'pout') {
        pen.moveTo(108, y + 11);
        pen.quadraticCurveTo(128, y - 7, 148, y + 11);
      } else {
        pen.moveTo(105, y + 2);
        pen.quadraticCurveTo(128, y + 6, 151, y + 2);
      }
      pen.stroke();
    };
    // The same curve twice: broad for the lips, then thin and dark for the line between them.
    curve(kind === 'pout' ? 13 : 11);
    pen.strokeStyle = '#4c211d';
    curve(3);
  }
  // The moustache hangs over the lip.
  pen.strokeStyle = hair;
  pen.lineWidth = 12;
  // Bared teeth and the widest opening push the moustache up, by 4 and by 2 units.
  const lifted = kind === 'teeth' ? 4 : kind === 'a3' ? 2 : 0;
  for (const s of [-1, 1]) {
    pen.beginPath();
    pen.moveTo(128 + s * 3, y - 17 - lifted);
    pen.quadraticCurveTo(128 + s * 24, y - 20 - lifted, 128 + s * 42, y - 2 - lifted);
    pen.stroke();
  }
}
