// The rooms of the show. Whoever looks at them stands at +z.
import { K } from '#kits/films/kit.ts';
import { Batches, type TextureTable } from '#kits/films/textures.ts';
import { block, cushion, lit, put, rod, sheet } from '#kits/films/things/build.ts';
import { books, chair, clock, lamp, potPlant, rug, table } from '#kits/films/things/furniture.ts';
import { computer, cup, kettle, papers, plate, radio, telephone } from '#kits/films/things/household.ts';
import { microphone } from '#kits/films/things/instruments.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';

type Point = readonly number[];
const white = 0xffffff;

/** Four bars around an opening. */
export function frameBox(
  b: Builder,
  cx: number,
  cy: number,
  z: number,
  w: number,
  h: number,
  t: number,
  col: Colour,
): void {
  // The bars lie outside the opening, which keeps its full w by h. The horizontal ones are longer
  // by two thicknesses and so fill the corners: for 1.5 by 1.3 with bars of 0.07 they are 1.64
  // long and their centres sit 0.685 above and below the middle.
  for (const side of [1, -1]) {
    b.at(cx, cy + side * (h / 2 + t / 2), z, () => b.box(w + 2 * t, t, 0.04, col));
    b.at(cx + side * (w / 2 + t / 2), cy, z, () => b.box(t, h, 0.04, col));
  }
}

/** A wall, a floor or a ceiling in pieces, so that lamps reach its middle; its texture repeats every `tile` metres. */
function plane(b: Builder, corner: Point, along: Point, up: Point, colour: Colour, tile = 1): void {
  // The order of along and up decides which side is the front: along, then up, must run
  // anticlockwise for whoever looks at it. A back wall goes to +x and then up, and so faces +z.
  const [wide, high] = [Math.hypot(...along), Math.hypot(...up)];
  // Pieces are at most 0.9 long either way, and there is at least one. A wall of 6 by 2.8 gives 7
  // columns and 4 rows, 28 quads.
  const [columns, rows] = [Math.max(1, Math.ceil(wide / 0.9)), Math.max(1, Math.ceil(high / 0.9))];
  const at = (u: number, v: number) => corner.map((part, axis) => part + along[axis]! * u + up[axis]! * v);
  for (let y = 0; y < rows; y++)
    for (let x = 0; x < columns; x++) {
      const [u0, u1, v0, v1] = [x / columns, (x + 1) / columns, y / rows, (y + 1) / rows];
      // The texture follows the length in metres, not the piece, so it runs on across the seams.
      // On a wall 6 wide with a tile of 1.5 it repeats four times.
      const uv = [
        [u0, v0],
        [u1, v0],
        [u1, v1],
        [u0, v1],
      ].map(([u, v]) => [(u! * wide) / tile, (v! * high) / tile]);
      b.quad(at(u0, v0), at(u1, v0), at(u1, v1), at(u0, v1), colour, uv);
    }
}

/**
 * Here x is half the width, while back and front are places on the z axis, with back the smaller
 * one.
 */
interface Hall {
  x: number;
  back: number;
  front: number;
  high: number;
  wall: Colour;
  wallKey?: string;
  floor: Colour;
  floorKey?: string;
  ceiling?: Colour;
}
/** Three walls, a floor and a ceiling. */
function hall(B: Batches, { x, back, front, high, wall, wallKey = '', floor, floorKey = '', ceiling }: Hall): void {
  // There is no wall at the front, where the viewer stands. Corner and directions are chosen so
  // that each piece faces inwards, and the side walls are a little darker than the back one, which
  // keeps the corners visible.
  const [w, d] = [2 * x, front - back];
  plane(B.on(wallKey), [-x, 0, back], [w, 0, 0], [0, high, 0], wall, 1.5);
  plane(B.on(wallKey), [-x, 0, front], [0, 0, -d], [0, high, 0], shade(wall, 0.94), 1.5);
  plane(B.on(wallKey), [x, 0, back], [0, 0, d], [0, high, 0], shade(wall, 0.94), 1.5);
  plane(B.on(floorKey), [-x, 0, front], [w, 0, 0], [0, 0, -d], floor, 1);
  if (ceiling !== undefined) plane(B.on(''), [-x, high, back], [w, 0, 0], [0, 0, d], ceiling);
}

// ── Office ──

