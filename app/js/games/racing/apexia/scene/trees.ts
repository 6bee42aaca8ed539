/*
 * Writes plants and natural clutter into batches: far trees as single cards, near trees and bushes
 * as bark prisms with leaf cards, and rocks, logs, stumps, hedges and ant hills as small solids.
 * For near plants, a skeleton made from size and seed goes to `emit`, which draws trunk, limbs and
 * cards. `decor` instead picks a shape by the item's type. The near plants and `decor` work in
 * local coordinates between `setM` and `clearM`, whereas far cards are written at world positions.
 * Picture coordinates come from two atlas maps that are filled once, when the module loads.
 */
import { hash2, rng, TAU } from '../core/math.ts';
import { farAtlas, leafAtlas } from '../pictures/leaves.ts';
import type { Flora, Tree } from '../world/records.ts';
import { type Batch, type Colour, MAT, type Place } from './batch.ts';
import { bushSkeleton, inst, type Joint, type Skeleton, speciesOf, treeSkeleton } from './skeleton.ts';
import { type BarkName, BUSH } from './species.ts';

/**
 * Maps 0..1 to 0..255 and clamps, so a tint brightened past 1 stays at 255 and does not overflow.
 */
const byte = (value: number) => Math.max(0, Math.min(255, Math.round(value * 255)));
/** Cards are drawn a little wider than the crown that they show. */
const margin = 1.25;

/** A card that turns to whoever looks: `x` of its normal is its side, alpha half its width. */
function standing(
  b: Batch,
  x: number,
  y: number,
  z: number,
  wide: number,
  high: number,
  region: readonly number[],
  tint: readonly number[],
): void {
  b.need(4, 6);
  // A region holds four corners as u, v pairs; the first corner, the second's u and the third's v
  // are enough for a rectangle.
  const [u0, v0, u1, , , v1] = region as [number, number, number, number, number, number];
  // Half the width on a scale where 12 is 255: a card 10 wide gives 5 / 12 × 255, rounded to 106.
  // Cards wider than 24 are cut to that width.
  const half = Math.min(255, Math.round((wide / 2 / 12) * 255));
  const colour: Colour = [byte(tint[0]!), byte(tint[1]!), byte(tint[2]!), half];
  // All four vertices share one x and z, so the card has no width here; it is spread later from
  // the side in the normal and the half width in alpha.
  const a = b.v(x, y, z, u0, v0, -1, 0, 0, colour, MAT.CARD);
  b.v(x, y, z, u1, v0, 1, 0, 0, colour, MAT.CARD);
  b.v(x, y + high, z, u1, v1, 1, 1, 0, colour, MAT.CARD);
  b.v(x, y + high, z, u0, v1, -1, 1, 0, colour, MAT.CARD);
  b.quadIdx(a, a + 1, a + 2, a + 3);
}
/** Pictures of the card stand on their heads: their first line is the uppermost. */
const flipped = (uv: readonly number[]) => uv.map((value, at) => (at % 2 ? 1 - value : value));
const farUv = new Map(Object.keys(farAtlas.regions).map((id) => [id, flipped(farAtlas.uv(id))]));
const leafUv = new Map(Object.keys(leafAtlas.regions).map((id) => [id, flipped(leafAtlas.uv(id as 'solid'))]));

export function treeFar(b: Batch, { x, y, z, s, kind }: Tree): number {
  const sp = speciesOf(kind);
  // `treeNear` makes the same call with the same arguments, so card and mesh of one tree agree in
  // height, width and tint.
  const { H, Wd, v, tint } = inst(x, z, s, sp);
  standing(
    b,
    x,
    y - 0.15,
    z,
    Wd * margin,
    H * 1.06,
    farUv.get(`${kind}${v}`) ?? farUv.get(`pine${v}`)!,
    tint.map((value) => value * 0.96),
  );
  return H;
}

/**
 * Draws a tapering tube through joints of x, y, z and radius. Each stretch between two joints has
 * its own two rings and the full height of the picture; fewer than two joints draw nothing.
 */
