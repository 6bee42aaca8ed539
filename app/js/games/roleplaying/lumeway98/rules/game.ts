/*
 * Keeps one mutable GameState and applies the rules for rewards, levels, gear and crafting to it.
 * Other rule code changes the same object directly, so nothing here caches values taken from it:
 * levels, wearers and counts are worked out anew on each call. Rewards enter through give and
 * addTrailExp, which may add items, cones or relics and then tell the listeners. On the way into a
 * fight, specOf folds level, cone, relics and traces into one HeroSpec. Random draws share one
 * generator, whose position reaches the state only when record() is called.
 */
import { type SavedRandom, savedRandom } from '#lib/random.ts';
import { ownValue } from '#lib/records.ts';
import { CHARS, TRAIL_P } from '../data/chars.ts';
import { coneEffects } from '../data/cone-effects.ts';
import { CONES } from '../data/cones.ts';
import { ascCap, ascPhase, expFor, expPrice, TL_ASC_ITEMS, trailExp } from '../data/costs.ts';
import { ITEMS } from '../data/items.ts';
import {
  type MainStat,
  mainStats,
  mainValues,
  mostRelicLevel,
  RELICS,
  type Slot,
  setOf,
  slots,
  subStats,
  subValues,
} from '../data/relics.ts';
import { heartAfter, heartOf as hearts } from '../data/talks/hearts.ts';
import * as progression from './progression.ts';
import { TestRange } from './range.ts';
import { type ConeItem, type GameState, newEntry, newState, type RelicItem, type RosterEntry } from './state.ts';
import { type Character, type ElementId, elementIds, type StatId, type Trigger } from './types.ts';
import { growth, type HeroSpec, type Stats } from './unit.ts';

/**
 * The kind decides which other fields come along; those sent from here are 'reward', 'trail',
 * 'join' and 'level'.
 */
export type GameEvent = { kind: string; [field: string]: unknown };

/**
 * What debugRelic is asked to make. Without lvl it comes at the highest level, without subs it has
 * none, and roll counts as 1.
 */
export interface RelicWish {
  set: string;
  slot: Slot;
  main: MainStat;
  lvl?: number;
  subs?: readonly StatId[];
  /** Rolls that each of them gets. */
  roll?: number;
}

/**
 * Bonuses as fractions, so 0.1 means ten percent, summed by stat. An element has its own key, the
 * element id with P behind it.
 */
type Shares = Partial<Record<StatId | `${ElementId}P`, number>>;
const elementOf = (stat: string) => elementIds.find((elem) => stat === `${elem}P`);

/** One journey: who travels along, what they carry, and what has become of them. */
export class Game {
  /**
   * A state given to the constructor is used as it is, not copied, so the caller's object changes
   * with the game.
   */
  state: GameState;
  random: SavedRandom;
  /** Hears of what happens: rewards, levels, fights. */
  readonly listeners = new Set<(event: GameEvent) => void>();
  readonly range = new TestRange(this);

  constructor({ seed = 1, state }: { seed?: number; state?: GameState } = {}) {
    // The seed counts only for a new game; with a given state the generator goes on from
    // state.chance.
    this.state = state ?? newState(seed);
    this.random = savedRandom(this.state.chance);
  }

  emit(event: GameEvent): void {
    // Listeners run at once and in the order they were added, so one that throws also stops
    // whoever called emit.
    for (const hear of this.listeners) hear(event);
  }

  /** Remembers for good that something was heard, said or seen. */
  note(flag: string): void {
    this.state.flags[flag] = 1;
  }
  rename(name: string): void {
    // A name of nothing but spaces falls back to the default one.
    this.state.name = name.trim() || 'Пассажир';
  }
  /** A record instead of the tune of each place; an empty word takes it off. */
  playSong(id: string): void {
    this.state.song = id;
  }
  pass(seconds: number): void {
    this.state.seconds += seconds;
  }

