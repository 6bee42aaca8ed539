/*
 * Builds the still geometry of the places behind the pictures. A caller turns a shot's set into a
 * place name with `placeOf` and passes it to `buildPlace`, which makes new batches and runs the
 * one matching function. That function asks `on` for a mesh builder by surface key, so shapes with
 * the same texture gather in one batch, while plain coloured things go under the empty key.
 * Positions are metres in the same space as the cameras and bodies of script.ts, so moving a wall
 * or table here can cut into a pose there.
 */
import { lerp } from '#kits/films/frame.ts';
import { Batches } from '#kits/films/textures.ts';
import { block, cushion, put } from '#kits/films/things/build.ts';
import { bed as bedOf, books, lamp, potPlant, shelf, table } from '#kits/films/things/furniture.ts';
import { computer, radio } from '#kits/films/things/household.ts';
import { tree } from '#kits/films/things/nature.ts';
import { curtain } from '#kits/films/things/room.ts';
import { sky } from '#kits/films/things/sky.ts';
import { bench, bin, house, lantern, stall } from '#kits/films/things/street.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { SurfaceKey } from './art.ts';
import { PIGEON, type SetName } from './script.ts';

/**
 * The fourth part is not opacity: ordinary surfaces have 0 here, lit windows and lamps 1, and
 * things that shine a little lie between.
 */
const white = [1, 1, 1, 0];
/**
 * Asking twice for the same key gives the same builder, so a transform pushed on it stays in force
 * until it is popped, whichever variable is used.
 */
type On = (key: SurfaceKey | '' | 'sky' | 'far') => Builder;

/** An upright wall that faces +z; its texture repeats every `tile` metres, or covers it once. */
const wall = (
  b: Builder,
  x0: number,
  x1: number,
  y0: number,
  y1: number,
  z: number,
  tile = 0,
  colour: Colour = white,
) =>
  b.quad(
    [x0, y0, z],
    [x1, y0, z],
    [x1, y1, z],
    [x0, y1, z],
    colour,
    tile
      ? [
          [x0 / tile, y0 / tile],
          [x1 / tile, y0 / tile],
          [x1 / tile, y1 / tile],
          [x0 / tile, y1 / tile],
        ]
      : [
          [0, 0],
          [1, 0],
          [1, 1],
          [0, 1],
        ],
  );
/** One beside the picture; `way` 1 stands on the left and faces +x. */
const side = (
  b: Builder,
  x: number,
  z0: number,
  z1: number,
  y0: number,
  y1: number,
  way: 1 | -1,
  tile = 1,
  colour: Colour = white,
) => {
  // Swapping the ends in z turns the corner order round, and with it the side that the quad faces.
  // The wall on the right needs the opposite order to look into the room.
  const [a, c] = way > 0 ? [z1, z0] : [z0, z1];
  b.quad([x, y0, a], [x, y0, c], [x, y1, c], [x, y1, a], colour, [
    [a / tile, y0 / tile],
    [c / tile, y0 / tile],
    [c / tile, y1 / tile],
    [a / tile, y1 / tile],
  ]);
};
/**
 * Starts at the near edge, so that the corners run the right way round for a face that looks up.
 * The texture is laid by world position, as on the walls.
 */
const ground = (
  b: Builder,
  x0: number,
  x1: number,
  z0: number,
  z1: number,
  y: number,
  tile = 2,
  colour: Colour = white,
) =>
  b.quad([x0, y, z1], [x1, y, z1], [x1, y, z0], [x0, y, z0], colour, [
    [x0 / tile, z1 / tile],
    [x1 / tile, z1 / tile],
    [x1 / tile, z0 / tile],
    [x0 / tile, z0 / tile],
  ]);

