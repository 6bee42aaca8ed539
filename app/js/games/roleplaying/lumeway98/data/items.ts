/*
 * Builds one flat table of everything that can be carried, keyed by id, and lists which foods can
 * be made from what. Single things are written out by hand, while the spoils of families, paths
 * and bosses are kept as short lists of names and turned into full items when the module loads.
 * All of them end up in ITEMS, so their ids share one namespace. Recipes refer to that table by id
 * alone, and the compiler does not check those ids.
 */
import { type FamilyId, families } from '../../kit/lumeway/places.ts';
import type { PathId } from '../rules/types.ts';

/**
 * The id is not stored in the item. It is only the key in ITEMS, so code that passes an item
 * around must carry the key beside it.
 */
export interface Item {
  name: string;
  about: string;
  /**
   * Foes, paths and bosses get theirs from the code that expands their lists, food gets it from
   * its helper, and the rest state it by hand.
   */
  kind: 'book' | 'foe' | 'boss' | 'path' | 'food' | 'raw' | 'key' | 'pass';
  /** What it is worth to whoever learns from it, or heals. */
  value?: number;
}

/**
 * A tuple and not an array, because the place of a name decides its rarity and its id. A fourth
 * name would have no word in worth, and a missing one would leave a gap in the ids; the type
 * forbids both.
 */
type Three = readonly [string, string, string];
/** What foes of each family leave behind, from common to rare. */
const foeThings: Readonly<Record<FamilyId, Three>> = {
  dashkin: ['Стёртая подмётка', 'Колёсико от тележки', 'Ручка, за которую держались'],
  clerk: ['Конфетти из билетов', 'Зуб компостера', 'Пломба с гербом'],
  coat: ['Пуговица', 'Петелька', 'Подкладка с запиской'],
  kettle: ['Накипь', 'Крышечка на цепочке', 'Медаль 1881 года'],
  spider: ['Паутинка', 'Хрустальная подвеска', 'Лампочка, которая горит сама'],
  guard: ['Свисток без горошины', 'Серебряная вешалка', 'Сорванный голос'],
  paper: ['Скрепка', 'Штемпельная подушка', 'Резолюция «Да»'],
  sleeper: ['Зевок в платочке', 'Чужой сон', 'Место у окна'],
};
/**
 * The same layout for the paths: common first, rare last. The Record over PathId makes the
 * compiler ask for three names as soon as a path is added.
 */
const pathThings: Readonly<Record<PathId, Three>> = {
  edge: ['Булавка', 'Игла', 'Точка над i'],
  flood: ['Лужа', 'Половодье', 'Прилив в стакане'],
  rush: ['Разбег', 'Разгон', 'Тормозной путь'],
  ward: ['Засов', 'Ставень', 'Спина, за которой тихо'],
  mend: ['Йод', 'Заплатка', 'Тёплая ладонь'],
  choir: ['Нота', 'Аккорд', 'Пауза перед припевом'],
  hex: ['Помарка', 'Оговорка', 'Неловкое молчание'],
};
/**
 * Each boss leaves one thing, given as its name and then its description. The const assertion
 * keeps every entry a pair of strings, which lets the code at the end of ITEMS take it apart
 * without checking for a missing half.
 */
const bossThings = {
  elder: ['Второе дыхание', 'Дед Дашкин его уступил: ему хватит одного.'],
  revizor: ['Действительный билет', 'Единственный, который он пробил за сорок лет.'],
  furcoat: ['Номерок Августы', 'Час истёк. Номерок тёплый.'],
  samovar: ['Уголёк', 'Не гаснет, если при нём не молчать.'],
  captain: ['Забытый приказ', 'Лежал в гардеробе, в левом кармане.'],
  window7: ['Сегодняшняя дата', 'Действительна до полуночи и каждый следующий день.'],
  schedule: ['23:42', 'Просто время. Ничего не отходит.'],
  lastone: ['Недопитый чай', 'Он сказал: пусть стоит, я ещё вернусь.'],
} as const;

/**
 * Indexed by the same position as the names in a Three, so the order here must stay from common to
 * rare.
 */
const worth = ['обычная вещь', 'хорошая вещь', 'редкая вещь'];
/**
 * Numbers start from 1 in the ids but from 0 in the lists: for dashkin, position 0 gives the id
 * dashkin1 and position 2 gives dashkin3, described with the last word of worth. The inner map
 * returns pairs of id and item, and flatMap removes just one level of nesting, so the pairs
 * survive for Object.fromEntries. The declared tuple type keeps them from being seen as loose
 * arrays.
 */
const inThrees = (things: Readonly<Record<string, Three>>, kind: Item['kind'], whose: (id: string) => string) =>
  Object.entries(things).flatMap(([id, names]) =>
    names.map((name, at): [string, Item] => [`${id}${at + 1}`, { name, kind, about: `${whose(id)}: ${worth[at]}.` }]),
  );

/**
 * For food the value is a share of health, not points: 0.25 for tea is a quarter. Books use the
 * same field for plain amounts such as 500, so check the kind before using it. Whether one or the
 * whole squad is healed stands only in the description.
 */
const food = (name: string, value: number, about: string): Item => ({ name, value, about, kind: 'food' });

