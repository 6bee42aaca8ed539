/*
 * Pins rates for known combinations: a plain product, two that hit the floor, a game that ignores
 * the card, and an unknown processor counted as factor 1.
 */
import { expect, test } from 'vitest';
import { blazecardFps } from './site.ts';

test.each([
  ['mmx233', 'blaze2', 'Voltgrave', '800x600', 39.5],
  ['mmx166', 'flat2', 'Gloomreach', '1024x768', 4.2],
  ['mmx166', 'flat2', 'Voltgrave', '640x480', 4.2], // Never less, as the page says.
  ['mmx166', 'flat2', 'Keepraid3D', '640x480', 50.4],
  ['unknown', 'blaze1', 'Resonant', '800x600', 25.6],
])('%s with %s runs %s in %s at %d frames', (cpu, card, game, resolution, rate) => {
  expect(blazecardFps(cpu, card, game, resolution)).toBe(rate);
});
