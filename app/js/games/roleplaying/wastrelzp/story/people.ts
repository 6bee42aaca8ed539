/*
 * Builds the table of people by id: names, factions, looks, arms, wares and spoken lines. Detailed
 * characters are added one call at a time, with a five-word description expanded into a look and
 * stock rows wrapped into a vendor; simpler neighbours come from a text table read by a loop at
 * the end, which goes through the same two helpers. Everything lands in one shared object while
 * the module loads, and that object is then exported under a read-only type. The palettes, shared
 * stock and helpers must stand above the calls, because those calls run at once from top to
 * bottom.
 */
import type { Look, Vendor } from '../rules/records.ts';

/**
 * The id is not stored here: it is the key in the table, so code that holds a bare `Person` cannot
 * tell whose it is.
 */
export interface Person {
  name: string;
  faction: string;
  look: Look;
  /**
   * Level and weapon do not imply each other: `firma` has a level without a weapon, and the guards
   * from the folk table have a weapon without a level.
   */
  level?: number;
  weapon?: string;
  /**
   * The three flags are left out rather than set to false, so a reader has to take a missing one
   * as no.
   */
  essential?: boolean;
  /**
   * Each entry that sets this, `galya`, `timofey`, `zorka` and `vosmoj`, also gives a weapon and a
   * level; keep to that when adding another.
   */
  companion?: boolean;
  /**
   * Set on `planner` alone in this table.
   */
  hidden?: boolean;
  /**
   * `sells` fills in `cash` and `stock` and leaves `days` out, so no one here carries a value for
   * it.
   */
  vendor?: Pick<Vendor, 'stock' | 'cash' | 'days'>;
  /** The talk that he has, when it is not his own. */
  talk?: string;
  /** What somebody says who has no talk of his own: one after the other. */
  says?: readonly string[];
}
/**
 * Taken from `Vendor` by index, so a change to the row shape there shows up as type errors in the
 * rows below.
 */
type Stock = Vendor['stock'];
/**
 * Writable inside this module, where `add` is the one that writes to it. The keys are plain
 * strings, so the compiler does not catch a repeated or misspelt id.
 */
const people: Record<string, Person> = {};

/**
 * `as const` keeps the keys literal and the triples read-only. `Hair` is derived from the keys, so
 * a new colour added here is at once a valid word for `look`.
 */
const hairs = {
  black: [44, 36, 34],
  brown: [84, 62, 44],
  fair: [160, 122, 78],
  red: [150, 74, 44],
  grey: [150, 148, 146],
  white: [206, 204, 200],
} as const;
type Hair = keyof typeof hairs;
type Rgb = readonly [number, number, number];
/**
 * `satisfies` checks that each value is a triple while keeping the exact key names. An ordinary
 * `Record<string, Rgb>` annotation would widen the keys, and `Cloth` would become plain `string`.
 */
const cloth = {
  white: [198, 196, 188],
  red: [156, 54, 58],
  blue: [66, 88, 134],
  green: [88, 112, 82],
  brown: [122, 94, 68],
  grey: [104, 104, 106],
  dark: [60, 58, 62],
  yellow: [186, 148, 70],
  teal: [66, 112, 116],
  pink: [176, 104, 116],
  sand: [168, 146, 110],
  violet: [112, 84, 128],
} as const satisfies Record<string, Rgb>;
type Cloth = keyof typeof cloth;

/** `m shirt red short brown`: sex, top, its colour, hair and its colour; the rest as it is. */
function look(words: string, faceSeed: number, more: Look = {}): Look {
  // The five words count by position, and the cast tells the compiler to take them as correct. A
  // misspelt colour therefore compiles and leaves `topCol` or `hairCol` undefined at run time; a
  // missing word shifts the ones after it, and a sixth is ignored.
  const [sex, top, colour, hair, hairCol] = words.split(' ') as ['m' | 'f', string, Cloth, string, Hair];
  // Build is derived from the last digit of seed times 37, so it is steady for a given face and
  // runs from 0.3 to 0.8625. Seed 9 gives 333, digit 3, and 0.3 + 3/16 = 0.4875. Seeds ten apart
  // share a build. `more` is spread last, so whatever it names replaces the derived value.
  return {
    sex,
    top: top!,
    topCol: cloth[colour]!,
    hair: hair!,
    hairCol: hairs[hairCol]!,
    faceSeed,
    build: 0.3 + ((faceSeed * 37) % 10) / 16,
    ...more,
  };
}
/**
 * The name is a separate argument, and `Omit` keeps it out of `rest`, since a name there would win
 * over it in the spread. Adding an id a second time replaces the first person without an error.
 */
const add = (id: string, name: string, rest: Omit<Person, 'name'>): void => {
  people[id] = { name, ...rest };
};
/**
 * Returns an object with the single key `vendor`, so a call can be spread straight into a person's
 * record. Rows stay in the order given and are not merged: an item listed twice would stay twice.
 */
