import { fieldAt } from './desktop/text-menu.ts';

/** Keys by which a browser would open its own search, print or save a page, or leave it. */
const letters = 'DEFGHJKLNOPRSTUW';
const functionKeys = ['F3', 'F5', 'F6', 'F7', 'F10'];

/** In this machine they belong to its programs. Reloading stays possible with Shift. */
window.addEventListener('keydown', (event) => {
  const { code, key, ctrlKey, metaKey, shiftKey, altKey } = event;
  if (shiftKey || altKey) return;
  const isLetter = (ctrlKey || metaKey) && code.startsWith('Key') && letters.includes(code.slice(3));
  if (isLetter || (!ctrlKey && functionKeys.includes(key))) event.preventDefault();
});

const canBeSelected = (element: Element) => getComputedStyle(element).userSelect === 'text' && !fieldAt(element);

/** The text that belongs together around the place where the user last pressed, else the first one of the window. */
function textIn(frame: Element, place: Node | null | undefined): Element | undefined {
  let text: Element | undefined;
  let around = place instanceof Element ? place : place?.parentElement;
  for (; around && frame.contains(around); around = around.parentElement) if (canBeSelected(around)) text = around;
  return text ?? [...frame.querySelectorAll('*')].find(canBeSelected);
}

// The browser would select the texts of all windows at once.
window.addEventListener('keydown', (event) => {
  const { code, ctrlKey, metaKey, altKey, target, defaultPrevented } = event;
  if (defaultPrevented || code !== 'KeyA' || !(ctrlKey || metaKey) || altKey || fieldAt(target)) return;
  event.preventDefault();
  const frame = document.querySelector('.win-window.active');
  const selection = getSelection();
  const text = frame && textIn(frame, selection?.anchorNode);
  if (text) selection?.selectAllChildren(text);
});
