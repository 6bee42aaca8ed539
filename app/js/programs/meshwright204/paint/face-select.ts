/*
 * Finds, selects and draws faces for face select mode, and copies settings between them. A click
 * is resolved by projecting the mesh onto the screen and taking the nearest face around the
 * pointer, which then becomes the active one. Copying goes from that active face to the other
 * selected faces, and drawing sets it apart from them. The state lives in the mesh itself, as sel
 * on the faces and actface as an index.
 */
import { whereIs } from '../data/data.ts';
import type { Face, Mesh, SceneObject } from '../data/types.ts';
import { isShownFace } from '../edit/mesh-basics.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { apply, copy, mean, multiply, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { rgb } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import { pointInPoly } from '../view3d/geometry.ts';
import { project, setMatrices } from '../view3d/matrices.ts';
import type { View } from '../view3d/view.ts';
import { activeMeshOb } from './vertex-paint.ts';

/** The nearest face under a point of the screen. */
export function faceUnder(view: View, object: SceneObject, x: number, y: number): Face | null {
  const mesh = object.data as unknown as Mesh;
  const place = whereIs(object);
  // Points are projected once, before the loop, because faces share them. A point that can't be
  // projected has no usable entry.
  const screen = mesh.verts.map(({ co }) => project(view, apply(place, co)));
  let nearest: Face | null = null;
  let depth = Number.POSITIVE_INFINITY;
  for (const face of mesh.faces) {
    if (!isShownFace(face)) continue;
    const corners = face.v.map((at) => screen[at]);
    // One missing corner is enough to rule the face out.
    if (corners.some((corner) => !corner) || !pointInPoly(x, y, corners as Vec3[])) continue;
    // Depth is the mean over the corners, not the depth under the pointer, so large slanting faces
    // may be ranked by their middle. At equal depth the earlier face stays.
    const far = mean(corners as Vec3[])[2];
    if (far < depth) [nearest, depth] = [face, far];
  }
  return nearest;
}

/** Selects the face under the pointer and makes it the active one; with Shift it is added, or taken away. */
export function pickFace(ctx: Ctx, area: Area, { x, y, shift }: SuiteEvent): void {
  const object = activeMeshOb(ctx);
  if (!object) return;
  const mesh = object.data as unknown as Mesh;
  const found = faceUnder(setMatrices(ctx, area), object, x, y);
  // A click beside the mesh leaves the selection as it is.
  if (!found) return;
  const select = shift ? !found.sel : true;
  if (!shift) for (const face of mesh.faces) face.sel = false;
  found.sel = select;
  // The face becomes active even if Shift has just deselected it.
  mesh.actface = mesh.faces.indexOf(found);
  ctx.redrawAll();
}

/** Gives the other selected faces what the active one has. */
export function copyToSelected(ctx: Ctx, what: 'mode' | 'uv' | 'col'): void {
  const mesh = activeMeshOb(ctx)?.data as unknown as Mesh | undefined;
  const active = mesh?.faces[mesh.actface ?? 0];
  if (!mesh || !active) return;
  for (const face of mesh.faces) {
    if (face === active || !face.sel) continue;
    if (what === 'mode' && active.tf && face.tf) {
      // A copy, so that a mode switched later on one face doesn't change the others.
      face.tf.mode = { ...active.tf.mode };
      face.tf.transp = active.tf.transp;
    }
    if (what === 'uv' && active.uv) {
      // Goes corner by corner: a triangle takes the first three pairs of a quad, while a quad
      // taking from a triangle gets the first pair again for its fourth corner.
      face.uv = face.v.map((_, at) => [...(active.uv![at] ?? active.uv![0]!)]);
      if (active.tf && face.tf) face.tf.image = active.tf.image;
    }
    if (what === 'col' && active.col) {
      face.col = face.v.map((_, at) => copy(active.col![at] ?? active.col![0]!));
      // Colours are also held per point, so these are brought in line. A point shared by several
      // faces keeps the colour written last.
      for (const [at, vert] of face.v.entries()) if (mesh.vcols) mesh.vcols[vert] = copy(face.col[at]!);
    }
  }
  mesh.stamp++;
  ctx.changed();
}

const selected = rgb(255, 255, 112);
const unselected = rgb(64, 64, 128);

/** The sides of the faces, those that are selected in light colours. */
export function drawFaceSel(_ctx: Ctx, r: Raster, view: View, object: SceneObject): void {
  const mesh = object.data as unknown as Mesh;
  // Includes the matrix of the object, so the points below can be given in mesh coordinates.
  r.mvp = multiply(view.persmat, object.obmat);
  const active = mesh.faces[mesh.actface ?? 0];
  const draw = (face: Face, colour: number, dashes = 0) =>
    MW204.View3D.drawLoop(
      r,
      face.v.map((at) => mesh.verts[at]!.co),
      colour,
      dashes,
    );
  const faces = mesh.faces.filter(isShownFace);
  // Unselected faces first, then selected ones, the active one last, so that the more important
  // colour is drawn last on shared sides.
  for (const face of faces) if (!face.sel) draw(face, unselected, 0xcccc);
  for (const face of faces) if (face.sel && face !== active) draw(face, selected);
  if (active?.sel && isShownFace(active)) draw(active, rgb(255, 255, 255));
}
