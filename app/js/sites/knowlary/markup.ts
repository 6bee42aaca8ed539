/** The tags that articles use. Visitors may use them too; everything else that they write is text. */
const allowedTags = new Set(
  'b i u s sub sup small big code pre p br hr ul ol li dl dt dd table tr th td caption blockquote div span h2 h3'.split(
    ' ',
  ),
);
const single = new Set(['br', 'hr']);
const allowedAttribute = /\s(class="knowlary-box"|(?:col|row)span="\d{1,2}"|align="(?:left|right|center)")/g;

const escapeText = (text: string): string =>
  text
    .replace(/&(?!(?:[a-z]+|#\d+);)/gi, '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;')
    .replaceAll('"', '&quot;');

/**
 * Lets the allowed tags through, each of them closed where it belongs, and shows the rest as it was written. What is clean
 * already stays the same.
 */
export function cleanMarkup(markup: string): string {
  const open: string[] = [];
  const parts = markup.split(/(<\/?[a-z][a-z0-9]*(?:\s[^<>]*)?>)/gi).map((part, index) => {
    const [, slash, written = '', rest = ''] =
      (index % 2 === 1 && /^<(\/?)([a-z][a-z0-9]*)([^>]*)>$/i.exec(part)) || [];
    const name = written.toLowerCase();
    if (!allowedTags.has(name)) return escapeText(part);
    if (!slash) {
      if (!single.has(name)) open.push(name);
      return `<${name}${(rest.match(allowedAttribute) ?? []).join('')}>`;
    }
    const at = open.lastIndexOf(name);
    if (at === -1) return escapeText(part);
    return open
      .splice(at)
      .reverse()
      .map((each) => `</${each}>`)
      .join('');
  });
  return (
    parts.join('') +
    open
      .reverse()
      .map((name) => `</${name}>`)
      .join('')
  );
}

export interface LinkRules {
  exists(id: string): boolean;
  /** Tooltip of a link to an article that nobody has written. */
  deadTitle: string;
}

const reference = /\{\{ref\|(\d+)\}\}/g;
const articleLink = /\[\[([^\]|]+)(?:\|([^\]]+))?\]\]/g;

/** Turns references and links to articles into links, whoever wrote the text. */
export function linkify(markup: string, { exists, deadTitle }: LinkRules): string {
  if (!markup) return '';
  return cleanMarkup(markup)
    .replace(reference, '<sup class="knowlary-ref"><a href="#ref-$1">[$1]</a></sup>')
    .replace(articleLink, (_whole, target: string, label?: string) => {
      const id = target.trim().toLowerCase();
      const shown = (label ?? target).trim();
      if (exists(id) || /^(portal|category):/.test(id))
        return `<a class="knowlary-link" data-wiki-page="${attributeText(id)}">${shown}</a>`;
      return `<a class="knowlary-link-new" title="${deadTitle}">${shown}</a>`;
    });
}

/** Inside an attribute even an allowed tag is only text. */
const attributeText = (clean: string): string =>
  clean.replaceAll('<', '&lt;').replaceAll('>', '&gt;').replaceAll('"', '&quot;');

const ownBlock = /^<(ul|ol|table|blockquote|div|pre|dl)\b/i;

/** Paragraphs are parted by blank lines; those within `<pre>` part nothing. */
export function renderBlocks(markup: string, link: (markup: string) => string): string {
  const kept: string[] = [];
  const text = markup.trim().replace(/<pre\b[^>]*>[\s\S]*?<\/pre>/gi, (block) => `\ue000${kept.push(block) - 1}\ue001`);
  return text
    .split(/\n\s*\n/)
    .map((block) => block.trim().replace(/\ue000(\d+)\ue001/g, (_mark, index: string) => kept[Number(index)] ?? ''))
    .filter(Boolean)
    .map((block) => (ownBlock.test(block) ? link(block) : `<p>${link(block)}</p>`))
    .join('\n');
}

export function plainText(markup: string): string {
  return markup
    .replace(reference, '')
    .replace(/\[\[[^\]|]+\|([^\]]+)\]\]/g, '$1')
    .replace(/\[\[([^\]]+)\]\]/g, '$1')
    .replace(/<li\b[^>]*>/gi, '\n- ')
    .replace(/<br\b[^>]*>|<\/(?:p|blockquote|tr)>/gi, '\n')
    .replace(/<\/t[dh]>/gi, '\t')
    .replace(/<[^>]*(?:>|$)/g, '')
    .replaceAll('&nbsp;', ' ')
    .replaceAll('&#91;', '[')
    .replaceAll('&#93;', ']')
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replaceAll('&amp;', '&')
    .replace(/[ \t]*\n[ \t]*/g, '\n')
    .replace(/\n{3,}/g, '\n\n')
    .trim();
}

/** The markup that visitors write; everything within one line. */
export function parseWikitext(wikitext: string, link: (markup: string) => string): string {
  const text = wikitext
    .replace(/\r\n?/g, '\n')
    .replace(/'''''(.+?)'''''/g, '<b><i>$1</i></b>')
    .replace(/'''(.+?)'''/g, '<b>$1</b>')
    .replace(/''(.+?)''/g, '<i>$1</i>')
    .replace(/^=== (.+) ===$/gm, '<h3>$1</h3>')
    .replace(/^== (.+) ==$/gm, '<h2>$1</h2>')
    .replace(/(?:^\* .*(?:\n|$))+/gm, (list) => {
      const items = list.trim().split('\n');
      return `<ul>${items.map((item) => `<li>${item.slice(2)}</li>`).join('')}</ul>${list.endsWith('\n') ? '\n' : ''}`;
    });
  return `<p>${link(text).replace(/\n{2,}/g, '</p><p>')}</p>`;
}

/** An article's own text as visitors write it, for the edit area. */
export const toWikitext = (markup: string): string =>
  markup
    .replace(/<b>(.+?)<\/b>/g, "'''$1'''")
    .replace(/<i>(.+?)<\/i>/g, "''$1''")
    .replace(/<ul>([\s\S]*?)<\/ul>/g, (_whole, items: string) =>
      [...items.matchAll(/<li>([\s\S]*?)<\/li>/g)].map(([, item]) => `* ${item}`).join('\n'),
    );
