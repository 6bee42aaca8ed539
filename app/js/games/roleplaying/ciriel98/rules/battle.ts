/*
 * Runs one fight on a line of time. The constructor makes units from the party and the group, and
 * each has a moment `next` at which it acts. `proceed` moves from unit to unit, lets foes act and
 * comes back when a hero has the turn, a question is asked or the fight is over; `act` and
 * `answer` carry out what the player chose and go on with `proceed`. All of them push what
 * happened into one list of events, in order, and return it. `check` follows whatever may end the
 * fight, and afterwards `betResult` and `keep` carry the result back into the state.
 */
import { clamp } from '#lib/numbers.ts';
import { mulberry32 } from '#lib/random.ts';
import { ENEMIES, ENEMY_KINDS } from '../tables/enemies.ts';
import { BET, DIFFICULTY, type Difficulty, GROUPS, type Group, TALK } from '../tables/groups.ts';
import { type DamageType, ITEMS, SKILLS } from '../tables/skills.ts';
import { DUELS, type Duel } from './duels.ts';
import { Foes } from './foes.ts';
import { Ground } from './ground.ts';
import { enemyUnit, heroUnit } from './muster.ts';
import { Offers } from './offers.ts';
import type { State } from './state.ts';
import { type BattleEvent, type HitRecord, type Rewards, type Row, STATUSES, type Status, type Unit } from './unit.ts';

export interface Question {
  text: string;
  options: { id: string; name: string }[];
}
export interface Command {
  id: string;
  menu: string;
  name: string;
  about: string;
  enabled: boolean;
  why: string | null;
  cost: number;
}
export interface Plan {
  skill: string;
  target?: string;
}
/** What leads into a fight: a scene of the story or somebody on a map. */
export interface Encounter {
  group: string;
  advantage?: string | undefined;
  /** It belongs to a scene of the story. */
  script?: boolean;
  /**
   * After any end but a defeat the fight begins again with a rested party, unless it belongs to a
   * scene.
   */
  dev?: boolean;
  /** The object of the field that began it. */
  obj?: string;
}
/**
 * `advantage` names the side that starts early, and `retry` is the number of defeats so far, which
 * weakens foes only together with `help`.
 */
interface BattleOptions {
  S: State;
  group: string;
  advantage?: string | undefined;
  seed: number;
  help?: boolean;
  retry?: number;
  noFlee?: boolean;
}

/**
 * An exponent a little under one softens the rule: one hero where two are reckoned with gives 0.5
 * ** 0.9, about 0.54. Her blows are divided by it and grow about 1.87 times; blows of foes are
 * multiplied by it.
 */
const MERCY = 0.9;
const sideOrder = (unit: { side: string }) => (unit.side === 'party' ? 0 : 1);

/** A fight. Whoever has the earliest `next` acts; places and moments count as much as blows. */
export class Battle {
  readonly S: State;
  readonly groupId: string;
  readonly group: Group;
  readonly advantage: string | undefined;
  readonly diff: Difficulty;
  /** Whom one has let go is missed. Those who come with fewer than their foes reckon with fight harder, and are hit less hard. */
  readonly mercy: number;
  readonly noFlee: boolean;
  readonly units: Unit[] = [];
  /**
   * The unit whose turn has begun, or null between two turns.
   */
  turn: string | null = null;
  /**
   * True once the statuses of this turn have been worked off, so that calling `proceed` again does
   * not count them twice.
   */
  ready = false;
  /**
   * While a question stands, `proceed` stops and `act` does nothing; `answer` takes it away.
   */
  ask: Question | null = null;
  /**
   * Anything but false stops the fight for good. 'end' is neither won nor lost, as after fleeing.
   */
  over: false | 'win' | 'lose' | 'end' = false;
  /** How a duel has ended. */
  outcome: string | undefined;
  rewards: Rewards | undefined;
  readonly duel: Duel | undefined;
  readonly instinct: boolean;
  instinctUsed = false;
  /**
   * Whether foes that are neither beasts nor machines are only knocked out at zero hit points.
   */
  spare: boolean;
  bet: { kind: 'fast' | 'clean'; stake: number; won?: boolean } | null = null;
  /**
   * Commands given so far, by hero; the bet on a fast win reads the number for Ciriel.
   */
  readonly turns: Record<string, number> = {};
  talked = 0;
  darkDelta = 0;
  readonly hazard: string | undefined;
  thrown = false;
  /**
   * Raised for every foe added, so two of the same kind get different numbers.
   */
  n = 0;
  /**
   * These helpers are made before the body of the constructor runs. They may keep the fight, but
   * `S`, `group` and the units are not there yet when they are built.
   */
  private readonly ground = new Ground(this);
  readonly offers = new Offers(this);
  private readonly foes = new Foes(this);
  private readonly rnd: () => number;

