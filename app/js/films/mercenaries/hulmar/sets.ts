/*
 * Models the places of the film and their light: a warehouse, a desert with a porch, and loose
 * things such as a picket, a turnip bed, a fortress and a distant figure. `buildSets` passes the
 * building functions to `SurfaceSet`, and each of them asks `on(key)` for the builder of one
 * surface, with the empty key for parts that have only a colour. Scatter comes from seeded
 * generators, so a place looks the same on every build, but an extra draw shifts whatever is drawn
 * after it. stage.ts aims its cameras by the same constants that place the furniture here.
 */
import { rod } from '#kits/films/things/build.ts';
import { papers, television } from '#kits/films/things/household.ts';
import { clouds, sky } from '#kits/films/things/sky.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { SurfaceSet } from '../kit/scene.ts';
import type { Env, Point } from '../kit/types.ts';

/**
 * The battle and the yard are both outside; stage.ts lights the first with `BATTLE_ENV` and the
 * second with `yardEnv`.
 */
export type SetName = 'warehouse' | 'battle' | 'yard';

// ── The warehouse ──

export const WAREHOUSE_ENV: Env = {
  key: { dir: [0.52, -0.62, -0.62], col: [1.12, 0.9, 0.62] },
  ambTop: [0.3, 0.33, 0.44],
  ambBot: [0.24, 0.19, 0.17],
  fogCol: [0.2, 0.15, 0.15],
  fogNear: 7,
  fogFar: 22,
  clear: [0.08, 0.06, 0.07],
  points: [
    { pos: [-1.35, 1.32, 2.2], col: [1, 0.72, 0.36], k: 0.9 },
    { pos: [2.6, 3.2, -4.2], col: [0.5, 0.6, 0.95], k: 0.12 },
    // The one that only he gets.
    { pos: [-0.9, 2.25, 1.5], col: [0.75, 0.6, 0.42], k: 0.7 },
  ],
};

/** Where he sits, where the ball lies, and where the office has its table. */
export const SEAT: V = [0, 0.74, 0];
/**
 * The height 0.5 is the top of the size 1 crate which `buildWarehouse` puts under it. Move the two
 * together, or the ball floats.
 */
export const BALL: V = [0.88, 0.5, 0.1];
/**
 * A point on the floor, not on the table's top; the top lies 0.765 above it.
 */
export const TABLE: V = [-1.7, 0, 2.25];
/**
 * Shared by the wooden table, the things on it and `onDesk`, so that a point reckoned for the desk
 * still meets the desk after the angle is changed.
 */
const deskTurn = () => M4.rotY(2.5 + Math.PI);
/** A place seen from the table's top; she sits at its +z. */
export const onDesk = (x: number, y: number, z: number): V =>
  M4.point(M4.chain(M4.translate(TABLE[0], 0.765, TABLE[2]), deskTurn()), [x, y, z]);
/** The television on which the neighbour's tape runs. */
export const TELLY: V = [-2.35, 0.5, 0.55];

/** Stacks of boxes: place, size, turn, how many stand on each other. */
const stacks: readonly (readonly [x: number, z: number, size: number, yaw: number, high: number])[] = [
  [-1.5, -1.35, 1.25, 0.1, 2],
  [-2.5, -1.75, 1.5, -0.12, 3],
  [0.05, -1.75, 1.3, 0.04, 1],
  [1.45, -1.5, 1.35, -0.15, 2],
  [2.55, -1.15, 1.2, 0.2, 3],
  [3.5, 0.1, 1.5, -0.1, 2],
  [-3.6, -0.2, 1.4, 0.25, 2],
  [-4.2, 1.6, 1.5, 0.05, 3],
  [4.3, 1.9, 1.5, -0.2, 3],
  [0.9, -3.2, 1.6, 0.1, 3],
  [-0.7, -3.4, 1.6, -0.05, 4],
];

/**
 * Both the daylight disc and the turning blades take their place from here. The disc goes 0.06
 * further back, to z -4.92, which is still in front of the wall at -5.
 */
const fanAt = [2.6, 3.35, -4.86] as const;

/**
 * Boxes given `base: true` stand on their origin and the others are centred on it. Heights below
 * depend on that: the table top at 0.74, 0.05 thick, ends at 0.765, where the desk things begin.
 */
