import { copyPattern, type Pattern } from './pattern.ts';

const most = 100;

/** Patterns to go back to, the latest last, and those that were left by going back. */
export class PatternHistory {
  private readonly past: Pattern[] = [];
  private readonly undone: Pattern[] = [];

  /** Before each change. */
  keep(pattern: Pattern): void {
    this.undone.length = 0;
    this.past.push(copyPattern(pattern));
    if (this.past.length > most) this.past.shift();
  }

  get canUndo(): boolean {
    return this.past.length > 0;
  }
  get canRedo(): boolean {
    return this.undone.length > 0;
  }

  /** Answers the pattern before the last change, given the one of now. */
  undo(now: Pattern): Pattern {
    return step(this.past, this.undone, now);
  }
  redo(now: Pattern): Pattern {
    return step(this.undone, this.past, now);
  }

  clear(): void {
    this.past.length = 0;
    this.undone.length = 0;
  }
}

function step(from: Pattern[], to: Pattern[], now: Pattern): Pattern {
  const found = from.pop();
  if (!found) return now;
  to.push(now);
  return found;
}
