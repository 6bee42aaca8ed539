// The people of a television report: a streamer, a man in leather, a viewer, and Dromik as others see him.

import { lerp } from '#kits/films/frame.ts';
import type { HeadShape } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { yoke } from '#kits/films/person/cloth.ts';
import { buildHair, type HairStyle } from '#kits/films/person/hair.ts';
import { skinOver } from '#kits/films/person/surface.ts';
import { type Bone, type Dimensions, loft, type Pose, type Solved, solve } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { tattooTex } from './dromik.ts';
import { drawJointed, type Flesh, flesh, limb, type Part, ringsOf, type Section } from './joints.ts';
import { actingOf, type Body } from './pose.ts';

export interface Figure {
  skin: number;
  beard: number;
  full?: boolean;
  /** How much wider the lower head is. */
  jaw: number;
  ears?: number;
  body: 'heavy' | 'slim';
  hair: readonly [HairStyle, number];
  iris: number;
  D: Dimensions & { R: number };
}
const slim = { upper: 0.29, fore: 0.26, thigh: 0.44, shin: 0.43, hipX: 0.1, hipY: -0.04, chestY: 0.24, shX: 0.182 };
const sizes = {
  slim: { ...slim, chestY: 0.21, shY: 0.236, neckY: 0.345, headY: 0.138, R: 0.124 },
  heavy: { ...slim, hipX: 0.13, shX: 0.225, shY: 0.23, neckY: 0.365, headY: 0.158, R: 0.146 },
} as const;
export const FIGURES = {
  yellow: {
    skin: 0xeab898,
    beard: 0x6a4a2a,
    jaw: 0.1,
    ears: 1.25,
    body: 'slim',
    hair: ['shag', 0xb88a3c],
    iris: 0x4a7a9c,
    D: sizes.slim,
  },
  leather: {
    skin: 0xd8a284,
    beard: 0x2a2220,
    jaw: 0.3,
    body: 'slim',
    hair: ['slick', 0x2a2220],
    iris: 0x5a4a34,
    D: { ...sizes.slim, shX: 0.19 },
  },
  young: {
    skin: 0xf0c4a6,
    beard: 0x7a5030,
    jaw: 0.02,
    ears: 1.35,
    body: 'slim',
    hair: ['short', 0x7a4a28],
    iris: 0x5a8a5a,
    D: { ...sizes.slim, upper: 0.27, fore: 0.25, R: 0.12 },
  },
  dromik: {
    skin: 0xd9a892,
    beard: 0x4a3828,
    full: true,
    jaw: 0.34,
    body: 'heavy',
    hair: ['short', 0x4e3a28],
    iris: 0x5a7a4a,
    D: sizes.heavy,
  },
} as const satisfies Record<string, Figure>;
export type Who = keyof typeof FIGURES;

export interface Outfit {
  col: Colour;
  sleeve?: 'none' | 'long' | 'short';
  sleeveCol?: Colour;
  legs: Colour | 'towel';
  towel?: Colour;
  short?: boolean;
  shoes?: Colour;
  /** What it has beside its cut. */
  extra?: 'jacket' | 'puffer' | 'santa' | 'hoodie' | 'bra' | 'stripes' | 'necklace';
  bare?: boolean;
}
export const OUTFITS = {
  jacket: { col: 0x241f20, sleeve: 'long', legs: 0x34405c, shoes: 0x1c1818, extra: 'jacket' },
  top: { col: 0xd8b23c, sleeve: 'short', legs: 0x5a6478, shoes: 0xd8d4cc },
  puffer: { col: 0x2f6ab0, sleeve: 'long', legs: 0x33353c, shoes: 0x3a2a20, extra: 'puffer' },
  greece: { col: 0xf0ece0, sleeve: 'short', legs: 0xc8b088, short: true, shoes: 0x8a5a34, extra: 'stripes' },
  swim: { col: 0, sleeve: 'none', legs: 0xd8442c, short: true, bare: true, extra: 'necklace' },
  towel: { col: 0, sleeve: 'none', legs: 'towel', towel: 0xd86a8a, bare: true },
  santa: { col: 0xb8242a, sleeve: 'long', legs: 0xa82428, shoes: 0x1c1a1e, extra: 'santa' },
  hoodie: { col: 0x6a3a78, sleeve: 'long', legs: 0x3c3e48, shoes: 0xc8c4bc, extra: 'hoodie' },
  bra: { col: 0, sleeve: 'none', legs: 0x4a4a44, bare: true, extra: 'bra' },
} as const satisfies Record<string, Outfit>;
export type OutfitName = keyof typeof OUTFITS;

