import { type FileNode, type FilePath, vfs } from '../files.ts';
import { t } from '../texts.ts';
import { vfsCommandFor } from './commands.ts';
import type { MenuLine } from './tree.ts';

/** The folder of the user's own entries; it stands for "Programs". */
export const startMenuPath: FilePath = ['My Computer', 'C:', 'ORVANE', 'Start Menu'];

const isFolder = (node: FileNode) => node.type === 'folder' || Boolean(node.children);

/** Under which name a built-in folder stands on the disk: `system-tools` is "System Tools". */
export const folderName = (menu: string): string =>
  menu.replace(/(^|-)(\w)/g, (_, dash: string, letter: string) => (dash ? ' ' : '') + letter.toUpperCase());

/** The user's folder of a built-in name, in either language, is the built-in folder. */
export function findFolder(parent: FilePath | undefined, menu: string): FilePath | undefined {
  const wanted = [folderName(menu), t(`startmenu.${menu}`)].map((name) => name.toLowerCase());
  const children = Object.entries((parent && vfs.resolvePath(parent)?.children) ?? {});
  const found = children.find(([key, node]) => isFolder(node) && wanted.includes(key.toLowerCase()));
  return parent && found && [...parent, found[0]];
}

/** What the user has put into a folder of the menu, its folders first; `except` are the keys of built-in ones. */
export function userLines(path: FilePath | undefined, except: readonly (string | undefined)[] = []) {
  const mine = Object.entries((path && vfs.resolvePath(path)?.children) ?? {}).filter(([key]) => !except.includes(key));
  const linesOf = (entries: typeof mine) => entries.map(([key, node]) => lineFor(path ?? [], key, node));
  return {
    folders: linesOf(mine.filter(([, node]) => isFolder(node))),
    entries: linesOf(mine.filter(([, node]) => !isFolder(node))),
  };
}

function lineFor(folder: FilePath, key: string, node: FileNode): MenuLine {
  const name = (node.name ?? key).replace(/\.lnk$/i, '');
  if (isFolder(node)) {
    const { folders, entries } = userLines([...folder, key]);
    return { label: name, icon: node.icon ?? 'programs', lines: [...folders, ...entries] };
  }
  // Besides shortcuts made for the menu, any file may lie there; it opens as it does in its folder.
  const isLink = /^(action|run):/.test(node.content ?? '');
  const ref = isLink ? (node.content as string) : `run:${vfsCommandFor(folder, key)}`;
  return { label: name, icon: node.icon ?? 'file-exe', link: { ref, name } };
}
