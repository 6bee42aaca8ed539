/*
 * Draws the start menu, opens and closes it by mouse or key, and runs what is chosen in it.
 * `render` builds the list anew and fills `links`, whose indexes the drawn entries carry. A choice
 * by pointer or through `MenuKeys` comes back to `choose`, which closes the menu before it runs an
 * action or a link. While the menu is closed, changes of programs, games or language only clear
 * `drawn`. The user's entries are nodes on the virtual disk, and `add` stores new ones there.
 */
import '../../css/start-menu.css';
import './start-menu/texts.ts';
import { make } from '../lib/make.ts';
import { gameManager, onGamesChanged } from './catalogue.ts';
import { announceInMenu, endMenu } from './controls/announce.ts';
import { displayName } from './files/display-names.ts';
import { uniqueChildKey } from './files/node.ts';
import { ensureFolder, type FileNode, type FilePath, vfs } from './files.ts';
import { Icons } from './icons.ts';
import { isMachineOff } from './machine-off.ts';
import { onProgramsChanged } from './programs.ts';
import { findAction } from './start-menu/actions.ts';
import { openVfsItem, runCommandLine } from './start-menu/commands.ts';
import { drawLine, drawLines, markAccessKeys, tidyMenuList } from './start-menu/draw.ts';
import { labelOf, MenuKeys } from './start-menu/keyboard.ts';
import { recentDocuments } from './start-menu/recent.ts';
import { Submenus, submenuOf } from './start-menu/submenus.ts';
import { builtinFolders, menuLines, pathOfFolder, type StartMenuLink } from './start-menu/tree.ts';
import { startMenuPath, userLines } from './start-menu/user-entries.ts';
import { i18n, t } from './texts.ts';

/** What the menu needs of the taskbar it stands on. */
interface MenuHost {
  startButton: HTMLElement;
  reveal(): void;
  raise(above: boolean): void;
  menuClosed(): void;
}

export interface BuiltinMenuEntry {
  /** `menu:` and the submenu's name, or `action:` and the action id. */
  key: string;
  parent: string;
  folder: boolean;
  el: HTMLElement;
  label: string;
}

export class StartMenu {
  /**
   * Field initialisers run in order, and `submenus` and `keys` take this element, so `start-menu`
   * has to be in the page before the class is constructed.
   */
  readonly element = document.getElementById('start-menu') as HTMLElement;
  links: StartMenuLink[] = [];
  /**
   * Set when the menu's folder was made in memory without a save; `add` clears it once it has
   * saved.
   */
  startMenuFolderDirty = false;
  private readonly host: MenuHost;
  private readonly submenus = new Submenus(this.element);
  private readonly keys = new MenuKeys(
    this.element,
    this.submenus,
    (item) => this.choose(item),
    () => this.close(),
  );
  /**
   * Read only by `builtinEntries`; `toggle` draws afresh at each opening.
   */
  private drawn = false;
  /** The key with the system's emblem counts only when it was pressed and released alone. */
  private metaAlone = false;

  constructor(host: MenuHost) {
    this.host = host;
    this.element.role = 'menu';
    host.startButton.addEventListener('click', (event) => {
      event.stopPropagation();
      this.toggle();
    });
    document.addEventListener('click', (event) => {
      const target = event.target as Node;
      if (this.isOpen && !this.element.contains(target) && !host.startButton.contains(target)) this.close();
    });
    // Capture on the window sees keys before the elements of the page do, so an open menu can keep
    // them from whatever has the focus.
    window.addEventListener('keydown', (event) => this.onStartMenuKey(event), { capture: true });
    window.addEventListener('keyup', (event) => this.onRelease(event), { capture: true });
    // A click into an embedded frame or another application sends no click to the document, but it
    // takes the focus away.
    window.addEventListener('blur', () => this.close());
    window.addEventListener('desktop-shown', () => this.runStartup());
    this.element.addEventListener('pointermove', () => this.leaveKeyboardMode());
    this.element.addEventListener('click', (event) => {
      const item = (event.target as Element).closest<HTMLElement>('.start-menu-item');
      if (item) this.choose(item);
    });
    this.element.addEventListener('contextmenu', (event) => event.preventDefault());
    const refresh = () => this.refresh();
    gameManager.addListener(refresh);
    onGamesChanged(refresh);
    onProgramsChanged(refresh);
    i18n.addListener(refresh);
  }

  get isOpen(): boolean {
    return this.element.classList.contains('open');
  }

  /** A closed menu is drawn when it is next needed: programs arrive by the dozen. */
  private refresh(): void {
    if (this.isOpen) this.render();
    else this.drawn = false;
  }

