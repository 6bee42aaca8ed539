/*
 * Moves the hero one step: jump, walking speed, gravity, the move itself, then planks and flowers,
 * and last the scroll that follows him. `jump` is also called straight from the button press and
 * does nothing unless `takesOff` agrees, so both callers can use it freely.
 */
import { moveBody } from '../../kit/body.ts';
import { scrollOn } from '../../kit/camera.ts';
import type { Pad } from '../../kit/cartridge.ts';
import { stepThumb, takesOff } from '../../kit/thumb.ts';
import { fallDown } from './harm.ts';
import { type Hero, heroHeight, heroWidth } from './hero.ts';
import type { IsleHop } from './islehop.ts';

/** A board on the water. */
export interface Plank {
  x: number;
  y: number;
  phase: number;
}
/** Throws up whoever lands on it. */
export interface Flower {
  x: number;
  y: number;
  timer: number;
}

export function stepHero(game: IsleHop, input: Pad): void {
  const { hero } = game;
  stepThumb(game.thumb, hero);
  jump(game);
  if (hero.safe > 0) hero.safe--;
  walk(hero, Number(input.right) - Number(input.left), input.b && !game.tongueTimer ? 2.6 : 1.9);
  fall(hero, input.a);
  moveBody(hero, heroWidth, heroHeight(hero), game);
  // Planks come after the move because they correct where it left him. The `ground` they set is
  // what the next step's jump and walk go by.
  standOnPlank(hero, game.planks);
  for (const flower of game.flowers) stepFlower(game, flower);
  // Holds him at the left edge of the view.
  hero.x = Math.max(game.scrollX, hero.x);
  hero.pace += Math.abs(hero.vx);
  game.scrollX = scrollOn(game.scrollX, hero.x - 104, game.width);
  if (hero.y > 196) fallDown(game);
}

export function jump({ hero, thumb, sound }: IsleHop): void {
  if (!takesOff(thumb, hero)) return;
  hero.vy = -4.9;
  hero.ground = false;
  sound?.sfx('jump');
}

function walk(hero: Hero, way: number, top: number): void {
  if (way === 0) {
    // He slides much further in the air than on the ground, and a speed under 0.12 becomes a full
    // stop.
    hero.vx = Math.abs(hero.vx) < 0.12 ? 0 : hero.vx * (hero.ground ? 0.86 : 0.97);
    return;
  }
  hero.dir = way > 0 ? 1 : -1;
  hero.vx += way * (hero.vx * way < 0 ? 0.2 : 0.09);
  // Too much speed is worn off, not cut: letting go of the run button at 2.6 costs 0.12 a step
  // against a gain of 0.09, so he eases down to 1.9.
  if (Math.abs(hero.vx) > top) hero.vx -= Math.sign(hero.vx) * 0.12;
}

/** A held button makes a jump higher, and opens the cape on the way down. */
function fall(hero: Hero, isHeld: boolean): void {
  // From a start of -4.9 he rises for 25 steps with the button held and for 13 without.
  hero.vy = Math.min(4.6, hero.vy + (isHeld && hero.vy < 0 ? 0.19 : 0.36));
  hero.gliding = hero.flies && isHeld && !hero.ground && hero.vy > 0;
  if (hero.gliding) hero.vy = Math.min(0.85, hero.vy);
}

function standOnPlank(hero: Hero, planks: readonly Plank[]): void {
  const feet = hero.y + heroHeight(hero);
  const plank = planks.find(
    ({ x, y }) => hero.vy >= 0 && hero.x + heroWidth > x - 8 && hero.x < x + 40 && feet >= y - 3 && feet <= y + 7,
  );
  if (plank) Object.assign(hero, { y: plank.y - heroHeight(hero), vy: 0, ground: true });
}

function stepFlower({ hero, sound }: IsleHop, flower: Flower): void {
  if (flower.timer > 0) flower.timer--;
  const feet = hero.y + heroHeight(hero);
  const isOn = Math.abs(hero.x + 9 - flower.x - 8) < 16 && feet > flower.y + 2 && feet < flower.y + 17;
  if (hero.vy <= 0 || !isOn) return;
  Object.assign(hero, { vy: -7.2, ground: false });
  flower.timer = 14;
  sound?.sfx('bounce');
}
