// One day in the plov house, without a picture or a sound.
import { mulberry32, pick, type Random } from '#lib/random.ts';
import { DOOR, QUEUE, QUEUE_OFFSETS, STATIONS, TAKEAWAY } from '../tables/room.ts';
import { TEXT, TUTORIAL } from '../tables/texts.ts';
import { ITEMS, money, roundToTens, TUNE, TYPES } from '../tables/tune.ts';
import { courierAt, stationDeed, stepStations, tableDeed } from './deeds.ts';
import { Grid } from './grid.ts';
import { firstOrder, secondOrder, takeawayOrder } from './orders.ts';
import { partyOf } from './party.ts';
import type {
  Arrival,
  Card,
  Care,
  Counters,
  Deed,
  Direction,
  GameEvent,
  Group,
  Hero,
  ItemId,
  Level,
  Member,
  Point,
  Rectangle,
  Result,
  SoundId,
  Station,
  Table,
  TypeId,
  Upgrades,
  Walker,
} from './records.ts';
import { makeSchedule } from './schedule.ts';
import { tablesOf } from './tables.ts';

/**
 * Relaxed slows the loss of patience. The tutorial runs only on day 1, and skipTutorial turns it
 * off even then.
 */
export interface GameOptions {
  level: Level;
  seed: number;
  upgrades?: Upgrades;
  relaxed?: boolean;
  skipTutorial?: boolean;
  noTips?: boolean;
}
/**
 * The id is what click and targetInfo understand: a station or table id, or g or q followed by the
 * number of the group.
 */
export interface Target {
  id: string;
  kind: 'station' | 'table' | 'courier' | 'queue';
  rect: Rectangle;
  group?: Group;
}
/**
 * Use is where the cook has to stand. A spot on the floor and a place in the queue have no deed,
 * so he only walks there.
 */
interface Info {
  use: Point;
  dir?: Direction;
  deed?(): Deed | { fail: string } | undefined;
}

/**
 * Distance per second, in the units of the room.
 */
const speeds = { hero: 205, quickHero: 262, guest: 105 };
/** What an angry party adds to its wait, in seconds. */
const grudge = 60;
/**
 * The text names the limit in words, while the limit itself is TUNE.queueMax; change both
 * together.
 */
const refusal = 'Ошпаз помнит только пять дел';

/**
 * Update moves the day on by dt, and click, interact, seat and ack bring in what the player does.
 * Whatever should be seen or heard is put into events, which drain hands out.
 */
export class Game {
  t = 0;
  /**
   * Goes from play to ending when the last guest is out, then to end when endT has run down. Once
   * it is end, update does nothing more.
   */
  phase: 'play' | 'ending' | 'end' = 'play';
  endT = 1.4;
  money = 0;
  readonly stats: Counters = { penalty: 0, lost: 0, bonus: 0, fast: 0, bestCombo: 0, served: 0 };
  /**
   * With last at minus infinity the first order is outside any window and starts the combo at 1.
   */
  readonly combo = { n: 0, last: Number.NEGATIVE_INFINITY };
  /**
   * Flags are raised by deeds and by the steps of a party and are not lowered again. The tutorial
   * and the tips wait for them by name.
   */
  readonly flags: Record<string, boolean> = {};
  tut: { i: number; acked: boolean } | undefined;
  modal: Card | undefined;
  noTips: boolean;
  readonly shownTips = new Set<string>();
  readonly level: Level;
  readonly up: Upgrades;
  relaxed: boolean;
  readonly schedule: readonly Arrival[];
  spawnIdx = 0;
  /**
   * Groups holds everyone until they are out of the door. Queue holds only parties that can still
   * be seated, so a party in the queue is in both lists and couriers are in groups alone.
   */
  groups: Group[] = [];
  queue: Group[] = [];
  selected: Group | undefined;
  readonly hero: Hero = {
    x: 400,
    y: 230,
    path: [],
    dir: 'down',
    queue: [],
    cur: undefined,
    busy: undefined,
    hands: [undefined, undefined],
  };
  readonly stations: Station[];
  readonly st: Record<string, Station>;
  /**
   * Field values are set before the constructor body runs, when the level is not known yet. The
   * real tables replace this empty list there.
   */
  readonly tables: Table[] = this.buildTables([]);
  readonly tab: Record<string, Table>;
  readonly grid: Grid;
  result: Result | undefined;
  inspected: boolean | undefined;
  /**
   * Filled in by remember as parties leave; endingOf compares the kinds by it.
   */
  readonly care: Care = {};
  readonly random: Random;
  private events: GameEvent[] = [];
  private nextId = 1;

