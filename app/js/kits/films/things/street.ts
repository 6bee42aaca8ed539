/*
 * Builds the fixed things of a town: a street, houses with windows and doors, and the furniture
 * that stands about. Each function adds geometry in local coordinates around its own origin, so a
 * caller places it by transforming the builder first. A house is put together from panes and a
 * doorway, while the other pieces are made straight from basic shapes. Street, house and stall
 * take their variation from seeded draws, so the order of those draws is part of the look.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { block, lit, put, rod, sheet, turned, vary } from './build.ts';

export interface StreetOptions {
  length?: number;
  /** Of the roadway. */
  width?: number;
  pavement?: number;
  asphalt?: number;
  zebra?: number;
}
/** A street along x: roadway, kerbs, pavements, a dashed line; `zebra` is where one crosses. Its pavements are at 0. */
export function street(b: Builder, options: StreetOptions = {}): void {
  const { length = 40, width = 6, pavement = 2.4, asphalt = 0x5a5c60, zebra } = options;
  const [half, kerb] = [width / 2, 0.12];
  const steps = Math.ceil(length / 2);
  const at = (k: number) => (k / steps - 0.5) * length;
  const g = rand(31);
  for (let k = 0; k < steps; k++) {
    const [x0, x1] = [at(k), at(k + 1)];
    b.quad([x0, -kerb, half], [x1, -kerb, half], [x1, -kerb, -half], [x0, -kerb, -half], vary(asphalt, g(), 0.07));
    for (const side of [-1, 1]) {
      const [near, far] = [side * half, side * (half + pavement)];
      // front is the larger z on either side, so the quads below can keep one corner order and
      // still face up. With the defaults the slabs run from 5.4 to 3.16 on one side and from -3.16
      // to -5.4 on the other; the 0.16 left over is the kerb's width.
      const [front, back] = side > 0 ? [far, near + 0.16] : [near - 0.16, far];
      for (let row = 0; row < 3; row++) {
        const [z0, z1] = [front + ((back - front) * row) / 3, front + ((back - front) * (row + 1)) / 3];
        b.quad(
          [x0 + 0.012, 0, z0 - 0.012],
          [x1 - 0.012, 0, z0 - 0.012],
          [x1 - 0.012, 0, z1 + 0.012],
          [x0 + 0.012, 0, z1 + 0.012],
          vary(0xb4b0a6, g(), 0.12),
        );
      }
      // Lies just under the slabs and shows through the 0.024 gaps between them as joints.
      b.quad([x0, -0.004, front], [x1, -0.004, front], [x1, -0.004, back], [x0, -0.004, back], 0x8c8880);
      b.at((x0 + x1) / 2, -kerb, near + side * 0.08, () =>
        b.box(x1 - x0 - 0.015, kerb + 0.01, 0.16, vary(0xcac6bc, g(), 0.08), { base: true }),
      );
    }
  }
  // Paint floats 0.006 above the asphalt, because two faces at the same height would flicker. It
  // expects z0 below z1; swapped, the quad would face down.
  const paint = (x0: number, x1: number, z0: number, z1: number) =>
    b.quad([x0, 0.006 - kerb, z1], [x1, 0.006 - kerb, z1], [x1, 0.006 - kerb, z0], [x0, 0.006 - kerb, z0], 0xe6e4dc);
  for (let x = -length / 2 + 1; x < length / 2 - 1; x += 3.2) {
    // x + 0.8 is the middle of a dash. The crossing reaches 1.3 from its centre and a dash 0.8, so
    // 2.6 leaves at least 0.5 bare between them. Testing for undefined lets a crossing lie at 0.
    if (zebra === undefined || Math.abs(x + 0.8 - zebra) > 2.6) paint(x, x + 1.6, -0.06, 0.06);
  }
  if (zebra !== undefined)
    for (let z = -half + 0.3; z < half - 0.3; z += 0.9) paint(zebra - 1.3, zebra + 1.3, z, z + 0.45);
}

