/**
 * Writes a displayed page back as old-fashioned HTML by walking its nodes recursively. Text is
 * collapsed and escaped, elements get capital tags with only the attributes in `kept`, and block
 * tags start a new line.
 */
const alone = new Set(['BR', 'HR', 'IMG', 'INPUT']);
const ownLine = /^(H\d|P|DIV|TABLE|TR|UL|OL|LI|CENTER|HR|FORM|PRE|BLOCKQUOTE|DL|SECTION|ASIDE)$/;
const kept = ['color', 'size', 'face', 'bgcolor', 'align', 'width', 'height', 'border', 'name', 'type', 'value'];

/**
 * The ampersand goes before `<`; the other way round, `&lt;` would turn into `&amp;lt;`.
 */
const asText = (text: string) => text.replace(/\s+/g, ' ').replace(/&/g, '&amp;').replace(/</g, '&lt;');

function attributesOf(element: Element): string {
  const link = element.getAttribute('data-url');
  const written = kept.filter((name) => element.hasAttribute(name));
  const attributes = written.map((name) => ` ${name.toUpperCase()}="${element.getAttribute(name)?.replace(/"/g, '')}"`);
  return (link ? ` HREF="${link}"` : '') + attributes.join('');
}

function markupOf(node: Node): string {
  if (node instanceof Text) return asText(node.data);
  if (!(node instanceof Element)) return '';
  // A picture becomes one fixed tag, and its children are not walked.
  if (node.matches('.web-gif, svg, canvas')) return '<IMG SRC="picture.gif" BORDER=0>';
  // Whatever carries `data-url` is written as a link: a span with address x and text Hi gives `<A
  // HREF="x">Hi</A>`.
  const name = node.hasAttribute('data-url') ? 'A' : node.tagName.toUpperCase();
  const open = `<${name}${attributesOf(node)}>`;
  const line = ownLine.test(name) ? '\r\n' : '';
  if (alone.has(name)) return `${line}${open}`;
  return `${line}${open}${[...node.childNodes].map(markupOf).join('')}</${name}>`;
}

/** The page as its author would have typed it. */
export function sourceOf(frame: HTMLElement, title: string): string {
  const body = [...frame.childNodes].map(markupOf).join('').trim();
  return ['<HTML>', '<HEAD>', `<TITLE>${asText(title)}</TITLE>`, '</HEAD>', '<BODY>', body, '</BODY>', '</HTML>'].join(
    '\r\n',
  );
}
