/** A deed, or one in pieces: between two of them the next frame may be drawn. */
export type Job = () => Iterator<unknown> | Iterable<unknown> | undefined | void;

export interface Slice {
  /** The time after which no further piece is begun. */
  ms?: number;
  /** The most jobs to end. */
  most?: number;
  now?: () => number;
}

/** Long work, done a little in each frame, in the order in which it came. */
export class Work {
  private readonly jobs = new Map<unknown, Job>();
  private running: Iterator<unknown> | undefined;
  private ended = 0;

  /** A key that still waits is not taken twice. */
  add(key: unknown, job: Job): void {
    if (!this.jobs.has(key)) this.jobs.set(key, job);
  }

  /** Forgets work that is no longer needed. */
  drop(key: unknown): void {
    if (this.jobs.keys().next().value === key) this.running = undefined;
    this.jobs.delete(key);
  }

  get isIdle(): boolean {
    return this.jobs.size === 0;
  }

  /** For a bar: how much of all that was added since it last stood still is done, from 0 to 1. */
  get done(): number {
    return this.isIdle ? 1 : this.ended / (this.ended + this.jobs.size);
  }

  /** At least one piece is done in each call; a job that fails is dropped before its error leaves. */
  run({
    ms = Number.POSITIVE_INFINITY,
    most = Number.POSITIVE_INFINITY,
    now = () => performance.now(),
  }: Slice = {}): void {
    if (this.isIdle) return;
    const until = now() + ms;
    let left = most;
    do {
      if (this.piece()) left--;
    } while (!this.isIdle && left > 0 && now() < until);
    if (this.isIdle) this.ended = 0;
  }

  /** Whether a job ended with it. */
  private piece(): boolean {
    const [key, job] = this.jobs.entries().next().value!;
    try {
      this.running ??= begin(job);
      if (this.running && !this.running.next().done) return false;
    } catch (error) {
      this.end(key);
      throw error;
    }
    this.end(key);
    return true;
  }

  private end(key: unknown): void {
    this.running = undefined;
    this.jobs.delete(key);
    this.ended++;
  }
}

function begin(job: Job): Iterator<unknown> | undefined {
  const made = job();
  if (!made) return undefined;
  return Symbol.iterator in made ? made[Symbol.iterator]() : made;
}
