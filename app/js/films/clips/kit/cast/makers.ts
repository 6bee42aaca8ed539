/*
 * Lays down a head, things worn on it and an arm seen by its owner, all as simple shapes written
 * into the Builder passed in. Functions that take a colour or a kind return one that wants only
 * the Builder, so it fits where a maker of head gear is asked for. Every push needs its pop, or
 * whatever is built next would be shifted.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { glow, HX, HY, HZ, headPatch, headPoint, R, skinPatch } from './head.ts';

export function buildHead(b: Builder, skin: number): void {
  skinPatch(b, 1, [-Math.PI, Math.PI], [-Math.PI / 2, Math.PI / 2], [24, 16], skin);
  for (const side of [-1, 1]) {
    const [x, y, z] = headPoint(1.5 * side, 0, 1);
    b.at(x, y, z, () => b.ellipsoid(0.012, 0.026, 0.018, 8, 6, shade(skin, 0.94)));
  }
  // The centre lies 1 % outside the skin, so about half of the shape is sunk in the face.
  b.at(0, -0.012, R * HZ * 1.01, () => b.ellipsoid(0.008, 0.013, 0.011, 8, 6, shade(skin, 0.97)));
}

// ── What one wears on the head ──

export const glassesMesh =
  (colour: Colour) =>
  (b: Builder): void => {
    const thin = 0.0055;
    for (const side of [-1, 1]) {
      b.at(0.037 * side, -0.012, 0.12, () => {
        for (const y of [-0.017, 0.017]) b.at(0, y, 0, () => b.box(0.054, thin, thin, colour));
        for (const x of [-0.027, 0.027]) b.at(x, 0, 0, () => b.box(thin, 0.034, thin, colour));
      });
      b.at(0.074 * side, 0, 0.07, () => b.box(thin, thin, 0.1, colour));
    }
    // The bridge spans ±0.011 and the frames begin at 0.037 − 0.027 = 0.010, so they overlap
    // without a gap.
    b.at(0, -0.002, 0.128, () => b.box(0.022, thin, thin, colour));
  };

/** A band with two ears of an animal. */
export function earsMesh(b: Builder): void {
  headPatch(b, R * HX * 1.12, R * HY * 1.12, R * HZ * 1.12, -1.6, 1.6, 0.85, 0.95, 10, 1, 0x51192e);
  for (const side of [-1, 1]) {
    // Roots sit at 1.08 and the band at 1.12, so the ears grow from under it. Turning after the
    // move leans each one outwards about its own root.
    b.push(M4.translate(...headPoint(0.62 * side, 0.95, 1.08)), M4.rotZ(-0.35 * side));
    b.prism(3, 0.05, 0.03, 0, 0.004, 0.004, 0.085, 0x51192e);
    b.at(0, 0.008, 0.012, () => b.prism(3, 0.022, 0.008, 0, 0.002, 0.002, 0.045, glow(0xfb2894)));
    b.pop();
  }
}

export function bowMesh(b: Builder): void {
  // The scale stands last and so shrinks the bow alone, not its distance from the middle of the
  // head.
  b.push(M4.translate(-0.45 * R, 0.72 * R, -0.62 * R), M4.rotY(-0.7), M4.rotX(-0.35), M4.scale(0.8));
  for (const side of [-1, 1]) {
    b.at(0.07 * side, 0, 0, () => b.ellipsoid(0.07, 0.05, 0.022, 10, 6, 0xf06aa0));
    b.push(M4.translate(0.035 * side, -0.06, 0), M4.rotZ(0.3 * side));
    b.box(0.03, 0.08, 0.012, 0xe85a92);
    b.pop();
  }
  b.ellipsoid(0.022, 0.024, 0.026, 8, 6, glow(0xff4a8a));
  b.pop();
}

/** Two pods of a headset. */
export function harnessMesh(b: Builder): void {
  for (const side of [-1, 1]) {
    b.push(M4.translate(...headPoint(1.25 * side, 0.1, 1.1)), M4.rotY(1.25 * side));
    b.box(0.012, 0.05, 0.03, 0x213659);
    b.at(0, 0.012, 0.016, () => b.box(0.008, 0.014, 0.004, glow(0x3a7ae0)));
    b.pop();
  }
}

export const hatMesh =
  (kind: string) =>
  (b: Builder): void => {
    // An unknown kind builds nothing.
    if (kind === 'witch') {
      b.at(0, 0.7 * R, 0, () => {
        b.disc(0.24, 14, 0x2a1a40);
        b.prism(10, 0.12, 0.12, 0, 0.01, 0.01, 0.29, 0x3a2a5a);
        // At height 0.03 the cone has narrowed to about 0.109 while this band still measures
        // 0.112, so it stays outside the cone, which also fills its open top.
        b.prism(10, 0.122, 0.122, 0, 0.112, 0.112, 0.03, 0x8a4ab0, { capTop: false });
      });
    } else if (kind === 'knight') {
      b.at(0, 0.1 * R, 0, () => b.ellipsoid(1.06 * R, 1.12 * R, 1.1 * R, 16, 12, 0xc0c4cc));
      b.at(0, 0.12 * R, 1.02 * R, () => b.box(1.3 * R, 0.16 * R, 0.24 * R, 0x2a2a30));
      b.at(0, 1.25 * R, -0.1 * R, () => b.ellipsoid(0.1 * R, 0.4 * R, 0.9 * R, 8, 8, 0xd02030));
    }
  };

/** An arm as its owner sees it: along −z, its hand at the end. */
export function povArmMesh(b: Builder, sleeve: Colour, hand: Colour): void {
  // Turns the prism's upward axis to −z. The hand follows after the pop, in unturned axes: it
  // begins at −0.4175, just inside the sleeve's end at −0.42.
  b.push(M4.rotX(-Math.PI / 2));
  b.prism(10, 0.034, 0.036, 0.02, 0.04, 0.042, 0.42, sleeve);
  b.pop();
  b.at(0, 0, -0.46, () => b.box(0.058, 0.03, 0.085, hand));
  b.at(0.03, 0.008, -0.44, () => b.box(0.018, 0.018, 0.05, hand));
}
