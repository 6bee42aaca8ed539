import type { Save, Slot } from './saves.ts';

/** Whoever takes up another game finds the one he left here: neither he nor the game writes in these slots. */
const places = ['spared1', 'spared2', 'spared3'];
export const isSpared = (slot: Slot): boolean => places.some((one) => one === slot);
/** All slots beside the numbered ones, in the order of a list. */
export const namedSlots: readonly Slot[] = ['auto', 'quick', ...places];

/** A free place, or that of the oldest game there; never the one that is just being taken up. */
export function placeToSpare(list: readonly Pick<Save, 'slot' | 'time'>[], taken?: Slot): Slot {
  const others = places.filter((slot) => slot !== taken);
  const free = others.find((slot) => list.every((save) => save.slot !== slot));
  if (free !== undefined) return free;
  const waiting = list.filter(({ slot }) => others.some((one) => one === slot));
  return waiting.reduce((oldest, one) => (one.time < oldest.time ? one : oldest)).slot;
}

/** Whatever opens a record in order to play on: so `panels.load` finds the way that spares the newer game. */
export interface Door<Data> {
  readonly played: number;
  goOn(slot: Slot, open: (data: Data) => void): boolean | Promise<boolean>;
}
const doors = new WeakMap<object, unknown>();
export const setDoor = <Data>(saves: object, door: Door<Data>): void => void doors.set(saves, door);
/** `Data` is what the saves hold: only they have set it. */
export const doorOf = <Data>(saves: object): Door<Data> | undefined => doors.get(saves) as Door<Data> | undefined;
