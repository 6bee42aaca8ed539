/*
 * Builds the shapes that costumes are made of: bands and straps on the torso, flowers and bows,
 * hair, headwear, tiered skirts and tops. The makers add triangles to the `Builder` they are
 * given. Cloth on the torso takes its place from `Cast.profile`, times a factor above 1 that keeps
 * it off the skin and one layer off another; most headwear goes through `onHead`. Skirts are
 * described as tiers and built by `tier`. A push of a matrix needs its pop, or the shapes that
 * come later would be shifted too.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { star } from '#lib/gpu/shapes.ts';
import { Cast } from '../kit/cast/cast.ts';
import type { Palette } from '../kit/cast/hair.ts';
import { glow, R } from '../kit/cast/head.ts';
import { onHead, strand } from '../kit/cast/strand.ts';
import type { BodyMaker, Dimensions } from '../kit/cast/types.ts';

const { sin, cos, PI, sqrt, max } = Math;

export const WINE = 0x7a1430;
export const WINE_DARK = 0x4a0a1e;
export const CRIMSON = 0xb01c3c;
export const INK = 0x17131c;
export const BLACK = 0x201e28;
export const WHITE = 0xe4e0ea;
export const IVORY = 0xd8d0cc;
export const MINT = 0x8ce0c8;
export const TEAL = 0x2a9a8a;
export const HOT = 0xf0408a;
export const GOLD = 0xe8b840;
export const RED = 0xd8242e;
export const GREEN = 0x2a8a4a;
export const YELLOW = 0xf8d848;
export const FUR = 0xfdfbf6;
export const SILVER = 0xc8ccd8;

/**
 * One normal for each corner of a quad. `fill` repeats the very same array, so it must not be
 * changed in place; this holds for `same` as well.
 */
const NZ = Array<V>(4).fill([0, 0, 1]);
const NB = Array<V>(4).fill([0, 0, -1]);
const same = (normal: readonly number[], count = 4) => Array(count).fill(normal) as V[];

/**
 * A `k` of 0 gives `a` and 1 gives `b`. It is not clamped, so callers keep it in between.
 */
export function mixc(a: Colour, b: Colour, k: number): number[] {
  const [one, other] = [readColour(a), readColour(b)];
  return one.map((part, at) => part + (other[at]! - part) * k);
}

// ── On the torso ──

export function onTorso(d: Dimensions, x: number, y: number, k: number, back = false): V {
  // Solves the oval of the torso for z: at half its width the surface stands at 0.87 of its depth.
  // The floor of 0.02 keeps the root real beyond the sides, where z stays at about 0.14 of the
  // depth instead of becoming NaN.
  const [wide, deep] = Cast.profile(d, y);
  const z = deep * k * sqrt(max(0.02, 1 - (x / (wide * k)) ** 2));
  return [x, y, back ? -z : z];
}
/**
 * Goes round by angle where `onTorso` goes by x: 0 is the front and a quarter turn the side of
 * positive x. A band can thus pass the sides and close at the back.
 */
export function surface(d: Dimensions, u: number, y: number, k: number): V {
  const [wide, deep] = Cast.profile(d, y);
  return [wide * k * sin(u), y, deep * k * cos(u)];
}

/**
 * A function is asked once per quad, with `i` counting round the body and `j` counting the rows.
 */
type BandColour = Colour | ((i: number, j: number) => Colour);
/** Cloth around the torso between heights; with `a0` and `a1` a panel of it. */
export function wrap(
  b: Builder,
  d: Dimensions,
  ys: readonly number[],
  k: number,
  colour: BandColour,
  { a0 = -PI, a1 = PI, n = 16 } = {},
): void {
  // Each pair of neighbouring heights makes one row of `n` quads. By default 16 of them go right
  // round, 22.5 degrees each; a single height draws nothing.
  for (let j = 0; j < ys.length - 1; j++)
    for (let i = 0; i < n; i++) {
      const [u0, u1] = [i, i + 1].map((at) => a0 + ((a1 - a0) * at) / n) as [number, number];
      const [y0, y1] = [ys[j]!, ys[j + 1]!];
      // The whole quad shares one normal, taken at its middle and tipped slightly up, so the cloth
      // is shaded in flat facets.
      const middle = (u0 + u1) / 2;
      const tone = typeof colour === 'function' ? colour(i, j) : colour;
      b.quad(
        surface(d, u0, y0, k),
        surface(d, u1, y0, k),
        surface(d, u1, y1, k),
        surface(d, u0, y1, k),
        tone,
        null,
        same(V3.norm([sin(middle), 0.1, cos(middle)])),
      );
    }
}

