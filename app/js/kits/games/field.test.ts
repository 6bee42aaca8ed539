/*
 * Opens a text field from a press on the stage, checks that the same press cannot take the focus
 * away again, and confirms that Enter hands over the text.
 */
import { expect, test } from 'vitest';
import { typeInto } from './field.ts';
import { Stage } from './stage.ts';
import { Words } from './words.ts';

test('the press that opens a field leaves it the keyboard, and the next one takes it back', async () => {
  const root = document.createElement('div');
  document.body.append(root);
  const stage = new Stage(root, { className: 'field-test', words: new Words() });
  const press = () => {
    const event = new MouseEvent('mousedown', { bubbles: true, cancelable: true });
    stage.view.dispatchEvent(event);
    return event.defaultPrevented;
  };
  const texts: unknown[] = [];
  stage.element.addEventListener('pointerdown', () =>
    typeInto(stage, { x: 0, y: 0, width: 0.5, height: 0.1, text: 'Глеб' }, (text) => texts.push(text)),
  );
  stage.view.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  expect(press()).toBe(true);
  // The listener that cancels presses goes away by a timer of zero, so fresh presses are sent
  // until one comes through uncancelled.
  await expect.poll(press).toBe(false);
  root.querySelector('input')!.dispatchEvent(new KeyboardEvent('keydown', { code: 'Enter' }));
  expect(texts).toEqual(['Глеб']);
  stage.destroy();
  root.remove();
});
