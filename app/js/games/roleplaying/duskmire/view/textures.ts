/*
 * Makes the repeating ground and wall textures, pixel by pixel, and keeps each canvas once it is
 * made. A look tells for a pixel how bright it is and how the two base colours mix; the recipes
 * pair such looks with colours for each kind and theme. The looks take their unevenness from three
 * shared cloud tables, filled at first use. Nothing is painted on loading: textureOf runs a recipe
 * when its key is first asked for.
 */
import { paint } from '#kits/games/pictures.ts';
import { channelsOf } from '#lib/colour.ts';
import { speck, tilingClouds } from '#lib/noise.ts';
import type { ThemeId } from '../rules/level.ts';

/** Texture pixels of one tile's side, and how many tiles a texture spans before it comes again. */
export const grain = 64;
export const span = 4;
const side = grain * span;

type Rgb = readonly number[];
/** How bright a point is, around 1, and which of the two colours it has. */
type Look = (x: number, y: number) => readonly [light: number, other: number];

/**
 * A share of 0 gives the base colour, 1 the other, and light multiplies the mix. Image data clamps
 * at 0 and 255, so light above 1 is allowed: the meadow's flowers turn a green of 138 × 2.1 =
 * 289.8 into 255.
 */
function texture(base: string, other: string, look: Look): HTMLCanvasElement {
  const [one, two]: readonly [Rgb, Rgb] = [channelsOf(base), channelsOf(other)];
  return paint(side, side, (pen) => {
    const image = pen.createImageData(side, side);
    const { data } = image;
    for (let y = 0; y < side; y++) {
      for (let x = 0; x < side; x++) {
        const [light, share] = look(x, y);
        const at = (y * side + x) * 4;
        for (let channel = 0; channel < 3; channel++)
          data[at + channel] = (one[channel]! + (two[channel]! - one[channel]!) * share) * light;
        // New image data is wholly transparent, so alpha has to be set as well.
        data[at + 3] = 255;
      }
    }
    pen.putImageData(image, 0, 0);
  });
}

/** Soft spots of one size over the whole texture, reckoned once and then looked up. */
function spots(seed: number, count: number): (x: number, y: number) => number {
  let known: Float32Array | undefined;
  const reckon = () => {
    const cloud = tilingClouds(seed, count, side);
    return Float32Array.from({ length: side * side }, (_, at) => cloud(at % side, Math.floor(at / side)));
  };
  // The first call fills the table, 65,536 values in all. It takes whole x and y from 0 to 255; a
  // fraction finds no entry and would turn the reckoning into NaN.
  return (x, y) => (known ??= reckon())[y * side + x]!;
}

const wide = spots(3, 5);
const middle = spots(4, 16);
const fine = spots(5, 48);
/**
 * The weights add up to 1, so the mix stays within the clouds' own range.
 */
const rough = (x: number, y: number) => wide(x, y) * 0.45 + middle(x, y) * 0.35 + fine(x, y) * 0.2;

/** Slabs in rows, each a little shifted, with dark joints and light upper edges. */
function slabs(width: number, height: number, shift: number, joint: number): Look {
  return (x, y) => {
    const row = Math.floor(y / height);
    // Odd rows are shifted and wrapped at the texture's side: with a shift of 32, x 240 becomes
    // 272 - 256 = 16, in column 0.
    const along = (x + (row % 2) * shift) % side;
    const column = Math.floor(along / width);
    const [dx, dy] = [along % width, y % height];
    const edge = Math.min(dx, dy, width - 1 - dx, height - 1 - dy);
    const own = 0.86 + speck(column, row, 7) * 0.28;
    const worn = 0.78 + rough(x, y) * 0.44;
    // The joint grows by one pixel where the fine cloud is high, which keeps its line from being
    // quite straight.
    if (edge < joint + (fine(x, y) > 0.62 ? 1 : 0)) return [0.5 * worn, 0];
    const lit = dx <= joint + 1 || dy <= joint + 1 ? 1.16 : edge === joint + 1 ? 0.84 : 1;
    return [own * worn * lit, speck(column, row, 9) * 0.5];
  };
}

