/*
 * Picks and casts what a bot champion can use at the moment. The caller describes that moment in a
 * Scene; useAbilities walks the slots from 3 down to 0 and hands ready abilities to the handler in
 * ways that matches their use.on. A handler answers true only when the cast was accepted, which
 * ends the walk; otherwise the next slot gets its turn. farmWith serves groups of beasts and needs
 * no Scene, while useSpells goes through the personal spells by id.
 */
import { cast, useSpell } from '../casting.ts';
import type { Game } from '../game.ts';
import { canAct, has } from '../statuses.ts';
import type { Ability, Unit } from '../types.ts';
import { distance, enemiesIn } from '../units.ts';
import { advantage, aimSkillshot, predict, spellDmg } from './blocks.ts';
import { skillOf } from './skill.ts';

export interface Scene {
  /** Enemy champions that are seen nearby. */
  enemies: readonly Unit[];
  target: Unit | undefined;
  /**
   * Strength of the own side divided by that of the enemy, from advantage(). Above 1 favours the
   * bot, and 99 means that no enemy strength was counted.
   */
  odds: number;
  isFleeing: boolean;
}

/**
 * Leaves out values that are absent or zero, so that the defaults in aimSkillshot apply. A speed
 * of 0 passed on would make the flight time infinite.
 */
const hintOf = ({ use }: Ability) => ({
  ...(use.speed && { speed: use.speed }),
  ...(use.delay && { delay: use.delay }),
  ...(use.width && { width: use.width }),
  ...(use.stops && { stopsOnUnit: true }),
});

/**
 * A cast answers undefined when it went through and a string when it was refused. The false of a
 * blocked skillshot counts as not done too.
 */
const isDone = (answer: string | undefined | false) => answer === undefined;
/**
 * Extra damage from health the target has already lost. Ranks start at 1, hence the minus one:
 * with a share of 0.25 at the current rank, a target at 400 of 1000 adds 150. Rank 0 finds no
 * entry and adds 0.
 */
const missing = (unit: Unit, slot: number, target: Unit) => {
  const share = unit.def.abilities[slot]!.v.missing;
  return Array.isArray(share) ? (target.maxHp - target.hp) * (share[unit.ranks[slot]! - 1] ?? 0) : 0;
};

type Way = (game: Game, unit: Unit, slot: number, ability: Ability, scene: Scene) => boolean;

