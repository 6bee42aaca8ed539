const MESSAGE_MS = 3500;
const SPEECH_MS = 3000;
/** So long after its end a speech is still in the ear. */
const ECHO_MS = 12_000;

/** What is told at the upper edge, and what a demon says in the middle: one of each at a time. */
export class Lines {
  private told = { words: '', left: 0 };
  private said = { words: '', left: 0 };

  get message(): string {
    return this.told.left > 0 ? this.told.words : '';
  }

  get speech(): string {
    return this.said.left > 0 ? this.said.words : '';
  }

  tell(words: string): void {
    this.told = { words, left: MESSAGE_MS };
  }

  /** `longer` is for those who are worth it. */
  say(words: string, longer = 0): void {
    this.said = { words, left: SPEECH_MS + longer };
  }

  isInTheEar(words: string): boolean {
    return this.said.words === words && this.said.left > -ECHO_MS;
  }

  hush(): void {
    this.told.left = this.said.left = 0;
  }

  pass(milliseconds: number): void {
    this.told.left -= milliseconds;
    this.said.left -= milliseconds;
  }
}