  /** As plain values, to be kept. */
  record(): GameState {
    // The generator's position must be copied before the clone, or a loaded game would repeat
    // rolls already made. The clone is deep, so playing on leaves the record untouched.
    this.state.chance = this.random.state;
    return structuredClone(this.state);
  }

  // ── Things ──

  itemCount = (id: string): number => ownValue(this.state.inv.items, id) ?? 0;

  addItem(id: string, count = 1): void {
    const { items } = this.state.inv;
    // A negative count takes away. At zero or below the key is deleted instead of stored: with 2
    // held, adding -3 leaves no entry, and itemCount answers 0.
    const left = this.itemCount(id) + count;
    if (left > 0) items[id] = left;
    else delete items[id];
  }

  /** A reward as records of the story write it. */
  give({ credits = 0, jade = 0, cone, relics = 0, ...items }: Record<string, number | string>): void {
    this.state.credits += Number(credits);
    this.state.jade += Number(jade);
    if (cone) this.addCone(String(cone));
    // Each relic is rolled on its own by findRelic at the party's average level.
    for (let left = Number(relics); left > 0; left--) this.findRelic();
    // Whatever is not credits, jade, cone or relics ends up in the rest object and is taken for an
    // item id with its count.
    for (const [id, count] of Object.entries(items)) this.addItem(id, Number(count));
    this.emit({ kind: 'reward', credits, jade, cone, relics, items });
  }

  addTrailExp(amount: number): void {
    this.state.tlExp += amount;
    const level = this.trailLevel();
    // Walks up from level 1 each time and skips what tlGot lists, so a jump over several levels
    // pays for each of them, and no level pays twice.
    for (let reached = 1; reached <= level; reached++) {
      if (this.state.tlGot.includes(reached)) continue;
      this.state.tlGot.push(reached);
      for (const [id, count] of Object.entries(TL_ASC_ITEMS[reached] ?? {})) if (count) this.addItem(id, count);
      this.emit({ kind: 'trail', level: reached });
    }
  }

  trailLevel(): number {
    // The level is derived from the running total and not stored. Each step pays the price of the
    // level being left and then moves up; at 25 it stops, though tlExp may go on growing.
    let left = this.state.tlExp;
    let level = 1;
    while (level < 25 && left >= trailExp(level)) left -= trailExp(level++);
    return level;
  }

  // ── People ──

  kitOf = (key: string): Character =>
    key === 'trail_p' || (key === 'trail' && this.state.mcPath === 'trail_p')
      ? TRAIL_P
      : CHARS[key as keyof typeof CHARS];

  has = (key: string): boolean => Object.hasOwn(this.state.roster, key);

  /** Somebody joins, or is met again, which Solvarin paints. */
  join(key: string, lvl = Math.max(1, this.avgLevel()), isGuest = false): void {
    const { roster, party } = this.state;
    const known = roster[key];
    if (known) {
      // A guest who joins properly only loses the guest mark. Joining properly once more raises
      // sol, up to 6, while a guest visit by somebody known changes nothing.
      if (known.guest && !isGuest) delete known.guest;
      else if (!isGuest) known.sol = Math.min(6, known.sol + 1);
    } else {
      // The ascension phase is set to match the starting level, since levelCap is worked out from
      // it.
      roster[key] = { ...newEntry(lvl), asc: ascPhase(lvl), ...(isGuest && { guest: true }) };
      // With four in the party already, the newcomer is only in the roster.
      if (party.length < 4) party.push(key);
    }
    this.emit({ kind: 'join', who: key, isNew: !known });
  }

  part(key: string): void {
    // Only guests can leave this way; for anybody else, or somebody unknown, nothing happens.
    if (!this.state.roster[key]?.guest) return;
    delete this.state.roster[key];
    this.state.party = this.state.party.filter((id) => id !== key);
  }

