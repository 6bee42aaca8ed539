import { put } from '#kits/films/things/build.ts';
import { clouds, sky } from '#kits/films/things/sky.ts';
import { car, carWheels, wheel } from '#kits/films/things/vehicles.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture, TextureOptions, TexturePainter } from '#lib/gpu/renderer.ts';
import * as art from './signs.ts';

type Point = readonly number[];
const { sin, PI } = Math;

/** The street runs along x; its pavements are at 0, the barber's glass stands at z 0. */
export const ROAD_Y = -0.12;
export const CURB = 3.5;
export const FAR_CURB = 9.5;
/** Where the fronts beside the barber's stand; his own glass lies behind that line. */
export const STEP = 0.66;
export const EDGE = 1.6;
const LEFT = -2.5;
const ACROSS = 13.6;
const TOP = 10.4;

export const COL = { navy: 0x26324a, chrome: [0.8, 0.82, 0.86, -0.6] } as const;

export interface Facade {
  key: string;
  x0: number;
  x1: number;
  shop?: art.Shop;
}
const rowOf = (from: number, shops: readonly (readonly [string, art.Shop])[]): Facade[] => {
  let x = from;
  return shops.map(([key, shop]) => ({ key, shop, x0: x, x1: (x += shop.width) }));
};
const { books, cheese, kettles } = art.beside as Record<string, art.Shop>;
export const NEAR: readonly Facade[] = [
  ...rowOf(-21.8, [
    ['kettles', kettles!],
    ['cheese', cheese!],
    ['books', books!],
  ]),
  { key: 'barber', x0: LEFT, x1: EDGE },
  ...rowOf(EDGE, [
    [
      'cheese2',
      {
        ...cheese!,
        fascia: '#3a3f6a',
        sign: (pen, cx, cy, k) => art.signText(pen, 'Left Shoes Only', cx, cy, 0.34 * k, '#e8e0f4'),
      },
    ],
    [
      'kettles2',
      {
        ...kettles!,
        fascia: '#2c5a3a',
        sign: (pen, cx, cy, k) => art.signText(pen, 'Moss & Moss', cx, cy, 0.36 * k, '#e4f0d0'),
      },
    ],
  ]),
];
const nearDepth = ({ key }: Facade) => (key === 'barber' ? 0 : STEP);
const across = rowOf(-37, [
  ['buttons', art.OPP.buttons!],
  ['umbrellas', art.OPP.umbrellas!],
  ['buttons', art.OPP.buttons!],
  ['hearing', art.OPP.hearing!],
  ['cafe', art.OPP.cafe!],
  ['quillen', art.OPP.quillen!],
  ['umbrellas', art.OPP.umbrellas!],
  ['hearing', art.OPP.hearing!],
]);

export interface DrawState {
  t: number;
  /** 0 shut, 1 wide open. */
  door: number;
  /** Where the feather flag stands, and its heading. */
  flag?: readonly [x: number, z: number, yaw: number];
  /** Where the taxi is on its way. */
  taxi?: number;
}
export interface StreetSet {
  M: Readonly<Record<string, Mesh>>;
  T: Readonly<Record<string, Texture>>;
  F: Readonly<Record<string, Texture>>;
}

// ── Shapes ──

/** A box between two corners. */
function slab(b: Builder, [x0, y0, z0]: Point, [x1, y1, z1]: Point, colour: Colour, faces = {}): void {
  b.at((x0! + x1!) / 2, (y0! + y1!) / 2, (z0! + z1!) / 2, () =>
    b.box(Math.abs(x1! - x0!), y1! - y0!, Math.abs(z1! - z0!), colour, { faces }),
  );
}
/** An upright cylinder on its foot. */
const post = (b: Builder, [x, y, z]: Point, radius: number, height: number, sides: number, colour: Colour): void => {
  b.at(x!, y!, z!, () => b.prism(sides, radius, radius, 0, radius, radius, height, colour));
};
/** An upright picture that looks to +z, or to −z when `x1` is smaller than `x0`. */
const upright = (
  b: Builder,
  x0: number,
  x1: number,
  y0: number,
  y1: number,
  z: number,
  colour: Colour = white,
): void => {
  b.quad([x0, y0, z], [x1, y0, z], [x1, y1, z], [x0, y1, z], colour);
};
/** The same across the street: it looks to +x when `z1` is smaller than `z0`. */
const sideways = (
  b: Builder,
  z0: number,
  z1: number,
  y0: number,
  y1: number,
  x: number,
  colour: Colour = white,
): void => {
  b.quad([x, y0, z0], [x, y0, z1], [x, y1, z1], [x, y1, z0], colour);
};
const white: Colour = [1, 1, 1, 0.12];

