/*
 * Looks up the base of an item from pack or belt and hands it to the routine that fits: gear is
 * put on, quest goods are refused, the rest is read, drunk or cast.
 */
import type { Game } from './game.ts';
import { baseOf, slotFor } from './items.ts';
import { autoEquip, drink, readBook, readFirst, refuse, takeAway } from './pack.ts';
import { beginSpell } from './spells.ts';
import type { Item } from './types.ts';

/** The right button on a thing in pack or belt. */
export function useItem(game: Game, item: Item): boolean {
  const { hero } = game;
  if (hero.dead) return false;
  const base = baseOf(item);
  if (slotFor(base)) return autoEquip(game, item);
  if (base.quest) return refuse(game, 'Не мне принадлежит сие. Хозяин ждёт.');
  let isUsed = false;
  if (base.id === 'book') isUsed = readBook(game, item);
  else if (base.id === 'first_scroll') isUsed = readFirst(game);
  else if (base.cls === 'potion') isUsed = drink(game, item);
  else if (base.spell === 'identify') {
    // Only sets the mode; the scroll is not taken away here.
    hero.mode = 'identify';
    return true;
  } else if (base.spell) return beginSpell(game, { id: base.spell, src: 'scroll' }, undefined);
  if (isUsed) takeAway(game, item);
  return isUsed;
}
