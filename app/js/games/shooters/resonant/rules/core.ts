import type { Line } from '#kits/games/words.ts';
import type { World } from './world.ts';

export type Axis = 'x' | 'z';
export type PickupType = 'health' | 'ammo' | 'crowbar' | 'pistol';
export type Weapon = 'mug' | 'crowbar' | 'pistol';

export const mostHealth = 100;
export const mostRounds = 136;
export const clipSize = 17;

const near = (value: number, from: number, to: number) => Math.min(to, Math.max(from, value));

/** Whatever can be used by whoever stands before it. */
export abstract class Interactable {
  type: string;
  x: number;
  z: number;
  /** Shown while the player can use it; empty when there is nothing to do. */
  prompt: Line;

  constructor(type: string, x: number, z: number, prompt: Line) {
    this.type = type;
    this.x = x;
    this.z = z;
    this.prompt = prompt;
  }

  abstract interact(world: World, dt: number): void;
}

const doorPrompts: Readonly<Record<string, Line>> = {
  locked: 'ACCESS DENIED',
  automatic: '',
  plain: 'E — открыть дверь',
};

export class Door extends Interactable {
  axis: Axis;
  open = false;
  /** 0 closed … 1 open. */
  slide = 0;
  solid = true;
  /** A fight in its room lasts. */
  arenaLock = false;
  /** Doors that think for themselves are made of steel, and stay so. */
  readonly isSteel: boolean;

  constructor(type: 'locked' | 'automatic' | 'plain', x: number, z: number, axis: Axis) {
    super(type, x, z, doorPrompts[type]!);
    this.isSteel = type !== 'plain';
    this.axis = axis;
  }

  interact(world: World): void {
    if (this.type === 'locked' || this.arenaLock) {
      world.message('ACCESS DENIED — устраните угрозу');
      world.sound('denied', this);
      return;
    }
    if (this.open) return;
    this.open = true;
    this.solid = false;
    world.hasChanged();
    world.sound('door', this);
  }

  /** Falls shut, as when a fight begins. */
  shut(world: World): void {
    if (!this.open) return;
    this.open = false;
    this.solid = true;
    world.hasChanged();
    world.sound('door', this);
  }

  unlock(): void {
    this.type = 'plain';
    this.prompt = doorPrompts.plain!;
  }

  step(world: World, dt: number): void {
    const { player } = world;
    const isNear = Math.hypot(player.x - this.x, player.z - this.z) < 2.7;
    if (this.type === 'automatic' && isNear && !this.open && !this.arenaLock) this.interact(world);
    this.slide = near(this.slide + (this.open ? 2 : -2) * dt, 0, 1);
  }
}

export interface Damageable {
  hp: number;
}

export class Breakable implements Damageable {
  type: string;
  x: number;
  z: number;
  hp: number;
  loot: PickupType | undefined;
  solid = true;
  broken = false;

  constructor(type: string, x: number, z: number, loot?: PickupType) {
    this.type = type;
    this.x = x;
    this.z = z;
    this.hp = type === 'glass' ? 20 : 40;
    this.loot = loot;
  }

  step(world: World): void {
    if (this.broken || this.hp > 0) return;
    this.broken = true;
    this.solid = false;
    world.hasChanged();
    world.sound('break', this);
    if (this.type === 'glass') world.sound('glass', this);
    if (this.loot) world.pickups.push(new Pickup(this.loot, this.x, this.z));
    for (let piece = 0; piece < 8; piece++) {
      const { random } = world;
      const [x, z] = [this.x + random() - 0.5, this.z + random() - 0.5];
      world.particles.push({ x, z, y: 0.3 + random(), life: 1, color: [0.5, 0.35, 0.15] });
    }
  }
}

export class Pickup extends Interactable {
  declare type: PickupType;
  used = false;
  /** The height of the table that it lies on. */
  y: number;

  constructor(type: PickupType, x: number, z: number, y = 0) {
    super(type, x, z, 'E — подобрать');
    this.y = y;
  }

  interact(world: World): void {
    if (this.used || !this.give(world)) return;
    this.used = true;
    this.prompt = '';
    world.sound('pickup', this);
  }

