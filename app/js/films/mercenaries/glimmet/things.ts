// Things that only the montage has: the board, the sheep, the crab, bacon by the kilo, a guitar that was cured.
import { K } from '#kits/films/kit.ts';
import { tree } from '#kits/films/things/nature.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';

/** A board of cork on an easel; its face lies at z = -0.6. */
function board(b: Builder): void {
  // The backing is 0.05 thick around z = -0.64. The cork sits 0.03 further forward and is 0.02
  // thick, so its front comes out at -0.64 + 0.03 + 0.01 = -0.6. Pins and papers rely on that
  // plane; move these numbers together or not at all.
  b.at(-0.62, 1.62, -0.64, () => {
    b.box(2.2, 1.5, 0.05, 0x7a4e2a);
    b.at(0, 0, 0.03, () => b.box(2.06, 1.36, 0.02, 0xc89a62));
  });
  // A fixed seed puts the specks in the same places at each build. Every speck draws its numbers
  // in the same order, so one more g() call inside the loop would shift all that follow. The
  // scatter of 2 by 1.3 stays inside the cork of 2.06 by 1.36.
  const g = rand(4);
  for (let speck = 0; speck < 70; speck++)
    b.at(-0.62 + (g() - 0.5) * 2, 1.62 + (g() - 0.5) * 1.3, -0.599, () =>
      b.box(0.012 + 0.03 * g(), 0.01 + 0.014 * g(), 0.002, g() < 0.5 ? 0xa87a44 : 0xdcb47e),
    );
  for (const side of [-1, 1])
    K.tube(
      b,
      [
        [-0.62 + side * 0.75, 2.4, -0.72],
        [-0.62 + side * 0.95, 0, -0.5],
      ],
      [0.03, 0.035],
      7,
      0x6a4424,
    );
  // The third leg leans back, from z = -0.74 at the top to -1.3 at the floor, while the two front
  // feet stand at -0.5.
  K.tube(
    b,
    [
      [-0.62, 2.4, -0.74],
      [-0.62, 0, -1.3],
    ],
    [0.03, 0.035],
    7,
    0x5a381c,
  );
}
const pin = (b: Builder): void => {
  b.ellipsoid(0.024, 0.024, 0.02, 9, 6, 0xd8281e);
};

/** `wool` 0 is after the hairdresser's. */
function sheep(b: Builder, wool: number): void {
  // Wool is only tested for zero or not: it picks the colour and adds the curls, and a larger
  // number would not make more of them.
  const body = wool ? 0xf2ece0 : 0xf0c4b4;
  for (const [x, z] of [
    [-0.12, -0.26],
    [0.12, -0.26],
    [-0.12, 0.24],
    [0.12, 0.24],
  ] as const)
    b.at(x, 0, z, () => b.prism(8, 0.032, 0.032, 0, 0.045, 0.045, 0.42, 0x3a302a));
  b.at(0, 0.56, 0, () => b.ellipsoid(0.2, 0.2, 0.38, 14, 9, body));
  if (wool) {
    // Seeded, so the fleece has the same curls at each build.
    const g = rand(9);
    for (let curl = 0; curl < 46; curl++) {
      // Pitch runs from -0.35 * 2.2 = -0.77 to 0.65 * 2.2 = 1.43 radians, so more curls land on
      // the back than under the belly.
      const [yaw, pitch] = [g() * 2 * Math.PI, (g() - 0.35) * 2.2];
      // A unit direction from the two angles. Stretched below by 0.24, 0.24 and 0.42 it lies just
      // outside the body's radii of 0.2, 0.2 and 0.38, so the curls cover the skin and still touch
      // it.
      const [x, y, z] = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
      const tone = 0.88 + 0.12 * g();
      b.at(x * 0.24, 0.58 + y * 0.24, z * 0.42, () =>
        b.ellipsoid(0.1, 0.1, 0.1, 8, 5, [tone, tone * 0.97, tone * 0.91]),
      );
    }
  }
  // From here to the last pop all is relative to the head, tilted by 0.35. Without that pop,
  // whatever is built next would hang on the sheep's head.
  b.push(M4.translate(0, 0.76, 0.5), M4.rotX(0.35));
  b.ellipsoid(0.095, 0.12, 0.16, 12, 8, 0x3a302a);
  if (wool) b.at(0, 0.1, -0.07, () => b.ellipsoid(0.1, 0.07, 0.09, 9, 6, 0xf6f0e4));
  for (const side of [-1, 1]) {
    b.push(M4.translate(side * 0.12, 0.05, -0.06), M4.rotZ(side * -0.4))
      .ellipsoid(0.07, 0.022, 0.035, 8, 5, 0x2e2622)
      .pop();
    b.at(side * 0.06, 0.045, 0.1, () => {
      b.ellipsoid(0.03, 0.034, 0.022, 9, 6, 0xfffbe8);
      // Half closed: it has seen a lot.
      b.at(0, -0.006, 0.018, () => b.box(0.034, 0.01, 0.008, 0x141414));
      b.at(0, 0.017, 0.006, () => b.ellipsoid(0.034, 0.022, 0.022, 9, 5, 0x2e2622));
    });
  }
  b.pop();
}

