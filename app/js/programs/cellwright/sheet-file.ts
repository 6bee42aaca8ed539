import type { Entries } from './cellwright.ts';

const letterOf = (column: number) => String.fromCharCode(65 + column);

/** A sheet as rows of text with tabulators between the cells, also of those that are beyond the window's grid. */
export function writeSheet(entries: Entries): string {
  const keys = Object.keys(entries);
  const lastRow = Math.max(0, ...keys.map((key) => Number(key.slice(1))));
  const columns = Math.max(0, ...keys.map((key) => key.charCodeAt(0) - 64));
  const rows = Array.from({ length: lastRow }, (_, index) =>
    Array.from({ length: columns }, (_, column) => entries[`${letterOf(column)}${index + 1}`] ?? '')
      .join('\t')
      .replace(/\t+$/, ''),
  );
  return rows.join('\n');
}

export function readSheet(text: string, column = 0, row = 1): Entries {
  const cells = text
    .split(/\r?\n/)
    .flatMap((line, down) =>
      line.split('\t').map((cell, right) => [`${letterOf(column + right)}${row + down}`, cell] as const),
    );
  return Object.fromEntries(cells.filter(([, cell]) => cell.trim() !== ''));
}

/** Whether a sheet says all that its file did: of `007` or a card's number, it has only the value. */
export function isWhole(file: string, sheet: string): boolean {
  const bare = (text: string) => text.replace(/(?<![\t \r])[\t \r]+$/gm, '').trimEnd();
  return bare(file) === bare(sheet);
}
