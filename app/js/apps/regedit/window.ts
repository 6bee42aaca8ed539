/*
 * Builds the registry editor's window: a tree of keys, a list of the chosen key's values, and the
 * menus and dialogs that change them. The selected path and value, the open branches and the tree
 * itself live in `regedit`, and the controls are redrawn from there. An edit changes the tree in
 * memory, sets the selection it wants to see afterwards, and calls `save`, which stores and
 * renders. That order matters, because rendering chooses whatever the selection names at that
 * moment.
 */
import { yesOrNo } from '../../shell/dialogs.ts';
import './regedit.css';
import { escape } from '../../lib/escape.ts';
import { createList } from '../../shell/controls/create-list.ts';
import { createTree, type TreeNode } from '../../shell/controls/create-tree.ts';
import { make } from '../../shell/controls/make.ts';
import { type MenuBarEntry, menuBar } from '../../shell/controls/menu-bar.ts';
import { type MenuItem, openMenu } from '../../shell/controls/open-menu.ts';
import { createSplitter } from '../../shell/controls/splitter.ts';
import { putNamed } from '../../shell/registry/keys.ts';
import type { RegistryKey, RegistryPath, RegistryValue } from '../../shell/registry.ts';
import { registryRoot } from '../../shell/registry.ts';
import { inLanguage, showInLanguage, t } from '../../shell/texts.ts';
import { winManager } from '../../shell/windows.ts';
import { openValueDialog } from './edit-value.ts';
import { backUp, exportKey, importFile, restoreBackup } from './files.ts';
import { openFindDialog } from './find-dialog.ts';
import type { AppRegEdit } from './regedit.ts';
import { findAfter, inOrder, type Search } from './search.ts';

const id = 'app_regedit';

/**
 * An empty name is the key's default value; an undefined `value` means that the default is not
 * set.
 */
interface Row {
  name: string;
  value: RegistryValue | undefined;
}

