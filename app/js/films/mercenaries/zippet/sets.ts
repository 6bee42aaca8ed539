// The four places of the film. Each is built in layers by their look; `draw` shows all, some, or all but some.
import { rod } from '#kits/films/things/build.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import type { Drawer, Env, Point } from '../kit/types.ts';

/**
 * These names are the keys of `builders` and of the finished meshes, and the argument by which
 * `draw` picks a set. A new name therefore needs a build function too, or the `Record` types no
 * longer check.
 */
export type SetName = 'base' | 'yard' | 'hall' | 'locker';
/**
 * Hands out the builder of a layer. Asking twice for the same key within one set gives the same
 * builder, so pieces from distant places in the code end up in one mesh and share one look.
 */
type On = (key: string) => Builder;
/**
 * The size in world units that one repeat of a picture covers, not the number of repeats.
 */
type Tile = readonly [w: number, h: number];
type Side = 'front' | 'back' | 'right' | 'left' | 'top' | 'bottom';

// ── Light ──

export const ENVS = {
  /** Behind the door it is cool; the day comes in below it. */
  respawn: {
    key: { dir: [0.1, -0.5, -0.9], col: [0.9, 0.78, 0.6] },
    ambTop: [0.36, 0.34, 0.38],
    ambBot: [0.42, 0.32, 0.26],
    clear: [0.1, 0.08, 0.08],
    points: [{ pos: [0.2, 2.9, -3.2], col: [1, 0.62, 0.4], k: 0.35 }],
  },
  glare: {
    key: { dir: [-0.3, -0.7, 0.6], col: [1.5, 1.4, 1.2] },
    ambTop: [0.85, 0.85, 0.85],
    ambBot: [0.7, 0.66, 0.6],
    fogCol: [1, 0.95, 0.84],
    fogNear: 4,
    fogFar: 60,
    clear: [1, 0.95, 0.86],
  },
  front: {
    key: { dir: [-0.35, -0.55, -0.75], col: [1.12, 0.98, 0.8] },
    ambTop: [0.4, 0.42, 0.5],
    ambBot: [0.42, 0.34, 0.26],
    clear: [0.1, 0.08, 0.08],
  },
  outdoor: {
    key: { dir: [-0.3, -0.6, 0.7], col: [1.02, 0.92, 0.76] },
    ambTop: [0.46, 0.5, 0.6],
    ambBot: [0.42, 0.37, 0.3],
    fogCol: [0.84, 0.83, 0.78],
    fogNear: 16,
    fogFar: 110,
    clear: [0.7, 0.8, 0.86],
  },
  yard: {
    key: { dir: [-0.5, -0.62, -0.6], col: [1.02, 0.88, 0.66] },
    ambTop: [0.54, 0.58, 0.68],
    ambBot: [0.52, 0.44, 0.36],
    fogCol: [0.86, 0.82, 0.72],
    fogNear: 18,
    fogFar: 120,
    clear: [0.7, 0.78, 0.84],
  },
  /** The same yard, seen by somebody who looks the other way. */
  meet: {
    key: { dir: [0.42, -0.55, 0.66], col: [1.08, 0.93, 0.7] },
    ambTop: [0.42, 0.47, 0.58],
    ambBot: [0.42, 0.35, 0.28],
    fogCol: [0.86, 0.82, 0.72],
    fogNear: 18,
    fogFar: 120,
    clear: [0.7, 0.78, 0.84],
  },
  /** And by somebody who stands on the side of the boxes. */
  meetLeft: {
    key: { dir: [-0.46, -0.55, 0.6], col: [1.08, 0.93, 0.7] },
    ambTop: [0.42, 0.47, 0.58],
    ambBot: [0.42, 0.35, 0.28],
    fogCol: [0.86, 0.82, 0.72],
    fogNear: 18,
    fogFar: 120,
    clear: [0.7, 0.78, 0.84],
  },
  dark: {
    key: { dir: [0.35, -0.5, -0.75], col: [0.4, 0.5, 0.76] },
    ambTop: [0.24, 0.29, 0.44],
    ambBot: [0.2, 0.19, 0.25],
    fogCol: [0.03, 0.04, 0.07],
    fogNear: 7,
    fogFar: 24,
    clear: [0.03, 0.04, 0.07],
    points: [
      { pos: [2.7, 1.75, 0.9], col: [2.2, 1.5, 0.75], k: 0.3 },
      { pos: [-5, 5.6, 10.2], col: [0.7, 0.85, 1.2], k: 0.12 },
    ],
  },
  locker: {
    key: { dir: [0.42, -0.5, -0.75], col: [0.98, 0.87, 0.7] },
    ambTop: [0.42, 0.43, 0.5],
    ambBot: [0.38, 0.31, 0.27],
    clear: [0.3, 0.27, 0.25],
    points: [{ pos: [-2.2, 2.5, 1.2], col: [0.5, 0.42, 0.3], k: 0.4 }],
  },
} as const satisfies Record<string, Env>;

// ── Pieces ──

/** A picture is repeated once for each tile. */
export function quadT(b: Builder, p0: Point, p1: Point, p2: Point, p3: Point, colour: Colour, tile?: Tile): void {
  // Repeats are edge length over tile size: the back wall of the red room is 8 by 3.5, and with a
  // tile of 2 by 2 it gets 4 by 1.75 repeats. Only the edges from `p0` to `p1` and from `p0` to
  // `p3` are measured, so the corners must go round a rectangle with its width first. Without a
  // tile the picture is stretched over the face once.
  const tu = tile ? V3.len(V3.sub(p1, p0)) / tile[0] : 1;
  const tv = tile ? V3.len(V3.sub(p3, p0)) / tile[1] : 1;
  b.quad(p0, p1, p2, p3, colour, [
    [0, 0],
    [tu, 0],
    [tu, tv],
    [0, tv],
  ]);
}

