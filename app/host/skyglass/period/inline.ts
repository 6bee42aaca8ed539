/*
 * Writes the inline part of a page tree, that is text, links, pictures and form controls, as HTML
 * strings. The walk is recursive: a list of children gets the style tags it needs, each child is
 * handed to the writer for its tag, and writers of containers start again with their own children.
 * Two values travel down: ctx says what style and surroundings apply to a node, show says what the
 * tags already open give it. Controls also report back, by setting flags on the form object that
 * they share through ctx.
 */
import { escape } from '../../../js/lib/escape.ts';
import type { Child, TreeNode } from '../tree.ts';
import { defaultGatewayImage, linkHref } from './addresses.ts';
import { readable } from './colors.ts';
import { isBlank, isNode, textLength } from './measure.ts';
import { type Context, enter, type Shown, wrap } from './style.ts';

const linkLike = new Set(['a', 'img', 'button', 'input', 'select']);
const raised = new Set(['sup', 'sub']);

/** Text and what stands in it, in the tags that its style needs. */
export function run(children: readonly Child[], ctx: Context, show: Shown): string {
  // Without text there is nothing for colour or size to act on, so pictures and fields alone get
  // no style tags.
  if (!children.some(hasText)) return inlineList(children, ctx, show);
  const { open, close, show: shown } = wrap(ctx, show);
  const text = inlineList(children, ctx, shown);
  // The result can still be blank although text was found, for example when it stood in a button
  // of an inactive form; the tags are dropped with it.
  return isBlank(text) ? text : open + text + close;
}
/**
 * A label in al counts as text, because an otherwise empty link is written as that label in
 * brackets.
 */
const hasText = (child: Child): boolean =>
  isNode(child) ? !!child.a?.al || (child.k ?? []).some(hasText) : !isBlank(child);

function inlineList(children: readonly Child[], ctx: Context, show: Shown): string {
  // The separators that the page had are thrown away here and replaced by one kind. Preformatted
  // text must keep its own characters, so it never takes this way.
  if (!ctx.pre && isLinkBar(children)) {
    const links = children.filter(isNode).map((link) => inlineNode(link, ctx, show));
    return links.filter((link) => !isBlank(link)).join(' | ');
  }
  const parts: string[] = [];
  let before: Child | undefined;
  for (const child of children) {
    const part = inlineNode(child, ctx, show);
    // A child that wrote nothing does not become the neighbour of the next one, so gaps are judged
    // between things that really stand side by side.
    if (part === '') continue;
    // One space on either side is enough. The default of a space stands for the beginning, where
    // no gap is wanted.
    const isApart = /\s$/.test(parts.at(-1) ?? ' ') || /^\s/.test(part);
    if (before !== undefined && needsGap(before, child) && !isApart) parts.push(' ');
    parts.push(part);
    before = child;
  }
  return parts.join('');
}

function needsGap(one: Child, other: Child): boolean {
  // Plain text carries its own spaces, and a raised or lowered sign belongs to the word beside it.
  if (!isNode(one) || !isNode(other) || raised.has(one.t) || raised.has(other.t)) return false;
  return !!one.ib || !!other.ib || (linkLike.has(one.t) && linkLike.has(other.t));
}

/** At least three short links with nothing between them but the usual separators. */
function isLinkBar(children: readonly Child[]): boolean {
  const links = children.filter(isNode);
  // The text of a link must have 1 to 30 characters. A span around a single link is looked
  // through, however many such spans are nested.
  const isShortLink = (node: TreeNode): boolean =>
    node.t === 'a' ? !!node.a?.h && textLength(node) > 0 && textLength(node) <= 30 : isWrapper(node, isShortLink);
  return (
    links.length >= 3 &&
    links.every(isShortLink) &&
    children.every((child) => isNode(child) || /^[\s|·•/\u00a0]*$/.test(child))
  );
}
const isWrapper = ({ t, k = [] }: TreeNode, test: (node: TreeNode) => boolean) =>
  t === 'span' && k.length === 1 && isNode(k[0]) && test(k[0]);

type Writer = (node: TreeNode, ctx: Context, show: Shown) => string;

const writers: Record<string, Writer> = {
  br: () => '<br>\n',
  img: imageHtml,
  a: linkHtml,
  input: fieldHtml,
  select: selectHtml,
  button: buttonHtml,
  sup: (node, ctx, show) => raise(node, ctx, show),
  sub: (node, ctx, show) => raise(node, ctx, show),
};

/** What links to this place of the page look for. */
export const placeName = ({ a }: TreeNode): string => (a?.id ? `<a name="${escape(a.id)}"></a>` : '');

function inlineNode(child: Child, ctx: Context, show: Shown): string {
  if (!isNode(child)) return escape(child);
  const name = placeName(child);
  // A tag without a writer is dropped and its children are written in its place, in the style that
  // was entered for it.
  const write = writers[child.t] ?? ((node, inner, shown) => run(node.k ?? [], inner, shown));
  return name + write(child, enter(child, ctx), show);
}

/** These are small by themselves. */
function raise(node: TreeNode, ctx: Context, show: Shown): string {
  // The wanted size and the shown size are made to agree, 16 pixels being size 3 by default, so
  // that the sup or sub tag alone makes the text smaller.
  const { open, close, show: shown } = wrap({ ...ctx, fs: 16 }, { ...show, size: 3 });
  const text = inlineList(node.k ?? [], { ...ctx, fs: 16 }, shown);
  return isBlank(text) ? text : `<${node.t}>${open}${text}${close}</${node.t}>`;
}

