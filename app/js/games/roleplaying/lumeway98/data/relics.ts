/*
 * Sets out what a relic can be: where it is worn, which main stat that place allows, how large
 * main and extra stats are, and which bonuses come from wearing several of one set. The tables are
 * joined by their keys, from a slot to its main stats and from a main stat to its value. Nothing
 * is rolled or added up here. Only elementIds is needed when the program runs, to list the
 * elemental choices and not repeat them by hand.
 */
import type { ElementId, StatId, Trigger } from '../rules/types.ts';
import { elementIds } from '../rules/types.ts';

/**
 * The source of the Slot type as well as the list to loop over, so a new slot is added here and
 * the compiler then asks for it in SLOTS and mainStats.
 */
export const slots = ['head', 'hands', 'body', 'feet', 'sphere', 'rope'] as const;
export type Slot = (typeof slots)[number];

export const SLOTS: Readonly<Record<Slot, string>> = {
  head: 'Головной убор',
  hands: 'Перчатки',
  body: 'Верхнее платье',
  feet: 'Обувь',
  sphere: 'Шар',
  rope: 'Верёвка',
};

/** What a relic mainly gives. `F` is flat, `P` a share; an element with `P` is damage with it. */
export type MainStat =
  'hpF' | 'atkF' | 'hpP' | 'atkP' | 'defP' | 'spd' | 'cr' | 'cd' | 'heal' | 'ehr' | 'brk' | 'ener' | `${ElementId}P`;

/**
 * Head and hands have a single choice, so their main stat is fixed. The sphere gains one entry for
 * each element, such as fireP. Those have no key of their own in mainValues and share the one
 * called element, so looking up fireP there directly gives undefined.
 */
export const mainStats: Readonly<Record<Slot, readonly MainStat[]>> = {
  head: ['hpF'],
  hands: ['atkF'],
  body: ['hpP', 'atkP', 'defP', 'cr', 'cd', 'heal', 'ehr'],
  feet: ['hpP', 'atkP', 'defP', 'spd'],
  sphere: ['hpP', 'atkP', 'defP', ...elementIds.map((elem): MainStat => `${elem}P`)],
  rope: ['hpP', 'atkP', 'defP', 'brk', 'ener'],
};

/** At full level; `hpF` and `atkF` are shares of what somebody has at level 1, times their growth. */
export const mainValues: Readonly<Record<string, number>> = {
  hpF: 0.3,
  atkF: 0.3,
  hpP: 0.34,
  atkP: 0.34,
  defP: 0.4,
  spd: 0.2,
  cr: 0.24,
  cd: 0.48,
  heal: 0.26,
  ehr: 0.32,
  brk: 0.5,
  ener: 0.16,
  element: 0.3,
};
/**
 * Each stat listed must have an entry in subValues, which is typed as partial and will not
 * complain if one is missing. These are the plain names: atk here, but atkP for a main stat.
 */
export const subStats: readonly StatId[] = ['hp', 'atk', 'def', 'spd', 'cr', 'cd', 'brk', 'ehr', 'res'];
/** One roll of each. */
export const subValues: Readonly<Partial<Record<StatId, number>>> = {
  hp: 0.035,
  atk: 0.035,
  def: 0.045,
  spd: 0.02,
  cr: 0.026,
  cd: 0.052,
  brk: 0.052,
  ehr: 0.035,
  res: 0.035,
};
/**
 * The level at which the figures in mainValues are reached.
 */
export const mostRelicLevel = 15;

/**
 * A set for an element names it in elem, and setOf returns the first such set. Its result is
 * asserted to exist, so every element needs a set here.
 */
export interface RelicSet {
  name: string;
  /** Sphere and rope only. */
  isPlanar?: boolean;
  /** Whose set `elem` stands for. */
  elem?: ElementId;
  /**
   * Uses the plain stat names except for elemental damage: atk with 0.14 in station, but fireP
   * with 0.12 in stoker.
   */
  two: readonly [StatId | `${ElementId}P`, number];
  /**
   * Missing from the planar sets, which cover just two slots and so can never reach four pieces.
   * The name is omitted because the set already has one; code that needs a whole Trigger must add
   * it.
   */
  four?: Omit<Trigger, 'name'>;
  text: string;
}

/** Twelve sets: things that were left on the Express. */
export const RELICS: Readonly<Record<string, RelicSet>> = {
  boxer: {
    name: 'Набор борца',
    elem: 'blow',
    two: ['blowP', 0.12],
    four: { on: 'hit', to: 'self', fx: [['up', 'atk', 0.05, 3]] },
    text: 'Два пиджака с оторванными рукавами.',
  },
  stoker: {
    name: 'Набор кочегара',
    elem: 'fire',
    two: ['fireP', 0.12],
    four: { on: 'skill', to: 'self', fx: [['up', 'dmg', 0.14, 2]] },
    text: 'Рукавицы ещё тёплые.',
  },
  skater: {
    name: 'Набор конькобежца',
    elem: 'frost',
    two: ['frostP', 0.12],
    four: { on: 'break', to: 'self', fx: [['up', 'cd', 0.26, 3]] },
    text: 'Один конёк точен, второй честен.',
  },
  aviator: {
    name: 'Набор авиатора',
    elem: 'gale',
    two: ['galeP', 0.12],
    four: { on: 'ult', to: 'self', fx: [['power', 7]] },
    text: 'Шлем, очки и справка, что летать нельзя.',
  },
  fitter: {
    name: 'Набор монтёра',
    elem: 'spark',
    two: ['sparkP', 0.12],
    four: { on: 'skill', to: 'self', fx: [['up', 'atk', 0.18, 2]] },
    text: 'Галоши резиновые, душа нет.',
  },
  stargazer: {
    name: 'Набор звездочёта',
    elem: 'star',
    two: ['starP', 0.12],
    four: { on: 'turn', to: 'self', fx: [['up', 'cr', 0.1, 2]] },
    text: 'Колпак выше потолка купе.',
  },
  dreamer: {
    name: 'Набор сони',
    elem: 'dream',
    two: ['dreamP', 0.12],
    four: { on: 'hurt', to: 'self', fx: [['up', 'dmg', 0.12, 3]] },
    text: 'Пижама, тапочки и уважительная причина.',
  },
  nurse: {
    name: 'Набор сиделки',
    two: ['heal', 0.1],
    four: { on: 'skill', to: 'self', fx: [['point', 0.34]] },
    text: 'Чепец помнит всех выздоровевших.',
  },
  station: { name: 'Станция на рассвете', isPlanar: true, two: ['atk', 0.14], text: 'Шар запотел изнутри: там ждут.' },
  observatory: {
    name: 'Обсерватория под снегом',
    isPlanar: true,
    two: ['cr', 0.08],
    text: 'Верёвкой привязана звезда. Для надёжности.',
  },
  harbour: { name: 'Порт без моря', isPlanar: true, two: ['hp', 0.14], text: 'Канат сухой. Чайки верят.' },
  clocktower: {
    name: 'Башня с кукушкой',
    isPlanar: true,
    two: ['spd', 0.06],
    text: 'Кукушка знает расписание, но не выдаёт.',
  },
};

/** The set that stands for an element. */
export const setOf = (elem: ElementId): string => Object.keys(RELICS).find((id) => RELICS[id]!.elem === elem)!;
