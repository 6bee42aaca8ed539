/**
 * Paints the game's textures in code, so no image files are loaded. Each paint is a function from
 * a pixel's place to its colour; it builds on hashed noise and cell patterns, which depend only on
 * coordinates and seeds and therefore come out the same every time. pixelsOf is the way in with a
 * memory: it looks a name up in the catalogue, lets paintPixels call the paint for every pixel,
 * and keeps the result. Noise and cells wrap round at a given period, which lets pictures be laid
 * side by side.
 */
type Pixel = readonly [r: number, g: number, b: number, a?: number];
/**
 * x and y are whole pixels with y growing downwards. Colours run from 0 to 255 but may overshoot,
 * as paintPixels cuts them.
 */
type Paint = (x: number, y: number) => Pixel;

/** Two whole numbers and a seed make a number from 0 up to 1. */
function hash(x: number, y: number, seed: number): number {
  // `Math.imul` keeps the products within 32 bits, and the added numbers keep place 0, 0 with seed
  // 0 from starting at nothing. At the end `>>> 0` makes the result unsigned, so dividing by 2 to
  // the 32nd stays below 1.
  let mixed = Math.imul(x + 1013, 374761393) ^ Math.imul(y + 7919, 668265263) ^ Math.imul(seed + 31, 1442695041);
  mixed = Math.imul(mixed ^ (mixed >>> 15), 2246822519);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 3266489917);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 4294967296;
}
/**
 * `%` keeps the sign in JavaScript, so a second round is needed for negatives: wrap(-1, 8) is 7,
 * not -1.
 */
const wrap = (value: number, period: number) => ((value % period) + period) % period;
/**
 * Flat at both ends, so neighbouring noise cells meet without a crease; 0.25 becomes about 0.16.
 */
const ease = (share: number) => share * share * (3 - 2 * share);

/** Noise that repeats every `period` units in both directions. */
export function tnoise(x: number, y: number, period: number, seed: number): number {
  const [xi, yi] = [Math.floor(x), Math.floor(y)];
  const [fx, fy] = [ease(x - xi), ease(y - yi)];
  // Only the corners wrap, not the position within the cell: with period 8, x = 7.5 blends corner
  // 7 with corner 0. The period must be whole, and a picture joins at its edge if the scaled
  // coordinate has run through whole periods there.
  const [x0, x1] = [wrap(xi, period), wrap(xi + 1, period)];
  const [y0, y1] = [wrap(yi, period), wrap(yi + 1, period)];
  const [a, b] = [hash(x0, y0, seed), hash(x1, y0, seed)];
  const [c, d] = [hash(x0, y1, seed), hash(x1, y1, seed)];
  return a + (b - a) * fx + (c - a) * fy + (a - b - c + d) * fx * fy;
}

/**
 * Strews one point into each of n by n cells and finds the two nearest to x, y. Distances are in
 * cells, not pixels. `edge` is 0 on the border between two points' regions and grows inwards; `id`
 * tells whose region it is.
 */
export function voronoi(x: number, y: number, n: number, period: number, seed: number) {
  const [px, py] = [(x / period) * n, (y / period) * n];
  const [cx, cy] = [Math.floor(px), Math.floor(py)];
  // 9 is more than any distance within the nine cells searched, so the first points always replace
  // it.
  let [d1, d2, id] = [9, 9, 0];
  for (let dy = -1; dy <= 1; dy++)
    for (let dx = -1; dx <= 1; dx++) {
      const [wx, wy] = [wrap(cx + dx, n), wrap(cy + dy, n)];
      // The wrapped cell picks the point but the unwrapped one places it, so distances hold across
      // the seam. The point stays between 0.15 and 0.85 of its cell.
      const fx = cx + dx + 0.15 + 0.7 * hash(wx, wy, seed);
      const fy = cy + dy + 0.15 + 0.7 * hash(wx, wy, seed + 9);
      const d = Math.hypot(fx - px, fy - py);
      if (d < d1) {
        // The former nearest must move to second place before it is overwritten.
        d2 = d1;
        d1 = d;
        // Unique while n is at most 131, and wrapped, so a stone cut by the picture's edge has one
        // shade on both sides.
        id = wx * 131 + wy;
      } else if (d < d2) d2 = d;
    }
  return { d1, d2, id, edge: d2 - d1 };
}

