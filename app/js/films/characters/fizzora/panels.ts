/*
 * Paints flat pictures onto 2D canvases; the table at the end pairs each painter with the width
 * and height of its texture and adds one entry per credit card. Positions are mostly fractions of
 * that width and height, so a picture can change its size without new numbers. The painters share
 * a few helpers for words and for the drawn bomb. comicWord and comicPoffel put the canvas back as
 * they found it, while centred and blob leave their colours, widths and font behind, so a painter
 * must set its own again after calling those two.
 */
import { gradient, type Pen } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { CARDS, type CreditCard, said } from './credits.ts';
import { FONT } from './textures.ts';

const { sin: S, cos: C, PI } = Math;
/** Top and bottom of a card's white band. */
export const BAND = [0.2, 0.8] as const;

/**
 * Draws one line of text with its middle at x, y. `most` is the greatest width in pixels: a longer
 * text is squeezed to fit it instead of being wrapped or cut, so a long credit gets narrower
 * letters but keeps its height.
 */
const centred = (
  ctx: Pen,
  text: string,
  x: number,
  y: number,
  size: number,
  weight: number,
  colour: string,
  most: number,
) => {
  ctx.textAlign = 'center';
  ctx.textBaseline = 'middle';
  ctx.font = `${weight} ${size}px ${FONT}`;
  ctx.fillStyle = colour;
  ctx.fillText(text, x, y, most);
};

/** What was done stands small above who did it, and what one should not overlook smallest below. */
function drawLine(ctx: Pen, text: string, index: number, W: number, H: number): void {
  // The index picks height, size, weight and colour, the first two as fractions of H: at 540 high
  // the second line stands at 267 with letters of 57 pixels. There are three rows, so a fourth
  // line on a card would find none and throw here.
  const [y, size, weight, colour] = (
    [
      [0.385, 0.05, 400, '#6a6a78'],
      [0.495, 0.105, 700, '#22222c'],
      [0.63, 0.046, 700, '#b8323a'],
    ] as const
  )[index]!;
  centred(ctx, said(text), W / 2, y * H, size * H, weight, colour, W * 0.86);
}

export const drawCard =
  (card: CreditCard): TexturePainter =>
  (ctx, W, H) => {
    ctx.fillStyle = '#000';
    ctx.fillRect(0, 0, W, H);
    // The shade runs from 0.1 H out to 0.62 W around the middle. At 960 × 540 the corners of the
    // band lie about 507 pixels out, some 0.84 of the way, so the darkest tone at stop 1 is not
    // quite reached inside the band.
    const band = ctx.createRadialGradient(W / 2, H / 2, 0.1 * H, W / 2, H / 2, 0.62 * W);
    band.addColorStop(0, '#fdfdfd');
    band.addColorStop(0.7, '#f4f4f6');
    band.addColorStop(1, '#e2e2e8');
    ctx.fillStyle = band;
    ctx.fillRect(0, BAND[0] * H, W, (BAND[1] - BAND[0]) * H);
    for (const [index, line] of card.lines.entries()) drawLine(ctx, line, index, W, H);
  };

export const rays: TexturePainter = (ctx, W, H) => {
  ctx.fillStyle = '#fdf8f4';
  ctx.fillRect(0, 0, W, H);
  ctx.strokeStyle = 'rgba(120,110,110,0.22)';
  ctx.lineWidth = 3;
  ctx.beginPath();
  for (let i = 0; i < 48; i++) {
    const a = (2 * PI * i) / 48;
    const at = (r: number) => [W / 2 + 1.6 * r * C(a), H / 2 + r * S(a)] as const;
    // Odd rays begin at 0.38 H and even ones at 0.26 H, which leaves a ragged hole in the middle
    // for the picture. They end at 1.2 H, stretched 1.6 times sideways, so at 960 × 540 their ends
    // lie outside the frame, corners included.
    ctx.moveTo(...at(H * (0.26 + 0.12 * (i % 2))));
    ctx.lineTo(...at(1.2 * H));
  }
  ctx.stroke();
};

export const labels: TexturePainter = (ctx, W, H) => {
  ctx.clearRect(0, 0, W, H);
  // Start and width of each plate as fractions of W. The second begins at 0.68, where the first
  // has ended at 0.64, and the gap stays transparent because of the clearing above.
  for (const [x, width, word] of [
    [0, 0.64, 'Звонкоискрое'],
    [0.68, 0.32, 'Жарило'],
  ] as const) {
    ctx.fillStyle = '#b8323a';
    ctx.fillRect(x * W, 0.3 * H, width * W, 0.4 * H);
    centred(ctx, word, (x + width / 2) * W, 0.52 * H, 0.2 * H, 700, '#fdf6f2', width * W * 0.94);
  }
};

