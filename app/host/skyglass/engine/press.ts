import { setTimeout as pause } from 'node:timers/promises';
import type { Session } from '../../browser/connection.ts';
import { checkSnapshot } from '../check-snapshot.ts';
import type { Door } from '../outside/door.ts';
import type { Snapshot } from '../tree.ts';
import { type Engine, startEngine } from './engine.ts';
import { leftOut } from './left-out.ts';
import { evaluate, type Press, type RenderOptions, type Tab } from './skyglass-renderer.ts';
import { snapshotExpression } from './skyglass-snapshot.ts';

const screen = { width: 1024, height: 768 };
/** A page that is not ready by then is taken as it is; one that does not even answer is given up. */
const usualPatience = { opening: 10_000, page: 12_000, settling: 2500, all: 20_000, closing: 3000 };
export type Patience = typeof usualPatience;

/** Keeps one engine, and starts another when it has died. */
export function createPress(door: Door, patience: Patience = usualPatience): Press {
  let engine: Promise<Engine> | undefined;

  async function ready(): Promise<Engine> {
    const present = engine;
    const running = await present?.catch(() => undefined);
    if (running && !running.isGone) return running;
    if (engine === present) engine = startEngine(door); // Else another page has been faster.
    return engine!;
  }

  /** Engines that were ended because a page held them up. */
  const givenUp = new WeakSet<Engine>();

  async function renderOn(running: Engine, url: string, options: RenderOptions): Promise<Snapshot> {
    options.signal.throwIfAborted();
    const over = new AbortController();
    const { signal } = over;
    const stopped = new Promise<never>((_, reject) => {
      options.signal.addEventListener('abort', () => reject(options.signal.reason), { signal });
    });
    const tab = openTab(running);
    const opened = Promise.race([tab.catch(() => {}), pause(patience.opening, undefined, { signal })]);
    const late = opened // An engine that has just been started takes long for its first page.
      .then(() => pause(patience.all, undefined, { signal }))
      .then(() => {
        throw new Error('страница рисуется слишком долго');
      });
    const drawn = tab
      .then(({ session }) => draw(session, url, options, patience))
      .catch(async (error) => {
        // That the engine has ended says more. Its pages and its line go a moment before that is known.
        if (running.isGone) await running.gone;
        if (/closed/.test(error.message)) await Promise.race([running.gone, pause(500)]);
        throw error;
      });
    try {
      return await Promise.race([drawn, running.gone, late, stopped]);
    } finally {
      over.abort();
      for (const unheard of [drawn, late]) unheard.catch(() => {});
      const close = (open: OpenTab) => closeTab(running, open, patience, () => givenUp.add(running));
      tab.then(close).catch(() => {}); // With the engine, its tabs are gone.
    }
  }

  return {
    async renderOnce(url, options) {
      const running = await ready();
      return renderOn(running, url, options).catch(async (error) => {
        if (!givenUp.has(running) || options.signal.aborted) throw error;
        return renderOn(await ready(), url, options); // It was another page's fault.
      });
    },
    warm: () => void ready().catch(() => {}), // Whoever draws a page hears of it.
    async close() {
      const running = await engine?.catch(() => undefined);
      await running?.close();
    },
  };
}

interface OpenTab {
  readonly targetId: string;
  readonly sessionId: string;
  readonly session: Session;
}

async function openTab({ connection }: Engine): Promise<OpenTab> {
  const browser = connection.session();
  const { targetId } = await browser.send<{ targetId: string }>('Target.createTarget', { url: 'about:blank' });
  const attached = { targetId, flatten: true };
  const { sessionId } = await browser.send<{ sessionId: string }>('Target.attachToTarget', attached);
  return { targetId, sessionId, session: connection.session(sessionId) };
}

/** When the engine does not even close a page it goes itself, and the next page starts another. */
async function closeTab(
  engine: Engine,
  { targetId, sessionId }: OpenTab,
  { closing }: Patience,
  giveUp: () => void,
): Promise<void> {
  if (engine.isGone) return;
  const closed = engine.connection.session().send('Target.closeTarget', { targetId });
  const isClosed = await Promise.race([closed.then(() => true), pause(closing, false, { ref: false })]);
  engine.connection.drop(sessionId);
  if (isClosed) return;
  giveUp();
  await engine.close();
}

