/*
 * Models the film's small objects from simple solids and turns them into meshes for a renderer.
 * Each builder draws into the Builder it is handed, in the object's own coordinates, and undoes
 * the matrices it pushes, so that nothing leaks into the next shape. The table of builders is the
 * single source: its keys make up the type Thing, and buildThings runs every entry once to give a
 * mesh under the same name.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';

const dark = 0x2a2624;
const brass = 0xc8983a;

/**
 * Gives sides + 1 points. On a full turn the last one repeats the first, so a tube drawn along
 * them closes: 14 sides make 15 points.
 */
const circle = (radius: number, sides: number, from = 0, turn = 2 * Math.PI): [number, number, number][] =>
  Array.from({ length: sides + 1 }, (_, at) => {
    const a = from + (at / sides) * turn;
    return [radius * Math.cos(a), radius * Math.sin(a), 0];
  });

/** Fits a head with radii of 0.106, 0.125 and 0.116. */
function buildHelmet(b: Builder): void {
  const rows = 7;
  // v * rows is the number of the ring, from 0 at the edge to 7 at the crown. Rings 0 and 1 have
  // fixed widths of 1.16 and 1.03; from ring 2 on the angle e climbs from about 8 to 90 degrees.
  // At ring 7 the cosine is 0, so the shell closes in a point at y = 0.04 + 0.012 + 0.088 = 0.14.
  b.grid(18, rows, (u, v) => {
    const a = u * 2 * Math.PI;
    // The first two rows are the brim.
    const e = Math.max(0, (v * rows - 1.5) / (rows - 1.5)) * (Math.PI / 2);
    const wide = v * rows < 1 ? 1.16 : v * rows < 2 ? 1.03 : Math.cos(e);
    const [x, z] = [0.13 * wide * Math.sin(a), 0.14 * wide * Math.cos(a)];
    const y = 0.04 + (v * rows < 1 ? -0.018 : v * rows < 2 ? 0.006 : 0.012 + 0.088 * Math.sin(e));
    const tone = v * rows < 1 ? 0.75 : 1;
    return b.vertex([x, y, z], [x, 1.6 * (y - 0.04) + 0.01, z], [0.36 * tone, 0.37 * tone, 0.32 * tone, 0], u, v);
  });
  // The two halves of the chin strap start at the sides of the shell and end 0.06 apart below the
  // chin.
  for (const side of [-1, 1])
    K.tube(
      b,
      [
        [0.122 * side, 0.035, 0.01],
        [0.105 * side, -0.07, 0.045],
        [0.03 * side, -0.142, 0.075],
      ],
      [0.004, 0.004, 0.004],
      5,
      0x2e2218,
    );
}
/** Whoever plays in the band has one on his helmet. */
function buildPlume(b: Builder): void {
  b.at(0, 0.095, 0.122, () => b.ellipsoid(0.019, 0.019, 0.012, 8, 5, 0xe0b450));
  // Each tuft reaches 0.05 up and down from its centre, so they overlap: the first ends at 0.21,
  // the second begins at 0.16.
  for (const [x, y, r, colour] of [
    [0, 0.16, 0.022, 0xc83028],
    [0.008, 0.21, 0.028, 0xd8402e],
    [-0.006, 0.255, 0.02, 0xe8583c],
  ] as const)
    b.at(x, y, 0.115, () => b.ellipsoid(r, 0.05, r, 8, 5, colour));
}

function buildRocket(b: Builder): void {
  // Prisms grow along y; this turn lays them along z, with the nose at +0.3 and the nozzle at
  // -0.23.
  b.push(M4.rotX(Math.PI / 2));
  b.prism(12, 0.045, 0.045, -0.2, 0.045, 0.045, 0.16, 0x5c6040);
  // A millimetre wider than the body, or the two surfaces would coincide and flicker.
  b.prism(12, 0.046, 0.046, 0.06, 0.046, 0.046, 0.1, 0xc83028);
  b.prism(12, 0.045, 0.045, 0.16, 0.004, 0.004, 0.3, 0xc83028);
  b.prism(10, 0.05, 0.05, -0.23, 0.036, 0.036, -0.2, dark);
  for (let fin = 0; fin < 4; fin++) {
    b.push(M4.rotY((fin * Math.PI) / 2));
    b.tri([0.04, -0.08, 0], [0.13, -0.24, 0], [0.04, -0.2, 0], 0x8a8c80);
    // The same fin with its corners in reverse order and slightly shifted, so that it has a face
    // on either side.
    b.tri([0.04, -0.2, 0.002], [0.13, -0.24, 0.002], [0.04, -0.08, 0.002], 0x8a8c80);
    b.pop();
  }
  // The bow is placed after this pop and so in upright coordinates: y 0.062 is on top of the body,
  // and z 0.08 is the middle of the red band.
  b.pop();
  // A bow: it is a present.
  for (const side of [-1, 1]) b.at(0.035 * side, 0.062, 0.08, () => b.ellipsoid(0.035, 0.018, 0.024, 8, 5, 0xe8c040));
}

