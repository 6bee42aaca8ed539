import { distance, type Place } from '#lib/cells.ts';
import { between, type Random } from '#lib/random.ts';
import type { WastrelAudio } from '../audio.ts';
import type { WastrelCharacter } from './character.ts';
import { ITEMS_DB } from './items.ts';
import { type Dweller, layout } from './layout.ts';
import { type Log, stage } from './stage.ts';
import type { Injury } from './targets.ts';
import { say } from './words.ts';

export const rock = 0;
export const wall = 1;
/** Something that stands on the floor and cannot be entered: a pillar, a desk, a crate. */
export const solid = 2;
export const floor = 3;
export const doorway = 4;

export interface Creature extends Place {
  id: string;
  type: string;
  name: string;
  hp: number;
  maxHp: number;
  ac: number;
  ap: number;
  currentAp: number;
  damageMin: number;
  damageMax: number;
  hasPoison: boolean;
  isDead: boolean;
  state: 'hostile' | 'calm';
  injuries?: Injury[];
  hasSurrendered?: boolean;
  hasDuelStarted?: boolean;
  /** His surrender was refused. */
  fightsOn?: boolean;
}

export interface Trap extends Place {
  damage: readonly [least: number, most: number];
  revealed: boolean;
  disarmed: boolean;
}

export interface Door extends Place {
  id: string;
  name: string;
  isOpen: boolean;
}

export interface Container extends Place {
  name: string;
  /** What it looks like. */
  kind: string;
  items: { id: string; name: string; count?: number }[];
  looted: boolean;
}

/** The Shrine of Ordeals: its ground, what stands, lurks and lies there, and what happens to who walks there. */
export class WastrelTemple {
  readonly width = layout.width;
  readonly height = layout.height;
  map: number[][] = [];
  enemies: Creature[] = [];
  traps: Trap[] = [];
  doors: Door[] = [];
  containers: Container[] = [];
  /** Hears of every step that the player survives. */
  onArrival?: () => void;
  readonly char: WastrelCharacter;
  readonly audio: WastrelAudio;
  readonly log: Log;
  private readonly random: Random;

  constructor(char: WastrelCharacter, audio: WastrelAudio, log: Log, random: Random = Math.random) {
    this.char = char;
    this.audio = audio;
    this.log = log;
    this.random = random;
    this.buildTemple();
  }

  buildTemple(): void {
    this.map = Array.from({ length: this.height }, () => Array(this.width).fill(rock));
    for (const [x1, y1, x2, y2] of layout.rooms) this.carve(x1, y1, x2, y2);
    this.closeWalls();
    for (const { x, y } of [...layout.things, ...layout.containers]) this.map[y]![x] = solid;
    this.doors = layout.doors.map((door) => ({ ...door, isOpen: false }));
    for (const { x, y } of this.doors) this.map[y]![x] = doorway;
    this.traps = layout.traps.map(([x, y, least, most]) => ({
      x,
      y,
      damage: [least, most],
      revealed: false,
      disarmed: false,
    }));
    this.containers = layout.containers.map((container) => structuredClone({ ...container, looted: false }));
    this.enemies = layout.creatures.map((dweller) => this.createEnemy(dweller));
    for (const enemy of this.enemies) if (layout.calm.includes(enemy.id)) enemy.state = 'calm';
    Object.assign(this.vossley ?? {}, { hasSurrendered: false, hasDuelStarted: false });
    Object.assign(this.char, layout.start);
  }

  /** Digs a room or corridor; rock at its left and right becomes wall. */
  carve(x1: number, y1: number, x2: number, y2: number): void {
    for (let y = y1; y <= y2; y++) {
      const row = this.map[y]!;
      for (let x = x1; x <= x2; x++) {
        row[x] = floor;
        for (const beside of [x - 1, x + 1]) if (row[beside] === rock) row[beside] = wall;
      }
    }
  }

  /** What is still rock around the rooms becomes wall, also above, below and at the corners. */
  private closeWalls(): void {
    const isCarved = (x: number, y: number) => this.map[y]?.[x] === floor;
    for (let y = 0; y < this.height; y++) {
      for (let x = 0; x < this.width; x++) {
        if (this.map[y]![x] !== rock) continue;
        for (let near = 0; near < 9; near++) {
          if (isCarved(x - 1 + (near % 3), y - 1 + Math.floor(near / 3))) this.map[y]![x] = wall;
        }
      }
    }
  }

