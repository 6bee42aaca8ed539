import { Builder } from './builder.ts';
import { rand, rand233280 } from './chance.ts';
import { shade } from './colours.ts';
import { DIM, Figure, restPose } from './figure/figure.ts';
import { cookieMatrix, M4, V3 } from './matrices.ts';
import { Renderer } from './renderer.ts';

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
