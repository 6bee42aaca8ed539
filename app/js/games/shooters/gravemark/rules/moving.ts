/*
 * Moves bodies through the level one tic at a time: xyMovement carries them over the ground,
 * zMovement lifts or drops them. Steps over the ground go through tryMove, which has checkPosition
 * measure the spot and then accepts or refuses it by height. The findings travel in the game's tm
 * fields, which the next check overwrites, so slide and meetWall read tmLine right after a refused
 * move. playerThink calls xyMovement first, because it renews the floorz and ceilingz that
 * zMovement works with. changeSector measures bodies again where they stand once a floor or
 * ceiling has moved.
 */
import { pointSector } from '../levels/build.ts';
import { segBox } from '../levels/geometry.ts';
import { damage } from './damage.ts';
import type { Game } from './game.ts';
import { remove, setState } from './life.ts';
import { useSpecial } from './lines.ts';
import { FLOATSPEED, FRICTION, GRAVITY, MAXSTEP, MF, VIEWHEIGHT } from './measures.ts';
import { explodeMissile, missileHit } from './missiles.ts';
import { startLift } from './movers.ts';
import { fileThing, thingsNear } from './near.ts';
import type { Box, Line, Thing } from './records.ts';
import { lineSideOf } from './sight.ts';

const FASTEST = 30;
const SHOULDER = 3;
/** Bodies may touch a wall. */
const SKIN = 0.02;
export const SKY = 'SKY';

/**
 * Scratch space that passesLines fills anew on each call; its values mean nothing once that call
 * is over.
 */
const box: Box = { x1: 0, y1: 0, x2: 0, y2: 0 };

/** Whether a body would fit here beside walls and other bodies; leaves what it found in the game's `tm` fields. */
export function checkPosition(game: Game, thing: Thing, x: number, y: number): boolean {
  const { L } = game;
  const sector = L.sectors[pointSector(L, x, y)]!;
  game.tmFloor = game.tmDrop = sector.floor;
  game.tmCeil = sector.ceil;
  // A fresh array, not an emptied one: crossTriggers may still be walking through the old one when
  // a deed moves something.
  game.tmSpec = [];
  game.tmLine = game.tmFloorLine = game.tmCeilLine = undefined;
  if (thing.flags & MF.NOCLIP) return true;
  // Bodies come first. If one is in the way, no lines are read, and tmLine stays undefined.
  return passesThings(game, thing, x, y) && passesLines(game, thing, x, y);
}

function passesLines(game: Game, thing: Thing, x: number, y: number): boolean {
  const { lines, sectors, blockmap } = game.L;
  const { size, w, h, cells } = blockmap;
  const reach = thing.radius - SKIN;
  box.x1 = x - reach;
  box.y1 = y - reach;
  box.x2 = x + reach;
  box.y2 = y + reach;
  // A line can be listed in several cells; the new stamp marks those already seen in this pass.
  // linesAlong draws from the same counter.
  const stamp = ++game.L.validcount;
  // Clamped to the grid, so a body wholly outside it gets an empty range and meets no lines.
  const left = Math.max(0, Math.floor((box.x1 - blockmap.x) / size));
  const right = Math.min(w - 1, Math.floor((box.x2 - blockmap.x) / size));
  const last = Math.min(h - 1, Math.floor((box.y2 - blockmap.y) / size));
  for (let row = Math.max(0, Math.floor((box.y1 - blockmap.y) / size)); row <= last; row++) {
    for (let column = left; column <= right; column++) {
      for (const index of cells[row * w + column]!) {
        const line = lines[index]!;
        if (line.validcount === stamp) continue;
        line.validcount = stamp;
        if (!segBox(line.x1, line.y1, line.x2, line.y2, box)) continue;
        if (line.special) game.tmSpec.push(line);
        if (line.back < 0 || isBarred(line, thing)) {
          game.tmLine = line;
          return false;
        }
        // The body rests on the highest floor it touches and under the lowest ceiling; tmDrop
        // keeps the lowest floor. Touching floors 0 and 16 gives tmFloor 16 and tmDrop 0.
        for (const side of [line.front, line.back]) {
          const { floor, ceil } = sectors[side]!;
          if (floor > game.tmFloor) {
            game.tmFloor = floor;
            game.tmFloorLine = line;
          }
          if (floor < game.tmDrop) game.tmDrop = floor;
          if (ceil < game.tmCeil) {
            game.tmCeil = ceil;
            game.tmCeilLine = line;
          }
        }
      }
    }
  }
  return true;
}

