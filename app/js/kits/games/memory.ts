import type { Save, Slot } from './saves.ts';
import { isSpared, placeToSpare } from './spared.ts';

/** A record, as far as it matters who would miss it. */
export type Progress = Pick<Save, 'slot' | 'time' | 'played'>;

/** In seconds of play: nobody misses less of a game, and it takes up no place. */
export const worthSparing = 120;
/** In seconds of play: somebody tries the same again and again. All tries share a place, or no evening would keep its own. */
const aTry = 600;

/** What a window remembers of the records it has read and written, and of the game that is played. */
export class Memory {
  private readonly list: () => readonly Save[];
  private readonly known = new Map<Slot, { time: number; played: number }>();
  /** When the game began here: what was written earlier may belong to another one. */
  private since = 0;
  /** A record beside the game's own from which it can be had again. */
  private safe: Required<Progress> | undefined;
  /** Where the last try waits. */
  private tryPlace: Slot | undefined;

  constructor(list: () => readonly Save[]) {
    this.list = list;
  }

  /** What lies there. Some games write into `auto`, `auto2` and `auto3` by turns: the last one counts. */
  find(wanted: Slot): Save | undefined {
    const isOne = ({ slot }: Save) => slot === wanted || (wanted === 'auto' && /^auto\d$/.test(String(slot)));
    return this.list()
      .filter(isOne)
      .sort((one, other) => other.time - one.time)[0];
  }

  /** Another game is played from now on. */
  begin(since: number, safe?: Required<Progress>): void {
    this.since = since;
    this.safe = safe;
    if (safe?.slot === this.tryPlace) this.tryPlace = undefined; // Somebody goes on from that try.
  }

  /** The record from which the game was taken up, until a newer one has been written. */
  sourceOf(own: Slot): Slot | undefined {
    const { since, safe } = this;
    const isThere = safe && this.find(safe.slot)?.time === safe.time;
    const isNewest = (this.find(own)?.time ?? 0) < since && this.list().every(({ time }) => time <= since);
    return isThere && isNewest ? safe.slot : undefined;
  }

  /** The way back, when it could not be played. */
  get before(): () => void {
    const { since, safe } = this;
    return () => this.begin(since, safe);
  }

  /** The player has kept the game himself. */
  keepSafe(slot: Slot, played: number): void {
    this.safe = { slot, played, time: this.find(slot)?.time ?? 0 };
  }

  /** What lies there now is no news. */
  meet(slot: Slot, played = this.known.get(slot)?.played ?? 0): void {
    this.known.set(slot, { time: this.find(slot)?.time ?? 0, played });
  }

  /** Both windows go on: whatever is played here counts from now on. */
  goApart(slot: Slot): void {
    const known = this.known.get(slot);
    if (known) known.played = Number.NEGATIVE_INFINITY;
  }

  forget(slot: Slot): void {
    this.known.delete(slot);
  }

  /** How long the game had been played when this window met a record that another one has replaced since. */
  leftBehind(slot: Slot): number | undefined {
    const known = isSpared(slot) ? undefined : this.known.get(slot);
    return known && (this.find(slot)?.time ?? 0) > known.time ? known.played : undefined;
  }

  /** Whether somebody who goes on from `taken`, or begins anew, would miss what he has played since. */
  isMissed(save: Progress, taken?: Progress): boolean {
    const played = this.playedOf(save);
    if (Math.min(played, this.triedIn(save, taken?.slot)) < worthSparing) return false;
    if (!taken || isSpared(taken.slot) || !save.time) return true; // Old records may not tell their time.
    const isLittle = taken.played !== undefined && Math.abs(played - taken.played) < worthSparing;
    return save.time > taken.time && !(isLittle && save.time - taken.time < worthSparing * 1000);
  }

  private playedOf({ slot, time, played }: Progress): number {
    const known = this.known.get(slot);
    return played ?? (known && known.time === time ? known.played : Number.POSITIVE_INFINITY);
  }

  /** Seconds since the game was taken up from a record that is still there. */
  private triedIn(save: Progress, taken?: Slot): number {
    const { since, safe } = this;
    const stays = safe?.slot !== 'quick' || taken === 'quick'; // In another game the next F5 writes over it.
    const isThere = safe && stays && save.time >= since && this.find(safe.slot)?.time === safe.time;
    return isThere ? this.playedOf(save) - safe.played : Number.POSITIVE_INFINITY;
  }

  /** Where it can wait beside all others. */
  placeFor(save: Progress, all: readonly Progress[], taken?: Slot): Slot {
    if (this.triedIn(save, taken) >= aTry) return this.placeBeside(all, taken);
    if (!this.tryPlace || this.tryPlace === taken) this.tryPlace = placeToSpare(all, taken);
    return this.tryPlace;
  }

  /** The same for what is no try: none may take its place later. */
  placeBeside(all: readonly Progress[], taken?: Slot): Slot {
    const place = placeToSpare(all, taken);
    if (place === this.tryPlace) this.tryPlace = undefined;
    return place;
  }
}
