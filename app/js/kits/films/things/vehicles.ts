/*
 * Builds vehicles that stand on the ground at y 0 with their nose toward +z, along with a separate
 * wheel and a balloon. Car, van and bus stretch a skin over a side outline and then lay glass,
 * lamps and trim on or just outside it, while bicycle and motorbike are put together from rods and
 * cushions. Nothing is kept between calls, so movement comes from drawing again with other values,
 * or from leaving the wheels off a car or motorbike and placing them separately.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { loft } from '#lib/gpu/shapes.ts';
import { block, cushion, put, rod } from './build.ts';

const tyre = 0x1e2024;
/**
 * Metal and glass carry a negative fourth number, while lamps that are lit carry a positive one.
 * Keep the sign when changing these colours.
 */
const chrome: Colour = [0.78, 0.8, 0.84, -0.7];
const glass: Colour = [0.36, 0.48, 0.58, -0.8];

/** Its axle lies along x and goes through the origin: turn it by `M4.rotX(way / radius)`. */
export function wheel(b: Builder, radius = 0.31, width = 0.2, hub: Colour = [0.72, 0.73, 0.76, -0.5]): void {
  // The prisms are built along y, so this turn lays them along x. Up to the matching pop at the
  // end, y means the direction of the axle.
  b.push(M4.rotZ(-Math.PI / 2));
  b.prism(20, radius * 0.93, radius * 0.93, -width / 2, radius, radius, -width * 0.3, tyre);
  b.prism(20, radius, radius, -width * 0.3, radius, radius, width * 0.3, tyre);
  b.prism(20, radius, radius, width * 0.3, radius * 0.93, radius * 0.93, width / 2, tyre);
  for (const side of [-1, 1]) {
    const y = side * (width / 2 + 0.004);
    // The hub runs from the middle to 0.004 past the tyre's side, so the end of the tyre doesn't
    // hide it. Min and max keep the lower end first on both sides.
    b.prism(16, radius * 0.62, radius * 0.62, Math.min(0, y), radius * 0.62, radius * 0.62, Math.max(0, y), hub);
    for (let spoke = 0; spoke < 5; spoke++) {
      b.push(M4.rotY((spoke / 5) * 2 * Math.PI), M4.translate(0, y, radius * 0.36));
      b.box(radius * 0.16, 0.012, radius * 0.3, 0x2c2e34);
      b.pop();
    }
  }
  b.pop();
}

/** A vehicle from the side: heights of its lower and upper edge along its length, from tail to nose. */
type Side = readonly (readonly [z: number, low: number, high: number, narrow?: number])[];

/** Skins a body over its side; the shoulders are rounded by `narrow`, the share of the width that is left on top. */
function shell(b: Builder, side: Side, width: number, colour: Colour): void {
  // Ten points from the lower edge at -x over the top to the lower edge at +x, mirrored so that
  // point n pairs with 9 - n. The tones and end caps below count on this number and order. With
  // width 1.66 and narrow 0.9 the flat top reaches 0.598 to each side.
  const ring = ([z, low, high, narrow = 0.9]: Side[number]) => {
    const w = width / 2;
    const middle = low + (high - low) * 0.62;
    return [
      [-w * 0.94, low, z],
      [-w, low + (high - low) * 0.25, z],
      [-w * 0.985, middle, z],
      [-w * narrow, high - 0.015, z],
      [-w * narrow * 0.8, high, z],
      [w * narrow * 0.8, high, z],
      [w * narrow, high - 0.015, z],
      [w * 0.985, middle, z],
      [w, low + (high - low) * 0.25, z],
      [w * 0.94, low, z],
    ];
  };
  const rings = side.map(ring);
  // Joins each ring to the next. The rows have to run from tail to nose, because the reverse would
  // turn the faces inward. The underside, from point 9 back to 0, stays open.
  for (let at = 1; at < rings.length; at++) {
    const [back, front] = [rings[at - 1]!, rings[at]!];
    for (let point = 1; point < back.length; point++) {
      const tone = point === 1 || point === 9 ? 0.8 : point === 5 ? 1.06 : 1;
      b.quad(back[point - 1]!, front[point - 1]!, front[point]!, back[point]!, shade(colour, tone));
    }
  }
  for (const [points, facing] of [
    [rings[0]!, -1],
    [rings.at(-1)!, 1],
  ] as const) {
    // Closes an end with four quads laid across, from points 0 and 9 up to 4 and 5. The tail swaps
    // the corners so that its faces look backward.
    for (let point = 1; point < 5; point++) {
      const row = [points[point - 1]!, points[10 - point]!, points[9 - point]!, points[point]!];
      const [a, c, d, e] = facing > 0 ? row : [row[1]!, row[0]!, row[3]!, row[2]!];
      b.quad(a!, c!, d!, e!, shade(colour, 0.94));
    }
  }
}

