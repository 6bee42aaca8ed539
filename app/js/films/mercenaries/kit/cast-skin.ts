/*
 * Turns the words that describe a face into places on its skin. musclesOf resolves mouth, eyes and
 * brows into numbers, skinAt shapes the resting face on top of headPt, and movedAt bends that
 * shape by the numbers and swings its lower part about the jaw hinge. The yaw and pitch tables say
 * where to sample, and sheet turns rows of such places into a grid with normals. Angles are in
 * radians, with yaw 0 at the nose.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { headPt } from './cast-surface.ts';
import type { CastFace, CastId, HeadShape } from './types.ts';

export interface Features {
  /** Length, width and how far its tip hangs, 1 as usual. */
  nose: readonly [number, number, number];
  brows: number;
  browSize: number;
  iris: number;
  eyes: number;
  /** How far the chin stands forward, how square the jaw is. */
  chin: number;
  square: number;
  /** Shaved this morning: the shade of a beard, 0 to 1. */
  stubble: number;
  /** Full lips. */
  lips: number;
}
/**
 * The own values are spread last and replace whole fields: a nose must come with all three
 * numbers, as it is not merged with the default one.
 */
const features = (own: Partial<Features>): Features => ({
  nose: [1, 1, 0],
  brows: 0x3a2a1c,
  browSize: 1,
  iris: 0x4a6a80,
  eyes: 1,
  chin: 1,
  square: 0.6,
  stubble: 0,
  lips: 1,
  ...own,
});
export const FEATURES: Readonly<Record<CastId, Features>> = {
  zippet: features({ nose: [0.9, 0.8, -0.3], brows: 0x5a361c, iris: 0x4a7ab0, eyes: 1.08, chin: 0.85, square: 0.8 }),
  korvash: features({ nose: [1, 1.2, 0], brows: 0x4a3826, browSize: 1.2, chin: 1.7, square: 1.3, stubble: 0.35 }),
  torchel: features({}),
  grennik: features({ nose: [1, 1.35, 0.2], brows: 0x14100e, browSize: 1.5, iris: 0x4a3420, lips: 1.2 }),
  hulmar: features({
    nose: [0.95, 1.45, 0.1],
    brows: 0x3a2c24,
    browSize: 1.5,
    eyes: 0.9,
    chin: 1.6,
    square: 1.4,
    stubble: 0.5,
  }),
  tinkrel: features({ nose: [0.85, 1.3, 0], brows: 0x4e341e, browSize: 1.1, chin: 1, square: 0.9, stubble: 0.45 }),
  salvik: features({ nose: [1.35, 0.85, 0.5], brows: 0x1a1614, browSize: 0.8, iris: 0x6a9ab8, chin: 1, square: 0.2 }),
  farsel: features({
    nose: [1.4, 1, 0.6],
    brows: 0x44301c,
    iris: 0x5a7a5a,
    eyes: 0.92,
    chin: 1.25,
    square: 0.4,
    stubble: 0.3,
  }),
  slinque: features({
    nose: [1.25, 0.75, 0.1],
    brows: 0x2a2022,
    browSize: 0.8,
    iris: 0x6a7a8a,
    chin: 0.9,
    square: 0.7,
  }),
  man: features({}),
};

/** What the words of a face do to it. */
export interface Muscles {
  jaw: number;
  smile: number;
  /** The body's left corner alone. */
  smirk: number;
  wide: number;
  round: number;
  /** Lips drawn back from the teeth. */
  bare: number;
  lids: readonly [left: number, right: number];
  lower: number;
  /** Inner ends of the lids: down is angry. */
  slant: number;
  pupil: number;
  /** Eyes that look apart. */
  astray: number;
  brow: readonly [left: number, right: number];
  tilt: number;
}

/** Mouths open in so many steps, whose meshes are kept. */
export const mouthSteps = 8;

/**
 * Built in layers where the later one wins: resting numbers, then the mouth's, the eyes' and the
 * brows'. Without a given opening the word open gets 0.5 and any other 0. A scream with open 0.5
 * has jaw 0.62 + 0.25 = 0.87.
 */
