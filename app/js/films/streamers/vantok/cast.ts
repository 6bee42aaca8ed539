/*
 * Builds the meshes of two people in the clothes they wear, together with a cigarette and a phone.
 * A body size gives the rings of the trunk, and zip, strings, print and pelvis are fitted to those
 * rings, so a change of size carries them along. Limbs are built downwards from their joint at the
 * origin. lookOf gathers these builders into the look that Person takes, and build goes through
 * PEOPLE and makes one actor for each outfit listed there, pausing in between.
 */
import { lerp } from '#kits/films/frame.ts';
import { headPatch } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { letters } from '#kits/films/painters.ts';
import { type Row, rowAt, torsoRows } from '#kits/films/person/cloth.ts';
import { buildBeard } from '#kits/films/person/hair.ts';
import { headOf } from '#kits/films/person/heads.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { Person } from '#kits/films/person/person.ts';
import { type Size, sizeOf } from '#kits/films/person/sizes.ts';
import { loft, type Ring } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { chestOf, printPatch } from '../kit/pieces.ts';

export type Kind = 'heavy' | 'slim' | 'plain';
type Lengths = Pick<Size, 'upper' | 'fore' | 'thigh' | 'shin'>;

/**
 * The sizes are shared: sizeFor hands out these very objects, so they must not be changed by
 * whoever receives them.
 */
const bodies: Record<Kind, Size> = {
  heavy: sizeOf({
    base: 'man',
    chest: 0.205,
    waist: 0.215,
    hips: 0.188,
    depth: 0.142,
    belly: 0.075,
    shX: 0.186,
    hipX: 0.102,
    neck: 1.3,
    arms: 1.22,
    legs: 1.26,
    headScale: 1.4,
    hands: 1.14,
  }),
  slim: sizeOf({ base: 'thin', shX: 0.146, neck: 0.95, headScale: 1.34 }),
  plain: sizeOf('man'),
};

/**
 * Thickness of the cloth, added to half the width and half the depth of the trunk.
 */
const layer = 0.009;
/** Height, half the width and depth, and the middle of a trunk, from the hips up to the neck. */
export const ringsOf = (kind: Kind): readonly Row[] =>
  torsoRows(bodies[kind])
    .slice(2)
    .map(([y, rx, rz, cz]) => [y, rx + layer, rz + layer, cz]);
/**
 * The ring at any height, also between two given ones. What has to lie on the cloth asks here for
 * its depth.
 */
export const surfaceAt = (kind: Kind, y: number): Row => rowAt(ringsOf(kind), y);

// ── What they wear ──

export interface Outfit {
  top: number;
  /**
   * With short sleeves this colours only the part above the hem.
   */
  upper: number;
  /**
   * Not used with short sleeves, where the forearm takes the skin of the look.
   */
  fore: number;
  /**
   * Without it the cuff is a darker shade of the forearm.
   */
  cuff?: number;
  pants: number;
  /**
   * Also colours the bare end of the thigh under shorts. The builders of the legs don't know the
   * skin, so with shorts this has to be a colour of skin.
   */
  shin: number;
  hood?: number;
  /**
   * Only changes the tilt of the hood, and does nothing without one.
   */
  hoodUp?: boolean;
  zip?: boolean;
  strings?: boolean;
  short?: boolean;
  stripes?: boolean;
  shorts?: boolean;
  print?: TexturePainter;
}
export type OutfitName = 'hoodie' | 'tee' | 'track' | 'print';

const printWords =
  (first: string, second: string, colour: string): TexturePainter =>
  (pen, w, h) => {
    // Leaves the ground transparent, so that the patch carries nothing but the letters.
    pen.clearRect(0, 0, w, h);
    const style = { font: 'Impact, "Arial Black", Arial, sans-serif', width: w * 0.94 };
    letters(pen, first, w / 2, h * 0.36, h * 0.3, colour, style);
    letters(pen, second, w / 2, h * 0.7, h * 0.22, colour, style);
  };

