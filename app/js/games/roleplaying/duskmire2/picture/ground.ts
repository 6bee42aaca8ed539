/** The ground of a place, painted in squares of the screen, each once. */
import { Pictures } from '#kits/games/pictures.ts';
import { hash2, shade } from '../rules/core.ts';
import { TER, WK } from '../rules/land/area.ts';
import type { Area } from '../rules/types.ts';
import { clear, line, mk, oval, type Pen, trace, whenDensityChanges } from './shapes.ts';
import { groundTexture, voidPattern } from './terrain.ts';

/** Half a cell on the screen. */
export const ACROSS = 32;
/**
 * Cell (x, y) has its middle at ((x - y) * ACROSS, (x + y + 1) * DOWN), so cell (3, 1) lies at
 * (64, 80). The slopes and joints painted below count on DOWN being half of ACROSS.
 */
export const DOWN = 16;
const side = 256;

interface Ground {
  one: string;
  other: string;
  grain?: number;
  /** Grounds with a higher rank grow over their neighbours. */
  rank: number;
}
const grounds: Readonly<Record<number, Ground>> = {
  [TER.water]: { one: '#1c3338', other: '#2a4a4c', rank: 0, grain: 0.05 },
  [TER.planks]: { one: '#6a4c2c', other: '#553a20', rank: 1 },
  [TER.stone]: { one: '#7c776d', other: '#66615a', rank: 1 },
  [TER.brick]: { one: '#6c584e', other: '#56463e', rank: 1 },
  [TER.carpet]: { one: '#7a1c20', other: '#661418', rank: 1, grain: 0.08 },
  [TER.cave]: { one: '#66563f', other: '#4c4033', rank: 2 },
  [TER.road]: { one: '#7c6a4c', other: '#66563c', rank: 3 },
  [TER.dirt]: { one: '#62503a', other: '#50402d', rank: 4 },
  [TER.ash]: { one: '#645b54', other: '#4c4440', rank: 5 },
  [TER.mud]: { one: '#464630', other: '#34382a', rank: 5 },
  [TER.sand]: { one: '#b49c68', other: '#9a8254', rank: 5 },
  [TER.grass]: { one: '#46562e', other: '#57602f', rank: 6 },
};

interface Square {
  canvas: HTMLCanvasElement;
  /** What is left to be painted. */
  work: Iterator<undefined> | undefined;
}
const squares = new Pictures<Square>(110);
// The canvases are sized for one pixel density, so a change throws them all away, half painted
// ones included.
whenDensityChanges(() => squares.clear());
const numbers = new WeakMap<Area, number>();
let last = 0;
/**
 * The number stands for the area in the names of its squares. Counting starts at 1, so `!known`
 * can only mean an area not met before.
 */
const numberOf = (area: Area) => {
  let known = numbers.get(area);
  if (!known) numbers.set(area, (known = ++last));
  return known;
};

/** How long squares that nobody sees yet may be painted in a frame, in milliseconds. */
const patience = 1.5;

/**
 * Resumes the painter until it is done or time is up. The clock is read only between steps, so a
 * step once begun can run past `until`; without `until` the square gets finished.
 */
function go(square: Square, until = Number.POSITIVE_INFINITY): void {
  while (square.work && performance.now() < until) if (square.work.next().done) square.work = undefined;
}

/** Draws all squares in view; `left` and `top` are where the picture begins, seen from the place's first cell. */
export function drawGround(pen: Pen, area: Area, left: number, top: number, width: number, height: number): void {
  const name = numberOf(area);
  const at = (column: number, row: number) =>
    squares.get(`${name}|${column}|${row}`, () => begin(area, column * side, row * side));
  // Squares left of or above the first cell have negative numbers, hence floor: left = -100 and
  // width = 800 give columns -1 to 2.
  const [x0, y0] = [Math.floor(left / side), Math.floor(top / side)];
  const [x1, y1] = [Math.floor((left + width) / side), Math.floor((top + height) / side)];
  for (let row = y0; row <= y1; row++)
    for (let column = x0; column <= x1; column++) {
      const square = at(column, row);
      // A square in view has to be complete before it is copied, however long that takes.
      go(square);
      pen.drawImage(square.canvas, column * side - left, row * side - top, side, side);
    }
  // Those around them are painted ahead, a little in each frame, so that no step takes longer than the others.
  const until = performance.now() + patience;
  // The range takes in the squares in view as well, but those are finished and pass straight
  // through `go`. A half painted one keeps its place in its generator and goes on from there in a
  // later frame.
  for (let row = y0 - 1; row <= y1 + 1; row++)
    for (let column = x0 - 1; column <= x1 + 1; column++) {
      if (performance.now() >= until) return;
      go(at(column, row), until);
    }
}

