/*
 * Holds the fixed data of the world: how factions stand to one another, names, kinds of beings,
 * who is posted where, how a hero of each side starts, and what shops deal in. The tables point at
 * one another by string keys: a GARRISON entry names a key of KINDS, a kind's shop names a key of
 * SHOPS, and a shop's owner names a kind again. Those keys are typed as plain strings, so a
 * misspelt one compiles and leads to an undefined lookup. Kinds are built by spreading small
 * shared objects, where a later field replaces an earlier one whole.
 */
import type { Equip, Faction, GarrisonDef, Look, Role, Side } from './records.ts';

/**
 * Not on the scale of RELATIONS, whose numbers run from -1 to 1, so the two must not be compared
 * with each other.
 */
export const REP_HOSTILE = -30;

/** Below 0, the first is hostile to the second. */
const relations: Readonly<Record<string, Partial<Record<Faction, number>>>> = {
  elf: { emp: -1, evil: -1, folk: 1 },
  emp: { elf: -1, evil: -1, folk: 1 },
  evil: { elf: -1, emp: -1, folk: 0 },
  folk: { elf: 0, emp: 1, evil: 0 },
};
/**
 * Read it as RELATIONS[who][towards whom], for the two directions may differ: elf to folk is 1,
 * folk to elf is 0. The three sides are at -1 with one another both ways. There is no row or
 * column for wild and no entry of a faction for itself; such a lookup gives undefined, which is
 * not below 0, so beasts and comrades need a rule of their own.
 */
export const RELATIONS = relations;

/**
 * The keys are the skill names handed to xp, which puts SKILLS[skill] into its message. A new
 * skill needs its entry here before it can grow, or the hero would read "undefined" in that
 * message.
 */
export const SKILLS: Readonly<Record<string, string>> = {
  melee: 'Драка',
  ranged: 'Стрельба',
  block: 'Щит',
  trade: 'Торг',
};

/**
 * These ids are a set of their own. elf and evil are spelt like factions, but the palace lands are
 * crown and not emp, so a zone id cannot be used as a faction key. Nor is it a GARRISON key,
 * though town and lake occur in both.
 */
export const ZONES: readonly { id: string; name: string }[] = [
  { id: 'town', name: 'Развилки' },
  { id: 'valley', name: 'Долина' },
  { id: 'elf', name: 'Лес эльфов' },
  { id: 'crown', name: 'Дворцовые земли' },
  { id: 'evil', name: 'Горы Злого' },
  { id: 'lake', name: 'Озеро Ложка' },
];

/**
 * Typed over Faction, so a new faction does not compile until it has a name here. The relations
 * above have string keys for their rows and give no such warning; a new faction must be added
 * there by hand.
 */
export const FACTION_NAMES: Readonly<Record<Faction, string>> = {
  elf: 'Эльфы Листвы',
  emp: 'Дворцовая стража',
  evil: 'Войско Злого',
  folk: 'Горожане',
  wild: 'Звери',
};

/**
 * The values are keys of GARRISON, and the boss of each side is posted under them: elder in
 * village, commander in palace, villain in fort. Renaming a place there means renaming it here.
 */
export const HOMES: Readonly<Record<Side, string>> = { elf: 'village', emp: 'palace', evil: 'fort' };

/**
 * The lists differ in length, so a draw has to use the length of its own list. Names are not
 * unique: the n of the watch, townsman and peasant entries in GARRISON adds up to 18, while folkM
 * has 14 names. Use an id, not a name, to tell beings apart. "as const" keeps the list keys
 * literal, which Kind.names relies on for its type.
 */
export const NAMES = {
  folkM: [
    'Фома',
    'Прохор',
    'Лука',
    'Савва',
    'Игнат',
    'Клим',
    'Демьян',
    'Пахом',
    'Ермил',
    'Трифон',
    'Макар',
    'Кондрат',
    'Наум',
    'Осип',
  ],
  folkF: ['Марфа', 'Аксинья', 'Дуня', 'Фёкла', 'Прасковья', 'Устинья', 'Лукерья', 'Глафира', 'Матрёна', 'Агафья'],
  elf: [
    'Рябина',
    'Тополь',
    'Ольха',
    'Клён',
    'Вереск',
    'Осока',
    'Подорожник',
    'Хвощ',
    'Бузина',
    'Можжевельник',
    'Чабрец',
    'Папоротник',
    'Жимолость',
  ],
  emp: [
    'Рыжик',
    'Опёнок',
    'Боровик',
    'Сморчок',
    'Подберёзовик',
    'Валуй',
    'Маслёнок',
    'Лисичка',
    'Строчок',
    'Дождевик',
    'Моховик',
    'Чернушка',
  ],
  evil: [
    'Тихон Лютый',
    'Гадя',
    'Упырь Петрович',
    'Хмурый',
    'Клык',
    'Жора Мрак',
    'Кромешный',
    'Лихо',
    'Бяка',
    'Скрежет',
    'Костолом Эдик',
    'Зубник',
    'Нечаянный',
  ],
} as const;

