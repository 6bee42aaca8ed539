// The staircase between two houses and the street at its foot, each surface on a builder of its own.

import { Batches, TextureTable } from '#kits/films/textures.ts';
import { put } from '#kits/films/things/build.ts';
import { sky } from '#kits/films/things/sky.ts';
import { bench } from '#kits/films/things/street.ts';
import { car as carBody, carWheels } from '#kits/films/things/vehicles.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import {
  asphalt,
  brick,
  granite,
  ivy,
  notice,
  puff,
  sidewalk,
  steel,
  steps,
  storeSign,
  storey,
  wood,
  woodPanel,
} from './paint.ts';
import { CHEEK, END_S, GROUND, groundAt, HALF, pitchPts, pitchY, RISE, RUN, SEGS, stepY, TOP_S } from './stairs.ts';

type Point = readonly number[];
const N_UP = [0, 1, 0];

// ── Surfaces ──

const quadN = (
  b: Builder,
  points: readonly [Point, Point, Point, Point],
  uvs: readonly Point[] | null,
  n: Point,
  colour: Colour,
) => b.quad(...points, colour, uvs, [n, n, n, n]);

/**
 * Pass the larger z first: the corners then run anticlockwise seen from above, in agreement with
 * the upward normal. Texture coordinates come from the position in the world, so neighbouring
 * floors with the same `k` continue one pattern, which repeats every `1 / k` metres.
 */
export function floor(
  b: Builder,
  x0: number,
  x1: number,
  z0: number,
  z1: number,
  y: number,
  colour: Colour,
  k = 0.5,
): void {
  const points = [
    [x0, y, z0],
    [x1, y, z0],
    [x1, y, z1],
    [x0, y, z1],
  ] as const;
  const uvs = points.map(([x, , z]) => [x * k, -z * k]);
  quadN(b, points, uvs, N_UP, colour);
}
/** A strip along the stairs that rises with them. */
function slab(b: Builder, [x0, x1]: Point, [s0, s1]: Point, [y0, y1]: Point, colour: Colour, k: number): void {
  // `s` grows up the stairs while z falls, hence the minus signs.
  const points = [
    [x0!, y0!, -s0!],
    [x1!, y0!, -s0!],
    [x1!, y1!, -s1!],
    [x0!, y1!, -s1!],
  ] as const;
  const uvs = points.map(([x, , z]) => [x * k, -z * k]);
  // The normal stands square to the slope. For a run of 2 and a rise of 1 the strip points along
  // (0, 1, -2) and the normal is (0, 2, 1), whose product is zero.
  quadN(b, points, uvs, [0, s1! - s0!, y1! - y0!], colour);
}
/** Upright, along the stairs: its lower and upper edge at both ends. */
function wallX(
  b: Builder,
  x: number,
  [z0, z1]: Point,
  low: Point,
  high: Point,
  side: number,
  colour: Colour,
  k: number,
): void {
  // `low` and `high` hold a height at `z0` and one at `z1`, so the wall can follow the slope;
  // `side` is the x direction it faces.
  const points = [
    [x, low[0]!, z0!],
    [x, low[1]!, z1!],
    [x, high[1]!, z1!],
    [x, high[0]!, z0!],
  ] as const;
  const uvs = points.map(([, y, z]) => [-z * k, y * k]);
  quadN(b, points, uvs, [side, 0, 0], colour);
}
function wallZ(b: Builder, z: number, [x0, x1]: Point, [y0, y1]: Point, colour: Colour, k: number, side = 1): void {
  const points = [
    [x0!, y0!, z],
    [x1!, y0!, z],
    [x1!, y1!, z],
    [x0!, y1!, z],
  ] as const;
  const uvs = points.map(([x, y]) => [x * k, y * k]);
  quadN(b, points, uvs, [0, 0, side], colour);
}

// ── The stairs ──

const tread = [0.68, 0.7, 0.7, 0];
/**
 * The front edge of a step is paler than the tread, so that the steps can be told apart from
 * above.
 */
