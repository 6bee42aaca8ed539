/*
 * Takes one blow to the player through protection, health, outfit wear and bleeding, then hands a
 * fatal one to game.die. The share kept off is worked out before the wear, so a blow cannot weaken
 * the outfit against itself.
 */
import type { Actor, DamageKind } from '../records.ts';
import { inSlot, outfitStats } from './bag.ts';
import { clamp } from './clock.ts';
import type { Game } from './game.ts';

const guardedBy = {
  bullet: 'armor',
  melee: 'armor',
  blast: 'armor',
  gravity: 'armor',
  burn: 'burn',
  shock: 'shock',
  chem: 'chem',
} as const;

/** Whoever hurts the hero does it here: clothes keep some of it away, and wear out by it. */
export function harmPlayer(game: Game, amount: number, kind: DamageKind, source: Actor | null, pierce = 0): void {
  const { player, diff } = game;
  if (game.dead || game.isInvulnerable || amount <= 0) return;
  const guard = Object.hasOwn(guardedBy, kind) ? guardedBy[kind as keyof typeof guardedBy] : undefined;
  // Armour 0.62 against a bullet of pierce 0.55 keeps 0.62 * 0.67, about 0.415.
  const kept = guard ? clamp(outfitStats(game)[guard], 0, 0.85) * (kind === 'bullet' ? 1 - pierce * 0.6 : 1) : 0;
  const harm = amount * diff.harm * (1 - kept);
  player.hp -= harm;
  const outfit = inSlot(game, 'outfit');
  // Wear follows the raw amount, not the harm that got through.
  if (outfit?.cond !== undefined && guard) outfit.cond = Math.max(0, outfit.cond - amount * 0.0007);
  if (kind === 'bullet' || kind === 'melee') player.bleed = Math.min(10, player.bleed + harm * 0.045);
  const yaw = source ? Math.atan2(source.y - player.y, source.x - player.x) : null;
  // Harm of 0.8 or less is reported only when hurtT has run out.
  if (harm > 0.8 || player.hurtT <= 0) {
    player.hurtT = 0.5;
    player.hurtYaw = yaw ?? player.yaw;
    game.emit({ type: 'hurt', amount: harm, kind, yaw });
    if (harm > 2) game.sound2d('hurt', clamp(harm / 25, 0.3, 1));
  }
  if (player.hp <= 0) game.die(kind, source);
}