/** Stands on the middle of its floor. */
export function boxT(
  b: Builder,
  [cx, cy, cz]: Point,
  [sx, sy, sz]: Point,
  colour: Colour,
  tile?: Tile,
  skip: Partial<Record<Side, boolean>> = {},
): void {
  // x and z are centred but y starts at the floor. The container at [-0.3, 0, 32] with size [5.6,
  // 2, 4] spans x from -3.1 to 2.5, y from 0 to 2 and z from 30 to 34.
  const [x0, x1] = [cx! - sx! / 2, cx! + sx! / 2];
  const [y0, y1] = [cy!, cy! + sy!];
  const [z0, z1] = [cz! - sz! / 2, cz! + sz! / 2];
  const face = (side: Side, ...corners: [Point, Point, Point, Point]) => {
    // A skipped side adds no geometry. That leaves room for a top in another material, as on the
    // roof in the yard, where two faces at one height would fight.
    if (!skip[side]) quadT(b, ...corners, colour, tile);
  };
  // The corners of each face run anticlockwise as seen from outside, beginning with the lower edge
  // on the four walls. This order decides both which way the face looks and that its picture
  // stands upright, so keep it when changing a side.
  face('front', [x0, y0, z1], [x1, y0, z1], [x1, y1, z1], [x0, y1, z1]);
  face('back', [x1, y0, z0], [x0, y0, z0], [x0, y1, z0], [x1, y1, z0]);
  face('right', [x1, y0, z1], [x1, y0, z0], [x1, y1, z0], [x1, y1, z1]);
  face('left', [x0, y0, z0], [x0, y0, z1], [x0, y1, z1], [x0, y1, z0]);
  face('top', [x0, y1, z1], [x1, y1, z1], [x1, y1, z0], [x0, y1, z0]);
  face('bottom', [x0, y0, z0], [x1, y0, z0], [x1, y0, z1], [x0, y0, z1]);
}

/** How many gaps lie between the posts of a railing. */
export const railingPosts = (x0: number, x1: number, posts?: number): number =>
  posts ?? Math.max(2, Math.round(Math.abs(x1 - x0) / 1.4));
/**
 * Two bars, at full and at half height, and posts from `y` up to the top bar. `posts` counts the
 * gaps and not the posts; it divides the length below and so must be at least 1. Left out, it
 * comes from the length: the gallery railing is 10.6 long, 10.6 / 1.4 rounds to 8 gaps, which
 * makes 9 posts 1.325 apart.
 */
export function railing(
  b: Builder,
  x0: number,
  x1: number,
  z: number,
  y: number,
  h: number,
  colour: Colour,
  posts?: number,
): void {
  const bar = (high: number, radius: number) =>
    rod(
      b,
      [
        [x0, high, z],
        [x1, high, z],
      ],
      radius,
      colour,
    );
  bar(y + h, 0.035);
  bar(y + h / 2, 0.025);
  const n = railingPosts(x0, x1, posts);
  for (let post = 0; post <= n; post++) {
    // Both ends are included, so the first post stands on `x0` and the last on `x1`, whichever of
    // the two is larger.
    const x = x0 + ((x1 - x0) * post) / n;
    rod(
      b,
      [
        [x, y, z],
        [x, y + h, z],
      ],
      0.03,
      colour,
    );
  }
}

/**
 * The origin is at the shade, not at the wall. `facing` mirrors the arm along z: with -1 and z at
 * 25.85 the shade hangs at 25.57, in front of the facade at 25.9.
 */
export function lampShade(b: Builder, x: number, y: number, z: number, facing: 1 | -1): void {
  b.at(x, y + 0.38, z - 0.02 * facing, () => b.box(0.06, 0.6, 0.06, 0x2e2e32));
  b.at(x, y + 0.66, z + 0.14 * facing, () => b.box(0.05, 0.05, 0.3, 0x2e2e32));
  b.at(x, y, z + 0.28 * facing, () =>
    b.prism(12, 0.17, 0.17, -0.08, 0.13, 0.13, 0.18, [0.949, 0.918, 0.824, 0.95], { capBottom: true }),
  );
}

/**
 * `y` is the lower rim of the shade and `drop` the distance from there to the upper end of the
 * cord. In the red room 2.75 + 0.7 = 3.45 meets the underside of the ceiling exactly.
 */
function hangingLamp(b: Builder, x: number, y: number, z: number, drop = 0.5): void {
  rod(
    b,
    [
      [x, y + drop, z],
      [x, y + 0.1, z],
    ],
    0.012,
    0x2e2e32,
  );
  b.at(x, y, z, () => {
    // The cone has no bottom, so the bulb shows from below.
    b.prism(14, 0.19, 0.19, 0, 0.05, 0.05, 0.13, 0x3c5a48, { capBottom: false });
    b.at(0, 0.02, 0, () => b.ellipsoid(0.055, 0.055, 0.055, 10, 7, [1, 0.9, 0.66, 1]));
  });
}