/** A string of pennants; answers the direction in which it runs. */
export function bunting(b: Builder, from: Point, to: Point, sag: number, count: number, seed: number): V {
  const g = rand(seed);
  const colours = [0xd8232f, 0xf2c21a, 0x2fa24a, 0x2a6fd2, 0xf4f4f2, 0x8a3fb8, 0xf07a1c];
  const line = (k: number): V => V3.sub(V3.lerp(from, to, k), [0, sag * 4 * k * (1 - k), 0]);
  for (let i = 0; i < count; i++) {
    const [a, c] = [line((i + 0.15) / count), line((i + 0.85) / count)];
    const middle = V3.lerp(a, c, 0.5);
    const tip = [middle[0] + (g() - 0.5) * 0.02, middle[1] - 0.3, middle[2] + (g() - 0.5) * 0.04];
    b.tri(a, tip, c, colours[(i + Math.floor(seed)) % 7]!);
  }
  for (let i = 0; i < 24; i++) {
    const [a, c] = [line(i / 24), line((i + 1) / 24)];
    b.quad(a, c, V3.add(c, [0, 0.012, 0]), V3.add(a, [0, 0.012, 0]), 0xeeeeee);
  }
  return V3.norm(V3.sub(to, from));
}

export const DASHES = Array.from({ length: 30 }, (_, at) => -140 + at * 6);

