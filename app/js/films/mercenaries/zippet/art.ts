/*
 * Paints the wall poster, the parcel label and the signs as canvas textures, with Russian and
 * English wording picked by inLanguage at the moment of painting. The poster and the label are
 * drawn on a fixed grid that is scaled to the texture, while the signs measure from its width and
 * height. The wobble and the grain come from seeded generators, so a repaint gives the same
 * picture. The painters meet in one set at the end, where sizes are matched to them by key and
 * ZippetArt is handed in along with them.
 */
import { letters, type Pen } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { artOf } from '../kit/art.ts';
import { ZippetArt } from '../kit/zippet-art.ts';

// What hangs in the locker room he has drawn himself, and he has run while he did.

const marker = '"Comic Sans MS", "Comic Neue", "Segoe Print", "DejaVu Sans", cursive';

/**
 * Draws a line with a shaky hand: each point is moved by up to 1.5 either way, and the same seed
 * repeats the same shake. Colour, width and round ends stay set on the pen afterwards, which the
 * poster makes use of.
 */
function felt(pen: Pen, points: readonly (readonly number[])[], colour: string, width: number, seed = 1): void {
  const g = rand(seed);
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
  pen.beginPath();
  // On an empty path the first lineTo only sets the starting point, so no moveTo is needed.
  for (const [x, y] of points) pen.lineTo(x! + (g() - 0.5) * 3, y! + (g() - 0.5) * 3);
  pen.stroke();
}
/**
 * The text starts at x, y on its baseline and turns about that point. The last argument is the
 * greatest width: longer text is squeezed to fit, which keeps both languages on the paper.
 */
function write(pen: Pen, text: TextPair, x: number, y: number, size: number, colour: string, tilt = 0, wide = 999) {
  pen.save();
  pen.translate(x, y);
  pen.rotate(tilt);
  pen.font = `bold ${size}px ${marker}`;
  pen.fillStyle = colour;
  pen.textAlign = 'left';
  pen.textBaseline = 'alphabetic';
  pen.fillText(inLanguage(text), 0, 0, wide);
  pen.restore();
}