/** It has scissors, and an appointment. */
function crab(b: Builder): void {
  b.at(0, 0.13, 0, () => b.ellipsoid(0.2, 0.09, 0.14, 16, 9, 0xe0482a));
  b.at(0, 0.17, 0, () => b.ellipsoid(0.15, 0.07, 0.1, 12, 7, 0xf06a40));
  for (const side of [-1, 1]) {
    for (let leg = 0; leg < 3; leg++) {
      // The legs start at z = -0.07, -0.01 and 0.05. Knee and foot multiply that by 1.4 and 1.9,
      // so the feet fan out to about -0.13, -0.02 and 0.1.
      const z = -0.07 + leg * 0.06;
      K.tube(
        b,
        [
          [side * 0.16, 0.12, z],
          [side * 0.27, 0.18, z * 1.4],
          [side * 0.34, 0.01, z * 1.9],
        ],
        [0.018, 0.016, 0.007],
        6,
        0xc83a20,
      );
    }
    K.tube(
      b,
      [
        [side * 0.15, 0.14, 0.08],
        [side * 0.27, 0.2, 0.16],
        [side * 0.2, 0.29, 0.22],
      ],
      [0.024, 0.026, 0.03],
      7,
      0xd8422a,
    );
    // Read the matrices from the right: the blade is lifted by 0.09, half its length, so its lower
    // end sits on the pivot, then it leans by the spread and moves to the claw. Leaning before
    // lifting is what makes the two blades open from one point.
    for (const spread of [-0.32, 0.32])
      b.push(M4.translate(side * 0.2, 0.31, 0.22), M4.rotZ(spread), M4.translate(0, 0.09, 0))
        .box(0.024, 0.18, 0.01, [0.8, 0.83, 0.88, -0.6])
        .pop();
    b.at(side * 0.055, 0.25, 0.09, () => {
      b.prism(6, 0.009, 0.009, -0.05, 0.009, 0.009, 0.01, 0xc83a20);
      b.ellipsoid(0.026, 0.028, 0.026, 9, 6, 0xfffbe8);
      b.at(0, 0, 0.022, () => b.ellipsoid(0.011, 0.013, 0.008, 7, 4, 0x141414));
    });
  }
  // His parting.
  b.at(0.02, 0.245, 0.02, () => b.ellipsoid(0.07, 0.016, 0.05, 9, 5, 0x2a1a12));
}

/** Rashers on top of each other, as a bank would keep them. */
function baconPile(b: Builder): void {
  const g = rand(6);
  for (let rasher = 0; rasher < 12; rasher++) {
    // Rashers lie 0.013 apart and are 0.011 thick, so faces of neighbours never share a plane. The
    // small random shift and turn keep the pile from looking like one block.
    b.push(M4.translate((g() - 0.5) * 0.03, 0.012 + rasher * 0.013, (g() - 0.5) * 0.03), M4.rotY((g() - 0.5) * 0.3));
    // Strips of fat and meat side by side. Each begins where the last ends or slightly before, as
    // with the third, from 0.009 to 0.023, and the fourth, from 0.023 to 0.045, so no gap shows.
    for (const [x, width, colour] of [
      [-0.03, 0.022, 0xf2d0b8],
      [-0.006, 0.03, 0xb83a2a],
      [0.016, 0.014, 0xf2d0b8],
      [0.034, 0.022, 0xa83020],
    ] as const)
      b.at(x, 0, 0, () => b.box(width, 0.011, 0.3, colour));
    b.pop();
  }
}

/** After the treatment. */
function curedGuitar(b: Builder): void {
  b.prism(14, 0.16, 0.13, 0, 0.2, 0.16, 0.22, 0xb8623a);
  b.prism(14, 0.22, 0.18, 0.2, 0.22, 0.18, 0.26, 0xc8724a, { topColor: 0x3a2616 });
  b.at(0, 0.26, 0, () => {
    // The tree is asked for at 3.1 and shrunk by 0.34, which makes about 1.05 above the rim of the
    // pot at 0.26. The scale must be popped before the pieces below, whose places are in full
    // size.
    b.push(M4.scale(0.34)).at(0, 0, 0, () => tree(b, { height: 3.1, seed: 3 }));
    b.pop();
  });
  for (const [x, y, z, turn] of [
    [0.2, 1.02, 0.12, 0.6],
    [-0.18, 0.9, 0.16, -0.5],
  ] as const)
    b.push(M4.translate(x, y, z), M4.rotZ(turn))
      .box(0.05, 0.16, 0.02, 0x4a2a14)
      .pop();
}

