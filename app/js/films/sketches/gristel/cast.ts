// Who is in the zone, and how they stand, fall and lie. Everybody looks along [sin face, 0, cos face].
import { ease, lerp } from '#kits/films/frame.ts';
import { headPt } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { buildFoot } from '#kits/films/person/body.ts';
import { headOf } from '#kits/films/person/heads.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import type { Acting } from '#kits/films/person/person.ts';
import { type Size, sizeOf, sizes } from '#kits/films/person/sizes.ts';
import { type Dimensions, type Pose, type Solved, solve } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';

/**
 * Looser than `V`, so plain lists from the tables fit as well; single parts therefore need a `!`
 * or a fallback when they are read.
 */
type Point = readonly number[];

// ── Looks ──

/** The zone could afford one face. */
const theFace = {
  size: 'man',
  skin: 0xe4b48e,
  face: { iris: 0x5a7a4a, brows: 0x4a3220, browSize: 1.35, nose: 1.35 },
  hair: ['short', 0x5a3e28],
  beard: ['moustache', 0x5a3e28],
} as const satisfies PersonLook;

/**
 * The pattern was laid out for a waist of 0.126 and widens with the actual one. The negative z, a
 * little more than the body's depth, puts the dots on the outside of his back.
 */
const dots = (b: Builder, { depth, waist }: Size) => {
  for (const [x, y] of [
    [-0.07, 0.02],
    [0.02, -0.02],
    [0.085, 0.03],
    [-0.02, 0.06],
    [-0.1, -0.05],
    [0.07, -0.05],
  ] as const)
    b.at(x * (waist / 0.126), y, -depth * 1.16, () => b.ellipsoid(0.016, 0.016, 0.012, 8, 5, 0xd84a5a));
};

/**
 * Shared by the skin and both bare feet, so that they match.
 */
const monsterSkin = 0x9a8cae;
/**
 * The common growth; most bones correct it further. Upper arms get 1.4 × 1.12, about 1.57, while
 * thighs get 1.4 × 0.82, about 1.15, so he grows mostly in the arms and trunk.
 */
const tall = 1.4;
/**
 * Whatever the ogre does not name himself stays as in this size.
 */
const { strong } = sizes;
/** A head taller than a door. */
export const OGRE = {
  ...strong,
  upper: strong.upper * tall * 1.12,
  fore: strong.fore * tall * 1.14,
  thigh: strong.thigh * tall * 0.82,
  shin: strong.shin * tall * 0.82,
  hipX: 0.17,
  hipY: strong.hipY * tall,
  chestY: strong.chestY * tall * 1.1,
  shX: 0.36,
  shY: strong.shY * tall * 1.02,
  neckY: strong.neckY * tall * 0.98,
  headY: 0.25,
  hips: 0.26,
  waist: 0.3,
  chest: 0.38,
  depth: 0.22,
  belly: 0.16,
  neck: 2.8,
  arms: 2.2,
  legs: 2,
  headScale: 2.2,
  hands: 2.1,
};

/** Lilac, tidy, on the second shift. */
const ogreLook: PersonLook = {
  size: OGRE,
  skin: monsterSkin,
  head: { rx: 0.092, ry: 0.092, jaw: -0.16, gonion: 0.5, brow: 0.012, cheek: 0.14 },
  face: { iris: 0xe0b030, brows: 0x4a3a5a, browSize: 1.7, nose: 1.7, lips: 0x74607e, eyes: 0.9 },
  hair: ['side', 0x4a3a5a],
  top: { colour: 0x4a6a70, sleeves: 0, neck: 'low', loose: 0.01 },
  legs: { kind: 'shorts', colour: 0x54503e, belt: 0x2a2420 },
  shoes: { kind: 'bare', colour: monsterSkin },
  pieces: {
    feet: Object.fromEntries(
      (['footL', 'footR'] as const).map((foot) => [
        foot,
        (b: Builder) => {
          // Widens the foot to double and lengthens it by 1.8 but keeps its height, so the sole
          // stays where it was. The matrix has to be popped again, or later parts would be
          // stretched too.
          b.push(M4.scale(2, 1, 1.8));
          buildFoot(b, { kind: 'bare', colour: monsterSkin }, monsterSkin);
          b.pop();
        },
      ]),
    ),
  },
  extras: {
    // Reads the look that it belongs to, which works because the body runs only when it is called;
    // it must not be called before the constant is set.
    head(b) {
      const h = headOf(ogreLook);
      // Horns that somebody has filed down for the sake of the others, and one tooth.
      for (const side of [-1, 1]) {
        // `side` mirrors the horn. Its first point is drawn in towards the middle of the head so
        // that the root is sunk, and the others lead outwards while the tube gets thinner.
        const [x, y, z] = headPt(h, side * 0.62, 0.86);
        K.tube(
          b,
          [
            [x * 0.92, y * 0.95, z * 0.9],
            [x * 1.16, y * 1.14, z * 0.94],
            [x * 1.3, y * 1.34, z],
          ],
          [0.016, 0.013, 0.008],
          9,
          0xe8dcc0,
        );
      }
      // No mirrored twin here: the tooth stands on one side only, and curves up and forwards from
      // the lower face.
      const [x, y, z] = headPt(h, 0.3, -0.62);
      K.tube(
        b,
        [
          [x, y, z - 0.004],
          [x, y + 0.016, z + 0.012],
          [x, y + 0.036, z + 0.011],
        ],
        [0.009, 0.007, 0.002],
        7,
        0xf4ecd2,
      );
    },
  },
};

