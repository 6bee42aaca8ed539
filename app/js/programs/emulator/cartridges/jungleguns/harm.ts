/*
 * Decides who is hurt. touch checks a deadly box against the runners and sends a vulnerable one to
 * die or loseMate: the first stops play for the death scene, the second takes the mate away for a
 * while and lets play go on.
 */
import { type Box, touches } from '../../kit/body.ts';
import type { JungleGuns } from './jungleguns.ts';
import { boxOf } from './runners.ts';

export function burst({ fx }: JungleGuns, x: number, y: number, length: number): void {
  fx.push({ kind: 'blast', x, y, maxTimer: length, color: '' });
}

/** Something deadly; answers whether it met anybody. */
export function touch(game: JungleGuns, box: Box): boolean {
  // Only the first runner met counts, and an invulnerable one still makes the answer true.
  const met = game.runners.find((runner) => touches(boxOf(runner), box));
  if (met?.invulnerable === 0) {
    if (met === game.player) die(game);
    else loseMate(game);
  }
  return met !== undefined;
}

export function die(game: JungleGuns): void {
  // Several things can hit her in one step; after the first the mode is dying, so the rest change
  // nothing.
  if (game.mode !== 'play') return;
  game.show('dying');
  Object.assign(game.player, { vy: -3.4, ground: false, upright: true });
  game.sound?.sfx('lose');
}

export function loseMate(game: JungleGuns): void {
  const { mate } = game;
  if (!mate) return;
  burst(game, mate.x + 7, mate.y + 12, 18);
  game.mate = null;
  game.mateRest = 110;
  game.sound?.sfx('lose');
}
