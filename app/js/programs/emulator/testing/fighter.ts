/*
 * Chooses the keys for one frame of a BladeClash bout from the game's state, without any memory.
 * Shots come first, then the opponent's blows, then the distance, and only close by does it
 * attack.
 */
import type { BladeClash } from '../cartridges/bladeclash/bladeclash.ts';
import { blows } from '../cartridges/bladeclash/moves.ts';
import type { PadKey } from '../kit/cartridge.ts';

/** Fights as somebody who has found out what works: blocks, comes near, and kicks low. */
export function fight(game: BladeClash): PadKey[] {
  const { player, opponent, frame, phase } = game;
  if (game.mode !== 'play') return frame % 20 < 10 ? ['start'] : [];
  const away = Math.abs(opponent.x - player.x);
  const towards: PadKey = opponent.x > player.x ? 'right' : 'left';
  if (phase === 'finish') return [];
  const shot = game.projectiles.find(({ fromPlayer, x }) => !fromPlayer && Math.abs(x - player.x - 28) < 60);
  if (shot) return shot.kind === 'hammer' ? ['up', towards] : ['down'];
  if (blows[opponent.pose] && away < 62) return ['c'];
  // Beyond 110 it presses x for 4 frames in every 90 and walks nearer in the others.
  if (away > 50) return away > 110 && frame % 90 < 4 ? ['x'] : [towards];
  // Down stays held while the button is pressed for 4 frames and released for 4. In each 32 frames
  // the first press is a and the next three are b.
  return frame % 8 < 4 ? ['down', frame % 32 < 8 ? 'a' : 'b'] : ['down'];
}
