/*
 * Builds the texels of all grounds in one array, each ground in its own slot with four smaller
 * copies behind the full square. A ground starts as noise between a dark and a light colour, then
 * gets strokes or stones from its recipe, and is packed into 32-bit words. The smaller copies are
 * averaged from those words, so they come last. The noises are shared by all grounds; the place of
 * a ground in `grounds` sets its slot and its seed.
 */
import { makeRandom } from '../land/maths.ts';
import { grounds } from '../land/terrain.ts';
import { periodicNoise } from './sky-textures.ts';

/** Texels of a metre, and along a side: four metres of ground, seen from above. */
export const texelsPerMetre = 32;
/**
 * Must stay a power of two, because `paint` wraps coordinates with `side - 1` as a bit mask.
 * `levelStart` and `perGround` are worked out from it by hand and have to change with it.
 */
export const side = 128;
/** Where each smaller copy begins within one ground's texels. */
export const levelStart = [0, 16384, 20480, 21504, 21760];
/**
 * The squares of 128, 64, 32, 16 and 8 added up: 16384 + 4096 + 1024 + 256 + 64.
 */
export const perGround = 21824;

type Rgb = readonly [r: number, g: number, b: number];

interface Recipe {
  dark: Rgb;
  light: Rgb;
  /** How much small, middling and large spots do. */
  spots: readonly [fine: number, middle: number, coarse: number];
  /**
   * `length` is in texels and varies from half to one and a half times. `wild` is the spread of
   * directions: 1 allows 90 degrees to either side of the y axis, 0.5 only 45.
   */
  strokes?: { count: number; length: number; wild: number; colors: readonly Rgb[] };
  stones?: { count: number; size: number; colors: readonly Rgb[] };
}

/**
 * The type demands a recipe for each key of `grounds`. The order here has no effect.
 */
const recipes: Record<keyof typeof grounds, Recipe> = {
  grass: {
    dark: [52, 56, 28],
    light: [112, 116, 58],
    spots: [0.5, 0.3, 0.2],
    strokes: {
      count: 3400,
      length: 9,
      wild: 0.9,
      colors: [
        [70, 84, 36],
        [122, 126, 62],
        [98, 108, 50],
        [146, 138, 78],
        [52, 62, 30],
      ],
    },
  },
  dry: {
    dark: [92, 76, 42],
    light: [160, 140, 84],
    spots: [0.5, 0.3, 0.2],
    strokes: {
      count: 3600,
      length: 10,
      wild: 0.8,
      colors: [
        [178, 158, 98],
        [132, 114, 62],
        [106, 90, 50],
        [154, 142, 84],
        [88, 88, 44],
      ],
    },
  },
  sand: {
    dark: [132, 114, 80],
    light: [170, 154, 116],
    spots: [0.4, 0.25, 0.35],
    stones: {
      count: 60,
      size: 1.4,
      colors: [
        [112, 100, 80],
        [190, 178, 150],
      ],
    },
  },
  mud: {
    dark: [58, 48, 34],
    light: [106, 90, 64],
    spots: [0.3, 0.5, 0.3],
    stones: {
      count: 50,
      size: 1.8,
      colors: [
        [78, 68, 52],
        [120, 108, 86],
      ],
    },
  },
  fen: {
    dark: [46, 50, 28],
    light: [96, 98, 56],
    spots: [0.4, 0.5, 0.2],
    strokes: {
      count: 2200,
      length: 12,
      wild: 0.5,
      colors: [
        [104, 110, 56],
        [70, 80, 38],
        [128, 116, 66],
        [54, 62, 34],
      ],
    },
  },
  forest: {
    dark: [56, 44, 26],
    light: [112, 90, 52],
    spots: [0.5, 0.35, 0.2],
    strokes: {
      count: 2800,
      length: 5,
      wild: 1,
      colors: [
        [132, 92, 44],
        [96, 72, 38],
        [152, 116, 56],
        [70, 56, 32],
        [84, 88, 42],
      ],
    },
  },
  rock: {
    dark: [84, 80, 74],
    light: [138, 134, 124],
    spots: [0.4, 0.4, 0.3],
    stones: {
      count: 120,
      size: 3,
      colors: [
        [98, 94, 86],
        [130, 126, 116],
      ],
    },
  },
  gravel: {
    dark: [86, 78, 66],
    light: [140, 130, 112],
    spots: [0.5, 0.3, 0.2],
    stones: {
      count: 800,
      size: 2.2,
      colors: [
        [150, 142, 126],
        [104, 96, 84],
        [126, 112, 92],
        [88, 84, 78],
      ],
    },
  },
  scorched: {
    dark: [26, 22, 20],
    light: [62, 54, 48],
    spots: [0.5, 0.5, 0.2],
    stones: {
      count: 130,
      size: 1.6,
      colors: [
        [22, 20, 20],
        [92, 86, 80],
      ],
    },
  },
  road: {
    dark: [86, 72, 50],
    light: [136, 118, 88],
    spots: [0.35, 0.4, 0.35],
    stones: {
      count: 260,
      size: 1.6,
      colors: [
        [146, 134, 110],
        [92, 80, 62],
      ],
    },
  },
  bed: {
    dark: [52, 50, 34],
    light: [88, 84, 60],
    spots: [0.3, 0.5, 0.3],
    stones: {
      count: 160,
      size: 2.4,
      colors: [
        [96, 92, 72],
        [62, 60, 46],
      ],
    },
  },
  field: {
    dark: [66, 50, 32],
    light: [130, 106, 70],
    spots: [0.4, 0.4, 0.2],
    stones: {
      count: 120,
      size: 1.8,
      colors: [
        [142, 118, 78],
        [74, 58, 38],
      ],
    },
  },
  moss: {
    dark: [48, 58, 28],
    light: [102, 116, 54],
    spots: [0.4, 0.5, 0.2],
    strokes: {
      count: 1600,
      length: 4,
      wild: 1,
      colors: [
        [118, 130, 60],
        [68, 82, 36],
        [126, 94, 48],
      ],
    },
  },
  concrete: {
    dark: [104, 100, 92],
    light: [148, 144, 134],
    spots: [0.35, 0.3, 0.4],
    stones: {
      count: 90,
      size: 1,
      colors: [
        [92, 88, 80],
        [160, 156, 146],
      ],
    },
  },
  asphalt: {
    dark: [62, 60, 58],
    light: [96, 94, 90],
    spots: [0.6, 0.3, 0.3],
    stones: {
      count: 420,
      size: 1,
      colors: [
        [112, 108, 102],
        [52, 50, 50],
      ],
    },
  },
};

