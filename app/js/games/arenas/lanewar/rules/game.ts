/*
 * Holds the whole state of a match and moves it forward in steps of DT. The constructor builds
 * structures, couriers and heroes in that order, then tick runs the clock, bots, units,
 * projectiles, zones and delayed actions. Other modules get the Game passed in and change it
 * through methods such as place, later and emit. What the outside should learn is collected in
 * events. The spatial hash holds living units, so anything that kills, revives or moves one has to
 * keep its bucket right.
 */
import { mulberry32, type Random } from '#lib/random.ts';
import { HEROES } from '../tables/heroes.ts';
import { ITEMS } from '../tables/items.ts';
import { answer } from './ai/talk.ts';
import { think } from './ai/think.ts';
import { spawnGrothak } from './boss.ts';
import { command } from './chat.ts';
import { giveGold, newItem } from './economy.ts';
import { tickHero } from './heroes.ts';
import { prepareLesson } from './lesson.ts';
import { campSpots, GameMap, type Tree } from './map.ts';
import { makeRoom, tickCourier, tickCreep, tickGrothak, tickNeutral, tickTower } from './minds.ts';
import { tickAttack } from './moving.ts';
import { COUNTDOWN, DT, HN, LANES, SN } from './numbers.ts';
import { buildStructures, regrowTrees, spawnRunes, spawnWaves, tendCamps } from './objectives.ts';
import { bucketOf, canSee, has, isStunned } from './query.ts';
import { look } from './sight.ts';
import { recalc, regen } from './stats.ts';
import { addStatus, movePushed, tickStatus } from './status.ts';
import {
  type Camp,
  type Drop,
  type GameEvent,
  type Item,
  type Kind,
  type Projectile,
  type Role,
  type Rune,
  type Scan,
  Unit,
  type Zone,
} from './types.ts';

export interface Pick {
  team: number;
  hero: string;
  bot: boolean;
  name: string;
}
export interface Setup {
  picks: readonly Pick[];
  /** 0 to 3. */
  diff?: number;
  cheats?: boolean;
  rng?: Random;
  /** The first match, in which somebody explains: one lane, no quarrel. */
  isLesson?: boolean;
  /** The share of their health that buildings have. */
  walls?: number;
  /** Nobody watches: only what counts is told. */
  isQuiet?: boolean;
}
export interface TeamStats {
  grothaks: number;
  kills: number;
  towers: number;
}
type Fallen = Record<string, { melee: boolean; ranged: boolean }>;
/**
 * A fresh record for each call, so the two sides do not share their losses.
 */
const standing = (): Fallen => Object.fromEntries(LANES.map((lane) => [lane, { melee: false, ranged: false }]));