  toggle(): void {
    window.soundSys?.playClick();
    if (this.isOpen) {
      this.close();
      return;
    }
    // Drawn at each opening, as recent documents and the user's entries may have changed without a
    // refresh.
    this.render();
    this.host.reveal();
    this.host.raise(true);
    this.element.classList.add('open');
    this.host.startButton.classList.add('active');
  }

  close(): void {
    // Read before the class goes: `close` also runs on each blur, and a menu that was not open
    // must not report its end to the host.
    const wasOpen = this.isOpen;
    this.submenus.reset();
    this.element.classList.remove('open', 'kb-mode');
    this.host.startButton.classList.remove('active');
    for (const marked of this.element.querySelectorAll('.kb-focus, .kb-open')) {
      marked.classList.remove('kb-focus', 'kb-open');
    }
    if (!wasOpen) return;
    endMenu();
    this.host.menuClosed();
  }

  render(): void {
    this.ensureStartMenuFolder();
    // `data-link` holds an index into this array, so the array and the elements are replaced
    // together. Marks such as `kb-focus` go with the old elements.
    this.links = [];
    this.element.ariaLabel = t('taskbar.start');
    const banner = make('div', 'start-menu-banner');
    banner.innerHTML = '<span>Orvane<b>98</b></span>';
    const list = document.createElement('div');
    list.id = 'start-menu-items';
    drawLines(list, menuLines(), this.links);
    markAccessKeys(list);
    this.element.replaceChildren(banner, list);
    // Looks for the documents submenu inside the menu's element, so it has to follow
    // `replaceChildren`.
    this.appendRecentDocuments();
    this.drawn = true;
  }

  appendRecentDocuments(): void {
    const submenu = this.element.querySelector<HTMLElement>('[data-menu="documents"] > .start-submenu');
    const documents = recentDocuments();
    if (!submenu || documents.length === 0) return;
    const separator = make('div', 'start-menu-separator');
    submenu.append(separator);
    for (const doc of documents) {
      const icon = Icons[doc.icon] ? doc.icon : 'file-txt';
      // A document that is gone from the disk keeps its remembered name here, and choosing it
      // brings the warning of `openVfsItem`.
      const node = vfs.resolvePath(doc.path)?.children?.[doc.key];
      const label = (node && displayName(node, doc.key)) ?? doc.name;
      submenu.append(drawLine({ label, icon, link: { doc } }, this.links));
    }
    // A submenu that was empty now holds placeholder, separator, documents. With the placeholder
    // gone the separator stands first and `tidyMenuList` drops it; in the other order it would
    // stay.
    submenu.querySelector(':scope > .is-empty')?.remove();
    tidyMenuList(submenu);
  }

  /** The folder of the user's own entries; a disk without `C:\ORVANE` has none. */
  ensureStartMenuFolder(): FileNode | undefined {
    const system = vfs.resolvePath(startMenuPath.slice(0, -1));
    const name = startMenuPath.at(-1) as string;
    if (!system?.children) return undefined;
    const known = vfs.resolvePath(startMenuPath);
    if (known) return known;
    const folder: FileNode = { type: 'folder', name, icon: 'folder', children: {} };
    system.children[name] = folder;
    this.startMenuFolderDirty = true;
    return folder;
  }

  /** A built-in folder need not be on the disk before something is put into it. */
  private ensureBuiltinFolder(path: FilePath): void {
    const wanted = path.join('\\').toLowerCase();
    const isBuiltin = ['programs', ...builtinFolders()].some(
      (menu) => pathOfFolder(menu)?.join('\\').toLowerCase() === wanted,
    );
    // The menu's own folder comes first: without `C:\ORVANE` the answer is undefined and nothing
    // is created.
    if (isBuiltin && this.ensureStartMenuFolder()) ensureFolder(path);
  }

  /** Runs what lies in the folder "StartUp", each time the desktop comes into view. */
  runStartup(): void {
    if (document.body.classList.contains('safe-mode')) return;
    for (const { link } of userLines(pathOfFolder('startup')).entries) this.openLink(link);
  }

  /** Adds an entry under a name that is free, saves, and gives that name. */
  add(folder: FilePath, name: string, node: Omit<FileNode, 'name'>): string | undefined {
    this.ensureBuiltinFolder(folder);
    const parent = vfs.resolvePath(folder);
    if (!parent?.children) return undefined;
    const key = uniqueChildKey(parent.children, name);
    parent.children[key] = { ...node, name: key } as FileNode;
    // A failed save takes the entry back, so the menu does not offer something that would be gone
    // after a reload.
    if (!vfs.saveToStorage()) {
      delete parent.children[key];
      return undefined;
    }
    this.startMenuFolderDirty = false;
    this.refresh();
    return key;
  }

