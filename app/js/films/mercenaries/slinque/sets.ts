/*
 * Builds the meshes of six film sets and draws them, with lamp light worked out once per vertex
 * instead of per frame. A set's build function gets a callback that hands out one geometry builder
 * per named part. Walls and floors go through a panel helper that colours their vertices by the
 * lamps of a mood, while signs, crates and furniture are added with plain colours. The part name
 * then decides at draw time which texture and options a mesh gets. Building must have run to its
 * end before drawing, since the finished record of meshes is what drawing takes.
 */
import { K } from '#kits/films/kit.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import type { Drawer, Point } from '../kit/types.ts';

// Six places. Their lamps are painted into walls and floors when they are built: a lamp that flickers tints the whole place.

export type SetName = 'alarm' | 'stairs' | 'base' | 'sentry' | 'hut' | 'salvik';

// ── Where things are ──

/** Surface of the table, and its middle. */
export const TOP = 0.755;
export const DESK: V = [4.1, 0, 0.45];
export const CORPSE_AT: V = [4.02, 0, 0.62];
export const SLINQUE_MAP: V = [4.3, 0, 2.55];
/**
 * The door matrices and the stair height are exported along with the places, so whatever moves in
 * a set can use the same numbers as its walls.
 */
export const DOOR_REST = M4.chain(M4.translate(0, 1.05, 0), M4.rotY(Math.PI / 2));
/** Flat, with its sign up. */
export const DOOR_FLOOR = M4.chain(M4.translate(1.62, 0.035, 0.02), M4.rotY(Math.PI / 2 - 0.06), M4.rotX(Math.PI / 2));
/**
 * Hangs the keypad on whatever matrix the door has now, so it follows the door when that falls.
 * The half turn makes it face the door's negative z side.
 */
export const keypadM = (door: ArrayLike<number>): Matrix =>
  M4.chain(new Float32Array(door), M4.translate(-0.33, 0.27, -0.045), M4.rotY(Math.PI));
/**
 * Worked out once for the door at rest. With the door in another position the key has to be found
 * again through `keypadM`.
 */
export const KEY1: V = M4.point(keypadM(DOOR_REST), [-0.03, 0.05, 0.016]);
export const SENTRY: V = [0.5, 0, 0.1];
export const FRIDGE_AT: V = [-1.45, 0, -1.6];
/** Stairs go up along z, and end on a floor at 0. */
const TREAD = { rise: 0.165, run: 0.29, end: 6 } as const;
/**
 * Height of the tread under z, in whole steps below the upper floor. At z 5.9 the quotient is
 * about 0.34, which rounds up to one step, so -0.165. The 1e-6 keeps a z that lies right on an
 * edge, such as 5.71, from being rounded into the next step down. There is no lower end: below the
 * last tread built, the height goes on falling.
 */
export const stairY = (z: number): number =>
  z >= TREAD.end ? 0 : -TREAD.rise * Math.ceil((TREAD.end - z) / TREAD.run - 1e-6);

// ── Walls ──

type Hole = readonly [a0: number, a1: number, y0: number, y1: number];
/** What is left of a wall: a grid along the edges of its holes, without the cells within them. */
export function wallCells(a0: number, a1: number, y0: number, y1: number, holes: readonly Hole[]): Hole[] {
  // The set drops equal ends, so a hole that begins at the floor makes no cell of zero height. The
  // compare function is needed because a plain sort would order numbers as text.
  const edges = (ends: readonly number[]) => [...new Set(ends)].sort((one, other) => one - other);
  // Holes must lie within the wall. Their ends are not clipped, so one that stuck out would widen
  // the grid past the wall itself.
  const across = edges([a0, a1, ...holes.flatMap((hole) => hole.slice(0, 2))]);
  const up = edges([y0, y1, ...holes.flatMap((hole) => hole.slice(2))]);
  const cells: Hole[] = [];
  for (let row = 1; row < up.length; row++)
    for (let column = 1; column < across.length; column++) {
      // A wall from -2.5 to 3.9 and 0 to 3.2 with a door hole from -0.5 to 0.5 and up to 2.1 gives
      // three columns and two rows. One of the six cells is the door, so five come back.
      const cell = [across[column - 1]!, across[column]!, up[row - 1]!, up[row]!] as const;
      const [a, y] = [(cell[0] + cell[1]) / 2, (cell[2] + cell[3]) / 2];
      // Testing the middle is enough: each hole edge is also a grid line, so a cell lies wholly
      // inside a hole or wholly outside it.
      if (!holes.some(([from, to, low, high]) => a > from && a < to && y > low && y < high)) cells.push(cell);
    }
  return cells;
}

