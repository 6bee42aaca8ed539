import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { gamePages } from './game-pages.mjs';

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

/** What the pages need that run beside the desktop: games on pages of their own. None of it may wake the desktop. */
function sharedWithPages(folder) {
  const found = new Set();
  /** Also what is only loaded when it is asked for. */
  const follow = (module) => {
    if (found.has(module)) return;
    for (const needed of neededBy(module)) {
      if (found.has(needed)) continue;
      found.add(needed);
      for (const [, path] of readFileSync(needed, 'utf8').matchAll(/import\(\s*'([.#][^'?]+\.ts)'/g))
        follow(fileOf(path, needed));
    }
  };
  const files = readdirSync(folder).filter((name) => name.endsWith('.html') && name !== 'index.html');
  const pages = [
    ...files.map((name) => readFileSync(join(folder, name), 'utf8')),
    ...gamePages().map(({ html }) => html),
  ];
  for (const [, path] of pages.join().matchAll(/(?:from |import |import\(|src=)['"]\.?(\/[^'"]+\.ts)['"]/g))
    follow(join(folder, path));
  return found;
}

/** The small object of each program, site and game. */
function programsOf(folder) {
  const within = (place) => readdirSync(place, { withFileTypes: true }).filter((entry) => entry.isDirectory());
  const rooms = (place) => within(place).map(({ name }) => join(place, name));
  const js = join(folder, 'js');
  return [...rooms(join(js, 'programs')), ...rooms(join(js, 'sites')), ...rooms(join(js, 'games')).flatMap(rooms)]
    .map((room) => join(room, 'app.ts'))
    .filter((file) => existsSync(file));
}

/**
 * The start comes in five pieces instead of some fifty: two of what pages of their own use as well, what puts the stored
 * machine in order, the self-test, and the desktop. None needs a later one, or the desktop would be read before it is in order.
 * The modules that the page asks for by name stay outside, so that asking means waiting until everything they need is there.
 */
export function startGroups(folder) {
  const asked = { order: 'js/main.ts', firmware: 'js/shell/power-on.ts', desktop: 'js/shell/shell.ts' };
  const pieces = Object.entries(asked).map(([name, path]) => ({ name, module: resolve(folder, path) }));
  const placed = new Set(pieces.map(({ module }) => module));
  const beside = sharedWithPages(folder);
  const start = new Set(pieces.flatMap(({ module }) => [...neededBy(module)]));
  const common = new Set([...start].filter((one) => (beside.has(one) || one.includes('/js/lib/')) && !placed.has(one)));
  for (const needed of common) placed.add(needed);
  // One style sheet arrives with the page: asked for beside a script, it would hold that one up.
  const sheets = [...start].filter((one) => one.endsWith('.css'));
  const groups = pieces.map(({ name, module }, index) => {
    const needs = index === 0 ? [...neededBy(module), ...sheets] : [...neededBy(module)];
    const own = new Set(needs.filter((needed) => !placed.has(needed)));
    for (const needed of own) placed.add(needed);
    return { name, priority: pieces.length - index, test: (/** @type {string} */ id) => own.has(id) };
  });
  // Later the services behind the desktop come in one piece, and what the small objects of the programs need in another. With a
  // piece, all that is in it begins: so no service lies among the programs. What pages of their own use stays by itself.
  const isFree = (/** @type {string} */ one) => !placed.has(one) && !beside.has(one);
  const later = resolve(folder, 'js/shell/later.ts');
  const services = new Set([...neededBy(later)].filter((one) => isFree(one) && one !== later));
  const programs = new Set(programsOf(folder).flatMap((module) => [...neededBy(module)].filter(isFree)));
  for (const needed of [later, ...services]) programs.delete(needed);
  const early = new Set([...sheets, ...pieces.slice(0, 2).flatMap(({ module }) => [...neededBy(module)])]);
  const first = pieces.length + 1;
  return [
    { name: 'common', priority: first + 1, test: (id) => common.has(id) && early.has(id) },
    { name: 'shared', priority: first, test: (id) => common.has(id) }, // The self-test does without these.
    ...groups,
    { name: 'services', priority: 0, test: (id) => services.has(id) },
    { name: 'programs', priority: 0, test: (id) => programs.has(id) },
  ];
}
