// Dromik as his own camera knows him: stout, bearded, in a hoodie that does not always stay on.

import { lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { yoke } from '#kits/films/person/cloth.ts';
import { buildHair } from '#kits/films/person/hair.ts';
import type { Acting, PersonLook } from '#kits/films/person/person.ts';
import { type Dimensions, loft, type Pose, type Ring, type Solved, solve } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { drawJointed, type Flesh, flesh, limb, type Part, type Section } from './joints.ts';

export const D: Dimensions & { head: number } = {
  upper: 0.3,
  fore: 0.27,
  thigh: 0.42,
  shin: 0.4,
  hipX: 0.14,
  hipY: -0.04,
  chestY: 0.28,
  shX: 0.24,
  shY: 0.222,
  neckY: 0.35,
  headY: 0.175,
  head: 0.138,
};
export const LOOK = {
  skin: 0xd9a892,
  beard: 0x4a3828,
  hoodie: 0x3f4a5c,
  hood: 0x333d4d,
  tee: 0x9c3a34,
  zip: 0xc8ccd0,
  logo: 0xe8b83a,
  pants: 0x4a4a44,
  waist: 0x2c2c2a,
  belly: 0xe0b29c,
};

/** Height, half width, half depth, how far forward; from the lowest up, seen from the chest. */
export const CHEST_RINGS = [
  [-0.25, 0.292, 0.222, 0.012],
  [-0.17, 0.312, 0.25, 0.04],
  [-0.09, 0.326, 0.266, 0.066],
  [-0.02, 0.328, 0.268, 0.068],
  [0.05, 0.318, 0.254, 0.052],
  [0.12, 0.304, 0.232, 0.03],
  [0.19, 0.286, 0.204, 0.012],
  [0.25, 0.252, 0.17, -0.002],
  [0.3, 0.196, 0.134, -0.01],
  [0.335, 0.132, 0.106, -0.012],
  [0.365, 0.088, 0.088, -0.012],
] as const;
export const WAIST = -0.15;

export interface SectionSize {
  rx: number;
  rz: number;
  cz: number;
}
export function chestAt(y: number): SectionSize {
  const next = clamp(
    CHEST_RINGS.findIndex(([height]) => height >= y),
    y > CHEST_RINGS.at(-1)![0] ? CHEST_RINGS.length - 1 : 1,
    CHEST_RINGS.length - 1,
  );
  const [a, b] = [CHEST_RINGS[next - 1]!, CHEST_RINGS[next]!];
  const k = clamp((y - a[0]) / (b[0] - a[0]));
  return { rx: lerp(a[1], b[1], k), rz: lerp(a[2], b[2], k), cz: lerp(a[3], b[3], k) };
}
/** How far forward his front is at a height and so far aside. */
export function surfaceZ(y: number, x: number): number {
  const { rx, rz, cz } = chestAt(y);
  return cz + rz * Math.sqrt(Math.max(0, 1 - (x / rx) ** 2));
}

const HIPS = [
  [-0.17, 0.17, 0.14, -0.01, 'pants'],
  [-0.09, 0.275, 0.215, -0.03, 'pants'],
  [-0.01, 0.3, 0.235, -0.02, 'pants'],
  [0.04, 0.3, 0.235, 0, 'pants'],
  [0.04, 0.303, 0.238, 0, 'waist'],
  [0.08, 0.295, 0.232, 0.01, 'waist'],
] as const;
/** Points all over his trunk, seen from their bones: cloth that is thrown over him lies on them. */
export const SURFACE = (() => {
  const around = (y: number, { rx, rz, cz }: SectionSize): V[] =>
    Array.from({ length: 12 }, (_, k) => {
      const a = (k / 12) * 2 * Math.PI;
      return [Math.sin(a) * rx, y, cz + Math.cos(a) * rz];
    });
  return {
    chest: [2, 4, 5, 7, 9].flatMap((row) => around(CHEST_RINGS[row]![0], chestAt(CHEST_RINGS[row]![0]))),
    pelvis: [-0.09, -0.01].flatMap((y) => {
      const [, rx, rz, cz] = HIPS.find(([height]) => height === y)!;
      return around(y, { rx, rz, cz: cz! });
    }),
  };
})();

export function buildChest(b: Builder, top: Colour, hem?: number): void {
  const colourAt = (y: number) => (y < WAIST ? LOOK.pants : hem !== undefined && y < hem ? LOOK.belly : top);
  const cuts = hem === undefined ? [WAIST] : [WAIST, hem];
  const rings: Ring[] = [];
  const add = (y: number, { rx, rz, cz }: SectionSize, col: Colour, wide = 1) =>
    rings.push({ y, rx: rx * wide, rz: rz * wide, cz, col });
  for (const [y] of CHEST_RINGS) {
    while (cuts.length > 0 && cuts[0]! < y) {
      const cut = cuts.shift()!;
      add(cut, chestAt(cut), colourAt(cut - 0.001));
      add(cut, chestAt(cut), colourAt(cut + 0.001), 1.015);
    }
    add(y, chestAt(y), colourAt(y));
  }
  loft(b, rings, 14, { capBottom: true, hard: true });
}

export function buildHoodieDetails(b: Builder, from = 0): void {
  const low = from + 0.02;
  for (let step = 0; step < 6; step++) {
    const [y0, y1] = [step, step + 1].map((at) => lerp(low, 0.35, at / 6)) as [number, number];
    const [z0, z1] = [surfaceZ(y0, 0) + 0.004, surfaceZ(y1, 0) + 0.004];
    b.quad([-0.006, y0, z0], [0.006, y0, z0], [0.006, y1, z1], [-0.006, y1, z1], LOOK.zip);
  }
  b.push(M4.translate(0.14, 0.2, surfaceZ(0.2, 0.14) + 0.005), M4.rotY(0.6 * Math.atan2(0.14, 0.22)));
  K.discXY(b, 0, 0, 0, 0.024, 8, LOOK.logo);
  b.pop();
}

export function buildPelvis(b: Builder): void {
  loft(
    b,
    HIPS.map(([y, rx, rz, cz, part]) => ({ y, rx, rz, cz, col: LOOK[part] })),
    14,
    { capBottom: true, capTop: true },
  );
  for (const side of [-1, 1]) {
    b.push(M4.translate(side * 0.15, -0.02, -0.235), M4.rotY(Math.PI));
    K.discXY(b, 0, 0, 0, 0.035, 8, shade(LOOK.pants, 0.55));
    b.pop();
  }
}

const buildThigh = (b: Builder): void =>
  limb(
    b,
    [
      [-D.thigh - 0.01, 0.082, 0.086],
      [-0.26, 0.104, 0.108],
      [-0.1, 0.13, 0.134, 0.006],
      [0.05, 0.142, 0.146],
    ],
    LOOK.pants,
  );
export function buildShin(b: Builder): void {
  b.ellipsoid(0.08, 0.075, 0.084, 8, 5, LOOK.pants);
  limb(
    b,
    [
      [-D.shin + 0.02, 0.058, 0.06, 0, shade(LOOK.pants, 0.92)],
      [-D.shin + 0.06, 0.06, 0.062],
      [-0.3, 0.068, 0.072],
      [-0.12, 0.076, 0.08, 0.01],
      [0, 0.078, 0.082],
    ],
    LOOK.pants,
  );
}
export function buildFoot(b: Builder): void {
  b.at(0, -0.035, 0, () => b.ellipsoid(0.047, 0.045, 0.05, 7, 4, LOOK.skin));
  b.at(0, -0.06, 0.06, () => {
    b.box(0.085, 0.05, 0.17, LOOK.skin, { faces: { bottom: shade(LOOK.skin, 0.8) } });
    b.at(0, 0, 0.1, () => b.ellipsoid(0.046, 0.026, 0.04, 7, 3, shade(LOOK.skin, 0.96)));
  });
}

export type Wear = 'tee' | 'hoodie';
export function buildUpper(b: Builder, kind: Wear): void {
  const top = LOOK[kind];
  const lower = kind === 'tee' ? LOOK.skin : top;
  b.ellipsoid(0.095, 0.085, 0.095, 8, 5, top);
  const sleeve: Section[] = [
    [-0.13, 0.075, 0.078, 0, lower],
    [-0.13, 0.083, 0.085],
  ];
  limb(
    b,
    [
      [-D.upper - 0.01, 0.063, 0.066, 0, lower],
      [-0.18, 0.074, 0.077, 0, lower],
      ...(kind === 'tee' ? sleeve : []),
      [-0.04, 0.084, 0.086],
      [0.03, 0.08, 0.082],
    ],
    top,
  );
}
export function buildFore(b: Builder, kind: Wear): void {
  const isTee = kind === 'tee';
  b.ellipsoid(0.066, 0.066, 0.066, 8, 5, isTee ? LOOK.skin : LOOK.hoodie);
  limb(
    b,
    [
      [-D.fore + 0.005, 0.047, 0.05],
      [-0.16, 0.058, 0.061],
      [0, 0.063, 0.065],
    ],
    isTee ? [1, 1, 1, 0] : LOOK.hoodie,
    isTee,
  );
  if (!isTee)
    b.at(0, -D.fore + 0.02, 0, () => b.prism(10, 0.052, 0.055, -0.02, 0.05, 0.053, 0.02, shade(LOOK.hoodie, 0.75)));
}

export function buildHead(b: Builder): void {
  const { head: R } = D;
  const ball = (y: number, z: number, size: V, cells: readonly [number, number], colour: Colour, x = 0) =>
    b.at(x * R, y * R, z * R, () => b.ellipsoid(size[0] * R, size[1] * R, size[2] * R, ...cells, colour));
  ball(0, 0, [0.98, 1.06, 1], [14, 10], LOOK.skin);
  ball(-0.62, 0.28, [0.86, 0.52, 0.72], [12, 6], LOOK.beard);
  ball(-0.86, 0.02, [0.7, 0.4, 0.62], [10, 5], shade(LOOK.beard, 0.92));
  for (const side of [-1, 1]) ball(-0.06, -0.04, [0.12, 0.24, 0.17], [6, 4], shade(LOOK.skin, 0.86), side * 0.96);
  ball(-0.12, 0.97, [0.17, 0.2, 0.16], [6, 4], shade(LOOK.skin, 0.95));
}

/** Lies in folds on his back; towards the front it runs out into the collar. */
function buildHood(b: Builder): void {
  const rolls = [
    [0.12, 0.33],
    [0.19, 0.375],
    [0.235, 0.345],
    [0.225, 0.27],
  ] as const;
  const point = (u: number, row: number): V => {
    const a = lerp(0.34, 1.66, u) * Math.PI;
    const full = Math.sin(u * Math.PI) ** 0.7;
    const [r, y] = rolls[row]!;
    const [far, high] = [lerp(0.13, r, full), lerp(0.325, y, full)];
    return [far * Math.sin(a), high, -0.025 + far * Math.cos(a) * 0.88];
  };
  b.grid(18, 3, (u, v) => {
    const row = Math.round(v * 3);
    const [x, y, z] = point(u, row);
    return b.vertex([x, y, z], [x * 3, 0.6 - v, (z + 0.025) * 3], readColour(shade(LOOK.hood, 0.9 + 0.12 * row)), u, v);
  });
  b.at(0, 0.28, -0.19, () => b.ellipsoid(0.15, 0.1, 0.07, 14, 8, LOOK.hood));
}

const CAPE = [
  [-0.3, 0.36, 0.3, 0.08],
  [-0.08, 0.375, 0.32, 0.1],
  [0.1, 0.355, 0.285, 0.05],
  [0.24, 0.32, 0.23, 0],
  [0.33, 0.25, 0.18, -0.02],
] as const;
/** The hoodie over his shoulders, arms out of it. */
export function buildCape(b: Builder): void {
  b.grid(14, CAPE.length - 1, (u, v) => {
    const [y, rx, rz, cz] = CAPE[Math.round(v * (CAPE.length - 1))]!;
    const a = lerp(0.42, 1.58, u) * Math.PI;
    const [s, c] = [Math.sin(a), Math.cos(a)];
    return b.vertex([s * rx, y, cz + c * rz], [s, 0, c], readColour(LOOK.hoodie), u, v);
  });
  buildHood(b);
}

/** The hoodie as it lies where it was thrown. */
export function buildHeap(b: Builder, seed = 3): void {
  const g = rand(seed);
  for (let lump = 0; lump < 7; lump++) {
    const place = M4.translate((g() - 0.5) * 0.4, 0.03 + g() * 0.05, (g() - 0.5) * 0.25);
    b.push(place, M4.rotY(g() * Math.PI), M4.rotZ((g() - 0.5) * 0.5));
    b.ellipsoid(0.12 + g() * 0.1, 0.035 + g() * 0.03, 0.08 + g() * 0.06, 8, 4, lump % 3 ? LOOK.hoodie : LOOK.hood);
    b.pop();
  }
  // A sleeve lies down like the rest.
  b.push(M4.translate(0.25, 0.03, 0.12), M4.rotY(-0.5), M4.rotZ(-Math.PI / 2));
  b.prism(8, 0.05, 0.035, 0, 0.045, 0.03, 0.42, LOOK.hoodie);
  b.pop();
}

/** Two rows of hooks and thorns around his forearm, on his own skin. */
export const tattooTex: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#d9a892';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = pen.strokeStyle = '#2c2a30';
  pen.lineCap = 'round';
  pen.lineWidth = 0.03 * w;
  const g = rand(5);
  for (const cx of [0.25 * w, 0.75 * w])
    for (let i = 0; i < 5; i++) {
      const y = h * (0.12 + 0.17 * i);
      pen.beginPath();
      pen.moveTo(cx - 0.16 * w, y);
      pen.quadraticCurveTo(cx + (g() - 0.5) * 0.2 * w, y + 0.1 * h, cx + 0.16 * w, y + 0.02 * h);
      pen.stroke();
      pen.beginPath();
      pen.moveTo(cx, y - 0.04 * h);
      pen.lineTo(cx - 0.05 * w, y + 0.08 * h);
      pen.lineTo(cx + 0.05 * w, y + 0.08 * h);
      pen.fill();
    }
};

