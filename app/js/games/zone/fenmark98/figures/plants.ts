/*
 * Paints pictures of trees and ground plants from seeded random numbers. The generators
 * `growTrees` and `growCover` paint one kind per step, yield the share that is done, and fill
 * `treeFigures` and `coverFigures` by kind and variant. Trees, ferns and stalks go through a
 * `Plot`, which keeps a depth for each pixel so that leaves and stalks can be put down in any
 * order; a stone is painted straight from one limb. Wood has to be laid in before the leaves,
 * because it overwrites what is there.
 */
import { type TreeKind, treeKinds } from '../land/flora.ts';
import { type GameRandom, makeRandom } from '../land/maths.ts';
import { directionCode, type Figure, type Limb, limb, paintLimbs, type Vec, withHalves } from './limbs.ts';

/** A picture that leaves and stalks are put into one by one. Metres; the foot is in the middle below. */
class Plot {
  /**
   * A pixel of 0 is empty. `ax` and `ay` mark the foot, at the middle of the lower edge.
   */
  readonly figure: Figure;
  /**
   * Depth of what each pixel shows; smaller is nearer, and 1e9 marks an empty one.
   */
  private readonly near: Float32Array;

  constructor(width: number, height: number, ppm: number) {
    const [w, h] = [Math.ceil(width * ppm), Math.ceil(height * ppm)];
    this.figure = { w, h, data: new Uint32Array(w * h), ppm, ax: w / 2, ay: h };
    this.near = new Float32Array(w * h).fill(1e9);
  }

  /**
   * Puts one pixel, unless it is outside or something at least as near is already there, so on a
   * tie the earlier one stays. `color` is 0xRRGGBB, `k` its brightness, and `across` and `up` say
   * which way the surface looks.
   */
  put(px: number, py: number, depth: number, color: number, k: number, across: number, up: number): void {
    const { w, h, data } = this.figure;
    const [x, y] = [px | 0, py | 0];
    if (x < 0 || y < 0 || x >= w || y >= h || depth >= this.near[y * w + x]!) return;
    this.near[y * w + x] = depth;
    const part = (shift: number) => Math.min(255, ((color >>> shift) & 255) * k) | 0;
    // Red goes into the lowest byte and blue into the third, the reverse of `color`: 0x3d4a2c at
    // brightness 1 becomes 0x2c4a3d, with the direction in the byte above.
    data[y * w + x] = ((directionCode(across, up) << 24) | (part(0) << 16) | (part(8) << 8) | part(16)) >>> 0;
  }

  /**
   * Metres to pixels, with rows counted from the top. In a pine's plot of 133 by 304 pixels, x 1
   * and z 2 give 85.5 and 266.
   */
  at(x: number, z: number): [number, number] {
    return [this.figure.ax + x * this.figure.ppm, this.figure.ay - z * this.figure.ppm];
  }

  /** Branches are painted as limbs are, then laid into this picture. */
  wood(limbs: readonly Limb[]): void {
    const { w, h, data, ax, ay } = paintLimbs(limbs, Math.PI / 2, this.figure.ppm, 0);
    for (let y = 0; y < h; y++) {
      for (let x = 0; x < w; x++) {
        const word = data[y * w + x]!;
        const [tx, ty] = [Math.round(x + this.figure.ax - ax), Math.round(y + this.figure.ay - ay)];
        if (!word || tx < 0 || ty < 0 || tx >= this.figure.w || ty >= this.figure.h) continue;
        this.figure.data[ty * this.figure.w + tx] = word;
        // Wood counts as depth 0, so leaves with a negative y cover it and those with y 0 or more
        // stay behind. Nothing is compared here, so leaves put in earlier would be lost.
        this.near[ty * this.figure.w + tx] = 0;
      }
    }
  }