  /**
   * The order counts: the schedule needs random, the stations need level and up, and tab and the
   * grid need the final tables.
   */
  constructor({ level, seed, upgrades = {}, relaxed = false, skipTutorial = false, noTips = false }: GameOptions) {
    this.level = level;
    this.up = upgrades;
    this.relaxed = relaxed;
    this.noTips = noTips;
    // The schedule, the orders, the spoken lines and the second rounds all draw from this one
    // stream. An added or dropped draw shifts everything drawn after it, even with the same seed.
    this.random = mulberry32(seed);
    this.schedule = makeSchedule(level, this.random);
    this.tables = this.buildTables(level.tables);
    this.tab = Object.fromEntries(this.tables.map((table) => [table.id, table]));
    this.stations = this.buildStations();
    this.st = Object.fromEntries(this.stations.map((station) => [station.id, station]));
    this.grid = this.buildGrid();
    if (!skipTutorial && level.day === 1) this.tut = { i: 0, acked: false };
  }

  // ── The room ──

  buildTables(ids: readonly string[]): Table[] {
    return tablesOf(ids);
  }
  private buildStations(): Station[] {
    // A station that needs a dish missing from the menu is left out. The day opens with something
    // to serve: a ready kazan of 6 portions, 4 pieces in each stock and 8 servings of compote.
    const { menu } = this.level;
    return STATIONS.filter(({ needs }) => !needs || menu.includes(needs)).map(({ id, kind, item, rect, use }) => ({
      id,
      kind: kind === 'chop' && this.up.icebox ? 'pass' : kind,
      item,
      rect,
      use,
      state: kind === 'kazan' ? 'ready' : 'empty',
      t: 0,
      portions: kind === 'kazan' ? 6 : 0,
      count: kind === 'stock' ? 4 : 0,
      servings: kind === 'compote' ? 8 : 0,
    }));
  }
  buildGrid(): Grid {
    return new Grid(this.tables);
  }

  // ── A frame ──

  update(dt: number): void {
    // An open card stops the whole day, clock and patience included, until ack closes it.
    if (this.phase === 'end' || this.modal) return;
    this.t += dt;
    this.stepArrivals();
    stepStations(this, dt);
    // The cook moves before the groups, so a dish handed over in this frame counts before patience
    // is taken away.
    this.stepHero(dt);
    // Groups can drop out of this.groups during the loop, so it runs over a copy.
    for (const group of [...this.groups]) this.stepGroup(group, dt);
    this.stepBoy(dt);
    // Lessons and tips come after the steps above, so they see flags raised in this same frame.
    this.updateTutorial();
    this.updateTips();
    // A party stays in groups until it has walked to the door, so the closing pause does not begin
    // while someone is still leaving.
    const isSpent = this.spawnIdx >= this.schedule.length && this.groups.length === 0;
    if (this.phase === 'play' && isSpent) this.phase = 'ending';
    else if (this.phase === 'ending') {
      this.endT -= dt;
      if (this.endT <= 0) this.finish();
    }
  }

  /**
   * The list is replaced, not emptied, so the caller keeps what it got and each event is handed
   * out once.
   */
  drain(): GameEvent[] {
    const { events } = this;
    this.events = [];
    return events;
  }
  tell(event: GameEvent): void {
    this.events.push(event);
  }
  sound(id: SoundId): void {
    this.tell({ kind: 'sound', id });
  }
  refuse(text: string): void {
    this.tell({ kind: 'refused', text });
    this.sound('nope');
  }
  private say(group: Group, lines: readonly string[]): void {
    group.line = pick(this.random, lines);
    // The line is up for 3.4 seconds; stepGroup counts them down.
    group.lineT = 3.4;
  }

  // ── Who comes ──

