/*
 * Holds the weapons and targets of the laboratory and the arithmetic between them. damageRule
 * settles one pairing, and hitsNeeded divides the target's strength by the result. Flags on both
 * sides pick the rule, so a new entry in either list needs no new code unless it behaves in a new
 * way.
 */
import { formFor } from '#lib/counted.ts';

export interface Weapon {
  id: string;
  title: string;
  about: string;
  /** Of one hit. */
  damage: number;
  /**
   * This flag, not the shot, makes bulletMult apply: the shotgun fires shells and still counts as
   * bullets.
   */
  bullet?: boolean;
  rocket?: boolean;
  /** Its overcharge kills a soldier of the Concord in its grip. */
  concordKill?: boolean;
  /** What flies. */
  shot: 'bullet' | 'rocket' | 'saw' | 'orb' | 'fridge' | 'blow' | 'shells';
}

export interface Target {
  id: string;
  title: string;
  about: string;
  /**
   * Counted in rockets for a target that only rockets can hurt: 5 for the gunship means five of
   * them.
   */
  hp: number;
  /** It takes no damage at all. */
  immuneNote?: string;
  rocketOnly?: boolean;
  /** A soldier of the Concord. */
  concord?: boolean;
  /**
   * The share of a bullet's damage that gets through. Zero would count as not set, because
   * damageRule tests it for truth.
   */
  bulletMult?: number;
  /** For one, for two to four, for five and more. */
  unitForms?: readonly [string, string, string];
  shape: 'walker' | 'leaper' | 'soldier' | 'hanger' | 'ship' | 'digger' | 'pet' | 'machine';
}

export const weapons: readonly Weapon[] = [
  {
    id: 'grav_sawblade',
    title: 'Захват: дисковая пила',
    about: '18 кг, без шнура. Летит прямо, возвращаться не обещает.',
    damage: 300,
    shot: 'saw',
  },
  {
    id: 'grav_fridge',
    title: 'Захват: холодильник',
    about: 'С продуктами. Сметана добавляет массы и драмы.',
    damage: 120,
    shot: 'fridge',
  },
  {
    id: 'grav_charged',
    title: 'Захват со сверхзарядом',
    about: 'Синий. Берёт всё, включая тех, кто не давался.',
    damage: 60,
    concordKill: true,
    shot: 'orb',
  },
  {
    id: 'crowbar',
    title: 'Монтировка',
    about: 'Патронов не просит. Ящики открывает, люди закрываются сами.',
    damage: 25,
    shot: 'blow',
  },
  {
    id: 'pistol',
    title: 'Пистолет',
    about: 'Выдают первым. Забывают последним.',
    damage: 8,
    bullet: true,
    shot: 'bullet',
  },
  {
    id: 'shotgun',
    title: 'Дробовик',
    about: 'Семь дробин и одна твёрдая точка зрения.',
    damage: 56,
    bullet: true,
    shot: 'shells',
  },
  {
    id: 'pulsar',
    title: 'Пульсар',
    about: 'Трофейный. Инструкция на языке, в котором нет слова «пожалуйста».',
    damage: 11,
    bullet: true,
    shot: 'bullet',
  },
  {
    id: 'rpg',
    title: 'Ракетница',
    about: 'Летит прямо. Поворотов не понимает, обид не помнит.',
    damage: 150,
    rocket: true,
    shot: 'rocket',
  },
];

/**
 * Targets with an immuneNote have a strength of 1 that no hit ever reduces, since their damage is
 * zero.
 */
export const targets: readonly Target[] = [
  {
    id: 'fast_zombie',
    title: 'Быстрый зомби',
    about: 'Голос: Юджин, бухгалтерия.',
    hp: 50,
    shape: 'leaper',
  },
  { id: 'zombie', title: 'Зомби обыкновенный', about: 'Идёт медленно, но с целью.', hp: 100, shape: 'walker' },
  {
    id: 'soldier',
    title: 'Солдат Согласия',
    about: 'Говорит по рации сам с собой. Ему отвечают.',
    hp: 70,
    concord: true,
    shape: 'soldier',
  },
  {
    id: 'digger',
    title: 'Песчаный сторож',
    about: 'Панцирь толстый. Обидчивый, но отходчивый.',
    hp: 500,
    bulletMult: 0.35,
    shape: 'digger',
  },
  { id: 'hanger', title: 'Потолочник', about: 'Висит. Ждёт. Философ.', hp: 35, shape: 'hanger' },
  {
    id: 'gunship',
    title: 'Летающая канонерка',
    about: 'Пули коллекционирует.',
    hp: 5,
    rocketOnly: true,
    unitForms: ['ракета', 'ракеты', 'ракет'],
    shape: 'ship',
  },
  {
    id: 'pippet',
    title: 'Питомец Пиппет',
    about: 'Круглый, прыгает, любит арбуз.',
    hp: 1,
    immuneNote: 'Рука не поднимается. Прибор тоже отказался.',
    shape: 'pet',
  },
  {
    id: 'soda',
    title: 'Автомат с газировкой',
    about: 'Переживёт всех.',
    hp: 1,
    immuneNote: 'Урона нет. Зато выпала банка.',
    shape: 'machine',
  },
];

export interface Damage {
  damage: number;
  note: string;
}

/** What one hit of a weapon does to a target. */
export function damageRule(
  weapon: Pick<Weapon, 'damage' | 'bullet' | 'rocket' | 'concordKill'>,
  target: Partial<Target>,
): Damage {
  // The first rule that fits wins, so the order of the tests matters.
  const { immuneNote, rocketOnly, concord, bulletMult } = target;
  // Comes first so that an immune target stays unhurt even by a rocket or the overcharge. An empty
  // note would not count as immunity.
  if (immuneNote) return { damage: 0, note: immuneNote };
  // Both branches return, so no later rule reaches such a target. The weapon's own damage is
  // ignored: a rocket of 150 takes off 1, and a strength of 5 needs five hits.
  if (rocketOnly)
    return weapon.rocket
      ? { damage: 1, note: 'Каждая ракета считается за одно попадание' }
      : { damage: 0, note: 'Не пробивает: берут только ракеты' };
  // Replaces the weapon's 60, which would leave a soldier of 70 standing after one hit. 1000 is
  // above the strength of any target in the list.
  if (weapon.concordKill && concord) return { damage: 1000, note: 'Сверхзаряд: солдат погибает в захвате' };
  // Rounded to a whole number before hits are counted. The pistol's 8 times 0.35 is 2.8, so 3, and
  // a strength of 500 takes 167 hits; the shotgun's 56 becomes 20 and takes 25.
  if (weapon.bullet && bulletMult)
    return {
      damage: Math.round(weapon.damage * bulletMult),
      note: `Пули наносят ${Math.round(bulletMult * 100)}% урона`,
    };
  // Reached also by a weapon that is no bullet against a thick shell, which is why a rocket keeps
  // its 150 there.
  return { damage: weapon.damage, note: 'Полный урон' };
}

/** The word in which a target's strength is counted, in the form that goes with a number. */
export const unitFor = ({ unitForms }: Pick<Target, 'unitForms'>, count: number): string =>
  unitForms ? formFor(Math.abs(count), ...unitForms) : 'HP';

/** How often one has to hit; nothing when no number is enough. */
export const hitsNeeded = (hp: number, damage: number): number | undefined =>
  damage > 0 ? Math.ceil(hp / damage) : undefined;