const nosing = [0.9, 0.91, 0.9, 0];
const riser = [0.36, 0.38, 0.39, 0];

export function buildSteps(b: Builder): void {
  for (const segment of SEGS) {
    if (segment.kind === 'land') {
      floor(b, -HALF, HALF, -segment.s0, -segment.s1, segment.y0, tread);
      continue;
    }
    // A step is its riser first and then the tread on top of it, so a flight of `n` steps ends `n
    // * RISE` above its start. The tread begins where the five centimetres of pale edge stop; if
    // they overlapped, two surfaces at the same height would flicker.
    for (let at = 0; at < segment.n; at++) {
      const sa = segment.s0 + at * RUN;
      const ya = segment.y0 + at * RISE;
      const yb = ya + RISE;
      wallZ(b, -sa, [-HALF, HALF], [ya, yb], riser, 0.5);
      const edge = [
        [-HALF, yb, -sa],
        [HALF, yb, -sa],
        [HALF, yb, -sa - 0.05],
        [-HALF, yb, -sa - 0.05],
      ] as const;
      quadN(b, edge, null, N_UP, nosing);
      floor(b, -HALF, HALF, -sa - 0.05, -sa - RUN, yb, tread);
    }
  }
}

/**
 * Neighbouring points are paired, so points 0, 2 and 5 would give the pieces 0 to 2 and 2 to 5.
 * Shared ends leave no gaps between the strips built on them.
 */
const pieces = (from: number) => {
  const points = pitchPts(from, END_S, 50);
  return points.slice(1).map((s1, at) => [points[at]!, s1] as const);
};

export function buildCheeks(b: Builder): void {
  const coping = [0.92, 0.91, 0.88, 0];
  const face = [0.62, 0.62, 0.6, 0];
  for (const k of [-1, 1]) {
    // `outer` is the smaller x on the left and the larger on the right. The calls below sort the
    // two, because `slab` and `wallZ` expect the smaller x first.
    const [inner, outer] = [k * HALF, k * (HALF + CHEEK)];
    // These are the heights of the ground on either side in `buildTerraces`. The outer face starts
    // 0.02 lower still, so no slit shows where the two meet; change them in both places.
    const low = k < 0 ? -0.55 : 0.25;
    for (const [s0, s1] of pieces(-0.3)) {
      const pitch = [pitchY(s0), pitchY(s1)];
      const top = pitch.map((y) => y + 0.38);
      slab(b, [Math.min(inner, outer), Math.max(inner, outer)], [s0, s1], top, coping, 1.2);
      // The inner face reaches 1.22 below the line of the pitch, far enough to close the side of
      // the steps.
      const bottom = top.map((y) => y - 1.6);
      wallX(b, inner, [-s0, -s1], bottom, top, -k, face, 1.2);
      const foot = pitch.map((y) => y + low - 0.02);
      wallX(b, outer, [-s0, -s1], foot, top, k, face, 1.2);
    }
    wallZ(b, 0.3, [Math.min(inner, outer), Math.max(inner, outer)], [0, 0.38], face, 1.2);
  }
}

export function buildTerraces(b: Builder): void {
  const ground = [0.5, 0.5, 0.48, 0];
  for (const [s0, s1] of pieces(0)) {
    const pitch = [pitchY(s0), pitchY(s1)];
    // The ground on the left lies 0.55 below the pitch but is held at zero near the foot, so that
    // it does not sink under the street.
    const left = pitch.map((y) => Math.max(0, y - 0.55));
    slab(b, [-4.6, -(HALF + CHEEK)], [s0, s1], left, ground, 0.6);
    const right = pitch.map((y) => y + 0.25);
    slab(b, [HALF + CHEEK, HALF + 0.95], [s0, s1], right, ground, 0.6);
  }
}

