/*
 * Shapes, colours and draws a hooded, masked man in a flame suit with a tank on his back. The hood
 * is a formula over two angles, the mask is the same surface pushed outward, and frames taken from
 * it seat the eyes, filter, side can and label, so a change to the hood moves them too. Builder
 * functions lay down geometry bone by bone, and `heroOf` turns the table of them into a plain
 * hero. The exported module wraps that hero: its build adds the tank, lenses, grill and label as
 * separate meshes, and its draw paints them after the body, from the same chest and head matrices.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { readColour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { type BodyParts, type BodyRing, bodyLoft, handShapes, heroOf, type LimbRing, limb, Trunk } from '../body.ts';
import { D as castD } from '../cast-measures.ts';
import { torus } from '../farsel-props.ts';
import type { Bones, Drawer, HeroLook, HeroModule, HeroOptions, Point } from '../types.ts';

// The man in the flame suit: a hood, a mask with a filter, a tank on his back. Nobody has seen his face, and he means well.

type Colours = Readonly<Record<string, number>>;

/**
 * The builders read these keys with `!`, so a missing one passes the type check and only shows up
 * as undefined while a mesh is being built.
 */
const COL: Record<string, number> = {
  suit: 0x8a5648,
  suitDk: 0x5c382e,
  mask: 0x3a3836,
  maskDk: 0x201e1d,
  filter: 0x8a8072,
  filterDk: 0x4a443c,
  rim: 0xb8a070,
  patch: 0xe8d8b0,
  patchIn: 0xb03a26,
  glove: 0x3c3430,
  gloveHi: 0xc8a040,
  boot: 0x33291f,
  sole: 0x181512,
  tank: 0x9a3a2a,
  tankDk: 0x3c3632,
  strap: 0x3a2c20,
  lens: 0x1c2a30,
};
/**
 * Names four keys only. The builders also read others, such as `mask` and `boot`, so this needs a
 * full table beneath it.
 */
export const tarqColours: Colours = { suit: 0x4f6a80, suitDk: 0x2c4254, patchIn: 0x2a6a9a, tank: 0x2f6284 };
/** How he knows himself. */
export const landColours: Colours = {
  suit: 0xf48a9c,
  suitDk: 0xd8607e,
  mask: 0x8a74b8,
  maskDk: 0x6a569a,
  filter: 0xffe08a,
  filterDk: 0xf0b04a,
  rim: 0xffffff,
  patch: 0xffffff,
  patchIn: 0x6ac0f0,
  glove: 0xfff2d0,
  gloveHi: 0x7ad0c0,
  boot: 0x9a6ac8,
  sole: 0xffffff,
  tank: 0x7accf0,
  tankDk: 0xf6a0d0,
  strap: 0xffd86a,
  lens: 0x58b8e8,
};

/**
 * The spread comes first so that these four measures win over the cast's. `hipY` is negative, so
 * subtracting it in `torchelHeight` adds 0.03.
 */
const D = { ...castD.torchel, hipY: -0.03, shY: 0.32, headY: 0.15, head: 0.27 };
/** From the pelvis of whoever stands down to his soles. */
export const torchelHeight = 0.075 + (D.thigh + D.shin) * 0.985 - D.hipY;

// ── Hood and mask ──

export const HOOD = { c: [0, 0.004, -0.006] as V, rx: 0.122, ry: 0.15, rz: 0.134 } as const;
/**
 * Angles are in radians on the hood. The mask reaches further down than up from its middle `p0`:
 * from -0.12 - 0.8 = -0.92 to -0.12 + 0.52 = 0.4.
 */
export const MASK = { a: 0.98, p0: -0.12, up: 0.52, down: 0.8, filterL: 0.085, filterR: 0.046 } as const;

/**
 * A smooth hill: 1 at x = 0, and about 0.14 (e to the -2) where x equals `width`.
 */
const bump = (x: number, width: number): number => Math.exp(-((x / width) ** 2) * 2);

