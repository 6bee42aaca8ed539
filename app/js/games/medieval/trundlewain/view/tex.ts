/*
 * Paints the textures of the materials in code, most of them 64 by 64 pixels. A picture comes from
 * fill, which asks a function for each pixel, or from a pen that draws shapes, and some take both
 * in turn. TEXTURES links a material's name to a function that paints a new canvas at every call,
 * so a caller who needs a picture again should keep it. hash2 and wrapN vary the pixels by
 * position and seed, whereas chronicle scatters its specks with Math.random and differs from call
 * to call. Signs stand outside the table because their picture depends on a text.
 */
import { clamp } from '#lib/numbers.ts';
import { hash2 } from '../rules/core.ts';

type Colour = readonly number[];
/**
 * Channels run from 0 to 255; a missing fourth one means opaque.
 */
type Pixel = (i: number, j: number) => Colour;

export function canvas(w: number, h: number): HTMLCanvasElement {
  return Object.assign(document.createElement('canvas'), { width: w, height: h });
}

/**
 * Splits 0xRRGGBB and scales each channel: 0x804020 with k = 0.5 gives 64, 32, 16. A k above 1 may
 * pass 255, which fill cuts off.
 */
export const rgb = (base: number, k: number): [number, number, number] => [
  ((base >> 16) & 255) * k,
  ((base >> 8) & 255) * k,
  (base & 255) * k,
];

export function fill(w: number, h: number, fn: Pixel): HTMLCanvasElement {
  const one = canvas(w, h);
  const pen = one.getContext('2d')!;
  const image = pen.createImageData(w, h);
  // The index runs on through both loops because image data lies row by row from the top, four
  // bytes to a pixel.
  for (let j = 0, at = 0; j < h; j++)
    for (let i = 0; i < w; i++) {
      const [red, green, blue, alpha = 255] = fn(i, j) as [number, number, number, number?];
      for (const channel of [red, green, blue, alpha]) image.data[at++] = Math.round(clamp(channel, 0, 255));
    }
  pen.putImageData(image, 0, 0);
  return one;
}

/** Smooth noise that goes on over the edges; `f` cells lie across. */
export function wrapN(x: number, y: number, w: number, h: number, f: number, seed: number): number {
  // f has to be whole for the edges to meet: x = w falls on cell f, which wraps to cell 0, the
  // same as x = 0.
  const [u, v] = [(x / w) * f, (y / h) * f];
  const [i, j] = [Math.floor(u), Math.floor(v)];
  const [fx, fy] = [u - i, v - j];
  // The curve is flat at both ends of a cell, so no creases show where cells meet; 0.25 becomes
  // 0.156.
  const [sx, sy] = [fx * fx * (3 - 2 * fx), fy * fy * (3 - 2 * fy)];
  // The second remainder lifts negative cells back into range: with f = 6, cell -1 becomes 5.
  const at = (a: number, b: number) => hash2(((a % f) + f) % f, ((b % f) + f) % f, seed);
  const above = at(i, j) + (at(i + 1, j) - at(i, j)) * sx;
  const below = at(i, j + 1) + (at(i + 1, j + 1) - at(i, j + 1)) * sx;
  return above + (below - above) * sy;
}

/**
 * Unlike %, this stays from 0 to below `by` for negative values too: rest(-3, 8) is 5, where -3 %
 * 8 is -3.
 */
const rest = (value: number, by: number) => value - by * Math.floor(value / by);

