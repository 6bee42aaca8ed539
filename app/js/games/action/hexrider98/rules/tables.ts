import type { ItemId, Profile } from './records.ts';

/** Seconds of one step. */
export const TICK = 1 / 60;

/** What the meter shouts, from which points on, how much it adds to the mission's style, and how fast it falls asleep. */
export const RANKS = [
  { name: 'Шёпот', letter: 'Ш', from: 0, mul: 1, decay: 5 },
  { name: 'Напев', letter: 'Н', from: 60, mul: 1.2, decay: 7 },
  { name: 'Голос', letter: 'Г', from: 140, mul: 1.4, decay: 10 },
  { name: 'Дуэт с судьбой', letter: 'Д', from: 235, mul: 1.7, decay: 14 },
  { name: 'Хор и трубы', letter: 'Х', from: 345, mul: 2, decay: 19 },
  { name: 'Обвал аплодисментов', letter: 'О', from: 470, mul: 2.5, decay: 25 },
  { name: 'БИС!!!', letter: 'Б', from: 620, mul: 3, decay: 32 },
] as const;
export const STYLE_MAX = 780;

export const GRADES = [
  'Мимо нот',
  'Второй состав',
  'Партия сдана',
  'Браво',
  'Брависсимо',
  'Овация стоя',
  'Люстра упала',
] as const;
/** What the critic of the house writes under each. */
export const REVIEWS = [
  'Публика просила вернуть деньги. И голос.',
  'Спето громко. Местами по нотам.',
  'Гардеробщица не спала. Это успех.',
  'На галёрке бросали шапки. Одна вернулась.',
  'Суфлёр плакал и всё забыл.',
  'Хлопали даже те, кого вы победили.',
  'Люстра упала сама. От чувства.',
] as const;
export const GRADE_SOULS = [60, 120, 220, 360, 520, 800, 1200] as const;
export const GRADE_ORBS = [0, 100, 250, 500, 800, 1200, 2000] as const;

export const ITEMS: Readonly<Record<ItemId, { name: string; about: string; price: number; most: number }>> = {
  vitalS: { name: 'Стакан морса', about: 'Тридцать пять здоровья. За кулисами он всегда тёплый.', price: 400, most: 5 },
  vitalL: { name: 'Графин морса', about: 'Всё здоровье. Пить залпом, стоя.', price: 1200, most: 3 },
  devilStar: { name: 'Звезда с афиши', about: 'Наполняет шкалу Ravok. Имя под ней стёрто.', price: 1500, most: 3 },
  holyWater: {
    name: 'Ведро из гримёрной',
    about: 'Окатывает всех врагов сразу. Грим смывает тоже.',
    price: 2000,
    most: 3,
  },
  goldOrb: { name: 'Золотая сфера', about: 'Поднимает павшего на выход. Сама, без просьб.', price: 3000, most: 3 },
};

/** The last one changes who stands where as well. */
export const DIFFS = [
  {
    name: 'Репетиция',
    about: 'Враги уступают дорогу. Можно петь с листа.',
    orbMul: 1.2,
    aggr: 0.7,
    hpMul: 0.8,
    hp: 1.2,
    dmg: 0.4,
    tokens: 2,
  },
  { name: 'Премьера', about: 'Как написано.', orbMul: 1, aggr: 1, hpMul: 1, hp: 1.45, dmg: 0.65, tokens: 2 },
  {
    name: 'Гастроли',
    about: 'Нападают по трое, и все с дороги злые.',
    orbMul: 1,
    aggr: 1.3,
    hpMul: 1.3,
    hp: 1.65,
    dmg: 0.85,
    tokens: 3,
  },
  {
    name: 'Последний концерт',
    about: 'Роли перетасованы: на выходах стоят не те, кого вы помните.',
    orbMul: 1.15,
    aggr: 1.45,
    hpMul: 1.6,
    hp: 1.85,
    dmg: 1.05,
    tokens: 3,
  },
] as const;
export type Difficulty = (typeof DIFFS)[number];

/** Who takes whose place at the last concert. */
const understudies: Readonly<Record<string, readonly string[]>> = {
  pugalo: ['pugalo', 'frost', 'latnik'],
  hodul: ['hodul', 'claw', 'balerina'],
  latnik: ['latnik', 'plasch'],
  strelok: ['strelok', 'organ'],
  plaksa: ['plaksa', 'mega'],
  pes: ['pes', 'claw'],
};
export const recast = (type: string, draw: number): string => {
  const cast = understudies[type] ?? [type];
  return cast[Math.floor(draw * cast.length)]!;
};

