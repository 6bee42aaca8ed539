/*
 * Puts the desktop into a plain look with the mode's name in its corners, and takes it back again.
 * Entering hangs the undoing on one Lifetime, so leaving only has to end it.
 */
import { Lifetime } from '../../lib/lifetime.ts';
import { getDisplaySettings } from '../display/settings.ts';
import { inLanguage, showInLanguage } from '../texts.ts';
import { safeMode, safeModeNotice } from './texts.ts';

/** What the screen shows without the drivers that the settings ask for. Nothing of it is kept. */
const plainScreen = {
  bgColor: '#000000',
  wallpaper: 'none',
  colorDepth: '4bit',
  animateUi: false,
  fontSmoothing: false,
  fullDrag: false,
  crtEnabled: false,
} as const;

let life: Lifetime | undefined;

export function enterSafeMode(): void {
  // `life` doubles as the mark that the mode is on: a second call adds no further corners.
  if (life) return;
  life = new Lifetime();
  document.body.classList.add('safe-mode');
  const corners = document.createElement('div');
  corners.id = 'safe-mode-corners';
  corners.append(...Array.from({ length: 4 }, () => document.createElement('span')));
  document.getElementById('desktop')?.prepend(corners); // Behind the icons.
  showInLanguage(life, () => {
    for (const corner of corners.children) corner.textContent = inLanguage(safeMode);
  });

  const { appDialogs } = window;
  // The plain values are spread last and so win over the user's own; settings they don't name stay
  // as they were.
  appDialogs?.applyDisplaySettings({ ...getDisplaySettings(), ...plainScreen });
  life.onEnd(() => {
    corners.remove();
    document.body.classList.remove('safe-mode');
    appDialogs?.applySavedDisplaySettings();
  });
}

export function explainSafeMode(): void {
  window.dialogs?.alert(inLanguage(safeModeNotice), inLanguage(safeMode), { icon: 'warning' });
}

export function leaveSafeMode(): void {
  life?.end();
  // Without this the next enterSafeMode would return at once.
  life = undefined;
}
