/*
 * Places simple shapes through a Builder: each method takes a size, a place and a colour, draws,
 * and returns the same Smith so that calls can be chained. Boxes and prisms push a matrix and pop
 * it again, so one shape's place does not carry over to the next. Rods are prisms laid down, and
 * tubes and discs are passed on to K.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder, PrismOptions } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Point } from './types.ts';

/** The few shapes of which guns and props are made, at their places. */
export class Smith {
  readonly b: Builder;
  constructor(b: Builder) {
    this.b = b;
  }
  /**
   * The turns come after the move in the push, so the shape turns about its own place and not
   * about the origin.
   */
  box([w, h, d]: Point, [x, y, z]: Point, colour: Colour, ...turns: readonly Matrix[]): this {
    this.b
      .push(M4.translate(x!, y!, z!), ...turns)
      .box(w!, h!, d!, colour)
      .pop();
    return this;
  }
  /** Upright, from one height over the place to another. */
  prism(
    sides: number,
    [r0, r1]: readonly [number, number],
    [x, y, z]: Point,
    [low, high]: readonly [number, number],
    colour: Colour,
    options?: PrismOptions,
    ...turns: readonly Matrix[]
  ): this {
    // Each radius is passed twice, once for each direction across, which makes the section round.
    this.b
      .push(M4.translate(x!, y!, z!), ...turns)
      .prism(sides, r0, r0, low, r1, r1, high, colour, options)
      .pop();
    return this;
  }
  /** Along z: a barrel. */
  rod(
    sides: number,
    radii: readonly [number, number],
    at: Point,
    ends: readonly [number, number],
    colour: Colour,
    options?: PrismOptions,
  ): this {
    // A quarter turn about x takes up to +z, so the ends count along z from the place.
    return this.prism(sides, radii, at, ends, colour, options, M4.rotX(Math.PI / 2));
  }
  ball([rx, ry, rz]: Point, [x, y, z]: Point, colour: Colour, around = 8, up = 5): this {
    this.b.at(x!, y!, z!, () => this.b.ellipsoid(rx!, ry!, rz!, around, up, colour));
    return this;
  }
  tube(points: readonly Point[], radii: number | readonly number[], sides: number, colour: Colour): this {
    // A single number is repeated for each point; a list should have as many radii as points.
    const each = typeof radii === 'number' ? points.map(() => radii) : radii;
    K.tube(this.b, points, each, sides, colour);
    return this;
  }
  disc(r: number, segments: number, [x, y, z]: Point, colour: Colour): this {
    K.discXY(this.b, x!, y!, z!, r, segments, colour);
    return this;
  }
}

/** So many places on a circle: sine, cosine and angle of each. */
export const around = (count: number, phase = 0) =>
  Array.from({ length: count }, (_, at) => {
    // With s as x and c as z, the first place is on +z when the phase is 0, and the next ones go
    // towards +x.
    const a = phase + (at / count) * 2 * Math.PI;
    return { s: Math.sin(a), c: Math.cos(a), a, at };
  });
export const { rotX, rotY, rotZ } = M4;
