/*
 * Holds both sides of a fight and works out what an ability does to them. The constructor brings
 * in the heroes; foes come through addFoe. An ability runs from perform through aimAt and use to
 * effect, and blows go on through strike and crack to wound, which takes the health. On the way
 * cue sets off triggers, which may come back into perform; depth keeps that from running on
 * without end. What happens is pushed to events in order, for a caller to collect with take.
 * Chance comes from one seeded source, so the order of the draws matters.
 */
import { mulberry32, type Random } from '#lib/random.ts';
import { ELEMENTS } from '../data/elements.ts';
import { ENEMIES } from '../data/enemies.ts';
import type { Ability, Aim, Cue, Effect, ElementId, Encounter, FoeRow, StatId, Wave } from './types.ts';
import {
  addTo,
  blank,
  fears,
  foeGrowth,
  freshStats,
  growth,
  type HeroSpec,
  isHere,
  readRow,
  type Unit,
} from './unit.ts';

/**
 * One step of the fight, for whoever shows it. Units are given by their number, which is their
 * index in units, and hp is what is left after the step.
 */
export type BattleEvent =
  | { kind: 'wave'; wave: number; foes: number[] }
  | { kind: 'turn'; who: number }
  | {
      kind: 'act';
      who: number;
      name: string;
      to: number[];
      how: 'basic' | 'skill' | 'ult' | 'fusion' | 'follow' | 'foe' | 'talk' | 'tech';
    }
  | { kind: 'hit'; who: number; to: number; n: number; crit: boolean; elem: ElementId; hp: number; weak: boolean }
  | { kind: 'heal'; to: number; n: number; hp: number }
  | { kind: 'shield'; to: number; n: number }
  | { kind: 'buff'; to: number; stat: StatId; by: number }
  | { kind: 'note'; to: number; text: string }
  | { kind: 'order'; to: number; by: number }
  | { kind: 'break'; to: number; who: number; elem: ElementId }
  | { kind: 'down'; to: number }
  | { kind: 'rise'; to: number; hp: number }
  | { kind: 'leave'; to: number; text: string }
  | { kind: 'say'; who: number; text: string }
  | { kind: 'end'; win: boolean };

export interface BattleOptions extends Omit<Encounter, 'enemies'> {
  party: readonly HeroSpec[];
  seed: number;
  /** Whose techniques were used on the map. */
  techs?: readonly string[];
  waves?: readonly Wave[];
  lvl?: number;
  noContact?: boolean;
  /**
   * Multiplies the health of each foe that is added, as foeAtk does the attack; both count as 1
   * when left out.
   */
  foeHp?: number;
  foeAtk?: number;
  fh?: { budget: number };
}

/**
 * The effect that gives points stops here; what would go beyond is lost.
 */
export const mostPoints = 5;

/** Somebody who keeps still is met less often than somebody who stands in front. */
const drawsEyes: Readonly<Record<string, number>> = { ward: 3, rush: 2 };

/** Everybody who fights, and what they do to each other. Whose turn it is decides the battle. */
export class Fray {
  readonly opts: BattleOptions;
  readonly heroes: Unit[] = [];
  /** Foes of all waves so far. */
  readonly foes: Unit[] = [];
  /**
   * Heroes and foes together in order of arrival. Nobody is taken out, because the number of a
   * unit is its index here and in dealt.
   */
  readonly units: Unit[] = [];
  wave = -1;
  points = 3;
  over = false;
  result: { win: boolean; fled?: boolean; understood?: boolean } = { win: false };
  /** Cycles used and heroes lost, for the halls. */
  readonly fh = { cyc: 0, down: 0 };
  /** Whose command is awaited. */
  actor: Unit | undefined;
  /** Damage done by everybody, by their number. */
  readonly dealt: number[] = [];
  /**
   * How often a guard was broken, by whichever side.
   */
  breaks = 0;
  taken = 0;
  /**
   * Steps since the last take.
   */
  events: BattleEvent[] = [];
  /**
   * Draws happen only where a branch needs them, so an added, dropped or moved draw changes the
   * rest of the battle for the same seed.
   */
  private readonly random: Random;
  /** Follow-ups answer blows, but not each other. */
  private depth = 0;

