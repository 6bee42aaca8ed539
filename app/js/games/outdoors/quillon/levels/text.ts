// What the letters of a level mean, and how its pieces are joined.
import type { LevelDef } from '../rules/records.ts';

/** Ground, rock, concrete and roof: terrain that goes on to the right. */
export const FILL = '#%=R';
export const solids = `${FILL}?`;

export function join(...chunks: readonly (readonly string[])[]): string[] {
  const height = chunks[0]?.length ?? 0;
  const rows = Array.from({ length: height }, () => '');
  for (const chunk of chunks) {
    if (chunk.length !== height) throw new Error(`chunk height ${chunk.length} != ${height}`);
    const width = Math.max(0, ...chunk.map((row) => row.length));
    for (const [y, row] of chunk.entries()) {
      const last = row.at(-1) ?? '';
      const filler = last && FILL.includes(last) ? last : last === '~' ? '~' : '.';
      rows[y] += row.padEnd(width, filler);
    }
  }
  return rows;
}

export interface Grid {
  w: number;
  h: number;
  tiles: string[];
}
export function parseLevel({ grid }: Pick<LevelDef, 'grid'>): Grid {
  const w = Math.max(0, ...grid.map((row) => row.length));
  return { w, h: grid.length, tiles: grid.flatMap((row) => [...row.padEnd(w, '.')]) };
}
/** Outside there is nothing; the sides of a level are walls, so that nobody leaves it but downwards. */
export const at = ({ w, h, tiles }: Grid, x: number, y: number): string =>
  y < 0 || y >= h ? '.' : x < 0 || x >= w ? '#' : tiles[y * w + x]!;
