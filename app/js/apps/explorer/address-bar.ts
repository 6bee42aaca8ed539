/*
 * Builds an address field out of an icon, a text input and a button that opens a drop list of
 * places. `show` stores the path in `shown`, and the text, the icon and the rows of the list are
 * all worked out from it. A choice or a typed text is only handed to `onGo` or `onType`, so the
 * field moves to a new place when its owner answers with `show`. The listeners end with the signal
 * of the given lifetime.
 */
import type { Lifetime } from '../../lib/lifetime.ts';
import { type Choice, isListKey, openDropList } from '../../shell/controls/drop-list.ts';
import { translatedText } from '../../shell/controls/form.ts';
import { make, picture } from '../../shell/controls/make.ts';
import { samePath } from '../../shell/file-transfer.ts';
import { type FilePath, vfs } from '../../shell/files.ts';
import { addressOf, isDesktop, placeIcon, placeName } from './places.ts';

export interface AddressBar {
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
  // One row for each folder below `from`, each a step deeper. For My Computer, C:, Games, Chess
  // with the drive as `from` and indent 3, Games gets 3 and Chess 4. If `current` is `from`
  // itself, there are no rows.
  const way = (from: FilePath, indent: number): Place[] =>
    current.slice(from.length).map((_, depth) => place(current.slice(0, from.length + depth + 1), indent + depth));
  const drives = Object.keys(vfs.resolvePath(['My Computer'])?.children ?? {}).flatMap((key) => {
    const path = ['My Computer', key];
    const isOnWay = samePath(current.slice(0, 2), path);
    return [place(path, 2), ...(isOnWay ? way(path, 3) : [])];
  });
  const isElsewhere = !isDesktop(current) && current[0] !== 'My Computer';
  // A path that begins with Desktop leaves that name out, since the desktop has its own row; other
  // paths keep their first name and start at indent 1.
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

/** Shows where one is; another place is chosen from its list or typed. */
export function createAddressBar(
  onGo: (path: FilePath) => void,
  onType: (text: string) => void,
  life: Lifetime,
): AddressBar {
  const { signal } = life;
  const icon = make('span', 'explorer-address-icon');
  const input = make('input', 'field');
  const button = make('span', 'drop-button', make('span', 'mark mark-down'));
  const combo = make('span', 'combo', icon, input, button);
  const label = translatedText('explorer.address', life);
  const element = make('div', 'explorer-address', label, combo);
  let shown: FilePath = [];
  let close: (() => void) | undefined;

  const drop = () => {
    // While the list is open, `close` is set and the same button or key shuts it; `onClose` clears
    // it, so the next press builds the rows afresh.
    if (close) return close();
    const items = placesFor(shown);
    close = openDropList(
      {
        items,
        chosen: items.findIndex(({ path }) => samePath(path, shown)),
        below: combo,
        onChoose: (index) => items[index] && onGo(items[index].path),
        onClose: () => {
          close = undefined;
        },
      },
      life,
    );
  };
  const press = (event: Event) => {
    event.preventDefault();
    input.focus();
    drop();
  };
  button.addEventListener('pointerdown', press, { signal });
  // The default of a mouse press could take the focus from the input, and its blur handler would
  // then discard the typed text.
  button.addEventListener('mousedown', (event) => event.preventDefault(), { signal });
  input.addEventListener('focus', () => input.select(), { signal });
  // Text that was typed but not entered is given up when the focus leaves.
  input.addEventListener('blur', () => (input.value = addressOf(shown)), { signal });
  input.addEventListener(
    'keydown',
    (event) => {
      if (event.key === 'Enter') onType(input.value);
      else if (isListKey(event) || event.key === 'ArrowDown') drop();
      else if (event.key === 'Escape') input.value = addressOf(shown);
      else return;
      // Reached just by the keys handled above; the others have returned, so ordinary typing keeps
      // its default action.
      event.preventDefault();
      event.stopPropagation();
    },
    { signal },
  );
  return {
    element,
    show(path) {
      shown = path;
      input.value = addressOf(path);
      icon.replaceChildren(picture(isDesktop(path) ? 'desktop' : placeIcon(path)));
    },
  };
}
