/*
 * Tests the mesh operations through `MeshOps` on small meshes, mostly a cube whose lid is face 1
 * with the vertices 4 to 7. `meshOf` builds a fresh mesh with a given selection, an operation
 * changes it in place, and the tests then compare counts, vertex numbers or colours. Where the
 * direction of faces matters, `isClosed` checks it from the vertex numbers alone, so it works even
 * while new vertices still lie on old ones.
 */
import { describe, expect, test } from 'vitest';
import { cubeFaces, cubePoints } from '../data/first-file.ts';
import type { Vec3 } from '../math.ts';
import { cross, length, sub } from '../math.ts';
import type { EditMesh } from './mesh-basics.ts';
import { MeshOps } from './mesh-ops.ts';

/**
 * Points and corner lists are copied, so a test can change its mesh without touching the shared
 * cube data.
 */
const meshOf = (
  points: readonly Vec3[],
  faces: readonly number[][],
  chosen: readonly number[] | 'all' = 'all',
): EditMesh => ({
  verts: points.map((co, at) => ({ co: [...co], sel: chosen === 'all' || chosen.includes(at), hide: false })),
  faces: faces.map((v) => ({ v: [...v], mat: 0, smooth: false })),
  mats: [],
  stamp: 0,
});
/**
 * Without arguments nothing is selected, unlike `meshOf`, which selects everything by default.
 */
const cube = (...chosen: number[]) => meshOf(cubePoints, cubeFaces, chosen);
const facesOf = (mesh: EditMesh) => mesh.faces.map(({ v }) => v);
/**
 * Adds the fan triangles of a face as vectors before taking the length, so parts that turn
 * opposite ways cancel. A unit square with crossed sides gives 0, not 1.
 */
const areaOf = (mesh: EditMesh) =>
  mesh.faces.reduce((sum, { v }) => {
    const points = v.map((at) => mesh.verts[at]!.co);
    const triangles = points
      .slice(2)
      .map((point, at) => cross(sub(points[at + 1]!, points[0]!), sub(point, points[0]!)));
    return sum + length(triangles.reduce((a, b) => [a[0] + b[0], a[1] + b[1], a[2] + b[2]], [0, 0, 0] as Vec3)) / 2;
  }, 0);
/** Every edge of a closed surface is run through once in each direction. */
const isClosed = (mesh: EditMesh) => {
  // An edge between 4 and 5 needs both "4>5" and "5>4"; two neighbours that run the same way leave
  // one of them out.
  const runs = new Set(mesh.faces.flatMap(({ v }) => v.map((at, i) => `${at}>${v[(i + 1) % v.length]}`)));
  return [...runs].every((run) => runs.has(run.split('>').reverse().join('>')));
};

describe('joining vertices', () => {
  const corners: Vec3[] = [
    [0, 0, 0],
    [1, 1, 0],
    [1, 0, 0],
    [0, 1, 0],
  ];
  // Only 0, 2, 1, 3 already goes round the square; the other orders would cross without
  // `orderQuad`.
  for (const order of [
    [0, 1, 2, 3],
    [0, 1, 3, 2],
    [0, 2, 1, 3],
    [3, 1, 0, 2],
    [2, 0, 1, 3],
  ]) {
    test(`the corners ${order} of a unit square make a face of area 1`, () => {
      const mesh = meshOf(
        order.map((at) => corners[at]!),
        [],
      );
      expect(MeshOps.makeEdgeFace(mesh)).toBe(null);
      expect(areaOf(mesh)).toBeCloseTo(1);
      // The same corners count as the same face in whatever order they stand.
      expect(MeshOps.makeEdgeFace(mesh)).toBe('Already a face');
    });
  }

  test('five vertices cannot be joined', () => {
    expect(MeshOps.makeEdgeFace(meshOf([...corners, [2, 2, 2]], []))).toBe("Can't make edge/face");
  });
});

test('cleaning drops repeated corners, faces without area and loose edges of faces', () => {
  // The first entry loses its doubled 2, [4, 4] has no extent, [1, 2] is a side of the first face,
  // and [6, 5] repeats [5, 6].
  const mesh = meshOf(cubePoints, [
    [1, 2, 2, 3],
    [4, 4],
    [1, 2],
    [5, 6],
    [6, 5],
  ]);
  MeshOps.cleanup(mesh);
  expect(facesOf(mesh)).toEqual([
    [1, 2, 3],
    [5, 6],
  ]);
});

