// The scripts that are under way.
import type { Script as KitScript, Scenes, Task } from '#kits/games/scenes.ts';
import type { Script, Wait } from '../records.ts';
import type { Game } from './game.ts';

/** A scene under way. While `walkPhase` is true the player is only on his way to something, and may change his mind. */
export type StageTask = Task<Game> & { walkPhase?: boolean };

export type StageScript = (this: Game, game: Game, task: StageTask) => unknown;

export interface RunOptions {
  blocking?: boolean;
  name?: string;
}

export const isScript = (made: unknown): made is Script => typeof (made as Script | undefined)?.next === 'function';

export class Tasks {
  private readonly scenes: Scenes<Game>;
  private list: StageTask[] = [];
  private starting = 0;

  constructor(scenes: Scenes<Game>) {
    this.scenes = scenes;
  }

  run(script: StageScript | Script, { blocking = true, name = '' }: RunOptions = {}): StageTask {
    if (blocking) this.starting++;
    try {
      const paced: KitScript<Game> = (game, task) => {
        const made = typeof script === 'function' ? script.call(game, game, task) : script;
        return isScript(made) ? pace(this.scenes, made) : made;
      };
      const task = this.scenes.run(paced, { blocking, name });
      if (!task.dead) this.list.push(task);
      return task;
    } finally {
      if (blocking) this.starting--;
    }
  }

  /** A blocking script is under way that does not wait for the player's answer in a conversation. */
  get isBusy(): boolean {
    return this.starting > 0 || this.list.some((task) => this.isAtWork(task));
  }

  private isAtWork(task: StageTask): boolean {
    if (!task.blocking || task.dead || task.walkPhase) return false;
    const wait = task.wait as (StageTask & { dialogWait?: boolean; fn?(): boolean }) | null;
    if (!wait || typeof wait !== 'object') return true;
    if (wait.dialogWait) return wait.fn!();
    return !this.list.includes(wait) || wait.dead || this.isAtWork(wait);
  }

  /** The player is on his way to something that he wants to do. */
  get isApproaching(): boolean {
    return this.list.some(({ walkPhase, dead }) => walkPhase && !dead);
  }

  /** Drops whatever script is on its way to something. */
  stopWalking(): void {
    for (const task of this.list) if (task.walkPhase && !task.dead) this.scenes.cancel(task);
  }

  forgetDead(): void {
    this.list = this.list.filter(({ dead }) => !dead);
  }

  clear(): void {
    this.scenes.clear();
    this.list = [];
  }
}

/** A script that yields nothing waits for the next step. */
function* pace(scenes: Scenes<Game>, script: Script): Generator<Wait, unknown, number> {
  let seconds = 0;
  try {
    for (;;) {
      const { done: isOver, value } = script.next(seconds);
      if (isOver) return value;
      seconds = yield value === undefined ? { frame: scenes.time } : (value as Wait);
    }
  } finally {
    script.return?.();
  }
}