export class Game {
  /**
   * Starts below zero; the horn sounds when it crosses 0, and the first wave comes then too.
   */
  time = -COUNTDOWN;
  tickN = 0;
  readonly diff: number;
  /**
   * The winning team, or −1 while the match runs. Once set, waves, respawns and the units' own
   * actions stop.
   */
  winner = -1;
  readonly cheats: boolean;
  readonly isLesson: boolean;
  readonly isQuiet: boolean;
  readonly rng: Random;
  readonly map = new GameMap();
  units: Unit[] = [];
  heroes: Unit[] = [];
  readonly structs: Unit[] = [];
  /**
   * Units sorted by place into HN * HN buckets, each unit in the one that its bucket field names.
   */
  readonly hash: Unit[][] = Array.from({ length: HN * HN }, () => []);
  readonly vis = [new Uint8Array(SN * SN), new Uint8Array(SN * SN)];
  drops: Drop[] = [];
  runes: Rune[] = [];
  scans: Scan[] = [];
  events: GameEvent[] = [];
  readonly treeRegrow: Tree[] = [];
  grothak: Unit | undefined;
  grothakN = 0;
  grothakAt = 0;
  /**
   * Minus infinity lies before any start of the clock, so no cooldown is running at first.
   */
  readonly glyphCd = [Number.NEGATIVE_INFINITY, Number.NEGATIVE_INFINITY];
  readonly scanCd = [Number.NEGATIVE_INFINITY, Number.NEGATIVE_INFINITY];
  readonly raxDead = [standing(), standing()];
  waveN = 0;
  readonly teamStats: TeamStats[] = [0, 1].map(() => ({ grothaks: 0, kills: 0, towers: 0 }));
  vowstoneHolder: Unit | undefined;
  projectiles: Projectile[] = [];
  zones: Zone[] = [];
  readonly camps: Camp[];
  hasFirstBlood = false;
  lastKill: { id: number; time: number; count: number } | undefined;
  /** What the bots of a team have agreed on. */
  readonly minds: unknown[] = [undefined, undefined];
  /** The donkey of each side. */
  readonly couriers: Unit[] = [];
  /** The side on which somebody plays who is no bot, −1 for none. */
  readonly humanTeam: number;
  /**
   * Finds units by id until removeLater deletes them. Heroes who fall stay in it, since they come
   * back.
   */
  private readonly byId = new Map<number, Unit>();
  private nextId = 1;
  /**
   * Actions waiting for their time; tick runs them after units, projectiles and zones.
   */
  private laters: { at: number; act: () => void }[] = [];

  constructor({
    picks,
    diff = 1,
    cheats = false,
    rng = mulberry32(1),
    isLesson = false,
    isQuiet = false,
    walls = 1,
  }: Setup) {
    this.diff = diff;
    this.cheats = cheats;
    this.rng = rng;
    this.isLesson = isLesson;
    this.isQuiet = isQuiet;
    // Goes by the first pick that is no bot, when there are several.
    this.humanTeam = picks.find(({ bot }) => !bot)?.team ?? -1;
    // In the lesson the first spawn lies at infinity, so it is never due.
    this.camps = campSpots.map((def) => ({ def, units: [], next: isLesson ? Number.POSITIVE_INFINITY : 30 }));
    // The order counts from here on: enter reads couriers, the roles need all heroes, and look
    // needs every unit in place.
    buildStructures(this, walls);
    for (const team of [0, 1]) {
      const [x, y] = this.map.fountain[team]!;
      const donkey = this.mkUnit('courier', team, x + (team ? -260 : 260), y + (team ? 120 : -120), { r: 18 });
      donkey.base = { ...donkey.base, walkSpeed: 380, vision: [300, 300], healthRegen: 2 };
      recalc(this, donkey);
      // Set after recalc, so that 120 is what stands.
      donkey.hp = donkey.maxHp = 120;
      this.couriers.push(donkey);
    }
    for (const pick of picks) this.enter(pick);
    for (const team of [0, 1]) {
      const slots = this.heroes.filter((hero) => hero.team === team).map((hero) => ({ hero: hero.heroId, unit: hero }));
      // Full teams share out the lanes. A smaller one sends everybody to the middle, because
      // assignRoles needs five to choose from.
      if (slots.length === 5) assignRoles(team, slots);
      else for (const { unit } of slots) Object.assign(unit, { pos: 2, laneRole: 'mid' });
    }
    if (isLesson) prepareLesson(this);
    look(this);
  }

