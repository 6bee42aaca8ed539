/*
 * Builds a room that is open on one side and works out the light that belongs to it. `room` lays
 * the floor and ceiling, cuts the openings out of three walls and then sets windows and a door
 * into the holes. `roomLight` draws the same windows, seen along the sun's direction, into a
 * texture that masks the sunlight. Both must be given the same options, or the patches of light
 * will not match the windows. They share `sizeOf` and `wallFrame` for that reason, while the
 * default size and sill of a window are written out again in each place and have to be changed
 * together.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { readColour, shade } from '#lib/gpu/colours.ts';
import { cookieMatrix, M4, V3 } from '#lib/gpu/matrices.ts';
import type { Lighting, Renderer } from '#lib/gpu/renderer.ts';
import { softShape } from '../painters.ts';
import { put, rod, vary } from './build.ts';
import { doorway } from './street.ts';

export interface Opening {
  wall: 'back' | 'left' | 'right';
  /** The place of its middle along the wall: to the right of whoever looks at it from within. */
  at?: number;
  width?: number;
  height?: number;
  /** Height of its lower edge. */
  sill?: number;
}
export interface RoomOptions {
  width?: number;
  depth?: number;
  height?: number;
  /**
   * Colour of the walls, which `roomLight` also mixes into the ambient light.
   */
  wall?: number;
  /** The lower part of the walls. */
  panel?: number;
  floor?: number;
  floorKind?: 'planks' | 'tiles' | 'plain';
  /** The second colour of tiles. */
  tile?: number;
  windows?: readonly Opening[];
  door?: Opening & { colour?: number };
  /** Colour of the curtains. */
  curtains?: number;
  trim?: number;
  /** What is seen outside. */
  outside?: 'day' | 'evening' | 'night';
}

const outsides = {
  day: [
    [0.92, 0.97, 1, 1],
    [0.6, 0.82, 0.98, 1],
  ],
  evening: [
    [1, 0.76, 0.5, 1],
    [0.62, 0.46, 0.62, 1],
  ],
  night: [
    [0.13, 0.17, 0.32, 1],
    [0.04, 0.06, 0.16, 1],
  ],
} as const;
const sizeOf = ({ width = 6, depth = 5, height = 2.8 }: RoomOptions) => ({ width, depth, height });

/** From the frame of a wall (x along it, y up, z into the room) to the room. */
function wallFrame(wall: Opening['wall'], { width, depth }: { width: number; depth: number }): Float32Array {
  // In each frame +z points into the room. Along the left wall +x runs to the back, and along the
  // right wall it runs towards the camera, which is what makes `at` count to the right for someone
  // facing the wall.
  if (wall === 'back') return M4.translate(0, 0, -depth / 2);
  const side = wall === 'left' ? -1 : 1;
  return M4.mul(M4.translate((side * width) / 2, 0, 0), M4.rotY((-side * Math.PI) / 2));
}