  constructor({ S, group, advantage, seed, help, retry = 0, noFlee }: BattleOptions) {
    this.S = S;
    this.groupId = group;
    const found = GROUPS[group];
    if (!found) throw new Error(`no group ${group}`);
    this.group = found;
    this.advantage = advantage;
    this.diff = DIFFICULTY[S.difficulty] ?? DIFFICULTY.normal!;
    this.noFlee = noFlee ?? false;
    this.mercy = Math.min(1, S.party.length / (found.among ?? 1)) ** MERCY;
    this.rnd = mulberry32(seed);
    this.hazard = found.hazard;
    this.spare = found.spare ?? true;
    this.duel = found.duel ? DUELS[found.duel] : undefined;
    // At most four take part, and the place in the party becomes the slot, which later decides
    // between heroes with the same moment.
    this.units.push(...S.party.slice(0, 4).map((one, slot) => heroUnit(one, slot, help ?? false)));
    for (const [key, row, slot] of found.foes) this.addEnemy(key, row, slot);
    // Foes have not rested either: with help, each defeat leaves them a little weaker.
    if (help) for (const unit of this.enemies) unit.hp = Math.ceil(unit.maxhp * Math.max(0.3, 1 - 0.1 * retry));
    // Ciriel is looked for among the units, so this has to come after the heroes were added.
    this.instinct = this.ciriel !== undefined && this.knows(this.ciriel, 'instinct');
    // The side that is surprised. With a delay of 50 its units start at 65 and the others at 25;
    // without an advantage this is undefined and everybody starts at half a delay.
    const late = { party: 'enemy', enemy: 'party' }[advantage ?? ''];
    for (const unit of this.units) unit.next = this.delay(unit) * (unit.side === late ? 1.3 : 0.5);
  }

  // ── Who is there ──

  addEnemy(key: string, row: Row, slot: number): Unit {
    const unit = enemyUnit(key, row, slot, ++this.n, this.diff.hp);
    this.units.push(unit);
    return unit;
  }

  unit = (id: string | null | undefined): Unit | undefined => this.units.find((one) => one.id === id);
  /**
   * Hit points alone are not enough: a foe that was talked into leaving still has them, but is
   * marked as gone.
   */
  active = (unit: Unit | undefined): unit is Unit => unit !== undefined && unit.hp > 0 && !unit.gone;
  get ciriel(): Unit | undefined {
    return this.unit('ciriel');
  }
  get heroes(): Unit[] {
    return this.units.filter((unit) => unit.side === 'party' && this.active(unit));
  }
  get enemies(): Unit[] {
    return this.units.filter((unit) => unit.side === 'enemy' && this.active(unit));
  }
  inRow = (row: string): Unit[] => this.enemies.filter((unit) => unit.row === row);
  rnd01 = (): number => this.rnd();

  /** The nearest free place, the own one first. */
  freeSlot(row: Row, slot: number): number | null {
    const taken = this.inRow(row).map((unit) => unit.slot);
    return taken.includes(slot) ? null : slot;
  }

  // ── The order of turns ──

