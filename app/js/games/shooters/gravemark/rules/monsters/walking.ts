/*
 * Runs a monster's life from waiting, through the hunt, to rising again as a corpse. look waits
 * for a target and enters the see state; each call of chase then turns the monster, replaces a
 * lost target, attacks if it can, and otherwise takes a step. newChaseDir finds a way by really
 * trying steps through moveMonster, so choosing a direction already moves the monster. movecount
 * has several uses: steps left while hunting or strolling, and calls counted while lying dead.
 */
import type { Game } from '../game.ts';
import { remove, setState, spawn } from '../life.ts';
import { useSpecial } from '../lines.ts';
import { FLOATSPEED, MF, NODIR, normAng, PI, TICRATE, XSPEED, YSPEED } from '../measures.ts';
import { checkPosition, tryMove } from '../moving.ts';
import type { Thing } from '../records.ts';
import { checkSight } from '../sight.ts';
import { checkMeleeRange, checkMissileRange, lookForPlayers } from './senses.ts';

/** One step in the monster's direction. Answers whether it moved or did something else of use. */
function moveMonster(game: Game, monster: Thing): boolean {
  const { movedir, info } = monster;
  if (movedir === NODIR) return false;
  const x = monster.x + info.speed * XSPEED[movedir]!;
  const y = monster.y + info.speed * YSPEED[movedir]!;
  if (tryMove(game, monster, x, y)) {
    monster.flags &= ~MF.INFLOAT;
    // Walkers are set on the floor of the new place at once, so they climb and descend steps
    // without falling.
    if (!(monster.flags & MF.FLOAT)) monster.z = monster.floorz;
    return true;
  }
  // The move itself may have removed the monster; true keeps the caller from trying further
  // directions with it.
  if (monster.removed) return true;
  // floatok, tmFloor and tmSpec are read as the failed tryMove left them, so no other move may
  // come in between.
  if (monster.flags & MF.FLOAT && game.floatok) {
    monster.z += monster.z < game.tmFloor ? FLOATSPEED : -FLOATSPEED;
    monster.flags |= MF.INFLOAT;
    return true;
  }
  if (game.tmSpec.length === 0) return false;
  // The direction is dropped even if a door now opens; the next chase then finds no direction and
  // chooses anew.
  monster.movedir = NODIR;
  let worked = false;
  for (const line of game.tmSpec) {
    if (line.special?.on !== 'use') continue;
    // useSpecial stands before the ||, so each usable line is tried even after one has worked.
    worked = useSpecial(game, line, monster) || worked;
  }
  return worked;
}

function tryDirection(game: Game, monster: Thing, direction: number): boolean {
  monster.movedir = direction;
  if (!moveMonster(game, monster)) return false;
  // Up to 15 further steps before a new choice; chase also holds missiles back while this count
  // runs, except on fast skills.
  monster.movecount = game.rng.P() & 15;
  return true;
}

/**
 * Half a turn in eighths: 1 becomes 5, and 6 becomes 10 & 7, which is 2.
 */
const turnedBack = (direction: number): number => (direction === NODIR ? NODIR : (direction + 4) & 7);

/** Towards the target if possible, around what is in the way if not, back only as the last resort. */
function newChaseDir(game: Game, monster: Thing): void {
  const { target, movedir: before } = monster;
  if (!target) return;
  const back = turnedBack(before);
  const dx = target.x - monster.x;
  const dy = target.y - monster.y;
  // Within 10 units an axis counts as level and gives no direction. A target 100 east and 50 south
  // gives across 0 and along 6, hence slanted 7.
  const across = dx > 10 ? 0 : dx < -10 ? 4 : NODIR;
  const along = dy > 10 ? 2 : dy < -10 ? 6 : NODIR;
  if (across !== NODIR && along !== NODIR) {
    const slanted = across === 0 ? (along === 2 ? 1 : 7) : along === 2 ? 3 : 5;
    if (slanted !== back && tryDirection(game, monster, slanted)) return;
  }
  // The longer axis goes first, unless a draw above 200 swaps the two.
  const alongFirst = Math.abs(dy) > Math.abs(dx) !== game.rng.P() > 200;
  const straight = alongFirst ? [along, across] : [across, along];
  const turn = game.rng.P() & 1 ? 1 : 7;
  // A turn of 7 is one step back modulo 8: the list runs 0, 7, 6 and so on instead of 0, 1, 2.
  const around = Array.from({ length: 8 }, (_, step) => (step * turn) & 7);
  for (const direction of [...straight, before, ...around]) {
    if (direction !== NODIR && direction !== back && tryDirection(game, monster, direction)) return;
  }
  if (back !== NODIR && tryDirection(game, monster, back)) return;
  monster.movedir = NODIR;
}

