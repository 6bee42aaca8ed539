import { mulberry32, type Random } from '#lib/random.ts';
import { ELEMENTS } from '../data/elements.ts';
import { ENEMIES } from '../data/enemies.ts';
import { FUSIONS } from '../data/fusions.ts';
import { reactionOf } from './contact.ts';
import type {
  Ability,
  Aim,
  Character,
  Cue,
  Effect,
  ElementId,
  Encounter,
  FoeRow,
  StatId,
  Tag,
  Trigger,
  Wave,
} from './types.ts';

/** How strong a level is, against the first. */
export const growth = (level: number): number => 1 + 0.11 * (level - 1);
/** Foes gain more, for crews gain cones and relics as well. */
const foeGrowth = (level: number): number => growth(level) * (1 + 0.011 * (level - 1));

export interface Stats extends Record<Exclude<StatId, 'hp'>, number> {}

/** Somebody of the crew, as the game sends them into a fight. */
export interface HeroSpec {
  id: string;
  lvl: number;
  kit: Character;
  maxHp: number;
  /** Share of the health that is left. */
  hp: number;
  energy: number;
  stats: Stats;
  /** More damage with an element. */
  elemental: Partial<Record<ElementId, number>>;
  /** What the levels of basic attack, skill, ultimate and talent multiply. */
  power: readonly [number, number, number, number];
  passives: readonly Trigger[];
}

export interface Buff {
  stat: StatId;
  by: number;
  left: number;
}
interface Burn {
  damage: number;
  elem: ElementId;
  left: number;
  from: Unit;
}

export interface Unit {
  /** Unique within the fight. */
  n: number;
  id: string;
  name: string;
  isFoe: boolean;
  lvl: number;
  elem: ElementId;
  hp: number;
  maxHp: number;
  stats: Stats;
  elemental: Partial<Record<ElementId, number>>;
  buffs: Buff[];
  burns: Burn[];
  shield: number;
  shieldLeft: number;
  energy: number;
  energyMax: number;
  /** What is left of the way to the next turn. */
  av: number;
  tough: number;
  maxTough: number;
  isBroken: boolean;
  weak: ElementId[];
  resist: readonly ElementId[];
  /** Elements that it fears for some turns only. */
  feared: { elem: ElementId; left: number }[];
  taunt: number;
  stunned: boolean;
  isGone: boolean;
  /** The next turn is this one's, too. */
  isAgain: boolean;
  turns: number;
  mood: number;
  understood: number;
  acts: readonly Ability[];
  kit?: Character;
  power: readonly [number, number, number, number];
  triggers: (Trigger & { count: number; power: number })[];
}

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
  foeHp?: number;
  foeAtk?: number;
  fh?: { budget: number };
}

export type Command =
  | { kind: 'basic' | 'skill'; target?: number | undefined }
  | { kind: 'talk'; tag: Tag; target?: number | undefined }
  | { kind: 'flee' };

export const mostPoints = 5;
/** Longer than any fight that is won. */
const mostTurns = 900;
const firstCycle = 150;
/** For what stays until the end of a fight. */
const longest = 99;
const cycleLength = 100;

/** Somebody who keeps still is met less often than somebody who stands in front. */
const drawsEyes: Readonly<Record<string, number>> = { ward: 3, rush: 2 };

export const readRow = (entry: string | FoeRow): FoeRow => {
  if (typeof entry !== 'string') return entry;
  const [id = '', lvl] = entry.split(':');
  return { id, lvl: Number(lvl) || 1 };
};

const freshStats = (): Stats => ({
  atk: 0,
  def: 0,
  spd: 100,
  cr: 0.05,
  cd: 0.5,
  brk: 0,
  heal: 0,
  ehr: 0,
  res: 0,
  ener: 0,
  dmg: 0,
  vuln: 0,
  shred: 0,
});

