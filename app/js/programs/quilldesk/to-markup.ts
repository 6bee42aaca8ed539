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

/** The page to show for what a file holds: a document's markup, cleaned, or a plain text in paragraphs. */
export function toMarkup(content: string): string {
  if (content.startsWith(placeholder)) return essay();
  if (hasTag(content)) return cleanMarkup(content);
  return paragraphs(content);
}