  constructor(opts: BattleOptions) {
    this.opts = opts;
    this.random = mulberry32(opts.seed, 1);
    for (const spec of opts.party) this.addHero(spec);
  }

  // ── Who is there ──

  get living(): Unit[] {
    return this.heroes.filter(({ hp }) => hp > 0);
  }

  /**
   * A fresh list at each call: who falls drops out of it, and the neighbours close up.
   */
  get enemies(): Unit[] {
    return this.foes.filter(isHere);
  }

  /**
   * Keeps units, dealt and the list of the side in step.
   */
  private add(unit: Unit): Unit {
    this.units.push(unit);
    this.dealt.push(0);
    (unit.isFoe ? this.foes : this.heroes).push(unit);
    // The way to the first turn: at speed 100 it is 100, at speed 200 only 50.
    unit.av = 10_000 / this.stat(unit, 'spd');
    return unit;
  }

  private addHero(spec: HeroSpec): void {
    const { kit } = spec;
    const stats = { ...freshStats(), ...spec.stats };
    // Heroes get both the gifts to their side and those of the field; foes get those of the field
    // alone.
    for (const [stat, by] of [...(this.opts.allyBuff ?? []), ...(this.opts.field ?? [])]) addTo(stats, stat, by);
    this.add({
      ...blank(this.units.length, spec.id, kit.name, spec.lvl, kit.elem),
      hp: Math.max(1, Math.round(spec.maxHp * spec.hp)),
      maxHp: Math.round(spec.maxHp),
      stats,
      elemental: spec.elemental,
      energy: spec.energy,
      energyMax: kit.energy,
      kit,
      power: spec.power,
      triggers: [
        { ...kit.talent, count: 0, power: spec.power[3] },
        ...spec.passives.map((passive) => ({ ...passive, count: 0, power: 1 })),
      ],
    });
  }

  addFoe(entry: string | FoeRow): Unit {
    const row = readRow(entry);
    const enemy = ENEMIES[row.id];
    // A wrong id stops here, before anything has been added.
    if (!enemy) throw new Error(`no foe is called ${row.id}`);
    const [hp, atk, def, spd] = enemy.base;
    // hpStart is a share of health and holds for bosses, unless the row names its own.
    const { foeHp = 1, foeAtk = 1, hpStart = 1, field = [] } = this.opts;
    const maxHp = Math.round(hp * foeGrowth(row.lvl) * foeHp);
    const stats = { ...freshStats(), atk: atk * growth(row.lvl) * foeAtk, def: def * growth(row.lvl), spd, cr: 0 };
    for (const [stat, by] of field) addTo(stats, stat, by);
    const tough = row.tough ?? enemy.tough;
    return this.add({
      ...blank(this.units.length, row.id, enemy.name, row.lvl, enemy.elem),
      isFoe: true,
      hp: Math.max(1, Math.round(maxHp * (row.hpStart ?? (enemy.boss ? hpStart : 1)))),
      maxHp,
      stats,
      tough,
      maxTough: tough,
      weak: [...(row.weak ?? enemy.weak)],
      resist: row.resist ?? enemy.resist,
      acts: enemy.acts,
    });
  }

  /**
   * Buffs on attack, defence and speed are shares of the base and add up: 1000 attack with 0.2 and
   * 0.3 gives 1500, not 1560. For the other stats they are added as they stand.
   */
  stat(unit: Unit, stat: Exclude<StatId, 'hp'>): number {
    const { stats, buffs } = unit;
    let value = stats[stat];
    for (const buff of buffs) {
      if (buff.stat !== stat) continue;
      value += stat === 'atk' || stat === 'def' || stat === 'spd' ? stats[stat] * buff.by : buff.by;
    }
    // Speed never falls below 20, so dividing by it stays possible and a full round of waiting is
    // at most 500.
    return stat === 'spd' ? Math.max(20, value) : stat === 'atk' || stat === 'def' ? Math.max(0, value) : value;
  }

