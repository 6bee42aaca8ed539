import type { Lifetime } from '#lib/lifetime.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { paths, vfs } from '#shell/files.ts';
import { plainText } from './colours.ts';
import type { Screen } from './screen.ts';

export interface QuickKey {
  cmd: string;
  label: string;
}

/** A station that can be called. */
export interface Station {
  id: string;
  name: string;
  number: string;
  /** Lines a second. */
  speed: number;
  /** As the modem reports it. */
  connect: string;
  /** A person answers, without a modem. */
  isVoice?: boolean;
  /** Nobody may be there: the answer is what is heard instead. */
  silence?(random: () => number): string | undefined;
  /** Talks with the caller until one of them hangs up. */
  serve(call: Call): Promise<void>;
}

/** The connection is gone: ends whatever the station was doing. */
class HungUp extends Error {}

export const storageKey = 'orvane_dialmere';

/** One call, as a station sees it. Everything waits for the line, and ends with it. */
export class Call {
  readonly random: () => number;
  readonly screen: Screen;
  private readonly life: Lifetime;
  private readonly station: Station;
  private readonly showKeys: (keys: readonly QuickKey[]) => void;
  private readonly typedAhead: string[] = [];
  /** Whatever the station waits for just now. */
  private readonly waits = new Set<(reason: HungUp) => void>();
  private waiting: ((text: string) => void) | undefined;

  constructor(
    station: Station,
    screen: Screen,
    life: Lifetime,
    showKeys: (keys: readonly QuickKey[]) => void,
    random: () => number = Math.random,
  ) {
    this.station = station;
    this.screen = screen;
    this.life = life;
    this.showKeys = showKeys;
    this.random = random;
    life.onEnd(() => {
      for (const fail of this.waits) fail(new HungUp());
    });
  }

  private wait<T>(begin: (done: (value: T) => void) => void): Promise<T> {
    return new Promise((done, fail) => {
      if (this.life.ended) {
        fail(new HungUp());
        return;
      }
      this.waits.add(fail);
      begin((value) => {
        this.waits.delete(fail);
        done(value);
      });
    });
  }

  get isWaiting(): boolean {
    return this.waiting !== undefined;
  }

  /** A line of the user; what comes too early is read by the next question. */
  hear(text: string): void {
    const { waiting } = this;
    this.waiting = undefined;
    if (waiting) waiting(text);
    else this.typedAhead.push(text);
  }

  pause(milliseconds: number): Promise<void> {
    return this.wait((done) => this.life.after(milliseconds, () => done(undefined)));
  }

  /** Line after line, as fast as the connection carries them. */
  async print(...blocks: string[]): Promise<void> {
    for (const line of blocks.join('\n').split('\n')) {
      await this.pause(1000 / this.station.speed);
      this.screen.print(line);
    }
  }

  /** Somebody types on the other side, letter by letter. */
  async type(text: string, prefix = ''): Promise<void> {
    this.screen.print(prefix);
    for (let length = 1; length <= text.length; length++) {
      await this.pause(/[.,!?]/.test(text.charAt(length - 2)) ? 260 : 28 + this.random() * 50);
      this.screen.change(prefix + text.slice(0, length));
    }
  }

  ask(prompt: string, keys: readonly QuickKey[] = []): Promise<string> {
    const early = this.typedAhead.shift();
    if (early !== undefined) {
      this.screen.print(`${prompt}|15${plainText(early)}`);
      return Promise.resolve(early);
    }
    this.screen.setPrompt(prompt);
    this.showKeys(keys);
    return this.wait((done) => {
      this.waiting = done;
    });
  }

  /** Shows choices and answers the one that was taken, by its key or number. */
  async choose(prompt: string, choices: readonly (readonly [key: string, label: string])[]): Promise<string> {
    const keys = choices.map(([cmd, label]) => ({ cmd, label: `[${cmd}] ${label}` }));
    for (;;) {
      const answer = (await this.ask(prompt, keys)).trim().toUpperCase();
      if (choices.some(([key]) => key === answer)) return answer;
      await this.print(`|12Нет такого пункта. Есть: ${choices.map(([key]) => key).join(', ')}`);
    }
  }

  async waitForEnter(): Promise<void> {
    await this.ask('|08[Enter] дальше ', [{ cmd: '', label: '[Enter] Дальше' }]);
  }

  /** What the station remembers of this caller. */
  recall<T extends object>(defaults: T): T {
    const all = readStored<Record<string, unknown>>(storageKey, {}, (_, stored) => ({ ...(stored as object) }));
    return { ...defaults, ...(all[this.station.id] as T | undefined) };
  }
  remember(record: object): void {
    const all = readStored<Record<string, unknown>>(storageKey, {}, (_, stored) => ({ ...(stored as object) }));
    writeStored(storageKey, { ...all, [this.station.id]: record });
  }

  /** Sends a file, with the bar that everybody watched in those nights. */
  async sendFile(name: string, text: string, kilobytes: number): Promise<void> {
    await this.print(`|07Передаю |15${name}|07, ${kilobytes} КБ. Не поднимайте трубку.`, '');
    const steps = 30;
    for (let step = 1; step <= steps; step++) {
      await this.pause(Math.min(220, 40 + kilobytes * 4));
      const bar = `|10${'█'.repeat(step)}|08${'░'.repeat(steps - step)}`;
      this.screen.change(`${bar}|07 ${String(Math.round((step / steps) * 100)).padStart(3)}%  3360 симв/с`);
    }
    const isKept = vfs.createFile(paths.downloads, name, text);
    await this.print(isKept ? '|10Готово. Файл в папке Downloads.' : '|12Диск не принял файл. Освободите место.');
  }
}
