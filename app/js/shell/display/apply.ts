/*
 * Puts one settings object into effect on the page. Each entry of the flag table becomes a class
 * on the body, and scheme, colour depth and resolution then go to their own modules. Since
 * effectOn reads the classes back, it answers by what was last applied here, which need not be
 * what is saved.
 */
import { applyColourDepth } from './colours.ts';
import { applyScheme } from './scheme.ts';
import { applyResolution } from './screen-size.ts';
import type { DisplaySettings } from './settings.ts';

/** Flags of the page that follow the display settings; styles and programs look at them. */
export const effects = {
  'fx-animate': (settings: DisplaySettings) => Boolean(settings.animateUi),
  'fx-full-drag': (settings: DisplaySettings) => Boolean(settings.fullDrag),
  'fx-rough-text': (settings: DisplaySettings) => !settings.fontSmoothing,
  'fx-plain-icons': (settings: DisplaySettings) => !settings.iconColors,
  'crt-enabled': (settings: DisplaySettings) => Boolean(settings.crtEnabled),
};
export type Effect = keyof typeof effects;

export const effectOn = (effect: Effect): boolean => document.body.classList.contains(effect);

export function applyEffects(settings: DisplaySettings): void {
  // The second argument makes toggle set or clear the class outright, so applying the same
  // settings twice leaves it as it was.
  for (const [name, isOn] of Object.entries(effects)) document.body.classList.toggle(name, isOn(settings));
  document.getElementById('crt-overlay')?.classList.toggle('active', Boolean(settings.crtEnabled));
  applyScheme(settings.themeId, settings.themeGrad, settings.windowColor);
  applyColourDepth(settings.colorDepth);
  applyResolution(settings.resolution);
}
