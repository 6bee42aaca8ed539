/*
 * Puts together the meshes of two birds from ellipsoids, prisms, boxes and triangles. The builders
 * share no state: they write into the Builder they are given, and a matrix pushed there is popped
 * again before the builder ends. The dove's body comes without wings; spread and folded ones have
 * builders of their own, so a caller can choose between them. A factor k of 1 or -1 puts a wing on
 * the +x or the -x side.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import { COL } from './colours.ts';

// All of them look along +z.

export function buildDove(b: Builder, isBloody = false): void {
  const { dove, doveDk } = COL;
  // The edge of the stain waves with x and z, between y = -0.008 and 0.032, and nothing behind z =
  // -0.02 is stained. At x = 0 the sine is 0, so there the edge lies at 0.012.
  const stained = ([x, y, z]: readonly [number, number, number]) =>
    isBloody && y < 0.012 + 0.02 * Math.sin(x * 190) * Math.cos(z * 130) && z > -0.02 ? 0xa81c18 : dove;
  b.ellipsoid(0.034, 0.036, 0.068, 18, 12, dove, { colorAt: stained });
  b.at(0, 0.032, 0.044, () => b.ellipsoid(0.02, 0.03, 0.022, 12, 8, isBloody ? 0xd8605a : dove));
  b.at(0, 0.058, 0.056, () => b.ellipsoid(0.0195, 0.019, 0.022, 14, 9, dove));
  b.push(M4.translate(0, 0.055, 0.076), M4.rotX(Math.PI / 2 + 0.25));
  b.prism(6, 0.006, 0.005, 0, 0.001, 0.001, 0.02, 0x4a3a38);
  b.pop();
  b.at(0, 0.0595, 0.0745, () => b.ellipsoid(0.0055, 0.004, 0.005, 7, 5, 0xf8f4ea));
  for (const side of [-1, 1]) {
    b.at(side * 0.0165, 0.062, 0.062, () => b.ellipsoid(0.003, 0.0042, 0.0042, 8, 6, 0xd86a2a));
    b.at(side * 0.0185, 0.062, 0.0625, () => b.ellipsoid(0.0018, 0.0026, 0.0026, 6, 5, 0x0c0808));
    b.at(side * 0.013, -0.04, 0.008, () => b.prism(5, 0.0026, 0.0026, -0.008, 0.003, 0.003, 0.016, 0xc04a3a));
    b.at(side * 0.013, -0.047, 0.016, () => b.box(0.012, 0.003, 0.024, 0xc04a3a));
  }
  b.push(M4.translate(0, 0.002, -0.085), M4.rotX(-0.12));
  b.ellipsoid(0.022, 0.006, 0.045, 10, 5, doveDk);
  b.pop();
}

export function buildWing(b: Builder, k: 1 | -1): void {
  const outline: V[] = [
    [0, 0, 0.04],
    [0.08 * k, 0.004, 0.035],
    [0.17 * k, 0, 0],
    [0.2 * k, -0.004, -0.05],
    [0.12 * k, -0.002, -0.07],
    [0, 0, -0.05],
  ];
  // Four triangles fan out from the first point, once for the upper face and once for the lower.
  // Lifting them by 0.0006 up or down keeps the two faces out of one plane.
  for (let at = 1; at < 5; at++)
    for (const [colour, facing] of [
      [COL.dove, 1],
      [COL.doveDk, -1],
    ] as const) {
      const n = [0, facing, 0];
      const lift = (point: V): V => [point[0], point[1] + 0.0006 * facing, point[2]];
      b.tri(lift(outline[0]!), lift(outline[at]!), lift(outline[at + 1]!), colour, null, [n, n, n]);
    }
}
export function buildFoldedWing(b: Builder, k: 1 | -1): void {
  // Mirroring across x flips the Y and Z turns but not the X one, so that one goes without k.
  b.push(M4.translate(0.038 * k, 0.022, -0.03), M4.rotX(-0.35), M4.rotY(0.1 * k), M4.rotZ(-0.2 * k));
  b.ellipsoid(0.013, 0.036, 0.1, 12, 6, COL.dove);
  b.at(0, -0.006, -0.07, () => b.ellipsoid(0.01, 0.022, 0.06, 10, 5, COL.doveDk));
  b.pop();
}

export function buildCrow(b: Builder): void {
  const { crow } = COL;
  b.ellipsoid(0.05, 0.055, 0.11, 14, 9, crow);
  b.at(0, 0.06, 0.09, () => b.ellipsoid(0.034, 0.034, 0.04, 12, 8, crow));
  b.push(M4.translate(0, 0.058, 0.135), M4.rotX(Math.PI / 2 - 0.2));
  b.prism(6, 0.01, 0.008, -0.02, 0.002, 0.002, 0.02, 0x3a3434);
  b.pop();
  b.push(M4.translate(0, 0.01, -0.1), M4.rotX(-0.35));
  b.box(0.06, 0.008, 0.12, crow);
  b.pop();
  for (const side of [-1, 1])
    b.at(side * 0.02, -0.07, 0.01, () => b.prism(4, 0.004, 0.004, -0.04, 0.004, 0.004, 0, 0x2a2424));
}