function office(B: Batches): void {
  const b = B.on('');
  hall(B, { x: 3, back: -1.9, front: 3, high: 2.8, wall: 0xb8c4b4, floor: 0x8a6a48, ceiling: 0xe8e6dc });
  b.at(0, 0.5, -1.88, () => b.box(6, 1, 0.03, 0x6a8478));
  // A sheet takes its width, height and colour, then its lower edge, its z and its x. frameBox
  // wants the middle instead: 1.1 plus half of 1.3 is the 1.75 on the next line. The two have to
  // be moved together.
  sheet(B.on('blinds'), 1.5, 1.3, white, 1.1, -1.86, -1.55);
  frameBox(b, -1.55, 1.75, -1.86, 1.5, 1.3, 0.07, 0xf2eee4);
  // The place reads x, z, turn and height, in that order; inside the callback, coordinates count
  // from there. The plain at() takes x, y and z.
  put(b, [2.25, -1.86], () => {
    b.at(0, 1.05, 0, () => b.box(0.95, 2.1, 0.05, 0x8a5a34));
    b.at(-0.36, 1.02, 0.05, () => b.ellipsoid(0.03, 0.03, 0.03, 10, 8, 0xd8b84a));
  });
  put(b, [2.25, -1.84, 0, 2.4], () => clock(b, 0.16, 8.98, 0x5a3a24));
  // The seed changes the heap of papers and also its turn, 0.2 on one desk and 0.4 on the other,
  // so that the two desks do not look copied.
  for (const [x, seed] of [
    [-1.05, 1],
    [0.42, 2],
  ] as const) {
    put(b, [x, 0.1], () => table(b, { width: 1.25, depth: 0.66, colour: 0xa87a48, kind: 'desk' }));
    put(b, [x, -0.62], () => chair(b, { colour: 0x5a4a3a, seat: 0x3a6a5a }));
    put(b, [x + 0.36, 0.02, Math.PI - 0.45, 0.74], () => computer(b), 0.8);
    put(b, [x - 0.36, 0.16, 0.2 * seed, 0.742], () => papers(b, 9, seed));
  }
  put(b, [0.02, 0.2, 0.5, 0.74], () => telephone(b));
  // Transforms apply from the last to the first: the page is turned by 0.25 in its own plane, laid
  // flat, and then carried to its place. Its height of 0.75 is just above the 0.74 on which the
  // other things of the desk stand.
  B.on('newspaper')
    .push(M4.translate(-1.28, 0.75, 0.26), M4.rotX(-Math.PI / 2), M4.rotZ(0.25))
    .quad([-0.15, -0.2, 0], [0.15, -0.2, 0], [0.15, 0.2, 0], [-0.15, 0.2, 0], white)
    .pop();
  put(b, [-2.6, -1.4], () => potPlant(b, 1.3, 0x4f8f48, 3));
  put(b, [1.45, -1.55], () => block(b, 0.6, 1.3, 0.46, 0x8a9490, 0.02));
  put(b, [1.28, -1.6, 0, 1.3], () => books(b, 0.26, 0.24, 4));
  sheet(B.on('vhs'), 0.22, 0.12, white, 1.3, -1.3, 1.3);
  // One machine works. Nobody knows at what.
  put(b, [1.62, -1.5, 0, 1.3], () => block(b, 0.34, 0.3, 0.3, 0xd8d2c0, 0.02));
  // The machine is 0.3 deep around z -1.5, so its front is at -1.35. The picture sits 0.005 before
  // that; on the same plane the two would flicker.
  sheet(B.on('crt'), 0.26, 0.2, lit(white, 0.9), 1.35, -1.345, 1.62);
}

// ── Diner ──

/** Where the tables stand; benches are on both sides of each. */
export const DINER_TABLES = [
  [0, 0],
  [0.75, -1.95],
  [-2.3, -1.5],
] as const;