const look: PersonLook = { skin: LOOK.skin, hair: ['short', 0x4e3a28] };
const R = D.head;
/** His mouth lies before his beard, or nobody would see him speak. */
const shape = {
  rx: 0.985 * R,
  ry: 1.06 * R,
  rz: 1.005 * R,
  jaw: 0,
  gonion: 0,
  chinIn: -0.76,
  chinDrop: 0,
  back: 1,
  brow: 0,
  cheek: 0,
};

export interface Worn {
  wear?: Wear;
  /** The hoodie hangs over his shoulders. */
  cape?: boolean;
  /** So high his top has slipped, seen from the chest. */
  belly?: boolean;
}
/** How high a top is drawn up that is too short for its owner. */
const HEM = -0.075;

/** Builds him; `draw` shows what he wears now. */
export class DromikBody {
  private readonly r: Renderer;
  private readonly common: readonly Part[];
  private readonly tops: Record<Wear, readonly Part[]>;
  private readonly chests: Record<Wear, { whole: Part; short: Part }>;
  private readonly cape: Part;
  readonly heap: Mesh;
  private readonly flesh: Flesh;

  constructor(r: Renderer) {
    this.r = r;
    const part = (bone: Part['bone'], fill: (b: Builder) => unknown): Part => ({ bone, mesh: r.build(fill) });
    const sides = ['L', 'R'] as const;
    const legs = [
      ['thigh', r.build(buildThigh)],
      ['shin', r.build(buildShin)],
      ['foot', r.build(buildFoot)],
    ] as const;
    this.common = [
      part('pelvis', buildPelvis),
      part('head', (b) => {
        buildHead(b);
        buildHair(b, look, { ...shape, chinIn: 0 });
      }),
      ...legs.flatMap(([bone, mesh]) => sides.map((side): Part => ({ bone: `${bone}${side}`, mesh }))),
    ];
    const tattoo = r.texture(128, tattooTex, { clamp: true });
    const armsIn = (wear: Wear): Part[] => {
      const [upper, fore] = [r.build((b) => buildUpper(b, wear)), r.build((b) => buildFore(b, wear))];
      return sides.flatMap((side): Part[] => [
        { bone: `upper${side}`, mesh: upper },
        { bone: `fore${side}`, mesh: fore, ...(wear === 'tee' && { texture: tattoo }) },
      ]);
    };
    this.tops = { tee: armsIn('tee'), hoodie: armsIn('hoodie') };
    const chest = (wear: Wear, hem?: number) =>
      part('chest', (b) => {
        buildChest(b, LOOK[wear], hem);
        yoke(b, D, LOOK[wear]);
        if (wear === 'tee') return;
        buildHoodieDetails(b, hem);
        buildHood(b);
      });
    this.chests = {
      tee: { whole: chest('tee'), short: chest('tee', HEM) },
      hoodie: { whole: chest('hoodie'), short: chest('hoodie', HEM) },
    };
    this.cape = part('chest', buildCape);
    this.heap = r.build((b) => buildHeap(b));
    this.flesh = flesh(
      r,
      shape,
      { skin: LOOK.skin, lips: 0xb0685c, brows: 0x3a2a1c, browSize: 1.5, iris: 0x5a7a4a },
      1.15,
    );
  }

  draw(m: Solved, { wear = 'hoodie', cape, belly }: Worn, acting: Acting, options: DrawOptions = {}): void {
    const chest = this.chests[wear][belly ? 'short' : 'whole'];
    const parts = [...this.common, ...this.tops[wear], chest, ...(cape ? [this.cape] : [])];
    drawJointed(this.r, m, parts, this.flesh, acting, options);
  }
}

export const DromikCast = { solve: (pose: Pose): Solved => solve(pose, D), Body: DromikBody };
