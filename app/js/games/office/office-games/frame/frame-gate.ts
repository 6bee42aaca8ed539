/**
 * Lets a game advance once every so many milliseconds, whatever the screen: one that shows 75 or 144 pictures a second
 * would otherwise slow it down, since no picture comes just when it is due.
 */
export class FrameGate {
  private readonly interval: number;
  /** Milliseconds by which the last frame came too late. */
  private late = 0;

  constructor(interval: number) {
    this.interval = interval;
  }

  /** `waited` is the time since the last frame that was let through. After a rest nothing is caught up. */
  opens(waited: number): boolean {
    const { interval, late } = this;
    if (waited + late < interval) return false;
    this.late = waited < 2 * interval ? Math.min(waited + late - interval, interval - 1) : 0;
    return true;
  }
}
