/*
 * Carries out the registry editor's commands on the key and value chosen in the tree and the list.
 * The editor object holds the shared state: the registry, the selected path and value, the
 * expanded keys and the last search. A command changes the tables in place, moves the selection to
 * match, then saves and renders. Deletions wait for a confirmation, and names and data come back
 * through callbacks from inline renaming or the value dialog.
 */
import { escape } from '#lib/escape.ts';
import type { List } from '#shell/controls/create-list.ts';
import type { Tree } from '#shell/controls/create-tree.ts';
import { yesOrNo } from '#shell/dialogs.ts';
import { putNamed } from '#shell/registry/keys.ts';
import type { RegistryKey, RegistryPath, RegistryValue } from '#shell/registry.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { openValueDialog } from './edit-value.ts';
import { openFindDialog } from './find-dialog.ts';
import type { AppRegEdit } from './regedit.ts';
import { findAfter, type Search } from './search.ts';

/** A value as the list shows it; the default one may not be set. */
export interface Row {
  /**
   * Empty for the key's default value, which is shown under a translated name instead.
   */
  name: string;
  value: RegistryValue | undefined;
}

/**
 * The message is markup, so callers escape names typed by the user.
 */
const complain = (message: string) => winManager.openDialog({ title: t('regedit.title'), icon: 'error', message });

const confirmDelete = (message: string, yes: () => void) =>
  winManager.openDialog({
    title: t('regedit.deleteTitle'),
    icon: 'warning',
    message,
    width: 350,
    buttons: yesOrNo(yes, 'no'),
  });

/** Moves an entry to another name without moving it among its neighbours. */
function renameIn<T>(table: Record<string, T>, from: string, to: string): void {
  // Objects list text names in the order they were added, so the table is emptied and refilled: a,
  // b, c with b renamed to x becomes a, x, c. It is changed in place because the registry holds
  // this very object. The new name must be free, or two entries would fall into one; callers check
  // that first.
  const entries = Object.entries(table);
  for (const [name] of entries) delete table[name];
  for (const [name, entry] of entries) putNamed(table, name === from ? to : name, entry);
}

/** Everything the menus and the keys do with the chosen key and its values. */
export class Commands {
  readonly regedit: AppRegEdit;
  private readonly tree: Tree<RegistryPath>;
  private readonly list: List<Row>;

  constructor(regedit: AppRegEdit, tree: Tree<RegistryPath>, list: List<Row>) {
    this.regedit = regedit;
    this.tree = tree;
    this.list = list;
  }

  get chosenRow(): Row | undefined {
    return this.list.chosen[0];
  }
  get isListFocused(): boolean {
    return this.list.element.contains(document.activeElement);
  }
  /** The root holds the hives and nothing else. */
  get isRoot(): boolean {
    // The path starts with the root, so a length of 1 is the root, 2 a hive, and 3 or more a key
    // that may be renamed or deleted.
    return this.regedit.selectedPath.length < 2;
  }
  /** The root and its hives belong to the machine. */
  get isOwnKey(): boolean {
    return this.regedit.selectedPath.length > 2;
  }

  /**
   * Call this after both the table and the selection are changed, since it renders from the two.
   */
  private save(): void {
    this.regedit.saveRegistry();
    this.regedit.render();
  }

  // ── Values ──

  modify = (row = this.chosenRow): void => {
    if (!row) return;
    // A default value that was never set is edited as an empty string and comes into being on OK.
    const value = row.value ?? { type: 'REG_SZ', data: '' };
    openValueDialog(row.name || t('regedit.default'), value, (data) => {
      // The key is looked up when the dialog is accepted, not when it opens; without one nothing
      // is written.
      const key = this.regedit.selectedKey;
      if (!key) return;
      key.values ??= {};
      // Only the data is replaced; the type stays.
      putNamed(key.values, row.name, { ...value, data });
      this.save();
    });
  };

  /**
   * The renaming that follows takes the chosen row, so newValue has to leave the new value chosen
   * in the list.
   */
  createValue(type: RegistryValue['type'], data: RegistryValue['data']): void {
    this.regedit.newValue(type, data);
    this.renameValue();
  }

  renameValue(row = this.chosenRow): void {
    if (!row?.name) return; // The default value has no name to change.
    this.list.rename(row, (name) => {
      const values = this.regedit.selectedKey?.values ?? {};
      // Only the table's own names count as taken, so a value may be called toString, which every
      // plain object inherits.
      if (Object.hasOwn(values, name)) {
        complain(t('regedit.taken', escape(name)));
        return;
      }
      renameIn(values, row.name, name);
      this.regedit.selectedValue = name;
      this.save();
    });
  }

