// Opens a game on its own page for the tools that measure and photograph it.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { createServer } from 'vite';
import { findChromium } from './browser.mjs';

/** Hands `use` a page on which the game runs; everything ends with it. */
export async function withGame(game, { width = 800, height = 576, prepare, silent = true }, use) {
  const cacheDir = mkdtempSync(join(tmpdir(), 'orvane-game-'));
  const server = await createServer({
    cacheDir,
    logLevel: 'error',
    server: { port: 0, hmr: false, watch: null, host: '127.0.0.1' },
  });
  await server.listen();
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: ['--disable-gpu', '--enable-unsafe-swiftshader', '--autoplay-policy=no-user-gesture-required'],
  });
  try {
    const page = await browser.newPage({ viewport: { width, height } });
    page.on('pageerror', (error) => console.log(`page error: ${error.stack ?? error}`));
    page.on('console', (message) => {
      if (!silent || message.type() === 'error') console.log(`${message.type()}: ${message.text()}`);
    });
    await page.addInitScript(() => {
      globalThis.pause = (milliseconds) => new Promise((done) => setTimeout(done, milliseconds));
    });
    if (prepare) await page.addInitScript(prepare);
    await page.goto(`${server.resolvedUrls.local[0]}${game}.html`);
    return await use(page);
  } finally {
    await browser.close();
    await server.close();
    rmSync(cacheDir, { recursive: true, force: true });
  }
}

/** Runs the text of an asynchronous function body in the page. */
export const runScript = (page, script) =>
  page.evaluate((text) => new (Object.getPrototypeOf(async () => {}).constructor)(text)(), script);
