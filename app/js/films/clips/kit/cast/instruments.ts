/*
 * Models the guitars and basses of the cast, together with the points a player's hands need. Every
 * instrument lies in a frame of its own: the neck runs along x, the strings lie side by side in y,
 * and the front faces z. The body differs with each entry, while neck, strings and pickups come
 * from shared helpers whose heights are tuned to each other.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Triple } from './types.ts';

export interface Instrument {
  /** Where it hangs on a torso, and how it is turned. */
  at: Triple;
  rot: Triple;
  /** The point over which the strings are struck, and both ends of the line along which they are pressed. */
  strum: Triple;
  /**
   * Both are x values and have to stay on the neck that `build` makes, such as 0.27 to 0.55 on one
   * from 0.16 to 0.62.
   */
  fret: readonly [number, number];
  build(b: Builder): unknown;
}

/** The neck with its frets and pegs, along x from `from` to `to`. */
function neck(b: Builder, from: number, to: number, wood: Colour, strings: number): void {
  const length = to - from;
  b.at(from + length / 2, 0, 0.012, () => b.box(length, 0.044, 0.022, wood));
  // Frets follow equal temperament, measured from the peg end, so they crowd towards the body. The
  // twelfth lies at half the scale, 0.5 * 1.7, or 85% of the neck's length.
  for (let fret = 1; fret < 13; fret++)
    b.at(to - length * (1 - 2 ** (-fret / 12)) * 1.7, 0, 0.0235, () => b.box(0.004, 0.044, 0.002, 0xc8ccd4));
  b.at(to + 0.055, 0, 0.008, () => b.box(0.12, 0.072, 0.018, wood));
  // Pegs alternate between the two edges, a pair at each step: six take three steps and the last
  // pair sits 0.084 past the neck, on a headstock that ends at 0.115.
  for (let peg = 0; peg < strings; peg++) {
    const side = peg % 2 ? 1 : -1;
    b.at(to + 0.02 + Math.floor(peg / 2) * 0.032, 0.042 * side, 0.008, () =>
      b.ellipsoid(0.009, 0.011, 0.006, 6, 4, 0xd8dce4),
    );
  }
  // Strings run from x -0.1 to the end of the neck, whatever `from` is, so a body has to lie
  // around the origin to carry them.
  for (let string = 0; string < strings; string++) {
    const y = ((string + 0.5) / strings - 0.5) * 0.034;
    b.at((to - 0.1) / 2, y, 0.036, () => b.box(to + 0.1, 0.0016, 0.0016, [0.9, 0.88, 0.8, 0.3]));
  }
}
/**
 * Its top reaches 0.035, just under the strings at 0.036; a thicker pickup would swallow them.
 */
const pickup = (b: Builder, x: number) => b.at(x, 0, 0.031, () => b.box(0.026, 0.062, 0.008, 0x18181c));

export const instruments: Record<string, Instrument> = {
  gtrTamsel: {
    at: [-0.05, 0.06, 0.125],
    rot: [0, 0, 0.32],
    strum: [0.02, 0, 0.06],
    fret: [0.27, 0.55],
    build(b) {
      const body = 0x58b8d0;
      b.at(0.02, 0, 0, () => b.ellipsoid(0.15, 0.145, 0.028, 16, 6, body));
      b.at(0.12, 0.045, 0, () => b.ellipsoid(0.1, 0.085, 0.026, 12, 6, body));
      b.at(0.1, -0.05, 0, () => b.ellipsoid(0.08, 0.075, 0.026, 12, 6, body));
      b.at(0.05, -0.02, 0.026, () => b.box(0.17, 0.12, 0.004, 0xf4f0e4));
      for (const x of [-0.02, 0.05, 0.11]) pickup(b, x);
      neck(b, 0.16, 0.62, 0xc89a5c, 6);
    },
  },
  bass: {
    at: [-0.05, 0.03, 0.13],
    rot: [0, 0, 0.28],
    strum: [0.01, 0, 0.065],
    fret: [0.28, 0.6],
    build(b) {
      const body = 0xb83828;
      b.ellipsoid(0.17, 0.15, 0.03, 16, 6, body);
      b.at(0.13, 0.05, 0, () => b.ellipsoid(0.11, 0.07, 0.027, 12, 6, body));
      pickup(b, 0);
      pickup(b, 0.08);
      neck(b, 0.16, 0.78, 0x7a4c2c, 4);
    },
  },
  sorvelBass: {
    at: [-0.04, 0.04, 0.13],
    rot: [0, 0, 0.36],
    strum: [0.01, 0, 0.06],
    fret: [0.26, 0.56],
    build(b) {
      b.at(0.02, 0, 0, () => b.box(0.3, 0.15, 0.042, 0x202228));
      b.at(0.02, 0, 0.022, () => b.box(0.26, 0.11, 0.004, 0x383c46));
      pickup(b, 0.04);
      neck(b, 0.16, 0.7, 0x2a2a30, 4);
    },
  },
  gaddowArrow: {
    at: [-0.05, 0.05, 0.125],
    rot: [0, 0, 0.34],
    strum: [0.03, 0, 0.06],
    fret: [0.26, 0.54],
    build(b) {
      const body = 0x202024;
      // The two slabs lean towards each other at the neck and spread at the back, which makes the
      // arrow.
      for (const side of [-1, 1]) {
        b.push(M4.translate(-0.02, 0.07 * side, 0), M4.rotZ(-0.42 * side));
        b.box(0.36, 0.085, 0.04, side > 0 ? body : shade(body, 1.5));
        b.pop();
      }
      b.at(0.12, 0, 0, () => b.box(0.12, 0.09, 0.042, body));
      pickup(b, 0.06);
      pickup(b, 0.12);
      neck(b, 0.16, 0.61, 0x3a2a20, 6);
    },
  },
  gaddowAcoustic: {
    at: [-0.05, 0.06, 0.15],
    rot: [0, 0, 0.26],
    strum: [0.05, 0, 0.085],
    fret: [0.29, 0.55],
    build(b) {
      const wood = 0xc88444;
      b.at(-0.05, 0, 0, () => b.ellipsoid(0.16, 0.175, 0.055, 16, 8, wood));
      b.at(0.12, 0, 0, () => b.ellipsoid(0.13, 0.135, 0.052, 14, 8, wood));
      b.push(M4.translate(0.07, 0, 0.053), M4.rotX(Math.PI / 2));
      b.disc(0.046, 16, 0x24140c);
      b.pop();
      b.at(-0.1, 0, 0.055, () => b.box(0.02, 0.11, 0.008, 0x4a2a18));
      // This body bulges to 0.055, so the whole neck is raised by 0.03; the strings then pass at
      // 0.066, clear of the bridge, whose top is at 0.059.
      b.at(0, 0, 0.03, () => neck(b, 0.22, 0.62, 0x5a3420, 6));
    },
  },
};
