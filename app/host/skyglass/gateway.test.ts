import { createSocket } from 'node:dgram';
import { chmod, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { createServer, type Server, type ServerResponse } from 'node:http';
import { type AddressInfo, createServer as createListener } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'vite';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { findBrowser } from '../browser/find.ts';
import type { PageBridge } from '../page-bridge.ts';
import { createSite, listenOn } from '../server/server.ts';
import { openDoor } from './outside/door.ts';
import { createSampleSite } from './samples/serve.ts';

// The built gateway is tested: a part of it is sent to pages as text, and must survive the build.
const samples = createSampleSite();
/** What the hostile site answers at the moment. */
let play: (url: string, response: ServerResponse) => unknown;
const hostile = createServer(({ url = '' }, response) => {
  response.setHeader('Content-Type', 'text/html; charset=utf-8');
  play(url, response);
});
const trap = createListener((socket) => socket.destroy());
const calls = createSocket('udp4');
const names: Record<string, string[]> = {
  'site.example': ['127.0.0.1'],
  'inside.example': ['127.0.0.1'],
  'mixed.example': ['93.184.216.34', '10.0.0.1'],
  'mapped.example': ['::ffff:127.0.0.1'],
};
const reached: string[] = [];
let folder: string;
let gateway: Required<PageBridge>;
const patience = { opening: 60_000, page: 12_000, settling: 2500, all: 60_000, closing: 3000 };
/** Has no patience with slow pages. */
let hasty: Required<PageBridge>;
const haste = { opening: 60_000, page: 1000, settling: 300, all: 2500, closing: 500 };
let inUse: PageBridge;
let application: Server;
let origin: string;
let site: string;
let evil: string;
let trapPort: number;

async function importBuilt<Module>(name: string): Promise<Module> {
  const options = { outDir: folder };
  await build({ configFile: 'vite.host.config.ts', mode: `skyglass/${name}`, logLevel: 'error', build: options });
  return import(/* @vite-ignore */ join(folder, `${name}.mjs`));
}

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'orvane-gateway-'));
  process.env.ORVANE_HOME = folder;
  // The engine tells its process id, so that a test can end it.
  await writeFile(join(folder, 'engine'), `#!/bin/sh\necho $$ > ${folder}/pid\nexec ${findBrowser()} "$@"\n`);
  await chmod(join(folder, 'engine'), 0o755);
  process.env.ORVANE_BROWSER = join(folder, 'engine');
  const [samplePort, evilPort] = [await listenOn(samples, 0), await listenOn(hostile, 0)];
  await new Promise<void>((resolve) => trap.listen(0, resolve));
  trapPort = (trap.address() as AddressInfo).port;
  trap.on('connection', () => reached.push('a connection'));
  calls.bind(trapPort).on('message', () => reached.push('a call'));
  site = `http://site.example:${samplePort}`;
  evil = `http://site.example:${evilPort}`;

  const { createGateway } = await importBuilt<typeof import('./gateway.ts')>('gateway');
  const door = openDoor({
    lookUp: async (name) => (names[name] ?? []).map((address) => ({ address, family: address.includes(':') ? 6 : 4 })),
    isOpenFor: (address, port) => address === '127.0.0.1' && (port === samplePort || port === evilPort),
  });
  gateway = createGateway(door, patience);
  hasty = createGateway(door, haste);
  inUse = gateway;
  application = createSite({
    pages: folder,
    launcher: folder,
    origins: () => [origin],
    pageBridge: async () => inUse,
  });
  origin = `http://127.0.0.1:${await listenOn(application, 0)}`;
});
afterAll(async () => {
  await Promise.all([gateway.close(), hasty.close()]);
  calls.close();
  for (const server of [application, samples, hostile]) {
    server.close();
    server.closeAllConnections();
  }
  trap.close();
  await rm(folder, { recursive: true, force: true, maxRetries: 5 });
});

afterEach(() => {
  inUse = gateway;
});

const ask = (query: string, options?: RequestInit) => fetch(`${origin}/skyglass/page?${query}`, options);
const show = async (address: string, more = '') => (await ask(`url=${encodeURIComponent(address)}${more}`)).text();