const poster: TexturePainter = (pen, w, h) => {
  // From here on the sheet is 640 by 900, whatever the size of the texture.
  pen.scale(w / 640, h / 900);
  pen.fillStyle = '#f6ecd2';
  pen.fillRect(0, 0, 640, 900);
  // Checked paper: the back of a route plan.
  pen.fillStyle = 'rgba(90, 130, 170, 0.22)';
  // One loop rules both directions. The sheet is taller than wide, so the upright lines stop at
  // 640.
  for (let at = 0; at < 900; at += 26) {
    pen.fillRect(0, at, 640, 1.5);
    if (at < 640) pen.fillRect(at, 0, 1.5, 900);
  }
  write(pen, ['РАБОТНИК', 'WORKER'], 34, 92, 82, '#c8281e', -0.02, 570);
  // The line was longer than the paper.
  write(pen, ['МЕСЯ', 'OF THE MON'], 40, 184, 86, '#c8281e', 0.015, 430);
  // The rest of the word begun above, smaller and tilted, as it has to fit in the margin.
  write(pen, ['ЦА', 'TH'], 500, 186, 44, '#c8281e', 0.2);
  // Speed comes from the left.
  for (let line = 0; line < 9; line++)
    felt(
      pen,
      [
        [20 + (line % 3) * 26, 300 + line * 46],
        [150 + (line % 2) * 30, 297 + line * 46],
      ],
      '#3a7ac0',
      7,
      line,
    );
  const [red, skin, black] = ['#d8342a', '#f0b890', '#26221f'];
  // The hero: more chest than fits, more arms than needed.
  pen.fillStyle = red;
  // Only three sides are traced; filling closes the shape. The felt outline further down has to
  // repeat its first point instead, because a stroke stays open.
  pen.beginPath();
  pen.moveTo(232, 388);
  pen.quadraticCurveTo(340, 348, 468, 396);
  pen.lineTo(408, 590);
  pen.lineTo(306, 592);
  pen.fill();
  pen.fillStyle = skin;
  for (const [x, y, rx, ry, turn] of [
    [206, 398, 46, 34, 0.5],
    [178, 330, 30, 54, 0.2],
    [492, 402, 48, 34, -0.5],
    [526, 334, 30, 56, -0.2],
  ] as const) {
    pen.beginPath();
    // The end angle of 7 is a little more than a full turn, so the ellipse closes.
    pen.ellipse(x, y, rx, ry, turn, 0, 7);
    pen.fill();
    pen.strokeStyle = black;
    pen.lineWidth = 6;
    pen.stroke();
  }
  felt(
    pen,
    [
      [232, 388],
      [340, 360],
      [468, 396],
      [408, 590],
      [306, 592],
      [232, 388],
    ],
    black,
    7,
    3,
  );
  // These ovals, and the head after them, are outlined with the black and the width of 7 left on
  // the pen by the outline above. A felt line in another colour put in between would change them.
  for (let row = 0; row < 4; row++)
    for (const side of [-1, 1]) {
      pen.beginPath();
      pen.ellipse(352 + side * 24, 452 + row * 34, 19, 13, 0, 0, 7);
      pen.stroke();
    }
  pen.fillStyle = skin;
  pen.beginPath();
  pen.ellipse(350, 292, 54, 66, 0, 0, 7);
  pen.fill();
  pen.stroke();
  felt(
    pen,
    [
      [300, 250],
      [310, 208],
      [326, 238],
      [344, 194],
      [358, 236],
      [382, 200],
      [398, 252],
    ],
    '#7a431c',
    12,
    5,
  );
  pen.fillStyle = black;
  for (const x of [330, 372]) pen.fillRect(x - 5, 272, 11, 17);
  for (const x of [292, 406]) pen.fillRect(x - 10, 270, 21, 42);
  felt(
    pen,
    [
      [322, 318],
      [348, 338],
      [384, 314],
    ],
    black,
    7,
    6,
  );
  // Eight legs: that is how fast he is.
  for (let leg = 0; leg < 8; leg++) {
    // The feet are 36 apart but the hips only 8, so the legs fan out from under the body. A seed
    // of its own gives each leg a different wobble.
    const x = 230 + leg * 36;
    felt(
      pen,
      [
        [330 + leg * 8, 592],
        [x + 24, 650],
        [x, 712],
        [x + 34, 716],
      ],
      leg % 2 ? '#8a7a58' : black,
      10,
      leg + 20,
    );
  }
  felt(
    pen,
    [
      [60, 728],
      [590, 722],
    ],
    '#5a8a3a',
    9,
    40,
  );
  write(pen, ['Зиппет (в натуральную величину)', 'Zippet (life-size)'], 52, 776, 33, black, -0.012, 540);
  write(pen, ['январь  февраль  март  всегда', 'January  February  March  always'], 52, 824, 30, '#3a7ac0', 0.01, 540);
  write(pen, ['рисовал не он', 'not drawn by him'], 388, 874, 26, '#6a645a', -0.03, 230);
  // Tape.
  pen.fillStyle = 'rgba(226, 206, 150, 0.85)';
  for (const [x, y, turn] of [
    [10, 8, -0.7],
    [630, 12, 0.75],
    [8, 890, 0.72],
    [632, 892, -0.6],
  ] as const) {
    // Restored within the loop, or each strip would be shifted and turned from the one before. The
    // strips reach past the corners and are cut off by the edge.
    pen.save();
    pen.translate(x, y);
    pen.rotate(turn);
    pen.fillRect(-60, -17, 120, 34);
    pen.restore();
  }
};

