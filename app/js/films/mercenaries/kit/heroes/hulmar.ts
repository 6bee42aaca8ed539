/*
 * Shapes a heavily built figure and draws him, with a strap of cartridges, an open chest and
 * glowing eyes as the options ask. Tables of colours and lengths feed builder functions for the
 * single body pieces, and heroOf joins these into a plain hero that can build, pose and draw
 * itself. The exported hero wraps that one: build adds the extra meshes, and draw paints the plain
 * body first and the extras after it. Vest, strap, buckles and the hole in the chest are placed
 * through one shared trunk surface, so they follow its shape together.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { type BodyParts, type BodyRing, bodyLoft, handShapes, heroOf, limb, Trunk } from '../body.ts';
import { bothEyes, buildEar, type HeadForm, smoothstep } from '../head.ts';
import type { Drawer, HeroFace, HeroLook, HeroModule, HeroOptions, PlacedHands } from '../types.ts';

// The brute: a wardrobe of a man with bare forearms, a quilted vest and thirty cartridges that would fit nobody else's gun.

type Colours = Readonly<Record<string, number>>;

/**
 * Colours are written as 0xRRGGBB. The keys are what the builders below unpack, so a renamed key
 * reaches them as undefined without a complaint, because they silence the check with an
 * exclamation mark.
 */
const COL: Record<string, number> = {
  skin: 0xd99a74,
  vest: 0xa83a2c,
  vestDk: 0x4a1c18,
  trim: 0xc9a24a,
  shirt: 0x3a3432,
  shirtDk: 0x262120,
  glove: 0x33291f,
  pants: 0x4a443c,
  boot: 0x2a221c,
  sole: 0x14110f,
  belt: 0x5a4026,
  buckle: 0xb8903c,
  strap: 0x4e3620,
  casing: 0xc08a34,
  neck: 0x8a5a24,
  tip: 0xb4683c,
};
/** What the blue one wears. */
export const tarqColours: Colours = { vest: 0x3f7396, vestDk: 0x1c3444, trim: 0xc8d4da };

/**
 * The first four are the lengths handed to limb; ring positions in the limb builders are shares of
 * them, so a longer arm stretches its sleeve and cuff with it.
 */
const D = {
  upper: 0.355,
  fore: 0.335,
  thigh: 0.462,
  shin: 0.452,
  hipX: 0.17,
  hipY: -0.05,
  chestY: 0.14,
  shX: 0.292,
  shY: 0.465,
  neckY: 0.635,
  headY: 0.13,
  head: 0.27,
};

const HAND_POSES = {
  ...handShapes,
  /** A finger that has found something in the air. */
  aha: handShapes.point,
};

// ── Head ──

const sideburn = (a: number, p: number): number => {
  // Both cheeks share one formula, as only the distance from the middle of the face counts.
  const A = Math.abs(a);
  // Fades in between -0.72 and -0.6 near the jaw and out again between 0.2 and 0.3 beside the ear.
  const low = smoothstep(-0.72, -0.6, p) * (1 - smoothstep(0.2, 0.3, p));
  // The front edge moves forward on the way down: it is 1.28 at p = 0 and above, and 0.76 from p =
  // -0.5 downwards. So a = 1 is bare at p = 0 but fully covered at p = -0.5.
  const front = 1.28 - 0.52 * smoothstep(0, -0.5, p);
  return low * smoothstep(front - 0.05, front + 0.03, A) * (1 - smoothstep(1.52, 1.6, A));
};

