import { type Colour, hex, shade } from '#lib/pixels.ts';
import type { Material, Primitive, Vector } from './model.ts';

/** A point at `length` from `from`, hanging down and swung by the angles. */
export function hang(from: Vector, length: number, forward: number, aside: number): Vector {
  return [
    from[0] + length * Math.sin(aside),
    from[1] - length * Math.sin(forward) * Math.cos(aside),
    from[2] - length * Math.cos(forward) * Math.cos(aside),
  ];
}

/** Gathers the parts of a figure. */
export class Sculptor {
  readonly prims: Primitive[] = [];

  ell(c: Vector, r: Vector, m: Colour | Material, g?: Colour, rot?: number[]): void {
    this.prims.push({ t: 'ell', c, r, m, g, rot });
  }
  box(c: Vector, h: Vector, m: Colour | Material, g?: Colour, rot?: number[]): void {
    this.prims.push({ t: 'box', c, h, m, g, rot });
  }
  cap(a: Vector, b: Vector, r: number, m: Colour | Material, rb = r, g?: Colour): void {
    this.prims.push({ t: 'cap', a, b, r, rb, m, g });
  }

  /** A colour and its shadow. */
  cloth(colour: string): [Colour, Colour] {
    const own = hex(colour);
    return [own, shade(own, 0.55)];
  }
}
