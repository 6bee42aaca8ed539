const minutesOfDay = 1440;

interface Options {
  /** Minutes since the beginning of day 0. */
  now?: number;
  /** The weekday of day 0. */
  weekday?: number;
}

type Deed = (calendar: Calendar) => void;

/** The time of a game's world. `now` is all that a saved game needs; deeds are given anew after loading. */
export class Calendar {
  now: number;
  private readonly firstWeekday: number;
  private readonly deeds: { every: number; from: number; deed: Deed }[] = [];

  constructor({ now = 0, weekday = 0 }: Options = {}) {
    this.now = now;
    this.firstWeekday = weekday;
  }

  get day(): number {
    return Math.floor(this.now / minutesOfDay);
  }

  /** The minute of the day. */
  get minute(): number {
    return this.now - this.day * minutesOfDay;
  }

  /** With its fraction. */
  get hour(): number {
    return this.minute / 60;
  }

  /** 0 to 6. */
  get weekday(): number {
    return (((this.firstWeekday + this.day) % 7) + 7) % 7;
  }

  /** `07:05`. */
  get clock(): string {
    const two = (value: number) => String(Math.floor(value)).padStart(2, '0');
    return `${two(this.hour)}:${two(this.minute % 60)}`;
  }

  /** Once a day at this hour. */
  at(hour: number, deed: Deed): void {
    this.deeds.push({ every: minutesOfDay, from: hour * 60, deed });
  }

  /** Each so many minutes, counted from midnight of day 0. */
  each(minutes: number, deed: Deed): void {
    this.deeds.push({ every: minutes, from: 0, deed });
  }

  /** Lets time pass. Every deed that falls into it happens, in its order and at its own time; `now` tells it. */
  advance(minutes: number): void {
    const end = this.now + minutes;
    const next = this.deeds.map(({ every, from }) => from + (Math.floor((this.now - from) / every) + 1) * every);
    for (;;) {
      let first = -1;
      next.forEach((time, at) => {
        if (time <= end && (first < 0 || time < next[first]!)) first = at;
      });
      const due = this.deeds[first];
      if (!due) break;
      this.now = next[first]!;
      next[first]! += due.every;
      due.deed(this);
    }
    this.now = end;
  }

  /**
   * Lets hours pass over several frames: each `next()` passes one slice. `live` is what the world does in that time.
   */
  *skip(hours: number, slice = 30, live: (minutes: number) => void = () => {}): Generator<number, void> {
    const all = hours * 60;
    for (let passed = 0; passed < all; ) {
      const minutes = Math.min(slice, all - passed);
      this.advance(minutes);
      live(minutes);
      passed += minutes;
      yield passed / all;
    }
  }
}

/** A row of somebody's day: from which minute on, and what then. */
export type PlanRow = readonly [from: number, ...rest: unknown[]];

/** The row in force at a minute of the day; before the first one, the last still holds from yesterday. */
export function rowAt(plan: readonly PlanRow[], minute: number): number {
  const at = plan.findLastIndex(([from]) => from <= minute);
  return at < 0 ? plan.length - 1 : at;
}

/**
 * Who has to do something else now. At most so many set out at once, the others a little later; `known` remembers who is
 * at which row. `begin` answers false when it was no work, as for somebody who is already there.
 */
export function changes<Person>(
  people: Iterable<Person>,
  minute: number,
  known: Map<Person, number>,
  { planOf, begin, most = Number.POSITIVE_INFINITY }: ChangeOptions<Person>,
): void {
  let count = 0;
  for (const person of people) {
    const plan = planOf(person);
    if (!plan?.length) continue;
    const row = rowAt(plan, minute);
    if (known.get(person) === row) continue;
    if (count >= most) return;
    known.set(person, row);
    if (begin(person, plan[row]!) !== false) count++;
  }
}

interface ChangeOptions<Person> {
  /** Nothing for somebody who has no plan now. */
  planOf(person: Person): readonly PlanRow[] | undefined;
  begin(person: Person, row: PlanRow): boolean | void;
  most?: number;
}
