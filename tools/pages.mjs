// Pages for the tools that look at something. One development server and one browser serve everybody who builds in this
// folder: page-server.mjs, which the first of them starts.
import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { statSync } from 'node:fs';
import { connect } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { chromium } from 'playwright-core';
import { findUnseenChromium, unseen } from './browser.mjs';

const fromHere = (path) => fileURLToPath(new URL(path, import.meta.url));

/** Where the server is met. Once its own files change, nobody comes there any more, and the next one starts elsewhere. */
export function meetingPlace() {
  const own = [
    'page-server.mjs',
    'packed-start.mjs',
    'start-groups.mjs',
    'game-pages.mjs',
    'browser.mjs',
    '../vite.config.ts',
  ];
  const files = [...own, '../package-lock.json'].map(fromHere);
  const state = [findUnseenChromium(), ...files.map((file) => `${file} ${statSync(file).mtimeMs}`)].join();
  const name = `orvane-pages-${createHash('sha256').update(state).digest('hex').slice(0, 16)}`;
  return process.platform === 'win32' ? `\\\\.\\pipe\\${name}` : join(tmpdir(), name);
}

async function reachServer() {
  for (let tries = 0; tries < 300; tries++) {
    const socket = connect(meetingPlace());
    try {
      await once(socket, 'connect');
      return socket;
    } catch {
      if (tries === 0) {
        const options = { cwd: fromHere('..'), detached: true, stdio: 'ignore' }; // It keeps no pipe of ours open.
        spawn(process.execPath, [fromHere('page-server.mjs')], options).unref();
      }
      await pause(100);
    }
  }
  throw new Error('The shared browser does not start: `node tools/page-server.mjs` tells why');
}

/** Functions go as their text, for they run in the page. */
const pack = (_key, value) => (typeof value === 'function' ? { functionText: String(value) } : value);

/** `tells` names the kinds of console messages that are printed, or is 'all'. */
const tell = (tells, kind, text) => {
  if (text.includes('GPU stall due to ReadPixels')) return; // Reading pictures back is what tools do.
  if (kind === 'page error' || tells === 'all' || tells.includes(kind)) console.log(`${kind}: ${text}`);
};

/** What stands in for Playwright's page: `page.mouse.move(1, 2)` is noted step by step and sent once it is awaited. */
const sender = (send, steps = []) =>
  new Proxy(() => {}, {
    get(_target, name) {
      if (name !== 'then') return sender(send, [...steps, { name }]);
      if (!steps.at(-1)?.words) return undefined; // Not called yet, thus nothing to wait for.
      return (done, failed) => send(steps).then(done, failed);
    },
    apply: (_target, _self, words) => sender(send, [...steps.slice(0, -1), { ...steps.at(-1), words }]),
  });

/**
 * Hands `use` a page in a browser context of its own, which ends with it. `options` are Playwright's for a context;
 * `tells` names the kinds of console messages that are printed. Every call on the page is to be awaited.
 */
export async function withPage({ tells = ['error', 'warning'], ...options }, use) {
  const socket = await reachServer();
  const waiting = new Map();
  const ask = (question) =>
    new Promise((done, failed) => {
      waiting.set(waiting.size, { done, failed });
      socket.write(`${JSON.stringify({ id: waiting.size - 1, ...question }, pack)}\n`);
    });
  createInterface({ input: socket }).on('line', (line) => {
    const { id, kind, text, result, bytes, error } = JSON.parse(line);
    if (kind) return tell(tells, kind, text);
    if (error) waiting.get(id).failed(Object.assign(new Error(error), { stack: error }));
    else waiting.get(id).done(bytes ? Buffer.from(bytes, 'base64') : result);
  });
  socket.on('close', () => {
    for (const { failed } of waiting.values()) failed(new Error('The shared browser has ended'));
  });
  try {
    await ask({ options });
    return await use(sender((steps) => ask({ steps })));
  } finally {
    socket.end();
  }
}

/**
 * The same in a browser of one's own, for whoever measures: others draw in the shared one. The page is Playwright's own,
 * and `use` is also given a function that tells how many milliseconds of processor time the browser has taken so far.
 * Load on the machine falsifies clocks, but not those.
 */
export const withOwnPage = ({ tells = ['error', 'warning'], ...options }, use) =>
  withPage({}, async (shared) => {
    await shared.goto('controls.html');
    const baseURL = new URL('.', await shared.url()).href;
    const browser = await chromium.launch({ executablePath: findUnseenChromium(), args: unseen });
    try {
      const page = await browser.newPage({ baseURL, ...options });
      page.on('pageerror', (error) => tell(tells, 'page error', error.stack || String(error)));
      page.on('console', (message) => tell(tells, message.type(), message.text()));
      const session = await browser.newBrowserCDPSession();
      const processorTime = async () => {
        const { processInfo } = await session.send('SystemInfo.getProcessInfo');
        return 1000 * processInfo.reduce((sum, { cpuTime }) => sum + cpuTime, 0);
      };
      return await use(page, processorTime);
    } finally {
      await browser.close();
    }
  });