  /** While the line is full, the others wait outside, where it is cool. */
  private stepArrivals(): void {
    // Only the next arrival is looked at, so at most one party comes in per frame, and one that is
    // held back holds back all after it.
    const next = this.schedule[this.spawnIdx];
    if (!next || next.at > this.t) return;
    const waiting = this.groups.filter(({ courier, state }) => !courier && (state === 'queue' || state === 'arrive'));
    const couriers = this.groups.filter(({ courier }) => courier);
    // Couriers have their own limit of three and take no place in the line. Parties still walking
    // in count as waiting, or the line would be overfilled.
    if (next.courier ? couriers.length >= 3 : waiting.length >= QUEUE.length) return;
    this.spawnIdx++;
    const { courier = false } = next;
    const group = partyOf(next, this.nextId++);
    // What they want is settled on arrival but stays in pending until takeOrder turns it into an
    // order.
    group.pending = courier
      ? takeawayOrder(this.level.menu, this.random)
      : firstOrder(this.level.menu, this.random, group);
    this.groups.push(group);
    this.sound('arrive');
    if (courier) {
      // Each courier stands 26 further left than the one before: with two already there, the third
      // stands 52 left of the first place.
      this.walkGroup(group, [{ x: TAKEAWAY.x - couriers.length * 26, y: TAKEAWAY.y }]);
    } else {
      this.queue.push(group);
      this.layoutQueue();
    }
  }

  makeSecond(random: Random, type: TypeId): ItemId[] {
    return secondOrder(this.level.menu, random, type);
  }

  // ── Walking ──

  /** Answers whether any point was taken or any way gone. */
  stepAlong(walker: Walker, speed: number, dt: number): boolean {
    // The budget is the distance for this frame and may be spent over several points. A guest with
    // dt 0.1 has 10.5: a point 4 away is reached, and the other 6.5 go towards the next.
    let budget = speed * dt;
    let hasMoved = false;
    while (budget > 0 && walker.path.length > 0) {
      const next = walker.path[0]!;
      const [dx, dy] = [next.x - walker.x, next.y - walker.y];
      const far = Math.hypot(dx, dy);
      // Far is above zero here, so the division is sound. A point within the budget is taken
      // exactly, which keeps small errors from adding up.
      if (far > budget) {
        walker.x += (dx / far) * budget;
        walker.y += (dy / far) * budget;
        walker.dir = facing(dx, dy, walker.dir);
        return true;
      }
      Object.assign(walker, { x: next.x, y: next.y });
      walker.path.shift();
      budget -= far;
      if (far > 0.01) walker.dir = facing(dx, dy, walker.dir);
      // The frame that reaches the last point still counts as moving, so stepGroup sees the party
      // standing still only in the next one.
      hasMoved = true;
    }
    return hasMoved;
  }

  private send(member: Member, { x, y }: Point): void {
    // Where the member is bound for is kept, so layoutQueue can tell whether he needs a new way.
    member.tx = x;
    member.ty = y;
    member.path = this.grid.path(member, { x, y });
    // Seats and other goals may lie on ground the grid does not count as free. The exact point is
    // then added as a last straight step.
    if (!this.grid.isFree({ x, y })) member.path.push({ x, y });
    member.pose = 'walk';
  }
  walkGroup({ members, size }: Group, targets: readonly Point[]): void {
    members.forEach((member, at) => {
      const target = targets[Math.min(at, targets.length - 1)]!;
      // Members who share a single target are spread 16 apart around it: three stand at -16, 0 and
      // 16, two at -8 and 8.
      const aside = targets.length === 1 ? (at - (size - 1) / 2) * 16 : 0;
      this.send(member, { x: target.x + aside, y: target.y });
    });
  }

  /**
   * Has to run after every change to the queue, because targetInfo and focus find a party's place
   * by its slot.
   */
  layoutQueue(): void {
    this.queue.forEach((group, slot) => {
      group.slot = slot;
      const place = QUEUE[Math.min(slot, QUEUE.length - 1)]!;
      const offsets = QUEUE_OFFSETS[Math.min(group.size, QUEUE_OFFSETS.length) - 1]!;
      group.members.forEach((member, at) => {
        const { x, y } = offsets[at % offsets.length]!;
        const goal = { x: place.x + x, y: place.y + y };
        const isBound = Math.hypot(member.tx - goal.x, member.ty - goal.y) <= 1;
        const isThere = Math.hypot(member.x - goal.x, member.y - goal.y) <= 1;
        // Someone already standing at his goal, or on the way to it, is left alone. Otherwise each
        // new layout would start his walk again.
        if (!(isBound && (member.path.length > 0 || isThere))) this.send(member, goal);
      });
    });
  }

  // ── A party ──

