import { existsSync, readFileSync } from 'node:fs';
import { dirname, resolve } from 'node:path';

/** `#lib/…` begins at the layers, any other path at the module that asks. */
const fileOf = (path, module) =>
  path.startsWith('#') ? resolve(import.meta.dirname, '../app/js', path.slice(1)) : resolve(dirname(module), path);

/**
 * The modules that one needs before it can run, with their style sheets: all that it imports, and what those import. A
 * sheet left out would land beside a module that is asked for by name, and its piece would need that one.
 */
function neededBy(module, found = new Set()) {
  if (found.has(module) || !existsSync(module)) return found;
  found.add(module);
  for (const [, path] of readFileSync(module, 'utf8').matchAll(
    /^(?:import|export)(?! type)[^;]*?'([.#][^'?]+\.(?:ts|css))';/gm,
  )) {
    neededBy(fileOf(path, module), found);
  }
  return found;
}

/**
 * The start comes in three pieces instead of some fifty: what puts the stored machine in order, the self-test, and the
 * desktop. None needs a later one, or the desktop would be read before it is in order. The modules that the page asks
 * for by name stay outside, so that asking means waiting until everything they need is there.
 */
export function startGroups(folder) {
  const asked = { order: 'js/main.ts', firmware: 'js/shell/power-on.ts', desktop: 'js/shell/shell.ts' };
  const pieces = Object.entries(asked).map(([name, path]) => ({ name, module: resolve(folder, path) }));
  const placed = new Set(pieces.map(({ module }) => module));
  return pieces.map(({ name, module }, index) => {
    const own = new Set([...neededBy(module)].filter((needed) => !placed.has(needed)));
    for (const needed of own) placed.add(needed);
    return { name, priority: pieces.length - index, test: (/** @type {string} */ id) => own.has(id) };
  });
}
