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
