import type { Line } from '#kits/games/words.ts';
import { type Axis, Breakable, type Deeds, Door, HealthStation, Pickup, type PickupType, Station } from './core.ts';
import type { Kind } from './enemies.ts';

/** How a room's walls, floor and ceiling look. */
export type Look = 'corridor' | 'lab' | 'office' | 'store' | 'lift' | 'concrete' | 'wash' | 'duct' | 'machine' | 'home';

export interface Room {
  id: string;
  name: Line;
  x: number;
  z: number;
  w: number;
  d: number;
  height: number;
  look: Look;
}

/** Lamps of a group are switched on and off together. */
export type LampGroup = 'main' | 'blink' | 'alarm' | 'power' | 'always' | 'pulse';

export interface Lamp {
  x: number;
  z: number;
  y: number;
  color: readonly [number, number, number];
  reach: number;
  group: LampGroup;
  /** A tube under the ceiling, a small red one on the wall, or light without a body. */
  body: 'tube' | 'bulb' | 'none';
}

export interface Prop {
  type: string;
  x: number;
  z: number;
  solid: boolean;
  /** Towards which side its front looks; 0 is the south, and it grows anticlockwise as seen from above. */
  yaw: number;
  y: number;
}

/** A picture on a wall, on the ceiling or on a screen. */
export interface Sign {
  picture: string;
  x: number;
  y: number;
  z: number;
  w: number;
  h: number;
  faces: 'north' | 'south' | 'east' | 'west' | 'down';
  glows?: boolean;
}

export type ScriptedAction =
  | { type: 'ShowMessage'; text: Line }
  | { type: 'PlaySound'; sound: string }
  | { type: 'SpawnEnemy'; enemy: Kind; room: string; dx?: number; dz?: number }
  | { type: 'OpenDoor'; index: number }
  | { type: 'LightFlicker' }
  | { type: 'MoveObject'; index: number; position: readonly [x: number, z: number] }
  | { type: 'Explosion'; x: number; z: number };

/** Fires once, when somebody is in its room and its flags are set, and then after so many seconds. */
export interface Trigger {
  room?: string;
  when?: readonly string[];
  unless?: readonly string[];
  after?: number;
  /** Somebody stands under this place and looks up. */
  gazesAt?: readonly [x: number, z: number];
  actions?: readonly ScriptedAction[];
  sets?: string;
  objective?: Line;
  lamps?: readonly LampGroup[];
  /** Locked doors that open from now on. */
  unlocks?: readonly number[];
  /** With the player in that room, its doors stay shut until the flag is set and nobody of the fight is left. */
  arena?: { room: string; doors: readonly number[]; until: string };
  /** A good moment to come back to. */
  saves?: boolean;
}

interface Body {
  yaw?: number;
  y?: number;
  solid?: boolean;
}
interface Cupboard extends Pick<Deeds, 'loot' | 'later'> {
  text: Line;
  model?: string;
}

/** A level as it is laid out: rooms are cut out of rock, and things are put into them. */
export class Level {
  readonly number: 0 | 1;
  readonly width: number;
  readonly depth: number;
  /** The room that each square metre belongs to; 0 is rock, 1 the space of a doorway. */
  readonly cells: Uint8Array;
  readonly rooms: Room[] = [];
  readonly doors: Door[] = [];
  readonly breakables: Breakable[] = [];
  readonly pickups: Pickup[] = [];
  readonly stations: (Station | HealthStation)[] = [];
  readonly props: Prop[] = [];
  readonly lamps: Lamp[] = [];
  readonly signs: Sign[] = [];
  readonly enemies: { kind: Kind; x: number; z: number; sleeps: boolean }[] = [];
  triggers: readonly Trigger[] = [];
  start = { x: 0, z: 0, angle: 0 };
  exit = '';
  title: Line = '';
  objective: Line = '';
  lit: readonly LampGroup[] = ['main', 'blink', 'always'];
  ambient: readonly [number, number, number] = [0.16, 0.17, 0.18];
  fog: readonly [number, number, number] = [0.05, 0.06, 0.06];

  constructor(number: 0 | 1, width: number, depth: number) {
    this.number = number;
    this.width = width;
    this.depth = depth;
    this.cells = new Uint8Array(width * depth);
  }

  room(id: string, name: Line, [x, z, w, d]: readonly [number, number, number, number], look: Look, height = 3): Room {
    const room = { id, name, x, z, w, d, height, look };
    this.rooms.push(room);
    this.carve(x, z, w, d, this.rooms.length + 1);
    return room;
  }