/** The cloth over his head: `a` runs around from the front, `p` up. */
export function hoodRaw(a: number, p: number): V {
  // a = 0 faces +z and a quarter turn faces +x.
  const [s, c] = [Math.sin(a), Math.cos(a)];
  const front = Math.max(0, c);
  // Runs from 0 at p = -0.4 to 1 at p = -1.05, and widens the hem over the shoulders. The clamp
  // also matters for the power of 1.5 below, which would give NaN for a negative base.
  const low = clamp((-0.4 - p) / 0.65);
  // Straight ahead the flare keeps 1 - 0.6 = 0.4 of its width, so the hem stays close under the
  // chin.
  const out = 0.075 * low ** 1.5 * (1 - 0.6 * front ** 2);
  // Two swellings bring the face forward, the lower one centred at p = -0.62, where the filter
  // sits. There, at a = 0, the push is 0.013 × 0.31 + 0.01, about 0.014.
  const push = front ** 2 * (0.013 * bump(p + 0.2, 0.55) + 0.01 * bump(p + 0.62, 0.22));
  // Front and back use different depths, yet no step shows at the sides: whatever differs is
  // multiplied by `c`, which is 0 where the halves meet.
  const rz = c > 0 ? HOOD.rz : 0.97 * HOOD.rz;
  const [x, y, z] = HOOD.c;
  return [
    x + s * (Math.cos(p) * HOOD.rx + out),
    y + Math.sin(p) * HOOD.ry - 0.03 * low,
    z + c * (Math.cos(p) * rz + out * (c > 0 ? 0.3 : 1)) + push * c,
  ];
}
export function hoodN(a: number, p: number): V {
  // The normal comes from small differences on either side of the point, so it follows the hem and
  // swellings without a formula of its own. Across times up points outward; swapping the operands
  // would turn it inward. Near the poles the differences can vanish, and the direction from the
  // hood's centre stands in.
  const e = 0.004;
  const [down, up] = [clamp(p - e, -1.569, 1.569), clamp(p + e, -1.569, 1.569)];
  const across = V3.sub(hoodRaw(a + e, p), hoodRaw(a - e, p));
  const n = V3.cross(across, V3.sub(hoodRaw(a, up), hoodRaw(a, down)));
  return V3.len(n) < 1e-9 ? V3.norm(V3.sub(hoodRaw(a, p), HOOD.c)) : V3.norm(n);
}
/** The mask is a shell, thickest in its middle. */
const maskOff = (radius: number): number =>
  radius > 1 ? 0.006 - 0.14 * (radius - 1) : 0.006 + 0.012 * Math.sqrt(Math.max(0, 1 - radius ** 5));
/**
 * Polar steps on the mask: `turn` 0 is up, `radius` 1 is the rim of the face. At radius 1 a
 * quarter turn gives a = 0.98, p = -0.12. The upper and lower reach swap where the cosine is 0, so
 * the outline has no jump.
 */
const maskAP = (radius: number, turn: number): [a: number, p: number] => {
  const c = Math.cos(turn);
  return [radius * MASK.a * Math.sin(turn), MASK.p0 + radius * (c > 0 ? MASK.up : MASK.down) * c];
};

/**
 * `c` is the position, `n` the way it looks, and `x` and `y` complete a right-handed set.
 */
export interface MaskFrame {
  c: V;
  n: V;
  x: V;
  y: V;
}
/** Where things sit on the mask, and which way they look. */
export function maskFrame(a: number, p: number, lift = 0): MaskFrame {
  // Undoes `maskAP` to find how thick the shell is here. For an eye at (0.43, 0.06) it gives
  // hypot(0.44, 0.35), about 0.56, so the shell stands about 0.018 off the cloth. The cap at 1
  // keeps points beyond the mask at the rim's 0.006.
  const radius = Math.min(1, Math.hypot(a / MASK.a, (p - MASK.p0) / (p > MASK.p0 ? MASK.up : MASK.down)));
  const n = hoodN(a, p);
  // Keeps `x` level, so things seated here do not roll. A normal pointing straight up or down
  // leaves no such direction, hence the fallback.
  const side = V3.cross([0, 1, 0], n);
  const x: V = V3.len(side) < 1e-5 ? [1, 0, 0] : V3.norm(side);
  return { c: V3.add(hoodRaw(a, p), V3.mul(n, maskOff(radius) + lift)), n, x, y: V3.cross(n, x) };
}
/**
 * Four floats per axis with the position last, so a part modelled along local +z points out of the
 * face.
 */
