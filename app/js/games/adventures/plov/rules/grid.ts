import { nearest, sees } from '#lib/cells.ts';
import { GridWays, straightened } from '#lib/grid-ways.ts';
import { DECOR, FLOOR, H, HERO_R, W } from '../tables/room.ts';
import type { Point, Rectangle } from './records.ts';

const cell = 8;
const [columns, rows] = [Math.ceil(W / cell) + 2, Math.ceil(H / cell)];

/** Where one can walk; whatever stands there wins over the floor. */
export class Grid {
  private readonly isOpen = new Uint8Array(columns * rows);
  private readonly ways: GridWays;

  private readonly allowed = (x: number, y: number): boolean =>
    x >= 0 && y >= 0 && x < columns && y < rows && this.isOpen[y * columns + x] === 1;

  constructor(tables: readonly { rect: Rectangle }[]) {
    const { x0, y0, x1, y1 } = FLOOR;
    this.fill({ x: x0, y: y0, w: x1 - x0, h: y1 - y0 }, 1);
    this.fill({ x: -8, y: 488, w: x0 + 16, h: 42 }, 1);
    for (const { x, y, w, h } of [...tables.map(({ rect }) => rect), ...DECOR])
      this.fill({ x: x - HERO_R, y: y - HERO_R, w: w + HERO_R * 2, h: h + HERO_R * 2 }, 0);
    this.ways = new GridWays({ width: columns, height: rows, allowed: this.allowed, corners: 'both' });
  }

  /** A cell belongs to a box when its middle lies in it. One column lies outside the picture, at the door. */
  private fill({ x, y, w, h }: Rectangle, value: 0 | 1): void {
    for (let row = 0; row < rows; row++)
      for (let column = 0; column < columns; column++) {
        const { x: atX, y: atY } = this.pointOf({ x: column, y: row });
        if (atX >= x && atX < x + w && atY >= y && atY < y + h) this.isOpen[row * columns + column] = value;
      }
  }
  private pointOf({ x, y }: Point): Point {
    return { x: (x - 0.5) * cell, y: (y + 0.5) * cell };
  }
  private cellOf({ x, y }: Point): Point {
    return {
      x: Math.min(columns - 1, Math.max(0, Math.floor(x / cell) + 1)),
      y: Math.min(rows - 1, Math.max(0, Math.floor(y / cell))),
    };
  }

  isFree(point: Point): boolean {
    const { x, y } = this.cellOf(point);
    return this.isOpen[y * columns + x] === 1;
  }

  /** Points to walk along; the last one is the goal itself, or the free place nearest to it. */
  path(from: Point, to: Point): Point[] {
    const start = this.nearestFree(from);
    const end = this.nearestFree(to);
    const way = this.ways.find(start, end) ?? [];
    const points = straightened(way, start, (one, other) => sees(one, other, this.allowed)).map((place) =>
      this.pointOf(place),
    );
    if (!this.isFree(to)) return points;
    points.pop();
    points.push({ x: to.x, y: to.y });
    return points;
  }

  private nearestFree(point: Point): Point {
    const at = this.cellOf(point);
    return nearest({ x: at.x + 0.5, y: at.y + 0.5 }, this.allowed, { rings: 24 }) ?? at;
  }
}
