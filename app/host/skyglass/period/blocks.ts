/*
 * Turns the tree of a page into HTML made of tables, headings, lists and forms. `block` picks a
 * writer for a node, `flow` parts its children into boxes and lines, and `layout` judges by
 * measured positions whether boxes form a stack, a line or a grid; these lead back to `block` or
 * end in `run`. `ctx` says how a node should look and `show` what the markup around it already
 * gives, so attributes are written where the two differ. A `Box` is left, top, width and height.
 * Whatever has nothing to show becomes an empty string, which callers drop.
 */
import { escape } from '../../../js/lib/escape.ts';
import type { Box, Child, TreeNode } from '../tree.ts';
import type { Speak } from '../words.ts';
import { defaultGatewayImage, linkHref } from './addresses.ts';
import { isNear } from './colors.ts';
import { joinParts, placeName, run } from './inline.ts';
import { boxAlign, isInlineRow, isSameGrid, type Row, rowAlign, rowsOf, widthOf } from './layout.ts';
import {
  containsLink,
  dominantSize,
  hasContent,
  isBlank,
  isBlock,
  isNode,
  largestImage,
  textLength,
} from './measure.ts';
import { inlineCopy } from './prepare.ts';
import {
  type Context,
  enter,
  type FormState,
  HEADING_SIZE,
  headingLevel,
  type Shown,
  SIZE_PX,
  sizeIndex,
  wrap,
} from './style.ts';
import { tableHtml, thinFrame } from './tables.ts';
import { videoLinkId, videoPage, videoPicture } from './video-links.ts';

type Writer = (node: TreeNode, ctx: Context, show: Shown) => string;

/**
 * These kinds are looked up before `needsBox` is asked, so `boxed` puts no frame around them.
 */
const writers: Record<string, Writer> = {
  hr: () => '<hr>\n',
  table: (node, ctx, show) => tableHtml(node, ctx, show, flow),
  iframe: ({ a = {} }, { page }) => (a.src ? frameHtml(a.src, a.alt || a.src, page.say) : ''),
  video: ({ a = {} }) => (a.src ? `<p><img src="${escape(defaultGatewayImage(a.src))}" border="1" alt=""></p>\n` : ''),
};

/** One box of the page, with its frame and background if it has any. */
export function block(node: TreeNode, ctx: Context, show: Shown): string {
  // `inner` is the look of the node itself, while `show` stays that of its surroundings:
  // `needsBox` compares the background with what is already behind it.
  const inner = enter(node, ctx);
  const name = placeName(node);
  const write = writers[node.t] ?? (needsBox(node, show) ? boxed : content);
  return name + write(node, inner, show);
}

const needsBox = ({ s, a }: TreeNode, show: Shown): boolean => !!a?.bd || (!!s?.bg && !isNear(s.bg, show.bg));

/**
 * A table cell starts afresh, so the contents are compared with the base look of the page, plus
 * the background and alignment that this cell sets. Widths further in are measured against the
 * node's own box. Below 60% of the room the table keeps a width and a side: in a room of 600, a
 * box of 300 is narrow, and one of 400 gets 100%.
 */
function boxed(node: TreeNode, ctx: Context): string {
  const inner = { ...ctx, room: node.b ?? ctx.room };
  const text = content(node, inner, { ...ctx.page.base, bg: ctx.bg, ta: ctx.ta });
  if (isBlank(text)) return '';
  const isNarrow = node.b && node.b[2] < ctx.room[2] * 0.6;
  const side = isNarrow && boxAlign(node.b!, ctx.room);
  const attributes = [
    `width="${isNarrow ? widthOf(node.b!, ctx.room) : '100%'}"`,
    side && `align="${side}"`,
    node.a?.bd ? thinFrame(ctx) : 'border="0"',
    `cellspacing="0" cellpadding="6" bgcolor="${ctx.bg}"`,
  ];
  const align = ctx.ta ? ` align="${ctx.ta}"` : '';
  return `<table ${attributes.filter(Boolean).join(' ')}><tr><td${align}>\n${text}</td></tr></table>\n`;
}

const writtenAs: Record<string, Writer> = {
  ul: listOrFlow,
  ol: listOrFlow,
  dl: definitionList,
  pre: preformatted,
  blockquote: (node, ctx, show) => `<blockquote>\n${flow(node, ctx, show)}</blockquote>\n`,
  form,
};

