/*
 * Shapes three figures, a knight, a bard and a giant boss, and gives out their looks together with
 * builders for what they wear and hold. A head is a `HeadShape`; nose, moustache, hood and curls
 * are laid on points of its surface, so they follow a change in its measures. Clothes follow rows
 * of body measures in the same way. Builders add to the `Builder` they are given, in the local
 * axes of a head, chest, pelvis or wrist, and close the matrices they open. The looks take in the
 * skin, ears and nose through `headOfSkin`.
 */
import { angOf as anglesOf, type HeadShape, headPt, headVertex } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { type Row, rowAt, shellPoint, torsoRows } from '#kits/films/person/cloth.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { type Size, sizeOf, sizes } from '#kits/films/person/sizes.ts';
import { skinOver } from '#kits/films/person/surface.ts';
import { loft } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';

type Point = readonly number[];

// ── Heads ──

/** The knight's, and with changes the bard's. */
export const H: HeadShape = {
  rx: 0.086,
  ry: 0.108,
  rz: 0.095,
  jaw: 0.04,
  gonion: 0.4,
  chinIn: 0.05,
  chinDrop: 0.02,
  back: 1.04,
  brow: 0.003,
  cheek: 0.06,
};
/**
 * Heights on the face, like `NOSE_BOT`: the nose is 0.056 long, and the moustache starts just
 * below its foot.
 */
export const NOSE_TOP = 0.024;
export const NOSE_BOT = -0.032;
/**
 * Half the width, from the middle to one corner.
 */
export const STACHE_W = 0.046;
/**
 * The upper edge rises slightly to the corners, from -0.0335 to -0.0295, while the lower one drops
 * from -0.052 to -0.064.
 */
const stacheTop = (x: number) => -0.0335 + 0.004 * Math.min(1, Math.abs(x) / STACHE_W);
const stacheBot = (x: number) => -0.052 - 0.012 * (Math.abs(x) / STACHE_W) ** 2;

/** The place on a face that is seen at x and y from the front, and how the skin lies there. */
const surf = (x: number, y: number, h = H): { point: V; normal: V } => headVertex(h, ...anglesOf(h, x, y));

/** How far the nose stands out of the face. */
export function noseH(x: number, y: number): number {
  // 0 at the bridge and 1 at the foot. Above and below the nose the height comes out as 0, so
  // callers may ask for any place on the face.
  const t = clamp((NOSE_TOP - y) / (NOSE_TOP - NOSE_BOT));
  // The ridge climbs from 0.0025 to 0.02 at t = 0.8, then curves back to 0. Both parts give 0.02
  // there, which keeps the tip free of a step.
  let f = t <= 0.8 ? 0.0025 + 0.0175 * (t / 0.8) ** 1.5 : 0.02 * (1 - ((t - 0.8) / 0.2) ** 1.6);
  // Fades the bridge to 0, so that the nose grows out of the brow without a ledge.
  if (t < 0.05) f *= t / 0.05;
  // Half the width, from 0.0078 at the top to 0.0196 at the foot. It must stay below the 0.021 to
  // which `buildNose` reaches, or the sides would end in a cliff.
  const wv = 0.0078 + 0.0118 * t * t;
  const q = Math.abs(x) / wv;
  const cross = q < 1 ? (1 - q * q) ** 0.9 : 0;
  // Two small cones, centred 0.0125 to either side near the foot, make the nostrils' wings. They
  // end before t = 1 and before the edge of the mesh.
  const wings = 0.0045 * Math.max(0, 1 - Math.hypot((Math.abs(x) - 0.0125) / 0.006, (t - 0.86) / 0.12));
  return f * cross + wings;
}

/** How thick the moustache is; `v` runs from its upper edge to its lower one. */
export function stacheH(x: number, v: number): number {
  // Both are held within their range because `bump` also asks for places just outside the edges.
  const [at, q] = [clamp(v), Math.min(1, Math.abs(x) / STACHE_W)];
  // Under the nose the hair is thinner by up to 0.55. The dip is gone 0.005 to the side and two
  // fifths of the way down.
  const notch = 1 - 0.55 * Math.max(0, 1 - Math.abs(x) / 0.005) * (at < 0.4 ? 1 - at / 0.4 : 0);
  const across = Math.max(0, Math.sin(Math.PI * at ** 0.85)) ** 0.5;
  // Thickness runs out at the corners and at both edges. Halfway to a corner, where `across` is 1,
  // it is 0.0085 * 0.8875 * 0.935, about 0.007.
  return 0.0085 * across * (1 - 0.45 * q * q) * Math.sqrt(Math.max(0, 1 - q ** 3)) * notch;
}

