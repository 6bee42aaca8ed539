/*
 * Runs a fight as one line of waiting times on top of a Fray, which holds the units, points and
 * events. start brings the first wave and runs foes' turns until a hero has to decide; act then
 * carries out that decision, closes the turn and runs on to the next one. Ultimates and fusions
 * happen while a hero is awaited and leave the turn with him. Methods that change the fight hand
 * back the events gathered so far, and an empty list where the request is refused. Talking is a
 * second way to win, since foes can be made to leave.
 */
import { ENEMIES } from '../data/enemies.ts';
import { FUSIONS } from '../data/fusions.ts';
import { reactionOf } from './contact.ts';
import { type BattleEvent, type BattleOptions, Fray, mostPoints } from './fray.ts';
import type { ElementId, Tag, Wave } from './types.ts';
import { isHere, type Unit } from './unit.ts';

/**
 * Ultimates and fusions are not commands, because act ends the turn after a command and they must
 * not. A target left out goes to the fray as undefined.
 */
export type Command =
  | { kind: 'basic' | 'skill'; target?: number | undefined }
  | { kind: 'talk'; tag: Tag; target?: number | undefined }
  | { kind: 'flee' };

/** Longer than any fight that is won. */
const mostTurns = 900;
/**
 * Cycle 0 lasts this long; the ones after it last cycleLength.
 */
const firstCycle = 150;
/** For what stays until the end of a fight. */
const longest = 99;
const cycleLength = 100;

/** Four against many. Whoever calls decides for the crew; everything else is decided here, from one seed. */
export class Battle {
  /** Everybody who is there, and all that they do to each other. */
  readonly fray: Fray;
  readonly opts: BattleOptions;
  readonly heroes: readonly Unit[];
  readonly foes: readonly Unit[];
  readonly units: readonly Unit[];
  readonly dealt: readonly number[];
  readonly fh: Fray['fh'];
  readonly waves: readonly Wave[];
  /**
   * Here av is the whole time gone by, while a unit's av is the time it still has to wait.
   */
  clock = { av: 0, cycle: 0, turns: 0 };

  constructor(opts: BattleOptions) {
    this.opts = opts;
    this.fray = new Fray(opts);
    // References taken once and shared with the fray. The plain values below go through getters
    // instead, since a number or flag copied here would go stale.
    ({ heroes: this.heroes, foes: this.foes, units: this.units, dealt: this.dealt, fh: this.fh } = this.fray);
    this.waves = opts.waves ?? [];
  }

  get living(): Unit[] {
    return this.fray.living;
  }
  get enemies(): Unit[] {
    return this.fray.enemies;
  }
  get wave(): number {
    return this.fray.wave;
  }
  get points(): number {
    return this.fray.points;
  }
  get over(): boolean {
    return this.fray.over;
  }
  get result(): Fray['result'] {
    return this.fray.result;
  }
  /** Whose command is awaited. */
  get actor(): Unit | undefined {
    return this.fray.actor;
  }
  get breaks(): number {
    return this.fray.breaks;
  }
  get taken(): number {
    return this.fray.taken;
  }
  /** Sites of the web know a fight only by its battle. */
  autoTarget = (elem?: ElementId): Unit | undefined => this.fray.autoTarget(elem);

  /** Brings the foes of a wave. */
  spawnWave(number: number): Unit[] {
    this.fray.wave = number;
    const foes = (this.waves[number] ?? []).map((entry) => this.fray.addFoe(entry));
    this.fray.events.push({ kind: 'wave', wave: number, foes: foes.map(({ n }) => n) });
    return foes;
  }

  start(): BattleEvent[] {
    this.spawnWave(0);
    // The wave is already there, so opening techniques have foes to meet. An id that is unknown,
    // fallen or without a technique is passed over.
    for (const id of this.opts.techs ?? []) {
      const hero = this.fray.heroes.find((one) => one.id === id && one.hp > 0);
      const tech = hero?.kit?.tech;
      if (!hero || !tech) continue;
      this.fray.events.push({ kind: 'act', who: hero.n, name: tech.name, to: [], how: 'tech' });
      this.fray.use(hero, tech, undefined, 1, 10);
    }
    for (const hero of this.fray.living) this.fray.cue('start', hero, hero);
    this.goOn();
    return this.fray.take();
  }

