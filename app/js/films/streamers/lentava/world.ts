// An estate in autumn: a road along x, houses behind trees, and everything that Dromik knows about them.

import { K } from '#kits/films/kit.ts';
import type { Pen } from '#kits/films/painters.ts';
import { TextureTable } from '#kits/films/textures.ts';
import { put } from '#kits/films/things/build.ts';
import { bench, bin } from '#kits/films/things/street.ts';
import { car } from '#kits/films/things/vehicles.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { type Camera, frustum } from '#lib/gpu/camera.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import type { Copies } from '#lib/gpu/copies.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';

/**
 * Goes with textured quads, which bring their own colours. The fourth number is 0 for walls,
 * ground and plates, 0.5 for the bread sign and 1 for the truck's headlamps.
 */
const white = [1, 1, 1, 0];

// ── Layout ──

export type CarKind = 'saloon' | 'estate' | 'small' | 'truck';
/**
 * In metres. Half of L decides how far from the middle the number plates hang, so a length that
 * doesn't fit the model leaves them in the air or inside the body.
 */
export const CAR_DIMS: Record<CarKind, { L: number; W: number; Hr: number }> = {
  saloon: { L: 4.3, W: 1.9, Hr: 1.42 },
  estate: { L: 4.3, W: 1.9, Hr: 1.42 },
  small: { L: 4.3, W: 1.9, Hr: 1.42 },
  truck: { L: 6.4, W: 2.2, Hr: 2.8 },
};
/**
 * A car is built with its nose to +x, so a ry of 0 looks along +x and Math.PI along -x. In the
 * LOT, Math.PI / 2 turns the nose to -z, towards the road.
 */
export type Parked = readonly [kind: CarKind, x: number, z: number, ry: number];
/** Along the kerb. */
export const PARKED: readonly Parked[] = [
  ['small', 34, 3.15, 0],
  ['saloon', 27.5, 3.15, 0],
  ['estate', 17.4, 3.15, Math.PI],
  ['saloon', 3.2, 3.15, 0],
  ['small', -53.4, 3.15, 0],
  ['estate', -42.2, 3.15, Math.PI],
  ['saloon', -48, 3.15, 0],
];
/** Behind the trees. */
export const LOT: readonly Parked[] = [
  ['small', -52, 12, Math.PI / 2],
  ['saloon', -55, 12, Math.PI / 2],
  ['truck', -59, 12.6, Math.PI / 2],
  ['estate', -63, 12, Math.PI / 2],
  ['saloon', -52, 19, -Math.PI / 2],
  ['small', -58, 19, -Math.PI / 2],
];
/**
 * Dealt out in turn over PARKED and then LOT. Seven stand at the kerb, so the first car of the lot
 * starts again with the first colour. A car put in the middle of a list repaints those after it.
 */
const paints = [0x8a2430, 0x2f5a48, 0x3a78b8, 0xe0d8c8, 0x4a4e58, 0xb8862e, 0x6a4a7a];
const plateTexts = ['О 001 ДР', 'Х 309 ТЫ', 'У 777 ГН', 'А 024 ЛИ', 'Н 100 ПЫ'];

/**
 * Keep x0 below x1 and z0 below z1, or the walls face inwards and the doors vanish. The kind is at
 * once a key of bays and the name of a texture. Heights are whole storeys: 27 metres are nine of
 * 3.
 */
export const BLOCKS = [
  { x0: 2, z0: 27, x1: 38, z1: 39, high: 27, kind: 'panel' },
  { x0: 46, z0: 25, x1: 60, z1: 39, high: 42, kind: 'tower' },
  { x0: -26, z0: 25, x1: -6, z1: 35, high: 15, kind: 'brick' },
  { x0: -78, z0: 27, x1: -34, z1: 39, high: 27, kind: 'panelBlue' },
  { x0: -8, z0: -32, x1: 34, z1: -20, high: 27, kind: 'panelSand' },
  { x0: 44, z0: -34, x1: 66, z1: -20, high: 15, kind: 'brick' },
  { x0: -41, z0: -20, x1: -33, z1: -12.6, high: 3.4, kind: 'shop' },
  { x0: -100, z0: -36, x1: -62, z1: -24, high: 27, kind: 'panel' },
  { x0: -26, z0: -70, x1: 12, z1: -58, high: 27, kind: 'panelBlue' },
  { x0: -96, z0: -72, x1: -58, z1: -60, high: 27, kind: 'panelSand' },
] as const;
/**
 * Taken from the blocks themselves, so a new kind of block without a bay size doesn't compile.
 */
type WallKind = (typeof BLOCKS)[number]['kind'] | 'bakery';
/** One bay and one storey of each kind of wall. */
const bays: Record<WallKind, readonly [width: number, floor: number]> = {
  panel: [3, 3],
  panelBlue: [3, 3],
  panelSand: [3, 3],
  tower: [3.5, 3],
  brick: [2.8, 3],
  shop: [8, 3.4],
  bakery: [4, 3.6],
};
/** What was there all the time, behind the shop. */
export const BAKERY = { x0: -48, z0: -46, x1: -32, z1: -37, high: 4.2 } as const;

/**
 * The last number is a chance from 0 to 1, not an index. 0.31 picks model 1, since 0.31 * 4 is
 * 1.24; it also turns the tree by 12.4 radians and sets its red to about 0.93.
 */
export type TreeRow = readonly [x: number, z: number, size: number, variant: number];
/**
 * Planted once, when the module loads, and from a fixed seed, so the same trees stand there each
 * time. All rows draw from one generator: an extra draw in the first row moves everything in the
 * second and third.
 */