const sells = (cash: number, ...stock: Stock): Pick<Person, 'vendor'> => ({ vendor: { cash, stock } });
/**
 * Spread into the stock of `tamara`, `galya` and `odarka`. The spread copies the list but not its
 * rows, so all three vendors hold the same row arrays; changing one in place would change it for
 * each of them.
 */
const food: Stock = [
  ['hleb', 0.9, 2, 5],
  ['voda', 0.9, 2, 6],
  ['salo', 0.7, 1, 3],
  ['kompot', 0.6, 1, 3],
];
/**
 * Shared in the same way by `kryzhan` and `gvozdik`, so an edit here alters both shops.
 */
const ammo: Stock = [
  ['p9', 0.95, 15, 40],
  ['shell', 0.8, 8, 20],
  ['r7', 0.7, 8, 20],
  ['r5', 0.5, 15, 45],
  ['nail', 0.4, 20, 60],
];

// ── Вознесенка ──
add('doctor', 'Доктор Кац', {
  faction: 'vozn',
  look: look('m labcoat white short grey', 3, { mask: 'glasses', build: 0.35 }),
  essential: true,
  ...sells(
    180,
    ['bint', 1, 3, 6],
    ['aptechka', 0.8, 1, 2],
    ['antirad', 0.9, 1, 3],
    ['stimul', 0.4, 1, 1],
    ['kn_medicine', 0.4, 1, 1],
  ),
});
// The common food comes first and her own goods follow. Seed 5 alone would give a build of 0.6125,
// and the explicit 0.8 replaces it. The outdoor table places her by this same id, and its list of
// those who stand still names her too, so a new id must be changed there as well.
add('tamara', 'Тамара', {
  faction: 'vozn',
  look: look('f apron red bun red', 5, { build: 0.8 }),
  essential: true,
  ...sells(
    260,
    ...food,
    ['bint', 0.9, 2, 4],
    ['p9', 0.8, 10, 24],
    ['knife', 0.6, 1, 1],
    ['pm', 0.5, 1, 1],
    ['kosynka', 0.6, 1, 1],
    ['olimpiika', 0.5, 1, 1],
    ['kepka', 0.5, 1, 1],
    ['panama', 0.5, 1, 1],
    ['sportkostyum', 0.4, 1, 1],
  ),
});
// With no build given, seed 9 decides it: 0.4875. The beard and the hat come through the third
// argument because the five words have no place for them.
add('semen', 'Семён', {
  faction: 'vozn',
  look: look('m vatnik green short brown', 9, { hat: 'ushanka', hatCol: [90, 78, 66], beard: 0.4 }),
  weapon: 'dvustvolka',
  level: 4,
});
// The hair colour is needed even for `bald`: it is the fifth word, and `look` reads it whatever
// the fourth one says.
add('arkadiy', 'Аркадий Львович', {
  faction: 'vozn',
  look: look('m halat violet bald grey', 12, { mask: 'loupe', build: 0.7 }),
});
// Hat colours are written as raw triples, because the extra fields are merged as they stand and
// never pass through the two palettes.
add('fima', 'Фима Голубятник', {
  faction: 'vozn',
  look: look('m vest sand short fair', 2, { hat: 'cap', hatCol: [110, 96, 76] }),
});
add('nyura', 'Баба Нюра', {
  faction: 'vozn',
  look: look('f sarafan blue bun white', 17, { hat: 'kerchief', hatCol: [190, 186, 176] }),
});
// `borsch` is put before the shared rows and so heads the stock. The vendor part is spread next to
// the companion fields, which shows that one person can be both.
add('galya', 'Галя', {
  faction: 'vozn',
  look: look('f apron white bun brown', 8, { build: 0.9 }),
  companion: true,
  weapon: 'kuvalda',
  level: 5,
  ...sells(160, ['borsch', 1, 2, 5], ...food),
});
// The small build has to be given by hand: 0.1 lies below the 0.3 at which the derived range
// starts, and seed 1 would come out at 0.7375. The age is not derived from anything either.
add('vasilek', 'Василёк', { faction: 'vozn', look: look('m telnik white short fair', 1, { build: 0.1, age: 8 }) });
add('timofey', 'Тимофей', {
  faction: 'vozn',
  look: look('m overall blue short brown', 6, { hat: 'cap', hatCol: [70, 80, 110], beard: 0.7 }),
  companion: true,
  weapon: 'gvozdomet',
  level: 5,
});
add('inna', 'Инна Марковна', { faction: 'vozn', look: look('f pidzhak brown bun grey', 11, { mask: 'glasses' }) });
// His look needs the same care as that of the other child: seed 4 would give a build of 0.8 where
// 0.2 is wanted.
add('petya', 'Петя, второй год', {
  faction: 'vozn',
  look: look('m checked red short black', 4, { build: 0.2, age: 12 }),
  says: ['Меня оставили на второй год. Школу тоже.', 'Медведка у нас по ботанике пятёрку получила. За практику.'],
});
// A build of 1 is also beyond what a seed can reach, since the formula stops at 0.8625.
add('zhora', 'Жора Банщик', { faction: 'vozn', look: look('m telnik white bald brown', 15, { build: 1, beard: 0.4 }) });
// Seed 7 shows that upper end: 259 leaves 9, and 0.3 + 9/16 = 0.8625.
add('edik', 'Эдик Киномеханик', { faction: 'vozn', look: look('m sweater teal long brown', 7, { mask: 'shades' }) });
add('alla', 'Алла, первый ряд', {
  faction: 'vozn',
  look: look('f dress pink long fair', 3),
  says: [
    'Я тут на сеанс. Какой? А какой будет.',
    'Он снимет с меня пальто, и начнётся кино. Пальто у меня нет. Вот и жду.',
  ],
});
add('stepanych', 'Степаныч', { faction: 'vozn', look: look('m ozk green short grey', 18, { beard: 0.8 }) });
add('sofya', 'Софья Карловна', { faction: 'vozn', look: look('f sweater violet bun white', 14, { mask: 'glasses' }) });
add('lyusya', 'Люся', {
  faction: 'vozn',
  look: look('f labcoat white long red', 6),
  ...sells(
    220,
    ['bint', 1, 3, 6],
    ['antirad', 0.9, 1, 3],
    ['aptechka', 0.7, 1, 2],
    ['respirator', 0.6, 1, 1],
    ['gasmask', 0.4, 1, 1],
    ['labcoat', 0.5, 1, 1],
    ['doktor', 0.4, 1, 1],
    ['ochki', 0.5, 1, 1],
  ),
});
add('venedikt', 'Венедикт', { faction: 'vozn', look: look('m coat dark long grey', 10, { beard: 0.9 }) });
add('rosa', 'Роза Львовна', {
  faction: 'vozn',
  look: look('f pidzhak red bun red', 16, { mask: 'shades', build: 0.7 }),
  essential: true,
});
// The id need not resemble the name. Another Дуся is in the folk table as `dusya2`, and just the
// ids keep the two apart.
add('efir', 'Звукорежиссёр Дуся', {
  faction: 'vozn',
  look: look('f track grey short brown', 9),
  says: [
    'Тишина в студии! Вы слышите? Вот это я делаю.',
    'Гром у нас из листа железа, дождь из гороха, правда из ваших рук.',
  ],
});
add('nonna', 'Нонна Вагоновожатая', {
  faction: 'vozn',
  look: look('f jacket dark short black', 12, { hat: 'cap', hatCol: [120, 40, 40] }),
});
// No `talk` and no `says`: an entry may leave out both, so code that reads the lines cannot count
// on finding them here.
add('raya', 'Рая, касса', { faction: 'vozn', look: look('f sweater pink bun fair', 1) });
add('sumkin', 'Гражданин с сумкой', {
  faction: 'vozn',
  look: look('m coat grey short grey', 19, { hat: 'panama', hatCol: [150, 140, 120] }),
  says: [
    'Автобус будет? А вы что-то слышали?',
    'Сумка тяжёлая. Что внутри, не помню. Но если поставлю, придёт автобус, это закон.',
  ],
});
add('adel', 'Аделаида Сергеевна', {
  faction: 'vozn',
  look: look('f coat red bun grey', 18, { hat: 'cap', hatCol: [130, 36, 40] }),
});
add('pass1', 'Пассажир до Верхних Садов', {
  faction: 'vozn',
  look: look('m pidzhak brown short white', 16),
  says: [
    'Мне нижнее. Я двадцать девять лет прошу нижнее.',
    'Жена поехала вперёд занять места. Говорят, до Верхних Садов все места свободны.',
  ],
});
add('pass2', 'Пассажирка с фикусом', {
  faction: 'vozn',
  look: look('f dress green bun brown', 13),
  says: ['Фикус за это время дал четыре отростка. Билет на него один.', 'Вы не подержите? Нет, не фикус. Разговор.'],
});
add('pass3', 'Студент Коля', {
  faction: 'vozn',
  look: look('m sweater yellow long black', 5),
  says: ['Еду поступать. Седой? Это мел.', 'Экзамен в восемь. Число не написано.'],
});
// `legs` is another field outside the five words, so it must be passed as an extra.
add('zhanna', 'Капитан Жанна', {
  faction: 'vozn',
  look: look('f telnik white short black', 7, { hat: 'sailor', hatCol: [50, 56, 80], legs: 'flares' }),
  level: 6,
  weapon: 'raketnica',
});
add('matros', 'Матрос Игнат', {
  faction: 'vozn',
  look: look('m telnik white short red', 14, { hat: 'sailor', hatCol: [60, 60, 70] }),
  says: ['Я в море не был. Море было во мне, но вышло.', 'Капитан сказала: драить. Что, не сказала. Драю всё.'],
});
add('kuzma', 'Кузьма Бакенщик', {
  faction: 'vozn',
  look: look('m sweater brown short white', 17, { beard: 1, hat: 'cap', hatCol: [60, 64, 70] }),
});
add('feodosiy', 'Феодосий', { faction: 'vozn', look: look('m vatnik sand bald grey', 8, { beard: 0.4 }) });
add('garik', 'Гарик Гроссмейстер', { faction: 'vozn', look: look('m halat red short black', 11, { mask: 'glasses' }) });
add('panteley', 'Дед Пантелей', {
  faction: 'vozn',
  look: look('m vyshivanka white short white', 19, { beard: 0.9, hat: 'panama', hatCol: [190, 170, 110] }),
});
add('ulyana', 'Бабка Уляна', {
  faction: 'vozn',
  look: look('f sarafan red bun white', 19, { hat: 'kerchief', hatCol: [170, 60, 60] }),
});
// The last word of her look is the hair colour and the third the cloth. Both palettes have a
// `brown`, with different triples, so swapping the two words here would fail for `green`, which
// the hair palette lacks.
add('iya', 'Агроном Ия', {
  faction: 'vozn',
  look: look('f overall green long brown', 4, { hat: 'panama', hatCol: [170, 170, 130] }),
  ...sells(
    140,
    ['kavun', 0.9, 1, 3],
    ['abrikos', 1, 2, 8],
    ['semechki', 1, 3, 9],
    ['kamuflyazh', 0.5, 1, 1],
    ['kn_sneak', 0.5, 1, 1],
  ),
});
add('marusya', 'Маруся Птичница', { faction: 'vozn', look: look('f apron yellow long fair', 10, { build: 0.7 }) });
add('tihon', 'Тихон', { faction: 'vozn', look: look('m coat dark short black', 13, { beard: 0.9 }) });
// The stock is written out in full with no shared list, so edits to `food` or `ammo` do not reach
// him.
add('kuzmich', 'Кузьмич, король свалки', {
  faction: 'vozn',
  look: look('m halat violet long grey', 6, { beard: 1, hat: 'papaha', hatCol: [150, 120, 60] }),
  ...sells(
    300,
    ['samovar', 0.4, 1, 1],
    ['lampa', 0.9, 2, 6],
    ['provod', 1, 3, 9],
    ['podshipnik', 1, 2, 5],
    ['plastinka', 0.9, 1, 4],
    ['armatura', 1, 1, 2],
    ['obrez', 0.4, 1, 1],
    ['pidzhak', 0.6, 1, 1],
    ['plashpalatka', 0.5, 1, 1],
    ['flare', 0.6, 1, 4],
  ),
});

