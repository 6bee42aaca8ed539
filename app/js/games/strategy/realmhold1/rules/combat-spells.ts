/*
 * Works out what a combat spell does to the field and answers whether it did anything. The entry
 * point gathers the stacks concerned, drops those that are on the wrong side or immune, rolls for
 * resistance and hands the rest to the deed for the spell's kind; a quake branches off early
 * because it hits walls, not stacks. Changes go straight onto the Combat and its stacks. combat.ts
 * imports this module in turn, so what comes from there is used inside functions, not while the
 * module loads.
 */
import { type Combat, type CombatStack, GATE_ROW, otherSide, type Side } from './combat.ts';
import { spellEffectValue } from './rules.ts';
import type { Spell, SpellKind } from './types.ts';

/** Whom a spell is for: one's own, the others, or nobody in particular. */
export const aimOf = ({ kind, isMass }: Spell): 'own' | 'foe' | 'none' => {
  if (isMass || kind === 'damage_all' || kind === 'quake') return 'none';
  return ['heal', 'raise', 'buff', 'jump'].includes(kind) ? 'own' : 'foe';
};

const harmful: ReadonlySet<SpellKind> = new Set(['damage', 'damage_all', 'damage_undead', 'debuff']);

interface Casting {
  combat: Combat;
  side: Side;
  spell: Spell;
  value: number;
}

/** What a spell does to one stack. False when it would do nothing. */
const deeds: Partial<Record<SpellKind, (casting: Casting, target: CombatStack) => boolean>> = {
  damage: strikeWithMagic,
  damage_all: strikeWithMagic,
  damage_undead: strikeWithMagic,
  // The value is the number of round starts the effect survives, since tickStatusEffects takes one
  // off each time: 3 cast in round 2 works through round 4. Casting again overwrites the count and
  // does not add to it.
  buff: ({ spell, value }, target) => {
    target.buffs[spell.effect!] = value;
    if (spell.effect === 'haste') delete target.debuffs.slow;
    if (spell.effect === 'bless') delete target.debuffs.curse;
    return true;
  },
  debuff: ({ spell, value }, target) => {
    target.debuffs[spell.effect!] = value;
    if (spell.effect === 'slow') delete target.buffs.haste;
    if (spell.effect === 'curse') delete target.buffs.bless;
    return true;
  },
  dispel: (_, target) => {
    const had = Object.keys(target.buffs).length + Object.keys(target.debuffs).length > 0;
    target.buffs = {};
    target.debuffs = {};
    return had;
  },
  heal: ({ value }, target) => {
    const healed = Math.min(value, target.maxHp - target.topHp);
    target.topHp += healed;
    return healed > 0;
  },
  raise: ({ combat, value }, target) => {
    // Life may refill the top creature and bring back the dead up to startCount. With 3 of 5 left,
    // maxHp 10, topHp 4 and value 25, the room is 26, so life is 25, total is 49, count becomes 5
    // and topHp 9. A stack grown past startCount gives a negative room and is refused.
    const life = Math.min(value, (target.startCount - target.count) * target.maxHp + target.maxHp - target.topHp);
    if (life <= 0) return false;
    const total = (target.count - 1) * target.maxHp + target.topHp + life;
    const count = Math.ceil(total / target.maxHp);
    const risen = count - target.count;
    target.topHp = total - (count - 1) * target.maxHp;
    target.count = count;
    combat.fallen[target.side] = Math.max(0, combat.fallen[target.side] - risen * target.maxHp);
    combat.show({ kind: 'gain', target: target.uid, count, text: `+${risen}` });
    return true;
  },
  jump: ({ combat }, target) => {
    // The first free cell beside the head of a living foe wins, in stack order. Distance plays no
    // part, and the turn is not used up.
    for (const foe of combat.aliveStacks(otherSide(target.side))) {
      for (const [col, row] of [
        [foe.headCol - 1, foe.row],
        [foe.headCol + 1, foe.row],
        [foe.headCol, foe.row - 1],
        [foe.headCol, foe.row + 1],
      ] as const) {
        if (!combat.canUnitStandAt(target, col, row)) continue;
        combat.place(target, col, row);
        return true;
      }
    }
    return false;
  },
};

function strikeWithMagic({ combat, spell, value }: Casting, target: CombatStack): boolean {
  const killed = combat.applyDamageToStack(target, value);
  combat.say(`${spell.name}: ${target.name} теряют ${value} здоровья, погибло ${killed}.`);
  return true;
}

function quake({ combat, spell }: Casting): boolean {
  const standing = combat.walls.flatMap((piece, row) => (piece > 0 && row !== GATE_ROW ? [row] : []));
  if (!combat.siege || standing.length === 0) return false;
  for (const row of combat.rng.shuffle(standing).slice(0, 3)) {
    combat.walls[row] = 0;
    combat.show({ kind: 'wall', row });
  }
  combat.say(`${spell.name}: стены замка осыпаются.`);
  return true;
}

/** Answers whether anything happened: a spell said in vain costs nothing. */
export function cast(combat: Combat, side: Side, spell: Spell, target?: CombatStack): boolean {
  const power = combat.parties[side].hero!.stats.power;
  const casting: Casting = { combat, side, spell, value: spellEffectValue(spell.id, power) };
  if (spell.kind === 'quake') return quake(casting);
  const isHarmful = harmful.has(spell.kind);
  // An untargeted spell falls on a whole side, chosen by whether it harms; an aimed one without a
  // target reaches nobody and so fails.
  const aimed =
    aimOf(spell) === 'none' ? combat.aliveStacks(isHarmful ? otherSide(side) : side) : target ? [target] : [];
  // Harmful spells need a foe and the others a friend; dispel may go on either.
  const isRight = ({ side: own }: CombatStack) =>
    spell.kind === 'dispel' || aimOf(spell) === 'none' || (own === side) !== isHarmful;
  const open = aimed.filter((stack) => isRight(stack) && !combat.isTargetSpellImmune(stack, spell));
  if (open.length === 0) return false;
  combat.show({ kind: 'spell', spell: spell.id, targets: open.map(({ uid }) => uid), side });
  let hasWorked = false;
  for (const stack of open) {
    if (stack.side !== side && stack.def.magicResist && combat.rng.chance(stack.def.magicResist)) {
      combat.say(`${stack.name} отражают чары (${spell.name})!`);
      combat.show({ kind: 'effect', target: stack.uid, text: 'Мимо!' });
      hasWorked = true; // It was said, and it was heard.
      continue;
    }
    if (deeds[spell.kind]?.(casting, stack)) hasWorked = true;
  }
  if (hasWorked && (spell.kind === 'buff' || spell.kind === 'debuff' || spell.kind === 'dispel'))
    combat.say(`${spell.name}: ${open.map(({ name }) => name).join(', ')}.`);
  return hasWorked;
}