  deleteValue(row = this.chosenRow): void {
    // An unset default value has a row but nothing to delete.
    if (!row?.value) return;
    confirmDelete(t('regedit.deleteValue', escape(row.name || t('regedit.default'))), () => {
      delete this.regedit.selectedKey?.values?.[row.name];
      this.regedit.selectedValue = null;
      this.save();
    });
  }

  // ── Keys ──

  createKey = (): void => {
    const { regedit } = this;
    const key = regedit.selectedKey;
    // New hives cannot be made, but keys directly under a hive can.
    if (!key || this.isRoot) return;
    key.keys ??= {};
    const name = regedit.uniqueName(t('regedit.newKeyName'), key.keys);
    putNamed(key.keys, name, {});
    // The parent is marked as expanded and the new key selected before rendering, because
    // renameKey then edits the name of the selected key in the tree.
    regedit.expanded.add(regedit.selectedPath.join('\\'));
    regedit.selectedPath = [...regedit.selectedPath, name];
    this.save();
    this.renameKey();
  };

  /**
   * Finds the table that holds the selected key. The first name is the root, which is the registry
   * object itself, and the last is the key, so for root, hive, A, B the walk goes through hive and
   * A. A broken path gives a fresh empty table, and changes to it touch nothing.
   */
  private siblings(): Record<string, RegistryKey> {
    let key: RegistryKey | undefined = this.regedit.registry;
    for (const name of this.regedit.selectedPath.slice(1, -1)) key = key?.keys?.[name];
    return key?.keys ?? {};
  }

  renameKey = (): void => {
    if (!this.isOwnKey) return;
    this.tree.rename((name) => {
      const keys = this.siblings();
      // A backslash separates names in joined paths, so within a name it would read as two keys;
      // square brackets are refused too.
      const isBad = /[\\[\]]/.test(name);
      if (isBad || Object.hasOwn(keys, name)) {
        complain(isBad ? t('regedit.badName') : t('regedit.taken', escape(name)));
        return;
      }
      const { selectedPath } = this.regedit;
      renameIn(keys, selectedPath.at(-1) ?? '', name);
      // The selection has to follow the new name, or it would point at a key that no longer
      // exists.
      this.regedit.selectedPath = [...selectedPath.slice(0, -1), name];
      this.save();
    });
  };

  deleteKey = (): void => {
    if (!this.isOwnKey) return;
    const name = this.regedit.selectedPath.at(-1) ?? '';
    confirmDelete(t('regedit.deleteKey', escape(name)), () => {
      // siblings depends on the selected path, so the key is deleted before the selection moves up
      // to its parent.
      delete this.siblings()[name];
      this.regedit.selectedPath = this.regedit.selectedPath.slice(0, -1);
      this.save();
    });
  };

  /**
   * Copies the path without the root. A missing clipboard or a refused write is passed over
   * silently.
   */
  copyName = (): void =>
    void navigator.clipboard?.writeText(this.regedit.selectedPath.slice(1).join('\\')).catch(() => {});

  // ── Searching ──

  find = (): void => void openFindDialog(this.regedit.find, (search) => this.searchOn(search));

  /**
   * Without an earlier search text there is nothing to repeat, so the dialog opens instead.
   */
  findNext = (): void => {
    if (this.regedit.find.text) this.searchOn(this.regedit.find);
    else this.find();
  };

  private searchOn(search: Search): void {
    const { regedit } = this;
    // Kept so that findNext can go on with the same search.
    regedit.find = search;
    const { selectedPath: path, selectedValue: value } = regedit;
    // The search goes on from the selected place. The check is against null because an empty name
    // is a real selection, the default value.
    const found = findAfter(regedit.registry, { path, ...(value !== null && { value }) }, search);
    if (!found) {
      winManager.openDialog({ title: t('regedit.title'), icon: 'info', message: t('regedit.finished') });
      return;
    }
    regedit.selectedPath = found.path;
    regedit.selectedValue = found.value ?? null;
    regedit.render();
    // A result without a value is a key, so the focus goes to the tree; otherwise it goes to the
    // list.
    (found.value === undefined ? this.tree : this.list).element.focus();
  }
}