/**
 * A pattern from which beings of one sort are described, not a living being. The six fields
 * without a question mark must be there after all spreads are merged; the rest may be absent, and
 * whoever reads them has to cope with undefined.
 */
export interface Kind {
  /**
   * Decides which row of RELATIONS applies. A cow is a beast by role but folk by faction, so it
   * has the townspeople's relations, while wolves and bears are wild and have no row at all.
   */
  fac: Faction;
  /**
   * In KINDS keeper goes together with shop: each keeper has one, and no other role does. The
   * potter stands at a stall but is civil, and so has no shop.
   */
  role: Role;
  title: string;
  /** A name of its own, or the list from which it is drawn. */
  name?: string;
  /**
   * Both name fields can be set at once: elder spreads elf and so carries names 'elf' beside its
   * own name 'Ясень'. A reader has to look at name first, or the named persons would get a drawn
   * name. The hero and the beasts have neither field.
   */
  names?: keyof typeof NAMES;
  /**
   * Runs from 34 for a wolf to 290 for the villain, with the hero at 100 between them.
   */
  hp: number;
  /** How well it strikes and shoots, 0 to 100. */
  skill: number;
  /**
   * The hero's 4.4 stands apart from the others, who lie between 0.9 for the cow and 1.6 for the
   * wolves. Take care with a change that scales all kinds alike.
   */
  speed: number;
  /**
   * Left out for two-legged kinds, so absence means false. For actors with quad set, strike.ts
   * turns blows into bites, uses a reach of 0.5 instead of the weapon's length, and takes the
   * middle of the body lower.
   */
  quad?: boolean;
  /**
   * A spread copies this field as one piece and does not merge inside it. elder repeats
   * ...elf.look within its own look and keeps face 4; spy writes a look without that and so has
   * neither the face nor the hair of elf.
   */
  look?: Partial<Look>;
  /**
   * Item ids by slot. Beasts have their natural weapon in main, such as teeth, claws or horns, and
   * so can go through the same melee code as armed people.
   */
  equip?: Partial<Equip>;
  /**
   * The chance is a share from 0 to 1: a guard has ale with 0.4. Entries such as the spy's letter
   * leave it out, so the third place is undefined there and a reader needs a default for it.
   */
  loot?: readonly (readonly [id: string, n: number, chance?: number])[];
  /**
   * The smaller number comes first in every kind that has gold. The hero and the beasts leave the
   * field out, which is not the same as [0, 0] to code that destructures it.
   */
  gold?: readonly [least: number, most: number];
  /**
   * A key of SHOPS, whose owner points back at this kind: trader has 'market', and
   * SHOPS.market.owner is 'trader'. Change both ends together.
   */
  shop?: string;
}

/**
 * Shared start of the elf kinds. Without "as const" the strings 'elf' would widen to string and no
 * longer fit Faction and the keys of NAMES. Role, hp, skill and speed are not given here, so each
 * kind that spreads it must state them.
 */
const elf = {
  fac: 'elf',
  names: 'elf',
  look: { face: 4, shirt: 0x4a7038, legs: 0x5a4a30, skin: 0xe8c8a0, hair: 0xc8a050 },
} as const;
/**
 * Its look sets clothes alone, leaving face, skin and hair undefined for kinds that add nothing.
 * clerk replaces the look without spreading it and so loses the legs colour too.
 */
const emp = { fac: 'emp', names: 'emp', look: { shirt: 0x2f4f8a, legs: 0x3a3a44 } } as const;
/**
 * Sets a face and a skin but no hair. sutler spreads this look and then overrides shirt, face and
 * skin; the order matters, since with the spread last her own values would be lost.
 */
const evil = {
  fac: 'evil',
  names: 'evil',
  look: { face: 3, shirt: 0x3a3040, legs: 0x2c2830, skin: 0xb8b898 },
} as const;
/**
 * Unlike the three above it is nearly a whole kind: with a title added it already satisfies Kind,
 * as in townsman. What differs is written after the spread: watch sets role, hp and skill anew and
 * keeps the speed of 1.35.
 */
const folk = { fac: 'folk', names: 'folkM', role: 'civil', hp: 45, skill: 12, speed: 1.35 } as const;
/**
 * Has to be spread after folk, because both set names and the later one wins: folk's folkM becomes
 * folkF. A kind that then writes its own look drops isWoman and face, which is why innkeeper,
 * baker and fishwife repeat them.
 */
const woman = { names: 'folkF', look: { isWoman: true, face: 1 } } as const;

/**
 * In each entry the shared object comes first and the kind's own fields follow, so that they win.
 * spy shows it: fac stays 'elf' from the spread, while names becomes 'folkM', giving him a
 * townsman's name on the elves' side. The keys are used as text in GARRISON and in SHOPS, so
 * renaming one means searching there as well. hero, spy, recruit and carter have no post in
 * GARRISON; removing a kind because no post names it would therefore be a mistake to check first.
 */
