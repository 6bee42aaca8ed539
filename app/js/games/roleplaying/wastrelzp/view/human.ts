/*
 * Builds the skinned mesh of one human figure from a look record: tables of rings are lofted into
 * neck, torso, clothes, arms, legs and boots, and hands, head and extras are added to them. The
 * constructor runs the whole build, so `mb` holds the finished figure once it returns. The steps
 * write to that one SkinBuilder, whose current material and tint carry over from one call to the
 * next, so a step must choose its material before it adds a shape. The front of the body lies at
 * negative z, and `s` is -1 for the left side and 1 for the right.
 */
import { clamp, lerp, rng, smooth } from '../rules/core.ts';
import type { Look, Triple3 } from '../rules/records.ts';
import { isGrey } from './character.ts';
import { buildHand, handBasis, paintSkin } from './hands.ts';
import { G2 } from './head.ts';
import { vec } from './m4.ts';
import { FACES, material } from './materials.ts';
import { HeadBuilder } from './portrait.ts';
import { type BoneSpec, blob, RigDef, type Ring, SkinBuilder, tubeAlong } from './skin.ts';
import { trim } from './trim.ts';
import { OUTFITS, type Outfit, SKINS } from './wardrobe.ts';

/**
 * Positions are measured from the origin of the figure, not from the parent bone; `s` mirrors x.
 * Parents stand before their children in the list.
 */
const limbs = ([s, letter]: readonly [number, string]): BoneSpec[] => [
  { name: `${letter}uarm`, parent: 'chest', pos: [0.178 * s, 1.445, 0] },
  { name: `${letter}farm`, parent: `${letter}uarm`, pos: [0.186 * s, 1.185, 0] },
  { name: `${letter}hand`, parent: `${letter}farm`, pos: [0.19 * s, 0.935, 0] },
  { name: `${letter}fing`, parent: `${letter}hand`, pos: [0.19 * s, 0.855, 0] },
  { name: `${letter}tip`, parent: `${letter}fing`, pos: [0.186 * s, 0.815, 0] },
  { name: `${letter}thumb`, parent: `${letter}hand`, pos: [0.182 * s, 0.915, -0.025] },
  { name: `${letter}thigh`, parent: 'hips', pos: [0.095 * s, 0.93, 0] },
  { name: `${letter}shin`, parent: `${letter}thigh`, pos: [0.095 * s, 0.5, 0] },
  { name: `${letter}foot`, parent: `${letter}shin`, pos: [0.095 * s, 0.085, 0.01] },
];
export const HUMAN_RIG = new RigDef([
  { name: 'hips', pos: [0, 0.96, 0] },
  { name: 'spine', parent: 'hips', pos: [0, 1.06, 0] },
  { name: 'chest', parent: 'spine', pos: [0, 1.22, 0] },
  { name: 'neck', parent: 'chest', pos: [0, 1.5, 0.01] },
  { name: 'head', parent: 'neck', pos: [0, 1.575, 0] },
  ...limbs([-1, 'l']),
  ...limbs([1, 'r']),
]);

/**
 * `w` is the share of the second bone `b2`. The meaning of `x` differs by table: in ARM it is
 * added to the shoulder's distance from the middle, in LEG it multiplies the hip's. Bone names
 * lack the side letter, which `side` puts in front. Rows must run from the top down, for
 * `rowsBetween` searches them in that order.
 */
