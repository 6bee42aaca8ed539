/*
 * Moves the hero by one step and settles what his body then touches. Speed is worked out before
 * the body is moved, and lifts and course limits come before the tiles are read, so coins and lava
 * are judged at his final place. A jump may start here or straight from a key press, through the
 * same thumb state.
 */
import { moveBody } from '../../kit/body.ts';
import { scrollOn } from '../../kit/camera.ts';
import type { Pad } from '../../kit/cartridge.ts';
import { stepThumb, takesOff } from '../../kit/thumb.ts';
import type { BlockDash } from './blockdash.ts';
import { strikeBlock, takeCoin } from './blocks.ts';
import { die, type Hero, heroHeight, heroWidth, stoop } from './hero.ts';
import { rideLift } from './machines.ts';

export function stepHero(game: BlockDash, input: Pad): void {
  const hero = game.brindo;
  stepThumb(game.thumb, hero);
  jump(game);
  for (const timer of ['starTimer', 'safe', 'throwTimer'] as const) if (hero[timer] > 0) hero[timer]--;
  duck(game, input.down && hero.ground);
  walk(hero, Number(input.right) - Number(input.left), input.b ? 2.5 : 1.5, game.place === 'frost' ? 0.35 : 1);
  fall(game, input.a);
  rideLift(hero, game.lifts);
  stayInCourse(game);
  if (hero.y > 232) die(game);
  else touchGround(game);
}

export function jump({ brindo, thumb, sound }: BlockDash): void {
  if (!takesOff(thumb, brindo)) return;
  // Walking tops out at 1.5, so the stronger take-off belongs to a run.
  brindo.vy = Math.abs(brindo.vx) > 1.8 ? -4.7 : -4.35;
  brindo.ground = false;
  sound?.sfx('jump');
}

/** Standing up needs room above the head. */
function duck(game: BlockDash, wanted: boolean): void {
  const hero = game.brindo;
  if (hero.power === 0) hero.duck = false;
  else if (wanted && !hero.duck) {
    hero.duck = true;
    // The top goes down by stoop and comes back by the same amount on rising, so the two shifts
    // must stay paired with the flag.
    hero.y += stoop;
  } else if (!wanted && hero.duck && isFree(game, hero.x, hero.y - stoop)) {
    hero.duck = false;
    hero.y -= stoop;
  }
}

function isFree(game: BlockDash, x: number, y: number): boolean {
  const row = Math.floor(y / 16);
  // Both edges of the body are tested in the row of the raised head; only the value 1 blocks him.
  return [x, x + heroWidth - 1].every((side) => game.solidAt(Math.floor(side / 16), row) !== 1);
}

/** `way` is -1 to the left, 1 to the right, or 0; `grip` is less than 1 on ice. */
function walk(hero: Hero, way: number, top: number, grip: number): void {
  // Ducking on the ground he cannot push, only slide to a stop, but in the air he can still steer.
  // He keeps facing the way he took off.
  if (way !== 0 && !(hero.duck && hero.ground)) {
    if (hero.ground) hero.dir = way > 0 ? 1 : -1;
    speedUp(hero, way, top, grip);
  } else if (hero.ground) {
    // Below 0.1 the speed snaps to 0, since steps of 0.09 could otherwise swing around it.
    hero.vx = Math.abs(hero.vx) < 0.1 ? 0 : hero.vx - Math.sign(hero.vx) * 0.09 * grip;
  }
  hero.pace += Math.abs(hero.vx);
}

function speedUp(hero: Hero, way: number, top: number, grip: number): void {
  const isTurning = hero.vx * way < 0;
  if (Math.abs(hero.vx) <= top || isTurning) hero.vx += way * (isTurning ? 0.16 : 0.07) * grip;
  // Speed above the top fades by at most 0.08 a step and never drops below the top. At 1.5 the
  // push makes 1.57 and this takes the 0.07 back.
  if (!isTurning && Math.abs(hero.vx) > top) hero.vx -= Math.sign(hero.vx) * Math.min(0.08, Math.abs(hero.vx) - top);
}

/** While the button is held, a jump goes higher. */
function fall(game: BlockDash, isHeld: boolean): void {
  const hero = game.brindo;
  hero.vy = Math.min(4.4, hero.vy + (isHeld && hero.vy < 0 ? 0.15 : 0.36));
  const { head } = moveBody(hero, heroWidth, heroHeight(hero), game);
  if (head) strikeBlock(game, head.column, head.row);
}

function stayInCourse(game: BlockDash): void {
  const hero = game.brindo;
  // The left limit is the edge of the picture, so he cannot walk back out of view.
  hero.x = Math.max(game.scrollX, Math.min(game.width - heroWidth - 16, hero.x));
  game.scrollX = scrollOn(game.scrollX, hero.x - 112, game.width);
}

/** Coins and lava that the body touches. */
function touchGround(game: BlockDash): void {
  const hero = game.brindo;
  const feet = hero.y + heroHeight(hero);
  // The last pixel inside the body counts, not the one below it: feet at 192 give row 11, not 12.
  for (let row = Math.floor(hero.y / 16); row <= Math.floor((feet - 1) / 16); row++) {
    for (let column = Math.floor(hero.x / 16); column <= Math.floor((hero.x + heroWidth - 1) / 16); column++) {
      const letter = game.tiles[row]?.[column];
      if (letter === 'o') {
        game.tiles[row]![column] = '.';
        takeCoin(game);
      } else if (letter === '~' && feet > row * 16 + 6) {
        // Lava kills only once the feet are more than 6 pixels into its cell, for row 12 below
        // 198. Leaving at once keeps it to one death a step.
        die(game);
        return;
      }
    }
  }
}
