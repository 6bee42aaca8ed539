import { followStored, writeStored } from '../lib/stored.ts';
import { alwaysInstalled, type GameState, readState } from './catalogue/game-state.ts';
import { foreignFiles, installedFiles, installedNames } from './catalogue/installed-files.ts';
import { demoRenames, preGrantedIds } from './catalogue/known-games.ts';
import { type FileNode, type FilePath, vfs } from './files.ts';
import { registerSavedKeys } from './saved-keys.ts';
import type { TextPair } from './texts.ts';

/** One installable game or program. Its own folder brings it: `registerGame({ id: 'wastrel2', … })`. */
export interface CatalogueEntry {
  id: string;
  title?: string;
  name?: string;
  developer?: string | TextPair;
  /** Dollars; 0 or absent means free. */
  price?: number;
  priceDisplay?: string;
  icon?: string;
  /** File name of its installer. */
  setupExe?: string;
  /** File name of the installed program. */
  targetExe?: string;
  /** Name of the install folder; without it `targetExe` is the installed item itself. */
  folder?: string;
  isApp?: boolean;
  /** Sold in the game store. */
  gantry?: boolean;
  cdDemo?: boolean;
  /** Captions of its screenshots. */
  shots?: readonly TextPair[];
  /** A few sentences for the store, Russian and English. */
  about?: TextPair;
  genre?: TextPair;
  /** Names of its maps, for the list of servers. */
  maps?: readonly string[];
  /** What its installation weighs, in kilobytes. */
  sizeKB?: number;
  /** Opens the program. An entry whose program does not exist has none, and no shop shows it. */
  launch?(): unknown;
}

type StateListener = (state: GameState) => void;

const storageKey = 'orvane_game_state';
registerSavedKeys('catalogue', {
  title: ['Купленные и установленные программы', 'Bought and installed programs'],
  group: 'system',
  keys: [storageKey],
});
const drive: FilePath = ['My Computer', 'C:'];
const downloads: FilePath = [...drive, 'My Documents', 'Downloads'];

export class GameManager {
  readonly catalog: Record<string, CatalogueEntry> = Object.create(null);
  readonly state: GameState;
  private readonly listeners: StateListener[] = [];

  constructor() {
    for (const id of preGrantedIds) this.catalog[id] = { id, gantry: true };
    const { state, moved } = this.loadState();
    this.state = state;
    if (moved) {
      writeStored(storageKey, state);
      this.removeGantryInstallersFromDownloads();
    }
    this.renameDemoAppsInVfs();
  }

  private loadState() {
    const text = localStorage.getItem(storageKey);
    const storeIds = this.getGantryGameIds();
    try {
      return readState(text === null ? undefined : JSON.parse(text), storeIds);
    } catch (error) {
      console.warn('Failed to load game state', error);
      return readState(undefined, storeIds);
    }
  }

  isPurchased = (id: string): boolean => this.knows(id) && this.state.purchased.includes(id);
  isDownloaded = (id: string): boolean => this.knows(id) && this.state.downloaded.includes(id);
  isInstalled = (id: string): boolean =>
    id === 'gantry' ? this.state.gantryInstalled !== false : this.knows(id) && this.state.installed.includes(id);
  isCdDemo = (id: string): boolean => Boolean(this.catalog[id]?.cdDemo);
  getGame = (id: string): CatalogueEntry | undefined => this.catalog[id];
  getGantryGameIds = (): string[] => Object.keys(this.catalog).filter((id) => this.catalog[id]?.gantry);
  /** A free game, too, belongs to the user only after it was taken in the store. */
  ownsOnGantry = (id: string): boolean => Boolean(this.catalog[id]?.gantry) && this.isPurchased(id);

  /** Minesweeper comes with the machine and is in no shop. */
  private knows(id: string): boolean {
    return id in this.catalog || alwaysInstalled.includes(id);
  }

  addListener(listener: StateListener): void {
    this.listeners.push(listener);
  }

  /** Answers whether the state is really kept; everybody is told in any case. */
  saveState(): boolean {
    const kept = writeStored(storageKey, this.state);
    this.tell();
    return kept;
  }

  private tell(): void {
    for (const listener of this.listeners) {
      try {
        listener(this.state);
      } catch (error) {
        console.error('A listener of the game catalogue failed', error);
      }
    }
  }

  /** What was bought or installed in another window of this machine must survive the next save here. */
  followOtherWindow(): void {
    Object.assign(this.state, this.loadState().state);
    this.refreshSystemUI();
  }

  refreshSystemUI(): void {
    window.desktop?.renderIcons?.(); // Until they are built, both names mean elements of the page.
    window.taskbar?.startMenu?.render();
  }

  /** Answers false, and installs nothing, when the disk has no room for it; the disk says so itself. */
  finishInstallation(id: string): boolean {
    const entry = this.catalog[id];
    if (!entry || !this.putFiles(entry)) return false;
    const { gantryInstalled, installed } = this.state;
    if (!this.isInstalled(id)) {
      if (id === 'gantry') this.state.gantryInstalled = true;
      else this.state.installed = [...installed, id];
      if (!this.saveState()) {
        Object.assign(this.state, { gantryInstalled, installed });
        this.takeFiles(entry);
        this.tell();
        return false;
      }
    }
    this.refreshSystemUI();
    return true;
  }