const ways: Readonly<Record<Ability['use']['on'], Way>> = {
  shot(game, unit, slot, ability, { target }) {
    return (
      !!target &&
      distance(unit, target) < ability.range * 0.95 &&
      isDone(aimSkillshot(game, unit, slot, target, hintOf(ability)))
    );
  },
  nuke(game, unit, slot, ability, { target, odds }) {
    if (!target || distance(unit, target) > (ability.use.reach ?? ability.range)) return false;
    // Slot 3 is held back when the fight looks clearly lost, even if the target is in reach.
    if (slot === 3 && odds < 0.7) return false;
    if (ability.target === 'enemy') return isDone(cast(game, unit, slot, { unit: target }));
    const [x, y] = predict(target, ability.use.delay ?? 0);
    return isDone(cast(game, unit, slot, { x, y }));
  },
  near(game, unit, slot, ability, { enemies }) {
    // Such abilities must define use.reach: a comparison with undefined is false, so without it
    // the handler would never cast.
    return enemies.some((one) => distance(unit, one) < ability.use.reach!) && isDone(cast(game, unit, slot, {}));
  },
  /** The rocket tube: for those who stand far away, and for crowds. */
  buff(game, unit, slot, _, { target }) {
    // The range without the rocket, whichever state is active, so that the choice below does not
    // depend on the present state. At rank 3 the bonus is 75 + 40 = 115, so 640 with the rocket
    // gives 525.
    const plain = unit.st.range - (unit.k.rocket ? 75 + 20 * (unit.ranks[0]! - 1) : 0);
    const wants =
      !!target &&
      unit.mp > 60 &&
      (distance(unit, target) > plain + 60 || enemiesIn(game, target.x, target.y, 180, unit.team).length > 2);
    // Casts only if the wish and the present state differ. Without a target or with 60 mana or
    // less the wish is false, so an active rocket leads to a cast as well.
    return wants !== !!unit.k.rocket && isDone(cast(game, unit, slot, {}));
  },
  help(game, unit, slot, ability, { isFleeing }) {
    const isHeal = 'heal' in ability.v;
    const limit = slot === 3 ? 0.42 : isHeal ? 0.68 : 0.8;
    const reach = ability.use.reach ?? ability.range;
    // The unit itself is among the candidates. Anything but a heal also asks for recent champion
    // damage. The filter makes a new array, so the sort leaves game.champs in its order; the
    // lowest share of health wins.
    const patient = game.champs
      .filter(
        (one) =>
          one.team === unit.team &&
          !one.dead &&
          one.hp < one.maxHp * limit &&
          distance(unit, one) < reach &&
          (isHeal || game.time - one.lastChampDmgT < 2.5),
      )
      .sort((one, other) => one.hp / one.maxHp - other.hp / other.maxHp)[0];
    // While fleeing the bot helps nobody but itself, since stopping for others would cost the
    // escape.
    if (!patient || (isFleeing && patient !== unit)) return false;
    return isDone(cast(game, unit, slot, ability.target === 'ally' ? { unit: patient } : {}));
  },
  engage(game, unit, slot, ability, { target, odds, isFleeing }) {
    const reach = ability.use.reach!;
    // A negative reach marks a leap away from an enemy. It points 440 units along the line from
    // the enemy through the bot: enemy at x 800, bot at x 1000, landing at x 1440. Two units on
    // one spot would divide by zero, hence the 1.
    if (reach < 0) {
      const [close] = enemiesIn(game, unit.x, unit.y, 420, unit.team).filter(({ kind }) => kind === 'champ');
      if (!close || (!isFleeing && odds > 0.9 && unit.hp > unit.maxHp * 0.5)) return false;
      const away = distance(unit, close) || 1;
      return isDone(
        cast(game, unit, slot, {
          x: unit.x + ((unit.x - close.x) / away) * 440,
          y: unit.y + ((unit.y - close.y) / away) * 440,
        }),
      );
    }
    // Who is thin jumps only at what is weak.
    const least = unit.cid === 'shivelle' ? (target && target.hp < target.maxHp * 0.5 ? 1 : 1.5) : 1.05;
    // Below 160 units the bot is close enough already and keeps the leap.
    if (!target || isFleeing || odds < least || distance(unit, target) > reach || distance(unit, target) < 160)
      return false;
    if (ability.target === 'enemy') return isDone(cast(game, unit, slot, { unit: target }));
    const [x, y] = predict(target, 0.4);
    return isDone(cast(game, unit, slot, { x, y }));
  },
  trap(game, unit, slot, ability, { target, isFleeing }) {
    if (isFleeing) return isDone(cast(game, unit, slot, { x: unit.x, y: unit.y }));
    if (!target || distance(unit, target) > ability.range) return false;
    const [x, y] = predict(target, 1);
    return isDone(cast(game, unit, slot, { x, y }));
  },
  finish(game, unit, slot, ability, { target, odds }) {
    const reach = ability.use.reach ?? ability.range;
    // Looks through all champions instead of scene.enemies, because the reach may be longer than
    // the radius in which the scene was gathered.
    const seen = game.champs.filter(
      (one) => one.team !== unit.team && game.targetable(one, unit.team) && distance(unit, one) < reach,
    );
    // spellDmg ignores armour, so 15 percent are taken off. With 400 damage and 100 for missing
    // health, a victim must be below 425.
    const sure = seen.find((one) => one.hp < (spellDmg(unit, slot) + missing(unit, slot, one)) * 0.85);
    const victim =
      sure ??
      (target && odds > 0.8 && target.hp < target.maxHp * 0.45 && distance(unit, target) < reach ? target : undefined);
    if (!victim) return false;
    if (ability.target === 'enemy') return isDone(cast(game, unit, slot, { unit: victim }));
    return isDone(aimSkillshot(game, unit, slot, victim, hintOf(ability)));
  },
  travel(game, unit, slot, ability, { target, odds, isFleeing }) {
    if (target && odds > 0.9 && !isFleeing && distance(unit, target) < 900)
      return isDone(cast(game, unit, slot, { x: target.x, y: target.y }));
    if (unit.hp < unit.maxHp * 0.6) return false;
    // The friend is over 1500 away and advantage() counts champions within 1300 of the spot, so
    // the bot's own strength is not in this figure. That is why 0.6 is enough.
    const quarrel = game.champs.find(
      (one) =>
        one.team === unit.team &&
        one !== unit &&
        !one.dead &&
        game.time - one.lastChampDmgT < 1.5 &&
        distance(unit, one) > 1500 &&
        distance(unit, one) < ability.use.reach! &&
        advantage(game, unit, one.x, one.y) > 0.6,
    );
    return !!quarrel && isDone(cast(game, unit, slot, { x: quarrel.x, y: quarrel.y }));
  },
};

