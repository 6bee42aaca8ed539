import { ownValue } from './records.ts';

/** What may stay in a text with markup that comes from a file, a letter or another page. */
interface AllowedMarkup {
  /** Elements in lower case, each with the attributes that may stay. */
  elements: Readonly<Record<string, readonly string[]>>;
  styles: readonly string[];
}

const cell = ['colspan', 'rowspan', 'width', 'align', 'valign', 'bgcolor'];
const list = 'p div br hr b strong i em u s strike del ins sub sup big small span h1 h2 h3 h4 h5 h6 ul li dl dt dd';
const plain = Object.fromEntries(
  `${list} blockquote center pre code tt caption thead tbody tfoot`.split(' ').map((name) => [name, []]),
);

/** Formatted documents: letters and their looks, paragraphs, lists, tables, pictures within the text, and links. */
const documentMarkup: AllowedMarkup = {
  elements: {
    ...plain,
    p: ['align'],
    div: ['align'],
    ol: ['start', 'type'],
    font: ['face', 'size', 'color'],
    a: ['href', 'title'],
    img: ['src', 'alt', 'title', 'width', 'height'],
    table: ['border', 'cellpadding', 'cellspacing', 'width', 'align', 'bgcolor'],
    tr: ['align', 'valign', 'bgcolor'],
    td: cell,
    th: cell,
  },
  styles: [
    'color',
    'background-color',
    'font-family',
    'font-size',
    'font-style',
    'font-weight',
    'text-decoration-line',
    'text-align',
    'text-indent',
    'margin-left',
    'margin-right',
    'line-height',
    'vertical-align',
    'white-space',
  ],
};

/** Their text is no text for readers. */
const removed = new Set(
  'script style link meta base iframe frame frameset noframes noembed object embed applet template title'.split(' '),
);

const safeAddresses: Readonly<Record<string, RegExp>> = {
  href: /^(?:https?:|mailto:|#)/i,
  src: /^data:image\/(?:png|jpeg|gif|bmp|webp);base64,/i,
};

/**
 * Markup with nothing in it but the allowed elements, attributes and styles. Scripts, style sheets and frames go with all
 * that is in them; of every other element the text stays. The answer may be put into the page.
 */
export function cleanMarkup(markup: string, allowed: AllowedMarkup = documentMarkup): string {
  // A document of its own: nothing in it runs or loads.
  const source = new DOMParser().parseFromString(`<body>${markup}`, 'text/html');
  const result = document.implementation.createHTMLDocument();
  copyInto(result.body, source.body, allowed);
  return result.body.innerHTML;
}

/** Builds anew what is allowed, so that nothing else can come along. */
function copyInto(target: Element, source: Element, allowed: AllowedMarkup): void {
  const { ownerDocument } = target;
  for (const child of source.childNodes) {
    if (child.nodeType === Node.TEXT_NODE) target.append(child.nodeValue ?? '');
    if (child.nodeType !== Node.ELEMENT_NODE) continue; // Comments and the like.
    const element = child as HTMLElement;
    const name = element.localName.toLowerCase();
    if (removed.has(name)) continue;
    const attributes = ownValue(allowed.elements, name);
    if (!attributes) {
      copyInto(target, element, allowed);
      continue;
    }
    const copy = ownerDocument.createElement(name);
    for (const attribute of attributes) copyAttribute(copy, element, attribute);
    copyStyles(copy, element, allowed.styles);
    copyInto(copy, element, allowed);
    target.append(copy);
  }
}

function copyAttribute(target: Element, source: Element, name: string): void {
  const value = source.getAttribute(name);
  const isSafe = safeAddresses[name]?.test(value?.trim() ?? '') ?? true;
  if (value !== null && isSafe) target.setAttribute(name, value.trim());
}

/** The browser has read the styles by now, so their values stand here in the form that it understood. */
function copyStyles(target: HTMLElement, { style }: HTMLElement, allowed: readonly string[]): void {
  for (const name of allowed) {
    const value = style?.getPropertyValue(name);
    if (value && !/url|image|var\(|^initial$/i.test(value)) target.style.setProperty(name, value);
  }
}
