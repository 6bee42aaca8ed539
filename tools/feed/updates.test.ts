import { spawn } from 'node:child_process';
import { once } from 'node:events';
import fs, { appendFile, cp, mkdir, mkdtemp, readFile, rename, rm, truncate, writeFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { createInterface } from 'node:readline';
import { build } from 'vite';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { answerLauncher } from '../../app/host/answer-launcher.ts';
import { answerKnock } from '../../app/host/instance.ts';
import { listenOn } from '../../app/host/server/server.ts';
import { listFiles } from '../../app/host/update/files.ts';
import {
  isUnfinished,
  type Places,
  placesIn,
  recover,
  runRollback,
  startJournal,
} from '../../app/host/update/journal.ts';
import { diffFiles, type Manifest, ownFolder } from '../../app/host/update/plan.ts';
import { createUpdater } from '../../app/host/update/updater.ts';
import { addRelease, createFeedServer, installRelease, writeSigned } from './make-feed.ts';
import { cutPower } from './power-cut.ts';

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
  for (const mode of ['start', 'main']) {
    await build({ configFile: 'vite.host.config.ts', mode, logLevel: 'error', build: { outDir: host } });
  }
  for (const release of ['old', 'new'] as const) {
    const built = join(root, release);
    await write(join(built, 'app'), pages[release]);
    for (const name of ['start.mjs', 'main.mjs']) {
      await write(join(built, 'host'), { [name]: `// ${release}\n${await readFile(join(host, name), 'utf8')}` });
    }
    const version = release === 'old' ? '1.0' : '1.1';
    const texts = { notes: { versions: [] }, news: null };
    const manifest = await addRelease({
      folder: join(root, 'feed'),
      built,
      version,
      address: 'http://127.0.0.1:1/',
      texts,
    });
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

/** Starts the installed host and answers the page it serves; nothing when it ends without one. */
async function startHost(folder: string): Promise<string | undefined> {
  const env = { ...process.env, ORVANE_HOME: join(root, 'home') };
  const words = [join(folder, 'host/start.mjs'), '--no-window', '--port', '0'];
  const host = spawn(process.execPath, words, { env, stdio: ['ignore', 'pipe', 'inherit'] });
  const exit = once(host, 'exit');
  const lines = createInterface({ input: host.stdout! });
  const address = await Promise.race([once(lines, 'line').then(([line]) => String(line)), exit.then(() => undefined)]);
  const page = address && (await (await fetch(address)).text());
  host.kill();
  await exit;
  return page;
}

test('whenever the power fails, the next start finds a whole release', async () => {
  const { manifest } = released.new;
  const update = { manifest, plan: diffFiles(released.old.manifest.files, manifest.files), blobsUrl: '' };
  const outcomes = { old: 0, new: 0 };
  let cuts = 0;

  /** Does the work until the power fails; the next start finds the files in a new place, as if nobody had them open. */
  async function live(folder: string, at: number, work: (places: Places) => Promise<unknown>): Promise<string> {
    const isCut = await cutPower(at, () => work(placesIn(folder)));
    if (!isCut) return folder;
    cuts++;
    // What starts next must itself be whole.
    const start = await readFile(join(folder, 'host/start.mjs'), 'utf8');
    expect(Object.values(released).map(({ content }) => content['host/start.mjs'])).toContain(start);
    await rename(folder, `${folder}'`);
    return `${folder}'`;
  }
  async function startAgain(folder: string, event: string) {
    await recover(placesIn(folder));
    const release = whichRelease(await read(folder));
    expect(release, event).toBeDefined();
    return release!;
  }

  async function cutAndStartAgain(at: number): Promise<boolean> {
    const first = join(root, `cut-${at}`);
    const { staging } = placesIn(first);
    await installRelease(released.old.built, first, released.old.manifest);
    for (const { path, sha } of update.plan.blobs) await cp(join(released.new.built, path), join(staging, sha));
    let folder = await live(first, at, (places) => createUpdater({ places, pointer: '', publicKey: '' }).apply(update));
    const isFinished = folder === first;
    // Some starts that finish the update, and some returns, are cut off too, each time at another point.
    if (at % 3 === 0) folder = await live(folder, 1 + ((at * 7) % 60), recover);
    const release = await startAgain(folder, `applying, cut at change ${at}`);
    outcomes[release]++;
    if (release === 'new') {
      if (at % 3 === 1) folder = await live(folder, 1 + ((at * 2) % 37), (places) => runRollback(places, '1.0'));
      const isBack = (await startAgain(folder, `returning, cut after change ${at}`)) === 'old';
      if (!isBack) await runRollback(placesIn(folder), '1.0');
    }
    expect(whichRelease(await read(folder)), `back after change ${at}`).toBe('old');
    await rm(folder, { recursive: true });
    return isFinished;
  }
  let [next, isFinished] = [1, false];
  const work = async () => {
    while (!isFinished) isFinished = (await cutAndStartAgain(next++)) || isFinished;
  };
  await Promise.all(Array.from({ length: 6 }, work)); // Mostly they wait for the disk.
  expect(Math.min(outcomes.old, outcomes.new)).toBeGreaterThan(0);
  console.log(`${cuts} power cuts survived: ${outcomes.old} times the old release, ${outcomes.new} times the new one`);
});

test('a host that starts in the middle of an update finishes it, then serves its pages', async () => {
  const folder = join(root, 'half');
  const places = placesIn(folder);
  const { manifest } = released.new;
  const plan = diffFiles(released.old.manifest.files, manifest.files);
  await installRelease(released.old.built, folder, released.old.manifest);
  for (const { path, sha } of plan.blobs) await cp(join(released.new.built, path), join(places.staging, sha));
  const updater = createUpdater({ places, pointer: '', publicKey: '' });
  expect(await cutPower(30, () => updater.apply({ manifest, plan, blobsUrl: '' }))).toBe(true);
  expect(await startHost(folder)).toBe('new');
  expect(whichRelease(await read(folder))).toBe('new');
});

test('a second start leaves an update to the running copy that installs it', async () => {
  const folder = join(root, 'busy');
  const places = placesIn(folder);
  const running = join(root, 'home/running.json');
  await installRelease(released.old.built, folder, released.old.manifest);
  await startJournal(places, { type: 'apply', from: '1.0', to: '1.1', ops: [], release: released.new.manifest });
  const secret = 'known to this user';
  for (const [name, answer, page] of [
    ['the running copy', (knock: string) => answerKnock(secret, knock), undefined],
    ['somebody else', () => 'shown', 'old'],
  ] as const) {
    const copy = createServer(({ headers }, response) => response.end(answer(`${headers['x-orvane-knock']}`)));
    await write(root, { 'home/running.json': JSON.stringify({ port: await listenOn(copy, 0), secret }) });
    expect(await startHost(folder), name).toBe(page);
    expect(await isUnfinished(places)).toBe(page === undefined);
    copy.close();
  }
  await rm(running);
});

interface Feed {
  readonly folder: string;
  readonly installed: string;
  readonly address: string;
}
const served = (feed: Feed, path: string) => join(feed.folder, 'public', path);
const blobOf = (path: string) => `blobs/${released.new.manifest.files.find(([name]) => name === path)![2]}`;
const withPath = (path: string) => ({ ...released.new.manifest, files: [[path, 3, 'a'.repeat(64), 0]] });

/** What is done to a feed or to the record of what is installed, and what the user is told. */
const badFeeds: [name: string, spoil: (feed: Feed) => Promise<unknown>, told: string][] = [
  ['a changed pointer', (feed) => appendFile(served(feed, 'stable.json'), ' '), 'bad signature: stable.json'],
  [
    'a changed file list',
    (feed) => appendFile(served(feed, 'releases/1.1.json'), ' '),
    'bad signature: releases/1.1.json',
  ],
  ['a signature of another key', (feed) => signAnew(feed), 'bad signature: stable.json'],
  ['a missing signature', (feed) => rm(served(feed, 'stable.json.sig')), 'HTTP 404'],
  ['other release notes', (feed) => writeFile(served(feed, 'notes.json'), '{}'), 'bad signature: notes.json'],
  [
    'other content',
    (feed) => writeFile(served(feed, blobOf('app/changed')), 'bad'),
    'damaged in the feed: app/changed',
  ],
  [
    'longer content',
    (feed) => appendFile(served(feed, blobOf('app/changed')), '!'),
    'damaged in the feed: app/changed',
  ],
  ['shorter content', (feed) => truncate(served(feed, blobOf('app/changed')), 1), 'damaged in the feed: app/changed'],
  [
    'packed content cut short',
    (feed) => truncate(served(feed, blobOf('host/main.mjs')), 900),
    'damaged in the feed: host/main.mjs',
  ],
  [
    'packed content replaced',
    (feed) => writeFile(served(feed, blobOf('host/main.mjs')), 'x'.repeat(900)),
    'damaged in the feed: host/main.mjs',
  ],
  [
    'packed content with a tail',
    (feed) => appendFile(served(feed, blobOf('host/main.mjs')), 'x'.repeat(900)),
    'damaged in the feed: host/main.mjs',
  ],
  ['missing content', (feed) => rm(served(feed, blobOf('app/changed'))), 'HTTP 404'],
  [
    'a path above',
    (feed) => writeSigned(feed.folder, 'releases/1.1.json', withPath('../outside')),
    'unsafe path: ../outside',
  ],
  [
    'a path from the root',
    (feed) => writeSigned(feed.folder, 'releases/1.1.json', withPath('/outside')),
    'unsafe path: /outside',
  ],
  [
    'a path of the engine',
    (feed) => writeSigned(feed.folder, 'releases/1.1.json', withPath('.update/journal.json')),
    'unsafe path',
  ],
  ['an outside file to remove', (feed) => listInstalled(feed, '../outside'), 'unsafe path: ../outside'],
];

async function signAnew({ folder }: Feed) {
  await rm(join(folder, 'private-key.pem'));
  await writeSigned(folder, 'stable.json', { version: '1.1', manifest: 'releases/1.1.json', blobs: 'blobs/' });
}

async function listInstalled({ installed }: Feed, path: string) {
  const file = join(installed, 'release.json');
  const release = JSON.parse(await readFile(file, 'utf8'));
  await writeFile(file, JSON.stringify({ ...release, files: [...release.files, [path, 3, 'a'.repeat(64), 0]] }));
}

/** An installed old release and its launcher, which has found and fetched the new one. */
async function readyToApply(name: string, restart: (options: { desktop: boolean }) => void) {
  process.env.ORVANE_HOME = join(root, `home-${name}`);
  await mkdir(join(process.env.ORVANE_HOME, 'launcher.json.new'), { recursive: true }); // No note can be written.
  const folder = join(root, name);
  const server = createFeedServer(join(root, 'feed'));
  const address = `http://127.0.0.1:${await listenOn(server, 0)}/`;
  const manifest = { ...released.old.manifest, feed: { ...released.old.manifest.feed!, address } };
  await installRelease(released.old.built, folder, manifest);
  const host = { dev: false, recovered: { recovered: null }, window: () => undefined, isRunning: () => false };
  const { operations, finish } = await answerLauncher({ ...host, folder, openDesktop: async () => {}, restart });
  expect(await operations.check()).toMatchObject({ state: 'update', error: null });
  expect(await operations.download()).toEqual({ ok: true });
  server.close();
  server.closeAllConnections();
  return { apply: operations.apply, finish, places: placesIn(folder) };
}

test('an update is done even when the launcher cannot note it down', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const { apply, finish, places } = await readyToApply('noteless', () => {});
  const applying = apply();
  await finish(); // As when the last window is closed meanwhile.
  expect(await readFile(join(places.folder, 'app/changed'), 'utf8')).toBe('new');
  expect(await applying).toEqual({ ok: true });
  vi.restoreAllMocks();
});

test('an installation that has forgotten its release is installed anew from the feed that it knew', async () => {
  process.env.ORVANE_HOME = join(root, 'home-forgetful');
  const folder = join(root, 'forgetful');
  const server = createFeedServer(join(root, 'feed'));
  const address = `http://127.0.0.1:${await listenOn(server, 0)}/`;
  const manifest = { ...released.new.manifest, feed: { ...released.new.manifest.feed!, address } };
  await installRelease(released.new.built, folder, manifest);
  const host = { dev: false, recovered: { recovered: null }, window: () => undefined, isRunning: () => false };
  const start = () => answerLauncher({ ...host, folder, openDesktop: async () => {}, restart: () => {} });
  await (await start()).operations.check();
  await writeFile(join(folder, 'release.json'), 'spoiled');
  await writeFile(join(folder, 'app/changed'), 'spoiled');
  const { operations } = await start();
  expect(await operations.check()).toMatchObject({ state: 'full', local: null, error: null });
  expect(await operations.download()).toEqual({ ok: true });
  expect(await operations.apply()).toEqual({ ok: true });
  expect(await readFile(join(folder, 'app/changed'), 'utf8')).toBe('new');
  expect(await operations.init()).toMatchObject({ local: { version: '1.1' }, previous: null });
  server.close();
  server.closeAllConnections();
});

test('an update that fails halfway leaves the rest to a new start', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const restart = vi.fn();
  const { apply, places } = await readyToApply('failing', restart);
  const { copyFile } = fs;
  vi.spyOn(fs, 'copyFile').mockImplementation(async (from, to) => {
    if (String(to).endsWith('come/deep.update-new')) throw new Error('the disk is broken');
    return copyFile(from, to);
  });
  expect(await apply({ start: true })).toMatchObject({ error: { message: 'the disk is broken' } });
  vi.restoreAllMocks();
  await vi.waitFor(() => expect(restart).toHaveBeenCalledWith({ desktop: false }), 3000);
  expect(await recover(places)).toEqual({ recovered: 'apply', version: '1.1' });
  expect(await readFile(join(places.backups, '1.0/app/changed'), 'utf8')).toBe('old');
});

