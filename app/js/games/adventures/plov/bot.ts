// Somebody who plays the day with a player's own means, as fast as he is told to think.
import { mulberry32, type Random } from '#lib/random.ts';
import { Game, type GameOptions } from './rules/game.ts';
import type { Group, ItemId, Level, Result, Station, Table, TypeId } from './rules/records.ts';
import { TUNE } from './tables/tune.ts';

interface BotOptions {
  /** Seconds that he thinks, about. */
  slow?: number;
  /** Seed of his own generator. */
  mood?: number;
  /** Whom he serves before all others. */
  likes?: TypeId | undefined;
}
type Options = Partial<GameOptions> & BotOptions;

export class Bot {
  readonly g: Game;
  readonly r: Random;
  readonly slow: number;
  private readonly likes: TypeId | undefined;
  /**
   * Seconds left to think; drawn while the cook has work and counted down once he has none.
   */
  wait = 0;

  constructor(game: Game, { slow = 0.35, mood = 7, likes }: BotOptions = {}) {
    this.likes = likes;
    this.g = game;
    this.slow = slow;
    this.r = mulberry32(mood);
  }

  /**
   * An open card takes up the whole tick. Seating comes before the pause, so guests get their
   * tables even while the cook works or the bot thinks.
   */
  tick(dt: number): void {
    const { g } = this;
    if (g.modal) {
      g.ack();
      return;
    }
    this.seatAll();
    const { busy, cur, queue } = g.hero;
    if (busy || cur || queue.length) {
      // Drawn again in every tick with work, so the pause starts only when the last job is done.
      // With `slow` at 0.35 it lasts between 0.175 and 0.525 seconds.
      this.wait = this.slow * (0.5 + this.r());
      return;
    }
    if (this.wait > 0) {
      this.wait -= dt;
      return;
    }
    const choice = this.choose();
    for (const id of choice === undefined ? [] : Array.isArray(choice) ? choice : [choice]) g.click(id);
  }

  /** The important first, then whoever has least patience; each at the smallest table that holds them. */
  seatAll(): void {
    const { g } = this;
    const waiting = g.queue.filter(({ state }) => state === 'queue');
    waiting.sort((one, other) => Number(other.vip) - Number(one.vip) || this.rank(one) - this.rank(other));
    for (const group of waiting) {
      // Listed anew for each party, so that it sees what seating the one before has changed. A
      // party of three with tables for four and six free gets the one for four.
      const free = g.tables.filter((table) => !table.group && !table.dirty && table.cap >= group.size);
      free.sort((one, other) => one.cap - other.cap);
      if (free[0]) g.seat(group.id, free[0].id);
    }
  }

  /** Whose turn it is: the lowest first. */
  private rank({ type, patience }: Group): number {
    // A favourite with a patience of 60 counts as -40 and so goes before a stranger with 5.
    return type === this.likes ? patience - 100 : patience;
  }

  /**
   * Finds the station to click for an item, or undefined if none has it now. A portion lying at
   * the pass goes before a fresh one, and a station that the level lacks counts as not ready.
   */
  ready(item: ItemId): string | undefined {
    const { st, stations } = this.g;
    const pass = stations.find((station) => station.kind === 'pass' && station.item === item);
    if (pass) return pass.id;
    if (item === 'plov') return st.kazan?.state === 'ready' ? 'kazan' : undefined;
    if (item === 'teaBlack' || item === 'teaGreen') return st[item]?.state === 'ready' ? item : undefined;
    if (item === 'compote') return (st.compote?.servings ?? 0) > 0 ? 'compote' : undefined;
    if (item === 'salad') return st.salad?.id;
    const stock = item === 'samsa' ? 'stockSamsa' : 'stockNon';
    return (st[stock]?.count ?? 0) > 0 ? stock : undefined;
  }

  /**
   * Names the source twice, for both hands, if the order wants the item at least twice, both hands
   * are empty and two can be had. Plov, plov and tea with three portions in the cauldron give
   * `['kazan', 'kazan']`.
   */
  double(source: string, item: ItemId, needs: readonly ItemId[]): string | string[] {
    const { hero, st } = this.g;
    const station = st[source]!;
    const isWanted = needs.filter((one) => one === item).length >= 2;
    return isWanted && !hero.hands.some(Boolean) && gives(station) >= 2 ? [source, source] : source;
  }

  choose(): string | string[] | undefined {
    // The order is the priority: a later method runs only if those before it returned undefined.
    // What is in the hands is dealt with before more is fetched.
    return this.saveKazan() ?? this.deliver() ?? this.fetch() ?? this.attend() ?? this.prepare();
  }

  /** Nothing is worse than smoke. */
  private saveKazan(): string | undefined {
    return this.g.st.kazan?.state === 'stir' ? 'kazan' : undefined;
  }