function stream(on: On): void {
  const b = on('');
  wall(on('streamWall'), -2, 2.8, 0, 2.4, -0.9, 2.4);
  on('satin').push(M4.translate(-0.9, 0, -0.78));
  const satin = on('satin');
  // Pleats the cloth with a sine across its width, one radian for each of the 30 columns, which
  // makes nearly five folds. The normal leans against the slope, so the folds catch light although
  // they are 5 centimetres deep at most.
  satin.grid(30, 6, (u, v) =>
    satin.vertex([(u - 0.5) * 0.9, 2.3 * v, 0.05 * Math.sin(u * 30)], [-Math.cos(u * 30), 0, 1], white, u, v),
  );
  // Takes back the push above. Without it, anything added to the satin later would be shifted too.
  satin.pop();
  // Hangs 3 centimetres before the wall. In one plane the two would flicker through each other.
  wall(on('stickers'), 1.02, 1.62, 0.95, 1.55, -0.87);
  b.push(M4.translate(0.62, 0.62, -0.75));
  block(b, 0.9, 0.05, 0.26, 0x4a3424);
  put(b, [-0.2, 0, 0, 0.05], () => books(b, 0.4, 0.22, 4));
  b.pop();
  put(b, [1.05, -0.5], () => lamp(b, { height: 1.2, colour: 0xf0b860 }));
  put(b, [-0.42, -0.72, 0.2, 1.15], () => radio(b, 0x3a2c40));
}

function street(on: On): void {
  const b = on('');
  sky(on('sky'), 'noon');
  ground(b, -14, 14, -9, 4, 0, 1, 0x8c8c90);
  // Joints between the slabs, raised a few millimetres so that they show above the pavement.
  for (let x = -14; x < 14; x += 1.4) b.at(x, 0.004, -1, () => b.box(0.02, 0.006, 6, 0x77777c));
  put(b, [-3.4, -4.6], () => house(b, { width: 8, floors: 3, colour: 0xd8b48c }));
  put(b, [5.2, -4.8], () => house(b, { width: 8.4, floors: 4, colour: 0xb87a64 }));
  put(b, [0.85, -1.7, -0.1], () => stall(b, 2.3, 0xc83a34, [0xd8964a, 0xe8b468, 0xc07a34, 0xf0c888], 3));
  // Takes x and z from the pigeon in script.ts, so the bin stays under the bird if the bird is
  // moved.
  put(b, [PIGEON[0], PIGEON[2]], () => bin(b));
  put(b, [-1.6, -1.8, 0.3], () => bench(b));
  put(b, [-0.75, -2.7], () => lantern(b, 3.4));
  put(b, [2.9, -2.9], () => tree(b, { height: 4.4, kind: 'round', seed: 4 }));
}

function clips(on: On): void {
  const b = on('');
  wall(on('limoCeiling'), -1.6, 1.8, 1.26, 1.95, -0.85, 1.2);
  const ceiling = on('limoCeiling');
  ceiling.quad([-1.6, 1.95, -0.85], [1.8, 1.95, -0.85], [1.8, 1.9, 1], [-1.6, 1.9, 1], white, [
    [0, 0],
    [2, 0],
    [2, 1],
    [0, 1],
  ]);
  // Seats 0.62 apart and 0.6 wide, which leaves a thin gap between neighbours. Each is one cushion
  // for the back and one to sit on.
  for (const x of [-0.9, -0.28, 0.34, 0.96]) {
    put(b, [x, -0.45, 0, 0.42], () => cushion(b, 0.6, 0.86, 0.24, 0x3a2430, 0.35));
    put(b, [x, -0.2, 0, 0.28], () => cushion(b, 0.6, 0.24, 0.6, 0x46303a, 0.35));
  }
  // `rgb` is declared further down, which works because this runs when a place is built, long
  // after the module has loaded. The colour is split into parts so that a fourth one, 1, can be
  // added to make the strip glow.
  for (const [x, colour] of [
    [-1.2, 0xff5ac8],
    [1.4, 0x5ac8ff],
  ] as const)
    b.at(x, 1.24, -0.8, () => b.box(0.9, 0.03, 0.03, [...rgb(colour), 1]));
  // A window with somebody else's city in it.
  b.at(0.9, 1.5, -0.83, () => b.box(0.62, 0.3, 0.02, 0x141a2c));
  const g = rand(3);
  // The spread keeps each light within the pane: x runs from 0.62 to 1.18 and the pane from 0.59
  // to 1.21. They sit just before its front face.
  for (let at = 0; at < 22; at++)
    b.at(0.62 + 0.56 * g(), 1.38 + 0.24 * g(), -0.815, () => b.box(0.02, 0.02, 0.004, [1, 0.84, 0.5, 1]));
}
/**
 * Splits a packed colour into parts from 0 to 1: 0xff5ac8 becomes 255, 90 and 200, so about 1,
 * 0.35 and 0.78.
 */
