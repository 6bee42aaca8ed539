import { getDisplaySettings, saveDisplaySettings } from '#shell/display/settings.ts';
import type { DisplaySettings } from '#shell/display.ts';

/** Puts on the desktop what a site offers: `useOnDesktop({ wallpaper: 'nebulon' })`. Answers whether it did. */
export function useOnDesktop(patch: Partial<DisplaySettings>): boolean {
  const { appDialogs } = window;
  if (!appDialogs) return false;
  appDialogs.applyDisplaySettings(saveDisplaySettings(patch) ?? getDisplaySettings());
  return true;
}
