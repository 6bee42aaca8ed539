/*
 * Adds shapes to a mesh builder: ellipsoid patches, beams, stars, rings, fans, and the door
 * leaves, plants and letters put together from simpler parts. Each function works out corner
 * points and passes them on as quads, triangles or ready solids, and the builder b collects the
 * result. The flat shapes face +z or up and share constant normals, while curved ones compute
 * their own. Only warLetters returns something, the x where the word ends.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { V3 } from '#lib/gpu/matrices.ts';

const { cos, PI, sin } = Math;
type Point = readonly number[];
/**
 * All four entries are the same array, so these normals must only be read, never written to.
 */
const FRONT = Array<Point>(4).fill([0, 0, 1]);
const UP = Array<Point>(4).fill([0, 1, 0]);

/** A part of an ellipsoid, between two yaws and two pitches. */
export function patch(
  b: Builder,
  [rx, ry, rz]: Point,
  [yaw0, yaw1]: Point,
  [pitch0, pitch1]: Point,
  [nu, nv]: Point,
  colour: Colour,
  uvScale?: Point,
): void {
  const at = (u: number, v: number) => {
    const [yaw, pitch] = [yaw0! + (yaw1! - yaw0!) * u, pitch0! + (pitch1! - pitch0!) * v];
    // A unit direction: yaw 0 looks along +z and grows towards +x, and pitch rises towards +y.
    // Point and normal are both made from it.
    const n = [sin(yaw) * cos(pitch), sin(pitch), cos(yaw) * cos(pitch)];
    return {
      point: [n[0]! * rx!, n[1]! * ry!, n[2]! * rz!],
      normal: V3.norm([n[0]! / rx!, n[1]! / ry!, n[2]! / rz!]),
      uv: uvScale ? [u * uvScale[0]!, v * uvScale[1]!] : [u, v],
    };
  };
  for (let row = 0; row < nv!; row++)
    for (let column = 0; column < nu!; column++) {
      const [u0, u1, v0, v1] = [column / nu!, (column + 1) / nu!, row / nv!, (row + 1) / nv!];
      // With rising yaw and pitch the corners run counter-clockwise seen from outside; swapping
      // one pair of limits reverses that.
      const corners = [at(u0, v0), at(u1, v0), at(u1, v1), at(u0, v1)] as const;
      const [a, c, d, e] = corners.map(({ point }) => point) as unknown as [Point, Point, Point, Point];
      b.quad(
        a,
        c,
        d,
        e,
        colour,
        corners.map(({ uv }) => uv),
        corners.map(({ normal }) => normal),
      );
    }
}

/** A bar along z around the segment between two points; it has no back. */
export function beam(
  b: Builder,
  [x0, y0]: Point,
  [x1, y1]: Point,
  width: number,
  z0: number,
  z1: number,
  colour: Colour,
): void {
  const [dx, dy] = [x1! - x0!, y1! - y0!];
  // Two equal points give a length of 0; dividing by 1 instead keeps NaN out of the mesh and
  // leaves a beam without area.
  const long = Math.hypot(dx, dy) || 1;
  // Half the width, at right angles to the segment: from (0, 0) to (1, 0) with width 0.2 this is
  // (0, 0.1), so the outline spans y from -0.1 to 0.1.
  const [nx, ny] = [(-dy / long) * (width / 2), (dx / long) * (width / 2)];
  const outline = [
    [x0! - nx, y0! - ny],
    [x1! - nx, y1! - ny],
    [x1! + nx, y1! + ny],
    [x0! + nx, y0! + ny],
  ] as const;
  const front = outline.map(([x, y]) => [x, y, z1]) as unknown as unknown as [Point, Point, Point, Point];
  b.quad(...front, colour, null, FRONT);
  outline.forEach(([x, y], at) => {
    const [u, v] = outline[(at + 1) % 4]!;
    b.quad([x, y, z0], [u, v, z0], [u, v, z1], [x, y, z1], shade(colour, 0.55));
  });
}

