/*
 * Holds the state of one running game and moves it on in fixed steps. Much of the rules lies in
 * modules of functions that take the `Game` and write into its fields; `tick` calls them in a set
 * order. A new game is furnished by the constructor, while a saved one is built empty and handed
 * to `restore`. What happens is left in `events` for a reader outside, whereas `hooks` answer at
 * once, in the middle of whatever called them.
 */
import { smooth } from '#lib/numbers.ts';
import { type GameRandom, makeRandom } from '../land/maths.ts';
import type {
  Actor,
  Anomaly,
  Artifact,
  Command,
  DamageKind,
  Difficulty,
  Emission,
  GameEvent,
  GroundItem,
  Item,
  News,
  Pages,
  Particle,
  Player,
  Projectile,
  QuestPhase,
  SaveData,
  Stash,
  Stats,
  Tracer,
  Usable,
  Weather,
} from '../records.ts';
import { STASHES } from '../story/stashes.ts';
import { initStory } from '../story/turns.ts';
import type { Land } from '../types.ts';
import * as actors from './actors.ts';
import * as anomalies from './anomalies.ts';
import * as bag from './bag.ts';
import { away, clamp, DT, dayOf, formatClock, MINUTES } from './clock.ts';
import * as emission from './emission.ts';
import { CAUSES, DIFFICULTIES, firstStanding } from './kinds.ts';
import { updateActors } from './minds.ts';
import { settlePeople } from './people.ts';
import { updatePlayer } from './player.ts';
import { restore } from './saves.ts';
import * as shots from './shots.ts';
import * as story from './story.ts';
import * as trade from './trade.ts';
import { findUsable, type Place, use } from './usables.ts';
import * as weather from './weather.ts';

export interface GameOptions {
  /** 0 to 3. */
  difficulty?: number;
  seed?: number;
}

/**
 * One shared object, the default of `tick`: to be read, not written.
 */
export const still: Command = { forward: 0, side: 0 };

const noSlots = (): Player['slots'] => ({
  pistol: null,
  rifle: null,
  knife: null,
  outfit: null,
  detector: null,
  belt1: null,
  belt2: null,
  belt3: null,
  belt4: null,
  belt5: null,
});

/**
 * Built anew at each call, because `inv` and `slots` are changed in place and a shared object
 * would carry one game's bag into the next.
 */
export const newPlayer = (): Player => ({
  x: 0,
  y: 0,
  z: 0,
  vx: 0,
  vy: 0,
  vz: 0,
  yaw: 0,
  pitch: 0,
  ground: true,
  mat: 'grass',
  depth: 0,
  crouch: 0,
  zone: null,
  inv: [],
  slots: noSlots(),
  active: 'none',
  lastWeapon: 'none',
  holstered: 'none',
  reload: 0,
  reloadFor: null,
  switchT: 0,
  aim: false,
  aimK: 0,
  detectorOut: false,
  money: 0,
  hp: 100,
  healT: 0,
  bleed: 0,
  rad: 0,
  radCure: 0,
  food: 80,
  stamina: 100,
  drunk: 0,
  winded: 0,
  fireCd: 0,
  boltCd: 0,
  grenadeCd: 0,
  burst: 0,
  triggerHeld: false,
  kick: 0,
  hurtT: 0,
  hurtYaw: 0,
  stride: 0,
});

/** One running game. It needs no page: `tick` takes what the player does and leaves `events`. */
export class Game {
  readonly world: Land;
  readonly difficulty: number;
  readonly diff: Difficulty;
  readonly rng: GameRandom;
  /** Minutes since the first midnight. */
  time = 6.6 * 60;
  realTime = 0;
  tickN = 0;
  /** The next number for whatever needs one of its own. */
  uid = 1;

