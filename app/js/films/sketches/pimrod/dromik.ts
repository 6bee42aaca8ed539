// The blogger: soft boxes, a beard, and a wardrobe for every season.
import { Face } from '#kits/films/face.ts';
import { lerp } from '#kits/films/frame.ts';
import type { HeadShape } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { faceOf } from '#kits/films/person/moods.ts';
import type { Acting, Expression, Grip } from '#kits/films/person/person.ts';
import { type Dimensions, loft, type Ring, type Solved } from '#kits/films/rig.ts';
import type { TextureTable } from '#kits/films/textures.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';

export const D: Dimensions & { head: number; shY: number } = {
  upper: 0.27,
  fore: 0.25,
  thigh: 0.42,
  shin: 0.42,
  hipX: 0.1,
  hipY: -0.03,
  chestY: 0.2,
  shX: 0.2,
  shY: 0.26,
  neckY: 0.37,
  headY: 0.212,
  head: 0.142,
  depth: 0.18,
  belly: 0.08,
};
export const SKIN = 0xe8b896;
const BEARD = 0x4a3828;

/** Height, half width, half depth, how far forward. */
const CHEST_RINGS = [
  [-0.24, 0.185, 0.15, 0.012],
  [-0.12, 0.205, 0.18, 0.03],
  [0, 0.208, 0.182, 0.032],
  [0.12, 0.204, 0.162, 0.018],
  [0.21, 0.2, 0.138, 0.004],
  [0.28, 0.172, 0.116, -0.004],
  [0.33, 0.12, 0.094, -0.008],
  [0.36, 0.08, 0.076, -0.01],
] as const;
export const TORSO_Y0 = -0.22;
export const TORSO_Y1 = 0.36;

export interface Outfit {
  top: number;
  /** Further out below the chest. */
  belly?: number;
  cuff: number;
  sleeve: number;
}
export const outfits = {
  sweater: { top: 0xa8382c, belly: 1.22, cuff: 0x7a2420, sleeve: 0xa8382c },
  hoodie: { top: 0x2c2c34, belly: 1.2, cuff: 0x18181e, sleeve: 0x2c2c34 },
  parka: { top: 0x4a5a44, belly: 1.16, cuff: 0x1a1a1e, sleeve: 0x4a5a44 },
} satisfies Record<string, Outfit>;
export type OutfitName = keyof typeof outfits;

/** His trunk at a height; a belly swells fully to the front, and less to the sides. */
export function chestAt(y: number, belly = 1): { rx: number; rz: number; cz: number } {
  const found = CHEST_RINGS.findIndex(([height], at) => at > 0 && y <= height);
  if (found < 0) {
    const [, rx, rz, cz] = CHEST_RINGS.at(-1)!;
    return { rx, rz, cz };
  }
  const [a, b] = [CHEST_RINGS[found - 1]!, CHEST_RINGS[found]!];
  const k = clamp((y - a[0]) / (b[0] - a[0]));
  const swell = y < 0.18 ? belly : 1;
  return {
    rx: lerp(a[1], b[1], k) * lerp(1, swell, 0.6),
    rz: lerp(a[2], b[2], k) * swell,
    cz: lerp(a[3], b[3], k) * swell,
  };
}
const ringAt = (y: number, belly: number, more: number, col: Colour, at = y): Ring => {
  const { rx, rz, cz } = chestAt(at, belly);
  return { y, rx: rx + more, rz: rz + more, cz, col };
};

export function buildTorso(b: Builder, o: Outfit, textured: boolean): void {
  const { belly = 1, top } = o;
  const rings = Array.from({ length: 19 }, (_, at) =>
    ringAt(lerp(TORSO_Y0, TORSO_Y1, at / 18), belly, 0.006, textured ? 0xffffff : top),
  );
  loft(b, rings, 16, { capBottom: true, uv: textured });
}
/** A knitted edge below the texture. */
export const buildHem = (b: Builder, { belly = 1, cuff }: Outfit): void =>
  loft(
    b,
    [ringAt(TORSO_Y0 - 0.05, belly, -0.01, cuff, TORSO_Y0), ringAt(TORSO_Y0 + 0.001, belly, 0.008, cuff, TORSO_Y0)],
    16,
  );

