import { findText, type TextSearch } from '#lib/find-text.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';

interface Piece {
  node: Text;
  start: number;
}

const blocks = 'p, li, div, td, th, h1, h2, h3, h4, h5, h6, blockquote, pre';

/** The text of a page and where each of its pieces begins. Words do not reach across paragraphs. */
function textOf(page: HTMLElement): { text: string; pieces: Piece[] } {
  const walker = document.createTreeWalker(page, NodeFilter.SHOW_TEXT);
  const pieces: Piece[] = [];
  let text = '';
  let block: Element | null = null;
  while (walker.nextNode()) {
    const node = walker.currentNode as Text;
    const next: Element | null = node.parentElement?.closest(blocks) ?? null;
    if (next !== block) text += '\n';
    block = next;
    pieces.push({ node, start: text.length });
    text += node.data.replaceAll('\u00a0', ' ');
  }
  return { text, pieces };
}

/** Where the current selection ends in the text; a page that has none is searched from its start. */
function startOf(page: HTMLElement, pieces: readonly Piece[]): number {
  const selection = getSelection();
  if (!selection?.rangeCount || !page.contains(selection.getRangeAt(0).commonAncestorContainer)) {
    selection?.collapse(page, 0);
    return 0;
  }
  const { endContainer, endOffset } = selection.getRangeAt(0);
  const reached = new Range();
  reached.setStart(page, 0);
  reached.setEnd(endContainer, endOffset);
  const last = pieces.findLast(({ node }) => reached.intersectsNode(node));
  if (!last) return 0;
  return last.start + (last.node === endContainer ? endOffset : last.node.length);
}

/** A place in the text as a place in the page; at a border, the end of the piece before it or the start of the next. */
function placeAt(pieces: readonly Piece[], index: number, isEnd: boolean): [Text, number] | undefined {
  const piece = pieces.findLast(({ start }) => (isEnd ? start < index : start <= index));
  return piece && [piece.node, index - piece.start];
}

export function findNext(page: HTMLElement, search: TextSearch): void {
  const { text, pieces } = textOf(page);
  const at = findText(text, search, startOf(page, pieces));
  const start = at === -1 ? undefined : placeAt(pieces, at, false);
  const end = at === -1 ? undefined : placeAt(pieces, at + search.text.length, true);
  if (start && end) getSelection()?.setBaseAndExtent(...start, ...end);
  else winManager.openDialog({ title: t('quilldesk.title'), icon: 'info', message: t('quilldesk.searchDone') });
}
