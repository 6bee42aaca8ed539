/*
 * Shows the folders of the machine as a tree beside the file list, with a title, a close button
 * and a splitter for its width. The tree reads the disk when it is refreshed and reports choices
 * through the callbacks it was given; the view answers by calling `show` with the folder it went
 * to. The set of open paths belongs to the caller and is changed in place, so branches stay open
 * when the pane is built again.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { createTree, type TreeNode } from '#shell/controls/create-tree.ts';
import { pushButton, translatedText } from '#shell/controls/form.ts';
import { make, showName } from '#shell/controls/make.ts';
import { createSplitter } from '#shell/controls/splitter.ts';
import { acceptFiles } from '#shell/file-drop.ts';
import { samePath } from '#shell/file-transfer.ts';
import { type FilePath, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { byName, iconOf } from './folder-items.ts';
import { type Item, isFolder } from './item-info.ts';
import { readLook, saveLook } from './look.ts';
import { placeIcon, placeName } from './places.ts';

/**
 * Also the order in which these places stand at the top of the tree.
 */
const places = ['My Computer', 'Network Neighborhood', 'Recycle Bin'];

export interface TreePane {
  element: HTMLElement;
  focus(): void;
  show(path: FilePath): void;
}

interface TreePaneUses {
  onGo(path: FilePath): void;
  onMenu(path: FilePath, x: number, y: number): void;
  onClose(): void;
}

/** It has a window of its own, which nobody wants who only passes by with the arrows. */
const isBin = (path: FilePath | undefined) => path?.[0] === 'Recycle Bin';

/** The folders of the machine. `open` holds the paths, joined by "/", of those that are open. */
export function createTreePane(open: Set<string>, { onGo, onMenu, onClose }: TreePaneUses, life: Lifetime): TreePane {
  const nodeOf = (path: FilePath, icon: string, children: readonly FilePath[]): TreeNode<FilePath> => ({
    value: path,
    label: placeName(path),
    icon,
    ...(icon === 'folder' && { openIcon: 'folder-open' }),
    open: open.has(path.join('/')),
    ...(children.length > 0 && { children: () => children.flatMap(folderNode) }),
  });

  /** Only what can hold something stands in the tree. */
  const folderNode = (path: FilePath): TreeNode<FilePath>[] => {
    const node = vfs.resolvePath(path);
    // The answer is a list so that flatMap can drop paths that are missing or hold no folder.
    if (!node || !isFolder(node)) return [];
    const items = Object.entries(node.children ?? {}).map(([key, child]): Item => ({ ...child, key }));
    const folders = items.filter(isFolder).sort(byName);
    const icon = path.length === 1 ? iconOf({ ...node, key: path[0] as string }) : placeIcon(path);
    return [
      nodeOf(
        path,
        icon,
        folders.map(({ key }) => [...path, key]),
      ),
    ];
  };

  const root = () => {
    // The fixed places lie at the root of the disk too and would otherwise appear twice.
    const others = Object.keys(vfs.root.children ?? {}).filter((key) => !places.includes(key));
    const children = [...places.map((key) => [key]), ...others.map((key) => ['Desktop', key])];
    return nodeOf(['Desktop'], 'desktop', children);
  };

  let shown: FilePath = [];
  const tree = createTree<FilePath>(
    {
      roots: () => [root()],
      same: samePath,
      // Choosing the folder that is already shown does nothing, so the choice made by `show` does
      // not start another navigation.
      onChoose: (path) => !samePath(path, shown) && !isBin(path) && onGo(path),
      onOpen: (path) => isBin(path) && onGo(path),
      onMenu,
      // Changes the caller's set, under the same joined path that nodeOf looks up.
      onToggle: (path, isOpen) => open[isOpen ? 'add' : 'delete'](path.join('/')),
    },
    life,
  );
  tree.element.addEventListener(
    'click',
    ({ target }) => {
      const path = tree.valueAt(target as Element);
      // Choosing the bin does nothing, so a click has to open it here.
      if (path && isBin(path)) onGo(path);
    },
    { signal: life.signal },
  );
  acceptFiles(
    tree.element,
    (under) => {
      const folder = tree.valueAt(under);
      // Where no folder lies under the pointer the answer is undefined; otherwise the row goes
      // along as the element of the drop target.
      return folder && { folder, element: under.closest<HTMLElement>('.tree-row') ?? undefined };
    },
    life,
  );

  const title = translatedText('explorer.tree', life);
  showName(tree.element, () => t('explorer.tree'), life);
  const close = pushButton('×', onClose, 'explorer-close-tree');
  showName(close, () => t('btn.close'), life);
  const panes = make('div', 'explorer-tree-panes', make('div', 'explorer-tree-title', title, close), tree.element);
  const resize = (width: number) => {
    // Leaves at least 80 pixels on either side: in a parent 560 wide the tree can take 80 to 480.
    // When the parent is narrower than 160, the tree's own minimum wins.
    const treeWidth = Math.max(80, Math.min(width, (element.parentElement?.clientWidth ?? 0) - 80));
    panes.style.width = `${treeWidth}px`;
    // Stores the limited width, which the next pane starts with.
    saveLook({ treeWidth });
  };
  panes.style.width = `${readLook().treeWidth}px`;
  const element = make(
    'div',
    'explorer-tree',
    panes,
    createSplitter(() => panes.offsetWidth, resize),
  );
  return {
    element,
    focus: () => tree.element.focus(),
    show(path) {
      // Set before the tree chooses the path, because the check in `onChoose` compares with it.
      shown = path;
      tree.refresh();
      tree.choose(path);
      // Deep in the tree, names begin beyond the right edge.
      const row = tree.element.querySelector('.is-chosen');
      // The picture comes last, so it ends up in view when a long label does not fit beside it.
      for (const part of ['.tree-label', '.picture']) {
        row?.querySelector(part)?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
      }
    },
  };
}
