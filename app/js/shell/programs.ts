import type { FileNode, FilePath } from './files.ts';
import type { TextPair } from './texts.ts';

/** Folders of the start menu, below "Programs" unless it is one of the top-level ones. */
export type MenuPlace =
  | 'programs'
  | 'accessories'
  | 'communications'
  | 'entertainment'
  | 'graphics'
  | 'system-tools'
  | 'games'
  | 'internet'
  | 'settings'
  | 'find';

/** What a program's folder tells the machine about it. `id` is also its action id (`action:notepad`). */
export interface Program {
  id: string;
  /** Text key of its name. */
  title: string;
  /** What it is for, when its name does not say so; the start menu tells it. */
  purpose?: TextPair;
  icon: string;
  open(): unknown;
  /** Opens a file whose `app` is this id; without it, opening such a file just opens the program. */
  openFile?(file: { path: FilePath; key: string; node: FileNode }): unknown;
  /** Where it stands in the start menu; none: it is not there. */
  menu?: MenuPlace;
  /** An icon of its own on the desktop. */
  desktop?: boolean;
  /** Its program file in C:\ORVANE, such as NOTEPAD.EXE. */
  file?: string;
  /** The disc whose root holds that file, in place of C:\ORVANE. */
  disc?: string;
  /** Words that start it from the Run box, lower case. */
  commands?: readonly string[];
  /** A catalogue id that must be installed before it is offered. */
  requiresInstalled?: string;
}

const programs = new Map<string, Program>();
const listeners: (() => void)[] = [];
let removed: ReadonlySet<string> = new Set();
const tell = () => {
  for (const listener of listeners) listener();
};

export function registerProgram(program: Program): void {
  programs.set(program.id, program);
  tell();
}

/** What the user took off the machine: nothing offers or finds these programs until they are put back. */
export function setRemovedPrograms(ids: Iterable<string>): void {
  removed = new Set(ids);
  tell();
}

export const findProgram = (id: string): Program | undefined => (removed.has(id) ? undefined : programs.get(id));
export const allPrograms = (): Program[] => [...programs.values()].filter(({ id }) => !removed.has(id));
/** Also those that were taken off the machine. */
export const knownPrograms = (): Program[] => [...programs.values()];

/** For the desktop, the start menu and the like, which draw themselves again when programs arrive. */
export function onProgramsChanged(listener: () => void): void {
  listeners.push(listener);
}

const programsService = { findProgram, allPrograms };
declare global {
  interface Window {
    programs: typeof programsService;
  }
}
window.programs = programsService;