/** The grounds from above, all in one row of texels, red in the lowest byte. */
export function groundTextures(): Uint32Array {
  const names = Object.keys(grounds) as (keyof typeof grounds)[];
  const all = new Uint32Array(names.length * perGround);
  // From fine to coarse, in the order of `spots` and of `norm` in `paint`.
  const noises = [
    periodicNoise(side, 901, 42, 42, 2, 0.6),
    periodicNoise(side, 902, 12, 12, 3, 0.5),
    periodicNoise(side, 903, 4, 4, 2, 0.5),
  ];
  for (const [index, name] of names.entries()) paint(all, index * perGround, recipes[name], noises, index);
  return all;
}

function paint(all: Uint32Array, start: number, recipe: Recipe, noises: readonly Float32Array[], seed: number): void {
  // One seeded generator serves strokes and stones in turn, so an added or moved draw changes what
  // is drawn after it.
  const random = makeRandom(500 + seed);
  // Floats keep fractions and values above 255 while layers are blended; they are cut to bytes
  // only in `texel`.
  const rgb = new Float32Array(side * side * 3);
  const { dark, light, spots } = recipe;
  // The sums 1 + 0.6, 1 + 0.5 + 0.25 and 1 + 0.5, which match the last two arguments of each
  // `periodicNoise` call. Change them together.
  const norm = [1.6, 1.75, 1.5];
  // Lets each ground read the shared noises from another place, so that their spots don't
  // coincide. Ground 1 starts 1237 texels on in the fine noise, which is 9 rows and 85 columns.
  const shift = seed * 1237;
  for (let at = 0; at < side * side; at++) {
    let k = 0;
    for (let which = 0; which < 3; which++)
      k += (noises[which]![(at + shift * (which + 1)) % (side * side)]! / norm[which]! - 0.5) * spots[which]!;
    // A sum of 0 gives the middle colour. At 0.1 the share is 0.67, which makes the red of grass
    // about 92; beyond roughly 0.29 either way it stays at the light or dark end.
    const share = Math.min(1, Math.max(0, 0.5 + 1.7 * k));
    for (let channel = 0; channel < 3; channel++)
      rgb[at * 3 + channel] = dark[channel]! + (light[channel]! - dark[channel]!) * share;
  }
  const mask = side - 1;
  // The mask drops fractions and wraps at the borders: column 130 lands on 2 and column -1 on 127.
  // Strokes and stones thus run on at the opposite side, and the square can be repeated. `cover`
  // is the part of the old colour that is replaced.
  const put = (x: number, y: number, color: Rgb, k: number, cover: number) => {
    const at = ((y & mask) * side + (x & mask)) * 3;
    for (let channel = 0; channel < 3; channel++)
      rgb[at + channel]! += (color[channel]! * k - rgb[at + channel]!) * cover;
  };
  const { strokes, stones } = recipe;
  for (let k = 0; strokes && k < strokes.count; k++) {
    const color = random.pick(strokes.colors);
    const angle = Math.PI / 2 + (random() - 0.5) * Math.PI * strokes.wild;
    const length = strokes.length * (0.5 + random());
    const [x, y] = [random() * side, random() * side];
    const tone = 0.8 + 0.35 * random();
    for (let step = 0; step < length; step++) {
      // A stroke brightens from 0.72 of its tone at the start to nearly 1.17 at the tip.
      put(x + Math.cos(angle) * step, y + Math.sin(angle) * step, color, tone * (0.72 + (0.45 * step) / length), 0.75);
    }
  }
  for (let k = 0; stones && k < stones.count; k++) {
    const color = random.pick(stones.colors);
    const r = stones.size * (0.5 + random());
    const [x, y] = [random() * side, random() * side];
    for (let dy = -Math.ceil(r); dy <= r; dy++) {
      for (let dx = -Math.ceil(r); dx <= r; dx++) {
        // Stretching `dy` makes stones wider than tall. The centre is at distance 0, so even the
        // smallest stone marks one texel.
        const away = Math.hypot(dx, dy * 1.2) / r;
        // Brighter towards low x and y, with a darker rim. At radius 2, the texel left of the
        // centre gets 1.15 and the one right of it 0.95.
        if (away < 1) put(x + dx, y + dy, color, 1.05 - (0.2 * (dx + dy)) / r - (away > 0.75 ? 0.25 : 0), 0.85);
      }
    }
  }
  // Red 1, green 2, blue 3 become 0xff030201. The bitwise operators yield a signed, here negative,
  // number; `>>> 0` makes it unsigned.
  const texel = (at: number) =>
    (0xff000000 |
      (clampByte(rgb[at * 3 + 2]!) << 16) |
      (clampByte(rgb[at * 3 + 1]!) << 8) |
      clampByte(rgb[at * 3]!)) >>>
    0;
  for (let at = 0; at < side * side; at++) all[start + at] = texel(at);
  // Each level reads the one before it out of `all`, so they have to be made in this order, after
  // the full square.
  for (let level = 1; level < levelStart.length; level++) {
    const from = start + levelStart[level - 1]!;
    const to = start + levelStart[level]!;
    const half = side >> level;
    for (let y = 0; y < half; y++) {
      for (let x = 0; x < half; x++) {
        // The source rows are `2 * half` wide and two are skipped per target row. At level 1,
        // column 3 of row 2 starts at offset 518: row 4, column 6.
        const at = from + y * 4 * half + x * 2;
        let [high, middle, low] = [0, 0, 0];
        for (let k = 0; k < 4; k++) {
          // The low bit of `k` picks the column of the two by two block, the next bit its row.
          const word = all[at + (k & 1) + (k >> 1) * 2 * half]!;
          high += (word >>> 16) & 255;
          middle += (word >>> 8) & 255;
          low += word & 255;
        }
        // Channels are averaged apart so that none carries into its neighbour. The shift rounds
        // down: 10, 11, 11 and 11 give 10.
        all[to + y * half + x] = (0xff000000 | ((high >> 2) << 16) | ((middle >> 2) << 8) | (low >> 2)) >>> 0;
      }
    }
  }
}

const clampByte = (value: number) => (value < 0 ? 0 : value > 255 ? 255 : value | 0);
