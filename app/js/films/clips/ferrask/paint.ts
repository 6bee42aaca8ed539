/*
 * Paints the flat pictures for the scenery, from floor, walls and window to signs, poster, clock
 * face and sheet music, with canvas calls inside a given width and height. Positions are mainly
 * shares of w and h, counted from the top left corner, while thin lines and borders are often
 * plain pixels. Later strokes cover earlier ones, so the order within a painter is the order of
 * its layers. Two functions, plaster and board, do not paint but return a painter with its colours
 * and words fixed. TEXTURES then joins the painters with their sizes and options.
 */
import { gradient, letters, soft, specks, stains, streaks } from '#kits/films/painters.ts';
import { signs } from '#kits/films/signs.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

const texBanner: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#f2e45a';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#d8c440';
  pen.fillRect(0, h - 4, w, 4);
  signs(pen, 'マツリ', w * 0.2, h * 0.5, h * 0.62, '#2a2a1a', { weight: 0.13 });
  letters(pen, 'THE LIVE', w * 0.4, h * 0.53, h * 0.7, '#e8641e', { align: 'left', width: w * 0.57 });
};

/**
 * One colour for each of the four signs in texDrink, picked by position; a longer word needs more
 * colours here.
 */
const drinkColours = ['#e86a2a', '#2a8a5a', '#2a6ad0', '#d03a6a'];
const texDrink: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#f2f0ea';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#5a9ad8';
  pen.fillRect(0.12 * w, 0.3 * h, 0.2 * w, 0.3 * h);
  // Spreading the string splits it into whole characters. They run down the picture at 0.14, 0.36,
  // 0.58 and 0.80 of h, and at % 2 shifts them between 0.62 and 0.50 of w, so the column zigzags.
  [...'ドリンク'].forEach((sign, at) => {
    signs(pen, sign, (0.62 - 0.12 * (at % 2)) * w, (0.14 + 0.22 * at) * h, 0.2 * h, drinkColours[at]!, {
      weight: 0.14,
    });
  });
};

const boards: TexturePainter = (pen, w, h) => {
  const g = rand(11);
  for (let plank = 0; plank < 6; plank++) {
    // The same tone feeds all three channels, so planks differ in brightness but stay brown: a g()
    // of 0.5 gives 145 and a colour of about rgb(171 110 67).
    const tone = 128 + g() * 34;
    pen.fillStyle = `rgb(${tone + 26} ${tone * 0.76} ${tone * 0.46})`;
    pen.fillRect((plank * w) / 6, 0, w / 6, h);
    pen.fillStyle = 'rgb(40 20 8 / 55%)';
    pen.fillRect((plank * w) / 6, 0, 1.5, h);
    // The joint across the plank lies at a height of its own. This takes the second number from g
    // for each plank, so another call in the loop would change all planks after it.
    pen.fillRect((plank * w) / 6, h * g(), w / 6, 1.5);
  }
  streaks(pen, w, h, g, { count: 70, colours: ['rgb(58 28 10 / 14%)', 'rgb(255 220 160 / 10%)'], length: [20, 120] });
};

/** The floor of a gymnasium: lines of four games over each other. */
const court: TexturePainter = (pen, w, h) => {
  // The planks come first and the 40% tint goes over them, so their grain still shows under the
  // lines. They take the court's w and h, so here too six of them span the picture.
  boards(pen, w, h);
  pen.fillStyle = 'rgb(220 150 80 / 40%)';
  pen.fillRect(0, 0, w, h);
  pen.lineWidth = w * 0.012;
  // Each figure gets a path of its own. Without beginPath the earlier figures would still be in
  // the path and would be stroked again in the new colour.
  const line = (colour: string, draw: () => void) => {
    pen.strokeStyle = colour;
    pen.beginPath();
    draw();
    pen.stroke();
  };
  line('#f4f4f0', () => pen.rect(w * 0.06, h * 0.04, w * 0.88, h * 0.92));
  // An end angle of 7 is more than a full turn of about 6.28, which canvas draws as a closed
  // circle.
  line('#f4f4f0', () => pen.arc(w / 2, h / 2, w * 0.15, 0, 7));
  line('#2a6ac0', () => pen.rect(w * 0.2, h * 0.14, w * 0.6, h * 0.72));
  line('#2a9a5a', () => {
    pen.moveTo(0, h / 2);
    pen.lineTo(w, h / 2);
  });
  // Angles grow clockwise because y points down, so 0 to PI is the lower half: the arc hangs into
  // the field from its upper line at 0.04 h.
  line('#c8382c', () => pen.arc(w / 2, h * 0.04, w * 0.3, 0, Math.PI));
};

