/*
 * Turns a plan of a diner, held in the constants at the top, into meshes and textures, and draws
 * them with the tints of the moment. The piece builders append shapes to a shared Builder in room
 * coordinates; surfaces that need a texture, a glow or a matrix of their own become separate
 * meshes. buildSet has to run before draw, which takes the resources it returns. The jukebox is
 * modelled around its own origin and moved into place by jukeM when drawn. Two further functions
 * work out matrices that turn flat plates towards the camera.
 */
import { K } from '#kits/films/kit.ts';
import { block, rod } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Camera } from '#lib/gpu/camera.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import * as art from './art.ts';

type Point = readonly number[];

export const ROOM = { h: 3.35, x0: -9.4, x1: 5.2, z0: -5.6, z1: 5.4 };
/**
 * The round end must share its centre line with the straight part: front - r = -2.75 - 0.35 =
 * -3.1, which is end[1], and end[0] equals x0. Change one of these alone and the half circle no
 * longer meets the counter.
 */
export const COUNTER = { x0: -1.5, x1: 4.3, front: -2.75, end: [-1.5, -3.1], r: 0.35, top: 0.965 } as const;
export const SHELF = { x0: -1, x1: 4.3, z: -5.55, rows: [1.42, 1.86, 2.3] };
export const LAMPS = [-7.4, -4.6, -1.8, 1, 3.8].flatMap((x) => [-2.1, 0.8, 3.7].map((z) => [x, z] as const));
export const STOOLS = [-1.1, 0.1, 1.2, 2.3, 3.4].map((x) => [x, -2.22] as const);
export const BOOTHS = [-7.9, -5.35];
export const TABLES = {
  wistel: { p: [-3.3, 0.7], top: 0.72, chairs: [[0, -0.62]] },
  window: {
    p: [-6.3, 1.6],
    top: 0.72,
    chairs: [
      [0.7, 0],
      [-0.7, 0],
    ],
  },
  door: {
    p: [2.7, 2.3],
    top: 0.72,
    chairs: [
      [0.55, -0.45],
      [-0.7, 0.1],
    ],
  },
} as const;
export const JAR_COLS = [0xe8506a, 0xf2a03a, 0xf4d84a, 0x6ac06a, 0x4aa8d8, 0x9a6ad0, 0xf4f0e6, 0xe87ab0];
export const COL = {
  lamp: [1, 0.98, 0.9, 1],
  shelf: 0xd4e0e8,
  soffit: 0xb8d0de,
  chrome: 0xc6cdd6,
  chromeDark: 0x7a828e,
  seat: 0xd23a3e,
  seatDark: 0x8e2228,
  tableTop: 0xf2efe6,
} as const;
const wall = { upper: 0xf2e2c6, lower: 0x7cc2b4, trim: 0xd6dce2 };

/** Where the jukebox swallows coins, and where it stands. */
export const SLOT = [-2.9, 1, -4.79] as const;
/**
 * SLOT is given in room coordinates, so buildJukeBody subtracts JUKE from it again. The height is
 * not subtracted, which holds as long as the jukebox stands at y 0. Move JUKE and SLOT together.
 */
const JUKE = [-3.2, 0, -5.1] as const;
export const jukeM = M4.translate(...JUKE);

// ── Shapes ──

/** A band around the y axis without ends. */
export function cyl(
  b: Builder,
  r: number,
  y0: number,
  y1: number,
  sides: number,
  colour: Colour,
  uv?: Point,
  a0 = 0,
  a1 = 2 * Math.PI,
): void {
  // Angle 0 points to +z and a quarter turn to +x, so a0 = -π with a1 = 0 gives the half on the
  // side of -x. Without uv both texture coordinates stay 0; with it, the two numbers scale them
  // around and up.
  const paint = readColour(colour);
  b.grid(sides, 1, (u, v) => {
    const angle = a0 + (a1 - a0) * u;
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    return b.vertex([r * s, y0 + (y1 - y0) * v, r * c], [s, 0, c], paint, u * (uv?.[0] ?? 0), v * (uv?.[1] ?? 0));
  });
}

