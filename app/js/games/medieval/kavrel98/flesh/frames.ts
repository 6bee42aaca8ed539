import type { Vector } from '#lib/vector.ts';

/** Twelve numbers a part: its x, y and z axes, then its origin. At yaw 0 a figure looks along −z and has +x at its right. */
export type Frames = Float32Array;
export const FRAME = 12;

/** Where a point of a part lies in the world. */
export function point(
  frames: ArrayLike<number>,
  part: number,
  l: ArrayLike<number>,
  out: { [at: number]: number },
  at = 0,
): void {
  const o = part * FRAME;
  const [x, y, z] = [l[0]!, l[1]!, l[2]!];
  for (let axis = 0; axis < 3; axis++)
    out[at + axis] =
      frames[o + 9 + axis]! + x * frames[o + axis]! + y * frames[o + 3 + axis]! + z * frames[o + 6 + axis]!;
}

export function pointOf(
  frames: ArrayLike<number>,
  part: number,
  x: number,
  y: number,
  z: number,
): [number, number, number] {
  const o = part * FRAME;
  const on = (axis: number) =>
    frames[o + 9 + axis]! + x * frames[o + axis]! + y * frames[o + 3 + axis]! + z * frames[o + 6 + axis]!;
  return [on(0), on(1), on(2)];
}

export const axisOf = (frames: ArrayLike<number>, part: number, axis: number): [number, number, number] => {
  const o = part * FRAME + axis * 3;
  return [frames[o]!, frames[o + 1]!, frames[o + 2]!];
};

/** Writes a frame from its y axis and what its z axis should be near to. */
export function setFrame(frames: { [at: number]: number }, o: number, y: Vector, back: Vector, origin: Vector): void {
  const along = back[0] * y[0] + back[1] * y[1] + back[2] * y[2];
  let [zx, zy, zz] = [back[0] - along * y[0], back[1] - along * y[1], back[2] - along * y[2]];
  let long = Math.hypot(zx, zy, zz);
  if (long < 1e-5) {
    // Parallel: any direction across will do.
    [zx, zy, zz] = Math.abs(y[0]) < 0.9 ? [0, y[2], -y[1]] : [-y[2], 0, y[0]];
    long = Math.hypot(zx, zy, zz);
  }
  zx /= long;
  zy /= long;
  zz /= long;
  frames[o] = y[1] * zz - y[2] * zy;
  frames[o + 1] = y[2] * zx - y[0] * zz;
  frames[o + 2] = y[0] * zy - y[1] * zx;
  frames[o + 3] = y[0];
  frames[o + 4] = y[1];
  frames[o + 5] = y[2];
  frames[o + 6] = zx;
  frames[o + 7] = zy;
  frames[o + 8] = zz;
  frames[o + 9] = origin[0];
  frames[o + 10] = origin[1];
  frames[o + 11] = origin[2];
}

/** Hangs a part in another, turned by angles: `rx` above 0 swings what hangs forward and leans what stands back. */
export function hang(
  frames: Frames,
  part: number,
  parent: number,
  at: Vector,
  rx: number,
  ry: number,
  rz: number,
): void {
  const p = parent * FRAME;
  const o = part * FRAME;
  const sx = Math.sin(rx);
  const cx = Math.cos(rx);
  const sy = Math.sin(ry);
  const cy = Math.cos(ry);
  const sz = Math.sin(rz);
  const cz = Math.cos(rz);
  // Ry · Rx · Rz by columns; asked for hundreds of times a frame, it makes no arrays.
  for (let axis = 0; axis < 3; axis++) {
    const px = frames[p + axis]!;
    const py = frames[p + 3 + axis]!;
    const pz = frames[p + 6 + axis]!;
    frames[o + axis] = px * (cy * cz + sy * sx * sz) + py * cx * sz + pz * (cy * sx * sz - sy * cz);
    frames[o + 3 + axis] = px * (sy * sx * cz - cy * sz) + py * cx * cz + pz * (sy * sz + cy * sx * cz);
    frames[o + 6 + axis] = px * sy * cx - py * sx + pz * cy * cx;
    frames[o + 9 + axis] = frames[p + 9 + axis]! + px * at[0] + py * at[1] + pz * at[2];
  }
}

