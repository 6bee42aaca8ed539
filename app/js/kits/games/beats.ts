/** How one kind of event is shown. */
export interface Beat<Event> {
  seconds: number | ((event: Event) => number);
  begin?(event: Event): void;
  /** Called in each frame with how much of it has passed, 0 to 1. */
  show?(event: Event, share: number): void;
  /** Deeds at a share of the beat: a blow lands before the arm is back. */
  deeds?: readonly (readonly [share: number, deed: (event: Event) => void])[];
  /** How things stand afterwards: also when nobody has watched. */
  end?(event: Event): void;
  /** The beat lasts on while this is true, as until a flight has ended. */
  lasts?(event: Event): boolean;
}

export type BeatTable<Event extends { kind: string }> = {
  readonly [Kind in Event['kind']]?: Beat<EventOf<Event, Kind>>;
};
/** That member of a union, or the type itself when it is no union. */
type EventOf<Event, Kind> = [Extract<Event, { kind: Kind }>] extends [never] ? Event : Extract<Event, { kind: Kind }>;

const mostInFrame = 1000;

/** What the rules decided at once, shown one after the other. Events without a beat take no time. */
export class Beats<Event extends { kind: string }> {
  /** The event on show. */
  current: Event | undefined;
  private readonly table: BeatTable<Event>;
  private queue: Event[] = [];
  private passed = 0;
  private length = 0;

  constructor(table: BeatTable<Event>) {
    this.table = table;
  }

  get isIdle(): boolean {
    return !this.current && this.queue.length === 0;
  }

  add(...events: readonly Event[]): void {
    this.queue.push(...events);
  }

  private beatOf(event: Event): Beat<Event> | undefined {
    return this.table[event.kind as Event['kind']] as Beat<Event> | undefined;
  }

  /** Takes the seconds of a frame, times the speed that the player has set. A long frame ends several beats. */
  run(seconds: number): void {
    let left = seconds;
    for (let count = 0; count < mostInFrame; count++) {
      if (!this.current && !this.begin()) return;
      const event = this.current!;
      const beat = this.beatOf(event);
      const spent = Math.min(left, this.length - this.passed);
      left -= spent;
      this.pass(event, beat, this.passed + spent);
      if (this.passed < this.length || beat?.lasts?.(event)) return;
      this.end(event, beat);
    }
  }

  private begin(): boolean {
    const event = this.queue.shift();
    if (!event) return false;
    const beat = this.beatOf(event);
    this.current = event;
    this.passed = 0;
    this.length = typeof beat?.seconds === 'function' ? beat.seconds(event) : (beat?.seconds ?? 0);
    beat?.begin?.(event);
    return true;
  }

  private pass(event: Event, beat: Beat<Event> | undefined, now: number): void {
    const share = (time: number) => (this.length > 0 ? time / this.length : 1);
    const [from, to] = [this.passed === 0 ? -1 : share(this.passed), share(now)];
    this.passed = now;
    for (const [at, deed] of beat?.deeds ?? []) if (at > from && at <= to) deed(event);
    beat?.show?.(event, to);
  }

  private end(event: Event, beat: Beat<Event> | undefined): void {
    this.current = undefined;
    beat?.end?.(event);
  }

  /** Ends everything at once; all things then stand as if it had been watched. */
  skip(): void {
    while (this.current || this.begin()) {
      const event = this.current!;
      const beat = this.beatOf(event);
      this.pass(event, beat, this.length);
      this.end(event, beat);
    }
  }

  /** Forgets all of it, when the pictures are made anew from the rules. */
  drop(): void {
    this.queue = [];
    this.current = undefined;
  }
}
