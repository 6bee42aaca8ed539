/*
 * Holds the whole state of a play-through and moves it on in steps of DT. `enterLevel` turns a
 * level's definition into live actors, items, stashes and anomalies, and `putPlayer` then needs
 * that level's world to find the ground. A `tick` advances the clock and the weather, then the
 * player, projectiles, anomalies, actors and zones, and last the story's own hook. Other modules
 * get the game passed in and change its fields directly, while what is to be seen or heard goes
 * out through `emit`. `travel` stores the level that is left as a snapshot and lays it over the
 * fresh one on return.
 */
import { mulberry32, type Random } from '#lib/random.ts';
import type { Language } from '#shell/texts.ts';
import { actorHead, actorHeight, makeHuman, makeMutant } from '../minds/actors.ts';
import { updateActors } from '../minds/minds.ts';
import { LEVEL_ORDER, levelOf } from '../places/levels.ts';
import { hooks } from '../story/hooks.ts';
import { markHazards, newAnomaly, updateAnomalies } from './anomalies.ts';
import { item, mkItem, startKit } from './bag.ts';
import { eye } from './hero.ts';
import { newPlayer, updatePlayer } from './player.ts';
import type {
  Actor,
  Anomaly,
  Command,
  DiaryEntry,
  Exit,
  Focus,
  GameOptions,
  HandSlot,
  Happening,
  Item,
  Level,
  LooseItem,
  NewsEntry,
  Player,
  Projectile,
  QuestState,
  SaveRecord,
  Slots,
  Snapshot,
  Stash,
  Stats,
  Text,
  Trader,
  Triple,
  Weather,
} from './records.ts';
import { restoreLevel, snapshot, takeRecord } from './saves.ts';
import { updateProjectiles } from './shots.ts';
import { RANKS, REL, SKILLS, type Skill, STRINGS } from './tables.ts';
import { startTraders } from './trade.ts';
import { DT, TIME_FACTOR, World } from './world.ts';

/**
 * The default for `tick`. It is one shared object, so a caller who wants other input must make a
 * copy and not write into this one.
 */
export const still: Command = {
  fwd: 0,
  strafe: 0,
  dyaw: 0,
  jump: false,
  sprint: false,
  crouch: false,
  lean: 0,
  fire: false,
  aim: false,
  cycle: 0,
};

/**
 * `t` counts along the line in lengths of its direction. `trace` fills either `actor` and `head`,
 * or `what`, but not both.
 */
export interface Hit {
  t: number;
  actor?: Actor;
  head?: boolean;
  /** What it met besides: a wall, or the ground. */
  what?: 'wall' | 'ground';
}

/** One play-through. It runs without a page: `tick` takes what the player does and leaves `events`. */
export class Game {
  readonly skill: number;
  readonly sk: Skill;
  lang: Language;
  rng: Random;
  /** The zone's clock in seconds; it began on a Monday. */
  time = 9.2 * 3600;
  realT = 0;
  steps = 0;
  /** The next number for whatever needs one of its own. */
  uid = 1;

  levelId = '';
  /**
   * Unset until `enterLevel` runs. An empty game leaves the constructor before that, so whoever
   * asks for one has to fill in the level.
   */
  def!: Level;
  world!: World;
  player: Player;
  inv: Item[] = [];
  money = 340;
  slots: Slots = { knife: null, pistol: null, rifle: null, suit: null, belt: [null, null, null, null, null] };
  cur: HandSlot = 'knife';

  actors: Actor[] = [];
  items: LooseItem[] = [];
  stashes: Stash[] = [];
  anomalies: Anomaly[] = [];
  projs: Projectile[] = [];

  flags: Record<string, unknown> = {};
  quests: Record<string, QuestState> = {};
  questOrder: string[] = [];
  activeQuest: string | null = null;
  diary: DiaryEntry[] = [];
  news: NewsEntry[] = [];
  knownStashes: Record<string, boolean> = {};
  goodwill: Record<string, number> = {};
  stats: Stats = { stashes: 0, arts: 0, rating: 0, kills: 0, mutants: 0, bolts: 0, walked: 0 };
  /**
   * Levels that have been left, by id. `travel` takes a missing entry to mean that the player
   * comes there for the first time.
   */
  levelStates: Record<string, Snapshot> = {};
  weather: Weather = { t: 200, target: 0, rain: 0, thunderT: 20 };
  traders: Record<string, Trader> = startTraders();
  said: Record<string, number> = {};
  lastSaid: readonly Text[] = [];

  zoneIn: Record<string, boolean> = {};
  exitIn: string | null = null;
  focus: Focus | null = null;
  events: Happening[] = [];
  eye = 0;
  invulnerable = false;
  /** Where he has been in the last seconds, for the meadow that remembers. */
  trail: { x: number; y: number; z: number; yaw: number }[] = [];