/** The frame of a held thing in the space of the part that holds it. */
export function localTo(
  frames: ArrayLike<number>,
  part: number,
  world: ArrayLike<number>,
  out: Float32Array,
  sx = 1,
  sy = 1,
): Float32Array {
  const o = part * FRAME;
  const size = [sx, sy, sx];
  for (let column = 0; column < 4; column++) {
    const c = column * 3;
    const [x, y, z] =
      column < 3
        ? [world[c]!, world[c + 1]!, world[c + 2]!]
        : [world[9]! - frames[o + 9]!, world[10]! - frames[o + 10]!, world[11]! - frames[o + 11]!];
    for (let axis = 0; axis < 3; axis++) {
      const a = o + axis * 3;
      out[c + axis] = (x * frames[a]! + y * frames[a + 1]! + z * frames[a + 2]!) / size[axis]!;
    }
  }
  return out;
}

/** And back into the world. */
export function worldOf(
  frames: ArrayLike<number>,
  part: number,
  local: ArrayLike<number>,
  out: Float32Array,
  sx = 1,
  sy = 1,
): Float32Array {
  const o = part * FRAME;
  for (let column = 0; column < 4; column++) {
    const c = column * 3;
    const [x, y, z] = [local[c]! * sx, local[c + 1]! * sy, local[c + 2]! * sx];
    for (let axis = 0; axis < 3; axis++)
      out[c + axis] =
        x * frames[o + axis]! +
        y * frames[o + 3 + axis]! +
        z * frames[o + 6 + axis]! +
        (column === 3 ? frames[o + 9 + axis]! : 0);
  }
  return out;
}

/** Bends a limb of two bones so that its end is where it should be; `pole` is where its joint shows, arms and legs differ. */
export function reach(
  frames: Frames,
  upper: number,
  from: Vector,
  to: Vector,
  a: number,
  b: number,
  pole: Vector,
  isLeg: boolean,
): void {
  let [dx, dy, dz] = [to[0] - from[0], to[1] - from[1], to[2] - from[2]];
  let far = Math.hypot(dx, dy, dz) || 1e-6;
  dx /= far;
  dy /= far;
  dz /= far;
  far = Math.min(far, (a + b) * 0.999);
  far = Math.max(far, Math.abs(a - b) + 0.01);
  const along = pole[0] * dx + pole[1] * dy + pole[2] * dz;
  let [px, py, pz] = [pole[0] - along * dx, pole[1] - along * dy, pole[2] - along * dz];
  let long = Math.hypot(px, py, pz);
  if (long < 1e-4) {
    [px, py, pz] = Math.abs(dy) < 0.9 ? [0, -1, 0] : [1, 0, 0];
    const side = px * dx + py * dy;
    [px, py, pz] = [px - side * dx, py - side * dy, -side * dz];
    long = Math.hypot(px, py, pz);
  }
  px /= long;
  py /= long;
  pz /= long;
  const share = (far * far + a * a - b * b) / (2 * far);
  const out = Math.sqrt(Math.max(0, a * a - share * share));
  const [ex, ey, ez] = [
    from[0] + dx * share + px * out,
    from[1] + dy * share + py * out,
    from[2] + dz * share + pz * out,
  ];
  const turn = isLeg ? -1 : 1;
  // The right of the limb lies across its plane.
  const [rx, ry, rz] = [turn * (py * dz - pz * dy), turn * (pz * dx - px * dz), turn * (px * dy - py * dx)];
  const end: Vector = [from[0] + dx * far, from[1] + dy * far, from[2] + dz * far];
  bone(frames, upper * FRAME, from, [ex, ey, ez], rx, ry, rz);
  bone(frames, (upper + 2) * FRAME, [ex, ey, ez], end, rx, ry, rz);
}

function bone(frames: Frames, o: number, from: Vector, to: Vector, rx: number, ry: number, rz: number): void {
  let [yx, yy, yz] = [from[0] - to[0], from[1] - to[1], from[2] - to[2]];
  const long = Math.hypot(yx, yy, yz) || 1;
  yx /= long;
  yy /= long;
  yz /= long;
  frames[o] = rx;
  frames[o + 1] = ry;
  frames[o + 2] = rz;
  frames[o + 3] = yx;
  frames[o + 4] = yy;
  frames[o + 5] = yz;
  frames[o + 6] = ry * yz - rz * yy;
  frames[o + 7] = rz * yx - rx * yz;
  frames[o + 8] = rx * yy - ry * yx;
  frames[o + 9] = from[0];
  frames[o + 10] = from[1];
  frames[o + 11] = from[2];
}
