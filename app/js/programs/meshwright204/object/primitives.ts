/*
 * Builds basic shapes as lists of points and faces that hold indices into those points. The
 * circles come from ring and the index pairs from around; a shape shifts those pairs by the place
 * of its circles in the point list. The order in which points are pushed and the arithmetic in the
 * faces therefore belong together, and one can't be changed without the other. Corners run
 * counter-clockwise as seen from the side a face looks to.
 */
import type { Vec3 } from '../math.ts';

/** Points and faces of a shape of about 2 units around the origin; closed ones look outwards. */
export interface Shape {
  points: Vec3[];
  /**
   * Indices into points, three or four to a face; circle gives pairs, which are mere edges.
   */
  faces: number[][];
}

/**
 * Starts on the x axis and runs counter-clockwise seen from above. The first point is not repeated
 * at the end; around closes the loop instead.
 */
const ring = (count: number, radius: number, z: number): Vec3[] =>
  Array.from({ length: count }, (_, at): Vec3 => {
    const angle = (at / count) * 2 * Math.PI;
    return [radius * Math.cos(angle), radius * Math.sin(angle), z];
  });

/**
 * Pairs every index with the next and the last with the first: 4 gives 0 1, 1 2, 2 3, 3 0.
 */
const around = (count: number): [number, number][] => Array.from({ length: count }, (_, at) => [at, (at + 1) % count]);

export const plane = (): Shape => ({
  points: [
    [-1, -1, 0],
    [1, -1, 0],
    [1, 1, 0],
    [-1, 1, 0],
  ],
  faces: [[0, 1, 2, 3]],
});

export const circle = (count: number): Shape => ({ points: ring(count, 1, 0), faces: around(count) });

/**
 * The middle is pushed last, so its index is count.
 */
export function disc(count: number): Shape {
  return { points: [...ring(count, 1, 0), [0, 0, 0]], faces: around(count).map(([a, b]) => [a, b, count]) };
}

export function cylinder(count: number, closed: boolean): Shape {
  const points = [...ring(count, 1, -1), ...ring(count, 1, 1)];
  const faces = around(count).map(([a, b]) => [a, b, b + count, a + count]);
  if (!closed) return { points, faces };
  // push returns the new length: two rings of 8 make 16 points, the length becomes 18, and the
  // middles are 16 below and 17 above.
  const low = points.push([0, 0, -1], [0, 0, 1]) - 2;
  // The lower triangles run from b to a so that they look down.
  for (const [a, b] of around(count)) faces.push([b, a, low], [a + count, b + count, low + 1]);
  return { points, faces };
}

/**
 * The tip has index count, the middle of the base count + 1.
 */
export function cone(count: number): Shape {
  const points: Vec3[] = [...ring(count, 1, -1), [0, 0, 1], [0, 0, -1]];
  return {
    points,
    faces: around(count).flatMap(([a, b]) => [
      [a, b, count],
      [b, a, count + 1],
    ]),
  };
}

/**
 * Needs at least 2 rings. With 8 segments and 4 rings there are 3 circles of 8 points, then the
 * poles as 24 and 25, and the topmost circle starts at 16.
 */
export function sphere(segments: number, rings: number): Shape {
  const points: Vec3[] = [];
  for (let at = 1; at < rings; at++) {
    const angle = (at / rings) * Math.PI;
    points.push(...ring(segments, Math.sin(angle), -Math.cos(angle)));
  }
  const low = points.push([0, 0, -1], [0, 0, 1]) - 2;
  const last = (rings - 2) * segments;
  const faces = around(segments).flatMap(([a, b]) => [
    [b, a, low],
    [last + a, last + b, low + 1],
  ]);
  // Quads between neighbouring circles, one band fewer than there are circles.
  for (let at = 0; at < rings - 2; at++) {
    const from = at * segments;
    for (const [a, b] of around(segments)) faces.push([from + a, from + b, from + segments + b, from + segments + a]);
  }
  return { points, faces };
}

