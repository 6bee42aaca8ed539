/*
 * Keeps the state of a level being played and moves it on in steps. Each step clears the news of
 * the last one, then lets stations, player, doors, breakables, enemies and drops act in turn, and
 * at the end looks at triggers and the arena. Those things call back into the world for sounds,
 * messages, movement and sight. Solids and paths are cached against the counter of changes, so
 * whoever alters something solid must raise it. A save holds plain values, which restore lays over
 * a newly built level.
 */
import type { Line } from '#kits/games/words.ts';
import { GridWays } from '#lib/grid-ways.ts';
import { type SavedRandom, savedRandom } from '#lib/random.ts';
import type { Field } from '#lib/ways.ts';
import {
  type Breakable,
  Door,
  type HealthStation,
  type Interactable,
  mostHealth,
  Pickup,
  type PickupType,
  Station,
  type Weapon,
} from './core.ts';
import { type Drop, type Enemy, type Kind, makeEnemy, natures, stepDrop, stepEnemy, wake } from './enemies.ts';
import { stepPlayer } from './hands.ts';
import type { LampGroup, Level, Prop, ScriptedAction, Trigger } from './level.ts';

interface Place {
  x: number;
  z: number;
}

/** What the player wants in one step. */
export interface Command {
  /** −1 to 1: back and forth, left and right. */
  forward: number;
  /**
   * Positive is to the right.
   */
  side: number;
  /** Radians. */
  turn: number;
  /**
   * Positive looks up; stepPlayer limits the sum.
   */
  look: number;
  /** Held, and newly pressed. */
  uses: boolean;
  use: boolean;
  /**
   * May stay set: the weapon's rest spaces the shots.
   */
  fire: boolean;
  run: boolean;
  jump: boolean;
  crouch: boolean;
  reload: boolean;
  lamp: boolean;
  weapon?: Weapon | 'next' | 'previous';
}

/**
 * A command without any wish, with which time still goes on. It is one shared object, so copy it
 * before changing anything.
 */
export const still: Command = {
  forward: 0,
  side: 0,
  turn: 0,
  look: 0,
  uses: false,
  use: false,
  fire: false,
  run: false,
  jump: false,
  crouch: false,
  reload: false,
  lamp: false,
};

export interface Player extends Place {
  /**
   * Height of the feet above the floor. Standing is exactly 0, which the jump relies on.
   */
  y: number;
  vy: number;
  /**
   * Metres per second along the axes of the level, not of the view.
   */
  vx: number;
  vz: number;
  /** 0 looks north and it grows to the right. */
  angle: number;
  pitch: number;
  hp: number;
  /** 9 mm rounds beside those in the pistol. */
  reserve: number;
  clip: number;
  crowbar: boolean;
  pistol: boolean;
  /**
   * Change it through equip, which also ends a reload.
   */
  weapon: Weapon;
  crouch: boolean;
  /** 0 upright … 1 low. */
  low: number;
  sits: boolean;
  lamp: boolean;
  /** Seconds until the next blow or shot, and until the magazine is in. */
  rest: number;
  reloading: number;
  /**
   * Metres gone on the ground, from which the footsteps are counted.
   */
  walked: number;
  /** Seconds since the last hurt, and from which side it came. */
  hurt: number;
  /**
   * Radians against the view at that moment: 0 is from the front. It may lie beyond ±π, because
   * the player's angle is never wrapped.
   */
  hurtFrom: number;
  /**
   * While it is set, hurt does nothing.
   */
  isSafe: boolean;
}

export interface Particle extends Place {
  y: number;
  /**
   * Seconds left.
   */
  life: number;
  color: readonly [number, number, number];
}

/**
 * Triggers are named by their index, and things by their place in their list, so a record fits
 * only a level laid out in the same order. Drops, particles and the message on show are not kept.
 */
