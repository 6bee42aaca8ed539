/** The cells on which desktop icons stand, counted from the top left corner, column by column. */
export interface Grid {
  cellWidth: number;
  cellHeight: number;
  maxRows: number;
  maxCols: number;
}

export interface Position {
  x: number;
  y: number;
}

export type Positions = Record<string, Position>;

interface Cell {
  column: number;
  row: number;
}

const margin = 10;

export function gridOf(width: number, height: number, large: boolean): Grid {
  const cellWidth = large ? 94 : 78;
  const cellHeight = large ? 92 : 76;
  return {
    cellWidth,
    cellHeight,
    maxRows: Math.max(1, Math.floor((height - 2 * margin) / cellHeight)),
    maxCols: Math.max(1, Math.floor((width - 2 * margin) / cellWidth)),
  };
}

const positionOf = (grid: Grid, { column, row }: Cell): Position => ({
  x: margin + column * grid.cellWidth,
  y: margin + row * grid.cellHeight,
});

export const cellAt = (grid: Grid, { x, y }: Position): Cell => ({
  column: Math.max(0, Math.round((x - margin) / grid.cellWidth)),
  row: Math.max(0, Math.round((y - margin) / grid.cellHeight)),
});

const isPosition = (value: unknown): value is Position =>
  typeof (value as Position | undefined)?.x === 'number' && typeof (value as Position).y === 'number';

/** Icons are named by users: a file called `toString` is a file. */
const noPositions = (): Positions => Object.create(null);

const isOnGrid = (grid: Grid, { column, row }: Cell) => column < grid.maxCols && row < grid.maxRows;
const nameOf = ({ column, row }: Cell) => `${column},${row}`;

/** The cells in the order in which new icons take them. */
function* cellsOf(grid: Grid): Generator<Cell, never> {
  for (let column = 0; ; column++) for (let row = 0; row < grid.maxRows; row++) yield { column, row };
}

/** One after the other, column by column; a crowded desktop runs over its right edge. */
export function arrange(ids: readonly string[], grid: Grid): Positions {
  const cells = cellsOf(grid);
  return Object.fromEntries(ids.map((id) => [id, positionOf(grid, cells.next().value)]));
}

/** Where each icon is shown: at its own place when that is free and on the screen, else in the first free cell. */
export function shownPositions(ids: readonly string[], saved: Positions, grid: Grid): Positions {
  const taken = new Set<string>();
  const shown = noPositions();
  for (const id of ids) {
    const position = saved[id];
    if (!isPosition(position)) continue;
    const cell = cellAt(grid, position);
    if (!isOnGrid(grid, cell) || taken.has(nameOf(cell))) continue;
    taken.add(nameOf(cell));
    shown[id] = positionOf(grid, cell);
  }
  const cells = cellsOf(grid);
  for (const id of ids) {
    if (shown[id]) continue;
    let cell = cells.next().value;
    while (taken.has(nameOf(cell))) cell = cells.next().value;
    shown[id] = positionOf(grid, cell);
  }
  return shown;
}

/** Moves saved places from one grid to another; a place that the new grid has not is forgotten. */
export function regrid(saved: Positions, from: Grid, to: Grid): Positions {
  const moved = noPositions();
  for (const [id, position] of Object.entries(saved)) {
    if (!isPosition(position)) {
      moved[id] = position;
      continue;
    }
    const cell = cellAt(from, position);
    if (isOnGrid(to, cell)) moved[id] = positionOf(to, cell);
  }
  return moved;
}

/**
 * Puts dropped icons on the grid: each into the cell nearest to where it was let go, or the nearest free one when another
 * icon stands there.
 */
export function dropOnGrid(dropped: Positions, others: readonly Position[], grid: Grid): Positions {
  const taken = new Set(others.map((position) => nameOf(cellAt(grid, position))));
  const placed = noPositions();
  for (const [id, position] of Object.entries(dropped)) {
    const cell = nearestFree(cellAt(grid, position), taken, grid);
    if (!cell) continue;
    taken.add(nameOf(cell));
    placed[id] = positionOf(grid, cell);
  }
  return placed;
}

function nearestFree(wanted: Cell, taken: ReadonlySet<string>, grid: Grid): Cell | undefined {
  let best: Cell | undefined;
  let bestDistance = Number.POSITIVE_INFINITY;
  for (let column = 0; column < grid.maxCols; column++) {
    for (let row = 0; row < grid.maxRows; row++) {
      const distance = Math.hypot(column - wanted.column, row - wanted.row);
      if (distance >= bestDistance || taken.has(nameOf({ column, row }))) continue;
      best = { column, row };
      bestDistance = distance;
    }
  }
  return best;
}