/** Shoulders slope from the neck into the sleeves. */
function buildShoulders(b: Builder, { sleeve }: Outfit): void {
  for (const side of [-1, 1]) {
    const slope = [
      [side * 0.05, D.shY + 0.046, -0.006],
      [side * 0.125, D.shY + 0.022, -0.004],
      [side * (D.shX - 0.012), D.shY - 0.006, 0],
    ] as const;
    K.tube(b, slope, [0.05, 0.066, 0.082], 14, sleeve);
  }
}

type Edge = readonly [r: number, y: number, f?: number];
/** Strips around the neck from one edge to the next. */
function collarStrip(
  b: Builder,
  from: Edge,
  to: Edge,
  angles: readonly [number, number],
  count: number,
  z: number,
  colour: Colour,
): void {
  const point = ([r, y, f = 0.85]: Edge, a: number) => [r * Math.sin(a), y, z + r * Math.cos(a) * f];
  for (let at = 0; at < count; at++) {
    const [a0, a1] = [at, at + 1].map((step) => lerp(angles[0], angles[1], step / count)) as [number, number];
    b.quad(point(from, a0), point(from, a1), point(to, a1), point(to, a0), colour);
  }
}
export function buildHoodRoll(b: Builder): void {
  const colour = 0x0e0e12;
  const open = [0.7, 2 * Math.PI - 0.7] as const;
  collarStrip(b, [0.13, 0.355], [0.2, 0.39], open, 16, -0.02, colour);
  collarStrip(b, [0.2, 0.39], [0.27, 0.33], open, 16, -0.02, shade(colour, 1.3));
  b.at(0, 0.33, -0.2, () => b.ellipsoid(0.17, 0.09, 0.08, 10, 5, colour));
  for (const side of [-1, 1]) b.at(side * 0.07, 0.32, 0.17, () => b.ellipsoid(0.07, 0.05, 0.03, 8, 4, 0x18181e));
}
/** A wide jacket with its zip, longer than the body by so much, and wider. */
function buildJacket(
  b: Builder,
  { top, belly = 1 }: Outfit,
  second: Colour,
  [wide, long]: readonly [number, number],
): void {
  const rings = Array.from({ length: 15 }, (_, at) => {
    const y = lerp(TORSO_Y0 - long * 2, TORSO_Y1 - 0.02, at / 14);
    return ringAt(
      y,
      belly,
      wide * (0.7 + 0.3 * Math.sin(at * 2.1) * (at < 11 ? 1 : 0.3)) * (at > 11 ? 0.7 : 1),
      top,
      Math.max(TORSO_Y0, y),
    );
  });
  loft(b, rings, 20, { capBottom: true });
  for (let tooth = 0; tooth < 12; tooth++) {
    const y = lerp(TORSO_Y0 - 0.06, 0.27, tooth / 11);
    const { rz, cz } = chestAt(Math.max(TORSO_Y0, y), belly);
    b.at(0, y, cz + rz + wide * 0.94, () => b.box(0.034, 0.05, 0.014, tooth % 2 ? second : shade(0x8a8c90, 1)));
  }
  for (const side of [-1, 1]) {
    const { rx, rz, cz } = chestAt(-0.1, belly);
    b.push(M4.translate(side * (rx + wide) * 0.58, -0.12, cz + (rz + wide) * 0.8), M4.rotY(side * 0.62));
    b.box(0.12, 0.1, 0.02, shade(top, 0.85));
    b.pop();
  }
}
export function buildParka(b: Builder, o: Outfit): void {
  const fur = 0x8c7c68;
  buildJacket(b, o, 0x1a1a1e, [0.05, 0.05]);
  const round = [0, 2 * Math.PI] as const;
  collarStrip(b, [0.16, 0.36, 0.9], [0.27, 0.45, 0.8], round, 18, -0.03, fur);
  collarStrip(b, [0.27, 0.45, 0.8], [0.33, 0.34, 0.85], round, 18, -0.03, shade(fur, 0.85));
  b.at(0, 0.38, -0.2, () => b.ellipsoid(0.24, 0.16, 0.11, 10, 6, fur));
  // What makes it fur: tufts along its crest and its hem, no two alike.
  for (let tuft = 0; tuft < 78; tuft++) {
    const angle = tuft * 2.399;
    const k = (tuft % 6) / 5;
    const [r, y, f] = [lerp(0.25, 0.33, k), lerp(0.445, 0.345, k), lerp(0.8, 0.85, k)];
    b.push(
      M4.translate(r * Math.sin(angle), y, -0.03 + r * Math.cos(angle) * f),
      M4.rotY(angle),
      M4.rotX(0.9 + 0.5 * Math.sin(tuft * 1.7)),
    );
    b.ellipsoid(0.03, 0.042, 0.017, 6, 4, shade(fur, 0.86 + 0.05 * (tuft % 7)));
    b.pop();
  }
}