export function musclesOf({ mouth = 'shut', open = mouth === 'open' ? 0.5 : 0, eyes, brows }: CastFace): Muscles {
  const m = { jaw: open, smile: 0, smirk: 0, wide: 0, round: 0, bare: 0 };
  const mouths: Record<NonNullable<CastFace['mouth']>, Partial<typeof m>> = {
    shut: { jaw: open * 0.9, smile: 0.06 },
    open: { smile: 0.05 },
    grin: { jaw: open * 0.75, smile: 1, wide: 0.6, bare: 1 },
    smile: { jaw: open * 0.7, smile: 0.8, wide: 0.3 },
    o: { jaw: 0.34 + open * 0.4, round: 1 },
    frown: { jaw: open * 0.8, smile: -1 },
    scream: { jaw: 0.62 + open * 0.5, wide: 0.35, bare: 0.9, smile: -0.3 },
    teeth: { jaw: open * 0.7, wide: 0.7, bare: 1.15, smile: -0.25 },
    smirk: { jaw: open * 0.7, smirk: 1 },
  };
  Object.assign(m, mouths[mouth]);
  const look = { lids: [0.5, 0.5], lower: -0.62, slant: 0, pupil: 1, astray: 0 } as const;
  const words = {
    half: { lids: [0.06, 0.06], lower: -0.5 },
    wide: { lids: [1, 1], lower: -0.95, pupil: 0.8 },
    shut: { lids: [-0.42, -0.42], lower: -0.38 },
    crazy: { lids: [1, 0.62], lower: -0.95, pupil: 0.55, astray: 0.2 },
    angry: { lids: [0.26, 0.26], lower: -0.36, slant: 0.42 },
  } as const;
  const brow = {
    sad: { brow: [0.25, 0.25], tilt: -0.75 },
    flat: { brow: [-0.3, -0.3], tilt: -0.12 },
    angry: { brow: [-0.55, -0.55], tilt: 0.68 },
    up: { brow: [1, 1], tilt: -0.1 },
  } as const;
  const follows =
    eyes === 'angry'
      ? brow.angry
      : eyes === 'wide'
        ? brow.up
        : eyes === 'crazy'
          ? { brow: [1, 0.2], tilt: 0.2 }
          : { brow: [0.1, 0.1], tilt: -0.16 };
  // A bare smirk lifts the left brow alone; once the eyes or brows have a word, that word decides.
  const lifted = mouth === 'smirk' && !brows && !eyes ? { brow: [0.75, 0], tilt: -0.1 } : follows;
  return { ...m, ...look, ...(eyes && words[eyes]), ...(brows ? brow[brows] : lifted) } as Muscles;
}

export const mouthAt = -0.56;
export const corner = 0.42;
export const eyeAt = { yaw: 0.385, pitch: 0.1 };
/**
 * A bell of height 1, not of area 1, so a factor in front of it is the full displacement at its
 * middle; at x = s it has fallen to 0.61.
 */
export const gauss = (x: number, s: number) => Math.exp((-x * x) / (2 * s * s));
/**
 * With a above b the curve falls instead of rising: smooth(1.45, 0.6, 1) has k = 0.53 and gives
 * 0.54. The bounds must differ, as their distance is the divisor.
 */
export const smooth = (a: number, b: number, x: number) => {
  const k = Math.max(0, Math.min(1, (x - a) / (b - a)));
  return k * k * (3 - 2 * k);
};

/** The skin of a face at rest: the shape that hats lie on, with a chin, sockets and lips. */
export function skinAt(h: HeadShape, f: Features, yaw: number, pitch: number): V {
  const [x, y, z] = headPt(h, yaw, pitch);
  const front = Math.cos(yaw);
  if (front <= 0) return [x, y, z];
  // Clamped because a fractional power of a cosine just below zero would be NaN.
  const c = Math.max(0, Math.cos(pitch));
  // A face stays upright down to its chin.
  const upright = pitch < 0 ? c ** 0.5 - c : 0;
  // In order: the sockets pressed in, the upper and lower lip, the chin. All of it is a push along
  // z, scaled below by the cosine of yaw so that it fades towards the sides.
  const relief =
    -0.006 * gauss(Math.abs(yaw) - eyeAt.yaw, 0.19) * gauss(pitch - eyeAt.pitch, 0.13) +
    0.004 *
      f.lips *
      gauss(yaw, 0.26) *
      (gauss(pitch - mouthAt - 0.07, 0.05) + 1.1 * gauss(pitch - mouthAt + 0.08, 0.055)) +
    0.007 * f.chin * gauss(yaw, 0.28) * gauss(pitch + 1.02, 0.16);
  return [
    x + h.rx * Math.sin(yaw) * upright * f.square * 0.6,
    y,
    z + h.rz * front * upright * (0.55 + 0.3 * f.chin) + relief * front,
  ];
}

export const hinge = [0, -0.012, -0.005] as const;
/**
 * Turns a place about an x axis through the hinge: with a positive angle, what lies in front of
 * the hinge goes down and what lies below it goes back.
 */
export function dropped([x, y, z]: V, angle: number): V {
  const [s, c] = [Math.sin(angle), Math.cos(angle)];
  const [dy, dz] = [y - hinge[1], z - hinge[2]];
  return [x, hinge[1] + dy * c - dz * s, hinge[2] + dy * s + dz * c];
}
export const jawTurn = 0.5;

