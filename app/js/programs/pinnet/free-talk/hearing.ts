import { normalize } from '../help/words.ts';

/** A way of saying something, and how much of a message it explains. */
interface Phrase {
  expression: RegExp;
  weight: number;
}

/**
 * Phrases are written as lists: `'как дел, =хай, !да, я люблю ~'`. Each word is the beginning of one that was said; with
 * `=` in front, or if it has only two letters, a whole word. `..` skips up to three words, `~` takes the rest of the message. After `!` follows a whole
 * message.
 */
export const phrases = (list: string): Phrase[] =>
  list.split(',').map((phrase) => compile(phrase.trim().replaceAll('-', ' ')));

function compile(phrase: string): Phrase {
  const isWhole = phrase.startsWith('!');
  const words = phrase.slice(isWhole ? 1 : 0).split(' ');
  const parts = words.map((word) => {
    if (word === '..') return '(?:\\S+ ){0,3}?';
    if (word === '~') return '(?<rest>.+) ';
    return isWhole || word.startsWith('=') || word.length < 3 ? `${word.replace('=', '')} ` : `${word}\\S* `;
  });
  const weight = phrase.replace(/[=!~. ]/g, '').length + (isWhole ? 3 : 0);
  return { expression: new RegExp(`${isWhole ? '^' : '(?<=^| )'}${parts.join('')}${isWhole ? '$' : ''}`), weight };
}

export interface Heard {
  weight: number;
  /** What stood in the place of `~`. */
  rest: string;
}

/** The same words as they were written, with their capitals. */
function endingOf(message: string, rest: string): string {
  const count = rest ? rest.split(' ').length : 0;
  return count ? (message.match(/[\p{L}\p{N}]+/gu) ?? []).slice(-count).join(' ') : '';
}

/** How well a message fits one of the phrases; nothing when it does not. */
export function hear(list: readonly Phrase[], message: string): Heard | undefined {
  const said = `${normalize(message)} `;
  let best: Heard | undefined;
  for (const { expression, weight } of list) {
    const found = weight > (best?.weight ?? 0) ? expression.exec(said) : null;
    if (found) best = { weight, rest: endingOf(message, found.groups?.rest ?? '') };
  }
  return best;
}