// ── The head ──

/** Where the surface of a head lies in a direction; `k` above 1 lies over the skin. */
export function headPt(R: number, jaw: number, yaw: number, pitch: number, k = 1): V {
  const [x, y, z] = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
  const [low, front] = [Math.max(0, -y), Math.max(0, z)];
  return [
    x * R * 0.8 * (1 + jaw * low * (1 - 0.7 * low)) * k,
    y * R * (y > 0 ? 1.04 : 1.12) * k,
    z * R * (z > 0 ? 0.92 + 0.18 * low * front * front : 0.88) * k,
  ];
}
/** The bare skin of somebody's head. */
const skullOf =
  ({ jaw }: Figure, R: number) =>
  (yaw: number, pitch: number): V =>
    headPt(R, jaw, yaw, pitch);

/** Cheeks up to the ears, the upper lip, and everything below. */
export function isBearded(yaw: number, pitch: number): boolean {
  const aside = Math.abs(yaw);
  if (aside > 1.75) return false;
  return pitch < lerp(-0.36, 0.12, clamp((aside - 0.35) / 0.95) ** 1.4);
}

export function buildHead(b: Builder, P: Figure, R: number): void {
  const { skin, beard, full, ears = 1 } = P;
  // A beard needs finer cells, or its edge is cut with an axe.
  const fine = full ? 3 : 1;
  skinOver(b, skullOf(P, R), {
    yaw: [-Math.PI, Math.PI],
    pitch: [-Math.PI / 2, Math.PI / 2],
    cells: [22 * fine, 14 * fine],
    colour: (yaw, pitch) =>
      full && isBearded(yaw, pitch) ? beard : Math.sin(pitch) < -0.72 ? shade(skin, 0.88) : skin,
  });
  b.at(0, -0.2 * R, 0.93 * R, () => b.ellipsoid(0.11 * R, 0.19 * R, 0.14 * R, 7, 5, shade(skin, 0.96)));
  for (const side of [-1, 1]) {
    b.at(side * 0.075 * R, -0.33 * R, 0.93 * R, () =>
      b.ellipsoid(0.055 * R, 0.045 * R, 0.05 * R, 5, 4, shade(skin, 0.92)),
    );
    b.at(side * 0.79 * R, -0.08 * R, -0.06 * R, () =>
      b.ellipsoid(0.09 * R * ears, 0.23 * R * ears, 0.15 * R * ears, 7, 5, shade(skin, 0.9)),
    );
  }
}

export function buildBeard(b: Builder, P: Figure, R: number): void {
  const thick = (yaw: number, pitch: number) => {
    if (pitch > -0.6 && !isBearded(yaw, pitch)) return 0;
    return 1.03 + 0.1 * clamp((-0.6 - pitch) / 0.8) * Math.max(0, Math.cos(yaw));
  };
  skinOver(b, skullOf(P, R), {
    yaw: [-1.7, 1.7],
    pitch: [-1.5, -0.55],
    cells: [16, 6],
    scale: thick,
    colour: (yaw, pitch) => (Math.abs(yaw) < 0.4 && pitch < -1.1 ? shade(P.beard, 0.9) : P.beard),
  });
}

export function buildCap(b: Builder, P: Figure, R: number): void {
  const colour = 0x141416;
  skinOver(b, skullOf(P, R), {
    yaw: [-Math.PI, Math.PI],
    pitch: [0.12, Math.PI / 2],
    cells: [18, 6],
    scale: 1.14,
    colour: colour,
  });
  const edge = (step: number, out: number): V => {
    const a = lerp(-0.95, 0.95, step / 10);
    const [x, y, z] = headPt(R, P.jaw, a, 0.16, 1.14);
    return [x + out * 0.05 * Math.sin(a), y - out * 0.012, z + out * 0.08 * Math.cos(a)];
  };
  for (let at = 0; at < 10; at++)
    b.quad(edge(at, 0), edge(at, 1), edge(at + 1, 1), edge(at + 1, 0), shade(colour, 0.85));
  b.at(0, 1.15 * R, 0, () => b.ellipsoid(0.09 * R, 0.05 * R, 0.09 * R, 6, 3, shade(colour, 1.3)));
}

