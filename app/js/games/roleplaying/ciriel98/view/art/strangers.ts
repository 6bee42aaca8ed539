/*
 * Makes up a face for a speaker who is known only by a calling. `stranger` folds the names of the
 * twins into one and looks in `known`; on a miss `make` finds the first of `kinds` whose pattern
 * fits and draws the features from its lists. The draws come from `chance(name)`, so the name
 * decides the face. A name that fits no kind gives `undefined`, and that answer is remembered,
 * too.
 */
import { pick } from '#lib/random.ts';
import { chance } from './paint.ts';
import type { Person } from './people.ts';

/** What is usual for a calling; the rest is the same each time for the same name. */
interface Kind {
  /** Words in the name of whoever looks like that. */
  names: RegExp;
  styles: readonly string[];
  clothes: readonly string[];
  cloths: readonly (keyof typeof cloths)[];
  /** Between which ages, from 0 to 1. */
  ages: readonly [number, number];
  /**
   * An `undefined` in the list is a shaven face that can be drawn like the others. Without a list
   * no draw is made at all.
   */
  beards?: readonly Person['beard'][];
  isWoman?: boolean;
  hat?: Person['hat'];
  build?: number;
  scale?: number;
}

/**
 * `satisfies` checks the colours but keeps the exact keys, so a misspelt cloth in `kinds` does not
 * compile.
 */
const cloths = {
  grey: ['#5c6878', '#3e4854', '#8490a0', '#c8a45c'],
  blue: ['#4c6484', '#344860', '#7490ac', '#e0d4b0'],
  green: ['#64744c', '#465438', '#8c9c6c', '#e4d4a0'],
  ochre: ['#a07c40', '#74582c', '#c8a464', '#f0e4c8'],
  red: ['#94503c', '#6c382e', '#bc7858', '#f0e4c8'],
  plum: ['#74506c', '#52384e', '#9c7894', '#e8dcc4'],
  linen: ['#c8bc9c', '#9c9074', '#e8dcc0', '#a0582c'],
} satisfies Record<string, Person['cloth']>;
const skins = [
  ['#d9a583', '#b57c66'],
  ['#c98a66', '#a0644c'],
  ['#e2b492', '#bc8870'],
  ['#a8735a', '#7c5040'],
  ['#8c5c4c', '#683e38'],
] as const;
const hairs = [
  ['#3c3434', '#262224', '#5c5250'],
  ['#6c4428', '#4a2e1c', '#94683f'],
  ['#b8863c', '#8c602c', '#dcb068'],
  ['#a4502c', '#74361f', '#cc7a48'],
] as const;
const grey = ['#b4b0a8', '#88847e', '#dcd8d0'] as const;

/**
 * The order matters, as the first match wins and the patterns fix only the beginning of a name.
 * «Писарь за столом» has to come before «Писарь», «Чужой помоложе» before «Чуж», and the women
 * before the last group, where «Повар» would also take «Повариха» and «Сосед» would take
 * «Соседка».
 */