  delay(unit: Unit, tempo = 1): number {
    const slowness = unit.status.slow ? 1.35 : 1;
    // With an `agi` of 8 an ordinary turn costs 1000 / 20 = 50, a slowed one 67.5 and a command of
    // tempo 0.7 only 35. The smaller the number, the sooner the unit is back.
    return (1000 * tempo * slowness) / (12 + unit.agi);
  }

  /**
   * Sorts the given list itself, so it must be handed a copy. Equal moments go to the party first
   * and then to the lower slot, which keeps the order the same each time it is asked for.
   */
  private order<One extends { next: number; unit: Unit }>(list: One[]): One[] {
    return list.sort(
      (one, other) =>
        one.next - other.next ||
        sideOrder(one.unit) - sideOrder(other.unit) ||
        (one.unit.side === other.unit.side ? one.unit.slot - other.unit.slot : 0),
    );
  }

  private actors(n: number, first?: { id: string; next: number }): string[] {
    // Looking ahead must not move the fight, so only copies of the moments are counted on. `first`
    // lets one unit start from another moment, which is how a command is tried out before it is
    // given.
    const copies = this.units
      .filter((unit) => this.active(unit))
      .map((unit) => ({ unit, next: unit.id === first?.id ? first.next : unit.next }));
    const result: string[] = [];
    for (let at = 0; at < n && copies.length > 0; at++) {
      const [one] = this.order(copies);
      result.push(one!.unit.id);
      // Later turns are reckoned at the ordinary tempo. Moments 10 and 12 with delays 5 and 20
      // give first, second, first, since the first comes back at 15 and the second only at 32.
      one!.next += this.delay(one!.unit);
    }
    return result;
  }

  timeline = (n: number): string[] => this.actors(n);

  /** Who would act next if the hero used that command now. */
  forecast(hero: Unit, command: string, n: number): string[] {
    return this.actors(n, { id: hero.id, next: hero.next + this.delay(hero, this.tempoOf(command)) });
  }

  private tempoOf(command: string): number {
    if (command.startsWith('item:') || command === 'talk') return 0.7;
    return SKILLS[command]?.tempo ?? 1;
  }

  get current(): Unit | undefined {
    return this.unit(this.timeline(1)[0]);
  }

  /**
   * Safe to call again during a hero's turn: it finds `turn` and `ready` set and returns at once.
   * The limit on passes keeps a fight in which nobody can act from looping without end.
   */
  proceed(events: BattleEvent[] = []): BattleEvent[] {
    for (let pass = 0; pass < 400 && !this.over; pass++) {
      if (this.ask) break;
      const unit = this.current;
      if (!unit) break;
      if (unit.id !== this.turn) {
        this.turn = unit.id;
        this.ready = false;
      }
      if (!this.ready) {
        const isLost = this.startTurn(unit, events);
        this.ready = true;
        if (this.check(events)) break;
        // A unit that loses its turn was already moved on by `startTurn`, and one that died of
        // poison is no longer active. Either way the next pass finds somebody else.
        if (isLost || !this.active(unit)) {
          this.turn = null;
          continue;
        }
      }
      // `turn` stays set, because `act` takes the hero from it.
      if (unit.side === 'party') return events;
      this.foes.act(unit, events);
      unit.next += this.delay(unit);
      this.turn = null;
      if (this.check(events)) break;
      // The place acts after each finished turn, here and in `act`. It can hurt both sides, so the
      // end is checked once more. A turn lost to a status does not come this far.
      this.ground.beat(events);
      if (this.check(events)) break;
    }
    return events;
  }

