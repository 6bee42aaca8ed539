/*
 * Paints the street furniture of a city, such as road signs, stop plates, kiosks and fences, into
 * one atlas picture. REGIONS lists what goes in and how large it is, and pack lays that out when
 * the module loads. While paintStreet runs, the id of a region leads either to the painter of the
 * same name or, with the prefix k_, to the shared kiosk painter. The painters are built from small
 * helpers that set their own fill colour before drawing, so one can follow another without tidying
 * up. Scattered detail comes from fixed seeds.
 */
import { pack } from '#kits/games/atlas.ts';
import { hash2, rng } from '../core/math.ts';
import { eachPixel, type Pen } from './tex.ts';

/**
 * The key names the region (k_ plus the key), finds this row again when painting, and by its
 * position seeds the arrangement of the goods. A new kind put in the middle therefore rearranges
 * the shelves of those after it.
 */
export const KIOSK: Readonly<Record<string, { body: string; sign: string; goods: readonly string[] }>> = {
  prese: { body: '#2a5a9a', sign: 'PRESE', goods: ['#f0f0ea', '#d8503a', '#f0d060', '#50a0c0'] },
  ziedi: { body: '#3a7a4a', sign: 'ZIEDI', goods: ['#e05080', '#f0c040', '#f4f0f0', '#b060c0'] },
  saldejums: { body: '#d86a8a', sign: 'SALDĒJUMS', goods: ['#f8f0e0', '#e8a0b0', '#8a5a3a'] },
  kvass: { body: '#b8862a', sign: 'KVASS', goods: ['#7a4a1a', '#a86a2a'] },
  tabaka: { body: '#5a4a3a', sign: 'TABAKA', goods: ['#c0302a', '#e8e8e0', '#2a4a8a'] },
  ceburek: { body: '#c0502a', sign: 'ČEBUREKI', goods: ['#d8a050', '#b87a3a'] },
  loto: { body: '#6a3a8a', sign: 'LOTO', goods: ['#f0d040', '#40b060', '#e04040'] },
  augli: { body: '#6a8a2a', sign: 'AUGĻI', goods: ['#e04030', '#f0a030', '#80b040', '#f0e060'] },
};
const SZ = 1024;
const PAD = 4;

/**
 * An id needs a painter of the same name below, or the prefix k_ and a row in KIOSK; otherwise
 * paintStreet has nothing to call and throws. Several painters use fixed coordinates, so a new
 * size here may need new numbers there.
 */
export const REGIONS: readonly (readonly [id: string, width: number, height: number])[] = [
  ['sign_stop', 64, 64],
  ['sign_yield', 64, 64],
  ['sign_main', 64, 64],
  ['sign_crossing', 64, 64],
  ['sign_v50', 64, 64],
  ['sign_bus', 64, 96],
  ['sign_tram', 64, 96],
  ['garage', 96, 80],
  ['taxi', 128, 40],
  ['totem', 256, 120],
  ['picket', 128, 48],
  ['boards', 128, 64],
  ['parkgate', 256, 48],
  ['phone', 128, 24],
  ['chain', 64, 64],
  ['timetable', 64, 96],
  ...Object.keys(KIOSK).map((kind) => [`k_${kind}`, 130, 128] as const),
  ['white', 16, 16],
];
export const streetAtlas = pack(REGIONS, { name: 'street', width: SZ, gap: PAD });
export const SIGN_ID: Readonly<Record<string, string>> = {
  stop: 'sign_stop',
  yield: 'sign_yield',
  main: 'sign_main',
  crossing: 'sign_crossing',
};

/**
 * Centres the words on x and y. `most` is the greatest width: fillText squeezes longer text into
 * it instead of cutting it off, which keeps a long name on its board.
 */
export function text(
  pen: Pen,
  words: string,
  x: number,
  y: number,
  size: number,
  colour: string,
  { weight = 700, most = 999, style = '' } = {},
): void {
  pen.font = `${style} ${weight} ${size}px Arial`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = colour;
  pen.fillText(words, x, y, most);
}
/**
 * Roughens what is already there, so it comes last in a painter; pixels with no alpha are left
 * alone. One shift serves red, green and blue, so brightness changes more than hue: an amount of
 * 26 moves a pixel by up to 13 either way.
 */
