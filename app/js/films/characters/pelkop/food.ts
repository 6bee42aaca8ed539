// What it is all about. Everything stands on its origin and is about a metre wide.
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { boxAt, ellAt } from './builders.ts';

/**
 * Builds small food models by writing shapes into a Builder that the caller hands in; nothing is
 * returned or kept between calls. The bun, patty, leaf and slice are parts that the burger stacks
 * by fixed heights, and the cart lifts that whole burger onto its deck. Moves on the builder's
 * matrix stack are undone by a pop or end with the callback of at, so a dish leaves the stack as
 * it found it. Random spots come from generators with fixed seeds, so a dish looks alike whenever
 * it is built.
 */
const { sin, cos, PI } = Math;
const crust = 0xd8923e;

/** A round loaf, browner towards its top, with sesame. */
export function bun(b: Builder, height = 0.36, radius = 0.5, y = 0): void {
  b.at(0, y, 0, () => {
    b.grid(20, 7, (u, v) => {
      const [angle, pitch] = [u * 2 * PI, (v * PI) / 2];
      const way = [sin(angle) * cos(pitch), sin(pitch), cos(angle) * cos(pitch)];
      const tone = readColour(shade(crust, 1.25 - 0.35 * v)).slice(0, 3);
      return b.vertex([way[0]! * radius, way[1]! * height, way[2]! * radius], way, [...tone, -0.35]);
    });
    b.prism(20, radius * 0.94, radius * 0.94, -0.03, radius, radius, 0.004, 0xf0c888, { capTop: false });
    const g = rand(9);
    for (let seed = 0; seed < 26; seed++) {
      // The pitch runs from 0.5 to 1.45, which keeps the seeds off the rim (0) and just short of
      // the pole (about 1.57). The turns below tilt each seed by the same two angles, so it lies
      // flat on the crust.
      const [angle, pitch] = [g() * 2 * PI, 0.5 + g() * 0.95];
      b.push(
        M4.translate(sin(angle) * cos(pitch) * radius, sin(pitch) * height, cos(angle) * cos(pitch) * radius),
        M4.rotY(angle),
        M4.rotX(PI / 2 - pitch),
      );
      b.ellipsoid(radius * 0.026, radius * 0.02, radius * 0.046, 5, 4, 0xfff0cc).pop();
    }
  });
}

/** A leaf that is wavy at its edge. */
function leaf(b: Builder, y: number, radius: number, colour: number, seed = 0): void {
  for (const side of [1, -1])
    b.grid(36, 3, (u, v) => {
      const angle = u * 2 * PI;
      // The inner ring stays at 0.4 of the radius, so the leaf is open in the middle and needs
      // something to cover it. Whole factors of the angle, 5 and 13, make the edge meet itself
      // where u passes from 1 to 0.
      const far = radius * (0.4 + 0.6 * v) * (1 + 0.05 * sin(5 * angle + seed) * v);
      const wave = 0.05 * radius * sin(13 * angle + seed) * v * v - 0.04 * radius * v * v;
      const tone = readColour(shade(colour, 0.85 + 0.3 * v + 0.08 * sin(13 * angle))).slice(0, 3);
      return b.vertex([sin(angle) * far, y + wave, cos(angle) * far], [0, side, 0], [...tone, 0.12]);
    });
}

function patty(b: Builder, y: number, height: number, radius: number, colour: Colour): void {
  const lump = (angle: number) => 1 + 0.025 * sin(7 * angle) + 0.02 * sin(11 * angle + 1);
  b.grid(30, 6, (u, v) => {
    const [angle, pitch] = [u * 2 * PI, (v - 0.5) * PI];
    // The root keeps the side steep: the radius only shrinks to 0.86 of itself near the top and
    // bottom. The last factor then pulls the first and last rows to the axis, without which both
    // faces would be open.
    const far =
      (0.86 + 0.14 * Math.sqrt(Math.max(0, cos(pitch)))) * radius * lump(angle) * (v === 0 || v === 1 ? 0 : 1);
    const tone = readColour(shade(colour, 0.86 + 0.2 * v + 0.1 * sin(17 * angle + 9 * v))).slice(0, 3);
    return b.vertex(
      [sin(angle) * far, y + height * (0.5 + 0.5 * sin(pitch)), cos(angle) * far],
      [sin(angle) * cos(pitch), sin(pitch), cos(angle) * cos(pitch)],
      [...tone, -0.3],
    );
  });
}

/** A wheel that lies; the piece that is missing was the taster's. */
function cheese(b: Builder): void {
  b.prism(24, 0.5, 0.5, 0, 0.5, 0.5, 0.26, 0xf0b82c, { topColor: 0xfad45a, flat: false });
  b.prism(24, 0.507, 0.507, 0.03, 0.507, 0.507, 0.23, 0xd8442c, { capTop: false, capBottom: false });
  const g = rand(4);
  for (let hole = 0; hole < 11; hole++) {
    const [angle, far, r] = [g() * 2 * PI, 0.1 + g() * 0.32, 0.025 + g() * 0.04];
    // One draw serves both faces, so a hole sits at the same spot above and below. Its farthest
    // edge is 0.42 + 0.065 = 0.485, still inside the wheel's 0.5.
    for (const y of [0.262, -0.002])
      b.at(sin(angle) * far, y, cos(angle) * far, () => b.ellipsoid(r, 0.004, r, 9, 4, 0xc88a1c));
  }
}