/** A small room behind a window: its sill lies at `y` in the wall at `z`. */
export function windowRoom(on: On, x: number, y: number, z: number, w: number, h: number, d: number): void {
  // The room reaches from the wall towards +z. For x 1.45, y 2.75 and a size of 1.7 by 1.5 by 2 at
  // z 25.9 it spans x from 0.6 to 2.3, y from 2.75 to 4.25 and z from 25.9 to 27.9. The hole in
  // the facade must be given the same x, y, w and h, since nothing links the two.
  const [x0, x1, y1, z1] = [x - w / 2, x + w / 2, y + h, z + d];
  const plaster = on('plaster');
  const tile: Tile = [2, 2];
  // The back and side walls wind so that they face into the room; the sides are darker than the
  // back, which gives depth without a light of its own.
  quadT(plaster, [x1, y, z1], [x0, y, z1], [x0, y1, z1], [x1, y1, z1], 0xd8ccb8, tile);
  quadT(plaster, [x0, y, z1], [x0, y, z], [x0, y1, z], [x0, y1, z1], 0xc8bca8, tile);
  quadT(plaster, [x1, y, z], [x1, y, z1], [x1, y1, z1], [x1, y1, z], 0xc8bca8, tile);
  quadT(plaster, [x0, y1, z], [x0, y1, z1], [x1, y1, z1], [x1, y1, z], 0xb0a490, tile);
  const dark = on('dark');
  quadT(dark, [x0, y, z], [x0, y, z1], [x1, y, z1], [x1, y, z], 0x6a5a4a);
  // Lintel, sill and jambs straddle the plane of the wall and overlap the edge of the hole, which
  // hides the seam between facade and room. The sill sticks out furthest, 0.15 towards the viewer.
  dark.at(x, y + h - 0.02, z, () => dark.box(w + 0.2, 0.1, 0.12, 0x4a4248));
  dark.at(x, y - 0.06, z - 0.05, () => dark.box(w + 0.24, 0.12, 0.2, 0x56525a));
  for (const side of [-1, 1])
    dark.at(x + side * (w / 2 + 0.05), y + h / 2, z, () => dark.box(0.1, h + 0.1, 0.12, 0x4a4248));
  hangingLamp(dark, x, y + h - 0.65, z + 0.55 * d);
}

/** A wall at `z` that faces −z, with holes for windows: `[x, y, w, h]` with the middle of each sill. */
function pierced(b: Builder, x0: number, x1: number, y1: number, z: number, colour: Colour, holes: readonly Point[]) {
  // Adds one solid rectangle and drops slivers under 0.01, which arise where a hole touches the
  // end of the wall or its neighbour. The picture coordinates come from world positions, one
  // repeat for 2 units, so the bricks run on across the pieces. x is negated because the wall is
  // seen from −z, where x grows to the left.
  const piece = (a: number, c: number, low: number, high: number) => {
    if (c - a < 0.01 || high - low < 0.01) return;
    const uv = (x: number, y: number) => [-x / 2, y / 2];
    b.quad([c, low, z], [a, low, z], [a, high, z], [c, high, z], colour, [
      uv(c, low),
      uv(a, low),
      uv(a, high),
      uv(c, high),
    ]);
  };
  // Sweeps along x; `from` is the right edge of what is already covered. Each hole yields the wall
  // before it, the part under its sill and the part above it. On the warm wall, which starts at
  // -0.9, the first hole gives -0.9 to 0.6 as solid wall, then pieces below 2.75 and above 4.25,
  // and `from` becomes 2.3. Holes may come in any order, but must not overlap in x, for a column
  // has room for one only.
  let from = x0;
  for (const [x, y, w, h] of [...holes].sort((a, c) => a[0]! - c[0]!) as [number, number, number, number][]) {
    piece(from, x - w / 2, 0, y1);
    piece(x - w / 2, x + w / 2, 0, y);
    piece(x - w / 2, x + w / 2, y + h, y1);
    from = x + w / 2;
  }
  // The rest up to the end of the wall; with no holes this is the whole wall.
  piece(from, x1, 0, y1);
}

/** A picture with its middle at a place; `facing` tells which way it looks. */
export function sign(b: Builder, [x, y, z]: Point, w: number, h: number, facing: '+z' | '-z' | '+x' | '-x'): void {
  // The quad is made facing +z and then turned about y. Signs are placed a little in front of
  // their wall, such as -3.98 before a wall at -4, because two faces in one plane would flicker.
  const turn = { '+z': 0, '+x': Math.PI / 2, '-z': Math.PI, '-x': -Math.PI / 2 }[facing];
  b.push(M4.translate(x!, y!, z!), M4.rotY(turn));
  b.quad([-w / 2, -h / 2, 0], [w / 2, -h / 2, 0], [w / 2, h / 2, 0], [-w / 2, h / 2, 0], 0xffffff);
  b.pop();
}

/**
 * Faces up as long as `x0` is below `x1` and `z0` below `z1`; swapping one pair turns it to face
 * down.
 */
const ground = (b: Builder, x0: number, x1: number, z0: number, z1: number, y: number, tile: Tile, colour: Colour) =>
  quadT(b, [x0, y, z1], [x1, y, z1], [x1, y, z0], [x0, y, z0], colour, tile);

/**
 * Seen from inside, hence the normals that point to the middle. It starts 0.12 radians below the
 * horizon, so that no gap opens where the ground ends.
 */