const clampByte = (value: number) => Math.max(0, Math.min(255, value));

/** Pixels of a square picture; without a page, too. */
export function paintPixels(size: number, paint: Paint): Uint8ClampedArray<ArrayBuffer> {
  const pixels = new Uint8ClampedArray(size * size * 4);
  for (let y = 0, at = 0; y < size; y++)
    for (let x = 0; x < size; x++, at += 4) {
      // Paints that return three numbers are opaque.
      const [r, g, b, a = 255] = paint(x, y);
      pixels[at] = clampByte(r);
      pixels[at + 1] = clampByte(g);
      pixels[at + 2] = clampByte(b);
      pixels[at + 3] = clampByte(a);
    }
  return pixels;
}
/**
 * Needs a page, for the canvas; paintPixels alone does not.
 */
export function make(size: number, paint: Paint): HTMLCanvasElement {
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
  canvas.getContext('2d')!.putImageData(new ImageData(paintPixels(size, paint), size, size), 0, 0);
  return canvas;
}

// ── The catalogue ──

export const textureSize = 256;
/**
 * Several paints also use fixed steps of 32, 64 or 128 pixels. A size these do not divide would
 * break their seams.
 */
const S = textureSize;
/** Several layers of noise, 0 to 1; `cells` over the whole picture. */
function fine(x: number, y: number, cells: number, seed: number, layers = 3): number {
  let [sum, weight, all] = [0, 1, 0];
  // n is both the scale and the period, so each layer repeats over the picture if `cells` is
  // whole. Three layers weigh 1, 0.5 and 0.25, and dividing by 1.75 brings the sum back below 1.
  for (let layer = 0, n = cells; layer < layers; layer++, n *= 2, weight *= 0.5) {
    sum += tnoise((x / S) * n, (y / S) * n, n, seed + layer) * weight;
    all += weight;
  }
  return sum / all;
}
const tone = (colour: readonly [number, number, number], light: number): Pixel => [
  colour[0] * light,
  colour[1] * light,
  colour[2] * light,
];
/**
 * Alpha is dropped, so the mixture is always opaque.
 */
const between = (a: Pixel, b: Pixel, share: number): Pixel => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
  a[2] + (b[2] - a[2]) * share,
];

