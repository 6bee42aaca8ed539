import '../../css/taskbar.css';
import './taskbar/texts.ts';
import { contextMenu, type MenuItem } from './context-menu.ts';
import type { FilePath } from './files.ts';
import { Icons } from './icons.ts';
import { registerSavedKeys } from './saved-keys.ts';
import {
  openVfsItem,
  resolveVfsCommand,
  runCommandLine,
  showMissingShortcut,
  vfsCommandFor,
} from './start-menu/commands.ts';
import { iconKeyOf, shortcutIconFor } from './start-menu/icon-keys.ts';
import { addRecentDocument, clearPersonalHistory, hasPersonalHistory } from './start-menu/recent.ts';
import { pathOfFolder, type StartMenuLink } from './start-menu/tree.ts';
import { type BuiltinMenuEntry, StartMenu } from './start-menu.ts';
import { Hiding } from './taskbar/hiding.ts';
import { barMenu, driveMenu, powerMenu, speakerMenu, windowMenu } from './taskbar/menus.ts';
import { drawQuickLaunch } from './taskbar/quick-launch.ts';
import { defaultSettings, loadSettings, saveSettings, type TaskbarSettings } from './taskbar/settings.ts';
import { toggleShowDesktop } from './taskbar/show-desktop.ts';
import { Tray } from './taskbar/tray.ts';
import type { VolumePopup } from './taskbar/volume-popup.ts';
import { type ListedWindow, WindowButtons } from './taskbar/window-buttons.ts';
import { i18n, t } from './texts.ts';

const byId = (id: string) => document.getElementById(id) as HTMLElement;

/** The bar along the bottom edge, with everything that other parts of the machine ask of it and of its start menu. */
export class Taskbar {
  readonly element = byId('taskbar');
  readonly startButton = byId('start-button');
  settings: TaskbarSettings = loadSettings();
  private readonly buttons = new WindowButtons(byId('taskbar-windows'), (id, event) =>
    this.showMenu(event, windowMenu(id)),
  );
  private volume: VolumePopup | undefined; // Loaded when it is first wanted.
  private readonly hiding = new Hiding(
    this.element,
    () => this.settings.autoHide,
    () => this.taskbarBusy(),
  );
  private readonly startMenu: StartMenu;
  private readonly tray: Tray;

  constructor() {
    this.startMenu = new StartMenu({
      startButton: this.startButton,
      reveal: () => this.revealTaskbar(),
      raise: (above) => this.raiseTaskbar(above),
      menuClosed: () => this.scheduleAutoHide(500),
    });
    this.tray = new Tray(byId('taskbar-tray'), byId('tray-clock'), {
      openVolumePopup: () => void this.toggleVolumePopup(),
      showSpeakerMenu: (event) => this.showMenu(event, speakerMenu()),
      toggleScreenEffect,
      showDiscMenu: (event) => this.showMenu(event, driveMenu()),
      showPowerMenu: (event) => this.showMenu(event, powerMenu()),
      openDateTime,
      showClockMenu: (event) => this.showMenu(event, barMenu(openDateTime)),
    });
    this.element.addEventListener('mousedown', (event) => event.preventDefault()); // The window keeps the keyboard.
    this.element.addEventListener('contextmenu', (event) => {
      event.preventDefault();
      this.showMenu(event, barMenu());
    });
    this.initLayering();
    i18n.addListener(() => this.showTexts());
    this.showTexts();
    this.applySettings();
    // The assistant's icon, and what the programs' pictures are, is known once they have arrived.
    window.addEventListener('programs-ready', () => this.showTexts(), { once: true });
  }

  private showTexts(): void {
    this.updateStartButton();
    this.renderQuickLaunch();
    this.updateTrayTooltips();
  }

  private showMenu(event: MouseEvent, items: MenuItem[]): void {
    contextMenu.show(event.clientX, event.clientY, items);
  }

  // Windows and their buttons

  get windowButtons(): ReadonlyMap<string, HTMLButtonElement> {
    return this.buttons.map;
  }
  addWindow(opened: ListedWindow): void {
    this.buttons.add(opened);
  }
  removeWindow(id: string): void {
    this.buttons.remove(id);
  }
  updateActiveState(id: string | null): void {
    this.buttons.setActive(id);
  }
  toggleShowDesktop(): void {
    toggleShowDesktop();
  }

  renderQuickLaunch(): void {
    drawQuickLaunch(byId('quick-launch'), {
      desktop: toggleShowDesktop,
      voyant: () => window.appVoyant?.open?.(),
      postvane: () => window.appPostvane?.open?.(),
    });
  }

  updateStartButton(): void {
    const [logo, label] = this.startButton.children;
    if (logo && !logo.firstChild) logo.innerHTML = Icons['start-logo'] ?? '';
    if (label) label.textContent = t('taskbar.start');
    this.startButton.title = t('taskbar.startTip');
  }

  // Tray

  get trayEl(): HTMLElement {
    return this.tray.trayEl;
  }
  get clockEl(): HTMLElement {
    return this.tray.clockEl;
  }
  get speakerEl(): HTMLElement {
    return this.tray.speakerEl;
  }
  get crtEl(): HTMLElement {
    return this.tray.crtEl;
  }
  get langBadge(): HTMLElement {
    return this.tray.langBadge;
  }
  get pinnetTrayEl(): HTMLElement {
    return this.tray.pinnetTrayEl;
  }
  get volumePopupEl(): HTMLElement | undefined {
    return this.volume?.volumePopupEl;
  }
  closeVolumePopup(): void {
    this.volume?.closeVolumePopup();
  }
  private async toggleVolumePopup(): Promise<void> {
    const { VolumePopup } = await import('./taskbar/volume-popup.ts');
    this.volume ??= new VolumePopup();
    this.volume.toggle(this.tray.speakerEl);
  }
  updateSpeakerState(): void {
    this.tray.updateSpeakerState();
  }
  updateCdRomTray(): void {
    this.tray.updateCdRomTray();
  }
  updatePowerTray(): void {
    this.tray.updatePowerTray();
  }
  updateTrayTooltips(): void {
    this.tray.updateTrayTooltips();
  }

