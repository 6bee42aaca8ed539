import '../../../css/terminal.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { make } from '../controls/make.ts';
import type { FilePath } from '../files.ts';
import { openDosEditor } from './editor.ts';
import { type DosDisk, promptOf, runLine, startFolder } from './interpreter.ts';
import type { DosQuestion, DosReply } from './reply.ts';

export interface TerminalOptions {
  disk: DosDisk;
  greeting: readonly string[];
  /** The user wants to go back to the desktop. */
  onLeave(): void;
  /** Starts a program that the user has named; what it answers is printed. */
  onStart(program: { folder: FilePath; key: string }): readonly string[];
}

const keptLines = 600;

/** A command line with what it has answered so far: fills the element that it is given. */
export class Terminal {
  readonly element: HTMLElement;
  folder: FilePath = startFolder;
  private readonly options: TerminalOptions;
  private readonly output = make('div', 'terminal-output');
  private readonly prompt = make('span');
  private readonly typed = make('span');
  private readonly entry = make('input', 'terminal-entry');
  private readonly history: string[] = [];
  private recalled = 0;
  private question: DosQuestion | undefined;
  private readonly parent: HTMLElement;
  private readonly life: Lifetime;

  constructor(parent: HTMLElement, options: TerminalOptions, life: Lifetime) {
    this.parent = parent;
    this.life = life;
    this.options = options;
    this.entry.autocomplete = 'off';
    this.entry.spellcheck = false;
    this.element = make(
      'div',
      'terminal',
      this.output,
      make('div', 'terminal-line', this.prompt, this.typed, this.entry),
    );
    parent.append(this.element);
    const { signal } = life;
    this.entry.addEventListener('keydown', (event) => this.press(event), { signal });
    this.entry.addEventListener('input', () => this.showTyped(), { signal });
    document.addEventListener('selectionchange', () => this.showTyped(), { signal });
    // A press gives the keys back to the line, unless it has marked some text to copy.
    this.element.addEventListener('click', () => getSelection()?.isCollapsed !== false && this.focus(), { signal });
    this.print(options.greeting);
    this.showPrompt();
    this.focus();
  }

  /** The keys go to the line, or to the text that is being edited over it. */
  focus(): void {
    const edited = this.parent.querySelector<HTMLElement>('.dos-editor textarea');
    (edited ?? this.entry).focus({ preventScroll: true });
  }

  print(lines: readonly string[]): void {
    for (const line of lines) this.output.append(make('div', '', line || '\u00a0'));
    while (this.output.childElementCount > keptLines) this.output.firstElementChild?.remove();
  }

  private showPrompt(): void {
    this.prompt.textContent = this.question?.prompt ?? promptOf(this);
    this.entry.value = '';
    this.showTyped();
    this.element.scrollTop = this.element.scrollHeight;
  }

  /** The real entry field is out of sight; its text is drawn here, with the cursor of the machine. */
  private showTyped(): void {
    const { value, selectionStart } = this.entry;
    const at = selectionStart ?? value.length;
    const cursor = make('i', 'terminal-cursor', value.charAt(at) || '\u00a0');
    this.typed.replaceChildren(value.slice(0, at), cursor, value.slice(at + 1));
  }

  private press(event: KeyboardEvent): void {
    const act: Record<string, () => void> = {
      Enter: () => this.enter(),
      ArrowUp: () => this.recall(-1),
      ArrowDown: () => this.recall(1),
      F3: () => this.recall(-1),
      Escape: () => this.put(''),
      Tab: () => {},
    };
    if (!Object.hasOwn(act, event.key) || event.altKey || event.ctrlKey) return;
    event.preventDefault();
    act[event.key]?.();
  }

  private put(text: string): void {
    this.entry.value = text;
    this.showTyped();
  }

  private recall(by: number): void {
    this.recalled = Math.max(0, Math.min(this.history.length, this.recalled + by));
    this.put(this.history[this.recalled] ?? '');
  }

  private enter(): void {
    const text = this.entry.value;
    this.print([`${this.prompt.textContent}${text}`]);
    const { question } = this;
    this.question = undefined;
    if (question) {
      this.take(question.answer(text));
      return;
    }
    if (text.trim() && this.history.at(-1) !== text) this.history.push(text);
    this.recalled = this.history.length;
    this.take(runLine(text, { disk: this.options.disk, folder: this.folder, now: new Date() }));
  }

  private take({ lines, clears, folder, question, leaves, starts, edits }: DosReply): void {
    if (clears) this.output.replaceChildren();
    if (folder) this.folder = folder;
    this.question = question;
    this.print(lines);
    if (starts) this.print(this.options.onStart(starts));
    if (!question && lines.at(-1)) this.print(['']); // Answers stand apart.
    this.showPrompt();
    if (edits) openDosEditor(this.parent, edits, this.options.disk, this.life, () => this.focus());
    if (leaves) this.options.onLeave();
  }
}
