import type { Operation } from './compiler.ts';
import type { Console } from './console.ts';
import type { Program } from './syntax.ts';
import type { Value } from './values.ts';

/** A statement's place: its line's index in the program, and which statement of the line it is. */
export interface Place {
  line: number;
  part: number;
}

export interface Loop {
  variable: string;
  limit: number;
  step: number;
  /** Right after its FOR. */
  start: Place;
}

/** Everything that belongs to one run of a program or one immediate line. */
export interface Environment {
  variables: Map<string, Value>;
  /** How much room they take. */
  kept: number;
  printCallback(text: string, newline: boolean): void;
  clsCallback(): void;
  /** Answers what the user typed. */
  ask(): Promise<string>;
  /** The screen, keys and speaker, once something has asked for them. */
  console: Console | undefined;
  openConsole(): Promise<Console>;

  /** The program that runs; an immediate line has none. */
  program: Program | undefined;
  /** Where it stands, and where it goes on if not at the next statement; a loop without a single turn is passed over. */
  place: Place;
  jump: Place | 'past loop' | undefined;
  loops: Loop[];
  /** Where the open GOSUBs return to. */
  returns: Place[];
  /** The statements of each line that was read already. */
  lines: Map<string, readonly Operation[]>;
  /** When the page must have its turn. */
  pauseAt: number;
  /** A number was put out last: another one keeps its distance. */
  endsWithNumber: boolean;
  /** Column that the next text begins in. */
  column: number;
}
