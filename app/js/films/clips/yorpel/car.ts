/*
 * Builds an open car and some flowers out of simple shapes, writing them into a Builder. The body
 * is a skin drawn between cross-sections from back to front: tail, cockpit and bonnet share their
 * border stations, so the seams meet. The cockpit leaves out one side section at +x, and door
 * fills exactly that hole as a separate piece that can swing. Wheel, steering wheel and windscreen
 * are separate as well. Positions are in car space, with +z to the front and y up; only the door,
 * the wheels and the steering wheel have an origin of their own.
 */
import { cushion, put } from '#kits/films/things/build.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { glow, shine } from '../kit/cast/head.ts';
import { strut } from '../kit/pieces.ts';

const { sin, cos, PI } = Math;
/**
 * The front and back values are where the wheels sit along z, and both are also stations of the
 * body, where it has its full half width of 0.915.
 */
export const CAR = { wheelR: 0.33, floor: 0.31, front: 1.28, back: -1.22 } as const;
/** Where one sits: how high the hips are, and how far aside. */
export const SEATS = { hipY: 0.53, driver: [0.37, 0], passenger: [-0.37, 0] } as const;
const CAR_WHITE = shine(0xf6f0e2, 0.45);
const CAR_BLUE = shine(0x2fa3a8, 0.5);
const LEATHER = 0xa83c30;
const SILVER = shine(0xc4c8d0, 0.6);

/** A cross-section: place along the car, half width, sill, shoulder, and where the side turns in. */
export type Station = readonly [z: number, w: number, yb: number, ys: number, yt: number];

/**
 * Runs once around, starting at the bottom left, and edge i goes from point i to the next. Closed
 * it has 8 points; open it has 12, because four more lead down one inner wall, across the floor
 * and up the other. The colours and the door gap count on this order.
 */
export function profile([, w, yb, ys, yt]: Station, isOpen: boolean): (readonly [number, number])[] {
  return [
    [-(w - 0.05), yb],
    [w - 0.05, yb],
    [w, yb + 0.1],
    [w, ys],
    [w - 0.08, yt],
    ...(isOpen
      ? ([
          [w - 0.11, yt],
          [w - 0.11, CAR.floor],
          [-(w - 0.11), CAR.floor],
          [-(w - 0.11), yt],
        ] as const)
      : []),
    [-(w - 0.08), yt],
    [-w, ys],
    [-w, yb + 0.1],
  ];
}

/** Sides blue, everything above them white, and leather where one sits. */
function colourOf(isOpen: boolean, edge: number, count: number): Colour {
  // In an open section edges 5 and 7 are the inner walls and 6 is the floor.
  if (isOpen && edge >= 5 && edge <= 7) return edge === 6 ? 0x3a2c2a : LEATHER;
  // The left side is counted from the end, since its index depends on the form: edge 6 of 8 when
  // closed, 10 of 12 when open.
  return edge === 2 || edge === count - 2 || edge === 1 || edge === count - 1 ? CAR_BLUE : CAR_WHITE;
}

/** The skin between stations; where `skipSide` says so, the side at +x stays open for a door. */
export function loft(
  b: Builder,
  stations: readonly Station[],
  isOpen: boolean,
  skipSide?: (za: number, zb: number) => boolean,
): void {
  // Stations must go from back to front, or the faces turn inwards. Two neighbours always have the
  // same number of points, so equal indices belong together.
  for (const [at, back] of stations.slice(0, -1).entries()) {
    const front = stations[at + 1]!;
    const [za, zb] = [back[0], front[0]];
    const [from, to] = [profile(back, isOpen), profile(front, isOpen)];
    const isSkipped = skipSide?.(za, zb);
    for (let i = 0; i < from.length; i++) {
      // Edges 1 to 5 are the lower slant, side, shoulder, rim and inner wall at +x. The bottom and
      // the floor stay.
      if (isSkipped && i >= 1 && i <= 5) continue;
      const next = (i + 1) % from.length;
      const [[ax, ay], [cx, cy]] = [from[i]!, from[next]!];
      const [[bx, by], [dx, dy]] = [to[i]!, to[next]!];
      // The edge turned by a quarter, which points outwards as the outline runs. It ignores the
      // narrowing along z, so the shading stays flat within a section.
      const normal = V3.norm([cy - ay, ax - cx, 0]);
      b.quad([ax, ay, za], [cx, cy, za], [dx, dy, zb], [bx, by, zb], colourOf(isOpen, i, from.length), null, [
        normal,
        normal,
        normal,
        normal,
      ]);
    }
  }
}