/**
 * Nothing is painted yet: calling a generator function runs none of its body until the first
 * `next` in `go`. The scale lets the painter count in 256 units whatever the canvas really
 * measures.
 */
function begin(area: Area, left: number, top: number): Square {
  const square: Square = { canvas: mk(side, side), work: undefined };
  const pen = square.canvas.getContext('2d')!;
  const density = square.canvas.width / side;
  pen.setTransform(density, 0, 0, density, 0, 0);
  square.work = paintSquare(pen, area, left, top);
  return square;
}

/**
 * Only lays the path; the caller fills or strokes it. The default growth makes neighbours overlap
 * slightly so that no seam shows, and a negative one keeps the line inside the cell.
 */
const diamond = (c: Pen, x: number, y: number, grow = 0.6) =>
  trace(
    c,
    [
      [x, y - DOWN - grow],
      [x + ACROSS + grow, y],
      [x, y + DOWN + grow],
      [x - ACROSS - grow, y],
    ],
    true,
  );

function* paintSquare(c: Pen, area: Area, left: number, top: number): Generator<undefined> {
  // From here on coordinates are those of the whole place. Patterns are anchored to the same
  // origin, so textures run on from one square into the next.
  c.translate(-left, -top);
  c.fillStyle = voidPattern(c);
  c.fillRect(left, top, side, side);
  const cells: { x: number; y: number; px: number; py: number; ter: number }[] = [];
  const margin = 24;
  // Turns the square into ranges of x - y (a) and x + y + 1 (b). For the square at (0, 0), a runs
  // from -0.75 to 8.75 and b from -1.5 to 17.5, so y goes from 0 to 10 at most and x in row 0 from
  // 0 to 9.
  const [a0, a1] = [(left - margin) / ACROSS, (left + side + margin) / ACROSS];
  const [b0, b1] = [(top - margin) / DOWN, (top + side + margin) / DOWN];
  for (let y = Math.max(0, Math.floor((b0 - a1) / 2) - 1); y <= Math.min(area.h - 1, (b1 - a0) / 2 + 1); y++)
    for (let x = Math.max(0, Math.floor(a0 + y) - 1); x <= Math.min(area.w - 1, a1 + y + 1); x++) {
      const [px, py] = [(x - y) * ACROSS, (x + y + 1) * DOWN];
      const ter = area.ter[y * area.w + x]!;
      // The loops bound x + y only loosely, so cells too far above or below are dropped here.
      // Terrain 0 is left out and the void shows.
      if (ter && py > top - 40 && py < top + side + 40) cells.push({ x, y, px, py, ter });
    }
  const patterns = new Map<number, CanvasPattern>();
  const patternOf = (ter: number) => {
    let known = patterns.get(ter);
    const { one, other, grain } = grounds[ter] ?? grounds[TER.dirt]!;
    if (!known) patterns.set(ter, (known = c.createPattern(groundTexture(one, other, ter * 13 + 1, grain), 'repeat')!));
    return known;
  };
  for (const { px, py, ter } of cells) {
    c.fillStyle = patternOf(ter);
    diamond(c, px, py);
    c.fill();
  }
  // A pass covers all cells before the next begins, so growth from a neighbour can't bury pebbles
  // or blades, and wall shadows fall on both. The base fill above belongs to the first step, as no
  // `yield` comes before it.
  for (const paintCell of [overgrow, details, shadeWalls])
    for (const [at, cell] of cells.entries()) {
      if (at % 12 === 0) yield;
      paintCell(c, area, cell, patternOf);
    }
}

