/*
 * Turns a description of a person and a pose into a model of simple solids with marked points.
 * humanoid hands both to a FigureBuilder, which adds legs, torso, arms and head to one list of
 * primitives and then lets the result be scaled. Legs hang from fixed hips, while everything above
 * the belt passes through `upper`, so a lean carries chest, arms and head along together. The
 * marks for hands, head and muzzle come out of the same calculation, so effects placed on them
 * follow the pose.
 */
import { type Colour, hex, shade } from '#lib/pixels.ts';
import { Head } from './head.ts';
import { HeldWeapon } from './held.ts';
import type { Model, Primitive, Vector } from './model.ts';
import { hang, Sculptor } from './sculptor.ts';

type Headgear = 'helmet' | 'cap' | 'hood' | 'crown' | 'none';
export type Held = 'pistol' | 'rifle' | 'chaingun' | 'launcher' | 'flask' | 'staff';

/** Proportions and colours of a figure. */
export interface FigureSpec {
  /**
   * Scales the finished figure in every direction, whereas `bulk` widens it without changing the
   * length of arms or legs.
   */
  size?: number;
  /** Width of shoulders and limbs; 1 is a guard. */
  bulk?: number;
  skin: string;
  hair?: string;
  coat: string;
  trousers: string;
  boots: string;
  trim: string;
  headgear: Headgear;
  hat?: string;
  /** A long coat: how far it reaches below the belt. */
  skirt?: number;
  /**
   * Gives the cloth a shine and puts a breastplate in place of the buttons and the strap.
   */
  armour?: boolean;
  /** How far the brows come down to the nose. */
  frown?: number;
  beard?: string;
  moustache?: string;
  longHair?: boolean;
  glasses?: boolean;
  eyes?: string;
  cape?: string;
  held?: Held;
  heldLeft?: Held;
}

interface Limb {
  /** Swing to the front, spread to the side, bend of the elbow. */
  p: number;
  /**
   * Positive spreads outwards on both sides, since the builder multiplies by the side; negative
   * crosses the body.
   */
  r: number;
  /**
   * Added to `p` for the forearm: with p 1.18 and e 0.22 it points at 1.4 radians from hanging.
   */
  e: number;
}
export interface Pose {
  armL: Limb;
  armR: Limb;
  thighL: number;
  thighR: number;
  /**
   * Taken away from the thigh's angle, so a positive knee folds the shin backwards.
   */
  kneeL: number;
  kneeR: number;
  /**
   * Positive tips the upper body to the front, negative throws it back, as in the pain poses.
   */
  lean?: number;
  /**
   * Raises or lowers the whole figure. Walking uses it to sink a little when the legs are apart
   * and reach less far down.
   */
  hover?: number;
  mouthOpen?: boolean;
  headYaw?: number;
  headPitch?: number;
}

const legs = { thighL: 0, thighR: 0, kneeL: 0, kneeR: 0 };

export const standPose = (): Pose => ({
  armL: { p: 0.12, r: 0.16, e: 0.25 },
  armR: { p: 0.25, r: 0.16, e: 0.75 },
  ...legs,
});

/** Four steps of walking: 0 and 2 with the legs apart. */
export function walkPose(f: number): Pose {
  // The left thigh takes this value and the right its opposite. At f = 0 they stand at 0.52 and
  // -0.52 and the rear knee bends by 0.45; in the passing steps 1 and 3 one knee bends by 0.75 to
  // bring its foot through. The left arm swings against its leg, while the right, held ready for a
  // weapon, moves much less.
  const swing = [0.52, 0.06, -0.52, -0.06][f % 4]!;
  return {
    armL: { p: -swing * 0.8, r: 0.16, e: 0.35 },
    armR: { p: 0.25 + swing * 0.35, r: 0.16, e: 0.75 },
    thighL: swing,
    thighR: -swing,
    kneeL: f % 4 === 1 ? 0.75 : swing < 0 ? 0.45 : 0.05,
    kneeR: f % 4 === 3 ? 0.75 : swing > 0 ? 0.45 : 0.05,
    hover: f % 2 ? 0.6 : -0.9,
  };
}

const between = (a: Vector, b: Vector, t: number): Vector => [
  a[0] + (b[0] - a[0]) * t,
  a[1] + (b[1] - a[1]) * t,
  a[2] + (b[2] - a[2]) * t,
];

/** A figure of about 58 units, standing on z = 0 and looking at the viewer. */
export function humanoid(spec: FigureSpec, pose: Pose): Model {
  const size = spec.size ?? 1;
  const figure = new FigureBuilder(spec, pose);
  // Scaling comes last, so every length in the builder is written for a figure of size 1.
  return scaled(figure.build(), size);
}

