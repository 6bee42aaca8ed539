import type { Face } from '../data/types.ts';
import { add, cross, dot, length, mean, normalize, sub, type Vec3 } from '../math.ts';
import { edgeKey } from '../view3d/geometry.ts';
import {
  addVert,
  cleanup,
  dropVerts,
  type EditMesh,
  edgesOf,
  faceLike,
  isSelected,
  looseEdge,
  selected,
} from './mesh-basics.ts';
import { polyTriangulate } from './triangulate.ts';

/** Copies the selection; the copies are selected instead. Gives the old and the new numbers. */
export function duplicateSel(mesh: EditMesh): Map<number, number> {
  const copies = new Map<number, number>();
  const chosen = mesh.faces.filter((face) => isSelected(mesh, face));
  const edges = [...edgesOf(mesh).values()].filter(({ v }) => isSelected(mesh, { v } as unknown as Face));
  for (const at of selected(mesh)) {
    const vert = mesh.verts[at]!;
    copies.set(at, addVert(mesh, vert.co, true, at));
    vert.sel = false;
  }
  const copyOf = (at: number) => copies.get(at)!;
  for (const face of chosen) if (face.v.length > 2) mesh.faces.push(faceLike(face, face.v.map(copyOf)));
  // Those that are sides of a new face are dropped again.
  for (const { v } of edges) mesh.faces.push(looseEdge(copyOf(v[0]), copyOf(v[1])));
  cleanup(mesh);
  return copies;
}

/** Puts four vertices in order around their middle, so that the sides of their face do not cross. */
export function orderQuad(mesh: EditMesh, corners: readonly number[]): number[] {
  const points = corners.map((at) => mesh.verts[at]!.co) as [Vec3, Vec3, Vec3, Vec3];
  const [p0, p1, p2, p3] = points;
  const centre = mean(points);
  let normal = cross(sub(p1, p0), sub(p2, p0));
  if (length(normal) < 1e-9) normal = cross(sub(p2, p0), sub(p3, p0));
  normal = normalize(normal);
  const across = normalize(sub(p0, centre));
  const up = cross(normal, across);
  const angle = (point: Vec3) => Math.atan2(dot(sub(point, centre), up), dot(sub(point, centre), across));
  return corners
    .map((at, i) => ({ at, angle: angle(points[i]!) }))
    .sort((a, b) => a.angle - b.angle)
    .map(({ at }) => at);
}

/** Joins two, three or four selected vertices; gives a message when it cannot. */
export function makeEdgeFace(mesh: EditMesh): string | null {
  const corners = selected(mesh);
  const { length: count } = corners;
  if (count < 2 || count > 4) return "Can't make edge/face";
  const exists =
    count === 2
      ? edgesOf(mesh).has(edgeKey(corners[0]!, corners[1]!))
      : mesh.faces.some(({ v }) => v.length === count && corners.every((at) => v.includes(at)));
  if (exists) return 'Already a face';
  const v = count === 4 ? orderQuad(mesh, corners) : corners;
  mesh.faces.push({ v: alongNeighbours(mesh, v), mat: 0, smooth: false });
  cleanup(mesh);
  return null;
}

/** Turns a new face round when it would run along a neighbour's side in the same direction: both show the same side then. */
function alongNeighbours(mesh: EditMesh, v: number[]): number[] {
  if (v.length < 3) return v;
  let votes = 0;
  for (const { v: other } of mesh.faces) {
    if (other.length < 3) continue;
    other.forEach((a, at) => {
      const b = other[(at + 1) % other.length]!;
      const [i, j] = [v.indexOf(a), v.indexOf(b)];
      if (i < 0 || j < 0) return;
      if ((i + 1) % v.length === j) votes++;
      else if ((j + 1) % v.length === i) votes--;
    });
  }
  return votes > 0 ? [...v].reverse() : v;
}

/** Cuts the selected faces off the rest: they keep their place on vertices of their own. */
export function split(mesh: EditMesh): boolean {
  const chosen = new Set(mesh.faces.filter((face) => face.v.length > 2 && isSelected(mesh, face)));
  if (chosen.size === 0) return false;
  const inside = new Set([...chosen].flatMap(({ v }) => v));
  const outside = new Set(mesh.faces.flatMap((face) => (chosen.has(face) || face.v.length < 3 ? [] : face.v)));
  const copies = new Map<number, number>();
  for (const at of selected(mesh)) {
    if (!inside.has(at) || !outside.has(at)) continue;
    copies.set(at, addVert(mesh, mesh.verts[at]!.co, true, at));
    mesh.verts[at]!.sel = false;
  }
  for (const face of chosen) face.v = face.v.map((at) => copies.get(at) ?? at);
  const sides = new Set([...chosen].flatMap(({ v }) => v.map((at, i) => edgeKey(at, v[(i + 1) % v.length]!))));
  mesh.faces = mesh.faces.filter((face) => {
    if (face.v.length > 2 || !isSelected(mesh, face)) return true;
    return sides.has(edgeKey(face.v[0]!, face.v[1]!));
  });
  cleanup(mesh);
  return true;
}

