/*
 * Builds the meshes of a dinner: dishes, glasses, napkins, cutlery and a bite of food. Shapes go
 * into the Builder that is passed in. `buildFood` adds the standing things at their places on the
 * table, while the herring, the jelly, the egg, the cutlery and the bite are built around their
 * own origins and need a matrix when drawn. Table height and plates come from `SET`, so the food
 * follows the table.
 */
import { turned } from '#kits/films/things/build.ts';
import { food as cooked } from '#kits/films/things/household.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import { SET } from './room.ts';

const top = SET.table.c[1];
/** Six dishes, and where they stand. */
export const dishes = {
  coat: [-0.43, top, -3.44],
  aspic: [0.43, top, -3.44],
  soup: [0.02, top, -2.72],
  pepper: [0.22, top, -3.56],
  pickles: [-0.2, top, -3.54],
  cake: [0.02, top, -3.28],
} satisfies Record<string, V>;
/**
 * `satisfies` checks the places without widening the keys, so this stays a union of the six names.
 */
export type Dish = keyof typeof dishes;

/**
 * The profile runs outwards as radius and height, then turns back in at the rim to 0.9 r. It
 * leaves the middle open, so callers lay a disc at 0.0165 over the gap.
 */
const platter = (b: Builder, r: number, colour: Colour) =>
  turned(
    b,
    [
      [r * 0.6, 0],
      [r * 0.94, 0.012],
      [r, 0.02],
      [r * 0.9, 0.016],
    ],
    colour,
    26,
  );

/** Herring in its fur coat: layers, and beetroot on top. */
export function buildCoat(b: Builder): void {
  platter(b, 0.16, 0xf0ece0);
  b.disc(0.14, 24, 0xf0ece0, 0.0165);
  turned(
    b,
    [
      [0.112, 0.016],
      [0.118, 0.028, 0xe8c890],
      [0.118, 0.038, 0xe08a3a],
      [0.116, 0.05, 0xf4ecd8],
      [0.112, 0.056, 0x9a2450],
      [0.09, 0.07, 0x9a2450],
      [0.001, 0.074, 0xa82c5a],
    ],
    0x9a2450,
    26,
  );
  // Dividing by seven leaves the last dot one step short of the first, so none coincide.
  for (let at = 0; at < 7; at++) {
    const a = (at / 7) * 2 * Math.PI;
    b.at(0.082 * Math.sin(a), 0.072, 0.082 * Math.cos(a), () => b.ellipsoid(0.011, 0.006, 0.011, 8, 5, 0xf8f4e4));
  }
}
/** What a finger leaves behind, and half an egg that knows nothing about it. */
export const buildHole = (b: Builder): void => {
  b.ellipsoid(0.034, 0.004, 0.026, 14, 6, 0xf4e8d0);
  b.at(0.004, 0.001, 0, () => b.ellipsoid(0.021, 0.0045, 0.016, 12, 6, 0xe08030));
};
export const buildEgg = (b: Builder): void => {
  // The yolk reaches 0.012 + 0.0095 = 0.0215, just above the white's 0.02; any lower and it would
  // vanish inside.
  b.ellipsoid(0.037, 0.02, 0.029, 14, 8, 0xfaf6ec);
  b.at(0, 0.012, 0, () => b.ellipsoid(0.018, 0.0095, 0.017, 12, 6, 0xf2b02c));
};

/** Transparent things are seldom so calm. */
export function buildAspic(b: Builder): void {
  const g = rand(6);
  // The block is centred on its height, so it spans 0.0175 to 0.0725: just above the platter's
  // disc, just below the pieces at 0.073.
  b.at(0, 0.045, 0, () => b.box(0.2, 0.055, 0.13, [0.78, 0.66, 0.46, -0.5]));
  for (let at = 0; at < 9; at++)
    b.at((g() - 0.5) * 0.16, 0.073, (g() - 0.5) * 0.1, () => {
      if (at % 3 === 0) b.prism(10, 0.013, 0.013, 0, 0.013, 0.013, 0.003, 0xf08a30);
      else b.ellipsoid(0.014, 0.004, 0.009, 7, 4, at % 3 === 1 ? 0x9a6a4a : 0x5a9a3a);
    });
}