export const TREES: readonly TreeRow[] = (() => {
  const g = rand(41);
  const trees: TreeRow[] = [];
  const row = (
    from: number,
    z: () => number,
    size: () => number,
    step: () => number,
    isFree: (x: number) => boolean,
  ) => {
    // The loop moves on by step alone, so a step that returned 0 would never end.
    for (let x = from; x < 140; ) {
      // The tree is drawn up before isFree is asked. A refused tree thus uses as many chances as a
      // planted one, and a gap can be widened without disturbing the trees beyond it.
      const tree: TreeRow = [x, z(), size(), g()];
      if (isFree(x)) trees.push(tree);
      x += step();
    }
  };
  // Leaves 3 metres free on either side of x = -33.5, where one tree is set by hand right after
  // this row.
  row(
    -170,
    () => 7.7 + 0.6 * g(),
    () => 3.2 + 1.8 * g(),
    () => 6.5 + 3 * g(),
    (x) => Math.abs(x + 33.5) > 3 && Math.abs(x + 46) > 2.5,
  );
  trees.push([-33.5, 7.7, 4.6, 0.31]);
  row(
    -170,
    () => 14 + 9 * g(),
    () => 3.5 + 2.5 * g(),
    () => 8 + 6 * g(),
    () => true,
  );
  // The gap of 9 metres around x = -37 keeps trees away from the front of the shop and from the
  // path that leads behind it.
  row(
    -150,
    () => -10.8 - 1.2 * g(),
    () => 4 + 3 * g(),
    () => 11 + 8 * g(),
    (x) => Math.abs(x + 37) > 9,
  );
  return trees;
})();

/**
 * h is the height of the posts. The board's middle hangs 1.1 above that, so 3.1 puts it at 4.2.
 */
interface Bill {
  x: number;
  z: number;
  ry: number;
  h: number;
}
/**
 * The keys are also the names of the textures and of the meshes in the world's bills; satisfies
 * checks the shape and still keeps those keys. A ry of Math.PI turns the pictures to -z, towards
 * the road.
 */
export const BILLS = {
  flats: { x: -7, z: 10.6, ry: Math.PI, h: 3.1 },
  tyres: { x: -22.75, z: 10.6, ry: Math.PI, h: 3.1 },
} satisfies Record<string, Bill>;
/** Round a kindergarten that he has left long ago. */
export const FENCE = { x0: -17.4, x1: -8, z: 9.6 } as const;
const SIGN = { x: -28.4, z: 12.2 } as const;

// ── Pictures ──

function noise(pen: Pen, w: number, h: number, seed: number, amount: number, count: number): void {
  // A generator of its own, so the number of specks has no effect on the chances its caller draws.
  const g = rand(seed);
  for (let speck = 0; speck < count; speck++) {
    const tone = g() < 0.5 ? 0 : 255;
    pen.fillStyle = `rgba(${tone}, ${tone}, ${tone}, ${(amount * g()).toFixed(3)})`;
    pen.fillRect(Math.floor(g() * w), Math.floor(g() * h), 1 + Math.floor(3 * g()), 1 + Math.floor(2 * g()));
  }
}
function winPane(pen: Pen, x: number, y: number, w: number, h: number, frame: string, isLit: boolean): void {
  // Painted from back to front: a frame 2 pixels larger all round, the glass over it, then one
  // upright bar and a short crossbar on the left. The caller has to leave room for those 2 pixels.
  pen.fillStyle = frame;
  pen.fillRect(x - 2, y - 2, w + 4, h + 4);
  const glass = pen.createLinearGradient(x, y, x + w, y + h);
  glass.addColorStop(0, isLit ? '#6a6e78' : '#3c4048');
  glass.addColorStop(1, '#22252c');
  pen.fillStyle = glass;
  pen.fillRect(x, y, w, h);
  pen.fillStyle = frame;
  pen.fillRect(x + 0.48 * w, y, 3, h);
  pen.fillRect(x, y + 0.3 * h, 0.48 * w, 3);
}
const fill = (pen: Pen, w: number, h: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
};
/**
 * y is the baseline, not the middle of the line, and x is the centre. Font, alignment and colour
 * stay set on the pen afterwards.
 */
const letters = (pen: Pen, text: string, x: number, y: number, size: number, colour: string) => {
  pen.font = `bold ${Math.round(size)}px Arial, sans-serif`;
  pen.textAlign = 'center';
  pen.textBaseline = 'alphabetic';
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
};
/**
 * Fills with whatever colour the pen holds, so fillStyle has to be set first.
 */
const leaf = (pen: Pen, x: number, y: number, rx: number, ry: number, turn: number) => {
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
  pen.fill();
};

const asphalt: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#727277');
  noise(pen, w, h, 3, 0.12, 0.4 * w * h);
  const g = rand(9);
  pen.strokeStyle = 'rgba(30, 30, 34, 0.5)';
  pen.lineWidth = 1.2;
  for (let crack = 0; crack < 5; crack++) {
    let [x, y] = [g() * w, g() * h];
    pen.beginPath();
    pen.moveTo(x, y);
    for (let part = 0; part < 6; part++) {
      // Sideways the crack wanders evenly, up to 20 pixels either way. Downwards it has a drift,
      // from -9 to +21 a step, so it gets somewhere.
      x += 40 * (g() - 0.5);
      y += 30 * (g() - 0.3);
      pen.lineTo(x, y);
    }
    pen.stroke();
  }
  for (let patch = 0; patch < 6; patch++) {
    const x = g() * w;
    const y = g() * h;
    const rx = 10 + 30 * g();
    const ry = 6 + 20 * g();
    const turn = g() * Math.PI;
    pen.fillStyle = `rgba(40, 40, 46, ${0.12 + 0.15 * g()})`;
    leaf(pen, x, y, rx, ry, turn);
  }
};
const grass: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#8a8256');
  const g = rand(17);
  for (let blade = 0; blade < 0.08 * w * h; blade++) {
    const tone = g();
    pen.fillStyle =
      tone < 0.4 ? 'rgba(104, 98, 58, 0.7)' : tone < 0.7 ? 'rgba(150, 140, 92, 0.6)' : 'rgba(80, 74, 46, 0.6)';
    pen.fillRect(g() * w, g() * h, 1, 2 + 3 * g());
  }
  const colours = ['rgba(196, 128, 62, 0.7)', 'rgba(200, 160, 84, 0.7)', 'rgba(170, 96, 56, 0.7)'];
  for (let fallen = 0; fallen < 90; fallen++) {
    pen.fillStyle = colours[Math.floor(g() * 3)]!;
    leaf(pen, g() * w, g() * h, 1.5 + 2 * g(), 1 + 1.2 * g(), g() * Math.PI);
  }
};
const walk: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#76757a');
  noise(pen, w, h, 23, 0.12, 0.3 * w * h);
  const g = rand(31);
  for (let speck = 0; speck < 12; speck++) {
    pen.fillStyle = g() < 0.5 ? 'rgba(180, 120, 60, 0.6)' : 'rgba(190, 150, 80, 0.6)';
    pen.fillRect(g() * w, g() * h, 2 + 2 * g(), 2 + g());
  }
};
/**
 * Takes the colours now and returns the painter for later, so three kinds of house share one
 * drawing. Without a balcony it stops after the window.
 */