/** On the side that whoever carries it does not see. */
const label: TexturePainter = (pen, w, h) => {
  pen.scale(w / 480, h / 320);
  pen.fillStyle = '#b98a54';
  pen.fillRect(0, 0, 480, 320);
  // One generator serves both the shade and the height of each streak, so an extra draw in the
  // loop would change the whole pattern.
  const g = rand(9);
  for (let line = 0; line < 60; line++) {
    pen.fillStyle = g() < 0.5 ? 'rgba(90, 56, 24, 0.1)' : 'rgba(240, 208, 160, 0.1)';
    pen.fillRect(0, g() * 320, 480, 3);
  }
  pen.fillStyle = '#fbf6e8';
  pen.fillRect(32, 46, 416, 226);
  letters(pen, inLanguage(['КОМУ:', 'TO:']), 56, 84, 40, '#4a4440', { align: 'left', weight: 700 });
  letters(pen, inLanguage(['ХУЛМАРУ', 'HULMAR']), 240, 158, 92, '#1c1a22', { weight: 900, width: 390 });
  letters(pen, inLanguage(['(синему)', '(the blue one)']), 240, 232, 40, '#2f6fb0', { weight: 700, width: 380 });
  pen.save();
  // The origin moves to the middle of the stamp, so its frame and its word tilt as one.
  pen.translate(372, 78);
  pen.rotate(0.16);
  pen.strokeStyle = '#c8281e';
  pen.lineWidth = 5;
  pen.strokeRect(-62, -22, 124, 44);
  letters(pen, inLanguage(['СРОЧНО', 'URGENT']), 0, 1, 29, '#c8281e', { weight: 900, width: 110 });
  pen.restore();
  pen.fillStyle = 'rgba(120, 84, 40, 0.9)';
  pen.fillRect(0, 288, 480, 9);
  pen.fillRect(0, 20, 480, 9);
};

/**
 * Makes a painter for a sign of two lines. The border and the letter height go by the sign's
 * height: at 256 the border is 12.8 thick and the lines sit at about 87 and 172.
 */
const noticeOf =
  (text: readonly [TextPair, TextPair], colour: string, ink: string): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = colour;
    pen.fillRect(0, 0, w, h);
    pen.strokeStyle = ink;
    pen.lineWidth = h * 0.05;
    pen.strokeRect(h * 0.06, h * 0.06, w - h * 0.12, h * 0.88);
    text.forEach((line, at) => {
      letters(pen, inLanguage(line), w / 2, h * (0.34 + 0.33 * at), h * 0.25, ink, { weight: 900, width: w * 0.84 });
    });
  };

/**
 * Each painter needs a size under its own key in the second argument.
 */
export const FilmArt = artOf(
  {
    poster,
    label,
    mind: noticeOf(
      [
        ['НЕ БЕГАТЬ', 'NO RUNNING'],
        ['Зиппет, это тебе', 'Zippet, this means you'],
      ],
      '#f2efe6',
      '#b8322a',
    ),
    way(pen, w, h) {
      pen.fillStyle = '#f2c23a';
      pen.fillRect(0, 0, w, h);
      // The text is limited to 0.74 of the width about 0.45, so it ends near 0.82 and leaves the
      // arrow free, which starts at 0.87.
      letters(pen, inLanguage(['ОТДЕЛ КАДРОВ', 'STAFF OFFICE']), w * 0.45, h * 0.52, h * 0.42, '#1c1a16', {
        weight: 900,
        width: w * 0.74,
      });
      pen.fillStyle = '#1c1a16';
      pen.beginPath();
      pen.moveTo(w * 0.97, h * 0.5);
      pen.lineTo(w * 0.87, h * 0.2);
      pen.lineTo(w * 0.87, h * 0.8);
      pen.fill();
    },
    mail: noticeOf(
      [
        ['ЖДУ ПОСЫЛКУ', 'WAITING FOR'],
        ['третий день', 'MY PARCEL'],
      ],
      '#f4ecd0',
      '#2a4a6a',
    ),
  },
  { poster: [640, 900], label: [480, 320], mind: [512, 256], mail: [512, 256], way: [512, 136] },
  [],
  ZippetArt,
);
