import { K } from '#kits/films/kit.ts';
import { cloth, openingAngle, type Row, rowAt, shellPoint } from '#kits/films/person/cloth.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import type { V } from '#lib/gpu/matrices.ts';

/** The trim along both edges of an opening. */
export function trimStrip(
  b: Builder,
  rows: readonly Row[],
  layer: number,
  openX: (y: number) => number,
  width: number,
  colour: Colour,
  yFrom: number,
  yTo: number,
): void {
  const heights: number[] = [];
  for (let y = yFrom; y < yTo - 0.000001; y += 0.03) heights.push(y);
  heights.push(yTo);
  for (const side of [1, -1]) {
    const corner = (y: number, x: number): V => {
      const row = rowAt(rows, y);
      const [px, py, pz] = shellPoint(row, openingAngle(row, x, layer), layer + 0.003);
      return [px * side, py, pz];
    };
    heights.slice(1).forEach((high, index) => {
      const low = heights[index]!;
      const inner = [corner(low, openX(low)), corner(high, openX(high))] as const;
      const outer = [corner(low, openX(low) + width), corner(high, openX(high) + width)] as const;
      const winding = [inner[0], outer[0], outer[1], inner[1]] as const;
      const [p, q, r, s] = side > 0 ? winding : ([winding[3], winding[2], winding[1], winding[0]] as const);
      b.quad(p, q, r, s, colour);
    });
  }
}

const tie = [
  [0.345, 0.018],
  [0.315, 0.016],
  [0.22, 0.024],
  [0.1, 0.03],
  [-0.02, 0.035],
  [-0.12, 0.038],
] as const;

/** A striped school tie; `front` is how far the shirt stands forward at a height. */
export function tieQuads(b: Builder, front: (y: number) => number, colours: readonly [number, number]): void {
  const strips = 4;
  tie.slice(1).forEach(([y1, w1], span) => {
    const [y0, w0] = tie[span]!;
    const [z0, z1] = [front(y0) + 0.008, front(y1) + 0.008];
    for (let strip = 0; strip < strips; strip++) {
      const [k0, k1] = [strip / strips, (strip + 1) / strips];
      const edge = (k: number) => [K.lerp(y0, y1, k), K.lerp(w0, w1, k), K.lerp(z0, z1, k)] as const;
      const [[ya, wa, za], [yb, wb, zb]] = [edge(k0), edge(k1)];
      const colour = colours[(span * strips + strip) % 2]!;
      b.quad([-wb, yb, zb], [wb, yb - 0.006, zb], [wa, ya - 0.006, za], [-wa, ya, za], colour);
    }
  });
  b.at(0, 0.352, front(0.352) + 0.011, () => b.box(0.036, 0.03, 0.016, colours[0]));
}

/** Chests by height above the chest bone, from the hips to the neck. */
export const torso: readonly Row[] = [
  [-0.16, 0.142, 0.1, 0.0],
  [-0.06, 0.132, 0.092, 0.002],
  [0.04, 0.138, 0.094, 0.004],
  [0.14, 0.152, 0.1, 0.006],
  [0.23, 0.158, 0.098, 0.002],
  [0.29, 0.142, 0.086, -0.004],
  [0.33, 0.1, 0.07, -0.006],
  [0.362, 0.058, 0.054, -0.002],
];

/** The shirt with its collar, and a jumper of no sleeves under the robe if there is a colour for one. */
export function buildShirt(b: Builder, shirt: number, vest: number | undefined): void {
  cloth(b, torso, 0.002, () => 0, shirt);
  for (const side of [1, -1]) {
    const points = [
      [side * 0.012, 0.352, 0.066],
      [side * 0.058, 0.318, 0.082],
      [side * 0.07, 0.35, 0.05],
      [side * 0.03, 0.376, 0.05],
    ] as const;
    b.quad(points[0], points[1], points[2], points[3], shade(shirt, 1.04), null, [
      [0, 0.3, 1],
      [0, 0.3, 1],
      [side, 0.5, 0.6],
      [side * 0.5, 0.6, 0.7],
    ]);
  }
  if (vest === undefined) return;
  // Its neckline is a deep V.
  const rows = torso.slice(0, 6);
  cloth(b, rows, 0.008, (y) => Math.max(0, (y - 0.1) * 0.42), vest);
  trimStrip(b, rows, 0.008, (y) => Math.max(0, (y - 0.1) * 0.42), 0.011, shade(vest, 1.5), 0.1, 0.29);
}

const openRobe = (y: number) => 0.055 + Math.max(0, 0.3 - Math.abs(y - 0.06)) * 0.04;

/** The part of a robe that hangs from the shoulders. */
export function buildRobe(b: Builder, colour: number, trim: number): void {
  cloth(b, torso, 0.017, openRobe, (_, y) => shade(colour, 0.94 + Math.max(0, y) * 0.2));
  trimStrip(b, torso, 0.017, openRobe, 0.024, trim, -0.16, 0.34);
  // A hood lies on the back.
  b.at(0, 0.27, -0.105, () => b.ellipsoid(0.105, 0.085, 0.045, 14, 8, shade(colour, 1.12)));
  b.at(0, 0.315, -0.1, () => b.ellipsoid(0.085, 0.035, 0.035, 12, 6, trim));
}

/** What of a robe hangs below the hips, seen from the pelvis. */
export function buildRobeSkirt(b: Builder, colour: number, trim: number, length: number): void {
  const rows: Row[] = [
    [-length, 0.235, 0.2, -0.02],
    [-length * 0.7, 0.212, 0.176, -0.014],
    [-length * 0.35, 0.185, 0.148, -0.006],
    [-0.02, 0.164, 0.122, 0],
    [0.06, 0.156, 0.115, 0],
  ];
  const opening = (y: number) => 0.06 + Math.max(0, -y) * 0.1;
  cloth(b, rows, 0.004, opening, (angle) => shade(colour, 0.88 + 0.16 * Math.cos(angle * 9)), 44);
  trimStrip(b, rows, 0.004, opening, 0.024, trim, -length, 0.06);
}

/** A pleated school skirt, seen from the pelvis. */
export function buildSkirt(b: Builder, colour: number): void {
  const rows: Row[] = [
    [-0.36, 0.205, 0.172, 0],
    [-0.2, 0.182, 0.146, 0],
    [0, 0.152, 0.11, 0],
    [0.07, 0.138, 0.098, 0],
  ];
  cloth(
    b,
    rows,
    0,
    () => 0,
    (angle) => shade(colour, 0.82 + 0.3 * Math.max(0, Math.sin(angle * 15))),
    60,
  );
}