interface Cell {
  x: number;
  y: number;
  px: number;
  py: number;
  ter: number;
}
/**
 * The step to the neighbour, the middle of the shared edge seen from the cell's middle, and the
 * lean of that edge: 1 falls to the right, -1 rises. The neighbour at (0, -1) lies to the upper
 * right, its edge centred at (16, -8).
 */
const edges = [
  [0, -1, ACROSS / 2, -DOWN / 2, 1],
  [-1, 0, -ACROSS / 2, -DOWN / 2, -1],
  [1, 0, ACROSS / 2, DOWN / 2, -1],
  [0, 1, -ACROSS / 2, DOWN / 2, 1],
] as const;

/** Grass creeps over the path, sand into the water. */
function overgrow(c: Pen, area: Area, { x, y, px, py, ter }: Cell, patternOf: (ter: number) => CanvasPattern): void {
  const rank = grounds[ter]?.rank ?? 0;
  for (const [dx, dy, mx, my, slope] of edges) {
    const other = area.in(x + dx, y + dy) ? area.ter[(y + dy) * area.w + x + dx]! : 0;
    // Only the lower ranked cell is painted on: beside grass (6) a road (3) gets tufts, while the
    // grass gets nothing. Floors of rank 1 keep their straight edges.
    if (!other || other === ter || (grounds[other]?.rank ?? 0) <= rank || rank === 1) continue;
    c.fillStyle = patternOf(other);
    c.beginPath();
    for (let at = 0; at < 6; at++) {
      // Runs from -16 to 16 in six places, corner to corner. Sizes are hashed from the cell, so
      // two squares sharing a cell paint the same blobs.
      const along = (at / 5 - 0.5) * ACROSS;
      const size = 3.5 + hash2(x * 7 + at, y * 5 + dx * 3 + dy, 5) * 5;
      const [x1, y1] = [px + mx + along, py + my + (along * slope) / 2];
      // Moving to the ellipse's starting point opens a new subpath; otherwise a line would join
      // the blobs. An end angle of 7 is more than a full turn.
      c.moveTo(x1 + size * 1.5, y1);
      c.ellipse(x1, y1, size * 1.5, size * 0.8, 0, 0, 7);
    }
    c.fill();
  }
}