/** A surface that stands out: its normals are found from the places beside each of its corners. */
export function bump(
  b: Builder,
  xs: readonly number[],
  vs: readonly number[],
  at: (x: number, v: number) => { point: V; normal: V },
  colour: Colour,
  uvAt: (x: number, v: number) => Point = () => [0, 0],
): void {
  const paint = readColour(colour);
  // A hundredth of each range, with its sign. The nose runs from top to bottom, so its `dv` is
  // negative.
  const [dx, dv] = [xs, vs].map((row) => (row.at(-1)! - row[0]!) * 0.01) as [number, number];
  const corner = (x: number, v: number) => {
    const { point, normal: base } = at(x, v);
    // Differences between the places on either side give two directions along the surface, and
    // their cross product stands upright on it. `at` is therefore asked five times for each
    // corner.
    const across = V3.sub(at(x + dx, v).point, at(x - dx, v).point);
    const normal = V3.cross(across, V3.sub(at(x, v + dv).point, at(x, v - dv).point));
    // Where the directions vanish or run together there is nothing to normalise, and the skin's
    // own normal steps in.
    const isFlat = V3.len(normal) < 1e-14;
    // The cross product may point inwards, depending on the signs of the steps; the skin's normal
    // decides which side is out.
    const turned = V3.dot(normal, base) < 0 ? V3.mul(normal, -1) : normal;
    const [s, t] = uvAt(x, v);
    return b.vertex(point, isFlat ? base : V3.norm(turned), paint, s, t);
  };
  const rows = vs.map((v) => xs.map((x) => corner(x, v)));
  for (let row = 0; row + 1 < vs.length; row++) {
    for (let column = 0; column + 1 < xs.length; column++) {
      // Relies on corners of a row having consecutive numbers, so no other vertex may be added
      // while `rows` is made. Cells share their corners, which keeps the shading smooth.
      const [a, c] = [rows[row]![column]!, rows[row + 1]![column]!];
      b.triangle(a, a + 1, c + 1);
      b.triangle(a, c + 1, c);
    }
  }
}
/**
 * Both ends are included: a count of 7 gives 8 values.
 */
const steps = (from: number, to: number, count: number) =>
  Array.from({ length: count + 1 }, (_, at) => from + ((to - from) * at) / count);
const lifted = ({ point, normal }: { point: V; normal: V }, by: number) => ({
  point: V3.add(point, V3.mul(normal, by)),
  normal,
});

/**
 * The extra 0.0005 keeps the flat rim of the nose from flickering against the skin.
 */
export const buildNose = (b: Builder, colour: Colour, h = H): void =>
  bump(
    b,
    steps(-0.021, 0.021, 14),
    steps(NOSE_TOP, NOSE_BOT, 14),
    (x, y) => lifted(surf(x, y, h), noseH(x, y) + 0.0005),
    colour,
  );

/** It rides over the foot of the nose. */
export const buildStache = (b: Builder): void =>
  bump(
    b,
    steps(-STACHE_W, STACHE_W, 22),
    steps(0, 1, 7),
    (x, v) => {
      const y = stacheTop(x) + (stacheBot(x) - stacheTop(x)) * v;
      // Hair, a small gap and most of the nose's own height are added up, so the nose does not
      // poke through where the two overlap.
      return lifted(surf(x, y), stacheH(x, v) + 0.0008 + 0.7 * noseH(x, y));
    },
    0xffffff,
    (x, v) => [x / (2 * STACHE_W) + 0.5, 1 - v],
  );

/** Skin, ears and nose; eyes, brows and mouth move, and come from elsewhere. */
const headOfSkin =
  (skin: number, h: HeadShape) =>
  (b: Builder): void => {
    skinOver(b, (yaw, pitch) => headPt(h, yaw, pitch), {
      yaw: [-Math.PI, Math.PI],
      pitch: [-Math.PI / 2, Math.PI / 2],
      cells: [24, 16],
      colour: readColour(skin),
    });
    for (const side of [-1, 1]) {
      // A yaw of 1.62 is slightly more than a quarter turn, which puts the ears just behind the
      // middle of the sides.
      const [x, y, z] = headPt(h, side * 1.62, -0.02);
      b.at(x + side * 0.003, y, z, () => b.ellipsoid(0.009, 0.027, 0.018, 8, 6, shade(skin, 0.95)));
    }
    buildNose(b, shade(skin, 1.03), h);
  };

