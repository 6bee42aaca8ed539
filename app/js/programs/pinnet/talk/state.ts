import { twoDigits } from '#lib/clock-text.ts';
import { layOver, readStored } from '#lib/stored.ts';

/** What the assistant remembers of the user. Kept as one record. */
export interface TalkState {
  /** Start-ups, counting the present one. */
  visits: number;
  /** Whole days between this visit and the one before. */
  gapDays: number;
  lastVisit: string;
  /** As the user introduced himself. */
  name: string;
  /** What else he has told of himself, in his own words. */
  facts: Record<string, string>;
  /** How much it likes the user. */
  affinity: number;
  /** Conversations in which the user answered something. */
  talks: number;
  /** The stage of its story, and the visit on which that was reached. */
  arc: number;
  arcVisit: number;
  /** The day whose greeting was given. */
  dayKey: string;
  hiddenMinutes: number;
  kills: number;
  killedAt: number;
  rpsWins: number;
  questions: number;
  reactions: { app: number; site: number };
  mails: { id: string; d: string }[];
  diary: { id: string; d: string }[];
  flags: Record<string, boolean>;
  /** Keys of what was said or done once. */
  seen: Record<string, number>;
}

export const stateKey = 'orvane_pinnet_talk';

export const defaultState = (): TalkState => ({
  visits: 0,
  gapDays: 0,
  lastVisit: '',
  name: '',
  facts: {},
  affinity: 0,
  talks: 0,
  arc: 0,
  arcVisit: 0,
  dayKey: '',
  hiddenMinutes: 0,
  kills: 0,
  killedAt: 0,
  rpsWins: 0,
  questions: 0,
  reactions: { app: 0, site: 0 },
  mails: [],
  diary: [],
  flags: {},
  seen: {},
});

export const loadState = (): TalkState =>
  readStored(stateKey, defaultState(), (defaults, stored) => {
    const state = layOver(defaults, stored);
    return { ...state, reactions: layOver(defaults.reactions, state.reactions) };
  });

/** Whole days from one calendar day to another, both as `dayText` gives them. */
export function daysBetween(from: string, to: string): number {
  const days = (Date.parse(to) - Date.parse(from)) / 86_400_000;
  return Number.isFinite(days) ? Math.max(0, Math.round(days)) : 0;
}

/** The local calendar day, so that it can be sorted and counted. */
export const dayText = (date: Date): string =>
  `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;

/** A day as the assistant writes it: for it, the year is 1998 whatever the calendar says. */
export const dayOf1998 = (date: Date): string => `${twoDigits(date.getDate())}.${twoDigits(date.getMonth() + 1)}.1998`;
