import { edgeKey } from '../view3d/geometry.ts';
import { cleanup, compact, dropVerts, type EditMesh, isSelected, looseEdge } from './mesh-basics.ts';

export type DeleteKind = 'verts' | 'edges' | 'faces' | 'all' | 'edgesfaces' | 'onlyfaces';

/**
 * `verts`: selected vertices and what hangs on them. `edges`: selected edges and their faces, whose other sides stay.
 * `faces`: selected faces and what only they used. `edgesfaces`: as `edges`, with selected faces, but vertices stay.
 * `onlyfaces`: selected faces, their sides stay.
 */
export function del(mesh: EditMesh, kind: DeleteKind): void {
  if (kind === 'all') {
    dropVerts(mesh, () => true);
    return;
  }
  if (kind === 'verts') {
    compact(mesh, ({ sel, hide }) => sel && !hide);
    return;
  }
  const before = new Set(mesh.faces.flatMap(({ v }) => v));
  const isGone = (a: number, b: number) => isSelected(mesh, { v: [a, b], mat: 0, smooth: false });
  const byEdge = kind === 'edges' || kind === 'edgesfaces';
  const sides: [number, number][] = [];
  mesh.faces = mesh.faces.filter((face) => {
    const { v } = face;
    if (v.length === 2) return !(byEdge && isGone(v[0]!, v[1]!));
    const around = v.map((at, i): [number, number] => [at, v[(i + 1) % v.length]!]);
    const gone = byEdge ? around.some(([a, b]) => isGone(a, b)) : isSelected(mesh, face);
    if (gone && kind !== 'faces') sides.push(...around.filter(([a, b]) => !(byEdge && isGone(a, b))));
    return !gone;
  });
  const met = new Set<number>();
  for (const [a, b] of sides) {
    if (met.has(edgeKey(a, b))) continue;
    met.add(edgeKey(a, b));
    mesh.faces.push(looseEdge(a, b));
  }
  cleanup(mesh);
  if (kind !== 'edges' && kind !== 'faces') return;
  const used = new Set(mesh.faces.flatMap(({ v }) => v));
  dropVerts(mesh, (at) => before.has(at) && !used.has(at));
}