/** A hood of mail that leaves the face open. */
export function buildHood(b: Builder): void {
  const [columns, rows] = [36, 18];
  const corner = (i: number, j: number) => {
    // All the way round, and from 0.95 below the level up to the crown.
    const [yaw, pitch] = [-Math.PI + (i / columns) * 2 * Math.PI, -0.95 + (j / rows) * (Math.PI / 2 + 0.95)];
    return { yaw, pitch, ...headVertex(H, yaw, pitch, 1.1) };
  };
  for (let j = 0; j < rows; j++) {
    for (let i = 0; i < columns; i++) {
      const four = [corner(i, j), corner(i + 1, j), corner(i + 1, j + 1), corner(i, j + 1)] as const;
      const [yaw, pitch] = [(four[0].yaw + four[2].yaw) / 2, (four[0].pitch + four[2].pitch) / 2];
      // The face is an oval around a pitch of -0.12. A cell falls away when its middle lies
      // inside: at yaw 0.09 and pitch -0.18 it goes, at yaw 1.66 it stays. Whole cells are
      // dropped, so a finer grid gives a smoother rim.
      if ((yaw / 0.98) ** 2 + ((pitch + 0.12) / 0.72) ** 2 < 1) continue;
      const uvs = four.map((at) => [(at.yaw / Math.PI) * 2.6, at.pitch * 1.5]);
      const [p, q, r, s] = four.map(({ point }) => point) as [V, V, V, V];
      b.quad(
        p,
        q,
        r,
        s,
        MAIL,
        uvs,
        four.map(({ normal }) => normal),
      );
    }
  }
}

// ── Bodies ──

export const SKIN = 0xe2ac8c;
export const MAIL = [0.82, 0.84, 0.9, -0.3] as const;
export const knightSize: Size = sizeOf({ base: 'man', chest: 0.178, waist: 0.152, hips: 0.158, depth: 0.122 });
export const bardSize: Size = sizeOf({
  base: 'man',
  chest: 0.178,
  waist: 0.176,
  hips: 0.168,
  depth: 0.126,
  belly: 0.05,
});
const D = knightSize;
const TORSO_K = torsoRows(knightSize);
const TORSO_B = torsoRows(bardSize);
/**
 * Height from the pelvis, half width, half depth, and how far the middle lies forward; from the
 * hem up to the waist.
 */
const LOWER_K: readonly Row[] = [
  [-0.42, 0.205, 0.165, 0.01],
  [-0.18, 0.19, 0.15, 0.005],
  [0.02, 0.176, 0.14, 0],
  [0.2, 0.166, 0.134, 0],
];
/**
 * Turns a height above the pelvis into a height in the picture: -0.39 gives 0 and 0.48 gives 1.
 * Chest and skirt both use it, so the arms run on from one piece to the other.
 */
const tabardV = (y: number) => (y + 0.39) / 0.87;

/** From the shoulders up around the neck. */
export const buildCowl = (b: Builder): void =>
  loft(
    b,
    (
      [
        [0.235, 0.17, 0.142, 0.03],
        [0.27, 0.168, 0.13, 0.016],
        [0.305, 0.142, 0.112, 0.008],
        [D.neckY - 0.005, 0.104, 0.096, 0.014],
        [D.neckY + 0.045, 0.088, 0.09, 0.024],
        [D.neckY + 0.085, 0.083, 0.088, 0.03],
      ] as const
    ).map(([y, rx, rz, cz]) => ({ y, rx: rx * 1.06, rz: rz * 1.06, cz, col: MAIL })),
    28,
    { uv: [3.5, 3] },
  );

/** A piece of cloth laid over a body between two heights and two angles; 0 is the front. */
function shell(
  b: Builder,
  rows: readonly Row[],
  layer: number,
  [low, high]: readonly [number, number],
  [from, to]: readonly [number, number],
  [columns, lines]: readonly [number, number],
  uAt: (angle: number) => number,
  vAt: (y: number) => number,
): void {
  b.grid(columns, lines, (u, v) => {
    const [y, angle] = [low + (high - low) * v, from + (to - from) * u];
    const row = rowAt(rows, y);
    // Sideways the normal follows the oval of the body; the fixed 0.6 tips it upwards, so the
    // cloth catches more light from above.
    const normal = [Math.sin(angle) / row[1], 0.6, Math.cos(angle) / row[2]];
    return b.vertex(shellPoint(row, angle, layer), normal, [1, 1, 1, 0], uAt(angle), vAt(y));
  });
}
/** Seen from the chest. */
export function buildTabardChest(b: Builder): void {
  // Heights here count from the chest; adding `chestY` brings them to the pelvis, as `tabardV`
  // expects.
  const vAt = (y: number) => tabardV(y + D.chestY);
  const heights = [-0.24, 0.33] as const;
  shell(b, TORSO_K, 0.014, heights, [-1.42, 1.42], [16, 14], (a) => (a + 1.42) / 2.84, vAt);
  // The back takes about the left 0.3 of the picture, the blue strip beside the golden stripe, so
  // the mouse appears in front alone.
  shell(
    b,
    TORSO_K,
    0.014,
    heights,
    [Math.PI - 1.3, Math.PI + 1.3],
    [14, 10],
    (a) => ((a - Math.PI + 1.25) / 2.5) * 0.3,
    vAt,
  );
  // Closes the sides from 0.2 up, between the edges of front and back. Below that they stay open.
  // The fixed 0.02 picks plain blue.
  for (const side of [1, -1])
    shell(b, TORSO_K, 0.014, [0.2, 0.33], [side * 1.42, side * (Math.PI - 1.3)], [4, 3], () => 0.02, vAt);
}
/** Seen from the pelvis. */
export function buildTabardSkirt(b: Builder): void {
  const heights = [-0.39, 0.17] as const;
  // Front and back leave a gap from 1.3 to about 2.04 radians on both sides, which gives the legs
  // their slits.
  shell(b, LOWER_K, 0.008, heights, [-1.3, 1.3], [14, 10], (a) => (a + 1.3) / 2.6, tabardV);
  shell(
    b,
    LOWER_K,
    0.008,
    heights,
    [Math.PI - 1.1, Math.PI + 1.1],
    [12, 6],
    (a) => ((a - Math.PI + 1.1) / 2.2) * 0.3,
    tabardV,
  );
}