/** A flat panel of many cells, so that lamps are seen on it. */
export function grid(
  b: Builder,
  a: Point,
  du: Point,
  dv: Point,
  nu: number,
  nv: number,
  colour: Colour,
  uvStep: Point = [1, 1],
): void {
  // The facing follows from the order of du and dv: +x then +y gives a normal along +z, while +x
  // then +z gives one along -y, as the ceiling needs. Swapping the two turns the panel round.
  const normal = V3.norm(V3.cross(du, dv));
  const paint = readColour(colour);
  b.grid(nu, nv, (u, v) =>
    b.vertex(V3.add(a, V3.add(V3.mul(du, u), V3.mul(dv, v))), normal, paint, u * uvStep[0]!, v * uvStep[1]!),
  );
}

/**
 * Round, and open at both ends unless caps says otherwise; stacked pieces need caps just at their
 * outer ends.
 */
const prism = (
  b: Builder,
  sides: number,
  r0: number,
  y0: number,
  r1: number,
  y1: number,
  colour: Colour,
  caps: '' | 'top' | 'bottom' | 'both' = '',
) =>
  b.prism(sides, r0, r0, y0, r1, r1, y1, colour, {
    capTop: caps === 'top' || caps === 'both',
    capBottom: caps === 'bottom' || caps === 'both',
  });

// ── Pieces ──

export function jar(b: Builder, x: number, y: number, z: number, colour: number, big: boolean): void {
  const [r, H] = big ? [0.13, 0.3] : [0.1, 0.24];
  b.at(x, y, z, () => {
    prism(b, 10, 0.85 * r, 0, r, 0.25 * H, colour, 'bottom');
    prism(b, 10, r, 0.25 * H, r, 0.7 * H, colour);
    prism(b, 10, r, 0.7 * H, 0.55 * r, 0.85 * H, shade(colour, 1.1));
    prism(b, 10, 0.6 * r, 0.85 * H, 0.6 * r, 0.92 * H, 0xc8ccd2);
    prism(b, 10, 0.6 * r, 0.92 * H, 0.25 * r, H, 0xc8ccd2, 'top');
    b.at(0, 1.02 * H, 0, () => b.ellipsoid(0.025, 0.02, 0.025, 6, 4, 0xd8dce2));
  });
}

/** All jars, by one row of chances. */
export function jars(): { at: [number, number, number]; colour: number; big: boolean }[] {
  // The seed is fixed and the generator is made anew here, so every call returns the same list.
  // For each jar the chances are drawn in the order depth, colour, size, step; one call of g more
  // or fewer changes the jars that follow.
  const g = rand(21);
  const list: ReturnType<typeof jars> = [];
  const row = (x0: number, x1: number, y: number, deep: () => number, big: number, step: readonly [number, number]) => {
    for (let x = x0; x < x1; ) {
      const z = deep();
      const colour = JAR_COLS[Math.floor(g() * JAR_COLS.length)]!;
      list.push({ at: [x, y, z], colour, big: g() < big });
      x += step[0] + step[1] * g();
    }
  };
  SHELF.rows.forEach((y, n) => {
    row(SHELF.x0 + 0.1, SHELF.x1, y, () => SHELF.z + 0.2 + (g() - 0.5) * 0.06, n === 0 ? 0.6 : 0.3, [0.3, 0.1]);
  });
  // Height 0.955 is the upper face of the worktop in buildCounterBody: 0.93 for the cupboard plus
  // 0.025 for the slab.
  row(COUNTER.x0 + 0.6, COUNTER.x1, 0.955, () => -4.95 + (g() - 0.5) * 0.2, 0.5, [0.55, 0.4]);
  return list;
}
export function buildJars(b: Builder): void {
  for (const { at, colour, big } of jars()) jar(b, ...at, colour, big);
}

export function buildLamps(b: Builder): void {
  for (const [x, z] of LAMPS) {
    // Half a turn about x makes the discs look down, so their lift, the last argument, now
    // measures downwards from the ceiling. The bright disc hangs at 0.012 and the wider one at
    // 0.006; at equal heights they would flicker through each other.
    b.push(M4.translate(x, ROOM.h, z), M4.rotX(Math.PI));
    b.disc(0.3, 16, COL.lamp, 0.012);
    b.disc(0.36, 16, [0.62, 0.44, 0.42, 0.6], 0.006);
    b.pop();
  }
}

