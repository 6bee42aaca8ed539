import { clamp } from '#lib/numbers.ts';
import { levels } from '../levels/levels.ts';
import { updateEnemies, updateShocks } from './enemies.ts';
import { type Blast, hurtEnemy } from './hits.ts';
import { goToMark, helpAgain, markOf } from './marks.ts';
import { newPlayer, updatePlayer, updateProjectiles } from './player.ts';
import { type Generator, RNG } from './random.ts';
import type {
  Command,
  Enemy,
  Happening,
  Inventory,
  Item,
  Level,
  Mark,
  Player,
  Projectile,
  SoundName,
  Stats,
  Trigger,
  Wave,
} from './records.ts';
import { AMMO, AMMO_ORDER, type Skill, skills, WEAPON_ORDER } from './tables.ts';
import { runActions, updateWaves } from './waves.ts';
import { World } from './world.ts';

/** Seconds of a step. */
export const DT = 1 / 60;

const still: Command = { fwd: 0, strafe: 0 };

interface Options {
  level: number;
  skill: number;
  seed?: number;
  kept?: Inventory;
  /** Where to begin, when it is not the start, and how often he has fallen by then. */
  mark?: Mark;
  falls?: number;
}

/** One level with everybody in it. `tick` is one step; what happened in it stands in `events`. */
export class Game {
  readonly DT = DT;
  readonly levelIndex: number;
  readonly skillIndex: number;
  readonly skill: Skill;
  readonly def: Level;
  readonly W: World;
  readonly rng: Generator;
  readonly player: Player;
  readonly waves: Map<string, Wave>;
  readonly stats: Stats;
  enemies: Enemy[] = [];
  projs: Projectile[] = [];
  items: Item[];
  state: 'play' | 'dead' | 'done' = 'play';
  time = 0;
  steps = 0;
  /** Who has come so far: each has a number. */
  guests = 0;
  events: Happening[] = [];
  blasts: Blast[] = [];
  shocks: { x: number; y: number; z: number; r: number; most: number; dmg: number }[] = [];
  /** Guests seen off without a pause, and how long the next one may take. */
  streak = 0;
  streakT = 0;
  /** The last place to begin again from. */
  mark: Mark | undefined;
  /** A scene has just ended. */
  isSceneOver = false;
  private readonly gates = new Map<string, { now: number; wanted: number }>();

  constructor({ level, skill, seed = 98, kept, mark, falls = mark?.stats.falls ?? 0 }: Options) {
    this.levelIndex = level;
    this.skillIndex = skill;
    this.skill = skills[skill]!;
    this.def = levels[level]!.build();
    const { def } = this;
    this.W = new World(def);
    this.rng = RNG(seed + level * 101);
    const { x, z, yaw } = mark && this.W.cellOf(mark.x, mark.z) >= 0 ? mark : def.start;
    this.player = newPlayer(x, this.W.groundAt(x, z), z, yaw, mark?.had ?? kept);
    for (const weapon of def.weapons) this.player.weapons.add(weapon);
    this.items = def.items.map((item) => ({ ...item }));
    this.waves = new Map(
      def.waves.map((one) => [one.id, { id: one.id, def: one, started: false, done: false, alive: 0, groups: [] }]),
    );
    this.stats = {
      time: 0,
      kills: 0,
      total: 0,
      secrets: 0,
      secretsTotal: def.secrets,
      score: kept?.score ?? 0,
      streak: 0,
      shots: 0,
      hits: 0,
      falls,
    };
    this.mark = mark;
    if (mark) goToMark(this, mark);
    else for (const line of def.intro) this.emit({ t: 'say', line });
    helpAgain(this, this.takes);
  }

  tick(input: Command = still): void {
    if (this.state === 'done') return;
    this.time += DT;
    this.steps++;
    if (this.state === 'play') this.stats.time = this.time;
    this.streakT = Math.max(0, this.streakT - DT);
    updatePlayer(this, input);
    this.updateTriggers();
    this.updateGates();
    updateWaves(this);
    updateEnemies(this);
    updateShocks(this);
    updateProjectiles(this);
    this.updateItems();
    if (this.isSceneOver) this.endScene();
  }

  /** Once everything that the end of a wave brings about has happened. */
  private endScene(): void {
    this.isSceneOver = false;
    if (this.state !== 'play') return;
    this.mark = markOf(this);
    this.emit({ t: 'mark' });
  }

