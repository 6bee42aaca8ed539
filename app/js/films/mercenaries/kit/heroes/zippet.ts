/*
 * Describes one figure from its colours and measures to the mesh of each bone, and hands all of it
 * to `heroOf`, whose result is exported with one helper added. The builders share constants but no
 * changing state: they get a `Builder` and colours, and add shapes in the space of their own bone.
 * Much of what lies on the chest is placed through `trunk`, and the hair through `rawPt` and
 * `approxNormal`, so both follow the surface beneath when its form changes.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { type BodyRing, bodyLoft, handShapes, heroOf, limb, Trunk } from '../body.ts';
import { approxNormal, buildEar, type HeadForm, rawPt, smoothstep } from '../head.ts';
import { headForms } from '../head-forms.ts';
import type { Bones, Point } from '../types.ts';

// The runner: long shins, taped wrists, and a headset into which nobody has ever said a word.

type Colours = Readonly<Record<string, number>>;

/**
 * The builders pick colours by name and assert them with `!`, so a misspelt name passes the
 * compiler and arrives as undefined. `tarqColours` repeats three of these names and must spell
 * them alike.
 */
const COL: Record<string, number> = {
  skin: 0xe6ac88,
  shirt: 0xb4402f,
  shirtDk: 0x5e2019,
  print: 0xf0e2c6,
  wrap: 0xeee4d0,
  wrapDk: 0xcfc2a8,
  pants: 0x8d7e60,
  pantsDk: 0x655a44,
  sock: 0xeae6dc,
  sole: 0xf2eee2,
  shoe: 0x2c2c32,
  bag: 0x6a5a3c,
  strapDk: 0x45391f,
  buckle: 0xb9b4a6,
  cup: 0x3a3d42,
  cupDk: 0xb4402f,
  band: 0x1f2124,
  hair: 0x74431f,
};
/** What the blue one wears. */
export const tarqColours: Colours = { shirt: 0x3f78a4, shirtDk: 0x1f3e58, cupDk: 0x3f78a4 };

/**
 * `zippetHeight` adds these up: 0.075 below the ankle, 0.88 of leg at 0.985 of its length, and
 * 0.03 from hip to pelvis, together 0.9718. `shX` and `shY` also end the shoulder tubes in
 * `buildTorso`, so the shirt follows a shoulder that is moved.
 */
const D = {
  upper: 0.27,
  fore: 0.255,
  thigh: 0.435,
  shin: 0.445,
  hipX: 0.076,
  hipY: -0.03,
  chestY: 0.13,
  shX: 0.163,
  shY: 0.325,
  neckY: 0.42,
  headY: 0.135,
  head: 0.25,
};
/** From the pelvis of whoever stands down to his soles. */
export const zippetHeight = 0.075 + (D.thigh + D.shin) * 0.985 - D.hipY;

/**
 * A finger takes either one number or three; this triple serves both bent fingers of `two`.
 */
const curled = [1.5, 1.55, 0.9] as const;
/**
 * The shared shapes are spread first, so a pose of the same name written below them would win.
 */
const HAND_POSES = {
  ...handShapes,
  /** Two of three things; the third one he has forgotten. */
  two: { fingers: [0.02, 0.03, curled, curled], thumb: [1.05, 0.9], apart: 0.16 },
  /** Both hands around something flat. */
  sandwich: { fingers: [0.12, 0.1, 0.1, 0.14], thumb: [0.1, 0.1], apart: 0.02 },
} as const;

// ── Head ──

const head: HeadForm = {
  ...headForms.zippet,
  chin: 0.014,
  skin: {
    ...headForms.zippet.skin,
    brows: { colour: '#4c2c16', thick: 0.034, up: 0.2, arch: 0.05, tail: 0.03 },
    // Five places, each painted on both sides: `side` multiplies the shift of 0.02 as well, so a
    // yaw of 0.5 lands at 0.52 and −0.52 and the cheeks stay mirrored.
    more(skin) {
      for (const [a, p] of [
        [0.5, -0.05],
        [0.42, -0.1],
        [0.58, -0.12],
        [0.36, -0.02],
        [0.5, -0.17],
      ] as const)
        for (const side of [-1, 1]) skin.blob(side * a + 0.02 * side, p, 0.016, 0.014, '#a8603c', 0.6);
      // A plaster over the bridge: a door was slower than he.
      skin.line(
        [
          [-0.12, 0.07],
          [0.12, 0.1],
        ],
        '#f0dcb8',
        0.95,
        skin.w * 0.019,
      );
      // The pad of the plaster is shorter and narrower than the strip and has to be painted after
      // it, or the strip would cover it.
      skin.line(
        [
          [-0.035, 0.08],
          [0.035, 0.09],
        ],
        '#dcc090',
        0.9,
        skin.w * 0.016,
      );
    },
  },
};