const head: HeadForm = {
  rx: 0.108,
  ry: 0.134,
  rz: 0.116,
  narrow: -0.13,
  chin: 0.019,
  brow: 0.0125,
  cheek: 0.005,
  lips: 0.0052,
  mouth: -0.44,
  droop: 0.03,
  MW: 0.43,
  nose: { root: 0.2, tip: -0.1, out: 0.029, back: 0.11, wings: 0.17, bend: 0.035, hump: 0.004 },
  EYE_R: 0.0172,
  eyes: bothEyes({ a: 0.3, p: 0.135, sink: 0.92, ahead: [0.12, 0.03, 1], open: [1.05, 0.84] }),
  cavity: [0.065, 0.042, 0.036],
  lid: 0xa86448,
  lash: 0x3c1e16,
  // Lifts the skin by up to 0.005 under the sideburns and presses a narrow dent into the chin. The
  // dent lies at a = 0.02, a little off the middle, and is deepest between p = -0.78 and -0.68.
  relief: (a, p) =>
    0.005 * sideburn(a, p) -
    0.003 * Math.exp(-(((a - 0.02) / 0.025) ** 2)) * smoothstep(-0.84, -0.78, p) * smoothstep(-0.6, -0.68, p),
  skin: {
    base: '#d99a74',
    blush: '#b8513c',
    lips: '#a85548',
    iris: '#5a86a0',
    brows: { colour: '#2e2019', thick: 0.046, from: 0.07, to: 0.56, up: 0.2, arch: 0.02, tail: 0.07 },
    stubble: {
      colour: '#4a3a32',
      alpha: 0.75,
      // Both branches give -0.27 at 0.5, so the edge of the stubble has no jump where it turns up
      // towards the ears.
      top: (a) => (Math.abs(a) < 0.5 ? -0.22 - 0.1 * Math.abs(a) : -0.27 + 0.5 * (Math.abs(a) - 0.5)),
    },
    cropped: {
      colour: '#35271e',
      alpha: 0.4,
      // Level at 0.86 across the forehead, then falling by 1.7 for each unit of angle; at a = 1.5
      // it has come down to 0.265. The branches meet at 1.15.
      edge: (a) => (Math.abs(a) < 1.15 ? 0.86 : 0.86 - 1.7 * (Math.abs(a) - 1.15)),
    },
    more(skin) {
      // The painted hair uses the same function as the relief, so colour and raised skin cover the
      // same patch; change one use and they drift apart.
      const grows = (a: number, p: number) => sideburn(a, p);
      for (const side of [-1, 1])
        for (let p = -0.66; p < 0.26; p += 0.05)
          for (let a = 0.7; a < 1.6; a += 0.05) {
            // The loops walk one cheek only, and side mirrors each blob. Spots below 0.3 are left
            // out, which keeps the soft ground inside the edge of the hair.
            const k = sideburn(a, p);
            if (k > 0.3) skin.blob(side * a, p, 0.06, 0.06, '#33241b', 0.5 * k);
          }
      // Strands go over the blobs: 6000 dark ones on each side, then 1800 lighter ones. The two
      // boxes mirror each other in a, and each call has a seed of its own.
      skin.hairs([0.65, 1.62, -0.75, 0.32], 6000, '#1c120c', 0.8, grows, { length: 0.035, seed: 21 });
      skin.hairs([-1.62, -0.65, -0.75, 0.32], 6000, '#1c120c', 0.8, grows, { length: 0.035, seed: 22 });
      skin.hairs([0.65, 1.62, -0.75, 0.32], 1800, '#8a6a50', 0.5, grows, { length: 0.03, seed: 23 });
      skin.hairs([-1.62, -0.65, -0.75, 0.32], 1800, '#8a6a50', 0.5, grows, { length: 0.03, seed: 24 });
      // Where the fence hit back.
      skin.line(
        [
          [0.4, 0.44],
          [0.47, 0.34],
          [0.5, 0.24],
        ],
        '#f2c4a8',
        0.9,
        skin.w * 0.004,
      );
      // A thinner, fainter and darker line, shifted by about 0.02, gives the pale scar a shaded
      // edge. Widths are shares of skin.w, so the scar keeps its proportions at another picture
      // size.
      skin.line(
        [
          [0.42, 0.43],
          [0.49, 0.33],
          [0.52, 0.24],
        ],
        '#8a4030',
        0.4,
        skin.w * 0.002,
      );
    },
  },
};

// ── Body ──

export const TORSO: readonly BodyRing[] = [
  { y: -0.2, rx: 0.235, rz: 0.2, cz: 0.004 },
  { y: -0.1, rx: 0.262, rz: 0.232, cz: 0.014 },
  { y: 0, rx: 0.276, rz: 0.246, cz: 0.018 },
  { y: 0.12, rx: 0.286, rz: 0.244, cz: 0.016 },
  { y: 0.25, rx: 0.3, rz: 0.234, cz: 0.01 },
  { y: 0.36, rx: 0.306, rz: 0.218, cz: 0.002 },
  { y: 0.44, rx: 0.292, rz: 0.2, cz: -0.006 },
  { y: 0.5, rx: 0.252, rz: 0.184, cz: -0.01 },
  { y: 0.55, rx: 0.205, rz: 0.168, cz: -0.01 },
  { y: 0.6, rx: 0.15, rz: 0.14, cz: -0.006 },
];
/**
 * Everything that asks for a point, normal, ring or frame on the chest asks this object, so TORSO
 * can be reshaped without moving vest, strap and buckles by hand.
 */