export interface SavedWorld {
  level: 0 | 1;
  values: Record<string, unknown>;
  /**
   * State of the random numbers, so that they go on where they were.
   */
  chance: number;
  flags: string[];
  fired: number[];
  /**
   * Index of a trigger, and the seconds it has waited.
   */
  waits: [number, number][];
  lit: LampGroup[];
  objective: Line;
  arena: Trigger['arena'] | null;
  player: Record<string, unknown>;
  doors: Record<string, unknown>[];
  breakables: Record<string, unknown>[];
  pickups: Record<string, unknown>[];
  stations: Record<string, unknown>[];
  props: Record<string, unknown>[];
  enemies: Enemy[];
}

/** What of a thing can be kept: all its plain values. */
const plain = (thing: object): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(thing).filter(([key, value]) => key !== 'prompt' && /number|string|boolean/.test(typeof value)),
  );

/**
 * Half sizes along x and z. What has neither an entry here nor an axis counts as 0.45 each way.
 */
const footprints: Readonly<Record<string, readonly [number, number]>> = {
  boards: [0.15, 1.5],
  glass: [0.06, 0.45],
  reactor: [1, 1],
  table: [1, 0.55],
  console: [0.8, 0.7],
  generator: [0.8, 0.7],
};
/**
 * Plain numbers of the world that go into values; restore passes over any that are missing or no
 * numbers.
 */
const kept = ['time', 'opened', 'beaten', 'flicker'] as const;

export class World {
  readonly level: Level;
  readonly random: SavedRandom;
  doors: Door[];
  breakables: Breakable[];
  pickups: Pickup[];
  stations: (Station | HealthStation)[];
  props: Prop[];
  enemies: Enemy[];
  drops: Drop[] = [];
  particles: Particle[] = [];
  player: Player;
  readonly flags = new Set<string>();
  lit: LampGroup[];
  objective: Line;
  time = 0;
  /** Cupboards that were opened, and enemies that are no more. */
  opened = 0;
  beaten = 0;
  /** Seconds that the lights still flicker. */
  flicker = 0;
  /** How far somebody was heard in this step. */
  noise = 0;
  arena: Trigger['arena'] | undefined;
  /** What the player could use now. */
  target: Interactable | undefined;
  said: { text: Line; left: number } | undefined;
  // What happened in the last step, for whoever shows it.
  sounds: { name: string; x?: number; z?: number }[] = [];
  reading: string | undefined;
  isAtCheckpoint = false;
  shotAt: { x: number; y: number; z: number } | undefined;
  /** Counts up when doors, walls of boards or lamps are not what they were. */
  changes = 0;
  /**
   * Indexes of triggers that are done.
   */
  private readonly fired = new Set<number>();
  /**
   * Triggers whose conditions were met, with the seconds since then.
   */
  private readonly waits = new Map<number, number>();
  private solids: { x: number; z: number; ex: number; ez: number; isHigh: boolean; isGlass: boolean }[] = [];
  private vents: Prop[] = [];
  /**
   * The count of changes that the solids belong to; −1 makes the first question build them.
   */
  private solidsOf = -1;
  /**
   * One map of ways for the small and one for the rest, each with the field towards the last goal
   * cell.
   */
  private readonly ways = new Map<boolean, { ways: GridWays; field: Field; cell: number; of: number }>();

