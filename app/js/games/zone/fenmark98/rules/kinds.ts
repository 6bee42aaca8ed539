/*
 * Holds the fixed tables the rules read, with one lookup beside them: levels of difficulty, the
 * bodies of the beasts, how factions take each other, the weathers and what may follow them, and
 * the words for a death. The beast, first-standing and weather tables are keyed by unions from the
 * records, so a new member of such a union does not compile until its row is filled in. Only
 * relationOf decides anything, and it needs nothing but its two arguments and the list of pairs.
 */
import type { DamageKind, Difficulty, Faction, Kind, WeatherKind } from '../records.ts';

/**
 * In a gunfight aim divides both the spread of shots at the player and the wait before the first
 * one. At 0.6 the spread grows about 1.67 times, at 1.25 it shrinks to 0.8. Shots at other actors
 * leave it out.
 */
export const DIFFICULTIES: readonly Difficulty[] = [
  {
    name: 'Новичок',
    about: 'Зверь бьёт слабее, цены ниже.',
    harm: 0.5,
    prices: 0.9,
    aim: 0.6,
    emissionKills: false,
    loot: 1.5,
  },
  {
    name: 'Блайтер',
    about: 'Обычно. Как живут здесь все.',
    harm: 0.85,
    prices: 1,
    aim: 0.85,
    emissionKills: true,
    loot: 1.1,
  },
  {
    name: 'Ветеран',
    about: 'Зверь злее, патронов мало.',
    harm: 1.2,
    prices: 1.15,
    aim: 1,
    emissionKills: true,
    loot: 0.85,
  },
  {
    name: 'Мастер',
    about: 'Очень трудно. Живут здесь так недолго.',
    harm: 1.9,
    prices: 1.3,
    aim: 1.25,
    emissionKills: true,
    loot: 0.6,
  },
];

export interface MutantDef {
  name: string;
  hp: number;
  /**
   * Pace of a plain hunt; other gaits are shares of it. A dog at 6 wanders at 6 × 0.24 = 1.44, and
   * a charging boar runs at 5.6 × 1.5 = 8.4.
   */
  speed: number;
  melee: number;
  /**
   * A blow needs the foe nearer than this. The chase asks for 0.8 of it, so that it ends well
   * inside.
   */
  reach: number;
  width: number;
  height: number;
  /** Seconds between two blows. */
  rest: number;
  /** What is found on it. */
  leaves: string;
  about: string;
}

/**
 * Humans have no row, so a kind must be known to be a beast before it is looked up here: for
 * 'human' the result would be undefined, whatever a cast says.
 */
export const MUTANTS: Readonly<Record<Exclude<Kind, 'human'>, MutantDef>> = {
  dog: {
    name: 'Слепая собака',
    hp: 42,
    speed: 6,
    melee: 7,
    reach: 1.3,
    width: 0.4,
    height: 0.75,
    rest: 0.8,
    leaves: 'dog_tail',
    about:
      'Глаз нет, идёт по запаху. Кусает и отскакивает, в эту секунду и стреляйте. В стае одна всегда заходит сзади, спину держите у стены.',
  },
  boar: {
    name: 'Кабан',
    hp: 140,
    speed: 5.6,
    melee: 24,
    reach: 1.6,
    width: 0.55,
    height: 1.1,
    rest: 1.3,
    leaves: 'boar_hoof',
    about: 'Секач, до двухсот кило. С разбега бежит только прямо. Шаг в сторону, и он три секунды стоит к вам боком.',
  },
  flesh: {
    name: 'Плоть',
    hp: 95,
    speed: 4.2,
    melee: 14,
    reach: 1.4,
    width: 0.5,
    height: 1,
    rest: 1.3,
    leaves: 'flesh_eye',
    about: 'Была домашняя свинья. Ходит семьями, роет коренья. Не тронешь, уйдёт. Раненая кричит по-человечьи.',
  },
  chimera: {
    name: 'Химера',
    hp: 320,
    speed: 7.2,
    melee: 38,
    reach: 1.9,
    width: 0.6,
    height: 1.25,
    rest: 1.2,
    leaves: 'chimera_claw',
    about:
      'Две головы, спят по очереди. Прыгает с десяти метров, после прыжка две секунды стоит. Охотиться на неё ходят втроём.',
  },
  bloodsucker: {
    name: 'Кровосос',
    hp: 210,
    speed: 6.2,
    melee: 26,
    reach: 1.6,
    width: 0.4,
    height: 1.9,
    rest: 1.1,
    leaves: 'sucker_feeler',
    about:
      'Рыбаки зовут его дышуном. Прозрачный. Сперва смолкают лягушки, потом слышно дыхание: он ходит вокруг и ждёт спины. Боится фонаря, огня и ракеты. Под крышу к людям не идёт.',
  },
  rat: {
    name: 'Крыса',
    hp: 14,
    speed: 5,
    melee: 3,
    reach: 0.9,
    width: 0.25,
    height: 0.35,
    rest: 1.3,
    leaves: 'rat_tail',
    about: 'Живёт выводком, у выводка есть старшая. Одна не страшна, пять валят с ног.',
  },
  heron: {
    name: 'Цапля',
    hp: 85,
    speed: 3.4,
    melee: 22,
    reach: 3.2,
    width: 0.4,
    height: 2.2,
    rest: 1.3,
    leaves: 'heron_plume',
    about: 'Стоит в воде часами, не шевелясь. Бьёт клювом на три метра, в глаза. Обходите за пять.',
  },
  toad: {
    name: 'Жаба-плевуха',
    hp: 70,
    speed: 3,
    melee: 8,
    reach: 1.4,
    width: 0.5,
    height: 0.7,
    rest: 1.3,
    leaves: 'toad_gland',
    about:
      'С ведро величиной. Раздуло горло, уходите с места: плюнет кислотой туда, где вы стояли, на двенадцать метров.',
  },
  wader: {
    name: 'Водомер',
    hp: 170,
    speed: 6.6,
    melee: 20,
    reach: 2.2,
    width: 0.5,
    height: 1.8,
    rest: 1.3,
    leaves: 'wader_knee',
    about: 'Шесть ног, бегает по воде. Ходит кругами, потом идёт прямо. Стрелять, когда повернул на вас.',
  },
};

