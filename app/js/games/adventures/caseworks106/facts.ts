import type { Game } from '../kit/stage/game.ts';

/** What everybody on Earth says, as soon as they have nothing else to say. */
export const HELLO = 'Мир вам. Дышите. Вам хорошо.';

export const EARTH: readonly string[] = ['office', 'street', 'vottle', 'quenna'];

/** The broadcast holds the Earth. */
export const greenmered = ({ flags }: Pick<Game, 'flags'>): boolean => Boolean(flags.beam && !flags.boiled);

/** The partner has come apart, and only what feels good follows the detective. */
export const husk = ({ flags }: Pick<Game, 'flags'>): boolean => Boolean(flags.plimbSplit && !flags.plimbWhole);
