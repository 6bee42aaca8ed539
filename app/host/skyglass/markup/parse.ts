import { decodeEntities } from './entities.ts';

export interface Element {
  readonly tag: string;
  readonly attrs: Readonly<Record<string, string>>;
  readonly kids: (string | Element)[];
}

/** The `>` that ends the tag begun before `from`: one within a quoted value does not. */
export function findTagEnd(markup: string, from: number): number {
  let before = '';
  for (let at = from; at < markup.length; at++) {
    const letter = markup[at]!;
    if (letter === '>') return at;
    if ((letter === '"' || letter === "'") && before === '=') {
      at = markup.indexOf(letter, at + 1);
      if (at < 0) return -1;
    }
    if (letter > ' ') before = letter;
  }
  return -1;
}

const attribute = /([^\s"'>/=]+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'>]+)))?/g;

/** Names in lower case; the first of two with one name counts. */
export function parseAttributes(text: string): Record<string, string> {
  const attributes: Record<string, string> = Object.create(null);
  for (const [, name = '', quoted, single, plain] of text.matchAll(attribute)) {
    const key = name.toLowerCase();
    if (!(key in attributes)) attributes[key] = decodeEntities(quoted ?? single ?? plain ?? '');
  }
  return attributes;
}

const words = (text: string) => new Set(text.split(' '));
const voids = words('area base basefont bgsound br col embed frame hr img input link meta param source track wbr');
/** Their content is text up to their own end, and none of it is shown. */
const skipped = words('script style template noframes noembed iframe object applet svg math');
const plainText = words('title textarea xmp');
const boxes = words(
  'address article aside blockquote center dir div dl fieldset footer form h1 h2 h3 h4 h5 h6 header hr main menu nav ol p pre section table ul',
);
const cells = words('td th');
const rows = words('tr td th');

/** Which open elements end when another begins, and within which ones that search stays. */
const implied: [begins: Set<string>, ends: Set<string>, within: Set<string>][] = [
  [boxes, words('p'), words('td th table div li blockquote center button')],
  [words('li'), words('li'), words('ul ol menu dir table td th')],
  [words('dt dd'), words('dt dd'), words('dl table td th')],
  [cells, cells, words('table')],
  [words('tr tbody thead tfoot'), rows, words('table')],
  [words('option optgroup'), words('option'), words('select')],
  [words('a'), words('a'), words('td th table')],
];
const headings = words('h1 h2 h3 h4 h5 h6');
const headContent = words('title base basefont bgsound link meta script style noscript template object');
const barriers = words('td th table');
const tableOnly = words('table');
const rowGroups = words('tr tbody thead tfoot');
/** A form begun between the parts of a table belongs to all its cells, but cannot hold them. */
const tableParts = words('table tbody thead tfoot tr');
const deepest = 200;
/** Pieces of markup; a page made of more is made to keep its reader busy. */
const mostPieces = 200_000;

/** Reads markup as it is found, not as it should be. Scripts and the like are left out. */
export function parseMarkup(markup: string, mostText: number): { root: Element; isCut: boolean } {
  const root: Element = { tag: '#root', attrs: {}, kids: [] };
  const open = [root];
  const lastEnd = markup.lastIndexOf('>');
  let at = 0;
  let textLength = 0;

  const current = () => open[open.length - 1]!;
  const addText = (text: string) => {
    if (!text) return;
    textLength += text.trim().length;
    const { kids } = current();
    if (typeof kids.at(-1) === 'string') kids[kids.length - 1] += text;
    else kids.push(text);
  };
  /** Ends these elements, as far as they are open, and all within them. */
  const end = (names: Set<string>, within: Set<string>) => {
    for (let index = open.length - 1; index > 0; index--) {
      const { tag } = open[index]!;
      if (names.has(tag)) open.length = index;
      else if (within.has(tag)) return;
    }
  };
  const endLast = (name: string, within: Set<string>) => {
    const names = headings.has(name) ? headings : new Set([name]); // A heading is ended by the end of any other.
    const index = open.findLastIndex(({ tag }) => names.has(tag) || within.has(tag));
    if (index > 0 && names.has(open[index]!.tag)) open.length = index;
  };

  function begin(tag: string, text: string): void {
    if (current().tag === 'head' && !headContent.has(tag)) open.pop(); // Its end is often forgotten.
    for (const [begins, ends, within] of implied) if (begins.has(tag)) end(ends, within);
    const element: Element = { tag, attrs: parseAttributes(text), kids: [] };
    const isBetweenCells = tag === 'form' && tableParts.has(current().tag);
    current().kids.push(element);
    if (voids.has(tag) || isBetweenCells) return;
    if (skipped.has(tag) || plainText.has(tag)) {
      const stop = new RegExp(`</${tag}(?=[\\s/>])`, 'gi');
      stop.lastIndex = at;
      const close = stop.exec(markup)?.index ?? markup.length;
      if (plainText.has(tag)) element.kids.push(decodeEntities(markup.slice(at, close)));
      const after = markup.indexOf('>', close);
      at = after < 0 ? markup.length : after + 1;
    } else if (open.length < deepest) open.push(element);
  }

  let pieces = 0;
  while (at < markup.length && textLength <= mostText && ++pieces <= mostPieces) {
    const next = markup.indexOf('<', at);
    addText(decodeEntities(markup.slice(at, next < 0 ? markup.length : next)));
    if (next < 0) break;
    if (markup.startsWith('<!--', next)) {
      const close = markup.indexOf('-->', next + 4);
      at = close < 0 ? markup.length : close + 3;
      continue;
    }
    const [, slash, name = ''] = /^<(\/?)([a-z][a-z0-9]*)/i.exec(markup.slice(next, next + 40)) ?? [];
    if (!name && !/^<[!?/]/.test(markup.slice(next, next + 2))) {
      addText('<');
      at = next + 1;
      continue;
    }
    if (next > lastEnd) break; // The rest was lost on its way.
    let close = findTagEnd(markup, next + 1 + name.length);
    if (close < 0) close = markup.indexOf('>', next); // A quotation mark was forgotten.
    const tag = name.toLowerCase();
    const text = markup.slice(next + 1 + name.length, close);
    at = close + 1;
    if (slash) endLast(tag, barriers.has(tag) || rowGroups.has(tag) ? tableOnly : barriers);
    else if (tag) begin(tag, text);
  }
  return { root, isCut: textLength > mostText || pieces > mostPieces };
}