/** A room that is open to the camera at +z, with its floor at 0 and its middle at the origin. */
export function room(b: Builder, options: RoomOptions = {}): void {
  const size = sizeOf(options);
  const { width, depth, height } = size;
  const { wall = 0xe8dcc4, panel, windows = [], door, curtains, trim = 0xf6f2e8, outside = 'day' } = options;
  buildFloor(b, options, size);
  b.quad(
    [-width / 2, height, -depth / 2],
    [width / 2, height, -depth / 2],
    [width / 2, height, depth / 2],
    [-width / 2, height, depth / 2],
    shade(0xf4f0e8, 0.96),
  );
  for (const name of ['back', 'left', 'right'] as const) {
    const long = name === 'back' ? width : depth;
    // The door joins the windows as one more hole. Its sill comes after the spread, so it is 0
    // whatever the caller passed.
    const holes = [...windows, ...(door ? [{ height: 2.05, width: 0.9, ...door, sill: 0 }] : [])]
      .filter((hole) => hole.wall === name)
      .map(({ at = 0, width: wide = 1.5, height: high = 1.5, sill = 0.9 }) => ({
        x0: at - wide / 2,
        x1: at + wide / 2,
        y0: sill,
        y1: sill + high,
      }))
      .sort((one, other) => one.x0 - other.x0);
    b.push(wallFrame(name, size));
    const tone = name === 'back' ? 1 : 0.95;
    const part = (x0: number, x1: number, y0: number, y1: number) => {
      // Drops slivers and empty pieces, such as the one below a door or beside a hole that touches
      // the corner.
      if (x1 - x0 < 1e-3 || y1 - y0 < 1e-3) return;
      // Walls darken towards the floor, from 90% there to their full tone at 1.2.
      const paint = (y: number) =>
        readColour(shade(panel !== undefined && y < 0.99 ? panel : wall, tone * (0.9 + 0.1 * Math.min(1, y / 1.2))));
      // A piece that crosses the height of 1 is split there, so that no quad blends from panel to
      // wall colour. The samples are taken just inside each part: 0.98 still gives the panel and
      // 1.001 already the wall, on either side of the 0.99 limit.
      const cuts = [y0, ...(panel !== undefined && y0 < 1 && y1 > 1 ? [1] : []), y1];
      cuts.slice(1).forEach((top, at) => {
        const [low, high] = [paint(cuts[at]! + 0.001), paint(top - 0.02)];
        b.quad([x0, cuts[at]!, 0], [x1, cuts[at]!, 0], [x1, top, 0], [x0, top, 0], [low, low, high, high]);
      });
    };
    // Moves along the wall: the full height up to a hole, then the strips below and above it, then
    // on from its right edge. A back wall 6 wide with one default window gets −3 to −0.75, the
    // strips 0 to 0.9 and 2.4 to 2.8, and lastly 0.75 to 3.
    let from = -long / 2;
    for (const { x0, x1, y0, y1 } of holes) {
      part(from, x0, 0, height);
      part(x0, x1, 0, y0);
      part(x0, x1, y1, height);
      from = x1;
    }
    part(from, long / 2, 0, height);
    const skirting = (x0: number, x1: number) =>
      x1 - x0 > 0.01 && b.at((x0 + x1) / 2, 0, 0.012, () => b.box(x1 - x0, 0.1, 0.024, trim, { base: true }));
    // The skirting has to leave the doorway free, so it is laid in two lengths there and in one
    // elsewhere. The rail on top of the panel is a single box and is left out on the wall with the
    // door, which it would bar.
    const gap = door?.wall === name ? holes.find(({ y0 }) => y0 === 0) : undefined;
    skirting(-long / 2, gap?.x0 ?? long / 2);
    if (gap) skirting(gap.x1, long / 2);
    if (panel !== undefined && !gap) b.at(0, 1, 0.012, () => b.box(long, 0.045, 0.024, trim));
    b.pop();
  }
  for (const window of windows) {
    b.push(wallFrame(window.wall, size));
    put(b, [window.at ?? 0, 0, 0, window.sill ?? 0.9], () => buildWindow(b, window, trim, curtains, outside));
    b.pop();
  }
  if (door) {
    b.push(wallFrame(door.wall, size));
    put(b, [door.at ?? 0, -0.02], () =>
      doorway(b, door.width ?? 0.9, door.height ?? 2.05, door.colour ?? 0x9a6a44, trim),
    );
    b.pop();
  }
}

