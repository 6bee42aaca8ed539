/*
 * Lets the player take what lies on his tile and adds it to the game's stores. checkPickups offers
 * each active thing there to pickup, and removes it from the level only when pickup accepts it.
 */
import { PLAYER } from '../data/constants.ts';
import { PICKUPS } from '../data/things.ts';
import { giveLife, givePoints } from './fortunes.ts';
import type { Game } from './game.ts';
import type { StaticThing } from './level.ts';
import { takeUpWeapon } from './weapons.ts';

// What lies on the floor and is taken along.

export function checkPickups(game: Game): void {
  const { statics, statAt, w } = game.level;
  statics.forEach((thing, index) => {
    if (!thing.active || !thing.pick || thing.x !== game.tileX || thing.y !== game.tileY) return;
    if (!pickup(game, thing)) return;
    thing.active = false;
    const tile = thing.y * w + thing.x;
    // Another thing may hold this tile's entry, so it is cleared only if it points here.
    if (statAt[tile] === index) statAt[tile] = -1;
  });
}

/** Answers whether the thing was taken: what would be wasted stays. */
function pickup(game: Game, { spr }: StaticThing): boolean {
  const item = PICKUPS[spr]!;
  // Something that also brings a life, weapon, key or score is taken even at full health.
  const isWaste = !item.life && !item.weapon && !item.key && !item.score;
  if (isWaste && item.health && game.health >= PLAYER.maxHealth) return false;
  if (isWaste && item.ammo && game.ammo >= PLAYER.maxAmmo) return false;
  game.health = Math.min(PLAYER.maxHealth, game.health + (item.health ?? 0));
  if (item.ammo) giveAmmo(game, item.ammo);
  if (item.weapon) giveWeapon(game, item.weapon);
  // Item keys count from 1, the array from 0.
  if (item.key) game.keys[item.key - 1] = true;
  if (item.treasure) game.treasures++;
  if (item.life) giveLife(game);
  else game.snd(item.snd);
  givePoints(game, item.score ?? 0);
  game.bonusFlash = 1;
  return true;
}

function giveAmmo(game: Game, amount: number): void {
  game.ammo = Math.min(PLAYER.maxAmmo, game.ammo + amount);
  if (game.weaponFrame === 0) takeUpWeapon(game);
}

function giveWeapon(game: Game, weapon: number): void {
  // Must be worked out before the next line marks the weapon as owned.
  const isBetter = !game.weapons[weapon] && weapon > game.chosen;
  game.weapons[weapon] = true;
  if (!isBetter) return;
  game.chosen = weapon;
  if (game.weaponFrame === 0) takeUpWeapon(game);
}
