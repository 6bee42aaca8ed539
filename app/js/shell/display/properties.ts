// Display properties: wallpaper of the desktop, screen saver, colours of window titles, effects, screen resolution.
import './properties.css';
import { openPropertySheet } from '../property-sheet.ts';
import { Draft } from './draft.ts';
import { keepOrReturn } from './keep-size.ts';
import { appearancePage } from './pages/appearance.ts';
import { backgroundPage } from './pages/background.ts';
import { effectsPage } from './pages/effects.ts';
import { saverPage } from './pages/saver.ts';
import { screenPage } from './pages/screen.ts';
import { type DisplaySettings, getDisplaySettings, saveDisplaySettings } from './settings.ts';
import './texts.ts';

/**
 * Each key does double duty: it is the name accepted by `openDisplayProperties` and the ending of
 * the title's text key, as in `disp.effects`. The order here is the order of the pages, and an
 * unknown name falls back to the first.
 */
const pages = {
  background: backgroundPage,
  screensaver: saverPage,
  appearance: appearancePage,
  effects: effectsPage,
  settings: screenPage,
};

/** `page` is one of the names above; without it the first one is shown. */
export function openDisplayProperties(page = ''): void {
  // One draft serves all pages, so a choice made on one is seen by the others and applied together
  // with them.
  const draft = new Draft(getDisplaySettings());
  const sheet = openPropertySheet({
    id: 'app_display_properties',
    title: 'disp.title',
    icon: 'display',
    height: 372,
    first: Math.max(0, Object.keys(pages).indexOf(page)),
    pages: Object.entries(pages).map(([name, build]) => ({
      title: `disp.${name}`,
      content: (life) => build(draft, life),
    })),
    apply: () => applyDraft(draft),
  });
  if (!sheet) return;
  const { life } = sheet.window;
  draft.follow(life, () => sheet.setChanged(draft.isChanged));
  // Effects can also change outside this sheet; the draft takes those values in. The signal
  // removes the listener when the window's life ends.
  window.addEventListener(
    'display-effects-changed',
    (event) => draft.settle((event as CustomEvent<Partial<DisplaySettings>>).detail),
    { signal: life.signal },
  );
}

/** Answers whether the disk took it. */
function applyDraft(draft: Draft): boolean {
  // Has to be read before saving, which replaces the stored settings; the comparisons below need
  // the old ones.
  const before = getDisplaySettings();
  const after = saveDisplaySettings(draft.changes);
  if (!after) return false;
  window.appThemes.saveTheme(after.themeId);
  window.appDialogs.applyDisplaySettings(after);
  window.appDialogs.notifyDisplayEffects(before, after, 'dialog');
  draft.settle(after);
  if (after.resolution !== before.resolution) keepOrReturn(before.resolution);
  return true;
}