type Spot = readonly [x: number, y: number];
/** A flat strap that follows the front or the back. */
export function strap(
  b: Builder,
  d: Dimensions,
  path: readonly Spot[],
  w: number,
  k: number,
  colour: Colour,
  back = false,
): void {
  // Each pair of neighbouring spots becomes one straight piece. They must differ, as the length
  // between them is a divisor below.
  for (const [at, [x0, y0]] of path.slice(0, -1).entries()) {
    const [x1, y1] = path[at + 1]!;
    const long = Math.hypot(x1 - x0, y1 - y0);
    // A vector at right angles to the piece, `w` long. It is laid off to both sides, so a strap is
    // twice `w` wide.
    const [ox, oy] = [(-(y1 - y0) / long) * w, ((x1 - x0) / long) * w];
    // In steps, so that it bends with the body.
    const steps = Math.max(1, Math.round(long / 0.06));
    // A piece 0.2 long gets 3 steps, and a very short one still gets 1. The depth is worked out
    // afresh at every corner.
    for (let step = 0; step < steps; step++) {
      const [k0, k1] = [step / steps, (step + 1) / steps];
      const corner = (share: number, side: number) =>
        onTorso(d, x0 + (x1 - x0) * share + ox * side, y0 + (y1 - y0) * share + oy * side, k, back);
      b.quad(corner(k0, -1), corner(k1, -1), corner(k1, 1), corner(k0, 1), colour, null, back ? NB : NZ);
    }
  }
}

// ── Small shapes ──

export function rose(b: Builder, r: number, colour: Colour, dark: Colour = colour): void {
  // Five petals stand 72 degrees apart. The dark middle and the small bud on it are each set
  // farther forward, so that they are not buried in the layer below. The petals reach 0.5 + 0.56 =
  // 1.06 times `r`.
  for (let i = 0; i < 5; i++) {
    const a = (2 * PI * i) / 5;
    b.at(0.5 * r * sin(a), 0.5 * r * cos(a), 0, () => b.ellipsoid(0.56 * r, 0.56 * r, 0.3 * r, 7, 4, colour));
  }
  b.at(0, 0, 0.2 * r, () => b.ellipsoid(0.52 * r, 0.52 * r, 0.38 * r, 8, 4, dark));
  b.at(0, 0, 0.4 * r, () => b.ellipsoid(0.28 * r, 0.28 * r, 0.22 * r, 6, 3, colour));
}

/**
 * One loop reaches 0.55 + 0.55 times `w` from the knot, so the bow is some 2.2 times `w` wide.
 * `tails` is a length of its own, not a share of `w`, and 0 leaves them out.
 */
export function bowShape(b: Builder, w: number, colour: Colour, tails = 0): void {
  for (const s of [-1, 1]) {
    b.push(M4.translate(0.55 * w * s, 0, 0), M4.rotZ(0.3 * s));
    b.ellipsoid(0.55 * w, 0.34 * w, 0.18 * w, 8, 4, colour);
    b.pop();
    if (!tails) continue;
    b.push(M4.translate(0.12 * w * s, -0.1 * w, 0.002), M4.rotZ(0.25 * s));
    b.quad([-0.08 * w, -tails, 0.01], [0.2 * w, -tails, 0.01], [0.14 * w, 0, 0], [-0.14 * w, 0, 0], colour, null, NZ);
    b.pop();
  }
  b.ellipsoid(0.2 * w, 0.22 * w, 0.16 * w, 6, 4, colour);
}

// ── Hair ──

const front = [
  [-0.64, 0.1, 0.04],
  [-0.46, 0.1, -0.02],
  [-0.28, 0.1, 0.03],
  [-0.1, 0.09, -0.04],
  [0.08, 0.09, 0.02],
  [0.26, 0.1, -0.03],
  [0.44, 0.1, 0.03],
  [0.62, 0.1, 0.05],
] as const;
/**
 * Colours go by index: strands 1, 4 and 7 are light, 3 and 5 dark, and 0, 2 and 6 of the middle
 * tone. The curl follows the yaw, so the two sides bend in mirrored ways.
 */
export function fringe(b: Builder, palette: Palette): void {
  const { dark, mid, hi } = palette;
  for (const [i, [yaw, w, tip]] of front.entries())
    strand(b, i % 3 === 1 ? hi : i % 2 ? dark : mid, {
      yaw,
      w,
      top: 0.6,
      tip,
      kTop: 1.16,
      kTip: 1.12,
      curl: -0.07 * yaw,
    });
  // Two longer strands frame the face: they end at -0.52, where the fringe ends around 0.
  for (const s of [-1, 1])
    strand(b, mid, { yaw: 0.86 * s, w: 0.12, top: 0.42, tip: -0.52, kTop: 1.14, kTip: 1.14, curl: 0.05 * s });
  Cast.sideLocks(b, palette, 0.98, 0.34, 0.058, false);
}

/**
 * Runs from dark through mid to light, with each half of `k` stretched to 0 to 1: 0.75 is half way
 * from `mid` to `hi`. `k` must stay below 1, because `1 % 0.5` is 0 and would fall back to `mid`;
 * `tailMesh` caps it at 0.98.
 */