  createEnemy({ id, type, name, x, y, hp, damage, hasPoison = false }: Dweller): Creature {
    const [damageMin, damageMax] = damage;
    const ac = type === 'scorpion' ? 8 : 4;
    const full = { hp, maxHp: hp, ap: 7, currentAp: 7 };
    return { id, type, name, x, y, ...full, ac, damageMin, damageMax, hasPoison, isDead: false, state: 'hostile' };
  }

  isFloor(x: number, y: number): boolean {
    const code = this.map[y]?.[x];
    return code === floor || (code === doorway && this.getDoorAt(x, y)!.isOpen);
  }

  isWalkable(x: number, y: number, ignorePlayer = false, ignored: Creature | null = null): boolean {
    if (!this.isFloor(x, y)) return false;
    if (this.enemies.some((enemy) => !enemy.isDead && enemy !== ignored && enemy.x === x && enemy.y === y))
      return false;
    return ignorePlayer || this.char.x !== x || this.char.y !== y;
  }

  /** The living one, if several lie and stand there. */
  getEnemyAt(x: number, y: number): Creature | undefined {
    const here = this.enemies.filter((enemy) => enemy.x === x && enemy.y === y);
    return here.find(({ isDead }) => !isDead) ?? here[0];
  }

  /** What the dead had on them. */
  leaveBelongings({ id, x, y }: Creature): void {
    if (id !== 'vossley') return;
    const items = ['charge', 'kelp'].map((item) => ({ id: item, name: ITEMS_DB[item]!.name }));
    this.containers.push({ name: 'Мешок привратника', kind: 'bag', x, y, items, looted: false });
  }

  getTrapAt = (x: number, y: number): Trap | undefined => this.traps.find((trap) => trap.x === x && trap.y === y);
  getDoorAt = (x: number, y: number): Door | undefined => this.doors.find((door) => door.x === x && door.y === y);
  getContainerAt = (x: number, y: number): Container | undefined =>
    this.containers.find((container) => container.x === x && container.y === y);
  isOpen = (id: string): boolean => this.doors.find((door) => door.id === id)?.isOpen ?? true;

  get vossley(): Creature | undefined {
    return this.enemies.find(({ id }) => id === 'vossley');
  }

  /** The player has stepped onto a tile. */
  onStepTile(x: number, y: number): void {
    const trap = this.getTrapAt(x, y);
    if (trap && !trap.disarmed) this.triggerTrap(trap);
    if (this.char.hp <= 0) return; // The dead notice nothing and are not talked to.
    this.checkTrapDetection(x, y);
    this.onArrival?.();
    this.meetVossley();
  }

  /** He speaks to whoever comes near, also to one who has left in the middle of the talk. */
  meetVossley(): void {
    const { vossley, char } = this;
    if (!vossley || vossley.isDead || vossley.hasSurrendered || vossley.hasDuelStarted) return;
    if (distance(char, vossley) <= 3) stage.wastrelUI?.openVossleyDialogue();
  }

  checkTrapDetection(x: number, y: number): void {
    const chance = this.char.getEffectiveStat('perception') * 10 + Math.floor(this.char.skills.traps / 2);
    for (const trap of this.traps) {
      if (trap.revealed || trap.disarmed || distance(trap, { x, y }) > 3) continue;
      if (between(this.random, 1, 100) > chance) continue;
      trap.revealed = true;
      this.log(say`[Восприятие] Вы заметили замаскированную нажимную плиту в полу! (${trap.x}, ${trap.y})`);
      this.audio.playUI('click');
    }
  }

  triggerTrap(trap: Trap): void {
    const { char } = this;
    trap.revealed = true;
    this.audio.playTrapTrigger();
    const damage = between(this.random, ...trap.damage);
    char.hp = Math.max(0, char.hp - damage);
    this.log(say`ЩЕЛЧОК! Вы наступили на ловушку! Из стены вылетел дротик и нанес ${damage} урона!`);
    stage.wastrelEngine?.addFloatingText(say`-${damage} HP (Ловушка)`, char.x, char.y, '#ff3322');
    stage.wastrelEngine?.addBloodEffect(char.x, char.y);
    if (char.hp === 0) stage.wastrelUI?.onPlayerDeath();
  }
}
