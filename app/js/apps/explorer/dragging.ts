/*
 * Turns a press on a list row into a drag. dragItems hands a suitable press to carry, which
 * follows that one gesture through listeners on window until the pointer is released or the drag
 * is called off. In between, copies of the chosen rows follow the pointer and the place under it
 * is marked; the end of the gesture clears both and may pass the items to dropFiles.
 */
import type { List } from '../../shell/controls/create-list.ts';
import { make } from '../../shell/controls/make.ts';
import { type DropPlace, dropFiles, dropPlaceAt } from '../../shell/file-drop.ts';
import { isMovable } from '../../shell/file-transfer.ts';
import type { FilePath } from '../../shell/files.ts';
import type { Item } from './item-info.ts';

/** A pull of fewer pixels is a click. */
const slack = 4;

/** Lets the chosen items be carried to another folder, a window or the desktop. */
export function dragItems(list: List<Item>, folder: () => FilePath, signal: AbortSignal): void {
  list.element.addEventListener(
    'pointerdown',
    (press) => {
      const isOnItem = (press.target as Element).closest('.list-row') !== null;
      if (press.button === 0 && isOnItem && !press.defaultPrevented) carry(list, folder(), press);
    },
    { signal },
  );
}

/**
 * The source folder is read at the press, so it stays the same however long the drag lasts.
 */
function carry(list: List<Item>, from: FilePath, press: PointerEvent): void {
  const gesture = new AbortController();
  const options = { capture: true, signal: gesture.signal };
  let ghosts: HTMLElement | undefined;
  let place: DropPlace | undefined;

  const lift = () => {
    const rows = list.chosen.filter(isMovable).map((item) => list.rowOf(item)?.firstElementChild?.cloneNode(true));
    ghosts = make('div', `explorer-ghosts ${list.element.className}`, ...rows.filter((row) => row !== undefined));
    document.body.append(ghosts);
    list.element.setPointerCapture(press.pointerId);
  };
  const move = (event: PointerEvent) => {
    const { clientX, clientY } = event;
    // Pulling 3 pixels across and 2 down gives about 3.6, still a click; 4 across starts the drag.
    // Once the ghosts exist, the distance no longer matters.
    if (!ghosts && Math.hypot(clientX - press.clientX, clientY - press.clientY) < slack) return;
    if (!ghosts) lift();
    if (ghosts) ghosts.style.translate = `${clientX + 8}px ${clientY + 4}px`;
    // The mark must leave the old place before place is overwritten, or it would stay there.
    place?.element?.classList.remove('drop-target');
    place = dropPlaceAt(clientX, clientY);
    place?.element?.classList.add('drop-target');
  };
  const end = (event?: PointerEvent) => {
    // Aborting removes all four window listeners at once. Without an event, as on Escape or
    // pointercancel, the traces are cleared but nothing is dropped.
    gesture.abort();
    ghosts?.remove();
    place?.element?.classList.remove('drop-target');
    const items = list.chosen.filter(isMovable);
    if (event && ghosts && place && items.length > 0) dropFiles(items, from, place, event);
  };
  window.addEventListener('pointermove', move, options);
  window.addEventListener('pointerup', end, options);
  window.addEventListener('pointercancel', () => end(), options);
  window.addEventListener('keydown', ({ key }) => key === 'Escape' && end(), options);
}
