import type { Lifetime } from './lifetime.ts';

/** Those who want to hear of each change, as long as they live. */
export class Listeners {
  private readonly all = new Set<() => void>();

  add(listener: () => void, life: Lifetime): void {
    this.all.add(listener);
    life.onEnd(() => this.all.delete(listener));
  }

  tell(): void {
    // A copy, since one of them may bring another or end it.
    for (const listener of [...this.all]) if (this.all.has(listener)) listener();
  }
}
