import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import type { Readable, Writable } from 'node:stream';
import { type Answer, type Bridge, binding, bridgeScript, hook } from './bridge.ts';
import { Connection, type Session } from './connection.ts';
import { findPlacement, prepareProfile } from './profile.ts';

export interface WindowOptions {
  readonly name: string;
  readonly address: string;
  readonly bridge?: Bridge;
  /** Size of the page when the window opens for the first time. */
  readonly size: { readonly width: number; readonly height: number };
  /** Opens where the user left it last time. */
  readonly remembered?: boolean;
}

export interface AppWindow {
  readonly closed: Promise<void>;
  show(): Promise<void>;
  minimize(): Promise<void>;
  close(): Promise<void>;
  /** The page as it shows at this moment, as PNG. */
  capture(): Promise<Buffer>;
  /** Calls the listeners of a bridge's event. */
  tell(event: string, value: unknown): void;
}

export interface BrowserOptions {
  readonly program: string;
  readonly profile: string;
  /** Address of the application as its pages see it. */
  readonly origin: string;
  /** Port where the application is really served, when another program holds the one of `origin`. */
  readonly servedOn?: number;
  readonly flags?: readonly string[];
}

interface Attached {
  readonly sessionId: string;
  readonly targetInfo: { readonly targetId: string; readonly type: string; readonly url: string };
}

const flags = [
  '--no-first-run',
  '--no-default-browser-check',
  '--autoplay-policy=no-user-gesture-required',
  '--disable-background-mode',
  '--disable-session-crashed-bubble',
  '--hide-crash-restore-bubble',
  '--overscroll-history-navigation=0',
  '--password-store=basic',
];

/** The installed browser, showing windows without tabs and address bar. It ends with its last window. */
export class Browser {
  private readonly options: BrowserOptions;
  private process: ChildProcess | undefined;
  private connection: Connection | undefined;
  private readonly expected = new Map<string, (attached: Attached) => void>();
  private lastWindow = 0;

  constructor(options: BrowserOptions) {
    this.options = options;
  }

  async openWindow(options: WindowOptions): Promise<AppWindow> {
    // The window starts on an empty page: the bridge must be there before the wanted page's own scripts.
    const empty = `${this.options.origin}/orvane/empty/${options.name}?${++this.lastWindow}`;
    const appeared = new Promise<Attached>((resolve) => this.expected.set(empty, resolve));
    await prepareProfile(this.options.profile);
    const gone = this.start(`--app=${empty}`);
    return this.furnish(await Promise.race([appeared, gone]), options);
  }

  get isRunning(): boolean {
    return this.process !== undefined && this.process.exitCode === null && this.process.signalCode === null;
  }

  /** Settles when the last window is closed and the browser has written everything down. */
  get ended(): Promise<unknown> {
    return this.isRunning ? once(this.process!, 'exit') : Promise.resolve();
  }

  async close(): Promise<void> {
    const { ended } = this;
    this.connection
      ?.session()
      .send('Browser.close')
      .catch(() => {});
    await ended;
  }

  /** Starts the browser, or asks the running one for another window; answers only by failing. */
  private start(wanted: string): Promise<never> {
    const { program, profile, origin, servedOn, flags: more = [] } = this.options;
    const words = [`--user-data-dir=${profile}`, ...flags, ...more, wanted];
    if (process.getuid?.() === 0) words.unshift('--no-sandbox', '--test-type');
    if (servedOn) words.unshift(`--proxy-server=http=127.0.0.1:${servedOn}`, '--proxy-bypass-list=<-loopback>');
    if (this.isRunning) {
      const messenger = spawn(program, words, { stdio: 'ignore' });
      return new Promise((_, reject) => messenger.once('error', reject));
    }
    const browser = spawn(program, ['--remote-debugging-pipe', ...words], {
      stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
    });
    this.process = browser;
    this.connection = new Connection(browser.stdio[4] as Readable, browser.stdio[3] as Writable);
    const session = this.connection.session();
    this.receiveWindows(session);
    for (const name of ['persistent-storage', 'clipboard-read', 'clipboard-write']) {
      session.send('Browser.setPermission', { origin, permission: { name }, setting: 'granted' }).catch(() => {});
    }
    session
      .send('Target.setAutoAttach', { autoAttach: true, waitForDebuggerOnStart: false, flatten: true })
      .catch(() => {});
    return new Promise((_, reject) => {
      browser.once('error', (error) => {
        this.process = undefined;
        reject(error);
      });
      browser.once('exit', () => reject(new Error(`${program} ended without showing a window`)));
    });
  }

  /** Hands each new window to whoever waits for it, as soon as it knows its address. */
  private receiveWindows(session: Session): void {
    const strangers = new Map<string, string>();
    const meet = ({ targetInfo }: Pick<Attached, 'targetInfo'>) => {
      const { url, targetId } = targetInfo;
      const sessionId = strangers.get(targetId);
      const expects = this.expected.get(url);
      // Another host, started at the same moment, wanted its window from this browser.
      const isMistaken = !expects && /^http:\/\/127\.0\.0\.1:\d+\/orvane\/empty\//.test(url);
      if (!sessionId || !(expects || isMistaken)) return;
      strangers.delete(targetId);
      this.expected.delete(url);
      if (expects) expects({ sessionId, targetInfo });
      else session.send('Target.closeTarget', { targetId }).catch(() => {});
    };
    session.on<Attached>('Target.attachedToTarget', (attached) => {
      strangers.set(attached.targetInfo.targetId, attached.sessionId);
      meet(attached);
    });
    session.on('Target.targetInfoChanged', meet);
    session.send('Target.setDiscoverTargets', { discover: true }).catch(() => {});
  }

