/*
 * Advances the game by one tic as a state machine: stepGame hands the tic to one routine by
 * game.mode, and the routines set the mode for the tics to come. Modes without a branch here, such
 * as 'dead' and 'exited', only let the flashes fade. The events start empty at each step, so a
 * caller has to collect them before the next.
 */
import { DEG } from '../data/constants.ts';
import { bossKillTic, deathcamTic } from './boss-end.ts';
import { wrapAngle } from './directions.ts';
import { updateDoors } from './doors.ts';
import { updateEffects, updateProjectiles } from './flying.ts';
import type { Game } from './game.ts';
import { updateActors } from './minds.ts';
import { movePlayer } from './moving.ts';
import { checkPickups } from './pickups.ts';
import { updatePushwall } from './push-wall.ts';
import type { Input } from './records.ts';
import { useOnPress } from './using.ts';
import { weaponTic } from './weapons.ts';

// One tic of a game, by its mode.

const EXIT_TICS = 50;
const DYING_TICS = 80;

export function stepGame(game: Game, input: Input = {}): void {
  game.events = [];
  if (game.mode === 'play') playTic(game, input);
  else if (game.mode === 'dying') dyingTic(game);
  else if (game.mode === 'exit') exitTic(game);
  else if (game.mode === 'bosskill') bossKillTic(game);
  else if (game.mode === 'deathcam') deathcamTic(game);
  game.damageFlash = Math.max(0, game.damageFlash - 1 / 20);
  game.bonusFlash = Math.max(0, game.bonusFlash - 1 / 12);
}

function playTic(game: Game, input: Input): void {
  game.time++;
  game.floorTics++;
  // Cleared before weaponTic, which sets it again for a gunshot, so that it tells of this tic
  // alone when updateActors runs.
  game.madenoise = false;
  movePlayer(game, input);
  weaponTic(game, input);
  useOnPress(game, input);
  updateDoors(game);
  updatePushwall(game);
  updateActors(game);
  updateProjectiles(game);
  updateEffects(game);
  checkPickups(game);
  if (game.health <= 0) startDying(game);
}

function startDying(game: Game): void {
  game.mode = 'dying';
  game.dyingTics = 0;
  const killer = game.killer;
  game.dieAngle = killer ? Math.atan2(killer.y - game.py, killer.x - game.px) : game.angle;
  game.snd('p_die');
}

function dyingTic(game: Game): void {
  game.dyingTics++;
  const left = wrapAngle(game.dieAngle - game.angle);
  // Turns by 3 degrees a tic and lands exactly once no more than 3 are left, where a whole step
  // could swing past. Half a turn takes 60 of the 80 tics.
  if (Math.abs(left) <= 3 * DEG) game.angle = game.dieAngle;
  else game.angle += Math.sign(left) * 3 * DEG;
  updateActors(game);
  updateEffects(game);
  if (game.dyingTics >= DYING_TICS) game.mode = 'dead';
}

function exitTic(game: Game): void {
  if (++game.exitTics > EXIT_TICS) game.mode = 'exited';
}
