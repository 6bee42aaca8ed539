// Builds the whole system into `build`, when anything that it is made of has changed since the last time.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

function fingerprint() {
  const hash = createHash('sha256');
  // Tests keep files in `node_modules` there, which come and go meanwhile.
  const files = readdirSync('app')
    .filter((name) => name !== 'node_modules')
    .flatMap((name) => {
      const path = join('app', name);
      return statSync(path).isDirectory()
        ? readdirSync(path, { recursive: true }).map((inner) => join(path, inner))
        : path;
    });
  const settings = [
    'vite.config.ts',
    'vite.host.config.ts',
    'tools/start-groups.mjs',
    'tools/game-pages.mjs',
    'package-lock.json',
  ];
  for (const file of [...files, ...settings].sort()) {
    if (file.endsWith('.test.ts') || file.includes('node_modules')) continue;
    const about = statSync(file, { throwIfNoEntry: false });
    if (about?.isFile()) hash.update(`${file}\0${about.size}\0${about.mtimeMs}\n`);
  }
  return hash.digest('hex');
}

export async function buildWhenChanged() {
  const mark = 'build/built-from';
  const now = fingerprint();
  if (existsSync(mark) && readFileSync(mark, 'utf8') === now) return;
  // Standard output is kept for the address alone: who starts the host reads it there.
  console.error('Building Orvane...');
  rmSync(mark, { force: true }); // Cut off halfway, a build is of no use.
  process.env.NODE_ENV = 'production'; // Tests hand down another word, with which every program would load for itself.
  const { build } = await import('vite');
  const { buildHost } = await import('./build-host.mjs');
  await Promise.all([build({ logLevel: 'error' }), buildHost()]);
  mkdirSync('build', { recursive: true });
  writeFileSync(mark, now);
}

if (process.argv[1] === import.meta.filename) await buildWhenChanged();