function dinerRoom(B: Batches): void {
  const b = B.on('');
  // The ceiling's 2.9, given as high on the next line, comes back as the upper end of the lamp
  // cords below.
  const size = { x: 4, back: -3.1, front: 3 };
  hall(B, { ...size, high: 2.9, wall: 0xe8d8b4, floor: white, floorKey: 'tiles', ceiling: 0xf4ecd8 });
  b.at(0, 0.55, -3.08, () => b.box(8, 1.1, 0.04, 0x2a6a6a));
  b.at(0, 1.12, -3.05, () => b.box(8, 0.05, 0.07, 0xe8b84a));
  // Evening behind the pane, and the sign as one reads it from within.
  b.at(-1.6, 1.82, -3.07, () => b.box(2.3, 1.15, 0.02, lit(0x2c3a6a, 0.8)));
  // The bulbs jump between three heights, as (lamp * 5) % 3 runs 0, 2, 1 and starts again: 1.5,
  // 1.74, 1.62. Their colours alternate, and at z -3.05 they are just before the pane at -3.07.
  for (let lamp = 0; lamp < 7; lamp++)
    b.at(-2.6 + lamp * 0.33, 1.5 + ((lamp * 5) % 3) * 0.12, -3.05, () =>
      b.ellipsoid(0.03, 0.03, 0.01, 8, 6, lit(lamp % 2 ? 0xffd890 : 0xff9a70)),
    );
  frameBox(b, -1.6, 1.82, -3.04, 2.3, 1.15, 0.07, 0x8a4a2a);
  sheet(B.on('menu'), 0.95, 1.15, white, 1.35, -3.04, 1.05);
  // The set on which the news will come.
  put(b, [2.45, -2.85, -0.2, 1.75], () => block(b, 0.74, 0.56, 0.36, 0x2a2624, 0.03));
  // The picture goes into another batch than the box of the set, so it needs the same place and
  // turn once more. Inside them it stands at 0.186, just before the box, which is 0.36 deep and
  // ends at 0.18.
  const set = B.on('tvGreen');
  set.push(M4.translate(2.45, 1.75, -2.85), M4.rotY(-0.2));
  sheet(set, 0.6, 0.44, lit(white, 0.9), 0.06, 0.186);
  set.pop();
  // Drawn flat from the start, with its corners in x and z. The table top ends at 0.7 + 0.045 =
  // 0.745, and 0.75 keeps the picture above it.
  B.on('pizza')
    .push(M4.translate(0.12, 0.75, 0.3))
    .quad([-0.13, 0, 0.13], [0.13, 0, 0.13], [0.13, 0, -0.13], [-0.13, 0, -0.13], white)
    .pop();
  put(b, [2.9, -2.4], () => {
    block(b, 1.9, 1.05, 0.6, 0x2a6a6a, 0.03);
    put(b, [0, 0.02, 0, 1.05], () => block(b, 2, 0.05, 0.7, 0xd8c8a0, 0.01));
    put(b, [-0.5, 0, 0.4, 1.1], () => kettle(b, 0xc8d0d4));
    // Kettle and cups stand at 1.1: the counter is 1.05 high and its top adds 0.05.
    for (let at = 0; at < 6; at++) put(b, [0.1 + at * 0.13, 0.05, 0, 1.1], () => cup(b, at % 2 ? 0xf4efe4 : 0xe0a0a0));
  });
  for (const [x, z] of DINER_TABLES) {
    rod(
      b,
      [
        [x, 2.9, z],
        [x, 2.16, z],
      ],
      0.012,
      0x2a2420,
    );
    // The shade reaches from 2.02 to 2.18 and so swallows the end of the cord at 2.16. It is open
    // below, which lets the bulb be seen.
    b.at(x, 2.02, z, () => b.prism(16, 0.2, 0.2, 0, 0.05, 0.05, 0.16, 0xd8442c, { capBottom: false }));
    b.at(x, 2.03, z, () => b.ellipsoid(0.07, 0.07, 0.07, 12, 8, lit(0xfff0c0)));
  }
}
/**
 * Built around the origin with its back at negative z, so the sitter looks to +z. drawDiner turns
 * one copy to each side of a table.
 */
const booth = (b: Builder): void => {
  put(b, [0, 0], () => block(b, 1.25, 0.3, 0.46, 0x5a2a24, 0.03));
  put(b, [0, 0.02, 0, 0.3], () => cushion(b, 1.22, 0.16, 0.46, 0xc83a34, 0.3));
  put(b, [0, -0.24, 0, 0.1], () => block(b, 1.28, 1.02, 0.09, 0x7a3a2a, 0.03));
  put(b, [0, -0.17, 0, 0.48], () => cushion(b, 1.2, 0.56, 0.12, 0xd84a3c, 0.3));
};
/**
 * The long side lies along x here, and drawDiner turns it by a quarter so that it runs away from
 * the viewer.
 */
const dinerTable = (b: Builder): void => {
  put(b, [0, 0], () => b.prism(12, 0.2, 0.16, 0, 0.05, 0.05, 0.06, 0xa8acb0));
  rod(
    b,
    [
      [0, 0, 0],
      [0, 0.72, 0],
    ],
    0.04,
    [0.8, 0.82, 0.84, -0.4],
  );
  put(b, [0, 0, 0, 0.7], () => block(b, 1.15, 0.045, 0.68, 0xf0e6cc, 0.015));
  // After the quarter turn by drawDiner, z becomes x: the plate at z 0.2 ends up before the right
  // bench and the one at -0.2 before the left.
  for (const [x, z] of [
    [-0.14, 0.2],
    [0.14, -0.2],
  ] as const) {
    put(b, [x, z, 0, 0.745], () => plate(b, 0xf6f2ea, 0xc8443a));
    put(b, [x + 0.3, z * 0.7, 0, 0.745], () => cup(b));
  }
};

// ── Hut ──

function hutWall(B: Batches): void {
  const planks = B.on('planks');
  plane(planks, [-2.6, 0, -1], [5.2, 0, 0], [0, 2.6, 0], white, 1.3);
  plane(planks, [-2.6, 0, 2.6], [0, 0, -3.6], [0, 2.6, 0], 0xe8dccc, 1.3);
  plane(planks, [2.6, 0, -1], [0, 0, 3.6], [0, 2.6, 0], 0xe8dccc, 1.3);
  plane(planks, [-2.6, 0, 2.6], [5.2, 0, 0], [0, 0, -3.6], 0xb89a7c, 1.8);
  const b = B.on('');
  plane(b, [-2.6, 2.6, -1], [5.2, 0, 0], [0, 0, 3.6], 0x9a7a54);
  for (const z of [-0.4, 1]) b.at(0, 2.5, z, () => b.box(5.2, 0.16, 0.18, 0x6a4a2c));
  put(b, [0.1, 0.5], () => rug(b, { width: 2.2, depth: 1, colour: 0xa83a34 }));
}
const hutDoor = (b: Builder): void => {
  b.at(2.15, 0.95, -0.97, () => b.box(0.8, 1.9, 0.05, 0x5a7a6a));
  for (const y of [0.35, 1.55]) b.at(2.15, y, -0.94, () => b.box(0.8, 0.12, 0.03, 0x4a6658));
  b.at(1.84, 0.95, -0.91, () => b.ellipsoid(0.03, 0.03, 0.03, 10, 8, 0x2a2420));
};
/**
 * The board is 0.035 thick around 1.42 and ends at about 1.4375, so the things on it stand at
 * 1.44.
 */