/** Moves an entry to another name without moving it among its neighbours. */
function renameIn<T>(table: Record<string, T>, from: string, to: string): void {
  // Objects keep names in the order they were added, so all entries are taken out and put back:
  // renaming b to x in a, b, c gives a, x, c, where a plain delete and add would put x last.
  const entries = Object.entries(table);
  for (const [name] of entries) delete table[name];
  for (const [name, entry] of entries) putNamed(table, name === from ? to : name, entry);
}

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
  // Content in the body means the window is already built, and a second pass would double it.
  if (opened.body.firstChild) return;
  const { body, life } = opened;
  // Lasts as long as the window, unlike the tree's width, which `regedit` keeps for the next
  // opening.
  let hasStatusBar = true;

  // Builds the node with everything below it. Whether a branch is open comes from
  // `regedit.expanded`, so it survives each rebuilding of the tree.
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
  const tree = createTree<RegistryPath>(
    {
      roots: () => [nodeFor(regedit.registry, [registryRoot])],
      // Paths are new arrays each time the nodes are built, so they are compared by content, not
      // identity.
      same: (a, b) => a.join('\\') === b.join('\\'),
      onChoose: (path) => {
        // A value's name means something only within its key. Choosing the same key again keeps
        // it.
        if (path.join('\\') !== regedit.selectedPath.join('\\')) regedit.selectedValue = null;
        regedit.selectedPath = path;
        showValues();
      },
      onToggle: (path, isOpen) => regedit.expanded[isOpen ? 'add' : 'delete'](path.join('\\')),
      onMenu: (_, x, y) => openMenu({ items: keyMenu(), x, y }, life),
    },
    life,
  );
  const list = createList<Row>(
    {
      columns: [
        { label: () => t('regedit.name'), text: ({ name }) => name || t('regedit.default'), width: 140 },
        { label: () => t('regedit.data'), text: ({ value }) => regedit.formatData(value), width: 210 },
      ],
      icon: ({ value }) => (value && value.type !== 'REG_SZ' ? 'regedit-number' : 'regedit-text'),
      onChoose: ([row]) => {
        // Only null means that no value is chosen; the empty name is the default value and has to
        // survive, hence `??`.
        regedit.selectedValue = row?.name ?? null;
      },
      onOpen: (row) => modify(row),
      onMenu: (row, x, y) => openMenu({ items: row ? valueMenu(row) : newItems(), x, y }, life),
    },
    life,
  );
  const status = make('span', 'status-pane');
  const statusBar = make('div', 'status-bar', status);

  /** The default value stands first, whether it is set or not. */
  const rowsOf = (key: RegistryKey | undefined): Row[] => {
    // The root holds no values, so not even the default row is shown there.
    if (!key || regedit.selectedPath.length < 2) return [];
    const { '': usual, ...others } = key.values ?? {};
    const named = inOrder(others);
    return [{ name: '', value: usual }, ...named.map(([name, value]) => ({ name, value }))];
  };
  const showValues = () => {
    const rows = rowsOf(regedit.selectedKey);
    // Read before the list is filled, so that a choice reported through `onChoose` meanwhile
    // cannot change which row is chosen next.
    const { selectedValue } = regedit;
    list.show(rows);
    list.choose(rows.filter(({ name }) => name === selectedValue));
    status.textContent = regedit.selectedPath.join('\\');
  };
  // Renders even if storing failed: the change stays in memory, and `saveRegistry` has told the
  // user.
  const save = () => {
    regedit.saveRegistry();
    regedit.render();
  };
  const chosenRow = () => list.chosen[0];
  const isListFocused = () => list.element.contains(document.activeElement);

  const complain = (message: string) => winManager.openDialog({ title: t('regedit.title'), icon: 'error', message });
  const confirmDelete = (message: string, yes: () => void) =>
    winManager.openDialog({
      title: t('regedit.deleteTitle'),
      icon: 'warning',
      message,
      width: 350,
      buttons: yesOrNo(yes, 'no'),
    });

  function modify(row = chosenRow()): void {
    if (!row) return;
    // An unset default value opens as an empty string value, and accepting the dialog creates it.
    // The type is carried over; only the data changes.
    const value = row.value ?? { type: 'REG_SZ', data: '' };
    openValueDialog(row.name || t('regedit.default'), value, (data) => {
      const key = regedit.selectedKey;
      if (!key) return;
      key.values ??= {};
      putNamed(key.values, row.name, { ...value, data });
      save();
    });
  }

  const create = (type: RegistryValue['type'], data: RegistryValue['data']) => {
    // `newValue` selects the new value and renders, which makes it the list's chosen row, the one
    // `renameValue` then takes.
    regedit.newValue(type, data);
    renameValue();
  };
  function renameValue(row = chosenRow()): void {
    if (!row?.name) return; // The default value has no name to change.
    list.rename(row, (name) => {
      const values = regedit.selectedKey?.values ?? {};
      if (Object.hasOwn(values, name)) {
        complain(t('regedit.taken', escape(name)));
        return;
      }
      renameIn(values, row.name, name);
      // Set before saving, so that the redraw finds the row under its new name.
      regedit.selectedValue = name;
      save();
    });
  }
  function deleteValue(row = chosenRow()): void {
    const values = regedit.selectedKey?.values;
    // A row without a value is the unset default: there is nothing to delete.
    if (!row?.value || !values) return;
    confirmDelete(t('regedit.deleteValue', escape(row.name || t('regedit.default'))), () => {
      delete values[row.name];
      regedit.selectedValue = null;
      save();
    });
  }

  function createKey(): void {
    const key = regedit.selectedKey;
    if (!key || regedit.selectedPath.length < 2) return;
    key.keys ??= {};
    const name = regedit.uniqueName(t('regedit.newKeyName'), key.keys);
    putNamed(key.keys, name, {});
    // The parent must be open and the path must point to the new key before `save` redraws the
    // tree, because `renameKey` then edits the name of the node chosen there.
    regedit.expanded.add(regedit.selectedPath.join('\\'));
    regedit.selectedPath = [...regedit.selectedPath, name];
    save();
    renameKey();
  }
  /** The root and its hives belong to the machine. */
  const isOwnKey = () => regedit.selectedPath.length > 2;
  const parentKeys = () => {
    let key: RegistryKey | undefined = regedit.registry;
    // Leaves out the root's name at the front and the key's own at the end: for the root,
    // HKEY_LOCAL_MACHINE, HARDWARE it steps into HKEY_LOCAL_MACHINE and answers its keys.
    for (const name of regedit.selectedPath.slice(1, -1)) key = key?.keys?.[name];
    return key?.keys ?? {};
  };
  function renameKey(): void {
    if (!isOwnKey()) return;
    tree.rename((name) => {
      const keys = parentKeys();
      // Backslashes join the names of a path, in `expanded` as in the status bar, so one inside a
      // name would make two different paths look alike.
      const isBad = /[\\[\]]/.test(name);
      if (isBad || Object.hasOwn(keys, name)) {
        complain(isBad ? t('regedit.badName') : t('regedit.taken', escape(name)));
        return;
      }
      renameIn(keys, regedit.selectedPath.at(-1) ?? '', name);
      // `parentKeys` finds its table through the selected path, so the path follows the new name
      // only after the table is changed.
      regedit.selectedPath = [...regedit.selectedPath.slice(0, -1), name];
      save();
    });
  }
  function deleteKey(): void {
    if (!isOwnKey()) return;
    const name = regedit.selectedPath.at(-1) ?? '';
    confirmDelete(t('regedit.deleteKey', escape(name)), () => {
      // Deleting comes before the path is shortened, because `parentKeys` reads that path. The
      // selection then moves to the parent.
      delete parentKeys()[name];
      regedit.selectedPath = regedit.selectedPath.slice(0, -1);
      save();
    });
  }

  // Called without a search, it repeats the last one from the current selection, which is how F3
  // moves on from find to find.
  function findNext(search: Search = regedit.find): void {
    regedit.find = search;
    const { selectedPath: path, selectedValue: value } = regedit;
    // The value is passed on whenever it is not null: the default value's empty name is a valid
    // place to go on from.
    const found = findAfter(regedit.registry, { path, ...(value !== null && { value }) }, search);
    if (!found) {
      winManager.openDialog({ title: t('regedit.title'), icon: 'info', message: t('regedit.finished') });
      return;
    }
    regedit.selectedPath = found.path;
    regedit.selectedValue = found.value ?? null;
    regedit.render();
    // A find without a value is a key. The focus goes to the pane that holds the find, which also
    // decides what Delete and F2 act on.
    (found.value === undefined ? tree : list).element.focus();
  }
  const find = () => openFindDialog(regedit.find, findNext);

  const separator: MenuItem = { separator: true };
  const newItems = (): MenuItem[] => {
    // At the root nothing can be created; `newValue` and `createKey` refuse there as well.
    const disabled = regedit.selectedPath.length < 2;
    return [
      { label: t('regedit.newKey'), action: createKey, disabled },
      separator,
      { label: t('regedit.newString'), action: () => create('REG_SZ', ''), disabled },
      { label: t('regedit.newBinary'), action: () => create('REG_BINARY', ''), disabled },
      { label: t('regedit.newDword'), action: () => create('REG_DWORD', 0), disabled },
    ];
  };
  // The root's name is left out, giving `HKEY_LOCAL_MACHINE\HARDWARE`. Where the clipboard is
  // missing or refuses, nothing happens.
  const copyName = () => void navigator.clipboard?.writeText(regedit.selectedPath.slice(1).join('\\')).catch(() => {});
  const keyMenu = (): MenuItem[] => [
    { label: t('menu.new'), submenu: newItems },
    { label: t('regedit.find'), action: find },
    separator,
    { label: t('menu.delete'), action: deleteKey, disabled: !isOwnKey() },
    { label: t('menu.rename'), action: renameKey, disabled: !isOwnKey() },
    separator,
    { label: t('regedit.copyKeyName'), action: copyName },
  ];
  const valueMenu = (row: Row): MenuItem[] => [
    { label: t('regedit.modify'), bold: true, action: () => modify(row) },
    separator,
    { label: t('menu.delete'), action: () => deleteValue(row), disabled: !row.value },
    { label: t('menu.rename'), action: () => renameValue(row), disabled: !row.name },
  ];
  const menus = (): MenuBarEntry[] => [
    {
      label: t('regedit.menu'),
      items: [
        { label: t('regedit.import'), action: () => importFile(regedit) },
        { label: t('regedit.export'), action: () => exportKey(regedit) },
        separator,
        { label: t('regedit.backup'), action: () => backUp(regedit) },
        { label: t('regedit.restore'), action: () => restoreBackup(regedit) },
        separator,
        { label: t('menu.exit'), action: () => winManager.closeWindow(id) },
      ],
    },
    {
      label: t('menu.edit'),
      items: () => {
        // Delete and F2 serve both panes: they act on a value only if the list has the focus and a
        // chosen row, otherwise on the key.
        const isValue = isListFocused() && chosenRow() !== undefined;
        return [
          { label: t('regedit.modify'), action: () => modify(), disabled: !chosenRow() },
          { label: t('menu.new'), submenu: newItems },
          separator,
          { label: t('menu.delete'), shortcut: 'Delete', action: () => (isValue ? deleteValue() : deleteKey()) },
          { label: t('menu.rename'), shortcut: 'F2', action: () => (isValue ? renameValue() : renameKey()) },
          { label: t('regedit.copyKeyName'), action: copyName },
          separator,
          { label: t('regedit.find'), shortcut: 'Ctrl+F', action: find },
          { label: t('regedit.findNext'), shortcut: 'F3', action: () => (regedit.find.text ? findNext() : find()) },
        ];
      },
    },
    {
      label: t('menu.view'),
      items: () => [
        {
          label: t('regedit.statusBar'),
          checked: hasStatusBar,
          action: () => {
            hasStatusBar = !hasStatusBar;
            statusBar.hidden = !hasStatusBar;
          },
        },
        separator,
        { label: t('menu.refresh'), shortcut: 'F5', action: () => regedit.refresh() },
      ],
    },
    {
      label: t('menu.help'),
      items: [{ label: t('menu.about'), action: about }],
    },
  ];

  const resize = (width: number) => {
    // Leaves at least 100 pixels for the other pane: in a body 500 wide the tree may take 80 to
    // 400. In a very narrow one the minimum of 80 wins.
    regedit.treeWidth = Math.max(80, Math.min(body.clientWidth - 100, width));
    tree.element.style.width = `${regedit.treeWidth}px`;
  };
  const splitter = createSplitter(() => regedit.treeWidth, resize);

  const content = make(
    'div',
    'regedit',
    menuBar({ menus, shortcuts: true }, life).element,
    make('div', 'regedit-panes', tree.element, splitter, list.element),
    statusBar,
  );
  body.append(content);
  resize(regedit.treeWidth);
  regedit.win = opened;
  regedit.el = content;
  // `regedit.render` does nothing until both `el` and `redraw` are set, so they are in place
  // before the first rendering below.
  regedit.redraw = () => {
    tree.refresh();
    // The selected key may have been removed by others. The path is shortened until the tree knows
    // it, so HKEY_LOCAL_MACHINE is chosen when its HARDWARE is gone; the root is there to end the
    // loop.
    while (!tree.choose(regedit.selectedPath)) regedit.selectedPath = regedit.selectedPath.slice(0, -1);
    showValues();
  };
  life.onEnd(() => {
    // Without these, later calls of `render` draw nothing, while the tree, selection and open
    // branches stay in `regedit` for the next opening.
    regedit.win = regedit.el = regedit.redraw = undefined;
  });
  showInLanguage(life, () => {
    winManager.setTitle(id, t('regedit.title'));
    regedit.render();
  });
  tree.element.focus();
}

function about(): void {
  winManager.openDialog({
    title: t('regedit.title'),
    icon: 'regedit',
    message: 'Quorvex Orvane 98<br>4.10.1998<br><br>© 1981–1998 Quorvex Corporation',
  });
}