export function speck(pen: Pen, w: number, h: number, amount: number, seed: number): void {
  eachPixel(pen, w, h, (data, at, x, y) => {
    if (!data[at + 3]) return;
    const n = (hash2(x, y, seed) - 0.5) * amount;
    for (let k = 0; k < 3; k++) data[at + k]! += n;
  });
}
const fill = (pen: Pen, colour: string, ...rects: readonly (readonly [number, number, number, number])[]) => {
  pen.fillStyle = colour;
  for (const rect of rects) pen.fillRect(...rect);
};
function shape(pen: Pen, colour: string, points: readonly (readonly [number, number])[]): void {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  pen.fill();
}
/**
 * Starts 22.5 degrees round, so that flat sides and not corners face up and sideways. r reaches to
 * the corners: for 31 the sides lie about 28.6 from the centre at 32.
 */
const octagon = (r: number) =>
  Array.from(
    { length: 8 },
    (_, k) =>
      [32 + Math.cos(Math.PI / 8 + (k * Math.PI) / 4) * r, 32 + Math.sin(Math.PI / 8 + (k * Math.PI) / 4) * r] as const,
  );

/**
 * Drawn in its own units, then scaled and moved to x and y. The restore at the end also takes back
 * the round line caps, which later strokes would otherwise inherit.
 */
function pedestrian(pen: Pen, x: number, y: number, scale: number, colour: string): void {
  pen.save();
  pen.translate(x, y);
  pen.scale(scale, scale);
  pen.fillStyle = pen.strokeStyle = colour;
  pen.beginPath();
  // An end angle of 7 is a little over a full turn, about 6.28, so the circle closes.
  pen.arc(1, -11, 2.6, 0, 7);
  pen.fill();
  pen.lineWidth = 2.6;
  pen.lineCap = 'round';
  for (const [ax, ay, bx, by] of [
    [0, -7, -1, 2],
    [-1, 2, -5, 10],
    [-1, 2, 4, 10],
    [0, -5, -5, 0],
    [0, -5, 5, -1],
  ] as const) {
    pen.beginPath();
    pen.moveTo(ax, ay);
    pen.lineTo(bx, by);
    pen.stroke();
  }
  pen.restore();
}
/**
 * x and y are the middle, and the rest follows from w. At 22 the body ends about 4.4 below the
 * middle and the wheels reach 6.9, so they stick out underneath.
 */
function bus(pen: Pen, x: number, y: number, w: number): void {
  const h = 0.62 * w;
  fill(pen, '#111', [x - w / 2, y - h / 2, w, 0.82 * h]);
  for (let k = 0; k < 4; k++)
    fill(pen, '#1a4a9a', [x - w / 2 + 2 + (k * (w - 3)) / 4, y - h / 2 + 2, (w - 8) / 4, h * 0.3]);
  pen.fillStyle = '#111';
  for (const side of [-0.28, 0.28]) {
    pen.beginPath();
    pen.arc(x + side * w, y + h * 0.36, 0.09 * w, 0, 7);
    pen.fill();
  }
}
function aeroplane(pen: Pen, x: number, y: number, scale: number, colour: string): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate(-0.6);
  pen.scale(scale, scale);
  shape(pen, colour, [
    [0, -14],
    [2, -9],
    [2, -3],
    [13, 4],
    [13, 6],
    [2, 3],
    [2, 9],
    [6, 12],
    [6, 14],
    [0, 12],
    [-6, 14],
    [-6, 12],
    [-2, 9],
    [-2, 3],
    [-13, 6],
    [-13, 4],
    [-2, -3],
    [-2, -9],
  ]);
  pen.restore();
}
/**
 * Heights are fixed for a plate of 96 pixels, while widths follow w. The tram sits 2 pixels lower
 * than the bus, and its slanted line starts at the roof, near y 21.
 */
function stopPlate(pen: Pen, w: number, isTram: boolean): void {
  fill(pen, '#f4f2ea', [1, 1, w - 2, 94]);
  pen.strokeStyle = '#333';
  pen.lineWidth = 2;
  pen.strokeRect(2, 2, w - 4, 92);
  fill(pen, '#ffc81e', [6, 6, w - 12, 40]);
  text(pen, isTram ? 'T' : 'A', isTram ? 19 : 20, 27, 26, '#111', { weight: 900 });
  bus(pen, 44, isTram ? 28 : 26, 22);
  if (isTram) {
    pen.strokeStyle = '#111';
    pen.lineWidth = 1.5;
    pen.beginPath();
    pen.moveTo(40, 21);
    pen.lineTo(51, 13);
    pen.stroke();
  }
  fill(pen, '#1a4a9a', [6, 50, w - 12, 18]);
  text(pen, 'PIETURA', w / 2, 60, 10, '#fff', { weight: 900, most: w - 16 });
  text(pen, isTram ? '10' : '3  11  15', w / 2, 80, isTram ? 14 : 12, '#111');
}