const hutShelf = (b: Builder): void => {
  b.at(-0.62, 1.42, -0.86, () => b.box(0.86, 0.035, 0.24, 0x7a5430));
  put(b, [-0.86, -0.86, 0.3, 1.44], () => radio(b, 0x8a4a2c), 0.62);
  put(b, [-0.48, -0.86, 0, 1.44], () => cup(b, 0x5a88b8));
  put(b, [-0.32, -0.86, 0, 1.44], () => cup(b, 0xe0b060));
};
/**
 * The posts set the frame for everything else: the mattress lies midway between them, at x -1.65
 * and z -0.4, and its top is at 0.3 + 0.2 = 0.5, where the pillow of buildWorld begins. The quilt
 * starts lower, at 0.42, and is wider than the mattress, 0.82 against 0.76, so it hangs over the
 * edges.
 */
const hutBed = (b: Builder): void => {
  for (const [x, high] of [
    [-2.35, 0.98],
    [-0.95, 0.78],
  ] as const)
    for (const z of [-0.78, -0.02]) {
      rod(
        b,
        [
          [x, 0, z],
          [x, high, z],
        ],
        0.022,
        [0.78, 0.8, 0.84, -0.4],
      );
      b.at(x, high + 0.03, z, () => b.ellipsoid(0.04, 0.04, 0.04, 10, 8, [0.84, 0.74, 0.4, -0.4]));
    }
  put(b, [-1.65, -0.4, 0, 0.3], () => cushion(b, 1.36, 0.2, 0.76, 0xe8e2d4, 0.2));
};

/** What is seen outside: the back of a lorry that nobody misses yet. */
function hutWindow(B: Batches): void {
  const b = B.on('');
  // No hole is cut into the wall at z -1. The view is a stack of layers in front of it, 0.005
  // apart: field at -0.985, lorry at -0.98, its wheels at -0.975, then the frame at -0.97 and the
  // curtains before that. Any layer moved back past its neighbour disappears.
  sheet(B.on('field'), 1, 0.9, lit(white, 0.55), 1.15, -0.985, 1.12);
  sheet(B.on('lorrySide'), 0.56, 0.28, lit(white, 0.4), 1.5, -0.98, 1.12);
  for (const x of [0.95, 1.3]) b.at(x, 1.49, -0.975, () => b.ellipsoid(0.028, 0.028, 0.004, 12, 8, 0x1c1a18));
  frameBox(b, 1.12, 1.6, -0.97, 1, 0.9, 0.08, 0x4a78a8);
  for (const side of [-1, 1]) {
    // The curtains centre on 0.65 and 1.59 and are 0.26 wide, so each covers 0.16 of an opening
    // that reaches from 0.62 to 1.62.
    const x = 1.12 + side * 0.47;
    B.on('tartan').quad(
      [x - 0.13, 1.12, -0.92],
      [x + 0.13, 1.12, -0.9],
      [x + 0.13, 2.1, -0.9],
      [x - 0.13, 2.1, -0.92],
      white,
    );
  }
}

// ── Radar room ──

/** The screen and its bezel: a round pane above the console. */
export const RADAR_SCREEN: Matrix = M4.chain(M4.translate(0.62, 1.5, -0.92), M4.rotX(-0.06));
const screenRadius = 0.47;