  private enter({ team, hero, bot, name }: Pick): void {
    const [x, y] = this.map.fountain[team]!;
    // Spreads the heroes of a side around the fountain: on team 0 the first stands at x + 120, y −
    // 300 and the second at x + 180, y − 250.
    const index = this.heroes.filter((one) => one.team === team).length;
    const unit = this.mkUnit(
      'hero',
      team,
      x + (team ? -1 : 1) * (120 + index * 60),
      y + (team ? 1 : -1) * (300 - index * 50),
      {
        heroId: hero,
        def: HEROES[hero]!,
        bot,
        name,
        ranks: [0, 0, 0, 0],
        cds: [0, 0, 0, 0],
        charges: [0, 0, 0, 0],
        talents: [-1, -1, -1, -1],
        points: 1,
        safeGold: 0,
        looseGold: 625,
        goldEarned: 625,
        items: Array.from({ length: 6 }, () => undefined),
        backpack: [undefined, undefined, undefined],
        stash: Array.from({ length: 6 }, () => undefined),
        tp: { charges: 1, cd: 0 },
        courier: this.couriers[team],
      },
    );
    // Later entries win: the hero's own base values replace the common ones, and those replace
    // what the unit had.
    unit.base = { ...unit.base, vision: [1800, 900], magicResist: 0.25, turn: 0.7, ...unit.def.base };
    unit.treads = unit.def.attr;
    unit.anim.face = team ? 2.4 : -0.8;
    recalc(this, unit);
    // Filled after recalc, which has to settle the maximum first.
    unit.hp = unit.maxHp;
    unit.mp = unit.maxMp;
    this.heroes.push(unit);
  }

  // ── Units ──

  mkUnit(kind: Kind, team: number, x: number, y: number, props: Partial<Unit> = {}): Unit {
    // Ids count up and are never given twice, so an old id cannot point to a new unit.
    const unit = new Unit(this.nextId++, kind, team, x, y);
    Object.assign(unit, props);
    this.units.push(unit);
    this.byId.set(unit.id, unit);
    // The bucket is taken from the x and y passed in, so props should not carry another position.
    unit.bucket = bucketOf(x, y);
    this.hash[unit.bucket]!.push(unit);
    return unit;
  }

  unitById(id: number | undefined): Unit | undefined {
    return id === undefined ? undefined : this.byId.get(id);
  }

  /** Moves a unit; `isJump` when it did not walk there. */
  place(unit: Unit, x: number, y: number, isJump = false): void {
    unit.x = x;
    unit.y = y;
    if (isJump) {
      // px and py hold where the unit was before the step. Moving them along makes a jump leave no
      // path between the two places.
      unit.px = x;
      unit.py = y;
      unit.goal = undefined;
    }
    // The dead belong in no bucket. Whoever revives a unit has to clear dead before calling place,
    // or the unit stays out of the hash.
    if (unit.dead) return;
    const bucket = bucketOf(x, y);
    if (bucket === unit.bucket) return;
    this.leaveBucket(unit);
    unit.bucket = bucket;
    this.hash[bucket]!.push(unit);
  }

  leaveBucket(unit: Unit): void {
    // −1 means in no bucket, which makes a second call harmless.
    if (unit.bucket < 0) return;
    const list = this.hash[unit.bucket]!;
    const at = list.indexOf(unit);
    if (at >= 0) list.splice(at, 1);
    unit.bucket = -1;
  }

  removeLater(unit: Unit, seconds: number): void {
    this.later(seconds, () => {
      // Builds a new array instead of cutting the old one, so a loop still walking the old one
      // skips nobody.
      this.units = this.units.filter((one) => one !== unit);
      if (unit.illusion) this.heroes = this.heroes.filter((one) => one !== unit);
      this.byId.delete(unit.id);
    });
  }

  copyHero(hero: Unit, x: number, y: number, deals: number, takes: number, seconds: number): Unit {
    // ranks, talents and stacks are the same objects as the hero's, so a change to their contents
    // shows on both. The items are copied one by one, so their charges and cooldowns go separate
    // ways.
    const { heroId, def, name, level, ranks, talents, items, stacks, treads, r } = hero;
    const copy = this.mkUnit('hero', hero.team, x, y, {
      heroId,
      def,
      name,
      level,
      ranks,
      talents,
      items: items.map((item) => item && { ...item }),
      stacks,
      treads,
      r,
      cds: [],
      illusion: true,
      deals,
      takes,
      owner: hero.id,
      ownerU: hero,
      expires: this.time + seconds,
    });
    copy.base = { ...hero.base, vision: [900, 700] };
    copy.anim.face = hero.anim.face;
    recalc(this, copy);
    // The copy shows the hero's share of health but at least 30 percent: with the hero at a tenth,
    // it starts at three tenths of its own maximum.
    copy.hp = copy.maxHp * Math.max(0.3, hero.hp / hero.maxHp);
    copy.mp = copy.maxMp;
    copy.vis = [...hero.vis];
    // Copies stand among the heroes too, which is why code that pays or counts asks isTrueHero.
    this.heroes.push(copy);
    this.fx('poof', { x, y });
    return copy;
  }

