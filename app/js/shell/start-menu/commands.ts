/*
 * Turns command lines into items of the virtual disk and opens them. `runCommandLine` resolves the
 * text to a path and a key and passes them to `openVfsItem`; a drive path that leads nowhere
 * brings a warning, and other text, such as `notepad`, goes to the handler of run commands.
 * `vfsCommandFor` is the way back from an item to its text.
 */
import { escape } from '../../lib/escape.ts';
import { ownValue } from '../../lib/records.ts';
import { type FileNode, type FilePath, vfs } from '../files.ts';
import { t } from '../texts.ts';
import { winManager } from '../windows.ts';

interface FoundItem {
  path: FilePath;
  key: string;
}

const computer = 'My Computer';

/** The item that a command line such as `C:\ORVANE\NOTEPAD.EXE` names, whatever the case of its letters. */
export function resolveVfsCommand(command: string): FoundItem | null {
  const parts = command
    .trim()
    .replace(/^"/, '')
    .replace(/"$/, '')
    .split('\\')
    .filter((part) => part !== '');
  // It takes a drive and at least one name in it: `C:\` leaves only `C:` and gives null.
  if (parts.length < 2 || !/^[a-z]:$/i.test(parts[0] ?? '')) return null;
  const path = [computer];
  let folder: FileNode | null | undefined = vfs.resolvePath(path);
  let found: string | undefined;
  for (const part of parts) {
    // Pushed one step late, so that the last match stays out of `path`: `C:\ORVANE\NOTEPAD.EXE`
    // ends with My Computer, C:, ORVANE as path and NOTEPAD.EXE as key.
    if (found !== undefined) path.push(found);
    const wanted = part.toLowerCase();
    const child: [string, FileNode] | undefined = Object.entries(folder?.children ?? {}).find(
      ([key, node]) => key.toLowerCase() === wanted || node.name?.toLowerCase() === wanted,
    );
    if (!child) return null;
    [found, folder] = child;
  }
  return found === undefined ? null : { path, key: found };
}

/** The command line of an item, which `resolveVfsCommand` maps back to it. */
export const vfsCommandFor = (path: FilePath, key: string): string =>
  [...(path[0] === computer ? path.slice(1) : path), key].join('\\');

export function showMissingShortcut(name: string): void {
  window.soundSys?.playError();
  winManager.openDialog({
    title: t('startmenu.missingTitle'),
    icon: 'warning',
    message: t('startmenu.missingText', escape(name)),
  });
}

export function openVfsItem(path: FilePath, key: string, name?: string): void {
  const children = vfs.resolvePath(path)?.children;
  const node = ownValue(children, key);
  if (!node) {
    showMissingShortcut(name || key);
    return;
  }
  const explorer = window.appExplorer;
  if (!explorer) return;
  if (node.children || node.type === 'folder' || node.type === 'drive') {
    explorer.open([...path, key]);
    return;
  }
  // Borrowed for one call: `openItem` starts with the item's folder as the current path, and
  // `finally` puts the old one back even when it throws.
  const before = explorer.currentPath;
  explorer.currentPath = [...path];
  try {
    explorer.openItem(null, { ...node, key });
  } finally {
    explorer.currentPath = before;
  }
}

export function runCommandLine(command: string, name?: string): void {
  const found = resolveVfsCommand(command);
  if (found) openVfsItem(found.path, found.key, name);
  else if (/^[a-z]:\\/i.test(command.trim())) showMissingShortcut(name || command);
  else window.appDialogs?.executeRunCommand(command);
}
