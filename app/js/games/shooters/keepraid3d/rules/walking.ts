/*
 * Moves actors from tile to tile and picks their next direction. The select functions and pathTic
 * hand a direction to tryWalk, which checks the target, claims it in game.occ and sets tx, ty and
 * dist; moveActor then brings x and y after it over the following tics. So tx and ty run ahead of
 * where the actor is seen. A step should begin only when dist is back at 0, since tryWalk sets it
 * to 1 whatever was left.
 */
import { TIC } from '../data/constants.ts';
import { DX8, DY8, diagonal, NODIR, OPP } from './directions.ts';
import { openDoor } from './doors.ts';
import type { Game } from './game.ts';
import type { Actor } from './records.ts';
import { blockedByStatic, inPushwall } from './tiles.ts';

// How actors move over the grid: each holds one tile, from the moment it starts the step into it.

const CLOSE = 1e-6;

export function releaseActorTiles(game: Game, actor: Actor): void {
  const tile = actor.ty * game.level.w + actor.tx;
  // Gives up the actor's own claim only; a tile held by another id stays held.
  if (game.occ[tile] === actor.id) game.occ[tile] = -1;
}

export function canWalkActor(game: Game, actor: Actor, x: number, y: number): boolean {
  const { w, h, solid, doorAt, doors } = game.level;
  if (x < 0 || y < 0 || x >= w || y >= h) return false;
  const tile = y * w + x;
  const holder = game.occ[tile]!;
  if (solid[tile] || blockedByStatic(game, tile) || (holder !== -1 && holder !== actor.id)) return false;
  if ((x === game.tileX && y === game.tileY) || inPushwall(game, x, y)) return false;
  const door = doors[doorAt[tile]!];
  // A closed door without a lock is no obstacle: tryWalk notes it in doorWait and moveActor opens
  // it. A locked one stops actors only while it is closed.
  return !(door?.lock && door.state === 'closed');
}

/** Takes the step at once in the records; the walking itself follows. */
export function tryWalk(game: Game, actor: Actor, direction: number): boolean {
  if (direction === NODIR) return false;
  const dx = DX8[direction]!;
  const dy = DY8[direction]!;
  const x = actor.tx + dx;
  const y = actor.ty + dy;
  const { doorAt, doors, w } = game.level;
  const isDoor = (tileX: number, tileY: number) => doorAt[tileY * w + tileX] !== -1;
  if (dx !== 0 && dy !== 0) {
    // A diagonal step cuts a corner, so both tiles beside it must be free as well, and none of the
    // three may hold a door. From (4, 4) to (5, 5) the two beside are (5, 4) and (4, 5).
    if (!canWalkActor(game, actor, x, actor.ty) || !canWalkActor(game, actor, actor.tx, y)) return false;
    if (isDoor(x, actor.ty) || isDoor(actor.tx, y) || isDoor(x, y)) return false;
  }
  if (!canWalkActor(game, actor, x, y)) return false;
  releaseActorTiles(game, actor);
  actor.dir = direction;
  actor.tx = x;
  actor.ty = y;
  // Counted along each axis, so a diagonal step has length 1 too.
  actor.dist = 1;
  game.occ[y * w + x] = actor.id;
  const door = doors[doorAt[y * w + x]!];
  actor.doorWait = door && door.state !== 'open' ? doorAt[y * w + x]! : -1;
  return true;
}

/**
 * Walks on towards the centre of its tile. Answers false without a direction, true while it waits for a door, and
 * else the movement left over: 0 on the way, more than 0 on arrival.
 */
export function moveActor(game: Game, actor: Actor, movement: number): number | boolean {
  let left = movement;
  while (left > 0) {
    if (actor.dir === NODIR) return false;
    if (actor.doorWait >= 0) {
      const door = game.level.doors[actor.doorWait]!;
      openDoor(game, door);
      // The movement of this tic is dropped, not saved up, so the actor makes no leap once the
      // door is open.
      if (door.state !== 'open') return true;
      actor.doorWait = -1;
    }
    const step = Math.min(left, actor.dist);
    actor.x += DX8[actor.dir]! * step;
    actor.y += DY8[actor.dir]! * step;
    actor.dist -= step;
    left -= step;
    if (actor.dist > CLOSE) continue;
    // Set to the exact centre, so that rounding doesn't add up over many steps.
    actor.x = actor.tx + 0.5;
    actor.y = actor.ty + 0.5;
    actor.dist = 0;
    // An arrival that uses up the movement exactly must not answer 0, which means still on the
    // way.
    return Math.max(left, CLOSE);
  }
  return 0;
}

