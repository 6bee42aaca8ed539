/*
 * Exercises the update engine on real files in a fresh temporary folder, with the network replaced
 * by a table of answers. The first tests cover plans, paths and requests, and the later ones lay
 * out an installed release, staged contents, backups or a journal by hand and then apply, recover
 * or take turns on them. The tests share `places`, which is made anew before each one. Faults such
 * as a full disk or a busy file are put in by spying on `fs`, and the spies are taken away before
 * the folder is deleted.
 */
import { createHash } from 'node:crypto';
import fs, { mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { syncBuiltinESMExports } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { writeWhole } from '../whole-file.ts';
import { moveFile } from './files.ts';
import { type Places, placesIn, recover, startJournal } from './journal.ts';
import { demandSafePath, diffFiles, type FileEntry, readManifest } from './plan.ts';
import { takeTurn } from './turn.ts';
import { createUpdater } from './updater.ts';

// The pauses between attempts end at once and are recorded, so a test can read the delays without
// waiting for them.
vi.mock('node:timers/promises', () => ({ setTimeout: vi.fn() }));

let places: Places;
beforeEach(async () => {
  places = placesIn(await mkdtemp(join(tmpdir(), 'orvane-updater-')));
});
afterEach(async () => {
  vi.restoreAllMocks();
  // Spies change the `fs` object, while functions imported by name follow it only after this call.
  // It comes after the restoring, so that those names get the real functions back.
  syncBuiltinESMExports();
  await rm(places.folder, { recursive: true });
});

/**
 * Letters from a to f give a well-formed content hash of 64 hex digits.
 */
const sha = (letter: string) => letter.repeat(64);
/**
 * A text is answered as a body and a number as an empty response with that status. An address that
 * is not in the table fails as `fetch` does without a connection, with the reason in `cause`.
 */
const answers = (texts: Record<string, string | number>) =>
  vi.fn(async (address: string | URL | Request) => {
    const answer = texts[String(address).replace(/\?.*/, '')];
    if (answer === undefined) throw new TypeError('fetch failed', { cause: new Error('ECONNREFUSED') });
    return typeof answer === 'number' ? new Response('', { status: answer }) : new Response(answer);
  });
const updaterWith = (texts: Record<string, string | number>) => {
  const client = answers(texts);
  // One delay in the list means one repetition, so a request without an answer is made twice.
  const settings = { pointer: 'http://feed/stable.json', publicKey: '', places, retryDelays: [0] };
  return { client, updater: createUpdater({ ...settings, fetch: client }) };
};

test('a plan puts what differs, removes what is gone and fetches each content once', () => {
  const installed: FileEntry[] = [
    ['same', 1, sha('a')],
    ['changed', 1, sha('b')],
    ['gone', 1, sha('c')],
  ];
  const offered: FileEntry[] = [
    ['same', 1, sha('a')],
    ['changed', 9, sha('d'), 5],
    ['twin', 9, sha('d'), 5],
    ['new', 2, sha('e')],
  ];
  // The release file is installed but never offered, and still must not appear among the files to
  // remove.
  const plan = diffFiles([...installed, ['release.json', 1, sha('f')]], offered);
  expect(plan.put.map(({ path }) => path)).toEqual(['changed', 'twin', 'new']);
  expect(plan.remove).toEqual(['gone']);
  expect(plan.blobs.map(({ path, packed }) => [path, packed])).toEqual([
    ['changed', 5],
    ['new', 0],
  ]);
  // `twin` has the content of `changed` and is not counted again: 5 packed bytes and 2 unpacked
  // ones make 7 to fetch, and 9 + 2 make 11 on the disk.
  expect([plan.bytes, plan.unpacked]).toEqual([7, 11]);
});

/**
 * Empty parts cover the leading and the doubled slash, and the rule against a final dot covers `.`
 * and `..` as well. `.UPDATE` is refused because some systems do not tell it from the engine's own
 * folder.
 */
const unsafe = [
  '',
  '/etc/x',
  '../x',
  'app/../../x',
  'app//x',
  'app/./x',
  'C:/x',
  'app\\..\\x',
  'app/x.',
  'app/\0',
  '.update/journal.json',
  '.UPDATE/x',
  'release.json',
];
for (const path of unsafe) {
  test(`the path ${JSON.stringify(path)} is refused`, () => {
    expect(() => demandSafePath(path)).toThrow(`unsafe path: ${path}`);
    // Size and hash are valid here, so only the path can be the reason for the refusal.
    expect(() => readManifest({ version: '1', files: [[path, 1, sha('a')]] })).toThrow('unsafe path');
  });
}
// A dot at the start, a space inside and letters beyond ASCII are all allowed; only a dot or space
// at the end of a part is not.
test('an ordinary path is accepted', () => expect(() => demandSafePath('app/.vite/Имя файла-1.js')).not.toThrow());

test('a request that gets no answer is sent once more', async () => {
  const { client, updater } = updaterWith({ 'http://feed/missing': 404 });
  await expect(updater.getBytes('http://feed/x')).rejects.toMatchObject({
    code: 'offline',
    message: 'http://feed/x: ECONNREFUSED',
  });
  expect(client).toHaveBeenCalledTimes(2);
  await expect(updater.getBytes('http://feed/missing')).rejects.toMatchObject({ code: 'http', status: 404 });
  // Two calls came from the address without an answer and one from the 404: a server that has
  // answered is not asked again.
  expect(client).toHaveBeenCalledTimes(3);
});

test('a document without end is given up', async () => {
  // The body is one byte longer than 32 MiB.
  const { updater } = updaterWith({ 'http://feed/x': 'x'.repeat(32 * 1024 * 1024 + 1) });
  await expect(updater.getBytes('http://feed/x')).rejects.toThrow('it does not end');
});

test('a server that takes the call and says nothing is given up', async () => {
  // Never answers, and rejects only when the caller's own signal aborts, as `fetch` would.
  const client = (_: unknown, { signal }: RequestInit = {}) =>
    new Promise<Response>((_, reject) => signal?.addEventListener('abort', () => reject(signal.reason)));
  // The real function is taken before the spy replaces it; otherwise the replacement would call
  // itself. Whatever limit is asked for becomes 10 ms.
  const { timeout } = AbortSignal;
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => timeout(10));
  const updater = createUpdater({ pointer: '', publicKey: '', places, fetch: client as typeof fetch });
  await expect(updater.getBytes('http://feed/x')).rejects.toMatchObject({ code: 'offline' });
});

