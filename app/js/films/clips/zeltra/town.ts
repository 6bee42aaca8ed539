/*
 * Builds the geometry of two places: a square of scattered houses and a street with shops, cars
 * and lamps. Each of the two exported makers creates four builders and hands them to its layout
 * function, which shares the house walls among the first three and puts roofs and everything else
 * into the fourth. Callers must keep to that order when they take the result apart. The layouts
 * draw their variety from generators with fixed seeds, so the order and number of draws are part
 * of the design.
 */
import { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';

/** Blocks of houses on a square of 84 metres that fits to itself on all sides; one builder a facade, one for roofs. */
function town(builders: readonly Builder[], roofs: Builder, isFree: (x: number, z: number) => boolean): void {
  const g = rand(31);
  for (let row = 0; row < 6; row++) {
    for (let column = 0; column < 6; column++) {
      // Plots are 14 apart with centres from -35 to 35. The outer ones end at 42, half of 84, so
      // the spacing carries on across the edge of the square.
      const [x, z] = [-35 + column * 14, -35 + row * 14];
      // Two draws multiplied make low houses common and towers rare: 0.5 and 0.5 give 4 + 3.75 =
      // 7.75, and the height stays below 19.
      const [w, d, h] = [8 + g() * 3, 8 + g() * 3, 4 + g() * g() * 15];
      const which = Math.floor(g() * builders.length);
      const tank = g();
      // The check comes after all draws for the plot, so keeping one plot empty does not alter the
      // houses on the others.
      if (!isFree(x, z)) continue;
      house(builders[which]!, roofs, x, z, w, d, h);
      if (tank < 0.4) roofs.at(x + w * 0.2, h, z - d * 0.2, () => roofs.prism(8, 0.9, 0.9, 0, 0.9, 0.9, 1.6, 0x3a3440));
      else roofs.at(x - w * 0.2, h, z, () => roofs.box(1.6, 1.1, 2, 0x2a2c38, { base: true }));
    }
  }
}

/**
 * Adds one house standing on y 0 with its centre at x, z. The roof slab is sunk by 0.01 so that it
 * does not share a plane with the wall tops, and it juts out 0.15 on each side.
 */
export function house(walls: Builder, roofs: Builder, x: number, z: number, w: number, d: number, h: number): void {
  const faces = { top: null, bottom: null };
  walls.at(x, 0, z, () => walls.box(w, h, d, [1, 1, 1, 0.62], { base: true, uvScale: 1 / 11, faces }));
  roofs.at(x, h - 0.01, z, () => roofs.box(w + 0.3, 0.35, d + 0.3, 0x262834, { base: true }));
}

/** The ground floor of a house: a lit window with what is sold there, a sign, and an awning over both. `side` is ±1. */
function shop(b: Builder, side: number, tone: readonly number[], cloth: number, isOpen: boolean): void {
  // The origin is on the house front, and out counts towards the street for either side. Pieces
  // are 0.05 thick, so a larger out covers a smaller one; w runs along z.
  const front = (out: number, y: number, z: number, h: number, w: number, colour: Colour) =>
    b.at(-side * out, y, z, () => b.box(0.05, h, w, colour));
  front(0.03, 1.35, 0, 2.7, 6.6, 0x2a2630);
  if (isOpen) {
    front(0.06, 1.3, 0.9, 1.7, 3.9, [...V3.mul(tone, 0.62), 0.9]);
    front(0.06, 1.15, -2.1, 2.2, 1.1, [...V3.mul(tone, 0.5), 0.9]);
    for (let thing = 0; thing < 6; thing++)
      front(
        0.09,
        0.72 + 0.12 * Math.sin(thing * 2.3),
        -0.7 + thing * 0.62,
        0.5 + 0.3 * Math.sin(thing * 1.9),
        0.3,
        0x201c26,
      );
  } else for (let slat = 0; slat < 8; slat++) front(0.07, 0.35 + slat * 0.25, 0.3, 0.2, 5.2, 0x4a4c58);
  front(0.1, 2.62, 0.2, 0.34, 4.6, [...tone, isOpen ? 1 : 0.1]);
  for (let letter = 0; letter < 7; letter++)
    front(0.13, 2.62, -1.1 + letter * 0.42, 0.18, 0.24 - 0.08 * (letter % 2), 0x1a1620);
  // The turn changes sign with the side, so the awning slopes down to the street on both: from
  // about 2.52 at the wall to 2.12 at its outer edge.
  b.push(M4.translate(-side * 0.5, 2.32, 0.9), M4.rotZ(side * 0.42));
  for (let stripe = 0; stripe < 8; stripe++)
    b.at(0, 0, -1.75 + stripe * 0.5, () => b.box(1, 0.03, 0.5, stripe % 2 ? 0xd8d4cc : cloth));
  b.pop();
}

function parkedCar(b: Builder, colour: Colour): void {
  b.at(0, 0.28, 0, () => b.box(1.66, 0.52, 3.9, colour, { base: true }));
  // Four sides turned by an eighth give a cabin parallel to the body instead of one standing on
  // its corner. It starts at 0.8, where the body ends: 0.28 + 0.52.
  b.prism(4, 1.12, 1.5, 0.8, 0.92, 1.1, 1.32, 0x1c2230, { phase: Math.PI / 4, topColor: colour });
  for (const x of [-0.74, 0.74]) {
    for (const z of [-1.25, 1.25]) {
      b.push(M4.translate(x, 0.3, z), M4.rotZ(Math.PI / 2));
      b.prism(12, 0.31, 0.31, -0.1, 0.31, 0.31, 0.1, 0x14141a, { topColor: 0x8a8e98 });
      b.pop();
    }
    b.at(x * 0.8, 0.62, 1.955, () => b.box(0.3, 0.12, 0.02, 0xe8e8d8));
    b.at(x * 0.8, 0.62, -1.955, () => b.box(0.3, 0.12, 0.02, [0.6, 0.08, 0.08, 0.3]));
  }
}

/**
 * The seven plots of 8 and four lamps of 14 in street are written for this length in plain
 * numbers, so it cannot change alone.
 */
const strip = { length: 56 };

/** Both sides of a street; it goes on after 56 metres as it began. */
function street(walls: readonly Builder[], roofs: Builder): void {
  const g = rand(8);
  for (const side of [-1, 1]) {
    for (let at = 0; at < 7; at++) {
      const h = 7 + g() * 10;
      // The house front comes to 12.2 - 4 = 8.2 from the middle of the road, exactly where the
      // shop is put below.
      house(walls[Math.floor(g() * 3)]!, roofs, side * 12.2, -28 + 4 + at * 8, 8, 7.6, h);
      const tones = [
        [1, 0.72, 0.36],
        [0.45, 0.85, 1],
        [1, 0.45, 0.6],
        [0.6, 1, 0.6],
      ];
      // Picks the shop without a draw. The second plot on the left gives 3, which is shut because
      // 3 % 5 is 3; the one opposite gives 4 and is open.
      const which = at * 3 + (side > 0 ? 1 : 0);
      roofs.at(side * 8.2, 0, -24 + at * 8, () =>
        shop(roofs, side, tones[which % 4]!, [0xa83a3a, 0x2a6a5a, 0x3a5aa8][which % 3]!, which % 5 !== 3),
      );
    }
    if (side < 0) {
      for (const [z, colour] of [
        [-22, 0x8a2a2a],
        [-14, 0xb8b4a8],
        [17, 0x2a4a7a],
        [24, 0x3a6a4a],
      ] as const)
        roofs.at(-5.05, 0, z, () => parkedCar(roofs, colour));
    }
    roofs.at(side * 7.2, 0, 0, () => roofs.box(2.4, 0.16, strip.length, 0x4a4c58, { base: true }));
    for (let lamp = 0; lamp < 4; lamp++) {
      roofs.at(side * 6.3, 0, -21 + lamp * 14, () => {
        roofs.box(0.12, 4.6, 0.12, 0x30343e, { base: true });
        roofs.at(-side * 0.6, 4.6, 0, () => roofs.box(1.3, 0.1, 0.16, 0x30343e));
        roofs.at(-side * 1.05, 4.52, 0, () => roofs.box(0.4, 0.06, 0.2, [1, 0.86, 0.55, 1]));
      });
    }
  }
}

export function facades(isFree: (x: number, z: number) => boolean): [Builder, Builder, Builder, Builder] {
  const made = [0, 1, 2, 3].map(() => new Builder()) as [Builder, Builder, Builder, Builder];
  // The slice holds the same builders as the full list, so walls added through it are in the
  // result.
  town(made.slice(0, 3), made[3], isFree);
  return made;
}

export function streets(): [Builder, Builder, Builder, Builder] {
  const made = [0, 1, 2, 3].map(() => new Builder()) as [Builder, Builder, Builder, Builder];
  street(made.slice(0, 3), made[3]);
  return made;
}

export const streetLength = strip.length;
