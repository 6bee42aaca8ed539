/*
 * Shows the current folder as a box with icon and name, and opens a list of places to go to.
 * `show` works out the places and the position of the current one, and `drop` later reads both
 * from the shared variables. A choice only calls `onGo`; the box itself changes when `show` is
 * called with the new path.
 */
import type { Lifetime } from '../../lib/lifetime.ts';
import { openDropList } from '../controls/drop-list.ts';
import { make, picture } from '../controls/make.ts';
import { type FilePath, vfs } from '../files.ts';
import { nameOfPlace } from '../item-name.ts';
import { t } from '../texts.ts';

interface Step {
  path: FilePath;
  label: string;
  icon: string;
}

const computer = 'My Computer';

/** The desktop is the root of the disk, whichever way its path is written. */
export const isDesktop = (path: FilePath): boolean => vfs.resolvePath(path) === vfs.root;

const isSame = (one: FilePath, other: FilePath) =>
  one.length === other.length && one.every((key, depth) => key === other[depth]);

function stepTo(path: FilePath): Step {
  if (path.length === 0) return { path, label: t('fdlg.desktop'), icon: 'desktop' };
  return { path, label: nameOfPlace(path), icon: vfs.resolvePath(path)?.icon ?? 'folder' };
}

/** All drives, and among them the folders from the desktop down to this one. */
function placesAround(path: FilePath): Step[] {
  const drives = vfs.list([computer]).filter(({ type }) => type === 'drive');
  const letters = drives.map(({ key }) => key).sort();
  const places: FilePath[] = [[], [computer], ...letters.map((key) => [computer, key])];
  // Goes from the top down, so a parent is in the list before its child. For `My Computer`, `C:`,
  // `Docs` the first two are there already, and `Docs` goes in right after `C:`, before `D:`. An
  // unknown folder directly on the desktop goes to the end.
  for (let depth = 1; depth <= path.length; depth++) {
    const folder = path.slice(0, depth);
    if (places.some((place) => isSame(place, folder))) continue;
    const parent = places.findIndex((place) => isSame(place, folder.slice(0, -1)));
    places.splice(depth === 1 ? places.length : parent + 1, 0, folder);
  }
  return places.map(stepTo);
}

export interface FolderBox {
  element: HTMLElement;
  show(path: FilePath): void;
}

/** Names the folder shown, and drops down the way to it and the other drives. */
export function createFolderBox(onGo: (path: FilePath) => void, life: Lifetime): FolderBox {
  const name = make('span', 'fdlg-folder-name');
  const element = make('div', 'combo fdlg-folder', name, make('span', 'drop-button', make('span', 'mark mark-down')));
  element.tabIndex = 0;
  element.setAttribute('role', 'combobox');
  let places: Step[] = [];
  let shown = 0;
  let close: (() => void) | undefined;

  function drop(): void {
    // A second press closes the open list; `onClose` then clears the variable, so the next press
    // opens it again.
    if (close) {
      close();
      return;
    }
    close = openDropList(
      {
        items: places.map(({ path, label, icon }, index) => ({
          label,
          icon,
          indent: path.length,
          value: String(index),
        })),
        chosen: shown,
        below: element,
        className: 'fdlg-combo-list',
        onChoose: (index) => onGo(places[index]!.path),
        onClose: () => {
          close = undefined;
        },
      },
      life,
    );
  }
  const { signal } = life;
  element.addEventListener(
    'pointerdown',
    (event) => {
      event.preventDefault();
      element.focus();
      drop();
    },
    { signal },
  );
  element.addEventListener(
    'keydown',
    (event) => {
      const drops = [' ', 'F4', 'ArrowDown', 'ArrowUp'].includes(event.key);
      // Alt+F4 and combinations with Ctrl are left to others; Alt with an arrow still opens the
      // list.
      if (!drops || event.ctrlKey || (event.altKey && event.key === 'F4')) return;
      event.preventDefault();
      drop();
    },
    { signal },
  );
  return {
    element,
    show(path) {
      // Drops a first key that only names the desktop, so `['Desktop', 'Letters']` becomes
      // `['Letters']` and matches the paths in the list. An empty path stays empty.
      const folder = isDesktop(path.slice(0, 1)) ? path.slice(1) : path;
      places = placesAround(folder);
      shown = places.findIndex((place) => isSame(place.path, folder));
      // The entry is sure to exist, because `placesAround` includes the folder it is given.
      const { icon, label } = places[shown]!;
      name.replaceChildren(picture(icon), make('span', '', label));
    },
  };
}
