/*
 * Holds the fixed numbers and texts that the rules and the front end read: the length of a step,
 * style ranks, grades and their rewards, goods, difficulties, the hero's measures and the skills
 * on sale. Nothing here changes during play. Several tables belong together by position or by id,
 * so an entry added to one often needs its partner in another. The few functions derive a value
 * from these tables or from a profile: who stands in for a foe, what a new player owns, and how
 * much health the hero may have.
 */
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
/**
 * Lies 160 above the 620 at which the last rank begins, so that rank has room of its own. The
 * thresholds in RANKS must stay in rising order and below this number.
 */
export const STYLE_MAX = 780;

/**
 * Worst first. REVIEWS, GRADE_SOULS and GRADE_ORBS have the same seven places in the same order:
 * place 3, 'Браво', goes with 360 souls and 500 orbs. A grade put in or taken out here must change
 * in all four lists, or the later rewards slip by one.
 */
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
/**
 * Even the lowest grade has souls to give, 60 of them, while the orbs below begin at nothing.
 */
export const GRADE_SOULS = [60, 120, 220, 360, 520, 800, 1200] as const;
export const GRADE_ORBS = [0, 100, 250, 500, 800, 1200, 2000] as const;

/**
 * The Record type demands an entry for each ItemId, so a new item does not compile until it has
 * its name, price and limit here and a starting count in freshProfile.
 */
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
/**
 * Taken from the table itself, so it is a union of the exact rows. A field that the rules are to
 * read through this type has to stand in every row.
 */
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
/**
 * Gives the foe that takes the place of type. Each cast begins with the type itself, so a draw may
 * also leave the role as it was, and a type without a cast keeps its place whatever the draw.
 */
export const recast = (type: string, draw: number): string => {
  const cast = understudies[type] ?? [type];
  // The draw must be at least 0 and below 1. For 'pugalo', with three in the cast, 0.2 gives place
  // 0, 'pugalo', and 0.5 gives floor(1.5) = 1, 'frost'; a draw of exactly 1 would point past the
  // end and return undefined.
  return cast[Math.floor(draw * cast.length)]!;
};

/**
 * Health before any blue orb is whole. maxHpOf builds on it and rounds down: 7 fragments make one
 * orb and 110 health, 8 make two and 120.
 */
export const BASE_HP = 100;
export const RAVOK_MAX = 200;

/**
 * Times are in seconds, and a step is 1/60 of one: plimbAct is 6 steps, exAct between 15 and 16.
 * The perfect part has to stay shorter than the whole window, or there would be no merely timed
 * rev left.
 */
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

/**
 * The id is a plain string, as are the keys of Profile.skills and Move.needs, so the compiler does
 * not notice a misspelt one. The keys field is text for the player to read and binds nothing.
 */
export interface Skill {
  id: string;
  name: string;
  about: string;
  keys: string;
  price: number;
}
/**
 * Put into the key hints below, so that the button has one name in all of them: the hint of 'bis'
 * reads 'Меч ×5'.
 */
const sword = 'Меч';

/** What the music shop of the front end sells for souls: half of the hero's list. */
export const SKILLS: readonly Skill[] = [
  {
    id: 'plimbAct',
    name: 'Абсолютный слух',
    about: 'Газ точно в удар заряжает меч сразу на три.',
    keys: 'E в миг удара',
    price: 300,
  },
  {
    id: 'bis',
    name: 'Ария уборки, на бис',
    about: 'Пятый удар после четырёх. И столы!',
    keys: `${sword} ×5`,
    price: 200,
  },
  {
    id: 'runSlash',
    name: 'Выход с разбега',
    about: 'Удар с бега скользит через всю сцену.',
    keys: `Бежать, ${sword}`,
    price: 200,
  },
  { id: 'third', name: 'Тройной такт', about: 'Третий толчок в воздухе. От обиды.', keys: 'Прыжок ×3', price: 500 },
  {
    id: 'airThrust',
    name: 'Реплика с балкона',
    about: 'Выпад в воздухе: догоняет летучих.',
    keys: `Захват, вперёд, ${sword} в прыжке`,
    price: 250,
  },
  {
    id: 'flurry',
    name: 'Ария почты',
    about: 'После паузы удары сыплются, пока хватает марок.',
    keys: `${sword}, пауза, ${sword}, пауза`,
    price: 350,
  },
  {
    id: 'quake',
    name: 'Ария подъезда: Сосед снизу',
    about: 'Две паузы, и стучать в пол.',
    keys: `${sword}, пауза ×3`,
    price: 350,
  },
  {
    id: 'airFall',
    name: 'Занавес',
    about: 'Воздушная серия с паузой валит всех под героем.',
    keys: `В прыжке: ${sword}, пауза, пауза`,
    price: 300,
  },
  {
    id: 'swell2',
    name: 'Долгая нота',
    about: 'Меч на отводе копит второй заряд.',
    keys: `Держать ${sword}`,
    price: 250,
  },
  {
    id: 'swell3',
    name: 'Нота, за которую платят',
    about: 'И третий. Сметает ряд.',
    keys: `Держать ${sword} дольше`,
    price: 600,
  },
  {
    id: 'gunCharge',
    name: 'Разрывная партия',
    about: 'Заряженный выстрел взрывается.',
    keys: 'Держать револьвер',
    price: 300,
  },
  {
    id: 'gunFan',
    name: 'Веер',
    about: 'Четыре пули вокруг себя, сколько бы ни стояло рядом.',
    keys: 'Назад, револьвер под захватом',
    price: 250,
  },
  {
    id: 'gunEnd',
    name: 'Точка',
    about: 'Выстрел в упор ставит точку после серии.',
    keys: 'Серия, револьвер',
    price: 250,
  },
  { id: 'rollSlash', name: 'Реверанс', about: 'Удар из кувырка подсекает.', keys: `Кувырок, ${sword}`, price: 200 },
  {
    id: 'parry2',
    name: 'Дуэль метронома',
    about: 'Сшибка клинков заряжает меч и бьёт в ответ сама.',
    keys: 'Удар навстречу удару',
    price: 400,
  },
  { id: 'armLong', name: 'Длинная рука', about: 'Рука достаёт дальше на треть.', keys: 'L', price: 300 },
  { id: 'armSlam', name: 'Поклон до земли', about: 'Брошенный рукой сбивает соседей.', keys: 'L вплотную', price: 350 },
  {
    id: 'airArm',
    name: 'Люстра качнулась',
    about: 'Рука хватает в воздухе и роняет вниз.',
    keys: 'L в прыжке',
    price: 300,
  },
  {
    id: 'ravokVoice',
    name: 'Второй голос',
    about: 'В облике Ravok каждый удар звучит дважды.',
    keys: 'Ravok',
    price: 700,
  },
  {
    id: 'ravokEnd',
    name: 'Последний куплет',
    about: 'Половина шкалы за один взрыв.',
    keys: 'Ravok, насмешка',
    price: 900,
  },
];

/**
 * A function and not a constant, so that each new profile gets its own items, took, skills and
 * best; with shared objects, one player's purchases would show up in the next profile. It starts
 * with one small drink, one golden orb and the first mission open.
 */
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
