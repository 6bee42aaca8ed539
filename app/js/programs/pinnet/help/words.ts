import type { HelpEntry } from './entry.ts';

/** Words that say nothing about what is wanted. */
export const stopWords: ReadonlySet<string> = new Set(
  (
    'как где что это мне меня хочу можно нужно надо мой моя мои на во по за для или не ли бы же вы ты он она они его ее ' +
    'их все так там тут еще уже очень пожалуйста помоги помогите сделать какой какая какие чтобы то из со от до ' +
    'the how to do what where my is am are an can does in on it of and for this that me you there have did was'
  ).split(' '),
);

export const normalize = (text: string): string =>
  text
    .toLowerCase()
    .replaceAll('ё', 'е')
    .replace(/[^\p{L}\p{N}]+/gu, ' ')
    .trim();

export const tokens = (normalized: string): string[] =>
  normalized.split(' ').filter((word) => word && !stopWords.has(word) && (word.length > 1 || /\d/.test(word)));

/** The part of a word that stays the same in its other forms. */
export const stem = (word: string): string => (word.length > 4 ? word.replace(/(?<=.{4})[аеиоуыэюяйь]+$/, '') : word);

/** For entries made of titles and names. Many words begin like a short one, so that has to be whole. */
export const stemsOf = (text: string): string =>
  tokens(normalize(text))
    .map((word) => (word.length < 4 ? `=${word}` : stem(word)))
    .join(' ');

/** One letter missing, wrong or too many, or two neighbours swapped. */
function isAlmost(one: string, other: string): boolean {
  const [short, long] = one.length < other.length ? [one, other] : [other, one];
  if (long.length - short.length > 1) return false;
  let at = 0;
  while (at < short.length && short[at] === long[at]) at++;
  if (short.length < long.length) return short.slice(at) === long.slice(at + 1);
  const isSwapped = short[at] === long[at + 1] && short[at + 1] === long[at];
  return short.slice(at + (isSwapped ? 2 : 1)) === long.slice(at + (isSwapped ? 2 : 1));
}

const begins = (word: string, start: string): boolean =>
  start.startsWith('=') ? word === start.slice(1) : word.startsWith(start);
/** Long words may be misspelt, though not at their first letter: that would be another word. */
const almostBegins = (word: string, start: string): boolean =>
  start.length > 5 &&
  word[0] === start[0] &&
  [0, 1].some((more) => isAlmost(word.slice(0, start.length + more), start));

const telling = 4;
const misspelt = 3;
const helping = 1;

const listOf = (words = ''): string[] => words.split(' ').filter(Boolean);

/** How well an entry fits; below 3 it does not. */
export function score({ words, isExact }: HelpEntry, question: string, asked: readonly string[]): number {
  const [strong = [], weak = []] = words.split('|').map((list) => listOf(list));
  const phrases = strong.filter((each) => each.includes('_'));
  const whole = phrases.some((phrase) => ` ${question} `.includes(` ${phrase.replaceAll('_', ' ')}`)) ? telling : 0;
  const points = asked.map((word) => {
    if (strong.some((start) => begins(word, start))) return telling;
    if (weak.some((start) => begins(word, start))) return helping;
    return strong.some((start) => almostBegins(word, start)) ? misspelt : 0;
  });
  if (isExact && points.includes(0)) return 0;
  return points.reduce<number>((sum, each) => sum + each, whole);
}
