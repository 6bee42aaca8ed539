/*
 * Builds arms, legs, feet and hips into a builder that the caller passes in. The arms and legs are
 * tables of rings: the first number of a ring is its place along the bone, as a fraction of a
 * length from `D`, and the rest shape its outline. Tables run below 0 or beyond 1, so that
 * neighbouring parts overlap at the joints instead of leaving a gap. Colours come from a palette,
 * which has to hold every key that a builder takes from it.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { bodyLoft, limb } from './body.ts';
import { COL, type Colours, D } from './korvash-measures.ts';

export function buildUpper(b: Builder, { coat }: Colours = COL): Builder {
  limb(
    b,
    D.upper,
    [
      [-0.3, 0.06],
      [-0.2, 0.095],
      [-0.1, 0.108],
      [0, 0.116, 0.118],
      [0.2, 0.116, 0.12, 0.006],
      [0.5, 0.108, 0.112, 0.008],
      [0.8, 0.096, 0.099, 0.004],
      [1, 0.088, 0.09],
      [1.1, 0.08, 0.08],
    ],
    16,
    coat!,
    'top',
  );
  return b;
}

/**
 * The colour changes at 0.855, just before the ring at 0.86 where the sleeve widens, so the dark
 * cuff starts on that step. Move both together.
 */
export function buildFore(b: Builder, { coat, coatDk }: Colours = COL): Builder {
  limb(
    b,
    D.fore,
    [
      // A round elbow: it stands out where the arm is bent.
      [-0.25, 0.03],
      [-0.2, 0.062],
      [-0.12, 0.082],
      [0, 0.09],
      [0.2, 0.092, 0.087],
      [0.5, 0.083, 0.078],
      [0.8, 0.073, 0.069],
      [0.86, 0.078, 0.073],
      [1, 0.078, 0.073],
      [1.02, 0.055, 0.05],
    ],
    14,
    (f) => (f > 0.855 ? coatDk! : coat!),
  );
  return b;
}

export function buildThigh(b: Builder, { pants }: Colours): void {
  limb(
    b,
    D.thigh,
    [
      [-0.14, 0.11],
      [0, 0.132, 0.138],
      [0.22, 0.13, 0.138],
      [0.55, 0.114, 0.12],
      [0.85, 0.096, 0.1],
      [1.06, 0.084],
    ],
    16,
    pants!,
  );
}

export function buildShin(b: Builder, { boot, puttee, pants }: Colours = COL): Builder {
  limb(
    b,
    D.shin,
    [
      [-0.06, 0.08],
      [0.1, 0.082],
      [0.38, 0.078],
      [0.4, 0.07],
      [0.6, 0.064],
      [0.79, 0.06],
      [0.8, 0.066],
      [1.04, 0.064],
    ],
    14,
    (f) => (f > 0.795 ? boot! : f > 0.395 ? puttee! : pants!),
  );
  b.ellipsoid(0.083, 0.083, 0.083, 12, 8, pants!);
  // Five bands over the puttee, from 0.44 to 0.74 of the shin, inside its range of 0.4 to 0.79.
  // Their radius falls from 0.069 to 0.061 with the taper of the leg, and the tilt changes sign
  // from one to the next.
  for (let i = 0; i < 5; i++) {
    const r = 0.069 - 0.002 * i;
    b.push(M4.translate(0, -D.shin * (0.44 + 0.075 * i), 0), M4.rotX(0.18), M4.rotZ(i % 2 ? 0.12 : -0.12));
    b.prism(14, r, r, -0.006, r, r, 0.006, 0x5d503f).pop();
  }
  return b;
}

export function buildFoot(b: Builder, { boot, sole }: Colours): void {
  b.at(0, -0.02, 0.058, () => b.ellipsoid(0.064, 0.054, 0.148, 14, 8, boot!));
  b.at(0, -0.028, 0.14, () => b.ellipsoid(0.061, 0.044, 0.062, 12, 7, shade(boot!, 1.15)));
  b.at(0, -0.062, 0.06, () => b.prism(16, 0.064, 0.152, -0.013, 0.066, 0.154, 0.011, sole!));
  b.at(0, -0.048, -0.062, () => b.box(0.1, 0.046, 0.066, sole!));
  b.prism(14, 0.066, 0.07, -0.04, 0.069, 0.071, 0.05, boot!);
  for (const z of [0, 0.03, 0.06]) b.at(0, 0.036 - 0.2 * z, 0.062 + z, () => b.box(0.056, 0.005, 0.008, sole!));
}

export function buildHips(b: Builder, { pants }: Colours = COL): Builder {
  bodyLoft(
    b,
    [
      { y: -0.2, rx: 0.21, rz: 0.158, cz: -0.01 },
      { y: -0.1, rx: 0.232, rz: 0.166 },
      { y: 0.02, rx: 0.24, rz: 0.165 },
      { y: 0.1, rx: 0.24, rz: 0.16 },
    ],
    20,
    pants!,
    { capBottom: true },
  );
  // 0.125 is `D.hipX` written out: these balls cover the tops of the thighs, so they have to move
  // with it.
  for (const side of [-1, 1]) b.at(side * 0.125, -0.06, 0, () => b.ellipsoid(0.12, 0.13, 0.135, 12, 8, pants!));
  return b;
}
