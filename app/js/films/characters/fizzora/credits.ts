import { wordingOf } from '#kits/films/wording.ts';
import { clamp } from '#lib/numbers.ts';

export interface CreditCard {
  t0: number;
  t1: number;
  /** What somebody did, then who; small print comes last. */
  lines: readonly string[];
}

/** Few people, many jobs. The last card is what all of it is about. */
export const CARDS: readonly CreditCard[] = [
  { t0: 4.57, t1: 6.3, lines: ['сценарий', 'Мирта Кнопп'] },
  { t0: 6.3, t1: 7.86, lines: ['режиссёр', 'Мирта Кнопп'] },
  { t0: 7.86, t1: 9.65, lines: ['рисунки', 'Мирта Кнопп', 'левой рукой, правая подписывала'] },
  { t0: 9.65, t1: 11.05, lines: ['музыка', 'сосед сверху', 'не знал, что запись идёт'] },
  { t0: 11.05, t1: 12.6, lines: ['взрывы', 'настоящие'] },
  { t0: 12.6, t1: 14.23, lines: ['книгу выдала', 'Районная библиотека', 'вернуть сегодня до 18:00'] },
];

/** The cards in English. */
export const said = wordingOf({
  'Том второй — как только его вернут': 'Volume two: as soon as it is returned',
  сценарий: 'written by',
  'Мирта Кнопп': 'Mirta Knopp',
  режиссёр: 'directed by',
  рисунки: 'drawn by',
  'левой рукой, правая подписывала': 'left-handed; the right one signed',
  музыка: 'music',
  'сосед сверху': 'the neighbour upstairs',
  'не знал, что запись идёт': 'did not know that he was recorded',
  взрывы: 'explosions',
  настоящие: 'real',
  'книгу выдала': 'book lent by',
  'Районная библиотека': 'The district library',
  'вернуть сегодня до 18:00': 'to be returned today by 18:00',
});

/** Which card is shown; before the first one and after the last one these stay. */
export const cardAt = (t: number): number =>
  clamp(
    CARDS.findLastIndex(({ t0 }) => t0 <= t),
    0,
    CARDS.length - 1,
  );
