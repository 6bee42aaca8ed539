/*
 * Holds a green and a red as channel values between 0 and 1.
 */
import type { Colour } from '../../kit/geo.ts';

export const OK: Colour = [0.45, 1, 0.5];

export const BAD: Colour = [1, 0.42, 0.36];