  player: Player = newPlayer();
  actors: Actor[] = [];
  /** Those who are simulated in full. */
  near: Actor[] = [];
  items: GroundItem[] = [];
  stashes: Stash[] = [];
  traderStock: Record<string, Item[]> = {};
  anomalies: Anomaly[] = [];
  artifacts: Artifact[] = [];
  projectiles: Projectile[] = [];
  particles: Particle[] = [];
  tracers: Tracer[] = [];
  /**
   * With `next` at infinity no emission comes by the clock until `scheduleEmission` sets a time.
   */
  emission: Emission = { phase: 'none', t: 0, scripted: false, count: 0, next: Number.POSITIVE_INFINITY, final: false };
  weather: Weather = weather.makeWeather('fog');

  quests = new Map<string, QuestPhase>();
  flags: Record<string, number> = {};
  rep = 0;
  /**
   * A copy, so that standing won or lost in one game does not alter the table for the next.
   */
  relations: Record<string, number> = { ...firstStanding };
  safeWarnings = 0;
  /** In real seconds: a burst or a load of shot is one deed, and one warning. */
  warnedAt = -9;
  encyclopedia = new Set<string>();
  /** Places he has been to. */
  places = new Set<string>();
  pda: News[] = [];
  told = new Set<string>();
  newsAt = 0;
  stats: Stats = {
    deaths: 0,
    artifacts: 0,
    emissions: 0,
    money: 0,
    kills: 0,
    mutants: 0,
    walked: 0,
    bolts: 0,
    stashes: 0,
  };

  usables: Place[] = [];
  /** What F would do. */
  usable: Usable | undefined;
  /** Of the detector in the hand: how near, which way, and whether that is an anomaly. */
  detected = { signal: 0, yaw: 0, warns: false };
  dlg: story.Talk | undefined;
  talkingTo: number | null = null;
  events: GameEvent[] = [];
  /** Until it was read, also after the window was closed on it. */
  unread: Pages | undefined;
  dead = false;
  deathCause = '';
  /**
   * A hook may find the state halfway through a step; `onTick` comes as the last thing in one.
   */
  hooks: {
    onQuestItem?(id: string): void;
    onProvoke?(actor: Actor): void;
    onEmissionEnd?(): void;
    onSell?(traderId: string, item: Item): void;
    onDeath?(actor: Actor, by: Actor | 'player' | null): void;
    onTick?(): void;
  } = {};

  // What is reckoned anew in each step, or soon enough.
  load = 0;
  /** What artifacts on the belt do to him each second. */
  aura = { hp: 0, rad: 0, food: 0, stamina: 0, bleed: 0 };
  eyeLag = 0;
  isRunning = false;
  isTorchLit = false;
  indoorT = 0;
  lightningT = 8;
  pathsLeft = 1;
  trail: (readonly [number, number, number])[] = [];
  isInvulnerable = false;
  isUnseen = false;

  constructor(world: Land, { difficulty = 1, seed = 1 }: GameOptions = {}, isEmpty = false) {
    this.world = world;
    // Fractions are cut and the rest held within the table: 2.7 gives 2, and −1 gives 0.
    this.difficulty = clamp(Math.floor(difficulty), 0, DIFFICULTIES.length - 1);
    this.diff = DIFFICULTIES[this.difficulty]!;
    this.rng = makeRandom(seed);
    initStory(this);
    // A game about to be loaded stops here, after `initStory` but before items, stashes, fields or
    // people are made.
    if (isEmpty) return;
    // Comes before the other steps because it ends by emptying `events`; what they emit afterwards
    // is kept.
    this.land();
    trade.restock(this);
    this.stashes = bag.initStashes(this, STASHES);
    anomalies.initFields(this);
    settlePeople(this);
    actors.spawnLairs(this, true);
    story.begin(this);
  }

  static deserialize(data: SaveData, { world }: { world: Land }): Game {
    // The difficulty must go in here, since `diff` is read-only and derived in the constructor. No
    // seed is passed, so the generator is made from the default of 1.
    const game = new Game(world, { difficulty: data.difficulty }, true);
    restore(game, data);
    return game;
  }

