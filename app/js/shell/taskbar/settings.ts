import { readStored, writeStored } from '../../lib/stored.ts';

/** What the user may choose about the taskbar and its start menu. */
export interface TaskbarSettings {
  autoHide: boolean;
  alwaysOnTop: boolean;
  showClock: boolean;
  /** Small pictures in the start menu. */
  smallIcons: boolean;
}

const storageKey = 'orvane_taskbar_settings';

export const defaultSettings = (): TaskbarSettings => ({
  autoHide: false,
  alwaysOnTop: true,
  showClock: true,
  smallIcons: false,
});

export const loadSettings = (): TaskbarSettings => readStored(storageKey, defaultSettings());
export const saveSettings = (settings: TaskbarSettings): boolean => writeStored(storageKey, settings);