/** Lies across whoever beats it. */
function buildDrum(b: Builder): void {
  // Lays the axis of the drum along x; everything up to the last pop is still written as if it
  // stood upright.
  b.push(M4.rotZ(Math.PI / 2));
  b.prism(20, 0.33, 0.33, -0.15, 0.33, 0.33, 0.15, 0x3c6c90, { topColor: 0xf0e6cc });
  for (const y of [-0.15, 0.15]) b.prism(20, 0.345, 0.345, y - 0.018, 0.345, 0.345, y + 0.018, brass);
  b.at(0, 0.17, 0, () => b.disc(0.325, 20, 0xf0e6cc));
  // Half a turn makes the second skin face outwards at the other end. Both lie at 0.17, just clear
  // of the hoops, which end at 0.168.
  b.push(M4.rotX(Math.PI));
  b.at(0, 0.17, 0, () => b.disc(0.325, 20, 0xf0e6cc));
  b.pop();
  for (let rope = 0; rope < 12; rope++) {
    const [a, c] = [(rope / 12) * 2 * Math.PI, ((rope + 0.5) / 12) * 2 * Math.PI];
    // One rope goes up from a to c, the next down from c to the following a, as π / 6 is a twelfth
    // of the circle. Twelve rounds of this give a closed zigzag of 24 pieces.
    for (const [from, to] of [
      [a, c],
      [c, a + Math.PI / 6],
    ] as const) {
      const y = from === a ? -0.14 : 0.14;
      const ends = [
        [0.337 * Math.sin(from), y, 0.337 * Math.cos(from)],
        [0.337 * Math.sin(to), -y, 0.337 * Math.cos(to)],
      ];
      K.tube(b, ends, [0.006, 0.006], 4, 0xe8dcc0);
    }
  }
  b.pop();
}
const buildStick = (b: Builder) => {
  b.prism(6, 0.009, 0.009, 0, 0.009, 0.009, 0.24, 0xa8764a);
  b.at(0, 0.26, 0, () => b.ellipsoid(0.04, 0.04, 0.04, 8, 5, 0xf0e6cc));
};
/** From the lips towards +z. */
function buildTrumpet(b: Builder): void {
  b.push(M4.rotX(Math.PI / 2));
  b.prism(8, 0.012, 0.012, 0, 0.012, 0.012, 0.34, brass);
  b.prism(14, 0.014, 0.014, 0.34, 0.075, 0.075, 0.48, brass, { capTop: false });
  // A darker, slightly narrower cone serves as the inside of the bell, which is why neither has a
  // cap.
  b.prism(14, 0.012, 0.012, 0.35, 0.071, 0.071, 0.478, 0x7a5a20, { capTop: false });
  b.pop();
  for (const z of [0.14, 0.175, 0.21])
    b.at(0, 0.005, z, () => b.prism(7, 0.012, 0.012, -0.05, 0.012, 0.012, 0.04, 0xe0b450));
}
/** Its bell is above the left shoulder. */
function buildTuba(b: Builder): void {
  // The tube thickens from 0.03 to 0.06 along the loop and ends where it began, at x 0.2. The bell
  // rises from that point with a radius of 0.058, so the joint is hidden in the tube.
  const loop = circle(0.2, 14).map(([x, y]) => [x, y * 1.25, 0]);
  K.tube(
    b,
    loop,
    loop.map((_, at) => 0.03 + 0.03 * (at / 14)),
    7,
    brass,
  );
  K.tube(
    b,
    loop.map(([x, y]) => [x! * 0.62, y! * 0.7, 0.03]),
    loop.map(() => 0.018),
    6,
    0xe0b450,
  );
  b.push(M4.translate(0.2, 0, 0));
  b.prism(16, 0.058, 0.058, 0, 0.08, 0.08, 0.3, brass, { capTop: false });
  b.prism(16, 0.08, 0.08, 0.3, 0.23, 0.23, 0.52, brass, { capTop: false });
  b.prism(16, 0.07, 0.07, 0.32, 0.222, 0.222, 0.518, 0x6a4c1a, { capTop: false });
  b.pop();
  K.tube(
    b,
    [
      [-0.18, 0.1, 0.03],
      [-0.1, 0.26, 0.02],
      [-0.02, 0.3, -0.1],
    ],
    [0.014, 0.013, 0.012],
    6,
    brass,
  );
}