const rgb = (colour: number) => [colour >> 16, (colour >> 8) & 255, colour & 255].map((part) => part / 255);

function pc(on: On): void {
  const b = on('');
  wall(on('paisley'), -2.6, 1.4, 0, 2.4, -1.3, 1.1);
  side(on('paisley'), -2.2, -1.3, 2, 0, 2.4, 1, 1.1);
  wall(on('poster'), -1.42, -0.92, 1.15, 1.95, -1.285);
  wall(on('stickers'), -0.72, -0.32, 1.4, 1.8, -1.285);
  put(b, [-1.75, -1.08, 0.2], () => shelf(b, { width: 0.8, height: 1.75, seed: 5 }));
  // The computer and the plant below are set at 0.74, the height of this table. Change all three
  // together.
  put(b, [-0.75, -0.98], () => table(b, { width: 1.1, depth: 0.5, height: 0.74 }));
  put(b, [-0.9, -1, 0.25, 0.74], () => computer(b, { screen: [0.2, 0.75, 0.5, 1] }));
  put(b, [-0.35, -0.98, 0, 0.74], () => potPlant(b, 0.4, 0x4f8f48, 2));
  ground(b, -2.6, 1.4, -1.3, 2, 0, 1, 0x6a5240);
}

function airport(on: On): void {
  const b = on('');
  sky(on('sky'), 'grey');
  // The field lies 3.4 metres below the hall floor, so the plane is seen from an upper storey.
  // Wheels and stairs are placed against this height.
  ground(on('snow'), -50, 60, -80, -1.4, -3.4, 12);
  // The other wing of the house, with lit windows.
  b.at(-13, -1.2, -19, () => b.box(12, 4.6, 7, 0xa8aeb8));
  // The front of the wing is at z = -15.5, and the panes stand a touch before it.
  for (let at = 0; at < 9; at++) b.at(-18 + at * 1.25, -0.8, -15.46, () => b.box(0.8, 1.1, 0.04, [1, 0.9, 0.66, 1]));
  b.at(-13, 1.2, -19, () => b.box(12.6, 0.2, 7.6, 0xeef2f6));
  plane(on);
  // Stairs that lead to no door.
  for (let step = 0; step < 8; step++)
    b.at(1.2 + step * 0.24, -3.2 + step * 0.28, -13.5, () => b.box(0.26, 0.1, 1, 0x5a6a8a));
  b.at(10.4, -2.9, -12.5, () => b.box(1.6, 0.5, 0.9, 0xe8a83a));
  // The hall on this side of the glass.
  const frame = 0x4a525e;
  for (const x of [-2.4, -1.1, 0.2, 1.5, 2.8]) b.at(x, 1.5, -0.9, () => b.box(0.06, 3.4, 0.1, frame));
  for (const y of [0.55, 2.6]) b.at(0.2, y, -0.9, () => b.box(6, 0.07, 0.12, frame));
  b.at(0.2, 0.26, -0.9, () => b.box(6, 0.52, 0.1, 0x8a909a));
  side(b, -2.3, -0.9, 2, 0, 3, 1, 1, 0xb8bcc4);
  wall(on('sign'), -1.02, -0.2, 2.05, 2.46, -0.82);
  ground(b, -3, 3.4, -0.9, 2, 0, 1, 0x9a9ea6);
}
/** Its name along its side; its nose points to the left. */
function plane(on: On): void {
  const x = 5.4;
  const y = -0.5;
  const z = -17;
  const half = 7;
  const radius = 1.35;
  const skin = on('livery');
  // Wraps just the half of the hull that faces the hall: `v` runs from straight down to straight
  // up, and `u` from nose to tail, so the name reads along the side. The far half is left open
  // because the hall's camera does not get behind it.
  skin.grid(16, 14, (u, v) => {
    const a = lerp(-0.5, 0.5, v) * Math.PI;
    return skin.vertex(
      [x + (u * 2 - 1) * half, y + Math.sin(a) * radius, z + Math.cos(a) * radius],
      [0, Math.sin(a), Math.cos(a)],
      white,
      u,
      v,
    );
  });
  const b = on('');
  const paint = 0xeef0f4;
  // The round nose reaches into the hull. At 0.995 of the radius it stays beneath the livery
  // instead of fighting with it for the same surface.
  b.at(x - half, y, z, () => b.ellipsoid(2.3, radius * 0.995, radius * 0.995, 20, 14, paint));
  b.at(x + half, y + 0.2, z, () => b.ellipsoid(3.4, radius * 0.9, radius * 0.9, 20, 12, paint));
  b.at(x - half - 1.2, y + 0.5, z + 0.85, () => b.box(0.7, 0.34, 0.2, 0x2a3240));
  b.quad(
    [x + half + 0.4, y + 0.8, z],
    [x + half + 2.9, y + 0.6, z],
    [x + half + 3.4, y + 3.7, z],
    [x + half + 2.2, y + 3.7, z],
    0x2a3a8a,
  );
  b.quad(
    [x - 1.6, y - 0.5, z + 1],
    [x + 1.6, y - 0.5, z + 1],
    [x + 3.6, y - 0.2, z + 6],
    [x + 2.4, y - 0.2, z + 6],
    0xc8ccd4,
  );
  // The prism is built along y, and the quarter turn lays it along the hull as an engine under the
  // wing.
  b.push(M4.translate(x + 0.8, y - 1.1, z + 3), M4.rotZ(Math.PI / 2));
  b.prism(16, 0.5, 0.5, -0.9, 0.42, 0.42, 0.9, 0xd8dce4);
  b.pop();
  // Each wheel is centred at -3.05 with a radius of 0.36, which brings its foot to the snow at
  // -3.4. The leg is placed relative to the wheel.
  for (const wheel of [-5.2, 0.6, 1.6])
    b.at(x + wheel, -3.05, z + 0.9, () => {
      b.ellipsoid(0.36, 0.36, 0.16, 14, 8, 0x22242a);
      b.at(0, 0.9, 0, () => b.box(0.12, 1.4, 0.12, 0x9aa0a8));
    });
  // So long it has stood here.
  b.at(x, y + radius - 0.05, z, () => b.ellipsoid(half + 1.4, 0.24, 0.85, 22, 8, 0xf8fafc));
}

