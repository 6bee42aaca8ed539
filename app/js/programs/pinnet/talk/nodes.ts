import type { BalloonInput, PinnetAnimation } from '#shell/neighbours/pinnet.ts';
import type { PinnetTalk } from '../companions/talk.ts';

/** An answer the user may choose: it leads to another node, does something, or only ends the talk. */
export interface TalkOption {
  text: string;
  to?: string;
  run?: (talk: PinnetTalk) => unknown;
  /** How choosing it changes the assistant's liking. */
  affinity?: number;
}

interface TalkNode {
  /** Markup. */
  text: string | ((talk: PinnetTalk) => string);
  mood?: string;
  anim?: PinnetAnimation;
  options?: readonly TalkOption[] | ((talk: PinnetTalk) => readonly TalkOption[]);
  /** A field to write an answer into. */
  input?: (talk: PinnetTalk) => BalloonInput;
  /** Happens when it is said. */
  onPlay?: (talk: PinnetTalk) => unknown;
}

export type NodeTable = Readonly<Record<string, TalkNode>>;

export const hubLink: TalkOption = { text: '• Поговорить', to: 'hub' };
/** Ends the talk. */
export const close = (text: string): TalkOption => ({ text: `• ${text}` });