  toStash(hero: Unit, item: Item): void {
    const free = hero.stash.indexOf(undefined);
    if (free >= 0) hero.stash[free] = item;
    else hero.stash.push(item);
    hero.awaits = true;
  }

  respawn(hero: Unit): void {
    // Must come before place below, which puts only living units into a bucket.
    hero.dead = false;
    hero.status = [];
    hero.anim = { ...hero.anim, kind: 'idle', t: 0, moving: false };
    // Read before it is cleared: with a stone the hero rises where he fell, otherwise at walkable
    // ground beside the fountain.
    const stone = hero.vowstoneRevive;
    const [fx, fy] = this.map.fountain[hero.team]!;
    const [x, y] = stone
      ? [stone.x, stone.y]
      : this.map.nearestWalkable(fx + (hero.team ? -250 : 250), fy + (hero.team ? 250 : -250), 800);
    hero.vowstoneRevive = undefined;
    if (stone) this.fx('revive', { x, y });
    this.place(hero, x, y, true);
    hero.order = hero.attack = hero.target = undefined;
    hero.path = [];
    // Zero means no return is due. Without this, rest would find an old time at the next death
    // before a new one is set.
    hero.respawnT = 0;
    // Old hits must not make anybody a helper at the next death.
    hero.dmgFrom.clear();
    recalc(this, hero);
    hero.hp = hero.maxHp;
    hero.mp = hero.maxMp;
    this.emit({ type: 'respawn', unit: hero });
    this.sfx('respawn', x, y, { unit: hero });
  }

  // ── What is told ──

  emit(event: GameEvent): void {
    // Heeds no isQuiet, unlike sfx and fx: what matters to the match is recorded even when nobody
    // watches.
    this.events.push(event);
  }
  msg(key: string, params: Record<string, unknown> = {}): void {
    this.events.push({ type: 'msg', key, ...params });
  }
  fail(hero: Unit, key: string): false {
    // A bot gets no message. The result is false in either case, so callers can refuse and tell
    // why in one return.
    if (!hero.bot) this.events.push({ type: 'fail', unit: hero, key });
    return false;
  }
  sfx(name: string, x: number, y: number, o: Record<string, unknown> = {}): void {
    if (!this.isQuiet) this.events.push({ type: 'sfx', name, x, y, ...o });
  }
  fx(kind: string, data: Record<string, unknown>): void {
    if (!this.isQuiet) this.events.push({ type: 'fx', kind, ...data });
  }
  chat(hero: Unit, text: string): void {
    // A command that was understood is not shown as chat; anything else goes on as plain words.
    if (text.startsWith('-') && this.cheats && command(this, hero, text)) return;
    this.events.push({ type: 'chat', unit: hero, text, team: hero.team });
    // Of all names he knows one.
    const donkey = this.couriers[hero.team];
    // A message naming the donkey is answered by the donkey instead of by answer.
    if (donkey && /фил[иь]?п|philip/i.test(text)) {
      donkey.anim.face = 2.36;
      this.sfx('donkey', donkey.x, donkey.y, { unit: donkey });
    } else answer(this, hero);
  }

  zone(zone: Omit<Zone, 'left' | 'wait'>): void {
    // With no wait at the start, a zone works for the first time at the next call of tendZones.
    this.zones.push({ ...zone, left: zone.dur, wait: 0 });
  }