const trunk = new Trunk(TORSO);

/** A cartridge that stands on the builder's y axis. */
export function bullet(b: Builder, M: ArrayLike<number>, scale = 1, { casing, neck, tip }: Colours = COL): void {
  // Splits 0xRRGGBB into shares of 1 and adds a fourth value that a plain number has no room for.
  // 0xb4683c becomes about 0.71, 0.41 and 0.24, followed by 0.25.
  const light = (colour: number): Colour => [
    ((colour >> 16) & 255) / 255,
    ((colour >> 8) & 255) / 255,
    (colour & 255) / 255,
    0.25,
  ];
  // One eight-sided section, from radius r0 at y0 to radius r1 at y1. The scale is applied to
  // heights and radii here, so M itself can stay a pure placement.
  const piece = (y0: number, r0: number, y1: number, r1: number, colour: Colour, caps = {}) =>
    b.prism(8, r0 * scale, r0 * scale, y0 * scale, r1 * scale, r1 * scale, y1 * scale, colour, caps);
  // The push must be matched by the pop at the end, or whatever the caller builds next would land
  // in the cartridge's frame.
  b.push(M);
  // Each section ends at the height where the next one begins, so the first three need no lid;
  // only the last closes the top. The whole piece reaches from -0.04 to 0.07, with its origin
  // inside the casing.
  piece(-0.04, 0.0165, 0.022, 0.0165, casing!, { capTop: false });
  piece(0.022, 0.017, 0.034, 0.0155, neck!, { capTop: false });
  piece(0.034, 0.0155, 0.054, 0.0118, light(tip!), { capTop: false });
  piece(0.054, 0.0118, 0.07, 0.003, light(tip!));
  b.pop();
}

/** Places of the cartridges: an angle around the chest, and a height. */
export function bandolierPath(back: boolean): (readonly [angle: number, y: number])[] {
  // Thirteen behind and seventeen in front make the thirty.
  const n = back ? 13 : 17;
  // Angle 0 is the middle of the chest and pi the middle of the back. The front run goes from high
  // to low and the back run from low to high, so that the two can be joined into one loop in this
  // order.
  const [a0, a1, y0, y1] = back ? [Math.PI - 0.85, Math.PI + 0.95, -0.14, 0.56] : [-0.98, 0.78, 0.56, -0.14];
  return Array.from({ length: n }, (_, i) => {
    // The half step centres each cartridge in its share of the run and keeps the ends free. The
    // first of seventeen has s = 1/34, which puts it at angle -0.93 and height 0.54.
    const s = (i + 0.5) / n;
    return [a0 + (a1 - a0) * s, y0 + (y1 - y0) * s] as const;
  });
}

/**
 * Lays the strap once around the body and sets a cartridge with a small holding loop at each place
 * from bandolierPath. The strap runs through those same places, so cartridges and leather cannot
 * part company.
 */