export interface HouseOptions {
  width?: number;
  floors?: number;
  depth?: number;
  colour?: number;
  trim?: number;
  roof?: 'flat' | 'gable';
  roofColour?: number;
  /** The colour of its awning makes a shop of the ground floor. */
  shop?: number;
  /** Share of the windows with a light. */
  lights?: number;
  seed?: number;
}
/** A house whose front stands at z 0 and looks to +z. */
export function house(b: Builder, options: HouseOptions = {}): void {
  const {
    width = 9,
    floors = 3,
    depth = 7,
    colour = 0xd8b48c,
    trim = 0xf0e8d8,
    roof = 'flat',
    shop,
    seed = 1,
  } = options;
  const { roofColour = 0x8a4a3a, lights = 0 } = options;
  // One generator serves the whole house, and the pipes of a flat roof draw before the door and
  // windows do. The same seed can therefore give another door and other windows under a gable.
  const g = rand(seed * 97);
  const [ground, storey] = [3.4, 2.9];
  const height = ground + (floors - 1) * storey;
  const dark = shade(colour, 0.8);
  b.at(0, 0, -depth / 2, () =>
    b.box(width, height, depth, colour, { base: true, faces: { left: dark, right: dark, bottom: null } }),
  );
  b.at(0, 0, 0.03, () => b.box(width + 0.06, 0.5, 0.12, shade(colour, 0.62), { base: true }));
  for (let floor = 1; floor < floors; floor++)
    b.at(0, ground + (floor - 1) * storey - 0.1, 0.04, () => b.box(width + 0.1, 0.16, 0.14, trim));
  b.at(0, height, -depth / 2 + 0.1, () => b.box(width + 0.5, 0.28, depth + 0.5, trim, { base: true }));
  if (roof === 'gable') {
    // The ridge runs parallel to the front over the middle of the house. With 3 floors and a depth
    // of 7 the wall is 9.2 high and the ridge lies at 9.2 + 0.28 + 2.52 = 12. The eaves hang over
    // by 0.45 in front and 0.3 behind.
    const [x, z0, z1, top] = [width / 2 + 0.3, 0.45, -depth - 0.3, height + 0.28 + depth * 0.36];
    const middle = -depth / 2;
    b.quad([-x, height + 0.25, z0], [x, height + 0.25, z0], [x, top, middle], [-x, top, middle], roofColour);
    b.quad(
      [x, height + 0.25, z1],
      [-x, height + 0.25, z1],
      [-x, top, middle],
      [x, top, middle],
      shade(roofColour, 0.8),
    );
    for (const side of [-1, 1])
      b.tri(
        [side * (x - 0.3), height + 0.2, z0 - 0.4],
        [side * (x - 0.3), height + 0.2, z1 + 0.3],
        [side * (x - 0.3), top - 0.1, middle],
        colour,
      );
    // The place given to put lists x and z first and the height last.
    put(b, [width * 0.28, middle + 0.6, 0, height + depth * 0.2], () => block(b, 0.6, 1.6, 0.6, 0x9a5a48));
  } else {
    for (let pipe = 0; pipe < 3; pipe++)
      put(b, [(g() - 0.5) * width * 0.8, -1 - g() * (depth - 2), 0, height + 0.28], () =>
        block(b, 0.5, 0.5 + g(), 0.5, 0x8c8a86),
      );
  }
  // One column for each full 2 units of width, and at least one: a width of 9 gives 4, set 2.25
  // apart from -3.375 to 3.375.
  const columns = Math.max(1, Math.floor(width / 2));
  const xOf = (column: number) => (column - (columns - 1) / 2) * (width / columns);
  const door = Math.floor(g() * columns);
  for (let floor = 0; floor < floors; floor++) {
    for (let column = 0; column < columns; column++) {
      // Both draws are made for each opening, even where one goes unused, so changing lights or
      // adding a shop leaves the other tones as they were.
      const isLit = g() < lights;
      const tone = g();
      if (floor > 0)
        put(b, [xOf(column), 0.005, 0, ground + (floor - 1) * storey + 0.62], () =>
          pane(b, 1.05, 1.55, trim, isLit, tone),
        );
      else if (column === door)
        put(b, [xOf(column), 0.01], () =>
          doorway(b, 1.1, 2.3, [0x5a3a2a, 0x2a5a4a, 0x7a2a2a, 0x2a3a6a][Math.floor(tone * 4)]!, trim),
        );
      else if (shop !== undefined)
        put(b, [xOf(column), 0.01, 0, 0.55], () => pane(b, width / columns - 0.3, 1.85, 0x4a3a30, true, tone, 1));
      else put(b, [xOf(column), 0.005, 0, 1], () => pane(b, 1.05, 1.55, trim, isLit, tone));
    }
  }
  if (shop !== undefined) {
    // About 0.45 per stripe, rounded so that whole stripes fill the width: 9 gives 20. The cloth
    // falls from 3.05 at the wall to 2.55 at z 1.15, where a strip hangs down to 2.36.
    const stripes = Math.round(width / 0.45);
    for (let at = 0; at < stripes; at++) {
      const [x0, x1] = [(at / stripes - 0.5) * width, ((at + 1) / stripes - 0.5) * width];
      const paint = at % 2 ? 0xf4f0e6 : shop;
      b.quad([x0, 2.55, 1.15], [x1, 2.55, 1.15], [x1, 3.05, 0.05], [x0, 3.05, 0.05], paint);
      b.quad([x0, 2.36, 1.15], [x1, 2.36, 1.15], [x1, 2.55, 1.15], [x0, 2.55, 1.15], shade(paint, 0.94));
    }
  }
}