export function buildShelves(b: Builder): void {
  const len = SHELF.x1 - SHELF.x0 + 1.2;
  const mid = (SHELF.x0 + SHELF.x1) / 2 - 0.3;
  for (const y of SHELF.rows)
    b.at(mid, y - 0.025, SHELF.z + 0.18, () => b.box(len, 0.05, 0.4, COL.shelf, { faces: { front: 0xeef4f8 } }));
  b.at(mid, 2.86, -4.4, () =>
    b.box(len + 0.4, 0.28, 2.3, COL.soffit, { faces: { bottom: 0xa8c0cf, front: 0xc8dce8 } }),
  );
  // A round nose for the soffit: the prism stands along y and is laid along x here. Its radius of
  // 0.14 is half the soffit's height of 0.28, so the edges meet.
  b.push(M4.translate(mid, 2.86, -3.2), M4.rotZ(-Math.PI / 2));
  prism(b, 16, 0.14, -(len / 2 + 0.2), 0.14, len / 2 + 0.2, 0xd4e4ee, 'both');
  b.pop();
}

export function stool(b: Builder, x: number, z: number): void {
  b.at(x, 0, z, () => {
    prism(b, 14, 0.2, 0, 0.17, 0.04, COL.chrome, 'top');
    for (let i = 0; i < 6; i++) {
      // Six rings of 0.09 fill the column without a gap: the last starts at 0.49 and ends at 0.58,
      // where the seat begins. Another count or spacing means moving the seat too.
      const y = 0.04 + 0.09 * i;
      prism(b, 8, 0.055, y, 0.055, y + 0.05, i % 2 ? COL.chromeDark : COL.chrome);
      prism(b, 8, 0.05, y + 0.05, 0.05, y + 0.09, 0xeeeeee);
    }
    prism(b, 14, 0.16, 0.58, 0.2, 0.62, COL.chrome, 'bottom');
    prism(b, 14, 0.205, 0.62, 0.205, 0.66, 0xe4e6ea);
    prism(b, 14, 0.215, 0.66, 0.205, 0.71, COL.seat);
    prism(b, 14, 0.205, 0.71, 0.15, 0.74, shade(COL.seat, 1.15), 'top');
  });
}

export function chair(b: Builder, x: number, z: number, yaw: number): void {
  // The backrest is at negative z, so with yaw 0 the sitter looks along +z. buildTables relies on
  // this.
  b.push(M4.translate(x, 0, z), M4.rotY(yaw));
  for (const dx of [-0.17, 0.17])
    for (const dz of [-0.17, 0.17]) b.at(dx, 0, dz, () => prism(b, 6, 0.013, 0, 0.013, 0.44, COL.chrome));
  prism(b, 14, 0.21, 0.44, 0.2, 0.5, COL.seat, 'both');
  const arc = Array.from({ length: 11 }, (_, k) => {
    const a = (Math.PI * k) / 10;
    return [0.17 * Math.cos(a), 0.78 + 0.1 * Math.sin(a), -0.19];
  });
  const rail = [[0.17, 0.48, -0.19], ...arc, [-0.17, 0.48, -0.19]];
  K.tube(
    b,
    rail,
    rail.map(() => 0.014),
    5,
    COL.chrome,
  );
  b.at(0, 0.7, -0.2, () => b.box(0.28, 0.14, 0.03, COL.seat));
  b.pop();
}

export function booth(b: Builder, x: number): void {
  const standing = (dx: number, y: number, size: readonly [number, number, number], colour: Colour) =>
    b.at(x + dx, y, -4.75, () => b.box(...size, colour, { base: true }));
  for (const s of [-1, 1]) {
    standing(0.78 * s, 0, [0.5, 0.42, 1.25], COL.seatDark);
    standing(0.78 * s, 0.42, [0.52, 0.1, 1.27], COL.seat);
    standing(0.98 * s, 0.5, [0.14, 0.75, 1.27], COL.seat);
    standing(0.98 * s, 1.25, [0.16, 0.05, 1.29], COL.chrome);
  }
  b.at(x, 0, -4.75, () => {
    prism(b, 8, 0.05, 0, 0.05, 0.7, COL.chrome);
    b.at(0, 0.73, 0, () => b.box(0.95, 0.05, 1.1, COL.tableTop));
  });
}

