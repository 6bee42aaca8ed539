export const screenWidth = 256;

/** Where the picture of a course begins: it goes on with whoever leads, never back, and never past the end. */
export const scrollOn = (scrollX: number, wanted: number, courseWidth: number): number =>
  Math.max(0, Math.min(courseWidth - screenWidth, Math.max(scrollX, wanted)));

/** The first column that is not near yet: so many cells behind the right edge of the picture. */
export const nearColumn = (scrollX: number, ahead: number): number => Math.ceil((scrollX + screenWidth) / 16) + ahead;

/** Shows the cells of some columns, once: what moves there comes alive. Answers which column is the next one. */
export function wakeColumns(
  tiles: readonly (readonly string[])[],
  from: number,
  to: number,
  visit: (letter: string, column: number, row: number) => void,
): number {
  const end = Math.min(tiles[0]!.length, to);
  for (let column = from; column < end; column++)
    for (const [row, line] of tiles.entries()) visit(line[column]!, column, row);
  return Math.max(from, end);
}
