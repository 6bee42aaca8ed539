/** A place in a page that outlives its elements: the way there by the numbers of the children, and an offset. */
type Place = readonly number[];
export type SelectionPlaces = readonly [start: Place, end: Place];

/**
 * Climbs from the node up to the page and puts each child index in front, so the offset stays
 * last. A caret after two letters in the text of the second paragraph becomes [1, 0, 2].
 */
function placeOf(page: Node, node: Node, offset: number): Place {
  const place = [offset];
  for (let at = node; at !== page && at.parentNode; at = at.parentNode) {
    place.unshift([...at.parentNode.childNodes].indexOf(at as ChildNode));
  }
  return place;
}

function pointAt(page: Node, place: Place): [Node, number] {
  let node = page;
  for (const index of place.slice(0, -1)) {
    const child = node.childNodes[index];
    // When the page has fewer children than before, the place falls back to the end of the deepest
    // node still found.
    if (!child) return [node, node.childNodes.length];
    node = child;
  }
  const length = node.nodeType === Node.TEXT_NODE ? (node as Text).length : node.childNodes.length;
  // Range.setStart and setEnd throw for an offset beyond the node, so a shortened text gets its
  // end instead.
  return [node, Math.min(place.at(-1) ?? 0, length)];
}

export const placesOf = (page: Node, range: AbstractRange): SelectionPlaces => [
  placeOf(page, range.startContainer, range.startOffset),
  placeOf(page, range.endContainer, range.endOffset),
];

export function rangeAt(page: Node, [start, end]: SelectionPlaces): Range {
  const range = new Range();
  range.setStart(...pointAt(page, start));
  range.setEnd(...pointAt(page, end));
  return range;
}
