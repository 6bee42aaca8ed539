import type { TalkMemory, Topic as TalkTopic } from '#lib/talk.ts';

export type Folder = 'inbox' | 'outbox' | 'sent' | 'deleted' | 'drafts';

export interface Mail {
  id: number;
  folder: Folder;
  from: string;
  /** Several recipients stand one after the other, with `;` between them. */
  to: string;
  subject: string;
  ts: number;
  body: string;
  read: boolean;
  /** Arrived, and not looked at yet. */
  fresh?: boolean;
  /** Done when the letter arrives. */
  act?: string;
}

/** A letter on its way. */
export interface Letter {
  from: string;
  to: string;
  subject: string;
  body: string;
  act?: string | undefined;
}

export interface Pending {
  key: string;
  letter: Letter;
  /** Time of arrival in milliseconds. */
  at: number;
}

/** What a correspondent remembers of the user. */
export interface Memory extends TalkMemory {
  letters: number;
  /** As the user has introduced himself. */
  name: string;
}

export interface Contact {
  name: string;
  addr: string;
}

export interface MailState {
  next: number;
  mails: Mail[];
  people: Record<string, Memory>;
  pending: Pending[];
  book: Contact[];
  seeded: string[];
}

/** A letter's subject and body, with names in braces that are filled in. */
export interface Template {
  s: string;
  r: string;
}

/** A letter that comes by itself some time after an answer. */
export interface LaterLetter extends Partial<Template> {
  /** Minutes. */
  after: number;
  /** A template of the mail data in place of a text of its own. */
  event?: string;
  /** In place of the person's address. */
  from?: string;
  act?: string;
}

/** A subject, with what comes of it the first time. */
export interface Topic extends TalkTopic {
  later?: readonly LaterLetter[] | undefined;
  act?: string | undefined;
}

export interface Person {
  key: string;
  name: string;
  addr: string;
  /** Other addresses at which letters reach this person. */
  alsoAt?: readonly string[];
  /** Begins sentences with small letters, too. */
  smallLetters?: boolean;
  /** How the user is addressed by default. */
  calls: string;
  /** Shortest and longest time until an answer, in seconds. */
  wait: readonly [from: number, to: number];
  /** Beginnings: of the first answer, then of the others in turn. */
  hello: readonly string[];
  bye: readonly string[];
  topics: readonly Topic[];
  /** What is said to a letter without a word in it. */
  blank?: Topic | undefined;
  /** When nothing fits: one after the other, and then again from the second on. */
  otherwise: readonly string[];
  /** When all has been said about a subject. */
  again: readonly string[];
  /** Answers to English letters, of whoever speaks Russian himself: one after the other, and again from the second on. */
  latin?: readonly string[] | undefined;
  /** What he can speak about in English; the rest of his subjects is for Russian letters. */
  englishTopics?: readonly Topic[];
  /** What stands below those answers; nothing when they are signed already. */
  signs?: string;
  /** What is taken from a letter, to stand in braces in the answer. */
  reads?: (text: string) => Readonly<Record<string, string>>;
  /** Puts the sentence in question above the answer. */
  quotes?: boolean;
}

export interface Seed extends Letter {
  key: string;
  folder: Folder;
  /** "31.12.1998 19:20" */
  date: string;
  english?: { from?: string; subject: string; body: string };
}

export interface Bounce {
  from: string;
  host: Template;
  user: Template;
  hint: string;
}

export interface MailData {
  me: { addr: string; from: string };
  seeds: readonly Seed[];
  people: readonly Person[];
  events: Record<string, Template & { from: string }>;
  bounce: Bounce;
  /** Domains that exist, with their help desk when they have one. */
  domains: Readonly<Record<string, string>>;
}
