/*
 * Builds furniture and small things out of boxes, prisms, ellipsoids and tubes, all added to the
 * `Builder` that is passed in. `cube`, `cyl` and `ball` place single shapes, and the larger pieces
 * are put together from them. The chairs stand around the origin with their backs towards negative
 * z, while plant, bed and cover are told where to go. A leaning part is made between `push` and
 * `pop`, and each push needs its pop, or everything after it leans too.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';

/** A box by the middle of its foot. */
export const cube = (
  b: Builder,
  x: number,
  y: number,
  z: number,
  w: number,
  h: number,
  d: number,
  colour: Colour,
): void => {
  b.at(x, y, z, () => b.box(w, h, d, colour, { base: true }));
};
/**
 * `y` is the foot, `r0` the radius there and `r1` the radius at the top.
 */
export const cyl = (
  b: Builder,
  x: number,
  y: number,
  z: number,
  r0: number,
  r1: number,
  h: number,
  sides: number,
  colour: Colour,
): void => {
  b.at(x, y, z, () => b.prism(sides, r0, r0, 0, r1, r1, h, colour));
};
/**
 * Placed by its middle, unlike `cube` and `cyl`, so a ball that rests on something needs its own
 * `ry` added to the height.
 */
export const ball = (
  b: Builder,
  x: number,
  y: number,
  z: number,
  rx: number,
  ry: number,
  rz: number,
  colour: Colour,
  [around, along]: readonly [number, number] = [10, 6],
): void => {
  b.at(x, y, z, () => b.ellipsoid(rx, ry, rz, around, along, colour));
};

/** Four bars around an opening whose bottom is at y; with `x` as its depth it stands in a wall that runs along z. */
export function frameBox(
  b: Builder,
  x: number,
  y: number,
  z: number,
  w: number,
  h: number,
  d: number,
  colour: Colour,
  depthAxis: 'x' | 'z' = 'z',
): void {
  // For a wall along z the width runs along z and the depth along x, so both the offset and the
  // two sizes change places.
  const bar = (along: number, low: number, wide: number, high: number) =>
    depthAxis === 'x'
      ? cube(b, x, low, z + along, d, high, wide, colour)
      : cube(b, x + along, low, z, wide, high, d, colour);
  // The bars lie outside the opening, which keeps its full size. With w = 1 the uprights cover 0.5
  // to 0.55 on either side, and the bars above and below reach 0.55 to close the corners.
  for (const low of [y - 0.05, y + h]) bar(0, low, w + 0.1, 0.05);
  for (const side of [-1, 1]) bar(side * (w / 2 + 0.025), y, 0.05, h);
}

export function plant(
  b: Builder,
  x: number,
  y: number,
  z: number,
  s: number,
  pot: Colour,
  leaf: Colour,
  seed: number,
  big = false,
): void {
  // The same seed gives the same plant. Each leaf takes five numbers in a fixed order, so one more
  // or one fewer changes every leaf after it.
  const g = rand(seed);
  const rim = y + 0.17 * s;
  cyl(b, x, y, z, 0.11 * s, 0.14 * s, 0.17 * s, 10, pot);
  for (let at = 0; at < (big ? 7 : 11); at++) {
    const [a, lift, length] = [2 * Math.PI * g(), 0.25 + 0.45 * g(), (big ? 0.3 : 0.24) * s * (0.8 + 0.4 * g())];
    const tip = [x + Math.cos(a) * length, rim + 0.8 * lift * s, z + Math.sin(a) * length] as const;
    const root = [x, rim, z];
    // Lies on the straight line from root to tip, so it does not bend the stalk; it only gives the
    // tube a third radius to taper through.
    const middle = root.map((part, axis) => part + 0.6 * (tip[axis]! - part));
    K.tube(b, [root, middle, tip], [0.008 * s, 0.006 * s, 0.004 * s], 4, 0x4a6a2a);
    // Moves to the tip, turns the leaf's long z axis to point away from the stem, and tilts it by
    // 0.5 to 1.1 radians.
    b.push(M4.translate(...tip), M4.rotY(-a + Math.PI / 2), M4.rotX(-0.5 - 0.6 * g()));
    b.ellipsoid((big ? 0.11 : 0.05) * s, 0.012 * s, (big ? 0.15 : 0.09) * s, 8, 3, shade(leaf, 0.85 + 0.3 * g()));
    b.pop();
  }
}

// ── Chairs ──

