import type { MeshData, SceneObject } from '../data/types.ts';
import { isSelected } from '../edit/mesh-basics.ts';
import { mix, multiply, type Vec3 } from '../math.ts';
import type { Raster } from '../raster/raster.ts';
import { C } from './colours.ts';
import { meshEdges } from './geometry.ts';
import type { View } from './view.ts';

/** A vertex of 2 × 2 pixels; behind a face it is not seen. The raster's `mvp` is the object's. */
export function drawVert(r: Raster, point: Vec3, colour: number): void {
  const place = r.toScreen(point);
  if (!place) return;
  const [x, y] = [Math.floor(place[0]), Math.floor(place[1])];
  const inside = x >= r.cx1 && x <= r.cx2 && y >= r.cy1 && y <= r.cy2;
  if (r.depthTest && inside && place[2] - 0.003 > r.depth[(r.h - 1 - y) * r.w + x]!) return;
  r.rect(x, y, x + 2, y + 2, colour);
}

/** The mesh being edited: edges that glow towards selected ends, vertices, and in a wire view the selected faces. */
export function drawEditMesh(r: Raster, view: View, object: SceneObject, mesh: MeshData, solid: boolean): void {
  const { verts } = mesh;
  r.mvp = multiply(view.persmat, object.obmat);
  r.depthTest = false;
  if (!solid) drawChosenFaces(r, mesh);
  r.depthTest = solid;
  const screen = verts.map(({ co, hide }) => (hide ? null : r.toScreen(co)));
  const line = (a: Vec3, b: Vec3, colour: number) => {
    if (solid) r.lineZ(a[0], a[1], a[2], b[0], b[1], b[2], colour);
    else r.line(a[0], a[1], b[0], b[1], colour);
  };
  for (const [a, b] of meshEdges(mesh)) {
    const [from, to] = [verts[a]!, verts[b]!];
    if (from.hide || to.hide) continue;
    const [start, end] = [screen[a], screen[b]];
    if (!start || !end) r.line3(from.co, to.co, C.WIRE);
    else if (from.sel === to.sel) line(start, end, from.sel ? C.EDGESEL : C.WIRE);
    else {
      // Half of the edge belongs to each end.
      const middle = mix(start, end, 0.5);
      line(start, middle, from.sel ? C.EDGESEL : C.WIRE);
      line(middle, end, to.sel ? C.EDGESEL : C.WIRE);
    }
  }
  for (const { co, sel, hide } of verts) if (!hide && !sel) drawVert(r, co, C.VERT);
  for (const { co, sel, hide } of verts) if (!hide && sel) drawVert(r, co, C.VERTSEL);
}

/** Through a sieve, so that what lies behind them is seen. */
function drawChosenFaces(r: Raster, mesh: MeshData): void {
  r.sieve = true;
  for (const face of mesh.faces) {
    if (face.v.length < 3 || !isSelected(mesh, face)) continue;
    r.polyClip(
      face.v.map((at) => mesh.verts[at]!.co),
      C.FACESEL,
    );
  }
  r.sieve = false;
}
