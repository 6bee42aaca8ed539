import { wayFrom } from '#kits/games/doorways.ts';
import type { Game } from '../rules/game.ts';
import type { Actor } from '../rules/records.ts';

/** Plans a way into his mind; false when there is none. */
export function pathTo(game: Game, actor: Actor, x: number, z: number, budget = 3000): boolean {
  const { W } = game;
  actor.ai.path = wayFrom(W, W.nav, actor, x, z, budget, W.level.gaps) ?? null;
  actor.ai.pathI = 0;
  return actor.ai.path !== null;
}