  decayRate(group: Group): number {
    // The result is patience lost per second. It is 0 while walking to a seat, eating or leaving.
    const { decay } = TUNE;
    const { state } = group;
    // A courier whose order has not been taken loses nothing, because Number(false) is 0. In the
    // other waiting states the name of the state is also the key in decay.
    const rate =
      state === 'arrive' || state === 'queue'
        ? decay.queue * (this.up.radio ? 0.7 : 1)
        : group.courier && (state === 'waitFood' || state === 'toTake')
          ? decay.courier * Number(state === 'waitFood')
          : state === 'waitOrder' || state === 'waitFood' || state === 'waitPay'
            ? decay[state]
            : 0;
    const seated = group.table && this.up.kurpacha ? 0.8 : 1;
    // The factors multiply: kurpacha at the table and a relaxed game give 0.8 × 0.65 = 0.52 of the
    // usual loss.
    return rate * seated * TYPES[group.type].decay * (this.level.decay ?? 1) * (this.relaxed ? 0.65 : 1);
  }

  private stepGroup(group: Group, dt: number): void {
    group.t += dt;
    group.lineT = Math.max(0, group.lineT - dt);
    let isWalking = false;
    for (const member of group.members) if (this.stepAlong(member, speeds.guest, dt)) isWalking = true;
    // This runs in every frame in which no member moves, not just once on arrival, so what it does
    // for a waiting party must bear repeating.
    if (!isWalking) this.arriveGroup(group);
    // Asked after arriveGroup, which may just have changed the state.
    const rate = this.decayRate(group);
    group.patience -= rate * dt;
    // Waited counts plain seconds and only while patience is falling. Upgrades and the relaxed
    // mode slow the loss but not this count.
    if (rate > 0) group.waited += dt;
    // The rate is checked too, so a party can lose its temper only while it is really waiting.
    if (group.patience <= 0 && rate > 0) this.leaveAngry(group);
    else if (group.mood !== 'angry' && group.state !== 'eat')
      group.mood = group.patience < 1.7 && rate > 0 ? 'impatient' : 'ok';
    if (group.state === 'eat' && group.t >= group.eatTime) this.endMeal(group);
  }

  private arriveGroup(group: Group): void {
    const { members, state } = group;
    // Standing still in these states means the door has been reached, and the party is dropped.
    if (state === 'leave' || state === 'angry') {
      this.groups = this.groups.filter((one) => one !== group);
      return;
    }
    if (state === 'arrive') {
      this.enter(group, 'queue');
      this.flags.queue = true;
      if (group.vip) this.flags.vip = true;
    }
    if (group.courier) this.flags.courier = true;
    if (state === 'toSeat') {
      // Seat has set group.table before this state. Members and seats go by the same index as in
      // the walk there, so each one sits down on the seat he walked to.
      const { seats } = this.tab[group.table!]!;
      for (const [at, member] of members.entries())
        Object.assign(member, { dir: seats[at]!.dir, pose: seats[at]!.pose });
      this.enter(group, 'waitOrder');
      this.flags.sat = true;
      this.say(group, TEXT.lines[group.type].order);
      this.sound('sit');
    } else if (!group.table) for (const member of members) member.pose = 'stand';
  }
  /**
   * T is the time in the current state, and eating is measured by it. Patience and waited run on
   * across states.
   */
  enter(group: Group, state: Group['state']): void {
    group.state = state;
    group.t = 0;
  }

  /**
   * Takes the plain number of the group, not a q id. An unknown party or table fails silently; a
   * table that is taken, dirty or too small is refused with a reason. A party exactly as large as
   * cap fits.
   */
  seat(groupId: number, tableId: string): boolean {
    const group = this.queue.find(({ id }) => id === groupId);
    const table = this.tab[tableId];
    if (!group || !table) return false;
    if (table.group || table.dirty || table.cap < group.size) {
      this.refuse(
        table.group ? 'Тут уже сидят' : table.dirty ? 'Сначала убрать со стола' : 'Не поместятся: сядут друг на друга',
      );
      return false;
    }
    this.queue = this.queue.filter((one) => one !== group);
    if (this.selected === group) this.selected = undefined;
    // Table and group point at each other; freeTable has to undo both.
    table.group = group;
    group.table = tableId;
    this.enter(group, 'toSeat');
    this.walkGroup(group, table.seats.slice(0, group.size));
    this.flags.seat = true;
    // The others move up into the place that is now free.
    this.layoutQueue();
    return true;
  }

