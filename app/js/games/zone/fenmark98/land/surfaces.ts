/*
 * Paints the square textures of the land in code, texel by texel, from noise, hashes and a little
 * geometry. A painter gets a blank Texture and its side and fills level 0 through `put`; those in
 * PAINTERS, but for graffiti, come from `each`, which hands a small shading function its place and
 * two sources of chance. paintTextures runs the painters in turn, lets each texture make its
 * smaller levels once level 0 is full, and pushes it onto the caller's list. texIndex is built
 * from the same list of names, so a texture's number is its place in that order.
 */
import { clamp, fbm, hash01, valueNoise } from './maths.ts';
import { plates } from './plates.ts';

/** A square of colours that repeats. A texel with alpha 0 is a hole. */
export class Texture {
  readonly name: string;
  /**
   * Side of level 0 in texels. Halving goes on down to 4, so a side of 64 gives levels of 64, 32,
   * 16, 8 and 4, and a power of two keeps each half exact.
   */
  readonly s: number;
  /** Red in the lowest byte; level 0 first, each next one of half the side. */
  readonly levels: Uint32Array[];
  /**
   * Raised by the first texel with alpha below 128; painting over that texel does not lower it
   * again.
   */
  hasHoles = false;

  constructor(name: string, s = 64) {
    this.name = name;
    this.s = s;
    this.levels = [new Uint32Array(s * s)];
  }

  /**
   * Writes to level 0 alone, so it has to come before `shrink`. Colours may overshoot: 267.75 ends
   * as 255. The place is not checked, and an x beyond the side would land in the next row.
   */
  put(x: number, y: number, r: number, g: number, b: number, a = 255): void {
    const byte = (value: number) => clamp(Math.round(value), 0, 255);
    if (a < 128) this.hasHoles = true;
    // Shifting 255 into the top byte makes a negative number in JavaScript; `>>> 0` turns the word
    // back into the unsigned one that `mean` takes apart.
    this.levels[0]![y * this.s + x] = ((a << 24) | (byte(b) << 16) | (byte(g) << 8) | byte(r)) >>> 0;
  }

  /** Smaller copies for what is far away. */
  shrink(): void {
    for (let side = this.s; side > 4; side >>= 1) {
      // Each level is made from the one before it. The loop starts at the full side, so level 0
      // must be the last one in the list when this begins: call it once per texture.
      const from = this.levels.at(-1)!;
      const half = side >> 1;
      const to = new Uint32Array(half * half);
      for (let y = 0; y < half; y++) {
        for (let x = 0; x < half; x++) {
          // The index is the upper left texel of a block of two by two. With a side of 64, x = 3
          // and y = 1 read from 134 on, which is column 6 of row 2.
          to[y * half + x] = mean(from, y * 2 * side + x * 2, side);
        }
      }
      this.levels.push(to);
    }
  }
}

/** Of the four texels from `at` on, without their holes. */
function mean(texels: Uint32Array, at: number, side: number): number {
  let count = 0;
  let high = 0;
  let middle = 0;
  let low = 0;
  for (let k = 0; k < 4; k++) {
    // The low bit of k picks the column and the high bit the row, so 0 to 3 walk through the
    // block.
    const word = texels[at + (k & 1) + (k >> 1) * side]!;
    // Holes are stored as black, and counting them in would darken the rims of bars as they
    // shrink.
    if (word >>> 24 < 128) continue;
    count++;
    high += (word >>> 16) & 255;
    middle += (word >>> 8) & 255;
    low += word & 255;
  }
  // With fewer than two solid texels the result is a hole too; from two on it is fully solid,
  // never half clear.
  if (count < 2) return 0;
  return (0xff000000 | ((high / count) << 16) | ((middle / count) << 8) | (low / count)) >>> 0;
}

/** Noise that goes on over the edges of a square of that size. */
export function tileNoise(x: number, y: number, size: number, scale: number, seed: number, octaves = 3): number {
  // The weights blend four shifted copies of the noise. At x = 0 the first copy counts alone,
  // at(0, y); at x = size the second does, at(size - size, y), which is the same value, so the
  // edges meet. The same goes for y. The price is four calls of fbm per texel.
  const [fx, fy] = [x / size, y / size];
  const at = (ax: number, ay: number) => fbm(ax / scale, ay / scale, seed, octaves);
  return (
    (at(x, y) * (1 - fx) + at(x - size, y) * fx) * (1 - fy) +
    (at(x, y - size) * (1 - fx) + at(x - size, y - size) * fx) * fy
  );
}

