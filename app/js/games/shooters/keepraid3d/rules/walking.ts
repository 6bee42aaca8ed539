import { TIC } from '../data/constants.ts';
import { DX8, DY8, diagonal, NODIR, OPP } from './directions.ts';
import type { Actor } from './records.ts';
import { World } from './world.ts';

const CLOSE = 1e-6;

/** How actors move over the grid: each holds one tile, from the moment it starts the step into it. */
export abstract class Walking extends World {
  releaseActorTiles(actor: Actor): void {
    const tile = actor.ty * this.level.w + actor.tx;
    if (this.occ[tile] === actor.id) this.occ[tile] = -1;
  }

  canWalkActor(actor: Actor, x: number, y: number): boolean {
    const { w, h, solid, doorAt, doors } = this.level;
    if (x < 0 || y < 0 || x >= w || y >= h) return false;
    const tile = y * w + x;
    const holder = this.occ[tile]!;
    if (solid[tile] || this.blockedByStatic(tile) || (holder !== -1 && holder !== actor.id)) return false;
    if ((x === this.tileX && y === this.tileY) || this.inPushwall(x, y)) return false;
    const door = doors[doorAt[tile]!];
    return !(door?.lock && door.state === 'closed');
  }

  /** Takes the step at once in the records; the walking itself follows. */
  tryWalk(actor: Actor, direction: number): boolean {
    if (direction === NODIR) return false;
    const dx = DX8[direction]!;
    const dy = DY8[direction]!;
    const x = actor.tx + dx;
    const y = actor.ty + dy;
    const { doorAt, doors, w } = this.level;
    const isDoor = (tileX: number, tileY: number) => doorAt[tileY * w + tileX] !== -1;
    if (dx !== 0 && dy !== 0) {
      if (!this.canWalkActor(actor, x, actor.ty) || !this.canWalkActor(actor, actor.tx, y)) return false;
      if (isDoor(x, actor.ty) || isDoor(actor.tx, y) || isDoor(x, y)) return false;
    }
    if (!this.canWalkActor(actor, x, y)) return false;
    this.releaseActorTiles(actor);
    actor.dir = direction;
    actor.tx = x;
    actor.ty = y;
    actor.dist = 1;
    this.occ[y * w + x] = actor.id;
    const door = doors[doorAt[y * w + x]!];
    actor.doorWait = door && door.state !== 'open' ? doorAt[y * w + x]! : -1;
    return true;
  }

  /**
   * Walks on towards the centre of its tile. Answers false without a direction, true while it waits for a door, and
   * else the movement left over: 0 on the way, more than 0 on arrival.
   */
  moveActor(actor: Actor, movement: number): number | boolean {
    let left = movement;
    while (left > 0) {
      if (actor.dir === NODIR) return false;
      if (actor.doorWait >= 0) {
        const door = this.level.doors[actor.doorWait]!;
        this.openDoor(door);
        if (door.state !== 'open') return true;
        actor.doorWait = -1;
      }
      const step = Math.min(left, actor.dist);
      actor.x += DX8[actor.dir]! * step;
      actor.y += DY8[actor.dir]! * step;
      actor.dist -= step;
      left -= step;
      if (actor.dist > CLOSE) continue;
      actor.x = actor.tx + 0.5;
      actor.y = actor.ty + 0.5;
      actor.dist = 0;
      return Math.max(left, CLOSE);
    }
    return 0;
  }

  private walkFirst(actor: Actor, directions: readonly number[], except = NODIR): boolean {
    return directions.some((direction) => direction !== except && this.tryWalk(actor, direction));
  }

  private turnBackOrStop(actor: Actor, turnaround: number): void {
    if (!this.tryWalk(actor, turnaround)) actor.dir = NODIR;
  }

  /** Straight towards the player. */
  selectChaseDir(actor: Actor): void {
    const old = actor.dir;
    const turnaround = OPP(old);
    const dx = this.tileX - actor.tx;
    const dy = this.tileY - actor.ty;
    const alongX = dx > 0 ? 0 : dx < 0 ? 4 : NODIR;
    const alongY = dy < 0 ? 6 : dy > 0 ? 2 : NODIR;
    const wanted = Math.abs(dy) > Math.abs(dx) ? [alongY, alongX] : [alongX, alongY];
    if (this.walkFirst(actor, wanted, turnaround) || this.tryWalk(actor, old)) return;
    const sweep = this.rand() > 128 ? [6, 0, 2, 4] : [4, 2, 0, 6];
    if (!this.walkFirst(actor, sweep, turnaround)) this.turnBackOrStop(actor, turnaround);
  }

  /** Towards the player in a zigzag. */
  selectDodgeDir(actor: Actor): void {
    const turnaround = actor.firstAttack ? NODIR : OPP(actor.dir);
    actor.firstAttack = false;
    const dx = this.tileX - actor.tx;
    const dy = this.tileY - actor.ty;
    const towardX = dx > 0 ? 0 : 4;
    const towardY = dy > 0 ? 2 : 6;
    let swapped = Math.abs(dx) > Math.abs(dy);
    if (this.rand() < 128) swapped = !swapped;
    const [first, second] = swapped ? [towardY, towardX] : [towardX, towardY];
    const order = [diagonal(first, second), first, second, OPP(first), OPP(second)];
    if (!this.walkFirst(actor, order, turnaround)) this.turnBackOrStop(actor, turnaround);
  }

  /** Away from the player. */
  selectRunDir(actor: Actor): void {
    const dx = this.tileX - actor.tx;
    const dy = this.tileY - actor.ty;
    const away = [dx < 0 ? 0 : 4, dy < 0 ? 2 : 6] as const;
    const order = Math.abs(dy) > Math.abs(dx) ? away.toReversed() : [...away];
    if (!this.walkFirst(actor, [diagonal(...away), ...order])) this.selectDodgeDir(actor);
  }

  walkAnim(actor: Actor, period: number): void {
    if (++actor.walkTics < period) return;
    actor.walkTics = 0;
    actor.walkFrame = (actor.walkFrame + 1) % 4;
  }

  /** The next step of a round: a wall turns it back. */
  patrolTurn(actor: Actor): boolean {
    if (actor.dir === NODIR) return false;
    return this.tryWalk(actor, actor.dir) || this.tryWalk(actor, OPP(actor.dir));
  }

  pathTic(actor: Actor): void {
    const speed = actor.def.patrol / TIC;
    this.walkAnim(actor, 20);
    const isReady = () => actor.dist === 0 && actor.doorWait < 0;
    if (isReady() && !this.patrolTurn(actor)) return;
    let left = this.moveActor(actor, speed);
    while (typeof left === 'number' && left > 1e-5 && isReady()) {
      if (!this.patrolTurn(actor)) return;
      left = this.moveActor(actor, left);
    }
  }
}
