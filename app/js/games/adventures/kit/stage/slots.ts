import { newestOf, type Save, type Slot, timeAfter } from '#kits/games/saves.ts';
import { isSpared, namedSlots } from '#kits/games/spared.ts';
import { isRecord } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import type { Case } from '../records.ts';
import type { SavedGame } from './game.ts';

interface Kept {
  /** The name of the room. */
  name: string;
  /** Day and month, hour and minute. */
  when: string;
  /** In milliseconds since 1970; old records do not tell. */
  time?: number;
  /** In seconds. */
  played?: number | undefined;
  /** A small photograph, as the game packs it. */
  thumb?: string;
  state: SavedGame;
}

type Records = Record<string, unknown>;

/** The numbered slots are called 1 to 7. */
const nameOf = (slot: Slot): string => (typeof slot === 'number' ? String(slot + 1) : slot);

/** The saved games of a case: seven of the player's and those with names, together in one record of web storage. */
export class Shelf {
  readonly slots = 7;
  private readonly ep: Pick<Case, 'SAVE_KEY' | 'ROOMS'>;
  /** What was read last, and from which text. */
  private latest: { text: string | null; records: Records } = { text: null, records: {} };

  constructor(ep: Pick<Case, 'SAVE_KEY' | 'ROOMS'>) {
    this.ep = ep;
  }

  private get records(): Records {
    const text = localStorage.getItem(this.ep.SAVE_KEY);
    if (text !== this.latest.text)
      this.latest = {
        text,
        records: readStored<Records>(this.ep.SAVE_KEY, {}, (none, stored) => (isRecord(stored) ? stored : none)),
      };
    return this.latest.records;
  }

  private isSound(kept: unknown): kept is Kept {
    if (!isRecord(kept) || typeof kept.name !== 'string' || !isRecord(kept.state)) return false;
    const { room, f: flags, actors } = kept.state;
    return (
      Object.hasOwn(this.ep.ROOMS, String(room)) &&
      isRecord(flags) &&
      isRecord(actors) &&
      Object.keys(actors).length > 0
    );
  }

  /** What lies in a slot, or nothing where it is empty or damaged. */
  read(slot: Slot): Kept | undefined {
    const kept = this.records[nameOf(slot)];
    return this.isSound(kept) ? kept : undefined;
  }

  /** Why nothing can be taken up there. */
  failure(slot: Slot): 'none' | 'damaged' | undefined {
    if (!this.isTaken(slot)) return 'none';
    return this.isDamaged(slot) ? 'damaged' : undefined;
  }

  isDamaged(slot: Slot): boolean {
    const kept = this.records[nameOf(slot)];
    return kept !== undefined && !this.isSound(kept);
  }

  /** The player's own. */
  get numbered(): readonly Slot[] {
    return Array.from({ length: this.slots }, (_, slot) => slot);
  }

  /** What the list shows to whoever wants to go back: a place for games set aside only when there is one. */
  get shown(): readonly Slot[] {
    return [...namedSlots, ...this.numbered].filter((slot) => !isSpared(slot) || this.isTaken(slot));
  }

  private isTaken(slot: Slot): boolean {
    return this.records[nameOf(slot)] !== undefined;
  }

  get list(): Save[] {
    return [...namedSlots, ...this.numbered].flatMap((slot) => {
      const kept = this.read(slot);
      if (kept) return { slot, name: kept.name, time: kept.time ?? timeOf(kept.when), played: kept.played };
      return this.isDamaged(slot) ? { slot, name: '', time: 0, isDamaged: true } : [];
    });
  }

  get newest(): Save | undefined {
    return newestOf(this.list);
  }

  load(slot: Slot): SavedGame | undefined {
    return this.read(slot)?.state;
  }

  /** Answers whether it is really kept. What cannot be read today may be read by another release, and is set aside. */
  save(slot: Slot, name: string, state: SavedGame, thumb?: string, played?: number): boolean {
    const [{ records, list }, id] = [this, nameOf(slot)];
    const time = timeAfter(list);
    const aside = this.isDamaged(slot) && { [`${id}_unreadable_${time}`]: records[id] };
    const kept: Kept = { name, when: stamp(new Date(time)), time, played, ...(thumb && { thumb }), state };
    return writeStored(this.ep.SAVE_KEY, { ...records, ...aside, [id]: kept });
  }

  auto(state: SavedGame, name = '', thumb?: string, played?: number): boolean {
    return this.save('auto', name, state, thumb, played);
  }

  remove(slot: Slot): void {
    const { [nameOf(slot)]: _, ...others } = this.records;
    writeStored(this.ep.SAVE_KEY, others);
  }

  move(from: Slot, to: Slot): boolean {
    const { [nameOf(from)]: kept, ...others } = this.records;
    return kept !== undefined && writeStored(this.ep.SAVE_KEY, { ...others, [nameOf(to)]: kept });
  }
}

/** Old records tell no year: they are of the last twelve months. */
function timeOf(when: unknown): number {
  const [day = 0, month = 0, hour, minute] = String(when).split(/\D/).map(Number);
  const then = new Date(new Date().getFullYear(), month - 1, day, hour, minute);
  if (then.getTime() > Date.now()) then.setFullYear(then.getFullYear() - 1);
  return then.getTime() || 0;
}

const two = (value: number) => String(value).padStart(2, '0');

export const stamp = (date = new Date()): string =>
  `${two(date.getDate())}.${two(date.getMonth() + 1)} ${two(date.getHours())}:${two(date.getMinutes())}`;
