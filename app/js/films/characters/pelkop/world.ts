/*
 * Builds the fixed surroundings of a scene and draws them under a sky. A table of places maps each
 * set name to a function that fills a Batches with geometry, grouped by picture name, with small
 * helpers for floors, walls, paper cut-outs and scattered rocks. World runs such a function when
 * its set is first drawn and reuses the result from then on, so a place can follow neither time
 * nor camera. The sky dome and the band of mountains are drawn before the set and travel with the
 * eye. Scatter comes from seeded random numbers, which makes the order of the calls in a loop part
 * of the layout. Height functions are shared between a ground mesh and the things that stand on
 * it.
 */
import { Batches, type TextureTable } from '#kits/films/textures.ts';
import { bush, flowers, grass } from '#kits/films/things/nature.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Camera, Renderer } from '#lib/gpu/renderer.ts';
import { boulder, boxAt, cylinder, ellAt, fence, grid, pine, rgb, skyDome, table, tankard, tree } from './builders.ts';
import { dishes } from './food.ts';
import { lands } from './lands.ts';
import type { EnvironmentName } from './light.ts';
import type { Stage } from './stage.ts';
import { house, town } from './town.ts';

const { sin, cos, PI, abs, max, hypot } = Math;
/**
 * Within this module the name hides the built-in Set.
 */
type Set = (s: Batches) => void;
const plain = [1, 1, 1, 0] as const;

// ── Pieces ──

const flat =
  (y = 0) =>
  () =>
    y;
/** Even ground with a picture. */
const floor = (s: Batches, key: string, half: number, uvk: number, height: (x: number, z: number) => number = flat()) =>
  grid(s.on(key), -half, -half, half, half, 20, 20, height, undefined, uvk);

/** An upright picture that faces +z, its lower edge on the ground. */
function board(s: Batches, key: string, x: number, y: number, z: number, w: number, h: number, yaw = 0): void {
  const b = s.on(key);
  // The turn applies before the move, so the board swings around the middle of its lower edge and
  // not around the origin. Each push here needs its pop, or the next piece in the same batch would
  // inherit the placement.
  b.push(M4.translate(x, y, z), M4.rotY(yaw));
  b.quad([-w / 2, 0, 0], [w / 2, 0, 0], [w / 2, h, 0], [-w / 2, h, 0], plain).pop();
}
/** A wall that repeats its picture. */
function wall(
  s: Batches,
  key: string,
  x: number,
  y: number,
  z: number,
  w: number,
  h: number,
  yaw = 0,
  uvk = 0.4,
): void {
  const b = s.on(key);
  b.push(M4.translate(x, y, z), M4.rotY(yaw));
  // Cells are about 2 units wide, and the picture coordinates grow with the real size instead of
  // running from 0 to 1. With uvk 0.4 the picture repeats each 2.5 units, so a wall 9 wide shows
  // it 3.6 times and is not stretched.
  b.grid(Math.ceil(w / 2), Math.ceil(h / 2), (u, v) =>
    b.vertex([(u - 0.5) * w, v * h, 0], [0, 0, 1], plain, u * w * uvk, v * h * uvk),
  );
  b.pop();
}
const sized = (b: Builder, x: number, y: number, z: number, size: number, build: (b: Builder) => void): void => {
  // The scale sits inside the move, so x, y and z stay in the caller's units while the built thing
  // shrinks around its own origin.
  b.push(M4.translate(x, y, z), M4.scale(size));
  build(b);
  b.pop();
};
/** Paper trees for what is far away. */
function wood(s: Batches, seed: number, count: number, x0: number, x1: number, z0: number, z1: number, high = 5): void {
  const g = rand(seed);
  for (let at = 0; at < count; at++) {
    // Sizes run from 0.7 to 1.3 times high, so 8 gives trees from 5.6 to 10.4. The generator is
    // read for size, then x, then z; another order would move the whole wood.
    const size = high * (0.7 + 0.6 * g());
    // The foot is sunk by 0.1 so that no gap shows under the trunk on level ground. No yaw is
    // passed, so the trees face +z and look thin from the side.
    board(s, 'tree', x0 + g() * (x1 - x0), -0.1, z0 + g() * (z1 - z0), size * 0.9, size);
  }
}
/** High grass in rows across the view. */
function blades(s: Batches, key: string, x0: number, x1: number, rows: readonly number[], h = 0.4, y = 0): void {
  const b = s.on(key);
  // The picture repeats each 2.4 units, and z shifts it sideways by 0.37 per unit. Without that
  // shift the tufts of neighbouring rows would stand exactly behind each other.
  for (const z of rows)
    b.quad([x0, y, z], [x1, y, z], [x1, y + h, z], [x0, y + h, z], plain, [
      [z * 0.37, 0],
      [(x1 - x0) / 2.4 + z * 0.37, 0],
      [(x1 - x0) / 2.4 + z * 0.37, 1],
      [z * 0.37, 1],
    ]);
}
function rocks(
  b: Builder,
  seed: number,
  count: number,
  near: number,
  far: number,
  size: number,
  colour = 0xb08a6a,
): void {
  const g = rand(seed);
  for (let at = 0; at < count; at++) {
    // Scatters in a ring around the origin and keeps the inside of near free for the actors. The
    // own size runs from 0.4 to 1.4 times size, so 1.3 gives 0.52 to 1.82.
    const [angle, r, own] = [g() * 2 * PI, near + g() * (far - near), size * (0.4 + g())];
    // The height of the centre grows with the rock's own size, and seed + at gives each rock a
    // seed of its own.
    boulder(b, [sin(angle) * r, own * 0.3, cos(angle) * r], [own, own * 0.8, own], colour, seed + at, true);
  }
}
function hen(b: Builder, x: number, z: number, yaw: number): void {
  // The hen is modelled looking along +z, beak at 0.2 and tail at -0.18, so yaw 0 makes it face
  // the same way as an unturned board.
  b.push(M4.translate(x, 0, z), M4.rotY(yaw));
  ellAt(b, [0, 0.24, 0], 0.13, 0.12, 0.18, 10, 7, 0xf6ecdc);
  ellAt(b, [0, 0.42, 0.14], 0.06, 0.07, 0.06, 8, 6, 0xf6ecdc);
  ellAt(b, [0, 0.5, 0.14], 0.014, 0.035, 0.045, 6, 5, 0xd8382a);
  b.at(0, 0.41, 0.2, () => b.prism(4, 0.02, 0.02, 0, 0.002, 0.002, 0.05, 0xf0a830));
  ellAt(b, [0, 0.34, -0.18], 0.05, 0.13, 0.06, 8, 6, 0xe0cdb0);
  for (const side of [1, -1]) boxAt(b, [0.05 * side, 0.06, 0.02], [0.016, 0.13, 0.016], 0xf0a830);
  b.pop();
}
/** A stretch of houses on one side of a street. */
function row(s: Batches, x: number, yaw: number, seed: number, from = -3, count = 6): void {
  const g = rand(seed);
  for (let at = 0; at < count; at++) {
    // Houses follow each other towards -z at 4.6 units, starting at from. Six houses from -3
    // therefore end with one at -26.
    const [h, z] = [3.6 + 1.6 * g(), from - at * 4.6];
    const colour = [0xf0dcbc, 0xe8c8a0, 0xf4e8d4, 0xd8b89c][at % 4]!;
    house(s, x, z, yaw, 4.2, h, 4, at % 3 === 1 ? 'blueRoofs' : 'roofs', colour);
    const b = s.on('');
    // Beams, windows and flowers go on the side towards x = 0. They are placed along the world
    // axes and ignore yaw, so a row has to run along z and its houses have to be turned by a
    // quarter, as the callers do with PI / 2 on the left and -PI / 2 on the right.
    const side = x < 0 ? 1 : -1;
    for (const beam of [-1.9, -0.6, 0.6, 1.9]) boxAt(b, [x + side * 2.03, h / 2, z + beam], [0.08, h, 0.13], 0x6a4228);
    boxAt(b, [x + side * 2.03, h * 0.52, z], [0.08, 0.13, 4], 0x6a4228);
    for (const window of [-1.2, 1.2]) {
      boxAt(b, [x + side * 2.05, h * 0.75, z + window], [0.07, 0.8, 0.7], [0.5, 0.72, 0.84, -0.8]);
      boxAt(b, [x + side * 2.12, h * 0.6, z + window], [0.2, 0.16, 0.8], 0x8a5a34);
      // The middle flower has offset 0, which counts as false and makes it yellow between two red
      // ones.
      for (const bloom of [-0.25, 0, 0.25])
        ellAt(b, [x + side * 2.16, h * 0.65, z + window + bloom], 0.1, 0.1, 0.1, 6, 5, bloom ? 0xe8505a : 0xf8c840);
    }
  }
}

