import type { JungleGuns } from './jungleguns.ts';
import { boxOf } from './runners.ts';
import type { Shot } from './shots.ts';

// Shots of the other side.

export function launch(
  { bullets }: JungleGuns,
  kind: Shot['kind'],
  x: number,
  y: number,
  [vx, vy]: readonly [vx: number, vy: number],
): void {
  bullets.push({ x, y, vx, vy, kind, fromPlayer: false, timer: 0, damage: 1 });
}

/** Straight at her, or somewhat beside. */
export function fireAt(game: JungleGuns, x: number, y: number, speed: number, aside = 0): void {
  fireAlong(game, angleToHer(game, x, y) + aside, x, y, speed);
}

/** Soldiers and turrets know eight directions only: she who lies down or steps aside in time is missed. */
export function fireRoughly(game: JungleGuns, x: number, y: number, speed: number): void {
  const eighth = Math.PI / 4;
  fireAlong(game, Math.round(angleToHer(game, x, y) / eighth) * eighth, x, y, speed + game.stage * 0.1);
}

function fireAlong(game: JungleGuns, angle: number, x: number, y: number, speed: number): void {
  launch(game, 'ball', x, y, [Math.cos(angle) * speed, Math.sin(angle) * speed]);
}

function angleToHer(game: JungleGuns, x: number, y: number): number {
  const target = boxOf(game.nearest(x));
  return Math.atan2(target.y + target.height / 2 - y, target.x + 4 - x);
}
