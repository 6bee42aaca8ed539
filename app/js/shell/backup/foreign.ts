import { isRecord } from '../../lib/records.ts';

/** Reads saves that other editions of the games have written out. */

/** A set in the making: what a foreign export gives away. */
export interface ForeignSaves {
  label: string;
  created: string | undefined;
  data: { ls: Record<string, string>; idb: Record<string, never> };
}

/** What the conversion asks of the catalogue. */
export interface Components {
  componentOfKey(key: string): string;
  labelOf(component: string): string;
}

type Fields = Record<string, unknown>;

/** Where the phone edition's games keep their buttons and sticks: this machine has its own, or none. */
export const phoneOnlyKeys: readonly string[] = ['apxh_riga_touch', 'streetlinenn_touch'];
const phoneOnlySettings = ['tsteer', 'tslide', 'ttilt', 'tauto', 'fps', 'tpreset', 'tpresetV'];
const profileKey = 'apxh_riga_profile_v1';
const slots = [1, 2, 3, 4].map((slot) => `streetlinenn_save_${slot}`);
/** The phone edition saves by itself under this key; here the game knows only its four slots. */
export const phoneAutosaveKey = 'streetlinenn_save_auto';
const lumewayPrefix = 'lumeway98.save.';

const textOf = (value: unknown): string => (typeof value === 'string' ? value : JSON.stringify(value));
const textOrNothing = (value: unknown): string | undefined => (typeof value === 'string' ? value : undefined);

function parse(text: string | null | undefined): Fields | undefined {
  try {
    const value: unknown = JSON.parse(text ?? '{}');
    return isRecord(value) ? value : undefined;
  } catch {
    return undefined;
  }
}

export function convertForeign(exported: unknown, components: Components): ForeignSaves | undefined {
  if (!isRecord(exported)) return undefined;
  if (exported.format === 'Ferrow98-saves') return convertPhone(exported, components);
  const ls =
    exported.format === 'Lumeway98-saves' && isRecord(exported.slots) ? fromSlots(exported.slots) : loose(exported);
  if (Object.keys(ls).length === 0) return undefined;
  return { label: 'Lumeway 98', created: textOrNothing(exported.exported), data: { ls, idb: {} } };
}

const fromSlots = (saves: Fields): Record<string, string> =>
  Object.fromEntries(
    Object.entries(saves).flatMap(([slot, save]) =>
      isRecord(save) ? [[`${lumewayPrefix}${slot}`, JSON.stringify(save)]] : [],
    ),
  );

const loose = (exported: Fields): Record<string, string> =>
  Object.fromEntries(
    Object.entries(exported).flatMap(([key, value]) =>
      key.startsWith(lumewayPrefix) && value !== undefined && value !== null ? [[key, textOf(value)]] : [],
    ),
  );

function convertPhone(exported: Fields, { componentOfKey, labelOf }: Components): ForeignSaves | undefined {
  const component = `game_${exported.game}`;
  const isOwn = (key: string) => componentOfKey(key) === component;
  const keys = isRecord(exported.keys) ? exported.keys : {};
  // A profile that cannot be read never takes the place of one that can.
  const kept = isTorn(keys[profileKey]) ? [...phoneOnlyKeys, profileKey] : phoneOnlyKeys;
  const taken = Object.entries(keys).filter(
    ([key, value]) => isOwn(key) && !kept.includes(key) && value !== undefined && value !== null,
  );
  if (taken.length === 0) return undefined;
  const ls: Record<string, string> = Object.fromEntries(taken.map(([key, value]) => [key, textOf(value)]));
  if (ls[profileKey] !== undefined)
    ls[profileKey] = withSettingsOfHere(ls[profileKey], localStorage.getItem(profileKey));
  for (const key of kept) {
    const here = localStorage.getItem(key);
    if (isOwn(key) && here !== null) ls[key] = here;
  }
  placeAutosave(ls);
  return { label: `Ferrow 98: ${labelOf(component)}`, created: textOrNothing(exported.date), data: { ls, idb: {} } };
}

const isTorn = (value: unknown): boolean => value !== undefined && value !== null && !parse(textOf(value));

/** How the phone is held and how fast it draws means nothing here. */
function withSettingsOfHere(phoneText: string, hereText: string | null): string {
  const phone = parse(phoneText);
  const here = parse(hereText);
  if (!phone || !here) return phoneText;
  const settings: Fields = { ...(isRecord(phone.settings) ? phone.settings : {}) };
  const own = isRecord(here.settings) ? here.settings : {};
  for (const name of phoneOnlySettings) {
    delete settings[name];
    if (Object.hasOwn(own, name)) settings[name] = own[name];
  }
  return JSON.stringify({ ...phone, settings });
}

const savedAt = (save: string | undefined): string => textOrNothing(parse(save)?.savedAt) ?? '';

/** Into the first free slot, or over the oldest save unless that one is newer. */
function placeAutosave(ls: Record<string, string>): void {
  const autosave = ls[phoneAutosaveKey];
  if (autosave === undefined) return;
  delete ls[phoneAutosaveKey];
  const oldest = slots.reduce((one, other) => (savedAt(ls[other]) < savedAt(ls[one]) ? other : one));
  const target = slots.find((slot) => ls[slot] === undefined) ?? oldest;
  if (ls[target] === undefined || savedAt(autosave) >= savedAt(ls[target])) ls[target] = autosave;
}
