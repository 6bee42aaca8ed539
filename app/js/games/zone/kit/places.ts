import type { TextPair } from '#shell/texts.ts';

/** The stations of the way, in its order. */
export const places = {
  stoneweir: ['Камнеброд', 'Stoneweir'],
  garbage: ['Свалка', 'The Dump'],
  ploughmark: ['Плужный Знак', 'Ploughmark'],
  kilnhollow: ['Печной Дол', 'Kilnhollow'],
  cindervale: ['Зольная', 'Cindervale'],
  window4: ['Окно 4', 'Window 4'],
} as const satisfies Record<string, TextPair>;