/** A place of the face with its muscles at work; between the lips `lower` tells to which one it belongs. */
export function movedAt(h: HeadShape, f: Features, m: Muscles, yaw: number, pitch: number, lower: boolean): V {
  const [x0, y0, z0] = skinAt(h, f, yaw, pitch);
  // Beyond a yaw of about 1.47 nothing moves, so the rim of the face keeps meeting the still back
  // of the head.
  if (Math.cos(yaw) <= 0.1) return [x0, y0, z0];
  const d = pitch - mouthAt;
  const a = yaw / corner;
  const near = gauss(d, 0.2);
  const side = gauss(Math.abs(a) - 1, 0.42) * near;
  // The smirk grows with the distance from the middle, or its change of sign at yaw 0 would tear
  // the lips there.
  const up = m.smile + m.smirk * (yaw > 0 ? 1 : -0.25) * Math.min(1, Math.abs(a));
  const lip = Math.sqrt(Math.max(0, 1 - a * a));
  let x = x0 + Math.sign(yaw) * side * (0.011 * m.wide + 0.006 * Math.max(0, up));
  x *= 1 - 0.46 * m.round * near * gauss(a, 1.1);
  let y = y0 + side * 0.015 * up - gauss(a, 0.5) * near * 0.004 * m.smile;
  const z = z0 + near * gauss(a, 0.8) * 0.009 * m.round - side * 0.004 * Math.abs(m.wide);
  // Cheeks rise with a smile.
  y += 0.004 * Math.max(0, up) * gauss(Math.abs(yaw) - 0.62, 0.2) * gauss(pitch + 0.25, 0.16);
  // The lips part most in the middle and not at all from the corners outwards, where lip is 0. On
  // the lip line hangs is 0 there as well, so the upper and the lower version of a corner are the
  // same place and the mouth stays closed at its ends.
  const part = lip ** 0.7 * gauss(d, 0.15);
  if (!lower) return [x, y + part * (0.0075 * m.bare + 0.007 * m.jaw + 0.003 * m.round), z];
  y -= part * (0.0075 * m.bare + 0.002 * m.round);
  // The swing fades out towards the ears and under the chin, so that neither is dragged along.
  const weight = smooth(1.45, 0.6, Math.abs(yaw)) * smooth(-1.56, -1.3, pitch);
  const hangs = lip ** 0.75 + (1 - lip ** 0.75) * smooth(0, 0.34, -d);
  return dropped([x, y, z], m.jaw * jawTurn * weight * hangs);
}

/**
 * Drops the leading 0 from the negative half so that the middle column is not doubled: 14 yaws
 * become 27, in rising order.
 */
const mirrored = (half: readonly number[]) => [
  ...half
    .slice(1)
    .map((yaw) => -yaw)
    .reverse(),
  ...half,
];
export const columns = mirrored([0, 0.07, 0.14, 0.21, 0.28, 0.35, corner, 0.49, 0.58, 0.7, 0.86, 1.06, 1.32, 1.6]);
/**
 * Steps upwards from the lip line; the last one is the distance to the pole, so that mouthAt plus
 * it is a right angle.
 */
export const above = [
  0,
  0.05,
  0.1,
  0.16,
  0.24,
  0.33,
  0.43,
  0.54,
  0.66,
  0.8,
  0.96,
  1.16,
  1.42,
  1.75,
  Math.PI / 2 - mouthAt,
];
export const below = [0, 0.05, 0.11, 0.18, 0.27, 0.39, 0.53, 0.7, 0.87, Math.PI / 2 + mouthAt];
/** Where the face ends and the back of the head begins. */
export const faceEdge = columns.at(-1)!;

export type Paint = readonly number[];
export const mix = (a: Paint, b: Paint, k: number): Paint => a.map((part, at) => part + (b[at]! - part) * k);

/** A sheet of places in rows; its normals come from the places themselves. */
export function sheet(
  b: Builder,
  rows: readonly (readonly V[])[],
  paint: (row: number, column: number) => Paint,
): void {
  const [last, wide] = [rows.length - 1, rows[0]!.length - 1];
  b.grid(wide, last, (u, v) => {
    const [column, row] = [Math.round(u * wide), Math.round(v * last)];
    // The neighbours on both sides give the slope, clamped at the borders. Columns must run
    // towards rising yaw and rows upwards, or the cross product points into the head.
    const across = V3.sub(rows[row]![Math.min(wide, column + 1)]!, rows[row]![Math.max(0, column - 1)]!);
    const up = V3.sub(rows[Math.min(last, row + 1)]![column]!, rows[Math.max(0, row - 1)]![column]!);
    const normal = V3.cross(across, up);
    const place = rows[row]![column]!;
    // At a pole the whole row falls on one place and the cross product vanishes, so the direction
    // from the origin stands in.
    return b.vertex(place, V3.len(normal) > 1e-10 ? normal : place, paint(row, column));
  });
}
