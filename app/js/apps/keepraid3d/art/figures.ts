/*
 * Builds human figures from ellipsoids, boxes and tapering rods. humanoid hands a spec and a pose
 * to FigureBuilder, whose parts add to one shared list of primitives and to named marks for the
 * head, hands and muzzle; scaled then sizes the finished model. The figure's left is at positive
 * x, the front at negative y and up at positive z. Angles are in radians.
 */
import { type Colour, hex, shade } from './colours.ts';
import type { Material, Model, Primitive, Vector } from './model.ts';

export type Headgear = 'helmet' | 'cap' | 'hood' | 'crown' | 'none';
export type Held = 'pistol' | 'rifle' | 'chaingun' | 'launcher' | 'flask' | 'staff';

/** Proportions and colours of a figure. */
export interface FigureSpec {
  size?: number;
  /** Width of shoulders and limbs; 1 is a guard. */
  bulk?: number;
  skin: string;
  /**
   * Without it no hair is drawn, long or short, and the brows take a fixed colour.
   */
  hair?: string;
  coat: string;
  trousers: string;
  boots: string;
  trim: string;
  headgear: Headgear;
  /**
   * Colour of the headgear; the coat's colour is used when it is missing.
   */
  hat?: string;
  /** A long coat: how far it reaches below the belt. */
  skirt?: number;
  /**
   * Makes the coat shine and puts a plate on the chest in place of the buttons and the strap.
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

export interface Limb {
  /** Swing to the front, spread to the side, bend of the elbow. */
  p: number;
  /**
   * Positive is away from the body on either side, because arm multiplies it by the side.
   */
  r: number;
  /**
   * Added to p for the forearm: p 0.25 with e 0.75 raises it to 1 radian in front of hanging.
   */
  e: number;
}
export interface Pose {
  armL: Limb;
  armR: Limb;
  thighL: number;
  thighR: number;
  /**
   * Bends the shin backwards from the thigh, so the shin hangs at thigh minus knee.
   */
  kneeL: number;
  kneeR: number;
  /**
   * Tips the upper body to the front around the hips; the legs stay where they are.
   */
  lean?: number;
  /**
   * Raises the whole figure, or lowers it when negative.
   */
  hover?: number;
  mouthOpen?: boolean;
  /**
   * Positive turns the face towards the figure's left.
   */
  headYaw?: number;
  /**
   * Positive tips the face down.
   */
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
  // Expects a whole f from 0 up; 5 is the same as 1. At 0 the left thigh is at 0.52 and the right
  // at -0.52, and the body sinks by 0.9; at 1 the left knee bends by 0.75 to pass, and the body
  // rises by 0.6. The arms swing against the leg on their side, the right one less, around a
  // raised position.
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

/** Heads are a little too large, so that faces can be read from afar. */
const HEAD = 1.18;
/**
 * Enlarges sizes alone. Positions on the head get the same factor in `at`, and a part needs both,
 * or it would come loose from the face.
 */
const larger = ([x, y, z]: Vector): Vector => [x * HEAD, y * HEAD, z * HEAD];
type Place = (x: number, y: number, z: number) => Vector;

const eyeWhite = hex('#f4f0e4');
const dark = hex('#181014');
const steel: Material = { c: hex('#9aa2b0'), shine: 0.5 };
const gunmetal: Material = { c: hex('#4a4e58'), shine: 0.35 };

/** A point at `length` from `from`, hanging down and swung by the angles. */
function hang(from: Vector, length: number, forward: number, aside: number): Vector {
  // Both angles at 0 give the point straight below; a forward angle of half π gives one level with
  // `from` and ahead of it. The distance stays `length` for any angles, so limbs do not stretch
  // when they swing.
  return [
    from[0] + length * Math.sin(aside),
    from[1] - length * Math.sin(forward) * Math.cos(aside),
    from[2] - length * Math.cos(forward) * Math.cos(aside),
  ];
}

const between = (a: Vector, b: Vector, t: number): Vector => [
  a[0] + (b[0] - a[0]) * t,
  a[1] + (b[1] - a[1]) * t,
  a[2] + (b[2] - a[2]) * t,
];

/** A figure of about 58 units, standing on z = 0 and looking at the viewer. */
export function humanoid(spec: FigureSpec, pose: Pose): Model {
  // Size is applied after building, so the measures in the builder and the pose's hover hold for a
  // figure of size 1.
  const size = spec.size ?? 1;
  const figure = new FigureBuilder(spec, pose);
  return scaled(figure.build(), size);
}

export function scaled(model: Model, size: number): Model {
  // Size 1 hands back the same object; any other size gives new primitives and marks and leaves
  // the given model alone.
  if (size === 1) return model;
  const grow = ([x, y, z]: Vector): Vector => [x * size, y * size, z * size];
  return {
    prims: model.prims.map((prim): Primitive => {
      // Colours and rotations are carried over by the spread, as they do not depend on size. A rod
      // without a second radius gets its first one, scaled.
      if (prim.t === 'ell') return { ...prim, c: grow(prim.c), r: grow(prim.r) };
      if (prim.t === 'box') return { ...prim, c: grow(prim.c), h: grow(prim.h) };
      return { ...prim, a: grow(prim.a), b: grow(prim.b), r: prim.r * size, rb: (prim.rb ?? prim.r) * size };
    }),
    marks: Object.fromEntries(Object.entries(model.marks).map(([name, { p }]) => [name, { p: grow(p) }])),
  };
}

/**
 * Meant for a single build: the result holds the builder's own list and marks, and a second call
 * would add each part again.
 */
class FigureBuilder {
  private readonly prims: Primitive[] = [];
  private readonly marks: Model['marks'] = {};
  private readonly spec: FigureSpec;
  private readonly pose: Pose;
  private readonly bulk: number;
  private readonly lift: number;

