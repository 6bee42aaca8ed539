// Eleven glyphs that fly together, and apart again. Read aloud, they are Russian.
import { lerp } from '#kits/films/frame.ts';
import { strokesOf } from '#kits/films/signs.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Glyph } from './stage.ts';

/**
 * Lays out the title, moves its glyphs in and out over time, and builds the solid shape of a
 * single sign. The resting places are worked out once; a glyph's pose then depends only on its
 * index and the time, so frames can be asked for in any order. The list of turns must be as long
 * as the title, one entry per glyph.
 */
interface Resting {
  key: string;
  x: number;
  y: number;
  size: number;
}
/**
 * Centres the row on x = 0: four signs of size 2.1 stand 2.268 apart, the first at -3.402.
 */
const line = (text: string, y: number, size: number): Resting[] =>
  [...text].map((key, at, all) => ({ key, x: (at - (all.length - 1) / 2) * size * 1.08, y, size }));
export const LOGO: readonly Resting[] = [...line('ヴェリーキー・', 1.42, 0.94), ...line('オベード', -0.48, 2.1)];

/** In which order they come and go. */
const turns = [1, 2, 0, 5, 4, 3, 7, 8, 6, 9, 10];

export function glyphAt(i: number, t: number): Glyph {
  const L = LOGO[i]!;
  const turn = turns[i]!;
  // The last glyph, turn 10, sets off at 13.9 and lands at 14.6.
  const k = clamp((t - (12.3 + 0.16 * turn)) / 0.7);
  const e = 1 - (1 - k) ** 3;
  const out = clamp((t - (23.35 + 0.07 * turn)) / 0.9);
  const fly = out ** 2;
  // Drawn anew each time, in this order: a glyph spins alike in every frame.
  const g = rand(500 + i);
  const a = 2 * Math.PI * g();
  const start = [L.x + 6 * Math.cos(a), L.y + 4 * Math.sin(a), 6 + 3 * g()] as const;
  const p = [
    lerp(start[0], L.x, e) + (0.8 * L.x + 2 * (g() - 0.5)) * fly,
    lerp(start[1], L.y, e) + (0.6 * L.y + (g() - 0.5)) * fly,
    lerp(start[2], 0, e) + 11 * fly,
  ];
  return {
    key: L.key,
    p,
    rx: (1 - e) * 3 * (g() - 0.5) + fly * 3 * (g() - 0.5),
    ry: (1 - e) * 4 * (g() - 0.5) + fly * 4 * (g() - 0.5),
    rz: (1 - e) * 1.5 * (g() - 0.5),
    s: 1 + 0.8 * (1 - e),
    alpha: k > 0 ? 1 : 0,
  };
}
export const glyphsAt = (t: number): Glyph[] => LOGO.map((_, i) => glyphAt(i, t));

/** A sign of thick strokes: gold above, red below, with a dark back. It is one unit high. */
export function buildGlyph(b: Builder, key: string): void {
  // The dark layer is wider and lies further back, so it shows as an outline around the coloured
  // one.
  const layers = [
    { wide: 0.235, z: -0.06, deep: 0.12 },
    { wide: 0.135, z: 0.05, deep: 0.14 },
  ];
  layers.forEach(({ wide, z, deep }, layer) => {
    const paint = (y: number) =>
      layer === 0 ? [0.3, 0.07, 0.14, 0.35] : [1, 0.4 + 0.5 * clamp(y + 0.5), 0.14 + 0.4 * clamp(y + 0.1), 0.55];
    for (const stroke of strokesOf(key) ?? []) {
      // Strokes count y downwards from a corner; this centres the sign and turns y up.
      const points = stroke.map(([x, y]) => [x - 0.5, 0.5 - y] as const);
      points.forEach(([x, y], at) => {
        b.push(M4.translate(x, y, z), M4.rotX(Math.PI / 2));
        b.prism(10, wide / 2, wide / 2, -deep / 2, wide / 2, wide / 2, deep / 2, paint(y), { flat: false }).pop();
        const next = points[at + 1];
        if (!next) return;
        const [dx, dy] = [next[0] - x, next[1] - y];
        // Pieces are at most 0.2 long, so the colour can follow the height: a stroke of 0.5
        // becomes three. The minimum of one avoids dividing by zero when two points coincide.
        const steps = Math.max(1, Math.ceil(Math.hypot(dx, dy) / 0.2));
        for (let step = 0; step < steps; step++) {
          const middle = (step + 0.5) / steps;
          b.push(M4.translate(x + dx * middle, y + dy * middle, z), M4.rotZ(Math.atan2(dy, dx)));
          b.box(Math.hypot(dx, dy) / steps + 0.004, wide, deep, paint(y + dy * middle)).pop();
        }
      });
    }
  });
}
