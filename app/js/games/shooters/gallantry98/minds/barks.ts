/*
 * Emits one random text from a list as a speech event for an actor, unless he is hidden, mayBark
 * refuses, or the player is more than 45 away.
 */
import { mayBark } from '#kits/games/minds.ts';
import type { Game } from '../rules/game.ts';
import type { Actor, Text } from '../rules/records.ts';

// ── What he says ──

export function bark(game: Game, actor: Actor, list: readonly Text[], isForced = false): void {
  const { ai, hidden } = actor;
  if (hidden || !mayBark(ai, game.rng, { isForced })) return;
  if (Math.hypot(actor.x - game.player.x, actor.z - game.player.z) > 45) return;
  // An empty list would yield undefined here, so callers pass at least one text.
  const text = game.L(list[Math.floor(game.rng() * list.length)]!);
  const voice = actor.tpl === 'stahl' ? 2 : actor.uid % 2;
  game.emit({ t: 'bark', uid: actor.uid, text, x: actor.x, y: actor.y + 2, z: actor.z, voice });
}
