/*
 * Models the cardboard pieces that hang above the stage, and tells for any moment which of them
 * are there and how they are placed. Each piece is built round its own origin, and all but the
 * umbrella carry struts up to y = 7 as their strings. `hanging` looks the time up in the plot and
 * returns names with matrices, so whoever draws must pair a name with the mesh built under it.
 */
import { rise } from '#kits/films/frame.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { star } from '#lib/gpu/shapes.ts';
import { strut } from '../kit/pieces.ts';
import { BACK, bar, beatAt } from './shots.ts';

const { sin, cos, PI } = Math;

/** In the second refrain the words come down from the flies, in cardboard and larger than she. */
export const cards = {
  roof: (b: Builder) => {
    for (const side of [-1, 1])
      for (let row = 0; row < 6; row++) {
        const [low, high] = [row / 6, (row + 1) / 6];
        // A point on the slope: `k` 0 is the eave, 1.9 out and at height 0, and `k` 1 is the
        // ridge, in the middle at 1.05.
        const at = (k: number, z: number) => [side * 1.9 * (1 - k), k * 1.05, z];
        const colour = [0xe85a6a, 0xf08a5a, 0xd84a78][row % 3]!;
        b.quad(at(low, 0.5), at(low, -0.5), at(high, -0.5), at(high, 0.5), colour);
        // Closes the front gable from the slope to the middle line, one half for each side.
        b.quad(at(low, 0.5), at(high, 0.5), [0, high * 1.05, 0.5], [0, low * 1.05, 0.5], row % 2 ? 0xfff0c8 : 0xffe2b0);
      }
    b.at(0.8, 0.75, 0, () => b.box(0.3, 0.7, 0.3, 0xd8705a));
    b.at(0, 0.42, 0.51, () => {
      // A prism stands along y; the quarter turn lays it flat as a round window just before the
      // wall at z = 0.5.
      b.push(M4.rotX(PI / 2));
      b.prism(16, 0.2, 0.2, -0.01, 0.2, 0.2, 0.01, 0x7ac8f0);
      b.pop();
    });
    for (const x of [-1.2, 1.2]) strut(b, [x, 0.35, 0], [x, 7, 0], 0.012, 0x8a8a94);
  },
  rain: (b: Builder) => {
    for (const [x, y, r] of [
      [-1.3, 0, 0.5],
      [-0.55, 0.22, 0.62],
      [0.3, 0.26, 0.68],
      [1.1, 0.02, 0.52],
      [0, -0.1, 0.6],
    ] as const)
      b.at(x, y, 0, () => b.ellipsoid(r, r * 0.72, 0.16, 16, 8, 0xfafaff));
    for (let line = 0; line < 11; line++) {
      const x = -1.6 + line * 0.32;
      // Uneven lengths without chance: the first four lines get 1.05, 2.55, 2.05 and 1.55, and
      // then it repeats.
      const long = 1.05 + 0.5 * ((line * 3) % 4);
      strut(b, [x, -0.3, 0], [x, -long - 0.4, 0], 0.006, 0xd8e8f0);
      for (let drop = 0.5; drop < long; drop += 0.45)
        b.at(x, -drop - 0.2, 0, () => {
          b.ellipsoid(0.05, 0.06, 0.03, 8, 5, 0x5ab8f0);
          b.at(0, 0.06, 0, () => b.prism(6, 0.034, 0.02, 0, 0.004, 0.004, 0.07, 0x5ab8f0));
        });
    }
    for (const x of [-1, 1]) strut(b, [x, 0.3, 0], [x, 7, 0], 0.012, 0x8a8a94);
  },
  phone: (b: Builder) => {
    b.push(M4.rotZ(0.5));
    for (const side of [-1, 1]) {
      b.at(1.05 * side, -0.28, 0, () => b.ellipsoid(0.42, 0.34, 0.34, 16, 9, 0xf04a7a));
      b.at(1.05 * side, -0.56, 0, () => b.prism(16, 0.34, 0.3, -0.06, 0.36, 0.32, 0.12, 0xfff0d0));
    }
    // Nine overlapping lumps make the arched handle, 0.2 high in the middle and about 0.04 at its
    // ends.
    for (let part = 0; part < 9; part++) {
      const x = -0.95 + (part * 1.9) / 8;
      b.at(x, 0.2 * cos((x * PI) / 2.2), 0, () => b.ellipsoid(0.2, 0.17, 0.17, 12, 7, 0xf04a7a));
    }
    b.pop();
    // Built after the `pop`, so the cord hangs plumb while the receiver is tilted.
    for (let turn = 0; turn < 26; turn++)
      b.at(-1 + 0.09 * sin(turn * 1.6), -1 - turn * 0.055, 0.09 * cos(turn * 1.6), () =>
        b.ellipsoid(0.045, 0.045, 0.045, 7, 4, 0xf8e070),
      );
    strut(b, [0.1, 0.3, 0], [0.1, 7, 0], 0.014, 0x8a8a94);
  },
  umbrella: (b: Builder) => {
    const colours = [0xf04a7a, 0xfff4d8, 0xf8c040, 0xfff4d8, 0x6ad0b8, 0xfff4d8, 0xf08a4a, 0xfff4d8];
    // `a` goes round the stick, `k` from the top at 0 to the rim at 1, where the radius is about
    // 1.22 and the height 0.
    const point = (a: number, k: number) => {
      const r = 1.25 * sin((k * PI) / 2.3);
      return [r * sin(a), 0.62 * cos((k * PI) / 2), r * cos(a)];
    };
    for (let panel = 0; panel < 8; panel++)
      for (let row = 0; row < 5; row++) {
        const [from, to] = [panel, panel + 1].map((at) => (at / 8) * 2 * PI) as [number, number];
        const [k0, k1] = [row / 5, (row + 1) / 5];
        b.quad(point(from, k1), point(to, k1), point(to, k0), point(from, k0), colours[panel]!);
      }
    b.at(0, 0.66, 0, () => b.ellipsoid(0.05, 0.09, 0.05, 8, 5, 0xf8c040));
    b.prism(8, 0.02, 0.02, -0.1, 0.02, 0.02, 0.6, 0xfaf4e8);
  },
  star: (b: Builder) => {
    star(b, 5, 1.35, 0.62, 0xffd23a, { depth: 0.16 });
    b.at(0, 0, 0.1, () => star(b, 5, 0.95, 0.44, 0xfff0a0));
    for (const x of [-0.5, 0.5]) strut(b, [x, 0.5, 0], [x, 7, 0], 0.014, 0x8a8a94);
  },
};
type Card = keyof typeof cards;