/** Square, and molten over the edge. */
function slice(b: Builder, y: number, size: number): void {
  b.push(M4.translate(0, y, 0), M4.rotY(0.4));
  boxAt(b, [0, 0, 0], [size, 0.025, size], 0xffc428);
  for (const side of [0, 1, 2, 3]) {
    b.push(M4.rotY((side * PI) / 2));
    b.tri([-0.12, 0, size / 2], [0.12, 0, size / 2], [0.02, -0.13, size / 2 + 0.01], 0xffb81c);
    b.pop();
  }
  b.pop();
}

function cutlet(b: Builder, colour: Colour = 0xd8746c): void {
  patty(b, 0, 0.2, 0.5, colour);
}
function tomato(b: Builder): void {
  b.at(0, 0.4, 0, () => b.ellipsoid(0.46, 0.4, 0.46, 16, 10, [0.88, 0.18, 0.12, -0.7]));
  for (let at = 0; at < 5; at++) {
    b.push(M4.translate(0, 0.78, 0), M4.rotY((at / 5) * 2 * PI));
    b.tri([-0.05, 0.01, 0], [0.05, 0.01, 0], [0, -0.02, 0.26], 0x4a9a3a).pop();
  }
}
function lettuce(b: Builder): void {
  ellAt(b, [0, 0.38, 0], 0.4, 0.36, 0.4, 14, 9, 0x9ad45a);
  // Seven is odd, so tilt and colour alternate except between the last leaf and the first, which
  // are both even.
  for (let at = 0; at < 7; at++) {
    b.push(M4.translate(0, 0.34, 0), M4.rotY((at / 7) * 2 * PI), M4.rotX(0.8 + 0.25 * (at % 2)));
    b.at(0, 0, 0.1, () => leaf(b, 0.3, 0.36, at % 2 ? 0x6cb83c : 0x84cc4c, at));
    b.pop();
  }
}

/** Done to a turn. */
function burger(b: Builder): void {
  // The layers share one set of heights: base 0 to 0.09, patty 0.085 to 0.275, slice at 0.275,
  // tomato 0.29 to 0.34, leaves near 0.39, bun from 0.41. Making one thicker means moving those
  // above it.
  b.prism(24, 0.44, 0.44, 0, 0.5, 0.5, 0.09, 0xe0a050, { topColor: 0xf4d8a0 });
  patty(b, 0.085, 0.19, 0.57, 0x7a4422);
  slice(b, 0.275, 0.8);
  for (const [x, z] of [
    [0.17, 0.1],
    [-0.18, 0.13],
    [0, -0.2],
  ] as const)
    b.at(x, 0.29, z, () => b.prism(18, 0.3, 0.3, 0, 0.3, 0.3, 0.05, 0xe03a28, { topColor: 0xf06a4c }));
  leaf(b, 0.385, 0.59, 0x74c43c);
  leaf(b, 0.39, 0.55, 0x8cd84c, 2);
  bun(b, 0.34, 0.52, 0.41);
}

/** The burger on two wheels: somebody has thought of everything. */
function cart(b: Builder): void {
  boxAt(b, [0, 0.42, 0], [1.1, 0.08, 1.3], 0x8a5a30);
  for (const side of [1, -1]) {
    // The prism stands upright, so a quarter turn lays its axis across the cart. Radius and height
    // of the centre are both 0.36, which puts the wheel on the ground.
    b.push(M4.translate(0.62 * side, 0.36, 0), M4.rotZ(PI / 2));
    b.prism(16, 0.36, 0.36, -0.04, 0.36, 0.36, 0.04, 0x5a3a20, { topColor: 0xb88a4a }).pop();
    boxAt(b, [0.4 * side, 0.44, 1.1], [0.06, 0.06, 1.1], 0x6a4422);
  }
  b.at(0, 0.46, 0, () => burger(b));
}

/** An empty plate says more than words. */
function plate(b: Builder): void {
  b.prism(24, 0.28, 0.28, 0, 0.5, 0.5, 0.07, 0xf4f0e8, { capTop: false });
  b.disc(0.48, 24, 0xe4e0dc, 0.05);
  b.disc(0.3, 24, 0xfdfaf4, 0.056);
}

/**
 * With satisfies the literal keys survive, so FoodName is a union of these names; a plain Record
 * annotation would widen it to string.
 */
export const dishes = {
  bun: (b: Builder) => bun(b),
  cheese,
  cutlet,
  tomato,
  lettuce,
  burger,
  cart,
  plate,
  egg(b: Builder) {
    ellAt(b, [0, 0.05, 0], 0.5, 0.07, 0.46, 18, 6, 0xfdfaf2);
    ellAt(b, [0.04, 0.1, 0], 0.19, 0.13, 0.19, 14, 8, [1, 0.72, 0.14, -0.8]);
  },
} satisfies Record<string, (b: Builder) => void>;
export type FoodName = keyof typeof dishes;