/** A window with frame, sill and curtains; dark by day, or with a light behind it. */
export function pane(
  b: Builder,
  width: number,
  height: number,
  frame: number,
  isLit = false,
  tone = 0.5,
  bars = 2,
): void {
  const glass = isLit
    ? [1, 0.84 + tone * 0.1, 0.5 + tone * 0.2, 0.95]
    : [0.28 + tone * 0.08, 0.38 + tone * 0.08, 0.48, 0.15];
  const low = isLit ? [0.95, 0.7, 0.4, 0.9] : [0.5, 0.62, 0.7, 0.2];
  b.quad(
    [-width / 2, 0, 0.01],
    [width / 2, 0, 0.01],
    [width / 2, height, 0.01],
    [-width / 2, height, 0.01],
    [low, low, glass, glass],
  );
  // A shop window passes bars as 1 and so stays free of curtains. The factor 40 changes the cloth
  // every 0.025 of tone: 0.53 gives 21, and 21 % 4 picks the second colour.
  if (tone > 0.35 && bars > 1) {
    const cloth = [0xf2ece0, 0xd8a0a0, 0xa8c0d8, 0xe8d898][Math.floor(tone * 40) % 4]!;
    for (const side of [-1, 1])
      b.at(side * width * 0.38, height / 2, 0.016, () =>
        b.box(width * 0.22, height, 0.006, isLit ? lit(cloth, 0.5) : cloth),
      );
  }
  for (const x of [-width / 2, width / 2])
    b.at(x, -0.04, 0.03, () => b.box(0.08, height + 0.08, 0.08, frame, { base: true }));
  for (const y of [0, height]) b.at(0, y, 0.03, () => b.box(width, 0.08, 0.08, frame));
  // bars counts the fields of glass, so 2 gives one upright in the middle and 1 gives none.
  for (let bar = 1; bar < bars; bar++)
    b.at((bar / bars - 0.5) * width, height / 2, 0.025, () => b.box(0.045, height, 0.05, frame));
  b.at(0, -0.08, 0.08, () => b.box(width + 0.24, 0.07, 0.2, shade(frame, 0.94)));
}

