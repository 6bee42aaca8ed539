/*
 * Holds what the search site says in Russian and in English, as two objects of one shape, and
 * hands out the one for the language in force. Callers ask wording() and read its fields; the
 * sentence about the number of results comes from found, which also depends on shownMost. That
 * number is told to the visitor, so a page listing results has to cut its list at the same
 * constant.
 */
import { counted } from '#lib/counted.ts';
import type { SiteTopic } from '#shell/sites/registry.ts';
import { i18n } from '#shell/texts.ts';

/**
 * Both languages fill the same shape, so a text added here fails the type check until each of them
 * has it. Besides news, foot and the result of found carry tags too and have to be set as markup.
 */
interface Wording {
  title: string;
  find: string;
  hello: string;
  /** Before the examples. */
  now: string;
  examples: readonly string[];
  /** Markup. */
  news: string;
  query: string;
  nothing: string;
  catalogue: string;
  foot: string;
  otherLayout: string;
  topics: Readonly<Record<SiteTopic, string>>;
  /**
   * Takes the number of documents found and how many of them are in English; the Russian wording
   * leaves the second out.
   */
  found(count: number, english: number): string;
  /** What the watchman answers when the question is larger than the Net. */
  answers: readonly (readonly [question: RegExp, answer: string])[];
}

/** A page of results. */
export const shownMost = 40;

const russian: Wording = {
  title: 'Lookwell. Найдётся почти всё',
  find: 'Найти!',
  hello: 'Вы спрашиваете, сторож ищет. Отвечает в среднем за 0,9 секунды, в дождь за 2.',
  now: 'Сейчас ищут',
  examples: ['обои для рабочего стола', 'анекдоты', 'проблема 2000', 'коды к играм', 'аккорды'],
  news:
    '<b>25 ноября.</b> Теперь мы понимаем окончания: «сканеры» находит и сканер. «Скрепки» пока находит только скрепку, ' +
    'но она и сама вас найдёт.',
  query: 'Запрос',
  nothing: 'Сторож обошёл всю Сеть с фонарём и ничего не нашёл. Спросите другими словами или загляните в каталог.',
  catalogue: 'Каталог',
  foot:
    'Страниц в памяти: 48 217. Последний обход Сети: сторож вышел в 3:40 и вернулся к завтраку.<br>© 1996-1998 Lookwell. ' +
    'Лишний модем не выбрасывайте',
  otherLayout: 'Раскладка осталась латинской, и сторож прочёл',
  topics: {
    computers: 'Компьютеры и железо',
    games: 'Игры',
    music: 'Музыка',
    cinema: 'Кино и мультфильмы',
    reading: 'Чтение и пресса',
    people: 'Люди и общение',
    shops: 'Фирмы и магазины',
    mysteries: 'Необъяснимое',
  },
  // The limit itself still counts as everything: with 40 documents the text says that all are
  // shown, with 41 it says that these are the first 40.
  found: (count) =>
    `${count === 1 ? 'Нашёлся' : 'Нашлось'} <b>${counted(count, 'документ', 'документа', 'документов')}</b>. ` +
    `${count > shownMost ? `Показаны первые ${shownMost}: дальше сторож не ходит.` : 'Показаны все, нам не жалко.'}`,
  answers: [
    [/смысл.*жизн/i, 'Документов много, но все противоречат друг другу. Попробуйте сузить запрос: «смысл четверга».'],
    [
      /скачать.*интернет/i,
      'Размер Интернета сегодня 3 терабайта. На модеме 33,6 это двадцать три года. Начать загрузку?.. Шучу.',
    ],
    [/рефера/i, 'Рефераты ищут 41% посетителей. Остальные 59% их пишут и жалеют об этом.'],
    [/lookwell/i, 'Вы уже здесь.'],
    [/секс|порно|эротик/i, 'Сторож покраснел и ушёл проверять котельную. Спросите что-нибудь другое.'],
    [/работа|вакансии/i, 'Нам самим нужен второй сторож: этот с 1996 года не выходил из серверной.'],
  ],
};

/**
 * The answers need not pair up with the Russian ones. A pattern wants its words in order: “meaning
 * of life” matches, “life has meaning” does not.
 */
const english: Wording = {
  title: 'Lookwell. Finds almost everything',
  find: 'Search!',
  hello: 'You ask, the watchman looks. It takes him 0.9 seconds, or 2 when it rains.',
  now: 'People are looking for',
  examples: ['blue screen', 'modem', 'cat', 'elephants', 'any key'],
  news:
    'Most of this Net is in Russian, and so is the watchman. What is in English comes first; everything else is marked ' +
    '<i>in Russian</i>, so that you can look at the pictures.',
  query: 'You asked for',
  nothing:
    'The watchman went round the whole Net with his lantern and found nothing. Try other words, or look into the catalogue.',
  catalogue: 'Catalogue',
  foot:
    '48,217 pages in memory. Last round of the Net: the watchman left at 3:40 and was back for breakfast.<br>' +
    '© 1996-1998 Lookwell. Never throw a modem away',
  otherLayout: 'The watchman took it for Russian, typed on the wrong keys',
  topics: {
    computers: 'Computers',
    games: 'Games',
    music: 'Music',
    cinema: 'Films and cartoons',
    reading: 'Reading',
    people: 'People',
    shops: 'Firms and shops',
    mysteries: 'The unexplained',
  },
  // The English share is told as none, all or some: 3 of 3 reads “all in English”, while 45 found
  // with 5 in English reads “5 in English, at the top” and adds the line about the first 40.
  found: (count, inEnglish) =>
    `<b>${count === 1 ? '1 document' : `${count} documents`}</b>, ` +
    `${inEnglish === 0 ? 'all in Russian' : inEnglish === count ? 'all in English' : `${inEnglish} in English, at the top`}.` +
    `${count > shownMost ? ` Here are the first ${shownMost}: the watchman goes no further.` : ''}`,
  answers: [
    [/meaning.*life/i, 'Many documents, and no two agree. Try to narrow it down: “meaning of Thursday”.'],
    [/download.*internet/i, 'That is 3 terabytes. By modem, twenty-three years. Shall we begin?.. Only joking.'],
    [/lookwell/i, 'You are already here.'],
  ],
};

/**
 * A function and not a constant, so a change of language shows at the next call; whatever is not
 * 'en' gets Russian.
 */
export const wording = (): Wording => (i18n.getLanguage() === 'en' ? english : russian);
