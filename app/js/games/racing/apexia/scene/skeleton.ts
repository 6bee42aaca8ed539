/*
 * Works out the shape of trees and bushes as plain numbers: joints with radii for the wood, and
 * cards that carry the leaves. inst derives size, seed and tint from the place, and the skeleton
 * functions spend that kind of seed in a random sequence. The same arguments thus give the same
 * plant, but only while the calls to random keep their number and order; one more call near the
 * start reshapes everything after it.
 */
import { clamp, hash2, lerp, type Rng, rng, TAU } from '../core/math.ts';
import { BUSH, type Form, type LeafName, type Species, TREE } from './species.ts';

export type Joint = readonly [x: number, y: number, z: number, radius: number];
export interface Card {
  x: number;
  y: number;
  z: number;
  size: number;
  angle: number;
  /** How much light reaches it, 0.5 to 1. */
  ao: number;
}
export interface Skeleton {
  trunk: Joint[];
  limbs: Joint[][];
  cards: Card[];
  leaf: LeafName;
  /** Middle of the crown: leaves shine away from it. */
  middle: readonly [x: number, y: number, z: number];
  height: number;
}
export interface Instance {
  H: number;
  Wd: number;
  seed: number;
  v: 0 | 1;
  yaw: number;
  tint: readonly [number, number, number];
}

export const speciesOf = (kind: string): Species => TREE[kind] ?? TREE.pine!;

/** What a tree at this place looks like: always the same. */
export function inst(x: number, z: number, s: number, sp: Species): Instance {
  const h1 = hash2(Math.round(x * 10), Math.round(z * 10), 5);
  const h2 = hash2(Math.round(x * 10), Math.round(z * 10), 9);
  const h3 = hash2(Math.round(x * 7), Math.round(z * 7), 13);
  return {
    H: sp.h * s * (0.88 + 0.24 * h1),
    Wd: sp.w * s * (0.85 + 0.3 * h2),
    seed: Math.floor(h1 * 1e6) + Math.floor(h2 * 1e3),
    v: h3 < 0.5 ? 0 : 1,
    yaw: h2 * Math.PI,
    tint: [0.86 + 0.18 * h3, 0.9 + 0.14 * h2, 0.86 + 0.14 * h1],
  };
}

/** Half the crown's width at a share of its height. */
const outline: Readonly<Record<Form, (t: number) => number>> = {
  // These run from t 0 at the foot of the crown to 1 at its top. Math.max keeps the root from
  // turning into NaN where a curve would fall below 0.
  round: (t) => Math.sqrt(Math.max(0, 1 - (2 * t - 1) ** 2)),
  oval: (t) => Math.sqrt(Math.max(0, 1 - (2 * t - 0.82) ** 2 / (t < 0.41 ? 0.8 : 1.4))),
  cone: (t) => (1 - t) * 0.96 + 0.05,
  column: (t) => Math.min(1, 2.6 * t + 0.3) * (1 - t ** 4),
  umbrella: (t) => Math.sqrt(Math.max(0, 1 - (t - 0.35) ** 2 / (t < 0.35 ? 0.16 : 0.46))),
  weeping: (t) => Math.sqrt(Math.max(0, 1 - (t - 0.45) ** 2 / 0.34)),
  bush: (t) => Math.sqrt(Math.max(0, 1 - (t - 0.35) ** 2 / 0.46)),
};

/**
 * Four joints from the ground to the top. The lean grows with height, while the bow is widest
 * between the ends and vanishes at both, so it moves neither foot nor tip.
 */
function trunkOf(random: Rng, top: number, r0: number, { bend = 0.04, rTop = 0.3, lean = 0.05 } = {}): Joint[] {
  const [lx, lz] = [(random() - 0.5) * lean, (random() - 0.5) * lean];
  const [bx, bz] = [(random() - 0.5) * bend * top, (random() - 0.5) * bend * top];
  return [0, 1, 2, 3].map((i): Joint => {
    const t = i / 3;
    const y = top * t;
    const bow = Math.sin(Math.PI * t);
    return [lx * y + bx * bow, y, lz * y + bz * bow, r0 * lerp(1.18, rTop, t) * (i ? 1 : 1.12)];
  });
}

/**
 * Finds the place on a line whose joints rise in height. Heights below the first joint give the
 * first, those above the last give the last, since t is clamped.
 */
export function pointAt(line: readonly Joint[], y: number): readonly [number, number, number] {
  for (let at = 1; at < line.length; at++) {
    const [a, b] = [line[at - 1]!, line[at]!];
    if (b[1] < y && at < line.length - 1) continue;
    const t = clamp((y - a[1]) / (b[1] - a[1] || 0.01), 0, 1);
    return [lerp(a[0], b[0], t), lerp(a[1], b[1], t), lerp(a[2], b[2], t)];
  }
  return [line[0]![0], line[0]![1], line[0]![2]];
}

