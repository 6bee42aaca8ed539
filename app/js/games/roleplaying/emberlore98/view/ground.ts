/*
 * Turns the grid of an area into triangles: ground, cliffs, hanging edges, walls with windows,
 * roofs, water, and the parts of a doorway. The cell arrays are read at `z * w + x`, while the
 * ground heights in `nav.hv` belong to the corners of cells and have rows of `w + 1`. In `solid`,
 * 1 is a built wall and 2 is cliff; in `water`, NaN means dry. `wallMeshes` leads the work on
 * everything upright and gathers it by texture in one `Batches`, into which its helpers write
 * directly. The other exported builders depend only on their arguments and can be called in any
 * order.
 */
import { FI, WI } from '../rules/builder.ts';
import { valueNoise } from '../rules/nav.ts';
import type { AreaObject, Layout, Roof } from '../rules/types.ts';
import { Batches, Geo, type P3, type Rgb, shade } from './geo.ts';

const nameOf = (table: Readonly<Record<string, number>>) => Object.keys(table);
/**
 * A cell's number is used as the index here, with the empty name at 0 for no floor. That fits only
 * while the table numbers its keys from 1 in their order; the same goes for the walls below.
 */
export const floorNames = ['', ...nameOf(FI)];
export const wallNames = ['', ...nameOf(WI)];
/** Laid by somebody, with edges of their own. */
const laid = ['wood', 'cobble', 'stone', 'marble', 'carpet', 'planks', 'tiles', 'rug'];
/**
 * The highest bit of a byte. It is added to a floor's number when the cells are packed, so those
 * numbers have to stay below 128.
 */
export const hardMark = 128;
export const isLaid = (name: string): boolean => laid.includes(name);

const white: Rgb = [1, 1, 1];

/** One quad for each cell with a floor, finer where the ground is uneven. */
export function groundMesh({ w, h, nav, floor, solid, water }: Layout): Geo {
  const geo = new Geo();
  const up = (x: number, z: number): P3 => {
    // The two samples lie one unit apart, so their difference is the slope itself. A rise of 1 per
    // cell along x gives a normal of about (-0.71, 0.71, 0).
    const slope = (dx: number, dz: number) => nav.heightAt(x + dx, z + dz) - nav.heightAt(x - dx, z - dz);
    const [sx, sz] = [slope(0.5, 0), slope(0, 0.5)];
    const length = Math.hypot(sx, 1, sz);
    return [-sx / length, 1 / length, -sz / length];
  };
  /** Walls fade before the camera, and then one sees what they stand on. */
  const isFoot = (x: number, z: number) => {
    // Looks through the 5 by 5 cells around this one for an open cell inside the map.
    for (let dz = -2; dz <= 2; dz++)
      for (let dx = -2; dx <= 2; dx++) if (nav.inside(x + dx, z + dz) && !solid[(z + dz) * w + x + dx]) return true;
    return false;
  };
  for (let z = 0; z < h; z++)
    for (let x = 0; x < w; x++) {
      const at = z * w + x;
      // Ground deep inside thick walls is left out; only wall cells within two cells of open
      // ground keep theirs.
      if (!floor[at] || (solid[at] === 1 && !isFoot(x, z))) continue;
      // Darker under walls and cliffs, slightly blue under water, plain elsewhere.
      const tone: Rgb =
        solid[at] === 1 || solid[at] === 2 ? [0.42, 0.4, 0.4] : Number.isNaN(water[at]!) ? white : [0.62, 0.7, 0.74];
      // The place in the texture is the place on the map, so neighbouring cells continue each
      // other.
      const corner = (px: number, pz: number) =>
        geo.vert([px, nav.hv[pz * (w + 1) + px]!, pz], [px, pz], up(px, pz), tone);
      corner(x, z + 1);
      corner(x + 1, z + 1);
      corner(x + 1, z);
      corner(x, z + 1);
      corner(x + 1, z);
      corner(x, z);
    }
  return geo;
}

