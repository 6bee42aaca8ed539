/*
 * Holds the fixed data from which people are made up: the look of each side, the arms it is given,
 * the heroes that can be played, standing, commands and word lists for names. The tables are
 * joined by string ids alone: a Side picks the row in SIDES, LOADOUTS and RANGED, a hero id such
 * as elf.m picks it in HEROES and HERO_GEAR, and weapon ids lead on into weapons.ts. Only nameFor
 * computes anything: it turns side, figure and id into list positions and keeps no state, so the
 * order of calls does not matter.
 */
import type { Colour, Side, Team } from '../types.ts';

/**
 * The key is a plain string, so the compiler does not report a figure without an entry. A figure
 * added to a side also needs one in styles and, where heads is split by figure, in heads.
 */
type ByFigure<T> = Readonly<Record<string, T>>;
/**
 * A number counts only against the sum of its own list, and the sums differ: the guard heads add
 * up to 5 + 3 + 2 = 10, so kettle has half, while those of elf f add up to 12. Null is a choice
 * with its own weight, a bare head, and must not be dropped as if it were missing.
 */
type Weights = readonly (readonly [string | null, number])[];

export interface SideLook {
  /** What one calls such people, by figure. */
  name: ByFigure<string>;
  /**
   * Repeats carry weight: in an even pick from the guard list, m has two chances in four, b and f
   * one each. Removing the duplicates would change the mix.
   */
  figures: readonly string[];
  /**
   * Either one list for the whole side or one per figure, so a reader has to tell an array from an
   * object before drawing. Elf and town use the split form, and both cover each figure that they
   * list.
   */
  heads: Weights | ByFigure<Weights>;
  /**
   * Red, green and blue run from 0 to 1, not to 255, as in the other colours of this type.
   */
  skin: Colour;
  /**
   * Must cover each entry of figures. It may hold more: robber gets f from the shared styles
   * without listing that figure.
   */
  styles: ByFigure<readonly string[]>;
  hair: Colour;
  /**
   * A chance from 0 (straw) to 0.75 (robber), while Kit.beard is a boolean, so it has to be
   * decided per person. The value is one for the whole side and does not set f apart.
   */
  beard: number;
  main: Colour;
  accent: Colour;
  metal: Colour;
  /**
   * Piece and chance. The chances of a side are independent, not shares of one choice: those of
   * guard add up to 0.7 + 0.25 + 0.35 + 0.4 + 0.3 = 2, so two pieces on average.
   */
  armor: readonly (readonly [string, number])[];
  /**
   * Limb, kind and chance. The limb names no left or right, but Kit.pros is keyed by parts such as
   * lFore and rShin, so a side of the body must still be chosen. A limb may occur twice: villain
   * has fore with hook at 0.08 and with iron at 0.03.
   */
  pros: readonly (readonly ['fore' | 'shin', 'iron' | 'hinge' | 'hook' | 'carved' | 'peg' | 'willow', number])[];
  look?: Side;
}

const man = ['short', 'long', 'bald', 'bowl'];
const woman = ['braid', 'bun', 'long'];
/**
 * The figures m, b and t share one array, and several sides share this object, so an edit to man
 * reaches all of them. A side that differs spreads this first and then names its own lists; the
 * other way round, the shared lists would win.
 */
const styles = { m: man, b: man, t: man, f: woman };

/**
 * Record over Side makes the compiler demand a row for each side. LOADOUTS and RANGED are Partial:
 * straw is in neither, and town and robber have no RANGED row, so a lookup there has to cope with
 * undefined.
 */