/**
 * Takes the selected part out into a mesh of its own. Faces next to the selection stay, and so do the vertices that they
 * share with it.
 */
export function separate(mesh: EditMesh): EditMesh | null {
  const corners = selected(mesh);
  if (corners.length === 0) return null;
  const chosen = new Set(mesh.faces.filter((face) => isSelected(mesh, face)));
  const numbers = new Map(corners.map((at, i) => [at, i]));
  const part: EditMesh = {
    verts: corners.map((at) => ({ co: [...mesh.verts[at]!.co], sel: true, hide: false })),
    faces: [...chosen].map((face) =>
      faceLike(
        face,
        face.v.map((at) => numbers.get(at)!),
      ),
    ),
    mats: [...(mesh.mats ?? [])],
    stamp: 1,
  };
  if (mesh.vcols) part.vcols = corners.map((at) => [...(mesh.vcols![at] ?? [1, 1, 1])] as Vec3);
  if (mesh.sticky) part.sticky = corners.map((at) => [...(mesh.sticky![at] ?? [0, 0])] as [number, number]);
  if (mesh.twoSided !== undefined) part.twoSided = mesh.twoSided;
  mesh.faces = mesh.faces.filter((face) => !chosen.has(face));
  const used = new Set(mesh.faces.flatMap(({ v }) => v));
  dropVerts(mesh, (at) => numbers.has(at) && !used.has(at));
  cleanup(mesh);
  cleanup(part);
  return part;
}

/** The closed loops of selected edges, each as its vertices in order. */
export function edgeLoops(mesh: EditMesh): number[][] {
  const next = new Map<number, number[]>();
  for (const { v } of edgesOf(mesh).values()) {
    if (!isSelected(mesh, { v } as unknown as Face)) continue;
    for (const [from, to] of [v, [v[1], v[0]] as const]) next.set(from, [...(next.get(from) ?? []), to]);
  }
  const met = new Set<number>();
  const loops: number[][] = [];
  for (const start of next.keys()) {
    if (met.has(start)) continue;
    const loop: number[] = [];
    let at: number | undefined = start;
    let closed = false;
    while (at !== undefined && next.get(at)!.length === 2) {
      met.add(at);
      loop.push(at);
      const ways: number[] = next.get(at)!;
      const onward: number | undefined = ways.find((to) => !met.has(to));
      closed = onward === undefined && ways.includes(start) && loop.length > 2;
      at = onward;
    }
    if (closed) loops.push(loop);
  }
  return loops;
}

/** Fills each closed loop of selected edges with triangles; gives their number. */
export function fill(mesh: EditMesh): number {
  let made = 0;
  for (const loop of edgeLoops(mesh)) {
    const points = loop.map((at) => mesh.verts[at]!.co);
    const centre = mean(points);
    let sum: Vec3 = [0, 0, 0];
    points.forEach((point, at) => {
      sum = add(sum, cross(sub(point, centre), sub(points[(at + 1) % points.length]!, centre)));
    });
    const normal: Vec3 = length(sum) < 1e-12 ? [0, 0, 1] : normalize(sum);
    const across = normalize(cross(normal, Math.abs(normal[0]) < 0.9 ? [1, 0, 0] : [0, 1, 0]));
    const up = cross(normal, across);
    const flat = points.map((point) => [dot(sub(point, centre), across), dot(sub(point, centre), up)]);
    const triangles = polyTriangulate(flat).map((triangle) => triangle.map((at) => loop[at]!));
    const turned = triangles.length > 0 && alongNeighbours(mesh, loop) !== loop;
    for (const v of triangles) mesh.faces.push({ v: turned ? v.reverse() : v, mat: 0, smooth: false });
    made += triangles.length;
  }
  cleanup(mesh);
  return made;
}

/** The vertex at `order[k]` moves to the place `slots[k]`. */
export function reorder(mesh: EditMesh, slots: readonly number[], order: readonly number[]): void {
  const numbers = mesh.verts.map((_, at) => at);
  order.forEach((from, k) => {
    numbers[from] = slots[k]!;
  });
  const move = <T>(list: readonly T[]): T[] => {
    const moved = [...list];
    numbers.forEach((to, from) => {
      moved[to] = list[from]!;
    });
    return moved;
  };
  mesh.verts = move(mesh.verts);
  if (mesh.vcols) mesh.vcols = move(mesh.vcols);
  if (mesh.sticky) mesh.sticky = move(mesh.sticky);
  for (const face of mesh.faces) face.v = face.v.map((at) => numbers[at]!);
  mesh.stamp++;
}
