/*
 * Holds the furniture of the temple as a table from a kind to a model, with the light it gives and
 * how much light passes it. Models are lists of balls, boxes, drums and limbs around the middle of
 * the thing, with z going up from the floor at 0. Small helpers build the repeated shapes, and
 * `speck` supplies scatter that is the same at each call. `propOf` is the lookup for kinds that
 * may have no entry.
 */
import { speck } from '#lib/noise.ts';
import type { Vector } from '#lib/vector.ts';
import type { HumanLook } from './figures/human.ts';
import { human } from './figures/human.ts';
import type { Lamp } from './light.ts';
import type { Box, Drum, Skin, Solid } from './solids.ts';

/** What stands in the temple, as models; some of it gives light. */
export interface Prop {
  /**
   * Most entries build new solids at each call, but `desk` returns one shared array, so callers
   * must not change what they get.
   */
  model(): Solid[];
  /**
   * The place is left out because it depends on where the prop stands. Lamp colours are strengths
   * around 1, not the 0 to 255 of a skin.
   */
  lamp?: Omit<Lamp, 'x' | 'y'>;
  /** How much light passes over it; most furniture is low. */
  passes?: number;
}

const wood: Skin = { colour: [128, 92, 58] };
const darkWood: Skin = { colour: [86, 60, 40] };
const iron: Skin = { colour: [96, 102, 104], gloss: 0.5 };
const sandstone: Skin = { colour: [146, 124, 94] };
const brass: Skin = { colour: [196, 158, 78], gloss: 0.9 };
const ember: Vector = [255, 176, 70];

/**
 * `at` is the middle and `half` the distance from there to each face, so a box stands on the floor
 * when its z equals its half height: a desk leg at z 10 with half 10 spans 0 to 20.
 */
const box = (skin: Skin, at: Vector, half: Vector, turn = 0): Box => ({ ...skin, at, half, turn: [turn] });
/**
 * `flat` is what makes `put` in relief.ts draw flat ends; without it the same fields describe a
 * limb with round ends. `thick` is the radius at `from` and `thin` the one at `to`, which may be
 * the larger.
 */
const drum = (skin: Skin, x: number, y: number, from: number, to: number, thick: number, thin = thick): Drum => ({
  ...skin,
  flat: true,
  from: [x, y, from],
  to: [x, y, to],
  thick,
  thin,
});

/**
 * These colours do not reach the picture, since the `saint` model paints its solids with
 * sandstone; the look matters for its shapes.
 */
const saint: HumanLook = {
  coat: [150, 132, 104],
  coatLength: 1,
  trousers: [150, 132, 104],
  skin: [162, 142, 112],
  hair: [150, 132, 104],
  hat: 'hood',
  bulk: 1.05,
  weapon: 'spear',
};

/**
 * Slanted stripes. Adding 40 keeps the sum positive, because `%` keeps the sign of a negative
 * number, and being even it does not shift the pattern. On the post, `along` -0.5 arrives as -2.5:
 * with `across` 0 the sum is 32.5, the rest 0.5, so yellow; with `across` 0.25 the rest is 1.5, so
 * dark.
 */
const hazard = (across: number, along: number): Vector =>
  (across * 4 + along * 3 + 40) % 2 < 1 ? [206, 164, 44] : [40, 36, 32];

const desk: Solid[] = [
  box(wood, [0, 0, 21], [10, 17, 1.3]),
  ...[-14, 14].flatMap((y) => [box(iron, [-7, y, 10], [1, 1, 10]), box(iron, [7, y, 10], [1, 1, 10])]),
  box({ colour: [204, 196, 170] }, [1, 4, 22.6], [4, 5, 0.5], 0.3),
  box(darkWood, [-15, 0, 12], [4.5, 6, 1]),
  box(darkWood, [-19, 0, 18], [0.8, 6, 7]),
  box(iron, [-15, 0, 6], [3.5, 5, 6]),
];

/**
 * The two darker bands have radius 9 against the barrel's 8.5; at an equal radius they would not
 * stand out from its side. The darker colour is written out by component because `map` would lose
 * the three-number type.
 */
const barrel = (x: number, y: number, colour: Vector): Solid[] => [
  drum({ colour, gloss: 0.35 }, x, y, 0, 26, 8.5),
  drum({ colour: [colour[0] * 0.6, colour[1] * 0.6, colour[2] * 0.6] }, x, y, 8, 9.5, 9),
  drum({ colour: [colour[0] * 0.6, colour[1] * 0.6, colour[2] * 0.6] }, x, y, 17, 18.5, 9),
  drum(iron, x, y, 26, 26.6, 7.4),
];

