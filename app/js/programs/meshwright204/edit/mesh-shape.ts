/*
 * Measures faces and whole meshes, and selects or moves vertices by how they are joined or where
 * they lie. `selectLinked` and `smooth` both rest on the neighbour sets built anew from the mesh's
 * edges at each call. Functions that move vertices change the mesh in place and raise its stamp.
 */
import type { MeshData } from '../data/types.ts';
import { add, cross, distance, length, mean, mix, normalize, scale, sub, type Vec3 } from '../math.ts';
import { boundBox, boxCentre, meshEdges } from '../view3d/geometry.ts';
import { type EditMesh, selected } from './mesh-basics.ts';

/** A face's normal by the sum over its sides, which holds for any outline. */
export function faceNormal(mesh: MeshData, face: { v: readonly number[] }): Vec3 {
  const points = face.v.map((at) => mesh.verts[at]!.co);
  let sum: Vec3 = [0, 0, 0];
  points.forEach((a, at) => {
    // For the unit square from the origin the sum is [0, 0, 2], twice its area; only the direction
    // is kept.
    sum = add(sum, cross(a, points[(at + 1) % points.length]!));
  });
  return normalize(sum);
}

function neighboursOf(mesh: EditMesh): Set<number>[] {
  const neighbours = mesh.verts.map(() => new Set<number>());
  for (const [a, b] of meshEdges(mesh)) {
    neighbours[a]!.add(b);
    neighbours[b]!.add(a);
  }
  return neighbours;
}

/** Selects, or deselects, everything that is joined to the seeds. */
export function selectLinked(mesh: EditMesh, seeds: readonly number[], on = true): void {
  const neighbours = neighboursOf(mesh);
  const met = new Set<number>();
  const waiting = [...seeds];
  while (waiting.length > 0) {
    const at = waiting.pop()!;
    const vert = mesh.verts[at];
    // A hidden vertex is neither changed nor passed through, so it can part two regions; `met`
    // ends the walk on rings.
    if (met.has(at) || !vert || vert.hide) continue;
    met.add(at);
    vert.sel = on;
    waiting.push(...neighbours[at]!);
  }
}

/** Every selected vertex moves halfway towards the middle of its neighbours. */
export function smooth(mesh: EditMesh): void {
  const neighbours = neighboursOf(mesh);
  // All new places are worked out before one is written, so the result does not depend on the
  // order of the vertices.
  const moved = selected(mesh)
    .filter((at) => neighbours[at]!.size > 0)
    .map((at) => {
      const middle = mean([...neighbours[at]!].map((other) => mesh.verts[other]!.co));
      return { at, co: mix(mesh.verts[at]!.co, middle, 0.5) };
    });
  for (const { at, co } of moved) mesh.verts[at]!.co = co;
  mesh.stamp++;
}

/**
 * Moves selected vertices towards a sphere whose radius is their mean distance from the middle.
 * Distances 1 and 3 give radius 2, and a factor of 0.5 leads to 1.5 and 2.5.
 */
export function toSphere(mesh: EditMesh, factor: number, centre?: Vec3): void {
  const chosen = selected(mesh).map((at) => mesh.verts[at]!);
  if (chosen.length === 0) return;
  const middle = centre ?? mean(chosen.map(({ co }) => co));
  const radius = chosen.reduce((sum, { co }) => sum + distance(co, middle), 0) / chosen.length;
  for (const vert of chosen) {
    const way = sub(vert.co, middle);
    const far = length(way);
    // A vertex in the middle has no direction to go, and dividing by its distance would fail.
    if (far > 1e-9) vert.co = mix(vert.co, add(middle, scale(way, radius / far)), factor);
  }
  mesh.stamp++;
}

/**
 * The median weighs every vertex, the box only the outermost: 0, 0, 0 and 4 along one axis give 1
 * and 2. An empty mesh gives the origin.
 */
export function centre(mesh: MeshData, mode?: string): Vec3 {
  if (mesh.verts.length === 0) return [0, 0, 0];
  const points = mesh.verts.map(({ co }) => co);
  return mode === 'median' ? mean(points) : boxCentre(boundBox(points));
}