/**
 * Both `block` and `boxed` end here, so a list or a form with a frame still keeps its own element
 * inside the cell.
 */
export function content(node: TreeNode, ctx: Context, show: Shown): string {
  return (writtenAs[node.t] ?? flow)(node, ctx, show);
}

// ── Groups ──

type Group = TreeNode | Child[];

/** Boxes stand alone; what stands in lines between them belongs together. */
function groupsOf(node: TreeNode, isPre = false): Group[] {
  const groups: Group[] = [];
  for (const child of node.k ?? []) {
    const last = groups.at(-1);
    if (isBlock(child)) groups.push(child);
    else if (Array.isArray(last)) last.push(child);
    else groups.push([child]);
  }
  // White space between two boxes would otherwise count as a line and keep `flow` from laying them
  // out by position. In preformatted text it has a meaning and stays.
  const isSeen = (group: Group) => !Array.isArray(group) || group.some((child) => isNode(child) || !isBlank(child));
  return isPre ? groups : groups.filter(isSeen);
}

/**
 * A single group needs no wrapper: lines become a leaf, and a lone box is written in place of its
 * parent. Boxes alone are arranged by position. Once lines stand among them, everything is written
 * in the order of the tree, since a group of lines has no box to measure.
 */
export function flow(node: TreeNode, ctx: Context, show: Shown): string {
  const groups = groupsOf(node, ctx.pre);
  const [first] = groups;
  if (!first) return '';
  if (groups.length === 1) return Array.isArray(first) ? leaf(node, first, ctx, show) : block(first, ctx, show);
  if (!groups.some(Array.isArray)) return layout(node, groups as TreeNode[], ctx, show);
  const parts: string[] = [];
  for (const group of groups) {
    const isLine = Array.isArray(group);
    addBelow(parts, isLine ? `${aligned(run(group, ctx, show), ctx, show)}\n` : block(group, ctx, show));
  }
  return parts.join('');
}

const boxNames = '(p|div|h[1-6]|[uod]l|table|blockquote|pre|form|center)';
const endsLine = new RegExp(`(</${boxNames}>|<[bh]r>)\\s*$`);
/**
 * `block` puts the anchor of a named place before the element, so it has to be skipped to see
 * whether a new line begins.
 */
const beginsLine = new RegExp(`^\\s*(<a name="[^"]*"></a>\\s*)?(<${boxNames}[ >]|<[bh]r>)`);

/** Two lines of plain text would run into one. */
function addBelow(parts: string[], next: string): void {
  if (isBlank(next)) return;
  // Looking at the tail is enough, as closing tags are short. After `</div>` nothing is added;
  // between two pieces of bare text comes a `<br>`.
  const before = parts.at(-1);
  if (before !== undefined && !endsLine.test(before.slice(-40)) && !beginsLine.test(next)) parts.push('<br>\n');
  parts.push(next);
}

/** Lines between boxes need no element of their own, unless they stand elsewhere than at the left. */
const aligned = (text: string, { ta }: Context, show: Shown): string =>
  ta === show.ta || isBlank(text) ? text : `<div align="${ta || 'left'}">${text}</div>`;

/** A paragraph, a heading or a plain line. */
export function leaf(node: TreeNode, children: readonly Child[], ctx: Context, show: Shown): string {
  const length = children.reduce((sum, child) => sum + textLength(child), 0);
  const align = ctx.ta === show.ta ? '' : ` align="${ctx.ta || 'left'}"`;
  const within = { ...show, ta: ctx.ta };
  const size = dominantSize(children, ctx);
  // Size decides about a heading, but a long text in large letters is still a paragraph, and
  // preformatted text is never a heading.
  const level = length > 0 && length <= 200 && !ctx.pre ? headingLevel(size, node.t) : undefined;
  if (level) {
    const step = HEADING_SIZE[level]!;
    // Text in the dominant size takes on the size of the heading step, so that it agrees with
    // `show` below and needs no size of its own. Other sizes, and those at index 7, keep their
    // pixels.
    const fs = ctx.fs === size && sizeIndex(size) < 7 ? SIZE_PX[step]! : ctx.fs;
    const text = run(children, { ...ctx, fs }, { ...within, fw: 1, size: step });
    return isBlank(text) ? '' : `<h${level}${align}>${text}</h${level}>\n`;
  }
  const text = run(children, ctx, within);
  const name = node.t === 'p' || length > 180 ? 'p' : 'div';
  return isBlank(text) ? '' : `<${name}${align}>${text}</${name}>\n`;
}