interface Lamp {
  at: V;
  colour: Point;
  /** At this distance half of its light is left. */
  reach: number;
}
/** Light that stays: what lamps do with a point that looks to `n`. */
class Mood {
  readonly ambient: Point;
  readonly lamps: readonly Lamp[];
  constructor(ambient: Point, lamps: readonly Lamp[]) {
    this.ambient = ambient;
    this.lamps = lamps;
  }
  /**
   * Sums ambient and lamps for one point, then multiplies by the surface's own colour. `n` must
   * have length 1. Nothing casts a shadow, so a lamp also lights what is behind a wall, and that
   * is why neighbouring rooms need moods of their own.
   */
  at(place: Point, n: Point, colour: readonly number[]): number[] {
    // A copy, because the loop below adds to it and the ambient light is shared by every vertex.
    const light = [...this.ambient];
    for (const { at, colour: own, reach } of this.lamps) {
      const way = V3.sub(at, place);
      const far = V3.len(way);
      // `way` is not normalised, so dividing by the distance leaves 0.75 times the cosine plus a
      // share that shrinks with distance. A lamp 2 m straight in front with reach 2 gives 1.75 / 2
      // = 0.875, halved to about 0.44. The 0.4 stops a near lamp from blowing up, and 0.12 leaves
      // some light on faces turned away.
      const k = Math.max(0.12, (0.25 + 0.75 * V3.dot(way, n)) / Math.max(0.4, far)) / (1 + (far / reach) ** 2);
      for (let part = 0; part < 3; part++) light[part]! += own[part]! * k;
    }
    // The sum is not clamped, so strong lamps can push a colour above 1. The fourth number is 0
    // here, while the glowing lamp shapes pass 1.
    return [0, 1, 2].map((part) => colour[part]! * light[part]!).concat(0);
  }
}

/** Metres that a picture covers, across and up; `null`: the piece is as large as the picture. */
type Tiling = readonly [number, number];
/**
 * `cell` is the largest distance in metres between vertices. Light is taken at vertices only, so a
 * larger cell is cheaper but blurs the pool under a lamp.
 */
interface PanelOptions {
  tile?: Tiling;
  colour?: Colour;
  cell?: number;
}
/** A flat piece from a corner along two edges, with the light of the place. */
function panel(
  b: Builder,
  mood: Mood,
  from: V,
  along: V,
  up: V,
  options: PanelOptions = {},
  start: Point = [0, 0],
): void {
  const { tile, colour = 0xffffff, cell = 0.55 } = options;
  const [w, h] = [V3.len(along), V3.len(up)];
  // The order of the two edges decides which side is lit: x and then negative z looks up, as
  // floors do, and x and then positive z looks down, as ceilings do.
  const n = V3.norm(V3.cross(along, up));
  const own = readColour(colour);
  // Rounding up keeps cells no larger than asked: a height of 3.2 at 0.55 makes 6 rows. Even the
  // smallest piece gets one.
  b.grid(Math.max(1, Math.ceil(w / cell)), Math.max(1, Math.ceil(h / cell)), (u, v) => {
    const place = V3.add(from, V3.add(V3.mul(along, u), V3.mul(up, v)));
    // With a tile the picture is measured in metres from `start`, so pieces of one wall continue
    // each other's pattern. Without one, `start` has no effect and the picture is stretched over
    // the piece.
    const uv = tile ? [(start[0]! + u * w) / tile[0], (start[1]! + v * h) / tile[1]] : [u, v];
    return b.vertex(place, n, mood.at(place, n, own), uv[0], uv[1]);
  });
}

/** A wall at a constant z (`axis` "z") or x, seen from the side it faces. */
export function wallHoles(
  b: Builder,
  mood: Mood,
  [a0, a1, y0, y1]: Hole,
  fixed: number,
  axis: 'x' | 'z',
  facing: 1 | -1,
  holes: readonly Hole[] = [],
  options: PanelOptions = {},
): void {
  // Across the picture a grows where the wall is seen from the front of z, or from the back of x.
  const isForward = axis === 'z' ? facing > 0 : facing < 0;
  const place = (a: number, y: number): V => (axis === 'z' ? [a, y, fixed] : [fixed, y, a]);
  for (const [from, to, low, high] of wallCells(a0, a1, y0, y1, holes)) {
    const [first, last] = isForward ? [from, to] : [to, from];
    const along = V3.sub(place(last, low), place(first, low));
    // Metres from the wall's left and lower edges as seen by the viewer. On the room side of the
    // door wall, which runs backwards from 3.9, the cell that ends at -0.5 starts its picture at
    // 4.4, so bricks or boards line up around the hole.
    const start = [isForward ? from - a0 : a1 - to, low - y0];
    panel(b, mood, place(first, low), along, [0, high - low, 0], options, start);
  }
}

const unit = [
  [0, 0],
  [1, 0],
  [1, 1],
  [0, 1],
] as const;
/**
 * A picture standing at constant z, centred on `cx` and `cy`. It takes its colour as given and no
 * light from a mood.
 */