/** Rock that rises from the ground: a steep, uneven slope instead of a wall. */
function cliffs(on: Geo, { w, h, nav, solid, wallH }: Layout): void {
  // Land beyond the map counts as cliff, so the rock does not drop to the ground at the border.
  const isCliff = (x: number, z: number) => !nav.inside(x, z) || solid[z * w + x] === 2;
  const top = (x: number, z: number): number => {
    const around = [
      [-1, -1],
      [0, -1],
      [-1, 0],
      [0, 0],
    ].map(([dx, dz]) => [x + dx!, z + dz!] as const);
    const base = nav.hv[z * (w + 1) + x]!;
    // A corner rises only if all four cells around it are cliff. The outermost corners stay at
    // ground height, and so the slope starts where the ground ends.
    if (!around.every(([cx, cz]) => isCliff(cx, cz))) return base;
    // Beyond the map a height of 8 is assumed. The lowest of the four counts: with 8 and noise of
    // 0.5 in both places the corner rises by 8 * 0.8 + 0.55 = 6.95.
    const tall = around.map(([cx, cz]) => (nav.inside(cx, cz) ? wallH[cz * w + cx]! : 8));
    return (
      base +
      Math.min(...tall) * (0.55 + 0.5 * valueNoise(x * 0.55, z * 0.55, 91)) +
      valueNoise(x * 1.3, z * 1.3, 92) * 1.1
    );
  };
  // Heights are worked out once for each corner, since `place` and `normal` ask for the same ones
  // many times.
  const tops = new Float32Array((w + 1) * (h + 1));
  for (let z = 0; z <= h; z++) for (let x = 0; x <= w; x++) tops[z * (w + 1) + x] = top(x, z);
  // Clamped to the grid, because `normal` also asks for corners one step outside it.
  const heightOf = (x: number, z: number) => tops[Math.max(0, Math.min(h, z)) * (w + 1) + Math.max(0, Math.min(w, x))]!;
  const place = (x: number, z: number): P3 => {
    const y = heightOf(x, z);
    // Low corners are not moved sideways, so they still meet the ground. The shift depends on the
    // corner alone, and cells that share a corner therefore move it alike and leave no gap.
    const push = y > 0.8 ? 0.55 : 0;
    return [
      x + (valueNoise(x * 1.7, z * 1.7, 93) - 0.5) * push,
      y,
      z + (valueNoise(x * 1.7, z * 1.7, 94) - 0.5) * push,
    ];
  };
  const normal = (x: number, z: number): P3 => {
    const [sx, sz] = [heightOf(x + 1, z) - heightOf(x - 1, z), heightOf(x, z + 1) - heightOf(x, z - 1)];
    // The heights compared are two cells apart, hence the 2 as the upright part.
    const length = Math.hypot(sx, 2, sz);
    return [-sx / length, 2 / length, -sz / length];
  };
  for (let z = 0; z < h; z++)
    for (let x = 0; x < w; x++) {
      if (solid[z * w + x] !== 2) continue;
      for (const [cx, cz] of [
        [x, z + 1],
        [x + 1, z + 1],
        [x + 1, z],
        [x, z + 1],
        [x + 1, z],
        [x, z],
      ] as const) {
        const p = place(cx, cz);
        // Rock above 3.4 gets a faint green tone.
        on.vert(p, [p[0] * 0.3, p[2] * 0.3], normal(cx, cz), p[1] > 3.4 ? [0.86, 0.95, 0.8] : white);
      }
    }
}