  /** Statuses work here; a unit that loses its turn is moved on. */
  private startTurn(unit: Unit, events: BattleEvent[]): boolean {
    const { status } = unit;
    // Guarding and covering hold until the unit's own next turn begins, and this is where they
    // end.
    unit.guard = false;
    delete unit.covering;
    unit.hazardCool = Math.max(0, unit.hazardCool - 1);
    unit.disarmed = Math.max(0, unit.disarmed - 1);
    if (status.poison) this.hurt(unit, Math.max(1, Math.round(unit.maxhp * 0.05)), events);
    // Read before the counters go down, so a stun with one turn left still costs this turn and is
    // gone afterwards.
    const isLost = Boolean(status.stun || status.calm) || (unit.hacked ?? 0) > 0;
    unit.hacked = Math.max(0, (unit.hacked ?? 0) - 1);
    for (const id of STATUSES) {
      if (!status[id]) continue;
      status[id]!--;
      if (status[id]! <= 0) delete status[id];
    }
    if (isLost && this.active(unit)) {
      events.push({ type: 'note', text: `${unit.name} пропускает ход` });
      unit.next += this.delay(unit);
    }
    return isLost;
  }

  /**
   * Throws when no question stands or the id is not among its options. The question is cleared
   * before the duel hears the answer, so that the duel may ask another.
   */
  answer(id: string): BattleEvent[] {
    const { ask } = this;
    if (!ask || this.over) throw new Error('nothing to answer');
    if (!ask.options.some((option) => option.id === id)) throw new Error(`no answer ${id}`);
    this.ask = null;
    const events: BattleEvent[] = [];
    this.duel?.answer?.(this, ask, id, events);
    return this.check(events) ? events : this.proceed(events);
  }

  check(events: BattleEvent[]): boolean {
    if (this.over) return true;
    // The duel comes first, since it may end the fight in its own way before an empty side is
    // counted as won or lost.
    if (this.duel?.check?.(this, events)) return true;
    // Looked at before the heroes: when both sides fall together, it is a win.
    if (this.enemies.length === 0) {
      this.over = 'win';
      this.rewards = this.reward();
      events.push({ type: 'victory', rewards: this.rewards });
      return true;
    }
    if (this.heroes.length > 0) return false;
    // She gets up with 30 percent, 15 of 50, and false lets the fight go on. The flag goes into
    // the state at once, so a second fall in the same chapter is a defeat.
    if (this.chipFor()) {
      const unit = this.ciriel!;
      this.S.flags[`chip_${this.S.chapter}`] = true;
      unit.hp = Math.max(1, Math.round(unit.maxhp * 0.3));
      events.push({ type: 'chip', who: 'ciriel', hp: unit.hp });
      return false;
    }
    this.over = 'lose';
    events.push({ type: 'defeat' });
    return true;
  }

  /** Once a chapter the garden's wooden chip holds, if she carries it. */
  private chipFor(): boolean {
    const { flags, chapter } = this.S;
    return this.ciriel !== undefined && Boolean(flags.has_chip) && !flags[`chip_${chapter}`];
  }

  // ── Blows ──

  mult(target: Unit, type: DamageType): number {
    if (target.side !== 'enemy') return 1;
    const def = ENEMIES[target.key]!;
    const armor = def.armor?.[type] || 1;
    const kind = ENEMY_KINDS[target.kind] ?? ENEMY_KINDS.sentient!;
    // The order decides when a type is on several lists: immunity beats weakness, and weakness
    // beats resistance. Armor is multiplied on top: a weakness with armor of 0.8 gives 1.5 * 0.8 =
    // 1.2.
    if (kind.immune.includes(type)) return 0;
    if (kind.weak.includes(type) || def.weak?.includes(type)) return 1.5 * armor;
    if (kind.resist.includes(type) || def.resist?.includes(type)) return 0.5 * armor;
    return armor;
  }

  hurt(target: Unit, amount: number, events: BattleEvent[]): void {
    // Whoever is down already is left alone, so a fall is reported only once.
    if (target.hp <= 0) return;
    target.hp = Math.max(0, target.hp - amount);
    if (target.hp > 0) return;
    const ko = target.side === 'enemy' && this.spare && target.kind !== 'beast' && target.kind !== 'mech';
    // Only foes are marked as gone. A fallen hero has nothing but zero hit points and is active
    // again as soon as somebody heals him.
    if (target.side === 'enemy') target.gone = ko ? 'ko' : 'dead';
    events.push({ type: 'down', target: target.id, ko });
  }

