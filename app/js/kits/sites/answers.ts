/** What a regular says to a visitor whose text has the words; a line without words fits everything. */
export interface Answer {
  readonly words?: RegExp;
  readonly author: string;
  readonly text: string;
}

/**
 * One answer for each text, oldest first: the line whose words occur in it, else one of those that fit everything.
 * Nobody says the same twice, so a long talk ends in silence.
 */
export function answersTo(texts: readonly string[], answers: readonly Answer[]): (Answer | undefined)[] {
  const said = new Set<Answer>();
  return texts.map((text) => {
    const fresh = answers.filter((answer) => !said.has(answer));
    const general = fresh.filter(({ words }) => !words);
    const found = fresh.find(({ words }) => words?.test(text)) ?? general[text.length % (general.length || 1)];
    if (found) said.add(found);
    return found;
  });
}

/** The same for a list that begins with the newest. */
export const answersToNewest = (texts: readonly string[], answers: readonly Answer[]): (Answer | undefined)[] =>
  answersTo(texts.toReversed(), answers).reverse();

/** Longer than anybody writes. */
const longestWait = 60_000;

/**
 * Whether an answer that takes a while is there. It is kept with the letter itself, `due` in milliseconds: so it also comes
 * to somebody who has closed the browser meanwhile. A clock that was set back makes nobody wait.
 */
export const hasCome = ({ due = 0 }: { due?: number }, now = Date.now()): boolean =>
  due <= now || due - now > longestWait;