const texPanel =
  (wall: string, seed: number, isLit: boolean, balcony?: string): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, wall);
    noise(pen, w, h, seed, 0.08, 0.2 * w * h);
    pen.strokeStyle = 'rgba(70, 70, 70, 0.45)';
    pen.lineWidth = 2;
    pen.strokeRect(1, 1, w - 2, h - 2);
    winPane(pen, 0.24 * w, 0.22 * h, 0.52 * w, 0.5 * h, '#e8e6e0', isLit);
    if (!balcony) return;
    pen.fillStyle = balcony;
    pen.fillRect(0.08 * w, 0.66 * h, 0.84 * w, 0.3 * h);
    pen.strokeStyle = 'rgba(40, 40, 40, 0.4)';
    // Bars 8 pixels apart between 0.1 and 0.9 of the width: on 128 pixels they start at 12.8 and
    // end at 108.8, thirteen in all.
    for (let x = 0.1 * w; x <= 0.9 * w; x += 8) {
      pen.beginPath();
      pen.moveTo(x, 0.66 * h);
      pen.lineTo(x, 0.96 * h);
      pen.stroke();
    }
  };
const tower: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#e4e2dc');
  noise(pen, w, h, 61, 0.06, 0.2 * w * h);
  winPane(pen, 0.12 * w, 0.2 * h, 0.32 * w, 0.5 * h, '#f0eee8', false);
  winPane(pen, 0.56 * w, 0.2 * h, 0.32 * w, 0.5 * h, '#f0eee8', true);
  pen.fillStyle = '#9fb0c8';
  pen.fillRect(0, 0.82 * h, w, 0.1 * h);
};
const brick: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#9a4a36');
  pen.fillStyle = 'rgba(60, 30, 24, 0.35)';
  // Courses are 6 pixels high and bricks 14 long. Odd courses start their joints at 0 and even
  // ones at 7, which shifts them by half a brick. The window comes after the noise, so the glass
  // has no specks.
  for (let course = 0; course * 6 < h; course++) {
    pen.fillRect(0, course * 6, w, 1);
    for (let x = course % 2 ? 0 : 7; x < w; x += 14) pen.fillRect(x, course * 6, 1, 6);
  }
  noise(pen, w, h, 71, 0.1, 0.2 * w * h);
  winPane(pen, 0.26 * w, 0.2 * h, 0.48 * w, 0.52 * h, '#e8e2d8', false);
  pen.fillStyle = '#c8b8a8';
  pen.fillRect(0.22 * w, 0.72 * h, 0.56 * w, 5);
};
/**
 * One picture is the whole front, 8 by 3.4 metres. The side walls are 7.4 long and round to one
 * bay as well, so all four walls carry the name.
 */