export function buildSanta(b: Builder, P: Figure, R: number): void {
  const [red, fur] = [0xc01818, 0xf2eeea];
  skinOver(b, skullOf(P, R), { yaw: [-Math.PI, Math.PI], pitch: [0.25, 1], cells: [18, 3], scale: 1.14, colour: red });
  b.push(M4.translate(0, 0.85 * R, -0.05 * R), M4.rotX(-0.18), M4.rotZ(0.45));
  b.prism(10, 0.9 * R, 0.88 * R, 0, 0.45 * R, 0.45 * R, 0.9 * R, red);
  b.push(M4.translate(0, 0.9 * R, 0), M4.rotZ(0.9));
  b.prism(10, 0.45 * R, 0.45 * R, 0, 0.06 * R, 0.06 * R, 1.2 * R, red);
  b.at(0, 1.25 * R, 0, () => b.ellipsoid(0.24 * R, 0.24 * R, 0.24 * R, 8, 5, fur));
  b.pop().pop();
  skinOver(b, skullOf(P, R), {
    yaw: [-Math.PI, Math.PI],
    pitch: [0.1, 0.38],
    cells: [20, 2],
    scale: 1.22,
    colour: fur,
  });
  b.at(0, 0.45 * R, 1.18 * R, () => b.ellipsoid(0.16 * R, 0.12 * R, 0.04 * R, 8, 4, 0x2a8a3a));
}

export function buildGlasses(b: Builder, P: Figure, R: number): void {
  const colour = 0x18181a;
  const at = (yaw: number, pitch: number, k: number) => headPt(R, P.jaw, yaw, pitch, k);
  const wire = (from: V, to: V, radius: number) => K.tube(b, [from, to], [radius, radius], 4, colour);
  for (const side of [-1, 1]) {
    b.push(M4.translate(...at(side * 0.36, 0.06, 1.13)), M4.rotY(side * 0.3));
    for (const end of [-1, 1]) {
      b.at(0, end * 0.022, 0, () => b.box(0.05, 0.005, 0.005, colour));
      b.at(end * 0.026, 0, 0, () => b.box(0.005, 0.045, 0.005, colour));
    }
    b.pop();
    wire(at(side * 0.7, 0.07, 1.1), at(side * 1.3, 0.05, 1.02), 0.0025);
  }
  wire(at(-0.14, 0.08, 1.16), at(0.14, 0.08, 1.16), 0.003);
}

// ── The trunk ──

export type TorsoRing = readonly [y: number, rx: number, rz: number, cz: number];
/** From the lowest up; the last one is the neck line. */
export const TORSOS: Record<Figure['body'], readonly TorsoRing[]> = {
  slim: [
    [-0.18, 0.182, 0.146, 0.01],
    [-0.1, 0.176, 0.136, 0.01],
    [0, 0.182, 0.138, 0.01],
    [0.1, 0.196, 0.144, 0.01],
    [0.18, 0.204, 0.142, 0.006],
    [0.25, 0.186, 0.118, 0],
    [0.3, 0.136, 0.092, -0.006],
    [0.335, 0.08, 0.074, -0.01],
    [0.37, 0.062, 0.064, -0.01],
  ],
  heavy: [
    [-0.19, 0.262, 0.212, 0.01],
    [-0.11, 0.284, 0.25, 0.034],
    [-0.03, 0.29, 0.262, 0.046],
    [0.05, 0.282, 0.246, 0.038],
    [0.12, 0.272, 0.222, 0.022],
    [0.19, 0.258, 0.194, 0.006],
    [0.25, 0.226, 0.156, -0.004],
    [0.3, 0.17, 0.12, -0.01],
    [0.335, 0.112, 0.098, -0.012],
    [0.37, 0.084, 0.084, -0.012],
  ],
};
export function chestAt(rings: readonly TorsoRing[], y: number): { rx: number; rz: number; cz: number } {
  const next = rings.findIndex((ring, at) => at > 0 && ring[0] >= y);
  const [a, b] = next < 0 ? [rings.at(-1)!, rings.at(-1)!] : [rings[next - 1]!, rings[next]!];
  const k = a === b ? 1 : clamp((y - a[0]) / (b[0] - a[0]));
  return { rx: lerp(a[1], b[1], k), rz: lerp(a[2], b[2], k), cz: lerp(a[3], b[3], k) };
}
const frontOf = (rings: readonly TorsoRing[], y: number, x = 0): number => {
  const { rx, rz, cz } = chestAt(rings, y);
  return cz + Math.sqrt(Math.max(0, 1 - (x / rx) ** 2)) * rz;
};