/**
 * Missiles pass such lines. 'all' holds back everybody else, 'monsters' whoever has no player.
 */
const isBarred = ({ blocks }: Line, thing: Thing): boolean =>
  !!blocks && !(thing.flags & MF.MISSILE) && (blocks === 'all' || !thing.player);

function passesThings(game: Game, thing: Thing, x: number, y: number): boolean {
  if (!(thing.flags & (MF.SOLID | MF.MISSILE | MF.CHARGING))) return true;
  for (const other of thingsNear(game, x, y, thing.radius)) {
    if (other === thing || !(other.flags & (MF.SOLID | MF.SHOOTABLE))) continue;
    const reach = other.radius + thing.radius;
    if (Math.abs(other.x - x) >= reach || Math.abs(other.y - y) >= reach) continue;
    if (thing.flags & MF.MISSILE) {
      // Height counts for missiles only, and a missile passes through its own target, so the
      // shooter is not hit by it.
      if (thing.z > other.z + other.height || thing.z + thing.height < other.z || other === thing.target) continue;
      if (other.flags & MF.SHOOTABLE) missileHit(game, thing, other);
      return false;
    }
    if (thing.flags & MF.CHARGING) {
      ram(game, thing, other);
      return false;
    }
    if (!(other.flags & MF.SOLID)) continue;
    // Two that already stand in each other may part.
    const before = Math.max(Math.abs(other.x - thing.x), Math.abs(other.y - thing.y));
    // With a reach of 32 and a distance of 20, a step to 21 is allowed and a step to 19 is
    // refused. The larger of the two axis distances decides.
    if (before < reach - 1 && Math.max(Math.abs(other.x - x), Math.abs(other.y - y)) > before) continue;
    return false;
  }
  return true;
}

function ram(game: Game, thing: Thing, other: Thing): void {
  // One to eight times the damage of its kind: with 3 that is 3 to 24.
  if (other.flags & MF.SHOOTABLE) damage(game, other, thing, thing, ((game.rng.P() & 7) + 1) * thing.info.damage);
  stopCharge(game, thing);
}

function stopCharge(game: Game, thing: Thing): void {
  thing.flags &= ~MF.CHARGING;
  thing.momx = thing.momy = thing.momz = 0;
  setState(game, thing, 'see');
}

/** Moves a thing if it fits. */
export function tryMove(game: Game, thing: Thing, x: number, y: number): boolean {
  game.floatok = false;
  if (!checkPosition(game, thing, x, y)) return false;
  const { tmFloor, tmCeil, tmDrop } = game;
  if (!(thing.flags & MF.NOCLIP)) {
    // The line that would be to blame is noted before each height test, so that a refusal leaves
    // the right one for slide and isSkyAbove.
    game.tmLine = game.tmCeilLine;
    if (tmCeil - tmFloor < thing.height) return false;
    // The opening is tall enough. This stays true even if a test below fails because the body is
    // at the wrong height.
    game.floatok = true;
    if (!(thing.flags & MF.TELEPORT)) {
      if (tmCeil - thing.z < thing.height) return false;
      game.tmLine = game.tmFloorLine;
      if (tmFloor - thing.z > MAXSTEP) return false;
    }
    // Keeps walkers off ledges: the highest and lowest floor under the body may differ by MAXSTEP
    // at most, unless it floats or may drop.
    if (!(thing.flags & (MF.DROPOFF | MF.FLOAT)) && tmFloor - tmDrop > MAXSTEP) return false;
  }
  const { x: oldX, y: oldY } = thing;
  thing.floorz = tmFloor;
  thing.ceilingz = tmCeil;
  placeThing(game, thing, x, y);
  if ((thing.player || thing.info.speed) && !(thing.flags & (MF.MISSILE | MF.NOCLIP))) {
    crossTriggers(game, thing, oldX, oldY);
  }
  return true;
}

/**
 * Does not test whether the body fits and leaves floorz and ceilingz alone. The coordinates must
 * be set first, since the sector and the grid cell are derived from them.
 */
export function placeThing(game: Game, thing: Thing, x: number, y: number): void {
  thing.x = x;
  thing.y = y;
  thing.sector = pointSector(game.L, x, y);
  fileThing(game, thing);
}

/** Lines that act when somebody walks over them. */
function crossTriggers(game: Game, thing: Thing, oldX: number, oldY: number): void {
  for (const line of game.tmSpec) {
    if (line.special?.on !== 'walk' || !(thing.player || line.special.monsters)) continue;
    const side = lineSideOf(line, oldX, oldY);
    // Touching the line is not enough: the middle must have changed sides.
    if (side !== lineSideOf(line, thing.x, thing.y)) useSpecial(game, line, thing);
  }
  boardLift(game, thing, oldX, oldY);
}

