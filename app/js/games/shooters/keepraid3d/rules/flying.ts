/*
 * Moves each projectile one step a tic and drops it once it meets the player or a blocked tile,
 * leaving a burst and a sound behind. updateEffects plays the bursts frame by frame and removes
 * those whose sequence has run out.
 */
import { PROJECTILES } from '../data/enemies.ts';
import { takeDamage } from './fortunes.ts';
import type { Game } from './game.ts';
import type { Projectile } from './records.ts';
import { tileBlocked } from './tiles.ts';

// What flies, and how it bursts.

const explosion = ['boom0', 'boom1', 'boom2', 'boom3'] as const;
const puff = ['puff0', 'puff1'] as const;

export function updateProjectiles(game: Game): void {
  game.projectiles = game.projectiles.filter((flying) => {
    flying.t++;
    flying.x += flying.dx;
    flying.y += flying.dy;
    if (Math.abs(flying.x - game.px) < 0.5 && Math.abs(flying.y - game.py) < 0.5) {
      const [least, more] = PROJECTILES[flying.kind].damage;
      // A roll of 0 gives the least damage and 255 gives least + more; with 10 and 20, a roll of
      // 128 gives 10 + 10 = 20.
      takeDamage(game, least + Math.floor((game.rand() * more) / 255), game.actors[flying.owner] ?? null);
    } else if (!tileBlocked(game, Math.floor(flying.x), Math.floor(flying.y))) {
      return true;
    }
    burst(game, flying);
    return false;
  });
}

function burst(game: Game, { x, y, dx, dy, kind }: Projectile): void {
  const seq = kind === 'rocket' ? explosion : puff;
  // One step back, so the burst shows in front of the wall and not inside it.
  game.effects.push({ x: x - dx, y: y - dy, seq, f: 0, tics: 0 });
  game.snd(kind === 'flask' ? 'u_glass' : 'u_boom', x, y);
}

export function updateEffects(game: Game): void {
  for (const effect of game.effects) {
    if (++effect.tics < 6) continue;
    effect.tics = 0;
    effect.f++;
  }
  game.effects = game.effects.filter(({ f, seq }) => f < seq.length);
}
