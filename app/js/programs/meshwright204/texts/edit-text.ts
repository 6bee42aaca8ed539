import { clamp } from '#lib/numbers.ts';
import type { Text } from '../data/types.ts';

type Place = [line: number, column: number];

/** What the editor changes: the lines, the cursor, and the other end of the selection. */
export type Edited = Pick<Text, 'lines' | 'curl' | 'curc' | 'sell' | 'selc'>;

const TAB = 4;

/** How far to the right a column stands, tabs being as wide as they are shown. */
export function visualColumn(line: string, column: number): number {
  let at = 0;
  for (const char of line.slice(0, column)) at += char === '\t' ? TAB - (at % TAB) : 1;
  return at;
}

export const expandTabs = (line: string): string => {
  let shown = '';
  for (const char of line) shown += char === '\t' ? ' '.repeat(TAB - (shown.length % TAB)) : char;
  return shown;
};

/** The last column that stands no farther to the right than this. */
export function columnAt(line: string, visual: number): number {
  let column = 0;
  while (column < line.length && visualColumn(line, column + 1) <= visual) column++;
  return column;
}

/** Both ends of the selection, the earlier one first. */
export function selection({ curl, curc, sell, selc }: Edited): [Place, Place] {
  const [cursor, anchor]: [Place, Place] = [
    [curl, curc],
    [sell, selc],
  ];
  const earlier = curl < sell || (curl === sell && curc <= selc);
  return earlier ? [cursor, anchor] : [anchor, cursor];
}

export const isEmpty = ({ curl, curc, sell, selc }: Edited): boolean => curl === sell && curc === selc;

export function selectedText(text: Edited): string {
  const [[line, column], [lastLine, lastColumn]] = selection(text);
  if (line === lastLine) return text.lines[line]!.slice(column, lastColumn);
  const middle = text.lines.slice(line + 1, lastLine);
  return [text.lines[line]!.slice(column), ...middle, text.lines[lastLine]!.slice(0, lastColumn)].join('\n');
}

/** Puts the cursor somewhere; the selection grows from its anchor, or is empty. */
export function moveTo(text: Edited, line: number, column: number, extend = false): void {
  text.curl = clamp(line, 0, text.lines.length - 1);
  text.curc = clamp(column, 0, text.lines[text.curl]!.length);
  if (!extend) [text.sell, text.selc] = [text.curl, text.curc];
}

export function deleteSelection(text: Edited): void {
  if (isEmpty(text)) return;
  const [[line, column], [lastLine, lastColumn]] = selection(text);
  const joined = text.lines[line]!.slice(0, column) + text.lines[lastLine]!.slice(lastColumn);
  text.lines.splice(line, lastLine - line + 1, joined);
  moveTo(text, line, column);
}

/** Puts a text in the place of the selection; the cursor ends behind it. */
export function insert(text: Edited, added: string): void {
  deleteSelection(text);
  const { lines, curl, curc } = text;
  const parts = added.split(/\r?\n/);
  const [before, after] = [lines[curl]!.slice(0, curc), lines[curl]!.slice(curc)];
  const last = parts.at(-1)!;
  const fresh = parts.map((part, at) => (at === 0 ? before : '') + part + (at === parts.length - 1 ? after : ''));
  lines.splice(curl, 1, ...fresh);
  moveTo(text, curl + parts.length - 1, (parts.length === 1 ? curc : 0) + last.length);
}

const isWord = (char: string | undefined) => char !== undefined && /[\p{L}\p{N}_]/u.test(char);

/** One step, or with `far` to the next word. */
export function step(text: Edited, way: 1 | -1, far: boolean, extend: boolean): void {
  const { lines, curl, curc } = text;
  const line = lines[curl]!;
  const atEdge = way > 0 ? curc >= line.length : curc <= 0;
  if (atEdge) {
    const other = lines[curl + way];
    if (other !== undefined) moveTo(text, curl + way, way > 0 ? 0 : other.length, extend);
    else moveTo(text, curl, curc, extend);
    return;
  }
  let column = curc + way;
  const next = () => line[way > 0 ? column : column - 1];
  const inside = (at: number) => at > 0 && at < line.length;
  if (far) {
    while (inside(column) && !isWord(next())) column += way;
    while (inside(column) && isWord(next())) column += way;
  }
  moveTo(text, curl, column, extend);
}

/** Up or down, as far to the right as the cursor stands. */
export function stepLine(text: Edited, by: number, extend: boolean): void {
  const visual = visualColumn(text.lines[text.curl]!, text.curc);
  const line = clamp(text.curl + by, 0, text.lines.length - 1);
  moveTo(text, line, columnAt(text.lines[line]!, visual), extend);
}
