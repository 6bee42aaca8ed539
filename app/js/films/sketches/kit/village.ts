// What a village is built of. Surfaces are keys of village-art.ts; pieces of one surface are drawn together:
//   const yard = new Batches();                            // kits/films/textures.ts
//   ground(yard, 0, 0, 120, 3); fence(yard, [[-8, -4], [6, -4], [6, 9]], { tex: 'brick', posts: true });
//   put(yard.on('carWhite'), [3, 2, 0.4], () => car(yard.on('carWhite')));
//   yard.draw(r, T);

import { K } from '#kits/films/kit.ts';
import type { Batches } from '#kits/films/textures.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';

/** The surface that has no picture: colours alone. */
export const flat = '';
/** Places on the ground. */
export type Polyline = readonly (readonly [x: number, z: number])[];

const white = [1, 1, 1];
/**
 * One normal for each corner of a quad. All four entries are the same array, so changing one would
 * change them all.
 */
const upwards = Array(4).fill([0, 1, 0]) as readonly number[][];

/** An upright piece of wall. Its picture goes on from `u` metres on, covers `tile` metres, and its whole height once. */
export function wallQuad(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  bottom: number,
  top: number,
  colour: Colour = white,
  tile = 2,
  u = 0,
): void {
  // For a piece 5 metres long that begins at u = 3, with tile = 2, the picture runs from 1.5 to 4;
  // the next piece begins at u = 8, again at 4, so no seam shows at the corner.
  const [from, to] = [u / tile, (u + Math.hypot(x1 - x0, z1 - z0)) / tile];
  const places = [
    [from, 0],
    [to, 0],
    [to, 1],
    [from, 1],
  ];
  b.quad([x0, bottom, z0], [x1, bottom, z1], [x1, top, z1], [x0, top, z0], colour, places);
}

/** Stands on a point. */
export function box(
  b: Builder,
  x: number,
  y: number,
  z: number,
  width: number,
  height: number,
  depth: number,
  colour: Colour = white,
): void {
  b.at(x, y, z, () => b.box(width, height, depth, colour, { base: true }));
}

/** Each piece of a line, and how far it is from the start. */
function* piecesOf(line: Polyline): Generator<readonly [x0: number, z0: number, x1: number, z1: number, u: number]> {
  // Distance is added after the yield, so a piece gets the length of those before it: [0, 0], [3,
  // 4], [3, 10] gives u = 0 and then 5. A line of fewer than two points yields nothing.
  let u = 0;
  for (let at = 1; at < line.length; at++) {
    const [[x0, z0], [x1, z1]] = [line[at - 1]!, line[at]!];
    yield [x0, z0, x1, z1, u];
    u += Math.hypot(x1 - x0, z1 - z0);
  }
}

/** Places of posts along a piece: both ends, and so many between that they stand about `apart` metres from each other. */
export function postsAlong(x0: number, z0: number, x1: number, z1: number, apart: number): Polyline {
  // At least one gap, or a short piece would divide by zero below. A piece of 6 metres with posts
  // 2.5 apart gives round(2.4) = 2 gaps, so three posts 3 metres from each other.
  const count = Math.max(1, Math.round(Math.hypot(x1 - x0, z1 - z0) / apart));
  return Array.from({ length: count + 1 }, (_, at) => {
    const k = at / count;
    return [x0 + (x1 - x0) * k, z0 + (z1 - z0) * k] as const;
  });
}

/**
 * Only `tex` has to be given; fence() fills in 2 metres of height, white, a picture every 2 metres
 * and no posts.
 */
export interface FenceOptions {
  /** Its surface. */
  tex: string;
  h?: number;
  col?: Colour;
  tile?: number;
  posts?: boolean;
}

/**
 * Hands the distance from piecesOf() on to wallQuad(), so the picture runs on round corners. The
 * line is not closed by itself: repeat the first point at the end to fence something in.
 */
export function fence(B: Batches, line: Polyline, options: FenceOptions): void {
  const { tex, h = 2, col = white, tile = 2, posts = false } = options;
  for (const [x0, z0, x1, z1, u] of piecesOf(line)) {
    wallQuad(B.on(tex), x0, z0, x1, z1, 0, h, col, tile, u);
    if (posts)
      for (const [x, z] of postsAlong(x0, z0, x1, z1, 2.5)) box(B.on(flat), x, 0, z, 0.1, h + 0.1, 0.1, 0x3a322a);
  }
}

/**
 * Posts stand only on the given points, so a long straight stretch needs points in between. The
 * picture starts afresh on each piece, because no distance is handed on.
 */