function buildTorso(b: Builder, P: Figure, O: Outfit): void {
  const rows = TORSOS[P.body];
  const { extra, col } = O;
  if (O.bare) {
    loft(b, ringsOf(rows, P.skin), 16, { capBottom: true });
    for (const side of [-1, 1])
      b.at(side * 0.42 * chestAt(rows, 0.13).rx, 0.13, frontOf(rows, 0.13, 0.42 * chestAt(rows, 0.13).rx), () =>
        b.ellipsoid(0.014, 0.013, 0.005, 8, 4, shade(P.skin, 0.78)),
      );
    return;
  }
  const [low, high] = [rows[0]![0], 0.335];
  const count = extra === 'puffer' ? 24 : 14;
  const bulge = (v: number) => (extra === 'puffer' ? 0.018 + 0.024 * Math.abs(Math.sin(v * 6 * Math.PI)) : 0.007);
  const colourAt = (v: number): Colour => {
    if (extra === 'stripes') return Math.floor(v * 14) % 2 ? 0x3a6ab0 : col;
    if (extra === 'puffer') return Math.abs(Math.sin(v * 6 * Math.PI)) < 0.3 ? shade(col, 0.72) : col;
    return col;
  };
  loft(
    b,
    Array.from({ length: count + 1 }, (_, at) => {
      const v = at / count;
      const y = lerp(low, high, v);
      const { rx, rz, cz } = chestAt(rows, y);
      const out = bulge(v);
      return { y, rx: rx + out, rz: rz + out, cz, col: colourAt(v) };
    }),
    16,
    { capBottom: true, hard: extra === 'stripes' },
  );
  loft(b, ringsOf(rows.slice(-2), P.skin), 12);
  buildExtra[extra ?? 'none']?.(b, rows, O);
}

const rim = (b: Builder, rows: readonly TorsoRing[], y: number, high: number, out: number, colour: Colour) => {
  const { rx, rz, cz } = chestAt(rows, y);
  const ring = (at: number, wide: number): Section => [at, rx + wide, rz + wide, cz];
  loft(
    b,
    ringsOf([ring(y - high, 0), ring(y - high * 0.7, out), ring(y + high * 0.7, out), ring(y + high, 0)], colour),
    18,
  );
};
/** Two edges that fall apart from the neck, and what is between them. */
const opening = (b: Builder, rows: readonly TorsoRing[], wide: number, inner: Colour, edge: Colour) => {
  for (let at = 0; at < 10; at++) {
    const [y0, y1] = [at, at + 1].map((step) => lerp(-0.17, 0.3, step / 10)) as [number, number];
    const half = (y: number) => wide * (0.3 + 1.2 * clamp((y + 0.17) / 0.47) ** 1.5);
    const strip = (from: number, to: number, out: number, colour: Colour) => {
      const place = (x: number, y: number): V => [x * half(y), y, frontOf(rows, y, x * half(y)) + out];
      b.quad(place(from, y0), place(to, y0), place(to, y1), place(from, y1), colour);
    };
    strip(-1, 0, 0.012, inner);
    strip(0, 1, 0.012, inner);
    strip(-1.5, -0.9, 0.017, edge);
    strip(0.9, 1.5, 0.017, edge);
  }
};
const buttons = (b: Builder, rows: readonly TorsoRing[], colour: Colour, heights: readonly number[]) => {
  for (const y of heights) b.at(0, y, frontOf(rows, y) + 0.014, () => b.ellipsoid(0.014, 0.014, 0.006, 10, 5, colour));
};
const buildExtra: Record<string, (b: Builder, rows: readonly TorsoRing[], O: Outfit) => void> = {
  jacket: (b, rows, { col }) => opening(b, rows, 0.05, 0xe8e4da, shade(col, 1.7)),
  hoodie: (b, rows, { col }) => {
    const { cz } = chestAt(rows, 0.33);
    b.at(0, 0.31, cz - 0.13, () => b.ellipsoid(0.15, 0.08, 0.07, 14, 8, shade(col, 0.86)));
    for (const side of [-1, 1]) {
      const z = frontOf(rows, 0.24, side * 0.05) + 0.014;
      const cord = [
        [side * 0.05, 0.29, frontOf(rows, 0.29, side * 0.05) + 0.012],
        [side * 0.052, 0.22, z],
        [side * 0.05, 0.13, frontOf(rows, 0.13, side * 0.05) + 0.016],
      ];
      K.tube(b, cord, [0.005, 0.005, 0.006], 5, 0xe8e4da);
    }
  },
  puffer: (b, rows) => {
    for (let at = 0; at < 12; at++) {
      const y = lerp(-0.16, 0.3, at / 11);
      b.at(0, y, frontOf(rows, y) + 0.034, () => b.box(0.02, 0.045, 0.012, at % 2 ? 0x8a9098 : 0xb0b4ba));
    }
    rim(b, rows, 0.33, 0.035, 0.05, 0x285a98);
  },
  santa: (b, rows) => {
    const fur = 0xf2eeea;
    rim(b, rows, -0.165, 0.03, 0.03, fur);
    rim(b, rows, -0.075, 0.022, 0.013, 0x1c1a1e);
    rim(b, rows, 0.32, 0.026, 0.03, fur);
    b.at(0, -0.075, frontOf(rows, -0.075) + 0.016, () => b.box(0.075, 0.055, 0.012, [0.86, 0.68, 0.2, -0.5]));
    for (let at = 0; at < 8; at++) {
      const y = lerp(-0.03, 0.28, at / 7);
      b.at(0, y, frontOf(rows, y) + 0.008, () =>
        b.ellipsoid(0.032, 0.03, 0.016, 9, 6, shade(fur, 0.96 + 0.02 * (at % 3))),
      );
    }
  },
  stripes: (b, rows) => buttons(b, rows, 0xf4e8c8, [-0.1, -0.02, 0.06, 0.14, 0.22]),
};

