import '../../css/boot.css';
import { Lifetime } from '../lib/lifetime.ts';
import { linear32 } from '../lib/random.ts';
import type { StartChoice } from './boot/startup-menu.ts';
import { readStoredSettings } from './firmware/settings.ts';

/** The generator of the boot screen's art: the same seed gives the same picture. */
export const bootRng = linear32;

const shownFor = 3200;
const fadesFor = 600;
let bootTimer: ReturnType<typeof setTimeout> | undefined;
let shown = new Lifetime();

/** Shows the boot screen, then lets it fade onto the desktop while the start-up sound plays. */
export function launchOrvaneBootSequence(): void {
  document.getElementById('bios-post-screen')?.classList.remove('active');
  document.body.classList.remove('boot-logged');
  const screen = document.getElementById('boot-screen');
  if (!screen) return;
  shown.end();
  shown = new Lifetime();
  screen.style.display = 'flex';
  screen.classList.remove('fade-out');
  void showPicture(screen, shown);
  // Whoever pressed a key too often must not open something on the desktop behind.
  const drop = (event: Event) => event.stopImmediatePropagation();
  window.addEventListener('keydown', drop, { capture: true, signal: shown.signal });

  clearTimeout(bootTimer);
  bootTimer = setTimeout(() => {
    screen.classList.add('fade-out');
    window.soundSys?.playStartup();
    bootTimer = setTimeout(() => {
      screen.style.display = 'none';
      shown.end();
      performance.mark('desktop-shown'); // From now on the machine counts how long it runs.
      window.dispatchEvent(new Event('desktop-shown'));
    }, fadesFor);
  }, shownFor);
}

async function showPicture(screen: HTMLElement, life: Lifetime): Promise<void> {
  const { showBootPicture } = await import('./boot/picture.ts');
  showBootPicture(screen, life);
}

/** What follows the self-test. Where the firmware looks at drive A: first, a startup disk in it comes before C:. */
export function startSystem(): void {
  const { standard, features } = readStoredSettings();
  const drives = (features.bootSequence ?? '').split(',');
  const isFirst = drives.includes('A') && drives.indexOf('A') < drives.indexOf('C');
  if (!isFirst || standard.floppyA === 'None') launchOrvaneBootSequence();
  else void startFromFloppy();
}

async function startFromFloppy(): Promise<void> {
  await desktopReady();
  const floppy = ['My Computer', 'A:'];
  const isStartupDisk = ['BOOT.SYS', 'BRENNIC.COM'].every((name) => window.vfs?.exists(floppy, name));
  if (!isStartupDisk) {
    launchOrvaneBootSequence();
    return;
  }
  document.getElementById('bios-post-screen')?.classList.remove('active');
  void window.appShutdown?.triggerDosMode('A:');
}

/** Asks how the machine shall start; the firmware opens it when F8 is pressed during its self-test. */
export async function openOrvaneStartupMenu(): Promise<void> {
  const screen = document.getElementById('boot-screen');
  if (!screen) return;
  screen.style.display = 'flex'; // The machine is still starting.
  screen.classList.remove('fade-out');
  const { showStartupMenu } = await import('./boot/startup-menu.ts');
  document.getElementById('bios-post-screen')?.classList.remove('active');
  showStartupMenu(screen, start);
}

async function start({ mode, log }: StartChoice): Promise<void> {
  if (mode === 'prompt') {
    await desktopReady();
    document.getElementById('boot-screen')!.style.display = 'none';
    window.appShutdown?.triggerDosMode();
    return;
  }
  launchOrvaneBootSequence();
  document.body.classList.toggle('boot-logged', Boolean(log));
  await desktopReady();
  if (log) {
    const { writeBootLog } = await import('./boot/boot-log.ts');
    window.vfs?.writeFile(['My Computer', 'C:'], 'BOOTLOG.TXT', writeBootLog(Math.random));
  }
  if (mode === 'safe') {
    const { enterSafeMode, explainSafeMode } = await import('./boot/safe-mode.ts');
    enterSafeMode();
    setTimeout(explainSafeMode, shownFor + fadesFor);
  }
}

/** The system loads while the firmware is still at work; somebody quick may choose before it is there. */
const desktopReady = (): Promise<void> =>
  new Promise((done) => {
    if (document.body.classList.contains('programs-ready')) done();
    else window.addEventListener('programs-ready', () => done(), { once: true });
  });

export function leaveOrvaneSafeMode(): void {
  if (document.body.classList.contains('safe-mode'))
    void import('./boot/safe-mode.ts').then(({ leaveSafeMode }) => leaveSafeMode());
}

declare global {
  interface Window {
    bootRng: typeof bootRng;
    launchOrvaneBootSequence: typeof launchOrvaneBootSequence;
    openOrvaneStartupMenu: typeof openOrvaneStartupMenu;
    leaveOrvaneSafeMode: typeof leaveOrvaneSafeMode;
  }
}
Object.assign(window, { bootRng, launchOrvaneBootSequence, openOrvaneStartupMenu, leaveOrvaneSafeMode });
