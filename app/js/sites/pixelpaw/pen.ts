/** Draws in whole pixels from a place that may be moved and mirrored. */
export class Pen {
  readonly context: CanvasRenderingContext2D;
  private x = 0;
  private y = 0;
  private side: 1 | -1 = 1;

  constructor(context: CanvasRenderingContext2D) {
    this.context = context;
  }

  /** Everything is drawn from here on; with `side` −1 to the left. */
  from(x: number, y: number, side: 1 | -1 = 1): this {
    this.x = Math.round(x);
    this.y = Math.round(y);
    this.side = side;
    return this;
  }

  box(x: number, y: number, width: number, height: number, colour: string): this {
    const left = this.side === 1 ? this.x + Math.round(x) : this.x - Math.round(x) - width;
    this.context.fillStyle = colour;
    this.context.fillRect(left, this.y + Math.round(y), width, height);
    return this;
  }

  /** Rows of signs, a colour for each sign; others are left out. */
  rows(x: number, y: number, rows: readonly string[], colours: Readonly<Record<string, string>>): this {
    rows.forEach((row, down) => {
      for (let across = 0; across < row.length; across++) {
        const colour = colours[row.charAt(across)];
        if (colour) this.box(x + across, y + down, 1, 1, colour);
      }
    });
    return this;
  }
}
