/*
 * Holds the state of a floor in play and the rules that change its doors, push-walls and areas.
 * Positions are in tile units, with tileX and tileY naming the player's tile for the area lookups.
 * updateDoors and updatePushwall move things on by one tic a call. Door and wall code sets
 * areaDirty when areas are joined or parted, and the next question about hearing redoes the flood.
 * Sounds and texts are not put out here but queued in events and messages.
 */
import { DOOR_SPEED, DOOR_WAIT, PLAYER, PUSH_SPEED } from '../data/constants.ts';
import { DIRS4 } from './directions.ts';
import { addStatic, type Door, type Level } from './level.ts';
import type { Actor, Effect, Mode, Projectile, PushWall, SoundRequest } from './records.ts';

/** The floor in play: its tiles, doors and sliding walls, and who stands where. */
export abstract class World {
  level!: Level;
  mode: Mode = 'play';
  /** Tics since the game began. */
  time = 0;

  px = 0;
  py = 0;
  angle = 0;
  tileX = 0;
  tileY = 0;
  /**
   * One flag for each lock: a door with lock 1 asks for the first, lock 2 for the second, and lock
   * 0 needs no key.
   */
  keys: [boolean, boolean] = [false, false];

  actors: Actor[] = [];
  projectiles: Projectile[] = [];
  effects: Effect[] = [];
  /** The id of the actor that holds a tile, or −1. */
  occ = new Int16Array(0);
  pushwall: PushWall | null = null;
  /** Areas joined by walls that were pushed aside. */
  areaLinks: [number, number][] = [];
  areaDirty = true;
  secrets = 0;
  events: SoundRequest[] = [];
  /** Keys of texts that the player should read. */
  messages: string[] = [];
  /** Where the game's own generator stands. */
  randomPlace = 0;
  private heard = new Uint8Array(0);

  /** A whole number from 0 to 255. */
  rand(): number {
    // imul keeps the low 32 bits, >>> 0 makes them unsigned, and the answer is the top byte: from
    // place 0 the next place is 1013904223, which gives 60. Equal places give equal rows of
    // numbers, so an extra call shifts the rolls after it.
    this.randomPlace = (Math.imul(this.randomPlace, 1664525) + 1013904223) >>> 0;
    return this.randomPlace >>> 24;
  }

  snd(name: string | undefined, x?: number, y?: number): void {
    if (name) this.events.push({ snd: name, x, y });
  }

  private tileAt(x: number, y: number): number {
    return x < 0 || y < 0 || x >= this.level.w || y >= this.level.h ? -1 : y * this.level.w + x;
  }

  protected blockedByStatic(tile: number): boolean {
    const thing = this.level.statics[this.level.statAt[tile]!];
    return Boolean(thing?.active && thing.block);
  }

  /** The tile of the wall that is being pushed, or the one it slides into. */
  protected inPushwall(x: number, y: number): boolean {
    const wall = this.pushwall;
    return wall !== null && ((wall.x === x && wall.y === y) || (wall.x + wall.dx === x && wall.y + wall.dy === y));
  }

  tileBlocked(x: number, y: number): boolean {
    const tile = this.tileAt(x, y);
    if (tile < 0 || this.level.solid[tile]) return true;
    const door = this.level.doors[this.level.doorAt[tile]!];
    return (door !== undefined && door.pos < 0.75) || this.blockedByStatic(tile) || this.inPushwall(x, y);
  }

  // Doors

  operateDoor(door: Door): void {
    if (door.lock && !this.keys[door.lock - 1]) {
      this.snd('u_locked', door.x + 0.5, door.y + 0.5);
      this.messages.push(`needsKey${door.lock}`);
    } else if (door.state === 'closed' || door.state === 'closing') {
      // Use turns a closing door back. An opening one it closes again, unless something is in the
      // way.
      this.openDoor(door);
    } else if (!this.doorOccupied(door)) {
      this.closeDoor(door);
    }
  }

  openDoor(door: Door): void {
    if (door.state === 'open' || door.state === 'opening') return;
    // A closing door that turns back makes no new sound.
    if (door.state === 'closed') this.snd('u_door_open', door.x + 0.5, door.y + 0.5);
    door.state = 'opening';
    // connectAreas joins the areas as soon as the state is no longer closed, not when the leaf is
    // gone.
    this.areaDirty = true;
  }