function greece(on: On): void {
  const b = on('');
  sky(on('sky'), 'noon');
  const hills = on('hill');
  for (const [x, z, wide, high] of [
    [-16, -34, 34, 13],
    [15, -40, 44, 17],
    [2, -28, 30, 7],
  ] as const)
    hills.grid(18, 4, (u, v) => {
      // Zero at both ends, so a hill runs out into the ground instead of ending in a cliff. The
      // ripple adds up to 12 percent, and `x` shifts it so that the three outlines differ.
      const ridge = Math.sin(u * Math.PI) ** 0.7 * (1 + 0.12 * Math.sin(u * 17 + x));
      // The foot of the hill comes 4 metres nearer than its crest, which makes a slope out of a
      // flat strip.
      return hills.vertex([x + (u - 0.5) * wide, high * ridge * v, z + 4 * (1 - v)], [0, 0.5, 1], white, u * 2, v);
    });
  ground(on('sand'), -24, 24, -30, 6, 0, 2.4);
  // One sequence for all the houses: each draws once for its turn and once for its dome. An extra
  // draw or a new house in the middle changes those after it.
  const g = rand(19);
  const stucco = (x: number, z: number, w: number, h: number) =>
    put(b, [x, z, (g() - 0.5) * 0.3], () => {
      b.box(w, h, w * 0.8, 0xf8f5ee, { base: true });
      b.at(0, h, 0, () => b.box(w + 0.14, 0.1, w * 0.8 + 0.14, 0xeae4d8));
      // The body is 0.8 of its width deep, so half of that is 0.4. The extra 12 millimetres bring
      // door and windows out of the wall.
      const front = w * 0.4 + 0.012;
      b.at(-w * 0.22, 0.85, front, () => b.box(0.62, 1.7, 0.03, 0x2f6ab0));
      // A row of windows for each storey that fits. A height of 3 gives one row, since the second
      // would need more than 3.5; a height of 4.6 gives two.
      for (let floor = 0; floor * 2 + 1.5 < h; floor++)
        b.at(w * 0.2, floor * 2 + 1.35, front, () => {
          b.box(0.6, 0.75, 0.03, 0x2f6ab0);
          b.at(0, 0, 0.02, () => b.box(0.44, 0.6, 0.02, 0x24384c));
        });
      if (g() < 0.4) b.at(0, h + 0.05, 0, () => b.ellipsoid(w * 0.32, w * 0.34, w * 0.32, 16, 8, 0x3a7ac8));
    });
  for (const [x, z, w, h] of [
    [-6.4, -7, 3, 3],
    [-3.2, -9.5, 3.2, 4.6],
    [0.6, -8.4, 2.8, 2.8],
    [3.8, -9.4, 3.4, 4.4],
    [7.2, -7.4, 3.2, 3.1],
    [-9.6, -11, 4, 5],
    [11, -11.5, 4, 5.4],
  ] as const)
    stucco(x, z, w, h);
  // A village that was not told what to feel.
  for (const x of [-2.15, 2.25]) b.at(x, 1.35, -1.5, () => b.box(0.06, 2.7, 0.06, 0x7a5434));
  // Hangs between the two posts above, whose x positions it just fails to touch.
  wall(on('welcome'), -2.1, 2.2, 2.14, 2.68, -1.47);
  wall(on('juiceWall'), -8.8, 8.8, 0, 0.3, -2.26, 1);
  // Eight panels of 2.2 metres, from -8.8 to 8.8, the same span as the low wall before them. That
  // wall stands 4 centimetres nearer and covers their feet.
  const rail = on('balustrade');
  for (let at = -4; at < 4; at++)
    rail.quad(
      [at * 2.2, 0, -2.3],
      [at * 2.2 + 2.2, 0, -2.3],
      [at * 2.2 + 2.2, 0.82, -2.3],
      [at * 2.2, 0.82, -2.3],
      white,
    );
  for (const [x, z, high] of [
    [-3.4, -2.9, 2.6],
    [3.5, -3.1, 2.9],
    [5.6, -4.2, 3.2],
  ] as const) {
    // The trunk reaches from the ground to 0.6 of the height. The crown is centred at 0.82 and
    // hangs 0.85 metres below that, so it hides the top of the trunk: for 2.6 the trunk ends at
    // 1.56 and the leaves begin at 1.28.
    b.at(x, high * 0.3, z, () => b.prism(8, 0.12, 0.12, -high * 0.3, 0.07, 0.07, high * 0.3, 0x6a5238));
    const crown = on('foliage');
    // Four flat pictures crossed at 45 degrees, so the crown has some body from any side. Each
    // turn pops its own transform before the next is pushed.
    for (let turn = 0; turn < 4; turn++) {
      crown.push(M4.translate(x, high * 0.82, z), M4.rotY((turn * Math.PI) / 4));
      crown.quad([-1, -0.85, 0], [1, -0.85, 0], [1, 0.85, 0], [-1, 0.85, 0], white);
      crown.pop();
    }
  }
  put(b, [-1.35, -0.6, 0.2], () => table(b, { width: 0.8, depth: 0.8, colour: 0x3a6ab0, kind: 'round' }));
  // Refused, again and again.
  for (let glass = 0; glass < 7; glass++)
    b.at(-1.6 + (glass % 4) * 0.16, 0.8, -0.75 + Math.floor(glass / 4) * 0.2, () =>
      b.prism(12, 0.028, 0.028, -0.06, 0.036, 0.036, 0.06, [0.7, 0.88, 0.96, 0.2]),
    );
}

