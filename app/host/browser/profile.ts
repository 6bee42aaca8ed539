import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { readDocument, writeWhole } from '../whole-file.ts';

export interface Bounds {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}
export type Placement = Bounds | { readonly windowState: 'maximized' };

const preferences = (profile: string) => join(profile, 'Default/Preferences');

/** What the browser would offer over the machine: translating it, keeping the passwords of its sites, filling in forms. */
const offers = {
  translate: { enabled: false },
  credentials_enable_service: false,
  autofill: { profile_enabled: false, credit_card_enabled: false },
};

/** A new profile offers nothing of its own. */
export async function prepareProfile(profile: string): Promise<void> {
  if (existsSync(preferences(profile))) return;
  await writeWhole(preferences(profile), JSON.stringify(offers));
}

/**
 * Where the user left a window. The browser notes this in its profile, under the address on which the window opened,
 * but finds no address with dots in it again: the note is split at them.
 */
export async function findPlacement(profile: string, address: string): Promise<Placement | undefined> {
  try {
    const { host, pathname } = new URL(address);
    const path = ['browser', 'app_window_placement', ...`${host.replace(/:.*/, '')}_${pathname}`.split('.')];
    let note: unknown = await readDocument(preferences(profile));
    for (const name of path) note = (note as Record<string, unknown> | undefined)?.[name];
    const { left, top, right, bottom, maximized } = note as Record<string, number | boolean>;
    if (maximized) return { windowState: 'maximized' };
    const bounds = { left, top, width: Number(right) - Number(left), height: Number(bottom) - Number(top) };
    return Object.values(bounds).every(Number.isInteger) ? (bounds as Bounds) : undefined;
  } catch {
    return undefined; // There is no note yet, or the browser keeps it in another way: the window gets its first size.
  }
}
