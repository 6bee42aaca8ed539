/*
 * Pairs each special thing a cone can do with its Russian sentence and a function that builds its
 * trigger, so that the words and the rule stand side by side. A cone in cones.ts names one of
 * these by id, joins its sentence to one from coneStats and asks isShare how to print the number.
 * Where an effect lasts some turns, the sentence spells them out by hand, so they must agree with
 * the last number in fx.
 */
import type { StatId, Trigger } from '../rules/types.ts';

interface ConeEffect {
  /** Behind the number of the first part stands that of this one, `#2`. */
  text: string;
  /**
   * True when the number is a fraction that people read in percent, as 0.2 is read as 20; false
   * for plain points of energy.
   */
  isShare: boolean;
  /**
   * Takes only the strength; event, target and length are fixed in each entry, and the missing
   * name has to be added before this is a full Trigger.
   */
  make(x: number): Omit<Trigger, 'name'>;
}

/** What cones do besides making somebody stronger. */
export const coneEffects = {
  turnPower: {
    text: 'В начале своего хода носитель получает #2 энергии.',
    isShare: false,
    make: (x) => ({ on: 'turn', to: 'self', fx: [['power', x]] }),
  },
  killUp: {
    text: 'Победив врага, носитель два хода бьёт сильнее на #2%.',
    isShare: true,
    make: (x) => ({ on: 'kill', to: 'self', fx: [['up', 'atk', x, 2]] }),
  },
  hurtHeal: {
    text: 'Получив удар, носитель возвращает #2% здоровья.',
    isShare: true,
    make: (x) => ({ on: 'hurt', to: 'self', fx: [['heal', x]] }),
  },
  breakCrit: {
    text: 'Когда отряд пробивает защиту, носитель три хода бьёт в больное место сильнее на #2%.',
    isShare: true,
    make: (x) => ({ on: 'break', to: 'self', fx: [['up', 'cd', x, 3]] }),
  },
  startAll: {
    text: 'В начале боя весь отряд три хода бьёт сильнее на #2%.',
    isShare: true,
    make: (x) => ({ on: 'start', to: 'allies', fx: [['up', 'atk', x, 3]] }),
  },
  startSpeed: {
    text: 'В начале боя носитель три хода быстрее на #2%.',
    isShare: true,
    make: (x) => ({ on: 'start', to: 'self', fx: [['up', 'spd', x, 3]] }),
  },
  hitSoft: {
    text: 'После удара носителя враг два хода уязвимее на #2%.',
    isShare: true,
    // The number is positive although it stands under `down`: a higher vuln is what makes the foe
    // worse off.
    make: (x) => ({ on: 'hit', to: 'foe', fx: [['down', 'vuln', x, 2]] }),
  },
  skillShield: {
    text: 'После навыка носитель получает щит в #2% своего здоровья.',
    isShare: true,
    make: (x) => ({ on: 'skill', to: 'self', fx: [['shield', x]] }),
  },
  skillHeal: {
    text: 'После навыка самый слабый в отряде возвращает #2% здоровья носителя.',
    isShare: true,
    // By the sentence, the share is of the wearer's health, not of the health of whoever gets
    // healed.
    make: (x) => ({ on: 'skill', to: 'weakest', fx: [['heal', x]] }),
  },
  allyPower: {
    text: 'Когда бьют союзника, носитель получает #2 энергии.',
    isShare: false,
    make: (x) => ({ on: 'allyHurt', to: 'self', fx: [['power', x]] }),
  },
  hitBurn: {
    text: 'Удар оставляет след: #2% силы удара в ход, два хода.',
    isShare: true,
    make: (x) => ({ on: 'hit', to: 'foe', fx: [['burn', x, 2]] }),
  },
  breakPower: {
    text: 'Когда отряд пробивает защиту, каждый получает #2 энергии.',
    isShare: false,
    make: (x) => ({ on: 'break', to: 'allies', fx: [['power', x]] }),
  },
  turnGuard: {
    text: 'В начале своего хода носитель на два хода становится крепче на #2%.',
    isShare: true,
    make: (x) => ({ on: 'turn', to: 'self', fx: [['up', 'def', x, 2]] }),
  },
  ultDamage: {
    text: 'После абсолютной техники союзника носитель два хода наносит на #2% больше урона.',
    isShare: true,
    make: (x) => ({ on: 'ult', to: 'self', fx: [['up', 'dmg', x, 2]] }),
  },
} as const satisfies Readonly<Record<string, ConeEffect>>;

/**
 * Comes from the keys, which `as const satisfies` keeps exact; a new effect therefore also needs
 * its number in secondOf before the types agree.
 */
export type ConeEffectId = keyof typeof coneEffects;

/** How the first number of a cone reads. */
export const coneStats: Readonly<Partial<Record<StatId, string>>> = {
  hp: 'Здоровье выше на #1%.',
  atk: 'Сила удара выше на #1%.',
  def: 'Стойкость выше на #1%.',
  spd: 'Скорость выше на #1%.',
  cr: 'В больное место попадает на #1% чаще.',
  cd: 'В больное место бьёт на #1% сильнее.',
  brk: 'Пробивает защиту на #1% сильнее.',
  heal: 'Лечит на #1% лучше.',
  ehr: 'Настойчивее на #1%.',
  res: 'Упрямее на #1%.',
  ener: 'Энергия прибывает на #1% быстрее.',
  dmg: 'Наносит на #1% больше урона.',
};
