export interface TextSearch {
  text: string;
  matchCase: boolean;
  /** Towards the end of the text, unless it is `false`. */
  down?: boolean;
}

/** Where the next occurrence after `end`, or upwards the last one before `start`, begins; −1 without one. */
export function findText(inside: string, search: TextSearch, start: number, end = start): number {
  if (!search.text) return -1;
  const wanted = new RegExp(search.text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'), search.matchCase ? 'g' : 'gi');
  if (search.down !== false) {
    wanted.lastIndex = end;
    return wanted.exec(inside)?.index ?? -1;
  }
  let last = -1;
  for (let match = wanted.exec(inside); match && match.index + match[0].length <= start; match = wanted.exec(inside)) {
    last = match.index;
    wanted.lastIndex = match.index + 1; // Occurrences may overlap.
  }
  return last;
}
