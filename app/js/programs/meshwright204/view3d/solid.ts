import type { Face, Material, MeshData, SceneObject } from '../data/types.ts';
import {
  apply,
  axisOf,
  dot,
  faceNormal,
  invert,
  isMirrored,
  type Mat4,
  normalize,
  placeOf,
  scale,
  sub,
  type Vec3,
} from '../math.ts';
import { rgbf } from '../raster/colour.ts';
import type { Raster, ScreenVertex } from '../raster/raster.ts';
import { type Light, shine } from './light.ts';
import type { View } from './view.ts';

/** The material of a slot: the object's own where its bit is set, else its data's. */
export function obMaterial(object: SceneObject, slot: number): Material | null {
  const own = (object.colbits >> slot) & 1;
  return (own ? object.mats[slot] : (object.data?.mats as (Material | null)[] | undefined)?.[slot]) ?? null;
}

function smoothNormals(mesh: MeshData, normals: readonly Vec3[]): Vec3[] {
  const sums: Vec3[] = mesh.verts.map(() => [0, 0, 0]);
  mesh.faces.forEach(({ v }, face) => {
    for (const at of v) for (let axis = 0; axis < 3; axis++) sums[at]![axis]! += normals[face]![axis]!;
  });
  return sums.map(normalize);
}

interface SolidLook {
  light: Light;
  /** Instead of the materials' colours, those painted onto the vertices. */
  painted?: boolean;
  /** Faces that are tinted because they are selected. */
  chosen?: ((face: Face) => boolean) | null;
  /** What was hidden stays out; only whoever edits the rest wants that. */
  partial?: boolean;
}

/** Mixed into the colour of selected faces. */
const CHOSEN: Vec3 = [0.62, 0.52, 0.85];

/** Fills the faces of a mesh with the depth test; two-sided faces are lit from the side that is seen. */
export function drawSolidMesh(r: Raster, view: View, object: SceneObject, mesh: MeshData, look: SolidLook): void {
  const { verts, faces } = mesh;
  const world = verts.map(({ co }) => apply(object.obmat, co));
  r.mvp = view.persmat;
  const screen = world.map((point): ScreenVertex | null => {
    const at = r.toScreen(point);
    return at && { x: at[0], y: at[1], z: at[2], w: 1, col: undefined };
  });
  const eye = placeOf(view.viewinv);
  const back = axisOf(view.viewinv, 2);
  const flat = view.persmat[3] === 0 && view.persmat[7] === 0 && view.persmat[11] === 0;
  const normals = faces.map(({ v }): Vec3 => (v.length > 2 ? faceNormal(world, v) : [0, 0, 0]));
  const corners = faces.some(({ smooth }) => smooth) ? smoothNormals(mesh, normals) : null;
  const painted = look.painted ? mesh.vcols : null;
  const materials = mesh.mats.map((_, slot) => obMaterial(object, slot));
  // Light at the smooth corners, for each side of the surface: faces share it.
  const known: [(Vec3 | undefined)[], (Vec3 | undefined)[]] = [[], []];
  const lightAt = (at: number, away: boolean): Vec3 => {
    const side = known[away ? 1 : 0];
    return (side[at] ??= look.light(world[at]!, away ? scale(corners![at]!, -1) : corners![at]!));
  };

  const mirrored = isMirrored(object.obmat);
  faces.forEach((face, index) => {
    const { v, mat, smooth, hideFace } = face;
    if (v.length < 3 || (look.partial && hideFace)) return;
    const corner = world[v[0]!]!;
    const normal = normals[index]!;
    const away = dot(normal, flat ? back : sub(eye, corner)) < 0;
    if (away !== mirrored && mesh.twoSided === false) return;
    const material = materials[mat] ?? null;
    const tinted = look.chosen?.(face) ?? false;
    const faceLight = smooth ? null : look.light(corner, away ? scale(normal, -1) : normal);
    const colourAt = (at: number): Vec3 => {
      const light = faceLight ?? lightAt(at, away);
      const paint = painted?.[at];
      if (paint && material?.mode.shadeless) return paint;
      if (paint) return paint.map((part, i) => part * (0.35 + 0.65 * light[i]!)) as Vec3;
      const own = shine(material, light);
      return tinted ? (own.map((part, i) => part * 0.45 + CHOSEN[i]! * (0.15 + 0.5 * light[i]!)) as Vec3) : own;
    };
    const varied = smooth || painted;
    const colour = varied ? 0 : rgbf(...colourAt(v[0]!));
    let whole = true;
    for (const at of v) {
      if (look.partial && verts[at]!.hide) return;
      const end = screen[at];
      if (end) end.col = varied ? colourAt(at) : undefined;
      else whole = false;
    }
    if (!whole)
      r.polyClip(
        v.map((at) => world[at]!),
        colour,
        varied ? v.map(colourAt) : null,
      );
    else
      for (let at = 2; at < v.length; at++) r.triScreen(screen[v[0]!]!, screen[v[at - 1]!]!, screen[v[at]!]!, colour);
  });
}

/** Turns directions of an object's space into the world's, whatever its sizes. */
export function normalMatrix(matrix: Mat4): Mat4 {
  const m = invert(matrix);
  return [m[0]!, m[4]!, m[8]!, 0, m[1]!, m[5]!, m[9]!, 0, m[2]!, m[6]!, m[10]!, 0, 0, 0, 0, 1];
}