export function texQuadZ(
  b: Builder,
  cx: number,
  cy: number,
  z: number,
  w: number,
  h: number,
  facing: 1 | -1,
  colour: Colour = 0xffffff,
): void {
  // The sign of `facing` swaps left and right, so a picture on the opposite wall is turned to the
  // room and not mirrored.
  const side = (facing * w) / 2;
  b.quad(
    [cx - side, cy - h / 2, z],
    [cx + side, cy - h / 2, z],
    [cx + side, cy + h / 2, z],
    [cx - side, cy + h / 2, z],
    colour,
    unit,
  );
}
export function texQuadX(
  b: Builder,
  cz: number,
  cy: number,
  x: number,
  w: number,
  h: number,
  facing: 1 | -1,
  colour: Colour = 0xffffff,
): void {
  // Here the first corner lies at greater z for a positive `facing`, the reverse of x in
  // `texQuadZ`, because z runs to the left when looking from positive x.
  const side = (facing * w) / 2;
  b.quad(
    [x, cy - h / 2, cz + side],
    [x, cy - h / 2, cz - side],
    [x, cy + h / 2, cz - side],
    [x, cy + h / 2, cz + side],
    colour,
    unit,
  );
}
/**
 * Only the visible lamp: shade and rod go to `b`, the bright disc to `glow` so that it can be
 * tinted alone. The light it seems to give has to be entered separately as a `Lamp` in the mood.
 */
export function coneLamp(b: Builder, glow: Builder, x: number, y: number, z: number, R = 0.3): void {
  b.at(x, y, z, () => {
    b.at(0, 0.5, 0, () => b.box(0.02, 1, 0.02, 0x2a2a2a));
    b.prism(18, R, R, -0.02, 0.18 * R, 0.18 * R, 0.7 * R, 0x2e3236, { capBottom: false });
  });
  glow.at(x, y - 0.015, z, () =>
    glow.prism(18, 0.92 * R, 0.92 * R, -0.002, 0.92 * R, 0.92 * R, 0.002, [1, 0.965, 0.88, 1]),
  );
}

// ── The six ──

type On = (part: string) => Builder;
/**
 * A null texture means that the part is drawn by its vertex colours alone.
 */
type Look = readonly [texture: string | null, options: DrawOptions];
const baked: DrawOptions = { glows: true };
const lit: DrawOptions = { spec: [0.15, 12], rim: 0.12 };

/** A room without a ceiling costs nothing, and low cameras see that it has none. */
function box(
  on: On,
  mood: Mood,
  [x0, x1, z0, z1]: Hole,
  high: number,
  floor: string,
  floorTile: number,
  ceiling: Colour = 0x8a8a86,
): void {
  // The four numbers are x and z ranges here, though the type is the one used for walls.
  panel(on(floor), mood, [x0, 0, z1], [x1 - x0, 0, 0], [0, 0, z0 - z1], { tile: [floorTile, floorTile] });
  panel(on('ceiling'), mood, [x0, high, z0], [x1 - x0, 0, 0], [0, 0, z1 - z0], { colour: ceiling, cell: 0.9 });
}

const warm = [1.15, 0.92, 0.62] as const;
const cold = [0.5, 0.7, 1] as const;

function buildAlarm(on: On): void {
  const lamps = [-14, -9.6, -5.4, -1.6, 2.4, 27.5, 32.5].map(
    (x): Lamp => ({ at: [x, 2.9, 1.3], colour: [0.9, 0.84, 0.72], reach: 2.2 }),
  );
  const mood = new Mood([0.24, 0.25, 0.3], lamps);
  // Two separate stretches of one corridor, with nothing built from x 6 to 25. There is only a
  // back wall and a floor, so the place works for views from positive z.
  for (const [a0, a1] of [
    [-16, 6],
    [25, 36],
  ] as const) {
    wallHoles(on('tarqWall'), mood, [a0, a1, 0, 3.4], 0, 'z', 1, [], { tile: [3.4, 3.4] });
    panel(on('tiles'), mood, [a0, 0, 6], [a1 - a0, 0, 0], [0, 0, -6], { tile: [1.6, 1.6] });
  }
  const b = on('things');
  for (const y of [2.98, 3.08])
    K.tube(
      b,
      [
        [-16, y, 0.07],
        [6, y, 0.07],
      ],
      [0.032, 0.032],
      8,
      0x8a9298,
    );
  for (let x = -15; x < 6; x += 1.5) b.at(x, 3.03, 0.05, () => b.box(0.05, 0.24, 0.08, 0x4a5258));
  // A backing plate with its picture 1.5 mm in front of the plate's face. Without that gap the two
  // surfaces would fight for the same depth.
  const sign = (part: string, x: number, y: number, w: number, h: number) => {
    b.at(x, y, 0.008, () => b.box(w + 0.03, h + 0.03, 0.012, 0x2e2a26));
    texQuadZ(on(part), x, y, 0.0155, w, h, 1);
  };
  sign('bellPlate', 0.34, 2.5, 0.26, 0.26);
  sign('notice', -1.45, 1.6, 0.42, 0.42);
  sign('signPass', -2.6, 1.7, 0.98, 0.64);
  sign('signLight', -4.15, 1.84, 0.8, 0.4);
  sign('signWages', -5.55, 1.66, 0.98, 0.64);
  sign('poster', -6.75, 1.72, 0.5, 0.67);
  sign('signDays', -7.95, 1.72, 0.98, 0.64);
  sign('signThings', -9.6, 1.7, 0.98, 0.56);
  // Where the alarm is turned on: a wall of lamps, and one lever.
  b.at(30, 2.05, 0.05, () => b.box(3.3, 1.6, 0.1, 0x2e3236));
  texQuadZ(on('console'), 30, 2.1, 0.105, 3.1, 1.4, 1);
  b.at(30, 0.55, 0.42, () => b.box(3.3, 1.1, 0.8, 0x3a4046));
  b.at(30, 1.12, 0.46, () => b.box(3.4, 0.06, 0.95, 0x565e64));
  for (let key = 0; key < 12; key++)
    b.at(28.7 + 0.22 * key, 1.16, 0.62, () => b.box(0.1, 0.03, 0.1, [0xe8b830, 0xd83a2a, 0xe8e0c8][key % 3]!));
  sign('signAlarm', 32.65, 2.1, 0.95, 0.6);
  for (const x of [28.1, 31.9]) {
    b.at(x, 3.06, 0.12, () => b.prism(14, 0.12, 0.12, -0.04, 0.12, 0.12, 0, 0x3a4046));
    on('glow').at(x, 3.1, 0.12, () => on('glow').ellipsoid(0.095, 0.12, 0.095, 12, 8, [0.35, 0.7, 1, 1]));
  }
}