const tone = (palette: Palette, k: number): number[] => {
  const [from, to] = k < 0.5 ? [palette.dark, palette.mid] : [palette.mid, palette.hi];
  const [r, g, blue] = mixc(from, to, (k % 0.5) * 2) as [number, number, number];
  return [r, g, blue, -0.25];
};

/** Hair along a curve: tied at the root, full below it, and pointed; its strands run along it. */
export function tailMesh(b: Builder, curve: readonly V[], lat: V, palette: Palette): void {
  // The curve needs at least two points, as `last` is a divisor below.
  const last = curve.length - 1;
  const sides = 9;
  const rings = curve.map((_, at) => {
    // The direction at a point comes from its two neighbours; at either end the point itself takes
    // the place of the missing one.
    const way = V3.norm(V3.sub(curve[Math.min(last, at + 1)]!, curve[Math.max(0, at - 1)]!));
    // Takes out of `lat` the part that runs along the hair, which leaves a direction at right
    // angles to it; `out` is square to both. A `lat` parallel to the curve would leave nothing to
    // normalise.
    const across = V3.norm(V3.sub(lat, V3.mul(way, V3.dot(lat, way))));
    const out = V3.cross(way, across);
    const s = at / last;
    // Fullness by share of the length: 0.39 at the tie, about 1.01 a fifth of the way down, and
    // 0.03 at the tip.
    const full = (0.36 + 0.64 * Math.min(1, s * 5)) * (1 - s ** 2.6) + 0.03;
    return { across, out, wide: 0.07 * full, deep: 0.045 * full, s };
  });
  // A `v` of 1 is the root. Rounding recovers the whole ring number from a product that may be
  // slightly off.
  b.grid(sides, last, (u, v) => {
    const at = Math.round((1 - v) * last);
    const { across, out, wide, deep, s } = rings[at]!;
    const angle = u * 2 * PI;
    const normal = V3.add(V3.mul(across, sin(angle)), V3.mul(out, cos(angle)));
    // A rim here and there, as locks lie over each other.
    const rim = 1 + 0.12 * sin(angle * 3 + s * 9);
    const point = V3.add(
      curve[at]!,
      V3.add(V3.mul(across, sin(angle) * wide * rim), V3.mul(out, cos(angle) * deep * rim)),
    );
    // Three light stripes lie round the tail and drift along its length, and a gleam is added near
    // 0.22 of it. The sum can pass 1, so it is clamped before `tone` gets it.
    const light = 0.5 + 0.32 * sin(angle * 3 + s * 5) + 0.3 * Math.exp(-(((s - 0.22) * 8) ** 2));
    return b.vertex(point, normal, tone(palette, Math.max(0.02, Math.min(0.98, light))));
  });
}

// ── On the head ──

export function crown(b: Builder): void {
  onHead(b, 0.45, 0.95, 1.12, () => {
    // `onHead` leaves z pointing away from the head, while a prism rises along y. The quarter turn
    // stands the crown up, and the 0.28 taken off it makes it lean.
    b.push(M4.rotX(PI / 2 - 0.28), M4.rotZ(-0.22), M4.scale(0.66));
    b.prism(12, 0.05, 0.048, 0, 0.053, 0.051, 0.024, GOLD, { capTop: false });
    for (let i = 0; i < 6; i++) {
      const a = (2 * PI * i) / 6;
      // Turning before moving carries each point out to the rim in its own direction; 0.024 is the
      // upper edge of the band.
      b.push(M4.rotY(a), M4.translate(0, 0.024, 0.052));
      b.tri([-0.016, 0, 0], [0.016, 0, 0], [0, 0.042, 0], GOLD, null, same([0, 0.2, 1], 3));
      b.at(0, 0.046, 0, () => b.ellipsoid(0.007, 0.007, 0.007, 6, 4, WHITE));
      b.pop();
    }
    // Three gems a third of a turn apart, half way up the band.
    for (const [a, colour] of [
      [0, RED],
      [(2 * PI) / 3, 0x2a8a5a],
      [(-2 * PI) / 3, RED],
    ] as const) {
      b.push(M4.rotY(a), M4.translate(0, 0.012, 0.052));
      b.ellipsoid(0.009, 0.009, 0.006, 8, 4, colour);
      b.pop();
    }
    b.pop();
  });
}

/**
 * Runs `make` once for each ear. After the quarter turn y points away from the head, so the makers
 * give their heights from the ear outwards.
 */
const onEars = (b: Builder, pitch: number, k: number, make: (side: number) => void) => {
  for (const s of [-1, 1])
    onHead(b, (s * PI) / 2, pitch, k, () => {
      b.push(M4.rotX(PI / 2));
      make(s);
      b.pop();
    });
};
/**
 * Takes the colours first and returns the maker, so that a costume can list it ready made. The
 * glowing disc starts at 0.021, just beyond the shell that ends at 0.02, and so is not hidden in
 * it.
 */
