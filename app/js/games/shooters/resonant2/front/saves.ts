import { isRecord } from '#lib/records.ts';
import { readStored, writeText } from '#lib/stored.ts';
import { isSavedGame, type SavedGame } from '../rules/game.ts';

export interface SlotRecord {
  when: number;
  map: string;
  chapter: number;
  data: SavedGame;
}
type Slots = Record<string, SlotRecord>;

export const SAVE_KEY = 'orvane_resonant2_saves';
/** The whole machine shares its web storage. */
const mostCharacters = 150_000;

const isSlot = (value: unknown): value is SlotRecord =>
  isRecord(value) && typeof value.when === 'number' && isSavedGame(value.data);

/** All saved games in one record. */
export class SaveStore {
  slots: Slots = this.read();

  /** Another window may have written since: each look is a new one. */
  private read(): Slots {
    return readStored<Slots>(SAVE_KEY, {}, (_none, stored) =>
      Object.fromEntries(
        Object.entries(Object(stored)).filter((entry): entry is [string, SlotRecord] => isSlot(entry[1])),
      ),
    );
  }

  refresh(): Slots {
    this.slots = this.read();
    return this.slots;
  }

  /** Answers whether it is really kept; if not, everything is as it was, here as well. */
  write(slot: string, record: SlotRecord): boolean {
    const before = this.refresh();
    const next = { ...before, [slot]: record };
    const text = JSON.stringify(next);
    if (text.length > mostCharacters || !writeText(SAVE_KEY, text)) return false;
    this.slots = next;
    return true;
  }

  get newest(): SlotRecord | undefined {
    return Object.values(this.refresh()).reduce<SlotRecord | undefined>(
      (best, one) => (best && best.when >= one.when ? best : one),
      undefined,
    );
  }
}
