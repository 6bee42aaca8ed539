// Rooms of a lot: tiles between which no wall stands.
import { DX, DY } from './core.ts';
import type { Lot, World } from './world.ts';

/**
 * Floods the lot from outside: what the flood reaches is open and gets 0, and each patch left over
 * becomes a room with a fresh number. The area is one tile wider on every side, so the flood can
 * run round the house; a lot at x 5 of width 10 is scanned from 4 to 15.
 */
export function numberRooms(world: World, lot: Lot, lv: number): void {
  const [x0, y0, w, h] = [lot.x - 1, lot.y - 1, lot.w + 2, lot.h + 2];
  const seen = new Int32Array(w * h);
  const isWalled = (x: number, y: number, nx: number, ny: number) => {
    const wall = world.wallBetween(x, y, nx, ny, lv);
    // A fence does not close a room.
    return wall !== null && !wall.fence;
  };
  const fill = (start: number, mark: number): number[] => {
    const cells = [start];
    seen[start] = mark;
    // The list grows while it is walked and so serves as the queue.
    for (let at = 0; at < cells.length; at++) {
      const cell = cells[at]!;
      const [x, y] = [cell % w, Math.floor(cell / w)];
      for (let r = 0; r < 4; r++) {
        const [nx, ny] = [x + DX[r]!, y + DY[r]!];
        if (nx < 0 || ny < 0 || nx >= w || ny >= h || seen[ny * w + nx]) continue;
        if (isWalled(x0 + x, y0 + y, x0 + nx, y0 + ny)) continue;
        seen[ny * w + nx] = mark;
        cells.push(ny * w + nx);
      }
    }
    return cells;
  };
  fill(0, 1);
  for (let y = lot.y; y < lot.y + lot.h; y++)
    for (let x = lot.x; x < lot.x + lot.w; x++) {
      const cell = (y - y0) * w + (x - x0);
      if (seen[cell] === 1) world.room[world.li(x, y, lv)] = 0;
      if (seen[cell]) continue;
      const number = world.nextRoom++;
      for (const one of fill(cell, 2)) {
        const [tx, ty] = [x0 + (one % w), y0 + Math.floor(one / w)];
        if (world.inb(tx, ty))
          world.room[world.li(tx, ty, lv)] = lv > 0 && !world.floor[world.li(tx, ty, lv)] ? 0 : number;
      }
    }
}