export const SIDES: Readonly<Record<Side, SideLook>> = {
  elf: {
    name: { m: 'Эльф', f: 'Эльфийка' },
    figures: ['m', 'f', 't'],
    heads: {
      m: [
        [null, 4],
        ['leaf', 3],
        ['hood', 4],
      ],
      t: [
        [null, 4],
        ['leaf', 3],
        ['hood', 4],
      ],
      f: [
        [null, 5],
        ['leaf', 5],
        ['hood', 2],
      ],
    },
    skin: [0.86, 0.7, 0.55],
    styles: { m: ['long', 'short', 'tail'], t: ['long', 'tail'], f: ['braid', 'long', 'tail'] },
    hair: [0.52, 0.36, 0.18],
    beard: 0.08,
    main: [0.25, 0.4, 0.2],
    accent: [0.62, 0.44, 0.2],
    metal: [0.62, 0.58, 0.46],
    armor: [
      ['pads', 0.4],
      ['bracers', 0.4],
    ],
    pros: [
      ['fore', 'carved', 0.03],
      ['shin', 'willow', 0.05],
    ],
  },
  guard: {
    name: { m: 'Стражник', f: 'Стражница' },
    figures: ['m', 'm', 'b', 'f'],
    heads: [
      ['kettle', 5],
      ['helm', 3],
      ['coif', 2],
    ],
    skin: [0.84, 0.64, 0.5],
    styles,
    hair: [0.3, 0.2, 0.12],
    beard: 0.45,
    main: [0.17, 0.24, 0.5],
    accent: [0.86, 0.76, 0.42],
    metal: [0.7, 0.72, 0.76],
    armor: [
      ['mail', 0.7],
      ['plate', 0.25],
      ['bracers', 0.35],
      ['greaves', 0.4],
      ['collar', 0.3],
    ],
    pros: [['shin', 'peg', 0.02]],
  },
  villain: {
    name: { m: 'Человек Злого', f: 'Женщина Злого' },
    figures: ['m', 'b', 'm', 't', 'f'],
    heads: [
      [null, 3],
      ['horned', 2],
      ['hood', 3],
      ['coif', 2],
    ],
    skin: [0.78, 0.58, 0.46],
    styles: { ...styles, m: ['bald', 'short', 'crest', 'long'], b: ['bald', 'crest'] },
    hair: [0.14, 0.11, 0.1],
    beard: 0.6,
    main: [0.36, 0.12, 0.11],
    accent: [0.16, 0.14, 0.15],
    metal: [0.42, 0.41, 0.42],
    armor: [
      ['mail', 0.3],
      ['pads', 0.5],
      ['bracers', 0.3],
      ['collar', 0.15],
    ],
    pros: [
      ['fore', 'hook', 0.08],
      ['shin', 'peg', 0.08],
      ['fore', 'iron', 0.03],
    ],
  },
  town: {
    name: { m: 'Горожанин', f: 'Горожанка' },
    figures: ['m', 'f', 'b', 't', 'f'],
    heads: {
      m: [
        [null, 4],
        ['cap', 5],
        ['straw', 3],
      ],
      b: [
        [null, 4],
        ['cap', 5],
      ],
      t: [
        [null, 4],
        ['cap', 4],
        ['straw', 4],
      ],
      f: [
        ['kerchief', 7],
        [null, 4],
      ],
    },
    skin: [0.85, 0.66, 0.52],
    styles,
    hair: [0.4, 0.27, 0.15],
    beard: 0.5,
    main: [0.56, 0.44, 0.28],
    accent: [0.56, 0.2, 0.15],
    metal: [0.55, 0.5, 0.42],
    armor: [],
    pros: [
      ['fore', 'carved', 0.03],
      ['shin', 'peg', 0.05],
      ['fore', 'hook', 0.02],
    ],
  },
  watch: {
    name: { m: 'Караульный', f: 'Караульная' },
    figures: ['m', 'b', 'f'],
    heads: [
      ['kettle', 6],
      ['cap', 2],
    ],
    skin: [0.84, 0.65, 0.5],
    styles,
    hair: [0.34, 0.24, 0.15],
    beard: 0.45,
    main: [0.48, 0.42, 0.24],
    accent: [0.5, 0.13, 0.12],
    metal: [0.6, 0.6, 0.6],
    armor: [
      ['pads', 0.8],
      ['mail', 0.2],
      ['greaves', 0.2],
    ],
    pros: [],
  },
  robber: {
    name: { m: 'Лихой', f: 'Лихая' },
    figures: ['m', 't', 'b'],
    heads: [
      ['hood', 5],
      [null, 4],
    ],
    skin: [0.76, 0.57, 0.44],
    styles: { ...styles, m: ['long', 'bald', 'short'] },
    hair: [0.2, 0.15, 0.11],
    beard: 0.75,
    main: [0.34, 0.3, 0.22],
    accent: [0.3, 0.2, 0.14],
    metal: [0.44, 0.4, 0.36],
    armor: [['pads', 0.3]],
    pros: [['fore', 'hook', 0.1]],
  },
  merc: {
    name: { m: 'Наёмник', f: 'Наёмница' },
    figures: ['m', 'b', 'f', 't'],
    heads: [
      ['helm', 3],
      ['coif', 3],
      [null, 3],
    ],
    skin: [0.8, 0.6, 0.47],
    styles,
    hair: [0.26, 0.18, 0.12],
    beard: 0.55,
    main: [0.4, 0.36, 0.34],
    accent: [0.7, 0.5, 0.16],
    metal: [0.6, 0.58, 0.56],
    armor: [
      ['mail', 0.6],
      ['bracers', 0.5],
      ['greaves', 0.3],
    ],
    pros: [['fore', 'iron', 0.06]],
  },
  straw: {
    name: { m: 'Чучело' },
    figures: ['m'],
    heads: [[null, 1]],
    skin: [0.78, 0.74, 0.6],
    styles: { m: ['bald'] },
    hair: [0.7, 0.66, 0.5],
    beard: 0,
    main: [0.55, 0.5, 0.42],
    accent: [0.4, 0.32, 0.22],
    metal: [0.5, 0.5, 0.48],
    armor: [],
    pros: [],
  },
};

