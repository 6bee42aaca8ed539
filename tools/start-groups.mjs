import { existsSync, readFileSync } from 'node:fs';
import { dirname, resolve } from 'node:path';

/** The modules that an entry needs before it can run: all that it imports, and what those import. */
function neededBy(entry, found = new Set()) {
  if (found.has(entry) || !existsSync(entry)) return found;
  found.add(entry);
  const text = readFileSync(entry, 'utf8');
  for (const [, path] of text.matchAll(/^(?:import|export)(?! type)[^;]*?['"](\.[^'"?]+\.ts)['"];/gm)) {
    neededBy(resolve(dirname(entry), path), found);
  }
  return found;
}

/**
 * The start in two pieces instead of some forty: what shows the self-test, and the desktop behind it. The first needs
 * nothing of the second, so neither waits in a circle. (The page's entry stays apart: it waits for both.)
 */
export function startGroups(folder) {
  const firmware = neededBy(resolve(folder, 'js/shell/power-on.ts'));
  const desktop = neededBy(resolve(folder, 'js/shell/shell.ts'));
  return [
    { name: 'firmware', priority: 2, test: (id) => firmware.has(id) },
    { name: 'desktop', priority: 1, test: (id) => desktop.has(id) && !firmware.has(id) },
  ];
}
