import { cleanMarkup } from '../../lib/clean-markup.ts';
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

/** One line goes into the paragraph where it is pasted, several become paragraphs of their own. */
export const pastedText = (text: string): string => (text.includes('\n') ? paragraphs(text) : plain(text));

/** The page to show for what a file holds: a document's markup, cleaned, or a plain text in paragraphs. */
export function toMarkup(content: string): string {
  if (content.startsWith(placeholder)) return essay();
  if (hasTag(content)) return cleanMarkup(content);
  return paragraphs(content);
}