export interface CarOptions {
  colour?: number;
  kind?: 'saloon' | 'estate' | 'small' | 'taxi' | 'police';
  lights?: boolean;
  /** Without wheels, where they turn: they stand at `carWheels`. */
  bare?: boolean;
}
/**
 * Rear then front on the -x side, then the same on +x. The height of 0.31 equals the default
 * radius of a wheel, so the tyres touch the ground; change both together.
 */
export const carWheels = [-0.72, 0.72].flatMap((x) => [-1.28, 1.3].map((z) => [x, 0.31, z] as const));

/** A car of the nineties: angles, and a lot of glass. Its nose looks to +z. */
export function car(b: Builder, { kind = 'saloon', colour, lights = false, bare = false }: CarOptions = {}): void {
  const paint =
    colour ?? { saloon: 0x8a2430, estate: 0x2f5a48, small: 0x3a78b8, taxi: 0xe8b820, police: 0xf0f0ee }[kind];
  // The z of the rear window's lower and upper edge. Saloon, taxi and police end at -1.45 and
  // leave a boot behind the glass; estate and small run back to -2.02.
  const [tail, roof] = kind === 'saloon' || kind === 'taxi' || kind === 'police' ? [-1.45, -1.0] : [-2.02, -1.9];
  shell(
    b,
    [
      [-2.12, 0.34, 0.8],
      [-2.06, 0.26, 0.9],
      [-1.4, 0.26, 0.94],
      [0.7, 0.26, 0.92],
      [1.4, 0.26, 0.86],
      [2.02, 0.26, 0.76],
      [2.12, 0.32, 0.66],
    ],
    1.66,
    paint,
  );
  // The cabin: glass all around, a roof on thin posts.
  const [w0, w1, low, high] = [0.74, 0.6, 0.9, 1.4];
  const corners = (x: number, z: number, y: number) => [x, y, z];
  const [back, top, front, nose] = [tail, roof, 0.32, 0.98];
  b.quad(corners(-w0, nose, low), corners(w0, nose, low), corners(w1, front, high), corners(-w1, front, high), glass);
  b.quad(corners(w0, back, low), corners(-w0, back, low), corners(-w1, top, high), corners(w1, top, high), glass);
  for (const side of [-1, 1]) {
    const points = [
      corners(side * w0, nose, low),
      corners(side * w0, back, low),
      corners(side * w1, top, high),
      corners(side * w1, front, high),
    ] as const;
    // The mirrored side needs the reverse corner order to face outward.
    if (side > 0) b.quad(...points, glass);
    else b.quad(points[1], points[0], points[3], points[2], glass);
    for (const z of [-0.42, ...(kind === 'estate' ? [-1.35] : [])])
      rod(
        b,
        [
          [side * (w0 + 0.005), low, z],
          [side * (w1 + 0.005), high, z],
        ],
        0.028,
        paint,
      );
    // One bent rod frames the side window: up the windscreen post, along the roof and down the
    // rear post.
    rod(
      b,
      [
        [side * w0, low, nose],
        [side * w1, high, front],
        [side * w1, high, top],
        [side * w0, low, back],
      ],
      0.026,
      paint,
    );
    for (const z of [-0.3, 0.62]) b.at(side * 0.835, 0.68, z - 0.2, () => b.box(0.014, 0.026, 0.13, chrome));
    b.at(side * 0.836, 0.5, 0, () => b.box(0.014, 0.05, 3.4, 0x24262a));
    b.push(M4.translate(side * 0.86, 0.98, 0.78), M4.rotY(side * 0.2));
    block(b, 0.16, 0.11, 0.07, paint, 0.02);
    b.pop();
    for (const z of [-1.28, 1.3]) {
      b.push(M4.translate(side * 0.74, 0.33, z), M4.rotZ(-Math.PI / 2));
      b.prism(18, 0.37, 0.37, -0.1, 0.37, 0.37, 0.1, 0x121316);
      b.pop();
    }
    // lights only recolours the lamps: the front ones turn warm white, and the fourth number of
    // the rear ones goes from 0.15 to 1.
    b.at(side * 0.56, 0.6, 2.1, () => b.box(0.38, 0.15, 0.05, lights ? [1, 0.98, 0.85, 1] : [0.9, 0.92, 0.94, -0.8]));
    b.at(side * 0.79, 0.6, 2.07, () => b.box(0.09, 0.15, 0.06, [0.95, 0.55, 0.12, 0.2]));
    b.at(side * 0.62, 0.7, -2.11, () => b.box(0.34, 0.15, 0.04, [0.8, 0.1, 0.1, lights ? 1 : 0.15]));
  }
  b.at(0, high, (top + front) / 2, () =>
    b.box(w1 * 2 + 0.04, 0.035, front - top + 0.04, kind === 'police' ? 0x2f5aa8 : paint, { base: true }),
  );
  b.at(0, 0.6, 2.115, () => b.box(0.72, 0.12, 0.03, 0x1a1c20));
  for (const z of [-2.14, 2.14]) put(b, [0, z, 0, 0.32], () => block(b, 1.68, 0.13, 0.12, 0x34363c, 0.03));
  for (const z of [-2.21, 2.21]) b.at(0, 0.4, z, () => b.box(0.48, 0.1, 0.01, 0xf4f2ea));
  if (kind === 'taxi') put(b, [0, -0.2, 0, high + 0.03], () => block(b, 0.42, 0.14, 0.16, [1, 0.9, 0.5, 0.7], 0.02));
  // Two staggered rows make the chequered band: 18 pieces, each 0.1 long, sit alternately at 0.8
  // and 0.85 and run from z -0.9 to 0.8.
  if (kind === 'taxi')
    for (const side of [-1, 1])
      for (let at = 0; at < 18; at++)
        b.at(side * 0.832, 0.8 + (at % 2) * 0.05, -0.9 + at * 0.1, () => b.box(0.012, 0.05, 0.1, 0x1a1a1e));
  if (kind === 'police') {
    for (const [x, light] of [
      [-0.25, [0.2, 0.4, 1, 0.8]],
      [0.25, [1, 0.2, 0.15, 0.8]],
    ] as const)
      put(b, [x, -0.3, 0, high + 0.03], () => b.box(0.4, 0.12, 0.16, light, { base: true }));
    for (const side of [-1, 1]) b.at(side * 0.834, 0.72, 0.1, () => b.box(0.012, 0.18, 3.2, 0x2f5aa8));
  }
  if (!bare) for (const [x, y, z] of carWheels) b.at(x, y, z, () => wheel(b));
}