export function starMesh(
  b: Builder,
  outer: number,
  inner: number,
  z0: number,
  z1: number,
  colour: Colour,
  side: Colour = shade(colour, 0.6),
): void {
  const points = Array.from({ length: 10 }, (_, at) => {
    // Starts at the top and goes round in steps of 36 degrees, with tips on even numbers and
    // notches on odd ones.
    const angle = PI / 2 + (at * PI) / 5;
    const r = at % 2 ? inner : outer;
    return [cos(angle) * r, sin(angle) * r] as const;
  });
  points.forEach(([x, y], at) => {
    const [u, v] = points[(at + 1) % 10]!;
    b.tri([0, 0, z1], [x, y, z1], [u, v, z1], colour, null, FRONT.slice(0, 3));
    // With equal depths the star is flat, and the sides, which would have no area, are left out.
    if (z1 !== z0) b.quad([x, y, z0], [u, v, z0], [u, v, z1], [x, y, z1], side);
  });
}

export function ringY(
  b: Builder,
  outer: number,
  inner: number,
  y: number,
  n: number,
  colour: Colour,
  uvScale?: number,
): void {
  for (let at = 0; at < n; at++) {
    const [a0, a1] = [(at / n) * 2 * PI, ((at + 1) / n) * 2 * PI];
    const corners = [
      [a0, outer],
      [a1, outer],
      [a1, inner],
      [a0, inner],
    ].map(([a = 0, r = 0]) => [sin(a) * r, y, cos(a) * r]);
    const [p, q, r, s] = corners as unknown as [Point, Point, Point, Point];
    // The texture is laid on from above, using x and z directly, so it runs on unbroken from one
    // segment to the next. A uvScale of 0 counts as none.
    b.quad(p, q, r, s, colour, uvScale ? corners.map(([x = 0, , z = 0]) => [x * uvScale, z * uvScale]) : null, UP);
  }
}

/** Slanted stripes that lie on a tie. */
export function tieStripes(
  b: Builder,
  look: { stripe: Colour },
  [x0, x1]: Point,
  [yTop, yBot]: Point,
  [zTop, zBot]: Point,
  n: number,
): void {
  for (let i = 0; i < n; i++) {
    // Keeps the stripes away from both ends: for n = 3 the shares are about 0.18, 0.47 and 0.76.
    const k = (i + 0.6) / (n + 0.4);
    const y = yTop! + (yBot! - yTop!) * k;
    // Follows the slope of the tie at this height and stands 0.003 in front of it, so that the
    // stripe isn't swallowed. yTop and yBot must differ, or this divides by 0.
    const z = zTop! + (zBot! - zTop!) * ((yTop! - y) / (yTop! - yBot!)) + 0.003;
    b.quad(
      [x0!, y + 0.004, z],
      [x1!, y - 0.022, z],
      [x1!, y - 0.034, z],
      [x0!, y - 0.008, z],
      look.stripe,
      null,
      FRONT,
    );
  }
}

export function ellipseFan(
  b: Builder,
  ra: number,
  rb: number,
  y: number,
  n: number,
  colour: Colour,
  uv?: (x: number, z: number) => Point,
  isUp = true,
): void {
  const normals = Array<Point>(3).fill([0, isUp ? 1 : -1, 0]);
  const rim = (at: number) => [sin((at / n) * 2 * PI) * ra, y, cos((at / n) * 2 * PI) * rb];
  for (let at = 0; at < n; at++) {
    const corners = [[0, y, 0], rim(at + 1), rim(at)] as const;
    b.tri(...corners, colour, uv ? corners.map(([x = 0, , z = 0]) => uv(x, z)) : null, normals);
  }
}

/** A leaf of a door with two panels, its lower left corner at the origin. */
export function leaf(b: Builder, w: number, h: number, colour: Colour): void {
  b.at(w / 2, h / 2, 0, () => b.box(w, h, 0.05, colour));
  // With a share of 0.3 the half share and the 0.15 cancel, so start is simply the panel's centre:
  // for a height of 2 the panels sit at 1.24 and 0.4.
  for (const [start, share] of [
    [0.62, 0.3],
    [0.2, 0.3],
  ] as const)
    b.at(w / 2, h * start + (h * share) / 2 - 0.15 * h, 0.028, () =>
      b.box(0.66 * w, 0.9 * share * h, 0.012, shade(colour, 0.9)),
    );
  b.at(w - 0.08, 0.45 * h, 0.06, () => b.ellipsoid(0.03, 0.03, 0.03, 6, 4, [0.85, 0.65, 0.25, 0.15]));
}

