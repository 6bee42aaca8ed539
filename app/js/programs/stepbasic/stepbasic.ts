/*
 * Ties the editor window, the screen console and the interpreter together. A program is parsed
 * into statements, which are executed one at a time against an environment holding variables,
 * position and output callbacks; a single typed line takes the same route without a program. A run
 * remembers the token that was current when it began, and raising that token is what ends it.
 * Panel and console are imported only when first needed, so both may be undefined and are reached
 * with that in mind.
 */
import './texts.ts';
import { type FilePath, paths } from '#shell/files.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { Console } from './console.ts';
import type { Environment } from './environment.ts';
import { readCondition } from './expressions.ts';
import { execute, nextPause, Stopped } from './machine.ts';
import type { EditorPanel } from './panel.ts';
import { type Program, parseProgram } from './syntax.ts';

export const firstFileName = 'NONAME.BAS';
/** What a single line has written: a loop in it may have no end. */
const longestOutput = 20_000;

export interface Failure {
  message: string;
  /** Index of the statement in the program. */
  line: number;
}

/** The programming environment: an editor, a line for single statements, and what runs both. */
export class AppStepbasic {
  currentFileName = firstFileName;
  win: WindowRecord | null = null;
  /** Each run has a number; one that is no longer the last stops. */
  runToken = 0;
  /**
   * Undefined until its module has loaded, and again after the window has closed.
   */
  panel: EditorPanel | undefined;
  private console: Console | undefined;
  private opening: Promise<Console> | undefined;
  readonly parseProgram: (source: string) => Program = parseProgram;

  open(fileName?: string, text?: string, path: FilePath = paths.documents): WindowRecord {
    const opened = winManager.createWindow({
      id: 'app_stepbasic',
      title: this.title,
      icon: 'stepbasic',
      width: 648,
      height: 546,
      minWidth: 400,
      minHeight: 300,
    });
    const file = fileName === undefined ? undefined : { name: fileName, text: text ?? '', path };
    // Getting back the window already held means it was open before: the panel then takes the
    // file, and no second panel or end handler is made.
    if (this.win === opened) {
      if (file) this.panel?.load(file);
    } else {
      this.win = opened;
      opened.life.onEnd(() => {
        this.stop();
        this.win = null;
        this.panel = undefined;
      });
      void this.fill(opened, file);
    }
    return opened;
  }

  private async fill(opened: WindowRecord, file?: { name: string; text: string; path: FilePath }): Promise<void> {
    const { EditorPanel } = await import('./panel.ts');
    // The window may have been closed during the import; a panel made now would outlast the
    // cleanup that already ran.
    if (opened.life.ended) return;
    this.panel = new EditorPanel(this, opened);
    if (file) this.panel.load(file);
  }

  get title(): string {
    return `Quorvex Stepbasic 1.1 - ${this.currentFileName}`;
  }

  /**
   * The title is computed from the file name on each read, so the window shows a new name only
   * after this call.
   */
  updateTitleAndCursor(): void {
    if (!this.win) return;
    winManager.setTitle(this.win.id, this.title);
    this.panel?.showPlace();
  }

  evalCondition(text: string, environment: Environment): boolean {
    return readCondition(text.trim())(environment);
  }

  createEnv(): Environment {
    // An arrow function keeps the app as its "this"; inside the environment's own method of the
    // same name, "this" is the environment.
    const openConsole = () => this.openConsole();
    return {
      variables: new Map(),
      kept: 0,
      printCallback: () => {},
      clsCallback: () => {},
      ask: async () => (await openConsole()).readLine(),
      console: this.console,
      async openConsole() {
        this.console = await openConsole();
        return this.console;
      },
      program: undefined,
      place: { line: -1, part: 0 },
      jump: undefined,
      loops: [],
      returns: [],
      lines: new Map(),
      pauseAt: nextPause(),
      endsWithNumber: false,
      column: 0,
    };
  }