// ── Boxes under and beside one another ──

const endsApart = /(<\/p>|<\/h[1-6]>|<\/ul>|<\/ol>|<\/dl>|<\/blockquote>|<br>|<hr>)\s*$/;

/**
 * Writes boxes one under another. A gap of 18 pixels or more is kept as a line break: after a box
 * at top 100 with height 40, one at 160 leaves 20. Elements that make their own space below need
 * none. Empty boxes are passed over, so the gap counts from the last one written.
 */
export function stack(blocks: readonly TreeNode[], ctx: Context, show: Shown): string {
  const parts: string[] = [];
  let before: TreeNode | undefined;
  blocks.forEach((node, index) => {
    const isBeside = standsBeside(node, blocks[index + 1]);
    const text = isBeside ? beside(node, ctx, show) : block(node, ctx, show);
    if (isBlank(text)) return;
    const gap = before?.b && node.b ? node.b[1] - before.b[1] - before.b[3] : 0;
    if (gap >= 18 && !endsApart.test(parts.at(-1)!.slice(-40))) parts.push('<br>\n');
    addBelow(parts, text);
    before = node;
  });
  return parts.join('');
}

/** The text of what follows runs around it. */
function standsBeside({ a, b }: TreeNode, next: TreeNode | undefined): boolean {
  if (!a?.fl || !b || !next?.b) return false;
  // The next box must begin more than 8 pixels above this one's bottom, overlap it sideways and be
  // wider. A float of [0, 0, 200, 300] before [0, 20, 600, 500] qualifies; a neighbour that begins
  // at 200 does not overlap and fails.
  return next.b[1] < b[1] + b[3] - 8 && next.b[0] < b[0] + b[2] && next.b[0] + next.b[2] > b[0] && next.b[2] > b[2];
}

function beside(node: TreeNode, ctx: Context, show: Shown): string {
  const width = Math.min(340, node.b![2]);
  // The table written here carries the side, so a copy without it goes to `block`; the tree itself
  // stays unchanged.
  const still = { ...node, a: { ...node.a, fl: undefined } };
  const text = block(still, { ...ctx, room: node.b! }, { ...ctx.page.base, bg: show.bg });
  if (isBlank(text)) return '';
  return `<table align="${node.a!.fl}" width="${width}" border="0" cellspacing="0" cellpadding="6"><tr><td>\n${text}</td></tr></table>\n`;
}

/**
 * Takes rows from top to bottom and joins neighbours of the same sort. With 1, 1, 3, 3 and 1
 * columns, the first two form a stack, the next two one table if their columns agree and they are
 * no inline rows, and the last a stack again. `end` is at least one past `at`, so the loop moves
 * on.
 */
export function layout(node: TreeNode, blocks: readonly TreeNode[], ctx: Context, show: Shown): string {
  let markup = '';
  const seen = blocks.filter(hasContent);
  const rows = rowsOf(seen);
  for (let at = 0; at < rows.length; ) {
    const row = rows[at]!;
    let end = at + 1;
    if (row.length === 1) {
      while (rows[end]?.length === 1) end++;
      const items = rows.slice(at, end).flatMap(([column]) => column!.items);
      markup += stackWithTables(node, items, ctx, show);
    } else if (isInlineRow(row)) markup += inlineRow(node, row, ctx, show);
    else {
      while (rows[end] && !isInlineRow(rows[end]!) && isSameGrid(row, rows[end]!)) end++;
      markup += grid(node, rows.slice(at, end), ctx, show);
    }
    at = end;
  }
  return markup;
}

/** Boxes one under another whose contents stand in the same columns are a table in all but name. */
function stackWithTables(node: TreeNode, blocks: readonly TreeNode[], ctx: Context, show: Shown): string {
  // `written` is the first box not yet in the markup. If boxes 1 to 4 of six share their columns,
  // box 0 is stacked, the four become a grid, `written` is 5, and box 5 follows in the last stack.
  // Fewer than three alike are left to the stack, since that may be chance.
  let markup = '';
  let written = 0;
  for (let at = 0; at < blocks.length; at++) {
    const rows: Row[] = [];
    for (let row = innerRow(blocks[at]!, show); row; row = innerRow(blocks[at + rows.length], show)) {
      if (rows[0] && !isSameGrid(rows[0], row)) break;
      rows.push(row);
    }
    if (rows.length < 3) continue;
    markup += stack(blocks.slice(written, at), ctx, show) + grid(node, rows, ctx, show);
    written = at + rows.length;
    at = written - 1;
  }
  return markup + stack(blocks.slice(written), ctx, show);
}