// ── Places ──

const hillAt = (x: number, z: number) => -0.02 * max(0, hypot(x, z * 0.8) - 2.5) ** 1.35;
/** The edge of the land on which the four stand in the end; far below lies what they look at. */
const land = -9.5;
/**
 * Stays within 0.8 of land, so between -10.3 and -8.7. The river and the distant town in the
 * finale rest at land + 1 and count on that limit.
 */
export const vistaAt = (x: number, z: number): number => land + 0.8 * sin(x * 0.09) * cos(z * 0.07);
/**
 * A winding floor 62 units wide to each side of its middle line, with slopes of 0.62 beyond it. At
 * z 0 and x 100 the slope alone gives 38 * 0.62, about 23.6, and the ripple adds at most 1.6
 * either way.
 */
const valleyAt = (x: number, z: number) =>
  max(0, abs(x + 14 * sin(z * 0.012)) - 62) * 0.62 + 1.6 * sin(x * 0.09) * cos(z * 0.08);
export const craterAt = (x: number, z: number): number => {
  const r = hypot(x, z);
  // The bowl is 2.6 deep in the middle and rises to 0 towards r 7; within that radius the cosine
  // stays positive, which the fractional power needs. Outside, a rim peaks at r 7.6 and fades. Its
  // waves go round nine times, a whole number, so they close without a seam where atan2 jumps from
  // PI to -PI.
  return r < 7
    ? -2.6 * cos((r / 7) * (PI / 2)) ** 1.4
    : 0.85 * Math.exp(-(((r - 7.6) / 1.5) ** 2)) * (1 + 0.2 * sin(9 * Math.atan2(x, z)));
};

/**
 * The satisfies at the end checks the entries while keeping their literal names for SetName. The
 * places in lands are spread in last and would replace an entry of the same name here.
 */