/** −100 is hatred, 100 a common pot; from −50 on they shoot. Neighbours grumble, and sleep at night. */
const relations: readonly (readonly [Faction, Faction, number])[] = [
  ['loner', 'bandit', -40],
  ['blightrun', 'bandit', -40],
  ['military', 'bandit', -40],
  ['merc', 'bandit', -30],
  ['merc', 'military', -40],
  ['loner', 'merc', -10],
  ['loner', 'blightrun', 60],
];
/**
 * The order of the tests matters: two monsters are of one faction and get 100, before the second
 * test would give them −100. A monster and a zombie get −100.
 */
export function relationOf(one: Faction, other: Faction): number {
  if (one === other) return 100;
  if ([one, other].some((side) => side === 'monster' || side === 'zombie')) return -100;
  // A pair is listed once and found from either side. One that is not listed, such as loner and
  // military, counts as 0.
  return relations.find(([a, b]) => (a === one && b === other) || (a === other && b === one))?.[2] ?? 0;
}
/** How each of them takes the hero on the first day. */
export const firstStanding: Readonly<Record<Faction, number>> = {
  loner: 20,
  blightrun: 20,
  bandit: -30,
  merc: 0,
  military: 0,
  monster: -100,
  zombie: -100,
};

// ── Weather ──

export interface Air {
  /**
   * From here to wind the table keeps to 0 to 1, with storm at 1 for cover, rain and wind.
   */
  cover: number;
  dark: number;
  cirrus: number;
  /**
   * Above 0.3 people may greet with a word about rain, so a full drizzle at 0.35 is enough.
   */
  rain: number;
  fog: number;
  wind: number;
  /** Seconds. */
  span: readonly [shortest: number, longest: number];
}
/**
 * All eight arguments are plain numbers, so two that are swapped still compile. The last two
 * become the span: fog lasts 160 to 320.
 */
const air = (
  cover: number,
  dark: number,
  cirrus: number,
  rain: number,
  fog: number,
  wind: number,
  from: number,
  to: number,
): Air => ({ cover, dark, cirrus, rain, fog, wind, span: [from, to] });
export const WEATHER: Readonly<Record<WeatherKind, Air>> = {
  clear: air(0.18, 0, 0.5, 0, 0.08, 0.25, 240, 480),
  cloudy: air(0.72, 0.2, 0.3, 0, 0.16, 0.45, 200, 400),
  fog: air(0.6, 0.12, 0.1, 0, 0.85, 0.08, 160, 320),
  drizzle: air(0.86, 0.35, 0, 0.35, 0.32, 0.35, 150, 300),
  rain: air(0.95, 0.55, 0, 0.75, 0.4, 0.6, 150, 300),
  storm: air(1, 0.8, 0, 1, 0.45, 1, 120, 240),
};
/**
 * The numbers add up differently in each row, 5 for clear and 6 for cloudy, so they mean something
 * only within their row. Storm can be reached from rain alone, and clear is the one weather that
 * may follow itself.
 */
export const FOLLOWS: Readonly<Record<WeatherKind, readonly (readonly [WeatherKind, number])[]>> = {
  clear: [
    ['cloudy', 3],
    ['clear', 1],
    ['fog', 1],
  ],
  cloudy: [
    ['drizzle', 2],
    ['clear', 2],
    ['rain', 1],
    ['fog', 1],
  ],
  fog: [
    ['clear', 2],
    ['cloudy', 2],
    ['drizzle', 1],
  ],
  drizzle: [
    ['rain', 2],
    ['cloudy', 2],
    ['fog', 1],
  ],
  rain: [
    ['storm', 1],
    ['drizzle', 2],
    ['cloudy', 1],
  ],
  storm: [
    ['rain', 2],
    ['drizzle', 1],
  ],
};
/** Weather field, and the field of the table that it moves to. */
export const BLEND = [
  ['cloud', 'cover'],
  ['dark', 'dark'],
  ['cirrus', 'cirrus'],
  ['rain', 'rain'],
  ['fogK', 'fog'],
  ['wind', 'wind'],
] as const;

/**
 * Not every kind of damage needs a text here, so a lookup may give undefined and the reader must
 * be ready for it.
 */
export const CAUSES: Partial<Record<DamageKind, string>> = {
  bullet: 'Убит пулей',
  melee: 'Растерзан',
  burn: 'Сгорел в аномалии',
  shock: 'Убит разрядом аномалии',
  gravity: 'Разорван аномалией',
  chem: 'Химический ожог',
  rad: 'Лучевая болезнь',
  bleed: 'Истёк кровью',
  emission: 'Попал под выброс',
  fall: 'Разбился',
  hunger: 'Истощение',
};
