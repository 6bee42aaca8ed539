import type { Snapshot } from '../tree.ts';
import type { SnapshotOptions } from './skyglass-snapshot.ts';

export const MAX_CONCURRENT = 3;
const idleDelay = 120_000;
const retries = 12;
const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

export interface RenderOptions extends SnapshotOptions {
  readonly signal: AbortSignal;
  /** The page's own scripts run. */
  readonly javascript: boolean;
}

/** One page of the engine. */
export interface Tab {
  send(method: string, parameters?: object): Promise<unknown>;
}

interface Evaluated {
  readonly result?: { readonly value?: unknown };
  readonly exceptionDetails?: { readonly text?: string };
}

export async function evaluate(tab: Tab, expression: string): Promise<unknown> {
  const answer = (await sendAgain(tab, { expression, returnByValue: true, awaitPromise: false })) as Evaluated;
  if (answer.exceptionDetails) {
    throw new Error(`Ошибка сценария отрисовки: ${answer.exceptionDetails.text ?? ''}`);
  }
  return answer.result?.value;
}

/** A page that is just being replaced by another has no place for a script for a moment. */
async function sendAgain(tab: Tab, parameters: object): Promise<unknown> {
  for (let attempt = 0; ; attempt++) {
    try {
      return await tab.send('Runtime.evaluate', parameters);
    } catch (error) {
      if (attempt === retries || !/no target|context|not found/i.test((error as Error).message)) throw error;
      await pause(250);
    }
  }
}

/** What the renderer needs of an engine. */
export interface Press {
  /** Draws one page. Starts the engine if it is not there. */
  renderOnce(url: string, options: RenderOptions): Promise<Snapshot>;
  /** Starts the engine ahead of its first page. */
  warm?(): void;
  close(): Promise<void>;
}

interface Job {
  start(): Promise<void>;
}

/** Draws pages a few at a time, in the order in which they were asked for, and lets the engine go when it is quiet. */
export function createRenderer({ renderOnce, warm, close }: Press, delay = idleDelay) {
  let active = 0;
  let idleTimer: NodeJS.Timeout | undefined;
  const queue: Job[] = [];

  function scheduleIdleShutdown(): void {
    clearTimeout(idleTimer);
    idleTimer = setTimeout(() => active === 0 && void close(), delay);
    idleTimer.unref();
  }

  async function run(job: Job): Promise<void> {
    active++;
    clearTimeout(idleTimer);
    await job.start();
    active--;
    const next = queue.shift();
    if (next) void run(next);
    else scheduleIdleShutdown();
  }

  return {
    render: (url: string, options: RenderOptions): Promise<Snapshot> =>
      new Promise((resolve, reject) => {
        const start = async () => {
          try {
            options.signal.throwIfAborted();
            resolve(await renderOnce(url, options));
          } catch (error) {
            reject(error);
          }
        };
        if (active < MAX_CONCURRENT) void run({ start });
        else queue.push({ start });
      }),
    /** A page is being fetched that will most likely have to be drawn. */
    expect(): void {
      warm?.();
      if (active === 0) scheduleIdleShutdown();
    },
    async close(): Promise<void> {
      clearTimeout(idleTimer);
      await close();
    },
  };
}