function buildWarehouse(on: (key: string) => Builder): void {
  const floor = on('planks');
  // Seven by six tiles of two metres cover x from -7 to 7 and z from -5 to 7, and each tile shows
  // the whole texture once.
  for (let x = -7; x < 7; x += 2)
    for (let z = -5; z < 7; z += 2)
      floor.quad([x, 0, z + 2], [x + 2, 0, z + 2], [x + 2, 0, z], [x, 0, z], 0xffffff, [
        [0, 0],
        [1, 0],
        [1, 1],
        [0, 1],
      ]);
  const wall = on('wall');
  // `a` and `c` are pairs of x and z. Their order decides which way the wall faces: from -7 to 7
  // along the back it looks towards +z, into the room. `wide` counts repeats of the texture; 14
  // metres with 4 repeats make 3.5 metres each, close to the 5.4 / 1.6 = 3.4 of the height, so the
  // pattern is hardly stretched.
  const upright = (a: Point, c: Point, wide: number) =>
    wall.quad([a[0]!, 0, a[1]!], [c[0]!, 0, c[1]!], [c[0]!, 5.4, c[1]!], [a[0]!, 5.4, a[1]!], 0xffffff, [
      [0, 0],
      [wide, 0],
      [wide, 1.6],
      [0, 1.6],
    ]);
  // Back, left and right only; the side at z 7 gets no wall.
  upright([-7, -5], [7, -5], 4);
  upright([-7, 7], [-7, -5], 3.5);
  upright([7, -5], [7, 7], 3.5);
  const bare = on('');
  for (let x = -6; x <= 6; x += 3) {
    bare.at(x, 0, -4.9, () => bare.box(0.22, 5.4, 0.2, 0x2a2022, { base: true }));
    bare.at(x, 4.6, 1, () => bare.box(0.2, 0.26, 12, 0x241b1d));
  }
  for (let z = -4; z <= 6; z += 2.5) bare.at(0, 4.85, z, () => bare.box(14, 0.18, 0.18, 0x1e1719));
  // The window through which the sun comes.
  for (const z of [0.4, 2.6]) {
    bare.at(-6.95, 3.4, z, () => bare.box(0.06, 1.3, 1.5, [1, 0.84, 0.55, 1]));
    for (const aside of [-0.5, 0, 0.5]) bare.at(-6.9, 3.4, z + aside, () => bare.box(0.05, 1.3, 0.05, 0x1a1214));
    bare.at(-6.9, 3.4, z, () => bare.box(0.05, 0.05, 1.5, 0x1a1214));
  }
  // Behind the fan it is day.
  bare.push(M4.translate(fanAt[0], fanAt[1], fanAt[2] - 0.06), M4.rotX(Math.PI / 2));
  bare.disc(0.95, 28, [0.62, 0.76, 1, 1]);
  bare.pop();
  // The posts reach forward to z -4.8 and one of them stands behind the sign at x -3, so the sign
  // hangs at -4.77 to stay in front of it.
  on('sign').quad([-4.6, 2.7, -4.77], [-0.9, 2.7, -4.77], [-0.9, 4.35, -4.77], [-4.6, 4.35, -4.77], 0xffffff);
  // Two numbers are drawn for each box, one for a shift of up to 0.06 and one for a turn of up to
  // 0.1. A new row in `stacks` therefore belongs at the end if the older boxes are to keep their
  // places.
  const g = rand(4);
  for (const [x, z, size, yaw, high] of stacks)
    for (let at = 0; at < high; at++)
      crate(on, [x + (g() - 0.5) * 0.12, at * 0.5 * size, z], yaw + (g() - 0.5) * 0.2, size * (at === 2 ? 0.92 : 1));
  // His seat, and what the ball lies on.
  crate(on, [0, 0, -0.06], 0.03, 1.04);
  crate(on, [0.98, 0, 0.05], 0.12, 1);
  // The turn of 0.85 is repeated in `tvPlace` in stage.ts, and the height in `TELLY` is this
  // crate's top. Change one and the set no longer sits square on its box.
  crate(on, [TELLY[0], 0, TELLY[2]], 0.85, 1);
  const [tx, , tz] = TABLE;
  const wood = on('wood');
  wood.push(M4.translate(tx, 0, tz), deskTurn());
  wood.at(0, 0.74, 0, () => wood.box(1.3, 0.05, 0.72, 0xffffff));
  for (const x of [-0.58, 0.58])
    for (const z of [-0.3, 0.3]) wood.at(x, 0, z, () => wood.box(0.06, 0.73, 0.06, 0xb0a090, { base: true }));
  wood.pop();
  bare.push(M4.translate(tx, 0.765, tz), deskTurn());
  buildDesk(bare);
  bare.pop();
}

