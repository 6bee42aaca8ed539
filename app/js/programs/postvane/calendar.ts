/*
 * Holds letters tied to fixed days of the year and finds those for a given date. `lettersOf`
 * compares the month and day alone, so the same entries match every year. It keeps no record of
 * what was handed out: asked twice on one day, it returns the same letters twice, and the caller
 * has to remember which have come.
 */
import type { Letter } from './types.ts';

/**
 * An entry is ready to send except for its recipient.
 */
interface DayLetter {
  /** Month and day: "12-31". */
  day: string;
  /**
   * Differs from entry to entry, so it can tell letters apart even if two share a day.
   */
  key: string;
  /**
   * The recipient is left out, as it is not known here; whoever delivers the letter has to add
   * `to`.
   */
  letter: Omit<Letter, 'to'>;
}

/** Letters for days on which one writes to each other. They come once a year. */
export const calendar: readonly DayLetter[] = [
  {
    day: '12-31',
    key: 'new-year',
    letter: {
      from: 'Алексей Иванов <ivanovy@mail98.nom>',
      subject: 'План на сегодня',
      body: 'С наступающим!\n\nПлан тот же, что и всегда. В полночь ура. В 00:15 проверяем, не наступил ли случайно 1900-й. В 3:47, если зазвонит, берём трубку. Все вместе, каждый у своей.\n\nАлексей, Катя, Оля, мама, папа\n====ъъ0 (Байт)',
    },
  },
  {
    day: '1-1',
    key: 'first-january',
    letter: {
      from: 'Мишка <mishka@mail98.nom>',
      subject: 'С НОВЫМ!!',
      body: 'С Новым годом!!\n\nСалат кладём в холодильник, отвёртку на место, обещания записываем карандашом.\n\nЯ обещал купить крышку для корпуса. Пятый раз обещаю, уже традиция.\n\nМишка',
    },
  },
  {
    day: '3-8',
    key: 'march',
    letter: {
      from: 'С. П. Иванов <s.p.ivanov@mail98.nom>',
      subject: 'Напоминание (служебное)',
      body: 'Напоминаю всем, у кого есть мама: сегодня.\n\n1. Позвонить.\n2. Не говорить «я на минуту».\n3. Мимозу ставить в воду, а не на системный блок. Проверено, искрит.\n\nС. П.',
    },
  },
  {
    day: '4-1',
    key: 'april',
    letter: {
      from: 'Mail98 Support <support@mail98.nom>',
      subject: 'Ваш ящик увеличен до 2 гигабайт!',
      body: 'Шутка. Кому нужны два гигабайта почты?\n\nС первым апреля!\nГеннадий, ночная смена',
    },
  },
  {
    day: '4-12',
    key: 'space',
    letter: {
      from: 'Дима Соколов <sokolov@mail98.nom>',
      subject: '12 апреля',
      body: 'С Днём космонавтики.\n\nПервые слова оттуда были: «Вижу Землю». Первые слова отсюда: «Слышу вас отлично».\n\nПо-моему, вторые лучше.\n\nД.',
    },
  },
  {
    day: '5-9',
    key: 'may',
    letter: {
      from: 'Рита (для бабушки Зины) <rita_snegiri@mail98.nom>',
      subject: 'девятое',
      body: 'лёшенька сегодня девятое налила егору стопку и себе полстопки\n\nрадио играет он бы сейчас сказал проверка а я бы сказала слышу\n\nцелую бабушка зина',
    },
  },
  {
    day: '9-1',
    key: 'september',
    letter: {
      from: 'KaTeNoK_13 <katenok_13@mail98.nom>',
      subject: 'ШКОЛА (((',
      body: 'всё. каникулы удалены без корзины\n\nесли у тебя есть машина времени, СЕЙЧАС\n\nкатя',
    },
  },
  {
    day: '11-2',
    key: 'november',
    letter: {
      from: 'Галина <galina@echomoss.rec>',
      subject: 'Сегодня годовщина',
      body: 'Здравствуйте.\n\nСегодня ровно столько-то лет, как оно позвонило в первый раз. Я испекла пирог. Маленький, на троих: Стас, я и оно.\n\nВаш кусок на подоконнике.\n\nГалина',
    },
  },
];

/**
 * Months count from 0 in `getMonth`, hence the 1: 31 December gives 11 + 1 and "12-31". There are
 * no leading zeros, so a new entry must say "1-1", as "01-01" would never match. The day is that
 * of the local time zone. On a day without entries the result is an empty array.
 */
export const lettersOf = (date: Date): DayLetter[] =>
  calendar.filter(({ day }) => day === `${date.getMonth() + 1}-${date.getDate()}`);