function buildStairs(on: On): void {
  // Lamps follow the steps down: at z 3 the tread is at -1.815, so the lamp hangs at 0.585.
  const lamps = [0.5, 3, 5.6, 8.6].map(
    (z): Lamp => ({ at: [0.6, stairY(z) + 2.4, z], colour: [0.95, 0.9, 0.8], reach: 1.8 }),
  );
  const mood = new Mood([0.2, 0.22, 0.27], lamps);
  const { rise, run, end } = TREAD;
  // The same rise, run and end as in `stairY`, so feet placed by that function meet these treads.
  // The 22nd tread is at y -3.63 and ends at z -0.38, just short of the wall at -0.4.
  for (let step = 0; step < 22; step++) {
    const [z, y] = [end - run * (step + 1), -rise * (step + 1)];
    panel(on('stairs'), mood, [1.1, y, z], [-2.2, 0, 0], [0, 0, run], { tile: [2.2, run] });
    panel(on('concrete'), mood, [1.1, y, z + run], [-2.2, 0, 0], [0, rise, 0], { tile: [2.2, 1.1], colour: 0xb0b0b0 });
  }
  panel(on('tiles'), mood, [-1.1, 0, 11], [2.2, 0, 0], [0, 0, -5], { tile: [1.6, 1.6] });
  // The wall is 7.2 m high from -4 to 3.2, and the tile as well, so the picture appears just once
  // from bottom to top.
  wallHoles(on('tarqWall'), mood, [-0.4, 11, -4, 3.2], 1.1, 'x', -1, [], { tile: [3, 7.2] });
  wallHoles(on('tarqWall'), mood, [-0.4, 11, -4, 3.2], -1.1, 'x', 1, [], { tile: [3, 7.2] });
  wallHoles(on('darkWall'), mood, [-1.1, 1.1, 0, 3.2], 11, 'z', -1, [], { tile: [2, 2] });
  wallHoles(on('darkWall'), mood, [-1.1, 1.1, -4, 3.2], -0.4, 'z', 1, [], { tile: [2, 2] });
  panel(on('ceiling'), mood, [-1.1, 3.2, 3], [2.2, 0, 0], [0, 0, 8], { colour: 0x6a6e72 });
  const b = on('things');
  for (const x of [1.02, -1.02]) {
    // Starts 0.95 above the tread at z 0.2, which is 20 steps down: -3.3 + 0.95 = -2.35. From
    // there it runs straight to the landing and then almost level.
    const rail: V[] = [
      [x, stairY(0.2) + 0.95, 0.2],
      [x, 0.9, end],
      [x, 0.95, 10.5],
    ];
    K.tube(b, rail, [0.025, 0.025, 0.025], 8, 0x2f5a74);
  }
  texQuadX(on('poster'), 7.4, 1.62, 1.09, 0.6, 0.8, -1);
  for (const z of [3, 8.6]) {
    const y = stairY(z) + 2.5;
    b.at(1.06, y, z, () => b.box(0.08, 0.2, 0.4, 0x3a4046));
    on('glow').at(1.01, y, z, () => on('glow').box(0.03, 0.14, 0.34, [0.95, 0.92, 0.82, 1]));
  }
}

