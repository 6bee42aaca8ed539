/** Put into a page before its own scripts: counts what runs or listens on the whole page, and has not ended. */
export function countRunning(): void {
  const running = {
    intervals: new Set<unknown>(),
    frames: new Set<unknown>(),
    sounds: new Set<AudioContext>(),
    workers: new Set<Worker>(),
    listeners: 0,
  };
  const { setInterval, clearInterval, requestAnimationFrame, cancelAnimationFrame } = window;

  Object.assign(window, {
    setInterval: (act: TimerHandler, pause?: number, ...rest: unknown[]) => {
      const timer = setInterval(act, pause, ...rest);
      running.intervals.add(timer);
      return timer;
    },
    clearInterval: (timer: number) => {
      running.intervals.delete(timer);
      clearInterval(timer);
    },
    requestAnimationFrame: (draw: FrameRequestCallback) => {
      const frame = requestAnimationFrame((now) => {
        running.frames.delete(frame);
        draw(now);
      });
      running.frames.add(frame);
      return frame;
    },
    cancelAnimationFrame: (frame: number) => {
      running.frames.delete(frame);
      cancelAnimationFrame(frame);
    },
  });

  for (const target of [window, document] as EventTarget[]) {
    const { addEventListener, removeEventListener } = target;
    const known = new Map<unknown, number>();
    target.addEventListener = (type: string, act: never, options?: never) => {
      const { signal, once } = Object(options) as { signal?: AbortSignal; once?: boolean };
      addEventListener.call(target, type, act, options);
      if (once || signal?.aborted) return;
      running.listeners++;
      known.set(act, (known.get(act) ?? 0) + 1);
      signal?.addEventListener('abort', () => running.listeners--, { once: true });
    };
    target.removeEventListener = (type: string, act: never, options?: never) => {
      removeEventListener.call(target, type, act, options);
      const times = known.get(act) ?? 0;
      if (times === 0) return;
      known.set(act, times - 1);
      running.listeners--;
    };
  }

  const { AudioContext } = window;
  window.AudioContext = class extends AudioContext {
    constructor(options?: AudioContextOptions) {
      super(options);
      running.sounds.add(this);
    }
  };

  const { Worker } = window;
  window.Worker = class extends Worker {
    constructor(address: string | URL, options?: WorkerOptions) {
      super(address, options);
      running.workers.add(this);
    }

    override terminate(): void {
      running.workers.delete(this);
      super.terminate();
    }
  };

  Object.assign(window, {
    running: () => ({
      intervals: running.intervals.size,
      frames: running.frames.size,
      workers: running.workers.size,
      listeners: running.listeners,
      sounds: [...running.sounds].filter(({ state }) => state !== 'closed').length,
    }),
  });
}