function buildBandolier(b: Builder, colours: Colours): void {
  const [front, back] = [bandolierPath(false), bandolierPath(true)];
  // Added to the angles over the shoulder so that they go on rising after the back run, from about
  // 4.02 to 4.09 and onwards. Without it the path would jump back by a whole turn between two
  // neighbouring points.
  const turn = 2 * Math.PI;
  // One strap: down the chest, under an arm, up the back and over the other shoulder.
  const over = [-2.19, -1.9, -1.57, -1.25].map(
    (angle, at) => [angle + turn, [0.575, 0.59, 0.592, 0.585][at]!] as const,
  );
  const loop = [...front, [1.2, -0.19] as const, [1.57, -0.2] as const, [1.95, -0.19] as const, ...back, ...over];
  // The first point comes again one turn later, which closes the loop.
  trunk.strap(b, [...loop, [front[0]![0] + turn, front[0]![1]]], 0.088, 0.016, colours.strap!);
  for (const path of [front, back]) {
    path.forEach(([angle, y], at) => {
      // The direction of the strap is taken from the neighbours on both sides. At either end the
      // place itself stands in for the neighbour it lacks, so the difference is never zero.
      const [one, other] = [path[Math.max(0, at - 1)]!, path[Math.min(path.length - 1, at + 1)]!];
      const way = V3.sub(trunk.point(...other), trunk.point(...one));
      // Upright within the strap: across its way.
      const across = V3.cross(trunk.normal(angle, y), way);
      // The cross product may point either way, depending on which way the run goes. Turning it
      // upwards keeps the tips above the casings on both the chest and the back.
      const up = across[1] < 0 ? V3.mul(across, -1) : across;
      bullet(b, trunk.frame(angle, y, 0.03, up), 1, colours);
      // The same frame as the cartridge, so the band of leather sits around the lower part of its
      // casing.
      b.push(trunk.frame(angle, y, 0.03, up));
      b.at(0, -0.012, 0.004, () => b.box(0.04, 0.022, 0.032, colours.strap!));
      b.pop();
    });
  }
}

function buildCollar(b: Builder, { trim, vest, vestDk }: Colours): void {
  const rings = [
    { y: 0.55, rx: 0.2, rz: 0.165, cz: -0.01 },
    { y: 0.615, rx: 0.165, rz: 0.15, cz: -0.006 },
    { y: 0.632, rx: 0.166, rz: 0.152, cz: -0.005 },
    { y: 0.6355, rx: 0.166, rz: 0.152, cz: -0.005 },
    { y: 0.645, rx: 0.167, rz: 0.153, cz: -0.004 },
  ];
  // The front of a ring is at u = 0.5, so this opens the collar by a fifth of a turn under the
  // chin.
  const leaveOut = (u: number) => Math.abs(u - 0.5) < 0.1;
  // Two rings lie close together at 0.632 and 0.6355, on either side of the colour change at
  // 0.635; that keeps the edge of the trim crisp.
  bodyLoft(b, rings, 24, (_, y) => (y > 0.635 ? trim! : vest!), { leaveOut });
  // A second, darker wall 0.012 further in gives the collar an inside, which shows through the
  // opening.
  const inner = rings.map((ring) => ({ ...ring, rx: ring.rx - 0.012, rz: ring.rz - 0.012 }));
  bodyLoft(b, inner, 24, vestDk!, { leaveOut });
}

function buildTorso(b: Builder, colours: Colours): void {
  const { vest, vestDk, trim, shirt, buckle } = colours as Record<string, number>;
  // The vest is quilted: each seam is a little lower than what lies between two of them.
  const quilted = Array.from({ length: 37 }, (_, at) => {
    // The 37 rings lie 0.8 / 36 apart and reach from the lowest ring of TORSO to its highest.
    const y = -0.2 + at * (0.8 / 36);
    const ring = trunk.ring(y);
    // Every fourth ring is drawn in by 0.005 and the others stand out by 0.002. Above 0.42 the
    // cloth is smooth, so the last seam is ring 24, at about 0.33.
    const seam = at % 4 === 0 && y < 0.42 ? -0.005 : 0.002;
    return { ...ring, rx: ring.rx + seam, rz: ring.rz + seam };
  });
  // Half the opening of the vest, as a share of a full turn: 0.022 up to a height of 0.25,
  // widening to 0.072 at 0.6.
  const gap = (y: number) => 0.022 + 0.05 * smoothstep(0.25, 0.6, y);
  // The opening is tested first, so seams never cross the shirt.
  const paint = (u: number, y: number) => {
    if (Math.abs(u - 0.5) < gap(y)) return shirt!;
    // Turns a height back into its ring number, since the rings are 1/45 apart; adding 0.3 keeps
    // rounding from slipping down to the ring below. Ring 8 gives 8.3, hence 8, and is dark like
    // its groove. The spacing and the 0.42 must match those of the rings above.
    return Math.floor((y + 0.2) * 45 + 0.3) % 4 === 0 && y < 0.42 ? vestDk! : vest!;
  };
  bodyLoft(b, quilted, 60, paint, { sharp: true });
  for (const side of [-1, 1]) {
    const hem = Array.from({ length: 20 }, (_, at) => -0.2 + at * 0.04);
    // The gap is a share of a turn while straps take angles, hence the factor 2 pi. At the bottom
    // this is 0.026 of a turn, or 0.16, just outside the painted edge.
    const path = hem.map((y) => [side * (gap(y) + 0.004) * 2 * Math.PI, y] as const);
    trunk.strap(b, path, 0.034, 0.012, trim!);
  }
  for (const y of [-0.08, 0.04, 0.16, 0.28]) {
    b.push(trunk.frame(0, y, 0.006));
    b.box(0.052, 0.014, 0.012, buckle!);
    b.pop();
  }
  buildCollar(b, colours);
  // What leads from the neck to the arms.
  for (const side of [-1, 1]) {
    // Side flips both the offset and the tilt, so the two shoulders mirror each other.
    b.push(M4.translate(side * 0.225, 0.475, -0.006), M4.rotZ(side * -0.45));
    b.ellipsoid(0.13, 0.085, 0.128, 16, 10, vest!);
    b.pop();
  }
}