const sides = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
] as const;
/** Floors with nothing beside them have an edge and an underside; a town in a tree has leaves below. */
function hanging(on: Batches, { w, h, nav, floor }: Layout): void {
  // Cells outside the map count as no floor, so floors at the border get an edge as well.
  const isFloor = (x: number, z: number) => nav.inside(x, z) && floor[z * w + x]! > 0;
  const isDream = floor.includes(FI.fade!);
  const edge = on.of(isDream ? 'fade' : 'bark');
  // How far the edge hangs down: an even 0.5, or an uneven depth where the area has `fade` floor.
  const depth = (x: number, z: number) => (isDream ? 1.2 + 3.4 * valueNoise(x * 0.4, z * 0.4, 95) : 0.5);
  const inward = isDream ? 0.8 : 0.1;
  for (let z = 0; z < h; z++)
    for (let x = 0; x < w; x++) {
      if (!isFloor(x, z)) continue;
      for (const [dx, dz] of sides) {
        if (isFloor(x + dx, z + dz)) continue;
        // The middle of the cell's side. For cell (0, 0) and side (1, 0) this is (1, 0.5), with
        // `a` at (1, 1) and `b` at (1, 0); in this order the strip faces away from the floor.
        const [mx, mz] = [x + 0.5 + dx / 2, z + 0.5 + dz / 2];
        const a = [mx - dz / 2, mz + dx / 2] as const;
        const b = [mx + dz / 2, mz - dx / 2] as const;
        const corner = ([px, pz]: readonly [number, number], isLow: boolean) => {
          const y = nav.hv[Math.round(pz) * (w + 1) + Math.round(px)]!;
          const low = depth(px, pz);
          // The lower end is drawn in under the floor by `inward`, so the edge slants back.
          const p: P3 = isLow ? [px - dx * inward, y - low, pz - dz * inward] : [px, y, pz];
          edge.vert(p, [(px + pz) * 0.3, p[1] * 0.3], [dx, 0.15, dz], isLow ? [0.5, 0.5, 0.5] : white);
        };
        for (const [point, isLow] of [
          [a, true],
          [b, true],
          [b, false],
          [a, true],
          [b, false],
          [a, false],
        ] as const)
          corner(point, isLow);
      }
    }
  // The leaves below belong only to areas without `fade` floor.
  if (isDream) return;
  const leaves = on.of('hedge');
  const step = 2.5;
  // A rolling surface well below the floors, made of broad waves with smaller ones on top.
  const y = (x: number, z: number) =>
    -7.5 + 3.2 * valueNoise(x * 0.13, z * 0.13, 96) + 1.6 * valueNoise(x * 0.45, z * 0.45, 97);
  // Reaches 30 units past the map on all sides so that its end lies far from the floors.
  for (let z = -30; z < h + 30; z += step)
    for (let x = -30; x < w + 30; x += step)
      for (const [cx, cz] of [
        [x, z + step],
        [x + step, z + step],
        [x + step, z],
        [x, z + step],
        [x + step, z],
        [x, z],
      ] as const) {
        // The heights compared are 2 apart; an upright part of 1.4 instead of 2 makes the slopes
        // look steeper in the light.
        const n: P3 = [y(cx - 1, cz) - y(cx + 1, cz), 1.4, y(cx, cz - 1) - y(cx, cz + 1)];
        const length = Math.hypot(...n);
        leaves.vert(
          [cx, y(cx, cz), cz],
          [cx * 0.22, cz * 0.22],
          [n[0] / length, n[1] / length, n[2] / length],
          [0.86, 1, 0.74],
        );
      }
}

/**
 * Texture repeats for one unit, so one picture covers 2.5 units.
 */
const scale = 0.4;
/** A wall's side from the ground to its top; raw rock is broken in three steps. */
function wallSide(
  on: Geo,
  a: readonly [number, number],
  b: readonly [number, number],
  low: readonly [number, number],
  high: number,
  n: P3,
  isRaw: boolean,
): void {
  const steps = isRaw ? 3 : 1;
  // A corner of the wall at a given step. Step 0 stays in place to meet the ground. Higher ones
  // are shifted by noise taken from their own position, so pieces that share a corner and its
  // heights still fit together.
  const point = ([x, z]: readonly [number, number], foot: number, step: number): P3 => {
    const share = step / steps;
    const y = foot + (high - foot) * share;
    if (!isRaw || step === 0) return [x, y, z];
    const push = 0.42;
    return [
      x + (valueNoise(x * 2.1 + y, z * 2.1, 95) - 0.5) * push,
      y,
      z + (valueNoise(x * 2.1, z * 2.1 + y, 96) - 0.5) * push,
    ];
  };
  // Measures along the wall: z where it faces along x, otherwise x. Using map positions lets the
  // texture run on from one cell to the next.
  const along = ([x, z]: readonly [number, number]) => (Math.abs(n[0]) > 0.5 ? z : x) * scale;
  for (let step = 0; step < steps; step++) {
    const [p, q] = [point(a, low[0], step), point(b, low[1], step)];
    const [r, s] = [point(b, low[1], step + 1), point(a, low[0], step + 1)];
    // The foot is darker. On smooth walls the tone blends up to white at the top; on raw rock it
    // fills the whole lowest step.
    const foot: Rgb = step === 0 ? [0.72, 0.7, 0.7] : white;
    // Raw rock leaves the normal to `tri`, so its broken faces catch the light separately.
    const normal = isRaw ? undefined : n;
    // Negative because v grows downwards in the picture while y grows upwards.
    const v = (y: number) => -y * scale;
    if (normal) {
      const corner = (place: P3, u: number, tone: Rgb) => on.vert(place, [u, v(place[1])], n, tone);
      corner(p, along(a), foot);
      corner(q, along(b), foot);
      corner(r, along(b), white);
      corner(p, along(a), foot);
      corner(r, along(b), white);
      corner(s, along(a), white);
    } else on.quad(p, q, r, s, undefined, undefined, foot);
  }
}

