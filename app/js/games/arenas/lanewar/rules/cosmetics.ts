/*
 * Keeps a player's cosmetics: what he owns, what his heroes wear and which chests wait. normalize
 * rebuilds a collection from stored data, grantChest adds a chest, and openChest turns one into an
 * item by way of rollItem and pickRarity. Rolls draw only from what is not owned yet, so nothing
 * comes twice. Granting and opening change the given collection in place.
 */
import type { Random } from '#lib/random.ts';
import {
  BY_ID,
  COSMETICS,
  type Cosmetic,
  type CosmeticSlot,
  HERO_BIAS,
  RARITY,
  RARITY_ORDER,
  type Rarity,
  SLOT_ORDER,
  SLOTS,
} from '../tables/cosmetics.ts';

export interface Chest {
  hero: string;
  src: 'match' | 'debug';
}
export interface Collection {
  owned: string[];
  /** The oldest first. */
  chests: Chest[];
  equipped: Record<string, Partial<Record<CosmeticSlot, string>>>;
  opened: number;
}

export const fresh = (): Collection => ({ owned: [], chests: [], equipped: {}, opened: 0 });

/** What was stored, without anything that cannot be. */
export function normalize(raw: unknown): Collection {
  if (raw === null || typeof raw !== 'object') return fresh();
  const stored = raw as Partial<Record<keyof Collection, unknown>>;
  const list = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
  const isKnown = (id: unknown): id is string => typeof id === 'string' && Object.hasOwn(BY_ID, id);
  const owned = [...new Set(list(stored.owned).filter(isKnown))];
  const chests = list(stored.chests).flatMap((one): Chest[] => {
    // Object() turns null or a number into an object, so a broken entry is dropped below and does
    // not throw.
    const { hero, src } = Object(one) as Record<string, unknown>;
    if (typeof hero !== 'string' || !Object.hasOwn(SLOTS, hero)) return [];
    return [{ hero, src: src === 'debug' ? 'debug' : 'match' }];
  });
  const equipped: Collection['equipped'] = {};
  for (const hero of Object.keys(SLOTS)) {
    const worn = Object(Object(stored.equipped)[hero]) as Record<string, unknown>;
    for (const slot of SLOT_ORDER) {
      const id = worn[slot];
      // A worn piece must be owned and belong to this very hero and slot, otherwise the slot stays
      // empty.
      if (!isKnown(id) || !owned.includes(id) || BY_ID[id]!.hero !== hero || BY_ID[id]!.slot !== slot) continue;
      (equipped[hero] ??= {})[slot] = id;
    }
  }
  const { opened } = stored;
  return { owned, chests, equipped, opened: Number.isFinite(opened) ? (opened as number) : owned.length };
}

export const unowned = ({ owned }: Collection): Cosmetic[] => COSMETICS.filter(({ id }) => !owned.includes(id));

export function pickRarity(pool: readonly Pick<Cosmetic, 'rarity'>[], rnd: Random): Rarity {
  const there = RARITY_ORDER.filter((rarity) => pool.some((one) => one.rarity === rarity));
  let x = rnd() * there.reduce((sum, rarity) => sum + RARITY[rarity].weight, 0);
  // The draw is used up weight by weight: with weights of 70, 25 and 5, a draw of 80 leaves 10
  // after the first and falls below zero at the second. The last rarity catches rounding. The pool
  // must not be empty.
  return there.find((rarity) => (x -= RARITY[rarity].weight) < 0) ?? there.at(-1)!;
}

export function rollItem(collection: Collection, hero: string, rnd: Random): Cosmetic | undefined {
  const all = unowned(collection);
  if (!all.length) return undefined;
  const own = all.filter((one) => one.hero === hero);
  // The hero's own pieces are preferred by chance; once he has them all, the pool is everybody's.
  const pool = own.length && rnd() < HERO_BIAS ? own : all;
  const rarity = pickRarity(pool, rnd);
  const list = pool.filter((one) => one.rarity === rarity);
  return list[Math.min(list.length - 1, Math.floor(rnd() * list.length))];
}

/** Chests that still wait hold something, too: there are never more of them than there are things left. */
export function grantChest(collection: Collection, hero: string, src: Chest['src']): boolean {
  // With three things left and three chests waiting, a fourth is refused.
  if (unowned(collection).length <= collection.chests.length) return false;
  collection.chests.push({ hero, src });
  return true;
}

export interface Opened {
  item: Cosmetic;
  hero: string;
}

export function openChest(collection: Collection, rnd: Random, index = 0): Opened | undefined {
  const chest = collection.chests[index];
  const item = chest && rollItem(collection, chest.hero, rnd);
  // Leaves before anything is changed, so a wrong index or a complete collection costs no chest.
  if (!chest || !item) return undefined;
  collection.chests.splice(index, 1);
  collection.owned.push(item.id);
  collection.opened++;
  return { item, hero: chest.hero };
}