export function comicWord(ctx: Pen, text: string, x: number, y: number, size: number, skew: number): void {
  ctx.save();
  // Moves the origin to x, y and slants the letters: each point shifts sideways by skew times its
  // height below the middle. With −0.12 and a size of 100 the top, at −50, moves 6 to the right,
  // which leans the word forwards.
  ctx.transform(1, 0, skew, 1, x, y);
  ctx.font = `900 ${size}px ${FONT}`;
  ctx.textAlign = 'center';
  ctx.textBaseline = 'middle';
  ctx.lineJoin = 'round';
  ctx.strokeStyle = '#fdf2e6';
  ctx.lineWidth = 0.16 * size;
  // The broad pale stroke must come first. The fill then covers its inner half, and the thin dark
  // outline goes last, so that a rim of about 0.065 of the size is left to see outside it.
  ctx.strokeText(text, 0, 0);
  ctx.fillStyle = '#c4452c';
  ctx.fillText(text, 0, 0);
  ctx.strokeStyle = '#7a1c12';
  ctx.lineWidth = 0.03 * size;
  ctx.strokeText(text, 0, 0);
  ctx.restore();
}

const ink = '#3a1418';
/**
 * An outlined ellipse. The default line of 0.05 is meant for the small units of comicPoffel; who
 * draws in pixels must pass a width. The ink colour and that width stay set on the canvas
 * afterwards.
 */
const blob = (ctx: Pen, x: number, y: number, rx: number, ry: number, turn: number, fill: string, line = 0.05) => {
  ctx.beginPath();
  ctx.ellipse(x, y, rx, ry, turn, 0, 2 * PI);
  ctx.fillStyle = fill;
  ctx.fill();
  ctx.strokeStyle = ink;
  ctx.lineWidth = line;
  ctx.stroke();
};

/** The bomb with ears as a drawing, `size` high. */
export function comicPoffel(ctx: Pen, x: number, y: number, size: number): void {
  ctx.save();
  ctx.translate(x, y);
  // From here one unit is half of `size`, and the body and all line widths below are given in it.
  ctx.scale(size / 2, size / 2);
  ctx.lineCap = 'round';
  // The ears come before the body, which hides their roots.
  for (const side of [-1, 1]) blob(ctx, 0.42 * side, -0.62, 0.18, 0.36, 0.35 * side, '#e8503a');
  blob(ctx, 0, 0.12, 0.82, 0.74, 0, '#e8503a');
  // The fuse sets no colour of its own: it is drawn in the ink that the last blob has left. Its
  // width of 0.09 in turn carries over to the sparks.
  ctx.beginPath();
  ctx.moveTo(0.05, -0.6);
  ctx.quadraticCurveTo(0.1, -1, 0.4, -1);
  ctx.lineWidth = 0.09;
  ctx.stroke();
  for (let i = 0; i < 7; i++) {
    const a = (i / 7) * 2 * PI;
    ctx.strokeStyle = '#ffb420';
    ctx.beginPath();
    ctx.moveTo(0.46 + 0.07 * C(a), -1.02 + 0.07 * S(a));
    ctx.lineTo(0.46 + 0.22 * C(a), -1.02 + 0.22 * S(a));
    ctx.stroke();
  }
  for (const side of [-1, 1]) {
    blob(ctx, 0.3 * side, 0.02, 0.1, 0.17, 0, ink, 0.01);
    // The glint is shifted by −0.03 on both sides, not mirrored, so both eyes catch the light from
    // the left. Its line is a hair and not 0, since a canvas ignores a width of 0 and keeps the
    // one before.
    blob(ctx, 0.3 * side - 0.03, -0.05, 0.035, 0.05, 0, '#fff', 0.001);
  }
  ctx.strokeStyle = ink;
  ctx.lineWidth = 0.06;
  ctx.beginPath();
  ctx.arc(0, 0.26, 0.18, 0.2, PI - 0.2);
  ctx.stroke();
  ctx.restore();
}