export function planks(base: number, n: number): HTMLCanvasElement {
  const high = 64 / n;
  return fill(64, 64, (i, j) => {
    const row = Math.floor(j / high);
    const y = rest(j, high);
    // Each plank is shifted along by its own amount, so that grain, knots and joints don't line up
    // from row to row.
    const off = 64 * hash2(row, 3, 9);
    // The noise runs four times as fast across the plank as along it, which draws it out into
    // streaks; the row in the seed gives each plank its own.
    const grain = 0.75 + 0.35 * wrapN(rest(i + off, 64), rest(4 * j, 64), 64, 64, 6, row + 3);
    const seam = y === 0 ? 0.55 : 1;
    // A knot is a dot less than 2 pixels in radius, 4 pixels below the plank's upper edge, and
    // only some rows get one.
    const isKnot = Math.hypot(rest(i + 3 * off, 64) - 30, y - 4) < 2 && hash2(row, 7, 1) > 0.5;
    const joint = rest(i + Math.floor(off), 64) === 0 ? 0.7 : 1;
    return rgb(base, grain * seam * (isKnot ? 0.7 : 1) * joint);
  });
}

export function stones(base: number, mortar: number, sz: number): HTMLCanvasElement {
  return fill(64, 64, (i, j) => {
    const row = Math.floor(j / sz);
    // Odd rows shift by half a stone, for a stone is 2 * sz wide and sz high. With sz = 8 the
    // upright joints lie at 0, 16, 32 in even rows and at 8, 24, 40 in odd ones.
    const off = row % 2 ? sz : 0;
    const col = Math.floor((i + off) / (2 * sz));
    const n = 0.85 + 0.25 * wrapN(i, j, 64, 64, 4, 8);
    const isMortar = rest(i + off, 2 * sz) < 1 || rest(j, sz) < 1;
    return isMortar ? rgb(mortar, n) : rgb(base, (0.78 + 0.3 * hash2(col, row, 5)) * n);
  });
}

export function shingles(base: number): HTMLCanvasElement {
  return fill(64, 64, (i, j) => {
    const row = Math.floor(j / 8);
    const off = row % 2 ? 4 : 0;
    const [x, y] = [rest(i + off, 8), j % 8];
    const t = 0.8 + 0.3 * hash2(Math.floor((i + off) / 8), row, 2);
    // A shingle darkens downwards, from 1 at y = 0 to 0.8 at y = 6, and ends in a dark line at y =
    // 7; x = 0 is the gap between neighbours.
    return rgb(base, t * (y === 7 || x === 0 ? 0.6 : 1 - y / 30));
  });
}

/**
 * Every cell of 8 by 8 pixels may hold a large leaf, and a second grid, moved by 3 and 5 pixels,
 * puts smaller ones over the gaps. The hash of the cell decides size and shade, and some cells
 * stay empty. The lower half of a cell is a little darker.
 */
function broadLeaf(i: number, j: number): { isLeaf: boolean; k: number } {
  const [cx, cy] = [Math.floor(i / 8), Math.floor(j / 8)];
  const [lx, ly] = [(i % 8) - 4, (j % 8) - 4];
  const h = hash2(cx, cy, 11);
  const isLarge = 0.8 * lx * lx + ly * ly < (3.6 + 1.8 * h) ** 2 && hash2(cx, cy, 2) > 0.12;
  const [sx, sy] = [((i + 3) % 8) - 4, ((j + 5) % 8) - 4];
  const isSmall = sx * sx + sy * sy < 9 && hash2(cx + 9, cy, 5) > 0.3;
  return { isLeaf: isLarge || isSmall, k: 0.65 + 0.5 * h - (ly > 0 ? 0.1 : 0) };
}

export function leaves(base: number, kind: string): HTMLCanvasElement {
  return fill(64, 64, (i, j) => {
    if (kind === 'needles') {
      const n = hash2(i, j, 3);
      // A pixel is opaque if its own hash is high enough or if it lies on a slanting stripe; the
      // stripes give the loose needles a direction.
      return [...rgb(base, 0.7 + 0.4 * n), n > 0.42 || 0.5 + 0.5 * Math.sin(0.9 * i + 0.3 * j) > 0.8 ? 255 : 0];
    }
    const { isLeaf, k } = broadLeaf(i, j);
    return [...rgb(base, k), isLeaf ? 255 : 0];
  });
}