function dome(b: Builder): void {
  b.grid(24, 8, (u, v) => {
    const [a, p] = [-u * 2 * Math.PI, -0.12 + v * (Math.PI / 2 + 0.12)];
    const n: V = [Math.sin(a) * Math.cos(p), Math.sin(p), Math.cos(a) * Math.cos(p)];
    // The picture goes round twice. Its height follows the elevation `p` and is held between 0.01
    // and 0.99: everything below the horizon takes the lower edge, and from about 1.19 radians up
    // to the zenith the upper edge is stretched.
    return b.vertex(V3.mul(n, 150), V3.mul(n, -1), [1, 1, 1, 1], u * 2, Math.max(0.01, Math.min(0.99, p / 1.2)));
  });
}

// ── The red base, and who looks at it ──

/** Half the width of the door. */
export const DOOR = { half: 2.3, lintel: 3 } as const;
/** Where the blue ones live, as the runner reads it from the right to the left. */
export const LEDGE = 2.4;

/**
 * The room lies at negative z, the brick front at 0.1 and the opposite facade at 25.9. What is in
 * the room goes to layers of its own, even where the picture is the same as outside, because
 * `INSIDE` names them and `draw` can then show room and yard in separate passes with different
 * light.
 */
function buildBase(on: On): void {
  const { half, lintel } = DOOR;
  // The room behind the door.
  const wall = on('roomWall');
  const tile: Tile = [2, 2];
  quadT(wall, [-4, 0, -5], [4, 0, -5], [4, 3.5, -5], [-4, 3.5, -5], 0xd0a090, tile);
  quadT(wall, [-4, 0, 0], [-4, 0, -5], [-4, 3.5, -5], [-4, 3.5, 0], 0xd0a090, tile);
  quadT(wall, [4, 0, -5], [4, 0, 0], [4, 3.5, 0], [4, 3.5, -5], 0xd0a090, tile);
  for (const [a, c, low] of [
    [half, 4, 0],
    [-4, -half, 0],
    [-half, half, lintel],
  ] as const)
    quadT(wall, [c, low, -0.1], [a, low, -0.1], [a, 3.5, -0.1], [c, 3.5, -0.1], 0xb88878, tile);
  // The outer ground begins at -0.1 and so overlaps this floor in the doorway; the lift of 0.001
  // keeps the two from flickering.
  ground(on('roomFloor'), -4, 4, -5, 0.1, 0.001, [2, 2], 0xb8a8a0);
  const bits = on('roomBits');
  bits.at(0, 3.5, -2.5, () => bits.box(8, 0.1, 5, 0x3a2c2a));
  for (const x of [-half - 0.06, half + 0.06])
    bits.at(x, 0, -0.02, () => bits.box(0.12, lintel, 0.2, 0xd8a83a, { base: true }));
  bits.at(0, lintel + 0.07, -0.02, () => bits.box(2 * half + 0.3, 0.14, 0.2, 0x4a4a4e));
  for (const z of [-1.2, -2.7, -4.2]) bits.at(0, 3.3, z, () => bits.box(7.8, 0.16, 0.16, 0x4a3a36));
  hangingLamp(bits, 0.2, 2.75, -3.2, 0.7);
  for (const side of [-1, 1]) {
    bits.at(side * 3.6, 0, -3.6, () => bits.box(0.5, 0.9, 1.4, 0x6a4a34, { base: true }));
    bits.at(side * 3.6, 0.95, -3.6, () => bits.box(0.6, 0.08, 1.5, 0x8a6444));
  }
  sign(on('redLogo'), [-3.98, 2.1, -2.4], 1.3, 1.3, '+x');
  sign(on('respawn'), [3.98, 2.2, -1.4], 1, 1, '-x');
  // Outside: a yard, and the windows of the others.
  on('sky').push(M4.ident());
  dome(on('sky'));
  on('sky').pop();
  ground(on('concrete'), -30, 22, -0.1, 40, 0, [3, 3], 0xe0d4c0);
  const front = on('brick');
  for (const [a, c] of [
    [half, 9],
    [-9, -half],
  ] as const)
    quadT(front, [a, 0, 0.1], [c, 0, 0.1], [c, 5.5, 0.1], [a, 5.5, 0.1], 0xffffff, [2, 2]);
  quadT(front, [-half, lintel, 0.1], [half, lintel, 0.1], [half, 5.5, 0.1], [-half, 5.5, 0.1], 0xffffff, [2, 2]);
  const warm = on('brickWarm');
  // Two walls that meet at x = -0.9. The numbers of their holes return in the `windowRoom` calls
  // below and have to be changed in both places.
  pierced(warm, -0.9, 9, 8, 25.9, 0xffffff, [
    [1.45, 2.75, 1.7, 1.5],
    [5.6, 2.4, 1.1, 2.1],
  ]);
  const cream = on('plasterWall');
  pierced(cream, -9.6, -0.9, 10.5, 25.9, 0xffffff, [
    [-2.7, 3.1, 1.5, 1.5],
    [-5.2, 5.7, 1, 2.1],
    [-8.4, 5.7, 1, 2.1],
  ]);
  windowRoom(on, 1.45, 2.75, 25.9, 1.7, 1.5, 2);
  windowRoom(on, -2.7, 3.1, 25.9, 1.5, 1.5, 2);
  for (const [x, y] of [
    [5.6, 2.4],
    [-5.2, 5.7],
    [-8.4, 5.7],
  ] as const)
    windowRoom(on, x, y, 25.9, x > 0 ? 1.1 : 1, 2.1, 1.5);
  const dark = on('dark');
  // `y` is the surface one stands on: the slab is 0.22 thick and centred 0.11 lower. The tall
  // openings have their sills at the same heights, 2.4 and 5.7, so they serve as doors to the
  // ledges. The railing stands 0.05 inside the outer edge.
  const ledge = (x0: number, x1: number, y: number, deep: number) => {
    dark.at((x0 + x1) / 2, y - 0.11, 25.9 - deep / 2, () => dark.box(x1 - x0, 0.22, deep, 0x77706a));
    railing(dark, x0 + 0.1, x1 - 0.1, 25.95 - deep, y, 0.62, 0x3f6a8c);
  };
  ledge(3.1, 7.6, LEDGE, 1.7);
  ledge(-9.4, -3.9, 5.7, 1.5);
  for (const x of [3.4, 7.3]) dark.at(x, 0, 24.5, () => dark.box(0.16, LEDGE, 0.16, 0x5a544e, { base: true }));
  lampShade(dark, 3.6, 4.7, 25.85, -1);
  lampShade(dark, -0.9, 4.9, 25.85, -1);
  for (let x = -9.5; x < 9; x += 2.1) dark.at(x, 8.02, 25.8, () => dark.box(2.1, 0.2, 0.3, 0x5a4a40));
  // To the left, lower: a container with a roof on which one can wait.
  boxT(on('container'), [-12.2, 0, 21.4], [4.6, 2.5, 2.4], 0xffffff, [2.4, 2.5]);
  boxT(on('corrugated'), [-15.8, 0, 17.6], [3.4, 1.6, 3.4], 0xffffff, [1.6, 1.6]);
  sign(on('controlPoint'), [-11.6, 3.9, 20.1], 3.4, 0.62, '-z');
  // The legs start on the container roof at 2.5 and end at 4.25, just above the board, and stand
  // 0.1 behind it.
  for (const x of [-13.1, -10.1]) dark.at(x, 2.5, 20.2, () => dark.box(0.07, 1.75, 0.07, 0x4a5a66, { base: true }));
  boxT(on('brick'), [-21, 0, 24], [9, 7, 8], 0xffffff, [2, 2]);
}