/** A window in every third piece of an outer wall. */
function windowOn(on: Batches, x: number, z: number, base: number, n: P3, isNight: boolean): void {
  // The direction along the wall: x for a wall that faces along z, and the other way round.
  const [tx, tz] = [Math.abs(n[2]), Math.abs(n[0])];
  // The face of the wall is at 0.5; the extra 0.015 keeps the glass from lying in the same plane.
  const [mx, mz] = [x + 0.5 + n[0] * 0.515, z + 0.5 + n[2] * 0.515];
  // Gives the two corners of a box that is centred at `across`, reaches `wide` to both sides and
  // stands `out` from the wall. The min and max keep the low corner first, as `box` needs: facing
  // -x with `out` 0.12 it runs from mx - 0.12 to mx.
  const part = (across: number, y0: number, y1: number, out: number, wide: number): [P3, P3] => [
    [
      mx + tx * (across - wide) + Math.min(0, n[0] * out),
      base + y0,
      mz + tz * (across - wide) + Math.min(0, n[2] * out),
    ],
    [
      mx + tx * (across + wide) + Math.max(0, n[0] * out),
      base + y1,
      mz + tz * (across + wide) + Math.max(0, n[2] * out),
    ],
  ];
  const glass = isNight ? '#ffc860' : '#6a8490';
  on.of(isNight ? 'glass' : 'plain').box(...part(0, 1.25, 2.1, 0.015, 0.33), glass);
  const frame = on.of('grain');
  frame.box(...part(0, 1.14, 1.26, 0.12, 0.42), '#8a6444').box(...part(0, 2.08, 2.18, 0.07, 0.4), '#7a5638');
  // Two outer posts and a thinner bar in the middle, where `across` is 0.
  for (const across of [-0.36, 0, 0.36]) frame.box(...part(across, 1.25, 2.1, 0.05, across ? 0.05 : 0.025), '#7a5638');
  frame.box(...part(0, 1.64, 1.69, 0.05, 0.33), '#7a5638');
  for (const across of [-0.6, 0.6]) on.of('wood').box(...part(across, 1.22, 2.12, 0.04, 0.17), '#88b0a0', { uv: 0.8 });
}

export function wallMeshes(layout: Layout, isNight: boolean): Batches {
  const on = new Batches();
  const { w, h, nav, solid, wallMat, wallH, roof } = layout;
  cliffs(on.of('rock'), layout);
  // Without a single empty cell nothing can hang, apart from the map's border, and the whole
  // search is skipped.
  if (layout.floor.includes(0)) hanging(on, layout);
  const base = (x: number, z: number) => nav.hv[z * (w + 1) + x]!;
  for (let z = 0; z < h; z++)
    for (let x = 0; x < w; x++) {
      const at = z * w + x;
      if (solid[at] !== 1) continue;
      const mat = wallNames[wallMat[at]!] ?? 'stone';
      // Takes the lowest of the four corners, so the top is level although the foot of the wall
      // follows the ground.
      const foot = Math.min(base(x, z), base(x + 1, z), base(x, z + 1), base(x + 1, z + 1));
      const high = foot + wallH[at]!;
      const geo = on.of(mat);
      const isRaw = mat === 'rock' || mat === 'fade';
      const sides: readonly (readonly [number, number, readonly [number, number], readonly [number, number], P3])[] = [
        [0, 1, [x, z + 1], [x + 1, z + 1], [0, 0, 1]],
        [0, -1, [x + 1, z], [x, z], [0, 0, -1]],
        [1, 0, [x + 1, z + 1], [x + 1, z], [1, 0, 0]],
        [-1, 0, [x, z], [x, z + 1], [-1, 0, 0]],
      ];
      for (const [dx, dz, a, b, n] of sides) {
        const [nx, nz] = [x + dx, z + dz];
        if (!nav.inside(nx, nz)) continue;
        const beside = nz * w + nx;
        // A side hidden by a neighbour of at least equal height is left out. The 0.01 absorbs
        // small differences between stored heights.
        if (solid[beside] === 1 && wallH[beside]! >= wallH[at]! - 0.01) continue;
        wallSide(geo, a, b, [base(...a), base(...b)], high, n, isRaw);
        // Roofed here, but with neither roof nor wall beside it, so this side faces the open.
        const isOuter = roof[at]! > 0 && !roof[beside] && solid[beside] !== 1;
        // Swapping dx and dz gives the two cells along the wall. Both must be wall because the
        // shutters reach 0.77 from the middle and so lie partly on those cells.
        const isMiddle = solid[(z + dx) * w + x + dz] === 1 && solid[(z - dx) * w + x - dz] === 1;
        // The factor 2 makes the rule work in both directions: along x and along z alike, one cell
        // in three matches. Cell (1, 1) gives 3 and gets a window, (2, 1) gives 4 and does not.
        if (isOuter && isMiddle && (x + z * 2) % 3 === 0 && mat !== 'bark') windowOn(on, x, z, foot, n, isNight);
      }
      // The top is dark for raw rock and under roofs, and lighter where it is open.
      const lid = isRaw ? shade(white, 0.34) : shade(white, roof[at] ? 0.3 : 0.8);
      on.of(isRaw ? 'rock' : mat).hplane(x + 0.5, high, z + 0.5, 1, 1, {
        col: lid,
        uv: [
          [x * scale, z * scale],
          [(x + 1) * scale, z * scale],
          [(x + 1) * scale, (z + 1) * scale],
          [x * scale, (z + 1) * scale],
        ],
      });
    }
  return on;
}

