// Heads to begin with, for heroes whose film is still to be made: take one, give it its scars. The angles of their eyes,
// the radii of their mouths and the colours of their lids are settled; noses, chins and brows are suggestions.
//   const head: HeadForm = { ...headForms.zippet, chin: 0.02 };
import { bothEyes, type HeadForm, smoothstep } from './head.ts';
import type { ClassId } from './types.ts';

/**
 * The upper edge of the stubble at angle `a`, as straight lines between the rows. The rows must
 * stay sorted by angle, because the search below takes the first one that is not smaller.
 */
const stubbleTop = (a: number): number => {
  const rows = [
    [0.12, -0.11],
    [0.22, -0.14],
    [0.4, -0.19],
    [0.7, -0.1],
    [1.05, 0.12],
    [1.3, 0.32],
    [1.55, -0.2],
    [2.05, -0.75],
  ] as const;
  // Only the size of the angle counts, so both halves of the face are alike.
  const A = Math.abs(a);
  const next = rows.findIndex(([at]) => at >= A);
  // Up to 0.12 the first height holds, and there is no earlier row to start a line from.
  if (next === 0) return rows[0][1];
  // Past the last angle, 2.05, `findIndex` gives -1 and the last height is kept.
  if (next < 0) return rows.at(-1)![1];
  const [[a0, p0], [a1, p1]] = [rows[next - 1]!, rows[next]!];
  // For a = -0.55 the neighbours are 0.4 and 0.7: halfway from -0.19 to -0.1 gives -0.145.
  return p0 + ((p1 - p0) * (A - a0)) / (a1 - a0);
};

/** Where the beard of the explosives expert ends above. */
export function beardTop(a: number): number {
  // The left and right sides mirror each other. Every piece below starts at the height where the
  // one before it ends, so moving a corner means changing two lines, or the beard gets a step.
  const A = Math.abs(a);
  const line = (a0: number, p0: number, a1: number, p1: number) => p0 + ((p1 - p0) * (A - a0)) / (a1 - a0);
  // Falls from -0.335 in the middle to -0.355 at 0.2, where the next piece takes over.
  if (A < 0.2) return -0.45 + 0.115 - 0.02 * (A / 0.2);
  if (A < 0.36) return line(0.2, -0.355, 0.36, -0.4);
  if (A < 0.46) return line(0.36, -0.4, 0.46, -0.52);
  // The cheek pieces climb from here: at 1.125, halfway through the next one, the edge is at
  // -0.25.
  if (A < 0.95) return line(0.46, -0.52, 0.95, -0.42);
  if (A < 1.3) return line(0.95, -0.42, 1.3, -0.08);
  // Not held at 1.42: beyond it the edge goes on rising at the same slope, which the relief and
  // the hairs of `grennik` make use of up to about 1.46.
  return line(1.3, -0.08, 1.42, 0.05);
}
/**
 * A box from -0.545 to -0.375 in height. Relief and hairs both ask it, so the beard leaves the
 * same space free in shape and in colour.
 */
const isLip = (a: number, p: number): boolean => Math.abs(a) < 0.42 && Math.abs(p + 0.46) < 0.085;

/**
 * `satisfies` checks each entry as a `HeadForm` but keeps the exact keys, so asking for a class
 * that has no head here fails when types are checked.
 */