test('a feed that was tampered with changes no installed file, and the user is told why', async () => {
  process.env.ORVANE_HOME = join(root, 'home');
  let refused = 0;
  for (const [name, spoil, told] of badFeeds) {
    const base = join(root, 'spoiled');
    const feed = { folder: join(base, 'feed'), installed: join(base, 'installed') };
    await cp(join(root, 'feed'), feed.folder, { recursive: true });
    const server = createFeedServer(feed.folder);
    const address = `http://127.0.0.1:${await listenOn(server, 0)}/`;
    const manifest = { ...released.old.manifest, feed: { ...released.old.manifest.feed!, address } };
    await installRelease(released.old.built, feed.installed, manifest);
    await writeFile(join(base, 'outside'), 'old');
    await spoil({ ...feed, address });
    const before = await read(feed.installed);

    const host = {
      dev: false,
      recovered: { recovered: null },
      window: () => undefined,
      isRunning: () => false,
      openDesktop: async () => {},
    };
    const launcher = await answerLauncher({ ...host, folder: feed.installed, restart: () => {} });
    const { check, download, apply } = launcher.operations;
    let { error } = await check();
    for (const operation of [download, apply]) error ??= (await operation()).error ?? null;
    expect(error?.message.replaceAll(address, ''), name).toContain(told);
    expect(await read(feed.installed), name).toEqual(before);
    expect(await readFile(join(base, 'outside'), 'utf8')).toBe('old');
    expect(await recover(placesIn(feed.installed))).toEqual({ recovered: null });
    refused++;
    server.close();
    server.closeAllConnections();
    await rm(base, { recursive: true });
  }
  console.log(`${refused} bad feeds refused`);
});