// ── Комендатура ──
add('polyn', 'Комендант Полынь', {
  faction: 'komendatura',
  look: look('f coat teal bun black', 15, { hat: 'cap', hatCol: [50, 84, 88] }),
  essential: true,
  weapon: 'pm',
  level: 8,
});
// Seed 13 would give 0.3625; the 0.2 makes him slighter than the formula can.
add('lapsha', 'Писарь Лапша', {
  faction: 'komendatura',
  look: look('m sweater grey short fair', 13, { mask: 'glasses', build: 0.2 }),
});
// The suffix in the id matters: `zhanna` is already taken by the captain above, and reusing it
// would replace her.
add('zhanna_k', 'Делопроизводительница Жужа', {
  faction: 'komendatura',
  look: look('f pidzhak grey bun red', 2),
  says: [
    'Я записываю, кто заходил. Вы заходили? Тогда не отпирайтесь.',
    'Лапша принимает по очереди. Очередь принимает Лапшу тяжело.',
  ],
});
// The cap triple is the same as that of `polyn` and of the guards in the folk loop. It is repeated
// by hand in the three places, so a change to one has to be made in the others to keep them
// matching.
add('drozd', 'Капрал Дрозд', {
  faction: 'komendatura',
  look: look('m coat teal short red', 10, { hat: 'cap', hatCol: [50, 84, 88], beard: 0.4 }),
  weapon: 'karabin',
  level: 5,
});
add('muha', 'Надзиратель Муха', {
  faction: 'komendatura',
  look: look('m coat teal bald black', 18, { build: 0.95 }),
  weapon: 'remen',
  level: 4,
});
// The shared ammunition stands at the head of the stock, followed by what he alone adds.
add('kryzhan', 'Завсклад Крыжановский', {
  faction: 'komendatura',
  look: look('m overall grey short grey', 5, { beard: 0.4 }),
  ...sells(
    420,
    ...ammo,
    ['karabin', 0.6, 1, 1],
    ['lopatka', 0.9, 1, 2],
    ['kaska', 0.7, 1, 2],
    ['konvoi', 0.5, 1, 1],
    ['gasmask', 0.7, 1, 1],
    ['rgd', 0.6, 1, 3],
    ['shinel', 0.6, 1, 1],
    ['ozk', 0.4, 1, 1],
    ['flare', 0.8, 2, 6],
  ),
});

