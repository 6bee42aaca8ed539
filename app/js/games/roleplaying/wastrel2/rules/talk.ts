/*
 * Fits the general talk kit to this game's character, demands text and answers on each page, and
 * keeps the meeting at hand beside the running talk.
 */
import * as talks from '#kits/games/talk.ts';
import type { WastrelCharacter } from './character.ts';

export type Answer = talks.Answer<WastrelCharacter>;
export type Page = talks.Page<WastrelCharacter> & { says: string; answers: readonly Answer[] };

/** Somebody to talk to: pages, and who is shown beside them. */
export interface Meeting {
  name: string;
  portrait: 'vossley' | 'examiner';
  /**
   * Key in `pages` of the page that opens the talk.
   */
  start: string;
  pages: Readonly<Record<string, Page>>;
}

export class Conversation extends talks.Talk<WastrelCharacter> {
  readonly meeting: Meeting;

  constructor(meeting: Meeting, char: WastrelCharacter) {
    super(meeting.pages, char, meeting);
    this.meeting = meeting;
  }
}