  later(seconds: number, act: () => void): void {
    // Reckoned in game time, and checked once per tick. Even 0 seconds means after the current
    // step of units, not at once.
    this.laters.push({ at: this.time + seconds, act });
  }

  // ── Time ──

  tick(): void {
    const before = this.time;
    this.time += DT;
    // Counted in whole steps, so that work done every so many ticks does not depend on rounding in
    // time.
    this.tickN++;
    this.keepTimes(before);
    // Sight is renewed every eighth tick, so in between the picture of what a side sees can be a
    // little old.
    if (this.tickN % 8 === 0) look(this);
    think(this);
    const { units } = this;
    // A unit made during the loop is appended to the same array, and so gets its turn in this very
    // tick.
    for (const unit of units) {
      unit.px = unit.x;
      unit.py = unit.y;
      unit.anim.t += DT;
      if (unit.dead) this.rest(unit);
      else this.live(unit);
    }
    this.fly();
    this.tendZones();
    if (this.laters.length) {
      const due = this.laters.filter(({ at }) => at <= this.time);
      if (due.length) {
        // The due ones are taken out before they run. An action that calls later adds to the new
        // list and waits for the next tick instead of being lost.
        this.laters = this.laters.filter(({ at }) => at > this.time);
        for (const { act } of due) act();
      }
    }
  }

  /** What happens by the clock. */
  private keepTimes(before: number): void {
    const { time } = this;
    // True in the one step in which a mark is crossed. With first 360 and every 120, going from
    // just under 480 to 480 lifts the count from 0 to 1. At first itself it rises from −1 to 0, so
    // the start counts as well.
    const passes = (first: number, every: number) =>
      time >= first && Math.floor((time - first) / every) > Math.floor((before - first) / every);
    if (before < 0 && time >= 0) {
      this.sfx('horn', 0, 0, { global: true });
      this.emit({ type: 'announce', key: 'horn' });
    }
    // The horn above is all the clock still does after a victory.
    if (this.winner >= 0) return;
    if (passes(0, 30)) spawnWaves(this);
    if (this.tickN % 15 === 0) {
      // Whoever does nothing is paid, too.
      if (time > 0 && this.tickN % 60 === 0) for (const hero of this.heroes) giveGold(this, hero, 4, false);
      this.scans = this.scans.filter(({ until }) => until > time);
      tendCamps(this);
    }
    // The lesson has no runes and no grothak; waves and pay go on.
    if (this.isLesson) return;
    if (passes(0, 180)) spawnRunes(this, 'bounty');
    if (passes(360, 120)) spawnRunes(this, 'power');
    // grothakAt starts at 0, so the first one comes when the countdown ends.
    if (!this.grothak && time >= this.grothakAt) spawnGrothak(this);
    if (this.treeRegrow.length) regrowTrees(this);
  }

  private rest(unit: Unit): void {
    // A respawnT of 0 means the unit does not come back, as with creeps that merely wait to be
    // removed.
    const isDue = unit.respawnT > 0 && this.time >= unit.respawnT;
    if (!isDue || this.winner >= 0) return;
    if (unit.kind === 'hero') this.respawn(unit);
    else if (unit.kind === 'courier') {
      // Cleared before place, for the same reason as in respawn; the donkey then returns to its
      // spot by the fountain.
      unit.dead = false;
      unit.hp = unit.maxHp;
      unit.respawnT = 0;
      unit.anim = { ...unit.anim, kind: 'idle', t: 0 };
      const [x, y] = this.map.fountain[unit.team]!;
      this.place(unit, x + (unit.team ? -260 : 260), y + (unit.team ? 120 : -120), true);
    }
  }