// ── Сечь ──
add('marko', 'Атаман Марко Вьюн', {
  faction: 'sich',
  look: look('m zhupan red oseledets black', 16, { legs: 'sharovary', beard: 0.4, build: 0.9 }),
  essential: true,
  weapon: 'sabre',
  level: 9,
});
add('firma', 'Гога Фирма', {
  faction: 'sich',
  look: look('m pidzhak violet long black', 8, { mask: 'shades', legs: 'flares' }),
  level: 4,
});
// He has his own `r7` row, 0.9, 10, 25, instead of the 0.7, 8, 20 in `ammo`. Spreading `ammo` in
// as well would leave him with two rows for the same item.
add('panas', 'Коваль Панас', {
  faction: 'sich',
  look: look('m overall brown bald brown', 1, { beard: 0.9, build: 1 }),
  ...sells(
    320,
    ['sabre', 0.9, 1, 1],
    ['axe', 1, 1, 2],
    ['kastet', 0.8, 1, 2],
    ['kuvalda', 0.7, 1, 1],
    ['shlem', 0.6, 1, 1],
    ['zhupan', 0.5, 1, 1],
    ['trehlineika', 0.5, 1, 1],
    ['r7', 0.9, 10, 25],
  ),
});
// The shared food sits in the middle here: the rows before and after it keep their places around
// it.
add('odarka', 'Шинкарка Одарка', {
  faction: 'sich',
  look: look('f vyshivanka white long brown', 15, { build: 0.8 }),
  ...sells(240, ['samogon', 1, 2, 6], ['taranka', 1, 2, 7], ['borsch', 0.9, 1, 3], ...food, ['vyshivanka', 0.6, 1, 1]),
});
// Zero is a valid seed and gives the lowest derived build, exactly 0.3.
add('gricko', 'Грицько', {
  faction: 'sich',
  look: look('m vyshivanka white oseledets fair', 0, { legs: 'sharovary', beard: 0.4 }),
});
add('lukyan', 'Знахарь Лукьян', {
  faction: 'sich',
  look: look('m halat green long white', 2, { beard: 1 }),
  ...sells(150, ['bint', 1, 2, 5], ['antirad', 0.8, 1, 2], ['samogon', 0.8, 1, 3], ['chai', 1, 2, 4]),
});
// The outdoor table also places her at the site `sich`, so this id is used in both modules.
add('zorka', 'Зорька', {
  faction: 'sich',
  look: look('f jacket green long black', 1, { legs: 'breeches', hat: 'panama', hatCol: [92, 96, 70] }),
  companion: true,
  weapon: 'trehlineika',
  level: 6,
});
// Faction and place are separate matters: he belongs to `sich`, but the outdoor table stands him
// at the site `most`, with a wander of 0.
add('panko', 'Панько с ворот', {
  faction: 'sich',
  look: look('m shirt white oseledets red', 19, { legs: 'sharovary' }),
  weapon: 'axe',
  level: 4,
});