  /** A handful of leaves around a point; `middle` is the crown's, from which they look away. */
  tuft(
    random: GameRandom,
    [x, y, z]: Vec,
    r: number,
    count: number,
    colors: readonly number[],
    middle: Vec,
    size: readonly [number, number],
  ): void {
    const { ppm } = this.figure;
    for (let k = 0; k < count; k++) {
      // The root spreads the leaves evenly over the disc; without it they would crowd at its
      // middle.
      const [a, b] = [random() * 2 * Math.PI, random() ** 0.5 * r];
      const depth = y + (random() - 0.5) * 2 * r;
      const [lx, lz] = [x + Math.cos(a) * b, z + Math.sin(a) * b * 0.8];
      // The direction away from `middle`, so that light falls on the crown as on one round body
      // and not on each tuft alone.
      const out = [lx - middle[0], -(depth - middle[1]), lz - middle[2]] as const;
      const length = Math.hypot(...out) || 1;
      const [across, up] = [out[0] / length, out[2] / length];
      // From 0.62 to 1.2 by slope and chance, then 0.74 of that behind the middle: `up` 1 and a
      // draw of 0.5 give 1.08 in front and 0.80 behind.
      const tone = (0.62 + 0.34 * (up * 0.5 + 0.5) + 0.24 * random()) * (depth > middle[1] ? 0.74 : 1);
      const color = random.pick(colors);
      const [px, py] = this.at(lx, lz);
      // From 0.6 to 1.4 of the given size. At 19 pixels a metre, a pine's 0.32 becomes 3.6 to 8.5
      // pixels.
      const [lw, lh] = [size[0] * ppm * (0.6 + 0.8 * random()), size[1] * ppm * (0.6 + 0.8 * random())];
      for (let dy = 0; dy < Math.max(1, lh); dy++) {
        for (let dx = 0; dx < Math.max(1, lw); dx++) {
          this.put(px + dx - lw / 2, py + dy - lh / 2, depth, color, tone * (1 - (0.25 * dy) / (lh + 1)), across, up);
        }
      }
    }
  }
}

interface Crown {
  width: number;
  /**
   * Empty for a tree without leaves; `add` then queues nothing.
   */
  leaves: readonly number[];
  size: readonly [number, number];
  bark: number;
}
const crowns: Record<TreeKind, Crown> = {
  pine: { width: 7, leaves: [0x3d4a2c, 0x4a5834, 0x58643a, 0x333f28], size: [0.32, 0.13], bark: 0x8a5a3a },
  spruce: { width: 6.4, leaves: [0x2c3a28, 0x384830, 0x445434, 0x263222], size: [0.34, 0.15], bark: 0x5c4a3a },
  birch: { width: 7, leaves: [0xb49a3c, 0xa08a38, 0xc4a848, 0x8a7a34], size: [0.16, 0.14], bark: 0xc8c4b8 },
  alder: { width: 6.5, leaves: [0x58602c, 0x68683a, 0x7c7038, 0x4a5228], size: [0.2, 0.17], bark: 0x5a4e42 },
  willow: { width: 8, leaves: [0x7c8448, 0x8c8c50, 0x6a7440, 0x9c9450], size: [0.07, 0.5], bark: 0x665848 },
  oak: { width: 10, leaves: [0x84602c, 0x6c5c2c, 0x94703a, 0x5c5428], size: [0.24, 0.2], bark: 0x5c4c3c },
  dead: { width: 6, leaves: [], size: [0, 0], bark: 0x7c7468 },
  bush: { width: 3.2, leaves: [0x5c5e30, 0x70683a, 0x8c5a34, 0x4c5028], size: [0.075, 0.065], bark: 0x5c4c3c },
  sapling: { width: 2.6, leaves: [0x6c7238, 0x96883c, 0x5a6434], size: [0.075, 0.065], bark: 0x8c8476 },
};
/**
 * Metres. Below 4 a plant counts as small: its picture is finer, it has 7 arms instead of 15, and
 * its crown starts lower.
 */
const tall: Record<TreeKind, number> = {
  pine: 16,
  spruce: 14,
  birch: 12,
  alder: 10,
  willow: 8,
  oak: 12,
  dead: 9,
  bush: 2.2,
  sapling: 3.2,
};
/** So many of each kind, that no two neighbours are twins. */
export const variants = 3;

/**
 * Works out all the wood and queues the tufts, then paints both in that order. One random stream
 * feeds the whole picture, so an added or moved draw changes what comes after it.
 */
