import { loadLetterings } from './glyphs.ts';
import { Raster } from './raster.ts';
import { Speaker } from './speaker.ts';

/** Keys without a letter of their own: two characters, the first one of code 0. */
const codes: Readonly<Record<string, string>> = {
  ArrowUp: '\0H',
  ArrowDown: '\0P',
  ArrowLeft: '\0K',
  ArrowRight: '\0M',
  Home: '\0G',
  End: '\0O',
  PageUp: '\0I',
  PageDown: '\0Q',
  Delete: '\0S',
  Enter: '\r',
  Backspace: '\b',
  Tab: '\t',
};
const mostKeys = 15;
const longestLine = 255;
const blink = 260;

/** Everything by which a program meets its user: the screen, the keys and the speaker. */
export class Console {
  readonly screen = new Raster();
  readonly speaker = new Speaker();
  private keys: string[] = [];
  private line: { text: string; done(text: string): void } | undefined;

  static async open(): Promise<Console> {
    await loadLetterings();
    return new Console();
  }

  /** Answers whether the key was one for the program. */
  press({ key, ctrlKey, altKey, metaKey }: KeyboardEvent): boolean {
    const typed = codes[key] ?? (key.length === 1 ? key : undefined);
    if (typed === undefined || ctrlKey || altKey || metaKey) return false;
    if (this.line) this.type(typed);
    else if (this.keys.length < mostKeys) this.keys.push(typed);
    return true;
  }

  takeKey(): string {
    return this.keys.shift() ?? '';
  }

  /** Lets the user type a line where the cursor stands. */
  readLine(): Promise<string> {
    this.keys = [];
    return new Promise((resolve) => {
      let shown = false;
      const timer = setInterval(() => {
        shown = !shown;
        this.screen.markCursor(shown);
      }, blink);
      this.line = {
        text: '',
        done: (text) => {
          clearInterval(timer);
          this.line = undefined;
          resolve(text);
        },
      };
    });
  }

  private type(typed: string): void {
    const { line, screen } = this;
    if (!line || typed.startsWith('\0')) return;
    screen.markCursor(false);
    if (typed === '\r') {
      screen.write('\n');
      line.done(line.text);
    } else if (typed === '\b') {
      if (!line.text) return;
      line.text = line.text.slice(0, -1);
      screen.write('\b \b');
    } else if (line.text.length < longestLine && screen.column < screen.columns - 1) {
      line.text += typed;
      screen.write(typed);
    }
  }

  /** Nothing is waited for any more. */
  release(): void {
    this.speaker.silence();
    this.line?.done('');
    this.keys = [];
  }
}
