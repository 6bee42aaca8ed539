import type { Game } from '../kit/stage/game.ts';

/** What everybody on Earth says, as soon as they have nothing else to say. */
export const HELLO = 'Мир вам. Дышите. Вам хорошо.';

export const EARTH: readonly string[] = ['office', 'street', 'vottle', 'quenna'];

/** The broadcast holds the Earth. */
export const greenmered = ({ f }: Pick<Game, 'f'>): boolean => Boolean(f.beam && !f.boiled);

/** The partner has come apart, and only what feels good follows the detective. */
export const husk = ({ f }: Pick<Game, 'f'>): boolean => Boolean(f.plimbSplit && !f.plimbWhole);
