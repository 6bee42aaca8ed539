/** Tells how many frames of the console are due, so that it makes sixty a second on every display. */
export class Pace {
  private debt = 0;

  due(seconds: number): number {
    const frames = seconds * 60;
    if (Math.abs(frames - 1) < 0.1) return 1; // A display of that rate: the clock's small errors would only stutter.
    this.debt = Math.min(this.debt + frames, 4); // After a pause it does not catch up.
    const whole = Math.floor(this.debt + 0.001);
    this.debt -= whole;
    return whole;
  }
}