test('an unsigned document is not read', async () => {
  // The body cannot be parsed, so reading it before checking the signature would end in a parse
  // error instead of the code `signature`.
  const { updater } = updaterWith({ 'http://feed/a.json': 'not even JSON', 'http://feed/a.json.sig': 'AAAA' });
  await expect(updater.getSigned('http://feed/a.json')).rejects.toMatchObject({
    code: 'signature',
    message: 'bad signature: http://feed/a.json',
  });
});

test('a busy file is replaced at the seventh attempt', async () => {
  const rename = vi.spyOn(fs, 'rename');
  const busy = Object.assign(new Error('busy'), { code: 'EBUSY' });
  // Six refusals are queued, and the seventh call reaches the real `rename`, which is the last
  // attempt `moveFile` allows.
  for (let attempt = 0; attempt < 6; attempt++) rename.mockRejectedValueOnce(busy);
  const source = join(places.folder, 'source');
  const target = join(places.folder, 'deep/target');
  await writeFile(source, 'new');
  await moveFile(source, target);
  expect(await readFile(target, 'utf8')).toBe('new');
  expect(vi.mocked(pause).mock.calls.flat()).toEqual([150, 300, 450, 600, 750, 900]);
  // The source has been moved away by now. ENOENT is not a code of a busy file, so this fails
  // without another pause.
  await expect(moveFile(source, target)).rejects.toMatchObject({
    code: 'write',
    message: `cannot replace ${target}: ENOENT`,
  });
});

test('of several writes of one file at once the last one stands, whole', async () => {
  const path = join(places.folder, 'settings.json');
  // Each text has its own digit and length, so a mixture of two writes or a remainder of a longer
  // one would show.
  await Promise.all([1, 2, 3, 4, 5, 6].map((count) => writeWhole(path, `${count}`.repeat(count * 10_000))));
  expect(await readFile(path, 'utf8')).toBe('6'.repeat(60_000));
});

test('a repair has a journal of its own name, and the release before stays the one to return to', async () => {
  const content = createHash('sha256').update('whole').digest('hex');
  await writeFile(join(places.folder, 'file'), 'damaged');
  await writeFile(join(places.folder, 'release.json'), JSON.stringify({ version: '1.1', previous: '1.0', files: [] }));
  await mkdir(places.staging, { recursive: true });
  const { updater } = updaterWith({});
  const update = {
    manifest: { version: '1.1', files: [['file', 5, content]] as FileEntry[] },
    plan: diffFiles([], [['file', 5, content]]),
    blobsUrl: '',
  };
  // Nothing is staged yet. The refusal must leave no journal behind, or the second `apply` would
  // be turned away as well.
  await expect(updater.apply(update)).rejects.toMatchObject({ code: 'staging', message: 'not downloaded: file' });
  await writeFile(join(places.staging, content), 'whole');
  expect(await updater.apply(update)).toMatchObject({ version: '1.1', previous: '1.0' });
  // The damaged file is kept under a name of its own, apart from any backup called `1.1`.
  expect(await readFile(join(places.backups, '1.1-repair/file'), 'utf8')).toBe('damaged');
});