const yarn = (b: Builder): void => {
  b.ellipsoid(0.075, 0.07, 0.075, 14, 9, 0xf2a8b8);
  // Hoops of radius 0.079 around a ball of 0.075, each turned and tilted further than the last,
  // look like wound thread. They have no caps, as only the rim is meant to be seen.
  for (let turn = 0; turn < 5; turn++)
    b.push(M4.rotY(turn * 0.7), M4.rotX(0.5 + turn * 0.35))
      .prism(16, 0.079, 0.079, -0.005, 0.079, 0.079, 0.005, 0xe08aa0, { capTop: false, capBottom: false })
      .pop();
  K.tube(
    b,
    [
      [0.05, -0.05, 0.04],
      [0.12, -0.07, 0.07],
      [0.2, -0.068, 0.02],
    ],
    [0.004, 0.004, 0.004],
    5,
    0xf2a8b8,
  );
};
/** Along the neck of half a guitar; it hangs through a little. */
const yarnString = (b: Builder): void => {
  // The middle point is the furthest forward, at z = 0.09 against 0.07 and 0.06 at the ends, and
  // that gives the bow.
  K.tube(
    b,
    [
      [0, -0.16, 0.07],
      [0.006, 0.05, 0.09],
      [0.002, 0.3, 0.06],
    ],
    [0.005, 0.005, 0.005],
    6,
    0xff9ab4,
  );
};
/** A string that has had enough. */
const brokenString = (b: Builder): void => {
  // Four points go with four radii; a point added here needs a radius too.
  K.tube(
    b,
    [
      [0.012, 0.62, 0.045],
      [0.05, 0.72, 0.12],
      [0.11, 0.66, 0.16],
      [0.13, 0.76, 0.1],
    ],
    [0.0035, 0.0035, 0.003, 0.003],
    5,
    [0.95, 0.9, 0.7, 0.5],
  );
};
const comb = (b: Builder): void => {
  b.box(0.2, 0.03, 0.012, 0xe86aa8);
  // Eleven teeth at steps of 0.018 run from -0.09 to 0.09, centred under the bar. Their tops reach
  // y = -0.01, a little inside the bar, whose lower edge is at -0.015, so they don't look
  // detached.
  for (let tooth = 0; tooth < 11; tooth++)
    b.at(-0.09 + tooth * 0.018, -0.035, 0, () => b.box(0.008, 0.05, 0.01, 0xe86aa8));
};
const plectrum = (b: Builder): void => {
  b.prism(3, 0.05, 0.05, -0.006, 0.05, 0.05, 0.006, 0xf2b81e);
};
/** A head that a workshop can make. */
const copyBolt = (b: Builder): void => {
  // A prism stands along y; the quarter turn lays it along x, to stick out at the side. It reaches
  // equally far both ways, so one shape serves left and right.
  for (const side of [-1, 1])
    b.push(M4.translate(side * 0.11, 0, 0), M4.rotZ(Math.PI / 2))
      .prism(6, 0.02, 0.02, -0.02, 0.02, 0.02, 0.02, 0x8a8e94)
      .pop();
  b.at(0, 0.2, 0, () => {
    b.prism(6, 0.006, 0.006, -0.04, 0.006, 0.006, 0.06, 0x8a8e94);
    b.at(0, 0.08, 0, () => b.ellipsoid(0.02, 0.02, 0.02, 8, 5, [1, 0.2, 0.15, 1]));
  });
};

/** Light, 7 long, which hangs down from the origin. */
const beam = (b: Builder): void => {
  // A wide dim cone around a narrow bright one, so the middle looks stronger than the edge. Both
  // narrow to 0.7 of their radius at the top, and open ends keep discs from showing.
  for (const [radius, own] of [
    [0.5, 0.35],
    [0.2, 1],
  ] as const)
    b.prism(10, radius, radius, -7, radius * 0.7, radius * 0.7, 0, [own, own, own, 1], {
      capTop: false,
      capBottom: false,
    });
};

/**
 * `satisfies` checks that each entry takes just a builder but keeps the exact names, from which
 * `ThingKey` is made. The sheep needs wrappers because it takes a second argument.
 */
export const THINGS = {
  beam,
  board,
  pin,
  woolly: (b) => sheep(b, 1),
  shorn: (b) => sheep(b, 0),
  crab,
  baconPile,
  curedGuitar,
  yarn,
  yarnString,
  brokenString,
  comb,
  plectrum,
  copyBolt,
} satisfies Record<string, (b: Builder) => void>;
export type ThingKey = keyof typeof THINGS;