const shop: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#ecebe6');
  noise(pen, w, h, 81, 0.06, 0.2 * w * h);
  pen.fillStyle = '#2c3038';
  pen.fillRect(0.08 * w, 0.36 * h, 0.84 * w, 0.5 * h);
  pen.fillStyle = '#e88a2a';
  pen.fillRect(0, 0.08 * h, w, 0.16 * h);
  letters(pen, 'ПРОДУКТЫ 24', 0.5 * w, 0.205 * h, 0.11 * h, '#ffffff');
};
const sky: TexturePainter = (pen, w, h) => {
  const grey = pen.createLinearGradient(0, 0, 0, h);
  for (const [at, colour] of [
    [0, '#a8acbc'],
    [0.5, '#cfd0d8'],
    [1, '#ecebee'],
  ] as const)
    grey.addColorStop(at, colour);
  pen.fillStyle = grey;
  pen.fillRect(0, 0, w, h);
  const g = rand(131);
  for (let puff = 0; puff < 70; puff++) {
    const x = g() * w;
    const y = 0.85 * g() * h;
    const radius = 20 + 60 * g();
    const isLight = g() < 0.55;
    // Each puff shifts and stretches the pen, and without save and restore these would pile up
    // from puff to puff. A radius of 50 becomes a cloud 180 wide and 70 high.
    pen.save();
    pen.translate(x, y);
    pen.scale(1.8, 0.7);
    const cloud = pen.createRadialGradient(0, 0, 0, 0, 0, radius);
    cloud.addColorStop(0, isLight ? 'rgba(246, 244, 250, 0.35)' : 'rgba(110, 112, 130, 0.22)');
    cloud.addColorStop(1, isLight ? 'rgba(246, 244, 250, 0)' : 'rgba(110, 112, 130, 0)');
    pen.fillStyle = cloud;
    pen.fillRect(-radius, -radius, 2 * radius, 2 * radius);
    pen.restore();
  }
};
const fence: TexturePainter = (pen, w, h) => {
  // What isn't painted stays transparent, which is why draw asks for blending with this texture.
  pen.clearRect(0, 0, w, h);
  pen.fillStyle = '#18181a';
  for (let x = 2; x < w; x += 10) {
    pen.fillRect(x, 6, 3, h - 8);
    pen.beginPath();
    pen.moveTo(x - 2, 6);
    pen.lineTo(x + 1.5, 0);
    pen.lineTo(x + 5, 6);
    pen.fill();
  }
  pen.fillRect(0, 4, w, 5);
  pen.fillRect(0, 0.82 * h, w, 5);
};
const flats: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f4f0e6');
  pen.fillStyle = '#2a4c9a';
  pen.fillRect(0, 0, w, 0.3 * h);
  letters(pen, 'НОВОСТРОЙКИ', 0.5 * w, 0.23 * h, 0.2 * h, '#ffffff');
  letters(pen, '309', 0.36 * w, 0.82 * h, 0.5 * h, '#d42c22');
  letters(pen, 'ТЫС. РУБ', 0.76 * w, 0.56 * h, 0.12 * h, '#20242c');
  letters(pen, 'ЗА МЕТР', 0.76 * w, 0.72 * h, 0.12 * h, '#20242c');
  letters(pen, '309-00-01', 0.76 * w, 0.9 * h, 0.12 * h, '#20242c');
};
const tyres: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#1f3c78');
  pen.fillStyle = '#f2c21a';
  pen.fillRect(0, 0.62 * h, w, 0.38 * h);
  letters(pen, 'ШИНЫ  ДИСКИ', 0.5 * w, 0.4 * h, 0.24 * h, '#ffffff');
  // The smaller of two sizes wins, so the long line stays within the board: on 512 by 256 the
  // height would allow 51 pixels, the width allows 37.
  letters(pen, 'ШИНОМОНТАЖ 24 ЧАСА', 0.5 * w, 0.87 * h, Math.min(0.2 * h, 0.072 * w), '#1f3c78');
};
const sign: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#2a58b8');
  pen.strokeStyle = '#ffffff';
  pen.lineWidth = 4;
  pen.strokeRect(4, 4, w - 8, h - 8);
  letters(pen, 'АВТОЗАПЧАСТИ', 0.5 * w, 0.68 * h, Math.min(0.5 * h, 0.115 * w), '#ffffff');
};
const texPlate =
  (text: string): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, '#ecece6');
    pen.strokeStyle = '#111111';
    pen.lineWidth = 3;
    pen.strokeRect(2, 2, w - 4, h - 4);
    letters(pen, text, 0.44 * w, 0.74 * h, 0.62 * h, '#111111');
    // Has no colour of its own: it uses the dark one that letters has just left on the pen.
    pen.fillRect(0.82 * w, 4, 2, h - 8);
    letters(pen, '77', 0.91 * w, 0.5 * h, 0.34 * h, '#111111');
  };
/** A leaf out of an exercise book. */
const notice: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f8f6ee');
  pen.strokeStyle = 'rgba(90, 130, 200, 0.4)';
  // A rectangle without height is stroked as a single line. On 192 pixels this rules fifteen of
  // them.
  for (let y = 12; y < h; y += 12) pen.strokeRect(0, y, w, 0);
  letters(pen, 'УЧЁТ', 0.5 * w, 0.44 * h, 0.3 * h, '#c8202a');
  letters(pen, 'считаем, не стучать', 0.5 * w, 0.68 * h, 0.095 * w, '#2a3a7a');
  letters(pen, 'сбились — начали снова', 0.5 * w, 0.86 * h, 0.08 * w, '#2a3a7a');
};
const bakery: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#e8d0a8');
  noise(pen, w, h, 91, 0.08, 0.2 * w * h);
  winPane(pen, 0.14 * w, 0.22 * h, 0.72 * w, 0.5 * h, '#8a5a30', true);
  pen.fillStyle = '#ffd27a';
  pen.fillRect(0.18 * w, 0.4 * h, 0.64 * w, 0.26 * h);
};
const bread: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#b83a2a');
  letters(pen, 'ХЛЕБ', 0.5 * w, 0.82 * h, 0.86 * h, '#fff0c8');
};

/**
 * Width, height, painter and, for some, options. Walls and ground repeat their picture; single
 * pictures are clamped, so that one edge doesn't bleed into the opposite one. A key that ends in a
 * colon stands for a family: what follows the colon is handed over as the text, as in the number
 * plates.
 */
export const textures = {
  sky: [512, 256, sky],
  asphalt: [256, 256, asphalt],
  grass: [256, 256, grass],
  walk: [256, 256, walk],
  panel: [128, 128, texPanel('#cfcac0', 51, false)],
  panelBlue: [128, 128, texPanel('#b8c4cc', 52, false, '#7a9ab8')],
  panelSand: [128, 128, texPanel('#d8c8a4', 53, true, '#c88a5a')],
  tower: [128, 128, tower],
  brick: [128, 128, brick],
  shop: [512, 256, shop],
  bakery: [128, 128, bakery],
  fence: [256, 64, fence],
  flats: [512, 256, flats, { clamp: true }],
  tyres: [512, 256, tyres, { clamp: true }],
  sign: [512, 64, sign, { clamp: true }],
  notice: [256, 192, notice, { clamp: true }],
  bread: [512, 160, bread, { clamp: true }],
  'plate:': (text: string) => [128, 32, texPlate(text), { clamp: true }] as const,
} as const;

// ── Shapes ──