// ── The yard ──

/** From here he leaps, and there he would have landed. */
export const ROOF = { y: 5.35, x: 7.8, z: 23.2 } as const;
/**
 * A height, used as that of the container in the middle of the yard, so changing it raises or
 * lowers the box itself.
 */
export const LANDING = 2;

/**
 * He comes from the red building at z = -36 and the yard stretches towards +z, with the rails on
 * the negative side of x, the roof on the positive side and the container of the landing between
 * them.
 */
function buildYard(on: On): void {
  dome(on('sky'));
  ground(on('concrete'), -26, 26, -40, 60, 0, [3, 3], 0xe4d8c4);
  // Rails along one side, with an engine that has been waiting for a driver.
  quadT(on('ties'), [-9.2, 0.012, 60], [-6.4, 0.012, 60], [-6.4, 0.012, -40], [-9.2, 0.012, -40], 0xffffff, [2.8, 2.8]);
  const bare = on('dark');
  // 100 long around z = 10, that is from -40 to 60, the same stretch as the ties. The two lie
  // evenly about x = -7.8, which is also the middle of the engine.
  for (const x of [-8.5, -7.1]) bare.at(x, 0.08, 10, () => bare.box(0.08, 0.12, 100, 0x8a8078));
  const loco = on('loco');
  loco.at(-7.8, 0.55, 22, () => {
    loco.box(2.1, 1.5, 7, 0xffffff, { base: true });
    loco.at(0, 1.5, -2.4, () => loco.box(2.2, 1.3, 2.1, 0xffffff, { base: true }));
    // A prism stands along y, so it is laid down along z. Its axis is at the top of the body,
    // which leaves the upper half showing, and its end at 1.2 + 2.3 = 3.5 is flush with the end of
    // the body.
    loco.push(M4.translate(0, 1.5, 1.2), M4.rotX(Math.PI / 2));
    loco.prism(16, 0.78, 0.78, -2.3, 0.78, 0.78, 2.3, 0xf0f0f0);
    loco.pop();
  });
  const yellow = on('yellow');
  for (const z of [18.4, 25.6]) yellow.at(-7.8, 0.75, z, () => yellow.box(2.2, 0.28, 0.16, 0xe8b830));
  for (let line = 0; line < 9; line++)
    yellow.at(-3.4, 0.008, -14 + line * 5.5, () => yellow.box(0.14, 0.01, 2.6, 0xe8c450));
  for (const z of [19.6, 21.4, 23.2, 25])
    for (const x of [-8.85, -6.75]) {
      // Turned about z so that the axle lies along x. The wheels go to the bare layer and not to
      // the engine's, so the tint of the engine does not reach them.
      bare.push(M4.translate(x, 0.48, z), M4.rotZ(Math.PI / 2));
      bare.prism(16, 0.42, 0.42, -0.07, 0.42, 0.42, 0.07, 0x2a2a2e);
      bare.pop();
    }
  // Where he came from.
  boxT(on('brick'), [2, 0, -36], [34, 8.5, 4], 0xffffff, [2, 2], { top: true });
  sign(on('redLogo'), [-1.5, 5.9, -33.95], 3.6, 3.6, '+z');
  quadT(on('shutter'), [-4, 0, -33.95], [1, 0, -33.95], [1, 3, -33.95], [-4, 3, -33.95], 0xd8a898);
  for (const x of [-9, 6]) boxT(on('corrugated'), [x, 0, -26], [5, 2.6, 2.6], 0xd8a090, [2.6, 2.6]);
  // The roof and the containers.
  boxT(on('brickWarm'), [10.6, 0, 20], [6.4, ROOF.y, 8], 0xffffff, [2, 2], { top: true });
  const top = on('concrete');
  // Replaces the top that was left out of the brick box, over the same outline: 10.6 ± 3.2 and 20
  // ± 4. The slab after it ends 0.04 lower and juts out 0.15 on each side, so it reads as an edge
  // and never covers the roof.
  quadT(top, [7.4, ROOF.y, 24], [13.8, ROOF.y, 24], [13.8, ROOF.y, 16], [7.4, ROOF.y, 16], 0xc8c0b4, [3, 3]);
  bare.at(10.6, ROOF.y - 0.12, 20, () => bare.box(6.7, 0.16, 8.3, 0x6a5a4e));
  boxT(on('container'), [-0.3, 0, 32], [5.6, LANDING, 4], 0xffffff, [2.8, 2]);
  boxT(on('corrugated'), [-4.9, 0, 36.5], [3, 2.5, 6], 0xffffff, [2, 2.5]);
  boxT(on('corrugated'), [6.6, 0, 37], [4, 2.6, 3], 0xd8b0a0, [2, 2.6]);
  boxT(on('brick'), [14, 0, 2], [7, 6.4, 20], 0xffffff, [2, 2], { top: true });
  boxT(on('plasterWall'), [14, 0, -16], [8, 5, 12], 0xffffff, [2.5, 2.5], { top: true });
  boxT(on('brick'), [0, 0, 47], [40, 7, 4], 0xf0e4d8, [2, 2], { top: true });
  boxT(on('plasterWall'), [-17, 0, 6], [5, 5.6, 30], 0xffffff, [2.8, 2.8], { top: true });
  quadT(on('shutter'), [10.48, 0.1, 7], [10.48, 0.1, 3.6], [10.48, 2.8, 3.6], [10.48, 2.8, 7], 0xffffff);
  sign(on('controlPoint'), [10.46, 3.9, 5.3], 3.6, 0.66, '-x');
  sign(on('watchStep'), [10.46, 1.8, 9.4], 1.2, 0.9, '-x');
  // The pillar that wipes past the lens; it is only there when he passes it.
  boxT(on('wipe'), [-0.82, 0, 4.72], [0.34, 4.2, 0.34], 0xc8beb0, [1, 1]);
  for (const z of [-8, 12.5, 16.5]) boxT(on('concrete'), [4.6, 0, z], [0.4, 4.2, 0.4], 0xc8beb0, [1, 1]);
  quadT(on('fence'), [-5.2, 0, 40], [-5.2, 0, -40], [-5.2, 1.9, -40], [-5.2, 1.9, 40], 0xffffff, [1, 1]);
  for (let z = -38; z < 41; z += 3.5)
    bare.at(-5.2, 0, z, () => bare.prism(7, 0.035, 0.035, 0, 0.035, 0.035, 2, 0x6a7074));
  const g = rand(12);
  for (const [x, z] of [
    [6.2, 3],
    [6.6, 4.2],
    [6.4, 12.4],
    [3.9, 27],
    [7.6, 1.2],
    [-4.2, 15.6],
  ] as const) {
    // One draw for each barrel in the order of the list, so inserting a barrel in the middle may
    // recolour those after it.
    const colour = g() < 0.5 ? 0x3f6a8c : 0xa84a34;
    bare.at(x, 0, z, () => {
      bare.prism(16, 0.29, 0.29, 0, 0.29, 0.29, 0.86, colour);
      // The hoops are 0.015 wider than the barrel, otherwise they would vanish in its side.
      for (const y of [0.02, 0.28, 0.56, 0.83]) bare.prism(16, 0.305, 0.305, y, 0.305, 0.305, y + 0.025, 0x4a4a4e);
    });
  }
  for (const [x, z, h] of [
    [5.4, 9, 0.8],
    [5.5, 7.9, 0.6],
    [7, 14, 1.1],
  ] as const)
    boxT(on('plasterWall'), [x, 0, z], [h, h, h], 0xc89a68, [h, h]);
}