  strike(attacker: Unit, victim: Unit, skill: string, events: BattleEvent[]): HitRecord {
    const rule = SKILLS[skill]!;
    // Whoever covers the victim takes the blow with his own guard, evasion and `sta`, and the
    // events name him as the target.
    const target = this.coveredBy(victim) ?? victim;
    // A number is drawn only for a blind attacker whose target does not evade. Adding a draw here
    // would shift all later chances of the same seed.
    const isMissed = Boolean(target.evade) || (Boolean(attacker.status.blind) && this.rnd() < 0.6);
    if (target.evade) target.evade--;
    if (isMissed) {
      const hit = { dmg: 0, missed: true, skill };
      events.push({ type: 'hit', who: attacker.id, target: target.id, hit });
      return hit;
    }
    const factor = this.mult(target, rule.type);
    const strength = rule.type === 'force' || rule.type === 'mind' ? attacker.wil : attacker.mig;
    // Power 1, strength 8 and factor 1 make 6 + 15.2 = 21.2, and chance moves that between 92 and
    // 108 percent. In the middle, a `sta` of 5 then takes off 4, which leaves 17.2, and a guard
    // halves it to 8.6, so 9 points are dealt.
    let amount = rule.power * (6 + 1.9 * strength) * factor * (0.92 + 0.16 * this.rnd());
    if (factor > 0) amount -= target.sta * 0.8;
    if (attacker.status.fear || attacker.disarmed) amount *= 0.65;
    if (attacker.side === 'enemy') amount *= this.diff.blows * this.mercy;
    else amount /= this.mercy;
    if (target.guard) amount *= 0.5;
    if (target.breach) amount *= 1.35;
    // A blow that has power and meets no immunity takes at least one point, even if `sta` has
    // pushed the amount below zero.
    const dmg = rule.power > 0 && factor > 0 ? Math.max(1, Math.round(amount)) : 0;
    const hit: HitRecord = {
      dmg,
      skill,
      ...(factor === 0 && { immune: true, telmite: target.kind === 'telmite' && rule.type === 'blade' }),
      ...(factor > 1 && { weak: true }),
      ...(factor > 0 && factor < 1 && { resist: true }),
    };
    events.push({ type: 'hit', who: attacker.id, target: target.id, hit });
    this.hurt(target, dmg, events);
    // Comes after the damage, since it depends on the hit points that are left. The answering blow
    // has a hero as attacker, so it cannot call this again.
    if (target.id === 'ciriel' && attacker.side === 'enemy') this.instinctCheck(attacker, events);
    return hit;
  }

  coveredBy(victim: Unit): Unit | undefined {
    return victim.side === 'party'
      ? this.heroes.find((unit) => unit.covering === victim.id && unit !== victim)
      : undefined;
  }

  /**
   * Once in a fight, when a foe's blow leaves her standing below half: of 40 points, 19 is low
   * enough and 20 is not. She strikes whoever hit her, or the first foe left if that one is out.
   */
  instinctCheck(source: Unit, events: BattleEvent[]): void {
    const { ciriel } = this;
    if (!this.instinct || this.instinctUsed || !ciriel || ciriel.hp >= ciriel.maxhp / 2 || ciriel.hp <= 0) return;
    this.instinctUsed = true;
    const target = this.active(source) ? source : this.enemies[0];
    if (!target) return;
    events.push({ type: 'instinct', who: ciriel.id, target: target.id });
    const { dmg } = this.strike(ciriel, target, 'instinct', events);
    if (this.active(target)) this.ground.shove(target, dmg, SKILLS.instinct!.level, events);
  }

  put(target: Unit, status: Status, turns: number, events: BattleEvent[]): void {
    if (!this.active(target)) return;
    // A boss loses no more than one turn to stun or calm. Turns do not add up: the longer of the
    // old and the new count stays, so 3 and then 2 remain 3.
    const lasting = target.boss && (status === 'stun' || status === 'calm') ? 1 : turns;
    target.status[status] = Math.max(target.status[status] ?? 0, lasting);
    events.push({ type: 'status', target: target.id, status });
  }

