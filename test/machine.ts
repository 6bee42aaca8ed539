import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { createInterface } from 'node:readline';
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { findUnseenChromium, unseen } from '../tools/browser.mjs';

/** The built system, served by its own host, and a browser to use it. */
export class Machine {
  private host: ChildProcess | undefined;
  private browser: Browser | undefined;
  address = '';
  /** What went wrong on any page, in the order in which it happened. */
  readonly troubles: string[] = [];

  async start(): Promise<void> {
    this.host = spawn(process.execPath, ['tools/start.mjs', '--no-window', '--port', '0'], {
      stdio: ['ignore', 'pipe', 'inherit'],
    });
    const failed = once(this.host, 'exit').then(() => Promise.reject(new Error('The host did not start')));
    const [address] = (await Promise.race([once(createInterface({ input: this.host.stdout! }), 'line'), failed])) as [
      string,
    ];
    this.address = address;
    this.browser = await chromium.launch({
      executablePath: findUnseenChromium(),
      args: unseen,
      ignoreDefaultArgs: ['--disable-back-forward-cache'], // People's browsers keep a page that one leaves.
    });
  }

  /** A person's browser with storage of its own, which a reload keeps. */
  async visitor(): Promise<BrowserContext> {
    return this.browser!.newContext({ viewport: { width: 1024, height: 768 } });
  }

  async open(visitor: BrowserContext, path = '?start=desktop', troubles = this.troubles): Promise<Page> {
    const page = await visitor.newPage();
    page.setDefaultTimeout(240_000); // How fast the machine is proves nothing.
    page.on('pageerror', (error) => troubles.push(String(error.stack ?? error)));
    page.on('console', (message) => message.type() === 'error' && troubles.push(message.text()));
    await page.goto(this.address + path);
    if (path.includes('start=desktop')) await page.waitForSelector('body.programs-ready');
    return page;
  }

  async stop(): Promise<void> {
    await this.browser?.close();
    this.host?.kill();
  }
}
