/*
 * Turns the pad into the hero's movement. Presses arrive through act, while stepChira runs once
 * per step: it serves a waiting jump, counts down her timers, walks, falls and at last moves what
 * she carries. That order lets the load follow her position of the same step.
 */
import { moveBody } from '../../kit/body.ts';
import type { Pad, PadKey } from '../../kit/cartridge.ts';
import { askForJump, stepThumb, takesOff } from '../../kit/thumb.ts';
import type { AcornDuo } from './acornduo.ts';
import { eatApple, pickUp, throwHeldObject } from './carrying.ts';
import { type Crate, standOnCrates } from './crates.ts';
import { type Hero, height, width } from './pair.ts';

/** A press of one of her two buttons. */
export function act(game: AcornDuo, key: PadKey, { down }: Pad): void {
  if (key === 'a') {
    askForJump(game.thumb);
    jump(game);
  } else if (key === 'b') {
    if (game.hero.holding === null) pickUp(game);
    else if (down && game.heldCrate?.kind === 'apple') eatApple(game);
    else throwHeldObject(game);
  }
}

/**
 * Tried at the press and again in each step, so takesOff decides when a jump asked for earlier may
 * start. Hiding blocks it, and the partner's weight makes it lower.
 */
function jump({ hero, thumb, sound }: AcornDuo): void {
  if (hero.hiding || !takesOff(thumb, hero)) return;
  hero.vy = hero.holding === 'partner' ? -4.1 : -4.6;
  hero.ground = false;
  sound?.sfx('jump');
}

export function stepChira(game: AcornDuo, input: Pad): void {
  const { hero } = game;
  stepThumb(game.thumb, hero);
  jump(game);
  if (hero.safe > 0) hero.safe--;
  if (hero.fizzTimer > 0) hero.fizzTimer--;
  const held = game.heldCrate;
  // Worked out before walking, because hiding stops her feet. An apple cannot hide her; down with
  // the button eats it instead.
  hero.hiding = input.down && hero.ground && held !== undefined && held.kind !== 'apple';
  walk(hero, hero.hiding ? 0 : Number(input.right) - Number(input.left));
  fall(game, input.a);
  carry(game, held);
}

function walk(hero: Hero, way: number): void {
  if (way !== 0) hero.dir = way > 0 ? 1 : -1;
  hero.vx = way * (hero.holding === null ? 1.6 : 1.3);
  hero.pace += Math.abs(hero.vx);
}

/** While the button is held, a jump goes higher. */
function fall(game: AcornDuo, isHeld: boolean): void {
  const { hero } = game;
  // A jump starting at -4.6 keeps rising for 13 steps at 0.34, but for 27 at 0.17 while the button
  // is held.
  hero.vy = Math.min(4.4, hero.vy + (isHeld && hero.vy < 0 ? 0.17 : 0.34));
  // Where her feet were before the move tells standOnCrates whether she came from above.
  const feet = hero.y + height;
  moveBody(hero, width, height, game);
  standOnCrates(game, hero, height, feet);
  hero.x = Math.max(0, Math.min(240, hero.x));
}

/** What she holds goes with her: over her head, or over all of her. */
function carry({ hero, partner }: AcornDuo, held: Crate | undefined): void {
  if (held) Object.assign(held, { x: hero.x - 1, y: hero.y + (hero.hiding ? 8 : -15), vx: 0, vy: 0 });
  if (hero.holding === 'partner') Object.assign(partner, { x: hero.x, y: hero.y - 22, vx: 0, vy: 0, dir: hero.dir });
}
