/** Selects the next place of a text after the present selection, whatever the case of its letters. */
export function findNext(frame: HTMLElement, wanted: string): boolean {
  const pieces: { node: Text; start: number }[] = [];
  let whole = '';
  const walker = document.createTreeWalker(frame, NodeFilter.SHOW_TEXT);
  for (let node = walker.nextNode() as Text | null; node; node = walker.nextNode() as Text | null) {
    if (!node.parentElement?.checkVisibility()) continue;
    pieces.push({ node, start: whole.length });
    // One space for one whitespace character, never a shorter text: positions in `whole` must
    // still fit the nodes.
    whole += node.data.replace(/\s/g, ' ');
  }
  const selection = document.getSelection();
  const from = pieces.find(({ node }) => node === selection?.focusNode);
  // The focus stands behind the last find, so the search goes on from there.
  const start = from ? from.start + (selection?.focusOffset ?? 0) : 0;
  const at = whole.toLowerCase().indexOf(wanted.toLowerCase(), start);
  if (at === -1) return false;
  const placeOf = (index: number) => {
    const piece = pieces.findLast((each) => each.start <= index) ?? pieces[0]!;
    return [piece.node, index - piece.start] as const;
  };
  const [first, firstAt] = placeOf(at);
  // With pieces `Good ` and `morning`, `d mor` is found at 3. Its last letter is at 7, offset 2 in
  // the second piece, so the selection ends at 3.
  const [last, lastAt] = placeOf(at + wanted.length - 1);
  selection?.setBaseAndExtent(first, firstAt, last, lastAt + 1);
  first.parentElement?.scrollIntoView({ block: 'center' });
  return true;
}
