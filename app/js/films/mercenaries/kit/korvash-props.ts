// The trooper's two weapons. Both lie along +z with their tops at +y, the origin is near the trigger.
//   const PP = KorvashProps.build(r);
//   const { pos, fingers, palm, pose } = KorvashProps.grip('launcher', 'R', M);
//   fx.draw(PP.launcher, M, WEAPON);
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import type { Hand, Point, Side } from './types.ts';

export type WeaponKind = 'launcher' | 'shotgun';
export const WEAPON: DrawOptions = { spec: [0.4, 20], rim: 0.3 };

/** Where a hand closes, in the world. */
export interface WeaponGrip {
  pos: V;
  fingers: V;
  palm: V;
  /** A name of the trooper's `HAND_POSES`. */
  pose: string;
}

interface Place {
  pos: Point;
  fingers: Point;
  palm: Point;
  pose: string;
}
const grips: Readonly<Record<WeaponKind, Readonly<Record<Side, Place>>>> = {
  launcher: {
    R: { pos: [0, -0.125, 0], fingers: [0.16, 0.08, 1], palm: [1, 0, -0.16], pose: 'grip' },
    L: { pos: [0, -0.12, 0.33], fingers: [-0.5, 0.2, 1], palm: [-1, 0, -0.5], pose: 'grip' },
  },
  shotgun: {
    R: { pos: [0, -0.052, -0.085], fingers: [0.16, -0.3, 1], palm: [1, 0, -0.16], pose: 'grip' },
    L: { pos: [0, -0.018, 0.3], fingers: [-1, 0.12, 0.25], palm: [0, 1, 0], pose: 'hold' },
  },
};

/** Moves with its weapon: `M` places both. */
function grip(kind: WeaponKind, side: Side, M: ArrayLike<number>): WeaponGrip {
  const { pos, fingers, palm, pose } = grips[kind][side];
  return { pos: M4.point(M, pos), fingers: V3.norm(M4.dir(M, fingers)), palm: V3.norm(M4.dir(M, palm)), pose };
}

/** The hand that holds it, with its wrist where it has to be. */
export function gripHand(kind: WeaponKind, side: Side, M: ArrayLike<number>): Hand {
  const { pos, fingers, palm, pose } = grip(kind, side, M);
  const target = V3.sub(V3.sub(pos, V3.mul(fingers, 0.09)), V3.mul(palm, 0.028));
  return { target, fingers, palm, pose };
}

const steel = 0x4c4e50;
const dark = 0x26262a;
const olive = 0x5c6040;
const wood = 0x7a4c28;

/** Builds along +z what stands on +y. */
const along = (b: Builder, x: number, y: number, z: number, build: () => void): void => {
  b.push(M4.translate(x, y, z), M4.rotX(Math.PI / 2));
  build();
  b.pop();
};
const ring = (b: Builder, z: number, r: number, half: number, colour: Colour) =>
  along(b, 0, 0, z, () => b.prism(18, r, r, -half, r, r, half, colour));

