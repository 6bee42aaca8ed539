import { createHash, createPrivateKey, createPublicKey, generateKeyPairSync, sign } from 'node:crypto';
import { existsSync } from 'node:fs';
import { cp, mkdir, readFile, writeFile } from 'node:fs/promises';
import { createServer, type Server } from 'node:http';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';
import { serveFiles } from '../../app/host/server/files.ts';
import { contentType, isPackable } from '../../app/host/server/types.ts';
import { listFiles } from '../../app/host/update/files.ts';
import { type FileEntry, type Manifest, readManifest, releaseFile } from '../../app/host/update/plan.ts';
import type { FeedTexts } from '../../app/host/update/texts.ts';

interface FeedOptions {
  /** Holds the private key; what is served stands in `public` below it. */
  readonly folder: string;
  /** The built application. */
  readonly built: string;
  readonly version: string;
  readonly address: string;
  readonly channel?: string;
  readonly date?: string;
  readonly texts?: FeedTexts;
}

const pack = (bytes: Buffer) => promisify(brotliCompress)(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } });

/** Serves the public part of a feed. */
export function createFeedServer(folder: string): Server {
  const send = serveFiles(join(resolve(folder), 'public'));
  return createServer((request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://feed');
    send(request, response, pathname.slice(1), `http://${request.headers.host}`).catch(() => response.destroy());
  });
}

/** Puts a release into the feed and makes it the newest one of its channel. */
export async function addRelease(options: FeedOptions): Promise<Manifest> {
  const { folder, built, version, address, channel = 'stable', texts } = options;
  const served = join(folder, 'public');
  await mkdir(join(served, 'blobs'), { recursive: true });
  await mkdir(join(served, 'releases'), { recursive: true });

  const paths = (await listFiles(built)).filter(isPartOfRelease).sort();
  const files = await Promise.all(paths.map((path) => addBlob(built, path, join(served, 'blobs'))));
  const publicKey = createPublicKey(await takeKey(folder))
    .export({ type: 'spki', format: 'pem' })
    .toString();
  const date = options.date ?? new Date().toISOString().slice(0, 10);
  const manifest = readManifest({ version, date, feed: { address, key: publicKey }, files }); // As its readers will.
  await writeSigned(folder, `releases/${version}.json`, manifest);
  if (texts?.notes) await writeSigned(folder, 'notes.json', texts.notes);
  if (texts?.news) await writeSigned(folder, 'news.json', texts.news);
  // The pointer comes last: whoever reads it finds everything that it names.
  await writeSigned(folder, `${channel}.json`, { version, manifest: `releases/${version}.json`, blobs: 'blobs/' });
  return manifest;
}

export async function writeSigned(folder: string, name: string, document: unknown): Promise<void> {
  const bytes = Buffer.from(JSON.stringify(document, null, 1));
  await writeFile(join(folder, 'public', name), bytes);
  await writeFile(join(folder, 'public', `${name}.sig`), sign(null, bytes, await takeKey(folder)).toString('base64'));
}

const isPartOfRelease = (path: string) => /^(app|host)\//.test(path);

async function addBlob(built: string, path: string, blobs: string): Promise<FileEntry> {
  const bytes = await readFile(join(built, path));
  const sha = createHash('sha256').update(bytes).digest('hex');
  const packed = isPackable(contentType(path)) ? await pack(bytes) : bytes;
  const isSmaller = packed.length < bytes.length;
  await writeFile(join(blobs, sha), isSmaller ? packed : bytes);
  return [path, bytes.length, sha, isSmaller ? packed.length : 0];
}

async function takeKey(folder: string) {
  const file = join(folder, 'private-key.pem');
  if (!existsSync(file)) {
    const { privateKey } = generateKeyPairSync('ed25519');
    await writeFile(file, privateKey.export({ type: 'pkcs8', format: 'pem' }), { mode: 0o600 });
  }
  return createPrivateKey(await readFile(file));
}

/** Lays an installed copy of a release into a folder of its own, as a user has it. */
export async function installRelease(built: string, folder: string, manifest: Manifest): Promise<void> {
  for (const [path] of manifest.files) await cp(join(built, path), join(folder, path));
  await writeFile(join(folder, releaseFile), JSON.stringify(manifest));
}