/** A van; `loaded` puts boxes on its roof. */
export function van(
  b: Builder,
  { colour = 0xd8d4c8, loaded = false }: { colour?: number; loaded?: boolean } = {},
): void {
  // The roof stays near 2.1 up to z 1.1, then falls from 2.05 at 1.3 to 1.2 at 1.9, the slope that
  // carries the windscreen.
  shell(
    b,
    [
      [-2.3, 0.36, 1.95],
      [-2.24, 0.3, 2.08],
      [1.1, 0.3, 2.1],
      [1.3, 0.3, 2.05, 0.86],
      [1.9, 0.3, 1.2, 0.92],
      [2.3, 0.32, 1.02, 0.9],
      [2.36, 0.36, 0.9],
    ],
    1.84,
    colour,
  );
  // Follows the slope of the body about 0.055 above it: at z 1.41 the skin is at about 1.89 and
  // the glass at 1.95. A change to the outline has to move this quad too.
  b.quad([-0.74, 1.25, 1.91], [0.74, 1.25, 1.91], [0.7, 1.95, 1.41], [-0.7, 1.95, 1.41], glass);
  for (const side of [-1, 1]) {
    const window = [
      [side * 0.925, 1.25, 1.62],
      [side * 0.925, 1.25, 0.7],
      [side * 0.9, 1.85, 0.7],
      [side * 0.9, 1.85, 1.3],
    ] as const;
    if (side > 0) b.quad(...window, glass);
    else b.quad(window[1], window[0], window[3], window[2], glass);
    b.at(side * 0.926, 1.1, 0.62, () => b.box(0.01, 1.5, 0.016, shade(colour, 0.6)));
    b.at(side * 0.935, 1.05, 0.45, () => b.box(0.02, 0.035, 0.16, 0x24262a));
    b.at(side * 0.64, 0.82, 2.35, () => b.box(0.34, 0.18, 0.05, [0.92, 0.94, 0.9, 0.1]));
    b.at(side * 0.8, 0.9, -2.31, () => b.box(0.14, 0.36, 0.04, [0.8, 0.12, 0.1, 0.15]));
    b.at(side * 1.05, 1.4, 1.62, () => b.box(0.14, 0.26, 0.06, 0x24262a));
  }
  b.at(0, 1.15, -2.305, () => b.box(0.016, 1.6, 0.02, shade(colour, 0.6)));
  for (const z of [-2.34, 2.4]) put(b, [0, z, 0, 0.36], () => block(b, 1.86, 0.16, 0.12, 0x3a3c42, 0.03));
  for (const [x, z] of [
    [-0.8, -1.45],
    [0.8, -1.45],
    [-0.8, 1.5],
    [0.8, 1.5],
  ] as const)
    b.at(x, 0.34, z, () => wheel(b, 0.34, 0.22));
  if (!loaded) return;
  // The bars end at 2.165, just over the roof's 2.1, and the load is set down at 2.17.
  for (let bar = 0; bar < 4; bar++) b.at(0, 2.15, -1.9 + bar * 0.8, () => b.box(1.6, 0.03, 0.05, 0x8a8e98));
  put(b, [-0.35, -1.3, 0.1, 2.17], () => block(b, 0.7, 0.4, 0.9, 0x9a6a40, 0.03));
  put(b, [0.4, -0.9, 0, 2.17], () => cushion(b, 0.6, 0.34, 1.1, 0x3a6a7a, 0.5));
}