  constructor(level: Level, { seed = 41, player = {} }: { seed?: number; player?: Partial<Player> } = {}) {
    this.level = level;
    this.random = savedRandom(seed);
    const { doors, breakables, pickups, stations, props, start } = level;
    // These are the level's own arrays, not copies: playing alters the level, so a new world needs
    // a newly laid out one.
    this.doors = doors;
    this.breakables = breakables;
    this.pickups = pickups;
    this.stations = stations;
    this.props = props;
    this.enemies = level.enemies.map(({ kind, x, z, sleeps }) => {
      // Only those awake draw a number, so changing who sleeps shifts all later chance.
      const angle = sleeps ? Math.PI : this.random() * 6;
      return { ...makeEnemy(kind, x, z, angle), sleeps };
    });
    this.lit = [...level.lit];
    this.objective = level.objective;
    // Later entries win: what the player brings along replaces the defaults, and the level's start
    // replaces the place and angle he brings.
    this.player = {
      y: 0,
      vy: 0,
      vx: 0,
      vz: 0,
      pitch: 0,
      hp: mostHealth,
      reserve: 0,
      clip: 0,
      crowbar: false,
      pistol: false,
      weapon: 'mug',
      crouch: false,
      low: 0,
      sits: false,
      lamp: false,
      rest: 0,
      reloading: 0,
      walked: 0,
      hurt: 9,
      hurtFrom: 0,
      isSafe: false,
      ...player,
      ...start,
    };
  }

  get isDead(): boolean {
    return this.player.hp <= 0;
  }
  /** The player has reached the way out, and nothing keeps him any more. */
  get isAtExit(): boolean {
    return !this.isDead && !this.arena && this.roomId === this.level.exit;
  }
  /**
   * Undefined in a doorway, which belongs to no room. There, triggers bound to a room do not begin
   * and the arena counts as left.
   */
  get roomId(): string | undefined {
    return this.level.roomAt(this.player.x, this.player.z)?.id;
  }

  // ── Time ──

  step(dt: number, command: Command): void {
    // Emptied at the start, not the end, so that whoever shows the world can read it after the
    // step.
    this.sounds = [];
    this.reading = undefined;
    this.shotAt = undefined;
    this.isAtCheckpoint = false;
    this.noise = 0;
    this.time += dt;
    this.flicker = Math.max(0, this.flicker - dt);
    if (this.said && (this.said.left -= dt) <= 0) this.said = undefined;
    for (const thing of this.stations) if (thing instanceof Station) thing.step(this, dt);
    // After his death the rest of the world still moves.
    if (!this.isDead) stepPlayer(this, command, dt);
    for (const door of this.doors) door.step(this, dt);
    for (const thing of this.breakables) thing.step(this);
    for (const enemy of this.enemies) stepEnemy(this, enemy, dt);
    for (const drop of this.drops) stepDrop(this, drop, dt);
    this.drops = this.drops.filter(({ life }) => life > 0);
    for (const particle of this.particles) particle.life -= dt;
    this.particles = this.particles.filter(({ life }) => life > 0);
    // An enemy may have killed him just now; then no trigger may fire and no checkpoint be set.
    if (this.isDead) return;
    this.pullTriggers(dt);
    this.watchArena();
  }

  /**
   * Room, flags and gaze only matter for starting the wait. Once it runs, the player may walk
   * away, and only a flag in unless can stop it.
   */
  private pullTriggers(dt: number): void {
    for (const [index, trigger] of this.level.triggers.entries()) {
      if (this.fired.has(index)) continue;
      const { room, when = [], unless = [], after = 0, gazesAt } = trigger;
      if (unless.some((flag) => this.flags.has(flag))) {
        this.waits.delete(index);
        continue;
      }
      const waited = this.waits.get(index);
      if (waited === undefined) {
        if ((room && room !== this.roomId) || !when.every((flag) => this.flags.has(flag))) continue;
        if (gazesAt && !this.gazesAt(gazesAt)) continue;
        this.waits.set(index, 0);
      } else this.waits.set(index, waited + dt);
      // Without a delay it fires in the very step in which its conditions are met.
      if ((waited ?? 0) < after) continue;
      this.waits.delete(index);
      this.fired.add(index);
      // A flag set here already counts for triggers further down the list; those above see it in
      // the next step.
      this.fire(trigger);
    }
  }

  private gazesAt([x, z]: readonly [number, number]): boolean {
    const { player } = this;
    // Looking up by more than about 43°.
    return player.pitch > 0.75 && Math.hypot(player.x - x, player.z - z) < 2.2;
  }