  /**
   * Hands over the list itself and starts a new one, so what happens later does not show up in the
   * caller's.
   */
  take(): BattleEvent[] {
    const { events } = this;
    this.events = [];
    return events;
  }

  end(result: Fray['result']): void {
    // The first result stands, whatever is still running.
    if (this.over) return;
    this.over = true;
    this.result = result;
    this.actor = undefined;
    this.events.push({ kind: 'end', win: result.win });
  }

  /** Whom one would hit who does not think long: somebody who fears it, with the least guard or health. */
  autoTarget(elem?: ElementId): Unit | undefined {
    const element = elem ?? this.actor?.elem;
    let best: Unit | undefined;
    let most = Number.NEGATIVE_INFINITY;
    for (const foe of this.enemies) {
      // The highest worth wins. A broken foe at full health with 2000 hp gets 3 - 1 - 0.002 =
      // 1.998; one that fears the element, with guard 60 and half its health, about 2.5 - 0.3 -
      // 0.5 = 1.7. The last term only parts foes with nearly equal shares, in favour of fewer hp.
      const worth =
        (foe.isBroken ? 3 : element && fears(foe, element) ? 2.5 - foe.tough / 200 : 0) -
        foe.hp / foe.maxHp -
        (foe.maxHp > 0 ? foe.hp / 1e6 : 0);
      if (worth > most) [best, most] = [foe, worth];
    }
    return best;
  }

  perform(
    unit: Unit,
    ability: Ability,
    target: number | undefined,
    { how, power, guard }: { how: Extract<BattleEvent, { kind: 'act' }>['how']; power: number; guard: number },
  ): void {
    // Aimed once and handed on to use, since a foe's choice of hero is drawn by chance: a second
    // draw could hit somebody other than the event names.
    const met = this.aimAt(unit, ability.to, target);
    this.events.push({ kind: 'act', who: unit.n, name: ability.name, to: met.map(({ n }) => n), how });
    if (ability.say) this.events.push({ kind: 'say', who: unit.n, text: ability.say });
    this.use(unit, ability, target, power, guard, met);
    // Inside a follow-up the cues for a blow stay silent, or two heroes could answer each other
    // for ever.
    if (this.depth > 0 || this.over) return;
    if (!unit.isFoe && met[0]?.isFoe) {
      this.cue('hit', unit, met[0]);
      for (const hero of this.heroes) if (hero !== unit && hero.hp > 0) this.cue('allyHit', hero, met[0]);
    }
  }

  /** The chosen one first. Who is gone is replaced by somebody who is there. */
  aimAt(unit: Unit, to: Aim, target: number | undefined): Unit[] {
    // Own and others are seen from the acting unit, so the same aims serve both sides.
    const [own, others] = unit.isFoe ? [this.enemies, this.living] : [this.living, this.enemies];
    const chosen = target === undefined ? undefined : this.units[target];
    if (to === 'self') return [unit];
    if (to === 'allies') return own;
    if (to === 'foes') return others;
    // By share of health, not by points; on a tie the earlier one stays.
    if (to === 'weakest')
      return own.length
        ? [own.reduce((one, other) => (other.hp / other.maxHp < one.hp / one.maxHp ? other : one))]
        : [];
    // A chosen ally may have fallen, which reviving needs; other effects pass over such a one
    // later.
    if (to === 'ally') {
      const ally = chosen && chosen.isFoe === unit.isFoe ? chosen : this.autoAlly(unit, own);
      return ally ? [ally] : [];
    }
    const first =
      chosen && others.includes(chosen) ? chosen : unit.isFoe ? this.pickHero(others) : this.autoTarget(unit.elem);
    if (!first) return [];
    if (to === 'foe') return [first];
    // Neighbours are those in the list of who is still there. At either end one of them is
    // undefined and is filtered out.
    const at = others.indexOf(first);
    return [first, ...[others[at - 1], others[at + 1]].filter((one) => one !== undefined)];
  }