export function bus(b: Builder, { colour = 0xd86a28, length = 9 }: { colour?: number; length?: number } = {}): void {
  const half = length / 2;
  // Only the middle stretches with length; the sloped ends keep their size.
  shell(
    b,
    [
      [-half, 0.4, 2.7, 0.94],
      [-half + 0.08, 0.32, 2.84, 0.94],
      [half - 0.12, 0.32, 2.84, 0.94],
      [half, 0.38, 2.7, 0.94],
    ],
    2.4,
    colour,
  );
  for (const side of [-1, 1]) {
    b.at(side * 1.2, 0.78, 0, () => b.box(0.016, 0.28, length - 0.2, 0xf2ecdc));
    // Each window gets at least 1.3 of the length: 9 gives 6, set 1.5 apart and 1.36 wide, with
    // 0.14 of body between them.
    const count = Math.floor(length / 1.3);
    for (let at = 0; at < count; at++)
      b.at(side * 1.185, 1.85, (at - (count - 1) / 2) * (length / count), () =>
        b.box(0.03, 0.95, length / count - 0.14, glass),
      );
    for (const z of [-half + 2, half - 1.8]) b.at(side * 1.02, 0.46, z, () => wheel(b, 0.46, 0.28));
    b.at(side * 0.85, 0.75, half + 0.005, () => b.box(0.3, 0.2, 0.04, [1, 0.97, 0.85, 0.5]));
  }
  b.at(0, 1.75, half + 0.005, () => b.box(2.1, 1.2, 0.03, glass));
  b.at(0, 2.52, half + 0.02, () => b.box(1.3, 0.24, 0.03, [0.98, 0.85, 0.35, 0.7]));
  b.at(0, 1.9, -half - 0.005, () => b.box(1.9, 0.8, 0.03, glass));
}

