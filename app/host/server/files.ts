/*
 * Answers requests for files below one folder, with content type, policy, tag and caching headers,
 * and packed where that fits. A path is first resolved by `findFile`; then the tag may allow a
 * 304, and otherwise the file goes out packed from memory or streamed from disk, whole or as one
 * range. The maps inside `serveFiles` last as long as the function it returns, and keep packed
 * bytes, policies and the files whose names change with their content.
 */
import { createReadStream, existsSync, readFileSync } from 'node:fs';
import { readFile, realpath, stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { join, sep } from 'node:path';
import { pipeline } from 'node:stream';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { policyFor } from './policy.ts';
import { contentType, isPackable } from './types.ts';

const packers = {
  // Quality 5 of at most 11, since packing happens while a request waits.
  br: (bytes: Buffer) =>
    promisify(brotliCompress)(bytes, {
      params: { [constants.BROTLI_PARAM_QUALITY]: 5, [constants.BROTLI_PARAM_SIZE_HINT]: bytes.length },
    }),
  gzip: (bytes: Buffer) => promisify(gzip)(bytes),
};
type Packing = keyof typeof packers;

/** `origin`: where the browser believes the file to be. */
type SendFile = (request: IncomingMessage, response: ServerResponse, path: string, origin: string) => Promise<void>;

/** Answers requests for the files below `root`, and for nothing else. */
export function serveFiles(root: string): SendFile {
  // Read once when the server is made; a later build in the same folder is not noticed.
  const lasting = listLastingFiles(root);
  const packed = new Map<string, Promise<Buffer>>();
  const found = new Map<string, Found>();
  const policies = new Map<string, string>();

  function pack(file: string, tag: string, packing: Packing): Promise<Buffer> {
    // The tag holds size and time of change, so an edited file gets a new key and is packed again.
    const key = `${tag}${packing}${file}`;
    let bytes = packed.get(key);
    if (!bytes) {
      bytes = readFile(file).then(packers[packing]);
      // Promises are stored, so requests that come together share one packing. A failed one is
      // removed, so that the next request tries again; those already waiting still see the error.
      bytes.catch(() => packed.delete(key));
      packed.set(key, bytes);
    }
    return bytes;
  }

  /** Workers have a policy of their own, and pictures one when they are opened as a page: so each file brings it. */
  async function policyOf({ path, changed }: Found, type: string, origin: string): Promise<string> {
    const isPage = type.startsWith('text/html');
    // A page's policy depends on its text, so the key changes whenever the page does. All other
    // files of an origin share one.
    const key = isPage ? `${origin}${changed}${path}` : origin;
    let policy = policies.get(key);
    if (!policy) {
      policy = policyFor(origin, isPage ? await readFile(path, 'utf8') : '');
      policies.set(key, policy);
    }
    return policy;
  }

  return async (request, response, path, origin) => {
    // Lasting files are looked up on disk once. Others are looked up at each request, so an edit
    // shows in the tag at once.
    const file = found.get(path) ?? (await findFile(root, path));
    if (!file) return refuse(response, 404, 'Not found');
    if (lasting.has(path)) found.set(path, file);
    const type = contentType(file.path);
    // A range counts bytes of the plain file, so a request for one is never answered packed.
    const packing = isPackable(type) && !request.headers.range ? choosePacking(request) : undefined;
    // Size and time in base 36, then the packing: 1296 bytes begin with `"100-`. The packed and
    // plain forms of a file have different bytes and so need different tags.
    const tag = `"${file.size.toString(36)}-${file.changed.toString(36)}${packing ?? ''}"`;
    response.setHeader('Content-Type', type);
    response.setHeader('Content-Security-Policy', await policyOf(file, type, origin));
    response.setHeader('ETag', tag);
    response.setHeader('Cache-Control', lasting.has(path) ? 'public, max-age=31536000, immutable' : 'no-cache');
    // Set even when this answer is plain, so that a cache does not hand one form to a browser that
    // asked for the other.
    if (isPackable(type)) response.setHeader('Vary', 'Accept-Encoding');
    if (request.headers['if-none-match']?.split(/,\s*/).includes(tag)) return void response.writeHead(304).end();

    if (packing) {
      const bytes = await pack(file.path, tag, packing);
      response.setHeader('Content-Encoding', packing);
      response.setHeader('Content-Length', bytes.length);
      response.end(request.method === 'HEAD' ? undefined : bytes);
      return;
    }
    response.setHeader('Accept-Ranges', 'bytes');
    // The browser wants to go on with a file that has changed since: it gets the whole new one and
    // not a piece that does not fit.
    const stale = request.headers['if-range'] !== undefined && request.headers['if-range'] !== tag;
    const range = stale ? undefined : readRange(request.headers.range, file.size);
    if (range === 'outside') {
      response.setHeader('Content-Range', `bytes */${file.size}`);
      return refuse(response, 416, 'Range not satisfiable');
    }
    // Both ends are inclusive: a file of 50 bytes runs from 0 to 49.
    const { start, end } = range ?? { start: 0, end: file.size - 1 };
    if (range) response.setHeader('Content-Range', `bytes ${start}-${end}/${file.size}`);
    response.writeHead(range ? 206 : 200, { 'Content-Length': end - start + 1 });
    // An empty file has an end of -1 and a length of 0, and there is nothing to read.
    if (request.method === 'HEAD' || end < start) return void response.end();
    pipeline(createReadStream(file.path, { start, end }), response, () => {}); // A reader that went away is no fault.
  };
}

export function refuse(response: ServerResponse, status: number, reason: string): void {
  // The file's tag may already be set, as with a 416, and must not go out with the text of a
  // refusal. Type and caching are overwritten by the next line.
  response.removeHeader('ETag');
  response.writeHead(status, { 'Content-Type': 'text/plain; charset=utf-8', 'Cache-Control': 'no-store' });
  response.end(reason);
}

interface Found {
  readonly path: string;
  readonly size: number;
  readonly changed: number;
}

async function findFile(root: string, path: string): Promise<Found | undefined> {
  const parts = path.split('/');
  // Hidden files, parent folders, drive letters and streams are no part of the application.
  // biome-ignore lint/suspicious/noControlCharactersInRegex: a zero ends a path for the system
  if (parts.some((part) => part.startsWith('.') || /[\\:\u0000]/.test(part))) return undefined;
  try {
    // Both paths are resolved through links before they are compared, so a link that leads out of
    // `root` finds nothing. A missing file makes this throw and ends as undefined, which becomes a
    // 404.
    const [folder, found] = await Promise.all([realpath(root), realpath(join(root, ...parts))]);
    // With the separator, a neighbour such as `app-old` does not pass for something inside `app`.
    if (!found.startsWith(folder + sep)) return undefined;
    const about = await stat(found);
    // A folder counts as not found. The time is rounded because a fraction would make the tag
    // long.
    return about.isFile() ? { path: found, size: about.size, changed: Math.round(about.mtimeMs) } : undefined;
  } catch {
    return undefined;
  }
}

function choosePacking(request: IncomingMessage): Packing | undefined {
  const accepted = String(request.headers['accept-encoding'] ?? '').split(/,\s*/);
  // The order here decides, not the browser's: `br` wins when both are accepted.
  return (['br', 'gzip'] as const).find((packing) => accepted.includes(packing));
}

/** One range is answered; of several the whole file is an allowed answer. */
function readRange(header: string | undefined, size: number) {
  // A missing header, several ranges or another unit leave both parts empty, and the whole file is
  // sent.
  const [, first = '', last = ''] = /^bytes=(\d*)-(\d*)$/.exec(header ?? '') ?? [];
  if (!first && !last) return undefined;
  // A lone second number counts from the end: `bytes=-20` of 50 bytes starts at 30. More than the
  // file holds starts at 0.
  const start = first ? Number(first) : Math.max(0, size - Number(last));
  // An end past the file is cut back: `bytes=0-99` of 50 bytes ends at 49.
  const end = first && last ? Math.min(Number(last), size - 1) : size - 1;
  // A start at or past the size lands here, as does a range written backwards, and `serveFiles`
  // answers 416.
  return start > end ? 'outside' : { start, end };
}

/** Files whose name holds a hash of their content never change: the browser need not ask for them again. */
function listLastingFiles(root: string): Set<string> {
  const manifest = join(root, '.vite/manifest.json');
  // Without a manifest no file is lasting, and each is sent with `no-cache`.
  if (!existsSync(manifest)) return new Set();
  const chunks = Object.values(
    JSON.parse(readFileSync(manifest, 'utf8')) as Record<string, { file: string; css?: string[]; assets?: string[] }>,
  );
  // The manifest's paths are relative to `root`, and the requested path is compared with them as
  // it stands.
  return new Set(chunks.flatMap(({ file, css = [], assets = [] }) => [file, ...css, ...assets]));
}