  // ── What a hero can do ──

  knows = (hero: Unit, skill: string): boolean => {
    // Ciriel can use these two even when her record does not list them, so she is never without a
    // blow.
    const record = this.S.party.find(({ id }) => id === hero.id);
    return record?.skills.includes(skill) || (['strike', 'quick'].includes(skill) && hero.id === 'ciriel') || false;
  };
  /** Turns until the place acts. */
  get untilPulse(): number {
    return this.ground.untilPulse;
  }

  /**
   * Does nothing and returns an empty list when no turn is open, the fight is over or a question
   * stands.
   */
  act(command: string, targetId: string | undefined, extra?: string): BattleEvent[] {
    const events: BattleEvent[] = [];
    const hero = this.unit(this.turn);
    if (!hero || this.over || this.ask) return events;
    // Counted before the command is carried out, so the turn on which a bet is placed counts
    // towards it.
    this.turns[hero.id] = (this.turns[hero.id] ?? 0) + 1;
    if (command.startsWith('item:')) this.use(hero, command.slice(5), targetId, events);
    else if (command === 'talk') this.talk(hero, targetId, extra ?? 'weather', events);
    else if (command === 'bet') this.placeBet(targetId, events);
    else if (command === 'flee') this.flee(events);
    else this.perform(hero, command, targetId, events);
    // Added to the old moment and not to a common clock, so a quick command brings the next turn
    // nearer, just as `forecast` shows it.
    hero.next += this.delay(hero, this.tempoOf(command));
    this.turn = null;
    // The duel may react or ask something before the end is checked, but not once the command
    // itself has ended the fight.
    if (!this.over) this.duel?.afterAct?.(this, hero, command, events);
    if (this.check(events)) return events;
    this.ground.beat(events);
    return this.check(events) ? events : this.proceed(events);
  }

  private perform(hero: Unit, skill: string, targetId: string | undefined, events: BattleEvent[]): void {
    const rule = SKILLS[skill]!;
    hero.fp = Math.max(0, hero.fp - rule.cost);
    events.push({ type: 'act', who: hero.id, skill, name: rule.name, target: targetId });
    const aimed = this.unit(targetId);
    if (rule.target === 'row') {
      // For a row the target is its name, and anything but 'back' means the front. `inRow` makes a
      // new list, so foes who are shoved or pulled meanwhile do not disturb the loop.
      for (const unit of this.inRow(targetId === 'back' ? 'back' : 'front')) this.land(hero, unit, skill, events);
    } else if (rule.target === 'enemy' || rule.target === 'front') {
      if (aimed) this.land(hero, aimed, skill, events);
    } else this.support(hero, aimed ?? hero, skill, events);
  }

  private land(hero: Unit, target: Unit, skill: string, events: BattleEvent[]): void {
    const { effect, level } = SKILLS[skill]!;
    const { dmg, missed } = this.strike(hero, target, skill, events);
    if (missed || !this.active(target)) return;
    // Puts the target's next turn off. With a delay of 50 and a tempo of 1.3 that is 65, for a
    // boss only 39.
    const late = (tempo: number, text: string) => {
      target.next += this.delay(target, tempo * (target.boss ? 0.6 : 1));
      events.push({ type: 'note', text: `${target.name}: ${text}` });
    };
    const effects: Record<string, () => void> = {
      push: () => {
        if (target.aims) {
          target.aims = false;
          events.push({ type: 'note', text: `${target.name}: прицел сбит` });
        }
        this.ground.shove(target, dmg, level, events);
      },
      pull: () => this.pull(target, events),
      calm: () => late(1.3, 'задумался'),
      trip: () => {
        target.disarmed = 2;
        target.aims = false;
        late(0.7, 'ищет, где пол');
      },
      // Works on machines only: the next turn is lost in `startTurn`, and the breach makes later
      // blows 1.35 times as strong.
      hack: () => {
        if (target.kind !== 'mech') return;
        target.hacked = 1;
        target.breach = true;
        target.aims = false;
        events.push({ type: 'status', target: target.id, status: 'hacked' });
      },
      breach: () => {
        target.breach = true;
        events.push({ type: 'status', target: target.id, status: 'breach' });
      },
      fear: () => this.put(target, 'fear', 2, events),
    };
    // A skill without a listed effect has only done its damage.
    effects[effect ?? '']?.();
  }

