/*
 * Shows the folders of the machine as a tree in a small dialog and hands the chosen path to the
 * caller. Tree nodes are built from the file system by nodeOf, with subfolders behind a function.
 * askForFolder ties the tree to the form dialog, whose OK button reads the selection.
 */
import { createTree, type TreeNode } from './controls/create-tree.ts';
import { make } from './controls/make.ts';
import { isFolder } from './file-dialog/names.ts';
import { samePath } from './file-transfer.ts';
import { type FilePath, vfs } from './files.ts';
import { openFormDialog } from './form-dialog.ts';
import { compareNames } from './name-order.ts';
import { addTexts, t } from './texts.ts';
import { winManager } from './windows.ts';

addTexts({
  'folderDialog.title': ['Обзор папок', 'Browse for Folder'],
});

/** My Computer with its drives, then the folders on the desktop. */
function nodeOf(path: FilePath): TreeNode<FilePath> {
  const node = vfs.resolvePath(path);
  const key = path.at(-1) ?? '';
  const label = vfs.getNodeDisplayName(node ?? undefined, key) ?? key;
  const folders = () =>
    vfs
      .list(path)
      .filter(isFolder)
      .map((item) => nodeOf([...path, item.key]));
  // Deeper levels are sorted by label, while a path of one part, such as My Computer, keeps the
  // order of the listing.
  const sorted = () => folders().sort((a, b) => compareNames(a.label, b.label));
  // Only looks for a first folder, without building nodes. A folder with none gets no children
  // property at all.
  const hasFolders = vfs.list(path).some(isFolder);
  return {
    value: path,
    label,
    icon: node?.icon ?? 'folder',
    open: path.length === 1 && key === 'My Computer',
    ...(hasFolders && { children: path.length === 1 ? folders : sorted }),
  };
}

const roots = (): TreeNode<FilePath>[] => [
  nodeOf(['My Computer']),
  ...vfs
    .getDesktopItems()
    .filter(isFolder)
    .map(({ key }) => nodeOf(['Desktop', key])),
];

interface FolderQuestion {
  /** What the folder is wanted for. */
  text: string;
  path: FilePath;
  onOk(path: FilePath): void;
}

/** Lets the user choose a folder of the machine. */
export function askForFolder({ text, path, onOk }: FolderQuestion): void {
  const parent = winManager.activeWindowId;
  // The tree exists only once content has run, so until then nothing is chosen.
  let chosen: () => FilePath | undefined = () => undefined;
  const dialog = openFormDialog({
    id: 'app_folder_dialog',
    title: t('folderDialog.title'),
    icon: 'folder-open',
    width: 300,
    ...(parent && { parent }),
    content: (life) => {
      const tree = createTree<FilePath>({ roots, same: samePath }, life);
      tree.element.style.height = '210px';
      tree.element.addEventListener(
        'keydown',
        (event) => {
          if (event.key !== 'Enter') return;
          event.preventDefault();
          event.stopImmediatePropagation(); // In the tree it would open and close the folder.
          dialog?.ok.click();
        },
        { capture: true },
      );
      // The form dialog puts the content into the window after content returns, and an element
      // outside the document cannot take the focus; hence the wait.
      life.after(0, () => {
        tree.choose(path);
        tree.element.focus();
      });
      chosen = () => tree.chosen;
      return [make('p', '', text), tree.element];
    },
    // With nothing chosen this returns false, which keeps the dialog open. Otherwise onOk runs
    // before the dialog closes.
    accept: () => {
      const folder = chosen();
      if (folder) onOk(folder);
      return folder !== undefined;
    },
  });
}
