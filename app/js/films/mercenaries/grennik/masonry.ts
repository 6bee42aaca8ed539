// Walls, roofs, fences and towers. Pictures on them are repeated `k` times for each metre.
import { rod } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Point } from '../kit/types.ts';

type Side = 'front' | 'back' | 'right' | 'left' | 'top' | 'bottom';
type Ground = readonly [x: number, z: number];
const white = 0xffffff;

/** A box between two corners, each side of which may be left out. */
export function slab(
  b: Builder,
  [x0, y0, z0]: Point,
  [x1, y1, z1]: Point,
  k: number,
  colour: Colour = white,
  skip: readonly Side[] = [],
): void {
  // Expects the first corner to be the low one on each axis. The corners of a face run
  // counterclockwise seen from outside; with the values of one axis swapped the faces would look
  // inwards.
  const [ax, ay, az, bx, by, bz] = [x0!, y0!, z0!, x1!, y1!, z1!];
  const faces: Record<Side, readonly [V, V, V, V]> = {
    front: [
      [ax, ay, bz],
      [bx, ay, bz],
      [bx, by, bz],
      [ax, by, bz],
    ],
    back: [
      [bx, ay, az],
      [ax, ay, az],
      [ax, by, az],
      [bx, by, az],
    ],
    right: [
      [bx, ay, bz],
      [bx, ay, az],
      [bx, by, az],
      [bx, by, bz],
    ],
    left: [
      [ax, ay, az],
      [ax, ay, bz],
      [ax, by, bz],
      [ax, by, az],
    ],
    top: [
      [ax, by, bz],
      [bx, by, bz],
      [bx, by, az],
      [ax, by, az],
    ],
    bottom: [
      [ax, ay, az],
      [bx, ay, az],
      [bx, ay, bz],
      [ax, ay, bz],
    ],
  };
  for (const [side, corners] of Object.entries(faces)) if (!skip.includes(side as Side)) sheet(b, corners, k, colour);
}
/** Four corners, from the lower left one on. */
export function sheet(
  b: Builder,
  [p, q, r, s]: readonly [Point, Point, Point, Point],
  k: number,
  colour: Colour = white,
) {
  // Counts the picture along the lower and the left edge: 4 wide and 2.5 high at `k` = 0.5 gives 2
  // by 1.25 repeats. The other two edges are not measured, so unequal ones stretch it.
  const [u, v] = [V3.len(V3.sub(q, p)) * k, V3.len(V3.sub(s, p)) * k];
  b.quad(p, q, r, s, colour, [
    [0, 0],
    [u, 0],
    [u, v],
    [0, v],
  ]);
}

/** A hole in a wall, in metres from its beginning and above its foot. */
export type Hole = readonly [from: number, to: number, low: number, high: number];
/** Runs from `a` to `c`; its front is on the right hand of whoever walks there. */
export function wall(
  b: Builder,
  a: Ground,
  c: Ground,
  h: number,
  k: number,
  hole?: Hole,
  colour: Colour = white,
  y = 0,
) {
  const length = Math.hypot(c[0] - a[0], c[1] - a[1]);
  const at = (along: number, up: number): V => [
    a[0] + ((c[0] - a[0]) * along) / length,
    y + up,
    a[1] + ((c[1] - a[1]) * along) / length,
  ];
  // Pieces thinner than a millimetre are dropped, so a hole may start at the foot or reach the
  // end. The picture is counted from the start of the whole wall and not of the piece, so its
  // pattern runs on around a hole.
  const piece = (from: number, to: number, low: number, high: number) => {
    if (to - from < 0.001 || high - low < 0.001) return;
    b.quad(at(from, low), at(to, low), at(to, high), at(from, high), colour, [
      [from * k, low * k],
      [to * k, low * k],
      [to * k, high * k],
      [from * k, high * k],
    ]);
  };
  if (!hole) return piece(0, length, 0, h);
  const [from, to, low, high] = hole;
  // Left and right of the hole at full height, then below and above it. A wall 10 long and 3 high
  // with the hole [2, 3, 0, 2] gets 0 to 2, 3 to 10 and the strip above the hole; the piece below
  // has no height. The hole has to lie inside the wall.
  piece(0, from, 0, h);
  piece(to, length, 0, h);
  piece(from, to, 0, low);
  piece(from, to, high, h);
}

const turned = (b: Builder, x: number, z: number, yaw: number, build: () => void) => {
  // Turned about the building's own middle, then moved. `build` has to draw at once, because the
  // matrix is popped when it returns.
  b.push(M4.translate(x, 0, z), M4.rotY(yaw));
  build();
  b.pop();
};