export function chronicle(): HTMLCanvasElement {
  const one = canvas(64, 128);
  const pen = one.getContext('2d')!;
  const rect = (colour: string, x: number, y: number, w: number, h: number) => {
    pen.fillStyle = colour;
    pen.fillRect(x, y, w, h);
  };
  rect('#8a8478', 0, 0, 64, 128);
  for (let speck = 0; speck < 400; speck++)
    rect(
      Math.random() < 0.5 ? 'rgba(40,40,36,0.15)' : 'rgba(200,200,190,0.15)',
      Math.random() * 64,
      Math.random() * 128,
      2,
      2,
    );
  for (let r = 0; r < 18; r++) {
    // The lines differ in length without chance: r = 0 gives 30 pixels, r = 1 gives 47. A short
    // word follows after a gap of 3, and what passes the right edge is clipped.
    const w = 30 + ((37 * r) % 20);
    rect('rgba(30,28,24,0.75)', 8, 12 + 6 * r, w, 1.5);
    rect('rgba(30,28,24,0.75)', 8 + w + 3, 12 + 6 * r, 10, 1.5);
  }
  pen.strokeStyle = 'rgba(220,210,190,0.9)';
  pen.lineWidth = 3;
  for (const [x1, y1, x2, y2] of [
    [6, 72, 58, 76],
    [8, 74, 57, 72],
  ] as const) {
    pen.beginPath();
    pen.moveTo(x1, y1);
    pen.lineTo(x2, y2);
    pen.stroke();
  }
  return one;
}

export function mapTex(): HTMLCanvasElement {
  const one = canvas(64, 64);
  const pen = one.getContext('2d')!;
  for (const [colour, x, y, w, h] of [
    ['#d8c89a', 0, 0, 64, 64],
    ['#4a7a3a', 0, 10, 22, 44],
    ['#8a7a6a', 44, 20, 20, 40],
    ['#b02020', 28, 4, 8, 6],
  ] as const) {
    pen.fillStyle = colour;
    pen.fillRect(x, y, w, h);
  }
  pen.strokeStyle = '#5a3a1a';
  pen.lineWidth = 1.5;
  pen.beginPath();
  pen.moveTo(32, 10);
  pen.lineTo(32, 40);
  pen.lineTo(54, 50);
  // Lifts the pen back to the fork, so both branches belong to one path and one stroke draws them.
  pen.moveTo(32, 40);
  pen.lineTo(12, 36);
  pen.stroke();
  pen.fillStyle = '#202020';
  pen.fillRect(52, 46, 6, 6);
  return one;
}

export function boardTex(): HTMLCanvasElement {
  const one = planks(0x6a4a2a, 4);
  const pen = one.getContext('2d')!;
  for (let k = 0; k < 5; k++) {
    // Three notes above and two below: k = 3 starts again at x = 4, y = 34.
    const [x, y] = [4 + 20 * (k % 3), 6 + 28 * Math.floor(k / 3)];
    pen.fillStyle = '#e8dcc0';
    pen.fillRect(x, y, 16, 22);
    pen.fillStyle = '#403020';
    for (let r = 0; r < 5; r++) pen.fillRect(x + 2, y + 3 + 4 * r, 12 - 3 * (r % 2), 1);
  }
  return one;
}

export function gateTex(): HTMLCanvasElement {
  const one = canvas(64, 64);
  const pen = one.getContext('2d')!;
  // The quarter turn takes x, y to -y, x, left of the canvas; the shift by 64 brings it back in.
  // The planks then stand upright.
  pen.translate(64, 0);
  pen.rotate(Math.PI / 2);
  pen.drawImage(planks(0x5a3a1e, 6), 0, 0);
  // Without this the iron bands would be turned along with the planks.
  pen.resetTransform();
  for (const y of [10, 48]) {
    pen.fillStyle = '#2a2a2e';
    pen.fillRect(0, y, 64, 5);
    pen.fillStyle = '#6a6a70';
    for (let k = 0; k < 8; k++) pen.fillRect(4 + 8 * k, y + 1, 2, 2);
  }
  return one;
}

