/*
 * Writes a table node as HTML, leaving the content of its cells to the `flow` function that the
 * caller hands in. A table with a box from the drawn page is judged by measured widths and by the
 * frames of its cells, one without a box by its written attributes. Style goes down from table to
 * row to cell, while a separate `Shown` records what the markup already displays.
 */
import type { TreeNode } from '../tree.ts';
import { isNear, mix, readable } from './colors.ts';
import { placeName } from './inline.ts';
import { boxAlign, widthOf } from './layout.ts';
import { isBlank, isNode } from './measure.ts';
import { type Context, enter, type Shown } from './style.ts';

type Flow = (node: TreeNode, ctx: Context, show: Shown) => string;

const childrenNamed = (node: TreeNode, ...names: string[]): TreeNode[] =>
  (node.k ?? []).filter(isNode).filter(({ t }) => names.includes(t));

/** A table of the page itself, whether it holds figures or the whole layout. */
export function tableHtml(table: TreeNode, ctx: Context, show: Shown, flow: Flow): string {
  const rows = childrenNamed(table, 'tr');
  const cells = rows.flatMap((row) => childrenNamed(row, 'td', 'th'));
  if (cells.length === 0) return flow(table, ctx, show);
  const isDrawn = !!table.b;
  // More than half of the cells must have a frame: three of four give lines, two of four do not.
  const hasLines = isDrawn ? cells.filter(({ a }) => a?.bd).length * 2 > cells.length : !!table.a?.bd;
  const hasFrame = hasLines || !!table.a?.bd;
  const isPainted = !isNear(ctx.bg, show.bg);
  const isBare = !hasFrame && !isPainted && !cells[0]!.s?.bg;
  const pad = Math.min(8, table.a?.pad ?? 3);
  // A single cell with no frame, colour or wide padding needs no table, so only its content and
  // the place names are written.
  if (cells.length === 1 && isBare && pad < 4) {
    return [...rows, cells[0]!].map(placeName).join('') + flow(cells[0]!, enter(cells[0]!, ctx), show);
  }

  // The first row without a spanning cell; it alone gets the table's width, so percentages are
  // written once.
  const widest = rows.find((row) => childrenNamed(row, 'td', 'th').every(({ a }) => !a?.cols));
  const side = table.a?.fl ?? (table.b ? boxAlign(table.b, ctx.room) : table.a?.mid && 'center');
  const attributes = [
    sizeOf(table, ctx),
    side && `align="${side}"`,
    hasFrame ? `${thinFrame(ctx)}${hasLines ? '' : ' rules="none"'}` : 'border="0"',
    `cellspacing="${table.a?.gap ?? (hasFrame ? 0 : 2)}"`,
    `cellpadding="${pad}"`,
    isPainted && `bgcolor="${ctx.bg}"`,
  ];
  // Cells start from the page's base, not from `show`, because browsers of the period did not
  // carry font settings into a table.
  const cell: Shown = { ...ctx.page.base, bg: isPainted ? ctx.bg : show.bg };
  const body = rows.map((row) => rowHtml(row, enter(row, ctx), cell, flow, row === widest ? table.b?.[2] : undefined));
  const caption = childrenNamed(table, 'caption').map((node) => flow(node, enter(node, ctx), cell));
  return (
    `<table ${attributes.filter(Boolean).join(' ')}>\n` +
    `${caption.map((text) => `<caption>${text}</caption>\n`).join('')}${body.join('')}</table>\n`
  );
}

export const thinFrame = ({ c, bg }: Context): string => `border="1" bordercolor="${mix(readable(c, bg), bg, 0.6)}"`;

/** Small tables are as wide as they need to be. */
function sizeOf({ b, a }: TreeNode, { room }: Context): string {
  // In a room of 1000 pixels, a drawn table 600 wide gets no width and one of 601 does.
  const size = b ? b[2] > room[2] * 0.6 && widthOf(b, room) : a?.size;
  return size ? `width="${size}"` : '';
}

function rowHtml(row: TreeNode, ctx: Context, show: Shown, flow: Flow, width: number | undefined): string {
  const cells = childrenNamed(row, 'td', 'th').map((cell, index) => {
    // The cell's own box becomes the room, so a table nested in it is measured against the cell.
    const inner = { ...enter(cell, ctx), room: cell.b ?? ctx.room };
    const isPainted = !isNear(inner.bg, show.bg);
    const isHead = cell.t === 'th';
    const shown: Shown = { ...show, bg: inner.bg, fw: isHead ? 1 : 0, ta: inner.ta };
    const text = flow({ ...cell, t: 'td' }, inner, shown);
    // A name for the row goes into its first cell, since text may not stand directly in a `tr`.
    const name = (index === 0 ? placeName(row) : '') + placeName(cell);
    const { cols, rows, size, va } = cell.a ?? {};
    // A cell of 150 pixels in a table of 600 gets 25%.
    const share = width && cell.b ? `${Math.round((cell.b[2] * 100) / width)}%` : size;
    const attributes = [
      cols && `colspan="${cols}"`,
      rows && `rowspan="${rows}"`,
      share && `width="${share}"`,
      va && `valign="${va}"`,
      inner.ta ? `align="${inner.ta}"` : isHead && 'align="left"',
      isPainted && `bgcolor="${inner.bg}"`,
    ].filter(Boolean);
    // Old browsers leave out the frame and colour of an empty cell, hence the space.
    return `<${cell.t}${attributes.map((attribute) => ` ${attribute}`).join('')}>${name}${isBlank(text) ? '&nbsp;' : text}</${cell.t}>\n`;
  });
  return `<tr valign="top">\n${cells.join('')}</tr>\n`;
}
