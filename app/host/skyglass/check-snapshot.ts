import type { Attributes, Box, Child, Option, Snapshot, Style, TreeNode } from './tree.ts';

/** Answers the value as it may be used, or nothing. */
type Check = (value: unknown) => unknown;

const text =
  (most: number): Check =>
  (value) =>
    typeof value === 'string' && value !== '' ? value.slice(0, most) : undefined;
const number =
  (least: number, most: number): Check =>
  (value) =>
    typeof value === 'number' && value >= least && value <= most ? Math.round(value) : undefined;
const among =
  (...values: unknown[]): Check =>
  (value) =>
    values.includes(value) ? value : undefined;
const matching =
  (pattern: RegExp, most = 4000): Check =>
  (value) =>
    typeof value === 'string' && value.length <= most && pattern.test(value) ? value : undefined;
const either =
  (...checks: Check[]): Check =>
  (value) =>
    checks.map((check) => check(value)).find((found) => found !== undefined);

const color = matching(/^#[0-9a-f]{6}$/);
const flag = among(1);
const side = number(1, 20_000);

const styleFields: Record<keyof Style, Check> = {
  c: color,
  fs: number(1, 400),
  fw: among(0, 1),
  it: among(0, 1),
  ff: among('mono', 'sans', 'serif'),
  ta: among('', 'center', 'right'),
  u: flag,
  x: flag,
  bg: color,
};
const attributeFields: Record<keyof Attributes, Check> = {
  h: either(matching(/^(#|https?:|mailto:|ftp:)/i), side),
  al: text(60),
  w: side,
  src: matching(/^(https?:|data:image\/)/i, 200_000),
  alt: text(200),
  start: number(-1e6, 1e6),
  id: text(200),
  action: matching(/^https?:/i),
  method: among('get', 'post', 'dialog'),
  name: text(200),
  type: matching(/^[a-z-]{1,20}$/),
  value: text(10_000),
  on: flag,
  options: (value) => (Array.isArray(value) ? value.slice(0, 300).map(readOption) : undefined),
  many: number(1, 300),
  cols: number(2, 100),
  rows: number(2, 1000),
  gap: number(0, 40),
  pad: number(0, 40),
  size: matching(/^\d{1,4}%?$/),
  va: among('middle', 'bottom'),
  fl: among('left', 'right'),
  mid: flag,
  bd: flag,
};

const readOption = (value: unknown): Option => {
  const [sent, label, chosen] = Array.isArray(value) ? value : [];
  const pair: [string, string] = [String(sent ?? '').slice(0, 1000), String(label ?? '').slice(0, 200)];
  return chosen ? [...pair, 1] : pair;
};

function readFields<T>(value: unknown, fields: Record<string, Check>): T | undefined {
  const record: Record<string, unknown> = {};
  for (const [name, check] of Object.entries(fields)) {
    const found = check(Object(value)[name]);
    if (found !== undefined) record[name] = found;
  }
  return Object.keys(record).length > 0 ? (record as T) : undefined;
}

function readBox(value: unknown): Box | undefined {
  const isBox = Array.isArray(value) && value.length === 4 && value.every((side) => Math.abs(side) < 1e7);
  return isBox ? (value.map(Math.round) as Box) : undefined;
}

const deepest = 260;
const mostNodes = 40_000;

/** A page can tell anything about itself: of what it told, this keeps what the format knows. */
export function checkSnapshot(value: unknown): Snapshot {
  let count = 0;
  const readNode = (told: unknown, depth: number): TreeNode => {
    const { t, a, s, b, k, ib, mk } = Object(told);
    const node: TreeNode = { t: typeof t === 'string' && /^[a-z][a-z0-9]{0,11}$/.test(t) ? t : 'div' };
    const [attributes, style] = [readFields<Attributes>(a, attributeFields), readFields<Style>(s, styleFields)];
    const box = readBox(b);
    if (attributes) node.a = attributes;
    if (style) node.s = style;
    if (box) node.b = box;
    if (ib === 1) node.ib = 1;
    if (mk === 1) node.mk = 1;
    if (Array.isArray(k) && depth < deepest) node.k = readChildren(k, depth + 1);
    return node;
  };
  const readChildren = (told: unknown[], depth: number): Child[] => {
    const children: Child[] = [];
    for (const child of told) {
      if (++count > mostNodes) break;
      if (typeof child === 'string') children.push(child);
      else if (child !== null && typeof child === 'object') children.push(readNode(child, depth));
    }
    return children;
  };
  const { title, url, bg, text: ink, link, root, truncated } = Object(value);
  return {
    title: String(text(500)(title) ?? ''),
    url: String(matching(/^https?:/i, 20_000)(url) ?? 'about:blank'),
    bg: String(color(bg) ?? '#ffffff'),
    text: String(color(ink) ?? '#000000'),
    link: String(color(link) ?? '#0000ee'),
    root: readNode(root, 0),
    ...((truncated === 1 || count > mostNodes) && { truncated: 1 as const }),
  };
}
