// The land behind the title. No episode will ever visit it.
import type { Batches } from '#kits/films/textures.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { boxAt, ellAt, grid, pine, rgb, tree } from './builders.ts';
import { dishes } from './food.ts';

/**
 * Builds eight landscapes, one function for each, out of ground, simple solids and the dishes from
 * the food models. A function gets the batches, asks for one by its key, lays the ground first and
 * then sets its objects on or above it. The scattering uses generators with fixed seeds, so a land
 * comes out the same each time, but adding or removing a draw moves everything drawn after it from
 * that generator. The functions share no state, and the table at the end gives them their public
 * names.
 */
const { sin, cos, PI, hypot } = Math;

const ground = (s: Batches, colour: number, y = 0, key = ''): void =>
  grid(
    s.on(key),
    -260,
    -260,
    260,
    260,
    12,
    12,
    () => y,
    () => colour,
    0.05,
  );

/**
 * Places a model at a new size. Scaling comes first, so x, y and z stay in units of the land, and
 * as dishes are about one unit wide, size is roughly the width: a bun of size 17 is 17 wide and
 * 0.36 * 17 = 6.12 high. The build function must leave the matrix stack balanced, or the pop
 * removes the wrong entry.
 */
const sized = (
  b: Builder,
  x: number,
  y: number,
  z: number,
  size: number,
  build: (b: Builder) => void,
  yaw = 0,
): void => {
  b.push(M4.translate(x, y, z), M4.rotY(yaw), M4.scale(size));
  build(b);
  b.pop();
};
/** A lower and an upper half with a waterfall between them. */
function islands(s: Batches): void {
  ground(s, 0xbfe0f4, -30, 'pond');
  const b = s.on('');
  for (const [x, y, z, size] of [
    [-3, 3, -6, 17],
    [17, 9, -26, 14],
    [-25, 12, -34, 18],
    [33, 2, -52, 22],
    [-44, 6, -66, 20],
    [4, 18, -74, 22],
  ] as const) {
    sized(b, x, y, z, size, dishes.bun, x);
    // Half a turn about x puts the prism upside down, so its narrowing end hangs below the island.
    b.push(M4.translate(x, y - size * 0.02, z), M4.rotX(PI));
    b.prism(20, size * 0.47, size * 0.47, 0, size * 0.2, size * 0.2, size * 0.26, 0xe8b070).pop();
    boxAt(b, [x + size * 0.3, y - size * 0.3, z + size * 0.42], [size * 0.06, size * 0.72, 0.2], rgb(0xe0f4ff, 0.7));
    // At these offsets the dome is 0.32 to 0.33 of the size high; trees set at 0.31 are thus
    // slightly sunk and do not float.
    for (const [dx, dz] of [
      [-0.2, 0.1],
      [0.12, -0.16],
      [0.05, 0.2],
    ] as const)
      tree(b, x + dx * size, z + dz * size, size * 0.045, undefined, y + size * 0.31);
  }
}
/** Mesas in layers; amber runs down from them. */
function pancakes(s: Batches): void {
  ground(s, 0xf4cc90, 0, 'dry');
  const b = s.on('');
  const g = rand(6);
  for (const [x, z, r, count] of [
    [-8, -8, 9, 7],
    [16, -24, 11, 10],
    [-32, -38, 14, 12],
    [38, -54, 15, 9],
    [4, -66, 13, 15],
  ] as const) {
    // A layer is 1.44 high in steps of 1.5, which leaves a thin dark joint. Each one takes three
    // random numbers, so changing a count also changes the mesas after it.
    for (let at = 0; at < count; at++) {
      const wide = r * (0.94 + 0.1 * g());
      b.push(M4.translate(x + g() * 0.8, at * 1.5, z + g() * 0.8));
      b.prism(22, wide * 0.97, wide * 0.97, 0, wide, wide, 0.5, 0xf0c070, { capTop: false });
      b.prism(22, wide, wide, 0.5, wide * 0.95, wide * 0.95, 1.44, 0xc87a30, { topColor: 0xd08a3c });
      b.pop();
    }
    const top = count * 1.5;
    b.at(x, 0, z, () => b.prism(20, r * 0.78, r * 0.78, top - 0.3, r * 0.7, r * 0.7, top + 0.2, rgb(0xb8541c, -0.9)));
    // All three angles have a positive cosine, so the amber runs down the side facing +z. The box
    // turns by the same angle to lie against the round wall.
    for (const angle of [0.2, 0.9, 5.6]) {
      const [dx, dz] = [sin(angle) * r * 0.99, cos(angle) * r * 0.99];
      boxAt(b, [x + dx, top * 0.62, z + dz], [r * 0.2, top * 0.8, 0.5], [0.74, 0.33, 0.1, -0.9], [0, angle, 0]);
    }
    boxAt(b, [x, top + 0.9, z], [r * 0.4, 1.6, r * 0.4], 0xffe680, [0, 0.5, 0]);
  }
}
/** Peaks that somebody has served with a spoon. */
function scoops(s: Batches): void {
  ground(s, 0xf0f6fc, 0);
  const b = s.on('');
  const lump = (x: number, y: number, z: number, r: number, colour: Colour) => {
    ellAt(b, [x, y, z], r, r * 0.94, r, 20, 12, colour);
    b.at(x, y - r * 0.5, z, () =>
      b.prism(18, r * 1.06, r * 1.06, -r * 0.2, r * 0.9, r * 0.9, r * 0.14, shade(colour, 1.05), { capBottom: false }),
    );
  };
  // The centre lies at 0.62 of the radius while the ball reaches 0.94 below it, so about a third
  // of a radius is under the snow. This gives the scoop a broad foot.
  for (const [x, z, r, colour] of [
    [-11, -8, 7, 0xf8b8c8],
    [5, -14, 9, 0xfdf2d8],
    [23, -30, 12, 0xb8e0c0],
    [-30, -38, 14, 0xc89878],
    [42, -62, 18, 0xf8b8c8],
    [-4, -62, 17, 0xe8dcf4],
  ] as const)
    lump(x, r * 0.62, z, r, colour);
  // Heights are set by hand to touch: the large scoop ends at 14.04, this one goes from 10.3 to
  // 19.7, and the cherry begins at 19.5.
  lump(5, 15, -14, 5, 0xf4a0b4);
  ellAt(b, [5, 21, -14], 1.5, 1.5, 1.5, 12, 8, [0.86, 0.1, 0.2, -0.9]);
  for (const [x, z, lean] of [
    [13, -12, -0.3],
    [-21, -24, 0.25],
  ] as const) {
    boxAt(b, [x, 9, z], [3.6, 22, 0.9], 0xe0a858, [0, 0.4, lean]);
    // The bars follow the leaning wafer, whose centre is at height 9: the sideways shift is the
    // lean times the distance from there, and 0.98 brings the angle close to its sine.
    for (let row = 0; row < 7; row++)
      boxAt(b, [x - lean * (row * 3 - 9) * 0.98, row * 3, z + 0.5], [3.7, 0.25, 0.4], 0xb87a34, [0, 0.4, lean]);
  }
  const g = rand(3);
  for (let at = 0; at < 26; at++) pine(b, (g() - 0.5) * 70, 6 - g() * 40, 0.5 + g() * 0.5, 0x9ac8c0);
}
/** A wood of one vegetable. */
function broccoli(s: Batches): void {
  ground(s, 0xa8cc70, 0, 'grass');
  const b = s.on('');
  const g = rand(17);
  for (let at = 0; at < 20; at++) {
    // All three numbers are drawn before the test below, so a skipped tree does not shift the
    // others.
    const [x, z, size] = [(g() - 0.5) * 74, 2 - g() * 66, 3.4 + 4 * g()];
    if (hypot(x - 2, z - 10) < 9) continue;
    b.push(M4.translate(x, 0, z), M4.scale(size));
    b.prism(9, 0.42, 0.42, 0, 0.3, 0.3, 1.5, 0xbcd880);
    // Seven balls form the ring; the eighth has no distance from the axis and sits higher, as the
    // crown.
    for (let ball = 0; ball < 8; ball++) {
      const angle = (ball / 7) * 2 * PI;
      const far = ball === 7 ? 0 : 0.72;
      const green = [0x3f8a3a, 0x4a9a42, 0x357a34][ball % 3]!;
      ellAt(b, [sin(angle) * far, far ? 1.75 : 2.1, cos(angle) * far], 0.62, 0.55, 0.62, 9, 6, green);
    }
    b.pop();
  }
}
/** A lake with an edge; what swims in it is long and thin. */
function soup(s: Batches): void {
  ground(s, 0xe8dcc8, -4);
  const b = s.on('');
  b.prism(44, 30, 30, -4, 46, 46, 3, 0xf4f0ea, { capTop: false });
  // At this height the wall of the bowl is about 43.7 from the middle, so a disc of 44 meets it
  // without a gap.
  b.disc(44, 44, rgb(0xe8983c, -0.4), 2);
  b.prism(44, 46, 46, 2.9, 43, 43, 3.2, 0x3a6ab0, { capBottom: false, capTop: false });
  const g = rand(8);
  // Nine ellipsoids, 1.5 apart and 2.2 long, overlap into one noodle. It swings 0.9 about the
  // soup's surface at 2, so parts of it dip under.
  for (let noodle = 0; noodle < 13; noodle++) {
    const [x, z, phase] = [(g() - 0.5) * 50, (g() - 0.5) * 50, g() * 6];
    for (let at = 0; at < 9; at++)
      ellAt(
        b,
        [x + at * 1.5 - 6, 2 + 0.9 * sin(at * 0.8 + phase), z + 1.6 * sin(at * 0.7 + phase)],
        1.1,
        0.42,
        0.5,
        7,
        5,
        0xf8e2a0,
      );
  }
  for (const [x, z, size] of [
    [-13, 8, 12],
    [12, -14, 14],
  ] as const)
    sized(b, x, 2, z, size, dishes.egg, x);
  boxAt(b, [22, 12, 6], [1.6, 1.6, 62], 0xa84a30, [0.36, 0.5, 0]);
  boxAt(b, [28, 12, 4], [1.6, 1.6, 62], 0xa84a30, [0.36, 0.42, 0]);
}
/** Cliffs with caves that go nowhere. */
function cheeses(s: Batches): void {
  ground(s, 0x8ac0dc, -2, 'pond');
  const b = s.on('');
  const g = rand(14);
  for (const [x, z, w, h, d, yaw] of [
    [-18, -14, 24, 17, 16, 0.3],
    [17, -22, 22, 24, 18, -0.4],
    [-2, -46, 34, 30, 18, 0.1],
    [-46, -44, 26, 22, 20, 0.5],
    [46, -50, 26, 18, 20, -0.5],
  ] as const) {
    b.push(M4.translate(x, -2, z), M4.rotY(yaw));
    b.box(w, h, d, 0xf4c440, { base: true });
    // The rind is half a percent wider than the block; with equal sides the two surfaces would
    // flicker where they meet.
    b.at(0, h, 0, () => b.box(w * 1.005, 0.7, d * 1.005, 0xe08a2a));
    for (let hole = 0; hole < 9; hole++) {
      const r = 0.8 + 2 * g();
      ellAt(b, [(g() - 0.5) * (w - 5), 3 + g() * (h - 6), d / 2], r, r * 0.9, 0.35, 12, 7, 0xc88c1c);
    }
    b.pop();
  }
  for (let at = 0; at < 9; at++) tree(b, -28 + at * 7, -8 - 6 * (at % 3), 0.9, undefined, at % 3 ? 14 : 15);
}
/** It steams, and what comes out of it is brown and thick. */
function mash(s: Batches): void {
  ground(s, 0xb8d080, 0, 'grass');
  const b = s.on('');
  // A cone around (0, -30) with a crater: the rim is 18 high at a distance of 7, the middle 18 -
  // 5.6 = 12.4. The lower limit of -0.2 hides the outer part of the sheet just beneath the grass.
  const height = (x: number, z: number) => {
    const far = hypot(x, z + 30);
    return Math.max(-0.2, far < 7 ? 18 - (7 - far) * 0.8 : 25 - far + 1.4 * sin(x * 0.4) * cos(z * 0.5));
  };
  grid(b, -30, -60, 30, 0, 40, 40, height, () => 0xfcf0c4);
  // Its top is 14.4 + 3.6 = 18, level with the rim, and its radius of 8 reaches past the rim at 7,
  // where the streams take over.
  ellAt(b, [0, 14.4, -30], 8, 3.6, 8, 18, 8, [0.5, 0.24, 0.1, -0.8]);
  for (const angle of [-0.3, 0.5, 1.3])
    for (let at = 0; at < 12; at++) {
      // Steps of 1.5 with blobs of radius 2.3 give an unbroken stream, and asking height for y
      // keeps it on the slope if the mountain is reshaped.
      const far = 6 + at * 1.5;
      const [x, z] = [sin(angle + 0.05 * sin(at)) * far, -30 + cos(angle) * far];
      ellAt(b, [x, height(x, z) - 0.2, z], 2.3, 1, 2.3, 10, 6, [0.5, 0.24, 0.1, -0.8]);
    }
  const g = rand(2);
  // Peas start at 25 from the centre, about where the mountain ends, and each lies at its own
  // radius above the ground, so it rests on it.
  for (let pea = 0; pea < 80; pea++) {
    const [angle, far] = [g() * 2 * PI, 25 + g() * 18];
    const r = 0.8 + 0.3 * g();
    ellAt(b, [sin(angle) * far, r, -30 + cos(angle) * far], r, r, r, 8, 6, 0x5cae3e);
  }
}
/** Fields in red and white up to the edge of the world, where somebody has forgotten a fork. */
function tableLand(s: Batches): void {
  grid(s.on('cloth'), -120, -90, 120, 60, 24, 14, (x, z) => 0.9 * sin(x * 0.1) * cos(z * 0.12), undefined, 0.022);
  const b = s.on('');
  const steel = [0.86, 0.89, 0.94, -0.9];
  b.push(M4.translate(9, 0, -22), M4.rotZ(-0.12), M4.rotY(0.5));
  b.prism(10, 0.9, 0.5, -2, 1.3, 0.6, 20, steel);
  boxAt(b, [0, 21.5, 0], [8, 3.4, 1], steel);
  for (const tine of [-3, -1, 1, 3]) boxAt(b, [tine * 1.15, 28, 0], [0.9, 11, 0.8], steel);
  b.pop();
  sized(b, -20, 0.6, -20, 15, dishes.tomato);
  sized(b, 34, 0.6, -46, 20, dishes.lettuce);
  sized(b, -46, 0.6, -56, 26, dishes.cheese);
  const g = rand(4);
  for (let at = 0; at < 14; at++) {
    const [x, z] = [(g() - 0.5) * 90, 4 - g() * 60];
    b.at(x, 0.6, z, () => {
      b.box(2.2, 1.6, 2.2, 0xf4ead0, { base: true });
      // Four sides make a pyramid, and the phase of an eighth turn brings its corners over those
      // of the house.
      b.at(0, 1.6, 0, () => b.prism(4, 1.9, 1.9, 0, 0.02, 0.02, 1.5, 0xc8543a, { phase: PI / 4 }));
    });
  }
}

/**
 * Keys stay literal through satisfies, so LandName lists exactly these lands, and landNames
 * follows their order here.
 */
export const lands = { islands, pancakes, scoops, broccoli, soup, cheeses, mash, tableLand } satisfies Record<
  string,
  (s: Batches) => void
>;
export type LandName = keyof typeof lands;
export const landNames = Object.keys(lands) as LandName[];
