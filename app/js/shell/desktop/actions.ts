import { escape } from '../../lib/escape.ts';
import type { Desktop } from '../desktop.ts';
import { yesOrNo } from '../dialogs.ts';
import { throwAway } from '../file-deletion.ts';
import { acceptFileName } from '../file-name.ts';
import { copyItems, moveItems, renameItem } from '../file-transfer.ts';
import { type FileNode, paths, vfs } from '../files.ts';
import { blankPicture } from '../new-items.ts';
import { inLanguage, t } from '../texts.ts';
import { winManager } from '../windows.ts';
import type { DesktopIcon } from './built-in.ts';
import type { FileClipboard } from './clipboard.ts';
import { desktopPath, freeName, keyOf, writeShortcut } from './files.ts';

const fileKey = (icon: DesktopIcon): string => icon.fileData?.key ?? icon.id;

export function openIcon(desktop: Desktop, icon: DesktopIcon): void {
  const explorer = window.appExplorer;
  const folder =
    icon.id === 'my-computer'
      ? ['My Computer']
      : icon.id === 'my-documents'
        ? paths.documents
        : icon.fileData?.type === 'folder'
          ? [...desktopPath, fileKey(icon)]
          : undefined;
  if (folder && explorer) explorer.open(folder, { showTree: true });
  else desktop.launchApp(icon);
}

export function takeToClipboard(desktop: Desktop, icons: readonly DesktopIcon[], mode: FileClipboard['mode']): void {
  const [item, ...others] = icons.map(({ fileData }) => fileData).filter((file) => file !== undefined);
  if (!item) return;
  window.sharedFileClipboard = { item, mode, sourcePath: [...desktopPath], others };
  desktop.showCut();
}

export function paste(desktop: Desktop): void {
  const clipboard = window.sharedFileClipboard;
  if (!clipboard) return;
  const { item, others = [], mode, sourcePath = desktopPath } = clipboard;
  const items = [item, ...others].map((each) => ({ ...each, key: keyOf(each) }));
  if (mode === 'copy') copyItems(items, sourcePath, desktopPath);
  else if (moveItems(items, sourcePath, desktopPath)) window.sharedFileClipboard = null;
  desktop.renderIcons();
}

export function pasteShortcut(desktop: Desktop): void {
  const clipboard = window.sharedFileClipboard;
  if (!clipboard) return;
  for (const item of [clipboard.item, ...(clipboard.others ?? [])]) {
    const target = [...(clipboard.sourcePath ?? desktopPath), keyOf(item)]; // Its name may have been changed for show.
    writeShortcut(item.name ?? keyOf(item), item.icon, target);
  }
  desktop.renderIcons();
}

export function makeFolder(desktop: Desktop): void {
  winManager.openPromptDialog({
    title: t('desktop.newFolder'),
    icon: 'folder',
    message: t('explorer.promptNewFolder'),
    value: freeName(desktopPath, inLanguage(['Новая папка', 'New Folder'])),
    onOk: (answer) => {
      const name = answer.trim();
      if (!name) return;
      vfs.createFolder(desktopPath, freeName(desktopPath, name));
      desktop.renderIcons();
    },
  });
}

export function makeBriefcase(desktop: Desktop): void {
  const briefcase: FileNode = { type: 'briefcase', icon: 'briefcase', files: [] };
  vfs.writeFile(desktopPath, freeName(desktopPath, inLanguage(['Портфель.bfc', 'New Briefcase.bfc'])), briefcase);
  desktop.renderIcons();
}

export function makeBitmap(desktop: Desktop): void {
  desktop.createDesktopFile(t('desktop.bitmapName'), blankPicture(), 'file-image');
}

export function createShortcutTo(desktop: Desktop, icon: DesktopIcon): void {
  if (icon.isFile) {
    writeShortcut(fileKey(icon), icon.icon, [...desktopPath, fileKey(icon)]);
    desktop.renderIcons();
    return;
  }
  winManager.openDialog({
    title: t('menu.createShortcut'),
    icon: icon.icon,
    message: t('desktop.shortcutCreated', escape(icon.title)),
  });
}

/** Asks once, also for several. Places and programs cannot be thrown away. */
export function deleteItems(desktop: Desktop, icons: readonly DesktopIcon[]): void {
  const files = icons.filter(({ isFile }) => isFile);
  const [first] = files;
  if (!first) return;
  const text =
    files.length === 1
      ? t('explorer.confirmDelete', escape(first.title))
      : t('desktop.confirmDeleteMany', String(files.length));
  winManager.openDialog({
    title: t('explorer.confirmDeleteTitle'),
    icon: 'warning',
    message: text,
    buttons: yesOrNo(() => moveToBin(desktop, files)),
  });
}

function moveToBin(desktop: Desktop, files: readonly DesktopIcon[]): void {
  const items = files.flatMap(({ fileData }) => fileData ?? []);
  throwAway(items, desktopPath);
  for (const file of files) if (!vfs.exists(desktopPath, fileKey(file))) delete desktop.iconPositions[file.id];
  desktop.savePositions();
  desktop.renderIcons();
}

export function renameIcon(desktop: Desktop, icon: DesktopIcon): void {
  winManager.openPromptDialog({
    title: t('menu.rename'),
    icon: icon.icon || 'folder',
    message: t('explorer.promptRename'),
    value: icon.title,
    onOk: (answer) => {
      const title = answer.trim();
      if (title && title !== icon.title) giveName(desktop, icon, title);
    },
  });
}

function giveName(desktop: Desktop, icon: DesktopIcon, title: string): void {
  if (!icon.isFile) {
    desktop.setTitle(icon.id, title);
    return;
  }
  const key = fileKey(icon);
  const hiddenEnding = key.startsWith(icon.title) ? key.slice(icon.title.length) : '';
  const name = title + hiddenEnding;
  if (!acceptFileName(name)) return;
  const position = desktop.shownPositions()[icon.id];
  if (!renameItem(desktopPath, key, name)) {
    winManager.openDialog({
      title: t('menu.rename'),
      icon: 'warning',
      message: t('desktop.renameTaken', escape(name)),
    });
    return;
  }
  delete desktop.iconPositions[icon.id];
  if (position) desktop.iconPositions[name] = position;
  desktop.savePositions();
  icon.title = title;
  desktop.renderIcons();
  desktop.selection.only(name);
}

export function moveInto(desktop: Desktop, place: DesktopIcon, icons: readonly DesktopIcon[]): void {
  const folder = place.id === 'my-documents' ? paths.documents : [...desktopPath, fileKey(place)];
  moveItems(
    icons.flatMap(({ fileData }) => fileData ?? []),
    desktopPath,
    folder,
  );
  desktop.renderIcons();
}