const frameMatrix = ({ c, n, x, y }: MaskFrame): Matrix => new Float32Array([...x, 0, ...y, 0, ...n, 0, ...c, 1]);
/** Looks a little more ahead than the cloth below it. */
const seat = (a: number, p: number, lift: number, ahead: Point): Matrix => {
  // Only the position comes from the surface; the axes come from `ahead`, which may have any
  // length but must not be vertical, or the cross product has no direction.
  const at = maskFrame(a, p, lift);
  const n = V3.norm(ahead);
  const x = V3.norm(V3.cross([0, 1, 0], n));
  return frameMatrix({ c: at.c, n, x, y: V3.cross(n, x) });
};
/**
 * Used for the rims in `buildHead` and again for the lenses, which are separate meshes, so glass
 * and rim cannot drift apart.
 */
const eyes = ([1, -1] as const).map((side) => seat(side * 0.43, 0.06, 0.002, [side * 0.3, 0.02, 1]));
/**
 * The negative lift sinks the filter's open back end into the mask. The grill mesh uses this same
 * matrix.
 */
const filterSeat = seat(0, -0.62, -0.012, [0, -0.36, 1]);

function buildHood(b: Builder, { suit, suitDk }: Colours): void {
  const [light, dark] = [readColour(suit!), readColour(suitDk!)];
  // Stops at p = 1.565, just short of the pole, where the columns would crowd into one point.
  b.grid(44, 26, (u, v) => {
    const [a, p] = [(2 * u - 1) * Math.PI, -1.35 + 2.915 * v];
    return b.vertex(hoodRaw(a, p), hoodN(a, p), p < -1.1 ? dark : light, u, v);
  });
  // A fan closes the hole at the crown. Its ring repeats the grid's last row with normals straight
  // up, and its first and last vertices share a place, so 45 vertices make 44 triangles.
  const top = b.vertex(hoodRaw(0, 1.5699), [0, 1, 0], light);
  const ring = Array.from({ length: 45 }, (_, at) =>
    b.vertex(hoodRaw((at / 22 - 1) * Math.PI, 1.565), [0, 1, 0], light),
  );
  for (let at = 1; at <= 44; at++) b.triangle(top, ring[at - 1]!, ring[at]!);
}
function buildMask(b: Builder, { mask, maskDk }: Colours): void {
  const [face, edge] = [readColour(mask!), readColour(maskDk!)];
  // Twelve even steps cover the face, then two more form the rim at 1.025 and 1.05. At 1.05
  // `maskOff` gives 0.006 - 0.007 = -0.001, so the edge ends just inside the cloth and leaves no
  // gap.
  const radiusOf = (step: number) => (step <= 12 ? step / 12 : 1 + 0.025 * (step - 12));
  b.grid(44, 14, (u, v) => {
    // Turns `v` back into a whole step, so this 14 must match the grid's row count.
    const radius = radiusOf(Math.round(14 * (1 - v)));
    const [a, p] = maskAP(Math.min(radius, 1.06), 2 * Math.PI * u);
    const n = hoodN(a, p);
    return b.vertex(V3.add(hoodRaw(a, p), V3.mul(n, maskOff(radius))), n, radius > 1 ? edge : face);
  });
}

/** A round thing whose axis is z: the builder's prisms stand upright. */
const alongZ = (b: Builder, build: () => void): void => {
  // Tips upright +y onto +z, so heights given to a prism become distances along z.
  b.push(M4.rotX(Math.PI / 2));
  build();
  b.pop();
};
const tubeZ = (
  b: Builder,
  sides: number,
  r0: number,
  z0: number,
  r1: number,
  z1: number,
  colour: number,
  cap = false,
) => alongZ(b, () => b.prism(sides, r0, r0, z0, r1, r1, z1, colour, { capBottom: false, capTop: cap, flat: false }));

