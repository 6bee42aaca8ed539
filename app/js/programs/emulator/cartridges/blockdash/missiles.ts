/*
 * Creates, moves and removes two kinds of missile: the hero's rivets and the things that fall on
 * him. In each step a rivet hops, is tested against foes, leaves a blast if used up and is then
 * filtered out, in that order. Its timer counts steps and doubles as the mark of its end.
 */
import { type Body, moveBody, touches } from '../../kit/body.ts';
import { screenWidth } from '../../kit/camera.ts';
import type { BlockDash } from './blockdash.ts';
import { flip, hurtCount, isAlive } from './defeats.ts';
import { foeBox } from './foes.ts';
import { getHurt, heroBox } from './hero.ts';

/** The bricklayer's own missile: it hops along the ground. */
export interface Rivet extends Body {
  timer: number;
}
/** A thing thrown by the count. */
export interface Thrown {
  x: number;
  y: number;
  vx: number;
  vy: number;
}

/**
 * A timer at or above this value removes the rivet, whether it was set by a hit or reached by
 * counting.
 */
const spent = 999;

export function throwRivet(game: BlockDash): void {
  const { power, duck, x, y, dir } = game.brindo;
  if (power < 2 || duck || game.rivets.length >= 2) return;
  game.rivets.push({ x: x + (dir > 0 ? 10 : -6), y: y + 8, vx: dir * 3.4, vy: 1, ground: false, timer: 0 });
  game.brindo.throwTimer = 10;
  game.sound?.sfx('shoot');
}

export function stepRivets(game: BlockDash): void {
  for (const rivet of game.rivets) {
    hop(game, rivet);
    hitFoe(game, rivet);
  }
  // Blasts come before the filter, which drops the used-up rivets; those that leave the picture
  // vanish without one.
  for (const { x, y, timer } of game.rivets)
    if (timer >= spent) game.fx.push({ kind: 'blast', x: x + 4, y: y + 4, maxTimer: 6, color: '' });
  game.rivets = game.rivets.filter(
    ({ timer, x, y }) => timer < spent && y < 232 && x > game.scrollX - 8 && x < game.scrollX + screenWidth,
  );
}

function hop(game: BlockDash, rivet: Rivet): void {
  rivet.timer++;
  rivet.vy = Math.min(3, rivet.vy + 0.25);
  // hitFoe still runs after this, so a foe standing at the wall is hit in the same step.
  if (moveBody(rivet, 8, 8, game).side) rivet.timer = spent;
  if (rivet.ground) rivet.vy = -2.6;
}

function hitFoe(game: BlockDash, rivet: Rivet): void {
  const hit = game.foes.find((foe) => isAlive(foe) && touches(foeBox(foe), { ...rivet, width: 8, height: 8 }));
  if (!hit) return;
  rivet.timer = spent;
  if (hit.kind === 'count') hurtCount(game, hit, 1);
  else flip(game, hit);
}

export function stepThrown(game: BlockDash): void {
  for (const thing of game.thrown) {
    thing.vy += 0.12;
    thing.x += thing.vx;
    thing.y += thing.vy;
    // A hit does not use the thing up, so it can touch him again on the next step.
    if (touches(heroBox(game.brindo), { x: thing.x + 1, y: thing.y + 1, width: 8, height: 6 })) getHurt(game);
  }
  game.thrown = game.thrown.filter(({ y }) => y < 232);
}