  /** Who comes next, in order, as things stand. */
  order(count = 8): Unit[] {
    const now = [...this.fray.living, ...this.fray.enemies].map((unit) => ({
      unit,
      at: unit === this.fray.actor ? -1 : unit.av,
    }));
    // A forecast on copies of the waiting times, so no unit is changed. The awaited hero starts at
    // −1 to come first and is counted from 0 afterwards. With speeds 100 and 200, both waiting 50,
    // the faster returns at 100 and the slower at 150.
    const line: Unit[] = [];
    while (line.length < count && now.length > 0) {
      const next = now.reduce((first, one) => (one.at < first.at ? one : first));
      line.push(next.unit);
      next.at = Math.max(0, next.at) + 10_000 / this.fray.stat(next.unit, 'spd');
    }
    return line;
  }

  private goOn(): void {
    while (!this.fray.over && !this.fray.actor) {
      // Checked before anybody is picked, so a cleared wave is replaced before time moves on. The
      // loop stops when a hero is awaited or the fight is over.
      if (this.checkEnd()) return;
      let next: Unit | undefined;
      // On equal waiting times the earlier one in units goes first, because the comparison is
      // strict.
      for (const unit of this.fray.units) if (isHere(unit) && (!next || unit.av < next.av)) next = unit;
      if (!next) return;
      this.pass(next.av);
      if (this.fray.over) return;
      next.av = 0;
      this.beginTurn(next);
    }
  }

  private pass(time: number): void {
    // Taking the same time from everybody keeps their distances, and the one who is next arrives
    // at 0.
    for (const unit of this.fray.units) unit.av -= time;
    const { clock, opts, fh } = this;
    clock.av += time;
    clock.turns++;
    // With 150 and 100, the time 149 is cycle 0, 150 is cycle 1 and 250 is cycle 2.
    clock.cycle = clock.av < firstCycle ? 0 : 1 + Math.floor((clock.av - firstCycle) / cycleLength);
    fh.cyc = clock.cycle;
    // Too many turns, or a cycle beyond the budget, is a loss. A budget of 2 runs out at time 350,
    // where cycle 3 begins.
    if (clock.turns > mostTurns || (opts.fh && clock.cycle > opts.fh.budget)) this.fray.end({ win: false });
  }

  private beginTurn(unit: Unit): void {
    unit.turns++;
    // Burns hurt before anything else in the turn, even on their last count. If one removes the
    // unit, the turn stops here and goOn looks for the next.
    for (const burn of unit.burns) {
      burn.left--;
      this.fray.wound(burn.from, unit, burn.damage, { elem: burn.elem, crit: false, weak: false });
      if (!isHere(unit)) return;
    }
    unit.burns = unit.burns.filter(({ left }) => left > 0);
    this.fray.events.push({ kind: 'turn', who: unit.n });
    // A break lasts until the broken one's own next turn, and its toughness comes back in full.
    if (unit.isBroken) {
      unit.isBroken = false;
      unit.tough = unit.maxTough;
    }
    // A lost turn still goes through endTurn, so buffs run down and the waiting time is set anew.
    if (unit.stunned) {
      unit.stunned = false;
      this.fray.events.push({ kind: 'note', to: unit.n, text: 'пропускает ход' });
      this.endTurn(unit);
      return;
    }
    this.fray.cue('turn', unit, unit);
    if (!isHere(unit)) return;
    if (!unit.isFoe) {
      // Setting the actor halts goOn; the rest of a hero's turn happens in act.
      this.fray.actor = unit;
      return;
    }
    this.foeActs(unit);
    this.endTurn(unit);
  }

  private endTurn(unit: Unit): void {
    for (const buff of unit.buffs) buff.left--;
    if (unit.buffs.some(({ left }) => left <= 0)) unit.buffs = unit.buffs.filter(({ left }) => left > 0);
    if (unit.feared.length) {
      for (const fear of unit.feared) fear.left--;
      unit.feared = unit.feared.filter(({ left }) => left > 0);
    }
    if (unit.taunt > 0) unit.taunt--;
    // The count goes down only while there is a shield, and the shield vanishes with whatever is
    // left of it.
    if (unit.shield > 0 && --unit.shieldLeft <= 0) unit.shield = 0;
    // With isAgain the waiting time stays as it is, so the unit is not sent back in line.
    // Otherwise a speed of 125 means a wait of 80. A wait that something in the turn has already
    // set is kept.
    if (unit.isAgain) unit.isAgain = false;
    else if (unit.av <= 0) unit.av += 10_000 / this.fray.stat(unit, 'spd');
    if (this.fray.actor === unit) this.fray.actor = undefined;
  }

