/*
 * Builds the solid things of a concert out of simple shapes: the band's gear at fixed places, and
 * an audience scattered by a seed. Both parts write into a builder handed to them and move its
 * matrix stack, so pushes and pops must balance or whatever is built next is displaced. The gear
 * stands at negative z and the audience at positive z, so fronts face towards positive z.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';

/** The drum kit, two amplifiers and the microphones' stands, on a floor of height 0. */
export function gear(b: Builder): void {
  // The body hangs from y down by `depth`, so a tilt turns the drum about the middle of its upper
  // skin.
  const drum = (x: number, y: number, z: number, radius: number, depth: number, tilt = 0) => {
    b.push(M4.translate(x, y, z), M4.rotX(tilt));
    b.prism(16, radius, radius, -depth, radius, radius, 0, 0xb8262a, { topColor: 0xf4f0e4 });
    b.pop();
  };
  // A quarter turn lays the prism's axis along z: the bass drum reaches from z -1.45 to -1.05.
  b.push(M4.translate(0, 0.3, -1.25), M4.rotX(Math.PI / 2));
  b.prism(18, 0.31, 0.31, -0.2, 0.31, 0.31, 0.2, 0xb8262a, { topColor: 0xf4f0e4 });
  b.pop();
  drum(-0.34, 0.72, -1.5, 0.17, 0.16, 0.25);
  drum(0.3, 0.74, -1.48, 0.18, 0.18, 0.25);
  drum(0.62, 0.6, -1.9, 0.22, 0.34);
  for (const [x, y, z] of [
    [-0.72, 1.05, -1.6],
    [0.86, 1.15, -1.5],
  ] as const) {
    b.at(x, 0, z, () => b.box(0.025, y, 0.025, 0x9a9ca8, { base: true }));
    b.push(M4.translate(x, y, z), M4.rotX(0.2));
    b.prism(16, 0.24, 0.24, 0, 0.05, 0.05, 0.025, [0.86, 0.68, 0.24, 0.1]);
    b.pop();
  }
  b.at(0, 0, -2.32, () => b.prism(10, 0.16, 0.16, 0, 0.16, 0.16, 0.5, 0x24242a));
  for (const x of [-3.9, 3.9]) {
    b.at(x, 0, -1.5, () => {
      b.box(1.1, 1.5, 0.6, 0x202228, { base: true });
      for (const y of [0.4, 1.05]) {
        // The box's front is at z 0.3, and the disc spans 0.3 to 0.32, so it stands just proud of
        // it.
        b.push(M4.translate(0, y, 0.31), M4.rotX(Math.PI / 2));
        b.prism(14, 0.26, 0.26, -0.01, 0.26, 0.26, 0.01, 0x4a4e58, { topColor: 0x34363e });
        b.pop();
      }
    });
  }
}

/** People from behind, in the dark: heads, shoulders, and arms in the air. */
export function crowd(seed: number): (b: Builder) => void {
  return (b) => {
    // Made inside the returned function, so building the same crowd twice starts the same sequence
    // again.
    const g = rand(seed);
    for (let row = 0; row < 4; row++) {
      for (let at = 0; at < 13; at++) {
        // The scatter of 0.6 is half the spacing of 1.2, so neighbours in a row stay at least 0.6
        // apart.
        const [x, z] = [-7.5 + at * 1.2 + g() * 0.6, 4.6 + row * 1.1 + g() * 0.5];
        const [size, tone] = [0.92 + g() * 0.16, 0.03 + g() * 0.03];
        const dark = [tone, tone, tone * 1.6, 0];
        b.push(M4.translate(x, 0, z), M4.scale(size), M4.rotY((g() - 0.5) * 0.7));
        b.at(0, 1.62, 0, () => {
          b.ellipsoid(0.105, 0.14, 0.12, 8, 5, dark);
          // Some wear their hair long, some have a cap.
          if (g() < 0.45) b.at(0, -0.07, -0.03, () => b.ellipsoid(0.13, 0.19, 0.11, 7, 4, dark));
          else b.at(0, 0.06, 0.02, () => b.ellipsoid(0.12, 0.09, 0.14, 7, 3, dark));
        });
        b.prism(6, 0.05, 0.05, 1.36, 0.05, 0.05, 1.52, dark, { capTop: false, capBottom: false });
        b.at(0, 1.33, 0, () => b.ellipsoid(0.23, 0.1, 0.12, 8, 4, dark));
        // Bodies begin at 0.6 and have no legs, so a camera must not see the crowd's lower part.
        b.prism(8, 0.15, 0.11, 0.6, 0.2, 0.12, 1.34, dark, { capTop: false, capBottom: false });
        for (const side of [-1, 1]) {
          const [lean, bend] = [0.1 + 0.35 * g(), 0.5 * g()];
          // Four arms in ten are left out. The skip comes after the draws for `lean` and `bend`,
          // and before any push that would need a pop.
          if (g() < 0.4) continue;
          b.push(M4.translate(0.2 * side, 1.36, 0), M4.rotZ(-side * lean));
          b.prism(5, 0.045, 0.045, 0, 0.037, 0.037, 0.3, dark, { capTop: false, capBottom: false });
          // This undoes the upper arm's outward lean and adds the bend: with 0.3 and 0.2 the
          // forearm ends up 0.2 inwards of upright.
          b.push(M4.translate(0, 0.29, 0), M4.rotZ(side * (lean + bend)));
          b.prism(5, 0.037, 0.037, 0, 0.026, 0.026, 0.27, dark, { capTop: false, capBottom: false });
          b.at(0, 0.31, 0, () => b.ellipsoid(0.035, 0.055, 0.025, 5, 3, dark));
          b.pop().pop();
        }
        b.pop();
      }
    }
  };
}
