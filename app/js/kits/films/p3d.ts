import { Builder } from '#lib/gpu/builder.ts';
import { rand, rand233280 } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import { cookieMatrix, M4, V3 } from '#lib/gpu/matrices.ts';
import { Renderer } from '#lib/gpu/renderer.ts';
import { DIM, Figure, restPose } from './figure/figure.ts';

/** The whole drawing kit of films; it also stands on the page under this name. */
export const P3D = { Renderer, Builder, M4, V3, shade, cookieMatrix, rand, rand233280 };
/** Jointed figures of few polygons. */
export const P3DFigure = { Figure, restPose, DIM };

declare global {
  interface Window {
    P3D?: typeof P3D;
    P3DFigure?: typeof P3DFigure;
  }
}
Object.assign(window, { P3D, P3DFigure });