export const KINDS: Readonly<Record<string, Kind>> = {
  hero: { fac: 'folk', role: 'soldier', title: 'Герой', hp: 100, skill: 30, speed: 4.4 },

  elder: {
    ...elf,
    name: 'Ясень',
    role: 'boss',
    title: 'Старейшина',
    hp: 190,
    skill: 70,
    speed: 1.3,
    look: { ...elf.look, shirt: 0x7a8a40, hair: 0xe8e4d8, beard: 2 },
    equip: { main: 'elfblade', body: 'elfcloak' },
    gold: [20, 40],
  },
  elfguard: {
    ...elf,
    role: 'soldier',
    title: 'Страж Листвы',
    hp: 75,
    skill: 42,
    speed: 1.4,
    equip: { main: 'spear', off: 'roundshield', body: 'jerkin', head: 'hood' },
    loot: [
      ['bread', 1, 0.5],
      ['bandage', 1, 0.4],
    ],
    gold: [2, 9],
  },
  archer: {
    ...elf,
    role: 'soldier',
    title: 'Лучник',
    hp: 60,
    skill: 48,
    speed: 1.4,
    equip: { main: 'dagger', ranged: 'longbow', body: 'jerkin' },
    loot: [
      ['arrows', 12],
      ['herbs', 1, 0.4],
    ],
    gold: [2, 8],
  },
  partisan: {
    ...elf,
    role: 'soldier',
    title: 'Партизан',
    hp: 68,
    skill: 38,
    speed: 1.5,
    equip: { main: 'shortsword', off: 'buckler', head: 'hood', body: 'jerkin' },
    loot: [
      ['torch', 1, 0.5],
      ['pie', 1, 0.3],
    ],
    gold: [1, 7],
  },
  elfwoman: {
    ...elf,
    role: 'civil',
    title: 'Жительница Листвы',
    hp: 45,
    skill: 20,
    speed: 1.3,
    look: { ...elf.look, isWoman: true, shirt: 0x8a9a50, face: 5 },
    equip: { main: 'sickle' },
    loot: [['herbs', 1, 0.5]],
    gold: [1, 5],
  },
  bowyer: {
    ...elf,
    name: 'Орешник',
    role: 'keeper',
    title: 'Лучных дел мастер',
    hp: 60,
    skill: 40,
    speed: 1.3,
    equip: { main: 'dagger' },
    gold: [20, 50],
    shop: 'elfshop',
  },
  elfhealer: {
    ...elf,
    name: 'Бабка Ромашка',
    role: 'keeper',
    title: 'Знахарка',
    hp: 45,
    skill: 10,
    speed: 1.2,
    look: { ...elf.look, isWoman: true, hair: 0xd8d4cc, shirt: 0xc8c090, face: 5 },
    gold: [5, 20],
    shop: 'elfhealer',
  },
  spy: {
    ...elf,
    names: 'folkM',
    role: 'soldier',
    title: 'Человек в капюшоне',
    hp: 70,
    skill: 45,
    speed: 1.4,
    look: { shirt: 0x6a5a44, legs: 0x4a3a2a, skin: 0xe8c8a0 },
    equip: { main: 'dagger', head: 'hood' },
    loot: [['letter', 1]],
    gold: [12, 30],
  },

  commander: {
    ...emp,
    name: 'Груздь',
    role: 'boss',
    title: 'Воевода',
    hp: 220,
    skill: 66,
    speed: 1.4,
    look: { ...emp.look, belly: 1.35, beard: 3, hair: 0x8a8078, size: 1.05 },
    equip: { main: 'sword', off: 'kite', head: 'helmet', body: 'plate', arms: 'gauntlets', legs: 'greaves' },
    gold: [30, 60],
  },
  guard: {
    ...emp,
    role: 'soldier',
    title: 'Стражник',
    hp: 80,
    skill: 38,
    speed: 1.35,
    equip: { main: 'sword', off: 'kite', head: 'helmet', body: 'tabard' },
    loot: [
      ['ale', 1, 0.4],
      ['bandage', 1, 0.3],
    ],
    gold: [3, 12],
  },
  guardxbow: {
    ...emp,
    role: 'soldier',
    title: 'Арбалетчик дворца',
    hp: 66,
    skill: 44,
    speed: 1.3,
    equip: { main: 'shortsword', ranged: 'crossbow', head: 'leathercap', body: 'tabard' },
    loot: [['arrows', 10]],
    gold: [3, 12],
  },
  knight: {
    ...emp,
    role: 'soldier',
    title: 'Латник',
    hp: 120,
    skill: 55,
    speed: 1.25,
    equip: { main: 'halberd', head: 'helmet', body: 'plate', legs: 'greaves' },
    gold: [8, 24],
  },
  clerk: {
    ...emp,
    name: 'Сыроежка',
    role: 'civil',
    title: 'Писарь выговоров',
    hp: 40,
    skill: 5,
    speed: 1.2,
    look: { shirt: 0x6a2a34, hair: 0x3a2a20, size: 0.94 },
    gold: [4, 14],
  },
  armourer: {
    ...emp,
    name: 'Дядька Трутовик',
    role: 'keeper',
    title: 'Оружейник',
    hp: 80,
    skill: 40,
    speed: 1.2,
    look: { ...emp.look, belly: 1.25, beard: 2 },
    equip: { main: 'mace' },
    gold: [20, 60],
    shop: 'armoury',
  },

  villain: {
    ...evil,
    name: 'Злой',
    role: 'boss',
    title: 'Тот Самый Злой',
    hp: 290,
    skill: 58,
    speed: 1.5,
    look: { shirt: 0x281c30, legs: 0x1c1820, skin: 0xc8c0a0, hair: 0x181418, face: 3, beard: 1, size: 1.18 },
    equip: { main: 'greatsword', head: 'hornhelm', body: 'blackplate', arms: 'gauntlets', legs: 'greaves' },
    loot: [['soap', 1]],
    gold: [90, 140],
  },
  blackguard: {
    ...evil,
    role: 'soldier',
    title: 'Черногвардеец',
    hp: 78,
    skill: 38,
    speed: 1.4,
    equip: { main: 'sabre', off: 'roundshield', body: 'blackcoat', head: 'leathercap' },
    loot: [['ale', 1, 0.5]],
    gold: [3, 12],
  },
  veteran: {
    ...evil,
    role: 'soldier',
    title: 'Ветеран зла',
    hp: 105,
    skill: 50,
    speed: 1.35,
    equip: { main: 'axe', head: 'hornhelm', body: 'chainmail', off: 'roundshield' },
    loot: [['potion', 1, 0.3]],
    gold: [6, 20],
  },
  recruit: {
    ...evil,
    role: 'soldier',
    title: 'Новобранец',
    hp: 58,
    skill: 22,
    speed: 1.4,
    equip: { main: 'club', body: 'blackcoat' },
    loot: [['bread', 1, 0.6]],
    gold: [0, 6],
  },
  evilxbow: {
    ...evil,
    role: 'soldier',
    title: 'Арбалетчик Злого',
    hp: 60,
    skill: 40,
    speed: 1.35,
    equip: { main: 'cleaver', ranged: 'crossbow', body: 'blackcoat' },
    loot: [['arrows', 10]],
    gold: [2, 10],
  },
  sutler: {
    ...evil,
    name: 'Мамаша Тьма',
    role: 'keeper',
    title: 'Маркитантка',
    hp: 60,
    skill: 20,
    speed: 1.2,
    look: { ...evil.look, isWoman: true, belly: 1.3, shirt: 0x5a2a5a, face: 1, skin: 0xe0b890 },
    gold: [20, 50],
    shop: 'sutler',
  },
  herald: {
    ...evil,
    name: 'Писклявый',
    role: 'civil',
    title: 'Глашатай Злого',
    hp: 40,
    skill: 5,
    speed: 1.3,
    look: { ...evil.look, size: 0.86, shirt: 0x6a3a7a },
    gold: [2, 9],
  },

  townsman: {
    ...folk,
    title: 'Горожанин',
    loot: [
      ['bread', 1, 0.4],
      ['leftboot', 1, 0.08],
    ],
    gold: [1, 9],
  },
  townswoman: { ...folk, ...woman, title: 'Горожанка', loot: [['pie', 1, 0.4]], gold: [1, 9] },
  peasant: { ...folk, title: 'Крестьянин', equip: { main: 'fork', head: 'strawhat' }, gold: [0, 4] },
  peasantwoman: { ...folk, ...woman, title: 'Крестьянка', equip: { main: 'sickle' }, gold: [0, 4] },
  farmer: { ...folk, name: 'Недосол', title: 'Хуторянин', equip: { main: 'fork', head: 'strawhat' }, gold: [1, 8] },
  miller: { ...folk, name: 'Жернов', title: 'Мельник', look: { belly: 1.3, shirt: 0xe0d8c0, beard: 2 }, gold: [3, 12] },
  fisher: {
    ...folk,
    name: 'Дед Блесна',
    title: 'Рыбак',
    look: { hair: 0xd8d4cc, beard: 3, shirt: 0x5a7080 },
    gold: [0, 3],
  },
  carter: { ...folk, role: 'driver', title: 'Возница', equip: { main: 'club', head: 'strawhat' }, gold: [2, 8] },
  watch: {
    ...folk,
    role: 'soldier',
    title: 'Дозорный',
    hp: 78,
    skill: 36,
    equip: { main: 'mace', off: 'roundshield', head: 'leathercap', body: 'gambeson' },
    loot: [['cheese', 1, 0.5]],
    gold: [3, 10],
  },
  crier: {
    ...folk,
    name: 'Пролаза',
    title: 'Глашатай',
    look: { shirt: 0xa03030, legs: 0xd0b040, hair: 0x6a3a1a },
    gold: [2, 9],
  },
  trader: {
    ...folk,
    name: 'Фома Сдача',
    role: 'keeper',
    title: 'Торговец',
    look: { belly: 1.25, shirt: 0x8a3a2a, beard: 2 },
    gold: [30, 80],
    shop: 'market',
  },
  smith: {
    ...folk,
    name: 'Искра',
    role: 'keeper',
    title: 'Кузнец',
    hp: 90,
    skill: 40,
    look: { shirt: 0x5a4030, size: 1.06, beard: 3, hair: 0x2a1a14 },
    equip: { main: 'maul' },
    gold: [20, 60],
    shop: 'forge',
  },
  healer: {
    ...folk,
    name: 'Лекарь Ой',
    role: 'keeper',
    title: 'Лекарь',
    look: { shirt: 0xd8d4c8, hair: 0x8a8078 },
    gold: [10, 40],
    shop: 'healer',
  },
  innkeeper: {
    ...folk,
    ...woman,
    name: 'Тётка Черпак',
    role: 'keeper',
    title: 'Трактирщица',
    look: { isWoman: true, face: 1, belly: 1.35, shirt: 0xb06030 },
    equip: { main: 'club' },
    gold: [15, 50],
    shop: 'inn',
  },
  tailor: {
    ...folk,
    name: 'Напёрсток',
    role: 'keeper',
    title: 'Портной',
    look: { shirt: 0x4a5a9a, size: 0.92 },
    gold: [15, 50],
    shop: 'tailor',
  },
  baker: {
    ...folk,
    ...woman,
    name: 'Пышка',
    role: 'keeper',
    title: 'Пирожница',
    look: { isWoman: true, face: 1, belly: 1.2, shirt: 0xd8a048 },
    gold: [5, 20],
    shop: 'pies',
  },
  fishwife: {
    ...folk,
    ...woman,
    name: 'Чешуя',
    role: 'keeper',
    title: 'Рыбница',
    look: { isWoman: true, face: 1, shirt: 0x4a7a80 },
    gold: [5, 20],
    shop: 'fish',
  },
  potter: { ...folk, name: 'Черепок', role: 'civil', title: 'Горшечник', look: { shirt: 0xa06a40 }, gold: [2, 12] },
  ragman: {
    ...folk,
    name: 'Дважды Новый',
    role: 'keeper',
    title: 'Старьёвщик',
    look: { shirt: 0x6a6a50, beard: 2 },
    gold: [5, 30],
    shop: 'used',
  },

  wolf: {
    fac: 'wild',
    role: 'beast',
    title: 'Волк',
    hp: 34,
    skill: 20,
    speed: 1.6,
    quad: true,
    look: { hair: 0x6a6a66, size: 0.8 },
    equip: { main: 'teeth' },
    loot: [
      ['pelt', 1],
      ['meat', 1, 0.6],
    ],
  },
  oldwolf: {
    fac: 'wild',
    role: 'beast',
    title: 'Матёрый волк',
    hp: 62,
    skill: 34,
    speed: 1.6,
    quad: true,
    look: { hair: 0x3e3c3c, size: 1 },
    equip: { main: 'teeth' },
    loot: [
      ['pelt', 2],
      ['meat', 1],
    ],
  },
  bear: {
    fac: 'wild',
    role: 'beast',
    title: 'Медведь',
    hp: 170,
    skill: 40,
    speed: 1.3,
    quad: true,
    look: { hair: 0x4a3020, size: 1.45, belly: 1.5 },
    equip: { main: 'claws' },
    loot: [
      ['pelt', 3],
      ['meat', 3],
      ['honey', 1],
    ],
  },
  cow: {
    fac: 'folk',
    role: 'beast',
    title: 'Корова',
    hp: 70,
    skill: 0,
    speed: 0.9,
    quad: true,
    look: { hair: 0xe8e0d0, size: 1.25, belly: 1.35 },
    equip: { main: 'horns' },
    loot: [
      ['hide', 1],
      ['meat', 3],
    ],
  },
};

