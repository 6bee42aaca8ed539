import type { Ctx } from '../hooks.ts';
import type { Block, Button } from './block.ts';

/**
 * Blocks are made anew whenever they are drawn, so what the user holds or types in is remembered by its place: the key of
 * the block and the number of the button in it.
 */
export interface Place {
  key: string;
  index: number;
}

export const placeOf = (button: Button): Place => ({
  key: button.block.key,
  index: button.block.buttons.indexOf(button),
});

export const isAt = (button: Button, place: Place | null): boolean =>
  place !== null && button.block.key === place.key && button.block.buttons[place.index] === button;

export interface TypedEntry {
  button: Button;
  block: Block;
  place: Place;
  text: string;
  /** The text before the entry began. */
  before: string;
  cursor: number;
  /** The whole text is marked: what is typed next takes its place. */
  whole: boolean;
  ctx: Ctx;
}

export const held: {
  /** The plain button under the pressed pointer. */
  press: Place | null;
  entry: TypedEntry | null;
} = { press: null, entry: null };

/** The entry that is typed into this button, which takes the place of the one it began in. */
export function entryOf(button: Button): TypedEntry | null {
  const { entry } = held;
  if (!entry || !isAt(button, entry.place)) return null;
  entry.button = button;
  entry.block = button.block;
  return entry;
}