/**
 * `satisfies` checks every entry but keeps the exact names, from which `Outfit` is made. Entries
 * that spread `theFace` must name their own fields after it, since the later one wins.
 */
export const looks = {
  villager: {
    ...theFace,
    hat: ['cap', 0x5a6a70],
    top: { colour: 0x8a6a4a, neck: 'collar', buttons: 0x3a2a1e },
    legs: { colour: 0x4a5058 },
    shoes: { kind: 'boots', colour: 0x2c2620 },
  },
  soldier: {
    ...theFace,
    hat: ['helmet', 0x5c6840, 0x4c5634],
    top: { colour: 0x6a7448, neck: 'collar' },
    over: { kind: 'vest', colour: 0x4c5634 },
    legs: { colour: 0x626c42, belt: 0x2c281e },
    shoes: { kind: 'boots', colour: 0x262420 },
    gloves: 0x3a3c32,
  },
  guard: {
    ...theFace,
    hat: ['officer', 0x3a5a7a],
    top: { colour: 0x4a6a8a, neck: 'collar', tie: 0x1c2430 },
    legs: { colour: 0x2c3a4c, belt: 0x1c1a18 },
    shoes: { kind: 'boots', colour: 0x1c1a18 },
  },
  /** Best seen from the front. */
  model: {
    ...theFace,
    hat: ['helmet', 0x484c50, 0x2c3034],
    top: { colour: 0xf2f0ea, sleeves: 0.3 },
    over: { kind: 'braces', colour: 0x2c3034 },
    legs: { kind: 'shorts', colour: 0xf6f2f4, length: 0.36 },
    shoes: { kind: 'boots', colour: 0x2e3236 },
    gloves: 0x2e3236,
    extras: { pelvis: dots },
  },
  tenant: {
    ...theFace,
    top: {
      colour: 0x2f5a9c,
      stripes: [
        [0.1, 0.25, 0xf0f2f4],
        [0.42, 0.57, 0xf0f2f4],
        [0.74, 0.89, 0xf0f2f4],
      ],
    },
    legs: { colour: 0x7a8a9a },
  },
  /** Comes about the light. */
  inspector: {
    ...theFace,
    hat: ['hood', 0x3a4038],
    top: { colour: 0x4a5046, neck: 'turtle' },
    over: { kind: 'coat', colour: 0x3e443c, length: 0.36, collar: 'high' },
    legs: { colour: 0x34382f },
    shoes: { kind: 'boots', colour: 0x1e1e1a },
    gloves: 0x24261f,
  },
  /** Everything he says has its price. */
  palych: {
    size: 'big',
    skin: 0xecc0a0,
    face: { iris: 0x4a6a9a, brows: 0x9a9690, browSize: 1.3, nose: 1.3 },
    hair: ['side', 0xb4b0a8],
    beard: ['goatee', 0xb4b0a8],
    top: { colour: 0xf6f2ea, neck: 'collar', bowTie: 0x1c1a20 },
    over: { kind: 'jacket', colour: 0x7a2434, collar: 'lapels', open: 0.07, buttons: 0xd8b45a },
    legs: { colour: 0x26242c },
    shoes: { colour: 0x1c1a1c },
  },
  timur: {
    size: 'lad',
    skin: 0xd8a880,
    face: { iris: 0x3a2a1c, brows: 0x1e1814 },
    hair: ['shag', 0x1e1a18],
    hat: ['headphones', 0x2c2e34],
    glasses: ['round', 0x2a2a2e],
    top: { colour: 0x3a8a7a, neck: 'round' },
    legs: { colour: 0x3a4668 },
    shoes: { kind: 'sneakers', colour: 0xe8e4da },
  },
  ogre: ogreLook,
} satisfies Record<string, PersonLook>;
/**
 * Follows the table, so a new look is a new outfit without further work.
 */
export type Outfit = keyof typeof looks;
/**
 * The ogre brings his own measures, laid over the strong ones; everybody else names a size that is
 * looked up. Drawing and posing should both use this, or limbs and joints will not meet.
 */
