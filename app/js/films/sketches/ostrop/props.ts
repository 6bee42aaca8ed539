import { K } from '#kits/films/kit.ts';
import type { Batches } from '#kits/films/textures.ts';
import { put, rod, sheet, turned } from '#kits/films/things/build.ts';
import { bed, sofa, wardrobe } from '#kits/films/things/furniture.ts';
import { fridge, television } from '#kits/films/things/household.ts';
import { piano } from '#kits/films/things/instruments.ts';
import { bicycle } from '#kits/films/things/vehicles.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { loft } from '#lib/gpu/shapes.ts';
import { car, cistern, flat, wheel } from '../kit/village.ts';

export type Kind =
  | 'washer'
  | 'basin'
  | 'washerBasin'
  | 'can'
  | 'outhouse'
  | 'bed'
  | 'fridge'
  | 'sofa'
  | 'wardrobe'
  | 'piano'
  | 'television'
  | 'bicycle'
  | 'cistern'
  | 'horn'
  | 'car'
  | 'carUp'
  | 'btr'
  | 'ybtr'
  | 'heli'
  | 'heliTree';

interface Prop {
  /** Width, height and depth: it turns around its middle, and stands on whatever corner is lowest. */
  size: readonly [number, number, number];
  build(B: Batches): unknown;
}

function washer(B: Batches): void {
  const b = B.on(flat);
  b.at(0, 0.03, 0, () => b.box(0.6, 0.84, 0.56, 0xe9e9ec, { base: true, faces: { front: null } }));
  for (const x of [-0.25, 0.25])
    for (const z of [-0.22, 0.22]) b.at(x, 0, z, () => b.prism(6, 0.03, 0.03, 0, 0.03, 0.03, 0.04, 0x2c2e34));
  b.at(0, 0.865, 0, () => b.box(0.62, 0.03, 0.58, 0xd8d8dc, { base: true }));
  // The hose went with it, and the plug.
  rod(
    b,
    [
      [0.2, 0.7, -0.28],
      [0.3, 0.66, -0.42],
      [0.34, 0.3, -0.5],
      [0.5, 0.04, -0.62],
      [0.62, 0.03, -0.5],
    ],
    0.018,
    0x9a9ca4,
  );
  rod(
    b,
    [
      [-0.2, 0.6, -0.28],
      [-0.3, 0.3, -0.44],
      [-0.22, 0.02, -0.7],
      [-0.4, 0.02, -0.86],
    ],
    0.009,
    0x24242a,
  );
  sheet(B.on('washer'), 0.6, 0.84, 0xffffff, 0.03, 0.281);
}

/** Enamel, white inside, blue outside, with a chipped rim. */
function basin(b: Builder, y = 0): void {
  b.at(0, y, 0, () => {
    turned(
      b,
      [
        [0.19, 0, 0x2f5a9a],
        [0.21, 0.01, 0x2f5a9a],
        [0.32, 0.15, 0x3a68ac],
        [0.345, 0.155, 0x1e2a40],
      ],
      0x3a68ac,
      20,
    );
    turned(
      b,
      [
        [0.34, 0.156, 0xf0efe8],
        [0.31, 0.14, 0xe6e6e2],
        [0.2, 0.014, 0xdedfdc],
        [0.001, 0.012, 0xe8e8e4],
      ],
      0xf0efe8,
      20,
    );
  });
}

/** A tin of porridge, larger than a house needs. */
function can(B: Batches): void {
  const [r, h] = [1.05, 2.3];
  const side = B.on('canSide');
  side.prism(28, r, r, 0.1, r, r, h - 0.1, 0xffffff, { capTop: false, capBottom: false, phase: -Math.PI / 2 });
  const b = B.on(flat);
  for (const y of [0, h - 0.1])
    b.prism(28, r + 0.03, r + 0.03, y, r + 0.03, r + 0.03, y + 0.1, [0.62, 0.63, 0.6, -0.5], { capTop: false });
  const lid = B.on('canLid');
  lid.disc(r + 0.02, 28, 0xffffff, h + 0.003);
  // Who stands under it can read it, too.
  lid
    .push(M4.rotX(Math.PI))
    .disc(r + 0.02, 28, 0xffffff, 0.003)
    .pop();
}

/** Where people in villages sit and think. It has a heart. */
function outhouse(B: Batches): void {
  const b = B.on('boards');
  b.box(1.1, 2.1, 1.1, 0xffffff, { base: true });
  const plain = B.on(flat);
  plain.at(0, 0.08, 0.565, () => plain.box(0.78, 1.86, 0.04, 0x7e9a8a, { base: true }));
  for (const y of [0.4, 1.6]) plain.at(0, y, 0.59, () => plain.box(0.78, 0.09, 0.02, 0x6c8678, { base: true }));
  plain.at(0.31, 1, 0.6, () => plain.box(0.04, 0.14, 0.05, 0x3a322a));
  for (const x of [-1, 1]) K.discXY(plain, x * 0.045, 1.42, 0.6, 0.06, 12, 0x14110e);
  plain.tri([-0.1, 1.4, 0.6], [0, 1.26, 0.6], [0.1, 1.4, 0.6], 0x14110e);
  const roof = B.on('slate');
  roof.push(M4.translate(0, 2.16, 0), M4.rotX(0.16));
  roof.box(1.34, 0.07, 1.5, 0xffffff).pop();
}

