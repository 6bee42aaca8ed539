/*
 * Moves doors, lifts, floors and ceilings. The start functions refuse a sector where a conflicting
 * mover is at work, and otherwise push a thinker onto game.thinkers. moverThink advances a thinker
 * by one step and answers false when its work is done. The steps go through movePlane, whose
 * answer decides whether the mover goes on, turns round, waits or ends. In a thinker, dir is 1 for
 * up, -1 for down and 0 for waiting.
 */
import type { Game } from './game.ts';
import type { Thing, Thinker } from './records.ts';

/**
 * Counted in calls of doorThink: at one a tic, 150 are a little over four seconds.
 */
const DOOR_WAIT = 150;
const LIFT_WAIT = 105;
/** What a door leaves of itself under the lintel. */
const LINTEL = 4;

/**
 * Narrows the Thinker union by its kind, so that each think function sees the fields of its own
 * movers.
 */
type Mover<K extends Thinker['kind']> = Extract<Thinker, { kind: K }>;

/** The mover that works on a sector now. */
export function activeMover(game: Game, sector: number, ...kinds: Thinker['kind'][]): Thinker | undefined {
  return game.thinkers.find((thinker) => thinker.sector === sector && kinds.includes(thinker.kind));
}

/** Moves a floor or ceiling one step; where somebody would be crushed, it stays. */
export function movePlane(
  game: Game,
  index: number,
  part: 'floor' | 'ceil',
  speed: number,
  destination: number,
  direction: number,
): 'ok' | 'pastdest' | 'crushed' {
  const sector = game.L.sectors[index]!;
  const before = sector[part];
  const after = before + speed * direction;
  const arrives = direction > 0 ? after >= destination : after <= destination;
  // The last step is cut short: a ceiling at 70 with speed 8 and destination 76 would reach 78,
  // but is set to 76 and answers pastdest.
  sector[part] = arrives ? destination : after;
  // The new height must already be in the sector when refit is asked whether everybody still fits.
  if (game.refit(index)) return arrives ? 'pastdest' : 'ok';
  sector[part] = before;
  // Fits the things again, now to the height that was put back.
  game.refit(index);
  return 'crushed';
}

// ── Doors ──

/** How far a door opens: up to the lowest ceiling next to it. */
export function doorTop({ L }: Game, index: number): number {
  const sector = L.sectors[index]!;
  // Ceilings no higher than this floor are left out, so a closed door or a low pit next to it does
  // not count. Neighbors at 128 and 96 give a top of 92.
  const ceilings = sector.neighbors.map((neighbor) => L.sectors[neighbor]!.ceil).filter((ceil) => ceil > sector.floor);
  return Math.min(...ceilings) - LINTEL;
}

const doorSound = (game: Game, index: number, isOpening: boolean) => {
  const { door, center } = game.L.sectors[index]!;
  game.sound(door?.fast ? (isOpening ? 'bdopn' : 'bdcls') : isOpening ? 'doropn' : 'dorcls', center);
};

/** A door worked by hand. */
export function verticalDoor(game: Game, index: number, user: Thing): boolean {
  const active = activeMover(game, index, 'door', 'ceil');
  if (active) {
    // A door that opens for good, or a ceiling on the move, cannot be interrupted by hand.
    if (active.kind !== 'door' || active.type === 'open') return false;
    // Anybody may send a closing door up again.
    if (active.dir < 0) {
      active.dir = 1;
      doorSound(game, index, true);
      return true;
    }
    // Only a player can shut a door that is opening or waiting; a monster's press leaves it as it
    // is.
    if (!user.player) return false;
    active.dir = -1;
    doorSound(game, index, false);
    return true;
  }
  const { door, ceil } = game.L.sectors[index]!;
  // A door that stays open has nothing left to do once it is at its top.
  if (door?.stay && ceil >= doorTop(game, index)) return false;
  return startDoor(game, index, door?.stay ? 'open' : 'normal');
}

export function startDoor(game: Game, index: number, type: 'normal' | 'open' | 'close'): boolean {
  if (activeMover(game, index, 'door', 'ceil')) return false;
  const sector = game.L.sectors[index]!;
  const top = doorTop(game, index);
  const isOpen = sector.ceil >= top;
  // Nothing to do if it is already shut or already open. A normal door that stands open passes,
  // since it still has to close.
  if (type === 'close' ? sector.ceil <= sector.floor : type === 'open' && isOpen) return false;
  // An open normal door starts with dir 0: it waits out its count, then closes, and makes no
  // opening sound.
  const dir = type === 'close' ? -1 : isOpen ? 0 : 1;
  const speed = sector.door?.fast ? 8 : 2;
  game.thinkers.push({ kind: 'door', sector: index, type, speed, top, wait: DOOR_WAIT, count: DOOR_WAIT, dir });
  if (dir) doorSound(game, index, dir > 0);
  return true;
}