/** Waits until it sees or hears somebody. */
export function look(game: Game, monster: Thing): void {
  // Nothing here clears the noise, so it also counts for a monster that looks later.
  const heard = game.L.sectors[monster.sector]!.soundTarget;
  const hears = heard && heard.flags & MF.SHOOTABLE && !game.player.notarget;
  // One in ambush ignores what it hears until it can see who made the noise.
  if (hears && !(monster.flags & MF.AMBUSH && !checkSight(game, monster, heard))) monster.target = heard;
  else if (!lookForPlayers(game, monster, false)) {
    if (monster.info.strolls && !(monster.flags & MF.AMBUSH)) stroll(game, monster);
    return;
  }
  wake(game, monster);
}

/** A few steps up and down, to be heard through the wall; then he stops, which is heard as well. */
function stroll(game: Game, monster: Thing): void {
  // Whose hunt has ended may still count steps without a direction.
  if (monster.movecount <= 0 || monster.movedir === NODIR) {
    monster.movecount = 0;
    if (game.rng.P() < 24) {
      monster.movedir = game.rng.P() & 7;
      // Four to eleven steps. The mask on the direction keeps it from 0 to 7, so it is never
      // NODIR.
      monster.movecount = 4 + (game.rng.P() & 7);
    }
    return;
  }
  monster.movecount--;
  const { movedir, info } = monster;
  const x = monster.x + info.speed * XSPEED[movedir]!;
  const y = monster.y + info.speed * YSPEED[movedir]!;
  if (!tryMove(game, monster, x, y)) {
    monster.movecount = 0; // He opens no doors: this is his post.
    return;
  }
  monster.z = monster.floorz;
  turnTo(monster, (movedir * PI) / 4);
  game.sound('step', monster);
}

function wake(game: Game, monster: Thing): void {
  const { see } = monster.info.sounds;
  if (see) game.sound(see, monster);
  game.emit({ kind: 'speech', text: monster.type });
  setState(game, monster, 'see');
}

export function chase(game: Game, monster: Thing): void {
  const { info } = monster;
  if (monster.reactiontime > 0) monster.reactiontime--;
  if (monster.threshold > 0) {
    if (!monster.target || monster.target.health <= 0) monster.threshold = 0;
    else monster.threshold--;
  }
  if (monster.movedir < NODIR) turnTo(monster, (monster.movedir * PI) / 4);
  if (!monster.target || !(monster.target.flags & MF.SHOOTABLE)) {
    monster.target = undefined;
    // With nobody in sight it goes back to its spawn state.
    if (!lookForPlayers(game, monster, true)) setState(game, monster, 'spawn');
    return;
  }
  if (monster.flags & MF.JUSTATTACKED) {
    monster.flags &= ~MF.JUSTATTACKED;
    // The round after a missile attack is spent here, so two such attacks never come in successive
    // rounds; fast skills skip only the change of direction.
    if (!game.sk.fast) newChaseDir(game, monster);
    return;
  }
  if (info.st.melee && checkMeleeRange(game, monster)) {
    setState(game, monster, 'melee');
    return;
  }
  if (info.st.missile && (game.sk.fast || !monster.movecount) && checkMissileRange(game, monster)) {
    // Set before setState, because entering the state may run its action at once.
    monster.flags |= MF.JUSTATTACKED;
    setState(game, monster, 'missile');
    return;
  }
  // The count drops first: once it is below 0, the old direction is not tried again.
  if (--monster.movecount < 0 || !moveMonster(game, monster)) newChaseDir(game, monster);
  if (info.sounds.active && game.rng.P() < 3) game.sound(info.sounds.active, monster);
}

/** An eighth of a turn at a time. */
function turnTo(monster: Thing, angle: number): void {
  const away = normAng(angle - monster.angle);
  // From 0 towards 135 degrees it passes 45 and 90; a rest of 45 or less is taken whole, so it
  // ends exactly on the angle.
  monster.angle = Math.abs(away) <= PI / 4 ? angle : normAng(monster.angle + (Math.sign(away) * PI) / 4);
}

/** Corpses get up again, where their skill wants it. */
export function nightmareRespawn(game: Game, corpse: Thing): void {
  corpse.movecount++;
  // At least 420 calls must pass, then there is a chance only when leveltime is a multiple of 32.
  // The draw comes after these tests, so the other tics use up no random number.
  if (corpse.movecount < 12 * TICRATE || game.leveltime % 32 !== 0 || game.rng.P() > 4 || !corpse.spawnPoint) return;
  const { type, x, y, angle } = corpse.spawnPoint;
  const risen = spawn(game, type, x, y, undefined, angle);
  // The place can only be tested with a thing to put there. If it is blocked, the newcomer goes
  // and the corpse stays for another try.
  if (!checkPosition(game, risen, x, y)) {
    remove(game, risen);
    return;
  }
  risen.flags &= ~MF.COUNTKILL; // The tally knows each of them once.
  // Handed on, so that the risen monster can come back again after its next death.
  risen.spawnPoint = corpse.spawnPoint;
  spawn(game, 'tfog', corpse.x, corpse.y, corpse.z);
  spawn(game, 'tfog', x, y, risen.z);
  game.sound('telept', risen);
  remove(game, corpse);
}
