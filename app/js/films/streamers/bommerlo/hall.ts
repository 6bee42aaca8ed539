/*
 * Builds the hall and paints its surfaces: walls with a pillar before them, ladder, tools, the
 * warning and the name on the wall. Builders work straight in the coordinates of the hall, with
 * the floor at y 0 and the face of the back wall at z -2.55. Painters fill a canvas of the size
 * they are given, and film.ts brings each together with its mesh. Chance comes from seeded
 * generators, so specks and streaks do not change from run to run.
 */
import { gradient, letters } from '#kits/films/painters.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

const COL = {
  steel: 0x9aa0a8,
  steelDark: 0x3a3e46,
  pvc: 0xe4e2d8,
  wood: 0xa87a48,
  wallPanel: 0x6a4a34,
  wallYellow: 0xe8b83a,
  wallTop: 0xd8d2c4,
  pillar: 0xa49c8e,
};

export const texFloor: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#c8bca8'],
    [0.65, '#b8ac9c'],
    [1, '#7c7a78'],
  ]);
  // The wavering lines further down draw from this generator too, so one call more or less among
  // the specks changes them as well.
  const g = rand(19);
  for (let speck = 0; speck < w * h * 0.22; speck++) {
    const [x, y] = [g() * w, g() * h];
    pen.fillStyle = `rgba(${g() < 0.5 ? '40,36,32' : '255,250,242'},${g() * 0.08})`;
    pen.fillRect(x, y, 1 + g() * 2, 1 + g());
  }
  pen.strokeStyle = 'rgba(60,54,48,0.35)';
  pen.lineWidth = 1.5;
  for (let y = 32; y < h; y += 64) {
    pen.beginPath();
    pen.moveTo(0, y);
    pen.lineTo(w, y + (g() - 0.5) * 6);
    pen.stroke();
  }
};

export const texCurtain: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#4c4d52';
  pen.fillRect(0, 0, w, h);
  // Sixteen folds on a picture 256 wide. A width that is no multiple of 16 would cut the last fold
  // where the picture repeats.
  for (let x = 0; x < w; x += 16) {
    const fold = pen.createLinearGradient(x, 0, x + 16, 0);
    for (const [at, colour] of [
      [0, '#38393d'],
      [0.45, '#5c5d63'],
      [1, '#3e3f44'],
    ] as const)
      fold.addColorStop(at, colour);
    pen.fillStyle = fold;
    pen.fillRect(x, 0, 16, h);
  }
  const g = rand(43);
  pen.fillStyle = 'rgba(230,230,240,0.035)';
  for (let streak = 0; streak < 180; streak++) pen.fillRect(g() * w, g() * h, 2 + g() * 6, 8 + g() * 24);
};

/** A box between two corners. */
export function slab(
  b: Builder,
  x0: number,
  y0: number,
  z0: number,
  x1: number,
  y1: number,
  z1: number,
  colour: Colour,
): void {
  b.at((x0 + x1) / 2, (y0 + y1) / 2, (z0 + z1) / 2, () => b.box(x1 - x0, y1 - y0, z1 - z0, colour));
}

export function buildWallsAndForeground(b: Builder): void {
  const { wallPanel, wallYellow, wallTop, steelDark, pillar } = COL;
  // z1 is the face towards the room. Grooves, notice and name lie 0.006, 0.01 and 0.015 in front
  // of it, so they do not sink into the wall.
  const [z0, z1] = [-2.75, -2.55];
  slab(b, -5.5, 0, z0, 7.2, 1.38, z1, wallPanel);
  // He has come as far as here with his yellow.
  slab(b, -5.5, 1.38, z0, 1.4, 2.08, z1, wallYellow);
  slab(b, 1.4, 1.38, z0, 7.2, 2.08, z1, wallTop);
  slab(b, -5.5, 2.08, z0, 7.2, 3.6, z1, wallTop);
  slab(b, -5.5, 3.45, -2.75, 7.2, 3.65, 2.5, shade(wallTop, 0.88));
  for (let x = -4; x <= 6; x += 2.5) {
    slab(b, x - 0.06, 3.25, -2.7, x + 0.06, 3.45, 2.2, steelDark);
    slab(b, x - 0.6, 3.2, -0.8, x + 0.6, 3.26, -0.65, [0.98, 0.99, 1, 1]);
  }
  // It takes up z 0.45 to 1.35, between the first camera at 3.7 and the start of his way at -1.2.
  slab(b, -3.15, 0, 0.45, -2.18, 3.5, 1.35, pillar);
  slab(b, -2.18, 0, 0.52, -2.1, 3.5, 1.28, shade(pillar, 0.72));
  // Grooves of the panels.
  for (let x = -5.2; x < 7.2; x += 0.62) slab(b, x, 0.1, z1, x + 0.02, 1.3, z1 + 0.006, shade(wallPanel, 0.7));
  slab(b, -5.5, 0, z1, 7.2, 0.1, z1 + 0.03, shade(wallPanel, 0.6));
}