  openConsole(): Promise<Console> {
    // The promise is kept, not just the console, so callers that arrive while it is still opening
    // share one console.
    this.opening ??= import('./console.ts').then(async ({ Console }) => {
      this.console = await Console.open();
      return this.console;
    });
    return this.opening;
  }

  execStatement(code: string, environment: Environment, runToken: number): Promise<void> {
    // Without a program there is no jump from outside into the middle of the line, so it starts at
    // its first part. In a program the part is left alone, because a jump may have set it.
    if (!environment.program) environment.place.part = 0;
    // The check is passed as a function so that it compares with the token of that moment, not
    // with the one at the start.
    return execute(code, environment, () => runToken !== this.runToken);
  }

  // ── Running ──

  async runImmediateLine(line: string, output: HTMLElement): Promise<void> {
    const environment = this.createEnv();
    const append = (text: string) => {
      output.textContent = `${output.textContent}${text}`.slice(-longestOutput);
      output.scrollTop = output.scrollHeight;
    };
    environment.printCallback = (text, newline) => append(newline ? `${text}\n` : text);
    environment.clsCallback = () => {
      output.textContent = '';
    };
    output.textContent = `> ${line}\n`;
    this.stop();
    const { panel } = this;
    if (panel) {
      // Has to come after the stop above: the asker notes the current token, and an earlier one
      // would already be outdated at the first answer.
      const ask = this.asker(() => panel.askInLine());
      environment.ask = async () => {
        const typed = await ask();
        append(`${typed}\n`);
        return typed;
      };
    }
    try {
      await this.execStatement(line, environment, this.runToken);
    } catch (error) {
      if (!(error instanceof Stopped)) append(`Syntax error: ${(error as Error | undefined)?.message || error}\n`);
    }
  }

  /** Runs a whole program on the screen. Answers what went wrong, if something did. */
  async runProgram(source: string): Promise<Failure | undefined> {
    this.stop();
    // Read after the stop, which has just raised it; any older run now holds a lower number.
    const token = this.runToken;
    const environment = this.createEnv();
    const program = parseProgram(source);
    environment.program = program;
    environment.place = { line: 0, part: 0 };
    try {
      const console = await environment.openConsole();
      const { screen } = console;
      // The method is looked up at each question, so a readLine replaced on the console later is
      // the one used.
      environment.ask = this.asker(() => console.readLine());
      environment.printCallback = (text, newline) => screen.write(newline ? `${text}\n` : text);
      environment.clsCallback = () => screen.clear();
      screen.setMode(0);
      await this.followProgram(program, environment, token);
    } catch (error) {
      // Being stopped is no failure, so the caller gets the same undefined as after a normal end.
      if (error instanceof Stopped) return undefined;
      // The position is updated in place while the program runs, so it still points at the
      // statement that failed.
      return { message: (error as Error).message, line: environment.place.line };
    }
    return undefined;
  }

  private async followProgram({ statements }: Program, environment: Environment, token: number): Promise<void> {
    const { place } = environment;
    while (place.line < statements.length) {
      await this.execStatement(statements[place.line]!.code, environment, token);
      const { jump } = environment;
      // A jump gives both line and part, so a return can continue mid-line. Without one, the next
      // statement begins at part 0. The loop ends once the line index reaches the number of
      // statements.
      if (typeof jump === 'object') Object.assign(place, jump);
      else Object.assign(place, { line: place.line + 1, part: 0 });
    }
  }

  /** A run that was stopped while it waited for an answer must not ask again. */
  private asker(ask: () => Promise<string>): () => Promise<string> {
    const token = this.runToken;
    return async () => {
      const typed = await ask();
      // An answer that arrives after a stop is thrown away here, before the program can use it.
      if (token !== this.runToken) throw new Stopped();
      return typed;
    };
  }

  /** Ends what runs, also while it waits for a key or a sound. */
  stop(): void {
    // The token goes up first, so whatever the next two calls wake already finds itself outdated.
    this.runToken++;
    this.panel?.forgetQuestion();
    this.console?.release();
  }
}

declare global {
  interface Window {
    appStepbasic?: AppStepbasic;
  }
}
