/** What a script waits for; it goes on when this is over. */
export type Wait<Game> =
  | null
  | undefined
  /** Seconds. */
  | number
  /** A word of the game's own, such as one for "the talk is over". */
  | string
  | { all: readonly Wait<Game>[] }
  | { fn(game: Game): boolean }
  /** The next step after this time. */
  | { frame: number }
  /** A time, as `Scenes` counts it. */
  | { until: number }
  /** Anything that ends by itself: a line of speech, a walk, another task. */
  | { done(game: Game): boolean };

type Running<Game> = Iterator<Wait<Game>, unknown, number>;

/** A generator that yields waits, and gets the seconds of the step in which it goes on; or a deed that is over at once. */
export type Script<Game> = (this: Game, game: Game, task: Task<Game>) => Running<Game> | unknown;

export interface Task<Game> {
  readonly name: string;
  /** Takes the game out of the player's hands, and can be skipped. */
  readonly blocking: boolean;
  wait: Wait<Game>;
  dead: boolean;
  /** For other scripts that wait for this one. */
  done(): boolean;
}

export interface TaskOptions {
  blocking?: boolean;
  name?: string;
}

interface Options<Game> {
  /** Words that a script may yield, and when what they stand for is over. */
  words?: Readonly<Record<string, (game: Game) => boolean>>;
  /** A script failed: it ends alone. */
  failed?(message: string, task: Task<Game>): void;
}

/** A wait that is over at once, where a script that was asked to end may do so. */
export const safePoint = Object.freeze({ all: [] });

const mostResumes = 400;

/** What only the scenes themselves need to know of a task. */
interface Kept<Game> extends Task<Game> {
  readonly it: Running<Game>;
  isAsked: boolean;
  isRunning: boolean;
}

/**
 * Scripts that run side by side. Each goes on up to its next wait: at once when it begins, then in every `step`. Nothing
 * of a running script can be saved; save while `isWaiting` is false, or let `isBusy` decide.
 */
export class Scenes<Game> {
  /** Seconds since the beginning. */
  time = 0;
  /** Blocking scripts do not wait for times, until none is left. */
  skipping = false;
  private readonly game: Game;
  private readonly options: Options<Game>;
  private tasks: Kept<Game>[] = [];
  private seconds = 0;

  constructor(game: Game, options: Options<Game> = {}) {
    this.game = game;
    this.options = options;
  }

  /** A blocking script is under way. */
  get isBusy(): boolean {
    return this.tasks.some(({ blocking, dead }) => blocking && !dead);
  }

  get isWaiting(): boolean {
    return this.tasks.some(({ dead }) => !dead);
  }

  run(script: Script<Game> | Running<Game>, { blocking = true, name = '' }: TaskOptions = {}): Task<Game> {
    const task = {
      name,
      blocking,
      wait: null,
      dead: false,
      isAsked: false,
      isRunning: false,
      done: () => task.dead,
    } as Kept<Game>;
    this.attempt(task, () => {
      const made = typeof script === 'function' ? script.call(this.game, this.game, task) : script;
      if (isIterator<Game>(made)) Object.assign(task, { it: made });
      else task.dead = true;
    });
    if (task.dead) return task;
    this.tasks.push(task);
    const { seconds } = this;
    this.seconds = 0;
    this.stepTask(task);
    this.seconds = seconds;
    return task;
  }

  /** A deed for later, which keeps nobody waiting. */
  later(seconds: number, deed: (game: Game) => void): Task<Game> {
    const scene = function* (game: Game) {
      yield seconds;
      deed(game);
    };
    return this.run(scene(this.game), { blocking: false });
  }

  step(seconds: number): void {
    this.time += seconds;
    this.seconds = seconds;
    for (const task of [...this.tasks]) this.stepTask(task);
    this.tasks = this.tasks.filter(({ dead }) => !dead);
    if (!this.isBusy) this.skipping = false;
  }

  /** Hurries through the scene under way. */
  skip(): void {
    this.skipping = this.isBusy;
  }

  /** Ends a script where it waits, or, when asked softly, at its next `safePoint`. Its `finally` blocks still run. */
  cancel(task: Task<Game>, softly = false): void {
    const found = this.tasks.find((one) => one === task);
    if (!found || found.dead) return;
    if (softly) found.isAsked = true;
    else this.end(found);
  }

  /** Ends all of them, as when another game is loaded. */
  clear(): void {
    for (const task of this.tasks) if (!task.dead) this.end(task);
    this.tasks = [];
    this.skipping = false;
  }

  isDone(wait: Wait<Game>, blocking = true): boolean {
    if (wait === null || wait === undefined) return true;
    if (typeof wait === 'number') return wait <= 0;
    if (typeof wait === 'string') return this.options.words?.[wait]?.(this.game) ?? true;
    if ('all' in wait) return wait.all.every((one) => this.isDone(one, blocking));
    if ('fn' in wait) return wait.fn(this.game);
    if ('frame' in wait) return this.time > wait.frame;
    if ('until' in wait) return this.time >= wait.until || (blocking && this.skipping);
    return 'done' in wait ? wait.done(this.game) : true;
  }

  private toWait(value: Wait<Game>): Wait<Game> {
    if (typeof value === 'number') return { until: this.time + value };
    if (value && typeof value === 'object' && 'all' in value && value !== safePoint) {
      return { all: value.all.map((one) => this.toWait(one)) };
    }
    return value;
  }

  private stepTask(task: Kept<Game>): void {
    // A script that never truly waits would hold up the whole game.
    for (let resumes = 0; resumes < mostResumes && !task.dead && this.isDone(task.wait, task.blocking); resumes++) {
      this.attempt(task, () => {
        if (task.isAsked && task.wait === safePoint) {
          this.end(task);
          return;
        }
        task.wait = null;
        task.isRunning = true;
        const { done, value } = task.it.next(this.seconds);
        task.isRunning = false;
        const wasCancelled = task.dead;
        if (done) task.dead = true;
        else if (wasCancelled) task.it.return?.();
        else task.wait = this.toWait(value);
      });
    }
  }

  private end(task: Kept<Game>): void {
    task.dead = true;
    if (!task.isRunning) this.attempt(task, () => void task.it.return?.()); // Else it ends where it waits next.
  }

  private attempt(task: Task<Game>, deed: () => void): void {
    try {
      deed();
    } catch (error) {
      task.dead = true;
      const message = `script error: ${error instanceof Error ? error.message : error}`;
      this.options.failed?.(message, task);
      console.error(message, task.name, error);
    }
  }
}

const isIterator = <Game>(made: unknown): made is Running<Game> =>
  typeof (made as Running<Game> | undefined)?.next === 'function';