const places = {
  none: () => {},
  sky: () => {},
  town,
  gate(s) {
    floor(s, 'grass', 90, 0.12);
    const b = s.on('');
    const road = s.on('cobbles');
    // Raised by 0.04 so that it does not flicker against the grass in the same plane.
    road.quad([-4, 0.04, 60], [4, 0.04, 60], [4, 0.04, 0], [-4, 0.04, 0], plain, [
      [0, 0],
      [2, 0],
      [2, 14],
      [0, 14],
    ]);
    // Each wall is 42 wide around x 26, so it covers 5 to 47 and leaves an opening 10 wide between
    // the two. The next wall closes that opening from y 9 upwards.
    for (const side of [-1, 1]) wall(s, 'stones', side * 26, 0, 0, 42, 13, 0, 0.12);
    wall(s, 'stones', 0, 9, 0.4, 12, 8, 0, 0.12);
    for (let tooth = -23; tooth <= 23; tooth++)
      if (abs(tooth) > 4) boxAt(b, [tooth * 2, 13.5, -0.4], [1.1, 1.3, 1.2], 0x9498ac);
    boxAt(b, [0, 4.5, -1.4], [10, 9, 0.4], 0x241c2c);
    for (let bar = -3; bar <= 3; bar++) boxAt(b, [bar * 1.2, 6.4, -0.6], [0.22, 5.4, 0.22], 0x5a4434);
    // Each tower is a stack of rings: a tapering shaft to 19, a collar from 18.4 that overlaps it,
    // and a roof that narrows from 5 to almost a point at 29.
    for (const side of [1, -1]) {
      b.push(M4.translate(side * 8.4, 0, 0));
      b.prism(16, 4, 4, 0, 3.7, 3.7, 19, 0x9a9eb2);
      b.prism(16, 4.3, 4.3, 18.4, 4.3, 4.3, 20.4, 0xb4b8c8);
      b.prism(16, 5, 5, 20.4, 0.05, 0.05, 29, 0x3f6ea0);
      b.pop();
      boxAt(b, [side * 8.4, 13.4, 3.9], [0.9, 2, 0.3], [1, 0.84, 0.44, 0.8]);
      boxAt(b, [side * 8.4, 8.6, 4.1], [2.6, 5.4, 0.1], 0xb83444);
      // What the town has in its arms.
      b.push(M4.translate(side * 8.4, 9, 4.2), M4.rotX(PI / 2));
      b.disc(0.95, 18, 0xf4ecd8, 0);
      b.pop();
      for (const lean of [0.5, -0.5]) boxAt(b, [side * 8.4, 9, 4.26], [0.14, 3.4, 0.05], 0xe8c05a, [0, 0, lean]);
    }
    board(s, 'gateSign', 0, 13.2, 0.7, 10, 3.1);
    wood(s, 5, 14, -60, -22, -2, 14, 9);
    wood(s, 6, 14, 22, 60, -2, 14, 9);
  },
  nightField(s) {
    // Level for 30 units around the middle, then lifting slowly into a rim; at z 50 and x 0 it has
    // risen by 1.
    floor(s, 'grass', 130, 0.1, (x, z) => max(0, hypot(x, z) - 30) * 0.05 * (1 + sin(x * 0.06)));
    const b = s.on('');
    wood(s, 9, 26, -70, 70, -60, -28, 8);
    blades(s, 'blades', -22, 22, [9.4, 8.2, 6.6, 4.4], 0.55);
    // Somebody has laid the table.
    b.push(M4.translate(2.5, 0, 5));
    for (const x of [-0.8, 0.8]) for (const z of [-0.5, 0.5]) boxAt(b, [x, 0.42, z], [0.07, 0.84, 0.07], 0x5a3a28);
    boxAt(b, [0, 0.9, 0], [2.1, 0.06, 1.4], rgb(0xfaf6ee, 0.2));
    boxAt(b, [0, 0.68, 0.7], [2.1, 0.42, 0.02], rgb(0xf0ebe4, 0.2));
    // The table top is 0.06 thick around 0.9, so 0.93 is its upper face, and the plate stands on
    // it at 0.6 of its size.
    sized(b, 0, 0.93, 0.1, 0.6, dishes.plate);
    for (const side of [-1, 1]) boxAt(b, [side * 0.42, 0.95, 0.1], [0.05, 0.02, 0.46], [0.86, 0.9, 0.96, -0.8]);
    boxAt(b, [0, 0.48, -1.1], [0.6, 0.06, 0.55], 0x7a4a30);
    boxAt(b, [0, 0.98, -1.36], [0.6, 0.95, 0.05], 0x7a4a30);
    b.pop();
  },
  hill(s) {
    floor(s, 'grass', 46, 0.25, hillAt);
    const b = s.on('');
    grass(b, -3.4, -2, 4.2, 2.4, 520, 0x72b04c, 3);
    flowers(b, -1.3, 0.4, 0.9, 12);
    flowers(b, 2.1, -0.4, 1, 14, undefined, 2);
    b.at(0, -7, 0, () => wood(s, 11, 12, -26, 26, -40, -24, 8));
  },
  barn(s) {
    floor(s, 'grass', 60, 0.2);
    const b = s.on('');
    b.push(M4.translate(-2.2, 0, -13));
    boxAt(b, [0, 0.3, 0], [10.4, 0.6, 8.4], 0x8c8278);
    b.pop();
    // Front and right side have walls, and they share the corner at x 2.8, z -8.9. They start at
    // 0.5, a little inside the stone base whose top is at 0.6, and end at 5.1, where the gable
    // triangle begins.
    wall(s, 'redPlanks', -2.2, 0.5, -8.9, 10, 4.6, 0, 0.3);
    wall(s, 'redPlanks', 2.8, 0.5, -12.9, 8, 4.6, PI / 2, 0.3);
    b.tri([-7.2, 5.1, -8.9], [2.8, 5.1, -8.9], [-2.2, 8.6, -8.9], 0xb04634);
    const roof = s.on('roofs');
    // The roof reaches 5.6 to each side of the ridge line while the wall ends at 5, and it runs
    // 0.5 past the front wall. Moving a wall means moving these numbers too.
    for (const side of [1, -1])
      roof.quad(
        [-2.2 + side * 5.6, 4.7, -17.3],
        [-2.2 + side * 5.6, 4.7, -8.4],
        [-2.2, 8.8, -8.4],
        [-2.2, 8.8, -17.3],
        plain,
        [
          [0, 0],
          [2, 0],
          [2, 1.4],
          [0, 1.4],
        ],
      );
    boxAt(b, [-2.2, 1.8, -8.8], [3.4, 3.2, 0.1], 0x4a2418);
    for (const side of [1, -1]) {
      boxAt(b, [-2.2 + side * 1.75, 1.9, -8.7], [0.2, 3.6, 0.14], 0xf4ead8);
      boxAt(b, [-2.2, 1.9, -8.72], [0.18, 4.2, 0.1], 0xf4ead8, [0, 0, 0.8 * side]);
    }
    boxAt(b, [-2.2, 3.65, -8.7], [3.7, 0.2, 0.14], 0xf4ead8);
    boxAt(b, [-2.2, 6.2, -8.75], [1.3, 1.3, 0.1], 0x3a2018);
    fence(b, 3.4, -7.6, 12, -9, 6, 0xf0e6d2);
    fence(b, -16, -9, -8, -8, 6, 0xf0e6d2);
    for (const [x, z, yaw] of [
      [1.6, -6.8, 0.4],
      [2.9, -6.6, 1.9],
    ] as const) {
      // A bale is an upright drum of radius 0.5 laid on its side. Lifting it by that radius makes
      // it touch the ground.
      b.push(M4.translate(x, 0.5, z), M4.rotY(yaw), M4.rotZ(PI / 2));
      b.prism(14, 0.5, 0.5, -0.5, 0.5, 0.5, 0.5, 0xe0b84c, { topColor: 0xc89a34 }).pop();
    }
    for (const [x, z, yaw] of [
      [-1.9, -3.2, 0.8],
      [-2.6, -4.6, -1.2],
      [1.3, -2.4, 2.6],
      [2.2, -4.4, -0.4],
    ] as const)
      hen(b, x, z, yaw);
    wood(s, 12, 12, -34, -12, -26, -14, 8);
    wood(s, 13, 10, 10, 34, -26, -14, 8);
    grass(b, -4, -4, 5, 5, 360, 0x72b04c, 5);
  },
  meadow(s) {
    floor(s, 'grass', 60, 0.25);
    const b = s.on('');
    wood(s, 14, 26, -40, 26, -26, -10, 6);
    // Sixteen clumps run from x 2 to -14.5 and cycle through four depths, from -1.6 to -4, so they
    // do not form a line. The counter is passed on last and varies the clumps.
    for (let at = 0; at < 16; at++) flowers(b, 2 - at * 1.1, -1.6 - (at % 4) * 0.8, 0.8, 9, undefined, at);
    for (let at = 0; at < 7; at++) b.at(2 - at * 2.6, 0, -4.5 - (at % 3), () => bush(b, 0.9, 0x5a9c3e, at));
    blades(s, 'blades', -20, 6, [-1.2, -2.2, -3.4, -5], 0.34);
  },
  goldField(s) {
    floor(s, 'gold', 20, 0.5);
    blades(s, 'wheat', -7, 7, [-2.3, -2.6, -2.9, -3.2, -3.6], 0.7);
    blades(s, 'wheat', -7, 7, [2.2, 2.5, 2.8], 0.5);
    const b = s.on('');
    const g = rand(21);
    for (let ear = 0; ear < 260; ear++) {
      // Fallen ears stay within 3.25 of the middle in x and 2.2 in z, which is the bare strip
      // between the standing rows.
      const [x, z, yaw] = [(g() - 0.5) * 6.5, (g() - 0.5) * 4.4, g() * PI];
      b.push(M4.translate(x, 0.015, z), M4.rotY(yaw));
      b.tri([-0.012, 0, 0], [0.012, 0, 0], [0, 0.02, -0.4], 0xf8d878);
      // The grain sits at -0.43, just past the tip of the stalk at -0.4, inside the same turn so
      // that both stay joined.
      b.at(0, 0.02, -0.43, () => b.ellipsoid(0.022, 0.016, 0.06, 5, 4, 0xffe898));
      b.pop();
    }
  },
  street(s) {
    floor(s, 'cobbles', 40, 0.32);
    row(s, -7.4, PI / 2, 3, -1);
    row(s, 5, -PI / 2, 4, -2);
    const b = s.on('');
    // The tower is modelled at full size and shrunk to 0.42, so its tip is about 21.8 high.
    // Standing at z -34, it closes the view down the street.
    b.push(M4.translate(-1.5, 0, -34), M4.scale(0.42));
    b.prism(14, 8, 8, 0, 7, 7, 34, 0xb8bcd0);
    b.prism(14, 9, 9, 34, 0.1, 0.1, 52, 0x4a78a8);
    b.pop();
    // Flags over the street.
    for (const z of [-4, -9, -14])
      for (let flag = 0; flag < 11; flag++) {
        const x = -5.4 + flag * 0.82;
        // The line hangs by half a sine wave: 4.2 at both ends and 3.4 at flag 5, the middle of
        // the eleven.
        const y = 4.2 - 0.8 * sin((flag / 10) * PI);
        b.tri([x - 0.22, y, z], [x + 0.22, y, z], [x, y - 0.5, z], [0xe8505a, 0xf8c840, 0x4a9ad0, 0x6cb84c][flag % 4]!);
      }
  },
  stage(s) {
    floor(s, 'darkFloor', 9, 0.2);
    const b = s.on('');
    // Sixty columns over 16 units give between five and six columns to each fold, which repeats
    // about every 1.5 units. Fewer columns would turn the cloth into zigzags.
    b.grid(60, 4, (u, v) => {
      const x = (u - 0.5) * 16;
      const fold = 0.22 * sin(x * 4.2);
      const tone = 0.75 + 0.3 * sin(x * 4.2 + 0.8);
      return b.vertex(
        [x, v * 6, -4.6 + fold],
        [-0.9 * cos(x * 4.2), 0, 1],
        [0.56 * tone, 0.1 * tone, 0.18 * tone, 0.08],
      );
    });
    b.grid(40, 3, (u, v) => {
      const x = (u - 0.5) * 16;
      // The factor 1 - v puts the full scallops on the lower edge and leaves the upper edge
      // straight at 4.4. With three rows of cells, v < 0.2 picks just the lowest row of vertices
      // for the gold trim.
      const y = 3.5 + v * 0.9 - 0.34 * abs(sin(x * 1.1)) * (1 - v);
      return b.vertex([x, y, -3.7], [0, 0, 1], v < 0.2 ? [0.95, 0.74, 0.3, 0.3] : [0.62, 0.12, 0.2, 0.06]);
    });
    for (let lamp = 0; lamp < 13; lamp++) {
      ellAt(b, [(lamp - 6) * 0.62, 0.05, -3.3], 0.07, 0.08, 0.07, 8, 6, [1, 0.86, 0.5, 1]);
      ellAt(
        b,
        [(lamp - 6) * 0.95, 3.32 - 0.25 * abs(sin(lamp * 1.1)), -3.5],
        0.05,
        0.06,
        0.05,
        8,
        6,
        [
          [1, 0.5, 0.5, 1],
          [0.5, 0.9, 1, 1],
          [1, 0.9, 0.5, 1],
        ][lamp % 3]!,
      );
    }
  },
  waste(s) {
    floor(s, 'dry', 90, 0.16, (x, z) => max(0, hypot(x, z) - 9) * 0.03 * (1 + sin(x * 0.21) * cos(z * 0.17)));
    const b = s.on('');
    // Big rocks start 7 units out and pebbles at 3.4, so the middle stays free to stand on.
    rocks(b, 40, 26, 7, 34, 1.3);
    rocks(b, 41, 30, 3.4, 10, 0.24, 0x9c7a5c);
    for (const [x, z, w, h] of [
      [-22, -44, 14, 15],
      [8, -56, 20, 11],
      [34, -40, 12, 19],
      [-48, -34, 15, 10],
    ] as const) {
      b.push(M4.translate(x, 0, z));
      // Two blocks make one mesa. The upper one starts a little narrower than the lower one ends,
      // 0.48 against 0.5 of w, which leaves a ledge at 0.55 of the height.
      b.prism(9, w * 0.62, w * 0.5, 0, w * 0.5, w * 0.42, h * 0.55, 0xb47c58);
      b.prism(9, w * 0.48, w * 0.4, h * 0.55, w * 0.42, w * 0.36, h, 0xc89068, { topColor: 0xd8a880 });
      b.pop();
    }
  },
  cliff(s) {
    const b = s.on('');
    // The bumps are switched off within 1.4 units of the origin, so whoever stands there has level
    // ground. The next rows of boulders hide the bare edge at z -1.1.
    grid(
      s.on('rock'),
      -9,
      -1.1,
      9,
      8,
      16,
      8,
      (x, z) => 0.07 * sin(x * 2.1) * cos(z * 1.7) * (hypot(x, z) > 1.4 ? 1 : 0),
      undefined,
      0.2,
    );
    for (let rock = 0; rock < 16; rock++) {
      const x = -8 + rock * 1.1;
      boulder(b, [x, -0.62, -1.1 - 0.24 * sin(rock * 2.2)], [0.95, 0.62, 0.5], 0x9a8878, 60 + rock);
      boulder(b, [x, -2, -1.2], [1.2, 1.4, 0.6], 0x80705f, 90 + rock);
    }
    grid(
      s.on('dry'),
      -160,
      -240,
      160,
      -6,
      24,
      20,
      (x, z) => -17 + 2.6 * sin(x * 0.07) * cos(z * 0.06),
      undefined,
      0.05,
    );
    const g = rand(44);
    for (let mesa = 0; mesa < 12; mesa++) {
      // Distance, width and height all come from one generator in this order; the blocks lie
      // between z -40 and -140.
      const [x, z, w, h] = [(g() - 0.5) * 120, -40 - g() * 100, 5 + g() * 8, 5 + g() * 13];
      b.push(M4.translate(x, -18, z));
      b.prism(8, w, w, 0, w * 0.7, w * 0.7, h, 0xb07a58, { topColor: 0xd0a07a }).pop();
    }
  },
  valley(s) {
    grid(s.on('rock'), -260, -420, 260, 200, 40, 40, valleyAt, (x) => (abs(x) < 58 ? 0xc8a890 : 0x9a7a7a), 0.02);
    const b = s.on('');
    const g = rand(70);
    for (let at = 0; at < 90; at++) {
      // Ninety places are tried, not ninety trees planted.
      const [x, z] = [(g() - 0.5) * 150, 40 - g() * 260];
      // Keeps two round clearings and a lane towards +z free. A skipped tree has used two random
      // numbers instead of three, so changing a clearing also moves the trees that come after it.
      if (hypot(x, z + 110) < 42 || hypot(x + 50, z - 30) < 16 || (abs(x) < 14 && z > 20)) continue;
      // The pine takes x and z but no height, so the surrounding lift puts it on the valley floor.
      b.at(0, valleyAt(x, z), 0, () => pine(b, x, z, 2 + g() * 2.4, 0x3c4a44));
    }
  },
  shop(s) {
    floor(s, 'planks', 7, 0.4);
    // Back wall and two side walls, turned inwards; the side towards +z stays open to look in.
    wall(s, 'darkPlanks', 0, 0, -3.1, 9, 3.6, 0, 0.45);
    wall(s, 'darkPlanks', -3.2, 0, -1, 7, 3.6, PI / 2, 0.45);
    wall(s, 'darkPlanks', 3.2, 0, -1, 7, 3.6, -PI / 2, 0.45);
    const b = s.on('');
    const g = rand(51);
    for (const y of [0.5, 0.96, 1.42]) {
      boxAt(b, [0, y, -2.85], [5.6, 0.05, 0.4], 0x8a5a34);
      for (let jar = 0; jar < 15; jar++) {
        // Fifteen jars at 0.37 reach from -2.6 to 2.58 and fit the shelf, which ends at 2.8. They
        // stand 0.025 above its centre, half the thickness of the board.
        const [x, h] = [-2.6 + jar * 0.37, 0.16 + 0.14 * g()];
        const colour = [0xc84a3a, 0x6a9a4a, 0xe8b44a, 0x7a5a9a, 0xd8783a, 0x4a8a9a][Math.floor(g() * 6)]!;
        b.at(x, y + 0.025, -2.82, () => {
          b.prism(9, 0.085, 0.085, 0, 0.08, 0.08, h, colour, { capTop: false });
          b.prism(9, 0.06, 0.06, h, 0.06, 0.06, h + 0.035, 0xe8d8b4);
        });
      }
    }
    // The signs hang at about z -2.55, ahead of the front edge of the shelves at -2.65, so jars
    // and boards do not cut through them.
    board(s, 'ulmiSign', -0.5, 1.76, -2.55, 1.7, 0.64);
    // Hooks for forks, and no forks.
    boxAt(b, [0.82, 1.36, -2.55], [0.96, 0.44, 0.04], 0xe8cfa0);
    for (let hook = 0; hook < 6; hook++) boxAt(b, [0.45 + hook * 0.15, 1.5, -2.5], [0.018, 0.018, 0.1], 0x5a4a3a);
    board(s, 'noForks', 0.82, 1.17, -2.52, 0.86, 0.24);
    boxAt(b, [0.6, 2.62, -2.2], [0.012, 1, 0.012], 0x3a2a20);
    // The shade has no bottom, so the glowing bulb in it can be seen from below.
    b.at(0.6, 2.1, -2.2, () => b.prism(12, 0.2, 0.2, 0, 0.06, 0.06, 0.16, 0xe8b04a, { capBottom: false }));
    ellAt(b, [0.6, 2.1, -2.2], 0.07, 0.08, 0.07, 10, 7, [1, 0.9, 0.6, 1]);
  },
  roof(s) {
    const tilesOf = s.on('roofs');
    // Builds both sides of a gable from the ridge at y down to y - 0.6 * d. The roof in front has
    // d 3.2 and so falls from 0.96 to -0.96. The tiles repeat each 3 units in both directions.
    const slope = (x: number, z: number, y: number, w: number, d: number) => {
      for (const side of [1, -1])
        tilesOf.quad(
          [x - w / 2, y - d * 0.6, z + side * d],
          [x + w / 2, y - d * 0.6, z + side * d],
          [x + w / 2, y, z],
          [x - w / 2, y, z],
          plain,
          [
            [0, 0],
            [w / 3, 0],
            [w / 3, d / 3],
            [0, d / 3],
          ],
        );
    };
    slope(0, 0, 0.96, 9, 3.2);
    const b = s.on('');
    boxAt(b, [0, 0.98, 0], [9, 0.08, 0.2], 0xa84430);
    boxAt(b, [2.1, 1.5, -0.8], [0.7, 2.2, 0.7], 0xc08a70);
    boxAt(b, [2.1, 2.62, -0.8], [0.86, 0.14, 0.86], 0x9a6a54);
    const g = rand(36);
    // Houses recede by 1.1 each, from z -9 to -58.5. Their base at -3.4 lies just above the grass
    // at -3.5, far enough down that mostly roofs meet the eye.
    for (let at = 0; at < 46; at++)
      house(
        s,
        (g() - 0.5) * 80,
        -9 - at * 1.1,
        g() * PI,
        5,
        2 + g() * 2,
        7,
        at % 4 ? 'roofs' : 'blueRoofs',
        0xf0dcbc,
        -3.4,
      );
    floor(s, 'grass', 120, 0.05, flat(-3.5));
  },
  hall(s) {
    floor(s, 'darkFloor', 26, 0.12);
    const b = s.on('');
    boxAt(b, [0, 0.02, 0], [3.6, 0.03, 34], 0x7a1c2a);
    // Five pairs of pillars, each with a flame on the side towards the carpet. At x 6.7 the flame
    // sits just outside the shaft, whose face there is near 6.84.
    for (const z of [4, -2, -8, -14, -20])
      for (const side of [1, -1]) {
        b.push(M4.translate(side * 7.5, 0, z));
        b.prism(12, 1, 1, 0, 0.8, 0.8, 0.8, 0x5a6078);
        b.prism(12, 0.66, 0.66, 0.8, 0.6, 0.6, 11, 0x747c98);
        b.pop();
        ellAt(b, [side * 6.7, 3.6, z], 0.12, 0.26, 0.12, 8, 6, [1, 0.66, 0.28, 1]);
      }
    wall(s, 'stones', 0, 0, -24, 30, 14, 0, 0.12);
    for (const x of [-5, 0, 5]) boxAt(b, [x, 7.5, -23.9], [1.8, 7, 0.1], [0.36, 0.52, 0.9, 0.8]);
  },
  stream(s) {
    // A ditch along x with its middle at z -4.2. The floor takes this height at points 3 units
    // apart, so the mesh reaches about -0.26 at z -3. The water at -0.16 has to stay above that,
    // and the lily pads float 0.02 higher still.
    floor(s, 'grass', 30, 0.3, (_, z) => -0.5 * Math.exp(-(((z + 4.2) / 1.5) ** 2)));
    const pond = s.on('pond');
    pond.quad(
      [-26, -0.16, -2.6],
      [26, -0.16, -2.6],
      [26, -0.16, -5.9],
      [-26, -0.16, -5.9],
      [1, 1, 1, 0.25],
      [
        [0, 0],
        [9, 0],
        [9, 1],
        [0, 1],
      ],
    );
    const pads = s.on('lilyPad');
    for (const [x, z, r] of [
      [-1.4, -3.6, 0.42],
      [0.9, -4.1, 0.5],
      [2.1, -3.4, 0.36],
      [-2.8, -4.6, 0.5],
    ] as const)
      pads.quad([x - r, -0.14, z + r], [x + r, -0.14, z + r], [x + r, -0.14, z - r], [x - r, -0.14, z - r], plain);
    const b = s.on('');
    const g = rand(57);
    for (let at = 0; at < 12; at++)
      tree(b, -14 + at * 2.5 + g(), -8 - 5 * g(), 1 + g() * 0.6, [0x9ad86a, 0x5aa84a, 0x6a4a30]);
    for (let at = 0; at < 9; at++)
      boulder(b, [-7 + at * 1.7, -0.05, -2.7 + 0.3 * sin(at * 2)], [0.28, 0.2, 0.24], 0x9aa098, at + 3, true);
    flowers(b, 1, -1.5, 0.8, 14);
    flowers(b, -1.4, -1.8, 0.8, 14, undefined, 4);
    blades(s, 'blades', -9, 9, [-2.4, -6.2, -6.8], 0.5);
  },
  guild(s) {
    floor(s, 'planks', 10, 0.35);
    wall(s, 'darkPlanks', 0, 0, -4.6, 14, 4.4, 0, 0.4);
    wall(s, 'planks', -5, 0, 0, 10, 4.4, PI / 2, 0.4);
    wall(s, 'planks', 5, 0, 0, 10, 4.4, -PI / 2, 0.4);
    const b = s.on('');
    // The sign hangs 0.1 ahead of the back wall at -4.6, so the two do not share a plane.
    board(s, 'guildSign', 0.3, 2.35, -4.5, 2.9, 0.9);
    for (const x of [-3.2, -1, 1.2, 3.4]) boxAt(b, [x, 2.2, -4.5], [0.2, 4.4, 0.16], 0x5a3a22);
    table(b, -2.6, -2.6, 1.8, 0.8, 0.3);
    table(b, 3.1, -2.9, 1.8, 0.8, -0.2);
    for (const [x, z] of [
      [-2.9, -2.5],
      [-2.3, -2.8],
      [2.8, -2.9],
      [3.5, -3],
    ] as const)
      tankard(b, x, 0.8, z, 1.2);
    for (const x of [-2, 2.2]) {
      boxAt(b, [x, 3.4, -1.4], [0.02, 1.6, 0.02], 0x2a1c14);
      ellAt(b, [x, 2.62, -1.4], 0.12, 0.14, 0.12, 10, 7, [1, 0.84, 0.46, 1]);
    }
  },
  finale(s) {
    // Gives each field of 16 by 13 units one of five colours. At x 20, z -10 it is 1 * 2 - 1 = 1,
    // the second colour. The abs matters because % keeps the sign in JavaScript and a negative
    // index would find no colour.
    const field = (x: number, z: number) => abs(Math.floor(x / 16) * 2 + Math.floor(z / 13)) % 5;
    grid(
      s.on('grass'),
      -260,
      -330,
      120,
      30,
      60,
      60,
      vistaAt,
      (x, z) => [0xfff0a0, 0xd8ec9c, 0xffffff, 0xf8c878, 0xc0e088][field(x, z)]!,
      0.07,
    );
    const b = s.on('');
    // A ledge to the right, where the four stand; to the left there is nothing but the view.
    const edge = (z: number) => 6.1 + 0.27 * z;
    const ledge = s.on('grass');
    ledge.grid(8, 12, (u, v) => {
      const z = -1.3 + v * 15;
      return ledge.vertex([edge(z) + u * 12, 0, z], [0, 1, 0], plain, u * 3, v * 4);
    });
    const cliff = s.on('rock');
    cliff.grid(10, 3, (u, v) => {
      const z = -1.3 + u * 15;
      // The top row, v 1, lies on the border at height 0; the foot is drawn in by 0.9 under the
      // ledge, so the rock overhangs.
      return cliff.vertex([edge(z) + 0.9 * (1 - v), -6 + 6 * v, z], [-1, 0.2, 0], plain, u * 5, v * 2);
    });
    for (let at = 0; at < 13; at++) {
      const z = -1 + at * 1.15;
      boulder(b, [edge(z) + 0.15, -0.75, z], [0.5, 0.8, 0.8], 0x9a8a78, at + 5);
      boulder(b, [7 + at, -0.7, -1.3], [0.8, 0.74, 0.4], 0x9a8a78, at + 40);
    }
    grass(b, 6.4, -1.2, 11.5, 5, 700, 0x72b04c, 8);
    flowers(b, 8.4, 2.4, 0.9, 14);
    // A river, and a town that looks like a plate from here, too.
    for (let at = 0; at < 40; at++) {
      const river = (step: number) => [-150 + step * 6, -96 - 22 * sin(step * 0.23)] as const;
      const [[x, z], [nx, nz]] = [river(at), river(at + 1)];
      // One unit above the mean height is more than the 0.8 by which the land rises, so no hill
      // cuts through the water.
      const y = land + 1;
      b.quad([x, y, z + 5], [nx, y, nz + 5], [nx, y, nz - 5], [x, y, z - 5], [0.5, 0.78, 0.9, 0.3]);
    }
    b.push(M4.translate(-112, land + 1, -150));
    b.prism(28, 26, 26, 0, 32, 32, 3, 0xf4ecdc, { capTop: false });
    for (let at = 0; at < 40; at++) {
      // A turn of 2.4 radians with a radius that grows by the square root spreads the houses
      // evenly, as in a sunflower. The last one lies about 22.5 out, within the rim at 26.
      const [angle, r] = [at * 2.4, 3.6 * Math.sqrt(at)];
      boxAt(b, [sin(angle) * r, 2, cos(angle) * r], [3, 4, 3], at % 3 ? 0xd86a4a : 0xf0dcbc);
    }
    b.pop();
    // The road on which it goes away.
    for (let at = -6; at < 60; at++) {
      const [x, z] = roadAt(at / 30);
      const [nx, nz] = roadAt((at + 1) / 30);
      // Scales the sideways vector to 1.3 whatever the length of the step, so the road stays 2.6
      // wide although its points lie far apart near the town.
      const wide = 1.3 / hypot(nx - x, nz - z);
      const [sx, sz] = [-(nz - z) * wide, (nx - x) * wide];
      b.quad(
        [x - sx, vistaAt(x, z) + 0.12, z - sz],
        [x + sx, vistaAt(x, z) + 0.12, z + sz],
        [nx + sx, vistaAt(nx, nz) + 0.12, nz + sz],
        [nx - sx, vistaAt(nx, nz) + 0.12, nz - sz],
        0xf0dcb0,
      );
    }
    const g = rand(88);
    for (let at = 0; at < 70; at++) {
      const [x, z] = [-110 + g() * 130, -170 + g() * 150];
      const y = vistaAt(x, z);
      // The road is sampled at 24 points, and a tree within 7 units of one of them is dropped
      // before its size is drawn from the generator.
      const road = Array.from({ length: 24 }, (_, step) => roadAt(step / 12));
      if (road.some(([rx, rz]) => hypot(x - rx, z - rz) < 7)) continue;
      tree(b, x, z, 0.7 + g() * 0.6, undefined, y);
    }
  },
  market(s) {
    floor(s, 'cobbles', 20, 0.35);
    row(s, -6.5, PI / 2, 8, -3, 4);
    row(s, 6.5, -PI / 2, 9, -3, 4);
    const b = s.on('');
    boxAt(b, [0, 0.5, -0.5], [2.6, 1, 0.9], 0xa8703e);
    boxAt(b, [0, 1.02, -0.5], [2.8, 0.06, 1.05], 0xc88e54);
    for (const side of [1, -1]) boxAt(b, [1.3 * side, 1.3, -0.95], [0.08, 2.6, 0.08], 0x7a4a2a);
    for (let stripe = 0; stripe < 10; stripe++) {
      const x = -1.5 + stripe * 0.3;
      // Ten stripes of 0.3 cover x -1.5 to 1.5. The cloth rises from 2.1 in front to 2.65 at the
      // back.
      b.quad([x, 2.1, 0.3], [x + 0.3, 2.1, 0.3], [x + 0.3, 2.65, -1], [x, 2.65, -1], stripe % 2 ? 0xf6eedc : 0xd84a3c);
    }
    board(s, 'stallSign', 0, 0.42, -0.03, 1.5, 0.47);
    for (const side of [1, -1]) {
      b.push(M4.translate(0.85 * side, 1.05, -0.5));
      b.prism(14, 0.2, 0.2, 0, 0.27, 0.27, 0.12, 0xb8864c, { capTop: false });
      b.disc(0.2, 14, 0x8a6234, 0.02);
      b.pop();
    }
    sized(b, 0, 1.05, -0.42, 0.55, dishes.plate);
  },
  crater(s) {
    grid(
      s.on('dry'),
      -44,
      -44,
      44,
      44,
      88,
      88,
      craterAt,
      (x, z) => {
        // Colours go by distance as the height does: dark in the bowl, brown around the rim, pale
        // beyond 10.
        const r = hypot(x, z);
        return r < 6.4 ? 0x7a5848 : r < 10 ? 0xb08468 : 0xf0dcc8;
      },
      0.16,
    );
    const b = s.on('');
    rocks(b, 42, 26, 9, 30, 1, 0xa07c60);
    const g = rand(23);
    for (let ember = 0; ember < 60; ember++) {
      const [angle, r] = [g() * 2 * PI, 1.8 + g() * 4.6];
      const [x, z] = [sin(angle) * r, cos(angle) * r];
      // Embers lie at most 6.4 from the middle, inside the bowl, and take their height from the
      // same function as the ground.
      ellAt(b, [x, craterAt(x, z) + 0.02, z], 0.08, 0.05, 0.08, 5, 4, [1, 0.46, 0.14, 0.9]);
    }
  },
  ...lands,
} satisfies Record<string, Set>;
export type SetName = keyof typeof places;