/** How high a loudspeaker hangs. */
export const hornHigh = 2.9;

/** The post of a loudspeaker; its bell is drawn apart, since it turns to whoever should hear it. */
export function horn(b: Builder): void {
  b.prism(8, 0.075, 0.075, 0, 0.055, 0.055, hornHigh, 0x6a6054);
  b.at(0, hornHigh - 0.35, 0, () => b.box(0.16, 0.24, 0.12, 0x4a5a52));
  rod(
    b,
    [
      [0, hornHigh - 0.3, 0.05],
      [0.08, hornHigh - 0.1, 0.09],
      [0, hornHigh + 0.02, 0.04],
    ],
    0.012,
    0x1c1c1e,
  );
}

/** It looks along +z, and one can see down its throat. */
export function bell(b: Builder): void {
  const steel = 0x8e959c;
  b.push(M4.rotX(Math.PI / 2));
  loft(
    b,
    [
      [0.07, -0.2, 0x4a5a52],
      [0.11, -0.17, 0x4a5a52],
      [0.11, 0, 0x5c6c64],
      [0.05, 0.03, 0x747b82],
      [0.07, 0.16, steel],
      [0.13, 0.32, steel],
      [0.24, 0.44, 0xa8afb6],
      [0.33, 0.5, 0x5a6068],
      [0.335, 0.51, 0xc8ccd0],
      [0.31, 0.495, 0x9aa0a6],
      [0.2, 0.4, 0x5c6066],
      [0.11, 0.28, 0x33363a],
      [0.05, 0.12, 0x141518],
    ].map(([rx, y, col]) => ({ rx: rx!, y: y!, col: col! })),
    24,
    steel,
  );
  b.pop();
  // The spike in its middle.
  b.at(0, 0, 0.33, () => b.ellipsoid(0.05, 0.05, 0.1, 12, 8, [0.62, 0.64, 0.66, -0.5]));
}

/** Eight wheels, a nose like a boat's, and a small tower. */
function carrier(B: Batches, paint: string): void {
  const b = B.on(paint);
  const half = (y: number) => (y < 0.9 ? 0.95 : y < 1.3 ? 1.35 : 0.98);
  // Outline from the side: z, y.
  const outline = [
    [-3.5, 1.25],
    [-3.3, 0.62],
    [2.7, 0.55],
    [3.6, 1.25],
    [2.5, 1.95],
    [-2.7, 2],
    [-3.5, 1.25],
  ] as const;
  const mid = 1.25;
  for (let at = 1; at < outline.length; at++) {
    const [[z0, y0], [z1, y1]] = [outline[at - 1]!, outline[at]!];
    const [w0, w1] = [half(y0), half(y1)];
    b.quad([-w0, y0, z0], [w0, y0, z0], [w1, y1, z1], [-w1, y1, z1], at === 5 ? [1.08, 1.08, 1.08] : 0xffffff);
    for (const side of [-1, 1])
      b.tri(
        [side * w0, y0, z0],
        [side * w1, y1, z1],
        [side * 1.35, mid, (z0 + z1) / 4],
        side > 0 ? [0.96, 0.96, 0.96] : [0.9, 0.9, 0.9],
      );
  }
  b.at(0, 1.95, 0.5, () => b.prism(8, 0.72, 0.72, 0, 0.5, 0.5, 0.42, [1.05, 1.05, 1.05]));
  const plain = B.on(flat);
  rod(
    plain,
    [
      [0, 2.2, 1],
      [0, 2.28, 2.5],
    ],
    0.035,
    0x2c2e2a,
  );
  for (const x of [-1.08, 1.08])
    for (const z of [-2.35, -0.85, 0.65, 2.1]) wheel(plain, x, 0.52, z, 0.52, 0.36, 0x1e1e1c);
  for (const x of [-0.62, 0.62]) plain.at(x, 1.62, 3.06, () => plain.ellipsoid(0.12, 0.12, 0.08, 10, 6, 0xe8e2c8));
  plain.push(M4.translate(0, 1.72, 2.9), M4.rotX(-0.98));
  for (const x of [-0.3, 0.3]) plain.at(x, 0, 0, () => plain.box(0.42, 0.2, 0.04, 0x20262a));
  plain.pop();
}

