/** The last focused control of each window. */
const kept = new WeakMap<Element, HTMLElement>();

const frameOf = (target: EventTarget | null) => (target instanceof Element ? target.closest('.win-window') : null);

export function watchFocus(layer: HTMLElement): void {
  layer.addEventListener('focusout', keepFocus);
  layer.addEventListener('focusin', ({ target, relatedTarget }) => {
    const frame = frameOf(target);
    if (!frame) return;
    nameLikeWindow(target as Element, frame);
    if (target !== frame) kept.set(frame, target as HTMLElement);
    // A press on an empty place of the window leaves the focus on the control that had it.
    else if (relatedTarget !== frame && frameOf(relatedTarget) === frame) (relatedTarget as HTMLElement).focus();
  });
}

let titles = 0;

/** A list or tree that nobody has named is called like its window, which tells what it shows. */
function nameLikeWindow(element: Element, frame: Element): void {
  const title = frame.querySelector('.win-titlebar-title');
  if (!title || !element.matches(':is([role="listbox"], [role="tree"]):not([aria-label], [aria-labelledby])')) return;
  title.id ||= `window-title-${++titles}`;
  element.setAttribute('aria-labelledby', title.id);
}

const isUsable = (element: Element) => element.getClientRects().length > 0 && !element.matches(':disabled');

/** A control that vanishes or is disabled while it has the keys leaves them to its window, or nobody would hear Escape. */
function keepFocus({ target, relatedTarget }: FocusEvent): void {
  const frame = frameOf(target) as HTMLElement | null;
  if (!frame || relatedTarget) return;
  // By then the program has finished what it puts in its place.
  queueMicrotask(() => {
    const isLost = document.activeElement === document.body && !isUsable(target as Element);
    if (!isLost || !frame.matches('.active')) return;
    focusWindow(frame);
    if (frame.matches('.is-dialog') && !(target as Element).isConnected) focusFirst(frame);
  });
}

/** Gives the focus back to what had it in this window, else to the window itself. */
export function focusWindow(frame: HTMLElement): void {
  if (frame.contains(document.activeElement)) return;
  const previous = kept.get(frame);
  if (previous && frame.contains(previous)) previous.focus({ preventScroll: true });
  if (!frame.contains(document.activeElement)) frame.focus({ preventScroll: true });
}

const stops = 'a[href], button, input, select, textarea, iframe, [tabindex], [contenteditable]';

/** What Tab reaches in a window, in reading order; of option buttons that belong together, the chosen one. */
function tabStops(frame: HTMLElement): HTMLElement[] {
  const isStop = (element: HTMLElement) => {
    if (element.tabIndex < 0 || element.matches(':disabled') || element.getClientRects().length === 0) return false;
    if (!(element instanceof HTMLInputElement) || element.type !== 'radio' || element.checked) return true;
    return !frame.querySelector(`input[type="radio"][name="${CSS.escape(element.name)}"]:checked`);
  };
  return [...frame.querySelectorAll<HTMLElement>(stops)].filter(isStop);
}

/** The keys of a dialog that has just been filled begin at its first field or list, else at the default button. */
export function focusFirst(frame: HTMLElement): void {
  if (document.activeElement !== frame) return;
  const reached = tabStops(frame);
  const field = reached.find((stop) => !stop.matches('button, a'));
  const first = field ?? reached.find((stop) => stop.matches('.is-default')) ?? reached[0];
  first?.focus({ preventScroll: true });
  if (first instanceof HTMLInputElement) first.select();
}

/** Tab stays in its window: after the last control comes the first one again. */
export function keepTabInside(frame: HTMLElement, event: KeyboardEvent): void {
  const reached = tabStops(frame);
  const [first, last] = event.shiftKey ? [reached.at(-1), reached[0]] : [reached[0], reached.at(-1)];
  const outside = document.activeElement === frame && event.shiftKey;
  if (first && document.activeElement !== last && !outside) return;
  event.preventDefault();
  first?.focus();
}