export function roofGable(
  b: Builder,
  x: number,
  z: number,
  w: number,
  d: number,
  h: number,
  rh: number,
  yaw: number,
  k: number,
) {
  const [half, out] = [w / 2 + 0.3, d / 2 + 0.3];
  const slope = Math.hypot(out, rh) * k;
  turned(b, x, z, yaw, () => {
    for (const s of [1, -1]) {
      // Square to the pitch between wall and ridge and given to all four corners, so each side is
      // shaded flat. `s` mirrors both x and z, which keeps the winding outwards on either side.
      const n = V3.norm([0, d / 2, s * rh]);
      const u = (w + 0.6) * k;
      b.quad(
        [-s * half, h - 0.1, s * out],
        [s * half, h - 0.1, s * out],
        [s * half, h + rh, 0],
        [-s * half, h + rh, 0],
        white,
        [
          [0, 0],
          [u, 0],
          [u, slope],
          [0, slope],
        ],
        [n, n, n, n],
      );
    }
  });
}

export function shedWalls(
  b: Builder,
  x: number,
  z: number,
  w: number,
  d: number,
  h: number,
  rh: number,
  yaw: number,
  k: number,
  holes: Partial<Record<'front' | 'right' | 'back' | 'left', Hole>> = {},
): void {
  const [hw, hd] = [w / 2, d / 2];
  // Each wall begins where the last one ended, so all four face outwards. A hole is measured from
  // the beginning of its own wall, which for `back` is the corner at +x.
  turned(b, x, z, yaw, () => {
    wall(b, [-hw, hd], [hw, hd], h, k, holes.front);
    wall(b, [hw, hd], [hw, -hd], h, k, holes.right);
    wall(b, [hw, -hd], [-hw, -hd], h, k, holes.back);
    wall(b, [-hw, -hd], [-hw, hd], h, k, holes.left);
    if (rh <= 0) return;
    // The triangles close the ends under the ridge. Their picture starts at `h * k`, where the
    // wall below stopped, so the pattern carries on.
    for (const s of [1, -1])
      b.tri([s * hw, h, s * hd], [s * hw, h, -s * hd], [s * hw, h + rh, 0], white, [
        [0, h * k],
        [d * k, h * k],
        [(d * k) / 2, (h + rh) * k],
      ]);
  });
}

export function trim(
  b: Builder,
  x: number,
  z: number,
  w: number,
  d: number,
  h: number,
  yaw: number,
  colour: Colour,
): void {
  turned(b, x, z, yaw, () => {
    for (const s of [1, -1]) {
      for (const t of [1, -1]) b.at((s * w) / 2, 0, (t * d) / 2, () => b.box(0.16, h, 0.16, colour, { base: true }));
      b.at(0, h, (s * d) / 2, () => b.box(w + 0.16, 0.16, 0.16, colour));
    }
  });
}

/**
 * Gives `n + 1` places with both ends included. `n` must be at least 1, or it divides by zero; the
 * fences see to that with `Math.max`.
 */
const between = (a: Ground, c: Ground, n: number): Ground[] =>
  Array.from({ length: n + 1 }, (_, at) => [a[0] + ((c[0] - a[0]) * at) / n, a[1] + ((c[1] - a[1]) * at) / n]);

export function fence(
  b: Builder,
  a: Ground,
  c: Ground,
  h: number,
  colour: Colour,
  rails: readonly number[] = [0.3, 0.7, 0.95],
) {
  const length = Math.hypot(c[0] - a[0], c[1] - a[1]);
  for (const [x, z] of between(a, c, Math.max(1, Math.round(length / 2.2))))
    b.at(x, 0, z, () => b.box(0.12, h, 0.12, colour, { base: true }));
  for (const rail of rails) {
    b.push(
      M4.translate((a[0] + c[0]) / 2, rail * h, (a[1] + c[1]) / 2),
      M4.rotY(-Math.atan2(c[1] - a[1], c[0] - a[0])),
    );
    b.box(length, 0.12, 0.06, colour);
    b.pop();
  }
}

/**
 * Posts and rail go into one builder and the mesh into another, so the two can be drawn with
 * different pictures. The mesh is lifted 0.05 off the ground.
 */
export function chainFence(posts: Builder, mesh: Builder, a: Ground, c: Ground, h: number): void {
  const iron = 0x6a6c6e;
  const length = Math.hypot(c[0] - a[0], c[1] - a[1]);
  for (const [x, z] of between(a, c, Math.max(1, Math.round(length / 2.5))))
    posts.at(x, 0, z, () => posts.prism(8, 0.04, 0.04, 0, 0.04, 0.04, h, iron));
  rod(
    posts,
    [
      [a[0], h, a[1]],
      [c[0], h, c[1]],
    ],
    0.025,
    iron,
    0.025,
    8,
  );
  wall(mesh, a, c, h, 0.8, undefined, white, 0.05);
}

