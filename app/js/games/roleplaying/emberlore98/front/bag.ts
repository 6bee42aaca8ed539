/*
 * Decides which slot an item would go into and carries out gifts to companions, changing the game
 * only for a gift that is accepted.
 */
import { mainWeapon } from '../rules/character.ts';
import type { Game } from '../rules/game.ts';
import type { Creature, Item } from '../rules/types.ts';
import { COMPANIONS } from '../tables/companions.ts';
import { ITEMS } from '../tables/items.ts';

/** Where somebody would wear it. */
export function slotForItem(c: Creature, item: Item): string | null {
  if (!['weapon', 'shield', 'armor', 'accessory'].includes(item.type)) return null;
  // The first free ring slot; with both taken, the first is offered for replacement.
  if (item.slot === 'ring') return !c.equip.ring1 ? 'ring1' : !c.equip.ring2 ? 'ring2' : 'ring1';
  const main = mainWeapon(c);
  // A second one-handed weapon goes to the free off hand, for rogues or those with dual_training,
  // never for mages.
  const isSecond = item.type === 'weapon' && item.hands === 1 && !item.bow && main?.hands === 1 && !c.equip.off;
  if (isSecond && c.cls !== 'mage' && (c.cls === 'rogue' || c.abilities.includes('dual_training'))) return 'off';
  return item.slot ?? null;
}

/** What is not in the bag cannot be given, and what a story needs must stay there. */
export function giveGift(g: Game, c: Creature, id: string): string | null {
  if (c.kind !== 'party' || c.temp || COMPANIONS[c.key]?.temp || c === g.pc) return 'Подарки дарят спутникам';
  const item = ITEMS[id];
  if (!item || item.quest || g.count(id) < 1) return 'Этого подарить нельзя';
  g.take(id, 1);
  // Approval is 1 unless the item names this companion; null then means success.
  g.approve(c.key, item.likes?.[c.key] ?? 1);
  return null;
}