export function buildLadder(b: Builder): void {
  // The rotations stand after the translation, so the ladder tilts about its own lower end and not
  // about the middle of the hall.
  b.push(M4.translate(-0.28, 1.45, -2.05), M4.rotZ(-0.34), M4.rotX(0.18));
  for (const side of [-1, 1]) slab(b, side * 0.16 - 0.02, -0.1, -0.02, side * 0.16 + 0.02, 1.15, 0.02, COL.steel);
  for (let y = 0.08; y <= 1; y += 0.22) slab(b, -0.15, y - 0.015, -0.015, 0.15, y + 0.015, 0.015, COL.pvc);
  b.pop();
  b.push(M4.translate(0.12, 1.48, -2.08), M4.rotZ(-0.58));
  slab(b, -0.025, 0, -0.02, 0.025, 0.68, 0.02, COL.wood);
  b.pop();
}

/** Ladder and stick lean on what the painter has left there, and his bucket waits below. */
export function buildTools(b: Builder): void {
  // With base a box stands on its point instead of lying round it, so legs 1.34 high carry a board
  // placed at 1.34.
  b.at(-0.1, 0, -2.12, () => b.box(0.85, 0.05, 0.5, 0x8a6844, { base: true }));
  for (const [x, z] of [
    [-0.46, -0.2],
    [-0.46, 0.2],
    [0.26, -0.2],
    [0.26, 0.2],
  ] as const)
    b.at(x, 0, -2.12 + z, () => b.box(0.05, 1.34, 0.05, 0x9a7650, { base: true }));
  b.at(-0.1, 1.34, -2.12, () => b.box(0.95, 0.05, 0.55, 0xb08a5c, { base: true }));
  b.at(1.05, 0, -2.1, () => {
    b.prism(16, 0.13, 0.13, 0, 0.16, 0.16, 0.28, 0xc8ccd4, { topColor: COL.wallYellow });
    b.push(M4.translate(0.06, 0.32, 0), M4.rotZ(-0.5));
    b.box(0.03, 0.4, 0.03, 0x8a5a30);
    b.pop();
  });
  // What fell on the floor is dry by now.
  for (const [x, z, r] of [
    [0.8, -1.85, 0.07],
    [1.3, -1.75, 0.05],
    [1.42, -2.0, 0.035],
    [0.55, -1.6, 0.03],
  ] as const)
    b.at(x, 0.006, z, () => b.disc(r, 12, COL.wallYellow));
}

/** Where his name stands, still wet. */
export const sign = { x: 1.98, y: 1.17, width: 0.5, height: 0.17 };

export const buildSign = (b: Builder): void => {
  const { x, y, width, height } = sign;
  // The depth of -2.535 clears the grooves of the panels, which come out to -2.544.
  const [left, right, low, high, z] = [x - width / 2, x + width / 2, y - height / 2, y + height / 2, -2.535];
  b.quad([left, low, z], [right, low, z], [right, high, z], [left, high, z], [1, 1, 1, 0.12]);
};
export const buildNotice = (b: Builder): void => {
  b.quad([1.62, 1.6, -2.54], [2.34, 1.6, -2.54], [2.34, 2.04, -2.54], [1.62, 2.04, -2.54], [1, 1, 1, 0.1]);
};

export const texName =
  (mirror = false): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    // For the print on his back the letters are mirrored, and the runs of paint have to move with
    // them: 0.13 becomes 0.87.
    letters(pen, 'ВАЛЕРА', w / 2, h * 0.5, h * 0.8, '#f2c23c', { width: w * 0.96, mirror });
    // It runs.
    pen.fillStyle = '#f2c23c';
    // The longest run ends at 0.72 + 0.22 = 0.94 of the height, so it is not cut off by the edge.
    for (const [x, long] of [
      [0.13, 0.22],
      [0.42, 0.14],
      [0.71, 0.2],
      [0.9, 0.12],
    ] as const)
      pen.fillRect(w * (mirror ? 1 - x : x), h * 0.72, w * 0.012, h * long);
  };

/**
 * The last line points at the name, whose upper edge is at 1.255, while this notice begins at 1.6.
 */
export const texNotice: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#fbfaf4';
  pen.fillRect(0, 0, w, h);
  letters(pen, 'ОСТОРОЖНО', w / 2, h * 0.3, h * 0.2, '#c8342c');
  letters(pen, 'ОКРАШЕНО', w / 2, h * 0.58, h * 0.26, '#c8342c');
  letters(pen, 'маляр подписался ниже', w / 2, h * 0.84, h * 0.1, '#3a3a44', { weight: 'normal' });
};