/** The road in the land below: from 0 to 1 past the four, where nobody can overlook it, then on to the town at 2. */
export function roadAt(k: number): [x: number, z: number] {
  // Stays 0 up to k 1, so the second half of the path joins without a jump, and the power 1.6
  // never gets a negative number. Values below 0 work too; the drawn road starts at -0.2.
  const on = max(0, k - 1);
  // Polar coordinates around the point 10.2, 11.1. At k 1 the distance is 31; at k 2 it is 25 + 12
  // + 150 = 187 with angle 0.67, which lands near -106, -135, within the round town.
  const [angle, far] = [0.62 + 0.45 * Math.min(1, k) - 0.4 * on, 25 + 6 * k + 150 * on ** 1.6];
  return [10.2 - far * sin(angle), 11.1 - far * cos(angle)];
}

/** Where nothing else is said. */
const skies: Partial<Record<EnvironmentName, readonly [sky: string, pano?: string]>> = {
  townNight: ['skyDawn'],
  townDay: ['skyDay'],
  dawn: ['skyDawn', 'panoNight'],
  day: ['skyDay', 'panoDay'],
  bright: ['skyBright'],
  waste: ['skyDay', 'panoWaste'],
  night: ['skyNight', 'panoNight'],
  storm: ['skyStorm', 'panoStorm'],
  forest: ['skyDay'],
  vista: ['skyDay', 'panoDay'],
};
/**
 * In these sets neither sky nor mountains are drawn.
 */