  /**
   * Falls back on the phase that the level implies when none is stored, and on level 1 for
   * somebody who is not in the roster.
   */
  ascOf = (key: string): number => this.state.roster[key]?.asc ?? ascPhase(this.state.roster[key]?.lvl ?? 1);
  levelCap = (key: string): number => ascCap(this.ascOf(key));

  avgLevel(): number {
    // Counts the party alone, not the whole roster. Levels 10 and 11 give 10.5, rounded to 11; an
    // empty party gives 1.
    const levels = this.state.party.map((key) => this.state.roster[key]?.lvl ?? 1);
    return levels.length ? Math.round(levels.reduce((sum, lvl) => sum + lvl, 0) / levels.length) : 1;
  }

  expCredits = (exp: number): number => Math.ceil(exp * expPrice);

  /** The cheapest books for so much experience, or nothing when there are too few. */
  expBooks(exp: number): Record<string, number> | undefined {
    const picks: Record<string, number> = {};
    let left = exp;
    // The first pass goes through the list backwards and takes only whole books that fit without
    // overshooting; the second goes forwards and covers the rest. Say books worth 100 and 500 are
    // listed in that order, with two and one held: 650 takes the 500 and one 100, then a second
    // 100 for the last 50.
    for (const id of [...progression.books].reverse()) {
      const count = Math.min(this.itemCount(id), Math.floor(left / ITEMS[id]!.value!));
      if (count > 0) picks[id] = count;
      left -= count * ITEMS[id]!.value!;
    }
    for (const id of progression.books) {
      while (left > 0 && this.itemCount(id) > (picks[id] ?? 0)) {
        picks[id] = (picks[id] ?? 0) + 1;
        left -= ITEMS[id]!.value!;
      }
    }
    // A negative rest means some experience is wasted, which still counts as enough. The books are
    // only chosen here, not taken from the bag.
    return left > 0 ? undefined : picks;
  }

  addExp(key: string, amount: number): void {
    const entry = this.state.roster[key];
    if (!entry) return;
    const cap = this.levelCap(key);
    const before = entry.lvl;
    entry.exp += amount;
    // The level goes up after its price has been read, so each step subtracts the cost of the
    // level being left. One call may climb several levels but sends a single event.
    while (entry.lvl < cap && entry.exp >= expFor(entry.lvl)) entry.exp -= expFor(entry.lvl++);
    // Nothing is saved up at the cap: experience beyond it is dropped, not kept for after the next
    // ascension.
    if (entry.lvl >= cap) entry.exp = 0;
    if (entry.lvl > before) this.emit({ kind: 'level', who: key, level: entry.lvl });
  }

  clampHp(key: string): void {
    const entry = this.state.roster[key];
    // Health in the roster is a share from 0 to 1, not points; the points come from maxHp in
    // specOf.
    if (entry) entry.hp = Math.max(0, Math.min(1, entry.hp));
  }

  // ── What they wear ──

  addCone(id: string, lvl = 1): ConeItem {
    // Cones and relics draw their uid from the same counter, so a number names one thing in the
    // whole bag.
    const cone: ConeItem = { id, uid: this.state.uid++, lvl, asc: ascPhase(lvl), exp: 0, lock: false };
    this.state.inv.cones.push(cone);
    return cone;
  }
  coneOf = (uid: number | undefined): ConeItem | undefined => this.state.inv.cones.find((cone) => cone.uid === uid);
  coneWorn = (uid: number): string | undefined =>
    Object.keys(this.state.roster).find((key) => this.state.roster[key]!.cone === uid);
  coneIsEnhanced = ({ lvl = 1, sup = 1 }: ConeItem): boolean => lvl > 1 || sup > 1;

