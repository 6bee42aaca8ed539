/*
 * Reads, repairs, merges and writes the player's progress, and works out what it unlocks. `fresh`
 * is both the set of defaults given to `readStored` and the shape of `Save`, so a field added
 * there joins the type as well. Levels open by wins, skins by the number of fish.
 */
import { readStored, writeStored } from '#lib/stored.ts';
import { levels } from './levels/levels.ts';
import type { LevelDef } from './rules/records.ts';
import { skins } from './view/assets.ts';
import type { Skin } from './view/renderer.ts';

export const saveKey = 'orvane_quillon_save';
const fresh = {
  won: [] as string[],
  fish: [] as string[],
  /** The most coins brought out of a level. */
  coins: {} as Record<string, number>,
  at: levels[0]!.id,
  skin: 'striped' as string,
  sfx: 0.8,
  music: 0.5,
};
export type Save = typeof fresh;

/**
 * Filtering `levels` by the save, and not the save itself, drops unknown ids and puts the rest in
 * level order.
 */
export function readSave(): Save {
  const save = readStored(saveKey, fresh);
  // NaN fails both comparisons, so it gives the usual volume too.
  const share = (value: number, usual: number) => (value >= 0 && value <= 1 ? value : usual);
  return {
    ...save,
    won: levels.map(({ id }) => id).filter((id) => save.won.includes(id)),
    fish: levels.flatMap(({ fish = '' }) => (save.fish.includes(fish) ? [fish] : [])),
    coins: Object.fromEntries(Object.entries(save.coins).filter(([, count]) => Number.isInteger(count) && count > 0)),
    sfx: share(save.sfx, fresh.sfx),
    music: share(save.music, fresh.music),
  };
}
/** All that was reached in any of them. */
export function reachedIn(...saves: readonly Partial<Save>[]): Pick<Save, 'won' | 'fish' | 'coins'> {
  const coins: Save['coins'] = {};
  // The higher count stays: 12 in one save and 7 in another give 12.
  for (const [id, count] of saves.flatMap((save) => Object.entries(save.coins ?? {})))
    coins[id] = Math.max(coins[id] ?? 0, count);
  return {
    won: [...new Set(saves.flatMap(({ won = [] }) => won))],
    fish: [...new Set(saves.flatMap(({ fish = [] }) => fish))],
    coins,
  };
}
export const writeSave = (save: Save): boolean => writeStored(saveKey, save);

/** The first level, those that were won, and the one after each. */
export const openLevels = ({ won }: Pick<Save, 'won'>): LevelDef[] =>
  levels.filter(({ id }, at) => at === 0 || won.includes(id) || won.includes(levels[at - 1]!.id));

export const skinsOf = ({ fish }: Pick<Save, 'fish'>) => skins.filter((skin) => fish.length >= skin.fish);
/**
 * A skin not yet earned, or unknown, falls back to the striped one.
 */
export const skinIn = (save: Save): Skin => skinsOf(save).find(({ id }) => id === save.skin)?.id ?? 'striped';