type Row = readonly [y: number, x: number, r: number, b: string, b2: string | null, w: number];
export const ARM: readonly Row[] = [
  [1.47, -0.078, 0.012, 'chest', 'uarm', 0.4],
  [1.461, -0.056, 0.033, 'chest', 'uarm', 0.5],
  [1.434, -0.034, 0.05, 'uarm', 'chest', 0.4],
  [1.39, -0.018, 0.054, 'uarm', 'chest', 0.2],
  [1.33, -0.008, 0.05, 'uarm', null, 0],
  [1.25, 0, 0.046, 'uarm', null, 0],
  [1.2, 0, 0.041, 'uarm', 'farm', 0.35],
  [1.17, 0, 0.0405, 'farm', 'uarm', 0.35],
  [1.12, 0.001, 0.0425, 'farm', null, 0],
  [1.06, 0.001, 0.039, 'farm', null, 0],
  [0.99, 0, 0.031, 'farm', null, 0],
  [0.93, 0, 0.026, 'farm', 'hand', 0.4],
];
export const LEG: readonly Row[] = [
  [0.99, 0.8, 0.083, 'thigh', 'hips', 0.85],
  [0.93, 0.92, 0.094, 'thigh', 'hips', 0.5],
  [0.86, 0.98, 0.091, 'thigh', 'hips', 0.15],
  [0.76, 1, 0.083, 'thigh', null, 0],
  [0.66, 1, 0.072, 'thigh', null, 0],
  [0.56, 1, 0.061, 'thigh', 'shin', 0.15],
  [0.5, 1, 0.057, 'thigh', 'shin', 0.5],
  [0.45, 1, 0.054, 'shin', 'thigh', 0.15],
  [0.38, 1, 0.058, 'shin', null, 0],
  [0.3, 1, 0.051, 'shin', null, 0],
  [0.2, 1, 0.04, 'shin', null, 0],
  [0.12, 1, 0.035, 'shin', 'foot', 0.2],
  [0.07, 1, 0.036, 'foot', 'shin', 0.3],
];
/** Height, half the width, depth before and behind, bones. */
const TORSO: readonly (readonly [number, number, number, number, string, string | null, number])[] = [
  [0.87, 0.13, 0.088, 0.112, 'hips', null, 0],
  [0.92, 0.16, 0.103, 0.128, 'hips', null, 0],
  [0.98, 0.163, 0.106, 0.118, 'hips', null, 0],
  [1.04, 0.15, 0.103, 0.1, 'hips', 'spine', 0.5],
  [1.11, 0.142, 0.101, 0.09, 'spine', null, 0],
  [1.18, 0.146, 0.1, 0.092, 'spine', 'chest', 0.5],
  [1.27, 0.159, 0.107, 0.1, 'chest', null, 0],
  [1.35, 0.171, 0.109, 0.106, 'chest', null, 0],
  [1.41, 0.172, 0.1, 0.106, 'chest', null, 0],
  [1.456, 0.152, 0.085, 0.1, 'chest', null, 0],
  [1.49, 0.118, 0.071, 0.09, 'chest', null, 0],
  [1.518, 0.082, 0.062, 0.076, 'chest', 'neck', 0.4],
  [1.54, 0.062, 0.056, 0.062, 'neck', null, 0],
];

/** Rings of a limb between two heights: its own rows, and one at each end. */
export function rowsBetween<Made>(
  rows: readonly Row[],
  y0: number,
  y1: number,
  make: (row: Row) => Made,
  geo = 2,
): Made[] {
  // Finds the two rows around a height and blends only the columns 1 to `geo`; bones and weight
  // cannot be blended, so they come whole from the nearer row. ARM at 0.97 lies between 0.99 and
  // 0.93: t is 0.33, the radius 0.0293, the bone that of the 0.99 row.
  const sample = (y: number): Row => {
    let i = 0;
    while (i < rows.length - 2 && y < rows[i + 1]![0]) i++;
    const [a, b] = [rows[i]!, rows[i + 1]!];
    // Beyond either end of the table the shape of the end row is kept, but at the height asked
    // for: an arm begun at 1.478 has the radius of the 1.47 row.
    const t = clamp((a[0] - y) / (a[0] - b[0]), 0, 1);
    const row = [...(t < 0.5 ? a : b)] as unknown as [number, number, number, string, string | null, number];
    for (let k = 1; k <= geo; k++) (row as unknown as number[])[k] = lerp(a[k] as number, b[k] as number, t);
    row[0] = y;
    return row;
  };
  // Rows within 0.004 of an end are dropped, so that no sliver of a band arises beside the sampled
  // ring. `y0` has to be the upper height, or no row lies between.
  const between = rows.filter(([y]) => y < y0 - 0.004 && y > y1 + 0.004);
  return [sample(y0), ...between, sample(y1)].map(make);
}

