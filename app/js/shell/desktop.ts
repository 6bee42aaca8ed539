import { demoRenames } from './catalogue/known-games.ts';
import '../../css/desktop.css';
import { followStored, readStored, writeStored } from '../lib/stored.ts';
import { contextMenu } from './context-menu.ts';
import { builtInIcons, type DesktopIcon } from './desktop/built-in.ts';
import { letLand } from './desktop/dragging.ts';
import { desktopPath, freeName, keyOf } from './desktop/files.ts';
import { updateDesktopFolders } from './desktop/folders.ts';
import { arrange, type Grid, gridOf, type Position, type Positions, regrid, shownPositions } from './desktop/grid.ts';
import { buildIcon, moveIcon } from './desktop/icon-elements.ts';
import { listenToKeys } from './desktop/keyboard.ts';
import { forgetWidths, labelFont } from './desktop/label.ts';
import { backgroundMenu, iconMenu } from './desktop/menus.ts';
import { listenToPointer } from './desktop/pointer.ts';
import { Selection } from './desktop/selection.ts';
import { displayStorageKey } from './display/settings.ts';
import { type FileNode, vfs } from './files.ts';
import { onProgramsChanged } from './programs.ts';
import { registerSavedKeys } from './saved-keys.ts';
import { findAction } from './start-menu/actions.ts';
import { openVfsItem } from './start-menu/commands.ts';
import { i18n, inLanguage } from './texts.ts';
import './desktop/texts.ts';
import { ownValue } from '../lib/records.ts';
import { nameOfItem } from './item-name.ts';

const positionsKey = 'orvane_desktop_icons';
const titlesKey = 'orvane_desktop_titles';
registerSavedKeys('desktop', {
  title: ['Рабочий стол, оформление и язык', 'Desktop, its look and language'],
  group: 'system',
  keys: [
    positionsKey,
    titlesKey,
    displayStorageKey,
    i18n.storageKey,
    'orvane_theme',
    'orvane_custom_screensaver_timeout',
    'orvane_shutdown_choice',
  ],
  prefixes: ['orvane_downloaded_', 'orvane_bounds_'],
});

/** No screen has room for more files; the others are in the desktop's folder all the same. */
const mostFiles = 1000;

/** Icons that earlier releases showed. */
const formerIcons = ['pixelpaw', 'Flickcellar 98.url'];

const readTitles = () =>
  readStored<Record<string, string>>(titlesKey, {}, (_, stored) =>
    Object.fromEntries(Object.entries<string>(Object(stored)).filter(([, title]) => typeof title === 'string')),
  );

export class Desktop {
  readonly element = document.getElementById('desktop') as HTMLElement;
  readonly holder = document.getElementById('desktop-icons') as HTMLElement;
  readonly selection = new Selection(this.holder);
  /** In display order. */
  icons: DesktopIcon[] = [];
  iconPositions: Positions;
  largeIcons: boolean;
  iconOverrides: Record<string, string>;
  private titles: Record<string, string>;
  private awaited = false;

  constructor() {
    this.iconPositions = this.loadIconPositions();
    this.titles = readTitles();
    const { large, overrides } = this.readIconSettings();
    this.largeIcons = large;
    this.iconOverrides = overrides;
    this.holder.tabIndex = 0;
    this.holder.setAttribute('role', 'listbox');
    this.holder.setAttribute('aria-multiselectable', 'true');
    this.renderIcons();
    listenToPointer(this);
    listenToKeys(this);
    document.documentElement.lang = i18n.getLanguage(); // Or the browser offers to translate what is in English.
    i18n.addListener((language) => {
      document.documentElement.lang = language;
      this.renderIcons();
    });
    onProgramsChanged(() => this.renderSoon());
    followStored(positionsKey, () => {
      this.iconPositions = this.loadIconPositions();
      this.applyPositions();
    });
    followStored(titlesKey, () => {
      this.titles = readTitles();
      this.renderIcons();
    });
    window.addEventListener('resize', () => this.applyPositions());
    if (!document.fonts.check(labelFont)) void this.awaitFont();
  }

  /** Until the interface font is there, names are measured by another one. */
  private async awaitFont(): Promise<void> {
    await document.fonts.load(labelFont);
    forgetWidths();
    this.renderIcons();
  }