  private hungry(): { id: string; group: Group; need: ItemId[] }[] {
    const { g } = this;
    const waiting = g.groups.filter(({ state }) => state === 'waitFood');
    waiting.sort((one, other) => this.rank(one) - this.rank(other));
    // `need` is the order's own array, not a copy, so callers must not change it.
    return waiting.map((group) => ({ id: group.table ?? `g${group.id}`, group, need: group.order!.need }));
  }

  private deliver(): string | undefined {
    const { hands } = this.g.hero;
    const held = hands.filter((item): item is ItemId => item !== undefined);
    if (!held.length) return undefined;
    const [best] = this.hungry()
      .map(({ id, need }) => ({ id, need, fits: held.filter((item) => need.includes(item)).length }))
      .sort((one, other) => other.fits - one.fits);
    // Two things that nobody waits for would block both hands, so they are thrown away. With one
    // such thing a hand is still free, and the choice passes to `fetch`.
    if (!best?.fits) return held.length === 2 ? 'bin' : undefined;
    // With a free hand he takes the next thing along.
    if (held.length === 1) {
      // Copied because `splice` would otherwise strike the item from the guest's real order. The
      // held item is surely in it, as `fits` is not zero here.
      const rest = [...best.need];
      rest.splice(rest.indexOf(held[0]!), 1);
      const more = rest.find((item) => item !== 'salad' && this.ready(item));
      if (more) return this.ready(more);
    }
    return best.id;
  }

  private fetch(): string | string[] | undefined {
    // Giving up here lets `attend` have its turn, which comes later in `choose`.
    if (this.urgent()) return undefined;
    for (const { need } of this.hungry()) {
      const item = [...new Set(need)].find((one) => this.ready(one));
      if (item) return this.double(this.ready(item)!, item, need);
    }
    return undefined;
  }

  /** Somebody at a table is about to leave for want of a pencil. */
  private urgent(): boolean {
    // For tables this is the rank, not the bare patience, so a favourite becomes urgent 100 points
    // sooner.
    return this.tasks().some(({ patience }) => patience < TUNE.hearts * 0.35);
  }
  private tasks(): { id: string; patience: number }[] {
    const { g } = this;
    const tables = g.tables.flatMap(({ id, group }: Table) =>
      group && (group.state === 'waitOrder' || group.state === 'waitPay') ? [{ id, patience: this.rank(group) }] : [],
    );
    // A courier counts only once his first member has no path left to walk.
    const couriers = g.groups
      .filter(({ courier, state, members }) => courier && state === 'toTake' && members[0]!.path.length === 0)
      .map(({ id, patience }) => ({ id: `g${id}`, patience }));
    return [...tables, ...couriers].sort((one, other) => one.patience - other.patience);
  }

  private attend(): string | string[] | undefined {
    const tasks = this.tasks();
    // Up to three errands are queued in one go, the least patient first, and the next choice waits
    // until they are done.
    if (tasks.length) return tasks.slice(0, 3).map(({ id }) => id);
    const { g } = this;
    const dirty = g.tables.find((table) => table.dirty);
    // While guests queue, a dirty table is cleaned at once. Otherwise a coin decides, and on
    // undefined `prepare` looks for other work before it comes back to the table.
    return dirty && (g.queue.length > 0 || this.r() < 0.5) ? dirty.id : undefined;
  }

  /** What will be needed, while nobody wants anything. */
  private prepare(): string | undefined {
    const { g } = this;
    const { kazan, teaBlack, teaGreen, compote, oven } = g.st;
    if (kazan?.state === 'empty' || kazan?.state === 'burnt') return 'kazan';
    for (const pot of [teaBlack, teaGreen]) if (pot?.state === 'empty') return pot.id;
    if (oven?.state === 'ready') return 'oven';
    // A new batch is started only when some stock is down to two or less.
    if (oven?.state === 'empty' && g.stations.some(({ kind, count }) => kind === 'stock' && count <= 2)) return 'oven';
    if (compote?.servings === 0) return 'compote';
    return g.tables.find((table) => table.dirty)?.id;
  }
}

const gives = ({ kind, state, portions, count, servings }: Station): number => {
  if (kind === 'chop') return 2;
  if (kind === 'kazan') return state === 'ready' ? portions : 0;
  if (kind === 'tea') return state === 'ready' ? count : 0;
  return kind === 'compote' ? servings : count;
};

const step = 1 / 30;
/**
 * In frames: at 30 a second these are 20 minutes of game time. A day that has not ended by then
 * comes back with whatever `game.result` holds.
 */
const longest = 36_000;

/** Plays a whole day without a picture. */
export function simulate(
  level: Level,
  options: Options = {},
): { game: Game; result: Result | undefined; frames: number } {
  // The order matters: a caller's seed replaces the 1, but `level` comes last and cannot be
  // replaced by the options.
  const game = new Game({ seed: 1, ...options, level });
  const bot = new Bot(game, options);
  let frames = 0;
  while (game.phase !== 'end' && frames < longest) {
    bot.tick(step);
    game.update(step);
    game.drain();
    frames++;
  }
  return { game, result: game.result, frames };
}
