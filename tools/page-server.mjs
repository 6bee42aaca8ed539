// Started by pages.mjs: a development server and a browser for all tools that look at something in this folder. It ends
// when nobody has come for ten minutes.
import { readdirSync, rmSync, statSync } from 'node:fs';
import { connect, createServer as createDoor } from 'node:net';
import { availableParallelism } from 'node:os';
import { createInterface } from 'node:readline';
import { chromium } from 'playwright-core';
import { createServer } from 'vite';
import { findUnseenChromium, unseen } from './browser.mjs';
import { packStart } from './packed-start.mjs';
import { meetingPlace } from './pages.mjs';

const patience = 10 * 60_000;
const place = meetingPlace();

/** The desktop's first modules, the newest pack in front; an empty one while a module cannot be read. */
const packs = [];

/** Modules that list files: a new one may have come since. */
const listing = new Set();
const server = await createServer({
  logLevel: 'silent', // The page itself tells what it could not load.
  server: { port: 0, hmr: false, watch: null, host: '127.0.0.1' },
  plugins: [
    {
      name: 'listing-modules',
      enforce: 'pre',
      transform: { filter: { code: 'import.meta.glob' }, handler: (_code, id) => void listing.add(id) },
      configureServer: ({ middlewares }) =>
        void middlewares.use((request, response, next) => {
          const code = packs.find(({ files }) => files.has(request.url))?.files.get(request.url);
          if (!code) return next();
          response.setHeader('content-type', 'text/javascript');
          response.end(code);
        }),
      transformIndexHtml: (_html, { path }) =>
        path === '/index.html'
          ? [{ tag: 'script', attrs: { type: 'importmap' }, children: JSON.stringify({ imports: packs[0].imports }) }]
          : [],
    },
  ],
});
await server.listen();
const baseURL = server.resolvedUrls.local[0];

let lookedAt = 0;
let names = '';
/** Forgets the modules whose files have changed since the last page was opened. */
async function readChanged() {
  const since = lookedAt - 50; // The clock of files goes in steps.
  lookedAt = Date.now();
  const before = names;
  names = readdirSync(server.config.root, { recursive: true }).join();
  let isPackOld = !packs[0]?.files.size || names !== before;
  for (const [file, modules] of server.moduleGraph.fileToModulesMap) {
    const isMade = file.startsWith('\0'); // Scripts out of pages that are no files.
    const changed = (isMade ? undefined : statSync(file, { throwIfNoEntry: false })?.ctimeMs) ?? lookedAt;
    if (changed >= since) isPackOld ||= [...modules].some(({ url }) => packs[0]?.imports[url]);
    if (changed >= since || (names !== before && listing.has(file))) server.moduleGraph.onFileChange(file);
  }
  if (isPackOld) packs.unshift(await packStart(server).catch(() => ({ imports: {}, files: new Map() })));
  packs.length = Math.min(packs.length, 50);
}

let browser;
function startBrowser() {
  const begun = chromium.launch({
    executablePath: findUnseenChromium(),
    ignoreDefaultArgs: ['--hide-scrollbars'],
    args: unseen,
  });
  const forget = () => {
    if (browser === begun) browser = undefined;
  };
  begun.then((started) => started.on('disconnected', forget), forget);
  browser = begun;
  return browser;
}

/** One that can take no picture any more never will: the next page gets another, and it ends with its own last page. */
const blind = new Set();
async function mistrust(seer) {
  blind.add(seer);
  if ((await browser) === seer) browser = undefined;
}

let reading = Promise.resolve();
async function openPage(options) {
  reading = reading.then(readChanged);
  const [shared] = await Promise.all([browser ?? startBrowser(), reading]);
  return shared.newPage({ baseURL, ...options });
}

/** As many pages at once as there are cores; the others wait for their turn. */
let free = availableParallelism();
const queue = [];
const takeTurn = () => (free > 0 ? void free-- : new Promise((begin) => queue.push(begin)));
const passTurn = () => (queue.length > 0 ? queue.shift()() : void free++);

const unpack = (_key, value) =>
  value?.functionText ? Object.assign(() => {}, { toString: () => value.functionText }) : value;

async function follow(page, steps) {
  let result = page;
  for (const { name, words } of steps) result = words ? await result[name](...words) : result[name];
  if (Buffer.isBuffer(result)) return { bytes: result.toString('base64') };
  return { result: result?._channel ? undefined : result }; // Responses and elements stay here.
}

let idle;
const rest = () => {
  idle = setTimeout(async () => {
    await (await browser)?.close();
    process.exit();
  }, patience);
};
let guests = 0;

const door = createDoor((guest) => {
  clearTimeout(idle);
  guests++;
  let page;
  let hasTurn = false;
  let isGone = false;
  const say = (message) => isGone || guest.write(`${JSON.stringify(message)}\n`);
  const open = async (options) => {
    await takeTurn();
    if (isGone) return passTurn();
    hasTurn = true;
    page = await openPage(options);
    if (isGone) return page.context().close();
    page.on('pageerror', (error) => say({ kind: 'page error', text: error.stack || String(error) }));
    page.on('response', (response) => {
      if (response.status() !== 500) return;
      const module = response.url().slice(baseURL.length - 1);
      server.transformRequest(module).catch(({ message }) => say({ kind: 'error', text: message }));
    });
    page.on('console', (message) => say({ kind: message.type(), text: message.text() }));
  };
  const leave = async () => {
    if (hasTurn) passTurn();
    const seer = page?.context().browser();
    await page?.context().close();
    if (blind.has(seer) && seer.contexts().length === 0) await seer.close();
  };
  createInterface({ input: guest }).on('line', async (line) => {
    const { id, options, steps } = JSON.parse(line, unpack);
    try {
      say({ id, ...(options ? await open(options) : await follow(page, steps)) });
    } catch (error) {
      if (error.message.includes('Unable to capture screenshot')) await mistrust(page.context().browser());
      say({ id, error: String(error.stack ?? error) });
    }
  });
  guest.on('error', () => {});
  guest.on('close', () => {
    isGone = true;
    leave().catch(() => {}); // The browser may be gone as well.
    if (--guests === 0) rest();
  });
});
rest();

door.on('listening', () => process.on('exit', () => rmSync(place, { force: true })));

// Several may have been started at once: the first one stays.
door.on('error', () => {
  connect(place)
    .on('connect', () => process.exit())
    .on('error', () => {
      rmSync(place, { force: true }); // Left by one that was killed.
      door.listen(place);
    });
});
door.listen(place);
