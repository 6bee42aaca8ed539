import { openVfsItem } from '#shell/start-menu/commands.ts';
import './texts.ts';
import type { CatalogueEntry } from '#shell/catalogue.ts';
import { type FileNode, type FilePath, type FolderItem, vfs } from '#shell/files.ts';
import { findProgram } from '#shell/programs.ts';
import { inLanguage } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import * as facts from './facts.ts';
import { findByKey, propertiesOf, showNextWindow } from './shortcuts.ts';

export const isShortcut = ({ type, isShortcut, app }: Partial<FileNode>): boolean =>
  type === 'shortcut' || (type !== 'action' && (app === 'shortcut' || isShortcut === true));

/** The properties of files, folders and shortcuts. */
export class AppFileProperties {
  async show(item: FolderItem, folder?: FilePath): Promise<WindowRecord> {
    const { openProperties } = await import('./window.ts');
    const place = [...(folder ?? window.appExplorer?.currentPath ?? [])];
    return openProperties(this, item, place.length > 0 ? place : ['Desktop']);
  }

  /** What several items of a folder have in common. */
  async showMany(items: readonly FolderItem[], folder: FilePath): Promise<void> {
    (await import('./many.ts')).openManyProperties(this, items, folder);
  }

  folderStats(folder: FileNode): facts.FolderStatistics {
    return facts.folderStats(folder, (node) => window.appExplorer?.getItemSizeBytes?.(node) ?? 0);
  }

  /** The entry of the catalogue that a program file belongs to. */
  gameFor(fileName: string, app?: string): CatalogueEntry | undefined {
    const name = fileName.toLowerCase();
    const entries = Object.values(window.gameManager?.catalog ?? {});
    return entries.find(({ id, targetExe }) => targetExe?.toLowerCase() === name || (app !== undefined && id === app));
  }

  /** Type and place of what a shortcut leads to. */
  targetDetails(target: string): { type: string; location: string } {
    const pieces = target
      .trim()
      .replace(/^"(.*)"$/, '$1')
      .split('\\')
      .filter(Boolean);
    const file = pieces.pop() ?? '';
    const location = pieces.length > 1 ? pieces.at(-1)! : pieces.length === 1 ? `${pieces[0]}\\` : '';
    const node = pieces.length > 0 ? vfs.resolvePath(['My Computer', ...pieces, file]) : null;
    const isFolder = node?.type === 'folder' || node?.children !== undefined;
    const type = isFolder
      ? inLanguage(['Папка с файлами', 'File Folder'])
      : (window.appExplorer?.getItemTypeDesc?.({ name: file } as FileNode) ?? '');
    return { type, location };
  }

  /** The command line or file that a shortcut stands for, as its field shows it. */
  targetOf({ content = '', targetPath }: FileNode): string {
    if (targetPath) return facts.pathString(targetPath);
    const [, kind, rest = ''] = /^(action|run):(.*)$/s.exec(content) ?? [];
    const file = kind === 'action' ? findProgram(rest)?.file : undefined;
    return file ? `C:\\ORVANE\\${file}` : rest;
  }

  /** Called before a shortcut opens: its window comes as the shortcut wants it. */
  beforeOpening(shortcut: FileNode): void {
    if (typeof shortcut.shortcutId === 'string') showNextWindow(propertiesOf(shortcut).run);
  }

  /** Opens the shortcut of a key combination; answers whether there is one. */
  openByKey(combination: string): boolean {
    const found = findByKey(combination);
    if (found) openVfsItem(found.folder, found.key);
    return found !== undefined;
  }
}
