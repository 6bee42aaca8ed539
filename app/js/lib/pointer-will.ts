interface Point {
  x: number;
  y: number;
}

/** So far the pointer has to go before it steers again. */
const enough = 24;

/** Tells a hand on the mouse from a table that shakes while somebody plays by keys. */
export class PointerWill {
  /** Where the pointer lay when the keys took over; `null` before it has stirred. */
  private rest: Point | null | undefined;

  keysSteer(): void {
    this.rest = null;
  }

  /** A press is never an accident. */
  pressed(): void {
    this.rest = undefined;
  }

  /** Whether a move to this point is meant to steer. */
  means({ x, y }: Point): boolean {
    if (this.rest === undefined) return true;
    this.rest ??= { x, y };
    if (Math.hypot(x - this.rest.x, y - this.rest.y) < enough) return false;
    this.rest = undefined;
    return true;
  }
}