/** Boards side by side, with joints and grain. */
function boards(x: number, y: number, across: number, colour: readonly [number, number, number], seed: number): Pixel {
  const width = S / across;
  const board = Math.floor(x / width);
  // Each board is shifted by its own amount, so that the cross joints do not form one line.
  const shift = hash(board, 0, seed) * S;
  const joint = Math.floor((y + shift) / (S / 2));
  // Two lengths make up a board's height, and wrapping by 2 gives the piece cut at the lower edge
  // the shade of the one that goes on at the top.
  const own = 0.78 + 0.32 * hash(board, wrap(joint, 2), seed + 1);
  const inBoard = x - board * width;
  const edge = Math.min(inBoard, width - inBoard);
  // The distance to the nearer cross joint: 120 within a length of 128 gives 8.
  const end = Math.min(wrap(y + shift, S / 2), S / 2 - wrap(y + shift, S / 2));
  // Many cells across and few down, which stretches the noise along the board.
  const grain = tnoise((x / S) * across * 6, (y / S) * 4, across * 6, seed + 2);
  const swirl = fine(x * 1, y * 1, 8, seed + 5, 2);
  const gap = edge < 1.3 || end < 1.2 ? 0.38 : edge < 3 ? 0.85 : 1;
  return tone(colour, own * gap * (0.8 + 0.24 * grain + 0.1 * swirl));
}
/** Stones in rows, with mortar and worn edges. */
function blocks(
  x: number,
  y: number,
  rows: number,
  columns: number,
  colour: readonly [number, number, number],
  seed: number,
  joint = 2.5,
): Pixel {
  const h = S / rows;
  const row = Math.floor(y / h);
  const w = S / columns;
  // Every second row moves by half a stone, and wrapping rejoins the stone cut at the right edge.
  // An even number of rows keeps this bond across the upper and lower seam.
  const px = wrap(x + (row % 2) * w * 0.5, S);
  const column = Math.floor(px / w);
  // Up to 1.5 pixels either way, so joints are not ruled lines.
  const wobble = (fine(x, y, 16, seed + 3, 2) - 0.5) * 3;
  const edge = Math.min(px - column * w, w - (px - column * w), y - row * h, h - (y - row * h)) + wobble;
  const own = 0.8 + 0.3 * hash(column, row, seed);
  const grit = fine(x, y, 24, seed + 6);
  // Dark mortar, then a brighter rim 2.5 pixels wide, then the face. With a joint of 2.5, an edge
  // of 2 gives 0.5, of 4 gives 1.1 and of 6 gives 1.
  const lit = edge < joint ? 0.5 : edge < joint + 2.5 ? 1.1 : 1;
  return tone(colour, own * lit * (0.72 + 0.42 * grit));
}
function cobbles(
  x: number,
  y: number,
  n: number,
  colour: readonly [number, number, number],
  seed: number,
  gap: Pixel = [58, 50, 40],
): Pixel {
  const { edge, id, d1 } = voronoi(x, y, n, S, seed);
  const grit = fine(x, y, 32, seed + 2, 2);
  if (edge < 0.09) return tone(gap as [number, number, number], 0.7 + 0.5 * grit);
  // Darker away from the point in the middle, which makes each stone look round.
  return tone(colour, (0.78 + 0.34 * hash(id, 3, seed)) * (1.1 - d1 * 0.35) * (0.8 + 0.3 * grit));
}

/**
 * The keys are the names by which the rest of the view asks for textures. Where a surface has
 * colours of its own, the shader multiplies them in, so those pictures are kept near white.
 */
