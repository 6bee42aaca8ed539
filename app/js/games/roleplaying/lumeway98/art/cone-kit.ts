import { drawBust } from '../../kit/lumeway/figures/figure.ts';
import { dark, hash, type Ink, light } from '../../kit/lumeway/figures/ink.ts';
import { type Look, people } from '../../kit/lumeway/people.ts';

/** What cone painters paint with, on 100 × 140 units. */
export interface ConeKit {
  sky(colours: readonly string[]): void;
  glow(x: number, y: number, radius: number, colour: string): void;
  poly(colour: string, points: readonly number[]): void;
  ell(colour: string, cx: number, cy: number, rx: number, ry: number, turn?: number): void;
  ring(colour: string, cx: number, cy: number, rx: number, ry: number, width: number, turn?: number): void;
  rect(colour: string, x: number, y: number, w: number, h: number): void;
  line(colour: string, points: readonly number[], width: number): void;
  shape(fill: string, edge: string, points: readonly number[], width: number): void;
  /** `a` keeps them from the edge, `b` is how far down the sky reaches. */
  stars(count: number, seed: number, a: number, b: number, colour: string): void;
  cloud(colour: string, x: number, y: number, radius: number): void;
  /** Ends the background: a light veil lies over it, and what follows stands before it. */
  front(): void;
  bust(look: Look, x: number, y: number, size: number, options?: { alpha?: number; flip?: boolean }): void;
  twinkle(x: number, y: number, size: number, colour: string): void;
}
export type ConePainter = (k: ConeKit) => void;

export const look = (id: keyof typeof people): Look => people[id].look;

export function coneKit(ink: Ink): ConeKit {
  return {
    sky: (colours) => ink.rect(ink.down(colours, 0, 140), 0, 0, 100, 140),
    glow: (x, y, radius, colour) => ink.glow(x, y, radius, colour),
    poly: (colour, points) => ink.poly(colour, points),
    ell: (colour, cx, cy, rx, ry, turn = 0) => ink.ell(colour, cx, cy, rx, ry, turn),
    ring: (colour, cx, cy, rx, ry, width, turn = 0) => ink.ring(colour, cx, cy, rx, ry, width, turn),
    rect: (colour, x, y, w, h) => ink.rect(colour, x, y, w, h),
    line: (colour, points, width) => ink.line(colour, points, width),
    shape: (fill, edge, points, width) => {
      ink.poly(fill, points);
      ink.line(edge, points, width, true);
    },
    stars: (count, seed, a, b, colour) => {
      for (let i = 0; i < count; i++) {
        const size = 0.4 + hash(i, seed, 3) * 0.55;
        ink.ell(colour, a + hash(i, seed, 1) * (100 - 2 * a), a + hash(i, seed, 2) * (b - a), size);
      }
    },
    cloud: (colour, x, y, radius) => {
      for (const [dx, dy, r] of [
        [0, 0, 1],
        [-0.9, 0.25, 0.7],
        [0.9, 0.25, 0.75],
        [-0.35, -0.4, 0.65],
        [0.45, -0.35, 0.6],
      ] as const)
        ink.ell(colour, x + dx * radius, y + dy * radius, r * radius, r * radius * 0.72);
    },
    front: () => ink.rect('rgba(255,250,240,0.07)', 0, 0, 100, 140),
    bust: (who, x, y, size, { alpha = 1, flip = false } = {}) => drawBust(ink, who, x, y, size, { alpha, flip }),
    twinkle: (x, y, size, colour) => {
      const waist = size * 0.16;
      ink.poly(colour, [
        x,
        y - size,
        x + waist,
        y - waist,
        x + size,
        y,
        x + waist,
        y + waist,
        x,
        y + size,
        x - waist,
        y + waist,
        x - size,
        y,
        x - waist,
        y - waist,
      ]);
    },
  };
}

/** A cogwheel: body, tips of the teeth, and how many there are. */
export function gear(
  k: ConeKit,
  fill: string,
  highlight: string,
  cx: number,
  cy: number,
  r1: number,
  r2: number,
  teeth: number,
): void {
  const points: number[] = [];
  for (let i = 0; i < teeth; i++) {
    for (const [share, radius] of [
      [-0.3, r1],
      [-0.18, r2],
      [0.18, r2],
      [0.3, r1],
    ] as const) {
      const angle = ((i + share) / teeth) * 2 * Math.PI;
      points.push(cx + Math.cos(angle) * radius, cy + Math.sin(angle) * radius);
    }
  }
  k.shape(fill, highlight, points, 0.9);
  k.ring(highlight, cx, cy, r1 * 0.72, r1 * 0.72, 0.8);
}

