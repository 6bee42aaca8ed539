import { saveDisplaySettings } from '#shell/display/settings.ts';
import type { DisplaySettings } from '#shell/display.ts';

/** Puts on the desktop what a site offers: `useOnDesktop({ wallpaper: 'nebulon' })`. Answers whether it is there, also after the next start. */
export function useOnDesktop(patch: Partial<DisplaySettings>): boolean {
  const { appDialogs } = window;
  const kept = appDialogs && saveDisplaySettings(patch);
  if (!kept) return false;
  appDialogs.applyDisplaySettings(kept);
  return true;
}