function prism(b: Batch, line: readonly Joint[], sides: number, uv: readonly number[], tint: Colour): void {
  const [u0, v0, u1, , , v1] = uv as [number, number, number, number, number, number];
  for (let at = 1; at < line.length; at++) {
    const [p, q] = [line[at - 1]!, line[at]!];
    b.need(sides * 2 + 2, sides * 6);
    const first = b.n;
    // Runs to `sides` inclusive: the last pair repeats the first place but carries `u1`, so the
    // picture closes without running backwards. Three sides thus need 8 vertices.
    for (let k = 0; k <= sides; k++) {
      const angle = (k / sides) * TAU;
      const [c, s] = [Math.cos(angle), Math.sin(angle)];
      const u = u0 + ((u1 - u0) * k) / sides;
      b.v(p[0] + c * p[3], p[1], p[2] + s * p[3], u, v0, c, 0, s, tint);
      b.v(q[0] + c * q[3], q[1], q[2] + s * q[3], u, v1, c, 0, s, tint);
    }
    for (let k = 0; k < sides; k++) b.quadIdx(first + 2 * k, first + 2 * k + 1, first + 2 * k + 3, first + 2 * k + 2);
  }
}

function emit(
  b: Batch,
  skeleton: Skeleton,
  tint: readonly number[],
  barkName: BarkName,
  sides: number,
  sway: number,
): void {
  const { trunk, limbs, cards, leaf, middle, height } = skeleton;
  // Alpha carries the sway, and 0 keeps the wood still while the leaves move.
  const barkTint: Colour = [235, 235, 235, 0];
  prism(b, trunk, sides, leafUv.get(barkName)!, barkTint);
  for (const limb of limbs) prism(b, limb, 3, leafUv.get(barkName)!, barkTint);
  const uv = leafUv.get(leaf)!;
  const isUpright = leaf === 'curtain' || leaf === 'spruce';
  for (const [at, { x, y, z, size, angle, ao }] of cards.entries()) {
    b.need(4, 6);
    // A card exactly at the crown's middle would divide by zero; with 1 in its place the normal
    // simply points up.
    const out = Math.hypot(x - middle[0], y - middle[1], z - middle[2]) || 1;
    // Points away from the crown's middle and not out of the card, so that flat cards shade
    // together like one round crown. The squeeze and lift keep y between -0.6 and 1, which
    // brightens the underside.
    const normal: Place = [(x - middle[0]) / out, ((y - middle[1]) / out) * 0.8 + 0.2, (z - middle[2]) / out];
    // Each card leans outwards and is turned in its own plane.
    const lean = isUpright ? 0.22 : ((at * 0.37) % 1) * 1.1 - 0.35;
    // The card's index, times a fraction and without its whole part, scatters the angles yet
    // repeats exactly. Card 1 turns by 0.61 × 1.6 - 0.8 = 0.176 and leans by 0.37 × 1.1 - 0.35 =
    // 0.057.
    const turn = angle + (isUpright ? 0 : ((at * 0.61) % 1) * 1.6 - 0.8);
    const [ca, sa] = [Math.cos(turn), Math.sin(turn)];
    const right: Place = [-sa, 0, ca];
    const up: Place = [-ca * Math.sin(lean), Math.cos(lean), -sa * Math.sin(lean)];
    const h = size / 2;
    // `r` and `u` are the corner's signs along `right` and `up`, `k` is where its pair starts in
    // `uv`.
    const put = (r: number, u: number, k: number, light: number) => {
      const py = y + up[1] * u * h;
      // Sway grows faster than height, so the foot hardly moves: halfway up with `sway` 0.32 it is
      // 0.5 ** 1.3 × 0.32 = 0.13, stored as 33.
      const alpha = byte(Math.min(1, (py / height) ** 1.3 * sway));
      const colour: Colour = [byte(tint[0]! * light), byte(tint[1]! * light), byte(tint[2]! * light), alpha];
      return b.v(
        x + (right[0] * r + up[0] * u) * h,
        py,
        z + (right[2] * r + up[2] * u) * h,
        uv[k]!,
        uv[k + 1]!,
        normal[0],
        normal[1],
        normal[2],
        colour,
        MAT.LEAF,
      );
    };
    const a = put(-1, -1, 0, ao * 0.84);
    put(1, -1, 2, ao * 0.84);
    put(1, 1, 4, ao);
    put(-1, 1, 6, ao);
    b.quadIdx(a, a + 1, a + 2, a + 3);
  }
}

export function treeNear(b: Batch, { x, y, z, s, kind }: Tree): number {
  const sp = speciesOf(kind);
  const { H, Wd, seed, yaw, tint } = inst(x, z, s, sp);
  b.setM(x, y - 0.15, z, yaw);
  // Taller trees get a sixth side and more sway: 0.32 at a height of 12, levelling off at 0.448
  // from 16.8 upwards.
  emit(b, treeSkeleton(sp, H, Wd, seed), tint, sp.bark, H > 9 ? 6 : 5, Math.min(1, 0.32 * Math.min(1.4, H / 12)));
  b.clearM();
  return H;
}