type Build = (b: Builder) => void;
export const builders: Readonly<Record<string, Build>> = {
  kerbs(b) {
    const face = 0xb9b5ad;
    b.quad([-140, ROAD_Y, CURB], [40, ROAD_Y, CURB], [40, 0, CURB], [-140, 0, CURB], face);
    b.quad([40, ROAD_Y, FAR_CURB], [-140, ROAD_Y, FAR_CURB], [-140, 0, FAR_CURB], [40, 0, FAR_CURB], face);
    const paint = (x0: number, x1: number, z0: number, z1: number, colour: Colour) => {
      const y = ROAD_Y + 0.004;
      b.quad([x0, y, z1], [x1, y, z1], [x1, y, z0], [x0, y, z0], colour);
    };
    for (const z of [CURB + 0.25, CURB + 0.42, FAR_CURB - 0.35, FAR_CURB - 0.52]) paint(-140, 40, z, z + 0.1, 0xe8c63a);
    for (const x of DASHES) paint(x, x + 3, 6.44, 6.56, 0xe9e9e4);
  },
  pavement(b) {
    const g = rand(5);
    for (const [from, to] of [
      [0, CURB],
      [FAR_CURB, ACROSS],
    ] as const) {
      const rows = Math.round((to - from) / 0.7);
      for (let x = -24; x < 16; x += 1)
        for (let row = 0; row < rows; row++) {
          const [z0, z1] = [from + ((to - from) * row) / rows, from + ((to - from) * (row + 1)) / rows];
          const tone = 0.66 + g() * 0.06;
          b.quad([x, 0, z1], [x + 1, 0, z1], [x + 1, 0, z0], [x, 0, z0], [tone, tone * 0.98, tone * 0.94, 0]);
        }
      for (const [x0, x1] of [
        [-140, -24],
        [16, 40],
      ] as const)
        b.quad([x0, 0, to], [x1, 0, to], [x1, 0, from], [x0, 0, from], [0.68, 0.665, 0.64, 0]);
    }
  },
  road(b) {
    for (let x = -140; x < 40; x += 6)
      b.quad([x, ROAD_Y, FAR_CURB], [x + 6, ROAD_Y, FAR_CURB], [x + 6, ROAD_Y, CURB], [x, ROAD_Y, CURB], [1, 1, 1, 0]);
  },
  nearDetail(b) {
    for (const facade of NEAR) {
      const colour = facade.shop ? Number.parseInt(facade.shop.fascia.slice(1), 16) : 0x222222;
      const z = nearDepth(facade);
      slab(b, [facade.x0, 3, z], [facade.x1, 3.62, z + 0.18], colour, { front: null, back: null });
    }
    slab(b, [-8.4, 3.62, STEP], [EDGE - 0.1, 3.72, STEP + 0.2], 0x1b2232);
    slab(b, [-3.1, 3.75, STEP + 0.05], [-2.4, 4.45, STEP + 0.12], 0x2f6fd0);
    sideways(b, 0, STEP - 0.58, 0, 3.35, EDGE, COL.navy);
    sideways(b, STEP - 0.58, STEP, 0, 3.35, EDGE, [0.82, 0.07, 0.11, 0]);
    sideways(b, 0, STEP, 3.35, TOP, EDGE, 0xe7e1d3);
    b.quad([EDGE, 0.001, STEP], [EDGE + 0.004, 0.001, STEP], [EDGE + 0.004, 0.001, 0], [EDGE, 0.001, 0], 0x7a0c12);
    // The other side of the recess, and its ceiling.
    sideways(b, STEP, 0, 0, 3.35, LEFT, COL.navy);
    sideways(b, STEP, 0, 3.35, TOP, LEFT, 0xd9d2c2);
    b.quad([LEFT, 3, 0], [EDGE, 3, 0], [EDGE, 3, STEP], [LEFT, 3, STEP], 0x1b2232);
  },
  barberFront(b) {
    const { navy } = COL;
    slab(b, [LEFT, 0, -0.06], [0.15, 0.5, 0.03], navy);
    slab(b, [LEFT, 0.5, -0.08], [0.15, 0.55, 0.07], 0x35435f);
    for (const x of [LEFT + 0.04, -1.06, 0.11, 1.31, EDGE - 0.03])
      slab(b, [x - 0.04, 0, -0.05], [x + 0.04, 3, 0.03], navy);
    slab(b, [LEFT, 2.42, -0.05], [EDGE, 2.52, 0.03], navy);
    slab(b, [1.31, 0, -0.05], [EDGE, 3, 0.02], navy);
  },
  barberUpper: (b) => upright(b, LEFT, EDGE, 3.62, TOP, 0.001),
  fasciaFace: (b) => upright(b, LEFT, EDGE, 3, 3.62, STEP + 0.181),
  stickers: (b) => upright(b, -0.32, 0.06, 0.62, 0.816, 0.012),
  two: (b) => upright(b, 1.36, 1.56, 1.9, 2.15, 0.026),
  doorFrame(b) {
    // Hung at its right side: it reaches from there to −x.
    for (const x of [-1.1, -0.06]) slab(b, [x, 0.02, -0.025], [x + 0.06, 2.4, 0.025], 0x2f3d58);
    for (const y of [0.02, 2.28]) slab(b, [-1.1, y, -0.025], [0, y + 0.12, 0.025], 0x2f3d58);
    slab(b, [-1.02, 0.98, 0.03], [-0.98, 1.42, 0.075], [0.85, 0.72, 0.4, -0.6]);
  },
  doorOpen: (b) => upright(b, -0.88, -0.24, 1.62, 1.86, 0.015),
  doorTimes: (b) => upright(b, -0.86, -0.46, 0.86, 1.46, 0.015),
  doorPay: (b) => upright(b, -0.36, -0.12, 1.1, 1.25, 0.015),
  pole: (b) => b.prism(16, 0.085, 0.085, 0, 0.085, 0.085, 0.8, [1, 1, 1, 0.25], { capTop: false, capBottom: false }),
  poleEnds(b) {
    for (const y of [-0.06, 0.8]) b.prism(16, 0.11, 0.11, y, 0.1, 0.1, y + 0.07, COL.chrome);
    for (const y of [-0.08, 0.9]) b.at(0, y, 0, () => b.ellipsoid(0.07, 0.06, 0.07, 14, 8, COL.chrome));
    slab(b, [-0.02, 0.36, -0.24], [0.02, 0.42, 0], 0x2a2c30);
  },
  // ── Behind the glass ──
  interiorShell(b) {
    const [back, left, right] = [-6.5, -2.45, EDGE - 0.03];
    const g = rand(9);
    for (let x = left; x < right - 0.1; x += 0.5)
      for (let z = back; z < -0.1; z += 0.5) {
        const isDark = (Math.round((x - left) * 2) + Math.round((z - back) * 2)) % 2;
        const tone = (isDark ? 0.3 : 0.86) + g() * 0.03;
        b.quad(
          [x, 0.002, z + 0.5],
          [x + 0.5, 0.002, z + 0.5],
          [x + 0.5, 0.002, z],
          [x, 0.002, z],
          [tone, tone, tone * 0.98, 0.05],
        );
      }
    const [low, high]: [Colour, Colour] = [0x9a5a44, 0xece0c8];
    const wall = (a: Point, c: Point) => {
      for (const [y0, y1, colour] of [
        [0, 1.05, low],
        [1.05, 1.12, 0x6a3a2a],
        [1.12, 3, high],
      ] as const)
        b.quad([a[0]!, y0, a[1]!], [c[0]!, y0, c[1]!], [c[0]!, y1, c[1]!], [a[0]!, y1, a[1]!], colour);
    };
    wall([left, back], [right, back]);
    wall([left, -0.06], [left, back]);
    wall([right, back], [right, -0.06]);
    b.quad([left, 3, back], [right, 3, back], [right, 3, 0], [left, 3, 0], 0xf4f0e6);
    for (const z of [-1.6, -3.6]) slab(b, [-1.1, 2.93, z - 0.12], [0.3, 2.99, z + 0.12], [1, 0.97, 0.86, 1]);
    // The basin in which heads are washed.
    slab(b, [0.72, 0, -2.35], [1.5, 0.86, -1.75], 0x3a4a66);
    slab(b, [0.68, 0.86, -2.4], [1.54, 0.92, -1.7], 0xf4f4f0);
  },
  frames(b) {
    const paint = [1, 1, 1, 0.5];
    for (const [z, y] of [
      [-1.3, 1.45],
      [-0.7, 1.45],
      [-1, 2.1],
    ] as const)
      sideways(b, z + 0.22, z - 0.22, y, y + 0.55, -2.44, paint);
    upright(b, -1.2, -0.6, 1.4, 2.15, -6.49, paint);
  },
  /** The founder, whom nobody has ever met. */
  portrait: (b) => upright(b, 0.1, 0.7, 1.35, 2.25, -6.49, [1, 1, 1, 0.5]),
  chairs(b) {
    for (const [x, z, yaw] of [
      [-0.45, -2.2, -PI / 2],
      [-0.45, -3.8, -PI / 2],
      [0.15, -1.25, 0.15 * PI],
    ] as const)
      put(b, [x, z, yaw], () => {
        b.prism(14, 0.3, 0.3, 0, 0.3, 0.3, 0.04, COL.chrome);
        b.prism(8, 0.05, 0.05, 0.04, 0.05, 0.05, 0.42, COL.chrome);
        slab(b, [-0.3, 0.42, -0.28], [0.3, 0.6, 0.28], 0xa4545e);
        slab(b, [-0.3, 0.55, -0.32], [0.3, 1.25, -0.2], 0xa4545e);
        slab(b, [-0.12, 1.28, -0.3], [0.12, 1.42, -0.2], 0x6a1a26);
        for (const side of [-1, 1]) slab(b, [side * 0.36, 0.6, -0.25], [side * 0.28, 0.82, 0.25], 0x5e1622);
        slab(b, [-0.2, 0.12, 0.35], [0.2, 0.16, 0.55], COL.chrome);
      });
  },
  display: (b) => sideways(b, -1.7, -4.5, 1.15, 2.5, -2.435),
  topiary(b) {
    b.at(-2.1, 0, -0.35, () => {
      b.prism(14, 0.14, 0.14, 0, 0.18, 0.18, 0.34, 0xd8d0c0);
      b.prism(6, 0.02, 0.02, 0.34, 0.02, 0.02, 0.6, 0x6a4a2a);
      for (const [y, r] of [
        [0.72, 0.17],
        [0.98, 0.12],
      ] as const)
        b.at(0, y, 0, () => b.ellipsoid(r, r, r, 14, 10, 0x4f8a44));
    });
  },
  heater: (b) => sideways(b, -5.6, -4.6, 0.25, 0.85, EDGE - 0.04),
  price: (b) => upright(b, -1.72, -1.12, 0.58, 1.48, -0.14),
  discount: (b) => upright(b, -0.96, -0.36, 0.7, 1.48, -0.14),
  boardBacks(b) {
    slab(b, [-1.73, 0.57, -0.17], [-1.11, 1.49, -0.15], 0x5a4028);
    slab(b, [-0.97, 0.69, -0.17], [-0.35, 1.49, -0.15], 0x5a4028);
  },
  glass(b) {
    upright(b, LEFT + 0.08, 0.07, 0.55, 2.42, 0.005, [0.8, 0.9, 1, 0.4]);
    upright(b, LEFT + 0.08, 1.27, 2.52, 3, 0.005, [0.8, 0.9, 1, 0.4]);
  },
  gleam(b) {
    for (const [x, wide] of [
      [-2.2, 0.3],
      [-1.75, 0.1],
      [-0.7, 0.22],
    ] as const)
      b.quad(
        [x, 0.56, 0.008],
        [x + wide, 0.56, 0.008],
        [x + wide + 0.6, 2.4, 0.008],
        [x + 0.6, 2.4, 0.008],
        [1, 1, 1, 1],
      );
  },
  // ── On the pavement ──
  flagPole(b) {
    b.prism(16, 0.2, 0.2, 0, 0.18, 0.18, 0.05, 0x2a2c30);
    b.prism(8, 0.014, 0.014, 0.05, 0.011, 0.011, 2.72, [0.85, 0.86, 0.88, -0.4]);
  },
  flag(b) {
    const at = (i: number) => {
      const k = i / 10;
      return { y: 0.7 + 1.95 * k, w: 0.55 + 0.04 * sin(PI * k), curl: k > 0.85 ? (k - 0.85) * 1.6 : 0 };
    };
    for (let i = 0; i < 10; i++) {
      const [low, high] = [at(i), at(i + 1)];
      b.quad(
        [0, low.y, 0],
        [low.w - 0.3 * low.curl, low.y, 0.02],
        [high.w - 0.3 * high.curl, high.y - 0.1 * high.curl, 0.02],
        [0, high.y, 0],
        [1, 1, 1, 0.15],
        [
          [0, i / 10],
          [1, i / 10],
          [1, (i + 1) / 10],
          [0, (i + 1) / 10],
        ],
      );
    }
  },
  bollards(b) {
    const black = 0x18191c;
    [-4.6, -6.6, -8.6, -10.6, 4.4, 6.4].forEach((x, at) => {
      post(b, [x, 0, 3.1], 0.075, 0.92, 10, [0.78, 0.8, 0.83, 0.15]);
      post(b, [x, 0.92, 3.1], 0.08, 0.1, 10, black);
      post(b, [x, 0.62, 3.1], 0.077, 0.06, 10, black);
      if (at === 1) post(b, [x, 0, 3.1], 0.09, 0.08, 10, black);
    });
    post(b, [-5.6, 0, 3.2], 0.055, 3.7, 8, 0x8a8e94);
    slab(b, [-5.95, 2.95, 3.15], [-5.25, 3.68, 3.25], 0x8f949a);
    slab(b, [-5.82, 2.5, 3.15], [-5.38, 2.9, 3.23], 0xeceae4);
    const lamp = 0x2a2c30;
    post(b, [-12.8, 0, 9.9], 0.08, 7.5, 8, lamp);
    slab(b, [-12.85, 7.3, 9.9], [-12.75, 7.38, 10.8], lamp);
    slab(b, [-12.95, 7.18, 10.5], [-12.65, 7.3, 10.9], lamp);
  },
  // The way to the trains, on both sides of its plates and before the post.
  trainFront: (b) => upright(b, -5.92, -5.28, 2.98, 3.65, 3.262),
  trainBack: (b) => upright(b, -5.28, -5.92, 2.98, 3.65, 3.138),
  stationFront: (b) => upright(b, -5.82, -5.38, 2.5, 2.9, 3.262),
  stationBack: (b) => upright(b, -5.38, -5.82, 2.5, 2.9, 3.138),
  barrierPosts(b) {
    for (let x = -7.5; x < 1.6; x += 1.8) post(b, [x, 0, 10.2], 0.02, 1.15, 6, 0x232428);
    for (let i = 0; i < 6; i++) {
      const x = -7 + 1.6 * i;
      slab(b, [x - 0.3, 0.72, 10.7], [x + 0.3, 0.76, 11.3], 0x2c2c30);
      post(b, [x, 0, 11], 0.03, 0.72, 6, 0x2c2c30);
      for (const c of [x - 0.45, x + 0.45]) {
        slab(b, [c - 0.18, 0.44, 10.8], [c + 0.18, 0.48, 11.2], 0xd88aa0);
        slab(b, [c - 0.18, 0.48, 11.18], [c + 0.18, 0.9, 11.22], 0xd88aa0);
      }
    }
  },
  barriers(b) {
    for (let i = 0; i < 5; i++) {
      const x = -7.5 + 1.8 * i;
      upright(b, x + 1.74, x + 0.06, 0.16, 1.06, 10.2);
    }
  },
  bunting(b) {
    bunting(b, [-8.4, 5.6, STEP], [-12.8, 7.2, 9.9], 0.7, 16, 1.3);
    bunting(b, [LEFT, 5.2, STEP], [-6, 6.4, ACROSS], 0.9, 22, 2.7);
    bunting(b, [EDGE + 0.4, 5.2, STEP], [5, 6.4, ACROSS], 0.9, 22, 4.2);
  },
  skyWall(b) {
    const [far, wide, colour]: [number, number, Colour] = [120, 200, [1, 1, 1, 1]];
    for (const z of [far, -far]) upright(b, -wide, wide, -5, 90, z, colour);
    for (const x of [-wide, wide]) sideways(b, -far, far, -5, 90, x, colour);
  },
  sky(b) {
    sky(b, 'noon', 118);
    clouds(b, 'noon', 4, 9, 100);
  },
  taxi(b) {
    car(b, { colour: 0x16181d, bare: true });
    slab(b, [-0.2, 1.42, -0.35], [0.2, 1.54, -0.2], [1, 0.72, 0.2, 0.9]);
  },
  taxiSides(b) {
    for (const side of [-1, 1]) sideways(b, side * 1.15, side * -1.25, 0.36, 0.92, side * 0.86);
  },
  wheel: (b) => wheel(b),
};

