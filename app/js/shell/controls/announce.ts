let named = 0;

/**
 * The keys stay with the box around a list while the choice goes from row to row. Those who hear the screen are told of the
 * row only so.
 */
export function announce(box: Element, row: Element | undefined): void {
  if (!row) {
    box.removeAttribute('aria-activedescendant');
    return;
  }
  row.id ||= `row-${++named}`;
  if (box.getAttribute('aria-activedescendant') !== row.id) box.setAttribute('aria-activedescendant', row.id);
}

const told = ['aria-activedescendant', 'aria-owns', 'aria-controls'] as const;
/** What they own would be part of their text. */
const texts = 'button, input, textarea, select, [contenteditable]';

/** What has the keys while a menu is open, and what it said before. */
let speaker: { element: HTMLElement; before: readonly (readonly [name: string, value: string | null])[] } | undefined;

function beginSpeaking(popup: HTMLElement): HTMLElement {
  let element = document.activeElement as HTMLElement;
  if (element === document.body) {
    popup.tabIndex = -1;
    popup.focus({ preventScroll: true });
    element = popup;
  }
  speaker = { element, before: told.map((name) => [name, element.getAttribute(name)]) };
  return element;
}

/** The same for a menu: it takes the focus from nobody, so whatever has it tells of the chosen entry for that time. */
export function announceInMenu(menu: HTMLElement, row: Element): void {
  const element = speaker?.element ?? beginSpeaking(menu);
  menu.id ||= `menu-${++named}`;
  if (!element.contains(menu)) element.setAttribute(element.matches(texts) ? 'aria-controls' : 'aria-owns', menu.id);
  announce(element, row);
}

/** The menu is closed, or nothing in it is chosen any more. */
export function endMenu(): void {
  if (!speaker) return;
  const { element, before } = speaker;
  speaker = undefined;
  for (const [name, value] of before) {
    if (value === null) element.removeAttribute(name);
    else element.setAttribute(name, value);
  }
  if (element === document.activeElement && element.matches('[role="menu"], [role="menubar"]')) element.blur();
}
