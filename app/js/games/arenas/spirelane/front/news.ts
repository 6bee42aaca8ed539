interface Line {
  text: string;
  color: string;
  t: number;
}
interface Fall {
  killer: string | undefined;
  victim: string;
  team: number;
  t: number;
}

/** What is told over the picture: an answer, what is great, what people say, and who felled whom. */
export class News {
  private answer: Line | undefined;
  private great: Line | undefined;
  private lines: Line[] = [];
  private felled: Fall[] = [];

  /** A short answer to what the player has just done. */
  tell(text: string, color = '#ffffff'): void {
    this.answer = { text, color, t: 0 };
  }
  get told(): Readonly<Line> | undefined {
    return this.answer;
  }

  announce(text: string, color = '#ffe070'): void {
    this.great = { text, color, t: 0 };
  }
  get banner(): Readonly<Line> | undefined {
    return this.great;
  }

  say(text: string, color = '#ffffff'): void {
    this.lines = [...this.lines, { text, color, t: 0 }].slice(-40);
  }
  /** What the house itself remarks. */
  remark(text: string): void {
    this.say(text, '#ffd878');
  }
  get said(): readonly Readonly<Line>[] {
    return this.lines;
  }

  fall(killer: string | undefined, victim: string, team: number): void {
    this.felled = [...this.felled, { killer, victim, team, t: 0 }].slice(-5);
  }
  /** Newest last. */
  get falls(): readonly Readonly<Fall>[] {
    return this.felled;
  }

  pass(seconds: number): void {
    if (this.answer && (this.answer.t += seconds) > 2.6) this.answer = undefined;
    if (this.great && (this.great.t += seconds) > 3) this.great = undefined;
  }
  /** While the match waits, nobody's words fade. */
  passMatch(seconds: number): void {
    for (const one of [...this.lines, ...this.felled]) one.t += seconds;
  }
  clear(): void {
    this.great = undefined;
    this.lines = [];
    this.felled = [];
  }
}