  private closeDoor(door: Door): void {
    // No areaDirty here: the areas stay joined until updateDoors sets the door to closed.
    door.state = 'closing';
    this.snd('u_door_close', door.x + 0.5, door.y + 0.5);
  }

  private playerTouches(x: number, y: number): boolean {
    const { radius } = PLAYER;
    return this.px + radius > x && this.px - radius < x + 1 && this.py + radius > y && this.py - radius < y + 1;
  }

  doorOccupied({ x, y }: Door): boolean {
    if (this.playerTouches(x, y) || this.occ[y * this.level.w + x] !== -1) return true;
    // Bodies count by where they lie, whether or not they hold the tile in occ.
    return this.actors.some(
      (actor) =>
        (actor.state === 'dead' || actor.state === 'die') && Math.floor(actor.x) === x && Math.floor(actor.y) === y,
    );
  }

  updateDoors(): void {
    for (const door of this.level.doors) {
      if (door.state === 'opening') {
        door.pos += DOOR_SPEED;
        // pos runs from 0, shut, to 1, open. A step may carry it past 1, so it is set exactly.
        if (door.pos >= 1) Object.assign(door, { pos: 1, state: 'open', tics: 0 });
      } else if (door.state === 'open') {
        if (++door.tics < DOOR_WAIT) continue;
        // With something in the way it asks again 35 tics later, not after the full wait.
        if (this.doorOccupied(door)) door.tics = DOOR_WAIT - 35;
        else this.closeDoor(door);
      } else if (door.state === 'closing') {
        if (this.doorOccupied(door)) {
          door.state = 'opening';
          continue;
        }
        door.pos -= DOOR_SPEED;
        if (door.pos > 0) continue;
        door.pos = 0;
        door.state = 'closed';
        this.areaDirty = true;
      }
    }
  }

  // Push-walls

  pushTileBlocked(x: number, y: number): boolean {
    const tile = this.tileAt(x, y);
    return (
      tile < 0 ||
      this.level.solid[tile] !== 0 ||
      this.level.doorAt[tile] !== -1 ||
      this.occ[tile] !== -1 ||
      this.blockedByStatic(tile) ||
      this.playerTouches(x, y) // Half under the wall he could never leave.
    );
  }

  startPush(x: number, y: number, dx: number, dy: number): void {
    const { solid, push, wall, area, w } = this.level;
    if (this.pushTileBlocked(x + dx, y + dy)) {
      this.snd('u_nothing');
      return;
    }
    const tile = y * w + x;
    // Keeps the texture before the next line clears it; the wall needs it again where it comes to
    // rest.
    this.pushwall = { x, y, dx, dy, off: 0, tex: wall[tile]!, steps: 0 };
    // The tile is no longer solid from here on, but inPushwall keeps it blocked until the wall has
    // left it.
    solid[tile] = push[tile] = wall[tile] = 0;
    // The freed tile joins the player's area, so that sound can reach an actor on it.
    area[tile] = this.playerArea();
    this.secrets++;
    this.messages.push('secretFound');
    this.snd('u_pushwall', x + 0.5, y + 0.5);
  }

  updatePushwall(): void {
    const moving = this.pushwall;
    if (!moving) return;
    moving.off += PUSH_SPEED;
    if (moving.off < 1) return;
    moving.x += moving.dx;
    moving.y += moving.dy;
    moving.off = 0;
    moving.steps++;
    const { solid, wall, area, w } = this.level;
    const tile = moving.y * w + moving.x;
    // Read now, because a wall that comes to rest overwrites it with −1 below.
    const entered = area[tile]!;
    const own = this.playerArea();
    if (own >= 0 && entered >= 0 && own !== entered) {
      this.areaLinks.push([own, entered]);
      this.areaDirty = true;
    }
    // Slides two tiles at most: a wall pushed from x 10 with dx 1 rests at 12, or at 11 when 12 is
    // blocked.
    if (moving.steps < 2 && !this.pushTileBlocked(moving.x + moving.dx, moving.y + moving.dy)) return;
    solid[tile] = 1;
    wall[tile] = moving.tex;
    area[tile] = -1;
    this.pushwall = null;
  }

  // Areas and sight

  protected playerArea(): number {
    return this.level.area[this.tileY * this.level.w + this.tileX]!;
  }

