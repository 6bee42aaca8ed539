/*
 * Paints skin, cloth and two faces for the people of the village. A ground colour comes first,
 * then stains, then details; cloth and bare skin end with specks, while the faces do without so
 * that their features stay clear. Both portraits share `features` for eyes and brows. It leaves
 * its own colours and line width on the pen, so they are set anew after it.
 */
import { rand } from '#lib/gpu/chance.ts';
import { blobs, disc, fill, noise, type Pen } from './passes.ts';

type Painter = (pen: Pen, w: number, h: number) => void;

export const skinGreen: Painter = (pen, w, h) => {
  const g = rand(41);
  fill(pen, w, h, '#86a25a');
  blobs(pen, w, h, g, 34, ['104,134,70', '150,172,100', '92,118,66', '160,160,96'], 6, 26, 0.45);
  for (let wart = 0; wart < 14; wart++) disc(pen, g() * w, g() * h, 1 + 1.6 * g(), 'rgba(70,92,48,0.6)');
  noise(pen, w, h, g, 0.1, 0.3, 2);
};

/** Sackcloth with a patch. */
export const loin: Painter = (pen, w, h) => {
  const g = rand(42);
  fill(pen, w, h, '#a4865a');
  pen.fillStyle = 'rgba(70,50,28,0.22)';
  // One loop lays threads both ways and counts by the width, which fits a square picture. At 128
  // the step of 4 comes out even, so the weave goes on across a repeat.
  for (let thread = 0; thread < w; thread += 4) {
    pen.fillRect(thread, 0, 1, h);
    pen.fillRect(0, thread, w, 1);
  }
  blobs(pen, w, h, g, 14, ['90,66,38', '190,164,116'], 8, 26, 0.4);
  pen.fillStyle = '#7c4a3a';
  pen.fillRect(0.58 * w, 0.5 * h, 0.26 * w, 0.26 * h);
  pen.strokeStyle = '#e8dcb8';
  pen.setLineDash([4, 3]);
  // The seam lies 0.02 inside the patch on each side, hence 0.22 against 0.26.
  pen.strokeRect(0.6 * w, 0.52 * h, 0.22 * w, 0.22 * h);
  noise(pen, w, h, g, 0.14, 0.3, 2);
};

export const suit: Painter = (pen, w, h) => {
  fill(pen, w, h, '#4a4e58');
  pen.fillStyle = 'rgba(210,214,226,0.2)';
  for (let stripe = 4; stripe < w; stripe += 12) pen.fillRect(stripe, 0, 1, h);
  // Only the specks need chance here, so the generator goes straight to them.
  noise(pen, w, h, rand(43), 0.12, 0.3, 2);
};

export const shirt: Painter = (pen, w, h) => {
  fill(pen, w, h, '#ecebf0');
  pen.fillStyle = '#7a3a86';
  pen.beginPath();
  // Pairs of x and y, round the tie from the knot: narrow at 0.1, widest at 0.85, with the point
  // at the lower edge. On an empty path the first `lineTo` only sets the start, and `fill` closes
  // the shape.
  const tie = [0.44, 0, 0.56, 0, 0.53, 0.1, 0.58, 0.85, 0.5, 1, 0.42, 0.85, 0.47, 0.1];
  for (let at = 0; at < tie.length; at += 2) pen.lineTo(tie[at]! * w, tie[at + 1]! * h);
  pen.fill();
  pen.fillStyle = 'rgba(255,255,255,0.18)';
  pen.fillRect(0.49 * w, 0.12 * h, 0.02 * w, 0.7 * h);
};

export const sleeve: Painter = (pen, w, h) => {
  const g = rand(44);
  fill(pen, w, h, '#5c6046');
  blobs(pen, w, h, g, 18, ['78,82,58', '66,60,44', '110,106,78'], 6, 24, 0.5);
  pen.fillStyle = 'rgba(24,24,16,0.28)';
  // Each fold starts within the first 0.3 of its own sixth. At 128 the second begins between 21.3
  // and 27.7, so folds of 2 to 5 pixels do not touch.
  for (let fold = 0; fold < 6; fold++) pen.fillRect(0, ((fold + 0.3 * g()) / 6) * h, w, 2 + 3 * g());
  noise(pen, w, h, g, 0.14, 0.35, 2);
};

