/*
 * Turns a point of an object into texture coordinates and mixes texture colours with base colours.
 * texmap picks the axes, wraps the point, then scales and shifts it.
 */
import { clamp } from '#lib/numbers.ts';
import type { MTex } from '../data/types.ts';
import type { Vec3 } from '../math.ts';

/**
 * The angle around the z axis, from −1 to 1, with 0 towards negative y.
 */
const upright = (x: number, y: number) => Math.atan2(x, -y) / Math.PI;

const wrappings: Record<MTex['mapping'], (co: Vec3) => Vec3> = {
  flat: (co) => co,
  tube: ([x, y, z]) => [upright(x, y), z, 0],
  // At the centre the length is 0, and dividing by 1 instead avoids NaN.
  sphe: ([x, y, z]) => [upright(x, y), Math.asin(clamp(z / (Math.hypot(x, y, z) || 1), -1, 1)) / (Math.PI / 2), 0],
  cube([x, y, z]) {
    const [dx, dy, dz] = [Math.abs(x), Math.abs(y), Math.abs(z)];
    if (dz >= dx && dz >= dy) return [x, y, 0];
    return dy >= dx ? [x, z, 0] : [y, z, 0];
  },
};

/** Takes a point of an object into the space of one of its textures. */
export function texmap(channel: MTex, co: Vec3): Vec3 {
  const { proj, mapping, size, ofs } = channel;
  // Axes count from 1, and 0 means none: [1, 3, 0] turns (2, 5, 7) into (2, 7, 0).
  const projected = proj.map((axis) => (axis > 0 ? co[axis - 1]! : 0)) as Vec3;
  const wrapped = wrappings[mapping](projected);
  return wrapped.map((value, axis) => value * size[axis]! + ofs[axis]!) as Vec3;
}

/** Lays a texture's colour over a base colour. */
export function blendCol(type: MTex['blendtype'], base: Vec3, tex: readonly number[], factor: number): Vec3 {
  const f = clamp(factor, 0, 1);
  const part = (under: number, over: number) => {
    if (type === 'mul') return under * (1 - f + f * over);
    if (type === 'add') return under + f * over;
    if (type === 'sub') return under - f * over;
    return under * (1 - f) + over * f;
  };
  return [part(base[0], tex[0]!), part(base[1], tex[1]!), part(base[2], tex[2]!)];
}