  /** What cannot be carried stays where it lies. */
  private give(world: World): boolean {
    const { player } = world;
    if (this.type === 'health') {
      if (player.hp >= mostHealth) return world.refuse('Вы целы. Аптечку лучше оставить.');
      player.hp = Math.min(mostHealth, player.hp + 25);
      world.message('+25 HEALTH');
    } else if (this.type === 'ammo') {
      if (player.reserve >= mostRounds) return world.refuse('Больше патронов не унести.');
      player.reserve = Math.min(mostRounds, player.reserve + 34);
      world.message('+34 9mm');
    } else {
      player[this.type] = true;
      world.set(this.type);
      if (this.type === 'pistol') player.clip = clipSize;
      world.equip(this.type);
      world.message(
        this.type === 'crowbar'
          ? 'МОНТИРОВКА · {fire} — удар · разбивайте ящики'
          : '9mm PISTOL · {reload} — перезарядка · {crowbar} / {pistol} — оружие',
      );
    }
    return true;
  }
}

export class HealthStation extends Interactable {
  charge = 100;

  constructor(x: number, z: number) {
    super('health-station', x, z, 'Удерживайте E — лечение');
  }

  interact(world: World, dt = 1 / 60): void {
    const { player } = world;
    if (this.charge <= 0) {
      world.message('STATION EMPTY');
      return;
    }
    const amount = Math.min(20 * dt, mostHealth - player.hp, this.charge);
    player.hp += amount;
    const before = Math.ceil(this.charge / 5);
    this.charge -= amount;
    if (Math.ceil(this.charge / 5) < before) world.sound('heal', this);
  }
}

/** What a thing says or does from a certain moment on; the last one whose flag is set counts. */
export interface Part {
  when?: string;
  prompt?: Line;
  /** One after the other; the last one stays. With `round` they begin anew. */
  says?: readonly Line[];
  round?: boolean;
  sets?: string;
  sound?: string;
  /** A page to read instead of a line. */
  reads?: string;
}

export interface Deeds extends Part {
  loot?: PickupType;
  /** In the order of the game. */
  later?: readonly Part[];
}

/** People, cupboards, buttons, kettles: all that answers in its own way. */
export class Station extends Interactable {
  readonly deeds: Deeds;
  /** Where it stands among the level's props, if it has a body. */
  readonly body: number | undefined;
  open = false;
  slide = 0;
  /** How often it was used since it last changed. */
  uses = 0;
  private since = '';

  constructor(type: string, x: number, z: number, deeds: Deeds, body?: number) {
    super(type, x, z, deeds.prompt ?? '');
    this.deeds = deeds;
    this.body = body;
  }

  private partNow(world: World): Part {
    const { later = [] } = this.deeds;
    return later.findLast(({ when }) => when !== undefined && world.flags.has(when)) ?? this.deeds;
  }

  interact(world: World): void {
    const part = this.partNow(world);
    if (this.since !== (part.when ?? '')) this.uses = 0;
    this.since = part.when ?? '';
    if (part.sound) world.sound(part.sound, this);
    if (this.type === 'cupboard') this.turnDoor(world);
    const { says = [] } = part;
    if (says.length > 0 && (this.type !== 'cupboard' || this.open))
      world.message(says[part.round ? this.uses % says.length : Math.min(this.uses, says.length - 1)]!);
    this.uses++;
    if (part.reads) world.read(part.reads);
    if (part.sets) world.set(part.sets);
  }

  private turnDoor(world: World): void {
    this.open = !this.open;
    world.sound(this.open ? 'cupboard' : 'shut', this);
    if (!this.open || this.uses > 0) return;
    world.opened++;
    if (!this.deeds.loot) return;
    const { player } = world;
    const away = Math.hypot(player.x - this.x, player.z - this.z) || 1;
    const [x, z] = [player.x - this.x, player.z - this.z].map((part) => (part / away) * 0.75);
    world.pickups.push(new Pickup(this.deeds.loot, this.x + x!, this.z + z!));
  }

  step(world: World, dt: number): void {
    this.slide = near(this.slide + (this.open ? 2.5 : -2.5) * dt, 0, 1);
    const part = this.partNow(world);
    if (this.type === 'cupboard') this.prompt = this.open ? 'E — закрыть шкаф' : 'E — открыть шкаф';
    else this.prompt = part.prompt ?? '';
  }
}
