/*
 * Fetches signed documents, compares installed files with a release, downloads missing blobs into
 * a staging folder and swaps them in through a journal. An update passes through `space`,
 * `download` and `apply`: the first two look for blobs whose names are absent from staging, and
 * `apply` hashes what it needs again before the journal starts. Staged files are named by their
 * SHA-256, so these calls share progress through the disk and keep no state in memory. Network,
 * signature and content failures come out as `UpdaterError`, a stopped transfer as
 * `TransferStopped`.
 */
import { createHash, createPublicKey, verify } from 'node:crypto';
import { createWriteStream } from 'node:fs';
import fs from 'node:fs/promises';
import { join } from 'node:path';
import { Readable, Transform } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import type { ReadableStream } from 'node:stream/web';
import { setTimeout as pause } from 'node:timers/promises';
import { createBrotliDecompress } from 'node:zlib';
import { readDocument } from '../whole-file.ts';
import { TransferStopped, UpdaterError } from './errors.ts';
import { errorCode, hashFile, isFile } from './files.ts';
import {
  demandFinished,
  type Journal,
  type Places,
  recover,
  runJournal,
  runRollback,
  startJournal,
} from './journal.ts';
import {
  downloadSize,
  type FileEntry,
  type FileToPut,
  type Manifest,
  type Release,
  releaseFile,
  type UpdatePlan,
} from './plan.ts';

/** Left free on the disk beyond what an update needs: the backup of the replaced files, and room to breathe. */
const SPACE_MARGIN = 64 * 1024 * 1024;

/** Nobody has signed for a document before it is whole: it must not fill the memory. */
const longestDocument = 32 * 1024 * 1024;
/** A server may take the call and then say nothing, or a word a minute. */
const patience = 30_000;

interface UpdaterSettings {
  /** Address of the document that names the newest release. */
  readonly pointer: string;
  /** The feed's public key, in PEM. */
  readonly publicKey: string;
  readonly places: Places;
  readonly fetch?: typeof fetch;
  /** A first value of 0 lets tests go on at once after a failure. */
  readonly retryDelays?: readonly number[];
}

export interface Update {
  readonly manifest: Manifest;
  readonly plan: UpdatePlan;
  readonly blobsUrl: string;
}

export interface DownloadProgress {
  /**
   * Bytes as they cross the network, so packed sizes count here, with blobs staged earlier already
   * included.
   */
  readonly done: number;
  readonly total: number;
  readonly file: string;
  readonly filesDone: number;
  readonly files: number;
}

interface DownloadOptions {
  readonly onProgress?: (progress: DownloadProgress) => void;
  readonly signal?: AbortSignal;
  readonly concurrency?: number;
}

interface ScanProgress {
  readonly done: number;
  readonly total: number;
  readonly file: string;
}

export type Updater = ReturnType<typeof createUpdater>;

