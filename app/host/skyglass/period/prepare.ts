import type { Child, TreeNode } from '../tree.ts';
import { countBlocks, dominantSize, isBlock, isNode, largestImage, textLength } from './measure.ts';
import { withSmileys } from './smileys.ts';
import type { Context } from './style.ts';

/** A paragraph of the period is not larger than this: pages set for today's screens are brought down to it. */
const largestText = 17;
const usualText = 16;
const smallestTitle = 25;

/** The size of the running text; a page that has hardly any keeps its own. */
export function textSize(root: TreeNode, ctx: Context): number {
  const size = dominantSize(root.k ?? [], ctx);
  return size < smallestTitle ? size : ctx.fs;
}

/** Puts a tree into the order that the markup of the period needs: lines hold no boxes, and links hold only lines. */
export function prepare(root: TreeNode, ctx: Context): TreeNode {
  const size = textSize(root, ctx);
  const scale = size > largestText ? usualText / size : 1;
  const settle = (node: TreeNode): TreeNode => {
    const style = node.s?.fs ? { ...node.s, fs: shrink(node.s.fs, scale) } : node.s;
    const kept = (node.k ?? []).filter((child) => !isNode(child) || !isAnchorSign(child));
    const children = kept.map((child) => (isNode(child) ? settle(child) : withSmileys(child)));
    return arrange(hoist({ ...node, s: style, k: children }), ctx.page.link);
  };
  return settle(root);
}

/** The `#` beside a heading, by which its author copies the address. */
function isAnchorSign({ t, a, k = [] }: TreeNode): boolean {
  const [only] = k;
  if (t === 'a') return String(a?.h).startsWith('#') && !a?.id && k.length === 1 && /^\s*[#¶§]\s*$/.test(String(only));
  return !a && k.length === 1 && isNode(only) && isAnchorSign(only);
}

/** A box whose whole text has a style of its own has that style. */
function hoist(node: TreeNode): TreeNode {
  const [only] = node.k ?? [];
  if (node.k?.length !== 1 || !isNode(only) || only.t !== 'span' || only.a || only.ib || only.s?.bg) return node;
  return { ...node, s: { ...node.s, ...only.s }, k: only.k };
}

/** Small print was small enough. */
const shrink = (px: number, scale: number): number => Math.round(Math.max(px * scale, Math.min(px, 13)));

function arrange(node: TreeNode, linkColor: string): TreeNode {
  if (node.ib && !isCard(node)) return { ...node, k: node.k?.map(inlineCopy) };
  const hasBoxes = (node.k ?? []).some(isBlock);
  if (!hasBoxes && !node.ib) return node;
  const box: TreeNode = { ...node };
  delete box.ib;
  if (node.t === 'a' && node.a?.h) return spreadLink(box, linkColor);
  const isBox: boolean = isBlock(box);
  return isBox ? box : { ...box, t: 'div' };
}

/** A small thing in a line may be laid out as text; a picture with its words keeps its place. */
const isCard = (node: TreeNode): boolean => countBlocks(node) > 2 || (largestImage(node) > 48 && textLength(node) > 0);

/** The same content for a place within a line. */
export function inlineCopy(child: Child): Child {
  if (!isNode(child)) return child;
  const children = child.k?.flatMap((each, index, all) => {
    const before = all[index - 1];
    const isApart = before !== undefined && (isBlock(each) || isBlock(before)); // They stood on lines of their own.
    return isApart && [each, before].some((side) => !isNode(side)) ? [' ', inlineCopy(each)] : [inlineCopy(each)];
  });
  const isBox: boolean = isBlock(child);
  return isBox ? { ...child, t: 'span', ib: 1, k: children } : { ...child, k: children };
}

/** A link around a whole box becomes one around its pictures and one around its headline. */
function spreadLink(link: TreeNode, linkColor: string): TreeNode {
  const headline = findHeadline(link);
  const s = { ...link.s };
  const color = s.c === linkColor ? { c: linkColor } : undefined; // That of links, not of all that stands in this one.
  if (color) delete s.c;
  const wrapped = (children: Child[]): TreeNode => ({ t: 'a', a: { ...link.a, id: undefined }, s: color, k: children });
  const spread = (child: Child): Child => {
    if (!isNode(child)) return child;
    if (child === headline) return { ...child, k: [wrapped(child.k ?? [])] };
    return child.t === 'img' ? wrapped([child]) : { ...child, k: child.k?.map(spread) };
  };
  return { ...link, t: 'div', a: link.a?.id ? { id: link.a.id } : undefined, s, k: link.k?.map(spread) };
}

function findHeadline(link: TreeNode): TreeNode | undefined {
  let best: TreeNode | undefined;
  let weight = 0;
  const look = (node: TreeNode, size: number) => {
    const own = node.s?.fs ?? size;
    const isLine = isBlock(node) && !node.k?.some(isBlock) && textLength(node) > 0;
    const worth = own + (/^h\d$/.test(node.t) ? 100 : 0) + (node.s?.fw ? 2 : 0);
    if (isLine && worth > weight) [best, weight] = [node, worth];
    for (const child of node.k ?? []) if (isNode(child)) look(child, own);
  };
  look(link, 16);
  return best;
}