type Rgb = readonly [r: number, g: number, b: number];
/**
 * Channels run from 0 to 255 but need not be whole or in range, as `put` rounds and cuts them.
 * Without the fourth value the texel is solid.
 */
type Shade = [r: number, g: number, b: number, a?: number];

interface Texel {
  x: number;
  y: number;
  s: number;
  /** Tile noise here, or at other coordinates. */
  N(scale: number, seed: number, octaves?: number, x?: number, y?: number): number;
  /**
   * A value for this one texel, unrelated to its neighbours: fine grain, where N gives soft
   * patches.
   */
  H(seed: number): number;
}

export type Painter = (texture: Texture, s: number) => void;

/** A painter from what it does to one texel. */
const each =
  (shade: (texel: Texel) => Shade): Painter =>
  (texture, s) => {
    for (let y = 0; y < s; y++) {
      for (let x = 0; x < s; x++) {
        // Passing other coordinates stretches the pattern: with y / 4 in place of y, spots become
        // streaks four times as long downwards.
        const N: Texel['N'] = (scale, seed, octaves = 3, nx = x, ny = y) => tileNoise(nx, ny, s, scale, seed, octaves);
        // A shade of three values leaves alpha undefined in the spread, and so the default of 255
        // in `put` applies.
        texture.put(x, y, ...shade({ x, y, s, N, H: (seed) => hash01(x, y, seed) }));
      }
    }
  };

/**
 * Brightens or darkens all three channels alike, which keeps the hue. It drops alpha, so what
 * comes out of it is solid.
 */
const times = ([r, g, b]: Rgb, k: number): Shade => [r * k, g * k, b * k];
/**
 * Used for weights of rust, dirt and the like: a threshold is taken off first, so that noise below
 * it adds nothing at all.
 */
const share = (value: number) => clamp(value);

/** Bricks 16 texels wide in courses of 8, odd ones shifted by half a brick. */
function bond(x: number, y: number) {
  const course = Math.floor(y / 8);
  const shift = course % 2 ? 8 : 0;
  // The column is taken modulo 64, so a brick cut by the edge has one number on both sides. In an
  // odd course x = 60 gives 68 % 64 = 4 and x = 2 gives 10: both are column 0 and get the same
  // tone.
  return { isMortar: y % 8 === 0 || (x + shift) % 16 === 0, column: Math.floor(((x + shift) % 64) / 16), course };
}

const logGrain = (y: number) => {
  const log = Math.floor(y / 16);
  const ly = (y % 16) / 16;
  // 0 in the groove between two logs and 1 along the middle: y = 0 gives sin 0, y = 8 gives sin(π
  // / 2).
  return { log, ly, roundness: Math.sin(Math.PI * ly) };
};

/**
 * Stands on its own because graffiti paints over it as well.
 */
const concrete = each(({ y, N, H }) => {
  const joint = y % 32 === 0 ? 0.78 : 1;
  // Stains begin where the broad noise passes 0.6. Off joints and stains, with N and H both at
  // 0.5, k is 0.72 + 0.175 = 0.895, so the red of 132 becomes about 118.
  const k = (0.72 + 0.35 * N(12, 51, 4) + 0.18 * (H(53) - 0.5)) * joint * (1 - 0.8 * share(N(20, 54, 2) - 0.6));
  return times([132, 128, 118], k);
});

/**
 * The order of the keys matters, since texIndex counts them. Inside one painter each layer of
 * noise has its own seed; with a shared seed, patches and grain would follow each other. Several
 * painters use fixed places such as 32 or 60 and so count on a side of 64.
 */