  /**
   * The one with the highest attack, the earlier on a tie; somebody alone gets it themselves.
   */
  private autoAlly(unit: Unit, own: readonly Unit[]): Unit | undefined {
    const others = own.filter((one) => one !== unit);
    return (
      others.reduce<Unit | undefined>(
        (best, one) => (best && this.stat(best, 'atk') >= this.stat(one, 'atk') ? best : one),
        undefined,
      ) ?? unit
    );
  }

  private pickHero(heroes: readonly Unit[]): Unit | undefined {
    const taunting = heroes.filter(({ taunt }) => taunt > 0);
    const among = taunting.length ? taunting : heroes;
    // Shares by path: ward 3, rush 2, others 1. With a ward, a rush and two others the sum is 7; a
    // draw of 0.5 leaves 3.5, then 0.5 after the ward, then -1.5, so the rush is hit.
    let left = this.random() * among.reduce((sum, { kit }) => sum + (drawsEyes[kit?.path ?? ''] ?? 1), 0);
    for (const hero of among) if ((left -= drawsEyes[hero.kit?.path ?? ''] ?? 1) < 0) return hero;
    return among.at(-1);
  }

  use(
    unit: Unit,
    { to, fx }: Pick<Ability, 'to' | 'fx'>,
    target: number | undefined,
    power: number,
    guard: number,
    met = this.aimAt(unit, to, target),
  ): void {
    // Each effect goes to everybody met before the next begins, so an ability that first weakens
    // and then hits profits from its own weakening.
    for (const effect of fx) {
      if (this.over) return;
      if (effect[0] === 'hit' && effect[2]) {
        const others = unit.isFoe ? this.living : this.enemies;
        for (let time = 0; time < effect[2] && others.some(isHere); time++) {
          // Looked up anew for each blow, so that none goes to somebody who fell to the one
          // before. Each wears the guard down by half the usual amount.
          const here = others.filter(isHere);
          this.strike(unit, here[Math.floor(this.random() * here.length)]!, effect[1] * power, guard / 2);
        }
        continue;
      }
      met.forEach((one, index) => {
        // The neighbours get half of power and guard, the chosen one the whole.
        const share = to === 'near' && index > 0 ? 0.5 : 1;
        this.effect(unit, one, effect, power * share, guard * share);
      });
    }
  }

