import type { Brush } from './cartridge.ts';
import { drawPixelSprite, type Palette, type Rows, rowsOf } from './sprites.ts';

/** Paints a picture once, to be copied from then on. */
export function paintOnce(width: number, height: number, paint: (context: Brush) => void): OffscreenCanvas {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d');
  if (context) paint(context);
  return canvas;
}

/** Named drawings of one palette. Each is painted when it is first needed. */
export class Sheet<Name extends string = string> {
  private readonly rows = new Map<string, Rows>();
  private readonly pictures = new Map<string, OffscreenCanvas>();
  private readonly arts: Readonly<Record<Name, string>>;
  private readonly palette: Palette;

  constructor(arts: Readonly<Record<Name, string>>, palette: Palette) {
    this.arts = arts;
    this.palette = palette;
  }

  /** The same drawings, some letters in other colours. */
  inColours(palette: Palette): Sheet<Name> {
    return new Sheet(this.arts, { ...this.palette, ...palette });
  }

  has(name: string): name is Name {
    return Object.hasOwn(this.arts, name);
  }

  rowsOf(name: Name): Rows {
    let rows = this.rows.get(name);
    if (!rows) this.rows.set(name, (rows = rowsOf(this.arts[name])));
    return rows;
  }

  draw(context: Brush, name: Name, x: number, y: number, flipX = false, flipY = false): void {
    context.drawImage(this.picture(name, flipX, flipY), Math.round(x), Math.round(y));
  }

  /** For things whose feet matter: `x` is the middle, `y` the first row below them. */
  stand(context: Brush, name: Name, x: number, y: number, flipX = false): void {
    const { width, height } = this.picture(name, flipX, false);
    context.drawImage(this.picture(name, flipX, false), Math.round(x - width / 2), Math.round(y - height));
  }

  picture(name: Name, flipX = false, flipY = false): OffscreenCanvas {
    const key = `${name}${flipX ? '<' : ''}${flipY ? '^' : ''}`;
    let picture = this.pictures.get(key);
    if (!picture) {
      const rows = this.rowsOf(name);
      const width = Math.max(...rows.map((row) => row.length));
      const whole = rows.map((row) => row.padEnd(width, '.'));
      picture = paintOnce(width, rows.length, (brush) =>
        drawPixelSprite(brush, whole, this.palette, 0, 0, 1, flipX, flipY),
      );
      this.pictures.set(key, picture);
    }
    return picture;
  }
}