function radarRoom(B: Batches): void {
  const b = B.on('');
  hall(B, { x: 2.6, back: -1.3, front: 3, high: 2.7, wall: 0x6a7a78, floor: 0x4a5450, ceiling: 0x5a6664 });
  sheet(B.on('map'), 1.5, 1, white, 1.35, -1.27, -1.45);
  frameBox(b, -1.45, 1.85, -1.27, 1.5, 1, 0.05, 0x3a3630);
  sheet(B.on('perf'), 0.9, 1.5, white, 0.9, -1.27, 2.05);
  sheet(B.on('exit'), 0.7, 0.18, lit(white, 0.9), 2.42, -1.26, -1.45);
  // The console, its slope, and the row of instruments above.
  put(b, [0.3, -0.86], () => block(b, 2.7, 0.78, 0.66, 0x5a6a62, 0.03));
  const panel = B.on('panel');
  // The slope begins at the front edge of the console's top, at 0.78 and z -0.53, and rises by 0.2
  // towards the back. Along its 2.7 the texture goes from 0 to 3, so one copy takes 0.9.
  panel.quad([-1.05, 0.78, -0.53], [1.65, 0.78, -0.53], [1.65, 0.98, -1.02], [-1.05, 0.98, -1.02], white, [
    [0, 0],
    [3, 0],
    [3, 1],
    [0, 1],
  ]);
  // This upright part is 0.2 deep around z -1.14, so its face is at -1.04. The instruments and
  // lights below sit at -1.03 for that reason.
  put(b, [0.3, -1.14, 0, 0.78], () => block(b, 2.7, 1.3, 0.2, 0x70807a, 0.03));
  sheet(B.on('instruments'), 0.72, 0.2, white, 1.72, -1.03, -0.52);
  sheet(B.on('instruments'), 0.72, 0.2, white, 1.36, -1.03, -0.52);
  sheet(B.on('dash'), 0.36, 0.12, white, 1.05, -1.03, 1.4);
  put(b, [-0.72, -0.82, 0.5, 0.88], () => telephone(b, { colour: 0xc83a2a }));
  put(b, [-2.05, -0.6, 0.7], () => chair(b, { colour: 0x4a4a4a, seat: 0x6a4a3a }));
  for (const [x, colour] of [
    [-0.1, 0xff5040],
    [0.02, 0xffc040],
    [1.28, 0x50ff80],
  ] as const)
    b.at(x, 1.98, -1.03, () => b.ellipsoid(0.035, 0.035, 0.02, 12, 8, lit(colour)));
}
const bezel = (b: Builder): void => {
  // 33 points for 32 steps: the last repeats the first and closes the ring. It has a radius of 0.5
  // and a thickness of 0.042, so its inner edge at 0.458 covers the rim of the pane, whose radius
  // is 0.47.
  const ring = Array.from({ length: 33 }, (_, at) => {
    const angle = (at / 32) * 2 * Math.PI;
    return [Math.cos(angle) * (screenRadius + 0.03), Math.sin(angle) * (screenRadius + 0.03), 0.01];
  });
  K.tube(
    b,
    ring,
    ring.map(() => 0.042),
    8,
    0x2c322e,
  );
  for (let bolt = 0; bolt < 8; bolt++) {
    // The half step keeps the bolts off the axes: the first is at 22.5 degrees.
    const angle = ((bolt + 0.5) / 8) * 2 * Math.PI;
    b.at(Math.cos(angle) * (screenRadius + 0.03), Math.sin(angle) * (screenRadius + 0.03), 0.05, () =>
      b.ellipsoid(0.014, 0.014, 0.01, 8, 6, [0.75, 0.76, 0.72, -0.4]),
    );
  }
};

// ── Studio: seen from below ──

function studio(B: Batches): void {
  const b = B.on('');
  const high = 6.4;
  hall(B, { x: 6, back: -6, front: 6, high, wall: 0x4a2450, floor: 0x2a1830, ceiling: 0x241630 });
  // hall() leaves the front open, but the camera of studioStage goes round in circles and would
  // look out there. This is the fourth wall, facing inwards.
  plane(b, [6, 0, 6], [-12, 0, 0], [0, high, 0], 0x4a2450);
  // Lamps on their bars, all of them on.
  const g = rand(5);
  for (const x of [-3.6, -1.2, 1.2, 3.6]) {
    for (const side of [-0.12, 0.12])
      rod(
        b,
        [
          [x + side, 5.7, -5.8],
          [x + side, 5.7, 5.8],
        ],
        0.035,
        0x8a8e98,
      );
    // Nine lamps to a bar, from -5 to 5 in steps of 1.25, which makes 36. Each is shifted along
    // the bar by up to 0.4 and tilted by up to 0.45 radians either way.
    for (let z = -5; z <= 5; z += 1.25) {
      b.push(M4.translate(x, 5.42, z + g() * 0.4), M4.rotZ((g() - 0.5) * 0.9), M4.rotX((g() - 0.5) * 0.9));
      b.prism(12, 0.24, 0.24, -0.22, 0.13, 0.13, 0.2, 0x1a1a20, { capBottom: false });
      const colour = [0xfff0c0, 0xff7a9a, 0x7ac8ff, 0xffd050][Math.floor(g() * 4)]!;
      b.at(0, -0.16, 0, () => b.ellipsoid(0.19, 0.05, 0.19, 14, 6, lit(colour)));
      b.pop();
    }
  }
  // The full house: plywood from the front, and a plank that holds it from behind.
  for (let side = 0; side < 4; side++) {
    b.push(M4.rotY((side * Math.PI) / 2));
    for (let row = 0; row < 3; row++) {
      b.at(0, 1.5 + row * 0.85, -4.5 - row * 0.55, () => b.box(9.6, 0.2, 0.5, 0x6a3468));
      for (let seat = 0; seat < 11; seat++) {
        // The middle seat, number 5, is at x 0. The second row is shifted by 0.3 so that its heads
        // do not stand exactly behind those of the first.
        const [x, y, z] = [(seat - 5) * 0.82 + (row % 2) * 0.3, 1.6 + row * 0.85, -4.5 - row * 0.55];
        const shirt = [0xd84a3a, 0x3a8ac8, 0xe8c040, 0x58a858, 0xb86ac0, 0xf0ece0][Math.floor(g() * 6)]!;
        b.at(x, y + 0.26, z, () => b.ellipsoid(0.25, 0.28, 0.02, 12, 8, shirt));
        b.at(x, y + 0.68, z, () => b.ellipsoid(0.16, 0.19, 0.02, 14, 8, 0xf0c8a4));
        b.at(x, y + 0.8, z - 0.005, () =>
          b.ellipsoid(0.18, 0.12, 0.021, 12, 6, [0x3a2418, 0xc87830, 0x8a8a8a][seat % 3]!),
        );
        for (const eye of [-0.055, 0.055])
          b.at(x + eye, y + 0.7, z + 0.02, () => b.ellipsoid(0.018, 0.022, 0.006, 8, 6, 0x1a1414));
        // The middle point is 0.035 lower than the two ends, which bends the mouth into a smile.
        const mouth = [-1, 0, 1].map((at) => [x + at * 0.07, y + 0.59 - (at ? 0 : 0.035), z + 0.022]);
        K.tube(b, mouth, [0.012, 0.016, 0.012], 5, 0xa02a2a);
      }
    }
    b.pop();
  }
  for (let side = 0; side < 4; side++) {
    const sign = B.on('applause');
    // The turn of the stand went to another batch and is already popped, so each sign needs its
    // own. It must be popped too, because the batch is the same in the next round.
    sign.push(M4.rotY((side * Math.PI) / 2));
    sheet(sign, 1.7, 0.62, lit(white, 1), 4.55, -5.9, 0);
    sign.pop();
  }
}