function buildBase(on: On): void {
  // Shares `DESK` with the cone lamp further down, so the lamp and its light move together with
  // the table.
  const tableLamp: Lamp = { at: [DESK[0], 2.25, DESK[2]], colour: warm.map((part) => 1.5 * part), reach: 1.9 };
  const room = new Mood(
    [0.13, 0.135, 0.16],
    [
      tableLamp,
      { at: [4.3, 2.9, 3.1], colour: [0.5, 0.72, 0.95], reach: 1.4 },
      { at: [0.9, 2.6, 0.2], colour: [0.55, 0.48, 0.4], reach: 1.6 },
    ],
  );
  // The hall has its own mood: room lamps would otherwise shine through the wall, and hall lamps
  // into the room.
  const hall = new Mood(
    [0.2, 0.21, 0.25],
    [-1.6, -5, -8.4, -11.6].map((x): Lamp => ({ at: [x, 2.5, 0], colour: [0.95, 0.88, 0.72], reach: 1.7 })),
  );
  // Cut into both wall faces, at x 0.08 and -0.08. The steel frame and the strip of floor below
  // close the gap between them, so a change to the size has to reach those numbers too.
  const doorway: Hole = [-0.5, 0.5, 0, 2.1];
  const wall = { tile: [3.2, 3.2] } as const;
  // The room.
  box(on, room, [0.08, 7.2, -2.5, 3.9], 3.2, 'roomFloor', 2, 0x6a6a68);
  wallHoles(on('tarqWall'), room, [0.08, 7.2, 0, 3.2], -2.5, 'z', 1, [], wall);
  wallHoles(on('darkWall'), room, [0.08, 7.2, 0, 3.2], 3.9, 'z', -1, [], { tile: [2.4, 2.4] });
  wallHoles(on('tarqWall'), room, [-2.5, 3.9, 0, 3.2], 7.2, 'x', -1, [], wall);
  wallHoles(on('tarqWall'), room, [-2.5, 3.9, 0, 3.2], 0.08, 'x', 1, [doorway], wall);
  // The hall.
  box(on, hall, [-13, -0.08, -1.5, 1.5], 2.9, 'tiles', 1.6);
  for (const [z, facing] of [
    [-1.5, 1],
    [1.5, -1],
  ] as const)
    wallHoles(on('hallWall'), hall, [-13, -0.08, 0, 2.9], z, 'z', facing, [], { tile: [2.9, 2.9] });
  wallHoles(on('hallWall'), hall, [-1.5, 1.5, 0, 2.9], -0.08, 'x', -1, [doorway], { tile: [2.9, 2.9] });
  wallHoles(on('darkWall'), hall, [-1.5, 1.5, 0, 2.9], -13, 'x', 1, [], { tile: [2, 2] });
  const b = on('things');
  // A steel frame holds what the door is torn out of.
  for (const z of [-0.55, 0.55]) b.at(0, 1.07, z, () => b.box(0.2, 2.14, 0.09, 0x3e4a54));
  b.at(0, 2.16, 0, () => b.box(0.2, 0.1, 1.2, 0x3e4a54));
  panel(on('tiles'), hall, [-0.08, 0.002, 0.5], [0.16, 0, 0], [0, 0, -1], { tile: [1.6, 1.6] });
  texQuadX(on('hazard'), 0, 2.36, -0.09, 1.2, 0.14, -1);
  for (const x of [-1.6, -5, -8.4]) {
    b.at(x, 2.87, 0, () => b.box(1.1, 0.06, 0.2, 0x3a4046));
    // Kept apart from `glow`, because `draw` gives its `glow` option to the part of that name
    // only. These lamps follow the general tint instead.
    on('hallGlow').at(x, 2.83, 0, () => on('hallGlow').box(1, 0.03, 0.14, [1, 0.96, 0.86, 1]));
  }
  for (const z of [-1.4, 1.4])
    K.tube(
      b,
      [
        [-13, 2.6, z],
        [-0.1, 2.6, z],
      ],
      [0.03, 0.03],
      8,
      0x8a9298,
    );
  texQuadZ(on('signThings'), -2.6, 1.7, -1.488, 0.95, 0.55, 1);
  texQuadZ(on('signDays'), -6.2, 1.7, -1.488, 0.95, 0.62, 1);
  texQuadZ(on('poster'), -4.3, 1.72, -1.488, 0.5, 0.67, 1);
  // The war room.
  coneLamp(b, on('glow'), DESK[0], 2.3, DESK[2], 0.34);
  b.at(4.3, 1.75, 3.87, () => b.box(3.5, 1.75, 0.05, 0x20262a));
  texQuadZ(on('map'), 4.3, 1.75, 3.84, 3.3, 1.6, -1);
  for (const x of [3.2, 5.4]) {
    b.at(x, 2.82, 3.72, () => b.box(0.5, 0.06, 0.12, 0x3a4046));
    on('glow').at(x, 2.78, 3.72, () => on('glow').box(0.44, 0.02, 0.08, [0.8, 0.92, 1, 1]));
  }
  texQuadZ(on('intel'), 4.1, 2.42, -2.49, 2.6, 0.48, 1);
  for (const x of [1.1, 1.75, 6.2]) {
    b.at(x, 0.66, -2.22, () => b.box(0.6, 1.32, 0.5, 0x9a968a));
    texQuadZ(on('cabinet'), x, 0.66, -1.965, 0.58, 1.3, 1);
  }
  texQuadZ(on('signWages'), 2.75, 1.62, -2.488, 0.9, 0.6, 1);
  texQuadZ(on('poster'), 5.35, 1.6, -2.488, 0.55, 0.74, 1);
  texQuadX(on('signLight'), -1.55, 1.75, 7.19, 0.8, 0.4, -1);
  texQuadX(on('notice'), 1.3, 1.7, 7.19, 0.5, 0.5, -1);
  for (const [x, z, s, turn] of [
    [6.55, 1.9, 0.62, 0.2],
    [6.7, 2.75, 0.7, -0.1],
    [6.6, 2.3, 0.45, 0.5],
  ] as const) {
    const crate = on('crate');
    // The smallest crate is picked out by its size and raised to 0.62, the height of the first
    // one. Change either size and this line has to follow.
    const y = s === 0.45 ? 0.62 : 0;
    // Push and pop must stay paired, or the next crate would be placed relative to this one.
    crate.push(M4.translate(x, y, z), M4.rotY(turn));
    crate.box(s, s, s, 0xffffff, { base: true });
    crate.pop();
  }
}