export const outfits: Record<OutfitName, Outfit> = {
  hoodie: {
    top: 0x5a6470,
    upper: 0x5a6470,
    fore: 0x566069,
    pants: 0x3a4256,
    shin: 0x3a4256,
    hood: 0x4c5560,
    strings: true,
    zip: true,
  },
  tee: {
    top: 0xc8402e,
    upper: 0xc8402e,
    fore: 0xc8402e,
    pants: 0x3c4a66,
    shin: 0x3c4a66,
    short: true,
    print: printWords('ВАНТОК', 'В ЭФИРЕ', '#ffe9b0'),
  },
  track: { top: 0x20305e, upper: 0x20305e, fore: 0x20305e, pants: 0x20305e, shin: 0x20305e, stripes: true, zip: true },
  print: {
    top: 0x2a2a32,
    upper: 0x2a2a32,
    fore: 0x2a2a32,
    pants: 0x4a4238,
    shin: 0xe0ac8c,
    short: true,
    shorts: true,
    print: printWords('21 %', 'ПОЧТИ СОБРАЛ', '#f2e23a'),
  },
};

// ── Builders ──

const ring = (y: number, rx: number, rz: number, cz: number, col: Colour): Ring => ({ y, rx, rz, cz, col });

export function buildTorso(b: Builder, kind: Kind, o: Outfit, skin: number): void {
  const rows = ringsOf(kind);
  // The top ring is the neck and takes the skin. The one below it is the last of cloth, and hood
  // and zip go by that one.
  const last = rows.length - 1;
  loft(
    b,
    rows.map(([y, rx, rz, cz], at) => ring(y, rx, rz, cz, at === last ? skin : o.top)),
    16,
    { capBottom: true },
  );
  const [high, wide, deep, middle] = rows[last - 1]!;
  // Compared with undefined because black is 0, which would count as no hood.
  if (o.hood !== undefined) {
    b.push(M4.translate(0, high + 0.02, middle - 0.6 * deep), M4.rotX(o.hoodUp ? -0.2 : 0.5));
    b.ellipsoid(0.85 * wide, 0.07, 0.09, 10, 5, o.hood).pop();
  }
  if (o.zip) {
    const points: number[][] = [];
    // Goes up in steps of 0.05, reading the depth anew at each height, so the zip follows the
    // belly. The factor 1.004 keeps it just before the cloth.
    for (let y = rows[0]![0]; y <= high; y += 0.05) {
      const [, , rz, cz] = surfaceAt(kind, y);
      points.push([0, y, cz + 1.004 * rz]);
    }
    K.tube(
      b,
      points,
      points.map(() => 0.004),
      4,
      0xd8d8dc,
    );
  }
  // Leaves early: whatever is added below is built only for clothes with strings.
  if (!o.strings) return;
  // They hang before the belly, however large it is.
  for (const side of [-1, 1]) {
    const points = [
      [0.04, 0.3, 0.1],
      [0.045, 0.18, 0.15],
      [0.04, 0.1, 0.16],
    ].map(([x, y, z]) => {
      const [, rx, rz, cz] = surfaceAt(kind, y!);
      // The front of an elliptical ring at x lies at cz + rz * sqrt(1 - (x / rx)²). With rx 0.2
      // and x 0.04 the root is about 0.98. The larger of this and the given depth wins, so strings
      // hang freely on a thin body and rest on a thick one. The trunk must be wider than x, or the
      // root is not a number.
      return [side * x!, y!, Math.max(z!, cz + rz * Math.sqrt(1 - (x! / rx) ** 2) + 0.004)];
    });
    K.tube(b, points, [0.004, 0.004, 0.004], 4, 0xe8e8ea);
  }
}

export function buildPrint(b: Builder, kind: Kind, y0: number, y1: number, a0: number, a1: number): void {
  const rows = chestOf(ringsOf(kind));
  // The patch reaches equally far to both sides, so its middle is turned into place first. From
  // -0.62 to 0.62 that is no turn at all, and half the angle is 0.62.
  b.push(M4.rotY((a0 + a1) / 2));
  printPatch(b, rows, {
    from: y0,
    to: y1,
    angle: (a1 - a0) / 2,
    cells: [10, 6],
    off: 1.012,
    colour: [1, 1, 1, 0.15],
  });
  b.pop();
}