/**
 * The origin is the middle of the underside, and `size` scales a box of 0.6 by 0.5 by 0.6. A crate
 * of size 1.25 is thus 0.625 high, which is where the stacking loop puts the second one.
 */
function crate(on: (key: string) => Builder, [x, y, z]: V, yaw: number, size: number): void {
  for (const key of ['cardboard', 'boxFront']) {
    const b = on(key);
    b.push(M4.translate(x, y, z), M4.rotY(yaw), M4.scale(size));
    // The box leaves out its front, and the quad of the other surface fills exactly that hole at z
    // 0.3. With both present they would lie in one plane and flicker.
    if (key === 'cardboard') b.box(0.6, 0.5, 0.6, 0xffffff, { base: true, faces: { front: null } });
    else b.quad([-0.3, 0, 0.3], [0.3, 0, 0.3], [0.3, 0.5, 0.3], [-0.3, 0.5, 0.3], 0xffffff);
    b.pop();
  }
}

/** A lamp, a typewriter and the files of everybody who ever lost something. */
function buildDesk(b: Builder): void {
  // Coordinates here start from the table's top, since the caller has already pushed its place and
  // turn.
  b.at(-0.5, 0, -0.12, () => {
    b.prism(14, 0.085, 0.085, 0, 0.08, 0.08, 0.02, 0x24402c);
    const arm = [
      [0, 0.02, 0],
      [-0.05, 0.3, 0],
      [0.1, 0.46, 0.04],
    ];
    rod(b, arm, 0.009, 0x8a8a80, 0.009);
    b.push(M4.translate(0.13, 0.46, 0.05), M4.rotZ(0.7));
    // Open below, so that the bulb inside can be seen; the bulb spans -0.086 to -0.014 and stays
    // within the shade's -0.09 to 0.03.
    b.prism(16, 0.11, 0.11, -0.09, 0.04, 0.04, 0.03, 0x2c5a3a, { capBottom: false });
    b.at(0, -0.05, 0, () => b.ellipsoid(0.036, 0.036, 0.036, 10, 8, [1, 0.93, 0.72, 1]));
    b.pop();
  });
  b.at(0.06, 0, 0.02, () => {
    b.at(0, 0.04, 0.03, () => b.box(0.36, 0.08, 0.32, 0x3a4a58));
    b.at(0, 0.11, -0.07, () => b.box(0.34, 0.09, 0.13, 0x46586a));
    // A prism grows along y. This turn lays it along x, so the roller runs from -0.21 to 0.21
    // across the machine.
    b.push(M4.translate(-0.21, 0.165, -0.07), M4.rotZ(-Math.PI / 2));
    b.prism(12, 0.024, 0.024, 0, 0.024, 0.024, 0.42, 0x16181a);
    b.pop();
    b.push(M4.translate(0, 0.27, -0.09), M4.rotX(-0.16));
    b.box(0.21, 0.24, 0.002, 0xf4eede);
    b.pop();
    // Three rows of nine, from x -0.13 to 0.13. The keys sink 0.002 into the body's top at 0.08,
    // which leaves no gap beneath them.
    for (let row = 0; row < 3; row++)
      for (let key = 0; key < 9; key++)
        b.at(-0.13 + key * 0.0325, 0.084, 0.06 + row * 0.036, () => b.box(0.024, 0.012, 0.024, 0xe8e2d2));
  });
  b.at(0.44, 0, 0.08, () => papers(b, 12, 3));
  b.at(0.42, 0.06, -0.2, () => b.box(0.24, 0.12, 0.3, 0x8a6a4a));
}