/** It has never been drawn: it would have made a noise. */
export function buildSword(b: Builder): void {
  b.push(M4.translate(0.205, 0, 0.07), M4.rotZ(-0.06), M4.rotX(-0.22));
  // Width, height, depth, middle height and colour of a box. Fittings are a few thousandths wider
  // than what they enclose, so that they show: the tip's 0.034 over the sheath's 0.03.
  for (const [w, h, d, y, colour] of [
    [0.03, 0.82, 0.055, -0.33, 0x101012],
    [0.034, 0.05, 0.06, -0.73, 0xb8b8c0],
    [0.036, 0.04, 0.062, 0.09, 0x9a9aa2],
    [0.026, 0.026, 0.19, 0.12, 0xd4d4da],
    [0.024, 0.13, 0.026, 0.2, 0x2a1e18],
    [0.027, 0.006, 0.029, 0.16, 0x8a7a6a],
    [0.027, 0.006, 0.029, 0.2, 0x8a7a6a],
    [0.027, 0.006, 0.029, 0.24, 0x8a7a6a],
  ] as const)
    b.at(0, y, 0, () => b.box(w, h, d, colour));
  b.at(0, 0.285, 0, () => b.ellipsoid(0.022, 0.024, 0.022, 10, 6, 0xe0e0e6));
  b.pop();
}

// ── Hands ──

interface HandGrip {
  /** How far the joints of each finger are bent. */
  f: readonly Point[];
  /**
   * How far each finger is tilted sideways; without it they hang parallel.
   */
  sp?: Point;
  /**
   * The bends of the thumb, which has two joints.
   */
  th: Point;
  /** How far the thumb is turned to the palm. */
  ta: number;
}
/**
 * A missing bend repeats the one before: `bent(0.7, 0.6)` is 0.7, 0.6, 0.6.
 */
const bent = (a: number, b = a, c = b): Point => [a, b, c];
/**
 * Fingers are listed from the one beside the thumb outwards. In `point` that first one is nearly
 * straight and the others are folded.
 */
export const GRIPS = {
  relax: { f: [bent(0.2, 0.3), bent(0.26, 0.36), bent(0.3, 0.4), bent(0.36, 0.44)], th: [0.2, 0.2], ta: 0.5 },
  point: { f: [bent(0.03), bent(1.5, 1.6, 1), bent(1.55, 1.6, 1), bent(1.6, 1.6, 1)], th: [0.9, 0.7], ta: 0.1 },
  fist: { f: [bent(1.5, 1.6, 1), bent(1.5, 1.6, 1), bent(1.5, 1.6, 1), bent(1.5, 1.6, 1)], th: [0.9, 0.7], ta: 0.1 },
  open: { f: [bent(0.02), bent(0), bent(0.02), bent(0.05)], sp: [0.16, 0.04, -0.08, -0.2], th: [0, 0], ta: 0.9 },
  neck: { f: [bent(0.9, 1, 0.6), bent(1, 1, 0.6), bent(0.8, 1.1, 0.7), bent(1, 1, 0.6)], th: [0.4, 0.3], ta: 0.2 },
  strum: { f: [bent(0.5, 0.5, 0.3), bent(0.6, 0.6, 0.4), bent(0.7, 0.6), bent(0.8, 0.6)], th: [0.1, 0.3], ta: 0.5 },
} satisfies Record<string, HandGrip>;
export type GripName = keyof typeof GRIPS;