export function buildRetaining(b: Builder): void {
  for (const [s0, s1] of pieces(0)) {
    const pitch = [pitchY(s0), pitchY(s1)];
    // The wall starts 0.05 below the terrace in front of it, which lies at 0.25, and so stands in
    // the ground. Its top carries a strip that runs on to the house at 5.3.
    const low = pitch.map((y) => y + 0.2);
    const top = pitch.map((y) => y + 2.4);
    wallX(b, HALF + 0.95, [-s0, -s1], low, top, -1, [0.62, 0.61, 0.58, 0], 0.45);
    slab(b, [HALF + 0.95, 5.3], [s0, s1], top, [0.4, 0.4, 0.38, 0], 0.5);
  }
}

const white = [1, 1, 1, 0];
const storeyHigh = 3.2;
/** Left of the stairs, right of them, or both. */
export function buildFacades(b: Builder, sides: readonly number[] = [-1, 1]): void {
  const back = -(END_S + 6);
  const k = 1 / storeyHigh;
  // Width is measured from the first corner along x or z, and height from the wall's foot at -0.5,
  // so one picture covers 3.2 metres both ways. A wall up to 34 shows 34.5 / 3.2, or about 10.8
  // storeys.
  const up = (points: readonly [Point, Point, Point, Point], across: 0 | 2, n: Point) => {
    const from = points[0][across]!;
    const uvs = points.map((point) => [Math.abs(point[across]! - from) * k, (point[1]! + 0.5) * k]);
    quadN(b, points, uvs, n, white);
  };
  for (const [x, top, side] of [
    [-4.6, 34, 1],
    [5.3, 40, -1],
  ] as const) {
    // Here `side` is the direction the wall faces. The house on the left looks to the right, so
    // its sign is turned round before it is compared with `sides`.
    if (!sides.includes(-side)) continue;
    const wall = [
      [x, -0.5, 0],
      [x, -0.5, back],
      [x, top, back],
      [x, top, 0],
    ] as const;
    up(wall, 2, [side, 0, 0]);
  }
  for (const [x0, x1, top] of [
    [-14, -4.6, 34],
    [5.3, 16, 40],
  ] as const) {
    if (!sides.includes(Math.sign(x0))) continue;
    const wall = [
      [x0, -0.5, 0],
      [x1, -0.5, 0],
      [x1, top, 0],
      [x0, top, 0],
    ] as const;
    up(wall, 0, [0, 0, 1]);
  }
}

// ── The street ──

export function wheel(b: Builder, x: number, y: number, z: number, radius: number, width: number): void {
  // A prism stands along y; the quarter turn lays it along x as an axle. The hub then ends up on
  // the side of negative x, which is why `car` turns the wheels at positive x by half a circle.
  b.push(M4.translate(x, y, z), M4.rotZ(Math.PI / 2));
  b.prism(14, radius, radius, -width / 2, radius, radius, width / 2, 0x141414, { capTop: false });
  // The hub starts 4 millimetres inside the tyre and stands out by one centimetre, so the two
  // faces do not coincide.
  const hub = 0.55 * radius;
  b.prism(10, hub, hub, width / 2 - 0.004, hub, hub, width / 2 + 0.01, 0x9a9a98);
  b.pop();
}

type CarKind = 'wagon' | 'sedan';
function car(b: Builder, kind: CarKind, colour: number, x: number, z: number, yaw: number): void {
  b.push(M4.translate(x, 0, z), M4.rotY(yaw));
  carBody(b, { kind: kind === 'wagon' ? 'estate' : 'saloon', colour, bare: true });
  for (const [wx, y, wz] of carWheels) {
    // Hubs look outwards.
    b.push(M4.translate(wx, y, wz), M4.rotY(wx > 0 ? Math.PI : 0));
    wheel(b, 0, 0, 0, 0.31, 0.2);
    b.pop();
  }
  b.pop();
}

