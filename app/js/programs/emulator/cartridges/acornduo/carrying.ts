/*
 * Handles what the hero takes up, eats or throws. hero.holding is the one record of this: null,
 * 'partner' or the index of a crate, and game.heldCrate is worked out from it. Each action
 * therefore has to use the crate before it clears holding.
 */
import { type Body, type Box, touches } from '../../kit/body.ts';
import type { AcornDuo } from './acornduo.ts';
import { boxOf } from './crates.ts';
import { height, width } from './pair.ts';

/** What is nearest: a crate before the partner. */
export function pickUp(game: AcornDuo): void {
  const { hero, partner, crates } = game;
  // The reach leans towards where she looks: at x 100 it spans 98 to 128 facing right and 86 to
  // 116 facing left.
  const reach: Box = { x: hero.x - 8 + hero.dir * 6, y: hero.y - 2, width: 30, height: 34 };
  const away = (thing: Body) => Math.abs(thing.x - hero.x - hero.dir * 8);
  // The filter makes a new list, so sorting it leaves the order of crates, and with it the stored
  // index, untouched.
  const near = crates
    .filter((crate) => crate.active && !crate.thrown && touches(reach, boxOf(crate)))
    .sort((a, b) => away(a) - away(b))[0];
  if (near) hero.holding = crates.indexOf(near);
  else if (!partner.thrown && touches(reach, { x: partner.x, y: partner.y, width, height })) hero.holding = 'partner';
  else return;
  game.sound?.sfx('gulp');
}

export function eatApple(game: AcornDuo): void {
  // This needs a held crate, and it must come before holding is cleared, or heldCrate would find
  // nothing.
  game.heldCrate!.active = false;
  game.hero.holding = null;
  game.hearts = Math.min(5, game.hearts + 1);
  game.sound?.sfx('powerup');
}

export function throwHeldObject(game: AcornDuo): void {
  const { hero, heldCrate: crate } = game;
  if (hero.holding === null) return;
  const { x, y, dir } = hero;
  if (hero.holding === 'partner') throwPartner(game);
  else if (crate)
    Object.assign(crate, { x: x + 12 * dir, y: y - 4, vx: 4.2 * dir, vy: -2, thrown: true, ground: false });
  hero.holding = null;
  hero.hiding = false;
  game.sound?.sfx('shoot');
}

function throwPartner(game: AcornDuo): void {
  const { x, y, dir } = game.hero;
  const flight = { vx: 4.3 * dir, vy: -4, thrown: true, ground: false, dir };
  Object.assign(game.partner, { x: x + 10 * dir, y: y - 14, ...flight });
  game.force = 2;
  game.cheatUnlocked = true;
  game.partnerThrows++;
}
