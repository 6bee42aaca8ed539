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
const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-gpu'] });

const isReady = `new Promise((done) =>
  new PerformanceObserver((list) => list.getEntriesByName('desktop-ready').length > 0 && done())
    .observe({ type: 'mark', buffered: true }))`;

async function visit(context, path) {
  const page = await context.newPage();
  const tools = await context.newCDPSession(page);
  let sent = 0;
  await tools.send('Network.enable');
  const scripts = new Set();
  tools.on('Network.responseReceived', ({ requestId, type }) => type === 'Script' && scripts.add(requestId));
  tools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (scripts.has(requestId)) sent += encodedDataLength;
  });
  await page.goto(address + path);
  // Playwright's own waiting loads its scripts into the page, which would be measured with it.
  await tools.send('Runtime.evaluate', { expression: isReady, awaitPromise: true });
  const times = await page.evaluate(() => ({
    paint: performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? Number.NaN,
    ready: performance.getEntriesByName('desktop-ready')[0].startTime,
  }));
  const sentAtReady = sent;
  return { page, ...times, sent: sentAtReady };
}

/** Milliseconds of processor time that the page's main thread took while `act` ran. */
async function busyDuring(page, act) {
  await browser.startTracing(page, { categories: ['toplevel', 'devtools.timeline'] });
  await act();
  const { traceEvents } = JSON.parse(await browser.stopTracing());
  const threads = new Map();
  for (const { pid, tid, name, tdur = 0 } of traceEvents) {
    const thread = `${pid} ${tid}`;
    const sum = threads.get(thread) ?? { time: 0, isPage: false };
    if (name === 'ThreadControllerImpl::RunTask') sum.time += tdur / 1000;
    if (name === 'FunctionCall') sum.isPage = true;
    threads.set(thread, sum);
  }
  return Math.max(...[...threads.values()].filter(({ isPage }) => isPage).map(({ time }) => time));
}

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
const { page } = await visit(context, '?start=desktop');
await page.waitForSelector('body.programs-ready');
await page.evaluate(() => {
  window.winManager.createWindow({ id: 'app_bench', title: 'Bench', width: 400, height: 300, x: 60, y: 60 });
});
const settled = 8000; // Until then the assistant says hello, and what may load late is loading.
await page.waitForTimeout(settled);
const idle = await busyDuring(page, () => page.waitForTimeout(10_000));
show('main thread in ten idle seconds', `${idle.toFixed(1)} ms`, '10 ms');

/** Milliseconds of the main thread for each of 120 movements with the button held down. */
async function dragCost(page, x, y) {
  const frames = 120;
  await page.mouse.move(x, y);
  await page.mouse.down();
  const busy = await busyDuring(page, async () => {
    for (let frame = 0; frame < frames; frame++) {
      await page.mouse.move(x + frame * 2, y + Math.sin(frame / 9) * 60);
      await page.waitForTimeout(16);
    }
  });
  await page.mouse.up();
  return busy / frames;
}
const title = await page.locator('.win-titlebar').first().boundingBox();
const drag = await dragCost(page, title.x + 80, title.y + 8);
const blank = await context.newPage();
await blank.setContent('<script>addEventListener("pointermove", () => {})</script>'); // What the browser itself takes.
const delivery = await dragCost(blank, title.x + 80, title.y + 8);
await blank.close();
show('main thread for a frame of a window drag', `${(drag - delivery).toFixed(2)} ms`, '2 ms');
show('the same movement over an empty page', `${delivery.toFixed(2)} ms`, 'taken off above');

/** What the page holds after everything that can go has gone. */
async function held(tools) {
  await tools.send('HeapProfiler.collectGarbage');
  const { metrics } = await tools.send('Performance.getMetrics');
  const valueOf = (name) => metrics.find((metric) => metric.name === name).value;
  return {
    megabytes: valueOf('JSHeapUsedSize') / 2 ** 20,
    nodes: valueOf('Nodes'),
    listeners: valueOf('JSEventListeners'),
  };
}

/** Opens every program, then closes all windows: about what an hour at the machine does. */
const useEverything = () =>
  page.evaluate(async () => {
    for (const { id, open } of window.programs.allPrograms()) {
      await open();
      await new Promise((done) => setTimeout(done, 150));
      for (const record of window.winManager.windows.values()) record.beforeClose = undefined;
      if (id.length % 3 === 0) window.winManager.closeAllWindows(); // Sometimes three or four stand open together.
    }
    window.winManager.closeAllWindows();
    await new Promise((done) => setTimeout(done, 500));
  });

const tools = await context.newCDPSession(page);
await tools.send('Performance.enable');
for (const round of ['first', 'second', 'third', 'fourth']) {
  await useEverything();
  const { megabytes, nodes, listeners } = await held(tools);
  const text = `${megabytes.toFixed(1)} MB`;
  show(`held after the ${round} round of all programs`, text, `as before; ${nodes} nodes, ${listeners} listeners`);
}

await page.evaluate(async () => {
  for (const id of [
    'notepad',
    'calculator',
    'paint',
    'explorer',
    'postvane',
    'solitaire',
    'cellwright',
    'sysmon',
    'find',
    'voyant',
  ]) {
    await window.programs.findProgram(id)?.open();
  }
});
await page.waitForTimeout(settled);
const tenOpen = await busyDuring(page, () => page.waitForTimeout(10_000));
show('the same ten seconds with ten programs open', `${tenOpen.toFixed(1)} ms`, 'quiet');

await browser.close();
host.kill();
