import { palette } from '#shell/icons/palette.ts';

export type Context = CanvasRenderingContext2D;

/** Rows of equal length; every character but X is transparent. */
export type Bitmap = readonly string[];

export const rowsOf = (art: string): Bitmap =>
  art
    .trim()
    .split('\n')
    .map((row) => row.trim());

export function rect(ctx: Context, x: number, y: number, w: number, h: number, color: string): void {
  ctx.fillStyle = color;
  ctx.fillRect(x, y, w, h);
}

/** Draws a bitmap in one colour; `flip` turns it by 180 degrees inside its own box. */
export function bitmap(ctx: Context, rows: Bitmap, x: number, y: number, color: string, flip = false, scale = 1): void {
  const width = rows[0]?.length ?? 0;
  rows.forEach((row, ry) => {
    for (let rx = 0; rx < width; rx++) {
      if (row[rx] !== 'X') continue;
      const px = flip ? width - 1 - rx : rx;
      const py = flip ? rows.length - 1 - ry : ry;
      rect(ctx, x + px * scale, y + py * scale, scale, scale, color);
    }
  });
}

/** Draws art of many colours: the characters of the icons' palette, or of `inks` where these know one. */
export function paintArt(
  ctx: Context,
  rows: Bitmap,
  x: number,
  y: number,
  inks: Readonly<Record<string, string>> = {},
) {
  rows.forEach((row, ry) => {
    for (let rx = 0, end = 0; rx < row.length; rx = end) {
      const character = row.charAt(rx);
      while (end < row.length && row.charAt(end) === character) end++;
      const color = inks[character] ?? (Object.hasOwn(palette, character) ? palette[character] : undefined);
      if (color) rect(ctx, x + rx, y + ry, end - rx, 1, color);
    }
  });
}

/**
 * Enlarges a drawing without steps: each pixel becomes a square whose corners go with the neighbours that meet there.
 * For two and three times.
 */
export function smoothly(rows: Bitmap, scale: number): Bitmap {
  if (scale === 1) return rows;
  const at = (x: number, y: number) => rows[y]?.[x] ?? '.';
  const last = scale - 1;
  const enlarged = (x: number, y: number, column: number, line: number): string => {
    const own = at(x, y);
    if (column % last !== 0 || line % last !== 0) return own;
    const [across, down] = [column === 0 ? -1 : 1, line === 0 ? -1 : 1];
    const [beside, above] = [at(x + across, y), at(x, y + down)];
    const meet = beside === above && beside !== at(x - across, y) && above !== at(x, y - down);
    return meet ? beside : own;
  };
  return rows.flatMap((row, y) =>
    Array.from({ length: scale }, (_, line) =>
      Array.from({ length: row.length * scale }, (_, place) =>
        enlarged(Math.floor(place / scale), y, place % scale, line),
      ).join(''),
    ),
  );
}
