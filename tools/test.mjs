// npm test: every check there is, on a fresh clone too.
// npm test -- --since COMMIT: the same, but of the tests only those that a change since then can break.
import { spawnSync } from 'node:child_process';
import { testsSince } from './reach.mjs';
import { ensureBrowser, installPackages } from './setup.mjs';

installPackages();
if (!ensureBrowser()) {
  console.error('The tests need Chromium, Chrome or Edge. Install one, or name it in ORVANE_BROWSER.');
  process.exit(1);
}

const [since, commit] = process.argv.slice(2);
const chosen = since === '--since' && commit ? testsSince(commit) : [];
if (chosen.length > 0) console.log(`Tests of ${chosen.join(', ')}`);

const steps = [
  ['types of the page', 'tsc', '-p', 'tsconfig.json'],
  ['types of host and tools', 'tsc', '-p', 'tsconfig.node.json'],
  ['format and lint', 'biome', 'check', '--max-diagnostics=40', '--diagnostic-level=error', '.'],
  ['borders between rooms', process.execPath, 'tools/borders.mjs'],
  ['build', process.execPath, 'tools/build.mjs'],
  ['what the start loads', process.execPath, 'tools/start-size.mjs'],
  ['tests', 'vitest', 'run', '--reporter=default', '--retry=1', '--passWithNoTests', ...chosen], // A repeated one is named.
];
for (const [name, command, ...words] of steps) {
  const begun = Date.now();
  const program = command === process.execPath ? command : `node_modules/.bin/${command}`;
  const { status } = spawnSync(program, words, { stdio: 'inherit', shell: process.platform === 'win32' });
  console.log(`${status === 0 ? 'ok  ' : 'FAIL'} ${name} (${((Date.now() - begun) / 1000).toFixed(1)} s)`);
  if (status !== 0) process.exit(1);
}