export function bushNear(b: Batch, { x, y, z, h, w, kind, seed, yaw }: Flora): void {
  if (!BUSH[kind]) return;
  b.setM(x, y - 0.1, z, yaw);
  const light = 0.9 + hash2(seed, 3, 1) * 0.16;
  emit(
    b,
    bushSkeleton(kind, h, w, seed),
    [light, light, light],
    kind === 'sapling' ? 'barkBirch' : 'barkGrey',
    4,
    Math.min(1, 0.12 + 0.04 * h),
  );
  b.clearM();
}

// ── What lies about ──

function capFan(
  b: Batch,
  centre: Place,
  e1: Place,
  e2: Place,
  r: number,
  sides: number,
  normal: Place,
  colour: Colour,
): void {
  const [u0, v0, u1, , , v1] = leafUv.get('logend') as [number, number, number, number, number, number];
  b.need(sides + 1, sides * 3);
  // Takes a point of the unit circle to both the rim and the picture, so (0, 0) lands in the
  // middle of the region. `e1` × `e2` must equal `normal`, or the cap is wound the wrong way
  // round.
  const put = (c: number, s: number) =>
    b.v(
      centre[0] + (e1[0] * c + e2[0] * s) * r,
      centre[1] + (e1[1] * c + e2[1] * s) * r,
      centre[2] + (e1[2] * c + e2[2] * s) * r,
      u0 + (u1 - u0) * (0.5 + c / 2),
      v0 + (v1 - v0) * (0.5 + s / 2),
      ...normal,
      colour,
    );
  const middle = put(0, 0);
  for (let k = 0; k < sides; k++) put(Math.cos((k / sides) * TAU), Math.sin((k / sides) * TAU));
  for (let k = 0; k < sides; k++) b.tri(middle, middle + 1 + k, middle + 1 + ((k + 1) % sides));
}

function rock(b: Batch, { r = 1, h, seed, moss = 0 }: Flora): void {
  const random = rng(seed);
  const uv = leafUv.get('stone')!;
  // Draws from the shared generator for each point, so changing the order of the rings or the
  // number of points reshapes the rocks of existing seeds.
  const ring = (share: number, y: number) =>
    Array.from({ length: 7 }, (_, k): Place => {
      const away = r * share * (0.8 + random() * 0.4);
      return [Math.cos((k / 7) * TAU) * away, y * (0.85 + random() * 0.3), Math.sin((k / 7) * TAU) * away];
    });
  const rings = [ring(1.05, -0.12 * h), ring(1, h * 0.45), ring(0.55, h * 0.94)];
  // Moss thickens upwards, with `k` 0 and 1 for the two bands and 1.2 for the cap, and takes least
  // from green. Full moss on the cap gives 0.46, 0.70 and 0.26.
  const colour = (k: number): Colour => [
    byte(0.82 - moss * 0.3 * k),
    byte(0.8 - moss * 0.08 * k),
    byte(0.76 - moss * 0.42 * k),
    0,
  ];
  for (let row = 0; row < 2; row++)
    for (let k = 0; k < 7; k++) {
      const next = (k + 1) % 7;
      b.quad(rings[row]![next]!, rings[row]![k]!, rings[row + 1]![k]!, rings[row + 1]![next]!, colour(row), 0, uv);
    }
  for (let k = 0; k < 7; k++)
    b.triangle([0, h, 0], rings[2]![(k + 1) % 7]!, rings[2]![k]!, colour(1.2), 0, uv.slice(0, 6));
}

/**
 * Lies along x with its middle at height `y`; `at` shifts it along z, which lets a pile lay logs
 * side by side.
 */
function log(b: Batch, length: number, r: number, y: number, at = 0): void {
  const uv = leafUv.get('barkPine')!;
  const sides = 7;
  const half = length / 2;
  for (let k = 0; k < sides; k++) {
    const [a0, a1] = [(k / sides) * TAU, ((k + 1) / sides) * TAU];
    const p = (angle: number, x: number): Place => [x, y + Math.sin(angle) * r, at + Math.cos(angle) * r];
    b.quad(p(a0, -half), p(a0, half), p(a1, half), p(a1, -half), [235, 225, 215, 0], 0, uv);
  }
  const wood: Colour = [225, 210, 185, 0];
  capFan(b, [half, y, at], [0, 0, -1], [0, 1, 0], r, sides, [1, 0, 0], wood);
  capFan(b, [-half, y, at], [0, 0, 1], [0, 1, 0], r, sides, [-1, 0, 0], wood);
}

