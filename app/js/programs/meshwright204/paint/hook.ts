/*
 * Switches vertex paint and face select on and off and handles the keys of face select. Both modes
 * are flags in ctx.G.f and exclude each other: turning one on clears the other, leaves edit mode
 * and gives the mesh the data the mode needs. The key functions change sel and hideFace on the
 * faces, after which the stamp of the mesh is raised and the screen redrawn. Other modules reach
 * all this through MW204.Paint, and the panel is registered under the name paint.
 */
import { whereIs } from '../data/data.ts';
import { addTexFaces } from '../data/tex-faces.ts';
import type { Mesh } from '../data/types.ts';
import { isShownFace } from '../edit/mesh-basics.ts';
import { exitEdit } from '../edit/mode.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { apply, mean } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { error } from '../ui/messages.ts';
import { drawBorder } from '../view3d/border-tool.ts';
import { project, setMatrices } from '../view3d/matrices.ts';
import { blendCol } from './blend.ts';
import { paintButtons } from './buttons.ts';
import { copyToSelected, drawFaceSel, pickFace } from './face-select.ts';
import { calculateUv, rotateUv } from './uv.ts';
import { activeMeshOb, brushOf, colourFaces, drawBrush, setAll, stroke, whiteColours } from './vertex-paint.ts';

function toggleVertexPaint(ctx: Ctx): void {
  const { f } = ctx.G;
  // Switching off comes before the search for a mesh, so it works even when no mesh is active.
  if (f.vertexpaint) {
    f.vertexpaint = false;
    ctx.redrawAll();
    return;
  }
  const mesh = activeMeshOb(ctx)?.data as unknown as Mesh | undefined;
  if (!mesh) return;
  if (mesh.smesh) {
    error(ctx, "Vertex paint doesn't work with S-mesh");
    return;
  }
  // Has to come before the colours are made, since leaving edit mode brings the edited points back
  // into the mesh.
  exitEdit(ctx);
  whiteColours(mesh);
  f.vertexpaint = true;
  f.faceselect = false;
  brushOf(ctx);
  ctx.setButsContext('paint');
  ctx.redrawAll();
}

function toggleFaceSelect(ctx: Ctx): void {
  const { f } = ctx.G;
  const mesh = activeMeshOb(ctx)?.data as unknown as Mesh | undefined;
  // Without a mesh the mode can be left but not entered.
  if (!f.faceselect && !mesh) return;
  f.faceselect = !f.faceselect;
  if (f.faceselect && mesh) {
    exitEdit(ctx);
    // Texture faces that are already there are kept, with their coordinates.
    if (!mesh.tfaces) addTexFaces(mesh);
    colourFaces(mesh);
    f.vertexpaint = false;
    mesh.actface ??= 0;
    ctx.setButsContext('paint');
  }
  ctx.redrawAll();
}

function selectAll({ faces }: Mesh): void {
  // Hidden faces neither count here nor change; one selected face in view is enough to deselect
  // all that are shown.
  const on = !faces.some((face) => isShownFace(face) && face.sel);
  for (const face of faces) if (isShownFace(face)) face.sel = on;
}

function hide({ faces }: Mesh, others: boolean): void {
  for (const face of faces) {
    // With others false the selected faces are hidden, with true the unselected ones. Boolean is
    // needed because sel may be undefined.
    if (Boolean(face.sel) === others) continue;
    face.hideFace = true;
    face.sel = false;
  }
}

function reveal({ faces }: Mesh): void {
  for (const face of faces) {
    // What was hidden comes back selected, in addition to what was selected already.
    face.sel ||= Boolean(face.hideFace);
    face.hideFace = false;
  }
}

function border(ctx: Ctx, area: Area, mesh: Mesh): void {
  drawBorder(ctx, area, ({ x1, y1, x2, y2 }, button) => {
    const view = setMatrices(ctx, area);
    const place = whereIs(activeMeshOb(ctx)!);
    for (const face of mesh.faces) {
      // A face counts by its middle: it is caught if that point lies in the border, even when
      // corners stick out. Button 0 selects, another one deselects, and faces outside keep their
      // state.
      const at = project(view, apply(place, mean(face.v.map((vert) => mesh.verts[vert]!.co))));
      if (isShownFace(face) && at && at[0] >= x1 && at[0] <= x2 && at[1] >= y1 && at[1] <= y2) face.sel = button === 0;
    }
    ctx.redrawAll();
  });
}

/** Keys of the 3D window in face select mode; what is not meant for faces is left to the window. */
function key(ctx: Ctx, area: Area, { key: name, shift, ctrl, alt }: SuiteEvent): boolean {
  const object = activeMeshOb(ctx);
  if (!object || ctrl) return false;
  const mesh = object.data as unknown as Mesh;
  // Both uses of H come before the test for Shift and Alt, which sends all other keys with these
  // back to the window.
  if (name === 'H' && alt) reveal(mesh);
  else if (name === 'H') hide(mesh, shift);
  else if (shift || alt) return false;
  else if (name === 'A') selectAll(mesh);
  else if (name === 'B') border(ctx, area, mesh);
  else if (name === 'U') calculateUv(ctx, area, object);
  else if (name === 'R') rotateUv(mesh);
  else return false;
  // calculateUv is still waiting for its menu at this point, so it raises the stamp again by
  // itself when done.
  mesh.stamp++;
  ctx.redrawAll();
  return true;
}

/** Painting vertices and selecting faces, as other modules call them. */
export const Paint = {
  toggleVertexPaint,
  toggleFaceSelect,
  blendCol,
  setAll,
  pickFace,
  copyToSelected,
  drawFaceSel,
  drawBrush,
  stroke,
  activeMeshOb,
  key,
};
MW204.Paint = Paint;
MW204.Buts.fill('paint', { draw: (ctx, _area, block) => paintButtons(ctx, block) });
