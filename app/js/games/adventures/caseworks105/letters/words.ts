// What is left of the net when graphics and music are gone.

export type Place = 'west' | 'east' | 'quenna' | 'pages' | 'office' | 'shop' | 'bar' | 'depths';

interface Described {
  /** The name of the palette's colour in which it is written. */
  color: string;
  /**
   * The place's name in capitals is part of the string itself, here and in the second text, so a
   * renamed place must be changed in both.
   */
  text: string;
  /** When one comes back. */
  again: string;
  /**
   * Keys are direction codes such as n or up. The type accepts any string as a key, so a misspelt
   * direction compiles, while a wrong destination does not. Looking up a direction that is absent
   * gives undefined at run time.
   */
  exits: Readonly<Record<string, Place>>;
}

/**
 * The Record over Place makes the compiler demand an entry for each place. Exits are kept in pairs
 * by hand: west goes e to east, and east goes w back to west. The depths stand apart, with a way
 * up to west but no exit in this table that leads to them.
 */
export const T15: Readonly<Record<Place, Described>> = {
  west: {
    color: 'neonB',
    text: 'ЗАПАД УЛИЦЫ. Улица состоит из слова «улица». Было ещё слово «фонарь», но оно перегорело.',
    again: 'ЗАПАД УЛИЦЫ. Слово «улица» на месте. Вы в нём уже протоптали букву «и».',
    exits: { e: 'east', n: 'quenna', s: 'office' },
  },
  east: {
    color: 'mint',
    text: 'ВОСТОК УЛИЦЫ. Здесь дует ветер. Написано «дует», значит, дует.',
    again: 'ВОСТОК УЛИЦЫ. По-прежнему дует. Кто-то дописал: «слегка».',
    exits: { w: 'west', n: 'shop', s: 'bar' },
  },
  quenna: {
    color: 'rose',
    text: 'БЕРЕГ ОЗЕРА. Раньше тут была приёмная доктора. Доктор ушла, а всё, что ей рассказали, осталось. И разлилось.',
    again: 'БЕРЕГ ОЗЕРА. Волна приносит к ногам «прости, что так поздно». Уносит.',
    exits: { s: 'west', n: 'pages' },
  },
  pages: {
    color: 'lilac',
    text: 'КЛАДБИЩЕ СТРАНИЦ. Ряды табличек: «Страница в разработке. 1996». Кто-то каждый день приносит сюда свежий счётчик посещений. На всех ноль.',
    again: 'КЛАДБИЩЕ СТРАНИЦ. На одном счётчике теперь единица. Это вы. Табличка стоит чуть ровнее.',
    exits: { s: 'quenna' },
  },
  office: {
    color: 'gold',
    text: 'БЮРО. Стол, стул, сыр. Сыра нет, есть запах сыра. Запах тоже слово.',
    again: 'БЮРО. Запах сыра вас узнал.',
    exits: { n: 'west' },
  },
  shop: {
    color: 'sand',
    text: 'ЛАВКА. Полки заставлены буквой «Ш» и буквой «Ы». Остальные раскупили.',
    again: 'ЛАВКА. Завезли букву «Щ». Её никто не берёт, она стесняется.',
    exits: { s: 'east' },
  },
  bar: {
    color: 'orange',
    text: 'БАР «НАИСКОСОК». Три стакана. В первом тяжесть, во втором рост, в третьем «пип».',
    again: 'БАР «НАИСКОСОК». Стаканы сдвинулись на полбуквы влево.',
    exits: { n: 'east' },
  },
  depths: {
    color: 'sky',
    text: 'ГЛУБИНА. Ниже страниц, ниже букв. Один-единственный провод лежит тут с самого начала и ждёт звонка.',
    again: 'ГЛУБИНА. Тихо. Провод повернулся к вам тем концом, которым слушают.',
    exits: { up: 'west' },
  },
};

/**
 * Code first, caption second. With as const the codes stay literal types, so a union of verbs can
 * be derived from this list.
 */
export const VERBS = [
  ['go', 'ИДТИ'],
  ['take', 'ВЗЯТЬ'],
  ['look', 'ОСМОТРЕТЬ'],
  ['use', 'ПРИМЕНИТЬ'],
  ['plimb', 'СПРОСИТЬ ПЛИМБА'],
] as const;

/**
 * Keyed by the same codes as the exits above, so a new code there needs a caption here.
 */
export const DIRNAME: Readonly<Record<string, string>> = {
  n: 'НА СЕВЕР',
  s: 'НА ЮГ',
  e: 'НА ВОСТОК',
  w: 'НА ЗАПАД',
  up: 'НАВЕРХ',
  down: 'В ДЫРУ',
};

export const OBJECTS: Readonly<Record<string, string>> = {
  internet: 'ИНТЕРНЕТ',
  hole: 'ДЫРА',
  lake: 'ОЗЕРО',
  presence: 'ПРИСУТСТВИЕ',
  respect: 'УВАЖЕНИЕ КО ВСЕМУ ЖИВОМУ',
  vottle: 'ВОТТЛ',
  card: 'КАРТОЧКА ВРАЧА',
};