/** Who lives where. A post that has fallen empty is filled again from its side's strength. */
export const GARRISON: Readonly<Record<string, readonly GarrisonDef[]>> = {
  town: [
    { kind: 'crier', n: 1, at: ['crier'] },
    { kind: 'trader', n: 1, at: ['stall_market'] },
    { kind: 'tailor', n: 1, at: ['stall_tailor'] },
    { kind: 'baker', n: 1, at: ['stall_pies'] },
    { kind: 'fishwife', n: 1, at: ['stall_fish'] },
    { kind: 'potter', n: 1, at: ['stall_pots'] },
    { kind: 'ragman', n: 1, at: ['stall_used'] },
    { kind: 'smith', n: 1, at: ['smith'] },
    { kind: 'healer', n: 1, at: ['healer'] },
    { kind: 'innkeeper', n: 1, at: ['innkeeper'] },
    { kind: 'watch', n: 3, route: 'watch' },
    { kind: 'watch', n: 2, at: ['town_gate', 'town_east'] },
    { kind: 'townsman', n: 6, route: 'town' },
    { kind: 'townswoman', n: 5, route: 'town' },
    { kind: 'townsman', n: 1, at: ['inn'] },
  ],
  village: [
    { kind: 'elder', n: 1, at: ['elder'] },
    { kind: 'bowyer', n: 1, at: ['bowyer'] },
    { kind: 'elfhealer', n: 1, at: ['elfhealer'] },
    { kind: 'elfguard', n: 3, at: ['grove_8', 'grove_5', 'grove_6'] },
    { kind: 'elfguard', n: 2, route: 'grove' },
    { kind: 'archer', n: 4, at: ['grove_1', 'grove_3', 'grove_7', 'grove_4'] },
    { kind: 'elfwoman', n: 3, r: 24 },
  ],
  camp: [{ kind: 'partisan', n: 4, at: ['camp_fire', [-303, -184, 1], [-292, -192, 3], [-290, -180, 4]] }],
  palace: [
    { kind: 'commander', n: 1, at: ['commander'] },
    { kind: 'clerk', n: 1, at: ['clerk'] },
    { kind: 'armourer', n: 1, at: ['armourer'] },
    {
      kind: 'guard',
      n: 4,
      at: [
        [-7.4, -372, 3.14],
        [7.4, -372, 3.14],
        [-3, -434, 3.14],
        [3, -434, 3.14],
      ],
    },
    { kind: 'guard', n: 4, route: 'palace' },
    {
      kind: 'guardxbow',
      n: 3,
      at: [
        [9, -388, 3.14],
        [14, -388, 3.14],
        [24, -400, 1.6],
      ],
    },
    {
      kind: 'knight',
      n: 2,
      at: [
        [-14, -410, 1.2],
        [1, -441, 3.14],
      ],
    },
  ],
  fort: [
    { kind: 'villain', n: 1, at: ['villain'] },
    { kind: 'herald', n: 1, at: ['herald'] },
    { kind: 'sutler', n: 1, at: ['sutler'] },
    {
      kind: 'blackguard',
      n: 4,
      at: [
        [399, 282, -1.57],
        [399, 298, -1.57],
        [416, 272, 2.4],
        [446, 304, -1],
      ],
    },
    { kind: 'blackguard', n: 3, route: 'fort' },
    {
      kind: 'veteran',
      n: 3,
      at: [
        [448, 282, -1.3],
        [455, 300, -1.6],
        [430, 277, 3],
      ],
    },
    {
      kind: 'evilxbow',
      n: 3,
      at: [
        [408, 268, -1.57],
        [452, 318, -0.4],
        [440, 312, -0.6],
      ],
    },
  ],
  upper: [
    { kind: 'peasant', n: 2, r: 14 },
    { kind: 'peasantwoman', n: 1, at: ['upper_1'] },
  ],
  stones: [
    { kind: 'peasant', n: 2, r: 13 },
    { kind: 'peasantwoman', n: 1, at: ['stones_1'] },
  ],
  smoke: [
    { kind: 'peasant', n: 2, r: 13 },
    { kind: 'peasantwoman', n: 1, at: ['smoke_1'] },
  ],
  farm: [
    { kind: 'farmer', n: 1, at: ['farm'] },
    { kind: 'cow', n: 3, at: ['pasture', [-105, 196, 1], [-113, 201, 4]] },
  ],
  mill: [
    { kind: 'miller', n: 1, at: ['miller'] },
    { kind: 'cow', n: 2, r: 14 },
  ],
  lake: [{ kind: 'fisher', n: 1, at: ['fisher'] }],
  den: [{ kind: 'wolf', n: 3, r: 14 }],
  thicket: [
    { kind: 'wolf', n: 2, r: 16 },
    { kind: 'oldwolf', n: 1, r: 12 },
  ],
  corner: [{ kind: 'bear', n: 1, r: 9 }],
};

