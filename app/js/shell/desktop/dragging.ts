/*
 * Follows one press on the desktop from pointer down to its end, which is a click, a drop or a
 * cancelled pull. `startDrag` keeps the state of the gesture in local variables: each move updates
 * the copies and the possible target, and the release acts on what the last move found. Icons put
 * down on the desktop itself go through `letLand`, which settles them in free cells and saves the
 * places.
 */
import type { Desktop } from '../desktop.ts';
import { type DropPlace, dropFiles, dropPlaceAt } from '../file-drop.ts';
import { deleteItems, moveInto } from './actions.ts';
import { type DesktopIcon, takesFiles } from './built-in.ts';
import { desktopPath } from './files.ts';
import { dropOnGrid, type Positions } from './grid.ts';
import { iconOf } from './icon-elements.ts';

/** A pull of fewer pixels is a click. */
const slack = 4;

/** Carries pale copies of the chosen icons along; `onClick` is called when the pointer never left its place. */
export function startDrag(desktop: Desktop, press: PointerEvent, onClick: () => void): void {
  const { element, holder, selection } = desktop;
  // One abort takes away all the listeners of the gesture.
  const gesture = new AbortController();
  const { signal } = gesture;
  const carried = [...(holder.children as HTMLCollectionOf<HTMLElement>)].filter((icon) =>
    selection.chosen.has(icon.dataset.id ?? ''),
  );
  // Stays undefined until the pull is long enough, and so also tells a click from a drag at the
  // end.
  let ghosts: HTMLElement | undefined;
  let target: HTMLElement | null = null;
  let isHere = true;
  let elsewhere: DropPlace | undefined; // A folder in a window.
  let [dx, dy] = [0, 0];

  const lift = () => {
    ghosts = document.createElement('div');
    ghosts.className = `desktop-ghosts ${desktop.largeIcons ? 'large-icons' : ''}`;
    ghosts.append(...carried.map((icon) => icon.cloneNode(true)));
    document.body.append(ghosts);
  };

  const move = ({ clientX, clientY }: PointerEvent) => {
    [dx, dy] = [Math.round(clientX - press.clientX), Math.round(clientY - press.clientY)];
    // A pull of 3 by 2 pixels (3.6) is still a click, one of 3 by 3 (4.2) lifts the icons. Once
    // lifted, coming back to the start does not make it a click again.
    if (!ghosts && Math.hypot(dx, dy) < slack) return;
    if (!ghosts) lift();
    ghosts!.style.transform = `translate(${dx}px, ${dy}px)`;
    isHere = element.contains(document.elementFromPoint(clientX, clientY));
    elsewhere?.element?.classList.remove('drop-target');
    elsewhere = isHere ? undefined : dropPlaceAt(clientX, clientY);
    elsewhere?.element?.classList.add('drop-target');
    const under = iconOf(document.elementFromPoint(clientX, clientY));
    const icon = desktop.findIcon(under?.dataset.id);
    // A carried icon is no target, so a folder cannot be dropped into itself.
    const accepts = under && icon && !carried.includes(under) && takesFiles(icon);
    target?.classList.remove('drop-target');
    target = accepts ? under : null;
    target?.classList.add('drop-target');
  };

  // Places and programs have no file data, so only files can go to a window or be dropped with
  // Ctrl. Let go outside the desktop with no drop place there, the icons stay where they were.
  const drop = (held: PointerEvent) => {
    const icons = carried.map((icon) => desktop.findIcon(icon.dataset.id)).filter((icon) => icon !== undefined);
    const place = desktop.findIcon(target?.dataset.id);
    const files = icons.flatMap(({ fileData }) => fileData ?? []);
    if (elsewhere) dropFiles(files, desktopPath, elsewhere, held);
    else if (place) giveTo(desktop, place, icons);
    else if (isHere && held.ctrlKey && files.length > 0) {
      dropFiles(files, desktopPath, { folder: desktopPath, at: { x: held.clientX, y: held.clientY } }, held);
    } else if (isHere) putDown(desktop, carried, dx, dy);
  };

  const end = (release?: PointerEvent) => {
    // Comes before the capture is released: that fires `lostpointercapture`, which would otherwise
    // call `end` a second time.
    gesture.abort();
    ghosts?.remove();
    target?.classList.remove('drop-target');
    elsewhere?.element?.classList.remove('drop-target');
    if (element.hasPointerCapture(press.pointerId)) element.releasePointerCapture(press.pointerId);
    if (!release) return;
    if (ghosts) drop(release);
    else onClick();
  };

  // With the capture, moves arrive here even when the pointer is over a window. Their target is
  // then this element, which is why `move` asks the document what lies under the pointer.
  element.setPointerCapture(press.pointerId);
  element.addEventListener('pointermove', move, { signal });
  element.addEventListener('pointerup', end, { signal });
  // The event is not passed on: `end` would take it for a release and drop the icons.
  element.addEventListener('lostpointercapture', () => end(), { signal });
  document.addEventListener('keydown', ({ key }) => key === 'Escape' && end(), { signal });
}

function giveTo(desktop: Desktop, place: DesktopIcon, icons: DesktopIcon[]): void {
  if (place.id === 'recycle-bin') deleteItems(desktop, icons);
  else moveInto(desktop, place, icons);
}

function putDown(desktop: Desktop, carried: HTMLElement[], dx: number, dy: number): void {
  const shown = desktop.shownPositions();
  // Without a prototype, since `letLand` asks with `in`: in a plain object a file called
  // `toString` would seem to be moved.
  const moved: Positions = Object.create(null);
  for (const { dataset } of carried) {
    const from = shown[dataset.id ?? ''];
    if (from) moved[dataset.id ?? ''] = { x: from.x + dx, y: from.y + dy };
  }
  letLand(desktop, moved);
}

/** Puts icons onto the grid, near where they were let go. */
export function letLand(desktop: Desktop, moved: Positions): void {
  // Cells of the moved icons are not among these, so an icon may land where it stood. With small
  // cells, one pulled from x 10 to 60 is 0.64 columns along and lands in column 1, at x 88.
  const others = Object.entries(desktop.shownPositions()).filter(([id]) => !(id in moved));
  const placed = dropOnGrid(
    moved,
    others.map(([, position]) => position),
    desktop.getGridMetrics(),
  );
  // All others keep the place where they are seen now, also those that were never moved.
  desktop.iconPositions = { ...desktop.iconPositions, ...Object.fromEntries(others), ...placed };
  desktop.savePositions();
  desktop.applyPositions();
}