const skirtRing = (y: number, flare: number, fit: number, bw: number): Ring => {
  // Grows from 0 at height 1.0 to 1 at 0.4 and stays there below. With a flare of 0.1, `bw` 1 and
  // no fit, the half width at 0.7 is 0.158 + 0.095 + 0.006 = 0.259.
  const t = clamp((1.0 - y) / 0.6, 0, 1);
  return {
    c: [0, y, 0],
    b: 'hips',
    y,
    rx: (0.158 + flare * t * 1.9 + 0.012 * t) * bw + fit,
    f: 0.112 * bw + flare * t * 1.5 + fit + 0.02 * t,
    bk: 0.124 * bw + flare * t * 1.6 + fit + 0.02 * t,
  };
};

export class HumanBuilder {
  /**
   * Shared with the helpers that get this builder or its `mb`; they add to the same mesh.
   */
  readonly mb = new SkinBuilder(HUMAN_RIG);
  readonly look: Look;
  readonly fem: boolean;
  readonly bw: number;
  /**
   * Distance of the arm's axis from the middle; the arm rings, the hands and the slag on the
   * forearms all start from it.
   */
  readonly sx: number;
  readonly outfit: Outfit;
  private readonly faceLayer: number;
  private readonly skin: Triple3;
  private readonly topCol: Triple3;
  private readonly legsCol: Triple3;
  private readonly boots: Triple3;

  constructor(look: Look, faceLayer: number) {
    this.look = look;
    this.faceLayer = faceLayer;
    this.fem = look.sex === 'f';
    // Breadth factor: a build of 0.5 gives 1, a build of 1 gives 1.11 and a build of 0 gives 0.89;
    // bulk is added on top.
    this.bw = 1 + ((look.build ?? 0.5) - 0.5) * 0.22 + (look.bulk ?? 0);
    this.sx = this.fem ? 0.172 : 0.19;
    // An unknown or missing top falls back to the shirt, so `OUTFITS.shirt` must exist.
    this.outfit = OUTFITS[look.top ?? ''] ?? OUTFITS.shirt!;
    this.skin = look.skin ?? SKINS[0]!;
    this.topCol = look.topCol ?? [110, 100, 80];
    this.legsCol = look.legsCol ?? [60, 58, 54];
    // Boots that belong to the outfit win over those of the look.
    this.boots = this.outfit.boots ?? look.boots ?? [40, 34, 30];
    this.build();
  }

  /**
   * The order matters at the end: `growHead` moves vertices that are already in the mesh, so
   * anything bound to the head has to be added before it.
   */
  private build(): void {
    const { outfit, look } = this;
    const legs = outfit.legs ?? look.legs ?? 'straight';
    this.torso();
    for (const s of [-1, 1]) {
      this.limb(s, legs);
      this.hand(s);
    }
    new HeadBuilder(this, this.skin, this.faceLayer).build();
    if (outfit.armor || look.armor) this.armor();
    if (look.slag) this.slag();
    if (look.age && look.age < 14) this.growHead(1.26);
  }

  /** A child's head is large for its body. */
  private growHead(by: number): void {
    const { mb } = this;
    const head = HUMAN_RIG.bi('head')!;
    // Each vertex has four bone slots and three coordinates. Only the first slot is tested, so the
    // top ring of the neck, bound to the head, grows along and stays joined to it.
    for (let i = 0; i < mb.n; i++)
      if (mb.bone[i * 4] === head) {
        mb.pos[i * 3]! *= by;
        // Height is scaled about 1.54, in the neck, so the head grows upward from there instead of
        // lifting off: 1.61 becomes 1.54 + 0.07 × 1.26 = 1.628.
        mb.pos[i * 3 + 1] = 1.54 + (mb.pos[i * 3 + 1]! - 1.54) * by;
        mb.pos[i * 3 + 2]! *= by;
      }
  }