test('one face taken off a cube leaves the five others whole, with the colours of their vertices', () => {
  const mesh = cube(4, 5, 6, 7);
  // Eighths are exact in binary, so multiplying by 8 gives back the old vertex numbers without
  // rounding.
  mesh.vcols = cubePoints.map((_, at) => [at / 8, 0, 0]);
  const part = MeshOps.separate(mesh)!;
  expect([part.faces.length, mesh.faces.length]).toEqual([1, 5]);
  // The four walls still use the lid's vertices, so the cube keeps all 8 while the part gets 4 of
  // its own.
  expect([part.verts.length, mesh.verts.length]).toEqual([4, 8]);
  expect(part.vcols!.map(([red]) => red * 8)).toEqual([4, 5, 6, 7]);
  expect(mesh.vcols).toHaveLength(8);
  expect(MeshOps.separate(cube())).toBe(null);
});

test('a vertex that goes takes its colour and its faces with it', () => {
  const mesh = cube(0);
  mesh.vcols = cubePoints.map((_, at) => [at, 0, 0]);
  MeshOps.del(mesh, 'verts');
  // Three of the six faces meet at a cube's corner and go with it.
  expect(mesh.faces).toHaveLength(3);
  expect(mesh.vcols.map(([red]) => red)).toEqual([1, 2, 3, 4, 5, 6, 7]);
});

// Each row gives the vertices and faces left, then the loose edges, which are compared for
// `edgesfaces`. Erasing the lid's edges takes the lid and all four walls, so only the bottom
// stays, and the four uprights remain as loose edges that hold the upper vertices.
for (const [kind, vertices, faces, loose] of [
  ['verts', 4, 1, 0],
  ['edges', 8, 1, 0],
  ['faces', 8, 5, 0],
  ['all', 0, 0, 0],
  ['edgesfaces', 8, 1, 4],
  ['onlyfaces', 8, 5, 0],
] as const) {
  test(`erasing a cube's lid by "${kind}"`, () => {
    const mesh = cube(4, 5, 6, 7);
    MeshOps.del(mesh, kind);
    const sides = mesh.faces.filter(({ v }) => v.length > 2).length;
    expect([mesh.verts.length, sides]).toEqual([vertices, faces]);
    if (kind === 'edgesfaces') expect(mesh.faces.length - sides).toBe(loose);
  });
}

test('a duplicated face brings no loose edges, a duplicated edge is one', () => {
  const face = cube(4, 5, 6, 7);
  MeshOps.duplicateSel(face);
  // The lid's four edges are copied too, but as sides of the new face they are cleaned away: 6 + 1
  // faces.
  expect(facesOf(face)).toHaveLength(7);
  expect(facesOf(face).at(-1)).toEqual([8, 9, 10, 11]);
  const edge = cube(0, 1);
  MeshOps.duplicateSel(edge);
  expect(facesOf(edge).at(-1)!.toSorted()).toEqual([8, 9]);
  expect(MeshOps.selected(edge)).toEqual([8, 9]);
});

test('a split face keeps its place on vertices of its own', () => {
  const mesh = cube(4, 5, 6, 7);
  expect(MeshOps.split(mesh)).toBe(true);
  expect([mesh.verts.length, mesh.faces.length]).toEqual([12, 6]);
  expect(MeshOps.selected(mesh)).toEqual([8, 9, 10, 11]);
  // Two vertices hold an edge but no whole face, so there is nothing to split.
  expect(MeshOps.split(cube(0, 1))).toBe(false);
});

