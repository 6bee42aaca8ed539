/*
 * Tests which saved data goes into an archive, and that the open dialog keeps its events from the
 * page.
 */
import { afterEach, expect, test } from 'vitest';
import { Ferrow98Report } from './phone-report.ts';
import { SENT_KEY, saveArchive } from './save-archive.ts';

// All tests share one instance, and `open` does nothing while a dialog is still there.
afterEach(() => Ferrow98Report.close());

test('the saved data of one game, counted in characters', () => {
  // The last two entries must be left out. The size is 19 characters of key and 5 of value, 24
  // together; bytes would give more.
  Object.assign(localStorage, { streetlinenn_save_1: 'жизнь', other: 'x', [SENT_KEY]: '[]' });
  expect(saveArchive('streetlinenn')).toMatchObject({
    label: 'ferrow98 streetlinenn',
    components: ['ferrow98-streetlinenn'],
    size: 24,
    data: { ls: { streetlinenn_save_1: 'жизнь' }, idb: {} },
  });
  expect([saveArchive('apexia'), saveArchive('toString')]).toEqual([undefined, undefined]);
});

test('the game beneath hears nothing, and Escape closes the dialog', () => {
  const heard: string[] = [];
  const listen = ({ type }: Event) => heard.push(type);
  for (const type of ['keydown', 'pointerdown', 'touchmove', 'wheel']) document.addEventListener(type, listen);
  Ferrow98Report.open();
  const field = document.querySelector('.phone-report input')!;
  // The events must bubble, or the listeners on the document would stay silent even without the
  // overlay.
  for (const type of ['pointerdown', 'touchmove', 'wheel']) field.dispatchEvent(new Event(type, { bubbles: true }));
  field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
  for (const type of ['keydown', 'pointerdown', 'touchmove', 'wheel']) document.removeEventListener(type, listen);
  expect([heard, document.querySelector('.phone-report')]).toEqual([[], null]);
});
