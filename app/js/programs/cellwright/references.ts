/** The same formula some columns and rows further on: references without a `$` go with it. */
export function moveFormula(formula: string, columns: number, rows: number): string {
  return formula.replace(/"[^"]*"|(\$?)([A-Z])(\$?)(\d+)(?![\w(])/gi, (whole, fixedColumn, column, fixedRow, row) => {
    if (!column) return whole;
    const code = column.toUpperCase().charCodeAt(0) + (fixedColumn ? 0 : columns);
    const number = Number(row) + (fixedRow ? 0 : rows);
    if (code < 65 || code > 90 || number < 1) return '#REF!';
    return `${fixedColumn}${String.fromCharCode(code)}${fixedRow}${number}`;
  });
}

/** Rows and columns by their numbers, from 1 on. */
export type Axis = 'row' | 'column';

/** Where a row or column stands after one was put in at a place (`by` is 1) or taken out there (−1). */
export function shiftedLine(line: number, at: number, by: 1 | -1): number | undefined {
  if (line < at) return line;
  return by === -1 && line === at ? undefined : line + by;
}

const references = /"[^"]*"|(\$?[A-Z]\$?\d+)(?:(\s*:\s*)(\$?[A-Z]\$?\d+))?(?![\w(])/gi;

/** A formula after a row or column of its sheet was put in or taken out: it counts with the same cells as before. */
export function shiftFormula(formula: string, axis: Axis, at: number, by: 1 | -1): string {
  const lineOf = (cell: string) =>
    axis === 'row' ? Number(/\d+/.exec(cell)?.[0]) : cell.replace('$', '').toUpperCase().charCodeAt(0) - 64;
  const withLine = (cell: string, line: number) =>
    axis === 'row' ? cell.replace(/\d+/, String(line)) : cell.replace(/[A-Z]/i, String.fromCharCode(64 + line));
  const moved = (cell: string, ifGone?: number) => {
    const line = shiftedLine(lineOf(cell), at, by) ?? ifGone;
    return line === undefined ? '#REF!' : withLine(cell, line);
  };
  return formula.replace(references, (whole, first?: string, colon = ':', last?: string) => {
    if (!first) return whole;
    if (!last) return moved(first);
    const isGone = by === -1 && lineOf(first) === at && lineOf(last) === at;
    return isGone ? '#REF!' : `${moved(first, at)}${colon}${moved(last, at - 1)}`;
  });
}