/**
 * A fan of triangles around the middle of the outline closes an end; facing is -1 for the back and
 * 1 for the front.
 */
export function cap(b: Builder, station: Station, facing: number): void {
  const [z, , yb, , yt] = station;
  const outline = profile(station, false);
  const normal = [0, 0, facing];
  for (const [i, [x, y]] of outline.entries()) {
    const [u, v] = outline[(i + 1) % outline.length]!;
    b.tri([0, (yb + yt) / 2, z], [x, y, z], [u, v, z], CAR_WHITE, null, [normal, normal, normal]);
  }
}

export function arch(b: Builder, z: number, s: number): void {
  // A hair outside the 0.915 of the body at the wheels, so the arch does not lie in the same plane
  // as the side.
  const x = 0.918 * s;
  const normal = [s, 0, 0];
  const at = (r: number, a: number) => [x, 0.33 + r * sin(a), z + r * cos(a)];
  for (let i = 0; i < 10; i++) {
    const [a, c] = [(i * PI) / 10, ((i + 1) * PI) / 10];
    const around = [normal, normal, normal, normal];
    b.quad(at(0.37, a), at(0.43, a), at(0.43, c), at(0.37, c), 0x1c1c1f, null, around);
    // The dark behind the wheel.
    b.quad(at(0, a), at(0.37, a), at(0.37, c), at(0, c), 0x0a0a0c, null, around);
  }
}

export function carWheel(): Builder {
  const b = new Builder();
  const R = CAR.wheelR;
  b.push(M4.rotZ(-PI / 2));
  b.prism(16, R, R, -0.1, R, R, 0.1, 0x161618, { capBottom: false });
  b.prism(16, R, R, 0.1, 0.94 * R, 0.94 * R, 0.105, 0x222225);
  b.pop();
  // The outer face looks to -x. Each layer lies a little further out than the one before: dark
  // disc at 0.0995, silver at 0.101, then spokes and hub, so none flickers through another.
  b.push(M4.rotZ(PI / 2));
  b.disc(R, 16, 0x1a1a1c, 0.0995);
  b.disc(0.66 * R, 16, SILVER, 0.101);
  b.pop();
  for (let spoke = 0; spoke < 5; spoke++) {
    b.push(M4.translate(-0.104, 0, 0), M4.rotX((spoke * 2 * PI) / 5), M4.translate(0, 0.33 * R, 0));
    b.box(0.006, 0.56 * R, 0.035, 0x5a5e66).pop();
  }
  b.at(-0.106, 0, 0, () => b.box(0.01, 0.06, 0.06, shine(0xdde0e4, 0.2)));
  return b;
}

export function steering(): Builder {
  const b = new Builder();
  for (let i = 0; i < 18; i++) {
    const angle = ((i + 0.5) * 2 * PI) / 18;
    b.push(M4.rotZ(angle), M4.translate(0.17, 0, 0));
    // 18 straight pieces make the ring. Each would need about 0.059 to reach the next; the extra
    // 0.006 lets them overlap and closes the corners.
    b.box(0.024, (2 * PI * 0.17) / 18 + 0.006, 0.03, 0x1c1c1f).pop();
  }
  b.box(0.07, 0.06, 0.05, 0x2a2b2e);
  for (const angle of [-PI / 2, 0.9 * PI, 0.1 * PI]) {
    b.push(M4.rotZ(angle), M4.translate(0.085, 0, 0));
    b.box(0.17, 0.03, 0.016, 0x2a2b2e).pop();
  }
  b.at(0, 0, -0.16, () => b.box(0.05, 0.05, 0.3, 0x222326));
  return b;
}

const tail: readonly Station[] = [
  [-2.02, 0.74, 0.32, 0.56, 0.7],
  [-1.85, 0.86, 0.24, 0.64, 0.8],
  [-1.22, 0.915, 0.21, 0.7, 0.87],
  [-0.62, 0.915, 0.2, 0.7, 0.87],
];
const cockpit: readonly Station[] = [
  tail[3]!,
  [-0.42, 0.915, 0.2, 0.7, 0.85],
  [0.5, 0.915, 0.2, 0.7, 0.85],
  [0.72, 0.915, 0.2, 0.7, 0.87],
];
const bonnet: readonly Station[] = [
  cockpit[3]!,
  [1.28, 0.915, 0.21, 0.68, 0.83],
  [1.85, 0.87, 0.24, 0.6, 0.72],
  [2.08, 0.76, 0.3, 0.5, 0.6],
];
/**
 * Of the three cockpit sections only the one from -0.42 to 0.5 passes both tests.
 */