export function bag(
  b: Builder,
  x: number,
  y: number,
  z: number,
  sx: number,
  sy: number,
  sz: number,
  seed: number,
): void {
  // All the variety of a bag comes from its seed, so the same arguments give the same bag. The
  // second colour test draws anew: the shares are 30, 42 and 28 per cent.
  const g = rand(seed);
  const colour = g() < 0.3 ? 0x2a3038 : g() < 0.6 ? 0x1a1d22 : 0x111316;
  const h = 0.62 * sy;
  const turn = g() * Math.PI;
  const roll = (g() - 0.5) * 0.5;
  // The centre is raised by only three quarters of the half height, so the bag sinks a little into
  // what it lies on. With `sy` at 0.4, `h` is 0.248 and 0.062 of it disappears before the tilt.
  b.push(M4.translate(x, y + 0.75 * h, z), M4.rotY(turn), M4.rotZ(roll), M4.rotX((g() - 0.5) * 0.4));
  b.ellipsoid(0.8 * sx, h, 0.8 * sz, 10, 7, colour, {
    colorAt: ([px, py]) => (py > 0.5 * h && px > 0 ? 0x3a424c : colour),
  });
  b.at(0.15 * sx, 0.85 * h, 0, () => b.ellipsoid(0.35 * sx, 0.35 * h, 0.3 * sz, 6, 4, colour));
  b.at(0, 0.95 * h, -0.2 * sz, () => b.prism(5, 0.1 * sx, 0.1 * sz, 0, 0.03 * sx, 0.03 * sz, 0.35 * h, colour));
  b.pop();
}

/** Where each bag of a pile lies: x, height, z, its three sizes and its seed. */
export function pileOf(
  x: number,
  z: number,
  count: number,
  spread: number,
  seed: number,
  ground = groundAt(x, z),
  scale = 1,
) {
  const g = rand(seed);
  const pile: (readonly [x: number, y: number, z: number, sx: number, sy: number, sz: number, seed: number])[] = [];
  for (let at = 0; at < count; at++) {
    const s = (0.26 + g() * 0.18) * scale;
    const px = x + (g() - 0.5) * 2 * spread;
    const isThrownOnTop = g() < 0.3;
    const pz = z + (g() - 0.5) * spread;
    // Only bags lying exactly on `ground` can carry another, so a pile has two layers at most. A
    // bag meant for the top that finds none beneath it lies on the ground as well.
    const below = pile.find((other) => other[1] === ground && Math.hypot(px - other[0], pz - other[2]) < other[3]);
    const y = ground + (isThrownOnTop && below ? 0.75 * below[4] : 0);
    pile.push([px, y, pz, s, s * (0.85 + g() * 0.3), s * (0.9 + g() * 0.2), 13 * seed + at]);
  }
  return pile;
}
/**
 * It takes the same arguments as `pileOf`, so calling that one with them tells where the bags
 * drawn here lie.
 */
export function bagPile(b: Builder, ...pile: Parameters<typeof pileOf>): void {
  for (const each of pileOf(...pile)) bag(b, ...each);
}

/**
 * The sections are stacked by height, from lower radius and height to upper radius and height.
 * With `h` at 4.4 the tip is 5.25 above the foot. Just the last two sections are closed on top.
 */
export function lamp(b: Builder, x: number, y: number, z: number, h: number): void {
  const [pole, fittings] = [0x2a3c5c, 0x1a1c22];
  const rows = [
    [10, 0.12, 0, 0.1, 0.5, pole],
    [8, 0.07, 0.5, 0.045, h, pole],
    [8, 0.05, h - 0.02, 0.09, h + 0.1, fittings],
    [8, 0.11, h + 0.1, 0.16, h + 0.55, [0.62, 0.64, 0.62, 0.12]],
    [8, 0.18, h + 0.55, 0.05, h + 0.72, fittings],
    [6, 0.02, h + 0.72, 0.005, h + 0.85, fittings],
  ] as const;
  b.push(M4.translate(x, y, z));
  for (const [at, [sides, r0, y0, r1, y1, colour]] of rows.entries())
    b.prism(sides, r0, r0, y0, r1, r1, y1, colour, { capTop: at > 3 });
  b.pop();
}

