import { cyrillicKeys, latinKeys } from '../../lib/keyboard-layout.ts';

/**
 * Labels carry no marks for their underlined letters: they are chosen here, and differ within one menu or dialog.
 * The first letter of a label is the best one, then the first letters of its other words, then any.
 */
export function chooseAccessKeys(labels: readonly string[], taken: Iterable<string> = []): number[] {
  const used = new Set(taken);
  const chosen: number[] = labels.map(() => -1);
  const wishes = [/^[\p{L}\d]/gu, /(?<![\p{L}\d])[\p{L}\d]/gu, /[\p{L}\d]/gu];
  for (const wish of wishes) {
    labels.forEach((label, index) => {
      if (chosen[index] !== -1) return;
      for (const match of label.matchAll(wish)) {
        const letter = match[0].toLowerCase();
        if (used.has(letter)) continue;
        used.add(letter);
        chosen[index] = match.index;
        return;
      }
    });
  }
  return chosen;
}

/** A label with its access key underlined. */
export function underlined(label: string, at: number): DocumentFragment {
  const fragment = document.createDocumentFragment();
  if (at < 0) {
    fragment.append(label);
    return fragment;
  }
  const letter = document.createElement('u');
  letter.textContent = label.charAt(at);
  fragment.append(label.slice(0, at), letter, label.slice(at + 1));
  return fragment;
}

const characterOfCode: Record<string, string> = {
  BracketLeft: '[',
  BracketRight: ']',
  Semicolon: ';',
  Quote: "'",
  Comma: ',',
  Period: '.',
  Backquote: '`',
};

/** The letters a key may mean: what it types now, and what stands on it in the other alphabet. */
export function lettersOf(event: KeyboardEvent): string[] {
  const latin = characterOfCode[event.code] ?? /^(?:Key|Digit|Numpad)(\w)$/.exec(event.code)?.[1]?.toLowerCase();
  const typed = event.key.length === 1 ? event.key.toLowerCase() : undefined;
  const cyrillic = latin && cyrillicKeys[latinKeys.indexOf(latin)];
  return [...new Set([typed, latin, cyrillic])].filter((letter) => letter !== undefined);
}