function seaUnder(on: On): void {
  const b = on('');
  const sand = on('sand');
  sand.grid(26, 20, (u, v) => {
    // Rows run away from the camera, from z = 1.5 to -10.5. The bed lies around -2.15, some 1.2
    // metres below the eye of the underwater shot.
    const [x, z] = [(u - 0.5) * 16, 1.5 - v * 12];
    return sand.vertex(
      [x, -2.15 + 0.1 * Math.sin(x * 1.7) * Math.cos(z * 1.3), z],
      [0.1 * Math.cos(x * 1.7), 1, 0],
      white,
      x / 2,
      z / 2,
    );
  });
  // Stones and weeds draw from the same sequence, so another stone would also replant all the
  // weeds.
  const g = rand(6);
  for (let stone = 0; stone < 16; stone++)
    b.at((g() - 0.5) * 9, -2.1, -1.6 - g() * 6, () =>
      b.ellipsoid(0.16 + g() * 0.4, 0.12 + g() * 0.3, 0.2 + g() * 0.3, 10, 7, [0.42, 0.46, 0.42, 0]),
    );
  for (let weed = 0; weed < 26; weed++) {
    const [x, z, high] = [(g() - 0.5) * 8, -1.9 - g() * 4, 0.4 + g() * 0.7];
    // A blade whose top is shifted sideways and half as wide as its foot, so it seems to lean in a
    // current.
    b.quad(
      [x - 0.04, -2.15, z],
      [x + 0.04, -2.15, z],
      [x + 0.12, -2.15 + high, z],
      [x + 0.08, -2.15 + high, z],
      weed % 2 ? 0x2f8a5a : 0x4aa04a,
    );
  }
  for (const x of [-1.45, 1.45]) b.at(x, -1.3, -2.4, () => b.box(0.05, 1.8, 0.05, 0x8a6a44));
  wall(on('bottom'), -1.43, 1.43, -0.78, -0.42, -2.37, 0, [1, 1, 1, 0.35]);
}