/** A lift that waits above takes down whoever steps onto it. */
function boardLift(game: Game, { player, sector }: Thing, oldX: number, oldY: number): void {
  const { lift, floor, origFloor } = game.L.sectors[sector]!;
  // A floor below its upper stop means the lift is already down or on its way, and somebody who
  // was on it before does not start it again.
  if (!player || !lift || floor < (lift.high ?? origFloor) || pointSector(game.L, oldX, oldY) === sector) return;
  startLift(game, sector);
}

/** One tic's way over the ground. */
export function xyMovement(game: Game, thing: Thing): void {
  thing.momx = Math.max(-FASTEST, Math.min(FASTEST, thing.momx));
  thing.momy = Math.max(-FASTEST, Math.min(FASTEST, thing.momy));
  const stride = thing.player ? 6 : 9;
  // A player with a momentum of 20 takes 4 steps of 5 units, so that no single step is longer than
  // the stride on either axis. Standing still gives 0 steps.
  const steps = Math.ceil(Math.max(Math.abs(thing.momx), Math.abs(thing.momy)) / stride);
  for (let step = 0; step < steps; step++) {
    // Momentum is read again for each step, because slide may have turned or stopped it.
    const x = thing.x + thing.momx / steps;
    const y = thing.y + thing.momy / steps;
    if (tryMove(game, thing, x, y)) continue;
    if (thing.player) slide(game, thing, steps);
    else {
      meetWall(game, thing);
      break;
    }
  }
  // No friction for missiles and chargers, nor for anybody in the air.
  if (thing.flags & (MF.MISSILE | MF.CHARGING) || thing.z > thing.floorz) return;
  thing.momx *= FRICTION;
  thing.momy *= FRICTION;
  if (Math.abs(thing.momx) < 0.05 && Math.abs(thing.momy) < 0.05) thing.momx = thing.momy = 0;
}

function meetWall(game: Game, thing: Thing): void {
  // The failed move may already have removed the thing, for instance through missileHit.
  if (thing.removed) return;
  if (thing.flags & MF.MISSILE) {
    if (isSkyAbove(game, game.tmLine, thing)) remove(game, thing);
    else explodeMissile(game, thing);
  } else if (thing.flags & MF.CHARGING) stopCharge(game, thing);
  else thing.momx = thing.momy = 0;
}

/** A missile that leaves over a low wall is lost, not burst. */
function isSkyAbove({ L }: Game, line: Line | undefined, { z }: Thing): boolean {
  if (!line || line.back < 0) return false;
  const back = L.sectors[line.back]!;
  return back.ceilTex === SKY && L.sectors[line.front]!.ceilTex === SKY && z > back.ceil;
}

/** Along the wall that was in the way, else along one of the axes. */
function slide(game: Game, thing: Thing, steps: number): void {
  // Momentum and line are kept here because each attempt below runs tryMove, which overwrites
  // tmLine.
  const { momx, momy } = thing;
  const line = game.tmLine;
  if (line) {
    // Projects the momentum onto the wall: (3, 4) against a wall running (10, 0) gives a share of
    // 0.3 and leaves (3, 0).
    const share = (momx * line.dx + momy * line.dy) / (line.dx ** 2 + line.dy ** 2);
    if (goOn(game, thing, line.dx * share, line.dy * share, steps)) return;
  }
  if (goOn(game, thing, 0, momy, steps) || goOn(game, thing, momx, 0, steps)) return;
  if (slip(game, thing, momx, momy, steps)) return;
  thing.momx = thing.momy = 0;
}

/** Who only brushes a door post with his shoulder gets past it. */
function slip(game: Game, thing: Thing, momx: number, momy: number, steps: number): boolean {
  const speed = Math.hypot(momx, momy);
  if (speed < 0.01) return false;
  for (const side of [SHOULDER, -SHOULDER]) {
    // Shifts the step by 3 units at right angles to the way, first left, then right. The momentum
    // itself stays as it was.
    const x = thing.x + momx / steps - (momy / speed) * side;
    const y = thing.y + momy / steps + (momx / speed) * side;
    if (tryMove(game, thing, x, y)) return true;
  }
  return false;
}