/** The host's place: a curtain, boards, and a microphone that nobody needs. */
function stageOfHost(B: Batches): void {
  // The tile equals the height, so the cloth's picture fits exactly once from floor to top. The
  // boards on the next line run back 3.7 from z 2.6 and end at -1.1, right under it.
  plane(B.on('curtain'), [-3.6, 0, -1.1], [7.2, 0, 0], [0, 3.4, 0], white, 3.4);
  plane(B.on('planks'), [-3.6, 0, 2.6], [7.2, 0, 0], [0, 0, -3.7], 0xa87a54, 1.4);
  const b = B.on('');
  put(b, [0.86, 0.15], () => microphone(b, 1.2));
  put(b, [-1.15, -0.4], () => lamp(b));
  for (let bulb = 0; bulb < 15; bulb++)
    b.at(-2.1 + bulb * 0.3, 2.42 + 0.1 * Math.sin(bulb * 0.9), -1.02, () =>
      b.ellipsoid(0.05, 0.05, 0.05, 10, 8, lit([0xffe080, 0xff8a70, 0x90e0ff][bulb % 3]!)),
    );
}

// ── Lorry: seen through its windscreen ──

function cab(B: Batches): void {
  const b = B.on('');
  const [dark, green] = [0x2c302e, 0x4a6a54];
  put(b, [0, -0.72, 0, 0.5], () => cushion(b, 1.9, 0.24, 0.6, 0x7a4a34, 0.2));
  for (const x of [-0.48, 0.48]) put(b, [x, -0.98, 0, 0.72], () => cushion(b, 0.72, 0.5, 0.14, 0x8a543a, 0.3));
  // Walls, with a pane in the back through which one sees what is there. There is nothing.
  b.at(0, 0.62, -1.12, () => b.box(2.3, 1.24, 0.05, green));
  b.at(0, 1.98, -1.12, () => b.box(2.3, 0.26, 0.05, green));
  for (const x of [-1.04, 1.04]) b.at(x, 1.5, -1.12, () => b.box(0.24, 0.9, 0.05, green));
  for (const side of [-1, 1]) {
    b.at(side * 1.14, 0.55, -0.3, () => b.box(0.05, 1.1, 1.7, shade(green, 0.9)));
    rod(
      b,
      [
        [side * 1.12, 1.05, 0.52],
        [side * 1.06, 2.06, 0.28],
      ],
      0.045,
      dark,
    );
  }
  b.at(0, 2.1, -0.4, () => b.box(2.34, 0.07, 1.5, shade(green, 0.85)));
  put(b, [0, 0.42, 0, 0.62], () => block(b, 2.24, 0.34, 0.3, dark, 0.05));
  // Somebody's luck, and a tape with somebody's handwriting.
  sheet(B.on('vhs'), 0.24, 0.13, white, 0.97, 0.575, -0.2);
  b.at(0.03, 1.88, 0.3, () => b.box(0.34, 0.1, 0.03, dark));
  for (const side of [-1, 1])
    b.at(side * 0.05 + 0.03, 1.66, 0.3, () => b.ellipsoid(0.035, 0.035, 0.035, 8, 6, side > 0 ? 0xf0f0e8 : 0xd83a34));
}