  constructor(spec: FigureSpec, pose: Pose) {
    this.spec = spec;
    this.pose = pose;
    // Goes into widths and thicknesses but not into the lengths of limbs, so a bulky figure is
    // broad without growing taller.
    this.bulk = 1.14 * (spec.bulk ?? 1);
    this.lift = pose.hover ?? 0;
  }

  build(): Model {
    this.leg(-1, this.pose.thighR, this.pose.kneeR);
    this.leg(1, this.pose.thighL, this.pose.kneeL);
    this.torso();
    // Anything held sets marks.muzzle. With something in each hand the left arm comes later, so
    // its muzzle is the one that stays.
    this.arm(-1, this.pose.armR, this.spec.held);
    this.arm(1, this.pose.armL, this.spec.heldLeft);
    this.head();
    return { prims: this.prims, marks: this.marks };
  }

  private ell(c: Vector, r: Vector, m: Colour | Material, g?: Colour, rot?: number[]): void {
    this.prims.push({ t: 'ell', c, r, m, g, rot });
  }
  private box(c: Vector, h: Vector, m: Colour | Material, g?: Colour, rot?: number[]): void {
    this.prims.push({ t: 'box', c, h, m, g, rot });
  }
  /**
   * Without rb the rod is equally thick at both ends.
   */
  private cap(a: Vector, b: Vector, r: number, m: Colour | Material, rb = r, g?: Colour): void {
    this.prims.push({ t: 'cap', a, b, r, rb, m, g });
  }

  /** A point of the upper body, which leans from the hips. */
  private upper(x: number, y: number, z: number): Vector {
    // Rotates around the hip line at z = 27, where a point stays put. At a lean of 0.1 a point at
    // z = 47 moves about 2 units to the front. The lift is added after the rotation, so hovering
    // goes straight up.
    const lean = this.pose.lean ?? 0;
    const above = z - 27;
    return [
      x,
      y * Math.cos(lean) - above * Math.sin(lean),
      27 + above * Math.cos(lean) + y * Math.sin(lean) + this.lift,
    ];
  }

  private cloth(colour: string): [Colour, Colour] {
    const own = hex(colour);
    return [own, shade(own, 0.55)];
  }

