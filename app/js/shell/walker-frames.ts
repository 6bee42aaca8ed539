import type { Lifetime } from '../lib/lifetime.ts';
import { isScreenCovered } from './windows-in-view.ts';

/** The frames of somebody who walks about on the screen: no more than needed, and none while nobody can see them. */
export class WalkerFrames {
  /** What the browser calls the next one. */
  id = 0;
  private pause: ReturnType<typeof setTimeout> | undefined;
  private readonly draw: (now: number) => void;

  constructor(draw: (now: number) => void) {
    this.draw = draw;
  }

  begin(life: Lifetime): void {
    document.addEventListener('visibilitychange', () => this.wake(), { signal: life.signal });
    life.onEnd(() => this.cancel());
    this.next();
  }

  /** Asks for one more: with the next of the screen, or after a pause. */
  next(milliseconds = 0): void {
    if (milliseconds > 0) this.pause = setTimeout(() => this.run(performance.now()), milliseconds);
    else this.id = requestAnimationFrame(this.run);
  }

  /** Something has begun that cannot wait. */
  wake(): void {
    this.cancel();
    this.next();
  }

  private cancel(): void {
    clearTimeout(this.pause);
    cancelAnimationFrame(this.id);
  }

  private readonly run = (now: number): void => {
    if (document.hidden) return; // Coming back into view wakes them.
    if (isScreenCovered()) this.next(1000);
    else this.draw(now);
  };
}
