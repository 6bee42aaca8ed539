// node tools/icon-sheet.mjs OUT.png [WORD...]: all pixel art on one sheet, as the browser draws it.
//   Each picture stands large and small at its own size, on the grey of windows and the teal of the desktop, and
//   enlarged four times. WORDS choose the keys that contain one of them; `gif-` shows the moving pictures of the web.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { createServer } from 'vite';
import { findChromium } from './browser.mjs';

const [picture = 'icon-sheet.png', ...words] = process.argv.slice(2);
const cacheDir = mkdtempSync(join(tmpdir(), 'orvane-icons-'));
const server = await createServer({
  cacheDir,
  logLevel: 'error',
  server: { port: 0, hmr: false, watch: null, host: '127.0.0.1' },
  plugins: [
    {
      name: 'icon-sheet',
      // A module of its own, so that the art of every program is found as the system itself would find it.
      resolveId: (id) => (id === '/icon-sheet.js' ? id : undefined),
      load: (id) =>
        id === '/icon-sheet.js'
          ? `import { Icons, addIcons, addLaterIcons } from '/js/shell/icons.ts';
             for (const [path, art] of Object.entries(import.meta.glob('/js/{programs,sites,games}/**/icon.ts', { eager: true }))) {
               const name = path.split('/').at(-2);
               addIcons({ [name]: art.icon, ...art.icons });
             }
             await addLaterIcons();
             window.sheetIcons = Icons;`
          : undefined,
      configureServer: ({ middlewares }) =>
        void middlewares.use('/sheet', (_request, response) => {
          response.setHeader('content-type', 'text/html');
          response.end('<!doctype html><script type="module" src="/icon-sheet.js"></script>');
        }),
    },
  ],
});
await server.listen();
const browser = await chromium.launch({ executablePath: findChromium() });
try {
  const page = await browser.newPage({ viewport: { width: 1296, height: 800 } });
  page.on('pageerror', (error) => console.log(`page error: ${error.stack ?? error}`));
  await page.goto(`${server.resolvedUrls.local[0]}sheet`);
  await page.waitForFunction(() => window.sheetIcons);
  const count = await page.evaluate((words) => {
    const wanted = (key) => (words.length ? words.some((word) => key.includes(word)) : !key.startsWith('gif-'));
    const keys = Object.keys(window.sheetIcons).filter(wanted);
    const box = (key, size, x, y) =>
      `<i style="left:${x}px;top:${y}px;width:${size}px;height:${size}px">${window.sheetIcons[key]}</i>`;
    const moving = (key) => window.webGif(key.slice(4), 4) + window.webGif(key.slice(4), 1);
    const still = (key) => box(key, 128, 0, 0) + box(key, 32, 132, 2) + box(key, 16, 140, 40) + box(key, 32, 132, 66);
    const cell = (key) =>
      key.startsWith('gif-')
        ? `<p>${moving(key)}${key}</p>`
        : `<div>${still(key)}${box(key, 16, 140, 104)}${key}</div>`;
    document.head.insertAdjacentHTML(
      'beforeend',
      `<style>
        body { margin: 4px; background: #c0c0c0; font: 10px sans-serif; }
        div { position: relative; display: inline-block; width: 168px; height: 14px; margin: 0 8px 4px 0;
          padding-top: 130px; background: linear-gradient(#008080, #008080) 130px 64px / 38px 64px no-repeat; }
        p { display: inline-block; margin: 4px; } i { position: absolute; }
      </style>`,
    );
    document.body.innerHTML = keys.map(cell).join('');
    return keys.length;
  }, words);
  await page.screenshot({ path: picture, fullPage: true });
  console.log(`${picture} shows ${count} pictures`);
} finally {
  await browser.close();
  await server.close();
  rmSync(cacheDir, { recursive: true, force: true });
}
process.exit(0);