/**
 * What a new hero is given, according to the side he joins. Unlike a Kind, it has no optional
 * fields, so a side must state its place, clothes, bag and gold in full.
 */
export interface Start {
  /**
   * The three titles repeat the texts in FACTION_NAMES letter for letter. They are not linked, so
   * a side that is renamed must be changed in both places.
   */
  title: string;
  /**
   * A line break in the text parts the opening call from the longer paragraph after it.
   */
  desc: string;
  /**
   * {use} is a placeholder inside the text and must stay exactly so when the wording is changed.
   * The hints also name people and things by hand: Ясень is the name of elder in KINDS, and Груздь
   * that of commander.
   */
  hint: string;
  /**
   * By the yaw convention of strike.ts, forward is (sin yaw, -cos yaw): 1.4 for evil looks almost
   * along +x, and 4.9 for elf almost along -x. A yaw beyond half a turn is no trouble for
   * turnBetween, which takes the short way round.
   */
  at: readonly [x: number, z: number, yaw: number];
  /**
   * Whatever is worn here is also listed once in items, for all three sides. Keep that when
   * changing an outfit, so that clothes and bag agree.
   */
  equip: Partial<Equip>;
  /**
   * Holds the worn things as well as the spare ones. The elf's shortbow and 15 arrows are here but
   * not in equip, so he starts with the bow in his bag and the shortsword in hand.
   */
  items: readonly (readonly [id: string, n: number])[];
  /**
   * One fixed sum, not a range as in Kind.
   */
  gold: number;
}