export function dirt(): HTMLCanvasElement {
  return fill(64, 64, (i, j) => {
    // r is 0 in the middle and 1 at the left edge. Beyond 0.82 the road thins out: r = 0.91 gives
    // an alpha of 127.5. roadMeshes lays i across the ribbon, so the two ruts run along the road.
    const r = Math.abs(i - 32) / 32;
    const rut = Math.abs(i - 20) < 3 || Math.abs(i - 44) < 3 ? 0.86 : 1;
    const pebble = hash2(i, j, 31) > 0.95 ? 1.18 : 1;
    const k = (0.75 + 0.4 * wrapN(i, j, 64, 64, 6, 13)) * rut * pebble;
    return [150 * k, 122 * k, 84 * k, r <= 0.82 ? 255 : (255 * (1 - r)) / 0.18];
  });
}

export function signTex(text: string): HTMLCanvasElement {
  const one = canvas(128, 32);
  const pen = one.getContext('2d')!;
  // The square picture is stretched to twice its width and half its height.
  pen.drawImage(planks(0x6a4628, 2), 0, 0, 128, 32);
  pen.strokeStyle = '#2a1a0a';
  pen.lineWidth = 2;
  pen.strokeRect(1, 1, 126, 30);
  let size = 13;
  const type = () => {
    pen.font = `bold ${size}px "Times New Roman", serif`;
  };
  type();
  // The font must be set again after each step, because measureText goes by the pen's current
  // font. The search ends at 7 pixels, even for a text that is still too wide.
  while (pen.measureText(text).width > 118 && size > 7) {
    size--;
    type();
  }
  pen.fillStyle = '#f0e0b0';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillText(text, 64, 17);
  return one;
}

// ── The materials ──

const grainy = (base: number, least: number, more: number, seed: number, cells = 8) =>
  fill(64, 64, (i, j) => rgb(base, least + more * wrapN(i, j, 64, 64, cells, seed) + 0.08 * hash2(i, j, seed)));

/**
 * Each column of straw breaks at its own height through the hash of i, so the stalks don't all end
 * on one line; every sixteenth row is darkened as the edge of a layer.
 */
const straw = (base: number) =>
  fill(64, 64, (i, j) =>
    rgb(base, 0.62 + 0.34 * hash2(i, Math.floor(j / 9 + hash2(i, 0, 4) * 3), 6) + (j % 16 === 0 ? -0.2 : 0.06)),
  );

/**
 * A stripe of 0 means none, so black can't be a stripe colour. Stripes are 8 pixels wide and the
 * cloth begins with the base.
 */
const cloth = (base: number, stripe = 0) =>
  fill(64, 64, (i, j) =>
    rgb(
      stripe && Math.floor(i / 8) % 2 ? stripe : base,
      0.82 + 0.14 * wrapN(i, j, 64, 64, 5, 21) + ((i + j) % 2 ? 0.05 : 0),
    ),
  );

/**
 * Makes the same quarter turn as gateTex, on a new canvas; the picture should be 64 by 64 to fill
 * it.
 */
function turned(picture: HTMLCanvasElement): HTMLCanvasElement {
  const one = canvas(64, 64);
  const pen = one.getContext('2d')!;
  pen.translate(64, 0);
  pen.rotate(Math.PI / 2);
  pen.drawImage(picture, 0, 0);
  return one;
}

/**
 * Paints on the picture it is given and returns that same canvas, so it needs one that nobody else
 * uses. An empty list of bands, as for the crate, leaves the picture as it was.
 */
function banded(picture: HTMLCanvasElement, bands: readonly number[], lock = false): HTMLCanvasElement {
  const pen = picture.getContext('2d')!;
  for (const y of bands) {
    pen.fillStyle = '#3a3a40';
    pen.fillRect(0, y, 64, 6);
    pen.fillStyle = '#7c7c84';
    pen.fillRect(0, y, 64, 1);
  }
  if (!lock) return picture;
  pen.fillStyle = '#c8a040';
  pen.fillRect(27, 22, 10, 14);
  pen.fillStyle = '#2a1a0a';
  pen.fillRect(31, 27, 2, 5);
  return picture;
}

