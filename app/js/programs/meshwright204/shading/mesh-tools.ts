/*
 * Holds three operations on mesh objects: sticky coordinates, texture faces and the proportions of
 * a picture. The two toggles change the mesh and, when the object is in edit mode, also its
 * working copy, so that both agree. They do nothing for objects of another type.
 */
import { giveTexture } from '../data/tex-faces.ts';
import type { Image, Mesh, SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { apply } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { selectedBases } from '../object/select.ts';
import { obMaterial } from '../view3d/solid.ts';

const meshOf = (object: SceneObject | null): Mesh | null =>
  object?.type === 'mesh' ? (object.data as unknown as Mesh) : null;

/** Each vertex remembers where it is seen in the 3D window now, or forgets it. */
export function toggleSticky(ctx: Ctx, object: SceneObject | null): void {
  const mesh = meshOf(object);
  if (!mesh || !object) return;
  MW204.Edit.store(ctx, false);
  const area = MW204.Edit.viewArea(ctx);
  // A second call forgets the places. Without a 3D window nothing is recorded, as there is no view
  // to see the vertices in.
  if (mesh.sticky) mesh.sticky = null;
  else if (area) {
    // The matrices are set for this window first, because project works with the view they give.
    const view = MW204.View3D.setMatrices(ctx, area);
    const matrix = MW204.Data.whereIs(object);
    const { win, winx, winy } = view;
    mesh.sticky = mesh.verts.map(({ co }): [number, number] => {
      const place = MW204.View3D.project(view, apply(matrix, co));
      // A vertex that cannot be projected gets the middle of the window, so the list keeps one
      // entry for each vertex, in the same order.
      if (!place) return [0, 0];
      // Pixels become -1 to 1 across the window: 300 pixels from the left edge of a window 400
      // wide gives 300 / 400 * 2 - 1 = 0.5.
      return [((place[0] - win.x1) / winx) * 2 - 1, ((place[1] - win.y1) / winy) * 2 - 1];
    });
  }
  if (ctx.G.obedit === object && ctx.G.editMesh) ctx.G.editMesh.sticky = mesh.sticky;
  ctx.changed();
}

/** Faces get texture coordinates and switches of their own, or lose them. */
export function toggleTexFace(ctx: Ctx, object: SceneObject | null): void {
  const mesh = meshOf(object);
  if (!mesh) return;
  // The switch is flipped before the loop, which reads the new state.
  mesh.tfaces = !mesh.tfaces;
  const { obedit, editMesh } = ctx.G;
  const faces = [...mesh.faces, ...(obedit === object && editMesh ? editMesh.faces : [])];
  for (const face of faces) {
    if (mesh.tfaces) giveTexture(face);
    else {
      delete face.uv;
      delete face.tf;
    }
  }
  mesh.stamp++;
  ctx.changed();
}

/** The selected objects take the proportions of the picture on them. */
export function imageAspect(ctx: Ctx): void {
  for (const { object } of selectedBases(ctx)) {
    // Only the first material slot is looked at; a slot without a material gives no channels, and
    // the object is skipped.
    const channels = obMaterial(object, 0)?.mtex ?? [];
    const image = channels.map((channel) => channel?.tex).find((tex) => tex?.type === 'image' && tex.image?.pix)
      ?.image as Image | undefined;
    if (!image) continue;
    const aspect = image.w / image.h;
    // The longer side of the picture keeps its size and the other shrinks to fit. With x and y
    // both 2, a picture of 400 by 200 has aspect 2 and gives 2 by 1; one of 200 by 400 has 0.5 and
    // gives 1 by 2.
    if (aspect > 1) object.size[1] = object.size[0] / aspect;
    else object.size[0] = object.size[1] * aspect;
    MW204.Data.whereIs(object);
  }
  ctx.changed();
}