function finger(
  b: Builder,
  base: Point,
  lens: Point,
  widths: Point,
  curls: Point,
  spread: number,
  k: number,
  colour: Colour,
): void {
  b.push(M4.translate(base[0]!, base[1]!, base[2]!), M4.rotX(spread));
  // The matrices stay open from joint to joint, so a bend carries everything beyond it along. `k`
  // turns the bend around for the other hand.
  lens.forEach((length, joint) => {
    const width = widths[joint]!;
    b.push(M4.rotZ(-k * curls[joint]!));
    // The bone hangs from its joint, and the extra 0.004 covers the crack that opens when a finger
    // is bent.
    b.at(0, -length / 2, 0, () => b.box(0.85 * width, length + 0.004, width, colour));
    b.push(M4.translate(0, -length, 0));
  });
  // Two matrices were opened for each bone, so a finger of three needs six pops here; the one for
  // the base follows.
  for (let joint = 0; joint < lens.length * 2; joint++) b.pop();
  b.pop();
}
/** Hangs down from the wrist; `k` is 1 for a left hand and −1 for a right one. */
export function buildHand(b: Builder, k: 1 | -1, name: GripName, colour: Colour, cuff?: Colour): void {
  // A name that slips past the types at run time gives a relaxed hand.
  const grip: HandGrip = GRIPS[name] ?? GRIPS.relax;
  b.at(0, -0.045, 0, () => b.box(0.032, 0.085, 0.088, colour));
  b.at(-0.004 * k, -0.02, 0, () => b.box(0.036, 0.04, 0.076, shade(colour, 0.97)));
  const lens = [
    [0.042, 0.026, 0.021],
    [0.046, 0.029, 0.023],
    [0.043, 0.027, 0.022],
    [0.035, 0.021, 0.019],
  ];
  // Fingers start at -0.087, within the lower edge of the palm, and go from the thumb's side at +z
  // to the far one.
  for (const [at, z] of [0.032, 0.011, -0.011, -0.031].entries())
    finger(b, [0, -0.087, z], lens[at]!, [0.02, 0.018, 0.016], grip.f[at]!, grip.sp?.[at] ?? 0, k, colour);
  // The thumb sits at the front edge of the palm. Its turn and slant come before its bends, so
  // `ta` swings it as a whole.
  b.push(M4.translate(-0.01 * k, -0.03, 0.04), M4.rotX(-grip.ta), M4.rotZ(0.35 * k));
  finger(b, [0, 0, 0], [0.034, 0.03], [0.022, 0.02], grip.th, 0, k, colour);
  b.pop();
  if (cuff === undefined) return;
  const rings = [
    { y: -0.008, rx: 0.046, rz: 0.05, col: cuff },
    { y: 0.025, rx: 0.05, rz: 0.054, col: cuff },
  ];
  loft(b, rings, 12);
}

// ── Small shapes ──

export function spike(b: Builder, base: Point, dir: Point, length: number, w: number, colour: Colour): void {
  const way = V3.norm(dir);
  const across = V3.cross(way, [0, 1, 0]);
  // A direction straight up or down has no cross product with the vertical; any level direction
  // will do then, and x is taken.
  const side = V3.norm(V3.len(across) < 1e-3 ? [1, 0, 0] : across);
  const other = V3.cross(way, side);
  // `w` is half the width, so 0.016 gives a foot 0.032 wide. The foot itself gets no face and has
  // to be sunk into something.
  const foot = [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ].map(([x, y]) => V3.add(base, V3.add(V3.mul(side, x! * w), V3.mul(other, y! * w))));
  const tip = V3.add(base, V3.mul(way, length));
  for (const [at, from] of foot.entries())
    b.tri(from, foot[(at + 1) % 4]!, tip, colour, [
      [0, 0],
      [1, 0],
      [0.5, 1],
    ]);
}

/** An open band around an axis. */
export function shellAround(
  b: Builder,
  centre: Point,
  axis: Point,
  rad: number,
  h0: number,
  h1: number,
  n: number,
  colour: Colour,
  bulge = 0,
): void {
  const up = V3.norm(axis);
  // The helper direction must not lie along the axis. Once that leans less than about 26 degrees
  // from the vertical, x takes over from y.
  const side = V3.norm(V3.cross(up, Math.abs(up[1]) > 0.9 ? [1, 0, 0] : [0, 1, 0]));
  const other = V3.cross(up, side);
  const paint = readColour(colour);
  b.grid(n, 3, (u, s) => {
    const angle = u * 2 * Math.PI;
    const out = V3.add(V3.mul(side, Math.cos(angle)), V3.mul(other, Math.sin(angle)));
    // The bulge is 0 at both rims. With three rows its widest rings are at a third and two thirds:
    // a radius of 0.088 and a bulge of 0.08 give about 0.094 there.
    const far = rad * (1 + bulge * Math.sin(Math.PI * s));
    const place = V3.add(V3.add(centre, V3.mul(up, h0 + (h1 - h0) * s)), V3.mul(out, far));
    return b.vertex(place, out, paint, u, s);
  });
}