  private carve(x: number, z: number, w: number, d: number, value: number): void {
    for (let row = z; row < z + d; row++) {
      for (let column = x; column < x + w; column++) {
        const at = row * this.width + column;
        if (this.cells[at] === 0 || value > 1) this.cells[at] = value;
      }
    }
  }

  /** An opening three metres wide around a point in a wall. */
  gap(x: number, z: number, axis: Axis): void {
    if (axis === 'x') this.carve(Math.floor(x), Math.floor(z - 1), 1, 3, 1);
    else this.carve(Math.floor(x - 1), Math.floor(z), 3, 1, 1);
  }

  door(type: 'locked' | 'automatic' | 'plain', x: number, z: number, axis: Axis): number {
    this.gap(x, z, axis);
    return this.doors.push(new Door(type, x, z, axis)) - 1;
  }

  boards(x: number, z: number): void {
    this.gap(x, z, 'x');
    this.breakables.push(new Breakable('boards', x, z));
  }

  /** A cell in the west wall behind glass. */
  niche(x: number, z: number, holds: PickupType): void {
    this.carve(x, z, 1, 1, 1);
    this.breakables.push(new Breakable('glass', x + 1, z + 0.5));
    this.pickups.push(new Pickup(holds, x + 0.5, z + 0.5, 0.9));
  }

  crate(x: number, z: number, loot?: PickupType): void {
    this.breakables.push(new Breakable('crate', x, z, loot));
  }

  pickup(type: PickupType, x: number, z: number, y = 0): void {
    this.pickups.push(new Pickup(type, x, z, y));
  }

  prop(type: string, x: number, z: number, { yaw = 0, y = 0, solid = true } = {}): number {
    return this.props.push({ type, x, z, solid, yaw, y }) - 1;
  }

  cupboard(x: number, z: number, yaw: number, { text, model = 'cupboard', ...deeds }: Cupboard): void {
    const body = this.prop(model, x, z, { yaw });
    this.stations.push(new Station('cupboard', x, z, { says: [text], ...deeds }, body));
  }

  person(who: string, x: number, z: number, yaw: number, deeds: Deeds): number {
    const body = this.prop(who, x, z, { yaw });
    this.stations.push(new Station('person', x, z, deeds, body));
    return body;
  }

  /** Something that can be used, with a body of its own or on top of another one. */
  station(type: string, x: number, z: number, { yaw, y, solid = false, ...deeds }: Deeds & Body) {
    const index = this.prop(type, x, z, { yaw, y, solid });
    this.stations.push(new Station(type, x, z, deeds, index));
    return index;
  }

  healthStation(x: number, z: number, yaw: number): void {
    this.prop('health-station', x, z, { yaw, solid: false });
    this.stations.push(new HealthStation(x, z));
  }

  /** One that sleeps hears shots and steps, and hates to be lit. */
  enemy(kind: Kind, x: number, z: number, sleeps = false): void {
    this.enemies.push({ kind, x, z, sleeps });
  }

  /** Lamps in even rows under the ceiling of a room. */
  light(
    { x, z, w, d, height }: Room,
    [across, down]: readonly [number, number],
    color: Lamp['color'],
    group: LampGroup = 'main',
    reach = 8,
  ): void {
    for (let row = 0; row < down; row++) {
      for (let column = 0; column < across; column++) {
        this.lamps.push({
          x: x + ((column + 0.5) * w) / across,
          z: z + ((row + 0.5) * d) / down,
          y: height - 0.12,
          color,
          reach,
          group,
          body: 'tube',
        });
      }
    }
  }

  lamp(x: number, z: number, y: number, color: Lamp['color'], reach: number, group: LampGroup, body: Lamp['body']) {
    this.lamps.push({ x, z, y, color, reach, group, body });
  }

  sign(
    picture: string,
    faces: Sign['faces'],
    [x, y, z]: readonly [number, number, number],
    [w, h]: readonly [number, number],
    glows = false,
  ): void {
    this.signs.push({ picture, x, y, z, w, h, faces, glows });
  }

  cellAt(x: number, z: number): number {
    const [column, row] = [Math.floor(x), Math.floor(z)];
    if (column < 0 || row < 0 || column >= this.width || row >= this.depth) return 0;
    return this.cells[row * this.width + column]!;
  }

  roomAt(x: number, z: number): Room | undefined {
    return this.rooms[this.cellAt(x, z) - 2];
  }

  heightAt(x: number, z: number): number {
    const cell = this.cellAt(x, z);
    return cell === 0 ? 0 : (this.rooms[cell - 2]?.height ?? 2.35);
  }
}