// ── Кооператив ──
add('shpic', 'Элеонора Шпиц', {
  faction: 'coop',
  look: look('f pidzhak yellow bun black', 4, { build: 0.7 }),
  essential: true,
  level: 7,
  weapon: 'pm',
});
add('solomon', 'Бухгалтер Соломон Ильич', {
  faction: 'coop',
  look: look('m vest brown short white', 9, { mask: 'glasses', build: 0.3 }),
});
add('levchenko', 'Левченко, левая обувь', {
  faction: 'coop',
  look: look('m checked brown short brown', 15, { beard: 0.4 }),
});
add('pravdin', 'Правдин, правая обувь', {
  faction: 'coop',
  look: look('m checked green short brown', 16, { beard: 0.4 }),
});
add('sonya', 'Тётя Соня, рыба', {
  faction: 'coop',
  look: look('f apron teal bun grey', 12, { build: 1 }),
  ...sells(
    200,
    ['taranka', 1, 4, 12],
    ['voda', 0.6, 1, 3],
    ['rybak', 0.5, 1, 1],
    ['limonka', 0.3, 1, 2],
    ['zhilet', 0.6, 1, 1],
    ['telnik', 0.6, 1, 1],
    ['shashka', 0.4, 1, 2],
  ),
});
// He starts with the same cash and the same shared ammunition as `kryzhan`; the rows after the
// spread are what sets the two shops apart.
add('gvozdik', 'Гвоздик', {
  faction: 'coop',
  look: look('m overall grey short red', 3),
  ...sells(
    420,
    ...ammo,
    ['gvozdomet', 0.6, 1, 1],
    ['pp', 0.5, 1, 1],
    ['avtomat', 0.35, 1, 1],
    ['dvustvolka', 0.7, 1, 1],
    ['kn_guns', 0.4, 1, 1],
    ['kokteil', 0.7, 1, 4],
    ['revolver', 0.5, 1, 1],
    ['raspylitel', 0.35, 1, 1],
    ['fuel', 0.7, 60, 180],
  ),
});
add('marfa', 'Марфа, сны недорого', {
  faction: 'coop',
  look: look('f sarafan violet long white', 7, { hat: 'kerchief', hatCol: [110, 84, 130] }),
});
add('frosya', 'Фрося Ледовая', {
  faction: 'coop',
  look: look('f vatnik blue bun fair', 2, { hat: 'ushanka', hatCol: [130, 130, 140] }),
  says: ['Закройте дверь! Холод тоже денег стоит.', 'Лёд ещё с того раза. С какого? А вы думаете, почему он не тает?'],
});
// `bulk` has no derived default in `look`, so it exists just where it is passed, as here. The
// outdoor table keeps him on his spot with a wander of 0.
add('bufer', 'Охранник Буфер', {
  faction: 'coop',
  look: look('m jacket yellow bald black', 17, { build: 1, bulk: 0.08 }),
  weapon: 'kuvalda',
  level: 6,
  says: ['Толкаться можно. Потом.', 'Я здесь для порядка. Порядок вон там, он ест.'],
});
add('karlo', 'Маэстро Карло', {
  faction: 'coop',
  look: look('m pidzhak red long black', 13, { hat: 'papaha', hatCol: [40, 36, 40], beard: 0.4 }),
});
add('manya', 'Маня, билетёрша', {
  faction: 'coop',
  look: look('f dress yellow short red', 14),
  says: ['Первый ряд дороже: там видно. Последний ещё дороже: там не достанет.', 'Детям скидка. Вы чей ребёнок?'],
});

