/*
 * Builds the peoples and their hero classes from short rows when the module loads. The faction
 * rows gain their id, units, further town names and talent choices on the way into FACTIONS; the
 * class rows are laid over one of two shared card tables on the way into CLASSES. Both results are
 * keyed by id, and a class points to its people through its faction field. Since unitsOf and
 * MORE_TOWNS are used during loading, their modules must be ready before this one runs.
 */
import type { FactionId } from '../rules/types.ts';
import type { Faction, HeroClass } from './records.ts';
import { MORE_TOWNS } from './town-names.ts';
import { unitsOf } from './units.ts';

/**
 * The three omitted fields are filled in by FACTIONS from the key of the row, so a row cannot
 * disagree with its own id.
 */
type Row = Omit<Faction, 'id' | 'units' | 'gift'>;

/** In which order a computer player builds; each word stands for the next step of its chain. */
const plan = [
  'hall',
  'tavern',
  'dwell1',
  'dwell2',
  'fort',
  'dwell3',
  'market',
  'hall',
  'guild',
  'dwell4',
  'dwell2u',
  'fort',
  'dwell5',
  'dwell3u',
  'dwell6',
  'hall',
  'dwell4u',
  'dwell7',
  'smithy',
  'dwell5u',
  'dwell6u',
  'dwell7u',
  'dwell1u',
  'guild',
  'fort',
  'guild',
  'caravan',
];
/**
 * Puts a people's two own buildings into the shared plan by position: the first after the first
 * guild and before dwell4, the second after dwell4u and before dwell7. For the league, exchange
 * lands at index 9 and beacon at index 18 of 29. Adding or removing a step among the first 17 of
 * plan moves these places, so the slice bounds must move too. Exactly two names are expected; with
 * one, the second place would hold undefined.
 */
const withOwn = (...own: readonly string[]) => [
  ...plan.slice(0, 9),
  own[0]!,
  ...plan.slice(9, 17),
  own[1]!,
  ...plan.slice(17),
];

/**
 * The Record type demands a row for each FactionId. The order of the rows matters as well, because
 * FACTION_ORDER is read from it.
 */
const rows: Readonly<Record<FactionId, Row>> = {
  league: {
    name: 'Вольная Лига',
    about: 'Города, которые торгуют со всеми, даже когда воюют. Особенно когда воюют.',
    trait: 'Круговая порука: после победы Лига может нанять уцелевших врагов, а обозы ей обходятся вдвое дешевле.',
    color: '#c8923a',
    ground: 'meadow',
    ai: withOwn('exchange', 'beacon'),
    caravanMul: 0.5,
    towns: ['Сдачин', 'Верхний Торг', 'Медовые Ряды', 'Три Весовщика', 'Безмен', 'Почемск', 'Золотая Полка', 'Задаток'],
  },
  barrows: {
    name: 'Народ Курганов',
    about: 'Степняки, которые советуются с предками. Предки недовольны, но помогают.',
    trait: 'Курган: павшие собираются в городе и за золото встают снова.',
    color: '#8a94b8',
    ground: 'steppe',
    ai: withOwn('barrow1', 'barrow2'),
    towns: ['Дедово', 'Старый Вал', 'Спящая Дружина', 'Помин', 'Семь Имён', 'Тризна', 'Немой Курган', 'Прапрадедово'],
  },
  thicket: {
    name: 'Чаща',
    about: 'Лес, которому надоело отступать. Считает кольцами, ходит медленно, приходит всегда.',
    trait: 'Поросль: до боя Чаща сажает кусты. Её народ проходит сквозь них и в них не виден.',
    color: '#5a9a48',
    ground: 'forest',
    ai: withOwn('ringyard', 'worldtree'),
    towns: [
      'Третий Дождь',
      'Тёплый Мох',
      'Старшая Ветка',
      'Шишкин Край',
      'Двенадцать Колец',
      'Подкорье',
      'Тихий Лист',
      'Росник',
    ],
  },
  forge: {
    name: 'Горн',
    about: 'Заводской край. С железом здесь говорят громко, потому что оно плохо слышит.',
    trait: 'Жар: с каждым ударом отряд бьёт сильнее, а перегревшись, горит сам.',
    color: '#c8502c',
    ground: 'ash',
    ai: withOwn('flume', 'volcano'),
    towns: [
      'Вторая Смена',
      'Окалина',
      'Громкий Цех',
      'Поддувало',
      'Клещи',
      'Белый Накал',
      'Нижний Шлак',
      'Молотов Посад',
    ],
  },
  tide: {
    name: 'Прилив',
    about: 'Те, кто живёт между берегом и глубиной. Историю начинают с конца, потому что он всё равно вернётся.',
    trait: 'Вода: их герои ходят по воде пешком, а песни в бою лечат и бодрят.',
    color: '#2f98a8',
    ground: 'sand',
    ai: withOwn('pearlbed', 'harbor'),
    towns: [
      'Последний Причал',
      'Утонувший Колокол',
      'Обратная Волна',
      'Соль-на-Камне',
      'Глубокое Утро',
      'Рыбий Глаз',
      'Отмель Прощаний',
      'Новое Дно',
    ],
  },
  throne: {
    name: 'Престол',
    about: 'Держава, где всё решено вчера. Сегодня остаётся исполнить.',
    trait: 'Отражения: до боя герой выставляет зеркальные копии своих отрядов.',
    color: '#9a6cc0',
    ground: 'palegrass',
    ai: withOwn('mirrorhall', 'kings'),
    towns: [
      'Вчерашний Двор',
      'Высокая Подпись',
      'Присутствие',
      'Большой Поклон',
      'Указное',
      'Парадный Вход',
      'Третья Печать',
      'Верноподданск',
    ],
  },
};