  use(name: string, tint: Triple3): void {
    this.mb.setMat(material(name));
    this.mb.setTint(...tint);
  }
  /**
   * Chest and hips exist once and keep their names, since the limb tables blend into them at
   * shoulder and hip.
   */
  side(s: number, name: string): string {
    return name === 'chest' || name === 'hips' ? name : `${s < 0 ? 'l' : 'r'}${name}`;
  }
  /**
   * An arrow field, because `hand` passes it on as a bare callback and it must keep its `this`.
   */
  skinMat = (): void => paintSkin(this.mb, this.skin);

  /**
   * Returns what a ring gains in radius at the angle `ph`, where 0 is the front and a positive
   * cosine means the front half. `frontZ` uses the same function as the torso loft, so things laid
   * on the body follow its bulges.
   */
  bodyShape(fitMul: number): (ph: number, ring: Ring) => number {
    const { fem, look, outfit } = this;
    // Only men get a belly, and only from a build above 0.6 or from bulk: a build of 1 gives 0.4 ×
    // 0.07 = 0.028.
    const belly = fem ? 0 : Math.max(0, (look.build ?? 0) - 0.6) * 0.07 + (look.bulk ?? 0) * 0.05;
    // Loose clothing hides the shape beneath, so it keeps 40 percent of this bulge.
    const heavy = outfit.fit > 0.015 ? 0.4 : 1;
    return (ph, { y = 0 }) => {
      const c = Math.cos(ph);
      let more = 0;
      // Taking the absolute angle gives both sides the same bulge from one term.
      if (fem && c > 0) more += 0.024 * heavy * fitMul * G2(Math.abs(ph), y, 0.42, 1.372, 0.36, 0.045);
      if (belly > 0 && c > 0) more += belly * c * G2(0, y, 0, 1.08, 1, 0.1);
      if (!fem && c < 0) more += 0.006 * G2(Math.abs(ph), y, 2.5, 1.39, 0.45, 0.05);
      return more;
    };
  }