const limb = (b: Builder, rows: readonly (readonly number[])[], col: Colour) =>
  loft(
    b,
    rows.map(([y, rx, rz]) => ({ y: y!, rx: rx!, rz: rz!, col })),
    10,
    { capBottom: true },
  );
function buildUpper(b: Builder, { sleeve }: Outfit): void {
  b.at(0, -0.01, 0, () => b.ellipsoid(0.086, 0.082, 0.088, 10, 7, sleeve));
  limb(
    b,
    [
      [-D.upper - 0.01, 0.07, 0.072],
      [-0.15, 0.078, 0.08],
      [-0.02, 0.084, 0.086],
    ],
    sleeve,
  );
}
export function buildFore(b: Builder, { sleeve, cuff }: Outfit): void {
  b.ellipsoid(0.076, 0.076, 0.076, 8, 5, sleeve);
  limb(
    b,
    [
      [-D.fore + 0.02, 0.058, 0.06],
      [-0.16, 0.066, 0.069],
      [0, 0.072, 0.074],
    ],
    sleeve,
  );
  b.at(0, -D.fore + 0.035, 0, () => b.prism(10, 0.06, 0.062, -0.025, 0.058, 0.06, 0.02, cuff));
}

export type HandGrip = 'fist' | 'pocket' | 'grab' | 'open';
export function buildHand(b: Builder, side: 'L' | 'R', grip: HandGrip): void {
  const inward = side === 'L' ? -1 : 1;
  const block = (w: number, h: number, d: number, x: number, y: number, tone = 1) =>
    b.at(x * inward, y, 0, () => b.box(w, h, d, shade(SKIN, tone)));
  block(0.034, 0.09, 0.09, 0, -0.045);
  if (grip === 'fist') block(0.052, 0.05, 0.085, 0.012, -0.1);
  else if (grip === 'pocket') block(0.036, 0.04, 0.09, 0, -0.075);
  else if (grip === 'grab') {
    block(0.05, 0.05, 0.085, 0.014, -0.1);
    block(0.02, 0.07, 0.08, 0.04, -0.085);
  } else {
    block(0.028, 0.064, 0.084, 0, -0.118);
    block(0.022, 0.026, 0.074, 0.008, -0.152, 0.97);
  }
  b.push(M4.translate(0.012 * inward, -0.03, 0.05), M4.rotX(-0.5), M4.translate(0, -0.025, 0));
  b.box(0.024, 0.05, 0.024, SKIN);
  b.pop();
}
const gripOf = (grip: Grip): HandGrip =>
  grip === 'fist' || grip === 'thumb' || grip === 'point'
    ? 'fist'
    : grip === 'hold' || grip === 'pinch'
      ? 'grab'
      : 'open';

