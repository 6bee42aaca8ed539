import { pick as pickOf, type Random } from '#lib/random.ts';
import type { Unit } from '../rules/types.ts';
import { COSMETICS, SLOT_ORDER } from '../tables/cosmetics.ts';
import type { UI } from '../ui.ts';
import { heroModel, type Look } from '../view/hero-art.ts';

/** What somebody wears in this match. */
export function skinOf({ lineup }: UI, { heroId }: Unit): string {
  return lineup.slots.find(({ hero }) => hero === heroId)?.model ?? heroModel(heroId);
}

/** Bots open chests as well, and wear everything at once. */
export function botModel(chance: Random, hero: string): string {
  const look: Look = {};
  for (const slot of SLOT_ORDER) {
    const list = COSMETICS.filter((one) => one.hero === hero && one.slot === slot);
    if (chance() < 0.4) look[slot] = pickOf(chance, list).variant;
  }
  return heroModel(hero, look);
}
