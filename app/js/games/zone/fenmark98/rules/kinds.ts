import type { DamageKind, Difficulty, Faction, Kind, WeatherKind } from '../records.ts';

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
  speed: number;
  melee: number;
  reach: number;
  width: number;
  height: number;
  /** Seconds between two blows. */
  rest: number;
  /** What is found on it. */
  leaves: string;
  about: string;
}
const mutant = (
  name: string,
  hp: number,
  speed: number,
  melee: number,
  reach: number,
  width: number,
  height: number,
  rest: number,
  leaves: string,
  about: string,
): MutantDef => ({ name, hp, speed, melee, reach, width, height, rest, leaves, about });

export const MUTANTS: Readonly<Record<Exclude<Kind, 'human'>, MutantDef>> = {
  dog: mutant(
    'Слепая собака',
    42,
    6,
    7,
    1.3,
    0.4,
    0.75,
    0.8,
    'dog_tail',
    'Глаз нет, идёт по запаху. Кусает и отскакивает, в эту секунду и стреляйте. В стае одна всегда заходит сзади, спину держите у стены.',
  ),
  boar: mutant(
    'Кабан',
    140,
    5.6,
    24,
    1.6,
    0.55,
    1.1,
    1.3,
    'boar_hoof',
    'Секач, до двухсот кило. С разбега бежит только прямо. Шаг в сторону, и он три секунды стоит к вам боком.',
  ),
  flesh: mutant(
    'Плоть',
    95,
    4.2,
    14,
    1.4,
    0.5,
    1,
    1.3,
    'flesh_eye',
    'Была домашняя свинья. Ходит семьями, роет коренья. Не тронешь, уйдёт. Раненая кричит по-человечьи.',
  ),
  chimera: mutant(
    'Химера',
    320,
    7.2,
    38,
    1.9,
    0.6,
    1.25,
    1.2,
    'chimera_claw',
    'Две головы, спят по очереди. Прыгает с десяти метров, после прыжка две секунды стоит. Охотиться на неё ходят втроём.',
  ),
  bloodsucker: mutant(
    'Кровосос',
    210,
    6.2,
    26,
    1.6,
    0.4,
    1.9,
    1.1,
    'sucker_feeler',
    'Рыбаки зовут его дышуном. Прозрачный. Сперва смолкают лягушки, потом слышно дыхание: он ходит вокруг и ждёт спины. Боится фонаря, огня и ракеты. Под крышу к людям не идёт.',
  ),
  rat: mutant(
    'Крыса',
    14,
    5,
    3,
    0.9,
    0.25,
    0.35,
    1.3,
    'rat_tail',
    'Живёт выводком, у выводка есть старшая. Одна не страшна, пять валят с ног.',
  ),
  heron: mutant(
    'Цапля',
    85,
    3.4,
    22,
    3.2,
    0.4,
    2.2,
    1.3,
    'heron_plume',
    'Стоит в воде часами, не шевелясь. Бьёт клювом на три метра, в глаза. Обходите за пять.',
  ),
  toad: mutant(
    'Жаба-плевуха',
    70,
    3,
    8,
    1.4,
    0.5,
    0.7,
    1.3,
    'toad_gland',
    'С ведро величиной. Раздуло горло, уходите с места: плюнет кислотой туда, где вы стояли, на двенадцать метров.',
  ),
  wader: mutant(
    'Водомер',
    170,
    6.6,
    20,
    2.2,
    0.5,
    1.8,
    1.3,
    'wader_knee',
    'Шесть ног, бегает по воде. Ходит кругами, потом идёт прямо. Стрелять, когда повернул на вас.',
  ),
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
export function relationOf(one: Faction, other: Faction): number {
  if (one === other) return 100;
  if ([one, other].some((side) => side === 'monster' || side === 'zombie')) return -100;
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
  cover: number;
  dark: number;
  cirrus: number;
  rain: number;
  fog: number;
  wind: number;
  /** Seconds. */
  span: readonly [shortest: number, longest: number];
}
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