export function buildHead(b: Builder, beard: boolean): void {
  const R = D.head;
  const ball = (x: number, y: number, z: number, size: readonly number[], cells: readonly number[], colour: Colour) =>
    b.at(x * R, y * R, z * R, () =>
      b.ellipsoid(size[0]! * R, size[1]! * R, size[2]! * R, cells[0]!, cells[1]!, colour),
    );
  ball(0, 0, 0, [1, 1.08, 0.98], [16, 10], SKIN);
  ball(0, -0.62, 0.2, [0.86, 0.5, 0.74], [12, 6], beard ? BEARD : SKIN);
  ball(0, -0.95, -0.05, [0.8, 0.4, 0.66], [10, 5], beard ? BEARD : shade(SKIN, 0.97));
  for (const side of [-1, 1]) ball(side * 0.98, -0.08, -0.06, [0.13, 0.25, 0.17], [6, 4], shade(SKIN, 0.88));
  ball(0, -0.16, 0.95, [0.15, 0.17, 0.12], [6, 4], shade(SKIN, 0.97));
}

/** Where his hair begins: higher over the forehead, low at the nape. */
export const hairline = (yaw: number): number =>
  Math.abs(yaw) < 0.95 ? 0.62 - 0.08 * Math.cos(2 * yaw) : Math.abs(yaw) < 1.75 ? 0.32 : -0.3;
export function buildHair(b: Builder, col: number): void {
  const R = D.head;
  const at = (i: number, j: number) => {
    const yaw = -Math.PI + (2 * Math.PI * i) / 18;
    const low = hairline(yaw);
    const pitch = low + ((Math.PI / 2 - low) * j) / 6;
    const k = R * (1.03 + (j > 0 && j < 6 ? 0.01 * Math.sin(2.3 * i + 1.7 * j) : 0));
    return [
      Math.sin(yaw) * Math.cos(pitch) * k,
      Math.sin(pitch) * 1.08 * k + 0.01 * R,
      Math.cos(yaw) * Math.cos(pitch) * 0.98 * k,
    ];
  };
  for (let i = 0; i < 18; i++)
    for (let j = 0; j < 6; j++)
      b.quad(at(i, j), at(i + 1, j), at(i + 1, j + 1), at(i, j + 1), (i + j) % 3 ? col : shade(col, 1.15));
}

const trousers = 0x38404e;
function buildHips(b: Builder): void {
  const rings = [
    [-0.15, 0.16, 0.13],
    [-0.07, 0.2, 0.165],
    [0.04, 0.205, 0.17],
  ] as const;
  loft(
    b,
    rings.map(([y, rx, rz]) => ({ y, rx, rz, cz: 0.01, col: trousers })),
    14,
    { capBottom: true },
  );
}
const buildThigh = (b: Builder) => {
  limb(
    b,
    [
      [-D.thigh, 0.082, 0.086],
      [-0.2, 0.098, 0.102],
      [0.02, 0.108, 0.116],
    ],
    trousers,
  );
};
const buildShin = (b: Builder) => {
  b.ellipsoid(0.084, 0.08, 0.088, 8, 6, trousers);
  limb(
    b,
    [
      [-D.shin + 0.03, 0.07, 0.074],
      [-0.2, 0.078, 0.084],
      [0, 0.084, 0.088],
    ],
    trousers,
  );
};
const buildBoot = (b: Builder) => {
  b.at(0, -0.02, 0.05, () => b.ellipsoid(0.066, 0.056, 0.135, 12, 7, 0x5a3a22));
  b.at(0, 0.03, -0.01, () => b.prism(10, 0.07, 0.074, -0.04, 0.068, 0.072, 0.06, 0x5a3a22));
  b.at(0, -0.062, 0.045, () => b.box(0.12, 0.03, 0.25, 0x1c1814));
};

/** His mouth lies before his beard, or nobody would see him speak. */
const R = D.head;
const faceShape: HeadShape = {
  rx: R,
  ry: 1.08 * R,
  rz: 0.985 * R,
  jaw: 0,
  gonion: 0,
  chinIn: -0.62,
  chinDrop: 0,
  back: 1,
  brow: 0,
  cheek: 0,
};

