// What is left of the net when graphics and music are gone.

export type Place = 'west' | 'east' | 'quenna' | 'pages' | 'office' | 'shop' | 'bar' | 'depths';

interface Described {
  /** The name of the palette's colour in which it is written. */
  color: string;
  text: string;
  exits: Readonly<Record<string, Place>>;
}

export const T15: Readonly<Record<Place, Described>> = {
  west: {
    color: 'neonB',
    text: 'ЗАПАД УЛИЦЫ. Улица состоит из слова «улица». Было ещё слово «фонарь», но оно перегорело.',
    exits: { e: 'east', n: 'quenna', s: 'office' },
  },
  east: {
    color: 'mint',
    text: 'ВОСТОК УЛИЦЫ. Здесь дует ветер. Написано «дует», значит, дует.',
    exits: { w: 'west', n: 'shop', s: 'bar' },
  },
  quenna: {
    color: 'rose',
    text: 'БЕРЕГ ОЗЕРА. Раньше тут была приёмная доктора. Доктор ушла, а всё, что ей рассказали, осталось. И разлилось.',
    exits: { s: 'west', n: 'pages' },
  },
  pages: {
    color: 'lilac',
    text: 'КЛАДБИЩЕ СТРАНИЦ. Ряды табличек: «Страница в разработке. 1996». Кто-то каждый день приносит сюда свежий счётчик посещений. На всех ноль.',
    exits: { s: 'quenna' },
  },
  office: {
    color: 'gold',
    text: 'БЮРО. Стол, стул, сыр. Сыра нет, есть запах сыра. Запах тоже слово.',
    exits: { n: 'west' },
  },
  shop: {
    color: 'sand',
    text: 'ЛАВКА. Полки заставлены буквой «Ш» и буквой «Ы». Остальные раскупили.',
    exits: { s: 'east' },
  },
  bar: {
    color: 'orange',
    text: 'БАР «НАИСКОСОК». Три стакана. В первом тяжесть, во втором рост, в третьем «пип».',
    exits: { n: 'east' },
  },
  depths: {
    color: 'sky',
    text: 'ГЛУБИНА. Ниже страниц, ниже букв. Один-единственный провод лежит тут с самого начала и ждёт звонка.',
    exits: { up: 'west' },
  },
};

export const VERBS = [
  ['go', 'ИДТИ'],
  ['take', 'ВЗЯТЬ'],
  ['look', 'ОСМОТРЕТЬ'],
  ['use', 'ПРИМЕНИТЬ'],
  ['plimb', 'СПРОСИТЬ ПЛИМБА'],
] as const;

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
