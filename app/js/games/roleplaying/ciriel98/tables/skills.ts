/**
 * Holds the tables of skills, menu categories and bag items as plain data keyed by id; nothing is
 * worked out here. Each skill spreads one of three bases, `blow`, `force` or `stance`, and then
 * sets what differs, so a field it leaves out has the value of its base. `menu` ties a skill to a
 * category, whose label stands in `CATS` and whose place stands in `CAT_ORDER`. Effects are bare
 * words, which whoever reads the table must know how to carry out.
 */
export type DamageType = 'blade' | 'blunt' | 'shot' | 'force' | 'shock' | 'mind' | 'heat' | 'none';
/**
 * `row` takes a whole row at once. `none` is for skills that need nobody picked, such as `soup`
 * and `breath`.
 */
export type Aim = 'enemy' | 'front' | 'row' | 'ally' | 'self' | 'none';

export interface Skill {
  name: string;
  about: string;
  type: DamageType;
  /** `enemy` reaches both rows; `front` only whoever stands in front, while somebody does. */
  target: Aim;
  /** Times the attacker's strength. */
  power: number;
  /**
   * Zero in `blow` and `stance`, so a strike or a stance is free unless its entry sets a cost.
   */
  cost: number;
  /** How far it moves its user back along the order of turns; 1 is usual. */
  tempo: number;
  /**
   * A key of `CATS`, or `none` for a skill that belongs under no heading, as with `instinct`.
   */
  menu: string;
  /**
   * Left out where the skill has no effect word. The type is a plain string, so a misspelt word
   * still compiles.
   */
  effect?: string;
  /**
   * The bases all say 1; `instinct` alone overrides it.
   */
  level: number;
}

/**
 * `as const` keeps 'blade' and 'front' as literals. Without it they would widen to string, and
 * entries that inherit them would no longer fit `Skill`. The spread has to come first in an entry,
 * because later fields win.
 */
const blow = { type: 'blade', target: 'front', power: 1, cost: 0, tempo: 1, menu: 'strike', level: 1 } as const;
/**
 * An entry built on this costs 4 at power 0.4 unless it says otherwise: `push` keeps both, while
 * `pull` lowers the cost to 3 and keeps the power.
 */
const force = { type: 'force', target: 'enemy', power: 0.4, cost: 4, tempo: 1, menu: 'force', level: 1 } as const;
/**
 * A tempo of 0.7 brings the user's next turn sooner than a usual strike does; `hop` shortens it
 * further to 0.5.
 */
const stance = { type: 'none', target: 'self', power: 0, cost: 0, tempo: 0.7, menu: 'guard', level: 1 } as const;

/**
 * The key is the id by which a command names its skill. Not every command has an entry: ids such
 * as `item:pie` find nothing here, so look up with care for undefined, which the type does not
 * warn of by itself.
 */
