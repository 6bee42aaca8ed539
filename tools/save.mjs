// npm run save -- "message" PATHS: puts these paths into their format and commits exactly them; several people may do it
//   at once. What lint still finds is told, and mended with the next save.
// Sounds and pictures stay in everybody's clone for ever, each version whole. Those that are there already are only kept
//   anew with --finished: once for each piece, when it sounds and looks as it shall.
import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, rmdirSync, statSync } from 'node:fs';

const isFinished = process.argv.includes('--finished');
const [message, ...paths] = process.argv.slice(2).filter((word) => word !== '--finished');
if (!message || paths.length === 0) {
  console.error('npm run save -- "what a user or builder gains" PATH...');
  process.exit(2);
}

const lock = '.git/save-lock';
const pause = (milliseconds) => Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, milliseconds);

function takeLock() {
  for (;;) {
    try {
      mkdirSync(lock);
      return;
    } catch {
      const age = Date.now() - (statSync(lock, { throwIfNoEntry: false })?.mtimeMs ?? Date.now());
      if (age > 60_000) dropLock(); // Whoever held it is gone.
      pause(50 + Math.random() * 100);
    }
  }
}
function dropLock() {
  try {
    rmdirSync(lock);
  } catch {
    // Somebody else dropped it first.
  }
}

const git = (...words) => spawnSync('git', words, { encoding: 'utf8' });

const recordings = /\.(mp3|mp4|png|jpe?g)$/;
const changed = git('diff', '--name-only', '--diff-filter=M', '-z', 'HEAD', '--', ...paths).stdout.split('\0');
const waiting = isFinished ? [] : changed.filter((path) => recordings.test(path));
if (waiting.length > 0) console.log(`not saved without --finished: ${waiting.join(', ')}`);
const chosen = [...paths, ...waiting.map((path) => `:(exclude)${path}`)];

const words = ['check', '--write', '--colors=off', '--max-diagnostics=10', '--diagnostic-level=error'];
const present = paths.filter((path) => existsSync(path));
const lint = spawnSync('node_modules/.bin/biome', [...words, '--no-errors-on-unmatched', ...present], {
  encoding: 'utf8',
});
if (present.length > 0 && lint.status !== 0) console.log(`${lint.stdout}${lint.stderr}`.slice(0, 4000));

takeLock();
let result;
try {
  result = git('add', '-A', '--', ...chosen);
  if (result.status === 0) result = git('commit', '--quiet', '-m', message, '--only', '--', ...chosen);
} finally {
  dropLock();
}
const said = `${result.stdout}${result.stderr}`.trim();
if (said) console.log(said.split('\n').slice(0, 12).join('\n'));
if (result.status === 0) console.log(`saved: ${message}`);
process.exit(result.status ?? 1);