  private fire({ actions = [], sets, objective, lamps, unlocks = [], arena, saves }: Trigger): void {
    // Doors unlock before the actions, so that an OpenDoor of the same trigger finds its door
    // unlocked.
    for (const index of unlocks) this.doors[index]!.unlock();
    // Must come before the actions as well: spawn asks whether a fight is on to mark its enemies
    // as part of it.
    if (arena) this.arena = arena;
    for (const action of actions) this.action(action);
    if (sets) this.set(sets);
    if (objective) this.objective = objective;
    if (lamps) {
      this.lit = [...lamps];
      this.changes++;
    }
    if (saves) this.isAtCheckpoint = true;
  }

  /** Doors of a fight fall shut behind the player, never on him nor before him, and can be opened when it is over. */
  private watchArena(): void {
    if (!this.arena) return;
    const { room, doors, until } = this.arena;
    const { player } = this;
    const isInside = this.roomId === room;
    for (const index of doors) {
      const door = this.doors[index]!;
      door.arenaLock = isInside;
      // Within 2 m a door is left as it is, so it does not close on somebody in the doorway.
      if (isInside && Math.hypot(player.x - door.x, player.z - door.z) > 2) door.shut(this);
    }
    // The flag keeps the fight from ending before its enemies have come; the dead stay in the
    // list, so their mood is asked.
    if (!this.flags.has(until) || this.enemies.some(({ arena, mood }) => arena && mood !== 'dead')) return;
    for (const index of doors) this.doors[index]!.arenaLock = false;
    this.arena = undefined;
    this.sound('accepted');
  }

  // ── Scripted actions ──

  action(action: ScriptedAction): void {
    // The type demands a handler for every kind of action, so a new kind will not compile without
    // one.
    const acts: { [Type in ScriptedAction['type']]: (action: Extract<ScriptedAction, { type: Type }>) => void } = {
      ShowMessage: ({ text }) => this.message(text),
      PlaySound: ({ sound }) => this.sound(sound),
      SpawnEnemy: ({ enemy, room, dx = 0, dz = 0 }) => this.spawn(enemy, room, dx, dz),
      OpenDoor: ({ index }) => this.doors[index]?.interact(this),
      LightFlicker: () => {
        this.flicker = 2;
      },
      MoveObject: ({ index, position }) => this.place(index, position),
      Explosion: ({ x, z }) => this.explode(x, z),
    };
    // The cast is needed because TypeScript does not connect the looked-up handler with the type
    // of this action.
    (acts[action.type] as (action: ScriptedAction) => void)(action);
  }

  private place(index: number, [x, z]: readonly [number, number]): void {
    const prop = this.props[index];
    if (!prop) return;
    // A station and its body are two objects. Both have to move, or the thing would be used in one
    // place and stand in another.
    const station = this.stations.find((one) => one instanceof Station && one.body === index);
    for (const thing of station ? [prop, station] : [prop]) Object.assign(thing, { x, z });
    this.hasChanged();
  }

  private explode(x: number, z: number): void {
    this.sound('explosion', { x, z });
    // Only light and noise; nobody is hurt here.
    for (let spark = 0; spark < 16; spark++) {
      const [dx, dz] = [this.random() * 2 - 1, this.random() * 2 - 1];
      this.particles.push({ x: x + dx, z: z + dz, y: 1 + this.random(), life: 1, color: [1, 0.5, 0.08] });
    }
  }

  spawn(kind: Kind, roomId: string, dx = 0, dz = 0): void {
    const room = this.level.rooms.find(({ id }) => id === roomId);
    // A wrong room id in a level shows up at once, not as a missing enemy.
    if (!room) throw new Error(`There is no room ${roomId}`);
    const enemy = makeEnemy(kind, room.x + room.w / 2 + dx, room.z + room.d / 2 + dz, 0, this.arena !== undefined);
    this.free(enemy);
    // Reckoned after free, which may have moved it. A player due north gives 0, as with the
    // player's own angle.
    enemy.angle = Math.atan2(this.player.x - enemy.x, enemy.z - this.player.z);
    this.enemies.push(enemy);
    wake(this, enemy);
  }

