/*
 * Builds the starting meshes of the toolbox: a list of vertices, and faces that name their corners
 * by index into it. Solids reach from -1 to 1 on each axis, and their corners run
 * counter-clockwise seen from outside, which is why bottom faces are listed in reverse. `around`
 * supplies the closed loops of neighbouring corners from which the walls are joined.
 */
import type { Vector } from './vectors.ts';

export interface Mesh {
  vertices: Vector[];
  faces: number[][];
}

/**
 * Pairs each index with its follower and closes the loop: 4 gives [0, 1], [1, 2], [2, 3], [3, 0].
 */
const around = (count: number) => Array.from({ length: count }, (_, at): [number, number] => [at, (at + 1) % count]);
const ring = (count: number, radius: number, z: number): Vector[] =>
  around(count).map(([at]) => {
    const angle = (at / count) * 2 * Math.PI;
    return [radius * Math.cos(angle), radius * Math.sin(angle), z];
  });

function cube(): Mesh {
  const square = [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ] as const;
  return {
    vertices: [-1, 1].flatMap((z) => square.map(([x, y]): Vector => [x, y, z])),
    faces: [[3, 2, 1, 0], [4, 5, 6, 7], ...around(4).map(([a, b]) => [a, b, b + 4, a + 4])],
  };
}

const plane = (): Mesh => ({
  vertices: cube()
    .vertices.slice(0, 4)
    .map(([x, y]) => [x, y, 0]),
  faces: [[0, 1, 2, 3]],
});

function sphere(): Mesh {
  const [segments, rings] = [12, 8];
  const vertices: Vector[] = [[0, 0, -1]];
  for (let at = 1; at < rings; at++) {
    const angle = (at / rings) * Math.PI;
    vertices.push(...ring(segments, Math.sin(angle), -Math.cos(angle)));
  }
  // The new length less one is the index of the upper pole: 1 + 7 × 12 = 85. The highest ring then
  // starts at 73.
  const top = vertices.push([0, 0, 1]) - 1;
  const last = top - segments;
  const faces = around(segments).flatMap(([a, b]) => [
    [0, 1 + b, 1 + a],
    [top, last + a, last + b],
  ]);
  for (let at = 0; at < rings - 2; at++) {
    const low = 1 + at * segments;
    for (const [a, b] of around(segments)) faces.push([low + a, low + b, low + segments + b, low + segments + a]);
  }
  return { vertices, faces };
}

function cylinder(): Mesh {
  const count = 12;
  const vertices = [...ring(count, 1, -1), ...ring(count, 1, 1)];
  const numbers = around(count).map(([at]) => at);
  const sides = around(count).map(([a, b]) => [a, b, b + count, a + count]);
  return { vertices, faces: [[...numbers].reverse(), numbers.map((at) => at + count), ...sides] };
}

/** What the toolbox adds, by the names that it shows. */
export const primitives: Readonly<Record<string, () => Mesh>> = {
  Cube: cube,
  Plane: plane,
  'UV Sphere': sphere,
  Cylinder: cylinder,
};