function buildFloor(b: Builder, options: RoomOptions, { width, depth }: { width: number; depth: number }): void {
  const { floorKind = 'planks', floor = 0xb08050, tile = 0xf0ead8 } = options;
  // A fixed seed, so the same floor comes out each time the room is built.
  const g = rand(12);
  const piece = (x0: number, x1: number, z0: number, z1: number, colour: number) =>
    b.quad([x0, 0, z1], [x1, 0, z1], [x1, 0, z0], [x0, 0, z0], colour);
  if (floorKind === 'plain') {
    piece(-width / 2, width / 2, -depth / 2, depth / 2, floor);
    return;
  }
  // A dark sheet 0.004 below the floor shows through between the pieces as their joints. A plain
  // floor has no joints and returns before this.
  b.quad(
    [-width / 2, -0.004, depth / 2],
    [width / 2, -0.004, depth / 2],
    [width / 2, -0.004, -depth / 2],
    [-width / 2, -0.004, -depth / 2],
    shade(floor, 0.5),
  );
  const [wide, long] = floorKind === 'tiles' ? [0.5, 0.5] : [0.16, 1.9];
  // The extra row makes up for the shift, which can pull a column back by nearly a whole plank. At
  // depth 5 three planks cover 5.7, and after a shift of 1.9 they would end 1.2 short.
  const [columns, rows] = [Math.ceil(width / wide), Math.ceil(depth / long) + 1];
  const gap = 0.004;
  for (let column = 0; column < columns; column++) {
    const shift = floorKind === 'tiles' ? 0 : -g() * long;
    for (let row = 0; row < rows; row++) {
      const [x0, z0] = [-width / 2 + column * wide, -depth / 2 + row * long + shift];
      const [x1, z1] = [Math.min(width / 2, x0 + wide), Math.min(depth / 2, z0 + long)];
      const from = Math.max(-depth / 2, z0);
      // Pieces are clipped to the room first, so this drops both thin remains and rows that lie
      // wholly outside, where the length is negative.
      if (z1 - from < 0.02) continue;
      const colour = floorKind === 'tiles' && (column + row) % 2 ? tile : floor;
      piece(x0 + gap, x1 - gap, from + gap, z1 - gap, vary(colour, g(), floorKind === 'tiles' ? 0.06 : 0.2));
    }
  }
}

/** Its lower edge at the origin. */
function buildWindow(
  b: Builder,
  { width = 1.5, height = 1.5 }: Opening,
  frame: number,
  curtains: number | undefined,
  outside: keyof typeof outsides,
): void {
  const [low, high] = outsides[outside];
  const deep = 0.16;
  // What is outside lies far behind, so that it moves when the camera does.
  b.quad(
    [-width * 1.6, -1, -1.6],
    [width * 1.6, -1, -1.6],
    [width * 1.6, height + 1.2, -1.6],
    [-width * 1.6, height + 1.2, -1.6],
    [low, low, high, high],
  );
  if (outside !== 'night') {
    const g = rand(8);
    for (let tree = 0; tree < 4; tree++)
      b.at((tree - 1.5) * width * 0.6, 0.02 + g() * 0.2, -1.45, () =>
        b.ellipsoid(
          width * 0.32,
          0.42 + g() * 0.3,
          0.08,
          12,
          8,
          outside === 'day' ? [0.5, 0.72, 0.44, 0.85] : [0.42, 0.34, 0.4, 0.85],
        ),
      );
  }
  const jamb = shade(frame, 0.86);
  for (const side of [-1, 1])
    b.at((side * (width + 0.02)) / 2, height / 2, -deep / 2, () => b.box(0.03, height, deep, jamb));
  b.at(0, height, -deep / 2, () => b.box(width, 0.03, deep, jamb));
  for (const side of [-1, 1])
    b.at((side * (width - 0.06)) / 2, height / 2, -deep + 0.02, () => b.box(0.07, height, 0.05, frame));
  for (const y of [0.035, height - 0.035]) b.at(0, y, -deep + 0.02, () => b.box(width, 0.07, 0.05, frame));
  // This bar and the next divide the window into four panes. `roomLight` leaves the same bars
  // dark, so their places have to agree.
  b.at(0, height / 2, -deep + 0.025, () => b.box(0.06, height, 0.045, frame));
  b.at(0, height * 0.72, -deep + 0.025, () => b.box(width, 0.045, 0.04, frame));
  b.at(0, -0.02, 0.02, () => b.box(width + 0.2, 0.045, 0.34, frame));
  if (curtains === undefined) return;
  rod(
    b,
    [
      [-width * 0.72, height + 0.16, 0.1],
      [width * 0.72, height + 0.16, 0.1],
    ],
    0.014,
    0x8a6a40,
  );
  // Each curtain covers from 0.39 to 0.73 of the width on its side, so it hides the edge of the
  // glass and leaves the middle open. It reaches from 0.4 below the window to just under the rod.
  for (const side of [-1, 1]) curtain(b, side * width * 0.56, width * 0.34, height + 0.55, -0.4, curtains, 0.1);
}

