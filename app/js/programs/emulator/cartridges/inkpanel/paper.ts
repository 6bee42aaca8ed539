import { number, type Shape } from '#lib/saved-state.ts';
import type { Mutant } from './fighters.ts';
import type { InkPanel } from './inkpanel.ts';
import { hurt } from './strikes.ts';

/** A folded piece of the page, or a blot of ink. */
export interface Plane {
  x: number;
  y: number;
  vx: number;
  vy: number;
  timer: number;
}

export const planeShape: Shape = { x: number, y: number, vx: number, vy: number, timer: number };

/** The age of what has met somebody: it goes. */
const spent = 999;

/** He tears a piece off his own page, which hurts a little; the plane comes back. */
export function foldPlane(game: InkPanel): void {
  const { hero, planes } = game;
  if (planes.length > 0 || hero.health <= 4) return;
  hero.health -= 4;
  Object.assign(hero, { pose: 'punch2', poseTimer: 16, landed: true });
  planes.push({ x: hero.x + 16 + hero.dir * 20, y: hero.y + 20, vx: hero.dir * 4.2, vy: -0.4, timer: 0 });
  game.sound?.sfx('tear');
}

export function stepPlanes(game: InkPanel): void {
  for (const plane of game.planes) {
    fly(game, plane);
    if (game.handTimer <= 0) for (const mutant of game.mutants) if (meets(plane, mutant)) cut(game, plane, mutant);
    if (plane.timer > 40 && Math.abs(game.hero.x + 16 - plane.x) < 12) plane.timer = spent;
  }
  game.planes = game.planes.filter(({ timer, x }) => timer < 160 && x > -40 && x < 300);
}

/** Away, and then back into his hand. */
function fly({ hero }: InkPanel, plane: Plane): void {
  plane.timer++;
  const returns = plane.timer > 26;
  if (returns) plane.vx += Math.sign(hero.x + 16 - plane.x) * 0.3;
  plane.vx = Math.max(-4.4, Math.min(4.4, plane.vx));
  if (returns) plane.vy += (hero.y + 18 - plane.y) * 0.004;
  plane.x += plane.vx;
  plane.y += plane.vy;
}

const meets = ({ x, y }: Plane, mutant: Mutant): boolean =>
  mutant.alive && mutant.safe === 0 && Math.abs(mutant.x + 16 - x) < 20 && Math.abs(mutant.y + 24 - y) < 34;

function cut(game: InkPanel, plane: Plane, mutant: Mutant): void {
  hurt(game, mutant, 9, Math.sign(plane.vx) * 1.2);
  mutant.safe = 20;
}

export function stepBlots(game: InkPanel): void {
  const { hero } = game;
  for (const blot of game.blots) {
    blot.timer++;
    blot.vy += 0.07;
    blot.x += blot.vx;
    blot.y += blot.vy;
    const isMet = Math.abs(hero.x + 16 - blot.x) < 13 && blot.y > hero.y && blot.y < hero.y + 52;
    if (!isMet || hero.safe > 0) continue;
    blot.timer = spent;
    hurt(game, hero, game.isHandFight ? 4 : 7, Math.sign(blot.vx) * 1.4);
  }
  game.blots = game.blots.filter(({ timer, y }) => timer < 200 && y < 196);
}

/** The inkpot that is left after a fight gives him new colour. */
export function drink(game: InkPanel): void {
  const { hero, pot } = game;
  if (!pot || Math.abs(hero.x + 16 - pot.x - 10) > 16) return;
  game.pot = null;
  hero.health = Math.min(100, hero.health + 35);
  game.sound?.sfx('gulp');
}
