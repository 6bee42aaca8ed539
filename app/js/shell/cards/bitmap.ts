import { palette } from '../icons/palette.ts';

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
 * Enlarges a bitmap without steps: each pixel becomes a square whose corners go with the neighbours that meet there.
 * Twice and three times are known.
 */
export function smoothly(rows: Bitmap, scale: number): Bitmap {
  if (scale === 1) return rows;
  const at = (x: number, y: number) => rows[y]?.[x] === 'X';
  const large: string[] = [];
  rows.forEach((row, y) => {
    const lines = Array.from({ length: scale }, () => '');
    for (let x = 0; x < row.length; x++) {
      const own = at(x, y);
      const [up, left, right, down] = [at(x, y - 1), at(x - 1, y), at(x + 1, y), at(x, y + 1)];
      const corner = (one: boolean, other: boolean, far: boolean, away: boolean) =>
        one === other && one !== far && other !== away ? one : own;
      const last = scale - 1;
      for (let line = 0; line < scale; line++) {
        for (let column = 0; column < scale; column++) {
          let set = own;
          if (line === 0 && column === 0) set = corner(left, up, right, down);
          else if (line === 0 && column === last) set = corner(right, up, left, down);
          else if (line === last && column === 0) set = corner(left, down, right, up);
          else if (line === last && column === last) set = corner(right, down, left, up);
          lines[line] += set ? 'X' : '.';
        }
      }
    }
    large.push(...lines);
  });
  return large;
}
