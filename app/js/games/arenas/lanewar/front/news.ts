interface Line {
  text: string;
  color: string;
  t: number;
}
interface Ping {
  x: number;
  y: number;
  color: string;
  /** Seconds that it has been seen; less than nothing while it waits. */
  t: number;
}
const bannerSeconds = 3.2;

/** What is told over the match, each for a few seconds: an answer, what is great, who fell, and where to look. */
export class News {
  private answer: { text: string; color: string; at: number } | undefined;
  private great: Line[] = [];
  private felled: Line[] = [];
  private calls: Ping[] = [];

  /** A short answer to what somebody has just done; menus have them as well. */
  tell(text: string, color = '#ffe0a0'): void {
    this.answer = { text, color, at: performance.now() };
  }
  hush(): void {
    this.answer = undefined;
  }
  get told(): { text: string; color: string; age: number } | undefined {
    if (!this.answer) return undefined;
    const age = (performance.now() - this.answer.at) / 1000;
    return age > 2.8 ? undefined : { ...this.answer, age };
  }

  announce(text: string, color = '#ffe9a0'): void {
    this.great = [...this.great, { text, color, t: 0 }].slice(-3);
  }
  get banner(): Readonly<Line> | undefined {
    return this.great[0];
  }

  fall(text: string, color: string): void {
    this.felled = [...this.felled, { text, color, t: 0 }].slice(-5);
  }
  get falls(): readonly Readonly<Line>[] {
    return this.felled;
  }

  ping(x: number, y: number, color: string, wait = 0): void {
    this.calls.push({ x, y, color, t: -wait });
  }
  get pings(): readonly Readonly<Ping>[] {
    return this.calls;
  }

  pass(seconds: number): void {
    for (const one of [...this.calls, ...this.felled]) one.t += seconds;
    this.calls = this.calls.filter(({ t }) => t < 3);
    this.felled = this.felled.filter(({ t }) => t < 8);
    // One after the other: the next waits until the first has been read.
    if (this.great[0]) this.great[0].t += seconds * (this.great.length > 1 ? 1.6 : 1);
    this.great = this.great.filter(({ t }) => t < bannerSeconds);
  }

  clear(): void {
    this.hush();
    this.great = [];
    this.felled = [];
    this.calls = [];
  }
}