test('an update for which the disk has no room is undone by the next start', async () => {
  await writeFile(join(places.folder, 'release.json'), JSON.stringify({ version: '1.0', files: [] }));
  await mkdir(places.staging, { recursive: true });
  // The contents are named by `a` for the first file and `b` for the second, so each has its own
  // staged file.
  const ops = ['first', 'second'].map((path, at) => ({ action: 'put', path, sha: sha('ab'[at]!) }) as const);
  for (const { path, sha: name } of ops) {
    await writeFile(join(places.folder, path), 'old');
    await writeFile(join(places.staging, name), 'new');
  }
  await startJournal(places, { type: 'apply', from: '1.0', to: '1.1', ops, release: { version: '1.1', files: [] } });
  const { copyFile } = fs;
  vi.spyOn(console, 'error').mockReturnValue();
  // Only the copy beside `second` fails. By then `first` is already replaced, so undoing has real
  // work to do; the backup copies go through another name and succeed.
  vi.spyOn(fs, 'copyFile').mockImplementation(async (from, to) => {
    if (String(to).includes('second.update-new')) throw Object.assign(new Error('no room'), { code: 'ENOSPC' });
    return copyFile(from, to);
  });
  const { open } = fs;
  vi.spyOn(fs, 'open').mockImplementation(async (path, ...words) => {
    // The note of the rollback finds no room as long as anything is staged. `runRollback` must
    // therefore clear the staging folder and write the note again.
    const isFull =
      String(path).startsWith(places.rollback) && (await fs.readdir(places.staging).catch(() => [])).length;
    if (isFull) throw Object.assign(new Error('no room'), { code: 'ENOSPC' });
    return open(path, ...words);
  });
  // Carries the spies over to modules that import these functions by name.
  syncBuiltinESMExports();
  expect(await recover(places)).toEqual({ recovered: 'rollback', version: '1.0' });
  for (const { path } of ops) expect(await readFile(join(places.folder, path), 'utf8')).toBe('old');
  // Nothing unfinished may remain after the undoing, or each start would repeat it.
  expect(await recover(places)).toEqual({ recovered: null });
});

test('of two starts at once one finishes the update, and the other waits for it', async () => {
  await writeFile(join(places.folder, 'release.json'), JSON.stringify({ version: '1.0', files: [] }));
  await mkdir(places.staging, { recursive: true });
  const paths = Array.from({ length: 40 }, (_, at) => `file-${at}`);
  // All the files share one content. Staged files are copied and not moved, so a single one serves
  // all 40 steps.
  const ops = paths.map((path) => ({ action: 'put', path, sha: sha('a') }) as const);
  await writeFile(join(places.staging, sha('a')), 'new');
  for (const path of paths) await writeFile(join(places.folder, path), 'old');
  await startJournal(places, { type: 'apply', from: '1.0', to: '1.1', ops, release: { version: '1.1', files: [] } });
  const found = await Promise.all([recover(places), recover(places), recover(places)]);
  // Whoever gets the turn later looks for the notes again, finds none and answers null. Sorting
  // makes the result independent of who came first.
  expect(found.map(({ recovered }) => recovered).sort()).toEqual(['apply', null, null]);
  for (const path of paths) expect(await readFile(join(places.folder, path), 'utf8')).toBe('new');
});

test('somebody who holds the turn for ever keeps no start back', async () => {
  const leave = await takeTurn(places.folder);
  // The first turn is still held. After 50 ms without an end the second call stops waiting and
  // answers a function that does nothing.
  (await takeTurn(places.folder, 50))();
  leave();
});

test('while an update is half done no other one begins, nor a return', async () => {
  await writeFile(join(places.folder, 'release.json'), JSON.stringify({ version: '1.0', files: [] }));
  await mkdir(join(places.backups, '1.0'), { recursive: true });
  await writeFile(join(places.backups, '1.0/file'), 'old');
  // An empty object is enough, since only the presence of the journal is tested before an update
  // or a return begins.
  await writeFile(places.journal, '{}');
  const { updater } = updaterWith({});
  const update = { manifest: { version: '1.2', files: [] }, plan: diffFiles([], []), blobsUrl: '' };
  await expect(updater.apply(update)).rejects.toThrow('must be finished first');
  await expect(updater.runRollback('0.9')).rejects.toThrow('must be finished first');
  // Starting a journal from 1.0 would have deleted this backup, so its survival shows that the
  // refusal came first.
  expect(await readFile(join(places.backups, '1.0/file'), 'utf8')).toBe('old');
});

test('a journal whose contents are gone is undone', async () => {
  await mkdir(join(places.backups, '1.0'), { recursive: true });
  await writeFile(join(places.backups, '1.0/file'), 'old');
  await writeFile(join(places.backups, '1.0.json'), '{"added":["more"]}');
  for (const name of ['file', 'more', 'more.update-new']) await writeFile(join(places.folder, name), 'new');
  const ops = [{ action: 'put', path: 'file', sha: sha('a') }];
  // Written directly, because `startJournal` would delete the backup laid out above. The content
  // it names is not staged, so the update cannot be finished and `release` is never used.
  await writeFile(places.journal, JSON.stringify({ type: 'apply', from: '1.0', to: '1.1', ops, release: {} }));
  expect(await recover(places)).toEqual({ recovered: 'rollback', version: '1.0' });
  // `more` was added by the update and goes together with its half-written copy, while `file`
  // comes back from the backup.
  expect(await fs.readdir(places.folder)).toEqual(['.update', 'file']);
  expect(await readFile(join(places.folder, 'file'), 'utf8')).toBe('old');
  expect(await recover(places)).toEqual({ recovered: null });
});
