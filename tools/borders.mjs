// Names each import that crosses a border between rooms, photographs' scripts that name a module which is not there,
// fields that hide from the formatter, and parameters that hide from whoever counts them.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, normalize } from 'node:path';

const mayUse = {
  lib: ['lib'],
  shell: ['lib', 'shell'],
  programs: ['lib', 'shell', 'kits'],
  sites: ['lib', 'shell', 'kits'],
  games: ['lib', 'shell', 'kits'],
  films: ['lib', 'shell', 'kits'],
  kits: ['lib', 'shell', 'kits'],
  main: ['lib', 'shell'],
  testing: ['lib', 'shell', 'testing', 'page'],
  host: ['lib', 'host'],
  launcher: ['lib', 'host', 'launcher', 'icons'],
};

function layerOf(file) {
  if (file.startsWith('app/host/launcher')) return 'launcher';
  if (file.startsWith('app/host')) return 'host';
  const [, layer] = /^app\/js\/(lib|shell|kits|programs|sites|films|games|testing)\//.exec(file) ?? [];
  return layer ?? (file.startsWith('app/js') ? 'main' : 'page');
}
/** Films and games lie one folder deeper than programs and sites, beside the kit of their family. */
const appOf = (file) => /^app\/js\/(?:(?:programs|sites)\/[^/]+|(?:films|games)\/[^/]+\/[^/]+)/.exec(file)?.[0];
const kitFor = (file) => file.replace(/^(app\/js\/(?:films|games)\/[^/]+)\/.*/, '$1/kit/');

const isAllowed = (from, to) => {
  if (/\.(css|html)(\?.*)?$/.test(to) || to.startsWith('app/content')) return true;
  if (appOf(from) && appOf(from) === appOf(to)) return true;
  if (to.startsWith(kitFor(from))) return true;
  if (from.endsWith('.test.ts') && layerOf(to) === 'testing') return true;
  // What all films or games of a family must do is tested beside their kit.
  if (from.endsWith('.test.ts') && from.startsWith(kitFor(from)) && to.startsWith(dirname(kitFor(from)))) return true;
  if (layerOf(from) === 'launcher' && /^app\/js\/shell\/icons/.test(to)) return true;
  return mayUse[layerOf(from)]?.includes(layerOf(to)) ?? false;
};

/** Games also run on pages of their own: what they are made of must not wake the desktop there. */
const isForPagesToo = (file) => /^app\/js\/kits\/games\/(?!desktop\/)/.test(file) && !file.endsWith('.test.ts');
const lightShell = ['#shell/texts.ts', '#shell/saved-keys.ts'];

const problems = [];
for (const name of readdirSync('app', { recursive: true })) {
  const file = join('app', name);
  if (file.endsWith('shots.mjs')) {
    const named = readFileSync(file, 'utf8').matchAll(/['"`]\.?(\/js\/[\w/.-]+\.(?:ts|json))['"`]/g);
    for (const [, module] of named)
      if (!existsSync(join('app', module))) problems.push(`${file} names ${module}, which is not there`);
  }
  if (!file.endsWith('.ts')) continue;
  const text = readFileSync(file, 'utf8');
  // `...{ a: 1, b: 2 }` among other fields only keeps them on one line.
  if (/\.\.\.\{\s*\w[^{}]*\}\s*[,}]/.test(text))
    problems.push(`${file} spreads fields that could stand there themselves`);
  // `...[a, b]: [A, B]` hides how many parameters there are.
  if (/\.\.\.\[(?:[^[\]]|\[[^[\]]*\])*\]: /.test(text))
    problems.push(`${file} hides parameters in a list; let them stand as parameters, or give an object with names`);
  for (const [, path] of text.matchAll(/(?:from|import|import\()\s*['"]([.#][^'"]+)['"]/g)) {
    const target = path.startsWith('#') ? `app/js/${path.slice(1)}` : normalize(join(dirname(file), path));
    if (!isAllowed(file, target)) problems.push(`${file} may not import ${target}`);
  }
  if (!isForPagesToo(file)) continue;
  for (const [, path] of text.matchAll(/^import (?!type)[^;]*?'(#shell\/[^']+)'/gm)) {
    if (!lightShell.includes(path)) problems.push(`${file} would wake the desktop with ${path}`);
  }
}
for (const problem of problems) console.log(problem);
process.exit(problems.length ? 1 : 0);