const isDoor = (za: number, zb: number) => za > -0.5 && zb < 0.6;
/** It hangs at its front edge. */
export const HINGE = [0.915, 0, 0.5] as const;

export function body(b: Builder): void {
  loft(b, tail, false);
  loft(b, bonnet, false);
  // The only open section, and the only one with a gap.
  loft(b, cockpit, true, isDoor);
  cap(b, tail[0]!, -1);
  cap(b, bonnet[3]!, 1);
  for (const z of [CAR.front, CAR.back]) for (const s of [-1, 1]) arch(b, z, s);
  // What closes the cockpit before and behind.
  for (const [z, facing] of [
    [-0.615, 1],
    [0.715, -1],
  ] as const)
    b.quad(
      [-0.8 * facing, CAR.floor, z],
      [0.8 * facing, CAR.floor, z],
      [0.8 * facing, 0.87, z],
      [-0.8 * facing, 0.87, z],
      0x5a2420,
    );
  b.at(0, 0.8, 0.64, () => b.box(1.56, 0.13, 0.16, 0x2c2422));
  // Two dials, each 0.07 from the driver's middle at 0.37. They sit 2 mm in front of the board,
  // whose face is at z = 0.56.
  for (const x of [0.3, 0.44]) {
    b.push(M4.translate(x, 0.81, 0.558), M4.rotX(-PI / 2));
    b.disc(0.045, 14, 0xf4f0e0).pop();
  }
  for (const x of [SEATS.driver[0], SEATS.passenger[0]]) {
    put(b, [x, -0.06, 0, CAR.floor], () => cushion(b, 0.52, 0.16, 0.52, LEATHER, 0.3));
    b.push(M4.translate(x, 0.42, -0.36), M4.rotX(-0.2));
    cushion(b, 0.52, 0.58, 0.16, LEATHER, 0.3);
    b.pop();
  }
  for (const s of [-1, 1]) {
    b.at(0.58 * s, 0.52, 2.05, () => b.ellipsoid(0.1, 0.1, 0.06, 14, 8, glow(0xfff4d0, 0.6)));
    b.at(0.6 * s, 0.56, -2.0, () => b.ellipsoid(0.1, 0.045, 0.04, 10, 6, glow(0xe03020, 0.6)));
    // The posts and the bar across the top frame the windscreen; the corners of glass lie just
    // inside these ends and have to move with them.
    strut(b, [0.76 * s, 0.86, 0.72], [0.68 * s, 1.24, 0.46], 0.03, SILVER);
    b.at(0.99 * s, 0.92, 0.5, () => b.ellipsoid(0.07, 0.05, 0.03, 10, 6, SILVER));
  }
  strut(b, [-0.68, 1.24, 0.46], [0.68, 1.24, 0.46], 0.03, SILVER);
  b.at(0, 0.34, 2.1, () => b.box(1.5, 0.09, 0.07, SILVER));
  b.at(0, 0.36, -2.04, () => b.box(1.5, 0.09, 0.07, SILVER));
  for (let bar = 0; bar < 7; bar++) b.at(-0.3 + bar * 0.1, 0.49, 2.09, () => b.box(0.05, 0.1, 0.02, 0x2a2a2e));
  b.at(0, 0.5, -2.05, () => b.box(0.5, 0.12, 0.014, 0xf8f8f4));
  // Lies right on the back face of the plate at -2.057 and stands out from it.
  b.at(0, 0.5, -2.059, () => b.box(0.36, 0.05, 0.004, 0x20242c));
}
/** Its origin is the hinge. */
export function door(b: Builder): void {
  // What follows is written in car space and shifted so that the hinge becomes the origin. The
  // height is not shifted. The numbers repeat the profile of the two middle cockpit stations,
  // 0.915 less 0.05, 0.08 and 0.11, so a change there must be made here too.
  b.push(M4.translate(-HINGE[0], 0, -HINGE[2]));
  const [y0, y1] = [0.2, 0.7];
  const [back, front] = [-0.42, 0.5];
  b.quad([0.865, y0, front], [0.865, y0, back], [0.915, 0.3, back], [0.915, 0.3, front], CAR_BLUE);
  b.quad([0.915, 0.3, front], [0.915, 0.3, back], [0.915, y1, back], [0.915, y1, front], CAR_BLUE);
  b.quad([0.915, y1, front], [0.915, y1, back], [0.835, 0.85, back], [0.835, 0.85, front], CAR_WHITE);
  b.quad(
    [0.805, CAR.floor, back],
    [0.805, CAR.floor, front],
    [0.805, 0.85, front],
    [0.805, 0.85, back],
    shade(LEATHER, 0.9),
  );
  b.quad([0.835, 0.85, front], [0.835, 0.85, back], [0.805, 0.85, back], [0.805, 0.85, front], CAR_WHITE);
  // Closes the front and back edge; the shift by half the thickness keeps both plates within the
  // length of the door.
  for (const [z, s] of [
    [back, -1],
    [front, 1],
  ] as const)
    b.at(0.855, 0.53, z - 0.005 * s, () => b.box(0.1, 0.6, 0.01, LEATHER));
  b.at(0.925, 0.62, -0.3, () => b.box(0.02, 0.025, 0.14, SILVER));
  b.pop();
}
/**
 * Neither body nor door calls this, so the pane can go into a Builder of its own.
 */