/**
 * The back end stays open because it is buried in the mask; the capped front carries the grill,
 * which floats 0.001 above it.
 */
function buildFilter(b: Builder, { filter, filterDk }: Colours): void {
  const { filterL: L, filterR: R } = MASK;
  tubeZ(b, 26, 0.92 * R, 0, R, 0.45 * L, filterDk!);
  tubeZ(b, 26, R, 0.45 * L, 1.04 * R, L, filter!, true);
  for (const k of [0.42, 0.62, 0.82]) b.at(0, 0, k * L, () => torus(b, 1.045 * R, 0.003, 26, 5, filterDk!));
}
function buildSideCan(b: Builder, { filter, filterDk, rim }: Colours): void {
  tubeZ(b, 20, 0.026, 0, 0.027, 0.03, filterDk!);
  b.at(0, 0, 0.03, () => torus(b, 0.027, 0.004, 20, 6, rim!));
  // A thin lid that closes the open tube below. It starts slightly under the tube's end and
  // finishes above it, so the faces do not coincide.
  tubeZ(b, 20, 0.027, 0.0295, 0.026, 0.0305, filter!, true);
  tubeZ(b, 14, 0.012, 0.0305, 0.012, 0.032, filterDk!, true);
}

function buildHead(b: Builder, colours: Colours): void {
  buildHood(b, colours);
  buildMask(b, colours);
  b.push(filterSeat);
  buildFilter(b, colours);
  b.pop();
  b.push(seat(0.72, -0.52, -0.006, [0.72, -0.3, 0.7]));
  buildSideCan(b, colours);
  b.pop();
  for (const M of eyes) {
    b.push(M);
    torus(b, 0.0335, 0.0062, 24, 8, colours.maskDk!);
    b.at(0, 0, 0.003, () => torus(b, 0.0335, 0.0024, 24, 5, colours.rim!));
    b.pop();
  }
  // Two straps hold it, and meet behind.
  for (const p of [0.16, -0.34]) {
    const strap = readColour(colours.strap!);
    b.grid(26, 1, (u, v) => {
      const a = 0.9 + u * (2 * Math.PI - 1.8);
      // The band climbs towards the back: at u = 0.5 the upper one has risen from 0.16 to 0.36.
      // Angles past π are fine, as the hood uses only their sine and cosine.
      const at = p + 0.2 * (1 - Math.abs(2 * u - 1)) + (v - 0.5) * 0.14;
      const n = hoodN(a, at);
      return b.vertex(V3.add(hoodRaw(a, at), V3.mul(n, 0.003)), n, strap);
    });
  }
}

// ── What is printed on it ──

const paintLabel: TexturePainter = (pen, w, h) => {
  // Sizes follow the canvas, and no background is filled, so only the letters cover the mask when
  // the label is blended on. The headline is squeezed to fit 96% of the width.
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = '#ffffff';
  pen.font = `bold ${0.62 * h}px Arial, "Liberation Sans", sans-serif`;
  pen.fillText('OPTICAL MASK', w / 2, 0.46 * h, 0.96 * w);
  pen.font = `${0.22 * h}px Arial, "Liberation Sans", sans-serif`;
  pen.fillText('MODEL 98 · FILTER TYPE B', w / 2, 0.88 * h);
};
const paintGrill: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#7a6c58';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#2c2620';
  for (let slot = -6; slot <= 6; slot++) {
    const x = w / 2 + slot * 0.068 * w;
    // Half the slot's height, following a circle so that the outer slots are shorter: the sixth is
    // at 0.408 of the width and gets about 0.19 of the height, against 0.42 in the middle.
    const high = Math.sqrt(Math.max(0, 1 - ((x - w / 2) / (0.46 * w)) ** 2)) * 0.42 * h;
    pen.fillRect(x - 0.018 * w, h / 2 - high, 0.036 * w, 2 * high);
  }
  pen.strokeStyle = '#9a8a70';
  pen.lineWidth = 0.04 * w;
  pen.beginPath();
  pen.arc(w / 2, h / 2, 0.47 * w, 0, 2 * Math.PI);
  pen.stroke();
};