/** Five legs from a column. */
function star(b: Builder, far: number, y: number, radii: readonly [number, number], colour: Colour, caster: boolean) {
  for (let leg = 0; leg < 5; leg++) {
    // A fifth of a turn apart, the first leg pointing along positive z.
    const a = (leg * 2 * Math.PI) / 5;
    const [x, z] = [far * Math.sin(a), far * Math.cos(a)];
    K.tube(
      b,
      [
        [0, 0.12, 0],
        [x, y, z],
      ],
      radii,
      6,
      colour,
    );
    // Radius and height are both 0.03, so the casters just touch the floor.
    if (caster) ball(b, x, 0.03, z, 0.03, 0.03, 0.03, 0x1c1c20, [8, 5]);
  }
}

export function chairOffice(b: Builder, fabric: Colour): void {
  cube(b, 0, 0.42, 0, 0.5, 0.09, 0.48, fabric);
  // From here the back is measured from its own foot, behind the seat, and leans away from the
  // sitter.
  b.push(M4.translate(0, 0.5, -0.24), M4.rotX(-0.12));
  cube(b, 0, 0, 0, 0.48, 0.62, 0.09, fabric);
  ball(b, 0, 0.62, 0, 0.24, 0.06, 0.055, fabric, [10, 4]);
  b.pop();
  for (const side of [-1, 1]) {
    cube(b, side * 0.28, 0.5, 0.02, 0.05, 0.18, 0.05, 0x1c1c20);
    cube(b, side * 0.28, 0.68, 0.02, 0.07, 0.03, 0.3, 0x1c1c20);
  }
  // Runs from 0.12, where the legs meet, to 0.42, the underside of the seat. Whoever moves the
  // seat must change this height too.
  cyl(b, 0, 0.12, 0, 0.025, 0.025, 0.3, 6, 0x6a6e74);
  star(b, 0.3, 0.06, [0.025, 0.02], 0x1c1c20, true);
}

export function chairRacing(b: Builder, main: Colour, trim: Colour): void {
  cube(b, 0, 0.4, 0, 0.52, 0.1, 0.5, main);
  for (const side of [-1, 1]) cube(b, side * 0.24, 0.48, 0, 0.06, 0.08, 0.48, trim);
  b.push(M4.translate(0, 0.48, -0.22), M4.rotX(-0.15));
  cube(b, 0, 0, 0, 0.5, 0.82, 0.1, main);
  for (const side of [-1, 1]) cube(b, side * 0.22, 0, 0.03, 0.08, 0.8, 0.08, trim);
  cube(b, 0, 0.62, 0.06, 0.22, 0.12, 0.04, trim);
  b.pop();
  for (const side of [-1, 1]) cube(b, side * 0.3, 0.6, 0.02, 0.06, 0.03, 0.3, 0x1a1a1c);
  cyl(b, 0, 0.12, 0, 0.03, 0.03, 0.28, 6, 0x2a2a2e);
  star(b, 0.32, 0.05, [0.03, 0.022], 0x18181a, false);
}

export function massageChair(b: Builder): void {
  const [grey, dark] = [0x6e7470, 0x4e5452];
  cube(b, 0, 0, 0, 0.82, 0.42, 0.9, dark);
  cube(b, 0, 0.42, 0.05, 0.72, 0.14, 0.78, grey);
  b.push(M4.translate(0, 0.5, -0.36), M4.rotX(-0.2));
  for (const side of [-1, 1]) ball(b, side * 0.21, 0.34, -0.04, 0.17, 0.4, 0.15, grey, [12, 8]);
  ball(b, 0, 0.3, -0.07, 0.26, 0.36, 0.1, dark, [12, 8]);
  // The rolls are 0.17 high but only 0.15 apart, so they sink into each other by 0.02 and leave no
  // gap.
  for (let roll = 0; roll < 4; roll++)
    ball(b, 0, 0.1 + 0.15 * roll, 0, 0.3, 0.085, 0.11, roll % 2 ? grey : shade(grey, 1.08), [12, 6]);
  ball(b, 0, 0.74, -0.02, 0.3, 0.11, 0.16, shade(grey, 1.12), [12, 6]);
  b.pop();
  for (const side of [-1, 1]) {
    cube(b, side * 0.38, 0.2, 0.05, 0.18, 0.5, 0.86, grey);
    ball(b, side * 0.38, 0.72, 0.05, 0.11, 0.06, 0.42, shade(grey, 1.05), [10, 6]);
  }
}

/**
 * Starts at the seat, with no column or legs, so it suits a view that leaves out the floor.
 */
