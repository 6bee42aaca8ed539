/*
 * Draws the contour of a mesh as seen from the eye. Faces are first sorted into those turned to
 * the eye and those turned away; then edges are drawn where the two kinds meet, along with edges
 * that do not have exactly two faces. The edge list is cached per mesh, since only the sorting
 * depends on the view.
 */
import type { MeshData, SceneObject } from '../data/types.ts';
import { edgesOf, type MeshEdge } from '../edit/mesh-basics.ts';
import { apply, axisOf, cross, dot, invert, multiply, placeOf, sub, type Vec3 } from '../math.ts';
import type { Raster } from '../raster/raster.ts';
import type { View } from './view.ts';

const known = new WeakMap<MeshData, { stamp: number; edges: MeshEdge[] }>();

function edgesWithFaces(mesh: MeshData): MeshEdge[] {
  // The cached list counts only while `stamp` is unchanged, so whatever alters the mesh's edges
  // must change its stamp too.
  const before = known.get(mesh);
  if (before?.stamp === mesh.stamp) return before.edges;
  const edges = [...edgesOf(mesh).values()];
  known.set(mesh, { stamp: mesh.stamp, edges });
  return edges;
}

/** The edges at which a solid turns away from the eye, and its borders. */
export function drawOutline(r: Raster, view: View, object: SceneObject, mesh: MeshData, colour: number): void {
  r.mvp = multiply(view.persmat, object.obmat);
  const back = invert(object.obmat);
  const flat = view.persmat[3] === 0 && view.persmat[7] === 0 && view.persmat[11] === 0;
  const eye = apply(back, placeOf(view.viewinv));
  // Subtracting the moved origin leaves a pure direction, without the object's location.
  const sight = sub(apply(back, axisOf(view.viewinv, 2)), apply(back, [0, 0, 0]));
  const place = (at: number): Vec3 => mesh.verts[at]!.co;
  const seen = mesh.faces.map(({ v }) => {
    if (v.length < 3) return true;
    const corner = place(v[0]!);
    const [one, other] = [sub(place(v[2]!), corner), sub(place(v[3] ?? v[1]!), place(v[1]!))];
    const normal = v.length === 3 ? cross(sub(place(v[1]!), corner), one) : cross(one, other);
    return dot(normal, flat ? sight : sub(eye, corner)) > 0;
  });
  for (const { v, faces } of edgesWithFaces(mesh)) {
    if (faces.length === 2 && seen[faces[0]!] === seen[faces[1]!]) continue;
    r.line3(place(v[0]), place(v[1]), colour);
  }
}
