/*
 * Describes two characters for the person kit, an ogre and a man in a suit, and works out how they
 * stand, walk and lie. The looks are plain data with small builders for what the kit's settings do
 * not cover, such as pointed ears or soot. Poses keep no state: the ogre's targets follow from his
 * actor record and the time, so any moment can be asked for in any order. ogreTargets() returns a
 * pose still to be solved, with its legs from legPose(), while lyingPose() solves its own and
 * hands back the result.
 */
import { headPatch, headPt } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { buildFoot } from '#kits/films/person/body.ts';
import { headOf } from '#kits/films/person/heads.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { sizes } from '#kits/films/person/sizes.ts';
import { type Dimensions, type Pose, type Solved, solve } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { readColour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';

type Point = readonly number[];

// ── The ogre ──

const tall = 1.42;
/**
 * OGRE spreads these measures first and overrides them after, so whatever it does not name stays
 * as here. Arms grow more than legs: the upper arm by 1.42 × 1.06 = 1.505, the thigh by 1.42 ×
 * 0.86 = 1.221.
 */
const { strong } = sizes;
/** Gena is two and a half metres high. */
export const OGRE = {
  ...strong,
  upper: strong.upper * tall * 1.06,
  fore: strong.fore * tall * 1.08,
  thigh: strong.thigh * tall * 0.86,
  shin: strong.shin * tall * 0.86,
  hipX: 0.16,
  hipY: strong.hipY * tall,
  chestY: strong.chestY * tall * 1.1,
  shX: 0.33,
  shY: strong.shY * tall * 1.08,
  neckY: strong.neckY * tall * 1.04,
  headY: 0.27,
  hips: 0.27,
  waist: 0.31,
  chest: 0.35,
  depth: 0.2,
  belly: 0.13,
  bust: 0.02,
  neck: 2.6,
  arms: 2.1,
  legs: 1.95,
  headScale: 2.35,
  hands: 1.9,
  feet: 1,
};

/**
 * Skin, top, bare feet and ears all take this one colour, so that no seam shows between them.
 */
const green = 0x8aa85c;
/**
 * Used for the look and again when ears and teeth are placed. Both need the same shape, or those
 * would float off the head or sink into it.
 */
const ogreHead = { rx: 0.094, ry: 0.098, jaw: -0.14, gonion: 0.46, brow: 0.008, cheek: 0.12 };

/** Green, warm-hearted, and warm. */
export const ogreLook: PersonLook = {
  size: OGRE,
  skin: green,
  head: ogreHead,
  face: { iris: 0xa8742a, brows: 0x3c4a24, browSize: 1.5, nose: 1.5, lips: 0x6c8040, eyes: 0.86 },
  hair: 'none',
  top: { colour: green, sleeves: 0, neck: 'low' },
  legs: { kind: 'bare', colour: 0x9a7c50 },
  shoes: { kind: 'bare', colour: green },
  pieces: {
    feet: Object.fromEntries(
      (['footL', 'footR'] as const).map((foot) => [
        foot,
        (b: Parameters<typeof buildFoot>[0]) => {
          // Twice as wide and 1.75 times as long, but no higher; the pop below must follow, or
          // later parts would be stretched too.
          b.push(M4.scale(2, 1, 1.75));
          buildFoot(b, { kind: 'bare', colour: green }, green);
          b.pop();
        },
      ]),
    ),
  },
  extras: {
    head(b) {
      const h = headOf({ skin: green, head: ogreHead });
      for (const side of [-1, 1]) {
        // Ears that stand off and end in a point, and two teeth that have outgrown the mouth.
        const [x, y, z] = headPt(h, side * 1.6, 0.05);
        // Starts at 0.94 of the surface point, inside the head, so there is no gap at the root.
        // The sign of x comes from `side`, which mirrors the ear.
        K.tube(
          b,
          [
            [x * 0.94, y, z],
            [x * 1.22, y + 0.016, z - 0.012],
            [x * 1.5, y + 0.05, z - 0.024],
          ],
          [0.02, 0.015, 0.002],
          8,
          green,
        );
        const [tx, ty, tz] = headPt(h, side * 0.33, -0.62);
        K.tube(
          b,
          [
            [tx, ty, tz - 0.004],
            [tx * 1.06, ty + 0.012, tz + 0.011],
            [tx * 1.04, ty + 0.034, tz + 0.012],
          ],
          [0.0075, 0.006, 0.001],
          7,
          0xf0e8cc,
        );
      }
      // Three hairs, combed.
      for (const [x, lean] of [
        [-0.016, -0.02],
        [0, 0.006],
        [0.017, 0.03],
      ] as const)
        K.tube(
          b,
          [
            [x, 0.092, 0.01],
            [x + lean * 0.6, 0.122, 0.004],
            [x + lean * 1.8, 0.138, -0.018],
          ],
          [0.003, 0.0026, 0.001],
          5,
          0x2c3018,
        );
    },
  },
};

/** What an ogre does. `face` is a heading: he looks along [sin, 0, −cos]. */
export interface OgreActor {
  /**
   * Only x and z count; ogreTargets() works out the height of the pelvis itself.
   */
  pos: Point;
  face: number;
  /**
   * Multiplied into the pose as a number, so it must be 0 or 1.
   */
  run: 0 | 1;
  /**
   * Share of the full walking stride: 0 keeps both feet still. Without effect while he runs.
   */
  walk: number;
  /**
   * Replaces the bend of the spine and the places of the hands; the legs go on as legPose() says.
   */
  idle?: boolean;
  /**
   * Shifts the phase of steps and breath, so that several ogres need not move in time.
   */
  seed?: number;
}

/** The heading for which [sin, 0, −cos] points from one place to another. */
export const headingTo = (from: Point, to: Point): number => Math.atan2(to[0]! - from[0]!, from[2]! - to[2]!);

/**
 * Letter in the pose's keys, sign of x, and phase: the right foot is half a cycle from the left.
 */
const sides = [
  ['L', 1, 0],
  ['R', -1, Math.PI],
] as const;

/** Where the feet are, seen from the pelvis. */
export function legPose(D: Dimensions, { run, walk, seed = 0 }: OgreActor, t: number): Pose {
  const leg = D.thigh + D.shin;
  const phase = t * (run ? 10 : 6.5) + seed;
  const [stride, lift] = run ? [0.38, 0.22] : [0.2 * walk, 0.1 * walk];
  const pose: Pose = {};
  for (const [side, k, offset] of sides) {
    // A foot is raised only while the cosine is positive, which is when the sine grows and the
    // foot moves forward; on its way back it stays down.
    const [sw, up] = [Math.sin(phase + offset), Math.max(0, Math.cos(phase + offset))];
    // Slightly less than the whole leg, which leaves the knee a little bent.
    pose[`f${side}`] = [k * D.hipX * 1.15, -0.98 * leg + up * lift, 0.04 + sw * stride];
    pose[`k${side}`] = [0.1 * k, 0, 1];
  }
  return pose;
}

export function ogreTargets(actor: OgreActor, t: number): Pose {
  const { pos, face, run, idle, seed = 0 } = actor;
  const leg = OGRE.thigh + OGRE.shin;
  const breath = 0.01 * Math.sin(1.6 * t + seed);
  // Added to one hand and taken from the other, so that the arms swing against each other; walking
  // leaves them still.
  const swing = run ? 0.35 * Math.sin(10 * t) : 0;
  const pose: Pose = {
    ...legPose(OGRE, actor, t),
    p: [pos[0]!, 0.97 * leg + 0.08 + breath - 0.08 * run, pos[2]!],
    up: [0, 1, 0],
    fwd: [Math.sin(face), 0, -Math.cos(face)],
    sp: [0.12 + 0.35 * run, 0, 0],
    nk: [-0.1 - 0.3 * run, 0, 0],
    hL: [0.6, -0.42, 0.08 + swing],
    hR: [-0.6, -0.42, 0.08 - swing],
    eL: [0.9, 0, -0.4],
    eR: [-0.9, 0, -0.4],
  };
  return idle ? { ...pose, sp: [0.35, 0.3, 0.1], hL: [0.45, -0.6, 0.35], hR: [-0.5, -0.55, 0.25] } : pose;
}

/** On the back, head towards `dir`. */
export function lyingPose(D: Dimensions, centre: Point, dir: Point, hasArmsAtSides = false): Solved {
  // `dir` turned by a quarter in the ground plane: [0, 0, 1] gives [1, 0, 0]. It should be level
  // and of length 1, since distances along and across are multiplied by it.
  const side = [dir[2]!, 0, -dir[0]!];
  // The height is taken as given; that of `centre` is dropped.
  const at = (along: number, across: number, y: number): V => {
    const [x, , z] = V3.add(V3.add(centre, V3.mul(dir, along)), V3.mul(side, across));
    return [x, y, z];
  };
  const pose: Pose = { p: at(0, 0, 0.13), up: dir, fwd: [0, 1, 0], sp: [0, 0, 0], nk: [-0.25, 0, 0] };
  for (const [letter, k] of sides) {
    // On his back his left lies against `side`, hence the minus before k. These are places in the
    // world, unlike the feet in legPose(), which are seen from the pelvis.
    pose[`h${letter}w`] = hasArmsAtSides ? at(-0.05, -k * 0.28, 0.1) : at(0.5, -k * 0.72, 0.1);
    pose[`e${letter}w`] = at(0.3, -0.4 * k, hasArmsAtSides ? 0.1 : 0.5);
    pose[`f${letter}w`] = at(-0.9, -0.16 * k, 0.07);
    pose[`k${letter}w`] = at(-0.45, 0, 0.8);
  }
  return solve(pose, D);
}

// ── The man in the suit ──

/** Fortochkin, who does not believe in draughts. */
export const fortLook: PersonLook = {
  size: { base: 'thin', shX: 0.152 },
  skin: 0xe8bd9c,
  face: { iris: 0x4a6a8a, brows: 0x3e3024, nose: 1.25 },
  hair: ['side', 0x4a3a2c],
  glasses: ['square', 0x2a2622],
  top: { colour: 0xecebf0, neck: 'collar' },
  extras: {
    // Placed by the wearer's own measures, so it stays at the front below the neck if the size
    // changes.
    chest: (b, d) => b.at(0, d.neckY - 0.032, d.depth * 0.98, () => b.ellipsoid(0.02, 0.02, 0.014, 9, 6, 0x7a3a86)),
  },
  over: { kind: 'jacket', colour: 0x545a68, collar: 'lapels', open: 0.05, buttons: 0x2c2e36 },
  legs: { colour: 0x4a505e, belt: 0x2a2220 },
  shoes: { colour: 0x2a201c },
};

const charred = 0x2a2422;
/**
 * Skin of the burnt look and also the colour into which soot fades; if the two differed, each
 * smear would show a border.
 */
const burntSkin = 0xd9a98c;
/** Soot on forehead, cheeks and chin; where his glasses were, he is as he was. */
function soot(b: Builder): void {
  const h = headOf(fortLook);
  const [skin, dark] = [burntSkin, 0x4a423e].map((colour) => readColour(colour)) as unknown as [Point, Point];
  const smear = (yaw0: number, yaw1: number, pitch0: number, pitch1: number, seed: number) =>
    headPatch(b, h, 1.013, yaw0, yaw1, pitch0, pitch1, 12, 8, (yaw, pitch) => {
      const [u, v] = [(yaw - yaw0) / (yaw1 - yaw0), (pitch - pitch0) / (pitch1 - pitch0)];
      // Zero on the border of the patch and full from a fifth of the way in: u = 0.1 in the middle
      // of v gives 0.5.
      const edge = Math.min(1, 5 * Math.min(u, 1 - u, v, 1 - v));
      // The waves move the darkness around 0.66 by up to 0.5, so soot looks blotchy; the seed
      // shifts the pattern from patch to patch.
      const k = edge * clamp(0.66 + 0.5 * Math.sin(yaw * 9 + seed) * Math.cos(pitch * 11 - seed * 2));
      return [...V3.lerp(skin, dark, k), 0];
    });
  smear(-0.95, 0.95, 0.5, 0.95, 1);
  // The cheeks mirror each other in yaw but have different seeds, so their stains do not match.
  smear(0.62, 1.5, -0.6, 0.12, 2);
  smear(-1.5, -0.62, -0.6, 0.12, 4);
  smear(-0.5, 0.5, -1.15, -0.82, 5);
}

/** The same man, after the barrel. */
export const burntLook: PersonLook = {
  ...fortLook,
  extras: { head: soot },
  skin: burntSkin,
  face: { ...fortLook.face, brows: 0x1c1714, browSize: 0.45 },
  hair: ['spikes', 0x1d1917],
  glasses: ['monocle', 0x1c1816],
  top: { colour: 0x8a8278, neck: 'collar', sleeves: 0.5 },
  over: { kind: 'jacket', colour: charred, collar: 'lapels', open: 0.06, sleeves: 0.6 },
  legs: { kind: 'shorts', colour: 0x34302f, belt: 0x1a1614, length: 0.78, socks: 0x5a5450 },
  shoes: { colour: 0x1a1412 },
};
