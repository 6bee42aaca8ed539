/*
 * Draws and keeps one 32 by 32 canvas for each block or item id. The constructor copies the atlas
 * pixels once onto a private sheet canvas, and all drawing reads from that sheet. A known id is
 * answered from the map. A new one is painted as a solid seen from its corner if it is bodily,
 * otherwise as its flat tile.
 */
import { make } from '#lib/make.ts';
import { BLOCKS, ITEMS } from '../rules/blocks.ts';
import { atlas, atlasSize, tileRect } from './atlas.ts';
import { texturesOf } from './chunk-mesh.ts';
import { isBodily } from './models.ts';

/** Pictures of things for the slots, 32 by 32. */
export class IconCache {
  private readonly sheet = make('canvas');
  private readonly icons = new Map<number, HTMLCanvasElement>();

  constructor() {
    const { width, height } = atlasSize;
    Object.assign(this.sheet, { width, height });
    this.sheet.getContext('2d')!.putImageData(new ImageData(atlas(), width, height), 0, 0);
  }

  tile(pen: CanvasRenderingContext2D, name: string, x: number, y: number, size: number): void {
    const rect = tileRect(name);
    pen.imageSmoothingEnabled = false;
    pen.drawImage(this.sheet, rect.x, rect.y, 16, 16, x, y, size, size);
  }

  icon(id: number): HTMLCanvasElement {
    const known = this.icons.get(id);
    // The kept canvas itself is handed out, so painting on it would change the picture for later
    // callers too.
    if (known) return known;
    const canvas = make('canvas');
    Object.assign(canvas, { width: 32, height: 32 });
    const pen = canvas.getContext('2d')!;
    if (isBodily(id)) this.drawBody(pen, id);
    else this.tile(pen, ITEMS[id]!.tex, 0, 0, 32);
    this.icons.set(id, canvas);
    return canvas;
  }

  /** A block seen from its corner. */
  private drawBody(pen: CanvasRenderingContext2D, id: number): void {
    const kind = BLOCKS[id]!;
    const { top, side, front } = texturesOf(kind);
    const tall = { slab: 8, half: 8, layer: 3 }[kind.model] ?? 16;
    // Moves a low block down so that it keeps the same ground: a slab is 8 tall, so its top starts
    // at y 9 instead of 1.
    const drop = 16 - tall;
    const face = (
      name: string,
      a: number,
      b: number,
      c: number,
      d: number,
      e: number,
      f: number,
      shade: number,
      height = 16,
    ) => {
      pen.setTransform(a, b, c, d, e, f);
      const rect = tileRect(name);
      pen.imageSmoothingEnabled = false;
      // Takes the lowest rows of the tile: a slab shows rows 8 to 15.
      pen.drawImage(this.sheet, rect.x, rect.y + 16 - height, 16, height, 0, 0, 16, height);
      pen.fillStyle = `rgb(0 0 0 / ${shade})`;
      // Shades just where the canvas is already painted, so clear texels over empty canvas stay
      // clear.
      pen.globalCompositeOperation = 'source-atop';
      pen.fillRect(0, 0, 16, height);
      pen.globalCompositeOperation = 'source-over';
    };
    const wide = 14 / 16;
    const slope = 7 / 16;
    if (kind.model === 'fence') {
      for (const x of [6, 20])
        for (const part of [0, 1])
          pen.drawImage(this.sheet, tileRect(side).x, tileRect(side).y, 6, 16, x, 1 + part * 15, 6, 15);
      for (const y of [7, 18]) pen.drawImage(this.sheet, tileRect(side).x, tileRect(side).y, 16, 5, 1, y, 30, 5);
      return;
    }
    // For a full cube the top has its corners at (16,1), (30,8), (16,15) and (2,8); the front
    // hangs from its lower left edge and the side from its lower right one.
    face(top, wide, slope, -wide, slope, 16, 1 + drop, 0);
    face(front, wide, slope, 0, 1, 2, 8 + drop, 0.22, tall);
    face(side, wide, -slope, 0, 1, 16, 15 + drop, 0.42, tall);
    if (kind.model === 'stairs') {
      // clearRect obeys the current transform, so the skew of the last face has to go first.
      pen.setTransform(1, 0, 0, 1, 0, 0);
      pen.clearRect(0, 0, 16, 15);
      face(top, wide / 2, slope / 2, -wide, slope, 16, 9, 0.1);
    }
    pen.setTransform(1, 0, 0, 1, 0, 0);
  }
}