/** A gas mask's two eyes and its canister. */
function buildMask(b: Builder): void {
  for (const side of [-1, 1])
    b.at(0.044 * side, 0.022, 0.112, () => {
      b.push(M4.rotY(0.3 * side), M4.rotX(Math.PI / 2));
      b.prism(12, 0.034, 0.034, 0, 0.03, 0.03, 0.016, 0x3a3a3c, { topColor: 0x9ab0a8 });
      b.pop();
    });
  // The extra 0.35 tips the canister about 20 degrees below straight ahead. Both matrices go in
  // with one push and leave with one pop.
  b.push(M4.translate(0, -0.055, 0.115), M4.rotX(Math.PI / 2 + 0.35));
  b.prism(12, 0.036, 0.036, 0, 0.036, 0.036, 0.055, 0x4c4e48, { topColor: 0x1c1c1a });
  b.pop();
}
function buildTank(b: Builder): void {
  for (const x of [-0.13, 0.01]) {
    b.at(x, -0.02, 0, () => {
      b.prism(12, 0.062, 0.062, -0.2, 0.062, 0.062, 0.16, 0xa84a30);
      b.at(0, 0.16, 0, () => b.ellipsoid(0.062, 0.045, 0.062, 12, 5, 0xa84a30));
      b.prism(8, 0.014, 0.014, 0.19, 0.014, 0.014, 0.24, 0x8a8c90);
    });
  }
}

function buildStump(b: Builder): void {
  b.prism(14, 0.05, 0.052, -0.05, 0.056, 0.058, 0.03, 0xc89070, { capTop: false });
  b.prism(14, 0.051, 0.053, -0.056, 0.052, 0.054, -0.04, 0x8e1a14);
}
function buildTire(b: Builder): void {
  // The ring lies flat around y = 0, so the tire reaches 0.15 below its origin and has to be
  // placed that much above the ground.
  const ring = circle(0.44, 18).map(([x, y]) => [x, 0, y]);
  K.tube(
    b,
    ring,
    ring.map(() => 0.15),
    8,
    0x2c2a2a,
  );
}
function buildPost(b: Builder): void {
  // The origin is halfway up, 2.1 above the foot, unlike the barrel, which stands on its origin.
  b.prism(8, 0.1, 0.1, -2.1, 0.075, 0.075, 2.1, 0x6a5340);
  b.at(0, 1.75, 0, () => b.box(1.3, 0.09, 0.09, 0x5c4636));
  for (const x of [-0.55, 0.55]) b.at(x, 1.84, 0, () => b.prism(7, 0.035, 0.035, 0, 0.025, 0.025, 0.1, 0xd8d4c8));
}
function buildBarrel(b: Builder): void {
  b.prism(16, 0.36, 0.36, 0, 0.43, 0.43, 0.45, 0x7a5436, { capTop: false });
  b.prism(16, 0.43, 0.43, 0.45, 0.37, 0.37, 0.95, 0x86603e, { capTop: false });
  // The surface of the water. At this height the wall has a radius of 0.376, so the disc just fits
  // inside.
  b.at(0, 0.9, 0, () => b.disc(0.37, 16, 0x3a5a60));
  for (const [y, r] of [
    [0.1, 0.385],
    [0.45, 0.435],
    [0.82, 0.395],
  ] as const)
    b.prism(16, r, r, y - 0.03, r, r, y + 0.03, 0x4a4846);
}
function buildPopcorn(b: Builder): void {
  b.ellipsoid(0.026, 0.024, 0.026, 6, 4, 0xfff4d4);
  b.at(0.024, 0.014, 0.008, () => b.ellipsoid(0.019, 0.018, 0.019, 6, 4, 0xfdeab8));
  b.at(-0.012, 0.016, -0.02, () => b.ellipsoid(0.016, 0.017, 0.016, 6, 4, 0xf4d890));
}

const builders = {
  helmet: buildHelmet,
  plume: buildPlume,
  rocket: buildRocket,
  drum: buildDrum,
  stick: buildStick,
  trumpet: buildTrumpet,
  tuba: buildTuba,
  mask: buildMask,
  tank: buildTank,
  stump: buildStump,
  tire: buildTire,
  post: buildPost,
  barrel: buildBarrel,
  popcorn: buildPopcorn,
  tag: (b: Builder) => {
    // Two sheets back to back, 0.004 apart. Mirroring x along with z keeps each one facing
    // outwards.
    for (const z of [-1, 1])
      b.quad(
        [-0.17 * z, -0.085, 0.002 * z],
        [0.17 * z, -0.085, 0.002 * z],
        [0.17 * z, 0.085, 0.002 * z],
        [-0.17 * z, 0.085, 0.002 * z],
        0xffffff,
      );
  },
  mug: (b: Builder) => {
    b.prism(12, 0.04, 0.04, 0, 0.045, 0.045, 0.1, 0xe8e2d4, { topColor: 0x4a2c18 });
  },
} satisfies Record<string, (b: Builder) => void>;
export type Thing = keyof typeof builders;

/**
 * Every call builds a new set of meshes, so one call per renderer is enough. The cast restores the
 * names that Object.fromEntries loses.
 */
export const buildThings = (r: Renderer) =>
  Object.fromEntries(Object.entries(builders).map(([name, build]) => [name, r.build(build)])) as Record<Thing, Mesh>;