/**
 * Typed over Side, so a new side cannot be added without its start. Each place lies in the same
 * region as the side's home in GARRISON: the emp start at (-4, -386) is among the palace posts,
 * and the evil one at (424, 292) among those of the fort. If a home is moved, its start has to
 * move with it.
 */
export const STARTS: Readonly<Record<Side, Start>> = {
  elf: {
    title: 'Эльфы Листвы',
    desc: 'Листва! Восемь крыш, один дуб, ни одного налога!\nКороль считает лес своим. Злой считает лес дровами. Лес считает тебя новеньким. Ты пришёл с одним ножом и чужим капюшоном, и тебя уже покормили. Теперь отрабатывай!',
    hint: 'У большого дуба стоит Ясень. Подойди и нажми {use}.',
    at: [-352, 50, 4.9],
    equip: { main: 'shortsword', off: 'buckler', head: 'hood', body: 'jerkin', legs: 'boots' },
    items: [
      ['shortsword', 1],
      ['buckler', 1],
      ['hood', 1],
      ['jerkin', 1],
      ['boots', 1],
      ['bread', 2],
      ['bandage', 2],
      ['shortbow', 1],
      ['arrows', 15],
    ],
    gold: 20,
  },
  emp: {
    title: 'Дворцовая стража',
    desc: 'Набор в стражу! Кормят! Одевают! Ругают бесплатно!\nТы расписался раньше, чем дочитал. Мелким почерком внизу стояло: «И отвечает за телеги». Воевода Груздь ждёт тебя во дворе. Он ждёт громко.',
    hint: 'Воевода Груздь во дворе дворца. Подойди и нажми {use}.',
    at: [-4, -386, 0.4],
    equip: { main: 'sword', off: 'roundshield', body: 'gambeson', legs: 'boots' },
    items: [
      ['sword', 1],
      ['roundshield', 1],
      ['gambeson', 1],
      ['boots', 1],
      ['pie', 1],
      ['bandage', 2],
    ],
    gold: 15,
  },
  evil: {
    title: 'Войско Злого',
    desc: 'Зло ищет людей! Опыт не нужен! Совесть сдаётся под расписку!\nПлащ выдали, мыло нет: мыло у Злого одно, и он его прячет. Приказы лежат на Военном столе. Кто первый встал, тот и командует. Ты сегодня встал первым.',
    hint: 'Военный стол под лиловым навесом. Подойди и нажми {use}.',
    at: [424, 292, 1.4],
    equip: { main: 'cleaver', off: 'buckler', body: 'blackcoat', legs: 'boots' },
    items: [
      ['cleaver', 1],
      ['buckler', 1],
      ['blackcoat', 1],
      ['boots', 1],
      ['bread', 1],
      ['ale', 1],
      ['bandage', 2],
      ['torch', 1],
    ],
    gold: 25,
  },
};