/** A curl of hair, with its own piece of the picture. */
export function ball(b: Builder, c: Point, rx: number, ry: number, rz: number, colour: Colour, uo: Point): void {
  const paint = readColour(colour);
  b.grid(8, 6, (u, v) => {
    const [yaw, pitch] = [(u * 2 - 1) * Math.PI, (v - 0.5) * Math.PI];
    const [x, y, z] = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
    const place = [c[0]! + rx * x, c[1]! + ry * y, c[2]! + rz * z];
    // Dividing by the radii gives the true normal of a stretched ball. The piece of picture is
    // 0.45 wide and high from `uo`, so offsets up to 0.55 stay within the picture.
    return b.vertex(place, [x / rx, y / ry, z / rz], paint, uo[0]! + 0.45 * u, uo[1]! + 0.45 * v);
  });
}

// ── What the bard wears ──

export function buildCollar(b: Builder): void {
  // Moves a point forward until it clears the chest by a margin, and leaves it alone if it is
  // already further out. Beyond the body's width the root would be of a negative number, hence the
  // 0.
  const outside = ([x, y, z]: V): V => {
    const [, a, deep, middle] = rowAt(TORSO_B, y);
    const inside = Math.max(0, 1 - (x / (a + 0.02)) ** 2);
    return [x, y, Math.max(z, middle + (deep + 0.02) * Math.sqrt(inside) + 0.006)];
  };
  const whole = [
    [0, 0],
    [1, 0],
    [1, 1],
    [0, 1],
  ];
  for (const s of [1, -1]) {
    const points = (
      [
        [0.05 * s, 0.38, 0.03],
        [0.1 * s, 0.362, -0.015],
        [0.14 * s, 0.318, 0.05],
        [0.035 * s, 0.335, 0.1],
        [0.15 * s, 0.215, 0.13],
        [0.045 * s, 0.28, 0.13],
      ] as V[]
    ).map(outside);
    const normals = points.map(([x]) => V3.norm([2.5 * x, 0.8, 1]));
    // Both pieces use points 2 and 3, so the collar folds along that edge without a gap.
    for (const four of [
      [0, 1, 2, 3],
      [3, 2, 4, 5],
    ]) {
      const [p, q, r, t] = four.map((at) => points[at]!) as [V, V, V, V];
      b.quad(
        p,
        q,
        r,
        t,
        0xffffff,
        whole,
        four.map((at) => normals[at]!),
      );
    }
  }
}

export function buildCords(b: Builder): void {
  // Takes the depth at the middle of the body. That is close enough, as the cords stay within
  // 0.024 of it.
  const front = (y: number) => {
    const [, , deep, middle] = rowAt(TORSO_B, y);
    return deep + middle + 0.016;
  };
  for (const s of [1, -1]) {
    const cord = [
      [0.012 * s, 0.025],
      [0.02 * s, -0.035],
      [0.016 * s, -0.095],
      [0.024 * s, -0.155],
    ].map(([x, y]) => [x!, y!, front(y!)]);
    K.tube(b, cord, [0.003, 0.003, 0.003, 0.003], 4, 0x050505);
    const [x, y, z] = cord.at(-1)!;
    b.at(x!, y!, z!, () => b.ellipsoid(0.007, 0.01, 0.007, 8, 6, 0x050505));
  }
  // The belt stands 0.012 off the body and the cords 0.016, so the cords hang in front of it.
  const [low, high] = [rowAt(TORSO_B, 0.01), rowAt(TORSO_B, 0.04)];
  const ring = ([y, a, deep, middle]: Row) => ({ y, rx: a + 0.012, rz: deep + 0.012, cz: middle, col: 0x0a0a0a });
  loft(b, [ring(low), ring(high)], 16);
}

export const bardHead: HeadShape = { ...H, rx: 0.085, ry: 0.102, jaw: 0.12, gonion: 0.14, cheek: 0.1 };
/** Every curl was promised to somebody. */
export function buildCurls(b: Builder): void {
  const curls = 92;
  for (let at = 0; at < curls; at++) {
    // Even steps in the sine of the pitch cover the head evenly, from the crown down to about 0.36
    // below the level.
    const pitch = Math.asin(1 - (1.36 * (at + 0.5)) / curls);
    // Turns by the golden angle, so that curls do not line up. Sine and arctangent bring the yaw
    // back to between -π and π, which the test below needs: curl 3 is at 7.2 and becomes 0.917.
    const yaw = Math.atan2(Math.sin(at * 2.39996), Math.cos(at * 2.39996));
    // The hairline sinks from a pitch of 0.74 over the nose to about 0.57 at the temples. Curl 3
    // has a pitch of about 1.25 and stays.
    const isFace = Math.abs(yaw) < 1.06 && pitch < 0.74 - 0.16 * Math.abs(yaw);
    if (isFace) continue;
    const [x, y, z] = headPt(bardHead, yaw, pitch, 1.12);
    const size = 0.021 + 0.006 * Math.sin(at * 5.3);
    const tone = 0.92 + 0.22 * Math.sin(at * 3.1);
    const hang = pitch < -0.1 ? 0.012 : 0;
    // Six pieces of the picture take turns, two across and three up. The furthest starts at 0.5
    // and ends at 0.95.
    ball(
      b,
      [x, y - hang, z],
      size,
      size * 1.1,
      size,
      [1.9 * tone, 1.62 * tone, 1.4 * tone, 0],
      [(at % 2) * 0.5, (at % 3) * 0.25],
    );
  }
}