export const headForms = {
  /** Narrow, with a nose that arrives first and teeth that want to talk. */
  zippet: {
    rx: 0.087,
    ry: 0.126,
    rz: 0.104,
    narrow: 0.24,
    chin: 0.012,
    brow: 0.0055,
    cheek: 0.004,
    lips: 0.0046,
    mouth: -0.46,
    droop: 0,
    MW: 0.4,
    nose: { root: 0.26, tip: -0.06, out: 0.03, back: 0.09, wings: 0.13 },
    EYE_R: 0.0172,
    eyes: bothEyes({ a: 0.36, p: 0.21, sink: 0.95, ahead: [0.1, 0.02, 1], open: [1.12, 0.7] }),
    cavity: [0.058, 0.036, 0.032],
    jawSide: [-1.3, -0.75],
    lid: 0xc08462,
    lash: 0x2a1610,
    skin: {
      base: '#e6ac88',
      blush: '#cc6048',
      lips: '#b86656',
      iris: '#4a90c8',
      brows: { colour: '#5a3a22', thick: 0.028, up: 0.19, arch: 0.045, tail: 0.04 },
    },
  },
  /** Long and dry, with eyes that always squint and a jaw like a drawer. */
  farsel: {
    rx: 0.086,
    ry: 0.138,
    rz: 0.106,
    narrow: 0.16,
    chin: 0.02,
    brow: 0.0095,
    cheek: 0.0085,
    lips: 0.003,
    mouth: -0.47,
    droop: 0.03,
    MW: 0.37,
    nose: { root: 0.27, tip: -0.08, out: 0.031, back: 0.075, wings: 0.12, hump: 0.006 },
    EYE_R: 0.0165,
    eyes: bothEyes({ a: 0.42, p: 0.19, sink: 0.95, ahead: [0.16, 0.02, 1], open: [1.12, 0.62] }),
    cavity: [0.054, 0.034, 0.03],
    lid: 0xb67c5c,
    lash: 0x2a1610,
    skin: {
      base: '#d49a74',
      blush: '#b45a40',
      lips: '#a86450',
      iris: '#7a7a52',
      brows: { colour: '#3a2a1e', thick: 0.03, up: 0.165, arch: 0.01, tail: 0.03 },
    },
  },
  /** What a hood leaves free: cold eyes, a thin mouth. */
  slinque: {
    rx: 0.087,
    ry: 0.13,
    rz: 0.104,
    narrow: 0.22,
    chin: 0.013,
    brow: 0.006,
    cheek: 0.006,
    lips: 0.0038,
    mouth: -0.44,
    droop: 0.015,
    MW: 0.33,
    nose: { root: 0.25, tip: -0.07, out: 0.027, back: 0.075, wings: 0.115, hump: 0.003 },
    EYE_R: 0.0168,
    eyes: bothEyes({ a: 0.34, p: 0.215, sink: 0.95, ahead: [0.1, 0.02, 1], open: [1.15, 0.66] }),
    cavity: [0.04, 0.027, 0.026],
    jawSide: [-1.35, -0.8],
    lid: 0xc08a6c,
    lash: 0x24120c,
    skin: {
      base: '#deaa88',
      blush: '#bc6450',
      lips: '#ac6256',
      iris: '#8aa4b4',
      brows: { colour: '#241a14', thick: 0.02, up: 0.175, arch: 0.04, tail: 0.03 },
    },
  },
  /** Learned and a little too interested. */
  salvik: {
    rx: 0.086,
    ry: 0.134,
    rz: 0.106,
    narrow: 0.27,
    chin: 0.016,
    brow: 0.007,
    cheek: 0.009,
    lips: 0.0036,
    mouth: -0.47,
    droop: 0.01,
    MW: 0.38,
    nose: { root: 0.22, tip: -0.1, out: 0.033, back: 0.08, wings: 0.115, hump: 0.005 },
    EYE_R: 0.017,
    eyes: bothEyes({ a: 0.31, p: 0.14, sink: 0.95, ahead: [0.1, 0.02, 1], open: [1.12, 0.66] }),
    cavity: [0.055, 0.035, 0.031],
    lid: 0xc58f74,
    lash: 0x34201a,
    skin: {
      base: '#e4b494',
      blush: '#c06a54',
      lips: '#b06a5c',
      iris: '#6aa0a8',
      brows: { colour: '#1e1814', thick: 0.026, up: 0.19, arch: 0.055, tail: 0.06 },
      cropped: {
        colour: '#1a1512',
        alpha: 0.9,
        // Two pieces that meet at about 0.6 where |a| is 1: a wave that starts at 0.84 over the
        // forehead, then a straight fall, down to 0.35 at 1.5.
        edge: (a) => (Math.abs(a) < 1 ? 0.72 + 0.12 * Math.cos(a * 3) : 0.6 - 0.5 * (Math.abs(a) - 1)),
      },
    },
  },
  /** One eye, and a beard around an opinion. What covers the other eye is a patch on `bones.head`. */
  grennik: {
    rx: 0.098,
    ry: 0.13,
    rz: 0.11,
    narrow: 0.02,
    chin: 0.014,
    brow: 0.01,
    cheek: 0.008,
    lips: 0.0058,
    mouth: -0.45,
    droop: 0.01,
    MW: 0.42,
    nose: { root: 0.22, tip: -0.09, out: 0.028, back: 0.11, wings: 0.175 },
    EYE_R: 0.0182,
    eyes: [{ side: 1, a: 0.33, p: 0.16, sink: 0.9, ahead: [0.12, 0.03, 1], open: [1.22, 0.92] }],
    cavity: [0.066, 0.042, 0.038],
    flesh: [
      [0.15, 1.4],
      [0.04, 0.4],
      [0.04, 0.3],
    ],
    lid: 0x5a3828,
    lash: 0x140a08,
    // Raises the beard by up to 0.009. It begins 0.02 below the beard's edge and is full at 0.12,
    // so there is no ledge; towards the ears it fades out between 1.36 and 1.46. At a = 0, p =
    // -0.6 the depth is 0.265, which gives the full height.
    relief: (a, p) =>
      isLip(a, p) ? 0 : 0.009 * smoothstep(0.02, 0.12, beardTop(a) - p) * (1 - smoothstep(1.36, 1.46, Math.abs(a))),
    skin: {
      base: '#8a5a40',
      blush: '#7a3a28',
      lips: '#8a4a40',
      iris: '#8a6a3a',
      brows: { colour: '#120c0a', thick: 0.04, up: 0.2, arch: 0.03, tail: 0.05 },
      // Painted from back to front: dark ground, brown hairs, black hairs, lips, and the line
      // between them. The lips have to follow the ground, which covers their place too.
      more(skin) {
        // 73 points make 72 equal steps from -1.42 to 1.42, both ends included.
        const edge = Array.from({ length: 73 }, (_, at) => -1.42 + (2.84 * at) / 72);
        const outline = edge.map((a): [number, number] => [a, beardTop(a)]);
        // The outline runs along the beard's edge from one side to the other and returns through
        // the two lower corners; swapping those corners would make it cross itself.
        skin.fill([...outline, [1.42, -1.56], [-1.42, -1.56]], '#140d0a', 0.94, 3);
        // Hairs grow only below the edge and outside the lips. The box handed to `hairs` reaches
        // up to 0.1, just above the edge's height of about 0.08 at its sides, so it does not cut
        // the beard off.
        const grows = (a: number, p: number) => (p < beardTop(a) && !isLip(a, p) ? 1 : 0);
        skin.hairs([-1.45, 1.45, -1.5, 0.1], 9000, '#4a3226', 0.5, grows, { length: 0.05, seed: 19 });
        // Same area and rule as the brown hairs, but another seed, so that the black ones do not
        // simply repeat them.
        skin.hairs([-1.45, 1.45, -1.5, 0.1], 9000, '#050303', 0.7, grows, { length: 0.05, seed: 20 });
        const lip = Array.from({ length: 25 }, (_, at) => -0.4 + at / 30);
        // Half an ellipse: 1 in the middle, about 0.22 at ±0.4, the last points of `lip`. The
        // `max` keeps the root from becoming NaN if an angle goes beyond 0.41.
        const half = (a: number) => Math.sqrt(Math.max(0, 1 - (a / 0.41) ** 2));
        // The upper lip from left to right, then the lower one back. It reaches from -0.53 to
        // -0.395 and so stays within the box of `isLip`; fuller lips need a larger box, or they
        // would cover hairs.
        const mouth = [
          ...lip.map((a): [number, number] => [a, -0.45 + 0.055 * half(a)]),
          ...lip.toReversed().map((a): [number, number] => [a, -0.45 - 0.08 * half(a)]),
        ];
        skin.fill(mouth, '#8a4a40', 1, 2);
        // Drawn over the filled lips at -0.45, the same height as `mouth` of this head, so the two
        // have to move together. The width follows `skin.w` and keeps its proportion at other
        // sizes.
        skin.line(
          lip.map((a): [number, number] => [a, -0.45]),
          '#2a0e0a',
          0.9,
          skin.w * 0.004,
        );
      },
    },
  },
  /** Round and content; goggles sit where his eyes would be. */
  tinkrel: {
    rx: 0.1,
    ry: 0.122,
    rz: 0.108,
    narrow: -0.02,
    chin: 0.013,
    brow: 0.006,
    cheek: 0.01,
    lips: 0.0044,
    mouth: -0.46,
    droop: 0.01,
    MW: 0.4,
    nose: { root: 0.2, tip: -0.08, out: 0.026, back: 0.1, wings: 0.16 },
    EYE_R: 0.017,
    eyes: [],
    cavity: [0.066, 0.04, 0.036],
    lid: 0,
    lash: 0,
    skin: {
      base: '#dca07a',
      blush: '#c05a44',
      lips: '#b0624e',
      iris: '#000',
      stubble: { colour: '#4a3626', alpha: 0.7, top: stubbleTop },
    },
  },
} as const satisfies Partial<Record<ClassId, HeadForm>>;
