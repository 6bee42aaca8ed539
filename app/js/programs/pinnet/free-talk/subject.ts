import type { PinnetAnimation } from '#shell/neighbours/pinnet.ts';
import type { PinnetTalk } from '../companions/talk.ts';
import type { TalkOption } from '../talk/nodes.ts';
import type { FreeTalk } from './free-talk.ts';
import { phrases } from './hearing.ts';

/** Plain text. `rest` is what the phrase has left open. */
export type Line = string | ((talk: PinnetTalk, rest: string, words: FreeTalk) => string);

export interface Subject {
  /** Under which it is remembered how much of it has been said. */
  id: string;
  hears: ReturnType<typeof phrases>;
  /** Said one after the other; when all have been said, they begin again. */
  says: readonly Line[];
  /** Said before the answer when a message is about something else, too. */
  brief?: string;
  mood?: string;
  anim?: PinnetAnimation;
  affinity?: number;
  /** The rest of the phrase is remembered under this name. */
  keeps?: string;
  /** What it means when the user then only says yes, no, or anything at all. */
  yes?: string;
  no?: string;
  any?: string;
  /** What is then said at all is remembered under this name. */
  waitsFor?: string;
  /** Choices that stand in the balloon. */
  options?: readonly TalkOption[];
  /** Happens when it is said on the desktop. */
  act?: (talk: PinnetTalk, words: FreeTalk) => unknown;
  /** The answer leaves something open that one may look for. */
  asks?: boolean;
  /** Nothing more is expected after it. */
  ends?: boolean;
  /** It is an insult. */
  hurts?: boolean;
  /** Also a subject of the help, which then comes first. */
  yields?: boolean;
}

export const subject = (hears: string, says: readonly Line[], more: Partial<Subject> = {}): Subject => ({
  id: hears
    .replace(/,.*/s, '')
    .replace(/[=!~.]/g, '')
    .trim(),
  hears: phrases(hears),
  says,
  ...more,
});