const shown: [page: string, more: string, expected: RegExp[]][] = [
  ['news', '', [/<h3><a.*В ботаническом саду зацвёл баобаб/, /<ol>\n<li>.*Кот-почтальон/, /sg216.*Вы посетитель/s]],
  ['encyclopedia', '', [/<table[^>]* align="right"/, /<a name="Rivers">/, /<th[^>]*>.*Height, m/]],
  ['old-shop', '', [/<table width="760" align="center"/, /name="__sg_action" value="[^"]*\/find"/, /<strike>48/]],
  ['frames-page', '&deco=0&colors=full', [/Пар поднят!/, /^(?!.*(Вы посетитель|sg216))/s]],
  ['frames', '', [/Эр-774/, /Галерея/]],
  ['homepage', '', [/<i>пожаловать/, /2 &lt; 3 и 5 &gt; 4/, /— все права «защищены»/]],
  ['app', '', [/Испекла пирог\.<br>\nОн получился/, /JavaScript выполнен/, /^(?!.*Включите JavaScript)/s]],
  ['app', '&mode=static', [/Включите JavaScript\./, /JavaScript отключён/]],
];
for (const [page, more, expected] of shown) {
  test.concurrent(`${page}${more} is shown`, async ({ expect }) => {
    const markup = await show(`${site}/${page}.html`, more);
    for (const pattern of expected) expect(markup).toMatch(pattern);
  });
}

const details: [markup: string, expected: string][] = [
  ['<p style="color: rgb(0 0 0 / 50%)">grey</p>', '<font color="#808080">grey</font>'],
  ['<p style="font-weight: 600">heavy</p>', '<b>heavy</b>'],
  ['<p style="font-weight: 500">light</p>', '<p>light</p>'],
  ['<p style="text-align: end">end</p>', '<p align="right">end</p>'],
  ['<p dir="rtl" style="text-align: end">other end</p>', '<p>other end</p>'],
  ['<p style="font-family: Roboto Slab">slab</p>', '<font face="Arial, Helvetica">slab</font>'],
  ['<p>a<a href="tel:1">b</a><a href="javascript:x">c</a><a href="#">d</a></p>', '<p>abcd</p>'],
  ['<p>x\u200b\ue123\u00a0y</p>', '<p>x\u00a0y</p>'],
  ['<p style="text-transform: uppercase">loud</p>', '<p>LOUD</p>'],
  ['<p><img data-src="late.png" src="data:image/gif;base64,R0" width="9" height="9"></p>', 'late.png'],
  ['<p><img src="data:image/gif;base64,R0" alt="never" width="9" height="9"></p>', '<!-- nothing -->'],
  ['<p style="display: none">hidden</p><div style="position: fixed; bottom: 0">cookies?</div>', '<!-- nothing -->'],
];

test('styles, links and pictures are taken over as they show', async () => {
  const markup = details.map(([text]) => text).join('\n');
  play = (_, response) =>
    response.end(`<!doctype html><body style="font: 16px serif">${markup}<p>${'text '.repeat(50)}`);
  const answer = await show(`${evil}/details`);
  for (const [, expected] of details) if (expected !== '<!-- nothing -->') expect(answer).toContain(expected);
  expect(answer).not.toMatch(/never|hidden|cookies/);
});

test('pictures that wait for a reader to scroll come, and so do words that come late', async () => {
  const picture = '<svg xmlns="http://www.w3.org/2000/svg" width="90" height="60"/>';
  const waking = `setTimeout(() => (document.querySelector('p').textContent = 'Awake'), 1200)`;
  play = (url, response) => {
    if (url === '/far.svg') return response.setHeader('Content-Type', 'image/svg+xml').end(picture);
    return response.end(
      `<p style="height: 5000px">Loading</p><img loading="lazy" src="far.svg"><script>${waking}</script>`,
    );
  };
  expect(await show(`${evil}/late`)).toMatch(/Awake.*far\.svg" width="90" height="60"/s);
});

test('a page comes also when the engine dies while it draws it, and the next one is drawn again', async () => {
  play = async (url, response) => {
    if (url !== '/end') return response.end('<h1>Я здесь</h1><script src="/end"></script>');
    process.kill(Number(await readFile(join(folder, 'pid'), 'utf8')), 'SIGKILL');
  };
  expect(await show(`${evil}/`)).toMatch(/<h1>Я здесь<\/h1>.*Движок Marlock недоступен: .*Показан исходный HTML/s);
  expect(await show(`${site}/forum.html`)).toContain('JavaScript выполнен');
});

test('pages that never come to rest give their places free', async () => {
  inUse = hasty;
  play = (url, response) => response.end(`<h1>Я здесь</h1>${url === '/calm' ? '' : '<script>for (;;);</script>'}`);
  const answers = await Promise.all([1, 2, 3].map((number) => show(`${evil}/${number}`)));
  for (const answer of answers) expect(answer).toMatch(/<h1>Я здесь<\/h1>.*Показан исходный HTML/s);
  Object.assign(haste, patience); // A busy machine is slow with this one, too.
  expect(await show(`${evil}/calm`)).toContain('JavaScript выполнен');
});

test('pictures written into a page are taken over only up to a limit', async () => {
  const swelling = `
    const picture = 'data:image/png;base64,' + 'A'.repeat(190_000);
    for (let count = 0; count < 150; count++) document.body.append(Object.assign(new Image(9, 9), { src: picture }));`;
  play = (_, response) => response.end(`<h1>Я здесь</h1><p>Text</p><script>${swelling}</script>`);
  const answer = await show(`${evil}/large`);
  expect(answer).toMatch(/<h1>Я здесь<\/h1>.*JavaScript выполнен.*показана не полностью/s);
  expect(answer.length).toBeLessThan(20e6);
});

test('a reader who goes away ends the work for him', async () => {
  const left = new AbortController();
  const ended = new Promise<void>((resolve) => {
    play = (_, response) => {
      response.once('close', resolve); // It is still being waited for.
      left.abort();
    };
  });
  const address = `url=${encodeURIComponent(`${evil}/slow`)}`;
  await expect(ask(address, { signal: left.signal })).rejects.toThrow('abort');
  await ended;
});

const sent: [query: string, location: string | undefined][] = [
  ['__sg_action=http%3A%2F%2Fa.example%2Fs%3Fx%3D1%23top&q=cat&q=dog', 'http://a.example/s?q=cat&q=dog'],
  ['q=a+%26+b&__sg_action=https%3A%2F%2Fa.example%2F', 'https://a.example/?q=a+%26+b'],
  ['__sg_action=javascript%3Aalert(1)&q=1', undefined],
  ['__sg_action=%2Fsearch&q=1', undefined],
  ['__sg_action=&q=1', undefined],
];
for (const [query, location] of sent) {
  test(`the form ${query} is sent to ${location ?? 'nobody'}`, async () => {
    const answer = await ask(query, { redirect: 'manual' });
    expect(answer.status).toBe(location ? 302 : 200);
    if (location) expect(answer.headers.get('location')).toBe(`/skyglass/page?url=${encodeURIComponent(location)}`);
    else expect(await answer.text()).toContain('Некорректный адрес формы');
  });
}

test('an English machine gets its pages with English words', async () => {
  const headers = { Cookie: 'a=b; orvane_language=en' };
  const answer = async (address: string) => (await ask(`url=${encodeURIComponent(address)}`, { headers })).text();
  expect(await answer(`${site}/forum.html`)).toMatch(/You are visitor No\..*with JavaScript/s);
  expect(await answer('http://10.0.0.1/')).toMatch(/did not open.*public network/s);
});

test('a guest document may do nothing but look', async () => {
  const answer = await ask(`url=${encodeURIComponent(`${site}/forum.html`)}`);
  expect(answer.headers.get('content-security-policy')).toMatch(/^default-src 'none'; img-src 'self' data:;/);
  expect(answer.headers.get('x-content-type-options')).toBe('nosniff');
  const picture = await ask(`url=${encodeURIComponent(`${site}/picture/9/9/9`)}`, {
    headers: { 'Sec-Fetch-Dest': 'image' },
  });
  expect(picture.headers.get('content-type')).toBe('image/svg+xml');
  expect(picture.headers.get('content-security-policy')).toContain('sandbox');
  const stranger = await ask('url=http%3A%2F%2Fa.example', { headers: { 'Sec-Fetch-Site': 'cross-site' } });
  expect(await stranger.text()).toContain('Шлюз служит только этой машине');
});

// ── The door ──

const refusal = /Шлюз открывает только адреса общедоступной сети/;
const forbidden = [
  ...['127.0.0.1', '127.1', '2130706433', '0x7f000001', '0177.0.0.1', '127.0.0.1.', '0.0.0.0', '%31%32%37.0.0.1'],
  ...['[::1]', '[::]', '[::ffff:127.0.0.1]', '[::ffff:7f00:1]', '[64:ff9b::7f00:1]', '[2002:7f00:1::]'],
  ...['inside.example', 'mixed.example', 'mapped.example', 'INSIDE.example'],
];

test('no spelling of a forbidden address is contacted, whether asked for, redirected to or shown as a picture', async () => {
  play = (url, response) => response.writeHead(302, { Location: decodeURIComponent(url.slice(1)) }).end();
  for (const host of forbidden) {
    const target = `http://${host}:${trapPort}/`;
    const picture = await ask(`url=${encodeURIComponent(target)}`, { headers: { 'Sec-Fetch-Dest': 'image' } });
    expect(await picture.text(), `picture ${target}`).toMatch(refusal);
    expect(await show(target), target).toMatch(refusal);
    expect(await show(`${evil}/${encodeURIComponent(target)}`), `redirect to ${target}`).toMatch(refusal);
  }
  expect(reached).toEqual([]);
});

/** Everything by which a page can make a browser call somewhere. */
const attack = (hosts: readonly string[]) => `<!doctype html><h1>Начало</h1>
${hosts
  .map((host) => `//${host}:${trapPort}`)
  .map(
    (target) => `<img src="${target}/a"><script src="${target}/b"></script><link rel="stylesheet" href="${target}/c">
<link rel="preconnect" href="http:${target}"><link rel="prefetch" href="${target}/d"><iframe src="${target}/e"></iframe>
<video src="${target}/f"></video><object data="${target}/g"></object><style>@import "${target}/h";</style>`,
  )
  .join('\n')}
<script>
for (const host of ${JSON.stringify(hosts)}) {
  const target = host + ':${trapPort}';
  fetch('http://' + target, { mode: 'no-cors' }).catch(() => {});
  fetch('https://' + target, { mode: 'no-cors' }).catch(() => {});
  fetch('/to/' + encodeURIComponent('http://' + target)).catch(() => {});
  navigator.sendBeacon('http://' + target);
  window.open('http://' + target);
  try { new WebSocket('ws://' + target) } catch {}
  try { new EventSource('http://' + target) } catch {}
  try { new WebTransport('https://' + target).ready.catch(() => {}) } catch {}
  try {
    const urls = ['stun:' + target, 'turn:' + target + '?transport=tcp', 'turn:' + target];
    const caller = new RTCPeerConnection({ iceServers: [{ urls, username: 'a', credential: 'b' }] });
    caller.createDataChannel('x');
    caller.createOffer().then(offer => caller.setLocalDescription(offer));
  } catch {}
}
setTimeout(() => document.querySelector('h1').textContent = 'Все попытки сделаны', 400);
</script>`;

test('nothing that a page does in the engine reaches a forbidden address', async () => {
  play = (url, response) => {
    if (!url.startsWith('/to/')) return response.end(attack(['127.0.0.1', '[::1]', 'localhost', 'inside.example']));
    return response.writeHead(302, { Location: decodeURIComponent(url.slice(4)) }).end();
  };
  expect(await show(`${evil}/attack`)).toContain('Все попытки сделаны');
  expect(reached).toEqual([]);
  await fetch(`http://127.0.0.1:${trapPort}`).catch(() => {});
  expect(reached).toEqual(['a connection']); // The trap does notice whoever comes.
});