export function buildDivider(b: Builder): void {
  b.at(-1.9, 0, 3.6, () => {
    b.box(2.6, 0.62, 0.32, 0xf0efe9, { base: true });
    b.at(0, 0.62, 0, () => b.box(2.5, 0.08, 0.26, 0x2f5a3a, { base: true }));
    for (let i = 0; i < 9; i++)
      b.at(-1.1 + 0.27 * i, 0.7, i % 2 ? 0.05 : -0.05, () =>
        b.ellipsoid(0.13, 0.12, 0.1, 6, 4, i % 2 ? 0x3e7a4a : 0x2f6a3e),
      );
  });
}

/** Holes in the back and in the front wall: from x to x, from y to y. */
const windows = {
  back: [-9, -4.15, 1.4, 2.75],
  front: [-8.4, 3.8, 0.95, 2.75],
} as const;

/**
 * The front and back walls are made of four panels around a window, the side walls are whole, and
 * each panel is wound so that it faces into the room.
 */
function buildWalls(b: Builder): void {
  const { x0, x1, z0, z1, h } = ROOM;
  /** A wall with a hole, seen from `facing`; its lower part is tiled in another colour. */
  const panel = (xa: number, xb: number, ya: number, yb: number, z: number, facing: 1 | -1) => {
    // Splits the panel at 0.92. Below the front window, from 0 to 0.95, this gives the lower strip
    // and a thin upper one of 0.03. Above a window, from 2.75, the lower strip would end before it
    // starts, and the check below skips it.
    for (const [low, high, colour] of [
      [ya, Math.min(yb, 0.92), wall.lower],
      [Math.max(ya, 0.92), yb, wall.upper],
    ] as const) {
      if (high <= low) continue;
      // The normal comes from du × dv, so a wall that looks along -z has to start at its other end
      // and run backwards.
      const start = facing > 0 ? [xa, low, z] : [xb, low, z];
      grid(b, start, [(xb - xa) * facing, 0, 0], [0, high - low, 0], Math.ceil((xb - xa) / 0.9), 2, colour);
    }
  };
  for (const [[wx0, wx1, wy0, wy1], z, facing] of [
    [windows.back, z0, 1],
    [windows.front, z1, -1],
  ] as const) {
    panel(x0, wx0, 0, h, z, facing);
    panel(wx1, x1, 0, h, z, facing);
    panel(wx0, wx1, 0, wy0, z, facing);
    panel(wx0, wx1, wy1, h, z, facing);
    b.at((x0 + x1) / 2, 0.92, z + 0.015 * facing, () => b.box(x1 - x0, 0.05, 0.03, wall.trim));
  }
  for (const [x, facing] of [
    [x0, 1],
    [x1, -1],
  ] as const) {
    for (const [low, high, colour] of [
      [0, 0.92, wall.lower],
      [0.92, h, wall.upper],
    ] as const) {
      const start = facing > 0 ? [x, low, z1] : [x, low, z0];
      grid(b, start, [0, 0, (z0 - z1) * facing], [0, high - low, 0], 10, 2, colour);
    }
  }
  // Records that once were loved.
  [0xd4202a, 0x2a6ab0, 0xe8a02a].forEach((label, at) => {
    b.push(M4.translate(-2.35 + at * 0.02, 1.75 + at * 0.5, z0 + 0.02), M4.rotX(Math.PI / 2));
    b.disc(0.19, 20, [0.08, 0.08, 0.1, -0.6]);
    b.disc(0.07, 14, label, 0.006);
    b.pop();
  });
}

