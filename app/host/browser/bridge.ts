import type { AppWindow } from './browser.ts';

export interface Caller {
  /** The address of the asking frame, as the browser itself knows it. */
  readonly address: string;
  readonly window: AppWindow;
}
export type Operation = (argument: never, caller: Caller) => unknown;

/** An object that stands in a window before its page's own scripts run; each operation is answered by the host. */
export interface Bridge {
  readonly name: string;
  readonly operations: Readonly<Record<string, Operation>>;
  /** Names that take a listener, which the host calls. */
  readonly events?: readonly string[];
}

export const binding = '__orvaneAsk';
export const hook = '__orvaneAnswer';

export interface Answer {
  readonly id: number;
  readonly value?: unknown;
  /** Bytes travel as text. */
  readonly bytes?: string;
  readonly refusal?: string;
}

/** Runs in the page. It is sent there as text and may use nothing from outside itself. */
function install(name: string, operations: string[], events: string[], binding: string, hook: string) {
  const page = globalThis as unknown as Record<string, unknown>;
  const ask = page[binding] as (question: string) => void;
  const waiting = new Map<number, { resolve: (value: unknown) => void; reject: (error: Error) => void }>();
  const listeners = new Map<string, ((value: unknown) => void)[]>();
  const bridge: Record<string, unknown> = {};
  let lastId = 0;
  for (const operation of operations) {
    bridge[operation] = (argument: unknown) =>
      new Promise((resolve, reject) => {
        waiting.set(++lastId, { resolve, reject });
        ask(JSON.stringify({ id: lastId, operation, argument }));
      });
  }
  for (const event of events) {
    bridge[event] = (listen: (value: unknown) => void) => {
      listeners.set(event, [...(listeners.get(event) ?? []), listen]);
    };
  }
  const answer = (told: Answer & { event?: string }) => {
    if (told.event) {
      for (const listen of listeners.get(told.event) ?? []) listen(told.value);
      return;
    }
    const asked = waiting.get(told.id);
    waiting.delete(told.id);
    if (told.refusal !== undefined) asked?.reject(new Error(told.refusal));
    else if (told.bytes === undefined) asked?.resolve(told.value);
    else asked?.resolve(Uint8Array.from(atob(told.bytes), (letter) => letter.charCodeAt(0)));
  };
  delete page[binding];
  Object.defineProperty(page, hook, { value: answer });
  Object.defineProperty(page, name, { value: Object.freeze(bridge), enumerable: true });
}

export const bridgeScript = ({ name, operations, events = [] }: Bridge): string =>
  `(${install})(...${JSON.stringify([name, Object.keys(operations), events, binding, hook])})`;