export const headset =
  (colour: Colour, light: Colour) =>
  (b: Builder): void =>
    onEars(b, -0.04, 1.12, () => {
      b.prism(12, 0.044, 0.05, -0.022, 0.042, 0.048, 0.02, colour, { capBottom: false });
      b.prism(12, 0.028, 0.033, 0.021, 0.026, 0.031, 0.025, glow(light));
    });
export const phones =
  (colour: Colour, cap: Colour) =>
  (b: Builder): void => {
    onEars(b, -0.06, 1.13, () => {
      b.prism(14, 0.056, 0.062, -0.026, 0.054, 0.06, 0.026, colour, { capBottom: false });
      b.prism(14, 0.036, 0.04, 0.027, 0.034, 0.038, 0.031, cap);
    });
    // The band over the head is half an oval in 12 pieces from ear to ear: angle 0 is the top, at
    // 1.3 times `R`, and 90 degrees to either side are the ends, at 1.14 times `R`.
    for (let i = 0; i < 12; i++) {
      const [a0, a1] = [i, i + 1].map((at) => -PI / 2 + (PI * at) / 12) as [number, number];
      const middle = (a0 + a1) / 2;
      const at = (a: number, z: number) => [1.14 * R * sin(a), 1.3 * R * cos(a) - 0.004, z];
      b.quad(
        at(a0, 0.014),
        at(a1, 0.014),
        at(a1, -0.014),
        at(a0, -0.014),
        colour,
        null,
        same([sin(middle), cos(middle), 0]),
      );
    }
  };

/**
 * The red cone begins at 0.62 times `R`, inside the fur that ends at 0.66, so no gap shows between
 * them.
 */
export function santaHat(b: Builder): void {
  b.push(M4.rotZ(0.16), M4.rotX(-0.22));
  b.prism(16, 1.08 * R, 1.1 * R, 0.36 * R, 1.0 * R, 1.02 * R, 0.66 * R, FUR);
  b.prism(14, 0.98 * R, 1.0 * R, 0.62 * R, 0.55 * R, 0.55 * R, 1.25 * R, RED);
  // The tip starts slightly below the top of the cone and flops over by 1 radian. The bobble is
  // placed within the same push, so it follows the bend.
  b.push(M4.translate(0, 1.22 * R, 0), M4.rotZ(-1));
  b.prism(10, 0.56 * R, 0.56 * R, 0, 0.012, 0.012, 0.16, RED);
  b.at(0, 0.17, 0, () => b.ellipsoid(0.034, 0.034, 0.034, 8, 5, FUR));
  b.pop();
  b.at(0.62 * R, 0.62 * R, 0.8 * R, () => {
    b.ellipsoid(0.016, 0.016, 0.01, 8, 4, RED);
    for (const s of [-1, 1]) {
      b.push(M4.translate(0.018 * s, 0, 0), M4.rotZ(0.5 * s));
      b.ellipsoid(0.02, 0.01, 0.004, 8, 4, GREEN);
      b.pop();
    }
  });
  b.pop();
}

export function veil(b: Builder): void {
  // `f` runs from -0.5 to 0.5 across the veil and `row` from the head down to the hem. The width
  // grows from 0.2 to 0.62, and below the head the cosine lets the middle hang farther back than
  // the edges.
  const point = (f: number, row: number) =>
    row === 0
      ? [0.2 * f, 0.66 * R, -0.82 * R - 0.035 + 0.04 * Math.abs(f)]
      : row === 1
        ? [0.42 * f, -0.16, -0.17 - 0.03 * cos(PI * f)]
        : [0.62 * f, -0.62, -0.25 - 0.04 * cos(PI * f)];
  for (let i = 0; i < 8; i++) {
    // Eight strips of two quads each. The corners at `f1` come before those at `f0` so that the
    // faces look backwards, as their normals do.
    const [f0, f1] = [i / 8 - 0.5, (i + 1) / 8 - 0.5];
    for (const row of [0, 1])
      b.quad(
        point(f1, row + 1),
        point(f0, row + 1),
        point(f0, row),
        point(f1, row),
        i % 2 ? WHITE : [0.95, 0.95, 0.96, 0.25],
        null,
        NB,
      );
  }
  for (const yaw of [-2.6, 2.6]) onHead(b, yaw, 0.62, 1.16, () => b.ellipsoid(0.022, 0.022, 0.014, 8, 5, WHITE));
}

export function wreath(b: Builder): void {
  // Thirteen flowers in 12 steps of about 26 degrees, from -0.86 to 0.86 of a half turn, leave
  // some 50 degrees open at the back. The three colours repeat in order, so both ends get the same
  // one.
  for (let i = 0; i < 13; i++)
    onHead(b, -0.86 * PI + (i * 1.72 * PI) / 12, 0.6, 1.17, () => {
      const colour = [0x2ab8a8, MINT, 0x58cfc0][i % 3]!;
      rose(b, 0.024, colour, mixc(colour, 0x0a4a44, 0.35));
      b.push(M4.translate(0.022, -0.008, -0.004), M4.rotZ(0.9));
      b.ellipsoid(0.008, 0.016, 0.003, 6, 3, 0x2a7a50);
      b.pop();
    });
}