  private torsoRings(from: number, to: number, off: number): Ring[] {
    const { fem, bw } = this;
    // Picks whole rows without sampling between them, so the ends snap to the table: a range from
    // 0.9 begins with the row at 0.92.
    return TORSO.filter(([y]) => y >= from && y <= to).map(([y, w, f, bk, b, b2, share]) => {
      const waist = fem
        ? 1 - 0.1 * G2(0, y, 0, 1.12, 1, 0.07) + 0.05 * G2(0, y, 0, 0.95, 1, 0.07) - 0.09 * smooth(1.28, 1.44, y)
        : 1;
      // The neck keeps its size whatever the build. `off` is added after the scaling, so cloth is
      // equally thick on thin and broad bodies.
      const neck = y > 1.48 ? 1 : bw;
      return { c: [0, y, 0], rx: w * neck * waist + off, f: f * neck + off, bk: bk * neck + off, b, b2, w: share, y };
    });
  }
  /** The front of the body at this place, under a garment: negative, for the front is there. */
  frontZ(x: number, y: number, fit: number): number {
    const rings = this.torsoRings(0, 2, fit);
    // At or below the lowest ring the search gives 0; raising it to 1 keeps a ring beneath to
    // blend from, and the clamped `t` then holds the lowest shape.
    const above = Math.max(
      1,
      rings.findIndex((ring) => ring.y! >= y),
    );
    const [a, b] = [rings[above - 1]!, rings[above]!];
    const t = clamp((y - a.y!) / (b.y! - a.y!), 0, 1);
    // The share of the half width. Stopping at 0.98 keeps the root below real and leaves some
    // depth for points out beyond the side.
    const q = clamp(x / lerp(a.rx, b.rx, t), -0.98, 0.98);
    const more = this.bodyShape(1)(Math.asin(q), { ...a, y });
    // On the ellipse x is rx · sin(ph), so the root is cos(ph): at 0.6 of the half width the front
    // has 0.8 of its full depth.
    return -(lerp(a.f!, b.f!, t) + more) * Math.sqrt(1 - q * q);
  }
  /** The same with the skirt of a coat, which may hang before it. */
  surfaceZ(x: number, y: number): number {
    const { outfit, bw } = this;
    const body = this.frontZ(x, Math.max(0.88, y), outfit.fit);
    if (!outfit.hem || y > 1.05) return body;
    const { rx, f } = skirtRing(y, outfit.flare ?? 0, outfit.fit, bw);
    const q = clamp(x / rx, -0.98, 0.98);
    // These folds must stay equal to the `shape` in `skirt`, or patches would sink into the cloth
    // or float before it.
    const fold = 0.012 * Math.sin(Math.asin(q) * 7) * smooth(0.9, 0.4, y);
    // Forward is negative, so the smaller value is the outer surface.
    return Math.min(body, -(f! + fold) * Math.sqrt(1 - q * q));
  }
  /** A piece of cloth sewn on in front: its rows from the top, each with a left and a right end. */
  patch(rows: readonly (readonly [y: number, left: number, right: number])[], out = 0.004): void {
    // Sets no material of its own: the caller chooses one with `use` first. Rows need a falling y,
    // as the faces are wound for that order.
    const { mb } = this;
    const across = 5;
    const start = mb.n;
    const place = (x: number, y: number): Triple3 => [x, y, this.surfaceZ(x, y) - out];
    for (const [y, left, right] of rows) {
      // The bones follow the height roughly as the torso rows do, so the patch bends with the
      // garment under it.
      if (y > 1.24) mb.bindTo('chest');
      else if (y > 1.12) mb.bindTo('spine', 'chest', 0.5);
      else if (y > 1.02) mb.bindTo('hips', 'spine', 0.5);
      else mb.bindTo('hips');
      for (let i = 0; i <= across; i++) {
        const x = lerp(left, right, i / across);
        // The normal comes from the surface itself, by stepping 0.004 to each side and up and
        // down, and is turned to face forward.
        const n = vec.cross(
          vec.sub(place(x + 0.004, y), place(x - 0.004, y)),
          vec.sub(place(x, y - 0.004), place(x, y + 0.004)),
        );
        mb.v(place(x, y), vec.norm(n[2] > 0 ? vec.mul(n, -1) : n), [x * 3, y * 3]);
      }
    }
    for (let r = 1; r < rows.length; r++)
      for (let i = 1; i <= across; i++) {
        // A row holds six vertices, so for r = 1 and i = 1 `a` is start + 1 and `b` is start + 7,
        // straight below it; two triangles fill each cell.
        const [a, b] = [start + (r - 1) * (across + 1) + i, start + r * (across + 1) + i];
        mb.face(a - 1, a, b);
        mb.face(a - 1, b, b - 1);
      }
  }

  private torso(): void {
    const { mb, outfit, topCol } = this;
    const shape = this.bodyShape(1);
    this.skinMat();
    // The neck begins at 1.49, below the garment's upper edge at 1.518, so no gap shows between
    // them.
    mb.loft(
      [
        { c: [0, 1.49, 0.006], rx: 0.075, f: 0.056, bk: 0.07, b: 'chest' },
        { c: [0, 1.525, 0.006], rx: 0.056, f: 0.05, bk: 0.056, b: 'neck' },
        { c: [0, 1.57, 0.002], rx: 0.052, f: 0.049, bk: 0.055, b: 'neck', b2: 'head', w: 0.4 },
        { c: [0, 1.61, -0.004], rx: 0.05, f: 0.05, bk: 0.054, b: 'head' },
      ],
      { sides: 12 },
    );
    this.use(outfit.mat, topCol);
    // With a hem the torso stops at the row of 1.04, since the skirt begins at 1.06 and covers the
    // rest; without one it goes down to 0.92.
    const rings = this.torsoRings(outfit.hem ? 1.0 : 0.9, 1.52, outfit.fit);
    mb.loft(rings, { sides: 18, n: 2, shape, capB: true });
    if (outfit.hem) this.skirt(outfit.hem, outfit.flare ?? 0);
    if (outfit.belt) {
      this.use('leather', outfit.belt);
      // Only the first of these rings, the one at 1.04, is used; it is copied to 1.028 and 1.072
      // to make a band just outside the cloth.
      const at = this.torsoRings(1.04, 1.11, outfit.fit + 0.006);
      const middle = at[0]!;
      mb.loft(
        [-0.022, 0.022].map((dy) => ({ ...middle, c: [0, 1.05 + dy, 0] as Triple3, y: 1.05 + dy })),
        { sides: 18, shape },
      );
      this.use('metalGrey', [190, 170, 110]);
      mb.boneBox('hips', [0, 1.05, this.frontZ(0, 1.05, outfit.fit + 0.012)], [0.05, 0.036, 0.012]);
    }
    if (outfit.collar) {
      this.use(outfit.mat, vec.mul(topCol, 0.86));
      mb.loft(
        [
          { c: [0, 1.5, 0.004], rx: 0.092, f: 0.075, bk: 0.082, b: 'chest' },
          { c: [0, 1.546, 0.006], rx: 0.07, f: 0.068, bk: 0.068, b: 'neck' },
        ],
        { sides: 14, double: true },
      );
    }
    if (outfit.trim) trim(this, outfit.trim, topCol);
  }

