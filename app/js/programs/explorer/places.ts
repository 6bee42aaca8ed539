/*
 * Translates between paths, which are lists of keys, and what the user sees of them: names, icons
 * and addresses. pathOfAddress reverses addressOf but accepts more, as follow walks the disk part
 * by part and matches keys as well as shown names. The desktop has two spellings, the empty path
 * and `['Desktop']`, and both count as the root here.
 */
import { type FilePath, vfs } from '#shell/files.ts';
import { nameOfPlace } from '#shell/item-name.ts';
import { t } from '#shell/texts.ts';
import './texts.ts';

/** The desktop is the root of the disk, whichever way its path is written. */
export const isDesktop = (path: FilePath): boolean => path.length === 0 || (path.length === 1 && path[0] === 'Desktop');

/** One folder up; the desktop is above everything. */
export const parentOf = (path: FilePath): FilePath | undefined => {
  if (isDesktop(path)) return undefined;
  // A leading `Desktop` is dropped before the last key: `['Desktop', 'a']` becomes `['a']`, then
  // the empty path, and so `['Desktop']`.
  const parent = (path[0] === 'Desktop' ? path.slice(1) : path).slice(0, -1);
  return parent.length > 0 ? parent : ['Desktop'];
};

export function placeName(path: FilePath): string {
  return isDesktop(path) ? t('explorer.desktop') : nameOfPlace(path);
}

const icons: Readonly<Record<string, string>> = {
  'A:': 'drive-floppy',
  'C:': 'drive-c',
  'D:': 'drive-d',
  'Control Panel': 'control-panel',
  Fonts: 'fonts',
  'Мои рисунки': 'folder-pictures',
  'Моя музыка': 'folder-music',
  'Мои видео': 'folder-videos',
  Downloads: 'folder-downloads',
  downloads: 'folder-downloads',
};

export function placeIcon(path: FilePath): string {
  const last = path.at(-1) ?? '';
  if (path.length === 1 && last === 'My Computer') return 'my-computer';
  if (path[0] === 'Network Neighborhood') return path.length === 1 ? 'network' : 'network-pc';
  // Only the table's own keys count, so a folder named `toString` gets the plain folder icon.
  return Object.hasOwn(icons, last) ? (icons[last] as string) : 'folder';
}

const isDrive = (key: string | undefined) => /^[a-z]:$/i.test(key ?? '');

/** How the address field writes a path: `C:\My Documents`, or the name of a place. */
export function addressOf(path: FilePath): string {
  const [first, ...rest] = path;
  // Below a drive the keys are written as they are, and the drive alone gets a trailing backslash:
  // `C:\`.
  if (first === 'My Computer' && isDrive(rest[0])) return rest.length === 1 ? `${rest[0]}\\` : rest.join('\\');
  // The start is the part that is named as one place. For `['Desktop', 'a', 'b']` it is the first
  // two keys, so the address holds the names of `a` and `b` without the desktop.
  const start = isDesktop(path) ? path : path.slice(0, first === 'Desktop' ? 2 : 1);
  const inner = path.slice(start.length || 1).map((_, depth) => placeName(path.slice(0, start.length + depth + 1)));
  return [placeName(start), ...inner].join('\\');
}

/** The folder or file that a typed address names, by keys or by the names that are shown, from anywhere or from `here`. */
export function pathOfAddress(address: string, here: FilePath = []): FilePath | undefined {
  // Empty parts are dropped, so doubled or trailing slashes do no harm.
  const parts = address.trim().replace(/^"|"$/g, '').split(/[\\/]/).filter(Boolean);
  const [first] = parts;
  if (first === undefined) return undefined;
  if (isDrive(first)) return follow(parts, ['My Computer']);
  if ([placeName([]), 'Desktop'].some((name) => name.toLowerCase() === first.toLowerCase())) {
    return follow(parts.slice(1), []);
  }
  if (/^\.\.?$/.test(first)) return follow(parts, here);
  // Tried in this order until one leads somewhere: the desktop, the current folder, the computer,
  // drive C.
  const from = [[], here, ['My Computer'], ['My Computer', 'C:']];
  return from.reduce<FilePath | undefined>((found, start) => found ?? follow(parts, start), undefined);
}

function follow(parts: readonly string[], start: FilePath): FilePath | undefined {
  let path = start;
  for (const part of parts) {
    if (part === '.') continue;
    if (part === '..') {
      // Going up from the root stays at the root.
      path = parentOf(path) ?? [];
      continue;
    }
    const wanted = part.toLowerCase();
    const children = Object.entries(vfs.resolvePath(path)?.children ?? {});
    const exact = children.find(([key]) => key.toLowerCase() === wanted);
    // Shown names are tried only after no key has matched, so a key wins over another item's equal
    // name.
    const found = exact ?? children.find(([key, node]) => vfs.getNodeDisplayName(node, key)?.toLowerCase() === wanted);
    if (!found) return undefined;
    // Takes the key as stored, so `c:/my documents/` comes out as `C:` and `My Documents`.
    path = [...path, found[0]];
  }
  return path.length > 0 ? path : ['Desktop'];
}
