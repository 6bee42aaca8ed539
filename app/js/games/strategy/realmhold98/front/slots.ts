import { createSaves, type LargeSaves } from '#kits/games/saves.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { type MapEntry, type RecordStore, unpack, version, write } from '../rules/save.ts';
import type { GameState } from '../rules/types.ts';

/** The quick save. */
export const quickSlot = 'q';

/** Saved games in the game's own database, each as the text that `Save` writes. */
export class Slots {
  readonly saves: LargeSaves<string> = createSaves<string>('realmhold98', {
    check: (data): data is string => typeof data === 'string',
  });

  /** Nothing for an empty slot; a damaged save is an error. */
  async read(slot: string | number): Promise<GameState | null> {
    await this.saves.ready;
    const text = await this.saves.load(slot);
    if (text !== undefined) return unpack(text);
    if (this.saves.list.some((save) => save.slot === slot)) throw new Error('damaged save');
    return null;
  }

  save(slot: string | number, name: string, state: GameState, picture?: string): Promise<boolean> {
    return this.saves.save(slot, name, write(state), picture);
  }

  close(): void {
    void this.saves.close();
  }
}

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
      if (!(await saves.save(entry.id, entry.name, entry))) throw new Error('the map was not kept');
    },
    async all() {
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