// ── Body ──

export const TORSO: readonly BodyRing[] = [
  { y: -0.15, rx: 0.17, rz: 0.138, cz: 0 },
  { y: -0.06, rx: 0.176, rz: 0.142, cz: 0.006 },
  { y: 0.04, rx: 0.184, rz: 0.146, cz: 0.01 },
  { y: 0.14, rx: 0.2, rz: 0.15, cz: 0.01 },
  { y: 0.23, rx: 0.214, rz: 0.15, cz: 0.006 },
  { y: 0.3, rx: 0.212, rz: 0.14, cz: 0.002 },
  { y: 0.36, rx: 0.18, rz: 0.124, cz: -0.002 },
];
/**
 * Places straps and studs on the same rings that `buildChest` lofts, so they follow any change to
 * the torso.
 */
const trunk = new Trunk(TORSO);
/**
 * Wider than the torso where they overlap, then narrowing towards the neck under the hood's hem.
 */
const COWL: readonly BodyRing[] = [
  { y: 0.28, rx: 0.245, rz: 0.16, cz: 0.006 },
  { y: 0.32, rx: 0.24, rz: 0.155, cz: 0.002 },
  { y: 0.36, rx: 0.222, rz: 0.146, cz: -0.002 },
  { y: 0.395, rx: 0.19, rz: 0.133, cz: -0.004 },
  { y: 0.425, rx: 0.15, rz: 0.116, cz: -0.004 },
  { y: 0.448, rx: 0.112, rz: 0.1, cz: 0 },
];
/** Where the tank hangs, seen from the chest. */
const TANK = M4.translate(0, 0.14, -0.235);

function buildChest(b: Builder, { suit, suitDk, strap, rim }: Colours): void {
  bodyLoft(b, TORSO, 28, suit!);
  bodyLoft(b, COWL, 32, (_, y) => (y < 0.29 ? suitDk! : suit!));
  for (const s of [1, -1]) {
    // Each point is an angle from the front and a height; the straps spread from 0.52 at the top
    // to 0.88 at the bottom.
    const path = [0.26, 0.18, 0.1, 0.02, -0.06].map((y, at) => [s * (0.52 + 0.09 * at), y] as const);
    trunk.strap(b, path, 0.042, 0.008, strap!);
  }
  // The first and last points, at -π and π, are the same place, which closes the belt.
  const around = Array.from({ length: 25 }, (_, at) => [(at / 12 - 1) * Math.PI, -0.07] as const);
  trunk.strap(b, around, 0.045, 0.009, strap!);
  b.push(trunk.frame(0, -0.07, 0.012));
  b.box(0.06, 0.05, 0.01, rim!);
  b.box(0.036, 0.028, 0.013, strap!);
  b.pop();
  // A flap down the front, with studs.
  trunk.strap(
    b,
    [0.27, 0.2, 0.1, 0, -0.04].map((y) => [0.12, y] as const),
    0.05,
    0.004,
    suitDk!,
  );
  for (const y of [0.22, 0.12, 0.02]) {
    b.push(trunk.frame(0.12, y, 0.006));
    b.ellipsoid(0.009, 0.009, 0.005, 8, 4, rim!);
    b.pop();
  }
}
function buildTank(b: Builder, { tank, tankDk, rim }: Colours): void {
  for (const x of [-0.07, 0.07]) {
    b.push(M4.translate(x, 0, 0));
    b.prism(18, 0.064, 0.064, -0.17, 0.064, 0.064, 0.13, tank!, { capTop: false, capBottom: false, flat: false });
    // Domes close the uncapped cylinder. The upper one peaks at 0.13 + 0.045 = 0.175, so the neck
    // starting at 0.17 leaves no gap.
    for (const y of [-0.17, 0.13]) b.at(0, y, 0, () => b.ellipsoid(0.064, 0.045, 0.064, 18, 8, tank!));
    for (const y of [-0.11, 0.07]) b.prism(18, 0.067, 0.067, y, 0.067, 0.067, y + 0.024, tankDk!, { flat: false });
    b.prism(8, 0.014, 0.014, 0.17, 0.014, 0.014, 0.2, rim!);
    b.pop();
  }
  b.at(0, 0.2, 0, () => b.box(0.18, 0.016, 0.016, rim!));
  // `push` and `torus` must return something truthy here, or && would skip the `pop` and leave the
  // matrix stack uneven.
  b.at(0, 0.215, 0, () => b.push(M4.rotX(Math.PI / 2)) && torus(b, 0.022, 0.005, 14, 5, tankDk!) && b.pop());
  // The pad faces his back: with `TANK` applied its centre is at z = -0.235 + 0.075 = -0.16, just
  // behind the torso's -0.14 at that height.
  b.at(0, -0.02, 0.075, () => b.box(0.2, 0.26, 0.03, tankDk!));
  b.at(-0.07, -0.13, 0.02, () => b.ellipsoid(0.024, 0.05, 0.024, 10, 6, tankDk!));
}
function buildPatch(b: Builder, { patch, patchIn }: Colours): void {
  // The turn points the badge's local +z along +x, away from the arm. Disc, inner disc and
  // triangle end at 0, 0.001 and 0.003, so each lies clear of the one beneath.
  b.push(M4.translate(0.081, -0.3 * D.upper, 0.004), M4.rotY(Math.PI / 2));
  tubeZ(b, 18, 0.034, -0.004, 0.034, 0, patch!, true);
  tubeZ(b, 18, 0.027, 0, 0.027, 0.001, patchIn!, true);
  b.tri([-0.012, -0.016, 0.003], [0.012, -0.016, 0.003], [0, 0.014, 0.003], patch!);
  b.pop();
}