function buildSentry(on: On): void {
  const mood = new Mood(
    [0.16, 0.18, 0.22],
    [
      { at: [-2.6, 2.5, -3.3], colour: warm.map((part) => 1.2 * part), reach: 1.8 },
      { at: [1.4, 2.5, -0.6], colour: [0.7, 0.72, 0.7], reach: 1.7 },
      { at: [-0.5, 2.3, 2.4], colour: cold.map((part) => 0.6 * part), reach: 1.6 },
    ],
  );
  box(on, mood, [-6.5, 4.6, -3.9, 3], 3, 'concrete', 2.6, 0x565a5e);
  wallHoles(on('darkWall'), mood, [-6.5, 4.6, 0, 3], -3.9, 'z', 1, [], { tile: [2, 3] });
  wallHoles(on('darkWall'), mood, [-6.5, 4.6, 0, 3], 3, 'z', -1, [], { tile: [2, 3] });
  wallHoles(on('metal'), mood, [-3.9, 3, 0, 3], 4.6, 'x', -1, [], { tile: [1, 1] });
  wallHoles(on('metal'), mood, [-3.9, 3, 0, 3], -6.5, 'x', 1, [], { tile: [1, 1] });
  const b = on('things');
  texQuadZ(on('hazard'), -0.9, 0.18, -3.885, 9, 0.2, 1);
  for (const [x, z, s] of [
    [3.7, -3.2, 0.9],
    [2.8, -3.35, 0.65],
    [3.75, 2.3, 0.8],
    [-5.7, 2.2, 0.9],
  ] as const)
    on('crate').at(x, 0, z, () => on('crate').box(s, s, s, 0xffffff, { base: true }));
  // The z of each cone repeats that of its lamp in the mood above. The third, bluish light has no
  // visible lamp.
  for (const x of [-2.6, 1.4]) coneLamp(b, on('glow'), x, 2.45, x < 0 ? -3.3 : -0.6, 0.22);
  for (const y of [2.55, 2.68, 2.81])
    K.tube(
      b,
      [
        [-6.5, y, -3.8],
        [4.6, y, -3.8],
      ],
      [0.04, 0.04],
      8,
      0x6a7278,
    );
  // He has left his tools where the next one will find them with his foot.
  b.at(-0.4, 0.09, -1.3, () => b.box(0.5, 0.18, 0.26, 0xa83a2a));
  b.at(-0.4, 0.24, -1.3, () => b.box(0.4, 0.02, 0.03, 0x3a3a3a));
  for (const x of [-0.58, -0.22]) b.at(x, 0.21, -1.3, () => b.box(0.02, 0.07, 0.03, 0x3a3a3a));
}