export const drawComicText: TexturePainter = (ctx, W, H) => {
  rays(ctx, W, H);
  ctx.fillStyle = '#ffe23a';
  for (const [x, y, a] of [
    [-0.95, -0.3, 0.5],
    [0.9, 0.2, -0.45],
    [-0.6, 0.55, 0.3],
    [0.7, -0.6, -0.2],
  ] as const) {
    ctx.save();
    // x and y run from −1 to 1 across the frame, so −0.95 lands at 24 of 960. The move must
    // precede the turn, or the streak would swing around the corner of the canvas.
    ctx.translate(W / 2 + (x * W) / 2, H / 2 + (y * H) / 2);
    ctx.rotate(a);
    ctx.beginPath();
    ctx.moveTo(-0.32 * W, -0.03 * H);
    ctx.quadraticCurveTo(0, -0.16 * H, 0.32 * W, -0.02 * H);
    ctx.quadraticCurveTo(0, 0.06 * H, -0.32 * W, -0.03 * H);
    ctx.fill();
    ctx.restore();
  }
  comicWord(ctx, 'ПРЫГ', 0.5 * W, 0.17 * H, 0.36 * H, -0.12);
  comicWord(ctx, 'СКОК', 0.5 * W, 0.84 * H, 0.38 * H, 0.1);
  comicPoffel(ctx, 0.5 * W, 0.5 * H, 0.17 * H);
};

/** The book has legs here, and an opinion. */
export const drawComicPicture: TexturePainter = (ctx, W, H) => {
  gradient(ctx, W, H, [
    [0, '#ffd84a'],
    [1, '#ff9a3a'],
  ]);
  ctx.fillStyle = 'rgba(216,66,40,0.32)';
  for (let row = 0; row < 22; row++)
    for (let column = 0; column < 38; column++) {
      ctx.beginPath();
      // Odd rows are shifted by half a column, and the radius grows downwards from nothing in the
      // first row to 0.016 H in the last, as in coarse print.
      ctx.arc(((column + (row % 2) / 2) / 37) * W, (row / 21) * H, H * 0.016 * (row / 21), 0, 2 * PI);
      ctx.fill();
    }
  ctx.save();
  ctx.translate(0.36 * W, 0.53 * H);
  ctx.rotate(-0.12);
  // The book and its legs are measured in hundredths of the height. The legs are drawn first, so
  // that the pages cover where they begin.
  const u = H * 0.01;
  ctx.lineJoin = 'round';
  ctx.lineCap = 'round';
  ctx.strokeStyle = ink;
  ctx.lineWidth = 1.6 * u;
  for (const [x, knee, foot] of [
    [-8, [-17, 27], [-27, 21]],
    [9, [16, 29], [6, 38]],
  ] as const) {
    ctx.beginPath();
    ctx.moveTo(x * u, 15 * u);
    ctx.lineTo(knee[0] * u, knee[1] * u);
    ctx.lineTo(foot[0] * u, foot[1] * u);
    ctx.stroke();
    blob(ctx, (foot[0] - 3) * u, foot[1] * u, 5 * u, 3 * u, 0.2, '#8a4a2a', 1.2 * u);
  }
  const page = (side: 1 | -1) => {
    ctx.beginPath();
    ctx.moveTo(0, -17 * u);
    ctx.quadraticCurveTo(15 * side * u, -27 * u, 31 * side * u, -20 * u);
    ctx.lineTo(31 * side * u, 14 * u);
    ctx.quadraticCurveTo(15 * side * u, 8 * u, 0, 18 * u);
    ctx.closePath();
    ctx.fillStyle = '#fdf6e4';
    ctx.fill();
    ctx.strokeStyle = ink;
    ctx.lineWidth = 1.5 * u;
    ctx.stroke();
  };
  page(1);
  page(-1);
  for (const side of [-1, 1]) {
    blob(ctx, 14 * side * u, -6 * u, 5.5 * u, 7.5 * u, 0, '#fff', 1.2 * u);
    blob(ctx, 15 * side * u - 1.5 * u, -4 * u, 2 * u, 3 * u, 0, ink, 0.1);
  }
  blob(ctx, 0, 7 * u, 5 * u, 6.5 * u, 0, '#a8242a', 1.2 * u);
  ctx.restore();
  // What it shouts.
  ctx.beginPath();
  for (let i = 0; i < 26; i++) {
    const a = (i / 26) * 2 * PI;
    const k = i % 2 ? 1 : 0.8;
    // The path is empty at first, so the first lineTo only sets the starting point. Radii
    // alternate between 0.8 and 1; the number of points must stay even, or two equal ones would
    // meet where the outline closes.
    ctx.lineTo(0.7 * W + 0.21 * W * k * C(a), 0.31 * H + 0.22 * H * k * S(a));
  }
  ctx.closePath();
  ctx.fillStyle = '#fff';
  ctx.fill();
  ctx.strokeStyle = ink;
  ctx.lineWidth = H * 0.012;
  ctx.stroke();
  comicWord(ctx, '18:00!', 0.7 * W, 0.32 * H, 0.15 * H, -0.1);
};