export function chairCam(b: Builder): void {
  cube(b, 0, 0.42, 0, 0.58, 0.1, 0.55, 0x2a201c);
  b.push(M4.translate(0, 0.5, -0.3), M4.rotX(-0.12));
  cube(b, 0, 0, 0, 0.6, 0.66, 0.12, 0x3a2a22);
  ball(b, 0, 0.66, 0, 0.3, 0.09, 0.07, 0x3a2a22);
  b.pop();
  for (const side of [-1, 1]) cube(b, side * 0.33, 0.52, 0.02, 0.08, 0.22, 0.45, 0x1c1614);
}

// ── The bed ──

export function bed(b: Builder, x0: number, x1: number, z0: number, z1: number, top: number, head: Colour): void {
  const [x, z, w, d] = [(x0 + x1) / 2, (z0 + z1) / 2, x1 - x0, z1 - z0];
  // Ends 0.02 below `top`: with a top of 0.5 it goes from 0.08 to 0.48. That leaves room for the
  // cover, and `top` has to be more than 0.1.
  cube(b, x, 0.08, z, w, top - 0.1, d, 0xe6dccb);
  cube(b, x, 0, z0 + 0.03, w + 0.04, 0.72, 0.06, head);
  cube(b, x, 0, z1 - 0.02, w + 0.04, 0.42, 0.05, head);
  // A little wider and longer than the mattress, so that their sides do not lie in the same plane.
  cube(b, x, 0.08, z, w + 0.02, 0.06, d + 0.02, 0x3a2a1e);
}

/** Of everything whose colour comes from its picture. */
export const LIT = [1, 1, 1, 0.06] as const;

/** A cover that is tucked in at both sides and at the foot. */
export function sheetTop(b: Builder, x0: number, x1: number, z0: number, z1: number, top: number, seed: number): void {
  const g = rand(seed);
  const [columns, rows] = [8, 14];
  // All points are fixed before any face is made. Neighbours then share the same random heights,
  // and the cover has no cracks.
  const points = Array.from({ length: rows + 1 }, (_, j) =>
    Array.from({ length: columns + 1 }, (_, i) => {
      const isTucked = i === 0 || i === columns || j === rows;
      // Free points lie between 0.02 below `top` and 0.13 above it, so with the same `top` they
      // never dip under the mattress of `bed`. The tucked edge at -0.04 does go under. The row at
      // z0 is left free.
      const y = isTucked ? -0.04 : 0.02 + 0.07 * g() + 0.04 * Math.sin(1.3 * i + 0.7 * j);
      return [x0 + ((x1 - x0) * i) / columns, top + y, z0 + ((z1 - z0) * j) / rows];
    }),
  );
  for (let j = 0; j < rows; j++)
    for (let i = 0; i < columns; i++) {
      // In this order the face looks up, as long as x1 is greater than x0 and z1 greater than z0.
      const corners = [
        [i, j + 1],
        [i + 1, j + 1],
        [i + 1, j],
        [i, j],
      ] as const;
      const [p, q, r, s] = corners.map(([column, row]) => points[row]![column]!);
      // The picture is laid twice across and three times along, so its texture has to repeat.
      b.quad(
        p!,
        q!,
        r!,
        s!,
        LIT,
        corners.map(([column, row]) => [(2 * column) / columns, (3 * row) / rows]),
      );
    }
}

// ── What lies about ──

/** Stands upright; the other one, in the hands of the cast, lies. */
export function cigarette(b: Builder): void {
  b.prism(6, 0.0045, 0.0045, 0, 0.0045, 0.0045, 0.06, 0xf4f2ee);
  // Slightly thicker than the paper, so that it covers it instead of sharing its surface.
  b.prism(6, 0.0047, 0.0047, 0, 0.0047, 0.0047, 0.018, 0xd89a50);
  ball(b, 0, 0.061, 0, 0.005, 0.004, 0.005, [1, 0.4, 0.1, 1], [5, 3]);
}
export const phone = (b: Builder): unknown => b.box(0.075, 0.15, 0.01, 0x121214);

/** Hangs by its middle, 1.1 wide; its screen is drawn apart. */
export function buildWallTv(b: Builder): void {
  b.box(1.1, 0.68, 0.07, 0x17171b);
  // The body's front is at 0.035 and this panel reaches 0.04, so it stands out in front of it.
  b.at(0, 0, 0.037, () => b.box(1.06, 0.64, 0.006, 0x0c0c0e));
  // Sits in the narrow rim below the panel, whose lower edge is at -0.32.
  b.at(0.46, -0.325, 0.04, () => b.box(0.02, 0.008, 0.004, [1, 0.2, 0.15, 1]));
}