function paintTree(kind: TreeKind, seed: number): Figure {
  const random = makeRandom(7000 + seed);
  const { width, leaves, size, bark } = crowns[kind];
  const h = tall[kind];
  const isSmall = h < 4;
  const plot = new Plot(width, h, isSmall ? 46 : 19);
  const foot = h * 0.017 + 0.03;
  const bend = (random() - 0.5) * 0.06 * h;
  // The middle line of the trunk: upright at the ground and off by `bend` at full height, at most
  // 0.03 of the height to either side. Branches start from it, so they follow the curve.
  const trunk = (z: number): Vec => [bend * (z / h) ** 2, 0, z];
  const wood: Limb[] = [];
  const tufts: (() => void)[] = [];
  const add = (at: Vec, r: number, count: number, middle: Vec) => {
    // Put off until the wood is in the plot; the draws inside a tuft then come after those for the
    // branches.
    if (leaves.length) tufts.push(() => plot.tuft(random, at, r, count, leaves, middle, size));
  };
  const branch = (from: Vec, to: Vec, r: number) => wood.push(limb(side(from), side(to), r, r * 0.4, bark, 'bark'));
  const end = kind === 'oak' || kind === 'willow' ? 0.55 : 0.96;
  // Six pieces, thinning from `foot` to a fifth of it. Each starts as thick as the one before it
  // ended.
  for (let k = 0; k < 6; k++) {
    const [a, b] = [(k / 6) * end * h, ((k + 1) / 6) * end * h];
    wood.push(
      limb(side(trunk(a)), side(trunk(b)), foot * (1 - (0.8 * k) / 6), foot * (1 - (0.8 * (k + 1)) / 6), bark, 'bark'),
    );
  }
  if (kind === 'spruce' || kind === 'pine') {
    const first = kind === 'spruce' ? 0.1 : 0.5;
    const layers = kind === 'spruce' ? 15 : 8;
    for (let k = 0; k < layers; k++) {
      const share = k / (layers - 1);
      const z = h * (first + (0.97 - first) * share);
      // A spruce is a cone, reaching about 3.16 at the bottom and 0.15 at the top. A pine is
      // rounded, from about 2 over 3 to 0.7.
      const reach =
        kind === 'spruce'
          ? width * 0.47 * (1 - share) ** 0.85 + 0.15
          : width * 0.4 * Math.sin(Math.PI * (0.22 + 0.72 * share)) + 0.2;
      for (let arm = 0; arm < 6; arm++) {
        const angle = random() * 2 * Math.PI;
        const out = reach * (0.6 + 0.45 * random());
        const drop = kind === 'spruce' ? -0.22 * out : 0.14 * out;
        const tip: Vec = [trunk(z)[0] + Math.cos(angle) * out, Math.sin(angle) * out, z + drop];
        branch(trunk(z), tip, 0.035);
        for (const part of [0.45, 0.75, 1]) {
          const at: Vec = [trunk(z)[0] + Math.cos(angle) * out * part, Math.sin(angle) * out * part, z + drop * part];
          // The middle is set 0.7 below the branch, so these tufts tend to look upwards and
          // outwards.
          add(at, kind === 'spruce' ? 0.42 : 0.55, kind === 'spruce' ? 15 : 20, [trunk(z)[0], 0, z - 0.7]);
        }
      }
    }
  } else {
    const middle: Vec = [bend, 0, h * (isSmall ? 0.5 : 0.66)];
    const arms = isSmall ? 7 : 15;
    for (let arm = 0; arm < arms; arm++) {
      const start = trunk(
        h * (isSmall ? 0.05 : 0.3 + 0.5 * random()) * (kind === 'oak' || kind === 'willow' ? 0.75 : 1),
      );
      const [angle, up] = [random() * 2 * Math.PI, random()];
      // Widest halfway up: the root is 1 at `up` 0.5 and about 0.7 at both ends, which rounds the
      // crown.
      const out = width * 0.42 * Math.sqrt(1 - (up * 1.6 - 0.8) ** 2 * 0.8) * (0.55 + 0.45 * random());
      const tip: Vec = [
        middle[0] + Math.cos(angle) * out,
        Math.sin(angle) * out,
        h * (isSmall ? 0.25 : 0.42) + up * h * (isSmall ? 0.68 : 0.53),
      ];
      branch(start, tip, kind === 'dead' ? 0.06 : 0.045);
      if (kind === 'dead') {
        for (let twig = 0; twig < 3; twig++) {
          const from: Vec = [(start[0] + tip[0]) / 2, (start[1] + tip[1]) / 2, (start[2] + tip[2]) / 2];
          branch(from, [from[0] + (random() - 0.5) * 1.8, from[1], from[2] + random() * 1.1], 0.028);
        }
      }
      for (let k = 0; k < 3; k++) {
        const at: Vec = [tip[0] * (0.72 + 0.14 * k), tip[1] * (0.72 + 0.14 * k), tip[2] - 0.3 + 0.3 * k];
        // Four clumps one below another, 0.75 apart, make a hanging strand.
        if (kind === 'willow')
          for (let drop = 0; drop < 4; drop++)
            add([at[0] + (random() - 0.5) * 1.2, at[1], at[2] - drop * 0.75], 0.4, 12, [middle[0], 0, middle[2] - 1]);
        else add(at, isSmall ? 0.34 : 0.85, isSmall ? 95 : kind === 'birch' ? 42 : 56, middle);
      }
    }
  }
  if (kind === 'birch')
    for (let k = 0; k < 26; k++)
      wood.push(
        limb(
          side([trunk(k * 0.4)[0] + (random() - 0.5) * 0.1, -0.02, k * 0.4]),
          side([trunk(k * 0.4)[0] + 0.07, -0.02, k * 0.4]),
          0.035,
          0.02,
          0x3a3630,
        ),
      );
  plot.wood(wood);
  for (const each of tufts) each();
  return withHalves(plot.figure, 4);
}