function buildLauncher(b: Builder): void {
  const hollow = { capTop: false, capBottom: false };
  along(b, 0, 0, 0, () => {
    b.prism(20, 0.061, 0.061, -0.42, 0.061, 0.061, 0.62, olive, hollow);
    b.prism(20, 0.052, 0.052, -0.5, 0.052, 0.052, 0.7, 0x141412, hollow);
    // It opens to both ends: what comes out behind has to go somewhere.
    b.prism(20, 0.094, 0.094, -0.56, 0.061, 0.061, -0.42, olive, hollow);
    b.prism(20, 0.088, 0.088, -0.558, 0.055, 0.055, -0.44, 0x1a1a16, hollow);
    b.prism(20, 0.061, 0.061, 0.62, 0.074, 0.074, 0.7, olive, hollow);
    b.prism(20, 0.054, 0.054, 0.62, 0.069, 0.069, 0.698, 0x141412, hollow);
  });
  for (const [z, r] of [
    [-0.557, 0.096],
    [0.698, 0.076],
  ] as const) {
    const rim = Array.from({ length: 21 }, (_, at) => {
      const a = (at / 20) * 2 * Math.PI;
      return [Math.sin(a) * r, Math.cos(a) * r, z];
    });
    K.tube(
      b,
      rim,
      rim.map(() => 0.0055),
      6,
      dark,
    );
  }
  for (const z of [-0.4, -0.16, 0.14, 0.44, 0.6]) ring(b, z, 0.065, 0.008, dark);
  // Two bands in yellow: live; one of them is scratched off.
  ring(b, 0.52, 0.0622, 0.012, 0xc89a34);
  ring(b, 0.555, 0.0621, 0.005, shade(0xc89a34, 0.7));
  // A wooden guard keeps his cheek off the hot tube.
  for (let board = -2; board <= 2; board++) {
    b.push(M4.translate(0, 0, -0.28), M4.rotZ(board * 0.42 - 0.3), M4.translate(0, 0.068, 0));
    b.box(0.026, 0.012, 0.2, board % 2 ? wood : shade(wood, 1.12)).pop();
  }
  // Grips, trigger and its guard.
  const handle = (z: number, lean: number) => {
    b.push(M4.translate(0, -0.122, z), M4.rotX(lean));
    b.box(0.032, 0.115, 0.04, wood);
    b.at(0, -0.06, 0, () => b.box(0.036, 0.012, 0.044, dark));
    b.pop();
    b.at(0, -0.066, z, () => b.box(0.04, 0.022, 0.09, steel));
  };
  handle(-0.006, 0.16);
  handle(0.33, -0.06);
  K.tube(
    b,
    [
      [0, -0.074, 0.03],
      [0, -0.118, 0.034],
      [0, -0.124, 0.066],
      [0, -0.074, 0.08],
    ],
    [0.004, 0.004, 0.004, 0.004],
    5,
    dark,
  );
  b.push(M4.translate(0, -0.094, 0.046), M4.rotX(0.3))
    .box(0.006, 0.03, 0.007, 0x8a3026)
    .pop();
  // Shoulder rest.
  b.at(0, -0.075, -0.2, () => b.box(0.07, 0.026, 0.15, dark));
  b.at(0, -0.09, -0.2, () => b.ellipsoid(0.042, 0.016, 0.085, 12, 6, 0x4a3422));
  // A sight on a folding arm, to his left: there his eye is.
  b.at(0.066, 0.05, 0.16, () => {
    b.box(0.012, 0.05, 0.03, steel);
    b.at(0.006, 0.052, 0, () => {
      b.box(0.036, 0.05, 0.07, dark);
      b.at(0, 0, 0.036, () => b.box(0.024, 0.034, 0.003, [0.5, 0.72, 0.78, 0.35]));
      b.at(0, 0, -0.036, () => b.box(0.026, 0.036, 0.003, [0.3, 0.42, 0.46, 0.2]));
    });
  });
  b.at(0, 0.068, 0.64, () => b.box(0.005, 0.022, 0.01, dark));
  // The sling hangs where it wants.
  const sling = [
    [-0.03, -0.055, -0.38],
    [-0.05, -0.16, -0.2],
    [-0.052, -0.19, 0.04],
    [-0.045, -0.15, 0.28],
    [-0.03, -0.055, 0.44],
  ];
  K.tube(b, sling, [0.007, 0.009, 0.009, 0.009, 0.007], 5, 0x4a3a26);
}

