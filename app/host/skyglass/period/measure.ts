/*
 * Answers questions about parts of the tree: whether they are inline or blank, how much text and
 * how many blocks they hold, how large their pictures are. The measures walk down recursively and
 * keep nothing between calls, so asking again costs the whole walk again.
 */
import type { Child, TreeNode } from '../tree.ts';
import { applyStyle, type Context } from './style.ts';

const inline = new Set(['a', 'span', 'img', 'br', 'input', 'select', 'button', 'sup', 'sub']);

export const isNode = (child: Child | undefined): child is TreeNode => typeof child === 'object';
export const isBlock = (child: Child): child is TreeNode => isNode(child) && !child.ib && !inline.has(child.t);
export const isBlank = (text: string): boolean => !/\S/.test(text);

const sumOver = (node: TreeNode, measure: (child: Child) => number): number =>
  (node.k ?? []).reduce((sum, child) => sum + measure(child), 0);

/**
 * Each string is trimmed by itself, so spaces between neighbours are not counted: "a " and " b"
 * make 2.
 */
export const textLength = (child: Child): number =>
  typeof child === 'string' ? child.trim().length : sumOver(child, textLength);

export const countBlocks = (child: Child): number =>
  isNode(child) ? (isBlock(child) ? 1 : 0) + sumOver(child, countBlocks) : 0;

export const containsLink = (child: Child): boolean =>
  isNode(child) && ((child.t === 'a' && !!child.a?.h) || (child.k ?? []).some(containsLink));

const visible = new Set(['img', 'input', 'select', 'hr', 'iframe', 'video']);
export const hasContent = (child: Child): boolean =>
  isNode(child) ? visible.has(child.t) || !!child.a?.al || (child.k ?? []).some(hasContent) : !isBlank(child);

/** The longer side of the largest picture. */
export function largestImage(node: Child): number {
  if (!isNode(node)) return 0;
  // Larger than any limit for small pictures, so a frame or a film is never taken for an icon.
  if (node.t === 'iframe' || node.t === 'video') return 999;
  if (node.t !== 'img') return Math.max(0, ...(node.k ?? []).map(largestImage));
  // Without a drawn box the size is uncertain, and at least 100 is assumed: a picture said to be
  // 16 by 16 counts as 100.
  return node.b ? Math.max(node.b[2], node.b[3]) : Math.max(node.a?.w ?? 0, Number(node.a?.h ?? 0), 100);
}

/** The size in which most of the text is set. */
export function dominantSize(children: readonly Child[], ctx: Context): number {
  const totals = new Map<number, number>();
  // Sizes are inherited on the way down, and each counts by the length of its text: 3 characters
  // at 16 pixels lose against 8 at 26.
  const count = (list: readonly Child[], within: Context) => {
    for (const child of list) {
      if (isNode(child)) count(child.k ?? [], applyStyle(within, child.s));
      else if (!isBlank(child)) totals.set(within.fs, (totals.get(within.fs) ?? 0) + child.trim().length);
    }
  };
  count(children, ctx);
  const [most] = [...totals].sort((one, other) => other[1] - one[1]); // Equal ones keep their order.
  return most?.[0] ?? ctx.fs;
}
