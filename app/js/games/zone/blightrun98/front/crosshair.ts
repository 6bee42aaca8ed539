// Whom one looks at: from afar under the crosshair, and face to face in a talk.
import { turnBetween } from '#kits/games/minds.ts';
import type { Words } from '#kits/games/words.ts';
import { actorHeight } from '../minds/actors.ts';
import type { Game } from '../rules/game.ts';
import { eye } from '../rules/hero.ts';
import type { Actor } from '../rules/records.ts';
import { FACTIONS } from '../rules/tables.ts';
import type { Aim } from '../view/hud.ts';
import { t } from './texts.ts';

/** How far one looks below somebody's eyes while he speaks. */
const belowFace = 0.3;
/** From the top of a head to its eyes. */
const crown = 0.13;

export class Crosshair {
  private calls = 0;
  private aim: Aim | undefined;

  /** Who stands under it. Looked up at every sixth call. */
  target(game: Game, say: Words['say']): Aim | undefined {
    if (game.player.dead) return undefined;
    if (this.calls++ % 6 !== 0) return this.aim;
    const { player } = game;
    const actor = game.trace([player.x, game.eye, player.z], game.forward(), 60)?.actor;
    this.aim = undefined;
    if (!actor || actor.hidden || (actor.kind === 'mutant' && actor.invis > 0.6)) return undefined;
    const att = actor.dead ? 0 : game.attitudeOf(actor, 'player');
    let sub = '';
    if (actor.dead) sub = say(t.dead);
    else if (actor.wounded) sub = say(t.wounded);
    else if (actor.kind === 'human')
      sub = `${game.inLanguage(FACTIONS[actor.faction]!)}, ${say(att < 0 ? t.enemy : att > 0 ? t.friend : t.neutral)}`;
    this.aim = { name: game.inLanguage(actor.name), sub, att };
    return this.aim;
  }
}

/** Both turn to each other, so that the face of whoever speaks stands above what is said. */
export function lookAt({ player }: Game, actor: Actor, seconds: number): void {
  const { x, y, z } = actor;
  const [ex, ey, ez] = eye(player);
  const share = Math.min(1, seconds * 7);
  player.yaw += turnBetween(player.yaw, Math.atan2(x - ex, z - ez)) * share;
  const up = Math.atan2(y + actorHeight(actor) - crown - ey, Math.hypot(x - ex, z - ez)) - belowFace;
  player.pitch += (up - player.pitch) * share;
  if (!actor.wounded) actor.yaw += turnBetween(actor.yaw, Math.atan2(player.x - x, player.z - z)) * share;
}