const plaster =
  (upper: string, lower: string): TexturePainter =>
  (pen, w, h) => {
    // Made anew for each painting, so the specks do not depend on how often or in which order
    // walls are painted.
    const g = rand(5);
    pen.fillStyle = upper;
    pen.fillRect(0, 0, w, h);
    // As high as a school's brush reaches.
    pen.fillStyle = lower;
    pen.fillRect(0, h * 0.62, w, h * 0.38);
    pen.fillStyle = 'rgb(30 40 50 / 60%)';
    pen.fillRect(0, h * 0.62, w, 3);
    specks(pen, w, h, g);
  };

/** A window on which the rain runs down. */
const pane: TexturePainter = (pen, w, h) => {
  const g = rand(8);
  gradient(pen, w, h, [
    [0, '#9fb2bd'],
    [1, '#c2ced2'],
  ]);
  for (let drop = 0; drop < 60; drop++) {
    const [x, y] = [g() * w, g() * h];
    pen.fillStyle = `rgb(255 255 255 / ${10 + g() * 30}%)`;
    // Drops are 1.5 pixels wide and start anywhere; what runs over the lower edge is cut off by
    // the canvas.
    pen.fillRect(x, y, 1.5, 8 + g() * 30);
  }
  pen.strokeStyle = '#e8e8e0';
  pen.lineWidth = w * 0.05;
  // A stroke lies half on either side of its path, so only the inner half of the frame shows. At a
  // width of 128 that is 3.2 of 6.4 pixels, while the bars in the middle show in full.
  pen.strokeRect(0, 0, w, h);
  pen.beginPath();
  pen.moveTo(w / 2, 0);
  pen.lineTo(w / 2, h);
  pen.moveTo(0, h * 0.35);
  pen.lineTo(w, h * 0.35);
  pen.stroke();
};

const board =
  (title: string, rows: readonly string[], ground: string, ink: string): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = ground;
    pen.fillRect(0, 0, w, h);
    pen.strokeStyle = ink;
    pen.lineWidth = 3;
    pen.strokeRect(6, 6, w - 12, h - 12);
    letters(pen, title, w / 2, h * 0.14, h * 0.12, ink, { width: w * 0.88 });
    // The rows share the band from 0.3 to 0.9 of h, each in the middle of its part: three rows sit
    // at 0.4, 0.6 and 0.8, two at 0.45 and 0.75. The letter height shrinks with the number of
    // rows, and an empty list leaves only the title.
    for (const [at, row] of rows.entries())
      letters(pen, row, w / 2, h * (0.3 + (0.6 * (at + 0.5)) / rows.length), (h * 0.42) / rows.length, ink, {
        width: w * 0.86,
        weight: 'normal',
      });
  };

/** A poster that has hung in the rain since the morning. */
const poster: TexturePainter = (pen, w, h) => {
  const g = rand(3);
  pen.fillStyle = '#f2e45a';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#e8641e';
  pen.fillRect(0, 0, w, h * 0.2);
  signs(pen, 'マツリ', w / 2, h * 0.1, h * 0.14, '#fff8e0', { weight: 0.14 });
  letters(pen, 'ФЕРРАСК', w / 2, h * 0.33, h * 0.13, '#2a2a1a', { width: w * 0.86 });
  letters(pen, 'ГРОМКО', w / 2, h * 0.47, h * 0.09, '#c8283c', { width: w * 0.7 });
  letters(pen, 'спортзал, 16:00', w / 2, h * 0.58, h * 0.06, '#2a2a1a');
  letters(pen, 'ПРИ ДОЖДЕ — ЕЩЁ ГРОМЧЕ', w / 2, h * 0.68, h * 0.05, '#2a2a1a', { width: w * 0.88 });
  // The runs are painted after the lettering so that they smear it. Their two half transparent
  // colours are those of the dark ink and of the orange band.
  for (let run = 0; run < 26; run++) {
    const [x, y] = [w * (0.08 + g() * 0.84), h * (0.16 + g() * 0.5)];
    pen.fillStyle = g() < 0.5 ? 'rgb(42 42 26 / 30%)' : 'rgb(232 100 30 / 36%)';
    pen.fillRect(x, y, 1.5 + g() * 3, h * (0.1 + g() * 0.3));
  }
  soft(pen, w * 0.7, h * 0.88, w * 0.4, h * 0.12, '#8a7a30', 0.35);
};