/**
 * The generated items are spread in last, so on an equal id they would silently replace one
 * written by hand. A family or path called book, for instance, would overwrite book1 to book3.
 * Bosses get the prefix b_, which keeps elder, for one, apart as b_elder.
 */
export const ITEMS: Readonly<Record<string, Item>> = {
  book1: { name: 'Путевая заметка', kind: 'book', value: 100, about: '«Дождь. Напротив храпят». Немного опыта.' },
  book2: { name: 'Путевой дневник', kind: 'book', value: 500, about: 'Заполнен до Вологды. Порядочно опыта.' },
  book3: { name: 'Путевые мемуары', kind: 'book', value: 2000, about: 'Всё было не так, но хорошо. Много опыта.' },
  pass: {
    name: 'Пропуск в лишний вагон',
    kind: 'pass',
    about: 'В вагоне едет кто-то, с кем вы ещё не знакомы. Пропуска не продаются.',
  },
  tea: food('Стакан чая', 0.25, 'Возвращает четверть здоровья одному. Пить, пока горячий.'),
  bun: food('Булочка с маком', 0.4, 'Возвращает порядочно здоровья одному.'),
  soup: food('Суп «Тоннель»', 0.35, 'Возвращает здоровье всему отряду. Ели в темноте, понравилось.'),
  egg: food('Варёное яйцо', 0.15, 'Классика вагона. Соль в спичечном коробке.'),
  chicken: food('Курица в фольге', 0.6, 'Едва развернёшь, как все знакомы.'),
  compote: food('Компот', 0.5, 'Возвращает половину здоровья одному. Груша в подарок.'),
  flour: { name: 'Мука', kind: 'raw', about: 'Годится на булочки.' },
  herbs: { name: 'Травы с насыпи', kind: 'raw', about: 'Пахнут шпалами и летом.' },
  sugar: { name: 'Сахар', kind: 'raw', about: 'По два куска, в обёртке с поездом.' },
  scrap: { name: 'Обрезки реликвий', kind: 'raw', about: 'Из десяти выходит одна новая.' },
  shards: { name: 'Осколки конусов', kind: 'raw', about: 'На них меняют книги и пропуска.' },
  token98: { name: 'Номерок 98', kind: 'key', about: 'Гардероб работает до шести.' },
  umbrella: { name: 'Розовый зонт', kind: 'key', about: 'Дождался.' },
  ticket: { name: 'Билет без даты', kind: 'key', about: 'Место 14. Дата не указана. Станция назначения тоже.' },
  suitcase: { name: 'Чемодан', kind: 'key', about: 'Ручки нет. Ручка у вас.' },
  receipt: { name: 'Квитанция камеры хранения', kind: 'key', about: '«Чемодан, один. Мягкий».' },
  lantern: { name: 'Фонарь обходчика', kind: 'key', about: 'Светит туда, куда боишься смотреть.' },
  lemon: { name: 'Лимон', kind: 'key', about: 'Последний в поезде.' },
  letter: { name: 'Письмо Паврина', kind: 'key', about: 'Девять лет в дороге. Марка отклеилась.' },
  valve: { name: 'Вентиль', kind: 'key', about: 'От пара. Открывается в сторону, куда не хочется.' },
  note: { name: 'Нота «ля»', kind: 'key', about: 'Завёрнута в газету. Звучит.' },
  glasses: { name: 'Очки дежурного', kind: 'key', about: 'Были у него на лбу. Потом у Дашкина.' },
  ribbon: { name: 'Красный бант', kind: 'key', about: 'Бабушка просила не терять.' },
  stampday: { name: 'Штемпель «Сегодня»', kind: 'key', about: 'Единственный в Whitmarrow.' },
  flags: { name: 'Зелёный флажок', kind: 'key', about: 'Поезд ждал только его.' },
  ...Object.fromEntries(inThrees(foeThings, 'foe', (id) => families[id as FamilyId].name)),
  ...Object.fromEntries(inThrees(pathThings, 'path', () => 'Остаётся от боя, нужна навыкам и конусам')),
  ...Object.fromEntries(
    Object.entries(bossThings).map(([id, [name, about]]): [string, Item] => [`b_${id}`, { name, about, kind: 'boss' }]),
  ),
};

/**
 * One making uses up everything in from and gives count pieces of makes, so tea turns one herbs
 * and one sugar into two glasses.
 */
export interface Recipe {
  makes: string;
  count: number;
  /**
   * Amounts by item id. An ingredient need not be raw: soup and chicken both take an egg, which is
   * itself food.
   */
  from: Readonly<Record<string, number>>;
}
/**
 * A list and not a table, so a recipe is found by its makes. Each food made here has a single
 * recipe, and egg has none.
 */
export const FOOD_RECIPES: readonly Recipe[] = [
  { makes: 'tea', count: 2, from: { herbs: 1, sugar: 1 } },
  { makes: 'bun', count: 2, from: { flour: 2, sugar: 1 } },
  { makes: 'soup', count: 1, from: { herbs: 3, egg: 1 } },
  { makes: 'compote', count: 1, from: { herbs: 2, sugar: 3 } },
  { makes: 'chicken', count: 1, from: { herbs: 2, flour: 2, egg: 1 } },
];