/** A shop front: what lies behind its name board, and the board itself a little nearer. */
const frontOf =
  (facade: Facade): Build =>
  (b) => {
    const z = nearDepth(facade);
    const part = (y0: number, y1: number, deep: number) =>
      b.quad([facade.x0, y0, deep], [facade.x1, y0, deep], [facade.x1, y1, deep], [facade.x0, y1, deep], white, [
        [0, y0 / TOP],
        [1, y0 / TOP],
        [1, y1 / TOP],
        [0, y1 / TOP],
      ]);
    part(0, 3, z);
    part(3, 3.62, z + 0.18);
    part(3.62, TOP, z);
  };

const clamped: TextureOptions = { clamp: true };
const pictures: Readonly<
  Record<string, readonly [w: number, h: number, paint: TexturePainter, options?: TextureOptions]>
> = {
  asphalt: [256, 256, art.texAsphalt],
  pole: [64, 256, art.texPole],
  price: [320, 480, art.texPriceList, clamped],
  discount: [320, 416, art.texDiscount, clamped],
  open: [256, 96, art.texOpen, clamped],
  times: [192, 288, art.texTimes, clamped],
  stickers: [256, 132, art.texStickers, clamped],
  pay: [96, 60, art.texPay, clamped],
  fascia: [1024, 155, art.texFascia, clamped],
  portrait: [128, 192, art.texPortrait, clamped],
  frames: [128, 160, art.texFrames, clamped],
  heater: [256, 154, art.texHeater, clamped],
  products: [512, 248, art.texProducts, clamped],
  flag: [96, 340, art.texFlag, clamped],
  two: [64, 80, art.texTwo, clamped],
  barrier: [256, 137, art.texBarrier, clamped],
  taxi: [256, 60, art.texTaxiSide, clamped],
  train: [128, 134, art.texTrain, clamped],
  station: [256, 232, art.texStation(1), clamped],
  stationBack: [256, 232, art.texStation(-1), clamped],
};