export const dimensionsOf = (outfit: Outfit): Size =>
  outfit === 'ogre' ? { ...sizes.strong, ...OGRE } : sizeOf((looks[outfit] as PersonLook).size);

// ── Actors ──

export type Kind =
  | 'stand'
  | 'arms'
  | 'salute'
  | 'wave'
  | 'cross'
  | 'cover'
  | 'bill'
  | 'mic'
  | 'sneeze'
  | 'desk'
  | 'aim'
  | 'hips'
  | 'hush'
  | 'ask'
  | 'clap';
export interface Actor {
  /**
   * The spot on the ground between his feet, not his pelvis; the height of the pelvis is added
   * from the length of the legs.
   */
  pos: V;
  /**
   * In radians: 0 looks along +z, a quarter turn along +x.
   */
  face: number;
  kind: Kind;
  outfit: Outfit;
  /** 0 stands, 1 walks. */
  walk?: number;
  /**
   * Shifts the phase of steps, breath and gestures, so that two actors with the same pose do not
   * move as one.
   */
  seed?: number;
  /** Falls or lies; `fall` is how far it has come. */
  lie?: boolean;
  /**
   * Read only together with `lie`. Left out, it counts as 1 there: he is already down.
   */
  fall?: number;
  /**
   * Takes effect only while `lie` is not set, and replaces the pose that `kind` would give.
   */
  barrel?: boolean;
  /** How far he is into his pose; 0 is standing about. */
  k?: number;
  /** What he looks at. */
  look?: Point;
  /** Further turns of the neck: nod, turn, tilt. */
  nod?: Point;
  acting?: Acting;
  /** Filled when he is drawn. */
  m?: Solved;
}

/**
 * Letter of the joint names, sign across the body and phase of the step. Left is +x for somebody
 * who looks along +z, and half a turn of phase lets the legs take turns.
 */
const sides = [
  ['L', 1, 0],
  ['R', -1, Math.PI],
] as const;

/** Where feet and knees of somebody go, and how high his pelvis is. */
export function legs(
  D: Dimensions,
  pos: Point,
  face: number,
  walk: number,
  t: number,
  seed = 0,
): Pose & { height: number } {
  // Steps follow the clock and not the way covered: one pair takes 2π / 6.5, about 0.97 seconds,
  // however fast `pos` moves.
  const phase = 6.5 * t + seed;
  const [forward, side] = [
    [Math.sin(face), 0, Math.cos(face)],
    [Math.cos(face), 0, -Math.sin(face)],
  ] as const;
  // From the actor's own directions to the world. Heights count from his ground, which is 0 if
  // `pos` has no second part.
  const place = (across: number, ahead: number, y: number): V => {
    const [x, , z] = V3.add(V3.add(pos, V3.mul(side, across)), V3.mul(forward, ahead));
    return [x, (pos[1] ?? 0) + y, z];
  };
  // Slightly less than the full length of the leg, so that the knees stay a little bent, plus the
  // 0.07 that the ankle is above the ground. Legs of 0.9 in all give 0.952.
  const pose: Pose & { height: number } = { height: (D.thigh + D.shin) * 0.98 + 0.07 };
  for (const [letter, sign, offset] of sides) {
    const out = sign * D.hipX * 1.1;
    const [s, c] = [Math.sin(phase + offset), Math.cos(phase + offset)];
    // The foot is lifted while the cosine is positive, which is just when the sine carries it
    // forwards; on the way back it stays down at 0.07. With `walk` at 0 both terms vanish and the
    // feet stand still.
    pose[`f${letter}w`] = place(out, s * 0.22 * walk, 0.07 + Math.max(0, c) * 0.1 * walk);
    // Further ahead than a knee can get: it says which way to bend, not where the knee ends up.
    pose[`k${letter}w`] = place(out * 1.2, 1.2, 0.5);
  }
  return pose;
}

/** On the back, the head towards `face`. */
export function lying({ pos, face, outfit }: Pick<Actor, 'pos' | 'face' | 'outfit'>): Solved {
  // The line from pelvis to head. It serves as `up` of the body below, while the belly looks to
  // the sky.
  const d: V = [Math.sin(face), 0, Math.cos(face)];
  const side = [d[2], 0, -d[0]];
  // Unlike in `legs`, heights here are absolute: the height of `pos` is left out, so he lies on
  // ground at 0.
  const at = (along: number, across: number, y: number): V => {
    const [x, , z] = V3.add(V3.add(pos, V3.mul(d, along)), V3.mul(side, across));
    return [x, y, z];
  };
  const pose: Pose = { p: at(0, 0, 0.14), up: d, fwd: [0, 1, 0], sp: [0, 0, 0], nk: [-0.2, 0.3, 0] };
  // Here `k` is the sign of the side. On his back left and right change places against `side`,
  // hence the minus before it. The small 0.1 puts one hand higher than the other, so he does not
  // lie in perfect symmetry.
  for (const [letter, k] of sides) {
    pose[`h${letter}w`] = at(0.45 + 0.1 * k, -0.65 * k, 0.1);
    pose[`e${letter}w`] = at(0.3, -0.4 * k, 0.4);
    pose[`f${letter}w`] = at(-0.9, -0.22 * k, 0.08);
    // The knee's aim is above him, so the legs bend upwards and not into the ground.
    pose[`k${letter}w`] = at(-0.45, 0, 0.8);
  }
  return solve(pose, dimensionsOf(outfit));
}

