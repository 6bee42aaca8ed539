import { newestOf, type Save, type Saves, type Slot } from '#kits/games/saves.ts';
import { isRecord } from '#lib/records.ts';
import { readStored, writeText } from '#lib/stored.ts';
import { chapters } from '../maps/index.ts';
import { isSavedGame, type SavedGame } from '../rules/game.ts';

export interface SlotRecord {
  when: number;
  map: string;
  chapter: number;
  data: SavedGame;
}

export const SAVE_KEY = 'orvane_resonant2_saves';
/** The whole machine shares its web storage. */
const mostCharacters = 150_000;

const isSlot = (value: unknown): value is SlotRecord =>
  isRecord(value) && typeof value.when === 'number' && isSavedGame(value.data);

/** In the record, the player's slots are called 1, 2, 3. */
export const keyOf = (slot: Slot): string => (typeof slot === 'number' ? `${slot + 1}` : slot);
const slotOf = (key: string): Slot => (/^\d+$/.test(key) ? Number(key) - 1 : key);

/** All saved games in one record. */
export class SaveStore implements Pick<Saves<SavedGame>, keyof Saves<SavedGame>> {
  readonly slots = 8;
  private readonly tell: (slot: Slot, isKept: boolean) => void;

  /** Each attempt to save is told. */
  constructor(tell: (slot: Slot, isKept: boolean) => void = () => {}) {
    this.tell = tell;
  }

  /** Another window may have written since: each look is a new one. What cannot be read is there all the same. */
  private get all(): Record<string, unknown> {
    return readStored(SAVE_KEY, {}, (_none, stored) => ({ ...Object(stored) }));
  }

  get records(): Record<string, SlotRecord> {
    return Object.fromEntries(
      Object.entries(this.all).filter((entry): entry is [string, SlotRecord] => isSlot(entry[1])),
    );
  }

  get list(): Save[] {
    return Object.entries(this.records).map(([key, { map, when }]) => ({ slot: slotOf(key), name: map, time: when }));
  }

  get newest(): Save | undefined {
    return newestOf(this.list);
  }

  load(slot: Slot): SavedGame | undefined {
    return this.records[keyOf(slot)]?.data;
  }

  /** Answers whether it is really kept; if not, everything is as it was. */
  write(slot: Slot, record: SlotRecord): boolean {
    return this.replace({ ...this.all, [keyOf(slot)]: record });
  }

  private replace(all: Record<string, unknown>): boolean {
    const text = JSON.stringify(all);
    return text.length <= mostCharacters && writeText(SAVE_KEY, text);
  }

  save(slot: Slot, _name: string, data: SavedGame): boolean {
    const { map } = data;
    const chapter = chapters.findIndex((one) => one.map === map);
    const isKept = this.write(slot, { when: Date.now(), map, chapter, data });
    this.tell(slot, isKept);
    return isKept;
  }

  auto(data: SavedGame): boolean {
    return this.save('auto', '', data);
  }

  remove(slot: Slot): void {
    const { [keyOf(slot)]: _gone, ...others } = this.all;
    this.replace(others);
  }

  move(from: Slot, to: Slot): boolean {
    const { [keyOf(from)]: record, ...others } = this.all;
    return record !== undefined && this.replace({ ...others, [keyOf(to)]: record });
  }
}
