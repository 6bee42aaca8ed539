import { newestOf, type Save, type Saves, type Slot, timeAfter } from '#kits/games/saves.ts';
import { isSpared, namedSlots } from '#kits/games/spared.ts';
import { isRecord } from '#lib/records.ts';
import { writeText } from '#lib/stored.ts';
import type { SaveRecord } from '../rules/game.ts';
import { squeeze, unfold } from './squeeze.ts';

const prefix = 'emberlore98_save_';
const mostCharacters = 150_000;
/** Slot 0 of the shelf is the player's "1". */
const keyOf = (slot: Slot) => prefix + (typeof slot === 'number' ? slot + 1 : slot);

/** The saved stories. A long one is told in fewer letters, so that seven of them find room beside those set aside. */
export class Shelf implements Pick<Saves<SaveRecord>, keyof Saves<SaveRecord>> {
  readonly slots = 5;
  private readonly all: readonly Slot[] = [...namedSlots, 0, 1, 2, 3, 4];

  private about(slot: Slot): Save | undefined {
    const text = localStorage.getItem(keyOf(slot));
    if (text === null) return undefined;
    const record = this.load(slot);
    return record
      ? { slot, name: record.label ?? record.area, time: record.at ?? 0, played: record.played }
      : { slot, name: '', time: 0, isDamaged: true };
  }
  get list(): Save[] {
    return this.all.flatMap((slot) => this.about(slot) ?? []);
  }
  get newest(): Save | undefined {
    return newestOf(this.list);
  }

  load(slot: Slot): SaveRecord | undefined {
    try {
      const record: unknown = JSON.parse(unfold(localStorage.getItem(keyOf(slot)) ?? 'null'));
      return isRecord(record) && record.v === 1 && isRecord(record.pc) ? (record as unknown as SaveRecord) : undefined;
    } catch {
      return undefined; // What cannot be read is not offered, and stays where it is.
    }
  }

  save(slot: Slot, name: string, data: SaveRecord, _picture?: string, played?: number): boolean {
    const text = JSON.stringify({ ...data, label: name, at: timeAfter(this.list), played });
    const taken = this.all
      .filter((other) => other !== slot && !isSpared(other))
      .reduce((sum: number, other) => sum + (localStorage.getItem(keyOf(other))?.length ?? 0), 0);
    const kept = taken + text.length <= mostCharacters ? text : squeeze(text);
    const before = localStorage.getItem(keyOf(slot));
    // Another release may read what this one cannot.
    if (before !== null && !this.load(slot) && !writeText(`${keyOf(slot)}_unreadable`, before)) return false;
    return taken + kept.length <= mostCharacters && writeText(keyOf(slot), kept);
  }
  auto(data: SaveRecord, name = '', picture?: string, played?: number): boolean {
    return this.save('auto', name, data, picture, played);
  }

  remove(slot: Slot): void {
    localStorage.removeItem(keyOf(slot));
  }
  /** Answers whether it lies there now; else it is where it was. */
  move(from: Slot, to: Slot): boolean {
    const text = localStorage.getItem(keyOf(from));
    if (text === null) return false;
    this.remove(from); // There may be no room for both.
    if (writeText(keyOf(to), text)) return true;
    writeText(keyOf(from), text);
    return false;
  }
}
