import { ENEMIES, ENEMY_KINDS } from '../tables/enemies.ts';
import { BET, DIFFICULTY, type Difficulty, GROUPS, type Group, HAZARDS, TALK } from '../tables/groups.ts';
import { HEROES } from '../tables/heroes.ts';
import { type DamageType, ITEMS, SKILLS } from '../tables/skills.ts';
import { DUELS, type Duel, drakhunPlan } from './duels.ts';
import { clamp, type Member, type State, seeded } from './state.ts';
import type { BattleEvent, HitRecord, Rewards, Row, Status, Unit } from './unit.ts';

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
  dev?: boolean;
  /** The object of the field that began it. */
  obj?: string;
}
interface BattleOptions {
  S: State;
  group: string;
  advantage?: string | undefined;
  seed: number;
  help?: boolean;
  retry?: number;
  noFlee?: boolean;
}

const statuses: readonly Status[] = ['poison', 'stun', 'fear', 'blind', 'calm', 'saberOff', 'slow', 'suppressed'];
const MERCY = 0.9;
const sideOrder = (unit: { side: string }) => (unit.side === 'party' ? 0 : 1);

/** A fight. Whoever has the earliest `next` acts; places and moments count as much as blows. */
export class Battle {
  readonly S: State;
  readonly groupId: string;
  readonly group: Group;
  readonly advantage: string | undefined;
  readonly diff: Difficulty;
  /** Whom one has let go is missed: foes are easier on those who come with fewer than they reckon with. */
  readonly mercy: number;
  readonly noFlee: boolean;
  readonly units: Unit[] = [];
  turn: string | null = null;
  ready = false;
  ask: Question | null = null;
  over: false | 'win' | 'lose' | 'end' = false;
  /** How a duel has ended. */
  outcome: string | undefined;
  rewards: Rewards | undefined;
  readonly duel: Duel | undefined;
  readonly instinct: boolean;
  instinctUsed = false;
  spare: boolean;
  bet: { kind: 'fast' | 'clean'; stake: number; won?: boolean } | null = null;
  readonly turns: Record<string, number> = {};
  talked = 0;
  darkDelta = 0;
  readonly hazard: string | undefined;
  thrown = false;
  braceHits = 0;
  /** Turns that anybody has taken, by which the place counts. */
  beats = 0;
  n = 0;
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
    this.rnd = seeded(seed);
    this.hazard = found.hazard;
    this.spare = found.spare ?? true;
    this.duel = found.duel ? DUELS[found.duel] : undefined;
    for (const [slot, one] of S.party.slice(0, 4).entries()) this.addHero(one, slot, help ?? false);
    for (const [key, row, slot] of found.foes) this.addEnemy(key, row, slot);
    if (help) this.tire(retry);
    this.instinct = this.ciriel !== undefined && this.knows(this.ciriel, 'instinct');
    const late = { party: 'enemy', enemy: 'party' }[advantage ?? ''];
    for (const unit of this.units) unit.next = this.delay(unit) * (unit.side === late ? 1.3 : 0.5);
  }

  // ── Who is there ──

  private addHero(record: Member, slot: number, help: boolean): void {
    const { mig, wil, agi, sta, name, look, weapon } = HEROES[record.id]!;
    const more = help ? 1.25 : 1;
    const grown = (value: number, share = 0.55) => value + (record.level - 1) * share;
    const maxhp = Math.round(record.maxhp * more);
    const maxfp = Math.round(record.maxfp * more);
    this.units.push({
      id: record.id,
      side: 'party',
      key: record.id,
      name,
      kind: 'sentient',
      look,
      beast: '',
      weapon,
      row: 'front',
      slot,
      hp: help ? maxhp : Math.max(1, Math.min(record.hp, maxhp)),
      maxhp,
      fp: help ? maxfp : record.fp,
      maxfp,
      mig: grown(mig),
      wil: grown(wil),
      agi: grown(agi, 0.3),
      sta: grown(sta, 0.35),
      level: record.level,
      ai: '',
      boss: false,
      elite: false,
      fake: false,
      blade: null,
      shield: false,
      fly: false,
      deflectLevel: record.level >= 12 ? 3 : record.level >= 8 ? 2 : 1,
      ...this.blank(),
    });
  }

  /** Foes have not rested either: with help, each defeat leaves them a little weaker. */
  private tire(retry: number): void {
    for (const unit of this.enemies) unit.hp = Math.ceil(unit.maxhp * Math.max(0.3, 1 - 0.1 * retry));
  }

  private blank() {
    return {
      status: {},
      next: 0,
      queue: [] as string[],
      talked: false,
      rage: false,
      breach: false,
      disarmed: 0,
      pushes: 0,
      hazardCool: 0,
      grounded: 0,
      cycle: 0,
    };
  }

  addEnemy(key: string, row: Row, slot: number): Unit {
    const def = ENEMIES[key];
    if (!def) throw new Error(`no enemy ${key}`);
    const { name, kind, look, beast, weapon, mig, wil, agi, sta, ai, weight } = def;
    this.n++;
    const maxhp = Math.round(def.hp * this.diff.hp * this.mercy);
    const unit: Unit = {
      id: `${key}_${this.n}`,
      side: 'enemy',
      key,
      name,
      kind,
      look,
      beast,
      weapon,
      row,
      slot,
      hp: maxhp,
      maxhp,
      fp: 0,
      maxfp: 0,
      mig,
      wil,
      agi,
      sta,
      level: 1,
      ai,
      ...(weight && { weight }),
      boss: def.boss ?? false,
      elite: def.elite ?? false,
      fake: def.fake ?? false,
      blade: def.blade ?? null,
      shield: def.shield ?? false,
      fly: def.fly ?? false,
      ...this.blank(),
    };
    this.units.push(unit);
    return unit;
  }

  unit = (id: string | null | undefined): Unit | undefined => this.units.find((one) => one.id === id);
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
    return (1000 * tempo * slowness) / (12 + unit.agi);
  }

  private order<One extends { next: number; unit: Unit }>(list: One[]): One[] {
    return list.sort(
      (one, other) =>
        one.next - other.next ||
        sideOrder(one.unit) - sideOrder(other.unit) ||
        (one.unit.side === other.unit.side ? one.unit.slot - other.unit.slot : 0),
    );
  }

  private actors(n: number, first?: { id: string; next: number }): string[] {
    const copies = this.units
      .filter((unit) => this.active(unit))
      .map((unit) => ({ unit, next: unit.id === first?.id ? first.next : unit.next }));
    const result: string[] = [];
    for (let at = 0; at < n && copies.length > 0; at++) {
      const [one] = this.order(copies);
      result.push(one!.unit.id);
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
        if (isLost || !this.active(unit)) {
          this.turn = null;
          continue;
        }
      }
      if (unit.side === 'party') return events;
      this.enemyAct(unit, events);
      unit.next += this.delay(unit);
      this.turn = null;
      if (this.check(events)) break;
      this.beat(events);
      if (this.check(events)) break;
    }
    return events;
  }

  /** Statuses work here; a unit that loses its turn is moved on. */
  private startTurn(unit: Unit, events: BattleEvent[]): boolean {
    const { status } = unit;
    unit.guard = false;
    delete unit.covering;
    unit.hazardCool = Math.max(0, unit.hazardCool - 1);
    unit.disarmed = Math.max(0, unit.disarmed - 1);
    if (status.poison) this.hurt(unit, Math.max(1, Math.round(unit.maxhp * 0.05)), events);
    const isLost = Boolean(status.stun || status.calm) || (unit.hacked ?? 0) > 0;
    unit.hacked = Math.max(0, (unit.hacked ?? 0) - 1);
    for (const id of statuses) {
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

  /** What the place itself does. */
  private beat(events: BattleEvent[]): void {
    const { pulse } = this.group;
    if (!pulse) return;
    this.beats++;
    if (this.beats % pulse.every !== 0) return;
    events.push({ type: 'pulse', name: pulse.name, text: pulse.text, hits: pulse.hits });
    const reached = {
      front: () => this.inRow('front'),
      back: () => this.inRow('back'),
      party: () => this.heroes,
      all: () => [...this.heroes, ...this.enemies],
    }[pulse.hits]();
    for (const unit of reached.filter(({ kind }) => !pulse.kind || pulse.kind === kind)) {
      if (pulse.share) {
        const amount = Math.max(1, Math.round(unit.maxhp * pulse.share * (unit.boss ? 0.4 : 1)));
        events.push({ type: 'hit', who: '', target: unit.id, hit: { dmg: amount, skill: 'place' } });
        this.hurt(unit, amount, events);
      }
      if (pulse.effect === 'stun' || pulse.effect === 'slow' || pulse.effect === 'blind')
        this.put(unit, pulse.effect, 1, events);
      else if (pulse.effect === 'late') unit.next += this.delay(unit, 0.6);
      else if (pulse.effect === 'back' && this.active(unit)) this.moveBack(unit, events);
    }
  }

  /** Turns until the place acts. */
  get untilPulse(): number {
    const every = this.group.pulse?.every ?? 0;
    return every ? every - (this.beats % every) : 0;
  }

  private moveBack(unit: Unit, events: BattleEvent[]): void {
    const slot = this.freeSlot('back', unit.slot);
    if (unit.row !== 'front' || slot === null || unit.weight === 'heavy') return;
    Object.assign(unit, { row: 'back', slot });
    events.push({ type: 'move', target: unit.id, row: 'back', slot });
  }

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
    if (this.duel?.check?.(this, events)) return true;
    if (this.enemies.length === 0) {
      this.over = 'win';
      this.rewards = this.reward();
      events.push({ type: 'victory', rewards: this.rewards });
      return true;
    }
    if (this.heroes.length > 0) return false;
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
    if (kind.immune.includes(type)) return 0;
    if (kind.weak.includes(type) || def.weak?.includes(type)) return 1.5 * armor;
    if (kind.resist.includes(type) || def.resist?.includes(type)) return 0.5 * armor;
    return armor;
  }

  hurt(target: Unit, amount: number, events: BattleEvent[]): void {
    if (target.hp <= 0) return;
    target.hp = Math.max(0, target.hp - amount);
    if (target.hp > 0) return;
    const ko = target.side === 'enemy' && this.spare && target.kind !== 'beast' && target.kind !== 'mech';
    if (target.side === 'enemy') target.gone = ko ? 'ko' : 'dead';
    events.push({ type: 'down', target: target.id, ko });
  }

  strike(attacker: Unit, victim: Unit, skill: string, events: BattleEvent[]): HitRecord {
    const rule = SKILLS[skill]!;
    const target = this.coveredBy(victim) ?? victim;
    const isMissed = Boolean(target.evade) || (Boolean(attacker.status.blind) && this.rnd() < 0.6);
    if (target.evade) target.evade--;
    if (isMissed) {
      const hit = { dmg: 0, missed: true, skill };
      events.push({ type: 'hit', who: attacker.id, target: target.id, hit });
      return hit;
    }
    const factor = this.mult(target, rule.type);
    const strength = rule.type === 'force' || rule.type === 'mind' ? attacker.wil : attacker.mig;
    let amount = rule.power * (6 + 1.9 * strength) * factor * (0.92 + 0.16 * this.rnd());
    if (factor > 0) amount -= target.sta * 0.8;
    if (attacker.status.fear || attacker.disarmed) amount *= 0.65;
    if (attacker.side === 'enemy') amount *= this.diff.blows * this.mercy;
    if (target.guard) amount *= 0.5;
    if (target.breach) amount *= 1.35;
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
    if (target.id === 'ciriel' && attacker.side === 'enemy') this.instinctCheck(attacker, events);
    return hit;
  }

  private coveredBy(victim: Unit): Unit | undefined {
    return victim.side === 'party'
      ? this.heroes.find((unit) => unit.covering === victim.id && unit !== victim)
      : undefined;
  }

  instinctCheck(source: Unit, events: BattleEvent[]): void {
    const { ciriel } = this;
    if (!this.instinct || this.instinctUsed || !ciriel || ciriel.hp >= ciriel.maxhp / 2 || ciriel.hp <= 0) return;
    this.instinctUsed = true;
    const target = this.active(source) ? source : this.enemies[0];
    if (!target) return;
    events.push({ type: 'instinct', who: ciriel.id, target: target.id });
    const { dmg } = this.strike(ciriel, target, 'instinct', events);
    if (this.active(target)) this.shove(target, dmg, SKILLS.instinct!.level, events);
  }

  put(target: Unit, status: Status, turns: number, events: BattleEvent[]): void {
    if (!this.active(target)) return;
    const lasting = target.boss && (status === 'stun' || status === 'calm') ? 1 : turns;
    target.status[status] = Math.max(target.status[status] ?? 0, lasting);
    events.push({ type: 'status', target: target.id, status });
  }

  /** Front to back, back into whatever lies behind. */
  shove(target: Unit, dmg: number, level: number, events: BattleEvent[]): void {
    const bump = Math.max(2, Math.round(dmg * 0.6) + 3 * level);
    const crash = (unit: Unit) => {
      events.push({ type: 'hit', who: '', target: unit.id, hit: { dmg: bump, skill: 'push' } });
      this.hurt(unit, bump, events);
    };
    if (target.row === 'front') {
      const slot = this.freeSlot('back', target.slot);
      if (target.weight === 'heavy' && target.pushes < 1) {
        target.pushes++;
        events.push({ type: 'note', text: `${target.name}: пошатнулся` });
        return;
      }
      target.next += this.delay(target, 0.35);
      if (slot !== null) {
        Object.assign(target, { row: 'back', slot });
        events.push({ type: 'move', target: target.id, row: 'back', slot });
        return;
      }
      const behind = this.inRow('back').find((unit) => unit.slot === target.slot)!;
      events.push({ type: 'wall', target: target.id, other: behind.id });
      crash(target);
      crash(behind);
      behind.next += this.delay(behind, 0.35);
      return;
    }
    if (target.weight === 'heavy' && target.pushes < 1) {
      target.pushes++;
      events.push({ type: 'note', text: `${target.name}: пошатнулся` });
      return;
    }
    if (!this.hazard || this.hazard === 'brace') {
      events.push({ type: 'wall', target: target.id });
      crash(target);
      if (this.hazard === 'brace') this.crackBrace(events);
      return;
    }
    if (target.boss) {
      if (target.hazardCool > 0) {
        events.push({ type: 'wall', target: target.id });
        crash(target);
        return;
      }
      target.hazardCool = 3;
      const share = Math.round(target.maxhp * 0.15);
      events.push({ type: 'hit', who: '', target: target.id, hit: { dmg: share, skill: 'push' } });
      this.hurt(target, share, events);
      return;
    }
    const { gone, fall } = HAZARDS[this.hazard]!;
    target.gone = gone;
    target.hp = 0;
    events.push({ type: 'fall', target: target.id, text: fall });
  }

  /** The second knock brings the roof down on the back row. */
  private crackBrace(events: BattleEvent[]): void {
    this.braceHits++;
    if (this.braceHits !== 2) {
      if (this.braceHits === 1) events.push({ type: 'note', text: 'Подпорка трещит. Ещё раз, и сядет.' });
      return;
    }
    events.push({ type: 'pulse', name: 'Подпорка', text: HAZARDS.brace!.fall, hits: 'back' });
    for (const unit of this.inRow('back')) {
      const amount = unit.boss ? Math.round(unit.maxhp * 0.2) : unit.maxhp;
      events.push({ type: 'hit', who: '', target: unit.id, hit: { dmg: amount, skill: 'place' } });
      this.hurt(unit, amount, events);
    }
  }

  // ── What a hero can do ──

  knows = (hero: Unit, skill: string): boolean => {
    const record = this.S.party.find(({ id }) => id === hero.id);
    return record?.skills.includes(skill) || (['strike', 'quick'].includes(skill) && hero.id === 'ciriel') || false;
  };

  get canPersuade(): boolean {
    return Boolean(this.S.flags[`reason_${this.groupId}`]);
  }

  commands(hero: Unit): Command[] {
    const skills = Object.keys(HEROES[hero.id]!.skills)
      .filter((id) => SKILLS[id]!.menu !== 'none' && this.knows(hero, id))
      .map((id): Command => {
        const { menu, name, about, cost } = SKILLS[id]!;
        const why = this.refusal(hero, id);
        return { id, menu, name, about, cost, enabled: !why, why };
      });
    const items = Object.entries(this.S.items)
      .filter(([id, count]) => count > 0 && ITEMS[id])
      .map(
        ([id, count]): Command => ({
          id: `item:${id}`,
          menu: 'item',
          name: `${ITEMS[id]!.name} × ${count}`,
          about: ITEMS[id]!.about,
          cost: 0,
          enabled: true,
          why: null,
        }),
      );
    const plain = (id: string, menu: string, name: string, about: string, why: string | null): Command => ({
      id,
      menu,
      name,
      about,
      cost: 0,
      enabled: !why,
      why,
    });
    const talk = plain(
      'talk',
      'talk',
      'Заговорить',
      'Человек с шестом тоже человек.',
      this.group.noTalk ? 'не до разговоров' : null,
    );
    const canBet = (this.turns.ciriel ?? 0) === 0 && !this.bet && this.S.credits >= 5;
    const bet = plain(
      'bet',
      'talk',
      'Пари с собой',
      'Десять кредитов на то, что будет быстро или чисто.',
      this.bet ? 'уже поспорили' : canBet ? null : 'поздно спорить',
    );
    const flee = plain('flee', 'away', 'Отойти', 'Дорога подождёт.', this.noFlee ? 'некуда' : null);
    return [...skills, talk, ...(hero.id === 'ciriel' ? [bet] : []), ...items, flee];
  }

  private refusal(hero: Unit, id: string): string | null {
    const { cost, menu, type } = SKILLS[id]!;
    if (cost > hero.fp) return 'не хватает Силы';
    if (hero.status.suppressed && menu === 'force') return 'Сила заглушена';
    if (hero.status.saberOff && type === 'blade') return 'клинок погас';
    return null;
  }

  targets(hero: Unit, command: string): string[] {
    if (command === 'bet') return ['fast', 'clean'];
    if (command === 'talk')
      return this.enemies.filter(({ kind, talked }) => kind === 'sentient' && !talked).map(({ id }) => id);
    const rule = SKILLS[command];
    const enemies = this.enemies.map(({ id }) => id);
    switch (rule?.target) {
      case 'front': {
        const front = this.inRow('front');
        return (front.length > 0 ? front : this.enemies).map(({ id }) => id);
      }
      case 'row':
        return (['front', 'back'] as const)
          .filter((row) => this.inRow(row).length > 0)
          .slice(0, rule.type === 'blade' ? 1 : 2);
      case 'ally':
        return this.heroes.filter(({ id }) => rule.effect !== 'cover' || id !== hero.id).map(({ id }) => id);
      case 'enemy':
        return rule.effect === 'pull' ? this.inRow('back').map(({ id }) => id) : enemies;
      default:
        return rule?.effect === 'deflect' ? enemies : [];
    }
  }

  act(command: string, targetId: string | undefined, extra?: string): BattleEvent[] {
    const events: BattleEvent[] = [];
    const hero = this.unit(this.turn);
    if (!hero || this.over || this.ask) return events;
    this.turns[hero.id] = (this.turns[hero.id] ?? 0) + 1;
    if (command.startsWith('item:')) this.use(hero, command.slice(5), targetId, events);
    else if (command === 'talk') this.talk(hero, targetId, extra ?? 'weather', events);
    else if (command === 'bet') this.placeBet(targetId, events);
    else if (command === 'flee') this.flee(events);
    else this.perform(hero, command, targetId, events);
    hero.next += this.delay(hero, this.tempoOf(command));
    this.turn = null;
    if (!this.over) this.duel?.afterAct?.(this, hero, command, events);
    if (this.check(events)) return events;
    this.beat(events);
    return this.check(events) ? events : this.proceed(events);
  }

  private perform(hero: Unit, skill: string, targetId: string | undefined, events: BattleEvent[]): void {
    const rule = SKILLS[skill]!;
    hero.fp = Math.max(0, hero.fp - rule.cost);
    events.push({ type: 'act', who: hero.id, skill, name: rule.name, target: targetId });
    const aimed = this.unit(targetId);
    if (rule.target === 'row') {
      for (const unit of this.inRow(targetId === 'back' ? 'back' : 'front')) this.land(hero, unit, skill, events);
    } else if (rule.target === 'enemy' || rule.target === 'front') {
      if (aimed) this.land(hero, aimed, skill, events);
    } else this.support(hero, aimed ?? hero, skill, events);
  }

  private land(hero: Unit, target: Unit, skill: string, events: BattleEvent[]): void {
    const { effect, level } = SKILLS[skill]!;
    const { dmg, missed } = this.strike(hero, target, skill, events);
    if (missed || !this.active(target)) return;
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
        this.shove(target, dmg, level, events);
      },
      pull: () => this.pull(target, events),
      calm: () => late(1.3, 'задумался'),
      trip: () => {
        target.disarmed = 2;
        target.aims = false;
        late(0.7, 'ищет, где пол');
      },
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
    effects[effect ?? '']?.();
  }

  private pull(target: Unit, events: BattleEvent[]): void {
    const slot = [target.slot, 0, 1, 2].find((one) => this.freeSlot('front', one) !== null);
    target.aims = false;
    if (slot === undefined) return;
    Object.assign(target, { row: 'front', slot });
    target.next += this.delay(target, 0.4);
    events.push({ type: 'move', target: target.id, row: 'front', slot });
  }

  private support(hero: Unit, target: Unit, skill: string, events: BattleEvent[]): void {
    const { effect, power } = SKILLS[skill]!;
    const cure = (unit: Unit, share = 1) =>
      this.heal(unit, Math.round(power * (6 + 1.6 * hero.wil) * share), 0, events);
    const effects: Record<string, () => void> = {
      heal: () => cure(target),
      feast: () => {
        for (const unit of this.heroes) cure(unit);
      },
      haste: () => {
        for (const unit of this.heroes) if (unit !== hero) unit.next -= this.delay(unit, 0.6);
      },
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
    unit.hp = Math.min(unit.maxhp, unit.hp + hp);
    unit.fp = Math.min(unit.maxfp, unit.fp + fp);
    events.push({ type: 'heal', target: unit.id, hp, ...(fp && { fp }) });
  }

  private use(hero: Unit, id: string, targetId: string | undefined, events: BattleEvent[]): void {
    const item = ITEMS[id];
    if (!item || !this.S.items[id]) return;
    this.S.items[id]!--;
    events.push({ type: 'act', who: hero.id, skill: 'item', name: item.name, target: targetId });
    if (item.tempo) {
      for (const unit of this.enemies) unit.next += item.tempo;
      return;
    }
    const fallen = item.revives ? this.units.find(({ side, hp }) => side === 'party' && hp <= 0) : undefined;
    const target = fallen ?? this.unit(targetId) ?? hero;
    if (fallen) fallen.next = Math.max(fallen.next, hero.next + this.delay(fallen, 0.5));
    if (item.cures) {
      target.status = {};
      events.push({ type: 'cure', target: target.id });
    }
    this.heal(target, item.heal ?? 0, item.force ?? 0, events);
  }

  private placeBet(kind: string | undefined, events: BattleEvent[]): void {
    const stake = Math.min(10, this.S.credits);
    this.bet = { kind: kind === 'clean' ? 'clean' : 'fast', stake };
    const wish = this.bet.kind === 'fast' ? `за ${BET.fast} моих ходов` : 'никому не станет хуже шестидесяти процентов';
    events.push({ type: 'note', text: `${stake} кредитов: ${wish}` });
  }

  private flee(events: BattleEvent[]): void {
    this.over = 'end';
    this.outcome = 'fled';
    events.push({ type: 'note', text: 'Отошли. Никто не побежал следом, все устали.' });
  }

  // ── Words ──

  approaches(target: Unit): { id: string; name: string; enabled: boolean; why: string | null }[] {
    return Object.entries(TALK.approaches).map(([id, name]) => {
      const why =
        id === 'persuade' && !this.canPersuade
          ? 'нет довода'
          : id === 'mind' && ENEMIES[target.key]!.strongMind
            ? 'не поддаётся внушению'
            : null;
      return { id, name, enabled: !why, why };
    });
  }

  private talk(hero: Unit, targetId: string | undefined, approach: string, events: BattleEvent[]): void {
    const target = this.unit(targetId);
    if (!target) return;
    target.talked = true;
    const name = TALK.approaches[approach] ?? '';
    events.push({ type: 'act', who: hero.id, skill: 'talk', name, target: target.id });
    const reply = ENEMIES[target.key]!.talk?.[approach];
    const isSwayed = approach === 'mind' && this.rnd() < 0.35 + 0.03 * (hero.wil - target.wil);
    if (approach === 'mind') this.darkDelta += 2;
    if (!reply && !isSwayed) {
      target.next += this.delay(target, 0.3);
      events.push({ type: 'note', text: `${target.name} пожимает плечами` });
      return;
    }
    this.talked++;
    target.gone = 'fled';
    events.push({ type: 'leave', target: target.id, text: reply ?? 'Он уходит и до вечера не вспомнит зачем.' });
  }

  // ── Foes ──

  private plan(unit: Unit): Plan {
    const { acts } = ENEMIES[unit.key]!;
    if (unit.ai === 'drakhun') return drakhunPlan(this, unit);
    const seen = this.heroes.filter(({ hidden }) => !hidden);
    const target = seen[Math.floor(this.rnd() * seen.length)];
    if (!target) return { skill: 'wait' };
    if (unit.ai === 'medic') {
      const hurt = this.enemies.find((one) => one !== unit && one.hp < one.maxhp * 0.6);
      const isTurn = hurt && unit.cycle++ % 2 === 0; // Bandages have to be rolled in between.
      if (isTurn) return { skill: 'mend', target: hurt.id };
    }
    const at = unit.ai === 'any' ? Math.floor(this.rnd() * acts.length) : unit.cycle % acts.length;
    unit.cycle++;
    return { skill: acts[at]!, target: target.id };
  }

  private enemyAct(unit: Unit, events: BattleEvent[]): void {
    const { skill, target: targetId } = this.plan(unit);
    const target = this.unit(targetId);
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
      this.heal(target, Math.round(target.maxhp * (target.boss ? 0.06 : 0.2)), 0, events);
      return;
    }
    const victims = rule.effect === 'all' ? this.heroes : [target];
    for (const victim of victims) {
      for (let blow = 0; blow < (rule.effect === 'twice' ? 2 : 1); blow++) this.foeBlow(unit, victim, skill, events);
    }
  }

  private foeBlow(unit: Unit, victim: Unit, skill: string, events: BattleEvent[]): void {
    const rule = SKILLS[skill]!;
    if (!this.active(victim)) return;
    const guard = this.coveredBy(victim) ?? victim;
    if (rule.type === 'shot' && guard.deflect && guard.deflect.charges > 0) {
      guard.deflect.charges--;
      const aimed = this.unit(guard.queue[0]);
      const back = this.active(aimed) ? aimed : unit;
      events.push({ type: 'note', text: 'Отражение' });
      const dmg = Math.max(1, Math.round(rule.power * (6 + 1.9 * unit.mig) * (0.5 + 0.25 * (guard.deflectLevel ?? 1))));
      events.push({ type: 'hit', who: guard.id, target: back.id, hit: { dmg, skill: 'deflect' } });
      this.hurt(back, dmg, events);
      return;
    }
    const { missed } = this.strike(unit, victim, skill, events);
    const status = rule.effect as Status | undefined;
    if (missed || !status || !statuses.includes(status) || !this.active(guard)) return;
    this.put(guard, status, status === 'stun' ? 1 : 2, events);
  }

  // ── The end ──

  betResult(): number {
    const { bet } = this;
    if (!bet || bet.stake === 0) return 0;
    const isClean = this.units.every((unit) => unit.side !== 'party' || unit.hp >= BET.clean * unit.maxhp);
    const isFast = (this.turns.ciriel ?? 99) <= BET.fast;
    bet.won = this.over === 'win' && (bet.kind === 'fast' ? isFast : isClean);
    return bet.won ? bet.stake * (BET.pays - 1) : -bet.stake;
  }

  reward(): Rewards {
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
      record.hp = clamp(Math.max(unit.hp, Math.round(record.maxhp * 0.75)), 1, record.maxhp);
      record.fp = clamp(Math.max(unit.fp, Math.round(record.maxfp * 0.8)), 0, record.maxfp);
    }
  }
}