  constructor({ skill = 1, seed = 1, lang = 'ru' }: GameOptions = {}, isEmpty = false) {
    this.skill = skill;
    // An unknown skill plays by the rules of skill 1, although `skill` keeps the number that was
    // given.
    this.sk = SKILLS[skill] ?? SKILLS[1]!;
    this.lang = lang;
    // Seed 0 counts as 1. The one generator also serves the weather and the laying out of levels,
    // so another draw anywhere changes what follows.
    this.rng = mulberry32(seed || 1);
    this.player = newPlayer();
    if (isEmpty) return;
    this.enterLevel(LEVEL_ORDER[0]!);
    this.putPlayer('start');
    startKit(this);
    hooks.onStart?.(this);
  }

  /** What the story makes of things that happen. */
  get hooks(): typeof hooks {
    return hooks;
  }

  // ── What it says ──

  emit(event: Happening): void {
    this.events.push(event);
    // The event after the 3000th drops the oldest 1500 and leaves 1501, which keeps a game without
    // a listener from growing for ever.
    if (this.events.length > 3000) this.events.splice(0, 1500); // Nobody reads them.
  }

  msg(text: Text | string, color = '#e0e0c0'): void {
    this.emit({ t: 'msg', text: typeof text === 'string' ? text : this.inLanguage(text), color });
  }

  /** Without a place it is one of the player's own. */
  sound(s: string, x?: number, y?: number, z?: number, vol = 1): void {
    // Whoever gives x must give y and z as well, since x alone decides whether the event carries a
    // place.
    this.emit({ t: 'sound', s, vol, ...(x !== undefined && { x, y: y!, z: z! }) });
  }

  inLanguage(pair: Text): string {
    // Pairs hold Russian first and English second. A language other than 'en' gets the Russian
    // text.
    return pair[this.lang === 'en' ? 1 : 0];
  }

  str(key: keyof typeof STRINGS): string {
    return this.inLanguage(STRINGS[key]);
  }

  // ── Levels ──

  enterLevel(id: string): void {
    // Definition and world come first, because the things laid out below ask the world for the
    // ground under them. What belonged to the level left behind, such as projectiles and the zones
    // stood in, is dropped.
    this.def = levelOf(id);
    this.levelId = id;
    this.world = new World(this.def);
    const { world, def } = this;
    this.projs = [];
    this.zoneIn = {};
    this.exitIn = null;
    this.focus = null;
    this.trail = [];
    this.actors = def.npcs.map((entry) => makeHuman(this, entry));
    this.actors.push(...def.mutants.map((entry) => makeMutant(this, entry)));
    const lay = (one: Item, x: number, z: number, y = world.groundAt(x, z, 0.1)): LooseItem => ({
      ...one,
      x,
      y,
      z,
      ph: this.rng() * 6,
    });
    // The count is spread in just when the entry has one. An undefined `n` would otherwise wipe
    // out the count that `mkItem` had set.
    this.items = def.items.map(({ id: item, x, z, y, n, cond }) =>
      lay({ ...mkItem(this, item, cond)!, ...(n !== undefined && { n }) }, x, z, y),
    );
    this.items.push(...def.arts.map((art) => lay(mkItem(this, art.id)!, art.x, art.z)));
    this.stashes = def.stashes.map(({ id: stash, kind, name, x, z, y, hidden = false, items }) => ({
      id: stash,
      kind,
      name,
      x,
      y: y ?? world.groundAt(x, z),
      z,
      hidden,
      found: false,
      opened: false,
      items: items.flatMap((one) => {
        // A bare id stands for one piece, and a pair such as ['bread', 3] becomes three items from
        // three calls of `mkItem`.
        const [goods, count] = typeof one === 'string' ? [one, 1] : one;
        return Array.from({ length: count }, () => mkItem(this, goods)!);
      }),
    }));
    this.anomalies = def.anomalies.map(({ type, x, z }) => newAnomaly(this, type, x, z));
    markHazards(this);
  }

  putPlayer(spawn: string): void {
    // An unknown spawn falls back on 'start'. The speeds are set to zero below, so nobody arrives
    // still running or falling.
    const { x, z, yaw } = this.def.spawns[spawn] ?? this.def.spawns.start!;
    const { world } = this;
    Object.assign(this.player, {
      x,
      z,
      yaw,
      y: world.groundAt(x, z, 0.3),
      vx: 0,
      vy: 0,
      vz: 0,
      onGround: true,
      pitch: 0,
    });
    this.eye = eye(this.player)[1];
  }

