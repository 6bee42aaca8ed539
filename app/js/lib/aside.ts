import type { Lifetime } from './lifetime.ts';
import { Work } from './slices.ts';

export interface AsideWays<Order, Answer, News = number> {
  /** `() => new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' })`; there, `answerWith` does the work. */
  start(): Worker;
  /**
   * The same work, for a page that has no other thread. Its steps yield the share that is done, or whatever else is
   * worth telling on the way.
   */
  alone(order: Order): Iterator<News, Answer>;
  /** More than one, for work that several do together. */
  threads?: number;
}

interface Owed<Order, Answer, News> {
  order: Order;
  tell(news: News): void;
  done(answer: Answer): void;
  fail(error: unknown): void;
}

type Told<Answer, News> = { id: number } & ({ news: News } | { answer: Answer });

/** Milliseconds of work here before the page may draw itself again. */
const slice = 24;

/** Work in another thread, or in slices where none can be had. Nothing arrives after the end of `life`. */
export class Aside<Order, Answer, News = number> {
  private readonly alone: AsideWays<Order, Answer, News>['alone'];
  private readonly life: Lifetime;
  private readonly owed = new Map<number, Owed<Order, Answer, News>>();
  private readonly work = new Work();
  private workers: Worker[] = [];
  private asked = 0;

  constructor({ start, alone, threads = 1 }: AsideWays<Order, Answer, News>, life: Lifetime) {
    this.alone = alone;
    this.life = life;
    try {
      while (this.workers.length < threads) this.workers.push(start());
      for (const worker of this.workers) this.listenTo(worker);
    } catch {
      this.goOnAlone();
    }
    life.onEnd(() => this.end());
  }

  /** None, where the work is done here. */
  get threads(): number {
    return this.workers.length;
  }

  ask(order: Order, tell: (news: News) => void = () => {}, thread = 0): Promise<Answer> {
    return new Promise((done, fail) => {
      if (this.life.ended) return;
      const id = this.asked++;
      const worker = this.workers[thread];
      worker?.postMessage({ id, order }, givenWith(order));
      this.owed.set(id, { order, tell, done, fail });
      if (!worker) this.doHere(id);
    });
  }

  private listenTo(worker: Worker): void {
    worker.onmessage = ({ data }: MessageEvent<Told<Answer, News>>) => this.hear(data);
    worker.onmessageerror = () => this.goOnAlone();
    worker.onerror = (event) => {
      event.preventDefault(); // It is done once more here; what fails then, whoever asked is told.
      console.warn('A thread has failed:', event.message ?? 'it cannot begin');
      this.goOnAlone();
    };
  }

  private hear(told: Told<Answer, News>): void {
    const owed = this.owed.get(told.id);
    if (!owed) return;
    if ('news' in told) {
      owed.tell(told.news);
    } else {
      this.owed.delete(told.id);
      owed.done(told.answer);
    }
  }

  private end(): void {
    for (const id of this.owed.keys()) this.work.drop(id);
    this.owed.clear();
    this.endWorkers();
  }

  private endWorkers(): void {
    for (const worker of this.workers) worker.terminate();
    this.workers = [];
  }

  /** What one thread has made for others is lost with it, so all of them end. */
  private goOnAlone(): void {
    this.endWorkers();
    for (const id of this.owed.keys()) this.doHere(id);
  }

  private doHere(id: number): void {
    if (this.work.isIdle) this.nextSlice();
    this.work.add(id, () => this.steps(id));
  }

  private nextSlice(): void {
    this.life.after(0, () => {
      this.work.run({ ms: slice });
      if (!this.work.isIdle) this.nextSlice();
    });
  }

  private *steps(id: number): Generator<void> {
    const { order, fail } = this.owed.get(id)!;
    try {
      const steps = this.alone(order);
      let step = steps.next();
      for (; !step.done; step = steps.next()) yield this.hear({ id, news: step.value });
      this.hear({ id, answer: step.value });
    } catch (error) {
      this.owed.delete(id);
      fail(error);
    }
  }
}

/** What a worker calls, once: it does the work that an `Aside` asks for. */
export function answerWith<Order, Answer, News = number>(
  work: (order: Order) => Iterator<News, Answer | Promise<Answer>>,
): void {
  const answer = async ({ id, order }: { id: number; order: Order }) => {
    const steps = work(order);
    let step = steps.next();
    for (; !step.done; step = steps.next()) {
      self.postMessage({ id, news: step.value }, { transfer: givenWith(step.value) });
    }
    const value = await step.value;
    self.postMessage({ id, answer: value }, { transfer: givenWith(value) });
  };
  self.onmessage = ({ data }) => void answer(data).catch(reportError); // The page hears it as the worker's error.
}

const given = new WeakMap<object, Transferable[]>();
const givenWith = (value: unknown): Transferable[] => given.get(Object(value)) ?? [];

/**
 * An order, news or an answer that gives these parts away, where others are copied. Should the thread fail, `alone` has to
 * do without them.
 */
export function handOver<Value extends object>(value: Value, parts: Transferable[]): Value {
  given.set(value, parts);
  return value;
}
