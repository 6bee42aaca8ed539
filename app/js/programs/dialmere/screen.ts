import type { Lifetime } from '#lib/lifetime.ts';
import { make } from '#shell/controls/make.ts';
import { TerminalLine } from '#shell/dos/terminal-line.ts';
import { colouredLine, plainText, withoutColours } from './colours.ts';

const keptLines = 400;

/** The screen of the terminal: lines that have come, and the one that is being typed. */
export class Screen {
  readonly element: HTMLElement;
  onLine: (text: string) => void = () => {};
  /** While nobody waits for an answer, what is typed ahead is not shown between the lines that come. */
  isAwaited: () => boolean = () => true;
  private readonly output = make('div', 'terminal-output');
  private readonly line: TerminalLine;
  private readonly said: string[] = [];
  private at = 0;
  private lines: string[] = [];

  constructor(id: string, life: Lifetime) {
    this.line = new TerminalLine(life);
    this.output.role = 'log';
    this.line.entry.maxLength = 70;
    this.element = make('div', 'terminal dialmere-screen', this.output, this.line.element);
    this.element.id = id;
    const { signal } = life;
    this.line.entry.addEventListener('keydown', (event) => this.press(event), { signal });
    this.line.entry.addEventListener('input', () => this.line.show(), { signal });
    // A press gives the keys back to the line, unless it has marked some text to copy.
    this.element.addEventListener('click', () => getSelection()?.isCollapsed !== false && this.focus(), { signal });
    const size = new ResizeObserver(() => this.scroll()); // The keys below may take another row.
    size.observe(this.element);
    life.onEnd(() => size.disconnect());
    this.line.show();
  }

  focus(): void {
    this.line.entry.focus({ preventScroll: true });
  }

  /** Without its colours. */
  get text(): string {
    return this.lines.map(withoutColours).join('\n');
  }

  print(line: string): void {
    this.lines.push(line);
    const row = make('div');
    row.innerHTML = colouredLine(line);
    this.output.append(row);
    if (this.lines.length > keptLines) {
      this.lines.shift();
      this.output.firstElementChild?.remove();
    }
    this.scroll();
  }

  /** Puts another text in place of the last line: for what moves, or is typed on the other side. */
  change(line: string): void {
    this.lines[this.lines.length - 1] = line;
    if (this.output.lastElementChild) this.output.lastElementChild.innerHTML = colouredLine(line);
    this.scroll();
  }

  clear(): void {
    this.lines = [];
    this.output.replaceChildren();
  }

  setPrompt(text: string): void {
    this.line.prompt.innerHTML = text ? colouredLine(text) : '';
    this.scroll();
  }

  /** As if the user had typed it. */
  enter(text: string): void {
    if (this.isAwaited()) {
      this.print(`${plainText(this.line.prompt.textContent ?? '')}|15${plainText(text)}`);
      this.setPrompt('');
    }
    this.put('');
    this.onLine(text.trim());
  }

  private scroll(): void {
    this.element.scrollTop = this.element.scrollHeight;
  }

  private put(text: string): void {
    this.line.entry.value = text;
    this.line.show();
  }

  private press(event: KeyboardEvent): void {
    const recall = (by: number) => {
      this.at = Math.max(0, Math.min(this.said.length, this.at + by));
      this.put(this.said[this.at] ?? '');
    };
    const act: Record<string, () => void> = {
      Enter: () => {
        const text = this.line.entry.value;
        if (text.trim()) this.said.push(text);
        this.at = this.said.length;
        this.enter(text);
      },
      ArrowUp: () => recall(-1),
      ArrowDown: () => recall(1),
      Escape: () => this.put(''),
    };
    if (!Object.hasOwn(act, event.key) || event.altKey || event.ctrlKey) {
      queueMicrotask(() => this.line.show()); // The cursor may have moved.
      return;
    }
    event.preventDefault();
    act[event.key]?.();
  }
}
