import { writeStored, writeText } from '../../lib/stored.ts';

export interface Drive {
  present: boolean;
  type: 'Auto' | 'User' | 'None';
  /** Megabytes; 0 while the firmware has not asked the drive. */
  size: number;
  cyl: number;
  head: number;
  precomp: number;
  landz: number;
  sector: number;
  mode: string;
}

export type Options = Record<string, string>;

export interface Settings {
  standard: Record<string, string | Drive>;
  features: Options;
  chipset: Options;
  pnpPci: Options;
  peripherals: Options;
  meta: Options;
}

export type PageId = 'standard' | 'features' | 'chipset' | 'pnpPci' | 'peripherals';

export const storageKey = 'orvane_bios_settings';

const automatic: Drive = {
  present: true,
  type: 'Auto',
  size: 0,
  cyl: 0,
  head: 0,
  precomp: 0,
  landz: 0,
  sector: 0,
  mode: 'Auto',
};
const absent: Drive = { ...automatic, present: false, type: 'None', mode: '' };

export const defaultSettings: Settings = {
  standard: {
    primaryMaster: automatic,
    primarySlave: absent,
    secondaryMaster: automatic,
    secondarySlave: absent,
    floppyA: '1.44M, 3.5 in.',
    floppyB: 'None',
    video: 'EGA/VGA',
    haltOn: 'All Errors',
  },
  features: {
    virusWarning: 'Disabled',
    internalCache: 'Enabled',
    externalCache: 'Enabled',
    quickSelfTest: 'Enabled',
    bootSequence: 'CDROM, C',
    bootFloppySeek: 'Enabled',
    numLock: 'On',
    securityOption: 'Setup',
  },
  chipset: { hostClock: '66 MHz', multiplier: 'x4.5' },
  pnpPci: { assignIrqVga: 'Enabled', assignIrqUsb: 'Enabled' },
  peripherals: { usbController: 'Enabled', onboardAudio: 'Enabled' },
  meta: { colorTheme: 'theme-blue' },
};

type Branch = Record<string, unknown>;
const isBranch = (value: unknown): value is Branch =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Lays a stored record over a copy of the defaults, branch by branch. */
export function deepMerge<T>(defaults: T, stored: unknown): T {
  const merged = structuredClone(defaults) as Branch;
  if (!isBranch(stored)) return merged as T;
  for (const [key, value] of Object.entries(stored)) {
    if (key === '__proto__') continue;
    const known = Object.hasOwn(merged, key) ? merged[key] : undefined;
    merged[key] = isBranch(value) ? deepMerge(isBranch(known) ? known : {}, value) : value;
  }
  return merged as T;
}

export function readStoredSettings(): Settings {
  const text = localStorage.getItem(storageKey);
  try {
    return deepMerge(defaultSettings, text === null ? {} : JSON.parse(text));
  } catch {
    console.warn('Failed to parse BIOS settings from storage, using defaults');
    if (text !== null) writeText(`${storageKey}_unreadable`, text);
    return structuredClone(defaultSettings);
  }
}

export const storeSettings = (settings: Settings): boolean => writeStored(storageKey, settings);
