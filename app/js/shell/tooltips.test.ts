/*
 * Checks the tips in a real page with a real pointer; importing the module is enough to install
 * its listeners. The tip appears only after a delay and is therefore polled for, while its removal
 * is expected at once.
 */
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { make } from './controls/make.ts';
import './tooltips.ts';

const tip = () => document.querySelector('.tooltip')?.textContent;

test('a tip takes the place of the browser’s own one and gives the title back', async () => {
  const [button, other] = [make('button', '', 'Save'), make('button', '', 'Open')];
  button.title = 'Save the file';
  document.body.append(button, other);
  await userEvent.hover(button);
  // The title is gone as soon as the pointer arrives, before the tip itself shows.
  expect(button.title).toBe('');
  await expect.poll(tip).toBe('Save the file');
  await userEvent.hover(other);
  expect(tip()).toBeUndefined();
  expect(button.title).toBe('Save the file');
});

test('a text that ends in an ellipsis shows whole', async () => {
  const [cut, whole] = [make('p', '', 'A name that is too long'), make('p', '', 'Short')];
  for (const text of [cut, whole]) {
    // All four styles matter: the narrow box and `nowrap` make the text overflow, and without
    // `ellipsis` it would not count as cut.
    text.style.cssText = 'width:60px;overflow:hidden;white-space:nowrap;text-overflow:ellipsis';
    document.body.append(text);
  }
  await userEvent.hover(cut);
  await expect.poll(tip).toBe('A name that is too long');
});
