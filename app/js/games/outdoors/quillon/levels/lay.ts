// Pieces of a level as drawn by hand, laid side by side so that each goes on at the height where the last one ended.
import type { LevelDef, Theme } from '../rules/records.ts';
import { FILL, join } from './text.ts';

/** Rows of air above the highest thing, and of ground below the lowest floor. */
const [above, below, least] = [6, 5, 15];
const groundOf: Record<Theme, string> = { meadow: '#', mountain: '%', site: '=', neon: 'R' };
const carries = `${FILL}?<>^`;

/** What lies under the last row of a piece: ground under ground, water under its surface, nothing under nothing. */
const under = (cell: string): string => (carries.includes(cell) ? '#' : cell === '~' || cell === 'w' ? 'w' : '.');

/** The row of the floor in a column, which is the last row where there is none. */
function floorOf(rows: readonly string[], column: number): number {
  let row = rows.length - 1;
  if (!carries.includes(rows[row]![column]!)) return row;
  while (row > 0 && carries.includes(rows[row - 1]![column]!)) row--;
  return row;
}

/** Pieces are divided by empty lines; `#` is the ground of the theme. */
export function lay(theme: Theme, text: string): string[] {
  let floor = 0;
  const pieces = text
    .replace(/^\n+|\s+$/g, '')
    .split(/\n{2,}/)
    .map((piece) => {
      const lines = piece.split('\n');
      const width = Math.max(...lines.map((line) => line.length));
      const rows = lines.map((line) => line.padEnd(width).replaceAll(' ', '.'));
      const top = floor - floorOf(rows, 0);
      floor = top + floorOf(rows, width - 1);
      return { rows, top };
    });
  const highest = Math.min(...pieces.map(({ top }) => top)) - above;
  const lowest = Math.max(...pieces.map(({ top, rows }) => top + rows.length)) + below;
  const height = Math.max(least, lowest - highest);
  const first = lowest - height;
  const chunks = pieces.map(({ rows, top }) => {
    const air = '.'.repeat(rows[0]!.length);
    const foot = [...rows.at(-1)!].map(under).join('');
    return Array.from({ length: height }, (_, row) => {
      const at = first + row - top;
      return (at < 0 ? air : (rows[at] ?? foot)).replaceAll('#', groundOf[theme]);
    });
  });
  return join(...chunks);
}

type Extra = Omit<LevelDef, 'id' | 'name' | 'theme' | 'grid'>;
export const level = (theme: Theme, id: string, name: string, text: string, extra: Extra = {}): LevelDef => ({
  ...{ id, name, theme, grid: lay(theme, text) },
  ...extra,
});
