/*
 * Holds the state of a play-through and moves it on in small steps. The caller hands update the
 * seconds gone by: scripts run first, then, unless something holds the clock, simulate works
 * through queued actions, fighting, spacing, awareness, triggers and talk. News for the interface
 * is appended to events by emit. Abilities such as give or partyThink come from the neighbouring
 * modules, lent to the prototype and called as methods without the game argument. A game becomes
 * playable through newGame or load, and serialize makes the record that load reads.
 */
import { savedRandom } from '#lib/random.ts';
import { ORIGIN_SETUP, ORIGINS } from '../story/index.ts';
import { DIFFICULTY } from '../tables/people.ts';
import * as areas from './areas.ts';
import {
  bringWeapon,
  defaultTactics,
  type PlayerOptions,
  recalc,
  restoreCreature,
  type SavedCreature,
  serializeCreature,
  startingPlayer,
} from './character.ts';
import * as fight from './fight.ts';
import * as goods from './goods.ts';
import * as minds from './minds.ts';
import * as moving from './moving.ts';
import { lend, type Operations } from './operations.ts';
import * as party from './party.ts';
import * as scripts from './scripts.ts';
import * as talk from './talk.ts';
import type {
  AreaObject,
  AreaState,
  Coroutine,
  Creature,
  DialogLine,
  DialogState,
  Field,
  GameEvent,
  Layout,
  Projectile,
  Slide,
  Stack,
} from './types.ts';

export type Mode = 'loading' | 'play' | 'cutscene' | 'dialog' | 'map' | 'dead' | 'end';

interface Options {
  seed?: number;
  difficulty?: string;
  auto?: boolean;
  autoPause?: boolean;
  headless?: boolean;
}

/** What a saved game holds; `label` and `at` are the interface's. */
export interface SaveRecord {
  v: 1;
  seed: number;
  time: number;
  playTime: number;
  flags: Record<string, number | string>;
  quests: Record<string, number>;
  questLog: string[];
  codex: string[];
  inv: Stack[];
  gold: number;
  pc: SavedCreature;
  roster: Record<string, SavedCreature>;
  party: string[];
  leader: string;
  area: string;
  pos: (readonly [x: number, z: number, face: number])[];
  areaState: Record<string, AreaState>;
  difficulty: string;
  origin: string;
  stats: Record<string, number>;
  chosen: Record<string, 1>;
  stolen: Record<string, 1>;
  music: string;
  chance?: number;
  visited?: Record<string, 1>;
  label?: string;
  at?: number;
  /** Seconds of play, as the list of saves counts them. */
  played?: number | undefined;
}

/** One play-through. What it can do stands in the files beside this one, each with functions that take the game. */
export class Game {
  seed: number;
  rng;
  time = 0;
  playTime = 0;

  mode: string = 'loading';
  paused = false;
  autoPause: boolean;
  combat = false;
  holdPos = false;
  cutDepth = 0;
  auto: boolean;
  headless: boolean;

  origin = 'hn';
  difficulty: string;
  flags: Record<string, number | string> = {};
  quests: Record<string, number> = {};
  questLog: string[] = [];
  codex: string[] = [];
  chosen: Record<string, 1> = {};
  stolen: Record<string, 1> = {};
  stats: Record<string, number> = {};
  visited: Record<string, 1> = {};
  music = 'title';

  pc!: Creature;
  roster: Record<string, Creature> = {};
  party: Creature[] = [];
  leader: Creature | null = null;

  inv: Stack[] = [];
  gold = 0;

  areaId = '';
  areaState: Record<string, AreaState> = {};
  L: Layout | null = null;
  ents: Creature[] = [];
  objs: AreaObject[] = [];
  projectiles: Projectile[] = [];
  fields: Field[] = [];
  /** Blows that land in a moment. */
  hits: { t: number; act: () => void }[] = [];
  areaSerial = 0;
  pendingGoto: [area: string, spot: string] | null = null;

  events: GameEvent[] = [];
  coros: Coroutine[] = [];
  /**
   * Actions put off to the next simulated step; while any wait here, canSave is false.
   */
  soon: (() => void)[] = [];
  dialog: DialogState | null = null;
  chat: { lines: DialogLine[]; wait: number } | null = null;
  banterT = 30;
  loot: { obj: AreaObject; rec: { items: [item: string, count: number][]; gold: number; empty: boolean } } | null =
    null;
  shop: { id: string; name: string; stock: { id: string; n: number }[] } | null = null;
  slides: { list: Slide[]; i: number } | null = null;
  travel: { from: string; dests: areas.Destination[] } | null = null;

