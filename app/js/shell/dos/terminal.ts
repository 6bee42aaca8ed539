import type { Lifetime } from '../../lib/lifetime.ts';
import { make } from '../controls/make.ts';
import type { FilePath } from '../files.ts';
import type { DosContext } from './commands.ts';
import { completions } from './completion.ts';
import { type DosEdit, openDosEditor } from './editor.ts';
import { type DosDisk, inheritSettings, newSession, promptOf, runLine, startFolder } from './interpreter.ts';
import { message } from './messages.ts';
import type { DosQuestion, DosReply } from './reply.ts';
import { TerminalLine } from './terminal-line.ts';

interface TerminalOptions {
  disk: DosDisk;
  greeting: readonly string[];
  /** Where one is at first. */
  folder?: FilePath;
  /** A line that is run before the first prompt. */
  firstLine?: string;
  /** The user wants to go back to the desktop. */
  onLeave(): void;
  /** Opens programs and documents by their command line; what it answers is printed. */
  onStart(line: string): readonly string[];
}

const keptLines = 600;
/** One line may start no more programs: behind so many windows nobody would find this one. */
const mostStarts = 30;
const endMark = '^Z';
/** Keys that say nothing by themselves; a screen keyboard names none and only brings its letter. */
const noKeys = ['Shift', 'Control', 'Alt', 'Meta', 'CapsLock', 'Unidentified', 'Process'];

/** A command line with what it has answered so far: fills the element that it is given. */
export class Terminal {
  readonly element: HTMLElement;
  folder: FilePath;
  readonly session = newSession();
  private readonly options: TerminalOptions;
  private readonly output = make('div', 'terminal-output');
  private readonly line: TerminalLine;
  private readonly history: string[] = [];
  private recalled = 0;
  private question: DosQuestion | undefined;
  private hasAnswered = false;
  private started = 0;
  /** Ends what a command still has to say. */
  private stopWaiting: (() => void) | undefined;
  /** Lines that were entered while a command was at work; their turn comes after it. */
  private typedAhead: string[] = [];
  /** The ways to finish the typed word, and which of them is shown. */
  private finished: { lines: string[]; at: number } | undefined;
  /** What EDIT has open. */
  edited: DosEdit | undefined;
  private readonly parent: HTMLElement;
  private readonly life: Lifetime;

  constructor(parent: HTMLElement, options: TerminalOptions, life: Lifetime) {
    this.parent = parent;
    this.life = life;
    this.options = options;
    this.folder = options.folder ?? startFolder;
    this.line = new TerminalLine(life);
    this.output.role = 'log';
    this.element = make('div', 'terminal', this.output, this.line.element);
    parent.append(this.element);
    const { signal } = life;
    this.line.entry.addEventListener('keydown', (event) => this.press(event), { signal });
    this.line.entry.addEventListener('input', () => this.type(), { signal });
    this.line.entry.addEventListener('paste', (event) => this.paste(event), { signal });
    document.addEventListener('selectionchange', () => this.showTyped(), { signal });
    // A press gives the keys back to the line, unless it has marked some text to copy.
    this.element.addEventListener('click', () => getSelection()?.isCollapsed !== false && this.focus(), { signal });
    this.print(options.greeting);
    inheritSettings(this.context);
    if (options.firstLine) this.run(options.firstLine);
    else this.showPrompt();
    this.focus();
  }

  /** The keys go to the line, or to the text that is being edited over it. */
  focus(): void {
    const edited = this.parent.querySelector<HTMLElement>('.dos-editor textarea');
    (edited ?? this.line.entry).focus({ preventScroll: true });
  }

  print(lines: readonly string[]): void {
    for (const line of lines.slice(-keptLines)) this.output.append(make('div', '', line || '\u00a0'));
    while (this.output.childElementCount > keptLines) this.output.firstElementChild?.remove();
  }

  /** How many lines one sees at once. */
  private get rows(): number {
    const height = this.element.querySelector('.terminal-line')?.clientHeight || 16;
    return Math.max(5, Math.floor(this.element.clientHeight / height));
  }

  /** `typed` is what the keys have said while nobody listened. */
  private showPrompt(typed = ''): void {
    const { question, session, folder, stopWaiting } = this;
    const usual = session.echoes ? promptOf(session, folder) : '';
    this.line.prompt.textContent = stopWaiting ? '' : (question?.prompt ?? usual);
    this.put(typed);
    this.element.scrollTop = this.element.scrollHeight;
  }

  private showTyped(): void {
    this.line.show(this.stopWaiting ? '' : undefined);
  }

  private type(): void {
    this.finished = undefined;
    if (this.question?.byKey && this.line.entry.value) this.answerByKey(this.line.entry.value.charAt(0));
    else this.showTyped();
  }

