export interface SeenOptions {
  /** Which cells a circle holds: those whose corner or middle is nearer than the radius, or those of dx² + dy² ≤ r² + r. */
  circle?: 'corner' | 'middle' | 'disc';
  /** A list that the game keeps by itself, one entry a cell: it is written into. */
  cells?: Uint8Array;
}

/** Which cells of a map somebody has seen. For several players make one each, or `join` those of allies. */
export class Seen {
  readonly width: number;
  readonly height: number;
  readonly cells: Uint8Array;
  private readonly circle: SeenOptions['circle'];

  constructor(width: number, height: number, { circle = 'middle', cells }: SeenOptions = {}) {
    this.width = width;
    this.height = height;
    this.cells = cells ?? new Uint8Array(width * height);
    this.circle = circle;
  }

  has(x: number, y: number): boolean {
    return (
      x >= 0 &&
      y >= 0 &&
      x < this.width &&
      y < this.height &&
      this.cells[Math.floor(y) * this.width + Math.floor(x)] === 1
    );
  }

  /** Answers how many cells are new. */
  reveal(x: number, y: number, radius: number, test: (x: number, y: number) => boolean = () => true): number {
    const { width, height, cells, circle } = this;
    const shift = circle === 'middle' ? 0.5 : 0;
    const [fromX, fromY] = circle === 'disc' ? [Math.floor(x), Math.floor(y)] : [x, y];
    const reach = circle === 'disc' ? radius * radius + radius : radius * radius;
    let count = 0;
    for (let row = Math.max(0, Math.floor(y - radius)); row <= Math.min(height - 1, Math.ceil(y + radius)); row++) {
      for (
        let column = Math.max(0, Math.floor(x - radius));
        column <= Math.min(width - 1, Math.ceil(x + radius));
        column++
      ) {
        if (cells[row * width + column]) continue;
        const away = (column + shift - fromX) ** 2 + (row + shift - fromY) ** 2;
        if ((circle === 'disc' ? away > reach : away >= reach) || !test(column, row)) continue;
        cells[row * width + column] = 1;
        count++;
      }
    }
    return count;
  }

  join(other: Seen): void {
    other.cells.forEach((isSeen, at) => {
      if (isSeen) this.cells[at] = 1;
    });
  }

  get share(): number {
    return this.cells.reduce((sum, cell) => sum + cell, 0) / this.cells.length;
  }

  /** Lengths of the runs in turn, that of unseen cells first. */
  save(): string {
    const runs: number[] = [0];
    let now = 0;
    for (const cell of this.cells) {
      if (cell !== now) {
        runs.push(0);
        now = cell;
      }
      runs[runs.length - 1]!++;
    }
    return runs.join(',');
  }

  /** False for a text that does not fit this map, which then stays as it was. */
  load(text: string): boolean {
    const runs = text.split(',').map(Number);
    if (!runs.every((run) => Number.isInteger(run) && run >= 0)) return false;
    if (runs.reduce((sum, run) => sum + run, 0) !== this.cells.length) return false;
    let at = 0;
    runs.forEach((run, index) => {
      this.cells.fill(index % 2, at, at + run);
      at += run;
    });
    return true;
  }

  /** Draws the seen cells of a map, a square each. */
  draw(pen: CanvasRenderingContext2D, side: number, colour: (x: number, y: number) => string | undefined): void {
    for (let at = 0; at < this.cells.length; at++) {
      if (!this.cells[at]) continue;
      const [x, y] = [at % this.width, Math.floor(at / this.width)];
      const fill = colour(x, y);
      if (!fill) continue;
      pen.fillStyle = fill;
      pen.fillRect(x * side, y * side, side, side);
    }
  }
}
