// Which part of a shot's picture a panel shows, and cameras that put a head where it is wanted.

import { K } from '#kits/films/kit.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';

/** Left, top, width and height, as shares of the whole picture. */
export type Rect = readonly [x: number, y: number, w: number, h: number];
/** The middle of the wanted window in the shot's picture, and how far it zooms in: 1 is all that the panel's shape allows. */
export type CropTriple = readonly [cx: number, cy: number, zoom?: number];
export type Crop = Readonly<Partial<Record<number | 'any', CropTriple>>>;

const wide = 16 / 9;

/** The window of a shot's picture that a panel shows: its middle and its size. */
export function cropOf([, , w, h]: Rect, shot: { crop?: Crop }, panel: number): [number, number, number, number] {
  const aspect = (w * 16) / (h * 9);
  const [cx, cy, zoom] = shot.crop?.[panel] ?? shot.crop?.any ?? [0.5, 0.5, 1];
  const z = zoom || 1;
  const sw = (aspect < wide ? aspect / wide : 1) * z;
  const sh = (aspect < wide ? 1 : wide / aspect) * z;
  return [clamp(cx, sw / 2, 1 - sw / 2), clamp(cy, sh / 2, 1 - sh / 2), sw, sh];
}

export interface ShotCamera {
  eye: V;
  at: V;
  fov: number;
  roll: number;
}

export function viewOf({ eye, at, roll }: Pick<ShotCamera, 'eye' | 'at' | 'roll'>): Matrix {
  const f = V3.norm(V3.sub(at, eye));
  let r = V3.cross(f, [0, 1, 0]);
  r = V3.len(r) < 1e-4 ? [1, 0, 0] : V3.norm(r);
  const up = V3.add(V3.mul(V3.cross(r, f), Math.cos(roll)), V3.mul(r, Math.sin(roll)));
  return M4.lookAt(eye, at, up);
}

export interface Framing {
  /** Which share of the picture's height 0.24 metres of the head fill. */
  f: number;
  fov?: number;
  /** From where the camera looks: up and around. */
  el?: number;
  az?: number;
  /** Where in the picture the head is, from the upper left corner. */
  x?: number;
  y?: number;
  roll?: number;
  shake?: number;
  seed?: number;
}

/** A camera before a head. */
export function frame(head: V, o: Framing, t?: number): ShotCamera {
  const { f, fov = 32, el = 0, az = 0, x = 0.5, y = 0.5, roll = 0, shake, seed = 1 } = o;
  const tv = Math.tan((fov * Math.PI) / 360);
  const th = (tv * 16) / 9;
  const d = 0.24 / (f * 2 * tv);
  const dir: V = [Math.sin(az) * Math.cos(el), Math.sin(el), Math.cos(az) * Math.cos(el)];
  const eye = V3.add(head, V3.mul(dir, d));
  const forward = V3.mul(dir, -1);
  const right = V3.norm(V3.cross(forward, [0, 1, 0]));
  const up = V3.cross(right, forward);
  const aside = V3.add(V3.mul(right, (2 * x - 1) * d * th), V3.mul(up, (1 - 2 * y) * d * tv));
  const camera = { eye, at: V3.sub(head, aside), fov, roll };
  if (!shake || t === undefined) return camera;
  const drift = K.wobble(t, shake, seed);
  return {
    ...camera,
    eye: V3.add(camera.eye, V3.mul(drift, 0.5)),
    at: V3.add(camera.at, drift),
    roll: roll + drift[2],
  };
}

/** Takes a projection to a window of its picture, so that the panel is drawn sharply by itself. */
export const windowOf = ([cx, cy, sw, sh]: readonly [number, number, number, number]): Matrix =>
  M4.chain(M4.scale(1 / sw, 1 / sh, 1), M4.translate(1 - 2 * cx, 2 * cy - 1, 0));