  /** Several lines are run one after the other, as if they were typed. */
  private paste(event: ClipboardEvent): void {
    const lines = event.clipboardData?.getData('text/plain').split(/\r?\n/) ?? [];
    if (lines.length < 2) return;
    event.preventDefault();
    for (const line of lines.slice(0, -1)) {
      this.put(this.line.entry.value + line);
      this.enter();
    }
    this.put(lines.at(-1) ?? '');
  }

  private press(event: KeyboardEvent): void {
    if (event.ctrlKey && ['KeyC', 'Pause', 'Cancel'].includes(event.code) && getSelection()?.isCollapsed !== false) {
      event.preventDefault();
      this.breakOff();
      return;
    }
    if (this.question?.byKey && !noKeys.includes(event.key) && !event.ctrlKey && !event.altKey) {
      event.preventDefault();
      this.answerByKey(event.key);
      return;
    }
    const act: Record<string, () => void> = {
      Enter: () => this.enter(),
      ArrowUp: () => this.recall(-1),
      ArrowDown: () => this.recall(1),
      F3: () => this.recall(-1),
      F6: () => this.put(this.line.entry.value + endMark),
      Escape: () => this.put(''),
      Tab: () => this.finish(event.shiftKey ? -1 : 1),
    };
    if (event.ctrlKey && event.code === 'KeyZ' && this.question) {
      event.preventDefault();
      this.put(this.line.entry.value + endMark);
      return;
    }
    if (!Object.hasOwn(act, event.key) || event.altKey || event.ctrlKey) return;
    event.preventDefault();
    act[event.key]?.();
  }

  private answerByKey(key: string): void {
    const { question } = this;
    if (!question) return;
    this.question = undefined;
    this.print([question.prompt + (key.length === 1 && !question.isSilent ? key : '')]);
    this.take(question.answer(key));
  }

  private put(text: string): void {
    this.line.entry.value = text;
    this.finished = undefined;
    this.showTyped();
  }

  private recall(by: number): void {
    if (this.question) return;
    this.recalled = Math.max(0, Math.min(this.history.length, this.recalled + by));
    this.put(this.history[this.recalled] ?? '');
  }

  /** The names of the folder one after the other, as often as Tab is pressed. */
  private finish(by: 1 | -1): void {
    if (this.question || this.stopWaiting) return;
    const finished = this.finished ?? {
      lines: completions(this.line.entry.value, this.folder, this.options.disk),
      at: by > 0 ? -1 : 0,
    };
    const { length } = finished.lines;
    if (length === 0) return;
    finished.at = (finished.at + by + length) % length;
    this.put(finished.lines[finished.at] ?? '');
    this.finished = finished;
  }

  private enter(): void {
    const text = this.line.entry.value;
    if (this.stopWaiting) {
      this.typedAhead.push(text);
      this.put('');
      return;
    }
    this.print([`${this.line.prompt.textContent}${text}`]);
    const { question } = this;
    this.question = undefined;
    if (question) {
      this.take(question.answer(text));
      return;
    }
    if (text.trim() && this.history.at(-1) !== text) this.history.push(text);
    this.recalled = this.history.length;
    this.run(text);
  }

  private get context(): DosContext {
    const { folder, session, rows, options } = this;
    return { disk: options.disk, folder, session, rows, now: new Date() };
  }

  private run(line: string): void {
    this.hasAnswered = false;
    this.started = 0;
    this.take(runLine(line, this.context));
  }

  /** Ctrl+C: whatever was asked or still to come is dropped. */
  private breakOff(): void {
    this.print([`${this.line.prompt.textContent}${this.line.entry.value}^C`]);
    this.stopWaiting?.();
    this.stopWaiting = this.question = undefined;
    this.typedAhead = [];
    this.session.echoes = true;
    this.showPrompt();
  }

  private take({ lines, clears, rewrites, folder, question, later, leaves, starts, edits }: DosReply): void {
    if (clears) this.output.replaceChildren();
    if (rewrites) this.output.lastElementChild?.remove();
    if (folder) this.folder = folder;
    this.question = question;
    const typed = this.stopWaiting ? this.line.entry.value : '';
    this.stopWaiting = undefined;
    this.print(lines);
    for (const line of starts ?? []) {
      if (++this.started > mostStarts) {
        this.print([message('tooMany')]);
        this.breakOff();
        return;
      }
      this.print(this.options.onStart(line));
    }
    this.hasAnswered ||= lines.length > 0;
    if (later) this.stopWaiting = this.life.after(later.after, () => this.take(later.next()));
    else if (!question && this.hasAnswered && lines.at(-1) !== '') this.print(['']); // Answers stand apart.
    this.showPrompt(typed);
    if (edits) this.edited = openDosEditor(this.parent, edits, this.options.disk, this.life, () => this.endEdit());
    if (leaves) this.options.onLeave();
    else if (!later && !edits) this.enterAhead();
  }

  private endEdit(): void {
    this.edited = undefined;
    this.focus();
  }

  private enterAhead(): void {
    const next = this.typedAhead.shift();
    if (next === undefined) return;
    this.put(next);
    this.enter();
  }
}