  equipCone(key: string, uid: number | undefined): boolean {
    const entry = this.state.roster[key];
    if (!entry || entry.guest) return false;
    // No uid means taking the cone off.
    if (uid === undefined) {
      delete entry.cone;
      return true;
    }
    if (!this.coneOf(uid)) return false;
    const wearer = this.coneWorn(uid);
    if (wearer && wearer !== key) {
      const other = this.state.roster[wearer]!;
      // A cone has one wearer at most. Whoever had it gets the cone that key wore until now, or
      // none if there was none; this must happen before entry.cone is overwritten.
      if (entry.cone === undefined) delete other.cone;
      else other.cone = entry.cone; // They swap.
    }
    entry.cone = uid;
    return true;
  }

  sortCones(list: readonly ConeItem[], key = 'rarity', dir = 1): ConeItem[] {
    const worth = (cone: ConeItem): number | string =>
      key === 'lvl'
        ? (cone.lvl ?? 1)
        : key === 'sup'
          ? (cone.sup ?? 1)
          : key === 'name'
            ? (CONES[cone.id]?.name ?? '')
            : (CONES[cone.id]?.rarity ?? 0);
    // Numbers sort from high to low and names from A onwards; dir -1 turns both round. Equal cones
    // stay in uid order whichever way dir points.
    const compare = (one: ConeItem, other: ConeItem) => {
      const [a, b] = [worth(one), worth(other)];
      return typeof a === 'string' ? a.localeCompare(String(b)) : Number(b) - a;
    };
    return [...list].sort((one, other) => dir * compare(one, other) || one.uid - other.uid);
  }

  coneSalvagePreview(uids: readonly number[]): { count: number; uids: number[]; items: Record<string, number> } {
    // Repeated uids count once and unknown ones drop out, so the same cone is not paid for twice.
    const cones = [...new Set(uids)].flatMap((uid) => this.coneOf(uid) ?? []);
    const gone = cones.filter((cone) => progression.coneSalvageable(this, cone, true));
    const items: Record<string, number> = {};
    for (const cone of gone) {
      const { rarity = 3 } = CONES[cone.id] ?? {};
      // Superimposed cones pay for each copy: rarity 4 with sup 3 gives 24 shards, while any other
      // rarity gives 6.
      items.shards = (items.shards ?? 0) + (rarity === 4 ? 8 : 2) * (cone.sup ?? 1);
      // Three books for each full ten levels: level 25 gives 6, and level 9 none.
      const books = Math.floor((cone.lvl ?? 1) / 10);
      if (books) items.book1 = (items.book1 ?? 0) + books * 3;
    }
    return { count: gone.length, uids: gone.map(({ uid }) => uid), items };
  }

  relicOf = (uid: number | undefined): RelicItem | undefined =>
    this.state.inv.relics.find((relic) => relic.uid === uid);
  relicWorn = (uid: number): string | undefined =>
    Object.keys(this.state.roster).find((key) => Object.values(this.state.roster[key]!.relics).includes(uid));

  equipRelic(key: string, uid: number): boolean {
    const [entry, relic] = [this.state.roster[key], this.relicOf(uid)];
    if (!entry || entry.guest || !relic) return false;
    const wearer = this.relicWorn(uid);
    // Unlike cones, relics do not swap: the former wearer is left with an empty slot. Whatever key
    // wore in that slot stays in the bag, unworn.
    if (wearer) delete this.state.roster[wearer]!.relics[relic.slot];
    entry.relics[relic.slot] = uid;
    return true;
  }