/** Builds everything in small steps, so that the page can go on meanwhile. */
export function* buildSet(r: Renderer): Generator<void, StreetSet> {
  const [M, T, F]: [Record<string, Mesh>, Record<string, Texture>, Record<string, Texture>] = [{}, {}, {}];
  for (const [name, build] of Object.entries(builders)) M[name] = r.build(build);
  yield;
  for (const [name, [w, height, paint, options]] of Object.entries(pictures))
    T[name] = r.texture(w, paint, { height, ...options });
  yield;
  const front = (key: string, shop: art.Shop, seed: number, k: number) => {
    F[key] ??= r.texture(Math.round(shop.width * k), art.facade(shop, seed), {
      height: Math.round(TOP * k),
      ...clamped,
    });
  };
  for (const [at, facade] of NEAR.entries()) {
    M[`near_${facade.key}`] = r.build(facade.shop ? frontOf(facade) : () => {});
    if (facade.shop) front(facade.key, facade.shop, at + 1, 72);
    yield;
  }
  F.barber = r.texture(
    300,
    (pen, w, h) => {
      art.bricks(pen, 0, 0, w, h, 110, 7);
      for (const x of [0.2, 0.62])
        for (const y of [0.1, 0.55]) {
          pen.fillStyle = '#f2efe6';
          pen.fillRect(x * w - 4, y * h - 4, 0.2 * w + 8, 0.26 * h + 8);
          pen.fillStyle = '#7a90a0';
          pen.fillRect(x * w, y * h, 0.2 * w, 0.125 * h);
          pen.fillRect(x * w, (y + 0.135) * h, 0.2 * w, 0.125 * h);
        }
    },
    { height: 496, ...clamped },
  );
  for (const [at, { key, x0, x1, shop }] of across.entries()) {
    M[`across_${at}`] = r.build((b) => upright(b, x1, x0, 0, TOP, ACROSS));
    front(key, shop!, at + 4, 44);
    yield;
  }
  return { M, T, F };
}