/**
 * Upper arm with a rolled sleeve. Rings before 0 and beyond 1 reach past the joints, so that
 * bending opens no hole. The pair at 0.93 and 0.94 drops from 0.122 to 0.108, and the colour turns
 * to skin between them, which makes the cuff stand off the arm.
 */
function buildArm(b: Builder, { shirt, shirtDk }: Colours): void {
  limb(
    b,
    D.upper,
    [
      [-0.33, 0.012],
      [-0.31, 0.05],
      [-0.25, 0.086],
      [-0.1, 0.122, 0.124],
      [0, 0.134, 0.136],
      [0.2, 0.137, 0.14, 0.004],
      [0.45, 0.128, 0.131, 0.006],
      [0.74, 0.117, 0.119, 0.004],
      [0.8, 0.123, 0.125, 0.004],
      [0.93, 0.122, 0.124, 0.002],
      [0.94, 0.108, 0.108],
      [1.1, 0.1, 0.1],
    ],
    18,
    (f) => (f > 0.77 && f < 0.935 ? shirtDk! : f > 0.935 ? COL.skin! : shirt!),
    'top',
  );
}

/**
 * Bare down to the glove, whose edge is a step from 0.083 to 0.09 between the rings at 0.88 and
 * 0.9. The colour threshold lies between those rings and has to move with them.
 */
function buildFore(b: Builder, { skin, glove }: Colours): void {
  limb(
    b,
    D.fore,
    [
      [-0.12, 0.1],
      [0, 0.112],
      [0.18, 0.13, 0.125, 0.01],
      [0.45, 0.118, 0.11, 0.006],
      [0.8, 0.088, 0.08],
      [0.88, 0.083, 0.076],
      [0.9, 0.09, 0.083],
      [1.02, 0.088, 0.08],
      [1.06, 0.066, 0.06],
    ],
    14,
    (f) => (f > 0.885 ? glove! : skin!),
  );
}

/**
 * The step at 0.58 is the top of the boot: the radius grows from 0.1 to 0.108 where the colour
 * changes.
 */
function buildShin(b: Builder, { boot, pants }: Colours): void {
  limb(
    b,
    D.shin,
    [
      [-0.06, 0.112],
      [0.1, 0.115],
      [0.4, 0.108],
      [0.57, 0.1],
      [0.58, 0.108],
      [0.62, 0.107],
      [0.9, 0.096],
      [1.04, 0.095],
    ],
    14,
    (f) => (f > 0.58 ? boot! : pants!),
  );
}

function buildThigh(b: Builder, { pants }: Colours): void {
  limb(
    b,
    D.thigh,
    [
      [-0.16, 0.13],
      [0, 0.158, 0.162],
      [0.2, 0.158, 0.164],
      [0.55, 0.138, 0.142],
      [0.9, 0.118, 0.12],
      [1.06, 0.108],
    ],
    16,
    pants!,
  );
}