  private endMeal(group: Group): void {
    const second = this.level.second ?? 0;
    // Round is 1 after the first order and 2 after the second, so nobody asks for a third. The
    // draw is made only when the first two conditions hold.
    const wantsMore = group.round < 2 && second > 0 && this.random() < second;
    const more = wantsMore ? this.makeSecond(this.random, group.type) : [];
    // An empty second order counts as wanting nothing more, and the party asks for the bill.
    if (more.length) {
      group.pending = more;
      this.enter(group, 'waitOrder');
      this.say(group, TEXT.lines[group.type].more);
      this.flags.second = true;
    } else {
      this.enter(group, 'waitPay');
      this.say(group, TEXT.lines[group.type].thanks);
      this.flags.waitPay = true;
    }
    group.mood = 'ok';
  }

  leaveAngry(group: Group): void {
    const isWaiting = this.queue.includes(group);
    // A courier costs a fixed sum, so does an important guest, and other parties cost by the head.
    // Money may fall below zero, and the bill run up so far is not collected.
    const penalty = group.courier ? TUNE.courierFail : group.vip ? TUNE.vipFail : TUNE.angryPerHead * group.size;
    this.money -= penalty;
    this.stats.penalty += penalty;
    this.stats.lost++;
    const at = placeOf(group);
    this.tell({ kind: 'text', text: `−${money(penalty)}`, ...at, colour: 'red' });
    this.say(group, TEXT.lines[group.type].angry);
    this.sound('angry');
    this.tell({ kind: 'angry', x: at.x, y: at.y - 40 });
    // A party that waited 40 seconds and leaves angry is remembered with 40 + 60 = 100.
    this.remember(group, grudge);
    this.combo.n = 0;
    this.combo.last = Number.NEGATIVE_INFINITY;
    if (group.inspector) this.inspected = false;
    // A party that leaves before ordering leaves a clean table that can be used at once.
    this.freeTable(group, group.round > 0);
    this.enter(group, 'angry');
    group.mood = 'angry';
    this.walkGroup(group, [DOOR]);
    if (this.selected === group) this.selected = undefined;
    if (!isWaiting) return;
    this.queue = this.queue.filter((one) => one !== group);
    this.layoutQueue();
  }
  /** Couriers only fetch for others. */
  private remember({ type, courier, waited }: Group, more: number): void {
    if (courier) return;
    // Waiting is summed over all parties of a kind, and the number of parties is kept with it so
    // that endingOf can take a mean.
    const kept = (this.care[type] ??= { parties: 0, waited: 0 });
    kept.parties++;
    kept.waited += waited + more;
  }
  private freeTable(group: Group, hasOrdered: boolean): void {
    const table = group.table ? this.tab[group.table] : undefined;
    if (!table) return;
    // Food stays on the table until clean removes it, so leftovers alone make the table dirty.
    // Couriers and parties from the queue have no table and never get this far.
    table.dirty = hasOrdered || table.food.length > 0;
    table.group = undefined;
    group.table = undefined;
  }

  // ── Orders and money ──

  takeOrder(group: Group): void {
    group.round++;
    // Two separate copies: serve strikes dishes out of need, while items stays whole for the price
    // and the eating time.
    group.order = { items: [...group.pending], need: [...group.pending], round: group.round };
    group.pending = [];
    this.enter(group, 'waitFood');
    group.patience = Math.min(TUNE.hearts, group.patience + TUNE.bonus.order);
    // A moment on the game's clock, not a length of time. Each dish ordered puts it off by
    // fastItem.
    group.fastUntil = this.t + TUNE.fastBase + TUNE.fastItem * group.order.items.length;
    this.flags.order = true;
    const { x, y } = placeOf(group);
    this.tickCombo(x, y);
  }

  tickCombo(x: number, y: number): void {
    const { combo } = this;
    // An order within the window raises the count up to comboMax; a later one starts again at 1.
    // The first pays nothing, the second two steps and the third three, as far as the maximum
    // allows.
    combo.n = this.t - combo.last <= TUNE.comboWindow ? Math.min(TUNE.comboMax, combo.n + 1) : 1;
    combo.last = this.t;
    this.stats.bestCombo = Math.max(this.stats.bestCombo, combo.n);
    if (combo.n < 2) return;
    const bonus = TUNE.comboStep * combo.n;
    this.money += bonus;
    this.stats.bonus += bonus;
    this.tell({ kind: 'combo', n: combo.n, bonus, x, y });
  }