  private pull(target: Unit, events: BattleEvent[]): void {
    // `freeSlot` answers for one slot at a time, so the own one is asked first and then the others
    // from the left. The aim is lost even when the front is full and the target stays where it is.
    const slot = [target.slot, 0, 1, 2].find((one) => this.freeSlot('front', one) !== null);
    target.aims = false;
    if (slot === undefined) return;
    Object.assign(target, { row: 'front', slot });
    target.next += this.delay(target, 0.4);
    events.push({ type: 'move', target: target.id, row: 'front', slot });
  }

  private support(hero: Unit, target: Unit, skill: string, events: BattleEvent[]): void {
    const { effect, power } = SKILLS[skill]!;
    // With power 1 and a `wil` of 10 this heals 6 + 16 = 22 points.
    const cure = (unit: Unit, share = 1) =>
      this.heal(unit, Math.round(power * (6 + 1.6 * hero.wil) * share), 0, events);
    const effects: Record<string, () => void> = {
      heal: () => cure(target),
      feast: () => {
        for (const unit of this.heroes) cure(unit);
      },
      haste: () => {
        // The others come forward by 0.6 of their delay: 100 with a delay of 50 becomes 70. The
        // hero who calls is left out and pays the ordinary cost in `act`.
        for (const unit of this.heroes) if (unit !== hero) unit.next -= this.delay(unit, 0.6);
      },
      // Covering brings a guard as well, so a blow taken for somebody else is halved.
      cover: () => {
        hero.covering = target.id;
        hero.guard = true;
      },
      guard: () => {
        hero.guard = true;
      },
      evade: () => {
        hero.evade = 1;
      },
      deflect: () => {
        hero.deflect = { charges: 3 };
        if (target.side === 'enemy') hero.queue = [target.id];
      },
    };
    effects[effect ?? '']?.();
  }

  heal(unit: Unit, hp: number, fp: number, events: BattleEvent[]): void {
    // Stops at the maximum, while the event tells the full amount: 10 points for a unit at 38 of
    // 40 are shown as 10.
    unit.hp = Math.min(unit.maxhp, unit.hp + hp);
    unit.fp = Math.min(unit.maxfp, unit.fp + fp);
    events.push({ type: 'heal', target: unit.id, hp, ...(fp && { fp }) });
  }

  private use(hero: Unit, id: string, targetId: string | undefined, events: BattleEvent[]): void {
    const item = ITEMS[id];
    if (!item || !this.S.items[id]) return;
    this.S.items[id]!--;
    events.push({ type: 'act', who: hero.id, skill: 'item', name: item.name, target: targetId });
    // Such a thing puts every foe off by the same amount and heals nobody.
    if (item.tempo) {
      for (const unit of this.enemies) unit.next += item.tempo;
      return;
    }
    // A reviving item goes to the first fallen hero, whatever was pointed at. With nobody down it
    // works on the target like any other.
    const fallen = item.revives ? this.units.find(({ side, hp }) => side === 'party' && hp <= 0) : undefined;
    const target = fallen ?? this.unit(targetId) ?? hero;
    // The moment of a fallen hero stands still while the fight goes on. Without this he would be
    // far behind and take several turns in a row.
    if (fallen) fallen.next = Math.max(fallen.next, hero.next + this.delay(fallen, 0.5));
    if (item.cures) {
      target.status = {};
      events.push({ type: 'cure', target: target.id });
    }
    this.heal(target, item.heal ?? 0, item.force ?? 0, events);
  }