/** A lute; its neck runs along +x, its strings look to +z. */
export function buildLute(b: Builder): void {
  const wood = [0xc88a48, 0xa86c34];
  // The bowl is the half turn behind the strings. The power moves its widest place to about 0.38
  // of its length, nearer the tail than the neck.
  b.grid(20, 10, (u, v) => {
    const [along, turn] = [u, Math.PI * (v + 1)];
    const wide = 0.155 * Math.sin(Math.PI * along ** 0.72) ** 0.85;
    const p = [-0.2 + along * 0.42, wide * Math.cos(turn), wide * 0.72 * Math.sin(turn)];
    return b.vertex(p, [0, Math.cos(turn), Math.sin(turn)], readColour(wood[Math.floor(v * 9.9) % 2]!));
  });
  b.grid(20, 2, (u, v) => {
    // The same outline as the bowl's; a change to one must be made in the other, or a gap opens
    // along the rim.
    const wide = 0.155 * Math.sin(Math.PI * u ** 0.72) ** 0.85;
    return b.vertex([-0.2 + u * 0.42, wide * (1 - 2 * v), 0], [0, 0, 1], readColour(0xe8bc78));
  });
  // The two discs lie 0.002 and 0.003 above the front, which keeps all three from flickering.
  K.discXY(b, 0, 0, 0.002, 0.04, 18, 0x4a2a16);
  K.discXY(b, 0, 0, 0.003, 0.028, 8, 0x7a4c28);
  b.at(0.36, 0, -0.006, () => b.box(0.36, 0.042, 0.024, 0x5a3018));
  // The peg box starts where the neck ends, at 0.54, and bends backwards.
  b.push(M4.translate(0.54, 0, -0.02), M4.rotY(1.1));
  b.at(0.07, 0, 0, () => b.box(0.15, 0.046, 0.02, 0x5a3018));
  // Three pairs, at 0.02, 0.065 and 0.11, with one peg on either side.
  for (let peg = 0; peg < 6; peg++)
    b.at(0.02 + Math.floor(peg / 2) * 0.045, peg % 2 ? 0.036 : -0.036, 0, () => b.box(0.009, 0.03, 0.009, 0xe8dcc0));
  b.pop();
  b.at(-0.13, 0, 0.006, () => b.box(0.014, 0.1, 0.012, 0x3a1e10));
  // Strings run from x = -0.14, just past the bridge, to 0.54 at the end of the neck. They rest on
  // the bridge's top at 0.012 and clear the neck.
  for (let string = 0; string < 5; string++)
    b.at(0.2, (string - 2) * 0.007, 0.0125, () => b.box(0.68, 0.0016, 0.0016, [0.96, 0.92, 0.8, 0.4]));
}

// ── Who they are ──

export const knightLook: PersonLook = {
  size: knightSize,
  skin: SKIN,
  head: H,
  face: { iris: 0x4a6a8a, brows: 0x5a3418, browSize: 1.5 },
  hair: ['crop', 0x5a3418],
  top: { colour: 0x7c828e, sleeves: 1 },
  legs: { colour: 0x6a707c },
  shoes: { kind: 'boots', colour: 0x8a8e98 },
  pieces: { head: { head: headOfSkin(SKIN, H) }, hair: null, hands: null, hat: null },
};
const bardSkin = 0xecbc9c;
export const bardLook: PersonLook = {
  size: bardSize,
  skin: bardSkin,
  head: bardHead,
  face: { iris: 0x3a8a5a, brows: 0x4a2c18, browSize: 0.9 },
  hair: ['curls', 0x4a2c18],
  top: { colour: 0x1e7a70, sleeves: 0.72, sleeveColour: 0xf2ece0, stripes: [[0.1, 0.2, 0xd8a840]] },
  legs: { kind: 'tights', colour: 0xb8862a },
  shoes: { kind: 'shoes', colour: 0x6a3a1e },
  pieces: { head: { head: headOfSkin(bardSkin, bardHead) }, hair: null, hands: null, hat: null },
};
/**
 * The tone of the face again, so a change to one reaches the other.
 */