function buildFoot(b: Builder, { boot, sole }: Colours): void {
  b.at(0, -0.022, 0.062, () => b.ellipsoid(0.079, 0.06, 0.17, 14, 8, boot!));
  b.at(0, -0.062, 0.062, () => b.box(0.152, 0.026, 0.33, sole!));
  b.at(0, -0.05, -0.075, () => b.box(0.138, 0.05, 0.08, sole!));
  b.prism(14, 0.092, 0.092, -0.05, 0.094, 0.094, 0.06, boot!);
  // Three laces that sink as they go forward, by 0.22 for each unit of z, to follow the slope of
  // the toe.
  for (const z of [0, 0.035, 0.07]) b.at(0, 0.042 - 0.22 * z, 0.07 + z, () => b.box(0.07, 0.006, 0.01, sole!));
}

function buildHips(b: Builder, { pants, belt, buckle }: Colours): void {
  const rings = [
    { y: -0.2, rx: 0.22, rz: 0.19, cz: -0.01 },
    { y: -0.1, rx: 0.26, rz: 0.22 },
    { y: 0.02, rx: 0.26, rz: 0.22 },
    { y: 0.08, rx: 0.252, rz: 0.212 },
  ];
  bodyLoft(b, rings, 20, pants!, { capBottom: true });
  // The offsets repeat hipX and hipY from D as plain numbers, so a change there has to be made
  // here too.
  for (const side of [-1, 1]) b.at(side * 0.17, -0.05, 0, () => b.ellipsoid(0.16, 0.16, 0.18, 12, 8, pants!));
  b.push(M4.translate(0.24, -0.02, -0.02), M4.rotZ(0.12));
  b.box(0.05, 0.16, 0.12, belt!);
  b.pop();
  // The outer rings are smaller than the two in the middle, which bevels both edges of the belt.
  bodyLoft(
    b,
    [
      { y: -0.005, rx: 0.268, rz: 0.238, cz: 0.006 },
      { y: 0.0, rx: 0.276, rz: 0.247, cz: 0.008 },
      { y: 0.05, rx: 0.276, rz: 0.248, cz: 0.01 },
      { y: 0.055, rx: 0.268, rz: 0.238, cz: 0.01 },
    ],
    28,
    belt!,
  );
  b.at(0, 0.024, 0.262, () => b.box(0.1, 0.07, 0.016, buckle!));
  // A smaller plate in the belt's colour, set 0.006 further out, leaves only a frame of the buckle
  // showing.
  b.at(0, 0.024, 0.268, () => b.box(0.066, 0.038, 0.016, belt!));
}

export interface HulmarOptions extends HeroOptions {
  /** Leaves the cartridges at home. */
  noBand?: boolean;
  /** How far his chest stands open, 0 to 1: one sees that his heart is in the right place. */
  cavity?: number;
  /** Something red shines in it. */
  glow?: number;
  /** So do his eyes. */
  eyes?: number;
}
export interface HulmarParts extends BodyParts {
  /**
   * Kept apart from the bones because draw decides about each of these on its own.
   */
  band: Mesh;
  chestHole: Mesh;
  /**
   * A ball of radius 1 that is scaled at every use, so one mesh serves chest and eyes alike.
   */
  shine: Mesh;
}

const plain = heroOf<HulmarOptions>({
  COL,
  D,
  HAND_POSES,
  hand: ({ glove, skin }) => ({ size: 1.46, thick: 1.22, palm: glove!, fingers: glove!, tips: skin!, cuff: glove! }),
  bones: {
    chest: buildTorso,
    pelvis: buildHips,
    upperL: buildArm,
    upperR: buildArm,
    foreL: buildFore,
    foreR: buildFore,
    thighL: buildThigh,
    thighR: buildThigh,
    shinL: buildShin,
    shinR: buildShin,
    footL: buildFoot,
    footR: buildFoot,
    // The skin darkens to 0.58 of its colour at the top of the front, where u is 0.5, and keeps
    // its full colour at the back, where u is 0 or 1.
    neck: (b, { skin }) =>
      bodyLoft(
        b,
        [
          { y: -0.12, rx: 0.15, rz: 0.13, cz: -0.018 },
          { y: -0.05, rx: 0.116, rz: 0.1, cz: -0.02 },
          { y: 0.01, rx: 0.104, rz: 0.086, cz: -0.024 },
          { y: 0.035, rx: 0.1, rz: 0.07, cz: -0.036 },
          { y: 0.06, rx: 0.08, rz: 0.04, cz: -0.055 },
        ],
        20,
        // The chin throws its shadow.
        (u, y) => shade(skin!, 1 - 0.42 * smoothstep(-0.05, 0.03, y) * (1 - Math.abs(2 * u - 1))),
      ),
    head: (b, { skin }) => {
      buildEar(b, 1, [0.108, 0.004, -0.008], skin!, 0xa85c44, 0.95);
      buildEar(b, -1, [0.108, 0.004, -0.008], skin!, 0xa85c44, 0.95);
    },
  },
  head,
  // Takes the face's base colour from the same palette as the neck and ears, so they agree at the
  // seams. The padding keeps leading zeros, without which a colour with little red would be too
  // short to be valid.
  skin: ({ skin }) => ({ base: `#${skin!.toString(16).padStart(6, '0')}` }),
});

