/*
 * Lets go of what the player holds, and wakes props so that stepProps moves them again.
 */
import { launched } from '../minds/alarm.ts';
import type { Game } from './game.ts';
import { vec } from './math.ts';
import type { Prop } from './records.ts';

export function dropHeld(game: Game, soft: boolean): void {
  const { player } = game;
  const { held } = player;
  if (!held) return;
  const { ent, mode } = held;
  player.held = undefined;
  ent.held = undefined;
  if (ent.kind === 'npc') launched(game, ent, vec());
  else {
    // Half of the player's sideways speed is passed on: running at 6 leaves the prop with 3.
    ent.vel = vec(player.vel.x / 2, 0.5, player.vel.z / 2);
    wake(ent);
  }
  if (soft) game.sound(mode === 'gravgun' ? 'gg_drop' : 'drop_prop');
}

export function wake(prop: Prop): void {
  prop.sleeping = false;
  prop.stillT = 0;
}
