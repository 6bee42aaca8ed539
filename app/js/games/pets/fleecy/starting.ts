import { gameManager } from '#shell/catalogue.ts';
import type { AppFleecy } from './fleecy.ts';

/** A flock that the user wants always comes each time the desktop does, as large as it was. */
export function startWithDesktop(flock: AppFleecy): void {
  const start = () => {
    const isWanted = flock.settings.autoStart && !document.body.classList.contains('safe-mode');
    if (isWanted && !flock.enabled) flock.start(flock.settings.flock);
  };
  window.addEventListener('desktop-shown', start);
  window.addEventListener('programs-ready', start, { once: true });

  let wasInstalled = gameManager.isInstalled('fleecy');
  gameManager.addListener(() => {
    const isInstalled = gameManager.isInstalled('fleecy');
    if (wasInstalled && !isInstalled) flock.changeSettings({ autoStart: false }); // Whoever sends it away means it.
    wasInstalled = isInstalled;
  });
}