  /** Called right before a talk, a scene or a fight, which no save can tell. */
  beforeScene: () => void = () => {};

  pm: fight.PartyNumbers = {};
  _pmDirty = true;
  private ticks = 0;

  constructor({ seed = 1, difficulty = 'normal', auto = false, autoPause = true, headless = false }: Options = {}) {
    this.seed = seed;
    const next = savedRandom(seed);
    // The helpers all draw from the one generator whose state is saved, so each extra draw shifts
    // every later result. With next() at 0.5, range(10, 20) gives 15 and pick takes index 2 of a
    // list of four. An empty list makes pick return undefined, whatever its type says.
    this.rng = {
      next,
      chance: (p: number) => next() < p,
      pick: <T>(list: readonly T[]) => list[Math.floor(next() * list.length)] as T,
      range: (a: number, b: number) => a + (b - a) * next(),
    };
    Object.assign(this, { difficulty, auto, autoPause, headless });
    this.difficulty = difficulty;
    this.auto = auto;
    this.autoPause = autoPause;
    this.headless = headless;
  }

  /**
   * A difficulty name missing from the table falls back to the normal row, so an odd name in a
   * save does not break the numbers.
   */
  get rules(): { foeHp: number; foeDmg: number } {
    return DIFFICULTY[this.difficulty] ?? DIFFICULTY.normal!;
  }

  // ── Time ──

  update(seconds: number): void {
    // A long gap between calls moves the world by a tenth of a second at most: after a stall of 2
    // seconds, dt is still 0.1.
    const dt = Math.min(0.1, seconds);
    if (['loading', 'dead', 'end', 'map'].includes(this.mode)) return;
    // Scripts are called even in a pause, but with no time passing, so their waits do not run
    // down.
    this.updateCoros(this.paused ? 0 : dt);
    // A script may just have ended the game or begun a change of area, so the mode has to be read
    // again before the world moves.
    if (['loading', 'dead', 'end', 'map'].includes(this.mode)) return;
    // Any of these stops both clocks and the whole simulation. Talks and slides still advance the
    // animation time, so the figures do not freeze behind them.
    if (this.paused || this.mode === 'dialog' || this.loot || this.shop || this.slides) {
      if (this.mode === 'dialog' || this.slides) for (const c of this.ents) c.animT += dt;
      return;
    }
    this.time += dt;
    this.playTime += dt;
    this.simulate(dt);
  }

  private simulate(dt: number): void {
    // The list is emptied before its actions run, so an action that queues another one leaves it
    // for the next step instead of lengthening this loop.
    for (const act of this.soon.splice(0)) act();
    this.fightOn(dt);
    this.keepApart(dt);
    // Queued actions and landing blows can change the mode, and then triggers and awareness must
    // not run on top of it. Cutscenes pass here but stop before the chatter below.
    if (this.mode !== 'play' && this.mode !== 'cutscene') return;
    this.ticks++;
    // These costlier checks are spread over steps, not seconds: with 60 steps a second, awareness
    // is tested 15 times and people are synced 4 times.
    if (this.ticks % 4 === 0) this.checkAwareness();
    if (this.ticks % 15 === 0) this.syncPeople();
    this.checkTriggers();
    if (this.combat && this.isCalm()) this.endCombat();
    if (this.mode !== 'play') return;
    this.chatOn(dt);
    this.banter(dt);
  }

  // ── What the interface hears ──

  emit(type: string, data: Record<string, unknown> = {}): void {
    // The type is written last, so a field of that name inside data cannot replace it. In headless
    // play the list is trimmed: the 401st event removes the oldest 200 and leaves 201.
    this.events.push({ ...data, type });
    if (this.headless && this.events.length > 400) this.events.splice(0, 200);
  }
  float(c: Creature, text: string, colour: string): void {
    if (text) this.emit('float', { uid: c.uid, text, col: colour });
  }
  toast(text: string, kind = 'plain'): void {
    if (text) this.emit('toast', { text, kind });
  }
  log(text: string, kind = 'plain'): void {
    this.emit('log', { text, kind });
  }
  sound(id: string): void {
    this.emit('sound', { id });
  }
  set(name: string): void {
    this.flags[name] = 1;
  }
  creature(uid: number): Creature | undefined {
    return this.ents.find((c) => c.uid === uid);
  }

  // ── Beginning, keeping, taking up again ──

