/*
 * Defines the record of power settings and how to read, copy and change it. Timers are in minutes,
 * with 0 for never. Built-in schemes and the user's own lie in two tables, and the `custom:` mark
 * in the scheme's name decides which one is used. Stored data passes through `clonePowerSettings`,
 * which fills its gaps.
 */
import { isRecord, ownValue } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import type { PowerSettings, PowerTimers } from '#shell/neighbours/control-panel.ts';
import { t } from '#shell/texts.ts';
import { customNameOf, customScheme } from '../own-schemes.ts';

export type { PowerSettings, PowerTimers } from '#shell/neighbours/control-panel.ts';

const storageKey = 'orvane_power_settings';
/**
 * For the user's own schemes that lack a timer, and for schemes that are not found.
 */
const fallback: PowerTimers = { monitorTimeout: 15, diskTimeout: 60 };

/** The schemes that the machine brings, in the order of their list. */
const builtIn = {
  home_office: 'powercfg.schemeHomeOffice',
  portable: 'powercfg.schemePortable',
  always_on: 'powercfg.schemeAlwaysOn',
} as const;
type BuiltIn = keyof typeof builtIn;

export const defaultPowerSettings = (): PowerSettings => ({
  scheme: 'always_on',
  schemes: {
    home_office: { monitorTimeout: 15, diskTimeout: 0 },
    portable: { monitorTimeout: 5, diskTimeout: 15 },
    always_on: { monitorTimeout: 15, diskTimeout: 60 },
  },
  customSchemes: {},
  showTrayIcon: false,
});

/**
 * Only real, finite numbers pass: the text '15', null and NaN all give way to `instead`.
 */
const minutes = (value: unknown, instead: number) => (Number.isFinite(value) ? (value as number) : instead);

/**
 * `Object()` turns null or undefined into an empty object, so a broken entry yields the
 * substitutes and no error.
 */
const timersOf = (stored: unknown, instead = fallback): PowerTimers => ({
  monitorTimeout: minutes(Object(stored).monitorTimeout, instead.monitorTimeout),
  diskTimeout: minutes(Object(stored).diskTimeout, instead.diskTimeout),
});

/** An independent copy; what a record lacks comes from the defaults. */
export function clonePowerSettings(record: unknown): PowerSettings {
  const defaults = defaultPowerSettings();
  if (!isRecord(record)) return defaults;
  const { scheme, schemes, customSchemes, showTrayIcon } = record;
  // Known schemes come first and entries of the same name replace them. A stored `home_office`
  // with only a monitor time of 5 keeps its default disk time, 0; a scheme of the user's own would
  // get 60 from the fallback.
  const copy = (from: unknown, known: Record<string, PowerTimers>) =>
    Object.fromEntries([
      ...Object.entries(known),
      ...Object.entries(isRecord(from) ? from : {}).map(([name, timers]) => [
        name,
        timersOf(timers, ownValue(known, name)),
      ]),
    ]);
  return {
    scheme: typeof scheme === 'string' && scheme ? scheme : defaults.scheme,
    schemes: copy(schemes, defaults.schemes),
    customSchemes: copy(customSchemes, {}),
    showTrayIcon: showTrayIcon === true,
  };
}

/**
 * The defaults are ignored in the merge because the clone brings its own.
 */
export const loadPowerSettings = (): PowerSettings =>
  readStored(storageKey, defaultPowerSettings(), (_, stored) => clonePowerSettings(stored));
export const savePowerSettings = (settings: PowerSettings): boolean => writeStored(storageKey, settings);

/** All schemes in the order of their list. */
export const schemeIds = ({ customSchemes }: PowerSettings): string[] => [
  ...Object.keys(builtIn),
  ...Object.keys(customSchemes).map(customScheme),
];

export function schemeName(scheme: string, settings: PowerSettings): string {
  // An empty name stands for the chosen scheme. An unknown one bears the name of `always_on`,
  // whose timers `timersOfScheme` gives it too.
  const id = scheme || settings.scheme;
  return customNameOf(id) ?? t(ownValue(builtIn, id as BuiltIn) ?? builtIn.always_on);
}

/**
 * Hands out the record in the table, not a copy, so a caller who wants to change or pass it on
 * must copy it first.
 */
export function timersOfScheme({ scheme, schemes, customSchemes }: PowerSettings): PowerTimers {
  const name = customNameOf(scheme);
  if (name !== undefined) return ownValue(customSchemes, name) ?? fallback;
  return ownValue(schemes, scheme) ?? ownValue(schemes, 'always_on') ?? fallback;
}

/**
 * Changes the given record in place, so callers clone it first. Timers that are not finite numbers
 * become 15 and 60.
 */
export function setSchemeTimers(settings: PowerSettings, scheme: string, monitor: unknown, disk: unknown): void {
  const id = scheme || settings.scheme;
  const name = customNameOf(id);
  const timers = timersOf({ monitorTimeout: monitor, diskTimeout: disk });
  const table = name === undefined ? settings.schemes : settings.customSchemes;
  // The user chooses the name. A plain assignment to `__proto__` would change the prototype of the
  // table instead of adding an entry.
  Object.defineProperty(table, name ?? id, { value: timers, enumerable: true, configurable: true, writable: true });
}

/**
 * Values are minutes as text: five hours are '300'. The '0' at the end is what the idle count
 * takes for never.
 */
export const timeoutOptions = (): { value: string; label: string }[] => [
  ...[1, 2, 3, 5, 10, 15, 20, 25, 30, 45].map((count) => ({
    value: String(count),
    label: count === 1 ? t('powercfg.after1Min') : t('powercfg.afterNMins', count),
  })),
  ...[1, 2, 3, 4, 5].map((hours) => ({
    value: String(hours * 60),
    label: t(hours === 1 ? 'powercfg.after1Hour' : `powercfg.after${hours}Hours`),
  })),
  { value: '0', label: t('powercfg.never') },
];
