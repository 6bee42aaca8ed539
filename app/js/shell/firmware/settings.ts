/*
 * Here the machine's settings get their shape, their defaults, and their way into and out of
 * storage. Reading parses the stored text, lays it over a copy of the defaults and then repairs
 * values of the wrong kind, so callers receive a complete record even from old or damaged storage.
 * The defaults serve as the pattern for that repair as well as the starting values, and the safe
 * settings are a set of changes merged over them.
 */
import { isRecord, ownValue } from '../../lib/records.ts';
import { writeStored, writeText } from '../../lib/stored.ts';

/**
 * The flag present decides first: driveColumns shows zeros for an absent drive, blanks for a
 * present one of size 0, and the numbers otherwise.
 */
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
  /**
   * Drives and plain options share this branch, so readers must check or cast a value before using
   * it.
   */
  standard: Record<string, string | Drive>;
  features: Options;
  chipset: Options;
  pnpPci: Options;
  peripherals: Options;
  meta: Options;
}

/**
 * The meta branch has no page of its own, although it is stored and compared with the rest.
 */
export type PageId = 'standard' | 'features' | 'chipset' | 'pnpPci' | 'peripherals';

export const storageKey = 'orvane_bios_settings';

/**
 * Both master slots of the defaults hold this one object, and structuredClone keeps such sharing
 * within a copy. Change a drive by putting a new object in its slot, not by writing to its fields.
 */
export const automaticDrive: Drive = {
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
export const absentDrive: Drive = { ...automaticDrive, present: false, type: 'None', mode: '' };

/**
 * An option added here reaches people with older stored settings by itself, because the merge
 * starts from these values.
 */
export const defaultSettings: Settings = {
  standard: {
    primaryMaster: automaticDrive,
    primarySlave: absentDrive,
    secondaryMaster: automaticDrive,
    secondarySlave: absentDrive,
    floppyA: '1.44M, 3.5 in.',
    floppyB: 'None',
    video: 'EGA/VGA',
    haltOn: 'All Errors',
  },
  features: {
    virusWarning: 'Disabled',
    internalCache: 'Enabled',
    externalCache: 'Enabled',
    cacheEcc: 'Disabled',
    quickSelfTest: 'Enabled',
    bootSequence: 'CDROM,C',
    swapFloppy: 'Disabled',
    bootFloppySeek: 'Enabled',
    numLock: 'On',
    typematic: 'Disabled',
    typematicRate: '6',
    typematicDelay: '250',
    securityOption: 'Setup',
    paletteSnoop: 'Disabled',
    videoShadow: 'Enabled',
  },
  chipset: {
    hostClock: '66 MHz',
    multiplier: 'x4.5',
    spreadSpectrum: 'Disabled',
    sdramControl: 'SPD',
    casLatency: '3',
    rasToCas: '3',
    rasPrecharge: '3',
    biosCacheable: 'Enabled',
    memoryHole: 'Disabled',
    agpAperture: '64',
    agpMode: '2X',
    warningTemperature: '66°C/151°F',
  },
  pnpPci: {
    pnpOs: 'Yes',
    resourcesControlledBy: 'Auto',
    resetConfiguration: 'Disabled',
    irq3: 'PCI/ISA PnP',
    irq4: 'PCI/ISA PnP',
    irq5: 'PCI/ISA PnP',
    irq7: 'PCI/ISA PnP',
    irq9: 'PCI/ISA PnP',
    irq10: 'PCI/ISA PnP',
    irq11: 'PCI/ISA PnP',
    irq12: 'PCI/ISA PnP',
    assignIrqVga: 'Enabled',
    assignIrqUsb: 'Enabled',
    latencyTimer: '32',
  },
  peripherals: {
    blockMode: 'Enabled',
    ultraDma: 'Auto',
    usbController: 'Enabled',
    usbKeyboard: 'Disabled',
    onboardAudio: 'Enabled',
    gamePort: '201',
    midiPort: '330',
    serialPort: 'Auto',
    parallelPort: '378/IRQ7',
    parallelMode: 'ECP',
    ecpDma: '3',
    powerOn: 'Button Only',
  },
  meta: { colorTheme: 'theme-blue' },
};

type Branch = Record<string, unknown>;

/** Lays a stored record over a copy of the defaults, branch by branch. */
export function deepMerge<T>(defaults: T, stored: unknown): T {
  // Working on a clone keeps the defaults intact however often they are merged.
  const merged = structuredClone(defaults) as Branch;
  if (!isRecord(stored)) return merged as T;
  for (const [key, value] of Object.entries(stored)) {
    // JSON.parse can create an own key of this name, and assigning it here would replace the
    // prototype of the merged record.
    if (key === '__proto__') continue;
    const known = ownValue(merged, key);
    // Storing only numLock as Off leaves the other features at their defaults. A key unknown to
    // the defaults is kept, and a plain value may replace a whole branch, which keepShape then
    // undoes.
    merged[key] = isRecord(value) ? deepMerge(isRecord(known) ? known : {}, value) : value;
  }
  return merged as T;
}

/** What is damaged gets its default again: without it the machine would not start. */
function keepShape(defaults: Branch, settings: Branch): void {
  // Only keys of the defaults are visited, and only the kind of value is compared: a bootSequence
  // of 7 becomes the default text, but a text that is no valid option stays.
  for (const [key, value] of Object.entries(defaults)) {
    const stored = settings[key];
    if (isRecord(value) && isRecord(stored)) keepShape(value, stored);
    else if (isRecord(value) || typeof value !== typeof stored) settings[key] = structuredClone(value);
  }
}

export function readStoredSettings(): Settings {
  const text = localStorage.getItem(storageKey);
  try {
    const settings = deepMerge(defaultSettings, text === null ? {} : JSON.parse(text));
    keepShape({ ...defaultSettings }, settings as unknown as Branch);
    return settings;
  } catch {
    console.warn('Failed to parse BIOS settings from storage, using defaults');
    // The unreadable text is set aside under another key, since the next save writes over the
    // original one.
    if (text !== null) writeText(`${storageKey}_unreadable`, text);
    return structuredClone(defaultSettings);
  }
}

export const storeSettings = (settings: Settings): boolean => writeStored(storageKey, settings);

/** Slow and careful values, with which every machine of this kind starts. */
export const safeSettings: Settings = deepMerge(defaultSettings, {
  features: {
    externalCache: 'Disabled',
    quickSelfTest: 'Disabled',
    videoShadow: 'Disabled',
    bootSequence: 'A,C,CDROM',
  },
  chipset: { biosCacheable: 'Disabled', agpAperture: '4', agpMode: '1X' },
  pnpPci: { pnpOs: 'No' },
  peripherals: { blockMode: 'Disabled', ultraDma: 'Disabled', parallelMode: 'SPP' },
});
