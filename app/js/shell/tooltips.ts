/*
 * Listens on the whole document and keeps at most one tip, pending or shown, whose `Lifetime` is
 * in `waiting`. Moving onto another element ends the old life and starts a new one; ending a life
 * takes the tip away and gives a borrowed title back. Nothing is exported: importing the module
 * installs the listeners.
 */
import './tooltips.css';
import { Lifetime } from '../lib/lifetime.ts';
import { make } from './controls/make.ts';
import { place } from './controls/place.ts';

/** Shows the tips of `title` and `data-tooltip`, and whole texts that end in an ellipsis where they stand. */

const delay = 500;
const timeShown = 6000;
const belowPointer = 20;

/**
 * Kept up to date by `pointermove`, so a tip appears where the pointer is when the delay is over,
 * not where it entered.
 */
const pointer = { x: 0, y: 0 };
let waiting: Lifetime | undefined;

/**
 * Height has 2 pixels of tolerance: a box of 20 with content of 22 is not cut, with 23 it is.
 * Overflow alone is not enough; the style must also shorten the text.
 */
const isCut = (element: Element): boolean =>
  (element.scrollWidth > element.clientWidth || element.scrollHeight > element.clientHeight + 2) &&
  (getComputedStyle(element).textOverflow === 'ellipsis' || getComputedStyle(element).webkitLineClamp !== 'none');

/** The browser would show its own tip of a `title`, so it is taken away while the pointer is there. */
function takeTitle(element: HTMLElement, life: Lifetime): string {
  const { title } = element;
  element.title = '';
  element.removeAttribute('title');
  life.onEnd(() => {
    // A title that was set in the meantime is newer and stays.
    if (!element.title) element.title = title;
  });
  return title;
}

function show(text: string, over: Element | undefined, life: Lifetime): void {
  const tip = make('div', 'tooltip', text);
  document.body.append(tip);
  life.onEnd(() => tip.remove());
  // Ending the life after this time also returns the title, even if the pointer has not moved.
  life.after(timeShown, () => life.end());
  if (over) {
    const { left, top } = over.getBoundingClientRect();
    const { paddingLeft, paddingTop } = getComputedStyle(over);
    tip.classList.add('is-whole-text');
    place(tip, left + Number.parseFloat(paddingLeft) - 3, top + Number.parseFloat(paddingTop) - 2);
  } else place(tip, pointer.x, pointer.y + belowPointer, pointer.x, pointer.y - 4);
}

function hide(): void {
  waiting?.end();
  waiting = undefined;
}

document.addEventListener(
  'pointerover',
  ({ target, pointerType }) => {
    // Comes before the title is looked for, so that one taken from the same element is back in
    // place and can be read again.
    hide();
    if (!(target instanceof Element) || pointerType === 'touch') return;
    const life = new Lifetime();
    waiting = life;
    const owner = target.closest<HTMLElement>('[title], [data-tooltip]');
    // `data-tooltip` wins, and the title is then left alone. If neither gives a text, the target
    // may still be shown as cut.
    const text = owner?.dataset.tooltip ?? (owner?.title && takeTitle(owner, life));
    life.after(delay, () => {
      // The element may have left the page during the delay.
      if (!target.isConnected) return;
      if (text) show(text, undefined, life);
      else if (isCut(target)) show(target.textContent.trim(), target, life);
    });
  },
  { passive: true },
);
document.addEventListener(
  'pointermove',
  ({ clientX, clientY }) => {
    pointer.x = clientX;
    pointer.y = clientY;
  },
  { passive: true },
);
// Capture hears these even where a handler stops them on their way, and also `pointerleave`, which
// does not bubble.
for (const ending of ['pointerdown', 'keydown', 'wheel', 'pointerleave'] as const) {
  document.addEventListener(ending, hide, { capture: true, passive: true });
}
window.addEventListener('blur', hide);