  private updateItems(): void {
    let isStale = false;
    for (const item of this.items) {
      if (item.left !== undefined) item.left -= DT;
      isStale ||= item.taken === true || (item.left ?? 1) <= 0;
    }
    if (isStale) this.items = this.items.filter(({ taken, left }) => !taken && (left ?? 1) > 0);
  }

  private updateTriggers(): void {
    const { x, z } = this.player;
    if (this.state !== 'play') return;
    for (const trigger of this.def.triggers) {
      if (trigger.done || x < trigger.x0 || x > trigger.x1 || z < trigger.z0 || z > trigger.z1) continue;
      if (!this.isDue(trigger)) continue;
      // One fight at a time: whoever runs on meanwhile finds the next one waiting.
      if (trigger.deeds.some(([kind]) => kind === 'wave') && this.isBusy) continue;
      trigger.done = true;
      if (trigger.secret) {
        this.stats.secrets++;
        this.stats.score += 1000;
        this.emit({ t: 'secret', text: trigger.secret });
        this.sound('secret');
      }
      runActions(this, trigger.deeds);
    }
  }

  isDue({ after }: Trigger): boolean {
    return after === undefined || this.waves.get(after)?.done === true;
  }

  /** Some wave is under way. */
  get isBusy(): boolean {
    for (const { started, done } of this.waves.values()) if (started && !done) return true;
    return false;
  }

  moveGate(id: string, wanted: 0 | 1): void {
    const gate = this.gates.get(id) ?? { now: 1 - wanted, wanted };
    gate.wanted = wanted;
    this.gates.set(id, gate);
    const box = this.W.gates.get(id)?.[0];
    if (box) this.sound(wanted ? 'gate' : 'crash', (box.x0 + box.x1) / 2, 2, (box.z0 + box.z1) / 2);
  }

  /** The more takes, the more tired those who must run: the pauses between them grow. */
  get tired(): number {
    return 1 + 0.15 * clamp(this.takes - 1, 0, 8);
  }

  /** How many scenes lie behind him. */
  get scene(): number {
    return this.mark?.scene ?? 0;
  }

  /** How often he has fallen in this scene. */
  get takes(): number {
    return this.stats.falls - (this.mark?.stats.falls ?? 0);
  }

  get openGates(): string[] {
    return [...this.gates].filter(([, { wanted }]) => wanted === 1).map(([id]) => id);
  }

  openAtOnce(id: string): void {
    this.gates.set(id, { now: 1, wanted: 1 });
    this.W.setGate(id, 1);
  }

  private updateGates(): void {
    for (const [id, gate] of this.gates) {
      if (gate.now === gate.wanted) continue;
      const way = (gate.wanted > gate.now ? 1 : -1) * DT * (gate.wanted ? 0.4 : 1.2);
      gate.now = Math.abs(gate.wanted - gate.now) < Math.abs(way) ? gate.wanted : gate.now + way;
      this.W.setGate(id, gate.now);
    }
  }

  finish(): void {
    if (this.state !== 'play') return;
    this.state = 'done';
    this.emit({ t: 'done' });
  }

  emit(event: Happening): void {
    this.events.push(event);
  }

  /** Without a place it is heard from the player's own hands. */
  sound(s: SoundName, x?: number, y?: number, z?: number, vol = 1): void {
    this.events.push(x === undefined ? { t: 'sound', s, vol } : { t: 'sound', s, x, y: y!, z: z!, vol });
  }

  /** Answers the key of the text that tells what has changed. */
  cheat(word: string): 'cheatOn' | 'cheatOff' | 'cheatAll' | 'cheatKill' | undefined {
    const { player: p } = this;
    if (word === 'zqv') {
      p.invulnerable = !p.invulnerable;
      return p.invulnerable ? 'cheatOn' : 'cheatOff';
    }
    if (word === 'stockup') {
      for (const id of WEAPON_ORDER) p.weapons.add(id);
      for (const id of AMMO_ORDER) p.ammo[id] = AMMO[id].max;
      Object.assign(p, { dual: true, clip: 12, hp: Math.max(200, p.hp), armor: 200 });
      return 'cheatAll';
    }
    if (word !== 'purgeit') return undefined;
    for (const e of this.enemies)
      if (!e.dead && !e.def.boss) hurtEnemy(this, e, { damage: 1e6, kind: 'env', at: [e.x, e.y + 1, e.z] });
    return 'cheatKill';
  }
}