  /** Something that somebody has left on a seat. */
  findRelic(level = this.avgLevel()): RelicItem {
    const pick = <T>(list: readonly T[]): T => list[Math.floor(this.random() * list.length)]!;
    // Set, slot, main stat and rolls are drawn in this order. Changing it would give other relics
    // for the same saved generator.
    const set = pick(Object.keys(RELICS));
    // Planar sets have only sphere and rope, the others only the remaining slots.
    const slot = pick(slots.filter((one) => (one === 'sphere' || one === 'rope') === (RELICS[set]!.isPlanar ?? false)));
    const main = pick(mainStats[slot]);
    const subs: RelicItem['subs'] = {};
    // Four rolls above level 30, otherwise three. The same stat may come up again and then stacks,
    // so there can be fewer stats than rolls.
    for (let rolls = level > 30 ? 4 : 3; rolls > 0; rolls--) {
      const sub = pick(subStats);
      subs[sub] = (subs[sub] ?? 0) + 1;
    }
    const relic: RelicItem = { uid: this.state.uid++, set, slot, main, lvl: 0, subs };
    const { relics } = this.state.inv;
    relics.push(relic);
    // Checked after adding, so the newcomer competes with the rest for its place.
    if (relics.length > mostRelics) this.dropWorst();
    return relic;
  }

  /** The bag holds so many; the least one goes, unless somebody wears or wants it. */
  private dropWorst(): void {
    const free = this.state.inv.relics.filter(({ uid, lock }) => !lock && !this.relicWorn(uid));
    // Only the level counts, and among equals the one found earliest goes first.
    const worst = free.reduce<RelicItem | undefined>(
      (one, other) => (one && one.lvl <= other.lvl ? one : other),
      undefined,
    );
    // When everything is worn or locked, nothing is dropped and the bag grows beyond its limit.
    if (worst) this.salvageRelics([worst.uid]);
  }

  salvageRelics(uids: readonly number[]): number {
    // Worn and locked relics are passed over silently. A level 9 relic pays 1 + 3 = 4 scrap.
    const gone = uids
      .flatMap((uid) => this.relicOf(uid) ?? [])
      .filter(({ uid, lock }) => !lock && !this.relicWorn(uid));
    const scrap = gone.reduce((sum, { lvl }) => sum + 1 + Math.floor(lvl / 3), 0);
    this.state.inv.relics = this.state.inv.relics.filter((relic) => !gone.includes(relic));
    if (scrap) this.addItem('scrap', scrap);
    return scrap;
  }

  /** Three more levels; each brings one more roll. */
  upRelic(uid: number): boolean {
    const relic = this.relicOf(uid);
    // The price follows the level to be reached: 360 credits from 0 to 3, then 720 from 3 to 6.
    const price = relic ? 120 * (relic.lvl + 3) : 0;
    if (!relic || relic.lvl >= mostRelicLevel || this.state.credits < price) return false;
    this.state.credits -= price;
    relic.lvl += 3;
    const known = Object.keys(relic.subs) as StatId[];
    // The roll strengthens a stat that is already among the subs and brings no new kind.
    const sub = known[Math.floor(this.random() * known.length)]!;
    relic.subs[sub] = (relic.subs[sub] ?? 0) + 1;
    return true;
  }

  // ── For test range and benchmark ──

  debugChar(key: string, lvl: number): void {
    // Replaces the whole entry if there was one, and does not touch the party.
    this.state.roster[key] = { ...newEntry(lvl), asc: ascPhase(lvl) };
  }
  fillTraces(key: string): void {
    const entry = this.state.roster[key];
    // All four traces go up to what the ascension phase allows. The roster entry must exist first,
    // or nothing changes.
    const cap = progression.traceCap(this.ascOf(key));
    if (entry) entry.traces = [cap, cap, cap, cap];
  }
  debugCone(id: string, lvl: number): number | undefined {
    return CONES[id] ? this.addCone(id, lvl).uid : undefined;
  }
  debugRelic({ set, slot, main, lvl = mostRelicLevel, subs = [], roll = 1 }: RelicWish): number | undefined {
    const known = RELICS[set];
    const isPlanar = slot === 'sphere' || slot === 'rope';
    // Refuses what findRelic could not make either: a set in the wrong kind of slot, or a main
    // stat that the slot does not have.
    if (!known || (known.isPlanar ?? false) !== isPlanar || !mainStats[slot]?.includes(main)) return undefined;
    const rolls = Object.fromEntries(subs.map((sub) => [sub, roll]));
    const relic: RelicItem = { uid: this.state.uid++, set, slot, main, lvl, subs: rolls };
    this.state.inv.relics.push(relic);
    return relic.uid;
  }
  setOf = setOf;

