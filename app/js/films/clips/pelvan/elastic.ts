import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Acted } from '../kit/company.ts';
import type { Tools } from '../kit/theatre.ts';

type Point = readonly number[];
const red = [0.9, 0.12, 0.1];

/** Where the braces meet on his back. */
export const backOf = ({ m }: Pick<Acted, 'm'>): V => M4.point(m.chest, [0, 0.06, -0.125]);

export interface Stretch {
  /** Half its thickness, in metres. */
  thick?: number;
  /** How far it trembles, and how fast. */
  pluck?: number;
  t?: number;
  sag?: number;
  colour?: Point;
}

/** The band between two places. It trembles as a string does: most in its middle. */
export function band(
  { draw }: Tools,
  from: Point,
  to: Point,
  { thick = 0.011, pluck = 0, t = 0, sag = 0, colour = red }: Stretch = {},
): void {
  const steps = pluck || sag ? 14 : 1;
  const way = V3.norm(V3.sub(to, from));
  const side = V3.norm(V3.cross(way, Math.abs(way[1]) > 0.9 ? [1, 0, 0] : [0, 1, 0]));
  const high = V3.cross(side, way);
  const at = (k: number): V => {
    const wave = Math.sin(Math.PI * k);
    const swing = wave * pluck * Math.sin(t * 46) + 0.35 * pluck * Math.sin(2 * Math.PI * k) * Math.sin(t * 83);
    return V3.add(V3.lerp(from, to, k), V3.add(V3.mul(high, swing), [0, -sag * wave, 0]));
  };
  for (let step = 0; step < steps; step++) {
    const [low, top] = [at(step / steps), at((step + 1) / steps)];
    const long = V3.sub(top, low);
    const x = V3.norm(V3.cross(long, high));
    const z = V3.norm(V3.cross(x, long));
    const place = [...V3.mul(x, thick), 0, ...long, 0, ...V3.mul(z, thick), 0, ...low, 1];
    draw('band', new Float32Array(place), { tint: colour, spec: [0.3, 16] });
  }
}

/** From both shoulders to the point where they are one, and on to whatever holds him. */
export function harness(tools: Tools, one: Pick<Acted, 'm'>, to: Point, stretch: Stretch = {}): void {
  const knot = V3.add(backOf(one), V3.mul(V3.norm(V3.sub(to, backOf(one))), 0.16));
  for (const side of [-1, 1]) band(tools, M4.point(one.m.chest, [side * 0.07, 0.1, -0.1]), knot, { thick: 0.009 });
  band(tools, knot, to, stretch);
}
