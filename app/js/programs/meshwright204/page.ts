import { askBeforeLeaving } from '#shell/unsaved.ts';
import { installFirstSteps } from './samples/first-steps.ts';
import { App } from './suite.ts';

/** The suite on a page of its own; whoever quits it comes to the desktop. */
export function openOnPage(root: HTMLElement): void {
  installFirstSteps();
  const noSplash = location.search.includes('nosplash');
  const made = new App(root, {
    noSplash,
    onQuit() {
      made.destroy();
      location.assign('./');
    },
  });
  window.mw204 = made;
  askBeforeLeaving(made.life, () => made.losesWork());
  addEventListener('pagehide', () => made.destroy(), { once: true });
}

declare global {
  interface Window {
    mw204?: App;
  }
}