/**
 * The first number is the fraction of the limb's length. Rings below 0 or above 1 run past the
 * joints, so neighbouring limbs overlap when they bend.
 */
const upper: readonly LimbRing[] = [
  [-0.15, 0.07],
  [0, 0.077, 0.079],
  [0.2, 0.079, 0.08, 0.004],
  [0.5, 0.075, 0.076, 0.004],
  [0.8, 0.068, 0.068, 0.002],
  [1, 0.064, 0.064],
  [1.1, 0.06, 0.06],
];
/**
 * The rings at 0.6 and 0.61 make the glove's cuff step out sharply. `buildFore` changes colour at
 * 0.605, between them, so moving one means moving the other.
 */
const fore: readonly LimbRing[] = [
  [-0.1, 0.062],
  [0, 0.065],
  [0.25, 0.063, 0.061],
  [0.5, 0.058, 0.056],
  [0.6, 0.055, 0.053],
  [0.61, 0.064, 0.062],
  [0.68, 0.066, 0.064],
  [0.85, 0.057, 0.055],
  [1, 0.048, 0.046],
  [1.05, 0.044, 0.042],
];
const thigh: readonly LimbRing[] = [
  [-0.16, 0.098, 0.104],
  [0, 0.104, 0.112],
  [0.25, 0.102, 0.108, 0.004],
  [0.6, 0.09, 0.094, 0.006],
  [0.9, 0.081, 0.084, 0.006],
  [1.08, 0.077, 0.08, 0.004],
];
const shin: readonly LimbRing[] = [
  [-0.06, 0.078],
  [0.1, 0.082],
  [0.3, 0.079],
  [0.44, 0.076],
  [0.5, 0.078],
  [0.53, 0.072],
  [0.56, 0.068],
  [0.75, 0.062],
  [0.95, 0.06],
  [1.04, 0.06],
];
function buildUpper(b: Builder, { suit }: Colours): void {
  limb(b, D.upper, upper, 18, suit!, 'none');
  b.at(0, 0.012, 0, () => b.ellipsoid(0.078, 0.074, 0.08, 16, 8, suit!));
}
const buildFore = (b: Builder, { suit, glove, gloveHi }: Colours) =>
  limb(b, D.fore, fore, 16, (f) => (f < 0.605 ? suit! : f < 0.69 ? gloveHi! : glove!));