type Paint = (pen: Pen, w: number, h: number) => void;
const painters: Readonly<Record<string, Paint>> = {
  sign_stop(pen) {
    shape(pen, '#fff', octagon(31));
    shape(pen, '#d01818', octagon(28));
    text(pen, 'STOP', 32, 33, 17, '#fff', { weight: 900 });
  },
  sign_yield(pen) {
    shape(pen, '#d01818', [
      [2, 6],
      [62, 6],
      [32, 60],
    ]);
    shape(pen, '#fff', [
      [13, 13],
      [51, 13],
      [32, 47],
    ]);
  },
  // Diamonds go from large to small, so the outer ones remain as rims: corners at 31, 28, 26 and
  // 17 from the centre.
  sign_main(pen) {
    shape(pen, '#fff', [
      [32, 1],
      [63, 32],
      [32, 63],
      [1, 32],
    ]);
    shape(pen, '#111', [
      [32, 4],
      [60, 32],
      [32, 60],
      [4, 32],
    ]);
    shape(pen, '#fff', [
      [32, 6],
      [58, 32],
      [32, 58],
      [6, 32],
    ]);
    shape(pen, '#f4c21a', [
      [32, 15],
      [49, 32],
      [32, 49],
      [15, 32],
    ]);
  },
  sign_crossing(pen) {
    fill(pen, '#fff', [2, 2, 60, 60]);
    fill(pen, '#1a5ab8', [5, 5, 54, 54]);
    shape(pen, '#fff', [
      [32, 9],
      [56, 53],
      [8, 53],
    ]);
    fill(pen, '#111', ...[18, 26, 34, 42].map((x) => [x, 47, 5, 4] as const));
    pedestrian(pen, 33, 36, 0.85, '#111');
  },
  sign_v50(pen) {
    for (const [r, colour] of [
      [31, '#fff'],
      [30, '#d01818'],
      [23, '#fff'],
    ] as const) {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.arc(32, 32, r, 0, 7);
      pen.fill();
    }
    text(pen, '50', 32, 34, 28, '#111', { weight: 900 });
  },
  sign_bus: (pen, w) => stopPlate(pen, w, false),
  sign_tram: (pen, w) => stopPlate(pen, w, true),
  garage(pen, w, h) {
    fill(pen, '#d8d8d4', [0, 0, w, h]);
    for (let x = 0; x < w; x += 4) {
      fill(pen, 'rgba(0,0,0,0.16)', [x, 0, 1, h]);
      fill(pen, 'rgba(255,255,255,0.18)', [x + 2, 0, 1, h]);
    }
    fill(pen, 'rgba(0,0,0,0.35)', [w / 2 - 1, 0, 2, h]);
    fill(pen, '#555', [w / 2 + 4, 0.55 * h, 6, 3]);
    fill(pen, 'rgba(120,70,30,0.35)', [0, h - 10, w, 10]);
    speck(pen, w, h, 26, 5);
  },
  taxi(pen, w, h) {
    fill(pen, '#ffd23a', [0, 0, w, h]);
    // The squares change sides: x 0 is an even step and lands on the bottom edge, x 8 an odd one
    // and lands on the top.
    for (let x = 0; x < w; x += 8) fill(pen, '#111', [x, (x / 8) % 2 ? 0 : h - 6, 8, 6]);
    text(pen, 'TAKSOMETRI', w / 2, h / 2, 15, '#111', { weight: 900, most: w - 8 });
  },
  totem(pen, w, h) {
    fill(pen, '#16305e', [0, 0, w, h]);
    fill(pen, '#fff', [0, h - 10, w, 4]);
    aeroplane(pen, 34, 44, 1.7, '#fff');
    text(pen, 'LIDOSTA', 150, 34, 34, '#fff', { weight: 900, most: 180 });
    text(pen, 'RĪGA', 150, 70, 30, '#ffc81e', { weight: 900 });
    text(pen, 'RIGA AIRPORT', 150, 100, 14, '#c8d8f0');
  },
  picket(pen, w, h) {
    // A pale takes 5 of 8 pixels and its shadow 1, which leaves 2 columns unpainted before the
    // next.
    for (let x = 0; x < w; x += 8) {
      fill(pen, 'rgba(0,0,0,0.2)', [x + 5, 5, 1, h]);
      fill(pen, '#fff', [x, 5, 5, h]);
      shape(pen, '#fff', [
        [x, 5],
        [x + 3.5, 0],
        [x + 5, 5],
      ]);
    }
    fill(pen, '#d2cec4', [0, 9, w, 3], [0, h - 9, w, 3]);
  },
  boards(pen, w, h) {
    for (let x = 0; x < w; x += 8) {
      const light = 0.8 + hash2(x, 3, 4) * 0.3;
      fill(pen, `rgb(${150 * light},${116 * light},${82 * light})`, [x, hash2(x, 1, 4) * 5, 7.4, h]);
    }
    fill(pen, 'rgba(40,26,14,0.4)', [0, 14, w, 4], [0, h - 14, w, 4]);
    speck(pen, w, h, 30, 6);
  },
  parkgate(pen, w, h) {
    fill(pen, '#2a5a44', [0, 0, w, h]);
    pen.strokeStyle = '#e8e0c0';
    pen.lineWidth = 1.5;
    pen.strokeRect(2.5, 2.5, w - 5, h - 5);
    text(pen, 'LUCAVSALA', w / 2, 18, 25, '#f4ecd0', { weight: 900, most: w - 20 });
    text(pen, 'ATPŪTAS PARKS', w / 2, 37, 13, '#f0d890', { most: w - 20 });
  },
  phone(pen, w, h) {
    fill(pen, '#1a4a9a', [0, 0, w, h]);
    text(pen, 'TELEFONS', w / 2, h / 2 + 1, 16, '#fff', { weight: 900 });
  },
  chain(pen, w, h) {
    pen.strokeStyle = 'rgba(170,176,180,0.95)';
    pen.lineWidth = 1.2;
    // Twelve steps make 64 pixels, the width of this region, so wires leaving on the right meet
    // those entering on the left. Starting at -h brings falling wires into the lower left corner
    // too.
    for (let at = -h; at < w + h; at += 64 / 12) {
      pen.beginPath();
      pen.moveTo(at, 0);
      pen.lineTo(at + h, h);
      pen.moveTo(at + h, 0);
      pen.lineTo(at, h);
      pen.stroke();
    }
    fill(pen, '#9aa0a4', [0, 0, w, 2]);
  },
  timetable(pen, w, h) {
    fill(pen, '#f8f8f4', [0, 0, w, h]);
    for (let y = 10; y < h; y += 5) fill(pen, '#444', [6, y, 20 + hash2(y, 1, 9) * 34, 1.5]);
  },
  white: (pen, w, h) => fill(pen, '#fff', [0, 0, w, h]),
};