  newGame(options: PlayerOptions): void {
    this.origin = options.origin;
    this.pc = startingPlayer(options);
    this.pc.autoLevel = options.autoLevel ?? false;
    this.pc.tactics = defaultTactics(this.pc);
    this.party = [this.pc];
    this.leader = this.pc;
    ORIGIN_SETUP[options.origin]?.(this);
    bringWeapon(this.pc);
    recalc(this.pc);
    this.pc.hp = this.pc.stats.hpMax;
    this.pc.mp = this.pc.stats.mpMax;
    const [area, spot] = ORIGINS[options.origin]!.start;
    this.enterArea(area, spot);
  }

  /** Scripts that wait have marked themselves as played, so nothing is kept before they have ended. */
  get canSave(): boolean {
    return this.mode === 'play' && !this.combat && this.coros.length === 0 && this.soon.length === 0 && !this.slides;
  }

  /**
   * Once the mode is 'end', update returns at once, so nothing moves after this call.
   */
  finish(ending: string): void {
    this.dialog = null;
    this.flags.ending = ending;
    this.mode = 'end';
    this.emit('ending', { id: ending });
    this.emit('achieve', { id: `end_${ending}` });
  }

  /**
   * The area's state is stored first, because areaState is read for the record below. Companions
   * are written once, under roster; party and leader hold just their keys, and pos follows the
   * order of party.
   */
  serialize(): SaveRecord {
    this.saveAreaState();
    const { seed, time, playTime, flags, quests, questLog, codex, inv, gold, difficulty, origin, stats } = this;
    const { chosen, stolen, music, visited } = this;
    // Two decimals are kept, so 12.3456 is stored as 12.35.
    const round = (value: number) => Math.round(value * 100) / 100;
    // The deep copy cuts the record off from the running game; without it, later play would change
    // flags, stacks and box contents inside a save already made.
    return structuredClone({
      v: 1 as const,
      seed,
      time: round(time),
      playTime: round(playTime),
      flags,
      quests,
      questLog,
      codex,
      inv,
      gold,
      pc: serializeCreature(this.pc),
      roster: Object.fromEntries(Object.entries(this.roster).map(([key, c]) => [key, serializeCreature(c)])),
      party: this.party.map(({ key }) => key),
      leader: this.leader?.key ?? 'pc',
      area: this.areaId,
      pos: this.party.map(({ x, z, face }) => [round(x), round(z), round(face)] as const),
      areaState: this.areaState,
      difficulty,
      origin,
      stats,
      chosen,
      stolen,
      music,
      chance: this.rng.next.state,
      visited,
    });
  }

  /**
   * Characters are restored before the party is looked up by key, and the party before the area is
   * entered with the saved positions. Keys that match nobody drop out of the party, and a missing
   * leader is replaced by the main character.
   */
  static load(saved: SaveRecord, options: Options = {}): Game {
    const game = new Game({ ...options, seed: saved.seed, difficulty: saved.difficulty });
    const { time, playTime, flags, quests, questLog, codex, inv, gold, areaState, origin, stats, chosen } =
      structuredClone(saved);
    const { stolen, music, visited = {} } = saved;
    Object.assign(game, {
      time,
      playTime,
      flags,
      quests,
      questLog,
      codex,
      inv,
      gold,
      areaState,
      origin,
      stats,
      chosen,
    });
    Object.assign(game, { stolen: { ...stolen }, music, visited: { ...visited } });
    // A record without this number leaves the generator at the start of its seed.
    if (saved.chance !== undefined) game.rng.next.state = saved.chance;
    game.pc = restoreCreature(saved.pc);
    for (const [key, record] of Object.entries(saved.roster)) game.roster[key] = restoreCreature(record);
    const find = (key: string) => (key === 'pc' ? game.pc : game.roster[key]);
    game.party = saved.party.flatMap((key) => find(key) ?? []);
    game.leader = find(saved.leader) ?? game.pc;
    game.enterArea(saved.area, 'start', saved.pos);
    // Set once more after entering, so that the saved piece wins over whatever the area may have
    // chosen.
    game.music = music;
    return game;
  }
}

/**
 * Merges with the class of the same name, so that the compiler knows the lent methods. The modules
 * named here and in the lend call below must stay the same: one listed only here would type-check
 * and then fail when called.
 */
export interface Game
  extends Operations<typeof areas>,
    Operations<typeof fight>,
    Operations<typeof goods>,
    Operations<typeof minds>,
    Operations<typeof moving>,
    Operations<typeof party>,
    Operations<typeof scripts>,
    Operations<typeof talk> {}

lend(Game.prototype, [areas, fight, goods, minds, moving, party, scripts, talk]);