/** The television on which the neighbour's tape runs; its screen is drawn apart. */
export const buildTelevision = (b: Builder): void => television(b, { width: 0.62, screen: [0.02, 0.02, 0.03, 0.4] });

// ── Outside ──

export const BATTLE_ENV: Env = {
  key: { dir: [-0.55, -0.6, -0.6], col: [0.92, 0.76, 0.55] },
  ambTop: [0.38, 0.42, 0.5],
  ambBot: [0.34, 0.26, 0.2],
  fogCol: [0.84, 0.7, 0.56],
  fogNear: 18,
  fogFar: 130,
  clear: [0.84, 0.7, 0.56],
};
/** How he remembers it: more golden each time. */
export const yardEnv = (gold: number): Env => ({
  ...BATTLE_ENV,
  key: { dir: [-0.5, -0.55, -0.65], col: [0.94 + 0.06 * gold, 0.78, 0.56 - 0.02 * gold] },
  ambTop: [0.4 + 0.04 * gold, 0.42, 0.5 - 0.01 * gold],
});

/** The porch that he defends: its top, and half its sides. */
export const PORCH = { y: 0.8, x: 1.5, z: 1.15 } as const;

/**
 * Height and colour, in rising order; the first band starts below 0, so the colour continues under
 * the horizon.
 */
const heaven = [
  [-0.1, 0xd6b28e],
  [0.02, 0xe8c498],
  [0.12, 0xd8bca4],
  [0.3, 0x96b0bc],
  [1, 0x4f7f9f],
] as const;

/**
 * Seven slices stand on each other, each h / 7 high, and the pillar loses 18 per cent of its
 * radius on the way up. Every slice draws its two radii and its shift afresh, so neighbours do not
 * quite meet and the rock looks layered. With h 7 and rad 1.4 a slice is 1 high, and the lowest
 * radius falls between 1.26 and 1.54. Four draws a slice make 28 from the caller's generator.
 */
export function rockPillar(b: Builder, x: number, z: number, h: number, rad: number, g: () => number): void {
  for (let i = 0; i < 7; i++) {
    const low = rad * (1 - (0.18 * i) / 7) * (0.9 + 0.2 * g());
    const high = rad * (1 - (0.18 * (i + 1)) / 7) * (0.9 + 0.2 * g());
    const [dx, dz] = [(g() - 0.5) * 0.3, (g() - 0.5) * 0.3];
    const colour = i % 2 ? 0xc49a72 : 0xb88e68;
    b.at(x + dx, 0, z + dz, () =>
      b.prism(9, low, low * 0.9, (i * h) / 7, high, high * 0.9, ((i + 1) * h) / 7, colour, {
        capTop: i === 6,
        capBottom: false,
      }),
    );
  }
  // A flattened ball rounds off the summit; it takes no chance numbers.
  b.at(x, h, z, () => b.ellipsoid(0.85 * rad, 0.5 * rad, 0.78 * rad, 9, 5, 0xcaa47c));
}

/**
 * Grows a trunk and three generations of branches, and returns the number of tubes: 1 + 3 + 9 + 27
 * = 40. The trunk takes 0.45 of `h`, and each branch is 0.55 to 0.75 as long as its parent.
 */
export function deadTree(b: Builder, x: number, z: number, h: number, g: () => number): number {
  let tubes = 0;
  const grow = (p: V, dir: V, length: number, radius: number, depth: number) => {
    const q = V3.add(p, V3.mul(dir, length));
    // For a nearly upright branch the helper axis changes to x. The cross product of two parallel
    // vectors is zero and could not be normalised, and the trunk itself points straight up.
    const across = V3.norm(V3.cross(dir, Math.abs(dir[1]) > 0.9 ? [1, 0, 0] : [0, 1, 0]));
    // Columns of a matrix that carries y onto the branch's direction and the origin to its foot,
    // so the prism below can be built upright.
    b.push(new Float32Array([...across, 0, ...dir, 0, ...V3.cross(across, dir), 0, ...p, 1]));
    // The tip keeps 0.7 of the radius and a child starts with 0.6, so the open foot of a branch
    // hides inside its parent.
    b.prism(5, radius, radius, 0, 0.7 * radius, 0.7 * radius, length, 0x3a2a22, {
      capTop: false,
      capBottom: false,
      flat: false,
    });
    b.pop();
    tubes++;
    if (depth === 0) return;
    for (let branch = 0; branch < 3; branch++) {
      const a = 2 * Math.PI * g();
      // The upward share of 0.35 to 0.65 makes branches strive up even when the sideways push is
      // strong.
      const way = V3.norm(V3.add(dir, [0.9 * Math.cos(a), 0.35 + 0.3 * g(), 0.9 * Math.sin(a)]));
      grow(q, way, length * (0.55 + 0.2 * g()), 0.6 * radius, depth - 1);
    }
  };
  grow([x, 0, z], [0, 1, 0], 0.45 * h, 0.09, 3);
  return tubes;
}

