import { type Colour, hex, shade } from '#lib/pixels.ts';
import type { Material, Primitive, Vector } from './model.ts';

// Short ways to write the parts of a model: a colour is `#rrggbb`, its shadow a darker one of the same hue.

type Paint = string | Material;

const paintOf = (paint: Paint): { m: Colour | Material; g: Colour } =>
  typeof paint === 'string' ? { m: hex(paint), g: shade(hex(paint), 0.5) } : { m: paint, g: shade(paint.c, 0.5) };

export const ell = (c: Vector, r: Vector, paint: Paint, rot?: readonly number[]): Primitive => ({
  t: 'ell',
  c,
  r,
  rot,
  ...paintOf(paint),
});

export const box = (c: Vector, h: Vector, paint: Paint, rot?: readonly number[]): Primitive => ({
  t: 'box',
  c,
  h,
  rot,
  ...paintOf(paint),
});

export const cap = (a: Vector, b: Vector, r: number, paint: Paint, rb = r): Primitive => ({
  t: 'cap',
  a,
  b,
  r,
  rb,
  ...paintOf(paint),
});

export const shiny = (colour: string, shine = 0.6): Material => ({ c: hex(colour), shine });
export const glowing = (colour: string): Material => ({ c: hex(colour), glow: true });

export const GOLD = shiny('#f0bc38', 0.75);
export const SILVER = shiny('#c8d0dc', 0.75);
export const IRON = shiny('#50545e', 0.35);
export const STEEL = shiny('#9ca4b0', 0.55);

/** A flat disc: the way to draw plates, lids and rims. */
export const disc = (c: Vector, radius: number, thick: number, paint: Paint): Primitive =>
  ell(c, [radius, radius, thick], paint);

/** `count` copies around the z axis. */
export const ring = (count: number, radius: number, part: (x: number, y: number, index: number) => Primitive) =>
  Array.from({ length: count }, (_, index) => {
    const angle = ((index + 0.5) / count) * 2 * Math.PI;
    return part(Math.cos(angle) * radius, Math.sin(angle) * radius, index);
  });
