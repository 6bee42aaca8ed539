import type { Effect } from '../rules/game.ts';

/** In seconds of the player's own time, which passes when the town stands still, too. */
const rise = 0.1;
const fall = 0.7;
/** Some people fall ill from light that flashes more than three times a second. */
const rest = 1.5;

/** Light over the whole town: one rise and one fall for a strike, however fast the hours pass. */
export class Lightning {
  private seen: Effect | undefined;
  private since = rest;

  /** From 0 to 1. */
  step(seconds: number, effects: readonly Effect[]): number {
    this.since += seconds;
    const strike = effects.findLast(({ kind }) => kind === 'lightning');
    if (strike && strike !== this.seen && this.since >= rest) this.since = 0;
    this.seen = strike ?? this.seen;
    return this.since < rise ? this.since / rise : Math.max(0, 1 - (this.since - rise) / fall);
  }
}
