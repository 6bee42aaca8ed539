/*
 * Gathers the fixed numbers of one figure: colours by name, limb lengths, the hairline, and a head
 * form with the paint for its skin. The head spreads a shared form and overrides parts of it; its
 * cropped hair asks `hairP` for its lower edge, and that reads the `HAIRLINE` table. `EYES` is
 * worked out from `head` while the module loads, so it has to stand after it.
 */
import { eyeFrame, type HeadForm } from './head.ts';
import { headForms } from './head-forms.ts';

export type Colours = Readonly<Record<string, number>>;

export const COL: Record<string, number> = {
  skin: 0xe4b494,
  hair: 0x231c1b,
  shirt: 0xdcd5c6,
  vest: 0x8c3428,
  vestDk: 0x4a1c18,
  tie: 0x2e2826,
  coat: 0xdad2c2,
  coatDk: 0xa89e8c,
  glove: 0xb8402e,
  gloveDk: 0x8a2c20,
  pants: 0x5a5044,
  boot: 0x2c2420,
  sole: 0x14110f,
  belt: 0x4a3322,
  strap: 0x6a4a30,
  buckle: 0xc0a868,
  rim: 0xb89a58,
  lidEdge: 0x34201a,
};
/** What the blue one wears. */
export const tarqColours: Colours = { vest: 0x35627f, vestDk: 0x1c3444, glove: 0x3f78a4, gloveDk: 0x28506e };

/**
 * The long coat takes `hipX` (negated on the right) and `hipY` off a pelvis point before a thigh
 * matrix carries it.
 */
export const D = {
  upper: 0.288,
  fore: 0.268,
  thigh: 0.452,
  shin: 0.456,
  hipX: 0.08,
  hipY: -0.035,
  chestY: 0.13,
  shX: 0.172,
  shY: 0.347,
  neckY: 0.44,
  headY: 0.137,
  head: 0.26,
};
/** From the pelvis of whoever stands down to his soles. */
export const salvikHeight = 0.075 + (D.thigh + D.shin) * 0.985 - D.hipY;

export const EYE_R = 0.017;
/** Radius of a lens, and how far it stands before the middle of the eye. */
export const GLASSES = { R: 0.0245, out: 0.0335 } as const;

/** Down to here his hair grows: a yaw, and the pitch there. */
export const HAIRLINE = [
  [0, 0.64],
  [0.2, 0.71],
  [0.5, 0.82],
  [0.8, 0.62],
  [1.08, 0.24],
  [1.25, -0.12],
  [1.42, -0.14],
  [1.55, 0.16],
  [1.85, 0.1],
  [2.2, -0.42],
  [2.7, -0.6],
] as const;
/**
 * Both sides share one table through the absolute yaw. Yaw 0.35 lies halfway between 0.2 and 0.5,
 * so the pitch is halfway from 0.71 to 0.82: 0.765. Past 2.7 the last pitch holds.
 */
export function hairP(a: number): number {
  const A = Math.min(Math.abs(a), Math.PI);
  const next = HAIRLINE.findIndex(([at]) => A <= at);
  if (next < 0) return HAIRLINE.at(-1)![1];
  if (next === 0) return HAIRLINE[0][1];
  const [[a0, p0], [a1, p1]] = [HAIRLINE[next - 1]!, HAIRLINE[next]!];
  // The yaws in the table must rise strictly, or this divides by zero.
  const k = (A - a0) / (a1 - a0);
  return p0 + (p1 - p0) * k * k * (3 - 2 * k);
}

export const head: HeadForm = {
  ...headForms.salvik,
  EYE_R,
  chin: 0.018,
  skin: {
    ...headForms.salvik.skin,
    brows: { colour: '#16100e', thick: 0.032, up: 0.215, arch: 0.07, tail: 0.035 },
    cropped: {
      colour: '#1a1512',
      alpha: 0.95,
      // Growth ramps up over 0.07 above this edge, so hair is full 0.04 above the hairline.
      edge: (a) => hairP(a) - 0.03,
    },
    stubble: { colour: '#4a3c36', alpha: 0.28, top: (a) => -0.24 + 0.25 * Math.max(0, Math.abs(a) - 0.6) },
    more(skin) {
      // Nights without sleep, and one thought that never left his forehead.
      skin.blobs(0.31, -0.06, 0.15, 0.05, '#6a3a48', 0.4);
      for (const [p, long] of [
        [0.52, 0.26],
        [0.6, 0.2],
      ] as const) {
        // The cosine lifts the middle by 0.012 and lowers both ends by about 0.008.
        const line = [-1, -0.5, 0, 0.5, 1].map((k) => [k * long, p + 0.012 * Math.cos(k * 4)] as const);
        skin.line(line, '#7a3c2a', 0.2, skin.w * 0.003);
      }
      for (const side of [-1, 1])
        skin.line(
          [
            [0.045 * side, 0.3],
            [0.035 * side, 0.4],
          ],
          '#6a2c1e',
          0.45,
          skin.w * 0.0026,
        );
    },
  },
};

export const EYES = head.eyes.map((eye) => eyeFrame(head, eye));