/** For a square, or the disc would not fit. */
export const iris: TexturePainter = (ctx, W, H) => {
  ctx.fillStyle = '#c4452c';
  ctx.fillRect(0, 0, W, H);
  // From here a fill takes away what is there instead of adding colour, which leaves a transparent
  // hole. The mode must go back to source-over before the ring, or the ring would erase, too.
  ctx.globalCompositeOperation = 'destination-out';
  ctx.beginPath();
  ctx.arc(W / 2, H / 2, 0.48 * W, 0, 2 * PI);
  ctx.fill();
  ctx.globalCompositeOperation = 'source-over';
  ctx.strokeStyle = '#fdf2e6';
  ctx.lineWidth = 0.008 * W;
  ctx.beginPath();
  ctx.arc(W / 2, H / 2, 0.465 * W, 0, 2 * PI);
  ctx.stroke();
};

/** Ink that did not take everywhere. */
const worn = (ctx: Pen, W: number, H: number, seed: number) => {
  const g = rand(seed);
  ctx.globalCompositeOperation = 'destination-out';
  for (let i = 0; i < 90; i++) {
    // Each spot takes four numbers from g in this order: strength, x, y and radius. With g between
    // 0 and 1, no spot takes more than half of the ink under it, though overlapping ones add up.
    ctx.globalAlpha = 0.5 * g();
    ctx.beginPath();
    ctx.arc(g() * W, g() * H, (0.006 + 0.018 * g()) * H, 0, 2 * PI);
    ctx.fill();
  }
  ctx.globalAlpha = 1;
  ctx.globalCompositeOperation = 'source-over';
};

/** Her three stamps: no, yes, and an eye on somebody. */
export const drawSigil =
  (which: number): TexturePainter =>
  (ctx, W, H) => {
    const colour = ['#c8242a', '#2a8a4a', '#5a3a9a'][which]!;
    ctx.fillStyle = 'rgba(255,250,238,0.92)';
    ctx.beginPath();
    ctx.arc(W / 2, H / 2, 0.49 * W, 0, 2 * PI);
    ctx.fill();
    ctx.strokeStyle = colour;
    ctx.fillStyle = colour;
    ctx.lineCap = 'round';
    ctx.lineWidth = 0.07 * W;
    ctx.beginPath();
    ctx.arc(W / 2, H / 2, 0.44 * W, 0, 2 * PI);
    ctx.stroke();
    ctx.lineWidth = 0.12 * W;
    // Lines as x0, y0, x1, y1 in fractions: a cross, a tick, and nothing for the eye, which is
    // drawn further down. The two parts of the tick are separate paths that meet at 0.44, 0.68,
    // where the round caps close the joint.
    const strokes = [
      [
        [0.32, 0.32, 0.68, 0.68],
        [0.68, 0.32, 0.32, 0.68],
      ],
      [
        [0.28, 0.52, 0.44, 0.68],
        [0.44, 0.68, 0.74, 0.32],
      ],
      [],
    ][which]!;
    for (const [x0, y0, x1, y1] of strokes) {
      ctx.beginPath();
      ctx.moveTo(x0! * W, y0! * H);
      ctx.lineTo(x1! * W, y1! * H);
      ctx.stroke();
    }
    if (which < 2) return;
    ctx.lineWidth = 0.06 * W;
    ctx.beginPath();
    ctx.ellipse(W / 2, H / 2, 0.3 * W, 0.17 * H, 0, 0, 2 * PI);
    ctx.stroke();
    ctx.beginPath();
    ctx.arc(W / 2, H / 2, 0.1 * W, 0, 2 * PI);
    ctx.fill();
  };

