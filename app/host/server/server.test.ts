import { createHash } from 'node:crypto';
import { mkdir, mkdtemp, rm, symlink, writeFile } from 'node:fs/promises';
import { createServer, request, type Server } from 'node:http';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createSite, isAppUrl, listenOn } from './server.ts';

const oldOrigin = 'http://127.0.0.1:19980';
let root: string;
let port: number;
let server: Server;

beforeAll(async () => {
  root = await mkdtemp(join(tmpdir(), 'orvane-site-'));
  const files = {
    'app/index.html': 'desktop '.repeat(500),
    'app/page.html': '<script> a() </script><script type="module" src="./js/main-abc.js"></script>',
    'app/film.mp4': '0123456789',
    'app/js/main-abc.js': 'hashed',
    'app/.vite/manifest.json': '{"main.ts":{"file":"js/main-abc.js"}}',
    'launcher/index.html': 'launcher',
    'secret.txt': 'secret',
  };
  for (const [path, text] of Object.entries(files)) {
    await mkdir(dirname(join(root, path)), { recursive: true });
    await writeFile(join(root, path), text);
  }
  await symlink(join(root, 'secret.txt'), join(root, 'app/link.txt'));
  server = createSite({
    pages: join(root, 'app'),
    launcher: join(root, 'launcher'),
    origins: () => [oldOrigin, `http://127.0.0.1:${port}`],
  });
  port = await listenOn(server, 0);
});
afterAll(async () => {
  server.close();
  await rm(root, { recursive: true });
});

interface Answer {
  readonly status: number;
  readonly text: string;
  readonly headers: NodeJS.Dict<string | string[]>;
}

/** Sends the path exactly as it stands: `fetch` would tidy it up first. */
const get = (path: string, headers: Record<string, string> = {}) =>
  new Promise<Answer>((resolve, reject) => {
    const asked = request({ port, host: '127.0.0.1', path, headers }, async (response) => {
      const chunks: Buffer[] = [];
      for await (const chunk of response) chunks.push(chunk);
      resolve({ status: response.statusCode!, text: Buffer.concat(chunks).toString(), headers: response.headers });
    });
    asked.once('error', reject).end();
  });

const asked: [path: string, headers: Record<string, string>, expected: object][] = [
  ['/launcher/', {}, { status: 200, text: 'launcher' }],
  ['/film.mp4', { range: 'bytes=2-4' }, { status: 206, text: '234', headers: { 'content-range': 'bytes 2-4/10' } }],
  ['/film.mp4', { range: 'bytes=7-' }, { status: 206, text: '789' }],
  ['/film.mp4', { range: 'bytes=-2' }, { status: 206, text: '89' }],
  ['/film.mp4', { range: 'bytes=10-' }, { status: 416, headers: { 'content-range': 'bytes */10' } }],
  ['/film.mp4', { range: 'bytes=2-4', 'if-range': '"other"' }, { status: 200, text: '0123456789' }],
  ['/js/main-abc.js', {}, { headers: { 'cache-control': expect.stringContaining('immutable') } }],
  ['/index.html', {}, { status: 200, headers: { 'cache-control': 'no-cache' } }],
  ['/missing.js', {}, { status: 404 }],
  ['/%', {}, { status: 400 }],
  ['/../secret.txt', {}, { status: 404 }],
  ['/..%2fsecret.txt', {}, { status: 404 }],
  ['/..%5csecret.txt', {}, { status: 404 }],
  ['/link.txt', {}, { status: 404 }],
  ['/film.mp4%00', {}, { status: 404 }],
  ['/', { host: 'elsewhere.example' }, { status: 403 }],
  ['/', { host: '127.0.0.1:1' }, { status: 403 }],
  [
    '/?start=desktop',
    { host: 'localhost:19980' },
    { status: 302, headers: { location: `${oldOrigin}/?start=desktop` } },
  ],
  [`${oldOrigin}/launcher/`, { host: '127.0.0.1:19980' }, { status: 200, text: 'launcher' }],
  ['http://elsewhere.example/', { host: 'elsewhere.example' }, { status: 403 }],
  ['/skyglass/page?url=x', {}, { status: 503 }],
];
for (const [path, headers, expected] of asked) {
  test(`${path} ${JSON.stringify(headers)}`, async () => expect(await get(path, headers)).toMatchObject(expected));
}

test('pages are packed, and sent again only when they have changed', async () => {
  const headers = { 'accept-encoding': 'gzip, br' };
  const first = await get('/', headers);
  expect(first.headers['content-encoding']).toBe('br');
  expect(Number(first.headers['content-length'])).toBeLessThan(100);
  const again = await get('/', { ...headers, 'if-none-match': String(first.headers.etag) });
  expect(again).toMatchObject({ status: 304, text: '' });
});

test('a page may run the scripts that were built into it, and no others', async () => {
  const { headers } = await get('/page.html');
  expect(headers['content-security-policy']).toContain(
    `script-src 'self' 'sha256-${createHash('sha256').update(' a() ').digest('base64')}';`,
  );
  expect((await get('/js/main-abc.js')).headers['content-security-policy']).toContain("script-src 'self';");
});

test('a problem report goes on to its receiver, but only from our own page', async () => {
  const receiver = createServer(async (asked, response) => {
    const parts: Buffer[] = [];
    for await (const part of asked) parts.push(part);
    response.writeHead(422).end(`${asked.method} ${asked.headers['content-type']} ${Buffer.concat(parts)}`);
  });
  const address = `http://127.0.0.1:${await listenOn(receiver, 0)}/in`;
  const post = (headers: Record<string, string>) =>
    fetch(`http://127.0.0.1:${port}/orvane/report`, { method: 'POST', body: 'text', headers });
  const answer = await post({ 'X-Orvane-Receiver': address, 'Content-Type': 'text/x' });
  expect([answer.status, await answer.text()]).toEqual([422, 'POST text/x text']);
  receiver.close();
  receiver.closeAllConnections();
  expect((await post({ 'X-Orvane-Receiver': address })).status).toBe(502);
  expect((await post({ 'X-Orvane-Receiver': 'file:///etc/hosts' })).status).toBe(400);
  expect((await post({})).status).toBe(405); // All that a form elsewhere can send.
});

test('after a taken port the same server takes a free one', async () => {
  const other = createServer();
  await expect(listenOn(other, port)).rejects.toThrow('EADDRINUSE');
  expect(await listenOn(other, 0)).toBeGreaterThan(0);
  expect(other.listenerCount('error')).toBe(0);
  other.close();
});

const addresses: [address: string, isOurs: boolean][] = [
  ['http://127.0.0.1:5/page?x', true],
  ['http://127.0.0.1:55/', false],
  ['https://127.0.0.1:5/', false],
  ['http://127.0.0.1:5@elsewhere.example/', false],
  ['about:blank', false],
  ['file:///index.html', false],
  ['page', false],
];
for (const [address, isOurs] of addresses) {
  test(`${address} is ${isOurs ? '' : 'not '}ours`, () => expect(isAppUrl(address, 'http://127.0.0.1:5')).toBe(isOurs));
}