  private effect(from: Unit, to: Unit, effect: Effect, power: number, guard: number): void {
    // Stands before the check of who is here, as it is meant for somebody fallen. If the one met
    // is up or gone, the first fallen on the same side as the reviver rises instead.
    if (effect[0] === 'revive') {
      if (to.hp > 0 || to.isGone) {
        this.reviveAny(from, effect[1]);
        return;
      }
      this.rise(to, effect[1]);
      return;
    }
    if (!isHere(to)) return;
    switch (effect[0]) {
      case 'hit': {
        this.strike(from, to, effect[1] * power, guard);
        return;
      }
      case 'heal': {
        // Measured by the health of the healer, not of the healed.
        this.heal(to, from.maxHp * effect[1] * power * (1 + this.stat(from, 'heal')));
        return;
      }
      case 'shield': {
        const amount = Math.round(from.maxHp * effect[1] * power);
        // Shields do not add up: a bigger one replaces the old, a smaller or equal one changes
        // nothing.
        if (amount <= to.shield) return;
        to.shield = amount;
        to.shieldLeft = 3;
        this.events.push({ kind: 'shield', to: to.n, n: amount });
        return;
      }
      case 'up': {
        this.change(to, effect[1], effect[2], effect[3]);
        return;
      }
      case 'rush':
      case 'delay': {
        const by = effect[0] === 'rush' ? -effect[1] : effect[1];
        if (to === this.actor) return;
        // A share of a full round at the present speed: a delay of 0.3 at speed 100 adds 30.
        // Rushing stops at 0.
        to.av = Math.max(0, to.av + (by * 10_000) / this.stat(to, 'spd'));
        this.events.push({ kind: 'order', to: to.n, by });
        return;
      }
      case 'power': {
        this.charge(to, effect[1]);
        return;
      }
      case 'point':
        this.points = Math.min(mostPoints, this.points + effect[1]);
        return;
      case 'clean':
        to.burns = [];
        // More vuln is bad for its bearer, so its sign counts the other way round here and in
        // strip.
        to.buffs = to.buffs.filter(({ stat, by }) => (stat === 'vuln' ? by < 0 : by > 0));
        to.stunned = false;
        return;
      case 'strip':
        to.buffs = to.buffs.filter(({ stat, by }) => (stat === 'vuln' ? by > 0 : by < 0));
        to.shield = 0;
        return;
      case 'taunt':
        // Falls to whoever uses it, not to whoever is met; the longer time stays.
        from.taunt = Math.max(from.taunt, effect[1]);
        this.events.push({ kind: 'note', to: from.n, text: 'смотрят на него' });
        return;
      case 'leech': {
        this.heal(from, this.stat(from, 'atk') * effect[1] * power);
        return;
      }
      case 'again':
        to.av = 0;
        to.isAgain = to === this.actor;
        this.events.push({ kind: 'order', to: to.n, by: -1 });
        return;
      case 'crack': {
        this.crack(from, to, effect[1]);
        return;
      }
      case 'call':
        // Five foes at once at most; the called one has the level of the caller.
        if (this.enemies.length < 5) {
          const foe = this.addFoe({ id: effect[1], lvl: from.lvl });
          this.events.push({ kind: 'wave', wave: this.wave, foes: [foe.n] });
        }
        return;
      default:
        this.hinder(from, to, effect, power);
    }
  }

  /** What one would rather not have, and may resist. */
  private hinder(from: Unit, to: Unit, effect: Effect, power: number): void {
    switch (effect[0]) {
      case 'down': {
        if (this.resists(from, to)) return;
        this.change(to, effect[1], effect[1] === 'vuln' ? effect[2] : -effect[2], effect[3]);
        return;
      }
      case 'burn':
        if (this.resists(from, to)) return;
        // The damage is fixed now, by the present attack; later buffs do not change it. With more
        // than six, the oldest goes.
        to.burns.push({ damage: this.stat(from, 'atk') * effect[1] * power, elem: from.elem, left: effect[2], from });
        if (to.burns.length > 6) to.burns.shift();
        this.events.push({ kind: 'note', to: to.n, text: ELEMENTS[from.elem].burn });
        return;
      case 'stun':
        // Two hurdles: first the chance of the effect, and only if that succeeds the resistance.
        if (this.random() >= effect[1] || this.resists(from, to)) return;
        to.stunned = true;
        this.events.push({ kind: 'note', to: to.n, text: 'замер' });
        return;
      case 'fear':
        if (fears(to, from.elem)) return;
        to.feared.push({ elem: from.elem, left: effect[1] });
        this.events.push({ kind: 'note', to: to.n, text: `боится: ${ELEMENTS[from.elem].what}` });
        return;
    }
  }

  /**
   * A res of 0.3 against an ehr of 0.1 leaves a chance of 0.2. At zero or less nothing is drawn.
   */
  private resists(from: Unit, to: Unit): boolean {
    const chance = this.stat(to, 'res') - this.stat(from, 'ehr');
    return chance > 0 && this.random() < chance;
  }

  /**
   * The same stat by the same amount is only prolonged; a different amount stands beside it.
   */
  change(to: Unit, stat: StatId, by: number, turns: number): void {
    if (stat === 'hp') return;
    const speed = stat === 'spd' ? this.stat(to, 'spd') : 0;
    const same = to.buffs.find((buff) => buff.stat === stat && buff.by === by);
    // Whoever acts now loses a turn of it at once: it lasts as many of their next ones.
    const left = turns + (to === this.actor ? 1 : 0);
    if (same) same.left = Math.max(same.left, left);
    else to.buffs.push({ stat, by, left });
    // The way still to go shrinks or grows with speed: 50 left at speed 100 becomes 40 at 125. The
    // old speed must therefore be read before the buff is added.
    if (speed) to.av *= speed / this.stat(to, 'spd');
    if (!same) this.events.push({ kind: 'buff', to: to.n, stat, by });
  }

