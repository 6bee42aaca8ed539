import { createSurface } from '#lib/canvas.ts';

export type Region = readonly [x: number, y: number, width: number, height: number];
export type PictureSize<Id extends string> = readonly [id: Id, width: number, height: number];

export interface Sheet {
  /** Whoever gives it too many pictures reads `street atlas overflow`. */
  name: string;
  width: number;
  /** As the width, when left out. */
  height?: number;
  /** Free pixels around each picture. Its own edges are painted into them, so that nothing else shines in from there. */
  gap?: number;
  /** There is a gap between two pictures, but none at the edges of the sheet. */
  isFlush?: boolean;
  /** Pictures of one height stay in their order; else the widest is first. */
  keepsOrder?: boolean;
}

/** Lays pictures on shelves from the top left corner, the tallest first. Needs no page. */
export function pack<Id extends string>(sizes: readonly PictureSize<Id>[], sheet: Sheet): Atlas<Id> {
  const { name, width, height = width, gap = 0, isFlush = false, keepsOrder = false } = sheet;
  const [before, around] = isFlush ? [0, 0] : [gap, 2 * gap];
  const step = isFlush ? gap : around;
  const regions = {} as Record<Id, Region>;
  let [x, y, shelf] = [0, 0, 0];
  for (const [id, w, h] of sizes.toSorted((a, b) => b[2] - a[2] || (keepsOrder ? 0 : b[1] - a[1]))) {
    if (x + w + around > width) [x, y, shelf] = [0, y + shelf + step, 0];
    regions[id] = [x + before, y + before, w, h];
    x += w + step;
    shelf = Math.max(shelf, h);
    if (w + around > width || y + h + around > height) throw new Error(`${name} atlas overflow`);
  }
  return new Atlas(regions, width, height, gap);
}

export interface Ground {
  /** What lies between the pictures: nothing, when left out. */
  colour?: string;
  /** The gap is filled at the corners of a picture, too. */
  hasCorners?: boolean;
}

const sides = [
  [-1, 0],
  [1, 0],
  [0, -1],
  [0, 1],
] as const;
const corners = [
  [-1, -1],
  [1, 1],
  [-1, 1],
  [1, -1],
] as const;

/** Many pictures in one, so that whatever shows them is drawn at once. */
export class Atlas<Id extends string> {
  readonly regions: Readonly<Record<Id, Region>>;
  readonly width: number;
  readonly height: number;
  private readonly gap: number;

  constructor(regions: Record<Id, Region>, width: number, height: number, gap: number) {
    this.regions = regions;
    this.width = width;
    this.height = height;
    this.gap = gap;
  }

  /** Every picture is painted on a canvas of its own. What is transparent in it stays so. */
  paint(
    painter: (id: Id, pen: CanvasRenderingContext2D, width: number, height: number) => void,
    { colour, hasCorners = false }: Ground = {},
  ): HTMLCanvasElement {
    const { gap } = this;
    const { canvas, context } = createSurface(this.width, this.height, { willReadFrequently: true });
    if (colour) {
      context.fillStyle = colour;
      context.fillRect(0, 0, this.width, this.height);
    }
    for (const [id, [x, y, width, height]] of Object.entries(this.regions) as [Id, Region][]) {
      const picture = createSurface(width, height, { willReadFrequently: true });
      painter(id, picture.context, width, height);
      if (hasCorners) context.clearRect(x - gap, y - gap, width + 2 * gap, height + 2 * gap);
      for (const [right, down] of hasCorners ? [...sides, ...corners] : sides)
        context.drawImage(picture.canvas, x + right * gap, y + down * gap);
      context.clearRect(x, y, width, height);
      context.drawImage(picture.canvas, x, y);
    }
    return canvas;
  }

  /** A point of a picture, from 0 to 1 from its left and lower edges, as `lib/gpu` shows textures. */
  at(id: Id, across: number, up: number): [u: number, v: number] {
    const [x, y, width, height] = this.regions[id];
    return [(x + across * width) / this.width, 1 - (y + (1 - up) * height) / this.height];
  }

  /** For the corners of a wall: lower left, lower right, upper right, upper left. The window is a part of the picture. */
  uv(id: Id, [left, bottom, right, top]: readonly [number, number, number, number] = [0, 0, 1, 1]): number[] {
    return [
      ...this.at(id, left, bottom),
      ...this.at(id, right, bottom),
      ...this.at(id, right, top),
      ...this.at(id, left, top),
    ];
  }
}