function scaled(model: Model, size: number): Model {
  if (size === 1) return model;
  const grow = ([x, y, z]: Vector): Vector => [x * size, y * size, z * size];
  return {
    prims: model.prims.map((prim): Primitive => {
      if (prim.t === 'ell') return { ...prim, c: grow(prim.c), r: grow(prim.r) };
      if (prim.t === 'box') return { ...prim, c: grow(prim.c), h: grow(prim.h) };
      // `rb` may be absent and then means `r`, so the fallback has to come before the
      // multiplication. Growing from the origin keeps the feet on the floor, and the marks grow
      // too, or a flash would leave the weapon of a large figure.
      return { ...prim, a: grow(prim.a), b: grow(prim.b), r: prim.r * size, rb: (prim.rb ?? prim.r) * size };
    }),
    marks: Object.fromEntries(Object.entries(model.marks).map(([name, { p }]) => [name, { p: grow(p) }])),
  };
}

class FigureBuilder {
  private readonly parts = new Sculptor();
  private readonly marks: Model['marks'] = {};
  private readonly spec: FigureSpec;
  private readonly pose: Pose;
  private readonly bulk: number;
  private readonly lift: number;

  constructor(spec: FigureSpec, pose: Pose) {
    this.spec = spec;
    this.pose = pose;
    // Affects widths and thicknesses; even a plain guard with bulk 1 is drawn at 1.14.
    this.bulk = 1.14 * (spec.bulk ?? 1);
    this.lift = pose.hover ?? 0;
  }

  build(): Model {
    this.leg(-1, this.pose.thighR, this.pose.kneeR);
    this.leg(1, this.pose.thighL, this.pose.kneeL);
    this.torso();
    this.arm(-1, this.pose.armR, this.spec.held);
    // The left arm must follow the right: both write the same muzzle mark, so with two weapons the
    // left one remains, and bothFlash mirrors it to find the other.
    this.arm(1, this.pose.armL, this.spec.heldLeft);
    // The head gets its centre and neck already leaned and lifted, so it stays on the shoulders in
    // every pose.
    const head = new Head(this.spec, this.pose, this.upper(0, -0.6, 50.4), this.upper(0, 0.4, 43));
    this.parts.prims.push(...head.parts.prims);
    this.marks.head = { p: head.centre };
    return { prims: this.parts.prims, marks: this.marks };
  }

  /** A point of the upper body, which leans from the hips. */
  private upper(x: number, y: number, z: number): Vector {
    // The pivot is the hip at height 27. With lean 0.12 a point at height 42 moves 1.8 units to
    // the front and drops by about 0.1.
    const lean = this.pose.lean ?? 0;
    const above = z - 27;
    return [
      x,
      y * Math.cos(lean) - above * Math.sin(lean),
      27 + above * Math.cos(lean) + y * Math.sin(lean) + this.lift,
    ];
  }

  private leg(side: -1 | 1, thigh: number, knee: number): void {
    const { spec, bulk } = this;
    const [trousers, shadow] = this.parts.cloth(spec.trousers);
    const [boots, bootShadow] = this.parts.cloth(spec.boots);
    // Does not go through `upper`: a lean leaves the legs where they are, and hover alone moves
    // the hip.
    const hip: Vector = [side * 3.3 * bulk, 0, 27 + this.lift];
    const kneeAt = hang(hip, 13, thigh, side * 0.04);
    const ankle = hang(kneeAt, 11.5, thigh - knee, side * 0.02);
    this.parts.cap(hip, kneeAt, 3.5 * bulk, trousers, 2.7 * bulk, shadow);
    // Trousers end at 45 per cent of the shin and the boot begins at 35, so the overlap hides the
    // joint; the boot is a little wider there.
    this.parts.cap(kneeAt, between(kneeAt, ankle, 0.45), 2.7 * bulk, trousers, 2.5 * bulk, shadow);
    this.parts.cap(between(kneeAt, ankle, 0.35), ankle, 2.8 * bulk, { c: boots, shine: 0.25 }, 2.3 * bulk, bootShadow);
    // Tilts the foot against the shin within limits. At f = 0 of the walk the rear leg gives 0.97,
    // cut to 0.7, and the toe points down; the front leg gives -0.47, cut to -0.4, and the toe
    // points up.
    const toe = Math.max(-0.4, Math.min(0.7, knee - thigh));
    const foot = hang(ankle, 3.6, Math.PI / 2 - toe, 0);
    this.parts.cap(
      [ankle[0], ankle[1] + 0.6, ankle[2] - 0.6],
      foot,
      1.9 * bulk,
      { c: boots, shine: 0.25 },
      1.6 * bulk,
      bootShadow,
    );
  }