function logs(): HTMLCanvasElement {
  return fill(64, 64, (i, j) => {
    // Four logs of 16 pixels, rounded by light alone: the factor is 0.45 at the upper edge and
    // 1.05 in the middle.
    const y = (j % 16) / 16;
    return rgb(
      0x9a7448,
      (0.45 + 0.6 * Math.sin(y * Math.PI)) * (0.82 + 0.26 * wrapN(i, (j * 5) % 64, 64, 64, 6, Math.floor(j / 16) + 2)),
    );
  });
}

function windowTex(): HTMLCanvasElement {
  const one = canvas(64, 64);
  const pen = one.getContext('2d')!;
  const glass = pen.createLinearGradient(0, 0, 64, 64);
  for (const [at, colour] of [
    [0, '#3a4a58'],
    [0.5, '#8aa0a8'],
    [0.6, '#4a5a66'],
    [1, '#2a3640'],
  ] as const)
    glass.addColorStop(at, colour);
  pen.fillStyle = glass;
  pen.fillRect(0, 0, 64, 64);
  pen.strokeStyle = '#4a3422';
  pen.lineWidth = 9;
  pen.strokeRect(2, 2, 60, 60);
  pen.lineWidth = 4;
  // A rectangle of almost no width, stroked 4 pixels wide, serves as a glazing bar.
  pen.strokeRect(32, 0, 0.1, 64);
  pen.strokeRect(0, 32, 64, 0.1);
  return one;
}

function tuft(): HTMLCanvasElement {
  const one = canvas(64, 64);
  const pen = one.getContext('2d')!;
  // The canvas isn't filled first, so it stays clear between the blades. They all start on the
  // lower edge, and each bends most towards its tip.
  for (let blade = 0; blade < 46; blade++) {
    const x = 6 + hash2(blade, 1, 1) * 52;
    const [high, bend] = [22 + hash2(blade, 2, 1) * 38, (hash2(blade, 3, 1) - 0.5) * 26];
    pen.strokeStyle = `rgb(${70 + hash2(blade, 4, 1) * 70} ${112 + hash2(blade, 5, 1) * 60} ${44 + hash2(blade, 6, 1) * 26})`;
    pen.lineWidth = 2.2;
    pen.beginPath();
    pen.moveTo(x, 64);
    pen.quadraticCurveTo(x + bend * 0.2, 64 - high * 0.6, x + bend, 64 - high);
    pen.stroke();
  }
  return one;
}

function flower(): HTMLCanvasElement {
  const one = tuft();
  const pen = one.getContext('2d')!;
  for (let at = 0; at < 7; at++) {
    pen.fillStyle = ['#f0e8d0', '#e8c840', '#d86a5a', '#a890e0'][at % 4]!;
    pen.beginPath();
    // An arc to 7 passes a full turn of 6.28 and so closes the circle.
    pen.arc(10 + hash2(at, 9, 1) * 44, 10 + hash2(at, 8, 1) * 26, 3, 0, 7);
    pen.fill();
  }
  return one;
}

const spot = () => {
  const one = canvas(64, 64);
  const pen = one.getContext('2d')!;
  const soft = pen.createRadialGradient(32, 32, 0, 32, 32, 32);
  soft.addColorStop(0, 'rgba(255,255,255,1)');
  soft.addColorStop(0.5, 'rgba(255,255,255,0.55)');
  soft.addColorStop(1, 'rgba(255,255,255,0)');
  pen.fillStyle = soft;
  pen.fillRect(0, 0, 64, 64);
  return one;
};