  private checkEnd(): boolean {
    if (this.fray.over) return true;
    // Asked before the foes are counted, so when both sides fall together the crew has lost.
    if (this.fray.living.length === 0) {
      this.fray.end({ win: false });
      return true;
    }
    if (this.fray.enemies.length > 0) return false;
    if (this.fray.wave + 1 < this.waves.length) {
      this.spawnWave(this.fray.wave + 1);
      return false;
    }
    this.fray.end({ win: true });
    return true;
  }

  canAct(): boolean {
    return !this.fray.over && this.fray.actor !== undefined;
  }

  /** Does what the one whose turn it is was told, and goes on to the next decision. */
  act(command: Command): BattleEvent[] {
    const { actor } = this;
    if (!actor?.kit || this.fray.over) return [];
    if (command.kind === 'flee') {
      if (this.opts.noFlee) return [];
      this.fray.end({ win: false, fled: true });
      return this.fray.take();
    }
    if (command.kind === 'talk') {
      // A talk that finds no matching contact or no foe has changed nothing yet, so the turn stays
      // with the hero.
      if (this.opts.noContact || !this.talk(actor, command.tag, command.target)) return [];
    } else {
      const isSkill = command.kind === 'skill';
      if (isSkill && this.fray.points < 1) return [];
      // A skill costs one point and a basic attack earns one, up to mostPoints. The count moves
      // before the ability runs.
      this.fray.points = isSkill ? this.fray.points - 1 : Math.min(mostPoints, this.fray.points + 1);
      const ability = actor.kit[command.kind];
      this.fray.perform(actor, ability, command.target, {
        how: command.kind,
        power: actor.power[isSkill ? 1 : 0],
        guard: isSkill ? 20 : 10,
      });
      this.fray.charge(actor, isSkill ? 30 : 20);
      if (isSkill) this.fray.cue('skill', actor, actor);
    }
    if (!this.fray.over) {
      this.endTurn(actor);
      this.goOn();
    }
    this.fray.actor = this.fray.over ? undefined : this.fray.actor;
    return this.fray.take();
  }

  ultReady(unit: Unit): boolean {
    return unit.hp > 0 && !unit.isFoe && unit.energy >= unit.energyMax && !unit.stunned;
  }

  /** Everybody who stands has all of his energy. */
  cheer(): void {
    for (const hero of this.living) hero.energy = hero.energyMax;
  }

  /** At any moment in which the crew is asked. It takes no turn. */
  ult(id: string, target?: number): BattleEvent[] {
    const unit = this.fray.heroes.find((one) => one.id === id);
    if (!unit?.kit || !this.canAct() || !this.ultReady(unit)) return [];
    // Emptied before the blow, so energy gained through the ultimate itself is added to these 5
    // and not wiped out.
    unit.energy = 5;
    this.fray.perform(unit, unit.kit.ult, target, { how: 'ult', power: unit.power[2], guard: 30 });
    for (const hero of this.fray.living) this.fray.cue('ult', hero, unit);
    this.settle();
    return this.fray.take();
  }

  availableFusions(): { id: string; name: string; pair: readonly [string, string] }[] {
    if (!this.canAct()) return [];
    const isReady = (id: string) => this.fray.heroes.some((hero) => hero.id === id && this.ultReady(hero));
    return Object.entries(FUSIONS)
      .filter(([, { pair }]) => pair.every(isReady))
      .map(([id, { name, pair }]) => ({ id, name, pair }));
  }

  /** Two ultimates at once, which are more than two. */
  fusion(id: string, target?: number): BattleEvent[] {
    const fusion = FUSIONS[id];
    if (!fusion || !this.availableFusions().some((one) => one.id === id)) return [];
    const [one, other] = fusion.pair.map((who) => this.fray.heroes.find((hero) => hero.id === who)!) as [Unit, Unit];
    one.energy = other.energy = 5;
    // One blow at the average of both powers: 1.2 and 1.6 give 1.4. The first of the pair strikes,
    // yet both pay their energy.
    const power = (one.power[2] + other.power[2]) / 2;
    this.fray.perform(one, fusion, target, { how: 'fusion', power, guard: 60 });
    this.fray.cue('ult', one, other);
    this.settle();
    return this.fray.take();
  }