  /** Whether a sound from the player reaches the actor: through open doors and past pushed walls. */
  areaByPlayer(actor: Actor): boolean {
    if (this.areaDirty) this.connectAreas();
    return this.heard[this.level.area[actor.ty * this.level.w + actor.tx]!] === 1;
  }

  protected connectAreas(): void {
    const { area, doors, w } = this.level;
    this.areaDirty = false;
    this.heard = new Uint8Array(1 + area.reduce((highest, one) => Math.max(highest, one), 0));
    const links = [...this.areaLinks];
    for (const { x, y, alongX, state } of doors) {
      if (state === 'closed') continue;
      const tile = y * w + x;
      const step = alongX ? w : 1;
      links.push([area[tile - step]!, area[tile + step]!]);
    }
    const open = [this.playerArea()];
    for (let here = open.pop(); here !== undefined; here = open.pop()) {
      // −1 is no area. Skipping the marked ones ends the flood even where links form a ring.
      if (here < 0 || this.heard[here]) continue;
      this.heard[here] = 1;
      for (const [one, other] of links) {
        if (one === here) open.push(other);
        if (other === here) open.push(one);
      }
    }
  }

  /** Whether nothing stands between two points: no wall, no door leaf, no sliding wall. */
  lineClear(x0: number, y0: number, x1: number, y1: number): boolean {
    const dx = x1 - x0;
    const dy = y1 - y0;
    const stepX = Math.sign(dx);
    const stepY = Math.sign(dy);
    let x = Math.floor(x0);
    let y = Math.floor(y0);
    const lastX = Math.floor(x1);
    const lastY = Math.floor(y1);
    const perX = dx === 0 ? Number.POSITIVE_INFINITY : Math.abs(1 / dx);
    const perY = dy === 0 ? Number.POSITIVE_INFINITY : Math.abs(1 / dy);
    // nextX and nextY are the fractions of the line at which it next crosses a tile border. An
    // axis without movement gets infinity, so it is not chosen, and no 0 times infinity can give
    // NaN.
    let nextX = dx === 0 ? Number.POSITIVE_INFINITY : (dx > 0 ? x + 1 - x0 : x0 - x) * perX;
    let nextY = dy === 0 ? Number.POSITIVE_INFINITY : (dy > 0 ? y + 1 - y0 : y0 - y) * perY;
    // Counts border crossings instead of comparing positions, so that rounding can't make the walk
    // miss its end.
    for (let left = Math.abs(lastX - x) + Math.abs(lastY - y); ; left--) {
      if (this.blocksSight(x, y, x0, y0, dx, dy)) return false;
      if (left <= 0) return true;
      if (nextX < nextY) {
        x += stepX;
        nextX += perX;
      } else {
        y += stepY;
        nextY += perY;
      }
    }
  }

  private blocksSight(x: number, y: number, x0: number, y0: number, dx: number, dy: number): boolean {
    const tile = this.tileAt(x, y);
    if (tile < 0 || this.level.solid[tile]) return true;
    if (this.pushwall && this.inPushwall(x, y)) return true;
    const door = this.level.doors[this.level.doorAt[tile]!];
    if (!door || door.pos >= 1) return false;
    // Where the line meets the middle of the tile, as a fraction of its length. A line parallel to
    // the leaf divides by 0, and the negated test below also catches a NaN from that.
    const along = door.alongX ? (y + 0.5 - y0) / dy : (x + 0.5 - x0) / dx;
    if (!(along >= 0 && along <= 1)) return false; // The line ends before the leaf, or runs beside it.
    // The leaf fills the tile from pos to 1: at pos 0.5 a line that crosses at 0.7 is blocked, and
    // one at 0.3 passes.
    const across = door.alongX ? x0 + dx * along - x : y0 + dy * along - y;
    return across >= 0 && across <= 1 && across > door.pos;
  }

  spawnStatic(x: number, y: number, name: string): void {
    addStatic(this.level, x, y, name);
  }

  /** The faced one of the four directions. */
  protected facedStep(): readonly [dx: number, dy: number] {
    // Rounds to the nearest quarter turn: 350 degrees gives 4, which wraps to 0, and −90 gives −1,
    // which wraps to 3.
    const quarters = Math.floor(this.angle / (Math.PI / 2) + 0.5);
    return DIRS4[((quarters % 4) + 4) % 4]!;
  }
}
