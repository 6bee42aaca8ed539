import { add, cross, length, normalize, scale, subtract, type Vector } from '#lib/vector.ts';
import type { Limb, Skin, Solid } from '../solids.ts';

/** Where the elbow or knee is between two ends; `towards` says to which side it bends. */
export function jointOf(from: Vector, to: Vector, upper: number, lower: number, towards: Vector): Vector {
  const way = subtract(to, from);
  const reach = Math.min(length(way), upper + lower - 0.01);
  const along = (upper * upper - lower * lower + reach * reach) / (2 * reach || 1);
  const aside = Math.sqrt(Math.max(0, upper * upper - along * along));
  const axis = normalize(way);
  const side = normalize(cross(cross(axis, towards), axis));
  return add(add(from, scale(axis, along)), scale(side, aside));
}

export const limb = (from: Vector, to: Vector, thick: number, thin: number, skin: Skin): Limb => ({
  ...skin,
  from,
  to,
  thick,
  thin,
});

/** Lays a whole model down: turned around the ground line under it, backwards for a positive angle. */
export function tipped(solids: readonly Solid[], angle: number, lift = 0): Solid[] {
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  const turn = ([x, y, z]: Vector): Vector => [x * c - z * s, y, x * s + z * c + lift];
  return solids.map((solid) =>
    'from' in solid
      ? { ...solid, from: turn(solid.from), to: turn(solid.to) }
      : { ...solid, at: turn(solid.at), turn: [solid.turn?.[0] ?? 0, (solid.turn?.[1] ?? 0) - angle, solid.turn?.[2]] },
  ) as Solid[];
}