/** What a side hands out: weapon, how likely a shield, how often. */
export const LOADOUTS: Readonly<Partial<Record<Side, readonly (readonly [string | null, number, number])[]>>> = {
  elf: [
    ['knife', 0, 2],
    ['spear', 0.3, 3],
    ['cleaver', 0.3, 3],
    ['staff', 0, 2],
    ['sickle', 0.2, 1],
  ],
  guard: [
    ['sword', 0.7, 4],
    ['spear', 0.6, 3],
    ['mace', 0.6, 2],
    ['bardiche', 0, 3],
    ['longsword', 0, 1],
  ],
  villain: [
    ['axe', 0.4, 4],
    ['cleaver', 0.3, 3],
    ['club', 0.2, 2],
    ['flail', 0.3, 2],
    ['poleaxe', 0, 2],
  ],
  watch: [
    ['spear', 0.5, 4],
    ['club', 0.3, 2],
    ['sword', 0.4, 1],
  ],
  robber: [
    ['club', 0, 3],
    ['knife', 0, 3],
    ['axe', 0.1, 2],
    ['fork', 0, 1],
  ],
  merc: [
    ['sword', 0.6, 3],
    ['axe', 0.5, 2],
    ['mace', 0.5, 2],
    ['longsword', 0, 1],
  ],
  town: [
    [null, 0, 8],
    ['fork', 0, 1],
    ['knife', 0, 1],
  ],
};
/**
 * Launcher, chance, ammo item, then the lower and upper count of that ammo. The launcher is a key
 * of LAUNCHERS and may differ from the item: taxe goes with throwingAxe. The chances of a side
 * stay below 1 in sum, for villain 0.22 + 0.14 + 0.12 = 0.48.
 */
export const RANGED: Readonly<Partial<Record<Side, readonly (readonly [string, number, string, number, number])[]>>> = {
  elf: [
    ['bow', 0.7, 'arrow', 8, 16],
    ['javelin', 0.12, 'javelin', 2, 3],
  ],
  guard: [
    ['crossbow', 0.3, 'bolt', 6, 12],
    ['javelin', 0.1, 'javelin', 1, 2],
  ],
  villain: [
    ['taxe', 0.22, 'throwingAxe', 1, 3],
    ['crossbow', 0.14, 'bolt', 5, 9],
    ['bow', 0.12, 'arrow', 6, 12],
  ],
  watch: [['crossbow', 0.25, 'bolt', 5, 8]],
  merc: [['crossbow', 0.3, 'bolt', 6, 10]],
};