  private async furnish({ sessionId, targetInfo }: Attached, options: WindowOptions): Promise<AppWindow> {
    const connection = this.connection!;
    const browser = connection.session();
    const page = connection.session(sessionId);
    const { targetId } = targetInfo;
    const closed = new Promise<void>((resolve) => {
      browser.on<{ sessionId: string }>('Target.detachedFromTarget', (detached) => {
        if (detached.sessionId === sessionId) resolve();
      });
      this.process!.once('exit', () => resolve());
    });
    closed.then(() => connection.drop(sessionId));
    const isOpen = await Promise.race([arrive(page, targetInfo.url), closed.then(() => false)]);
    if (!isOpen) throw new Error('The window was closed at once');

    const { windowId } = await browser.send<{ windowId: number }>('Browser.getWindowForTarget', { targetId });
    const setBounds = (bounds: object) => browser.send('Browser.setWindowBounds', { windowId, bounds });
    const placement = options.remembered ? await findPlacement(this.options.profile, targetInfo.url) : undefined;
    await setBounds(placement ?? (await measure(page, options.size)));
    const appWindow: AppWindow = {
      closed,
      show: async () => {
        const { bounds } = await browser.send<{ bounds: { windowState: string } }>('Browser.getWindowBounds', {
          windowId,
        });
        if (bounds.windowState === 'minimized') await setBounds({ windowState: 'normal' });
        await page.send('Page.bringToFront');
      },
      minimize: async () => void (await setBounds({ windowState: 'minimized' })),
      close: async () => {
        await browser.send('Target.closeTarget', { targetId }).catch(() => {}); // It may be gone already.
        await closed;
      },
      capture: async () => {
        const { data } = await page.send<{ data: string }>('Page.captureScreenshot', { format: 'png' });
        return Buffer.from(data, 'base64');
      },
      tell: (event, value) => void call(page, { event, value }).catch(() => {}),
    };
    // The browser must not clear the saved machine away when the disk gets full.
    await page.send('Runtime.evaluate', { expression: 'navigator.storage.persist()' });
    if (options.bridge) await layBridge(page, options.bridge, appWindow);
    // In place of the empty page, so that nothing leads back there and the page may close its own window.
    await page.send('Runtime.evaluate', { expression: `location.replace(${JSON.stringify(options.address)})` });
    return appWindow;
  }
}

/** The window is there before its first page: what is done to it earlier gets lost when that comes. */
function arrive(page: Session, address: string): Promise<boolean> {
  return new Promise((resolve) => {
    const look = async () => {
      const expression = "document.readyState === 'complete' && location.href";
      const seen = await page
        .send<{ result: { value?: unknown } }>('Runtime.evaluate', { expression })
        .catch(() => null);
      if (seen?.result.value === address) resolve(true);
    };
    page.on('Page.loadEventFired', look);
    page.send('Page.enable').then(look, () => {});
  });
}

/** Bounds of a window whose page is as large as wanted, in the middle of the screen and never larger than it. */
async function measure(page: Session, size: { width: number; height: number }) {
  const expression = '[outerWidth - innerWidth, outerHeight - innerHeight, screen.availWidth, screen.availHeight]';
  const { result } = await page.send<{ result: { value: [number, number, number, number] } }>('Runtime.evaluate', {
    expression,
    returnByValue: true,
  });
  const [frameWidth, frameHeight, screenWidth, screenHeight] = result.value;
  const width = Math.min(size.width + frameWidth, screenWidth);
  const height = Math.min(size.height + frameHeight, screenHeight);
  return { width, height, left: (screenWidth - width) >> 1, top: (screenHeight - height) >> 1 };
}

async function layBridge(page: Session, bridge: Bridge, window: AppWindow) {
  page.on<{ payload: string; executionContextId: number }>('Runtime.bindingCalled', async (called) => {
    const contextId = called.executionContextId;
    const { id, operation, argument } = JSON.parse(called.payload) as {
      id: number;
      operation: string;
      argument: never;
    };
    let answer: Answer;
    try {
      // No page can put another value in the place of its location.
      const { result } = await page.send<{ result: { value: string } }>('Runtime.evaluate', {
        contextId,
        expression: 'location.href',
      });
      const operate = Object.hasOwn(bridge.operations, operation) ? bridge.operations[operation] : undefined;
      const value = await operate?.(argument, { address: result.value, window });
      answer = Buffer.isBuffer(value) ? { id, bytes: value.toString('base64') } : { id, value };
    } catch (error) {
      answer = { id, refusal: (error as Error).message };
    }
    await call(page, answer, contextId).catch(() => {}); // The page that asked may have gone.
  });
  await page.send('Runtime.enable'); // Or new documents would not get the binding.
  await page.send('Runtime.addBinding', { name: binding });
  await page.send('Page.addScriptToEvaluateOnNewDocument', { source: bridgeScript(bridge) });
}

const call = (page: Session, told: object, contextId?: number) =>
  page.send('Runtime.evaluate', { contextId, expression: `${hook}(${JSON.stringify(told)})` });