/**
 * Later fills cover earlier ones: window, goods, a pale strip of reflection, then the dark hatch,
 * which hides the goods behind it. `kind` has to be a key of KIOSK.
 */
function kiosk(pen: Pen, w: number, h: number, kind: string): void {
  const { body, sign, goods } = KIOSK[kind]!;
  // The position in KIOSK gives the seed, 40 for prese and 41 for ziedi, so the goods don't depend
  // on which kiosks were painted before.
  const random = rng(Object.keys(KIOSK).indexOf(kind) + 40);
  fill(pen, body, [0, 0, w, h]);
  fill(pen, '#f4f0e4', [4, 4, w - 8, 20]);
  text(pen, sign, w / 2, 15, 16, body, { weight: 900, most: w - 16 });
  fill(pen, '#22303c', [6, 30, w - 12, 44]);
  for (let row = 0; row < 3; row++)
    for (let x = 9; x < w - 14; x += 9) fill(pen, random.pick(goods), [x, 34 + row * 13, 7, 9]);
  fill(pen, 'rgba(200,220,235,0.22)', [10, 30, 30, 44]);
  fill(pen, '#10181e', [w / 2 - 16, 44, 32, 30]);
  fill(pen, 'rgba(0,0,0,0.2)', [0, 78, w, 3], [w / 3, 82, 2, h], [(2 * w) / 3, 82, 2, h]);
}

export const paintStreet = (): HTMLCanvasElement =>
  streetAtlas.paint((id, pen, w, h) =>
    id.startsWith('k_') ? kiosk(pen, w, h, id.slice(2)) : painters[id]!(pen, w, h),
  );