function stump(b: Batch, { r = 0.4, h, seed, yaw }: Flora): void {
  const whole = leafUv.get('barkOak')!;
  prism(
    b,
    [
      [0, -0.1, 0, r * 1.15],
      [0, h, 0, r],
    ],
    7,
    whole,
    [230, 225, 220, 0],
  );
  capFan(b, [0, h, 0], [1, 0, 0], [0, 0, -1], r, 7, [0, 1, 0], [200, 190, 170, 0]);
  const random = rng(seed);
  for (let i = 0; i < 4; i++) {
    // Four roots, a quarter turn apart plus a random part. Each slopes from 0.12 above ground to
    // 0.12 below, so that its thin end is buried.
    const angle = yaw + (i * Math.PI) / 2 + random() * 0.5;
    const away = r * (1.3 + random() * 0.8);
    const [c, s] = [Math.cos(angle), Math.sin(angle)];
    prism(
      b,
      [
        [c * 0.6 * r, 0.12, s * 0.6 * r, 0.32 * r],
        [c * away, -0.12, s * away, 0.04],
      ],
      3,
      whole,
      [229, 224, 216, 0],
    );
  }
}

function hedge(b: Batch, { len = 3, h, w }: Flora): void {
  const uv = leafUv.get('hazel')!;
  // Sections of about 0.8, never fewer than two: a length of 3 gives 4, at a spacing of 0.75. Each
  // is 1.7 wide, so neighbours overlap and leave no gaps.
  const count = Math.max(2, Math.round(len / 0.8));
  for (let k = 0; k < count; k++) {
    const x = -len / 2 + (len * (k + 0.5)) / count;
    // Two sides that lean inwards by 0.1 at the top, then the lid, which a `dz` of 0 marks.
    for (const [dz, lean] of [
      [-w / 2, -0.1],
      [w / 2, 0.1],
      [0, 0],
    ] as const) {
      const light = dz ? 0.86 : 1;
      const colour: Colour = [byte(0.66 * light), byte(0.74 * light), byte(0.6 * light), 40];
      const [x0, x1] = [x - 0.85, x + 0.85];
      if (dz)
        b.quad(
          [x0, -0.15, dz],
          [x1, -0.15, dz],
          [x1, h + 0.1, dz - lean],
          [x0, h + 0.1, dz - lean],
          colour,
          MAT.LEAF,
          uv,
          [0, 0.4, Math.sign(dz) * 0.9],
        );
      else
        b.quad(
          [x0, h, w * 0.62],
          [x1, h, w * 0.62],
          [x1, h, -w * 0.62],
          [x0, h, -w * 0.62],
          colour,
          MAT.LEAF,
          uv,
          [0, 1, 0],
        );
    }
  }
}

/** Stones, wood, hedges and the towns of ants. */
export function decor(b: Batch, item: Flora): void {
  b.setM(item.x, item.y, item.z, item.yaw);
  // The last branch takes whatever type is not named before it, so a new type without its own
  // branch is drawn as an ant hill.
  if (item.type === 'rock') rock(b, item);
  else if (item.type === 'log') log(b, item.len ?? 3, item.r ?? 0.25, (item.r ?? 0.25) * 0.8);
  else if (item.type === 'stump') stump(b, item);
  else if (item.type === 'pile') {
    // Rows of 4, 3 and 2 logs, each centred over the one below.
    for (let row = 0; row < 3; row++)
      for (let k = 0; k < 4 - row; k++) log(b, item.len ?? 4, 0.2, 0.18 + row * 0.34, (k - (3 - row) / 2) * 0.4);
  } else if (item.type === 'hedge') hedge(b, item);
  else {
    const uv = leafUv.get('stone')!;
    for (let k = 0; k < 8; k++) {
      const [a, c] = [(k / 8) * TAU, ((k + 1) / 8) * TAU];
      b.triangle(
        [Math.cos(c) * item.w, -0.05, Math.sin(c) * item.w],
        [Math.cos(a) * item.w, -0.05, Math.sin(a) * item.w],
        [0, item.h, 0],
        [140, 92, 56, 0],
        0,
        uv.slice(0, 6),
      );
    }
  }
  b.clearM();
}