/** Whoever falls backwards lies with his head away from where he looked, behind the place where he stood. */
export function fallen({ pos, face, outfit }: Pick<Actor, 'pos' | 'face' | 'outfit'>): Solved {
  // Feet lie 0.9 from the pelvis, so going back by the same 0.9 puts them where he stood. With
  // `pos` at the origin and `face` 0, the pelvis is at z = -0.9 and the feet are at 0.
  const [x, , z] = V3.sub(pos, V3.mul([Math.sin(face), 0, Math.cos(face)], 0.9));
  return lying({ pos: [x, 0, z], face: face + Math.PI, outfit });
}

/** Upright, with arms and legs as they will lie: nothing jumps when he has come down. */
function stretched({ pos, face, outfit }: Actor): Solved {
  // Taken at the origin with no turn, so that the matrix below only has to set him upright, turn
  // him and carry him to his place.
  const down = fallen({ pos: [0, 0, 0], face: 0, outfit });
  // Read from the last entry up: the pelvis goes down to height 0, the body is stood up, turned,
  // then moved. It is the exact counterpart of the full tilt in `falling`, which lays him back and
  // gives him the 0.14 again.
  const up = M4.chain(
    M4.translate(pos[0], 0, pos[2]),
    M4.rotY(face),
    M4.rotX(Math.PI / 2),
    M4.translate(0, -down.pts.pelvis[1], 0),
  );
  return movedBy(up, down);
}

/** Everything of a body somewhere else. */
export function movedBy(matrix: Matrix, m: Solved): Solved {
  // Every entry but `pts` has to be a matrix. A new object is filled, and the body that came in
  // stays as it was.
  const moved = Object.fromEntries(
    Object.entries(m).map(([name, bone]) => [name, name === 'pts' ? bone : M4.mul(matrix, bone as Matrix)]),
  ) as unknown as Solved;
  // Joints are points and not matrices, so they are moved separately; forget them and bones and
  // joints would disagree.
  moved.pts = Object.fromEntries(
    Object.entries(m.pts).map(([name, at]) => [name, M4.point(matrix, at)]),
  ) as Solved['pts'];
  return moved;
}

/** On the way down: a tilt around the feet. */
export function falling(actor: Actor, t: number): Solved {
  const { pos, face, fall = 0 } = actor;
  // Eased for the tilt and the lift, so both begin and end together.
  const e = ease(fall);
  // He throws up his arms whatever his `kind` is. The factor brings the mix to its end when `fall`
  // is about 0.42; after that only the tilt goes on.
  const upright = mixed(upPose({ ...actor, kind: 'arms' }, t), stretched(actor), ease(fall * 2.4), actor.outfit);
  // Read from the end: his place goes to the origin, his turn is undone, he tips backwards around
  // his own sideways axis, and both are put back. At `e` 1 it has tipped him a quarter turn and
  // raised him by 0.14, the height at which `lying` puts the pelvis.
  const tilt = M4.chain(
    M4.translate(pos[0], 0.14 * e, pos[2]),
    M4.rotY(face),
    M4.rotX((-e * Math.PI) / 2),
    M4.rotY(-face),
    M4.translate(-pos[0], 0, -pos[2]),
  );
  return movedBy(tilt, upright);
}

/** Between two bodies: joints go straight, limbs keep their lengths. */
function mixed(a: Solved, b: Solved, k: number, outfit: Outfit): Solved {
  // At either end the body itself is returned and not a copy.
  if (k <= 0) return a;
  if (k >= 1) return b;
  const D = dimensionsOf(outfit);
  const between = (joint: keyof Solved['pts']) => V3.lerp(a.pts[joint], b.pts[joint], k);
  // Reads a direction out of the pelvis matrix, whose columns are four numbers long: 4 starts up,
  // 8 starts forwards. A mix of two directions is shorter than 1, so it is brought back to length.
  const axis = (column: number) =>
    V3.norm(V3.lerp([...a.pelvis.slice(column, column + 3)], [...b.pelvis.slice(column, column + 3)], k));
  const pose: Pose = { p: between('pelvis'), up: axis(4), fwd: axis(8) };
  for (const [letter] of sides) {
    pose[`h${letter}w`] = between(`wrist${letter}`);
    // Carried on past the elbow to 2.5 times its distance from the shoulder, so that it gives a
    // direction to bend in and not a place to reach.
    pose[`e${letter}w`] = V3.lerp(between(`shoulder${letter}`), between(`elbow${letter}`), 2.5);
    pose[`f${letter}w`] = between(`ankle${letter}`);
    // As with the elbow, but first pushed 0.2 forwards: an almost straight leg would otherwise
    // hardly show which way its knee goes.
    pose[`k${letter}w`] = V3.lerp(between(`hip${letter}`), V3.add(between(`knee${letter}`), V3.mul(axis(8), 0.2)), 2);
  }
  // Solved anew from the mixed targets, since mixing the matrices themselves would shrink the
  // limbs halfway.
  return solve(pose, D);
}

