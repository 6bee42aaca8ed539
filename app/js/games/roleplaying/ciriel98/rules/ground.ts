/*
 * Plays the place's own part in a fight. beat counts turns and sets off the group's pulse when its
 * count is full, while shove drives a unit from front to back, or from the back into the wall or
 * hazard behind. Damage goes through Battle.hurt, with the hit event pushed first so that whatever
 * follows from it comes later in the list. The counts of beats and of knocks on the brace last as
 * long as this object.
 */
import { HAZARDS } from '../tables/groups.ts';
import type { Battle } from './battle.ts';
import type { BattleEvent, Unit } from './unit.ts';

/** What the place does: by itself after so many turns, and to whoever is pushed into it. */
export class Ground {
  /** Turns that anybody has taken. */
  private beats = 0;
  private braceHits = 0;
  private readonly battle: Battle;

  constructor(battle: Battle) {
    this.battle = battle;
  }

  /** What the place itself does. */
  beat(events: BattleEvent[]): void {
    const { pulse } = this.battle.group;
    if (!pulse) return;
    // With every at 4, the fourth and eighth beats set it off. Beats are not counted in a group
    // without a pulse.
    this.beats++;
    if (this.beats % pulse.every !== 0) return;
    events.push({ type: 'pulse', name: pulse.name, text: pulse.text, hits: pulse.hits });
    const reached = {
      front: () => this.battle.inRow('front'),
      back: () => this.battle.inRow('back'),
      party: () => this.battle.heroes,
      all: () => [...this.battle.heroes, ...this.battle.enemies],
    }[pulse.hits]();
    for (const unit of reached.filter(({ kind }) => !pulse.kind || pulse.kind === kind)) {
      if (pulse.share) {
        // A share of 0.1 takes 8 from a unit with 80 maxhp, but 16 from a boss with 400, since
        // bosses feel 0.4 of it. Nobody loses less than 1.
        const amount = Math.max(1, Math.round(unit.maxhp * pulse.share * (unit.boss ? 0.4 : 1)));
        events.push({ type: 'hit', who: '', target: unit.id, hit: { dmg: amount, skill: 'place' } });
        this.battle.hurt(unit, amount, events);
      }
      // The damage above may already have felled the unit, hence the check for active before it is
      // moved back.
      if (pulse.effect === 'stun' || pulse.effect === 'slow' || pulse.effect === 'blind')
        this.battle.put(unit, pulse.effect, pulse.effect === 'stun' ? 1 : 2, events); // One is over before the turn.
      else if (pulse.effect === 'late') unit.next += this.battle.delay(unit, 0.6);
      else if (pulse.effect === 'back' && this.battle.active(unit)) this.moveBack(unit, events);
    }
  }

  /** Turns until the place acts. */
  get untilPulse(): number {
    // Right after a pulse this gives the full count again, so 0 means that the place has no pulse
    // at all.
    const every = this.battle.group.pulse?.every ?? 0;
    return every ? every - (this.beats % every) : 0;
  }

  private moveBack(unit: Unit, events: BattleEvent[]): void {
    // Unlike shove, this does nothing when the way is barred: a full slot or a heavy unit means no
    // crash, no delay and no count in pushes.
    const slot = this.battle.freeSlot('back', unit.slot);
    if (unit.row !== 'front' || slot === null || unit.weight === 'heavy') return;
    Object.assign(unit, { row: 'back', slot });
    events.push({ type: 'move', target: unit.id, row: 'back', slot });
  }

  /** Front to back, back into whatever lies behind. */
  shove(target: Unit, dmg: number, level: number, events: BattleEvent[]): void {
    // What a crash costs: dmg 10 at level 2 gives 6 + 6 = 12, and never less than 2.
    const bump = Math.max(2, Math.round(dmg * 0.6) + 3 * level);
    const crash = (unit: Unit) => {
      events.push({ type: 'hit', who: '', target: unit.id, hit: { dmg: bump, skill: 'push' } });
      this.battle.hurt(unit, bump, events);
    };
    if (target.row === 'front') {
      const slot = this.battle.freeSlot('back', target.slot);
      // A heavy unit only staggers the first time, without delay or damage; the next shove treats
      // it like the others.
      if (target.weight === 'heavy' && target.pushes < 1) {
        target.pushes++;
        events.push({ type: 'note', text: `${target.name}: пошатнулся` });
        return;
      }
      target.next += this.battle.delay(target, 0.35);
      if (slot !== null) {
        Object.assign(target, { row: 'back', slot });
        events.push({ type: 'move', target: target.id, row: 'back', slot });
        return;
      }
      // The assertion holds as long as freeSlot answers null just when a unit with the same slot
      // number stands in the back row. If freeSlot changes, behind may be undefined and the next
      // line throws.
      const behind = this.battle.inRow('back').find((unit) => unit.slot === target.slot)!;
      events.push({ type: 'wall', target: target.id, other: behind.id });
      crash(target);
      crash(behind);
      behind.next += this.battle.delay(behind, 0.35);
      return;
    }
    // The same counter as in the front row, so a heavy unit that has staggered there gets no
    // second respite here.
    if (target.weight === 'heavy' && target.pushes < 1) {
      target.pushes++;
      events.push({ type: 'note', text: `${target.name}: пошатнулся` });
      return;
    }
    if (!this.battle.hazard || this.battle.hazard === 'brace') {
      events.push({ type: 'wall', target: target.id });
      crash(target);
      if (this.battle.hazard === 'brace') this.crackBrace(events);
      return;
    }
    // A boss is never swept away by the hazard. It loses 15% of maxhp, 45 out of 300, and while
    // hazardCool is above zero a further shove is a plain crash.
    if (target.boss) {
      if (target.hazardCool > 0) {
        events.push({ type: 'wall', target: target.id });
        crash(target);
        return;
      }
      target.hazardCool = 3;
      const share = Math.round(target.maxhp * 0.15);
      events.push({ type: 'hit', who: '', target: target.id, hit: { dmg: share, skill: 'push' } });
      this.battle.hurt(target, share, events);
      return;
    }
    const { gone, fall } = HAZARDS[this.battle.hazard]!;
    // Gone at once whatever hp was left: hurt is passed by, and the fall event stands in for a
    // hit.
    target.gone = gone;
    target.hp = 0;
    events.push({ type: 'fall', target: target.id, text: fall });
  }

  /** The second knock brings the roof down on the back row. */
  private crackBrace(events: BattleEvent[]): void {
    this.braceHits++;
    // Compared with exactly 2, so the roof comes down once and later knocks do nothing more than
    // the crash.
    if (this.braceHits !== 2) {
      if (this.braceHits === 1) events.push({ type: 'note', text: 'Подпорка трещит. Ещё раз, и сядет.' });
      return;
    }
    events.push({ type: 'pulse', name: 'Подпорка', text: HAZARDS.brace!.fall, hits: 'back' });
    for (const unit of this.battle.inRow('back')) {
      // A full maxhp for ordinary units, a fifth for a boss: 60 out of 300.
      const amount = unit.boss ? Math.round(unit.maxhp * 0.2) : unit.maxhp;
      events.push({ type: 'hit', who: '', target: unit.id, hit: { dmg: amount, skill: 'place' } });
      this.battle.hurt(unit, amount, events);
    }
  }
}
