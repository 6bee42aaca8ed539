/*
 * Holds the state of one run and moves it on by step, which goes through timers, hero, sight,
 * monsters, projectiles and effects in that order. The rule functions get the Game itself and
 * change it in place, reporting through emit; nothing here empties the events list. Game time
 * advances only in step, so timers and the stagger pause stand still between calls. Hero and level
 * must both be set before step is called.
 */
import { createHero } from './character.ts';
import { advanceMove, advanceProjectiles } from './fight.ts';
import { footField, type Level, lineClear, tile } from './level.ts';
import { notice, think } from './minds.ts';
import { obey } from './orders.ts';
import { hashSeed, RNG } from './random.ts';
import { restock } from './trade.ts';
import { enterLevel, type LevelState, openLastStairs } from './travel.ts';
import type { Actor, ClassId, Effect, Happening, Hero, Monster, QuestId, Shops } from './types.ts';

interface Options {
  seed?: number;
  cls?: ClassId;
  name?: string;
  /** Leaves hero and level to whoever loads a saved game. */
  restore?: boolean;
}

/**
 * The time is absolute game time, not a delay.
 */
interface Timer {
  at: number;
  act(): void;
}

/** Everything that the rules know. They run without a screen; what happened is told in `events`. */
export class Game {
  readonly seed: number;
  rng: RNG;
  uid = 1;
  events: Happening[] = [];
  time = 0;
  readonly levels = new Map<number, Level>();
  levelStates: Record<number, LevelState> = {};
  /**
   * For a boss, 0 turns to 1 when wake rouses it and to 2 in bossFell.
   */
  quests: Record<QuestId, number> = { butcher: 0, osgrave: 0, magicrock: 0, anvil: 0, morvain: 0, duskmire: 0 };
  portal: { level: number; x: number; y: number } | null = null;
  maxDepth = 0;
  needRestock = false;
  victory = false;
  /** Somebody has read how it ends. */
  isEndingRead = false;
  timers: Timer[] = [];
  shops: Shops = { brandoc: [], premium: [], saldric: [], vessaly: [], tobble: null, tobbleSeen: false };
  hero!: Hero;
  level!: Level;
  /** What townsfolk have said already, and how often each has chatted. */
  heard: string[] = [];
  talks: Record<string, number> = {};
  /** How often the hero has died. */
  falls = 0;
  /**
   * Game time until which no wound staggers the hero; damageHero moves it on with each stagger.
   */
  steadyUntil = 0;
  /** Somebody typed a word that one should not know. */
  isBlessed = false;
  /**
   * The last step field, kept together with the state it was worked out for.
   */
  private field: { key: string; steps: Int32Array } | undefined;
  private seenFrom = '';

  constructor({ seed = Math.floor(Math.random() * 2 ** 31), cls = 'warrior', name = 'Герой', restore }: Options = {}) {
    // Turns any number into an unsigned 32-bit one, so -1 becomes 4294967295.
    this.seed = seed >>> 0;
    // Play has its own generator. Floors are built from others, made from the seed and the floor
    // number, so rolls in a fight do not alter a floor's layout.
    this.rng = new RNG(hashSeed(this.seed, 99991));
    if (restore) return;
    createHero(this, cls, name);
    restock(this);
    enterLevel(this, 0, 'start');
    this.message(`Добро пожаловать в Харроумир, ${name}.`);
    this.message('Над кем горит «!», тот молит о помощи.');
  }

  // ── Telling ──

  emit(kind: string, data: Happening['data'] = {}): void {
    this.events.push({ kind, data });
  }

  message(text: string): void {
    this.emit('message', { text });
  }

  /** Words over the hero's head. */
  say(text: string): void {
    this.effect('text', this.hero.tx, this.hero.ty, 2.2, '#f0e0a0', text);
  }

  /**
   * An arrow keeps its own this, so sfx can be handed on as a plain function.
   */
  readonly sfx = (id: string, details: Happening['data'] = {}): void => {
    this.emit('sfx', { id, ...details });
  };

  effect(kind: Effect['kind'], x: number, y: number, dur: number, color?: string, text?: string): void {
    this.level.effects.push({ kind, x, y, t: 0, dur, ...(color && { color }), ...(text && { text }) });
  }

  /**
   * Runs in the first step whose time reaches the moment. If the hero is on another floor by then,
   * the timer is dropped without effect.
   */
  later(seconds: number, act: () => void): void {
    const { level } = this;
    // What was to happen on a floor does not follow the hero to the next.
    this.timers.push({ at: this.time + seconds, act: () => this.level === level && act() });
  }

  // ── The floor ──

  /** How many steps each tile lies from the hero. */
  get heroField(): Int32Array {
    const { hero, level } = this;
    // The field is worked out anew only when the floor, its change counter or the hero's tile
    // differs. Callers share the same array, so they must not write to it.
    const key = `${level.index} ${level.changes} ${hero.tx} ${hero.ty}`;
    if (this.field?.key !== key) this.field = { key, steps: footField(level, hero.tx, hero.ty) };
    return this.field.steps;
  }

  openDoor(x: number, y: number): void {
    this.level.set(x, y, tile.DOOR_OPEN);
    this.sfx('door');
  }

