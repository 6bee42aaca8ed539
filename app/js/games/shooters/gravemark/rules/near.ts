import type { Game } from './game.ts';
import type { Line, Thing } from './records.ts';

const CELL = 128;
/** Bodies up to this radius are found although they are filed under the cell of their middle. */
const MARGIN = 64;

/** Who flies off the map is filed, too. */
const cellKey = (column: number, row: number): string => `${column},${row}`;

/** Files a thing under the cell that holds its middle; a removed one is taken out. */
export function fileThing({ tgrid, L }: Game, thing: Thing): void {
  const column = Math.floor((thing.x - L.blockmap.x) / CELL);
  const row = Math.floor((thing.y - L.blockmap.y) / CELL);
  if (!thing.removed && thing.column === column && thing.row === row) return;
  const before = tgrid.get(cellKey(thing.column, thing.row));
  const at = before?.indexOf(thing) ?? -1;
  if (at >= 0) before!.splice(at, 1);
  if (thing.removed) return;
  [thing.column, thing.row] = [column, row];
  const key = cellKey(column, row);
  const cell = tgrid.get(key);
  if (!cell) {
    tgrid.set(key, [thing]);
    return;
  }
  // In the order of their ids, not of their coming: a saved game finds them in the same order.
  let place = cell.length;
  while (place > 0 && cell[place - 1]!.id > thing.id) place--;
  cell.splice(place, 0, thing);
}

/** Things whose middle lies about a point, or whose body may reach there. */
export function thingsNear({ tgrid, L }: Game, x: number, y: number, radius: number): Thing[] {
  const reach = radius + MARGIN;
  const left = Math.floor((x - reach - L.blockmap.x) / CELL);
  const right = Math.floor((x + reach - L.blockmap.x) / CELL);
  const last = Math.floor((y + reach - L.blockmap.y) / CELL);
  const found: Thing[] = [];
  for (let row = Math.floor((y - reach - L.blockmap.y) / CELL); row <= last; row++) {
    for (let column = left; column <= right; column++) {
      const cell = tgrid.get(cellKey(column, row));
      if (cell) for (const thing of cell) if (!thing.removed) found.push(thing);
    }
  }
  return found;
}

/** The lines of all cells that a segment passes, each once, in the order in which the cells are reached. */
export function linesAlong({ L }: Game, x1: number, y1: number, x2: number, y2: number): Line[] {
  const { blockmap, lines } = L;
  const { size, w, h, cells } = blockmap;
  const stamp = ++L.validcount;
  const found: Line[] = [];
  const steps = Math.ceil(Math.hypot(x2 - x1, y2 - y1) / (size / 4)) + 1;
  let lastCell = -1;
  for (let step = 0; step <= steps; step++) {
    const x = x1 + ((x2 - x1) * step) / steps - blockmap.x;
    const y = y1 + ((y2 - y1) * step) / steps - blockmap.y;
    for (let corner = 0; corner < 4; corner++) {
      const column = Math.floor((x + (corner < 2 ? -1 : 1)) / size);
      const row = Math.floor((y + (corner % 2 === 0 ? -1 : 1)) / size);
      const cell = row * w + column;
      if (cell === lastCell || column < 0 || row < 0 || column >= w || row >= h) continue;
      lastCell = cell;
      for (const index of cells[cell]!) {
        const line = lines[index]!;
        if (line.validcount === stamp) continue;
        line.validcount = stamp;
        found.push(line);
      }
    }
  }
  return found;
}