  orderDone(group: Group, { x, y }: Point): void {
    const { items } = group.order!;
    const price = items.reduce((sum, item) => sum + ITEMS[item].price, 0);
    if (this.t <= group.fastUntil) {
      const bonus = roundToTens(price * TUNE.fastPct);
      // The bonus for speed is paid at once and does not go on the bill.
      this.money += bonus;
      this.stats.bonus += bonus;
      this.stats.fast++;
      this.tell({ kind: 'text', text: `Быстро! +${money(bonus)}`, x, y: y - 12, colour: 'gold' });
    }
    // Both rounds add to the same bill, which is paid in one go by collect.
    group.bill += price;
    // A courier does not eat here, so he pays and leaves as soon as his order is complete.
    if (group.courier) {
      this.collect(group);
      return;
    }
    this.enter(group, 'eat');
    group.eatTime = (TUNE.eatBase + TUNE.eatItem * items.length) * (TYPES[group.type].eat ?? 1);
    group.patience = Math.min(TUNE.hearts, group.patience + TUNE.bonus.eat);
    group.mood = 'ok';
    this.say(group, TEXT.lines[group.type].food);
  }

  /** Takes the money; a guest who was well kept leaves a tip of one ten for each full heart over two. */
  collect(group: Group): void {
    // Patience 3.6 counts as 3 full hearts, one over two, which makes 10, or 30 from an important
    // guest. Below 3 there is no tip.
    const tip = Math.max(0, Math.floor(group.patience) - 2) * 10 * (group.vip ? 3 : 1);
    const paid = group.bill + tip;
    this.money += paid;
    this.stats.served++;
    this.remember(group, 0);
    // The inspector is content if two hearts are left when he pays.
    if (group.inspector) this.inspected = group.patience >= 2;
    const at = placeOf(group);
    this.tell({ kind: 'paid', money: paid, ...at });
    this.sound('pay');
    this.freeTable(group, true);
    this.enter(group, 'leave');
    group.mood = 'happy';
    if (!group.courier) this.say(group, TEXT.lines[group.type].bye);
    this.walkGroup(group, [DOOR]);
    this.flags.paid = true;
  }

  /** The boy carries dishes: a table is clean some seconds after its guests have gone. */
  private stepBoy(dt: number): void {
    if (!this.up.boy) return;
    const table = this.tables.find(({ dirty }) => dirty);
    if (!table) return;
    // Time counts only while some table is dirty, and one table is cleaned per 6 seconds, the
    // first in the list first. If the cook wipes it before that, the time already counted goes
    // towards the next.
    this.boyT += dt;
    if (this.boyT < 6) return;
    this.boyT = 0;
    this.clean(table);
  }
  private boyT = 0;
  clean(table: Table): void {
    Object.assign(table, { dirty: false, food: [] });
    this.sound('wipe');
  }

  // ── The cook ──

  click(id: string): boolean {
    // Parties in the queue are picked and seated, not worked at, so they are no deed for the cook.
    // Anything else must exist at this moment.
    if (id.startsWith('q') || !this.targetInfo(id)) return false;
    // Only deeds still waiting count, not the one he is walking to or busy with.
    if (this.hero.queue.length >= TUNE.queueMax) {
      this.refuse(refusal);
      return false;
    }
    this.hero.queue.push({ id });
    this.tell({ kind: 'queued', id });
    return true;
  }

  private stepHero(dt: number): void {
    // One stage at a time: finish the deed in hand, or else pick the next target, walk there and
    // arrive. While he is busy no new deed can begin, so apply finds his hands as they were when
    // the deed started.
    const { hero } = this;
    if (hero.busy) {
      hero.busy.t += dt;
      if (hero.busy.t < hero.busy.dur) return;
      const { apply } = hero.busy;
      hero.busy = undefined;
      apply();
      return;
    }
    if (!hero.cur) {
      const next = hero.queue.shift();
      const info = next && this.targetInfo(next.id);
      // A target that has gone since the click is dropped silently, and the next one is tried in
      // the next frame.
      if (!next || !info) return;
      hero.cur = next;
      hero.path = this.grid.path(hero, info.use);
    }
    if (hero.path.length > 0) this.stepAlong(hero, this.up.galoshes ? speeds.quickHero : speeds.hero, dt);
    // An empty path means he is already there, so a deed at the same spot begins in the frame in
    // which it is picked.
    if (hero.path.length === 0) this.arrive();
  }

