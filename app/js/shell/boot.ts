import '../../css/boot.css';
import { linear32 } from '../lib/random.ts';

/** The generator of the boot screen's art: the same seed gives the same picture. */
export const bootRng = linear32;

let bootTimer: ReturnType<typeof setTimeout> | undefined;

/** Shows the boot screen, then lets it fade onto the desktop. */
export function launchOrvaneBootSequence(): void {
  document.getElementById('bios-post-screen')?.classList.remove('active');
  const screen = document.getElementById('boot-screen');
  if (!screen) return;
  screen.style.display = 'flex';
  screen.classList.remove('fade-out');
  clearTimeout(bootTimer);
  bootTimer = setTimeout(() => {
    screen.classList.add('fade-out');
    window.soundSys?.playStartup();
    bootTimer = setTimeout(() => {
      screen.style.display = 'none';
    }, 600);
  }, 3200);
}

export function openOrvaneStartupMenu(): void {
  launchOrvaneBootSequence();
}

export function leaveOrvaneSafeMode(): void {
  document.body.classList.remove('safe-mode');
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