/**
 * The keys decide what World.rooms contains, and buildWorld walks through them. The window is
 * apart from the hut because drawHut draws it separately, after the furniture.
 */
export const roomBuilders = {
  office,
  diner: dinerRoom,
  hut: hutWall,
  window: hutWindow,
  radar: radarRoom,
  studio,
  kras: stageOfHost,
  truck: cab,
} satisfies Record<string, (B: Batches) => void>;

/**
 * Rooms are batches sorted by texture and drawn whole. The single meshes are things that are drawn
 * with a matrix, a texture or a moment of their own.
 */
export interface World {
  rooms: Record<keyof typeof roomBuilders, Batches>;
  diner: Record<'booth' | 'table', Mesh>;
  hut: Record<'door' | 'shelf' | 'rushnik' | 'sheet' | 'bed' | 'pillow' | 'quilt', Mesh>;
  radar: Record<'bezel' | 'screen' | 'mic', Mesh>;
  road: Record<'ground' | 'dash' | 'tree' | 'wheel', Mesh>;
}

/** Set after set; hands back after each. */
export function* buildWorld(r: Renderer): Generator<void, World> {
  const make = (build: (B: Batches) => void) => {
    const batches = new Batches();
    build(batches);
    return batches;
  };
  // Empty at first in spite of its type, and complete only when the loop below is through.
  const rooms = {} as World['rooms'];
  for (const [name, build] of Object.entries(roomBuilders)) {
    rooms[name as keyof typeof rooms] = make(build);
    yield;
  }
  // Centred on the origin, so that drawHut can turn it about its own middle. One mesh serves both
  // leaves of the calendar, which differ only in texture and place.
  const leaf = (b: Builder) => b.quad([-0.15, -0.19, 0], [0.15, -0.19, 0], [0.15, 0.19, 0], [-0.15, 0.19, 0], white);
  return {
    rooms,
    diner: { booth: r.build(booth), table: r.build(dinerTable) },
    hut: {
      door: r.build(hutDoor),
      shelf: r.build(hutShelf),
      rushnik: r.build((b) => sheet(b, 0.3, 0.66, white, 1.62, -0.95, -0.62)),
      sheet: r.build(leaf),
      bed: r.build(hutBed),
      pillow: r.build((b) => put(b, [-2.08, -0.4, 0.05, 0.5], () => cushion(b, 0.4, 0.16, 0.56, white, 0.5))),
      quilt: r.build((b) => put(b, [-1.45, -0.4, 0, 0.42], () => cushion(b, 0.98, 0.13, 0.82, white, 0.3))),
    },
    radar: {
      bezel: r.build(bezel),
      screen: r.build((b) => K.discXY(b, 0, 0, 0, screenRadius, 44, [1, 1, 1, 1])),
      mic: r.build((b) => put(b, [0.1, -0.66, 0, 0.82], () => microphone(b, 0.22))),
    },
    road: {
      ground: r.build((b) => {
        plane(b, [-40, -0.4, -1.5], [80, 0, 0], [0, 0, -60], 0x8a9a5a);
        // The road lies 0.02 above the ground, and the dashes another 0.02 above the road, so that
        // neither flickers through the other.
        b.quad([-2.6, -0.38, -1.5], [2.6, -0.38, -1.5], [2.6, -0.38, -60], [-2.6, -0.38, -60], 0x5a5c60);
      }),
      dash: r.build((b) =>
        b.quad([-0.08, -0.36, 0], [0.08, -0.36, 0], [0.08, -0.36, -1.6], [-0.08, -0.36, -1.6], 0xf4f0e0),
      ),
      tree: r.build((b) => {
        // The trunk starts at -0.4, the level of the ground, and ends at 1.2 inside the crown,
        // which reaches down to 0.8.
        b.prism(6, 0.12, 0.12, -0.4, 0.08, 0.08, 1.2, 0x6a4a30);
        b.at(0, 1.9, 0, () => b.ellipsoid(0.8, 1.1, 0.8, 10, 8, 0x4a7a3c));
      }),
      wheel: r.build((b) => {
        const ring = Array.from({ length: 25 }, (_, at) => {
          const angle = (at / 24) * 2 * Math.PI;
          return [Math.cos(angle) * 0.2, Math.sin(angle) * 0.2, 0];
        });
        K.tube(
          b,
          ring,
          ring.map(() => 0.021),
          7,
          0x1c1c1e,
        );
        for (const side of [-1, 1]) b.at(side * 0.1, -0.01, 0, () => b.box(0.2, 0.035, 0.02, 0x3a3a3c));
        b.ellipsoid(0.06, 0.06, 0.03, 12, 8, 0x3a3a3c);
      }),
    },
  };
}

// ── Drawing ──