/** The cups of the headset; the right one is mirrored. */
export const CUP = { x: 0.093, y: 0.002, z: -0.01, R: 0.044, T: 0.032 } as const;

/** Down to here his hair grows: pitches by the yaw. */
function hairline(a: number): number {
  // Three pieces that meet without a step: 0.74 over the forehead, 0.64 at a yaw of 0.75, then
  // steeply down to 0.02 at 1.25, level until 1.45, and −0.48 from 2.1 on, in the nape. Whoever
  // changes one end must change its neighbour too.
  const A = Math.abs(a);
  if (A < 0.75) return 0.74 - 0.1 * (A / 0.75);
  if (A < 1.25) return 0.64 - 0.62 * smoothstep(0.75, 1.25, A);
  return 0.02 - 0.5 * smoothstep(1.45, 2.1, A);
}
/** How thick it is: combed by the wind from ahead, flat where the band lies. */
function hairAt(a: number, p: number): number {
  // At the hairline this is 0, so `hairAt` returns −0.003 and the edge of the hair dips under the
  // skin instead of floating over it. Full thickness comes 0.22 higher.
  const above = smoothstep(0, 0.22, p - hairline(a));
  // Strongest at yaw 0 and pitch 0.98: there the hair stands −0.003 + 0.0125 + 0.012 = 0.0215 off
  // the skin before the strands are added.
  const front = Math.exp(-((a / 0.75) ** 2)) * Math.exp(-(((p - 0.98) / 0.3) ** 2));
  // The factors of the yaw are whole numbers, so both waves have the same value at −π and at π and
  // the hair closes at the back without a seam.
  const strands = 0.0022 * Math.sin(a * 17 + p * 6) + 0.0016 * Math.sin(a * 31 - p * 9);
  return -0.003 + above * (0.0125 + 0.012 * front + strands);
}
function buildHair(b: Builder, colour: number): void {
  // Moves a place of the bare head outwards by the thickness of the hair there; a negative `more`
  // goes back into the hair.
  const at = (a: number, p: number, more = 0): V =>
    V3.add(rawPt(head, a, p), V3.mul(approxNormal(head, a, p), hairAt(a, p) + more));
  b.grid(54, 14, (u, v) => {
    const a = (u - 0.5) * 2 * Math.PI;
    const low = hairline(a);
    // Each column starts at its own hairline and stops 0.005 short of the crown, where all yaws
    // would fall together in one point.
    const p = low + (Math.PI / 2 - 0.005 - low) * v;
    const place = at(a, p);
    // Uses the same wave as the first part of `strands`, so raised strands are lighter and the
    // furrows darker. Towards the crown the contrast fades to an even 0.98.
    const tone = 0.86 + 0.2 * Math.sin(a * 17 + p * 6) * (1 - v) + 0.12 * v;
    return b.vertex(place, approxNormal(head, a, p), shadeOf(colour, tone));
  });
  // Locks that stand up in front, in the order in which they got out of bed.
  for (let lock = 0; lock < 17; lock++) {
    // Seventeen locks from −0.72 to 0.72, evenly spread across the forehead. The sines below vary
    // them without chance, so each build gives the same head.
    const a = -0.72 + lock * 0.09;
    const p = 0.8 + 0.1 * Math.sin(lock * 2.3);
    // The root sits 0.006 inside the hair, which hides the blunt end of the tube.
    const root = at(a, p, -0.006);
    const out = approxNormal(head, a, p);
    const long = 0.034 + 0.014 * Math.sin(lock * 1.7) + 0.012 * Math.exp(-((a / 0.4) ** 2));
    // Mostly upwards, a little outwards and back. The sideways part stays between 0.21 and 0.49,
    // so all the locks lean towards the same side.
    const way = V3.norm(V3.add(V3.mul(out, 0.62), [0.35 + 0.14 * Math.sin(lock * 3.1), 0.75, -0.25]));
    const middle = V3.add(root, V3.mul(way, long * 0.55));
    // The tip leaves the straight line from root to middle by this small offset; without it the
    // lock would be a straight spike.
    const tip = V3.add(V3.add(root, V3.mul(way, long)), [0.007, -0.003, -0.009]);
    K.tube(b, [root, middle, tip], [0.0125, 0.0095, 0.0008], 6, shadeOf(colour, 0.92 + 0.16 * Math.sin(lock * 5)));
  }
}
/**
 * Splits a packed colour into parts from 0 to 1 and scales them: red 0x74 is 116 / 255 = 0.455.
 * Nothing is clamped here, but the tones used for hair stay below 1.1 and its colour is dark
 * enough for that.
 */