/** The columns of a box that holds one row of them and has no look of its own. */
function innerRow(box: TreeNode | undefined, show: Shown): Row | undefined {
  // The box itself vanishes when its columns become cells, so one with a marker, attributes or a
  // visible background must not be taken apart.
  if (!box || !/^(div|li)$/.test(box.t) || box.mk || box.a || needsBox(box, show)) return undefined;
  const children = (box.k ?? []).filter(hasContent);
  if (!children.every(isBlock)) return undefined;
  // For the same reason the children take over the style of the box, unless they have their own.
  const [row, ...others] = rowsOf(children.map((child) => ({ ...child, s: { ...box.s, ...child.s } })));
  return row && row.length > 1 && others.length === 0 ? row : undefined;
}

function inlineRow(node: TreeNode, row: Row, ctx: Context, show: Shown): string {
  // Takes the first item of each column; `layout` sends just those rows here that `isInlineRow`
  // accepts.
  const items = row.map(({ items }) => items[0]!);
  const { open, close, show: shown } = wrap(ctx, show);
  const parts = items.map((item) => run([inlineCopy(item)], ctx, shown));
  const text = joinParts(parts, items.every(containsLink));
  if (isBlank(text)) return '';
  const line = open + text + close;
  const align = rowAlign(row, node.b) || ctx.ta;
  return `<div${align && align !== show.ta ? ` align="${align}"` : ''}>${line}</div>\n`;
}

/** Columns become a table, as everybody did it. */
function grid(node: TreeNode, rows: readonly Row[], ctx: Context, show: Shown): string {
  const [first] = rows as [Row];
  const left = first[0]!.left;
  // Rows may end at different places, so the table reaches as far as the widest of them.
  const right = Math.max(...rows.map((row) => row.at(-1)!.right));
  const all: Box = [left, 0, right - left, 0];
  const room = node.b ?? ctx.room;
  const isWide = all[2] > room[2] * 0.9;
  // Short texts need as much as before, though the page has become narrower.
  const isTight = !isWide && first.every(({ items }) => items.every((item) => isShort(item)));
  const side = isWide ? '' : rowAlign(first, room);
  const cell = { ...ctx.page.base, bg: show.bg };
  const cells = (row: Row) =>
    row.map(({ items, left: from }, index) => {
      // A column runs up to the start of the next, so the space between them belongs to it. With
      // columns at 0 and 200 and a right edge at 800, the widths are 25% and 75%. The first row
      // states them for the whole table.
      const column: Box = [from, 0, (row[index + 1]?.left ?? right) - from, 0];
      const size = row === first && !isTight ? ` width="${Math.max(1, Math.round((column[2] * 100) / all[2]))}%"` : '';
      const line = items.every(isOneLine) ? ' nowrap' : '';
      return `<td${size}${line}>\n${stack(items, { ...ctx, room: column }, cell)}</td>\n`;
    });
  const attributes = [!isTight && `width="${isWide ? '100%' : widthOf(all, room)}"`, side && `align="${side}"`];
  return (
    `<table ${[...attributes, 'border="0" cellspacing="0" cellpadding="4"'].filter(Boolean).join(' ')}>\n` +
    `${rows.map((row) => `<tr valign="top">\n${cells(row).join('')}</tr>\n`).join('')}</table>\n`
  );
}

/** A price or a date, which would break in a column made narrower. */
const isOneLine = (item: TreeNode): boolean =>
  !!item.b && item.b[3] <= 32 && textLength(item) > 0 && textLength(item) <= 20 && largestImage(item) === 0;
const isShort = (item: TreeNode): boolean => textLength(item) <= 120 && largestImage(item) <= 100;

// ── Lists ──

const isMarked = (child: Child) => isNode(child) && child.t === 'li' && !!child.mk;

