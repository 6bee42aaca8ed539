/*
 * Lets the name, attributes, icon and, for a shortcut, the target of one item be edited, and
 * writes them back to the virtual disk. The pages receive the dialog itself, report edits through
 * `change()` and hand over their fields through `read()` when OK or Apply is pressed. The disabled
 * state of the Apply button doubles as the record of unsaved edits: `change()` enables it, and
 * `keep()` disables it again at its end. `keep()` renames before anything else, because the node
 * is then looked up under its new key.
 */
import './properties.css';
import { escape } from '#lib/escape.ts';
import { createTabs } from '#shell/controls/create-tabs.ts';
import { make, showLabel } from '#shell/controls/make.ts';
import { renameItem } from '#shell/file-transfer.ts';
import { iconForName } from '#shell/files/kinds.ts';
import { type FileAttributes, type FileNode, type FilePath, type FolderItem, paths, vfs } from '#shell/files.ts';
import { nameOfItem } from '#shell/item-name.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { createGeneralPage } from './general-page.ts';
import { type AppFileProperties, isShortcut } from './properties.ts';
import { createShortcutPage } from './shortcut-page.ts';
import { keepProperties, type ShortcutProperties } from './shortcuts.ts';

/** What the fields of the dialog hold. */
export interface Values {
  name: string;
  icon: string;
  attrs: FileAttributes;
  /**
   * Undefined for an item that is no shortcut, which has no second page to read.
   */
  shortcut: (ShortcutProperties & { target: string }) | undefined;
}

/** What the pages need of the dialog. */
export interface Dialog {
  app: AppFileProperties;
  window: WindowRecord;
  folder: FilePath;
  item: FolderItem;
  /** Its place cannot be written to, or the machine itself relies on it. */
  isFixed: boolean;
  /** After every change of a field. */
  change(): void;
  changeIcon(): void;
  /** A box that shows the icon in use. */
  iconBox(): HTMLElement;
}

/**
 * `Part` names the fields that a page answers for, so the parts together make up `Values`. The
 * icon belongs to neither page; the dialog holds it.
 */
export interface DialogPage<Part extends keyof Values> {
  element: HTMLElement;
  read(): Pick<Values, Part>;
}

/** Folders that every program looks for under their names, and everything that cannot be written to. */
export function isFixed(item: FolderItem, folder: FilePath): boolean {
  // Arrays are compared by content here, so both sides are joined in the same way: `['a', 'b']`
  // becomes `a,b`.
  const path = [...folder, item.key].join();
  return (
    ['drive', 'special', 'action'].includes(item.type) ||
    Object.values(paths).some((known) => known.join() === path) ||
    vfs.isReadOnly(folder)
  );
}

/**
 * Not anchored, so one such character anywhere is enough: `a:b` is refused.
 */
