interface StepOptions {
  /** Seconds that one frame may take at most: after a pause nothing is caught up with. */
  longest?: number;
  /** For games that show only whole steps: a display of nearly that rate gets one a frame, without stutter. */
  isWhole?: boolean;
}

/** Tells how many steps of fixed length are due, whatever the display's rate. */
export class Steps {
  /** How far the time has come into the next step, 0 to 1: for drawing between the last two. */
  share = 0;
  /** Seconds of one step. */
  readonly length: number;
  private readonly longest: number;
  private readonly isWhole: boolean;

  constructor(perSecond: number, { longest = 0.1, isWhole = false }: StepOptions = {}) {
    this.length = 1 / perSecond;
    this.longest = longest;
    this.isWhole = isWhole;
  }

  due(seconds: number): number {
    const steps = Math.min(seconds, this.longest) / this.length;
    if (this.isWhole && Math.abs(steps - 1) < 0.1) return 1; // The clock's small errors would only stutter.
    this.share += steps;
    const whole = Math.floor(this.share + 0.001);
    this.share = Math.max(0, this.share - whole);
    return whole;
  }

  /** After a pause or a new level. */
  reset(): void {
    this.share = 0;
  }
}

interface BetweenOptions<Key extends string> {
  /** Which of the values are angles in radians: they take the short way round. */
  angles?: readonly Key[];
  /** Farther than this in one step was no walk: it is shown where it is. */
  jump?: number;
}

/**
 * Shows things between the last two steps and puts them back:
 * `between.remember(things)` before each step, `between.show(things, steps.share, draw)` in each frame.
 */
export class Between<Key extends string> {
  private readonly keys: readonly Key[];
  private readonly angles: ReadonlySet<string>;
  private readonly jump: number;
  private readonly before = new WeakMap<object, Float64Array>();
  private now = new Float64Array(64);

  constructor(keys: readonly Key[], { angles = [], jump = Number.POSITIVE_INFINITY }: BetweenOptions<Key> = {}) {
    this.keys = keys;
    this.angles = new Set(angles);
    this.jump = jump;
  }

  remember(things: Iterable<Record<Key, number>>): void {
    const { keys } = this;
    for (const thing of things) {
      let values = this.before.get(thing);
      if (!values) this.before.set(thing, (values = new Float64Array(keys.length)));
      for (let at = 0; at < keys.length; at++) values[at] = thing[keys[at]!];
    }
  }

  /** A thing that was not there before the last step is shown where it is. */
  show(things: Iterable<Record<Key, number>>, share: number, draw: () => void): void {
    const shown = [...things];
    const { keys } = this;
    if (this.now.length < shown.length * keys.length) this.now = new Float64Array(shown.length * keys.length * 2);
    const { now } = this;
    for (const [index, thing] of shown.entries()) {
      const before = this.before.get(thing);
      for (let at = 0; at < keys.length; at++) {
        const key = keys[at]!;
        const value = thing[key];
        now[index * keys.length + at] = value;
        if (before) thing[key] = this.between(key, before[at]!, value, share) as never;
      }
    }
    try {
      draw();
    } finally {
      for (const [index, thing] of shown.entries())
        for (let at = 0; at < keys.length; at++) thing[keys[at]!] = now[index * keys.length + at] as never;
    }
  }

  private between(key: string, before: number, now: number, share: number): number {
    let way = now - before;
    if (this.angles.has(key)) way = Math.atan2(Math.sin(way), Math.cos(way));
    else if (Math.abs(way) > this.jump) return now;
    return before + way * share;
  }
}
