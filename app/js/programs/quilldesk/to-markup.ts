import { cleanMarkup } from '#lib/clean-markup.ts';
import { essay } from './essay.ts';

export const emptyParagraph = '<p><br></p>';
/** Stands in a file for the document that every machine has. */
export const placeholder = '[RTF Document';
/** Anything that looks like one: `<`, a letter and later `>`. */
const hasTag = (content: string) => {
  const start = content.search(/<[a-z]/i);
  return start !== -1 && content.includes('>', start);
};
const plain = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');
const paragraph = (line: string) => (line ? `<p>${plain(line)}</p>` : emptyParagraph);
const paragraphs = (text: string) => text.split(/\r?\n/).map(paragraph).join('');

const cell = (text: string) =>
  `<td${/^[\d\s.,%$-]+$/.test(text) ? ' align="right"' : ''}>${plain(text) || '<br>'}</td>`;
/** Cells of a spreadsheet come with tabs between them. */
function table(lines: readonly string[]): string {
  const rows = lines.map((line) => `<tr>${line.split('\t').map(cell).join('')}</tr>`);
  return `<table border="1" cellspacing="0" cellpadding="3">${rows.join('')}</table>${emptyParagraph}`;
}

/** One line goes into the paragraph where it is pasted, several become paragraphs of their own or the rows of a table. */
export function pastedText(text: string): string {
  const lines = text.replace(/\r?\n$/, '').split(/\r?\n/);
  if (lines.length > 1 && lines.every((line) => line.includes('\t'))) return table(lines);
  return text.includes('\n') ? paragraphs(text) : plain(text);
}

const lineBlocks = 'p, li, tr, h1, h2, h3, h4, h5, h6, blockquote, pre';

/** Markup as a plain text: a line for each paragraph, and tabs between the cells of a table. */
export function plainText(markup: string): string {
  const holder = document.createElement('template');
  holder.innerHTML = markup;
  const { content } = holder;
  for (const block of content.querySelectorAll(`:is(${lineBlocks}):not(:has(${lineBlocks}))`)) {
    const last = block.lastChild;
    if (last instanceof HTMLBRElement) last.remove(); // It only holds an empty line open.
    block.append('\n');
  }
  for (const lineEnd of content.querySelectorAll('br')) lineEnd.replaceWith('\n');
  for (const each of content.querySelectorAll('td + td, th + th')) each.before('\t');
  return (content.textContent ?? '').replaceAll('\u00a0', ' ').replace(/\n$/, '');
}

/** A web page has more than its text: scripts, styles and forms, which the page here does not keep. */
export const isWebPage = (content: string): boolean =>
  /<(?:html|head|style|script|link|form|frameset|iframe|map|object|embed|applet)\b/i.test(content);

/** In a text file `<` and `>` are letters like others. Only earlier releases wrote markup there, in a single line. */
const hasOwnMarkup = (text: string) => /^<(?:p|h[1-6]|[uo]l|table|blockquote)\b.*>$/.test(text);

/** The page to show for what a file holds: a document's markup, cleaned, or a plain text in paragraphs. */
export function toMarkup(content: string, isTextFile = false): string {
  if (content.startsWith(placeholder)) return essay();
  if (isTextFile ? hasOwnMarkup(content) : hasTag(content)) return cleanMarkup(content);
  return paragraphs(content);
}