/** Who may be played. */
export const HEROES: Readonly<
  Record<
    string,
    {
      /**
       * Take the figure from fig, not from the hero id: villain.m has fig b. A null head means
       * bare, which is not the same as leaving head out. The armor array is mutable, as in Kit, so
       * copy it before a kit that can lose pieces takes it over.
       */
      kit: { side: Team; fig: string; main?: Colour; accent?: Colour; head?: string | null; armor?: string[] };
      name: string;
      about: string;
    }
  >
> = {
  'elf.m': {
    kit: { side: 'elf', fig: 'm', head: null, armor: ['bracers'] },
    name: 'Ждан Рябинник',
    about: 'Ладони шершавые, оттого лазит без верёвки. Стреляет на вдохе.',
  },
  'elf.f': {
    kit: { side: 'elf', fig: 'f', head: 'leaf', armor: ['bracers'] },
    name: 'Олеся Совка',
    about: 'Слышит, как встаёт заяц. Левое колено щёлкает, заяц тоже слышит.',
  },
  'guard.m': {
    kit: { side: 'guard', fig: 'm', head: 'kettle', armor: ['mail'] },
    name: 'Савва Ремень',
    about: 'Пятки в мозолях, спина прямая. Ремень затягивает на две дырки, когда врёт.',
  },
  'guard.f': {
    kit: { side: 'guard', fig: 'f', head: 'coif', armor: ['mail'] },
    name: 'Марфа Кольцо',
    about: 'Кулак невелик, кольцо тяжёлое. Зубы у просивших руки считает дантист.',
  },
  'villain.m': {
    kit: { side: 'villain', fig: 'b', head: 'horned', armor: ['mail', 'bracers'], main: [0.2, 0.08, 0.1] },
    name: 'Злой',
    about: 'Спина широкая, на ней старый рубец. О том, кто бил, не спрашивают.',
  },
  'villain.f': {
    kit: { side: 'villain', fig: 'f', head: 'hood', armor: ['mail', 'bracers'], main: [0.22, 0.07, 0.16] },
    name: 'Злая',
    about: 'Говорит тихо, и потому все наклоняются. Наклонённую шею видно лучше.',
  },
};
/**
 * Needs the same keys as HEROES. The weapon must be a key of WEAPONS, since weaponOf answers an
 * unknown id with FIST and no error. The two-handed spear and longsword come without a shield.
 */
export const HERO_GEAR: Readonly<Record<string, readonly [string, boolean]>> = {
  'elf.m': ['cleaver', false],
  'elf.f': ['spear', false],
  'guard.m': ['sword', true],
  'guard.f': ['mace', true],
  'villain.m': ['axe', true],
  'villain.f': ['longsword', false],
};

/**
 * The key names the field of State.standing that counts for the team. The villain command is 0, a
 * real value, so test it as a number and not for truthiness.
 */
export const STANDING: Readonly<
  Record<Team, { name: string; key: 'service' | 'respect' | 'loyalty'; command: number; most: number }>
> = {
  elf: { name: 'уважение', key: 'respect', command: 20, most: 5 },
  guard: { name: 'служба', key: 'service', command: 25, most: 4 },
  villain: { name: 'верность', key: 'loyalty', command: 0, most: 8 },
};
/**
 * The const assertion keeps the ids as literal types, but State.squad.order is a plain string, so
 * a renamed id is not caught there.
 */
export const COMMANDS = [
  { id: 'follow', name: 'За мной' },
  { id: 'hold', name: 'Стоять здесь' },
  { id: 'charge', name: 'Бей' },
  { id: 'back', name: 'Назад, ко мне' },
  { id: 'fire', name: 'Стрелять по готовности' },
  { id: 'free', name: 'По домам' },
] as const;

