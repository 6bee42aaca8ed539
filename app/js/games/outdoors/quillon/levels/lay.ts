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

/** Air with a wall behind it: one is indoors. */
export const indoors = ',';
const storey = 4;
const margin = 6;

/**
 * A house of an odd number of floors, the roof first: one walks to its end, and finds a hole in the ceiling or the floor.
 * On a line stands who stands there; `c - < > n m` are floors of their own kind, and `_` is none.
 */
function house(isUp: boolean, floors: readonly string[]): string[] {
  const width = Math.max(...floors.map((floor) => floor.length)) + 2 * margin;
  const last = floors.length - 1;
  const rows = Array.from({ length: last * storey + 2 }, (_, row) => (row > 1 ? indoors : '.').repeat(width).split(''));
  for (const [index, floor] of floors.entries()) {
    const row = index * storey + 1;
    rows[row]!.fill('#');
    for (const [at, letter] of [...floor].entries()) {
      if (letter === ' ') continue;
      const isFloor = 'c-<>nm_'.includes(letter);
      rows[isFloor ? row : row - 1]![at + margin] = letter === '_' ? indoors : letter;
    }
    if (index === last) break;
    const isRight = (isUp ? last - 1 - index : index) % 2 === 0;
    const left = isRight ? width - margin + 1 : margin - 5;
    for (let cell = left; cell < left + 4; cell++) rows[row]![cell] = indoors;
    if (isUp) for (let cell = left; cell < left + 3; cell++) rows[row + 2]![cell] = '-';
  }
  const door = last * storey + 1;
  for (let row = 1; row <= door; row++) {
    const isDoor = row > door - storey && row < door;
    if (!isDoor || !isUp) rows[row]![0] = '#';
    if (!isDoor || isUp) rows[row]![width - 1] = '#';
  }
  // Nobody leaves the roof of a house on its other side: there stands a chimney.
  const chimney = `${'.'.repeat(width - 1)}#`;
  rows[0]![width - 1] = isUp ? '.' : '#';
  return [...Array.from({ length: isUp ? 0 : 5 }, () => chimney), ...rows.map((row) => row.join(''))];
}

/** Pieces are divided by empty lines; `#` is the ground of the theme. After `@up` or `@down` come the floors of a house. */
export function lay(theme: Theme, text: string): string[] {
  let floor = 0;
  const pieces = text
    .replace(/^\n+|\s+$/g, '')
    .split(/\n{2,}/)
    .map((piece) => {
      const [head, ...floors] = piece.split('\n');
      const lines = head!.startsWith('@') ? house(head === '@up', floors) : piece.split('\n');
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
  return setDown(join(...chunks));
}

/** Milk stands on something: a bowl drawn too high comes down, and one over nothing finds the next floor beside it. */
function setDown(rows: readonly string[]): string[] {
  const cells = rows.map((row) => [...row]);
  const floorUnder = (x: number, y: number): number | undefined => {
    let row = y;
    while (row + 1 < cells.length && ['.', indoors].includes(cells[row + 1]![x]!)) row++;
    const under = cells[row + 1]?.[x] ?? '.';
    return `${FILL}-c<>`.includes(under) ? row : undefined;
  };
  for (const [y, row] of rows.entries())
    for (const [x, cell] of [...row].entries()) {
      if (cell !== 'C') continue;
      cells[y]![x] = '.';
      for (const aside of [0, 1, -1, 2, -2, 3, -3, 4, -4, 5, -5]) {
        if (cells[y]![x + aside] !== '.') continue;
        const floor = floorUnder(x + aside, y);
        if (floor === undefined) continue;
        cells[floor]![x + aside] = 'C';
        break;
      }
    }
  return cells.map((row) => row.join(''));
}

export const level = ({ text, ...rest }: Omit<LevelDef, 'grid'> & { text: string }): LevelDef => ({
  grid: lay(rest.theme, text),
  ...rest,
});