export function buildBra(b: Builder, rings: readonly TorsoRing[]): void {
  const colour = 0xf4f2f0;
  const c = chestAt(rings, 0.16);
  const neck = rings.at(-1)!;
  for (const side of [-1, 1]) {
    const x = side * 0.34 * c.rx;
    const z = frontOf(rings, 0.16, x) - 0.045;
    b.push(M4.translate(x, 0.16, z), M4.rotY(side * 0.32));
    b.ellipsoid(0.11, 0.09, 0.08, 12, 7, colour);
    b.pop();
    const strap = [
      [x + 0.02 * side, 0.2, z + 0.01],
      [0.15 * side, 0.33, 0.6 * z],
      [0.13 * side, 0.38, neck[3] + 0.02],
      [0.13 * side, 0.33, -0.12],
      [0.15 * side, 0.12, -0.95 * c.rz],
    ];
    K.tube(
      b,
      strap,
      strap.map(() => 0.008),
      4,
      colour,
    );
  }
  const band = ringsOf(
    [
      [0.04, 1.02 * c.rx, 1.03 * c.rz, c.cz],
      [0.065, 1.025 * c.rx, 1.035 * c.rz, c.cz],
    ],
    colour,
  );
  loft(b, band, 18);
}

export function buildNecklace(b: Builder, rings: readonly TorsoRing[]): void {
  const [y, rx, rz, cz] = rings.at(-1)!;
  const cord = Array.from({ length: 15 }, (_, i) => {
    const a = -0.75 * Math.PI + (1.5 * Math.PI * i) / 14;
    const ahead = Math.max(0, Math.cos(a));
    return [1.05 * rx * Math.sin(a), y - 0.01 - 0.11 * ahead, cz + 1.18 * rz * Math.cos(a) + 0.03 * ahead];
  });
  K.tube(
    b,
    cord,
    cord.map(() => 0.004),
    4,
    0x2a2420,
  );
  b.at(0, y - 0.13, cz + 1.18 * rz + 0.03, () => b.box(0.025, 0.035, 0.012, 0x6a5a48));
}

// ── Legs and arms ──

const legColour = (O: Outfit): Colour => (O.legs === 'towel' ? (O.towel ?? 0xffffff) : O.legs);

