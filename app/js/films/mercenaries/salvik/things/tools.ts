// What he works with. Much of it says on its underside where it was bought: in a shop for bakers.
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Point, Side } from '../../kit/types.ts';
import { COL } from './colours.ts';

const { metal, metalDk, metalLt, red, enamel } = COL;

/** Builds along +z what stands on +y. */
const ahead = (b: Builder, z: number, build: () => void): void => {
  // The quarter turn takes +y to +z, so heights given to a prism inside are distances forward from
  // z. What was +z points down.
  b.push(M4.translate(0, 0, z), M4.rotX(Math.PI / 2));
  build();
  b.pop();
};

// ── The mender ──

/** Where its light leaves it. */
export const NOZZLE: V = [0, 0.015, 0.43];
/** Where the hose enters it, and where it leaves the pack. */
export const HOSE = { gun: [0, -0.03, -0.2] as V, pack: [0.13, 0.06, 0.02] as V };

export function buildMender(b: Builder): void {
  ahead(b, 0, () => {
    b.prism(18, 0.05, 0.05, -0.17, 0.056, 0.056, 0.12, enamel);
    for (const y of [-0.15, -0.02, 0.1]) b.prism(18, 0.059, 0.059, y, 0.059, 0.059, y + 0.014, red);
    b.prism(16, 0.04, 0.04, 0.12, 0.03, 0.03, 0.26, metal);
    b.prism(14, 0.024, 0.024, 0.26, 0.024, 0.024, 0.35, metalDk);
    // The bell of an icing bag, for even spreading.
    b.prism(18, 0.024, 0.024, 0.35, 0.052, 0.052, 0.43, metalLt, { capTop: false });
    // A dark lining just inside the bell, without caps, so that one can look in at the glowing
    // core. The bell ends at 0.43, which is also the z of NOZZLE.
    b.prism(18, 0.0235, 0.0235, 0.351, 0.049, 0.049, 0.429, 0x3a1a16, { capTop: false, capBottom: false });
    b.prism(12, 0.018, 0.018, 0.35, 0.014, 0.014, 0.4, [1, 0.55, 0.35, 0.8]);
  });
  b.at(0, 0.075, -0.02, () => b.box(0.016, 0.03, 0.16, metalDk));
  b.at(0, 0.098, -0.02, () => b.box(0.022, 0.018, 0.19, red));
  // The handle sits where the right hand's p in grips lies; the one further forward belongs to the
  // left hand. Shift a handle and its grip must come along.
  b.push(M4.translate(0, -0.085, -0.1), M4.rotX(0.22));
  b.box(0.034, 0.12, 0.046, 0x3a2a22);
  b.pop();
  b.at(0, -0.06, -0.056, () => b.box(0.008, 0.032, 0.01, metalLt));
  b.at(0, -0.064, 0.17, () => b.prism(10, 0.018, 0.02, -0.05, 0.018, 0.02, 0.03, 0x3a2a22));
  // This turn takes +y to +x, so the dial sits on the side and its pale top looks outward.
  b.push(M4.translate(0.058, 0.01, 0.02), M4.rotZ(-Math.PI / 2));
  b.prism(14, 0.028, 0.028, 0, 0.026, 0.026, 0.014, metalDk, { topColor: 0xe8e0cc });
  b.pop();
}

// ── The saw ──

export function buildSaw(b: Builder): void {
  // The handle is centred on the origin, where grips puts either hand.
  b.box(0.03, 0.12, 0.034, red);
  b.at(0, 0.065, 0, () => b.box(0.05, 0.014, 0.05, metalDk));
  b.at(0, 0.07, 0, () => {
    b.at(0, 0.14, 0, () => b.box(0.004, 0.27, 0.07, metalLt));
    b.at(0, 0.14, -0.04, () => b.box(0.01, 0.27, 0.014, metal));
    for (let tooth = 0; tooth < 18; tooth++)
      for (const x of [-0.002, 0.002]) {
        // Eighteen teeth of 0.015 make 0.27, the length of the blade. They begin on its edge at z
        // = 0.035 and stick out by 0.012, once for each side of the blade with the normal to
        // match.
        const y = 0.01 + 0.015 * tooth;
        const n = [Math.sign(x), 0, 0];
        b.tri([x, y, 0.035], [x, y + 0.015, 0.035], [x, y + 0.0075, 0.047], metalLt, null, [n, n, n]);
      }
  });
}

export function buildLabGun(b: Builder): void {
  ahead(b, 0, () => {
    // The back end at -0.34 is where drawLabGun joins the arm.
    b.prism(20, 0.05, 0.05, -0.34, 0.085, 0.085, -0.24, metalDk);
    b.prism(20, 0.085, 0.085, -0.24, 0.085, 0.085, 0.08, enamel);
    for (const y of [-0.2, -0.1, 0]) b.prism(20, 0.09, 0.09, y, 0.09, 0.09, y + 0.03, red);
    b.prism(18, 0.07, 0.07, 0.08, 0.03, 0.03, 0.22, metal);
    b.prism(14, 0.026, 0.026, 0.22, 0.05, 0.05, 0.36, metalLt, { capTop: false });
    // The glowing core stops at 0.33, a little inside the open mouth at 0.36.
    b.prism(12, 0.02, 0.02, 0.22, 0.012, 0.012, 0.33, [1, 0.5, 0.35, 0.9]);
  });
  // A crank, for another portion.
  K.tube(
    b,
    [
      [0.085, 0.01, -0.1],
      [0.14, 0.01, -0.1],
      [0.14, -0.07, -0.1],
      [0.18, -0.07, -0.1],
    ],
    [0.008, 0.008, 0.008, 0.014],
    8,
    metalLt,
  );
}

