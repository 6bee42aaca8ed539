/*
 * Stages the end of a boss in two parts. While the mode is bosskill, actors and effects keep
 * moving and the tics are counted. startDeathcam then moves the player to a spot facing the boss
 * and starts the fall again, and deathcamTic plays it, waits a little and sets the mode to won.
 * Both parts share game.bossKill, which holds the boss's id and the count of tics.
 */
import { TIC } from '../data/constants.ts';
import { setAnim } from './actors.ts';
import { updateEffects } from './flying.ts';
import type { Game } from './game.ts';
import { updateActors } from './minds.ts';
import type { Actor } from './records.ts';
import { lineClear } from './sight.ts';
import { tileBlocked } from './tiles.ts';

// The end of a boss, shown once more.

export function bossKillTic(game: Game): void {
  game.bossKill!.tics++;
  updateActors(game);
  updateEffects(game);
}

/** Shows the end of the boss once more, from the nearest free place that looks at it. */
export function startDeathcam(game: Game): void {
  const boss = game.bossKill && game.actors[game.bossKill.id];
  if (!boss) return;
  const view = placeToSee(game, boss);
  game.px = view.x;
  game.py = view.y;
  game.tileX = Math.floor(view.x);
  game.tileY = Math.floor(view.y);
  game.angle = Math.atan2(boss.y - view.y, boss.x - view.x);
  game.areaDirty = true;
  game.mode = 'deathcam';
  // The count starts again at zero, because deathcamTic uses it for the pause after the fall.
  game.bossKill = { id: boss.id, tics: 0 };
  setAnim(game, boss, 'die', [
    ['die1', 40],
    ['die2', 40],
    ['die3', 40],
  ]);
  game.snd(boss.def.die[0], boss.x, boss.y);
}

/**
 * Tries 16 directions at each distance, farthest distance first, fanning out from the player's
 * side: 0, then 22.5 degrees one way, 22.5 the other, 45, and so on to 180. If none is free with a
 * clear line, the player stays where he is.
 */
function placeToSee(game: Game, { x, y }: Actor): { x: number; y: number } {
  const toPlayer = Math.atan2(game.py - y, game.px - x);
  for (const distance of [2.2, 1.8, 1.4]) {
    for (let turn = 0; turn < 16; turn++) {
      const angle = toPlayer + ((turn % 2 ? 1 : -1) * Math.ceil(turn / 2) * Math.PI) / 8;
      const place = { x: x + Math.cos(angle) * distance, y: y + Math.sin(angle) * distance };
      const isFree = !tileBlocked(game, Math.floor(place.x), Math.floor(place.y));
      if (isFree && lineClear(game, place.x, place.y, x, y)) return place;
    }
  }
  return { x: game.px, y: game.py };
}

/**
 * Steps through the fall by itself instead of through playAnim, so animDone does not run a second
 * time for this boss.
 */
export function deathcamTic(game: Game): void {
  const boss = game.actors[game.bossKill!.id]!;
  if (boss.anim) {
    if (--boss.ftics > 0) return;
    if (boss.frame + 1 < boss.anim.length) {
      boss.frame++;
      boss.ftics = boss.anim[boss.frame]![1];
    } else {
      boss.anim = null;
      boss.state = 'dead';
    }
  } else if (++game.bossKill!.tics > 2 * TIC) {
    game.mode = 'won';
  }
}
