// Vectors and the camera. At yaw 0 one looks along −z, and +x lies on the right.
import type { Texture } from '#lib/gpu/renderer.ts';

export type Vec = readonly [x: number, y: number, z: number];
/**
 * `share` scales b before it is added: −1 subtracts, and a value between 0 and 1 goes part of the
 * way, as crossed() uses it.
 */
export const add = (a: Vec, b: Vec, share = 1): Vec => [a[0] + b[0] * share, a[1] + b[1] * share, a[2] + b[2] * share];
export const sub = (a: Vec, b: Vec): Vec => add(a, b, -1);
export const dot = (a: Vec, b: Vec): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
const cross = (a: Vec, b: Vec): Vec => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
/**
 * Brings an angle into −π up to, but not including, π. The remainder is taken twice because %
 * keeps the sign in JavaScript: −4 becomes −0.86, then 5.43 after a turn is added, and 2.28 in the
 * end.
 */
export const wrapAngle = (angle: number): number => {
  const turn = 2 * Math.PI;
  return ((((angle + Math.PI) % turn) + turn) % turn) - Math.PI;
};

export interface Basis {
  f: Vec;
  r: Vec;
  u: Vec;
}
/**
 * Forward, right and up, each of length 1 and square to the others. A growing yaw turns left, and
 * a positive roll lifts the right side. The right vector is first made level from yaw alone, so
 * looking straight down works as well.
 */
export function cameraBasis(yaw: number, pitch: number, roll: number): Basis {
  const level = Math.cos(pitch);
  const f: Vec = [-Math.sin(yaw) * level, Math.sin(pitch), -Math.cos(yaw) * level];
  const r0: Vec = [Math.cos(yaw), 0, -Math.sin(yaw)];
  const u0 = cross(r0, f);
  const [c, s] = [Math.cos(roll), Math.sin(roll)];
  return {
    f,
    r: [r0[0] * c + u0[0] * s, r0[1] * c + u0[1] * s, r0[2] * c + u0[2] * s],
    u: [u0[0] * c - r0[0] * s, u0[1] * c - r0[1] * s, u0[2] * c - r0[2] * s],
  };
}

export type Plane = readonly [x: number, y: number, z: number, w: number];
export interface Camera extends Basis {
  pos: Vec;
  fovY: number;
  aspect: number;
  near: number;
  far: number;
  view: Float32Array;
  proj: Float32Array;
  viewProj: Float32Array;
  tanX: number;
  tanY: number;
  planes: Plane[];
}
export interface Shot {
  pos: Vec;
  yaw: number;
  pitch: number;
  roll?: number;
  fovY?: number;
  aspect: number;
  near?: number;
  far?: number;
}

export function makeCamera({ pos, yaw, pitch, roll = 0, fovY = 1.1, aspect, near = 0.6, far = 30_000 }: Shot): Camera {
  const { f, r, u } = cameraBasis(yaw, pitch, roll);
  // Matrices are written column by column, as WebGL reads them. Forward enters negated, because
  // the camera looks along its own −z.
  const view = new Float32Array([
    r[0],
    u[0],
    -f[0],
    0,
    r[1],
    u[1],
    -f[1],
    0,
    r[2],
    u[2],
    -f[2],
    0,
    -dot(r, pos),
    -dot(u, pos),
    dot(f, pos),
    1,
  ]);
  const t = 1 / Math.tan(fovY / 2);
  const proj = new Float32Array([
    t / aspect,
    0,
    0,
    0,
    0,
    t,
    0,
    0,
    0,
    0,
    (far + near) / (near - far),
    -1,
    0,
    0,
    (2 * far * near) / (near - far),
    0,
  ]);
  // Projection times view, in this order: a point is first moved before the camera, then
  // projected.
  const viewProj = new Float32Array(16);
  for (let column = 0; column < 4; column++)
    for (let row = 0; row < 4; row++)
      for (let at = 0; at < 4; at++) viewProj[column * 4 + row]! += proj[at * 4 + row]! * view[column * 4 + at]!;
  const tanY = Math.tan(fovY / 2);
  return {
    pos: [...pos],
    f,
    r,
    u,
    fovY,
    aspect,
    near,
    far,
    view,
    proj,
    viewProj,
    tanY,
    tanX: tanY * aspect,
    planes: frustumPlanes(viewProj),
  };
}

/** Left, right, bottom, top, near and far; a point inside has no negative distance. */
export function frustumPlanes(m: Float32Array): Plane[] {
  const row = (at: number) => [m[at]!, m[4 + at]!, m[8 + at]!, m[12 + at]!] as const;
  const last = row(3);
  return [0, 1, 2].flatMap((axis) =>
    [1, -1].map((side): Plane => {
      // Adding a row to the last one gives the left, bottom or near plane, subtracting it the
      // opposite one. Dividing by the length turns the result into a true distance, which isInView
      // compares with a radius.
      const [x, y, z, w] = row(axis).map((value, at) => last[at]! + side * value) as [number, number, number, number];
      const length = Math.hypot(x, y, z);
      return [x / length, y / length, z / length, w / length];
    }),
  );
}
/**
 * A sphere is left out only when it lies wholly behind one plane. Near a corner an unseen one may
 * still pass, which costs a little drawing but makes nothing vanish.
 */
export const isInView = ({ planes }: Camera, [x, y, z]: Vec, radius: number): boolean =>
  planes.every((plane) => plane[0] * x + plane[1] * y + plane[2] * z + plane[3] > -radius);

interface TextureShape {
  w: number;
  h: number;
  internal: number;
  format: number;
  type: number;
  data?: ArrayBufferView | null;
  filter?: number;
  wrap?: number;
  mips?: boolean;
}
export function makeTexture(gl: WebGL2RenderingContext, shape: TextureShape): Texture {
  const { w, h, internal, format, type, data = null, filter = gl.LINEAR, wrap = gl.CLAMP_TO_EDGE, mips } = shape;
  const texture = gl.createTexture();
  gl.bindTexture(gl.TEXTURE_2D, texture);
  // Rows are packed without padding; at the usual 4, narrow rows of one-byte pixels would be read
  // askew. The default is put back for other uploads.
  gl.pixelStorei(gl.UNPACK_ALIGNMENT, 1);
  gl.texImage2D(gl.TEXTURE_2D, 0, internal, w, h, 0, format, type, data);
  gl.pixelStorei(gl.UNPACK_ALIGNMENT, 4);
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, mips ? gl.LINEAR_MIPMAP_LINEAR : filter);
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, filter);
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, wrap);
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, wrap);
  // Smaller levels are made from the picture just uploaded, so this has to follow texImage2D.
  if (mips) gl.generateMipmap(gl.TEXTURE_2D);
  return texture;
}