  /** Leaves through an exit. Where no level follows, the story ends. */
  travel(exit: Exit): void {
    if (!levelOf.has(exit.to)) {
      hooks.onEnd?.(this);
      this.emit({ t: 'ended' });
      return;
    }
    // Has to come before `enterLevel`, which replaces the actors, items and stashes that the
    // snapshot is to keep. `restoreLevel` comes after it for the same reason: it needs the fresh
    // level to work on.
    this.levelStates[this.levelId] = snapshot(this);
    const isFirst = !this.levelStates[exit.to];
    this.enterLevel(exit.to);
    const known = this.levelStates[exit.to];
    if (known) restoreLevel(this, known);
    this.putPlayer(exit.spawn);
    // Who arrives in an area that leads out has not asked to leave again.
    this.exitIn = this.exitAt()?.id ?? null;
    hooks.onLevel?.(this, exit.to, isFirst);
  }

  /** A record that cannot be used throws. */
  static deserialize(record: SaveRecord, { lang = 'ru' }: Pick<GameOptions, 'lang'> = {}): Game {
    if (record?.v !== 1 || !levelOf.has(record.level) || !record.levels?.[record.level])
      throw new Error('This is no saved game of Blightrun 98');
    // The seed follows the time played, so 12.5 seconds give 751 and the draws do not start over
    // from the first seed. The `true` leaves out the first level, the starting kit and the opening
    // hook, as the record supplies the state.
    const game = new Game({ skill: record.skill, lang, seed: Math.floor(record.realT * 60) + 1 }, true);
    takeRecord(game, record);
    return game;
  }

  // ── What others ask ──