// ── The dark hall ──

export const GALLERY = 3.73;
/**
 * The four walls wind inwards, since the camera stands among them. The gallery slab has its top at
 * `GALLERY` and its supports end at the underside, 0.2 lower, so the constant moves slab, railing
 * and supports together.
 */
function buildHall(on: On): void {
  ground(on('concrete'), -12, 9, -8, 14, 0, [2, 2], 0xb0b0b8);
  const wall = on('brick');
  quadT(wall, [-12, 0, 14], [-12, 0, -8], [-12, 8, -8], [-12, 8, 14], 0xffffff, [2, 2]);
  quadT(wall, [9, 0, 14], [-12, 0, 14], [-12, 8, 14], [9, 8, 14], 0xffffff, [2, 2]);
  quadT(wall, [9, 0, -8], [9, 0, 14], [9, 8, 14], [9, 8, -8], 0xffffff, [2, 2]);
  quadT(wall, [-12, 0, -8], [9, 0, -8], [9, 8, -8], [-12, 8, -8], 0xffffff, [2, 2]);
  const bare = on('dark');
  bare.at(-5.5, GALLERY - 0.1, 11.6, () => bare.box(11, 0.2, 2, 0x5c5a60));
  railing(bare, -10.8, -0.2, 10.65, GALLERY, 1, 0x8a7a3a);
  for (const x of [-9, -6, -3, -0.3])
    bare.at(x, 0, 11, () => bare.box(0.2, GALLERY - 0.2, 0.2, 0x4c4a50, { base: true }));
  for (const x of [-8, -2.4, 4.6])
    for (const z of [-4, 5]) boxT(on('plasterWall'), [x, 0, z], [0.6, 8, 0.6], 0xa8a4a8, [2, 2]);
  for (const z of [-5, -1, 3, 7, 11]) bare.at(-1.5, 7.4, z, () => bare.box(21, 0.3, 0.24, 0x2c2c34));
  // A window, high up, so that there is something to run away from.
  for (const x of [-8.5, -5, -1.5]) bare.at(x, 6.2, 13.95, () => bare.box(2, 1.2, 0.06, [0.34, 0.46, 0.68, 0.9]));
  boxT(on('container'), [6.8, 0, -3.6], [3.4, 2.4, 4], 0xb8b8c8, [2, 2.4]);
  hangingLamp(bare, 2.7, 2.02, 0.9, 5.4);
  // Where two of them spend their war.
  bare.at(2.7, 0.7, 0.9, () => bare.box(0.86, 0.05, 0.7, 0x8a5c38));
  for (const x of [2.35, 3.05])
    for (const z of [0.62, 1.18]) bare.at(x, 0, z, () => bare.box(0.05, 0.7, 0.05, 0x6a442a, { base: true }));
  for (const x of [1.85, 3.55]) bare.at(x, 0, 0.95, () => bare.box(0.46, 0.42, 0.46, 0x7a6248, { base: true }));
  // Fixed to a pillar: that one is centred at 4.6 and 0.6 wide, so its face is at 4.3 and the sign
  // 0.02 before it.
  sign(on('watchStep'), [4.28, 1.9, 5], 0.9, 0.7, '-x');
}