export function plantAt(b: Builder, x: number, z: number): void {
  b.at(x, 0, z, () => {
    b.prism(10, 0.18, 0.18, 0, 0.22, 0.22, 0.4, 0xb8402a, { capTop: false });
    b.prism(6, 0.025, 0.025, 0.4, 0.02, 0.02, 1, 0x5a3a1a);
    // The seed comes from the position, so a plant looks the same each time it is built. Plants at
    // x and -x with z = 0 get the same seed and are twins.
    const g = rand(Math.abs(Math.round(100 * x + 7 * z)));
    for (let blob = 0; blob < 16; blob++) {
      // The order of the g() calls decides the shape; one more call in between changes all the
      // leaves after it.
      const [a, height, radius] = [2 * PI * g(), 0.75 + 0.6 * g(), 0.1 + 0.28 * g()];
      const colour = [0.18 + 0.1 * g(), 0.42 + 0.15 * g(), 0.16, 0.02];
      b.at(cos(a) * radius, height, sin(a) * radius, () => b.ellipsoid(0.12, 0.07, 0.1, 6, 4, colour));
    }
  });
}

type Stroke = readonly [ax: number, ay: number, bx: number, by: number];
/**
 * Strokes are in units of the letter's height. The round part of the R is missing from the table
 * because warLetters adds it as a curve.
 */
const LETTERS: Readonly<Record<string, readonly Stroke[]>> = {
  W: [
    [0.06, 1, 0.23, 0.06],
    [0.23, 0.06, 0.42, 0.72],
    [0.42, 0.72, 0.61, 0.06],
    [0.61, 0.06, 0.78, 1],
  ],
  A: [
    [0.06, 0, 0.36, 0.96],
    [0.36, 0.96, 0.66, 0],
    [0.19, 0.34, 0.53, 0.34],
  ],
  R: [
    [0.1, 0, 0.1, 1],
    [0.1, 1, 0.42, 1],
    [0.1, 0.5, 0.42, 0.5],
    [0.34, 0.5, 0.64, 0],
  ],
};
const advance: Readonly<Record<string, number>> = { W: 0.84, A: 0.72, R: 0.7 };

/** Letters out of beams; answers where the word ends. */
export function warLetters(
  b: Builder,
  x0: number,
  y0: number,
  h: number,
  z0: number,
  z1: number,
  colour: Colour,
  word = 'WAR',
): number {
  let x = x0;
  // Reads x at the moment of the call, so the same helper draws each letter at its new place as x
  // moves on.
  const bar = (ax: number, ay: number, bx: number, by: number) =>
    beam(b, [x + ax * h, y0 + ay * h], [x + bx * h, y0 + by * h], 0.2 * h, z0, z1, colour);
  for (const letter of word) {
    // A letter without strokes draws nothing but still takes up 0.7 of the height, so it leaves a
    // gap.
    for (const stroke of LETTERS[letter] ?? []) bar(...stroke);
    if (letter === 'R') {
      // A half circle from (0.42, 0.5) to (0.42, 1), which are the ends of the R's two level
      // strokes, drawn as eight short bars.
      const point = (at: number) => {
        const angle = -PI / 2 + (at / 8) * PI;
        return [0.42 + 0.25 * cos(angle), 0.75 + 0.25 * sin(angle)] as const;
      };
      for (let at = 0; at < 8; at++) bar(...point(at), ...point(at + 1));
    }
    x += (advance[letter] ?? 0.7) * h + 0.14 * h;
  }
  // Takes back the gap after the last letter: WAR at height 1 ends at x0 + 0.84 + 0.14 + 0.72 +
  // 0.14 + 0.7 = x0 + 2.54.
  return x - 0.14 * h;
}
