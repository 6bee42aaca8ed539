// npm start: sets up whatever is missing, then starts the application. Its words are read by app/host/options.ts.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { ensureBrowser, installPackages } from './setup.mjs';

process.chdir(join(import.meta.dirname, '..'));

/** Standard output is kept for the address alone: who starts the host reads it there. */
const say = (line) => console.error(line);

/** Changes whenever a file that the build reads is added, removed or written. */
function fingerprint() {
  const hash = createHash('sha256');
  const files = readdirSync('app', { recursive: true }).map((name) => join('app', name));
  for (const file of [...files, 'vite.config.ts', 'vite.host.config.ts', 'package-lock.json'].sort()) {
    if (file.endsWith('.test.ts')) continue;
    const about = statSync(file, { throwIfNoEntry: false });
    if (about?.isFile()) hash.update(`${file}\0${about.size}\0${about.mtimeMs}\n`);
  }
  return hash.digest('hex');
}

async function buildWhenChanged() {
  const mark = 'build/built-from';
  const now = fingerprint();
  if (existsSync(mark) && readFileSync(mark, 'utf8') === now) return;
  say('Building Orvane...');
  const { build } = await import('vite');
  const { buildHost } = await import('./build-host.mjs');
  await Promise.all([build({ logLevel: 'error' }), buildHost()]);
  mkdirSync('build', { recursive: true });
  writeFileSync(mark, now);
}

installPackages();
await buildWhenChanged();
if (!process.argv.includes('--no-window')) ensureBrowser();
process.argv.push('--dev');
await import('../build/host/start.mjs');
