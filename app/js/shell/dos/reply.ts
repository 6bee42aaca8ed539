import type { FilePath } from '../files.ts';

/** What a command says and asks for. */
export interface DosReply {
  lines: string[];
  /** The screen is cleared first. */
  clears?: boolean;
  /** The folder one is in from now on. */
  folder?: FilePath;
  question?: DosQuestion;
  /** Back to the desktop. */
  leaves?: boolean;
  /** A program that the user named. */
  starts?: { folder: FilePath; key: string };
  /** A text to be edited. */
  edits?: { folder: FilePath; name: string };
}

export interface DosQuestion {
  prompt: string;
  answer(text: string): DosReply;
}

export const say = (...lines: string[]): DosReply => ({ lines });

export const ask = (prompt: string, answer: DosQuestion['answer'], lines: string[] = []): DosReply => ({
  lines,
  question: { prompt, answer },
});

/** Goes on once the first reply, with all that it asks, is through. */
export function followedBy(first: DosReply, next: () => DosReply): DosReply {
  const { question } = first;
  if (question) {
    const answer = (text: string) => followedBy(question.answer(text), next);
    return { ...first, question: { prompt: question.prompt, answer } };
  }
  if (first.leaves || first.starts || first.edits) return first;
  const second = next();
  if (second.clears) return second;
  return { ...first, ...second, lines: [...first.lines, ...second.lines] };
}
