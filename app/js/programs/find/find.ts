/*
 * Turns what the user types and picks into the terms a search works with, and opens what was
 * found. Places lead to folder paths, typed names to patterns, and keys to kinds; folderLabel goes
 * the other way and makes a path readable. The only state is matchCase, which wildcard() hands on
 * by passing the instance itself as the options.
 */
import './texts.ts';
import { type NamePattern, wildcard } from '#lib/wildcard.ts';
import { type FileNode, type FilePath, paths, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';

/** An entry of the list of places to look in. */
export interface Place {
  path: FilePath;
  label: string;
  icon: string;
}

export interface Result {
  node: FileNode;
  /** The folder that holds it, and its key there. */
  folder: FilePath;
  key: string;
}

/**
 * These names also end the text keys, as in find.kind.exe, and their order is that of the list on
 * the kind page.
 */
export const kinds = ['folder', 'exe', 'txt', 'img', 'doc', 'other'] as const;
export type Kind = (typeof kinds)[number];

const endings: readonly [Kind, RegExp][] = [
  ['exe', /^(?:exe|com|bat)$/],
  ['txt', /^(?:txt|ini|log|sys)$/],
  ['img', /^(?:bmp|png|jpe?g|gif)$/],
  ['doc', /^(?:rtf|doc|wri|xls)$/],
];

/** Looks for files and folders by name and kind. */
export class AppFind {
  matchCase = false;

  async open(folder?: FilePath): Promise<WindowRecord> {
    return (await import('./window.ts')).openFind(this, folder);
  }

  locations(): Place[] {
    const places: Place[] = [
      { path: paths.documents, label: t('app.myDocs'), icon: 'my-documents' },
      { path: ['Desktop'], label: t('fdlg.desktop'), icon: 'show-desktop' },
      { path: ['My Computer', 'C:'], label: '(C:)', icon: 'drive-c' },
      { path: ['My Computer'], label: t('app.myComputer'), icon: 'my-computer' },
    ];
    return places.filter(({ path }) => vfs.resolvePath(path));
  }

  /** The name patterns of a typed text such as `*.txt; letter`; none when any name will do. */
  wildcard(named: string): NamePattern[] | null {
    const pieces = named.split(/[;,]/).map((piece) => piece.trim());
    // `*.txt; letter` gives the patterns *.txt and *letter*. With no pieces left the result is
    // null, since an empty list would match no name at all.
    const patterns = pieces.filter(Boolean).map((piece) => wildcard(/[*?]/.test(piece) ? piece : `*${piece}*`, this));
    return patterns.length > 0 ? patterns : null;
  }

  typeOf(key: string, node: FileNode): Kind {
    if (node.children) return 'folder';
    // Without a dot lastIndexOf gives -1, so the slice starts at 0 and the whole key is taken as
    // the ending.
    const ending = key.slice(key.lastIndexOf('.') + 1).toLowerCase();
    if (node.type === 'executable') return 'exe';
    return endings.find(([, fits]) => fits.test(ending))?.[0] ?? 'other';
  }

  folderLabel(folder: FilePath): string {
    if (folder[0] === 'Desktop') return t('fdlg.desktop');
    const [, drive, ...keys] = folder;
    if (drive === undefined) return t('app.myComputer');
    const names = keys.map((key, index) => {
      // The computer and the drive come before the keys, so key 0 needs the first three parts of
      // the path.
      const node = vfs.resolvePath(folder.slice(0, index + 3)) ?? undefined;
      return vfs.getNodeDisplayName(node, key) || key;
    });
    return [drive, ...names].join('\\');
  }

  /** Opens it as the explorer does. */
  openResult(result?: Result): void {
    const explorer = window.appExplorer;
    if (!result || !explorer) return;
    const { node, folder, key } = result;
    if (node.children) {
      explorer.open([...folder, key]);
      return;
    }
    const before = explorer.currentPath;
    // openItem is given no folder, so the explorer's own path has to name it, but only for the
    // length of the call.
    explorer.currentPath = [...folder];
    try {
      explorer.openItem(null, { ...node, key, name: node.name || key });
    } finally {
      explorer.currentPath = before;
    }
  }
}
