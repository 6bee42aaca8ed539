import { type Answer, inEnglish, isCross } from '#kits/sites/answers.ts';

/** What the three of the club say to whoever stands in the titles. */
export const clubAnswers: readonly Answer[] = [
  {
    words: /перепи|кассет|копи/i,
    author: 'Мотя Перемотка',
    text: 'Пишу, уже вторая сторона. Не звоните сейчас: телефон стоит у магнитофона, попадёте в фильм.',
  },
  {
    words: /субтитр|перев[её]л|перевод/i,
    author: 'Капитан Дубль',
    text: 'Субтитр как трамвай. Не успели прочесть, стойте и машите, придёт следующий.',
  },
  {
    words: /глаз/i,
    author: 'Юля-тян',
    text: 'Пришлите фотографию, измерю. У меня самой девятнадцать процентов, но я стараюсь.',
  },
  {
    words: /pixelpaw|пиксельпау|кошк|дзинь/i,
    author: 'Юля-тян',
    text: 'Дзинь! Отвечать необязательно, но ещё никто не удержался.',
  },
  {
    words: /груст|плак|плач|слёз|слез/i,
    author: 'Юля-тян',
    text: 'Плёнка от слёз не портится, мы проверяли всем клубом. Портится попкорн.',
  },
  { words: /спасибо|класс|люблю|нрав|круто/i, author: 'Мотя Перемотка', text: 'Перемотал на начало и прочёл ещё раз.' },
  { author: 'Капитан Дубль', text: 'Вы в титрах. Идут четыре секунды, но на паузе сколько угодно.' },
  { author: 'Юля-тян', text: 'Бабушка спрашивает, в шапке ли вы.' },
  {
    author: 'Мотя Перемотка',
    text: 'Записал вас в конец кассеты, там оставалась минута. Вы поместились, даже помахали.',
  },
  {
    words: inEnglish,
    author: 'Юля-тян',
    text: 'Hello! I understand English if one shouts the name of the attack first ^_^',
  },
  {
    words: inEnglish,
    author: 'Капитан Дубль',
    text: 'I translated you. It came out as a weather report, but a warm one.',
  },
  {
    words: isCross,
    author: 'Мотя Перемотка',
    text: 'Больно, но перемотать можно. Скажите, на какой минуте стало плохо, я там запишу что-нибудь другое.',
  },
  { words: isCross, author: 'Юля-тян', text: 'Гомен! Кланяюсь до клавиатуры, аааааа. Что исправить?' },
];