/** Limbs look along x; a plant is seen from the side. */
const side = ([x, y, z]: Vec): Vec => [-x, y, z];

/**
 * By index in `treeKinds`, then by variant; empty until `growTrees` has run.
 */
export const treeFigures: Figure[][] = [];
/** Pictures of all trees, one a piece, for the slices of the start. */
export function* growTrees(): Generator<number> {
  // Filled once. A run that has begun must be carried through, since another one stops as soon as
  // it finds an entry.
  if (treeFigures.length) return;
  for (const [at, kind] of treeKinds.entries()) {
    const all: Figure[] = [];
    for (let k = 0; k < variants; k++) all.push(paintTree(kind, at * 10 + k));
    treeFigures.push(all);
    yield (at + 1) / treeKinds.length;
  }
}
/**
 * `kind` is an index in `treeKinds`, as it is in `treeFigures`.
 */
export const treeHeight = (kind: number): number => tall[treeKinds[kind]!];

// ── What covers the ground ──

export const coverKinds = ['none', 'grass', 'dry', 'reed', 'cattail', 'fern', 'weed', 'stone'] as const;
export type CoverKind = (typeof coverKinds)[number];

interface Stalks {
  width: number;
  height: number;
  count: number;
  colors: readonly number[];
  bend: number;
  /**
   * Colour of the tips of every second stalk; left out, they look like the rest.
   */
  ears?: number;
}
/**
 * 'fern' and 'stone' have their own branches in `paintCover`, and 'none' is not painted. A further
 * kind needs an entry here or a branch there, because the lookup takes for granted that it finds
 * one.
 */
const stalks: Partial<Record<CoverKind, Stalks>> = {
  grass: { width: 1, height: 0.42, count: 110, colors: [0x4e5c2a, 0x626c34, 0x424e24, 0x747238], bend: 0.62 },
  dry: {
    width: 1.1,
    height: 0.56,
    count: 110,
    colors: [0x8c784a, 0x74663c, 0x9c8858, 0x625830],
    bend: 0.6,
    ears: 0x9c8450,
  },
  reed: {
    width: 2,
    height: 2.3,
    count: 64,
    colors: [0x8c8450, 0x9c9058, 0x6c6c3c, 0xb0a068, 0x7c7a44],
    bend: 0.3,
    ears: 0x6c5846,
  },
  cattail: { width: 1.3, height: 1.7, count: 30, colors: [0x68703a, 0x7c7c42, 0x565e30], bend: 0.2, ears: 0x4a3222 },
  weed: { width: 0.8, height: 0.8, count: 16, colors: [0x64683a, 0x7a7440, 0x54582e], bend: 0.2, ears: 0xb8a878 },
};

