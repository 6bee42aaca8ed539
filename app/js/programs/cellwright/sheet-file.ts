import type { Entries } from './cellwright.ts';

/** A sheet as rows of text with tabulators between the cells. */
export function writeSheet(entries: Entries, cols: readonly string[]): string {
  const lastRow = Math.max(0, ...Object.keys(entries).map((key) => Number(key.slice(1))));
  const rows = Array.from({ length: lastRow }, (_, index) =>
    cols
      .map((col) => entries[`${col}${index + 1}`] ?? '')
      .join('\t')
      .replace(/\t+$/, ''),
  );
  return rows.join('\n');
}

export function readSheet(text: string, column = 0, row = 1): Entries {
  const cells = text
    .split(/\r?\n/)
    .flatMap((line, down) =>
      line
        .split('\t')
        .map((cell, right) => [`${String.fromCharCode(65 + column + right)}${row + down}`, cell] as const),
    );
  return Object.fromEntries(cells.filter(([, cell]) => cell.trim() !== ''));
}