export const glass = (b: Builder): void => {
  b.quad([0.74, 0.87, 0.72], [-0.74, 0.87, 0.72], [-0.66, 1.23, 0.465], [0.66, 1.23, 0.465], 0xffffff);
};

// ── Flowers ──

const leaves = [0x4a7a34, 0x5e8e3e, 0x3c6a30];
export function leaf(b: Builder, x: number, y: number, z: number, a: number, long: number, colour: Colour): void {
  // A leaf is one four-cornered face: foot, side, tip, side. At a length of 0.1 it is 0.056 wide.
  const d = [long * cos(a), 0.02, long * sin(a)];
  const side = [-0.28 * long * sin(a), 0.012, 0.28 * long * cos(a)];
  const base = [x, y, z];
  const middle = V3.add(base, V3.mul(d, 0.5));
  const up = [0, 1, 0];
  // The height keeps its sign while x and z turn round, so both sides are raised above the middle
  // and the leaf is slightly hollow.
  const other = [-side[0]!, side[1]!, -side[2]!];
  b.quad(base, V3.add(middle, side), V3.add(base, d), V3.add(middle, other), colour, null, [up, up, up, up]);
}
export function bouquet(
  b: Builder,
  [cx, cy, cz]: readonly [number, number, number],
  kinds: readonly Colour[],
  n: number,
  spread: number,
  seed: number,
): { heads: number; leaves: number } {
  // A small number generator of its own: the same seed gives the same bouquet each time. Every
  // call moves it on, so one more call, or another order, changes all that comes after. A seed of
  // 1 gives 58598 / 233280, about 0.25, first.
  let state = seed;
  const g = () => {
    state = (9301 * state + 49297) % 233280;
    return state / 233280;
  };
  for (let i = 0; i < n; i++) {
    const a = g() * 2 * PI;
    // The root spreads the heads evenly over the area; without it they would crowd in the middle.
    // Spread must be above 0, because the height below divides by it, and kinds needs at least one
    // colour.
    const rr = Math.sqrt(g()) * spread;
    const y = cy + 0.06 * (1 - rr / spread) + 0.03 * g();
    const size = 0.03 + 0.022 * g();
    b.at(cx + 1.2 * rr * cos(a), y, cz + 0.8 * rr * sin(a), () => {
      b.ellipsoid(size, size * 0.5, size, 8, 5, kinds[i % kinds.length]!);
      b.at(0, size * 0.4, 0, () => b.ellipsoid(size * 0.4, size * 0.25, size * 0.4, 6, 4, 0xf4c030));
    });
  }
  // Rounded up, so 7 heads get 6 leaves, and no heads get none.
  const count = Math.ceil(0.8 * n);
  for (let i = 0; i < count; i++) {
    const a = g() * 2 * PI;
    const rr = spread * (0.7 + 0.5 * g());
    leaf(b, cx + 0.6 * rr * cos(a), cy - 0.01, cz + 0.5 * rr * sin(a), a, 0.08 + 0.05 * g(), leaves[i % 3]!);
  }
  return { heads: n, leaves: count };
}