function walkFirst(game: Game, actor: Actor, directions: readonly number[], except = NODIR): boolean {
  // tryWalk already takes the step, so the search has to end at its first success; the order of
  // the directions is their priority.
  return directions.some((direction) => direction !== except && tryWalk(game, actor, direction));
}

function turnBackOrStop(game: Game, actor: Actor, turnaround: number): void {
  if (!tryWalk(game, actor, turnaround)) actor.dir = NODIR;
}

/** Straight towards the player. */
export function selectChaseDir(game: Game, actor: Actor): void {
  const old = actor.dir;
  const turnaround = OPP(old);
  const dx = game.tileX - actor.tx;
  const dy = game.tileY - actor.ty;
  const alongX = dx > 0 ? 0 : dx < 0 ? 4 : NODIR;
  const alongY = dy < 0 ? 6 : dy > 0 ? 2 : NODIR;
  // The longer distance goes first: with the player 3 tiles to the right and 1 up, direction 0 is
  // tried before 6. On a shared row or column one entry is NODIR, which tryWalk refuses.
  const wanted = Math.abs(dy) > Math.abs(dx) ? [alongY, alongX] : [alongX, alongY];
  if (walkFirst(game, actor, wanted, turnaround) || tryWalk(game, actor, old)) return;
  const sweep = game.rand() > 128 ? [6, 0, 2, 4] : [4, 2, 0, 6];
  if (!walkFirst(game, actor, sweep, turnaround)) turnBackOrStop(game, actor, turnaround);
}

/** Towards the player in a zigzag. */
export function selectDodgeDir(game: Game, actor: Actor): void {
  // On the first attack no direction is ruled out; afterwards turning round is left as the last
  // resort.
  const turnaround = actor.firstAttack ? NODIR : OPP(actor.dir);
  actor.firstAttack = false;
  const dx = game.tileX - actor.tx;
  const dy = game.tileY - actor.ty;
  const towardX = dx > 0 ? 0 : 4;
  const towardY = dy > 0 ? 2 : 6;
  let swapped = Math.abs(dx) > Math.abs(dy);
  if (game.rand() < 128) swapped = !swapped;
  const [first, second] = swapped ? [towardY, towardX] : [towardX, towardY];
  const order = [diagonal(first, second), first, second, OPP(first), OPP(second)];
  if (!walkFirst(game, actor, order, turnaround)) turnBackOrStop(game, actor, turnaround);
}

/** Away from the player. */
export function selectRunDir(game: Game, actor: Actor): void {
  const dx = game.tileX - actor.tx;
  const dy = game.tileY - actor.ty;
  const away = [dx < 0 ? 0 : 4, dy < 0 ? 2 : 6] as const;
  const order = Math.abs(dy) > Math.abs(dx) ? away.toReversed() : [...away];
  if (!walkFirst(game, actor, [diagonal(...away), ...order])) selectDodgeDir(game, actor);
}

export function walkAnim(actor: Actor, period: number): void {
  if (++actor.walkTics < period) return;
  actor.walkTics = 0;
  actor.walkFrame = (actor.walkFrame + 1) % 4;
}

/** The next step of a round: a wall turns it back. */
function patrolTurn(game: Game, actor: Actor): boolean {
  if (actor.dir === NODIR) return false;
  return tryWalk(game, actor, actor.dir) || tryWalk(game, actor, OPP(actor.dir));
}

export function pathTic(game: Game, actor: Actor): void {
  const speed = actor.def.patrol / TIC;
  walkAnim(actor, 20);
  const isReady = () => actor.dist === 0 && actor.doorWait < 0;
  if (isReady() && !patrolTurn(game, actor)) return;
  let left = moveActor(game, actor, speed);
  // The rest of the movement goes into the next step, which keeps the pace even: 0.03 with 0.01 to
  // go leaves 0.02. CLOSE lies below this bound, so an exact arrival turns on the next tic.
  while (typeof left === 'number' && left > 1e-5 && isReady()) {
    if (!patrolTurn(game, actor)) return;
    left = moveActor(game, actor, left);
  }
}