export function lily(b: Builder): void {
  onHead(b, 1.05, 0.42, 1.18, () => {
    for (let i = 0; i < 6; i++) {
      // Each petal is turned 60 degrees farther than the last and then moved outwards along its
      // own direction before it is tipped.
      b.push(M4.rotZ((2 * PI * i) / 6), M4.translate(0, 0.016, 0.006), M4.rotX(-0.35));
      b.ellipsoid(0.009, 0.02, 0.004, 7, 4, WHITE);
      b.pop();
    }
    b.at(0, 0, 0.01, () => b.ellipsoid(0.006, 0.006, 0.006, 6, 4, YELLOW));
  });
}

export function fins(b: Builder): void {
  for (const s of [-1, 1])
    onHead(b, (s * PI) / 2, 0.06, 1.12, () => {
      // Angle and length of the three blades on an ear; `-s` mirrors the angle for the other side.
      for (const [angle, long] of [
        [0.55, 0.13],
        [0.95, 0.1],
        [0.2, 0.08],
      ] as const) {
        b.push(M4.translate(0, 0.012, 0.03), M4.rotZ(-s * angle), M4.rotX(0.5));
        b.prism(3, 0.02, 0.006, 0, 0.003, 0.002, long, glow(0x5ff0ff, 0.7));
        b.pop();
      }
      b.push(M4.rotX(PI / 2));
      b.prism(10, 0.04, 0.046, -0.02, 0.038, 0.044, 0.024, 0x2a2c36, { capBottom: false });
      b.pop();
    });
}

// ── Skirts ──

type Rule = (a: number, i: number) => readonly [r: number, y: number];
/**
 * A ring, or part of one, of pleated cloth. `top` and `hem` give radius and height for an angle
 * and the number of a panel edge; angle 0 is the front. Without `n`, `a0` and `a1` it goes right
 * round in 24 panels.
 */
interface Tier {
  n?: number;
  a0?: number;
  a1?: number;
  top: Rule;
  hem: Rule;
  colour(i: number): Colour;
  /**
   * Added in full to the radius half way down, and fading to nothing at top and hem.
   */
  bulge?: number;
  trim?: readonly [width: number, colour: Colour];
}
/** To and fro from panel to panel. */
const zig = (amp: number, i: number) => (i % 2 ? amp : -amp);
/** 0 at the front, 1 at the back. */
const backness = (a: number) => 0.5 - 0.5 * cos(a);
/**
 * The depth is 0.92 of the width, so skirts are slightly oval.
 */
const around = (a: number, r: number, y: number): V => [r * sin(a), y, r * 0.92 * cos(a)];

function tier(b: Builder, { n = 24, a0 = -PI, a1 = PI, top, hem, colour, bulge = 0, trim }: Tier): void {
  const rows = 3;
  // Finds a corner of the mesh at panel edge `i`, from row 0 at the top to row 3 at the hem.
  const at = (i: number, row: number) => {
    const a = a0 + ((a1 - a0) * i) / n;
    // The last edge is the first one again.
    const own = a1 - a0 > 6.28 ? i % n : i;
    // Take the first tier of `scarletSkirt` at the very front, edge 12: its hem has radius 0.218
    // and height -0.112. Row 1 is a third of the way there, so its radius is 0.14 + 0.026 and a
    // bulge of 0.013, about 0.179, at a height of 0.013.
    const [[r0, y0], [r1, y1]] = [top(a, own), hem(a, own)];
    const k = row / rows;
    return around(a, r0 + (r1 - r0) * k + bulge * sin(PI * k), y0 + (y1 - y0) * k);
  };
  for (let i = 0; i < n; i++) {
    const middle = a0 + ((a1 - a0) * (i + 0.5)) / n;
    // Only the normals are turned, 0.35 radians to one side and then the other, so neighbouring
    // panels catch the light differently and read as pleats.
    const fold = zig(0.35, i);
    const normal = V3.norm([sin(middle + fold), 0.25, cos(middle + fold)]);
    for (let row = 0; row < rows; row++)
      b.quad(at(i, row + 1), at(i + 1, row + 1), at(i + 1, row), at(i, row), colour(i), null, same(normal));
    if (!trim) continue;
    const [width, edge] = trim;
    // The edging covers the lowest `width` of the panel and lies 1.2 percent farther out, so that
    // it does not flicker against the cloth.
    const [low, next] = [at(i, rows), at(i + 1, rows)];
    const up = (point: V): V => [point[0] * 1.012, point[1] + width, point[2] * 1.012];
    b.quad(V3.mul(low, 1.012), V3.mul(next, 1.012), up(next), up(low), edge, null, same(normal));
  }
}
/**
 * The first colour goes to the odd panels and the second to the even ones, panel 0 among them.
 */
