import { newestOf, type Save, type Saves, type Slot, timeAfter } from '#kits/games/saves.ts';
import { isSpared } from '#kits/games/spared.ts';
import { isRecord } from '#lib/records.ts';
import { readStored, writeText } from '#lib/stored.ts';
import { chapters } from '../maps/index.ts';
import { isSavedGame, type SavedGame } from '../rules/game.ts';

export interface SlotRecord {
  when: number;
  map: string;
  chapter: number;
  /** In seconds. */
  played?: number | undefined;
  data: SavedGame;
}

export const SAVE_KEY = 'orvane_resonant2_saves';
/** The whole machine shares its web storage. Games that were set aside had room once, and take none from the others. */
const mostCharacters = 150_000;

const aside = '_unreadable_';

const isSlot = (value: unknown): value is SlotRecord =>
  isRecord(value) && typeof value.when === 'number' && isSavedGame(value.data);

/** In the record, the player's slots are called 1, 2, 3. */
export const keyOf = (slot: Slot): string => (typeof slot === 'number' ? `${slot + 1}` : slot);
export const slotOf = (key: string): Slot => (/^\d+$/.test(key) ? Number(key) - 1 : key);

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
    return Object.entries(this.records).map(([key, { map, when, played }]) => ({
      slot: slotOf(key),
      name: map,
      time: when,
      played,
    }));
  }

  get newest(): Save | undefined {
    return newestOf(this.list);
  }

  load(slot: Slot): SavedGame | undefined {
    return this.records[keyOf(slot)]?.data;
  }

  /**
   * Answers whether it is really kept; if not, everything is as it was. What cannot be read today may be read by another
   * release: it is set aside, not written over.
   */
  write(slot: Slot, record: SlotRecord): boolean {
    const { all } = this;
    const { [keyOf(slot)]: before } = all;
    if (before !== undefined && !isSlot(before)) all[`${keyOf(slot)}${aside}${Date.now()}`] = before;
    return this.replace({ ...all, [keyOf(slot)]: record });
  }

  private replace(all: Record<string, unknown>): boolean {
    const own = Object.entries(all).filter(([key]) => !isSpared(key) && !key.includes(aside));
    return JSON.stringify(own).length <= mostCharacters && writeText(SAVE_KEY, JSON.stringify(all));
  }

  save(slot: Slot, _name: string, data: SavedGame, _picture?: string, played?: number): boolean {
    const { map } = data;
    const chapter = chapters.findIndex((one) => one.map === map);
    const isKept = this.write(slot, { when: timeAfter(this.list), map, chapter, played, data });
    this.tell(slot, isKept);
    return isKept;
  }

  auto(data: SavedGame, _name?: string, picture?: string, played?: number): boolean {
    return this.save('auto', '', data, picture, played);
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