/**
 * Each row is x, z, height and radius.
 */
const pillars = [
  [-9, -10, 7, 1.4],
  [-4.5, -17, 10, 1.9],
  [5.5, -13, 8, 1.5],
  [11, -8, 6, 1.3],
  [16, -19, 12, 2.4],
  [-16, -5, 9, 2],
  [-14, 14, 8, 1.8],
  [-7, 27, 11, 2.2],
  [4, 31, 9, 2],
  [13, 15, 7, 1.6],
] as const;
const trees = [
  [-5.5, -5.5, 5],
  [6.5, -4.5, 4.4],
  [2.6, -9, 5.5],
  [-10, 4, 4.8],
  [9, 6, 5.2],
] as const;

/**
 * Ground and pebbles only. The rocks are a `SurfaceSet` of their own with their own generator, so
 * altering the pebbles does not move a pillar.
 */
function buildDesert(on: (key: string) => Builder): void {
  const b = on('');
  const g = rand(27);
  b.grid(40, 40, (u, v) => {
    const [x, z] = [(u - 0.5) * 150, (0.5 - v) * 150];
    const far = Math.hypot(x, z);
    // The first 14 metres around the middle stay flat for porch, fence and actors. Beyond them the
    // dunes swell: at 64 metres `rise` is 1.5, and the two waves together reach at most 3 up or
    // down.
    const rise = Math.max(0, far - 14) * 0.03;
    // The tiny drop keeps the sand just under y 0, out of the plane of anything built at exactly
    // that height.
    const y = rise * (Math.sin(x * 0.21) + Math.cos(z * 0.17 + x * 0.06)) - 0.002;
    const tone = 0.9 + 0.1 * Math.sin(x * 1.7 + z * 0.9) * Math.cos(z * 1.3);
    // The normal points straight up everywhere, so the light does not model the dunes; `tone`
    // brings the variety instead.
    return b.vertex([x, y, z], [0, 1, 0], [0.74 * tone, 0.56 * tone, 0.39 * tone, 0]);
  });
  for (let stone = 0; stone < 50; stone++) {
    // A pebble lies at least 4 metres out, which keeps the porch and its steps free.
    const [angle, far, size] = [g() * 6.3, 4 + g() * 22, 0.06 + g() * 0.2];
    b.at(Math.sin(angle) * far, size * 0.3, Math.cos(angle) * far, () =>
      b.ellipsoid(size, size * 0.6, size * 0.8, 7, 4, 0xa88664),
    );
  }
}

/**
 * Pillars and then trees draw from one generator, so a change to a pillar's row count also
 * reshapes the trees.
 */
function buildRocks(on: (key: string) => Builder): void {
  const g = rand(27);
  for (const [x, z, h, rad] of pillars) rockPillar(on(''), x, z, h, rad, g);
  for (const [x, z, h] of trees) deadTree(on(''), x, z, h, g);
}

