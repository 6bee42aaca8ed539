import type { Alignment, Box, TreeNode } from '../tree.ts';
import { countBlocks, largestImage, textLength } from './measure.ts';

/** Things that stand one under another, beside others. */
export interface Column {
  readonly items: TreeNode[];
  left: number;
  right: number;
}
export type Row = Column[];

const touch = 4;
const spanOf = ([left, , width]: Box) => ({ left, right: left + width });

function overlap(column: Column, box: Box): boolean {
  const { left, right } = spanOf(box);
  const shared = Math.min(column.right, right) - Math.max(column.left, left);
  return shared > Math.max(touch, Math.min(column.right - column.left, right - left) * 0.25);
}

/** Cuts blocks into rows, from where they stand on the drawn page; without boxes everything is one column. */
export function rowsOf(blocks: readonly TreeNode[]): Row[] {
  const rows: Row[] = [];
  let bottom = Number.NEGATIVE_INFINITY;
  for (const block of blocks) {
    const row = rows.at(-1);
    const box = block.b;
    if (!box) {
      if (row) row.at(-1)!.items.push(block);
      else rows.push([{ items: [block], left: 0, right: 0 }]);
      continue;
    }
    const columns = row?.filter((column) => overlap(column, box)) ?? [];
    const isBeside = box[1] < bottom - touch && columns.length < 2;
    const [column] = columns;
    if (!row || !isBeside) rows.push([{ items: [block], ...spanOf(box) }]);
    else if (!column) {
      if (row.length === 1) gatherColumn(rows, box[1]);
      row.push({ items: [block], ...spanOf(box) });
    } else {
      column.items.push(block);
      column.left = Math.min(column.left, box[0]);
      column.right = Math.max(column.right, box[0] + box[2]);
    }
    bottom = Math.max(isBeside ? bottom : Number.NEGATIVE_INFINITY, box[1] + box[3]);
  }
  for (const row of rows) row.sort((one, other) => one.left - other.left);
  return rows;
}

/** A new column that begins higher up stands beside all that was set since: as in a newspaper. */
function gatherColumn(rows: Row[], top: number): void {
  const [column] = rows.at(-1)!;
  for (let above = rows.at(-2); above?.length === 1; above = rows.at(-2)) {
    const [{ items, left, right }] = above as [Column];
    if ((items[0]!.b?.[1] ?? Number.NEGATIVE_INFINITY) < top - touch) return;
    column!.items.unshift(...items);
    column!.left = Math.min(column!.left, left);
    column!.right = Math.max(column!.right, right);
    rows.splice(-2, 1);
  }
}

const keptWhole = new Set(['table', 'form', 'iframe', 'video']);

/** Whether columns are small enough to be written as one line of text. */
export function isInlineRow(row: Row): boolean {
  const items = row.flatMap(({ items }) => items);
  const isSmall = (item: TreeNode) => {
    if (keptWhole.has(item.t) || largestImage(item) > 48) return false;
    return item.t === 'img' || (textLength(item) <= 80 && countBlocks(item) <= 4);
  };
  const length = items.reduce((sum, item) => sum + textLength(item), 0);
  return row.length >= 2 && items.length === row.length && items.every(isSmall) && length <= 420;
}

/** How a row stands in its container. */
export function rowAlign(row: Row, container: Box | undefined): Alignment {
  const [first, last] = [row[0], row.at(-1)];
  if (!container || !first || !last) return '';
  const width = container[2];
  const left = first.left - container[0];
  const right = container[0] + width - last.right;
  if (left > 24 && Math.abs(left - right) < Math.max(16, width * 0.05)) return 'center';
  return left > width * 0.4 && right < 40 ? 'right' : '';
}

export const boxAlign = (box: Box, container: Box): Alignment => rowAlign([{ items: [], ...spanOf(box) }], container);

/** The share of its container that a box takes, as both are written now; a page of 760 pixels stays as it was. */
export function widthOf(box: Box, container: Box): string {
  if (container[2] > 800 && box[2] <= 760) return String(box[2]);
  return `${Math.min(100, Math.max(1, Math.round((box[2] * 100) / (container[2] || box[2]))))}%`;
}

/** Whether a row of columns goes on with the grid that another began; its last one may be short. */
export const isSameGrid = (row: Row, other: Row): boolean =>
  row.length >= other.length &&
  other.every(({ left, right }, index) => {
    const next = row[index + 1]?.left ?? Number.POSITIVE_INFINITY;
    return Math.abs(left - row[index]!.left) < 12 && right < next + 12;
  });