  /** What the hero sees from where he stands. */
  look(): void {
    const { hero, level } = this;
    const { w, h, theme, visible, explored } = level;
    if (level.index === 0) {
      visible.fill(1);
      return;
    }
    // Sight does not drop below three tiles, whatever the theme or the hero's stats take away.
    const reach = Math.max(3, theme.sight + hero.stats.sight + (hero.lightT > 0 ? 3 : 0));
    // Only visible is cleared; explored keeps all that has been seen.
    visible.fill(0);
    // Keeping to the map's edges matters because tiles lie in one flat array, where a column too
    // far would land in the next row.
    for (let y = Math.max(0, hero.ty - reach); y <= Math.min(h - 1, hero.ty + reach); y++) {
      for (let x = Math.max(0, hero.tx - reach); x <= Math.min(w - 1, hero.tx + reach); x++) {
        // The extra reach rounds out the circle: at reach 3 the limit is 12, so a tile 3 across
        // and 1 down is seen, and one 3 across and 2 down is not.
        const isNear = (x - hero.tx) ** 2 + (y - hero.ty) ** 2 <= reach * reach + reach;
        if (isNear && lineClear(level, hero.tx, hero.ty, x, y)) visible[y * w + x] = explored[y * w + x] = 1;
      }
    }
  }

  putHero(x: number, y: number, effect?: Effect['kind']): void {
    const { hero, level } = this;
    if (effect) this.effect(effect, hero.tx, hero.ty, 0.4);
    level.unplace(hero);
    level.place(hero, x, y);
    // An order given from the old place no longer fits the new one.
    hero.order = null;
    if (effect) this.effect(effect, x, y, 0.4);
  }

  /** Somewhere else on this floor, so many steps away. */
  jump(least: number, most: number): void {
    const { heroField, level, rng } = this;
    const places: number[] = [];
    // The flat index holds row and column: on a floor 42 wide, 45 is column 3 of row 1.
    heroField.forEach((steps, at) => {
      if (steps >= least && steps <= most && level.free(at % level.w, Math.floor(at / level.w))) places.push(at);
    });
    if (places.length === 0) return;
    const at = rng.pick(places);
    this.putHero(at % level.w, Math.floor(at / level.w), 'teleport');
    this.sfx('teleport');
  }

  bossFell(monster: Monster): void {
    this.quests[monster.id as QuestId] = 2;
    this.emit('quest', { id: monster.id });
    if (monster.id === 'morvain') this.message('Печать архиепископа пала. Из-под плит дохнуло холодом.');
    if (monster.id !== 'duskmire') return;
    this.victory = true;
    openLastStairs(this);
    this.emit('victory');
  }

  // ── Time ──

  step(dt: number): void {
    const { hero, level } = this;
    this.time += dt;
    // Due timers leave the list before they run. One that a callback sets, even without delay,
    // therefore waits for the next step and is not lost.
    const due = this.timers.filter(({ at }) => at <= this.time);
    if (due.length > 0) this.timers = this.timers.filter(({ at }) => at > this.time);
    for (const { act } of due) act();
    if (!hero.dead) {
      this.rest(dt);
      advanceMove(hero, dt);
      this.act(hero, dt);
      obey(this);
    }
    // Work on the floor where the step began stops here, before its monsters can act against a
    // hero who is elsewhere.
    if (this.level !== level) return; // The stairs have led away.
    // Sight is worked out again only when something in this key changes. Light belongs to it
    // because it widens the reach.
    const here = `${level.index} ${level.changes} ${hero.tx} ${hero.ty} ${hero.lightT > 0}`;
    if (here !== this.seenFrom) {
      this.seenFrom = here;
      this.look();
      notice(this);
    }
    // A copy, since monsters may die or be summoned during the loop. Newcomers wait for the next
    // step, and the check for dead passes over those already killed.
    for (const monster of [...level.monsters]) {
      if (monster.dead || !monster.active) continue;
      // Stone stops a monster's step and swing, but think still runs for it.
      if (monster.stoneT <= 0) {
        advanceMove(monster, dt);
        this.act(monster, dt);
      }
      think(this, monster, dt);
    }
    if (level.projectiles.length > 0) advanceProjectiles(this, dt);
    for (const effect of level.effects) effect.t += dt;
    if (level.effects.some(({ t, dur }) => t >= dur)) level.effects = level.effects.filter(({ t, dur }) => t < dur);
    for (const floor of level.items) floor.t += dt;
  }

  private act(actor: Actor, dt: number): void {
    const { action } = actor;
    if (!action) return;
    action.t += dt;
    // The callback is removed before it is called, so a blow lands once even though the action
    // goes on. A long dt may land the blow and end the action in the same call.
    if (action.fn && action.t >= action.hitAt * action.dur) {
      const { fn } = action;
      action.fn = undefined;
      fn();
    }
    // The callback may have put another action in place, as when thorns stagger the attacker; only
    // the action that ran out is cleared.
    if (action.t >= action.dur && actor.action === action) actor.action = null;
  }

  /** Wounds close slowly, mana comes back a little faster, and lasting magic runs out. */
  private rest(dt: number): void {
    const { hero } = this;
    const { maxLife, maxMana, regen, mag } = hero.stats;
    // With maxLife 100 and no regen this heals 0.4 a second. With maxMana 50 and mag 20, mana
    // gains 0.4 + 0.4 + 0.24 = 1.04.
    hero.life = Math.min(maxLife, hero.life + dt * (maxLife * 0.004 + regen * 0.6));
    hero.mana = Math.min(maxMana, hero.mana + dt * (0.4 + maxMana * 0.008 + mag * 0.012));
    for (const key of ['manaShield', 'hasteT', 'lightT'] as const) hero[key] = Math.max(0, hero[key] - dt);
  }
}