function seaSurface(on: On): void {
  sky(on('sky'), 'noon');
  const coast = on('headland');
  // Begins half a metre below y = 0, so its lower edge stays out of sight at the sea line when the
  // camera bobs.
  coast.quad([-60, -0.5, -70], [26, -0.5, -76], [26, 15, -76], [-60, 15, -70], white);
  const b = on('');
  for (const [x, colour] of [
    [-9, 0xe83a3a],
    [-6.5, 0xf4c83a],
    [-4, 0x3a8ad8],
  ] as const)
    b.at(x, 0.7, -38, () => {
      // A cone for the cloth, from a radius of 1.3 up to a point, and a thin pole whose foot ends
      // just below y = 0.
      b.prism(10, 1.3, 1.3, 0.6, 0.05, 0.05, 1.3, colour);
      b.prism(6, 0.05, 0.05, -0.8, 0.05, 0.05, 0.6, 0xf0ece0);
    });
}

function towel(on: On): void {
  const b = on('');
  const hall = on('towelWall');
  side(hall, -1.05, -2.1, 1.6, 0, 2.6, 1, 1.2);
  side(hall, 1.05, -2.1, 1.6, 0, 2.6, -1, 1.2);
  // Three pieces leave a doorway from -0.5 to 0.42 and up to 2.1. As the texture follows world
  // position, the pattern runs on across the joins.
  wall(hall, -1.05, -0.5, 0, 2.6, -2.1, 1.2);
  wall(hall, 0.42, 1.05, 0, 2.6, -2.1, 1.2);
  wall(hall, -0.5, 0.42, 2.1, 2.6, -2.1, 1.2);
  ground(b, -1.05, 1.05, -2.1, 1.6, 0, 1, 0x8a6a4a);
  b.quad([-1.05, 2.6, -2.1], [1.05, 2.6, -2.1], [1.05, 2.6, 1.6], [-1.05, 2.6, 1.6], 0xe8e2d4);
  // The bathroom, bright and wet.
  wall(b, -0.9, 0.9, 0, 2.4, -3.2, 0, [0.72, 0.88, 0.9, 0.35]);
  for (let row = 0; row < 9; row++) b.at(0, row * 0.28, -3.18, () => b.box(1.8, 0.012, 0.01, [0.9, 0.97, 0.98, 0.4]));
  // Seven upright joints, from -0.84 to 0.84, which with the rows above turn one flat wall into
  // tiles of 0.28.
  for (let column = -3; column <= 3; column++)
    b.at(column * 0.28, 1.2, -3.18, () => b.box(0.012, 2.4, 0.01, [0.9, 0.97, 0.98, 0.4]));
  ground(b, -0.9, 0.9, -3.2, -2.1, 0, 1, [0.7, 0.78, 0.8, 0.2]);
  put(b, [0.2, -2.9], () => cushion(b, 1.2, 0.56, 0.6, 0xf4f4f2, 0.3));
  const leaf = on('door');
  // The origin moves to the hinge at the right edge of the doorway before the turn, so the leaf
  // swings about that edge and stands open by about 66 degrees. It is 2 centimetres smaller than
  // the opening each way.
  leaf.push(M4.translate(0.42, 0, -2.08), M4.rotY(-1.15));
  leaf.quad([0, 0, 0], [0.9, 0, 0], [0.9, 2.08, 0], [0, 2.08, 0], white);
  leaf.pop();
  const doors = on('doorBrown');
  // Closed doors are just pictures laid 1.5 centimetres before the left wall.
  side(doors, -1.035, -1.25, -0.35, 0, 2.05, 1, 0.9);
  for (const [z, colour] of [
    [-0.9, 0x5a8ac0],
    [-0.7, 0xe8c86a],
  ] as const) {
    b.at(1.0, 1.62, z, () => b.ellipsoid(0.03, 0.03, 0.02, 8, 6, 0xc8b890));
    b.at(1.0, 1.3, z, () => b.box(0.06, 0.6, 0.16, colour));
  }
  b.at(0, 2.45, -0.8, () => b.ellipsoid(0.13, 0.1, 0.13, 16, 9, [1, 0.9, 0.68, 1]));
}