  /**
   * Walks the drawn elements from Programs down, parents before children, so that each entry comes
   * with its element. These elements last only until the next `render` replaces them.
   */
  builtinEntries(): BuiltinMenuEntry[] {
    if (!this.drawn) this.render();
    const found: BuiltinMenuEntry[] = [];
    const walk = (el: HTMLElement, parent: string) => {
      const { menu, action } = el.dataset;
      // Separators, the placeholder of an empty list and entries that have only a link carry
      // neither mark and are left out.
      if (!menu && !action) return;
      // Programs itself gets the key `menu:programs` and the parent `root`; what lies directly in
      // it gets the parent `menu:programs`.
      const key = menu ? `menu:${menu}` : `action:${action}`;
      found.push({ key, parent, folder: Boolean(menu), el, label: labelOf(el) || key });
      for (const child of submenuOf(el)?.children ?? []) walk(child as HTMLElement, key);
    };
    const programs = this.element.querySelector<HTMLElement>('#start-menu-items > [data-menu="programs"]');
    if (programs) walk(programs, 'root');
    return found;
  }

  private choose(item: HTMLElement): void {
    if (item.classList.contains('is-empty')) return;
    if (submenuOf(item)) {
      this.submenus.show(item);
      return;
    }
    const { action, link } = item.dataset;
    // Closed first, so that a refresh set off by the action only marks the menu as outdated
    // instead of drawing it.
    this.close();
    if (action) this.handleStartAction(action);
    else if (link) this.openLink(this.links[Number(link)]);
  }

  handleStartAction(id: string): void {
    window.soundSys?.playClick();
    findAction(id)?.run();
  }

  openLink(link: StartMenuLink | undefined): void {
    if (!link) return;
    if ('doc' in link) {
      openVfsItem(link.doc.path, link.doc.key, link.doc.name);
      return;
    }
    // `run:C:\ORVANE\NOTEPAD.EXE` gives the kind `run` and the rest as the command line; the `s`
    // flag lets that rest hold line breaks. Text of another form leaves `kind` undefined, and
    // nothing runs.
    const [, kind, rest = ''] = /^(action|run):(.*)$/s.exec(link.ref) ?? [];
    if (kind === 'action') {
      // This plays the click itself, hence the return before the one below.
      this.handleStartAction(rest);
      return;
    }
    window.soundSys?.playClick();
    if (kind === 'run') runCommandLine(rest, link.name);
  }

  private toggleByKey(): void {
    this.toggle();
    if (!this.isOpen) return;
    this.element.classList.add('kb-mode');
    announceInMenu(this.element, this.element); // Before the first arrow, that it is open.
  }

  private onRelease(event: KeyboardEvent): void {
    if (event.key === 'Meta' && this.metaAlone && canOpen()) this.toggleByKey();
    // The Alt that has opened it would lead to the menus of a window.
    else if (event.key === 'Alt' && this.isOpen) event.stopImmediatePropagation();
  }

  onStartMenuKey(event: KeyboardEvent): void {
    // Any other key pressed during the hold, or the repeat of a long one, sets this back to false,
    // so Meta with a letter does not open the menu on release.
    this.metaAlone = event.key === 'Meta' && !event.repeat;
    // Tried before the menu's own keys, so Ctrl+Escape also closes an open menu.
    if (opens(event) && canOpen()) this.toggleByKey();
    else if (!this.isOpen || !this.keys.press(event)) return;
    // Reached only by a key that was used; others go on to the page untouched.
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  leaveKeyboardMode(): void {
    if (!this.element.classList.contains('kb-mode')) return;
    this.element.classList.remove('kb-mode');
    for (const marked of this.element.querySelectorAll('.kb-focus, .kb-open')) {
      marked.classList.remove('kb-focus', 'kb-open');
    }
  }
}

/** The system around the browser may keep the first one for itself. */
const opens = ({ key, ctrlKey, altKey, shiftKey }: KeyboardEvent): boolean =>
  (key === 'Escape' && ctrlKey && !shiftKey) || (key === 'Home' && altKey && !ctrlKey);

/** Not over the firmware, the boot screen, a full-screen DOS or a running shutdown. */
function canOpen(): boolean {
  return !document.body.classList.contains('win-shutting-down') && !isMachineOff();
}