export function treeSkeleton(sp: Species, H: number, Wd: number, seed: number): Skeleton {
  const random = rng(seed);
  const isNeedle = sp.leaf === 'spruce' || sp.leaf === 'needle';
  const top = H * (sp.form === 'cone' ? 0.97 : isNeedle ? 0.92 : 0.72);
  const trunk = trunkOf(random, top, 0.02 * H + 0.05, {
    lean: sp.form === 'umbrella' ? 0.09 : 0.05,
    rTop: isNeedle ? 0.18 : 0.34,
  });
  const low = H * sp.from;
  const cards: Card[] = [];
  // Shares the crown's area among the cards and enlarges them so that they overlap: a width of 6,
  // a crown 8 high and 30 cards give about 1.26, times 1.86 about 2.35. More cards thus become
  // smaller ones.
  const base = Math.sqrt((Wd * (H - low)) / sp.cards) * (sp.form === 'cone' ? 2.1 : 1.86);
  for (let k = 0; k < sp.cards; k++) {
    const t = sp.form === 'cone' ? ((k + 0.5) / sp.cards) ** 1.25 : (k + 0.5) / sp.cards;
    const reach = (outline[sp.form](t) * Wd) / 2;
    // Each card turns about 137.5 degrees on from the last, so cards close in height do not line
    // up.
    const angle = k * 2.39996 + random() * 0.5;
    // Outside cones this gives 0.4 to 0.8 of the reach, which keeps the cards off the trunk; their
    // own size fills the rest.
    const out = reach * (sp.form === 'cone' ? 0.62 : Math.sqrt(0.25 + 0.75 * random()) * 0.8);
    const y = low + (H - low) * (sp.form === 'cone' ? t * 0.97 : 0.07 + 0.86 * t);
    const [cx, , cz] = pointAt(trunk, Math.min(y, top));
    const size = base * (sp.form === 'cone' ? 0.42 + 0.9 * (1 - t) : 0.84 + random() * 0.4);
    cards.push({
      x: cx + Math.cos(angle) * out,
      y,
      z: cz + Math.sin(angle) * out,
      size,
      angle,
      ao: clamp(0.52 + 0.34 * t + 0.24 * (out / (reach || 1)) - 0.06, 0.5, 1.06),
    });
  }
  const limbs = isNeedle
    ? []
    : cards
        .filter((_, at) => at % 6 === 2)
        .map(({ x, y, z }): Joint[] => {
          // A limb leaves the trunk lower than its card, by 0.8 of the card's distance: at a
          // height of 6 and 2 away it starts at 4.4. The limits keep it between the foot of the
          // crown and the trunk's tip.
          const start = Math.min(top * 0.94, Math.max(low * 0.9, y - Math.hypot(x, z) * 0.8));
          const [sx, sy, sz] = pointAt(trunk, start);
          return [
            [sx, sy, sz, 0.009 * H],
            [x, y, z, 0.003 * H],
          ];
        });
  const [mx, , mz] = pointAt(trunk, (low + H) / 2);
  return { trunk, limbs, cards, leaf: sp.leaf, middle: [mx, lerp(low, H, 0.4), mz], height: H };
}

/**
 * Unlike speciesOf this has no fallback, so a kind missing from BUSH throws.
 */
export function bushSkeleton(kind: string, h: number, w: number, seed: number): Skeleton {
  const random = rng(seed);
  const { leaf } = BUSH[kind]!;
  const count = 15;
  const cards = Array.from({ length: count }, (_, k): Card => {
    const t = (k + 0.5) / count;
    const reach = (outline[kind === 'sapling' ? 'oval' : 'bush'](t) * w) / 2;
    const angle = k * 2.39996 + random();
    const out = reach * Math.sqrt(0.2 + 0.8 * random()) * 0.72;
    return {
      x: Math.cos(angle) * out,
      y: h * (0.16 + 0.74 * t),
      z: Math.sin(angle) * out,
      size: Math.sqrt((w * h) / count) * 2.1,
      angle,
      ao: 0.58 + 0.45 * t,
    };
  });
  const limbs = [0, 1, 2, 3].map((k): Joint[] => {
    const angle = (k / 4) * TAU + random();
    return [
      [Math.cos(angle) * 0.1, 0, Math.sin(angle) * 0.1, 0.035],
      [Math.cos(angle) * w * 0.22, h * 0.7, Math.sin(angle) * w * 0.22, 0.015],
    ];
  });
  // A bush has no real trunk: the first of its four stems stands in for one, with two joints where
  // a tree's trunk has four.
  return { trunk: limbs[0]!, limbs: limbs.slice(1), cards, leaf, middle: [0, h * 0.3, 0], height: h };
}
