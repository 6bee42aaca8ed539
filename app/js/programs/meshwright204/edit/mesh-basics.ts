import type { Face, MeshData } from '../data/types.ts';
import { copy, mix, type Vec3 } from '../math.ts';
import { edgeKey } from '../view3d/geometry.ts';

/** What operations work on: a mesh of the file, or one being edited. Faces and vertices carry what belongs to them along. */
export type EditMesh = MeshData;

const copyPairs = (pairs: readonly [number, number][]) => pairs.map(([u, v]): [number, number] => [u, v]);

/** A face like another one on other vertices; `corners` tells which old corner each new one comes from. */
export function faceLike(face: Face, v: number[], corners: readonly number[] = v.map((_, at) => at)): Face {
  const made: Face = { v, mat: face.mat ?? 0, smooth: Boolean(face.smooth) };
  if (face.uv) made.uv = copyPairs(corners.map((at) => face.uv![at] ?? [0, 0]));
  if (face.col) made.col = corners.map((at) => copy(face.col![at] ?? [1, 1, 1]));
  if (face.tf) made.tf = { ...face.tf, mode: { ...face.tf.mode } };
  return made;
}

export const looseEdge = (a: number, b: number): Face => ({ v: [a, b], mat: 0, smooth: false });

export function copyMesh(mesh: MeshData): EditMesh {
  const made: EditMesh = {
    verts: mesh.verts.map(({ co, sel, hide }) => ({ co: copy(co), sel: Boolean(sel), hide: Boolean(hide) })),
    faces: mesh.faces.map((face) => faceLike(face, [...face.v])),
    mats: mesh.mats ?? [],
    stamp: (mesh.stamp ?? 0) + 1,
  };
  if (mesh.vcols) made.vcols = mesh.vcols.map(copy);
  if (mesh.sticky) made.sticky = copyPairs(mesh.sticky);
  if (mesh.twoSided !== undefined) made.twoSided = mesh.twoSided;
  return made;
}

export const shapeOf = ({ verts }: MeshData): Vec3[] => verts.map(({ co }) => copy(co));

export const hasShape = ({ verts }: MeshData, shape: readonly Vec3[]): boolean =>
  verts.length === shape.length && verts.every(({ co }, at) => co.every((part, axis) => part === shape[at]![axis]));

/**
 * Appends a vertex and gives its index. It takes colour and sticky place from another one, or, with a share, from the way
 * between two.
 */
export function addVert(mesh: EditMesh, co: Vec3, sel: boolean, like?: number, towards?: number, share = 0.5): number {
  const at = mesh.verts.push({ co: copy(co), sel, hide: false }) - 1;
  const { vcols, sticky } = mesh;
  const from = like ?? -1;
  if (vcols) {
    const colour: Vec3 = vcols[from] ?? [1, 1, 1];
    vcols[at] = mix(colour, vcols[towards ?? from] ?? colour, share);
  }
  if (sticky) {
    const [u, v] = sticky[from] ?? [0, 0];
    const [endU, endV] = sticky[towards ?? from] ?? [u, v];
    sticky[at] = [u + (endU - u) * share, v + (endV - v) * share];
  }
  return at;
}

/** Removes vertices and renumbers the faces; a face that lost a corner is dropped. Gives the new numbers, −1 for none. */
export function dropVerts(mesh: EditMesh, gone: (at: number) => boolean): number[] {
  let next = 0;
  const numbers = mesh.verts.map((_, at) => (gone(at) ? -1 : next++));
  const stays = (_: unknown, at: number) => numbers[at]! >= 0;
  mesh.verts = mesh.verts.filter(stays);
  if (mesh.vcols) mesh.vcols = mesh.vcols.filter(stays);
  if (mesh.sticky) mesh.sticky = mesh.sticky.filter(stays);
  mesh.faces = mesh.faces.filter(({ v }) => v.every((at) => numbers[at]! >= 0));
  for (const face of mesh.faces) face.v = face.v.map((at) => numbers[at]!);
  mesh.stamp++;
  return numbers;
}

/** Removes the vertices for which the test holds, and every face that used one. */
export function compact(mesh: EditMesh, test: (vert: EditMesh['verts'][number], at: number) => boolean): number[] {
  const { verts } = mesh;
  return dropVerts(mesh, (at) => test(verts[at]!, at));
}

/** Faces keep each vertex once; loose edges that are sides of faces, or repeated, go. */
export function cleanup(mesh: EditMesh): void {
  const faces = mesh.faces.flatMap((face): Face[] => {
    const corners = face.v.flatMap((vert, at) => (face.v.indexOf(vert) === at ? [at] : []));
    if (corners.length < 2) return [];
    if (corners.length === face.v.length) return [face];
    const made = faceLike(
      face,
      corners.map((at) => face.v[at]!),
      corners,
    );
    return [{ ...face, ...made }];
  });
  const taken = new Set<number>();
  for (const { v } of faces)
    if (v.length > 2) for (const [at, vert] of v.entries()) taken.add(edgeKey(vert, v[(at + 1) % v.length]!));
  mesh.faces = faces.filter(({ v }) => {
    if (v.length > 2) return true;
    const key = edgeKey(v[0]!, v[1]!);
    if (taken.has(key)) return false;
    taken.add(key);
    return true;
  });
  mesh.stamp++;
}

export interface MeshEdge {
  v: [number, number];
  faces: number[];
}

/** Every edge by its key, with the faces that contain it. */
export function edgesOf(mesh: EditMesh): Map<number, MeshEdge> {
  const edges = new Map<number, MeshEdge>();
  const edge = (a: number, b: number): MeshEdge => {
    const key = edgeKey(a, b);
    const there = edges.get(key) ?? { v: [a, b], faces: [] };
    edges.set(key, there);
    return there;
  };
  mesh.faces.forEach(({ v }, face) => {
    if (v.length === 2) edge(v[0]!, v[1]!);
    else for (const [at, vert] of v.entries()) edge(vert, v[(at + 1) % v.length]!).faces.push(face);
  });
  return edges;
}

/** The indices of the selected vertices that are seen. */
export const selected = (mesh: EditMesh): number[] =>
  mesh.verts.flatMap(({ sel, hide }, at) => (sel && !hide ? [at] : []));

export const isSelected = (mesh: EditMesh, { v }: Face): boolean =>
  v.every((at) => mesh.verts[at]!.sel && !mesh.verts[at]!.hide);

/** Loose edges are stored as faces with two corners. */
export const isShownFace = ({ v, hideFace }: Face): boolean => v.length > 2 && !hideFace;