  private torso(): void {
    const { spec, bulk } = this;
    const [coat, shadow] = this.parts.cloth(spec.coat);
    const trim = hex(spec.trim);
    const cloth = spec.armour ? { c: coat, shine: 0.45 } : coat;
    // Without a long coat the hips belong to the trousers; with one they take its cloth, so no
    // other colour shows above the skirt.
    this.parts.ell(this.upper(0, 0, 29), [6 * bulk, 4.2 * bulk, 4.5], spec.skirt ? cloth : hex(spec.trousers), shadow);
    this.parts.cap(this.upper(0, 0, 32), this.upper(0, 0.3, 39.5), 5 * bulk, cloth, 5.6 * bulk, shadow);
    this.parts.cap(
      this.upper(-4.4 * bulk, 0.3, 42),
      this.upper(4.4 * bulk, 0.3, 42),
      3.7 * bulk,
      cloth,
      3.7 * bulk,
      shadow,
    );
    this.parts.box(this.upper(0, -0.1, 31.6), [5.3 * bulk, 4.9 * bulk, 1.1], shade(trim, 0.6));
    this.parts.box(this.upper(0, -4.8 * bulk, 31.6), [1.2, 0.6, 1.2], { c: hex('#d8b860'), shine: 0.6 });
    if (spec.skirt) this.skirt(spec.skirt, coat, shadow);
    if (spec.armour) {
      this.parts.ell(this.upper(0, -1.6, 38.5), [6 * bulk, 5 * bulk, 6], { c: coat, shine: 0.7 }, shadow);
    } else {
      for (const z of [35, 38, 41]) this.parts.ell(this.upper(0, -5.3 * bulk, z), [0.55, 0.55, 0.55], trim);
      if (!spec.skirt) this.strap(shade(trim, 0.5));
    }
    for (const side of [-1, 1]) {
      this.parts.box(this.upper(side * 7 * bulk, 0, 44.6), [2.4 * bulk, 2.1 * bulk, 0.7], trim, undefined, [
        0,
        side * 0.25,
        0,
      ]);
    }
    if (spec.cape) {
      const [cape, capeShadow] = this.parts.cloth(spec.cape);
      // Three strips start at the shoulders and lean with them, but their lower ends stay at a
      // fixed place behind the figure, so the cape hangs down instead of tilting stiffly.
      for (const side of [-1, 0, 1]) {
        this.parts.cap(
          this.upper(side * 4 * bulk, 4.4, 42),
          [side * 6.5 * bulk, 7.5, 8 + this.lift],
          2.6,
          cape,
          4,
          capeShadow,
        );
      }
    }
  }

  private strap(colour: Colour): void {
    const { bulk } = this;
    // The strap bends over this point in front of the chest; a single straight piece between its
    // ends would sink into the body.
    const chest = this.upper(0, -5.6 * bulk, 37.6);
    this.parts.cap(this.upper(-4.6 * bulk, -3.4 * bulk, 43), chest, 0.8, colour);
    this.parts.cap(chest, this.upper(4 * bulk, -4.2 * bulk, 32.4), 0.8, colour);
  }

  private skirt(length: number, coat: Colour, shadow: Colour): void {
    const { bulk } = this;
    // The hem follows hover but not the lean: a length of 12 puts its lower ends at height 17.
    const low = 29 - length + this.lift;
    // Two panels in front and three behind, wider at the hem than at the belt; the middle of the
    // front has none of its own.
    for (const [x, y] of [
      [-3.6, -1.6],
      [3.6, -1.6],
      [-3.6, 2],
      [3.6, 2],
      [0, 2.6],
    ] as const) {
      this.parts.cap(
        this.upper(x * 0.8 * bulk, y * 0.6, 30),
        [x * 1.25 * bulk, y * 1.5, low],
        3.2 * bulk,
        coat,
        2.9 * bulk,
        shadow,
      );
    }
  }

  private arm(side: -1 | 1, { p, r, e }: Limb, held?: Held): void {
    const { spec, bulk } = this;
    const [coat, shadow] = this.parts.cloth(spec.coat);
    const shoulder = this.upper(side * 7.6 * bulk, 0.3, 42.4);
    const elbow = hang(shoulder, 9.5, p, side * r);
    // The more the elbow bends, the further the forearm turns inwards, up to 0.5. With r 0.16 and
    // e 0.75 it is 0.064 outwards less 0.21, so the hand comes in front of the body.
    const wrist = hang(elbow, 8.5, p + e, side * r * 0.4 - side * Math.min(0.5, e * 0.28));
    const cloth = spec.armour ? { c: coat, shine: 0.45 } : coat;
    this.parts.cap(shoulder, elbow, 2.7 * bulk, cloth, 2.2 * bulk, shadow);
    this.parts.cap(elbow, wrist, 2.2 * bulk, cloth, 1.8 * bulk, shadow);
    // The cuff covers the last 14 per cent of the forearm and is thicker than the sleeve, so it
    // shows all round.
    this.parts.cap(between(elbow, wrist, 0.86), wrist, 2.1 * bulk, hex(spec.trim));
    this.parts.ell(
      hang(wrist, 1.4, p + e, 0),
      [1.9 * bulk, 1.9 * bulk, 2 * bulk],
      hex(spec.skin),
      shade(hex(spec.skin), 0.6),
    );
    const hand = hang(wrist, 2, p + e, 0);
    // Side -1 is the figure's own right. The mark is set before the test for a weapon, so empty
    // hands have one too.
    this.marks[side < 0 ? 'handR' : 'handL'] = { p: hand };
    // An empty hand leaves the muzzle mark alone, so a weapon in the right hand keeps its mark
    // when the left arm is built.
    if (!held) return;
    const weapon = new HeldWeapon(held, hand, p + e);
    this.parts.prims.push(...weapon.parts.prims);
    this.marks.muzzle = { p: weapon.muzzle };
  }
}
