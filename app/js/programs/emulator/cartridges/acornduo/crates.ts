/*
 * Defines the crates and moves those that nobody holds. A resting crate falls, can stand on others
 * and can carry the hero, whereas a thrown one looks for an enemy or an obstacle at each step
 * until endFlight decides what becomes of it. Crates are switched off through active and not taken
 * out of the list, since hero.holding refers to them by index.
 */
import { bodyShape, flag, oneOf, orNone, type Shape } from '#lib/saved-state.ts';
import { type Body, type Box, moveBody } from '../../kit/body.ts';
import type { AcornDuo } from './acornduo.ts';
import { strikeEnemy } from './harm.ts';
import { dropPrize, type Prize, prizeKinds } from './prizes.ts';

const kinds = ['wood', 'steel', 'apple'] as const;
export type Reward = Prize['kind'] | null;
export interface Crate extends Body {
  kind: (typeof kinds)[number];
  reward: Reward;
  active: boolean;
  thrown: boolean;
}

export const crateShape: Shape = {
  ...bodyShape,
  kind: oneOf(...kinds),
  reward: orNone(oneOf(...prizeKinds)),
  active: flag,
  thrown: flag,
};

export const makeCrate = (kind: Crate['kind'], x: number, y: number, reward: Reward, ground: boolean): Crate => ({
  kind,
  x,
  y,
  vx: 0,
  vy: 0,
  ground,
  reward,
  active: true,
  thrown: false,
});

export const boxOf = ({ x, y }: Body): Box => ({ x, y, width: 16, height: 16 });

/** Crates at rest carry whoever comes from above. */
export function standOnCrates(game: AcornDuo, who: Body, tall: number, feet: number): void {
  // Someone rising or already standing is left alone, so one can jump up through a crate from
  // below.
  if (who.vy < 0 || who.ground) return;
  for (const crate of game.crates) {
    const carries = crate.active && !crate.thrown && crate.kind !== 'apple' && crate !== game.heldCrate;
    if (!carries || crate === who) continue;
    // The feet must have been at most 3 pixels below the crate's top before the move and have
    // reached it after. For a crate at y 158 and a body 16 tall, feet at 160 before the move still
    // count, and the body is set to y 142; feet at 165 mean it came from the side.
    if (who.x + 13 < crate.x || who.x > crate.x + 15 || feet > crate.y + 3 || who.y + tall < crate.y) continue;
    Object.assign(who, { y: crate.y - tall, vy: 0, ground: true });
  }
}

export function stepCrates(game: AcornDuo): void {
  for (const crate of game.crates) if (crate.active && crate !== game.heldCrate) stepCrate(game, crate);
}

function stepCrate(game: AcornDuo, crate: Crate): void {
  const feet = crate.y + 16;
  // Kept from before the move, so that a rebound still knows the direction of flight whatever the
  // collision does to vx.
  const { vx } = crate;
  crate.vy = Math.min(4.4, crate.vy + 0.22);
  const { side } = moveBody(crate, 16, 16, game);
  if (!crate.thrown) {
    standOnCrates(game, crate, 16, feet);
    return;
  }
  // The strike stands before the wall test, because the other way round a crate touching a wall
  // would skip the enemy there.
  const isHard = strikeEnemy(game, boxOf(crate), crate.kind === 'steel' ? 2 : 1) || side;
  if (isHard || crate.ground) endFlight(game, crate, vx, isHard);
}

/** Steel rebounds, wood breaks, and an apple breaks only on something hard. */
function endFlight(game: AcornDuo, crate: Crate, vx: number, isHard: boolean): void {
  crate.thrown = false;
  crate.vx = 0;
  if (crate.kind === 'steel') {
    // Steel flying right is set back 4 pixels to the left. It stays active and can be picked up
    // again, as can an apple that lands on the ground.
    if (isHard) crate.x -= Math.sign(vx) * 4;
    game.sound?.sfx('clang');
  } else if (crate.kind === 'wood' || isHard) breakCrate(game, crate);
}

const splinters = [
  [-1.4, -2.4],
  [1.2, -2.8],
  [-0.6, -3.4],
  [1.7, -1.8],
] as const;

function breakCrate(game: AcornDuo, crate: Crate): void {
  crate.active = false;
  game.sound?.sfx('brick');
  const color = crate.kind === 'apple' ? '#d84818' : '#f09030';
  const [x, y] = [crate.x + 8, crate.y + 8];
  for (const [vx, vy] of splinters) game.fx.push({ kind: 'debris', x, y, vx, vy, gravity: 0.2, maxTimer: 30, color });
  if (crate.reward) dropPrize(game, crate.reward, crate.x, crate.y - 4);
}
