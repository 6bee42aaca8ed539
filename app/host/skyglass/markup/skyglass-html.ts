/*
 * Builds the snapshot of a page from its markup: a tree of few node kinds with short style and
 * attribute records. parseMarkup gives the elements; a first pass over them gathers the places
 * that links on the page lead to, then walk and visit go down the elements and fill lists of
 * children. Inherited size, alignment and preformatting travel down in a Context, while text and
 * nodes are added to the list the caller passes. The first pass must come before the walk, because
 * ids are kept only when a link needs them.
 */
import { SIZE_PX } from '../period/style.ts';
import type { Alignment, Attributes, Child, Snapshot, Style, TreeNode } from '../tree.ts';
import { cssFontSize, fontClass, parseColor, parseInlineStyle } from './css-values.ts';
import { type Element, parseMarkup } from './parse.ts';

interface MarkupOptions {
  /**
   * The letters of text to read before parsing stops; a page that exceeds it is marked as
   * truncated.
   */
  readonly textBudget?: number;
}

const words = (text: string) => new Set(text.split(' '));
/**
 * These go with all they hold. The title is among them because it is looked up apart from the
 * walk.
 */
const dropped = words(
  'script style head template noframes noembed object applet embed svg math canvas audio video map datalist source track param link meta title col colgroup basefont bgsound dialog',
);
const kept = words('p ul ol li dl dt dd pre blockquote form table tr td th h1 h2 h3 h4 h5 h6 a sup sub caption button');
const boxes = words(
  'div center article section header footer main nav aside figure figcaption address fieldset legend details summary body frameset menu dir hgroup',
);
const passedThrough = words('tbody thead tfoot');
const renamed: Record<string, string> = { menu: 'ul', dir: 'ul', listing: 'pre', xmp: 'pre' };

/** What an element says by its name alone. */
const ownStyles: Record<string, Style> = {
  b: { fw: 1 },
  strong: { fw: 1 },
  th: { fw: 1 },
  i: { it: 1 },
  em: { it: 1 },
  cite: { it: 1 },
  address: { it: 1 },
  var: { it: 1 },
  u: { u: 1 },
  ins: { u: 1 },
  s: { x: 1 },
  strike: { x: 1 },
  del: { x: 1 },
  tt: { ff: 'mono' },
  code: { ff: 'mono' },
  kbd: { ff: 'mono' },
  samp: { ff: 'mono' },
  pre: { ff: 'mono', fs: 13 },
  center: { ta: 'center' },
  big: { fs: 18 },
  small: { fs: 13 },
  h1: { fs: 32, fw: 1 },
  h2: { fs: 24, fw: 1 },
  h3: { fs: 18, fw: 1 },
  h4: { fs: 16, fw: 1 },
  h5: { fs: 13, fw: 1 },
  h6: { fs: 10, fw: 1 },
};

/**
 * What a child takes from its surroundings. visit hands down a changed copy, so siblings do not
 * see each other's values.
 */
interface Context {
  readonly fs: number;
  readonly pre: boolean;
  readonly ta: Alignment;
  readonly link: string;
  /** Within a form that the gateway does not pass on: its fields are left out, and so are their labels. */
  readonly isLost?: boolean;
}