export function buildPelvis(b: Builder, P: Figure, O: Outfit): void {
  const isHeavy = P.body === 'heavy';
  const rows: readonly Section[] = isHeavy
    ? [
        [-0.17, 0.17, 0.14, -0.01],
        [-0.09, 0.23, 0.19, -0.01],
        [-0.01, 0.26, 0.21],
        [0.07, 0.26, 0.21, 0.01],
      ]
    : [
        [-0.17, 0.14, 0.11, -0.01],
        [-0.09, 0.17, 0.14, -0.01],
        [-0.01, 0.185, 0.15],
        [0.07, 0.18, 0.145, 0.01],
      ];
  loft(b, ringsOf(rows, legColour(O)), 14, { capBottom: true, capTop: true });
  if (O.legs !== 'towel') return;
  const towel = legColour(O);
  loft(
    b,
    ringsOf(
      [
        [-0.62, 0.3, 0.27, 0.03, shade(towel, 0.9)],
        [-0.4, 0.29, 0.26, 0.03],
        [-0.12, 0.28, 0.25, 0.03],
        [0.04, 0.275, 0.24, 0.04, shade(towel, 1.08)],
        [0.07, 0.25, 0.22, 0.04, shade(towel, 1.08)],
      ],
      towel,
    ),
    18,
  );
}

export function buildThigh(b: Builder, D: Dimensions, P: Figure, O: Outfit): void {
  const wide = P.body === 'heavy' ? 1.18 : 1;
  const widened = (rows: readonly Section[]) =>
    rows.map(([y, rx, rz, cz], at): Section => (at ? [y, rx * wide, rz * wide, cz ?? 0] : [y, rx, rz, cz ?? 0]));
  if (O.short && O.legs !== 'towel') {
    limb(
      b,
      widened([
        [-D.thigh - 0.02, 0.07, 0.075],
        [-0.55 * D.thigh, 0.085, 0.09],
      ]),
      P.skin,
    );
    limb(
      b,
      [
        [-0.5 * D.thigh, 0.11 * wide, 0.115 * wide],
        [0.05, 0.13 * wide, 0.13 * wide],
      ],
      legColour(O),
    );
    return;
  }
  const rows = widened([
    [-D.thigh - 0.02, 0.07, 0.075],
    [-0.3, 0.095, 0.1],
    [-0.12, 0.115, 0.12, 0.005],
    [0.05, 0.125, 0.125],
  ]);
  loft(b, ringsOf(rows, O.legs === 'towel' ? P.skin : legColour(O)), 10, { capBottom: true, capTop: true });
}

export function buildShin(b: Builder, D: Dimensions, P: Figure, O: Outfit): void {
  const colour = O.short || O.legs === 'towel' ? P.skin : legColour(O);
  b.ellipsoid(0.07, 0.068, 0.075, 8, 5, colour);
  limb(
    b,
    [
      [-D.shin + 0.02, 0.05, 0.055],
      [-0.3, 0.062, 0.068],
      [-0.12, 0.07, 0.075, 0.005],
      [0, 0.07, 0.075],
    ],
    colour,
  );
}

function buildFoot(b: Builder, P: Figure, { shoes }: Outfit): void {
  const colour = shoes ?? P.skin;
  b.at(0, -0.035, 0, () => b.ellipsoid(0.05, 0.05, 0.055, 8, 5, colour));
  b.at(0, -0.056, 0.055, () => b.ellipsoid(0.05, 0.036, 0.125, 12, 7, colour));
  if (shoes === undefined)
    for (let toe = 0; toe < 5; toe++)
      b.at(-0.036 + toe * 0.018, -0.066, 0.168 - Math.abs(toe - 2) * 0.008, () =>
        b.ellipsoid(0.011, 0.011, 0.016, 6, 4, colour),
      );
  else b.at(0, -0.084, 0.05, () => b.box(0.088, 0.018, 0.235, shade(readColour(colour), 0.55)));
}