// ── Drawing ──

export const doorMatrix = (open: number): Matrix => M4.chain(M4.translate(1.25, 0, 0), M4.rotY(-1.45 * open));

const draw = (
  r: Renderer,
  { M, T }: StreetSet,
  mesh: string,
  texture?: string,
  place: Matrix | null = null,
  options: DrawOptions = {},
) => r.draw(M[mesh]!, place, texture ? { ...options, texture: T[texture]! } : options);

/** The striped pole turns for ever. */
export function drawPole(r: Renderer, set: StreetSet, t: number): void {
  const place = M4.translate(LEFT - 0.02, 1.75, STEP + 0.3);
  draw(r, set, 'poleEnds', undefined, place);
  draw(r, set, 'pole', 'pole', place, { uvScroll: [0, t * 0.12] });
}

export function drawNear(r: Renderer, set: StreetSet, state: DrawState): void {
  for (const { key } of NEAR) r.draw(set.M[`near_${key}`]!, null, { texture: set.F[key]! });
  draw(r, set, 'nearDetail');
  r.draw(set.M.barberUpper!, null, { texture: set.F.barber! });
  draw(r, set, 'barberFront');
  draw(r, set, 'fasciaFace', 'fascia');
  draw(r, set, 'stickers', 'stickers');
  draw(r, set, 'two', 'two', null, { blend: true });
  const door = doorMatrix(state.door);
  draw(r, set, 'doorFrame', undefined, door);
  draw(r, set, 'doorOpen', 'open', door);
  draw(r, set, 'doorTimes', 'times', door, { blend: true });
  draw(r, set, 'doorPay', 'pay', door);
  drawPole(r, set, state.t);
}