export const SKILLS: Readonly<Record<string, Skill>> = {
  // Сириэль
  strike: { ...blow, name: 'Клинок', about: 'Удар по тому, кто стоит впереди.' },
  quick: { ...blow, name: 'Быстрый укол', about: 'Слабее, но следующий ход скоро.', power: 0.55, tempo: 0.5 },
  arc: { ...blow, name: 'Дуга', about: 'По всему переднему ряду.', target: 'row', power: 0.7, cost: 4, tempo: 1.2 },
  fling: {
    ...blow,
    name: 'Бросок клинка',
    about: 'Достаёт задний ряд.',
    target: 'enemy',
    power: 1,
    cost: 3,
    tempo: 1.3,
  },
  push: {
    ...force,
    name: 'Толчок',
    about: 'Сдвигает назад: в ряд, в стену или туда, где нет пола.',
    effect: 'push',
  },
  pull: {
    ...force,
    name: 'Притяжение',
    about: 'Вытаскивает из заднего ряда под удар.',
    effect: 'pull',
    cost: 3,
    tempo: 0.8,
  },
  wave: {
    ...force,
    name: 'Волна',
    about: 'Толкает весь ряд.',
    target: 'row',
    effect: 'push',
    power: 0.5,
    cost: 10,
    tempo: 1.5,
  },
  hush: {
    ...force,
    name: 'Тишина',
    about: 'Чужой ход отодвигается далеко.',
    type: 'mind',
    effect: 'calm',
    power: 0,
    cost: 5,
  },
  warm: {
    ...force,
    name: 'Тёплые ладони',
    about: 'Лечит одного.',
    type: 'none',
    target: 'ally',
    effect: 'heal',
    power: 2.2,
    cost: 5,
  },
  breath: {
    ...force,
    name: 'Долгий вдох',
    about: 'Свои ходят раньше.',
    type: 'none',
    target: 'none',
    effect: 'haste',
    power: 0,
    cost: 8,
    tempo: 0.9,
  },
  deflect: {
    ...stance,
    name: 'Отражение',
    about: 'Три выстрела вернутся к стрелкам. Мастер выбирает, к кому.',
    effect: 'deflect',
    cost: 2,
  },
  instinct: {
    ...blow,
    name: 'Наитие',
    about: 'Само, один раз, когда дела плохи.',
    target: 'none',
    power: 1.3,
    menu: 'none',
    level: 2,
  },
  // Халди
  ladle: { ...blow, name: 'Половник', about: 'Тяжёлый. Им же разливают.', type: 'blunt', power: 0.9 },
  soup: {
    ...force,
    name: 'Суп',
    about: 'Всем понемногу. Очередь Халди отодвинется.',
    type: 'none',
    target: 'none',
    effect: 'feast',
    power: 1.4,
    cost: 5,
    tempo: 1.4,
  },
  shelter: { ...stance, name: 'Заслонить', about: 'Удары по другому примет Халди.', target: 'ally', effect: 'cover' },
  scold: {
    ...force,
    name: 'Отчитать',
    about: 'Кто не ел, тот робеет.',
    type: 'mind',
    effect: 'fear',
    power: 0.2,
    cost: 3,
  },
  // Дремм
  pole: { ...blow, name: 'Шест', about: 'Бьёт, как забивают сваю.', type: 'blunt', power: 1.15, tempo: 1.15 },
  trip: {
    ...blow,
    name: 'Подсечка',
    about: 'Чужой ход отодвигается.',
    type: 'blunt',
    power: 0.5,
    effect: 'trip',
    cost: 2,
  },
  rewire: {
    ...force,
    name: 'Перепаять',
    about: 'Машина пропускает ход, броня открыта.',
    type: 'shock',
    effect: 'hack',
    power: 0.8,
    cost: 3,
  },
  stand: { ...stance, name: 'Упор', about: 'Половина урона до следующего хода.', effect: 'guard' },
  // Кестор
  lunge: { ...blow, name: 'Выпад', about: 'Через голову переднего ряда.', target: 'enemy', power: 0.95, tempo: 1.1 },
  feint: {
    ...blow,
    name: 'Финт',
    about: 'Открывает защиту: дальше бить больнее.',
    power: 0.4,
    effect: 'breach',
    cost: 2,
    tempo: 0.7,
  },
  parry: { ...stance, name: 'Парад', about: 'Следующий удар пройдёт мимо.', effect: 'evade', cost: 2 },
  // Мирваль
  shot: { ...blow, name: 'Выстрел', about: 'В любой ряд.', type: 'shot', target: 'enemy', power: 0.85, tempo: 0.9 },
  volley: { ...blow, name: 'Очередь', about: 'По ряду.', type: 'shot', target: 'row', power: 0.6, cost: 4, tempo: 1.3 },
  hop: { ...stance, name: 'Подскок', about: 'Один удар пройдёт под сапогами.', effect: 'evade', cost: 1, tempo: 0.5 },

  // Чужие
  hit: { ...blow, name: 'удар', about: '' },
  slash: { ...blow, name: 'рубящий удар', about: '', power: 1.1 },
  shoot: { ...blow, name: 'выстрел', about: '', type: 'shot', power: 0.9 },
  burst: { ...blow, name: 'очередь', about: '', type: 'shot', power: 0.55, effect: 'twice' },
  aim: { ...blow, name: 'целится', about: '', type: 'none', power: 0, effect: 'aim' },
  snipe: { ...blow, name: 'точный выстрел', about: '', type: 'shot', power: 2.3 },
  staff: { ...blow, name: 'шест', about: '', type: 'blunt', power: 1 },
  staffsweep: { ...blow, name: 'шест по кругу', about: '', type: 'blunt', power: 0.7, effect: 'all' },
  bite: { ...blow, name: 'укус', about: '', power: 0.9 },
  spit: { ...blow, name: 'плевок', about: '', type: 'none', power: 0.4, effect: 'poison' },
  shock: { ...blow, name: 'разряд', about: '', type: 'shock', power: 0.7, effect: 'stun' },
  howl: { ...blow, name: 'вой', about: '', type: 'mind', power: 0, effect: 'fear' },
  mend: { ...blow, name: 'починка', about: '', type: 'none', power: 0, effect: 'mend' },
  net: { ...blow, name: 'сеть', about: '', type: 'none', power: 0.3, effect: 'slow' },
  flash: { ...blow, name: 'вспышка', about: '', type: 'none', power: 0.2, effect: 'blind' },
  press: { ...blow, name: 'пресс', about: '', type: 'blunt', power: 1.7 },
  damp: { ...blow, name: 'глушитель', about: '', type: 'none', power: 0.2, effect: 'suppressed' },
};

/**
 * Skills above use only the first three; `talk`, `item` and `away` head commands that have no
 * entry in `SKILLS`.
 */
export const CATS: Readonly<Record<string, string>> = {
  strike: 'Удар',
  force: 'Сила',
  guard: 'Стойка',
  talk: 'Слово',
  item: 'Сумка',
  away: 'Отход',
};
/**
 * Kept apart from `CATS`, so a new category has to be added in both places.
 */
export const CAT_ORDER = ['strike', 'force', 'guard', 'talk', 'item', 'away'] as const;

/**
 * The optional fields can be combined: `pie` heals and gives back Force, `cloth` heals and cures.
 */
export interface Item {
  name: string;
  about: string;
  /**
   * Hit points given back.
   */
  heal?: number;
  force?: number;
  cures?: boolean;
  revives?: boolean;
  /** Takes no target: all foes come later. */
  tempo?: number;
}
/**
 * Several descriptions repeat their number in words for the player, as `balm` does with 40 and
 * `pie` with 80 and 10, so change the text along with the value. Commands name an item by its key
 * after `item:`.
 */
export const ITEMS: Readonly<Record<string, Item>> = {
  balm: { name: 'Садовая мазь', about: 'Пахнет мятой. Лечит 40.', heal: 40 },
  pie: { name: 'Пирог Халди', about: 'С чем, не говорит. Лечит 80 и возвращает 10 Силы.', heal: 80, force: 10 },
  tea: { name: 'Крепкий чай', about: 'Возвращает 20 Силы.', force: 20 },
  cloth: { name: 'Чистый бинт', about: 'Лечит 15 и снимает всё дурное.', heal: 15, cures: true },
  salts: { name: 'Нюхательная соль', about: 'Поднимает упавшего.', heal: 30, revives: true },
  whistle: { name: 'Свисток сторожа', about: 'Чужие оглянутся и промедлят.', tempo: 35 },
};
