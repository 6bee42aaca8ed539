import type { PinnetAnimation } from '#shell/neighbours/pinnet.ts';

export interface HelpEntry {
  /** The question as it is shown; markup. */
  q: string;
  /** Markup; worked out anew each time when it depends on the machine. */
  answer: string | (() => string);
  /**
   * How it is found: beginnings of words, the telling ones first, then after a bar those that only help to decide. `_`
   * joins words that must follow each other, `=` stands before a word that must be whole.
   */
  words: string;
  /** Carries it out: `cmd:` as the Run box would, `url:` in the browser, `help:` a topic of the help window. */
  go?: (() => unknown) | string;
  /** The caption of that option. */
  label?: string;
  anim?: PinnetAnimation;
  /**
   * Windows over which it is suggested, by the beginnings of their ids; `desktop` when there is none in front, `game` for
   * all games.
   */
  at?: string;
  /** Offered only while this program is on the machine. */
  program?: string;
  /** Found only when it has every word of the question. */
  isExact?: boolean;
}
