/*
 * Keeps the player's maps in the browser through the common saves kit, shaped as the record store
 * that the map code expects. The id of a map serves as its slot, and the whole entry is what is
 * saved.
 */
import { createSaves } from '#kits/games/saves.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { type MapEntry, type RecordStore, version } from '../rules/save.ts';

/** The player's own maps, in a database beside the saved games; both are one game for the backup. */
export function mapStore(): RecordStore<MapEntry> & { close(): void } {
  registerSavedKeys('game_realmhold98', {
    title: ['Realmhold 98', 'Realmhold 98'],
    databases: ['orvane_realmhold98_maps'],
  });
  const saves = createSaves<MapEntry>('realmhold98_maps', { version });
  const get = async (id: string) => (await saves.load(id)) ?? null;
  return {
    get,
    async put(entry) {
      // The kit answers false when it could not save; callers of put get a rejected promise
      // instead.
      if (!(await saves.save(entry.id, entry.name, entry))) throw new Error('the map was not kept');
    },
    async all() {
      // The list is read only after ready, and damaged records are passed over before loading.
      await saves.ready;
      const entries = await Promise.all(
        saves.list.filter(({ isDamaged }) => !isDamaged).map(({ slot }) => get(String(slot))),
      );
      return entries.filter((entry) => entry !== null);
    },
    del: (id) => saves.remove(id),
    close: () => void saves.close(),
  };
}
