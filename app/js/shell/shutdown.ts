import '../../css/shutdown.css';
import { startSystem } from './boot.ts';
import { askWindows } from './shutdown/ask-windows.ts';
import { addTexts, t } from './texts.ts';

addTexts({
  'shutdown.waitText': ['Подождите, пока система завершает работу...', 'Please wait while your computer shuts down...'],
});

/** The four ways of leaving the desktop. */
export type ShutdownAction = 'shutdown' | 'restart' | 'bios' | 'dos';

const byId = (id: string) => document.getElementById(id);

/** Ends the running desktop: by every way of leaving it, windows are asked first and closed under the wait screen. */
class AppShutdown {
  private waitScreen: HTMLElement | undefined;
  private dimOverlay: HTMLElement | undefined;
  private dosScreen: HTMLElement | undefined;
  private running = false;

  /** Lets the user choose what to do with the machine. */
  async openDialog(): Promise<void> {
    (await import('./shutdown/dialog.ts')).openShutdownDialog((action) => this.executeAction(action));
  }

  /** A second call while one is under way is ignored. Answers whether the machine really goes down. */
  async executeAction(action: ShutdownAction): Promise<boolean> {
    if (this.running) return false;
    this.running = true;
    const agreed = await askWindows().catch((error) => {
      console.error('A window could not be asked before the shutdown', error);
      return false;
    });
    if (!agreed) {
      this.running = false;
      return false;
    }
    this.runShutdownSequence(() => {
      this.running = false;
      this.finish(action);
    });
    return true;
  }

  private finish(action: ShutdownAction): void {
    if (action === 'shutdown') this.triggerSafeToTurnOff();
    else if (action === 'dos') this.triggerDosMode();
    else if (action === 'restart' || action === 'bios') this.triggerRestart(action === 'bios');
  }

  runShutdownSequence(onDone: () => void): void {
    const { classList } = document.body;
    this.showDimOverlay();
    this.ensureWaitScreen(); // Its picture is painted until it is needed.
    classList.add('win-shutting-down');
    setTimeout(() => window.soundSys?.playShutdown(), 350);
    setTimeout(() => {
      const screen = this.ensureWaitScreen();
      screen.querySelector('.shutdown-wait-text')!.textContent = t('shutdown.waitText');
      screen.classList.add('active');
      this.hideDimOverlay();
      this.resetSession();
    }, 1600);
    setTimeout(() => {
      this.ensureWaitScreen().classList.remove('active');
      classList.remove('win-shutting-down');
      onDone();
    }, 4800);
  }

  ensureWaitScreen(): HTMLElement {
    if (!this.waitScreen) {
      const screen = document.createElement('div');
      screen.id = 'shutdown-wait-screen';
      screen.innerHTML = '<div class="shutdown-wait-text"></div>';
      byId('crt-overlay')?.before(screen); // The tube lies over every picture.
      import('./shutdown/wait-picture.ts').then(({ paintWaitPicture }) => paintWaitPicture(screen), console.error);
      this.waitScreen = screen;
    }
    return this.waitScreen;
  }

  showDimOverlay(): void {
    this.hideDimOverlay();
    this.dimOverlay = document.createElement('div');
    this.dimOverlay.className = 'dim-overlay';
    document.body.append(this.dimOverlay);
  }

  hideDimOverlay(): void {
    this.dimOverlay?.remove();
    this.dimOverlay = undefined;
  }

  /** Brings the shell back to an empty desktop. */
  resetSession(): void {
    window.winManager?.closeAllWindows();
    window.taskbar?.startMenu?.close();
    window.contextMenu?.hide();
    if (window.appScreensaver?.isActive) window.appScreensaver.stop?.();
    window.appPinnet?.hideBalloon?.();
    window.appFleecy?.stop?.();
    window.appPurrlet?.stop?.();
    window.appTaskManager?.startAgain?.();
    this.dosScreen?.classList.remove('active');
    window.leaveOrvaneSafeMode?.();
  }

  triggerRestart(toBios = false): void {
    this.resetSession();
    const firmware = window.biosEngine;
    if (toBios && firmware) firmware.openSetup();
    else if (firmware?.startPost) firmware.startPost(startSystem);
    else this.showPlainBoot();
  }

  private showPlainBoot(): void {
    const screen = byId('boot-screen');
    if (!screen) return;
    screen.style.display = 'flex';
    screen.classList.remove('fade-out');
    setTimeout(() => {
      window.soundSys?.playStartup();
      screen.classList.add('fade-out');
      setTimeout(() => {
        screen.style.display = 'none';
      }, 600);
    }, 2000);
  }

  async triggerSafeToTurnOff(): Promise<void> {
    const screen = byId('shutdown-screen');
    if (!screen) return;
    screen.classList.add('active'); // Black at once, while the rest is loaded.
    (await import('./shutdown/power-off.ts')).showPowerOff(screen, () => this.triggerRestart());
  }

  /** One command line on the whole screen, at the drive from which the machine has started. */
  async triggerDosMode(drive = 'C:'): Promise<void> {
    const screen = byId('dos-screen');
    if (!screen) return;
    this.dosScreen = screen;
    screen.classList.add('active'); // Black at once, while the interpreter is loaded.
    (await import('./shutdown/dos-mode.ts')).startDosMode(screen, drive, {
      toDesktop: () => window.launchOrvaneBootSequence?.(),
      restart: () => this.triggerRestart(),
    });
  }
}

export const appShutdown = new AppShutdown();

declare global {
  interface Window {
    appShutdown: AppShutdown;
  }
}
window.appShutdown = appShutdown;
