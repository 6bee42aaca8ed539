// What the picture does to him, what it writes underneath, and where her head is.

import type { Solved } from '#kits/films/rig.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { dromikWorld, P_Y, type Stage } from './script.ts';

/** Squashes, turns and lifts him around the ground below his pelvis; nothing when he is as he is. */
export function gagMatrix({ gag, pose, world }: Pick<Stage, 'gag' | 'pose' | 'world'>): Matrix | undefined {
  const { body, spin, lift } = gag;
  // Undefined rather than an identity matrix lets callers skip the work altogether. Tiny leftovers
  // of squash and lift count as nothing, but any spin counts.
  if (body.every((part) => Math.abs(part - 1) <= 0.001) && spin === 0 && Math.abs(lift) < 0.001) return undefined;
  const [x = 0, , z = 0] = pose.p!;
  // Works from the last line up: to the origin, out of his heading, scale, back with the spin, and
  // home with the lift. Undoing the yaw first makes the scale follow his own sides instead of the
  // world's axes. Heights are scaled from 0, so a point 1 high, halved and lifted by 0.2, ends at
  // 0.7.
  return M4.chain(
    M4.translate(x, lift, z),
    M4.rotY(world.yaw + spin),
    M4.scale(body[0], body[1], body[2]),
    M4.rotY(-world.yaw),
    M4.translate(-x, 0, -z),
  );
}
/** All bones behind one more matrix. */
export function moved(m: Solved, by: Matrix | undefined): Solved {
  if (!by) return m;
  // Joints are points and bones are matrices, so they need different products.
  const { pts, ...bones } = m;
  return {
    ...Object.fromEntries(Object.entries(bones).map(([bone, place]) => [bone, M4.mul(by, place)])),
    pts: Object.fromEntries(Object.entries(pts).map(([joint, place]) => [joint, M4.point(by, place)])),
  } as Solved;
}

/** Large enough to be read from the other side of the road. */
export const memeText =
  (text: string): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    let size = 150;
    const measure = () => {
      pen.font = `bold ${size}px Impact, 'Arial Black', sans-serif`;
      return pen.measureText(text).width;
    };
    // Steps from 150 down by 6 until 20 pixels are free on either side. The last step goes from 42
    // to 36; a text still too wide then is drawn at that size.
    while (measure() > w - 40 && size > 40) size -= 6;
    measure();
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.lineJoin = 'round';
    // The outline goes first and the fill covers its inner half, so about 0.07 of the letter size
    // stays visible.
    pen.lineWidth = 0.14 * size;
    pen.strokeStyle = '#000000';
    pen.strokeText(text, w / 2, h / 2);
    pen.fillStyle = '#ffffff';
    pen.fillText(text, w / 2, h / 2);
  };

export const heartPic: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  pen.font = `${Math.round(0.9 * h)}px 'Segoe UI Symbol', Arial, sans-serif`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.lineJoin = 'round';
  pen.lineWidth = 0.06 * h;
  pen.strokeStyle = '#5a0020';
  pen.strokeText('♥', 0.5 * w, 0.55 * h);
  pen.fillStyle = '#ff3a7a';
  pen.fillText('♥', 0.5 * w, 0.55 * h);
};

/**
 * Her place is given relative to the vehicle from `dromikWorld`, so she rides along, but her face
 * turns to the camera. She follows its height by only 0.7 of the angle. The clamp keeps rounding
 * from pushing `asin` out of its range, which would make the whole matrix NaN.
 */
export function opHeadM({ t, op }: Pick<Stage, 't' | 'op'>, camera: { eye: V }): Matrix {
  const v = dromikWorld(t);
  const base = M4.mul(M4.translate(v.x, P_Y, v.z), M4.rotY(v.yaw));
  const point = M4.point(base, op?.headAt ?? [0, 0.6, 1]);
  const look = V3.norm(V3.sub(camera.eye, point));
  const bob = 0.02 * (op?.voice ?? 0) * Math.sin(12 * t);
  return M4.chain(
    M4.translate(point[0], point[1] + bob, point[2]),
    M4.rotY(Math.atan2(look[0], look[2])),
    M4.rotX(-0.7 * Math.asin(clamp(look[1], -1, 1))),
    M4.rotZ(0.08 * Math.sin(0.7 * t)),
  );
}
