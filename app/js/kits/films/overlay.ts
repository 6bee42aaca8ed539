import { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Area, Camera, DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';

export const OV_W = 960;
export const OV_H = 540;
const identity = M4.ident();

/** Flat drawing over the picture, in units of a frame with its origin at the top left. `FilmFrame` has one, too. */
export interface Overlay {
  /** Begins a layer over the whole canvas, or over a part of it in pixels from its lower left corner. */
  begin(area?: Area | null, camera?: Camera): void;
  /** The texture stands upright. */
  rect(x: number, y: number, w: number, h: number, options: DrawOptions): void;
  /** A square from 0 to 1, for `draw` with a matrix of one's own; a negative height keeps its texture upright. */
  quad: Mesh;
}

/** From such units to the picture. */
export const flatProjection = (width: number, height: number): Matrix =>
  M4.chain(M4.translate(-1, 1, 0), M4.scale(2 / width, -2 / height, 0));

export function createOverlay(r: Renderer, width = OV_W, height = OV_H): Overlay {
  const quad = r.mesh(new Builder().quad([0, 0, 0], [1, 0, 0], [1, 1, 0], [0, 1, 0], [1, 1, 1, 1]));
  const proj = flatProjection(width, height);
  return {
    quad,
    begin: (area = null, camera = {}) => r.begin(null, { ...camera, proj, view: identity }, area, true),
    rect: (x, y, w, h, options) => r.draw(quad, M4.chain(M4.translate(x, y + h, 0), M4.scale(w, -h, 1)), options),
  };
}