/** `turn` is how far the pedals have gone, in radians. */
export function bicycle(b: Builder, { colour = 0xc83a34, turn = 0 }: { colour?: number; turn?: number } = {}): void {
  for (const z of [-0.52, 0.54]) {
    b.at(0, 0.33, z, () => {
      // 25 points make 24 segments, as the last repeats the first and closes the circle. Radius
      // and rod together reach 0.331, so a hub at 0.33 puts the tyre on the ground.
      const rim = Array.from({ length: 25 }, (_, at) => [
        0,
        0.315 * Math.sin((at / 24) * 2 * Math.PI),
        0.315 * Math.cos((at / 24) * 2 * Math.PI),
      ]);
      rod(b, rim, 0.016, tyre);
      for (let spoke = 0; spoke < 12; spoke++) {
        // The wheels turn 0.4 radians for each radian of the pedals.
        const angle = (spoke / 12) * 2 * Math.PI + turn * 0.4;
        rod(
          b,
          [
            [0, 0, 0],
            [0, 0.3 * Math.sin(angle), 0.3 * Math.cos(angle)],
          ],
          0.0025,
          0xc8ccd0,
          0.0025,
          3,
        );
      }
      b.ellipsoid(0.03, 0.025, 0.025, 8, 6, chrome);
    });
  }
  const tube = (points: readonly (readonly number[])[], radius = 0.017) => rod(b, points, radius, colour);
  // The joints the frame hangs on. The cranks further down repeat the pedal axle's 0.29 and -0.08
  // as plain numbers and have to move with it.
  const [pedal, saddle, head] = [
    [0, 0.29, -0.08],
    [0, 0.76, -0.24],
    [0, 0.8, 0.34],
  ] as const;
  tube([pedal, saddle]);
  tube([pedal, head], 0.02);
  tube([[0, 0.7, -0.22], head]);
  for (const x of [-0.04, 0.04]) {
    tube(
      [
        [x * 0.5, 0.29, -0.08],
        [x, 0.33, -0.52],
      ],
      0.01,
    );
    tube(
      [
        [x * 0.3, 0.7, -0.22],
        [x, 0.33, -0.52],
      ],
      0.009,
    );
    tube(
      [
        [x * 0.6, 0.72, 0.37],
        [x, 0.33, 0.54],
      ],
      0.012,
    );
  }
  rod(
    b,
    [
      [0, 0.72, 0.37],
      [0, 0.98, 0.29],
    ],
    0.014,
    chrome,
  );
  rod(
    b,
    [
      [-0.27, 0.98, 0.16],
      [-0.2, 1, 0.28],
      [0.2, 1, 0.28],
      [0.27, 0.98, 0.16],
    ],
    0.012,
    chrome,
  );
  for (const x of [-0.27, 0.27])
    rod(
      b,
      [
        [x, 0.98, 0.17],
        [x * 1.02, 0.97, 0.06],
      ],
      0.017,
      0x24262a,
    );
  put(b, [0, -0.25, 0, 0.78], () => cushion(b, 0.15, 0.06, 0.26, 0x2c2420, 0.5));
  for (const side of [-1, 1]) {
    // The half turn added on the +x side keeps the cranks opposite each other. With a length of
    // 0.16 they bring a pedal down to 0.13 above the ground.
    const [s, c] = [Math.sin(turn + (side > 0 ? Math.PI : 0)) * 0.16, Math.cos(turn + (side > 0 ? Math.PI : 0)) * 0.16];
    rod(
      b,
      [
        [side * 0.05, 0.29, -0.08],
        [side * 0.07, 0.29 + s, -0.08 + c],
      ],
      0.01,
      chrome,
    );
    b.at(side * 0.12, 0.29 + s, -0.08 + c, () => b.box(0.09, 0.02, 0.07, 0x24262a));
  }
}