const shadeOf = (colour: number, k: number): number[] => [
  (((colour >> 16) & 255) / 255) * k,
  (((colour >> 8) & 255) / 255) * k,
  ((colour & 255) / 255) * k,
  0,
];

/**
 * Built standing upright and then laid on its side: the quarter turn takes the sign of `k`, so the
 * prism's own y points away from the head on the left and on the right.
 */
function buildCup(b: Builder, k: 1 | -1, { cup, cupDk, band }: Colours): void {
  const { x, y, z, R, T } = CUP;
  b.push(M4.translate(k * x, y, z), M4.rotZ((-k * Math.PI) / 2));
  // This piece and the next meet at 0.75 of `T` with the same radius, so the discs between them
  // are left out.
  b.prism(20, R, R, 0, 0.96 * R, 0.96 * R, 0.75 * T, cup!, { capTop: false });
  b.prism(20, 0.96 * R, 0.96 * R, 0.75 * T, 0.8 * R, 0.8 * R, T, cup!, { capBottom: false });
  // Starts 0.001 beyond the end of the cup; in the same plane the two discs would flicker.
  b.prism(16, 0.45 * R, 0.45 * R, T + 0.001, 0.4 * R, 0.4 * R, T + 0.004, cupDk!);
  b.prism(20, 1.02 * R, 1.02 * R, -0.006, R, R, 0, band!, { capTop: false });
  b.pop();
  // Stands after `pop`, so it is measured in the head's own axes again and `k` has to mirror it by
  // hand.
  b.at(k * (x + 0.006), y + R + 0.012, z, () => b.box(0.012, 0.036, 0.016, band!));
}
function buildHeadset(b: Builder, colours: Colours): void {
  buildCup(b, 1, colours);
  buildCup(b, -1, colours);
  const { x, y, z, R, T } = CUP;
  // 0.064, within the stretch of the band piece that `buildCup` sets on each cup, so that the arc
  // grows out of it.
  const from = y + R + 0.018;
  // Half a turn from the left cup to the right one, with its top at 0.15. The power of 0.8 fills
  // out the shoulders of the arc. It needs a sine that is not negative, which holds from 0 to π.
  const arc = Array.from({ length: 15 }, (_, at): V => {
    const angle = (at / 14) * Math.PI;
    return [(x + 0.006) * Math.cos(angle), from + (0.15 - from) * Math.sin(angle) ** 0.8, z];
  });
  K.tube(
    b,
    arc,
    arc.map(() => 0.0065),
    8,
    colours.band!,
  );
  // Into this he talks. It leads nowhere.
  const boom: V[] = [
    [x + T * 0.6, y - R * 0.7, z + 0.02],
    [x + 0.004, -0.052, 0.045],
    [0.072, -0.078, 0.088],
  ];
  // The boom leaves the left cup and comes forward below the mouth; the microphone sits just past
  // its last point and covers the end.
  K.tube(b, boom, [0.0034, 0.003, 0.003], 6, colours.band!);
  b.at(0.068, -0.079, 0.092, () => b.ellipsoid(0.0095, 0.0085, 0.0095, 10, 7, colours.cup!));
}

// ── Body ──

const TORSO: readonly BodyRing[] = [
  { y: -0.2, rx: 0.158, rz: 0.116, cz: 0.002 },
  { y: -0.13, rx: 0.146, rz: 0.108, cz: 0.002 },
  { y: -0.04, rx: 0.124, rz: 0.092, cz: 0.004 },
  { y: 0.06, rx: 0.127, rz: 0.094, cz: 0.006 },
  { y: 0.16, rx: 0.141, rz: 0.101, cz: 0.006 },
  { y: 0.25, rx: 0.15, rz: 0.1, cz: 0.001 },
  { y: 0.31, rx: 0.144, rz: 0.09, cz: -0.005 },
  { y: 0.355, rx: 0.116, rz: 0.077, cz: -0.009 },
  { y: 0.385, rx: 0.08, rz: 0.066, cz: -0.009 },
  { y: 0.394, rx: 0.068, rz: 0.06, cz: -0.008 },
];
/**
 * One surface for shirt, strap, number and bag. The collar and the shoulder tubes have their own
 * numbers and do not follow when `TORSO` changes.
 */
