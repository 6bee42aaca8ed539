/*
 * Puts the stored display settings into effect and is the shared door to the system's dialogs.
 * Changes go through `setDisplayEffects`, which saves first, then updates the page and tells the
 * listeners. The single instance is made as the module loads and published on `window`, where
 * menus and other parts reach it.
 */
import '../../css/display.css';
import { readStored, writeStored } from '../lib/stored.ts';
import './display/app-themes.ts';
import { applyEffects } from './display/apply.ts';
import { isColour, textOn } from './display/scheme.ts';
import {
  changedDisplayEffects,
  type DisplaySettings,
  getDisplaySettings,
  hasChanges,
  saveDisplaySettings,
} from './display/settings.ts';
import { applyWallpaperMode } from './display/wallpaper.ts';

export type { DisplaySettings } from './display/settings.ts';

const downloadKeys: Record<string, string> = {
  wallpaper: 'orvane_downloaded_wallpapers',
  screensaver: 'orvane_downloaded_screensavers',
  theme: 'orvane_downloaded_themes',
};

/**
 * What is stored is a bare array; anything else counts as an empty list, and entries that are not
 * strings are dropped.
 */
const listOf = (type: string): string[] =>
  readStored<{ ids: string[] }>(downloadKeys[type] ?? '', { ids: [] }, (empty, stored) =>
    Array.isArray(stored) ? { ids: stored.filter((id) => typeof id === 'string') } : empty,
  ).ids;

function showBackground(desktop: HTMLElement, colour: string): void {
  desktop.style.backgroundColor = colour;
  desktop.style.setProperty('--desktop', colour);
  // Text gets a colour to suit the background, or white when the setting is not a colour that can
  // be judged.
  desktop.style.setProperty('--desktop-text', isColour(colour) ? textOn(colour) : '#ffffff');
}

/** The display settings, and the dialogs that the whole system shares; each dialog is loaded when it first opens. */
class AppDialogs {
  /** For the wallpapers' painters, which this module itself needs. */
  applyWallpaperMode = applyWallpaperMode;

  constructor() {
    // While the page is still being parsed, the desktop element may not exist yet. Otherwise the
    // settings are applied at once, and that happens before `window.appDialogs` is assigned below.
    if (document.readyState === 'loading') {
      document.addEventListener('DOMContentLoaded', () => this.applySavedDisplaySettings(), { once: true });
    } else {
      this.applySavedDisplaySettings();
    }
  }

  applySavedDisplaySettings(): void {
    this.applyDisplaySettings(getDisplaySettings());
  }

  /** Shows these settings on the page. */
  applyDisplaySettings(settings: DisplaySettings): void {
    const desktop = document.getElementById('desktop');
    if (desktop) showBackground(desktop, settings.bgColor);
    applyWallpaperMode(desktop, settings.wallpaperMode, settings.wallpaper);
    applyEffects(settings);
    // Until the desktop is built, the name means the page's element of that id.
    window.desktop?.applyIconSettings?.(settings.largeIcons, settings.desktopIcons);
    window.appScreensaver?.loadSavedSettings?.();
  }

  /**
   * `source` names who changes the effects; the assistant hears of all changes but its own. Answers what is in effect
   * afterwards: what it was, when the disk refused.
   */
  setDisplayEffects(patch: Partial<DisplaySettings>, source: string): DisplaySettings {
    // Taken before saving, as the comparison for the assistant needs the old state.
    const before = getDisplaySettings();
    const after = saveDisplaySettings(patch);
    if (!after) return before;
    this.applyDisplaySettings(after);
    // The event carries the patch as it was asked for, even where it changes nothing; the
    // assistant gets only the differences.
    window.dispatchEvent(new CustomEvent('display-effects-changed', { detail: patch }));
    this.notifyDisplayEffects(before, after, source);
    return after;
  }

  notifyDisplayEffects(before: DisplaySettings, after: DisplaySettings, source: string): void {
    const changes = changedDisplayEffects(before, after);
    if (source !== 'pinnet' && hasChanges(changes)) window.appPinnet?.onDisplayEffectsChanged?.(changes, source);
  }

  toggleCrt(): void {
    this.setDisplayEffects({ crtEnabled: !getDisplaySettings().crtEnabled }, 'tray');
  }

  markDownloaded(type: string, id: string): void {
    const key = downloadKeys[type];
    // Unknown types and empty ids are ignored, and an id already listed is not written twice.
    if (!key || !id) return;
    const ids = listOf(type);
    if (!ids.includes(id)) writeStored(key, [...ids, id]);
  }
  getDownloadedWallpapers = (): string[] => listOf('wallpaper');
  getDownloadedScreensavers = (): string[] => listOf('screensaver');
  getDownloadedThemes = (): string[] => listOf('theme');

  /**
   * A failed import rejects the promise that the caller gets, here and in the methods below. The
   * module loader keeps what it has loaded, so later calls do not fetch it again.
   */
  async openDisplayProperties(tab?: string): Promise<void> {
    (await import('./display/properties.ts')).openDisplayProperties(tab);
  }
  async openRegionalSettings(): Promise<void> {
    (await import('./system-dialogs/regional.ts')).openRegionalSettings();
  }
  async openHelp(topic?: string): Promise<void> {
    (await import('./system-dialogs/help.ts')).openHelp(topic);
  }
  async openRunDialog(): Promise<void> {
    (await import('./system-dialogs/run.ts')).openRunDialog();
  }
  async executeRunCommand(command: string): Promise<void> {
    (await import('./system-dialogs/run-commands.ts')).executeRunCommand(command);
  }
  async confirmFactoryReset(): Promise<void> {
    (await import('./system-dialogs/factory-reset.ts')).confirmFactoryReset();
  }
  async openIconPicker(current: string, onPick: (icon: string) => void): Promise<void> {
    (await import('./system-dialogs/icon-picker.ts')).openIconPicker(current, onPick);
  }
}

export const appDialogs = new AppDialogs();

/**
 * Looks up `window.appDialogs` on each call, so it follows whatever stands there at that moment.
 */
const appRunDialog = {
  open: () => window.appDialogs?.openRunDialog(),
  executeCommand: (command: string) => window.appDialogs?.executeRunCommand(command),
};

declare global {
  interface Window {
    appDialogs: AppDialogs;
    AppDialogs: typeof AppDialogs;
    appRunDialog: typeof appRunDialog;
  }
}
window.appDialogs = appDialogs;
window.AppDialogs = AppDialogs;
window.appRunDialog = appRunDialog;
