/*
 * Puts together the solid parts of houses, towers, roofs and trees from a few primitives. Callers
 * think in map axes; the primitives pass each point through `at`, which turns it into the axes of
 * the solids, and swap widths and depths to match. The larger builders return lists of parts that
 * can be spread into one another, and nothing here keeps state.
 */
import type { P3, Part } from '#kits/games/solids.ts';

// What places on the map are put together from, in pixels: x to the right, y towards us, z up. Everything stands on z.

export type Parts = Part[];

/**
 * Swaps the two ground axes and flips one: x 3, y 5, z 2 becomes [5, -3, 2]. A point that skips
 * this lands in the wrong place.
 */
export const at = (x: number, y: number, z: number): P3 => [y, -x, z];

/**
 * Here z is the underside, while the part takes the middle: height 10 on z 4 is centred at 9.
 * Depth comes before width because `at` swaps the axes.
 */
export const box = (
  x: number,
  y: number,
  z: number,
  w: number,
  d: number,
  h: number,
  /** With how far it is turned, where it does not stand straight. */
  colour: string | readonly [colour: string, yaw: number],
): Part => {
  const [own, yaw] = typeof colour === 'string' ? [colour, 0] : colour;
  return ['box', at(x, y, z + h / 2), [d, w, h], own, 'body', yaw, 0];
};
export const ball = (x: number, y: number, z: number, r: number, colour: string): Part => [
  'ball',
  at(x, y, z),
  r,
  colour,
  'body',
];
/**
 * The first two radii change places for the same reason as in `box`, but z is passed on without
 * adding half the height.
 */
export const egg = (x: number, y: number, z: number, [rx, ry, rz]: P3, colour: string): Part => [
  'ell',
  at(x, y, z),
  [ry, rx, rz],
  colour,
  'body',
];
/** A column, a cone or what is between them; `top` is its radius above, with the number of its sides. */
export const drum = (
  x: number,
  y: number,
  z: number,
  r: number,
  h: number,
  colour: string,
  top: number | readonly [top: number, sides: number] = r,
): Part => {
  // A bare number sets the upper radius alone and leaves ten sides.
  const [above, sides] = typeof top === 'number' ? [top, 10] : top;
  return ['cone', at(x, y, z), r, h, colour, 'body', sides, above];
};
export const bar = (from: P3, to: P3, r: number, colour: string): Part => [
  'cap',
  at(...from),
  at(...to),
  r,
  colour,
  'body',
];
export const glow = (x: number, y: number, z: number, r: number, colour: string): Part => [
  'glow',
  at(x, y, z),
  r,
  colour,
  'body',
];
export const leaf = (corners: readonly P3[], colour: string, ahead = 1): Part => [
  'poly',
  corners.map((corner) => at(...corner)),
  colour,
  'body',
  ahead,
];

/** A tent-like roof over a wall of that size. */
export const hip = (x: number, y: number, z: number, w: number, h: number, colour: string): Part =>
  drum(x, y, z, w * 0.74, h, colour, [0, 4]);
/** A gable roof whose ridge runs from side to side. */
export const gable = (x: number, y: number, z: number, w: number, d: number, h: number, colour: string): Parts => {
  // Left, right, front and back edges; the ridge lies at y. The faces below go from back to front,
  // with `ahead` rising 0, 2, 2, 4.
  const [l, r, f, b] = [x - w / 2, x + w / 2, y + d / 2, y - d / 2];
  return [
    leaf(
      [
        [l, b, z],
        [r, b, z],
        [r, y, z + h],
        [l, y, z + h],
      ],
      colour,
      0,
    ),
    leaf(
      [
        [r, f, z],
        [r, b, z],
        [r, y, z + h],
      ],
      colour,
      2,
    ),
    leaf(
      [
        [l, f, z],
        [l, b, z],
        [l, y, z + h],
      ],
      colour,
      2,
    ),
    leaf(
      [
        [l, f, z],
        [r, f, z],
        [r, y, z + h],
        [l, y, z + h],
      ],
      colour,
      4,
    ),
  ];
};
/**
 * The roof juts out 3 beyond the walls on each side. The door is three quarters of the wall, but
 * 13 at most: 9 for a wall of 12, 13 for one of 20. Only houses wider than 26 get windows; at
 * width 32 they sit 10 to either side.
 */
export const house = (
  x: number,
  y: number,
  w: number,
  d: number,
  h: number,
  wall: string,
  /** With the colour of the door, where it is painted. */
  top: string | readonly [roof: string, door: string],
): Parts => {
  const [roof, door] = typeof top === 'string' ? [top, '#4a2c18'] : top;
  return [
    box(x, y, 0, w, d, h, wall),
    ...gable(x, y, h, w + 6, d + 6, h * 0.75, roof),
    box(x, y + d / 2, 0, 8, 2, Math.min(13, h * 0.75), door),
    ...(w > 26
      ? [-1, 1].map((side) => box(x + (side * w) / 3.2, y + d / 2, h * 0.4, 5, 1.6, 6, '#ffd878'))
      : ([] as Parts)),
  ];
};
/**
 * Shaft, rim and pointed roof stand on one another: with r 10 and h 40 the roof begins at 44 and
 * ends at 66.
 */
export const tower = (x: number, y: number, r: number, h: number, wall: string, roof: string): Parts => [
  drum(x, y, 0, r, h, wall),
  drum(x, y, h, r * 1.18, 4, wall),
  drum(x, y, h + 4, r * 1.3, r * 2.2, roof, 0),
  box(x, y + r, h * 0.55, 3, 2, 6, '#ffd878'),
];
export const pillar = (x: number, y: number, h: number, colour: string, r = 3): Parts => [
  drum(x, y, 0, r, h, colour),
  drum(x, y, h, r * 1.5, 2.5, colour),
];
/**
 * `size` scales the radii and the shifts in x and z, but not the small shifts in y.
 */
export const heap = (x: number, y: number, colour: string, size = 1): Parts => [
  egg(x - 6 * size, y, 4 * size, [6 * size, 5 * size, 5 * size], colour),
  egg(x + 6 * size, y - 1, 4 * size, [7 * size, 5 * size, 5 * size], colour),
  egg(x, y + 3, 4 * size, [7 * size, 5 * size, 5 * size], colour),
  egg(x, y, 10 * size, [5 * size, 4 * size, 4 * size], colour),
];
/**
 * The crown rises slightly above h: its top ball is centred at 0.8 h with a radius of 0.24 h.
 */
export const tree = (x: number, y: number, h: number, leaves: string, trunk = '#5c3c22'): Parts => [
  bar([x, y, 0], [x, y, h * 0.55], 2.2, trunk),
  ball(x - h * 0.16, y, h * 0.62, h * 0.22, leaves),
  ball(x + h * 0.17, y - 1, h * 0.64, h * 0.21, leaves),
  ball(x, y + 2, h * 0.8, h * 0.24, leaves),
];
/**
 * The cones overlap so that no gap shows: at h 50 they span 9 to 30, 21 to 38 and 32 to 49.
 */
export const fir = (x: number, y: number, h: number, leaves: string): Parts => [
  bar([x, y, 0], [x, y, h * 0.3], 2, '#5c3c22'),
  drum(x, y, h * 0.18, h * 0.26, h * 0.42, leaves, [0, 9]),
  drum(x, y, h * 0.42, h * 0.2, h * 0.34, leaves, [0, 9]),
  drum(x, y, h * 0.64, h * 0.14, h * 0.34, leaves, [0, 9]),
];