  private live(unit: Unit): void {
    // Stats are worked out anew only when tickStatus reports a change. It can also kill, so dead
    // is asked once more below.
    if (unit.status.length && tickStatus(this, unit)) recalc(this, unit);
    if (unit.dead) return;
    if (unit.expires <= this.time) {
      this.expire(unit);
      return;
    }
    regen(this, unit, DT);
    if (unit.mendable > 0) this.mend(unit);
    // Whoever is being pushed neither attacks nor acts until the push is over.
    if (unit.pushFx) {
      movePushed(this, unit);
      return;
    }
    // After a victory statuses, healing and pushes still run, but nobody attacks or walks.
    if (this.winner >= 0) {
      unit.anim.moving = false;
      return;
    }
    // Comes before the stun test, so tickAttack is reached for a stunned unit as well.
    if (unit.attack) tickAttack(this, unit);
    // Structures pass this test even when stunned and carry on below.
    if (unit.status.length && isStunned(unit) && !unit.structure) {
      unit.anim.moving = false;
      return;
    }
    switch (unit.kind) {
      case 'hero':
        tickHero(this, unit);
        break;
      case 'creep':
        tickCreep(this, unit);
        break;
      case 'tower':
      case 'fountain':
        tickTower(this, unit);
        break;
      case 'neutral':
        tickNeutral(this, unit);
        break;
      case 'grothak':
        tickGrothak(this, unit);
        break;
      case 'courier':
        tickCourier(this, unit);
        break;
      default:
        // Kinds without a case of their own, such as wards, act only if they brought a tick with
        // them.
        unit.tick?.(this, unit);
    }
    // Adding the id spreads this work: a unit makes room every fourth tick, and neighbours by
    // number do so in different ones.
    if ((this.tickN + unit.id) % 4 === 0 && !unit.structure) makeRoom(this, unit);
  }

  private expire(unit: Unit): void {
    // Running out of time does not go through fall, so nobody earns from it and no kit hears of
    // it.
    unit.dead = true;
    unit.hp = 0;
    this.leaveBucket(unit);
    if (unit.illusion) this.fx('poof', { x: unit.x, y: unit.y });
    this.removeLater(unit, 0);
  }

  /** What was broken behind the defenders' back heals while no troop stands before it. */
  private mend(unit: Unit): void {
    // One living enemy creep within 900 is enough to stop the healing; heroes do not count. The
    // plain difference in x rules out most candidates before the distance has to be worked out.
    const isBesieged = this.units.some(
      (one) =>
        one.kind === 'creep' &&
        one.team !== unit.team &&
        !one.dead &&
        Math.abs(one.x - unit.x) < 900 &&
        Math.hypot(one.x - unit.x, one.y - unit.y) < 900,
    );
    if (isBesieged) return;
    // At most 90 health per second: 300 damage leaves 210 to mend, which takes about 2.3 seconds
    // without a siege.
    const sum = Math.min(unit.mendable, 90 * DT);
    unit.hp = Math.min(unit.maxHp, unit.hp + sum);
    // Used up even if health is already full, so the debt always runs down.
    unit.mendable -= sum;
  }

  private fly(): void {
    for (const one of this.projectiles) {
      const step = one.speed * DT;
      if (one.target) {
        const { target } = one;
        const away = Math.hypot(target.x - one.x, target.y - one.y);
        // A lost target ends the flight without onHit, though onEnd below is still called.
        if (target.dead || has(target, 'cyclone')) one.isOver = true;
        else if (away <= step + 10) {
          // Anything within one step plus 10 counts as arrived. Without that margin a fast shot
          // could leap past its target and turn back.
          one.isOver = true;
          one.onHit?.(target);
        } else {
          one.ang = Math.atan2(target.y - one.y, target.x - one.x);
          one.x += ((target.x - one.x) / away) * step;
          one.y += ((target.y - one.y) / away) * step;
        }
      } else {
        // Without a target it flies straight along ang, and onStep has to find what it meets.
        one.x += Math.cos(one.ang) * step;
        one.y += Math.sin(one.ang) * step;
        one.onStep?.(one);
      }
      // left is a distance, not a time. It shrinks for homing shots too, so a target that keeps
      // running can outlast one.
      one.left -= step;
      if (one.left <= 0) one.isOver = true;
      if (one.isOver) one.onEnd?.(one);
    }
    if (this.projectiles.some(({ isOver }) => isOver))
      this.projectiles = this.projectiles.filter(({ isOver }) => !isOver);
  }