async function draw(
  tab: Session,
  url: string,
  { signal: _, ...options }: RenderOptions,
  patience: Patience,
): Promise<Snapshot> {
  const { javascript } = options;
  const page = watch(tab, patience);
  await Promise.all([
    tab.send('Page.enable'),
    tab.send('Page.setLifecycleEventsEnabled', { enabled: true }),
    tab.send('Emulation.setDeviceMetricsOverride', { ...screen, deviceScaleFactor: 1, mobile: false }),
    tab.send('Emulation.setScriptExecutionDisabled', { value: !javascript }),
    tab.send('Network.enable', { maxTotalBufferSize: 1, maxResourceBufferSize: 1 }), // Nobody asks for the bodies.
    tab.send('Network.setBlockedURLs', { urls: leftOut }).catch(() => {}), // Then it takes longer.
  ]);
  const { errorText } = await tab.send<{ errorText?: string }>('Page.navigate', { url });
  if (errorText) throw new Error(`страница не загрузилась (${errorText})`);
  await Promise.race([page.settled, pause(patience.page, undefined, { ref: false })]);
  if (!page.url.startsWith('http')) throw new Error('страница не загрузилась');
  const world = ownWorld(tab, page);
  await ripen(tab, world, patience);
  const told = await evaluate(world, snapshotExpression(options));
  return { ...checkSnapshot(told), url: page.url, engine: javascript ? 'marlock-js' : 'marlock' };
}

const tallest = 16_000;
const heightExpression = 'document.documentElement.scrollHeight';
/** All pictures are there, and an application says more than that it is loading. */
const ripeExpression =
  '[...document.images].every((image) => image.complete) && ' +
  "(!document.scripts.length || document.images.length > 2 || (document.body?.innerText ?? '').trim().length > 150)";

/** Many pictures wait until somebody scrolls to them, and many pages until their scripts have woken up. */
async function ripen(tab: Session, world: Tab, { settling }: Patience): Promise<void> {
  const until = Date.now() + settling;
  const height = Math.min(tallest, Number(await evaluate(world, heightExpression)) || 0);
  const look = (shown: typeof screen) =>
    tab.send('Emulation.setDeviceMetricsOverride', { ...shown, deviceScaleFactor: 1, mobile: false });
  if (height > screen.height) await look({ ...screen, height }); // Then everything is in sight.
  while (Date.now() < until && !(await evaluate(world, ripeExpression))) await pause(100);
  if (height > screen.height) await look(screen);
}

interface Frame {
  readonly id: string;
  readonly parentId?: string;
  readonly url: string;
  readonly urlFragment?: string;
}

/** Follows the page through all its own redirects until it is loaded and quiet. */
function watch(tab: Session, { settling }: Patience) {
  const page = { url: '', frame: '', settled: Promise.resolve() };
  const seen = new Set<string>();
  page.settled = new Promise((resolve) => {
    tab.on<{ frame: Frame }>('Page.frameNavigated', ({ frame }) => {
      if (frame.parentId) return;
      page.frame = frame.id;
      page.url = frame.url + (frame.urlFragment ?? '');
      seen.clear();
    });
    tab.on<{ frameId: string; name: string }>('Page.lifecycleEvent', ({ frameId, name }) => {
      if (frameId !== page.frame || !page.url.startsWith('http')) return;
      seen.add(name);
      if (name === 'load') setTimeout(resolve, settling);
      if (seen.has('load') && seen.has('networkIdle')) resolve();
    });
  });
  tab.on('Page.javascriptDialogOpening', () => {
    tab.send('Page.handleJavaScriptDialog', { accept: false }).catch(() => {});
  });
  return page;
}

/** Scripts of ours run beside those of the page, which may have changed what every script relies on. */
function ownWorld(tab: Session, page: { readonly frame: string }): Tab {
  return {
    async send(method, parameters) {
      const world = { frameId: page.frame, worldName: 'skyglass' };
      const { executionContextId } = await tab.send<{ executionContextId: number }>('Page.createIsolatedWorld', world);
      return tab.send(method, { ...parameters, contextId: executionContextId });
    },
  };
}
