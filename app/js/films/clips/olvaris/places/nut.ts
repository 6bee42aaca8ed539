/*
 * Builds a toy soldier from simple solids, as parts that are placed separately. The standing and
 * the sitting figure differ only in their legs and both end by calling upper, so body, arms and
 * head stay the same. Jaw and tie are meshes of their own: the tie uses the coordinates of the
 * body, the jaw has an origin of its own.
 */
import { rod, turned } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { tieStripes } from '../meshes.ts';

const skin = 0xf0c8a0;
const red = 0xc8262a;
const gold = [0.92, 0.72, 0.28, -0.4];

/** He faces +z. Above his belt he is the same whether he stands or sits. */
function upper(b: Builder): void {
  turned(
    b,
    [
      [0.15, 0.56],
      [0.17, 0.64],
      [0.15, 0.76],
      [0.19, 0.88],
      [0.17, 0.95],
      [0.08, 0.98],
    ],
    red,
    20,
  );
  // The belt is 0.002 wider than the widest part of the waist, so it shows around the coat instead
  // of sinking into it.
  b.at(0, 0.61, 0, () => b.prism(20, 0.172, 0.172, 0, 0.172, 0.172, 0.04, 0xf4ecd8));
  for (let button = 0; button < 4; button++)
    for (const side of [-1, 1])
      b.at(side * 0.055, 0.69 + button * 0.062, 0.158 + 0.006 * button, () =>
        b.ellipsoid(0.014, 0.014, 0.01, 8, 6, gold),
      );
  for (const side of [-1, 1]) {
    b.at(side * 0.21, 0.93, 0, () => b.ellipsoid(0.075, 0.04, 0.075, 12, 7, gold));
    rod(
      b,
      [
        [side * 0.22, 0.9, 0],
        [side * 0.25, 0.72, 0.02],
        [side * 0.21, 0.58, 0.06],
      ],
      0.042,
      red,
      0.036,
    );
    b.at(side * 0.205, 0.54, 0.065, () => b.ellipsoid(0.035, 0.045, 0.035, 10, 7, 0xf8f4ea));
  }
  // The head is a box that has been sanded by somebody in a hurry.
  b.at(0, 1.16, 0, () => b.ellipsoid(0.125, 0.135, 0.118, 20, 14, skin));
  b.at(0, 1.17, 0.125, () => b.ellipsoid(0.022, 0.03, 0.03, 10, 7, 0xe89878));
  for (const side of [-1, 1]) {
    b.at(side * 0.05, 1.2, 0.098, () => b.ellipsoid(0.032, 0.034, 0.02, 14, 9, 0xffffff));
    b.at(side * 0.05, 1.2, 0.114, () => b.ellipsoid(0.014, 0.016, 0.009, 10, 7, 0x16243a));
    // The side multiplies the tilt as well as the offset, so the two halves mirror each other: the
    // brows rise outwards, the moustache below falls.
    b.push(M4.translate(side * 0.052, 1.248, 0.106), M4.rotZ(side * 0.4));
    b.box(0.07, 0.016, 0.02, 0x1c1410);
    b.pop();
    b.at(side * 0.115, 1.14, -0.03, () => b.ellipsoid(0.04, 0.11, 0.09, 12, 8, 0xf6f2ea));
    b.push(M4.translate(side * 0.045, 1.118, 0.122), M4.rotZ(-side * 0.3));
    b.ellipsoid(0.05, 0.013, 0.014, 12, 6, 0x1c1410);
    b.pop();
    b.at(side * 0.075, 1.15, 0.095, () => b.ellipsoid(0.024, 0.02, 0.012, 10, 6, 0xe86a5a));
  }
  b.at(0, 1.083, 0.1, () => b.box(0.1, 0.028, 0.03, 0xfffdf4));
  // A dark hollow behind the teeth. The chin is left out here, since nutJaw brings it.
  b.at(0, 1.04, 0.06, () => b.box(0.1, 0.1, 0.07, 0x2a0e0e));
  turned(
    b,
    [
      [0.14, 1.27],
      [0.142, 1.3],
      [0.125, 1.32],
      [0.145, 1.56],
      [0.14, 1.58],
      [0, 1.59],
    ],
    0x1a1c24,
    22,
  );
  b.at(0, 1.3, 0, () => b.prism(22, 0.144, 0.144, 0, 0.144, 0.144, 0.03, gold));
  b.at(0, 1.44, 0.142, () => b.ellipsoid(0.045, 0.06, 0.014, 12, 8, gold));
}

export const nutThings = {
  nut: (b: Builder) => {
    b.prism(4, 0.24, 0.24, 0, 0.24, 0.24, 0.07, 0x3a6a3a, { phase: Math.PI / 4 });
    for (const side of [-1, 1]) {
      rod(
        b,
        [
          [side * 0.075, 0.07, 0],
          [side * 0.075, 0.34, 0],
        ],
        0.062,
        0x16181e,
      );
      rod(
        b,
        [
          [side * 0.075, 0.34, 0],
          [side * 0.07, 0.6, 0],
        ],
        0.06,
        0xf4f0e6,
      );
      b.at(side * 0.075, 0.09, 0.05, () => b.ellipsoid(0.06, 0.035, 0.1, 12, 7, 0x16181e));
    }
    upper(b);
  },
  /** In somebody else's chair: his legs stick out, as those of a doll do. */
  nutSitting: (b: Builder) => {
    // Hips stay at 0.56 as in the standing figure, and the legs are 0.06 thick to each side, so he
    // sits about 0.5 above his origin. Whoever puts him on a chair has to allow for that.
    for (const side of [-1, 1]) {
      rod(
        b,
        [
          [side * 0.075, 0.56, 0],
          [side * 0.09, 0.55, 0.26],
        ],
        0.06,
        0xf4f0e6,
      );
      rod(
        b,
        [
          [side * 0.09, 0.55, 0.26],
          [side * 0.1, 0.53, 0.5],
        ],
        0.062,
        0x16181e,
      );
      b.at(side * 0.1, 0.58, 0.5, () => b.ellipsoid(0.06, 0.1, 0.035, 12, 7, 0x16181e));
    }
    upper(b);
  },
  // All its parts lie forward of the origin, so turning it there about the x axis swings the chin
  // like a hinge.
  nutJaw: (b: Builder) => {
    b.at(0, 0, 0.06, () => b.box(0.115, 0.06, 0.12, skin));
    b.at(0, 0.028, 0.115, () => b.box(0.1, 0.024, 0.014, 0xfffdf4));
    b.at(0, -0.07, 0.1, () => b.ellipsoid(0.062, 0.08, 0.04, 14, 9, 0xf6f2ea));
  },
  nutTie: (b: Builder) => {
    // At 0.19 to 0.2 the tie hangs just in front of the buttons, which reach 0.186. Its corners
    // run counterclockwise as seen from +z, the side he faces.
    b.quad([-0.03, 0.62, 0.2], [0.03, 0.62, 0.2], [0.022, 0.95, 0.19], [-0.022, 0.95, 0.19], 0xb8242c);
    b.tri([-0.03, 0.62, 0.2], [0, 0.57, 0.2], [0.03, 0.62, 0.2], 0xb8242c);
    tieStripes(b, { stripe: 0xe8b84a }, [-0.027, 0.027], [0.93, 0.62], [0.19, 0.2], 6);
  },
};
