/*
 * Fills a strip with one button for each entry of `targets`, wiring each to the caller's action of
 * the same key.
 */
import { Icons } from '../icons.ts';
import { t } from '../texts.ts';

const targets = {
  desktop: { icon: 'show-desktop', title: 'taskbar.showDesktop' },
  voyant: { icon: 'voyant', title: 'taskbar.launchVoyant' },
  postvane: { icon: 'postvane', title: 'taskbar.launchPostvane' },
} as const;

type QuickLaunchTarget = keyof typeof targets;

export function drawQuickLaunch(strip: HTMLElement, actions: Record<QuickLaunchTarget, () => unknown>): void {
  const buttons = Object.entries(targets).map(([target, { icon, title }]) => {
    const button = document.createElement('button');
    button.type = 'button';
    button.className = 'quick-launch-btn';
    button.dataset.ql = target;
    button.title = t(title);
    button.innerHTML = Icons[icon] ?? '';
    button.hidden = !Icons[icon]; // Its program has not arrived yet.
    button.addEventListener('click', () => {
      window.soundSys?.playClick();
      // `Object.entries` widens the keys to plain strings, hence the cast; the `Record` type makes
      // the caller supply an action for each target.
      actions[target as QuickLaunchTarget]();
    });
    return button;
  });
  // Replacing the old buttons lets the strip be drawn again, with titles in the current language.
  strip.replaceChildren(...buttons);
}
