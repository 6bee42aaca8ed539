/*
 * Turns key presses into work on the desktop's icons. One keydown listener on the document first
 * decides whether the key belongs to the desktop, then asks for an action and runs it; a key
 * without an action goes on to the browser untouched. Movement works on the positions as shown,
 * while typed letters search the titles in the order of `desktop.icons`. Both end in the shared
 * `selection`, whose `focused` icon is the starting point of the next move or search.
 */
import type { Desktop } from '../desktop.ts';
import { undoLast } from '../file-undo.ts';
import { isMachineOff } from '../machine-off.ts';
import { deleteItems, openIcon, paste, renameIcon, takeToClipboard } from './actions.ts';
import { showProperties } from './properties.ts';

/**
 * Unit steps in screen coordinates, where y grows downwards; `step` multiplies distances by them.
 */
const directions: Record<string, readonly [x: number, y: number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** Letters typed within a second of each other look for one name. */
const typingPause = 1000;

export function listenToKeys(desktop: Desktop): void {
  let typed = '';
  let typedAt = 0;

  document.addEventListener('keydown', (event) => {
    if (event.defaultPrevented || !isForDesktop(desktop, event) || isMachineOff()) return;
    // The action is looked up before it is run, so that `preventDefault` is called just for keys
    // that do something here. Ctrl+F5, for one, finds no action and stays with the browser.
    const act = actionFor(event);
    if (!act) return;
    event.preventDefault();
    act();
    if (document.activeElement === document.body) desktop.holder.focus({ preventScroll: true }); // It tells of its icons.
  });
  desktop.holder.addEventListener('focus', () => {
    const { selection, holder } = desktop;
    // Reached by keyboard, the desktop marks its first icon as focused without choosing it. A
    // focus that the browser does not show as visible leaves the selection alone.
    if (selection.focused !== undefined || !holder.matches(':focus-visible')) return;
    selection.focused = byPlace(desktop)[0]?.[0];
    selection.show();
  });

  const actionFor = (event: KeyboardEvent): (() => void) | undefined => {
    const { key, code, ctrlKey, altKey, shiftKey } = event;
    const chosen = desktop.chosenIcons();
    // Without a focused icon that still exists, the first chosen one stands in; with neither,
    // Enter, F2 and Delete do nothing.
    const focused = desktop.findIcon(desktop.selection.focused) ?? chosen[0];
    // Arrows must be tested before the Ctrl branch, which would otherwise swallow Ctrl with an
    // arrow.
    if (key in directions && !altKey) return () => step(desktop, directions[key]!, ctrlKey || shiftKey);
    if (ctrlKey && !altKey) {
      // `code` names the place of the key, so these shortcuts work in a Cyrillic layout too, where
      // `key` would be another letter.
      if (code === 'KeyA') return () => desktop.selection.set(desktop.icons.map(({ id }) => id));
      if (code === 'KeyC') return () => takeToClipboard(desktop, chosen, 'copy');
      if (code === 'KeyX') return () => takeToClipboard(desktop, chosen, 'cut');
      if (code === 'KeyV') return () => paste(desktop);
      if (code === 'KeyZ') return undoLast;
      if (key === ' ' && focused) return () => desktop.selection.toggle(focused.id);
      return undefined;
    }
    if (key === 'ContextMenu' || (shiftKey && key === 'F10')) return () => desktop.showMenuAtFocus();
    if (key === 'F5') return () => desktop.refresh();
    if (key === 'Home') return () => stepTo(desktop, 0);
    if (key === 'End') return () => stepTo(desktop, -1);
    if (key === 'Escape') return () => desktop.giveUp();
    if (key.length === 1 && !altKey) return () => find(key);
    if (!focused) return undefined;
    if (key === 'Enter') return () => (altKey ? showProperties(focused) : openIcon(desktop, focused));
    if (key === 'F2') return () => renameIcon(desktop, focused);
    if (key === 'Delete') return () => deleteItems(desktop, chosen);
    return undefined;
  };

  const find = (letter: string) => {
    const now = performance.now();
    const isNew = now - typedAt > typingPause;
    // The same letter again keeps the search at one letter and so walks through the names: "b",
    // "b" goes to the next name in b. "b", "o" within the pause looks for "bo".
    typed = isNew || typed === letter.toLowerCase() ? letter.toLowerCase() : typed + letter.toLowerCase();
    typedAt = now;
    const { icons, selection } = desktop;
    // A single letter starts after the focused icon, to move on; a longer text starts at it, as it
    // may still match. The list then wraps round to its beginning.
    const from = icons.findIndex(({ id }) => id === selection.focused) + (typed.length === 1 ? 1 : 0);
    const found = [...icons.slice(from), ...icons.slice(0, from)].find(({ title }) =>
      title.toLowerCase().startsWith(typed),
    );
    if (found) selection.only(found.id);
  };
}

/**
 * Keys belong to the desktop when it has the focus, or when nothing has and no window is open above it. The target tells it
 * better than the focus: the Enter that closed a dialog must not open an icon as well.
 */
const isForDesktop = ({ element }: Desktop, { target }: Event) =>
  element.contains(target as Node) || (target === document.body && !window.winManager?.activeWindowId);

/**
 * Column by column, each from the top: (0,0), (0,80), (80,0).
 */
const byPlace = (desktop: Desktop) =>
  Object.entries(desktop.shownPositions()).sort(([, one], [, other]) => one.x - other.x || one.y - other.y);

/**
 * A negative index counts from the end, so -1 is the last icon; an empty desktop changes nothing.
 */
function stepTo(desktop: Desktop, index: number): void {
  const id = byPlace(desktop).at(index)?.[0];
  if (id !== undefined) desktop.selection.only(id);
}

/** To the nearest icon on that side; what lies off the line counts double. */
function step(desktop: Desktop, [dx, dy]: readonly [number, number], adds: boolean): void {
  const { selection } = desktop;
  const places = byPlace(desktop);
  const from = places.find(([id]) => id === selection.focused)?.[1];
  if (!from) {
    stepTo(desktop, 0);
    return;
  }
  let nearest: string | undefined;
  let shortest = Number.POSITIVE_INFINITY;
  for (const [id, { x, y }] of places) {
    // Going right from (0,0), an icon at (80,80) has 80 along and 80 aside, which makes 240; one
    // at (160,0) makes 160 and wins. Zero or less along is the icon itself, or one beside or
    // behind it. Of equals, the first by place wins.
    const along = (x - from.x) * dx + (y - from.y) * dy;
    const aside = Math.abs((x - from.x) * dy) + Math.abs((y - from.y) * dx);
    if (along <= 0 || along + 2 * aside >= shortest) continue;
    nearest = id;
    shortest = along + 2 * aside;
  }
  if (nearest === undefined) return;
  if (!adds) selection.only(nearest);
  else {
    // `set` leaves `focused` as it was, so it is moved by hand and shown again.
    selection.set([...selection.chosen, nearest]);
    selection.focused = nearest;
    selection.show();
  }
}
