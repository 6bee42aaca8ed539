import type { Game } from './game.ts';

export interface Advice {
  when(game: Game): unknown;
  /** The chief, or whoever is rung up, knows what to do; the partner nearly. */
  chief: string;
  plimb: string;
}

/** What comes next, for whoever asks: the first that fits holds, and the last one always does. */
export const adviser =
  (all: readonly Advice[]) =>
  (game: Game): Advice =>
    all.find(({ when }) => when(game)) ?? all.at(-1)!;
