/*
 * Chooses and carries out one foe's turn. act asks plan for a skill and a target, then spends the
 * turn on looking round, aiming, mending or striking, with damage, healing and statuses going
 * through the Battle. What happens is pushed to the caller's events in order. Two fields of the
 * unit last from turn to turn: cycle, its place in the list of acts, and aims, whether a great
 * blow is ready.
 */
import { ENEMIES } from '../tables/enemies.ts';
import { SKILLS } from '../tables/skills.ts';
import type { Battle, Plan } from './battle.ts';
import { drakhunPlan } from './duels.ts';
import { type BattleEvent, STATUSES, type Status, type Unit } from './unit.ts';

/** What foes decide and do. */
export class Foes {
  private readonly battle: Battle;

  constructor(battle: Battle) {
    this.battle = battle;
  }

  private plan(unit: Unit): Plan {
    const { acts } = ENEMIES[unit.key]!;
    if (unit.ai === 'drakhun') return drakhunPlan(this.battle, unit);
    // With no hero in sight the index is 0 into an empty list, so target is undefined and the foe
    // waits.
    const seen = this.battle.heroes.filter(({ hidden }) => !hidden);
    const target = seen[Math.floor(this.battle.rnd01() * seen.length)];
    if (!target) return { skill: 'wait' };
    if (unit.ai === 'medic') {
      const hurt = this.battle.enemies.find((one) => one !== unit && one.hp < one.maxhp * 0.6);
      const isTurn = hurt && unit.cycle++ % 2 === 0; // Bandages have to be rolled in between.
      if (isTurn) return { skill: 'mend', target: hurt.id };
    }
    // 'any' draws an act at random, the rest go round the list: with three acts, cycle 4 gives
    // index 1.
    const at = unit.ai === 'any' ? Math.floor(this.battle.rnd01() * acts.length) : unit.cycle % acts.length;
    unit.cycle++;
    return { skill: acts[at]!, target: target.id };
  }

  act(unit: Unit, events: BattleEvent[]): void {
    const { skill, target: targetId } = this.plan(unit);
    const target = this.battle.unit(targetId);
    if (skill === 'wait' || !target) {
      events.push({ type: 'note', text: `${unit.name} осматривается` });
      return;
    }
    const rule = SKILLS[skill]!;
    const isGreat =
      skill === 'snipe' || skill === 'press' || (skill === 'slash' && ENEMIES[unit.key]!.acts.includes('aim'));
    if (isGreat && !unit.aims) {
      events.push({ type: 'note', text: `${unit.name} целится заново` });
      unit.aims = true;
      // plan has already stepped cycle on. Stepping it back makes a foe with a fixed order come to
      // the same great blow next turn, now with aims set.
      unit.cycle--;
      return;
    }
    events.push({ type: 'act', who: unit.id, skill, name: rule.name, target: target.id });
    if (rule.effect === 'aim') {
      unit.aims = true;
      events.push({ type: 'status', target: unit.id, status: 'aim' });
      return;
    }
    unit.aims = false;
    if (rule.effect === 'mend') {
      this.battle.heal(target, Math.round(target.maxhp * (target.boss ? 0.06 : 0.2)), 0, events);
      return;
    }
    const victims = rule.effect === 'all' ? this.battle.heroes : [target];
    for (const victim of victims) {
      for (let blow = 0; blow < (rule.effect === 'twice' ? 2 : 1); blow++) this.blow(unit, victim, skill, events);
    }
  }

  private blow(unit: Unit, victim: Unit, skill: string, events: BattleEvent[]): void {
    const rule = SKILLS[skill]!;
    // Asked before each blow, so the second of a 'twice' skill is dropped once the first has
    // felled the victim.
    if (!this.battle.active(victim)) return;
    const guard = this.battle.coveredBy(victim) ?? victim;
    if (rule.type === 'shot' && guard.deflect && guard.deflect.charges > 0) {
      guard.deflect.charges--;
      // The shot flies back at the first unit in the guard's queue, or at the shooter if that one
      // is no longer active. Strength comes from the shooter's mig: power 1, mig 10 and
      // deflectLevel 3 give 25 × 1.25, rounded to 31.
      const aimed = this.battle.unit(guard.queue[0]);
      const back = this.battle.active(aimed) ? aimed : unit;
      events.push({ type: 'note', text: 'Отражение' });
      const dmg = Math.max(1, Math.round(rule.power * (6 + 1.9 * unit.mig) * (0.5 + 0.25 * (guard.deflectLevel ?? 1))));
      events.push({ type: 'hit', who: guard.id, target: back.id, hit: { dmg, skill: 'deflect' } });
      this.battle.hurt(back, dmg, events);
      return;
    }
    const { missed } = this.battle.strike(unit, victim, skill, events);
    const status = rule.effect as Status | undefined;
    // effect also holds words that are no status, such as 'twice', so the cast above proves
    // nothing until STATUSES has been asked. The status lands on whoever covers the victim.
    if (missed || !status || !STATUSES.includes(status) || !this.battle.active(guard)) return;
    this.battle.put(guard, status, status === 'stun' ? 1 : 2, events);
  }
}
