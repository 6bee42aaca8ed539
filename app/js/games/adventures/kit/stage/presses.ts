/** Two presses are one double click when they are so near each other. */
const seconds = 0.33;
const pixels = 8;

/** Tells double clicks from single ones: of three quick presses the third begins a new pair. */
export class Presses {
  private last = { at: Number.NEGATIVE_INFINITY, x: 0, y: 0 };

  /** Called for each press of the left button; the others belong to no pair. */
  isDouble(at: number, x: number, y: number): boolean {
    const { last } = this;
    const isPair = at - last.at < seconds && Math.abs(x - last.x) < pixels && Math.abs(y - last.y) < pixels;
    this.last = { at: isPair ? Number.NEGATIVE_INFINITY : at, x, y };
    return isPair;
  }
}
