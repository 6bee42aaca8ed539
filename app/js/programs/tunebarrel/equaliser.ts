/*
 * Holds the fixed figures of the equaliser, namely its bands, the reach of its sliders and the
 * ready-made settings, together with the short label for a band.
 */
import type { TextPair } from '#shell/texts.ts';

/** The middle of each band in hertz: an octave from one to the next. */
export const bands = [31, 63, 125, 250, 500, 1000, 2000, 4000, 8000, 16000] as const;
/** Decibels that a slider goes up and down. */
export const reach = 12;

/**
 * Thousands are shortened to K: 500 gives "500" and 16000 gives "16K".
 */
export const bandLabel = (hertz: number): string => (hertz < 1000 ? String(hertz) : `${hertz / 1000}K`);

/**
 * Each gains list has ten numbers in the order of bands and stays within reach on both sides. In
 * the second preset, 7 belongs to 31 Hz and the final 6 to 16000 Hz.
 */
export const presets: readonly { name: TextPair; preamp: number; gains: readonly number[] }[] = [
  { name: ['Ровно', 'Flat'], preamp: 0, gains: [0, 0, 0, 0, 0, 0, 0, 0, 0, 0] },
  { name: ['Рок: улыбкой', 'Rock: a smile'], preamp: -3, gains: [7, 5, 3, -1, -3, -3, -1, 3, 5, 6] },
  { name: ['Рэп: левые вверх', 'Rap: the left ones up'], preamp: -4, gains: [9, 8, 6, 3, 0, 0, -1, 0, 1, 2] },
  { name: ['Танцы', 'Dance'], preamp: -3, gains: [8, 7, 4, 0, -2, -1, 0, 2, 4, 4] },
  { name: ['Кассета с рынка', 'Market cassette'], preamp: 0, gains: [-6, -2, 2, 4, 4, 3, 0, -5, -10, -12] },
  { name: ['Радио на кухне', 'Kitchen radio'], preamp: 2, gains: [-12, -12, -8, 0, 5, 6, 4, -2, -10, -12] },
  { name: ['Наушники в метро', 'Headphones in the metro'], preamp: -2, gains: [4, 5, 3, 1, 0, 1, 3, 5, 4, 2] },
  { name: ['Соседи спят', 'The neighbors sleep'], preamp: -8, gains: [-12, -12, -9, -4, 0, 0, 0, -2, -4, -6] },
];
