/*
 * Fills the faces of a mesh with lit colours. Vertices are moved into the world and projected
 * once, then shared by the faces that use them. Each face is checked for visibility, lit by the
 * function the caller passes in, and sent to the raster as a fan of triangles, or as a clipped
 * polygon when a corner has no place on screen. Helpers for materials and normals are exported for
 * use elsewhere.
 */
import type { Material, MeshData, SceneObject } from '../data/types.ts';
import { apply, axisOf, cross, dot, invert, type Mat4, normalize, placeOf, scale, sub, type Vec3 } from '../math.ts';
import { rgbf } from '../raster/colour.ts';
import type { Raster, ScreenVertex } from '../raster/raster.ts';
import { type Light, shine } from './light.ts';
import type { View } from './view.ts';

/** The material of a slot: the object's own where its bit is set, else its data's. */
export function obMaterial(object: SceneObject, slot: number): Material | null {
  // Bit n belongs to slot n: with `colbits` 5, slots 0 and 2 use the object's materials and slot 1
  // its data's.
  const own = (object.colbits >> slot) & 1;
  return (own ? object.mats[slot] : (object.data?.mats as (Material | null)[] | undefined)?.[slot]) ?? null;
}

/** A face's normal in a world whose points are already in place. */
function worldNormal(points: readonly Vec3[], v: readonly number[]): Vec3 {
  const [a, b, c] = [points[v[0]!]!, points[v[1]!]!, points[v[2]!]!];
  if (v.length === 3) return normalize(cross(sub(b, a), sub(c, a)));
  // A quad takes the cross product of its diagonals, so all four corners count even if they do not
  // lie in one plane.
  return normalize(cross(sub(c, a), sub(points[v[3]!]!, b)));
}

function smoothNormals(mesh: MeshData, normals: readonly Vec3[]): Vec3[] {
  const sums: Vec3[] = mesh.verts.map(() => [0, 0, 0]);
  mesh.faces.forEach(({ v }, face) => {
    // Each face adds its unit normal to all its corners, so large and small faces weigh the same.
    for (const at of v) for (let axis = 0; axis < 3; axis++) sums[at]![axis]! += normals[face]![axis]!;
  });
  return sums.map(normalize);
}

export interface SolidLook {
  light: Light;
  /** Instead of the materials' colours, those painted onto the vertices. */
  painted?: boolean;
}

/** Fills the faces of a mesh with the depth test; two-sided faces are lit from the side that is seen. */
export function drawSolidMesh(r: Raster, view: View, object: SceneObject, mesh: MeshData, look: SolidLook): void {
  const { verts, faces } = mesh;
  const place: Mat4 = object.obmat;
  const world = verts.map(({ co }) => apply(place, co));
  r.mvp = view.persmat;
  const screen = world.map((point): ScreenVertex | null => {
    const at = r.toScreen(point);
    return at && { x: at[0], y: at[1], z: at[2], w: 1 };
  });
  const eye = placeOf(view.viewinv);
  const sight = scale(axisOf(view.viewinv, 2), -1);
  const flat = view.persmat[15] === 1 && view.persmat[3] === 0 && view.persmat[7] === 0;
  const normals = faces.map(({ v }): Vec3 => (v.length > 2 ? worldNormal(world, v) : [0, 0, 0]));
  const corners = faces.some(({ smooth }) => smooth) ? smoothNormals(mesh, normals) : null;
  const painted = look.painted ? mesh.vcols : null;

  faces.forEach(({ v, mat, smooth, hideFace }, index) => {
    if (v.length < 3 || hideFace || v.some((at) => verts[at]!.hide)) return;
    const normal = normals[index]!;
    // A normal that points along the line of sight belongs to a face seen from behind. Under
    // `flat` one direction serves for all faces; otherwise it runs from the eye to the face's
    // first corner.
    const away = dot(normal, flat ? sight : sub(world[v[0]!]!, eye)) > 0;
    // Only an explicit false hides back faces; an unset `twoSided` counts as two-sided.
    if (away && mesh.twoSided === false) return;
    const turn = away ? -1 : 1;
    const material = obMaterial(object, mat);
    const colourAt = (at: number, from: Vec3): Vec3 => {
      const light = look.light(world[at]!, turn < 0 ? scale(from, -1) : from);
      const paint = painted?.[at];
      // Paint keeps 35% of its strength where no light falls and reaches its full value at light
      // 1.
      if (paint)
        return [
          paint[0] * (0.35 + 0.65 * light[0]),
          paint[1] * (0.35 + 0.65 * light[1]),
          paint[2] * (0.35 + 0.65 * light[2]),
        ];
      return shine(material, light);
    };
    const colours =
      (smooth && corners) || painted ? v.map((at) => colourAt(at, smooth && corners ? corners[at]! : normal)) : null;
    const colour = colours ? 0 : rgbf(...colourAt(v[0]!, normal));
    const ends = v.map((at) => screen[at]!);
    // A corner that could not be projected rules out the direct way, so the face goes through
    // clipping with its world points, for which `r.mvp` was set above.
    if (ends.includes(null as unknown as ScreenVertex)) {
      r.polyClip(
        v.map((at) => world[at]!),
        colour,
        colours,
      );
      return;
    }
    if (colours)
      ends.forEach((end, at) => {
        // Neighbouring faces share these screen vertices; colouring a copy keeps one face's
        // colours out of the next.
        ends[at] = { ...end, col: colours[at] };
      });
    // A quad becomes the triangles 0, 1, 2 and 0, 2, 3.
    for (let at = 2; at < ends.length; at++) r.triScreen(ends[0]!, ends[at - 1]!, ends[at]!, colour);
  });
}

/** Turns directions of an object's space into the world's, whatever its sizes. */
export function normalMatrix(matrix: Mat4): Mat4 {
  // The inverse, transposed and without its translation, keeps normals upright on unevenly scaled
  // objects. The results are not of unit length.
  const m = invert(matrix);
  return [m[0]!, m[4]!, m[8]!, 0, m[1]!, m[5]!, m[9]!, 0, m[2]!, m[6]!, m[10]!, 0, 0, 0, 0, 1];
}
