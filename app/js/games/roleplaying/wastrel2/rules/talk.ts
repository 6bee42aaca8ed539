import type { WastrelCharacter } from './character.ts';

export interface Answer {
  text: string;
  /** The page that follows; without one the talk ends. */
  next?: string;
  /** Offered only to who can do it, and marked as such. */
  needs?: { name: string; met(char: WastrelCharacter): boolean };
  act?(): void;
}

export interface Page {
  says: string;
  answers: readonly Answer[];
}

/** Somebody to talk to: pages, and who is shown beside them. */
export interface Talk {
  name: string;
  portrait: 'vossley' | 'examiner';
  start: string;
  pages: Readonly<Record<string, Page>>;
}

/** A talk under way. The interface shows it; a script may answer as well. */
export class Conversation {
  readonly talk: Talk;
  private readonly char: WastrelCharacter;
  private at: string | undefined;

  constructor(talk: Talk, char: WastrelCharacter) {
    this.talk = talk;
    this.char = char;
    this.at = talk.start;
  }

  get isOver(): boolean {
    return this.at === undefined;
  }

  get says(): string {
    return this.page?.says ?? '';
  }

  private get page(): Page | undefined {
    return this.at === undefined ? undefined : this.talk.pages[this.at];
  }

  get answers(): readonly Answer[] {
    return this.page?.answers.filter(({ needs }) => !needs || needs.met(this.char)) ?? [];
  }

  answer(index: number): void {
    const chosen = this.answers[index];
    if (!chosen) return;
    chosen.act?.(); // It may decide where the talk goes on.
    this.at = chosen.next;
  }
}
