import { Builder } from './builder.ts';
import { rand, rand233280 } from './chance.ts';
import { shade } from './colours.ts';
import { cookieMatrix, M4, V3 } from './matrices.ts';
import { Renderer } from './renderer.ts';

/** The whole drawing kit of films; it also stands on the page under this name. */
export const P3D = { Renderer, Builder, M4, V3, shade, cookieMatrix, rand, rand233280 };

declare global {
  interface Window {
    P3D?: typeof P3D;
  }
}
if (typeof window !== 'undefined') window.P3D = P3D;
