import type { Lifetime } from '../lib/lifetime.ts';
import { Listeners } from '../lib/listeners.ts';

/** The settings as an open dialog has them: nothing reaches the live ones until the user applies them. */
export class WorkingCopy<T extends object> {
  value: T;
  private readonly changed: () => void;
  private readonly listeners = new Listeners();

  /** `changed` is told of each change: there is something to apply now. */
  constructor(value: T, changed: () => void = () => {}) {
    this.value = value;
    this.changed = changed;
  }

  change(patch: Partial<T>): void {
    this.value = { ...this.value, ...patch };
    this.changed();
    this.listeners.tell();
  }

  /** Somebody else changed the live settings: they are what the dialog shows now. */
  replace(value: T): void {
    this.value = value;
    this.listeners.tell();
  }

  /** Calls `show` now and after each change, until the life ends. */
  follow(life: Lifetime, show: () => void): void {
    show();
    this.listeners.add(show, life);
  }
}