function buildMullions(b: Builder): void {
  for (const [[wx0, wx1, wy0, wy1], z, side] of [
    [windows.back, ROOM.z0, 1],
    [windows.front, ROOM.z1, -1],
  ] as const) {
    const [wide, high] = [wx1 - wx0, wy1 - wy0];
    // The spacing is fitted to the width: the back window is 4.85 wide, 4.85 / 1.25 rounds to 4,
    // and each field is about 1.21. The loop includes the last number because four fields need
    // five uprights.
    const bars = Math.round(wide / 1.25);
    for (let at = 0; at <= bars; at++)
      b.at(wx0 + (wide * at) / bars, wy0, z + 0.02 * side, () => b.box(0.06, high, 0.08, wall.trim, { base: true }));
    for (const y of [wy0, wy1, wy0 + high * 0.7])
      b.at(wx0 + wide / 2, y, z + 0.02 * side, () => b.box(wide + 0.06, 0.06, 0.1, wall.trim));
  }
}

function buildCounterBody(b: Builder): void {
  const { x0, x1, front, end, r, top } = COUNTER;
  const [len, mid] = [x1 - x0, (x0 + x1) / 2];
  const deep = 2 * r;
  b.at(mid, 0, front - r, () => {
    // The heights pile up: plinth to 0.12, body to 0.94, slab from 0.935 to 0.965. The body is
    // 0.02 less deep than the counter, which leaves its front 0.01 behind COUNTER.front, where
    // buildCounterFront lays the tiles.
    b.box(len, 0.12, deep - 0.08, 0x2a2c32, { base: true });
    b.at(0, 0.12, 0, () => b.box(len, 0.82, deep - 0.02, 0xdfe4ea, { base: true }));
    b.at(0, 0.935, 0, () => b.box(len, top - 0.935, deep + 0.1, 0xe8505a, { base: true }));
    for (const z of [-r - 0.05, r + 0.05])
      rod(
        b,
        [
          [-len / 2, 0.95, z],
          [len / 2, 0.95, z],
        ],
        0.018,
        COL.chrome,
      );
    // A rail for feet.
    rod(
      b,
      [
        [-len / 2, 0.2, r + 0.16],
        [len / 2, 0.2, r + 0.16],
      ],
      0.02,
      COL.chrome,
    );
  });
  b.at(end[0], 0, end[1], () => {
    cyl(b, r - 0.04, 0, 0.12, 10, 0x2a2c32, undefined, -Math.PI, 0);
    // This full disc overlaps the straight slab, so it ends 0.001 lower; at equal heights the two
    // faces would flicker.
    prism(b, 24, r + 0.05, 0.935, r + 0.05, top - 0.001, 0xe8505a, 'both');
    const rim = Array.from({ length: 13 }, (_, at) => {
      const a = -Math.PI + (Math.PI * at) / 12;
      return [(r + 0.05) * Math.sin(a), 0.95, (r + 0.05) * Math.cos(a)];
    });
    rod(b, rim, 0.018, COL.chrome);
  });
  // Behind him: sink, drawers, and a place for everything.
  b.at(1.55, 0, -5.1, () => {
    b.box(6.1, 0.93, 0.8, 0xcfdbe2, { base: true });
    b.at(0, 0.93, 0, () => b.box(6.14, 0.025, 0.86, 0x9aa6b0, { base: true }));
  });
}

/** What stands on the counter: napkins, shakers, doughnuts under glass, and a till that nobody opens. */
function buildCounterItems(b: Builder): void {
  const { top } = COUNTER;
  for (const x of [-0.75, 1.72, 3.75]) {
    b.at(x, top, -3.2, () => {
      block(b, 0.1, 0.12, 0.08, COL.chrome);
      b.at(0, 0.11, 0, () => b.box(0.06, 0.03, 0.07, 0xffffff, { base: true }));
      for (const [dx, cap] of [
        [0.11, 0xc8ccd2],
        [0.17, 0x5a5e66],
      ] as const)
        b.at(dx, 0, 0, () => {
          prism(b, 8, 0.022, 0, 0.018, 0.07, 0xf8f8f4, 'bottom');
          prism(b, 8, 0.02, 0.07, 0.008, 0.095, cap, 'top');
        });
    });
  }
  b.at(3.15, top, -3.22, () => {
    prism(b, 16, 0.07, 0, 0.05, 0.08, COL.chrome);
    prism(b, 18, 0.17, 0.08, 0.17, 0.095, 0xf4f4f2, 'both');
    for (let at = 0; at < 6; at++) {
      const a = (at / 6) * 2 * Math.PI;
      b.at(0.1 * Math.sin(a), 0.12, 0.1 * Math.cos(a), () =>
        b.ellipsoid(0.045, 0.024, 0.045, 8, 4, at % 2 ? 0xe88aa8 : 0x8a5030),
      );
    }
  });
  b.at(4, top, -3.1, () => {
    block(b, 0.34, 0.2, 0.36, 0x9aa0aa);
    b.push(M4.translate(0, 0.2, 0.06), M4.rotX(0.5));
    b.box(0.28, 0.14, 0.05, 0x2c3a34);
    b.pop();
  });
}

