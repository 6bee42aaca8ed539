/**
 * Holds the fixed contents of an almanac's site as plain data: its issue number and date,
 * sections, staff, back issues, a poll, and the ads, guestbook entries and comments it starts
 * with. Entries refer to each other only by string keys or by their wording, so the compiler does
 * not notice when a key is mistyped or a reply loses its neighbour.
 */
export const issue = { no: 12 };
/** Stamped on whatever readers write. */
export const siteDay = '14.11.1999';

export interface Section {
  key: string;
  head: string;
}
export const sections: readonly Section[] = [
  { key: 'shelf', head: 'Книжная полка' },
  { key: 'prose', head: 'Проза' },
  { key: 'verse', head: 'Стихи' },
  { key: 'chronicle', head: 'Хроника' },
  { key: 'journals', head: 'Годовая подшивка' },
  { key: 'ads', head: 'Объявления' },
  { key: 'guestbook', head: 'Книга отзывов' },
];

export interface Member {
  name: string;
  role: string;
}
/**
 * The declared type promises a `Member` for any string, but a key that is not listed gives
 * undefined at run time.
 */
export const staff: Readonly<Record<string, Member>> = {
  sovin: { name: 'Аркадий Совин', role: 'главный редактор' },
  petit: { name: 'Тихон Петит', role: 'отдел прозы' },
  kursiv: { name: 'Мила Курсив', role: 'отдел поэзии' },
  emma: { name: 'Эмма Оттовна', role: 'корректор' },
};

export interface Journal {
  color: string;
  /**
   * Repeats the number that also stands in `title`, so the two have to be changed together.
   */
  short: string;
  title: string;
  about: string;
}
/**
 * Newest first, from 11 down to 7; the current number, 12 in `issue`, is not among them.
 */
export const journals: readonly Journal[] = [
  {
    color: '#7a2f2f',
    short: '№ 11',
    title: 'Выпуск 11, «Сентябрь, но в смысле октябрь»',
    about: 'Задержался. В номере: повесть о человеке, который тоже задержался, и письмо, объясняющее почему.',
  },
  {
    color: '#2f5a4a',
    short: '№ 10',
    title: 'Выпуск 10, дачный',
    about: 'Писали на веранде. Две рецензии съел ёж, одна от этого выиграла.',
  },
  {
    color: '#b08a3a',
    short: '№ 9',
    title: 'Выпуск 9, без буквы «щ»',
    about: 'Запала клавиша. Поэты справились, прозаик ушёл в борс.',
  },
  {
    color: '#3b4a78',
    short: '№ 8',
    title: 'Выпуск 8, мартовский',
    about: 'Стихи о капели. Семнадцать авторов, одна капель.',
  },
  {
    color: '#6b4a6e',
    short: '№ 7',
    title: 'Выпуск 7, разросшийся',
    about: 'Сноска к статье о сносках заняла половину номера. Сам номер стал примечанием.',
  },
];

/**
 * The assertion keeps each option a tuple of key, label and number; without it they would be
 * inferred as arrays of mixed strings and numbers. The base numbers add up to 412, so the first
 * option's 143 is about 35 percent of them.
 */
export const poll = {
  question: 'Чем вы закладываете книгу?',
  options: [
    ['ticket', 'Билетом оттуда, где читал', 143],
    ['spoon', 'Чайной ложкой, чистой', 38],
    ['corner', 'Загибаю угол. Судите', 96],
    ['memory', 'Ничем, я помню. Страницу 112 помню особенно', 71],
    ['other', 'Другой книгой', 64],
  ] as readonly (readonly [key: string, label: string, base: number])[],
};

export const adKinds: readonly (readonly [key: string, label: string])[] = [
  ['swap', 'Меняю'],
  ['seek', 'Ищу'],
  ['give', 'Отдам'],
  ['write', 'Рукописи'],
];

export interface Ad {
  /**
   * One of the keys in `adKinds`, though the type accepts any string.
   */
  kind: string;
  text: string;
  city: string;
  contact: string;
  /**
   * Day first, as in `siteDay`, so comparing these as strings does not give their order in time:
   * '09.11.1999' sorts before '10.10.1999'.
   */
  date: string;
}
/**
 * Not sorted by date: the ad of the 14th stands after that of the 12th because it answers it.
 */
export const firstAds: readonly Ad[] = [
  {
    kind: 'swap',
    text: 'Собрание сочинений в 12 томах без седьмого на седьмой том чего угодно. Хочется, чтобы он был.',
    city: 'Калуга',
    contact: 'Инна',
    date: '13.11.1999',
  },
  {
    kind: 'seek',
    text: 'Девушку, читавшую в электричке 17:42 «Том третий» и смеявшуюся на странице 40. Я дочитал до 40. Почему?',
    city: 'Москва',
    contact: 'человек напротив',
    date: '12.11.1999',
  },
  {
    kind: 'seek',
    text: 'Тому, кто ищет девушку из 17:42: там же опечатка. «Генерал вошёл, звеня шторами».',
    city: 'Мытищи',
    contact: 'она',
    date: '14.11.1999',
  },
  {
    kind: 'give',
    text: 'Пишущую машинку с одной западающей буквой. С ней получается писать только правду: «е» отказывается в слове «конечно».',
    city: 'Пермь',
    contact: 'после шести',
    date: '09.11.1999',
  },
  {
    kind: 'write',
    text: 'Роман, 900 страниц, готов. Нужен читатель с крепким стулом. Чай мой.',
    city: 'Тамбов',
    contact: 'Г. Г.',
    date: '07.11.1999',
  },
];

export interface Guest {
  name: string;
  from: string;
  /**
   * Carries the time as well, unlike the date of an ad.
   */
  date: string;
  text: string;
}
/**
 * Newest day first, but the two entries of the 12th run forward, 21:05 and then 21:40. The later
 * one speaks to "the previous" writer, so it must stay right below the one it corrects.
 */
export const firstGuests: readonly Guest[] = [
  {
    name: 'Библиотека № 6',
    from: 'Вологда',
    date: '13.11.1999 16:20',
    text: 'Распечатываем вас и подшиваем. Берут чаще, чем детективы. Один детектив тоже взял.',
  },
  {
    name: 'Читатель с последней парты',
    from: 'Омск',
    date: '12.11.1999 21:05',
    text: 'Нам задали найти в альманахе метафору. Нашёл трёх. Одна, по-моему, просто трамвай.',
  },
  {
    name: 'Эмма Оттовна',
    from: 'соседняя комната',
    date: '12.11.1999 21:40',
    text: 'Предыдущему: «три», а не «трёх». Про трамвай вы правы.',
  },
  {
    name: 'Генрих',
    from: 'Таллин',
    date: '08.11.1999 02:14',
    text: 'Читал жене вслух по телефону. Междугородний. Дорого, зато коротких стихов стали печатать больше, я заметил. Спасибо.',
  },
];

/**
 * Lists of comments under the key of the piece they belong to. A key without comments is absent
 * rather than an empty list, so a lookup needs a fallback.
 */
export const firstComments: Readonly<Record<string, readonly { name: string; date: string; text: string }[]>> = {
  comma: [
    {
      name: 'Внук наборщика',
      date: '10.11.1999 19:12',
      text: 'Дед говорил, что в ту ночь в цеху был сквозняк. Запятые лёгкие.',
    },
  ],
  slow: [
    {
      name: 'Сельский учитель',
      date: '11.11.1999 22:48',
      text: 'У нас 14400. Ваш сонет идёт как роман. Всем классом болеем за рифму.',
    },
  ],
};