  private leg(side: -1 | 1, thigh: number, knee: number): void {
    const { spec, bulk } = this;
    const [trousers, shadow] = this.cloth(spec.trousers);
    const [boots, bootShadow] = this.cloth(spec.boots);
    // The hips share the height 27 with the pivot in upper, which keeps legs and trunk joined when
    // the body leans. A straight leg puts the ankle at 27 - 13 - 11.5 = 2.5, and the foot fills
    // the rest down to the ground.
    const hip: Vector = [side * 3.3 * bulk, 0, 27 + this.lift];
    const kneeAt = hang(hip, 13, thigh, side * 0.04);
    const ankle = hang(kneeAt, 11.5, thigh - knee, side * 0.02);
    this.cap(hip, kneeAt, 3.5 * bulk, trousers, 2.7 * bulk, shadow);
    // Trousers end at 45% of the shin and the boot begins at 35%, so no gap opens between them.
    this.cap(kneeAt, between(kneeAt, ankle, 0.45), 2.7 * bulk, trousers, 2.5 * bulk, shadow);
    this.cap(between(kneeAt, ankle, 0.35), ankle, 2.8 * bulk, { c: boots, shine: 0.25 }, 2.3 * bulk, bootShadow);
    // The foot tilts with the shin. At 0 it points level to the front; a knee of 0.75 with a thigh
    // of 0.06 gives 0.69 and the toes point down. The limits stop the ankle from folding too far:
    // -0.47 in a long step becomes -0.4, toes slightly up.
    const toe = Math.max(-0.4, Math.min(0.7, knee - thigh));
    const foot = hang(ankle, 3.6, Math.PI / 2 - toe, 0);
    this.cap(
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
    const [coat, shadow] = this.cloth(spec.coat);
    const trim = hex(spec.trim);
    const cloth = spec.armour ? { c: coat, shine: 0.45 } : coat;
    // The hips take the coat's cloth under a long coat and the trousers' colour otherwise.
    this.ell(this.upper(0, 0, 29), [6 * bulk, 4.2 * bulk, 4.5], spec.skirt ? cloth : hex(spec.trousers), shadow);
    this.cap(this.upper(0, 0, 32), this.upper(0, 0.3, 39.5), 5 * bulk, cloth, 5.6 * bulk, shadow);
    this.cap(this.upper(-4.4 * bulk, 0.3, 42), this.upper(4.4 * bulk, 0.3, 42), 3.7 * bulk, cloth, 3.7 * bulk, shadow);
    this.box(this.upper(0, -0.1, 31.6), [5.3 * bulk, 4.9 * bulk, 1.1], shade(trim, 0.6));
    this.box(this.upper(0, -4.8 * bulk, 31.6), [1.2, 0.6, 1.2], { c: hex('#d8b860'), shine: 0.6 });
    if (spec.skirt) this.skirt(spec.skirt, coat, shadow);
    if (spec.armour) {
      this.ell(this.upper(0, -1.6, 38.5), [6 * bulk, 5 * bulk, 6], { c: coat, shine: 0.7 }, shadow);
    } else {
      for (const z of [35, 38, 41]) this.ell(this.upper(0, -5.3 * bulk, z), [0.55, 0.55, 0.55], trim);
      // The strap runs from the right shoulder to the left of the belt in two pieces that meet in
      // front of the chest; a single straight one would cut into the body.
      this.cap(this.upper(-4.6 * bulk, -3.4 * bulk, 43), this.upper(0, -5.6 * bulk, 37.6), 0.8, shade(trim, 0.5));
      this.cap(this.upper(0, -5.6 * bulk, 37.6), this.upper(4 * bulk, -4.2 * bulk, 32.4), 0.8, shade(trim, 0.5));
    }
    for (const side of [-1, 1]) {
      this.box(this.upper(side * 7 * bulk, 0, 44.6), [2.4 * bulk, 2.1 * bulk, 0.7], trim, undefined, [
        0,
        side * 0.25,
        0,
      ]);
    }
    if (spec.cape) {
      const [cape, capeShadow] = this.cloth(spec.cape);
      // Three strips side by side make the cape. Their tops follow the leaning shoulders while the
      // hem stays behind the legs at z = 8 plus the lift.
      for (const side of [-1, 0, 1]) {
        this.cap(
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

  private skirt(length: number, coat: Colour, shadow: Colour): void {
    const { bulk } = this;
    // A length of 12 puts the hem at 17. The tops are fixed to the leaning body, the hem is not.
    const low = 29 - length + this.lift;
    // Two strips in front and three behind, so the coat opens towards the hem at the front. Each
    // widens on its way down, from 0.8 to 1.25 times its x.
    for (const [x, y] of [
      [-3.6, -1.6],
      [3.6, -1.6],
      [-3.6, 2],
      [3.6, 2],
      [0, 2.6],
    ] as const) {
      this.cap(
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
    const [coat, shadow] = this.cloth(spec.coat);
    const shoulder = this.upper(side * 7.6 * bulk, 0.3, 42.4);
    const elbow = hang(shoulder, 9.5, p, side * r);
    // The more the elbow bends, the more the forearm turns in towards the middle, by 0.5 at most.
    // With r 0.16 and e 0.75 the sideways angle is 0.064 - 0.21, about -0.15, so the hand comes in
    // front of the body; a straight arm keeps pointing outwards.
    const wrist = hang(elbow, 8.5, p + e, side * r * 0.4 - side * Math.min(0.5, e * 0.28));
    const cloth = spec.armour ? { c: coat, shine: 0.45 } : coat;
    this.cap(shoulder, elbow, 2.7 * bulk, cloth, 2.2 * bulk, shadow);
    this.cap(elbow, wrist, 2.2 * bulk, cloth, 1.8 * bulk, shadow);
    this.cap(between(elbow, wrist, 0.86), wrist, 2.1 * bulk, hex(spec.trim));
    this.ell(
      hang(wrist, 1.4, p + e, 0),
      [1.9 * bulk, 1.9 * bulk, 2 * bulk],
      hex(spec.skin),
      shade(hex(spec.skin), 0.6),
    );
    const hand = hang(wrist, 2, p + e, 0);
    // Set for empty hands too. Side -1 is the figure's right.
    this.marks[side < 0 ? 'handR' : 'handL'] = { p: hand };
    if (held) this.hold(held, hand, p + e);
  }

  /** Weapons point where the forearm points, at least a little forward. */
  private hold(held: Held, hand: Vector, swing: number): void {
    // An arm hanging at 0.37 still aims at 0.5, so a weapon does not point straight at the ground.
    const aim = Math.max(swing, 0.5);
    const ahead = (length: number): Vector => hang(hand, length, aim, 0);
    // Distances from the hand along the aim. For the guns they lie just beyond the end of the
    // barrel, as with the pistol's 5.5 against a barrel of 5, and need changing together with the
    // shapes below.
    const muzzle = { pistol: 5.5, rifle: 13, chaingun: 14, launcher: 12, flask: 3, staff: 12 }[held];
    this.marks.muzzle = { p: ahead(muzzle) };
    if (held === 'pistol') {
      this.cap(ahead(0), ahead(5), 0.95, gunmetal);
    } else if (held === 'rifle') {
      this.cap(ahead(-5), ahead(-1), 1.5, hex('#6a4222'), 1.2);
      this.cap(ahead(-1), ahead(6), 1.5, gunmetal);
      this.cap(ahead(6), ahead(12.5), 0.8, gunmetal);
      this.box([ahead(2.5)[0], ahead(2.5)[1], ahead(2.5)[2] - 2.6], [0.8, 1, 2.4], gunmetal);
    } else if (held === 'chaingun') {
      this.cap(ahead(-3), ahead(4), 2.8, gunmetal);
      for (const [x, z] of [
        [-1.3, 0],
        [1.3, 0],
        [0, 1.3],
        [0, -1.3],
      ] as const) {
        const [x0, y0, z0] = ahead(4);
        const [x1, y1, z1] = ahead(13);
        this.cap([x0 + x, y0, z0 + z], [x1 + x, y1, z1 + z], 0.85, steel);
      }
      this.cap(ahead(11), ahead(11.8), 2.5, gunmetal);
    } else if (held === 'launcher') {
      this.cap(ahead(-8), ahead(9), 2.6, { c: hex('#56663c'), shine: 0.2 });
      this.cap(ahead(9), ahead(11), 3.2, hex('#3c4828'));
    } else if (held === 'flask') {
      this.ell(ahead(2.2), [2.1, 2.1, 2.3], { c: hex('#58e070'), shine: 0.8, glow: false }, hex('#187830'));
      this.cap([hand[0], hand[1] - 1.5, hand[2] + 2.6], [hand[0], hand[1] - 1.5, hand[2] + 5], 0.8, hex('#b8e8d0'));
    } else {
      // The staff stands upright whatever the arm does, from 22 below the hand to 16 above, with
      // the flame on top. The aim affects just its muzzle mark.
      const [x, y, z] = hand;
      this.cap([x, y - 1, z - 22], [x, y - 1, z + 16], 0.9, hex('#5a3820'));
      this.ell([x, y - 1, z + 19], [3, 3, 3.4], { c: hex('#ff9030'), glow: true });
      // Set further forward than the outer flame, which would otherwise swallow it.
      this.ell([x, y - 2, z + 19], [1.8, 3, 2.2], { c: hex('#fff0a0'), glow: true });
    }
  }

  // The head is built around its own centre and then turned.
  private head(): void {
    const { spec, pose } = this;
    const yaw = pose.headYaw ?? 0;
    const pitch = pose.headPitch ?? 0;
    // The centre follows the leaning body, but the turn below uses the pose's own angles alone, so
    // a leaning figure keeps its head level.
    const [cx, cy, cz] = this.upper(0, -0.6, 50.4);
    // Enlarges, pitches, then yaws a point and moves it to the centre. `turn` carries the same two
    // angles to the shapes themselves; place and rotation must agree, or the features tilt away
    // from the face.
    const at: Place = (x, y, z) => {
      const forward = HEAD * (y * Math.cos(pitch) - z * Math.sin(pitch));
      const up = HEAD * (y * Math.sin(pitch) + z * Math.cos(pitch));
      const aside = HEAD * x;
      return [
        cx + aside * Math.cos(yaw) - forward * Math.sin(yaw),
        cy + aside * Math.sin(yaw) + forward * Math.cos(yaw),
        cz + up,
      ];
    };
    const [skin, shadow] = this.cloth(spec.skin);
    const turn = [pitch, 0, yaw];
    // The neck joins a point on the body with one on the head, so it stays closed however either
    // of them moves.
    this.cap(this.upper(0, 0.4, 43), at(0, 0.6, -3), 2.5, skin, 2.5, shadow);
    this.ell(at(0, 0, 0), larger([4.5, 4.9, 5.5]), skin, shadow, turn);
    this.ell(at(0, -1.3, -3.2), larger([3.1, 3.4, 2.6]), skin, shadow, turn);
    this.ell(at(0, -5.1, -0.7), larger([0.95, 1.3, 1.5]), skin, shadow, turn);
    for (const side of [-1, 1]) {
      this.ell(at(side * 4.5, 0.3, -0.3), larger([0.8, 1.2, 1.6]), skin, shadow, turn);
      if (!spec.glasses) {
        this.ell(at(side * 1.9, -4.15, 0.8), larger([1.15, 0.8, 0.85]), eyeWhite, eyeWhite, turn);
        // The pupil sits further out than the white, 4.75 against 4.15, so it shows in front of
        // it.
        this.ell(at(side * 1.8, -4.75, 0.7), larger([0.62, 0.5, 0.68]), hex(spec.eyes ?? '#182038'), undefined, turn);
      } else {
        this.ell(at(side * 2, -4.6, 0.6), larger([1.7, 0.6, 1.5]), { c: hex('#b8e4ec'), shine: 0.9 }, undefined, turn);
      }
      // Mirrored by side, so a larger frown tilts both brows symmetrically; without one a slight
      // 0.12 remains.
      const brow = [pitch, -side * (spec.frown ?? 0.12), yaw];
      this.box(at(side * 1.9, -4.75, 2.1), larger([1.35, 0.4, 0.36]), hex(spec.hair ?? '#2c1c10'), undefined, brow);
    }
    this.mouth(at, turn);
    this.hair(at, turn);
    this.headgear(at, turn);
    this.marks.head = { p: at(0, 0, 0) };
  }

  private mouth(at: Place, turn: number[]): void {
    const { spec, pose } = this;
    if (pose.mouthOpen) this.ell(at(0, -4.3, -3.4), larger([1.5, 0.8, 1.3]), hex('#48100c'), undefined, turn);
    else this.box(at(0, -4.5, -3.4), larger([1.3, 0.5, 0.28]), hex('#7c3428'), undefined, turn);
    if (spec.moustache) this.box(at(0, -4.7, -2.5), larger([2, 0.7, 0.5]), hex(spec.moustache), undefined, turn);
    if (spec.beard) {
      const colour = hex(spec.beard);
      this.ell(at(0, -2, -5), larger([3.7, 3.1, 3]), colour, shade(colour, 0.6), turn);
      // The beard bulges out past the first mouth, so a closed one is drawn again a little further
      // forward.
      if (!pose.mouthOpen) this.box(at(0, -4.9, -3.6), larger([1.2, 0.5, 0.3]), hex('#7c3428'), undefined, turn);
    }
  }

  private hair(at: Place, turn: number[]): void {
    const { spec } = this;
    // Returning here also skips the long strands, so longHair has no effect without a hair colour.
    if (!spec.hair) return;
    const colour = hex(spec.hair);
    const shadow = shade(colour, 0.55);
    this.ell(at(0, 1, 1.6), larger([4.9, 4.8, 4.7]), colour, shadow, turn);
    if (!spec.longHair) return;
    for (const side of [-1, 1]) this.cap(at(side * 3.6, 1.8, 1), at(side * 4.6, 2.6, -9), 2, colour, 1.6, shadow);
    this.cap(at(0, 3.6, 1), at(0, 4.6, -10), 3, colour, 2.2, shadow);
  }

  private headgear(at: Place, turn: number[]): void {
    const { spec } = this;
    // 'none' matches no branch below, so the head stays bare.
    const colour = hex(spec.hat ?? spec.coat);
    const shadow = shade(colour, 0.5);
    if (spec.headgear === 'helmet') {
      this.ell(at(0, 0.4, 2.9), larger([5.6, 5.8, 4.6]), { c: colour, shine: 0.5 }, shadow, turn);
      this.ell(at(0, 0.2, 2), larger([6.1, 6.5, 1.3]), { c: colour, shine: 0.3 }, shadow, turn);
      this.ell(at(0, -5.2, 4.4), larger([1, 0.9, 1.2]), hex(spec.trim), undefined, turn);
    } else if (spec.headgear === 'cap') {
      this.ell(at(0, 0.3, 3.4), larger([5, 5.3, 1.8]), shade(colour, 0.55), undefined, turn);
      this.ell(at(0, 0.4, 5.9), larger([6.3, 6.3, 2]), colour, shadow, turn);
      // The peak sticks out in front, under the wide top and clear of the band.
      this.ell(at(0, -4.4, 2.8), larger([3.9, 2.5, 0.7]), { c: dark, shine: 0.5 }, undefined, turn);
      this.ell(at(0, -5.4, 5), larger([1.1, 0.8, 1.1]), { c: hex('#e0c060'), shine: 0.6 }, undefined, turn);
    } else if (spec.headgear === 'hood') {
      this.ell(at(0, 1.6, 1.4), larger([5.7, 5.1, 6.4]), colour, shadow, turn);
      // The tip of the hood tapers upwards and to the back.
      this.cap(at(0, 2.6, 4), at(0, 5, 7), 2.8, colour, 1.2, shadow);
    } else if (spec.headgear === 'crown') {
      const gold: Material = { c: hex('#f0c040'), shine: 0.7 };
      this.ell(at(0, 0.2, 4), larger([5.2, 5.4, 1.4]), gold, hex('#a06810'), turn);
      // Five spikes across the front and sides, none at the back. Each leans outwards by a tenth,
      // from y -4.8 to -5.28 for the middle one, and narrows from 0.9 to 0.4.
      for (const [x, y] of [
        [0, -4.8],
        [-3.4, -3.4],
        [3.4, -3.4],
        [-4.8, 0],
        [4.8, 0],
      ] as const) {
        this.cap(at(x, y, 4.4), at(x * 1.1, y * 1.1, 7.6), 0.9, gold, 0.4);
      }
    }
  }
}