/**
 * Here z is the underside, not the middle, so crates stack by raising it: with a height of 7 the
 * body spans 0 to 14, and the upper one in `crate` begins at 15.
 */
const crate = (paint: Skin, [x, y, z]: Vector, [length, width, height]: Vector): Solid[] => [
  box(paint, [x, y, z + height], [length, width, height]),
  box(iron, [x, y, z + height * 1.45], [length + 0.5, width + 0.5, 0.9]),
  box(iron, [x, y, z + height * 0.5], [length + 0.5, width + 0.5, 0.9]),
  box(brass, [x + length, y, z + height * 1.4], [1, 2, 2.2]),
];

export const props: Readonly<Record<string, Prop>> = {
  saint: {
    // The figure is stretched and raised by 11, which puts z 0 half a unit inside the upper slab,
    // whose top is at 11.5. Only positions are stretched; radii and sizes stay as `human` made
    // them.
    model: () => [
      box(sandstone, [0, 0, 4], [15, 15, 4]),
      box(sandstone, [0, 0, 9.5], [12, 12, 2]),
      ...human(saint, 'stand', 0).map((solid): Solid => {
        const skin = { colour: sandstone.colour, gloss: 0 };
        const up = ([x, y, z]: Vector): Vector => [x * 1.1, y * 1.1, z * 1.12 + 11];
        // Limbs and drums have two ends to move, balls and boxes one middle. The stone skin comes
        // after the solid's own fields so that its colour and gloss win.
        return 'from' in solid
          ? { ...solid, ...skin, from: up(solid.from), to: up(solid.to) }
          : { ...solid, ...skin, at: up(solid.at) };
      }),
      { colour: [86, 74, 60], at: [9, 0, 76], size: [4, 3.6, 4] },
    ],
    passes: 0.5,
  },
  brazier: {
    // Three legs about a third of a turn apart lean together under the bowl, which widens from
    // radius 6 to 11.
    model: () => [
      ...[0, 2.1, 4.2].map(
        (angle): Solid => ({
          ...iron,
          from: [Math.cos(angle) * 9, Math.sin(angle) * 9, 0],
          to: [0, 0, 21],
          thick: 1.2,
        }),
      ),
      drum({ colour: [104, 70, 48], gloss: 0.4 }, 0, 0, 18, 26, 6, 11),
      { colour: [60, 30, 20], at: [0, 0, 26], size: [9.5, 9.5, 1.6] },
      ...Array.from({ length: 9 }, (_, at): Solid => {
        // Steps of 2.4 radians send the nine embers in different directions, and `far` stays
        // between 2 and 7.5, within the coals' radius of 9.5. Every third ember, starting with the
        // first, is redder.
        const [angle, far] = [at * 2.4, 2 + speck(at, 1) * 5.5];
        return {
          colour: at % 3 ? ember : [255, 92, 30],
          glow: true,
          at: [Math.cos(angle) * far, Math.sin(angle) * far, 27],
          size: 1.7,
        };
      }),
    ],
    lamp: { colour: [2.1, 1.25, 0.56], reach: 7, flicker: 0.5, height: 40 },
    passes: 1,
  },
  urns: {
    // One number scales a whole urn. The body's middle and half height are both 9 times the size,
    // so an urn of any size stands on the floor. The dark disc on top is narrower than the neck's
    // upper end, which leaves a rim.
    model: () =>
      [
        [-6, 6, 1],
        [5, -5, 0.8],
        [7, 9, 0.6],
      ].flatMap(([x, y, size]): Solid[] => [
        { colour: [150, 92, 60], gloss: 0.3, at: [x!, y!, 9 * size!], size: [7 * size!, 7 * size!, 9 * size!] },
        drum({ colour: [122, 72, 48] }, x!, y!, 15 * size!, 20 * size!, 3 * size!, 4.5 * size!),
        drum({ colour: [40, 24, 18] }, x!, y!, 20 * size!, 20.4 * size!, 3.4 * size!),
      ]),
  },
  bowl: {
    // The dark filling has radius 10.6 inside a brass edge of 12, so a ring of metal stays visible
    // around it.
    model: () => [
      drum(sandstone, 0, 0, 0, 3, 12),
      drum(sandstone, 0, 0, 3, 16, 8, 6),
      drum(brass, 0, 0, 16, 22, 5, 12),
      drum({ colour: [70, 50, 30] }, 0, 0, 22, 22.4, 10.6),
      { colour: [206, 196, 176], at: [2, 3, 22.5], size: [3, 2.4, 2] },
      { colour: [170, 84, 70], at: [-4, -2, 22.5], size: 2.4 },
      { colour: [96, 128, 84], at: [3, -5, 22.5], size: [4, 1.6, 1.4] },
    ],
  },
  desk: { model: () => desk },
  table: {
    model: () => [
      drum(wood, 0, 0, 18, 20, 14),
      drum(darkWood, 0, 0, 0, 18, 3, 2),
      { ...iron, colour: [60, 90, 120], at: [3, 3, 24], size: [4, 4, 4] },
      { ...iron, colour: [60, 90, 120], from: [6, 5, 24], to: [10, 8, 27], thick: 1 },
      drum({ colour: [220, 216, 204], gloss: 0.4 }, -5, 3, 20, 24, 2.2),
      drum({ colour: [220, 216, 204], gloss: 0.4 }, -2, -6, 20, 24, 2.2),
    ],
  },
  lectern: {
    // Board and sheet share one tilt, otherwise the sheet would cut into the board. A pitch of
    // -0.3 raises the edge towards positive x, by about 2.4 for the board's half length of 8.
    model: () => [
      box(wood, [0, 0, 12], [7, 10, 12]),
      { ...darkWood, at: [1, 0, 26], half: [8, 11, 1.2], turn: [0, -0.3] },
      { colour: [214, 206, 182], at: [1, 0, 27.8], half: [5, 7, 0.5], turn: [0, -0.3] },
    ],
  },
  drawer: {
    // The drawer block's front is at x 9; the handles reach from 8.8 to 10, so they are rooted in
    // the wood and stick out of it.
    model: () => [
      box(darkWood, [0, 0, 21], [12, 16, 1.4]),
      box(wood, [-1, 8, 10], [10, 7, 10]),
      box(wood, [-1, -12, 10], [10, 2, 10]),
      ...[5, 11, 17].map((z) => box(brass, [9.4, 8, z], [0.6, 2, 0.7])),
      drum({ colour: [40, 96, 60], gloss: 0.7 }, -3, 9, 22, 32, 1.2),
      drum({ colour: [46, 128, 76], gloss: 0.7 }, -3, 9, 30, 36, 6, 3),
    ],
  },
  post: {
    model: () => [
      box(
        {
          colour: [132, 128, 118],
          // `along` runs from -1 at the foot to 1 at the top, so the stripes cover the side faces
          // up to z 18.7. Side 2 is the top or bottom, where `along` is not a height. Returning
          // undefined leaves the plain colour.
          paint: (across, along, side) => (side !== 2 && along < -0.45 ? hazard(across, along * 5) : undefined),
        },
        [0, 0, 34],
        [8, 8, 34],
      ),
      box({ colour: [112, 108, 100] }, [0, 0, 66], [10, 10, 3]),
    ],
    passes: 0.1,
  },
  bench: {
    model: () => [
      ...[-5, 0, 5].map((x) => box(wood, [x, 0, 13], [2, 20, 1])),
      ...[-15, 15].map((y) => box(iron, [0, y, 6], [6, 1, 6])),
    ],
  },
  cylinders: {
    // The bodies are limbs, not drums, for their round ends: from z 5 with radius 5 the lower end
    // just touches the floor, and the upper one reaches 39, so the valve starting at 38 is joined
    // to it.
    model: () =>
      (
        [
          [-6, -6, [60, 104, 150]],
          [5, -4, [150, 60, 44]],
          [-1, 7, [60, 104, 150]],
        ] as const
      ).flatMap(([left, down, colour]): Solid[] => {
        const skin: Skin = { colour, gloss: 0.5 };
        return [
          { ...skin, from: [left, down, 5], to: [left, down, 34], thick: 5 },
          drum(brass, left, down, 38, 43, 1.8),
          { ...iron, at: [left, down, 43], size: [3, 3, 1] },
        ];
      }),
  },
  barrels: {
    model: () => [...barrel(-4, -8, [176, 110, 40]), ...barrel(-2, 10, [84, 104, 84]), ...barrel(12, 1, [84, 104, 84])],
  },
  stove: {
    // The legs end at z 6 while the body begins at 4, so they overlap and no gap shows. The
    // glowing patch reaches x 11.9, past the body's radius of 11, and the lamp has the same height
    // as the patch.
    model: () => [
      drum({ colour: [64, 60, 58], gloss: 0.3 }, 0, 0, 4, 30, 11),
      drum({ colour: [52, 48, 46] }, 0, 0, 30, 32, 12),
      ...[0, 2.1, 4.2].map(
        (angle): Solid => ({
          ...iron,
          from: [Math.cos(angle) * 9, Math.sin(angle) * 9, 0],
          to: [Math.cos(angle) * 8, Math.sin(angle) * 8, 6],
          thick: 1.3,
        }),
      ),
      drum({ colour: [70, 66, 64], gloss: 0.3 }, -5, -5, 32, 74, 3),
      { colour: [255, 130, 40], glow: true, at: [10.4, 2, 14], size: [1.5, 4, 2.6] },
      { ...iron, colour: [190, 196, 200], at: [3, 3, 36], size: [5, 5, 4.4] },
      { ...iron, colour: [190, 196, 200], from: [7, 5, 36], to: [11, 7, 39], thick: 1 },
    ],
    lamp: { colour: [1.3, 0.6, 0.22], reach: 5, flicker: 0.4, height: 14 },
    passes: 1,
  },
  bed: {
    // The nested lists pair both x values with both y values, which gives the four legs.
    model: () => [
      ...[-11, 11].flatMap((x) => [-19, 19].map((y) => box(iron, [x, y, 9], [1, 1, 9]))),
      box({ colour: [96, 110, 130] }, [0, 0, 12], [11, 19, 3]),
      { colour: [206, 200, 184], at: [0, -14, 16], size: [8, 5, 3] },
      box({ colour: [140, 66, 50] }, [0, 6, 14], [11.4, 12, 2]),
      box(iron, [0, -20, 20], [11, 0.8, 1]),
      box(iron, [0, 20, 16], [11, 0.8, 1]),
    ],
  },
  plant: {
    model: () => [
      drum({ colour: [160, 88, 58] }, 0, 0, 0, 12, 6, 8),
      ...Array.from({ length: 11 }, (_, at): Solid => {
        // Leaves start just above the pot's top at 12 and end 6 to 15 away from the middle,
        // between z 22 and 44. As `thin` is larger than `thick`, they widen towards the tip.
        const angle = at * 2.4;
        const far = 6 + speck(at, 3) * 9;
        return {
          colour: at % 2 ? [74, 128, 62] : [52, 98, 54],
          from: [Math.cos(angle) * 2, Math.sin(angle) * 2, 13],
          to: [Math.cos(angle) * far, Math.sin(angle) * far, 22 + speck(at, 9) * 22],
          thick: 1.2,
          thin: 3,
        };
      }),
    ],
  },
  eggs: {
    model: () =>
      Array.from({ length: 8 }, (_, at): Solid => {
        // Eggs spiral outwards and shrink: the first is in the middle with size 6.4, the last 11.9
        // away with 3.95. Their middles lie lower than their half height, so they are sunk a
        // little: the first reaches down to about -2.2.
        const [angle, far] = [at * 2.4, at * 1.7];
        const size = 6.4 - at * 0.35;
        return {
          colour: [186, 196, 150],
          gloss: 0.7,
          at: [Math.cos(angle) * far, Math.sin(angle) * far, size * 0.9],
          size: [size, size, size * 1.25],
        };
      }),
    lamp: { colour: [0.3, 0.62, 0.26], reach: 4, flicker: 0.15, height: 8 },
    passes: 1,
  },
  rocks: {
    model: () =>
      Array.from({ length: 7 }, (_, at): Solid => {
        // Each number given to `speck` besides the index is a series of its own, so size, place
        // and tilt do not follow each other. Middles lie within 13 of the centre, and the tilts
        // within half a radian.
        const size = 5 + speck(at, 5) * 9;
        const [x, y] = [(speck(at, 6) - 0.5) * 26, (speck(at, 7) - 0.5) * 26];
        return {
          colour: [108, 96, 88],
          at: [x, y, size * 0.7],
          half: [size, size * 0.8, size * 0.9],
          turn: [at * 1.3, speck(at, 8) - 0.5, speck(at, 9) - 0.5],
        };
      }),
    passes: 0.4,
  },
  shelves: {
    model: () => [
      ...[-17, 17].flatMap((y) => [-8, 8].map((x) => box(iron, [x, y, 27], [1, 1, 27]))),
      ...[4, 21, 38, 53].map((z) => box(iron, [0, 0, z], [9, 18, 0.9])),
      ...Array.from({ length: 9 }, (_, at): Solid => {
        const colours: Vector[] = [
          [150, 126, 88],
          [92, 110, 96],
          [150, 70, 54],
          [90, 100, 128],
        ];
        const high = 4 + speck(at, 14) * 3;
        // Three columns on three shelves: box 7 gets y 0, the third shelf and the fourth colour.
        // 5, 22 and 39 lie just above the boards, and adding `high`, the half height, makes each
        // box rest there whatever its size.
        return box(
          { colour: colours[at % 4]! },
          [1, -12 + (at % 3) * 12, [5, 22, 39][Math.floor(at / 3)]! + high],
          [6, 4.6, high],
          (speck(at, 2) - 0.5) * 0.5,
        );
      }),
    ],
    passes: 0.2,
  },
  examiner: {
    // The twelve small blocks form two rows of six, the front one 2.4 lower to follow the tilted
    // panel; numbers 0, 5 and 10 are red. The red lamp at y -10, z 49 is covered by a larger one
    // in portraits.ts while the machine speaks, so both must move together.
    model: () => [
      box({ colour: [104, 124, 118], gloss: 0.3 }, [0, 0, 20], [11, 17, 20]),
      { colour: [88, 106, 102], at: [3, 0, 41], half: [10, 17, 3], turn: [0, 0.5] },
      box({ colour: [88, 106, 102] }, [-5, 0, 52], [6, 15, 12]),
      { colour: [120, 236, 150], glow: true, at: [1.4, 3, 53], half: [0.6, 8, 7] },
      { ...brass, at: [1, -10, 56], size: 2.4 },
      { colour: [255, 60, 40], glow: true, at: [1.6, -10, 49], size: 1.6 },
      ...Array.from(
        { length: 12 },
        (_, at): Solid => ({
          colour: at % 5 ? [214, 208, 190] : [200, 70, 50],
          at: [4 + Math.floor(at / 6) * 5, -10 + (at % 6) * 4, 43.5 - Math.floor(at / 6) * 2.4],
          half: [1.4, 1.3, 1.6],
        }),
      ),
    ],
    lamp: { colour: [0.26, 0.7, 0.4], reach: 3.6, flicker: 0.2, height: 50 },
    passes: 0.3,
  },
  chest: { model: () => [...crate({ colour: [96, 112, 84] }, [0, 0, 0], [10, 15, 8])] },
  crate: {
    model: () => [
      ...crate({ colour: [94, 104, 74] }, [0, 0, 0], [12, 18, 7]),
      ...crate({ colour: [106, 92, 60] }, [-2, 3, 15], [8, 11, 5]),
    ],
  },
  lampbox: {
    model: () => [
      ...crate(wood, [0, 0, 0], [14, 14, 11]),
      { colour: [255, 244, 200], glow: true, at: [0, 0, 26], size: [5.6, 5.6, 7] },
      drum(brass, 0, 0, 22, 25, 4),
    ],
    lamp: { colour: [1.2, 1.1, 0.8], reach: 5, height: 26 },
    passes: 1,
  },
  locker: {
    model: () => [
      box(
        {
          colour: [88, 112, 120],
          gloss: 0.3,
          // On the x faces, `across` runs along y and `along` along z. The first test draws a dark
          // seam 1.5 wide down the middle, the second a group of slots around z 49: at `along` 0.7
          // the rounded 28 is even and stays plain, at 0.725 the 29 is odd and turns dark.
          paint: (across, along, side) =>
            side === 0 && (Math.abs(across) < 0.05 || (Math.abs(along - 0.7) < 0.12 && Math.round(along * 40) % 2))
              ? [48, 62, 68]
              : undefined,
        },
        [0, 0, 29],
        [9, 15, 29],
      ),
      box(brass, [9.4, 3, 28], [0.7, 0.8, 2]),
    ],
    passes: 0.2,
  },
  sack: {
    model: () => [
      { colour: [122, 116, 78], at: [0, 0, 8], size: [9, 11, 9] },
      { colour: [104, 98, 64], at: [0, 0, 17], size: [4, 5, 3.6] },
      { colour: [84, 60, 40], from: [8, -4, 12], to: [4, -3, 17], thick: 1 },
      { colour: [84, 60, 40], from: [8, 4, 12], to: [4, 3, 17], thick: 1 },
    ],
  },
};

/** A creature's body that can be searched, and things that only lie there, have no model. */
export const propOf = (kind: string): Prop | undefined => props[kind];
