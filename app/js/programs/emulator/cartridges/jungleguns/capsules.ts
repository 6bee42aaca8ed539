/*
 * Carries weapons to the commandos. A closed capsule drifts right on a wave until openCapsule
 * opens it; from then on fall pulls it down until a tile holds it. stepCapsules moves all capsules
 * first and then filters the list, and that filter is also where a touching runner takes the
 * weapon.
 */
import { flag, number, oneOf, type Shape } from '#lib/saved-state.ts';
import { type Box, touches } from '../../kit/body.ts';
import { burst } from './harm.ts';
import type { JungleGuns } from './jungleguns.ts';
import { boxOf } from './runners.ts';
import { type Weapon, weapons } from './weapons.ts';

/** Flies by with a weapon in it. */
export interface Capsule {
  x: number;
  y: number;
  weapon: Weapon;
  /** Shot open, it falls. */
  open: boolean;
  vy: number;
  timer: number;
}

export const capsuleShape: Shape = {
  x: number,
  y: number,
  weapon: oneOf(...weapons),
  open: flag,
  vy: number,
  timer: number,
};

export const makeCapsule = (weapon: Weapon, x: number, y: number): Capsule => ({
  x,
  y,
  weapon,
  open: false,
  vy: 0,
  timer: 0,
});

export function openCapsule(game: JungleGuns, capsule: Capsule): void {
  Object.assign(capsule, { open: true, vy: -2 });
  burst(game, capsule.x + 10, capsule.y + 6, 10);
}

export function stepCapsules(game: JungleGuns): void {
  for (const capsule of game.capsules) {
    capsule.timer++;
    if (capsule.open) fall(game, capsule);
    else {
      capsule.x += 0.2;
      capsule.y += Math.sin(capsule.timer / 16) * 0.7;
    }
  }
  game.capsules = game.capsules.filter((capsule) => !isTaken(game, capsule) && capsule.y < 230);
}

function fall(game: JungleGuns, capsule: Capsule): void {
  // From -2 it rises for 16 steps and turns downward on the 17th, at 0.04.
  capsule.vy = Math.min(2.5, capsule.vy + 0.12);
  const feet = capsule.y + 14 - game.top;
  // Rows are counted from game.top, so with top 4 and y 166 the feet are at 176, row 11, remainder
  // 0: it rests. It falls at most 2.5 a step, so it cannot skip the 4 pixel band at a tile's upper
  // edge.
  const isOnGround = game.solidAt(Math.floor((capsule.x + 9) / 16), Math.floor(feet / 16)) !== 0 && feet % 16 < 4;
  if (capsule.vy <= 0 || !isOnGround) capsule.y += capsule.vy;
}

function isTaken(game: JungleGuns, { x, y, open, weapon }: Capsule): boolean {
  const box: Box = { x, y, width: 18, height: 14 };
  if (!open || !game.runners.some((runner) => touches(boxOf(runner), box))) return false;
  game.weapon = weapon;
  game.score += 500;
  game.sound?.sfx('powerup');
  return true;
}
