/*
 * Makes a human actor say a random line for the occasion, and clears an actor's entry in `minds`.
 */
import type { Actor } from '../records.ts';
import { BARKS } from '../story/barks.ts';
import type { Game } from './game.ts';
import { minds } from './mind.ts';

export const forget = (actor: Actor): void => void minds.delete(actor);

// ── To speak ──

export function bark(game: Game, a: Actor, when: keyof typeof BARKS): void {
  // Whoever is still speaking is not interrupted.
  if (a.kind !== 'human' || a.saysT > 0 || a.faction === 'zombie') return;
  a.says = game.rng.pick(BARKS[when]);
  a.saysT = 3.4;
  game.sound(`voice_${a.id % 4}`, a.x, a.y, a.z + 1.6, 0.7);
}