  private skirt(hem: number, flare: number): void {
    const { mb, outfit, bw } = this;
    // The hem gets a ring of its own, so heights less than about 0.03 above it are left out: a hem
    // at 0.4 drops 0.42 and goes from 0.54 straight to 0.4.
    const heights = [1.06, 0.98, 0.9, 0.78, 0.66, 0.54, 0.42, 0.3].filter((y) => y > hem + 0.03);
    const rings = [...heights, hem].map((y) => skirtRing(y, flare, outfit.fit, bw));
    this.use(outfit.mat, this.topCol);
    mb.loft(rings, {
      sides: 18,
      double: true,
      // A whole number of waves makes the folds meet where the ring closes.
      shape: (ph, { y = 1 }) => 0.012 * Math.sin(ph * 7) * smooth(0.9, 0.4, y),
    });
  }

  armRings(s: number, y0: number, y1: number, off: number): Ring[] {
    const k = this.fem ? 0.86 : 1;
    // Arms take 70 percent of the body's extra breadth: a `bw` of 1.11 widens them by 1.077.
    const bwA = 1 + (this.bw - 1) * 0.7;
    return rowsBetween(ARM, y0, y1, ([y, x, r, b, b2, w]): Ring => {
      const rad = r * k * bwA;
      // Toward the wrist the arm becomes narrower from side to side and relatively deeper from
      // front to back.
      const wrist = smooth(1.04, 0.95, y);
      return {
        c: [s * (this.sx + x * k), y, 0],
        rx: rad * lerp(0.93, 0.76, wrist) + off,
        y,
        f: rad * lerp(1.04, 1.18, wrist) + off,
        bk: rad * lerp(1.04, 1.12, wrist) + off,
        b: this.side(s, b),
        b2: b2 && this.side(s, b2),
        w,
      };
    });
  }

  /**
   * Turns the radius of the leg into that of the trouser at this height. An unknown type is cut
   * straight.
   */
  legR(type: string, y: number, r: number): number {
    switch (type) {
      case 'bare':
        return r * 0.93;
      case 'jeans':
        return r + 0.006;
      case 'track':
        return r + 0.009;
      case 'sharovary':
        // They are wide below the skirt of a coat, not through it.
        return y > 0.42 && y < (this.outfit.hem ?? 2) - 0.02 ? r * 1.55 + 0.01 : r + 0.01;
      case 'breeches':
        return r + 0.008 + 0.034 * G2(0, y, 0, 0.74, 1, 0.08);
      case 'flares':
        // Below the knee the radius widens evenly from 0.055 at 0.5 to 0.075 at 0.1, so it is
        // 0.065 at 0.3; the maximum keeps the cloth outside a thicker leg.
        return Math.max(r + 0.01, y < 0.5 ? 0.075 + ((0.055 - 0.075) * (y - 0.1)) / 0.4 : 0);
      case 'ozk':
        return r + 0.02;
      case 'armor':
        return r + 0.03;
      default:
        // A floor of 0.05 below the knee lets the cloth hang straight instead of following the
        // ankle.
        return Math.max(r + 0.01, y < 0.5 ? 0.05 : 0);
    }
  }
  legRings(s: number, y0: number, y1: number, type: string, off: number): Ring[] {
    const bwL = 1 + (this.bw - 1) * 0.8;
    const X = (this.fem ? 0.1 : 0.095) * s;
    return rowsBetween(LEG, y0, y1, ([y, x, r, b, b2, w]): Ring => {
      const rad = this.legR(type, y, r * bwL * (this.fem ? 0.97 : 1)) + off;
      // Around 0.37 the leg shifts back and gets flatter before and fuller behind, which makes the
      // calf.
      const calf = G2(0, y, 0, 0.37, 1, 0.08);
      return {
        c: [X * x, y, 0.004 * calf],
        rx: rad * 0.98,
        f: rad * lerp(1.02, 0.92, calf),
        bk: rad * lerp(1.08, 1.14, calf),
        y,
        b: this.side(s, b),
        b2: b2 && this.side(s, b2),
        w,
      };
    });
  }