const buildThigh = (b: Builder, { suit }: Colours) => limb(b, D.thigh, thigh, 18, suit!, 'none');
/**
 * The limits fall between or on the rings of `shin`: 0.5 is the dark band, 0.53 to 0.95 the boot,
 * and only 1.04 the sole.
 */
const buildShin = (b: Builder, { suit, suitDk, boot, sole }: Colours) =>
  limb(b, D.shin, shin, 16, (f) => (f <= 0.44 ? suit! : f <= 0.52 ? suitDk! : f <= 0.96 ? boot! : sole!));
function buildFoot(b: Builder, { boot, sole }: Colours): void {
  // The boot reaches 0.022 + 0.052 = 0.074 below the ankle, close to the 0.075 counted in
  // `torchelHeight`.
  b.at(0, -0.022, 0.058, () => b.ellipsoid(0.062, 0.052, 0.13, 16, 10, boot!));
  b.at(0, -0.06, 0.054, () => b.box(0.106, 0.022, 0.225, sole!));
  b.at(0, -0.034, 0.158, () => b.ellipsoid(0.054, 0.036, 0.05, 12, 8, boot!));
  b.at(0, 0.014, -0.004, () => b.prism(12, 0.062, 0.062, -0.05, 0.06, 0.06, 0.04, boot!, { flat: false }));
}

// ── The whole man ──

export interface TorchelOptions extends HeroOptions {
  /**
   * Drops only the tank mesh; the straps stay, since they are part of the chest.
   */
  noTank?: boolean;
  /** How brightly his eyepieces shine, 0 to 1. */
  glow?: number;
  /** What the fire around him does to them. */
  lensTint?: Point;
}
export interface TorchelParts extends BodyParts {
  tank: Mesh;
  lenses: Mesh;
  label: Mesh;
  grill: Mesh;
  labelPicture: Texture;
  grillPicture: Texture;
}

const plain = heroOf<TorchelOptions>({
  COL,
  D,
  HAND_POSES: { ...handShapes, wave: handShapes.open },
  elbows: { eL: [0.7, -0.5, -0.4], eR: [-0.7, -0.5, -0.4] },
  hand: ({ glove, gloveHi }) => ({ size: 1.22, thick: 1.2, palm: glove!, fingers: glove!, cuff: gloveHi! }),
  // The head gets a tighter, stronger shine than the cloth, and that covers the hood too, because
  // both are one mesh.
  surface: (bone) => (bone === 'head' ? { spec: [0.22, 14], rim: 0.3 } : { spec: [0.08, 9], rim: 0.28 }),
  bones: {
    chest: buildChest,
    pelvis: (b, { suit, suitDk }) =>
      bodyLoft(
        b,
        [
          { y: -0.13, rx: 0.1, rz: 0.1 },
          { y: -0.09, rx: 0.165, rz: 0.132 },
          { y: 0, rx: 0.178, rz: 0.142 },
          { y: 0.09, rx: 0.172, rz: 0.138 },
        ],
        24,
        (_, y) => (y < -0.1 ? suitDk! : suit!),
        { capBottom: true },
      ),
    upperL: (b, colours) => {
      buildUpper(b, colours);
      buildPatch(b, colours);
    },
    upperR: buildUpper,
    foreL: buildFore,
    foreR: buildFore,
    thighL: buildThigh,
    thighR: buildThigh,
    shinL: buildShin,
    shinR: buildShin,
    footL: buildFoot,
    footR: buildFoot,
    head: buildHead,
  },
});

/**
 * White corners leave the picture's own colours unchanged.
 */
const flatOn = (b: Builder, M: Matrix, w: number, h: number, z: number) => {
  b.push(M);
  b.quad([-w, -h, z], [w, -h, z], [w, h, z], [-w, h, z], 0xffffff);
  b.pop();
};