/** Makes a page out of its markup alone: without scripts, and without knowing where anything stands. */
export function htmlSnapshot(markup: string, address: string, options: MarkupOptions = {}): Snapshot {
  const { root, isCut } = parseMarkup(markup, options.textBudget ?? 400_000);
  const all = descendants(root);
  const find = (tag: string) => all.find((element) => element.tag === tag);
  // Without its fragment, so that linkTarget can tell a link within this page from one to another.
  const here = address.replace(/#.*/s, '');
  const baseUrl = absolutize(find('base')?.attrs.href ?? '', address) ?? address;
  const fragTargets = new Set<string>();

  // ── Addresses ──

  function collectFragments(element: Element): void {
    const target = element.tag === 'a' ? linkTarget(element.attrs.href ?? '') : undefined;
    if (!target?.startsWith('#')) return;
    try {
      // Ids stand in the markup as plain letters but in links encoded: `#%D1%8F` is kept as `я`. A
      // broken escape makes decoding throw, and the raw text serves instead.
      fragTargets.add(decodeURIComponent(target.slice(1)));
    } catch {
      fragTargets.add(target.slice(1));
    }
  }

  function linkTarget(href: string): string | undefined {
    const target = !href || /^\s*javascript:/i.test(href) ? undefined : absolutize(href, baseUrl);
    const mark = target?.indexOf('#', 1) ?? -1;
    // A link to this same address shrinks to its fragment, `#x`. A bare `#` yields an empty
    // string, which callers take as no link.
    if (target && mark > 0 && target.slice(0, mark) === here) return target.slice(mark + 1) && target.slice(mark);
    return target && /^(https?|mailto|ftp):/i.test(target) ? target : undefined;
  }

  function imageSource(attrs: Element['attrs']): string | undefined {
    const isUsable = (value: string | undefined) => !!value?.trim() && !/^\s*data:/i.test(value);
    // Pages that load pictures late put a `data:` filler in `src` and the real address in one of
    // the others.
    const candidates = [attrs.src, attrs['data-src'], attrs['data-lazy-src'], attrs['data-original']];
    const source = candidates.find(isUsable) ?? (attrs.srcset ?? attrs['data-srcset'])?.trim().split(/[\s,]+/)[0];
    return isUsable(source) ? absolutize(source!, baseUrl) : undefined;
  }

  // ── The tree ──

  /** Lists whose last text ends in white space: to look at the end of a text that grows costs as much as all of it. */
  const spaced = new WeakSet<Child[]>();

  function pushText(list: Child[], text: string, pre: boolean): void {
    const clean = (pre ? text : text.replace(/[\t\n\r\f ]+/g, ' ')).replace(/[\u200b\ufeff\ue000-\uf8ff]/g, '');
    const before = list.at(-1);
    // The start of a list counts as after a space, so a lone blank there is dropped; after an
    // element it stays, as in `<b>a</b> <b>b</b>`.
    const isAfterSpace = before === undefined || (typeof before === 'string' && spaced.has(list));
    if (!clean || (clean === ' ' && isAfterSpace)) return;
    if (/\s/.test(clean.at(-1)!)) spaced.add(list);
    else spaced.delete(list);
    if (typeof before === 'string') list[list.length - 1] = before + clean;
    else list.push(clean);
  }

  function walk(element: Element, ctx: Context, list: Child[]): void {
    for (const kid of element.kids) {
      if (typeof kid === 'string') pushText(list, kid, ctx.pre);
      else visit(kid, ctx, list);
    }
  }

  function visit(element: Element, ctx: Context, list: Child[]): void {
    const { tag, attrs } = element;
    const css = parseInlineStyle(attrs.style ?? '');
    if (dropped.has(tag) || 'hidden' in attrs || css.display === 'none' || css.visibility === 'hidden') return;
    if (passedThrough.has(tag)) return void walk(element, ctx, list);
    if (tag === 'label' && ctx.isLost) return;
    const single = singleNode(element);
    if (single) return void list.push(single);
    // singleNode refused it, so it must not go on and become a span.
    if (tag === 'img' || tag === 'iframe' || tag === 'frame') return;

    const s = styleOf(element, css, ctx);
    const a = attributesOf(element, css);
    // A colour written on the link itself wins over the link colour of the page.
    if (a.h) s.c ??= ctx.link;
    const name = renamed[tag] ?? (kept.has(tag) ? tag : boxes.has(tag) ? 'div' : 'span');
    // An anchor that leads nowhere turns into a span, which may dissolve below: `<a
    // href="#">c</a>` leaves just `c`.
    const node: TreeNode = { t: name === 'a' && !a.h ? 'span' : name, k: [] };
    // Only a form sent by `get` to an address that could be resolved keeps its labels.
    const isLost = tag === 'form' ? a.method !== 'get' || !a.action : ctx.isLost;
    walk(
      element,
      { ...ctx, isLost, fs: s.fs ?? ctx.fs, ta: s.ta ?? ctx.ta, pre: ctx.pre || node.t === 'pre' },
      node.k!,
    );
    // An empty cell still holds its column, and an element with an id is still the goal of a link.
    if (node.k!.length === 0 && !a.id && !/^t[dh]$/.test(tag)) return;
    if (node.t === 'span' && Object.keys(s).length + Object.keys(a).length === 0) {
      for (const child of node.k!) {
        // This text is cleaned already; passing true keeps line breaks from a `pre` from being
        // folded.
        if (typeof child === 'string') pushText(list, child, true);
        else list.push(child);
      }
      return;
    }
    if (Object.keys(s).length > 0) node.s = s;
    if (Object.keys(a).length > 0) node.a = a;
    if (tag === 'li' && !/none/.test(css['list-style'] ?? css['list-style-type'] ?? '')) node.mk = 1;
    if (tag === 'table') arrangeTable(node, attrs.align, ctx);
    // The parser leaves such a form empty among the rows, so the table is wrapped in a new form
    // node with the same attributes, which then holds the fields.
    const around = tag === 'table' ? formOf(element) : undefined;
    list.push(around ? { t: 'form', a: attributesOf(around, {}), k: [node] } : node);
  }

  /** What has no content of its own. */
  function singleNode({ tag, attrs, kids }: Element): TreeNode | undefined {
    const { name = '', value = '', alt } = attrs;
    if (tag === 'br' || tag === 'hr') return { t: tag };
    if (tag === 'input') {
      const type = (attrs.type ?? 'text').toLowerCase();
      return { t: 'input', a: { name, type, value, ...(alt && { alt }), ...('checked' in attrs && { on: 1 }) } };
    }
    if (tag === 'textarea') return { t: 'input', a: { name, type: tag, value: kids.join('') } };
    if (tag === 'select') {
      const options = descendants({ tag, attrs, kids }).filter((element) => element.tag === 'option');
      return {
        t: 'select',
        a: {
          name,
          ...('multiple' in attrs && { many: Number.parseInt(attrs.size ?? '', 10) || 4 }),
          options: options.slice(0, 300).map((option) => {
            const label = wordsOf(option);
            const sent = option.attrs.value ?? label;
            return 'selected' in option.attrs ? [sent, label, 1] : [sent, label];
          }),
        },
      };
    }
    if (tag === 'iframe' || tag === 'frame') {
      const src = absolutize(attrs.src ?? '', baseUrl);
      // A missing side parses to NaN, which is not below 80, so a frame without sizes counts as
      // large enough.
      const isSmall = [attrs.width, attrs.height].some((side) => Number.parseInt(side ?? '', 10) < 80);
      return src && /^https?:/.test(src) && !isSmall
        ? { t: 'iframe', a: { src, alt: attrs.title || name } }
        : undefined;
    }
    const src = tag === 'img' ? imageSource(attrs) : undefined;
    // Zero stands for unknown, as with `50%`, and passes the test for tiny pictures; a written 1
    // or 2 does not.
    const [w, h] = [attrs.width, attrs.height].map((side) =>
      /^\d+(px)?$/.test(side ?? '') ? Number.parseInt(side!, 10) : 0,
    );
    if (!src || (w && w < 3) || (h && h < 3)) return undefined; // Those only count visitors.
    const side = attrs.align?.toLowerCase();
    const fl = side === 'left' || side === 'right' ? side : undefined;
    return { t: 'img', a: { src, ...(w && { w }), ...(h && { h }), ...(alt && { alt }), ...(fl && { fl }) } };
  }

  function attributesOf({ tag, attrs }: Element, css: Record<string, string>): Attributes {
    const a: Attributes = {};
    const target = tag === 'a' ? linkTarget(attrs.href ?? '') : undefined;
    // `name` marks a place only on an anchor. Ids that no link on the page leads to are left out.
    const id = [attrs.id, tag === 'a' ? attrs.name : undefined].find((name) => name && fragTargets.has(name));
    if (target) a.h = target;
    if (target && (attrs['aria-label'] || attrs.title)) a.al = attrs['aria-label'] || attrs.title;
    if (id) a.id = id;
    if (tag === 'ol' && /^\d+$/.test(attrs.start ?? '')) a.start = Number(attrs.start);
    if (tag === 'form') {
      a.action = absolutize(attrs.action ?? '', baseUrl) ?? '';
      a.method = (attrs.method || 'get').toLowerCase();
    }
    if (tag === 'button')
      Object.assign(a, { type: attrs.type?.toLowerCase() || 'submit', name: attrs.name, value: attrs.value });
    if (/^(table|td|th)$/.test(tag)) Object.assign(a, tableAttributes(tag, attrs, css));
    return a;
  }

  // ── The page ──

  for (const element of all) collectFragments(element);
  const body = find('body') ?? find('frameset');
  const { bgcolor = '', text = '', link = '', style = '' } = body?.attrs ?? {};
  const css = parseInlineStyle(style);
  const background = parseColor(bgcolor) ?? parseColor(css['background-color'] ?? css.background ?? '') ?? '#ffffff';
  const color = parseColor(text) ?? parseColor(css.color ?? '') ?? '#000000';
  const links = parseColor(link) ?? '#0000ee';
  const page: TreeNode = { t: 'body', s: { c: color, fs: 16, fw: 0, it: 0, ff: 'serif', ta: '' }, k: [] };
  // Starts at the root and not at the body, so content outside the body is kept too.
  walk(root, { fs: 16, pre: false, ta: '', link: links }, page.k!);
  const title = wordsOf(find('title')).trim();
  const snapshot: Snapshot = { title, url: address, bg: background, text: color, link: links, root: page };
  if (isCut) snapshot.truncated = 1;
  return snapshot;
}

function absolutize(address: string, base: string): string | undefined {
  // `new URL` would throw on what cannot be parsed; asking `canParse` first turns that into
  // undefined.
  return URL.canParse(address, base) ? new URL(address, base).href : undefined;
}

/**
 * Lists parents before their children, in the order of the markup, which makes `find` return the
 * first; the element itself is not included.
 */
function descendants(element: Element, list: Element[] = []): Element[] {
  for (const kid of element.kids) {
    if (typeof kid === 'string') continue;
    list.push(kid);
    descendants(kid, list);
  }
  return list;
}

const wordsOf = (element: Element | undefined): string =>
  (element?.kids ?? [])
    .map((kid) => (typeof kid === 'string' ? kid : wordsOf(kid)))
    .join('')
    .replace(/\s+/g, ' ');

/** A form that was begun between the parts of a table. */
function formOf(table: Element): Element | undefined {
  for (const kid of table.kids) {
    if (typeof kid === 'string') continue;
    if (kid.tag === 'form') return kid;
    // Cells are not searched: a form in a cell holds its own content.
    const inner = /^(tbody|thead|tfoot|tr)$/.test(kid.tag) ? formOf(kid) : undefined;
    if (inner) return inner;
  }
  return undefined;
}

/** A table in the middle does not set its own text there. */
function arrangeTable(node: TreeNode, align: string | undefined, ctx: Context): void {
  // The table's own `align` outranks the alignment around it: `left` inside a `center` is not in
  // the middle.
  const isCentred = align ? align.toLowerCase() === 'center' : ctx.ta === 'center';
  node.s = { ...node.s, ta: '' };
  if (isCentred) node.a = { ...node.a, mid: 1 };
}

const alignments: Record<string, Alignment> = {
  center: 'center',
  middle: 'center',
  right: 'right',
  left: '',
  justify: '',
};

function styleOf({ tag, attrs }: Element, css: Record<string, string>, ctx: Context): Style {
  // A copy, since the shared entry must stay as it is. What follows overrides it, so inline CSS
  // beats what the tag says by name.
  const s: Style = { ...ownStyles[tag] };
  if (tag === 'font') Object.assign(s, fontStyle(attrs));
  // `left` gives an empty string, which undoes an inherited `center`; an unknown word gives
  // undefined and changes nothing. On a table or picture `align` places the box, not its text.
  const align = alignments[(css['text-align'] ?? (/^(table|img)$/.test(tag) ? '' : attrs.align) ?? '').toLowerCase()];
  const color = parseColor(css.color ?? '');
  const background = parseColor(css['background-color'] ?? css.background ?? '') ?? parseColor(attrs.bgcolor ?? '');
  // `em` and `%` count from the surrounding size, not from that of the tag: `1.5em` on an `h1`
  // within 16 is 24, not 48.
  const size = cssFontSize(css['font-size'] ?? '', ctx.fs);
  const weight = css['font-weight'];
  const decoration = css['text-decoration'] ?? '';
  if (align !== undefined) s.ta = align;
  if (color) s.c = color;
  if (background && tag !== 'body') s.bg = background;
  if (size) s.fs = Math.round(size);
  if (weight) s.fw = /^bold/.test(weight) || Number(weight) >= 600 ? 1 : 0;
  if (css['font-style']) s.it = /italic|oblique/.test(css['font-style']) ? 1 : 0;
  if (css['font-family']) s.ff = fontClass(css['font-family']);
  if (decoration.includes('underline')) s.u = 1;
  if (decoration.includes('line-through')) s.x = 1;
  return s;
}

function fontStyle({ color = '', size = '', face }: Element['attrs']): Style {
  const s: Style = {};
  // A sign counts from 3: `+1` is step 4, `-1` is step 2. Steps above 7 are held at 7; no number
  // leaves the size alone.
  const step = Number.parseInt(size, 10) + (/^[+-]/.test(size) ? 3 : 0);
  const named = parseColor(color);
  if (named) s.c = named;
  if (step) s.fs = SIZE_PX[Math.min(7, Math.max(1, step))]!;
  if (face) s.ff = fontClass(face);
  return s;
}

function tableAttributes(tag: string, attrs: Element['attrs'], css: Record<string, string>): Attributes {
  const a: Attributes = {};
  const number = (name: string) => (/^\d+$/.test(attrs[name] ?? '') ? Number(attrs[name]) : undefined);
  // `120px` becomes `120`, `50%` keeps its sign, and other units give no size.
  const size = /^\d+(px|%)?$/.test(css.width ?? attrs.width ?? '') ? (css.width ?? attrs.width)!.replace('px', '') : '';
  if (size) a.size = size;
  if (tag === 'table') {
    // A bare `border` counts as a border, `border=0` does not.
    if (number('border') || ('border' in attrs && !attrs.border)) a.bd = 1;
    if (number('cellspacing') !== undefined) a.gap = number('cellspacing');
    if (number('cellpadding') !== undefined) a.pad = number('cellpadding');
    const side = attrs.align?.toLowerCase();
    if (side === 'left' || side === 'right') a.fl = side;
    return a;
  }
  const vertical = attrs.valign?.toLowerCase();
  if ((number('colspan') ?? 1) > 1) a.cols = number('colspan');
  if ((number('rowspan') ?? 1) > 1) a.rows = number('rowspan');
  if (vertical === 'bottom' || vertical === 'middle') a.va = vertical;
  return a;
}