/** Cloth in folds that hangs down to `y`. */
export function curtain(b: Builder, x: number, width: number, height: number, y: number, colour: number, z = 0): void {
  const folds = Math.max(3, Math.round(width / 0.09));
  const paint = readColour(colour);
  // Four cells to a fold are enough to hit each crest and each trough.
  b.grid(folds * 4, 5, (u, v) => {
    const wave = Math.sin(u * folds * 2 * Math.PI);
    const slope = Math.cos(u * folds * 2 * Math.PI);
    // The folds are twice as deep at the hem as at the top, where the cloth is gathered.
    const loose = 1 - v * 0.5;
    return b.vertex(
      [x + (u - 0.5) * width, y + v * height, z + wave * 0.028 * loose],
      [-slope * 0.9, 0, 1],
      [...V3.mul(paint, 0.84 + 0.16 * wave), 0.06],
    );
  });
}

/**
 * The light of such a room: the sun comes in by its windows only and draws them on the floor. Where no window lets it in,
 * the room is as bright as its walls make it.
 */
export function roomLight(r: Renderer, options: RoomOptions, sun: readonly number[] = [0.55, -0.62, 0.55]): Lighting {
  const size = sizeOf(options);
  const dir = V3.norm(sun);
  // The square of light has to take in the whole room from any direction. At the default size
  // `half` is about 4.84, while the corners are about 4.15 from the centre.
  const cookie = { dir, center: [0, size.height / 2, 0], half: Math.hypot(size.width, size.depth) * 0.62 };
  const matrix = cookieMatrix(dir, cookie.center, cookie.half);
  const tex = r.texture(
    512,
    (pen, w, h) => {
      // Black lets no sun through, so whatever is not painted white below stays in shade. The door
      // is not painted and lets in none.
      pen.fillStyle = '#000';
      pen.fillRect(0, 0, w, h);
      pen.fillStyle = '#fff';
      for (const { wall, at = 0, width = 1.5, height = 1.5, sill = 0.9 } of options.windows ?? []) {
        const frame = wallFrame(wall, size);
        // The panes keep clear of the frame and of the bars in `buildWindow`: 0.03 either side of
        // the middle, and from 0.7 to 0.74 of the height.
        for (const [x0, x1] of [
          [-width / 2 + 0.05, -0.03],
          [0.03, width / 2 - 0.05],
        ] as const)
          for (const [y0, y1] of [
            [0.06, height * 0.7],
            [height * 0.74, height - 0.06],
          ] as const) {
            const pane = [
              [x0, y0],
              [x1, y0],
              [x1, y1],
              [x0, y1],
            ] as const;
            const places = pane.map(([x, y]): [number, number] => {
              // From the wall to the room and on to the sun's view, which gives shares from 0 to
              // 1. The canvas counts its rows downwards, hence 1 − v.
              const [u, v] = M4.point(matrix, M4.point(frame, [at + x, sill + y, 0]));
              return [u * w, (1 - v) * h];
            });
            softShape(pen, 2.5, places); // The sun is no point.
          }
      }
    },
    { clamp: true },
  );
  const isDay = (options.outside ?? 'day') === 'day';
  // No default is needed here, since a missing value is not night. What is neither day nor night
  // gets the evening colours.
  const isNight = options.outside === 'night';
  const wall = readColour(options.wall ?? 0xe8dcc4);
  return {
    sunDir: dir,
    sunColor: isDay ? [0.95, 0.84, 0.64] : isNight ? [0.2, 0.26, 0.42] : [1.05, 0.62, 0.38],
    // Walls lend the room their colour.
    ambTop: V3.mul(V3.lerp([0.62, 0.64, 0.68], wall, 0.25), isNight ? 0.84 : 1.36),
    ambBottom: V3.mul(V3.lerp([0.46, 0.42, 0.4], wall, 0.2), isNight ? 0.8 : 1.34),
    points: [{ pos: [0, size.height - 0.35, size.depth * 0.2], color: isNight ? [1, 0.8, 0.52] : [0.55, 0.52, 0.46] }],
    fogColor: [0.6, 0.58, 0.56],
    fogNear: 30,
    fogFar: 90,
    clear: isNight ? [0.06, 0.06, 0.1] : [0.6, 0.58, 0.54],
    cookie: { ...cookie, tex, strength: 0.85 },
  };
}