export function buildPelvis(b: Builder, kind: Kind, o: Outfit): void {
  const w = { heavy: 1.25, slim: 0.82, plain: 1 }[kind];
  const rows = [
    [-0.17, 0.15, 0.12, -0.01],
    [-0.09, 0.19, 0.15, -0.01],
    [0.02, 0.2, 0.16, 0],
    [0.09, 0.2, 0.16, 0.01],
  ] as const;
  // As wide as the trunk above it: a belt of cloth would stand out otherwise.
  const [, rx, rz] = surfaceAt(kind, ringsOf(kind)[0]![0]);
  // Shrinks but never widens. The 0.2 and 0.16 are the largest half width and depth in the rows.
  // For the heavy body the width is 0.2 * 1.25 = 0.25; above it a trunk of 0.196 would give 0.2 /
  // 0.25 = 0.8. The tighter direction decides for both, which keeps the shape.
  const fit = Math.min(1, (rx + 0.004) / (0.2 * w), (rz + 0.004) / (0.16 * w));
  loft(
    b,
    rows.map(([y, x, z, cz]) => ring(y, x * w * fit, z * w * fit, cz, o.pants)),
    14,
    { capBottom: true, capTop: true },
  );
}

const white = 0xeeeeee;
/** Two bars that run down the front of a sleeve. */
function stripes(b: Builder, y: number, z: number, width: number, length: number): void {
  for (const side of [-1, 1]) {
    // The turn comes before the shift, so each bar swings around the axis of the limb and not
    // around its own middle.
    b.push(M4.rotY(side * 0.18), M4.translate(0, y, z));
    b.box(width, length, 0.012, white).pop();
  }
}

/** Hangs from the shoulder. */
export function buildUpper(b: Builder, D: Lengths, o: Outfit, skin: number, k: number): void {
  b.ellipsoid(0.08 * k, 0.075 * k, 0.08 * k, 8, 5, o.upper);
  const low = o.short ? skin : o.upper;
  // Rings go from the lowest up. The first lies 0.01 below the elbow to overlap the forearm, and
  // since the second is fixed at -0.18, the upper arm must be longer than 0.17.
  const rows: Ring[] = [ring(-D.upper - 0.01, 0.056 * k, 0.058 * k, 0, low), ring(-0.18, 0.066 * k, 0.068 * k, 0, low)];
  // Two rings at the same height make the hem: the width jumps from 0.068 to 0.078, and the skin
  // gives way to cloth.
  if (o.short) rows.push(ring(-0.14, 0.068 * k, 0.07 * k, 0, low), ring(-0.14, 0.078 * k, 0.08 * k, 0, o.upper));
  rows.push(ring(-0.04, 0.078 * k, 0.08 * k, 0, o.upper), ring(0.03, 0.074 * k, 0.076 * k, 0, o.upper));
  loft(b, rows, 10, { capBottom: true });
  if (o.stripes) stripes(b, -0.48 * D.upper, 0.066 * k, 0.012, 1.02 * D.upper);
}

/** Hangs from the elbow. */
export function buildFore(b: Builder, D: Lengths, o: Outfit, skin: number, k: number): void {
  const colour = o.short ? skin : o.fore;
  // A ball at the elbow covers the joint between both parts of the arm.
  b.ellipsoid(0.058 * k, 0.058 * k, 0.058 * k, 8, 5, colour);
  const rows = [
    ring(-D.fore + 0.005, 0.042 * k, 0.045 * k, 0, colour),
    ring(-0.16, 0.052 * k, 0.055 * k, 0, colour),
    ring(0, 0.056 * k, 0.058 * k, 0, colour),
  ];
  loft(b, rows, 10, { capBottom: true });
  // The cuff sits around the wrist, a little wider than the sleeve there. A bare arm has none.
  if (!o.short)
    b.at(0, -D.fore + 0.02, 0, () =>
      b.prism(10, 0.048 * k, 0.05 * k, -0.02, 0.046 * k, 0.048 * k, 0.025, o.cuff ?? shade(o.fore, 0.75)),
    );
  if (o.stripes) stripes(b, -0.5 * D.fore, 0.05 * k, 0.011, 0.95 * D.fore);
}

