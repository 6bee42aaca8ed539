import { expect, test } from 'vitest';
import '../shell.ts';
import '../firmware.ts';
import { loadPrograms } from '../load-programs.ts';
import { ownerOfDatabase, ownerOfKey } from '../saved-keys.ts';
import { ownDatabaseNames, ownKeys } from './untouched.ts';

/** Kits store under names that begin with the id of the game which uses them. */
const sources = import.meta.glob<string>(
  ['../../**/*.ts', '!../../**/*.test.ts', '!./foreign.ts', '!../../kits/games/**', '!../phone-report/*.ts'],
  {
    query: '?raw',
    import: 'default',
    eager: true,
  },
);

/** A text up to its first value, or the name of a constant. */
const text = String.raw`(['"\x60])([^'"\x60$]+)`;
const calls =
  /(?:writeStored|writeText|readStored(?:<[^(]*>)?|localStorage\.[gs]etItem|indexedDB\.open|openDatabase)\(\s*([A-Za-z_]\w*)\b(?!\s*[.(])/g;
const literals = new RegExp(String.raw`(?:etItem|Stored|writeText|indexedDB\.open|openDatabase)\(\s*${text}`, 'g');
const family = /(['"\x60])(orvane_\w+)(?=['"\x60]|\$\{)/g; // Most keys begin like this, also those that are handed on.

/** The constant of that name in the file, or in the one that it comes from. */
function constant(name: string, source: string): string | undefined {
  const defined = new RegExp(String.raw`\b${name}\b(?::[^=\n]+)?\s*=\s*${text}`);
  const isImported = new RegExp(String.raw`import[^;]*\b${name}\b`).test(source);
  const places = isImported
    ? Object.values(sources).filter((other) => new RegExp(String.raw`export const ${name}\b`).test(other))
    : [source];
  return places.map((place) => defined.exec(place)?.[2]).find(Boolean);
}

function storedNames(): Map<string, string> {
  const found = new Map<string, string>();
  for (const [file, source] of Object.entries(sources)) {
    const folder = /^.*\/(?:(?:programs|sites)|games\/[^/]+)\/[^/]+\//.exec(file)?.[0];
    if (folder && !(`${folder}app.ts` in sources)) continue; // Still being built: nothing of it runs yet.
    for (const [, , name] of [...source.matchAll(literals), ...source.matchAll(family)]) found.set(name!, file);
    for (const [, name] of source.matchAll(calls)) found.set(constant(name!, source) ?? '', file);
  }
  found.delete('');
  return found;
}

test('everything that is stored belongs to a component of the backup', async () => {
  await loadPrograms();
  const names = storedNames();
  const own = [...ownKeys, ...ownDatabaseNames, 'orvane_backup_trial', 'orvane_storage_read'];
  const strangers = [...names].filter(([name]) => !own.includes(name) && !ownerOfKey(name) && !ownerOfDatabase(name));
  expect(names.size).toBeGreaterThan(90); // It still finds them.
  expect(strangers.map(([name, file]) => `${name} of ${file}`)).toEqual([]);
});