function listOrFlow(node: TreeNode, ctx: Context, show: Shown): string {
  // A list without any marked item is often a menu or a row of columns, and `flow` can arrange it
  // by position.
  return node.k?.some(isMarked) ? list(node, ctx, show) : flow(node, ctx, show);
}

export function list(node: TreeNode, ctx: Context, show: Shown): string {
  const name = node.t === 'ol' ? 'ol' : 'ul';
  // Compared with `undefined`, so that a list starting at 0 keeps its number.
  const start = name === 'ol' && node.a?.start !== undefined ? ` start="${Number(node.a.start)}"` : '';
  const items = (node.k ?? []).map((child) => {
    if (!isNode(child)) return isBlank(child) ? '' : run([child], ctx, show);
    return child.t === 'li' ? listItem(child, ctx, show) : block(child, ctx, show);
  });
  return `<${name}${start}>\n${items.join('')}</${name}>\n`;
}

function listItem(item: TreeNode, ctx: Context, show: Shown): string {
  const inner = enter(item, ctx);
  const anchor = placeName(item);
  const groups = groupsOf(item);
  const isLine = groups.length === 1 && Array.isArray(groups[0]);
  // A single line goes straight to `run`, because the `div` or `p` of a leaf would part it from
  // its marker.
  const text = isLine ? run(groups[0] as Child[], inner, show) : flow(item, inner, show);
  return isBlank(text) ? '' : `<li>${anchor}${text}\n`;
}

function definitionList(node: TreeNode, ctx: Context, show: Shown): string {
  const items = (node.k ?? []).filter(isNode).map((child) => {
    if (child.t !== 'dt' && child.t !== 'dd') return block(child, ctx, show);
    return `<${child.t}>${placeName(child)}${flow(child, enter(child, ctx), show)}\n`;
  });
  return `<dl>\n${items.join('')}</dl>\n`;
}

export function preformatted(node: TreeNode, ctx: Context, show: Shown): string {
  const isUsual = sizeIndex(ctx.fs) === show.size;
  // A size named within `pre` shows smaller than elsewhere, by the share of these two.
  const inner: Context = { ...ctx, pre: true, ff: 'mono', fs: isUsual ? ctx.fs : (ctx.fs * 16) / 13 };
  const text = run((node.k ?? []).map(inlineCopy), inner, { ...show, face: 'mono', size: isUsual ? show.size : 0 });
  return isBlank(text) ? '' : `<pre>${text}</pre>\n`;
}

// ── Forms, frames, films ──

export function form(node: TreeNode, ctx: Context, show: Shown): string {
  const { action = '', method = 'get' } = node.a ?? {};
  // This object is shared through the context and filled in while the contents are written, so
  // `text` must be complete before the flags are read. A form that posts, or whose action is not a
  // web address, is inactive: its contents appear without a form around them.
  const state: FormState = { active: method === 'get' && /^https?:/i.test(action), hasText: false, hasSubmit: false };
  const inner = { ...ctx, form: state };
  const groups = groupsOf(node);
  const isLine = groups.length === 1 && Array.isArray(groups[0]);
  const text = isLine ? run(groups[0] as Child[], inner, show) : flow(node, inner, show); // The button stands beside it.
  if (!state.active || !(state.hasText || state.hasSubmit)) return text;
  // A text field without a button gets one, so that the form can be sent by a click.
  const button = state.hasText && !state.hasSubmit ? ` <input type="submit" value="${ctx.page.say('Искать!')}">` : '';
  // The form is sent to the gateway, and the real target travels along in a hidden field.
  return (
    `<form action="/skyglass/page" method="get"><input type="hidden" name="__sg_action" value="${escape(action)}">\n` +
    `${text}${button}</form>\n`
  );
}

function frameHtml(address: string, label: string, say: Speak): string {
  // A known film leads to its own page and shows its picture; any other frame becomes a plain
  // link.
  const film = videoLinkId(address);
  const href = escape(linkHref(film ? videoPage(film) : address));
  const picture = film
    ? `<img src="${escape(defaultGatewayImage(videoPicture(film)))}" width="320" border="1" alt=""><br>`
    : '';
  // The label is cut before it is escaped, as a cut afterwards could split an entity.
  return `<p><a href="${href}">${picture}[${say(film ? 'Видеоролик' : 'Кадр')}: ${escape(label.slice(0, 80))}]</a></p>\n`;
}
