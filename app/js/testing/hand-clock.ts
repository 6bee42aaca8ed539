/** A clock that a test moves: what the rules ask for later runs in its order, and nobody waits. */
export class HandClock {
  now = 0;
  private waiting: { at: number; act: () => void }[] = [];

  readonly later = (milliseconds: number, act: () => void): void => {
    this.waiting.push({ at: this.now + milliseconds, act });
    this.waiting.sort((one, other) => one.at - other.at);
  };

  /** Lets so much time pass; without a number, until nothing is waited for. */
  pass(milliseconds = Number.POSITIVE_INFINITY): void {
    const end = this.now + milliseconds;
    for (let count = 0; this.waiting[0] && this.waiting[0].at <= end; count++) {
      if (count > 100_000) throw new Error('The rules ask for more and more time');
      const { at, act } = this.waiting.shift()!;
      this.now = at;
      act();
    }
    if (end < Number.POSITIVE_INFINITY) this.now = end;
  }
}
