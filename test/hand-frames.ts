export interface HandFrames {
  /** Lets so many frames pass, 75 in a second, and calls `seen` after each. */
  drawFrames(count: number, seen?: () => void): void;
  /** Sounds that have begun since the page was opened. */
  soundsBegun: number;
  /** Refuses whatever the page wants to keep. */
  isDiskFull: boolean;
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
  Object.assign(window, { soundsBegun: 0, isDiskFull: false });
  const refuse = () => {
    if ((window as unknown as HandFrames).isDiskFull) throw new DOMException('No room', 'QuotaExceededError');
  };
  const { setItem } = Storage.prototype;
  Storage.prototype.setItem = function (...given) {
    refuse();
    setItem.apply(this, given);
  };
  const { put } = IDBObjectStore.prototype;
  IDBObjectStore.prototype.put = function (...given) {
    refuse();
    return put.apply(this, given);
  };
  for (const { prototype } of [AudioBufferSourceNode, AudioScheduledSourceNode]) {
    const { start } = prototype;
    prototype.start = function (...given: []) {
      (window as unknown as HandFrames).soundsBegun++;
      start.apply(this, given);
    };
  }
  // The test browser hangs when a pointer that it has given away is moved. So the page takes it by hand: from then on all
  // that the mouse does is told to whoever has it, as browsers do.
  let owner: Element | null = null;
  const give = (to: Element | null) => {
    if (owner === to) return;
    owner = to;
    document.dispatchEvent(new Event('pointerlockchange'));
  };
  Object.defineProperty(document, 'pointerLockElement', { get: () => owner });
  Element.prototype.requestPointerLock = async function () {
    await Promise.resolve();
    give(this);
  };
  document.exitPointerLock = () => void Promise.resolve().then(() => give(null));
  const redirect = (event: Event) => {
    if (!owner || !event.isTrusted || event.target === owner) return;
    event.stopImmediatePropagation();
    event.preventDefault();
    owner.dispatchEvent(new (event.constructor as typeof Event)(event.type, event));
  };
  for (const type of ['pointerdown', 'pointermove', 'pointerup', 'mousedown', 'mousemove', 'mouseup', 'click', 'wheel'])
    window.addEventListener(type, redirect, { capture: true, passive: false });
}
