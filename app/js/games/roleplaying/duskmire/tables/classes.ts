/*
 * Describes the three hero classes, the skill that each one has, and the experience that each
 * level takes. A class refers to other tables by id: its skill is a key of the skill record, and
 * its weapon and shield are ids of item bases. The experience table is computed once at load from
 * the highest level.
 */
import type { ClassId, StatKey } from '../rules/types.ts';

export interface HeroClass {
  id: ClassId;
  name: string;
  about: string;
  /**
   * Starting qualities. Each lies below its counterpart in max for every class.
   */
  base: Record<StatKey, number>;
  max: Record<StatKey, number>;
  /** Life and mana for each point of vitality and magic, and for each level. */
  life: readonly [vitality: number, level: number, start: number];
  /**
   * The factors may be fractions, as the rogue's 1.2 and 1.5 are, so a product with a whole number
   * need not be whole.
   */
  mana: readonly [magic: number, level: number, start: number];
  skill: string;
  weapon: string;
  /**
   * Absent for the rogue and the mage, whose starting weapons are two-handed.
   */
  shield?: string;
  /** Seconds of a blow, and of a spell. */
  attack: number;
  cast: number;
  /**
   * Levels by spell id at the start; only the mage has one, firebolt at 1.
   */
  spells: Readonly<Record<string, number>>;
  /** What comes back to mind at a level. */
  recalls?: Readonly<Record<number, string>>;
}

export const CLASSES: Readonly<Record<ClassId, HeroClass>> = {
  warrior: {
    id: 'warrior',
    name: 'Воин',
    about:
      'Пережил своего господина и ищет смерти достойнее его. Умеет чинить железо, но с каждой починкой оно слабеет.',
    base: { str: 28, mag: 10, dex: 20, vit: 26 },
    max: { str: 220, mag: 60, dex: 90, vit: 120 },
    life: [2, 2, 20],
    mana: [1, 1, 2],
    skill: 'repair',
    weapon: 'shortsword',
    shield: 'buckler',
    attack: 0.46,
    cast: 0.7,
    spells: {},
  },
  rogue: {
    id: 'rogue',
    name: 'Лучница',
    about: 'Сестра её ушла с хором под плиты. Бьёт издали, не промахивается и слышит ловушку в запертом сундуке.',
    base: { str: 20, mag: 16, dex: 30, vit: 20 },
    max: { str: 80, mag: 80, dex: 220, vit: 100 },
    life: [2.4, 4.5, 20],
    mana: [1.2, 1.5, 4],
    skill: 'disarm',
    weapon: 'shortbow',
    attack: 0.4,
    cast: 0.6,
    spells: {},
  },
  mage: {
    id: 'mage',
    name: 'Книжник',
    about: 'Прочёл запретную книгу и заставил себя забыть её. С годами она возвращается к нему строка за строкой.',
    base: { str: 14, mag: 32, dex: 16, vit: 20 },
    max: { str: 60, mag: 240, dex: 90, vit: 90 },
    life: [1.4, 1.6, 20],
    mana: [1.6, 1.5, 10],
    skill: 'recharge',
    weapon: 'shortstaff',
    attack: 0.62,
    cast: 0.56,
    spells: { firebolt: 1 },
    recalls: {
      3: 'lightning',
      6: 'fireball',
      9: 'heal',
      12: 'manashield',
      15: 'chainlightning',
      18: 'nova',
      21: 'teleport',
    },
  },
};

export const SKILLS: Readonly<Record<string, { id: string; name: string; about: string }>> = {
  repair: {
    id: 'repair',
    name: 'Починка',
    about: 'Чинит вещь на месте. Всякий раз железо становится слабее.',
  },
  disarm: { id: 'disarm', name: 'Обезвредить', about: 'Снимает ловушку с сундука. Не всякий раз.' },
  recharge: { id: 'recharge', name: 'Подзарядка', about: 'Наполняет посох силой. Всякий раз он вмещает её меньше.' },
};

export const mostLevel = 50;
/** Experience at which a level ends, by the level. */
export const XP: readonly number[] = (() => {
  // The leading zero makes the index equal the level, so XP[1] is the end of level 1.
  const totals = [0];
  // Each step is rounded to tens before it is added, so totals stay multiples of ten. Level 1
  // takes 260 + 250 = 510; level 2 takes about 943, rounded to 940, which makes the total 1450.
  // The loop includes the last level, giving 51 entries.
  for (let level = 1; level <= mostLevel; level++)
    totals.push(totals.at(-1)! + Math.round((260 + 250 * level ** 1.45) / 10) * 10);
  return totals;
})();