  private limb(s: number, legs: string): void {
    const { mb, outfit, topCol, legsCol, boots } = this;
    const { sleeve } = outfit;
    // `sleeve` is the height at which the sleeve ends, so a larger number means a shorter one. At
    // 0.97 or lower no bare arm is built, for the cloth covers it.
    if (outfit.under) {
      this.use('cloth', outfit.under);
      mb.loft(this.armRings(s, 1.478, 0.97, 0.007), { sides: 11, capB: true });
    } else if (sleeve > 0.97) {
      this.skinMat();
      // The skin starts 0.04 above the sleeve's edge to run up under it: a sleeve ending at 1.2
      // has skin from 1.24 down to 0.93.
      mb.loft(this.armRings(s, Math.min(1.478, sleeve + 0.04), 0.93, 0), { sides: 10 });
    }
    if (sleeve < 1.48) {
      this.use(outfit.mat, topCol);
      mb.loft(this.armRings(s, 1.478, sleeve, outfit.fit), { sides: 11, capB: sleeve < 1.1 });
    }
    const isBare = legs === 'bare';
    if (isBare) this.skinMat();
    else
      this.use(
        legs === 'track'
          ? 'cloth'
          : legs === 'ozk'
            ? 'rubber'
            : legs === 'armor'
              ? 'robotPaint'
              : legs === 'jeans'
                ? 'canvas'
                : 'cloth',
        legsCol,
      );
    mb.loft(this.legRings(s, 0.99, 0.1, legs, 0), { sides: 12 });
    this.use('leather', boots);
    // Tall boots reach 0.4, shoes on bare legs 0.13, others 0.17. The shaft is shaped with 'bare',
    // so it follows the leg and not the trouser.
    const high = legs === 'sharovary' || outfit.boots ? 0.4 : isBare ? 0.13 : 0.17;
    mb.loft(this.legRings(s, high, 0.06, 'bare', isBare ? 0.006 : 0.016), { sides: 11, capA: true });
    // The foot sets no material for its upper part and takes the boot leather chosen above.
    this.foot(s);
  }

  private foot(s: number): void {
    const x = (this.fem ? 0.1 : 0.095) * s;
    const k = this.fem ? 0.88 : 1;
    const foot = this.side(s, 'foot');
    // Rings are stacked from heel to toe along z. Centre and half height are both h / 2, so the
    // underside of each ring rests at y = 0.
    const ring = (z: number, w: number, h: number): Ring => ({
      c: [x + s * 0.004, h * 0.5, z * k],
      rx: w * k,
      rz: h * 0.5,
      b: foot,
    });
    this.mb.loft(
      [
        ring(0.062, 0.026, 0.05),
        ring(0.05, 0.037, 0.082),
        ring(0, 0.04, 0.1),
        ring(-0.07, 0.045, 0.078),
        ring(-0.13, 0.046, 0.062),
        ring(-0.17, 0.034, 0.05),
        ring(-0.186, 0.014, 0.034),
      ],
      {
        sides: 10,
        U: [1, 0, 0],
        V: [0, 1, 0],
        capA: true,
        capB: true,
      },
    );
    this.use('rubber', [50, 46, 42]);
    this.mb.boneBox(foot, [x + s * 0.004, 0.008, -0.058 * k], [0.084 * k, 0.016, 0.235 * k]);
  }