type Bone = keyof Omit<Solved, 'pts'>;
type Part = readonly [bone: Bone, mesh: Mesh, texture?: string];

export class Dromik {
  private readonly r: Renderer;
  private readonly textures: TextureTable;
  private readonly parts: Record<OutfitName, readonly Part[]>;
  private readonly hands: Record<'L' | 'R', Record<HandGrip, Mesh>>;
  private readonly face: Face;

  constructor(r: Renderer, textures: TextureTable) {
    this.r = r;
    this.textures = textures;
    const common: Part[] = [
      ['pelvis', r.build(buildHips)],
      [
        'head',
        r.build((b) => {
          buildHead(b, true);
          buildHair(b, 0x5a4028);
          b.at(0, -1.05 * R, -0.2 * R, () =>
            b.prism(10, 0.6 * R, 0.56 * R, -0.9 * R, 0.55 * R, 0.5 * R, 0.3 * R, shade(SKIN, 0.9)),
          );
        }),
      ],
    ];
    const [thigh, shin, boot] = [r.build(buildThigh), r.build(buildShin), r.build(buildBoot)];
    for (const side of ['L', 'R'] as const)
      common.push([`thigh${side}`, thigh], [`shin${side}`, shin], [`foot${side}`, boot]);
    this.parts = Object.fromEntries(
      (Object.entries(outfits) as [OutfitName, Outfit][]).map(([name, o]) => {
        const [upper, fore] = [r.build((b) => buildUpper(b, o)), r.build((b) => buildFore(b, o))];
        const own: Part[] = (['L', 'R'] as const).flatMap((side): Part[] => [
          [`upper${side}`, upper],
          [`fore${side}`, fore],
        ]);
        if (name === 'parka') own.push(['chest', r.build((b) => buildParka(b, o))]);
        else
          own.push(
            ['chest', r.build((b) => buildTorso(b, o, true)), name],
            ['chest', r.build((b) => buildHem(b, o))],
            ['chest', r.build((b) => buildShoulders(b, o))],
          );
        if (name === 'hoodie') own.push(['chest', r.build(buildHoodRoll)]);
        return [name, [...common, ...own]];
      }),
    ) as unknown as Record<OutfitName, readonly Part[]>;
    const grips: readonly HandGrip[] = ['fist', 'pocket', 'grab', 'open'];
    const handsOf = (side: 'L' | 'R') =>
      Object.fromEntries(grips.map((grip) => [grip, r.build((b) => buildHand(b, side, grip))])) as Record<
        HandGrip,
        Mesh
      >;
    this.hands = { L: handsOf('L'), R: handsOf('R') };
    this.face = new Face(r, faceShape, {
      skin: SKIN,
      lips: 0xb8685a,
      brows: 0x3a2a1c,
      browSize: 1.5,
      iris: 0x5a7a4a,
      eyes: 1,
    });
  }

  draw(m: Solved, outfit: OutfitName, acting: Acting, options: DrawOptions = {}): void {
    const { r } = this;
    const cloth = { rim: 0.15, ...options };
    for (const [bone, mesh, texture] of this.parts[outfit])
      r.draw(mesh, m[bone], texture && !options.flat ? { ...cloth, texture: this.textures.get(texture) } : cloth);
    for (const side of ['L', 'R'] as const) {
      const grip = typeof acting.grips === 'string' ? acting.grips : (acting.grips?.[side] ?? 'relax');
      r.draw(this.hands[side][gripOf(grip)], m[`hand${side}`], options);
    }
    if (options.flat) return;
    const { mood, blink = 0, grips: _, hide: __, ...own } = acting;
    const base: Expression = typeof mood === 'object' ? mood : faceOf(mood);
    this.face.draw(
      m.head,
      { ...base, ...own, open: Math.max(own.open ?? 0, (base.open ?? 0) * 0.6), lids: Math.max(base.lids ?? 0, blink) },
      { rim: 0.1 },
    );
  }
}