  arrive(): void {
    const { hero } = this;
    const { id } = hero.cur!;
    hero.cur = undefined;
    // Asked again because a courier may have left while the cook was walking.
    const info = this.targetInfo(id);
    if (!info) return;
    if (info.dir) hero.dir = info.dir;
    const deed = info.deed?.();
    if (!deed) return;
    if ('fail' in deed) {
      this.refuse(deed.fail);
      return;
    }
    // The deed takes effect only when its time is up and stepHero calls apply; the sound comes at
    // the start.
    hero.busy = { id, t: 0, dur: deed.seconds, anim: deed.anim ?? 'use', apply: deed.apply };
    if (deed.sound) this.sound(deed.sound);
  }

  // ── What can be clicked ──

  targetInfo(id: string): Info | undefined {
    const station = this.st[id];
    if (station) return { use: station.use, dir: 'up', deed: () => stationDeed(this, station) };
    const table = this.tab[id];
    if (table) return { use: table.use, dir: 'up', deed: () => tableDeed(this, table) };
    const [, kind, number] = /^([gq])(\d+)$/.exec(id) ?? [];
    if (kind) {
      const group = this.groups.find((one) => one.id === Number(number));
      // G finds only couriers who are still waiting and q only parties still in the queue, so an
      // old id leads nowhere.
      if (!group || (kind === 'g' ? !isWaitingCourier(group) : !this.queue.includes(group))) return undefined;
      if (kind === 'q') return { use: QUEUE[group.slot]! };
      // All couriers are served from this one spot, wherever they stand in their row.
      return { use: { x: TAKEAWAY.x + 30, y: TAKEAWAY.y }, dir: 'left', deed: () => courierAt(this, group) };
    }
    // Takes ids such as floor:400,-12.5. Any other text gives undefined.
    const [, x, y] = /^floor:(-?[\d.]+),(-?[\d.]+)$/.exec(id) ?? [];
    return x === undefined ? undefined : { use: { x: Number(x), y: Number(y) } };
  }

  targets(): Target[] {
    const couriers = this.groups.filter(isWaitingCourier);
    return [
      ...this.stations.map(({ id, rect }): Target => ({ id, kind: 'station', rect })),
      ...this.tables.map(({ id, hit }): Target => ({ id, kind: 'table', rect: hit })),
      ...couriers.map((group): Target => {
        const { x, y } = group.members[0]!;
        return { id: `g${group.id}`, kind: 'courier', rect: { x: x - 20, y: y - 62, w: 40, h: 68 }, group };
      }),
      ...this.queue.map((group): Target => ({ id: `q${group.id}`, kind: 'queue', rect: around(group), group })),
    ];
  }

  targetAt(x: number, y: number): Target | undefined {
    // People stand in front of furniture, so they win where the areas overlap. Within one rank the
    // smaller area wins, and between equal ones the first in the list.
    const rank = { station: 1, table: 1, courier: 2, queue: 3 };
    let best: Target | undefined;
    for (const target of this.targets()) {
      const { rect, kind } = target;
      if (x < rect.x || y < rect.y || x >= rect.x + rect.w || y >= rect.y + rect.h) continue;
      const isHigher = best && rank[kind] > rank[best.kind];
      const isSmaller = best && rank[kind] === rank[best.kind] && rect.w * rect.h < best.rect.w * best.rect.h;
      if (!best || isHigher || isSmaller) best = target;
    }
    return best;
  }

  /** What the key of action would use. */
  focus(): string | undefined {
    const { x, y } = this.hero;
    let found: string | undefined;
    // A place must be less than 40 away, and the nearest wins. Couriers share one spot, so the
    // first in groups is taken.
    let least = 40;
    const couriers = this.groups.filter(isWaitingCourier);
    const places = [
      ...[...this.stations, ...this.tables].map(({ id, use }) => ({ id, use })),
      ...couriers.map(({ id }) => ({ id: `g${id}`, use: { x: TAKEAWAY.x + 30, y: TAKEAWAY.y } })),
    ];
    for (const { id, use } of places) {
      const far = Math.hypot(use.x - x, use.y - y);
      if (far < least) [least, found] = [far, id];
    }
    // With no other place in reach, only the limit of 44 below holds for the queue.
    if (!found) least = Number.POSITIVE_INFINITY;
    for (const group of this.queue) {
      const place = QUEUE[group.slot]!;
      const far = Math.hypot(place.x + 36 - x, place.y - y);
      // A party may be up to 6 further away than the place found and still be preferred: with a
      // station at 20, a party at 24 wins and one at 27 does not.
      if (far < 44 && far < least + 6) [least, found] = [far, `q${group.id}`];
    }
    return found;
  }

