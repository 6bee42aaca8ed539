/*
 * Builds the mesh of a blanket over a solved body, as a grid of heights above the bed. The body
 * first becomes a few balls, whose upper sides give the rough heights; these are smoothed, raised
 * again wherever skin would show, and then given folds and movement. The passes share one array of
 * heights, which at() reads and each pass replaces or edits, so their order matters.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import type { Solved } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { SURFACE } from '../kit/blogger/dromik.ts';
import { type Ball, bodyTop, TOP } from '../kit/blogger/room.ts';
import type { Blanket } from './script.ts';

/** Balls whose upper sides are his; their middles lie low, so that cloth falls from them to the bed. */
function ballsOf({ pts }: Solved, armsUnder: boolean): Ball[] {
  // The radius is what remains between middle and top, so the ball ends exactly at `high`, which
  // must lie above `middle`.
  const ball = ([x, , z]: V, high: number, middle = TOP + 0.06): Ball => [[x, middle, z], high - middle];
  const { pelvis, chest, head, kneeL, kneeR, ankleL, ankleR, wristL, wristR } = pts;
  return [
    ball(chest, chest[1] + 0.26, TOP + 0.16),
    ball(pelvis, pelvis[1] + 0.18, TOP + 0.12),
    ball(kneeL, kneeL[1] + 0.08),
    ball(kneeR, kneeR[1] + 0.08),
    ball(ankleL, ankleL[1] + 0.16),
    ball(ankleR, ankleR[1] + 0.16),
    [[head[0], head[1] - 0.02, head[2]], 0.14],
    ...(armsUnder ? [ball(wristL, wristL[1] + 0.04), ball(wristR, wristR[1] + 0.04)] : []),
  ];
}

/** The upper sides of his legs. */
const legPoints = ({ pts }: Solved): V[] =>
  (['L', 'R'] as const).flatMap((side) => {
    const [hip, knee, ankle] = [pts[`hip${side}`], pts[`knee${side}`], pts[`ankle${side}`]];
    // Eleven points from hip to ankle with the knee at k = 0.5. At k = 0.3 the point is 0.6 of the
    // way from hip to knee.
    return Array.from({ length: 11 }, (_, at): V => {
      const k = at / 10;
      const [x, y, z] = k < 0.5 ? V3.lerp(hip, knee, k * 2) : V3.lerp(knee, ankle, k * 2 - 1);
      return [x, y + lerp(0.15, 0.06, k), z];
    });
  });

const [columns, rows] = [46, 24];
/**
 * Row 0 is the front edge, so z falls as the row grows.
 */
const [near, far] = [1.03, 0.02];

/** The blanket as it lies on whatever is below it. */
export function buildBlanket(b: Builder, blanket: Blanket, m: Solved, t: number): void {
  const { mode, k, lift, x0, x1, armsUnder, bunch = 0, reach } = blanket;
  const balls = ballsOf(m, armsUnder);
  const skin = [
    ...SURFACE.chest.map((p) => M4.point(m.chest, p)),
    ...SURFACE.pelvis.map((p) => M4.point(m.pelvis, p)),
    ...legPoints(m),
  ];
  const xAt = (column: number) => lerp(x0, x1, column / columns);
  const zAt = (row: number) => lerp(near, far, row / rows);
  let heights: number[] = [];
  // Clamping lets a vertex on the border count itself as its missing neighbour.
  const at = (column: number, row: number) => heights[clamp(row, 0, rows) * (columns + 1) + clamp(column, 0, columns)]!;
  const each = (height: (column: number, row: number) => number) =>
    Array.from({ length: (columns + 1) * (rows + 1) }, (_, index) =>
      height(index % (columns + 1), Math.floor(index / (columns + 1))),
    );
  // Away from the balls bodyTop gives a value below the bed, and the maximum puts the cloth flat
  // on it.
  heights = each((column, row) => Math.max(TOP + 0.02, bodyTop(balls, xAt(column), zAt(row), 0.02, reach)));
  for (let round = 0; round < 3; round++)
    heights = each((column, row) => {
      // each() fills a new array before it is assigned, so a round reads only the heights of the
      // round before. A height of 1 among neighbours of 0.5 becomes 0.7.
      const around = at(column - 1, row) + at(column + 1, row) + at(column, row - 1) + at(column, row + 1);
      return lerp(at(column, row), around / 4, 0.6);
    });
  // Nothing of him comes through.
  for (const [x, y, z] of skin) {
    const column = Math.round(((x - x0) / (x1 - x0)) * columns);
    const row = Math.round(((z - near) / (far - near)) * rows);
    for (let dx = -4; dx <= 4; dx++)
      for (let dz = -3; dz <= 3; dz++) {
        const [c, r] = [column + dx, row + dz];
        if (c < 0 || c > columns || r < 0 || r > rows) continue;
        const index = r * (columns + 1) + c;
        // This must follow the smoothing, which lowers peaks. A skin point lifts the cloth to
        // 0.034 above itself, less with distance: four columns and three rows away it is 0.041
        // below the point. The maximum makes the order of the points irrelevant.
        heights[index] = Math.max(heights[index]!, y + 0.034 - 0.003 * (dx * dx + dz * dz));
      }
  }
  const flying = mode === 'throw' ? 1 - ease(k) : 0;
  const shaped = each((column, row) => {
    const [u, x, z] = [column / columns, xAt(column), zAt(row)];
    const folds = 0.006 * Math.sin(x * 31 + 3 * Math.sin(z * 9)) + 0.004 * Math.sin(z * 43 + x * 7);
    // Still in the air at its far end; one sigh from below lifts all of it.
    const air = flying * (0.1 + 0.55 * u * u) * (1 + 0.2 * Math.sin(z * 5 + t * 9));
    const sigh = lift * Math.exp(-(((x + 0.55) / 0.3) ** 2) - ((z - 0.52) / 0.3) ** 2) * 1.4;
    const roll = bunch * 0.045 * Math.exp(-((u / 0.07) ** 2)) * (1 + 0.3 * Math.sin(z * 26));
    // It hangs over the side of the bed.
    if (row === 0) return TOP - 0.15 + 0.012 * Math.sin(x * 13) + air;
    // Folds can take away up to 0.01, which would bring flat cloth from 0.02 down to 0.01 above
    // the bed; the lower limit stops it at 0.015.
    return Math.max(TOP + 0.015, at(column, row) + folds + air + sigh + roll);
  });
  heights = shaped;
  b.grid(columns, rows, (u, v) => {
    const [column, row] = [Math.round(u * columns), Math.round(v * rows)];
    // Slopes are measured across two cells. dz is positive although z falls with the row, which is
    // why the row terms of the normal are subtracted the other way round from the column terms.
    const [dx, dz] = [((x1 - x0) / columns) * 2, ((near - far) / rows) * 2];
    const normal = [
      (at(column - 1, row) - at(column + 1, row)) / dx,
      1,
      (at(column, row + 1) - at(column, row - 1)) / dz,
    ];
    // The push forward brings row 0 to z = 1.08 and row 1 to about 1.073, so the front edge drops
    // almost upright. The texture follows x and not the column, so the pattern keeps its place
    // when x0 or x1 moves.
    return b.vertex(
      [xAt(column), at(column, row), zAt(row) + (row === 0 ? 0.05 : row === 1 ? 0.085 : 0)],
      row === 0 ? [0, 0.3, 1] : normal,
      [1, 1, 1, 0],
      (xAt(column) + 1) / 2.06,
      v,
    );
  });
}
