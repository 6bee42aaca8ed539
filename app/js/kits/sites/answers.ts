/** What somebody may say to a visitor whose text has the words; a line without words fits everything. */
export interface Line {
  readonly words?: RegExp | undefined;
  readonly text: string;
}

/** A line of one of the regulars. */
export interface Answer extends Line {
  readonly author: string;
}

/** For `words`: the text is English, more than a name or a title. */
export const inEnglish = /^(?=.*[a-z][\s,.!?'’]+[a-z])[^а-яё]+$/is;

/** For `words`: the visitor is cross, with the site or with everybody. */
export const isCross =
  /(?<![а-яё])не (?:по)?нрав|отстой|фигн|ерунд|чушь|дрянь|гадост|позор|идиот|дебил|ненавижу|(?<![а-яё])(?:дурак|дураки|дура|дуры|бред|туп(?:ой|ая|ое|ые)|ужасн(?:ый|ая|ое|ые)|кошмарн(?:ый|ая|ое|ые)|плох(?:ой|ая|ое|ие) (?:сайт|страни|игр|журнал|форум|групп|музык))(?![а-яё])|stupid|idiot|i hate|boring|awful|terrible|rubbish|sucks|do(?:es)? not like|don['’]t like/i;

const moods = [inEnglish, isCross];

/**
 * The next line of a talk in which others have been `said`: one whose words occur in the text, else one that fits
 * everything. Whoever is cross gets no thanks, and an English letter an English answer, where there are lines for it.
 * What has been said comes again only when nothing else is left, the oldest first, and never twice in a row.
 */
export function nextLine<Some extends Line>(
  text: string,
  lines: readonly Some[],
  said: readonly string[],
): Some | undefined {
  const mood = moods.find((each) => each.test(text) && lines.some(({ words }) => words === each));
  const fitting = lines.filter(({ words }) => (mood ? words === mood : !words || !moods.includes(words)));
  const fresh = fitting.filter((line) => !said.includes(line.text));
  const general = (mood ? fitting : fitting.filter(({ words }) => !words)).filter((line) => line.text !== said.at(-1));
  const freshOnes = general.filter((line) => fresh.includes(line));
  const [oldest] = general.toSorted((one, other) => said.lastIndexOf(one.text) - said.lastIndexOf(other.text));
  return fresh.find(({ words }) => words?.test(text)) ?? freshOnes[text.length % (freshOnes.length || 1)] ?? oldest;
}

/** A line as a pair; whoever says it is known. */
export type Reply = readonly [words: RegExp | null, text: string];

/** The same for pairs, where the answer is kept with the text. */
export const replyTo = (text: string, replies: readonly Reply[], said: readonly string[]): string =>
  nextLine(
    text,
    replies.map(([words, reply]) => ({ words: words ?? undefined, text: reply })),
    said,
  )?.text ?? '';

/** The same for texts whose answers are kept nowhere, oldest first. */
export function repliesTo(texts: readonly string[], replies: readonly Reply[]): string[] {
  const said: string[] = [];
  for (const text of texts) said.push(replyTo(text, replies, said));
  return said;
}

/** One answer for each text, oldest first. */
export function answersTo(texts: readonly string[], answers: readonly Answer[]): (Answer | undefined)[] {
  const said: string[] = [];
  return texts.map((text) => {
    const found = nextLine(text, answers, said);
    if (found) said.push(found.text);
    return found;
  });
}

/** What visitors have written, each text followed by what somebody says to it; `answersToNewest` where the newest is first. */
export function withAnswers<Post extends { text: string }>(
  posts: readonly Post[],
  answers: readonly Answer[],
  asPost: (answer: Answer, to: Post) => Post,
  find = answersTo,
): Post[] {
  const said = find(
    posts.map(({ text }) => text),
    answers,
  );
  return posts.flatMap((post, index) => {
    const answer = said[index];
    return answer ? [post, asPost(answer, post)] : [post];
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