/** Hangs from the hip. */
export function buildThigh(b: Builder, D: Lengths, o: Outfit, k: number): void {
  // Long trousers reach 0.02 past the knee; shorts end at 0.82 of the thigh. The next ring is
  // fixed at -0.3, so L has to stay above 0.3.
  const L = o.shorts ? 0.82 * D.thigh : D.thigh + 0.02;
  const rows = [
    ring(-L, 0.08 * k, 0.082 * k, 0, o.pants),
    ring(-0.3, 0.092 * k, 0.096 * k, 0, o.pants),
    ring(-0.12, 0.108 * k, 0.112 * k, 0.005, o.pants),
    ring(0.05, 0.115 * k, 0.115 * k, 0, o.pants),
  ];
  loft(b, rows, 10, { capBottom: true, capTop: true });
  if (!o.shorts) return;
  // The bare leg begins 0.02 inside the shorts, so no gap opens at the hem. A thigh of 0.4 gives L
  // = 0.328, and the skin runs from -0.308 down to -0.41.
  const bare = [ring(-D.thigh - 0.01, 0.058 * k, 0.06 * k, 0, o.shin), ring(-L + 0.02, 0.07 * k, 0.072 * k, 0, o.shin)];
  loft(b, bare, 10, { capBottom: true });
}

/** Hangs from the knee. */
export function buildShin(b: Builder, D: Lengths, o: Outfit, k: number): void {
  b.ellipsoid(0.066 * k, 0.064 * k, 0.07 * k, 8, 5, o.shin);
  const rows = [
    ring(-D.shin + 0.02, 0.046 * k, 0.048 * k, 0, o.shin),
    ring(-0.3, 0.056 * k, 0.062 * k, 0, o.shin),
    ring(-0.12, 0.062 * k, 0.068 * k, 0.005, o.shin),
    ring(0, 0.066 * k, 0.07 * k, 0, o.shin),
  ];
  loft(b, rows, 10, { capBottom: true });
}

// ── Heads ──

export interface Look {
  skin: number;
  /**
   * Besides its colour, this decides on the shape of the chin and on the tint of the lower face.
   */
  beard?: number;
  /** The lowest pitch of the hair at the front, at the sides and at the back. */
  cap?: readonly [front: number, side: number, back: number];
  hair?: number;
  hairHi?: number;
}

export function buildHead(b: Builder, { skin, beard }: Look, R: number): void {
  b.ellipsoid(0.98 * R, 1.06 * R, R, 14, 10, skin);
  for (const side of [-1, 1])
    b.at(side * 0.96 * R, -0.06 * R, -0.04 * R, () =>
      b.ellipsoid(0.12 * R, 0.24 * R, 0.17 * R, 6, 4, shade(skin, 0.86)),
    );
  b.at(0, -0.14 * R, 0.98 * R, () => b.ellipsoid(0.16 * R, 0.2 * R, 0.17 * R, 6, 4, shade(skin, 0.95)));
  // Compared with undefined so that a black beard, 0, still grows.
  if (beard === undefined) return;
  b.at(0, -0.84 * R, 0.12 * R, () => b.ellipsoid(0.74 * R, 0.4 * R, 0.7 * R, 10, 5, beard));
  for (const side of [-1, 1])
    b.at(side * 0.62 * R, -0.5 * R, 0.2 * R, () => b.ellipsoid(0.36 * R, 0.42 * R, 0.6 * R, 8, 4, beard));
}

/** The lowest pitch of the hair at a yaw. */
export function hairLow([front, side, back]: readonly [number, number, number], yaw: number): number {
  const a = Math.abs(yaw);
  // Left and right are alike. The front edge is slightly curved: with 0.62 it lies at 0.54 in the
  // middle and near 0.64 at a yaw of 0.9, where the side takes over.
  return a < 0.9 ? front - 0.08 * Math.cos(2 * yaw) : a < 1.9 ? side : back;
}

