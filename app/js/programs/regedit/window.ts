/*
 * Builds the registry editor's window: a tree of keys, a list of the chosen key's values and a
 * status bar with the key's path. The AppRegEdit object holds the state that the panes share. A
 * choice in the tree writes selectedPath there and then calls showValues, which refills the list
 * with what rowsOf returns. Code outside reaches the panes through the redraw hook that fill
 * leaves on the same object, and the hook is removed when the window's lifetime ends.
 */
import { keepBars } from '#shell/ticks.ts';
import './regedit.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { createList } from '#shell/controls/create-list.ts';
import { createTree, type TreeNode } from '#shell/controls/create-tree.ts';
import { make } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { openMenu } from '#shell/controls/open-menu.ts';
import { createSplitter } from '#shell/controls/splitter.ts';
import type { RegistryKey, RegistryPath } from '#shell/registry.ts';
import { registryRoot } from '#shell/registry.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { Commands, type Row } from './commands.ts';
import { keyMenu, menusOf, valueMenu } from './menus.ts';
import type { AppRegEdit } from './regedit.ts';
import { inOrder } from './search.ts';

const id = 'app_regedit';

export function openRegistryEditor(regedit: AppRegEdit): void {
  const opened = winManager.createWindow({
    id,
    title: t('regedit.title'),
    icon: 'regedit',
    width: 580,
    height: 400,
    minWidth: 320,
    minHeight: 200,
  });
  // A window that already has content is left as it is, so a repeated call neither doubles the
  // panes nor replaces the hooks on regedit.
  if (!opened.body.firstChild) fill(regedit, opened);
}

/**
 * The tree, the list and the commands need one another, so the callbacks name commands and
 * showValues before those constants exist. That works as long as no callback runs until both are
 * initialised further down.
 */
function fill(regedit: AppRegEdit, opened: WindowRecord): void {
  const { body, life } = opened;
  const tree = createKeyTree(
    regedit,
    () => showValues(),
    (x, y) => openMenu({ items: keyMenu(commands), x, y }, life),
    life,
  );
  const list = createList<Row>(
    {
      columns: [
        { label: () => t('regedit.name'), text: ({ name }) => name || t('regedit.default'), width: 140 },
        { label: () => t('regedit.data'), text: ({ value }) => regedit.formatData(value), width: 210 },
      ],
      // A default value that is not set has no type and gets the text icon; a set value of a type
      // other than REG_SZ gets the number icon.
      icon: ({ value }) => (value && value.type !== 'REG_SZ' ? 'regedit-number' : 'regedit-text'),
      // The default value's name is the empty string, while null means that nothing is chosen.
      // Hence ?? and not ||, which would turn the first into the second.
      onChoose: ([row]) => {
        regedit.selectedValue = row?.name ?? null;
      },
      onOpen: (row) => commands.modify(row),
      onMenu: (row, x, y) => openMenu({ items: valueMenu(commands, row), x, y }, life),
    },
    life,
  );
  const commands = new Commands(regedit, tree, list);
  const status = make('span', 'status-pane');
  const statusBar = make('div', 'status-bar', status);
  keepBars('regedit', { statusBar });
  // The rows are new objects on each call, so the chosen one is found again by its name.
  const showValues = () => {
    const rows = rowsOf(regedit);
    const { selectedValue } = regedit;
    list.show(rows);
    list.choose(rows.filter(({ name }) => name === selectedValue));
    status.textContent = regedit.selectedPath.join('\\');
  };

  // Keeps 80 px for the tree and 100 px for the rest: in a body 560 px wide, 500 becomes 460 and
  // 20 becomes 80. In a body under 180 px the tree's 80 wins.
  const resize = (width: number) => {
    regedit.treeWidth = Math.max(80, Math.min(body.clientWidth - 100, width));
    tree.element.style.width = `${regedit.treeWidth}px`;
  };
  const splitter = createSplitter(() => regedit.treeWidth, resize);
  const content = make(
    'div',
    'regedit',
    menuBar({ menus: () => menusOf(commands, id, statusBar), shortcuts: true }, life).element,
    make('div', 'regedit-panes', tree.element, splitter, list.element),
    statusBar,
  );
  body.append(content);
  resize(regedit.treeWidth);

  regedit.win = opened;
  regedit.el = content;
  // The tree is rebuilt first, then the path is shortened until the tree accepts it: if the last
  // key of A\B\C is gone, A\B is tried next. The root has to stay choosable, as it is what ends
  // the loop.
  regedit.redraw = () => {
    tree.refresh();
    while (!tree.choose(regedit.selectedPath)) regedit.selectedPath = regedit.selectedPath.slice(0, -1);
    showValues();
  };
  life.onEnd(() => {
    regedit.win = regedit.el = regedit.redraw = undefined;
  });
  showInLanguage(life, () => {
    winManager.setTitle(id, t('regedit.title'));
    regedit.render();
  });
  tree.element.focus();
}

function createKeyTree(
  regedit: AppRegEdit,
  onChosen: () => void,
  onMenu: (x: number, y: number) => void,
  life: Lifetime,
) {
  // Builds the node with its whole subtree, closed branches included. The root shows a translated
  // label, but its path still begins with registryRoot.
  function nodeFor(key: RegistryKey, path: RegistryPath): TreeNode<RegistryPath> {
    const isRoot = path.length === 1;
    return {
      value: path,
      label: isRoot ? inLanguage(['Мой компьютер', 'My Computer']) : (path.at(-1) ?? ''),
      icon: isRoot ? 'my-computer' : 'folder',
      openIcon: isRoot ? 'my-computer' : 'folder-open',
      open: regedit.expanded.has(path.join('\\')),
      children: inOrder(key.keys).map(([name, child]) => nodeFor(child, [...path, name])),
    };
  }
  return createTree<RegistryPath>(
    {
      roots: () => [nodeFor(regedit.registry, [registryRoot])],
      // Paths are fresh arrays after a rebuild, so they are compared by their text and not by
      // identity.
      same: (a, b) => a.join('\\') === b.join('\\'),
      onChoose: (path) => {
        // Must run before selectedPath is overwritten. Choosing the same key again keeps the
        // chosen value.
        if (path.join('\\') !== regedit.selectedPath.join('\\')) regedit.selectedValue = null;
        regedit.selectedPath = path;
        onChosen();
      },
      // Remembered by path, so nodeFor can open the same branches when the tree is rebuilt.
      onToggle: (path, isOpen) => regedit.expanded[isOpen ? 'add' : 'delete'](path.join('\\')),
      onMenu: (_, x, y) => onMenu(x, y),
    },
    life,
  );
}

/** The default value stands first, whether it is set or not. */
function rowsOf({ selectedKey, selectedPath }: AppRegEdit): Row[] {
  // The root's path has one part, so it gives no rows, not even the default one.
  if (!selectedKey || selectedPath.length < 2) return [];
  const { '': usual, ...others } = selectedKey.values ?? {};
  const named = inOrder(others);
  return [{ name: '', value: usual }, ...named.map(([name, value]) => ({ name, value }))];
}