export const VossikTorchel: HeroModule<TorchelParts, TorchelOptions> & {
  tankPoint(m: Pick<Bones, 'chest'>, local: Point): V;
} = {
  ...plain,
  // Calls through `plain`, so `this` inside that method is `plain` and not the wrapper.
  handMesh: (parts, side, pose) => plain.handMesh(parts, side, pose),
  // Uses the same matrix product as `draw`, so the point stays on the tank as the chest moves. The
  // local origin lands at (0, 0.14, -0.235) in chest space.
  tankPoint: (m, local) => M4.point(M4.mul(m.chest, TANK), local),
  build(r: Renderer): TorchelParts {
    // Has to come first, as the tank is coloured from the `colours` it returns.
    const parts = plain.build(r);
    return {
      ...parts,
      tank: r.build((b) => buildTank(b, parts.colours)),
      lenses: r.build((b) => {
        // Built white because `draw` supplies the colour as a tint, which lets the glow change
        // without a new mesh.
        for (const M of eyes) {
          b.push(M);
          b.ellipsoid(0.0325, 0.0325, 0.009, 18, 10, 0xffffff);
          b.pop();
        }
      }),
      label: r.build((b) => flatOn(b, seat(0, 0.33, 0.001, [0, 0.34, 1]), 0.046, 0.0085, 0)),
      grill: r.build((b) => {
        b.push(filterSeat);
        const R = 0.95 * MASK.filterR;
        const at = (turn: number) => [Math.cos(turn), Math.sin(turn)] as const;
        // A disc of 24 slices. The texture coordinates trace the circle around (0.5, 0.5), so the
        // round grill picture fits without its corners.
        for (let side = 0; side < 24; side++) {
          const [[c0, s0], [c1, s1]] = [at((side / 12) * Math.PI), at(((side + 1) / 12) * Math.PI)];
          const z = MASK.filterL + 0.001;
          b.tri([0, 0, z], [R * c0, R * s0, z], [R * c1, R * s1, z], 0xffffff, [
            [0.5, 0.5],
            [0.5 + 0.5 * c0, 0.5 + 0.5 * s0],
            [0.5 + 0.5 * c1, 0.5 + 0.5 * s1],
          ]);
        }
        b.pop();
      }),
      labelPicture: r.texture(256, paintLabel, { height: 48, clamp: true }),
      grillPicture: r.texture(128, paintGrill, { clamp: true }),
    };
  },
  draw(target: Drawer, parts, look: HeroLook<TorchelOptions>): void {
    plain.draw(target, parts, look);
    const { m, opts = {} } = look;
    const { pre, tint, noTank, glow = 0, lensTint = [1, 1, 1] } = opts;
    // Leaves out absent settings altogether, so spreading this never writes an undefined over
    // another value.
    const common: DrawOptions = { ...(pre && { pre }), ...(tint && { tint }) };
    if (!noTank) target.draw(parts.tank, M4.mul(m.chest, TANK), { spec: [0.5, 22], rim: 0.3, ...common });
    const glass = readColour(parts.colours.lens!).slice(0, 3);
    // Glow 0 keeps the glass colour, 1 gives a warm yellow, and values between mix them; the
    // fire's tint then scales each channel.
    const lit = V3.lerp(glass, [1, 0.86, 0.62], glow).map((part, at) => part * lensTint[at]!);
    // Here `common` is spread first so that the lens colour replaces any general tint; the other
    // draws spread it last.
    target.draw(parts.lenses, m.head, {
      ...common,
      tint: lit,
      spec: [0.9, 40],
      rim: 0.5,
      ...(glow > 0.02 && { glows: true }),
    });
    target.draw(parts.grill, m.head, { texture: parts.grillPicture, ...common });
    // Drawn after the head, since it is blended at 0.8 over the mask.
    target.draw(parts.label, m.head, { texture: parts.labelPicture, blend: true, alpha: 0.8, ...common });
  },
};