  /** Somebody may have pushed a crate to where it is to appear. */
  private free(enemy: Enemy): void {
    const { x, z } = enemy;
    const room = natures[enemy.kind].radius + 0.08;
    // Tries up to 60 places on a spiral, from 0.3 to about 3.8 m away. Turning by 2.4 radians each
    // time spreads them evenly. If none is free, the last one stays.
    for (let turn = 0; this.blocked(enemy.x, enemy.z, room, enemy) && turn < 60; turn++) {
      const far = 0.3 + turn * 0.06;
      Object.assign(enemy, { x: x + Math.cos(turn * 2.4) * far, z: z + Math.sin(turn * 2.4) * far });
    }
  }

  // ── What things tell ──

  message(text: Line): void {
    const letters = (typeof text === 'string' ? text : text[0]!).length;
    // Longer texts stay longer: 40 letters give 2 + 2.2 = 4.2 seconds.
    this.said = { text, left: 2 + letters * 0.055 };
  }
  /**
   * The answer is always false, so a caller can refuse and return in one line.
   */
  refuse(text: Line): false {
    this.message(text);
    return false;
  }
  sound(name: string, at?: Place): void {
    this.sounds.push(at ? { name, x: at.x, z: at.z } : { name });
  }
  read(page: string): void {
    this.reading = page;
  }
  set(flag: string): void {
    this.flags.add(flag);
  }
  equip(type: PickupType | Weapon): void {
    const { player } = this;
    // These are picked up but not held, so the weapon in hand stays.
    if (type === 'health' || type === 'ammo') return;
    player.weapon = type;
    player.reloading = 0;
    player.rest = 0.35;
  }

  hurt(damage: number, from: Place): void {
    const { player } = this;
    // The dead cannot be hurt again, so the sound of dying comes once.
    if (player.isSafe || this.isDead) return;
    player.hp = Math.max(0, player.hp - damage);
    player.hurt = 0;
    player.hurtFrom = Math.atan2(from.x - player.x, player.z - from.z) - player.angle;
    player.sits = false;
    // isDead is worked out from hp, so it already knows of this blow.
    this.sound(this.isDead ? 'dies' : 'hurt');
  }

  // ── Space ──

  hasChanged(): void {
    this.changes++;
  }

  /** Half its size along x and z. */
  extent(thing: { type: string; axis?: 'x' | 'z' }): readonly [x: number, z: number] {
    // A door with axis x is thin along x and three metres wide along z, like the opening that
    // Level.gap cuts.
    if (thing.axis) return thing.axis === 'x' ? [0.48, 1.5] : [1.5, 0.48];
    return footprints[thing.type] ?? [0.45, 0.45];
  }

  private refreshSolids(): void {
    // The list holds copies of places and sizes. Something that moves or breaks without a change
    // being counted would go on blocking where it was.
    if (this.solidsOf === this.changes) return;
    this.solidsOf = this.changes;
    this.vents = this.props.filter(({ type }) => type === 'vent');
    const solid = [...this.doors, ...this.breakables, ...this.props].filter((thing) => thing.solid);
    this.solids = solid.map((thing) => {
      const [ex, ez] = this.extent(thing);
      const isHigh = thing instanceof Door || thing.type === 'boards';
      return { x: thing.x, z: thing.z, ex, ez, isHigh, isGlass: thing.type === 'glass' };
    });
  }

  blocked(x: number, z: number, radius = 0.25, actor?: object): boolean {
    const { level } = this;
    // Only the four corners are tested against rock. That is enough while the radius stays below
    // half a cell, as no cell then fits between them.
    for (const dx of [-radius, radius])
      for (const dz of [-radius, radius]) if (level.cellAt(x + dx, z + dz) === 0) return true;
    this.refreshSolids();
    for (const one of this.solids)
      if (Math.abs(x - one.x) < one.ex + radius && Math.abs(z - one.z) < one.ez + radius) return true;
    // Without an actor, vents block nobody.
    return actor !== undefined && this.vents.some((vent) => this.isTooLarge(actor, x - vent.x, z - vent.z));
  }