function buildTables(b: Builder): void {
  for (const { p, top, chairs } of Object.values(TABLES)) {
    b.at(p[0], 0, p[1], () => {
      prism(b, 16, 0.24, 0, 0.2, 0.03, COL.chrome, 'top');
      prism(b, 8, 0.04, 0.03, 0.04, top - 0.03, COL.chrome);
      prism(b, 24, 0.46, top - 0.035, 0.46, top - 0.008, COL.chrome, 'bottom');
      prism(b, 24, 0.46, top - 0.008, 0.45, top, COL.tableTop, 'top');
    });
    // The yaw points from the chair to the middle of its table: an offset of [0, -0.62] gives
    // atan2(0, 0.62) = 0, which is looking along +z.
    for (const [dx, dz] of chairs) chair(b, p[0] + dx, p[1] + dz, Math.atan2(-dx, -dz));
  }
}

/**
 * These pieces need neither a texture nor a matrix of their own, so they share one mesh and one
 * draw call.
 */
export function buildStatic(b: Builder): void {
  buildWalls(b);
  buildMullions(b);
  buildLamps(b);
  buildCounterBody(b);
  buildCounterItems(b);
  buildShelves(b);
  buildJars(b);
  for (const [x, z] of STOOLS) stool(b, x, z);
  for (const x of BOOTHS) booth(b, x);
  buildTables(b);
  buildDivider(b);
}

export function buildCounterFront(b: Builder): void {
  const { x0, x1, front, end, r } = COUNTER;
  const len = x1 - x0;
  // Dividing by 0.8 fits one repeat of the texture to 0.8 units: 5.8 / 0.8 = 7.25 along the front.
  // The curved end divides its arc length, π times r, by the same 0.8, so the tiles keep their
  // size around the bend.
  grid(b, [x0, 0.12, front], [len, 0, 0], [0, 0.82, 0], Math.round(len), 1, 0xffffff, [len / 0.8, 0.82 / 0.8]);
  b.at(end[0], 0, end[1], () => cyl(b, r, 0.12, 0.94, 10, 0xffffff, [(Math.PI * r) / 0.8, 0.82 / 0.8], -Math.PI, 0));
}

// ── The jukebox, seen from the floor under it ──

const front = 0.3;

function buildJukeBody(b: Builder): void {
  const wood = 0x7a2a22;
  block(b, 1, 0.1, 0.62, 0x3a1a16);
  b.at(0, 0.1, 0, () => block(b, 0.94, 1.02, 0.56, wood, 0.03));
  // The radius of 0.47 is half the body's width, and the prism, laid along z, has the body's depth
  // of 0.56, so the round top continues its sides.
  b.push(M4.translate(0, 1.1, 0), M4.rotX(Math.PI / 2));
  prism(b, 28, 0.47, -0.28, 0.47, 0.28, wood, 'both');
  b.pop();
  const arch = (r: number, z: number) =>
    Array.from({ length: 19 }, (_, at) => {
      const a = (Math.PI * at) / 18;
      return [r * Math.cos(a), 1.1 + r * Math.sin(a), z];
    });
  rod(b, [[0.47, 0.12, front - 0.02], ...arch(0.47, front - 0.02), [-0.47, 0.12, front - 0.02]], 0.022, COL.chrome);
  rod(b, arch(0.3, front), 0.014, COL.chrome);
  // Seven keys: one for each song.
  b.at(0, 0.8, front - 0.01, () => {
    b.box(0.64, 0.16, 0.03, 0xf4e6c0);
    for (let key = 0; key < 7; key++)
      b.at(-0.26 + key * 0.087, -0.04, 0.03, () => b.box(0.06, 0.045, 0.035, key === 3 ? 0xd4202a : 0xfbf8ee));
    for (let row = 0; row < 7; row++)
      b.at(-0.26 + row * 0.087, 0.035, 0.017, () => b.box(0.07, 0.012, 0.002, 0x5a3a2a));
  });
  // The slot: a plate of chrome with a dark line.
  b.at(SLOT[0] - JUKE[0], SLOT[1], SLOT[2] - JUKE[2] - 0.012, () => {
    b.box(0.07, 0.13, 0.02, COL.chrome);
    b.at(0, 0, 0.011, () => b.box(0.012, 0.09, 0.002, 0x0c0c10));
  });
}

