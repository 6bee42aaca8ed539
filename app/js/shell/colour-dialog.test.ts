/*
 * Checks that colours survive the way to hue, saturation and lightness and back, and that the
 * dialog reports a colour while it is mixed but calls `onCancel` just when it closes without OK.
 */
import { expect, test, vi } from 'vitest';
import { hexOf, hslOf, rgbOf } from '../lib/colour.ts';
import { openColourDialog } from './colour-dialog.ts';

test.each([
  ['#ff8040', { h: 20, s: 100, l: 63 }],
  ['#4000ff', { h: 255, s: 100, l: 50 }],
  ['#804060', { h: 330, s: 33, l: 38 }],
  ['#808080', { h: 0, s: 0, l: 50 }],
])('hue, saturation and lightness of %s lead back to it', (colour, expected) => {
  const shade = hslOf(colour);
  expect({ h: Math.round(shade.h), s: Math.round(shade.s), l: Math.round(shade.l) }).toEqual(expected);
  // The way back starts from the unrounded shade; the rounded numbers above serve the comparison
  // alone.
  expect(hexOf(rgbOf(shade))).toBe(colour);
});

test('a colour is mixed by numbers; closing the dialog without OK takes it back', () => {
  const [onChange, onCancel] = [vi.fn(), vi.fn()];
  const open = () => openColourDialog({ colour: '#ff8040', onChange, onCancel }).body;
  const body = open();
  // The fields run hue, red, saturation, green, so index 3 is green.
  const green = body.querySelectorAll<HTMLInputElement>('.spin input')[3]!;
  green.value = '0';
  green.dispatchEvent(new Event('change'));
  expect(onChange).toHaveBeenCalledExactlyOnceWith('#ff0040');
  body.querySelector<HTMLElement>('.is-default')!.click();
  expect(onCancel).not.toHaveBeenCalled();
  open().querySelector<HTMLElement>('.is-cancel')!.click();
  expect(onCancel).toHaveBeenCalledOnce();
});