  /** A vent is for those who are low by nature or by need. */
  private isTooLarge(actor: object, dx: number, dz: number): boolean {
    const { player } = this;
    // Among the others only a leapmite fits. The rest are stopped a little further out than the
    // player is.
    if (actor !== player) {
      const isSmall = 'kind' in actor && actor.kind === 'leapmite';
      return !isSmall && Math.abs(dx) < 1.6 && Math.abs(dz) < 5.2;
    }
    // He must be crouching and near the floor, so he cannot get in with a jump.
    return Math.abs(dx) < 1.3 && Math.abs(dz) < 4.9 && !(player.crouch && player.y <= 0.28);
  }

  /** Goes as far as it can, along walls if need be; answers whether the actor moved. */
  move(actor: Place, dx: number, dz: number, radius = 0.25): boolean {
    // Pieces of at most 0.15 m, so that a long step does not leap over something thin: 0.4 m goes
    // in three. The tiny amount taken off keeps rounding from adding a piece.
    const steps = Math.max(1, Math.ceil(Math.hypot(dx, dz) / 0.15 - 1e-9));
    const { x, z } = actor;
    for (let step = 0; step < steps; step++) {
      // Each axis is tried by itself; when one is blocked the other still moves, and the actor
      // slides along the wall.
      if (!this.blocked(actor.x + dx / steps, actor.z, radius, actor)) actor.x += dx / steps;
      if (!this.blocked(actor.x, actor.z + dz / steps, radius, actor)) actor.z += dz / steps;
    }
    return Math.hypot(actor.x - x, actor.z - z) > 0.0001;
  }

  /** Whether rock, a closed door or boards stand at a point; for hands, glass does, too. */
  stops(x: number, z: number, isHand = false): boolean {
    if (this.level.cellAt(x, z) === 0) return true;
    this.refreshSolids();
    return this.solids.some(
      (one) =>
        (one.isHigh || (isHand && one.isGlass)) && Math.abs(x - one.x) < one.ex && Math.abs(z - one.z) < one.ez + 0.02,
    );
  }

  sees(x: number, z: number, toX: number, toZ: number, isHand = false): boolean {
    // Hands feel every 8 cm, because a pane is only 12 cm thick and could slip between steps of
    // 20.
    const steps = Math.ceil(Math.hypot(toX - x, toZ - z) / (isHand ? 0.08 : 0.2));
    // Neither end is tested, only the points between, and two equal places always see each other.
    for (let step = 1; step < steps; step++) {
      const share = step / steps;
      if (this.stops(x + (toX - x) * share, z + (toZ - z) * share, isHand)) return false;
    }
    return true;
  }

  eyeHeight(): number {
    const { low, y, sits } = this.player;
    // Upright the eye is at 1.62 m, crouching at 0.6 and sitting at 1.05.
    return y + (sits ? 1.05 : 1.62 - low * 1.02);
  }

