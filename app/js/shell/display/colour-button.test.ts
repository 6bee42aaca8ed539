/*
 * Walks through the palette into the dialog for another colour and checks that a tried colour
 * reaches onPick once when the dialog is confirmed, and not at all when it is cancelled.
 */
import { expect, test, vi } from 'vitest';
import { Lifetime } from '../../lib/lifetime.ts';
import { createColourButton } from './colour-button.ts';
import './texts.ts';
import '../texts-common.ts';

test.each([
  ['cancel', []],
  ['default', [['#ff8040']]],
])('another colour is taken only when it is kept (%s)', async (button, picked) => {
  const onPick = vi.fn();
  const life = new Lifetime();
  const { element } = createColourButton(onPick, life);
  document.body.append(element);
  const press = (selector: string) => document.querySelector<HTMLElement>(selector)!.click();
  for (const next of ['.colour-button', '.colour-other', '[data-colour="#ff8040"]']) press(next);
  expect(onPick).not.toHaveBeenCalled();
  press(`.is-dialog .is-${button}`);
  await vi.waitFor(() => expect(document.querySelector('.is-dialog')).toBeNull());
  // The button passes the colour on from a timer after the dialog has ended, so both outcomes are
  // settled only after this short wait.
  await new Promise((resolve) => setTimeout(resolve, 5));
  expect(onPick.mock.calls).toEqual(picked);
  life.end();
  element.remove();
});
