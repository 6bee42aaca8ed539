/*
 * Moves the partner in one of three ways: led by the second player, following the heroine, or
 * flying after a throw. Button presses only set speeds and flags; stepRaskel then picks the
 * sideways speed, unless he is thrown, and fall adds gravity, moves him and lets a thrown one
 * strike.
 */
import { moveBody } from '../../kit/body.ts';
import type { Pad } from '../../kit/cartridge.ts';
import type { AcornDuo } from './acornduo.ts';
import { strikeEnemy } from './harm.ts';
import { height, width } from './pair.ts';

/** The second player's buttons: a leap, and a shoulder in somebody's side. */
export function moveRaskel(game: AcornDuo, key: 'c' | 'y'): void {
  const { partner } = game;
  if (!partner.ground || partner.thrown || game.hero.holding === 'partner') return;
  partner.ground = false;
  if (key === 'c') partner.vy = -5.4;
  else {
    game.force = 1;
    Object.assign(partner, { vx: 3.6 * partner.dir, vy: -1.6, thrown: true });
  }
  game.sound?.sfx(key === 'c' ? 'jump' : 'swing');
}

/** Raskel keeps close, and after a throw he comes back on his own feet. */
export function stepRaskel(game: AcornDuo, input: Pad): void {
  const { partner, hero } = game;
  if (hero.holding === 'partner') return;
  // A held button renews the lead to 300 steps; once they have run out, follow takes over.
  game.led = input.x || input.z || input.c || input.y ? 300 : Math.max(0, game.led - 1);
  if (!partner.thrown) {
    if (game.led > 0) partner.vx = (Number(input.z) - Number(input.x)) * 1.6;
    else follow(game);
    if (partner.vx) partner.dir = partner.vx > 0 ? 1 : -1;
  }
  partner.pace += Math.abs(partner.vx);
  fall(game);
}

function follow({ partner, hero, frame }: AcornDuo): void {
  const away = hero.x - partner.x;
  partner.vx = Math.abs(away) > 30 ? Math.sign(away) * 1.4 : 0;
  const isBelow = partner.ground && hero.ground && hero.y < partner.y - 20;
  if (isBelow && Math.abs(away) < 70 && frame % 40 === 0) partner.vy = -5.2;
}

function fall(game: AcornDuo): void {
  const { partner } = game;
  // Taken before the move, so that a bounce gives back half the speed of arrival: 3.6 turns into
  // -1.8.
  const { vx } = partner;
  partner.vy = Math.min(4.4, partner.vy + (partner.thrown ? 0.2 : 0.26));
  const { side } = moveBody(partner, width, height, game);
  if (!partner.thrown) return;
  if (side) partner.vx = -vx * 0.5;
  strikeEnemy(game, { x: partner.x - 2, y: partner.y + 2, width: 18, height: 20 }, game.force);
  // Cleared after the strike, so he can still hit somebody in the very step in which he lands.
  if (partner.ground) partner.thrown = false;
}