/** Hands and elbows of a pose, seen from the chest. */
type Hands = Pick<Pose, 'hL' | 'hR' | 'eL' | 'eR' | 'sp' | 'nk' | 'wL' | 'wR'>;
/**
 * In each triple x goes to his left, y up and z forwards. A hand that is left out hangs at rest,
 * as `upPose` fills it in. A positive first part of `sp` or `nk` bends forwards, as in `sneeze`.
 * The type demands an entry for each `Kind`.
 */
const poses: Readonly<Record<Kind, (t: number, seed: number) => Hands>> = {
  stand: () => ({}),
  // The two hands shake at different rates, 17 and 15, so they drift in and out of step.
  arms: (t) => ({
    hL: [0.62, 0.3 + 0.06 * Math.sin(17 * t), 0.14],
    hR: [-0.6, 0.36 + 0.06 * Math.cos(15 * t), 0.16],
    sp: [-0.16, 0, 0],
  }),
  salute: () => ({ hR: [-0.15, 0.475, 0.13], eR: [-1, 0.2, 0.1], wR: [0, 0, 0.2] }),
  // The hand stays in place; only the wrist rocks, up to 0.36 either way.
  wave: (t, seed) => ({ hR: [-0.34, 0.5, 0.12], eR: [-0.8, -0.5, -0.1], wR: [0.36 * Math.sin(9 * t + seed), 0, 0] }),
  /** With a finger: the rest was not in the budget. */
  aim: (t, seed) => ({
    hR: [-0.12, 0.26 + 0.01 * Math.sin(3 * t + seed), 0.5],
    eR: [-0.9, -0.5, 0],
    hL: [0.1, 0.1, 0.3],
    eL: [0.8, -0.6, 0],
  }),
  hips: () => ({ hL: [0.2, -0.14, 0.03], hR: [-0.2, -0.14, 0.03], eL: [1, 0, -0.3], eR: [-1, 0, -0.3] }),
  /** A hand over his own mouth. */
  hush: () => ({ hR: [-0.045, 0.36, 0.19], eR: [-0.9, -0.5, 0.1], hL: [0.3, -0.1, 0.2], nk: [0.06, 0, 0] }),
  ask: () => ({ hL: [0.42, 0.14, 0.24], hR: [-0.42, 0.14, 0.24], eL: [0.5, -1, -0.2], eR: [-0.5, -1, -0.2] }),
  // Each hand goes past the middle to the other side. Their depths differ by 0.02 to keep one
  // forearm in front of the other.
  cross: () => ({ hL: [-0.1, 0.06, 0.19], hR: [0.1, 0.0, 0.21], eL: [0.9, -0.4, 0.1], eR: [-0.9, -0.4, 0.1] }),
  // A negative z: the hands are behind him.
  cover: () => ({ hL: [0.09, -0.24, -0.15], hR: [-0.09, -0.24, -0.15], eL: [1, 0, -0.5], eR: [-1, 0, -0.5] }),
  bill: (t) => ({
    hR: [-0.2, 0.06, 0.4],
    eR: [-0.7, -0.8, 0],
    hL: [0.24, 0.02 + 0.012 * Math.sin(5 * t), 0.36],
    eL: [0.8, -0.7, 0],
  }),
  mic: (t) => ({
    hR: [-0.12, 0.16, 0.3],
    eR: [-0.9, -0.8, 0.1],
    hL: [0.36, 0.06 + 0.03 * Math.sin(2 * t), 0.28],
    eL: [0.7, -0.8, -0.2],
  }),
  sneeze: () => ({ hR: [-0.05, 0.26, 0.2], hL: [0.05, 0.3, 0.2], sp: [0.7, 0, 0], nk: [0.5, 0, 0] }),
  desk: (t) => ({
    hL: [0.16, -0.1, 0.4 + 0.015 * Math.sin(6 * t)],
    hR: [-0.2, -0.1 + 0.012 * Math.sin(7.3 * t), 0.4],
    sp: [0.14, 0, 0],
  }),
  clap: (t, seed) => {
    // The absolute value makes two claps out of each wave, about 3.2 a second. Each hand stays
    // between 0.035 and 0.105 from the middle, so they meet but never cross.
    const x = 0.035 + 0.07 * Math.abs(Math.sin(10 * t + seed));
    return { hL: [x, 0.12, 0.3], hR: [-x, 0.12, 0.3], eL: [0.8, -0.5, 0], eR: [-0.8, -0.5, 0] };
  },
};