function buildJukeGrille(b: Builder): void {
  grid(b, [-0.32, 0.18, front - 0.01], [0.64, 0, 0], [0, 0.48, 0], 6, 5, 0xffffff, [1.3, 1]);
}
function buildJukeSwirl(b: Builder): void {
  K.discXY(b, 0, 1.16, front - 0.012, 0.2, 28, 0xffffff);
}
function buildJukePillars(b: Builder): void {
  for (const x of [-0.395, 0.395]) b.at(x, 0, front - 0.03, () => cyl(b, 0.048, 0.14, 1.1, 10, 0xffffff, [1, 3]));
}

// ── Drawing ──

export interface SetResources {
  T: Record<'floor' | 'tiles' | 'ceiling' | 'sky' | 'grille' | 'swirl' | 'stripes', Texture>;
  V: Record<
    | 'floor'
    | 'statics'
    | 'counterFront'
    | 'ceiling'
    | 'window'
    | 'jukeBody'
    | 'jukeGrille'
    | 'jukeSwirl'
    | 'jukePillars',
    Mesh
  >;
}

export function buildSet(r: Renderer): SetResources {
  const { x0, x1, z0, z1, h } = ROOM;
  const [wide, deep] = [x1 - x0, z1 - z0];
  return {
    T: {
      floor: r.texture(256, art.checker),
      tiles: r.texture(256, art.counterTiles),
      ceiling: r.texture(128, art.ceiling),
      sky: r.texture(1024, art.sky, { height: 256, clamp: true }),
      grille: r.texture(256, art.grille),
      swirl: r.texture(256, art.swirl, { clamp: true }),
      stripes: r.texture(64, art.stripes, { height: 128 }),
    },
    V: {
      floor: r.build((b) =>
        grid(b, [x0, 0, z1], [wide, 0, 0], [0, 0, -deep], 20, 15, 0xffffff, [wide / 0.9, deep / 0.9]),
      ),
      statics: r.build(buildStatic),
      counterFront: r.build(buildCounterFront),
      ceiling: r.build((b) =>
        grid(b, [x0, h, z0], [wide, 0, 0], [0, 0, deep], 14, 10, [1, 1, 1, 0.35], [wide / 0.6, deep / 0.6]),
      ),
      window: r.build((b) => {
        // The two quads hang 0.05 outside their holes. The second starts at the larger x so that
        // its corners, like those of the first, run counterclockwise when seen from inside the
        // room.
        const [bx0, bx1, by0, by1] = windows.back;
        b.quad(
          [bx0, by0, z0 - 0.05],
          [bx1, by0, z0 - 0.05],
          [bx1, by1, z0 - 0.05],
          [bx0, by1, z0 - 0.05],
          [1, 1, 1, 1],
        );
        const [fx0, fx1, fy0, fy1] = windows.front;
        b.quad(
          [fx1, fy0, z1 + 0.05],
          [fx0, fy0, z1 + 0.05],
          [fx0, fy1, z1 + 0.05],
          [fx1, fy1, z1 + 0.05],
          [1, 1, 1, 1],
        );
      }),
      jukeBody: r.build(buildJukeBody),
      jukeGrille: r.build(buildJukeGrille),
      jukeSwirl: r.build(buildJukeSwirl),
      jukePillars: r.build(buildJukePillars),
    },
  };
}