const turns = (odd: Colour, even: Colour) => (i: number) => (i % 2 ? odd : even);

/**
 * Each tier begins above the hem of the one before and inside it, so that no gap opens between
 * them. `backness` lets the hems hang lower behind, the last one by 0.07.
 */
export const scarletSkirt = (b: Builder): void => {
  tier(b, {
    top: () => [0.14, 0.075],
    hem: (a, i) => [0.23 + zig(0.012, i), -0.1 - 0.03 * backness(a) + zig(0.012, i)],
    colour: turns(WINE, CRIMSON),
    bulge: 0.015,
  });
  tier(b, {
    top: () => [0.17, -0.03],
    hem: (a, i) => [0.27 + zig(0.014, i), -0.19 - 0.05 * backness(a) + zig(0.016, i)],
    colour: turns(CRIMSON, WINE),
    bulge: 0.012,
    trim: [0.012, INK],
  });
  tier(b, {
    top: () => [0.2, -0.12],
    hem: (a, i) => [0.3 + zig(0.012, i), -0.25 - 0.07 * backness(a) + zig(0.014, i)],
    colour: turns(WINE_DARK, WINE),
    bulge: 0.01,
    trim: [0.014, INK],
  });
};
/**
 * The power keeps the front short and lets the train grow late: the hem is at -0.2 in front, about
 * -0.42 at the sides and -0.86 at the back.
 */
export const brideSkirt = (b: Builder): void => {
  const kb = (a: number) => backness(a) ** 1.6;
  tier(b, {
    n: 28,
    top: () => [0.14, 0.075],
    hem: (a, i) => [0.27 + 0.13 * kb(a) + zig(0.01, i), -0.2 - 0.66 * kb(a)],
    colour: turns(WHITE, IVORY),
    bulge: 0.03,
  });
  // A short overskirt for the front half, 1.6 radians to each side. As it does not close, its last
  // edge stays an edge of its own.
  tier(b, {
    n: 20,
    a0: -1.6,
    a1: 1.6,
    top: () => [0.2, -0.06],
    hem: (_, i) => [0.28 + zig(0.016, i), -0.22 + zig(0.016, i)],
    colour: turns(WHITE, 0xdcd6de),
    bulge: 0.01,
  });
};
export const blackSkirt = (b: Builder): void => {
  tier(b, {
    top: () => [0.14, 0.075],
    hem: (a, i) => [0.27 + zig(0.012, i), -0.2 - 0.02 * backness(a)],
    colour: turns(BLACK, 0x2a2832),
    bulge: 0.015,
  });
  // The white border starts just inside the hem above it and repeats the same slope to the back,
  // so that the two stay joined all round.
  tier(b, {
    top: (a) => [0.265, -0.19 - 0.02 * backness(a)],
    hem: (a, i) => [0.285 + zig(0.01, i), -0.235 - 0.02 * backness(a) + zig(0.012, i)],
    colour: () => WHITE,
  });
};
export const gothicSkirt = (b: Builder): void => {
  tier(b, {
    top: () => [0.15, 0.075],
    hem: (a, i) => [0.25 + zig(0.012, i), -0.08 - 0.02 * backness(a) + zig(0.012, i)],
    colour: turns(BLACK, INK),
    bulge: 0.02,
  });
  tier(b, {
    top: () => [0.22, -0.04],
    hem: (_, i) => [0.29 + zig(0.014, i), -0.15 + zig(0.016, i)],
    colour: turns(WHITE, IVORY),
    bulge: 0.01,
  });
  tier(b, {
    top: () => [0.25, -0.1],
    hem: (a, i) => [0.32 + zig(0.014, i), -0.22 - 0.02 * backness(a) + zig(0.016, i)],
    colour: turns(BLACK, 0x2a2632),
    bulge: 0.01,
    trim: [0.018, WHITE],
  });
};
/**
 * The mint underskirt comes down to about -0.42 and the white one over it to -0.39 at the lowest,
 * so a strip of mint shows below.
 */
