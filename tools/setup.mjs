// What a fresh clone needs before anything else can run. Uses nothing but Node.js itself.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, lstatSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { findChromium } from './browser.mjs';

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`Orvane needs Node.js 20.19 or newer, and this is ${process.version}: see https://nodejs.org`);
  process.exit(1);
}

const run = (command, words) =>
  spawnSync(command, words, { stdio: ['ignore', 2, 2], shell: process.platform === 'win32' }).status === 0;

/** Installs the packages when they are missing or others than the lock file names. */
export function installPackages() {
  // Borrowed ones belong to another clone, which an installation would leave without any.
  if (existsSync('node_modules') && lstatSync('node_modules').isSymbolicLink()) return;
  const mark = 'node_modules/.orvane-installed';
  const wanted = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');
  if (existsSync(mark) && readFileSync(mark, 'utf8') === wanted) return;
  console.error('Installing packages...');
  if (!run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'])) {
    console.error('The packages could not be installed. The first start needs the internet.');
    process.exit(1);
  }
  mkdirSync('node_modules', { recursive: true });
  writeFileSync(mark, wanted);
}

/** The browser that shows the windows. As root on Debian it is installed when none is found. */
export function ensureBrowser() {
  const found = findChromium();
  if (found) return found;
  if (process.getuid?.() === 0 && existsSync('/etc/debian_version')) {
    run('apt-get', ['update', '-qq']);
    run('apt-get', ['install', '-y', '-qq', 'chromium', 'chromium-headless-shell']);
  }
  return findChromium();
}