function buildHut(on: On): void {
  const mood = new Mood(
    [0.2, 0.16, 0.13],
    [
      { at: [-1.1, 1.6, -1.9], colour: [1.9, 1.45, 0.9], reach: 1.5 },
      { at: [1.9, 2.2, 1.9], colour: [0.7, 0.42, 0.2], reach: 1.5 },
    ],
  );
  // One hole for two walls, the inner at z -2.2 and the outer at -2.28. The frame below is 0.16
  // deep around -2.24 and so covers the gap between them.
  const window: Hole = [-1.66, -0.56, 1.2, 1.88];
  const wood = { tile: [1.5, 1.5], colour: 0xd8c8b8 } as const;
  box(on, mood, [-2.7, 2.9, -2.2, 2.8], 2.6, 'planks', 1.5, 0x5a4030);
  wallHoles(on('planks'), mood, [-2.7, 2.9, 0, 2.6], -2.2, 'z', 1, [window], wood);
  // No lamps, so the outer wall has the same even light everywhere and the hut's lamps do not
  // reach it.
  const outside = new Mood([0.62, 0.56, 0.46], []);
  wallHoles(on('outside'), outside, [-4, 3, 0, 3], -2.28, 'z', -1, [window], wood);
  wallHoles(on('planks'), mood, [-2.7, 2.9, 0, 2.6], 2.8, 'z', -1, [], wood);
  wallHoles(on('planks'), mood, [-2.2, 2.8, 0, 2.6], 2.9, 'x', -1, [], wood);
  wallHoles(on('planks'), mood, [-2.2, 2.8, 0, 2.6], -2.7, 'x', 1, [], wood);
  const [x0, x1, y0, y1] = window;
  const b = on('things');
  for (const y of [y0, y1]) b.at((x0 + x1) / 2, y, -2.24, () => b.box(x1 - x0 + 0.14, 0.06, 0.16, 0x6a4a30));
  for (const x of [x0, x1]) b.at(x, (y0 + y1) / 2, -2.24, () => b.box(0.06, y1 - y0, 0.16, 0x6a4a30));
  // Hangs well behind the window and is much larger than it, so that slanted views through the
  // hole still meet sky.
  texQuadZ(on('sky'), -1.1, 1.5, -6, 9, 5, 1);
  // A table with a jar, and a bunk that has been made by somebody who lies on it alone.
  b.at(0.72, 0, 1.1, () => {
    // The board is 0.04 thick, so its middle lies 0.02 below `TOP`. Positions in this block count
    // from the table's foot.
    b.at(0, TOP - 0.02, 0, () => b.box(1.05, 0.04, 0.55, 0x8a6238));
    for (const x of [-0.46, 0.46])
      for (const z of [-0.22, 0.22]) b.at(x, 0.36, z, () => b.box(0.05, 0.72, 0.05, 0x5a4026));
    b.at(0.36, TOP + 0.09, -0.1, () => b.prism(14, 0.06, 0.06, -0.09, 0.055, 0.055, 0.07, 0xb8c8a0));
    b.at(0.36, TOP + 0.17, -0.1, () => b.prism(14, 0.062, 0.062, -0.012, 0.062, 0.062, 0.012, 0xc8a040));
  });
  b.at(-2.1, 0.3, 1.6, () => {
    b.box(1, 0.14, 2, 0x6a4a30);
    b.at(0, 0.12, 0, () => b.box(0.94, 0.12, 1.94, 0x6a7a52));
    b.at(0, 0.22, 0.75, () => b.box(0.7, 0.12, 0.36, 0xd8d0bc));
  });
  texQuadX(on('signDraught'), 0.2, 1.7, 2.885, 0.75, 0.44, -1);
  texQuadZ(on('notice'), 0.5, 1.6, -2.19, 0.4, 0.4, 1);
  // `at` is the index here: each string hangs 0.05 lower than the one before, at 1.72, 1.67 and
  // 1.62.
  for (const [at, x] of [0.95, 1.25, 1.6].entries()) {
    b.at(x, 1.72 - 0.05 * at, -2.17, () => b.box(0.02, 0.3, 0.02, 0xa8a08c));
    b.at(x, 1.55 - 0.05 * at, -2.15, () => b.ellipsoid(0.05, 0.07, 0.03, 8, 6, 0x9a8050));
  }
}

function buildSalvikRoom(on: On): void {
  const mood = new Mood(
    [0.26, 0.3, 0.32],
    [
      { at: [0, 2.5, 0], colour: [0.95, 1.02, 0.98], reach: 2 },
      { at: [-1.45, 1.4, -1], colour: [0.3, 0.5, 0.6], reach: 1 },
    ],
  );
  box(on, mood, [-2.4, 2.6, -2.2, 2.6], 2.9, 'tiles', 1.6, 0xb8bcb8);
  const white = { tile: [1, 1], colour: 0xd8e2de } as const;
  wallHoles(on('white'), mood, [-2.4, 2.6, 0, 2.9], -2.2, 'z', 1, [], white);
  wallHoles(on('white'), mood, [-2.4, 2.6, 0, 2.9], 2.6, 'z', -1, [], white);
  wallHoles(on('white'), mood, [-2.2, 2.6, 0, 2.9], 2.6, 'x', -1, [], white);
  wallHoles(on('white'), mood, [-2.2, 2.6, 0, 2.9], -2.4, 'x', 1, [], white);
  const b = on('things');
  coneLamp(b, on('glow'), 0, 2.5, -0.9, 0.42);
  texQuadZ(on('signTicket'), 0.4, 1.72, -2.19, 0.72, 0.48, 1);
  texQuadZ(on('cabinet'), 1.9, 0.7, -1.64, 0.7, 1.4, 1);
  b.at(1.9, 0.7, -1.92, () => b.box(0.74, 1.42, 0.54, 0xd8d4c8));
  texQuadZ(on('paper'), -0.55, 1.65, -2.19, 0.3, 0.38, 1);
  b.at(-1.6, 0.5, 2.2, () => b.box(1.2, 1, 0.6, 0xc8d0cc));
  texQuadZ(on('poster'), 0.9, 1.7, 2.59, 0.5, 0.67, -1);
  texQuadZ(on('notice'), -0.3, 1.7, 2.59, 0.4, 0.4, -1);
}