/**
 * The terms of trade for one shop. The person behind the counter is described in KINDS, and owner
 * joins the two.
 */
export interface Shop {
  /**
   * Text of its own, not built from the owner's name in KINDS. A keeper who is renamed there keeps
   * the old name here until it is changed by hand.
   */
  name: string;
  /**
   * A key of KINDS, not a person's name: 'trader', not 'Фома Сдача'.
   */
  owner: string;
  /**
   * Left out for the eight shops of the town, which favour no side. The four shops that set it
   * also set memberDiscount, though the type does not demand the pair.
   */
  member?: Side;
  memberDiscount?: number;
  /**
   * Set for the armoury alone, at 0.9 beside its memberDiscount of 0.85. Other shops leave it
   * undefined, so it needs a default before any arithmetic, or the price would become NaN.
   */
  prosDiscount?: number;
  /**
   * Test for the two words before treating this as a list. Strings have an includes method too,
   * and there it looks for a part of the word: 'gear'.includes('ear') is true, while a list
   * compares whole ids.
   */
  buys: 'all' | 'gear' | readonly string[];
  /**
   * Set for elfhealer alone, and together with heals. The healer and the sutler have heals without
   * it.
   */
  freeHeal?: boolean;
  /** Treats the wounded. */
  heals?: boolean;
  /**
   * Item ids alone, with neither amounts nor prices. It is independent of buys: the inn buys meat
   * but does not sell it.
   */
  stock: readonly string[];
}