  /** Ashore, with what the Centre had left over. */
  private land(): void {
    const { player, world } = this;
    const spot = world.markers.player_start ?? world.places.start!;
    const z = world.groundAt(spot.x, spot.y, world.heightAt(spot.x, spot.y) + 1).h;
    // A place without a `yaw` turns him to π, which `aimDir` makes the direction −x.
    Object.assign(player, { x: spot.x, y: spot.y, z, yaw: 'yaw' in spot ? spot.yaw : Math.PI });
    // 450 at a `loot` of 1, 225 at 0.5.
    player.money = Math.round(450 * this.diff.loot);
    // `equip` refuses what is not in the bag, so each thing is added first. It fills slots without
    // drawing, and he starts with an empty hand.
    for (const id of ['knife', 'baken', 'pea_coat', 'otklik'])
      bag.equip(this, bag.addItem(this, id, 1, { cond: 0.85 }));
    // Single rounds, unlike the tables read by `madeOf`, which count boxes.
    bag.addItem(this, 'ammo_9x18', 32);
    for (const id of ['bandage', 'bandage', 'medkit', 'bread', 'tea']) bag.addItem(this, id);
    // Drops the sounds of equipping, which would otherwise be the first thing a reader gets.
    this.events = [];
  }

  // ── What it says ──

  emit(event: GameEvent): void {
    this.events.push(event);
    if (event.type === 'story' || event.type === 'end') this.unread = event;
    if (event.type === 'questItem') this.hooks.onQuestItem?.(event.id);
    // At 2001 events the oldest 1000 go and 1001 stay, so a reader cannot rely on an index kept
    // from before.
    if (this.events.length > 2000) this.events.splice(0, 1000); // Nobody reads them.
  }
  msg(text: string, color = '#c8c0a0'): void {
    this.emit({ type: 'msg', text, color });
  }
  sound2d(name: string, volume = 1): void {
    this.emit({ type: 'sound', name, volume });
  }
  sound(name: string, x: number, y: number, z: number, volume = 1): void {
    // Measured on the flat: height does not count, and from 260 on no event is made at all.
    if (Math.hypot(x - this.player.x, y - this.player.y) < 260) this.emit({ type: 'sound', name, volume, x, y, z });
  }
  news(from: string, text: string, important = false): void {
    // `pda` keeps the message with its time, while the event merely announces it.
    this.pda.push({ from, text, t: this.time, important });
    this.emit({ type: 'news', from, text, important });
  }

  // ── Clock and place ──

  hour(): number {
    return (this.time / 60) % 24;
  }
  day(): number {
    return dayOf(this.time);
  }
  clock(): string {
    return formatClock(this.time);
  }
  /** 0 at night, 1 by day. */
  daylight(): number {
    const hour = this.hour();
    // The first factor rises in the morning, the second falls in the evening, and either at 0
    // makes it night. At noon it is 1 × (1 − 0) = 1.
    return smooth(5, 7.5, hour) * (1 - smooth(18.5, 21, hour));
  }
  inSafeZone(): boolean {
    return Object.values(this.world.places).some((place) => place.isCamp && away(place, this.player) < place.r);
  }
  actorOf(id: number): Actor | undefined {
    return this.actors.find((actor) => actor.id === id);
  }
  person(id: string): Actor | undefined {
    return this.actors.find(({ person }) => person === id);
  }
  eyeZ(): number {
    const { player } = this;
    // Standing, the eye is 1.64 above his feet; with `crouch` at 1 it is 0.92. `eyeLag` lowers it
    // further.
    return player.z + 1.64 - 0.72 * player.crouch - this.eyeLag;
  }
  aimDir(yawOffset = 0, pitchOffset = 0): shots.Triple {
    const { yaw, pitch } = this.player;
    // The flat part shrinks by the cosine of the pitch, which keeps the direction at length 1
    // however steep it is.
    const flat = Math.cos(pitch + pitchOffset);
    return [Math.cos(yaw + yawOffset) * flat, Math.sin(yaw + yawOffset) * flat, Math.sin(pitch + pitchOffset)];
  }
  stepKind(): string {
    const { depth, mat } = this.player;
    // Water goes before the ground under it: a depth of 0.3 is `water`, 0.5 is `deep`.
    if (depth > 0.08) return depth > 0.45 ? 'deep' : 'water';
    // The first match wins, so a material named for both wood and stone sounds like wood; one that
    // matches nothing is grass.
    if (/wood|plank|log/.test(mat)) return 'wood';
    if (/metal|rust|corrugated|hull|steel/.test(mat)) return 'metal';
    if (/concrete|road|asphalt|brick|gravel|stone/.test(mat)) return 'stone';
    return /mud|marsh|silt|peat/.test(mat) ? 'mud' : 'grass';
  }

