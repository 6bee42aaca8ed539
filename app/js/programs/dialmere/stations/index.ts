/*
 * Gathers the stations in one list and finds them by the digits of their number.
 */
import type { Station } from '../session.ts';
import { floe } from './floe.ts';
import { mishkaNode } from './mishka.ts';
import { moonwick } from './moonwick.ts';
import { neva } from './neva.ts';
import { speakingClock, theOther } from './odd-numbers.ts';
import { porch } from './porch.ts';

/** The telephone book; the last number is in no book. */
export const stations: readonly Station[] = [moonwick, mishkaNode, floe, neva, porch, speakingClock, theOther];
/**
 * Cuts off the last entry, so theOther must stay last; stationAt still finds it.
 */
export const inTheBook = stations.slice(0, -1);

/**
 * Punctuation is dropped, so 555-18-47 and 5551847 match.
 */
export const digitsOf = (number: string): string => number.replace(/\D/g, '');
export const stationAt = (number: string): Station | undefined =>
  stations.find((station) => digitsOf(station.number) === digitsOf(number));