const inside: readonly SetName[] = ['none', 'shop', 'hall', 'guild', 'stage'];
/**
 * These keep the sky dome but never get the band of mountains, even when the stage asks for one.
 */
const withoutMountains: readonly SetName[] = ['sky', 'town', 'roof', 'islands', 'soup'];
/** Cut-outs: what is clear in their pictures must not cover what is behind. */
const paper = ['tree', 'blades', 'wheat', 'lilyPad', 'ulmiSign'];

export class World {
  private readonly r: Renderer;
  private readonly T: TextureTable;
  private readonly sets = new Map<SetName, Batches>();
  private readonly dome;
  private readonly band;

  constructor(r: Renderer, T: TextureTable) {
    this.r = r;
    this.T = T;
    // Dome and band are built once with radius 1 and get their real size at each draw from the far
    // distance of the camera.
    this.dome = r.build((b) => skyDome(b, 1));
    this.band = r.build((b) => cylinder(b, 1, -0.06, 0.2, 3));
  }

  draw({ set, env, world }: Stage, { eye = [0, 0, 0], far = 200 }: Camera): void {
    const { r, T } = this;
    if (!inside.includes(set)) {
      const [sky, pano] = skies[env] ?? ['skyDay'];
      // Staying at 0.9 of the far distance keeps the sky from being clipped; with 200 the dome has
      // radius 180.
      const reach = far * 0.9;
      // Centred on the eye, so walking never brings the sky closer.
      const place = (turn: number) => M4.chain(M4.translate(eye[0]!, eye[1]!, eye[2]!), M4.rotY(turn), M4.scale(reach));
      const shines = { glows: true, noFog: true };
      r.draw(this.dome, place(world.spin ?? 0), {
        texture: T.get(world.sky ?? sky),
        ...(world.skyTint && { tint: world.skyTint }),
        ...shines,
      });
      // What the stage names itself goes before the default of its light.
      const mountains = world.pano ?? pano;
      if (mountains && !withoutMountains.includes(set))
        r.draw(this.band, M4.mul(place(world.panoSpin ?? 0), M4.scale(0.98)), {
          texture: T.get(mountains),
          blend: true,
          ...shines,
        });
    }
    let batches = this.sets.get(set);
    if (!batches) {
      batches = new Batches();
      // The set is remembered after it has been filled, so if building throws, the next draw
      // starts afresh instead of showing half a place.
      places[set](batches);
      this.sets.set(set, batches);
    }
    // Blended pictures also glow, apart from the shop sign. A new picture with clear parts has to
    // be added to paper, or it gets no blending here.
    batches.draw(r, T, null, (key) => (paper.includes(key) ? { blend: true, glows: key !== 'ulmiSign' } : {}));
  }
}