/** Four against many. Whoever calls decides for the crew; everything else is decided here, from one seed. */
export class Battle {
  readonly opts: BattleOptions;
  readonly heroes: Unit[] = [];
  /** Foes of all waves so far. */
  readonly foes: Unit[] = [];
  readonly units: Unit[] = [];
  readonly waves: readonly Wave[];
  wave = -1;
  points = 3;
  over = false;
  result: { win: boolean; fled?: boolean; understood?: boolean } = { win: false };
  clock = { av: 0, cycle: 0, turns: 0 };
  /** Cycles used and heroes lost, for the halls. */
  fh = { cyc: 0, down: 0 };
  /** Whose command is awaited. */
  actor: Unit | undefined;
  /** Damage done by everybody, by their number. */
  readonly dealt: number[] = [];
  breaks = 0;
  taken = 0;
  private readonly random: Random;
  private events: BattleEvent[] = [];
  /** Follow-ups answer blows, but not each other. */
  private depth = 0;

  constructor(opts: BattleOptions) {
    this.opts = opts;
    this.random = mulberry32(opts.seed, 1);
    this.waves = opts.waves ?? [];
    for (const spec of opts.party) this.addHero(spec);
  }

  // ── Who is there ──

  get living(): Unit[] {
    return this.heroes.filter(({ hp }) => hp > 0);
  }
  get enemies(): Unit[] {
    return this.foes.filter(isHere);
  }

  private add(unit: Unit): Unit {
    this.units.push(unit);
    this.dealt.push(0);
    (unit.isFoe ? this.foes : this.heroes).push(unit);
    unit.av = 10_000 / this.stat(unit, 'spd');
    return unit;
  }