const paints: Readonly<Record<string, Paint>> = {
  plain: () => [255, 255, 255],
  glass: () => [255, 255, 255],
  // Floors
  wood: (x, y) => boards(x, y, 6, [138, 98, 62], 3),
  planks: (x, y) => boards(x, y, 5, [122, 104, 82], 8),
  grass: (x, y) => {
    const patch = fine(x, y, 5, 12, 3);
    // 64 cells across but 28 down make upright streaks.
    const blade = tnoise((x / S) * 64, (y / S) * 28, 64, 14) * 0.6 + fine(x, y, 48, 15, 2) * 0.4;
    const green = between([70, 92, 38], [112, 122, 54], patch);
    return tone(green as [number, number, number], 0.62 + 0.62 * blade);
  },
  dirt: (x, y) => {
    const { edge, id } = voronoi(x, y, 22, S, 5);
    // About one region in seven is a pebble, and only its inside is brightened, so it does not
    // touch its neighbours.
    const pebble = hash(id, 1, 4) > 0.86 && edge > 0.12 ? 1.22 : 1;
    return tone([124, 96, 66], pebble * (0.68 + 0.5 * fine(x, y, 8, 21, 5)));
  },
  mud: (x, y) => tone([84, 68, 50], 0.65 + 0.6 * fine(x, y, 6, 24, 4)),
  sand: (x, y) =>
    tone(
      [196, 172, 126],
      0.86 + 0.2 * fine(x, y, 40, 25, 2) + 0.08 * Math.sin((y / S) * 50 + fine(x, y, 4, 26, 2) * 9),
    ),
  cobble: (x, y) => cobbles(x, y, 11, [132, 124, 112], 31),
  stone: (x, y) => blocks(x, y, 4, 3, [128, 122, 114], 33, 2),
  marble: (x, y) => {
    // 12.566 is 4π, two whole waves, so the veins meet at the edge. `abs` turns each zero into a
    // dark line, and the power 0.4 below keeps it thin: 0.01 already gives 0.16, 0.5 gives 0.76.
    const vein = Math.abs(Math.sin((x / S) * 12.566 + fine(x, y, 4, 36, 4) * 9));
    const tile = Math.min(wrap(x, S / 2), wrap(y, S / 2)) < 1.6 ? 0.7 : 1;
    return tone([202, 198, 188], tile * (0.84 + 0.16 * vein ** 0.4));
  },
  carpet: (x, y) => {
    const weave = 0.86 + 0.16 * ((x + y) % 2) + 0.1 * fine(x, y, 32, 38, 2);
    const [px, py] = [wrap(x, 64) - 32, wrap(y, 64) - 32];
    // Equal sums of both distances form a diamond, one in each field of 64: a gold line from 26 to
    // 30 and a heart below 9.
    const diamond = Math.abs(px) + Math.abs(py);
    return tone(diamond > 26 && diamond < 30 ? [196, 150, 70] : diamond < 9 ? [170, 120, 60] : [128, 34, 34], weave);
  },
  rug: (x, y) => {
    const stripe = Math.floor(wrap(x, 128) / 8);
    const colours = [
      [126, 60, 44],
      [186, 150, 96],
      [64, 84, 92],
      [126, 60, 44],
      [186, 150, 96],
      [150, 96, 50],
    ] as const;
    return tone(colours[stripe % 6]!, 0.8 + 0.2 * (y % 2) + 0.15 * fine(x, y, 40, 39, 2));
  },
  ash: (x, y) => {
    const ember = fine(x, y, 24, 43, 2) > 0.78;
    return ember ? [168, 82, 40] : tone([92, 88, 86], 0.62 + 0.56 * fine(x, y, 9, 42, 4));
  },
  lava: (x, y) => {
    const { edge } = voronoi(x + fine(x, y, 8, 44, 2) * 14, y, 7, S, 45);
    // Hottest on the borders of the regions and cold from an edge of about 0.22 on, so the glow
    // runs in cracks.
    const hot = Math.max(0, 1 - edge * 4.5);
    return between([52, 30, 28], [255, 168, 48], hot * (0.7 + 0.3 * fine(x, y, 12, 46, 2)));
  },
  moss: (x, y) => {
    const grown = fine(x, y, 7, 48, 3);
    return grown > 0.36
      ? tone([88, 112, 50], 0.6 + 0.6 * fine(x, y, 40, 49, 2))
      : blocks(x, y, 4, 3, [112, 112, 102], 50, 2);
  },
  bark: (x, y) => {
    const ridge = tnoise((x / S) * 22, (y / S) * 5 + fine(x, y, 6, 52, 2), 22, 51);
    return tone([112, 84, 60], 0.42 + 0.8 * ridge * (0.75 + 0.3 * fine(x, y, 24, 53, 2)));
  },
  tiles: (x, y) => {
    const [cx, cy] = [Math.floor(x / 64), Math.floor(y / 64)];
    // 63 rather than 64, so that the first and the last pixel of a tile both have distance 0 and
    // the joint is even on both sides.
    const edge = Math.min(x % 64, y % 64, 63 - (x % 64), 63 - (y % 64));
    const own = (cx + cy) % 2 ? ([150, 92, 66] as const) : ([188, 168, 136] as const);
    return tone(own, (edge < 1.5 ? 0.5 : 1) * (0.84 + 0.1 * hash(cx, cy, 54) + 0.14 * fine(x, y, 24, 55, 2)));
  },
  snow: (x, y) => {
    const soft = 0.88 + 0.13 * fine(x, y, 6, 57, 4);
    return [222 * soft, 230 * soft, 240 * soft];
  },
  leaves: (x, y) => {
    const earth = fine(x, y, 7, 59, 4);
    const colours = [
      [156, 98, 44],
      [122, 72, 36],
      [164, 132, 58],
      [98, 90, 46],
      [132, 64, 36],
    ] as const;
    // Two layers of fallen leaves, each with its own way to lie.
    for (const [n, seed, turn] of [
      [15, 58, 0.8],
      [23, 63, -0.6],
    ] as const) {
      const drift = (fine(x, y, 6, seed + 1, 2) - 0.5) * 18;
      const { id, d1 } = voronoi(x + drift, y * (1 + 0.1 * turn) - drift * turn, n, S, seed);
      // One number decides whether a region holds a leaf and how large it is: 0.3 gives a radius
      // of 0.302, 0.7 gives none. The first layer returns at once and so lies on top of the
      // second.
      const lies = hash(id, 1, seed);
      if (lies < 0.62 && d1 < 0.26 + 0.14 * lies)
        return tone(colours[id % 5]!, 0.66 + 0.4 * hash(id, 2, seed) + 0.5 * (0.3 - d1));
    }
    return tone([92, 80, 48], 0.55 + 0.6 * earth);
  },
  fade: (x, y) => {
    const { edge, id } = voronoi(x, y, 6, S, 60);
    const drift = fine(x, y, 5, 61, 3);
    const base = between([58, 52, 92], [70, 116, 116], drift);
    return tone(base as [number, number, number], (edge < 0.05 ? 1.7 : 0.8) * (0.85 + 0.25 * hash(id, 1, 62)));
  },
  // Walls
  timber: (x, y) => {
    // Posts 15 pixels wide, a beam 14 high and a slanting brace. The brace falls 2.1 pixels for
    // each one across: it starts beside the post at x = 15 and passes x = 65 at y = 105.
    const beam = x % 128 < 15 || y % 256 < 14 || Math.abs(((x % 128) - 15) * 2.1 - (y % 256)) < 13;
    if (beam) return tone([86, 58, 38], 0.7 + 0.5 * tnoise(x / 3, y / 12, 64, 64));
    return tone([206, 188, 154], 0.84 + 0.2 * fine(x, y, 10, 65, 4));
  },
  rock: (x, y) => {
    const { edge, id } = voronoi(x, y + fine(x, y, 6, 67, 2) * 30, 6, S, 66);
    const crack = edge < 0.05 ? 0.6 : 1;
    return tone([118, 108, 98], crack * (0.62 + 0.16 * hash(id, 2, 68) + 0.46 * fine(x, y, 9, 69, 4)));
  },
  brick: (x, y) => blocks(x, y, 12, 5, [150, 86, 62], 71, 1.6),
  plaster: (x, y) => {
    // Where the noise is high the plaster has come off and bricks show.
    const worn = fine(x, y, 5, 74, 3) > 0.63;
    return worn
      ? blocks(x, y, 12, 5, [142, 96, 74], 75, 1.5)
      : tone([196, 184, 158], 0.82 + 0.22 * fine(x, y, 14, 76, 3));
  },
  dwarf: (x, y) => {
    const stone = blocks(x, y, 2, 2, [112, 100, 90], 78, 3);
    const [px, py] = [Math.abs(wrap(x, 128) - 64), wrap(y, 128)];
    // Two diamond outlines, 40 and 22 from the middle of each field of 128, laid over the stones.
    const carved = Math.abs(px + Math.abs(py - 64) - 40) < 3.5 || Math.abs(px + Math.abs(py - 64) - 22) < 2;
    return carved ? [190, 142, 66] : stone;
  },
  hedge: (x, y) => {
    const { id, d1 } = voronoi(x, y, 26, S, 80);
    return tone([62, 96, 42], (0.6 + 0.6 * hash(id, 1, 81)) * (1.1 - d1 * 0.8));
  },
  palisade: (x, y) => {
    const inLog = wrap(x, 32) - 16;
    // The profile of a round log: 1 in the middle and 0 at 16 pixels to either side, so light
    // falls from 1.1 to 0.3.
    const round = Math.sqrt(Math.max(0, 1 - (inLog / 16) ** 2));
    return tone([128, 98, 66], (0.3 + 0.8 * round) * (0.75 + 0.35 * tnoise(x / 4, y / 18, 64, 83)));
  },
  // Roofs
  thatch: (x, y) => {
    // The second coordinate stays 1, so the shift depends on x alone and frays the edge of each
    // layer by up to 12 pixels.
    const ragged = y + tnoise((x / S) * 40, 1, 40, 84) * 12;
    const row = wrap(ragged, 64) / 64;
    const straw = tnoise((x / S) * 100, (y / S) * 7, 100, 85);
    return tone([186, 152, 90], (0.72 + 0.3 * row) * (0.66 + 0.5 * straw));
  },
  shingle: (x, y) => {
    const row = Math.floor(y / 26);
    // Odd rows move by half a shingle.
    const px = wrap(x + (row % 2) * 16, S);
    const own = 0.78 + 0.34 * hash(Math.floor(px / 32), row, 87);
    const low = wrap(y, 26) / 26;
    return tone(
      [128, 78, 58],
      own * (px % 32 < 1.6 ? 0.5 : 1) * (0.55 + 0.5 * low) * (0.85 + 0.2 * fine(x, y, 24, 88, 2)),
    );
  },
  slate: (x, y) => {
    const row = Math.floor(y / 26);
    const px = wrap(x + (row % 2) * 16, S);
    const own = 0.76 + 0.36 * hash(Math.floor(px / 32), row, 90);
    return tone([88, 98, 112], own * (px % 32 < 1.6 ? 0.5 : 1) * (0.6 + (0.45 * wrap(y, 26)) / 26));
  },
  // Things and figures: nearly white, coloured by their corners
  grain: (x, y) => {
    const light = 190 + 62 * tnoise((x / S) * 40, (y / S) * 6, 40, 92) - (x % 64 < 1.5 ? 60 : 0);
    return [light, light * 0.97, light * 0.92];
  },
  cloth: (x, y) => {
    const light = 226 + 6 * ((x >> 1) % 2) - 6 * ((y >> 1) % 2) + 40 * (fine(x, y, 5, 94, 4) - 0.5);
    return [light, light, light];
  },
  leather: (x, y) => {
    const { edge } = voronoi(x, y, 30, S, 96);
    const light = (edge < 0.12 ? 188 : 232) * (0.86 + 0.2 * fine(x, y, 8, 97, 2));
    return [light, light, light];
  },
  chain: (x, y) => {
    // Rings sit in fields of 8 pixels, every second row moved by half a ring.
    const [px, py] = [wrap(x + (Math.floor(y / 8) % 2) * 4, 8) - 4, wrap(y, 8) - 4];
    const ring = Math.abs(Math.hypot(px, py) - 3);
    // The upper side of a ring is brighter: `py` runs from -4 to 3, so light goes from 276, cut to
    // 255, down to 213.
    const light = ring < 1.2 ? 240 - py * 9 : 96;
    return [light, light, light * 1.02];
  },
  metal: (x, y) => {
    const brushed = tnoise((x / S) * 8, (y / S) * 90, 90, 99);
    const light = 198 + 44 * brushed + 12 * fine(x, y, 6, 100, 2);
    return [light, light, light * 1.02];
  },
  skin: (x, y) => {
    const light = 236 + 16 * fine(x, y, 24, 102, 2);
    return [light, light, light];
  },
  fur: (x, y) => {
    const light = 192 + 44 * tnoise((x / S) * 96, (y / S) * 30, 96, 104) + 16 * fine(x, y, 6, 105, 2);
    return [light, light, light];
  },
  // With holes
  foliage: (x, y) => {
    const { id, d1 } = voronoi(x, y, 17, S, 106);
    const away = Math.hypot(x - S / 2, y - S / 2) / (S / 2);
    // Each region has its own leaf size, and the limit on `away` differs by region too, so the
    // crown ends raggedly and the square's corners stay clear. Alpha is 0 or 255, which suits the
    // shader's `uCut` test.
    const isLeaf = d1 < 0.6 - 0.26 * hash(id, 4, 107) && away < 0.74 + 0.26 * hash(id, 5, 107);
    const light = 150 + 100 * hash(id, 6, 108) - d1 * 90;
    return [light, light, light * 0.92, isLeaf ? 255 : 0];
  },
  needles: (x, y) => {
    const tier = wrap(y, 64) / 64;
    const across = Math.abs(x - S / 2) / (S / 2);
    // Widens downwards and falls back at each tier: y = 63 gives 0.244, y = 64 only 0.1375, which
    // makes the steps of a fir.
    const width = (y / S) * (0.55 + 0.45 * tier);
    const ragged = tnoise((x / S) * 60, (y / S) * 20, 60, 110);
    const light = 130 + 90 * tier + 30 * ragged;
    return [light, light, light, across < width * (0.72 + 0.4 * ragged) ? 255 : 0];
  },
  blades: (x, y) => {
    const column = Math.floor(x / 12);
    // No lean at the root, up to 23 pixels at the top of the picture.
    const lean = (hash(column, 1, 112) - 0.5) * 46 * (1 - y / S) ** 1.5;
    const middle = column * 12 + 6 + lean;
    const tall = 0.25 + 0.75 * hash(column, 2, 112);
    const up = 1 - y / S;
    // 4.8 pixels to each side at the root, narrowing to nothing at the blade's own height.
    const isBlade = Math.abs(x - middle) < 4.8 * (1 - up / tall) && up < tall;
    const light = 120 + 120 * up;
    return [light, light, light * 0.8, isBlade ? 255 : 0];
  },
  petals: (x, y) => {
    const [cx, cy] = [Math.floor(x / 64), Math.floor(y / 64)];
    // The middle keeps at least 16 pixels from the field's sides. Petals reach 14 at most, so no
    // flower is cut off.
    const [mx, my] = [cx * 64 + 16 + 32 * hash(cx, cy, 114), cy * 64 + 18 + 20 * hash(cx, cy, 115)];
    const away = Math.hypot(x - mx, y - my);
    // Five waves round the circle make five petals, between 8 and 14 pixels long.
    const petal = 11 + 3 * Math.sin(Math.atan2(y - my, x - mx) * 5);
    if (away < 4) return [240, 200, 70, 255];
    // The yellow heart was returned before this, so about a quarter of the flowers show a heart
    // without petals.
    if (away < petal && hash(cx, cy, 116) > 0.25) return [255, 255, 255, 255];
    const stem = Math.abs(x - mx - Math.sin(y / 30) * 3) < 1.6 && y > my;
    return [92, 128, 58, stem ? 255 : 0];
  },
  fernleaf: (x, y) => {
    const up = 1 - y / S;
    const across = Math.abs(x - S / 2 - Math.sin(up * 3) * 18);
    // Adding `across` slants the teeth, so the leaflets leave the stalk at an angle.
    const tooth = Math.abs(wrap(y + across * 0.7, 18) - 9) < 6.2;
    const isLeaf = across < 3 || (tooth && across < 96 * Math.sin(Math.PI * Math.min(1, up * 0.9 + 0.12)));
    const light = 150 + 80 * up;
    return [light, light, light, isLeaf ? 255 : 0];
  },
  // Light and air
  glow: (x, y) => {
    const light = Math.max(0, 1 - Math.hypot(x - S / 2, y - S / 2) / (S / 2)) ** 2 * 255;
    return [light, light, light, light];
  },
  smoke: (x, y) => {
    const away = Math.hypot(x - S / 2, y - S / 2) / (S / 2);
    const light = Math.max(0, 1 - away) ** 1.2 * (0.4 + fine(x, y, 6, 118, 3)) * 255;
    return [255, 255, 255, light];
  },
  flame: (x, y) => {
    const up = 1 - y / S;
    const width = 0.34 * Math.sin(Math.PI * Math.min(1, up + 0.16)) * (1 - up * 0.5);
    // Near the tip the width reaches 0, and the lower bound prevents a division by it.
    const away = Math.abs(x / S - 0.5 + (fine(x, y, 6, 120, 2) - 0.5) * 0.2) / Math.max(0.01, width);
    const hot = Math.max(0, 1 - away);
    // Red saturates first: hot = 0.42 gives full red, green 80 and blue 12, so the rim is red and
    // the heart yellow.
    return [255 * Math.min(1, hot * 2.4), 190 * hot, 70 * hot * hot, 255 * Math.min(1, hot * 2)];
  },
  shadow: (x, y) => {
    const dark = Math.max(0, 1 - Math.hypot(x - S / 2, y - S / 2) / (S / 2)) ** 0.9;
    return [0, 0, 0, dark * 175];
  },
  ring: (x, y) => {
    const away = Math.hypot(x - S / 2, y - S / 2) / (S / 2);
    // Brightest at 0.86 of the half width and gone 0.09 to either side, so the ring never touches
    // the picture's edge.
    const light = Math.max(0, 1 - Math.abs(away - 0.86) * 11) * 255;
    return [255, 255, 255, light];
  },
  disc: (x, y) => {
    const away = Math.hypot(x - S / 2, y - S / 2) / (S / 2);
    return [255, 255, 255, away > 0.97 ? 0 : away > 0.91 ? 230 : 46];
  },
  water: (x, y) => {
    const wave =
      Math.sin((x / S) * 12.566 + fine(x, y, 4, 122, 3) * 8) * Math.sin((y / S) * 12.566 + fine(x, y, 5, 123, 2) * 7);
    // Only crests above 0.6 get the extra glint, up to 64 more.
    const light = 150 + 46 * wave + 40 * Math.max(0, wave - 0.6) * 4;
    return [light * 0.62, light * 0.85, light, 205];
  },
  spark: (x, y) => {
    const [dx, dy] = [Math.abs(x - S / 2) / (S / 2), Math.abs(y - S / 2) / (S / 2)];
    // The product makes a star with four points: half way along an axis 0.5 is left, while 0.2
    // both ways already gives nothing.
    const light = Math.max(0, 1 - (dx * dy * 40 + dx + dy)) * 255;
    return [light, light, light, light];
  },
  paper: (x, y) => {
    // Lines of writing, two pixels in every 22, with a ragged right end between 190 and 240.
    const line = y % 22 < 2 && x > 26 && x < 190 + 50 * hash(Math.floor(y / 22), 1, 125);
    return tone([228, 212, 176], (line ? 0.45 : 1) * (0.9 + 0.12 * fine(x, y, 8, 126, 3)));
  },
  banner: (x, y) => {
    const fold = 0.82 + 0.2 * Math.sin((x / S) * 18.85);
    const [px, py] = [x - S / 2, y - S * 0.4];
    // Widest, 34 to each side, at py = -10. In floating point sin(π) is a little above 0, so
    // without `py < 50` a line one pixel wide would run down to the lower edge.
    const flame =
      Math.abs(px) < 34 * Math.sin(Math.PI * Math.min(1, Math.max(0, (py + 70) / 120))) && py > -70 && py < 50;
    const light = 235 * fold;
    return flame ? [255 * fold, 214 * fold, 120 * fold] : [light, light, light];
  },
};
export const textureNames: readonly string[] = Object.keys(paints);
/**
 * Pictures of a single colour need no more than 4 by 4 pixels.
 */
const sizes: Readonly<Record<string, number>> = { plain: 4, glass: 4 };

/** Stone walls are floors of stone, and so on. */
export const paintOf = (name: string): Paint => {
  const paint = paints[name];
  // A misspelt name fails here, at its first use; sizeOf alone would answer 256 for it.
  if (!paint) throw new Error(`texture ${name}`);
  return paint;
};
export const sizeOf = (name: string): number => sizes[name] ?? S;
export const texturePixels = (name: string) => paintPixels(sizeOf(name), paintOf(name));

/** Both renderers of the game share what was painted. */
const painted = new Map<string, Uint8ClampedArray<ArrayBuffer>>();
/**
 * Each full picture takes 256 * 256 * 4 = 262144 bytes and stays for the life of the page. Callers
 * get the kept array itself, so writing into it would change the texture for everyone who asks
 * later.
 */
export function pixelsOf(name: string): Uint8ClampedArray<ArrayBuffer> {
  let found = painted.get(name);
  if (!found) {
    found = texturePixels(name);
    painted.set(name, found);
  }
  return found;
}