/** Fetches signed releases, stages their files, and replaces the installed ones so that nothing is ever half done. */
export function createUpdater({ pointer, publicKey, places, retryDelays = [], ...settings }: UpdaterSettings) {
  const client = settings.fetch ?? fetch;
  const staged = (sha: string) => join(places.staging, sha);

  // Tries twice at most: only a call that gives no response is repeated, while an HTTP error
  // status is thrown at once.
  async function request(address: string, signal?: AbortSignal, retried = false): Promise<Response> {
    let response: Response;
    try {
      response = await client(address, { cache: 'no-store', signal });
    } catch (error) {
      if (signal?.aborted) throw new TransferStopped();
      if (retried) throw offline(address, error);
      // A first entry of 0 skips the wait; anything else, also an empty list, waits one second. An
      // abort during the wait is swallowed because the next line turns it into `TransferStopped`.
      if (retryDelays[0] !== 0) await pause(1000, undefined, { signal }).catch(() => {});
      if (signal?.aborted) throw new TransferStopped();
      return request(address, signal, true);
    }
    if (response.ok) return response;
    response.body?.cancel().catch(() => {});
    throw new UpdaterError('http', `${address}: HTTP ${response.status}`, { status: response.status });
  }

  // One limit spans both tries, the pause between them and the reading of the body. The bytes are
  // not verified here; `getSigned` does that.
  async function getBytes(address: string, signal?: AbortSignal, retried = false): Promise<Buffer> {
    const limit = AbortSignal.timeout(patience);
    const chunks: Uint8Array[] = [];
    let size = 0;
    try {
      const response = await request(address, signal ? AbortSignal.any([signal, limit]) : limit, retried);
      for await (const chunk of (response.body ?? []) as AsyncIterable<Uint8Array>) {
        size += chunk.length;
        if (size > longestDocument) throw new Error('it does not end'); // Leaving the loop ends the transfer.
        chunks.push(chunk);
      }
      return Buffer.concat(chunks);
    } catch (error) {
      if (signal?.aborted) throw new TransferStopped();
      if (error instanceof UpdaterError) throw error;
      throw offline(address, limit.aborted ? limit.reason : error);
    }
  }

  async function getSigned<Document = unknown>(address: string, query = ''): Promise<Document> {
    const [bytes, companion] = await Promise.all([getBytes(address + query), getBytes(`${address}.sig${query}`)]);
    // The signature covers the raw bytes, so it is checked before they are parsed.
    if (!isSigned(bytes, companion.toString('utf8').trim(), publicKey)) {
      throw new UpdaterError('signature', `bad signature: ${address}`);
    }
    return JSON.parse(bytes.toString('utf8'));
  }

  async function texts() {
    const optional = (address: string) =>
      getSigned(address).catch((error) => {
        // A 404 for either the document or its `.sig` gives null; a bad signature still fails the
        // whole of `texts`.
        if (error instanceof UpdaterError && error.status === 404) return null;
        throw error;
      });
    // The query changes once a minute: 119,000 ms gives `t=1` and 120,000 ms gives `t=2`, so a
    // cache that keeps queries apart cannot answer from an earlier minute.
    const found = await getSigned(pointer, `?t=${Math.floor(Date.now() / 60_000)}`);
    const [notes, news] = await Promise.all(
      ['notes.json', 'news.json'].map((name) => optional(new URL(name, pointer).href)),
    );
    return { pointer: found, notes, news };
  }

  async function scan(entries: readonly FileEntry[], onProgress?: (progress: ScanProgress) => void) {
    const total = entries.reduce((sum, [, size]) => sum + size, 0);
    const damaged: string[] = [];
    let done = 0;
    for (const [path, size, sha] of entries) {
      if (!(await isWhole(join(places.folder, path), size, sha))) damaged.push(path);
      // Damaged files add their expected size too, so `done` ends exactly at `total`.
      done += size;
      onProgress?.({ done, total, file: path });
    }
    return damaged;
  }

  // Goes by name without hashing: `fetchBlob` gives a blob this name only after checking it.
  async function missing({ blobs }: UpdatePlan): Promise<FileToPut[]> {
    const present = await Promise.all(blobs.map(({ sha }) => isFile(staged(sha))));
    return blobs.filter((_, index) => !present[index]);
  }

  async function space({ plan }: Update) {
    // Each missing blob counts as downloaded and as unpacked: 10 MiB that unpack to 30 MiB need 40
    // MiB, with the margin 104 MiB.
    const need = (await missing(plan)).reduce((sum, blob) => sum + downloadSize(blob) + blob.size, SPACE_MARGIN);
    const { bavail, bsize } = await fs.statfs(places.folder);
    const free = bavail * bsize;
    return { ok: free >= need, need, free };
  }

  // Workers take blobs from one shared queue until it is empty or one of them fails. Blobs
  // finished before a failure stay staged for the next call; a half-loaded one starts again from
  // its first byte.
  async function download({ plan, blobsUrl }: Update, options: DownloadOptions = {}) {
    const { onProgress, signal, concurrency = 6 } = options;
    await fs.mkdir(places.staging, { recursive: true });
    const queue = await missing(plan);
    const total = plan.bytes;
    const files = plan.blobs.length;
    // With 100 bytes in the plan and 40 still missing, progress starts at 60.
    let done = total - queue.reduce((sum, blob) => sum + downloadSize(blob), 0);
    let filesDone = files - queue.length;
    // The first failure stops the other transfers too.
    const failure = new AbortController();
    const stop = signal ? AbortSignal.any([signal, failure.signal]) : failure.signal;

    const work = async () => {
      for (let blob = queue.shift(); blob && !failure.signal.aborted; blob = queue.shift()) {
        const { path } = blob;
        await fetchBlob(blobsUrl, blob, stop, (received) => {
          done += received;
          onProgress?.({ done, total, file: path, filesDone, files });
        });
        filesDone++;
      }
    };
    // Three blobs start three workers even when six are allowed; an empty queue starts none.
    const workers = Array.from({ length: Math.min(concurrency, queue.length) }, work);
    try {
      await Promise.all(workers);
    } catch (error) {
      failure.abort();
      // The other workers may still be running when `Promise.all` rejects. Waiting for them keeps
      // late writes out of staging once the caller has the error.
      await Promise.allSettled(workers);
      throw error;
    }
    return { done, total };
  }

  /** A blob gets its name in the staging folder only when it is whole and is what the release asks for. */
  async function fetchBlob(
    blobsUrl: string,
    blob: FileToPut,
    signal: AbortSignal,
    onReceived: (bytes: number) => void,
  ) {
    // Without a closing slash, `new URL` would replace the last part of `blobsUrl` instead of
    // adding to it.
    const address = new URL(blob.sha, blobsUrl.replace(/\/?$/, '/')).href;
    const half = `${staged(blob.sha)}.half`;
    const response = await request(address, signal);
    const hash = createHash('sha256');
    let received = 0;
    let size = 0;
    // Counts bytes before unpacking, and ends the transfer once there are more than the release
    // states.
    const count = new Transform({
      transform(chunk: Buffer, _, pass) {
        received += chunk.length;
        onReceived(chunk.length);
        pass(received > downloadSize(blob) ? damaged(blob) : null, chunk);
      },
    });
    // Works after unpacking, since size and hash describe the finished file. The limit stops a
    // small packed blob from unpacking until the disk is full.
    const check = new Transform({
      transform(chunk: Buffer, _, pass) {
        size += chunk.length;
        hash.update(chunk);
        pass(size > blob.size ? damaged(blob) : null, chunk);
      },
    });
    try {
      const body = response.body ? Readable.fromWeb(response.body as ReadableStream) : Readable.from([]);
      const unpack = blob.packed ? [createBrotliDecompress()] : [];
      // `flush` puts the content on the disk before the file closes, so the rename below names
      // data that is already stored.
      await pipeline([body, count, ...unpack, check, createWriteStream(half, { flush: true })], { signal });
      if (size !== blob.size || hash.digest('hex') !== blob.sha) throw damaged(blob);
    } catch (error) {
      // Asked first, because an abort also arrives here as an ordinary stream error.
      if (signal.aborted) throw new TransferStopped();
      // What the feed serves as packed cannot be unpacked.
      if (/^(ERR__|Z_)/.test(errorCode(error))) throw damaged(blob);
      if (error instanceof TypeError) throw offline(address, error);
      throw error;
    }
    await fs.rename(half, staged(blob.sha));
  }

  const installed = async () => (await readDocument(join(places.folder, releaseFile))) as Release | undefined;

  // Checks every staged blob before the journal starts, so a missing one ends the call with no
  // journal begun.
  async function apply({ manifest, plan }: Update): Promise<Release> {
    await demandFinished(places);
    for (const { path, size, sha } of plan.put) {
      if (await isWhole(staged(sha), size, sha)) continue;
      // `missing` goes by names, so a bad blob left here would not be downloaded again.
      await fs.rm(staged(sha), { force: true });
      throw new UpdaterError('staging', `not downloaded: ${path}`);
    }
    const local = await installed().catch(() => undefined);
    const from = local?.version ?? 'unknown';
    // Applying the installed version again keeps the older `previous`. With 1.4 installed over
    // 1.3, applying 1.4 records `1.4-repair` and previous 1.3; applying 1.5 records `1.4` and
    // previous 1.4.
    const isRepair = from === manifest.version;
    const journal: Journal = {
      type: 'apply',
      from: isRepair ? `${from}-repair` : from,
      to: manifest.version,
      ops: [
        ...plan.put.map(({ path, sha }) => ({ action: 'put', path, sha }) as const),
        ...plan.remove.map((path) => ({ action: 'remove', path }) as const),
      ],
      release: { ...manifest, previous: isRepair ? local?.previous : local?.version },
    };
    await startJournal(places, journal);
    await runJournal(places, journal);
    return journal.release;
  }

  /** Drops staged files that the release does not need: leavings of releases that were never applied. */
  async function forgetStaged(kept: readonly FileEntry[]): Promise<void> {
    // Names ending in `.half` match no hash and go too, so this must not run beside a `download`.
    const shas = new Set(kept.map(([, , sha]) => sha));
    const names = await fs.readdir(places.staging).catch(() => []);
    await Promise.all(names.filter((name) => !shas.has(name)).map((name) => fs.rm(staged(name), { force: true })));
  }

  return {
    getBytes,
    getSigned,
    texts,
    scan,
    space,
    download,
    apply,
    forgetStaged,
    installed,
    runRollback: async (version: string) => {
      await demandFinished(places);
      await runRollback(places, version);
    },
    recover: () => recover(places),
  };
}

const offline = (address: string, error: unknown) =>
  new UpdaterError('offline', `${address}: ${systemMessage(error)}`, { cause: error });

const damaged = ({ path }: FileToPut) => new UpdaterError('staging', `damaged in the feed: ${path}`);

/**
 * Compares sizes first, which spares hashing a file that cannot match. Any failure, such as a
 * missing file, counts as not whole.
 */
async function isWhole(path: string, size: number, sha: string): Promise<boolean> {
  try {
    return (await fs.stat(path)).size === size && (await hashFile(path)) === sha;
  } catch {
    return false;
  }
}

/**
 * `null` leaves the digest to the key type, as Ed25519 needs. A malformed key or signature gives
 * false, which `getSigned` reports as a bad signature.
 */
function isSigned(bytes: Buffer, signature: string, publicKey: string): boolean {
  try {
    return verify(null, bytes, createPublicKey(publicKey), Buffer.from(signature, 'base64'));
  } catch {
    return false;
  }
}

/** The reason of a failed request stands inside the error that `fetch` gives. */
function systemMessage(error: unknown): string {
  const { message, cause } = error as Error;
  return (cause as Error | undefined)?.message || message;
}
