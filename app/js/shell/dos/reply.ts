import type { FilePath } from '../files.ts';

/** What a command says and asks for. */
export interface DosReply {
  lines: string[];
  /** The screen is cleared first. */
  clears?: boolean;
  /** The first line takes the place of the last one on the screen. */
  rewrites?: boolean;
  /** The folder one is in from now on. */
  folder?: FilePath;
  question?: DosQuestion;
  /** Goes on by itself after so many milliseconds, unless Ctrl+C breaks it off. */
  later?: { after: number; next(): DosReply };
  /** Back to the desktop. */
  leaves?: boolean;
  /** Command lines for the system behind the prompt. */
  starts?: string[];
  /** A text to be edited. */
  edits?: { folder: FilePath; name: string };
  /** The label at which the batch file goes on. */
  jumps?: string;
  /** Whatever called the command ends with it. */
  breaks?: boolean;
}

export interface DosQuestion {
  prompt: string;
  /** Any key answers, without Enter. */
  byKey?: boolean;
  /** Which key it was, is not written down. */
  isSilent?: boolean;
  answer(text: string): DosReply;
}

export const say = (...lines: string[]): DosReply => ({ lines });

export const ask = (prompt: string, answer: DosQuestion['answer'], lines: string[] = []): DosReply => ({
  lines,
  question: { prompt, answer },
});

export const askForKey = (prompt: string, answer: DosQuestion['answer'], lines: string[] = []): DosReply => ({
  lines,
  question: { prompt, answer, byKey: true },
});

/** Goes on after any key. */
export const waitForKey = (prompt: string, next: () => DosReply, lines: string[] = []): DosReply => ({
  lines,
  question: { prompt, answer: next, byKey: true, isSilent: true },
});

export const wait = (after: number, next: () => DosReply, ...lines: string[]): DosReply => ({
  lines,
  later: { after, next },
});

/** What a reply leaves behind once all its questions and waits are through. */
type Outcome = Pick<DosReply, 'folder' | 'jumps'>;

/** In milliseconds; then the page has its turn, in which it also hears Ctrl+C. */
const longestStretch = 30;
let begun: number | undefined;

function isPageWaiting(): boolean {
  if (begun === undefined) queueMicrotask(() => (begun = undefined)); // When all that works now has come to a rest.
  begun ??= performance.now();
  return performance.now() - begun > longestStretch;
}

/** Asks `next` for one reply after the other, each when the one before it is through with all that it asks. */
export function oneByOne(next: (before: Outcome) => DosReply | undefined, first: DosReply = say()): DosReply {
  let whole = first;
  for (;;) {
    const { question, later, ...ended } = whole;
    const { jumps, ...done } = ended;
    const { folder } = ended;
    const goOn = (reply: DosReply) => oneByOne(next, { ...(folder && { folder }), ...reply });
    if (question) return { ...ended, question: { ...question, answer: (text) => goOn(question.answer(text)) } };
    if (later) return { ...ended, later: { ...later, next: () => goOn(later.next()) } };
    if (whole.leaves || whole.edits || whole.breaks) return whole;
    if (isPageWaiting()) {
      const comeBack = () => {
        begun = undefined;
        return goOn({ lines: [], ...(jumps !== undefined && { jumps }) });
      };
      return { ...done, later: { after: 0, next: comeBack } };
    }
    const second = next(ended);
    if (!second) return done;
    const starts = [...(done.starts ?? []), ...(second.starts ?? [])];
    whole = {
      ...done,
      ...second,
      lines: second.clears ? second.lines : [...done.lines, ...second.lines],
      ...(starts.length > 0 && { starts }),
    };
  }
}

/** Takes what a command says, however long it takes, and hands it on in place of showing it. */
export function gather(reply: DosReply, take: (lines: string[]) => DosReply, before: string[] = []): DosReply {
  const lines = [...before, ...reply.lines];
  const { question, later } = reply;
  if (question) return ask(question.prompt, (text) => gather(question.answer(text), take, lines));
  if (later) return { lines: [], later: { ...later, next: () => gather(later.next(), take, lines) } };
  return { ...reply, ...take(lines) };
}
