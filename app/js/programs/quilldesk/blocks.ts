const blocks = 'p, div, ul, ol, table, blockquote, pre, center, hr, h1, h2, h3, h4, h5, h6';

/** Ends of the selection whose element was replaced go to the one in its place. */
function keepingSelection(change: (replaced: Map<Node, Node>) => void): void {
  const selection = getSelection();
  const { anchorNode, anchorOffset = 0, focusNode, focusOffset = 0 } = selection ?? {};
  const replaced = new Map<Node, Node>();
  change(replaced);
  const place = (node: Node | null | undefined, offset: number): [Node, number] | undefined => {
    const now = node && (replaced.get(node) ?? node);
    if (!now?.isConnected) return undefined;
    return [now, Math.min(offset, now instanceof Text ? now.length : now.childNodes.length)];
  };
  const [anchor, focus] = [place(anchorNode, anchorOffset), place(focusNode, focusOffset)];
  if (anchor && focus) selection?.setBaseAndExtent(...anchor, ...focus);
}

/**
 * Browsers begin a list inside of the paragraph where the caret is, and go on behind it in a `div`. A file has neither:
 * it could not be read as it was written.
 */
export function straightenBlocks(page: HTMLElement): void {
  const findCrooked = () =>
    page.querySelector(`p :is(${blocks})`)?.parentElement?.closest('p') ?? page.querySelector(':scope > div');
  if (!findCrooked()) return;
  keepingSelection((replaced) => {
    for (let outer = findCrooked(); outer; outer = findCrooked()) {
      const parts = partsOf(outer);
      replaced.set(outer, parts.at(-1) ?? page);
      outer.replaceWith(...parts);
    }
  });
}

function paragraphLike(element: Element): HTMLParagraphElement {
  const paragraph = document.createElement('p');
  const style = element.getAttribute('style');
  if (style) paragraph.setAttribute('style', style);
  return paragraph;
}

/** The blocks of an element by themselves, and the text between them in paragraphs. */
function partsOf(outer: Element): Element[] {
  const parts: Element[] = [];
  let open: Element | undefined;
  for (const child of [...outer.childNodes]) {
    if (child instanceof Element && child.matches(`${blocks}, :has(${blocks})`)) {
      parts.push(child);
      open = undefined;
    } else if (open) open.append(child);
    else if (child.textContent?.trim() || child instanceof Element) {
      open = paragraphLike(outer);
      open.append(child);
      parts.push(open);
    }
  }
  return parts;
}