/** What does not move by itself. */
export function buildFood(b: Builder): void {
  // Shapes built inside `build` count from the dish's own place, with y = 0 on the table.
  const on = (dish: Dish, build: () => unknown) => b.at(...(dishes[dish] as V), build);
  on('aspic', () => {
    platter(b, 0.15, 0xd8e0e8);
    b.disc(0.13, 22, 0xd8e0e8, 0.0165);
  });
  on('soup', () => {
    turned(
      b,
      [
        [0.06, 0],
        [0.12, 0.04],
        [0.13, 0.09],
        [0.136, 0.094],
        [0.12, 0.078],
      ],
      0xf2ecdc,
      24,
    );
    // The soup lies at 0.0795, slightly above the bowl's inner lip at 0.078, so that no gap shows
    // between them.
    b.disc(0.12, 22, 0xc0401c, 0.0795);
    for (const [x, z, colour] of [
      [0.04, 0.02, 0xf8f4e8],
      [-0.05, 0.03, 0x5a9a3a],
      [0, -0.06, 0xe88a3a],
      [-0.03, -0.02, 0x5a9a3a],
    ] as const)
      b.at(x, 0.084, z, () => b.ellipsoid(0.02, 0.004, 0.015, 8, 4, colour));
    // One push may hold several matrices, and a single pop removes them together.
    b.push(M4.translate(0.09, 0.11, -0.03), M4.rotZ(-0.7));
    b.box(0.012, 0.2, 0.012, [0.75, 0.77, 0.8, -0.6]).pop();
  });
  // His own portion.
  b.at(SET.plates[0]!.c[0], top, SET.plates[0]!.c[1], () => b.disc(0.09, 20, 0xc0401c, 0.013));
  on('pepper', () => {
    turned(
      b,
      [
        [0.025, 0],
        [0.05, 0.03],
        [0.053, 0.032],
        [0.046, 0.03],
      ],
      0x3a3a42,
      18,
    );
    b.disc(0.047, 16, 0xd8260c, 0.0308);
    b.push(M4.translate(0.015, 0.036, 0), M4.rotZ(1.2));
    b.ellipsoid(0.009, 0.035, 0.009, 8, 6, [0.86, 0.12, 0.06, -0.6]).pop();
  });
  on('pickles', () => {
    platter(b, 0.1, 0xc8d0c0);
    b.disc(0.09, 18, 0xc8d0c0, 0.0165);
    for (let at = 0; at < 5; at++) {
      // Gherkins are built upright and tipped by 1.45, nearly a right angle. Odd ones lie 0.012
      // higher, so neighbours overlap like a heap.
      b.push(
        M4.translate(-0.045 + at * 0.022, 0.03 + (at % 2) * 0.012, (at % 2) * 0.01),
        M4.rotX(1.45),
        M4.rotZ(0.1 * at),
      );
      b.ellipsoid(0.0125, 0.052, 0.0125, 9, 7, shade(0x5a8a34, 0.9 + 0.1 * (at % 3))).pop();
    }
  });
  on('cake', () => {
    turned(
      b,
      [
        [0.08, 0],
        [0.15, 0.012],
        [0.155, 0.02],
      ],
      0xe8e4d8,
      24,
    );
    b.at(0, 0.018, 0, () => cooked.cake(b));
  });
  // Napkins folded into swans take an afternoon each.
  for (const { c } of SET.plates.slice(1))
    b.at(c[0], top + 0.02, c[1], () => {
      // The added π turns local +z away from the table's centre, so the neck and beak point at the
      // guest.
      b.push(M4.rotY(Math.atan2(SET.table.c[0] - c[0], SET.table.c[2] - c[1]) + Math.PI));
      b.tri([-0.05, 0, -0.03], [0.05, 0, -0.03], [0, 0.05, 0.02], 0xf8f6f0);
      // The first two corners are swapped against the triangle above, so this one faces the other
      // way.
      b.tri([0.05, 0, -0.03], [-0.05, 0, -0.03], [0, 0.045, -0.06], 0xe4e2da);
      b.push(M4.translate(0, 0.05, 0.03), M4.rotX(-0.3));
      b.box(0.012, 0.075, 0.012, 0xf8f6f0);
      b.at(0, 0.04, 0.014, () => b.box(0.012, 0.012, 0.034, 0xf0e8d8));
      b.pop().pop();
    });
  // A glass for each.
  for (const { c } of SET.plates) {
    // Turning the offset from the centre by a right angle puts the glass beside its plate. For the
    // plate at [0, -3.72] the offset is [0, -0.72], and the glass stands at x = 0.173.
    const [dx, dz] = [c[0] - SET.table.c[0], c[1] - SET.table.c[2]];
    b.at(c[0] * 1 - dz * 0.24, top, c[1] + dx * 0.24, () => {
      turned(
        b,
        [
          [0.022, 0],
          [0.028, 0.09],
          [0.0255, 0.067],
        ],
        [0.8, 0.86, 0.9, -0.7],
        14,
      );
      b.disc(0.025, 12, 0xb82c3c, 0.068);
    });
  }
}

/** Held by its middle, its tines to +y. */
export function buildFork(b: Builder): void {
  const steel: Colour = [0.78, 0.8, 0.84, -0.7];
  b.box(0.009, 0.12, 0.005, steel);
  // Handle, head and tines meet end to end: up to 0.06, then 0.09, with the tines starting at
  // 0.089.
  b.at(0, 0.075, 0, () => b.box(0.022, 0.03, 0.004, steel));
  for (const x of [-0.009, -0.003, 0.003, 0.009]) b.at(x, 0.105, 0, () => b.box(0.003, 0.032, 0.003, steel));
}
/** Large enough for six pieces. */
export function buildKnife(b: Builder): void {
  b.box(0.018, 0.12, 0.014, 0x2a2018);
  b.at(0, 0.16, 0, () => b.box(0.004, 0.2, 0.026, [0.8, 0.82, 0.86, -0.7]));
}
/** What is on it; its colour comes with the dish. */
export const buildBite = (b: Builder): unknown => b.ellipsoid(0.015, 0.012, 0.012, 9, 6, 0xffffff);
/**
 * Keyed by `Dish`, so a new dish doesn't compile until it has a colour here.
 */
export const biteColours: Record<Dish, readonly number[]> = {
  aspic: [0.8, 0.66, 0.44],
  coat: [0.62, 0.16, 0.34],
  soup: [0.78, 0.28, 0.12],
  pepper: [0.88, 0.12, 0.06],
  pickles: [0.38, 0.56, 0.22],
  cake: [0.98, 0.9, 0.88],
};