  hand(s: number, mat?: string, tint?: Triple3): void {
    // The fingers point down and the origin is at the height of the hand bone, where the arm rings
    // end.
    const frame = handBasis(s, [0, -1, 0], [-s, 0, 0], [s * this.sx, 0.935, 0], this.fem ? 0.76 : 0.82);
    const [hand, farm, fing, tip, thumb] = ['hand', 'farm', 'fing', 'tip', 'thumb'].map((name) =>
      this.side(s, name),
    ) as [string, string, string, string, string];
    buildHand(this.mb, {
      frame,
      sides: 6,
      skin: mat ? () => this.use(mat, tint ?? [128, 128, 128]) : this.skinMat,
      bones: { hand, farm, fing, tip, thumb },
    });
  }

  armor(): void {
    const { mb, topCol } = this;
    this.use('robotPaint', topCol);
    // The plate's centre lies 0.02 before the surface and half its depth is 0.03, so its back
    // sinks in by 0.01 and leaves no gap.
    mb.boneBox('chest', [0, 1.32, this.frontZ(0, 1.32, 0.05) - 0.02], [0.3, 0.3, 0.06]);
    for (const s of [-1, 1]) blob(mb, this.side(s, 'uarm'), [s * 0.215, 1.47, 0], [0.105, 0.075, 0.105], 10, 7);
    this.use('rust', [110, 90, 70]);
    mb.boneBox('chest', [0, 1.36, 0.17], [0.3, 0.32, 0.12]);
    this.use('metalGrey', [70, 74, 72]);
    for (const x of [-0.08, 0.08])
      tubeAlong(
        mb,
        [
          [x, 1.45, 0.24],
          [x, 1.62, 0.24],
        ],
        [0.025],
        { b: 'chest', sides: 8 },
      );
  }

  slag(): void {
    const { mb } = this;
    // Seeded from the face, so the same look grows the same lumps each time. Adding or reordering
    // calls of `rand` changes them all.
    const rand = rng((this.look.faceSeed || 3) + 101);
    const fit = this.outfit.fit;
    mb.setMat(material('slag'));
    mb.setTint(128, 128, 128);
    for (let n = 0; n < 9; n++) {
      const y = 1.12 + rand() * 0.34;
      const x = (rand() - 0.5) * 0.3;
      const isFront = rand() < 0.6;
      // The back borrows the depth of the front with its sign turned; the 0.01 sinks a lump into
      // the body on either side.
      const z = isFront ? this.frontZ(x, y, fit) + 0.01 : -this.frontZ(x, y, fit) - 0.01;
      blob(mb, y > 1.25 ? 'chest' : 'spine', [x, y, z], [0.05 + rand() * 0.04, 0.04 + rand() * 0.03, 0.035], 7, 5);
    }
    for (const s of [-1, 1]) blob(mb, this.side(s, 'farm'), [s * this.sx, 1.06, -0.01], [0.05, 0.06, 0.05], 7, 5);
    blob(mb, 'chest', [0.17, 1.47, 0], [0.07, 0.05, 0.07], 7, 5);
  }
}

/** Which painted face somebody has: the first half of the row are men, and each half grows old along it. */
export const faceLayerOf = (look: Look): number => {
  const { sex, faceSeed = 5, age } = look;
  const half = FACES / 2;
  // Children use faces 0 to 1, adults 2 to 12, the grey or over 55 use 13 to 19, so half the row
  // must hold at least 20. An adult man with seed 5 gets 2 + 5 = 7, an old one 13 + 5 = 18.
  const [from, many] = age && age < 14 ? [0, 2] : isGrey(look) || (age ?? 0) > 55 ? [13, 7] : [2, 11];
  return from + (Math.abs(faceSeed) % many) + (sex === 'f' ? half : 0);
};