const turnTo = (from: Point, face: number, to: Point): number => {
  // Only the direction over the ground counts; how high the target is makes no difference.
  const angle = Math.atan2(to[0]! - from[0]!, to[2]! - from[2]!) - face;
  // Sine and cosine bring the angle back to within half a turn. Facing 3 with a target at -3, the
  // difference of -6 becomes 0.28, a small turn the short way round. The limit of 1.1 is about 63
  // degrees, so he never looks straight behind himself.
  return clamp(Math.atan2(Math.sin(angle), Math.cos(angle)), -1.1, 1.1);
};

/** Somebody on his feet. */
export function upPose(actor: Actor, t: number): Solved {
  const { pos, face, kind, outfit, walk = 0, seed = 0, k = 1, look, nod = [0, 0, 0] } = actor;
  const D = dimensionsOf(outfit);
  // `height` is taken out here because it belongs to the pelvis and is no part of the pose itself.
  const { height, ...feet } = legs(D, pos, face, walk, t, seed);
  // Same phase as the left foot in `legs`, but subtracted for the left hand and added for the
  // right: each arm goes against the leg of its side.
  const swing = 0.16 * walk * Math.sin(6.5 * t + seed);
  const breath = 0.006 * Math.sin(1.7 * t + seed * 2);
  // Hands hang 0.05 outside the shoulders, so wide bodies do not get them into their sides.
  const rest: Required<Pick<Pose, 'hL' | 'hR'>> = {
    hL: [D.shX + 0.05, -0.24, 0.05 - swing],
    hR: [-D.shX - 0.05, -0.24, 0.05 + swing],
  };
  const own = poses[kind](t, seed);
  // Without something to look at, the head stays straight.
  const turn = look ? turnTo(pos, face, look) : 0;
  const bend = V3.mul(own.sp ?? [0, 0, 0], k);
  // The order matters: `own` is spread first, and the blended spine, neck and hands then replace
  // its raw ones. Elbows and wrists have no blend and apply in full even at a small `k`. A turn is
  // shared out, a quarter to the spine and the rest to the neck: 0.8 becomes 0.2 and 0.6.
  return solve(
    {
      ...feet,
      p: [pos[0] + 0.008 * Math.sin(0.9 * t + seed), pos[1] + height + breath, pos[2]],
      up: [0, 1, 0],
      fwd: [Math.sin(face), 0, Math.cos(face)],
      ...own,
      sp: [bend[0] + 0.02, bend[1] + turn * 0.25, bend[2]],
      nk: V3.add(V3.add(V3.mul(own.nk ?? [0, 0, 0], k), [0, turn * 0.75, 0]), nod),
      hL: V3.lerp(rest.hL, own.hL ?? rest.hL, k),
      hR: V3.lerp(rest.hR, own.hR ?? rest.hR, k),
    },
    D,
  );
}

/** How far the man in the barrel looks out of it: 1 to the chest. */
export function barrelPose({ pos, face, outfit, k = 1, look, nod = [0, 0, 0] }: Actor, t: number): Solved {
  const D = dimensionsOf(outfit);
  // `k` raises the pelvis from 0.14 to 0.66, so halfway is 0.4, with a slow bob of less than a
  // centimetre.
  const y = lerp(0.14, 0.66, k) + 0.008 * Math.sin(1.6 * t);
  const turn = look ? turnTo(pos, face, look) : 0;
  // No feet or knees are asked for, only the upper body. The neck again takes most of the turn,
  // here 0.7 of it against 0.2 in the spine.
  return solve(
    {
      p: [pos[0], y, pos[2]],
      up: [0, 1, 0],
      fwd: [Math.sin(face), 0, Math.cos(face)],
      sp: [0.04, turn * 0.2, 0],
      nk: V3.add([0.04, turn * 0.7, 0], nod),
      // Deeper than his barrel, so that no knee comes out of it.
      // One hand on the edge, the other one on the lid.
      hL: [0.2, lerp(0.1, 0.12, k), lerp(0.1, 0.33, k)],
      hR: [-0.3, lerp(0.42, 0.56, k), 0.1],
      eL: [0.9, -0.5, 0],
      eR: [-0.9, -0.2, 0],
    },
    D,
  );
}

// ── The monster. It always looks along +z: turning around costs extra. ──

type Channels = Readonly<Record<string, number | Point>>;
/**
 * Keys in a list must stand in order of time, since the search walks forwards and stops at the
 * first later one.
 */
export type OgreKey = readonly [time: number, channels: Channels];

