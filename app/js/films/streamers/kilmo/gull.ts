/*
 * Shapes a gull as two separate meshes in plain colours, both looking to +x. The body stands with
 * its feet at height 0, while the head lies around its own origin, so whoever draws it has to put
 * it on the neck.
 */
import { loft } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';

/** It has smelled a pier, and has come up nine floors. Sits on its feet, looks to +x. */
export function buildGull(b: Builder): void {
  const [white, grey, beak] = [0xf8f8f4, 0x98a4b0, 0xf0a828];
  // Tips the upright rings forward: the chest end comes to about x 0.054 and height 0.09, the thin
  // tail end to x −0.079 and height 0.04.
  b.push(M4.translate(0, 0.07, 0), M4.rotZ(-1.2));
  loft(
    b,
    [
      [-0.085, 0.006, 0.004],
      [-0.05, 0.024, 0.026],
      [0, 0.036, 0.034],
      [0.035, 0.03, 0.028],
      [0.058, 0.019, 0.019],
    ].map(([y, rx, rz]) => ({ y: y!, rx: rx!, rz: rz!, col: white })),
    14,
    { capBottom: true, capTop: true },
  );
  b.pop();
  for (const side of [-1, 1]) {
    b.push(M4.translate(-0.014, 0.076, side * 0.027), M4.rotZ(0.3), M4.rotX(side * 0.15));
    b.ellipsoid(0.062, 0.022, 0.011, 12, 7, grey);
    b.at(-0.052, -0.004, 0, () => b.ellipsoid(0.026, 0.009, 0.007, 8, 5, 0x22242a));
    b.pop();
    b.at(0.006, 0.02, side * 0.012, () => b.prism(6, 0.0028, 0.0028, -0.02, 0.0028, 0.0028, 0.03, beak));
    b.at(0.013, 0.001, side * 0.012, () => b.box(0.024, 0.003, 0.015, beak));
  }
}
/** Turns on its own. */
export function buildGullHead(b: Builder): void {
  b.ellipsoid(0.024, 0.022, 0.021, 14, 9, 0xf8f8f4);
  b.at(0.032, -0.003, 0, () => b.ellipsoid(0.02, 0.0062, 0.0058, 10, 6, 0xf0a828));
  b.at(0.046, -0.0075, 0, () => b.ellipsoid(0.005, 0.0045, 0.004, 7, 5, 0xd84a28));
  for (const side of [-1, 1]) {
    b.at(0.01, 0.006, side * 0.0185, () => b.ellipsoid(0.0052, 0.0052, 0.0028, 8, 6, 0xf8e890));
    // Pupils reach out to 0.022, the pale eyes only to 0.0213; any less and they would vanish
    // inside.
    b.at(0.0112, 0.006, side * 0.0206, () => b.ellipsoid(0.0028, 0.0028, 0.0014, 7, 5, 0x101014));
  }
}