/** Flat ground in pieces of 16 metres at most; its texture lies still in the world. */
export function groundQuad(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  y: number,
  colour: Colour = white,
  tile = 4,
): void {
  for (let xa = x0; xa < x1; xa += 16)
    for (let za = z0; za < z1; za += 16) {
      // The last piece is cut to fit. From -170 to 140 there are twenty pieces, and the twentieth
      // is 6 metres long. The corners run anticlockwise as seen from above, so the ground faces
      // up.
      const [xb, zb] = [Math.min(x1, xa + 16), Math.min(z1, za + 16)];
      const corners = [
        [xa, zb],
        [xb, zb],
        [xb, za],
        [xa, za],
      ] as const;
      const [p, q, r, s] = corners.map(([x, z]) => [x, y, z]) as [number[], number[], number[], number[]];
      // Texture places come from world places, so neighbouring pieces join without a step: x = 16
      // is 4 tiles in, for the piece that ends there and for the one that begins there.
      b.quad(p, q, r, s, colour, corners.map(([x, z]) => [x / tile, z / tile]) as never);
    }
}
/** Four walls; their texture is one bay of one storey. */
export function facade(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  y0: number,
  y1: number,
  bayW: number,
  floorH: number,
): void {
  // Anticlockwise as seen from above, beginning at the side of +z, so each wall turns its face
  // outwards.
  const corners = [
    [x0, z1],
    [x1, z1],
    [x1, z0],
    [x0, z0],
  ] as const;
  corners.forEach(([xa, za], at) => {
    const [xb, zb] = corners[(at + 1) % 4]!;
    // A whole number of bays, at least one, so no window is cut at a corner; the bays stretch
    // instead. A brick wall of 20 metres with bays of 2.8 gets 7, each 2.86 wide. Storeys are not
    // rounded, so a height has to suit its floor.
    const u = Math.max(1, Math.round(Math.hypot(xb - xa, zb - za) / bayW));
    const v = (y1 - y0) / floorH;
    b.quad([xa, y0, za], [xb, y0, zb], [xb, y1, zb], [xa, y1, za], white, [
      [0, 0],
      [u, 0],
      [u, v],
      [0, v],
    ]);
  });
}
/**
 * Posts and board without the picture, which needs a texture and so a mesh of its own. The front
 * of the board is at -0.01.
 */
export function buildBillboard(b: Builder, { x, z, ry, h }: Bill): void {
  b.push(M4.translate(x, 0, z), M4.rotY(ry));
  for (const side of [-1.6, 1.6]) b.at(side, 0, 0, () => b.prism(6, 0.12, 0.12, 0, 0.12, 0.12, h, 0x4a4c50));
  b.at(0, h + 1.1, -0.08, () => b.box(6.2, 3.2, 0.14, 0x3a3c40));
  b.pop();
}
/**
 * Must repeat the place and turn of buildBillboard. The picture hangs 2 centimetres before the
 * board, so the two don't flicker, and leaves 0.1 of a rim on each side.
 */
const picture = (b: Builder, { x, z, ry, h }: Bill) => {
  b.push(M4.translate(x, h + 1.1, z), M4.rotY(ry));
  b.quad([-3, -1.5, 0.01], [3, -1.5, 0.01], [3, 1.5, 0.01], [-3, 1.5, 0.01], white);
  b.pop();
};

/** A tree of one metre, in the colours of its month. */
function buildTree(b: Builder, variant: number): void {
  // The seed depends on the variant alone, so each of the four models comes out the same every
  // time. A variant outside 0 to 3 has no colours.
  const g = rand(variant * 13 + 2);
  const colours = [
    [0xc87a2e, 0xd8963c],
    [0xd8ac3e, 0xc89030],
    [0xa8482c, 0xc0662e],
    [0x9a9048, 0xb8a04a],
  ][variant]!;
  b.prism(7, 0.032, 0.032, 0, 0.018, 0.018, 0.52, 0x5a4a3c);
  for (let bough = 0; bough < 4; bough++) {
    const a = bough * 1.7 + variant;
    K.tube(
      b,
      [
        [0, 0.36, 0],
        [Math.sin(a) * 0.14, 0.56, Math.cos(a) * 0.14],
      ],
      [0.013, 0.006],
      4,
      0x5a4a3c,
    );
  }
  const crowns = variant === 3 ? 5 : 7;
  for (let crown = 0; crown < crowns; crown++) {
    // 2.4 radians is close to the golden angle, so the crowns spread round the trunk without
    // falling into rows. The first sits in the middle, the others 0.17 away and a little lower.
    const a = crown * 2.4;
    const far = crown ? 0.17 : 0;
    const size = 0.14 + 0.07 * g();
    b.at(Math.sin(a) * far, 0.62 + 0.26 * g() - far * 0.3, Math.cos(a) * far, () =>
      b.ellipsoid(size, size * 0.86, size, 8, 6, shade(colours[crown % 2]!, 0.86 + 0.24 * g())),
    );
  }
}
/**
 * Built with its nose to +z; buildCar turns it. The wheels have their middle at 0.44 and a radius
 * of 0.44, so they just touch the road.
 */
function buildTruck(b: Builder): void {
  b.at(0, 1.75, -0.9, () => b.box(2.1, 2, 4.3, 0xd8d4c8));
  b.at(0, 1.35, 2.2, () => b.box(2, 1.7, 1.6, 0xc8502c));
  b.at(0, 1.65, 3.005, () => b.box(1.7, 0.7, 0.02, 0x2a323c));
  b.at(0, 0.6, 0, () => b.box(1.9, 0.24, 6.1, 0x2c2e34));
  for (const x of [-0.9, 0.9]) {
    for (const z of [-2.2, -1.2, 2.1]) b.at(x, 0.44, z, () => b.ellipsoid(0.16, 0.44, 0.44, 8, 14, 0x1c1c20));
    b.at(x * 0.8, 0.85, 3.02, () => b.ellipsoid(0.13, 0.13, 0.03, 10, 6, [1, 0.96, 0.8, 1]));
  }
}
/** What every passing truck carries, on both its sides. */
export function buildLoad(b: Builder): void {
  b.push(M4.rotY(Math.PI / 2));
  for (const side of [-1, 1]) {
    // Rear and front change places on the other side. Without that one of the pictures would face
    // into the truck. At 1.06 they lie 1 centimetre outside the body, which is 2.1 wide.
    const [x, rear, front] = [1.06 * side, -0.9 - 1.5 * side, -0.9 + 1.5 * side];
    b.quad([x, 1.1, front], [x, 1.1, rear], [x, 2.04, rear], [x, 2.04, front], white);
  }
  b.pop();
}
/** Its nose points to +x, as it drives. */
export function buildCar(b: Builder, kind: CarKind, colour: number, lights: boolean): void {
  // The models look along +z and are turned a quarter here. A truck keeps its own paint: colour
  // and lights have no effect on it.
  b.push(M4.rotY(Math.PI / 2));
  if (kind === 'truck') buildTruck(b);
  else car(b, { kind, colour, lights });
  b.pop();
}