  /** The direction of view; yaw 0 looks along +z. */
  forward(): [number, number, number] {
    const { yaw, pitch } = this.player;
    // A vector of length 1, which `trace` relies on. Yaw 0 with level pitch gives [0, 0, 1], and a
    // quarter turn gives [1, 0, 0].
    return [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
  }

  /** What a straight line meets first: the world, or somebody. */
  trace(from: Triple, way: Triple, maxDist: number, ignore?: Actor): Hit | null {
    const [x, y, z] = from;
    const [dx, dy, dz] = way;
    // The world is asked first, since its distance limits how far actors need to be looked for.
    // Boxes marked `thin` let the line through.
    const wall = this.world.ray(from, way, maxDist, { ignores: ({ thin }) => thin === true });
    let hit: Hit | null = wall ? { t: wall.t, what: wall.box ? 'wall' : 'ground' } : null;
    const flat = dx * dx + dz * dz;
    for (const actor of this.actors) {
      if (actor.hidden || actor === ignore) continue;
      const [px, pz] = [actor.x - x, actor.z - z];
      // Where the line passes closest to the actor as seen from above. A line that runs almost
      // straight up or down has no such place and can meet only heads.
      const along = flat > 1e-9 ? (px * dx + pz * dz) / flat : 0;
      const most = hit?.t ?? maxDist;
      if (along < -0.5 || along > most + 1) continue;
      const [hx, hy, hz, hr] = actorHead(actor);
      // The point of the line nearest to the middle of the head. This projection is right only if
      // `way` has length 1.
      const t = (hx - x) * dx + (hy - y) * dy + (hz - z) * dz;
      if (t > 0 && t < most && Math.hypot(x + dx * t - hx, y + dy * t - hy, z + dz * t - hz) < hr) {
        hit = { t, actor, head: true };
        continue;
      }
      const lies = actor.dead || actor.wounded;
      const r = lies ? 0.6 : actor.r + 0.02;
      // The squared distance by which the line misses the actor's axis, seen from above. With way
      // [0, 0, 1] and an actor 0.3 aside and 5 ahead it is 25.09 - 25 = 0.09. For r = 0.35 the
      // line then enters the body at 5 - √(0.1225 - 0.09), about 4.82.
      const aside = px * px + pz * pz - along * along * flat;
      if (flat < 1e-9 || aside > r * r) continue;
      const enters = Math.max(0, along - Math.sqrt((r * r - aside) / flat));
      const height = y + dy * enters;
      if (enters < most && height >= actor.y && height <= actor.y + actorHeight(actor))
        hit = { t: enters, actor, head: false };
    }
    return hit;
  }

  inRect({ x0, z0, x1, z1 }: { x0: number; z0: number; x1: number; z1: number }, x: number, z: number): boolean {
    return x >= x0 && x <= x1 && z >= z0 && z <= z1;
  }

  /** How `a` sees `b`: −1 an enemy, 0 neither, 1 a friend. */
  attitudeOf(a: Actor, b: Actor | 'player'): number {
    // Towards the player, hostility outweighs an attitude of the actor's own, and that outweighs
    // the faction's goodwill. Goodwill of 299 still counts as neither, 300 as a friend, and -300
    // as an enemy.
    if (b === 'player') {
      if (a.kind === 'mutant' || a.hostile) return -1;
      if (a.attitude) return { enemy: -1, neutral: 0, friend: 1 }[a.attitude];
      const standing = this.goodwill[a.faction] ?? 0;
      return standing <= -300 ? -1 : standing >= 300 ? 1 : 0;
    }
    if (a === b) return 1;
    if (a.ignore || b.ignore) return 0;
    if (a.kind === 'mutant' && b.kind === 'mutant') return 1;
    // The order of these tests matters: `ignore` makes peace even between man and mutant, and a
    // shared group outweighs what the factions think of each other.
    if (a.kind !== b.kind) return -1;
    if (a.group && a.group === b.group) return 1;
    return REL[a.faction]?.[b.faction] ?? 0;
  }

  actorById(id: string): Actor | undefined {
    return this.actors.find((actor) => actor.id === id);
  }

  group(name: string): Actor[] {
    return this.actors.filter((actor) => actor.group === name);
  }

  addGoodwill(faction: string, n: number): void {
    this.goodwill[faction] = (this.goodwill[faction] ?? 0) + n;
  }

  rank(): (typeof RANKS)[number] {
    // Takes the last rank whose threshold is reached, so RANKS has to be in rising order. A rating
    // below them all gets the first.
    return RANKS.findLast(({ from }) => this.stats.rating >= from) ?? RANKS[0]!;
  }

  healPlayer(): void {
    Object.assign(this.player, { hp: 100, stamina: 100, bleed: 0, rad: 0, food: 1, drunk: 0, exhausted: false });
  }

  repairGear(): void {
    const { knife, pistol, rifle, suit } = this.slots;
    for (const uid of [knife, pistol, rifle, suit]) {
      const one = uid === null ? undefined : item(this, uid);
      // Things without a condition stay without one, instead of gaining a field they did not have.
      if (one?.cond !== undefined) one.cond = 1;
    }
  }

  // ── One step ──

  tick(input: Command = still): void {
    this.steps++;
    // Multiplied anew from the count of steps, so that rounding errors do not add up over a long
    // game.
    this.realT = this.steps * DT;
    this.time += DT * TIME_FACTOR;
    this.updateWeather();
    const { player } = this;
    if (!player.dead) updatePlayer(this, input);
    else {
      // A dead body slides to a halt: after ten steps about a third of its speed is left.
      player.vx *= 0.9;
      player.vz *= 0.9;
      this.world.move(player, DT);
    }
    this.eye = eye(player)[1];
    updateProjectiles(this);
    updateAnomalies(this);
    updateActors(this);
    this.updateZones();
    hooks.tick?.(this);
  }

  updateWeather(): void {
    const { weather, rng, def } = this;
    weather.t -= DT;
    if (weather.t <= 0) {
      weather.t = 60 + 120 * rng();
      weather.target = rng() < (def.env.rain ?? 0) ? 0.4 + 0.6 * rng() : 0;
    }
    const way = weather.target - weather.rain;
    // Rain changes by at most 0.03 a second, so from dry to 1 takes some 33 seconds, and
    // `Math.min` keeps it from overshooting. Thunder counts down only while the rain is above 0.6
    // and otherwise waits where it was.
    weather.rain += Math.sign(way) * Math.min(Math.abs(way), 0.03 * DT);
    if (weather.rain <= 0.6) return;
    weather.thunderT -= DT;
    if (weather.thunderT > 0) return;
    weather.thunderT = 15 + 30 * rng();
    this.emit({ t: 'lightning' });
  }

  private exitAt(): Exit | undefined {
    const { x, z } = this.player;
    // Where exits overlap, the one defined last wins.
    return this.def.exits.findLast((exit) => this.inRect(exit, x, z));
  }

  updateZones(): void {
    const { player, zoneIn } = this;
    for (const zone of this.def.zones) {
      const isIn = this.inRect(zone, player.x, player.z);
      // The mark makes the hook fire once on entering. It is removed on leaving, so coming back
      // fires it again.
      if (isIn && !zoneIn[zone.id]) {
        zoneIn[zone.id] = true;
        hooks.onZone?.(this, zone.id);
      } else if (!isIn && zoneIn[zone.id]) delete zoneIn[zone.id];
    }
    const exit = this.exitAt();
    // Asks once for each entry, because `exitIn` remembers the exit until the player steps out of
    // it. An exit with `needs` must also have `closed`, the text shown while the flag is not set.
    if (exit && exit.id !== this.exitIn && !player.dead) {
      if (exit.needs && !this.flags[exit.needs]) this.msg(exit.closed!, '#ff8060');
      else this.emit({ t: 'exitPrompt', exit });
    }
    this.exitIn = exit?.id ?? null;
  }
}
