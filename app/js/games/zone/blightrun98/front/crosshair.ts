import type { Words } from '#kits/games/words.ts';
import type { Game } from '../rules/game.ts';
import type { Actor } from '../rules/records.ts';
import { FACTIONS } from '../rules/tables.ts';
import type { Aim } from '../view/hud.ts';
import { t } from './texts.ts';

/** Whom one looks at from afar. */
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