/** What has no texture. Its parts are of so many metres, so that what lies beside the picture need not be drawn. */
function buildFixed(b: Builder): void {
  // Kerbs, dashes, a crossing where nobody stops.
  for (let x = -170; x < 140; x += 16) {
    // Kerbs come in lengths of 16 metres because inPieces hands out whole triangles; a single long
    // box would all land in one or two pieces.
    b.at(x + 8, 0.06, 2.75, () => b.box(16, 0.14, 0.16, 0xb8b6b0));
    b.at(x + 8, 0.06, -4.75, () => b.box(16, 0.14, 0.16, 0xb8b6b0));
  }
  for (let x = -166; x < 140; x += 6) b.at(x, 0.012, -0.95, () => b.box(2.6, 0.008, 0.12, 0xdcdad2));
  for (let stripe = 0; stripe < 8; stripe++)
    b.at(-35.4, 0.013, 2.2 - stripe * 0.9, () => b.box(3, 0.01, 0.46, 0xe8e6de));
  for (const bill of Object.values(BILLS)) buildBillboard(b, bill);
  for (const { x0, x1, z0, z1, high } of [...BLOCKS, BAKERY]) {
    b.at((x0 + x1) / 2, high + 0.2, (z0 + z1) / 2, () => b.box(x1 - x0 + 0.5, 0.4, z1 - z0 + 0.5, 0x7a7a7e));
    // The shop and the bakery are too low for the entrances of a block of flats.
    if (high < 12) continue;
    for (let x = x0 + 5; x < x1 - 3; x += 12) {
      // A door that has been painted each spring, on the side of the road.
      const [z, way] = z0 > 0 ? [z0 - 0.06, -1] : [z1 + 0.06, 1];
      b.at(x, 1.15, z, () => b.box(1.3, 2.3, 0.1, 0x6a3f2c));
      b.at(x, 2.5, z + way * 0.6, () => b.box(2.2, 0.12, 1.3, 0x9a9a9c));
    }
  }
  // The door of the shop, and the pavilion beside the way.
  b.at(-37, 1.1, -12.54, () => b.box(1.2, 2.2, 0.08, 0x6a7078));
  // Each layer stands a little further out: the door ends at -12.50, its pane at -12.48, and the
  // notice hangs at -12.46. At equal depth they would flicker.
  b.at(-37, 1.25, -12.49, () => b.box(0.96, 1.7, 0.02, 0x39424e));
  b.at(-36.55, 1.05, -12.46, () => b.box(0.04, 0.34, 0.06, 0xd8d8d8));
  b.at(-37, 0.08, -12, () => b.box(2.4, 0.16, 1.1, 0x9a9a98));
  b.at(SIGN.x, 1.4, SIGN.z + 1.4, () => b.box(5.6, 2.8, 2.6, 0xb0b4b8));
  b.at(SIGN.x, 1.1, SIGN.z + 0.08, () => b.box(1, 2, 0.06, 0x4a5a78));
  for (const x of [13.4, -11.6, -31]) put(b, [x, 6.9, Math.PI], () => bench(b, 1.8, 0x7a5a3a));
  for (const x of [12, -30]) put(b, [x, 6.9], () => bin(b, 0x4a5a4a));
  const g = rand(77);
  for (let shrub = 0; shrub < 26; shrub++) {
    const [x, z, size] = [-64 + 46 * g(), -16 - 36 * g(), 0.5 + 0.7 * g()];
    // Keeps shrubs off the shop, the bakery and the path between them. At x = -48 one may grow at
    // z = -20 but not at z = -40. A planted shrub draws one more chance, for its shade, than a
    // refused one, so a changed rule moves all later shrubs.
    const isFree = (x < -50 || x > -30 || z > -33) && (x < -46 || x > -31);
    if (isFree)
      b.at(x, size * 0.6, z, () => b.ellipsoid(size, size * 0.8, size, 8, 5, shade(0x9a7a34, 0.8 + 0.4 * g())));
  }
  // Garages; a swing for those who are small, a frame for carpets.
  for (let at = 0; at < 6; at++) b.at(-56 - at * 3.1, 1.2, -18, () => b.box(3, 2.4, 5, at % 2 ? 0x7a5a4a : 0x5a6a74));
  for (const x of [-27, -24.6]) b.at(x, 1.1, -22, () => b.box(0.08, 2.2, 0.08, 0xc8402c));
  b.at(-25.8, 2.2, -22, () => b.box(2.5, 0.08, 0.08, 0xc8402c));
  b.at(-25.8, 0.6, -22, () => b.box(0.6, 0.05, 0.3, 0x3a6ab0));
  // Lamps that are off until they are needed, and then, too.
  for (let x = -66; x < 60; x += 24) {
    K.tube(
      b,
      [
        [x, 0, 3.0],
        [x, 6.6, 3.0],
        [x, 7.2, 2.2],
        [x, 7.25, 1.2],
      ],
      [0.09, 0.06, 0.045, 0.04],
      6,
      0x8a8c90,
    );
    // The head reaches from 0.55 to 1.25 in z and so covers the end of the arm at 1.2.
    b.at(x, 7.2, 0.9, () => b.box(0.26, 0.1, 0.7, 0xa8aaae));
  }
}