/**
 * Names every channel, so a key that spreads it is complete and nothing drops to 0 by omission.
 * `z` is how far he has come from his base.
 */
const idle = {
  z: 0,
  crouch: 0.1,
  sp: [0.1, 0, 0],
  nk: [-0.05, 0, 0],
  hL: [0.62, -0.46, 0.12],
  hR: [-0.62, -0.46, 0.12],
  mouth: 0,
};
/**
 * Leans forwards with the neck bent back by the same amount, so he keeps looking ahead.
 */
const menace = {
  ...idle,
  crouch: 0.7,
  sp: [0.3, 0, 0],
  nk: [-0.3, 0, 0],
  hL: [0.74, 0.42, 0.44],
  hR: [-0.74, 0.42, 0.44],
};
/**
 * Where he stops in the first scene. The keys there share it, so he does not slide while only his
 * arms move.
 */
const near = 5.2;
/** Two scenes: in the factory he saves his word, on the hill he spends it. */
export const OGRE_KEYS: readonly OgreKey[] = [
  [71.6, idle],
  [72.4, { ...idle, crouch: 0.6, sp: [0.34, 0, 0] }],
  [73.2, { ...menace, z: 1.4, hL: [0.6, -0.1, 0.6] }],
  [74, { ...menace, z: 2.8, hR: [-0.6, -0.1, 0.6], sp: [0.3, 0.2, 0] }],
  [74.8, { ...menace, z: 4.1, hL: [0.6, -0.1, 0.6], sp: [0.3, -0.2, 0] }],
  [75.6, { ...menace, z: near }],
  // He draws breath, and lifts a finger.
  [
    76.3,
    {
      ...menace,
      z: near,
      crouch: 0,
      sp: [-0.16, 0, 0],
      nk: [-0.2, 0, 0],
      hL: [0.8, 0.1, 0],
      hR: [-0.7, 0.4, 0.42],
      mouth: 0.5,
    },
  ],
  [
    77,
    {
      ...idle,
      z: near,
      crouch: 0,
      sp: [-0.2, 0, 0],
      nk: [-0.16, 0, 0],
      hL: [0.7, -0.2, 0.2],
      hR: [-0.74, 0.7, 0.42],
      mouth: 0.9,
    },
  ],
  [
    77.9,
    {
      ...idle,
      z: near,
      crouch: 0,
      sp: [-0.2, 0, 0],
      nk: [-0.1, 0, 0],
      hL: [0.7, -0.2, 0.2],
      hR: [-0.74, 0.7, 0.42],
      mouth: 0.9,
    },
  ],
  // And thinks better of it.
  [78.4, { ...idle, z: near, crouch: 0.2, sp: [0.06, 0, 0], nk: [0.1, 0, 0], hR: [-0.42, 0.2, 0.46], mouth: 0 }],
  [
    79,
    {
      ...idle,
      z: near,
      sp: [0.06, 0, 0],
      nk: [0.1, 0.34, 0],
      hL: [0.16, 0.02, 0.42],
      hR: [-0.16, 0.06, 0.42],
      mouth: 0,
    },
  ],
  [
    80.2,
    {
      ...idle,
      z: near,
      sp: [0.06, 0, 0],
      nk: [0.1, -0.2, 0],
      hL: [0.16, 0.02, 0.42],
      hR: [-0.16, 0.06, 0.42],
      mouth: 0,
    },
  ],
  [80.9, { ...idle, z: near, hR: [-0.6, 0.66, 0.3], mouth: 0 }],
  [82.2, { ...idle, z: 2.6, hR: [-0.66, 0.6, 0.3], mouth: 0 }],
  [83.2, { ...idle, z: 0.6, hR: [-0.6, 0.66, 0.3], mouth: 0 }],
  [84.4, { ...idle, z: -1.4, crouch: 0.5, hR: [-0.7, 0.6, 0.3], mouth: 0 }],

  [100, idle],
  [107.4, { ...idle, z: 14 }],
  [109.6, { ...idle, z: 19.6 }],
  [110.2, { ...idle, z: 19.6, crouch: 0.2, sp: [0.1, -0.1, 0], nk: [0, -0.3, 0] }],
  [
    110.75,
    { ...idle, z: 19.6, sp: [-0.2, 0, 0], nk: [-0.16, 0, 0], hL: [0.7, -0.1, 0.2], hR: [-0.74, 0.7, 0.42], mouth: 0 },
  ],
  [111.9, { ...idle, z: 19.6, sp: [-0.1, 0, 0], nk: [-0.06, 0, 0], hR: [-0.74, 0.7, 0.42], mouth: 0 }],
  [
    112.6,
    { ...idle, z: 19.6, sp: [0.04, 0, 0], nk: [0.04, 0, 0], hL: [0.2, -0.1, 0.42], hR: [-0.16, -0.06, 0.42], mouth: 0 },
  ],
  [
    120,
    { ...idle, z: 19.6, sp: [0.04, 0, 0], nk: [0.04, 0, 0], hL: [0.2, -0.1, 0.42], hR: [-0.16, -0.06, 0.42], mouth: 0 },
  ],
];