  loadIconPositions(): Positions {
    const text = localStorage.getItem(positionsKey);
    if (text === null) return {};
    try {
      const positions: Positions = { ...JSON.parse(text) };
      for (const id of formerIcons) delete positions[id];
      for (const [former, id] of Object.entries(demoRenames)) {
        const position = positions[former];
        if (!position) continue;
        positions[id] ??= position;
        delete positions[former];
      }
      return positions;
    } catch (error) {
      console.warn('Failed to load desktop icon positions:', error);
      return {};
    }
  }

  savePositions(): boolean {
    return writeStored(positionsKey, this.iconPositions);
  }

  /** An icon under a new name stays where it is. */
  movePosition = (from: string, to: string): void => {
    const position = this.iconPositions[from];
    if (!position) return;
    delete this.iconPositions[from];
    this.iconPositions[to] = position;
    this.savePositions();
  };

  readIconSettings(): { large: boolean; overrides: Record<string, string> } {
    try {
      const stored = Object(JSON.parse(localStorage.getItem(displayStorageKey) ?? 'null'));
      const icons = stored.desktopIcons;
      return { large: stored.largeIcons === true, overrides: typeof icons === 'object' ? { ...icons } : {} };
    } catch (error) {
      console.warn('Failed to read desktop icon settings:', error);
      return { large: false, overrides: {} };
    }
  }

  systemIcon = (slot: string): string => ownValue(this.iconOverrides, slot) || slot;

  applyIconSettings(large: boolean, overrides: Record<string, string>): boolean {
    const slots = new Set([...Object.keys(this.iconOverrides), ...Object.keys(overrides)]);
    const sameIcons = [...slots].every((slot) => (this.iconOverrides[slot] ?? '') === (overrides[slot] ?? ''));
    if (large === this.largeIcons && sameIcons) return false;
    this.iconOverrides = { ...overrides };
    if (large !== this.largeIcons) this.regridIcons(large);
    this.renderIcons();
    return true;
  }

  /** All that the taskbar leaves, as the style sheet has it: measuring would lay out the page while it is being built. */
  getGridMetrics(): Grid {
    const { innerWidth, innerHeight } = window;
    const isAboveBar = !['taskbar-autohide', 'taskbar-below-windows'].some((name) =>
      document.body.classList.contains(name),
    );
    return gridOf(innerWidth || 800, (innerHeight || 600) - (isAboveBar ? 28 : 0), this.largeIcons);
  }

  renderIcons(): void {
    if (updateDesktopFolders(this.movePosition)) vfs.saveToStorage();
    const builtIn = builtInIcons(this.systemIcon).map((icon) => ({
      ...icon,
      title: this.titles[icon.id] ?? icon.title,
    }));
    // The machine's own folders first, whatever came onto a new disk before them.
    const isOwn = ({ desktopFolder }: FileNode) => Number(desktopFolder !== undefined);
    const items = vfs.getDesktopItems().sort((one, other) => isOwn(other) - isOwn(one));
    const files = items.slice(0, mostFiles).map((node) => ({
      // A file may be called like a program.
      id: builtIn.some(({ id }) => id === node.key) ? `./${node.key}` : node.key,
      title: titleOf(nameOfItem(node)),
      icon: node.icon ?? 'file-txt',
      isFile: true,
      fileData: node,
    }));
    this.icons = [...builtIn, ...files];
    this.element.classList.toggle('large-icons', this.largeIcons);
    this.holder.ariaLabel = inLanguage(['Рабочий стол', 'Desktop']);
    const labelWidth = this.getGridMetrics().cellWidth - 3;
    this.holder.replaceChildren(...this.icons.map((icon) => buildIcon(icon, labelWidth)));
    this.selection.keep(this.icons.map(({ id }) => id));
    this.showCut();
    this.applyPositions();
  }

  /** Programs arrive in a burst; the icons are drawn once for all of them. */
  private renderSoon(): void {
    if (this.awaited) return;
    this.awaited = true;
    requestAnimationFrame(() => {
      this.awaited = false;
      this.renderIcons();
    });
  }

  shownPositions(): Positions {
    const ids = this.icons.map(({ id }) => id);
    return shownPositions(ids, this.iconPositions, this.getGridMetrics());
  }

  applyPositions(): void {
    const shown = this.shownPositions();
    for (const element of this.holder.children as HTMLCollectionOf<HTMLElement>) {
      const position = shown[element.dataset.id ?? ''];
      if (position) moveIcon(element, position);
    }
  }