// ── Portraits, as a photographer of a village takes them ──

function features(pen: Pen, w: number, h: number, eye: string, brow: string, apart: number, high: number): void {
  // The side, -1 or 1, mirrors the eye about the middle; `apart` and `high` are parts of the width
  // and height.
  for (const side of [-1, 1]) {
    const x = w * (0.5 + side * apart);
    pen.fillStyle = '#f6f3ea';
    pen.beginPath();
    pen.ellipse(x, h * high, w * 0.075, h * 0.05, 0, 0, 2 * Math.PI);
    pen.fill();
    // White, iris and pupil are laid in this order, each smaller than the one before.
    disc(pen, x, h * high, w * 0.034, eye);
    disc(pen, x, h * high, w * 0.017, '#14110e');
    pen.strokeStyle = brow;
    pen.lineWidth = h * 0.03;
    pen.beginPath();
    // The sign of the side tilts the brows against each other: both inner ends lie 0.024 h lower
    // than the outer ones, about 3 pixels at 128.
    pen.moveTo(x - w * 0.09, h * (high - 0.09 + side * 0.012));
    pen.lineTo(x + w * 0.09, h * (high - 0.09 - side * 0.012));
    pen.stroke();
  }
}

/** Large, green, and polite in front of a camera. */
export const ogreFace: Painter = (pen, w, h) => {
  const g = rand(46);
  fill(pen, w, h, '#86a25a');
  blobs(pen, w, h, g, 16, ['104,134,70', '150,172,100'], 8, 26, 0.4);
  // The face goes over the stains, so none of them blots an eye.
  features(pen, w, h, '#8a6a24', '#4c5a2c', 0.19, 0.38);
  pen.fillStyle = '#6f8a48';
  pen.beginPath();
  pen.ellipse(w / 2, h * 0.56, w * 0.13, h * 0.1, 0, 0, 2 * Math.PI);
  pen.fill();
  for (const side of [-1, 1]) disc(pen, w * (0.5 + side * 0.06), h * 0.59, w * 0.022, '#42542a');
  pen.strokeStyle = '#42542a';
  pen.lineWidth = h * 0.03;
  pen.beginPath();
  pen.moveTo(w * 0.28, h * 0.76);
  // The control point is below the corners, so the mouth sags to 0.8 h in the middle and smiles.
  pen.quadraticCurveTo(w * 0.5, h * 0.84, w * 0.72, h * 0.76);
  pen.stroke();
  pen.fillStyle = '#efe8c8';
  // Tusks stand on the mouth and point up to 0.69 h; painted last, they cover its line.
  for (const x of [0.34, 0.62]) {
    pen.beginPath();
    pen.moveTo(w * x, h * 0.79);
    pen.lineTo(w * (x + 0.02), h * 0.69);
    pen.lineTo(w * (x + 0.05), h * 0.79);
    pen.fill();
  }
};

/** Somebody who is sure of the regulations. */
export const manFace: Painter = (pen, w, h) => {
  const g = rand(50);
  fill(pen, w, h, '#e2b896');
  blobs(pen, w, h, g, 10, ['214,160,128', '240,204,176'], 10, 30, 0.4);
  pen.fillStyle = '#4a3a2c';
  pen.fillRect(0, 0, w, h * 0.16);
  pen.beginPath();
  // A tilted ellipse over the straight strip brings the hair lower on the left and leaves the
  // right side of the forehead higher.
  pen.ellipse(w * 0.36, h * 0.15, w * 0.4, h * 0.09, 0.1, 0, 2 * Math.PI);
  pen.fill();
  features(pen, w, h, '#4a6a8a', '#4a3a2c', 0.18, 0.42);
  pen.strokeStyle = '#b88a6a';
  pen.lineWidth = w * 0.03;
  pen.beginPath();
  pen.moveTo(w * 0.5, h * 0.44);
  pen.lineTo(w * 0.54, h * 0.62);
  pen.lineTo(w * 0.48, h * 0.63);
  pen.stroke();
  // Only the colour changes; the mouth keeps the line width set for the nose.
  pen.strokeStyle = '#8c4a3c';
  pen.beginPath();
  pen.moveTo(w * 0.36, h * 0.78);
  pen.lineTo(w * 0.64, h * 0.77);
  pen.stroke();
};