export function motorbike(
  b: Builder,
  { colour = 0xb82420, bare = false }: { colour?: number; bare?: boolean } = {},
): void {
  put(b, [0, 0.16, 0, 0.62], () => cushion(b, 0.3, 0.27, 0.58, colour, 0.6));
  put(b, [0, -0.3, 0, 0.68], () => cushion(b, 0.26, 0.1, 0.64, 0x1c1a1c, 0.5));
  put(b, [0, 0.02, 0, 0.28], () => block(b, 0.3, 0.34, 0.44, 0x6a6e76, 0.05));
  // These plates are wider than the engine block, 0.36 against 0.3, so their edges stick out as
  // ribs.
  for (let fin = 0; fin < 5; fin++) b.at(0, 0.4 + fin * 0.04, 0.06, () => b.box(0.36, 0.014, 0.3, chrome));
  for (const x of [-0.1, 0.1])
    rod(
      b,
      [
        [x, 0.33, 0.78],
        [x, 0.95, 0.52],
      ],
      0.024,
      chrome,
    );
  rod(
    b,
    [
      [-0.36, 1, 0.34],
      [-0.2, 1.03, 0.5],
      [0.2, 1.03, 0.5],
      [0.36, 1, 0.34],
    ],
    0.014,
    chrome,
  );
  for (const x of [-0.37, 0.37])
    rod(
      b,
      [
        [x * 0.97, 1, 0.35],
        [x, 0.99, 0.22],
      ],
      0.019,
      0x1c1a1c,
    );
  b.at(0, 0.86, 0.68, () => b.ellipsoid(0.11, 0.11, 0.09, 14, 10, [1, 0.97, 0.82, 0.7]));
  rod(
    b,
    [
      [0.16, 0.4, 0.2],
      [0.18, 0.26, 0],
      [0.18, 0.32, -0.9],
    ],
    0.034,
    chrome,
    0.05,
  );
  b.at(0, 0.76, -0.66, () => b.box(0.14, 0.07, 0.05, [0.9, 0.1, 0.08, 0.4]));
  // With bare set, the caller places the wheels at these z values and 0.33 high; there is no
  // exported list for them as there is for the car.
  if (!bare) for (const z of [-0.62, 0.8]) b.at(0, 0.33, z, () => wheel(b, 0.33, 0.12));
}

/** A balloon with its basket; the basket's floor is at the origin. */
export function balloon(b: Builder, colours: readonly number[] = [0xd83a34, 0xf4c030, 0x3a78c8], size = 1): void {
  b.push(M4.scale(size));
  const slices = 12;
  const rows = [
    [0.5, 2.6],
    [1.3, 3.5],
    [2.2, 4.7],
    [2.6, 6],
    [2.4, 7.2],
    [1.5, 8.2],
    [0.1, 8.6],
  ] as const;
  for (let slice = 0; slice < slices; slice++) {
    const [a, c] = [(slice / slices) * 2 * Math.PI, ((slice + 1) / slices) * 2 * Math.PI];
    // slice(1) shifts the index by one, so rows[at] is the ring just below the current one.
    rows.slice(1).forEach(([r1, y1], at) => {
      const [r0, y0] = rows[at]!;
      const points = [
        [a, r0, y0],
        [c, r0, y0],
        [c, r1, y1],
        [a, r1, y1],
      ] as const;
      // The normals depend only on a corner's angle and height, so neighbouring quads agree along
      // their seams and the envelope looks round. The upward part is 0 at 5.8, near the widest
      // ring, negative below it and positive above.
      const normals = points.map(([turn, , y]) => [Math.sin(turn), (y - 5.8) / 3, Math.cos(turn)]);
      const [p, q, s, t] = points.map(([turn, r, y]) => [Math.sin(turn) * r, y, Math.cos(turn) * r]) as [
        number[],
        number[],
        number[],
        number[],
      ];
      b.quad(p, q, s, t, colours[slice % colours.length]!, null, normals);
    });
  }
  // The ropes start at the basket's rim, where 0.5 both ways is 0.707 from the centre, and end at
  // 0.35 both ways, about 0.495, close to the envelope's opening of radius 0.5.
  for (const x of [-0.5, 0.5])
    for (const z of [-0.5, 0.5])
      rod(
        b,
        [
          [x, 0.95, z],
          [x * 0.7, 2.65, z * 0.7],
        ],
        0.012,
        0x6a5030,
      );
  loft(
    b,
    [
      { y: 0, rx: 0.55 },
      { y: 0.95, rx: 0.68 },
    ],
    14,
    0xa87840,
    { capTop: false },
  );
  // Without caps this is a plain band around the rim, so the basket stays open.
  b.at(0, 0.95, 0, () => b.prism(14, 0.71, 0.71, 0, 0.71, 0.71, 0.07, 0x7a4a28, { capTop: false, capBottom: false }));
  b.pop();
}