export function rose(k: ConeKit, x: number, y: number, r: number, petal: string, heart: string): void {
  for (let i = 0; i < 5; i++)
    k.ell(petal, x + Math.cos(i * 1.257) * r * 0.5, y + Math.sin(i * 1.257) * r * 0.5, r * 0.62, r * 0.54, i * 1.257);
  k.ell(heart, x, y, r * 0.4, r * 0.4);
  k.line(dark(petal, 0.3), [x - r * 0.2, y, x + r * 0.1, y - r * 0.18, x + r * 0.2, y + r * 0.1], r * 0.12);
}

export function book(k: ConeKit, x: number, y: number, w: number, h: number, cover: string, page: string): void {
  const [left, right, top, bottom] = [x - w / 2, x + w / 2, y - h / 2, y + h / 2];
  k.poly(cover, [
    left - 1.5,
    top + 2,
    x,
    top + 5,
    right + 1.5,
    top + 2,
    right + 1.5,
    bottom,
    x,
    bottom + 3,
    left - 1.5,
    bottom,
  ]);
  k.poly(page, [left, top, x, top + 3.4, x, bottom, left, bottom - 3]);
  k.poly(light(page, 0.2), [right, top, x, top + 3.4, x, bottom, right, bottom - 3]);
  for (let i = 0; i < 5; i++) {
    k.line(dark(page, 0.3), [left + 2.4, top + 6 + i * 4.4, x - 2, top + 8.4 + i * 4.4], 0.5);
    k.line(dark(page, 0.3), [right - 2.4, top + 6 + i * 4.4, x + 2, top + 8.4 + i * 4.4], 0.5);
  }
}

// ── What several painters paint ──

export const turn = 2 * Math.PI;
/** Element i of a scatter inside a box. */
export const at = (
  i: number,
  seed: number,
  [x, y, w, h]: readonly [number, number, number, number],
): [number, number] => [x + hash(i, seed, 1) * w, y + hash(i, seed, 2) * h];
export const scatter = (
  count: number,
  seed: number,
  box: readonly [number, number, number, number],
  paint: (x: number, y: number, i: number) => void,
) => {
  for (let i = 0; i < count; i++) paint(...at(i, seed, box), i);
};
export const whole = [8, 10, 84, 118] as const;
export const ground = (k: ConeKit, colour: string, y = 112) =>
  k.poly(colour, [0, y + 4, 26, y, 58, y + 5, 100, y, 100, 140, 0, 140]);
export const gem = (k: ConeKit, x: number, y: number, r: number, fill: string, edge: string) =>
  k.shape(fill, edge, [x, y - r, x + r * 0.7, y, x, y + r, x - r * 0.7, y], 0.7);
export const vapour = (k: ConeKit, x: number, y: number, tall: number, colour = 'rgba(255,255,255,0.7)') =>
  k.line(colour, [x, y, x + 2, y - tall * 0.3, x - 1.6, y - tall * 0.65, x + 1, y - tall], 1.1);
export const curtains = (k: ConeKit, colour: string, deep: string) => {
  for (const side of [0, 1]) {
    const s = (x: number) => (side ? 100 - x : x);
    k.poly(deep, [s(0), 0, s(30), 0, s(24), 40, s(16), 80, s(20), 140, s(0), 140]);
    k.poly(colour, [s(0), 0, s(20), 0, s(16), 44, s(10), 80, s(12), 140, s(0), 140]);
    k.line('#e8c050', [s(8), 78, s(17), 82], 2);
  }
};
export const zigzag = (k: ConeKit, colour: string, x: number, width: number) =>
  k.line(colour, [x, 0, x - 7, 26, x + 4, 30, x - 6, 60, x + 5, 64, x - 4, 96], width);
export const chest = (k: ConeKit, y: number) => {
  k.shape('#7a4a2c', '#e8c050', [26, y, 74, y, 76, y + 26, 24, y + 26], 1.8);
  k.shape('#94603a', '#e8c050', [26, y, 30, y - 12, 70, y - 12, 74, y], 1.8);
  k.glow(50, y + 6, 15, 'rgba(255,230,120,0.5)');
  k.ell('#fff4b0', 50, y + 5, 2.6, 3.2);
  k.rect('#fff4b0', 49, y + 6, 2, 6);
};
