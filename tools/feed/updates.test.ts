import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { cp, mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { createInterface } from 'node:readline';
import { build } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { listFiles } from '../../app/host/update/files.ts';
import { placesIn, runRollback } from '../../app/host/update/journal.ts';
import { diffFiles, type Manifest, ownFolder } from '../../app/host/update/plan.ts';
import { addRelease, installRelease } from './make-feed.ts';

type Folder = Record<string, string>;

/** One of each change that a release can bring, also a file where a folder was and the other way round. */
const pages: Record<'old' | 'new', Folder> = {
  old: { 'index.html': 'old', same: 'same', changed: 'old', 'gone/deep': 'old', file: 'old', 'folder/inner': 'old' },
  new: { 'index.html': 'new', same: 'same', changed: 'new', 'come/deep': 'new', 'file/inner': 'new', folder: 'new' },
};

let root: string;
const released = {} as Record<'old' | 'new', { built: string; manifest: Manifest; content: Folder }>;

beforeAll(async () => {
  root = await mkdtemp(join(tmpdir(), 'orvane-updates-'));
  const host = join(root, 'host');
  for (const mode of ['start', 'main', 'update/updater']) {
    await build({ configFile: 'vite.host.config.ts', mode, logLevel: 'error', build: { outDir: host } });
  }
  for (const release of ['old', 'new'] as const) {
    const built = join(root, release);
    await write(join(built, 'app'), pages[release]);
    for (const name of ['start.mjs', 'main.mjs']) {
      await write(join(built, 'host'), { [name]: `// ${release}\n${await readFile(join(host, name), 'utf8')}` });
    }
    const version = release === 'old' ? '1.0' : '1.1';
    const manifest = await addRelease({ folder: join(root, 'feed'), built, version, address: 'http://127.0.0.1:1/' });
    const installed = join(root, `installed-${release}`);
    await installRelease(built, installed, manifest);
    released[release] = { built, manifest, content: await read(installed) };
  }
  released.new.content['release.json'] = JSON.stringify({ ...released.new.manifest, previous: '1.0' });
});
afterAll(() => rm(root, { recursive: true, force: true }));

async function write(folder: string, files: Folder) {
  for (const [path, text] of Object.entries(files)) {
    await mkdir(dirname(join(folder, path)), { recursive: true });
    await writeFile(join(folder, path), text);
  }
}

async function read(folder: string): Promise<Folder> {
  const paths = (await listFiles(folder)).filter((path) => !path.startsWith(`${ownFolder}/`)).sort();
  return Object.fromEntries(
    await Promise.all(paths.map(async (path) => [path, await readFile(join(folder, path), 'utf8')])),
  );
}

const whichRelease = (content: Folder) =>
  (['old', 'new'] as const).find((name) => {
    const expected = released[name].content;
    const paths = Object.keys(expected);
    return paths.length === Object.keys(content).length && paths.every((path) => content[path] === expected[path]);
  });

/** A node process that dies at the given change of the disk; without one it lives. */
function startNode(words: string[], killAt = 0): ChildProcess {
  const killer = killAt ? ['--import', join(import.meta.dirname, 'kill-at.mjs')] : [];
  const env = { ...process.env, ORVANE_HOME: join(root, 'home'), KILL_AT: String(killAt) };
  return spawn(process.execPath, [...killer, ...words], { env, stdio: ['ignore', 'pipe', 'inherit'] });
}

/** Starts the installed host; answers the page it serves, or nothing when it was killed before. */
async function startHost(folder: string, killAt = 0): Promise<string | undefined> {
  const host = startNode([join(folder, 'host/start.mjs'), '--no-window', '--port', '0'], killAt);
  const exit = once(host, 'exit');
  const lines = createInterface({ input: host.stdout! });
  const address = await Promise.race([once(lines, 'line').then(([line]) => String(line)), exit.then(() => undefined)]);
  const page = address && (await (await fetch(address)).text());
  host.kill();
  await exit;
  return page;
}

test('whenever the host is killed, its next start finds a whole release', async () => {
  const updater = join(root, 'host/updater.mjs');
  const apply = join(root, 'apply.mjs');
  const rollBack = join(root, 'roll-back.mjs');
  const update = {
    manifest: released.new.manifest,
    plan: diffFiles(released.old.manifest.files, released.new.manifest.files),
  };
  const program = `const { createUpdater } = await import(${JSON.stringify(updater)});
    const updater = createUpdater({ places: JSON.parse(process.argv[2]) });`;
  await writeFile(apply, `${program} await updater.apply(${JSON.stringify(update)});`);
  await writeFile(rollBack, `${program} await updater.runRollback('1.0');`);
  const outcomes = { old: 0, new: 0 };
  let kills = 0;
  let nextKill = 1;
  let finished = false;

  async function dieAndStartAgain(killAt: number) {
    const folder = join(root, `killed-${killAt}`);
    const places = placesIn(folder);
    await installRelease(released.old.built, folder, released.old.manifest);
    for (const { path, sha } of update.plan.blobs) await cp(join(released.new.built, path), join(places.staging, sha));
    const run = async (words: string[], at: number) => {
      const [, signal] = await once(startNode(words, at), 'exit');
      if (signal) kills++;
      return signal;
    };
    const startAgain = async (event: string) => {
      const page = await startHost(folder);
      const release = whichRelease(await read(folder));
      expect(release, `${event} killed at change ${killAt}`).toBeDefined();
      expect(page).toBe(release);
      return release!;
    };

    if (!(await run([apply, JSON.stringify(places)], killAt))) finished = true;
    // The start that finishes the update is killed too, each time at another point.
    if (!(await startHost(folder, 1 + ((killAt * 7) % 60)))) kills++;
    const release = await startAgain('applying');
    outcomes[release]++;
    if (release === 'new') {
      await run([rollBack, JSON.stringify(places)], 1 + ((killAt * 3) % 35));
      if ((await startAgain('rolling back')) === 'new') await runRollback(places, '1.0');
    }
    expect(whichRelease(await read(folder)), `rolled back after change ${killAt}`).toBe('old');
    await rm(folder, { recursive: true });
  }
  const work = async () => {
    while (!finished) await dieAndStartAgain(nextKill++);
  };
  await Promise.all(Array.from({ length: 6 }, work));
  expect(kills).toBeGreaterThan(100);
  console.log(`${kills} kills survived: ${outcomes.old} times the old release, ${outcomes.new} times the new one`);
});
