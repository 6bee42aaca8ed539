import { EventEmitter } from 'node:events';
import type { Readable, Writable } from 'node:stream';

/** One attached page (or the browser itself) of the remote debugging protocol. */
export interface Session {
  send<Answer = unknown>(method: string, parameters?: object): Promise<Answer>;
  on<Event = unknown>(method: string, listen: (event: Event) => void): void;
}

interface Message {
  readonly id?: number;
  readonly method?: string;
  readonly params?: unknown;
  readonly result?: unknown;
  readonly error?: { readonly message: string };
  readonly sessionId?: string;
}

/** A page can have itself talked about at any length; what is longer than this is not listened to. */
const longestMessage = 128 * 1024 * 1024;

/** The browser's remote debugging protocol over two pipes: JSON messages, each ended by a zero byte. */
export class Connection {
  private lastId = 0;
  private readonly waiting = new Map<number, { resolve: (answer: never) => void; reject: (error: Error) => void }>();
  private readonly events = new EventEmitter().setMaxListeners(0);
  private readonly output: Writable;

  constructor(input: Readable, output: Writable) {
    this.output = output;
    let rest: Buffer[] = [];
    let length = 0;
    const keep = (part: Buffer) => {
      length += part.length;
      if (length <= longestMessage) rest.push(part);
      else rest = [];
    };
    input.on('data', (chunk: Buffer) => {
      let from = 0;
      for (let end = chunk.indexOf(0); end >= 0; end = chunk.indexOf(0, from)) {
        keep(chunk.subarray(from, end));
        if (length <= longestMessage) this.receive(JSON.parse(Buffer.concat(rest).toString('utf8')));
        rest = [];
        length = 0;
        from = end + 1;
      }
      if (from < chunk.length) keep(chunk.subarray(from));
    });
    input.on('close', () => this.close());
    input.on('error', () => this.close());
    output.on('error', () => this.close());
  }

  session(sessionId?: string): Session {
    return {
      send: (method, parameters = {}) =>
        new Promise((resolve, reject) => {
          const id = ++this.lastId;
          this.waiting.set(id, { resolve, reject });
          this.output.write(`${JSON.stringify({ id, method, params: parameters, sessionId })}\0`);
        }),
      on: (method, listen) => void this.events.on(`${sessionId ?? ''} ${method}`, listen),
    };
  }

  /** Forgets the listeners of a page that is gone. */
  drop(sessionId: string): void {
    for (const name of this.events.eventNames()) {
      if (String(name).startsWith(`${sessionId} `)) this.events.removeAllListeners(name);
    }
  }

  private receive({ id, method, params, result, error, sessionId }: Message): void {
    if (id === undefined) {
      this.events.emit(`${sessionId ?? ''} ${method}`, params);
      return;
    }
    const asked = this.waiting.get(id);
    this.waiting.delete(id);
    if (error) asked?.reject(new Error(error.message));
    else asked?.resolve(result as never);
  }

  private close(): void {
    for (const { reject } of this.waiting.values()) reject(new Error('The browser has closed'));
    this.waiting.clear();
  }
}