  private heal(to: Unit, amount: number): void {
    const given = Math.min(to.maxHp - to.hp, Math.round(amount));
    if (given <= 0) return;
    to.hp += given;
    this.events.push({ kind: 'heal', to: to.n, n: given, hp: to.hp });
  }

  private reviveAny(from: Unit, share: number): void {
    const fallen = (from.isFoe ? this.foes : this.heroes).find(({ hp, isGone }) => hp <= 0 && !isGone);
    if (fallen) this.rise(fallen, share);
  }

  private rise(to: Unit, share: number): void {
    to.hp = Math.round(to.maxHp * share);
    to.av = 10_000 / this.stat(to, 'spd');
    this.events.push({ kind: 'rise', to: to.n, hp: to.hp });
  }

  charge(unit: Unit, amount: number): void {
    if (unit.isFoe) return;
    unit.energy = Math.min(unit.energyMax, unit.energy + amount * (1 + this.stat(unit, 'ener')));
  }

  private strike(from: Unit, to: Unit, power: number, guard: number): void {
    if (!isHere(to)) return;
    const isFeared = fears(to, from.elem);
    // Defence as large as ground halves the damage, three times as large leaves a quarter. Ground
    // grows with the level of the striker.
    const ground = 100 * growth(from.lvl);
    const def = this.stat(to, 'def') * Math.max(0, 1 - this.stat(from, 'shred'));
    const crit = !from.isFoe && this.random() < this.stat(from, 'cr');
    let damage = this.stat(from, 'atk') * power * (ground / (ground + def));
    damage *= 1 + this.stat(from, 'dmg') + (from.elemental[from.elem] ?? 0);
    damage *= 1 + this.stat(to, 'vuln');
    if (crit) damage *= 1 + this.stat(from, 'cd');
    // Settled before the guard is cracked, so the blow that breaks it still counts at 0.8.
    if (to.isFoe) damage *= to.isBroken ? 1.25 : 0.8;
    if (to.resist.includes(from.elem)) damage *= 0.7;
    if (to.isFoe && isFeared && !to.isBroken) this.crack(from, to, guard);
    this.wound(from, to, damage * (0.95 + this.random() * 0.1), { elem: from.elem, crit, weak: isFeared });
    if (to.isFoe || this.over) return;
    this.charge(to, 10);
    // Answers to being hurt come only for blows outside follow-ups, and only if the one struck
    // still stands.
    if (this.depth > 0 || to.hp <= 0) return;
    this.cue('hurt', to, from);
    for (const hero of this.heroes) if (hero !== to && hero.hp > 0) this.cue('allyHurt', hero, from);
  }

