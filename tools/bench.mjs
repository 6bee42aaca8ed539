// npm run bench: prints how fast the built system starts, drags a window and idles. Nothing here can fail a test.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createInterface } from 'node:readline';
import { chromium } from 'playwright-core';
import { findChromium } from './browser.mjs';

const rounds = 7;
const median = (values) => values.toSorted((a, b) => a - b)[values.length >> 1];
const show = (name, value, goal) => console.log(`${name.padEnd(46)} ${value.padStart(10)}   goal ${goal}`);

const host = spawn(process.execPath, ['tools/start.mjs', '--no-window', '--port', '0'], {
  stdio: ['ignore', 'pipe', 'inherit'],
});
const [address] = await once(createInterface({ input: host.stdout }), 'line');
const browser = await chromium.launch({ executablePath: findChromium() });

async function visit(context, path) {
  const page = await context.newPage();
  const tools = await context.newCDPSession(page);
  await tools.send('Performance.enable');
  let sent = 0;
  await tools.send('Network.enable');
  const scripts = new Set();
  tools.on('Network.responseReceived', ({ requestId, type }) => type === 'Script' && scripts.add(requestId));
  tools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (scripts.has(requestId)) sent += encodedDataLength;
  });
  await page.goto(address + path);
  await page.waitForFunction(() => performance.getEntriesByName('desktop-ready').length > 0);
  const times = await page.evaluate(() => ({
    paint: performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? Number.NaN,
    ready: performance.getEntriesByName('desktop-ready')[0].startTime,
  }));
  const sentAtReady = sent;
  return { page, tools, ...times, sent: sentAtReady };
}

const busy = async (tools) => {
  const { metrics } = await tools.send('Performance.getMetrics');
  return 1000 * metrics.find(({ name }) => name === 'TaskDuration').value;
};

const first = [];
const warm = [];
const posts = [];
for (let round = 0; round < rounds; round++) {
  const context = await browser.newContext({ viewport: { width: 1024, height: 768 } });
  const fresh = await visit(context, '?start=desktop');
  first.push(fresh);
  await fresh.page.close();
  warm.push(await visit(context, '?start=desktop'));
  posts.push(await visit(context, ''));
  await context.close();
}
show('self-test visible', `${median(posts.map(({ paint }) => paint)).toFixed(0)} ms`, '100 ms');
show('desktop usable, warm', `${median(warm.map(({ ready }) => ready)).toFixed(0)} ms`, '150 ms');
show('desktop usable, first visit', `${median(first.map(({ ready }) => ready)).toFixed(0)} ms`, '250 ms');
show('script sent for that', `${(median(first.map(({ sent }) => sent)) / 1000).toFixed(0)} kB`, '150 kB');

const context = await browser.newContext({ viewport: { width: 1024, height: 768 } });
const { page, tools } = await visit(context, '?start=desktop');
await page.waitForSelector('body.programs-ready');
await page.evaluate(() => {
  window.winManager.createWindow({ id: 'app_bench', title: 'Bench', width: 400, height: 300, x: 60, y: 60 });
});
await page.waitForTimeout(1500);
const idleBefore = await busy(tools);
await page.waitForTimeout(10_000);
show('main thread in ten idle seconds', `${((await busy(tools)) - idleBefore).toFixed(1)} ms`, '10 ms');

const title = await page
  .locator('#app_bench .win-titlebar, [data-id="app_bench"] .win-titlebar, .win-titlebar')
  .first()
  .boundingBox();
const frames = 120;
await page.mouse.move(title.x + 80, title.y + 8);
await page.mouse.down();
const dragBefore = await busy(tools);
for (let frame = 0; frame < frames; frame++) {
  await page.mouse.move(title.x + 80 + frame * 2, title.y + 8 + Math.sin(frame / 9) * 60);
  await page.evaluate(() => new Promise(requestAnimationFrame));
}
show(
  'main thread for a frame of a window drag',
  `${(((await busy(tools)) - dragBefore) / frames).toFixed(2)} ms`,
  '2 ms',
);
await page.mouse.up();

await browser.close();
host.kill();
