/*
 * Colours the vertices of the active mesh, either all at once or by dragging a brush over the
 * screen. The brush lives in the shared state `ctx.G` and is made on first use. A stroke lays one
 * dab at the press and more along each movement; a dab first finds the vertices under the brush
 * with their shares, then blends their colours. Texture faces get the new colours later, on
 * release of the button, while setting all vertices hands them on at once.
 */
import { whereIs } from '../data/data.ts';
import type { Mesh, SceneObject } from '../data/types.ts';
import { isCovered } from '../edit/select.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { apply, applyTurn, axisOf, copy, dot, normalize, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { rgbf } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import type { View } from '../view3d/view.ts';
import { type BlendMode, blendCol } from './blend.ts';
import { faceUnder } from './face-select.ts';

/** The brush. */
export interface VertexPaint {
  r: number;
  g: number;
  b: number;
  a: number;
  size: number;
  mode: BlendMode;
  /** The whole brush paints, not only the face under the pointer. */
  area: boolean;
  /** Less towards the rim. */
  soft: boolean;
  /** Less where the surface turns away. */
  normals: boolean;
  /**
   * Used with `gamma` when all vertices are set; the dabs of a stroke use neither.
   */
  mul: number;
  gamma: number;
}

declare module '../hooks.ts' {
  interface GlobalState {
    vpaint?: VertexPaint;
  }
}

/**
 * The first call stores these defaults in the state. Later calls return that same object, so a
 * changed setting holds from the next dab on, even within a stroke.
 */
export const brushOf = (ctx: Ctx): VertexPaint =>
  (ctx.G.vpaint ??= {
    r: 1,
    g: 1,
    b: 1,
    a: 0.2,
    size: 25,
    mode: 'mix',
    area: true,
    soft: true,
    normals: false,
    mul: 1,
    gamma: 1,
  });

export const activeMeshOb = (ctx: Ctx): SceneObject | null => {
  const object = ctx.scene.basact?.object;
  return object?.type === 'mesh' ? object : null;
};

/**
 * Fills in white only where the mesh has no colours yet. The array returned is the mesh's own, so
 * writing into it paints the mesh.
 */
export function whiteColours(mesh: Mesh): Vec3[] {
  mesh.vcols ??= mesh.verts.map(() => [1, 1, 1]);
  return mesh.vcols;
}

/** Texture faces hold a colour for each corner: they take those of their vertices. */
export function colourFaces(mesh: Mesh): void {
  const { vcols } = mesh;
  for (const face of mesh.faces) if (face.tf) face.col = face.v.map((at) => copy(vcols?.[at] ?? [1, 1, 1]));
}

/** Every vertex takes the colour of the brush. */
export function setAll(ctx: Ctx): void {
  const mesh = activeMeshOb(ctx)?.data as unknown as Mesh | undefined;
  if (!mesh) return;
  const { r, g, b, mul, gamma } = brushOf(ctx);
  // Multiplied, cut off at 1, then raised to 1/gamma: a part of 0.5 with `mul` 1 and `gamma` 2
  // becomes about 0.71. A gamma of 0 counts as 1, which avoids dividing by zero.
  const colour = [r, g, b].map((part) => Math.min(1, part * mul) ** (1 / (gamma || 1))) as Vec3;
  mesh.vcols = whiteColours(mesh).map(() => [...colour]);
  colourFaces(mesh);
  mesh.stamp++;
  ctx.changed();
}

/** The share of the paint that each vertex under the brush takes. */
function underBrush(ctx: Ctx, view: View, object: SceneObject, { x, y }: SuiteEvent): Map<number, number> {
  const mesh = object.data as unknown as Mesh;
  const { size, area, soft, normals } = brushOf(ctx);
  const place = whereIs(object);
  const facing = normals ? vertexFacing(view, object, mesh) : null;
  const reached = new Map<number, number>();
  // With `area` each vertex of the mesh is tried; otherwise just those of the face under the
  // pointer, and none if there is no such face.
  const candidates = area ? mesh.verts.keys() : (faceUnder(view, object, x, y)?.v ?? []);
  for (const at of candidates) {
    const { co, hide } = mesh.verts[at]!;
    const screen = hide ? null : MW204.View3D.project(view, apply(place, co));
    if (!screen) continue;
    // Distance from the pointer, measured in brush sizes. With size 25 a vertex 15 pixels away
    // gives 0.6, and a soft brush then leaves it a share of 1 - 0.36 = 0.64.
    const far = Math.hypot(screen[0] - x, screen[1] - y) / size;
    if (area && (far >= 1 || isCovered(ctx, view, screen))) continue;
    const share = (soft ? Math.max(0, 1 - far * far) : 1) * (facing?.[at] ?? 1);
    if (share > 0) reached.set(at, share);
  }
  return reached;
}

/** How much each vertex looks at the viewer. */
function vertexFacing(view: View, object: SceneObject, mesh: Mesh): number[] {
  const sums = mesh.verts.map((): Vec3 => [0, 0, 0]);
  for (const face of mesh.faces) {
    if (face.v.length < 3) continue;
    const normal = MW204.MeshOps.faceNormal(mesh, face);
    for (const at of face.v) for (let axis = 0; axis < 3; axis++) sums[at]![axis]! += normal[axis]!;
  }
  const turned = MW204.View3D.normalMatrix(object.obmat);
  const back = axisOf(view.viewinv, 2);
  // The absolute value makes a surface turned straight away count as much as one turned to the
  // viewer; one seen edge-on gets about 0.
  return sums.map((sum) => Math.abs(dot(normalize(applyTurn(turned, sum)), back)));
}

/** Paints as long as the button is held. */
export function stroke(ctx: Ctx, area: Area, down: SuiteEvent): boolean {
  const object = activeMeshOb(ctx);
  if (!object) return false;
  const mesh = object.data as unknown as Mesh;
  // Taken once at the press and used for each dab until the button is released.
  const view = MW204.View3D.setMatrices(ctx, area);
  let [x, y] = [down.x, down.y];
  const dab = (event: SuiteEvent) => {
    const { r, g, b, a, mode } = brushOf(ctx);
    const colours = whiteColours(mesh);
    for (const [at, share] of underBrush(ctx, view, object, event))
      colours[at] = blendCol(mode, colours[at]!, [r, g, b], a * share);
    mesh.stamp++;
    ctx.touched = true;
    ctx.redrawType('view3d');
  };
  dab(down);
  ctx.modal = {
    move(event) {
      // A quick movement leaves no gaps.
      const steps = Math.min(20, Math.ceil(Math.hypot(event.x - x, event.y - y) / (brushOf(ctx).size / 2 + 1)));
      // Dabs lie about half a brush size apart: with size 25 the spacing is 13.5 pixels, so a move
      // of 40 pixels makes 3. At most 20 are laid, so a very long jump spreads them wider.
      for (let step = 1; step <= steps; step++)
        dab({ ...event, x: x + ((event.x - x) * step) / steps, y: y + ((event.y - y) * step) / steps });
      // Moved on only after the dabs, which still measure from the old position.
      ({ x, y } = event);
      return false;
    },
    up() {
      colourFaces(mesh);
      return true;
    },
  };
  return true;
}

/** The rim of the brush at the pointer. */
export function drawBrush(ctx: Ctx, r: Raster, area: Area): void {
  const [x, y] = ctx.mouse;
  if (!ctx.G.f.vertexpaint || !area.inWin(x, y)) return;
  const brush = brushOf(ctx);
  MW204.View3D.circlePix(r, x, y, brush.size, rgbf(brush.r, brush.g, brush.b), 0x0f0f);
}
