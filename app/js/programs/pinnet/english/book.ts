/*
 * Turns a Russian line into English by looking it up in all the books, merged into one map.
 * `translate` tries the whole line first, then a leading sign, then patterns with places, and at
 * last cuts off the first sentence. What fills a place, follows a sign or is left after a cut goes
 * through `translate` again, so small entries such as counted words serve inside larger lines.
 */
import { chat } from './chat.ts';
import { discoveries } from './discoveries.ts';
import { freeTalk } from './free-talk.ts';
import { games } from './games.ts';
import { greetings } from './greetings.ts';
import { help } from './help.ts';
import { letters } from './letters.ts';
import { programs } from './programs.ts';
import { quiz } from './quiz.ts';
import { remarks } from './remarks.ts';
import { sites } from './sites.ts';
import { story } from './story.ts';
import { tips } from './tips.ts';

/** English lines under their Russian originals; `{0}` stands where the line has something of its own. */
export type Book = Readonly<Record<string, string>>;

/**
 * Whole lines are looked up before patterns, so '1 день' gives '1 day', while '21 день' falls to
 * '{0} день' and gives '21 days'.
 */
const counted: Book = {
  '1 день': '1 day',
  '1 раз': 'once',
  '1 объект': '1 item',
  '1 слово': '1 word',
  '{0} день': '{0} days', // 21, 31 …
  '{0} дня': '{0} days',
  '{0} дней': '{0} days',
  '{0} раз': '{0} times',
  '{0} раза': '{0} times',
  '1 игровых окон': '1 game window',
  '{0} игровых окон': '{0} game windows',
  '{0} объект': '{0} items',
  '{0} объекта': '{0} items',
  '{0} объектов': '{0} items',
  '{0} слово': '{0} words',
  '{0} слова': '{0} words',
  '{0} слов': '{0} words',
  '{0} строки': '{0} lines',
  '{0} строк': '{0} lines',
  '{0} штука': '{0}',
  '{0} штуки': '{0}',
  '{0} штук': '{0}',
};
/**
 * Key and value are the same: the markup stays, and only what stands in the places is translated.
 */
const badge = '<span class="pinnet-quiz-badge">[{0}]</span> {1}';
const framed: Book = { '<strong>{0}</strong><br>{1}': '<strong>{0}</strong><br>{1}', [badge]: badge };

const books = [
  greetings,
  chat,
  discoveries,
  games,
  programs,
  story,
  remarks,
  sites,
  quiz,
  tips,
  letters,
  help,
  freeTalk,
  counted,
  framed,
];
/**
 * If two books have the same Russian line, the later book wins.
 */
const lines = new Map(books.flatMap((book) => Object.entries(book)));

/**
 * The global flag suits `replace` and `split`; `test` or `exec` would remember a position between
 * calls.
 */
const place = /\{\d\}/g;
/**
 * Without this, the question marks, dots and brackets of a line would act as signs of the
 * expression.
 */
const quoted = (text: string): string => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
/** Lines with places, those that say most first. */
const patterns = [...lines]
  .filter(([russian]) => russian.search(place) >= 0)
  .sort(([one], [other]) => other.replace(place, '').length - one.replace(place, '').length)
  .map(([russian, english]) => ({
    expression: new RegExp(`^${russian.split(place).map(quoted).join('(.*?)')}$`, 's'),
    english,
  }));

const isRussian = (text: string): boolean => /[а-яё]/i.test(text);
/** Choices begin with a sign. */
const choice = /^([•▶◄] )(.+)$/s;
const sentence = /^(.+?[.!?…])( .+)$/s;

/** What is in no book stays as it is. */
export function translate(line: string): string {
  // Ends the recursion for numbers and Latin names, such as the '3' in '3 дня'.
  if (!isRussian(line)) return line;
  const known = lines.get(line);
  if (known !== undefined) return known;
  const [, sign, label] = choice.exec(line) ?? [];
  // One sign is taken off at a time: '• ◄ Назад' leaves '◄ Назад', which is an entry of its own.
  if (sign && label) return sign + translate(label);
  const fitting = filled(line);
  if (fitting) return fitting;
  // Comes last, since many entries hold several sentences and must be found whole.
  const [, first, others] = sentence.exec(line) ?? [];
  return first && others ? `${translate(first)} ${translate(others.trimStart())}` : line;
}

/** Several lines may fit, one of them a whole that the other is a part of: the one that leaves nothing over is meant. */
function filled(line: string): string | undefined {
  let second: string | undefined;
  for (const { expression, english } of patterns) {
    const values = expression.exec(line)?.slice(1);
    if (!values) continue;
    // Values are numbered by their order in the Russian line, not by its digits, so Russian places
    // must run {0}, {1} from left to right. The English may swap or repeat them.
    const result = english.replace(place, (mark) => translate(values[Number(mark[1])] ?? ''));
    if (!isRussian(result)) return result;
    // Keeps the first fit, which has the most text of its own, in case every result still has
    // Russian in it.
    second ??= result;
  }
  return second;
}
