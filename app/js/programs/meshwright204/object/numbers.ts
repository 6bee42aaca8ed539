/*
 * Shows the active object's location, rotation and size as nine numbers in a box and writes the
 * answers back.
 */
import { whereIs } from '../data/data.ts';
import type { Ctx } from '../hooks.ts';
import type { Vec3 } from '../math.ts';
import { numButtons } from '../ui/box.ts';

/**
 * `unit` turns a stored value into the shown one: a quarter turn, stored as about 1.571, reads 90
 * and is divided back afterwards.
 */
const fields = [
  { field: 'loc', label: 'Loc', unit: 1, limit: 10_000, step: 0.1 },
  { field: 'rot', label: 'Rot', unit: 180 / Math.PI, limit: 3600, step: 5 },
  { field: 'size', label: 'Size', unit: 1, limit: 1000, step: 0.1 },
] as const;

/** Place, angles and sizes of the active object as numbers. */
export async function objectNumbers(ctx: Ctx): Promise<void> {
  const object = ctx.scene.basact?.object;
  if (!object) return;
  const rows = fields.flatMap(({ field, label, unit, limit, step }) =>
    object[field].map((value, axis) => ({
      label: `${label}${'XYZ'[axis]}: `,
      value: value * unit,
      min: -limit,
      max: limit,
      step,
      prec: 3,
    })),
  );
  const values = await numButtons(ctx, object.name, rows);
  if (!values) return;
  // The answers come back in row order, three to a field: `rot` is at 1 and takes values 3 to 5.
  fields.forEach(({ field, unit }, at) => {
    object[field] = values.slice(at * 3, at * 3 + 3).map((value) => value / unit) as Vec3;
  });
  whereIs(object);
  ctx.changed();
}