function paintCover(kind: CoverKind, seed: number): Figure {
  const random = makeRandom(9000 + seed);
  if (kind === 'stone') {
    const size = 0.12 + 0.18 * random();
    return withHalves(
      paintLimbs(
        [
          limb(
            [0, -size * 0.6, size * 0.3],
            [0, size * 0.6, size * 0.25],
            size,
            size * 0.8,
            0x807c72,
            'hide',
            0x5c6044,
          ),
        ],
        random() * 3,
        40,
      ),
      2,
    );
  }
  if (kind === 'fern') {
    const plot = new Plot(1.2, 0.7, 44);
    for (let leaf = 0; leaf < 11; leaf++) {
      const lean = (leaf / 10 - 0.5) * 1.7;
      const tone = 0.75 + 0.4 * random();
      for (let k = 0; k < 22; k++) {
        const share = k / 21;
        // Fronds sink with the square of the way out and with their lean. The middle one ends 0.66
        // high, the outermost at x 0.44 and only 0.27 high.
        const [x, z] = [
          Math.sin(lean) * share * 0.58,
          Math.cos(lean) * share * 0.66 - share * share * 0.2 * Math.abs(lean),
        ];
        // Widest at a share of 0.38 and down to nothing from 0.88 on, which makes a pointed tip.
        const wide = 0.07 * Math.sin(Math.PI * Math.min(1, share + 0.12));
        for (let w = -2; w <= 2; w++) {
          const [px, py] = plot.at(x + (w / 2) * wide, z - Math.abs(w) * 0.012);
          // The lean serves as depth, so upright fronds cover those that spread out.
          plot.put(px, py, Math.abs(lean), k % 2 ? 0x6c6a34 : 0x8a7438, tone * (0.7 + 0.4 * share), w * 0.3, 0.8);
        }
      }
    }
    return withHalves(plot.figure, 2);
  }
  const { width, height, count, colors, bend, ears } = stalks[kind]!;
  const plot = new Plot(width, height, kind === 'reed' || kind === 'cattail' ? 46 : 72);
  for (let k = 0; k < count; k++) {
    const x = (random() - 0.5) * width * 0.74;
    const high = height * (0.5 + 0.48 * random());
    const lean = (random() - 0.5) * 2 * bend * height * 0.6;
    const color = random.pick(colors);
    const tone = 0.72 + 0.42 * random();
    // Each stalk has a depth of its own, so the order of painting does not decide which is in
    // front.
    const depth = random();
    // More steps than the stalk has pixels in height, as a leaning one is longer. At 72 pixels a
    // metre, a height of 0.3 takes 29.
    const length = Math.ceil(high * plot.figure.ppm * 1.3);
    for (let step = 0; step <= length; step++) {
      const share = step / length;
      const [px, py] = plot.at(x + lean * share * share, high * share);
      const k2 = tone * (0.5 + 0.55 * share);
      plot.put(px, py, depth, color, k2, lean > 0 ? 0.16 : -0.16, 0.95);
      if (kind !== 'grass' && share < 0.5 && k % 3 === 0) plot.put(px + 1, py, depth, color, k2 * 0.85, 0.2, 0.9);
      if (ears && share > 0.86 && k % 2 === 0) {
        // Same depth as the stalk, so an ear fills the pixels beside it without covering it.
        plot.put(px + 1, py, depth, ears, tone, 0.3, 0.8);
        plot.put(px - 1, py, depth, ears, tone * 0.9, -0.3, 0.8);
      }
    }
  }
  return withHalves(plot.figure, 3);
}

export const coverFigures: Figure[][] = [];
export function* growCover(): Generator<number> {
  if (coverFigures.length) return;
  for (const [at, kind] of coverKinds.entries()) {
    // 'none' keeps an empty list, so that the indexes still match `coverKinds`.
    coverFigures.push(kind === 'none' ? [] : Array.from({ length: 4 }, (_, k) => paintCover(kind, at * 10 + k)));
    yield (at + 1) / coverKinds.length;
  }
}