  /** After something that took no turn. */
  private settle(): void {
    const waiting = this.fray.actor;
    // Without this a fallen hero would stay awaited and goOn would never move. If he still stands,
    // goOn returns at once and his turn remains.
    if (waiting && waiting.hp <= 0) this.fray.actor = undefined;
    if (!this.checkEnd()) this.goOn();
  }

  private foeActs(unit: Unit): void {
    const enemy = ENEMIES[unit.id]!;
    if (enemy.mind && unit.turns % 2 === 1) {
      const hint = enemy.mind.hints[Math.min(unit.understood, enemy.mind.hints.length - 1)];
      if (hint) this.fray.events.push({ kind: 'say', who: unit.n, text: hint });
    }
    // beginTurn has already counted this turn, so turn 1 takes the first act, and with three acts
    // turn 4 takes it again. Turns lost to a stun count too, so their act is skipped.
    const ability = unit.acts[(unit.turns - 1) % unit.acts.length];
    if (ability) this.fray.perform(unit, ability, undefined, { how: 'foe', power: 1, guard: 0 });
  }

  /** Somebody says something. Answers whether there was anybody to say it to. */
  private talk(actor: Unit, tag: Tag, target: number | undefined): boolean {
    const contact = actor.kit?.contact.find((one) => one.tag === tag);
    const foe = this.fray.aimAt(actor, 'foe', target)[0];
    if (!contact || !foe) return false;
    this.fray.events.push({ kind: 'act', who: actor.n, name: contact.name, to: [foe.n], how: 'talk' });
    this.fray.charge(actor, 15);
    const { mind } = ENEMIES[foe.id]!;
    if (mind) {
      this.understand(foe, tag, mind);
      return true;
    }
    const mood = reactionOf(foe.id, tag);
    if (mood === 'happy') {
      foe.mood++;
      // The second happy answer sends anybody away; one that is not elite goes at the first if it
      // has less than half its health. Otherwise it loses its next turn.
      if (foe.mood > 1 || (!ENEMIES[foe.id]!.elite && foe.hp < foe.maxHp / 2)) this.leave(foe, 'уходит, довольный');
      else {
        foe.stunned = true;
        this.fray.events.push({ kind: 'note', to: foe.n, text: 'заслушался' });
      }
    } else if (mood === 'eager') {
      this.fray.points = Math.min(mostPoints, this.fray.points + 2);
      this.fray.crack(actor, foe, foe.maxTough / 3);
      this.fray.events.push({ kind: 'note', to: foe.n, text: 'хочет ещё' });
    } else if (mood === 'angry') {
      this.fray.change(foe, 'atk', 0.25, 2);
      // An insulted foe moves to the front of the line, besides hitting harder.
      foe.av = 0;
      this.fray.events.push({ kind: 'note', to: foe.n, text: 'обиделся' });
    } else this.fray.events.push({ kind: 'note', to: foe.n, text: 'не отвечает' });
    return true;
  }

  private leave(foe: Unit, text: string): void {
    foe.isGone = true;
    this.fray.events.push({ kind: 'leave', to: foe.n, text });
  }

  private understand(foe: Unit, tag: Tag, { need, end }: { need: readonly Tag[]; end: string }): void {
    // Topics must come in the order of need. A wrong one makes the foe stronger for a while but
    // loses no progress.
    if (need[foe.understood] !== tag) {
      this.fray.change(foe, 'atk', 0.15, 2);
      this.fray.events.push({ kind: 'note', to: foe.n, text: 'не о том' });
      return;
    }
    foe.understood++;
    this.fray.events.push({ kind: 'note', to: foe.n, text: 'слушает' });
    this.fray.change(foe, 'atk', -0.2, longest); // Whoever is heard hits less hard.
    if (foe.understood >= need.length) {
      this.fray.events.push({ kind: 'say', who: foe.n, text: end });
      this.leave(foe, '');
      // When the last topic is understood, its companions leave as well and the fight is won
      // without their defeat.
      for (const other of this.fray.enemies) this.leave(other, '');
      this.fray.end({ win: true, understood: true });
      return;
    }
    foe.tough = 0;
    foe.isBroken = true;
    // Half a turn of delay: at speed 100 it waits 50 longer. The break holds until that turn
    // begins.
    foe.av += 5_000 / this.fray.stat(foe, 'spd');
    this.fray.events.push({ kind: 'break', to: foe.n, who: foe.n, elem: foe.elem });
  }
}
