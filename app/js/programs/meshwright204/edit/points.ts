import type { Ctx, EditPoint } from '../hooks.ts';
import { MW204 } from '../mw204.ts';

/** The points of the object being edited that are seen. */
export function editPoints(ctx: Ctx): EditPoint[] {
  const { obedit, editMesh } = ctx.G;
  if (!obedit) return [];
  if (editMesh) return editMesh.verts.filter(({ hide }) => !hide);
  return MW204.EditExtra[obedit.type]?.points?.(ctx) ?? [];
}