/** Whole at an alpha of 1; below that, what is blended hides nothing behind it. */
export function drawInterior(r: Renderer, set: StreetSet, alpha: number, state: DrawState): void {
  if (alpha <= 0) return;
  const options: DrawOptions = alpha < 1 ? { blend: true, alpha, noFog: true } : { noFog: true };
  if (state.flag && state.flag[1] <= 0) drawFlag(r, set, null, state, options);
  for (const [mesh, texture] of [
    ['interiorShell'],
    ['frames', 'frames'],
    ['portrait', 'portrait'],
    ['chairs'],
    ['display', 'products'],
    ['topiary'],
    ['heater', 'heater'],
    ['boardBacks'],
    ['price', 'price'],
    ['discount', 'discount'],
  ] as const)
    draw(r, set, mesh, texture, null, options);
}

export function drawFlag(
  r: Renderer,
  set: StreetSet,
  base: Matrix | null,
  { flag, t }: DrawState,
  options: DrawOptions = {},
): void {
  if (!flag) return;
  const [x, z, yaw] = flag;
  const own = M4.chain(M4.translate(x, 0, z), M4.rotY(yaw + 0.05 * sin(1.7 * t)));
  const place = base ? M4.mul(base, own) : own;
  draw(r, set, 'flagPole', undefined, place, options);
  draw(r, set, 'flag', 'flag', place, options);
}

