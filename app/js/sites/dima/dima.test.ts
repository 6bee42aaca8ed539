/*
 * Checks at five moments that the figure's lowest point stays near 9.85.
 */
import { expect, test } from 'vitest';
import { pose } from './dancing-baby.ts';

test('the baby stands on its feet at every beat', () => {
  const lowest = [0, 0.25, 0.5, 1, 1.5].map((beat) => Math.max(...pose(beat).map(([, y, , radius]) => y + radius)));
  for (const y of lowest) expect(y).toBeCloseTo(9.85, 1);
});