// ── The locker room ──

export const POSTER = { x: 0.17, y: 1.78, w: 0.98, h: 1.38 } as const;
/**
 * The wall to look at is at z = 0, and the things on it are stacked by small steps in z: panel to
 * 0.023, its strip to 0.032, poster at 0.02.
 */
function buildLocker(on: On): void {
  ground(on('concrete'), -4.2, 4.2, 0, 7, 0, [1, 1], 0xc0a898);
  const wall = on('wallCream');
  quadT(wall, [-4.2, 0, 0], [4.2, 0, 0], [4.2, 3.4, 0], [-4.2, 3.4, 0], 0xf0e0c8, [2, 2]);
  quadT(wall, [4.2, 0, 0], [4.2, 0, 7], [4.2, 3.4, 7], [4.2, 3.4, 0], 0xe8d4bc, [2, 2]);
  quadT(wall, [4.2, 0, 7], [-4.2, 0, 7], [-4.2, 3.4, 7], [4.2, 3.4, 7], 0xe8d4bc, [2, 2]);
  quadT(wall, [-4.2, 0, 7], [-4.2, 0, 0], [-4.2, 3.4, 0], [-4.2, 3.4, 7], 0xe8d4bc, [2, 2]);
  const bare = on('dark');
  bare.at(0, 3.42, 3.5, () => bare.box(8.4, 0.06, 7, 0xb0a494));
  bare.at(0, 0.5, 0.012, () => bare.box(8.4, 1, 0.022, 0x9c4434));
  bare.at(0, 1.02, 0.016, () => bare.box(8.4, 0.05, 0.032, 0x5c2a22));
  // The lower edge of the poster is 1.78 - 0.69 = 1.09 and the strip ends at 1.045. Hung more than
  // about 0.04 lower, the poster would disappear behind the strip, which stands out further.
  const { x, y, w, h } = POSTER;
  sign(on('poster'), [x, y, 0.02], w, h, '+z');
  // Lockers to both sides; one stands open.
  const lockers = on('lockers');
  // Ranges in x. The gap from -1.1 to 1.55 is kept for the poster, which takes -0.32 to 0.66.
  for (const [from, to] of [
    [-4.15, -1.1],
    [1.55, 2.6],
  ] as const) {
    const wide = to - from;
    // A tile is 1.52 wide, so the left row of 3.05 shows about two repeats, and the right one of
    // 1.05 only part of one.
    boxT(lockers, [(from + to) / 2, 0, 0.24], [wide, 2.05, 0.46], 0xc4d0cc, [1.52, 2.05]);
    bare.at((from + to) / 2, 2.07, 0.24, () => bare.box(wide + 0.04, 0.05, 0.5, 0x6c706c));
  }
  // A door with a step, as his visitors find out.
  bare.at(3.4, 1.05, 0.03, () => bare.box(1.06, 2.1, 0.05, 0x241c1c));
  for (const side of [-1, 1])
    bare.at(3.4 + side * 0.57, 0, 0.05, () => bare.box(0.1, 2.15, 0.12, 0x6a4a3a, { base: true }));
  bare.at(3.4, 2.17, 0.05, () => bare.box(1.24, 0.1, 0.12, 0x6a4a3a));
  bare.at(3.4, 0, 0.2, () => bare.box(1.16, 0.13, 0.34, 0x7a6a5c, { base: true }));
  sign(on('watchStep'), [3.4, 2.62, 0.02], 0.86, 0.62, '+z');
  sign(on('mind'), [-2.5, 2.56, 0.03], 1.2, 0.6, '+z');
  // A bench with a towel.
  bare.at(-2.3, 0.44, 1.3, () => bare.box(2.2, 0.06, 0.4, 0xa8744a));
  for (const at of [-3.2, -1.4]) bare.at(at, 0, 1.3, () => bare.box(0.08, 0.42, 0.34, 0x4a4a4e, { base: true }));
  bare.at(-1.75, 0.475, 1.3, () => bare.box(0.42, 0.03, 0.42, 0xf0ece0));
  // The part of the towel that hangs over the front edge of the bench, which is at 1.5.
  bare.at(-1.75, 0.33, 1.51, () => bare.box(0.42, 0.3, 0.02, 0xf0ece0));
  for (const at of [-2.55, -2.78]) bare.at(at, 0.52, 1.32, () => bare.ellipsoid(0.05, 0.05, 0.12, 10, 7, 0x2c2c32));
  for (const lampX of [-2, 1.6]) bare.at(lampX, 3.34, 2.4, () => bare.box(0.16, 0.06, 1.3, [1, 0.96, 0.86, 1]));
}

