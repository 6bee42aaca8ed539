import type { TreeNode } from '#shell/controls/create-tree.ts';
import { type FileNode, type FilePath, vfs } from '#shell/files.ts';
import { pathOfFolder } from '#shell/start-menu/tree.ts';

/** A folder of the start menu. */
export interface MenuFolder {
  name: string;
  path: FilePath;
  /** `menu:` and the name of a built-in folder, or the path of the user's own. */
  ref: string;
}

export const programsRef = 'menu:programs';
const isFolder = (node: FileNode) => node.type === 'folder' || node.children !== undefined;

/** All folders of "Programs", the built-in ones with those that the user has made. */
export function folderTree(): TreeNode<MenuFolder>[] {
  const builtIn = (window.taskbar?.startMenu.builtinEntries() ?? []).filter(({ folder }) => folder);
  const nodeFor = (folder: MenuFolder): TreeNode<MenuFolder> => {
    const inner = builtIn
      .filter(({ parent }) => parent === folder.ref)
      .flatMap(({ key, label }): MenuFolder[] => {
        const path = pathOfFolder(key.slice('menu:'.length));
        return path ? [{ name: label, path, ref: key }] : [];
      });
    const taken = new Set(inner.map(({ path }) => path.join('\\').toLowerCase()));
    const own = Object.entries(vfs.resolvePath(folder.path)?.children ?? {}).flatMap(([key, node]): MenuFolder[] => {
      const path = [...folder.path, key];
      const isOwn = isFolder(node) && !taken.has(path.join('\\').toLowerCase());
      return isOwn ? [{ name: node.name ?? key, path, ref: path.join('\\') }] : [];
    });
    const children = [...inner, ...own].map(nodeFor);
    return { value: folder, label: folder.name, icon: 'programs', open: folder.ref === programsRef, children };
  };
  const root = builtIn.find(({ key }) => key === programsRef);
  const path = pathOfFolder('programs');
  return path ? [nodeFor({ name: root?.label ?? 'Programs', path, ref: programsRef })] : [];
}

/** The entry with a reference, as the tree has it now. */
export function findFolder(ref: string, nodes = folderTree()): MenuFolder | undefined {
  for (const { value, children } of nodes) {
    const found = value.ref === ref ? value : findFolder(ref, (children as TreeNode<MenuFolder>[]) ?? []);
    if (found) return found;
  }
  return undefined;
}

export interface OwnEntry {
  path: FilePath;
  key: string;
}

/** What the user has put into the menu: only that can be taken away again. */
export function ownEntries(path = pathOfFolder('programs') ?? []): TreeNode<OwnEntry>[] {
  return Object.entries(vfs.resolvePath(path)?.children ?? {}).map(([key, node]) => ({
    value: { path, key },
    label: node.name ?? key,
    icon: isFolder(node) ? 'programs' : (node.icon ?? 'file-exe'),
    ...(isFolder(node) && { children: ownEntries([...path, key]) }),
  }));
}