  /**
   * For a party in the queue the number is only returned, and choosing it is left to the caller.
   * Anything else is queued like a click.
   */
  interact(): { select?: number } {
    const id = this.focus();
    if (!id) return {};
    if (id.startsWith('q')) {
      const group = this.queue.find((one) => `q${one.id}` === id);
      return group ? { select: group.id } : {};
    }
    this.click(id);
    return {};
  }

  // ── Lessons and tips ──

  ack(): void {
    // Only a lesson has to be marked as read, so that its step can go on; a tip is simply closed.
    if (this.modal?.kind === 'tut' && this.tut) this.tut.acked = true;
    this.modal = undefined;
  }

  updateTutorial(): void {
    // Loops so that steps whose flags are already raised pass in a single frame. It stops at the
    // first step that still waits for its trigger, its card or its until.
    while (this.tut) {
      const step = TUTORIAL[this.tut.i];
      if (!step) {
        this.tut = undefined;
        this.modal = undefined;
        return;
      }
      if (step.trigger && !this.flags[step.trigger]) return;
      if (step.click && !this.tut.acked) {
        this.modal = { kind: 'tut', step: step.id, text: TEXT.tut[step.id]!, ...(step.arrow && { arrow: step.arrow }) };
        return;
      }
      if (step.until && !this.flags[step.until]) return;
      this.tut = { i: this.tut.i + 1, acked: false };
    }
  }

  updateTips(): void {
    if (this.noTips || this.modal || this.tut) return;
    // The first tip in the level's order whose moment has come is shown, and each one only once a
    // day.
    const tip = this.level.tips?.find(({ id, when }) => !this.shownTips.has(id) && this.isTime(when));
    if (!tip) return;
    this.shownTips.add(tip.id);
    this.modal = { kind: 'tip', tip: tip.id, text: TEXT.tips[tip.id]!, ...(tip.arrow && { arrow: tip.arrow }) };
  }
  private isTime(when: string): boolean {
    if (when === 'start') return this.t >= 0.6;
    if (when === 'handsFull') return this.t > 5 && this.hero.hands.every(Boolean);
    // Any other name is looked up among the flags, so a tip can wait for whatever raises one.
    return Boolean(this.flags[when]);
  }

  finish(): void {
    const { target, expert } = this.level;
    // The second star lies halfway: a target of 500 and an expert mark of 800 put it at 650.
    const mid = roundToTens((target + expert) / 2);
    const stars = this.money >= expert ? 3 : this.money >= mid ? 2 : this.money >= target ? 1 : 0;
    this.phase = 'end';
    this.result = {
      money: this.money,
      stars,
      passed: this.money >= target,
      mid,
      stats: { ...this.stats },
      care: this.care,
      inspected: this.inspected,
    };
    this.tell({ kind: 'end', result: this.result });
  }
}

const facing = (dx: number, dy: number, before: Direction): Direction => {
  // A step this small says nothing about direction, so the walker keeps looking where he did. On
  // an exact diagonal left or right wins.
  if (Math.abs(dx) < 0.01 && Math.abs(dy) < 0.01) return before;
  if (Math.abs(dx) >= Math.abs(dy)) return dx > 0 ? 'right' : 'left';
  return dy > 0 ? 'down' : 'up';
};
/**
 * The middle of the party, raised by 40: members at (100, 200) and (120, 200) give (110, 160). It
 * needs at least one member, or it would divide by zero.
 */
export const placeOf = ({ members }: Group): Point => {
  const sum = members.reduce((all, { x, y }) => ({ x: all.x + x, y: all.y + y }), { x: 0, y: 0 });
  return { x: sum.x / members.length, y: sum.y / members.length - 40 };
};
const isWaitingCourier = ({ courier, state }: Group): boolean =>
  courier && (state === 'waitFood' || state === 'toTake');
function around({ members }: Group): Rectangle {
  const xs = members.map(({ x }) => x);
  const ys = members.map(({ y }) => y);
  // Room is left around the outermost members: 16 at each side, 58 above and 6 below. One guest at
  // (100, 200) gets a box from (84, 142), 32 wide and 64 high.
  const [left, top] = [Math.min(...xs) - 16, Math.min(...ys) - 58];
  return { x: left, y: top, w: Math.max(...xs) + 16 - left, h: Math.max(...ys) + 6 - top };
}