// ── Drawing ──

type Look = readonly [texture: string | null, options?: DrawOptions];
const matt: DrawOptions = { spec: [0.06, 8], rim: 0.06 };
const bareLook: Look = [null, { spec: [0.15, 12], rim: 0.12 }];
const painted = (key: string): Look => [key, matt];
/**
 * Exceptions only: layers without a picture, or whose picture or shine differs from the rule in
 * `lookOf`.
 */
const common: Readonly<Record<string, Look>> = {
  sky: ['sky', { glows: true, noFog: true }],
  dark: bareLook,
  plasterWall: painted('plaster'),
  loco: bareLook,
  yellow: bareLook,
  fence: ['fence', { blend: true, rim: 0 }],
  roomWall: painted('plaster'),
  roomFloor: painted('concrete'),
  roomBits: bareLook,
  wipe: painted('concrete'),
  shutter: ['shutter', { spec: [0.2, 10], rim: 0.3 }],
};
/**
 * A layer not listed above uses its own key as the name of its texture, with the matt finish. A
 * new layer thus needs either a texture of that name or an entry in the table.
 */
const lookOf = (layer: string): Look => common[layer] ?? painted(layer);

/** The colour of the engine. */
export const LOCO = [0.36, 0.2, 0.16] as const;
/** What belongs to the room behind the door, and has its light. */
export const INSIDE = ['roomWall', 'roomFloor', 'roomBits', 'redLogo', 'respawn'] as const;

const builders: Readonly<Record<SetName, (on: On) => void>> = {
  base: buildBase,
  yard: buildYard,
  hall: buildHall,
  locker: buildLocker,
};
export type SetMeshes = Readonly<Record<SetName, ReadonlyMap<string, Mesh>>>;

/**
 * Runs a build function, which fills the builders through `on`, and turns each into a mesh
 * afterwards, when nothing more can be added. Layers come into being on first request.
 */
function layersOf(r: Renderer, build: (on: On) => void): ReadonlyMap<string, Mesh> {
  const layers = new Map<string, Builder>();
  build((key) => {
    const layer = layers.get(key) ?? new Builder();
    layers.set(key, layer);
    return layer;
  });
  // What one can look through comes last.
  const order = [...layers].sort(([a], [c]) => Number(a === 'fence') - Number(c === 'fence'));
  // A `Map` keeps the order of insertion and `draw` follows it. The fence is blended, so what
  // stands behind it must be drawn earlier; the sort is stable and leaves the other layers in the
  // order of their first use.
  return new Map(order.map(([key, builder]) => [key, r.mesh(builder)]));
}

/**
 * `skip` wins over `only` when a layer is in both. An empty `only` shows nothing, whereas leaving
 * it out shows everything not skipped.
 */
export interface SetOptions {
  skip?: readonly string[];
  only?: readonly string[];
  tint?: Point;
}
export const ZippetSets = {
  // Makes the meshes of all four sets at once; the result is passed back to `draw` as `W`. The
  // cast restores the set names, which `Object.fromEntries` widens to plain strings.
  build: (r: Renderer): SetMeshes =>
    Object.fromEntries(Object.entries(builders).map(([name, build]) => [name, layersOf(r, build)])) as SetMeshes,
  draw(
    target: Drawer,
    W: SetMeshes,
    name: SetName,
    T: (key: string) => Texture | null,
    { skip = [], only, tint }: SetOptions = {},
  ): void {
    for (const [layer, mesh] of W[name]) {
      if (skip.includes(layer) || (only && !only.includes(layer))) continue;
      const [key, look] = lookOf(layer);
      // A tint from the caller replaces these for each layer drawn, the engine included. Otherwise
      // the engine gets `LOCO`, the yellow parts plain white, and other layers no tint entry.
      const own = tint ?? (layer === 'loco' ? LOCO : layer === 'yellow' ? [1, 1, 1] : undefined);
      // Later spreads override the look. A layer without a texture key gets no `texture` entry and
      // `T` is not called for it; for a named one the answer of `T` is passed on, even if it is
      // null.
      target.draw(mesh, null, { ...look, ...(key && { texture: T(key) }), ...(own && { tint: own }) });
    }
  },
};
