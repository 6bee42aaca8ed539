/*
 * Runs a real headless browser against a small local server and checks which frames may call the
 * host, and that stored data outlives a change of port. The server puts a script into the page by
 * its path, and `hear` opens that page and waits until the script calls `report`. Both tests share
 * one server and one profile folder, so each browser is closed before the next one starts, and the
 * second test counts on no earlier visit to `/visit`.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { answerSystem } from './answer-system.ts';
import type { Bridge } from './browser/bridge.ts';
import { type AppWindow, Browser } from './browser/browser.ts';
import { findBrowser } from './browser/find.ts';
import { listenOn } from './server/server.ts';

/** Asks everything from each kind of frame, and tells the test what was answered. */
const askEverything = `
  const ask = async (page, operation) => {
    const value = await page.orvaneNative[operation]().catch(error => error.message);
    return value?.subarray ? String.fromCharCode(...value.slice(1, 4)) : value;
  };
  const frame = async address => {
    const element = document.body.appendChild(document.createElement('iframe'));
    if (address) await new Promise(loaded => { element.onload = loaded; element.src = address; });
    return element.contentWindow;
  };
  const pages = {
    page: window, inner: await frame('/inner'), blank: await frame(''), guest: await frame('/skyglass/page?url=x'),
  };
  const answers = {};
  for (const [name, page] of Object.entries(pages)) {
    answers[name] = [await ask(page, 'capture'), await ask(page, 'pendingUpdate'), await ask(page, 'openLauncher')];
  }
  orvaneNative.report(answers);`;

/**
 * `localStorage` keeps strings, so the reported count is `'1'` and not 1.
 */
const countVisits = `
  localStorage.visits = Number(localStorage.visits ?? 0) + 1;
  orvaneNative.report(localStorage.visits);`;

const scripts: Record<string, string> = { '/ask': askEverything, '/visit': countVisits };
const server = createServer(({ url = '/' }, response) => {
  const { pathname } = new URL(url, 'http://host'); // Asked as a proxy, it gets the whole address.
  response.setHeader('Content-Type', 'text/html');
  response.end(`<!doctype html><body><script type="module">${scripts[pathname] ?? ''}</script>`);
});
const size = { width: 400, height: 300 };
let profile: string;
let port: number;
let origin: string;

beforeAll(async () => {
  profile = await mkdtemp(join(tmpdir(), 'orvane-profile-'));
  // Port 0 lets the system choose a free one, which then becomes part of the origin.
  port = await listenOn(server, 0);
  origin = `http://127.0.0.1:${port}`;
});
afterAll(async () => {
  server.close();
  server.closeAllConnections();
  // A browser that has just closed may hold its files a moment longer, so the removal is retried.
  await rm(profile, { recursive: true, force: true, maxRetries: 5 });
});

const startBrowser = (servedOn?: number) =>
  new Browser({ program: findBrowser()!, profile, origin, servedOn, flags: ['--headless=new'] });

/** Opens a page and waits for what it reports. */
async function hear(browser: Browser, path: string, bridge: Bridge, opened?: (window: AppWindow) => void) {
  // The promise's function runs at once, so `report` is the real resolver before the window opens.
  let report: (value: unknown) => void = () => {};
  const reported = new Promise((resolve) => {
    report = resolve;
  });
  const operations = { ...bridge.operations, report };
  const window = await browser.openWindow({
    name: 'desktop',
    address: origin + path,
    bridge: { ...bridge, operations },
    size,
  });
  opened?.(window);
  return reported;
}

test('the desktop asks the host, and only the desktop is answered', async () => {
  const browser = startBrowser();
  let mainWindow: AppWindow | undefined;
  const bridge = answerSystem({
    origin,
    // A getter, because the window exists only after the bridge has been handed to it.
    get mainWindow() {
      return mainWindow;
    },
    pendingUpdate: null,
    reopenLauncher: async () => {},
  });
  const refused = ['capture is only for the app', 'only for the app'];
  const answers = await hear(browser, '/ask', bridge, (window) => {
    mainWindow = window;
  });
  // `PNG` is bytes 1 to 3 of the captured image, which follow the first byte of the PNG signature.
  expect(answers).toEqual({
    page: ['PNG', null, true],
    inner: ['PNG', null, true],
    blank: [...refused, true],
    guest: [...refused, 'only for the system window'],
  });
  await browser.close();
  const another = startBrowser();
  // `mainWindow` still holds the window of the first browser, so this page counts as a different
  // window and the launcher is refused.
  const elsewhere = await hear(another, '/ask', bridge);
  expect(elsewhere).toMatchObject({ page: ['PNG', null, 'only for the system window'] });
  await another.close();
});

test('the saved machine is there when a stranger has taken its port', async () => {
  const visit = async (servedOn?: number) => {
    const browser = startBrowser(servedOn);
    const visits = await hear(browser, '/visit', { name: 'orvaneNative', operations: {} });
    await browser.close();
    return visits;
  };
  expect(await visit()).toBe('1');
  // Frees the port for the stranger; open connections are cut because `close` alone would leave
  // them running.
  server.close();
  server.closeAllConnections();
  const stranger = createServer((_, response) => response.end('stranger'));
  await listenOn(stranger, port);
  // The server gets a new port while `origin` keeps the old one. A count of 2 shows that the page
  // came from the server and found the storage of the first visit.
  expect(await visit(await listenOn(server, 0))).toBe('2');
  stranger.close();
});
