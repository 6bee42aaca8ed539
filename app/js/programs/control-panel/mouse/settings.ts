import { ownValue } from '#lib/records.ts';
import { layOver, readStored, writeStored } from '#lib/stored.ts';
import { customNameOf } from '../own-schemes.ts';

export interface MouseSettings {
  /** A pointer scheme, or `custom:` and a name of `customSchemes`. */
  scheme: string;
  /** From the name of a scheme of one's own to the built-in one that it was made from. */
  customSchemes: Record<string, string>;
  /** `left`; everything else is right. */
  handedness: string;
  /** 1, slow, to 11, quick. */
  doubleClickSpeed: number;
  /** 1 to 11 with 6 in the middle. */
  pointerSpeed: number;
  pointerTrails: boolean;
  trailLength: number;
  clicksEnabled: boolean;
}

const storageKey = 'orvane_mouse_settings';
export const pointerSchemes = ['default', '3d', 'dino', 'large', 'inverted'] as const;

export const defaultMouseSettings = (): MouseSettings => ({
  scheme: 'default',
  customSchemes: {},
  handedness: 'right',
  doubleClickSpeed: 6,
  pointerSpeed: 6,
  pointerTrails: false,
  trailLength: 5,
  clicksEnabled: true,
});

function merge(defaults: MouseSettings, stored: unknown): MouseSettings {
  const record = layOver(defaults, stored);
  const own = Object.entries(record.customSchemes).filter(([, base]) => typeof base === 'string');
  return { ...record, customSchemes: Object.fromEntries(own) };
}

export const loadMouseSettings = (): MouseSettings => readStored(storageKey, defaultMouseSettings(), merge);
export const saveMouseSettings = (settings: MouseSettings): boolean => writeStored(storageKey, settings);

/** The built-in scheme whose pictures a scheme shows. */
export function baseSchemeOf({ scheme, customSchemes }: Pick<MouseSettings, 'scheme' | 'customSchemes'>): string {
  const name = customNameOf(scheme);
  if (name === undefined) return scheme;
  return ownValue(customSchemes, name) || 'default';
}

export function nextScheme(settings: Pick<MouseSettings, 'scheme' | 'customSchemes'>): string {
  const at = (pointerSchemes as readonly string[]).indexOf(baseSchemeOf(settings));
  return pointerSchemes[(at + 1) % pointerSchemes.length] ?? 'default';
}

/** How soon the second press must follow, in milliseconds. */
export const doubleClickTime = (speed: number): number => 950 - 75 * speed;