export function drawDiner(r: Renderer, W: World, T: TextureTable, cast: () => void): void {
  W.rooms.diner.draw(r, T);
  for (const [x, z] of DINER_TABLES) {
    // The benches stand 0.78 to either side, and opposite quarter turns make both face the table.
    r.draw(W.diner.booth, M4.chain(M4.translate(x - 0.78, 0, z), M4.rotY(Math.PI / 2)));
    r.draw(W.diner.booth, M4.chain(M4.translate(x + 0.78, 0, z), M4.rotY(-Math.PI / 2)));
    r.draw(W.diner.table, M4.chain(M4.translate(x, 0, z), M4.rotY(Math.PI / 2)));
  }
  // The people come last, when the room and its furniture are already drawn.
  cast();
}

/**
 * Offsets and turns of the upper leaf alone. With all of them at 0 it hangs in its place at
 * CALENDAR.
 */
export interface HutState {
  /** 1: the upper leaf is gone. */
  tear: number;
  /** How far it is from its place on the wall, and how it is turned. */
  sheetPos: Point;
  sheetRot: number;
  sheetTilt: number;
}
/** Where the leaf hangs. */
export const CALENDAR = [0.25, 1.82, -0.95] as const;

export function drawHut(
  r: Renderer,
  W: World,
  T: TextureTable,
  { tear, sheetPos, sheetRot, sheetTilt }: HutState,
): void {
  const { hut, rooms } = W;
  const [x, y, z] = CALENDAR;
  rooms.hut.draw(r, T);
  // Door, shelf and the rest are built at their places in the room and need no matrix. Only the
  // leaves are moved.
  r.draw(hut.door);
  r.draw(hut.shelf);
  r.draw(hut.rushnik, null, { texture: T.get('rushnik') });
  // The lower leaf hangs 0.005 behind the upper one. It is drawn whether or not the upper one is
  // there, and comes into sight as that one leaves.
  r.draw(hut.sheet, M4.translate(x, y, z - 0.005), { texture: T.get('calendar84') });
  if (tear < 1) {
    const place = M4.translate(x + sheetPos[0]!, y + sheetPos[1]!, z + sheetPos[2]!);
    // The tilt is applied first, then the turn, and the move last, so the leaf turns about its own
    // middle and not about the corner of the room.
    r.draw(hut.sheet, M4.chain(place, M4.rotZ(sheetRot), M4.rotX(sheetTilt)), { texture: T.get('calendar4') });
  }
  r.draw(hut.bed);
  r.draw(hut.pillow, null, { texture: T.get('pillow') });
  r.draw(hut.quilt, null, { texture: T.get('quilt') });
  rooms.window.draw(r, T);
}

export interface RadarState {
  t: number;
  /** What the screen shows in place of its own picture. */
  screenTex?: Texture | null | undefined;
}
export function drawRadar(r: Renderer, W: World, T: TextureTable, { t, screenTex }: RadarState): void {
  const { radar, rooms } = W;
  rooms.radar.draw(r, T);
  r.draw(radar.bezel, RADAR_SCREEN);
  // Null and undefined both mean the radar's own picture.
  const shows: DrawOptions = { texture: screenTex ?? T.get('radar'), noFog: true, glows: true };
  r.draw(radar.screen, RADAR_SCREEN, shows);
  if (!screenTex) {
    // The beam is the same disc again, 0.004 before the pane and added to its light. It turns by
    // 2.2 radians a second, clockwise for the viewer, which is a round in about 2.86 seconds. Any
    // other picture on the screen goes without it.
    const beam = M4.chain(RADAR_SCREEN, M4.translate(0, 0, 0.004), M4.rotZ(-2.2 * t));
    r.draw(radar.screen, beam, { texture: T.get('sweep'), additive: true, alpha: 0.9, noFog: true });
  }
  r.draw(radar.mic);
}

/** The road that runs away behind a lorry. */
export function drawRoad(r: Renderer, W: World, t: number): void {
  r.draw(W.road.ground);
  // The dashes move back by 14 a second but start over after 4, which is their spacing, so the
  // jump is not seen. At t = 0.5 they have gone 7, which leaves 3: the first is at -4.6, the next
  // at -8.6.
  const gone = (t * 14) % 4;
  for (let at = 0; at < 12; at++) r.draw(W.road.dash, M4.translate(0, 0, -1.6 - gone - at * 4));
  for (let at = 0; at < 10; at++) {
    // Ten trees run from -3 to -58 and then start over at the front. At t = 0.5 the tree with at =
    // 7 has 7 + 51.1 = 58.1, which wraps to 3.1 and puts it at -6.1. With the fogFar of 58 in
    // ENVS.truck the far end is lost in the fog, and at the near end a tree stands too far aside
    // to be seen through the cab's back pane.
    const z = -3 - ((t * 14 + at * 7.3) % 55);
    // Even trees go left and odd ones right. The remainder spreads them from 4.5 to 8.5 off the
    // middle, clear of the road, which is 2.6 wide to each side.
    r.draw(W.road.tree, M4.translate((at % 2 ? 1 : -1) * (4.5 + ((at * 7) % 5)), 0, z));
  }
}
