import { expect, test, vi } from 'vitest';
import { holdIsRightButton } from './long-press.ts';
import { make } from './make.ts';

holdIsRightButton();

const touch = (target: Element, type: string, at?: { clientX: number; clientY: number }, isOwn = false) => {
  const touches = at ? [new Touch({ identifier: 1, target, ...at })] : [];
  const event = new TouchEvent(type, { touches, bubbles: true, cancelable: true });
  if (isOwn) target.addEventListener(type, (own) => own.preventDefault(), { once: true });
  target.dispatchEvent(event);
  return event;
};
const place = { clientX: 40, clientY: 50 };

interface Course {
  movesTo?: { clientX: number; clientY: number };
  isLifted?: boolean;
  isOwn?: boolean;
}

test.each<[string, Course, string[]]>([
  ['lies still', {}, ['mousedown 2 40', 'mouseup 2 40', 'contextmenu 2 40']],
  ['moves away', { movesTo: { clientX: 60, clientY: 50 } }, []],
  ['is lifted soon', { isLifted: true }, []],
  ['belongs to the program', { isOwn: true }, []],
])('a finger that %s', (_, { movesTo, isLifted, isOwn }, expected) => {
  vi.useFakeTimers();
  const cell = make('div');
  document.body.append(cell);
  const heard: string[] = [];
  for (const type of ['mousedown', 'mouseup', 'contextmenu'] as const) {
    cell.addEventListener(type, ({ button, clientX }) => heard.push(`${type} ${button} ${clientX}`));
  }
  touch(cell, 'touchstart', place, isOwn);
  if (movesTo) touch(cell, 'touchmove', movesTo);
  if (isLifted) touch(cell, 'touchend');
  vi.advanceTimersByTime(2000);
  expect(heard).toEqual(expected);
  // The release after a right press is no click of the left button.
  expect(touch(cell, 'touchend').defaultPrevented).toBe(expected.length > 0);
  cell.remove();
  vi.useRealTimers();
});