function goOn(game: Game, thing: Thing, momx: number, momy: number, steps: number): boolean {
  // Without this, a push straight at a wall would leave almost nothing along it, and that empty
  // move would count as success before the axes were tried.
  if (Math.abs(momx) + Math.abs(momy) < 0.01) return false;
  if (!tryMove(game, thing, thing.x + momx / steps, thing.y + momy / steps)) return false;
  thing.momx = momx;
  thing.momy = momy;
  return true;
}

/** One tic's rise or fall. */
export function zMovement(game: Game, thing: Thing): void {
  const { player } = thing;
  // xyMovement has just raised floorz by a step. The eye drops by the same amount and then climbs
  // back: a step of 16 from rest sets deltaviewheight to 2.
  if (player && thing.z < thing.floorz) {
    player.viewheight -= thing.floorz - thing.z;
    player.deltaviewheight = (VIEWHEIGHT - player.viewheight) / 8;
  }
  thing.z += thing.momz;
  if (thing.flags & MF.FLOAT && thing.target) hover(thing, thing.target);
  // The first tic of a fall from rest gets double gravity.
  if (thing.z <= thing.floorz) land(game, thing);
  else if (!(thing.flags & MF.NOGRAVITY)) thing.momz -= thing.momz === 0 ? 2 * GRAVITY : GRAVITY;
  if (thing.removed || thing.z + thing.height <= thing.ceilingz) return;
  if (thing.momz > 0) thing.momz = 0;
  thing.z = thing.ceilingz - thing.height;
  if (thing.flags & MF.CHARGING) stopCharge(game, thing);
  if (!(thing.flags & MF.MISSILE) || thing.flags & MF.NOCLIP) return;
  if (game.L.sectors[thing.sector]!.ceilTex === SKY) remove(game, thing);
  else explodeMissile(game, thing);
}

/** Who floats comes to the height of whom it hunts. */
function hover(thing: Thing, target: Thing): void {
  if (thing.flags & (MF.CHARGING | MF.INFLOAT)) return;
  const distance = Math.hypot(target.x - thing.x, target.y - thing.y);
  const above = target.z + target.height / 2 - thing.z;
  // Climbs or sinks only when near enough: with 40 units of height to make up, the distance must
  // be under 120.
  if (distance < Math.abs(above) * 3) thing.z += Math.sign(above) * FLOATSPEED;
}

function land(game: Game, thing: Thing): void {
  if (thing.momz < 0) {
    // A hard landing pushes the eye down: a fall at -16 sets deltaviewheight to -2.
    if (thing.player && thing.momz < -8) {
      thing.player.deltaviewheight = thing.momz / 8;
      if (!thing.player.dead) game.sound('oof', thing);
    }
    thing.momz = 0;
  }
  thing.z = thing.floorz;
  if (thing.flags & MF.MISSILE && !(thing.flags & MF.NOCLIP)) explodeMissile(game, thing);
}

/** Puts the things of a sector at the right height after it has changed; false when one no longer fits. */
export function changeSector(game: Game, index: number): boolean {
  const { box: around } = game.L.sectors[index]!;
  let allFit = true;
  // Goes on after a misfit, so that the others get their new heights too. Only living, shootable
  // things count towards the answer.
  for (const thing of game.mobjs) {
    const { x, y, radius } = thing;
    if (thing.removed || thing.flags & MF.NOCLIP) continue;
    // Tests the body's edges against the sector's box, because a body may reach in while its
    // middle lies next door.
    if (x + radius < around.x1 || x - radius > around.x2 || y + radius < around.y1 || y - radius > around.y2) continue;
    if (!refit(game, thing) && thing.flags & MF.SHOOTABLE && thing.health > 0) allFit = false;
  }
  return allFit;
}

function refit(game: Game, thing: Thing): boolean {
  // Must be asked before floorz changes: whoever stood on the floor rides along with it, while
  // those in the air are only pressed down by the ceiling.
  const stood = thing.z === thing.floorz;
  const { L } = game;
  const sector = L.sectors[thing.sector]!;
  game.tmFloor = game.tmDrop = sector.floor;
  game.tmCeil = sector.ceil;
  game.tmSpec = [];
  // Reads lines but not bodies, so a moving floor does not set off missile hits or rams.
  passesLines(game, thing, thing.x, thing.y);
  thing.floorz = game.tmFloor;
  thing.ceilingz = game.tmCeil;
  if (stood) thing.z = thing.floorz;
  else if (thing.z + thing.height > thing.ceilingz) thing.z = thing.ceilingz - thing.height;
  return thing.ceilingz - thing.floorz >= thing.height;
}