/** What hangs over the stage, from when to when, and where. */
const plot: readonly (readonly [card: Card, from: number, to: number, x: number, y: number, z: number])[] = [
  ['roof', bar(57.6), bar(60), 0, 2.25, 0.1],
  ['rain', bar(59.8), bar(62), 0, 3.05, -0.6],
  ['phone', bar(61.8), bar(66), 0.7, 2.35, -1.7],
  ['umbrella', bar(65.8), bar(68.1), 0, 2.15, 0.2],
  ['star', bar(67.8), bar(70), 0, 1.75, -1.6],
  ['umbrella', BACK + 0.2, bar(114), -0.62, 2.15, 0.5],
  ['star', bar(113.9), bar(118.7), 0, 2.1, -2.2],
];
/**
 * The window stays open 0.7 s beyond `to`, which is how long a piece takes to rise away.
 * Neighbours overlap, so two can be returned at once: the phone comes at bar 61.8 while the rain
 * begins to leave at 62.
 */
export function hanging(t: number): readonly (readonly [card: Card, place: Matrix])[] {
  return plot
    .filter(([, from, to]) => t > from && t < to + 0.7)
    .map(([card, from, to, x, y, z]) => {
      // Starts 5.5 above its place, is down after 0.85 s, and is back at 5.5 just when the filter
      // drops it.
      const up = 5.5 * (1 - rise(t, from, from + 0.85)) + 5.5 * rise(t, to, to + 0.7);
      // It arrives as cardboard on strings does.
      const swings = 0.12 * sin((t - from) * 5) * Math.exp(-(t - from) * 0.9);
      // The umbrella turns by one of its eight panels for each beat, a whole turn in eight.
      const turn = card === 'umbrella' ? (PI / 4) * beatAt(t) : 0.06 * sin(t);
      return [card, M4.chain(M4.translate(x, y + up, z), M4.rotZ(swings), M4.rotY(turn))] as const;
    });
}
