import '../../css/taskbar.css';
import './taskbar/texts.ts';
import { contextMenu, type MenuItem } from './context-menu.ts';
import type { FilePath } from './files.ts';
import { Icons } from './icons.ts';
import { registerSavedKeys } from './saved-keys.ts';
import { shortcutIconFor } from './start-menu/shortcut-icon.ts';
import { pathOfFolder } from './start-menu/tree.ts';
import { StartMenu } from './start-menu.ts';
import { Hiding } from './taskbar/hiding.ts';
import { barMenu, driveMenu, powerMenu, speakerMenu, windowMenu } from './taskbar/menus.ts';
import { drawQuickLaunch } from './taskbar/quick-launch.ts';
import { loadSettings, saveSettings, type TaskbarSettings } from './taskbar/settings.ts';
import { toggleShowDesktop } from './taskbar/show-desktop.ts';
import { Tray } from './taskbar/tray.ts';
import type { VolumePopup } from './taskbar/volume-popup.ts';
import { WindowButtons } from './taskbar/window-buttons.ts';
import { i18n, t } from './texts.ts';

const byId = (id: string) => document.getElementById(id) as HTMLElement;

/** The bar along the bottom edge: the start menu, the windows' buttons and the tray, each a piece that one calls itself. */
export class Taskbar {
  readonly element = byId('taskbar');
  readonly startButton = byId('start-button');
  settings: TaskbarSettings = loadSettings();
  readonly buttons = new WindowButtons(byId('taskbar-windows'), (id, event) => this.showMenu(event, windowMenu(id)));
  private volume: VolumePopup | undefined; // Loaded when it is first wanted.
  readonly hiding = new Hiding(
    this.element,
    () => this.settings.autoHide,
    () => this.taskbarBusy(),
  );
  readonly startMenu: StartMenu;
  readonly tray: Tray;

  constructor() {
    this.startMenu = new StartMenu({
      startButton: this.startButton,
      reveal: () => this.hiding.reveal(),
      raise: (above) => this.raiseTaskbar(above),
      menuClosed: () => this.hiding.schedule(500),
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
    this.tray.updateTrayTooltips();
  }

  private showMenu(event: MouseEvent, items: MenuItem[]): void {
    contextMenu.show(event.clientX, event.clientY, items);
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

  get volumePopupEl(): HTMLElement | undefined {
    return this.volume?.volumePopupEl;
  }
  private async toggleVolumePopup(): Promise<void> {
    const { VolumePopup } = await import('./taskbar/volume-popup.ts');
    this.volume ??= new VolumePopup();
    this.volume.toggle(this.tray.speakerEl);
  }

  // Options, hiding and layering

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
    if (autoHide) this.hiding.schedule(300);
    else this.hiding.stop();
    if (alwaysOnTop) this.raiseTaskbar(false);
    window.desktop?.applyPositions?.(); // Until it is built, the name means the page's element.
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
