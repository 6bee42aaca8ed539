/** Everything that must end together: the last begun ends first, an ending handed in too late runs at once. */
export class Lifetime {
  private endings: (() => void)[] | undefined = [];
  private readonly controller = new AbortController();

  /** For listeners: `element.addEventListener('click', act, { signal: life.signal })`. */
  get signal(): AbortSignal {
    return this.controller.signal;
  }

  get ended(): boolean {
    return this.endings === undefined;
  }

  onEnd(ending: () => void): void {
    if (this.endings) this.endings.push(ending);
    else ending();
  }

  /** A life within this one: it may end earlier, and ends at the latest with this one. */
  child(): Lifetime {
    const child = new Lifetime();
    const ending = () => child.end();
    this.onEnd(ending);
    child.onEnd(() => {
      const at = this.endings?.indexOf(ending) ?? -1;
      if (at >= 0) this.endings?.splice(at, 1);
    });
    return child;
  }

  after(milliseconds: number, act: () => void): () => void {
    if (this.ended) return () => {};
    const timer = setTimeout(act, milliseconds);
    const cancel = () => clearTimeout(timer);
    this.controller.signal.addEventListener('abort', cancel, { once: true });
    return cancel;
  }

  every(milliseconds: number, act: () => void): () => void {
    if (this.ended) return () => {};
    const timer = setInterval(act, milliseconds);
    const cancel = () => clearInterval(timer);
    this.onEnd(cancel);
    return cancel;
  }

  /** Calls `draw` before each repaint with the seconds since the last one (0 at first). */
  frames(draw: (seconds: number, now: number) => void): () => void {
    let frame = 0;
    let last: number | undefined;
    const next = (now: number) => {
      frame = requestAnimationFrame(next);
      const seconds = last === undefined ? 0 : (now - last) / 1000;
      last = now;
      draw(seconds, now);
    };
    const cancel = () => cancelAnimationFrame(frame);
    if (!this.ended) frame = requestAnimationFrame(next);
    this.onEnd(cancel);
    return cancel;
  }

  end(): void {
    const endings = this.endings?.reverse();
    this.endings = undefined;
    this.controller.abort();
    for (const ending of endings ?? []) {
      try {
        ending(); // One that fails must not stop the others.
      } catch (error) {
        console.error(error);
      }
    }
  }
}