  private addHero(spec: HeroSpec): void {
    const { kit } = spec;
    const stats = { ...freshStats(), ...spec.stats };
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

  private addFoe(entry: string | FoeRow): Unit {
    const row = readRow(entry);
    const enemy = ENEMIES[row.id];
    if (!enemy) throw new Error(`no foe is called ${row.id}`);
    const [hp, atk, def, spd] = enemy.base;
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

  /** Brings the foes of a wave. */
  spawnWave(number: number): Unit[] {
    this.wave = number;
    const foes = (this.waves[number] ?? []).map((entry) => this.addFoe(entry));
    this.events.push({ kind: 'wave', wave: number, foes: foes.map(({ n }) => n) });
    return foes;
  }

  stat(unit: Unit, stat: Exclude<StatId, 'hp'>): number {
    const { stats, buffs } = unit;
    let value = stats[stat];
    for (const buff of buffs) {
      if (buff.stat !== stat) continue;
      value += stat === 'atk' || stat === 'def' || stat === 'spd' ? stats[stat] * buff.by : buff.by;
    }
    return stat === 'spd' ? Math.max(20, value) : stat === 'atk' || stat === 'def' ? Math.max(0, value) : value;
  }

  // ── The order of turns ──

  start(): BattleEvent[] {
    this.spawnWave(0);
    for (const id of this.opts.techs ?? []) {
      const hero = this.heroes.find((one) => one.id === id && one.hp > 0);
      const tech = hero?.kit?.tech;
      if (!hero || !tech) continue;
      this.events.push({ kind: 'act', who: hero.n, name: tech.name, to: [], how: 'tech' });
      this.use(hero, tech, undefined, 1, 10);
    }
    for (const hero of this.living) this.cue('start', hero, hero);
    this.goOn();
    return this.take();
  }

  private take(): BattleEvent[] {
    const { events } = this;
    this.events = [];
    return events;
  }

  /** Who comes next, in order, as things stand. */
  order(count = 8): Unit[] {
    const now = [...this.living, ...this.enemies].map((unit) => ({ unit, at: unit === this.actor ? -1 : unit.av }));
    const line: Unit[] = [];
    while (line.length < count && now.length > 0) {
      const next = now.reduce((first, one) => (one.at < first.at ? one : first));
      line.push(next.unit);
      next.at = Math.max(0, next.at) + 10_000 / this.stat(next.unit, 'spd');
    }
    return line;
  }

  private goOn(): void {
    while (!this.over && !this.actor) {
      if (this.checkEnd()) return;
      let next: Unit | undefined;
      for (const unit of this.units) if (isHere(unit) && (!next || unit.av < next.av)) next = unit;
      if (!next) return;
      this.pass(next.av);
      if (this.over) return;
      next.av = 0;
      this.beginTurn(next);
    }
  }

  private pass(time: number): void {
    for (const unit of this.units) unit.av -= time;
    const { clock, opts, fh } = this;
    clock.av += time;
    clock.turns++;
    clock.cycle = clock.av < firstCycle ? 0 : 1 + Math.floor((clock.av - firstCycle) / cycleLength);
    fh.cyc = clock.cycle;
    if (clock.turns > mostTurns || (opts.fh && clock.cycle > opts.fh.budget)) this.end({ win: false });
  }

  private beginTurn(unit: Unit): void {
    unit.turns++;
    for (const burn of unit.burns) {
      burn.left--;
      this.wound(burn.from, unit, burn.damage, { elem: burn.elem, crit: false, weak: false });
      if (!isHere(unit)) return;
    }
    unit.burns = unit.burns.filter(({ left }) => left > 0);
    this.events.push({ kind: 'turn', who: unit.n });
    if (unit.isBroken) {
      unit.isBroken = false;
      unit.tough = unit.maxTough;
    }
    if (unit.stunned) {
      unit.stunned = false;
      this.events.push({ kind: 'note', to: unit.n, text: 'пропускает ход' });
      this.endTurn(unit);
      return;
    }
    this.cue('turn', unit, unit);
    if (!isHere(unit)) return;
    if (!unit.isFoe) {
      this.actor = unit;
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
    if (unit.shield > 0 && --unit.shieldLeft <= 0) unit.shield = 0;
    if (unit.isAgain) unit.isAgain = false;
    else if (unit.av <= 0) unit.av += 10_000 / this.stat(unit, 'spd');
    if (this.actor === unit) this.actor = undefined;
  }

  private checkEnd(): boolean {
    if (this.over) return true;
    if (this.living.length === 0) {
      this.end({ win: false });
      return true;
    }
    if (this.enemies.length > 0) return false;
    if (this.wave + 1 < this.waves.length) {
      this.spawnWave(this.wave + 1);
      return false;
    }
    this.end({ win: true });
    return true;
  }

  private end(result: Battle['result']): void {
    if (this.over) return;
    this.over = true;
    this.result = result;
    this.actor = undefined;
    this.events.push({ kind: 'end', win: result.win });
  }

  // ── What the player may do ──

  canAct(): boolean {
    return !this.over && this.actor !== undefined;
  }

  /** Does what the one whose turn it is was told, and goes on to the next decision. */
  act(command: Command): BattleEvent[] {
    const { actor } = this;
    if (!actor?.kit || this.over) return [];
    if (command.kind === 'flee') {
      if (this.opts.noFlee) return [];
      this.end({ win: false, fled: true });
      return this.take();
    }
    if (command.kind === 'talk') {
      if (this.opts.noContact || !this.talk(actor, command.tag, command.target)) return [];
    } else {
      const isSkill = command.kind === 'skill';
      if (isSkill && this.points < 1) return [];
      this.points = isSkill ? this.points - 1 : Math.min(mostPoints, this.points + 1);
      const ability = actor.kit[command.kind];
      this.perform(actor, ability, command.target, {
        how: command.kind,
        power: actor.power[isSkill ? 1 : 0],
        guard: isSkill ? 20 : 10,
      });
      this.charge(actor, isSkill ? 30 : 20);
      if (isSkill) this.cue('skill', actor, actor);
    }
    if (!this.over) {
      this.endTurn(actor);
      this.goOn();
    }
    this.actor = this.over ? undefined : this.actor;
    return this.take();
  }

  ultReady(unit: Unit): boolean {
    return unit.hp > 0 && !unit.isFoe && unit.energy >= unit.energyMax && !unit.stunned;
  }

  /** At any moment in which the crew is asked. It takes no turn. */
  ult(id: string, target?: number): BattleEvent[] {
    const unit = this.heroes.find((one) => one.id === id);
    if (!unit?.kit || !this.canAct() || !this.ultReady(unit)) return [];
    unit.energy = 5;
    this.perform(unit, unit.kit.ult, target, { how: 'ult', power: unit.power[2], guard: 30 });
    for (const hero of this.living) this.cue('ult', hero, unit);
    this.settle();
    return this.take();
  }

  availableFusions(): { id: string; name: string; pair: readonly [string, string] }[] {
    if (!this.canAct()) return [];
    const isReady = (id: string) => this.heroes.some((hero) => hero.id === id && this.ultReady(hero));
    return Object.entries(FUSIONS)
      .filter(([, { pair }]) => pair.every(isReady))
      .map(([id, { name, pair }]) => ({ id, name, pair }));
  }

  /** Two ultimates at once, which are more than two. */
  fusion(id: string, target?: number): BattleEvent[] {
    const fusion = FUSIONS[id];
    if (!fusion || !this.availableFusions().some((one) => one.id === id)) return [];
    const [one, other] = fusion.pair.map((who) => this.heroes.find((hero) => hero.id === who)!) as [Unit, Unit];
    one.energy = other.energy = 5;
    const power = (one.power[2] + other.power[2]) / 2;
    this.perform(one, fusion, target, { how: 'fusion', power, guard: 60 });
    this.cue('ult', one, other);
    this.settle();
    return this.take();
  }

  /** After something that took no turn. */
  private settle(): void {
    const waiting = this.actor;
    if (waiting && waiting.hp <= 0) this.actor = undefined;
    if (!this.checkEnd()) this.goOn();
  }

  /** Whom one would hit who does not think long: somebody who fears it, with the least guard or health. */
  autoTarget(elem?: ElementId): Unit | undefined {
    const element = elem ?? this.actor?.elem;
    let best: Unit | undefined;
    let most = Number.NEGATIVE_INFINITY;
    for (const foe of this.enemies) {
      const worth =
        (foe.isBroken ? 3 : element && fears(foe, element) ? 2.5 - foe.tough / 200 : 0) -
        foe.hp / foe.maxHp -
        (foe.maxHp > 0 ? foe.hp / 1e6 : 0);
      if (worth > most) [best, most] = [foe, worth];
    }
    return best;
  }

  // ── Abilities ──

  private perform(
    unit: Unit,
    ability: Ability,
    target: number | undefined,
    { how, power, guard }: { how: Extract<BattleEvent, { kind: 'act' }>['how']; power: number; guard: number },
  ): void {
    const met = this.aimAt(unit, ability.to, target);
    this.events.push({ kind: 'act', who: unit.n, name: ability.name, to: met.map(({ n }) => n), how });
    if (ability.say) this.events.push({ kind: 'say', who: unit.n, text: ability.say });
    this.use(unit, ability, target, power, guard, met);
    if (this.depth > 0 || this.over) return;
    if (!unit.isFoe && met[0]?.isFoe) {
      this.cue('hit', unit, met[0]);
      for (const hero of this.heroes) if (hero !== unit && hero.hp > 0) this.cue('allyHit', hero, met[0]);
    }
  }

  /** The chosen one first. Who is gone is replaced by somebody who is there. */
  private aimAt(unit: Unit, to: Aim, target: number | undefined): Unit[] {
    const [own, others] = unit.isFoe ? [this.enemies, this.living] : [this.living, this.enemies];
    const chosen = target === undefined ? undefined : this.units[target];
    if (to === 'self') return [unit];
    if (to === 'allies') return own;
    if (to === 'foes') return others;
    if (to === 'weakest')
      return own.length
        ? [own.reduce((one, other) => (other.hp / other.maxHp < one.hp / one.maxHp ? other : one))]
        : [];
    if (to === 'ally') {
      const ally = chosen && chosen.isFoe === unit.isFoe ? chosen : this.autoAlly(unit, own);
      return ally ? [ally] : [];
    }
    const first =
      chosen && others.includes(chosen) ? chosen : unit.isFoe ? this.pickHero(others) : this.autoTarget(unit.elem);
    if (!first) return [];
    if (to === 'foe') return [first];
    const at = others.indexOf(first);
    return [first, ...[others[at - 1], others[at + 1]].filter((one) => one !== undefined)];
  }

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
    let left = this.random() * among.reduce((sum, { kit }) => sum + (drawsEyes[kit?.path ?? ''] ?? 1), 0);
    for (const hero of among) if ((left -= drawsEyes[hero.kit?.path ?? ''] ?? 1) < 0) return hero;
    return among.at(-1);
  }

  private use(
    unit: Unit,
    { to, fx }: Pick<Ability, 'to' | 'fx'>,
    target: number | undefined,
    power: number,
    guard: number,
    met = this.aimAt(unit, to, target),
  ): void {
    for (const effect of fx) {
      if (this.over) return;
      if (effect[0] === 'hit' && effect[2]) {
        const others = unit.isFoe ? this.living : this.enemies;
        for (let time = 0; time < effect[2] && others.some(isHere); time++) {
          const here = others.filter(isHere);
          this.strike(unit, here[Math.floor(this.random() * here.length)]!, effect[1] * power, guard / 2);
        }
        continue;
      }
      met.forEach((one, index) => {
        const share = to === 'near' && index > 0 ? 0.5 : 1;
        this.effect(unit, one, effect, power * share, guard * share);
      });
    }
  }

  private effect(from: Unit, to: Unit, effect: Effect, power: number, guard: number): void {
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
        this.heal(to, from.maxHp * effect[1] * power * (1 + this.stat(from, 'heal')));
        return;
      }
      case 'shield': {
        const amount = Math.round(from.maxHp * effect[1] * power);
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
      case 'down':
        if (this.resists(from, to)) return;
        {
          this.change(to, effect[1], effect[1] === 'vuln' ? effect[2] : -effect[2], effect[3]);
          return;
        }
      case 'burn':
        if (this.resists(from, to)) return;
        to.burns.push({ damage: this.stat(from, 'atk') * effect[1] * power, elem: from.elem, left: effect[2], from });
        if (to.burns.length > 6) to.burns.shift();
        this.events.push({ kind: 'note', to: to.n, text: ELEMENTS[from.elem].burn });
        return;
      case 'rush':
      case 'delay': {
        const by = effect[0] === 'rush' ? -effect[1] : effect[1];
        if (to === this.actor) return;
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
        to.buffs = to.buffs.filter(({ stat, by }) => (stat === 'vuln' ? by < 0 : by > 0));
        to.stunned = false;
        return;
      case 'strip':
        to.buffs = to.buffs.filter(({ stat, by }) => (stat === 'vuln' ? by > 0 : by < 0));
        to.shield = 0;
        return;
      case 'taunt':
        from.taunt = Math.max(from.taunt, effect[1]);
        this.events.push({ kind: 'note', to: from.n, text: 'смотрят на него' });
        return;
      case 'stun':
        if (this.random() >= effect[1] || this.resists(from, to)) return;
        to.stunned = true;
        this.events.push({ kind: 'note', to: to.n, text: 'замер' });
        return;
      case 'fear':
        if (fears(to, from.elem)) return;
        to.feared.push({ elem: from.elem, left: effect[1] });
        this.events.push({ kind: 'note', to: to.n, text: `боится: ${ELEMENTS[from.elem].what}` });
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
        if (this.enemies.length < 5) {
          const foe = this.addFoe({ id: effect[1], lvl: from.lvl });
          this.events.push({ kind: 'wave', wave: this.wave, foes: [foe.n] });
        }
        return;
    }
  }

  private resists(from: Unit, to: Unit): boolean {
    const chance = this.stat(to, 'res') - this.stat(from, 'ehr');
    return chance > 0 && this.random() < chance;
  }

  private change(to: Unit, stat: StatId, by: number, turns: number): void {
    if (stat === 'hp') return;
    const speed = stat === 'spd' ? this.stat(to, 'spd') : 0;
    const same = to.buffs.find((buff) => buff.stat === stat && buff.by === by);
    // Whoever acts now loses a turn of it at once: it lasts as many of their next ones.
    const left = turns + (to === this.actor ? 1 : 0);
    if (same) same.left = Math.max(same.left, left);
    else to.buffs.push({ stat, by, left });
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

  private charge(unit: Unit, amount: number): void {
    if (unit.isFoe) return;
    unit.energy = Math.min(unit.energyMax, unit.energy + amount * (1 + this.stat(unit, 'ener')));
  }

  // ── Blows ──

  private strike(from: Unit, to: Unit, power: number, guard: number): void {
    if (!isHere(to)) return;
    const isFeared = fears(to, from.elem);
    const ground = 100 * growth(from.lvl);
    const def = this.stat(to, 'def') * Math.max(0, 1 - this.stat(from, 'shred'));
    const crit = !from.isFoe && this.random() < this.stat(from, 'cr');
    let damage = this.stat(from, 'atk') * power * (ground / (ground + def));
    damage *= 1 + this.stat(from, 'dmg') + (from.elemental[from.elem] ?? 0);
    damage *= 1 + this.stat(to, 'vuln');
    if (crit) damage *= 1 + this.stat(from, 'cd');
    if (to.isFoe) damage *= to.isBroken ? 1.25 : 0.8;
    if (to.resist.includes(from.elem)) damage *= 0.7;
    if (to.isFoe && isFeared && !to.isBroken) this.crack(from, to, guard);
    this.wound(from, to, damage * (0.95 + this.random() * 0.1), { elem: from.elem, crit, weak: isFeared });
    if (to.isFoe || this.over) return;
    this.charge(to, 10);
    if (this.depth > 0 || to.hp <= 0) return;
    this.cue('hurt', to, from);
    for (const hero of this.heroes) if (hero !== to && hero.hp > 0) this.cue('allyHurt', hero, from);
  }

  private crack(from: Unit, to: Unit, guard: number): void {
    if (!to.isFoe || to.isBroken || to.maxTough === 0) return;
    to.tough -= guard * (1 + this.stat(from, 'brk') / 2);
    if (to.tough > 0) return;
    to.tough = 0;
    to.isBroken = true;
    this.breaks++;
    this.events.push({ kind: 'break', to: to.n, who: from.n, elem: from.elem });
    const { coef, after } = ELEMENTS[from.elem];
    const size = 0.5 + Math.min(to.maxTough, 300) / 100;
    const damage = 22 * growth(from.lvl) * coef * size * (1 + this.stat(from, 'brk'));
    to.av += (0.3 * 10_000) / this.stat(to, 'spd');
    this.wound(from, to, damage, { elem: from.elem, crit: false, weak: true });
    if (!isHere(to)) return;
    this.effect(from, to, after, 1 + this.stat(from, 'brk'), 0);
    // Fear is catching: whoever stands beside it and is of the same kind loses heart.
    const family = ENEMIES[to.id]?.g[0];
    const row = this.enemies;
    const at = row.indexOf(to);
    for (const beside of [row[at - 1], row[at + 1]]) {
      if (!beside || beside.isBroken || beside.maxTough === 0 || ENEMIES[beside.id]?.g[0] !== family) continue;
      beside.tough = Math.max(1, beside.tough - beside.maxTough / 4);
      this.events.push({ kind: 'note', to: beside.n, text: 'испугался' });
    }
    if (!from.isFoe) for (const hero of this.living) this.cue('break', hero, to);
  }

  private wound(
    from: Unit,
    to: Unit,
    amount: number,
    { elem, crit, weak }: { elem: ElementId; crit: boolean; weak: boolean },
  ): void {
    let damage = Math.max(1, Math.round(amount));
    const stopped = Math.min(to.shield, damage);
    to.shield -= stopped;
    damage -= stopped;
    this.dealt[from.n]! += Math.min(damage, to.hp);
    if (!to.isFoe) this.taken += damage;
    to.hp = Math.max(0, to.hp - damage);
    this.events.push({ kind: 'hit', who: from.n, to: to.n, n: damage, crit, elem, hp: to.hp, weak });
    const { endAt } = this.opts;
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
      if (this.actor === to) this.actor = undefined;
    }
  }

  /** What happens by itself. */
  private cue(on: Cue, unit: Unit, about: Unit): void {
    if (unit.triggers.length === 0 || this.depth > 1 || this.over) return;
    for (const trigger of unit.triggers) {
      if (trigger.on !== on || ++trigger.count % (trigger.every ?? 1) !== 0) continue;
      this.depth++;
      const isAboutFoe = about.isFoe && isHere(about);
      const target = isAboutFoe
        ? about.n
        : trigger.to === 'ally' && about !== unit && !about.isFoe
          ? about.n
          : undefined;
      if (trigger.fx.some(([kind]) => kind === 'hit')) {
        if (this.enemies.length > 0)
          this.perform(unit, trigger, target, { how: 'follow', power: trigger.power, guard: 5 });
      } else this.use(unit, trigger, target, trigger.power, 0);
      this.depth--;
    }
  }

  // ── Foes ──

  private foeActs(unit: Unit): void {
    const enemy = ENEMIES[unit.id]!;
    if (enemy.mind && unit.turns % 2 === 1) {
      const hint = enemy.mind.hints[Math.min(unit.understood, enemy.mind.hints.length - 1)];
      if (hint) this.events.push({ kind: 'say', who: unit.n, text: hint });
    }
    const ability = unit.acts[(unit.turns - 1) % unit.acts.length];
    if (ability) this.perform(unit, ability, undefined, { how: 'foe', power: 1, guard: 0 });
  }

  /** Somebody says something. Answers whether there was anybody to say it to. */
  private talk(actor: Unit, tag: Tag, target: number | undefined): boolean {
    const contact = actor.kit?.contact.find((one) => one.tag === tag);
    const foe = this.aimAt(actor, 'foe', target)[0];
    if (!contact || !foe) return false;
    this.events.push({ kind: 'act', who: actor.n, name: contact.name, to: [foe.n], how: 'talk' });
    this.charge(actor, 15);
    const { mind } = ENEMIES[foe.id]!;
    if (mind) {
      this.understand(foe, tag, mind);
      return true;
    }
    const mood = reactionOf(foe.id, tag);
    if (mood === 'happy') {
      foe.mood++;
      if (foe.mood > 1 || (!ENEMIES[foe.id]!.elite && foe.hp < foe.maxHp / 2)) this.leave(foe, 'уходит, довольный');
      else {
        foe.stunned = true;
        this.events.push({ kind: 'note', to: foe.n, text: 'заслушался' });
      }
    } else if (mood === 'eager') {
      this.points = Math.min(mostPoints, this.points + 2);
      this.crack(actor, foe, foe.maxTough / 3);
      this.events.push({ kind: 'note', to: foe.n, text: 'хочет ещё' });
    } else if (mood === 'angry') {
      this.change(foe, 'atk', 0.25, 2);
      foe.av = 0;
      this.events.push({ kind: 'note', to: foe.n, text: 'обиделся' });
    } else this.events.push({ kind: 'note', to: foe.n, text: 'не отвечает' });
    return true;
  }

  private leave(foe: Unit, text: string): void {
    foe.isGone = true;
    this.events.push({ kind: 'leave', to: foe.n, text });
  }

  private understand(foe: Unit, tag: Tag, { need, end }: { need: readonly Tag[]; end: string }): void {
    if (need[foe.understood] !== tag) {
      this.change(foe, 'atk', 0.15, 2);
      this.events.push({ kind: 'note', to: foe.n, text: 'не о том' });
      return;
    }
    foe.understood++;
    this.events.push({ kind: 'note', to: foe.n, text: 'слушает' });
    this.change(foe, 'atk', -0.2, longest); // Whoever is heard hits less hard.
    if (foe.understood >= need.length) {
      this.events.push({ kind: 'say', who: foe.n, text: end });
      this.leave(foe, '');
      for (const other of this.enemies) this.leave(other, '');
      this.end({ win: true, understood: true });
      return;
    }
    foe.tough = 0;
    foe.isBroken = true;
    foe.av += 5_000 / this.stat(foe, 'spd');
    this.events.push({ kind: 'break', to: foe.n, who: foe.n, elem: foe.elem });
  }
}

export const isHere = ({ hp, isGone }: Unit): boolean => hp > 0 && !isGone;

export function fears({ weak, feared }: Unit, elem: ElementId): boolean {
  return weak.includes(elem) || (feared.length > 0 && feared.some((fear) => fear.elem === elem));
}

function addTo(stats: Stats, stat: StatId, by: number): void {
  if (stat === 'hp') return;
  stats[stat] += stat === 'atk' || stat === 'def' || stat === 'spd' ? stats[stat] * by : by;
}

const blank = (n: number, id: string, name: string, lvl: number, elem: ElementId): Unit => ({
  n,
  id,
  name,
  lvl,
  elem,
  isFoe: false,
  hp: 1,
  maxHp: 1,
  stats: freshStats(),
  elemental: {},
  buffs: [],
  burns: [],
  shield: 0,
  shieldLeft: 0,
  energy: 0,
  energyMax: 100,
  av: 0,
  tough: 0,
  maxTough: 0,
  isBroken: false,
  weak: [],
  resist: [],
  feared: [],
  taunt: 0,
  stunned: false,
  isGone: false,
  isAgain: false,
  turns: 0,
  mood: 0,
  understood: 0,
  acts: [],
  power: [1, 1, 1, 1],
  triggers: [],
});