/** A porch of boards with two steps. Nobody would build a war around it. */
function buildPorch(on: (key: string) => Builder): void {
  const { x, y, z } = PORCH;
  const wood = on('wood');
  // The boards are centred 0.06 under `PORCH.y`, so their upper side is exactly the height that
  // the constant promises. The body below is 0.2 smaller, which lets them overhang by 0.1 all
  // round.
  wood.at(0, y - 0.06, 0, () => wood.box(2 * x, 0.12, 2 * z, 0xffffff, { uvScale: 0.5 }));
  wood.at(0, 0, 0, () => wood.box(2 * x - 0.2, y - 0.12, 2 * z - 0.2, 0x8a8078, { base: true, uvScale: 0.5 }));
  // The upper step is 0.62 of the porch's height and the lower one 0.3, that is about 0.5 and
  // 0.24. They are 0.32 deep but only 0.3 apart, so no slit opens between them.
  for (const step of [0, 1])
    wood.at(0, 0, z + 0.18 + step * 0.3, () => wood.box(1.1, y * (0.62 - step * 0.32), 0.32, 0xd8d0c8, { base: true }));
  const bare = on('');
  for (const sx of [-1, 1])
    for (const sz of [-1, 1])
      bare.at(sx * (x - 0.06), 0, sz * (z - 0.06), () => bare.box(0.1, y + 0.02, 0.1, 0x6a5040, { base: true }));
}

/** Rows of turnips: his only peaceful side. */
export function buildTurnips(b: Builder, rows = 4, each = 9): void {
  const g = rand(9);
  b.at(0, 0.02, 0, () => b.box(each * 0.3 + 0.3, 0.08, rows * 0.36 + 0.2, 0x5a3a26));
  for (let row = 0; row < rows; row++)
    for (let at = 0; at < each; at++) {
      // The bed is centred on its origin: with nine in a row they run from x -1.2 to 1.2, each
      // shifted by at most 0.025.
      const [x, z] = [(at - (each - 1) / 2) * 0.3 + (g() - 0.5) * 0.05, (row - (rows - 1) / 2) * 0.36];
      b.at(x, 0.085, z, () => {
        // One ellipsoid in two colours: purple above 0.01 and pale below.
        b.ellipsoid(0.062, 0.052, 0.062, 9, 6, 0, { colorAt: ([, y]) => (y > 0.01 ? 0xb05a8a : 0xf0e4d4) });
        for (let leaf = 0; leaf < 4; leaf++) {
          // Steps of 1.6 are roughly a quarter turn, so four leaves go once round, each tilted
          // outwards by 0.5.
          b.push(M4.rotY(leaf * 1.6 + g()), M4.rotX(0.5));
          b.at(0, 0.1, 0, () => b.ellipsoid(0.022, 0.08, 0.008, 6, 5, leaf % 2 ? 0x5a9a3e : 0x6fae48));
          b.pop();
        }
      });
    }
}

/** One board with a point. */
export const buildPicket = (b: Builder): void => {
  // One metre high with its point, half a metre wide, and standing on its origin, so the height in
  // a picket's matrix is directly its height in metres.
  b.box(0.5, 0.86, 0.12, 0xf4efe2, { base: true });
  b.tri([-0.25, 0.86, 0.06], [0.25, 0.86, 0.06], [0, 1, 0.06], 0xf4efe2);
  // The back repeats the front with its corners in the opposite order, so that it faces away; the
  // two quads then close the slopes between them.
  b.tri([0.25, 0.86, -0.06], [-0.25, 0.86, -0.06], [0, 1, -0.06], 0xe4dccb);
  b.quad([0.25, 0.86, 0.06], [0.25, 0.86, -0.06], [0, 1, -0.06], [0, 1, 0.06], 0xfaf6ec);
  b.quad([-0.25, 0.86, -0.06], [-0.25, 0.86, 0.06], [0, 1, 0.06], [0, 1, -0.06], 0xfaf6ec);
};