/** Two talents to choose from at each of these levels. */
const talentLevels = [4, 8, 12];

/**
 * The fields after the row spread win, so towns is the row's own list followed by the additional
 * names; spread later, the row would bring back its short list. Talent ids are numbered in pairs
 * from the place in talentLevels: level 4 offers league-1 and league-2, level 8 league-3 and
 * league-4, level 12 league-5 and league-6. Each id sits in an array of its own, so a level holds
 * two choices of one talent.
 */
export const FACTIONS = Object.fromEntries(
  (Object.entries(rows) as [FactionId, Row][]).map(([id, row]): [FactionId, Faction] => [
    id,
    {
      id,
      ...row,
      towns: [...row.towns, ...MORE_TOWNS[id]],
      units: unitsOf(id),
      gift: {
        talents: Object.fromEntries(
          talentLevels.map((level, at) => [level, [[`${id}-${at * 2 + 1}`], [`${id}-${at * 2 + 2}`]]]),
        ),
      },
    },
  ]),
) as Readonly<Record<FactionId, Faction>>;
/**
 * String keys keep the order in which they were written, so this runs from league to throne.
 * Moving a row moves its people here.
 */
export const FACTION_ORDER = Object.keys(rows) as FactionId[];

// ── Two classes for each people ──

const warriorCards = {
  march: 3,
  pathfinding: 2,
  sailing: 1,
  scouting: 2,
  treasury: 2,
  trade: 1,
  diplomacy: 2,
  learning: 2,
  wisdom: 1,
  mystic: 1,
  sorcery: 1,
  yasna: 1,
  morok: 1,
  zhar: 1,
  tlen: 1,
  glub: 1,
  leadership: 4,
  luck: 3,
  offence: 5,
  archery: 4,
  armour: 5,
  resist: 3,
  tactics: 4,
  machines: 3,
};
/**
 * Has the same keys as warriorCards, so both kinds of class end up with a full set. A skill added
 * to one table belongs in the other as well.
 */
const mageCards = {
  march: 2,
  pathfinding: 2,
  sailing: 1,
  scouting: 2,
  treasury: 2,
  trade: 1,
  diplomacy: 2,
  learning: 3,
  wisdom: 5,
  mystic: 4,
  sorcery: 5,
  yasna: 3,
  morok: 3,
  zhar: 3,
  tlen: 3,
  glub: 3,
  leadership: 2,
  luck: 2,
  offence: 1,
  archery: 2,
  armour: 2,
  resist: 2,
  tactics: 2,
  machines: 2,
};

/**
 * The fields are told apart by position alone, and CLASSES unpacks them in this order. The mage
 * flag picks both the card table and the stats.
 */
type ClassRow = readonly [
  id: string,
  name: string,
  faction: FactionId,
  mage: boolean,
  spells: readonly string[],
  cards: Readonly<Record<string, number>>,
];
/**
 * Each people has one warrior and one mage, in that order; here the warriors know no spell at
 * first and the mages know one. The numbers in the last column replace those of the shared table
 * and are not added to them.
 */
const classRows: readonly ClassRow[] = [
  ['captain', 'Капитан обоза', 'league', false, [], { trade: 4, leadership: 5, archery: 5 }],
  ['stargazer', 'Звездочёт', 'league', true, ['swift'], { yasna: 6, trade: 3, machines: 4 }],
  ['voivode', 'Воевода', 'barrows', false, [], { tactics: 5, resist: 5 }],
  ['seer', 'Вещун', 'barrows', true, ['weakness'], { tlen: 7, morok: 4 }],
  ['warden', 'Хранитель троп', 'thicket', false, [], { pathfinding: 5, luck: 5 }],
  ['herbalist', 'Травница', 'thicket', true, ['mend'], { yasna: 5, glub: 5 }],
  ['foreman', 'Старшой', 'forge', false, [], { machines: 6, offence: 6 }],
  ['smelter', 'Плавильщик', 'forge', true, ['sparkle'], { zhar: 8 }],
  ['pilot', 'Лоцман', 'tide', false, [], { sailing: 5, march: 4 }],
  ['chanter', 'Запевала', 'tide', true, ['icicle'], { glub: 8, leadership: 4 }],
  ['marshal', 'Маршал', 'throne', false, [], { tactics: 6, diplomacy: 4 }],
  ['chancellor', 'Канцлер', 'throne', true, ['fog'], { morok: 7, resist: 4 }],
];
/**
 * The row's cards are spread last and therefore win: captain starts from warriorCards, then trade
 * goes from 1 to 4, leadership from 4 to 5 and archery from 4 to 5, while the rest stays. Both
 * sets of stats add up to 10, so a change to one number shifts the balance between warrior and
 * mage unless another makes up for it.
 */
export const CLASSES: Readonly<Record<string, HeroClass>> = Object.fromEntries(
  classRows.map(([id, name, faction, mage, spells, cards]) => [
    id,
    {
      id,
      name,
      faction,
      mage,
      spells,
      cards: { ...(mage ? mageCards : warriorCards), ...cards },
      stats: mage ? { atk: 1, def: 1.5, power: 4, wis: 3.5 } : { atk: 4, def: 3.5, power: 1.5, wis: 1 },
    },
  ]),
);