const builders: Readonly<Record<SetName, (on: On) => void>> = {
  alarm: buildAlarm,
  stairs: buildStairs,
  base: buildBase,
  sentry: buildSentry,
  hut: buildHut,
  salvik: buildSalvikRoom,
};

/** Parts whose name is not that of their picture, or which are no pictures. */
const common: Readonly<Record<string, Look>> = {
  ceiling: [null, baked],
  things: [null, lit],
  glow: [null, baked],
  hallGlow: [null, baked],
  crate: ['crate', { spec: [0.05, 8] }],
  cabinet: ['cabinet', lit],
  roomFloor: ['planks', baked],
  hallWall: ['tarqWall', baked],
  outside: ['planks', baked],
  white: ['whiteTiles', baked],
  sky: ['sky', baked],
};
/**
 * A part that is not listed for its set takes its own name as texture, as signs do. Tints above 1
 * brighten the map beyond its picture.
 */
const LOOKS: Readonly<Record<SetName, Readonly<Record<string, Look>>>> = {
  alarm: common,
  stairs: common,
  base: { ...common, map: ['map', { ...baked, tint: [1.5, 1.6, 1.7] }] },
  sentry: common,
  hut: common,
  salvik: common,
};
/**
 * Parts painted by `panel` under their own picture's name. A new one has to be added here, or
 * `draw` would give it the options meant for signs.
 */
const surfaces = ['tarqWall', 'darkWall', 'tiles', 'concrete', 'stairs', 'planks', 'metal'];

export interface SetOptions {
  /**
   * `skip` wins over `only`. Leaving `only` out draws all parts, while an empty list draws none.
   */
  skip?: readonly string[];
  only?: readonly string[];
  tint?: Point;
  /** Brightness of the lamps themselves. */
  glow?: Point;
}
export type SetMeshes = Readonly<Record<SetName, Readonly<Record<string, Mesh>>>>;

export const SlinqueSets = {
  LOOKS,
  // Pauses after each set so that the caller can spread the work. The meshes come as the
  // generator's return value, which a `for...of` loop throws away: use `yield*` or read the last
  // `next()`.
  *build(r: Renderer): Generator<undefined, SetMeshes> {
    const sets = {} as Record<SetName, Record<string, Mesh>>;
    for (const [name, build] of Object.entries(builders) as [SetName, (on: On) => void][]) {
      const parts = new Map<string, Builder>();
      build((part) => {
        // One builder per name, so repeated calls with the same part add to one mesh. The map
        // keeps the order of first use, and `draw` goes through the parts in that order.
        const builder = parts.get(part) ?? new Builder();
        parts.set(part, builder);
        return builder;
      });
      sets[name] = Object.fromEntries([...parts].map(([part, builder]) => [part, r.mesh(builder)]));
      yield;
    }
    return sets;
  },
  draw(
    target: Drawer,
    sets: SetMeshes,
    name: SetName,
    T: (key: string) => Texture | null,
    options: SetOptions = {},
  ): void {
    const { skip = [], only, tint, glow } = options;
    for (const [part, mesh] of Object.entries(sets[name])) {
      if (skip.includes(part) || (only && !only.includes(part))) continue;
      const [texture, look] = LOOKS[name][part] ?? [
        part,
        surfaces.includes(part) ? baked : { spec: [0.05, 8], rim: 0 },
      ];
      // `glow` replaces the tint of the lamp shapes; without it they take the general tint.
      // Elsewhere a look's own tint is multiplied: the map's 1.5, 1.6, 1.7 under a tint of 0.5
      // become 0.75, 0.8, 0.85.
      const own =
        part === 'glow' && glow
          ? glow
          : look.tint && tint
            ? look.tint.map((k, at) => k * tint[at]!)
            : (tint ?? look.tint);
      // The tint is spread last so that it overrides the one inside `look`. The shared look
      // objects stay unchanged, since a new object is made for each part.
      target.draw(mesh, null, { ...look, ...(texture && { texture: T(texture) }), ...(own && { tint: own }) });
    }
  },
};
