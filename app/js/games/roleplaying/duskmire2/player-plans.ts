/*
 * Tables that steer a game played without a hand: for each class, which skills and stats to raise,
 * what to fight with, what to cast beforehand and which weapons to hold. `Player` picks one plan
 * by the hero's class when it is built and reads it whenever it spends points, fights, casts or
 * judges an item. The order inside the lists carries meaning: skills are searched from the front,
 * attacks and right-hand skills from the back. The record is keyed by `ClassId`, so a new class
 * does not compile until it has a plan.
 */
import type { ClassId, StatKey } from './rules/types.ts';

/** How the player of the test grows each class. */
export interface Plan {
  /** In which order points go to skills: each up to the number behind it. */
  skills: readonly (readonly [id: string, most: number])[];
  /**
   * Read at the index of unspent points modulo the length, so a run of points goes through the
   * list backwards: five points left take entry 0, then 4, 3, 2 and 1.
   */
  stats: readonly StatKey[];
  /** What is used against enemies, the best last. */
  attacks: readonly string[];
  /**
   * The last one already learned is bound to the right button, so the better aura belongs at the
   * end.
   */
  right?: readonly string[];
  buffs?: readonly string[];
  /**
   * A skill named here also needs its unit in the table in `prepare`, or it is passed over there;
   * `raiseskeleton` needs a corpse and is cast in `fight`.
   */
  summons?: readonly string[];
  /**
   * Base types; a weapon of another type scores -1 and is not put on.
   */
  weapons: readonly string[];
  /**
   * Shifts the weights: skill bonuses count more, weapon damage less, and more mana potions are
   * bought.
   */
  isCaster?: true;
}
const melee: readonly StatKey[] = ['str', 'vit', 'dex', 'vit', 'str'];
const caster: readonly StatKey[] = ['vit', 'ene', 'vit', 'str', 'vit'];
/**
 * A skill may stand twice with a higher number: the paladin's zeal stops at 10, waits for
 * fanaticism, then goes on to 20. An entry that cannot be learned yet is skipped, so later ones
 * may get points first.
 */
export const plans: Readonly<Record<ClassId, Plan>> = {
  paladin: {
    skills: [
      ['might', 3],
      ['sacrifice', 4],
      ['zeal', 10],
      ['holyfire', 1],
      ['thornaura', 1],
      ['conviction', 1],
      ['fanaticism', 20],
      ['zeal', 20],
      ['sacrifice', 20],
    ],
    stats: melee,
    attacks: ['sacrifice', 'zeal'],
    right: ['might', 'fanaticism'],
    weapons: ['sword', 'mace', 'scepter', 'axe', 'hammer', 'club'],
  },
  necromancer: {
    skills: [
      ['raiseskeleton', 4],
      ['teeth', 4],
      ['claygolem', 1],
      ['skeletonmastery', 4],
      ['bonespear', 12],
      ['raiseskeleton', 8],
      ['skeletonmastery', 10],
      ['bonespear', 20],
      ['teeth', 20],
      ['amplify', 1],
      ['raiseskeleton', 20],
    ],
    stats: caster,
    attacks: ['teeth', 'bonespear'],
    summons: ['raiseskeleton', 'claygolem'],
    weapons: ['wand', 'dagger'],
    isCaster: true,
  },
  sorceress: {
    skills: [
      ['firebolt', 6],
      ['icebolt', 1],
      ['frozen_armor', 1],
      ['fireball', 20],
      ['firebolt', 20],
      ['firemastery', 10],
      ['meteor', 1],
    ],
    stats: caster,
    attacks: ['firebolt', 'fireball'],
    buffs: ['frozen_armor'],
    weapons: ['staff', 'orb'],
    isCaster: true,
  },
  barbarian: {
    skills: [
      ['bash', 3],
      ['axecraft', 3],
      ['doubleswing', 6],
      ['stunblow', 1],
      ['shout', 1],
      ['frenzy', 20],
      ['ironskin', 3],
      ['axecraft', 12],
      ['battle_cry', 1],
      ['battle_orders', 6],
      ['doubleswing', 20],
    ],
    stats: melee,
    attacks: ['bash', 'doubleswing', 'frenzy'],
    buffs: ['shout', 'battle_orders'],
    weapons: ['axe', 'mace', 'hammer', 'club'],
  },
  huntress: {
    skills: [
      ['firearrow', 4],
      ['multishot', 2],
      ['critical', 3],
      ['explodingarrow', 10],
      ['dodge', 3],
      ['strafe', 20],
      ['explodingarrow', 16],
      ['piercing', 6],
      ['firearrow', 20],
    ],
    stats: ['dex', 'vit', 'dex', 'str', 'vit'],
    attacks: ['firearrow', 'explodingarrow', 'strafe'],
    weapons: ['bow'],
  },
  druid: {
    skills: [
      ['werewolf', 3],
      ['shifting', 3],
      ['spiritwolf', 3],
      ['werebear', 1],
      ['ravens', 1],
      ['hunger', 8],
      ['wolfpack', 4],
      ['fury', 20],
      ['shifting', 12],
      ['werewolf', 20],
      ['grizzly', 1],
    ],
    stats: melee,
    attacks: ['hunger', 'fury'],
    summons: ['spiritwolf', 'ravens', 'grizzly'],
    weapons: ['club', 'mace', 'axe', 'sword', 'hammer'],
  },
  knight: {
    skills: [
      ['tigerstrike', 5],
      ['clawmastery', 4],
      ['firefist', 6],
      ['burst', 1],
      ['dragonkick', 1],
      ['coldfist', 12],
      ['boltfist', 12],
      ['parry', 3],
      ['fade', 3],
      ['squire', 4],
      ['clawmastery', 12],
      ['firefist', 20],
      ['coldfist', 20],
    ],
    stats: ['str', 'vit', 'dex', 'vit', 'dex'],
    attacks: ['tigerstrike', 'firefist', 'coldfist', 'boltfist'],
    buffs: ['burst', 'fade'],
    summons: ['squire'],
    weapons: ['claw', 'sword', 'dagger'],
  },
};