export const mintSkirt = (b: Builder): void => {
  tier(b, {
    top: () => [0.15, -0.16],
    hem: (_, i) => [0.31 + zig(0.012, i), -0.42 + zig(0.014, i)],
    colour: turns(MINT, 0x6ccdb2),
  });
  tier(b, {
    n: 26,
    top: () => [0.14, 0.075],
    hem: (a, i) => [0.3 + zig(0.01, i), -0.37 - 0.02 * backness(a)],
    colour: turns(WHITE, IVORY),
    bulge: 0.025,
    trim: [0.012, TEAL],
  });
};
export const appendSkirt = (b: Builder): void => {
  for (let i = 0; i < 6; i++) {
    // Six panels from 54 to 306 degrees, about 50 apart, which leaves the front open.
    const a = 0.3 * PI + (1.4 * PI * i) / 5;
    const p0 = around(a - 0.24, 0.15, 0.05);
    const p1 = around(a + 0.24, 0.15, 0.05);
    const p2 = around(a + 0.2, 0.22, -0.1);
    const p3 = around(a, 0.26, -0.2);
    const p4 = around(a - 0.2, 0.22, -0.1);
    const normal = V3.norm([sin(a), 0.2, cos(a)]);
    const light = glow(0x5af2c4, 0.75);
    // A quad makes the upper part of the panel and a triangle its point; the dark strip runs down
    // one edge.
    b.quad(p0, p1, p2, p4, light, null, same(normal));
    b.tri(p4, p2, p3, light, null, same(normal, 3));
    b.quad(p1, around(a + 0.26, 0.152, 0.05), around(a + 0.22, 0.225, -0.1), p2, 0x20262a, null, same(normal));
  }
};

// ── Tops ──

const ring = (b: Builder, r: number, deep: number, low: number, high: number, colour: Colour) =>
  b.prism(12, r, deep, low, r * 0.98, deep * 0.98, high, colour, { capTop: false, capBottom: false });
const bothWays = (path: readonly Spot[]): readonly (readonly Spot[])[] => [
  path,
  path.map(([x, y]) => [-x, y] as const),
];
const frontSpot = (b: Builder, d: Dimensions, x: number, y: number, k: number, make: () => unknown) => {
  const [px, py, pz] = onTorso(d, x, y, k);
  // Turns the piece to face outwards with the curve of the chest: an x of 0.085 gives about 0.56
  // radians. The clamp keeps `asin` from returning NaN for an x beyond 0.16.
  b.push(M4.translate(px, py, pz), M4.rotY(Math.asin(Math.max(-1, Math.min(1, x / 0.16)))));
  make();
  b.pop();
};

export const scarletTop: BodyMaker = (b, d) => {
  wrap(b, d, [0.305, 0.338], 1.05, WINE_DARK, { a0: -1.4, a1: 1.4, n: 10 });
  // Four crossed laces, each starting where the one below ends: 0.135 to 0.179 first, and up to
  // 0.311 for the last. Their factor of 1.06 puts them over the band at 1.05.
  for (let i = 0; i < 4; i++) {
    const [y0, y1] = [0.135 + 0.044 * i, 0.179 + 0.044 * i];
    strap(
      b,
      d,
      [
        [-0.022, y0],
        [0.022, y1],
      ],
      0.0035,
      1.06,
      INK,
    );
    strap(
      b,
      d,
      [
        [0.022, y0],
        [-0.022, y1],
      ],
      0.0035,
      1.06,
      INK,
    );
  }
  for (const path of bothWays([
    [-0.05, 0.325],
    [0, 0.362],
    [0.032, 0.392],
  ]))
    strap(b, d, path, 0.0065, 1.05, WINE);
  ring(b, 0.042, 0.04, d.torso + 0.025, d.torso + 0.05, WINE);
  b.at(0, d.torso + 0.036, 0.042, () => b.ellipsoid(0.011, 0.009, 0.007, 8, 4, WINE_DARK));
  wrap(b, d, [-0.02, 0.03], 1.08, WINE_DARK);
};
export const brideTop: BodyMaker = (b, d) => {
  wrap(b, d, [0.318, 0.345], 1.06, (i) => (i % 2 ? WHITE : 0xd6d0d8), { a0: -1.5, a1: 1.5, n: 14 });
  // Seams that fan out upwards: an x of 0.05 at the bottom becomes 0.06 at the top.
  for (const x of [-0.05, -0.02, 0.02, 0.05])
    strap(
      b,
      d,
      [
        [x, 0.04],
        [1.2 * x, 0.32],
      ],
      0.0022,
      1.05,
      0xd8ccc0,
    );
  wrap(b, d, [-0.01, 0.055], 1.09, HOT);
  // The bow is placed at 1.1, outside the sash at 1.09. It is made without tails, since the loop
  // below adds its own ribbons, 0.3 long.
  const [x, y, z] = onTorso(d, -0.09, 0.03, 1.1);
  b.push(M4.translate(x - 0.01, y, z + 0.01), M4.rotY(-0.5));
  bowShape(b, 0.11, HOT);
  for (const s of [-1, 1]) {
    b.push(M4.translate(0.012 * s, 0, 0), M4.rotZ(0.18 * s));
    b.quad([-0.004, -0.3, 0.02], [0.03, -0.3, 0.02], [0.016, 0, 0], [-0.016, 0, 0], HOT, null, NZ);
    b.pop();
  }
  b.pop();
};
/**
 * Shared by `blackTop` and `suitTop`. The heights count from `d.torso`, so the collar stays at the
 * neck on a longer torso.
 */