/** What every material is painted with. */
export const TEXTURES: Readonly<Record<string, () => HTMLCanvasElement>> = {
  // The entries are functions, so nothing is painted until a material is asked for.
  plank: () => planks(0xa67c4c, 4),
  wood_dark: () => planks(0x6a4a2e, 4),
  beam: () => turned(planks(0x5a4028, 3)),
  floor: () => planks(0x8a6a42, 5),
  log: logs,
  stakes: () => turned(logs()),
  plaster: () => grainy(0xe6d9bc, 0.84, 0.16, 12, 5),
  stone: () => stones(0xb4aea0, 0x7c766a, 8),
  stone_dark: () => stones(0x66626e, 0x3c3a44, 8),
  roof_shingle: () => shingles(0xb4583c),
  roof_blue: () => shingles(0x4a70a8),
  roof_black: () => shingles(0x4a4456),
  roof_moss: () => shingles(0x6e8c46),
  roof_thatch: () => straw(0xcaa862),
  cloth_red: () => cloth(0xb43c30, 0xe8dcc0),
  cloth_blue: () => cloth(0x3c64a4, 0xe4dcc8),
  cloth_green: () => cloth(0x5c8a3c),
  cloth_gold: () => cloth(0xd8a43c, 0xf0e4c4),
  cloth_purple: () => cloth(0x5c3478, 0x3a2450),
  linen: () => cloth(0xe4dac2),
  chest: () => banded(planks(0x8a5c30, 4), [6, 40], true),
  barrel: () => banded(turned(planks(0x94683c, 6)), [8, 48]),
  crate: () => banded(planks(0xa8824e, 4), []),
  iron: () => grainy(0x8c929c, 0.8, 0.3, 15),
  gold: () => grainy(0xe0b440, 0.8, 0.35, 16),
  hay: () => straw(0xd8b85c),
  window: windowTex,
  // Doubling i and halving j draws the noise out upwards, which makes upright furrows. The birch
  // does the reverse and gets marks that lie across the trunk.
  bark: () =>
    fill(64, 64, (i, j) => rgb(0x7a5c40, 0.55 + 0.55 * wrapN(i * 2, j / 2, 64, 64, 8, 3) + 0.1 * hash2(i, j, 1))),
  birch: () =>
    fill(64, 64, (i, j) =>
      rgb(0xe6e2d6, wrapN(i / 2, j * 3, 64, 64, 6, 5) > 0.74 ? 0.3 : 0.86 + 0.14 * hash2(i, j, 2)),
    ),
  barkdark: () => fill(64, 64, (i, j) => rgb(0x54443a, 0.55 + 0.6 * wrapN(i * 2, j / 2, 64, 64, 8, 9))),
  needles: () => leaves(0x4c7040, 'needles'),
  leaves: () => leaves(0x76983c, 'broad'),
  leaves_birch: () => leaves(0x9cb44c, 'broad'),
  // The same leaves as in the cut-out pictures, but the gaps are filled with a dark green, so the
  // crown is opaque.
  crown: () => fill(64, 64, (i, j) => rgb(0x6e9038, broadLeaf(i, j).isLeaf ? broadLeaf(i, j).k : 0.42)),
  embers: () =>
    fill(64, 64, (i, j) => (wrapN(i, j, 64, 64, 9, 4) > 0.5 ? [255, 150 + 90 * hash2(i, j, 1), 50] : [110, 34, 20])),
  dark: () => grainy(0x2a2624, 0.8, 0.2, 3),
  water: () =>
    fill(64, 64, (i, j) => {
      // Broad waves carry 0.6 of the pattern and waves of half their size 0.4. The alpha of 214
      // lets some of the ground show through when blended.
      const n = wrapN(i, j, 64, 64, 5, 2) * 0.6 + wrapN(i * 2, j * 2, 64, 64, 5, 6) * 0.4;
      return [58 + 60 * n, 104 + 66 * n, 124 + 70 * n, 214];
    }),
  dirt,
  gate: gateTex,
  board: boardTex,
  chronicle,
  map: mapTex,
  tuft,
  flower,
  spot,
};

/** These show their whole picture once on each side. */
export const fitted: ReadonlySet<string> = new Set([
  'chest',
  'barrel',
  'crate',
  'window',
  'board',
  'map',
  'chronicle',
  'embers',
]);
