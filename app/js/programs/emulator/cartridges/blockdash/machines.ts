/*
 * Moves the lifts, carries the hero on them and works out where the embers of a wheel are. Lifts
 * keep their own position and speed, while a wheel stores only its middle and direction.
 */
import type { BlockDash } from './blockdash.ts';
import { type Hero, heroBox, heroHeight, heroWidth } from './hero.ts';

export interface Lift {
  x: number;
  y: number;
  isUpright: boolean;
  from: number;
  to: number;
  speed: number;
}
/** Four embers in a row that turn around a block. */
export interface Wheel {
  x: number;
  y: number;
  turn: 1 | -1;
}

export function stepLifts(lifts: readonly Lift[]): void {
  for (const lift of lifts) {
    const axis = lift.isUpright ? 'y' : 'x';
    lift[axis] += lift.speed;
    // The speed changes its sign at either end, so a lift must start between its limits.
    if (lift[axis] <= lift.from || lift[axis] >= lift.to) lift.speed = -lift.speed;
  }
}

export function rideLift(hero: Hero, lifts: readonly Lift[]): void {
  const feet = hero.y + heroHeight(hero);
  // Only a hero who is not rising is caught, so he can jump up through a lift. The 2 pixels above
  // let him follow one that sinks.
  const lift = lifts.find(
    ({ x, y }) => hero.vy >= 0 && hero.x + heroWidth > x && hero.x < x + 32 && feet >= y - 2 && feet <= y + 7,
  );
  if (!lift) return;
  hero.y = lift.y - heroHeight(hero);
  hero.vy = 0;
  hero.ground = true;
  if (!lift.isUpright) hero.x += lift.speed;
}

/** The middles of a wheel's embers. */
export function embersOf({ frame, world }: BlockDash, { x, y, turn }: Wheel): { x: number; y: number }[] {
  // The angle comes from the frame alone, so every call in one frame gives the same places. The
  // embers lie 9, 18, 27 and 36 pixels from the middle.
  const angle = (frame / 60) * turn * (1.1 + world * 0.08);
  return [1, 2, 3, 4].map((ember) => ({
    x: x + Math.cos(angle) * ember * 9,
    y: y + Math.sin(angle) * ember * 9,
  }));
}

export function burns(game: BlockDash, wheel: Wheel): boolean {
  const { x: left, y: top, width, height } = heroBox(game.brindo);
  return embersOf(game, wheel).some(({ x, y }) => x > left - 1 && x < left + width + 1 && y > top && y < top + height);
}