  crack(from: Unit, to: Unit, guard: number): void {
    if (!to.isFoe || to.isBroken || to.maxTough === 0) return;
    // Guard 10 with a brk of 0.4 takes off 10 × 1.2 = 12.
    to.tough -= guard * (1 + this.stat(from, 'brk') / 2);
    if (to.tough > 0) return;
    to.tough = 0;
    // Set before the damage below, whose follow-ups could otherwise break the same guard again.
    to.isBroken = true;
    this.breaks++;
    this.events.push({ kind: 'break', to: to.n, who: from.n, elem: from.elem });
    const { coef, after } = ELEMENTS[from.elem];
    // A guard of 100 gives 1.5; from 300 on it stays at 3.5.
    const size = 0.5 + Math.min(to.maxTough, 300) / 100;
    const damage = 22 * growth(from.lvl) * coef * size * (1 + this.stat(from, 'brk'));
    to.av += (0.3 * 10_000) / this.stat(to, 'spd');
    this.wound(from, to, damage, { elem: from.elem, crit: false, weak: true });
    // The damage of the break may have felled it; then neither the after-effect nor the fright of
    // the neighbours follows.
    if (!isHere(to)) return;
    this.effect(from, to, after, 1 + this.stat(from, 'brk'), 0);
    // Fear is catching: whoever stands beside it and is of the same kind loses heart.
    const family = ENEMIES[to.id]?.g[0];
    const row = this.enemies;
    const at = row.indexOf(to);
    for (const beside of [row[at - 1], row[at + 1]]) {
      if (!beside || beside.isBroken || beside.maxTough === 0 || ENEMIES[beside.id]?.g[0] !== family) continue;
      // A quarter of the full guard, but never the last point: 60 of 80 becomes 40, 15 of 80
      // becomes 1. So fright alone breaks nobody.
      beside.tough = Math.max(1, beside.tough - beside.maxTough / 4);
      this.events.push({ kind: 'note', to: beside.n, text: 'испугался' });
    }
    if (!from.isFoe) for (const hero of this.living) this.cue('break', hero, to);
  }

  wound(
    from: Unit,
    to: Unit,
    amount: number,
    { elem, crit, weak }: { elem: ElementId; crit: boolean; weak: boolean },
  ): void {
    let damage = Math.max(1, Math.round(amount));
    // The shield takes the first part: 120 against a shield of 50 leaves 70, and 70 is what the
    // event tells.
    const stopped = Math.min(to.shield, damage);
    to.shield -= stopped;
    damage -= stopped;
    // Counts no more than the health that was left.
    this.dealt[from.n]! += Math.min(damage, to.hp);
    if (!to.isFoe) this.taken += damage;
    to.hp = Math.max(0, to.hp - damage);
    this.events.push({ kind: 'hit', who: from.n, to: to.n, n: damage, crit, elem, hp: to.hp, weak });
    const { endAt } = this.opts;
    // With endAt 0.2 a boss of 1000 is beaten at 200, and keeps at least 1 hp even if the blow was
    // deadly. Returning here skips the fall and its cues.
    if (endAt && to.isFoe && ENEMIES[to.id]?.boss && to.hp <= to.maxHp * endAt) {
      to.hp = Math.max(1, to.hp);
      this.end({ win: true });
      return;
    }
    if (to.hp > 0) return;
    to.burns = [];
    to.buffs = [];
    to.shield = 0;
    this.events.push({ kind: 'down', to: to.n });
    if (to.isFoe) {
      if (!from.isFoe) {
        this.charge(from, 10);
        this.cue('kill', from, to);
      }
    } else {
      this.fh.down++;
      to.energy = 0;
      // No command is awaited from somebody who has fallen.
      if (this.actor === to) this.actor = undefined;
    }
  }

  /** What happens by itself. */
  cue(on: Cue, unit: Unit, about: Unit): void {
    // A follow-up runs at depth 1 and may still set off triggers for a kill or a break; those run
    // at depth 2, where this stops the chain.
    if (unit.triggers.length === 0 || this.depth > 1 || this.over) return;
    for (const trigger of unit.triggers) {
      // Counts only the matching cues: with every at 3, the third, sixth and ninth set it off.
      if (trigger.on !== on || ++trigger.count % (trigger.every ?? 1) !== 0) continue;
      this.depth++;
      const isAboutFoe = about.isFoe && isHere(about);
      // Without a target, aimAt chooses for itself, as when the foe in question has just fallen.
      const target = isAboutFoe
        ? about.n
        : trigger.to === 'ally' && about !== unit && !about.isFoe
          ? about.n
          : undefined;
      // With a blow in it, it is announced as an act of its own; without one, only its effects
      // show.
      if (trigger.fx.some(([kind]) => kind === 'hit')) {
        if (this.enemies.length > 0)
          this.perform(unit, trigger, target, { how: 'follow', power: trigger.power, guard: 5 });
      } else this.use(unit, trigger, target, trigger.power, 0);
      this.depth--;
    }
  }
}
