import { layOver, readStored, writeStored, writeText } from '../../lib/stored.ts';

/** All that the user sets about the simulated screen. */
export interface DisplaySettings {
  bgColor: string;
  /** `none`, an id of `wallpaperArt`, `glyphfall`, a picture's data address, or a ready CSS background value. */
  wallpaper: string;
  wallpaperMode: WallpaperMode;
  themeId: string;
  themeGrad: string;
  /** The face of windows when the user chose another than the theme's. */
  windowColor?: string;
  crtEnabled: boolean;
  largeIcons: boolean;
  iconColors: boolean;
  animateUi: boolean;
  fontSmoothing: boolean;
  fullDrag: boolean;
  /** Icon key chosen for a desktop icon slot. */
  desktopIcons: Record<string, string>;
  screensaverMode: string;
  /** Whole minutes. */
  screensaverTimeout: number;
  colorDepth: ColorDepth;
  resolution: string;
}

const wallpaperModes = ['stretch', 'center', 'tile'] as const;
export type WallpaperMode = (typeof wallpaperModes)[number];
const colorDepths = ['4bit', '8bit', '16bit', '32bit'] as const;
export type ColorDepth = (typeof colorDepths)[number];

export const effectFlags = [
  'largeIcons',
  'iconColors',
  'animateUi',
  'fontSmoothing',
  'fullDrag',
  'crtEnabled',
] as const;
type EffectFlag = (typeof effectFlags)[number];

export interface EffectChanges {
  flags: Partial<Record<EffectFlag, boolean>>;
  icons: { slot: string; icon: string; previous: string }[];
  values: { colorDepth?: { from: string; to: string } };
}

export const displayStorageKey = 'orvane_display_settings';
const customTimeoutKey = 'orvane_custom_screensaver_timeout';

export const getDefaultDisplaySettings = (): DisplaySettings => ({
  bgColor: '#008080',
  wallpaper: 'none',
  wallpaperMode: 'stretch',
  themeId: 'classic',
  themeGrad: 'linear-gradient(90deg, #000080, #1084d0)',
  crtEnabled: true,
  largeIcons: false,
  iconColors: true,
  animateUi: !matchMedia('(prefers-reduced-motion: reduce)').matches,
  fontSmoothing: true,
  fullDrag: true,
  desktopIcons: {},
  screensaverMode: 'pipes',
  screensaverTimeout: 3,
  colorDepth: '32bit',
  resolution: '1024x768',
});

/** Minutes until the screen saver starts; a delay counts only once the user has chosen one. */
function delayOf(stored: unknown): number {
  if (localStorage.getItem(customTimeoutKey) === null) return 3;
  return Math.max(1, Number.parseInt(String(stored), 10) || 3);
}

/** The desktop does not stand without them, so nothing of the wrong kind is taken from the record. */
export const getDisplaySettings = (): DisplaySettings =>
  readStored(displayStorageKey, getDefaultDisplaySettings(), (defaults, stored) => {
    if (stored === null || typeof stored !== 'object') return defaults;
    const { windowColor, screensaverTimeout } = stored as Partial<DisplaySettings>;
    const record = { ...stored, ...layOver(defaults, stored) };
    const icons = Object.entries(record.desktopIcons).filter(([, icon]) => typeof icon === 'string');
    return {
      ...record,
      wallpaperMode: wallpaperModes.find((mode) => mode === record.wallpaperMode) ?? defaults.wallpaperMode,
      colorDepth: colorDepths.find((depth) => depth === record.colorDepth) ?? defaults.colorDepth,
      windowColor: typeof windowColor === 'string' ? windowColor : undefined,
      desktopIcons: Object.fromEntries(icons),
      screensaverTimeout: delayOf(screensaverTimeout),
    };
  });

/**
 * Lays the patch over the settings in effect and keeps the result; showing it is the caller's next step. Answers nothing
 * when the disk refused: then all is as before. `quietly` is for whoever tells that himself.
 */
export function saveDisplaySettings(
  patch: Partial<DisplaySettings>,
  manner?: { quietly: boolean },
): DisplaySettings | undefined {
  const merged = { ...getDisplaySettings(), ...patch };
  if (!writeStored(displayStorageKey, merged, manner)) return undefined;
  if ('screensaverTimeout' in patch) writeText(customTimeoutKey, '1');
  return merged;
}

export function changedDisplayEffects(before: DisplaySettings, after: DisplaySettings): EffectChanges {
  const changes: EffectChanges = { flags: {}, icons: [], values: {} };
  for (const flag of effectFlags) {
    if (Boolean(before[flag]) !== Boolean(after[flag])) changes.flags[flag] = Boolean(after[flag]);
  }
  for (const slot of new Set([...Object.keys(before.desktopIcons), ...Object.keys(after.desktopIcons)])) {
    const previous = before.desktopIcons[slot] ?? '';
    const icon = after.desktopIcons[slot] ?? '';
    if (icon !== previous) changes.icons.push({ slot, icon, previous });
  }
  const from = before.colorDepth || '32bit';
  const to = after.colorDepth || '32bit';
  if (from !== to) changes.values.colorDepth = { from, to };
  return changes;
}

export const hasChanges = ({ flags, icons, values }: EffectChanges): boolean =>
  Object.keys(flags).length > 0 || icons.length > 0 || Object.keys(values).length > 0;
