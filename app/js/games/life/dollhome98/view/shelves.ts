/**
 * Packs rectangles into square layers without overlap. In each layer in turn it tries a shelf of
 * fitting height, then a new shelf below the last, and it opens another layer if neither fits.
 * Space is not given back and layers are not limited here, so the caller must check the layer.
 */
interface Spot {
  x: number;
  y: number;
  layer: number;
}
interface Shelf {
  y: number;
  height: number;
  used: number;
}
/** How much lower than its shelf a picture may be. */
const SHELF_SLACK = 1.35;

/** Plans where pictures go: on shelves, layer after layer. */
export class Shelves {
  readonly size: number;
  readonly layers: Shelf[][] = [];

  constructor(size: number) {
    this.size = size;
  }

  place(width: number, height: number): Spot | null {
    const { size, layers } = this;
    if (width > size || height > size) return null;
    for (const [layer, shelves] of layers.entries()) {
      // A height of 20 takes shelves from 20 up to 20 * 1.35 + 2 = 29, so low pictures do not fill
      // tall shelves.
      const shelf = shelves.find(
        (one) => height <= one.height && one.height <= height * SHELF_SLACK + 2 && one.used + width <= size,
      );
      if (shelf) {
        const x = shelf.used;
        shelf.used += width;
        return { x, y: shelf.y, layer };
      }
      const last = shelves.at(-1);
      const y = last ? last.y + last.height : 0;
      if (y + height > size) continue;
      shelves.push({ y, height, used: width });
      return { x: 0, y, layer };
    }
    layers.push([{ y: 0, height, used: width }]);
    return { x: 0, y: 0, layer: layers.length - 1 };
  }
}