export function buildHair(b: Builder, { cap, hair = 0x3a2a1e, hairHi = hair }: Look, R: number): void {
  // Without a cap the head stays bald, whatever colours of hair are given.
  if (!cap) return;
  const point = (i: number, j: number) => {
    const yaw = -Math.PI + (i * 2 * Math.PI) / 18;
    const pitch = lerp(hairLow(cap, yaw), Math.PI / 2, j / 5);
    // The ripple leaves out the lower edge and the crown. At the crown the points of all columns
    // meet, and different factors would pull them apart in height. Elsewhere the factor stays
    // between 1.025 and 1.065, outside the smooth face at 1.012.
    const f = 1.045 + (j > 0 && j < 5 ? 0.02 * Math.sin(2.3 * i + 1.7 * j) : 0);
    return [
      Math.sin(yaw) * Math.cos(pitch) * 0.98 * R * f,
      Math.sin(pitch) * 1.06 * R * f + 0.015 * R,
      Math.cos(yaw) * Math.cos(pitch) * R * f,
    ];
  };
  for (let i = 0; i < 18; i++)
    for (let j = 0; j < 5; j++)
      b.quad(point(i, j), point(i + 1, j), point(i + 1, j + 1), point(i, j + 1), (i + j) % 4 === 0 ? hairHi : hair);
}

// ── People ──

export type Who = 'vantok' | 'tovrik';
export interface PersonRecord {
  kind: Kind;
  look: Look;
  /**
   * One actor is built for each name, so a longer list means more meshes to make.
   */
  outfits: readonly OutfitName[];
  /** Thickness of arms and legs. */
  k: readonly [arms: number, legs: number];
}
export const PEOPLE: Record<Who, PersonRecord> = {
  vantok: {
    kind: 'heavy',
    look: { skin: 0xe8b494, beard: 0x6a3c1e, cap: [0.62, 0.16, -0.42], hair: 0x6a3c1e, hairHi: 0x7e4a26 },
    outfits: ['hoodie', 'tee', 'print'],
    k: [0.98, 0.92],
  },
  tovrik: {
    kind: 'slim',
    look: { skin: 0xecc6ac, cap: [0.74, 0.3, -0.25], hair: 0x2a2622, hairHi: 0x38322c },
    outfits: ['track'],
    k: [0.7, 0.72],
  },
};
export const sizeFor = (who: Who): Size => bodies[PEOPLE[who].kind];

/**
 * Radius of the head. The skull below repeats the proportions of buildHead, 0.98 to 1.06 to 1, and
 * has to change with them.
 */
const R = 0.0915;
/** The face moves on a smooth skin over the facets of the skull. */
const skull = {
  rx: 0.98 * R,
  ry: 1.06 * R,
  rz: R,
  jaw: 0,
  gonion: 0,
  chinIn: 0,
  chinDrop: 0,
  back: 1,
  brow: 0,
  cheek: 0,
};

function lookOf(who: Who, name: OutfitName): PersonLook {
  const { kind, look, k } = PEOPLE[who];
  // Size and outfit are looked up once here and then used by the builders below when Person calls
  // them.
  const [size, o] = [bodies[kind], outfits[name]];
  const plain: PersonLook = {
    size,
    skin: look.skin,
    head: look.beard === undefined ? skull : { ...skull, chinIn: -0.62 },
    hair: 'none',
    face:
      who === 'vantok'
        ? { iris: 0x5a7a3a, brows: 0x5a3218, browSize: 1.35, nose: 0.9, eyes: 1.02 }
        : { iris: 0x6a6a72, brows: 0x2a2622, browSize: 0.85, nose: 1.05, shadow: 0.4 },
    top: { colour: o.top },
    legs: { colour: o.pants },
    shoes: { kind: 'sneakers', colour: who === 'vantok' ? 0xd8d4c8 : 0x24242c },
  };
  // The mouth lies before the beard, or nobody would see him laugh.
  const head = headOf(plain);
  // Below a limit that rises towards the ears the face takes the colour of the beard. Up to a yaw
  // of 0.42 the limit is -0.46, from 1.17 on it is 0.02; at 0.795, halfway, it is -0.22.
  const tone = (yaw: number, pitch: number) =>
    look.beard !== undefined && pitch < lerp(-0.46, 0.02, clamp((Math.abs(yaw) - 0.42) / 0.75))
      ? look.beard
      : look.skin;
  // Both sides use the same builders, and only the name of the bone differs. The forearm is set at
  // the end of the upper arm, so the limb is made hanging straight.
  const hanging = (side: 'L' | 'R') => ({
    [`arm${side}`]: (b: Builder) => {
      buildUpper(b, size, o, look.skin, k[0]);
      b.at(0, -size.upper, 0, () => buildFore(b, size, o, look.skin, k[0]));
    },
  });
  const standing = (side: 'L' | 'R') => ({
    [`leg${side}`]: (b: Builder) => {
      buildThigh(b, size, o, k[1]);
      b.at(0, -size.thigh, 0, () => buildShin(b, size, o, k[1]));
    },
  });
  return {
    ...plain,
    pieces: {
      torso: { chest: (b) => buildTorso(b, kind, o, look.skin) },
      hips: { chest: (b) => b.at(0, -size.chestY, 0, () => buildPelvis(b, kind, o)) },
      arms: { ...hanging('L'), ...hanging('R') },
      legs: { ...standing('L'), ...standing('R') },
      head: {
        head: (b) => {
          // The faceted head comes first, then the smooth face over it at 1.012. The nose is added
          // once more and further forward, as the face covers part of the first one.
          buildHead(b, look, R);
          headPatch(b, head, 1.012, -1.2, 1.2, -1.3, 1.1, 26, 26, tone);
          b.at(0, -0.14 * R, R, () => b.ellipsoid(0.16 * R, 0.2 * R, 0.17 * R, 9, 7, shade(look.skin, 0.98)));
          if (look.beard !== undefined) buildBeard(b, { ...plain, beard: ['full', look.beard] }, head);
        },
      },
      hair: { head: (b) => buildHair(b, look, R) },
    },
  };
}

