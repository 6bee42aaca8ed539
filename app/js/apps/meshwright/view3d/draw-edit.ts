import type { MeshData, SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { multiply, type Vec3 } from '../math.ts';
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

/** The mesh being edited: selected faces through a sieve, edges that glow towards selected ends, vertices. */
export function drawEditMesh(
  _ctx: Ctx,
  r: Raster,
  view: View,
  object: SceneObject,
  mesh: MeshData,
  solid: boolean,
): void {
  const { verts, faces } = mesh;
  r.mvp = multiply(view.persmat, object.obmat);
  r.depthTest = solid;
  r.depthWrite = false;
  r.sieve = true;
  for (const { v } of faces) {
    const chosen = v.length > 2 && v.every((at) => verts[at]!.sel && !verts[at]!.hide);
    if (chosen)
      drawLifted(
        r,
        v.map((at) => verts[at]!.co),
        C.FACESEL,
      );
  }
  r.sieve = false;
  r.depthWrite = true;
  for (const [a, b] of meshEdges(mesh)) {
    const [from, to] = [verts[a]!, verts[b]!];
    if (from.hide || to.hide) continue;
    if (from.sel === to.sel) r.line3(from.co, to.co, from.sel ? C.EDGESEL : C.WIRE);
    else {
      // Half of the edge belongs to each end.
      const middle = from.co.map((value, i) => (value + to.co[i]!) / 2);
      r.line3(from.co, middle, from.sel ? C.EDGESEL : C.WIRE);
      r.line3(middle, to.co, to.sel ? C.EDGESEL : C.WIRE);
    }
  }
  for (const { co, sel, hide } of verts) if (!hide && !sel) drawVert(r, co, C.VERT);
  for (const { co, sel, hide } of verts) if (!hide && sel) drawVert(r, co, C.VERTSEL);
}

/** A face drawn over itself would lose half of its pixels to rounding. */
function drawLifted(r: Raster, points: readonly Vec3[], colour: number): void {
  const { mvp, depthOffset } = r;
  r.mvp = mvp.map((value, at) => (at % 4 === 2 ? value - depthOffset * mvp[at + 1]! : value));
  r.polyClip(points, colour);
  r.mvp = mvp;
}