  uninstallGame(id: string): void {
    const entry = this.catalog[id];
    if (!entry || !this.isInstalled(id)) return;
    if (id === 'fleecy') window.appFleecy?.stop?.();
    for (const each of [...(window.winManager?.windows.keys() ?? [])]) {
      if (each === `app_${id}` || each.startsWith(`app_${id}_`)) window.winManager.closeWindow(each); // Nothing runs on without its files.
    }
    if (id === 'gantry') this.state.gantryInstalled = false;
    this.state.installed = this.state.installed.filter((installed) => installed !== id);
    this.takeFiles(entry);
    this.saveState();
    this.refreshSystemUI();
  }

  /** Whatever somebody has put or written into the folder of a program goes into the recycle bin, not with the program. */
  private takeFiles(entry: CatalogueEntry): void {
    const parent = this.installFolder(entry);
    const item = entry.folder ?? entry.targetExe;
    if (!item || !vfs.exists(parent, item)) return;
    const folder = [...parent, item];
    const foreign = this.foreignFiles(entry);
    vfs.together(() => {
      const own = installedNames(entry).filter((name) => !foreign.includes(name) && vfs.exists(folder, name));
      for (const name of own) vfs.deleteItem(folder, name, false);
      return vfs.deleteItem(parent, item, vfs.list(folder).length > 0);
    });
  }

  /** What lies in the folder of a program and did not come with it. */
  foreignFiles(entry: CatalogueEntry): string[] {
    const children = entry.folder && vfs.resolvePath([...this.installFolder(entry), entry.folder])?.children;
    return children ? foreignFiles(installedNames(entry), children) : [];
  }

  private installFolder(entry: CatalogueEntry): FilePath {
    return [...drive, entry.isApp ? 'Program Files' : 'Games'];
  }

  /** What comes with the machine has its files from the first day, and again after somebody has cleaned up too well. */
  furnish(entry: CatalogueEntry): void {
    const { id, folder, targetExe } = entry;
    const isOwn = id === 'gantry' || alwaysInstalled.includes(id);
    if (!isOwn || !folder || !targetExe || !this.isInstalled(id)) return;
    if (!vfs.exists([...this.installFolder(entry), folder], targetExe)) this.putFiles(entry);
  }

  private putFiles(entry: CatalogueEntry): boolean {
    const parent = this.installFolder(entry);
    if (!vfs.resolvePath(parent) || !entry.targetExe) return true; // Nowhere to put them, or nothing to put.
    const program: FileNode = {
      type: 'executable',
      name: entry.targetExe,
      icon: entry.icon ?? 'file-exe',
      app: entry.id,
      size: `${Math.max(1, Math.round((entry.sizeKB ?? 640) / 8))} KB`,
    };
    if (!entry.folder) return vfs.writeFile(parent, entry.targetExe, program);
    const children = installedFiles(entry, program);
    if (!vfs.exists(parent, entry.folder))
      return vfs.writeFile(parent, entry.folder, { type: 'folder', icon: 'folder', children });
    const folder = [...parent, entry.folder];
    const foreign = this.foreignFiles(entry); // Notes in the README stay.
    return Object.entries(children).every(
      ([name, file]) => foreign.includes(name) || vfs.writeFile(folder, name, file),
    );
  }

  async openSetupWizard(id: string): Promise<void> {
    const entry = this.catalog[id];
    if (entry) (await import('./catalogue/setup-wizard.ts')).openSetupWizard(entry);
  }

  async startDownload(id: string): Promise<void> {
    const entry = this.catalog[id];
    if (entry) (await import('./catalogue/installer-download.ts')).startInstallerDownload(entry);
  }

  showOnCd(id: string): void {
    window.appPlaymoor?.showDemo?.(id);
  }

  /** Whoever has removed the store's client is led to the page that offers it. */
  showInGantry(id: string): void {
    if (this.isInstalled('gantry')) window.appGantry?.openDetails?.(id);
    else
      void import('./sites/hosts.ts').then(({ siteAddress }) => window.appVoyant?.open?.(siteAddress('gantry', '/')));
  }

  renameDemoAppsInVfs(): void {
    let changed = false;
    const walk = (node: FileNode) => {
      if (node.app && Object.hasOwn(demoRenames, node.app)) {
        node.app = demoRenames[node.app];
        changed = true;
      }
      for (const child of Object.values(node.children ?? {})) walk(child);
    };
    const games = vfs.resolvePath([...drive, 'Games']);
    if (games) walk(games);
    if (changed) vfs.saveToStorage();
  }

  removeGantryInstallersFromDownloads(): void {
    for (const id of this.getGantryGameIds()) {
      const installer = this.catalog[id]?.setupExe;
      if (installer && vfs.exists(downloads, installer)) vfs.deleteItem(downloads, installer, false);
    }
  }
}

export const gameManager = new GameManager();
followStored(storageKey, () => gameManager.followOtherWindow());

const arrivals: (() => void)[] = [];

/** A game's or program's folder brings its own entry. */
export function registerGame(entry: CatalogueEntry): void {
  const whole = { ...gameManager.catalog[entry.id], ...entry };
  gameManager.catalog[entry.id] = whole;
  gameManager.furnish(whole);
  for (const listener of arrivals) listener();
}

/** For the start menu and the store, which draw themselves again when entries arrive. */
export function onGamesChanged(listener: () => void): void {
  arrivals.push(listener);
}

declare global {
  interface Window {
    gameManager?: GameManager;
  }
}
window.gameManager = gameManager;