export function wires(b: Builder, poles: readonly Ground[], h: number): void {
  poles.slice(1).forEach(([x1, z1], at) => {
    const [x0, z0] = poles[at]!;
    for (const aside of [-0.8, 0, 0.8]) {
      const points = Array.from({ length: 11 }, (_, i): V => {
        const f = i / 10;
        // The wires start 0.44 below the top, on the upper face of the arm that `pole` sets at `h
        // - 0.5`, and sag 0.7 in the middle. They are spread along x, as that arm is, whichever
        // way the line runs.
        return [x0 + (x1 - x0) * f + aside, h - 0.44 - 0.7 * Math.sin(Math.PI * f), z0 + (z1 - z0) * f];
      });
      rod(b, points, 0.018, 0x1e1c1a, 0.018, 4);
    }
  });
}
export function pole(b: Builder, [x, z]: Ground, h: number): void {
  b.at(x, 0, z, () => b.prism(8, 0.13, 0.13, 0, 0.1, 0.1, h, 0x4a3a2c));
  b.at(x, h - 0.5, z, () => b.box(2, 0.12, 0.12, 0x4a3a2c));
}

export function waterTower(b: Builder, x: number, z: number, h: number): void {
  for (const s of [1, -1])
    for (const t of [1, -1])
      rod(
        b,
        [
          [x + 1.6 * s, 0, z + 1.6 * t],
          [x + 1.1 * s, h, z + 1.1 * t],
        ],
        0.12,
        0x4a3a2e,
        0.1,
        6,
      );
  b.at(x, 0, z, () => {
    b.prism(16, 1.8, 1.8, h, 1.8, 1.8, h + 2.6, 0x6a5444, { capBottom: true });
    b.prism(16, 1.9, 1.9, h + 2.6, 0.2, 0.2, h + 3.6, 0x4a3a32);
  });
}

/** Narrow above, with a cross on each side of each storey. */
export function latticeTower(b: Builder, x: number, z: number, h: number, w: number): void {
  const colour = 0x3a3c40;
  const at = (corner: number, k: number): V => {
    // Goes from 1.25 `w` either side at the foot to 0.3 `w` at the top. The corner is taken modulo
    // 4 because the loop below asks for corner 4 when it closes the last side.
    const half = w * (1.25 - 0.95 * k);
    const [s, t] = [
      [1, 1],
      [-1, 1],
      [-1, -1],
      [1, -1],
    ][corner % 4] as [number, number];
    return [x + s * half, h * k, z + t * half];
  };
  const storeys = 9;
  for (let corner = 0; corner < 4; corner++) {
    rod(b, [at(corner, 0), at(corner, 1)], 0.09, colour, 0.06, 5);
    for (let storey = 0; storey < storeys; storey++) {
      const [low, high] = [storey / storeys, (storey + 1) / storeys];
      rod(b, [at(corner, low), at(corner + 1, high)], 0.04, colour, 0.04, 4);
      rod(b, [at(corner, high), at(corner + 1, high)], 0.04, colour, 0.04, 4);
    }
  }
  b.at(x, h + 0.2, z, () => b.ellipsoid(0.2, 0.2, 0.2, 8, 6, [1, 0.2, 0.12, 1]));
}

/** Its picture goes around three times, and is closed above. */
export function skyDome(b: Builder, R: number): void {
  b.grid(32, 10, (u, v) => {
    // The angle runs backwards and the normals point inwards because the dome is seen from inside.
    // It begins 0.15 radians below the horizon, and v stays between 0.01 and 0.99, off the
    // picture's upper and lower borders.
    const [a, p] = [-u * 2 * Math.PI, -0.15 + v * (Math.PI / 2 + 0.15)];
    const n: V = [Math.sin(a) * Math.cos(p), Math.sin(p), Math.cos(a) * Math.cos(p)];
    return b.vertex(V3.mul(n, R), V3.mul(n, -1), [1, 1, 1, 1], 3 * u, 0.01 + 0.98 * v);
  });
}

/** A picture with its middle at a place, looking where `yaw` says. */
export function sign(b: Builder, at: Point, w: number, h: number, yaw = 0, roll = 0): void {
  b.push(M4.translate(at[0]!, at[1]!, at[2]!), M4.rotY(yaw), M4.rotZ(roll));
  b.quad([-w / 2, -h / 2, 0], [w / 2, -h / 2, 0], [w / 2, h / 2, 0], [-w / 2, h / 2, 0], white);
  b.pop();
}
