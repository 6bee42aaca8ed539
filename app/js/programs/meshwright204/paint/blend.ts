/*
 * Mixes a paint colour into another colour, channel by channel, in one of five ways.
 */
import type { Vec3 } from '../math.ts';

export type BlendMode = 'mix' | 'add' | 'sub' | 'mul' | 'filter';

const blends: Record<BlendMode, (colour: number, paint: number, alpha: number) => number> = {
  mix: (c, p, a) => c * (1 - a) + p * a,
  add: (c, p, a) => Math.min(1, c + p * a),
  sub: (c, p, a) => Math.max(0, c - p * a),
  mul: (c, p, a) => c * (1 - a + p * a),
  // Colour 0.5, paint 0.8 and alpha 0.5 give 0.25 + 0.2 = 0.45, as mul does.
  filter: (c, p, a) => c * (1 - a) + c * p * a,
};

/** A colour after paint has been laid on it. */
export function blendCol(mode: BlendMode, colour: Vec3, paint: Vec3, alpha: number): Vec3 {
  const blend = blends[mode] ?? blends.mix;
  return colour.map((part, at) => blend(part, paint[at]!, alpha)) as Vec3;
}