/**
 * A door leaf with four panels, a knob and a frame, looking to +z. The panel heights are written
 * for a door of 2.3 and scaled by height / 2.3, so other heights keep the proportions.
 */
export function doorway(b: Builder, width: number, height: number, colour: number, frame = 0xf0e8d8): void {
  block(b, width, height, 0.06, colour, 0.01);
  for (const [y, tall] of [
    [0.15, 0.75],
    [1.08, 0.95],
  ] as const)
    for (const side of [-1, 1])
      put(b, [side * width * 0.23, 0.035, 0, (y * height) / 2.3], () =>
        block(b, width * 0.36, (tall * height) / 2.3, 0.03, shade(colour, 1.16), 0.015),
      );
  b.at(width * 0.38, height * 0.45, 0.07, () => b.ellipsoid(0.035, 0.035, 0.035, 10, 7, [0.85, 0.7, 0.35, -0.6]));
  for (const side of [-1, 1])
    b.at((side * (width + 0.1)) / 2, 0, 0.03, () => b.box(0.12, height + 0.1, 0.14, frame, { base: true }));
  b.at(0, height + 0.06, 0.03, () => b.box(width + 0.34, 0.14, 0.18, frame));
}

/** A lantern; `isOn` makes its glass shine (the light itself belongs to the film's `points`). */
export function lantern(b: Builder, height = 3.6, isOn = false, colour = 0x2e3a38): void {
  // Pairs of radius and height from the foot up. height has to exceed 1.2, or the upper points
  // fall below the one at 0.7 and the outline folds back. The head starts at height - 0.4, and its
  // tip ends 0.27 above height.
  turned(
    b,
    [
      [0.17, 0],
      [0.17, 0.1],
      [0.1, 0.18],
      [0.07, 0.55],
      [0.05, 0.7],
      [0.04, height - 0.5],
      [0.07, height - 0.45],
      [0.05, height - 0.4],
    ],
    colour,
    12,
  );
  b.at(0, height - 0.4, 0, () => {
    b.prism(6, 0.1, 0.1, 0, 0.17, 0.17, 0.4, isOn ? [1, 0.9, 0.6, 1] : 0xdad8c8, { phase: 0.5 });
    b.prism(6, 0.22, 0.22, 0.4, 0.03, 0.03, 0.58, colour, { phase: 0.5 });
    b.at(0, 0.62, 0, () => b.ellipsoid(0.035, 0.05, 0.035, 8, 6, colour));
  });
}

export function bench(b: Builder, width = 1.7, colour = 0xa06a3c): void {
  for (const side of [-1, 1])
    rod(
      b,
      [
        [side * width * 0.4, 0, 0.2],
        [side * width * 0.4, 0.42, 0.2],
        [side * width * 0.4, 0.42, -0.16],
        [side * width * 0.4, 0.88, -0.27],
      ],
      0.022,
      0x2e3a38,
    );
  for (let slat = 0; slat < 4; slat++)
    put(b, [0, 0.19 - slat * 0.115, 0, 0.43], () => block(b, width, 0.03, 0.095, vary(colour, slat / 4), 0.006));
  for (let slat = 0; slat < 3; slat++) {
    // Each back slat sits 0.12 higher and 0.028 farther back than the last, a slope of about 0.23,
    // and is tilted by nearly the same angle so that the slats follow the leaning rails.
    b.push(M4.translate(0, 0.54 + slat * 0.12, -0.17 - slat * 0.028), M4.rotX(-0.24));
    block(b, width, 0.095, 0.028, vary(colour, slat / 3), 0.006);
    b.pop();
  }
}

/**
 * The outline climbs the outside, crosses the rim and turns down inside to 0.6, which gives the
 * rim a visible thickness.
 */
export function bin(b: Builder, colour = 0x3f6a54): void {
  turned(
    b,
    [
      [0.17, 0],
      [0.22, 0.62],
      [0.24, 0.63],
      [0.24, 0.68],
      [0.2, 0.68],
      [0.19, 0.6],
    ],
    colour,
    14,
  );
}