/**
 * at is a point 0.6 of the size above the foot and serves the test of what is in view; m puts the
 * foot on the ground.
 */
interface Tree {
  at: V;
  size: number;
  m: Matrix;
  tint: V;
}
/**
 * The keys of walls and bills are names of textures, and draw looks them up as such. Cars carry a
 * matrix each, while plates, walls and ground are already in world places. For the trees, places
 * is the full list and copies is refilled at every draw.
 */
export interface WorldSet {
  sky: Mesh;
  ground: Mesh;
  lawn: Mesh;
  walks: Mesh;
  fixed: readonly Mesh[];
  walls: Record<string, Mesh>;
  bills: Record<string, Mesh>;
  sign: Mesh;
  cars: readonly { mesh: Mesh; m: Float32Array }[];
  plates: readonly { text: string; mesh: Mesh }[];
  fence: Mesh;
  trees: readonly { mesh: Mesh; copies: Copies; places: readonly Tree[] }[];
  T: TextureTable;
}

/** Cuts a set into pieces by the x of its triangles. */
function inPieces(r: Renderer, whole: Builder, width: number): Mesh[] {
  // Twelve numbers to a vertex: three of place, three of normal, four of colour, two of texture. A
  // change to that layout in the Builder has to be followed here.
  const [vertices, corners] = [whole.vertexData, whole.indexData];
  const pieces = new Map<number, Builder>();
  for (let at = 0; at < corners.length; at += 3) {
    const three = [corners[at]!, corners[at + 1]!, corners[at + 2]!];
    // The first corner decides for the whole triangle, so a piece may reach over its border but
    // nothing is torn. With a width of 24, x = -37 falls into cell -2.
    const cell = Math.round(vertices[three[0]! * 12]! / width);
    const piece = pieces.get(cell) ?? new Builder();
    pieces.set(cell, piece);
    // Corners are copied for each triangle and not shared, since the old indices mean nothing in a
    // new Builder. This costs vertices, three for each triangle.
    const [p, q, s] = three.map((corner) => {
      const v = vertices.subarray(corner * 12, corner * 12 + 12);
      return piece.vertex([v[0]!, v[1]!, v[2]!], [v[3]!, v[4]!, v[5]!], [v[6]!, v[7]!, v[8]!, v[9]!], v[10], v[11]);
    }) as [number, number, number];
    piece.triangle(p, q, s);
  }
  return [...pieces.values()].map((piece) => r.mesh(piece));
}

/**
 * Pauses between its heavy parts, so that the caller can do other work in between. The finished
 * world is the return value, which next gives along with done; a for-of loop would lose it.
 */