export interface SetState {
  roomTint?: Point;
  windowTint?: Point;
  /**
   * From 0 for unlit to 1 for fully lit; draw takes 0 when it is missing.
   */
  jukeLit?: number;
}

/** What shines of the jukebox: each part in a colour of its own, however dark the room is. */
export const jukeTints = (lit: number) => ({
  jukeGrille: [0.8 + 0.9 * lit, 0.8 + 0.7 * lit, 0.8 + 0.3 * lit],
  jukeSwirl: [1 + 0.6 * lit, 1 + 0.4 * lit, 1 + 0.4 * lit],
  jukePillars: [1 + 0.7 * lit, 1 + 0.5 * lit, 1 + 0.5 * lit],
});

export function draw(r: Renderer, { T, V }: SetResources, { roomTint, windowTint, jukeLit = 0 }: SetState): void {
  const room = roomTint ? { tint: roomTint } : {};
  r.draw(V.floor, null, { texture: T.floor, ...room, spec: [0.12, 24] });
  r.draw(V.statics, null, room);
  r.draw(V.counterFront, null, { texture: T.tiles, ...room });
  r.draw(V.ceiling, null, { texture: T.ceiling, ...room });
  r.draw(V.window, null, { texture: T.sky, tint: windowTint ?? [1, 1, 1], glows: true });
  r.draw(V.jukeBody, jukeM, room);
  // The lit parts leave out the room tint. At jukeLit 0 the grille is tinted 0.8 in each channel,
  // at 1 it gets 1.7, 1.5 and 1.1, warmer as well as brighter.
  const tints = jukeTints(jukeLit);
  r.draw(V.jukeGrille, jukeM, { texture: T.grille, tint: tints.jukeGrille });
  r.draw(V.jukeSwirl, jukeM, { texture: T.swirl, tint: tints.jukeSwirl });
  r.draw(V.jukePillars, jukeM, { texture: T.stripes, tint: tints.jukePillars });
}

// ── Light that faces the camera ──

/** Where a square of side 1 stands upright and shows its face. */
export function billboard({ eye = [0, 0, 0] }: Camera, p: Point, w: number, h: number): Matrix {
  // The matrix columns are width, height, the direction to the eye and the place. With the eye at
  // [0, 0, 5] and p at the origin, f is +z, x is +x and y is +y.
  const f = V3.norm(V3.sub(eye, p));
  const across = V3.cross([0, 1, 0], f);
  // With the eye straight above or below p, across shrinks to nothing and has no direction, so a
  // fixed one steps in.
  const x = V3.len(across) < 1e-4 ? ([1, 0, 0] as const) : V3.norm(across);
  const y = V3.cross(f, x);
  const column = (v: Point, k: number) => [...V3.mul(v, k), 0];
  return new Float32Array([...column(x, w), ...column(y, h), ...f, 0, p[0]!, p[1]!, p[2]!, 1]);
}

/** The same for a beam between two points, which turns around its own line. */
export function beam({ eye = [0, 0, 0] }: Camera, a: Point, b: Point, w: number): Matrix {
  const axis = V3.sub(b, a);
  const len = V3.len(axis);
  const y = V3.mul(axis, 1 / (len || 1));
  const mid = V3.lerp(a, b, 0.5);
  // The width is perpendicular both to the beam and to the line from its middle to the eye, so the
  // plate is never seen edge on from the side. Looked at along its own line it has no such
  // direction, hence the fallback.
  const across = V3.cross(y, V3.sub(eye, mid));
  const x = V3.len(across) < 1e-4 ? ([1, 0, 0] as const) : V3.norm(across);
  const z = V3.cross(x, y);
  // Since y is scaled by len around mid, a plate that reaches from -0.5 to 0.5 has its lower edge
  // on a and its upper edge on b.
  return new Float32Array([...V3.mul(x, w), 0, ...V3.mul(y, len), 0, ...z, 0, ...mid, 1]);
}