  private placeBet(kind: string | undefined, events: BattleEvent[]): void {
    // No credits are taken yet; `betResult` settles it at the end. With 4 credits the stake is 4,
    // so a loss cannot cost more than she had when betting.
    const stake = Math.min(10, this.S.credits);
    this.bet = { kind: kind === 'clean' ? 'clean' : 'fast', stake };
    const wish = this.bet.kind === 'fast' ? `за ${BET.fast} моих ходов` : 'никому не станет хуже шестидесяти процентов';
    events.push({ type: 'note', text: `${stake} кредитов: ${wish}` });
  }

  private flee(events: BattleEvent[]): void {
    // Once this is set, `check` returns true at once, so no foe acts any more and no rewards are
    // reckoned.
    this.over = 'end';
    this.outcome = 'fled';
    events.push({ type: 'note', text: 'Отошли. Никто не побежал следом, все устали.' });
  }

  // ── Words ──

  private talk(hero: Unit, targetId: string | undefined, approach: string, events: BattleEvent[]): void {
    const target = this.unit(targetId);
    if (!target) return;
    target.talked = true;
    const name = TALK.approaches[approach] ?? '';
    events.push({ type: 'act', who: hero.id, skill: 'talk', name, target: target.id });
    const reply = ENEMIES[target.key]!.talk?.[approach];
    // Only this approach draws a number: with a `wil` of 10 against 5 the chance is 0.35 + 0.15 =
    // 0.5. A reply written for the foe works without any chance, and the darkness below is paid
    // even if nothing is gained.
    const isSwayed = approach === 'mind' && this.rnd() < 0.35 + 0.03 * (hero.wil - target.wil);
    if (approach === 'mind') this.darkDelta += 2;
    if (!reply && !isSwayed) {
      target.next += this.delay(target, 0.3);
      events.push({ type: 'note', text: `${target.name} пожимает плечами` });
      return;
    }
    this.talked++;
    // His hit points stay, but he no longer counts among the enemies, so talking to the last one
    // wins the fight.
    target.gone = 'fled';
    events.push({ type: 'leave', target: target.id, text: reply ?? 'Он уходит и до вечера не вспомнит зачем.' });
  }

  // ── The end ──

  betResult(): number {
    const { bet } = this;
    if (!bet || bet.stake === 0) return 0;
    // Looks only at how the heroes stand at the end; wounds that were healed in time do no harm.
    const isClean = this.units.every((unit) => unit.side !== 'party' || unit.hp >= BET.clean * unit.maxhp);
    const isFast = (this.turns.ciriel ?? 99) <= BET.fast;
    bet.won = this.over === 'win' && (bet.kind === 'fast' ? isFast : isClean);
    // What is paid includes the stake. If `BET.pays` were 3, a stake of 10 would bring 20 on top,
    // and a loss takes the 10.
    return bet.won ? bet.stake * (BET.pays - 1) : -bet.stake;
  }

  reward(): Rewards {
    // Foes who were talked away count as well as fallen ones. Those who fell or were trapped give
    // experience but no credits.
    const gone = this.units.filter((unit) => unit.side === 'enemy' && (unit.gone || unit.hp <= 0));
    const sum = (of: (unit: Unit) => number) => gone.reduce((total, unit) => total + of(unit), 0);
    return {
      xp: sum(({ key }) => ENEMIES[key]!.xp),
      credits: sum(({ key, gone: how }) => (how === 'fell' || how === 'trapped' ? 0 : ENEMIES[key]!.credits)),
      talked: this.talked,
      dark: this.darkDelta,
    };
  }

  /** Wounds and force go back into the party's records; nobody stays on the ground. */
  keep(): void {
    for (const record of this.S.party) {
      const unit = this.unit(record.id);
      if (!unit) continue;
      // At least three quarters come back: of 40 points a fallen hero gets 30, while one who still
      // has 36 keeps them. Force works the same way with 80 percent.
      record.hp = clamp(Math.max(unit.hp, Math.round(record.maxhp * 0.75)), 1, record.maxhp);
      record.fp = clamp(Math.max(unit.fp, Math.round(record.maxfp * 0.8)), 0, record.maxfp);
    }
  }
}