// ── The pack ──

/** On his back: a small oven with two chimneys. */
export function buildPack(b: Builder): void {
  // The origin is not the middle: the box reaches from y = -0.05 to 0.31. The side with the door
  // looks along -z, away from the wearer, and the straps run to +z.
  b.at(0, 0.13, 0, () => b.box(0.27, 0.36, 0.13, enamel));
  b.at(0, 0.13, -0.045, () => b.box(0.23, 0.42, 0.06, metalDk));
  b.at(0, 0.32, 0, () => b.box(0.29, 0.03, 0.15, red));
  b.at(0, -0.05, 0, () => b.box(0.29, 0.03, 0.15, red));
  b.at(0, 0.03, -0.078, () => b.box(0.2, 0.11, 0.012, metal));
  b.at(0, 0.062, -0.092, () => b.box(0.15, 0.012, 0.014, metalLt));
  b.at(0, 0.12, -0.078, () => b.prism(12, 0.03, 0.03, -0.012, 0.03, 0.03, 0, metalDk));
  b.at(0, 0.12, -0.09, () => b.ellipsoid(0.022, 0.022, 0.018, 12, 8, [1, 0.5, 0.2, 0.55]));
  for (const side of [-1, 1]) {
    K.tube(
      b,
      [
        [side * 0.1, 0.3, 0],
        [side * 0.1, 0.56, 0],
      ],
      [0.014, 0.014],
      10,
      metal,
    );
    b.at(side * 0.1, 0.56, 0, () => b.prism(12, 0.019, 0.019, 0, 0.019, 0.019, 0.014, metalDk));
    for (let leg = 0; leg < 3; leg++) {
      // Three thin legs 120° apart carry the cap from 0.57 up to 0.61 and leave a gap above the
      // chimney's collar, which ends at 0.574.
      const angle = (leg / 3) * 2 * Math.PI;
      b.at(side * 0.1 + 0.014 * Math.sin(angle), 0.59, 0.014 * Math.cos(angle), () =>
        b.box(0.004, 0.04, 0.004, metalDk),
      );
    }
    b.at(side * 0.1, 0.605, 0, () => b.prism(12, 0.025, 0.025, 0, 0.003, 0.003, 0.016, red));
    // Straps go forward over his shoulders.
    K.tube(
      b,
      [
        [side * 0.1, 0.3, 0.04],
        [side * 0.105, 0.38, 0.12],
        [side * 0.11, 0.385, 0.22],
        [side * 0.1, 0.28, 0.345],
        [side * 0.125, 0.06, 0.34],
      ],
      [0.011, 0.011, 0.011, 0.011, 0.011],
      6,
      0x5a3c26,
    );
  }
}
export function buildMeterBox(b: Builder): void {
  // Its front comes to lie at z = -0.012 + 0.037 = 0.025, and drawMeter counts on that for its
  // layers.
  b.at(0, -0.004, -0.012, () => b.box(0.13, 0.125, 0.074, 0x2c2826));
  for (const x of [-0.058, 0.058])
    for (const y of [-0.06, 0.052]) b.at(x, y, 0.026, () => b.ellipsoid(0.004, 0.004, 0.002, 7, 4, metalLt));
}

/** One by one around its middle, looking along +z. */
export function buildPlate(b: Builder): void {
  // With sides of 1, the scale in a draw call is directly the size, as with the 0.11 by 0.07 of
  // the meter's face.
  b.quad([-0.5, -0.5, 0], [0.5, -0.5, 0], [0.5, 0.5, 0], [-0.5, 0.5, 0], 0xffffff);
}

// ── Where hands take hold ──

export interface Grip {
  /**
   * In the table below this is relative to the tool; in what grip() answers it has gone through M.
   */
  p: Point;
  fingers: Point;
  palm: Point;
  pose: string;
}
/**
 * For the left hand the x of fingers and palm changes its sign. The directions here needn't have
 * length 1, since grip() normalises them.
 */
const grips: Record<'mender' | 'saw', Record<Side, Grip>> = {
  mender: {
    R: { p: [0, -0.085, -0.1], fingers: [0.25, -0.15, 1], palm: [1, 0.1, -0.25], pose: 'grip' },
    L: { p: [0, -0.075, 0.17], fingers: [-0.3, -0.1, 1], palm: [-1, 0.1, -0.3], pose: 'grip' },
  },
  saw: {
    R: { p: [0, 0, 0], fingers: [0.2, 0, 1], palm: [1, 0, -0.2], pose: 'grip' },
    L: { p: [0, 0, 0], fingers: [-0.2, 0, 1], palm: [-1, 0, -0.2], pose: 'grip' },
  },
};
export function grip(item: 'mender' | 'saw', side: Side, M: ArrayLike<number>): Grip {
  const { p, fingers, palm, pose } = grips[item][side];
  // The place moves with M, while the directions take its turn and not its shift. Normalising them
  // last also removes a scale in M. The answer is a new object, so the table stays as it is.
  return { p: M4.point(M, p), fingers: V3.norm(M4.dir(M, fingers)), palm: V3.norm(M4.dir(M, palm)), pose };
}