/**
 * A shop's key and its owner's key are different things even where they are spelt alike. healer,
 * tailor, elfhealer and sutler occur in both SHOPS and KINDS, but market belongs to trader and
 * forge to smith. Code that looks up a shop by the kind's key would work for those four and fail
 * for the other eight; go through Kind.shop one way and owner the other. A new shop needs its
 * entry here and a keeper in KINDS, and the keeper a post in GARRISON if he is to stand somewhere.
 */
export const SHOPS: Readonly<Record<string, Shop>> = {
  market: {
    name: 'Лавка Фомы Сдачи',
    owner: 'trader',
    buys: 'all',
    stock: [
      'bread',
      'cheese',
      'torch',
      'arrows',
      'salt',
      'spice',
      'cloth',
      'honey',
      'knife',
      'club',
      'roundshield',
      'bandage',
      'candles',
      'door',
    ],
  },
  forge: {
    name: 'Кузница Искры',
    owner: 'smith',
    buys: 'gear',
    stock: [
      'shortsword',
      'sword',
      'hatchet',
      'axe',
      'mace',
      'cleaver',
      'halberd',
      'maul',
      'helmet',
      'gauntlets',
      'greaves',
      'nails',
      'hook',
      'woodarm',
      'woodleg',
      'ironarm',
      'ironleg',
    ],
  },
  healer: {
    name: 'Лекарь Ой',
    owner: 'healer',
    buys: ['herbs', 'honey', 'soap'],
    heals: true,
    stock: ['bandage', 'herbs', 'potion', 'soap', 'hook', 'woodleg'],
  },
  inn: {
    name: 'Трактир «Три развилки»',
    owner: 'innkeeper',
    buys: ['meat', 'fish', 'wine', 'honey'],
    stock: ['ale', 'bread', 'pie', 'cheese', 'wine'],
  },
  tailor: {
    name: 'Портной Напёрсток',
    owner: 'tailor',
    buys: ['cloth', 'wool', 'pelt', 'hide', 'leftboot'],
    stock: ['shirt', 'hood', 'strawhat', 'jerkin', 'gambeson', 'boots', 'bracers', 'leathercap'],
  },
  pies: { name: 'Пироги Пышки', owner: 'baker', buys: ['meat', 'fish', 'honey'], stock: ['pie', 'bread'] },
  fish: { name: 'Рыбный ряд Чешуи', owner: 'fishwife', buys: ['fish', 'salt'], stock: ['fish', 'salt'] },
  used: {
    name: 'Старьё Дважды Нового',
    owner: 'ragman',
    buys: 'all',
    stock: ['leftboot', 'scythe', 'sickle', 'fork', 'buckler', 'chaincoif', 'tabard', 'blackcoat', 'hood', 'soap'],
  },
  elfshop: {
    name: 'Луки Орешника',
    owner: 'bowyer',
    member: 'elf',
    memberDiscount: 0.85,
    buys: 'gear',
    stock: ['arrows', 'shortbow', 'longbow', 'elfblade', 'spear', 'elfcloak', 'hood', 'torch'],
  },
  elfhealer: {
    name: 'Бабка Ромашка',
    owner: 'elfhealer',
    member: 'elf',
    memberDiscount: 0.8,
    buys: ['herbs', 'honey'],
    freeHeal: true,
    heals: true,
    stock: ['herbs', 'potion', 'bandage', 'honey'],
  },
  armoury: {
    name: 'Оружейная дворца',
    owner: 'armourer',
    member: 'emp',
    memberDiscount: 0.85,
    prosDiscount: 0.9,
    buys: 'gear',
    stock: [
      'sword',
      'halberd',
      'greatsword',
      'crossbow',
      'arbalest',
      'arrows',
      'kite',
      'chainmail',
      'plate',
      'helmet',
      'ironarm',
      'ironleg',
    ],
  },
  sutler: {
    name: 'Обоз Мамаши Тьмы',
    owner: 'sutler',
    member: 'evil',
    memberDiscount: 0.85,
    buys: 'all',
    heals: true,
    stock: [
      'ale',
      'bread',
      'bandage',
      'potion',
      'torch',
      'arrows',
      'sabre',
      'axe',
      'hornhelm',
      'crossbow',
      'roundshield',
      'hook',
    ],
  },
};

/** What a shopkeeper feels like today: it shows in his greeting and in what he pays. */
export const MOODS: Readonly<Record<string, number>> = { merry: 1.12, usual: 1, grumpy: 0.88, sleepy: 0.96 };