export const bardHand = bardSkin;

const bossSkin = 0x7aa284;
const times = 2.05;
/**
 * Multiplies every entry alike, so each must be a plain number that may grow with the body.
 * `fromEntries` forgets the names of the keys, hence the cast.
 */
const bossSize = Object.fromEntries(
  Object.entries(sizes.big).map(([word, length]) => [word, length * times]),
) as unknown as Size;
/** He was asleep until 22.6. */
export const bossLook: PersonLook = {
  size: bossSize,
  skin: bossSkin,
  head: { rx: 0.1, ry: 0.1, jaw: -0.16, gonion: 0.5, cheek: 0.14, brow: 0.008 },
  face: { iris: 0xc8462a, brows: 0x2a3a2e, browSize: 1.9, nose: 1.3, shadow: 0.5 },
  hair: ['bald', 0x2a3a2e],
  top: {
    colour: 0xe8dcc2,
    sleeves: 1,
    neck: 'collar',
    stripes: [
      [0.2, 0.3, 0x7a9ac8],
      [0.45, 0.55, 0x7a9ac8],
      [0.7, 0.8, 0x7a9ac8],
    ],
    buttons: 0x5a3a22,
  },
  legs: { colour: 0xe8dcc2, stripe: 0x7a9ac8 },
  shoes: { kind: 'shoes', colour: 0xc86a8a, sole: 0x8a4a62 },
  extras: {
    // Works in the head's axes. `s` mirrors both the foot and the direction of the horns and of
    // the small teeth that point up from the jaw.
    head: (b) => {
      for (const s of [1, -1]) {
        spike(b, [s * 0.07, 0.062, 0.02], [s * 0.9, 0.75, 0.1], 0.08, 0.016, 0xe8dcc0);
        spike(b, [s * 0.034, -0.062, 0.088], [s * 0.16, 1, 0.2], 0.03, 0.006, 0xf4ecd8);
      }
      // A nightcap that is too small, with its tassel.
      shellAround(b, [0, 0.068, -0.008], [0, 1, -0.12], 0.088, -0.008, 0.024, 22, 0xf2ece0, 0.08);
      // One radius for each point. The tube narrows from 0.083 to 0.009 as it tips over to the
      // side, and the tassel hangs just under its last point.
      K.tube(
        b,
        [
          [0, 0.082, -0.01],
          [0, 0.12, -0.018],
          [0.024, 0.152, -0.022],
          [0.072, 0.158, -0.02],
          [0.112, 0.128, -0.012],
          [0.122, 0.094, -0.006],
        ],
        [0.083, 0.062, 0.04, 0.026, 0.016, 0.009],
        16,
        0x4a6ab0,
      );
      b.at(0.123, 0.08, -0.004, () => b.ellipsoid(0.02, 0.02, 0.02, 10, 8, 0xf2ece0));
    },
  },
};

/** What he has brought with him: it hides whoever was standing there. */
export function buildBlanket(b: Builder): void {
  b.grid(72, 12, (u, v) => {
    const angle = u * 2 * Math.PI;
    // Eleven folds of uneven width. The factors of the angle are whole numbers, so the last column
    // meets the first without a step.
    const fold = Math.sin(angle * 11 + 0.7 * Math.sin(angle * 3));
    const down = 1 - v;
    // A mountain, not a tent: it lies over knees and over whoever else is there.
    const far = 0.44 + 0.66 * Math.sqrt(down) + 0.32 * down ** 3 + 0.05 * fold * down;
    // At the floor the folds rise and fall between 0.018 and 0.078, so the hem does not sink into
    // the ground. The top ends at 1.378 as an open ring with a radius of 0.44.
    const y = 0.018 + 1.36 * v + 0.03 * down ** 4 * (1 + fold);
    const out = [Math.sin(angle), 0, Math.cos(angle) * 0.84];
    // The cosine is the slope of the folds, without their wobble. It turns the normals to either
    // side of a fold and fades out towards the top.
    const lean = 0.45 + 0.35 * Math.cos(angle * 11) * down;
    const normal = V3.norm([
      out[0]! + 0.3 * Math.cos(angle) * (lean - 0.45),
      0.55,
      out[2]! - 0.3 * Math.sin(angle) * (lean - 0.45),
    ]);
    // Hollows are darkened and ridges brightened, from 0.74 to 1.14, at full strength in the lower
    // half. At the top it settles at 0.94.
    const deep = 0.94 + 0.2 * fold * Math.min(1, down * 2);
    const paint = [deep, deep, deep, 0];
    // Eight whole pictures go around, so the pattern closes where the ends meet, as long as the
    // texture repeats.
    return b.vertex([out[0]! * far, y, out[2]! * far], normal, paint, u * 8, v * 2);
  });
}
