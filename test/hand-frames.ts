export interface HandFrames {
  /** Lets so many frames pass, 75 in a second, and calls `seen` after each. */
  drawFrames(count: number, seen?: () => void): void;
}

/** Put into a page before its own scripts: its time passes by hand, however fast the machine is. */
export function drawByHand(): void {
  let now = 0;
  let number = 0;
  let frames = new Map<number, FrameRequestCallback>();
  const timers = new Map<number, { due: number; act: () => void; pause?: number }>();
  const begin = (act: () => void, after: number, pause?: number) => {
    timers.set(++number, { due: now + after, act, ...(pause !== undefined && { pause }) });
    return number;
  };
  performance.now = () => now;
  Object.assign(window, {
    Worker: undefined, // Other threads have a time of their own: each game can do without.
    requestAnimationFrame: (draw: FrameRequestCallback) => {
      frames.set(++number, draw);
      return number;
    },
    cancelAnimationFrame: (frame: number) => frames.delete(frame),
    setTimeout: (act: (...given: unknown[]) => void, after = 0, ...given: unknown[]) =>
      begin(() => act(...given), after),
    setInterval: (act: () => void, pause = 0) => begin(act, pause, pause),
    clearTimeout: (timer: number) => timers.delete(timer),
    clearInterval: (timer: number) => timers.delete(timer),
    drawFrames: (count: number, seen?: () => void) => {
      for (let frame = 0; frame < count; frame++) {
        now += 1000 / 75;
        for (const [timer, { due, act, pause }] of [...timers]) {
          if (due > now || !timers.delete(timer)) continue;
          if (pause !== undefined) timers.set(timer, { due: now + pause, act, pause });
          act();
        }
        const waiting = frames;
        frames = new Map();
        for (const draw of waiting.values()) draw(now);
        seen?.();
      }
    },
  });
  // The test browser never gives the pointer back.
  Element.prototype.requestPointerLock = () => Promise.reject(new Error('There is no mouse to hold'));
}
