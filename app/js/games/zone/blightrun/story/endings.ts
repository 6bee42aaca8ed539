/*
 * Holds the catalogue of the story's endings as plain data, with the text in Russian and English.
 * Each ending names its category by key, and the category's wording is kept once in a separate
 * table, so a heading is changed in one place. The compiler ties the two together: an ending
 * cannot use a category that the table lacks.
 */
import type { TextPair } from '#shell/texts.ts';

/**
 * Each pair is Russian first, English second. The satisfies check tests the pairs but keeps the
 * four exact keys; annotating the constant as Record<string, TextPair> instead would widen its
 * keys to string, and a misspelt kind would then compile.
 */
export const kinds = {
  closed: ['Дело закрыто', 'Case closed'],
  stayed: ['Остался', 'Stayed'],
  home: ['Вернулся', 'Came back'],
  window: ['Окно', 'The window'],
} as const satisfies Record<string, TextPair>;

interface Ending {
  /**
   * Unique within the list, though the type does not enforce that: a duplicate would still
   * compile.
   */
  id: string;
  /**
   * Same language order as in kinds, so one index serves titles, descriptions and headings alike:
   * for "noon", index 1 gives "Noon".
   */
  title: TextPair;
  /**
   * A key into kinds, not text to show. For "noon" it is "closed", and kinds.closed[1] gives "Case
   * closed". Removing or renaming a key in kinds makes every ending that still uses it a compile
   * error.
   */
  kind: keyof typeof kinds;
  desc: TextPair;
}

/** In the order in which a walker passes them. */
export const endings: readonly Ending[] = [
  {
    id: 'four',
    title: ['На счёт «четыре»', 'On the count of four'],
    kind: 'closed',
    desc: ['Про «четыре» на дощечке не было места.', 'There was no room for four on the board.'],
  },
  {
    id: 'fire',
    title: ['Пятый у костра', 'The fifth at the fire'],
    kind: 'stayed',
    desc: ['Только до конца анекдота.', 'Only until the end of the joke.'],
  },
  {
    id: 'granny',
    title: ['Бабушка права', 'Grandmother is right'],
    kind: 'home',
    desc: [
      'Никуда не ходил и жил долго. Одна рука всё ждёт.',
      'Went nowhere and lived long. One hand is still waiting.',
    ],
  },
  {
    id: 'fourteen',
    title: ['Пятнадцать', 'Fifteen'],
    kind: 'closed',
    desc: ['Расширил лейтенанту числовой ряд.', 'Extended the lieutenant’s series of numbers.'],
  },
  {
    id: 'register',
    title: ['Том второй', 'Volume two'],
    kind: 'stayed',
    desc: ['Буква «в» теперь лучше, чем у Маррика.', 'Writes a better “g” than Marrik now.'],
  },
  {
    id: 'lift',
    title: ['Четырнадцатый этаж', 'The fourteenth floor'],
    kind: 'stayed',
    desc: ['Играет музыка. Кнопки «вниз» нет.', 'Music is playing. There is no “down” button.'],
  },
  {
    id: 'furrow',
    title: ['Само', 'It does'],
    kind: 'stayed',
    desc: ['Вспахано ровно. Почерк в журнале красивый.', 'Evenly ploughed. The entry in the book is in a fine hand.'],
  },
  {
    id: 'name',
    title: ['Представился', 'Introduced himself'],
    kind: 'closed',
    desc: [
      'Ещё одна печка, небольшая. Дымок пробует голос.',
      'One more stove, not a large one. Its smoke is trying out its voice.',
    ],
  },
  {
    id: 'noon',
    title: ['Полдень', 'Noon'],
    kind: 'closed',
    desc: ['Сто метров по солнцу. Шуршит на ветру.', 'A hundred metres in the sun. Rustles in the wind.'],
  },
  {
    id: 'lunch',
    title: ['Вот только компот', 'Just this stewed fruit'],
    kind: 'stayed',
    desc: ['Пообедал. Обедает. Будет обедать.', 'Has had lunch. Is having lunch. Will be having lunch.'],
  },
  {
    id: 'other',
    title: ['Обмен', 'An exchange'],
    kind: 'home',
    desc: ['Взял не своё. Оно обрадовалось.', 'Took what was not his. It was delighted.'],
  },
  {
    id: 'bell',
    title: ['Иду, иду', 'Coming, coming'],
    kind: 'home',
    desc: [
      'В лавке Бартерова снова слышно, что кто-то вошёл.',
      'In Barterov’s shop one can hear again that somebody has come in.',
    ],
  },
  {
    id: 'pair',
    title: ['Пара', 'A pair'],
    kind: 'home',
    desc: [
      'Две варежки на батарее. Далеко отсюда мёрзнут чьи-то пальцы.',
      'Two mittens on a radiator. Far away somebody’s fingers are freezing.',
    ],
  },
  {
    id: 'chair',
    title: ['Стул', 'The chair'],
    kind: 'window',
    desc: [
      'Теперь пишешь ты. Покороче, чтобы не испугать.',
      'Now it is you who writes. Briefly, so as not to frighten anybody.',
    ],
  },
  {
    id: 'promise',
    title: ['Обещал вернуться', 'Promised to come back'],
    kind: 'window',
    desc: ['Вернулся. Бланка на это не нашлось.', 'Came back. There was no form for it.'],
  },
  {
    id: 'open',
    title: ['После обеда', 'After lunch'],
    kind: 'window',
    desc: ['Пятница, пять минут седьмого.', 'Friday, five past six.'],
  },
];