  // Options, hiding and layering

  defaultSettings(): TaskbarSettings {
    return defaultSettings();
  }

  /** Keeps the options and shows their effect. */
  changeSettings(patch: Partial<TaskbarSettings>): boolean {
    this.settings = { ...this.settings, ...patch };
    this.applySettings();
    return saveSettings(this.settings);
  }

  applySettings(): void {
    const { autoHide, alwaysOnTop, showClock, smallIcons } = this.settings;
    document.body.classList.toggle('taskbar-autohide', autoHide);
    document.body.classList.toggle('taskbar-below-windows', !alwaysOnTop);
    document.body.classList.toggle('taskbar-no-clock', !showClock);
    this.startMenu.element.classList.toggle('small-icons', smallIcons);
    if (autoHide) this.scheduleAutoHide(300);
    else this.hiding.stop();
    if (alwaysOnTop) this.raiseTaskbar(false);
    window.desktop?.applyPositions?.(); // Until it is built, the name means the page's element.
  }

  revealTaskbar(): void {
    this.hiding.reveal();
  }
  scheduleAutoHide(delay = 500): void {
    this.hiding.schedule(delay);
  }
  peekTaskbar(milliseconds = 1200): boolean {
    return this.hiding.peek(milliseconds);
  }

  taskbarBusy(): boolean {
    return (
      this.startMenu.isOpen ||
      this.volumePopupEl !== undefined ||
      contextMenu.el.firstChild !== null || // The bar's own menu hangs on it.
      this.element.matches(':hover, :has(:focus-visible)') ||
      performance.now() < this.hiding.peekUntil
    );
  }

  raiseTaskbar(above: boolean): void {
    this.element.classList.toggle('is-raised', above);
  }

  /** A press on the taskbar or its menus lifts it above the windows, any other press puts it back. */
  private initLayering(): void {
    const press = (event: PointerEvent) => {
      if (this.settings.alwaysOnTop) return;
      const own = [this.element, this.startMenu.element, contextMenu.el, this.volumePopupEl];
      this.raiseTaskbar(own.some((element) => element?.contains(event.target as Node)));
    };
    window.addEventListener('pointerdown', press, { capture: true });
  }

  // Start menu

  toggleStartMenu(): void {
    this.startMenu.toggle();
  }
  closeStartMenu(): void {
    this.startMenu.close();
  }
  renderStartMenuContent(): void {
    this.startMenu.render();
  }
  get startMenuLinks(): StartMenuLink[] {
    return this.startMenu.links;
  }
  builtinStartMenuEntries(): BuiltinMenuEntry[] {
    return this.startMenu.builtinEntries();
  }
  handleStartAction(id: string): void {
    this.startMenu.handleStartAction(id);
  }
  openStartMenuLink(link: StartMenuLink): void {
    this.startMenu.openLink(link);
  }

  /** Gives the key of the new entry, or nothing when the folder cannot take it. */
  addStartMenuShortcut(folder: FilePath, name: string, command: string): string | undefined {
    const icon = shortcutIconFor(command);
    return this.startMenu.add(folder, name, { type: 'file', icon, app: 'shortcut', content: `run:${command}` });
  }
  createStartMenuFolder(parent: FilePath, name: string): string | undefined {
    return this.startMenu.add(parent, name, { type: 'folder', icon: 'programs', content: '', children: {} });
  }
  /** Where on the disk entries for a built-in folder (`menu:games`) lie; adding the first one makes the folder. */
  startMenuFolderPath(key: string): FilePath | undefined {
    return pathOfFolder(key.replace(/^menu:/, ''));
  }
  ensureStartMenuFolder() {
    return this.startMenu.ensureStartMenuFolder();
  }

  iconKeyOf = iconKeyOf;
  shortcutIconFor = shortcutIconFor;
  runCommandLine = runCommandLine;
  resolveVfsCommand = resolveVfsCommand;
  vfsCommandFor = vfsCommandFor;
  openVfsItem = openVfsItem;
  showMissingShortcut = showMissingShortcut;
  addRecentDocument = addRecentDocument;
  hasPersonalHistory = hasPersonalHistory;
  clearPersonalHistory = clearPersonalHistory;
}

function toggleScreenEffect(): void {
  if (window.appDialogs) {
    window.appDialogs.toggleCrt();
    return;
  }
  byId('crt-overlay').classList.toggle('active');
  document.body.classList.toggle('crt-enabled');
}

const openDateTime = async () => (await import('./taskbar/date-time.ts')).openDateTime();

registerSavedKeys('taskbar', {
  title: ['Панель задач и недавние документы', 'Taskbar and recent documents'],
  group: 'system',
  keys: ['orvane_taskbar_settings', 'orvane_recent_docs', 'orvane_run_mru'],
});

export const taskbar = new Taskbar();

declare global {
  interface Window {
    taskbar?: Taskbar;
  }
}
window.taskbar = taskbar;
