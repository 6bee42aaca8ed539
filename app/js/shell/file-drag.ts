/*
 * Carries the chosen items of a list along with the pointer. A press on a row starts a gesture, a
 * long enough pull lifts pale copies of the cells, and each further move looks up the place
 * beneath and lights it. Letting go hands the items, the place and the held keys to the caller.
 * All state of a gesture lives within one call of carry(), and a single abort removes its
 * listeners.
 */
import './file-drag.css';
import type { List } from './controls/create-list.ts';
import { make } from './controls/make.ts';
import { type DropPlace, dropPlaceAt, type HeldKeys } from './file-drop.ts';

interface DragUses<T> {
  isMovable(item: T): boolean;
  /** The items were let go over a place that takes files. */
  onDrop(items: T[], place: DropPlace, held: HeldKeys): void;
}

/** A pull of fewer pixels is a click. */
const slack = 4;

/** Lists and trees move on while something is held near their upper or lower edge. */
function scrollNearEdge(x: number, y: number): void {
  const pane = document.elementFromPoint(x, y)?.closest('.list, .tree');
  if (!pane) return;
  // With the upper edge at 100, a pointer at 115 is above 120 and scrolls up by 14 pixels; at 125
  // nothing moves.
  const { top, bottom } = pane.getBoundingClientRect();
  if (y < top + 20) pane.scrollBy(0, -14);
  else if (y > bottom - 20) pane.scrollBy(0, 14);
}

/** Lets the chosen items be carried to another folder, a window or the desktop. */
export function dragItems<T>(list: List<T>, uses: DragUses<T>, signal: AbortSignal): void {
  list.element.addEventListener(
    'pointerdown',
    (press) => {
      const isOnItem = (press.target as Element).closest('.list-row') !== null;
      if (press.button === 0 && isOnItem && !press.defaultPrevented) carry(list, uses, press);
    },
    { signal },
  );
}

function carry<T>(list: List<T>, { isMovable, onDrop }: DragUses<T>, press: PointerEvent): void {
  const gesture = new AbortController();
  const options = { capture: true, signal: gesture.signal };
  // Also the sign that the pull has begun: while it is undefined, the gesture may still be a
  // click.
  let ghosts: HTMLElement | undefined;
  let place: DropPlace | undefined;
  let scrolling: ReturnType<typeof setInterval> | undefined;
  let at = { x: 0, y: 0 };

  /** Pale copies go along, as they stand in the list. */
  const lift = () => {
    // Cells outside the visible part of the list get no copy, though their items are dropped with
    // the rest.
    const seen = list.element.getBoundingClientRect();
    const copies = list.chosen.filter(isMovable).flatMap((item) => {
      const cell = list.rowOf(item)?.firstElementChild;
      const { left, top, width, bottom } = cell?.getBoundingClientRect() ?? new DOMRect();
      if (!cell || bottom < seen.top || top > seen.bottom) return [];
      const copy = cell.cloneNode(true) as HTMLElement;
      // Offsets count from the press: a cell at 50 pressed at 60 gets -10, and moving to 200 shows
      // it at 190.
      copy.style.cssText = `position:absolute;left:${left - press.clientX}px;top:${top - press.clientY}px;width:${width}px`;
      return [copy];
    });
    ghosts = make('div', `file-ghosts ${list.element.className}`, ...copies);
    document.body.append(ghosts);
    list.element.setPointerCapture(press.pointerId);
    // A timer is needed because a pointer held still sends no moves.
    scrolling = setInterval(() => scrollNearEdge(at.x, at.y), 60);
  };
  const move = (event: PointerEvent) => {
    const { clientX, clientY } = event;
    at = { x: clientX, y: clientY };
    if (!ghosts && Math.hypot(clientX - press.clientX, clientY - press.clientY) < slack) return;
    if (!ghosts) lift();
    if (ghosts) ghosts.style.translate = `${clientX}px ${clientY}px`;
    // The old place goes dark before the new one is looked up, so at most one is lit.
    place?.element?.classList.remove('drop-target');
    place = dropPlaceAt(clientX, clientY);
    place?.element?.classList.add('drop-target');
  };
  const end = (event?: PointerEvent) => {
    gesture.abort();
    clearInterval(scrolling);
    ghosts?.remove();
    place?.element?.classList.remove('drop-target');
    const items = list.chosen.filter(isMovable);
    // Without an event the gesture was cancelled, and without ghosts it was a click; neither drops
    // anything.
    if (event && ghosts && place && items.length > 0) onDrop(items, place, event);
  };
  window.addEventListener('pointermove', move, options);
  window.addEventListener('pointerup', end, options);
  window.addEventListener('pointercancel', () => end(), options);
  window.addEventListener('keydown', ({ key }) => key === 'Escape' && end(), options);
}