/** A link has the colour of links, and its line below it too: in another colour both are said again. */
const linkShow = (ctx: Context, show: Shown): Shown => ({
  ...show,
  c: ctx.page.link,
  u: readable(ctx.c, show.bg) === ctx.page.link,
});

function linkHtml(node: TreeNode, ctx: Context, show: Shown): string {
  const { h, al } = node.a ?? {};
  // Links cannot be nested in HTML, so a link inside another leaves only its content, like one
  // without an address.
  if (!h || ctx.inA) return run(node.k ?? [], ctx, show);
  const content = run(node.k ?? [], { ...ctx, inA: true, u: 1 }, linkShow(ctx, show));
  const href = escape(linkHref(String(h)));
  if (!isBlank(content)) return `<a href="${href}">${content}</a>`;
  // A link around a mere space still separates its neighbours: the space is kept and the link is
  // not.
  if (!al) return content;
  // The label did not go through run, so its colour is settled here: none if the link colour can
  // be read on this background, else that of the text.
  const color = readable(ctx.page.link, show.bg) === ctx.page.link ? '' : readable(ctx.c, show.bg);
  const label = `[${escape(al)}]`;
  return `<a href="${href}">${color ? `<font color="${color}">${label}</font>` : label}</a>`;
}

function imageHtml({ a = {}, b }: TreeNode): string {
  if (!a.src) return '';
  // The size as drawn goes before the attributes; a box is left, top, width, height.
  const [width, height] = b ? [b[2], b[3]] : [a.w, a.h];
  const attributes = [
    `src="${escape(defaultGatewayImage(a.src))}"`,
    width && `width="${Number(width)}"`,
    height && `height="${Number(height)}"`,
    'border="0"',
    a.fl && `align="${a.fl}" hspace="8" vspace="4"`,
    `alt="${escape(a.alt)}"`,
  ];
  return `<img ${attributes.filter(Boolean).join(' ')}>`;
}

// ── What is filled in: only in forms that the gateway passes on ──

/** What nobody can serve without the page's own scripts; all other kinds are written as text. */
const lost = new Set(['button', 'file', 'color']);

function fieldHtml({ a = {}, b }: TreeNode, { form, page }: Context): string {
  const { type = 'text', name, value, alt } = a;
  // Outside a form, or in one that is not passed on, a field could send nothing, so it is not
  // written.
  if (!form?.active) return '';
  const named = name ? ` name="${escape(name)}"` : '';
  const filled = ` value="${escape(value)}"`;
  if (type === 'hidden') return name ? `<input type="hidden"${named}${filled}>` : '';
  if (type === 'checkbox' || type === 'radio')
    return `<input type="${type}"${named}${filled}${a.on ? ' checked' : ''}>`;
  if (type === 'reset') return `<input type="reset"${value ? filled : ''}>`;
  if (type === 'submit' || type === 'image') {
    form.hasSubmit = true;
    const label = type === 'image' ? alt || page.say('Искать!') : value;
    // A picture button would send click coordinates and not its label, so the plain button in its
    // place goes without the name.
    return `<input type="submit"${type === 'image' ? '' : named}${label ? ` value="${escape(label)}"` : ''}>`;
  }
  if (type === 'textarea') {
    form.hasText = true;
    return `<textarea${named} rows="4" cols="40">${escape(value)}</textarea>`;
  }
  if (lost.has(type)) return '';
  // Types not handled above, such as email, end up here as text fields.
  form.hasText = true;
  // One character is taken as 8 pixels, within 6 to 50: 200 pixels give 25, 30 pixels give 6 and
  // 800 give 50.
  const size = Math.min(50, Math.max(6, Math.round((b?.[2] ?? 200) / 8)));
  return `<input type="${type === 'password' ? type : 'text'}"${named}${filled} size="${size}">`;
}

function selectHtml({ a = {} }: TreeNode, { form }: Context): string {
  if (!form?.active || !a.options?.length) return '';
  const options = a.options.map(
    ([value, label, chosen]) => `<option value="${escape(value)}"${chosen ? ' selected' : ''}>${escape(label)}`,
  );
  // The list is no higher than it has entries: 10 rows asked for 3 options become 3.
  const many = a.many ? ` multiple size="${Math.min(a.many, a.options.length)}"` : '';
  return `<select name="${escape(a.name)}"${many}>${options.join('')}</select>`;
}

function buttonHtml(node: TreeNode, ctx: Context, show: Shown): string {
  const { type = 'submit', name, value, al } = node.a ?? {};
  // Outside any form a button is reduced to its content, written like other text.
  if (!ctx.form) return run(node.k ?? [], ctx, show);
  if (!ctx.form.active || type === 'button') return ''; // Like the fields beside it.
  const text = textOf(node).trim() || al;
  if (type === 'reset') return `<input type="reset"${text ? ` value="${escape(text)}"` : ''}>`;
  ctx.form.hasSubmit = true;
  const label = escape(text || ctx.page.say('Искать!'));
  // Only this element sends something else than it shows, and only when it is the one pressed.
  if (name) return `<button type="submit" name="${escape(name)}" value="${escape(value)}">${label}</button>`;
  return `<input type="submit" value="${label}">`;
}
const textOf = (child: Child): string => (isNode(child) ? (child.k ?? []).map(textOf).join('') : child);

/** Parts of one line, apart from each other. */
export function joinParts(parts: readonly string[], areLinks: boolean): string {
  return parts.filter((part) => !isBlank(part)).join(areLinks ? ' | ' : ' &nbsp; ');
}