function details(c: Pen, area: Area, { x, y, px, py, ter }: Cell): void {
  const luck = hash2(x, y, 31);
  const [ox, oy] = [(hash2(x, y, 32) - 0.5) * 34, (hash2(x, y, 33) - 0.5) * 14];
  if (ter === TER.stone || ter === TER.brick) {
    c.strokeStyle = 'rgba(0,0,0,.34)';
    c.lineWidth = 1.2;
    diamond(c, px, py, -0.4);
    c.stroke();
    // Reuses the path of the stroke above. A luck of 0.25 darkens the slab by 0.06, one of 0.9
    // lightens it by 0.04.
    c.fillStyle = luck < 0.5 ? `rgba(0,0,0,${luck * 0.24})` : `rgba(255,240,220,${(luck - 0.5) * 0.1})`;
    c.fill();
    line(c, 'rgba(255,240,220,.09)', 1, [px - ACROSS + 2, py], [px, py - DOWN + 1], [px + ACROSS - 2, py]);
    if (ter === TER.brick) {
      // One joint halves the cell, then two short ones split the halves at different places, as
      // bricks are laid.
      line(c, 'rgba(0,0,0,.3)', 1, [px - 16, py - 8], [px + 16, py + 8]);
      line(c, 'rgba(0,0,0,.3)', 1, [px + 8, py - 12], [px - 8, py - 4]);
      line(c, 'rgba(0,0,0,.3)', 1, [px + 8, py + 4], [px - 8, py + 12]);
    }
    if (luck > 0.9)
      line(c, 'rgba(10,6,4,.5)', 1, [px - 12, py + 2], [px - 2, py - 1], [px + 6, py + 4], [px + 14, py + 1]);
  } else if (ter === TER.planks) {
    for (const at of [-0.5, 0, 0.5, 1])
      line(
        c,
        'rgba(20,10,4,.5)',
        1.2,
        [px - 16 + at * 16, py - 8 - at * 8 + 8],
        [px + 16 + at * 16, py + 8 - at * 8 + 8],
      );
  } else if (ter === TER.carpet) {
    for (const [dx, dy, mx, my, slope] of edges)
      if (area.ter[(y + dy) * area.w + x + dx] !== TER.carpet)
        line(
          c,
          '#c09840',
          2,
          [px + mx * 0.86 - 15, py + my * 0.86 - 7.5 * slope],
          [px + mx * 0.86 + 15, py + my * 0.86 + 7.5 * slope],
        );
  } else if (ter === TER.water) {
    if (luck < 0.4) line(c, 'rgba(160,200,200,.16)', 1.2, [px + ox - 8, py + oy], [px + ox + 7, py + oy]);
  } else if (ter === TER.grass) {
    // Needs a luck below 1, as 1 would reach past the three greens.
    const green = ['#6a7a3a', '#3a4a24', '#7a8044'][Math.floor(luck * 3)]!;
    c.strokeStyle = clear(green, 0.75);
    c.lineWidth = 1;
    c.beginPath();
    for (let blade = 0; blade < 7; blade++) {
      const bx = px + ox + (hash2(x + blade, y, 40) - 0.5) * 22;
      const by = py + oy + (hash2(x, y + blade, 41) - 0.5) * 10;
      c.moveTo(bx, by);
      c.lineTo(bx + (blade % 3) - 1, by - 4 - (blade % 2) * 2);
    }
    c.stroke();
    // Flowers use the two offsets the other way round, so they don't sit right on the tuft.
    if (luck > 0.94)
      for (const at of [0, 1, 2])
        oval(c, ['#d8c860', '#c890b0', '#e0e0e0'][at]!, px + oy + at * 5 - 5, py - ox / 5 + (at % 2) * 3, 1.3);
  } else if (luck < 0.5) {
    // Luck below 0.2 gives two light pebbles, from there up to 0.5 a single dark one, and above
    // that the ground stays bare.
    const grey = shade((grounds[ter] ?? grounds[TER.dirt]!).one, luck < 0.2 ? 0.22 : -0.25);
    oval(c, 'rgba(0,0,0,.25)', px + ox + 1, py + oy + 1, 3.4, 1.8);
    oval(c, grey, px + ox, py + oy, 3, 1.7);
    if (luck < 0.2) oval(c, grey, px + ox + 7, py + oy + 3, 1.8, 1.1);
  }
}

/** It is darker at the foot of a wall. */
function shadeWalls(c: Pen, area: Area, { x, y, px, py }: Cell): void {
  const isWall = (column: number, row: number) => {
    const wall = area.in(column, row) ? area.wall[row * area.w + column]! : 0;
    return wall === WK.dwall || wall === WK.wall || wall === WK.ruin || wall === WK.pillar;
  };
  if (isWall(x, y)) return;
  // Two strips lie over each other along the wall, so the shade is deepest at its foot: 0.16 and
  // 0.22 together darken by about 0.34. Only walls at the two upper edges count, since those stand
  // behind the cell.
  for (const [depth, alpha] of [
    [0.7, 0.16],
    [0.34, 0.22],
  ] as const) {
    c.fillStyle = `rgba(0,0,0,${alpha})`;
    if (isWall(x, y - 1)) {
      trace(
        c,
        [
          [px, py - DOWN],
          [px + ACROSS, py],
          [px + ACROSS * (1 - depth), py + DOWN * depth],
          [px - ACROSS * depth, py - DOWN * (1 - depth)],
        ],
        true,
      );
      c.fill();
    }
    if (isWall(x - 1, y)) {
      trace(
        c,
        [
          [px, py - DOWN],
          [px - ACROSS, py],
          [px - ACROSS * (1 - depth), py + DOWN * depth],
          [px + ACROSS * depth, py - DOWN * (1 - depth)],
        ],
        true,
      );
      c.fill();
    }
  }
}