export function* buildWorld(r: Renderer): Generator<undefined, WorldSet> {
  const T = new TextureTable(r, textures);
  // Families are left out, since a bare 'plate:' has no text yet. draw asks for them by their full
  // key.
  for (const key of Object.keys(textures)) if (!key.endsWith(':')) T.get(key);
  yield;
  const walls: Record<string, Mesh> = {};
  // One mesh for each kind, not for each block, since a mesh is drawn with a single texture. Ten
  // blocks make six meshes.
  for (const kind of new Set(BLOCKS.map((block) => block.kind)))
    walls[kind] = r.build((b) => {
      for (const { x0, z0, x1, z1, high, ...block } of BLOCKS)
        if (block.kind === kind) facade(b, x0, z0, x1, z1, 0, high, ...bays[kind]);
    });
  const { x0, z0, x1, z1, high } = BAKERY;
  walls.bakery = r.build((b) => facade(b, x0, z0, x1, z1, 0, high, ...bays.bakery));
  yield;
  const fixed = new Builder();
  buildFixed(fixed);
  const pieces = inPieces(r, fixed, 24);
  yield;
  const cars = [...PARKED, ...LOT].map(([kind, x, z, ry], at) => ({
    mesh: r.build((b) => buildCar(b, kind, paints[at % paints.length]!, false)),
    m: M4.chain(M4.translate(x, 0, z), M4.rotY(ry)),
  }));
  yield;
  // One mesh to a text, holding the plates of all cars that share it: the first text goes to cars
  // 0, 5 and 10, front and rear.
  const plates = plateTexts.map((text, number) => ({
    text,
    mesh: r.build((b) => {
      [...PARKED, ...LOT].forEach(([kind, x, z, ry], at) => {
        if (at % plateTexts.length !== number) return;
        // Just beyond the body: 2.17 from the middle for a saloon, 3.1 for the truck, whose frame
        // ends at 3.05.
        const half = CAR_DIMS[kind].L / 2 + (kind === 'truck' ? -0.1 : 0.02);
        for (const end of [0, Math.PI]) {
          // Read from right to left: out to the bumper, round with the car, then to its place. The
          // extra quarter turn is needed because the plate looks along +z and the car along +x.
          b.push(M4.translate(x, 0.5, z), M4.rotY(ry + end + Math.PI / 2), M4.translate(0, 0, half));
          b.quad([-0.26, -0.06, 0], [0.26, -0.06, 0], [0.26, 0.06, 0], [-0.26, 0.06, 0], white);
          b.pop();
        }
      });
    }),
  }));
  // Each tree of the list goes to one of four models by its chance; the clamp keeps a chance of
  // exactly 1 with the last. Thus a model is built once and drawn many times.
  const trees = [0, 1, 2, 3].map((variant) => ({
    mesh: r.build((b) => buildTree(b, variant)),
    copies: r.copies(),
    places: TREES.filter(([, , , chance]) => clamp(Math.floor(chance * 4), 0, 3) === variant).map(
      ([x, z, size, chance]): Tree => ({
        at: [x, size * 0.6, z],
        size,
        m: M4.chain(M4.translate(x, 0, z), M4.rotY(chance * 40), M4.scale(size * 1.15)),
        tint: [0.9 + 0.2 * ((chance * 7) % 1), 1, 1],
      }),
    ),
  }));
  yield;
  return {
    T,
    sky: r.build((b) => {
      // A dome whose texture is mirrored, so that it has no seam.
      b.grid(28, 8, (u, v) => {
        // The dome stops at 1.5 radians, just short of straight up. Its texture runs forward for
        // half the round and back for the other: u = 0.25 and u = 0.75 both read the middle.
        const [a, rise] = [u * 2 * Math.PI, v * 1.5];
        const far = 190 * Math.cos(rise);
        return b.vertex(
          [Math.sin(a) * far, 190 * Math.sin(rise), Math.cos(a) * far],
          [0, -1, 0],
          [1, 1, 1, 1],
          1 - Math.abs(u * 2 - 1),
          v,
        );
      });
    }),
    ground: r.build((b) => groundQuad(b, -170, -4.7, 140, 2.7, 0)),
    lawn: r.build((b) => {
      groundQuad(b, -170, 6.4, 140, 42, 0);
      groundQuad(b, -170, -110, 140, -8.6, 0);
      groundQuad(b, -170, 2.8, 140, 3.9, 0.02);
    }),
    walks: r.build((b) => {
      // Heights differ by millimetres, from 0 for the lawn to 0.03 for the crossing's ramp, so
      // that the upper layer wins where two overlap.
      groundQuad(b, -170, 3.9, 140, 6.4, 0.015);
      groundQuad(b, -170, -8.6, 140, -4.7, 0.015);
      groundQuad(b, -42, -12.6, -32, -8.6, 0.02);
      groundQuad(b, -37.4, 2.6, -33.4, 3.9, 0.03);
      groundQuad(b, -66, 9, -48, 22, 0.02);
      // The way to the bakery, behind the shop.
      groundQuad(b, -44.6, -37, -42.4, -8.6, 0.025);
      groundQuad(b, -49, -37, -31, -33, 0.025);
    }),
    fixed: pieces,
    walls,
    bills: {
      flats: r.build((b) => picture(b, BILLS.flats)),
      tyres: r.build((b) => picture(b, BILLS.tyres)),
      notice: r.build((b) =>
        b.at(-37, 1.5, -12.46, () =>
          b.quad([-0.24, -0.18, 0], [0.24, -0.18, 0], [0.24, 0.18, 0], [-0.24, 0.18, 0], white),
        ),
      ),
      bread: r.build((b) =>
        b.at((x0 + x1) / 2, high + 2.2, z1, () => {
          // Its lower edge is at high + 0.4, exactly the top of the roof slab, so the letters
          // stand on the roof.
          b.quad([-6, -1.8, 0], [6, -1.8, 0], [6, 1.8, 0], [-6, 1.8, 0], [1, 1, 1, 0.5]);
        }),
      ),
    },
    sign: r.build((b) => {
      // Turned to -z, towards the road, and 6 centimetres before the pavilion's wall, which also
      // clears the door below it.
      b.push(M4.translate(SIGN.x, 2.75, SIGN.z + 0.04), M4.rotY(Math.PI));
      b.quad([-2.6, -0.34, 0], [2.6, -0.34, 0], [2.6, 0.34, 0], [-2.6, 0.34, 0], white);
      b.pop();
    }),
    cars,
    plates,
    fence: r.build((b) => {
      const { x0, x1, z } = FENCE;
      // Rounded up, so the texture is never cut: 9.4 metres take four pieces of 2.4, and the fence
      // ends 0.2 beyond x1.
      const pieces = Math.ceil((x1 - x0) / 2.4);
      for (let at = 0; at < pieces; at++) {
        const [a, c] = [x0 + at * 2.4, x0 + (at + 1) * 2.4];
        b.quad([c, 0, z], [a, 0, z], [a, 1.7, z], [c, 1.7, z], white);
      }
    }),
    trees,
  };
}

export function draw(r: Renderer, W: WorldSet, eye: readonly number[], camera: Camera = { eye }): void {
  const { T } = W;
  // A camera without a target has no direction to test, so then distance alone decides which trees
  // are drawn.
  const isSeen = camera.at ? frustum(camera) : () => true;
  // The sky goes along with the eye in x and z, so nobody can walk up to it. It sits 20 lower,
  // which hides its rim below the ground.
  r.draw(W.sky, M4.translate(eye[0]!, -20, eye[2]!), { texture: T.get('sky'), noFog: true, glows: true });
  // It has rained.
  r.draw(W.ground, null, { texture: T.get('asphalt'), spec: [0.35, 22] });
  r.draw(W.lawn, null, { texture: T.get('grass') });
  r.draw(W.walks, null, { texture: T.get('walk'), spec: [0.2, 18] });
  for (const piece of W.fixed) r.draw(piece);
  for (const [kind, mesh] of Object.entries(W.walls)) r.draw(mesh, null, { texture: T.get(kind) });
  for (const [key, mesh] of Object.entries(W.bills)) r.draw(mesh, null, { texture: T.get(key) });
  r.draw(W.sign, null, { texture: T.get('sign') });
  for (const { mesh, m } of W.cars) r.draw(mesh, m, { spec: [0.3, 24] });
  for (const { text, mesh } of W.plates) r.draw(mesh, null, { texture: T.get(`plate:${text}`) });
  for (const { mesh, copies, places } of W.trees) {
    // The copies outlive the frame, so without this the trees of earlier frames would pile up. A
    // tree of size 4 is tested as a ball of radius 3.2 around 2.4 metres up, which holds its
    // crown.
    copies.clear();
    for (const { at, size, m, tint } of places)
      if (V3.len(V3.sub(at, eye)) < 100 && isSeen(at, size * 0.8)) copies.add(m, tint);
    if (copies.count > 0) r.drawMany(mesh, copies);
  }
  // Comes last because it is blended: what shows between the bars must already have been drawn.
  r.draw(W.fence, null, { texture: T.get('fence'), blend: true });
}

export const LentavaWorld = { PARKED, LOT, CAR_DIMS, BLOCKS, TREES, draw };
