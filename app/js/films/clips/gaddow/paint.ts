/*
 * Paints the pictures that cover the walls, floors, signs and doors of the film. TEXTURES ties a
 * name to a width, a height and a painter, and a painter draws with the pen it is given, mostly in
 * fractions of w and h. tiles, words and texArt take their settings first and return the painter,
 * so one body serves several entries. The irregular patterns make their random numbers from a
 * fixed seed inside the painter, so painting again gives the same picture.
 */
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

type Pen = CanvasRenderingContext2D;
/**
 * beginPath drops the previous outline; without it, fill would paint the earlier discs again in
 * the new colour.
 */
const disc = (pen: Pen, x: number, y: number, radius: number) => {
  pen.beginPath();
  pen.arc(x, y, radius, 0, 2 * Math.PI);
  pen.fill();
};

/** Whose door it is. */
const texPicto: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#2a5a6a';
  pen.fillRect(0, 0, w, h);
  for (const [place, isHim] of [
    [0.3, true],
    [0.7, false],
  ] as const) {
    const x = place * w;
    pen.fillStyle = '#2050c0';
    disc(pen, x, 0.5 * h, 0.17 * w);
    pen.fillStyle = '#f4f4f4';
    disc(pen, x, 0.36 * h, 0.03 * w);
    // The legs further down serve both figures: they start at 0.58 h, where his body ends (0.41 +
    // 0.17) and just inside her skirt, which ends at 0.6 h.
    if (isHim) pen.fillRect(x - 0.035 * w, 0.41 * h, 0.07 * w, 0.17 * h);
    else {
      pen.beginPath();
      pen.moveTo(x, 0.41 * h);
      pen.lineTo(x + 0.06 * w, 0.6 * h);
      pen.lineTo(x - 0.06 * w, 0.6 * h);
      pen.fill();
    }
    pen.fillRect(x - 0.03 * w, 0.58 * h, 0.022 * w, 0.1 * h);
    pen.fillRect(x + 0.008 * w, 0.58 * h, 0.022 * w, 0.1 * h);
  }
};

const tiles =
  (ground: string, colours: readonly string[], columns: number, seed: number): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = ground;
    pen.fillRect(0, 0, w, h);
    const g = rand(seed);
    // Tiles are square because the width alone sets their size: 256 / 8 gives 32 px, of which 29
    // are colour and 3 are joint. Whole columns fit, so the picture can repeat without a cut tile
    // as long as h is a multiple of size.
    const size = w / columns;
    for (let y = 0; y < h; y += size)
      for (let x = 0; x < w; x += size) {
        pen.fillStyle = colours[Math.floor(g() * colours.length)]!;
        pen.fillRect(x + 1.5, y + 1.5, size - 3, size - 3);
        pen.fillStyle = 'rgb(255 255 255 / 14%)';
        pen.fillRect(x + 3, y + 3, size - 6, 2);
      }
  };

/** What is forbidden in each stall; somebody must have known them all. */
const rules: Readonly<Record<string, readonly string[]>> = {
  '-3': ['НЕ', 'ТАНЦЕВАТЬ'],
  '-2': ['НЕ СТУЧАТЬ', 'И НЕ СПАТЬ'],
  '-1': ['РОБОТАМ', '— ЛЕВЕЕ'],
  '0': ['НЕ ПЕТЬ'],
  '1': ['НЕ', 'ПОДПЕВАТЬ'],
  '2': ['ЭКЛЕРЫ', 'СДАТЬ'],
  '3': ['ГИТАРУ', 'НА КРЮК'],
};
const texArt =
  (stall: string): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = '#e8e0c8';
    pen.fillRect(0, 0, w, h);
    pen.strokeStyle = '#b83228';
    pen.lineWidth = h * 0.06;
    pen.strokeRect(h * 0.06, h * 0.06, w - h * 0.12, h - h * 0.12);
    const lines = rules[stall] ?? ['НЕ'];
    pen.fillStyle = '#1c1a20';
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    for (const [at, line] of lines.entries()) {
      pen.font = `900 ${h * 0.3}px "Arial Black", Arial, sans-serif`;
      const wide = pen.measureText(line).width;
      pen.save();
      // Centres the lines as a block: two land at 0.35 h and 0.69 h, a single one at 0.52 h. save
      // and restore keep the shift and squeeze of one line from adding to the next.
      pen.translate(w / 2, h * (0.52 + (at - (lines.length - 1) / 2) * 0.34));
      pen.scale(Math.min(1, (w * 0.8) / wide), 1);
      pen.fillText(line, 0, 0);
      pen.restore();
    }
  };

