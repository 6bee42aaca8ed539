import type { BalloonOption } from '#shell/neighbours/pinnet.ts';
import type { HelpEntry } from './help/entry.ts';

/**
 * The assistant's other halves. Each stands in a file of the folder `companions`, under its own name on the page; the
 * character looks them up when it needs them and does without the missing ones. The folder `reactions` holds what it says
 * on which occasion. All of them are loaded after the desktop has come.
 */
const files = import.meta.glob(['./companions/*.ts', './reactions/*.ts', '!**/*.test.ts']);

let loading: Promise<unknown> | undefined;

export const loadCompanions = (): Promise<unknown> => {
  loading ??= Promise.all(
    Object.entries(files).map(([path, load]) => load().catch((error) => console.error(`${path} did not load`, error))),
  );
  return loading;
};

/** Its tips and what gives rise to them. */
export interface TipsCompanion {
  tipOfDay(): boolean;
  onWindowOpened(id: string): void;
  /** Once a second, with the whole seconds since the start; none is left out. */
  tick(uptime: number): void;
  /** The next waiting tip; `force` gives one in any case. */
  showNext(force?: boolean): unknown;
  /** Lets all tips come again that the user had sent away. */
  resetMuted(): void;
}

/** It answers questions. */
export interface HelpCompanion {
  openAsk(question?: string): unknown;
  /** What it knows about a question, the best first. */
  search(question: string): readonly { entry: HelpEntry }[];
  answerText(entry: HelpEntry): string;
  run(entry: HelpEntry): boolean;
  showResults(question: string): unknown;
  /** Where else one may look for it. */
  elsewhere(question: string): BalloonOption[];
}

/** It helps with letters. */
export interface LettersCompanion {
  startWizard(): boolean;
  onDiscarded(app: string, name: string): unknown;
}

declare global {
  interface Window {
    pinnetTips?: TipsCompanion;
    pinnetHelp?: HelpCompanion;
    pinnetLetters?: LettersCompanion;
  }
}