const trunk = new Trunk(TORSO);

function buildBag(b: Builder, { bag, strapDk, buckle }: Colours): void {
  // The strap loop in `buildTorso` begins and ends at this angle too; change both together.
  const angle = -2.55;
  // Turning by the angle alone would make local z look outwards. The extra half turn reverses
  // that, which is why flap and buckle have a negative z.
  b.push(M4.translate(...trunk.point(angle, -0.1, 0.04)), M4.rotY(angle + Math.PI), M4.rotZ(0.12));
  b.ellipsoid(0.14, 0.105, 0.045, 14, 8, bag!);
  // Flap and buckle look away from the body, which here is −z.
  b.push(M4.translate(0, 0.04, -0.03), M4.rotX(0.25));
  b.ellipsoid(0.142, 0.07, 0.022, 14, 6, strapDk!);
  b.pop();
  b.at(0, 0, -0.05, () => b.box(0.03, 0.04, 0.006, buckle!));
  b.pop();
}

function buildTorso(b: Builder, colours: Colours): void {
  const { shirt, shirtDk, print, strapDk, skin } = colours as Record<string, number>;
  // From −0.2 to 0.394, just the span of `TORSO`, but with 26 rings instead of ten, close enough
  // for folds and stripe to show.
  const heights = Array.from({ length: 26 }, (_, at) => -0.2 + at * (0.594 / 25));
  const rings = heights.map((y) => {
    // The edges of the step are given in reverse: no folds above 0.12, full ones below −0.12,
    // where the shirt hangs loose.
    const fold = 0.0025 * Math.sin(y * 46) * smoothstep(0.12, -0.12, y);
    const ring = trunk.ring(y);
    return { ...ring, rx: ring.rx + fold, rz: ring.rz + fold };
  });
  // A stripe across the chest, as runners have who want to be measured at it.
  const paint = (_: number, y: number): Colour => {
    if (y < -0.178 || y > 0.38) return shirtDk!;
    // Rings lie about 0.024 apart; those at 0.156 and 0.180 fall into the stripe. A much narrower
    // one could slip between two rings.
    if (y > 0.145 && y < 0.19) return print!;
    return shirt!;
  };
  bodyLoft(b, rings, 36, paint, { sharp: true });
  // The rings climb to 0.408, turn over and go down again inside, so the collar has a thickness
  // and a lining in one piece.
  const collar = [
    { y: 0.378, rx: 0.09, rz: 0.075, cz: -0.009 },
    { y: 0.4, rx: 0.073, rz: 0.067, cz: -0.007 },
    { y: 0.408, rx: 0.066, rz: 0.062, cz: -0.006 },
    { y: 0.407, rx: 0.061, rz: 0.057, cz: -0.006 },
    { y: 0.385, rx: 0.052, rz: 0.05, cz: -0.006 },
  ];
  bodyLoft(b, collar, 24, shirtDk!);
  for (const side of [-1, 1]) {
    // Fills the slope between neck and arm; its last point is the shoulder joint itself.
    const yoke: V[] = [
      [side * 0.045, 0.343, -0.006],
      [side * 0.105, 0.337, -0.005],
      [side * D.shX, D.shY, 0],
    ];
    K.tube(b, yoke, [0.042, 0.0475, 0.043], 16, shirt!);
  }
  // The strap of his bag: over the left shoulder, under the right arm.
  const loop = Array.from({ length: 33 }, (_, at) => {
    // Goes once round and ends where it began, since the sines repeat after a full turn. Heights
    // stay between −0.085 and 0.345, inside the range of the trunk.
    const angle = -2.55 + (at / 32) * 2 * Math.PI;
    return [angle, 0.13 + 0.215 * Math.sin(angle - 0.15 + 0.2 * Math.sin(angle))] as const;
  });
  trunk.strap(b, loop, 0.03, 0.007, strapDk!);
  // A number that he has pinned on himself.
  b.push(trunk.frame(0.42, 0.035, 0.005));
  b.box(0.115, 0.082, 0.003, print!);
  // The figure sits on the face of the plate. The flag of the one is nested, so its offset adds to
  // that of the stroke.
  b.at(0, 0.003, 0.002, () => {
    b.box(0.014, 0.056, 0.002, shirtDk!);
    b.at(-0.012, 0.018, 0, () => b.box(0.014, 0.013, 0.002, shirtDk!));
  });
  for (const x of [-0.051, 0.051]) b.at(x, 0.034, 0.002, () => b.box(0.005, 0.005, 0.003, 0x8a8a8a));
  b.pop();
  buildBag(b, colours);
  // A stump of skin reaching 0.412, just above the collar's highest ring, so that nobody looks
  // into an empty shirt.
  bodyLoft(
    b,
    [
      { y: 0.37, rx: 0.05, rz: 0.048, cz: -0.006 },
      { y: 0.412, rx: 0.047, rz: 0.046, cz: -0.006 },
    ],
    20,
    shade(skin!, 0.92),
  );
}