// ── План ──
add('planner', 'АСУ «Днепр»', {
  faction: 'planner',
  look: look('m shirt grey short grey', 1),
  essential: true,
  hidden: true,
});
// She shares her faction with `planner`, whose id and faction are the same word; one is a key in
// this table, the other a value in a record.
add('zina', 'Дежурная Зинаида Павловна', {
  faction: 'planner',
  look: look('f sweater blue bun white', 17, { mask: 'glasses' }),
  essential: true,
});
// `none` fills the hair position so that `grey` stays fifth. Dropping it would make `grey` the
// hair and leave the hair colour undefined.
add('vosmoj', 'Восьмой', {
  faction: 'planner',
  look: look('m armor brown none grey', 18, { hat: 'helmet', hatCol: [150, 80, 50], mask: 'welder' }),
  companion: true,
  weapon: 'dugovik',
  level: 7,
});

// ── Те, кого боятся ──
add('vasya', 'Вася Семечка', {
  faction: 'calm',
  look: look('m track blue short brown', 12, { hat: 'cap', hatCol: [70, 70, 74], build: 0.2 }),
  weapon: 'obrez',
  level: 3,
});
add('tihiy', 'Тихий', {
  faction: 'raiders',
  look: look('m vest grey short grey', 15, { beard: 0.6 }),
  weapon: 'karabin',
  level: 8,
});

