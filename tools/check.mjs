// npm run check -- FOLDER...: formats, lints and tests these folders or files, and shows only their type errors.
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { installPackages } from './setup.mjs';

const paths = process.argv.slice(2).map((path) => path.replace(/^\.\//, '').replace(/\/$/, ''));
if (paths.length === 0) {
  console.error('npm run check -- FOLDER...');
  process.exit(2);
}
if (!existsSync('node_modules')) installPackages();
const run = (command, words, options = {}) =>
  spawnSync(`node_modules/.bin/${command}`, words, { encoding: 'utf8', maxBuffer: 1 << 28, ...options });
let failed = false;

const lint = run('biome', [
  'check',
  '--write',
  '--colors=off',
  '--max-diagnostics=30',
  '--no-errors-on-unmatched',
  ...paths,
]);
if (lint.status !== 0) failed = true;
const remarks = `${lint.stdout}${lint.stderr}`;
if (remarks.includes(' lint/')) console.log(remarks.slice(0, 12_000)); // A function that has grown too long is told, too.

const isPage = (path) => path.startsWith('app/') && !path.startsWith('app/host');
const configs = [paths.some(isPage) && 'tsconfig.json', !paths.every(isPage) && 'tsconfig.node.json'].filter(Boolean);
for (const config of configs) {
  // Each room keeps its own notes, so that several people can check at once and the next check is quick.
  const room = paths[0].replace(/\W+/g, '-');
  const notes = join(tmpdir(), `orvane-types-${room}-${config}.tsbuildinfo`);
  const types = run('tsc', ['-p', config, '--pretty', 'false', '--tsBuildInfoFile', notes]);
  const lines = types.stdout.split('\n').filter((line) => paths.some((path) => line.startsWith(path)));
  if (lines.length > 0) {
    failed = true;
    console.log(lines.slice(0, 60).join('\n'));
  }
}

const tests = run('vitest', ['run', '--reporter=dot', '--passWithNoTests', ...paths], {
  env: { ...process.env, ORVANE_CACHE: join(tmpdir(), `orvane-vitest-${process.pid}`), NO_COLOR: '1' },
  timeout: 900_000,
});
const said = `${tests.stdout}${tests.stderr}`.trim();
const isEmpty = said.includes('No test files found');
if (tests.status !== 0 || !(isEmpty || said.includes('Test Files'))) {
  failed = true;
  console.log(said.slice(-12_000) || 'the tests did not begin');
} else {
  console.log(isEmpty ? 'no tests' : said.split('\n').slice(-6).join('\n'));
}
for (const path of paths) if (!existsSync(path)) console.log(`nothing is at ${path}`);
console.log(failed ? 'check: something is wrong' : 'check: all is well');
process.exit(failed ? 1 : 0);