export const VossikHulmar: HeroModule<HulmarParts, HulmarOptions, HeroLook<HulmarOptions>> = {
  ...plain,
  handMesh: (parts, side, pose) => plain.handMesh(parts, side, pose),
  build(r: Renderer): HulmarParts {
    const parts = plain.build(r);
    return {
      ...parts,
      band: r.build((b) => buildBandolier(b, parts.colours)),
      chestHole: r.build((b) => {
        // Three layers along z, which points out of the chest: a dark bed, a redder filling whose
        // front lies 0.006 further out, and four pairs of ribs on top.
        b.ellipsoid(0.105, 0.12, 0.03, 18, 10, 0x4a0e0c);
        b.at(0, 0, 0.012, () => b.ellipsoid(0.088, 0.102, 0.024, 18, 10, [0.16, 0.02, 0.02, 0.25]));
        for (const y of [-0.06, -0.02, 0.02, 0.06])
          for (const side of [-1, 1])
            b.at(side * 0.062, y, 0.03, () => b.ellipsoid(0.034, 0.009, 0.01, 8, 5, 0xe8dcc0));
      }),
      shine: r.build((b) => b.ellipsoid(1, 1, 1, 12, 8, [1, 0.16, 0.08, 1])),
    };
  },
  draw(target: Drawer, parts, look): void {
    const { m, opts = {} } = look;
    plain.draw(target, parts, look);
    // Absent settings are left out altogether, so no undefined value can overwrite something when
    // this is spread into other options.
    const common: DrawOptions = { ...(opts.pre && { pre: opts.pre }), ...(opts.tint && { tint: opts.tint }) };
    if (!opts.noBand) target.draw(parts.band, m.chest, { spec: [0.5, 22], rim: 0.2, ...common });
    const { cavity = 0, glow = 0, eyes = 0 } = opts;
    // A place a little off the middle of the chest and 0.008 below its surface, carried along by
    // the chest bone. The glow below uses it too.
    const hole = M4.mul(m.chest, trunk.frame(0.1, 0.3, -0.008));
    // Grows in width and height only; the depth stays as built.
    if (cavity > 0) target.draw(parts.chestHole, M4.mul(hole, M4.scale(cavity, cavity, 1)), common);
    const shines = (place: Matrix, size: number, alpha: number) =>
      target.draw(parts.shine, M4.mul(place, M4.scale(size)), { additive: true, alpha, glows: true, noFog: true });
    // Three balls around one centre, added on top of each other: the light is strongest in the
    // middle, where all three overlap, and fades in steps towards the edge.
    if (glow > 0) for (const size of [0.05, 0.09, 0.14]) shines(hole, size, 0.3 * glow);
    // With a size of 0.026 against an eye radius of 0.0172, the light reaches past the eyeball
    // instead of staying hidden inside it.
    if (eyes > 0 && parts.head)
      for (const { c } of parts.head.frames) shines(M4.mul(m.head, M4.translate(...c)), 0.026, 0.5 * eyes);
  },
};

/** For callers that only want him standing there. */
export const drawHulmar = (
  target: Drawer,
  parts: HulmarParts,
  state: { m: HeroLook['m']; hands?: PlacedHands; face?: HeroFace },
  opts?: HulmarOptions,
): void =>
  VossikHulmar.draw(target, parts, {
    m: state.m,
    ...(state.hands && { hands: state.hands }),
    ...(state.face && { face: state.face }),
    ...(opts && { opts }),
  });
