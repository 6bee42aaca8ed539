/*
 * Puts a new vertex on each edge whose two ends are selected and visible, then replaces the faces
 * along those edges by smaller ones. A map from edge key to new vertex index links the two steps:
 * it is complete before the first face is cut, so faces that share an edge find the same vertex
 * and stay joined. Texture coordinates and colours of the new corners are averaged from the old
 * corners.
 */
import type { Face } from '../data/types.ts';
import { add, length, mean, mix, normalize, scale, sub, type Vec3 } from '../math.ts';
import { edgeKey } from '../view3d/geometry.ts';
import { addVert, cleanup, type EditMesh, edgesOf, faceLike } from './mesh-basics.ts';
import { faceNormal } from './mesh-shape.ts';

/** How the new points leave the straight line between the old ones: at random, or towards a ball. */
interface SubdivideLook {
  fractal?: number;
  random?: () => number;
  smooth?: number;
}

/** Cuts every selected edge in two, and the faces along with them. */
export function subdivide(mesh: EditMesh, { fractal = 0, random = Math.random, smooth = 0 }: SubdivideLook = {}): void {
  // Must come before the cutting, while the faces still join only old vertices.
  const normals = smooth ? vertexNormals(mesh) : [];
  const isOn = (at: number) => mesh.verts[at]!.sel && !mesh.verts[at]!.hide;
  const cuts = new Map<number, number>();
  for (const [key, { v }] of edgesOf(mesh)) {
    const [a, b] = v;
    if (!isOn(a) || !isOn(b)) continue;
    const [from, to] = [mesh.verts[a]!.co, mesh.verts[b]!.co];
    let co = mix(from, to, 0.5);
    const long = length(sub(to, from));
    // Each axis gets its own offset of up to half the length times fractal: a length of 2 and a
    // fractal of 0.5 give -0.5 to 0.5.
    if (fractal) co = co.map((value) => value + (random() - 0.5) * long * fractal) as Vec3;
    if (smooth) co = add(co, bulge(from, to, normals[a]!, normals[b]!, smooth));
    cuts.set(key, addVert(mesh, co, true, a, b));
  }
  mesh.faces = mesh.faces.flatMap((face) => cutFace(mesh, face, cuts));
  cleanup(mesh);
}

/** On the arc that touches both ends at right angles to their normals. */
function bulge(from: Vec3, to: Vec3, a: Vec3, b: Vec3, share: number): Vec3 {
  const way = sub(to, from);
  // Equal normals give no lift. From (1,0,0) to (0,1,0), with normals equal to the positions, the
  // product is -2 and the lift 0.25, outwards along the mean normal.
  const lift = (way[0] * (a[0] - b[0]) + way[1] * (a[1] - b[1]) + way[2] * (a[2] - b[2])) / -8;
  return scale(normalize(add(a, b)), lift * share);
}

function vertexNormals(mesh: EditMesh): Vec3[] {
  const sums: Vec3[] = mesh.verts.map(() => [0, 0, 0]);
  for (const face of mesh.faces) {
    if (face.v.length < 3) continue;
    const normal = faceNormal(mesh, face);
    for (const at of face.v) sums[at] = add(sums[at]!, normal);
  }
  return sums.map(normalize);
}

function cutFace(mesh: EditMesh, face: Face, cuts: ReadonlyMap<number, number>): Face[] {
  const { v } = face;
  const count = v.length;
  const cutOf = (side: number) => cuts.get(edgeKey(v[side]!, v[(side + 1) % count]!));
  // A face of two corners has a single side; going round it would meet the same edge twice.
  if (count === 2) {
    const middle = cutOf(0);
    return middle === undefined ? [face] : [faceLike(face, [v[0]!, middle]), faceLike(face, [middle, v[1]!])];
  }
  // The outline with its new points; each knows the old corners between which it lies.
  const ring = v.flatMap((at, corner) => {
    const middle = cutOf(corner);
    const here = { at, from: corner, to: corner };
    return middle === undefined ? [here] : [here, { at: middle, from: corner, to: (corner + 1) % count }];
  });
  type Point = (typeof ring)[number];
  const piece = (points: readonly Point[]): Face => {
    const made = faceLike(
      face,
      points.map(({ at }) => at),
      points.map(({ from }) => from),
    );
    const { uv, col } = face;
    if (uv)
      made.uv = points.map(({ from, to }) => [0, 1].map((i) => (uv[from]![i]! + uv[to]![i]!) / 2) as [number, number]);
    if (col) made.col = points.map(({ from, to }) => mix(col[from]!, col[to]!, 0.5));
    return made;
  };
  // Each cut side adds one point to the ring, so the difference is the number of cut sides.
  const cutCount = ring.length - count;
  if (cutCount === 0) return [face];
  if (count === 3 && cutCount === 3) {
    const [a, ab, b, bc, c, ca] = ring as [Point, Point, Point, Point, Point, Point];
    return [piece([a, ab, ca]), piece([ab, b, bc]), piece([ca, bc, c]), piece([ab, bc, ca])];
  }
  if (count === 4 && cutCount === 4) {
    const middle = addVert(mesh, mean(v.map((at) => mesh.verts[at]!.co)), true, v[0]!, v[2]!);
    // The new vertex lies at the mean of all four corners, but its uv and colour come from corners
    // 0 and 2 alone.
    const centre: Point = { at: middle, from: 0, to: 2 };
    return [0, 2, 4, 6].map((at) => piece([ring[at]!, ring[at + 1]!, centre, ring[(at + 7) % 8]!]));
  }
  // At least one side is cut here, so a point is found. Starting the fan there keeps that point
  // and the two corners beside it, which may lie in one line, from forming a triangle.
  const first = ring.findIndex(({ from, to }) => from !== to);
  const turned = [...ring.slice(first), ...ring.slice(0, first)];
  if (count === 4 && cutCount === 2 && turned[3]!.from !== turned[3]!.to) {
    // Two opposite sides: two quads.
    return [piece(turned.slice(0, 4)), piece([turned[3]!, turned[4]!, turned[5]!, turned[0]!])];
  }
  const fan: Face[] = [];
  for (let at = 2; at < turned.length; at++) fan.push(piece([turned[0]!, turned[at - 1]!, turned[at]!]));
  return fan;
}