/** Twenty triangles, each cut into four at every further level and lifted onto the ball. */
export function icosphere(level: number): Shape {
  const g = (1 + Math.sqrt(5)) / 2;
  const points: Vec3[] = [
    [-1, g, 0],
    [1, g, 0],
    [-1, -g, 0],
    [1, -g, 0],
    [0, -1, g],
    [0, 1, g],
    [0, -1, -g],
    [0, 1, -g],
    [g, 0, -1],
    [g, 0, 1],
    [-g, 0, -1],
    [-g, 0, 1],
  ];
  let faces = [
    [0, 11, 5],
    [0, 5, 1],
    [0, 1, 7],
    [0, 7, 10],
    [0, 10, 11],
    [1, 5, 9],
    [5, 11, 4],
    [11, 10, 2],
    [10, 7, 6],
    [7, 1, 8],
    [3, 9, 4],
    [3, 4, 2],
    [3, 2, 6],
    [3, 6, 8],
    [3, 8, 9],
    [4, 9, 5],
    [2, 4, 11],
    [6, 2, 10],
    [8, 6, 7],
    [9, 8, 1],
  ];
  // Level 1 keeps the 20 triangles, level 2 has 80, level 3 has 320.
  for (let at = 1; at < level; at++) {
    const middles = new Map<string, number>();
    const middle = (a: number, b: number) => {
      // Neighbouring triangles run along their common side in opposite directions, so the key is
      // sorted; both then get the same middle point and the surface stays closed.
      const key = a < b ? `${a} ${b}` : `${b} ${a}`;
      const known = middles.get(key);
      if (known !== undefined) return known;
      const made = points.push(points[a]!.map((value, i) => (value + points[b]![i]!) / 2) as Vec3) - 1;
      middles.set(key, made);
      return made;
    };
    faces = faces.flatMap(([a, b, c]) => {
      const [ab, bc, ca] = [middle(a!, b!), middle(b!, c!), middle(c!, a!)];
      return [
        [a!, ab, ca],
        [ab, b!, bc],
        [ca, bc, c!],
        [ab, bc, ca],
      ];
    });
  }
  // Points are lifted onto the ball here at the end, so the middles of later levels are still
  // taken on the flat triangles.
  return { points: points.map((point) => point.map((value) => value / Math.hypot(...point)) as Vec3), faces };
}

/**
 * Both counts must be at least 2, or the division by count - 1 gives NaN.
 */
export function grid(across: number, up: number): Shape {
  const points: Vec3[] = [];
  for (let y = 0; y < up; y++)
    for (let x = 0; x < across; x++) points.push([(2 * x) / (across - 1) - 1, (2 * y) / (up - 1) - 1, 0]);
  const faces: number[][] = [];
  for (let y = 1; y < up; y++) {
    for (let x = 1; x < across; x++) {
      // The upper right corner of a cell: with 3 across, x = 1 and y = 1 give 4 and the face 0, 1,
      // 4, 3.
      const corner = y * across + x;
      faces.push([corner - across - 1, corner - across, corner, corner - 1]);
    }
  }
  return { points, faces };
}

/**
 * The tube of radius 0.35 is a ring stood upright and turned about the z axis; point c of turn a
 * has the index a * rings + c.
 */
export function torus(segments: number, rings: number): Shape {
  const points = around(segments).flatMap(([at]) => {
    const turned = (at / segments) * 2 * Math.PI;
    return ring(rings, 0.35, 0).map(([x, y]): Vec3 => [(1 + x) * Math.cos(turned), (1 + x) * Math.sin(turned), y]);
  });
  const faces = around(segments).flatMap(([a, b]) =>
    around(rings).map(([c, d]) => [a * rings + c, b * rings + c, b * rings + d, a * rings + d]),
  );
  return { points, faces };
}