/** Answers whether the door still has something to do. */
function doorThink(game: Game, door: Mover<'door'>): boolean {
  const { floor } = game.L.sectors[door.sector]!;
  if (door.dir === 0) {
    if (--door.count > 0) return true;
    door.dir = -1;
    doorSound(game, door.sector, false);
  } else if (door.dir > 0) {
    if (movePlane(game, door.sector, 'ceil', door.speed, door.top, 1) !== 'pastdest') return true;
    // Only a normal door waits at the top and comes down again; the open type ends here.
    if (door.type !== 'normal') return false;
    door.dir = 0;
    door.count = door.wait;
  } else {
    const result = movePlane(game, door.sector, 'ceil', door.speed, floor, -1);
    if (result === 'pastdest') return false;
    // A normal door goes up again when somebody is in the way. The close type keeps its direction
    // and tries again at the next call, as movePlane left the ceiling where it was.
    if (result === 'crushed' && door.type === 'normal') {
      door.dir = 1;
      doorSound(game, door.sector, true);
    }
  }
  return true;
}

// ── Lifts ──

export function startLift(game: Game, index: number): boolean {
  if (activeMover(game, index, 'lift', 'floor')) return false;
  const { L } = game;
  const { floor, lift, origFloor, neighbors, center } = L.sectors[index]!;
  // Its own floor is in the list, so low is never above where the lift stands.
  const low = Math.min(floor, ...neighbors.map((neighbor) => L.sectors[neighbor]!.floor));
  const high = lift?.high ?? origFloor;
  if (floor <= low && floor >= high) return false;
  // With its floor at 64 and neighbors at 0 and 64, low is 0 and the lift goes down first. One
  // already at the bottom goes up.
  const dir = floor > low ? -1 : 1;
  game.thinkers.push({ kind: 'lift', sector: index, low, high, speed: 4, wait: LIFT_WAIT, count: LIFT_WAIT, dir });
  game.sound('pstart', center);
  return true;
}

function liftThink(game: Game, lift: Mover<'lift'>): boolean {
  const { center } = game.L.sectors[lift.sector]!;
  if (lift.dir === 0) {
    if (--lift.count > 0) return true;
    lift.dir = 1;
    game.sound('pstart', center);
    return true;
  }
  const destination = lift.dir > 0 ? lift.high : lift.low;
  const result = movePlane(game, lift.sector, 'floor', lift.speed, destination, lift.dir);
  if (result === 'crushed') {
    // Whichever way it was going, a blocked lift turns back, and its next step aims at the other
    // end.
    lift.dir = -lift.dir;
    game.sound('pstart', center);
  }
  if (result !== 'pastdest') return true;
  game.sound('pstop', center);
  // The top ends the ride; only at the bottom does it wait, and then go up.
  if (lift.dir > 0) return false;
  lift.dir = 0;
  lift.count = lift.wait;
  return true;
}

// ── Floors and ceilings that move once ──

export function startPlane(game: Game, index: number, kind: 'floor' | 'ceil', to: number, speed = 1): boolean {
  const height = game.L.sectors[index]![kind];
  // A floor and a ceiling may move in one sector at the same time, but neither starts beside a
  // lift or door.
  if (height === to || activeMover(game, index, kind, 'lift', 'door')) return false;
  game.thinkers.push({ kind, sector: index, to, speed, dir: to > height ? 1 : -1 });
  game.sound('pstart', game.L.sectors[index]!.center);
  return true;
}

function planeThink(game: Game, plane: Mover<'floor' | 'ceil'>): boolean {
  const { center } = game.L.sectors[plane.sector]!;
  // The grinding sounds on every eighth tic of the level, not once for each step.
  if ((game.leveltime & 7) === 0) game.sound('stnmov', center);
  // Blocked counts as unfinished: the plane stays a thinker and tries the same step again. The
  // cast matters to the type checker alone; a ceiling still moves as a ceiling.
  if (movePlane(game, plane.sector, plane.kind as 'floor', plane.speed, plane.to, plane.dir) !== 'pastdest')
    return true;
  game.sound('pstop', center);
  return false;
}

/** Answers whether the thinker stays. */
export function moverThink(game: Game, thinker: Exclude<Thinker, { kind: 'light' }>): boolean {
  if (thinker.kind === 'door') return doorThink(game, thinker);
  if (thinker.kind === 'lift') return liftThink(game, thinker);
  return planeThink(game, thinker);
}