const words =
  (text: string, ground: string | null, colour: string, glow?: string): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    if (ground) {
      pen.fillStyle = ground;
      pen.fillRect(0, 0, w, h);
    }
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.font = `900 ${h * 0.62}px "Arial Black", Arial, sans-serif`;
    pen.translate(w / 2, h * 0.54);
    pen.scale(Math.min(1, (w * 0.9) / pen.measureText(text).width), 1);
    if (glow) {
      pen.strokeStyle = glow;
      pen.lineJoin = 'round';
      // The broad stroke goes first and the narrow one over it, so the halo thickens towards the
      // letters: 35% at the rim, about 58% where both lie. globalAlpha must be 1 again before the
      // letters are filled.
      for (const width of [0.2, 0.12]) {
        pen.globalAlpha = 0.35;
        pen.lineWidth = h * width;
        pen.strokeText(text, 0, 0);
      }
      pen.globalAlpha = 1;
    }
    pen.fillStyle = colour;
    pen.fillText(text, 0, 0);
  };

/** Windows of people who want to sleep; a few have given up. */
const texHouses: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#4a4250';
  pen.fillRect(0, 0, w, h);
  const g = rand(12);
  for (let row = 0; row < 5; row++)
    for (let at = 0; at < 16; at++) {
      // A lit window takes one random number and a dark one two: a tenth are lit, and the rest
      // split evenly between two shades. Another draw here would change the windows after it.
      pen.fillStyle = g() < 0.1 ? '#f8c870' : g() < 0.5 ? '#241f2c' : '#2e2836';
      pen.fillRect((at + 0.25) * (w / 16), (row + 0.2) * (h / 5), w / 32, h / 8.5);
    }
};
const texBricks: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#2a2024';
  pen.fillRect(0, 0, w, h);
  const g = rand(8);
  for (let row = 0; row < 16; row++)
    for (let at = -1; at < 8; at++) {
      const tone = 0.8 + 0.4 * g();
      pen.fillStyle = `rgb(${96 * tone} ${52 * tone} ${54 * tone})`;
      pen.fillRect((at + (row % 2) / 2) * (w / 8) + 1, row * (h / 16) + 1, w / 8 - 2, h / 16 - 2);
    }
};

/**
 * Goes with the single pictures; the surfaces whose texture coordinates run past 1 do without it.
 */
const light = { clamp: true };
export const TEXTURES: TextureEntries = {
  picto: [128, 128, texPicto, light],
  sign: [512, 128, words('ТИШИНА', null, '#fff0ff', '#c040ff'), light],
  free: [256, 64, words('СВОБОДНО', '#1e8a4a', '#ffffff'), light],
  busy: [256, 64, words('ЗАНЯТО', '#c82c2c', '#ffffff'), light],
  'art:': (stall) => [256, 128, texArt(stall), light],
  wall: [256, 256, tiles('#a07a5e', ['#f0cfa8', '#f6dab8', '#e8c49c'], 8, 3)],
  floor: [256, 256, tiles('#3a4a50', ['#8aa0a4', '#53686e', '#94aaac', '#4c6066'], 8, 5)],
  stallWall: [256, 256, tiles('#6a4a3e', ['#b0826a', '#b88a72', '#a67a62'], 8, 4)],
  dance: [256, 256, tiles('#0c0a14', ['#2a2440', '#1c1a30', '#342a4c', '#20304a'], 4, 9)],
  dark: [128, 128, tiles('#14101c', ['#221a2e', '#1e1828', '#261c30'], 4, 2)],
  asphalt: [256, 256, tiles('#26262e', ['#30303a', '#34343e', '#2c2c36'], 16, 6)],
  bricks: [256, 256, texBricks],
  houses: [512, 256, texHouses],
};