function buildUpper(b: Builder, { skin, shirt, shirtDk }: Colours): void {
  // The first number of a row is its share of the bone: 0 at one joint, 1 at the next, with some
  // overlap beyond both. The hem jumps out at 0.43 and the bare arm begins at 0.475; the limits
  // for the paint, 0.425 and 0.474, lie just before those rows and must move with them.
  limb(
    b,
    D.upper,
    [
      [-0.12, 0.03],
      [0, 0.045, 0.047],
      [0.15, 0.047, 0.048, 0.004],
      [0.3, 0.047, 0.048, 0.004],
      [0.42, 0.047, 0.047, 0.004],
      [0.43, 0.051, 0.051, 0.004],
      [0.47, 0.051, 0.051, 0.004],
      [0.475, 0.036, 0.038, 0.003],
      [0.55, 0.035, 0.037, 0.004],
      [0.8, 0.033, 0.034, 0.002],
      [1, 0.03],
      [1.08, 0.028],
    ],
    16,
    (f) => (f > 0.474 ? skin! : f > 0.425 ? shirtDk! : shirt!),
    'none',
  );
  limb(
    b,
    D.upper,
    [
      [0.46, 0.05],
      [0.4, 0.048],
    ],
    16,
    shirtDk!,
    'none',
  );
  // Rounds off the shoulder, so that no gap opens when the arm turns.
  b.at(0, -0.004, 0, () => b.ellipsoid(0.0435, 0.0475, 0.0455, 14, 9, shirt!));
}

function buildFore(b: Builder, { skin, wrap, wrapDk }: Colours): void {
  limb(
    b,
    D.fore,
    [
      [-0.1, 0.028],
      [0, 0.031],
      [0.12, 0.034, 0.032, 0.002],
      [0.35, 0.032, 0.03, 0.002],
      [0.62, 0.027, 0.025],
      [0.72, 0.025, 0.023],
      // The tape goes round and round: a ring for each of its turns.
      ...Array.from({ length: 13 }, (_, at) => {
        // Thirteen rows from 0.74 to 1.04. A step of 0.025 adds one to `40 * f`, so 29.6 is odd
        // and light, 30.6 even and dark, and so on. Another step would break the alternation.
        const f = 0.74 + at * 0.025;
        const thin = f > 1.03 ? 0.004 : f > 0.95 ? 0.001 : 0;
        return [f, 0.029 - thin, 0.027 - thin] as const;
      }),
      [1.06, 0.024, 0.022],
    ],
    14,
    (f) => (f < 0.735 ? skin! : Math.floor(40 * f + 1e-3) % 2 ? wrap! : wrapDk!),
  );
}

function buildThigh(b: Builder, { pants }: Colours): void {
  limb(
    b,
    D.thigh,
    [
      [-0.12, 0.064],
      [0, 0.078, 0.088],
      [0.2, 0.081, 0.09, 0.002],
      [0.55, 0.075, 0.08, 0.003],
      [0.9, 0.067, 0.069, 0.003],
      [1.05, 0.062],
    ],
    16,
    (f) => shade(pants!, 1 - 0.04 * Math.sin(f * 40)),
  );
}
function buildShin(b: Builder, { pants, pantsDk, sock, sole }: Colours): void {
  // The limits 0.4199 and 0.4999 lie a trace below the rows at 0.42 and 0.5, so these rows already
  // get the new colour, even after rounding.
  limb(
    b,
    D.shin,
    [
      [-0.06, 0.06],
      [0.1, 0.062],
      [0.3, 0.06],
      [0.41, 0.058],
      [0.42, 0.066],
      [0.49, 0.066],
      [0.5, 0.042],
      [0.62, 0.041],
      [0.8, 0.036],
      [0.95, 0.034],
      [1.04, 0.034],
    ],
    14,
    (f) => (f > 0.93 ? sole! : f > 0.4999 ? sock! : f > 0.4199 ? pantsDk! : pants!),
  );
}