/** Two slopes, the ends under them, and a ridge. */
export function roofMesh({ x, z, w, d, mat, h, peak, axis }: Roof, base: number): Batches {
  const on = new Batches();
  const out = 0.42;
  const isAcross = axis === 'x';
  // `long` runs along the ridge, `wide` across it.
  const [long, wide] = isAcross ? [w, d] : [d, w];
  const [cx, cz] = [x + w / 2, z + d / 2];
  // Places a point given along and across the ridge on the map. The minus in the second case makes
  // it a turn and not a mirror image, so faces keep their fronts for both axes.
  const at = (along: number, across: number, y: number): P3 =>
    isAcross ? [cx + along, base + y, cz + across] : [cx - across, base + y, cz + along];
  const slope = Math.hypot(wide / 2 + out, peak);
  // The eaves continue the slope beyond the wall and so end below `h`. With `h` 3, `peak` 2 and
  // `wide` 4 they lie at 3 - 0.42 * 2 / 2 = 2.58.
  const low = h - (out * peak) / (wide / 2);
  const repeat = [(long + out * 2) * scale, slope * scale * 1.4] as const;
  const uv = [
    [0, repeat[1]],
    [repeat[0], repeat[1]],
    [repeat[0], 0],
    [0, 0],
  ] as const;
  // Each round lays one slope and closes one end of the house.
  for (const side of [1, -1]) {
    const [a, b] = [
      at(-side * (long / 2 + out), side * (wide / 2 + out), low),
      at(side * (long / 2 + out), side * (wide / 2 + out), low),
    ];
    const [c, e] = [at(side * (long / 2 + out), 0, h + peak), at(-side * (long / 2 + out), 0, h + peak)];
    on.of(mat).quad(a, b, c, e, uv);
    const thick = 0.16;
    const down = ([px, py, pz]: P3): P3 => [px, py - thick, pz];
    // The underside is the same slope 0.16 lower with its corners reversed; the strip after it
    // closes the gap along the eaves.
    on.of(mat).quad(down(b), down(a), down(e), down(c), uv, undefined, shade(white, 0.4));
    on.of(mat).quad(down(a), down(b), b, a, undefined, undefined, shade(white, 0.7));
    // The end wall is laid twice with opposite fronts, so it can be seen from outside and from
    // under the roof. It sits 0.02 behind the outer face of the wall.
    on.of('plaster').tri(
      at(side * (long / 2 - 0.02), -side * (wide / 2), h),
      at(side * (long / 2 - 0.02), side * (wide / 2), h),
      at(side * (long / 2 - 0.02), 0, h + peak),
      [0, 1],
      [1, 1],
      [0.5, 0],
    );
    on.of('plaster').tri(
      at(side * (long / 2 - 0.02), side * (wide / 2), h),
      at(side * (long / 2 - 0.02), -side * (wide / 2), h),
      at(side * (long / 2 - 0.02), 0, h + peak),
      [0, 1],
      [1, 1],
      [0.5, 0],
    );
    // Two beams follow the slanting edges at this end and meet at the ridge.
    on.of('grain').rod(
      at(side * (long / 2 + out), side * (wide / 2 + out), low - 0.05),
      at(side * (long / 2 + out), 0, h + peak - 0.05),
      0.07,
      0.07,
      { segs: 5, col: '#6a4a30' },
    );
    on.of('grain').rod(
      at(side * (long / 2 + out), -side * (wide / 2 + out), low - 0.05),
      at(side * (long / 2 + out), 0, h + peak - 0.05),
      0.07,
      0.07,
      { segs: 5, col: '#6a4a30' },
    );
  }
  on.of(mat).rod(at(-long / 2 - out, 0, h + peak), at(long / 2 + out, 0, h + peak), 0.14, 0.14, {
    segs: 6,
    col: shade(white, 0.8),
  });
  // Only large roofs that are not thatch get a chimney, for instance 7 by 6 but not 8 by 5. It
  // ends 0.7 above the ridge.
  if (mat !== 'thatch' && w * d > 40)
    on.of('brick').box(
      [cx + w * 0.2, base + h, cz - 0.35],
      [cx + w * 0.2 + 0.6, base + h + peak + 0.7, cz + 0.25],
      white,
      { uv: 0.6 },
    );
  return on;
}

