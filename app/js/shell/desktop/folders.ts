import { type Children, type FileNode, vfs } from '../files.ts';
import { i18n, t } from '../texts.ts';
import { DESKTOP_FOLDER_ICON_IDS, DESKTOP_FOLDERS, folderShortcut, programOfIcon } from './built-in.ts';

/** A desktop folder remembers what was put into it, so that what the user throws out stays out. */
interface DesktopFolder extends FileNode {
  desktopFolder: string;
  placed: string[];
}

const isDesktopFolder = (node: FileNode): node is DesktopFolder =>
  typeof node.desktopFolder === 'string' && Array.isArray(node.placed);

/** Both wordings of a text: a name that is one of them was given by the machine and follows the language. */
const wordings = (key: string) => [i18n.translations.ru[key], i18n.translations.en[key]];

/** The same children in the same order, one of them under another name. */
function rekey(children: Children, from: string, to: string): Children {
  return Object.fromEntries(Object.entries(children).map(([key, node]) => [key === from ? to : key, node]));
}

function rename(parent: FileNode, key: string, title: string): boolean {
  const wanted = t(title);
  const node = parent.children?.[key];
  if (!node || key === wanted || !wordings(title).includes(key) || Object.hasOwn(parent.children!, wanted))
    return false;
  parent.children = rekey(parent.children!, key, wanted);
  node.name = wanted;
  return true;
}

/** Makes the folders once, fills in programs as they arrive, and keeps names in the language. Answers whether anything changed. */
export function updateDesktopFolders(onRename: (from: string, to: string) => void): boolean {
  const { root } = vfs;
  const known = Array.isArray(root.desktopFolders) ? (root.desktopFolders as string[]) : [];
  const areProgramsHere = DESKTOP_FOLDER_ICON_IDS.some((icon) => programOfIcon(icon));
  let changed = false;
  for (const { id, title, icons } of DESKTOP_FOLDERS) {
    if (!known.includes(id) && areProgramsHere) {
      changed = makeFolder(id, t(title)) || changed;
    }
    for (const [key, node] of Object.entries(root.children ?? {})) {
      if (!isDesktopFolder(node) || node.desktopFolder !== id) continue;
      changed = fill(node, icons) || changed;
      if (!rename(root, key, title)) continue;
      onRename(key, t(title));
      changed = true;
    }
  }
  return changed;
}

function makeFolder(id: string, name: string): boolean {
  const { root } = vfs;
  root.desktopFolders = [...((root.desktopFolders as string[] | undefined) ?? []), id];
  if (Object.hasOwn(root.children!, name)) return true; // The user has a folder of that name already.
  const folder: DesktopFolder = { type: 'folder', name, icon: 'folder', children: {}, desktopFolder: id, placed: [] };
  root.children![name] = folder;
  return true;
}

function fill(folder: DesktopFolder, icons: readonly string[]): boolean {
  let changed = false;
  for (const id of icons) {
    const program = programOfIcon(id);
    if (!program) continue;
    const shortcut = folder.placed.includes(id) ? undefined : folderShortcut(id);
    if (shortcut?.name && !Object.hasOwn(folder.children!, shortcut.name)) {
      folder.children![shortcut.name] = shortcut;
      folder.placed.push(id);
      changed = true;
    }
    for (const key of Object.keys(folder.children!)) {
      if (folder.children![key]?.content === `action:${program.id}` || folder.children![key]?.app === id) {
        changed = rename(folder, key, program.title) || changed;
      }
    }
  }
  return changed;
}
