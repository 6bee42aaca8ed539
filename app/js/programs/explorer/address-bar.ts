/*
 * Keeps the path last shown and turns it into a list of places whenever the bar asks for one.
 * Choosing a place or typing an address only calls back to the owner. The bar's own path changes
 * when the owner calls show.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { createAddressBar } from '#shell/controls/address-bar.ts';
import type { Choice } from '#shell/controls/drop-list.ts';
import { samePath } from '#shell/file-transfer.ts';
import { type FilePath, vfs } from '#shell/files.ts';
import { addressOf, isDesktop, placeIcon, placeName } from './places.ts';

export interface FolderAddress {
  element: HTMLElement;
  show(path: FilePath): void;
}

interface Place extends Choice {
  path: FilePath;
}

/** The places of the machine, with the way to the present folder opened among them. */
function placesFor(current: FilePath): Place[] {
  const place = (path: FilePath, indent: number): Place => ({
    path,
    indent,
    label: placeName(path),
    value: addressOf(path),
    icon: isDesktop(path) ? 'desktop' : placeIcon(path),
  });
  // Gives one entry for each step of the present path below `from`, each a level deeper. With My
  // Computer, C:, Room, Inner, a `from` of two keys and indent 3, it yields Room at 3 and Inner at
  // 4.
  const way = (from: FilePath, indent: number): Place[] =>
    current.slice(from.length).map((_, depth) => place(current.slice(0, from.length + depth + 1), indent + depth));
  const drives = Object.keys(vfs.resolvePath(['My Computer'])?.children ?? {}).flatMap((key) => {
    const path = ['My Computer', key];
    const isOnWay = samePath(current.slice(0, 2), path);
    return [place(path, 2), ...(isOnWay ? way(path, 3) : [])];
  });
  const isElsewhere = !isDesktop(current) && current[0] !== 'My Computer';
  // A folder on the desktop opens beneath Desktop without repeating it; a path with some other
  // root is listed from that root's own name.
  const others =
    isElsewhere && current[0] !== 'Network Neighborhood' ? way(current[0] === 'Desktop' ? ['Desktop'] : [], 1) : [];
  const network = ['Network Neighborhood'];
  return [
    place(['Desktop'], 0),
    place(['My Computer'], 1),
    ...drives,
    place(network, 1),
    ...(current[0] === network[0] ? way(network, 2) : []),
    ...others,
  ];
}

/** Shows the folder; another one is chosen from the places of the machine, or typed. */
export function createFolderAddress(
  onGo: (path: FilePath) => void,
  onType: (text: string) => void,
  life: Lifetime,
): FolderAddress {
  let shown: FilePath = [];
  const bar = createAddressBar<Place>(
    {
      label: 'explorer.address',
      // Passed as functions, so each call reads the path shown at that moment.
      current: () => addressOf(shown),
      places: () => placesFor(shown),
      onChoose: ({ path }) => onGo(path),
      onEnter: onType,
    },
    life,
  );
  const show = (path: FilePath) => {
    shown = path;
    bar.show(isDesktop(path) ? 'desktop' : placeIcon(path));
  };
  // Tied to the lifetime's signal, so the listener goes when that aborts.
  bar.input.addEventListener('blur', () => bar.show(), { signal: life.signal });
  return { element: bar.element, show };
}
