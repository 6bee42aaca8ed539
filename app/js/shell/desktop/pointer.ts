/*
 * Connects the mouse and dropped files with the desktop. A press settles the selection at once and
 * then hands the gesture over, to `startDrag` on an icon or to the rubber band on the background.
 * Double clicks and context menus look up the icon under the pointer afresh.
 */
import type { Desktop } from '../desktop.ts';
import { acceptFiles } from '../file-drop.ts';
import { paths } from '../files.ts';
import { openIcon } from './actions.ts';
import { takesFiles } from './built-in.ts';
import { startDrag } from './dragging.ts';
import { desktopPath } from './files.ts';
import { iconOf } from './icon-elements.ts';
import { startRubberBand } from './rubber-band.ts';

const idOf = (element: HTMLElement) => element.dataset.id ?? '';

/** Clicks choose, Ctrl adds, a pull on an icon moves it, a pull on the background draws the rubber band. */
export function listenToPointer(desktop: Desktop): void {
  const { element, selection, holder } = desktop;

  acceptFiles(element, (under) => {
    // Files dropped on the bin, the documents or an icon that takes files go into that folder;
    // anywhere else they land on the desktop itself.
    const icon = desktop.findIcon(iconOf(under)?.dataset.id);
    const folder =
      icon?.id === 'recycle-bin'
        ? ['Recycle Bin']
        : icon?.id === 'my-documents'
          ? paths.documents
          : icon?.fileData && takesFiles(icon) && [...desktopPath, icon.fileData.key];
    return folder ? { folder, element: iconOf(under) ?? undefined } : { folder: desktopPath };
  });

  element.addEventListener('pointerdown', (press) => {
    holder.focus({ preventScroll: true });
    press.preventDefault(); // The focus stays where it was just put.
    const icon = iconOf(press.target);
    const adds = press.ctrlKey || press.metaKey;
    if (!icon) {
      // The keyboard's place survives this, since `only(undefined)` keeps `focused`.
      if (!adds) selection.only(undefined);
      if (press.button === 0) startRubberBand(desktop, press, adds);
      return;
    }
    const id = idOf(icon);
    // Must be read before the selection changes, because the callback below depends on it.
    const wasChosen = selection.chosen.has(id);
    if (!wasChosen && adds) selection.toggle(id);
    else if (!wasChosen) selection.only(id);
    // Other buttons have chosen the icon by now, so a context menu finds it among the chosen ones.
    if (press.button !== 0) return;
    // Pressing one of several chosen icons must not break up the group, or they could not be
    // dragged together. Reducing the choice to one, or taking one out with Ctrl, is therefore left
    // to the callback.
    startDrag(desktop, press, () => {
      if (adds && wasChosen) selection.toggle(id);
      else if (!adds) selection.only(id);
    });
  });

  element.addEventListener('dblclick', (event) => {
    // The target is the desktop itself, which had captured the pointer.
    const under = iconOf(document.elementFromPoint(event.clientX, event.clientY));
    const icon = desktop.findIcon(under?.dataset.id);
    if (icon && !event.ctrlKey) openIcon(desktop, icon);
  });

  element.addEventListener('contextmenu', (event) => {
    event.preventDefault();
    const icon = desktop.findIcon(iconOf(event.target)?.dataset.id);
    if (icon) desktop.showIconMenu(event.clientX, event.clientY, icon);
    else desktop.showBackgroundMenu(event.clientX, event.clientY);
  });
}