export function wireFence(B: Batches, line: Polyline): void {
  for (const [x0, z0, x1, z1] of piecesOf(line)) wallQuad(B.on('wire'), x0, z0, x1, z1, 0.1, 1.5, [0.8, 0.8, 0.8], 3);
  const bark = B.on('bark');
  for (const [x, z] of line) bark.at(x, 0, z, () => bark.prism(6, 0.07, 0.07, 0, 0.06, 0.06, 1.65, [0.9, 0.85, 0.8]));
}

/** Upright pictures that cross each other. They are lit like the ground under them. */
export function cross(
  b: Builder,
  x: number,
  y: number,
  z: number,
  width: number,
  height: number,
  count: number,
  turn = 0,
  colour: Colour = white,
): void {
  // Turns are spread over half a circle, as a picture's back already covers the other half: two
  // stand at 0 and 90 degrees, three at 0, 60 and 120.
  for (let at = 0; at < count; at++) {
    b.push(M4.translate(x, y, z), M4.rotY(turn + (at / count) * Math.PI));
    const w = width / 2;
    b.quad([-w, 0, 0], [w, 0, 0], [w, height, 0], [-w, height, 0], colour, null, upwards);
    b.pop();
  }
}

/** A trunk through three points, seen from its foot. */
function trunk(
  B: Batches,
  x: number,
  z: number,
  points: readonly (readonly number[])[],
  radii: readonly number[],
  colour: Colour,
): void {
  const b = B.on('bark');
  // The points count from the foot, so the same bends serve wherever the tree stands; each point
  // has its own radius.
  b.at(x, 0, z, () => K.tube(b, points, radii, 6, colour));
}

/**
 * The trunk has the same bends for every seed; chance only places, sizes, shades and turns the
 * seven clumps of leaves.
 */
export function oak(B: Batches, x: number, z: number, height: number, seed: number, leaves = 'leavesGreen'): void {
  const g = rand(seed);
  const h = height;
  const bends = [
    [0, 0, 0],
    [0.1, 0.35 * h, 0.05],
    [0.2, 0.55 * h, -0.1],
  ];
  trunk(B, x, z, bends, [0.035 * h, 0.028 * h, 0.02 * h], [0.9, 0.9, 0.9]);
  for (let clump = 0; clump < 7; clump++) {
    const [angle, far] = [2 * Math.PI * g(), 0.22 * h * g()];
    // For a height of 10, middles lie between 4.5 and 7 metres and sizes between 3.5 and 5.5, so
    // leaves stay between 1.75 and 9.75 metres.
    const [middle, size] = [h * (0.45 + 0.25 * g()), h * (0.35 + 0.2 * g())];
    const [k, turn] = [0.75 + 0.35 * g(), Math.PI * g()];
    const [cx, cz] = [x + far * Math.cos(angle), z + far * Math.sin(angle)];
    // cross() stands on its lower edge, hence half the size is taken off the middle.
    cross(B.on(leaves), cx, middle - size / 2, cz, size, size, 2, turn, [k, k, k]);
  }
}

/**
 * The seed decides nothing but the turn of the branches. Their picture reaches from 0.2 to 1.05 of
 * the height and so hides where the trunk ends, at 0.45.
 */
export function deadTree(B: Batches, x: number, z: number, height: number, seed: number): void {
  const h = height;
  const bends = [
    [0, 0, 0],
    [0.15, 0.3 * h, 0],
    [0.05, 0.45 * h, 0.1],
  ];
  trunk(B, x, z, bends, [0.03 * h, 0.022 * h, 0.015 * h], [0.85, 0.82, 0.8]);
  const turn = Math.PI * rand(seed)();
  cross(B.on('branches'), x, 0.2 * h, z, 0.9 * h, 0.85 * h, 3, turn, [0.9, 0.85, 0.8]);
}

/** Slim and high, as they stand along roads. */
export function poplar(B: Batches, x: number, z: number, height: number, seed: number, leaves = 'leavesGreen'): void {
  const g = rand(seed);
  const h = height;
  const bends = [
    [0, 0, 0],
    [0.04, 0.4 * h, 0.03],
    [0, 0.8 * h, 0],
  ];
  trunk(B, x, z, bends, [0.018 * h, 0.013 * h, 0.005 * h], [0.95, 0.93, 0.88]);
  for (let clump = 0; clump < 6; clump++) {
    // Clumps rise by 0.135 of the height but are 0.26 high, so each overlaps the next and no bare
    // trunk shows between them.
    const low = h * (0.14 + 0.135 * clump);
    // Narrower towards the top: the last factor falls from 1 to 0.55. For a height of 10 the
    // lowest clump is 2 to 2.4 metres wide, the highest 1.1 to 1.32.
    const wide = h * (0.2 + 0.04 * g()) * (1 - 0.09 * clump);
    const k = 0.74 + 0.06 * clump + 0.12 * g();
    cross(B.on(leaves), x, low, z, wide, h * 0.26, 2, Math.PI * g(), [k, k, k]);
  }
}