const whiteCollar = (b: Builder, d: Dimensions) => {
  for (const s of [-1, 1])
    b.tri(
      [0.006 * s, d.torso - 0.002, 0.066],
      [0.074 * s, d.torso - 0.02, 0.052],
      [0.03 * s, d.torso - 0.066, 0.09],
      WHITE,
      null,
      same([0.3 * s, 0.3, 1], 3),
    );
  ring(b, 0.041, 0.039, d.torso, d.torso + 0.03, WHITE);
};
export const blackTop: BodyMaker = (b, d) => {
  whiteCollar(b, d);
  b.at(0, d.torso - 0.035, 0.09, () => bowShape(b, 0.05, INK, 0.05));
  for (const y of [0.24, 0.18, 0.12])
    frontSpot(b, d, 0, y, 1.04, () => b.ellipsoid(0.006, 0.006, 0.003, 8, 4, 0x6a6a74));
};
export const sleekTop: BodyMaker = (b, d) => {
  for (const x of [0.034, -0.034])
    strap(
      b,
      d,
      [
        [x, -0.01],
        [0.9 * x, 0.2],
        [1.4 * x, 0.36],
      ],
      0.0035,
      1.05,
      SILVER,
    );
  strap(
    b,
    d,
    [
      [-0.12, 0.27],
      [0, 0.31],
      [0.12, 0.27],
    ],
    0.0035,
    1.055,
    SILVER,
  );
  ring(b, 0.042, 0.04, d.torso + 0.07, d.torso + 0.085, SILVER);
  b.at(0, 0.2, 1.04 * d.depth + 0.004, () => b.ellipsoid(0.012, 0.012, 0.004, 10, 5, glow(0x5ff0ff, 0.8)));
};
/**
 * The factors set the layers from the inside out: 1.045 for the white shirt front, 1.06 for the
 * dark strip down it, 1.065 for the lapels and 1.1 for the rose. In another order one would sink
 * into the next.
 */
export const suitTop: BodyMaker = (b, d) => {
  b.tri(
    onTorso(d, 0, 0.22, 1.045),
    onTorso(d, 0.05, 0.395, 1.045),
    onTorso(d, -0.05, 0.395, 1.045),
    WHITE,
    null,
    same([0, 0.2, 1], 3),
  );
  strap(
    b,
    d,
    [
      [0, 0.385],
      [0, 0.24],
      [0, 0.2],
    ],
    0.009,
    1.06,
    INK,
  );
  for (const path of bothWays([
    [0.055, 0.39],
    [0.035, 0.27],
    [0.004, 0.16],
  ]))
    strap(b, d, path, 0.012, 1.065, 0x44424e);
  frontSpot(b, d, 0.085, 0.29, 1.1, () => rose(b, 0.018, RED, 0x8a1020));
  whiteCollar(b, d);
};
export const punkTop: BodyMaker = (b, d) => {
  wrap(b, d, [0.13, 0.15], 1.05, 0x2c2c36);
  wrap(b, d, [0.318, 0.338], 1.05, 0x2c2c36, { a0: -1.6, a1: 1.6, n: 10 });
  ring(b, 0.042, 0.04, d.torso + 0.03, d.torso + 0.052, INK);
  b.at(0, d.torso + 0.03, 0.042, () => b.ellipsoid(0.01, 0.01, 0.006, 8, 4, SILVER));
};
export const punkBelt: BodyMaker = (b, d) => {
  // The front and back follow `d.depth`, while the width is fixed. The ends are open, as the body
  // fills them.
  b.prism(14, 0.13, 1.08 * d.depth + 0.02, 0.04, 0.124, 1.04 * d.depth + 0.02, 0.075, 0x2a1e18, {
    capTop: false,
    capBottom: false,
  });
  // Twelve studs 30 degrees apart, on an oval slightly larger than the belt so that they stand out
  // of it.
  for (let i = 0; i < 12; i++) {
    const a = (2 * PI * i) / 12;
    b.at(0.132 * sin(a), 0.057, (1.1 * d.depth + 0.02) * cos(a), () => b.ellipsoid(0.006, 0.006, 0.006, 6, 4, SILVER));
  }
  b.at(0.06, 0.13, 0.1, () => star(b, 5, 0.018, 0.008, SILVER));
};
export const mintTop: BodyMaker = (b, d) => {
  wrap(b, d, [0.15, 0.18], 1.055, MINT);
  // Neighbouring columns differ in colour, so that a smooth band looks like a frill.
  wrap(b, d, [0.318, 0.346], 1.07, (i) => (i % 2 ? WHITE : 0xd4dedc), { a0: -1.6, a1: 1.6, n: 14 });
  frontSpot(b, d, 0, 0.165, 1.08, () => bowShape(b, 0.05, 0x5cc8b0, 0.05));
  frontSpot(b, d, 0, 0.3, 1.1, () => rose(b, 0.02, 0x2ab8a8, 0x15766c));
};