export function streetBits(b: Builder): void {
  // The kerbs stand on the road at height zero, their outer sides flush with its edges at 3 and
  // 13.
  for (const z of [3.08, 12.92]) b.at(0, 0.075, z, () => b.box(60, 0.15, 0.16, [0.62, 0.6, 0.57, 0]));
  const right = Math.PI / 2;
  for (const [kind, colour, x, z, yaw] of [
    ['wagon', 0xb8a070, -6.5, 4.4, right],
    ['sedan', 0xb89430, 0.8, 4.3, right],
    ['sedan', 0x8a7a6a, 7.2, 4.4, -right],
    ['wagon', 0xc8b48a, -3.2, 11.6, right],
    ['sedan', 0xc8b040, 3.4, 11.7, -right],
    ['sedan', 0x5a3a2a, 10.5, 11.6, right],
  ] as const)
    car(b, kind, colour, x, z, yaw);
  for (const [x, z, count, spread, seed] of [
    [-9.5, 14, 16, 1.6, 11],
    [-1.5, 14, 9, 1.2, 12],
    [6, 14.2, 12, 1.4, 13],
    [-8, 2.2, 7, 0.9, 14],
    [7.5, 2.1, 6, 0.8, 15],
  ] as const)
    bagPile(b, x, z, count, spread, seed, GROUND);
  lamp(b, -6.4, GROUND, 13.5, 4.4);
  lamp(b, 4, GROUND, 2.6, 4.4);
}

/** The lift beside the stairs. Its door is half a metre behind the wall, and its sign has hung there for twelve years. */
export const LIFT = [-5.36, GROUND, 0.02] as const;
/**
 * With `side` at -1 the corners run the other way and the panel faces away from the street.
 */
const panel = (b: Builder, x0: number, x1: number, y0: number, y1: number, z: number, side = 1) => {
  const points = side > 0 ? ([x0, x1] as const) : ([x1, x0] as const);
  b.quad([points[0], y0, z], [points[1], y0, z], [points[1], y1, z], [points[0], y1, z], white);
};

/**
 * A row gives width, height, painter and options, and its key is the name under which geometry is
 * batched. Pictures without `clamp` are laid on surfaces larger than one tile, as the house fronts
 * are, and have to repeat.
 */
const surfaces = {
  steps: [256, 256, steps],
  granite: [256, 256, granite({ base: '#c2bcae' })],
  stone: [256, 256, granite({ seed: 45, base: '#cabfa8', rows: 4 })],
  ground: [256, 256, sidewalk],
  road: [256, 256, asphalt],
  steel: [128, 256, steel, { clamp: true }],
  wood: [128, 256, wood, { clamp: true }],
  panelling: [256, 256, woodPanel, { clamp: true }],
  puff: [128, 128, puff, { clamp: true }],
  sign: [512, 192, storeSign, { clamp: true }],
  ivy: [256, 256, ivy],
  west: [256, 256, storey(31, [206, 120, 82], '#e2c27c')],
  east: [256, 256, storey(37, [214, 172, 116], '#b65a48')],
  square: [256, 256, storey(43, [226, 196, 140], '#7fa08a')],
  across: [256, 256, storey(41, [170, 140, 130], '#cfd8c8')],
  plain: [256, 256, brick()],
  liftSign: [256, 64, notice([['ЛИФТ', 0.66, 0.54, '#fff6dc']], '#234a6e'), { clamp: true }],
  broken: [
    256,
    160,
    notice(
      [
        ['НЕ РАБОТАЕТ', 0.19, 0.26, '#a8201c'],
        ['с 14 мая 1987 г.', 0.14, 0.54, '#2a2620'],
        ['Идите пешком', 0.14, 0.78, '#2a2620'],
      ],
      '#f2ead0',
    ),
    { clamp: true },
  ],
  works: [
    256,
    160,
    notice(
      [
        ['РАБОТАЕТ', 0.25, 0.32, '#17692f'],
        ['(сами не верим)', 0.15, 0.7, '#2a2620'],
      ],
      '#f8f4e4',
    ),
    { clamp: true },
  ],
} as const;

