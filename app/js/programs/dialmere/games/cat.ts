/*
 * Plays a word-guessing game in which wrong guesses move a cat towards the power switch. The state
 * is the word and what was tried; the open letters and the mistakes are worked out from these two
 * whenever they are needed. `playCat` draws the state, checks for a win or a loss, and then asks,
 * so the final position is seen before the verdict.
 */
import { pick } from '#lib/random.ts';
import type { Call } from '../session.ts';

/** Words that somebody typed until the cat came. */
const words = [
  'провайдер',
  'дисковод',
  'вентилятор',
  'клавиатура',
  'снегирь',
  'телескоп',
  'паяльник',
  'варенье',
  'модем',
  'антенна',
  'кроссворд',
  'полночь',
  'отвёртка',
  'спутник',
  'библиотека',
  'перезагрузка',
];
/**
 * The cat moves 6 columns a mistake, and the 14 keys before the switch take 3 columns each: 7 × 6
 * = 14 × 3 = 42. Change one of these and the cat no longer stops at the switch.
 */
export const patience = 7;

interface Guessing {
  word: string;
  tried: readonly string[];
}

/**
 * Makes ё and е one letter for comparing, while the word itself keeps its ё for showing.
 */
const plain = (text: string) => text.replaceAll('ё', 'е');

export const lettersShown = ({ word, tried }: Guessing): string =>
  [...word].map((letter) => (tried.includes(plain(letter)) ? letter : '_')).join(' ');
export const mistakes = ({ word, tried }: Guessing): number =>
  tried.filter((letter) => !plain(word).includes(letter)).length;

/** A letter, or the whole word at once. What was tried before costs nothing. */
export function guess(game: Guessing, answer: string): Guessing {
  const said = plain(answer.toLowerCase().trim());
  // The right word is added letter by letter, which opens all of it. A wrong one is added whole,
  // as a single entry.
  if (said.length > 1) return { ...game, tried: [...game.tried, ...(said === plain(game.word) ? said : [said])] };
  return /^[а-я]$/.test(said) && !game.tried.includes(said) ? { ...game, tried: [...game.tried, said] } : game;
}

/** The cat walks over the keys towards the switch. */
function catRow(steps: number): string[] {
  const gap = ' '.repeat(steps * 6);
  return [
    `${gap}  /\\_/\\`,
    `${gap} ( o.o )`,
    `${gap}  > ^ <`,
    `[Q][W][E][R][T][Y][U][I][O][P][ ][ ][ ][ ][|12ВЫКЛ|07]`,
  ];
}

/** Answers whether the word was saved. */
export async function playCat(call: Call): Promise<boolean> {
  let game: Guessing = { word: pick(call.random, words), tried: [] };
  call.screen.clear();
  await call.print(
    '|14КОТ НА КЛАВИАТУРЕ',
    '',
    '|07Вы набирали слово и не сохранились, а по клавишам идёт кот.',
    'Назовите буквы раньше, чем он дойдёт до выключателя.',
    '',
  );
  for (;;) {
    await call.print(...catRow(mistakes(game)), '', `|15   ${lettersShown(game)}`, '');
    if (!lettersShown(game).includes('_')) {
      await call.print('|10Сохранено! Кот лёг рядом и делает вид, что так и шёл.', '');
      await call.waitForEnter();
      return true;
    }
    if (mistakes(game) >= patience) {
      await call.print(`|12Щёлк. Темно. Слово было «${game.word}». Кот доволен: стало тише.`, '');
      await call.waitForEnter();
      return false;
    }
    const before = game.tried.length;
    game = guess(game, await call.ask('|10Буква или всё слово: '));
    // `guess` adds nothing for a repeated letter, an empty line or a foreign sign, so an unchanged
    // length means the answer did not count.
    if (game.tried.length === before) await call.print('|08Кот ждёт русскую букву, которой ещё не было.');
  }
}
