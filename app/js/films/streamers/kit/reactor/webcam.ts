import { ray } from '#lib/gpu/camera.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { R } from './body.ts';

/** The camera stands on his screen; its picture is a little wider than high, since the chat stands beside it. */
export const fov = 38;
export const aspect = 1.27;
export const eye: V = [0, 0.06, 0.86];
const at: V = [0, 0.02, 0];
export const webcam = { eye, at, fov };

const headHeight = 2.12 * R;

/** Where a head is that stands at a place of the picture and takes such a share of its height. */
export function lens(x: number, y: number, size: number): V {
  const depth = headHeight / (size * 2 * Math.tan((fov * Math.PI) / 360));
  const way = ray(webcam, x, y, aspect);
  const ahead = V3.norm(V3.sub(at, eye));
  return V3.add(eye, V3.mul(way, depth / V3.dot(way, ahead)));
}