/**
 * `leaves` is kept apart from `all` because its picture has transparent gaps. The two notices have
 * the same shape and place, so the caller is to show one at a time.
 */
export interface StairSet {
  T: TextureTable;
  all: Batches;
  leaves: Batches;
  sky: Mesh;
  notices: Readonly<Record<'broken' | 'works', Mesh>>;
}

/**
 * Building pauses at the `yield`s, so a caller can draw or report between the portions. The set is
 * the generator's return value: it comes with the last `next()`, and a `for...of` loop would drop
 * it.
 */
export function* makeSet(r: Renderer): Generator<void, StairSet> {
  const T = new TextureTable(r, surfaces);
  const all = new Batches();
  buildSteps(all.on('steps'));
  buildCheeks(all.on('granite'));
  buildTerraces(all.on('ground'));
  buildRetaining(all.on('stone'));
  yield;
  buildFacades(all.on('west'), [-1]);
  buildFacades(all.on('east'), [1]);
  const pavement = [0.86, 0.84, 0.8, 0];
  floor(all.on('ground'), -30, 30, 3, 0, GROUND, pavement);
  floor(all.on('ground'), -30, 30, 17, 13, GROUND, pavement);
  floor(all.on('road'), -30, 30, 13, 3, 0, [0.9, 0.9, 0.92, 0], 0.25);
  const across = all.on('across');
  const k = 1 / storeyHigh;
  // The corners run from right to left, so this front faces the stairs. It is 19.2 high, which is
  // six storeys of 3.2.
  across.quad([30, 0, 17], [-30, 0, 17], [-30, 19.2, 17], [30, 19.2, 17], white, [
    [0, 0],
    [60 * k, 0],
    [60 * k, 6],
    [0, 6],
  ]);
  streetBits(all.on(''));
  yield;
  furnish(all);
  const leaves = new Batches();
  for (const [s, high, wide] of [
    [4.5, 1.7, 3.4],
    [12.2, 2, 4.2],
    [19.6, 1.6, 3],
  ] as const) {
    // The ivy hangs one centimetre in front of the retaining wall at `HALF + 0.95`; in the same
    // plane the two would flicker.
    const x = HALF + 0.94;
    const top = pitchY(s) + 2.5;
    leaves
      .on('ivy')
      .quad(
        [x, top - high, -s + wide / 2],
        [x, top - high, -s - wide / 2],
        [x, top, -s - wide / 2],
        [x, top, -s + wide / 2],
        white,
      );
  }
  const [x, y, z] = LIFT;
  // A function, so that two separate meshes are built. The sheet lies one centimetre in front of
  // the lift doors and across the gap between them.
  const paper = () => r.build((b) => panel(b, x - 0.34, x + 0.34, y + 1.25, y + 1.68, z + 0.05));
  yield;
  // The table is asked for one picture per pause, which spreads the painting instead of doing it
  // in one go.
  for (const key of Object.keys(surfaces)) {
    T.get(key);
    yield;
  }
  return { T, all, leaves, sky: r.build((b) => sky(b, 'morning')), notices: { broken: paper(), works: paper() } };
}