/** What keys say at a time: the channels of the later key, led over from the earlier one. */
export function channelsAt(keys: readonly OgreKey[], t: number): Record<string, number | number[]> {
  // Stops at the last pair, so there is always a later key; the list needs at least two. Before
  // the first time the share is held at 0 and after the last at 1, so the end keys simply last.
  let at = 0;
  while (at < keys.length - 2 && t >= keys[at + 1]![0]) at++;
  const [[t0, a], [t1, b]] = [keys[at]!, keys[at + 1]!];
  // Eased from key to key, so a movement slows down at every key, even where he walks on through
  // it.
  const e = ease(clamp((t - t0) / (t1 - t0)));
  return Object.fromEntries(
    Object.entries(b).map(([name, to]) => {
      // The later key decides which channels exist: one that it lacks disappears, and one that is
      // new in it starts from 0.
      const from = a[name];
      return typeof to === 'number'
        ? [name, lerp((from as number | undefined) ?? 0, to, e)]
        : [name, to.map((part, axis) => lerp((from as Point | undefined)?.[axis] ?? 0, part, e))];
    }),
  );
}
/**
 * Tied to the ogre's own list; `paceOf` calls it twice around a moment to measure his speed.
 */
export const ogreKey = (t: number) => channelsAt(OGRE_KEYS, t);

/** How fast he comes or goes, metres a second. */
const paceOf = (t: number) => ((ogreKey(t + 0.05).z as number) - (ogreKey(t - 0.05).z as number)) * 10;

export function ogrePose(base: Point, t: number): Solved & { mouth: number } {
  const channels = ogreKey(t);
  // The fallbacks serve a key that leaves a channel out; the keys above all build on `idle`, which
  // has them all.
  const {
    z = 0,
    crouch = 0,
    sp = [0, 0, 0],
    nk = [0, 0, 0],
    hL = [0.6, -0.4, 0.1],
    hR = [-0.6, -0.4, 0.1],
    mouth = 0,
  } = channels as Partial<Record<string, number>> & Record<'sp' | 'nk' | 'hL' | 'hR', number[]>;
  // Only the ground position of `base` is used; his heights count from 0.
  const [x, ahead] = [base[0]!, base[2]! + z];
  const leg = OGRE.thigh + OGRE.shin;
  // From 1.6 metres a second on, steps have their full size; at 0.8 they have half of it, and at
  // rest none. The sign is dropped, so walking backwards counts the same.
  const pace = clamp(Math.abs(paceOf(t)) / 1.6);
  // Follows the way covered and not the clock, one pair of steps for about 2.4 metres. He cannot
  // march on the spot, and going back runs the steps in reverse.
  const phase = 2.6 * z;
  // Crouching lowers only the pelvis: the 0.7 of `menace` takes off about 0.15, and the knees bend
  // because the feet stay where they are. The sway to the sides fades with the pace.
  const pose: Pose = {
    p: [x + 0.015 * Math.sin(2.1 * t) + 0.05 * pace * Math.sin(phase), leg * 0.97 + 0.1 - 0.22 * crouch, ahead],
    up: [0, 1, 0],
    fwd: [0, 0, 1],
    sp,
    nk,
    hL,
    hR,
    eL: [0.9, 0.1, -0.5],
    eR: [-0.9, 0.1, -0.5],
  };
  for (const [letter, sign, offset] of sides) {
    const [s, c] = [Math.sin(phase + offset), Math.cos(phase + offset)];
    // The same cycle as in `legs`, with longer steps and his own wider stance: up while going
    // forwards, down while going back.
    pose[`f${letter}w`] = [x + 0.2 * sign, 0.08 + 0.14 * pace * Math.max(0, c), ahead + 0.02 + 0.3 * pace * s];
    pose[`k${letter}w`] = [x + 0.35 * sign, 0.5, ahead + 1];
  }
  // The mouth is no joint, so the solver does not get it; it travels along with the bones for
  // whoever draws the face.
  return Object.assign(solve(pose, OGRE), { mouth });
}

/** Bones of an actor at a time. */
export function poseOf(actor: Actor, t: number): Solved {
  // Comes first, so `lie`, `barrel`, `kind` and `face` mean nothing for the ogre: his keys and the
  // time decide everything but his base.
  if (actor.outfit === 'ogre') return ogrePose(actor.pos, t);
  // At `fall` 1 the still pose takes over from the moving one, and the two agree at that point.
  if (actor.lie) return (actor.fall ?? 1) < 1 ? falling(actor, t) : fallen(actor);
  return actor.barrel ? barrelPose(actor, t) : upPose(actor, t);
}