function buildFoot(b: Builder, { shoe, sole }: Colours): void {
  b.at(0, -0.02, 0.055, () => b.ellipsoid(0.048, 0.042, 0.125, 12, 7, shoe!));
  b.at(0, -0.058, 0.058, () => b.box(0.1, 0.026, 0.27, sole!));
  b.at(0, -0.03, 0.155, () => b.ellipsoid(0.042, 0.03, 0.04, 10, 6, sole!));
  b.at(0, 0.012, -0.004, () => b.prism(12, 0.046, 0.046, -0.062, 0.044, 0.044, 0.028, shoe!));
  // Each lace further forward lies lower, from 0.0225 down to 0.0075, along the slope of the shoe.
  for (const z of [-0.01, 0.02, 0.05]) b.at(0, 0.02 - 0.25 * z, 0.06 + z, () => b.box(0.05, 0.004, 0.01, sole!));
}

function buildHips(b: Builder, { pants, pantsDk }: Colours): void {
  const rings = [
    { y: -0.13, rx: 0.115, rz: 0.09, cz: -0.004 },
    { y: -0.07, rx: 0.13, rz: 0.104, cz: -0.003 },
    { y: 0, rx: 0.127, rz: 0.1 },
    { y: 0.06, rx: 0.119, rz: 0.09 },
  ];
  bodyLoft(b, rings, 20, pants!, { capBottom: true });
  // Round off the hips close to the joints at `hipX`, where the thighs swing.
  for (const side of [-1, 1]) b.at(side * 0.075, -0.04, 0, () => b.ellipsoid(0.076, 0.085, 0.093, 12, 8, pants!));
  for (const side of [-1, 1]) b.at(side * 0.1, -0.06, 0.076, () => b.box(0.05, 0.006, 0.01, pantsDk!));
}

/**
 * Left and right limbs share a builder, so a change to one shows on both sides. Only the elbow
 * directions are mirrored, by the sign of x.
 */
const hero = heroOf({
  COL,
  D,
  HAND_POSES,
  elbows: { eL: [0.7, -0.6, -0.45], eR: [-0.7, -0.6, -0.45] },
  hand: ({ skin, wrap }) => ({ size: 1.03, thick: 0.92, palm: wrap!, fingers: skin!, tips: skin!, cuff: wrap! }),
  bones: {
    chest: buildTorso,
    pelvis: buildHips,
    upperL: buildUpper,
    upperR: buildUpper,
    foreL: buildFore,
    foreR: buildFore,
    thighL: buildThigh,
    thighR: buildThigh,
    shinL: buildShin,
    shinR: buildShin,
    footL: buildFoot,
    footR: buildFoot,
    // In front `u` is 0.5: from a height of 0.05 up the skin darkens to 0.94 − 0.32 = 0.62, while
    // at the back it keeps 0.94.
    neck: (b, { skin }) =>
      bodyLoft(
        b,
        [
          { y: -0.04, rx: 0.046, rz: 0.044, cz: -0.006 },
          { y: -0.015, rx: 0.049, rz: 0.048, cz: -0.008 },
          { y: 0.02, rx: 0.05, rz: 0.048, cz: -0.013 },
          { y: 0.05, rx: 0.052, rz: 0.042, cz: -0.024 },
          { y: 0.08, rx: 0.045, rz: 0.032, cz: -0.034 },
        ],
        18,
        // The chin throws its shadow.
        (u, y) => shade(skin!, 0.94 - 0.32 * smoothstep(-0.02, 0.05, y) * (1 - Math.abs(2 * u - 1))),
      ),
    head: (b, colours) => {
      // The ears have the same height and depth as `CUP`, so the headset sits right over them.
      for (const k of [1, -1] as const) buildEar(b, k, [0.086, 0.002, -0.01], colours.skin!, 0xb06c4c);
      buildHair(b, colours.hair!);
      buildHeadset(b, colours);
    },
  },
  head,
  // Without the padding a colour with little red would lose its leading zeros and no longer be a
  // six-digit colour.
  skin: ({ skin }) => ({ base: `#${skin!.toString(16).padStart(6, '0')}` }),
});

export const VossikZippet = {
  ...hero,
  /** A place of his head, seen from its middle, in the world. */
  headPoint: (m: Pick<Bones, 'head'>, local: Point): V => M4.point(m.head, local),
};
