/*
 * Checks `layOutButtons` around its limits: 800 pixels hold ten buttons a row, so eleven take two
 * rows, six at most in each.
 */
import { expect, test } from 'vitest';
import { layOutButtons } from './window-buttons.ts';

test.each([
  [1, 800, 160, 1],
  [8, 800, 97, 1],
  [10, 800, 77, 1],
  [11, 800, 130, 2],
  [3, 20, 20, 3],
])('%i buttons in %i pixels are %i wide and stand in %i rows', (count, room, width, rows) => {
  expect(layOutButtons(count, room)).toEqual({ width, rows });
});
