import type { Place } from '#lib/cells.ts';

export interface IsoOptions {
  /** Half the width and half the height of a tile on the screen. */
  across: number;
  down: number;
  /** Pixels that one unit of height rises. */
  rise?: number;
  /** Both axes of the ground run down the screen; with this, y runs up instead, and x up or down, too. */
  turn?: readonly [x: 1 | -1, y: 1 | -1];
}

/** Something drawn, as the pointer finds it. */
export interface Shown<Thing> {
  thing: Thing;
  left: number;
  top: number;
  right: number;
  bottom: number;
  /** Of two things under the pointer the one of higher rank counts, whoever stands in front. */
  rank?: number;
  depth: number;
}

const far = 1_000_000;

/** The ground seen aslant from above. `camera` is the point of the ground that lies in the middle of the picture. */
export class Iso {
  readonly options: IsoOptions;
  camera: Place = { x: 0, y: 0 };
  width: number;
  height: number;

  constructor(options: IsoOptions, width: number, height: number) {
    this.options = options;
    this.width = width;
    this.height = height;
  }

  toScreen(x: number, y: number, z = 0): Place {
    const { across, down, rise = down, turn = [1, 1] } = this.options;
    const [east, south] = [(x - this.camera.x) * turn[0], (y - this.camera.y) * turn[1]];
    return {
      x: this.width / 2 + (east - south) * across,
      y: this.height / 2 + (east + south) * down - z * rise,
    };
  }

  toGround(x: number, y: number, z = 0): Place {
    const { across, down, rise = down, turn = [1, 1] } = this.options;
    const aside = (x - this.width / 2) / across;
    const ahead = (y + z * rise - this.height / 2) / down;
    return { x: this.camera.x + ((ahead + aside) / 2) * turn[0], y: this.camera.y + ((ahead - aside) / 2) * turn[1] };
  }

  /** The cells of the ground in view; tall things below the lower edge need a larger margin there. */
  cells(margin = 0, below = margin): { x0: number; y0: number; x1: number; y1: number } {
    const corners = [
      this.toGround(-margin, -margin),
      this.toGround(this.width + margin, -margin),
      this.toGround(-margin, this.height + below),
      this.toGround(this.width + margin, this.height + below),
    ];
    const [xs, ys] = [corners.map(({ x }) => x), corners.map(({ y }) => y)];
    return {
      x0: Math.floor(Math.min(...xs)),
      y0: Math.floor(Math.min(...ys)),
      x1: Math.ceil(Math.max(...xs)),
      y1: Math.ceil(Math.max(...ys)),
    };
  }

  /** What stands in front is drawn later; flat things lie below all others. */
  depth(x: number, y: number, isFlat = false): number {
    const [dx, dy] = this.options.turn ?? [1, 1];
    return x * dx + y * dy - (isFlat ? far : 0);
  }

  /** The things in the order of drawing. */
  order<Thing extends Place & { isFlat?: boolean }>(things: Iterable<Thing>): Thing[] {
    return [...things].sort((a, b) => this.depth(a.x, a.y, a.isFlat) - this.depth(b.x, b.y, b.isFlat));
  }
}

/** The thing under a point: by rank, then by who stands in front; of equals the one drawn first. */
export function pick<Thing>(shown: readonly Shown<Thing>[], x: number, y: number): Shown<Thing> | undefined {
  let best: Shown<Thing> | undefined;
  for (const one of shown) {
    if (x < one.left || x > one.right || y < one.top || y > one.bottom) continue;
    const isHigher = !best || (one.rank ?? 0) > (best.rank ?? 0);
    if (isHigher || ((one.rank ?? 0) === (best!.rank ?? 0) && one.depth > best!.depth)) best = one;
  }
  return best;
}