export function bush(B: Batches, x: number, z: number, size: number, seed: number): void {
  const g = rand(seed);
  const turn = Math.PI * g();
  const k = 0.8 + 0.3 * g();
  // Sunk a little into the ground, so that no gap shows under the lower edge.
  cross(B.on('bush'), x, -0.02 * size, z, 1.3 * size, size, 3, turn, [k, k, k]);
}

export function tufts(B: Batches, cx: number, cz: number, radius: number, count: number, seed: number): void {
  const g = rand(seed);
  for (let at = 0; at < count; at++) {
    // The root spreads tufts evenly over the disc; without it they would crowd in the middle. A
    // draw of 0.25 gives half the radius, and that inner circle is a quarter of the area.
    const [angle, far] = [2 * Math.PI * g(), radius * Math.sqrt(g())];
    const [size, k, turn] = [0.22 + 0.28 * g(), 0.55 + 0.3 * g(), Math.PI * g()];
    const [x, z] = [cx + far * Math.cos(angle), cz + far * Math.sin(angle)];
    cross(B.on('tuft'), x, 0, z, 1.4 * size, size, 2, turn, [k, 0.92 * k, 0.8 * k]);
  }
}

/** For wires; some are whitewashed at their foot. */
export function pole(B: Batches, x: number, z: number, height: number, isWhitewashed = false): void {
  const bark = B.on('bark');
  bark.at(x, 0, z, () =>
    bark.prism(6, 0.13, 0.13, 0, 0.1, 0.1, height, [0.75, 0.68, 0.6], { capTop: true, capBottom: false }),
  );
  const plain = B.on(flat);
  // The crossbar lies along x; to point it elsewhere, turn the whole batch when drawing.
  box(plain, x, height - 0.8, z, 1.4, 0.1, 0.1, 0x3a3028);
  if (!isWhitewashed) return;
  // A sleeve slightly wider than the pole at every height, so the bark does not come through; its
  // ends stay open.
  plain.at(x, 0, z, () =>
    plain.prism(6, 0.145, 0.145, 0, 0.14, 0.14, 1.6, 0xd8d6cc, { capTop: false, capBottom: false }),
  );
}

/**
 * Each piece is a quad of its own, with the picture running on by distance. Successive points must
 * differ, because the sideways direction is divided by the length.
 */
export function road(B: Batches, line: Polyline, width: number, tex = 'dirt'): void {
  for (const [x0, z0, x1, z1, u] of piecesOf(line)) {
    const long = Math.hypot(x1 - x0, z1 - z0);
    // Half the width, at right angles to the piece. From [0, 0] to [10, 0] with width 4 this is
    // [0, 2], so the edges run along z = -2 and z = 2.
    const [nx, nz] = [((-(z1 - z0) / long) * width) / 2, (((x1 - x0) / long) * width) / 2];
    // The picture covers 4 metres both ways, whatever the width; the order must match the corners
    // below.
    const places = [
      [0, u / 4],
      [width / 4, u / 4],
      [width / 4, (u + long) / 4],
      [0, (u + long) / 4],
    ];
    // Raised by two centimetres, or road and ground would lie in one plane and flicker.
    const corners = [
      [x0 - nx, 0.02, z0 - nz],
      [x0 + nx, 0.02, z0 + nz],
      [x1 + nx, 0.02, z1 + nz],
      [x1 - nx, 0.02, z1 - nz],
    ] as const;
    B.on(tex).quad(...corners, white, places, upwards);
  }
}

/** Flat, with broad lighter and darker places. */
export function ground(B: Batches, cx: number, cz: number, size: number, seed: number, tex = 'grass'): void {
  const b = B.on(tex);
  const tone = (x: number, z: number) => {
    // Worked out from the place alone, so neighbouring cells agree on the corners they share and
    // no grid shows. The value stays between 0.54 and 1.1.
    const v = 0.82 + 0.18 * Math.sin(0.07 * x + seed) * Math.cos(0.05 * z - seed) + 0.1 * Math.sin(0.21 * x + 0.17 * z);
    return [v, v * (0.96 + 0.04 * Math.sin(0.03 * x)), 0.9 * v];
  };
  const cells = 24;
  for (let row = 0; row < cells; row++) {
    for (let column = 0; column < cells; column++) {
      const at = (share: number) => (share / cells - 0.5) * size;
      const [x0, x1, z0, z1] = [cx + at(column), cx + at(column + 1), cz + at(row), cz + at(row + 1)];
      const places = [
        [x0, z1],
        [x1, z1],
        [x1, z0],
        [x0, z0],
      ] as const;
      const [p, q, s, t] = places.map(([x, z]) => [x, 0, z]);
      const colours = places.map(([x, z]) => tone(x, z));
      // Also taken from the place, so the picture runs on from cell to cell, once every 3.2
      // metres.
      const spots = places.map(([x, z]) => [x / 3.2, z / 3.2]);
      b.quad(p!, q!, s!, t!, colours, spots, upwards);
    }
  }
}