/** White: its colour and the ink on it come when it is drawn. */
export function buildUpperSkin(b: Builder, D: Dimensions, O: Outfit): void {
  const white = [1, 1, 1, 0];
  if (O.sleeve === 'long') return;
  const rows: readonly Section[] =
    O.sleeve === 'none'
      ? [
          [-D.upper - 0.01, 0.052, 0.055],
          [-0.15, 0.064, 0.066],
          [0, 0.075, 0.075],
        ]
      : [
          [-D.upper - 0.01, 0.05, 0.053],
          [-0.17, 0.06, 0.062],
          [-0.12, 0.064, 0.066],
        ];
  limb(b, rows, white, true);
}
export function buildUpperCloth(b: Builder, D: Dimensions, P: Figure, O: Outfit): void {
  if (O.sleeve === 'none') {
    b.ellipsoid(0.08, 0.075, 0.08, 9, 5, P.skin);
    return;
  }
  const colour = O.sleeveCol ?? O.col;
  b.ellipsoid(0.085, 0.08, 0.085, 9, 5, colour);
  const rows: readonly Section[] =
    O.sleeve === 'long'
      ? [
          [-D.upper - 0.015, 0.066, 0.068],
          [-0.15, 0.076, 0.078],
          [0.03, 0.08, 0.082],
        ]
      : [
          [-0.16, 0.08, 0.083],
          [-0.06, 0.084, 0.086],
          [0.03, 0.08, 0.082],
        ];
  limb(b, rows, colour);
}
const buildForeSkin = (b: Builder, D: Dimensions): void =>
  limb(
    b,
    [
      [-D.fore + 0.004, 0.036, 0.04],
      [-0.15, 0.046, 0.05],
      [0, 0.05, 0.053],
    ],
    [1, 1, 1, 0],
    true,
  );
export function buildForeCloth(b: Builder, D: Dimensions, P: Figure, O: Outfit): void {
  const colour = O.sleeveCol ?? O.col;
  const isLong = O.sleeve === 'long';
  b.ellipsoid(0.055, 0.055, 0.055, 8, 5, isLong ? colour : P.skin);
  if (!isLong) return;
  limb(
    b,
    [
      [-D.fore + 0.005, 0.042, 0.046],
      [-0.17, 0.05, 0.054],
      [0, 0.056, 0.058],
    ],
    colour,
  );
  const cuff = O.extra === 'santa' ? 0xf2eeea : shade(colour, 0.78);
  b.at(0, -D.fore + 0.03, 0, () => b.prism(10, 0.048, 0.05, -0.025, 0.046, 0.048, 0.02, cuff));
}

// ── Somebody whole ──

/** The measure of the kit for the same head, so that faces and hair lie on it. */
const shapeOf = ({ jaw, D: { R } }: Figure): HeadShape => ({
  rx: 0.805 * R,
  ry: 1.04 * R,
  rz: 0.93 * R,
  jaw: -0.35 * jaw,
  gonion: 0,
  chinIn: -0.3,
  chinDrop: 0.077,
  back: 0.95,
  brow: 0,
  cheek: 0,
});

export interface Guest {
  draw(m: Solved, pose: Body, options?: DrawOptions): void;
}
type Cache = (key: string, fill: (b: Builder) => unknown) => Mesh;

