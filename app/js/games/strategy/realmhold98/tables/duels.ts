/*
 * Supplies ready-made opponents for single battles, along with the grounds and moons such a battle
 * may have. An entry in the list carries its own numbers and army, while name, class and faction
 * are looked up in HEROES and CLASSES when heroOf turns it into a BattleHero. The army stays
 * behind in the entry, so whoever sets up a battle takes stacks from there and the hero from
 * heroOf.
 */
import type { BattleHero, BattlePlan, MoonId } from '../rules/types.ts';
import { CLASSES } from './factions.ts';
import { HEROES } from './heroes.ts';

/** Somebody who is ready at once, with his people. */
export interface Duellist {
  /**
   * Has to be a key of HEROES, because heroOf takes the name and the class from that record.
   */
  hid: string;
  boast: string;
  atk: number;
  def: number;
  power: number;
  /**
   * Written by hand and not derived from power: fedot has 20 for power 2, vasilisa 90 for power
   * 10.
   */
  mana: number;
  spells: readonly string[];
  stacks: readonly BattlePlan[];
  /**
   * Leaving it out and setting 0 come to the same thing in heroOf.
   */
  tactics?: number;
}
/**
 * Turns short pairs into plans, so ['militia', 60] becomes { unit: 'militia', count: 60 }. Order
 * is kept and equal units are not merged. Unit keys are plain strings, so the compiler does not
 * catch a misspelt one.
 */
const army = (...list: readonly (readonly [string, number])[]): BattlePlan[] =>
  list.map(([unit, count]) => ({ unit, count }));

/**
 * Heroes with power 9 or 10 bring four stacks, the others, with power 4 or less, bring five.
 * Within an army the counts fall from first to last.
 */
export const DUELLISTS: readonly Duellist[] = [
  {
    hid: 'agata',
    boast: 'Поединок оптом дешевле!',
    atk: 7,
    def: 7,
    power: 3,
    mana: 30,
    spells: ['bless', 'swift', 'ray'],
    tactics: 1,
    stacks: army(['militia', 60], ['crossbow', 36], ['guard', 24], ['rider', 11], ['alchemist', 6]),
  },
  {
    hid: 'lukerya',
    boast: 'Звёзды советуют вам сесть.',
    atk: 2,
    def: 3,
    power: 9,
    mana: 90,
    spells: ['fireball', 'slow', 'ray', 'mend', 'fog'],
    stacks: army(['militia', 50], ['crossbow', 30], ['guard', 16], ['alchemist', 5]),
  },
  {
    hid: 'bortnik',
    boast: 'Я на этом поле уже лежал. Мягко.',
    atk: 8,
    def: 6,
    power: 3,
    mana: 30,
    spells: ['kurgancurse', 'rust'],
    stacks: army(['shade', 60], ['rustman', 38], ['gravehound', 24], ['crone', 12], ['chariot', 5]),
  },
  {
    hid: 'makosha',
    boast: 'Нить ваша короткая, да путаная.',
    atk: 2,
    def: 3,
    power: 9,
    mana: 90,
    spells: ['bonedance', 'weakness', 'sip', 'rot'],
    stacks: army(['shade', 56], ['rustman', 30], ['gravehound', 16], ['crone', 12]),
  },
  {
    hid: 'berest',
    boast: 'Лес тихий. Лес подождёт.',
    atk: 6,
    def: 8,
    power: 3,
    mana: 30,
    spells: ['thicketspell', 'swift'],
    stacks: army(['boletus', 60], ['hedgehog', 32], ['lynx', 22], ['woodwife', 12], ['elk', 6]),
  },
  {
    hid: 'fedot',
    boast: 'Бой по графику! Победа в обед!',
    atk: 9,
    def: 5,
    power: 2,
    mana: 20,
    spells: ['smoulder'],
    stacks: army(['spark', 54], ['hammerer', 34], ['gunner', 20], ['ironram', 12], ['salamander', 5]),
  },
  {
    hid: 'vasilisa',
    boast: 'Белый накал. Просьба не касаться.',
    atk: 3,
    def: 2,
    power: 10,
    mana: 90,
    spells: ['fireball', 'chainfire', 'coals', 'smoulder'],
    stacks: army(['spark', 50], ['hammerer', 28], ['gunner', 20], ['ironram', 8]),
  },
  {
    hid: 'ondrey',
    boast: 'Я победил. А теперь по порядку.',
    atk: 6,
    def: 7,
    power: 4,
    mana: 40,
    spells: ['wave', 'waterskin'],
    stacks: army(['crab', 60], ['diver', 36], ['pelican', 22], ['songmaid', 12], ['hippocamp', 5]),
  },
  {
    hid: 'apollon',
    boast: 'Ваше поражение подписано вчера.',
    atk: 8,
    def: 6,
    power: 3,
    mana: 30,
    spells: ['bless', 'terror'],
    tactics: 2,
    stacks: army(['page', 60], ['quill', 34], ['mirrorman', 22], ['clockmaid', 12], ['knight', 5]),
  },
  {
    hid: 'glafira',
    boast: 'Распишитесь здесь. И здесь. И лягте.',
    atk: 2,
    def: 4,
    power: 9,
    mana: 90,
    spells: ['slumber', 'terror', 'swap', 'ray'],
    stacks: army(['page', 54], ['quill', 30], ['mirrorman', 16], ['clockmaid', 10]),
  },
];

/** As he stands on the field. */
export function heroOf({ hid, atk, def, power, mana, spells, tactics }: Duellist): BattleHero {
  // The exclamation mark only quiets the compiler; an unknown hid throws here. Level is 12 for
  // everybody, and spells are copied so that a battle can change its list without touching
  // DUELLISTS. Spreading undefined or 0 adds nothing, so tactics becomes a key only when it is
  // above zero, as with agata's 1.
  const { name, cls } = HEROES[hid]!;
  return {
    hid,
    name,
    cls,
    faction: CLASSES[cls]!.faction,
    atk,
    def,
    power,
    mana,
    level: 12,
    spells: [...spells],
    ...(tactics && { tactics }),
  };
}
/**
 * These are ids from TERRAINS; the grounds with cost 0 there, lava, water and rock, are not among
 * them.
 */
export const DUEL_GROUNDS = ['meadow', 'steppe', 'forest', 'sand', 'highland', 'ash', 'swamp', 'cave'] as const;
/**
 * The first choice is null and not a MoonId, so a reader has to deal with it before using the
 * value as a key.
 */
export const DUEL_MOONS: readonly (MoonId | null)[] = [
  null,
  'white',
  'silver',
  'green',
  'azure',
  'crimson',
  'ashen',
  'gold',
  'convergence',
];