/**
 * Positions matter: nameFor picks by index modulo length, so inserting, removing or reordering a
 * name renames people who already have an id.
 */
const first = {
  m: [
    'Осип',
    'Гордей',
    'Фома',
    'Лука',
    'Тит',
    'Макар',
    'Сысой',
    'Влас',
    'Ерёма',
    'Прокоп',
    'Демьян',
    'Назар',
    'Кузьма',
    'Игнат',
    'Савелий',
    'Харитон',
    'Трофим',
    'Нестор',
    'Пахом',
    'Ульян',
    'Клим',
    'Зот',
    'Мирон',
    'Яким',
  ],
  f: [
    'Лукерья',
    'Авдотья',
    'Фёкла',
    'Ульяна',
    'Марья',
    'Дарья',
    'Пелагея',
    'Устинья',
    'Агафья',
    'Матрёна',
    'Ксения',
    'Федосья',
    'Аксинья',
    'Василиса',
    'Неонила',
    'Степанида',
    'Гликерия',
    'Варвара',
    'Домна',
    'Ефросинья',
  ],
};
const elves = {
  m: [
    'Ясень',
    'Бор',
    'Листан',
    'Дубыня',
    'Вяз',
    'Тёрн',
    'Мох',
    'Грабич',
    'Клён',
    'Хвоин',
    'Сучан',
    'Орешник',
    'Корень',
    'Подрост',
    'Шишак',
    'Луб',
    'Комель',
    'Вереск',
    'Явор',
    'Ракит',
  ],
  f: [
    'Липа',
    'Рябина',
    'Верба',
    'Калина',
    'Ольха',
    'Ива',
    'Малина',
    'Осока',
    'Берёста',
    'Почка',
    'Смолка',
    'Ягода',
    'Травна',
    'Роса',
    'Хвоя',
    'Купава',
    'Ветка',
    'Заря',
    'Тополя',
    'Черемша',
  ],
};
const nicks = {
  m: [
    'Криворот',
    'Левша',
    'Ухо',
    'Пятка',
    'Широкий',
    'Кость',
    'Горбок',
    'Колено',
    'Зуб',
    'Мозоль',
    'Сухожил',
    'Лоб',
    'Шрам',
    'Долгий',
    'Плечо',
    'Ребро',
    'Кулак',
    'Хромой',
    'Чуб',
    'Нос',
  ],
  f: [
    'Коса',
    'Ладонь',
    'Локоток',
    'Скула',
    'Широкая',
    'Родинка',
    'Ступня',
    'Румяная',
    'Спина',
    'Бровь',
    'Шея',
    'Запястье',
    'Веснушка',
    'Тонкая',
    'Пятка',
    'Жилка',
    'Ключица',
    'Седая',
    'Губа',
    'Мизинец',
  ],
};

/** The same side, figure and number always have the same name. */
export function nameFor(side: Side, fig: string, id: number): string {
  // The lists know only m and f, so b and t count as m.
  const sex = fig === 'f' ? 'f' : 'm';
  // Only elf has its own first names; guard and villain with the same id and sex get the same full
  // name.
  const list = side === 'elf' ? elves[sex] : first[sex];
  // The factor 7 shares no divisor with the 20 nicknames, so 20 successive ids get 20 different
  // ones. The id must be a whole number from 0 up: a negative one gives a negative index and the
  // text "undefined", which the exclamation mark does not prevent.
  const nick = nicks[sex][(id * 7 + 3) % nicks[sex].length]!;
  // In a list of 20, id * 5 alone reaches just four places; id >> 3 moves them on by one every
  // eight ids and keeps ids 20 apart from sharing both words. For guard m with id 10, (50 + 1) %
  // 24 = 3 gives Лука and 73 % 20 = 13 gives Долгий.
  return `${list[(id * 5 + (id >> 3)) % list.length]} ${nick}`;
}