/** What somebody has put there: the lift, a snack stand that is shut, railings, lines with washing, lights. */
function furnish(all: Batches): void {
  const [x, y, z] = LIFT;
  const b = all.on('');
  b.at(x, y + 1.12, z, () => b.box(1.5, 2.34, 0.06, 0x8a9298));
  // The leaves are one centimetre in front of the box that frames them and leave a gap of two
  // centimetres in the middle.
  panel(all.on('steel'), x - 0.6, x - 0.01, y, y + 2.05, z + 0.04);
  panel(all.on('steel'), x + 0.01, x + 0.6, y, y + 2.05, z + 0.04);
  panel(all.on('liftSign'), x - 0.62, x + 0.62, y + 2.36, y + 2.68, z + 0.04);
  // The parts of the stand lie at depths of 0.05, 0.06 and 0.07, so the panelling covers the foot
  // of the wooden doors without flickering.
  panel(all.on('sign'), -8.9, -6.5, 2.5, 3.4, 0.06);
  panel(all.on('panelling'), -9, -6.4, GROUND, 0.95, 0.07);
  panel(all.on('wood'), -8.7, -7.75, GROUND, 2.3, 0.05);
  panel(all.on('wood'), -7.7, -6.7, GROUND, 2.3, 0.05);
  // At the top: a square with a house behind it, so that whoever stands there stands somewhere.
  const top = stepY(TOP_S);
  // This must be the same depth as in `buildFacades`, or the square would not close against the
  // houses at its sides.
  const back = -(END_S + 6);
  floor(all.on('ground'), -4.6, 5.3, -END_S, back, top, [0.86, 0.84, 0.8, 0]);
  wallZ(all.on('granite'), -END_S, [-4.6, 5.3], [top - 0.7, top], [0.7, 0.7, 0.68, 0], 0.6);
  const house = all.on('square');
  const k = 1 / storeyHigh;
  const wall = [
    [-4.6, top, back],
    [5.3, top, back],
    [5.3, top + 6.4, back],
    [-4.6, top + 6.4, back],
  ] as const;
  const uvs = wall.map(([x, high]) => [(x + 4.6) * k, (high - top) * k]);
  quadN(house, wall, uvs, [0, 0, 1], white);
  b.at(0.35, top + 6.5, back + 0.2, () => b.box(10.2, 0.3, 0.7, 0x7a4a3a));
  put(b, [0.2, -END_S - 3.6, 0, top], () => bench(b, 1.9, 0xc07a3c));
  lamp(b, 3.6, top, -END_S - 2.2, 3.2);
  const cloths = [0xd8583c, 0xf0e2c0, 0x3f7fa0, 0xe2b23a, 0xf6f2ea, 0x6a9a6a, 0xb84a6a];
  for (const [row, s] of [3.2, 9, 16.2, 22.5].entries()) {
    const high = pitchY(s) + 4.6;
    // The line droops by 0.55 in the middle, and every other one climbs 0.3 to the right. Rope and
    // washing both ask this function, so the cloths stay on the line.
    const sag = (u: number) => high - 0.55 * Math.sin(Math.PI * u) + (row % 2 ? 0.3 * u : 0);
    for (let at = 0; at < 20; at++) {
      const [u0, u1] = [at / 20, (at + 1) / 20];
      const [x0, x1] = [-4.6 + 9.9 * u0, -4.6 + 9.9 * u1];
      b.quad([x0, sag(u0), -s], [x1, sag(u1), -s], [x1, sag(u1) + 0.018, -s], [x0, sag(u0) + 0.018, -s], 0x3a3632);
      // No washing hangs near the walls, and some places in between stay empty: on the first line
      // pieces 4, 8, 12 and 16.
      if (at < 3 || at > 16 || (at * 7 + row) % 4 === 0) continue;
      // Lengths go from 0.42 to 0.75 in steps of 0.11, chosen by position and not by chance.
      const [wide, long] = [0.34, 0.42 + ((at * 5 + row * 3) % 4) * 0.11];
      const mid = (x0 + x1) / 2;
      const top = sag((u0 + u1) / 2);
      const colour = cloths[(at + row * 3) % cloths.length]!;
      b.quad(
        [mid - wide / 2, top - long, -s + 0.03],
        [mid + wide / 2, top - long, -s + 0.03],
        [mid + wide / 2, top, -s],
        [mid - wide / 2, top, -s],
        colour,
      );
    }
  }
}