function buildShotgun(b: Builder): void {
  along(b, 0, 0.022, 0, () => {
    b.prism(14, 0.0155, 0.0155, 0.04, 0.0145, 0.0145, 0.62, steel, { topColor: 0x0c0c0c });
    b.prism(14, 0.018, 0.018, 0.59, 0.018, 0.018, 0.62, dark, { topColor: 0x0c0c0c });
  });
  along(b, 0, -0.014, 0, () => {
    b.prism(12, 0.0135, 0.0135, 0.04, 0.0135, 0.0135, 0.53, shade(steel, 0.82));
    b.prism(12, 0.0155, 0.0155, 0.53, 0.0125, 0.0125, 0.552, dark);
    // The pump has ribs, so that a wet glove does not slip.
    b.prism(14, 0.025, 0.026, 0.21, 0.025, 0.026, 0.38, wood);
    for (let rib = 0; rib < 7; rib++)
      b.prism(14, 0.0266, 0.0275, 0.225 + rib * 0.022, 0.0266, 0.0275, 0.234 + rib * 0.022, shade(wood, 0.72));
  });
  b.at(0, 0.003, 0.56, () => b.box(0.012, 0.05, 0.014, dark));
  b.at(0, 0.043, 0.6, () => b.ellipsoid(0.004, 0.005, 0.004, 6, 4, 0xd8b050));
  b.at(0, 0.004, -0.02, () => b.box(0.038, 0.072, 0.17, steel));
  b.at(0, 0.043, -0.02, () => b.box(0.026, 0.01, 0.165, shade(steel, 1.1)));
  b.at(-0.0195, 0.014, 0.01, () => b.box(0.002, 0.026, 0.07, 0x0e0e10));
  b.at(-0.0195, 0.014, 0.022, () => b.box(0.004, 0.02, 0.032, 0xa83428));
  // Stock: a wrist for the hand, a comb for the cheek, a plate for the shoulder.
  const stock = [
    [-0.1, -0.014, 0.02, 0.032],
    [-0.15, -0.034, 0.0185, 0.029],
    [-0.2, -0.052, 0.0195, 0.036],
    [-0.3, -0.066, 0.021, 0.052],
    [-0.39, -0.078, 0.022, 0.063],
  ] as const;
  const sides = 14;
  const paint = (k: number): [number, number, number, number] => [0.48 * k, 0.3 * k, 0.157 * k, -0.2];
  b.grid(sides, stock.length - 1, (u, v) => {
    const [z, y, rx, ry] = stock[Math.round(v * (stock.length - 1))]!;
    const a = u * 2 * Math.PI;
    const [s, c] = [Math.sin(a), Math.cos(a)];
    return b.vertex([s * rx, y + c * ry, z], [s / rx, c / ry, 0], paint(0.92 + 0.14 * Math.sin(v * 21 + c * 3)), u, v);
  });
  b.push(M4.translate(0, -0.0785, -0.395), M4.rotX(Math.PI / 2))
    .prism(sides, 0.0235, 0.064, -0.008, 0.0235, 0.064, 0.008, dark)
    .pop();
  K.tube(
    b,
    [
      [0, -0.034, 0.04],
      [0, -0.07, 0.026],
      [0, -0.07, -0.03],
      [0, -0.036, -0.05],
    ],
    [0.004, 0.004, 0.004, 0.004],
    5,
    dark,
  );
  b.push(M4.translate(0, -0.048, 0), M4.rotX(0.25))
    .box(0.006, 0.028, 0.006, steel)
    .pop();
  // Spare shells on the stock.
  for (let shell = 0; shell < 4; shell++)
    b.at(-0.0225, -0.052 - shell * 0.003, -0.23 - shell * 0.026, () => {
      b.prism(9, 0.0095, 0.0095, -0.028, 0.0095, 0.0095, 0.022, 0xa83428);
      b.prism(9, 0.0102, 0.0102, -0.04, 0.0102, 0.0102, -0.028, 0xc89a3c);
    });
}

export const KorvashProps = {
  build: (r: Renderer): Readonly<Record<WeaponKind, Mesh>> => ({
    launcher: r.build(buildLauncher),
    shotgun: r.build(buildShotgun),
  }),
  grip,
};
