/*
 * Maps colour names to hex strings, with Record making the compiler demand every Colour.
 */
import type { Colour } from '../rules/types.ts';

export const COL: Readonly<Record<Colour, string>> = {
  gold: '#d8bc74',
  orange: '#ffa030',
  gray: '#9a9a9a',
  white: '#ecebe6',
  red: '#ff5a4a',
  dim: '#8c8470',
  tan: '#c8b088',
  blue: '#8090ff',
  yellow: '#fff070',
  green: '#50e050',
};