  // ── One step ──

  tick(command: Command = still): void {
    // Counted first, so the modulo checks in this step and in `updateEmission` see the same new
    // number.
    this.tickN++;
    // Multiplied out from the step number rather than summed, so rounding errors do not pile up.
    this.realTime = this.tickN * DT;
    // Sixty steps add a quarter of a minute to the game's clock.
    this.time += DT * MINUTES;
    this.isTorchLit = command.torch === true;
    // Death stops the player alone; weather, actors and emission go on.
    if (!this.dead) updatePlayer(this, command);
    weather.updateWeather(this);
    shots.updateProjectiles(this);
    anomalies.updateAnomalies(this);
    updateActors(this);
    shots.updateParticles(this);
    emission.updateEmission(this);
    // Ten times a second, so `player.zone`, `detected` and `usable` may be up to five steps old.
    if (this.tickN % 6 === 0) this.lookAround();
    if (this.tickN % 60 === 0) story.everySecond(this);
    this.hooks.onTick?.();
  }

  private lookAround(): void {
    const { player, world } = this;
    const zone = world.zoneAt(player.x, player.y, player.z + 0.3);
    // Copies three fields instead of keeping the zone itself, and gives null out in the open.
    player.zone = zone ? { name: zone.name, shelter: zone.shelter, indoor: zone.indoor } : null;
    this.detected = anomalies.detect(this);
    this.usable = this.dead ? undefined : findUsable(this);
  }

  /** What F does: whatever its label promises, even if the eye has moved on a little since. */
  use(): void {
    const usable = this.usable ?? findUsable(this);
    // Forgotten before it is used, so a second press looks around afresh instead of repeating
    // something that may be gone.
    this.usable = undefined;
    if (usable) use(this, usable);
  }

  die(cause: DamageKind, src: Actor | null = null): void {
    // The first cause counts: later blows change neither the text nor the number of deaths.
    if (this.dead) return;
    this.player.hp = 0;
    this.dead = true;
    this.stats.deaths++;
    this.deathCause = (CAUSES[cause] ?? 'Погиб') + (src ? `: ${src.name}` : '');
    this.closeTalk();
    this.emit({ type: 'death', cause: this.deathCause });
  }
  closeTalk(): void {
    this.dlg = undefined;
    this.talkingTo = null;
  }

  /**
   * `z` is looked up from the ground only when left out; a height of 0 is kept as given.
   */
  spawnGroundItem(id: string, x: number, y: number, count = 1, extra: bag.Extra = {}, z?: number): GroundItem {
    const lying = {
      item: bag.makeItem(this, id, count, extra),
      x,
      y,
      z: z ?? this.world.groundAt(x, y, this.world.heightAt(x, y) + 1).h,
    };
    this.items.push(lying);
    return lying;
  }

  // ── What pieces of the rules say to each other that may not need each other ──

  triggerAnomaly(anomaly: Anomaly, by: 'player' | Actor | null): void {
    anomalies.triggerAnomaly(this, anomaly, by);
  }
  startQuest(id: string): void {
    story.startQuest(this, id);
  }
  completeQuest(id: string, money = 0, rep = 0): void {
    story.completeQuest(this, id, money, rep);
  }

  // ── Story ──

  flag(name: string): number {
    // A flag that was never set reads as 0, and so as false in a condition.
    return this.flags[name] ?? 0;
  }
  setFlag(name: string, value = 1): void {
    this.flags[name] = value;
  }
  isActive(id: string): boolean {
    // A quest the map does not know is neither active nor done.
    return this.quests.get(id) === 'active';
  }
  isDone(id: string): boolean {
    return this.quests.get(id) === 'done';
  }
  addUsable(place: Place): void {
    this.usables.push(place);
  }
}