  // ── Into a fight ──

  // ── Friends of the road ──

  sideBySide = (id: string): number => this.state.flags[`side_${id}`] ?? 0;
  /** How often somebody has opened their heart, up to three times; it makes them lighter. */
  heartOf = (id: string): number => this.state.flags[`heart_${id}`] ?? 0;
  /** Who in the crew has something to say. */
  get confiding(): string[] {
    // The threshold is looked up by how many talks there have been. Past the end of the list it is
    // infinite, so nobody has more to say.
    const isReady = (id: string) => this.sideBySide(id) >= (heartAfter[this.heartOf(id)] ?? Number.POSITIVE_INFINITY);
    return this.state.party.filter((id) => hearts.includes(id) && isReady(id));
  }

  /** Everything that somebody wears and knows, added up. */
  specOf(
    key: string,
    {
      hp = 1,
      energy = 50,
      entry = this.state.roster[key] ?? newEntry(1),
    }: Partial<Pick<HeroSpec, 'hp' | 'energy'> & { entry: RosterEntry }> = {},
  ): HeroSpec {
    const kit = this.kitOf(key);
    // The bonuses multiply: phase 2, sol 1 and one heart give 1.06 × 1.05 × 1.02, about 1.135 on
    // top of the level's growth. Health, attack and defence use it; speed does not.
    const grown =
      growth(entry.lvl) *
      (1 + 0.03 * (entry.asc ?? ascPhase(entry.lvl))) *
      (1 + 0.05 * entry.sol) *
      (1 + 0.02 * this.heartOf(key));
    const shares: Shares = {};
    const add = (stat: string, by: number) => {
      shares[stat as StatId] = (shares[stat as StatId] ?? 0) + by;
    };
    const passives: Trigger[] = [];
    const [baseHp, baseAtk, baseDef, speed] = kit.base;
    const cone = this.coneOf(entry.cone);
    const card = cone && CONES[cone.id];
    // Rarity 3 gives a factor of 1, 4 gives 1.2 and 5 gives 1.4, times the growth of the cone's
    // own level. These base values count on any path.
    const worn = card ? (0.4 + card.rarity / 5) * growth(cone.lvl ?? 1) : 0;
    // The card's bonus stat and passive work only for a hero of the same path. Its rows are
    // counted from sup 1, and their numbers are percentages.
    if (cone && card && card.path === kit.path) {
      const [first, second] = card.p[(cone.sup ?? 1) - 1]!;
      add(card.stat, first / 100);
      const { isShare, make } = coneEffects[card.effect];
      passives.push({ name: card.name, ...make(isShare ? second / 100 : second) });
    }
    this.addRelics(entry.relics, add, passives);
    const { hp: moreHp = 0, atk = 0, def = 0, spd = 0 } = shares;
    const stats = { cr: 0.05, cd: 0.5 } as Stats;
    // Fills in 0 where there is no bonus, so each listed stat is a number. The base is 5% for cr
    // and 50% for cd.
    for (const stat of ['cr', 'cd', 'brk', 'heal', 'ehr', 'res', 'ener', 'dmg', 'vuln', 'shred'] as const)
      stats[stat] = (stats[stat] ?? 0) + (shares[stat] ?? 0);
    // The cone's flat value goes in before the percentages and so is raised by them as well.
    stats.atk = (baseAtk * grown + 8 * worn) * (1 + atk);
    stats.def = (baseDef * grown + 7 * worn) * (1 + def);
    stats.spd = speed * (1 + spd);
    // Both paths go by the id 'trail', under which Journey.endFight looks for the roster entry. In
    // power, a trace at level 1 counts 1 and at level 6 counts 1.35.
    return {
      id: key === 'trail_p' ? 'trail' : key,
      lvl: entry.lvl,
      kit,
      hp,
      energy,
      stats,
      passives,
      maxHp: (baseHp * grown + 26 * worn) * (1 + moreHp),
      elemental: { [kit.elem]: shares[`${kit.elem}P`] ?? 0 },
      power: entry.traces.map((lvl) => 1 + 0.07 * (lvl - 1)) as [number, number, number, number],
    };
  }