const kinds: readonly Kind[] = [
  {
    names: /^Мальчик/,
    styles: ['crop', 'side', 'swept'],
    clothes: ['shirt', 'vest'],
    cloths: ['linen', 'ochre', 'green', 'blue'],
    ages: [0, 0],
    build: 0.74,
    scale: 0.86,
  },
  {
    // The clerk at the second table is a girl.
    names: /^(Эмми|Девочка|Писарь за столом)/,
    styles: ['braids'],
    clothes: ['shirt'],
    cloths: ['linen', 'ochre', 'green'],
    ages: [0, 0],
    isWoman: true,
    build: 0.74,
    scale: 0.86,
  },
  {
    names: /^(Рядовой|Лёня|Новобранец|Патрульный помоложе|Чужой помоложе)/,
    styles: ['crop'],
    clothes: ['coat'],
    cloths: ['grey'],
    ages: [0, 0],
    hat: 'peaked',
    build: 0.92,
  },
  {
    names: /^(Караул|Патрул|Тюремщик|Страж|Чуж|Вил$|Старший с баржи|Наблюдатель)/,
    styles: ['crop'],
    clothes: ['uniform', 'coat'],
    cloths: ['grey'],
    ages: [0, 0.5],
    beards: [undefined, 'stubble', 'moustache'],
    hat: 'peaked',
  },
  {
    names: /^(Проводник|Почтальон|Кассир|Писарь|Инспектор|Экзаменатор|Привратник|Лакей|Лодочник)/,
    styles: ['side', 'slick'],
    clothes: ['uniform'],
    cloths: ['blue', 'plum'],
    ages: [0.4, 0.9],
    beards: [undefined, 'moustache'],
    hat: 'peaked',
  },
  {
    names: /^(Торговка|Буфетчица|Кладовщица|Лифтёрша|Мама|Повариха|Горничная|Гадалка|Уборщица|Соседка|Бабушка)/,
    styles: ['bun', 'kerchief'],
    clothes: ['apron', 'shawl'],
    cloths: ['red', 'green', 'plum', 'ochre'],
    ages: [0.4, 1],
    isWoman: true,
    build: 1.1,
  },
  {
    names: /^(Женщина|Девушка|Нина|Жена|Покупательница|Та,|Рыжая)/,
    styles: ['bun', 'kerchief', 'wild'],
    clothes: ['shawl', 'shirt'],
    cloths: ['plum', 'blue', 'ochre', 'red'],
    ages: [0, 0.6],
    isWoman: true,
  },
  {
    names:
      /^(Сапожник|Уборщик|Человек|Близнец|Доктор|Дед|Сосед|Мужчина|Старик|Садовник|Повар|Часовщик|Маляр|Мельник|Узник|Шахтёр|Сторож|Крановщик|Господин|Окулист|Поэт|Грибник|Гармонист|Киркут|Орм|Пыльник|Пётр|Силочник|Покупатель|Ключник|Собиратель|Подручный)/,
    styles: ['side', 'crop', 'bald', 'swept'],
    clothes: ['vest', 'coat', 'shirt'],
    cloths: ['ochre', 'green', 'blue', 'red', 'grey'],
    ages: [0.3, 1],
    beards: [undefined, 'moustache', 'full', 'stubble'],
  },
];

const known = new Map<string, Person | undefined>();

function make(name: string): Person | undefined {
  const kind = kinds.find(({ names }) => names.test(name));
  if (!kind) return undefined;
  // From here on the sequence of draws is part of the result: a new draw, or two that change
  // places, gives other faces to names already in use.
  const r = chance(name);
  const one = <Value>(list: readonly Value[]): Value => pick(r, list);
  // For ages of 0.4 to 1 a draw of 0.5 gives 0.7. Where both bounds are 0 the draw is still spent.
  const age = kind.ages[0] + r() * (kind.ages[1] - kind.ages[0]);
  const [skin, shadow] = one(skins);
  // Above 0.6 hair is grey and no hair is drawn, so the later draws move up by one. A kind whose
  // upper age is 0.6 or less does not turn grey.
  const [hair, hairDark, hairLight] = age > 0.6 ? grey : one(hairs);
  const beard = kind.beards && one(kind.beards);
  // The fields are worked out from top to bottom, so their order here is the order of the draws.
  // The spreads at the end leave a key out altogether when there is nothing to put in it.
  return {
    skin,
    shadow,
    line: '#452c28',
    eye: one(['#6c4a2c', '#5c7c8c', '#5c7c5c', '#54423c']),
    hair,
    hairDark,
    hairLight,
    style: one(kind.styles),
    jaw: (kind.isWoman ? 0.92 : 1) + r() * 0.16,
    build: (kind.build ?? (kind.isWoman ? 0.96 : 1.08)) + r() * 0.1,
    age,
    brow: (kind.isWoman ? 2.4 : 3.2) + r(),
    clothes: one(kind.clothes),
    cloth: cloths[one(kind.cloths)],
    ...(kind.isWoman && { lashes: true }),
    ...(beard && { beard }),
    ...(kind.hat && { hat: kind.hat }),
    ...(kind.scale && { scale: kind.scale }),
  };
}

/** Who has a calling and no name; nothing for mere voices. Twins have one face. */
export function stranger(name: string): Person | undefined {
  // The pattern covers whole names only. Without this step «Другой близнец» would match no kind,
  // and the other two would each get a face of their own.
  const face = name.replace(/^Другой близнец$|^Близнец (справа|слева)$/, 'Близнец');
  // Asks `has` and not `get`, since `undefined` is a valid entry. Later calls receive the very
  // same object, so a caller must not change it.
  if (!known.has(face)) known.set(face, make(face));
  return known.get(face);
}