export const drawStamp: TexturePainter = (ctx, W, H) => {
  ctx.translate(W / 2, H / 2);
  ctx.rotate(-0.14);
  const [w, h] = [0.78 * W, 0.56 * H];
  ctx.fillStyle = 'rgba(255,252,240,0.82)';
  ctx.fillRect(-w / 2, -h / 2, w, h);
  ctx.strokeStyle = '#1f8a48';
  ctx.lineWidth = 0.035 * H;
  ctx.strokeRect(-w / 2, -h / 2, w, h);
  centred(ctx, 'ПРОДЛЕНО', 0, -0.06 * H, 0.23 * H, 900, '#1f8a48', w * 0.9);
  centred(ctx, 'на 7 минут', 0, 0.15 * H, 0.1 * H, 700, '#1f8a48', w * 0.8);
  // Back to plain pixels before the wear, because worn scatters its spots from the upper left
  // corner over the whole canvas; in the turned frame most of them would miss the stamp.
  ctx.setTransform(1, 0, 0, 1, 0, 0);
  worn(ctx, W, H, 61);
};

/** A word that gets smaller as it is said. */
export const drawHush: TexturePainter = (ctx, W, H) => {
  [...'ТССС…'].forEach((letter, at) => {
    // From the first sign to the fifth the size falls from 0.3 to 0.12 of H while the word climbs
    // from 0.27 to 0.13. An eighth sign would get a size below zero.
    comicWord(ctx, letter, (0.16 + 0.13 * at) * W, (0.27 - 0.035 * at) * H, (0.3 - 0.045 * at) * H, -0.12);
  });
};

export const drawLogo: TexturePainter = (ctx, W, H) => {
  gradient(ctx, W, H, [
    [0, '#2a1438'],
    [1, '#5a1c2c'],
  ]);
  const g = rand(401);
  for (let i = 0; i < 70; i++) {
    ctx.fillStyle = `rgba(255,${150 + Math.floor(90 * g())},90,${0.2 + 0.6 * g()})`;
    const size = H * (0.002 + 0.006 * g());
    ctx.fillRect(g() * W, g() * H, size, size);
  }
  comicPoffel(ctx, 0.5 * W, 0.27 * H, 0.24 * H);
  comicWord(ctx, 'ЖАРИЛО', 0.5 * W, 0.55 * H, 0.23 * H, -0.08);
  centred(ctx, said('Том второй — как только его вернут'), 0.5 * W, 0.78 * H, 0.06 * H, 700, '#fdf2e6', 0.9 * W);
};

export const drawBanner: TexturePainter = (ctx, W, H) => {
  ctx.fillStyle = '#fbf4e2';
  ctx.fillRect(0, 0, W, H);
  const g = rand(421);
  ctx.font = `900 ${0.52 * H}px ${FONT}`;
  ctx.textAlign = 'center';
  ctx.textBaseline = 'middle';
  // Everybody was allowed to paint one letter.
  const text = 'ЧЕМ КОНЧИЛОСЬ?';
  [...text].forEach((letter, at) => {
    ctx.save();
    // The 1.1 and 1.2 make both margins equal: with 14 signs the first stands at 1.1 / 15.2 and
    // the last at 14.1 / 15.2 of the width. The space counts as a sign, too, and uses up a colour
    // and two random numbers.
    ctx.translate(((at + 1.1) / (text.length + 1.2)) * W, (0.5 + 0.1 * (g() - 0.5)) * H);
    ctx.rotate(0.24 * (g() - 0.5));
    ctx.fillStyle = ['#c8242a', '#2a5a9a', '#2a2a34', '#8a3a8a'][at % 4]!;
    ctx.fillText(letter, 0, 0, W / text.length);
    ctx.restore();
  });
};

/** Everything that lies over the picture. */
export const panels = {
  title: [1024, 256, labels],
  rays: [960, 540, rays],
  comicText: [960, 540, drawComicText],
  comic: [960, 540, drawComicPicture],
  iris: [512, 512, iris],
  sigil0: [96, 96, drawSigil(0)],
  sigil1: [96, 96, drawSigil(1)],
  sigil2: [96, 96, drawSigil(2)],
  stamp: [960, 540, drawStamp],
  hush: [960, 540, drawHush],
  logo: [960, 540, drawLogo],
  banner: [768, 160, drawBanner],
  ...Object.fromEntries(CARDS.map((card, at) => [`card${at}`, [960, 540, drawCard(card)] as const])),
} as const satisfies Record<string, readonly [number, number, TexturePainter]>;