  private tendZones(): void {
    if (!this.zones.length) return;
    for (const zone of this.zones) {
      zone.left -= DT;
      zone.wait -= DT;
      if (zone.wait <= 0) {
        // Added to what remains instead of set anew, so the small overshoot of each step does not
        // slow the rhythm.
        zone.wait += zone.every;
        zone.tick?.(zone);
      }
      // Comes after the tick, so a zone can work a last time in the step in which it ends.
      if (zone.left <= 0) zone.end?.(zone);
    }
    this.zones = this.zones.filter(({ left }) => left > 0);
  }

  /** Sight, as the player's picture needs it. */
  shows(team: number, unit: Unit): boolean {
    // A negative team stands for a watcher who belongs to no side and sees everything.
    return team < 0 || canSee(this, team, unit);
  }

  give(hero: Unit, id: string): Item {
    const item = newItem(this, id);
    // Hands out an item without cost, shop or range. With no free item slot it goes to the stash;
    // the backpack is passed over.
    const free = hero.items.indexOf(undefined);
    if (free >= 0) hero.items[free] = item;
    else this.toStash(hero, item);
    recalc(this, hero);
    return item;
  }

  bless(hero: Unit, seconds: number): void {
    addStatus(this, hero, { tag: 'blessed', t: seconds, invuln: true, buff: true });
  }
}

/**
 * Filled from top to bottom, so earlier roles choose first, and the position is the row number
 * plus one. laneOf turns 'safe' into bot for team 0 and top for team 1, and 'off' into the other
 * one.
 */
const wants: readonly (readonly [Role, string])[] = [
  ['carry', 'safe'],
  ['mid', 'mid'],
  ['off', 'off'],
  ['support', 'off'],
  ['support', 'safe'],
];

/** Who goes where: the quarrel about the middle lane is decided here, and nobody is asked. */
export function assignRoles<Slot extends { hero: string; unit?: Unit }>(_team: number, slots: readonly Slot[]): Slot[] {
  // A copy, because the chosen are taken out of it one by one. There must be at least five slots,
  // or reduce would fail on an empty list.
  const left = [...slots];
  return wants.map(([role, lane], index) => {
    // The earlier a hero names the role, the better it fits: 10 for the first, 7 for the second, 4
    // for the third, and 0 if it is not named.
    const score = ({ hero }: Slot) => {
      const at = HEROES[hero]!.roles.indexOf(role);
      return at < 0 ? 0 : 10 - 3 * at;
    };
    // A tie goes to whoever stands earlier in the list, so the same picks give the same lanes.
    const best = left.reduce((one, other) => (score(other) > score(one) ? other : one));
    left.splice(left.indexOf(best), 1);
    // Written into the given slots themselves, and into their units if they have any. The result
    // holds the same slots, ordered by position.
    Object.assign(best, { pos: index + 1, laneRole: lane });
    if (best.unit) Object.assign(best.unit, { pos: index + 1, laneRole: lane });
    return best;
  });
}

/** Which lane a role means for a team: what is safe for one is not for the other. */
export const laneOf = (team: number, laneRole: string): 'top' | 'mid' | 'bot' =>
  laneRole === 'mid' ? 'mid' : (laneRole === 'safe') === (team === 0) ? 'bot' : 'top';

/**
 * The full price from the table, whatever parts a hero owns; an unknown id costs 0. buyPlan is
 * what takes owned parts into account.
 */
export const priceOf = (id: string): number => ITEMS[id]?.cost ?? 0;
