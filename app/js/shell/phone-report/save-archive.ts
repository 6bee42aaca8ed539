import { archiveSize, type BackupSet, newSetId } from '../backup/set.ts';

/** Where each game of the phone edition keeps its data in web storage. */
const PREFIXES: Readonly<Record<string, readonly string[]>> = {
  apexia: ['apxh_riga_'],
  streetlinenn: ['streetlinenn_'],
  stoutjack98: ['stoutjack98_', 'orvane_stoutjack98_'],
};

/** The reports that were sent: never packed themselves. */
export const SENT_KEY = 'ferrow98_reports_sent';

function packedEntries(prefixes: readonly string[]): Record<string, string> {
  const ls: Record<string, string> = {};
  try {
    for (const key of Object.keys(localStorage)) {
      if (key !== SENT_KEY && prefixes.some((prefix) => key.startsWith(prefix)))
        ls[key] = localStorage.getItem(key) ?? '';
    }
  } catch (error) {
    console.warn('Web storage could not be read to its end', error); // What was read so far counts.
  }
  return ls;
}

/** The saved data of a game as a backup set, which the desktop's backup program can read; nothing when there is none. */
export function saveArchive(app: string): BackupSet | undefined {
  const ls = packedEntries(Object.hasOwn(PREFIXES, app) ? (PREFIXES[app] ?? []) : []);
  const entries = Object.entries(ls);
  if (entries.length === 0) return undefined;
  const component = `ferrow98-${app}`;
  const sizes = { [component]: entries.reduce((sum, [key, value]) => sum + key.length + value.length, 0) };
  return {
    format: 'OrvaneBackup',
    version: 1,
    id: newSetId(false),
    label: `ferrow98 ${app}`,
    created: new Date().toISOString(),
    components: [component],
    sizes,
    size: archiveSize(sizes),
    data: { ls, idb: {} },
  };
}