export interface Actor {
  person: Person;
  /**
   * Kept apart from the body because it is drawn with a texture of its own. Missing where the
   * outfit has no print.
   */
  print?: { mesh: Mesh; texture: WebGLTexture };
}
/**
 * Keys join person and outfit with a space, as in 'vantok hoodie'. build fills the pairs that
 * PEOPLE lists.
 */
export type CastMeshes = Record<`${Who} ${OutfitName}`, Actor> & { cig: Mesh; phone: Mesh };

function buildPerson(r: Renderer, who: Who, name: OutfitName): Actor {
  const person = new Person(r, lookOf(who, name));
  const { print } = outfits[name];
  if (!print) return { person };
  // The patch lies between 0.02 and 0.2 in height on the trunk of this kind, so it is made for the
  // person and not for the outfit alone.
  const mesh = r.build((b) => buildPrint(b, PEOPLE[who].kind, 0.02, 0.2, -0.62, 0.62));
  return { person, print: { mesh, texture: r.texture(256, print, { height: 160, clamp: true }) } };
}

/** Everybody in everything he wears, and what lies in their hands. Hands back after each piece. */
export function* build(r: Renderer): Generator<number, CastMeshes> {
  const made: Record<string, unknown> = { cig: r.build(buildCig), phone: r.build(buildPhone) };
  for (const [who, { outfits: names }] of Object.entries(PEOPLE) as [Who, PersonRecord][])
    for (const name of names) {
      made[`${who} ${name}`] = buildPerson(r, who, name);
      // Tells how many pieces are ready. The cigarette and the phone already count, so the numbers
      // run 3, 4, 5, 6.
      yield Object.keys(made).length;
    }
  // Arrives as the value of the finished generator. A for...of loop would drop it, so the caller
  // has to read it from the last next() or through yield*.
  return made as CastMeshes;
}

/** Lies along z, its ember at the far end. */
export function buildCig(b: Builder): void {
  // Prisms are built along y, and this turn lays them along z.
  b.push(M4.rotX(Math.PI / 2));
  b.prism(6, 0.0045, 0.0045, 0, 0.0045, 0.0045, 0.07, 0xf2f0ec);
  // A hair thicker than the paper beneath, so the two surfaces don't coincide and flicker.
  b.prism(6, 0.0047, 0.0047, 0, 0.0047, 0.0047, 0.02, 0xd08a40);
  b.at(0, 0.071, 0, () => b.ellipsoid(0.005, 0.004, 0.005, 5, 3, [1, 0.45, 0.12, 1]));
  b.pop();
}
export function buildPhone(b: Builder): void {
  b.box(0.075, 0.15, 0.01, 0x121214);
  // The case is 0.01 thick, so its front lies at 0.005. The screen, 0.001 thick around 0.0055,
  // stands just on top of it.
  b.at(0, 0, 0.0055, () => b.box(0.066, 0.135, 0.001, [0.55, 0.7, 0.85, 1]));
}