/** Uses one ability that fits the moment, dearest first. */
export function useAbilities(game: Game, unit: Unit, scene: Scene): boolean {
  if (!canAct(unit) || has(unit, 'silence')) return false;
  const { eager } = skillOf(game, unit);
  for (const slot of [3, 2, 1, 0]) {
    // Rolled anew for each ready slot: a failed roll passes the turn to the next slot and does not
    // end the round.
    if (!unit.ranks[slot] || unit.cds[slot]! > 0 || game.rng() > eager) continue;
    const ability = unit.def.abilities[slot]!;
    // While fleeing, nuke, finish, travel and buff are left out.
    if (scene.isFleeing && !['help', 'engage', 'trap', 'shot', 'near'].includes(ability.use.on)) continue;
    if (ways[ability.use.on](game, unit, slot, ability, scene)) return true;
  }
  return false;
}

/** Abilities for waves and camps, while there is mana enough. */
export function farmWith(game: Game, unit: Unit, beasts: readonly Unit[], least: number): boolean {
  if (unit.maxMp && unit.mp < unit.maxMp * 0.45) return false;
  // Callers must pass a least of 1 or more, because the loop reads the first beast without
  // checking. An eager of 0.9 gives a 54 percent chance per call.
  if (beasts.length < least || !canAct(unit) || game.rng() > skillOf(game, unit).eager * 0.6) return false;
  for (const slot of [0, 1, 2]) {
    const ability = unit.def.abilities[slot]!;
    if (!ability.use.farms || !unit.ranks[slot] || unit.cds[slot]! > 0) continue;
    const [first] = beasts;
    if (distance(unit, first!) > (ability.use.reach ?? ability.range) * 0.95) continue;
    const target =
      ability.target === 'self' ? {} : ability.target === 'enemy' ? { unit: first } : { x: first!.x, y: first!.y };
    if (cast(game, unit, slot, target) === undefined) return true;
  }
  return false;
}

/** The two personal spells, each when it is worth its minutes. */
export function useSpells(game: Game, unit: Unit, { enemies, target, odds, isFleeing }: Scene): void {
  const share = unit.hp / unit.maxHp;
  const [close] = [...enemies].sort((one, other) => distance(unit, one) - distance(unit, other));
  // Being pressed implies that close exists, which the flash branch below relies on.
  const isPressed = !!close && distance(unit, close) < 700 && game.time - unit.lastChampDmgT < 1.5;
  unit.spells.forEach((id, index) => {
    if (unit.spellCds[index]! > 0) return;
    // The refusal is dropped, so a spell that fails is simply tried again in a later round.
    const use = (aim = {}) => void useSpell(game, unit, index, aim);
    if ((id === 'heal' || id === 'barrier') && share < 0.3 && isPressed) use();
    else if (id === 'cleanse' && isPressed && !canAct(unit) && share < 0.7) use();
    else if (id === 'ghost' && isPressed && (isFleeing || (odds > 1.2 && share > 0.5))) use();
    else if (id === 'ignite' && target && target.hp < target.maxHp * 0.4 && odds > 0.7) use({ unit: target });
    else if (id === 'exhaust' && target && isPressed && share < 0.65) use({ unit: target });
    else if (id === 'flash' && isFleeing && isPressed && share < 0.22 && share > 0.03) {
      // Jumps 420 units straight away from the nearest enemy, with the same guard against a
      // distance of zero.
      const away = distance(unit, close!) || 1;
      use({ x: unit.x + ((unit.x - close!.x) / away) * 420, y: unit.y + ((unit.y - close!.y) / away) * 420 });
    }
  });
}