export const PAINTERS: Readonly<Record<string, Painter>> = {
  rust: each(({ N, H }) => {
    const n = N(9, 11, 4);
    // The weight of the rust: at 0 the base is 76, 70, 62, at 1 it is 116, 82, 52. The coarse
    // noise n goes into the brightness too, so rusty places are also the lighter ones.
    const r = share((n - 0.35) * 1.8 + (N(3, 12, 2) - 0.5) * 0.7);
    return times([76 + 40 * r, 70 + 12 * r, 62 - 10 * r], 0.74 + 0.36 * n + 0.1 * (H(13) - 0.5));
  }),
  hull: each(({ x, y, N, H }) => {
    // Where a level and an upright seam cross, both factors apply: 0.72 * 0.72 is about 0.52.
    const seam = (y % 32 === 0 ? 0.72 : 1) * (x % 64 === 0 ? 0.72 : 1);
    // One row of bright dots, eight texels apart, three texels below each level seam.
    const rivet = y % 32 === 3 && x % 8 === 4 ? 1.25 : 1;
    const n = N(10, 21, 4);
    const r = share((N(4, 22, 2, x, y / 4) - 0.5) * 2 + (n - 0.5) * 0.5);
    return times([62 + 44 * r, 70 + 8 * r, 66 - 12 * r], (0.8 + 0.28 * n + 0.08 * (H(23) - 0.5)) * seam * rivet);
  }),
  hullred: each(({ x, y, N, H }) => {
    const dirt = share((N(5, 32, 2, x, 0.3 * y) - 0.4) * 2);
    return times([92 - 24 * dirt, 52 + 8 * dirt, 42 + 4 * dirt], 0.7 + 0.45 * N(8, 31, 4) + 0.12 * (H(33) - 0.5));
  }),
  deck: each(({ x, y, N, H }) => {
    const plate = x % 32 === 0 || y % 32 === 0 ? 0.6 : 1;
    const tread = (x + y) % 6 === 0 || (x - y + 64) % 6 === 0 ? 1.12 : 1;
    return times([92, 84, 72], (0.68 + 0.5 * N(7, 41, 3) + 0.1 * (H(43) - 0.5)) * plate * tread);
  }),
  concrete,
  panel: each(({ x, y, N, H }) => {
    const joint = x % 64 === 0 || y % 64 === 0 ? 0.55 : 1;
    const streak = 1 - share(N(6, 64, 2, x, 0.2 * y) - 0.55);
    return times([150, 146, 132], (0.75 + 0.3 * N(10, 61, 4) + 0.14 * (H(63) - 0.5)) * joint * streak);
  }),
  brick: each(({ x, y, N, H }) => {
    const { isMortar, column, course } = bond(x, y);
    const n = N(6, 71, 3);
    // Mortar returns early, so it gets neither the tone of a brick nor the grain.
    if (isMortar) return [110 + 30 * n, 104 + 30 * n, 94 + 25 * n];
    return times([132, 66, 48], 0.7 + 0.35 * hash01(column, course, 72) + 0.25 * n + 0.1 * (H(73) - 0.5));
  }),
  whitebrick: each(({ x, y, N, H }) => {
    const face = bond(x, y).isMortar ? 0.72 : 0.9 + 0.12 * (H(77) - 0.5);
    return times([178, 172, 156], face * (0.8 + 0.3 * N(6, 75, 3)) * (1 - 1.2 * share(N(18, 76, 2) - 0.55)));
  }),
  planks: each(({ x, y, H }) => {
    const board = Math.floor(x / 11);
    // Multiples of the board number move each board to another part of the noise, so that the
    // grain breaks off at the gaps. The lengthwise coordinate is divided, which draws the grain
    // out along the board.
    const grain = 0.5 * valueNoise(7.1 * board + 0.05 * x, y / 3.4, 81) + 0.5 * valueNoise(3.3 * board, y / 12, 82);
    const k = x % 11 === 0 ? 0.35 : 0.62 + 0.4 * grain + 0.18 * hash01(board, 0, 84) + 0.08 * (H(83) - 0.5);
    return times([104, 86, 62], k);
  }),
  darkplanks: each(({ x, y, H }) => {
    const board = Math.floor(y / 9);
    const grain = valueNoise(x / 4, 5.1 * board + 0.05 * y, 85);
    const k = y % 9 === 0 ? 0.3 : 0.55 + 0.35 * grain + 0.2 * hash01(board, 1, 87) + 0.08 * (H(86) - 0.5);
    return times([78, 66, 52], k);
  }),
  logs: each(({ x, y, H }) => {
    const { log, ly, roundness } = logGrain(y);
    const grain = valueNoise(x / 6, 4 * log + 2 * ly, 91);
    return times([112, 88, 60], (0.35 + 0.7 * roundness) * (0.8 + 0.3 * grain + 0.08 * (H(92) - 0.5)));
  }),
  corrugated: each(({ x, y, s, N, H }) => {
    // 16π over the side makes eight whole waves, each 8 texels wide at a side of 64. The number
    // must stay whole, or the ridges would not meet at the edge.
    const wave = 0.5 + 0.5 * Math.sin((16 * Math.PI * x) / s);
    const n = N(9, 101, 3);
    const r = share((N(5, 102, 2, 0.3 * x, y) - 0.45) * 2 + (n - 0.5));
    return times(
      [118 + 40 * r, 120 - 20 * r, 116 - 50 * r],
      (0.6 + 0.35 * wave) * (0.8 + 0.3 * n + 0.1 * (H(103) - 0.5)),
    );
  }),
  roof: each(({ x, s, N, H }) => {
    const wave = 0.5 + 0.5 * Math.sin((12 * Math.PI * x) / s);
    const m = share((N(14, 112, 2) - 0.55) * 3);
    const k = (0.62 + 0.3 * wave) * (0.8 + 0.3 * N(8, 111, 3) + 0.1 * (H(113) - 0.5));
    return times([118 - 40 * m, 116 - 10 * m, 108 - 50 * m], k);
  }),
  slate: each(({ x, y, N, H }) => {
    // Odd rows move by half a slate of 12 texels, so the upright gaps do not run on from row to
    // row.
    const shift = Math.floor(y / 8) % 2 ? 6 : 0;
    const isEdge = y % 8 === 7 || (x + shift) % 12 === 0;
    return times([84, 88, 90], (isEdge ? 0.55 : 0.8 + 0.3 * N(7, 121, 3)) + 0.08 * (H(123) - 0.5));
  }),
  window: each(({ x, y, s, N, H }) => {
    const n = N(8, 131, 2);
    const h = H(132);
    const isEdge = x < 4 || y < 4 || x >= s - 4 || y >= s - 4;
    // The bars cross above the middle: at a side of 64 the upright one covers x 31 to 33 and the
    // level one y 25 to 27.
    if (isEdge || Math.abs(x - s / 2) < 2 || Math.abs(y - s / 2 + 6) < 2)
      return [88 + 20 * n, 76 + 16 * n, 58 + 10 * n];
    return n > 0.62 ? [14, 14, 12] : [38 + 14 * h, 46 + 12 * h, 50 + 12 * h];
  }),
  door: each(({ x, y, s, N, H }) => {
    // Left, right and top only; at the bottom the leaf runs down to the edge.
    const isFrame = x < 3 || x >= s - 3 || y < 3;
    const isRecessed = Math.abs(x - s / 2) <= 20 && (Math.abs(y - 20) <= 12 || Math.abs(y - 44) <= 12);
    const k = (isFrame ? 0.5 : isRecessed ? 0.72 : 0.85) * (0.8 + 0.3 * N(8, 141, 3)) + 0.06 * (H(142) - 0.5);
    return times([88, 90, 70], k);
  }),
  metal: each(({ N, H }) => {
    const r = share((N(10, 153, 2) - 0.5) * 3);
    return times([100 + 40 * r, 100 - 10 * r, 98 - 40 * r], 0.72 + 0.35 * N(6, 151, 3) + 0.12 * (H(152) - 0.5));
  }),
  lattice: each(({ x, y, s, N }) => {
    // The remainder of a negative number is negative in JavaScript: -10 has to become 54 here, so
    // that the bars go on over the edge.
    const wrap = (value: number) => ((value % s) + s) % s;
    const isBar = Math.abs(wrap(x - y) - s / 2) < 2.2 || Math.abs(wrap(x + y) - s / 2) < 2.2;
    // The only holes among these painters. `put` sees the alpha of 0 and marks the texture; bars,
    // both sides and the top strip stay solid.
    if (!isBar && x >= 4 && x < s - 4 && y >= 3) return [0, 0, 0, 0];
    const n = N(6, 171, 2);
    return [112 + 40 * n, 72 + 20 * n, 52 + 10 * n];
  }),
  fence: each(({ x, y, s, N, H }) => {
    const pattern = (Math.floor(x / 8) + Math.floor(y / 8)) % 2;
    const isBorder = x < 2 || y < 2 || x >= s - 2 || y >= s - 2;
    const k = (isBorder ? 0.6 : 0.78 + 0.08 * pattern) * (0.8 + 0.3 * N(10, 181, 3)) + 0.1 * (H(182) - 0.5);
    return times([128, 126, 116], k);
  }),
  heli: each(({ x, y, N, H }) => {
    const seam = x % 32 === 0 || y % 21 === 0 ? 0.7 : 1;
    const burnt = share((N(12, 194, 3) - 0.6) * 3);
    const k = (0.7 + 0.35 * N(9, 191, 3) + 0.1 * (H(193) - 0.5)) * seam * (1 - 0.7 * burnt);
    return times(N(16, 192, 2) > 0.52 ? [76, 84, 52] : [96, 100, 66], k);
  }),
  tile: each(({ x, y, N }) => {
    const isJoint = x % 16 === 0 || y % 16 === 0;
    const tone = isJoint ? 0.6 : 0.85 + 0.15 * hash01(Math.floor(x / 16), Math.floor(y / 16), 212);
    return times([150, 150, 138], tone * (0.8 + 0.25 * N(8, 211, 3)) * (1 - share(N(20, 213, 2) - 0.55)));
  }),
  plaster: each(({ N, H }) => {
    const k = 0.78 + 0.3 * N(9, 221, 4) + 0.1 * (H(222) - 0.5);
    return times(N(14, 223, 3) > 0.66 ? [120, 64, 46] : [150, 146, 120], k);
  }),
  rails: each(({ x, y, N, H }) => {
    const isRail = Math.abs(x - 14) < 2 || Math.abs(x - 50) < 2;
    // The rail is asked for first, so it runs on over the sleepers, which fill 5 of every 16 rows.
    const base: Rgb = isRail ? [128, 104, 88] : y % 16 < 5 ? [74, 58, 42] : [92, 86, 80];
    return times(base, 0.75 + 0.35 * N(5, 241, 3) + 0.2 * (H(242) - 0.5));
  }),
  rock: each(({ N, H }) => {
    return times([112, 108, 98], 0.6 + 0.5 * N(10, 251, 5) + 0.2 * (N(4, 253, 2) - 0.5) + 0.1 * (H(252) - 0.5));
  }),
  sign: each(({ x, y, N }) => {
    const off = Math.abs(x - 32);
    // Half the width grows with y, which makes a triangle with its tip up: at y = 30 the outer one
    // reaches 12.4 texels to each side, the inner one 4.2.
    const isOuter = y > 10 && y < 54 && off < 0.62 * (y - 10);
    const isInner = y > 20 && y < 48 && off < 0.42 * (y - 20);
    const isMark = off < 3 && ((y > 26 && y < 40) || (y > 42 && y < 46));
    // From the innermost shape outwards, as each lies within the next and the first match wins.
    const color: Rgb = isMark ? [30, 28, 24] : isInner ? [196, 168, 40] : isOuter ? [30, 28, 24] : [60, 58, 50];
    return times(color, 0.75 + 0.35 * N(6, 281, 3));
  }),
  bar: each(({ x, y, N, H }) => {
    const isShelf = y % 21 < 3;
    // One value per compartment of 9 by 21 texels, so that a bottle has one colour from top to
    // bottom.
    const kind = hash01(Math.floor(x / 9), Math.floor(y / 21), 293);
    const bottle: Rgb = kind > 0.6 ? [60, 110, 50] : kind > 0.3 ? [150, 110, 50] : [190, 200, 190];
    const color: Rgb = isShelf ? [100, 80, 54] : x % 9 < 4 && y % 21 > 8 ? bottle : [72, 54, 36];
    return times(color, 0.75 + 0.3 * N(5, 291, 3) + 0.08 * (H(292) - 0.5));
  }),
  poster: each(({ x, y, s, N }) => {
    const isBorder = x < 3 || y < 3 || x >= s - 3 || y >= s - 3;
    // Five times the angle over π passes through ten units in a full turn, so the remainder by 2
    // cuts five wedges, each red for 1.2 of its 2 units. Adding 10 keeps the value above 0 for the
    // remainder.
    const isStar = Math.hypot(x - 32, y - 24) < 10 && ((5 * Math.atan2(y - 24, x - 32)) / Math.PI + 10) % 2 < 1.2;
    const isText = y > 42 && y < 56 && x > 8 && x < 56 && (x + Math.floor(y / 4)) % 5 < 3 && y % 4 < 2;
    const color: Rgb = isText ? [50, 40, 30] : isStar ? [170, 40, 30] : isBorder ? [120, 40, 30] : [176, 160, 120];
    return times(color, 0.72 + 0.35 * N(6, 301, 3));
  }),
  screen: each(({ x, y, s }) => {
    if (x < 5 || y < 5 || x >= s - 5 || y >= s - 5) return [60, 60, 56];
    return times([50, 160, 90], y % 3 === 0 ? 0.5 : 0.8);
  }),
  graffiti: (texture, s) => {
    // Concrete has to come first, since it fills the whole square; the strokes then replace single
    // texels with one flat red.
    concrete(texture, s);
    for (let y = 0; y < s; y++) {
      for (let x = 5; x < 60; x++) {
        const isWave = Math.abs(10 * Math.sin(x / 7) + 32 - y) < 2.4;
        const isBar = Math.abs(x - 10 - 0.3 * y) < 1.6 && y > 18 && y < 46;
        if (isWave || isBar) texture.put(x, y, 150, 40, 36);
      }
    }
  },
  olive: each(({ x, y, N, H }) => {
    const seam = y % 32 === 0 || x % 48 === 0 ? 0.7 : 1;
    const n = N(8, 151, 4);
    const r = share((n - 0.58) * 2.4 + (N(3, 152, 2) - 0.5) * 0.5);
    return times([74 + 40 * r, 80 - 6 * r, 52 - 14 * r], (0.78 + 0.3 * n + 0.08 * (H(153) - 0.5)) * seam);
  }),
  charred: each(({ x, y, N, H }) => {
    const { log, ly, roundness } = logGrain(y);
    // Cracks follow the lines where the noise passes through 0.5, which gives thin winding bands
    // and not spots.
    const crack = Math.abs(valueNoise(x / 3, 7 * log + 3 * ly, 141) - 0.5) < 0.05 ? 0.35 : 1;
    const n = N(7, 142, 3);
    const k = (0.3 + 0.55 * roundness) * crack * (0.75 + 0.4 * n + 0.12 * (H(143) - 0.5));
    // A glow that starts where n passes 0.62: at n = 0.745 it is 0.6 * 0.5 = 0.3, which adds 15 to
    // the red but only about 4 to the green, before k.
    const e = 0.6 * share((n - 0.62) * 4);
    return [(38 + 50 * e) * k + 6, (32 + 14 * e) * k + 5, 28 * k + 5];
  }),

  // What else the places are made of.
  lamp: each(({ x, y, s }) => times([255, 236, 190], 1.05 - 0.5 * Math.min(1, Math.hypot(x - s / 2, y - s / 2) / s))),
  bark: each(({ x, y, N, H }) => {
    // Folding the noise at 0.5 leaves narrow dark furrows where it crosses the middle and light
    // ridges on both sides.
    const ridge = Math.abs(N(4, 311, 3, x, y * 0.2) - 0.5) * 2;
    return times([98, 82, 62], 0.5 + 0.7 * ridge + 0.14 * (H(312) - 0.5));
  }),
  canvas: each(({ x, y, N, H }) => {
    const weave = (x + y) % 2 ? 0.96 : 1.04;
    const fold = 0.9 + 0.2 * N(12, 321, 2, x, y * 0.3);
    return times([92, 94, 62], weave * fold * (0.8 + 0.25 * N(16, 322, 3)) + 0.06 * (H(323) - 0.5));
  }),
  white: each(({ y, N }) =>
    times([196, 192, 178], (0.74 + 0.28 * N(9, 331, 3)) * (1 - 0.5 * share(N(5, 332, 2, 3, y * 0.3) - 0.6))),
  ),
  red: each(({ N, H }) => times([150, 48, 38], 0.66 + 0.45 * N(8, 341, 4) + 0.1 * (H(342) - 0.5))),
  blue: each(({ x, N, H }) => {
    // Rust begins at 0.6 and is full at 0.85; there the base has gone from 62, 86, 112 to 112, 76,
    // 52.
    const r = share((N(7, 351, 3) - 0.6) * 4);
    return times(
      [62 + 50 * r, 86 - 10 * r, 112 - 60 * r],
      (0.7 + 0.4 * N(9, 352, 3) + 0.1 * (H(353) - 0.5)) * (x % 32 === 0 ? 0.75 : 1),
    );
  }),
  yellow: each(({ N, H }) => {
    const r = share((N(6, 361, 3) - 0.55) * 3);
    return times([190 - 50 * r, 148 - 70 * r, 52 - 6 * r], 0.66 + 0.45 * N(8, 362, 3) + 0.1 * (H(363) - 0.5));
  }),
  glass: each(({ x, y, N }) => times([52, 70, 78], 0.7 + 0.5 * N(11, 371, 2) + ((x - y + 64) % 40 < 6 ? 0.35 : 0))),
  pane: each(({ x, y, s, N }) => {
    const isBar = x < 4 || y < 4 || x >= s - 4 || y >= s - 4 || Math.abs(x - s / 2) < 2 || Math.abs(y - s / 2 + 6) < 2;
    // The bars return a flat colour, without noise; the pane gets up to a tenth darker towards the
    // bottom.
    return isBar ? [112, 96, 74] : times([232, 240, 246], 0.92 + 0.16 * N(14, 431, 2) - (0.1 * y) / s);
  }),
  litwindow: each(({ x, y, s, N }) => {
    const isBar = x < 4 || y < 4 || x >= s - 4 || y >= s - 4 || Math.abs(x - s / 2) < 2 || Math.abs(y - s / 2 + 6) < 2;
    return isBar ? [70, 52, 34] : times([255, 196, 104], 0.75 + 0.35 * N(10, 381, 2));
  }),
  mossy: each(({ N, H }) => times([84, 92, 48], 0.45 + 0.7 * N(4, 421, 3) + 0.4 * (H(422) - 0.5))),
  hay: each(({ N, H }) => times([164, 140, 78], 0.55 + 0.6 * N(3, 391, 3) + 0.3 * (H(392) - 0.5))),
  coal: each(({ N, H }) => times([40, 38, 38], 0.6 + 0.8 * N(4, 401, 3) + 0.4 * (H(402) - 0.5))),
  cloth: each(({ x, y, N }) =>
    times([128, 52, 44], (x % 16 < 8 === y % 16 < 8 ? 1 : 0.78) * (0.75 + 0.35 * N(8, 411, 3))),
  ),
};

/**
 * A name found in both takes its painter from `plates` but keeps its earlier place in the order.
 */
const all: Readonly<Record<string, Painter>> = { ...PAINTERS, ...plates };
const textureNames = Object.keys(all);
export const texIndex: Readonly<Record<string, number>> = Object.fromEntries(
  textureNames.map((name, at) => [name, at]),
);

/** One after the other, for the slices of the start. */
export function* paintTextures(into: Texture[]): Generator<number> {
  for (const [at, name] of textureNames.entries()) {
    // Plates get twice the side and therefore one level more.
    const texture = new Texture(name, name in plates ? 128 : 64);
    all[name]!(texture, texture.s);
    texture.shrink();
    into.push(texture);
    // Nothing is painted until the caller asks for the next value; each step finishes one texture,
    // and the last one yields 1. The numbers in texIndex fit `into` only if it was empty at the
    // start.
    yield (at + 1) / textureNames.length;
  }
}