describe('extruding', () => {
  test('a lid stays joined by four sides that look outwards', () => {
    const mesh = cube(4, 5, 6, 7);
    MeshOps.extrude(mesh);
    for (const at of MeshOps.selected(mesh)) mesh.verts[at]!.co[2] += 2;
    // Four new vertices and four walls are added, while the lid itself moves to the copies: 8 + 4
    // and 6 + 4.
    expect([mesh.verts.length, mesh.faces.length]).toEqual([12, 10]);
    expect(isClosed(mesh)).toBe(true);
  });

  test('a sheet that stands alone becomes a closed box', () => {
    const mesh = meshOf(cubePoints.slice(4), [[0, 1, 2, 3]]);
    MeshOps.extrude(mesh);
    // The sheet, four sides and a bottom turned the other way make six faces.
    expect([mesh.verts.length, mesh.faces.length]).toEqual([8, 6]);
    expect(isClosed(mesh)).toBe(true);
  });

  test('the rim of an open box grows a wall that runs on', () => {
    const mesh = meshOf(
      cubePoints,
      cubeFaces.filter((_, at) => at !== 1),
      [4, 5, 6, 7],
    );
    MeshOps.extrude(mesh);
    expect(mesh.faces).toHaveLength(9);
    // The selected copies come in the lid's order, so this cap closes the box only if the new
    // walls run the right way.
    mesh.faces.push({ v: MeshOps.selected(mesh), mat: 0, smooth: false });
    expect(isClosed(mesh)).toBe(true);
  });
});

test('a profile spun once round and cleaned is a closed ring', () => {
  const mesh = meshOf(
    [
      [1, 0, 0],
      [1, 0, 1],
    ],
    [[0, 1]],
  );
  MeshOps.spin(mesh, { centre: [0, 0, 0], axis: [0, 0, 1], angle: 2 * Math.PI, steps: 8 });
  // Spinning leaves only the last copies selected, and `removeDoubles` compares selected vertices
  // only.
  for (const vert of mesh.verts) vert.sel = true;
  // Eight steps bring 2 + 8 * 2 = 18 vertices, and the last two land on the first two.
  expect(MeshOps.removeDoubles(mesh)).toBe(2);
  expect([mesh.verts.length, mesh.faces.length]).toEqual([16, 8]);
});

test('cutting all edges of a cube gives four faces for each', () => {
  const mesh = meshOf(cubePoints, cubeFaces);
  MeshOps.subdivide(mesh);
  // The 8 corners gain one vertex for each of 12 edges and 6 faces: 26.
  expect([mesh.verts.length, mesh.faces.length]).toEqual([26, 24]);
  expect(isClosed(mesh)).toBe(true);
  const one = cube(4, 5);
  MeshOps.subdivide(one);
  expect(one.verts).toHaveLength(9);
  expect(isClosed(one)).toBe(true);
});

test('a closed loop of four is filled with two triangles', () => {
  const mesh = meshOf(
    cubePoints,
    cubeFaces.filter((_, at) => at !== 1),
    [4, 5, 6, 7],
  );
  expect(MeshOps.fill(mesh)).toBe(2);
  // This also proves the direction: the triangles must run against the walls around them.
  expect(isClosed(mesh)).toBe(true);
});

test('normals are made to agree and to look outwards', () => {
  const mesh = meshOf(cubePoints, cubeFaces);
  mesh.faces[0]!.v.reverse();
  mesh.faces[3]!.v.reverse();
  MeshOps.recalcNormals(mesh);
  expect(isClosed(mesh)).toBe(true);
  expect(MeshOps.faceNormal(mesh, mesh.faces[1]!)).toEqual([0, 0, 1]);
  MeshOps.toTriangles(mesh);
  expect(mesh.faces).toHaveLength(12);
  MeshOps.toQuads(mesh);
  // Only halves of the same side pair up, since across a cube's edge the normals' product is 0.
  expect(mesh.faces).toHaveLength(6);
  expect(isClosed(mesh)).toBe(true);
});

test('a vertex moves to another number with everything that belongs to it', () => {
  const mesh = meshOf(cubePoints.slice(0, 3), [[0, 1, 2]]);
  mesh.vcols = [
    [0, 0, 0],
    [1, 1, 1],
    [2, 2, 2],
  ];
  // Vertex 2 goes to place 0, 0 to 1 and 1 to 2, so the face [0, 1, 2] becomes [1, 2, 0].
  MeshOps.reorder(mesh, [0, 1, 2], [2, 0, 1]);
  expect(facesOf(mesh)).toEqual([[1, 2, 0]]);
  expect(mesh.verts[0]!.co).toEqual(cubePoints[2]);
  expect(mesh.vcols.map(([red]) => red)).toEqual([2, 0, 1]);
});