const badName = /[\\/:*?"<>|]/;

export function openProperties(app: AppFileProperties, item: FolderItem, folder: FilePath): WindowRecord {
  const id = `app_properties_${[...folder, item.key].join('/')}`;
  // Asked before `createWindow`, while the answer still tells an earlier window from the one about
  // to be made. A second call for the same path must not add the contents again.
  const isOpen = winManager.hasWindow(id);
  const opened = winManager.createWindow({ id, width: 368, height: 'auto', isDialog: true, resizable: false });
  if (!isOpen) new PropertiesDialog(app, opened, item, folder);
  return opened;
}

class PropertiesDialog implements Dialog {
  readonly app: AppFileProperties;
  readonly window: WindowRecord;
  readonly folder: FilePath;
  readonly item: FolderItem;
  readonly isFixed: boolean;
  private readonly icons: HTMLElement[] = [];
  private readonly apply = make('button');
  private readonly general: DialogPage<'name' | 'attrs'>;
  private readonly shortcut: DialogPage<'shortcut'> | undefined;
  private icon: string;

  constructor(app: AppFileProperties, opened: WindowRecord, item: FolderItem, folder: FilePath) {
    this.app = app;
    this.window = opened;
    // A copy of its own, because `rename` and `keep` later write the new key, name and attributes
    // into it.
    this.item = { ...item };
    this.folder = folder;
    this.isFixed = isFixed(item, folder);
    // An icon set on the item wins, then the folder icon for whatever has children, then one
    // chosen by the key.
    this.icon = item.icon ?? (item.children ? 'folder' : iconForName(item.key));
    const { life, body, id } = opened;
    // The pages are given a dialog that is still being built. Item, folder, `isFixed` and icon
    // must be set by now, since `iconBox()` reads the item and the icon; `read()` works only after
    // both pages exist.
    this.general = createGeneralPage(this);
    this.shortcut = isShortcut(item) ? createShortcutPage(this) : undefined;
    const { general, shortcut } = this;
    const tabs = createTabs(
      {
        tabs: [
          { label: () => t('properties.general'), content: general.element },
          ...(shortcut ? [{ label: () => t('properties.shortcut'), content: shortcut.element }] : []),
        ],
        onChange: (index) => {
          // Index 1 is the shortcut page, which is there only when the item is a shortcut.
          if (index !== 1) return;
          const target = shortcut?.element.querySelector<HTMLInputElement>('.properties-target');
          life.after(0, () => {
            target?.focus(); // After the press, which gives the focus to the tab.
            target?.select();
          });
        },
      },
      life,
    );
    const button = (made: HTMLButtonElement, key: string, className: string, act: () => void) => {
      made.className = className;
      showLabel(made, () => t(key), life);
      made.addEventListener('click', act);
      return made;
    };
    const close = () => winManager.closeWindow(id);
    const buttons = make(
      'div',
      'dialog-buttons',
      button(make('button'), 'btn.ok', 'is-default', () => this.keep() && close()),
      button(make('button'), 'btn.cancel', 'is-cancel', close),
      button(this.apply, 'btn.apply', '', () => this.keep()),
    );
    // Comes after the pages are built, so a `change()` during their setup does not count as an
    // edit.
    this.apply.disabled = true;
    body.append(make('div', 'properties', tabs.element, buttons));
    showInLanguage(life, () => this.showTitle());
  }

  private showTitle(): void {
    const name = nameOfItem(this.item);
    winManager.setTitle(this.window.id, t('properties.title', name));
  }

  change(): void {
    // Without this call `keep()` takes the dialog for unchanged and writes nothing.
    this.apply.disabled = false;
  }

  iconBox(): HTMLElement {
    const box = make('span', 'picture picture-32 properties-icon');
    box.classList.toggle('is-shortcut', isShortcut(this.item));
    box.innerHTML = window.Icons[this.icon] ?? '';
    // Remembered so that `changeIcon` can repaint each box that was handed out.
    this.icons.push(box);
    return box;
  }

  changeIcon(): void {
    window.appDialogs?.openIconPicker(this.icon, (icon) => {
      // Only the dialog knows the new icon so far; the node gets it in `keep()`.
      this.icon = icon;
      for (const box of this.icons) box.innerHTML = window.Icons[icon] ?? '';
      this.change();
    });
  }

  private read(): Values {
    return { ...this.general.read(), icon: this.icon, shortcut: this.shortcut?.read().shortcut };
  }

  /** Puts the changes on the disk; answers whether the dialog has nothing left to do. */
  private keep(): boolean {
    // With no edits, OK closes the window without touching the disk.
    if (this.apply.disabled) return true;
    const values = this.read();
    // A refused name stops here, before attributes, icon or target have been set on the node.
    if (!this.rename(values.name.trim())) return false;
    const node = vfs.resolvePath([...this.folder, this.item.key]);
    if (node) {
      node.attrs = values.attrs;
      node.icon = this.icon;
      if (values.shortcut) this.keepShortcut(node, values.shortcut);
      // Apply stays enabled after a failed save, so pressing it again repeats the attempt. The
      // rename is then passed over, as the item already bears the new name.
      if (!vfs.saveToStorage()) return false;
      Object.assign(this.item, node);
    }
    this.apply.disabled = true;
    window.desktop?.renderIcons?.();
    window.appExplorer?.refresh();
    return true;
  }

  private rename(name: string): boolean {
    const { item, folder } = this;
    // An unchanged name is accepted before the checks, so other edits can be kept whatever the
    // present name looks like.
    if (name === (item.name ?? item.key)) return true;
    if (!name || badName.test(name)) return this.complain('properties.badName');
    if (!renameItem(folder, item.key, name)) return this.complain('properties.taken', name);
    // `keep()` resolves the path with this key right after, and `showTitle` reads the item too, so
    // both fields change first.
    item.key = name;
    item.name = name;
    this.showTitle();
    return true;
  }

  private complain(key: string, name = ''): false {
    // The message can contain the name that was typed, so it is escaped as a whole.
    winManager.openDialog({ title: this.window.title, icon: 'warning', message: escape(t(key, name)) });
    return false;
  }

  /**
   * The target is split off because it needs more than a plain copy of properties. If it is
   * unchanged, the node keeps its type and content; a new target `abc` makes it a file with the
   * content `run:abc`, and the old `targetPath` goes.
   */
  private keepShortcut(node: FileNode, { target, ...properties }: NonNullable<Values['shortcut']>): void {
    keepProperties(node, properties);
    if (target === this.app.targetOf(node)) return;
    delete node.targetPath;
    Object.assign(node, { type: 'file', isShortcut: true, app: 'shortcut', content: `run:${target}` });
  }
}