/** Cells around scattered points: pebbles, dried mud, scales. */
function cells(size: number, joint: number): Look {
  const count = Math.round(side / size);
  const points = Array.from({ length: count * count }, (_, at) => {
    const [column, row] = [at % count, Math.floor(at / count)];
    const inside = (salt: number) => (0.15 + speck(column, row, salt) * 0.7) * size;
    return { x: inside(1), y: inside(2), tone: speck(column, row, 3) };
  });
  const wrap = (at: number) => (at + count) % count;
  return (x, y) => {
    let [near, next, own] = [1e9, 1e9, 0];
    const [column, row] = [Math.floor(x / size), Math.floor(y / size)];
    for (let dy = -1; dy <= 1; dy++) {
      for (let dx = -1; dx <= 1; dx++) {
        const point = points[wrap(row + dy) * count + wrap(column + dx)]!;
        // The lookup wraps round but the position does not: a neighbour beyond the border is
        // measured where its copy would lie.
        const away = ((column + dx) * size + point.x - x) ** 2 + ((row + dy) * size + point.y - y) ** 2;
        if (away < near) {
          next = near;
          near = away;
          own = point.tone;
        } else if (away < next) next = away;
      }
    }
    // Both distances are equal midway between two points, so a small gap marks a joint. Squares of
    // 9 and 16 give 4 - 3 = 1, under a joint of 2.2.
    const gap = Math.sqrt(next) - Math.sqrt(near);
    const worn = 0.75 + rough(x, y) * 0.5;
    // A share of exactly 1 stands for a joint, and the hell floor relies on it to find its cracks.
    return gap < joint ? [worn * 0.52, 1] : [worn * (0.85 + own * 0.25) * (gap < joint + 1.6 ? 1.08 : 1), own * 0.4];
  };
}

const earth: Look = (x, y) => [0.72 + rough(x, y) * 0.56, middle(x, y) > 0.6 ? 0.6 : fine(x, y) * 0.3];
const meadow: Look = (x, y) => {
  const blade = speck(Math.floor(x / 2), Math.floor(y / 5), 4);
  const flower = speck(Math.floor(x / 3), Math.floor(y / 3), 11) > 0.9985;
  return flower ? [2.1, 1] : [0.68 + rough(x, y) * 0.44 + blade * 0.2, wide(x, y) * 0.6];
};
const planks: Look = (x, y) => {
  const row = Math.floor(y / 16);
  const along = (x + speck(row, 0, 3) * side) % side;
  // The row's shift can leave a fraction in along, so the test is for less than 1 rather than for
  // 0.
  const joint = y % 16 < 1 || along % 96 < 1;
  const veins = 0.9 + Math.sin((y % 16) * 1.3 + wide(x, y) * 9) * 0.06;
  return [joint ? 0.5 : veins * (0.84 + speck(row, Math.floor(along / 96), 5) * 0.3), fine(x, y) * 0.3];
};

const recipes: Readonly<Record<string, () => HTMLCanvasElement>> = {
  'floor town': () => texture('#4e6a30', '#7a8a3c', meadow),
  'path town': () => texture('#8a7a60', '#6c6450', cells(15, 2.2)),
  'floor cathedral': () => texture('#6c6264', '#7c6c60', slabs(64, 64, 0, 1)),
  'floor catacombs': () => texture('#5e5240', '#40382c', cells(22, 2.6)),
  'floor caves': () => texture('#48523f', '#2f3a34', earth),
  'floor hell': () =>
    texture('#4a2a26', '#d0501c', (x, y) => {
      const [light, vein] = cells(40, 2.4)(x, y);
      // Some of the cracks glow.
      return vein === 1 ? (wide(x, y) > 0.52 ? [1.25, 1] : [0.4, 0]) : [light * 0.95, 0];
    }),
  'floor basement': () => texture('#9a7448', '#7c5a34', planks),
  'wall town': () => texture('#8a7a64', '#6c5c48', slabs(32, 16, 16, 1)),
  'wall cathedral': () => texture('#837a86', '#6e6878', slabs(64, 32, 32, 1)),
  'wall catacombs': () => texture('#857255', '#5c4c38', slabs(32, 22, 14, 1)),
  'wall caves': () => texture('#56664e', '#36443a', earth),
  'wall hell': () => texture('#7c3a2e', '#54221c', slabs(42, 22, 21, 1)),
  'wall basement': () => texture('#a8b49c', '#98a48c', (x, y) => [y % 64 < 26 ? 0.8 : 1.05 + fine(x, y) * 0.06, 0]),
};

const made = new Map<string, HTMLCanvasElement>();

/**
 * Callers get the kept canvas itself, so painting on it would change later tiles. The town alone
 * has a recipe for a path; a key without a recipe throws here.
 */
export function textureOf(kind: 'floor' | 'path' | 'wall', theme: ThemeId): HTMLCanvasElement {
  const key = `${kind} ${theme}`;
  let known = made.get(key);
  if (!known) made.set(key, (known = recipes[key]!()));
  return known;
}