/** The surface of rivers and ponds, or of what glows. */
export function waterMesh({ w, h, water, floor }: Layout, isLava = false): Geo {
  const geo = new Geo();
  for (let z = 0; z < h; z++)
    for (let x = 0; x < w; x++) {
      const level = water[z * w + x]!;
      // A cell with a water level goes either into the water or into the lava, by the name of its
      // floor, so the two calls together cover all of them once.
      if (!Number.isNaN(level) && (floorNames[floor[z * w + x]!] === 'lava') === isLava)
        geo.hplane(x + 0.5, level, z + 0.5, 1, 1, {
          uv: [
            [x / 4, (z + 1) / 4],
            [(x + 1) / 4, (z + 1) / 4],
            [(x + 1) / 4, z / 4],
            [x / 4, z / 4],
          ],
        });
    }
  return geo;
}

/** What fills the wall above a doorway. */
export function lintel({ w, h, wallH, wallMat, solid, nav }: Layout, { cx = 0, cz = 0 }: AreaObject): Batches {
  const on = new Batches();
  // The first wall cell found beside the doorway lends its material and height; if there is none,
  // the result stays empty.
  const beside = [
    [-1, 0],
    [1, 0],
    [0, -1],
    [0, 1],
  ]
    .map(([dx, dz]) => [cx + dx!, cz + dz!] as const)
    .find(([x, z]) => x >= 0 && z >= 0 && x < w && z < h && solid[z * w + x] === 1);
  if (!beside) return on;
  const at = beside[1] * w + beside[0];
  const base = nav.hv[cz * (w + 1) + cx]!;
  const mat = wallNames[wallMat[at]!] ?? 'stone';
  // The opening is 2.2 high. A wall of 3 leaves a piece of 0.8 to fill, while one of 2.25 or less
  // gets nothing.
  if (wallH[at]! > 2.25)
    on.of(mat).box([cx, base + 2.2, cz], [cx + 1, base + wallH[at]!, cz + 1], white, {
      uv: scale,
      lid: shade(white, 0.3),
    });
  return on;
}

/** The leaf of a door, hinged at its left edge. */
export function doorMesh(): Batches {
  const on = new Batches();
  // The hinge lies at x = 0, so turning the mesh around its own upright axis swings the door. At
  // 2.18 the leaf stays just under the lintel.
  on.of('wood').box([0, 0.02, -0.05], [0.98, 2.18, 0.05], '#d8a070', { uv: 0.9 });
  // The bands are thicker than the leaf and stand out by 0.015 on both faces.
  for (const y of [0.35, 1.65]) on.of('metal').box([0, y, -0.065], [0.86, y + 0.1, 0.065], '#5a5c64');
  on.of('metal')
    .ball(0.84, 1.05, 0.08, 0.05, 0.05, 0.05, { segs: 8, rows: 5, col: '#d8a840' })
    .ball(0.84, 1.05, -0.08, 0.05, 0.05, 0.05, { segs: 8, rows: 5, col: '#d8a840' });
  return on;
}