export const BASE_HP = 100;
export const RAVOK_MAX = 200;

export const HERO = {
  r: 0.4,
  h: 1.8,
  run: 6.6,
  jump: 9.4,
  /** Seconds in which a rev counts as timed, and the perfect part of them. */
  exAct: 0.26,
  plimbAct: 0.1,
  revTap: 0.34,
  ravokMin: 60,
  /** How long a press is kept for the next possible moment. */
  kept: 0.24,
  reach: 12,
} as const;

export const BUSTER = { dur: 0.95, hit: 0.55, dmg: 62 } as const;

export interface Skill {
  id: string;
  name: string;
  about: string;
  keys: string;
  price: number;
}
const sword = 'Меч';

/** What the music shop of the front end sells for souls: half of the hero's list. */
export const SKILLS: readonly Skill[] = [
  skill('plimbAct', 'Абсолютный слух', 'Газ точно в удар заряжает меч сразу на три.', 'E в миг удара', 300),
  skill('bis', 'Ария уборки, на бис', 'Пятый удар после четырёх. И столы!', `${sword} ×5`, 200),
  skill('runSlash', 'Выход с разбега', 'Удар с бега скользит через всю сцену.', `Бежать, ${sword}`, 200),
  skill('third', 'Тройной такт', 'Третий толчок в воздухе. От обиды.', 'Прыжок ×3', 500),
  skill(
    'airThrust',
    'Реплика с балкона',
    'Выпад в воздухе: догоняет летучих.',
    `Захват, вперёд, ${sword} в прыжке`,
    250,
  ),
  skill(
    'flurry',
    'Ария почты',
    'После паузы удары сыплются, пока хватает марок.',
    `${sword}, пауза, ${sword}, пауза`,
    350,
  ),
  skill('quake', 'Ария подъезда: Сосед снизу', 'Две паузы, и стучать в пол.', `${sword}, пауза ×3`, 350),
  skill(
    'airFall',
    'Занавес',
    'Воздушная серия с паузой валит всех под героем.',
    `В прыжке: ${sword}, пауза, пауза`,
    300,
  ),
  skill('swell2', 'Долгая нота', 'Меч на отводе копит второй заряд.', `Держать ${sword}`, 250),
  skill('swell3', 'Нота, за которую платят', 'И третий. Сметает ряд.', `Держать ${sword} дольше`, 600),
  skill('gunCharge', 'Разрывная партия', 'Заряженный выстрел взрывается.', 'Держать револьвер', 300),
  skill('gunFan', 'Веер', 'Четыре пули вокруг себя, сколько бы ни стояло рядом.', 'Назад, револьвер под захватом', 250),
  skill('gunEnd', 'Точка', 'Выстрел в упор ставит точку после серии.', 'Серия, револьвер', 250),
  skill('rollSlash', 'Реверанс', 'Удар из кувырка подсекает.', `Кувырок, ${sword}`, 200),
  skill('parry2', 'Дуэль метронома', 'Сшибка клинков заряжает меч и бьёт в ответ сама.', 'Удар навстречу удару', 400),
  skill('armLong', 'Длинная рука', 'Рука достаёт дальше на треть.', 'L', 300),
  skill('armSlam', 'Поклон до земли', 'Брошенный рукой сбивает соседей.', 'L вплотную', 350),
  skill('airArm', 'Люстра качнулась', 'Рука хватает в воздухе и роняет вниз.', 'L в прыжке', 300),
  skill('ravokVoice', 'Второй голос', 'В облике Ravok каждый удар звучит дважды.', 'Ravok', 700),
  skill('ravokEnd', 'Последний куплет', 'Половина шкалы за один взрыв.', 'Ravok, насмешка', 900),
];

function skill(id: string, name: string, about: string, keys: string, price: number): Skill {
  return { id, name, about, keys, price };
}

export const freshProfile = (): Profile => ({
  orbs: 0,
  souls: 0,
  items: { vitalS: 1, vitalL: 0, devilStar: 0, holyWater: 0, goldOrb: 1 },
  ravok: false,
  frags: 0,
  took: {},
  skills: {},
  open: 1,
  best: {},
});

/** Ten more for each blue orb that is whole. */
export const maxHpOf = ({ frags }: Profile): number => BASE_HP + 10 * Math.floor(frags / 4);