  private addRelics(
    worn: Partial<Record<Slot, number>>,
    add: (stat: string, by: number) => void,
    passives: Trigger[],
  ): void {
    const counts: Record<string, number> = {};
    for (const slot of slots) {
      const relic = this.relicOf(worn[slot]);
      if (!relic) continue;
      counts[relic.set] = (counts[relic.set] ?? 0) + 1;
      // A main stat starts at a quarter of its full value and reaches all of it at the highest
      // level.
      const value =
        mainValues[elementOf(relic.main) ? 'element' : relic.main]! * (0.25 + (0.75 * relic.lvl) / mostRelicLevel);
      // Elements keep their P, which is how specOf reads them; from other stats a final F or P is
      // cut off, so they add to the plain name.
      add(elementOf(relic.main) ? relic.main : relic.main.replace(/[FP]$/, ''), value);
      for (const [sub, rolls] of Object.entries(relic.subs)) add(sub, subValues[sub as StatId]! * rolls);
    }
    for (const [id, count] of Object.entries(counts)) {
      const { two, four, name } = RELICS[id]!;
      // Four pieces of a set bring the bonus for two as well.
      if (count >= 2) add(...two);
      if (count >= 4 && four) passives.push({ name, ...four });
    }
  }

  partySpecs = (): HeroSpec[] =>
    this.state.party.map((key) => {
      // Somebody who has fallen still enters the next fight with a tenth of their health.
      const { hp = 1, energy = 50 } = this.state.roster[key] ?? {};
      return this.specOf(key, { hp: Math.max(0.1, hp), energy });
    });
  /** For the halls: everybody rested, with half of the energy. */
  fhSpecs = (keys: readonly string[] = this.state.party): HeroSpec[] =>
    keys.map((key) => this.specOf(key, { energy: this.kitOf(key).energy / 2 }));

  /** Missing things could be made out of three of the next lesser ones each. */
  ascSynthCovers(items: progression.Items): boolean {
    return Object.entries(items).every(
      ([id, count]) => this.itemCount(id) >= count || this.synthCount(id) >= count - this.itemCount(id),
    );
  }
  /** How many of a thing the machine could make now. */
  synthCount(id: string): number {
    // Only ids ending in 2 or 3 match, so the recursion ends at the first tier. With two of the
    // second tier and four of the first, one more second can be made, and those three give one of
    // the third.
    const [, stem, suffix] = /^([a-z]+)([23])$/.exec(id) ?? [];
    if (!stem || !suffix || !ITEMS[id] || !['foe', 'path'].includes(ITEMS[id]!.kind)) return 0;
    const lesser = `${stem}${Number(suffix) - 1}`;
    return Math.floor((this.itemCount(lesser) + this.synthCount(lesser)) / 3);
  }
  synth(id: string): boolean {
    if (this.synthCount(id) < 1) return false;
    const lesser = `${id.slice(0, -1)}${Number(id.at(-1)) - 1}`;
    // Makes up for missing lesser things first, calling itself for them. The check at the top has
    // already shown that there is enough for that.
    while (this.itemCount(lesser) < 3) if (!this.synth(lesser)) return false;
    this.addItem(lesser, -3);
    this.addItem(id, 1);
    return true;
  }
}

/**
 * Read only when a relic is found, long after the module has loaded, so it may stand below the
 * class.
 */
const mostRelics = 160;
