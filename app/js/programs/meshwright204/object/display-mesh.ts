import type { MeshData, SceneObject } from '../data/types.ts';
import { smoothSurface } from '../edit/smooth-surface.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';

/** The mesh that shows an object: the one being edited, its smooth surface, what another type makes, bent by its parent. */
export function displayMesh(object: SceneObject, ctx: Ctx, render = false): MeshData | null {
  const { type, data, parent } = object;
  if (!data) return null;
  let mesh: MeshData | null = null;
  if (type === 'mesh') {
    const { obedit, editMesh } = ctx.G;
    mesh = obedit?.data === data && editMesh ? editMesh : (data as unknown as MeshData);
    if (data.smesh) mesh = smoothSurface(mesh, data.subdiv + Number(render));
  } else {
    mesh = MW204.ObTypes[type]?.dispMesh?.(object, ctx, render) ?? null;
  }
  const bend = parent && MW204.ObTypes[parent.type]?.deformMesh;
  return mesh && bend ? bend(object, mesh, parent, ctx) : mesh;
}

MW204.displayMesh = displayMesh;

declare module '../mw204.ts' {
  interface Suite {
    displayMesh: typeof displayMesh;
  }
}