/** Roadway, furniture, the other side and the sky. */
export function drawStreet(r: Renderer, set: StreetSet, state: DrawState): void {
  draw(r, set, 'skyWall', undefined, null, { glows: true, noFog: true, tint: [0.72, 0.86, 0.97] });
  draw(r, set, 'sky', undefined, null, { glows: true, noFog: true });
  for (const mesh of ['pavement', 'kerbs', 'bollards', 'barrierPosts', 'bunting']) draw(r, set, mesh);
  draw(r, set, 'road', 'asphalt');
  draw(r, set, 'barriers', 'barrier');
  for (const [mesh, texture] of [
    ['trainFront', 'train'],
    ['trainBack', 'train'],
    ['stationFront', 'station'],
    ['stationBack', 'stationBack'],
  ] as const)
    draw(r, set, mesh, texture);
  for (const [at, { key }] of across.entries()) r.draw(set.M[`across_${at}`]!, null, { texture: set.F[key]! });
  if (state.flag && state.flag[1] > 0) drawFlag(r, set, null, state);
  if (state.taxi === undefined) return;
  const place = M4.chain(M4.translate(state.taxi, ROAD_Y, 5), M4.rotY(PI / 2));
  draw(r, set, 'taxi', undefined, place);
  draw(r, set, 'taxiSides', 'taxi', place);
  for (const [x, y, z] of carWheels)
    draw(r, set, 'wheel', undefined, M4.chain(place, M4.translate(x, y, z), M4.rotX(state.taxi / 0.31)));
}

/** Light on the panes; comes after whoever stands behind them. */
export function drawGlass(r: Renderer, set: StreetSet): void {
  draw(r, set, 'glass', undefined, null, { blend: true, alpha: 0.16, noFog: true });
  draw(r, set, 'gleam', undefined, null, { blend: true, alpha: 0.09, noFog: true, glows: true });
}