const panel: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#b4bcc0';
  pen.fillRect(0, 0, w, h);
  stains(pen, w, h, rand(4), { count: 12, colours: ['#7a8084'], radius: [8, 30], alpha: 0.25 });
  letters(pen, 'ЗАЛ', w * 0.5, h * 0.1, h * 0.1, '#1c2024');
  pen.fillStyle = '#f0d040';
  pen.fillRect(w * 0.08, h * 0.8, w * 0.84, h * 0.15);
  // 0.875 h is the middle of the yellow strip, which reaches from 0.8 to 0.95.
  letters(pen, 'НЕ ТРОГАТЬ. ЗАВХОЗ', w / 2, h * 0.875, h * 0.06, '#1c1c1c', { width: w * 0.8 });
};

const face: TexturePainter = (pen, w, h) => {
  // From here on 0, 0 is the centre of the dial, which both the disc and the turning marks rely
  // on.
  pen.translate(w / 2, h / 2);
  pen.fillStyle = '#f6f4ea';
  pen.beginPath();
  pen.arc(0, 0, w * 0.49, 0, 7);
  pen.fill();
  for (let hour = 0; hour < 12; hour++) {
    // The turn is undone after each mark; otherwise the angles would add up from hour to hour.
    pen.save();
    pen.rotate((hour * Math.PI) / 6);
    pen.fillStyle = '#20242c';
    // Marks begin near the rim and point inwards. The remainder is 0 at 0, 3, 6 and 9, which get
    // the longer mark.
    pen.fillRect(-w * 0.016, -h * 0.46, w * 0.032, h * (hour % 3 ? 0.07 : 0.12));
    pen.restore();
  }
};

const knobs: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#3a3a3e';
  pen.fillRect(0, 0, w, h);
  ['ТИХО', 'НЕ ТИХО', 'ГРОМКО', 'ОЧЕНЬ', 'СОСЕДИ'].forEach((word, at) => {
    // The words are 0.19 w apart and get 0.17 w each, so neighbours keep a small gap.
    letters(pen, word, w * (0.12 + at * 0.19), h * 0.2, h * 0.17, '#f0ece0', { width: w * 0.17 });
  });
};

/** All that the song needs. */
const notes: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#f8f6ee';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#40404a';
  for (let line = 0; line < 5; line++) pen.fillRect(w * 0.06, h * (0.3 + line * 0.07), w * 0.88, 1.5);
  for (const [x, y] of [
    [0.2, 0.52],
    [0.36, 0.42],
    [0.52, 0.35],
  ] as const) {
    pen.beginPath();
    pen.ellipse(x * w, y * h, w * 0.035, h * 0.04, -0.4, 0, 7);
    pen.fill();
    // The stem starts at the height of the head's centre and slightly inside its right edge (0.03
    // against a radius of 0.035), so no gap shows between them.
    pen.fillRect((x + 0.03) * w, (y - 0.24) * h, 2.5, h * 0.24);
  }
  letters(pen, 'всё', w * 0.76, h * 0.44, h * 0.2, '#c8283c');
  letters(pen, 'ДАЛЬШЕ — ГРОМЧЕ', w / 2, h * 0.82, h * 0.1, '#40404a', { width: w * 0.8 });
};

/**
 * An entry holds width, height, painter and options. Only boards goes without clamp; its six
 * planks fill the width exactly, so its right edge meets its left one at a joint.
 */
export const TEXTURES: TextureEntries = {
  banner: [512, 72, texBanner, { clamp: true }],
  drink: [128, 256, texDrink, { clamp: true }],
  boards: [256, 256, boards],
  court: [512, 512, court, { clamp: true }],
  wall: [256, 256, plaster('#d8d0b8', '#5a8a80'), { clamp: true }],
  pane: [128, 192, pane, { clamp: true }],
  poster: [256, 360, poster, { clamp: true }],
  panel: [192, 256, panel, { clamp: true }],
  face: [128, 128, face, { clamp: true }],
  notes: [256, 176, notes, { clamp: true }],
  knobs: [512, 64, knobs, { clamp: true }],
  honour: [
    256,
    192,
    board(
      'НАША ГОРДОСТЬ',
      ['Прыжки в длину — 3 Б', 'Прыжки в сторону — 7 А', 'Прыжки с урока — 9 В'],
      '#8a2430',
      '#f4d870',
    ),
    { clamp: true },
  ],
  exit: [
    128,
    48,
    (pen, w, h) => {
      pen.fillStyle = '#0e5a34';
      pen.fillRect(0, 0, w, h);
      letters(pen, 'ВЫХОД', w / 2, h * 0.54, h * 0.6, '#d8ffe4');
    },
    { clamp: true },
  ],
  menu: [
    160,
    128,
    board('ВАФЛИ', ['сухие — 20', 'мокрые — 5', 'плавучие — даром'], '#2c4038', '#f4f4e8'),
    { clamp: true },
  ],
  lotto: [160, 128, board('ЛОТО', ['главный приз:', 'зонт'], '#e8ecf0', '#2a4a9a'), { clamp: true }],
};
