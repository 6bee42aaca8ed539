/*
 * Selects points in edit mode by click or by border. Both ways take a vertex through the object's
 * matrix to the world, project it to the view and ask isCovered whether a face lies in front,
 * which relies on the depths left in ctx.raster. Objects without an editMesh are passed on to
 * their entry in MW204.EditExtra.
 */
import { whereIs } from '../data/data.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { apply, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { project } from '../view3d/matrices.ts';
import type { View } from '../view3d/view.ts';

/** Whether a point of the edited mesh is hidden behind a face; the last drawing of the view knows. */
export function isCovered(ctx: Ctx, view: View, [x, y, depth]: Vec3): boolean {
  if (view.drawtype === 'wire' || view.drawtype === 'bounds') return false;
  const r = ctx.raster;
  const [px, py] = [Math.floor(x), Math.floor(y)];
  // Outside the window there is no depth of this view to compare with, so the point counts as
  // covered.
  if (px < view.win.x1 || px > view.win.x2 || py < view.win.y1 || py > view.win.y2) return true;
  // The margin of 0.003 keeps a point from being hidden by the faces it belongs to. Rows are
  // stored from the top while y counts from the bottom: with a height of 600, y 0 reads row 599.
  return depth - 0.003 > r.depth[(r.h - 1 - py) * r.w + px]!;
}

/** The vertex of the edited mesh within some pixels of the pointer; those that are already selected come last. */
export function nearestVert(ctx: Ctx, view: View, x: number, y: number, limit = 75): number | null {
  const { editMesh, obedit } = ctx.G;
  if (!editMesh || !obedit) return null;
  const place = whereIs(obedit);
  let best: number | null = null;
  let nearest = limit;
  editMesh.verts.forEach(({ co, sel, hide }, at) => {
    const screen = hide ? null : project(view, apply(place, co));
    if (!screen || isCovered(ctx, view, screen)) return;
    // A selected vertex 3 pixels away counts as 8, so an unselected one at 7 wins; repeated clicks
    // can thus reach neighbours.
    const far = Math.hypot(screen[0] - x, screen[1] - y) + (sel ? 5 : 0);
    if (far >= nearest) return;
    nearest = far;
    best = at;
  });
  return best;
}

/** A select click in edit mode; answers whether something lay there. */
export function pickEdit(ctx: Ctx, view: View, event: SuiteEvent): boolean {
  const { editMesh, obedit } = ctx.G;
  if (!obedit) return false;
  if (!editMesh) return MW204.EditExtra[obedit.type]?.pick?.(ctx, view, event, event.shift) ?? false;
  const at = nearestVert(ctx, view, event.x, event.y);
  if (at === null) return false;
  const vert = editMesh.verts[at]!;
  if (event.shift) vert.sel = !vert.sel;
  else {
    for (const other of editMesh.verts) other.sel = false;
    vert.sel = true;
  }
  ctx.G.activeVert = vert.sel ? at : null;
  return true;
}

export function editBorder(ctx: Ctx, view: View, inside: (point: Vec3) => boolean, select: boolean): void {
  const { editMesh, obedit } = ctx.G;
  if (!obedit) return;
  const place = whereIs(obedit);
  const within = (co: Vec3) => inside(apply(place, co));
  if (!editMesh) {
    MW204.EditExtra[obedit.type]?.borderSelect?.(ctx, view, within, select);
    return;
  }
  for (const vert of editMesh.verts) {
    if (vert.hide || !within(vert.co)) continue;
    const screen = project(view, apply(place, vert.co));
    if (screen && !isCovered(ctx, view, screen)) vert.sel = select;
  }
}