// ── Соседи: каждый со своим словом ──
const folk = `
oleg|Олег, третий подъезд|vozn|m sweater grey short brown|Лифт? А зачем вам наверх, там же небо.|Я двадцать лет собираюсь переставить шкаф. Шкаф в курсе.
zoya|Зоя Сергеевна|vozn|f coat green bun grey|У нас двор приличный. Стреляют до одиннадцати.|Вы чей? Ничей? Тогда занесите ведро.
mitya|Митя-холодок|vozn|m vatnik blue short fair|Холодильник у меня работает. Внутри живу я.|Снаружи жарко, внутри соседи. Вот и думайте.
lida|Лида с бельём|vozn|f dress blue long brown|Бельё сохнет два часа, а разговоры о нём две недели.|Простыня белая, совесть тоже. Обе застираны.
grisha|Гриша Домино|vozn|m telnik white bald grey|Рыба! Нет? Тогда просто ловите момент.|Садитесь четвёртым. Третьего съели.
nastya|Настя Скакалка|vozn|f track pink long fair|Раз, два, три, четыре, кто последний, тот командир!|Я допрыгала до тысячи. Тысяча не обрадовалась.
borya|Боря Радиола|vozn|m checked yellow short black|Слышите? Это не помехи, это джаз. Нет, это помехи.|Новости хорошие: их ещё не передавали.
klim|Клим Точильщик|vozn|m vest brown short grey|Ножи, ножницы, характер! Точу всё, кроме характера.|Тупой нож опаснее острого. Спросите моего зятя.
vera|Вера Тихоновна|vozn|f sarafan green bun white|Раньше тут была клумба. Теперь тоже клумба, но её боятся.|Герань не трогайте. Она первая начнёт.
sasha|Саша Кочегар|vozn|m overall dark short black|Топлю мебелью. Вчера грелись буфетом, вспоминали сервиз.|Дым идёт вверх, дела вниз, я посередине. Гармония.
dima|Дима-лестница|vozn|m jacket green short red|Вам крышу? Залезть могу, слезть дороже.|С пятого этажа видно Комендатуру. Она нас тоже.
oksana|Оксана Пирожкова|vozn|f apron pink bun red|С чем? А вы смелый человек?|С капустой. Капуста думает, что она мясо, не разочаровывайте.
kostya|Костя Сторож|vozn|m coat brown short grey|Кто идёт? А, уже пришли. Ну, значит, стерёг.|Ночью тут тихо. Потому что я сплю.
yulia|Юля Бинокль|vozn|f sweater green short black|Третий этаж, шторы. Четвёртый, шторы. Пятый... ой.|Я не подглядываю, я переписываю население.
ermil|Ермил|vozn|m vyshivanka white short white|Абрикос обобрали. Косточки вернули. Культурные люди!|Жизнь, она как кавун: снаружи полосы, внутри семечки, а кто-то уже откусил.
dusya2|Дуся Водонос|vozn|f vest sand bun brown|Два ведра туда, одно обратно. Второе по дороге разбирают.|Воду не носят, воду провожают.
stas|Стас Пожарный|vozn|m overall red short brown|Горит? Где? Нет? Жаль, я надел каску.|Машина без колёс, рукав без воды, зато подвиг наготове.
nina|Нина Почтальон|vozn|f jacket blue long brown|Писем нет. Открытка одна, и та мне.|Адресат выбыл. Адрес тоже. А я хожу.
gena|Гена Крокет|vozn|m sweater red bald brown|Я играл за «Холодильник». Вратарь. Стоял, как положено холодильнику.|Ворота украли, я остался. Защищаю место.
tosya|Тося Хор|vozn|f dress violet bun fair|Нас было сорок голосов. Теперь я пою и за себя, и за тех басов.|А-а-а! Слышите эхо? Оно фальшивит.
ignat2|Очередник Первый|komendatura|m coat grey short grey|Я с утра. С какого, не уточняйте.|За мной не занимать, за мной стена.
ignat3|Очередник Второй|komendatura|m jacket brown short black|Первый умрёт, я первый. Не подумайте, я ему здоровья желаю. Вслух.|Вы только спросить? Все только спросить.
ignat4|Очередница Третья|komendatura|f coat violet bun red|Справка нужна, что мне нужна справка.|Лапша вчера улыбнулся. Значит, всё плохо.
guard1|Дозорный Перец|komendatura|m coat teal short brown|Оружие держите стволом вниз. Настроение вверх.|Был приказ не пускать. Потом приказ не замечать. Проходите, я выполняю второй.
guard2|Дозорный Укроп|komendatura|m coat teal short black|Петрушку ищите у склада. Нас так по списку записали, суп был.|Стою с восьми. Страна стоит дольше, и ничего.
guard3|Дозорная Петрушка|komendatura|f coat teal short red|Комендант строгая, но справедливая. Справедливость по вторникам.|Не сорите. У нас и так всё по закону.
povar|Повар Полевой|komendatura|m apron white bald grey|Суп казённый: вода от народа, соль от начальства.|Добавки? Добавка у нас следующий четверг.
dyak|Канцелярист Дятлов|komendatura|m sweater brown short fair|Дырокол у нас один, дырки общие.|Я пишу наоборот, чтобы никто не подделал. Сам тоже не читаю.
shofer|Шофёр Кардан|komendatura|m overall green short black|Автобус на ходу! Ходим вокруг него.|Баранка есть, дорога есть, колёса в рапорте.
medsestra|Сестра Ампула|komendatura|f labcoat white long black|Болит? А до вас не болело.|Укол в плечо, шоколад в мечту. Следующий!
kaz1|Сечевик Бульбашка|sich|m shirt white oseledets brown|Саблю не трогай, она во сне дерётся.|Мы люди вольные. В семь отбой.
kaz2|Сечевик Кулеш|sich|m zhupan brown oseledets grey|Кулеш варится, пока не кончится спор. Спор вечный, кулеш густой.|Ложка своя? Садись. Не своя? Садись дальше.
kaz3|Сечевик Заноза|sich|m vyshivanka white oseledets red|Меня в бою не взяли. В списки тоже.|Кто сказал, что я задираюсь? Выходи по одному, я по очереди люблю.
kaz4|Сечевичка Комариха|sich|f jacket red long black|Женщину на Сечь не берут. Я пришла и взяла Сечь.|Усы? У меня в кармане, на праздник.
kaz5|Сечевик Перевоз|sich|m telnik white short brown|Перевезу туда. Обратно вплавь, зато бесплатно.|Лодка дырявая, я нет. Вместе доплывём.
kaz6|Рыбак Судак|sich|m ozk green short grey|Клюёт? Уже откусил.|Рыба светится, чтобы ночью не спотыкались.
kaz7|Бабка Сечевая|sich|f sarafan brown bun white|Я тут главная. Только атаману не говорите, он расстроится.|Пуговицу пришить? Сначала скажи, кто оторвал.
kaz8|Писарь Чернильный Глаз|sich|m shirt sand short black|Пишем письмо. Кому, решим в конце, по ругани будет видно.|Запятую ставлю саблей. Точку не ставлю, мы же вольные.
kaz9|Довбыш|sich|m zhupan blue oseledets fair|Бью в бочку к обеду, к тревоге и когда скучно. Сейчас скучно.|Бочка пустая, потому и звонкая. Не про вас, про атамана.
kaz10|Часовой Верба|sich|m shirt white oseledets black|Стой! Кто идёт? Да я вижу, кто. Положено.|С вышки видно три власти и одну козу. Коза всех спокойнее.
torg1|Петро, кавуны|coop|m checked red bald brown|Берите этот. Он сам на вас посмотрел.|Сладкий? А вы зачем сомневаетесь, он же слышит!
torg2|Мила, семечки|coop|f dress yellow bun brown|Стакан с горкой, горка без стакана. Вам чего?|Плевать разрешено, но по адресу.
torg3|Жмых, ткани|coop|m pidzhak grey short grey|Материал вечный. Снимали с памятника.|Щупайте, щупайте! Только не меня.
torg4|Рита Обмен|coop|f jacket violet short red|Меняю шило на мыло, мыло на время, время на шило. Всегда в плюсе.|Курс сегодня хороший. Для меня.
torg5|Бабушка Пирожок|coop|f apron white bun white|Горячие! Вчера были.|Не дуйте, он обидится и остынет.
torg6|Весовщик Грамм|coop|m vest sand bald black|Весы честные. Гири с характером.|Вы сегодня легче, чем вчера. Кто вас обвесил?
torg7|Цыпа Перекупщик|coop|m track red short black|Куплю дешевле, чем вы подумали. Думайте быстрее.|Я не жадный, я запасливый чужим.
torg8|Зазывала Гудок|coop|m pidzhak yellow short fair|Подходи, налетай, отходи, пересчитай!|Голос сел. Вчера. За громкость.
torg9|Старьёвщица Аглая|coop|f coat brown long grey|Это не старьё, это воспоминания с ручкой.|Чашка без пары. Как и я. Берите обеих? Нет? Тогда чашку.
torg10|Настройщик Ля|coop|m sweater teal long white|Пианино настраиваю на хорошее. Не всегда держит.|Слышите? Рынок в ре миноре. К деньгам.
plan1|Учётчица Галочка|planner|f sweater grey bun brown|Ставлю галочки. За кого, за что? За упокой, за здравие, в одной графе.|Он меня поздравляет с каждым праздником. Праздники придумывает сам.
plan2|Слесарь Люфт|planner|m overall blue short grey|Машина гудит в си-бемоль. Если в ля, бегите.|Гайка М8 лишняя. Уже сорок лет вычисляем, откуда.
plan3|Электрик Фаза|planner|m overall yellow short black|Трогать можно. Один раз.|Свет у него ровный, характер переменный, частота пятьдесят.
`;
// Runs after the calls above, so an id repeated in this table would replace the detailed character
// of the same id.
for (const line of folk.trim().split('\n')) {
  // The first four fields are fixed and everything after them becomes spoken lines, two per person
  // in this table. The bar is the divider, so it cannot appear in speech, and nothing is trimmed:
  // a space beside it would become part of the field. With no lines at all, `says` would be an
  // empty array, not undefined.
  const [id = '', name = '', faction = '', words = '', ...says] = line.split('|');
  // The seed comes from the letters of the id, so it needs no column and stays the same between
  // loads. `oleg` sums to 423 and gives 3; `ignat2`, `ignat3` and `ignat4` give 1, 2 and 3. The
  // result lies between 0 and 19, and renaming an id changes the face and build with it.
  const seed = [...id].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % 20;
  // The first case that fits wins, and the rest are not tried. `nastya` gets a child's age and
  // build, since her seed 16 would give 0.425. Men of `sich` get their trousers, while `kaz4` and
  // `kaz7`, whose words start with `f`, do not. The stem `Дозорн` covers both the masculine and
  // the feminine form of the guards' title.
  const more: Look =
    id === 'nastya'
      ? { age: 9, build: 0.1 }
      : faction === 'sich' && words.startsWith('m')
        ? { legs: 'sharovary' }
        : name.startsWith('Дозорн')
          ? { hat: 'cap', hatCol: [50, 84, 88] }
          : {};
  // The weapon hangs on the start of the displayed name, so rewording a name can disarm someone.
  // `Сечеви` fits Сечевик and Сечевичка but not `Бабка Сечевая`, whose name begins otherwise. A
  // failed test spreads `false`, which adds no key.
  add(id, name, {
    faction,
    look: look(words, seed, more),
    says,
    ...(name.startsWith('Дозорн') && { weapon: 'karabin' }),
    ...(name.startsWith('Сечеви') && { weapon: 'sabre' }),
  });
}
/**
 * The same object as the one filled above, seen through a read-only type. The type guards the
 * table's keys but not the fields inside a person, which can still be assigned. An id that was
 * never added gives undefined.
 */
export const PEOPLE: Readonly<Record<string, Person>> = people;