  /** Where somebody goes next who wants to reach a place. */
  nextTo(goal: Place, from: Enemy): Place {
    const isSmall = from.kind === 'leapmite';
    const { width, depth } = this.level;
    let known = this.ways.get(isSmall);
    // Any change may open or close a way, so the whole map is built anew.
    if (!known || known.of !== this.changes) {
      const { radius } = natures[from.kind];
      const free = new Uint8Array(width * depth);
      for (let at = 0; at < free.length; at++) {
        const [x, z] = [(at % width) + 0.5, Math.floor(at / width) + 0.5];
        // The kind only matters for vents here: a coat stands for everyone who is not small.
        free[at] = this.blocked(x, z, radius, { kind: isSmall ? 'leapmite' : 'coat' }) ? 0 : 1;
      }
      // The grid's y is the level's z.
      const ways = new GridWays({ width, height: depth, allowed: (x, y) => free[y * width + x] === 1 });
      known = { ways, field: new Float32Array(0), cell: -1, of: this.changes };
      this.ways.set(isSmall, known);
    }
    const cell = known.ways.cellAt(goal.x, goal.z);
    // The costly field is worked out once for each goal cell and shared by all who chase the same
    // goal.
    if (cell !== known.cell) {
      known.cell = cell;
      known.field = known.ways.field([{ x: goal.x, y: goal.z }]);
    }
    const next = known.ways.next(known.field, { x: from.x, y: from.z });
    // From the corner of the cell to its middle.
    return { x: next.x + 0.5, z: next.y + 0.5 };
  }

  // ── Keeping ──

  save(): SavedWorld {
    const { level, doors, breakables, pickups, stations, props, enemies } = this;
    const all = (things: readonly object[]) => things.map(plain);
    return {
      level: level.number,
      values: Object.fromEntries(kept.map((key) => [key, this[key]])),
      chance: this.random.state,
      flags: [...this.flags],
      fired: [...this.fired],
      waits: [...this.waits],
      lit: [...this.lit],
      objective: this.objective,
      arena: this.arena ?? null,
      player: plain(this.player),
      doors: all(doors),
      breakables: all(breakables),
      pickups: all(pickups),
      stations: all(stations),
      props: all(props),
      enemies: enemies.map((enemy) => ({ ...enemy })),
    };
  }

  /** Puts everything back to how it was; the level must be the same one, newly laid out. */
  restore(saved: SavedWorld): this {
    for (const key of kept) if (typeof saved.values[key] === 'number') this[key] = saved.values[key];
    this.random.state = saved.chance;
    // Flags and fired triggers are added to what is there, so this belongs on a new world.
    for (const flag of saved.flags) this.flags.add(flag);
    for (const index of saved.fired) this.fired.add(index);
    for (const [index, waited] of saved.waits) this.waits.set(index, waited);
    this.lit = saved.lit;
    this.objective = saved.objective;
    this.arena = saved.arena ?? undefined;
    Object.assign(this.player, saved.player);
    // Matched by index. Pickups are missing here because they are rebuilt below, where their
    // number may differ from the level's.
    for (const list of ['doors', 'breakables', 'stations', 'props'] as const)
      for (const [index, thing] of this[list].entries()) Object.assign(thing, saved[list][index]);
    for (const door of this.doors) if (door.type === 'plain') door.unlock();
    this.pickups = saved.pickups.map((state) => {
      // The place is only a filler until the kept values are laid over it.
      const pickup = new Pickup(state.type as PickupType, 0, 0);
      Object.assign(pickup, state);
      // Prompts are not saved, so a used pickup must lose its prompt again, or findTarget would
      // offer it.
      if (pickup.used) pickup.prompt = '';
      return pickup;
    });
    this.enemies = saved.enemies.map((enemy) => ({ ...enemy }));
    // Makes solids and ways be worked out again from the restored things.
    this.changes++;
    return this;
  }
}

/** Whether a record from outside can be one of ours. */
export const isSavedWorld = (data: unknown): data is SavedWorld => {
  // Object() turns null and undefined into an empty object, so the questions below cannot throw on
  // them. Only the outer shape is checked, not what the lists hold.
  const one = Object(data) as Partial<Record<keyof SavedWorld, unknown>>;
  const lists = ['flags', 'fired', 'waits', 'lit', 'doors', 'breakables', 'pickups', 'stations', 'props', 'enemies'];
  return (
    (one.level === 0 || one.level === 1) &&
    typeof one.chance === 'number' &&
    Object(one.player) === one.player &&
    Object(one.values) === one.values &&
    lists.every((key) => Array.isArray(one[key as keyof SavedWorld]))
  );
};