/** Its rotor is drawn apart, since it never quite stops. */
function helicopter(B: Batches): void {
  const b = B.on('camo');
  b.at(0, 1.6, 0.6, () => b.ellipsoid(1.05, 1.15, 2.5, 16, 10, 0xffffff));
  K.tube(
    b,
    [
      [0, 1.9, -1.4],
      [0, 2.15, -4],
      [0, 2.35, -6.2],
    ],
    [0.62, 0.34, 0.16],
    9,
    0xffffff,
  );
  b.at(0, 2.7, -6.2, () => b.box(0.1, 1.3, 0.7, 0xffffff));
  b.at(0, 2.3, -5.7, () => b.box(1.9, 0.07, 0.5, 0xffffff));
  b.at(0, 2.75, 0.2, () => b.ellipsoid(0.5, 0.42, 1.1, 12, 6, 0xffffff));
  const plain = B.on(flat);
  for (const side of [-1, 1]) {
    plain.at(side * 0.42, 1.95, 2.28, () => plain.ellipsoid(0.5, 0.5, 0.62, 12, 8, [0.2, 0.26, 0.3, -0.7]));
    K.discXY(plain, side * 0.5, 1.2, 2.92, 0.06, 8, 0xe8e2c8);
    rod(
      plain,
      [
        [side * 0.8, 0.18, 2.2],
        [side * 0.85, 0.08, 1.4],
        [side * 0.85, 0.08, -1.4],
      ],
      0.05,
      0x3a3a32,
    );
    for (const z of [1, -0.9])
      rod(
        plain,
        [
          [side * 0.6, 0.75, z],
          [side * 0.85, 0.08, z],
        ],
        0.04,
        0x3a3a32,
      );
  }
  rod(
    plain,
    [
      [0, 3, 0.2],
      [0, 3.42, 0.2],
    ],
    0.09,
    0x2c2e2a,
  );
}

export const rotor = (b: Builder): void => {
  for (let blade = 0; blade < 4; blade++) {
    b.push(M4.rotY((blade * Math.PI) / 2), M4.translate(2.4, 0, 0), M4.rotX(0.06));
    b.box(4.8, 0.04, 0.3, 0x34362e).pop();
  }
  b.ellipsoid(0.24, 0.12, 0.24, 10, 6, 0x24261f);
};

const plain =
  (build: (b: Builder) => unknown) =>
  (B: Batches): void => {
    build(B.on(flat));
  };

export const X: Readonly<Record<Kind, Prop>> = {
  washer: { size: [0.62, 0.9, 0.6], build: washer },
  basin: { size: [0.68, 0.16, 0.68], build: plain(basin) },
  washerBasin: {
    size: [0.62, 0.9, 0.6],
    build: (B) => {
      washer(B);
      basin(B.on(flat), 0.895);
    },
  },
  can: { size: [2.1, 2.3, 2.1], build: can },
  outhouse: { size: [1.2, 2.2, 1.2], build: outhouse },
  bed: { size: [1, 0.7, 2.05], build: plain((b) => bed(b, { width: 0.95, colour: 0xa8483c })) },
  fridge: { size: [0.62, 1.7, 0.62], build: plain((b) => fridge(b, { colour: 0xe6ecea })) },
  sofa: { size: [1.9, 0.85, 0.88], build: plain((b) => sofa(b, { colour: 0x9a7a34 })) },
  wardrobe: { size: [1.2, 2, 0.6], build: plain((b) => wardrobe(b)) },
  piano: {
    size: [1.5, 1.24, 0.62],
    build: plain((b) => {
      put(b, [0, 0], () => piano(b, 0x4a2a1a));
    }),
  },
  television: { size: [0.68, 0.52, 0.4], build: plain((b) => television(b)) },
  bicycle: { size: [0.3, 1, 1.7], build: plain((b) => bicycle(b, { colour: 0x2f7a5a })) },
  cistern: { size: [1.7, 2, 4], build: (B) => cistern(B.on('rustMoss')) },
  horn: { size: [0.5, 0.4, 0.5], build: plain(horn) },
  car: { size: [1.7, 1.4, 4.2], build: (B) => carOf(B) },
  carUp: { size: [1.7, 1.4, 4.2], build: (B) => carOf(B) },
  btr: { size: [2.7, 2.3, 7], build: (B) => carrier(B, 'khaki') },
  ybtr: { size: [2.7, 2.3, 7], build: (B) => carrier(B, 'yellowMetal') },
  heli: { size: [2.1, 3, 8], build: helicopter },
  heliTree: { size: [2.1, 3, 8], build: helicopter },
};

/** The village's car, with what a car of a village has: lamps, bumpers, somebody's number. */
function carOf(B: Batches): void {
  car(B.on('carWhite'));
  const b = B.on(flat);
  for (const z of [-2.12, 2.12]) b.at(0, 0.42, z, () => b.box(1.6, 0.1, 0.08, 0x2c2e30));
  for (const x of [-0.6, 0.6]) {
    K.discXY(b, x, 0.74, 2.11, 0.11, 12, [0.95, 0.92, 0.78, 0.4]);
    b.at(x, 0.74, -2.105, () => b.box(0.26, 0.12, 0.02, 0xa82a22));
  }
  b.at(0, 0.62, 2.115, () => b.box(0.44, 0.11, 0.02, 0xf0f0ea));
}