export function fence(b: Builder, length = 4, height = 1, colour = 0xf0ece0): void {
  // Rounded so that a picket stands at each end: a length of 4 gives 22 gaps of about 0.182 and 23
  // pickets. The length has to round to at least one gap, since x divides by count.
  const count = Math.round(length / 0.18);
  for (let at = 0; at <= count; at++) {
    const x = (at / count - 0.5) * length;
    b.at(x, 0, 0, () => {
      b.box(0.09, height - 0.08, 0.022, colour, { base: true });
      b.tri([-0.045, height - 0.08, 0.011], [0.045, height - 0.08, 0.011], [0, height, 0.011], colour);
      b.tri([0.045, height - 0.08, -0.011], [-0.045, height - 0.08, -0.011], [0, height, -0.011], colour);
    });
  }
  for (const y of [0.25, 0.72]) b.at(0, y * height, -0.03, () => b.box(length, 0.07, 0.03, shade(colour, 0.9)));
}

/** A stall under a striped roof, with goods in its boxes. */
export function stall(
  b: Builder,
  width = 2.4,
  colour = 0xc83a34,
  goods = [0xe04a30, 0xf0a030, 0x7ab040, 0xf0d840],
  seed = 1,
): void {
  const g = rand(seed);
  // The front posts are shorter because the roof slopes to the front. At z 0.55 the cloth is at
  // about 2.11 and at -0.55 at about 2.42, just over posts of 2.05 and 2.4.
  for (const x of [-1, 1])
    for (const z of [-1, 1])
      rod(
        b,
        [
          [(x * width) / 2, 0, z * 0.55],
          [(x * width) / 2, z > 0 ? 2.05 : 2.4, z * 0.55],
        ],
        0.022,
        0xd8d0c0,
      );
  block(b, width, 0.85, 0.9, 0x9a6a40, 0.02);
  for (let at = 0; at < 4; at++) {
    put(b, [((at - 1.5) * width) / 4, 0.1, 0, 0.86], () => {
      block(b, width / 4 - 0.04, 0.12, 0.62, 0xb8884c, 0.01);
      for (let fruit = 0; fruit < 18; fruit++)
        b.at((g() - 0.5) * (width / 4 - 0.16), 0.13 + g() * 0.05, (g() - 0.5) * 0.5, () =>
          b.ellipsoid(0.048, 0.045, 0.048, 8, 6, vary(goods[at % goods.length]!, g(), 0.3)),
        );
    });
  }
  // An odd number puts the stall's own colour on both outer stripes.
  const stripes = 9;
  for (let at = 0; at < stripes; at++) {
    const [x0, x1] = [(at / stripes - 0.5) * (width + 0.3), ((at + 1) / stripes - 0.5) * (width + 0.3)];
    const paint = at % 2 ? 0xf6f2e8 : colour;
    b.quad([x0, 2.02, 0.85], [x1, 2.02, 0.85], [x1, 2.45, -0.65], [x0, 2.45, -0.65], paint);
    b.quad([x0, 1.86, 0.85], [x1, 1.86, 0.85], [x1, 2.02, 0.85], [x0, 2.02, 0.85], shade(paint, 0.92));
  }
}

/** A blank board that stands free: posters, maps and announcements go on it. */
export function board(b: Builder, width = 1.4, height = 1.1, colour = 0xe8e0cc): void {
  for (const side of [-1, 1])
    rod(
      b,
      [
        [side * width * 0.46, 0, -0.03],
        [side * width * 0.46, 0.8 + height, -0.03],
      ],
      0.03,
      0x6a5040,
    );
  sheet(b, width, height, colour, 0.8, 0.012);
  // The front face lies at -0.01 + 0.02 = 0.01, so whatever is pinned on needs a larger z.
  b.at(0, 0.8, -0.01, () => b.box(width + 0.08, height + 0.08, 0.04, 0x7a5a40, { base: true }));
}