  /** Lets new icons stand where the pointer has put them down. */
  putNear(keys: readonly string[], { x, y }: Position): void {
    const { left, top } = this.element.getBoundingClientRect();
    const { cellWidth } = this.getGridMetrics();
    const at = { x: x - left - cellWidth / 2, y: y - top - 18 };
    const ids = this.icons.filter(({ fileData }) => fileData && keys.includes(fileData.key)).map(({ id }) => id);
    letLand(this, Object.fromEntries(ids.map((id) => [id, at])));
  }

  arrangeIcons(ids: readonly string[] = this.icons.map(({ id }) => id)): void {
    this.iconPositions = arrange(ids, this.getGridMetrics());
    this.savePositions();
    this.applyPositions();
  }

  regridIcons(large: boolean): void {
    const before = this.getGridMetrics();
    this.largeIcons = large;
    this.iconPositions = regrid(this.iconPositions, before, this.getGridMetrics());
    this.savePositions();
  }

  /** Makes a document under a name that is free; gives that name. */
  createDesktopFile(name: string, content: string, icon: string): string | undefined {
    const free = freeName(desktopPath, name);
    const made = vfs.createFile(desktopPath, free, content, icon);
    this.renderIcons();
    return made ? free : undefined;
  }

  findIcon = (id: string | undefined): DesktopIcon | undefined => this.icons.find((icon) => icon.id === id);

  chosenIcons = (): DesktopIcon[] => this.icons.filter(({ id }) => this.selection.chosen.has(id));

  launchApp({ id, title, isFile, fileData }: DesktopIcon): void {
    if (isFile) openVfsItem(desktopPath, fileData?.key ?? id, title);
    else if (window.taskbar) window.taskbar.startMenu.handleStartAction(id);
    else findAction(id)?.run();
  }

  /** A name of the user's own for a place or program. */
  setTitle(id: string, title: string): void {
    this.titles[id] = title;
    writeStored(titlesKey, this.titles);
    this.renderIcons();
  }

  showBackgroundMenu(x: number, y: number, byKeyboard = false): void {
    contextMenu.show(x, y, backgroundMenu(this), byKeyboard);
  }

  showIconMenu(x: number, y: number, icon: DesktopIcon, byKeyboard = false): void {
    contextMenu.show(x, y, iconMenu(this, icon), byKeyboard);
  }

  /** For the menu key: beside the icon that the keyboard stands on. */
  showMenuAtFocus(): void {
    const icon = this.findIcon(this.selection.focused);
    const picture = icon && this.holder.children[this.icons.indexOf(icon)]?.firstElementChild;
    const { right = 10, bottom = 10 } = picture?.getBoundingClientRect() ?? {};
    if (icon && this.selection.chosen.has(icon.id)) this.showIconMenu(right, bottom, icon, true);
    else this.showBackgroundMenu(right, bottom, true);
  }

  /** Draws everything afresh, and lets it be seen. */
  refresh(): void {
    this.holder.replaceChildren();
    setTimeout(() => this.renderIcons(), 60);
  }

  /** Icons of files that were cut are pale until they are pasted. */
  showCut(): void {
    const clipboard = window.sharedFileClipboard;
    const isHere = clipboard?.mode === 'cut' && clipboard.sourcePath?.join() === desktopPath.join();
    const cut = isHere ? [clipboard.item, ...(clipboard.others ?? [])].map(keyOf) : [];
    this.icons.forEach(({ fileData }, index) => {
      this.holder.children[index]?.classList.toggle('is-cut', fileData !== undefined && cut.includes(fileData.key));
    });
  }

  /** Escape: nothing is chosen any more, and what was cut stays. */
  giveUp(): void {
    if (window.sharedFileClipboard?.mode === 'cut') window.sharedFileClipboard = null;
    this.showCut();
    this.selection.only(undefined);
  }
}

/** Endings that only say what the icon shows anyway. */
const titleOf = (name: string) => name.replace(/(?<=.)\.(lnk|bfc)$/i, '');

export const desktop = new Desktop();

declare global {
  interface Window {
    desktop: Desktop;
    Desktop: typeof Desktop;
  }
}
window.desktop = desktop;
window.Desktop = Desktop;