/** What he swears to: towers, flags, loopholes, and no door. */
export function buildFortress(b: Builder): void {
  // A giant picket: the point adds 0.7 of the width to the height, which is 1.19 for a board 1.7
  // wide.
  const board = (x: number, w: number, h: number, colour: number) => {
    b.at(x, 0, 0, () => {
      b.box(w * 0.94, h, 0.7, colour, { base: true });
      b.tri([-w * 0.47, h, 0.35], [w * 0.47, h, 0.35], [0, h + w * 0.7, 0.35], colour);
      b.tri([w * 0.47, h, -0.35], [-w * 0.47, h, -0.35], [0, h + w * 0.7, -0.35], colour);
    });
  };
  // Twenty-three boards from x -18.7 to 18.7, between 24 and 28 high. The remainder is -1 for odd
  // negative numbers, which still counts as true, so the colours alternate on both sides.
  for (let at = -11; at <= 11; at++) board(at * 1.7, 1.7, 26 + 2 * Math.sin(at * 2.1), at % 2 ? 0xf0e8d8 : 0xfaf4e6);
  for (const y of [5, 14, 22]) b.at(0, y, 0.42, () => b.box(40, 0.9, 0.2, 0xd8cab0));
  // Three towers in front of the boards: the shaft to 32, a crown up to 33, a roof running to a
  // point at 39 and a pole to 43.
  for (const x of [-12, 0, 12]) {
    b.push(M4.translate(x, 0, 1.2));
    b.prism(16, 2.5, 2.5, 0, 2.2, 2.2, 32, 0xe8d8c0);
    b.prism(16, 2.8, 2.8, 31, 2.9, 2.9, 33, 0xd8c4a4);
    b.prism(16, 3.1, 3.1, 33, 0, 0, 39, 0xb03a2c);
    rod(
      b,
      [
        [0, 39, 0],
        [0, 43, 0],
      ],
      0.08,
      0x5a4030,
    );
    // Half its width away from the pole, so the flag's edge touches the pole instead of being
    // pierced by it.
    b.at(1.2, 42, 0, () => b.box(2.4, 1.4, 0.05, 0xd8a03a));
    for (let y = 4; y < 30; y += 5) b.at(0, y, 2.42, () => b.box(0.5, 1.2, 0.1, 0x2a1c18));
    b.pop();
  }
}

/** Somebody far away. A thousand of them is a crowd. */
export function buildFigure(b: Builder): void {
  const blue = 0xffffff; // The copies bring their colours.
  for (const side of [-1, 1]) {
    b.at(side * 0.08, 0, 0, () => b.box(0.1, 0.82, 0.12, 0x8a8272, { base: true }));
    // The origin moves to the shoulder first, and the arm hangs below it, so the turn swings the
    // arm from there. At -2.7 one arm is thrown up, while the other, at -0.5, points down and
    // forwards.
    b.push(M4.translate(side * 0.21, 1.36, 0), M4.rotX(side > 0 ? -2.7 : -0.5), M4.rotZ(side * 0.2));
    b.at(0, -0.28, 0, () => b.box(0.08, 0.56, 0.08, blue));
    b.pop();
  }
  b.at(0, 1.1, 0, () => b.box(0.34, 0.6, 0.2, blue));
  b.at(0, 1.58, 0, () => b.ellipsoid(0.105, 0.13, 0.11, 7, 5, 0xe0a888));
  b.at(0, 1.68, 0.02, () => b.box(0.2, 0.06, 0.24, blue));
}

/**
 * The porch is apart from the desert, since not every outside shot asks for it. The fan is a mesh
 * of its own because it turns.
 */
export interface HulmarSet {
  warehouse: SurfaceSet;
  desert: SurfaceSet;
  rocks: SurfaceSet;
  porch: SurfaceSet;
  heaven: Mesh;
  fan: Mesh;
}
export const buildSets = (r: Renderer): HulmarSet => ({
  warehouse: new SurfaceSet(r, buildWarehouse),
  desert: new SurfaceSet(r, buildDesert),
  rocks: new SurfaceSet(r, buildRocks),
  porch: new SurfaceSet(r, buildPorch),
  heaven: r.build((b) => {
    sky(b, heaven, 140);
    clouds(b, 'morning', 3, 11, 118);
  }),
  fan: r.build((b) => b.quad([-0.92, -0.92, 0], [0.92, -0.92, 0], [0.92, 0.92, 0], [-0.92, 0.92, 0], 0xffffff)),
});

/** Beams of light: from where to where, how wide, how strong. */
export const shafts: readonly (readonly [a: V, b: V, width: number, alpha: number])[] = [
  [[-6.8, 3.9, 0.4], [-1.6, 0.1, -0.6], 1.5, 0.34],
  [[-6.8, 3.9, 2.6], [-1.2, 0.1, 1.5], 1.7, 0.3],
  [[2.6, 3.35, -4.7], [1, 0.4, -0.6], 1.5, 0.3],
];
/**
 * A function of time alone: 1.7 radians a second, or one turn in about 3.7 seconds.
 */
export const fanPlace = (t: number) => M4.chain(M4.translate(...fanAt), M4.rotZ(t * 1.7));