function makePerson(r: Renderer, who: Who, cache: Cache): Guest {
  const P: Figure = FIGURES[who];
  const { D } = P;
  const shape = shapeOf(P);
  const bearded = P.full ? { ...shape, chinIn: -0.42 } : shape;
  const body: Flesh = flesh(
    r,
    { ...bearded, rx: shape.rx * 1.012, rz: shape.rz * 1.012 },
    {
      skin: P.skin,
      lips: shade(P.skin, 0.78),
      brows: shade(P.hair[1], 0.72),
      browSize: P.full ? 1.5 : 1,
      iris: P.iris,
    },
    P.body === 'heavy' ? 1.08 : 0.96,
  );
  const texture = who === 'dromik' ? r.texture(128, inkTex, { clamp: true }) : undefined;
  const tint = readColour(P.skin).slice(0, 3);
  const kinds = { slick: 'slick', messy: 'shag' } as const;
  /** Under a hat hair lies flat, or it would come through. */
  const headOf = (hair: Body['hair'], isCovered: boolean): Part => ({
    bone: 'head',
    mesh: cache(`${who} head ${hair ?? ''} ${isCovered}`, (b) => {
      buildHead(b, P, D.R);
      if (P.full) buildBeard(b, P, D.R);
      const style = hair ? kinds[hair] : P.hair[0];
      buildHair(b, { skin: P.skin, hair: [style, P.hair[1]], ...(isCovered && { hat: 'cap' }) }, shape);
    }),
  });
  const partsOf = (name: OutfitName): Part[] => {
    const O: Outfit = OUTFITS[name];
    const on = (bone: Bone, fill: (b: Builder) => unknown): Part => ({
      bone,
      mesh: cache(`${who} ${name} ${bone.slice(0, 5)}`, fill),
    });
    const skin = (bone: Bone, key: string, fill: (b: Builder) => unknown): Part => ({
      bone,
      mesh: cache(`${key} ${D.upper} ${D.fore} ${O.sleeve}`, fill),
      tint,
      ...(texture && { texture }),
    });
    return [
      on('pelvis', (b) => buildPelvis(b, P, O)),
      on('chest', (b) => {
        buildTorso(b, P, O);
        yoke(b, D, O.bare ? P.skin : (O.sleeveCol ?? O.col), O.bare ? 0.95 : 1);
        if (O.extra === 'bra') buildBra(b, TORSOS[P.body]);
        if (O.extra === 'necklace') buildNecklace(b, TORSOS[P.body]);
      }),
      ...(['L', 'R'] as const).flatMap((side) => [
        on(`thigh${side}`, (b) => buildThigh(b, D, P, O)),
        on(`shin${side}`, (b) => buildShin(b, D, P, O)),
        on(`foot${side}`, (b) => buildFoot(b, P, O)),
        on(`upper${side}`, (b) => buildUpperCloth(b, D, P, O)),
        on(`fore${side}`, (b) => buildForeCloth(b, D, P, O)),
        ...(O.sleeve === 'long'
          ? []
          : [
              skin(`upper${side}`, 'upper skin', (b) => buildUpperSkin(b, D, O)),
              skin(`fore${side}`, 'fore skin', (b) => buildForeSkin(b, D)),
            ]),
      ]),
    ];
  };
  const kept = new Map<string, readonly Part[]>();
  return {
    draw(m, pose, options) {
      const { outfit = 'top', hair, hat, glasses, noLegs, hideL, hideR } = pose;
      const key = [outfit, hair, hat, glasses].join(' ');
      let parts = kept.get(key);
      if (!parts) {
        const on = (name: string, fill: (b: Builder, P: Figure, R: number) => void): Part => ({
          bone: 'head',
          mesh: cache(`${who} ${name}`, (b) => fill(b, P, D.R)),
        });
        parts = [
          ...partsOf(outfit as OutfitName),
          headOf(hair, !!hat || outfit === 'santa'),
          ...(outfit === 'santa' ? [on('santa', buildSanta)] : []),
          ...(hat ? [on('cap', buildCap)] : []),
          ...(glasses ? [on('glasses', buildGlasses)] : []),
        ];
        kept.set(key, parts);
      }
      drawJointed(r, m, parts, body, actingOf(pose), options, (bone) =>
        Boolean(
          (noLegs && /^(thigh|shin|foot)/.test(bone)) ||
            (hideL && /^(upper|fore|hand)L/.test(bone)) ||
            (hideR && /^(upper|fore|hand)R/.test(bone)),
        ),
      );
    },
  };
}

/** The same hooks on white, since these arms bring their colour along. */
const inkTex: typeof tattooTex = (pen, w, h) => {
  tattooTex(pen, w, h);
  const picture = pen.getImageData(0, 0, w, h);
  const ground = [0xd9, 0xa8, 0x92];
  picture.data.forEach((value, at) => {
    if (at % 4 < 3) picture.data[at] = Math.min(255, (value * 255) / ground[at % 4]!);
  });
  pen.putImageData(picture, 0, 0);
};

const solved = new WeakMap<Pose, Solved>();
export const ZentikCast = {
  /** All bones of a pose; the same record is solved once. */
  solve(who: Who, pose: Pose): Solved {
    let m = solved.get(pose);
    if (!m) solved.set(pose, (m = solve(pose, FIGURES[who].D)));
    return m;
  },
  sizeOf: (who: Who): Figure['D'] => FIGURES[who].D,
  /** People by their names, each made when first asked for; what two of them share is built once. */
  build(r: Renderer): { get(who: Who): Guest; cache: Cache } {
    const meshes = new Map<string, Mesh>();
    const people = new Map<Who, Guest>();
    const cache: Cache = (key, fill) => {
      const mesh = meshes.get(key) ?? r.build(fill);
      meshes.set(key, mesh);
      return mesh;
    };
    return {
      cache,
      get(who) {
        const person = people.get(who) ?? makePerson(r, who, cache);
        people.set(who, person);
        return person;
      },
    };
  },
};