/** The channel's studio, as large as its budget. */
function buildTulm(on: On): void {
  const b = on('');
  wall(on('tulmWall'), -2, 2, 0, 2.6, -1.1);
  side(b, 2, -1.1, 1.5, 0, 2.6, -1, 1, 0xe0e0e0);
  side(b, -2, -1.1, 1.5, 0, 2.6, 1, 1, 0xe0e0e0);
  // The sofa is a long block for the seat with a back and two cushions on it. He sits at z =
  // -0.22, so it stays behind him.
  b.at(0, 0, -0.7, () => b.box(2.6, 0.45, 0.8, 0xc8461e, { base: true }));
  b.at(0, 0.45, -1, () => b.box(2.6, 0.42, 0.2, 0xd04a20, { base: true }));
  b.at(-0.7, 0.75, -0.85, () => b.ellipsoid(0.55, 0.2, 0.15, 10, 5, 0xd85024));
  b.at(0.75, 0.75, -0.85, () => b.ellipsoid(0.55, 0.2, 0.15, 10, 5, 0xd04a22));
  b.at(1.15, 0.5, -0.4, () => b.ellipsoid(0.35, 0.25, 0.4, 12, 7, 0x1a1e1c));
  ground(b, -2, 2, -1.1, 1.5, 0, 1, 0x4a3a30);
}

function bra(on: On): void {
  const b = on('');
  wall(on('floralBlue'), -2, 2, 0, 2.4, -1.25, 0.9);
  ground(b, -2, 2, -1.25, 1.4, 0, 1, 0x7a5a40);
  // A quarter turn lays the bed along the back wall.
  put(b, [0.1, -0.5, Math.PI / 2], () => bedOf(b, { width: 1.1, colour: 0xb45a30 }));
  // Hung upright on the wall above the bed, not spread on it.
  const cover = on('quilt');
  wall(cover, -0.95, 1.15, 0.95, 1.75, -1.235);
  // Raised by 0.5 to stand on the block below, which is 0.5 high.
  put(b, [1.05, -0.95, 0, 0.5], () => lamp(b, { height: 0.5 }));
  put(b, [1.05, -0.95], () => block(b, 0.4, 0.5, 0.36, 0x6a4a30));
  curtain(b, -1.25, 0.6, 1.5, 0.7, 0x8a5a6a, -1.2);
}

/**
 * The keys are the place names. The last branch of `placeOf` compiles only while each set that it
 * passes through has an entry here, so a new set without a builder is caught by the type check.
 */
const builders = {
  stream,
  street,
  clips,
  pc,
  airport,
  greece,
  towel,
  studio: buildTulm,
  bra,
  under: seaUnder,
  surface: seaSurface,
};
export type PlaceName = keyof typeof builders;
/**
 * `Object.keys` is typed as plain strings, hence the assertion; it holds because the table is not
 * changed after it is made.
 */
export const placeNames = Object.keys(builders) as PlaceName[];
/** Where a picture plays; his own room is built elsewhere. */
export const placeOf = (set: SetName, under?: boolean): PlaceName | undefined =>
  set === 'sea' ? (under ? 'under' : 'surface') : set === 'dromik' || set === 'dromikroom' ? undefined : set;
/**
 * Each call builds the whole place anew and keeps nothing, so a caller that needs it again should
 * hold on to the result.
 */
export function buildPlace(name: PlaceName): Batches {
  const batches = new Batches();
  builders[name]((key) => batches.on(key));
  return batches;
}
