/*
 * Refines a mesh by Catmull-Clark subdivision and keeps the last result for each mesh. Each level
 * runs divide on the result of the level before, which turns a face of n corners into n quads and
 * a two-cornered face into two. Points are laid out as old vertices, then edge points, then face
 * centres, and the new faces rely on that order.
 */
import type { Face, MeshData, Vert } from '../data/types.ts';
import { mean, type Vec3 } from '../math.ts';
import { edgeKey } from '../view3d/geometry.ts';

interface EdgeFacts {
  a: number;
  b: number;
  faces: number[];
  point: number;
}

/**
 * Holds one result for each mesh, valid while stamp and levels stay the same; the weak key lets it
 * go together with the mesh.
 */
const made = new WeakMap<MeshData, { stamp: number; levels: number; mesh: MeshData }>();

/** The smooth surface that the faces of a mesh hold in: each level cuts every face into quads. */
export function smoothSurface(mesh: MeshData, levels: number): MeshData {
  const before = made.get(mesh);
  if (before?.stamp === mesh.stamp && before.levels === levels) return before.mesh;
  // With no levels the mesh itself is returned, not a copy.
  let smooth = mesh;
  for (let level = 0; level < levels; level++) smooth = divide(smooth);
  made.set(mesh, { stamp: mesh.stamp, levels, mesh: smooth });
  return smooth;
}

function divide(mesh: MeshData): MeshData {
  const { verts, faces } = mesh;
  const place = (at: number): Vec3 => verts[at]!.co;
  const edges = new Map<number, EdgeFacts>();
  const facesOf: number[][] = verts.map(() => []);
  const edgesOf: EdgeFacts[][] = verts.map(() => []);
  const centres = faces.map(({ v }) => mean(v.map(place)));
  faces.forEach(({ v }, face) => {
    if (v.length > 2) for (const at of v) facesOf[at]!.push(face);
    // A two-cornered face is one edge, so its way back is not counted.
    const sides = v.length > 2 ? v.length : 1;
    for (let side = 0; side < sides; side++) {
      const [a, b] = [v[side]!, v[(side + 1) % v.length]!];
      const key = edgeKey(a, b);
      let edge = edges.get(key);
      if (!edge) {
        edge = { a, b, faces: [], point: -1 };
        edges.set(key, edge);
        edgesOf[a]!.push(edge);
        edgesOf[b]!.push(edge);
      }
      // Edges of two-cornered faces stay without a face here, and so count as border later.
      if (v.length > 2) edge.faces.push(face);
    }
  });

  // Old vertices keep their indices, which the new faces and the copying of hide below depend on.
  // A cube gets 8 + 12 + 6 = 26 points.
  const points: Vec3[] = verts.map(({ co }, at) => movedCorner(co, edgesOf[at]!, facesOf[at]!, centres, place));
  for (const edge of edges.values()) {
    edge.point = points.length;
    const ends = [place(edge.a), place(edge.b)];
    // Between two faces the edge point is drawn towards their centres; on a border it stays
    // halfway between the ends.
    points.push(mean(edge.faces.length === 2 ? [...ends, ...edge.faces.map((face) => centres[face]!)] : ends));
  }
  const pieces: Face[] = [];
  faces.forEach((face, index) => {
    const { v } = face;
    if (v.length === 2) {
      const middle = edges.get(edgeKey(v[0]!, v[1]!))!.point;
      pieces.push({ ...face, v: [v[0]!, middle] }, { ...face, v: [middle, v[1]!] });
      return;
    }
    const centre = points.length;
    points.push(centres[index]!);
    const middleUv = face.uv && meanPair(face.uv);
    v.forEach((corner, at) => {
      const next = edges.get(edgeKey(corner, v[(at + 1) % v.length]!))!.point;
      const previous = edges.get(edgeKey(corner, v[(at + v.length - 1) % v.length]!))!.point;
      const piece: Face = { ...face, v: [corner, next, centre, previous] };
      if (face.uv && middleUv) {
        const [here, after, before] = [0, 1, v.length - 1].map((step) => face.uv![(at + step) % v.length]!);
        piece.uv = [here!, meanPair([here!, after!]), middleUv, meanPair([here!, before!])];
      }
      // The spread above brought along the colours of the old corners, which do not belong to the
      // corners of this piece.
      delete piece.col;
      pieces.push(piece);
    });
  });
  const result: Vert[] = points.map((co) => ({ co, sel: false, hide: false }));
  verts.forEach((vert, at) => {
    result[at]!.hide = vert.hide;
  });
  return { verts: result, faces: pieces, mats: mesh.mats, stamp: Math.random(), twoSided: mesh.twoSided ?? true };
}

const meanPair = (pairs: readonly [number, number][]): [number, number] => [
  pairs.reduce((sum, [u]) => sum + u, 0) / pairs.length,
  pairs.reduce((sum, [, v]) => sum + v, 0) / pairs.length,
];

/** An old corner moves towards its faces and edges; one on a border only along the border. */
function movedCorner(
  co: Vec3,
  edges: readonly EdgeFacts[],
  faces: readonly number[],
  centres: readonly Vec3[],
  place: (at: number) => Vec3,
): Vec3 {
  const middles = (some: readonly EdgeFacts[]) => some.map(({ a, b }) => mean([place(a), place(b)]));
  const border = edges.filter((edge) => edge.faces.length !== 2);
  // For a cube corner at (1,1,1), the face centres average 1/3 and the edge middles 2/3 on each
  // axis; with n = 3 that gives (1/3 + 4/3 + 0) / 3 = 5/9.
  if (border.length === 0 && faces.length > 2) {
    const n = faces.length;
    const towards = mean(faces.map((face) => centres[face]!));
    const along = mean(middles(edges));
    return [0, 1, 2].map((i) => (towards[i]! + 2 * along[i]! + (n - 3) * co[i]!) / n) as Vec3;
  }
  // Where the border does not simply pass through, as at a loose end or where several borders
  // meet, the corner stays in place.
  if (border.length !== 2) return [...co];
  const [first, second] = middles(border);
  return [0, 1, 2].map((i) => (first![i]! + second![i]! + 2 * co[i]!) / 4) as Vec3;
}