// ── Things, standing on the origin ──

/** With something dark in it, and logs that nobody will ever burn. */
export function barrel(b: Builder): void {
  const open = { capTop: false, capBottom: false };
  b.prism(14, 0.32, 0.32, 0, 0.32, 0.32, 0.9, 0x3a3836, { capTop: false });
  for (const low of [0.1, 0.7]) b.prism(14, 0.335, 0.335, low, 0.335, 0.335, low + 0.06, 0x4a4440, open);
  // Lies below the rim at 0.9, so one looks down into the open barrel.
  b.disc(0.3, 14, 0x1a1210, 0.72);
  for (let log = 0; log < 6; log++) {
    const angle = 1.1 * log;
    // Moved out from the middle first, then turned and tilted on the spot. Angles go from 0 to
    // 5.5, a little less than a full circle.
    b.push(M4.translate(0.15 * Math.sin(angle), 0.78, 0.15 * Math.cos(angle)), M4.rotY(angle), M4.rotZ(0.6));
    b.box(0.08, 0.06, 0.4, 0x2a1a10).pop();
  }
}

/** A tank on two wheels. */
export function cistern(b: Builder): void {
  // A prism is built along y; this quarter turn lays the tank along z, from -2 to 2.
  b.push(M4.translate(0, 1.15, 0), M4.rotX(Math.PI / 2));
  b.prism(16, 0.85, 0.85, -2, 0.85, 0.85, 2, white).pop();
  for (const x of [-0.6, 0.6]) {
    // As high as the radius, so the wheels touch the ground.
    b.push(M4.translate(x, 0.38, 0.4), M4.rotZ(Math.PI / 2));
    b.prism(10, 0.38, 0.38, -0.12, 0.38, 0.38, 0.12, [0.25, 0.25, 0.25]).pop();
  }
  b.at(0, 0.35, -2.4, () => b.box(0.1, 0.1, 1.4, [0.3, 0.3, 0.3]));
}

/** Its axle lies along x. */
export function wheel(
  b: Builder,
  x: number,
  y: number,
  z: number,
  radius: number,
  width: number,
  colour: Colour,
): void {
  const half = width / 2;
  b.push(M4.translate(x, y, z), M4.rotZ(-Math.PI / 2));
  b.prism(14, radius, radius, -half, radius, radius, half, colour);
  for (const side of [-1, 1]) {
    const hub = radius * 0.52;
    // The lower end has to come first on both sides. With width 0.2 the hubs run from -0.112 to
    // -0.1 and from 0.1 to 0.112, standing out from the tyre.
    const [low, high] = side < 0 ? [-half - 0.012, -half] : [half, half + 0.012];
    b.prism(10, hub, hub, low, hub, hub, high, [0.55, 0.55, 0.53]);
  }
  b.pop();
}

/** Angular, with its front towards +z. */
export function car(b: Builder, colour: Colour = white): void {
  const glass = 0x2a2c2e;
  // Ends at 0.35 + 0.6 = 0.95, exactly where the windows begin.
  box(b, 0, 0.35, 0, 1.65, 0.6, 4.2, colour);
  b.quad([-0.75, 0.95, 0.9], [0.75, 0.95, 0.9], [0.7, 1.4, 0.2], [-0.7, 1.4, 0.2], glass);
  b.quad([-0.7, 1.4, -1], [0.7, 1.4, -1], [0.75, 0.95, -1.5], [-0.75, 0.95, -1.5], glass);
  b.quad([-0.7, 1.4, 0.2], [0.7, 1.4, 0.2], [0.7, 1.4, -1], [-0.7, 1.4, -1], colour);
  for (const s of [-1, 1]) {
    const pane = [
      [0.8 * s, 0.95, 0.9],
      [0.8 * s, 0.95, -1.5],
      [0.72 * s, 1.4, -1],
      [0.72 * s, 1.4, 0.2],
    ];
    // Mirroring x turns the order of the corners round, so the left pane is reversed to face
    // outwards like the right one.
    const [p, q, t, u] = s > 0 ? pane : pane.toReversed();
    b.quad(p!, q!, t!, u!, glass);
  }
  // Wheels reach 0.88 to each side, a little past the body's 0.825, and rest on the ground because
  // their height equals their radius.
  for (const x of [-0.78, 0.78]) for (const z of [-1.35, 1.35]) wheel(b, x, 0.33, z, 0.33, 0.2, 0x1e1e1c);
}
